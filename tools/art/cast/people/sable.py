"""Sable, courier: bat, ears first, satchel, a cap with a chin strap (he hangs most of the day)."""

from cast.kit.elements import ellipse, group, line, mix, path
from cast.kit.face import eye, mouth
from cast.kit.figure import Figure
from cast.kit.knots import limb, placed
from cast.kit.limbs import arm, hand
from cast.kit.trinkets import button, moon
from palette import DUSK, EMBER, GLIM, INK, NIGHT, PAPER, ROSE, TIDE, WOOD

FUR = mix(ROSE[0], NIGHT[2], 0.42)
FUR_SHADE = mix(ROSE[0], NIGHT[1], 0.68)
FUR_LIGHT = mix(ROSE[0], DUSK[1], 0.45)
WING = mix(ROSE[0], ROSE[1], 0.42)
WING_SHADE = mix(ROSE[0], NIGHT[1], 0.25)
WING_LIGHT = mix(ROSE[1], ROSE[2], 0.25)
JACKET = TIDE[1]
JACKET_SHADE = TIDE[0]
JACKET_LIGHT = mix(TIDE[1], TIDE[2], 0.5)
SATCHEL = mix(GLIM[0], WOOD[2], 0.25)
SATCHEL_SHADE = mix(WOOD[1], GLIM[0], 0.25)
SATCHEL_LIGHT = mix(GLIM[1], WOOD[2], 0.25)
TROUSERS = mix(DUSK[0], DUSK[1], 0.45)
TROUSERS_SHADE = mix(DUSK[0], NIGHT[2], 0.25)


def claws(figure, x, y, colour, shade, trousers, trouser_shade):
    """Short breeches, bare foot whose toes can close round a beam."""
    return group(
        [
            path(placed('-13,-70* 13,-70* 12,-14* -12,-14*', x, y), shade),
            figure.form(
                placed('-25,-118* 25,-118* 25,-52*7 -23,-52*7', x, y),
                trousers,
                (placed('-40,-120* -7,-120* -7,-40* -40,-40*', x, y), trouser_shade),
            ),
            *[
                path(limb(placed(k, x, y), [20, 18, 10]), q)
                for k, q in (('4,-14 26,-16 40,-4', shade), ('-4,-12 10,-14 20,-4', colour), ('-6,-12 -14,-10 -20,-4', shade))
            ],
            figure.form(
                placed('-19,-8 -14,-28 6,-32 24,-24 28,-12 8,-5', x, y),
                colour,
                (placed('-30,-40* -6,-40* -6,0* -30,0*', x, y), shade),
            ),
        ]
    )


def web(figure, knots, ribs, colour, shade, cl=None, light=None):
    """Wing skin with its finger bones."""
    return figure.form(knots, colour, *([(light, cl)] if light else []), *[path(limb(k, [8, 6, 3]), shade) for k in ribs])


def letter(figure, x, y, angle=0, s=1):
    q = lambda k: placed(k, x, y, angle, s, s)
    return group(
        [
            figure.form(
                q('-44,-30*5 44,-30*5 44,30*5 -44,30*5'),
                PAPER[2],
                (q('-60,-40* -20,-40* -20,40* -60,40*'), PAPER[1]),
                line(q('-44,30* -8,-2 8,-2 44,30*'), PAPER[0], 3.5),
            ),
            figure.form(q('-44,-30*5 44,-30*5 5,8*6 -5,8*6'), PAPER[1], (q('-50,-40* -16,-40* 0,20* -50,0*'), PAPER[0])),
            ellipse(*[float(v) for v in q('0,8').split(',')], 12 * s, 12 * s, EMBER[0]),
            moon(*[float(v) for v in q('1,8').split(',')], 7 * s, 30, GLIM[2]),
        ]
    )


def make():
    figure = Figure('sable', 'Sable, courier: bat, ears first, satchel, a cap with a chin strap (he hangs most of the day)')
    figure.part('tail', (150, 470), figure.form("170,440 150,500 118,532*5 110,508 84,516*5 84,486 100,456 140,430", WING_SHADE))

    # far wing: an arm with skin under it
    figure.part(
        'arm_back',
        (230, 354),
        web(figure, "226,350 262,392 272,414 262,446 256,470*5 240,456 216,470", [], WING_SHADE, FUR_SHADE),
        *arm(
            figure,
            'back',
            (230, 356),
            (272, 404),
            (318, 396),
            (42, 38, 32),
            mix(JACKET, JACKET_SHADE, 0.5),
            JACKET_SHADE,
            figure.form(placed('-14,-14 6,-18 20,-8 18,10 4,18 -12,14', 328, 392), FUR_SHADE),
            cuff=GLIM[0],
            cuff_shade=mix(GLIM[0], WOOD[0], 0.3),
            cuff_length=12,
        )
    )
    f = figure.parts['arm_back'][1][1]
    figure.parts['arm_back'][1][1] = f.replace(
        '>',
        '>'
        + web(
            figure,
            "262,392 300,386 330,398 344,440 374,470*6 342,478 336,524*6 306,502 276,528*6 256,470 250,430",
            ["318,398 342,432 370,468", "316,398 330,470 334,520", "310,398 290,470 278,524"],
            mix(WING, WING_SHADE, 0.6),
            FUR_SHADE,
        ),
        1,
    )
    figure.part(
        'leg_back',
        (214, 504),
        claws(
            figure,
            214,
            594,
            mix(FUR, INK, 0.25),
            mix(FUR_SHADE, INK, 0.25),
            mix(TROUSERS, INK, 0.3),
            mix(TROUSERS_SHADE, INK, 0.3),
        ),
    )
    figure.part('leg_front', (160, 504), claws(figure, 158, 600, FUR_LIGHT, FUR, TROUSERS, TROUSERS_SHADE))
    figure.part('body', (186, 500), figure.form("186,288 222,322 236,410 232,494 186,508 142,494 138,410 150,322", FUR))
    figure.part(
        'clothes',
        (186, 500),
        figure.form(
            "134,430* 240,430* 250,480 250,512*10 208,518 196,506*5 186,520 126,514*10 124,480",
            TROUSERS,
            ("90,420* 150,420* 146,540* 90,540*", TROUSERS_SHADE),
            ("186,470* 198,470* 202,540* 186,540*", TROUSERS_SHADE),
        ),
        # short messenger's jacket, two rows of buttons, trim at the hem
        figure.form(
            "142,334 186,316 230,332 246,378 248,440 250,458*7 186,468 122,458*7 128,430 128,376",
            JACKET,
            ("80,320* 148,320* 144,400 148,480* 80,480*", JACKET_SHADE),
            ("236,330* 290,330* 290,480* 238,480* 240,400", JACKET_LIGHT),
            ("100,440* 186,452 280,440* 280,480* 100,480*", GLIM[1]),
            ("100,440* 148,449* 148,480* 100,480*", GLIM[0]),
        ),
        button(190, 388, 7),
        button(190, 418, 7),
        button(222, 384, 7),
        button(222, 414, 7),
        # fur ruff
        figure.form(
            "134,330 142,306 186,296 230,304 244,328 232,346*5 218,338*2 208,358*5 192,344*2 176,358*5 164,342*2 146,350*5",
            mix(FUR_LIGHT, ROSE[2], 0.38),
            ("110,290* 146,322 186,330 230,318 260,290* 250,270* 110,270*", FUR_LIGHT),
        ),
        # strap and satchel
        path(limb("146,340 190,390 246,436", [15, 15, 15]), SATCHEL_SHADE),
        figure.subpart(
            'satchel',
            (246, 430),
            figure.form(
                "222,424*3 240,404*3 290,410*3 286,440* 222,440*",
                PAPER[1],
                ("200,400* 244,400* 240,440* 200,440*", PAPER[0]),
                line("250,404 262,420 288,414", PAPER[0], 3),
            ),
            figure.form(
                "206,424*7 292,430*7 300,498*14 204,494*14", SATCHEL_SHADE, ("284,420* 310,420* 310,510* 288,510*", SATCHEL)
            ),
            figure.form(
                "200,420*7 298,426*7 302,452 286,472 250,478 214,468 200,450",
                SATCHEL,
                ("190,410* 222,410* 218,440 226,490* 190,490*", SATCHEL_SHADE),
                ("276,420* 310,420* 310,480* 276,480*", SATCHEL_LIGHT),
            ),
            figure.form("240,460*4 262,461*4 261,486*5 240,485*5", GLIM[1], ("230,450* 248,450* 248,490* 230,490*", GLIM[0])),
        ),
    )
    ear_f = figure.subpart(
        'ear_front',
        (112, 176),
        figure.form(
            "96,222 50,176 22,108 34,24*10 92,52 142,104 170,166",
            FUR,
            ("96,206 62,160 44,106 50,54 90,84 124,126 146,170", WING_LIGHT),
            ("62,168 92,150 126,160* 150,190* 96,220*", WING),
            ("0,0* 34,20* 30,100 62,180 100,230* 0,230*", FUR_SHADE),
        ),
    )
    ear_b = figure.subpart(
        'ear_back',
        (250, 166),
        figure.form(
            "206,156 230,96 270,48 318,28*10 332,100 318,164 280,204",
            FUR_SHADE,
            ("232,160 252,106 282,72 308,60 312,108 298,156 270,188", WING),
        ),
    )
    skull = (
        "182,134 234,142 268,174 280,218 290,242*6 276,256 272,278*6 244,292 190,304 146,304 126,296*4 122,284*2 92,284*6 "
        "98,264*2 74,248*7 92,226 92,190 124,148"
    )
    face = figure.subpart(
        'face',
        (188, 302),
        figure.form(
            skull,
            FUR,
            ("40,120* 118,130* 104,180 104,230 128,272 194,296 300,280* 300,330* 130,330* 116,292 60,300* 40,200*", FUR_SHADE),
            ("240,120* 300,120* 300,230* 276,220 262,176", FUR_LIGHT),
        ),
        # pale mask with the short snout
        figure.form(
            "196,266 204,240 226,226 252,224 280,232 294,250 288,274 262,290 226,292 204,284",
            mix(FUR_LIGHT, ROSE[2], 0.38),
            ("190,276* 222,284 262,278 298,250* 310,310* 190,310*", mix(FUR_LIGHT, ROSE[1], 0.25)),
        ),
        figure.form(
            "248,236 256,222 270,228 282,220*5 294,232 288,246 272,252 254,248",
            ROSE[1],
            ("240,242* 270,246 300,232* 300,270* 240,270*", ROSE[0]),
        ),
        ellipse(276, 231, 6, 3.5, ROSE[2], -8),
    )
    eye_front = eye(
        figure,
        'eye_front',
        172,
        216,
        28,
        30,
        look=(6, 1),
        pupil=17,
        iris=GLIM[0],
        iris_below=GLIM[1],
        lid=0.14,
        lid_colour=FUR_LIGHT,
        tilt=-2,
        lash=NIGHT[0],
        angle=-4,
    )
    eye_back = eye(
        figure,
        'eye_back',
        248,
        206,
        18,
        25,
        look=(3, 1),
        pupil=12,
        iris=GLIM[0],
        iris_below=GLIM[1],
        lid=0.14,
        lid_colour=FUR_LIGHT,
        tilt=1,
        lash=NIGHT[0],
        angle=5,
    )
    bf = figure.subpart('brow_front', (166, 174), path(limb("142,184 164,170 190,176", [6, 11, 8]), NIGHT[0]))
    bb = figure.subpart('brow_back', (250, 168), path(limb("238,172 252,164 266,170", [5, 9, 6]), NIGHT[0]))
    lips = mouth(
        figure,
        "290,262 276,273 254,276 232,272 216,260",
        13,
        22,
        jaw=mix(FUR_LIGHT, ROSE[1], 0.25),
        dx=-2,
        colour=NIGHT[0],
        rest=path(limb("290,262 276,273 254,276 232,272 216,260", [4, 5, 5, 4]), NIGHT[0])
        + path("232,273* 243,276* 238,287*2", PAPER[2])
        + path("270,275* 280,271* 278,283*2", PAPER[2]),
    )
    hat = figure.subpart(
        'hat',
        (190, 140),
        line("124,160 112,222 134,276 180,303", SATCHEL, 7),
        figure.form(
            "122,118*6 136,82*8 228,66*8 252,98*6 250,140 190,148 130,158",
            JACKET,
            ("100,60* 158,60* 150,110 156,170* 100,170*", JACKET_SHADE),
            ("226,60* 270,60* 270,160* 236,160* 236,110", JACKET_LIGHT),
        ),
        figure.form(
            "116,134 180,126 254,112*5 260,136*5 190,152 124,164*5", GLIM[1], ("100,110* 156,110* 158,170* 100,170*", GLIM[0])
        ),
        figure.form("196,84 214,80 220,94 212,110 200,112 192,98", GLIM[1], ("180,70* 204,70* 206,120* 180,120*", GLIM[0])),
        moon(207, 96, 8, 30, PAPER[2]),
    )
    figure.part('head', (188, 306), ear_b, ear_f, face, eye_back, eye_front, bb, bf, lips, hat)
    A = arm(
        figure,
        'front',
        (144, 356),
        (108, 408),
        (132, 456),
        (46, 42, 36),
        JACKET,
        JACKET_SHADE,
        hand(figure, 133, 456, -8, FUR_LIGHT, FUR, 0.95),
        cuff=GLIM[1],
        cuff_shade=GLIM[0],
        cuff_length=12,
    )
    A[0] = A[0].replace(
        '>',
        '>'
        + web(
            figure,
            "118,392 74,386 26,402*6 36,432 20,470*6 48,478 50,526*6 78,510 100,540*6 116,508 140,456",
            ["122,440 70,420 28,404", "122,446 64,462 22,470", "124,450 76,490 52,524", "128,454 112,500 101,536"],
            WING,
            WING_SHADE,
            WING_LIGHT,
            "70,380* 30,400* 36,424 90,430 120,410*",
        ),
        1,
    )
    figure.part('arm_front', (144, 354), *A)
    figure.part(
        'prop',
        (328, 392),
        letter(figure, 348, 352, 10),
        figure.form(
            placed('-15,-10 0,-16 17,-9 19,4 6,14 -13,10', 332, 392),
            FUR,
            ("290,398 332,404 360,390 360,420* 290,420*", FUR_SHADE),
        ),
    )
    return figure


if __name__ == '__main__':
    make().write()
