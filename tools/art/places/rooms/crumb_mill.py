"""The room of the crumb mill."""

import math

from palette import BRASS, COPPER, DUSK, EMBER, GLIM, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, group, rect, stroked
from places.kit.furniture import shelf
from places.kit.kitchen import bowls, loaf
from places.kit.light import TOAST, glow, moonbeam
from places.kit.outlines import gear, polygon, ring, rounded
from places.kit.outside import STREET, night, window
from places.kit.paths import flip, parse, rotate, symmetric
from places.kit.room import WIDTH, Room
from places.kit.shell import beam, brick_patch, front_shape, hued_floor, ladder, skirting, tile_wall, vignette, walls


SLATE = (DUSK[0], mix(DUSK[1], DUSK[2], 0.5), mix(DUSK[2], PAPER[1], 0.55))
LIGHTWOOD = (WOOD[1], WOOD[2], mix(WOOD[2], GLIM[2], 0.5))
CRUST = (mix(WOOD[1], EMBER[0], 0.25), mix(WOOD[2], GLIM[0], 0.4), mix(WOOD[2], GLIM[2], 0.6))
BOX = (mix(WOOD[0], ROSE[0], 0.35), mix(WOOD[1], EMBER[0], 0.5), mix(WOOD[2], EMBER[2], 0.45))
CX = 602


def crumbs(room, x, y, w, h, tones=GLIM):
    """A heap; x, y = middle of its foot."""
    d = parse(
        f'M{x - w / 2} {y}C{x - w * .46} {y - h * .5} {x - w * .34} {y - h * .6} {x - w * .26} {y - h * .62}'
        f'C{x - w * .18} {y - h * .98} {x - w * .04} {y - h * 1.04} {x + w * .05} {y - h * .92}'
        f'C{x + w * .12} {y - h * .98} {x + w * .24} {y - h * .86} {x + w * .28} {y - h * .62}'
        f'C{x + w * .38} {y - h * .58} {x + w * .47} {y - h * .4} {x + w / 2} {y}Z'
    )
    svg = filled(d, room.linear(0, y - h, 0, y, (0, tones[2]), (0.55, tones[1]), (1, tones[0])))
    for a, b, q in (
        (-0.3, 0.3, 0.05),
        (-0.12, 0.62, 0.065),
        (0.1, 0.42, 0.05),
        (0.24, 0.26, 0.06),
        (-0.02, 0.2, 0.045),
        (0.14, 0.74, 0.045),
    ):
        svg += filled(
            rotate(
                rounded(x + a * w - q * w * 0.6, y - b * h - q * w * 0.5, q * w * 1.2, q * w, q * w * 0.3),
                a * 160,
                x + a * w,
                y - b * h,
            ),
            PAPER[2],
        )
    return svg


def sparrow(room, x, y, s=1, side=1, tones=None, eye=PAPER[2], to=None):
    """Round, hungry, patient; x, y = feet, looks right."""
    tones = tones or DUSK
    f = (lambda d: parse(d)) if side > 0 else (lambda d: flip(d, x))
    to = to or (-0.7 * side, 0.2)
    svg = stroked(f(f'M{x - 4 * s} {y - 8 * s}V{y}M{x + 6 * s} {y - 8 * s}V{y}'), GLIM[0], 3 * s)
    svg += filled(
        f(f'M{x - 18 * s} {y - 22 * s}L{x - 42 * s} {y - 30 * s}L{x - 38 * s} {y - 20 * s}L{x - 18 * s} {y - 10 * s}Z'), tones[0]
    )
    svg += filled(f(f'M{x + 20 * s} {y - 36 * s}L{x + 33 * s} {y - 30 * s}L{x + 20 * s} {y - 26 * s}Z'), GLIM[1])
    b = f(
        f'M{x + 4 * s} {y - 50 * s}C{x + 18 * s} {y - 50 * s} {x + 25 * s} {y - 40 * s} {x + 24 * s} {y - 26 * s}'
        f'C{x + 23 * s} {y - 10 * s} {x + 10 * s} {y - 5 * s} {x - 2 * s} {y - 5 * s}'
        f'C{x - 18 * s} {y - 5 * s} {x - 28 * s} {y - 14 * s} {x - 26 * s} {y - 24 * s}'
        f'C{x - 20 * s} {y - 28 * s} {x - 14 * s} {y - 50 * s} {x + 4 * s} {y - 50 * s}Z'
    )
    svg += room.form(
        b,
        tones,
        to,
        7 * s,
        2.5 * s,
        over=filled(
            f(
                f'M{x + 26 * s} {y - 26 * s}C{x + 14 * s} {y - 28 * s} {x + 2 * s} {y - 18 * s} {x - 2 * s} {y - 2 * s}'
                f'H{x + 26 * s}Z'
            ),
            mix(tones[2], PAPER[1], 0.6),
        ),
    )
    svg += filled(
        f(
            f'M{x - 2 * s} {y - 30 * s}C{x - 8 * s} {y - 16 * s} {x - 20 * s} {y - 13 * s} {x - 31 * s} {y - 20 * s}'
            f'C{x - 24 * s} {y - 30 * s} {x - 14 * s} {y - 36 * s} {x - 2 * s} {y - 30 * s}Z'
        ),
        tones[0],
    )
    e = f(f'M{x + 12 * s} {y - 38 * s}')[0][1][0]
    return svg + disc(e[0], e[1], 3.4 * s, NIGHT[0]) + disc(e[0] + s, e[1] - s, 1.2 * s, eye)


def bag(room, x, y, w, h, c=PAPER):
    """A linen sack, rolled down, full of crumbs."""
    svg = crumbs(room, x, y - h + 6, w * 0.94, h * 0.5)
    t = (mix(c[0], WOOD[1], 0.5), mix(c[0], WOOD[2], 0.25), c[1])
    b = parse(
        f'M{x - w * .46} {y - h + 4}C{x - w * .56} {y - h * .7} {x - w * .62} {y - h * .2} {x - w * .46} {y}'
        f'H{x + w * .46}C{x + w * .62} {y - h * .2} {x + w * .56} {y - h * .7} {x + w * .46} {y - h + 4}Z'
    )
    svg += room.form(
        b,
        t,
        (-0.7, -0.5),
        9,
        3,
        over=stroked(
            f'M{x - w * .1} {y - h * .78}C{x - w * .16} {y - h * .5} {x - w * .1} {y - h * .2} {x} {y - h * .06}'
            f'M{x + w * .24} {y - h * .76}'
            f'C{x + w * .26} {y - h * .5} {x + w * .22} {y - h * .3} {x + w * .18} {y - h * .2}',
            t[0],
            4,
        ),
    )
    svg += room.form(
        parse(
            f'M{x - w * .5} {y - h - 4}C{x - w * .2} {y - h + 4} {x + w * .2} {y - h + 4} {x + w * .5} {y - h - 4}'
            f'C{x + w * .6} {y - h - 4} {x + w * .6} {y - h + 12} {x + w * .5} {y - h + 13}'
            f'C{x + w * .2} {y - h + 20} {x - w * .2} {y - h + 20} {x - w * .5} {y - h + 13}'
            f'C{x - w * .6} {y - h + 12} {x - w * .6} {y - h - 4} {x - w * .5} {y - h - 4}Z'
        ),
        (t[1], c[0], c[2]),
        (-0.5, -0.8),
        5,
        2,
    )
    return svg


def machine(room):
    cx = CX
    svg = disc(644, 415, 240, NIGHT[0], 12, opacity=0.6)
    svg += disc(
        cx,
        280,
        262,
        room.radial(cx, 280, 262, (0, GLIM[2], 0.8), (0.4, GLIM[1], 0.46), (0.75, EMBER[1], 0.14), (1, EMBER[1], 0)),
    )

    # yesterday's loaf does not want to go in
    lo = symmetric(f'M{cx} 34C{cx + 62} 34 {cx + 98} 66 {cx + 94} 122C{cx + 92} 140 {cx + 84} 150 {cx + 70} 152H{cx}', cx)
    overlay = ''
    for a, k in ((-52, 30), (-2, 18), (48, 30)):
        overlay += filled(
            f'M{cx + a - 12} {54 + k}C{cx + a - 8} {40 + k} {cx + a - 2} {28 + k} {cx + a + 10} {20 + k}'
            f'C{cx + a + 20} {30 + k} {cx + a + 6} {48 + k} {cx + a - 1} {60 + k}'
            f'C{cx + a - 6} {62 + k} {cx + a - 12} {60 + k} {cx + a - 12} {54 + k}Z',
            mix(PAPER[0], GLIM[0], 0.25),
        )
    lf = room.form(lo, CRUST, (0, 0.9), 13, 0, over=overlay)
    for s in (-1, 1):
        x = cx + s * 28
        lf += disc(x + s * 26, 126, 11, EMBER[1], 7, opacity=0.6)
        lf += disc(x, 104, 15.5, PAPER[2]) + disc(x + 3, 110, 7.6, NIGHT[1]) + disc(x + 5.6, 107, 2.6, PAPER[2])
        lf += stroked(f'M{x - s * 13} 80C{x - s * 6} 78 {x + s * 6} 82 {x + s * 12} 88', WOOD[0], 5.4)
    lf += stroked(f'M{cx - 9} 129C{cx - 4} 123 {cx + 4} 123 {cx + 9} 129', WOOD[0], 4.8)
    svg += group(lf, id='loaf', motion='bob', pivot=(cx, 150))

    # hopper
    hop = symmetric(f'M{cx} 146H{cx + 96}C{cx + 92} 178 {cx + 52} 184 {cx + 44} 206H{cx}', cx)
    svg += room.form(hop, BRASS, (0, 0.9), 15, 0) + room.form(rounded(cx - 116, 134, 232, 23, 11), BRASS, (0, -0.9), 8, 3)
    for s in (-1, 1):
        x = cx + s * 72
        h = parse(
            f'M{x - 17} 132C{x - 18} 121 {x - 9} 117 {x - 5} 120C{x - 3} 116 {x + 5} 116 {x + 7} 120'
            f'C{x + 11} 117 {x + 19} 121 {x + 18} 132C{x + 18} 145 {x + 10} 149 {x + 6} 146'
            f'C{x + 3} 149 {x - 3} 149 {x - 6} 146C{x - 10} 149 {x - 17} 145 {x - 17} 132Z'
        )
        svg += group(
            room.form(h, (CRUST[0], mix(CRUST[1], CRUST[2], 0.35), CRUST[2]), (0, -0.8), 5, 2.5),
            id='hand' + 'lr'[s > 0],
            motion='bob',
            pivot=(x, 134),
        )

    # crank, on a shaft that turns the upper stone
    px, py = cx + 138, 192
    svg += rect(cx + 60, py + 6, 90, 9, BRASS[0]) + rect(cx + 60, py + 6, 90, 4, BRASS[2])
    svg += room.form(f'M{px - 10} {py}H{px + 10}L{px + 13} 238H{px - 19}Z', WOOD, (-0.8, 0.2), 6, 2.5)
    svg += room.form(
        rounded(cx - 92, 199, 184, 18, 8),
        SLATE,
        (0, 0.9),
        7,
        2.5,
        over=''.join(rect(cx - 80 + i * 26, 199, 4, 20, SLATE[0], opacity=0.6) for i in range(7)),
    )
    svg += rect(cx - 86, 215, 172, 5, GLIM[2])
    svg += room.form(rounded(cx - 102, 219, 204, 18, 8), SLATE, (0, -0.9), 7, 0)

    # box
    bx = rounded(cx - 130, 246, 260, 158, [6, 6, 10, 10])
    svg += room.form(
        bx,
        BOX,
        (0, -0.9),
        14,
        0,
        over=''.join(rect(cx - 130 + i * 52, 240, 3, 170, BOX[0], opacity=0.55) for i in range(1, 5))
        + rect(cx - 130, 240, 15, 170, BRASS[1])
        + rect(cx - 118, 240, 3, 170, BRASS[0])
        + rect(cx + 115, 240, 15, 170, BRASS[1])
        + rect(cx + 115, 240, 3, 170, BRASS[0])
        + ''.join(disc(cx + s * 122.5, y, 3, BRASS[2]) for s in (-1, 1) for y in (268, 326, 384)),
    )
    svg += room.form(rounded(cx - 152, 233, 304, 22, 10), WOOD, (0, 0.9), 8, 3)
    svg += room.form(rounded(cx - 150, 396, 300, 20, 8), WOOD, (0, -0.9), 7, 3)

    # a drawer for a mouth
    svg += glow(room, cx, 338, 118, 0.85)
    svg += filled(rounded(cx - 86, 322, 172, 34, 12), mix(WOOD[0], NIGHT[0], 0.5))
    svg += group(crumbs(room, cx, 360, 156, 44), id='crumbs', motion='bob', pivot=(cx, 358))
    svg += room.form(rounded(cx - 94, 346, 188, 46, 12), LIGHTWOOD, (0, -0.9), 9, 3.5)
    svg += disc(cx, 371, 11, BRASS[0])
    svg += disc(cx, 369, 9, BRASS[2])

    # eyes that only look at the loaf
    for s in (-1, 1):
        x = cx + s * 62
        svg += disc(x, 287, 31, WOOD[0])
        svg += disc(x, 284, 28, BRASS[1])
        svg += filled(ring(x, 284, 28, 3.5), BRASS[2], hollow=True)
        svg += disc(x, 284, 20.5, PAPER[2])
        svg += group(
            disc(x - s * 5, 275, 10, NIGHT[1]) + disc(x - s * 5 + 3.5, 271, 3.2, PAPER[2]),
            id='eye' + 'lr'[s > 0],
            motion='swing',
            pivot=(x, 284),
        )
        svg += disc(x + s * 36, 322, 13, ROSE[1], 8, opacity=0.6)

    # crank
    svg += group(
        room.form(gear(px, py, 33, 11, 8, 0, 0), COPPER, (-0.7, 0.4), 7, 3)
        + stroked(f'M{px} {py}C{px + 26} {py - 6} {px + 32} {py - 30} {px + 32} {py - 78}', BRASS[0], 17)
        + stroked(f'M{px} {py - 1}C{px + 25} {py - 7} {px + 31} {py - 30} {px + 31} {py - 78}', BRASS[1], 10)
        + room.form(rounded(px + 8, py - 116, 48, 42, 17), EMBER, (-0.8, 0.3), 10, 4)
        + disc(px, py, 13, BRASS[0])
        + disc(px - 1, py - 1, 9, BRASS[2]),
        id='crank',
        motion='spin',
        pivot=(px, py),
    )

    # to take away
    svg += glow(room, 842, 350, 80, 0.55) + bag(room, 874, 410, 54, 44) + bag(room, 828, 416, 72, 64)
    svg += room.form(rotate(rounded(842, 300, 9, 44, 4.5), 24, 846, 340), WOOD, (-0.8, 0), 3, 1.5)
    svg += group(sparrow(room, 430, 415, 0.86), id='sparrow', motion='swing', pivot=(430, 415))
    svg += filled(rounded(456, 408, 8, 7, 2), GLIM[2])
    svg += filled(rounded(470, 412, 6, 5, 2), GLIM[1])
    room.add('machine', svg)


def witness(room, x, y, w, h, side=1, cuts=3):
    """A loaf that has seen it; looks at the mill."""
    svg = loaf(room, x, y, w, h, cuts=cuts)
    e = room.tint(PAPER[1], x, y)
    for k in (-1, 1):
        ex = x + k * w * 0.13
        svg += disc(ex, y - h * 0.42, w * 0.085, e) + disc(ex + side * w * 0.035, y - h * 0.38, w * 0.042, NIGHT[0])
    return svg


def build():
    room = Room('crumb_mill', lamp=(602, 300))
    wall = (mix(NIGHT[1], ROSE[0], 0.1), mix(NIGHT[2], WOOD[1], 0.3), DUSK[0])
    walls(room, wall, TOAST, 0.95, (640, 420))
    svg = ''

    # glazed tiles in the colour of flour
    svg += tile_wall(
        -4, WIDTH, (296, 321, 346), 48, 25, [mix(PAPER[0], wall[1], q) for q in (0.74, 0.8, 0.7, 0.78)], 1, 4, skip=(360, 844)
    )

    # the mouth of an oven that was walled up; it still sulks
    ax, ay, q = 602, 262, 236
    svg += filled(
        f'M{ax - q} 400V{ay}C{ax - q} {ay - 130} {ax - 130} {ay - q} {ax} {ay - q}'
        f'C{ax + 130} {ay - q} {ax + q} {ay - 130} {ax + q} {ay}V400Z',
        mix(wall[1], ROSE[0], 0.25),
    )
    sh = [mix(wall[1], ROSE[0], k) for k in (0.45, 0.62, 0.5, 0.7, 0.4)]
    for i in range(17):
        a = 180 + (i + 0.5) * 180 / 17
        x, y = ax + math.cos(math.radians(a)) * (q - 20), ay + math.sin(math.radians(a)) * (q - 20)
        svg += filled(
            rotate(polygon([(x - 19, y - 21), (x + 19, y - 21), (x + 16, y + 21), (x - 16, y + 21)], 5), a + 90, x, y),
            sh[(i * 3) % 5],
        )
    for s in (-1, 1):
        for i in range(4):
            svg += filled(rounded(ax + s * (q - 20) - 21, ay + 3 + i * 37, 42, 33, 5), sh[(i * 2 + s) % 5])
    inside = parse(
        f'M{ax - 192} 400V{ay}C{ax - 192} {ay - 106} {ax - 106} {ay - 192} {ax} {ay - 192}'
        f'C{ax + 106} {ay - 192} {ax + 192} {ay - 106} {ax + 192} {ay}V400Z'
    )
    svg += filled(inside, mix(wall[1], ROSE[0], 0.14))
    b1 = parse('M430 300C452 288 474 304 486 320C500 318 512 334 504 350C508 366 490 372 470 372H424V306Z')
    svg += room.clip(b1, brick_patch(b1, 44, 20, [mix(wall[1], ROSE[0], k) for k in (0.5, 0.62, 0.42)]))
    room.add('back', svg, room.wall_glow)
    hued_floor(room)

    # sparrows know when the mill runs
    box = (884, 82, 222, 170)
    shape = rounded(884, 82, 222, 170, [46, 46, 6, 6])
    sc = night(
        room,
        box,
        STREET,
        moon_at=(0.2, 0.3, 0.11),
        star_spots=((0.42, 0.14, 4.5), (0.56, 0.3, 2), (0.08, 0.5, 1.6), (0.7, 0.12, 1.8), (0.34, 0.46, 1.5), (0.9, 0.3, 2)),
        side=-1,
    )
    bt = (NIGHT[0], mix(NIGHT[1], NIGHT[2], 0.5), DUSK[1])
    room.add('back', window(room, shape, box, sc, WOOD, bars=(2, 0), frame_width=13, glass=False))
    bd = ''
    for i, (x, s, k) in enumerate(((912, 0.82, 1), (1046, 0.86, -1), (1084, 0.72, -1))):
        bd += group(sparrow(room, x, 254, s, k, bt, GLIM[2]), id=f'bird{i + 1}', motion='bob', pivot=(x, 254))
    room.add('back', skirting(room, WOOD), vignette(room, 0.6), moonbeam(room, box, -80, 0.12), beam(room))
    room.recede()
    decor = ladder(room) + bd
    decor += shelf(room, 96, 358, 142) + shelf(room, 96, 358, 250)
    decor += witness(room, 148, 143, 84, 52) + witness(room, 236, 143, 74, 60, cuts=2) + witness(room, 318, 143, 72, 46)
    decor += room.lit(rounded(112, 190, 46, 60, [6, 6, 8, 8]), PAPER, shade=7, light=2)
    decor += room.lit(rounded(106, 182, 58, 12, 5), WOOD, shade=4, light=2)
    decor += witness(room, 222, 251, 88, 50)
    decor += bowls(room, 312, 251, 58, (PAPER, TIDE, PAPER))
    room.add('decor', decor)
    machine(room)
    room.add('light', disc(602, 300, 330, room.radial(602, 300, 330, (0, GLIM[1], 0.2), (0.4, EMBER[1], 0.1), (1, EMBER[0], 0))))

    # a flour bin with its scoop, and a tower of tins
    front = front_shape(room, rotate(rounded(96, 284, 14, 90, 7), 24, 100, 340))
    front += front_shape(room, 'M-20 480V364H128L118 480Z')
    front += front_shape(room, rounded(-30, 350, 168, 20, 9))
    for i, (x, w) in enumerate(((1196, 116), (1190, 108), (1200, 100))):
        y = 470 - i * 40
        front += front_shape(
            room, polygon([(x - w / 2, y - 36), (x + w / 2, y - 36), (x + w * 0.42, y + 4), (x - w * 0.42, y + 4)], 6)
        )
        front += front_shape(room, rounded(x - w * 0.55, y - 42, w * 1.1, 10, 5))
    room.add('front', front)
    room.write()


if __name__ == '__main__':
    build()
