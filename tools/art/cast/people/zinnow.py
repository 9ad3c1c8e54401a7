"""Zinnow, the clockwork heron of the office, on a perch."""

import math

from cast.kit.elements import ellipse, group, line, mix, path
from cast.kit.face import eye
from cast.kit.figure import Figure
from cast.kit.knots import limb
from palette import GLIM, NIGHT, PAPER, TIDE, WOOD

BRASS = GLIM[1]
BRASS_SHADE = GLIM[0]
BRASS_LIGHT = GLIM[2]
DARK_BRASS = mix(GLIM[0], WOOD[0], 0.45)
PATINA = mix(TIDE[1], TIDE[2], 0.45)
PATINA_SHADE = TIDE[1]


def gear(cx, cy, r, n, colour, hole, angle=0):
    k = []
    for i in range(n):
        for f, q in ((-0.32, 0.80), (-0.20, 1), (0.20, 1), (0.32, 0.80)):
            a = 2 * math.pi * (i + f) / n + angle
            k.append('%.1f,%.1f*1' % (cx + r * q * math.cos(a), cy + r * q * math.sin(a)))
    return path(' '.join(k), colour) + ellipse(cx, cy, r * 0.34, r * 0.34, hole)


BACK_TO_FRONT = ('perch', 'key', 'legs', 'neck', 'body', 'wing', 'head')


def make():
    figure = Figure('zinnow', 'Zinnow, the clockwork heron of the office, on a perch')
    figure.parents = dict(perch='root', legs='root', body='root', key='body', neck='body', wing='body', head='neck')
    figure.part(
        'perch',
        (196, 600),
        figure.form("186,552* 208,552* 208,590* 186,590*", WOOD[1], ("180,550* 196,550* 196,600* 180,600*", WOOD[0])),
        figure.form(
            "118,600*6 128,578*8 266,578*8 276,600*6",
            WOOD[1],
            ("100,570* 172,570* 172,610* 100,610*", WOOD[0]),
            ("100,594* 300,594* 300,610* 100,610*", WOOD[0]),
        ),
        figure.form(
            limb("84,530 104,550 150,556 200,556 250,556 296,550 314,530", [13, 17, 19, 19, 19, 17, 13]),
            WOOD[2],
            ("60,556* 340,556* 340,580* 60,580*", WOOD[1]),
        ),
        ellipse(84, 528, 10, 10, BRASS_SHADE),
        ellipse(314, 528, 10, 10, BRASS_SHADE),
        ellipse(86, 526, 6, 6, BRASS),
        ellipse(316, 526, 6, 6, BRASS),
    )

    # wind-up key on the back
    # key_bow turns on its own shaft: it lies in a frame turned along it,
    # so a horizontal scale from 1 over 0 to -1 is half a turn
    figure.part(
        'key',
        (128, 318),
        figure.form(limb("140,326 96,276", [14, 14]), BRASS_SHADE),
        '<g transform="rotate(-41.3 93 272.6)"><g id="key_bow" data-pivot="93 272.6"><g transform="rotate(41.3 93 272.6)">',
        path("90,276 66,290 42,284 36,268 50,254 72,256", 'none', stroke=BRASS_SHADE, stroke_width="17"),
        path(
            "90,276 66,290 42,284 36,268 50,254 72,256", 'none', stroke=BRASS, stroke_width="12", transform="translate(1 -1.5)"
        ),
        path("92,262 86,238 98,218 116,218 126,232 116,252", 'none', stroke=BRASS_SHADE, stroke_width="17"),
        path(
            "92,262 86,238 98,218 116,218 126,232 116,252",
            'none',
            stroke=BRASS,
            stroke_width="12",
            transform="translate(1 -1.5)",
        ),
        '</g></g></g>',
        ellipse(92, 272, 13, 13, BRASS_SHADE),
        ellipse(93.5, 270, 8, 8, BRASS_LIGHT),
    )

    # legs: one stands, one is thinking about it
    figure.part(
        'legs',
        (206, 420),
        path(limb("236,410 274,462", [15, 11]), DARK_BRASS),
        path(limb("274,462 236,500", [11, 8]), DARK_BRASS),
        ellipse(274, 462, 10, 10, BRASS_SHADE),
        path(limb("238,498 226,512 232,524", [8, 7, 4]), DARK_BRASS),
        path(limb("238,498 246,514 256,520", [8, 7, 4]), DARK_BRASS),
        path(limb("198,410 204,480", [18, 12]), BRASS_SHADE),
        path(limb("204,480 196,546", [12, 10]), BRASS_SHADE),
        ellipse(204, 480, 12, 12, BRASS),
        ellipse(205, 478, 6, 6, BRASS_LIGHT),
        path(limb("196,540 214,548 232,550", [11, 10, 6]), BRASS_SHADE),
        path(limb("196,540 182,549 170,551", [11, 10, 6]), BRASS_SHADE),
    )

    # neck of rings
    neck = limb("232,348 286,316 296,262 256,218 234,176 252,132", [74, 56, 42, 36, 33, 34])
    figure.part(
        'neck',
        (240, 340),
        figure.form(
            neck,
            BRASS,
            (limb("206,340 262,306 272,264 236,224 214,180 226,130", [40, 34, 24, 22, 22, 24]), BRASS_SHADE),
            *[
                line('%d,%d %d,%d %d,%d' % r, DARK_BRASS, 4)
                for r in (
                    (262, 288, 286, 312, 316, 320),
                    (270, 268, 296, 276, 326, 272),
                    (268, 246, 286, 240, 304, 226),
                    (240, 228, 256, 216, 268, 198),
                    (216, 196, 236, 190, 256, 184),
                    (216, 166, 236, 164, 256, 168),
                )
            ]
        ),
    )

    # body: a brass drop with a window on the works
    body = "286,330 296,366 270,410 214,432 160,424 110,446 50,470*7 62,444*3 34,444*7 70,402 110,346 168,312 236,306"
    figure.part(
        'body',
        (206, 410),
        figure.form(
            body,
            BRASS,
            ("0,480* 30,400* 110,380 140,410 210,420 270,396 300,350* 320,440* 100,500*", BRASS_SHADE),
            ("180,300* 250,296* 300,320* 290,350 250,322 200,318", BRASS_LIGHT),
        ),
        ellipse(248, 366, 34, 33, DARK_BRASS),
        ellipse(248, 366, 27, 26, NIGHT[1]),
        group([gear(240, 372, 17, 8, BRASS, NIGHT[1]), gear(262, 354, 11, 7, BRASS_LIGHT, NIGHT[1], 0.3)]),
        line("232,352 240,346", PAPER[2], 4, opacity=".8"),
    )

    # wing of overlapping plates, edges gone green
    def plate(k, colour, s):
        return figure.form(k, colour, *s)

    figure.part(
        'wing',
        (216, 340),
        plate(
            "196,330 220,366 190,404 130,430 66,440*8 60,428*5 100,396 140,350",
            PATINA,
            [("40,460* 60,440 140,418 210,380 230,400* 200,470*", PATINA_SHADE)],
        ),
        plate(
            "206,326 226,356 200,388 146,406 88,410*8 84,398*5 120,368 154,336",
            mix(BRASS, PATINA, 0.0),
            [("60,430* 90,408 150,394 212,360 240,390* 200,440*", BRASS_SHADE)],
        ),
        plate(
            "214,324 230,344 212,368 170,378 118,376*8 116,364*5 140,340 172,322",
            BRASS_LIGHT,
            [("100,400* 120,374 170,366 222,340 240,380* 200,410*", BRASS)],
        ),
        ellipse(208, 340, 8, 8, BRASS_SHADE),
        ellipse(209, 338.5, 4.5, 4.5, BRASS_LIGHT),
        ellipse(176, 350, 3.5, 3.5, BRASS_SHADE),
        ellipse(150, 360, 3.5, 3.5, BRASS_SHADE),
    )

    # head
    low = figure.subpart('mouth', (286, 134), figure.form("262,138* 310,140* 384,156*3 330,163 284,162 256,152", BRASS_SHADE))
    crest = figure.subpart(
        'crest',
        (222, 104),
        path(limb("240,98 196,78 150,84 122,106", [18, 14, 9, 3]), PATINA_SHADE),
        path(limb("240,104 200,94 162,106 144,128", [16, 12, 8, 3]), PATINA),
    )
    face = figure.subpart(
        'face',
        (250, 130),
        figure.form(
            "258,78 288,90 306,112*10 398,148*4 300,148*6 272,158 238,152 220,128 226,96",
            BRASS,
            ("200,110* 238,120 250,140 300,138 400,146* 400,190* 200,190*", BRASS_SHADE),
            ("250,70* 300,84* 312,112 290,104 270,90 246,88", BRASS_LIGHT),
        ),
        path("226,112* 250,100 284,104 304,116* 280,126 248,128", PATINA),
    )
    eye_ = eye(
        figure,
        'eye_front',
        262,
        108,
        17,
        17,
        look=(3, 0),
        pupil=9,
        iris=TIDE[1],
        iris_below=TIDE[2],
        lid=0.20,
        lid_colour=BRASS_SHADE,
        tilt=-1,
        lash=DARK_BRASS,
        lash_width=4,
        rim=3,
    )
    ring = '<ellipse cx="262" cy="108" rx="18.5" ry="18.5" fill="none" stroke="%s" stroke-width="5"/>' % BRASS_SHADE
    figure.part('head', (244, 146), crest, low, face, ring, eye_)
    return figure


if __name__ == '__main__':
    make().write(BACK_TO_FRONT)
