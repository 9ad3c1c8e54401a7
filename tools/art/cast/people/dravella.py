"""Dravella, guildmistress: badger, half-moon glasses, mustard waistcoat, huge ledger."""

from cast.kit.elements import ellipse, line, mix, path
from cast.kit.face import eye, mouth
from cast.kit.figure import Figure
from cast.kit.knots import limb, placed
from cast.kit.limbs import arm, foot, hand
from cast.kit.trinkets import button, moon
from palette import DUSK, GLIM, INK, NIGHT, PAPER, ROSE, TIDE, WOOD

WHITE = PAPER[2]
WHITE_SHADE = mix(PAPER[0], PAPER[1], 0.25)
BLACK = mix(NIGHT[2], NIGHT[1], 0.35)
BLACK_SHADE = NIGHT[1]
BLACK_LIGHT = mix(NIGHT[2], DUSK[0], 0.6)
MUSTARD = mix(GLIM[0], GLIM[1], 0.55)
MUSTARD_SHADE = mix(GLIM[0], GLIM[1], 0.08)
MUSTARD_LIGHT = mix(GLIM[1], GLIM[2], 0.2)
SKIRT = mix(ROSE[0], ROSE[1], 0.12)
SKIRT_SHADE = mix(ROSE[0], NIGHT[0], 0.32)
SKIRT_LIGHT = mix(ROSE[0], ROSE[1], 0.5)
COVER = TIDE[1]
COVER_SHADE = TIDE[0]


def make():
    figure = Figure('dravella', 'Dravella, guildmistress: badger, half-moon glasses, mustard waistcoat, huge ledger')
    figure.part(
        'tail',
        (110, 498),
        figure.form(
            "150,470 150,510 110,534 66,528 38,498 44,470*8 70,474 110,462",
            BLACK_LIGHT,
            ("150,540* 90,540 50,510 30,480 20,560*", BLACK),
            ("20,440* 66,460* 58,490 62,530 10,540*", WHITE_SHADE),
        ),
    )

    # far arm carries the ledger
    figure.part(
        'arm_back',
        (250, 356),
        *arm(
            figure,
            'back',
            (248, 356),
            (292, 404),
            (318, 452),
            (60, 54, 34),
            WHITE_SHADE,
            mix(PAPER[0], DUSK[1], 0.25),
            figure.form(placed('-16,-14 10,-18 22,-4 18,14 0,20 -16,14', 322, 462), BLACK),
        )
    )
    SH, SHS = mix(WOOD[1], WOOD[0], 0.4), WOOD[0]
    figure.part('leg_back', (224, 506), foot(figure, 222, 594, mix(SH, INK, 0.3), mix(SHS, INK, 0.35), mix(SKIRT, INK, 0.4)))
    figure.part('leg_front', (150, 506), foot(figure, 146, 600, SH, SHS, SKIRT_SHADE))
    figure.part('body', (184, 506), figure.form("184,290 244,326 266,430 250,520 184,530 118,520 102,430 124,326", WHITE_SHADE))
    figure.part(
        'clothes',
        (184, 506),
        # long skirt
        figure.form(
            "118,440* 252,440* 272,490 292,556*12 240,566 186,572 128,568 72,556*12 96,490",
            SKIRT,
            ("40,590* 128,590* 140,520 132,440* 60,430*", SKIRT_SHADE),
            ("252,440* 310,440* 310,590* 266,590* 262,510", SKIRT_LIGHT),
            ("190,440* 204,440* 222,590* 186,590*", SKIRT_SHADE),
        ),
        # blouse
        figure.form(
            "128,330 184,316 240,330 262,380 262,450 184,460 104,450 106,380",
            WHITE,
            ("90,320* 130,320* 120,400 122,470* 80,470*", WHITE_SHADE),
        ),
        # waistcoat
        figure.form(
            "140,322* 176,318* 214,404 250,330* 252,322* 262,372 266,440 268,476*8 236,482 214,498*5 190,484 "
            "140,484 98,474*8 104,420 118,360",
            MUSTARD,
            ("60,500* 132,500* 148,440 136,380 140,310* 60,310*", MUSTARD_SHADE),
            ("256,330* 290,330* 290,500* 256,500* 250,420", MUSTARD_LIGHT),
            ("214,404* 226,404* 228,500* 212,500*", MUSTARD_SHADE),
        ),
        figure.form(
            "176,318 212,304 252,318 240,352 214,410 190,360", WHITE, ("170,310* 214,306* 214,420* 170,360*", WHITE_SHADE)
        ),
        button(202, 426, 7),
        button(202, 456, 7),
        # cravat with the guild's lamp brooch
        figure.form(
            "196,316 214,308 238,318 232,352*5 216,372*5 200,354*5", SKIRT_LIGHT, ("190,310* 212,310* 214,380* 190,380*", SKIRT)
        ),
        ellipse(216, 328, 12, 12, GLIM[0]),
        ellipse(217.5, 326.5, 8, 8, GLIM[2]),
    )

    # ---- head
    ear_f = figure.subpart(
        'ear_front',
        (96, 170),
        figure.form(
            "72,188 56,160 64,132 90,126 114,144 122,176",
            BLACK,
            ("84,190 74,164 82,146 98,150 108,180", ROSE[2]),
            ("60,200* 50,120* 66,120* 68,150 80,200*", BLACK_SHADE),
        ),
    )
    ear_b = figure.subpart('ear_back', (250, 156), figure.form("234,168 236,132 258,120 278,134 276,174", BLACK_SHADE))
    hat = figure.subpart(
        'hat',
        (160, 134),  # bun with a pencil
        line("108,86 206,108", GLIM[0], 8),
        figure.form(placed("0,-4* 14,0*2 0,4*", 206, 108, 13), BLACK),
        figure.form(
            "160,64 194,84 196,120 160,142 122,126 118,90",
            BLACK_LIGHT,
            ("100,90* 126,80 124,110 146,136 160,150* 90,150*", BLACK),
            ("196,70* 180,84 164,92 150,106 150,118* 158,122* 168,108 186,98 210,92*", WHITE_SHADE),
        ),
    )
    skull = (
        "176,126 232,138 266,172 276,220 292,260*8 262,290 214,306 168,310 126,306 92,300*7 90,286*4 54,270*9 68,234 "
        "72,188 112,142"
    )
    face = figure.subpart(
        'face',
        (184, 304),
        figure.form(
            skull,
            WHITE,
            ("40,262 96,284 150,300 220,300 290,280 290,330* 40,330*", WHITE_SHADE),
            # stripes run from the nose over the eyes to the ears
            ("40,215* 76,190* 84,214 80,244 100,276 130,300* 40,310*", WHITE_SHADE),
            (limb("250,250 224,232 178,200 120,164 70,130", [14, 30, 62, 66, 70]), BLACK),
            (limb("290,240 270,224 252,196 250,130", [10, 24, 44, 50]), BLACK),
        ),
        figure.form(
            "208,262 226,232 262,222 300,238 314,258 300,282 262,298 226,296",
            WHITE,
            ("190,300* 230,296 262,286 296,270 316,256 330,310* 190,320*", WHITE_SHADE),
        ),
        figure.form("286,232 304,226 320,236 318,250 302,259 288,248", INK),
        ellipse(305, 236, 7, 4, DUSK[2], 14),
    )
    eye_front = eye(
        figure,
        'eye_front',
        176,
        206,
        21,
        25,
        look=(4, 3),
        iris=WOOD[1],
        iris_below=WOOD[2],
        lid=0.30,
        lid_colour=BLACK_LIGHT,
        tilt=-2,
        lash=INK,
        angle=-3,
    )
    eye_back = eye(
        figure,
        'eye_back',
        250,
        202,
        15,
        22,
        look=(2, 3),
        iris=WOOD[1],
        iris_below=WOOD[2],
        lid=0.26,
        lid_colour=BLACK_LIGHT,
        tilt=2,
        lash=INK,
        angle=4,
    )
    bf = figure.subpart('brow_front', (168, 160), path(limb("138,170 164,150 196,164", [9, 16, 10]), WHITE))
    bb = figure.subpart('brow_back', (252, 168), path(limb("232,170 250,172 266,180", [10, 11, 7]), WHITE))
    lips = mouth(figure, "302,259 293,271 272,277 252,274 240,266", 12, 20, jaw=WHITE_SHADE, dx=-3)
    glasses = figure.subpart(
        'glasses',
        (214, 232),
        line("150,232 122,246 112,272 122,304", GLIM[1], 3.5),
        path("148,232* 206,230* 200,252 178,262 154,254", DUSK[2], opacity=".35"),
        path("232,226* 276,226* 272,246 254,254 236,246", DUSK[2], opacity=".35"),
        line("148,232* 206,230* 200,252 178,262 154,254 148,232*", GLIM[1], 5),
        line("232,226* 276,226* 272,246 254,254 236,246 232,226*", GLIM[1], 5),
        line("205,232 218,222 233,228", GLIM[1], 5),
    )
    figure.part('head', (184, 312), ear_b, ear_f, hat, face, eye_back, eye_front, bb, bf, lips, glasses)
    figure.part(
        'arm_front',
        (126, 358),
        *arm(
            figure,
            'front',
            (126, 360),
            (88, 416),
            (112, 466),
            (66, 60, 36),
            WHITE,
            WHITE_SHADE,
            hand(figure, 114, 466, -14, BLACK_LIGHT, BLACK),
            cuff=MUSTARD,
            cuff_shade=MUSTARD_SHADE,
        )
    )

    # ---- the ledger
    def B(k):
        return placed(k, 292, 420, 7)

    figure.part(
        'prop',
        (318, 456),
        figure.form(B("-62,-82*8 62,-82*8 62,82*8 -62,82*8"), COVER_SHADE),
        figure.form(B("-54,-76*3 66,-76*3 66,76*3 -54,76*3"), PAPER[1], (B("58,-90* 80,-90* 80,90* 58,90*"), PAPER[0])),
        path(B("20,70* 34,70* 34,104* 27,96* 20,104*"), ROSE[1]),
        figure.form(B("-66,-84*9 54,-84*6 54,80*6 -66,80*9"), COVER, (B("-80,-90* -46,-90* -46,90* -80,90*"), COVER_SHADE)),
        path(B("54,-84*6 54,-56* 26,-84*"), GLIM[1]),
        path(B("54,80*6 26,80* 54,52*"), GLIM[1]),
        moon(286, 418, 32, 30),
        figure.form(
            placed('-14,-16 2,-20 16,-12 18,4 8,17 -10,16', 344, 462),
            BLACK_LIGHT,
            ("300,466 340,470 380,462 380,500* 300,500*", BLACK),
        ),
    )
    return figure


if __name__ == '__main__':
    make().write()
