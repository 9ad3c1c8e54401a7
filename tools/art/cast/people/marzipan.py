"""Marzipan, tailor: cat, measuring tape, pins, a reel of thread."""

from cast.kit.elements import ellipse, group, line, mix, path
from cast.kit.face import eye, mouth
from cast.kit.figure import Figure
from cast.kit.knots import limb, placed
from cast.kit.limbs import arm, hand
from cast.kit.trinkets import button
from palette import DUSK, EMBER, GLIM, INK, NIGHT, PAPER, ROSE, TIDE, WOOD

FUR = mix(PAPER[1], EMBER[2], 0.30)
FUR_SHADE = mix(PAPER[0], EMBER[2], 0.42)
FUR_LIGHT = PAPER[2]
PATCH = mix(EMBER[2], EMBER[1], 0.15)
PATCH_SHADE = mix(EMBER[1], EMBER[0], 0.15)
JACKET = mix(ROSE[1], ROSE[0], 0.15)
JACKET_SHADE = ROSE[0]
JACKET_LIGHT = mix(ROSE[1], ROSE[2], 0.5)
SKIRT = mix(NIGHT[2], DUSK[0], 0.6)
SKIRT_SHADE = NIGHT[2]
SKIRT_LIGHT = mix(DUSK[0], DUSK[1], 0.5)
TAPE = GLIM[1]
TAPE_SHADE = GLIM[0]


def tape(figure, knots, w=20, ticks=()):
    d = limb(knots, [w, w, w], False, False)
    return figure.form(d, TAPE, *[line('%f,%f %f,%f' % t, WOOD[0], 3) for t in ticks])


def make():
    figure = Figure('marzipan', 'Marzipan, tailor: cat, measuring tape, pins, a reel of thread')
    figure.part(
        'tail',
        (142, 492),
        figure.form(
            limb("150,486 96,520 54,486 62,420 84,364 66,318 40,312", [28, 30, 30, 30, 30, 30, 22]),
            PATCH,
            *[
                (limb("%d,%d %d,%d" % k, [13, 13], False, False), PATCH_SHADE)
                for k in ((26, 470, 84, 458), (40, 404, 92, 418), (58, 366, 108, 372))
            ],
            ("20,290* 60,296* 56,340* 20,340*", FUR_LIGHT)
        ),
    )
    figure.part(
        'arm_back',
        (232, 352),
        *arm(
            figure,
            'back',
            (230, 354),
            (272, 402),
            (314, 384),
            (40, 36, 32),
            mix(JACKET, JACKET_SHADE, 0.5),
            JACKET_SHADE,
            figure.form(placed('-14,-14 6,-18 20,-8 18,10 4,18 -12,14', 324, 380), FUR_SHADE),
            cuff=SKIRT_LIGHT,
            cuff_length=11,
        )
    )

    def leg(x, y, k):
        d = lambda colour: mix(colour, INK, k)
        return group(
            [
                path(placed('-17,-112* 17,-112* 14,-18* -14,-18*', x, y), d(FUR)),
                figure.form(
                    placed('-18,-40*5 16,-42*5 20,-28 44,-18 54,-8 50,0*6 4,0*3 0,-8 -6,-8 -8,0*3 -20,0*3 -22,-18', x, y),
                    d(JACKET),
                    (placed('-40,-50* -8,-50* -8,-16 20,-8 70,-8* 70,10* -40,10*', x, y), d(JACKET_SHADE)),
                ),
            ]
        )

    figure.part('leg_back', (208, 504), leg(210, 594, 0.3))
    figure.part('leg_front', (166, 504), leg(162, 600, 0))
    figure.part('body', (188, 500), figure.form("188,288 220,322 228,410 226,494 188,508 150,494 146,410 154,322", FUR))
    figure.part(
        'clothes',
        (188, 500),
        # pencil skirt
        figure.form(
            "142,430* 234,430* 252,484 248,552*12 200,560 134,554*12 126,484",
            SKIRT,
            ("90,400* 156,420* 150,500 158,580* 90,580*", SKIRT_SHADE),
            ("238,430* 280,430* 280,570* 236,570*", SKIRT_LIGHT),
        ),
        # fitted jacket with a peplum
        figure.form(
            "146,334 188,320 224,332 240,366 232,404 228,424 250,462*9 214,474 196,462*5 178,478 116,476*9 "
            "142,424 138,400 132,366",
            JACKET,
            ("90,320* 148,320* 150,370 154,420 140,500* 90,500*", JACKET_SHADE),
            ("228,330* 270,330* 270,480* 236,480* 222,424 230,390", JACKET_LIGHT),
            ("196,390* 206,390* 210,480* 190,480*", JACKET_SHADE),
        ),
        figure.form("168,324* 216,326* 200,396* ", FUR_LIGHT, ("160,320* 190,320* 200,400* 160,400*", PAPER[0])),
        figure.form("150,330*4 172,318* 202,400* 176,372*4 180,360*3 158,356*4", JACKET_LIGHT),
        figure.form("212,322* 230,330*4 230,352*4 216,354*3 220,366*4 202,400*", JACKET_LIGHT),
        button(192, 418, 7),
        button(190, 442, 7),
        # pins on the lapel
        line("158,344 176,352", PAPER[2], 3),
        ellipse(157, 343, 4.5, 4.5, TIDE[2]),
        line("164,336 180,344", PAPER[2], 3),
        ellipse(163, 335, 4.5, 4.5, GLIM[1]),
        # measuring tape round the neck
        tape(
            figure,
            "216,328 232,380 226,440",
            20,
            ((228, 362, 242, 360), (230, 384, 242, 384), (229, 406, 241, 407), (226, 428, 238, 430)),
        ),
        figure.form(
            "134,334 152,314 188,308 222,314 240,330 228,344 188,334 150,346",
            TAPE,
            ("130,320* 188,322 250,318* 250,300* 130,300*", TAPE_SHADE),
        ),
        tape(figure, "144,338 146,390 156,432", 20, ((136, 366, 148, 366), (137, 388, 149, 387), (141, 410, 152, 407))),
    )
    ear_f = figure.subpart(
        'ear_front',
        (120, 168),
        figure.form(
            "84,200 78,130 92,74*9 140,100 178,150",
            PATCH,
            ("104,196 96,138 106,104 136,120 160,160", ROSE[2]),
            ("60,60* 88,60* 84,130 92,210* 60,210*", PATCH_SHADE),
        ),
    )
    ear_b = figure.subpart(
        'ear_back',
        (244, 160),
        figure.form(
            "212,152 236,100 274,78*9 282,120 276,186", PATCH_SHADE, ("232,160 248,118 266,102 270,130 268,176", ROSE[1])
        ),
    )
    skull = (
        "182,134 234,142 268,170 280,210 294,238*6 280,252 286,268*6 254,288 214,304 176,308 130,302 92,288*6 94,272*3 "
        "66,262*6 80,246*3 58,228*6 82,208 94,172 130,144"
    )
    face = figure.subpart(
        'face',
        (188, 302),
        figure.form(
            skull,
            FUR,
            ("40,180* 86,190* 86,236 110,272 160,294 220,292 280,260* 290,320* 40,320*", FUR_SHADE),
            # apricot patch over the near ear and eye
            ("60,240* 60,100* 168,100* 176,140 160,176 132,190 118,222 92,236*", PATCH),
            ("236,120* 300,120* 300,200* 280,190 256,176 240,150*", PATCH),
            ("184,128* 194,128* 194,160*4 186,160*4", PATCH_SHADE),
            ("204,130* 213,132* 209,156*4 202,155*4", PATCH_SHADE),
            ("166,130* 175,128* 178,154*4 171,155*4", PATCH_SHADE),
        ),
        figure.form(
            "206,256 220,240 246,236 272,240 286,254 278,276 250,288 220,284",
            FUR_LIGHT,
            ("196,272* 226,278 256,274 290,254* 300,300* 196,300*", PAPER[0]),
        ),
        figure.form("252,236 264,231 278,236 274,247 264,252*3 255,246", ROSE[1]),
    )
    eye_front = eye(
        figure,
        'eye_front',
        178,
        216,
        27,
        24,
        look=(6, 1),
        pupil=14,
        iris=TIDE[1],
        iris_below=TIDE[2],
        lid=0.32,
        lid_colour=mix(FUR_SHADE, ROSE[1], 0.35),
        tilt=4,
        lash=WOOD[0],
        angle=-6,
        lash_width=6,
        rim=3,
    )
    eye_back = eye(
        figure,
        'eye_back',
        250,
        208,
        17,
        21,
        look=(3, 1),
        pupil=11,
        iris=TIDE[1],
        iris_below=TIDE[2],
        lid=0.32,
        lid_colour=mix(FUR_SHADE, ROSE[1], 0.35),
        tilt=-3,
        lash=WOOD[0],
        angle=6,
        lash_width=6,
        rim=3,
    )
    bf = figure.subpart('brow_front', (172, 174), path(limb("148,182 170,168 198,174", [5, 9, 6]), PATCH_SHADE))
    bb = figure.subpart('brow_back', (254, 174), path(limb("240,178 256,172 270,178", [5, 8, 5]), PATCH_SHADE))
    lips = mouth(
        figure,
        "280,259 270,267 256,269 242,266 230,257",
        12,
        20,
        jaw=PAPER[0],
        w=4.5,
        dx=-2,
        rest=path(limb("280,260 271,268 259,260 245,268 229,259", [4, 4.5, 4.5, 5, 5, 4]), WOOD[0]),
    )
    wh = [
        line("212,262 170,262 140,270", PAPER[2], 3),
        line("214,272 176,278 150,290", PAPER[2], 3),
        line("282,258 304,252 322,254", PAPER[2], 3),
        line("282,266 304,266 320,272", PAPER[2], 3),
    ]
    figure.part('head', (188, 306), ear_b, ear_f, face, eye_back, eye_front, bb, bf, lips, *wh)
    figure.part(
        'arm_front',
        (148, 354),
        *arm(
            figure,
            'front',
            (148, 356),
            (118, 408),
            (134, 456),
            (44, 38, 34),
            JACKET,
            JACKET_SHADE,
            hand(figure, 135, 456, -8, FUR, FUR_SHADE, 0.92),
            cuff=SKIRT_LIGHT,
            cuff_shade=SKIRT,
            cuff_length=11,
            fore=[
                figure.form(
                    placed("-19,6 -16,-12 0,-18 16,-12 19,6 0,12", 120, 440, -78),
                    EMBER[1],
                    ("90,448* 140,440* 140,470* 90,470*", EMBER[0]),
                ),
                line("112,436 98,426", PAPER[2], 3),
                ellipse(97, 425, 4.5, 4.5, GLIM[1]),
                line("110,446 94,444", PAPER[2], 3),
                ellipse(92, 444, 4.5, 4.5, TIDE[2]),
            ],
        )
    )
    figure.part(
        'prop',
        (324, 380),
        # reel of thread with a needle in it
        line("352,300 366,262", PAPER[1], 5),
        figure.form("306,296*5 378,296*5 374,312*5 310,312*5", WOOD[2], ("300,290* 326,290* 326,320* 300,320*", WOOD[1])),
        figure.form(
            "314,308* 370,308* 372,336 370,362* 314,362* 312,336",
            TIDE[1],
            ("300,300* 328,300* 328,370* 300,370*", TIDE[0]),
            ("356,300* 380,300* 380,370* 356,370*", TIDE[2]),
            line("310,322 342,326 376,320", TIDE[0], 3),
            line("310,336 342,340 376,334", TIDE[0], 3),
            line("310,350 342,354 376,348", TIDE[0], 3),
        ),
        figure.form("310,358*5 374,358*5 378,374*5 306,374*5", WOOD[2], ("300,350* 326,350* 326,380* 300,380*", WOOD[1])),
        line("370,340 390,372 378,410 388,446", TIDE[2], 4),
        figure.form(
            placed('-15,-8 0,-14 17,-9 19,4 6,13 -13,9', 328, 380), FUR, ("290,386 328,392 356,380 356,410* 290,410*", FUR_SHADE)
        ),
    )
    return figure


if __name__ == '__main__':
    make().write()
