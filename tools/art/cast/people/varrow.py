"""Varrow, the host: fox, long teal scarf, lantern on a crook."""

from cast.kit.elements import ellipse, group, line, mix, path
from cast.kit.face import eye, mouth
from cast.kit.figure import Figure
from cast.kit.knots import limb, placed
from cast.kit.limbs import arm, boot, hand
from cast.kit.trinkets import button
from palette import DUSK, EMBER, GLIM, INK, NIGHT, PAPER, TIDE, WOOD

FUR = EMBER[1]
FUR_SHADE = mix(EMBER[0], EMBER[1], 0.35)
FUR_LIGHT = mix(EMBER[1], EMBER[2], 0.8)
SOCK = mix(WOOD[0], WOOD[1], 0.35)
SOCK_SHADE = WOOD[0]
COAT = DUSK[1]
COAT_SHADE = mix(DUSK[0], DUSK[1], 0.12)
COAT_LIGHT = mix(DUSK[1], DUSK[2], 0.5)
CREAM = PAPER[1]
CREAM_SHADE = PAPER[0]
TEAL = mix(TIDE[1], TIDE[2], 0.18)
TEAL_SHADE = TIDE[0]
TEAL_LIGHT = TIDE[2]

EAR_BACK = "206,170 214,106 250,42*10 274,98 274,190"
EAR_FRONT = "76,200 70,112 88,30*10 150,80 190,160"
NOSE_BRIDGE = "190,214* 246,204*4 272,222 302,234 292,249 258,245 228,254 206,259 182,259.4*"


def make():
    figure = Figure('varrow', 'Varrow, the host: fox, long teal scarf, lantern on a crook')

    # tail
    t = "166,462 160,530 120,574 72,576 32,548 13,502 14,458 32,420*9 52,440 62,460 80,470 104,458 130,436"
    figure.part(
        'tail',
        (140, 492),
        figure.form(
            t,
            FUR,
            ("190,540* 146,542 100,550 58,526 36,486 34,440 0,420* -10,600* 190,620*", FUR_SHADE),
            ("0,400* 70,400* 68,462*3 52,452*3 44,482*3 28,466*3 10,490* 0,490*", CREAM),
            ("34,410* 27,446 36,490 -10,500* -10,410*", CREAM_SHADE),
        ),
    )

    # far arm, holds the crook
    figure.part(
        'arm_back',
        (230, 352),
        *arm(
            figure,
            'back',
            (230, 352),
            (268, 400),
            (322, 398),
            (46, 42, 36),
            mix(COAT, COAT_SHADE, 0.45),
            COAT_SHADE,
            figure.form(placed('-16,-20 8,-23 26,-16 30,2 24,18 4,23 -16,20', 336, 396), SOCK_SHADE),
            cuff=mix(TEAL, TEAL_SHADE, 0.35),
            cuff_shade=TEAL_SHADE,
        )
    )

    # legs
    BT, BTS = mix(WOOD[1], WOOD[0], 0.2), mix(WOOD[0], WOOD[1], 0.3)
    figure.part(
        'leg_back',
        (218, 500),
        boot(
            figure,
            216,
            594,
            mix(BT, INK, 0.28),
            mix(BTS, INK, 0.3),
            mix(WOOD[0], INK, 0.4),
            mix(WOOD[1], INK, 0.15),
            mix(NIGHT[2], NIGHT[1], 0.5),
            NIGHT[1],
        ),
    )
    figure.part(
        'leg_front',
        (158, 500),
        boot(figure, 156, 600, BT, BTS, WOOD[0], mix(WOOD[1], WOOD[2], 0.35), NIGHT[2], mix(NIGHT[2], NIGHT[1], 0.6)),
    )

    # body
    figure.part(
        'body',
        (188, 500),
        figure.form(
            "188,286 232,322 246,420 236,484 188,496 140,484 130,420 144,322",
            FUR,
            ("206,290 254,330 262,440 232,520 198,480 188,360", CREAM),
        ),
    )

    # coat and scarf
    figure.part(
        'clothes',
        (188, 500),
        # scarf end that flies behind
        group(
            [
                figure.form(
                    "150,322 112,326 80,314 46,320 14,346*8 22,372 28,398*8 58,380 92,374 122,380 160,372",
                    TEAL,
                    ("170,358 122,364 84,356 50,366 18,398 28,424* 170,400*", TEAL_SHADE),
                    ("38,300* 56,300* 74,400* 52,410*", TEAL_LIGHT),
                )
            ],
            id='scarf_end',
            data_pivot='138 342',
        ),
        # lining, far panel (lit by the lantern), near panel that laps over it
        figure.form("140,440* 250,440* 258,510*8 196,514 130,514*8", mix(COAT_SHADE, NIGHT[1], 0.5)),
        figure.form(
            "190,318* 232,318* 250,352 257,430 274,502*14 246,518 206,520*8 196,430",
            COAT,
            ("232,330* 300,330* 300,540* 256,540* 250,440 238,380", COAT_LIGHT),
            ("180,340* 206,340* 220,440 222,560* 180,560*", COAT_SHADE),
        ),
        figure.form(
            "152,318* 206,318* 210,400 204,470 192,522*12 138,534 86,520*14 114,440 124,360",
            COAT,
            ("60,560* 128,548 166,510 168,440 160,370 110,330*", COAT_SHADE),
        ),
        # lapel
        figure.form("174,340* 212,340* 212,388 202,418*5 178,390", COAT_LIGHT),
        button(187, 434, 9),
        button(185, 474, 9),
        # scarf: hanging end, then the wrap
        figure.form(
            "200,352* 240,348* 246,390 256,446*7 234,455 210,452*7 206,400",
            TEAL,
            ("190,340* 214,340* 220,400 226,470* 190,470*", TEAL_SHADE),
            ("190,420* 262,411* 266,429* 190,438*", TEAL_LIGHT),
            ("190,420* 221.5,416* 224,434* 190,438*", TIDE[1]),
        ),
        figure.form(
            "122,324 132,298 188,290 240,296 252,322 240,350 188,364 134,352",
            TEAL,
            ("110,300* 140,322 190,330 240,316 262,290* 110,280*", TEAL_SHADE),
            ("112,324 142,344 192,352 256,328 262,374* 112,376*", TEAL_SHADE),
        ),
    )

    # head
    ear_b = figure.subpart(
        'ear_back', (240, 162), figure.form(EAR_BACK, FUR_SHADE, ("228,180 232,116 254,74 264,112 266,180", SOCK_SHADE))
    )
    ear_f = figure.subpart(
        'ear_front',
        (126, 162),
        figure.form(
            EAR_FRONT,
            FUR,
            ("50,200* 50,20* 87,20* 84,110 92,200*", FUR_SHADE),
            ("104,200 92,122 98,70 138,106 164,170", SOCK_SHADE),
        ),
    )
    skull = (
        "178,122 234,136 268,178 276,226 290,262*7 264,288 228,304 182,310 140,306 104,312*6 102,296*3 66,292*7 72,270*3 "
        "48,254*8 74,232 78,184 120,138"
    )
    face = figure.subpart(
        'face',
        (188, 300),
        figure.form(
            skull,
            FUR,
            ("40,250* 60,120* 112,120* 92,170 92,214 110,252*", FUR_SHADE),
            ("236,120* 290,120* 290,226* 268,226 258,178", FUR_LIGHT),
            ("32,250 102,234 142,256 192,260 252,248 312,238 312,330 32,340", CREAM),
            ("32,262 88,280 142,295 196,298 230,294.5 264,286* 264,330* 32,340*", CREAM_SHADE),
        ),
        # flame shaped forelock
        figure.form(
            "136,148 126,122 140,96 174,66*4 170,88 180,100 192,98 208,82*4 212,110 200,136 168,154",
            FUR_LIGHT,
            ("146,160 140,136 154,112 166,126 180,124 186,134 172,160", mix(FUR_LIGHT, GLIM[2], 0.5)),
        ),
        # muzzle
        figure.form(
            "206,258 230,228 270,224 302,236 312,258 298,280 264,296 226,294",
            CREAM,
            ("190,299* 226,296 256,288 292,272 314,262 330,310* 190,320*", CREAM_SHADE),
        ),
        figure.form(NOSE_BRIDGE, FUR),
        figure.form("284,230 302,222 319,232 317,246 301,257 287,246", INK),
        ellipse(303, 233, 7, 4, DUSK[2], 14),
    )
    eye_back = eye(
        figure,
        'eye_back',
        250,
        202,
        18,
        27,
        look=(2, 2),
        iris=GLIM[0],
        iris_below=GLIM[1],
        lid=0.13,
        lid_colour=FUR_SHADE,
        tilt=1,
        angle=4,
        lash=SOCK_SHADE,
    )
    eye_front = eye(
        figure,
        'eye_front',
        180,
        208,
        25,
        31,
        look=(4, 2),
        iris=GLIM[0],
        iris_below=GLIM[1],
        lid=0.14,
        lid_colour=FUR_SHADE,
        tilt=-1,
        angle=-4,
        lash=SOCK_SHADE,
    )
    bf = figure.subpart('brow_front', (172, 156), path(limb("146,166 170,149 198,158", [7, 12, 9]), SOCK_SHADE))
    bb = figure.subpart('brow_back', (252, 162), path(limb("236,164 253,158 267,168", [8, 10, 6]), SOCK_SHADE))
    lips = mouth(figure, "301,257 293,271 268,279 240,274 226,264", 12, 22, jaw=CREAM_SHADE, dx=-3)
    figure.part('head', (188, 310), ear_b, ear_f, face, eye_back, eye_front, bb, bf, lips)

    # near arm
    patch = figure.form(placed('-15,-15*6 14,-14*6 13,15*6 -13,14*6', 113, 402, 24), mix(GLIM[0], GLIM[1], 0.35))
    figure.part(
        'arm_front',
        (144, 352),
        *arm(
            figure,
            'front',
            (144, 352),
            (114, 408),
            (130, 462),
            (50, 46, 40),
            COAT,
            COAT_SHADE,
            hand(figure, 132, 463, -8, SOCK, SOCK_SHADE),
            cuff=TEAL,
            cuff_shade=TEAL_SHADE,
            over=[patch],
        )
    )

    # crook and lantern
    figure.part(
        'prop',
        (338, 396),
        line("338,596* 338,142@-90 346,108 362,95 378,105 376,124", WOOD[1], 13),
        line("341,596* 341,142@-90 349,111 362,99 372,105", WOOD[2], 5),
        figure.form("330,574* 346,574* 344,602*4 332,602*4", GLIM[0]),
        figure.glow(374, 200, 46, 0.7),
        line("375,126 374,150", GLIM[0], 5),
        figure.form(
            "350,176*4 398,176*4 394,228*6 354,228*6",
            GLIM[1],
            ("340,170* 360,170* 362,240* 340,240*", mix(GLIM[0], GLIM[1], 0.5)),
            ("374,178*2 388,206 374,224 360,206", GLIM[2]),
        ),
        figure.form(
            "343,178*5 360,154 388,154 405,178*5",
            GLIM[0],
            ("374,150* 410,150* 410,190* 384,190* 382,166", mix(GLIM[0], GLIM[1], 0.6)),
        ),
        figure.form(
            "348,222*4 400,222*4 397,239*5 351,239*5",
            GLIM[0],
            ("382,210* 410,210* 410,250* 382,250*", mix(GLIM[0], GLIM[1], 0.6)),
        ),
        figure.form(
            placed('-18,-16 0,-21 16,-14 17,2 14,17 -2,21 -18,16', 340, 396),
            SOCK,
            ("310,404 340,410 370,402 370,430* 310,430*", SOCK_SHADE),
        ),
    )
    return figure


if __name__ == '__main__':
    make().write()
