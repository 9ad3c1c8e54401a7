"""The room of the firefly hive: a straw tenement whose tenants hand in their light at the end of the shift."""

from palette import BRASS, EMBER, GLIM, MOSS, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, group, moving, pipe, placed, rect, stroked
from places.kit.faces import INK, eyes, shut_eyes
from places.kit.fittings import BLUED, ENAMEL, PINE, STRAW, VIOLET, drip, glassware, pool
from places.kit.glasshouse import RIBS, creeper, fronds, glasshouse, terraces
from places.kit.light import glow, hot
from places.kit.outlines import circle, leaf, polygon, rounded, spokes
from places.kit.paths import rotate
from places.kit.uptown import finish, open_window


HUE = (GLIM[2], mix(GLIM[1], MOSS[2], 0.3), mix(MOSS[1], TIDE[2], 0.5), TIDE[1], TIDE[0])
THATCH = (WOOD[0], mix(WOOD[1], EMBER[0], 0.45), mix(WOOD[2], EMBER[2], 0.4))


def firefly(room, x, y, size=1, facing=-1, lit=True, look=(0.8, 0), droop=0.45, cap=EMBER, degrees=0):
    """Upright, with its feet at x, y. It is drawn looking to the right."""
    svg = glow(room, -19, -24, 52, 0.75) if lit else ''
    svg += stroked('M0 -22V-2H7M9 -24L12 -2H19', INK, 4.5)
    svg += room.solid(rotate(circle(-17, -25, 22, 17), -28, -17, -25), (GLIM[1], GLIM[2], PAPER[2]) if lit else BLUED, 5)
    svg += room.solid(rounded(-9, -54, 28, 36, 13), VIOLET) + filled(leaf(-2, -52, 38, 168, 0.3), PAPER[2], 0.7)
    svg += stroked('M4 -82Q0 -98 -10 -98M14 -82Q18 -100 28 -99', INK, 3)
    svg += room.solid(circle(8, -66, 19, 17), (EMBER[1], EMBER[2], PAPER[1]), 4)
    svg += eyes(room, 12, -66, 7.5, 7, look, EMBER[1], droop) + stroked('M10 -55H17', INK, 2.4)
    svg += room.solid('M-11 -73C-12 -92 22 -92 25 -78L35 -75C35 -71 0 -73 -11 -73Z', cap, 4)
    return placed(svg, x, y, size, facing, degrees)


def storey(room, x, top, w, h, lean):
    """Coils of straw under a skirt of thatch."""
    svg = ''
    for row in range(int(h / 22), -1, -1):
        half = w / 2 + 5 - abs(row - h / 44) * 3
        y = top + row * 21
        ties = ''.join(f'M{x - half + 16 + i * 34 + row % 2 * 15} {y}l-4 24' for i in range(int(w / 34)))
        svg += room.solid(rounded(x - half, y, half * 2, 25, 12), STRAW, 6, 2, over=stroked(ties, STRAW[0], 2.5))
    fringe = ''.join(f'q{-(w + 44) / 16} 13 {-(w + 44) / 8} 0' for _ in range(8))
    svg += room.solid(f'M{x - w / 2 + 12} {top - 14}H{x + w / 2 - 12}L{x + w / 2 + 22} {top + 10}{fringe}Z', THATCH, 6)
    return group(svg, transform=f'rotate({lean} {x} {top + h})')


def casement(room, x, y, r, lit=True, tenant=False):
    pane = rounded(x - r, y - r * 1.2, r * 2, r * 2.3, [r, r, 3, 3])
    svg = stroked(pane, TIDE[0], 8) + filled(pane, hot(room, x, y, r * 1.5) if lit else NIGHT[2])
    if tenant:
        svg += room.clip(pane, disc(x, y + r * 0.6, r * 0.75, EMBER[1])) + shut_eyes(x, y + r * 0.4, 5.5, 3, 4, INK, 2)
        svg += stroked(f'M{x - 4} {y}l-4 -11M{x + 4} {y}l4 -11', INK, 2)
    else:
        svg += stroked(f'M{x} {y - r * 1.2}V{y + r}M{x - r} {y}H{x + r}', TIDE[0], 3)
    return svg + room.solid(rounded(x - r - 7, y + r * 1.1, r * 2 + 14, 7, 3), ENAMEL)


def tenement(room):
    svg = pipe('M566 96V62L578 48', 13, BLUED) + room.solid(rotate(rounded(566, 38, 28, 11, 4), 38, 580, 44), BLUED)
    svg += storey(room, 528, 304, 176, 88, 0) + storey(room, 538, 208, 150, 84, 3) + storey(room, 530, 122, 116, 70, -4)
    svg += room.solid('M456 134C486 104 504 70 512 34C534 66 560 98 594 122C560 134 490 142 456 134Z', THATCH, 12)
    svg += stroked('M510 70L494 126M520 72L526 124M532 76L560 118', THATCH[0], 3) + disc(512, 34, 7, BRASS[1])
    svg += casement(room, 504, 168, 14) + casement(room, 552, 165, 14, lit=False)
    svg += casement(room, 500, 258, 17, tenant=True) + casement(room, 574, 261, 17) + casement(room, 476, 358, 17)
    door = rounded(528, 338, 56, 76, [28, 28, 0, 0])
    return (
        svg + stroked(door, TIDE[0], 8) + filled(door, hot(room, 556, 400, 70)) + room.solid(rounded(518, 408, 76, 9, 4), ENAMEL)
    )


def time_clock(room):
    svg = room.solid(rounded(660, 396, 84, 19, 6), PINE) + pipe('M702 290V322', 14, BRASS)
    svg += glassware(room, rounded(668, 318, 68, 80, [24, 24, 10, 10]), 346) + room.solid(rounded(682, 310, 40, 11, 4), BRASS)
    svg += pipe('M664 400V280M740 400V280', 8, BRASS) + pipe('M744 270H764Q778 270 778 254', 13, BRASS)
    svg += room.solid('M752 226H804L785 258H771Z', BRASS) + disc(778, 226, 27, BRASS[2], 6) + pool(778, 226, 21, 4)
    svg += room.solid(rounded(652, 166, 100, 130, [50, 50, 12, 12]), EMBER) + room.solid(
        'M686 168C686 144 718 144 718 168Z', BRASS
    )
    svg += disc(702, 216, 39, BRASS[1]) + disc(702, 216, 33, PAPER[1]) + stroked(spokes(702, 216, 24, 29, 12), INK, 3)
    svg += stroked('M702 216L692 232', INK, 5) + rect(678, 276, 48, 7, WOOD[0], 3)
    svg += moving('hand', 'spin', (702, 216), stroked('M702 216V192', EMBER[0], 4)) + disc(702, 216, 4.5, BRASS[0])
    return svg + moving(
        'card', 'bob', (702, 280), rect(688, 262, 28, 18, PAPER[2], 2), stroked('M693 268h18M693 274h10', WOOD[2], 2)
    )


def machine(room):
    svg = tenement(room) + time_clock(room) + drip('drop', 702, 330, 13)
    svg += firefly(room, 626, 415, 0.8, lit=False, droop=0.62, cap=MOSS, degrees=-7)
    svg += moving('queue1', 'bob', (786, 414), firefly(room, 784, 415, 1.2, look=(0.6, -0.8), droop=0.2))
    svg += moving('queue2', 'bob', (852, 414), firefly(room, 858, 415, 0.92, cap=ENAMEL, droop=0.55))
    return svg + moving(
        'truant', 'bob', (820, 110), firefly(room, 812, 172, 1.2, 1, look=(-1, 0.4), droop=0.36, cap=ROSE, degrees=20)
    )


def decor(room):
    svg = creeper(room, 'M60 24C160 70 260 24 380 46', 11) + room.lit(rounded(96, 130, 130, 150, 8), PINE, 8, 2)
    for row in range(3):  # the rack of time cards, one of them missing
        for i in range(3):
            if (row, i) != (1, 2):
                svg += rect(110 + i * 36, 140 + row * 45, 28, 30, room.tint(GLIM[2], 300, 200), 2)
        svg += room.lit(rounded(102, 162 + row * 45, 118, 16, 3), WOOD, 4, 0)
    return svg


def build():
    room = glasshouse('firefly_hive', (640, 250), HUE, mix(TIDE[0], TIDE[1], 0.5), 248)
    lantern = polygon([(1030, 44), (1114, 104), (1098, 270), (962, 270), (946, 104)], 14)
    open_window(room, lantern, terraces(room, (1058, 112, 18)), RIBS, (1, 0), sill=True)
    pots = [polygon([(4, y), (104, y), (92, y + 80), (16, y + 80)], 6) for y in (400, 372)] + [
        rounded(-4, y, 116, 20, 6) for y in (400, 360)
    ]
    finish(
        room, decor, machine(room), [*pots, *fronds(1230, 490, (200, -96), (170, -124), (130, -152), width=0.16)], ceiling=RIBS
    )


if __name__ == '__main__':
    build()
