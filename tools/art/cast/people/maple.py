"""Maple, baker: hedgehog with flour on the spines, red apron, tray of moon buns."""

from cast.kit.elements import ellipse, group, line, mix, path
from cast.kit.face import eye, mouth
from cast.kit.figure import Figure
from cast.kit.knots import limb, placed, spikes
from cast.kit.limbs import arm, foot, hand
from cast.kit.trinkets import moon, star
from palette import DUSK, EMBER, GLIM, INK, NIGHT, PAPER, ROSE, WOOD

SPINES = WOOD[1]
SPINES_SHADE = mix(WOOD[0], WOOD[1], 0.25)
SPINES_LIGHT = mix(WOOD[1], WOOD[2], 0.55)
SKIN = mix(WOOD[2], PAPER[1], 0.62)
SKIN_SHADE = mix(WOOD[2], PAPER[0], 0.35)
SKIN_LIGHT = PAPER[1]
APRON = mix(EMBER[0], EMBER[1], 0.45)
APRON_SHADE = EMBER[0]
APRON_LIGHT = EMBER[1]
FLOUR = PAPER[2]


def make(night=False):
    figure = (
        Figure('nightgown', 'Maple before the first bake: nightshirt with stars, long cap, candle')
        if night
        else Figure('maple', 'Maple, baker: hedgehog with flour on the spines, red apron, tray of moon buns')
    )
    if night:
        BL, BLS, CU, CUS = mix(DUSK[1], DUSK[2], 0.55), mix(DUSK[1], DUSK[0], 0.1), PAPER[2], PAPER[0]
    else:
        BL, BLS, CU, CUS = PAPER[1], PAPER[0], FLOUR, PAPER[0]
    figure.part(
        'tail',
        (170, 480),
        figure.form(
            spikes(
                190, 410, 156, 150, 100, 232, 6, 0.20, "230,300* 220,540*", tip=5, jitter=(-0.10, -0.03, 0.02, 0.02, 0.0, -0.04)
            ),
            SPINES_SHADE,
        ),
        figure.form(spikes(196, 412, 130, 126, 104, 236, 5, 0.20, "230,310* 220,530*", tip=5), SPINES),
    )
    figure.part(
        'arm_back',
        (244, 382),
        *arm(
            figure,
            'back',
            (240, 384),
            (286, 412),
            (322, 374),
            (44, 40, 34),
            mix(BL, BLS, 0.7),
            mix(BLS, DUSK[0] if night else WOOD[2], 0.35),
            figure.form(placed('-16,-14 6,-20 20,-8 18,10 4,18 -14,14', 330, 362), SKIN_SHADE),
            cuff=CUS,
        )
    )
    SH, SHS = mix(WOOD[0], WOOD[1], 0.55), WOOD[0]
    figure.part(
        'leg_back', (226, 516), foot(figure, 226, 594, mix(SH, INK, 0.3), mix(SHS, INK, 0.35), mix(SKIN_SHADE, INK, 0.3))
    )
    figure.part('leg_front', (162, 516), foot(figure, 158, 600, SH, SHS, SKIN_SHADE))
    figure.part('body', (194, 510), figure.form("194,320 244,344 268,420 262,500 196,534 130,506 120,420 146,344", SKIN))
    if night:
        figure.part(
            'clothes',
            (194, 510),
            figure.form(
                "140,334 194,318 248,334 272,410 292,536*14 244,556 190,560 136,556 90,536*14 112,410",
                BL,
                ("50,300* 140,300* 128,420 140,580* 50,580*", BLS),
                ("262,340* 320,340* 320,580* 276,570* 268,440", mix(DUSK[2], PAPER[2], 0.12)),
                *[
                    star(*k)
                    for k in (
                        (168, 430, 12, 8, PAPER[2]),
                        (232, 400, 9, 0, PAPER[2]),
                        (214, 478, 13, -8, PAPER[2]),
                        (250, 516, 9, 6, PAPER[2]),
                        (154, 508, 9, 0, PAPER[2]),
                    )
                ],
                ("60,528* 136,546 190,550 244,546 310,526* 310,580* 60,580*", PAPER[2]),
                ("60,528* 136,546* 140,580* 60,580*", PAPER[0])
            ),
            line("198,352 202,410", BLS, 4),
            ellipse(208, 366, 6, 6, PAPER[2]),
            ellipse(210, 390, 6, 6, PAPER[2]),
            figure.form(
                "142,336 158,318 194,310 232,318 248,334 234,352*6 216,344*3 198,358*6 178,346*3 158,354*6",
                PAPER[2],
                ("120,300* 154,332 196,338 236,330 270,300*", PAPER[0]),
            ),
        )
    else:
        figure.part(
            'clothes',
            (194, 510),
            figure.form(
                "140,334 194,318 248,334 272,410 282,530*14 240,546 190,550 140,546 104,530*14 114,410",
                BL,
                ("80,300* 140,300* 128,420 136,560* 80,560*", BLS),
                ("120,290* 150,326 200,336 250,320 270,290*", BLS),
            ),
            figure.form(
                "164,380*8 248,380*8 256,420 276,450 280,520*16 236,536 190,536 140,518*16 142,450 160,420",
                APRON,
                ("100,560* 162,560 172,500 160,440 178,370* 100,370*", APRON_SHADE),
                ("264,430* 300,430* 300,540* 266,540*", APRON_LIGHT),
            ),
            figure.form("166,396* 160,344* 172,338* 180,396*", APRON),
            figure.form("232,396* 236,340* 246,346* 250,396*", APRON),
            figure.form("184,456*5 246,456*5 242,494*14 188,494*14", APRON_SHADE),
            moon(216, 424, 17, 24, PAPER[1]),
        )
    ear_f = figure.subpart(
        'ear_front',
        (118, 178),
        figure.form(
            "128,196 104,190 94,166 106,146 130,146 146,164", SKIN, ("130,186 114,182 108,166 118,156 134,162", ROSE[1])
        ),
    )
    ear_b = figure.subpart('ear_back', (252, 160), figure.form("236,170 238,142 258,134 274,146 268,172", SKIN_SHADE))
    outer = spikes(
        176,
        222,
        146,
        142,
        112,
        318,
        9,
        0.22,
        "260,190* 200,300*",
        tip=5,
        jitter=(-0.02, 0.0, 0.02, 0.03, 0.02, -0.02, 0.03, 0, -0.04),
    )
    spines = [
        figure.form(outer, SPINES_SHADE)
        if night
        else figure.form(
            outer,
            SPINES_SHADE,
            (
                "40,180* 64,190 78,166 96,172 104,142 126,146 140,116 166,126 180,104 206,118 226,108 250,128 "
                "300,120* 300,40* 40,40*",
                FLOUR,
            ),
            ("40,190* 40,60* 110,60* 90,120 66,150", PAPER[0]),
        ),
        figure.form(
            spikes(182, 222, 120, 114, 118, 312, 8, 0.22, "250,190* 200,300*", tip=5, jitter=(0, 0.03, -0.02, 0.03)), SPINES
        ),
        figure.form(spikes(190, 222, 96, 92, 150, 310, 6, 0.22, "240,190* 200,260*"), SPINES_LIGHT),
    ]
    flour = []
    face = figure.subpart(
        'face',
        (194, 316),
        figure.form(
            "184,156 206,168*10 232,154 268,180 280,222 274,268 240,304 196,316 150,308 116,276 110,226 132,178",
            SKIN,
            ("90,200* 126,190 124,240 150,288 196,302 250,292 290,250* 290,340* 90,340*", SKIN_SHADE),
        ),
        figure.form(
            "200,262 216,238 250,230 286,232 308,226 316,240 302,266 272,288 236,292 210,282",
            SKIN_LIGHT,
            ("190,276* 240,280 284,264 312,238 330,300* 190,310*", SKIN_SHADE),
        ),
        figure.form("296,226 308,214 324,220 326,236 314,246 300,240", INK),
        ellipse(314, 224, 6, 3.5, DUSK[2], 16),
        ellipse(158, 264, 20, 12, ROSE[2], opacity=".7"),
    )
    eye_front = eye(
        figure,
        'eye_front',
        180,
        222,
        21,
        26,
        look=(5, 1),
        iris=WOOD[1],
        iris_below=WOOD[2],
        lid=0.10,
        lid_colour=SKIN_SHADE,
        tilt=0,
        lash=WOOD[0],
        angle=-4,
    )
    eye_back = eye(
        figure,
        'eye_back',
        250,
        212,
        15,
        22,
        look=(3, 1),
        iris=WOOD[1],
        iris_below=WOOD[2],
        lid=0.10,
        lid_colour=SKIN_SHADE,
        tilt=0,
        lash=WOOD[0],
        angle=5,
    )
    bf = figure.subpart('brow_front', (176, 184), path(limb("158,190 176,180 194,186", [6, 9, 7]), SPINES_SHADE))
    bb = figure.subpart('brow_back', (252, 178), path(limb("240,182 252,176 264,180", [6, 8, 5]), SPINES_SHADE))
    lips = mouth(figure, "300,250 286,264 264,270 244,266 230,254", 14, 24, jaw=SKIN_SHADE, dx=-3)
    hat = ''
    if night:
        hat = figure.subpart(
            'hat',
            (200, 150),
            '<g transform="translate(0 6)">',  # long cap that falls down the back
            figure.form(
                "112,168* 112,120 90,124 70,160 62,232*6 40,232*6 42,160 72,102 128,72 190,64 244,84 276,150* 200,140",
                BL,
                ("20,260* 20,80* 130,60* 150,84 140,120 146,180* 108,180* 106,130 84,140 70,180 66,250*", BLS),
            ),
            figure.form(
                "50,222 68,228 76,246 66,264 46,268 30,256 30,236",
                PAPER[2],
                ("20,220* 44,220* 42,246 60,270* 20,280*", PAPER[0]),
            ),
            figure.form(
                "104,166 122,148 160,138 204,132 246,136 278,148 290,162 280,174 240,164 200,160 160,166 124,182 108,180",
                PAPER[2],
                ("90,170* 130,164 200,150 290,166* 300,190* 90,200*", PAPER[0]),
            ),
            '</g>',
        )
    figure.part('head', (194, 330), *spines, *flour, ear_b, ear_f, face, eye_back, eye_front, bb, bf, lips, hat)
    figure.part(
        'arm_front',
        (150, 386),
        *arm(
            figure,
            'front',
            (150, 388),
            (122, 434),
            (138, 478),
            (46, 42, 36),
            BL,
            BLS,
            hand(figure, 140, 478, -10, SKIN, SKIN_SHADE, 0.95),
            cuff=CU,
            cuff_shade=CUS,
        )
    )
    if night:
        figure.part(
            'prop',
            (330, 360),
            figure.glow(334, 262, 84, 0.85),
            figure.form(
                "334,232*3 346,254 342,270 334,276 325,270 322,254", GLIM[1], ("334,250 339,262 334,272 329,262", PAPER[2])
            ),
            line("334,270 334,282", NIGHT[1], 4),
            figure.form(
                "318,280*5 350,280*5 352,336* 316,336*",
                PAPER[1],
                ("300,270* 328,270* 328,340* 300,340*", PAPER[0]),
                path("340,278* 352,278* 352,306 346,312 341,304", PAPER[2]),
            ),
            '<ellipse cx="386" cy="326" rx="12" ry="11" fill="none" stroke="%s" stroke-width="6"/>' % GLIM[0],
            figure.form("284,324*5 384,324*5 370,346*10 298,346*10", GLIM[1], ("270,320* 316,320* 316,350* 270,350*", GLIM[0])),
            figure.form(placed('-14,-6 0,-12 16,-8 17,4 4,12 -12,8', 334, 354), SKIN),
        )
        return figure

    # tray of moon buns
    def bun(x, y, s=1):
        return group(
            [
                figure.form(
                    placed('-24,6 -22,-12 0,-20 22,-12 24,6 0,12', x, y, 0, s, s),
                    GLIM[1],
                    (placed('-30,-20* -10,-20* -8,0 4,14* -30,20*', x, y, 0, s, s), GLIM[0]),
                ),
                moon(x + 3, y - 6, 9 * s, 30, PAPER[2]),
            ]
        )

    figure.part(
        'prop',
        (330, 360),
        figure.glow(334, 312, 84, 0.7),
        bun(308, 322),
        bun(358, 322),
        bun(333, 300),
        figure.form(
            "272,328*6 396,328*6 384,346*8 284,346*8",
            mix(DUSK[1], DUSK[0], 0.3),
            ("350,320* 400,320* 400,350* 350,350*", DUSK[1]),
        ),
        figure.form(placed('-14,-6 0,-12 16,-8 17,4 4,12 -12,8', 334, 354), SKIN),
    )
    return figure


if __name__ == '__main__':
    make().write()
    make(True).write()
