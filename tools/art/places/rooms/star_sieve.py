"""The room of the star sieve: small stars fall through into the sugar bowl, and a big one does not."""

from palette import BRASS, COPPER, DUSK, EMBER, GLIM, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, moving, pipe, stroked
from places.kit.faces import brows, cheeks, eyes
from places.kit.fittings import CHINA, ENAMEL, PINE, STEEL, cog, handwheel, hub, studs
from places.kit.kitchen import sack
from places.kit.light import glow
from places.kit.observatory import observatory, spyglass, star_chart, starlet
from places.kit.outlines import circle, drop, five_star, polygon, ring, rounded, spiral, star, taper
from places.kit.paths import placer, symmetric
from places.kit.uptown import finish, open_window, starry


HUE = (GLIM[2], mix(GLIM[1], EMBER[2], 0.3), mix(DUSK[2], ROSE[1], 0.3), DUSK[1], DUSK[0])
X = 650
GLOWING = (GLIM[1], mix(GLIM[1], GLIM[2], 0.8), PAPER[2])


def stuck_star(room):
    x, y = X + 4, 150
    svg = room.solid(five_star(x, y, 104, 6, 0.6), GLOWING, 13, 4) + glow(room, x, y, 60, 0.8)
    svg += eyes(room, x, y - 14, 19, 13, (-1, 0.5), GLIM[1], 0.22, -16) + brows(x, y - 36, 20, 9, -4, GLIM[0])
    svg += cheeks(x, y + 8, 38, 15, EMBER[1], 0.8) + stroked(f'M{x - 14} {y + 13}q5 -6 9 0q5 6 10 0q5 -6 9 0', EMBER[0], 4)
    return svg


def sieve(room):
    svg = disc(X, 186, 142, WOOD[0], 20) + disc(X, 184, 144, PINE[2], 20) + disc(X, 186, 134, WOOD[0], 15)
    svg += starlet(room, 548, 176, 22, -14) + starlet(room, 756, 174, 24, 20) + starlet(room, 578, 186, 16, 10)
    legs = ''.join(room.solid(taper(d, 44, 16), GLOWING, 8) for d in ('M630 240L612 286', 'M680 240L700 284'))
    mesh = f'M{X - 132} 226Q{X} 296 {X + 132} 226Z'
    svg += moving('star', 'bob', (X, 190), stuck_star(room)) + filled(mesh, NIGHT[1], 0.6)
    svg += room.clip(mesh, stroked(''.join(f'M{x} 220l44 50M{x} 220l-44 50' for x in range(490, 820, 17)), STEEL[2], 2))
    svg += moving('legs', 'swing', (X + 4, 230), legs)
    drum = f'M{X - 144} 184C{X - 130} 212 {X + 130} 212 {X + 144} 184L{X + 138} 230C{X + 120} 256 {X - 120} 256 {X - 138} 230Z'
    band = f'M{X - 146} 206C{X - 126} 235 {X + 126} 235 {X + 146} 206'
    return svg + room.solid(drum, PINE, 8, over=stroked(band, EMBER[1], 16) + studs(band, 13, 3.5))


def sugar_bowl(room):
    svg = glow(room, X, 340, 90)
    svg += ''.join(
        stroked(f'M{X + s * 66} 356C{X + s * 112} 336 {X + s * 108} 396 {X + s * 54} 392', BRASS[1], 9) for s in (-1, 1)
    )
    svg += filled(f'M{X - 62} 348Q{X} 306 {X + 62} 348Z', GLIM[1])
    svg += ''.join(
        starlet(room, X + dx, y, r, dx * 3) for dx, y, r in ((-42, 340, 15), (40, 339, 16), (-16, 331, 17), (14, 328, 15))
    )
    pattern = stroked(f'M{X - 80} 372Q{X} 392 {X + 80} 372', TIDE[1], 17) + ''.join(
        filled(star(X + dx, 382 - dx * dx / 620, 7, 0.4), PAPER[2]) for dx in (-54, -27, 0, 27, 54)
    )
    svg += room.solid(rounded(X - 40, 402, 80, 13, 6), BRASS)
    svg += room.solid(symmetric(f'M{X} 348H{X + 64}C{X + 86} 372 {X + 66} 406 {X + 30} 406H{X}', X), CHINA, over=pattern)
    return svg + room.solid(rounded(X - 70, 342, 140, 12, 6), BRASS)


def machine(room):
    svg = ''
    for side in (-1, 1):
        place = placer(X, 0, 1, side)
        svg += room.solid(taper(place('M160 206C150 270 130 340 178 402'), 22, 36, 22), ENAMEL, 9)
        svg += stroked(place(spiral(182, 344, 3, 26, 1.4, 20)), BRASS[1], 6)
        svg += room.solid(place(rounded(146, 398, 66, 17, 7)), BRASS) + pipe(place('M136 208H160'), 12, BRASS)
    svg += sugar_bowl(room) + moving('sieve', 'swing', (X, 208), sieve(room))
    svg += (
        hub(X - 160, 208, 18)
        + cog(room, 'cog', 826, 276, 28, 8, COPPER, 14)
        + handwheel(room, 'wheel', X + 164, 208, 44, BRASS, 5, EMBER)
    )
    for i, (x, y, r) in enumerate(((586, 272, 12), (654, 282, 13), (724, 268, 11), (570, 60, 14), (744, 52, 12))):
        svg += moving(f'falling{i + 1}', 'steam', (x, y), starlet(room, x, y, r, i * 25))
    return svg + moving('sweat', 'steam', (706, 100), filled(drop(700, 96, 20), TIDE[2]))


def decor(room):
    svg = star_chart(room, 96, 70, 150, 180, ((36, 50), (70, 84), (112, 60), (104, 124), (50, 136)))
    svg += room.lit(rounded(916, 56, 214, 12, 6), WOOD, 4, 2)
    for x, r, gap in ((950, 26, 6), (1016, 34, 10), (1092, 40, 17)):  # finer and coarser ones
        wires = ''.join(f'M{x + d} 60v120M{x - 50} {76 + r + d}h100' for d in range(-gap * 4, gap * 5, gap))
        svg += room.clip(circle(x, 76 + r, r), stroked(wires, room.tint(STEEL[2], x, 100), 1.5)) + room.lit(
            ring(x, 76 + r, r + 3, 8), PINE, 3, 0, hollow=True
        )
        svg += stroked(f'M{x} 62V74', room.tint(PAPER[0], x, 70), 3)
    return svg


def build():
    room = observatory('star_sieve', (X, 260), HUE, carpet=TIDE)
    open_window(
        room,
        polygon([(540, -10), (760, -10), (790, 150), (510, 150)], 16),
        lambda box: starry(room, box, count=22, clear=2.4),  # the star must not vanish before a bright sky
        BRASS,
        beam_lean=0,
    )
    finish(room, decor, machine(room), [*spyglass(50), sack(1190, 474, 130, 124)], glow=(150, 0.5))


if __name__ == '__main__':
    build()
