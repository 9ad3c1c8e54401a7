"""First Spark: a market hall under three tents, in a square full of stalls, on the night of the fireworks."""

import math

from palette import BRASS, EMBER, GLIM, GOLD, MOSS, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, pipe, rect, stroked
from places.kit.fittings import CHINA, ENAMEL, PINE
from places.kit.house import EAVES, LEFT, MIDDLE, RIDGE, RIGHT, House
from places.kit.light import glow
from places.kit.outlines import circle, drop, rounded
from places.kit.paths import along
from places.kit.views import street


HOUSE = House('market_square')
CLOTHS = (EMBER, CHINA), (ROSE, CHINA), (ENAMEL, CHINA)


def wall(x, y, w, h):
    """Planks, and the striped sides of stalls."""
    svg = rect(x, y, w, h, WOOD[0])
    for i, left in enumerate(range(x, x + w, 36)):
        svg += rect(left, y, 34, h, mix(WOOD[0], (EMBER[0], mix(PAPER[0], WOOD[1], 0.55))[i % 2], 0.6))
    return svg + ''.join(
        rect(x, top, w, 12, WOOD[1]) + rect(x, top + 10, w, 5, NIGHT[0], opacity=0.4) for top in range(y + 4, y + h, 125)
    )


def tent(p, x, half, top, eaves, cloths, scallops=8, flag=True, crown=0.1):
    """Stripes that run together at the top, with a scalloped edge."""
    svg = ''
    for i in range(scallops):
        a, b = (x - half + 2 * half * k / scallops for k in (i, i + 1))
        ta, tb = (x + (k - x) * crown for k in (a, b))
        tones = cloths[i % 2]
        side = abs(i + 0.5 - scallops / 2) / scallops
        svg += filled(
            f'M{ta:.0f} {top}H{tb + 1:.0f}Q{(tb + b) / 2 - (b - x) * .12:.0f} {(top + eaves) / 2:.0f} {b + 1:.0f} {eaves}H{a:.0f}Q{(ta + a) / 2 - (a - x) * .12:.0f} {(top + eaves) / 2:.0f} {ta:.0f} {top}Z',
            mix(tones[1], tones[0], 0.15 + side * 0.8),
        )
        svg += filled(
            f'M{a:.0f} {eaves - 1}H{b + 1:.0f}V{eaves + 8}C{b:.0f} {eaves + (b - a) * .55:.0f} {a:.0f} {eaves + (b - a) * .55:.0f} {a:.0f} {eaves + 8}Z',
            mix(tones[0], tones[1], 0.35),
        )
    if flag:
        svg += pipe(f'M{x} {top + 4}V{top - 56}', 6, BRASS) + filled(
            f'M{x + 3} {top - 56}Q{x + 26} {top - 66} {x + 54} {top - 48}Q{x + 30} {top - 42} {x + 3} {top - 26}Z', cloths[0][1]
        )
        svg += disc(x, top + 2, 10, BRASS[1])
    return svg


def roof():
    svg = rect(LEFT + 10, EAVES - 20, RIGHT - LEFT - 20, 40, WOOD[0])
    svg += tent(HOUSE, MIDDLE, 520, RIDGE - 2, EAVES - 4, CLOTHS[1], 18, flag=False, crown=0.9) + HOUSE.part(
        rounded(490, RIDGE - 6, 948, 16, 7), PINE, 5
    )
    svg += tent(HOUSE, 396, 156, 176, EAVES - 4, CLOTHS[0], 6) + tent(HOUSE, 1532, 156, 176, EAVES - 4, CLOTHS[2], 6)
    bulbs = along(
        f'M{LEFT - 10} {EAVES + 14}Q600 {EAVES + 36} {MIDDLE} {EAVES + 14}Q1330 {EAVES + 36} {RIGHT + 10} {EAVES + 14}', 34
    )
    return svg + ''.join(glow(HOUSE, x, y, 24, 0.7) + disc(x, y, 6, GLIM[2]) for x, y, _ in bulbs)


def skyline():
    """A box of matches, standing open."""
    return ''


def lamp(lit):
    """The match of the year, in a brass cup."""
    svg = HOUSE.part(f'M{MIDDLE - 62} 232H{MIDDLE + 62}L{MIDDLE + 42} 298H{MIDDLE - 42}Z', BRASS, 12)
    svg += HOUSE.part(rounded(MIDDLE - 72, 222, 144, 18, 8), BRASS, 5) + HOUSE.part(
        rounded(MIDDLE - 14, 118, 28, 110, 5), PINE, 7
    )
    if lit:
        svg += (
            filled(drop(MIDDLE, 74, 140), GLIM[1])
            + filled(drop(MIDDLE + 2, 92, 98), GLIM[2])
            + filled(drop(MIDDLE + 2, 104, 58), PAPER[2])
        )
    return svg + HOUSE.part(circle(MIDDLE, 122, 21, 27), EMBER, 7)


def firework(x, y, r, tones, rays=14):
    svg = glow(HOUSE, x, y, r * 1.6, 0.45, (tones[2], tones[1], tones[0]))
    for i in range(rays):
        a = i * 2 * math.pi / rays
        reach = r * (1, 0.78)[i % 2]
        px, py = x + math.cos(a) * reach, y + math.sin(a) * reach + reach * 0.12
        svg += stroked(
            f'M{x + math.cos(a) * r * .3:.0f} {y + math.sin(a) * r * .3:.0f}Q{x + math.cos(a) * reach * .7:.0f} {y + math.sin(a) * reach * .66:.0f} {px:.0f} {py:.0f}',
            tones[2],
            max(3, r * 0.035),
            0.9,
        )
        svg += disc(px, py, max(4, r * 0.055), PAPER[2])
    return svg


def stall(x, y, w, cloths, goods):
    """Its counter stands on y. All that it sells is round, and glows."""
    svg = glow(HOUSE, x, y - w * 0.5, w * 0.95, 0.8) + rect(
        x - w * 0.45, y - w * 0.78, w * 0.9, w * 0.5, mix(EMBER[0], GLIM[0], 0.6)
    )
    svg += ''.join(rect(x + side * w * 0.46 - w * 0.025, y - w * 0.9, w * 0.05, w * 0.9, WOOD[0]) for side in (-1, 1))
    svg += ''.join(disc(x + (i - 3) * w * 0.12, y - w * 0.36 - (i % 2) * w * 0.05, w * 0.07, goods[1 + i % 2]) for i in range(7))
    svg += HOUSE.part(rounded(x - w * 0.52, y - w * 0.32, w * 1.04, w * 0.34, 6), (WOOD[0], WOOD[1], WOOD[2]), w * 0.04)
    return svg + tent(HOUSE, x, w * 0.62, y - w * 1.26, y - w * 0.82, cloths, 6, flag=False)


def land():
    svg = (
        firework(196, 250, 150, ROSE)
        + firework(2010, 210, 170, (EMBER[1], GLIM[1], GLIM[2]))
        + firework(1500, 120, 84, TIDE)
        + firework(640, 110, 92, GOLD)
    )
    svg += firework(60, 480, 70, TIDE) + firework(2160, 470, 66, ROSE)
    svg += street(HOUSE, 700, 700, 90, 0.62, lit=0.35, tall=1.3) + street(HOUSE, 860, 850, 130, 0.3, lit=0.4, tall=1.25)
    square = mix(NIGHT[2], EMBER[0], 0.3)
    svg += rect(
        0, 850, 2208, 400, HOUSE.linear(0, 850, 0, 1242, (0, mix(square, GLIM[0], 0.25)), (1, mix(square, NIGHT[0], 0.5)))
    )
    for y in (880, 930, 1000, 1090, 1200):  # cobbles, in the light of the stalls
        svg += ''.join(
            rect(x + y % 70, y, (y - 780) * 0.3, (y - 780) * 0.05, GLIM[1], (y - 780) * 0.025, 0.14)
            for x in range(-60, 2208, int((y - 780) * 0.7))
        )
    for line in (
        'M-20 560Q330 700 760 590',
        'M1440 590Q1880 700 2230 560',
        'M-20 700Q200 780 420 720',
        'M1800 720Q2020 790 2230 700',
    ):
        svg += stroked(line, WOOD[0], 4)
        for i, (x, y, _) in enumerate(along(line, 9)[1:-1]):
            tones = (ROSE, GLIM, EMBER, ENAMEL)[i % 4]
            svg += glow(HOUSE, x, y + 22, 70, 0.6) + disc(
                x, y + 22, 20, HOUSE.radial(x, y + 24, 24, (0, GLIM[2]), (0.6, tones[1]), (1, tones[0])), 18
            )
    for x, y, w, k in (
        (150, 1010, 210, 0),
        (2060, 1000, 220, 1),
        (420, 960, 160, 2),
        (1800, 965, 160, 0),
        (40, 1190, 300, 1),
        (2170, 1190, 310, 2),
        (1300, 950, 150, 2),
        (900, 950, 150, 0),
    ):
        svg += stall(x, y, w, CLOTHS[k], (GLIM, ROSE, MOSS)[k])
    return svg


if __name__ == '__main__':
    HOUSE.write(
        roof=roof(),
        skyline=skyline(),
        lamp=lamp,
        wall=wall,
        door=EMBER[0],
        land=land(),
        horizon=760,
        star_count=120,
        event='spark',
    )
