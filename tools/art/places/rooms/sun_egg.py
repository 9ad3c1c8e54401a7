"""The room of the sun egg: it has one crack, and a very small hen who will see it through."""

import random

from palette import BRASS, DUSK, EMBER, GLIM, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, group, moving, pipe, placed, stroked
from places.kit.faces import eye
from places.kit.fittings import CHINA, ENAMEL, PINE, STEEL, STRAW, drip, glassware, stream
from places.kit.furniture import framed
from places.kit.light import glow
from places.kit.outlines import billows, drop, leaf, polygon, puff, rounded, star, taper
from places.kit.paths import EVERYWHERE, along, rotate, shift, symmetric
from places.kit.tower import SANDSTONE, above_the_clouds, ribbed_lens, tower
from places.kit.uptown import finish, open_window


HUE = (PAPER[2], GLIM[1], mix(GLIM[0], GLIM[1], 0.3), mix(EMBER[0], ROSE[0], 0.5), mix(ROSE[0], DUSK[0], 0.5))
X = 630
SHELL = symmetric(f'M{X} 92C{X + 84} 92 {X + 138} 190 {X + 138} 284C{X + 138} 358 {X + 80} 398 {X} 398', X)
CRACK = (690, 186)


def cosy(room):
    outline = (
        f'M{X - 142} 246Q{X} 292 {X + 142} 246C{X + 156} 330 {X + 110} 402 {X} 402C{X - 110} 402 {X - 156} 330 {X - 142} 246Z'
    )
    knit = ''
    for row, colour in enumerate((ROSE[2], GLIM[1], PAPER[2], GLIM[1], ROSE[2], TIDE[2], ROSE[2])):
        line = f'M{X - 150} {272 + row * 16}Q{X} {318 + row * 16} {X + 150} {272 + row * 16}'
        knit += stroked(
            ''.join(f'M{x - 5:.0f} {y - 3:.0f}l5 7l5 -7' for x, y, _ in along(line, 18)),
            colour,
            5,
            0.45 if colour == ROSE[2] else 1,
        )
    svg = room.solid(outline, ROSE, 0, 0, over=knit + filled(EVERYWHERE + shift(outline, 16, -14), ROSE[0], 0.6, hollow=True))
    cuff = f'M{X - 136} 246Q{X} 292 {X + 136} 246'
    return (
        svg
        + room.solid(taper(cuff, 28, 30, 28), ENAMEL, 6)
        + stroked(''.join(f'M{x:.0f} {y - 9:.0f}v16' for x, y, _ in along(cuff, 22)), TIDE[1], 3)
    )


def crack(room):
    x, y = CRACK
    beams = ''.join(
        filled(
            rotate(f'M{x} {y}l190 {-w}v{w * 2}Z', degrees, x, y),
            room.radial(x, y, 190, (0, PAPER[2], 0.95), (0.5, GLIM[2], 0.5), (1, GLIM[2], 0)),
        )
        for degrees, w in ((-58, 14), (-32, 22), (-6, 12), (16, 16))
    )
    gap = polygon(
        [(672, 106), (664, 146), (694, 160), (690, 184), (722, 202), (716, 240), (704, 210), (668, 196), (676, 170), (652, 152)],
        1,
    )
    svg = (
        glow(room, x, y, 90, 1, (GLIM[1], GLIM[1], EMBER[2]))
        + stroked('M672 194L646 204L640 222M694 160L714 152', GLIM[0], 3)
        + stroked(gap, GLIM[0], 8)
        + stroked(gap, GLIM[1], 4)
        + filled(gap, '#FFFFFF')
    )
    return svg + group(beams, id='beams') + moving('glint', 'spin', CRACK, filled(star(x - 6, y - 6, 26, 0.16), '#FFFFFF'))


def hen(room):
    plumes = (WOOD[1], mix(WOOD[2], EMBER[1], 0.5), EMBER[2])
    svg = ''.join(room.solid(leaf(-18, -16, 36, degrees, 0.3), ENAMEL, 3) for degrees in (-170, -145, -120))
    svg += room.solid(billows([(4, -50), (6, -60), (16, -62), (24, -50)], 0.8), EMBER, 2)
    svg += room.solid(
        'M-30 -12C-30 -34 -10 -30 -2 -34C-2 -58 32 -58 32 -34C40 -10 26 4 0 4C-18 4 -30 0 -30 -12Z', plumes, 6
    ) + room.solid(leaf(10, -16, 34, 172, 0.34), PINE, 3)
    svg += (
        filled(drop(31, -25, 13), EMBER[0])
        + filled('M29 -40l15 5l-15 6Z', GLIM[1])
        + eye(room, 18, -39, 7.5, (0.8, 0), WOOD[1], 0.36, 18)
    )
    return moving('hen', 'swing', (X - 8, 96), placed(svg, X - 8, 96, 1.0))


def machine(room):
    freckles = ''.join(
        disc(x, y, r, PAPER[0]) for x, y, r in ((560, 190, 6), (580, 160, 4), (548, 220, 4), (596, 206, 3.5), (742, 226, 4))
    )
    svg = pipe(''.join(f'M{x:.0f} {y:.0f}l26 8' for x, y, _ in along('M438 388C452 270 480 170 556 104', 11)), 6, WOOD)
    svg += pipe('M434 412C448 280 476 170 566 96M462 414C476 290 500 190 580 110', 8, WOOD)
    egg = room.solid(SHELL, (mix(PAPER[0], EMBER[2], 0.5), PAPER[1], PAPER[2]), 26, over=freckles) + cosy(room)
    egg += (
        stroked('M536 268Q522 300 530 318M540 268Q556 290 552 306', TIDE[2], 4)
        + room.solid(puff(530, 326, 10, 10, 7), CHINA, 4)
        + room.solid(puff(553, 314, 9, 9, 7), CHINA, 4)
    )
    svg += moving('egg', 'bob', (X, 398), egg, crack(room), hen(room))

    dice = random.Random(7)
    svg += room.solid(
        f'M{X - 150} 372Q{X} 412 {X + 150} 372C{X + 150} 404 {X + 120} 416 {X} 417C{X - 120} 416 {X - 150} 404 {X - 150} 372Z',
        STRAW,
        9,
    )
    for x, y, heading in along(f'M{X - 146} 380Q{X} 420 {X + 146} 380', 26):
        svg += stroked(
            rotate(f'M{x - 22:.0f} {y + dice.randint(-6, 8):.0f}q22 7 44 0', heading + dice.randint(-22, 22), x, y),
            dice.choice(STRAW),
            4,
        )

    # a spoon takes what leaks
    svg += (
        pipe('M792 262L776 396', 7, WOOD)
        + stream('M716 238Q740 250 770 250', 7)
        + room.solid(taper('M790 258L836 274', 9, 12), STEEL, 3)
        + room.solid('M752 248Q780 280 806 254Z', STEEL, 4)
        + stream('M770 250L832 268Q842 272 842 300', 5)
    )
    svg += drip('drop', 842, 312, 16) + glow(room, 842, 380, 66)
    return (
        svg + glassware(room, rounded(808, 338, 68, 77, [22, 22, 12, 12]), 360) + room.solid(rounded(816, 330, 52, 12, 5), BRASS)
    )


def decor(room):
    tally = ''.join(
        f'M{x + i * 9} {y}v24' + (f'M{x - 4} {y + 19}l36 -14' if i == 3 else '')
        for y in (84, 122, 160)
        for x in (112, 164, 216)
        for i in range(4 if (x, y) != (216, 160) else 2)
    )
    return framed(
        room, 180, 134, 186, 146, stroked(tally, room.tint(PAPER[2], 300, 140, 1.4), 2.6), PINE, NIGHT, 1.3
    ) + ribbed_lens(room, 136, 294, 52)


def build():
    room = tower('sun_egg', (670, 200), HUE, mix(EMBER[0], ROSE[0], 0.5))
    open_window(
        room,
        symmetric('M1040 48C1090 48 1124 124 1124 180C1124 232 1088 262 1040 262', 1040),
        above_the_clouds(room, GLIM[1]),
        SANDSTONE,
        (1, 1),
    )
    cradle = ['M-10 380C30 340 70 350 76 410H140C140 460 110 480 60 480H-10Z']
    timer = [
        *(rounded(1140, y, 104, 18, 6) for y in (340, 446)),
        'M1154 354H1230C1230 384 1198 392 1198 402C1198 412 1230 420 1230 450H1154C1154 420 1186 412 1186 402C1186 392 1154 384 1154 354Z',
        taper('M1146 350V450', 7, 7),
        taper('M1238 350V450', 7, 7),
    ]
    finish(room, decor, machine(room), [*cradle, *timer], glow=(260, 0.55))


if __name__ == '__main__':
    build()
