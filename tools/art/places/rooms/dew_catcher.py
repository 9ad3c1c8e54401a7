"""The room of the dew catcher: a web on a harp's frame, played by a spider who would rather be in bed."""

from palette import BRASS, DUSK, EMBER, GLIM, MOSS, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, moving, stroked
from places.kit.faces import INK, cheeks, eyes
from places.kit.fittings import CHINA, ENAMEL, PINE, STEEL, VIOLET, drip, glim_drop, pool, studs
from places.kit.furniture import shelf
from places.kit.glasshouse import GREEN, RIBS, creeper, fronds, glasshouse, terraces, veined_leaf
from places.kit.light import glow
from places.kit.outlines import circle, drop, polygon, puff, rounded, spiral, taper
from places.kit.uptown import finish, open_window


HUE = (GLIM[2], mix(GLIM[1], MOSS[2], 0.5), mix(TIDE[2], MOSS[1], 0.3), TIDE[1], TIDE[0])
HUB = (606, 206)
ANCHORS = ((490, 108), (560, 84), (640, 122), (722, 132), (712, 226), (640, 312), (560, 372), (490, 320), (490, 214))


def web(room):
    x, y = HUB
    svg = filled(polygon(ANCHORS, 0), room.radial(x, y, 170, (0, TIDE[1], 0.55), (1, TIDE[0], 0.9)))
    threads = ''.join(f'M{x} {y}L{px} {py}' for px, py in ANCHORS)
    beads = ['', '']
    for turn, share in enumerate((0.2, 0.4, 0.6, 0.8)):
        knots = [(x + (px - x) * share, y + (py - y) * share) for px, py in ANCHORS]
        for i, ((ax, ay), (bx, by)) in enumerate(zip(knots, knots[1:] + knots[:1])):
            mx, my = x + ((ax + bx) / 2 - x) * 0.84, y + ((ay + by) / 2 - y) * 0.84
            threads += f'M{ax:.1f} {ay:.1f}Q{mx:.1f} {my:.1f} {bx:.1f} {by:.1f}'
            if turn and (i * 2 + turn) % 3 == 0:
                beads[i % 2] += glow(room, ax, ay + 9, 22, 0.5) + glim_drop(ax, ay + 9, 15 + turn * 3)
    svg += stroked(threads, PAPER[1], 2.6) + glow(room, x, y, 60) + disc(x, y, 13, GLIM[2])
    return svg + moving('dew1', 'bob', HUB, beads[0]) + moving('dew2', 'bob', HUB, beads[1])


def harp(room):
    svg = room.solid(taper('M550 368L770 150', 68, 34), ROSE, 16)
    svg += stroked('M534 352L752 138', BRASS[2], 5)
    svg += ''.join(filled(drop(x, y, h), WOOD[0]) for x, y, h in ((594, 332, 26), (636, 290, 22)))
    neck = 'M482 82C530 40 580 62 622 98C664 134 716 128 764 118'
    svg += room.solid(taper(neck, 44, 36, 38, steps=20), ROSE, 11) + studs(neck, 11, 4)
    svg += room.solid(circle(770, 124, 30), ROSE) + stroked(spiral(770, 124, 3, 19, 1.6), BRASS[2], 4)
    flutes = stroked('M474 130V350M486 130V350', BRASS[0], 3, 0.6)
    svg += room.solid(rounded(463, 96, 34, 290, 8), BRASS, 8, over=flutes)
    svg += room.solid('M462 112C462 90 452 72 444 50L464 60L480 36L496 60L516 50C508 72 498 90 498 112Z', BRASS, 8)
    svg += room.solid(rounded(454, 106, 52, 15, 7), ENAMEL) + room.solid(rounded(454, 352, 52, 15, 7), ENAMEL)
    svg += room.solid('M440 414C436 390 450 376 474 376H580C604 376 618 390 614 414H584C578 402 476 402 470 414Z', PINE)
    return svg + ivy(room)


def ivy(room):
    svg = stroked('M462 330C500 318 506 300 494 290M464 262C440 246 470 226 498 214', GREEN[0], 5)
    return (
        svg + veined_leaf(room, 464, 328, 40, 200) + veined_leaf(room, 460, 250, 44, 215) + veined_leaf(room, 496, 216, 28, -50)
    )


def spider(room):
    x, y = 822, 226
    svg = stroked(f'M790 140Q{x} 150 {x} {y - 40}', PAPER[1], 2.6)
    for d in (
        'M850 222Q892 196 892 236',
        'M852 236Q890 226 882 268',
        'M846 250Q874 256 860 290',
        'M800 252Q784 266 800 292',
        'M792 222Q760 190 748 214',
    ):
        svg += room.solid(taper(d, 11, 9, 6), VIOLET, 3)
    svg += room.solid(puff(x, y, 39, 36, 15), STEEL, 11)
    svg += (
        eyes(room, x - 5, y - 1, 14, 12, (-0.7, 0.7), DUSK[1], 0.48)
        + cheeks(x - 5, y + 15, 24, 6)
        + disc(x - 6, y + 21, 5, INK, 6)
    )
    cap = 'M790 202C792 166 820 146 848 152C870 157 882 172 884 190C874 180 864 178 854 180L858 204Z'
    svg += room.solid(cap, CHINA, 6, over=stroked('M790 180L860 188M810 154L856 174M858 146L862 184', EMBER[1], 8))
    return svg + room.solid(taper('M788 203Q822 190 858 205', 14, 14), CHINA, 4) + room.solid(puff(884, 194, 8, 8, 6), CHINA, 4)


def thimble(room):
    dimples = ''.join(disc(752 + i * 15 + row % 2 * 7, 366 + row * 13, 3.4, STEEL[1]) for row in range(4) for i in range(7))
    svg = room.solid(
        'M750 338H838L830 384C826 408 812 416 794 416C776 416 762 408 758 384Z',
        (STEEL[1], mix(STEEL[1], PAPER[2], 0.6), PAPER[2]),
        over=dimples,
    )
    return svg + room.solid(rounded(740, 334, 108, 20, 9), BRASS) + disc(794, 335, 52, BRASS[2], 10) + pool(794, 335, 45, 7)


def machine(room):
    svg = web(room) + harp(room) + glow(room, 794, 330, 80, 0.6) + thimble(room)
    thread = 'M606 206L742 268L790 332'
    svg += moving('thread', 'swing', HUB, stroked(thread, GLIM[2], 3.5), glim_drop(668, 243, 20), glim_drop(716, 266, 24))
    svg += drip('drop', 776, 300, 22)
    leg = room.solid(taper('M794 238Q756 222 744 264', 12, 10, 7), VIOLET, 3) + disc(743, 267, 7, PAPER[1])
    return svg + moving('spider', 'bob', (822, 226), moving('leg', 'swing', (794, 238), leg), spider(room))


def decor(room):
    svg = creeper(room, 'M20 20C60 60 90 40 100 130', 7) + creeper(room, 'M1130 24C1060 60 980 30 900 52', 9)
    svg += shelf(room, 950, 1126, 214)
    for x, h, tones in ((984, 44, ROSE), (1036, 58, TIDE), (1090, 40, GLIM)):  # spare thread
        svg += room.lit(rounded(x - 16, 214 - h, 32, h, 3), tones, 8, 2)
        svg += room.lit(rounded(x - 22, 206, 44, 8, 3), PINE, 3, 0) + room.lit(rounded(x - 22, 208 - h, 44, 8, 3), PINE, 3, 0)
    return svg


def build():
    room = glasshouse('dew_catcher', HUB, HUE)
    open_window(room, drop(214, 168, 250), terraces(room, (206, 140, 20)), RIBS)
    front = [*fronds(20, 480, (190, -80), (170, -52), (150, -24)), *fronds(1240, 480, (170, -110), (140, -146))]
    finish(room, decor, machine(room), front, ceiling=RIBS)


if __name__ == '__main__':
    build()
