"""The room of the moon press: crescents are cut from a full moon that has been rolled out."""

import math

from palette import BRASS, DUSK, EMBER, GLIM, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, moving, pipe, stroked
from places.kit.faces import arc, cheeks, eyes
from places.kit.fittings import ENAMEL, PINE, cog, hub, studs
from places.kit.furniture import shelf
from places.kit.kitchen import bowls, jar, sack
from places.kit.light import glow
from places.kit.observatory import observatory, spyglass, town_below
from places.kit.outlines import circle, crescent, curve, moon_phase, rounded, taper
from places.kit.paths import along, shift
from places.kit.uptown import finish, open_window


HUE = (GLIM[2], mix(GLIM[2], DUSK[2], 0.3), DUSK[2], mix(DUSK[1], ROSE[0], 0.25), DUSK[0])
DOUGH = (mix(PAPER[0], DUSK[2], 0.25), mix(PAPER[1], GLIM[2], 0.35), PAPER[2])
BISCUIT = (GLIM[1], GLIM[2], PAPER[2])


def moon_dough(room):
    """Rolled out on its board, two crescents short, and watching the cutter."""
    x, y = 574, 238
    radii = (134, 130, 136, 131, 135, 129, 137, 132, 136, 130)
    outline = curve(
        [(x + math.cos(i * math.tau / 10) * r, y + math.sin(i * math.tau / 10) * r) for i, r in enumerate(radii)], t=0.53
    )
    marks = ''.join(
        disc(px, py, r, DOUGH[0]) + disc(px + 1, py + 3, r - 2, mix(*DOUGH[:2], 0.5))
        for px, py, r in ((560, 134, 14), (594, 150, 7), (672, 290, 13), (644, 326, 8), (466, 250, 8))
    )
    for hole in (crescent(506, 176, 34, 200), crescent(510, 310, 29, 130)):
        marks += room.form(hole, (WOOD[0], WOOD[1], WOOD[1]), (0.4, 0.8), 5, 0)
    svg = (
        filled(shift(outline, 3, 8), WOOD[0], 0.6)
        + room.solid(outline, DOUGH, 12, over=marks)
        + disc(560, 244, 22, DOUGH[0])
        + disc(614, 244, 22, DOUGH[0])
    )
    svg += (
        eyes(room, 587, 243, 27, 19, (1, -0.3), DOUGH[0], 0.32)
        + stroked('M546 218H574', WOOD[1], 5)
        + moving('brow', 'bob', (614, 210), arc(614, 212, 15, -13, WOOD[1], 5))
    )
    return svg + cheeks(587, 274, 50, 13, ROSE[2], 0.9) + stroked('M570 296Q590 286 608 290', WOOD[1], 5)


def press(room):
    svg = room.solid(taper('M770 384C760 320 800 240 792 150', 50, 36, 36), EMBER, 11) + studs(
        'M768 370C768 310 792 250 790 210', 5, 4
    )
    svg += room.solid(rounded(730, 386, 80, 29, 10), BRASS)
    blade = crescent(684, 140, 52, -24)
    cutter = room.solid(taper('M836 160C800 90 750 60 712 94', 20, 28, 20), ENAMEL, 7) + room.solid(circle(846, 178, 24), BRASS)
    cutter += (
        filled(blade, GLIM[2], 0.75)
        + stroked(shift(blade, -5, 7), BRASS[0], 11)
        + stroked(blade, BRASS[1], 11)
        + stroked(shift(blade, 1, -2), BRASS[2], 4)
    )
    svg += cog(room, 'cog', 796, 196, 36, 10) + moving('cutter', 'swing', (796, 110), cutter)
    return svg + room.solid(rounded(778, 104, 30, 60, 12), EMBER) + hub(794, 110, 19)


def machine(room):
    svg = ''.join(room.solid(taper(f'M{x} 340L{x + lean} 406', 30, 18), PINE, 7) for x, lean in ((490, -16), (658, 16)))
    svg += room.solid(rounded(550, 44, 48, 70, 22) + circle(574, 66, 9), PINE, 6, hollow=True)
    svg += (
        room.solid(rounded(426, 90, 296, 284, 56), (WOOD[0], mix(WOOD[1], WOOD[2], 0.4), WOOD[2]), 10)
        + moon_dough(room)
        + press(room)
    )
    pin = pipe('M436 376H712', 15, EMBER) + room.solid(
        rounded(478, 356, 192, 40, 14), PINE, 11, over=stroked('M500 366H580', PAPER[1], 4)
    )
    svg += moving('rolling-pin', 'bob', (574, 376), pin)

    svg += glow(room, 848, 350, 76) + moving('biscuit', 'steam', (850, 270), room.solid(crescent(850, 270, 21, 30), BISCUIT, 3))
    svg += ''.join(
        room.solid(crescent(x, y, 21, degrees), BISCUIT, 4)
        for x, y, degrees in ((826, 348, -30), (864, 346, 10), (844, 340, -14))
    )
    svg += room.solid(rounded(806, 364, 84, 51, 8), ENAMEL, over=filled(crescent(846, 392, 13, -20), BRASS[2]))
    return svg + room.solid(rounded(802, 358, 92, 12, 5), BRASS)


def decor(room):
    line = 'M10 36Q220 92 440 26'
    svg = stroked(line, room.tint(PAPER[0], 300, 70), 2.5)
    for i, (x, y, _) in enumerate(along(line, 8)[1:7]):  # what is left, in the order of the phases
        phase = room.lit(moon_phase(x, y + 28, 22, (0.3, 0.6, 1, 1.35, 1.7, 2)[i]), DOUGH, 4, 0, gain=1.5)
        svg += phase + room.lit(rounded(x - 1, y - 8, 7, 20, 2), PINE, 2, 0)
    return (
        svg
        + shelf(room, 84, 220, 260)
        + jar(room, 120, 261, 44, 60, PAPER, ROSE, 0.6)
        + bowls(room, 180, 260, 54, (TIDE, PAPER))
    )


def build():
    room = observatory('moon_press', (620, 220), HUE, carpet=ROSE, warmth=0.8)
    open_window(room, crescent(1016, 160, 112, 10), town_below(room), BRASS)
    finish(room, decor, machine(room), [sack(50, 476, 130, 140), sack(128, 480, 80, 76), *spyglass(1200, -1)], glow=(270, 0.7))


if __name__ == '__main__':
    build()
