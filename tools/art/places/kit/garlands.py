"""What the second round hangs up: one thing for each house, along any line, in its rooms as on its front."""

import math

from palette import BRASS, DUSK, EMBER, GLIM, GOLD, MOSS, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, group, rect, stroked
from places.kit.fittings import CHINA, ENAMEL, PINE, STEEL, VIOLET
from places.kit.kitchen import steam
from places.kit.light import glow
from places.kit.outlines import circle, drop, five_star, leaf, polygon, rounded, star, taper
from places.kit.paths import along, placer

TO = (-0.5, -0.8)
GREEN = (mix(MOSS[0], TIDE[0], 0.3), MOSS[1], MOSS[2])
CRUST = (WOOD[1], mix(WOOD[2], GLIM[0], 0.45), mix(GLIM[2], WOOD[2], 0.3))
TWINE = mix(PAPER[0], WOOD[1], 0.4)


def _places(d, gap):
    """Places at even distances along a line, the first and last half a gap from its ends."""
    points = along(d, 60)
    length = sum(math.dist(a[:2], b[:2]) for a, b in zip(points, points[1:]))
    count = max(1, round(length / gap))
    return along(d, count * 2 + 1)[1::2]


def pegs(p, y, xs, r):
    """What the ends of a garland are tied to."""
    return ''.join(p.form(circle(x, y, r), BRASS, TO, r * 0.4, r * 0.16) for x in xs)


def floats(p, d, size=1):
    """The harbour: glass floats in their nets, each with the evening in it."""
    svg = stroked(d, TWINE, 4 * size)
    for i, (x, y, _) in enumerate(_places(d, 66 * size)):
        r = (21, 15, 25, 17, 13)[i % 5] * size
        cy = y + r + (8, 26, 12, 34, 16)[i % 5] * size
        shade, base, light = (TIDE, GLIM, ROSE, ENAMEL, EMBER)[i % 5]
        svg += stroked(f'M{x} {y}V{cy - r}', TWINE, 2.5 * size) + glow(p, x, cy, r * 2.1, 0.4, (light, base, base))
        svg += disc(
            x, cy, r, p.radial(x - r * 0.2, cy + r * 0.2, r * 1.1, (0, mix(light, PAPER[2], 0.6)), (0.55, base), (1, shade))
        )
        k = r * 0.55
        net = f'M{x} {cy - r}Q{x - k * 1.6} {cy} {x} {cy + r}M{x} {cy - r}Q{x + k * 1.6} {cy} {x} {cy + r}M{x - r} {cy}Q{x} {cy + k} {x + r} {cy}'
        svg += stroked(net, TWINE, 1.8 * size, 0.8) + disc(x - r * 0.38, cy - r * 0.42, r * 0.16, PAPER[2], opacity=0.9)
    return svg


def cake(p, x, y, s, kind):
    """x is its middle and y its foot."""
    if kind == 0:  # iced, with a cherry
        svg = p.form(rounded(x - 27 * s, y - 25 * s, 54 * s, 25 * s, 5 * s), CRUST, TO, 6 * s, 0)
        ice = (
            f'M{x - 29 * s} {y - 21 * s}V{y - 30 * s}Q{x} {y - 46 * s} {x + 29 * s} {y - 30 * s}V{y - 21 * s}'
            + f'q{-7.2 * s} {11 * s} {-14.5 * s} 0' * 4
            + 'Z'
        )
        return (
            svg
            + p.form(ice, (ROSE[1], ROSE[2], PAPER[2]), TO, 5 * s, 2 * s)
            + disc(x, y - 41 * s, 6 * s, EMBER[0])
            + disc(x - 2 * s, y - 43 * s, 2 * s, PAPER[2])
        )
    if kind == 1:  # a jar of one day, still warm
        svg = glow(p, x, y - 24 * s, 46 * s, 0.75) + disc(x, y - 3 * s, 17 * s, WOOD[0], 3 * s)
        body = rounded(x - 17 * s, y - 44 * s, 34 * s, 44 * s, [11 * s, 11 * s, 6 * s, 6 * s])
        svg += filled(body, p.linear(0, y - 44 * s, 0, y, (0, TIDE[2]), (0.4, PAPER[2]), (0.62, GLIM[2]), (1, EMBER[1])))
        svg += disc(x, y - 17 * s, 7 * s, PAPER[2]) + rect(x - 12 * s, y - 36 * s, 4 * s, 24 * s, PAPER[2], 2 * s, 0.7)
        return svg + p.form(rounded(x - 16 * s, y - 53 * s, 32 * s, 12 * s, 4 * s), EMBER, TO, 4 * s, 2 * s)
    if kind == 2:  # a pie that steams
        svg = steam(x - 4 * s, y - 30 * s, 0.5 * s, 0.55, PAPER[2])
        svg += p.form(f'M{x - 31 * s} {y - 17 * s}Q{x} {y - 48 * s} {x + 31 * s} {y - 17 * s}Z', CRUST, TO, 6 * s, 2 * s)
        svg += stroked(f'M{x - 12 * s} {y - 25 * s}l7 {-6 * s}M{x + 3 * s} {y - 24 * s}l7 {-6 * s}', WOOD[1], 3.5 * s)
        return svg + p.form(
            polygon([(x - 34 * s, y - 19 * s), (x + 34 * s, y - 19 * s), (x + 24 * s, y), (x - 24 * s, y)], 4 * s),
            ENAMEL,
            TO,
            6 * s,
            2 * s,
        )
    # a ring cake on a plate
    svg = disc(x, y - 3 * s, 33 * s, CHINA[1], 5 * s)
    body = f'M{x - 27 * s} {y - 6 * s}C{x - 31 * s} {y - 38 * s} {x - 12 * s} {y - 46 * s} {x} {y - 40 * s}C{x + 12 * s} {y - 46 * s} {x + 31 * s} {y - 38 * s} {x + 27 * s} {y - 6 * s}Z'
    ribs = ''.join(
        f'M{x + k * 3 * s} {y - 42 * s}Q{x + k * 11 * s} {y - 26 * s} {x + k * 9 * s} {y - 5 * s}' for k in (-2, -1, 0, 1, 2)
    )
    svg += p.form(body, CRUST, TO, 7 * s, 2 * s, over=stroked(ribs, WOOD[1], 2.5 * s, 0.6))
    return svg + filled(
        f'M{x - 25 * s} {y - 26 * s}C{x - 22 * s} {y - 44 * s} {x - 10 * s} {y - 48 * s} {x} {y - 42 * s}C{x + 10 * s} {y - 48 * s} {x + 22 * s} {y - 44 * s} {x + 25 * s} {y - 26 * s}Q{x + 16 * s} {y - 34 * s} {x + 10 * s} {y - 25 * s}Q{x} {y - 35 * s} {x - 9 * s} {y - 25 * s}Q{x - 17 * s} {y - 34 * s} {x - 25 * s} {y - 26 * s}Z',
        PAPER[2],
        0.95,
    )


def cakes(p, d, size=1):
    """The bakehouse: cakes and jars of days, on a board. The line has to be level."""
    (x0, y, _), *_, (x1, _, _) = along(d, 2)
    svg = ''.join(stroked(f'M{x} {y}V{y - 90 * size}', TWINE, 3 * size) for x in (x0 + 12 * size, x1 - 12 * size))
    svg += ''.join(cake(p, x, y, size, (1, 0, 2, 1, 3)[i % 5]) for i, (x, *_) in enumerate(_places(d, 72 * size)))
    return svg + p.form(
        rounded(x0 - 8 * size, y - 1, x1 - x0 + 16 * size, 13 * size, 5 * size), PINE, (0, -1), 6 * size, 3 * size
    )


GARMENTS = (
    'M-24 0H24L36 20L23 27L19 18V54H-19V18L-23 27L-36 20Z',
    'M-18 0H18L23 64H6L0 24L-6 64H-23Z',
    'M-9 0H9V30Q24 32 24 44H-9Z',
    'M-28 0H28V52H-28Z',
    'M-16 0H16L30 58Q0 66 -30 58Z',
)


def washing(p, d, size=1):
    """Clock Row: there are evenings again, and so there is a washing day."""
    svg = stroked(d, TWINE, 3.5 * size)
    for i, (x, y, heading) in enumerate(_places(d, 78 * size)):
        tones = (ROSE, CHINA, ENAMEL, GOLD, VIOLET, CHINA, EMBER)[i % 7]
        place = placer(x, y + 2 * size, size, 1, heading * 0.5 + (3, -4, 2)[i % 3])
        shape = place(GARMENTS[i * 2 % 5])
        pattern = stroked(place('M-40 38H40M-40 48H40'), tones[0], 4 * size, 0.7) if i % 3 == 0 else ''
        svg += p.form(shape, tones, TO, 7 * size, 2 * size, over=pattern)
        svg += ''.join(p.form(place(rounded(k - 3, -7, 6, 15, 2)), PINE, TO, 2, 0) for k in (-13, 13))
    return svg


def ten_past_ten(p, x, y, r):
    """A clock that goes, and looks pleased about it."""
    svg = p.form(circle(x, y, r), GOLD, TO, r * 0.16, 3) + disc(x, y, r * 0.8, PAPER[2]) + glow(p, x, y, r * 1.7, 0.3)
    svg += stroked(
        ''.join(
            f'M{x + math.sin(a) * r * .7:.1f} {y - math.cos(a) * r * .7:.1f}L{x + math.sin(a) * r * .6:.1f} {y - math.cos(a) * r * .6:.1f}'
            for a in (k * math.pi / 6 for k in range(12))
        ),
        NIGHT[2],
        r * 0.05,
    )
    svg += stroked(f'M{x} {y}L{x - r * .34} {y - r * .22}', NIGHT[1], r * 0.12) + stroked(
        f'M{x} {y}L{x + r * .5} {y - r * .3}', EMBER[1], r * 0.08
    )
    return (
        svg
        + disc(x, y, r * 0.09, NIGHT[1])
        + stroked(f'M{x - r * .26} {y + r * .3}Q{x} {y + r * .52} {x + r * .26} {y + r * .3}', NIGHT[1], r * 0.07)
    )


def blossom(p, x, y, r, tones, turn=0):
    svg = ''.join(p.form(leaf(x, y, r, turn + k * 72, 0.42, 0), tones, TO, r * 0.12, 0) for k in range(5))
    return (
        glow(p, x, y, r * 1.6, 0.3) + svg + disc(x, y, r * 0.26, GLIM[1]) + disc(x - r * 0.05, y - r * 0.06, r * 0.14, PAPER[2])
    )


def vines(p, d, size=1):
    """The glasshouse: vines, which have got out of it."""
    places = _places(d, 24 * size)
    svg = p.form(taper(d, 12 * size, 9 * size, 5 * size, steps=26), GREEN, TO, 3 * size, 0)
    for i, (x, y, heading) in enumerate(places):
        side = 1 if i % 2 else -1
        length = (50, 36, 58, 42)[i % 4] * size
        shape = leaf(x, y, length, heading + side * (62 + i * 17 % 30), 0.36)
        svg += p.form(shape, ((GREEN[0], mix(MOSS[0], MOSS[1], 0.6), MOSS[1]), GREEN)[i % 3 == 0], TO, length * 0.1, 2 * size)
    for i, (x, y, _) in enumerate(places[2::5]):
        svg += blossom(
            p,
            x,
            y + 9 * size,
            (27, 20, 31)[i % 3] * size,
            (ROSE, (EMBER[1], EMBER[2], GLIM[2]), (DUSK[1], DUSK[2], PAPER[2]))[i % 3],
            i * 40,
        )
    return svg


def little_house(p, x, y, w, i):
    """A lamp that is lit, as it looks from up here: roof, windows and a light on top. y is its ridge."""
    tones = (ROSE, EMBER, VIOLET, ENAMEL, STEEL, GOLD)[i % 6]
    h = w * (0.62, 0.8, 1, 0.7, 0.86, 1.25)[i % 6]
    svg = glow(p, x, y - w * 0.12, w * 1.1, 0.75) + filled(drop(x, y - w * 0.12, w * 0.42), GLIM[2])
    svg += p.form(rounded(x - w * 0.4, y + w * 0.3, w * 0.8, h, 3), CHINA, TO, w * 0.14, 0)
    svg += p.form(
        f'M{x - w * .56} {y + w * .42}Q{x - w * .3} {y + w * .3} {x} {y}Q{x + w * .3} {y + w * .3} {x + w * .56} {y + w * .42}Z',
        tones,
        TO,
        w * 0.1,
        2,
    )
    return svg + ''.join(rect(x + k * w - w * 0.09, y + w * 0.56, w * 0.18, w * 0.26, GLIM[1], w * 0.08) for k in (-0.19, 0.19))


def town_mobile(p, d, size=1):
    """The observatory: the houses below, with their lamps lit, on threads."""
    svg = stroked(d, BRASS[1], 5 * size) + stroked(d, BRASS[2], 2 * size)
    for i, (x, y, _) in enumerate(_places(d, 84 * size)):
        drop_by = (30, 52, 24, 60, 38)[i % 5] * size
        svg += stroked(f'M{x} {y}V{y + drop_by - 8 * size}', PAPER[1], 1.8 * size, 0.8) + little_house(
            p, x, y + drop_by, 38 * size, i
        )
        if i % 2:
            svg += filled(five_star(x + 42 * size, y + 20 * size, 9 * size, i * 20), GLIM[2])
    return svg


def prisms(p, d, size=1):
    """The great lamp: its old lenses, and what the morning does with them."""
    svg = stroked(d, BRASS[1], 5 * size) + stroked(d, BRASS[2], 2 * size)
    for i, (x, y, _) in enumerate(_places(d, 62 * size)):
        r, top = (15, 20, 12, 18)[i % 4] * size, y + (14, 40, 22, 56)[i % 4] * size
        colour = (GLIM, ROSE, ENAMEL, EMBER)[i % 4]
        svg += stroked(f'M{x} {y}V{top}', BRASS[2], 2 * size) + glow(
            p, x, top + r * 1.5, r * 3, 0.55, (PAPER[2], colour[2], colour[1])
        )
        svg += filled(
            f'M{x} {top}L{x + r} {top + r * 1.1}L{x} {top + r * 3}L{x - r} {top + r * 1.1}Z', mix(colour[2], PAPER[2], 0.35)
        )
        svg += filled(f'M{x} {top}L{x + r} {top + r * 1.1}L{x} {top + r * 3}Z', colour[1], 0.75) + filled(
            f'M{x} {top}L{x + r * .35} {top + r * 1.1}H{x - r * .35}Z', PAPER[2]
        )
        svg += filled(star(x - r * 0.4, top + r, r * 0.9, 0.16), PAPER[2], 0.95)
    return svg


def _nothing(p, d, size=1):
    """The events hang up their own bunting and lanterns."""
    return ''


GARLANDS = {
    'market_square': _nothing,
    'moorings': _nothing,
    'harbour_kiosk': floats,
    'bakehouse': cakes,
    'clock_row': washing,
    'glasshouse': vines,
    'observatory': town_mobile,
    'great_lamp': prisms,
}

# Under the ceiling of a room, clear of the ladder.
SWAGS = 'M-10 22Q150 74 330 20', 'M300 20Q450 66 600 22', 'M640 22Q800 70 960 20', 'M930 20Q1040 66 1140 22'
BOARDS = 'M26 76H336', 'M900 76H1128'
CREEPERS = (
    'M-10 30C120 96 210 20 360 62S470 30 560 40',
    'M1150 26C1060 90 960 20 860 60S760 30 690 36',
    'M14 20C60 120 20 210 44 300',
)


def valance(p):
    """First Spark: every room is a stall."""
    svg = ''
    for i, x in enumerate(range(-20, 1260, 64)):
        tones = EMBER if i % 2 else CHINA
        svg += filled(f'M{x} 0H{x + 64}V34C{x + 64} 62 {x} 62 {x} 34Z', mix(tones[1], tones[0], 0.25)) + filled(
            f'M{x} 0H{x + 64}V16H{x}Z', NIGHT[0], 0.28
        )
    return svg


def awash(p):
    """The regatta: every room is a deck, and the deck is a little under water. A boat has come in."""
    wave = 'M-20 424' + 'q15 -9 31 0t31 0' * 21 + 'V470H-20Z'
    svg = filled(wave, p.linear(0, 418, 0, 460, (0, TIDE[2], 0.75), (1, TIDE[0], 0.92)))
    svg += stroked('M-20 424' + 'q15 -9 31 0t31 0' * 21, PAPER[2], 2.5, 0.55)
    svg += ''.join(
        rect(x, y, w, 3, (GLIM[2], ROSE[2])[i % 2], 2, 0.6)
        for i, (x, y, w) in enumerate(
            ((560, 434, 120), (600, 443, 60), (320, 438, 50), (880, 436, 70), (160, 444, 40), (1040, 442, 60))
        )
    )
    x, y = 1070 if p.name == 'tide_wheel' else 930, 428  # that wheel has its flask where the boat would lie
    boat = glow(p, x, y - 38, 70, 0.7) + disc(
        x, y - 40, 20, p.radial(x, y - 38, 22, (0, PAPER[2]), (0.5, GLIM[2]), (1, ROSE[1])), 18
    )
    boat += filled(f'M{x - 48} {y - 25}L{x} {y - 13}L{x + 48} {y - 25}L{x + 29} {y + 6}H{x - 29}Z', PAPER[2]) + filled(
        f'M{x} {y - 13}L{x + 48} {y - 25}L{x + 29} {y + 6}H{x + 6}Z', PAPER[0]
    )
    return svg + group(boat, id='visiting-boat', motion='sway', pivot=(x, y))


def in_front(p, house):
    """Over the people's feet, or over their heads."""
    return awash(p) if house == 'moorings' else valance(p) if house == 'market_square' else ''


def in_room(p, house):
    lines = BOARDS if house == 'bakehouse' else CREEPERS if house == 'glasshouse' else SWAGS
    size = {'bakehouse': 0.82, 'glasshouse': 1}.get(house, 0.9)
    return ''.join(GARLANDS[house](p, d, size) for d in lines)


def on_roof(p, house):
    """The garland of the roof, in its measures, for the idle screen and the front alike."""
    if house == 'bakehouse':
        return ''.join(
            cake(p, x, y, 1.15, k)
            for x, y, k in ((596, 264, 0), (700, 264, 1), (790, 264, 3), (1160, 264, 1), (1240, 264, 2), (1330, 264, 0))
        )
    if house == 'clock_row':
        return (
            washing(p, 'M470 190Q700 300 900 214', 0.95)
            + washing(p, 'M1030 214Q1260 300 1500 206', 0.95)
            + ten_past_ten(p, 452, 312, 64)
        )
    if house == 'glasshouse':
        return ''.join(
            vines(p, d, 1.15)
            for d in (
                'M240 400C420 350 470 250 640 300S820 240 900 290',
                'M1690 400C1560 330 1480 260 1330 310S1120 250 1030 290',
                'M420 160C480 210 430 270 520 330',
                'M1460 150C1400 220 1500 260 1440 340',
            )
        )
    if house == 'observatory':
        lines = ('M650 290Q790 312 930 290', 'M1000 290Q1120 312 1240 290')
        return ''.join(town_mobile(p, d, 0.8) for d in lines) + pegs(p, 290, (650, 1240), 8)
    return ''  # the others have theirs under the eaves


def on_front(p, house):
    """The garland over the windows of the front, in the measures of the screen."""
    sills = [x + 75 for x in (60, 267, 474, 1584, 1791, 1998)]
    if house == 'bakehouse':
        return ''.join(
            cake(p, x + side * 36, 1043, 1.25, (i * 2 + (side > 0)) % 4) for i, x in enumerate(sills) for side in (-1, 1)
        )
    if house == 'glasshouse':
        lines = (
            'M-20 730C160 800 260 700 420 770S640 720 700 760',
            'M2230 730C2060 800 1940 700 1790 770S1580 720 1510 760',
            'M20 740C70 860 -10 960 50 1160',
            'M2190 740C2140 860 2220 960 2150 1160',
            'M644 1046C596 1086 676 1110 640 1160',
        )
        return ''.join(vines(p, d, 1.7) for d in lines)
    if house == 'clock_row':
        return washing(p, 'M226 1080Q1104 1146 1982 1080', 1.35)  # from one lantern's bracket to the other's
    lines = ('M64 712Q364 784 664 712', 'M1544 712Q1844 784 2144 712')
    garland = ''.join(GARLANDS[house](p, d, 1.35) for d in lines)
    return garland and garland + pegs(p, 712, (64, 664, 1544, 2144), 13)


def in_office(p, house, hour):
    """The office is the same room in every house: it gets the garland, and the light from its window."""
    light = p.linear(0, 62, 0, 440, (0.3, hour.beam, 0), (0.57, hour.beam, 0.1), (0.7, hour.beam, 0.3), (1, hour.beam, 0.1))
    svg = rect(0, 0, 1240, 460, hour.haze, opacity=0.13) + filled('M120 76H420L600 440H250Z', light)
    return svg + in_room(p, house) + in_front(p, house)
