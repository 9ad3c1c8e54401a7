"""Outfits of the climb: Grum, Juniper, Dravella, Marzipan, Hoot and Bellweather."""

import math

from cast.kit.elements import ellipse, group, line, path
from cast.kit.knots import fluff, limb, placed, through
from cast.kit.outfit import add, attach, cloth, dye, hat, ramp, save_outfit, wear
from cast.kit.trinkets import bell, button, moon, star
from cast.people import bellweather, dravella, grum, hoot, juniper, marzipan
from palette import DUSK, EMBER, GLIM, INK, MOSS, PAPER, ROSE, TIDE, WOOD, mix


LINEN = (PAPER[0], PAPER[2], PAPER[2])
TEAL = (TIDE[0], TIDE[1], mix(TIDE[1], TIDE[2], 0.6))


def sunday_goggles():
    figure = grum.make()
    tweed = (mix(ROSE[0], INK, 0.35), ROSE[0], mix(ROSE[0], ROSE[1], 0.5))
    dye(figure, 'arm_back arm_front', ramp((grum.FUR_SHADE, grum.FUR), tweed[:2]))
    suit = cloth(
        figure,
        '112,350 188,340 270,346 306,440 314,540*10 190,572 82,548*10 80,440',
        tweed,
        path('170,350* 280,346* 232,500*', PAPER[2]),
        line('166,356 232,502* 282,352', tweed[0], 9),
    )
    collar = [
        cloth(figure, '92,318*6 150,348 226,358* 206,398*4 104,372*6', LINEN),
        cloth(figure, '226,358* 270,346 306,318*4 296,378*5 250,396*4', LINEN, shade=0.1),
    ]
    wear(
        figure,
        'clothes',
        [
            suit,
            cloth(figure, '218,372* 238,372* 246,440* 230,466* 214,440*', TEAL),
            *collar,
            ellipse(228, 372, 11, 10, TIDE[1]),
            button(234, 520),
            line('244,522 270,536 292,508', GLIM[1], 4),
        ],
    )

    # The flannel went over him once.
    head = figure.parts['head'][1]
    head.insert(
        next(i for i, item in enumerate(head) if 'id="eye_back"' in item),
        ''.join(line(placed('0,0 34,10 70,8', 104 + i * 5, 276 + i * 11), mix(DUSK[2], PAPER[2], 0.45), 12) for i in range(3)),
    )

    def lens(x, y, r):
        rim = cloth(figure, fluff(f'{x - r},{y} {x},{y - r} {x + r},{y} {x},{y + r}', 12, 7), GLIM)
        return group(
            [
                rim,
                ellipse(x, y, r * 0.72, r * 0.72, GLIM[0]),
                ellipse(x, y, r * 0.62, r * 0.62, ROSE[2]),
                line(f'{x - 12},{y + 10} {x + 6},{y - 16}', PAPER[2], 7),
            ]
        )

    feather = cloth(figure, '104,196* 56,150 40,70*3 96,112 118,170', TEAL, line('106,194 76,136 46,80', PAPER[1], 3))
    hat(
        figure,
        [
            feather,
            line('70,218 120,186 210,170 296,206', GLIM[0], 20),
            line('196,160 214,146 232,156', GLIM[1], 11),
            lens(268, 152, 42),
            lens(160, 158, 50),
            star(312, 106, 18, colour=PAPER[2], deep=0.24),
        ],
    )
    posy = [
        cloth(figure, fluff(f'{x - 15},{y} {x},{y - 15} {x + 15},{y} {x},{y + 15}', 6, 8), tones) + ellipse(x, y, 7, 7, GLIM[1])
        for x, y, tones in ((330, 350, LINEN), (380, 356, ROSE), (358, 322, EMBER))
    ]
    wear(
        figure,
        'prop',
        [
            line('338,456 346,400 332,356', MOSS[1], 6),
            line('342,458 346,400 358,330', MOSS[1], 6),
            line('334,452 348,400 378,360', MOSS[1], 6),
            *posy,
            figure.parts['prop'][1][-1],
        ],
    )
    save_outfit(figure, 'sunday_goggles', 'Grum on a Sunday: gilt goggles, a starched collar, one clean stripe')


def roof_slippers():
    figure = juniper.make()
    gown = (ROSE[0], ROSE[1], mix(ROSE[1], ROSE[2], 0.5))
    dye(figure, 'arm_back arm_front', ramp((juniper.VEST_SHADE, juniper.VEST, juniper.VEST_LIGHT), (*gown[:2], PAPER[1])))
    for part, x, ground, dim in (('leg_back', 226, 592, 0.22), ('leg_front', 146, 600, 0)):
        at = lambda knots: placed(knots, x, ground)
        tartan = [
            line(at(f'{dx},-50 {dx - 4},4'), colour, 5)
            for dx, colour in ((-14, GLIM[1]), (14, EMBER[1]), (42, GLIM[1]), (64, EMBER[1]))
        ] + [line(at('-40,-16 90,-16'), EMBER[1], 6)]
        slipper = cloth(
            figure, at('-32,-26*8 4,-24 30,-42 68,-32 82,0*9 -32,0*8'), [mix(tone, INK, dim) for tone in TEAL], *tartan
        )
        wear(
            figure,
            part,
            [
                path(at('-12,-110* 26,-110* 20,-20* -10,-20*'), mix(juniper.FUR, INK, dim)),
                slipper,
                path(fluff(at('36,-46 47,-57 58,-46 47,-35'), 7, 5), mix(PAPER[2], INK, dim)),
            ],
        )
    quilting = [line(f'{x},330 {x + lean},560', gown[0], 2, opacity=0.5) for x in range(-40, 440, 44) for lean in (-150, 150)]
    robe = cloth(
        figure,
        '136,326 190,306 246,322 264,420 290,534*8 196,550 92,538*8 116,430',
        gown,
        *quilting,
        line('214,440 220,552', gown[0], 5),
    )
    lapels = path(limb('146,318 176,380 214,432', [34, 30, 12]), PAPER[1]), path(
        limb('240,320 236,380 214,432', [26, 22, 10]), PAPER[0]
    )
    cord = [
        line(knots, colour, width)
        for colour, width in ((juniper.ROPE_SHADE, 13), (juniper.ROPE_LIGHT, 6))
        for knots in ('114,436 190,452 266,434', '116,448 190,464 268,446', '222,456 206,490 212,520', '226,456 254,480 256,504')
    ]
    wear(
        figure,
        'clothes',
        [
            robe,
            path('170,316* 234,316* 212,420*', juniper.FUR),
            *lapels,
            *cord,
            ellipse(224, 455, 13, 12, juniper.ROPE),
            line('256,504 264,530 250,540 240,528', GLIM[1], 8),
        ],
    )
    mug = cloth(figure, '328,322*4 388,322*4 384,384*12 332,384*12', LINEN, line('320,344 396,344', TIDE[1], 10))
    steam = [line(f'{x},308 {x - 7},290 {x + 6},270 {x},252', PAPER[1], 6, opacity=0.6) for x in (348, 372)]
    wear(figure, 'prop', [*steam, mug, ellipse(358, 323, 27, 6, WOOD[1]), figure.parts['prop'][1][-1]])
    add(
        figure,
        'head',
        cloth(
            figure,
            '58,66*4 70,48*4 104,72*4 92,112 64,140 50,122 66,96',
            LINEN,
            line('50,100 100,108', EMBER[1], 8),
            line('56,80 106,88', EMBER[1], 8),
        ),
    )
    save_outfit(
        figure,
        'roof_slippers',
        'Juniper in dressing gown and tartan slippers, with the rope as a cord and a bed sock on one horn',
    )


def day_off():
    figure = dravella.make()
    wool = (MOSS[0], MOSS[1], mix(MOSS[1], MOSS[2], 0.6))
    straw = (mix(GLIM[0], PAPER[0], 0.5), mix(GLIM[2], PAPER[0], 0.4), PAPER[1])
    sleeves = {
        dravella.WHITE: wool[1],
        dravella.WHITE_SHADE: mix(*wool[:2], 0.4),
        mix(PAPER[0], DUSK[1], 0.25): wool[0],
        dravella.MUSTARD: wool[2],
        dravella.MUSTARD_SHADE: wool[1],
    }
    dye(figure, 'arm_back arm_front', sleeves)
    daisies = [
        star(x, y, 12, 15, PAPER[2], 6, 0.55) + ellipse(x, y, 4, 4, GLIM[1])
        for x, y in ((112, 540), (160, 524), (206, 546), (250, 522), (216, 470), (214, 396))
    ]
    dress = cloth(
        figure,
        '140,318* 240,314* 262,450 292,552*8 186,572 74,554*8 108,450',
        (EMBER[1], EMBER[2], mix(EMBER[2], PAPER[2], 0.4)),
        *daisies,
    )
    ribs = [line(f'{x},484 {x},510', wool[0], 3) for x in range(100, 280, 12)]
    cardigan = cloth(figure, '126,330 172,312* 196,400 190,504*6 94,498*10 102,400', wool, *ribs), cloth(
        figure, '236,314* 264,360 278,492*8 238,500*6 236,400', wool, *ribs, shade=0.15
    )
    beads = [ellipse(x, y, 6, 6, TIDE[2]) for x, y in ((180, 330), (188, 343), (200, 351), (214, 351), (226, 343), (233, 330))]
    wear(figure, 'clothes', [dress, *cardigan, *beads, *(ellipse(183, y, 6, 6, WOOD[1]) for y in (410, 440, 470))])
    tilt = lambda knots: placed(knots, 176, 136, -9)
    crown = cloth(figure, tilt('-76,0* -60,-62 0,-80 60,-62 76,0*'), straw, line(tilt('-80,-20 0,-14 80,-20'), ROSE[1], 22))
    brim = cloth(figure, tilt('-166,30 -120,-6 0,-8 120,-10 186,10 150,26 70,14 0,16 -90,24 -140,48'), straw, shade=0.22)
    hat(figure, [crown, brim, star(226, 104, 24, 10, PAPER[2], 7, 0.55), ellipse(226, 104, 9, 9, GLIM[1])])
    small = lambda knots: placed(knots, 332, 428, 10)
    ledger = (
        path(small('-18,-28*3 28,-28*3 28,28*3 -18,28*3'), PAPER[1]),
        cloth(figure, small('-24,-31*4 22,-31*4 22,31*4 -24,31*4'), TEAL, shade=0.16),
        moon(334, 422, 11, 30),
    )
    wear(figure, 'prop', [*ledger, ellipse(324, 460, 19, 18, dravella.BLACK_LIGHT)])
    save_outfit(figure, 'day_off', 'Dravella on her day off: sun hat, cardigan, a smaller ledger')


def own_design():
    figure = marzipan.make()
    silk = (TIDE[1], TIDE[2], mix(TIDE[2], PAPER[2], 0.4))
    dye(
        figure,
        'clothes arm_back arm_front leg_back leg_front',
        ramp((marzipan.JACKET_SHADE, marzipan.JACKET, marzipan.JACKET_LIGHT), TEAL),
    )

    def ray(degrees, length):
        return 190 + math.sin(math.radians(degrees)) * length * 0.62, 340 - math.cos(math.radians(degrees)) * length

    # The collar stands behind her, pleat by pleat. One is still the paper pattern.
    collar = []
    for i, degrees in enumerate(range(-99, 100, 18)):
        length = 322 - abs(degrees) * 0.5
        pleat = through(
            (190, 340, '*'),
            (*ray(degrees - 9.4, length - 26), '*'),
            (*ray(degrees, length), '*5'),
            (*ray(degrees + 9.4, length - 26), '*'),
        )
        fold = through((190, 340, '*'), (*ray(degrees - 12, length), '*'), (*ray(degrees, length + 9), '*'))
        tones = PAPER if i == 8 else silk
        collar.append(
            figure.form(
                pleat,
                tones[1],
                (fold, tones[0]),
                line(
                    through(ray(degrees - 10, length - 46), ray(degrees, length - 26), ray(degrees + 10, length - 46)),
                    GLIM[1],
                    6,
                ),
            )
        )
    for degrees, colour in ((-66, ROSE[1]), (-30, GLIM[1]), (14, EMBER[1]), (42, ROSE[1]), (56, GLIM[1])):
        head = ray(degrees + 5, 330 - abs(degrees) * 0.4)
        collar += [line(through(ray(degrees, 256), head), PAPER[2], 3.5), ellipse(*head, 8, 8, colour)]
    add(figure, 'body', *collar, behind=True)
    hem = cloth(
        figure,
        '146,440* 240,440* 262,520 296,566*6 196,574 104,566*6 134,520',
        silk,
        line('100,552 196,560 300,552', GLIM[1], 6),
        *(line(f'{190 + k * 16},480 {196 + k * 42},574', TIDE[1], 3) for k in (-1, 0, 1)),
    )
    figure.parts['clothes'][1][0] = hem
    save_outfit(figure, 'own_design', 'Marzipan in her own design: a collar much taller than she is, still pinned')


def comet_cape():
    figure = hoot.make()
    dye(
        figure,
        'clothes arm_back arm_front',
        ramp((hoot.ROBE_SHADE, hoot.ROBE, hoot.ROBE_LIGHT), (mix(ROSE[0], INK, 0.3), ROSE[0], mix(ROSE[0], ROSE[1], 0.6))),
    )
    cape = '190,296* 110,296 30,262 -50,270*2 4,306* -64,338*2 0,366* -46,412*2 24,424* -4,478*2 90,486 190,470*'
    streaks = (
        ('200,310* 110,314 50,296 0,292* 44,330* -14,346* 44,376* 10,408* 70,416* 50,450* 200,450*', GLIM[1]),
        ('200,330* 120,336 62,328* 88,362* 56,378* 104,400* 200,420*', GLIM[2]),
    )
    sparks = [
        star(x, y, r) for x, y, r in ((-56, 236, 15), (-6, 226, 9), (-52, 304, 9), (-62, 378, 11), (-34, 454, 14), (4, 514, 9))
    ]
    add(figure, 'tail', figure.form(cape, EMBER[1], *streaks), *sparks)
    mantle = cloth(figure, '110,310 190,314 268,304 286,350*6 232,366 206,352* 170,376 96,366*6', (EMBER[1], GLIM[1], GLIM[2]))
    add(figure, 'clothes', mantle, figure.glow(208, 352, 46, 0.8), star(208, 352, 26, 0, PAPER[2], 5, 0.52))
    hat(
        figure,
        [
            path(limb('196,112 140,74 76,70', [38, 24, 3]), EMBER[1]),
            path(limb('196,112 146,84 100,78', [26, 14, 2]), GLIM[1]),
            star(198, 108, 30, 12, GLIM[2], 5, 0.55),
        ],
    )
    save_outfit(figure, 'comet_cape', 'Hoot in a comet cape that streams sideways and ends in sparks')


def all_the_bells():
    figure = bellweather.make()
    bronze = (mix(GLIM[0], WOOD[0], 0.3), mix(GLIM[0], GLIM[1], 0.3), mix(GLIM[1], GLIM[2], 0.3))
    band = line('50,496 186,516 322,496', GLIM[2], 6), line('80,410 186,426 292,410', GLIM[2], 6)
    body = cloth(
        figure,
        '186,300 256,322 282,410 300,490 334,540*8 186,562 38,540*8 72,490 90,410 116,322',
        bronze,
        *band,
        *(star(x, y, 17, colour=GLIM[2]) for x, y in ((170, 470), (220, 470), (266, 462))),
    )
    lip = cloth(figure, limb('44,536 186,556 328,536', [22, 26, 22]), ROSE)
    wear(
        figure,
        'clothes',
        [
            body,
            lip,
            *(bell(figure, x, y, 0.9, angle) for x, y, angle in ((46, 546, 14), (96, 560, 6), (282, 558, -6), (328, 546, -14))),
            line('128,326 190,350 256,322', ROSE[1], 16),
            *(bell(figure, x, y, size) for x, y, size in ((156, 346, 1.1), (240, 338, 1.1), (198, 354, 1.6))),
        ],
    )
    wear(figure, 'tail', [bell(figure, 70, 440, 1.3, 50)])
    peal = [line('60,96 100,40 190,14 280,36 326,90', ROSE[1], 7)]
    peal += [
        bell(figure, x, y, size, angle)
        for x, y, size, angle in (
            (56, 96, 1.7, 16),
            (84, 52, 1.2, 20),
            (328, 88, 1.7, -16),
            (296, 48, 1.2, -20),
            (128, 26, 1.5, 8),
            (246, 22, 1.5, -8),
            (188, 12, 2.3, 0),
            (120, 108, 1.4, 6),
            (216, 104, 1.4, -4),
        )
    ]
    add(figure, 'head', *peal, bell(figure, 322, 222, 1.2, -8), bell(figure, 84, 248, 1.2, 6))
    attach(figure, 'arm_front', 'forearm_front', bell(figure, 116, 502, 1.2))
    attach(figure, 'arm_back', 'forearm_back', bell(figure, 300, 422, 1.2, -10))
    save_outfit(figure, 'all_the_bells', 'Bellweather with all the bells: more bell than sheep')


if __name__ == '__main__':
    sunday_goggles()
    roof_slippers()
    day_off()
    own_design()
    comet_cape()
    all_the_bells()
