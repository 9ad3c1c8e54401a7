"""What hangs about in the rooms of the harbour."""

import math

from palette import EMBER, NIGHT, PAPER, TIDE, WOOD, mix
from places.kit.elements import disc, filled, stroked
from places.kit.outlines import circle, ring, rounded
from places.kit.paths import num, parse, shift


def net(room, pts_top, sag, x0, x1, y0, gain=1):
    """A fishing net hung between two pegs; sag = how deep it sags."""
    w = x1 - x0
    low = f'C{x0 + w * .3} {y0 + sag} {x0 + w * .7} {y0 + sag} {x1} {y0}'
    area = parse(f'M{x0} {y0}{low}C{x0 + w * .7} {y0 + sag * .25} {x0 + w * .3} {y0 + sag * .25} {x0} {y0}Z')
    c = room.tint(mix(PAPER[0], WOOD[2], 0.25), x0 + w / 2, y0 + sag / 2, gain)
    lines = ''
    for i in range(-12, 30):
        lines += (
            f'M{num(x0 + i * 22)} {num(y0 - 10)}l{num(sag * 1.1)} {num(sag * 1.1)}'
            f'M{num(x0 + i * 22)} {num(y0 - 10)}l{num(-sag * 1.1)} {num(sag * 1.1)}'
        )
    svg = filled(area, c, opacity=0.12)
    svg += room.clip(area, f'<path d="{lines}" fill="none" stroke="{c}" stroke-width="2.2" opacity=".75"/>')
    svg += stroked(f'M{x0} {y0}{low}', c, 4.5)
    svg += stroked(f'M{x0} {y0}C{x0 + w * .3} {y0 + sag * .25} {x0 + w * .7} {y0 + sag * .25} {x1} {y0}', c, 4.5)
    return svg


def life_ring(room, x, y, r, gain=1):
    d = ring(x, y, r, r * 0.42)
    overlay = ''
    for i in range(4):
        a = math.radians(45 + i * 90)
        s, c = math.sin(a), math.cos(a)
        overlay += stroked(
            f'M{x + c * r * .5} {y + s * r * .5}L{x + c * r * 1.05} {y + s * r * 1.05}',
            room.tones(EMBER, x, y, gain)[1],
            r * 0.42,
            cap='butt',
        )
    svg = filled(shift(d, 4, 7), NIGHT[0], opacity=0.35, hollow=True)
    svg += room.lit(d, PAPER, shade=r * 0.12, light=2.5, gain=gain, hollow=True, over=overlay)
    return svg


def rope_coil(room, x, y, r, turns=3, gain=1, c=(mix(PAPER[0], WOOD[1], 0.5), mix(PAPER[0], WOOD[2], 0.3), PAPER[1])):
    """Coiled rope on a peg; (x, y) = peg."""
    tinted = room.tones(c, x, y + r, gain)
    svg = ''
    for i in range(turns):
        k = r - i * r * 0.2
        d = parse(
            f'M{x} {y}C{x + k * .9} {y} {x + k * .98} {y + k * 1.2} {x + k * .62} {y + k * 1.9}'
            f'C{x + k * .36} {y + k * 2.25} {x - k * .36} {y + k * 2.25} {x - k * .62} {y + k * 1.9}'
            f'C{x - k * .98} {y + k * 1.2} {x - k * .9} {y} {x} {y}Z'
        )
        svg += stroked(d, tinted[0], r * 0.2) + stroked(shift(d, room.towards_lamp(x, y)[0] * 1.5, -1), tinted[1], r * 0.12)
    svg += room.lit(rounded(x - r * 0.26, y + r * 0.62, r * 0.52, r * 0.34, r * 0.12), c, shade=3, light=2, gain=gain)
    return svg + room.lit(rounded(x - 5, y - 9, 10, 20, 5), WOOD, shade=3, light=2, gain=gain)


def glass_float(room, x, y, r, tones=TIDE, gain=1, top=20):
    """A glass ball in a rope net, hanging from the beam."""
    tinted = room.tones(tones, x, y, gain)
    c = room.tint(mix(PAPER[0], WOOD[2], 0.2), x, y, gain)
    b = circle(x, y, r)
    overlay = disc(x - r * 0.1, y + r * 0.5, r * 0.7, tinted[2], r * 0.4, opacity=0.28)
    overlay += filled(
        f'M{x - r * .7} {y - r * .1}C{x - r * .66} {y - r * .5} {x - r * .4} {y - r * .72} {x - r * .1} {y - r * .78}'
        f'C{x - r * .34} {y - r * .54} {x - r * .46} {y - r * .36} {x - r * .5} {y}Z',
        tinted[2],
        opacity=0.7,
    )
    ln = (
        f'M{x} {y - r}C{x - r * .8} {y - r * .5} {x - r * .8} {y + r * .5} {x} {y + r}M{x} {y - r}'
        f'C{x + r * .8} {y - r * .5} {x + r * .8} {y + r * .5} {x} {y + r}M{x - r} {y + r * .1}'
        f'C{x - r * .5} {y + r * .42} {x + r * .5} {y + r * .42} {x + r} {y + r * .1}'
    )
    svg = stroked(f'M{x} {top}V{y - r}', c, 3)
    svg += room.lit(b, tones, shade=r * 0.36, light=2, gain=gain, over=overlay)
    svg += stroked(ln, c, 2.4)
    svg += room.lit(rounded(x - 5, y - r - 8, 10, 13, 4), PAPER, shade=3, light=0, gain=gain * 0.8)
    return svg


def netting(x0, x1, y0, y1, p, c, w):
    """Diamond meshes, to be clipped."""
    h = y1 - y0
    d = ''
    k = int((h * 0.75) / p) + 1
    for i in range(-k, int((x1 - x0) / p) + k + 1):
        x = x0 + i * p
        d += f'M{num(x)} {num(y0)}L{num(x + h * .72)} {num(y1)}M{num(x)} {num(y0)}L{num(x - h * .72)} {num(y1)}'
    return f'<path d="{d}" fill="none" stroke="{c}" stroke-width="{num(w)}"/>'
