"""Grum, stoker: mole, goggles, coal scarf, shovel with live coals."""

from cast.kit.elements import ellipse, line, mix, path
from cast.kit.face import eye, mouth
from cast.kit.figure import Figure
from cast.kit.knots import limb, placed, through
from cast.kit.limbs import arm, boot
from palette import DUSK, EMBER, GLIM, INK, NIGHT, PAPER, ROSE, TIDE, WOOD

FUR = mix(DUSK[0], DUSK[1], 0.62)
FUR_SHADE = mix(DUSK[0], NIGHT[2], 0.2)
FUR_LIGHT = mix(DUSK[1], DUSK[2], 0.35)
PINK = ROSE[2]
PINK_SHADE = mix(ROSE[1], ROSE[2], 0.4)
PINK_LIGHT = mix(ROSE[2], PAPER[2], 0.4)
LEATHER = mix(WOOD[1], WOOD[2], 0.35)
LEATHER_SHADE = mix(WOOD[0], WOOD[1], 0.6)
LEATHER_LIGHT = WOOD[2]
SCARF = NIGHT[1]
SCARF_SHADE = NIGHT[0]
VEST = PAPER[1]
VEST_SHADE = PAPER[0]


def digger(figure, x, y, angle, s=1, flip=1):
    """Broad digging hand with blunt claws."""
    q = lambda k: placed(k, x, y, angle, s * flip, s)
    claws = ''.join(
        path(limb(q(k), [9 * s, 8 * s, 4 * s]), PAPER[1])
        for k in ('-20,26 -24,38 -22,48', '-7,34 -8,46 -5,56', '7,34 8,46 11,55', '19,26 23,36 26,44')
    )
    svg = claws
    svg += figure.form(
        q('-20,-10 -29,14 -22,34 0,42 22,34 28,12 18,-10'),
        PINK,
        (q('-40,-20* -12,-20* -18,14 -6,32 20,34 40,30* 40,60* -40,60*'), PINK_SHADE),
    )
    return svg


def make():
    figure = Figure('grum', 'Grum, stoker: mole, goggles, coal scarf, shovel with live coals')
    figure.part('tail', (96, 520), path(limb("130,540 84,566 46,562 22,540", [20, 17, 12, 7]), PINK_SHADE))
    figure.part(
        'arm_back',
        (264, 388),
        *arm(
            figure,
            'back',
            (264, 392),
            (306, 424),
            (334, 420),
            (58, 54, 44),
            mix(FUR, FUR_SHADE, 0.5),
            FUR_SHADE,
            figure.form(placed('-16,-18 6,-24 24,-12 24,12 6,22 -16,18', 342, 418), PINK_SHADE),
        )
    )
    BT, BTS = mix(WOOD[0], WOOD[1], 0.5), WOOD[0]

    def leg(x, y, k):
        d = lambda colour: mix(colour, INK, k)
        return boot(figure, x, y, d(BT), d(BTS), d(mix(WOOD[0], INK, 0.3)), d(LEATHER), d(NIGHT[2]), d(NIGHT[1]))

    figure.part('leg_back', (230, 524), leg(236, 594, 0.3))
    figure.part('leg_front', (146, 524), leg(142, 600, 0))
    figure.part(
        'body',
        (188, 524),
        figure.form(
            "188,330 268,360 306,440 288,520 188,552 88,520 70,440 108,360",
            FUR,
            ("40,320* 110,340* 96,440 118,530 190,560* 40,570*", FUR_SHADE),
        ),
    )
    figure.part(
        'clothes',
        (188, 524),
        # vest and leather apron
        figure.form(
            "112,360 188,340 264,360 300,420 300,500 188,540 76,500 78,420",
            VEST,
            ("40,340* 112,340* 94,420 106,520* 40,520*", VEST_SHADE),
            ("90,390* 140,398 200,402 260,394 310,380* 310,396* 260,412 200,420 140,416 80,406*", EMBER[0]),
            ("70,436* 130,446 200,450 260,444 320,430* 320,448* 260,462 200,468 130,464 70,454*", EMBER[0]),
        ),
        figure.form(
            "142,420*10 258,420*10 276,456 304,486 300,548*20 250,566 190,570 126,564 80,546*20 78,490 118,456",
            LEATHER,
            ("30,600* 128,590 122,520 126,450 150,400* 30,400*", LEATHER_SHADE),
            ("282,440* 330,440* 330,590* 284,580* 290,510", LEATHER_LIGHT),
        ),
        figure.form("148,352* 164,346* 160,430*4 144,430*4", LEATHER_SHADE),
        figure.form("236,346* 252,352* 256,430*4 240,430*4", LEATHER),
        figure.form("168,470*6 244,470*6 240,520*14 172,520*14", LEATHER_SHADE),
        line("160,470 250,470", LEATHER_LIGHT, 5),
        # coal scarf with an ember edge
        figure.form(
            "216,368* 254,360* 270,404 278,458*7 256,466 232,466*7 228,420",
            SCARF,
            ("200,360* 234,360* 244,480* 200,480*", SCARF_SHADE),
            ("210,430* 290,420* 292,438* 210,448*", EMBER[1]),
        ),
        figure.form(
            "96,352 114,324 188,316 262,324 284,350 268,382 188,400 108,384",
            SCARF,
            ("80,320* 120,348 188,358 256,346 300,320* 290,300* 80,300*", SCARF_SHADE),
            ("90,366* 130,378 188,384 250,378 290,358* 290,370* 250,392 188,398 130,392 90,380*", EMBER[0]),
        ),
    )
    skull = "176,152 236,160 282,196 300,248 292,304 254,340 188,350 120,342 80,308 68,252 84,200 124,164"
    face = figure.subpart(
        'face',
        (188, 344),
        figure.form(
            skull,
            FUR,
            ("30,120* 118,150* 94,210 92,268 126,318 190,338 262,336* 262,380* 30,380*", FUR_SHADE),
            ("258,160* 330,180* 330,260* 292,250 282,210", FUR_LIGHT),
        ),
        # snout
        figure.form(
            "176,284 196,254 240,244 290,252 326,268 332,288 308,306 262,318 212,316 184,304",
            FUR_LIGHT,
            ("170,298* 214,308 264,306 310,290 340,276* 350,330* 170,340*", FUR),
        ),
        figure.form(
            "298,256 318,248 340,258 344,278 328,294 306,288 296,272",
            PINK,
            ("290,276* 320,284 350,266* 350,310* 290,310*", PINK_SHADE),
        ),
        ellipse(326, 262, 7, 4, PINK_LIGHT, 20),
    )
    eye_front = eye(
        figure,
        'eye_front',
        190,
        246,
        14,
        15,
        look=(2, 1),
        pupil=10.5,
        lid=0.16,
        lid_colour=FUR_SHADE,
        tilt=-1,
        lash=INK,
        angle=-3,
        lash_width=4,
        rim=3,
    )
    eye_back = eye(
        figure,
        'eye_back',
        262,
        238,
        11,
        14,
        look=(2, 1),
        pupil=8.5,
        lid=0.16,
        lid_colour=FUR_SHADE,
        tilt=1,
        lash=INK,
        angle=3,
        lash_width=4,
        rim=3,
    )
    bf = figure.subpart('brow_front', (184, 224), path(limb("160,232 184,218 210,226", [9, 15, 11]), NIGHT[1]))
    bb = figure.subpart('brow_back', (264, 216), path(limb("248,220 264,212 280,220", [9, 13, 8]), NIGHT[1]))

    def lens(cx, cy, rx, ry):
        e = lambda f: through((cx, cy - ry * f), (cx + rx * f, cy), (cx, cy + ry * f), (cx - rx * f, cy))
        svg = figure.form(
            e(1),
            GLIM[1],
            (
                through(
                    (cx - 60, cy - 60, '*'),
                    (cx - rx * 0.35, cy - 60, '*'),
                    (cx - rx * 0.35, cy + 60, '*'),
                    (cx - 60, cy + 60, '*'),
                ),
                GLIM[0],
            ),
        )
        svg += figure.form(
            e(0.70),
            TIDE[1],
            (placed('-60,8* 60,-20* 60,60* -60,60*', cx, cy), TIDE[0]),
            (placed('-4,-40* 8,-40* -12,40* -24,40*', cx, cy), TIDE[2]),
        )
        return svg

    hat = figure.subpart(
        'hat',
        (190, 190),
        figure.form("66,232 74,206 130,186 200,180 262,184 298,206 302,226 262,206 200,202 130,208 84,226", WOOD[0]),
        lens(166, 186, 38, 34),
        lens(250, 180, 30, 31),
        figure.form(limb("200,180 210,176 222,178", [12, 12, 12]), GLIM[0]),
    )
    lips = mouth(
        figure,
        "306,298 288,310 262,316 234,312 214,300",
        14,
        24,
        jaw=FUR,
        dx=-3,
        rest=path(limb("306,298 288,310 262,316 234,312 214,300", [4, 5, 5, 4]), NIGHT[0])
        + path("264,315* 280,312* 279,327*4 266,329*4", PAPER[2]),
    )
    figure.part('head', (188, 348), face, eye_back, eye_front, bb, bf, lips, hat)
    figure.part(
        'arm_front',
        (104, 392),
        *arm(figure, 'front', (106, 394), (74, 440), (88, 484), (64, 60, 48), FUR, FUR_SHADE, digger(figure, 90, 492, -4, 1.05))
    )
    figure.part(
        'prop',
        (342, 418),
        line("342,350 342,500", WOOD[1], 13),
        line("345,350 345,500", WOOD[2], 5),
        line("322,340 342,346 362,340", WOOD[1], 13),
        figure.glow(344, 560, 60, 0.75),
        figure.form(
            "330,486*4 354,486*4 358,506 380,514*8 378,574 342,604 306,574 304,514*8 326,506",
            mix(DUSK[1], DUSK[2], 0.3),
            ("290,480* 324,480* 322,560 342,610* 290,610*", DUSK[0]),
            ("364,500* 400,500* 400,600* 352,606* 368,560", DUSK[2]),
        ),
        figure.form(
            "316,556 326,540 340,544 350,534 364,542 370,558 356,574 342,582 326,574",
            EMBER[1],
            ("300,560* 330,560* 340,590* 300,590*", EMBER[0]),
            ("338,548 352,542 360,554 348,562", GLIM[2]),
        ),
        figure.form(
            placed('-20,-14 0,-22 20,-13 22,4 8,17 -16,14', 342, 416),
            PINK,
            ("300,420 342,430 380,416 380,450* 300,450*", PINK_SHADE),
        ),
    )
    return figure


if __name__ == '__main__':
    make().write()
