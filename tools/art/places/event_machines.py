"""Machines of the live events as icons. Those that are borrowed keep their shape, and show large what is new about them."""

from palette import BRASS, EMBER, GLIM, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places import machines
from places.kit.elements import disc, filled, group, pipe, rect, stroked
from places.kit.fittings import CHINA, ENAMEL, PINE
from places.kit.icon import Icon
from places.kit.light import glow
from places.kit.outlines import circle, drop, gear, polygon, puff, rounded, star
from places.kit.paths import placer
from places.rooms import kettle_lamp, night_cart


# First Spark
def match_lathe(p):
    """A lathe that turns out matches, one at a time."""
    svg = p.part('M34 178H78L66 246H22ZM178 178H222L234 246H190Z', EMBER, 9) + p.part(rounded(8, 158, 240, 36, 14), EMBER, 10)
    svg += p.part(rounded(14, 84, 40, 82, 10), ENAMEL, 8) + glow(p, 196, 96, 74, 0.9)
    svg += p.part(rounded(50, 104, 124, 34, 8), (PAPER[0], PAPER[1], PAPER[2]), 9)
    svg += p.part(gear(34, 82, 34, 9, 9), BRASS, 7) + disc(34, 82, 12, BRASS[0])
    svg += filled(drop(198, 76, 140), GLIM[1]) + filled(drop(198, 96, 92), PAPER[2])
    return svg + p.part(circle(186, 121, 30), ROSE, 9)


def chestnut_oven(p):
    svg = dict(machines.ICONS)['glow-oven']()
    for x, y in ((94, 152), (162, 152), (128, 142)):
        shell = f'M{x} {y - 34}C{x + 16} {y - 22} {x + 38} {y - 14} {x + 34} {y + 10}C{x + 28} {y + 30} {x - 28} {y + 30} {x - 34} {y + 10}C{x - 38} {y - 14} {x - 16} {y - 22} {x} {y - 34}Z'
        svg += p.part(shell, WOOD, 8) + stroked(f'M{x - 11} {y - 8}l22 18M{x + 11} {y - 8}l-22 18', PAPER[1], 7)
    return svg


def toffee_still(p):
    svg = machines.straw_still() + glow(p, 196, 184, 62, 0.7)
    svg += p.part(rounded(190, 88, 15, 70, 6), PINE, 4) + p.part(circle(196, 190, 54, 52), (ROSE[0], EMBER[0], EMBER[1]), 12)
    toffee = 'M144 176C150 126 242 126 248 176C246 194 230 196 226 184C220 174 212 180 210 196C206 212 192 210 190 194C186 178 176 178 172 190C164 200 146 194 144 176Z'
    return svg + p.part(toffee, GLIM, 6) + disc(176, 156, 10, PAPER[2], 7)


def rocket_barrow(p):
    svg = machines.night_cart(lambda x, y, w: '') + glow(p, 128, 120, 70, 0.7)
    return svg + group(night_cart.rocket(0, 0, 112), transform='translate(92 206) rotate(24)')


# Lantern Regatta
def paper_shipyard(p):
    """The newest ship, about to be launched."""
    svg = p.part(polygon([(6, 214), (250, 236), (250, 250), (6, 250)], 5), PINE, 6)
    svg += stroked('M134 22V104', WOOD[1], 9) + filled('M138 20L196 40L138 62Z', ROSE[1])
    svg += p.part(polygon([(128, 60), (206, 170), (50, 170)], 6), CHINA, 16)
    svg += p.part(
        polygon([(10, 120), (72, 152), (128, 122), (184, 152), (246, 120), (202, 222), (54, 222)], 6),
        (PAPER[0], PAPER[1], PAPER[2]),
        13,
    )
    return svg + filled(star(128, 184, 28, 0.36), TIDE[1])


def bilge_kettle(p):
    svg = machines.from_room(kettle_lamp.machine, (440, 44, 390, 376), lamp=(730, 240)) + glow(p, 202, 132, 54, 0.6)
    water = mix(TIDE[2], PAPER[2], 0.45)
    svg += p.part(circle(202, 130, 52), (TIDE[1], water, PAPER[2]), 7) + p.part(rounded(170, 70, 64, 17, 8), BRASS, 5)
    svg += filled('M214 132L244 110Q234 132 244 154Z', EMBER[0]) + p.part(circle(194, 132, 32, 23), EMBER, 8)
    return svg + disc(178, 127, 8, PAPER[2]) + disc(177, 127, 4.5, NIGHT[0])


def sail_loom(p):
    sail = 'M50 118H206L222 206Q128 246 34 206Z'
    stripes = ''.join(rect(30, y, 200, 17, EMBER[1]) for y in (126, 160, 194, 228))
    return machines.net_loom(p.part(sail, CHINA, 9, over=stripes))


def paddle_wheel(p):
    """Behind the wheel, a funnel: it goes by steam now."""
    svg = filled(puff(214, 28, 30, 17, 7), CHINA[0], 0.8) + p.part(
        'M186 62H238L244 210H180Z', EMBER, 10, over=rect(170, 84, 90, 28, PAPER[1])
    )
    return (
        svg
        + p.part(rounded(178, 50, 68, 20, 8), NIGHT, 4)
        + group(machines.tide_wheel(), transform='translate(2 16) scale(0.94)')
    )


def shanty_choir(p):
    svg = machines.cuckoo_choir()
    for x, y, degrees in ((42, 140, -10), (130, 98, -8), (214, 140, 10)):
        place = placer(x, y, 0.86, 1, degrees)
        svg += p.part(place('M-32 -4C-42 -36 42 -36 32 -4Z'), CHINA, 6) + p.part(place(rounded(-25, -8, 50, 15, 6)), ENAMEL, 4)
    return svg


def starting_cannon(p):
    svg = pipe('M52 150L24 18', 12, WOOD)
    checks = ''.join(
        rect(20 + column * 26, 10 + row * 26, 26, 26, NIGHT[1]) for row in range(4) for column in range(5) if (row + column) % 2
    )
    return svg + p.part('M26 20C54 4 82 36 126 18L134 88C92 106 66 74 42 92Z', CHINA, 0, 0, over=checks) + machines.noon_cannon()


MACHINES = (
    *(match_lathe, chestnut_oven, toffee_still, rocket_barrow),
    *(paper_shipyard, bilge_kettle, sail_loom, paddle_wheel, shanty_choir, starting_cannon),
)


if __name__ == '__main__':
    for draw in MACHINES:
        icon = Icon(draw.__name__.replace('_', '-'))
        svg = draw(icon)
        borrowed = {key: id for key, id in machines.SHEET.definitions.items() if f'url(#{id})' in svg}
        icon.definitions |= borrowed
        icon.write(svg)
