"""What every room has: walls, a floor, a beam, a ladder, and dark things in the foreground."""

from palette import DUSK, EMBER, GLIM, NIGHT, ROSE, WOOD, mix, multiply
from places.kit.elements import bunch, filled, group, rect
from places.kit.light import AMBER
from places.kit.outlines import rounded
from places.kit.paths import bounds, parse
from places.kit.room import HEIGHT, WIDTH


def walls(room, wall, hue=AMBER, warmth=0.8, glow=(600, 400)):
    """The wall is cool at its edges. The lamp's light on it is left in room.wall_glow, to be added over tiles or paper."""
    lx, ly = room.lamp
    room.hue = hue
    room.add('back', rect(0, 0, WIDTH, HEIGHT, room.linear(0, 0, 0, 400, (0, wall[0]), (1, wall[1]))))
    k = warmth
    g = room.radial(
        lx,
        ly,
        glow[0],
        (0, hue[0], 0.95 * k),
        (0.2, hue[1], 0.86 * k),
        (0.42, hue[2], 0.6 * k),
        (0.68, hue[3], 0.3 * k),
        (1, hue[4], 0),
        ry=glow[1],
    )
    room.wall_glow = group(rect(0, 0, WIDTH, 402, g), id='back-glow')


def _floor(room, pool, edge=GLIM[0]):
    """Boards that run towards the viewer. pool: the four colours of the light on them, from the lamp outwards."""
    lx = room.lamp[0]
    fl = [multiply(c, (0.42, 0.42, 0.62)) for c in WOOD]
    svg = rect(0, 396, WIDTH, 64, fl[0]) + rect(0, 400, WIDTH, 42, mix(fl[0], fl[1], 0.7))
    for i in range(-9, 10):
        x0, x1 = 620 + i * 74, 620 + i * 86
        svg += filled(f'M{x0 - 1.2} 400L{x0 + 1.2} 400L{x1 + 2} 442L{x1 - 2} 442Z', fl[0], opacity=0.8)
    g = room.radial(lx, 412, 430, (0, pool[0], 0.85), (0.3, pool[1], 0.6), (0.62, pool[2], 0.3), (1, pool[3], 0), ry=70)
    svg += group(rect(0, 400, WIDTH, 42, g), id='floor-glow')
    svg += rect(0, 442, WIDTH, 18, NIGHT[0])
    svg += rect(
        0,
        442,
        WIDTH,
        3,
        room.linear(
            0,
            0,
            WIDTH,
            0,
            (0, mix(NIGHT[2], WOOD[0], 0.3)),
            (0.3, mix(WOOD[1], NIGHT[2], 0.3)),
            (0.5, edge),
            (0.7, mix(WOOD[1], NIGHT[2], 0.3)),
            (1, mix(NIGHT[2], WOOD[0], 0.3)),
        ),
    )
    room.add('back', group(svg, id='floor'))


def hued_floor(room):
    """In the room's own hue."""
    _floor(room, (*room.hue[:3], room.hue[4]), edge=room.hue[1])


def amber_floor(room):
    _floor(room, (GLIM[1], GLIM[0], EMBER[0], ROSE[0]))


def tinged_floor(room):
    """Amber under the lamp, the room's hue further out."""
    _floor(room, (GLIM[1], mix(GLIM[0], room.hue[1], 0.4), mix(EMBER[0], room.hue[3], 0.6), room.hue[4]))


def papered(room, wall, motif=None, line=DUSK[1], dado=WOOD, k=0.4, boards=True):
    """The walls of Clock Row: striped paper with a small motif, boards below."""
    svg = ''
    for i in range(16):
        svg += rect(i * 80 + 4, 0, 6, 284, mix(wall[1], line, 0.35), opacity=0.4)
        if i % 2 and motif:
            svg += filled(motif(i * 80 + 47, 60 + (i * 97) % 190), mix(wall[1], line, 0.34), hollow=True, opacity=0.7)
    if boards:
        svg += rect(0, 290, WIDTH, 90, mix(dado[0], wall[1], 0.45))
        for i in range(32):
            svg += filled(rounded(i * 40 + 3, 300, 34, 90, 4), mix(dado[0], wall[1], (0.3, 0.4, 0.25, 0.36)[i % 4]))
        svg += rect(0, 284, WIDTH, 11, mix(dado[1], wall[1], k)) + rect(0, 293, WIDTH, 4, NIGHT[0], opacity=0.4)
    room.add('back', svg)


def tile_wall(x0, x1, ys, w, h, colours, off=0, radius=5, skip=None):
    """Glazed tiles above the skirting."""
    it = []
    for j, y in enumerate(ys):
        x, i = x0 - (w / 2 if off and j % 2 else 0), 0
        while x < x1:
            if not (skip and skip[0] < x + w / 2 < skip[1]):
                it.append((rounded(x + 2, y, w - 4, h - 4, radius), colours[(i * 3 + j * 2) % len(colours)]))
            x += w
            i += 1
    return bunch(it)


def brick_wall(x0, x1, ys, bw, bh, shades, radius=5, skip=()):
    """Bricks, every second row moved by half; skip = numbers of those that the plaster still covers."""
    it, k = [], 0
    for row, y in enumerate(ys):
        x = x0 - (bw / 2 if row % 2 else 0)
        while x < x1:
            if k not in skip:
                it.append((rounded(x + 2, y + 2, bw - 4, bh - 4, radius), shades[(k * 5 + row * 3) % len(shades)]))
            x += bw
            k += 1
    return bunch(it)


def brick_patch(d, bw, bh, shades):
    """Bricks where the plaster has come off; d = outline, to clip with."""
    x0, y0, x1, y1 = bounds(d)
    return brick_wall(x0 - 6, x1, range(int(y0 - 6), int(y1), bh), bw, bh, shades)


def skirting(room, colour, y=372, h=28):
    a, b, c = colour
    svg = rect(
        0,
        y,
        WIDTH,
        h,
        room.linear(
            0,
            0,
            WIDTH,
            0,
            (0, multiply(a, (0.5, 0.5, 0.7))),
            (0.5, multiply(b, (1, 0.8, 0.62))),
            (1, multiply(a, (0.5, 0.5, 0.7))),
        ),
    )
    svg += rect(
        0,
        y,
        WIDTH,
        4,
        room.linear(
            0,
            0,
            WIDTH,
            0,
            (0, multiply(b, (0.5, 0.5, 0.75))),
            (0.32, multiply(b, (0.7, 0.6, 0.6))),
            (0.5, multiply(c, (1.1, 0.85, 0.6))),
            (0.68, multiply(b, (0.7, 0.6, 0.6))),
            (1, multiply(b, (0.5, 0.5, 0.75))),
        ),
    )
    return svg


def beam(room, colour=WOOD, h=24):
    """The ceiling beam; its underside catches the lamp."""
    svg = rect(0, 0, WIDTH, h, mix(multiply(colour[0], (0.42, 0.42, 0.7)), NIGHT[0], 0.45))
    svg += rect(
        0,
        h - 5,
        WIDTH,
        5,
        room.linear(
            0,
            0,
            WIDTH,
            0,
            (0, multiply(colour[0], (0.5, 0.5, 0.8))),
            (0.3, multiply(colour[1], (0.6, 0.5, 0.55))),
            (0.5, multiply(colour[2], (1, 0.78, 0.55))),
            (0.7, multiply(colour[1], (0.6, 0.5, 0.55))),
            (1, multiply(colour[0], (0.5, 0.5, 0.8))),
        ),
    )
    return svg


def vignette(room, opacity=0.62):
    """Darkens the sides and the top."""
    svg = rect(0, 0, 330, 442, room.linear(0, 0, 330, 0, (0, NIGHT[0], opacity), (1, NIGHT[0], 0)))
    svg += rect(WIDTH - 330, 0, 330, 442, room.linear(WIDTH, 0, WIDTH - 330, 0, (0, NIGHT[0], opacity), (1, NIGHT[0], 0)))
    svg += rect(0, 0, WIDTH, 120, room.linear(0, 0, 0, 120, (0, NIGHT[0], opacity * 0.8), (1, NIGHT[0], 0)))
    return svg


def post(room, x, w=26, y0=20, y1=400, colour=WOOD, brace=None):
    svg = room.lit(rounded(x - w / 2, y0, w, y1 - y0, 3), colour, shade=8, light=3, at=(x, 240))
    if brace:
        s = brace
        d = parse(
            f'M{x} 118C{x + s * 10} 76 {x + s * 40} 46 {x + s * 86} 30L{x + s * 86} 16L{x + s * 50} 16'
            f'C{x + s * 30} 28 {x} 60 {x} 84Z'
        )
        svg += room.lit(d, colour, shade=6, light=0, at=(x + s * 30, 90))
    return svg


def ladder(room, x=1178, w=52, hatch=True, y1=430):
    """The way up; it stands at the same place in every room, so the building joins up."""
    svg = ''
    if hatch:
        svg += filled(rounded(x - w / 2 - 16, -10, w + 32, 40, 6), NIGHT[0])
        svg += filled(rounded(x - w / 2 - 16, 24, w + 32, 7, 3), multiply(WOOD[1], (0.5, 0.45, 0.6)))
    for i in range(9):
        yy = 22 + i * 46
        if yy < y1 - 14:
            svg += room.lit(rounded(x - w / 2, yy, w, 9, 4), WOOD, shade=4, light=0, at=(x, 250), gain=1.1)
    for s in (-1, 1):
        svg += room.lit(rounded(x + s * w / 2 - 6, -10, 12, y1 + 10, 5), WOOD, shade=5, light=2, at=(x, 250), gain=1.3)
    return svg


DARK = NIGHT[0]


def front_shape(room, d, rim=None, w=3, at=None, base=DARK, hollow=False):
    """A silhouette in the foreground, with a rim of light on the side of the lamp."""
    a = bounds(d)
    x, y = at or ((a[0] + a[2]) / 2, (a[1] + a[3]) / 2)
    lx, ly = room.towards_lamp(x, min(y, 380))
    f = room.lamplight_at(x, y)
    rim = rim or mix(mix(NIGHT[2], DUSK[0], 0.4), EMBER[0], min(1, 0.3 + f * 2.2))
    return room.form(d, (base, base, rim), (lx, -0.35), 0, w, hollow=hollow)
