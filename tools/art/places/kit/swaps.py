"""One part of each borrowed machine that makes it the event's own. It is drawn over the machine, where the old part is."""

from palette import COPPER, DUSK, EMBER, GLIM, GOLD, NIGHT, PAPER, ROSE, TIDE, WOOD
from places.kit.elements import disc, filled, rect, stroked
from places.kit.fittings import BLUED, CHINA, ENAMEL, PINE
from places.kit.light import glow
from places.kit.outlines import circle, puff, rounded, star
from places.kit.paths import placer


def toffee_apples(room):
    """First Spark: the still drips onto apples instead of into a jar."""
    svg = glow(room, 769, 372, 90, 0.6)
    for x, y in ((735, 366), (803, 366)):
        svg += room.solid(rounded(x - 4, y - 66, 8, 50, 3), PINE, 2, 0) + room.solid(
            circle(x, y, 31, 28), (ROSE[0], EMBER[0], EMBER[1]), 10
        )
        svg += filled(
            f'M{x - 28} {y - 10}C{x - 22} {y - 36} {x + 22} {y - 36} {x + 28} {y - 10}Q{x + 20} {y} {x + 12} {y - 8}Q{x + 3} {y + 8} {x - 7} {y - 8}Q{x - 19} {y + 3} {x - 28} {y - 10}Z',
            GLIM[1],
        ) + disc(x - 10, y - 14, 6, PAPER[2], 4)
    return svg + room.solid(rounded(694, 392, 150, 23, 7), COPPER, 7)


def goldfish(room):
    """Regatta: what the bilge kettle has pumped up, swims in its glass."""
    x, y = 764, 232
    svg = filled(f'M{x + 18} {y}L{x + 40} {y - 17}Q{x + 32} {y} {x + 40} {y + 17}Z', EMBER[0])
    svg += room.solid(
        f'M{x - 30} {y + 2}C{x - 20} {y - 22} {x + 12} {y - 20} {x + 24} {y}C{x + 12} {y + 20} {x - 20} {y + 22} {x - 30} {y + 2}Z',
        EMBER,
        7,
    )
    return (
        svg
        + disc(x - 14, y - 4, 6, PAPER[2])
        + disc(x - 15, y - 4, 3.4, NIGHT[0])
        + ''.join(disc(x - 26 + i * 7, y - 24 - i * 7, 3.4 - i * 0.5, PAPER[2], opacity=0.8) for i in range(3))
    )


def sail(room):
    """Regatta: what comes out of the loom is striped, and wants to be off."""
    shape = 'M500 286H746C762 326 756 372 736 404Q622 384 512 404C490 372 486 326 500 286Z'
    stripes = ''.join(rect(480, y, 290, 17, EMBER[1]) for y in (300, 334, 368, 402))
    return room.solid(shape, CHINA, 10, over=stripes + filled(star(622, 342, 34, 0.4), GLIM[1])) + room.solid(
        rounded(490, 280, 266, 13, 6), PINE, 4
    )


def funnel(room):
    """Regatta: the wheel's boat is a steamer now."""
    svg = ''.join(
        filled(puff(x, y, r * 1.2, r * 0.8, 7), DUSK[2], o) for x, y, r, o in ((428, 176, 19, 0.6), (452, 140, 25, 0.4))
    )
    svg += room.solid('M408 322L412 208H448L452 322Z', EMBER, 11, over=rect(400, 226, 60, 22, CHINA[1]))
    return svg + room.solid(rounded(404, 198, 52, 16, 6), BLUED, 4)


def sailor_caps(room):
    """Regatta: the choir has joined the navy."""
    svg = ''
    for x, y, degrees in ((500, 168, -12), (592, 122, -6), (738, 166, 12)):
        place = placer(x, y, 1.05, 1, degrees)
        svg += room.solid(place('M-34 -8C-40 -34 40 -34 34 -8Q0 2 -34 -8Z'), CHINA, 6) + room.solid(
            place('M-26 -12H26V4Q0 12 -26 4Z'), ENAMEL, 4
        )
        svg += stroked(place('M20 2Q34 14 30 30M24 2Q42 10 44 24'), TIDE[1], 5)
    return svg


def starting_flag(room):
    """Regatta: a cannon that starts something needs a flag."""
    svg = stroked('M566 250L534 56', WOOD[0], 11) + stroked('M566 250L534 56', WOOD[2], 5) + disc(534, 54, 8, GOLD[1])
    cloth = 'M536 66C500 46 470 92 420 66L434 148C480 172 512 126 549 146Z'
    checks = ''.join(
        filled(f'M{416 + column * 24 + row * 4} {52 + row * 24 + (column % 4) * 3}h24l4 24h-24Z', NIGHT[2])
        for row in range(5)
        for column in range(6)
        if (row + column) % 2
    )
    return svg + room.solid(cloth, CHINA, 7, over=checks)


SWAPS = {
    'honey_still': toffee_apples,
    'kettle_lamp': goldfish,
    'net_loom': sail,
    'tide_wheel': funnel,
    'cuckoo_choir': sailor_caps,
    'noon_cannon': starting_flag,
}
