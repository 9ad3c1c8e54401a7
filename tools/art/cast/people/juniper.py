"""Juniper, roofer: goat, coil of rope, ember kerchief."""

import re

from cast.kit.elements import ellipse, group, line, mix, path, rect
from cast.kit.face import eye, mouth
from cast.kit.figure import Figure
from cast.kit.knots import limb, num, placed
from cast.kit.limbs import arm, hand
from palette import DUSK, EMBER, GLIM, INK, MOSS, NIGHT, PAPER, ROSE, WOOD

FUR = mix(DUSK[2], DUSK[1], 0.12)
FUR_SHADE = mix(DUSK[1], DUSK[2], 0.30)
WHITE = PAPER[2]
WHITE_SHADE = PAPER[0]
HORN = mix(WOOD[1], WOOD[2], 0.45)
HORN_SHADE = mix(WOOD[0], WOOD[1], 0.7)
VEST = mix(MOSS[1], MOSS[0], 0.15)
VEST_SHADE = mix(MOSS[0], NIGHT[1], 0.12)
VEST_LIGHT = mix(MOSS[1], MOSS[2], 0.45)
TROUSERS = mix(DUSK[0], NIGHT[2], 0.4)
TROUSERS_SHADE = mix(NIGHT[1], NIGHT[2], 0.5)
LEATHER = mix(WOOD[1], WOOD[2], 0.3)
LEATHER_SHADE = mix(WOOD[0], WOOD[1], 0.5)
LEATHER_LIGHT = WOOD[2]
KERCHIEF = EMBER[1]
KERCHIEF_SHADE = EMBER[0]
ROPE = mix(WOOD[2], PAPER[0], 0.6)
ROPE_SHADE = WOOD[2]
ROPE_LIGHT = PAPER[1]


def horn(figure, knots, w, colour, shade, rings):
    d = limb(knots, w)
    return figure.form(d, colour, *[line('%f,%f %f,%f %f,%f' % r, shade, 4.5) for r in rings])


def make():
    figure = Figure('juniper', 'Juniper, roofer: goat, coil of rope, ember kerchief')
    figure.part(
        'tail',
        (136, 470),
        figure.form(
            "150,440 146,478 112,482 86,462 74,430*7 96,432 122,436", FUR, ("160,500* 112,476 88,446 60,420* 60,500*", FUR_SHADE)
        ),
    )
    figure.part(
        'arm_back',
        (244, 352),
        *arm(
            figure,
            'back',
            (242, 354),
            (288, 396),
            (326, 376),
            (50, 46, 38),
            mix(VEST, VEST_SHADE, 0.5),
            VEST_SHADE,
            figure.form(placed('-15,-16 6,-20 22,-10 20,12 4,20 -14,15', 336, 372), FUR_SHADE),
            cuff=VEST,
            cuff_shade=VEST_SHADE,
            cuff_length=12,
        )
    )

    def leg(x, y, k):
        d = lambda colour: mix(colour, INK, k)
        return group(
            [
                figure.form(
                    placed('-27,-116* 27,-116* 22,-34* -22,-34*', x, y),
                    d(TROUSERS),
                    (placed('-40,-120* -8,-120* -6,-20* -40,-20*', x, y), d(TROUSERS_SHADE)),
                ),
                figure.form(
                    placed('-22,-40 0,-44 20,-40 27,-18 -26,-16', x, y),
                    d(WHITE),
                    (placed('-40,-50* -8,-50* -8,0* -40,0*', x, y), d(WHITE_SHADE)),
                ),
                figure.form(
                    placed('-24,-24*4 22,-26*4 40,0*5 10,0*3 6,-10*2 2,0*3 -28,0*5', x, y),
                    d(HORN_SHADE),
                    (placed('-40,-30* -8,-30* -10,10* -40,10*', x, y), d(WOOD[0])),
                ),
            ]
        )

    figure.part('leg_back', (220, 500), leg(222, 594, 0.3))
    figure.part('leg_front', (158, 500), leg(154, 600, 0))
    figure.part('body', (190, 500), figure.form("190,280 234,322 250,420 244,498 190,512 134,498 130,420 146,322", FUR))
    figure.part(
        'clothes',
        (190, 500),
        figure.form(
            "126,440* 248,440* 258,490 256,524*10 214,528 198,514*5 184,530 122,526*10 120,486",
            TROUSERS,
            ("80,420* 146,420* 140,560* 80,560*", TROUSERS_SHADE),
            ("190,470* 200,470* 204,540* 186,540*", TROUSERS_SHADE),
        ),
        # work shirt and roofer's harness
        figure.form(
            "134,326 190,312 240,326 254,380 252,468 190,476 122,468 124,380",
            VEST,
            ("60,320* 146,320* 140,400 144,490* 60,490*", VEST_SHADE),
            ("242,320* 290,320* 290,490* 246,490* 244,400", VEST_LIGHT),
        ),
        path(limb("146,330 176,400 240,462", [15, 15, 15]), LEATHER),
        path(limb("236,334 204,400 136,462", [15, 15, 15]), LEATHER_SHADE),
        ellipse(190, 408, 14, 14, GLIM[0]),
        ellipse(191, 406, 7, 7, GLIM[2]),
        # belt with slates and a buckle
        figure.form("120,456* 254,456* 256,482*4 118,482*4", LEATHER, ("100,450* 146,450* 146,490* 100,490*", LEATHER_SHADE)),
        figure.form("204,454*4 232,454*4 232,486*4 204,486*4", GLIM[0]),
        figure.form("211,462*2 225,462*2 225,478*2 211,478*2", HORN_SHADE),
        figure.form("140,474*4 178,474*4 180,514*8 138,514*8", LEATHER_LIGHT, ("130,460* 152,460* 152,520* 130,520*", LEATHER)),
        # kerchief
        figure.form(
            "134,322 146,302 190,294 236,302 246,322 230,342 190,354 150,344",
            KERCHIEF,
            ("110,290* 144,318 190,326 236,314 260,290* 250,280* 110,280*", KERCHIEF_SHADE),
        ),
    )
    horn_b = horn(
        figure,
        "238,150 254,100 240,62 204,48",
        [34, 32, 24, 12],
        HORN_SHADE,
        WOOD[0],
        ((226, 122, 242, 128, 260, 124), (228, 96, 242, 98, 262, 90)),
    )
    horn_f = horn(
        figure,
        "176,150 182,98 152,56 104,52 76,84",
        [42, 40, 34, 26, 10],
        HORN,
        HORN_SHADE,
        (
            (158, 126, 178, 134, 200, 128),
            (160, 104, 178, 106, 200, 94),
            (150, 86, 164, 80, 178, 62),
            (128, 76, 134, 66, 134, 46),
        ),
    )
    ear_f = figure.subpart(
        'ear_front',
        (112, 196),
        figure.form(
            "126,182 96,176 54,190 28,222*9 56,240 96,232 128,216",
            FUR,
            ("116,196 90,192 60,206 46,222 72,226 106,214", ROSE[2]),
            ("20,224 56,232 100,224 130,210 140,250* 20,260*", FUR_SHADE),
        ),
    )
    ear_b = figure.subpart('ear_back', (264, 182), figure.form("254,170 282,162 310,172 326,194*8 300,204 268,200", FUR_SHADE))
    skull = "186,136 236,146 266,178 276,222 286,262 268,292 230,310 186,312 146,300 116,262 106,214 116,170 146,144"
    beard = figure.form(
        "196,296 232,304 262,296 262,322 246,348 232,372*6 216,346 202,336*4 196,318",
        WHITE,
        ("190,290* 214,300 220,330 232,380* 190,380*", WHITE_SHADE),
    )
    face = figure.subpart(
        'face',
        (190, 306),
        beard,
        figure.form(skull, FUR, ("80,130* 136,140* 122,200 134,260 170,300 190,330* 80,330*", FUR_SHADE)),
        # long pale nose
        figure.form(
            "220,196 236,186 252,200 268,218 298,234 308,262 294,290 256,304 218,298 200,276 208,236",
            WHITE,
            ("190,282* 224,290 262,290 294,272 312,246* 330,320* 190,320*", WHITE_SHADE),
        ),
        figure.form("278,236 292,230 306,242 306,256 292,262 282,250", ROSE[1]),
        # forelock
        figure.form(
            "150,150 168,124 200,118 230,130 240,152 234,182*5 220,164*3 212,190*6 198,166*3 182,182*6 172,164*3 154,174*5",
            WHITE,
            ("130,140* 168,140 178,200* 130,200*", WHITE_SHADE),
        ),
    )

    def geye(id, cx, cy, rx, ry, pw, **k):
        e = eye(figure, id, cx, cy, rx, ry, pupil=1, highlight=0, **k)
        # a goat's level pupil, a little startled
        px = cx + k['look'][0]
        py = cy + k['look'][1]
        pup = ellipse(px, py, pw * 1.24, ry * 0.66, GLIM[1])
        pup += rect(px - pw, py - pw * 0.62, pw * 2, pw * 1.24, pw * 0.6, INK)
        pup += ellipse(px + pw * 0.4, py - pw * 0.3, pw * 0.28, pw * 0.26, PAPER[2])
        return re.sub(r'<ellipse cx="%s" cy="%s" rx="1" ry="1.1" fill="%s"/>' % (num(px), num(py), INK), pup, e)

    eye_front = geye(
        'eye_front', 170, 214, 24, 27, 14, look=(4, 1), lid=0.13, lid_colour=FUR_SHADE, tilt=-2, lash=NIGHT[1], angle=-4
    )
    eye_back = geye(
        'eye_back', 258, 204, 15, 22, 9.5, look=(2, 1), lid=0.13, lid_colour=FUR_SHADE, tilt=1, lash=NIGHT[1], angle=4
    )
    lips = mouth(
        figure,
        "298,268 282,282 258,286 236,280 222,268",
        12,
        20,
        jaw=WHITE_SHADE,
        teeth=7,
        dx=-3,
        rest=path(limb("298,266 284,280 258,285 234,279 218,264", [4, 5, 5, 4]), WOOD[0])
        + path("248,283* 262,283* 261,296*4 249,296*4", PAPER[2])
        + line("249,297 261,297", WHITE_SHADE, 2.5),
    )
    bf = figure.subpart('brow_front', (168, 176), path(limb("146,186 166,174 190,180", [6, 10, 7]), NIGHT[2]))
    figure.part('head', (190, 306), ear_b, horn_b, horn_f, ear_f, face, eye_back, eye_front, bf, lips)
    figure.part(
        'arm_front',
        (142, 354),
        *arm(
            figure,
            'front',
            (142, 356),
            (110, 408),
            (122, 458),
            (54, 48, 40),
            VEST,
            VEST_SHADE,
            hand(figure, 123, 459, -6, FUR, FUR_SHADE, 1.02),
            cuff=VEST_LIGHT,
            cuff_shade=VEST,
            cuff_length=12,
        )
    )

    # coil of rope with an iron hook
    def ring(x, y, rx, ry, colour, w):
        return (
            '<ellipse cx="%s" cy="%s" rx="%s" ry="%s" fill="none" stroke="%s" stroke-width="%s" transform="rotate(%s %s %s)"/>'
            % (x, y, rx, ry, colour, w, 6, x, y)
        )

    figure.part(
        'prop',
        (338, 372),
        line("352,470 376,494 384,530", ROPE_SHADE, 9),
        line("384,530 386,552 372,562 362,550", DUSK[2], 8),
        ring(330, 428, 34, 62, ROPE_SHADE, 12),
        ring(344, 430, 34, 62, ROPE, 12),
        ring(337, 426, 34, 60, ROPE_LIGHT, 6),
        ring(352, 428, 32, 58, ROPE_SHADE, 5),
        figure.form(
            "316,470*6 366,464*6 370,486*6 320,492*6",
            ROPE,
            line("318,478 368,472", ROPE_SHADE, 4),
            line("320,486 370,480", ROPE_SHADE, 3),
        ),
        figure.form(
            placed('-17,-14 0,-20 18,-12 20,4 7,16 -14,13', 338, 370),
            FUR,
            ("300,374 338,382 370,370 370,410* 300,410*", FUR_SHADE),
        ),
    )
    return figure


if __name__ == '__main__':
    make().write()
