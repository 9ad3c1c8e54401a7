"""Eyes, mouths and cheeks for machines and their inhabitants."""

from palette import NIGHT, PAPER, ROSE, WOOD, mix
from places.kit.elements import disc, filled, stroked
from places.kit.outlines import circle, polygon
from places.kit.paths import rotate


INK = NIGHT[1]


def eye(room, x, y, r, look=(0, 0), lid=None, droop=0.4, slant=0):
    """`look` goes from -1 to 1 each way. A lid of that colour covers the share `droop`, turned by `slant` degrees."""
    px, py = x + look[0] * r * 0.36, y + look[1] * r * 0.36
    svg = disc(x, y, r, PAPER[2]) + disc(px, py, r * 0.56, INK) + disc(px + r * 0.18, py - r * 0.2, r * 0.18, PAPER[2])
    if lid:
        edge = y - r + 2 * r * droop
        cover = polygon([(x - r * 2, y - r * 2), (x + r * 2, y - r * 2), (x + r * 2, edge), (x - r * 2, edge)], 0)
        svg += room.clip(circle(x, y, r + 0.7), filled(rotate(cover, slant, x, y), lid))
    return svg


def eyes(room, x, y, gap, r, look=(0, 0), lid=None, droop=0.4, slant=0):
    """A pair, `gap` to either side. A positive slant is cross, a negative one worried."""
    return ''.join(eye(room, x + side * gap, y, r, look, lid, droop, -side * slant) for side in (-1, 1))


def arc(x, y, half, sag, colour=INK, w=4):
    """A smile or a sleeping eye; with a negative sag, a frown or a happy eye."""
    return stroked(f'M{x - half} {y}C{x - half * .55} {y + sag} {x + half * .55} {y + sag} {x + half} {y}', colour, w)


def shut_eyes(x, y, gap, half, sag, colour=INK, w=4):
    return arc(x - gap, y, half, sag, colour, w) + arc(x + gap, y, half, sag, colour, w)


def brows(x, y, gap, half, slant, colour=INK, w=4):
    """A positive slant is cross, a negative one worried."""
    return ''.join(
        stroked(f'M{x + s * (gap - half)} {y + slant}L{x + s * (gap + half)} {y - slant}', colour, w) for s in (-1, 1)
    )


def cheeks(x, y, gap, r, colour=ROSE[1], opacity=0.6):
    return ''.join(disc(x + side * gap, y, r, colour, r * 0.64, opacity) for side in (-1, 1))


def laugh(room, x, y, half, depth):
    """An open mouth with a tongue; y is its upper lip."""
    d = (
        f'M{x - half} {y}Q{x} {y + depth * .2} {x + half} {y}'
        f'C{x + half} {y + depth * 1.3} {x - half} {y + depth * 1.3} {x - half} {y}Z'
    )
    return filled(d, mix(ROSE[0], WOOD[0], 0.6)) + room.clip(d, disc(x, y + depth, half * 0.7, ROSE[2], depth * 0.42))
