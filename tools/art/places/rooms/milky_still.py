"""The room of the milky still: the galaxy is churned and bottled, and the cow that it came from looks in."""

import math

from palette import BRASS, COPPER, DUSK, EMBER, GLIM, NIGHT, PAPER, ROSE, TIDE, mix
from places.kit.elements import disc, filled, moving, pipe, placed, rect, stroked
from places.kit.faces import eyes
from places.kit.fittings import ENAMEL, FLEECE, PINE, cog, drip, glassware, handwheel, studs
from places.kit.furniture import shelf
from places.kit.kitchen import jar
from places.kit.light import glow
from places.kit.observatory import observatory, spyglass, star_chart, starlet, town_below
from places.kit.outlines import curve, leaf, polygon, rounded, spiral, star, taper
from places.kit.paths import EVERYWHERE, along, placer, scale, symmetric
from places.kit.uptown import finish, open_window


HUE = (PAPER[2], mix(GLIM[2], TIDE[2], 0.25), mix(TIDE[2], DUSK[2], 0.6), DUSK[1], DUSK[0])
X, Y = 566, 236
MILK = (GLIM[1], GLIM[2], PAPER[2])
HIDE = (NIGHT[2], mix(DUSK[0], DUSK[1], 0.7), DUSK[2])


def galaxy(room):
    svg = ''
    for degrees, colour in ((0, ROSE[2]), (120, TIDE[2]), (240, DUSK[2])):
        arm = spiral(X, Y, 8, 98, 0.84, degrees)
        svg += filled(taper(arm, 24, 32, 20, 3, steps=20), colour) + filled(taper(arm, 18, 15, 7, 2, steps=20), PAPER[2])
        svg += ''.join(
            filled(star(x, y, 7 - i, 0.35), GLIM[2])
            for i, (x, y, _) in enumerate(along(spiral(X, Y, 62, 100, 0.5, degrees + 190), 4))
        )
    return moving('galaxy', 'spin', (X, Y), svg) + glow(room, X, Y, 62, 0.95) + disc(X, Y, 17, PAPER[2])


def churn(room):
    churned = symmetric(f'M{X} 92H{X + 56}V112C{X + 60} 136 {X + 120} 146 {X + 122} 200V320Q{X + 122} 352 {X + 90} 352H{X}', X)
    svg = ''.join(
        stroked(f'M{X + s * 62} 118C{X + s * 130} 88 {X + s * 150} 150 {X + s * 112} 172', BRASS[1], 10) for s in (-1, 1)
    )
    svg += filled(churned, room.radial(X, Y, 160, (0, DUSK[1]), (0.55, NIGHT[2]), (1, NIGHT[1])))
    cream = f'M{X - 130} 334' + 'q16 -12 32 0q16 10 32 0' * 4 + 'V360H430Z'
    svg += room.clip(churned, filled(cream, GLIM[2])) + galaxy(room)
    svg += room.clip(churned, filled(EVERYWHERE + scale(churned, 0.96, X, 222), PAPER[2], 0.4, hollow=True))
    svg += filled(taper(f'M{X - 104} 290V206Q{X - 100} 172 {X - 70} 156', 5, 12, 6), PAPER[2], 0.4)
    svg += ''.join(room.solid(taper(f'M{X + s * 84} 370L{X + s * 100} 406', 28, 18), PINE, 6) for s in (-1, 1))
    svg += room.solid(rounded(X - 132, 346, 264, 34, 12), EMBER, over=studs(f'M{X - 112} 361H{X + 112}', 10, 3.5))
    svg += room.solid(f'M{X - 52} 84C{X - 44} 56 {X + 44} 56 {X + 52} 84Z', EMBER) + room.solid(
        rounded(X - 70, 80, 140, 22, 9), BRASS
    )
    return svg + cog(room, 'cog', X - 36, 56, 22, 7, COPPER, 10) + handwheel(room, 'crank', X + 14, 58, 33, BRASS, 5, ENAMEL)


def glass(x):
    return symmetric(f'M{x} 326H{x + 11}V338C{x + 13} 350 {x + 22} 354 {x + 22} 368V408Q{x + 22} 415 {x + 14} 415H{x}', x)


def rising_milk(room, x):
    """The rim of a snail-shaped cam that turns below the floor: the milk rises, and is then carried off to the right."""
    pivot = x, 490
    rim = []
    for degrees in range(0, 361, 8):
        reach, a = 82 + 58 * degrees / 360, math.radians(60 - degrees)
        rim.append((x + math.cos(a) * reach, 490 + math.sin(a) * reach))
    cam = filled(polygon(rim, 0), MILK[1]) + stroked(curve(rim, closed=False), MILK[2], 5)
    return room.clip(scale(glass(x), 0.86, x, 371, 0.95), moving('milk', 'spin', pivot, cam)) + rect(
        x - 14, 368, 5, 32, PAPER[2], 2, 0.65
    )


def bottle(room, x, level, cap=None):
    return glassware(room, glass(x), level, MILK) + room.solid(rounded(x - 14, 321, 28, 9, 4), cap or FLEECE)


def cow(room):
    """Her head, drawn around the middle of her forehead."""
    svg = ''
    for side in (-1, 1):
        place = placer(0, 0, 1, side)
        svg += room.solid(taper(place('M24 -36Q50 -42 46 -70'), 17, 13, 4), MILK, 4)
        svg += room.solid(place(leaf(34, -20, 54, 4, 0.34)), HIDE, 5) + filled(place(leaf(44, -19, 34, 6, 0.24)), ROSE[1])
    spots = [(-26, -26), (-4, -36), (22, -28), (32, 16), (-32, 14)]
    marks = stroked('M-32 14L-26 -26L-4 -36L22 -28L32 16', DUSK[2], 1.6) + ''.join(
        filled(star(x, y, 7, 0.35), GLIM[2]) for x, y in spots
    )
    svg += room.solid(symmetric('M0 -48C30 -48 44 -34 44 -6L42 40H0', 0), HIDE, 8, over=marks) + eyes(
        room, 0, -4, 17, 12, (-1, 0.6), DUSK[0], 0.42
    )
    svg += (
        stroked('M-30 66Q0 90 30 66', EMBER[1], 8)
        + room.solid('M-13 102C-13 72 13 72 13 102Z', BRASS)
        + disc(0, 103, 4, BRASS[0])
    )
    svg += (
        room.solid(rounded(-50, 16, 100, 56, 27), (ROSE[1], ROSE[2], PAPER[2]), 8)
        + disc(-19, 36, 5.5, ROSE[0], 7)
        + disc(19, 36, 5.5, ROSE[0], 7)
    )
    svg += stroked('M-18 56Q4 62 22 53', ROSE[0], 3.5) + stroked('M-16 57L-52 70', GLIM[1], 3) + starlet(room, -58, 72, 12)
    return moving('cow', 'swing', (816, 170), placed(svg, 812, 126, degrees=-10))


def still(room):
    svg = pipe('M684 290H722Q744 290 744 306', 16, BRASS) + pipe('M714 288V270M702 268H726', 7, EMBER) + churn(room)
    svg += room.solid(rounded(680, 276, 14, 28, 5), BRASS) + glow(room, 790, 380, 90, 0.5)
    return svg + drip('drop', 744, 316, 15) + bottle(room, 744, 420) + rising_milk(room, 744)


def machine(room):
    return still(room) + moving('bottles', 'bob', (820, 415), bottle(room, 798, 344, EMBER), bottle(room, 850, 344, ENAMEL))


def decor(room):
    svg = star_chart(room, 92, 60, 170, 120, ((30, 90), (40, 44), (112, 44), (140, 30), (122, 62), (116, 92))) + shelf(
        room, 84, 250, 290
    )
    wedge = ''.join(disc(x, y, r, room.tint(GLIM[0], x, y)) for x, y, r in ((128, 276, 6), (156, 266, 7), (112, 284, 3)))
    return (
        svg
        + room.lit(polygon([(96, 290), (96, 274), (174, 240), (174, 290)], 4), GLIM, 5, 2, gain=1.4, over=wedge)
        + jar(room, 214, 291, 42, 54, PAPER, TIDE)
    )


def build():
    room = observatory('milky_still', (X + 30, Y), HUE, mix(DUSK[0], NIGHT[2], 0.5), TIDE, 0.62)
    open_window(room, rounded(754, 48, 200, 190, [95, 95, 10, 10]), town_below(room), BRASS, sill=True, beam_lean=0)
    neck = room.solid('M820 100C880 96 900 140 960 136V240H850C840 210 820 200 800 190Z', HIDE, 12)
    neck += stroked('M872 134L900 176L934 160L924 214L880 206', DUSK[2], 1.6) + ''.join(
        filled(star(x, y, 8, 0.35), GLIM[2]) for x, y in ((872, 134), (900, 176), (934, 160), (924, 214), (880, 206))
    )
    room.add('back', room.clip(rounded(754, 48, 200, 190, [95, 95, 10, 10]), neck))
    can = [symmetric('M56 346H84V376L108 400V480H56', 56), rounded(20, 334, 72, 16, 7)]
    finish(room, decor, machine(room) + cow(room), [*can, *spyglass(1204, -1)], glow=(260, 0.6))


if __name__ == '__main__':
    build()
