"""The room of the net loom."""

import math

from palette import BRASS, COPPER, DUSK, EMBER, GLIM, IRON, MOSS, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, group, rect, stroked
from places.kit.furniture import shelf
from places.kit.light import MOONGOLD, glow, moonbeam
from places.kit.outlines import circle, drop, gear, ring, rounded, star
from places.kit.outside import bay, window
from places.kit.paths import EVERYWHERE, parse, rotate, shift
from places.kit.room import Room
from places.kit.shell import beam, front_shape, hued_floor, ladder, skirting, vignette, walls
from places.kit.tackle import glass_float, netting, rope_coil


FISH = EMBER
YARN = TIDE


def glimdrop(room, x, y, h):
    svg = glow(room, x, y, h * 1.15, 0.75)
    svg += filled(drop(x, y, h), GLIM[1])
    svg += filled(shift(drop(x, y + h * 0.08, h * 0.56), -h * 0.05, 0), GLIM[2])
    return svg


def machine(room):
    cx = 620
    svg = disc(cx, 415, 196, NIGHT[0], 12, opacity=0.6)
    svg += disc(
        cx,
        170,
        236,
        room.radial(cx, 170, 236, (0, GLIM[2], 0.8), (0.35, GLIM[1], 0.45), (0.7, EMBER[1], 0.14), (1, EMBER[1], 0)),
    )

    # the moon is taken in over a pulley
    theta = 'M365 78L438 47'
    svg += stroked(theta, GLIM[1], 10, opacity=0.22) + stroked(theta, GLIM[2], 3.4) + stroked('M444 44L470 62', GLIM[2], 3.4)
    pu = room.form(gear(446, 46, 17, 12, 3, 0, 0), BRASS, (0.6, 0.7), 5, 2)
    pu += disc(446, 46, 9, BRASS[0])
    pu += disc(446, 41, 3, BRASS[2])
    svg += stroked('M446 18V44', IRON[1], 6) + group(pu, id='pulley', motion='spin', pivot=(446, 46)) + disc(446, 46, 4, IRON[1])

    # breast beam
    svg += room.form(rounded(448, 340, 344, 22, 11), WOOD, (0, -0.9), 8, 3)

    # warp of moonbeams
    w = ''
    for i in range(13):
        x = 512 + i * 18
        w += stroked(f'M{x} 84V262', GLIM[1], 11, opacity=0.3) + stroked(f'M{x} 84V262', GLIM[2] if i % 2 else PAPER[2], 4.6)
    svg += group(w, id='warp')
    hd = room.form(rounded(492, 124, 256, 16, 8), WOOD, (0, 0.9), 5, 2.5)
    for i in range(13):
        hd += disc(512 + i * 18, 132, 4.6, BRASS[2]) + disc(512 + i * 18, 132, 2, WOOD[0])
    svg += group(hd, id='heddle', motion='bob', pivot=(cx, 132))

    # the finished net runs over the beam; a few drops are already in it
    hem = (
        'M740 250V366C740 392 722 400 704 388C688 380 676 384 662 394C646 406 628 406 612 394C598 384 586 384 572 392'
        'C552 404 524 406 508 390C502 384 500 374 500 366V250'
    )
    nt = parse(hem + 'Z')
    svg += filled(
        nt,
        room.linear(0, 250, 0, 400, (0, mix(TIDE[1], GLIM[1], 0.2)), (0.4, TIDE[0]), (1, mix(TIDE[0], NIGHT[1], 0.5))),
        opacity=0.62,
    )
    svg += room.clip(nt, netting(500, 740, 250, 410, 34, TIDE[0], 8) + netting(499, 739, 248, 408, 34, TIDE[2], 4.4))
    svg += stroked(hem, TIDE[0], 11) + stroked(shift(hem, 0, -1.5), TIDE[2], 5.5)
    for i, (x, y, h) in enumerate(((560, 334, 30), (690, 326, 26), (628, 362, 34))):
        svg += group(glimdrop(room, x, y, h), id=f'catch{i + 1}', motion='bob', pivot=(x, y))
    for x, y, c in ((508, 392, EMBER), (572, 393, GLIM), (638, 404, ROSE), (704, 389, EMBER)):
        svg += room.form(circle(x, y, 10), c, (0.1, -0.9), 5, 2)

    # posts on skids
    for x in (456, 752):
        s = 1 if x < cx else -1
        svg += room.form(rounded(x, 52, 32, 352, 8), WOOD, (0.9 * s, -0.1), 10, 3)
        svg += room.form(
            f'M{x - 26} 415C{x - 28} 402 {x - 6} 400 {x - 2} 380H{x + 34}C{x + 38} 400 {x + 60} 402 {x + 58} 415Z',
            WOOD,
            (0.5 * s, -0.8),
            8,
            3,
        )

    # roller with its ratchet
    svg += room.form(rounded(436, 58, 368, 34, 17), BRASS, (0, 0.9), 10, 3)
    for x in (480, 748):
        svg += rect(x, 58, 12, 34, BRASS[0], opacity=0.7)
    svg += room.form(rounded(776, 98, 42, 40, 9), WOOD, (-0.6, -0.6), 7, 2.5)
    svg += group(
        room.form(gear(806, 118, 35, 11, 8, 0, 11), COPPER, (-0.8, 0.3), 7, 3, hollow=True),
        id='gear1',
        motion='spin',
        pivot=(806, 118),
    )
    svg += disc(806, 118, 6, BRASS[2])
    svg += group(
        room.form(gear(806, 68, 22, 8, 6, 10, 0), BRASS, (-0.8, 0.5), 5, 2.5) + disc(806, 68, 9, BRASS[0]),
        id='gear2',
        motion='spin',
        pivot=(806, 68),
    )
    svg += disc(806, 68, 4, BRASS[2])

    # the shuttle is a fish, and takes it seriously
    tail = parse(
        'M686 230C720 228 748 208 768 184C779 174 793 184 789 199C778 226 778 252 789 279C793 294 779 304 768 294'
        'C748 270 720 252 686 250Z'
    )
    tl = stroked('M742 222C752 216 760 210 768 202M746 240H772M742 258C752 264 760 270 768 278', FISH[0], 5)
    svg += group(room.form(tail, FISH, (-0.3, -0.8), 11, 4, over=tl), id='tail', motion='swing', pivot=(704, 240))
    f = room.form(
        'M548 204C560 158 622 150 666 166C650 178 646 196 652 214Z',
        FISH,
        (-0.2, -0.9),
        9,
        3.5,
        over=stroked('M586 200C588 184 594 174 602 166M616 200C616 186 620 176 628 168', FISH[0], 5),
    )
    body = parse(
        'M450 244C474 194 562 172 642 196C680 208 704 226 726 231C733 235 733 245 726 249C704 254 680 274 642 285'
        'C562 308 474 294 450 244Z'
    )
    overlay = filled(
        'M450 244C456 230 468 219 484 210C504 212 526 228 530 246C530 268 516 286 496 290C472 282 456 262 450 244Z',
        mix(FISH[1], FISH[2], 0.5),
    )
    overlay += stroked('M520 206C540 226 540 264 518 290', FISH[0], 6)
    for x, y in ((676, 226), (676, 254), (700, 240)):
        overlay += stroked(f'M{x + 4} {y - 11}C{x - 8} {y - 7} {x - 8} {y + 7} {x + 4} {y + 11}', FISH[0], 5)
    f += room.form(body, FISH, (-0.1, -0.95), 18, 5, over=overlay)

    # bobbin in its slot
    f += filled(rounded(556, 216, 100, 48, 24), mix(FISH[0], NIGHT[0], 0.55))

    # face
    f += disc(498, 230, 19, FISH[0])
    f += disc(497, 229, 16.5, PAPER[2])
    f += disc(490, 232, 8.5, NIGHT[1])
    f += disc(487, 228.5, 2.8, PAPER[2])
    f += room.clip(circle(497, 229, 17.5), filled('M470 205H520V222C504 217 488 218 470 227Z', FISH[1]))
    f += stroked('M479.5 224.5C490 218 504 217 514 222', FISH[0], 4)
    f += disc(508, 264, 12, ROSE[1], 8, opacity=0.7)
    f += stroked('M464 252C470 259 479 262 487 259', mix(FISH[0], NIGHT[1], 0.6), 5)
    svg += group(f, id='fish', motion='bob', pivot=(600, 240))
    yb = 'M574 224C590 218 624 218 640 224V256C624 262 590 262 574 256Z'
    b = room.form(
        yb,
        YARN,
        (0, -0.9),
        9,
        0,
        over=''.join(stroked(f'M{577 + i * 8.6} 262L{582 + i * 8.6} 218', YARN[2], 3, opacity=0.8) for i in range(8)),
    )
    b += room.form(rounded(564, 220, 12, 40, 5), BRASS, (0, -0.9), 6, 2)
    b += room.form(rounded(637, 220, 12, 40, 5), BRASS, (0, -0.9), 6, 2)
    svg += group(b, id='bobbin', motion='bob', pivot=(606, 240))

    # tonight's catch is weighed; the scale is generous
    x = 874
    c = (mix(PAPER[0], WOOD[2], 0.3), PAPER[0])
    k = glow(room, x, 252, 92, 0.7)
    k += stroked(f'M{x} 150V184', BRASS[0], 6) + filled(ring(x, 190, 9, 4.5), BRASS[1], hollow=True)
    d = drop(x, 250, 84)
    k += room.form(d, (GLIM[0], GLIM[1], GLIM[2]), (-0.5, -0.5), 9, 0) + filled(shift(drop(x, 262, 42), -4, 0), GLIM[2])
    bag = parse(
        f'M{x} 196C{x + 9} 216 {x + 34} 240 {x + 34} 264C{x + 34} 288 {x + 18} 302 {x} 302'
        f'C{x - 18} 302 {x - 34} 288 {x - 34} 264C{x - 34} 240 {x - 9} 216 {x} 196Z'
    )
    k += room.clip(
        bag,
        stroked(
            f'M{x} 196C{x - 14} 230 {x - 16} 270 {x - 6} 304M{x} 196C{x + 14} 230 {x + 16} 270 {x + 6} 304'
            f'M{x - 36} 250C{x - 16} 262 {x + 16} 262 {x + 36} 250M{x - 36} 276'
            f'C{x - 16} 290 {x + 16} 290 {x + 36} 276M{x - 24} 228C{x - 10} 236 {x + 10} 236 {x + 24} 228',
            TIDE[1],
            3.4,
        ),
    )
    k += stroked(bag, TIDE[1], 5)
    k += stroked(shift(bag, -0.8, -0.8), TIDE[2], 2.4)
    svg += group(k, id='scale', motion='swing', pivot=(x, 152))
    k = stroked(f'M{x} 20V104', c[0], 3.6)
    k += room.form(rounded(x - 8, 92, 16, 18, 5), BRASS, (-0.8, 0.3), 4, 0)
    k += room.form(circle(x, 132, 29), COPPER, (-0.7, 0.5), 8, 3)
    k += disc(x, 132, 21, PAPER[2])
    k += filled(
        f'M{x + 5} 115C{x + 14} 118 {x + 18} 126 {x + 17} 136L{x + 10} 134C{x + 11} 128 {x + 8} 124 {x + 3} 121Z', GLIM[1]
    )
    k += ''.join(
        stroked(
            f'M{x + 17 * math.sin(math.radians(t)):.1f} {132 - 17 * math.cos(math.radians(t)):.1f}'
            f'L{x + 13 * math.sin(math.radians(t)):.1f} {132 - 13 * math.cos(math.radians(t)):.1f}',
            NIGHT[1],
            2.6,
        )
        for t in (-120, -80, -40, 0)
    )
    k += stroked(f'M{x} 132L{x + 11} 127', NIGHT[1], 4) + disc(x, 132, 4, NIGHT[1])
    svg += k
    room.add('machine', svg)


def ancestor(room, x, y, w, h):
    """The shuttle's grandfather, who wove the first net."""
    svg = filled(circle(x + 5, y + 8, w / 2, h / 2), NIGHT[0], opacity=0.35)
    svg += room.lit(circle(x, y, w / 2, h / 2), BRASS, shade=7, light=3, gain=0.8)
    inside = circle(x, y, w / 2 - 11, h / 2 - 11)
    c = lambda q: room.tint(q, x, y)
    i = filled(inside, c(mix(ROSE[0], NIGHT[2], 0.35)))
    i += filled(
        f'M{x + 26} {y}C{x + 36} {y - 2} {x + 44} {y - 12} {x + 54} {y - 20}'
        f'C{x + 50} {y - 6} {x + 50} {y + 8} {x + 54} {y + 22}C{x + 44} {y + 14} {x + 36} {y + 4} {x + 26} {y + 4}Z',
        c(TIDE[1]),
    )
    i += filled(
        f'M{x - 48} {y + 4}C{x - 38} {y - 18} {x - 4} {y - 26} {x + 34} {y}'
        f'C{x + 30} {y + 6} {x + 26} {y + 8} {x + 22} {y + 10}C{x - 6} {y + 28} {x - 38} {y + 22} {x - 48} {y + 4}Z',
        c(TIDE[2]),
    )
    i += stroked(f'M{x - 10} {y - 17}C{x - 2} {y - 6} {x - 2} {y + 10} {x - 10} {y + 21}', c(TIDE[1]), 3.5)
    i += disc(x - 28, y - 2, 6.5, c(PAPER[1]))
    i += disc(x - 30, y - 1, 3.4, NIGHT[1])
    i += stroked(f'M{x - 38} {y - 8}C{x - 32} {y - 13} {x - 24} {y - 13} {x - 19} {y - 9}', c(PAPER[1]), 4)
    i += filled(
        f'M{x - 47} {y + 7}C{x - 38} {y + 6} {x - 30} {y + 8} {x - 22} {y + 11}'
        f'C{x - 20} {y + 20} {x - 26} {y + 32} {x - 38} {y + 34}C{x - 36} {y + 24} {x - 44} {y + 18} {x - 47} {y + 7}Z',
        c(PAPER[1]),
    )
    i += filled(f'M{x - 18} {y - 15}L{x - 14} {y - 34}H{x + 6}L{x + 8} {y - 16}Z', c(DUSK[1]))
    i += stroked(f'M{x - 26} {y - 12}C{x - 14} {y - 17} {x + 4} {y - 18} {x + 18} {y - 13}', c(DUSK[1]), 4.5)
    i += stroked(f'M{x - 17} {y - 20}L{x + 7} {y - 22}', c(GLIM[1]), 4, cap='butt')
    return svg + room.clip(inside, i + filled(EVERYWHERE + shift(inside, 0, 5), NIGHT[0], hollow=True, opacity=0.3))


def yarnball(room, x, y, r, tones):
    tinted = room.tones(tones, x, y)
    overlay = ''.join(
        stroked(
            rotate(
                f'M{x - r} {y + k * r}C{x - r * .4} {y + k * r + r * .3} {x + r * .4} {y + k * r + r * .3} {x + r} {y + k * r}',
                -28,
                x,
                y,
            ),
            tinted[0],
            r * 0.11,
        )
        for k in (-0.6, -0.2, 0.2)
    )
    return room.lit(circle(x, y, r), tones, shade=r * 0.35, light=2, over=overlay)


def build():
    room = Room('net_loom', lamp=(620, 190))
    wall = (mix(NIGHT[1], DUSK[0], 0.12), mix(NIGHT[2], DUSK[0], 0.42), DUSK[0])
    walls(room, wall, MOONGOLD)

    # ship's planks, bent a little, with nails
    svg = ''
    for i in range(9):
        y = 24 + i * 44
        k = (4 - i) * 3.4
        decor = parse(
            f'M0 {y}C400 {y + k} 840 {y + k} 1240 {y}V{y + 41}C840 {y + 41 + k * .8} 400 {y + 41 + k * .8} 0 {y + 41}Z'
        )
        svg += filled(decor, mix(wall[1], (NIGHT[0], DUSK[1])[i % 2], 0.13), opacity=0.6)
        svg += stroked(f'M0 {y + 43}C400 {y + 43 + k * .8} 840 {y + 43 + k * .8} 1240 {y + 43}', NIGHT[0], 3, opacity=0.35)
    room.add('back', svg, room.wall_glow)
    hued_floor(room)

    # stern window of a ship that no longer needs it
    box = (108, 64, 304, 190)
    shape = parse(
        'M136 254C126 200 116 150 110 96C108 76 118 66 136 64C220 58 300 58 384 64C402 66 412 76 410 96C404 150 394 200 384 254Z'
    )
    sc = bay(
        room,
        box,
        (0.795, 0.165, 23),
        0.64,
        -1,
        ((0.12, 0.18, 2), (0.22, 0.42, 1.6), (0.28, 0.14, 5), (0.5, 0.36, 2), (0.54, 0.14, 1.6), (0.86, 0.46, 1.8)),
        ((0.46, 0.08, 24, mix(NIGHT[1], NIGHT[2], 0.4)), (0.2, 0.24, 36, NIGHT[0], 1)),
    )
    tinted = room.tones(WOOD, 300, 160, 1.15)
    for a, b in ((211, 220), (309, 300)):
        sc += stroked(f'M{a} 50L{b} 260', tinted[0], 11, cap='butt')
        sc += stroked(f'M{a + 2} 50L{b + 2} 260', tinted[1], 6, cap='butt')
    room.add('back', window(room, shape, box, sc, WOOD, bars=(0, 0), frame_width=12, sill=False))
    room.add('back', skirting(room, WOOD), vignette(room, 0.55), moonbeam(room, box, opacity=0.13), beam(room))
    room.recede()
    decor = ladder(room)

    # carved sill
    decor += room.lit(
        'M140 280C150 306 190 302 214 296C232 292 246 300 260 314C274 300 288 292 306 296C330 302 370 306 380 280Z',
        WOOD,
        shade=7,
        light=0,
    )
    decor += filled(star(260, 292, 11, 0.4), room.tint(GLIM[1], 260, 290))
    decor += room.lit(rounded(108, 262, 304, 19, 8), WOOD, shade=7, light=3, gain=1.2)
    for x, y, q, c in ((1112, 116, 27, TIDE), (1072, 62, 17, MOSS)):
        decor += glass_float(room, x, y, q, c)
    decor += ancestor(room, 986, 124, 140, 110)
    decor += shelf(room, 914, 1070, 256)
    decor += yarnball(room, 944, 235, 21, ROSE)
    decor += yarnball(room, 986, 238, 18, GLIM)
    decor += yarnball(room, 966, 208, 17, TIDE)
    decor += room.lit(
        rounded(1022, 222, 30, 34, 5),
        EMBER,
        shade=6,
        light=2,
        over=''.join(stroked(f'M1018 {y}L1056 {y - 7}', room.tint(EMBER[0], 1030, 230), 3) for y in range(230, 262, 7)),
    )
    decor += room.lit(rounded(1015, 216, 44, 9, 4), WOOD, shade=3, light=2)
    decor += room.lit(rounded(1015, 249, 44, 8, 4), WOOD, shade=3, light=2)
    decor += rope_coil(room, 1104, 214, 27, 3)
    room.add('decor', decor)
    machine(room)
    room.add(
        'light', disc(620, 200, 360, room.radial(620, 200, 360, (0, GLIM[1], 0.18), (0.4, EMBER[1], 0.1), (1, EMBER[0], 0)))
    )

    # a lobster pot that has given up, and a bollard
    front = ''
    pot = parse('M-30 480V410C-30 356 6 330 58 330C110 330 146 356 146 410V480Z')
    for x, w in ((-14, 36), (40, 36), (94, 36)):
        pot = pot + rounded(x, 424, w, 60, 6)
    pot = (
        pot
        + parse('M-14 412C-14 376 4 354 24 348V412Z')
        + parse('M40 412V344C52 342 64 342 76 344V412Z')
        + parse('M92 412V348C112 354 130 376 130 412Z')
    )
    front += front_shape(room, pot, hollow=True) + front_shape(room, ring(58, 318, 19, 9), hollow=True)
    front += front_shape(room, 'M1156 480C1164 440 1164 400 1156 374H1230C1222 400 1222 440 1232 480Z')
    front += front_shape(room, rounded(1134, 348, 118, 28, 14))
    for y in (402, 420, 438):
        front += front_shape(room, rounded(1148, y, 90, 18, 9))
    room.add('front', front)
    room.write()


if __name__ == '__main__':
    build()
