"""The Observatory: the riveted inside of the dome, painted stars, brass rails and charts."""

import random

from palette import BRASS, DUSK, GLIM, NIGHT, PAPER, TIDE, WOOD, mix
from places.kit.elements import bunch, filled, rect, stroked
from places.kit.fittings import studs
from places.kit.furniture import rug
from places.kit.outlines import circle, five_star, polygon, rounded, star, taper
from places.kit.paths import flip, parse, placer, rotate, shift
from places.kit.room import WIDTH, Room
from places.kit.shell import tinged_floor, walls
from places.kit.town import house_row
from places.kit.uptown import starry


def observatory(name, lamp, hue, paint=DUSK[0], carpet=DUSK, warmth=0.78):
    """A room with its walls and floor. `paint` colours the dome."""
    room = Room(name, lamp)
    wall = (mix(NIGHT[0], paint, 0.26), mix(NIGHT[1], paint, 0.6))
    walls(room, wall, hue, warmth, (520, 380))
    dice = random.Random(name)
    rib, brass = mix(wall[1], DUSK[2], 0.16), mix(BRASS[0], wall[1], 0.35)
    svg = stroked('M0 70Q620 170 1240 70M0 190Q620 260 1240 190', NIGHT[0], 3, 0.3)
    for x in (-150, 40, 240, 440):
        d = parse(f'M{x} 330C{x} 190 {x + (620 - x) * .12} 90 {x + (620 - x) * .36} 10')
        for line in (d, flip(d, 620)):
            svg += (
                stroked(shift(line, 0, 4), NIGHT[0], 28, 0.2)
                + stroked(line, rib, 22)
                + studs(line, 9, 2.6, mix(rib, BRASS[2], 0.3))
            )
    for i in range(16):
        svg += filled(
            star(i * 78 + dice.randrange(60), dice.randrange(44, 290), dice.randrange(5, 11), 0.34),
            mix(GLIM[0], DUSK[1], 0.45),
            0.8,
        )

    # the toothed rail on which the dome turns
    svg += rect(0, 326, WIDTH, 76, mix(wall[0], WOOD[0], 0.3))
    svg += bunch((rounded(x + 10, 348, 104, 36, 6), mix(wall[0], NIGHT[0], 0.4)) for x in range(0, WIDTH, 124))
    svg += bunch((polygon([(x, 324), (x + 4, 313), (x + 14, 313), (x + 18, 324)], 2), brass) for x in range(0, WIDTH, 28))
    svg += rect(0, 322, WIDTH, 12, brass) + rect(0, 334, WIDTH, 4, NIGHT[0], opacity=0.4)
    room.add('back', svg, room.wall_glow)
    tinged_floor(room)
    room.add('back', rug(room, 650, 560, carpet))
    return room


def town_below(room, moon_at=None):
    """The view from the dome: mostly sky, and the town very small."""

    def view(box):
        x, y, w, h = box
        svg = starry(room, box, moon_at, count=18)
        for depth, foot in ((0.7, y + h + 2), (0.3, y + h + 26)):
            svg += house_row(
                x - 10, x + w, lambda _: foot, (14, 24), (12, 22), depth, int(x + foot), lit=0.3, detail=0, columns=(1,)
            )
        return svg

    return view


def star_chart(room, x, y, w, h, points, closed=False):
    """A chart on two rods; x, y is its upper left corner, and the points of its constellation count from there."""
    ink = room.tint(GLIM[2], x + w / 2, y + h / 2, 1.4)
    spots = [(x + px, y + py) for px, py in points]
    svg = rect(x + 5, y + 8, w, h, NIGHT[0], 4, 0.35) + room.lit(rounded(x, y, w, h, 2), TIDE, 0, 0, gain=1.2)
    svg += stroked(rounded(x + 9, y + 13, w - 18, h - 26, 4), ink, 1.5, 0.4)
    svg += stroked('M' + 'L'.join(f'{px} {py}' for px, py in spots) + 'Z' * closed, ink, 2, 0.7)
    svg += ''.join(filled(star(px, py, 8 if i % 2 else 6, 0.4), ink) for i, (px, py) in enumerate(spots))
    return svg + ''.join(room.lit(rounded(x - 9, at - 5, w + 18, 10, 5), BRASS, 3, 0) for at in (y, y + h))


def starlet(room, x, y, r, degrees=0):
    return room.form(five_star(x, y, r, degrees), (GLIM[1], GLIM[2], PAPER[2]), (-0.5, -0.8), r * 0.2, 0)


def spyglass(x, facing=1):
    """The outlines of a telescope on its tripod, for the foreground."""
    place = placer(x, 380, 1, facing)
    tube = [rotate(rounded(*box, 8), -32) for box in ((-80, -14, 60, 26), (-30, -20, 100, 38), (62, -26, 34, 50))]
    return [place(d) for d in (*tube, taper('M0 10L-34 100', 13, 11), taper('M0 10L38 100', 13, 11), circle(0, 16, 15))]


def book_pile(x, count=3):
    """Outlines for the foreground."""
    return [rounded(x - 62 + (i * 13) % 22, 436 - i * 27, 120 - i * 9, 25, 6) for i in range(count)]
