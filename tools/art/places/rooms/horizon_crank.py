"""The room of the horizon crank: the horizon hangs on rollers, and is let down until the light spills over."""

from palette import COPPER, DUSK, EMBER, GLIM, MOSS, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, group, moving, placed, rect, stroked
from places.kit.faces import INK, arc, eyes, shut_eyes
from places.kit.fittings import CHINA, ENAMEL, PINE, VIOLET, cog, drip, hub, pail, stream
from places.kit.light import glow
from places.kit.outlines import circle, gear, puff, rounded, taper
from places.kit.outside import stars
from places.kit.paths import rotate
from places.kit.tower import SANDSTONE, above_the_clouds, banister, ribbed_lens, tower
from places.kit.uptown import finish, open_window


HUE = (
    mix(GLIM[0], EMBER[1], 0.4),
    mix(EMBER[0], EMBER[1], 0.4),
    mix(EMBER[0], ROSE[0], 0.5),
    mix(ROSE[0], DUSK[0], 0.35),
    mix(ROSE[0], DUSK[0], 0.6),
)
CRANK = (790, 130)


def ship(room):
    svg = (
        stroked('M0 -8V-64', WOOD[0], 3.5)
        + room.solid('M4 -60Q34 -44 32 -18H4Z', CHINA, 4)
        + room.solid('M-4 -54Q-22 -38 -26 -18H-4Z', CHINA, 4)
        + filled('M0 -66l-16 4l16 5Z', ROSE[1])
    )
    svg += (
        room.solid('M-38 -14H40C34 6 24 10 0 10C-24 10 -34 6 -38 -14Z', ROSE, 5)
        + eyes(room, -12, -4, 7, 6, (-1, 0.4))
        + stroked('M38 -10Q60 -16 74 2', PAPER[1], 2)
    )
    return moving('ship', 'swing', (540, 244), placed(svg, 540, 240, 1.15, degrees=-13))


def blind(room):
    cloth = rounded(484, 70, 256, 276, 0)
    svg = filled(
        cloth, room.linear(590, 70, 620, 250, (0, NIGHT[2]), (0.36, ROSE[0]), (0.62, EMBER[1]), (0.82, GLIM[1]), (1, PAPER[2]))
    )
    svg += stars([(516, 104, 6), (580, 96, 2), (700, 100, 4.5)]) + filled(puff(560, 140, 26, 7, 6), ROSE[2], 0.8)
    sun = (
        filled(gear(664, 226, 68, 12, 17, 0, 0, 0.44), PAPER[2])
        + disc(664, 226, 47, GLIM[2])
        + eyes(room, 662, 200, 15, 9, (-0.6, 0.3), GLIM[0], 0.42)
    )
    svg += moving('sun', 'bob', (664, 226), glow(room, 664, 226, 130, 0.9, (PAPER[2], GLIM[2], GLIM[1])), sun) + ship(room)
    waves = stroked(
        ''.join(f'M{x} {y}q10 -9 20 -3q10 3 20 -6' for x, y in ((510, 296), (590, 274), (670, 258), (560, 322), (650, 304))),
        TIDE[2],
        4,
    )
    return (
        svg
        + filled('M484 262L740 212V346H484Z', mix(TIDE[0], TIDE[1], 0.7))
        + filled('M484 310L740 270V346H484Z', TIDE[0], 0.5)
        + waves
        + stream('M738 212L484 262', 9)
    )


def sloth(room):
    """The crank's operator, who hangs from it."""
    fur = (WOOD[2], mix(WOOD[2], PAPER[0], 0.7), PAPER[1])
    svg = ''.join(
        room.solid(taper(d, 22, 15), fur, 5)
        for d in ('M-14 110Q-30 130 -20 148', 'M14 110Q24 134 12 150', 'M-20 70Q-34 30 -10 0', 'M20 70Q34 30 10 0')
    )
    svg += (
        room.solid(circle(0, 92, 32, 38), fur, 8, over=stroked('M-34 84H34M-34 98H34M-34 112H34', DUSK[1], 7))
        + room.solid(circle(0, 52, 29, 25), fur, 4)
        + disc(0, 54, 22, PAPER[1], 17)
    )
    svg += (
        filled(taper('M-8 50L-20 57', 11, 8) + taper('M8 50L20 57', 11, 8), WOOD[0])
        + shut_eyes(0, 50, 10, 3, 3, PAPER[1], 1.8)
        + disc(0, 57, 4, INK, 3)
        + arc(0, 63, 7, 4, WOOD[0], 2)
    )
    return moving('sloth', 'swing', (858, 196), placed(svg + stroked('M-13 2v-9M-7 2v-9M7 2v-9M13 2v-9', PAPER[1], 3), 858, 198))


def machine(room):
    svg = ''.join(
        room.solid(rounded(x - 11, 50, 22, 356, 8), WOOD, 6) + room.solid(rounded(x - 28, 400, 56, 15, 7), WOOD)
        for x in (472, 752)
    ) + blind(room)
    for y, tones in ((46, VIOLET), (330, VIOLET)):
        svg += (
            room.solid(rounded(478, y, 268, 40, 14), tones, 11, over=stroked(f'M500 {y + 10}H620', tones[2], 4))
            + hub(472, y + 20, 19)
            + hub(752, y + 20, 19)
        )
    svg += glow(room, 450, 320, 90) + stream('M486 261Q462 266 454 296', 12) + stream('M430 316Q424 330 428 374', 9)
    svg += (
        room.solid('M420 302L492 290V302C486 316 436 326 424 320Z', COPPER, 5)
        + pail(room, 436, 415, 66, 46, ENAMEL)
        + drip('drop', 444, 336, 14)
    )
    svg += cog(room, 'pinion', 754, 66, 28, 8, COPPER, 8) + cog(room, 'gear', *CRANK, 54, 15)
    arm = room.solid(taper('M790 130C830 130 820 196 856 196', 34, 24, 20), ENAMEL, 6) + room.solid(
        rounded(832, 186, 60, 20, 10), EMBER
    )
    return svg + moving('crank', 'swing', CRANK, arm, sloth(room)) + hub(*CRANK, 17)


def decor(room):
    level = (
        room.lit(rounded(920, 64, 200, 30, 6), PINE, 6, 2)
        + rect(986, 71, 68, 15, room.tint(MOSS[2], 900, 100), 7)
        + disc(1042, 78, 8, room.tint(PAPER[2], 800, 100), 5)
    )
    return group(level, transform='rotate(-7 1020 80)') + ribbed_lens(room, 1076, 220, 54, 1.3)


def build():
    room = tower('horizon_crank', (630, 220), HUE, mix(EMBER[1], ROSE[0], 0.55), -1)
    open_window(room, rounded(64, 62, 310, 92, 46), above_the_clouds(room, EMBER[2]), SANDSTONE, (2, 0), beam_lean=0)
    rolls = [rotate(rounded(x, top, 32, 200, 12), lean, x, 470) for x, top, lean in ((10, 310, -4), (44, 340, 8), (78, 380, 20))]
    finish(room, decor, machine(room), [*rolls, *banister(1164, -1)], glow=(250, 0.35))


if __name__ == '__main__':
    build()
