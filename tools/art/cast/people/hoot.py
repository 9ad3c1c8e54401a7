"""Hoot, astronomer: owl, star-patterned robe, brass telescope."""

from cast.kit.elements import ellipse, group, mix, path
from cast.kit.face import MOUTH_IN, eye
from cast.kit.figure import Figure
from cast.kit.knots import placed
from cast.kit.trinkets import moon, star
from palette import DUSK, GLIM, INK, NIGHT, PAPER, TIDE, WOOD

FEATHER = mix(WOOD[1], WOOD[2], 0.55)
FEATHER_SHADE = mix(WOOD[0], WOOD[1], 0.75)
FEATHER_LIGHT = mix(WOOD[2], PAPER[0], 0.35)
DISC = PAPER[1]
DISC_SHADE = PAPER[0]
ROBE = mix(NIGHT[2], DUSK[0], 0.55)
ROBE_SHADE = mix(NIGHT[1], NIGHT[2], 0.55)
ROBE_LIGHT = mix(DUSK[0], DUSK[1], 0.6)
BRASS = GLIM[1]
BRASS_SHADE = GLIM[0]
BRASS_LIGHT = GLIM[2]


def make():
    figure = Figure('hoot', 'Hoot, astronomer: owl, star-patterned robe, brass telescope')
    figure.part('tail', (130, 520), figure.form("140,490 140,560 104,576*8 98,560*3 74,566*8 84,520 110,490", FEATHER_SHADE))

    # wide sleeve of the far wing, holds the telescope
    figure.part(
        'arm_back',
        (250, 366),
        figure.subpart(
            'forearm_back', (284, 400), figure.form("300,396 320,378 346,372 352,384 346,402 322,414", FEATHER_SHADE)
        ),
        figure.form(
            "232,350 262,344 296,372 318,368*6 336,414*8 300,450 262,452 236,430",
            mix(ROBE, ROBE_SHADE, 0.5),
            ("220,420 270,430 320,400 350,410* 340,470* 220,470*", ROBE_SHADE),
        ),
    )

    def claw(x, y, colour, shade):
        return group(
            [
                path(placed('-14,-80* 14,-80* 12,-10* -12,-10*', x, y), shade),
                figure.form(
                    placed('-22,-8 -10,-22 10,-24 28,-20 44,-18 50,-6 42,0*5 30,-4*3 26,0*5 8,-4*3 4,0*5 -18,0*6', x, y),
                    colour,
                    (placed('-40,-8* 0,-10 60,-6* 60,10* -40,10*', x, y), shade),
                ),
            ]
        )

    figure.part('leg_back', (222, 520), claw(222, 594, mix(GLIM[0], INK, 0.25), mix(GLIM[0], INK, 0.45)))
    figure.part('leg_front', (160, 520), claw(158, 600, mix(GLIM[0], GLIM[1], 0.4), GLIM[0]))
    figure.part('body', (188, 520), figure.form("188,290 250,330 272,430 256,540 188,552 120,540 104,430 126,330", FEATHER))
    stars = [
        star(150, 420, 15, 8),
        star(204, 466, 11, -6),
        star(128, 500, 10, 4),
        star(254, 440, 9, 10),
        star(226, 528, 13, -8),
        star(170, 536, 8, 0),
        star(214, 398, 8, 0),
        ellipse(176, 458, 3, 3, BRASS_LIGHT),
        ellipse(240, 488, 3, 3, BRASS_LIGHT),
        ellipse(142, 462, 3, 3, BRASS_LIGHT),
        ellipse(190, 504, 3, 3, BRASS_LIGHT),
        star(92, 540, 9, 10),
    ]
    figure.part(
        'clothes',
        (188, 520),
        figure.form(
            "130,326 188,306 246,324 276,380 288,460 304,552*14 250,574 188,580 122,576 64,554*14 92,460 100,380",
            ROBE,
            ("30,600* 120,590 132,520 128,420 140,310* 30,310*", ROBE_SHADE),
            ("268,340* 330,340* 330,590* 280,580* 274,460", ROBE_LIGHT),
            *stars,
            ("50,540* 64,538 122,558 188,562 250,556 310,536* 320,600* 50,600*", BRASS),
            ("50,540* 64,538 122,558 140,560 140,600* 50,600*", BRASS_SHADE)
        ),
        # ruff of feathers and star clasp
        figure.form(
            "112,330 130,304 188,294 246,302 264,326 250,344*6 236,338*2 222,356*6 206,346*2 190,362*6 172,346*2 "
            "156,356*6 142,340*2 126,346*6",
            DISC,
            ("90,290* 120,324 188,334 256,318 280,290* 270,270* 90,270*", DISC_SHADE),
        ),
        ellipse(206, 352, 19, 19, BRASS_SHADE),
        ellipse(207, 350.5, 14, 14, NIGHT[1]),
        moon(208, 351, 10, 30, BRASS_LIGHT),
    )
    ear_f = figure.subpart(
        'ear_front',
        (116, 150),
        figure.form(
            "92,190 78,130 74,70*7 116,92 152,130 150,180", FEATHER, ("40,200* 40,40* 78,60* 86,120 104,200*", FEATHER_SHADE)
        ),
    )
    ear_b = figure.subpart('ear_back', (262, 144), figure.form("240,170 250,110 292,62*7 300,120 290,186", FEATHER_SHADE))
    skull = "186,118 246,130 284,166 298,216 290,264 250,300 188,314 124,304 82,268 70,216 86,164 126,130"
    face = figure.subpart(
        'face',
        (188, 308),
        figure.form(
            skull,
            FEATHER,
            ("30,100* 108,120* 88,180 92,240 130,288 194,302 266,288* 266,340* 30,340*", FEATHER_SHADE),
            ("270,130* 320,130* 320,280* 286,270 290,210", FEATHER_LIGHT),
        ),
        # facial discs
        figure.form(
            "262,150 288,170 296,212 288,256 256,282 232,266* 232,180*",
            DISC,
            ("300,190* 290,240 256,272 220,262* 220,300* 310,300*", DISC_SHADE),
        ),
        figure.form(
            "164,144 208,154 232,190 236,240 214,280 168,290 118,276 94,236 96,190 122,156",
            DISC,
            ("80,170* 100,240 140,276 200,272 236,230* 250,310* 80,310*", DISC_SHADE),
        ),
        path('224,160* 250,160* 246,222* 226,222*', DISC),
        # brow feathers, one hand with the ear tufts
        figure.form("84,108*6 124,116 172,122 214,136 238,164*5 222,172 190,154 152,146 112,150", FEATHER_SHADE),
        figure.form("238,164*5 252,142 272,126 292,104*6 297,134 284,148 262,160 246,174", FEATHER_SHADE),
        figure.form(
            "232,218 248,222 254,240 240,262*6 224,242 222,226",
            GLIM[1],
            ("210,210* 232,214* 232,240 240,270* 210,270*", GLIM[0]),
        ),
    )
    eye_front = eye(
        figure,
        'eye_front',
        170,
        214,
        37,
        38,
        look=(7, -5),
        pupil=21,
        iris=GLIM[0],
        iris_below=GLIM[1],
        lid=0.10,
        lid_colour=FEATHER_LIGHT,
        tilt=-4,
        lash=WOOD[0],
        angle=-2,
        white=BRASS_LIGHT,
    )
    eye_back = eye(
        figure,
        'eye_back',
        268,
        208,
        21,
        33,
        look=(4, -5),
        pupil=14.5,
        iris=GLIM[0],
        iris_below=GLIM[1],
        lid=0.12,
        lid_colour=FEATHER_LIGHT,
        tilt=3,
        lash=WOOD[0],
        angle=3,
        white=BRASS_LIGHT,
    )
    lips = figure.subpart(
        'mouth',
        (240, 258),
        '<g id="mouth_rest"></g>',
        '<g id="mouth_talk" opacity="0">%s</g>' % path("232,250 246,252 244,272 234,274*3 228,264", MOUTH_IN),
        '<g id="mouth_wide" opacity="0">%s</g>' % path("228,248 250,252 248,280 236,284*3 226,270", MOUTH_IN),
    )
    figure.part('head', (188, 312), ear_b, ear_f, lips, face, eye_back, eye_front)

    # near wing in its wide sleeve
    figure.part(
        'arm_front',
        (128, 362),
        figure.subpart(
            'forearm_front',
            (104, 420),
            figure.form(
                "84,462 112,456 132,462 134,484 122,500*6 116,488*2 104,506*6 98,490*2 84,500*6 78,480",
                FEATHER,
                ("60,440* 92,440* 94,520* 60,520*", FEATHER_SHADE),
            ),
        ),
        figure.form(
            "138,340 160,360 160,410 150,448 146,470*8 104,482 62,466*8 76,420 100,362",
            mix(ROBE, ROBE_LIGHT, 0.35),
            ("30,480* 30,340* 112,340* 96,400 92,490*", ROBE),
            star(124, 408, 10, 10),
            star(110, 446, 7, 0),
            ("50,450* 104,466 160,452* 160,490* 50,490*", BRASS),
            ("50,450* 92,462* 90,490* 50,490*", BRASS_SHADE),
        ),
    )

    def T(k):
        return placed(k, 336, 390, -38)

    figure.part(
        'prop',
        (338, 392),
        figure.form(T("-62,-11*3 -20,-13* -20,13* -62,11*3"), WOOD[1], (T("-80,2* 0,2* 0,20* -80,20*"), WOOD[0])),
        figure.form(T("-24,-17*3 24,-19* 24,19* -24,17*3"), BRASS, (T("-40,4* 40,4* 40,30* -40,30*"), BRASS_SHADE)),
        figure.form(T("22,-23*3 70,-26*4 70,26*4 22,23*3"), TIDE[1], (T("0,5* 90,5* 90,40* 0,40*"), TIDE[0])),
        figure.form(T("64,-30*4 78,-30*4 78,30*4 64,30*4"), BRASS, (T("50,6* 90,6* 90,40* 50,40*"), BRASS_SHADE)),
        figure.form(T("-68,-14*4 -58,-14*4 -58,14*4 -68,14*4"), BRASS_SHADE),
        figure.form("322,408 330,384 346,378 358,386 352,400*5 346,398*2 342,414*5", FEATHER),
    )
    return figure


if __name__ == '__main__':
    make().write()
