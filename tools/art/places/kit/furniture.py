"""Furniture, books and what hangs on a wall. x is the middle and y the foot, unless a function says otherwise."""

import math

from palette import GLIM, IRON, NIGHT, PAPER, WOOD, mix
from places.kit.elements import disc, filled, group, stroked
from places.kit.outlines import circle, rounded
from places.kit.paths import EVERYWHERE, num, parse, rotate, shift


def shelf(room, x0, x1, y, colour=WOOD, t=13):
    svg = ''
    for bx in (x0 + 26, x1 - 26):
        d = parse(f'M{bx - 5} {y}H{bx + 5}V{y + 34}C{bx + 5} {y + 40} {bx - 5} {y + 40} {bx - 5} {y + 34}Z')
        svg += room.lit(d, colour, shade=4, light=0)
    svg += filled(rounded(x0 + 4, y + t - 2, x1 - x0 - 8, 9, 3), NIGHT[0], opacity=0.35)
    k = 4
    w = (x1 - x0) / k

    # one board in pieces of light, so that it brightens towards the lamp
    g = [room.tones(colour, x0 + w * (i + 0.5), y) for i in range(k)]
    fl = lambda j: room.linear(x0, 0, x1, 0, *[((i + 0.5) / k, g[i][j]) for i in range(k)])
    svg += filled(rounded(x0, y, x1 - x0, t, 5), fl(0))
    svg += filled(rounded(x0, y, x1 - x0, t - 5, 4), fl(1))
    svg += filled(rounded(x0 + 2, y, x1 - x0 - 4, 3, 1.5), fl(2))
    return svg


def hook_rail(room, x0, x1, y, colour=IRON, gain=1):
    svg = room.lit(rounded(x0, y, x1 - x0, 7, 3.5), colour, shade=3, light=2, gain=gain)
    return svg


def framed(room, x, y, w, h, inner, frame=WOOD, ground=NIGHT, gain=1, radius=8, tilt=0):
    """Framed picture; x, y = middle."""
    svg = filled(rounded(x - w / 2 + 5, y - h / 2 + 8, w, h, radius), NIGHT[0], opacity=0.35)
    svg += room.lit(rounded(x - w / 2, y - h / 2, w, h, radius), frame, shade=6, light=3, gain=gain)
    b = rounded(x - w / 2 + 9, y - h / 2 + 9, w - 18, h - 18, max(2, radius - 4))
    tinted = room.tones(ground, x, y, gain)
    svg += filled(b, tinted[1]) + room.clip(b, inner + filled(EVERYWHERE + shift(b, 0, 4), tinted[0], hollow=True, opacity=0.6))
    return group(svg, transform=f'rotate({tilt} {num(x)} {num(y)})') if tilt else svg


def bookcase(room, x, y, w, h, rows, books, gain=1, frame=WOOD):
    """books: list per row of (width, height, colour[, lean])."""
    svg = filled(rounded(x - 8, y - 6, w + 16, h + 6, 6), NIGHT[0], opacity=0.4)
    svg += room.lit(rounded(x, y, w, h, 5), frame, shade=8, light=3, gain=gain)
    rh = (h - 14) / rows
    for i in range(rows):
        ry = y + 12 + i * rh
        inside = rounded(x + 12, ry, w - 24, rh - 13, 3)
        svg += filled(inside, mix(room.tint(frame[0], x + w / 2, ry), NIGHT[0], 0.6))
        bx = x + 15
        bs = ''
        for b in books[i]:
            if b[2] is None:
                bx += b[0]
                continue
            bs += spine(room, bx, ry + rh - 13, b[0], b[1], b[2], gain, b[3] if len(b) > 3 else 0)
            bx += b[0] + 2
        svg += room.clip(inside, bs + filled(EVERYWHERE + shift(inside, 0, 12), NIGHT[0], hollow=True, opacity=0.45))
    return svg


def spine(room, x, y, w, h, tones, gain=1, lean=0):
    M = (mix(GLIM[0], WOOD[0], 0.35), mix(GLIM[0], GLIM[1], 0.3), GLIM[1])
    d = rounded(x, y - h, w, h, [w * 0.22, w * 0.22, 3, 3])
    g = room.tones(M, x + w / 2, y - h / 2, gain)
    overlay = ''
    for yy in (0.13, 0.8):
        b = rounded(x - 2, y - h + h * yy, w + 4, 5, 0)
        overlay += filled(rotate(b, lean, x, y) if lean else b, g[1], opacity=0.85)
    lab = rounded(x + w * 0.22, y - h * 0.68, w * 0.56, h * 0.2, w * 0.12)
    overlay += filled(rotate(lab, lean, x, y) if lean else lab, g[1], opacity=0.85)
    if lean:
        d = rotate(d, lean, x, y)
    return room.lit(d, tones, shade=w * 0.2, light=2, gain=gain, over=overlay)


def flat_book(room, x, y, w, h, tones, gain=1):
    """A ledger lying on y; x = middle."""
    d = rounded(x - w / 2, y - h, w, h, 5)
    tinted = room.tones(PAPER, x, y, gain)
    lx = room.towards_lamp(x, y)[0]
    s = 1 if lx > 0 else -1
    pg = rounded(x - w / 2 + (8 if s > 0 else -6), y - h + h * 0.2, w - 2, h * 0.6, 2)
    return room.lit(
        d,
        tones,
        shade=4,
        light=2,
        gain=gain,
        over=filled(pg, tinted[1]) + filled(rounded(x - w / 2, y - h * 0.42, w, h * 0.1, 0), tinted[0], opacity=0.8),
    )


def wall_clock(room, x, y, r, rim=WOOD, h=(-60, 40), gain=1, face=PAPER):
    svg = filled(circle(x + 4, y + 7, r), NIGHT[0], opacity=0.35)
    svg += room.lit(circle(x, y, r), rim, shade=r * 0.2, light=3, gain=gain)
    f = room.tones(face, x, y, gain)
    svg += disc(x, y, r * 0.78, f[1])
    ink = NIGHT[1]
    for i in range(4):
        a = math.radians(i * 90)
        svg += stroked(
            f'M{x + math.sin(a) * r * .62} {y - math.cos(a) * r * .62}L{x + math.sin(a) * r * .5} {y - math.cos(a) * r * .5}',
            ink,
            r * 0.08,
        )
    for a, l, w in ((h[0], 0.38, 0.13), (h[1], 0.56, 0.09)):
        a = math.radians(a)
        svg += stroked(f'M{x} {y}L{x + math.sin(a) * r * l} {y - math.cos(a) * r * l}', ink, r * w)
    return svg


def rug(room, cx, w, tones, y=404, h=30):
    """A rug seen from low down."""
    d = parse(f'M{cx - w * .46} {y}H{cx + w * .46}L{cx + w * .52} {y + h}H{cx - w * .52}Z')
    tinted = room.tones(tones, cx, y - 60)
    svg = filled(d, tinted[0])
    svg += filled(f'M{cx - w * .445} {y + 4}H{cx + w * .445}L{cx + w * .49} {y + h - 5}H{cx - w * .49}Z', tinted[1], opacity=0.8)
    svg += filled(f'M{cx - w * .42} {y + 8}H{cx + w * .42}L{cx + w * .45} {y + h - 10}H{cx - w * .45}Z', tinted[0], opacity=0.7)
    for i in range(-12, 13):
        svg += stroked(f'M{cx + i * w * .0425} {y + h}L{cx + i * w * .0432} {y + h + 5}', tinted[1], 3)
    return svg
