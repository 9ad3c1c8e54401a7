"""The Glasshouse: iron ribs and misted panes, a tiled floor, and leaves that press in from the edges."""

import random

from palette import CLAY, DUSK, GLIM, MOSS, NIGHT, PAPER, TIDE, mix
from places.kit.elements import bunch, disc, filled, group, rect, stroked
from places.kit.outlines import circle, leaf, polygon, puff, rounded, taper
from places.kit.paths import along, placer, shift
from places.kit.room import WIDTH, Room
from places.kit.shell import brick_wall, walls
from places.kit.uptown import starry


RIBS = (mix(TIDE[0], NIGHT[0], 0.3), TIDE[1], TIDE[2])
GREEN = (mix(MOSS[0], TIDE[0], 0.3), MOSS[1], MOSS[2])
SILL = 322


def glasshouse(name, lamp, hue, mist=TIDE[1], bay=207):
    """A room with its walls and floor. `mist` colours the panes, `bay` is the width of an arch."""
    room = Room(name, lamp, ambient=(0.36, 0.46, 0.62))
    wall = (mix(NIGHT[1], mist, 0.16), mix(NIGHT[2], mist, 0.46))
    walls(room, wall, hue, 0.74, (520, 380))
    dice = random.Random(name)

    # the garden, blurred by the mist
    far = mix(wall[1], NIGHT[1], 0.42)
    svg = ''.join(filled(puff(x + dice.randrange(60), 320, 84, dice.randrange(40, 110)), far) for x in range(0, WIDTH, 150))
    for x in range(-20, WIDTH, 190):
        foot, height = x + dice.randrange(90), dice.randrange(150, 220)
        svg += filled(taper(f'M{foot} 320Q{foot - 12} 250 {foot + 8} {320 - height}', 12, 6), far)
        svg += ''.join(
            filled(leaf(foot + 8, 320 - height, 70, degrees, 0.16, 0.2 if degrees > -90 else -0.2), far)
            for degrees in (-200, -160, -115, -65, -20, 20)
        )
    svg = group(svg, opacity=0.62)
    svg += ''.join(
        disc(dice.randrange(WIDTH), dice.randrange(36, 130), dice.choice((1.5, 2, 2.6)), PAPER[1], opacity=0.3)
        for _ in range(34)
    )
    svg += rect(0, 200, WIDTH, 122, room.linear(0, 200, 0, SILL, (0, TIDE[2], 0), (1, mix(mist, PAPER[1], 0.4), 0.2)))

    iron, paint = mix(wall[0], NIGHT[0], 0.45), mix(wall[1], TIDE[2], 0.36)
    bars = ''.join(f'M0 {y}H{WIDTH}' for y in (150, 236))
    arches = shine = ''
    for i in range(-4, 4):
        x = 620 + (i - 0.5) * bay
        arches += f'M{x} {SILL}V150C{x} 84 {x + bay * .3} 48 {x + bay / 2} 30C{x + bay * .7} 48 {x + bay} 84 {x + bay} 150'
        bars += f'M{x + bay / 3} {SILL}V56M{x + bay * 2 / 3} {SILL}V56'
        shine += f'M{x + 14} 228L{x + 44} 158h12L{x + 26} 228ZM{x + bay * .72} 312l24 -66h7l-24 66Z'
        svg += stroked(circle(x, 56, 19), paint, 4, 0.7)
    svg += filled(shine, TIDE[2], 0.09) + stroked(bars, paint, 3, 0.6) + stroked(arches, iron, 13, 0.75)
    svg += stroked(shift(arches, -2, -1), paint, 7)

    brick = mix(CLAY[0], wall[0], 0.66)
    svg += rect(0, SILL, WIDTH, 80, mix(brick, NIGHT[0], 0.4))
    svg += brick_wall(
        0, WIDTH, (SILL + 10, SILL + 33, SILL + 56), 62, 23, [mix(brick, wall[1], k) for k in (0, 0.25, 0.1, 0.4)], 4
    )
    svg += rect(0, SILL - 4, WIDTH, 13, mix(wall[1], PAPER[0], 0.14)) + rect(0, SILL + 9, WIDTH, 4, NIGHT[0], opacity=0.4)
    room.add('back', svg, room.wall_glow, _tiles(room))
    return room


def _tiles(room):
    dark, pale = mix(NIGHT[1], TIDE[0], 0.3), mix(NIGHT[2], PAPER[0], 0.12)
    rows = ((400, 1), (412, 1.05), (426, 1.11), (442, 1.18))
    tiles = []
    for row, ((top, far), (bottom, near)) in enumerate(zip(rows, rows[1:])):
        for i in range(-12 + row % 2, 12, 2):
            a, b = i * 56, (i + 1) * 56
            tiles.append(
                (f'M{620 + a * far:.1f} {top}H{620 + b * far:.1f}L{620 + b * near:.1f} {bottom}H{620 + a * near:.1f}Z', pale)
            )
    hue, x = room.hue, room.lamp[0]
    light = room.radial(x, 412, 430, (0, GLIM[1], 0.75), (0.3, hue[1], 0.5), (0.62, hue[2], 0.22), (1, hue[4], 0), ry=70)
    edge = room.linear(0, 0, WIDTH, 0, (0, NIGHT[2]), (0.3, TIDE[0]), (0.5, hue[1]), (0.7, TIDE[0]), (1, NIGHT[2]))
    svg = rect(0, 398, WIDTH, 44, dark) + bunch(tiles) + group(rect(0, 400, WIDTH, 42, light), id='floor-glow')
    return group(svg + rect(0, 442, WIDTH, 18, NIGHT[0]) + rect(0, 442, WIDTH, 3, edge), id='floor')


def terraces(room, moon_at=None):
    """The view through a pane that somebody has wiped: tree tops, and the lamps of the terrace below."""

    def view(box):
        x, y, w, h = box
        svg = starry(room, box, moon_at, count=8)
        for row, colour in enumerate((mix(DUSK[0], TIDE[1], 0.3), mix(NIGHT[2], TIDE[0], 0.5), mix(NIGHT[1], TIDE[0], 0.35))):
            level = y + h * (0.74 + row * 0.13)
            svg += ''.join(
                filled(puff(x + i * 62 - row * 23, level + i % 2 * 9, 34, 22, 7, i * 40), colour) for i in range(int(w / 62) + 3)
            )
            svg += disc(x + w * (0.3, 0.68, 0.44)[row], level - 2, 3, GLIM[1])
        return svg

    return view


def veined_leaf(room, x, y, length, degrees, tones=GREEN, width=0.3, bend=0.12):
    """In full colour, for a machine."""
    vein = placer(x, y, length, 1, degrees)(f'M0 0Q.5 {-width * .25} .86 {bend * .5}')
    return room.solid(leaf(x, y, length, degrees, width, bend), tones, length * 0.07, 2) + stroked(
        vein, tones[0], max(1.6, length * 0.035)
    )


def creeper(room, d, count, size=38, tones=GREEN):
    """A tendril along a line, with leaves on alternate sides."""
    places = along(d, count)
    svg = stroked(d, room.tint(tones[0], *places[count // 2][:2]), 4)
    for i, (x, y, heading) in enumerate(places):
        side = 1 if i % 2 else -1
        length, turn = size * (1.15 - 0.5 * i / count), heading + side * 58
        shade, base, _ = room.tones(tones, x, y)
        svg += filled(leaf(x, y, length, turn, 0.34), base) + filled(
            placer(x, y, length, 1, turn)('M0 0C.14 .42 .66 .3 1 .12Q.5 -.04 0 0Z'), shade
        )
    return svg


def flowerpot(room, x, y, w, tones=CLAY):
    """y is its foot."""
    body = polygon([(x - w * 0.44, y - w * 0.7), (x + w * 0.44, y - w * 0.7), (x + w * 0.32, y), (x - w * 0.32, y)], 4)
    return room.lit(body, tones, w * 0.16, 2) + room.lit(rounded(x - w / 2, y - w * 0.86, w, w * 0.24, 4), tones, 4, 2)


def fronds(x, y, *blades, width=0.24):
    """Outlines of ferns for the foreground. Each blade is (length, degrees)."""
    outlines = []
    for length, degrees in blades:
        lean = 1 if degrees > -90 else -1
        rib = placer(x, y, length, 1, degrees)(f'M0 0Q.6 {-.16 * lean} 1.05 {.1 * lean}')
        for i, (px, py, heading) in enumerate(along(rib, 8)[2:]):
            size = length * width * (1.5 - i * 0.16)
            outlines += [leaf(px, py, size, heading + side * (58 - i * 6), 0.2, 0) for side in (-1, 1)]
        outlines.append(taper(rib, 7, 4))
    return outlines
