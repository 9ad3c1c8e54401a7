"""The room of the spring winder."""

import math

from palette import BRASS, DUSK, EMBER, GLIM, IRON, MOSS, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, group, rect, stroked
from places.kit.furniture import shelf
from places.kit.light import COPPERY, halo, haze, hot, moonbeam
from places.kit.outlines import circle, curve, drop, rounded, spiral, star
from places.kit.outside import STREET, night, window
from places.kit.paths import num, parse, placer, reverse, rotate, shift, symmetric
from places.kit.room import Room
from places.kit.shell import DARK, beam, front_shape, ladder, papered, skirting, tinged_floor, vignette, walls


SNAIL = (mix(TIDE[0], NIGHT[1], 0.15), TIDE[1], mix(TIDE[2], GLIM[2], 0.3))
SX, SY, SQ = 564, 208, 136


def windkey(x, y, s=1, k=0):
    """Wind-up key seen from the front, a bow with two loops on a stem; (x, y) = end of the stem -> outline, holes."""
    P_ = lambda a, b: f'{num(x + a * s)} {num(y + b * s)}'
    if k == 0:  # butterfly
        o = symmetric(
            f'M{P_(0, -76)}C{P_(8, -98)} {P_(34, -104)} {P_(50, -94)}C{P_(68, -82)} {P_(66, -50)} {P_(46, -43)}'
            f'C{P_(32, -38)} {P_(20, -44)} {P_(11, -40)}L{P_(11, 0)}H{num(x)}',
            x,
        )
        h = [circle(x + q * 34 * s, y - 70 * s, 14 * s, 13 * s) for q in (-1, 1)]
    elif k == 1:  # trefoil
        o = symmetric(
            f'M{P_(0, -108)}C{P_(20, -108)} {P_(28, -92)} {P_(20, -78)}C{P_(40, -84)} {P_(52, -70)} {P_(46, -56)}'
            f'C{P_(40, -40)} {P_(22, -40)} {P_(9, -48)}L{P_(9, 0)}H{num(x)}',
            x,
        )
        h = [circle(x, y - 90 * s, 8 * s)] + [circle(x + q * 27 * s, y - 60 * s, 8 * s) for q in (-1, 1)]
    elif k == 2:  # one ring
        o = symmetric(f'M{P_(0, -104)}C{P_(44, -104)} {P_(46, -46)} {P_(10, -44)}L{P_(10, 0)}H{num(x)}', x)
        h = [circle(x, y - 74 * s, 15 * s, 14 * s)]
    else:  # a cross piece
        o = symmetric(
            f'M{P_(0, -86)}H{num(x + 36 * s)}C{P_(50, -86)} {P_(50, -58)} {P_(36, -58)}H{num(x + 10 * s)}V{num(y)}H{num(x)}', x
        )
        h = []
    return o, h


def lettuce(room, x, y, s=1):
    """Hangs from (x, y)."""

    def leaf(a, w, h, tones, seed):
        points = [(x, y)]
        m = 7
        for k in (1, -1):
            q = []
            for i in range(1, m):
                t = i / m
                ww = math.sin(math.pi * min(1, t * 0.62 + 0.12)) * w * (1.0 if (i + seed) % 2 else 0.84)
                q.append((x + k * ww, y + h * t))
            points = points + (q + [(x + w * 0.1, y + h * 1.02)] if k > 0 else list(reversed(q)))
        d = rotate(curve(points, True, 0.62), a, x, y)
        rib = rotate(f'M{x} {y + 4}C{x + 3} {y + h * .3} {x - 2} {y + h * .5} {x} {y + h * .78}', a, x, y)
        return room.form(
            d,
            tones,
            (-0.8, 0.2),
            8 * s,
            2.5,
            over=stroked(rib, tones[2], 5 * s)
            + stroked(
                rotate(
                    f'M{x} {y + h * .36}L{x + w * .5} {y + h * .24}M{x} {y + h * .5}L{x - w * .5} {y + h * .4}'
                    f'M{x} {y + h * .66}L{x + w * .5} {y + h * .56}',
                    a,
                    x,
                    y,
                ),
                tones[2],
                3 * s,
            ),
        )

    o = leaf(24, 26 * s, 74 * s, (MOSS[0], mix(MOSS[0], MOSS[1], 0.45), MOSS[1]), 0) + leaf(
        -24, 26 * s, 74 * s, (MOSS[0], mix(MOSS[0], MOSS[1], 0.45), MOSS[1]), 1
    )
    return o + leaf(0, 32 * s, 84 * s, MOSS, 0)


def machine(room):
    svg = disc(636, 417, 226, NIGHT[0], 12, opacity=0.6)
    svg += halo(room, SX, SY, 226, 0.75)

    # tray for the trail
    svg += halo(room, 434, 398, 52, 0.55)
    svg += room.form('M398 402H470C470 412 462 417 452 417H416C406 417 398 412 398 402Z', BRASS, (0.6, -0.7), 6, 0)
    svg += disc(434, 402, 36, BRASS[2], 5.5)
    svg += disc(434, 402.5, 32, GLIM[1], 4)
    svg += stroked('M416 401.5H436', GLIM[2], 2.5)

    # the belt it walks on
    for x in (494, 782):
        svg += room.form(f'M{x - 12} 388H{x + 12}L{x + 22} 417H{x - 22}Z', BRASS, (0, -0.8), 6, 2)
    svg += filled(rounded(446, 364, 388, 44, 22), mix(WOOD[0], NIGHT[0], 0.25))
    svg += filled(rounded(454, 372, 372, 28, 14), mix(NIGHT[0], WOOD[0], 0.3))
    for i in range(6):
        x = 468 + i * 68.8
        g = room.form(circle(x, 386, 16), IRON, (0, -0.9), 7, 2.5)
        g += disc(x, 386, 6.5, BRASS[1])
        g += rect(x - 1.8, 371.5, 3.6, 8, IRON[0], 1.8)
        svg += group(g, id=f'roller{i + 1}', motion='spin', pivot=(x, 386))
    svg += filled('M468 364H812C820 364 827 368 830 372H450C453 368 460 364 468 364Z', mix(WOOD[1], WOOD[2], 0.25))
    for i, (x0, x1, y1) in enumerate(((726, 708, 98), (772, 786, 90))):
        st = stroked(f'M{x0} 176C{x0} 136 {x1} 130 {x1} {y1 + 10}', SNAIL[0], 15)
        st += stroked(f'M{x0 - 1.5} 176C{x0 - 1.5} 136 {x1 - 1.5} 130 {x1 - 1.5} {y1 + 10}', SNAIL[1], 10)
        e = halo(room, x1, y1, 46, 0.7)
        e += disc(x1, y1, 23, hot(room, x1 + 4, y1, 23))
        e += disc(x1 + 9, y1 + 5, 9, NIGHT[1])
        e += disc(x1 + 12, y1 + 1.5, 3, PAPER[2])
        svg += group(st + e, id='eye' + 'lr'[i], motion='swing', pivot=(x0, 172))

    # foot, neck, head
    body = parse(
        'M484 366C486 348 514 338 548 336L676 332C700 330 712 312 712 286C712 256 700 228 706 196'
        'C712 162 740 146 776 148C812 150 834 174 828 202C824 222 806 226 801 248C796 280 808 308 806 334'
        'C804 356 792 366 768 366Z'
    )
    band = parse('M690 186C730 162 790 158 850 172V194C790 182 736 186 690 210Z')
    bs = filled(band, ROSE[1])
    bs += filled(shift('M690 205C736 181 790 177 850 189V194C790 182 736 186 690 210Z', 0, 0), ROSE[0])
    bs += stroked('M690 197C732 173 792 171 850 182', PAPER[1], 4.5)
    svg += room.form(body, SNAIL, (-0.95, 0.1), 17, 4, over=bs)

    # the trail: it is made of glim
    svg += filled(
        'M776 361H474C452 361 440 374 441 392C441 402 449 403 450 394C451 380 460 369 474 369H776C784 369 784 361 776 361Z',
        GLIM[1],
    )
    svg += stroked('M770 363.5H474C460 363.5 450 369.5 446 378', GLIM[2], 2.6)
    svg += group(filled(drop(445, 396, 13), GLIM[2]), id='drop', motion='bob', pivot=(445, 392))

    # face
    svg += stroked('M788 214C794 222 808 222 816 213', NIGHT[1], 5) + disc(772, 218, 12, ROSE[1], 8, opacity=0.65)

    # shell
    svg += room.form(circle(SX, SY, SQ), BRASS, (-0.1, -0.9), 12, 4.5)
    svg += disc(SX, SY, SQ - 18, BRASS[0])
    svg += disc(SX, SY, SQ - 22, room.radial(SX, SY, SQ - 22, (0, EMBER[1]), (0.6, EMBER[0]), (1, mix(EMBER[0], WOOD[0], 0.7))))
    sp = spiral(SX, SY, 16, 105, 4.1, 40)
    s = stroked(sp, mix(GLIM[0], EMBER[0], 0.35), 16)
    s += stroked(
        shift(sp, 0, -1),
        room.radial(SX, SY, 108, (0, PAPER[2]), (0.35, GLIM[2]), (0.75, GLIM[1]), (1, mix(GLIM[0], GLIM[1], 0.5))),
        10,
    )
    e = parse(sp)[-1][1][-1]
    s += disc(e[0], e[1], 11, BRASS[0]) + disc(e[0] - 0.5, e[1] - 1.5, 8.5, BRASS[2])
    svg += group(s, id='spring', motion='spin', pivot=(SX, SY))
    for i in range(10):
        a = math.radians(i * 36 + 18)
        svg += disc(SX + math.cos(a) * (SQ - 9.5), SY + math.sin(a) * (SQ - 9.5), 4, BRASS[0])

    # key
    o, h = windkey(SX, SY, 1.14)
    k = room.form(o, EMBER, (0, -0.9), 8, 3.5) + ''.join(filled(q, mix(EMBER[0], WOOD[0], 0.5)) for q in h)
    k += room.form(circle(SX, SY, 21), EMBER, (0, -0.9), 6, 3) + disc(SX, SY, 7.5, EMBER[0])
    svg += group(k, id='key', motion='spin', pivot=(SX, SY))

    # what keeps it going
    rod = 'M659 118C676 44 768 10 874 44'
    svg += stroked(rod, WOOD[0], 9)
    svg += stroked(shift(rod, 0, -1.2), WOOD[2], 4.5)
    svg += room.form(rotate(rounded(637, 109, 42, 24, 8), 48, 658, 121), IRON, (-0.5, 0.7), 6, 2.5)
    svg += group(
        stroked('M874 44V116', PAPER[1], 3) + lettuce(room, 874, 114, 0.92), id='lettuce', motion='swing', pivot=(874, 44)
    )
    svg += disc(874, 44, 6, BRASS[1])
    room.add('machine', svg)


def hangkey(room, x, y, s, tones, k, l=1.0, gain=1.1):
    """A key on a hook at (x, y); l = length of its stem."""
    top = (104, 108, 104, 86)[k] * s
    o, h = windkey(x, y + top + 4, s, k)
    by = y + top + 4
    tinted = room.tones(tones, x, y + 40, gain)
    q = room.lit(rounded(x - 7 * s, by - 20 * s, 14 * s, 20 * s + 34 * s * l, 5 * s), tones, shade=5 * s, light=2, gain=gain)
    q += room.lit(rounded(x - 2 * s, by + 12 * s * l, 17 * s, 8 * s, 2), tones, shade=3, light=0, gain=gain)
    q += room.lit(o, tones, shade=7 * s, light=2.5, gain=gain) + ''.join(filled(b, mix(tinted[0], NIGHT[0], 0.45)) for b in h)
    return q


def tin_mouse(room, x, y, s=1):
    d = parse(
        f'M{x - 36 * s} {y}C{x - 40 * s} {y - 30 * s} {x - 8 * s} {y - 46 * s} {x + 12 * s} {y - 32 * s}'
        f'C{x + 26 * s} {y - 22 * s} {x + 38 * s} {y - 8 * s} {x + 42 * s} {y - 4 * s}'
        f'C{x + 42 * s} {y} {x + 38 * s} {y} {x + 34 * s} {y}Z'
    )
    tinted = room.tones(DUSK, x, y)
    svg = stroked(
        f'M{x - 34 * s} {y - 5 * s}C{x - 54 * s} {y - 6 * s} {x - 46 * s} {y - 30 * s} {x - 62 * s} {y - 30 * s}',
        tinted[1],
        4 * s,
    )
    k, h = windkey(x - 14 * s, y - 34 * s, 0.3 * s, 0)
    svg += room.lit(k, BRASS, shade=2, light=1.5)
    svg += room.lit(d, (DUSK[0], mix(DUSK[1], DUSK[2], 0.4), DUSK[2]), shade=9 * s, light=2.5)
    svg += room.lit(circle(x + 8 * s, y - 30 * s, 11 * s), ROSE, shade=4, light=2)
    svg += disc(x + 25 * s, y - 15 * s, 3.4 * s, NIGHT[0])
    svg += room.lit(circle(x + 42 * s, y - 5 * s, 4 * s), ROSE, shade=0, light=0)
    return svg


def jack(room, x, y, s=1):
    """Jack in the box, out."""
    q = placer(x, y, s)
    h = ''
    for i in range(5):
        h += room.lit(q(rotate(rounded(-13, -58 - i * 8, 26, 6, 3), -8, 0, -56 - i * 8)), BRASS, shade=2, light=1)
    h += room.lit(
        q('M-18 -108C-22 -132 -30 -138 -34 -130C-32 -150 -8 -152 0 -136C8 -152 32 -150 34 -130C30 -138 22 -132 18 -108Z'),
        EMBER,
        shade=6 * s,
        light=2,
    )
    for k in (-1, 1):
        h += room.lit(q(circle(k * 34, -127, 5)), GLIM, shade=2, light=0)
    h += room.lit(q(circle(0, -108, 19)), PAPER, shade=6 * s, light=2)
    h += stroked(q('M-10 -110C-8 -107 -5 -107 -3 -110M3 -110C5 -107 8 -107 10 -110'), NIGHT[1], 2.4)
    h += disc(x, y - 104 * s, 3.4 * s, room.tint(EMBER[1], x, y))
    svg = group(h, id='jack', motion='bob', pivot=(x, y - 50 * s))
    svg += room.lit(q(rotate(rounded(24, -92, 8, 46, 3), 14, 26, -48)), ROSE, shade=3, light=1.5)
    svg += room.lit(
        q(rounded(-30, -54, 60, 54, 5)),
        ROSE,
        shade=7 * s,
        light=2.5,
        over=filled(star(x, y - 27 * s, 16 * s, 0.4), room.tones(GLIM, x, y)[1]),
    )
    return svg


def build():
    room = Room('spring_winder', lamp=(SX + 20, SY))
    wall = (mix(NIGHT[1], EMBER[0], 0.1), mix(NIGHT[2], EMBER[0], 0.2), DUSK[0])
    walls(room, wall, COPPERY)
    papered(room, wall, lambda x, y: spiral_mark(x, y))
    room.add('back', room.wall_glow)
    tinged_floor(room)

    # the window is the keyhole of a lock that somebody once meant to build
    x, y, q = 246, 136, 68
    shape = symmetric(
        f'M{x} {y - q}C{x + q * .56} {y - q} {x + q} {y - q * .56} {x + q} {y}'
        f'C{x + q} {y + q * .42} {x + q * .8} {y + q * .7} {x + q * .5} {y + q * .9}L{x + 62} 290'
        f'C{x + 64} 298 {x + 60} 302 {x + 54} 302H{x}',
        x,
    )
    box = (x - q - 6, y - q, q * 2 + 12, 302 - y + q)
    plate = symmetric(
        f'M{x} 40C{x + 20} 40 {x + 20} 52 {x + 44} 48C{x + 84} 44 {x + 106} 70 {x + 104} 112'
        f'C{x + 102} 150 {x + 84} 170 {x + 88} 210C{x + 92} 240 {x + 100} 262 {x + 98} 296'
        f'C{x + 96} 322 {x + 80} 330 {x + 54} 328H{x}',
        x,
    )
    tinted = room.tones(BRASS, x, 180, 0.8)
    room.add(
        'back',
        filled(shift(plate, -5, 9), NIGHT[0], opacity=0.35),
        room.form(plate, (mix(tinted[0], NIGHT[1], 0.3), tinted[0], tinted[1]), room.towards_lamp(x, 180), 7, 3),
    )
    sc = night(
        room,
        box,
        STREET,
        moon_at=(0.52, 0.2, 0.16),
        star_spots=((0.2, 0.3, 2), (0.3, 0.12, 4.5), (0.8, 0.42, 1.6), (0.36, 0.46, 1.6)),
        side=1,
    )
    room.add('back', window(room, shape, box, sc, BRASS, bars=(0, 0), frame_width=7, sill=False))
    for a, b in ((-82, 98), (82, 98), (-76, 296), (76, 296)):
        room.add(
            'back',
            disc(x + a, b, 7, mix(tinted[0], NIGHT[1], 0.45)),
            disc(x + a, b - 1, 5.5, tinted[1]),
            stroked(f'M{x + a - 3.5} {b + 2}L{x + a + 3.5} {b - 4}', mix(tinted[0], NIGHT[1], 0.3), 2),
        )
    room.add('back', skirting(room, WOOD), vignette(room), moonbeam(room, (180, 80, 130, 220), 70, 0.13), beam(room))
    room.recede()
    decor = ladder(room)
    decor += room.lit(rounded(890, 60, 230, 17, 6), WOOD, shade=6, light=2.5)
    for i, (kx, s, tri, k, l) in enumerate(((922, 0.64, TIDE, 0, 1.5), (974, 0.5, EMBER, 2, 1.0), (1020, 0.56, BRASS, 1, 1.5))):
        decor += group(hangkey(room, kx, 77, s, tri, k, l), id=f'key{i + 1}', motion='swing', pivot=(kx, 77))
        decor += room.lit(circle(kx, 76, 5), IRON, shade=2, light=1.5)

    # the fourth key is out at the moment
    o, h = windkey(1086, 150, 0.56, 0)
    decor += stroked(o, room.tint(mix(PAPER[0], DUSK[2], 0.4), 1084, 120), 3, opacity=0.5)
    decor += room.lit(circle(1086, 76, 5), IRON, shade=2, light=1.5)
    decor += shelf(room, 890, 1120, 284)
    decor += tin_mouse(room, 946, 285, 0.9) + jack(room, 1082, 285, 0.74)
    room.add('decor', decor)
    machine(room)
    room.add('light', haze(room, SX, SY, 320))

    # springs that did not fit anywhere
    front = front_spring(room, 58, 350, 486, 112, 4, 15) + front_spring(room, 152, 412, 484, 56, 3.5, 9)
    o, h = windkey(1196, 440, 1.3, 0)
    front += front_shape(room, rotate(o + h[0] + h[1], 10, 1196, 430), hollow=True)
    front += front_shape(room, rounded(1128, 414, 130, 60, 8))
    room.add('front', front)
    room.write()


def front_spring(room, x, y0, y1, w, k, t):
    """A big spring standing in the dark, as a line that winds down."""
    st = (y1 - y0) / k
    m = 14
    d = curve(
        [
            (x + math.cos(math.radians(i * 360 / m)) * w / 2, y0 + st * i / m + math.sin(math.radians(i * 360 / m)) * w * 0.13)
            for i in range(-m // 2, int(k * m) + 1)
        ],
        False,
    )
    rim = mix(mix(NIGHT[2], DUSK[0], 0.4), EMBER[0], 0.35)
    return stroked(shift(d, 1.4, -1.8), rim, t) + stroked(d, DARK, t)


def spiral_mark(x, y):
    """Small spiral as an outline, for the wallpaper."""
    a = parse(spiral(x, y, 2, 17, 2.1))
    b = parse(spiral(x, y, 1, 12, 2.1))
    return a + [('L', reverse(b)[0][1])] + reverse(b)[1:] + [('Z', [])]


if __name__ == '__main__':
    build()
