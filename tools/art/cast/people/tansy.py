"""Tansy, gardener: toad, straw hat with fireflies, copper watering can."""

from cast.kit.elements import ellipse, group, line, mix, path, rect
from cast.kit.face import eye, mouth
from cast.kit.figure import Figure
from cast.kit.knots import placed
from cast.kit.limbs import arm, hand
from cast.kit.trinkets import button, moon
from palette import DUSK, EMBER, GLIM, INK, MOSS, NIGHT, PAPER

SKIN = MOSS[1]
SKIN_SHADE = mix(MOSS[0], MOSS[1], 0.3)
SKIN_LIGHT = mix(MOSS[1], MOSS[2], 0.55)
BELLY = mix(MOSS[2], PAPER[1], 0.55)
BELLY_SHADE = mix(MOSS[2], MOSS[1], 0.25)
DUNGAREES = mix(DUSK[0], DUSK[1], 0.55)
DUNGAREES_SHADE = mix(DUSK[0], NIGHT[2], 0.45)
DUNGAREES_LIGHT = mix(DUSK[1], DUSK[2], 0.35)
STRAW = mix(GLIM[2], PAPER[0], 0.45)
STRAW_SHADE = mix(GLIM[0], PAPER[0], 0.5)
STRAW_LIGHT = mix(GLIM[2], PAPER[1], 0.4)
SHIRT = EMBER[2]
SHIRT_SHADE = EMBER[1]
COPPER = EMBER[1]
COPPER_SHADE = EMBER[0]
COPPER_LIGHT = EMBER[2]


def webfoot(figure, x, y, colour, shade, leg, leg_shade):
    return group(
        [
            figure.form(
                placed('-27,-92* 27,-92* 23,-14* -22,-14*', x, y),
                leg,
                (placed('-40,-100* -8,-100* -6,-10* -40,-10*', x, y), leg_shade),
            ),
            figure.form(
                placed('-26,-10 -18,-26 8,-30 34,-24 58,-24*7 54,-14*3 74,-12*7 62,-5*3 70,1*6 -20,1*8', x, y),
                colour,
                (placed('-40,-40* -12,-40* -6,-12 30,-7 80,-8* 80,10* -40,10*', x, y), shade),
            ),
        ]
    )


def make():
    figure = Figure('tansy', 'Tansy, gardener: toad, straw hat with fireflies, copper watering can')
    figure.part('tail', (110, 520))  # a toad has none
    figure.part(
        'arm_back',
        (262, 412),
        *arm(
            figure,
            'back',
            (262, 414),
            (300, 446),
            (326, 470),
            (46, 42, 34),
            mix(SHIRT, SHIRT_SHADE, 0.6),
            mix(SHIRT_SHADE, EMBER[0], 0.4),
            figure.form(placed('-16,-14 6,-19 20,-8 18,10 4,18 -14,14', 334, 478), SKIN_SHADE),
            cuff=SHIRT_SHADE,
            cuff_length=12,
        )
    )
    figure.part(
        'leg_back',
        (238, 530),
        webfoot(
            figure,
            240,
            594,
            mix(SKIN, INK, 0.3),
            mix(SKIN_SHADE, INK, 0.3),
            mix(DUNGAREES, INK, 0.3),
            mix(DUNGAREES_SHADE, INK, 0.3),
        ),
    )
    figure.part('leg_front', (150, 530), webfoot(figure, 140, 600, SKIN, SKIN_SHADE, DUNGAREES, DUNGAREES_SHADE))
    figure.part(
        'body',
        (192, 530),
        figure.form(
            "192,350 264,380 290,450 276,530 192,544 108,526 94,450 120,380",
            SKIN,
            ("200,350* 300,350* 300,560* 200,560*", BELLY),
        ),
    )
    figure.part(
        'clothes',
        (192, 530),
        figure.form(
            "126,390 192,366 258,388 290,440 288,490 192,500 92,490 94,440",
            SHIRT,
            ("60,360* 126,360* 112,440 116,500* 60,500*", SHIRT_SHADE),
            ("80,360* 130,396 192,404 250,392 300,360*", SHIRT_SHADE),
        ),
        figure.form(
            "142,436*10 246,436*10 262,466 290,490 292,540*22 244,566 206,566*6 192,562*6 178,567*6 120,564 "
            "88,540*22 92,490 124,466",
            DUNGAREES,
            ("60,600* 134,580 132,520 124,470 146,420* 60,420*", DUNGAREES_SHADE),
            ("272,470* 310,470* 310,580* 266,570* 276,520", DUNGAREES_LIGHT),
        ),
        figure.form("142,384* 160,376* 166,446*4 146,446*4", DUNGAREES),
        figure.form("226,376* 244,384* 244,446*4 224,446*4", DUNGAREES),
        button(156, 446, 8),
        button(234, 446, 8),
        # pocket with a sprout
        line("206,486 206,470 204,462", MOSS[0], 5),
        path("204,466 190,462 186,448 200,450", MOSS[2]),
        path("206,464 218,458 228,446 212,446", MOSS[1]),
        figure.form("170,480*5 236,480*5 232,518*14 174,518*14", DUNGAREES_SHADE),
        figure.form("256,520*5 280,514*5 284,536*5 262,542*5", SHIRT_SHADE),
    )
    skull = "196,224 262,226 308,256 326,300 312,342 262,376 196,386 128,378 78,346 62,304 80,258 132,228"

    # hat sits behind the eyes
    hat = figure.subpart(
        'hat',
        (196, 216),
        figure.form(
            "118,206* 128,156 156,124 200,114 244,122 270,152 280,204*",
            STRAW,
            ("90,210* 90,100* 156,110* 142,150 146,210*", STRAW_SHADE),
            ("246,110* 300,110* 300,210* 268,210* 262,160", STRAW_LIGHT),
        ),
        figure.form(
            "116,184* 200,170 282,182* 284,206* 200,196 114,208*", COPPER, ("90,220* 90,160* 146,160* 146,220*", COPPER_SHADE)
        ),
        figure.form(
            "30,214 80,196 140,190 200,186 262,188 322,196 372,206 340,228 270,236 196,240 120,238 60,232",
            STRAW,
            ("20,212 120,228 200,230 300,224 380,204 380,250* 20,250*", STRAW_SHADE),
            ("260,180* 380,196* 330,210 270,204*", STRAW_LIGHT),
        ),
    )
    flies = [
        figure.glow(84, 190, 34, 0.9),
        ellipse(84, 190, 7, 7, GLIM[2]),
        figure.glow(300, 156, 34, 0.9),
        ellipse(300, 156, 7, 7, GLIM[2]),
        figure.glow(176, 100, 30, 0.9),
        ellipse(176, 100, 6, 6, GLIM[2]),
    ]
    face = figure.subpart(
        'face',
        (196, 380),
        # eye domes grow out of the head
        figure.form("262,196 292,206 302,236 296,270* 224,270* 222,234 234,206", SKIN_SHADE),
        figure.form(
            "148,200 184,210 198,242 196,280* 100,280* 98,240 114,210",
            SKIN,
            ("80,190* 126,200 116,230 118,290* 80,290*", SKIN_SHADE),
        ),
        figure.form(
            skull,
            SKIN,
            ("40,300* 84,304 128,336 180,348 240,346 288,330 326,298* 360,300* 360,400* 40,400*", BELLY),
            ("40,310* 74,326 118,358 190,372 266,356 318,318* 350,330* 350,400* 40,400*", BELLY_SHADE),
            ("40,230* 112,232* 90,262 82,290 92,310* 40,302*", SKIN_SHADE),
            ("290,236* 340,236* 340,310* 316,310 306,270", SKIN_LIGHT),
        ),
        ellipse(110, 288, 10, 8, SKIN_SHADE),
        ellipse(110.5, 286, 7, 5.5, SKIN_LIGHT),
        ellipse(130, 300, 6, 5, SKIN_SHADE),
        ellipse(130, 299, 4, 3, SKIN_LIGHT),
        ellipse(206, 262, 8, 6.5, SKIN_SHADE),
        ellipse(206.5, 260.5, 5.5, 4, SKIN_LIGHT),
        ellipse(222, 276, 5, 4, SKIN_SHADE),
        ellipse(268, 292, 3.5, 5, MOSS[0], 20),
        ellipse(288, 290, 3, 4.5, MOSS[0], 20),
    )
    eye_front = eye(
        figure,
        'eye_front',
        152,
        240,
        28,
        27,
        look=(6, 2),
        pupil=17,
        iris=GLIM[0],
        iris_below=GLIM[1],
        lid=0.18,
        lid_colour=SKIN_LIGHT,
        tilt=-4,
        lash=MOSS[0],
        angle=-4,
    )
    eye_back = eye(
        figure,
        'eye_back',
        262,
        232,
        22,
        25,
        look=(4, 2),
        pupil=14,
        iris=GLIM[0],
        iris_below=GLIM[1],
        lid=0.18,
        lid_colour=SKIN,
        tilt=3,
        lash=MOSS[0],
        angle=4,
    )
    lips = mouth(
        figure,
        "312,306 286,330 240,344 180,346 128,334 98,312",
        14,
        26,
        jaw=BELLY_SHADE,
        jaw_width=6,
        w=5.5,
        colour=mix(MOSS[0], INK, 0.45),
    )
    figure.part('head', (196, 386), hat, *flies, face, eye_back, eye_front, lips)
    figure.part(
        'arm_front',
        (122, 414),
        *arm(
            figure,
            'front',
            (122, 416),
            (88, 454),
            (96, 498),
            (50, 46, 36),
            SHIRT,
            SHIRT_SHADE,
            hand(figure, 97, 498, -4, SKIN, SKIN_SHADE, 1),
            cuff=SHIRT,
            cuff_shade=SHIRT_SHADE,
            cuff_length=12,
        )
    )
    figure.part(
        'prop',
        (334, 478),
        line("312,512 314,486 334,476 354,486 358,512", COPPER_SHADE, 9),
        figure.form("368,556* 392,520 398,500* 410,506* 404,530 376,580*", COPPER),
        figure.form("388,496*3 414,508*3 411,516*3 385,504*3", COPPER_LIGHT),
        figure.form(
            "296,510*6 372,510*6 380,584*10 288,584*10",
            COPPER,
            ("270,500* 314,500* 314,600* 270,600*", COPPER_SHADE),
            ("358,500* 400,500* 400,600* 362,600*", COPPER_LIGHT),
        ),
        rect(290, 504, 88, 12, 6, COPPER_SHADE),
        moon(336, 548, 14, 30, GLIM[2]),
        figure.form(
            placed('-15,-12 0,-18 15,-11 16,4 6,13 -12,12', 334, 476),
            SKIN,
            ("300,480 334,486 360,476 360,500* 300,500*", SKIN_SHADE),
        ),
    )
    return figure


if __name__ == '__main__':
    make().write()
