"""The room of the comet net: the comet is caught, and its tail is being wound into a ball."""

from palette import BRASS, DUSK, EMBER, GLIM, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, moving, pipe, stroked
from places.kit.faces import arc, brows, cheeks, eyes
from places.kit.fittings import ENAMEL, PINE, STEEL, drip, handwheel, hub, pail, studs
from places.kit.furniture import shelf
from places.kit.light import glow
from places.kit.observatory import book_pile, observatory, star_chart, town_below
from places.kit.outlines import circle, polygon, rounded, star, taper
from places.kit.paths import rotate
from places.kit.uptown import finish, open_window


HUE = (GLIM[2], mix(GLIM[1], EMBER[2], 0.3), mix(TIDE[2], DUSK[2], 0.5), mix(TIDE[1], DUSK[1], 0.5), DUSK[0])
BALL = (790, 300)


def comet(room):
    x, y = 522, 138
    svg = (
        room.solid(circle(x, y, 62), (GLIM[1], GLIM[2], PAPER[2]), 11)
        + disc(x + 30, y - 30, 8, GLIM[1])
        + disc(x + 40, y + 14, 5, GLIM[1])
    )
    x -= 6
    svg += eyes(room, x, y - 6, 19, 14, (1, 0.3), GLIM[1], 0.4, 16) + brows(x, y - 15, 19, 13, 4, EMBER[0], 5)
    return svg + cheeks(x, y + 17, 34, 9, EMBER[1]) + arc(x, y + 28, 11, -10, EMBER[0], 4.5)


def tail(room):
    svg = ''
    for d, width, colour in (
        ('M540 112C640 50 760 40 836 92C880 126 872 180 840 226', 56, EMBER[1]),
        ('M540 164C650 150 720 110 800 124C856 136 858 190 840 226', 50, ROSE[1]),
        ('M540 138C650 96 740 70 818 106C868 132 864 186 840 226', 62, GLIM[1]),
        ('M540 138C650 100 740 76 816 110C864 134 862 186 840 226', 26, GLIM[2]),
    ):
        svg += filled(taper(d, width, width * 0.86, width * 0.44, 5, steps=20), colour)
    return svg + ''.join(
        filled(star(x, y, r), PAPER[2]) for x, y, r in ((700, 70, 11), (756, 122, 8), (806, 78, 9), (680, 138, 7))
    )


def net(room):
    bag = 'M618 50C560 58 470 46 446 112C426 176 480 214 540 212C570 212 596 222 618 226Z'
    meshes = ''.join(f'M{x} 40q20 100 110 190M{x + 110} 40q-90 90 -110 190' for x in range(330, 640, 34))
    svg = stroked(circle(618, 138, 26, 90), BRASS[0], 10) + filled(bag, TIDE[1], 0.35) + tail(room)
    svg += room.clip(bag, stroked(meshes, TIDE[2], 2.6)) + moving('comet', 'sway', (522, 138), comet(room))
    svg += room.clip(bag, stroked(meshes, TIDE[1], 2, 0.22)) + stroked(bag, TIDE[2], 3.5)
    svg += pipe('M618 48C582 48 582 228 618 228', 13, BRASS) + pipe('M618 230L596 292', 15, PINE)
    return svg + room.solid(rotate(rounded(604, 222, 24, 28, 5), 20, 616, 236), BRASS)


def ball(room):
    x, y = BALL
    strands = ''
    for degrees, colour, reach in ((20, EMBER[1], 4), (100, GLIM[0], 3), (-40, ROSE[1], 2)):
        band = rotate(circle(x, y, 90, reach * 13 + 4), degrees, x, y)
        lines = ''.join(f'M{x - 72} {y + i * 4}Q{x} {y + i * 22} {x + 72} {y + i * 4}' for i in range(-reach, reach + 1))
        strands += filled(band, GLIM[1] if reach % 2 == 0 else GLIM[2]) + room.clip(
            band, stroked(rotate(lines, degrees, x, y), colour, 3.5)
        )
    return moving('ball', 'spin', BALL, disc(x, y, 68, GLIM[1]), room.clip(circle(x, y, 68), strands))


def machine(room):
    coils = [rotate(rounded(556 - i * 7, 290 + i * 17, 66, 13, 6.5), 14, 589 - i * 7, 296 + i * 17) for i in range(5)]
    svg = stroked('M592 290L558 376', STEEL[0], 34) + ''.join(room.solid(coil, STEEL, 4) for coil in coils)
    svg += room.solid('M474 414C474 380 510 366 556 366C602 366 638 380 638 414Z', EMBER, over=studs('M496 402H616', 7, 3.5))
    svg += filled(star(556, 385, 12, 0.4), BRASS[2]) + moving('net', 'swing', (596, 292), net(room)) + hub(596, 290, 15)

    svg += stroked('M842 222L836 254', GLIM[2], 6) + glow(room, *BALL, 120, 0.6) + ball(room)
    svg += room.solid(
        polygon([(780, 296), (800, 296), (836, 404), (814, 404), (790, 330), (766, 404), (744, 404)], 4), ENAMEL, 5
    )
    svg += room.solid(rounded(690, 398, 172, 17, 7), PINE) + hub(*BALL, 15)
    svg += (
        stroked('M706 352L790 291M712 388L794 310', WOOD[0], 4)
        + pipe('M704 372V400', 12, ENAMEL)
        + handwheel(room, 'winder', 704, 368, 27, EMBER, 4)
    )
    return svg + drip('drop', 858, 334, 16) + pail(room, 864, 415, 52, 38, ROSE)


def decor(room):
    svg = shelf(room, 84, 270, 190) + star_chart(room, 110, 236, 130, 64, ((20, 40), (52, 24), (84, 38), (110, 24)))
    for x, r, tones in ((120, 24, ROSE), (176, 29, GLIM), (234, 22, TIDE)):  # earlier comets
        y = 190 - r
        strands = stroked(
            ''.join(f'M{x - r} {y + i * 9}q{r} -4 {r * 2} -22' for i in range(-1, 5)), room.tones(tones, x, y)[0], 2.5
        )
        svg += room.lit(circle(x, y, r), tones, 7, 2, gain=1.5, over=strands)
    return svg


def build():
    room = observatory('comet_net', (600, 170), HUE, mix(DUSK[0], TIDE[0], 0.5), ROSE)
    shape = 'M1128 46C1110 130 1084 190 1056 236C1030 278 966 276 942 236C920 198 940 160 972 138C1020 106 1070 74 1128 46Z'
    open_window(room, shape, town_below(room, (1040, 150, 15)), BRASS)
    basket = [
        'M0 480L-10 396H120L108 480Z',
        circle(30, 384, 30),
        circle(80, 390, 26),
        taper('M40 380L96 310', 7, 5),
        taper('M34 380L60 300', 7, 5),
    ]
    finish(room, decor, machine(room), [*basket, *book_pile(1190)])


if __name__ == '__main__':
    build()
