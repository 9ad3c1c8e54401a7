"""The Great Lamp: a round stone tower with its stairs behind, and spare lenses as large as doors."""

import math
import random

from palette import BRASS, DUSK, GLIM, NIGHT, PAPER, WOOD, mix
from places.kit.elements import bunch, disc, filled, group, rect, stroked
from places.kit.outlines import circle, gear, polygon, puff, ring, rounded, star, taper
from places.kit.paths import placer, shift
from places.kit.room import WIDTH, Room
from places.kit.shell import hued_floor, walls
from places.kit.uptown import starry


SANDSTONE = (WOOD[1], mix(WOOD[2], PAPER[0], 0.4), PAPER[1])


def tower(name, lamp, hue, stone, stairs=1):
    """A room with its walls and floor. `stone` colours the wall; the stairs rise to the right, or with -1 to the left."""
    room = Room(name, lamp, ambient=(0.46, 0.42, 0.64))
    wall = (mix(NIGHT[1], stone, 0.16), mix(NIGHT[2], stone, 0.36))
    walls(room, wall, hue, 0.84, (560, 400))
    dice = random.Random(name)

    # Courses bow, and stones get narrower towards the sides: that is all that makes the wall round.
    def bend(degrees, y):
        return 620 + math.sin(math.radians(degrees)) * 660, y + (math.cos(math.radians(degrees)) - 1) * (400 - y) * 0.2

    stones = []
    for row, y in enumerate(range(400, 20, -46)):
        for a in range(-78 + row % 2 * 5, 72, 10):
            corners = [bend(a + 0.25, y - 43), bend(a + 9.75, y - 43), bend(a + 9.75, y - 2), bend(a + 0.25, y - 2)]
            stones.append((polygon(corners, 7), mix(wall[1], dice.choice((NIGHT[1], stone, DUSK[1], wall[1])), 0.22)))
    svg = rect(0, 0, WIDTH, 400, NIGHT[0], opacity=0.22) + group(bunch(stones), opacity=0.75)

    place = placer(620, 0, 1, stairs)
    steps = place('M-470 400' + 'v-26h62' * 15 + 'v44L-380 400Z')
    svg += filled(shift(steps, 0, 16), NIGHT[0], 0.22) + filled(steps, mix(wall[1], PAPER[0], 0.1))
    svg += stroked(place(''.join(f'M{-472 + i * 62} {375 - i * 26}h62' for i in range(15))), mix(wall[1], PAPER[0], 0.22), 4)
    rail = ''.join(f'M{-440 + i * 62} {372 - i * 26}v-62' for i in range(15)) + 'M-470 322L460 -68'
    room.add('back', svg, stroked(place(rail), NIGHT[1], 4, 0.4), room.wall_glow)
    hued_floor(room)
    return room


def above_the_clouds(room, dawn, moon_at=None):
    """The view from the tower. `dawn` is the colour that the sky has low down."""

    def view(box):
        x, y, w, h = box
        svg = starry(room, box, moon_at, mix(DUSK[1], dawn, 0.6), 8)
        for row, colour in enumerate((mix(DUSK[1], dawn, 0.3), mix(DUSK[0], DUSK[1], 0.6))):
            svg += ''.join(
                filled(puff(x + i * 70 - row * 30, y + h * (0.88 + row * 0.12) + i % 2 * 8, 42, 15, 7, i * 50), colour)
                for i in range(int(w / 70) + 3)
            )
        return svg

    return view


def ribbed_lens(room, x, y, r, tall=1):
    """A spare lens on the wall: rings of glass in a brass frame."""
    pale = room.tint(mix(DUSK[2], PAPER[2], 0.6), x, y, 1.5)
    warm, deep = room.tint(GLIM[2], x, y, 2.4), room.tint(DUSK[1], x, y, 1.5)
    svg = disc(x + 5, y + 9, r, NIGHT[0], r * tall, 0.35) + room.lit(
        gear(x, y, r, 6, r * 0.07, 30, duty=0.16) if tall == 1 else circle(x, y, r, r * tall), BRASS, 4, 2, gain=1.5
    )
    for share in (0.85, 0.69, 0.53, 0.36):
        reach = r * share
        svg += disc(
            x,
            y,
            reach,
            room.linear(x - reach, y - reach * tall, x + reach, y + reach * tall, (0, deep), (0.6, pale), (1, warm)),
            reach * tall,
        )
        svg += stroked(circle(x, y, reach - 1, reach * tall - 1), warm, 2, 0.55) + stroked(
            circle(x, y, reach - 4, reach * tall - 4), NIGHT[1], 3, 0.25
        )
    return svg + filled(star(x - r * 0.14, y - r * 0.14 * tall, r * 0.26, 0.2), PAPER[2], 0.75)


def oil_can(x, facing=1):
    """Outlines for the foreground."""
    place = placer(x, 470, 1, facing)
    return [
        place(d)
        for d in (
            'M-50 10V-60Q-46 -92 0 -98Q46 -92 50 -60V10Z',
            rounded(-14, -114, 28, 22, 6),
            taper('M40 -40L104 -128', 20, 7),
            ring(-52, -52, 30, 9),
        )
    ]


def banister(x, facing=1):
    """The end of the stairs' rail, for the foreground."""
    place = placer(x, 470, 1, facing)
    posts = [taper(f'M{-i * 34} 0V{-96 - i * 20}', 10, 16, 8) for i in (1, 2)]
    return [place(d) for d in (rounded(-12, -104, 24, 110, 5), circle(0, -118, 18), taper('M0 -84L-100 -146', 13, 13), *posts)]
