"""Pim, clockmaker: hare, one ear bent, loupe, a cog with a tooth missing."""

import math

from cast.kit.elements import ellipse, line, mix, path
from cast.kit.face import eye, mouth
from cast.kit.figure import Figure
from cast.kit.knots import limb, placed, through
from cast.kit.limbs import arm, hand, paw
from cast.kit.trinkets import button, moon
from palette import DUSK, EMBER, GLIM, INK, NIGHT, PAPER, ROSE, TIDE, WOOD

FUR = mix(WOOD[2], PAPER[0], 0.42)
FUR_SHADE = mix(WOOD[1], WOOD[2], 0.62)
FUR_LIGHT = PAPER[1]
VEST = mix(ROSE[0], ROSE[1], 0.30)
VEST_SHADE = mix(ROSE[0], NIGHT[1], 0.22)
VEST_LIGHT = mix(ROSE[0], ROSE[1], 0.75)


def cog(cx, cy, r, n, colour, angle=0, skip=None):
    k = []
    for i in range(n):
        q0 = 0.80
        for f, q in ((-0.34, q0), (-0.20, 1), (0.20, 1), (0.34, q0)):
            if i == skip:
                q = q0
            a = 2 * math.pi * (i + f) / n + angle
            k.append('%.1f,%.1f*2' % (cx + r * q * math.cos(a), cy + r * q * math.sin(a)))
    return ' '.join(k)


def make(cap=False):
    figure = (
        Figure('paper_captain', 'Pim, captain of a very small boat: peaked hat, brass buttons, ship\'s wheel')
        if cap
        else Figure('pim', 'Pim, clockmaker: hare, one ear bent, loupe, a cog with a tooth missing')
    )
    if cap:
        SH, SHS, SHL, CU, CUS, TR, TRS = (
            mix(DUSK[0], DUSK[1], 0.35),
            mix(NIGHT[2], DUSK[0], 0.45),
            DUSK[1],
            GLIM[1],
            GLIM[0],
            PAPER[1],
            PAPER[0],
        )
    else:
        SH, SHS, SHL, CU, CUS, TR, TRS = PAPER[1], PAPER[0], PAPER[2], PAPER[2], PAPER[0], mix(DUSK[0], NIGHT[2], 0.4), NIGHT[2]
    figure.part(
        'tail',
        (140, 480),
        figure.form(
            "150,460 154,496 128,512 100,500 94,474 108,452 132,446",
            FUR,
            ("160,510* 120,500 104,470 108,440* 80,440* 80,530*", FUR_SHADE),
        ),
    )
    figure.part(
        'arm_back',
        (230, 356),
        *arm(
            figure,
            'back',
            (228, 358),
            (276, 398),
            (318, 420),
            (40, 36, 32),
            mix(SH, SHS, 0.45),
            SHS,
            figure.form(placed('-16,-14 6,-19 20,-8 18,10 4,18 -14,14', 328, 424), FUR_SHADE),
            cuff=CUS if cap else mix(SHS, WOOD[2], 0.3),
            cuff_length=12,
            cuff_width=1.2,
        ),
    )
    figure.part(
        'leg_back',
        (210, 500),
        paw(figure, 210, 594, mix(FUR, DUSK[0], 0.28), mix(FUR_SHADE, DUSK[0], 0.34), mix(TR, INK, 0.3), mix(TRS, INK, 0.3), 80),
    )
    figure.part('leg_front', (164, 500), paw(figure, 160, 600, FUR, FUR_SHADE, TR, TRS, 88))
    figure.part('body', (188, 500), figure.form("188,290 220,322 232,420 228,490 188,506 148,490 144,420 156,322", FUR))
    if cap:
        figure.part(
            'clothes',
            (188, 500),
            figure.form(
                "146,440* 230,440* 240,490 240,528*8 200,532*6 194,512 188,532*6 136,532*8 138,490",
                TR,
                ("100,420* 160,430* 158,560* 100,560*", TRS),
            ),
            figure.form(
                "186,316* 224,328 238,370 240,440 252,500*10 214,506*6 200,440",
                SH,
                ("236,330* 280,330* 280,520* 244,510* 236,430", SHL),
            ),
            figure.form(
                "148,330 186,316* 222,322* 216,440 206,500*6 112,512*10 132,440 134,380",
                SH,
                ("80,320* 150,320* 146,420 152,530* 80,530*", SHS),
                ("90,494* 160,492 210,484* 214,520* 90,530*", GLIM[1]),
                ("90,494* 150,492* 152,530* 90,530*", GLIM[0]),
            ),
            # lapels and two rows of brass
            figure.form("168,324* 200,328* 206,412* 172,374*6", GLIM[1]),
            figure.form("206,412* 202,328* 220,324* 236,364*6", GLIM[1]),
            figure.form("182,322* 218,322* 206,396*", PAPER[2], ("170,320* 200,320* 206,400* 170,400*", PAPER[0])),
            *[button(x, y, 7.5) for y in (424, 452, 480) for x in (174, 208)],
            figure.form(
                "150,326 166,312 190,308 214,312 226,326 206,340 200,354*4 190,342",
                TIDE[1],
                ("140,300* 166,322 190,326 214,320 240,300*", TIDE[0]),
            ),
        )
    else:
        figure.part(
            'clothes',
            (188, 500),
            figure.form(
                "146,440* 230,440* 240,490 240,528*8 200,532*6 194,512 188,532*6 136,532*8 138,490",
                TR,
                ("100,420* 160,430* 158,560* 100,560*", TRS),
            ),
            figure.form(
                "148,332 188,316 224,330 238,380 238,460 188,470 138,460 138,380",
                SH,
                ("100,320* 150,320* 148,470* 100,470*", SHS),
                ("120,310* 150,340 188,346 220,338 250,310*", SHS),
            ),
            # apron with the small tools in its pocket
            figure.form(
                "164,374*7 222,372*7 228,410 240,450 250,500 246,520*12 200,528 146,524*12 138,500 142,450 158,410",
                VEST,
                ("100,540* 164,536 166,480 158,430 172,360* 100,360*", VEST_SHADE),
                ("236,420* 280,420* 280,540* 238,530*", VEST_LIGHT),
            ),
            path(limb("160,336 170,378", [11, 11]), VEST),
            path(limb("226,336 218,376", [11, 11]), VEST),
            line("184,450 182,424", EMBER[1], 8),
            line("200,450 200,418", GLIM[1], 8),
            line("216,450 219,426", TIDE[2], 8),
            figure.form("170,444*4 230,444*4 230,484*12 172,484*12", VEST_SHADE),
            line("172,446 229,446", VEST_LIGHT, 4),
            # neckerchief
            figure.form(
                "150,326 166,312 190,308 214,312 226,326 206,340 200,354*4 190,342",
                TIDE[1],
                ("140,300* 166,322 190,326 214,320 240,300*", TIDE[0]),
            ),
        )
    ear_f = figure.subpart(
        'ear_front',
        (156, 178),
        figure.form(
            "134,196 110,140 96,80 104,26 126,12 150,40 164,100 180,176",
            FUR,
            ("60,200* 60,0* 112,10* 106,80 124,150 140,210*", FUR_SHADE),
            ("90,0* 170,0* 160,60* 120,52* 96,66*", WOOD[0]),
            ("146,190 126,140 114,84 120,40 132,40 146,90 164,170", ROSE[2]),
            ("146,190 126,140 114,84 120,40 122,40 126,90 150,190", mix(ROSE[2], ROSE[1], 0.4)),
        ),
    )

    # the bent ear: lower half, then the half that has folded over
    ear_b = figure.subpart(
        'ear_back',
        (222, 174),
        figure.form(
            "202,180 206,120 214,76*10 256,62*10 256,120 244,184",
            FUR_SHADE,
            ("216,180 220,120 226,84* 244,76* 246,120 236,180", mix(ROSE[2], ROSE[1], 0.4)),
        ),
        figure.form(
            "212,80 222,52 252,48 284,70 312,110 314,134 296,136 268,116 240,96",
            FUR,
            ("212,84* 240,94 268,114 298,138* 290,150* 200,100*", FUR_SHADE),
            ("330,90* 290,84* 276,124* 290,150* 330,150*", WOOD[0]),
        ),
    )
    skull = (
        "188,150 232,160 262,192 272,228 284,254*7 262,282 222,304 180,310 136,304 104,290*7 106,272*4 84,252*8 104,230 "
        "108,190 140,158"
    )
    face = figure.subpart(
        'face',
        (188, 304),
        figure.form(skull, FUR, ("60,140* 128,150* 118,200 126,246 152,280 200,296 250,292* 250,330* 60,330*", FUR_SHADE)),
        figure.form(
            "196,264 208,240 238,232 268,234 290,246 294,264 278,284 246,298 214,294",
            FUR_LIGHT,
            ("180,282* 216,290 250,284 282,264 300,250* 310,310* 180,310*", FUR_SHADE),
        ),
        figure.form(
            "266,238 280,230 294,236 296,248 284,258 270,250", ROSE[1], ("260,244* 300,244* 300,270* 260,270*", ROSE[0])
        ),
    )
    eye_back = eye(
        figure,
        'eye_back',
        240,
        208,
        15,
        23,
        look=(3, 2),
        iris=TIDE[1],
        iris_below=TIDE[2],
        lid=0.12,
        lid_colour=FUR_SHADE,
        tilt=1,
        lash=WOOD[0],
        angle=5,
    )
    eye_front = eye(
        figure,
        'eye_front',
        174,
        216,
        25,
        28,
        look=(5, 1),
        iris=TIDE[1],
        iris_below=TIDE[2],
        lid=0.06,
        lid_colour=FUR_SHADE,
        tilt=0,
        lash=WOOD[0],
        angle=0,
    )
    bf = figure.subpart('brow_front', (170, 172), path(limb("146,176 168,164 192,172", [6, 10, 7]), WOOD[1]))
    bb = figure.subpart('brow_back', (244, 176), path(limb("230,182 244,172 258,176", [6, 9, 5]), WOOD[1]))
    loupe = figure.subpart(
        'loupe',
        (174, 216),
        line("140,206 114,196 98,200", WOOD[0], 8),
        path("174,180 210,216 174,252 138,216", 'none', stroke=GLIM[0], stroke_width="11"),
        path("174,180 210,216 174,252 138,216", 'none', stroke=GLIM[1], stroke_width="6", transform="translate(1 -1)"),
        line("196,194 204,208", PAPER[2], 5),
        ellipse(208, 240, 7, 7, GLIM[0]),
    )
    lips = mouth(
        figure,
        "282,258 272,271 254,275 238,272 226,262",
        12,
        20,
        jaw=FUR_SHADE,
        dx=-2,
        rest=path(limb("282,258 272,271 254,275 238,272 226,262", [4, 5, 5, 4]), WOOD[0])
        + path("262,274* 276,271* 274,286*3 264,287*3", PAPER[2]),
    )
    hat = ''
    if cap:
        hat = figure.subpart(
            'hat',
            (188, 160),  # peaked hat between the ears
            figure.form(
                "108,150 114,116*10 150,98 196,90 240,96 276,108*10 272,146 190,150",
                PAPER[2],
                ("80,80* 150,90* 140,160* 80,160*", PAPER[0]),
            ),
            figure.form(
                "112,140* 150,130 196,126 240,128 270,136* 272,160* 240,154 196,150 150,156 112,168*",
                SH,
                ("90,120* 146,120* 146,180* 90,180*", SHS),
            ),
            figure.form(
                "160,156* 200,148 244,149 276,152 304,172*7 268,174 220,168 178,172*6",
                NIGHT[1],
                ("150,164* 220,160 310,172* 310,190* 150,190*", NIGHT[0]),
            ),
            line("156,152 200,145 256,148", GLIM[1], 5),
            figure.form("202,104*5 228,104*5 228,122 215,136*3 202,122", GLIM[0]),
            moon(216, 117, 9, 30, GLIM[2]),
        )
    figure.part('head', (188, 308), ear_b, ear_f, face, eye_back, eye_front, loupe, bb, bf, lips, hat)
    figure.part(
        'arm_front',
        (150, 358),
        *arm(
            figure,
            'front',
            (150, 360),
            (120, 410),
            (134, 458),
            (44, 38, 34),
            SH,
            SHS,
            hand(figure, 135, 458, -8, FUR, FUR_SHADE, 0.95),
            cuff=CU,
            cuff_shade=CUS,
            cuff_length=14,
            cuff_width=1.2,
            over=[]
            if cap
            else [
                figure.form(
                    placed('-24,-5*3 24,-5*3 24,6*3 -24,6*3', 132, 386, 30),
                    GLIM[1],
                    ('100,360* 124,360* 124,410* 100,410*', GLIM[0]),
                )
            ],
        ),
    )
    if cap:
        W = (346, 388)
        spk = []
        for i in range(4):
            a = math.pi * i / 4 + 0.2
            dx, dy = math.cos(a), math.sin(a)
            spk.append(
                path(
                    limb(through((W[0] - 60 * dx, W[1] - 60 * dy), (W[0] + 60 * dx, W[1] + 60 * dy)), [11, 8, 8, 8, 11]),
                    WOOD[1] if i % 2 else mix(WOOD[1], WOOD[2], 0.5),
                )
            )
        figure.part(
            'prop',
            (328, 424),
            *spk,
            '<circle cx="346" cy="388" r="38" fill="none" stroke="%s" stroke-width="13"/>' % WOOD[1],
            line("320,361 346,350 372,360 384,388", WOOD[2], 6),
            ellipse(346, 388, 14, 14, GLIM[0]),
            ellipse(347, 386, 9, 9, GLIM[2]),
            figure.form(
                placed('-15,-12 0,-18 15,-11 16,4 6,13 -12,12', 326, 424),
                FUR,
                ("290,428 328,434 350,424 350,450* 290,450*", FUR_SHADE),
            ),
        )
        return figure

    # the cog
    c = cog(346, 388, 52, 10, GLIM[1], 0.2, 8)
    figure.part(
        'prop',
        (328, 424),
        figure.form(placed(c, 3, 4), GLIM[0]),
        figure.form(
            c,
            GLIM[1],
            ("280,330* 330,330* 322,400 346,450* 280,450*", mix(GLIM[0], GLIM[1], 0.35)),
            ("366,330* 410,330* 410,410* 388,400 380,360", GLIM[2]),
        ),
        ellipse(346, 388, 28, 28, GLIM[0]),
        figure.form("346,362 371,388 346,413 321,388", mix(WOOD[0], NIGHT[1], 0.3)),
        path(limb("346,360 346,416", [10, 10], False, False), GLIM[1]),
        path(limb("319,388 373,388", [10, 10], False, False), mix(GLIM[0], GLIM[1], 0.5)),
        ellipse(346, 388, 11, 11, GLIM[2]),
        ellipse(346, 388, 4.5, 4.5, WOOD[0]),
        figure.form(
            placed('-15,-12 0,-18 15,-11 16,4 6,13 -12,12', 326, 424),
            FUR,
            ("290,428 328,434 350,424 350,450* 290,450*", FUR_SHADE),
        ),
    )
    return figure


if __name__ == '__main__':
    make().write()
    make(True).write()
