"""The room of the wick foundry: a wick as thick as a ship's cable is poured and knitted, for one tiny flame."""

import math

from palette import BRASS, CLAY, DUSK, EMBER, GLIM, NIGHT, PAPER, ROSE, WOOD, mix
from places.kit.elements import disc, filled, moving, pipe, placed, stroked
from places.kit.faces import INK, arc, shut_eyes
from places.kit.fittings import BLUED, ENAMEL, STEEL, drip, hub, pail, pool, stream, studs
from places.kit.light import glow, hot
from places.kit.outlines import circle, drop, polygon, rounded, star, taper
from places.kit.paths import EVERYWHERE, along, placer, shift
from places.kit.shell import brick_wall
from places.kit.tower import SANDSTONE, above_the_clouds, oil_can, ribbed_lens, tower
from places.kit.uptown import finish, open_window


HUE = (GLIM[1], EMBER[1], mix(EMBER[0], EMBER[1], 0.4), EMBER[0], mix(EMBER[0], NIGHT[1], 0.5))
COTTON = (mix(PAPER[0], WOOD[2], 0.6), PAPER[1], PAPER[2])
KNOT = (660, 170)


def cable(room, d, w=44, molten=0):
    """Three strands, one of them green, laid along a line. The first `molten` twists still glow."""
    places = along(d, 40)
    count = round(sum(math.dist(a[:2], b[:2]) for a, b in zip(places, places[1:])) / 23) + 1
    tube = taper(d, w, w)
    svg = filled(tube, COTTON[1])
    for i, (x, y, heading) in enumerate(along(d, count)):
        heat = max(0, 1 - i / molten) ** 0.6 if molten else 0
        tones = [
            mix(cold, hot_tone, heat) for cold, hot_tone in zip(ENAMEL if i % 3 == 2 else COTTON, (EMBER[1], GLIM[1], GLIM[2]))
        ]
        strand = placer(x, y, w / 40, 1, heading)(
            'M-22 -21C-4 -27 4 -14 10 -3C14 6 18 15 24 20C6 27 -3 15 -9 4C-13 -5 -16 -15 -22 -21Z'
        )
        svg += room.form(strand, tones, (-0.3, -0.9), 5, 0)
    svg += filled(EVERYWHERE + shift(tube, -3, -7), WOOD[1], 0.35, hollow=True)
    return filled(shift(tube, 0, 3), WOOD[0]) + room.clip(tube, svg)


def crucible(room):
    bricks = brick_wall(
        420, 580, range(290, 414, 21), 40, 21, (CLAY[1], mix(CLAY[1], CLAY[0], 0.5), mix(CLAY[1], CLAY[2], 0.3)), 3
    )
    svg = room.solid(polygon([(452, 286), (556, 286), (570, 414), (438, 414)], 8), (WOOD[0],) * 3, over=bricks)
    svg += filled(rounded(474, 346, 60, 68, [30, 30, 0, 0]), hot(room, 504, 410, 70)) + stroked(
        'M490 350V414M504 346V414M518 350V414', WOOD[0], 4
    )
    blaze = ''.join(
        filled(drop(x, 280 - h / 2, h), colour) for x, h, colour in ((480, 60, GLIM[1]), (528, 68, GLIM[1]), (504, 92, GLIM[2]))
    )
    svg += (
        moving('blaze', 'bob', (504, 280), blaze)
        + pipe('M452 280L462 150H546L556 280', 13, BRASS)
        + room.solid(rounded(440, 272, 128, 20, 8), BLUED)
    )
    pot = room.solid(
        'M-62 -54H56L80 -62L64 -30C66 30 44 66 0 66C-48 66 -66 26 -62 -54Z',
        BLUED,
        16,
        over=stroked('M-70 -4Q0 14 70 -4', BRASS[1], 15) + studs('M-52 0Q0 12 52 0', 6, 3),
    )
    pot += disc(2, -56, 70, BLUED[2], 15) + pool(8, -56, 62, 10)
    return svg + moving('crucible', 'swing', (504, 130), placed(pot, 504, 126, degrees=30)) + hub(502, 132, 16)


def needle(room, id, d, knob):
    (x, y, _), _ = along(d, 2)
    return moving(id, 'swing', KNOT, room.solid(taper(d, 17, 17, 17, 16, 4), STEEL, 5), room.solid(circle(x, y, 18), knob))


def flame(room):
    x, y = 838, 176
    svg = room.solid(drop(x, y, 62), (EMBER[2], GLIM[1], GLIM[2]), 4) + filled(drop(x, y + 8, 42), PAPER[2])
    svg += shut_eyes(x, y + 11, 7, 3.5, -5, EMBER[0], 2.4) + arc(x, y + 18, 4.5, 5, EMBER[0], 2.4)
    return glow(room, x, y, 84, 0.9) + stroked(f'M{x} 226V204', INK, 5) + moving('flame', 'swing', (x, 206), svg)


def machine(room):
    svg = crucible(room) + stream('M598 112C622 116 640 136 656 168', 13)
    svg += (
        cable(room, 'M740 372C810 376 838 330 838 250')
        + room.solid(rounded(808, 220, 60, 30, 9), BRASS)
        + studs('M820 234H856', 4)
    )
    svg += glow(room, *KNOT, 100) + cable(room, 'M660 190C660 240 660 280 690 330', 48, 6)
    svg += cable(room, 'M606 384Q700 404 796 384') + cable(room, 'M622 342Q696 364 770 342')
    svg += needle(room, 'needle1', 'M786 52L600 228', ENAMEL) + needle(room, 'needle2', 'M622 46L690 250', ROSE)
    svg += ''.join(stroked(circle(x, y, 9, 17), GLIM[2], 6) for x, y in ((646, 182), (664, 168), (682, 152)))
    svg += moving(
        'sparks', 'steam', KNOT, *(filled(star(x, y, r), GLIM[2]) for x, y, r in ((700, 100, 9), (590, 170, 7), (730, 176, 8)))
    )
    return svg + flame(room) + drip('drop', 874, 262, 15) + pail(room, 868, 415, 52, 42, ENAMEL)


def decor(room):
    svg = ribbed_lens(room, 1050, 130, 78) + room.lit(rounded(250, 52, 150, 12, 6), WOOD, 4, 2)
    for x, h in ((274, 70), (306, 52), (342, 62), (376, 40)):  # what wicks used to be for
        svg += stroked(f'M{x} 58v22', room.tint(PAPER[0], x, 70), 2) + room.lit(taper(f'M{x} 80v{h}', 9, 15), PAPER, 4, 0)
    return svg


def build():
    room = tower('wick_foundry', (660, 200), HUE, EMBER[0])
    flame_shape = 'M176 50C170 110 236 140 236 214C236 258 204 284 166 284C126 284 98 256 98 216C98 150 140 110 176 50Z'
    open_window(room, flame_shape, above_the_clouds(room, DUSK[1], (166, 166, 17)), SANDSTONE)
    anvil = ['M-10 384H150C136 410 104 414 86 418V446L110 480H-10Z']
    finish(room, decor, machine(room), [*anvil, *oil_can(1200, -1)])


if __name__ == '__main__':
    build()
