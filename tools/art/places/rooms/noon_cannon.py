"""The room of the noon cannon."""

import math

from palette import BRASS, COPPER, DUSK, EMBER, GLIM, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, group, stroked
from places.kit.furniture import shelf
from places.kit.light import AMBER, INDOORS, halo, haze, moonbeam
from places.kit.outlines import circle, drop, gear, ring, rounded
from places.kit.outside import STREET, night, window
from places.kit.paths import EVERYWHERE, num, parse, placer, rotate, shift
from places.kit.room import Room
from places.kit.shell import beam, front_shape, ladder, papered, skirting, tinged_floor, vignette, walls
from places.rooms import pendulum


SUN = (806, 112)
AX = (586, 262, -33)  # trunnion of the barrel, and how steeply it looks up
SILK = (ROSE[0], ROSE[1], ROSE[2])


def face(x, y, r, ink=None, cheek=EMBER[2]):
    ink = ink or mix(WOOD[0], EMBER[0], 0.25)
    w = r * 0.1
    svg = ''
    for k in (-1, 1):
        a = x + k * r * 0.36
        svg += stroked(
            f'M{a - r * .15} {y - r * .1}C{a - r * .1} {y + r * .03} {a + r * .1} {y + r * .03} {a + r * .15} {y - r * .1}',
            ink,
            w,
        )
        svg += disc(x + k * r * 0.6, y + r * 0.2, r * 0.15, cheek, r * 0.1, opacity=0.75)
    svg += stroked(
        f'M{x - r * .2} {y + r * .28}C{x - r * .1} {y + r * .42} {x + r * .1} {y + r * .42} {x + r * .2} {y + r * .28}', ink, w
    )
    return svg


def helix(x0, y0, x1, y1, k, w, t=9):
    """A coil spring between two points: far strands dark, near ones bright."""
    l = math.dist((x0, y0), (x1, y1))
    ux, uy = (x1 - x0) / l, (y1 - y0) / l
    px, py = -uy, ux
    pt = lambda s, v: (x0 + ux * l * s + px * w * v, y0 + uy * l * s + py * w * v)
    far, near = '', ''
    for i in range(k):
        a, b, c = pt(i / k, 1), pt((i + 0.5) / k, -1), pt((i + 1) / k, 1)
        far += stroked(f'M{num(a[0])} {num(a[1])}L{num(b[0])} {num(b[1])}', BRASS[0], t)
        near += stroked(f'M{num(b[0])} {num(b[1])}L{num(c[0])} {num(c[1])}', BRASS[1], t)
        near += stroked(f'M{num(b[0] - 1)} {num(b[1] - 2)}L{num(c[0] - 1)} {num(c[1] - 2)}', BRASS[2], t * 0.35)
    return far + near


def brolly(room, x, y):
    """An umbrella for days when light comes down; upside down, (x, y) = its tip."""
    svg = halo(room, x, y - 84, 100, 0.6)
    svg += filled(
        f'M{x - 82} {y - 94}C{x - 60} {y - 112} {x + 60} {y - 112} {x + 82} {y - 94}L{x + 60} {y - 60}H{x - 60}Z',
        mix(SILK[0], NIGHT[1], 0.3),
    )
    svg += disc(x, y - 86, 70, GLIM[1], 14) + stroked(f'M{x - 46} {y - 90}H{x - 12}', GLIM[2], 3.5)
    hd = f'M{x + 6} {y - 82}V{y - 152}C{x + 6} {y - 180} {x + 40} {y - 180} {x + 40} {y - 152}'
    svg += disc(x + 6, y - 83, 9, GLIM[0], 3) + stroked(hd, WOOD[0], 10) + stroked(shift(hd, -1.5, -1), WOOD[2], 4.5)
    ribs = (-82, -52, -19, 19, 52, 82)
    top = (-94, -80, -76, -76, -80, -94)
    d = f'M{x - 82} {y - 94}'
    for i in range(5):
        a, b = ribs[i], ribs[i + 1]
        d += (
            f'C{x + a * .8 + b * .2} {y + (top[i] + top[i + 1]) / 2 + 7} {x + a * .2 + b * .8} '
            f'{y + (top[i] + top[i + 1]) / 2 + 7} {x + b} {y + top[i + 1]}'
        )
    d += f'C{x + 80} {y - 44} {x + 40} {y - 12} {x} {y - 12}C{x - 40} {y - 12} {x - 80} {y - 44} {x - 82} {y - 94}Z'
    st = ''
    for i in (1, 3):
        a, b = ribs[i], ribs[i + 1]
        st += filled(
            f'M{x + a} {y - 98}C{x + a * 1.0} {y - 56} {x + a * .5} {y - 22} {x} {y - 11}'
            f'C{x + b * .5} {y - 22} {x + b * 1.0} {y - 56} {x + b} {y - 98}Z',
            PAPER[1],
        )
    cn = parse(d)
    svg += room.form(
        cn,
        SILK,
        (-0.2, -0.9),
        9,
        0,
        over=st + filled(EVERYWHERE + shift(cn, 0, -9), mix(ROSE[0], NIGHT[1], 0.2), hollow=True, opacity=0.4),
    )
    for a, t in zip(ribs, top):
        svg += disc(x + a, y + t, 4, BRASS[2])
    return svg + room.form(rounded(x - 5, y - 16, 10, 18, 4), BRASS, (0, -0.9), 3, 0)


def sleeping_sun(room, x, y, r):
    """Noons of the next days, each in its cup; (x, y) = foot of the cup."""
    svg = room.lit(
        gear(x, y - r * 1.55, r * 1.4, 10, r * 0.4, 0, 0, 0.46),
        (GLIM[0], mix(GLIM[0], GLIM[1], 0.4), GLIM[1]),
        shade=3,
        light=1.5,
        gain=1.1,
    )
    tinted = room.tones(GLIM, x, y - r * 1.5, 1.1)
    svg += disc(x, y - r * 1.55, r * 0.96, mix(tinted[1], tinted[2], 0.35))
    svg += face(x, y - r * 1.5, r, mix(tinted[0], NIGHT[0], 0.35), room.tint(EMBER[1], x, y))
    svg += room.lit(
        f'M{x - r * .9} {y - r * 1.05}C{x - r * .9} {y - r * .3} {x - r * .3} {y - r * .36} {x - r * .24} {y - r * .22}'
        f'L{x - r * .5} {y}H{x + r * .5}L{x + r * .24} {y - r * .22}'
        f'C{x + r * .3} {y - r * .36} {x + r * .9} {y - r * .3} {x + r * .9} {y - r * 1.05}Z',
        PAPER,
        shade=r * 0.3,
        light=2,
    )
    return svg


def sunhat(room, x, y, r, band, a=0):
    """Straw hat on a hook, seen from above its brim."""
    st = (mix(GLIM[0], WOOD[0], 0.35), mix(GLIM[1], PAPER[0], 0.5), PAPER[1])
    tinted = room.tones(st, x, y)
    svg = filled(circle(x + 4, y + 8, r, r * 0.96), NIGHT[0], opacity=0.35)
    svg += room.lit(circle(x, y, r, r * 0.96), st, shade=r * 0.16, light=2.5)
    svg += filled(ring(x, y, r * 0.8, 2), tinted[0], hollow=True, opacity=0.45)
    svg += disc(x, y, r * 0.56, room.tones(band, x, y)[1], r * 0.54)
    svg += room.lit(circle(x, y - 1, r * 0.46, r * 0.44), st, shade=r * 0.14, light=2)
    return svg


def machine(room):
    sx, sy = SUN
    q = placer(*AX[:2], 1, 1, AX[2])
    pt = lambda a, b: q(f'M{a} {b}L{a} {b}')[0][1][0]
    svg = disc(640, 416, 222, NIGHT[0], 12, opacity=0.6)

    # noon
    svg += room.clip(
        INDOORS,
        disc(
            sx,
            sy,
            260,
            room.radial(sx, sy, 260, (0, GLIM[2], 0.85), (0.3, GLIM[1], 0.5), (0.65, EMBER[1], 0.16), (1, EMBER[1], 0)),
        ),
    )
    svg += room.form(q(rounded(96, -40, 30, 80, 10)), BRASS, (0, 0), 0, 0)
    x0, y0 = pt(112, 0)
    svg += helix(x0, y0, sx - 30, sy + 24, 7, 19, 9)
    svg += group(filled(gear(sx, sy, 78, 12, 22, 0, 0, 0.44), GLIM[1]), id='rays', motion='spin', pivot=(sx, sy))
    svg += disc(sx, sy, 52, room.radial(sx - 4, sy + 4, 54, (0, PAPER[2]), (0.5, GLIM[2]), (1, mix(GLIM[1], GLIM[2], 0.4))))
    svg += face(sx, sy, 52)

    # barrel
    to = room.towards_lamp(560, 260)
    tu = q('M-92 -60C-138 -60 -150 -32 -150 0C-150 32 -138 60 -92 60L108 44V-44Z')
    svg += room.form(q(circle(-160, 0, 17)), COPPER, to, 7, 3)
    svg += room.form(tu, BRASS, to, 26, 5)
    svg += room.form(q(rounded(92, -56, 32, 112, 13)), BRASS, to, 14, 4)
    svg += room.form(q(rounded(-52, -62, 19, 124, 8)), EMBER, to, 16, 3)
    svg += room.form(q(rounded(40, -54, 14, 108, 6)), COPPER, to, 12, 3)

    # carriage
    svg += room.form(
        'M440 398C452 340 520 318 560 306C600 296 640 292 664 306C704 324 748 372 760 398C764 408 758 412 750 412H450'
        'C442 412 438 406 440 398Z',
        WOOD,
        (0.4, -0.9),
        13,
        4,
    )
    svg += room.form(
        'M502 388C506 358 530 332 570 325C592 322 604 330 600 346C596 364 584 378 568 388Z',
        (WOOD[0], mix(WOOD[0], NIGHT[0], 0.25), WOOD[0]),
        (0, 0.9),
        0,
        0,
    )
    for x, y, s in ((482, 384, 31),):
        w = room.form(circle(x, y, s), (WOOD[0], mix(WOOD[1], WOOD[2], 0.4), WOOD[2]), (0.5, -0.8), 8, 3)
        w += disc(x, y, 11, BRASS[0])
        w += disc(x, y - 1, 8.5, BRASS[1])
        w += ''.join(
            stroked(
                f'M{x + math.cos(math.radians(a)) * 15} {y + math.sin(math.radians(a)) * 15}'
                f'L{x + math.cos(math.radians(a)) * 24} {y + math.sin(math.radians(a)) * 24}',
                WOOD[0],
                4,
            )
            for a in range(0, 360, 60)
        )
        svg += group(w, id='wheel', motion='spin', pivot=(x, y))

    # the clock that gives the order
    cx, cy, s = 650, 345, 70
    svg += room.form(circle(cx, cy, s), EMBER, (0.4, -0.9), 11, 4.5)
    svg += disc(cx, cy, s - 13, PAPER[0])
    svg += disc(cx, cy + 2, s - 16, PAPER[1])
    for i in range(12):
        a = math.radians(i * 30)
        svg += stroked(
            f'M{cx + math.sin(a) * 47} {cy - math.cos(a) * 47}'
            f'L{cx + math.sin(a) * (39 if i % 3 else 34)} {cy - math.cos(a) * (39 if i % 3 else 34)}',
            NIGHT[1],
            4 if i % 3 else 6,
        )
    svg += group(
        filled(rotate(pendulum.hand_path(cx, cy, 27, 9), -2.5, cx, cy), NIGHT[1]), id='hand-hour', motion='spin', pivot=(cx, cy)
    )
    svg += group(
        filled(rotate(pendulum.hand_path(cx, cy, 36, 8), -30, cx, cy), EMBER[0]), id='hand-minute', motion='spin', pivot=(cx, cy)
    )
    svg += disc(cx, cy, 6, BRASS[0])

    # what noon drips
    svg += group(filled(drop(sx + 8, 214, 20), GLIM[2]), id='drop', motion='bob', pivot=(sx + 8, 200)) + brolly(room, 822, 415)
    room.add('machine', svg)


def build():
    room = Room('noon_cannon', lamp=(790, 130), reach=620)
    wall = (mix(NIGHT[1], TIDE[0], 0.2), mix(NIGHT[2], TIDE[1], 0.35), DUSK[0])
    walls(room, wall, AMBER, 0.85, (420, 340))
    papered(room, wall, cloud, TIDE[2])
    room.add('back', room.wall_glow)
    tinged_floor(room)
    sx, sy = SUN
    bm = ''
    for a in range(15, 375, 30):
        p, q = (
            f'{num(sx + math.cos(math.radians(a + k)) * 340)} {num(sy + math.sin(math.radians(a + k)) * 340)}' for k in (-6, 6)
        )
        bm += filled(f'M{sx} {sy}L{p}L{q}Z', room.radial(sx, sy, 340, (0, GLIM[2], 0.5), (0.5, GLIM[1], 0.2), (1, GLIM[1], 0)))
    room.add('back', room.clip(parse('M0 19H1240V400H0Z'), group(bm, id='sunbeams', motion='spin', pivot=SUN)))

    # a window like a rising sun
    x, y, q = 240, 218, 124
    shape = parse(
        f'M{x - q} {y}C{x - q} {y - q * .5523} {x - q * .5523} {y - q} {x} {y - q}'
        f'C{x + q * .5523} {y - q} {x + q} {y - q * .5523} {x + q} {y}Z'
    )
    box = (x - q, y - q, q * 2, q)
    sc = night(
        room,
        box,
        [(a, b, c * 0.8, d * 0.8, *e) for a, b, c, d, *e in STREET],
        moon_at=(0.5, 0.32, 0.075),
        star_spots=((0.34, 0.4, 4.5), (0.64, 0.3, 2), (0.4, 0.2, 1.6), (0.7, 0.42, 1.6)),
        side=1,
    )
    tinted = room.tones(WOOD, x, y - 50, 1.15)
    for a in (36, 72, 108, 144):
        c, s = math.cos(math.radians(a)), math.sin(math.radians(a))
        sc += stroked(f'M{x + c * 40} {y - s * 40}L{x + c * q} {y - s * q}', tinted[0], 9, cap='butt')
        sc += stroked(f'M{x + c * 40 - 1} {y - s * 40 - 1}L{x + c * q - 1} {y - s * q - 1}', tinted[1], 5, cap='butt')
    sc += disc(x, y, 46, tinted[0])
    sc += disc(x, y, 42, tinted[1])
    sc += disc(x, y, 32, tinted[0])
    sc += disc(x, y + 2, 30, room.tint(GLIM[0], x, y))
    room.add('back', window(room, shape, box, sc, WOOD, bars=(0, 0), frame_width=13))
    room.add('back', skirting(room, WOOD), vignette(room), moonbeam(room, (150, 110, 180, 110), 70, 0.12), beam(room))
    room.recede()
    decor = ladder(room)
    decor += shelf(room, 112, 368, 322)
    for i, x in enumerate((154, 240, 326)):
        decor += sleeping_sun(room, x, 323, 20)
    decor += room.lit(rounded(896, 58, 222, 14, 6), WOOD, shade=5, light=2.5)
    for x, y, q, c in ((934, 104, 40, ROSE), (1076, 118, 46, TIDE)):
        decor += sunhat(room, x, y, q, c)
    room.add('decor', decor)
    machine(room)
    room.add('light', haze(room, SUN[0], SUN[1], 320))

    # a keg of morning, a rammer, and a deck chair for whoever brought a hat
    front = front_shape(room, rotate(rounded(58, 268, 9, 180, 4), 7, 62, 440))
    front += front_shape(room, rotate(rounded(46, 262, 33, 46, 12), 7, 62, 440))
    front += front_shape(room, 'M4 480C-10 448 -10 412 4 378H100C114 412 114 448 100 480Z')
    front += front_shape(room, rounded(-6, 398, 116, 9, 4))
    front += front_shape(room, rounded(-10, 440, 124, 9, 4))
    front += front_shape(room, rounded(-2, 368, 108, 14, 6))
    front += front_shape(room, rotate(rounded(1186, 318, 11, 170, 5), 34, 1192, 400))
    front += front_shape(room, rotate(rounded(1186, 356, 11, 140, 5), -40, 1192, 420))
    front += front_shape(room, 'M1244 336C1224 392 1196 424 1148 416L1142 426C1200 440 1236 402 1256 342Z')
    room.add('front', front)
    room.write()


def cloud(x, y):
    return parse(
        f'M{x - 22} {y + 8}C{x - 30} {y + 8} {x - 30} {y - 4} {x - 20} {y - 4}'
        f'C{x - 18} {y - 16} {x} {y - 18} {x + 4} {y - 8}C{x + 14} {y - 14} {x + 22} {y - 6} {x + 20} {y}'
        f'C{x + 28} {y + 1} {x + 26} {y + 8} {x + 20} {y + 8}Z'
    )


if __name__ == '__main__':
    build()
