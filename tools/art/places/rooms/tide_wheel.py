"""The room of the tide wheel."""

import math

from palette import BRASS, DUSK, EMBER, GLIM, MOSS, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, group, rect, stroked
from places.kit.light import SEAGOLD, glow, moonbeam
from places.kit.outlines import circle, curve, polygon, ring, rounded, star
from places.kit.outside import bay, window
from places.kit.paths import EVERYWHERE, flip, parse, rotate, scale, shift, symmetric
from places.kit.room import Room
from places.kit.shell import beam, front_shape, hued_floor, ladder, skirting, vignette, walls


PAIL = (mix(TIDE[0], NIGHT[0], 0.1), TIDE[1], TIDE[2])
HULL = (mix(ROSE[0], NIGHT[1], 0.3), mix(ROSE[0], ROSE[1], 0.5), mix(ROSE[1], ROSE[2], 0.5))
CX, CY, RADIUS = 606, 200, 125


def pail(room, a, crab=False):
    """A bucket at angle a on the rim, mouth towards where the wheel is going."""
    x, y = CX + math.cos(math.radians(a)) * (RADIUS + 2), CY + math.sin(math.radians(a)) * (RADIUS + 2)
    t = a - 180
    rt = lambda d: rotate(d, t, x, y)
    to = (CX - x) / RADIUS, (CY - y) / RADIUS
    svg = ''
    if crab:
        f = 0.8
        g = lambda d: rt(scale(parse(d), f, x, y - 12))
        arm = f'M{x + 20} {y - 22}C{x + 36} {y - 22} {x + 40} {y - 32} {x + 35} {y - 42}'
        svg += stroked(g(arm), EMBER[0], 8 * f) + stroked(g(flip(arm, x)), EMBER[0], 8 * f)
        for s in (1, -1):
            c = parse(
                f'M{x + 25} {y - 44}C{x + 15} {y - 58} {x + 24} {y - 73} {x + 37} {y - 73}L{x + 35} {y - 59}'
                f'L{x + 48} {y - 66}C{x + 53} {y - 54} {x + 48} {y - 37} {x + 35} {y - 36}'
                f'C{x + 30} {y - 36} {x + 27} {y - 39} {x + 25} {y - 44}Z'
            )
            svg += room.form(g(c if s > 0 else flip(c, x)), EMBER, to, 4, 2.2)
            svg += stroked(g(f'M{x + s * 9} {y - 24}L{x + s * 11} {y - 44}'), EMBER[1], 6 * f)
        svg += room.form(g(circle(x, y - 20, 26, 18)), EMBER, to, 6, 2.5)
        for s in (-1, 1):
            svg += filled(g(circle(x + s * 11, y - 46, 9)), PAPER[2])
            svg += filled(g(circle(x + s * 11 + 2.6, y - 47, 4.6)), NIGHT[1])
        svg += stroked(
            g(f'M{x - 7} {y - 26}C{x - 3} {y - 20} {x + 3} {y - 20} {x + 7} {y - 26}'), mix(EMBER[0], NIGHT[1], 0.6), 3
        )
    else:
        svg += disc(x, y, 42, room.radial(x, y, 42, (0, GLIM[2], 0.65), (0.45, GLIM[1], 0.35), (1, EMBER[1], 0)))
        svg += filled(rt(circle(x, y - 15, 21, 15)), GLIM[2]) + filled(rt(circle(x - 3, y - 19, 12, 7)), PAPER[2])
    b = rt(polygon([(x - 26, y - 14), (x + 26, y - 14), (x + 18, y + 22), (x - 18, y + 22)], 6))
    return svg + room.form(b, PAIL, to, 8, 3) + room.form(rt(rounded(x - 30, y - 18, 60, 11, 5.5)), BRASS, to, 4, 2.5)


def wheel(room):
    cx, cy, q = CX, CY, RADIUS
    svg = ''
    for i in range(8):
        a = math.radians(i * 45 + 22)
        c, s = math.cos(a), math.sin(a)
        svg += stroked(f'M{cx} {cy}L{cx + c * (q - 4)} {cy + s * (q - 4)}', WOOD[0], 13)
        svg += stroked(f'M{cx} {cy}L{cx + c * (q - 4)} {cy + s * (q - 4)}', mix(WOOD[1], WOOD[2], 0.4), 7)
    svg += filled(ring(cx, cy, q + 2, 19), WOOD[0], hollow=True)
    svg += filled(ring(cx, cy, q - 2, 12), WOOD[1], hollow=True)
    svg += filled(ring(cx, cy, q - 12, 3), WOOD[2], hollow=True)
    svg += filled(ring(cx, cy, 72, 13), WOOD[0], hollow=True) + filled(ring(cx, cy, 69, 7), WOOD[1], hollow=True)
    for i in range(8):
        a = math.radians(i * 45 - 0.5)
        svg += disc(cx + math.cos(a) * (q - 8), cy + math.sin(a) * (q - 8), 4, BRASS[2])
    for i in range(8):
        svg += pail(room, i * 45 + 22, crab=i == 4)
    return group(svg, id='wheel', motion='spin', pivot=(cx, cy))


def gull(room, x, y, s=1):
    """Waiting for the crab to come round again; looks left, x, y = feet."""
    w = (mix(PAPER[0], DUSK[1], 0.35), PAPER[1], PAPER[2])
    to = (-0.8, 0.2)
    svg = stroked(f'M{x - 4 * s} {y - 14 * s}V{y}M{x + 8 * s} {y - 14 * s}V{y}', GLIM[0], 3.4 * s)
    svg += filled(f'M{x + 26 * s} {y - 30 * s}L{x + 54 * s} {y - 22 * s}L{x + 30 * s} {y - 16 * s}Z', NIGHT[1])
    body = parse(
        f'M{x - 18 * s} {y - 62 * s}C{x - 8 * s} {y - 70 * s} {x + 6 * s} {y - 64 * s} {x + 7 * s} {y - 50 * s}'
        f'C{x + 20 * s} {y - 46 * s} {x + 32 * s} {y - 36 * s} {x + 40 * s} {y - 22 * s}'
        f'C{x + 26 * s} {y - 10 * s} {x - 2 * s} {y - 8 * s} {x - 14 * s} {y - 20 * s}'
        f'C{x - 24 * s} {y - 30 * s} {x - 16 * s} {y - 42 * s} {x - 20 * s} {y - 48 * s}'
        f'C{x - 23 * s} {y - 53 * s} {x - 22 * s} {y - 59 * s} {x - 18 * s} {y - 62 * s}Z'
    )
    svg += room.form(body, w, to, 6 * s, 2.5 * s)
    svg += filled(
        f'M{x + 2 * s} {y - 42 * s}C{x + 18 * s} {y - 44 * s} {x + 32 * s} {y - 32 * s} {x + 46 * s} {y - 20 * s}'
        f'C{x + 28 * s} {y - 16 * s} {x + 6 * s} {y - 20 * s} {x + 2 * s} {y - 42 * s}Z',
        DUSK[1],
    )
    svg += filled(
        f'M{x + 30 * s} {y - 33 * s}L{x + 46 * s} {y - 20 * s}'
        f'C{x + 36 * s} {y - 18 * s} {x + 30 * s} {y - 18 * s} {x + 24 * s} {y - 20 * s}Z',
        NIGHT[2],
    )
    svg += filled(
        f'M{x - 19 * s} {y - 57 * s}L{x - 38 * s} {y - 50 * s}'
        f'C{x - 38 * s} {y - 46 * s} {x - 34 * s} {y - 45 * s} {x - 32 * s} {y - 46 * s}L{x - 19 * s} {y - 48 * s}Z',
        GLIM[1],
    )
    svg += disc(x - 32 * s, y - 48 * s, 2.4 * s, EMBER[1])
    svg += disc(x - 9 * s, y - 56 * s, 3.4 * s, NIGHT[1])
    svg += stroked(f'M{x - 15 * s} {y - 62 * s}L{x - 4 * s} {y - 60 * s}', w[0], 3 * s)
    return svg


def machine(room):
    cx, cy = CX, CY
    svg = disc(636, 416, 252, NIGHT[0], 12, opacity=0.6)
    svg += disc(
        cx, cy, 236, room.radial(cx, cy, 236, (0, GLIM[2], 0.8), (0.35, GLIM[1], 0.45), (0.7, EMBER[1], 0.14), (1, EMBER[1], 0))
    )

    # ropes of the gutter
    svg += stroked('M752 20V124M828 20V146', mix(PAPER[0], WOOD[2], 0.35), 3.5)

    # legs, and the boat they stand in
    for s in (-1, 1):
        svg += room.form(
            parse(f'M{cx + s * 2} {cy}L{cx + s * 26} {cy}L{cx + s * 106} 372H{cx + s * 70}Z'),
            (mix(WOOD[0], NIGHT[0], 0.3), mix(WOOD[0], WOOD[1], 0.4), WOOD[1]),
            (-s * 0.9, 0),
            8,
            0,
        )
    svg += filled('M424 324C500 344 740 344 822 306V366H440Z', mix(TIDE[0], NIGHT[1], 0.35))
    svg += wheel(room)
    svg += room.form(circle(cx, cy, 31), BRASS, (0, -0.9), 8, 3.5)
    svg += filled(star(cx, cy, 20, 0.4), BRASS[0])
    svg += filled(star(cx, cy - 1.5, 17, 0.4), GLIM[2])

    # what the wheel pours goes down the gutter
    svg += stroked('M686 91C700 94 708 102 712 116', GLIM[1], 10) + stroked('M686 90C699 93 706 100 710 114', GLIM[2], 4)
    svg += stroked('M712 112C752 122 806 138 842 150', GLIM[2], 14)
    svg += room.form(
        parse('M706 108C746 124 800 140 850 152C856 164 848 176 838 174C796 168 746 152 712 138C698 132 696 112 706 108Z'),
        WOOD,
        (-0.2, -0.9),
        9,
        3,
    )
    for x, y in ((752, 126), (828, 147)):
        svg += filled(rotate(rounded(x - 5, y - 10, 10, 36, 4), 14, x, y), mix(PAPER[0], WOOD[2], 0.35))
    st = 'M844 156C856 164 858 184 858 208V300'
    svg += stroked(st, GLIM[1], 22, opacity=0.25) + stroked(st, GLIM[1], 9) + stroked(shift(st, -1.5, 0), GLIM[2], 3.6)
    svg += group(gull(room, 792, 134, 0.95), id='gull', motion='bob', pivot=(792, 134))

    # sea with a gold road on it
    wv = (
        'C436 308 458 306 476 318C494 330 512 330 530 318C548 306 566 306 584 318C602 330 620 330 638 318'
        'C656 306 674 306 692 318C710 330 728 328 746 316C764 304 794 302 826 310'
    )
    road = room.linear(440, 0, 790, 0, (0, TIDE[2]), (0.3, GLIM[1]), (0.5, GLIM[2]), (0.7, GLIM[1]), (1, TIDE[2]))
    g = room.form(
        parse('M422 326' + wv + 'V360H440Z'),
        TIDE,
        (0, 0),
        0,
        0,
        over=stroked(shift('M422 326' + wv, 0, 15), road, 4, opacity=0.75) + stroked('M422 326' + wv, road, 8),
    )
    svg += group(g, id='sea', motion='bob', pivot=(cx, 340))

    # an old boat keeps it together
    svg += room.form('M470 415L482 392H530L540 415Z', WOOD, (0.4, -0.8), 6, 0)
    svg += room.form('M704 415L714 392H762L774 415Z', WOOD, (-0.4, -0.8), 6, 0)
    hull = parse(
        'M402 322C400 314 408 310 416 314C496 346 744 348 824 300C834 294 844 298 842 308C836 352 808 392 778 406H474'
        'C444 394 414 366 402 322Z'
    )
    overlay = ''.join(stroked(f'M396 {y - 22}C496 {y + 14} 744 {y + 14} 856 {y - 28}', HULL[0], 5) for y in (354, 378))

    # a plank somebody else's boat did without
    overlay += room.form(
        'M512 357C560 363 606 365 650 364L652 386C606 388 556 386 508 379Z',
        (mix(MOSS[0], WOOD[0], 0.3), mix(MOSS[0], MOSS[1], 0.35), MOSS[1]),
        (0, -0.9),
        5,
        2,
    )
    overlay += ''.join(disc(x, y, 2.8, MOSS[0]) for x, y in ((520, 368), (642, 375)))
    svg += room.form(
        hull,
        HULL,
        (0, -0.9),
        14,
        0,
        over=overlay
        + filled('M394 306C494 346 744 348 856 290V306C744 364 494 362 394 324Z', PAPER[1])
        + filled('M394 320C494 360 744 362 856 302V309C744 369 494 367 394 327Z', PAPER[0]),
    )

    # demijohn
    bt = symmetric('M858 290H870V312C894 316 906 336 906 362C906 396 892 415 874 415H858', 858)
    svg += glow(room, 858, 362, 100, 0.75)
    svg += filled(bt, DUSK[2], opacity=0.5)
    svg += room.clip(
        bt,
        filled('M790 348C816 338 838 354 858 346C878 338 896 352 930 344V420H790Z', GLIM[1])
        + stroked('M790 348C816 338 838 354 858 346C878 338 896 352 930 344', GLIM[2], 5)
        + filled(EVERYWHERE + shift(bt, -8, -6), GLIM[0], hollow=True, opacity=0.55),
    )
    svg += stroked('M824 340C820 352 820 368 824 382', PAPER[2], 7, opacity=0.75)
    svg += room.form(rounded(838, 284, 40, 12, 6), PAPER, (0, 0.9), 4, 0)
    room.add('machine', svg)


def flags(room, x0, x1, y, sag, k):
    """Signal flags; they spell something rude, but nobody remembers the code."""
    svg = ''
    q = lambda t: (x0 + (x1 - x0) * t, y + 4 * sag * t * (1 - t))
    svg += stroked(curve([q(i / 10) for i in range(11)], False), room.tint(PAPER[0], (x0 + x1) / 2, y), 3.5)
    C = ((EMBER, PAPER), (TIDE, PAPER), (GLIM, DUSK), (ROSE, PAPER), (DUSK, GLIM), (PAPER, EMBER), (MOSS, PAPER))
    for i in range(k):
        (ax, ay), (bx, by) = q((i + 0.14) / k), q((i + 0.86) / k)
        w, h = bx - ax, 34
        d = polygon([(ax, ay), (bx, by), (bx - 1, by + h), (ax + 1, ay + h)], [1, 1, 5, 5])
        a, b = C[i % 7]
        c = room.tones(b, ax, ay)[1]
        mx, my = (ax + bx) / 2, (ay + by) / 2 + h / 2
        overlay = (
            rect(ax - 2, my - 5, w + 4, 10, c),
            disc(mx, my, 9, c),
            filled(f'M{ax - 2} {ay - 2}L{bx + 2} {by + h + 2}H{ax - 2}Z', c),
            rect(mx - 4.5, my - 30, 9, 60, c) + rect(ax - 4, my - 4.5, w + 8, 9, c),
            filled(star(mx, my, 14, 0.5), c),
            rect(mx - w * 0.2, my - 7, w * 0.4, 14, c),
            rect(mx, my - 30, w, 60, c),
        )[i % 7]
        svg += group(
            room.lit(d, a, shade=5, light=0, over=overlay),
            id=f'flag{i + 1}',
            motion='swing',
            pivot=((ax + bx) / 2, (ay + by) / 2),
        )
    return svg


def tideboard(room, x, y, w, h):
    """High water, low water, and the moon's excuse."""
    svg = filled(rounded(x - w / 2 + 5, y - h / 2 + 8, w, h, 10), NIGHT[0], opacity=0.35)
    svg += room.lit(rounded(x - w / 2, y - h / 2, w, h, 10), WOOD, shade=7, light=3)
    b = rounded(x - w / 2 + 10, y - h / 2 + 10, w - 20, h - 20, 6)
    c, g = room.tint(TIDE[2], x, y), room.tint(PAPER[1], x, y)
    a = y + h * 0.16
    k = (w - 20) / 4
    x0 = x - w / 2 + 10
    wave = f'M{x0 - 4} {a + 6}' + ''.join(
        (
            f'C{x0 + i * 2 * k + k * .45} {a - 24 + i * 9} {x0 + i * 2 * k + k * .7} {a - 24 + i * 9} {x0 + i * 2 * k + k} '
            f'{a}C{x0 + i * 2 * k + k * 1.3} {a + 22} {x0 + i * 2 * k + k * 1.6} {a + 22} {x0 + i * 2 * k + k * 2} {a + 4}'
        )
        for i in range(2)
    )
    i = filled(b, room.tint(mix(NIGHT[2], TIDE[0], 0.5), x, y))
    i += filled(wave + f'V{y + h}H{x0 - 6}Z', room.tint(mix(TIDE[0], TIDE[1], 0.5), x, y))
    i += stroked(wave, c, 5)
    bg = room.tint(mix(NIGHT[2], TIDE[0], 0.5), x, y)
    for j, dx in enumerate((0, 5, 9, 14)):
        mx, my = x0 + k * (j + 0.5), y - h * 0.25
        i += disc(mx, my, 11.5, g)
        i += disc(mx + dx, my - 1, 11.5, bg) if 0 < j < 3 else ''
        i += disc(mx, my, 8.5, bg) if j == 3 else ''
    return svg + room.clip(b, i + filled(EVERYWHERE + shift(b, 0, 4), NIGHT[0], hollow=True, opacity=0.4))


def build():
    room = Room('tide_wheel', lamp=(606, 200))
    wall = (mix(NIGHT[1], TIDE[0], 0.2), mix(NIGHT[2], TIDE[0], 0.28), DUSK[0])
    walls(room, wall, SEAGOLD)

    # painted boards below, with a wave for an upper edge
    svg = ''
    points = [(x, 268 + (9 if (x // 31) % 2 else -9)) for x in range(-62, 1340, 31)]
    top = curve(points, False, 1)
    svg += filled(top + [('L', [(1300, 400)]), ('L', [(-62, 400)]), ('Z', [])], mix(mix(TIDE[0], NIGHT[2], 0.5), NIGHT[1], 0.2))
    svg += stroked(top, mix(TIDE[1], NIGHT[2], 0.45), 6)
    for i in range(21):
        svg += rect(i * 62 - 14, 284, 3, 100, NIGHT[0], opacity=0.3)
    room.add('back', svg, room.wall_glow)

    # the water throws its light at the wall
    rp_ = ''
    for i, (x, y, w) in enumerate(
        (
            (330, 70, 120),
            (292, 112, 150),
            (348, 156, 104),
            (310, 204, 120),
            (760, 62, 110),
            (772, 214, 96),
            (800, 250, 84),
            (366, 246, 90),
        )
    ):
        rp_ += stroked(
            f'M{x} {y}C{x + w * .16} {y - 11} {x + w * .32} {y - 11} {x + w * .5} {y}'
            f'C{x + w * .68} {y + 11} {x + w * .84} {y + 11} {x + w} {y}',
            GLIM[2],
            5,
            opacity=0.15,
        )
    room.add('back', group(rp_, id='ripples', motion='bob', pivot=(606, 160)))
    hued_floor(room)

    # a stable door for the sea air: the upper half is open
    box = (908, 76, 176, 324)
    shape = symmetric('M996 76C1056 76 1084 108 1084 156V400H996', 996)
    sc = bay(
        room,
        (908, 76, 176, 200),
        (0.68, 0.3, 19),
        0.74,
        1,
        ((0.14, 0.3, 1.8), (0.3, 0.16, 4.6), (0.46, 0.42, 1.6), (0.2, 0.52, 1.5)),
        ((0.3, 0.1, 25, mix(NIGHT[1], NIGHT[2], 0.3), 1),),
    )
    room.add('back', window(room, shape, box, sc, WOOD, bars=(0, 0), frame_width=12, sill=False, glass=False))
    room.add('back', skirting(room, WOOD), vignette(room, 0.55), moonbeam(room, (908, 90, 176, 170), -70, 0.12), beam(room))
    room.recede()
    decor = ladder(room)
    dr = ''.join(room.lit(rounded(910 + i * 34.5, 270, 33, 134, 3), WOOD, shade=4, light=2, gain=1.1) for i in range(5))
    dr += room.lit(parse('M912 384L1058 286H1080V296L934 396H912Z'), WOOD, shade=5, light=2, gain=1.2)
    dr += room.lit(rounded(910, 286, 172, 14, 4), WOOD, shade=4, light=2, gain=1.2)
    dr += room.lit(rounded(910, 382, 172, 14, 4), WOOD, shade=4, light=2, gain=1.2)
    dr += room.lit(rounded(900, 258, 192, 16, 7), WOOD, shade=6, light=3, gain=1.3)
    decor += dr + flags(room, 84, 430, 34, 20, 7) + tideboard(room, 250, 178, 196, 128)
    room.add('decor', decor)
    machine(room)
    room.add(
        'light', disc(620, 200, 360, room.radial(620, 200, 360, (0, GLIM[1], 0.18), (0.4, EMBER[1], 0.1), (1, EMBER[0], 0)))
    )

    # a propeller and a crate
    front = ''
    for i in range(3):
        front += front_shape(
            room,
            rotate('M58 408C36 392 22 350 40 326C58 304 96 316 98 344C100 372 78 390 70 408Z', i * 120 - 16, 62, 412),
            at=(62, 400),
        )
    front += front_shape(room, circle(62, 412, 21))
    front += front_shape(room, rounded(1138, 394, 110, 90, 6))
    front += front_shape(room, rounded(1128, 382, 130, 18, 7))
    front += front_shape(room, 'M1160 382C1156 350 1168 336 1186 330V318H1202V330C1220 336 1232 350 1228 382Z')
    front += front_shape(room, ring(1194, 312, 12, 6), hollow=True)
    room.add('front', front)
    room.write()


if __name__ == '__main__':
    build()
