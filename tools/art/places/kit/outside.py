"""Windows, and the night that is seen through them."""

from palette import DUSK, EMBER, GLIM, NIGHT, PAPER, TIDE, WOOD, mix
from places.kit.elements import disc, filled, rect, stroked
from places.kit.outlines import rounded, star
from places.kit.paths import EVERYWHERE, flip, parse, rotate, shift
from places.kit.town import house


def moon(room, x, y, r, side=1, halo=3.2):
    """A fat crescent with a cool breath around it."""
    svg = disc(x, y, r * halo, room.radial(x, y, r * halo, (0, DUSK[2], 0.5), (0.3, DUSK[1], 0.28), (1, DUSK[1], 0)))
    svg += disc(x, y, r, DUSK[1], opacity=0.14)
    d = parse(
        f'M{x - r * .3} {y - r * .954}C{x + r * .5} {y - r * 1.2} {x + r} {y - r * .6} {x + r} {y}'
        f'C{x + r} {y + r * .6} {x + r * .5} {y + r * 1.2} {x - r * .3} {y + r * .954}'
        f'C{x + r * .25} {y + r * .72} {x + r * .5} {y + r * .38} {x + r * .5} {y}'
        f'C{x + r * .5} {y - r * .38} {x + r * .25} {y - r * .72} {x - r * .3} {y - r * .954}Z'
    )
    d = rotate(d, -24, x, y)
    svg += filled(d if side > 0 else flip(d, x), mix(PAPER[1], DUSK[2], 0.08))
    return svg


def sky(room, box, top=NIGHT[0], low=None, clear=0.56):
    """`clear` is the share of the window above the houses, where an evening has all its colours."""
    x, y, w, h = box
    paint = room.linear(
        0,
        y,
        0,
        y + h,
        (0, mix(top, NIGHT[1], 0.5)),
        (0.5, mix(NIGHT[2], DUSK[0], 0.45)),
        (1, low or mix(DUSK[1], DUSK[2], 0.15)),
    )
    room.skies[paint] = (0, y, 0, y + h * clear)
    return rect(x - 20, y - 20, w + 40, h + 40, paint)


def stars(points, c=mix(DUSK[2], PAPER[1], 0.55)):
    svg = ''
    for x, y, q in points:
        svg += filled(star(x, y, q, 0.3), c) if q > 3 else disc(x, y, q, c)
    return svg


def night(
    room,
    box,
    houses=(),
    moon_at=(0.7, 0.2, 0.09),
    star_spots=((0.15, 0.14, 2), (0.3, 0.3, 1.5), (0.45, 0.1, 4.5), (0.12, 0.42, 1.5), (0.9, 0.42, 2)),
    side=1,
):
    """Night town inside a box (x, y, w, h) - to be clipped by the window.
    houses: (x, w, h, roof, kind, depth, lit) in parts of the box, back to front.
    """
    x, y, w, h = box
    svg = sky(room, box)
    svg += stars([(x + a * w, y + b * h, q) for a, b, q in star_spots])
    if moon_at:
        svg += moon(room, x + w * moon_at[0], y + h * moon_at[1], w * moon_at[2], side)
    for hx_, ww, hh, rf, kind, depth, lit, cols in houses:
        svg += house(
            x + hx_ * w,
            y + h + 4,
            ww * w,
            hh * h,
            rf * h,
            depth,
            kind,
            1 if moon_at and moon_at[0] > 0.5 else -1,
            lit,
            cols,
            3,
            kind != 'tower',
        )
    return svg


STREET = (
    (-0.05, 0.26, 0.42, 0.14, 'gable', 0.75, (), 2),
    (0.18, 0.2, 0.5, 0.2, 'tower', 0.8, (), 1),
    (0.36, 0.3, 0.46, 0.16, 'side', 0.72, (), 2),
    (0.66, 0.26, 0.56, 0.18, 'gable', 0.7, (0,), 2),
    (0.9, 0.3, 0.6, 0.2, 'side', 0.75, (), 2),
    (-0.12, 0.36, 0.2, 0.17, 'side', 0.25, (1,), 2),
    (0.22, 0.34, 0.24, 0.2, 'gable', 0.18, (0,), 2),
    (0.56, 0.34, 0.3, 0.16, 'side', 0.22, (1,), 2),
    (0.86, 0.3, 0.36, 0.2, 'gable', 0.15, (), 2),
)


def glazing(room, shape, box, frame, bars, glass=True):
    """What lies between a window's view and the room, to be clipped to its shape."""
    x, y, w, h = box
    tinted = room.tones(frame, x + w / 2, y + h / 2, 1.15)
    lx, _ = room.towards_lamp(x + w / 2, y + h / 2)

    # reveal: the thickness of the wall on the side away from the lamp
    inside = filled(EVERYWHERE + shift(shape, -lx * 9, 7), mix(tinted[0], NIGHT[0], 0.35), hollow=True)
    nx, ny = bars
    for i in range(nx):
        bx = x + w * (i + 1) / (nx + 1)
        inside += rect(bx - 4.5, y, 9, h, tinted[0]) + rect(bx - 4.5 + (3 if lx > 0 else 0), y, 6, h, tinted[1])
    for i in range(ny):
        by = y + h * (i + 1) / (ny + 1)
        inside += rect(x, by - 4.5, w, 9, tinted[0]) + rect(x, by - 4.5, w, 6, tinted[1])
    if glass:
        inside += filled(
            f'M{x + w * .1} {y + h}L{x + w * .52} {y}L{x + w * .66} {y}L{x + w * .24} {y + h}Z', DUSK[2], opacity=0.10
        )
    return inside


def window(room, shape, box, scene, frame=WOOD, bars=(1, 1), frame_width=13, sill=True, glass=True):
    """shape: opening path; box: x, y, w, h."""
    x, y, w, h = box
    cx, cy = x + w / 2, y + h / 2
    tinted = room.tones(frame, cx, cy, 1.15)
    lx, ly = room.towards_lamp(cx, cy)
    svg = stroked(shape, tinted[0], frame_width * 2 + 6)
    svg += stroked(shift(shape, lx * 2, ly * 2 + 0), tinted[1], frame_width * 2)
    svg += room.clip(shape, scene + glazing(room, shape, box, frame, bars, glass))
    if sill:
        sd = rounded(x - frame_width - 14, y + h + frame_width - 5, w + frame_width * 2 + 28, 17, 6)
        svg += room.lit(sd, frame, shade=6, light=3, gain=1.2)
    return svg


def boat(x, y, r, c, lit=None, room=None):
    """A little boat; x, y = waterline, r = half its length."""
    svg = filled(
        f'M{x - r} {y - r * .28}C{x - r * .4} {y - r * .16} {x + r * .5} {y - r * .16} {x + r * 1.1} {y - r * .4}'
        f'C{x + r} {y + r * .1} {x + r * .7} {y + r * .2} {x + r * .5} {y + r * .2}H{x - r * .6}'
        f'C{x - r * .8} {y + r * .2} {x - r} {y} {x - r} {y - r * .28}Z',
        c,
    )
    svg += stroked(f'M{x} {y - r * .2}V{y - r * 1.9}', c, r * 0.08)
    svg += filled(
        f'M{x + r * .08} {y - r * 1.8}'
        f'C{x + r * .5} {y - r * 1.3} {x + r * .75} {y - r * .8} {x + r * .85} {y - r * .5}H{x + r * .08}Z',
        mix(c, DUSK[1], 0.35),
    )
    svg += filled(
        f'M{x - r * .08} {y - r * 1.5}'
        f'C{x - r * .4} {y - r * 1.1} {x - r * .6} {y - r * .8} {x - r * .7} {y - r * .5}H{x - r * .08}Z',
        mix(c, DUSK[1], 0.25),
    )
    if lit:
        svg += disc(
            x - r * 0.8, y - r * 0.45, 14, room.radial(x - r * 0.8, y - r * 0.45, 14, (0, GLIM[1], 0.7), (1, EMBER[1], 0))
        )
        svg += disc(x - r * 0.8, y - r * 0.45, 3.6, GLIM[2])
    return svg


def bay(room, box, moon_at=(0.5, 0.3, 22), horizon=0.62, side=1, star_spots=(), boats=()):
    """The sea at night with a moon of any size."""
    x, y, w, h = box
    z = y + h * horizon
    mx, my = x + w * moon_at[0], y + h * moon_at[1]
    svg = (
        sky(room, (x, y, w, h * (horizon + 0.08)), clear=1)
        + stars([(x + w * a, y + h * b, q) for a, b, q in star_spots])
        + moon(room, mx, my, moon_at[2], side)
    )
    svg += rect(
        x - 4, z, w + 8, h * 0.5, room.linear(0, z, 0, y + h, (0, mix(DUSK[0], DUSK[1], 0.5)), (1, mix(NIGHT[1], TIDE[0], 0.25)))
    )
    k = moon_at[2] / 16
    for i, (dx, ww) in enumerate(((0, 66), (8, 44), (-10, 54), (4, 30), (-4, 38), (6, 20))):
        svg += rect(
            mx - ww * k / 2 + dx, z + 7 + i * h * 0.055, ww * k, 3.4, mix(DUSK[2], PAPER[1], 0.45), 1.7, opacity=0.75 - i * 0.08
        )
    for b in boats:
        svg += boat(x + w * b[0], z + h * b[1], b[2], b[3], len(b) > 4, room)
    return svg


def harbour(room, box, moon_at=(0.36, 0.24)):
    x, y, w, h = box
    hz = y + h * 0.62
    svg = sky(room, (x, y, w, h * 0.7), clear=1)
    mx, my = x + w * moon_at[0], y + h * moon_at[1]
    svg += stars(
        [
            (x + w * a, y + h * b, q)
            for a, b, q in (
                (0.08, 0.12, 2),
                (0.2, 0.3, 1.6),
                (0.62, 0.12, 5),
                (0.72, 0.3, 1.8),
                (0.84, 0.2, 2.2),
                (0.94, 0.36, 1.6),
                (0.5, 0.4, 1.5),
            )
        ]
    )
    svg += moon(room, mx, my, h * 0.085)

    # far headland with a dead lighthouse
    svg += filled(
        f'M{x + w * .5} {hz + 3}C{x + w * .62} {hz - h * .06} {x + w * .72} {hz - h * .12} {x + w * .8} {hz - h * .15}'
        f'C{x + w * .9} {hz - h * .18} {x + w * 1.0} {hz - h * .24} {x + w * 1.1} {hz - h * .26}V{hz + 3}Z',
        mix(DUSK[0], DUSK[1], 0.55),
    )
    lx = x + w * 0.8
    svg += filled(
        f'M{lx - 8} {hz - h * .14}L{lx - 5} {hz - h * .36}H{lx + 5}L{lx + 8} {hz - h * .14}Z', mix(DUSK[0], DUSK[1], 0.3)
    )
    svg += filled(f'M{lx - 8} {hz - h * .36}H{lx + 8}L{lx} {hz - h * .45}Z', mix(NIGHT[2], DUSK[0], 0.4))
    for hx_, ww, hh, li in ((0.9, 0.1, 0.2, ()), (0.99, 0.12, 0.24, (0,))):
        svg += house(x + w * hx_, hz + 2, w * ww, h * hh, h * 0.1, 0.62, 'side', -1, li, 1, 1, 0)

    # water
    svg += rect(
        x - 4,
        hz,
        w + 8,
        h * 0.45,
        room.linear(0, hz, 0, y + h, (0, mix(DUSK[0], DUSK[1], 0.5)), (1, mix(NIGHT[1], TIDE[0], 0.25))),
    )
    for i, (dx, ww) in enumerate(((0, 66), (8, 44), (-10, 54), (4, 30), (-4, 38), (6, 20))):
        svg += rect(
            mx - ww / 2 + dx, hz + 7 + i * h * 0.055, ww, 3.4, mix(DUSK[2], PAPER[1], 0.45), 1.7, opacity=0.75 - i * 0.08
        )

    # boats
    for bx, s, c, lit in ((0.66, 0.8, mix(NIGHT[1], NIGHT[2], 0.3), 0), (0.16, 1.15, NIGHT[0], 1)):
        svg += boat(x + w * bx, hz + h * (0.1 if s < 1 else 0.24), h * 0.17 * s, c, lit, room)
    return svg
