"""Wheels that really mesh, springs, and the cuckoos of Clock Row."""

import math

from palette import EMBER, GLIM, GOLD, NIGHT, PAPER, ROSE, mix
from places.kit.elements import disc, filled, stroked
from places.kit.outlines import drop, gear, rounded
from places.kit.paths import placer, rotate


# wheels of one family mesh when their teeth are as long as those of the others; module = pitch radius / teeth
def wheel(cx, cy, teeth, module=5.4, a0=0, hole=0, duty=0.5, depth=None):
    """Gear outline; a0 = direction of one tooth."""
    depth = depth or module * 2.7
    q = module * teeth
    return gear(cx, cy, q + depth * 0.5, teeth, depth, a0, hole, duty)


def mesh(cx, cy, teeth, a0, teeth2, angle, module=5.4, gap=1.5):
    """Where a second wheel stands that meets the first one in direction ang, and how it is turned -> x, y, a0."""
    d = module * (teeth + teeth2) + gap
    x, y = cx + math.cos(math.radians(angle)) * d, cy + math.sin(math.radians(angle)) * d

    # how far the first wheel is past a tooth where they meet; there the second one needs a gap
    p = ((angle - a0) / (360 / teeth)) % 1
    return x, y, angle + 180 + (p - 0.5) * (360 / teeth2)


def spring(x0, x1, y0, y1, k, w):
    """A standing coil spring as a row of slanted bars, top first."""
    st = (y1 - y0) / k
    return [rotate(rounded(x0, y0 + i * st, x1 - x0, w, w / 2), 7, (x0 + x1) / 2, y0 + i * st + w / 2) for i in range(k)]


def singer(room, x, y, s, tones, f=1, a=0, to=None, bow=None, crest=3, brow=0, ruff=True, beak=GOLD):
    """A cuckoo at full volume; (x, y) = where its neck begins."""
    q = placer(x, y, s, f, a)
    to = to or room.towards_lamp(x, y - 30 * s)
    svg = ''

    # crest
    for i in range(crest):
        svg += filled(
            q(
                f'M{-14 + i * 8} {-60 - i * 2}'
                f'C{-30 + i * 9} {-74 - i * 4} {-34 + i * 12} {-88 - i * 5} {-28 + i * 15} {-98 - i * 3}'
                f'C{-16 + i * 11} {-92 - i * 3} {-4 + i * 8} {-80} {2 + i * 7} {-62}Z'
            ),
            tones[(0, 1, 0)[i]],
        )
    head = q('M-31 4C-40 -28 -38 -70 2 -74C32 -76 42 -54 37 -36C34 -22 34 -10 31 4Z')
    svg += room.form(head, tones, to, 12 * s, 3.5)
    svg += stroked(q('M-12 -48C-8 -60 5 -60 9 -50'), NIGHT[1], 5 * s)
    if brow:
        svg += stroked(q('M-19 -62C-12 -70 1 -71 10 -66'), tones[0], 6 * s)
    c = q('M-7 -29L-7 -29')[0][1][0]
    svg += disc(c[0], c[1], 9 * s, ROSE[1] if tones is not ROSE else ROSE[0], 6 * s, opacity=0.55)

    # the beak, wide open: throat, tongue, two halves
    svg += filled(q('M14 -36L62 -54C52 -42 52 -28 58 -14Z'), mix(EMBER[0], NIGHT[0], 0.5))
    svg += filled(q('M30 -28C36 -37 48 -35 52 -22L50 -14Z'), ROSE[2])
    svg += room.form(q('M12 -35C14 -54 40 -68 76 -60C66 -46 44 -36 12 -35Z'), beak, to, 5 * s, 2)
    svg += room.form(q('M12 -35C34 -30 54 -20 65 -6C46 4 16 0 12 -35Z'), beak, to, 5 * s, 0)
    if ruff:
        rf = ''
        for i, k in enumerate((-30, -15, 0, 15, 30)):
            p = q(f'M{k} {6 - abs(k) * .1}L{k} 0')[0][1][0]
            rf += disc(p[0], p[1] + 1.5, 11 * s, PAPER[0]) + disc(p[0], p[1] - 1, 10 * s, PAPER[1])
        svg += rf
    if bow:
        p = q('M6 8L6 8')[0][1][0]
        b = placer(p[0], p[1], s, f, a)
        svg += room.form(
            b(
                'M0 -3C-10 -14 -24 -14 -25 -6C-26 4 -24 12 -16 12C-8 12 -4 6 0 4C4 6 8 12 16 12C24 12 26 4 25 -6'
                'C24 -14 10 -14 0 -3Z'
            ),
            bow,
            to,
            5 * s,
            2,
        )
        svg += room.form(b(rounded(-6, -6, 12, 13, 5)), bow, to, 3, 0)
    return svg


def note(x, y, s=1, flag=1, c=GLIM):
    """A note whose head is a drop of glim."""
    svg = stroked(f'M{x + 8.5 * s} {y + 1 * s}V{y - 34 * s}', c[1], 4 * s)
    if flag:
        svg += stroked(
            f'M{x + 8.5 * s} {y - 33 * s}C{x + 12 * s} {y - 23 * s} {x + 23 * s} {y - 23 * s} {x + 20 * s} {y - 10 * s}',
            c[1],
            4.4 * s,
        )
    return svg + filled(rotate(drop(x, y, 30 * s), 58, x, y), c[2])
