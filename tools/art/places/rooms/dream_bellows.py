"""The room of the dream bellows: a dormouse snores on the mattress, and its sheep go up the pipe."""

from palette import BRASS, DUSK, EMBER, GLIM, MOSS, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, group, moving, placed, rect, stroked
from places.kit.faces import INK, cheeks, shut_eyes
from places.kit.fittings import CHINA, ENAMEL, FLEECE, PINE, STEEL, VIOLET, drip, glassware, studs
from places.kit.furniture import flat_book, framed, shelf, wall_clock
from places.kit.light import glow
from places.kit.observatory import book_pile, observatory, town_below
from places.kit.outlines import circle, crescent, leaf, polygon, puff, ring, rounded, star, taper
from places.kit.paths import placer, rotate
from places.kit.uptown import finish, open_window


HUE = (mix(GLIM[2], ROSE[2], 0.3), mix(GLIM[1], ROSE[2], 0.55), mix(ROSE[1], DUSK[2], 0.4), mix(ROSE[0], DUSK[1], 0.6), DUSK[0])
FUR = (mix(GLIM[0], WOOD[1], 0.4), mix(GLIM[0], EMBER[2], 0.6), GLIM[2])
NOZZLE = (744, 336)


def sheep_bubble(room, x, y, r, degrees=0):
    sheep = stroked('M-9 8l-5 10M7 8l6 10', INK, 3.5) + room.solid(puff(-2, 0, 14, 9, 8), FLEECE, 3)
    sheep += disc(15, -4, 7.5, INK, 6.5) + filled(leaf(11, -8, 10, 200), INK) + disc(17, -5, 1.8, PAPER[2])
    svg = disc(x, y, r, room.radial(x, y, r, (0, GLIM[2], 0.5), (0.75, ROSE[2], 0.4), (1, PAPER[2], 0.85)))
    return (
        svg
        + placed(sheep, x, y, r / 30, degrees=degrees)
        + stroked(f'M{x - r * .7} {y - r * .3}q{r * .12} {-r * .34} {r * .44} {-r * .44}', PAPER[2], 3)
    )


def sleeper(room):
    svg = room.solid(rotate(rounded(466, 222, 92, 44, 20), 22, 512, 244), CHINA)
    svg += room.solid(taper('M672 280C720 280 730 236 704 222', 16, 30, 22), FUR, 6)
    svg += ''.join(room.solid(circle(x, y, 20), FUR, 4) + disc(x, y + 1, 12, ROSE[2]) for x, y in ((506, 186), (564, 176)))
    svg += room.solid(rotate(circle(540, 220, 48, 40), -10, 540, 220), FUR, 8, over=disc(546, 246, 36, PAPER[1], 24))
    svg += group(
        shut_eyes(542, 214, 21, 9, 10, WOOD[0])
        + cheeks(542, 230, 33, 8)
        + disc(542, 226, 6, ROSE[0], 4.5)
        + disc(542, 243, 7, WOOD[0], 8)
        + stroked('M506 228l-20 -3M506 235l-18 5M578 228l20 -3', WOOD[0], 1.6),
        transform='rotate(-10 540 220)',
    )
    patches = ''.join(
        filled(rotate(rounded(560 + i * 34, 190 + j * 34, 34, 34, 0), 12, 620, 250), TIDE[1])
        for i in range(5)
        for j in range(4)
        if (i + j) % 2
    )
    patches += ''.join(filled(star(x, y, 8, 0.4), GLIM[2]) for x, y in ((616, 240), (644, 280), (650, 246), (582, 268)))
    quilt = room.solid('M548 274C562 236 596 208 634 216C676 224 690 268 700 300L620 294Z', ENAMEL, 9, over=patches)
    return svg + moving(
        'quilt',
        'bob',
        (620, 290),
        quilt,
        room.solid(taper('M550 272C560 250 572 234 588 224', 17, 17), CHINA, 4),
        disc(556, 260, 9, ROSE[2], 7),
    )


def bellows(room):
    x, y = NOZZLE
    svg = ''
    for i in range(5):
        top = 272 + i * 19
        fold = filled(polygon([(x, y - 14), (486, top - 4), (466, top + 10), (486, top + 22), (x, y + 10)], 3), ROSE[0])
        fold += filled(
            polygon([(x, y - 14 + i * 4), (486, top - 4), (466, top + 10), (x, y - 10 + i * 4)], 3), (ROSE[1], ROSE[2])[i % 2]
        )
        svg += moving(f'fold{i + 1}', 'swing', NOZZLE, fold) if i < 3 else fold
    lid = 'M466 262L742 318'
    return svg + moving(
        'mattress',
        'swing',
        NOZZLE,
        filled(polygon([(480, 266), (740, 320), (480, 290)], 3), ROSE[1]),
        sleeper(room),
        room.solid(taper(lid, 22, 18), PINE, 6),
        studs(lid, 12),
    )


def machine(room):
    svg = filled(
        'M462 90H742V330H462Z', room.linear(0, 90, 0, 330, (0, NIGHT[1], 0.85), (0.5, ROSE[0], 0.7), (1, ROSE[0], 0.2))
    ) + bellows(room)
    svg += room.solid(
        rounded(450, 356, 304, 34, 8), PINE, over=''.join(filled(crescent(x, 371, 9, -20), WOOD[0]) for x in (540, 602, 664))
    )
    for x in (452, 750):
        svg += (
            room.solid(taper(f'M{x} 70V404', 14, 20, 14, 26, 18), WOOD, 5)
            + room.solid(circle(x, 404, 16, 11), BRASS)
            + room.solid(circle(x, 46, 12), BRASS)
        )
    for side in (-1, 1):
        place = placer(601, 0, 1, side)
        svg += room.solid(place('M84 90H158V190L166 236H140L144 190C120 170 92 140 84 90Z'), VIOLET, 8) + room.solid(
            place(rounded(136, 182, 28, 10, 5)), BRASS
        )
    scallops = 'q-21 30 -42 0' * 8
    svg += room.solid(f'M440 60Q601 20 762 60L769 96{scallops}Z', STEEL, 8) + stroked('M438 74Q601 44 764 74', BRASS[2], 4)

    # the pipe, and what settles in it
    svg += room.solid('M750 316L800 326V346L750 354Z', BRASS) + rect(796, 20, 76, 290, DUSK[2], 6, 0.3)
    for i, (y, r) in enumerate(((262, 29), (186, 32), (106, 30))):
        svg += moving(f'dream{i + 1}', 'bob', (834, y), sheep_bubble(room, 834, y, r, i * 24 - 24))
    svg += stroked('M797 30V300M871 30V300', PAPER[2], 3, 0.5) + room.solid(rounded(786, 20, 96, 22, 7), BRASS)
    svg += room.solid('M790 300H878V320C878 346 854 356 842 358V366H826V358C814 356 790 346 790 320Z', BRASS) + studs(
        'M802 312H866', 5
    )
    svg += (
        glow(room, 834, 392, 54)
        + glassware(room, polygon([(810, 378), (858, 378), (852, 415), (816, 415)], 5), 388)
        + drip('drop', 834, 368, 13)
    )
    return svg + moving(
        'snore', 'steam', (616, 170), sheep_bubble(room, 622, 166, 25, -14), disc(588, 196, 6, PAPER[2], opacity=0.6)
    )


def decor(room):
    gate = stroked('M128 150V124M184 150V124M122 130H190M122 142H190', room.tint(PAPER[0], 160, 140), 3.5)
    svg = framed(
        room,
        156,
        120,
        130,
        100,
        rect(90, 146, 140, 30, room.tint(MOSS[1], 160, 150))
        + gate
        + filled(puff(156, 102, 15, 9), room.tint(PAPER[2], 200, 100)),
        BRASS,
        DUSK,
    )
    return (
        svg
        + shelf(room, 90, 230, 270)
        + wall_clock(room, 130, 244, 25, EMBER)
        + flat_book(room, 192, 270, 56, 16, TIDE)
        + flat_book(room, 190, 254, 48, 14, ROSE)
    )


def build():
    room = observatory('dream_bellows', (630, 210), HUE, mix(DUSK[0], ROSE[0], 0.2), TIDE)
    open_window(room, circle(1040, 132, 78), town_below(room, (1056, 108, 18)), BRASS)
    for x, y, r in ((948, 224, 15), (916, 258, 8)):  # which makes the window a thought
        room.add('back', room.lit(circle(x, y, r + 7), BRASS, 3, 0), disc(x, y, r, DUSK[0]))
    candle = [
        rounded(0, 430, 110, 16, 8),
        rounded(40, 436, 30, 40, 4),
        rounded(42, 350, 26, 84, 5),
        taper('M55 352Q54 340 60 334', 4, 3),
        ring(112, 420, 18, 7),
    ]
    finish(room, decor, machine(room), [*candle, *book_pile(1196, 4)])


if __name__ == '__main__':
    build()
