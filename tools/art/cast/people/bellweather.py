"""Bellweather, choirmaster: sheep, tall wool, tailcoat, tiny bells wherever one fits."""

from cast.kit.elements import ellipse, group, line, mix, path
from cast.kit.face import eye, mouth
from cast.kit.figure import Figure
from cast.kit.knots import fluff, limb, placed, through
from cast.kit.limbs import arm, hand
from cast.kit.trinkets import bell, button, star
from palette import GLIM, INK, NIGHT, PAPER, ROSE, TIDE, WOOD

WOOL = mix(PAPER[1], PAPER[2], 0.6)
WOOL_SHADE = mix(PAPER[0], PAPER[1], 0.2)
WOOL_LIGHT = PAPER[2]
FACE = mix(PAPER[0], ROSE[2], 0.48)
FACE_SHADE = mix(mix(WOOD[2], ROSE[1], 0.42), PAPER[0], 0.30)
FACE_LIGHT = mix(PAPER[1], ROSE[2], 0.22)
JACKET = mix(ROSE[0], ROSE[1], 0.22)
JACKET_SHADE = mix(ROSE[0], NIGHT[1], 0.3)
JACKET_LIGHT = mix(ROSE[1], ROSE[2], 0.12)


def curl(figure, x, y, r, colour, angle=0):
    return line(
        placed(through((-r, r * 0.2), (-r * 0.3, -r * 0.7), (r * 0.8, -r * 0.2), (r * 0.3, r * 0.5)), x, y, angle), colour, 5
    )


def hoof(figure, x, y, k=0):
    d = lambda colour: mix(colour, INK, k)
    return group(
        [
            figure.form(
                placed('-15,-110* 15,-110* 13,-20* -13,-20*', x, y),
                d(FACE),
                (placed('-40,-120* -4,-120* -4,0* -40,0*', x, y), d(FACE_SHADE)),
            ),
            figure.form(
                placed('-17,-30*5 15,-32*5 30,-16 36,0*5 12,0*3 8,-9*2 4,0*3 -21,0*5', x, y),
                d(WOOD[1]),
                (placed('-40,-40* -6,-40* -8,10* -40,10*', x, y), d(WOOD[0])),
            ),
        ]
    )


def make():
    figure = Figure('bellweather', 'Bellweather, choirmaster: sheep, tall wool, tailcoat, tiny bells wherever one fits')
    figure.part('tail', (104, 486), figure.form(fluff("110,466 88,450 62,462 58,488 78,506 106,500", 7, 7), WOOL_SHADE))
    figure.part(
        'arm_back',
        (246, 364),
        *arm(
            figure,
            'back',
            (244, 366),
            (290, 404),
            (326, 374),
            (52, 46, 38),
            mix(JACKET, JACKET_SHADE, 0.5),
            JACKET_SHADE,
            figure.form(placed('-14,-14 6,-18 20,-8 18,10 4,18 -12,14', 334, 368), FACE_SHADE),
            cuff=WOOL_SHADE,
            cuff_shade=PAPER[0],
            cuff_length=16,
        )
    )
    figure.part('leg_back', (220, 520), hoof(figure, 220, 594, 0.28))
    figure.part('leg_front', (158, 520), hoof(figure, 156, 600))
    figure.part('body', (186, 516), figure.form("186,300 250,340 282,420 262,506 186,534 112,506 90,420 122,340", WOOL_SHADE))
    figure.part(
        'clothes',
        (186, 516),
        # the wool, then the tailcoat that cannot close over it
        figure.form(
            fluff("186,322 250,346 284,410 280,478 232,524 170,530 110,508 84,450 96,380 134,338", 15, 11, (0, 0.2, -0.1, 0.1)),
            WOOL,
            ("30,300* 130,320* 112,410 132,500 190,524 280,500* 300,580* 30,580*", WOOL_SHADE),
            ("240,330* 320,330* 320,460* 282,450 276,390", WOOL_LIGHT),
            curl(figure, 228, 438, 13, WOOL_SHADE),
            curl(figure, 252, 474, 12, WOOL_SHADE, 30),
            curl(figure, 200, 488, 13, WOOL_SHADE, -20),
            curl(figure, 250, 398, 11, WOOL_SHADE, 10),
        ),
        figure.form(
            "138,330 176,316* 186,390 176,440 154,462*8 150,500 128,556 92,592*6 80,556*3 44,574*6 56,520 78,440 106,356",
            JACKET,
            ("30,300* 124,320* 108,410 112,480 92,600* 30,600*", JACKET_SHADE),
            ("96,600* 124,552 140,500 146,462* 200,450* 170,600*", GLIM[1]),
        ),
        figure.form(
            "226,316* 254,332 280,372 290,430*10 268,440*8 244,408 230,370",
            JACKET,
            ("262,330* 310,330* 310,450* 286,440 276,390", JACKET_LIGHT),
        ),
        figure.form(
            "146,326 176,314* 184,400 172,440*5 156,420 160,390*4 140,380*4 150,350",
            JACKET_LIGHT,
            ("130,310* 158,320* 156,400 160,440* 130,440*", JACKET),
        ),
        button(160, 454, 8),
        # ribbon with bells
        figure.form(
            "128,330 148,310 190,304 234,310 254,328 236,348 190,356 146,350",
            GLIM[1],
            ("110,300* 146,326 190,334 236,322 270,300* 260,280* 110,280*", GLIM[0]),
        ),
        bell(figure, 165, 350, 0.8, 6),
        bell(figure, 227, 346, 0.8, -6),
        bell(figure, 197, 350, 1.25),
    )

    def droop(k, colour, inside=None):
        return figure.form(k, colour, *([inside] if inside else []))

    ear_f = figure.subpart(
        'ear_front',
        (108, 208),
        figure.form(
            "126,194 92,186 54,204 36,240*10 62,252 100,242 128,226",
            FACE,
            ("112,206 84,204 58,222 56,236 88,232 114,220", ROSE[1]),
            ("20,230 60,244 100,232 130,216 140,270* 20,270*", FACE_SHADE),
        ),
        bell(figure, 50, 244, 0.74),
    )
    ear_b = figure.subpart(
        'ear_back',
        (272, 194),
        figure.form(
            "262,186 290,178 322,196 334,226*9 306,228 272,214",
            mix(FACE, FACE_SHADE, 0.55),
            ("260,214* 300,214 340,212* 340,240* 260,240*", FACE_SHADE),
        ),
    )
    skull = "186,150 236,158 266,190 278,230 292,262 280,294 244,312 196,314 150,302 118,266 108,214 130,170"
    face = figure.subpart(
        'face',
        (190, 308),
        figure.form(
            skull,
            FACE,
            ("60,140* 138,160* 126,214 140,262 172,292 220,306 290,290* 290,340* 60,340*", FACE_SHADE),
            ("246,150* 300,150* 300,240* 276,240 262,200", FACE_LIGHT),
        ),
        figure.form(
            "204,270 214,246 244,234 276,238 296,254 300,278 280,298 244,304 214,296",
            FACE_LIGHT,
            ("196,282* 226,294 266,290 306,264* 320,320* 196,320*", mix(FACE, FACE_LIGHT, 0.3)),
        ),
        figure.form("264,246 278,240 296,246 298,258 286,266*3 270,260", ROSE[1]),
        ellipse(286, 247, 5, 3, ROSE[2], 8),
        ellipse(146, 264, 16, 10, ROSE[1], opacity=".45"),
    )
    eye_front = eye(
        figure,
        'eye_front',
        172,
        222,
        24,
        26,
        look=(5, 3),
        iris=TIDE[1],
        iris_below=TIDE[2],
        lid=0.34,
        lid_colour=mix(FACE, ROSE[1], 0.35),
        tilt=-2,
        lash=WOOD[0],
        angle=-5,
    )
    eye_back = eye(
        figure,
        'eye_back',
        248,
        212,
        16,
        22,
        look=(3, 3),
        iris=TIDE[1],
        iris_below=TIDE[2],
        lid=0.32,
        lid_colour=mix(FACE, ROSE[1], 0.35),
        tilt=2,
        lash=WOOD[0],
        angle=5,
    )
    bf = figure.subpart('brow_front', (166, 182), path(limb("144,192 164,176 192,184", [6, 11, 8]), WOOD[1]))
    bb = figure.subpart('brow_back', (252, 176), path(limb("238,182 254,172 270,180", [5, 9, 6]), WOOD[1]))
    lips = mouth(figure, "294,276 278,287 256,290 234,285 218,272", 13, 26, jaw=FACE, dx=-2, colour=WOOD[0])

    # wool piled up like a cloud that has been asked to wait
    hair = figure.form(
        fluff(
            "124,200 92,172 62,132 60,80 96,44 154,34 212,44 254,76 276,122 272,152 248,160 214,160 178,166 146,190",
            14,
            13,
            (0.1, 0, 0.3, 0.1, 0.35, 0),
        ),
        WOOL,
        ("20,10* 96,10* 84,90 110,142 170,160 240,150 290,170* 290,230* 20,230*", WOOL_SHADE),
        ("216,20* 300,20* 300,130* 268,130 254,80", WOOL_LIGHT),
        curl(figure, 160, 82, 17, WOOL_SHADE),
        curl(figure, 222, 116, 15, WOOL_SHADE, 20),
        curl(figure, 122, 112, 13, WOOL_SHADE, -10),
        curl(figure, 206, 72, 12, WOOL_SHADE, 30),
    )
    hat = figure.subpart(
        'hat', (190, 150), bell(figure, 84, 80, 0.95, 10), bell(figure, 256, 104, 0.95, -8), bell(figure, 172, 118, 0.95, 4)
    )
    figure.part('head', (190, 310), ear_b, face, eye_back, eye_front, hair, ear_f, bb, bf, lips, hat)
    figure.part(
        'arm_front',
        (132, 364),
        *arm(
            figure,
            'front',
            (132, 366),
            (98, 420),
            (116, 466),
            (56, 50, 42),
            JACKET,
            JACKET_SHADE,
            hand(figure, 117, 467, -6, FACE, FACE_SHADE),
            cuff=WOOL,
            cuff_shade=WOOL_SHADE,
            cuff_length=16,
        )
    )

    # baton: a stick, a moon and the high notes
    figure.part(
        'prop',
        (334, 366),
        line("318,436* 358,284*", WOOD[1], 11),
        line("321,432* 360,286*", WOOD[2], 4),
        ellipse(317, 439, 9, 9, GLIM[1]),
        '<g transform="translate(-7 32)">',
        star(370, 218, 17, 0, GLIM[2]),
        figure.form(
            "328,206*3 342,232 370,242 398,234 410,210*3 412,242 392,262 368,266 340,252",
            GLIM[1],
            ("310,190* 340,190* 346,240 364,280* 310,280*", GLIM[0]),
            ("390,220* 420,200* 420,260* 388,260*", GLIM[2]),
        ),
        bell(figure, 340, 252, 0.75),
        bell(figure, 398, 256, 0.75),
        bell(figure, 369, 262, 0.95),
        '</g>',
        figure.form(
            placed('-15,-12 0,-18 17,-11 19,4 6,14 -13,11', 335, 366),
            FACE,
            ("300,370 335,376 362,362 362,400* 300,400*", FACE_SHADE),
        ),
    )
    return figure


if __name__ == '__main__':
    make().write()
