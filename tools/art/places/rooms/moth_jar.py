"""The room of the moth jar."""

from palette import BRASS, DUSK, EMBER, GLIM, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, group, rect, stroked
from places.kit.furniture import shelf
from places.kit.kitchen import jar
from places.kit.light import moonbeam
from places.kit.outlines import circle, drop, ring, rounded
from places.kit.outside import harbour, window
from places.kit.paths import EVERYWHERE, flip, num, parse, rotate, scale, shift, symmetric
from places.kit.room import WIDTH, Room
from places.kit.shell import amber_floor, beam, front_shape, ladder, skirting, vignette, walls
from places.kit.tackle import life_ring, net


def moth(x, y, s, a=0, c=GLIM, body=(PAPER[0], PAPER[2])):
    """Top view with open wings; s = half span."""
    wing = parse(
        f'M{x} {y - s * .1}C{x + s * .2} {y - s * .7} {x + s * .9} {y - s * .86} {x + s} {y - s * .5}'
        f'C{x + s * 1.04} {y - s * .16} {x + s * .66} {y + s * .06} {x + s * .4} {y + s * .1}'
        f'C{x + s * .72} {y + s * .14} {x + s * .66} {y + s * .62} {x + s * .4} {y + s * .66}'
        f'C{x + s * .2} {y + s * .66} {x + s * .06} {y + s * .34} {x} {y + s * .2}Z'
    )
    low = parse(
        f'M{x + s * .08} {y + s * .08}'
        f'C{x + s * .3} {y + s * .06} {x + s * .72} {y + s * .14} {x + s * .62} {y + s * .44}'
        f'C{x + s * .56} {y + s * .66} {x + s * .36} {y + s * .7} {x + s * .26} {y + s * .6}'
        f'C{x + s * .14} {y + s * .48} {x + s * .06} {y + s * .34} {x} {y + s * .2}Z'
    )
    svg = ''
    for k in (0, 1):
        f = (lambda d: flip(d, x)) if k else (lambda d: d)
        svg += filled(f(wing), c[2]) + filled(f(low), c[1])
        svg += disc(x + (-1 if k else 1) * s * 0.62, y - s * 0.4, s * 0.13, c[0])
    svg += filled(
        f'M{x} {y - s * .26}C{x + s * .24} {y - s * .2} {x + s * .22} {y + s * .5} {x} {y + s * .66}'
        f'C{x - s * .22} {y + s * .5} {x - s * .24} {y - s * .2} {x} {y - s * .26}Z',
        body[1],
    )
    svg += stroked(
        f'M{x - s * .05} {y - s * .24}C{x - s * .1} {y - s * .44} {x - s * .22} {y - s * .52} {x - s * .3} {y - s * .5}'
        f'M{x + s * .05} {y - s * .24}C{x + s * .1} {y - s * .44} {x + s * .22} {y - s * .52} {x + s * .3} {y - s * .5}',
        WOOD[1],
        max(2, s * 0.07),
    )
    return group(svg, transform=f'rotate({a} {num(x)} {num(y)})') if a else svg


def machine(room):
    cx = 590
    svg = disc(640, 415, 206, NIGHT[0], 12, opacity=0.6)

    # the horn of the music box
    neck = 'M716 366C762 366 776 330 772 286C770 256 764 236 770 210'
    svg += stroked(neck, BRASS[0], 26) + stroked(shift(neck, -3, 0), BRASS[1], 18)
    horn = parse('M756 214C752 176 740 124 690 86L780 76L871 70C838 110 798 168 786 214Z')
    svg += room.form(horn, BRASS, (-0.9, 0.3), 12, 4)
    bell = rotate(circle(780, 76, 92, 24), -4.5, 780, 76)
    svg += room.form(bell, BRASS, (-0.5, 0.8), 6, 3)
    svg += filled(rotate(circle(780, 77, 80, 17), -4.5, 780, 77), mix(BRASS[0], WOOD[0], 0.65))
    svg += filled(rotate(circle(768, 84, 46, 8), -4.5, 780, 77), mix(BRASS[0], GLIM[0], 0.3), opacity=0.7)

    # music box
    svg += room.form(rounded(470, 350, 268, 64, [10, 10, 6, 6]), WOOD, (0, -0.9), 12, 3)
    svg += room.form(rounded(456, 342, 296, 18, 8), WOOD, (0, -0.9), 7, 3)
    svg += filled(rounded(492, 372, 92, 28, 6), NIGHT[0])
    pins = ''.join(disc(504 + i * 14, 380 + (i * 5) % 13, 2.6, GLIM[2]) for i in range(6))
    svg += group(
        room.form(rounded(496, 376, 84, 20, 9), BRASS, (0, -0.9), 6, 2) + pins, id='drum', motion='bob', pivot=(538, 386)
    )

    # crank
    svg += rect(448, 371, 26, 10, BRASS[0], 3)
    svg += group(
        room.form(rounded(446, 350, 10, 52, 5), BRASS, (0.9, 0), 4, 2)
        + room.form(rounded(424, 388, 30, 14, 7), EMBER, (0.6, -0.6), 5, 2),
        id='crank',
        motion='spin',
        pivot=(451, 376),
    )
    svg += disc(451, 376, 7, BRASS[0])

    # the jar
    jar_ = symmetric(
        f'M{cx} 92H{cx + 66}C{cx + 70} 108 {cx + 104} 118 {cx + 112} 150C{cx + 118} 178 {cx + 118} 262 {cx + 112} 300'
        f'C{cx + 106} 328 {cx + 86} 338 {cx + 70} 340H{cx}',
        cx,
    )
    svg += disc(cx, 214, 210, room.radial(cx, 214, 210, (0, GLIM[2], 0.7), (0.4, GLIM[1], 0.5), (1, EMBER[1], 0)))
    svg += filled(
        jar_,
        room.radial(
            cx,
            214,
            190,
            (0, GLIM[2]),
            (0.22, GLIM[1]),
            (0.52, mix(GLIM[0], EMBER[1], 0.4)),
            (0.82, mix(EMBER[0], ROSE[0], 0.6)),
            (1, ROSE[0]),
        ),
    )
    inside = ''

    # heap of fallen dust
    inside += filled(
        f'M{cx - 130} 318C{cx - 90} 312 {cx - 60} 292 {cx - 10} 288C{cx + 30} 284 {cx + 70} 312 {cx + 130} 316V350H{cx - 130}Z',
        GLIM[1],
    )
    inside += filled(
        f'M{cx - 46} 300C{cx - 30} 292 {cx - 16} 289 {cx + 4} 289C{cx - 8} 296 {cx - 20} 302 {cx - 46} 300Z', GLIM[2]
    )
    for x, y, q in (
        (-64, 262, 2.5),
        (-30, 250, 3),
        (18, 262, 2.5),
        (52, 248, 3),
        (76, 272, 2.2),
        (-84, 232, 2.2),
        (2, 236, 2.2),
        (-12, 274, 2),
    ):
        inside += disc(cx + x, y, q, GLIM[2])
    svg += room.clip(jar_, inside)

    # lure: a moon biscuit on a thread
    lure = stroked(f'M{cx} 96V180', PAPER[0], 3)
    lure += disc(cx, 206, 30, PAPER[2])
    lure += disc(cx + 10, 200, 5, GLIM[1], opacity=0.6)
    lure += disc(cx - 9, 213, 7, GLIM[1], opacity=0.6)
    lure += disc(cx + 8, 219, 3.5, GLIM[1], opacity=0.6)
    svg += group(lure, id='lure', motion='swing', pivot=(cx, 96))
    kinds = (
        (EMBER[0], EMBER[2], PAPER[2]),
        (ROSE[0], ROSE[2], PAPER[1]),
        (EMBER[0], EMBER[2], PAPER[2]),
        (DUSK[0], DUSK[2], PAPER[2]),
    )
    for i, (x, y, s, a) in enumerate(((-62, 168, 35, -24), (60, 158, 28, 28), (66, 228, 38, 62), (-58, 242, 29, -70))):
        svg += group(moth(cx + x, y, s, a, c=kinds[i]), id=f'moth{i + 1}', motion='spin', pivot=(cx, 206))

    # glass: rim, shine
    shine = (
        f'M{cx - 100} 160C{cx - 96} 138 {cx - 84} 128 {cx - 72} 124C{cx - 80} 140 {cx - 84} 156 {cx - 85} 176'
        f'C{cx - 86} 214 {cx - 86} 236 {cx - 84} 262C{cx - 90} 264 {cx - 98} 262 {cx - 100} 254'
        f'C{cx - 104} 226 {cx - 104} 186 {cx - 100} 160Z'
    )
    svg += filled(shine, PAPER[2], opacity=0.4)
    svg += room.clip(jar_, filled(EVERYWHERE + scale(jar_, 0.965, cx, 216), PAPER[2], hollow=True, opacity=0.28))

    # cloth cap with string
    cap = symmetric(
        f'M{cx} 46C{cx + 50} 46 {cx + 72} 58 {cx + 76} 84C{cx + 82} 96 {cx + 92} 104 {cx + 100} 118'
        f'C{cx + 86} 112 {cx + 78} 124 {cx + 66} 114C{cx + 54} 126 {cx + 42} 114 {cx + 30} 118'
        f'C{cx + 20} 126 {cx + 10} 118 {cx} 120',
        cx,
    )
    svg += room.form(
        cap,
        ROSE,
        (0, 0.9),
        10,
        0,
        over=''.join(rect(cx - 96 + i * 32, 40, 13, 90, ROSE[2], opacity=0.35) for i in range(7))
        + rect(cx - 110, 58, 220, 11, ROSE[2], opacity=0.3),
    )
    svg += stroked(f'M{cx - 76} 86C{cx - 40} 96 {cx + 40} 96 {cx + 76} 86', PAPER[1], 7)
    svg += stroked(
        f'M{cx + 52} 92C{cx + 74} 74 {cx + 92} 88 {cx + 56} 94C{cx + 70} 104 {cx + 80} 118 {cx + 76} 130M{cx + 52} 92'
        f'C{cx + 40} 76 {cx + 24} 86 {cx + 52} 94C{cx + 46} 106 {cx + 46} 116 {cx + 50} 126',
        PAPER[1],
        5,
    )

    # the tap and tonight's bottle
    svg += room.form('M640 366H676C688 366 692 372 692 384H680C680 380 678 378 674 378H640Z', BRASS, (-0.3, -0.9), 5, 2)
    svg += room.form(rounded(634, 359, 9, 32, 4), BRASS, (-0.3, -0.9), 3, 2)
    svg += room.form(rounded(652, 352, 26, 8, 4), BRASS, (-0.3, -0.9), 3, 0)
    svg += rect(662, 356, 6, 12, BRASS[0])
    svg += group(filled(drop(686, 391, 9), GLIM[2]), id='drop', motion='bob', pivot=(686, 386))
    bt = parse(
        'M678 388H694V396C704 400 708 406 708 414C708 424 704 428 698 428H674C668 428 664 424 664 414C664 406 668 400 678 396Z'
    )
    svg += disc(686, 412, 40, room.radial(686, 412, 40, (0, GLIM[1], 0.6), (1, EMBER[1], 0)))
    svg += filled(bt, DUSK[2], opacity=0.55)
    svg += room.clip(bt, rect(650, 407, 80, 40, GLIM[1]) + rect(650, 407, 80, 3, GLIM[2]))
    svg += rect(671, 408, 4, 13, PAPER[2], 2, opacity=0.7)
    svg += filled(rounded(676, 385, 20, 6, 3), PAPER[1])
    room.add('machine', svg)


def build():
    room = Room('moth_jar', lamp=(600, 230))
    wall = (mix(NIGHT[1], TIDE[0], 0.1), mix(NIGHT[2], DUSK[0], 0.3), DUSK[0])
    walls(room, wall)
    svg = ''
    for i in range(11):
        y = 20 + i * 36
        svg += rect(0, y, WIDTH, 34, mix(wall[1], (NIGHT[0], DUSK[1])[i % 2], 0.1), opacity=0.6)
        svg += rect(0, y + 33, WIDTH, 3, NIGHT[0], opacity=0.35)
    room.add('back', svg, room.wall_glow)
    amber_floor(room)

    # the shop hatch, counter and all
    box = (118, 74, 292, 196)
    shape = rounded(*box, 8)
    tinted = room.tones(PAPER, 264, 90, 1.1)
    e = room.tones(ROSE, 264, 90, 1.1)
    sc = group(harbour(room, box, (0.44, 0.38)), transform='translate(528 0) scale(-1 1)')
    w = 292 / 8
    for i in range(8):
        x = 118 + i * w
        c = (e, tinted)[i % 2]
        sc += filled(f'M{x} 70H{x + w}V104C{x + w} 124 {x} 124 {x} 104Z', c[1]) + filled(f'M{x} 70H{x + w}V84H{x}Z', c[0])
    room.add('back', window(room, shape, box, sc, WOOD, bars=(0, 0), frame_width=12, sill=False, glass=False))
    room.add('back', skirting(room, WOOD), vignette(room, 0.55), moonbeam(room, box, opacity=0.13), beam(room))
    room.recede()
    decor = ladder(room)
    decor += room.lit(rounded(92, 274, 344, 19, 6), WOOD, shade=7, light=3, gain=1.2)
    decor += filled(rounded(104, 293, 320, 8, 3), NIGHT[0], opacity=0.35)

    # bell and scales on the counter
    decor += room.lit('M140 274C140 252 180 252 180 274Z', BRASS, shade=6, light=2)
    decor += room.lit(circle(160, 255, 4.5), BRASS, shade=2, light=0)
    decor += net(room, None, 96, 862, 1116, 40)
    for x, y, q, c in ((896, 96, 12, EMBER), (958, 114, 13, GLIM), (1030, 113, 12, TIDE), (1086, 92, 12, ROSE)):
        decor += room.lit(circle(x, y, q), c, shade=5, light=2)
    decor += life_ring(room, 1082, 196, 40) + shelf(room, 868, 1034, 246)
    decor += (
        jar(room, 898, 247, 44, 60, DUSK, ROSE, 0.2)
        + jar(room, 950, 247, 40, 74, GLIM, WOOD, 0.5)
        + jar(room, 1000, 247, 44, 52, DUSK, TIDE, 0.25)
    )
    room.add('decor', decor)
    machine(room)
    room.add(
        'light', disc(600, 220, 360, room.radial(600, 220, 360, (0, GLIM[1], 0.2), (0.4, EMBER[1], 0.11), (1, EMBER[0], 0)))
    )

    # rope, crate, barrel
    front = ''
    an = lambda d: rotate(d, 13, 64, 470)
    front += front_shape(
        room,
        an(
            'M-16 398L-4 350L30 384C22 388 16 392 14 396C24 428 42 440 54 442H74C86 440 104 428 114 396'
            'C112 392 106 388 98 384L132 350L144 398C138 398 132 402 128 406C112 456 88 470 64 486C40 470 16 456 0 406'
            'C-4 402 -10 398 -16 398Z'
        ),
        at=(64, 380),
    )
    front += front_shape(room, an(rounded(55, 300, 18, 160, 6)))
    front += front_shape(room, an(rounded(22, 318, 84, 17, 8)))
    front += front_shape(room, an(ring(64, 284, 22, 10)), hollow=True)
    front += front_shape(room, 'M1148 480C1134 440 1134 400 1148 360H1250V480Z')
    front += front_shape(room, rounded(1138, 384, 120, 10, 4))
    front += front_shape(room, rounded(1134, 430, 120, 10, 4))
    front += front_shape(room, rounded(1142, 350, 120, 14, 6))
    room.add('front', front)
    room.write()


if __name__ == '__main__':
    build()
