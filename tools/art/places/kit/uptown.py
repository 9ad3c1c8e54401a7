"""The steps that every room of the upper town takes after its building has given it walls and a floor."""

import random

from palette import DUSK, GLIM, NIGHT, WOOD, mix
from places.kit.elements import filled
from places.kit.fittings import floor_shadow
from places.kit.light import AMBER, halo, haze, moonbeam
from places.kit.outside import moon, sky, stars, window
from places.kit.paths import bounds, shift
from places.kit.shell import beam, ladder, vignette


def starry(room, box, moon_at=None, low=None, count=12, clear=0.56):
    """A night sky for a window. `moon_at` is (x, y, radius)."""
    x, y, w, h = box
    dice = random.Random(room.name)
    spots = [(x + w * (i + dice.random()) / count, y + dice.random() * h * 0.7, (1.6, 2.2, 1.4, 5)[i % 4]) for i in range(count)]
    return sky(room, box, low=low, clear=clear) + stars(spots) + (moon(room, *moon_at) if moon_at else '')


def open_window(room, shape, view, frame, bars=(0, 0), sill=False, beam_lean=60):
    """`view` draws what is outside, given the window's box."""
    left, top, right, bottom = bounds(shape)
    box = left, top, right - left, bottom - top
    room.add('back', window(room, shape, box, view(box), frame, bars, 10, sill))
    if beam_lean:
        room.add('back', moonbeam(room, box, beam_lean * (1 if left < 620 else -1), 0.1))


def _silhouette(room, outlines):
    """Dark things in the foreground, with one rim of light round them all."""
    rim = mix(mix(NIGHT[2], DUSK[0], 0.4), room.hue[2], 0.3)
    rims = ''.join(filled(shift(d, 3 if bounds(d)[0] < 620 else -3, -1.5), rim, hollow=True) for d in outlines)
    return rims + ''.join(filled(d, NIGHT[0], hollow=True) for d in outlines)


def finish(room, decor, machine, front, glow=(240, 0.62), shadow=(640, 230), ceiling=WOOD):
    """Puts the layers together and writes the room.

    `decor` is a function, because it is drawn after the room has receded. `glow` is the radius and strength of the light behind
    the machine, `shadow` the middle and half the width of its shadow.
    """
    room.add('back', vignette(room), beam(room, ceiling))
    room.recede()
    room.add(
        'decor',
        ladder(room),
        decor(room),
        floor_shadow(*shadow),
        halo(room, *room.lamp, *glow, (GLIM[1], mix(GLIM[0], room.hue[2], 0.35), room.hue[2])),
    )
    room.add('machine', machine)
    room.add('light', haze(room, *room.lamp, 330, 0.2, AMBER))
    room.add('front', _silhouette(room, front))
    room.write()
