"""The lamps of the second round that burn already, far off behind a house. Each has the light of its own glass."""

import math

from palette import DUSK, EMBER, GLIM, NIGHT, PAPER, ROSE, TIDE, mix
from places.kit.elements import disc, filled, rect
from places.kit.hours import HOURS
from places.kit.light import glow
from places.kit.views import bank


ORDER = tuple(HOURS)[:6]
SPOTS = (96, 396, 1.35), (2112, 380, 1.35), (330, 330, 1), (1890, 316, 1), (1640, 372, 0.8)
LEANS = (24, -26, 36, -40, 12)


def ray(p, x, y, degrees, length, half, colour, opacity):
    """A beam from a lamp, wide and gone at its end."""
    a = math.radians(degrees - 90)
    dx, dy = math.cos(a) * length, math.sin(a) * length
    ox, oy = -math.sin(a) * half, math.cos(a) * half
    paint = p.radial(x, y, length, (0, PAPER[2], opacity), (0.25, colour, opacity * 0.6), (1, colour, 0))
    return filled(
        f'M{x - ox * .04:.0f} {y - oy * .04:.0f}L{x + dx - ox:.0f} {y + dy - oy:.0f}L{x + dx + ox:.0f} {y + dy + oy:.0f}L{x + ox * .04:.0f} {y + oy * .04:.0f}Z',
        paint,
    )


def lit_lamps(p, house):
    """Behind the second house one lamp burns, behind the last one five."""
    hour, svg, towers = HOURS[house], '', ''
    for (x, y, s), lean in list(zip(SPOTS, LEANS))[: ORDER.index(house)]:
        for turn in (lean, lean - math.copysign(74, lean)):
            svg += ray(p, x, y, turn, 1500, 150, mix(GLIM[1], hour.sky[4], 0.4), 0.62)
        wall = mix(hour.shadow, NIGHT[1], 0.35)
        towers += filled(f'M{x - 26 * s} {y + 330}L{x - 17 * s} {y + 26 * s}H{x + 17 * s}L{x + 26 * s} {y + 330}Z', wall)
        towers += rect(x - 25 * s, y + 20 * s, 50 * s, 9 * s, mix(wall, NIGHT[0], 0.4), 3) + filled(
            f'M{x - 22 * s} {y - 20 * s}Q{x} {y - 34 * s} {x} {y - 50 * s}Q{x} {y - 34 * s} {x + 22 * s} {y - 20 * s}Z',
            mix(wall, NIGHT[0], 0.4),
        )
        towers += (
            rect(x - 15 * s, y - 20 * s, 30 * s, 40 * s, GLIM[2], 5)
            + glow(p, x, y, 150 * s, 0.95)
            + disc(x, y, 14 * s, PAPER[2])
        )
        towers += ''.join(rect(x - 5 * s, y + at * s, 10 * s, 16 * s, GLIM[1], 4) for at in (56, 104))
    return svg + towers


def sun(p, horizon, house):
    """The sun, half in the sea at the first house. From the fifth on, its light comes up again."""
    hour = HOURS[house]
    if house == 'harbour_kiosk':
        x, y, r = 196, 476, 150
        return glow(p, x, y, 900, 0.9, (GLIM[2], EMBER[2], ROSE[1])) + disc(
            x, y, r, p.linear(0, y - r, 0, y + r, (0, PAPER[2]), (0.5, GLIM[2]), (1, EMBER[2]))
        )
    if house == 'clock_row':  # the moon, large enough to tell the time by
        x, y, r = 214, 300, 128
        svg = glow(p, x, y, 420, 0.6, (PAPER[2], DUSK[2], DUSK[1])) + disc(
            x, y, r, p.linear(x - r, y - r, x + r, y + r, (0, PAPER[2]), (1, mix(DUSK[2], PAPER[1], 0.6)))
        )
        return svg + ''.join(
            disc(x + dx, y + dy, q, mix(DUSK[2], PAPER[1], 0.45), opacity=0.45)
            for dx, dy, q in ((-44, 30, 22), (36, -40, 30), (52, 46, 14), (-20, -62, 12))
        )
    if house == 'great_lamp':
        return glow(p, 1104, horizon, 1500, 0.85, (PAPER[2], GLIM[2], EMBER[2]))
    return glow(p, 300, horizon, 900, 0.5, (hour.sky[4], hour.sky[3], hour.sky[2]))


def sunrise(p, house):
    """The sunrise behind the last house, once its lamp is lit."""
    if house != 'great_lamp':
        return ''
    blue = mix(TIDE[2], '#8FC6F0', 0.75)
    x, y, horizon = 1104, 420, 500
    svg = rect(
        0,
        0,
        2208,
        1242,
        p.linear(
            0,
            0,
            0,
            horizon,
            (0, blue),
            (0.34, mix(blue, PAPER[2], 0.55)),
            (0.62, GLIM[2]),
            (0.86, mix(GLIM[1], EMBER[2], 0.45)),
            (1, ROSE[2]),
        ),
    )
    rays = p.radial(x, y, 1500, (0, PAPER[2], 0.85), (0.5, PAPER[2], 0.32), (1, PAPER[2], 0))
    for i in range(13):
        a, b = (math.radians(183 + i * 14.2 + side) for side in (0, 7))
        svg += filled(
            f'M{x} {y}L{x + 1700 * math.cos(a):.0f} {y + 1700 * math.sin(a):.0f}L{x + 1700 * math.cos(b):.0f} {y + 1700 * math.sin(b):.0f}Z',
            rays,
        )
    for cx, cy, w, h, o in (
        (250, 150, 380, 34, 0.9),
        (410, 116, 240, 28, 0.8),
        (1860, 130, 420, 34, 0.9),
        (1740, 168, 260, 28, 0.8),
        (60, 290, 300, 26, 0.7),
        (2120, 280, 320, 26, 0.7),
    ):
        svg += rect(cx - w / 2, cy, w, h, PAPER[2], h / 2, o) + rect(
            cx - w / 2 + 20, cy + h * 0.6, w - 40, h * 0.4, EMBER[2], h / 5, 0.45
        )
    svg += (
        disc(x, y, 760, p.radial(x, y, 760, (0.4, GLIM[1], 0.75), (1, GLIM[1], 0)))
        + disc(x, y, 412, GLIM[1])
        + disc(x, y, 394, p.radial(x, y - 120, 460, (0, PAPER[2]), (1, GLIM[2])))
    )
    svg += rect(
        0, horizon - 56, 2208, 800, p.linear(0, horizon - 56, 0, horizon + 200, (0, mix(TIDE[2], GLIM[2], 0.55)), (1, TIDE[2]))
    )
    svg += ''.join(
        rect(x - w / 2 + (-1) ** i * 26, horizon - 48 + i * 15, w, 8, PAPER[2], 4, 0.9)
        for i, w in enumerate((560, 420, 500, 300, 380))
    )
    for (lx, ly, s), lean in zip(SPOTS, LEANS):
        wall = mix(ROSE[2], DUSK[2], 0.45)
        svg += filled(
            f'M{lx - 26 * s} {ly + 330}L{lx - 17 * s} {ly + 26 * s}H{lx + 17 * s}L{lx + 26 * s} {ly + 330}Z', wall
        ) + filled(f'M{lx} {ly + 330}V{ly + 26 * s}H{lx + 17 * s}L{lx + 26 * s} {ly + 330}Z', mix(wall, DUSK[1], 0.35))
        svg += (
            filled(
                f'M{lx - 22 * s} {ly - 20 * s}Q{lx} {ly - 34 * s} {lx} {ly - 50 * s}Q{lx} {ly - 34 * s} {lx + 22 * s} {ly - 20 * s}Z',
                EMBER[1],
            )
            + rect(lx - 15 * s, ly - 20 * s, 30 * s, 40 * s, PAPER[2], 5)
            + rect(lx - 25 * s, ly + 20 * s, 50 * s, 9 * s, EMBER[0], 3)
            + glow(p, lx, ly, 90 * s, 0.8)
        )
    for i, (at, size) in enumerate(((520, 70), (600, 90))):
        svg += bank(at, size, mix(PAPER[2], (EMBER[2], ROSE[2])[i], 0.3 + i * 0.14), PAPER[2], i + 4, -30)
    return svg
