"""What many machines are made of: wheels, bands, dials, glass, and glim on its way out."""

from palette import BRASS, DUSK, EMBER, GLIM, IRON, NIGHT, PAPER, TIDE, WOOD, mix
from places.kit.elements import disc, filled, moving, rect, stroked
from places.kit.outlines import circle, drop, gear, ring, spokes
from places.kit.paths import EVERYWHERE, along, bounds, rotate, scale


STEEL = (mix(DUSK[0], DUSK[1], 0.5), mix(DUSK[1], DUSK[2], 0.7), mix(DUSK[2], PAPER[2], 0.55))
ENAMEL = (mix(TIDE[0], TIDE[1], 0.4), mix(TIDE[1], TIDE[2], 0.4), mix(TIDE[2], PAPER[2], 0.35))
PINE = (WOOD[1], WOOD[2], mix(WOOD[2], GLIM[2], 0.55))
STRAW = (mix(GLIM[0], WOOD[1], 0.45), mix(GLIM[0], GLIM[2], 0.45), GLIM[2])
CHINA = (mix(PAPER[0], DUSK[2], 0.4), PAPER[1], PAPER[2])
FLEECE = (mix(DUSK[2], PAPER[1], 0.35), mix(PAPER[2], DUSK[2], 0.1), PAPER[2])
STONE = (DUSK[0], mix(DUSK[1], PAPER[0], 0.25), mix(DUSK[2], PAPER[1], 0.4))
VIOLET = (DUSK[0], mix(DUSK[1], DUSK[2], 0.2), DUSK[2])
BLUED = (IRON[1], mix(DUSK[0], DUSK[1], 0.6), DUSK[2])


def studs(d, count, r=3, colour=BRASS[2]):
    """Rivets or beads along a line."""
    return ''.join(disc(x, y, r, colour) for x, y, _ in along(d, count))


def hub(x, y, r, tones=BRASS):
    return (
        disc(x, y, r, tones[0])
        + disc(x - r * 0.08, y - r * 0.12, r * 0.76, tones[1])
        + disc(x - r * 0.2, y - r * 0.26, r * 0.28, tones[2])
    )


def cog(room, id, x, y, r, teeth, tones=BRASS, start=0):
    holes = ''.join(disc(px, py, r * 0.12, tones[0]) for px, py, _ in along(circle(x, y, r * 0.5), 6)[:5])
    return moving(id, 'spin', (x, y), room.solid(gear(x, y, r, teeth, r * 0.24, start), tones, 3, 2), holes) + hub(
        x, y, r * 0.26
    )


def handwheel(room, id, x, y, r, tones=EMBER, count=5, knob=PINE):
    svg = stroked(spokes(x, y, 0, r * 0.9, count, -70), tones[0], r * 0.17)
    svg += room.solid(ring(x, y, r, r * 0.24), tones, 3, 2, hollow=True)
    svg += room.solid(rotate(circle(x + r * 0.88, y, r * 0.22), -70, x, y), knob, 3)
    return moving(id, 'spin', (x, y), svg) + hub(x, y, r * 0.24)


def glim_drop(x, y, h):
    return filled(drop(x, y, h), GLIM[1]) + filled(drop(x - h * 0.04, y + h * 0.02, h * 0.72), GLIM[2])


def drip(id, x, y, h=18):
    """A drop for the template to let fall: steam with a negative amount."""
    return moving(id, 'steam', (x, y), glim_drop(x, y, h))


def stream(d, w):
    """Glim that is being poured."""
    return stroked(d, GLIM[1], w) + stroked(d, GLIM[2], w * 0.45)


def pool(x, y, rx, ry):
    """Glim in an open vessel."""
    return disc(x, y, rx, GLIM[1], ry) + disc(x - rx * 0.12, y - ry * 0.1, rx * 0.62, GLIM[2], ry * 0.5)


def glassware(room, d, level, fill=GLIM):
    """A glass of any outline, filled up to the height `level`."""
    left, top, right, bottom = bounds(d)
    w, h = right - left, bottom - top
    inside = rect(left, level, w, h, fill[1]) + rect(left, level, w, 4, fill[2])
    inside += filled(EVERYWHERE + scale(d, 1 - 6 / w, left + w / 2, top + h / 2, 1 - 6 / h), PAPER[2], 0.35, hollow=True)
    inside += rect(left + w * 0.17, top + h * 0.45, max(4, w * 0.08), h * 0.38, PAPER[2], 3, 0.65)
    return filled(d, DUSK[2], 0.5) + room.clip(d, inside)


def cushion(room, x, y, w, h, tones):
    """With a tassel at each side; x, y is its middle."""
    a, b = w / 2, h / 2
    d = (
        f'M{x - a} {y - b * .6}C{x - a * .5} {y - b * 1.2} {x + a * .5} {y - b * 1.2} {x + a} {y - b * .6}'
        f'Q{x + a * .88} {y} {x + a} {y + b * .6}C{x + a * .5} {y + b * 1.2} {x - a * .5} {y + b * 1.2} {x - a} {y + b * .6}'
        f'Q{x - a * .88} {y} {x - a} {y - b * .6}Z'
    )
    svg = room.solid(d, tones, h * 0.3) + stroked(f'M{x - a * .92} {y}Q{x} {y + b * .6} {x + a * .92} {y}', BRASS[2], 3)
    for side in (-1, 1):
        svg += room.solid(drop(x + side * a, y + b * 0.6, h * 0.62), BRASS, 3) + disc(x + side * a * 0.97, y, h * 0.12, BRASS[2])
    return svg


def pail(room, x, y, w, h, tones, hoops=BRASS):
    """Full of glim; y is its foot."""
    top = y - h
    body = f'M{x - w / 2} {top}H{x + w / 2}L{x + w * .41} {y - 6}Q{x} {y + 6} {x - w * .41} {y - 6}Z'
    bands = ''.join(
        stroked(f'M{x - w / 2} {at}Q{x} {at + 11} {x + w / 2} {at}', hoops[1], 6) for at in (top + h * 0.3, y - h * 0.3)
    )
    return (
        room.solid(body, tones, over=bands)
        + disc(x, top, w / 2 + 3, tones[2], w * 0.1 + 2)
        + pool(x, top, w / 2 - 3, w * 0.1 - 2)
    )


def floor_shadow(x, half):
    return disc(x, 415, half, NIGHT[0], 12, opacity=0.6)
