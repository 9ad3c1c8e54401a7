"""Quill, archivist: raven, ink-stained cuffs, a feather as long as the day."""

from cast.kit.elements import ellipse, line, mix, path
from cast.kit.face import MOUTH_IN, TONGUE, eye
from cast.kit.figure import Figure
from cast.kit.knots import limb, placed
from cast.kit.limbs import arm, foot
from cast.kit.trinkets import button
from palette import DUSK, EMBER, GLIM, INK, NIGHT, PAPER, TIDE, WOOD

FEATHER = mix(NIGHT[2], DUSK[0], 0.62)
FEATHER_SHADE = mix(NIGHT[1], NIGHT[2], 0.60)
FEATHER_LIGHT = mix(DUSK[0], DUSK[1], 0.9)
BEAK = mix(DUSK[1], DUSK[2], 0.45)
BEAK_SHADE = DUSK[0]
BEAK_LIGHT = DUSK[2]
WAISTCOAT = mix(EMBER[0], EMBER[1], 0.18)
WAISTCOAT_SHADE = mix(EMBER[0], WOOD[0], 0.45)
WAISTCOAT_LIGHT = mix(EMBER[0], EMBER[1], 0.7)
SHIRT = PAPER[1]
SHIRT_SHADE = PAPER[0]
INK_STAIN = NIGHT[2]


def wing_hand(figure, x, y, angle, colour, shade):
    k = '-17,-10 17,-10 19,14 16,38*6 8,28*2 3,46*6 -5,30*2 -13,42*6 -20,16'
    return figure.form(placed(k, x, y, angle), colour, (placed('-30,-20* -6,-20* -8,60* -30,60*', x, y, angle), shade))


def make():
    figure = Figure('quill', 'Quill, archivist: raven, ink-stained cuffs, a feather as long as the day')
    figure.part(
        'tail',
        (140, 480),
        figure.form(
            "156,440 150,520 104,578*7 92,560*2 70,580*7 66,556*2 40,562*7 76,500 116,452",
            FEATHER,
            ("170,540* 110,560 60,590* 20,600* 20,540* 70,520 120,470*", FEATHER_SHADE),
        ),
    )
    figure.part(
        'arm_back',
        (222, 356),
        *arm(
            figure,
            'back',
            (220, 358),
            (266, 404),
            (306, 432),
            (44, 40, 36),
            mix(SHIRT, SHIRT_SHADE, 0.7),
            mix(SHIRT_SHADE, DUSK[1], 0.3),
            figure.form(placed('-14,-14 6,-18 20,-8 18,10 4,18 -12,14', 318, 438), FEATHER_SHADE),
            cuff=SHIRT_SHADE,
            cuff_length=26,
            cuff_width=1.36,
        )
    )

    def leg(x, y, k):
        d = lambda colour: mix(colour, INK, k)
        return foot(figure, x, y, d(NIGHT[2]), d(NIGHT[1]), d(BEAK))

    figure.part('leg_back', (206, 506), leg(206, 594, 0.3))
    figure.part('leg_front', (158, 506), leg(154, 600, 0))
    figure.part('body', (180, 500), figure.form("180,286 218,320 234,420 226,490 180,506 134,490 126,420 142,320", FEATHER))
    figure.part(
        'clothes',
        (180, 500),
        # long waistcoat with tails
        figure.form(
            "130,336 180,318 224,334 242,390 246,450 262,520*6 222,506 204,486*5 186,508 142,530 88,556*6 112,470 116,390",
            WAISTCOAT,
            ("60,580* 120,550 142,480 134,400 146,320* 60,320*", WAISTCOAT_SHADE),
            ("234,330* 290,330* 290,540* 246,520* 238,430", WAISTCOAT_LIGHT),
            ("200,380* 212,380* 214,500* 196,500*", WAISTCOAT_SHADE),
        ),
        button(190, 404, 7),
        button(190, 434, 7),
        button(190, 464, 7),
        # stiff collar and black ribbon
        figure.form(
            "122,330 138,304 180,296 220,304 232,326 214,350*5 198,340 184,360*5 166,344 140,352*6",
            SHIRT,
            ("110,290* 134,322 180,330 226,316 240,290* 240,280* 110,280*", SHIRT_SHADE),
        ),
        figure.form("196,342 214,336 222,348 214,362 224,392*4 208,380*3 196,396*4 196,362 186,350", INK_STAIN),
    )
    crest = figure.subpart(
        'ear_back',
        (110, 170),
        figure.form(
            "140,140 100,112 70,106*6 86,130*3 54,134*6 76,154*3 46,168*6 78,182 100,210 150,200",
            FEATHER,
            ("40,190* 40,150* 90,160 120,200*", FEATHER_SHADE),
        ),
    )
    skull = (
        "172,120 222,132 254,168 262,214 248,262 216,296 178,312 152,338*5 146,314*3 122,326*5 122,300*3 96,304*6 100,276 "
        "80,240 82,186 118,138"
    )
    face = figure.subpart(
        'face',
        (180, 308),
        figure.form(
            skull,
            FEATHER,
            ("50,100* 118,130* 100,180 104,236 130,282 180,298 240,290* 230,350* 50,350*", FEATHER_SHADE),
            ("196,110* 270,120* 270,220* 250,200 232,150", FEATHER_LIGHT),
        ),
        # beak: under bill, then the great upper bill
        figure.form("214,246 260,250 306,258 292,272 250,280 214,276", BEAK_SHADE),
        figure.form(
            "206,232 218,204 246,194 284,202 318,224 336,262*7 312,254 270,254 214,258",
            BEAK,
            ("200,240* 250,238 300,244 350,262* 350,290* 200,290*", mix(BEAK, BEAK_SHADE, 0.6)),
            ("232,196* 262,192* 316,214* 334,250* 300,222 262,206", BEAK_LIGHT),
        ),
        ellipse(252, 216, 7, 3.5, BEAK_SHADE, 14),
    )
    eye_front = eye(
        figure,
        'eye_front',
        170,
        206,
        25,
        27,
        look=(7, 2),
        iris=GLIM[0],
        iris_below=GLIM[1],
        lid=0.32,
        lid_colour=FEATHER_LIGHT,
        tilt=-1,
        lash=INK,
        angle=-3,
    )
    eye_back = eye(
        figure,
        'eye_back',
        236,
        194,
        13,
        18,
        look=(3, 1),
        iris=GLIM[0],
        iris_below=GLIM[1],
        lid=0.22,
        lid_colour=FEATHER_LIGHT,
        tilt=1,
        lash=INK,
        angle=4,
    )
    bf = figure.subpart('brow_front', (164, 164), path(limb("136,176 160,158 192,166", [8, 13, 10]), FEATHER_SHADE))
    lips = figure.subpart(
        'mouth',
        (230, 256),
        '<g id="mouth_rest">%s</g>' % path(limb("308,256 270,257 226,260 212,252", [3, 4, 5, 4]), NIGHT[0]),
        '<g id="mouth_talk" opacity="0">%s</g>'
        % (
            figure.form("212,254 250,262 306,272 290,288 248,294 214,278", BEAK_SHADE)
            + figure.form("214,252* 270,254* 312,256*2 300,270 250,276 218,268", MOUTH_IN)
        ),
        '<g id="mouth_wide" opacity="0">%s</g>'
        % (
            figure.form("210,254 250,276 302,290 284,306 244,308 210,286", BEAK_SHADE)
            + figure.form("212,252* 270,254* 312,256*2 298,286 250,290 216,274", MOUTH_IN, ellipse(250, 290, 26, 12, TONGUE))
        ),
    )
    figure.part('head', (180, 312), crest, face, eye_back, eye_front, bf, lips)

    # near arm: cuff full of ink
    cf = placed("-29,-18*6 0,-22 29,-18*6 31,14*7 0,19 -31,14*7", 124, 450, 8)
    figure.part(
        'arm_front',
        (140, 358),
        *arm(
            figure,
            'front',
            (140, 360),
            (106, 410),
            (124, 456),
            (48, 44, 40),
            SHIRT,
            SHIRT_SHADE,
            wing_hand(figure, 126, 474, -4, FEATHER, FEATHER_SHADE),
            fore=[
                figure.form(
                    cf,
                    PAPER[2],
                    ("60,420* 106,420* 104,490* 60,490*", SHIRT_SHADE),
                    path("128,446 142,440 150,448 148,462 138,470 126,462", INK_STAIN),
                    ellipse(118, 460, 4.5, 4.5, INK_STAIN),
                    ellipse(116, 442, 3, 3, INK_STAIN),
                    ellipse(146, 474, 5, 5, INK_STAIN),
                )
            ],
        )
    )
    figure.part(
        'prop',
        (318, 438),
        figure.form(
            "316,448 332,404 336,350 356,306 392,270 408,262*5 410,300 404,340*4 398,338*2 396,366*4 388,364*2 "
            "378,398*4 368,396*2 350,426 324,458",
            PAPER[2],
            ("322,450* 346,400 364,350 408,262* 420,262* 420,460* 322,470*", SHIRT_SHADE),
            ("380,240* 420,240* 420,320* 396,304 374,300*", mix(TIDE[1], TIDE[2], 0.5)),
        ),
        line("298,494 320,446 348,388 376,326 398,282", PAPER[0], 5),
        path("302,478* 312,482* 296,512*2", INK_STAIN),
        figure.form(
            placed('-15,-12 0,-18 15,-11 17,3 6,14 -13,11', 320, 436),
            FEATHER,
            ("290,442 320,448 344,436 344,470* 290,470*", FEATHER_SHADE),
        ),
    )
    return figure


if __name__ == '__main__':
    make().write()
