"""The Lantern Regatta: the guild has moved onto a paddle steamer, and every storey is a deck of it."""

import math
import random

from palette import BRASS, DUSK, EMBER, GLIM, IRON, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, pipe, placed, rect, stroked
from places.kit.fittings import CHINA, PINE
from places.kit.house import EAVES, LEFT, MIDDLE, RIDGE, RIGHT, House, moonlit
from places.kit.light import glow
from places.kit.outlines import circle, polygon, puff, ring, rounded
from places.kit.paths import along
from places.kit.views import street


HOUSE = House('moorings')
HULL = moonlit((TIDE[0], TIDE[1], TIDE[2]), 0.2)
WHITE = moonlit(PAPER, 0.24)


def wall(x, y, w, h):
    """White planks with a red line and portholes."""
    svg = rect(x, y, w, h, WHITE[0])
    for i, top in enumerate(range(y, y + h, 25)):
        svg += rect(x, top, w, 23, mix(WHITE[0], WHITE[1], (0.5, 0.62, 0.44, 0.7, 0.56)[i % 5]))
    for top in range(y, y + h, 250):
        svg += rect(x, top + 200, w, 25, moonlit(EMBER, 0.25)[1])
    return svg


def portholes(y, xs):
    return ''.join(
        HOUSE.part(circle(x, y, 19), BRASS, 5) + disc(x, y, 13, HOUSE.radial(x, y + 4, 15, (0, GLIM[2]), (1, GLIM[0])))
        for x in xs
    )


def roof():
    deck = rounded(LEFT - 4, EAVES - 10, RIGHT - LEFT + 8, 28, 10)
    house = rect(LEFT + 130, RIDGE + 6, RIGHT - LEFT - 260, EAVES - RIDGE, WHITE[0]) + HOUSE.clip(
        rounded(LEFT + 130, RIDGE + 6, RIGHT - LEFT - 260, 130, 0), wall(LEFT + 120, RIDGE - 30, RIGHT - LEFT - 240, 170)
    )
    house += portholes(RIDGE + 44, range(LEFT + 200, RIGHT - 180, 118))
    rail = ''.join(f'M{x} {EAVES - 8}v-58' for x in range(LEFT + 4, RIGHT, 34))
    svg = house + HOUSE.part(rounded(LEFT + 100, RIDGE - 4, RIGHT - LEFT - 200, 20, 8), PINE, 6)
    svg += (
        stroked(rail + f'M{LEFT} {EAVES - 38}H{RIGHT}', WHITE[1], 5)
        + pipe(f'M{LEFT - 4} {EAVES - 68}H{RIGHT + 4}', 9, PINE)
        + HOUSE.part(deck, HULL, 9)
    )
    for x in (330, 1598):  # life belts
        svg += HOUSE.part(ring(x, EAVES - 38, 34, 15), CHINA, 4, hollow=True) + ''.join(
            stroked(
                f'M{x + math.cos(a) * 20:.0f} {EAVES - 38 + math.sin(a) * 20:.0f}L{x + math.cos(a) * 33:.0f} {EAVES - 38 + math.sin(a) * 33:.0f}',
                EMBER[1],
                10,
                cap='butt',
            )
            for a in (0.8, 2.36, 3.93, 5.5)
        )
    return svg


def funnel(x, top):
    svg = HOUSE.part(
        f'M{x - 40} {RIDGE + 4}L{x - 34} {top}H{x + 34}L{x + 40} {RIDGE + 4}Z',
        EMBER,
        16,
        over=rect(x - 60, top + 34, 120, 26, CHINA[1]) + rect(x - 60, top + 34, 60, 26, PAPER[2], opacity=0.3),
    )
    return svg + HOUSE.part(rounded(x - 44, top - 14, 88, 22, 8), IRON, 6)


def skyline():
    svg = funnel(430, 92) + funnel(1500, 92)
    svg += ''.join(
        filled(puff(x + dx, y, r * 1.3, r * 0.8, 7), DUSK[2], o)
        for x in (430, 1500)
        for dx, y, r, o in ((14, 50, 24, 0.6), (60, 22, 30, 0.36))
    )
    for line in (f'M{MIDDLE} 26Q700 130 470 100', f'M{MIDDLE} 26Q1240 130 1470 100'):
        svg += stroked(line, PAPER[0], 3) + ''.join(
            filled(f'M{x - 15} {y}h30l-15 34Z', (EMBER, TIDE, GLIM, ROSE, CHINA)[i % 5][1])
            for i, (x, y, _) in enumerate(along(line, 11)[1:-1])
        )
    return svg


def paper_lantern(x, y, r, tones=ROSE, strength=1, lit=True):
    svg = glow(HOUSE, x, y, r * 3.4, 0.75, (GLIM[2], tones[2], tones[1])) if strength else ''
    light = ((0, PAPER[2]), (0.4, GLIM[2]), (0.75, tones[2]), (1, tones[1])) if lit else ((0, tones[1]), (1, tones[0]))
    svg += disc(x, y, r, HOUSE.radial(x, y + r * 0.1, r * 1.1, *light), r * 0.94)
    ribs = ''.join(f'M{x} {y - r * .94}Q{x + k * r} {y} {x} {y + r * .94}' for k in (-1.25, -0.5, 0.5, 1.25))
    return (
        svg
        + stroked(ribs, tones[1], max(1.4, r * 0.045), 0.6)
        + rect(x - r * 0.36, y - r * 1.1, r * 0.72, r * 0.2, WOOD[1], 3)
        + rect(x - r * 0.32, y + r * 0.88, r * 0.64, r * 0.18, WOOD[1], 3)
    )


def lamp(lit):
    svg = pipe(f'M{MIDDLE} 298V20', 16, PINE) + HOUSE.part(
        polygon([(900, 298), (920, 262), (1008, 262), (1028, 298)], 5), HULL, 9
    )
    return svg + paper_lantern(MIDDLE, 146, 84, ROSE if lit else (DUSK[0], DUSK[1], DUSK[2]), 0, lit)


def paper_boat(x, y, s, tones, lantern):
    """It rides on y, with its light on the water."""
    svg = ''.join(
        rect(x - w * s / 2, y + 10 * s + i * 15 * s, w * s, 6 * s, lantern[2] if i % 2 else GLIM[1], 3 * s, 0.6 - i * 0.1)
        for i, w in enumerate((150, 96, 120, 60, 80))
    )
    hull = (
        filled('M-104 -50L0 -24L104 -50L62 12H-62Z', tones[2])
        + filled('M0 -24L104 -50L62 12H14Z', tones[1])
        + filled('M0 -24L22 12H-22Z', mix(tones[0], tones[1], 0.5))
    )
    return svg + paper_lantern(x, y - 74 * s, 44 * s, lantern) + placed(hull, x, y, s)


def land():
    horizon = 330
    svg = street(HOUSE, 330, 300, 34, 0.85, lit=0.5) + street(HOUSE, 352, 326, 44, 0.6, lit=0.45)
    water = HOUSE.linear(
        0,
        horizon,
        0,
        1242,
        (0, mix(TIDE[1], DUSK[1], 0.4)),
        (0.3, mix(TIDE[0], DUSK[0], 0.35)),
        (1, mix(NIGHT[1], TIDE[0], 0.35)),
    )
    svg += rect(0, horizon + 20, 2208, 900, water)
    dice = random.Random(3)
    for i in range(130):  # the lights of the town on the water
        y = horizon + 30 + (i / 130) ** 1.6 * 860
        w = 20 + (y - horizon) * 0.16
        svg += rect(
            dice.uniform(-40, 2200),
            y,
            w,
            3 + (y - horizon) * 0.008,
            dice.choice((GLIM[1], ROSE[2], TIDE[2], TIDE[2])),
            3,
            dice.choice((0.22, 0.35, 0.5)),
        )
    for x, y, s, tones, lantern in (
        (560, 398, 0.34, PAPER, EMBER),
        (1330, 392, 0.32, PAPER, TIDE),
        (1700, 402, 0.36, PAPER, ROSE),
        (60, 404, 0.36, PAPER, TIDE),
        (2140, 410, 0.36, PAPER, EMBER),
        (330, 452, 0.6, PAPER, ROSE),
        (1900, 462, 0.62, PAPER, TIDE),
        (790, 458, 0.52, PAPER, TIDE),
        (1560, 470, 0.5, PAPER, EMBER),
        (70, 600, 0.66, PAPER, EMBER),
        (2130, 620, 0.7, PAPER, ROSE),
        (190, 790, 0.8, (TIDE[1], TIDE[2], mix(TIDE[2], PAPER[2], 0.5)), EMBER),
        (2040, 800, 0.86, PAPER, ROSE),
        (60, 960, 1.15, PAPER, ROSE),
        (2170, 990, 1.2, (ROSE[0], ROSE[1], ROSE[2]), TIDE),
        (250, 1130, 1.3, (GLIM[0], GLIM[1], GLIM[2]), TIDE),
        (1940, 1150, 1.3, PAPER, EMBER),
    ):
        svg += paper_boat(x, y, s, tones, lantern)
    return svg


def hull():
    """What the last deck rests on: paddle boxes, and the water."""
    x, w = 292, 1344
    svg = HOUSE.clip(rounded(x, 20, w, 190, 0), wall(x, -105, w, 250)) + HOUSE.part(
        f'M{x - 4} 90H{x + w + 4}L{x + w - 34} 236H{x + 34}Z', HULL, 16, over=rect(x, 96, w, 14, BRASS[1])
    )
    svg += HOUSE.part(
        f'M{MIDDLE - 210} 230C{MIDDLE - 210} -50 {MIDDLE + 210} -50 {MIDDLE + 210} 230Z',
        EMBER,
        14,
        over=''.join(
            stroked(f'M{MIDDLE} 236L{MIDDLE + math.cos(a) * 210:.0f} {236 - math.sin(a) * 210:.0f}', GLIM[1], 7)
            for a in (k * math.pi / 10 for k in range(1, 10))
        ),
    ) + HOUSE.part(circle(MIDDLE, 226, 46), BRASS, 8)
    waves = f'M{x - 10} 222' + 'q21 -22 42 0t42 0' * 17 + 'V300H282Z'
    return (
        svg
        + filled(waves, mix(TIDE[1], DUSK[0], 0.3))
        + stroked(f'M{x} 252h170m80 0h240m130 14h200m90 -14h260', TIDE[2], 6, 0.5)
    )


def harbour():
    """Where other houses have a street."""
    deep = HOUSE.linear(
        0, 0, 0, 1400, (0, mix(TIDE[1], DUSK[0], 0.3)), (0.35, mix(TIDE[0], DUSK[0], 0.4)), (1, mix(NIGHT[1], TIDE[0], 0.4))
    )
    svg, dice = rect(0, 0, 2256, 1400, deep), random.Random(5)
    for i in range(46):
        y = 30 + i * 29
        svg += rect(dice.uniform(-40, 2200), y, 90 + y * 0.12, 7 + y * 0.006, dice.choice((GLIM[1], ROSE[2], TIDE[2])), 4, 0.3)
    for x, y, s, lantern in ((380, 330, 1.5, ROSE), (1790, 420, 1.6, EMBER), (1080, 700, 1.9, TIDE)):
        svg += paper_boat(x, y, s, PAPER, lantern)
    return svg


if __name__ == '__main__':
    HOUSE.write(
        roof=roof(),
        skyline=skyline(),
        lamp=lamp,
        wall=wall,
        door=TIDE[0],
        land=land(),
        horizon=330,
        star_count=110,
        event='regatta',
        plinth=hull,
        street=harbour(),
    )
