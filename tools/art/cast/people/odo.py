"""Odo, night fisher: otter, yellow oilskin hat, a bucket of lamp fish."""

from cast.kit.elements import ellipse, group, line, mix, path, rect
from cast.kit.face import eye, mouth
from cast.kit.figure import Figure
from cast.kit.knots import limb, placed
from cast.kit.limbs import arm, hand
from cast.kit.trinkets import button, moon, star
from palette import DUSK, EMBER, GLIM, INK, NIGHT, PAPER, ROSE, TIDE, WOOD

FUR = WOOD[1]
FUR_SHADE = mix(WOOD[0], WOOD[1], 0.3)
FUR_LIGHT = mix(WOOD[1], WOOD[2], 0.5)
MUZZLE = mix(WOOD[2], PAPER[0], 0.62)
MUZZLE_SHADE = mix(WOOD[2], PAPER[0], 0.18)
YELLOW = mix(GLIM[1], GLIM[2], 0.55)
COL = mix(TIDE[1], TIDE[0], 0.2), TIDE[0], mix(TIDE[1], TIDE[2], 0.5), GLIM[1], mix(GLIM[0], GLIM[1], 0.25)


def little_lantern(figure, x, y, s, colour, shade, light):
    """A paper lantern hanging from x, y."""
    k = lambda q: placed(q, x, y, 0, s, s)
    return group(
        [
            figure.glow(x, y + 18 * s, 30 * s, 0.55),
            path(k('-8,2*2 8,2*2 8,8*2 -8,8*2'), WOOD[0]),
            figure.form(
                k('-9,7 -19,18 -9,30 9,30 19,18 9,7'),
                colour,
                (k('-30,0* -7,0* -10,18 -7,40* -30,40*'), shade),
                (k('4,0* 14,0* 14,40* 4,40* 8,18'), light),
            ),
            path(k('-7,28*2 7,28*2 7,33*2 -7,33*2'), WOOD[0]),
        ]
    )


def make(festive=False):
    figure = (
        Figure('festival_hat', 'Odo at the Lantern Regatta: paper boat hat, rose jacket, a string of little lanterns')
        if festive
        else Figure('odo', 'Odo, night fisher: otter, yellow oilskin hat, a bucket of lamp fish')
    )
    if festive:
        JU, JUS, JUL, YE, YES = ROSE[1], ROSE[0], mix(ROSE[1], ROSE[2], 0.55), mix(TIDE[1], TIDE[2], 0.2), TIDE[0]
    else:
        JU, JUS, JUL, YE, YES = COL
    figure.part(
        'tail',
        (142, 500),
        figure.form(
            limb("150,492 106,546 60,580 14,578", [66, 58, 40, 16]),
            FUR,
            (limb("150,530 100,582 50,606 0,604", [66, 58, 40, 30]), FUR_SHADE),
        ),
    )
    figure.part(
        'arm_back',
        (240, 362),
        *arm(
            figure,
            'back',
            (238, 364),
            (284, 404),
            (318, 446),
            (48, 44, 38),
            mix(JU, JUS, 0.4),
            JUS,
            figure.form(placed('-16,-12 8,-16 20,-2 16,16 0,22 -16,14', 324, 458), FUR_SHADE),
            cuff=JU,
            cuff_shade=JUS,
        )
    )
    BT, BTS = mix(NIGHT[2], DUSK[0], 0.7), NIGHT[2]

    def leg(x, y, k):
        d = lambda colour: mix(colour, INK, k)
        return group(
            [
                figure.form(
                    placed('-29,-116* 29,-116* 27,-36* -27,-36*', x, y),
                    d(YE),
                    (placed('-40,-120* -8,-120* -8,-30* -40,-30*', x, y), d(YES)),
                ),
                figure.form(
                    placed('-30,-50*6 0,-46 30,-50*6 28,-34 52,-26 62,-10 57,0*7 -26,0*7', x, y),
                    d(BT),
                    (placed('-40,-60* -10,-60* -8,-18 20,-9 70,-10* 70,10* -40,10*', x, y), d(BTS)),
                ),
            ]
        )

    figure.part('leg_back', (216, 500), leg(216, 594, 0.3))
    figure.part('leg_front', (152, 500), leg(150, 600, 0))
    figure.part('body', (184, 500), figure.form("184,286 228,320 248,410 252,500 184,520 116,500 120,410 140,320", FUR))
    if festive:
        figure.part(
            'clothes',
            (184, 500),
            # trousers, shirt, short open jacket with a pale hem
            figure.form(
                "120,430* 250,430* 264,480 266,524*10 216,530 198,520*5 188,522*5 160,536 102,526*10 106,480",
                YE,
                ("60,400* 140,430* 140,500 134,560* 60,560*", YES),
                ("186,470* 200,470* 204,560* 188,560*", YES),
            ),
            figure.form(
                "130,326 184,312 238,326 250,400 250,470 184,476 114,470 116,400",
                PAPER[1],
                ("150,300* 188,320* 188,480* 150,480*", PAPER[0]),
            ),
            figure.form("116,440*4 250,440*4 254,470*4 114,470*4", GLIM[1], ("100,430* 150,430* 150,480* 100,480*", GLIM[0])),
            figure.form(
                "128,326 168,314* 186,400 180,474*6 98,466*6 102,400 112,360",
                JU,
                ("60,300* 130,320* 122,400 130,480* 60,480*", JUS),
                ("80,450* 200,458* 200,490* 80,480*", PAPER[1]),
                ("80,450* 126,453* 126,490* 80,480*", PAPER[0]),
            ),
            figure.form(
                "220,316* 240,328 256,380 268,464*6 232,472*6 222,400",
                JU,
                ("246,320* 290,320* 290,470* 258,470* 250,390", JUL),
                ("210,456* 290,446* 290,480* 210,490*", PAPER[2]),
            ),
            # garland from shoulder to hip
            line("152,340 196,402 250,432", WOOD[0], 4),
            little_lantern(figure, 166, 362, 0.92, GLIM[1], GLIM[0], GLIM[2]),
            little_lantern(figure, 203, 406, 0.92, mix(TIDE[1], TIDE[2], 0.5), TIDE[1], TIDE[2]),
            little_lantern(figure, 242, 428, 0.92, EMBER[1], EMBER[0], EMBER[2]),
            figure.form(
                "130,322 142,300 184,292 228,300 238,322 222,338 186,344 146,338",
                PAPER[2],
                ("110,290* 144,316 184,324 228,314 260,290* 250,270* 110,270*", PAPER[0]),
            ),
        )
    else:
        figure.part(
            'clothes',
            (184, 500),
            # jumper
            figure.form(
                "128,326 184,312 238,326 256,380 262,450 184,470 106,450 112,380",
                JU,
                ("80,320* 132,320* 124,400 130,480* 80,480*", JUS),
                ("248,320* 280,320* 280,470* 252,470* 250,390", JUL),
            ),
            # oilskin dungarees
            figure.form(
                "140,390*8 236,390*8 246,430 264,470 266,524*10 216,530 198,524*5 188,526*5 160,536 102,526*10 "
                "104,470 128,430",
                YE,
                ("60,560* 134,560 148,500 138,440 150,380* 60,380*", YES),
                ("252,440* 290,440* 290,540* 256,540*", YELLOW),
                ("186,470* 200,470* 204,560* 188,560*", YES),
            ),
            figure.form("150,322* 170,318* 166,402*4 146,402*4", YE),
            figure.form("222,318* 240,326* 238,402*4 220,402*4", YE),
            button(156, 400, 8),
            button(229, 400, 8),
            figure.form("168,424*5 216,424*5 214,454*10 170,454*10", YES),
            # roll neck
            figure.form(
                "128,320 136,298 184,290 232,298 240,320 226,340 184,348 142,340",
                JUL,
                ("110,290* 140,316 184,324 232,312 260,290* 250,270* 110,270*", JUS),
                ("120,330 184,338 250,328 250,360* 120,360*", JU),
            ),
        )
    ear_f = figure.subpart(
        'ear_front',
        (96, 194),
        figure.form(
            "104,178 84,166 66,176 64,200 80,212 100,208",
            FUR,
            ("102,186 84,178 76,188 82,202 98,200", mix(ROSE[0], ROSE[1], 0.5)),
        ),
    )
    ear_b = figure.subpart('ear_back', (268, 180), figure.form("258,170 276,156 294,164 296,184 274,196", FUR_SHADE))
    skull = "180,134 238,146 274,186 284,232 272,276 230,302 178,310 124,304 84,278 72,234 84,180 124,146"
    face = figure.subpart(
        'face',
        (184, 304),
        figure.form(
            skull,
            FUR,
            ("40,120* 110,120* 92,190 96,246 128,284 184,299 250,300* 250,330* 40,330*", FUR_SHADE),
            ("256,150* 300,150* 300,240* 276,240 270,196", FUR_LIGHT),
        ),
        # broad muzzle
        figure.form(
            "178,264 190,240 226,232 266,234 302,242 314,264 300,290 260,306 214,306 186,290",
            MUZZLE,
            ("170,276* 196,292 240,297 290,285 318,262* 330,320* 170,320*", MUZZLE_SHADE),
        ),
        figure.form("258,240 274,230 296,231 310,240 303,257 287,265 269,258", INK),
        ellipse(290, 237, 9, 4, DUSK[2], 6),
    )
    eye_front = eye(
        figure,
        'eye_front',
        166,
        214,
        22,
        26,
        look=(5, 2),
        iris=WOOD[0],
        lid=0.26,
        lid_colour=FUR_LIGHT,
        tilt=-3,
        lash=WOOD[0],
        angle=-6,
    )
    eye_back = eye(
        figure,
        'eye_back',
        248,
        206,
        16,
        23,
        look=(3, 2),
        iris=WOOD[0],
        lid=0.24,
        lid_colour=FUR_LIGHT,
        tilt=2,
        lash=WOOD[0],
        angle=6,
    )
    lips = mouth(figure, "296,264 284,280 258,285 230,278 208,258", 13, 24, jaw=MUZZLE_SHADE, dx=-2)
    whisk = [ellipse(222, 256, 3, 3, MUZZLE_SHADE), ellipse(236, 262, 3, 3, MUZZLE_SHADE), ellipse(214, 248, 3, 3, MUZZLE_SHADE)]
    if festive:
        hat = figure.subpart(
            'hat',
            (186, 140),  # a folded paper boat
            figure.form("112,128* 176,40*5 252,122*", PAPER[1], ("90,30* 166,60* 176,140* 90,140*", PAPER[0])),
            figure.form(
                "52,96*5 120,122 190,124 262,112 312,78*5 296,130 270,160*7 190,172 112,166*7 76,140",
                PAPER[2],
                ("30,60* 104,112* 120,180* 30,180*", PAPER[0]),
                ("60,140 120,152 190,156 262,146 330,116* 330,132* 264,160 190,170 120,166 60,154*", ROSE[1]),
                ("30,120* 108,150* 114,180* 30,170*", mix(PAPER[0], PAPER[0], 0)),
                ("40,136* 78,142* 112,151* 116,165* 80,160* 40,150*", ROSE[0]),
            ),
            star(224, 134, 15, 6, GLIM[1], 5, 0.5),
        )
    else:
        hat = figure.subpart(
            'hat',
            (180, 150),
            # crown in panels, broad brim that droops far down the neck
            figure.form(
                "84,168* 92,118 128,80 180,66 230,76 262,112 272,166*",
                YE,
                ("60,200* 60,60* 140,60* 112,110 112,180*", YES),
                ("236,70* 290,70* 290,180* 262,180 254,120", YELLOW),
            ),
            line("176,66 152,100 148,150", YES, 4),
            line("184,66 214,96 222,150", YES, 4),
            figure.form("174,70 180,58 190,58 194,70 184,76", YE),
            figure.form(
                "88,150 140,134 196,132 250,140 290,156 318,182*10 300,192 262,176 200,164 140,172 100,196 66,232 "
                "34,250*12 30,220 50,180",
                YE,
                ("20,260* 20,200* 60,200 100,180 150,160 200,154 262,166 330,196* 330,220* 60,260*", YES),
                ("220,120* 330,130* 330,190* 290,170 250,154", YELLOW),
            ),
        )
    figure.part('head', (184, 308), ear_b, ear_f, face, eye_back, eye_front, *whisk, lips, hat)
    figure.part(
        'arm_front',
        (138, 362),
        *arm(
            figure,
            'front',
            (138, 364),
            (106, 416),
            (114, 466),
            (52, 48, 40),
            JU,
            JUS,
            hand(figure, 115, 467, -6, FUR, FUR_SHADE),
            cuff=JUL,
            cuff_shade=JU,
        )
    )
    if festive:
        figure.part(
            'prop',
            (324, 456),
            line("312,540* 330,420* 348,300*", WOOD[1], 10),
            line("314,540* 332,420* 350,300*", WOOD[2], 4),
            line("346,308 364,298 376,308 376,318", WOOD[1], 6),
            figure.glow(374, 366, 46, 0.8),
            figure.form("364,320*3 386,320*3 388,330*3 362,330*3", WOOD[0]),
            figure.form(
                "362,328 346,344 342,366 350,390 364,402 386,402 400,388 406,366 402,344 386,328",
                EMBER[1],
                ("330,320* 362,320* 352,366 364,410* 330,410*", EMBER[0]),
                ("382,320* 410,330* 410,400* 384,410* 394,366", EMBER[2]),
                line("340,352 374,358 408,350", EMBER[0], 3),
                line("342,380 374,386 408,378", EMBER[0], 3),
            ),
            moon(375, 367, 13, 30, GLIM[2]),
            figure.form("364,400*3 386,400*3 384,410*3 366,410*3", WOOD[0]),
            line("375,410 375,428", GLIM[1], 5),
            figure.form(
                placed('-16,-14 0,-19 16,-12 17,4 6,14 -12,14', 326, 454),
                FUR,
                ("300,460 326,464 350,456 350,480* 300,480*", FUR_SHADE),
            ),
        )
        return figure

    # bucket with lamp fish
    figure.part(
        'prop',
        (324, 456),
        figure.glow(326, 496, 74, 0.7),
        figure.form(
            "300,520* 296,486 304,466 322,456 336,470 340,500 336,520*",
            GLIM[1],
            ("280,440* 306,440* 310,520* 280,520*", GLIM[0]),
        ),
        figure.form(
            "334,520* 338,500 352,484 344,466*5 362,470 376,458*5 376,482 364,500 360,520*",
            GLIM[2],
            ("330,500* 350,500* 352,530* 330,530*", GLIM[1]),
        ),
        ellipse(316, 482, 6, 7, PAPER[2]),
        ellipse(317, 483, 3.5, 4, INK),
        line("288,512 298,470 324,450 352,466 366,512", NIGHT[2], 5),
        figure.form(
            "278,506*5 374,506*5 362,584*9 290,584*9",
            mix(DUSK[1], DUSK[0], 0.4),
            ("260,500* 302,500* 308,600* 260,600*", DUSK[0]),
            ("352,500* 390,500* 390,600* 344,600*", DUSK[1]),
        ),
        rect(272, 500, 108, 14, 7, DUSK[1]),
        rect(336, 500, 44, 14, 7, DUSK[2]),
        figure.form(
            placed('-16,-14 0,-19 16,-12 17,4 6,14 -12,14', 326, 454),
            FUR,
            ("300,460 326,464 350,456 350,480* 300,480*", FUR_SHADE),
        ),
    )
    return figure


if __name__ == '__main__':
    make().write()
    make(True).write()
