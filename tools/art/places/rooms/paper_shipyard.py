"""The room of the paper shipyard: brass hands fold a boat and launch it into a basin, with a very small bottle."""

from palette import BRASS, COPPER, EMBER, GLIM, MOSS, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, moving, pipe, placed, rect, stroked
from places.kit.faces import eye
from places.kit.fittings import BLUED, CHINA, ENAMEL, PINE, hub, pool, studs
from places.kit.furniture import shelf
from places.kit.light import glow
from places.kit.outlines import circle, leaf, polygon, ring, rounded, star, taper
from places.kit.outside import harbour
from places.kit.paths import dashes, symmetric
from places.kit.room import WIDTH, Room
from places.kit.shell import skirting, tinged_floor, walls
from places.kit.uptown import finish, open_window


HUE = (GLIM[2], mix(GLIM[1], ROSE[2], 0.3), mix(TIDE[2], TIDE[1], 0.5), TIDE[1], TIDE[0])


def paper_boat(room, x, y, size, tones, degrees=0):
    """x, y is the middle of its keel."""
    svg = filled(polygon([(-52, -46), (0, -122), (52, -46), (0, -20)], 3), tones[1]) + filled('M0 -121L52 -46L0 -20Z', tones[0])
    svg += filled(polygon([(-104, -66), (0, -40), (104, -66), (60, 0), (-60, 0)], 3), tones[2])
    svg += filled('M0 -40L103 -66L60 0Z', tones[1]) + filled('M0 -40L60 0H-60Z', mix(tones[0], tones[1], 0.5))
    return placed(svg, x, y, size, degrees=degrees)


def sea_chart(room):
    """What the large boat is folded from, on the paper that shows, drawn like paper_boat."""
    hull = 'M-104 -66L0 -40L104 -66L60 0H-60Z'
    coast = ''.join(f'M-110 {y}q18 -12 34 2t26 6t16 14' for y in (-62, -50, -38))
    svg = stroked(coast, TIDE[2], 2.4, 0.75) + stroked(dashes('M-52 -12Q-20 -40 20 -22T74 -36', 8, 6), EMBER[1], 4)
    svg += stroked('M68 -46l12 14M80 -46l-12 14', EMBER[1], 5)
    sail = filled(star(-16, -66, 15, 0.3), TIDE[1], 0.7) + stroked(circle(-16, -66, 11), TIDE[1], 2, 0.7)
    return sail + room.clip(hull, svg)


def hand(room, id, shoulder, elbow, wrist, degrees, facing):
    """A jointed arm; its hand pinches."""
    palm = ''.join(
        room.solid(taper(d, 13, 11), BRASS, 3)
        for d in ('M20 -14Q44 -26 58 -6', 'M22 -6Q50 -12 62 6', 'M22 2Q46 2 56 16', 'M10 12Q20 34 40 28')
    )
    palm += room.solid(circle(16, 0, 20), BRASS, 5) + room.solid(rounded(-12, -19, 16, 38, 6), CHINA, 4)
    forearm = pipe(f'M{elbow[0]} {elbow[1]}L{wrist[0]} {wrist[1]}', 14, BRASS) + placed(palm, *wrist, 1, facing, degrees)
    return (
        pipe(f'M{shoulder[0]} {shoulder[1]}L{elbow[0]} {elbow[1]}', 17, COPPER)
        + moving(id, 'swing', elbow, forearm)
        + hub(*elbow, 15)
        + hub(*shoulder, 17)
    )


def slipway(room):
    svg = (
        room.solid(rounded(438, 44, 26, 370, 9), ENAMEL, 7)
        + room.solid(rounded(430, 40, 330, 26, 10), ENAMEL, 7)
        + studs('M480 52H740', 9)
    )
    svg += stroked('M470 300V410M550 318V410M630 336V410M470 404L550 322L630 404', WOOD[1], 12) + room.solid(
        taper('M450 290L716 350', 22, 22), PINE, 7
    )
    boat = (
        paper_boat(room, 580, 304, 1.22, PAPER, 13)
        + placed(sea_chart(room), 580, 304, 1.22, degrees=13)
        + stroked('M613 164L620 134', WOOD[0], 3)
        + filled('M620 132l30 14l-34 4Z', ROSE[1])
    )
    svg += moving('boat', 'swing', (580, 306), boat)
    return (
        svg
        + hand(room, 'left-hand', (500, 56), (474, 124), (522, 160), 30, 1)
        + hand(room, 'right-hand', (680, 56), (738, 112), (696, 166), -30, -1)
    )


def basin(room):
    svg = glow(room, 790, 340, 110) + disc(786, 352, 102, CHINA[0], 15) + pool(786, 353, 92, 10)
    svg += moving('launched', 'swing', (770, 356), paper_boat(room, 770, 358, 0.42, ROSE))
    duck = (
        room.solid('M-26 0C-30 -22 -6 -20 6 -20C20 -22 26 -30 32 -28C34 -6 24 2 0 2Z', CHINA, 4)
        + room.solid(circle(-14, -34, 16), CHINA, 4)
        + room.solid(rounded(-44, -34, 22, 9, 4), EMBER, 2)
    )
    duck += (
        eye(room, -17, -38, 6, (-0.7, -0.5), CHINA[0], 0.4)
        + room.solid('M-30 -46L-26 -60H4L0 -46Z', BLUED, 3)
        + stroked('M-36 -46H0', BRASS[2], 3.5)
    )
    svg += moving('duck', 'bob', (848, 354), placed(duck, 850, 356))
    return svg + room.solid(
        'M682 352Q786 382 890 352C884 396 850 406 836 408V415H736V408C722 406 688 396 682 352Z',
        CHINA,
        over=stroked('M690 378' + 'q12 14 24 6q12 -6 24 4' * 2 + 'q12 4 24 -6q12 6 24 -4' * 2, TIDE[1], 5),
    )


def machine(room):
    bottle = (
        stroked('M756 62L748 222', PAPER[1], 2)
        + room.solid(symmetric('M748 220H751V230Q756 232 756 238V254H748', 748), MOSS, 3)
        + rect(741, 239, 14, 8, PAPER[2])
        + filled(leaf(748, 222, 12, -20) + leaf(748, 222, 12, -160), ROSE[1])
    )
    return slipway(room) + basin(room) + moving('bottle', 'swing', (756, 62), bottle)


def decor(room):
    svg = shelf(room, 84, 300, 170) + shelf(room, 84, 230, 280)
    for x, size, tones in ((134, 0.42, TIDE), (206, 0.3, GLIM), (264, 0.24, ROSE)):
        svg += paper_boat(room, x, 170, size, room.tones(tones, x, 170, 1.5))
    return svg + ''.join(
        room.lit(rounded(104 + i % 2 * 6, 268 - i * 12, 100, 11, 2), tones, 3, 0)
        for i, tones in enumerate((PAPER, ROSE, PAPER, TIDE))
    )


def build():
    room = Room('paper_shipyard', lamp=(660, 250))
    wall = (mix(NIGHT[1], TIDE[0], 0.3), mix(NIGHT[2], TIDE[0], 0.5))
    walls(room, wall, HUE, 0.74)
    room.add('back', stroked(''.join(f'M0 {y}H{WIDTH}' for y in range(54, 380, 40)), NIGHT[0], 3, 0.3), room.wall_glow)
    tinged_floor(room)
    open_window(room, rounded(930, 84, 190, 190, [70, 70, 10, 10]), lambda box: harbour(room, box), WOOD, (1, 0), True)
    room.add('back', skirting(room, WOOD))
    scissors = [ring(30, 350, 24, 9), ring(86, 356, 24, 9), taper('M38 370L84 480', 14, 10), taper('M78 376L30 480', 14, 10)]
    bollard = [rounded(1160, 390, 64, 90, 8), rounded(1144, 372, 96, 30, 15)]
    finish(room, decor, machine(room), [*scissors, *bollard])


if __name__ == '__main__':
    build()
