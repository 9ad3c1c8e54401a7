"""The room of the gear garden."""

import math

from palette import BRASS, CLAY, COPPER, CREAM, DUSK, EMBER, GLIM, GOLD, IRON, MOSS, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.clockwork import mesh, wheel
from places.kit.elements import disc, filled, group, stroked
from places.kit.furniture import shelf
from places.kit.light import MOSSY, halo, haze, moonbeam
from places.kit.outlines import circle, drop, gear, ring, rounded
from places.kit.outside import STREET, night, window
from places.kit.paths import parse, placer, rotate, shift
from places.kit.room import Room
from places.kit.shell import beam, front_shape, ladder, papered, skirting, tinged_floor, vignette, walls


CX, CY, MOD = 620, 134, 5.8
STEM = (mix(MOSS[0], NIGHT[1], 0.2), MOSS[1], MOSS[2])
LEAF = MOSS


def leaf(room, x, y, l, a, tones=LEAF, f=1, to=None):
    """A leaf growing from (x, y) in direction a."""
    q = placer(x, y, l / 100, 1, a)
    d = q(f'M0 0C16 {-30 * f} 62 {-38 * f} 100 {-8 * f}C78 {16 * f} 26 {22 * f} 0 0Z')
    return room.form(
        d,
        tones,
        to or room.towards_lamp(x, y),
        l * 0.09,
        2.5,
        over=stroked(q(f'M4 0C30 {-8 * f} 60 {-12 * f} 86 {-8 * f}'), tones[0], l * 0.04),
    )


def stem(d, w):
    svg = stroked(d, STEM[0], w)
    svg += stroked(shift(d, -1.5, 0), STEM[1], w * 0.66)
    svg += stroked(shift(d, -w * 0.2, 0), STEM[2], w * 0.14, opacity=0.7)
    return svg


def bloom(room, x, y, teeth, a0, tones, core, lit=False, module=MOD, petals=True):
    """A flower that is a gear; its teeth are its petals."""
    q = module * teeth
    to = (0, -0.8) if lit else room.towards_lamp(x, y)
    svg = room.form(wheel(x, y, teeth, module, a0, 0, 0.54), tones, to, 6 if lit else 7, 3.5)
    if teeth > 7:
        for i in range(teeth):
            a = math.radians(a0 + i * 360 / teeth)
            svg += stroked(
                f'M{x + math.cos(a) * q * .62} {y + math.sin(a) * q * .62}'
                f'L{x + math.cos(a) * q * .84} {y + math.sin(a) * q * .84}',
                tones[0],
                q * 0.07,
                opacity=0.75,
            )
    svg += disc(x, y, q * 0.54, tones[0]) + disc(x, y - 1, q * 0.49, core[0])
    if lit:
        svg += disc(x, y, q * 0.45, room.radial(x, y, q * 0.45, (0, PAPER[2]), (0.45, GLIM[2]), (1, GLIM[1])))
    else:
        svg += room.form(circle(x, y, q * 0.4), core, to, q * 0.1, 2)
    return svg


def oilcan(room, x, y, s, a, tones):
    """It is watered with oil; (x, y) = middle of its foot."""
    q = placer(x, y, s, 1, a)
    to = (0.8, 0.5)
    svg = stroked(q('M-22 -26C-58 -30 -54 -74 -12 -62'), tones[0], 8 * s)
    svg += stroked(q('M-22 -27C-55 -32 -52 -72 -12 -63'), tones[1], 4.5 * s)
    svg += filled(q('M-7 -56C-8 -96 8 -120 44 -118V-111C18 -112 8 -92 8 -56Z'), BRASS[1])
    svg += filled(q('M-7 -56C-8 -96 8 -120 44 -118V-115.5C12 -116 -1 -92 -2 -56Z'), BRASS[2])
    svg += room.form(
        q('M-34 0C-38 -2 -38 -12 -34 -14C-32 -36 -12 -42 -10 -58H10C12 -42 32 -36 34 -14C38 -12 38 -2 34 0Z'),
        tones,
        to,
        9 * s,
        3,
    )
    return svg + room.form(q(rounded(-14, -64, 28, 11, 5)), BRASS, to, 4 * s, 2)


def cog(x, y, r, a0=0):
    """A ripe one."""
    svg = filled(gear(x, y, r, 8, r * 0.3, a0), GLIM[1])
    svg += filled(gear(x - r * 0.06, y - r * 0.1, r * 0.86, 8, r * 0.28, a0), mix(GLIM[1], GLIM[2], 0.6))
    svg += disc(x, y, r * 0.34, GLIM[0])
    return svg


def caterpillar(room, x, y, s=1):
    """A length of chain that has found the lettuce of its life; head on the left, (x, y) = under the head."""
    points = [(22, -12), (42, -22), (64, -25), (86, -18), (104, -8)]
    svg = ''
    for i in range(4, 0, -1):
        (x0, y0), (x1, y1) = points[i - 1], points[i]
        mx, my = x + (x0 + x1) / 2 * s, y + (y0 + y1) / 2 * s
        a = math.degrees(math.atan2(y1 - y0, x1 - x0))
        d = rotate(
            parse(
                f'M{mx - 18 * s} {my}C{mx - 18 * s} {my - 13 * s} {mx - 6 * s} {my - 11 * s} {mx} {my - 7 * s}'
                f'C{mx + 6 * s} {my - 11 * s} {mx + 18 * s} {my - 13 * s} {mx + 18 * s} {my}'
                f'C{mx + 18 * s} {my + 13 * s} {mx + 6 * s} {my + 11 * s} {mx} {my + 7 * s}'
                f'C{mx - 6 * s} {my + 11 * s} {mx - 18 * s} {my + 13 * s} {mx - 18 * s} {my}Z'
            ),
            a,
            mx,
            my,
        )
        svg += room.form(d, (IRON, (DUSK[0], DUSK[1], DUSK[2]))[i % 2], (0, -0.9), 5 * s, 2)
    for i in range(1, 5):
        svg += disc(x + points[i][0] * s, y + points[i][1] * s, 4.6 * s, BRASS[1])
    svg += stroked(
        f'M{x - 2 * s} {y - 26 * s}C{x - 6 * s} {y - 38 * s} {x - 14 * s} {y - 40 * s} {x - 16 * s} {y - 38 * s}'
        f'M{x + 10 * s} {y - 26 * s}C{x + 10 * s} {y - 38 * s} {x + 16 * s} {y - 42 * s} {x + 20 * s} {y - 40 * s}',
        IRON[0],
        3 * s,
    )
    svg += disc(x - 16 * s, y - 38 * s, 3.6 * s, EMBER[1])
    svg += disc(x + 20 * s, y - 40 * s, 3.6 * s, EMBER[1])
    svg += room.form(circle(x + 4 * s, y - 16 * s, 17 * s), EMBER, (0, -0.9), 6 * s, 2.5)
    for k in (-5, 7):
        svg += disc(x + k * s, y - 19 * s, 5.2 * s, PAPER[2]) + disc(x + (k - 1.8) * s, y - 19.5 * s, 2.7 * s, NIGHT[0])
    svg += stroked(
        f'M{x - 4 * s} {y - 8.5 * s}C{x - 1 * s} {y - 5.5 * s} {x + 4 * s} {y - 5.5 * s} {x + 7 * s} {y - 8.5 * s}',
        NIGHT[1],
        2.6 * s,
    )
    return svg


def machine(room):
    svg = disc(CX + 20, 416, 204, NIGHT[0], 12, opacity=0.6)
    svg += halo(room, CX, CY, 230, 0.75)
    g1 = (CX, CY, 14, 90)
    x2, y2, a2 = mesh(*g1, 9, 154, MOD)
    x3, y3, a3 = mesh(*g1, 8, 30, MOD)
    x4, y4, a4 = mesh(x2, y2, 9, a2, 6, 118, MOD)
    x5, y5, a5 = mesh(x3, y3, 8, a3, 6, -38, MOD)

    # stems
    svg += stem(f'M{x5 - 60} 330C{x5 - 14} 290 {x5 + 10} 220 {x5} {y5}', 11)
    svg += leaf(room, x5 - 4, 238, 56, -24)
    svg += stem(f'M{x4 + 82} 330C{x4 + 80} 300 {x4 + 50} 276 {x4} {y4}', 12)
    svg += stem(f'M588 330C584 270 520 262 {x2} {y2}', 16) + stem(f'M652 330C656 276 724 262 {x3} {y3}', 15)
    svg += leaf(room, 566, 272, 66, 196, f=-1) + leaf(room, 688, 268, 62, -20)
    svg += stem(f'M{CX} 330C{CX - 8} 280 {CX + 8} 230 {CX} {CY}', 20)
    svg += leaf(room, CX - 2, 290, 92, 214, f=-1) + leaf(room, CX + 4, 262, 84, -36)
    V = (mix(DUSK[0], DUSK[1], 0.4), mix(DUSK[1], DUSK[2], 0.5), mix(DUSK[2], PAPER[1], 0.4))

    def fl(i, x, y, t, a, tones, core, k, lit=False):
        return group(
            bloom(room, x, y, t, a, tones, core, lit),
            id=f'flower{i}',
            motion='spin',
            pivot=(x, y),
            data_ratio=f'{k * 14 / t:.2f}',
        )

    svg += fl(5, x5, y5, 6, a5, CREAM, GOLD, 1) + fl(2, x2, y2, 9, a2, ROSE, (ROSE[1], ROSE[2], PAPER[2]), -1)
    svg += fl(3, x3, y3, 8, a3, COPPER, (EMBER[1], EMBER[2], PAPER[2]), -1) + fl(1, CX, CY, 14, 90, BRASS, GOLD, 1, True)

    # the trough
    tr = parse('M474 326H766L742 402C740 411 734 415 726 415H514C506 415 500 411 498 402Z')
    svg += room.form(
        tr,
        CLAY,
        (0, -0.3),
        0,
        0,
        over=''.join(
            filled(gear(490 + i * 65, 415, 27, 8, 7, 22), mix(CLAY[0], CLAY[1], 0.45)) + disc(490 + i * 65, 415, 9, CLAY[1])
            for i in (0, 1, 3, 4)
        )
        + filled('M460 320H780V346H460Z', CLAY[0], opacity=0.8),
    )
    svg += room.form(rounded(456, 306, 328, 30, 11), CLAY, (0, -0.9), 9, 4)

    # how much glim is in the soil
    gx, gy = CX, 374
    svg += room.form(circle(gx, gy, 31), BRASS, (0, -0.9), 6, 3) + disc(gx, gy, 23, mix(WOOD[0], NIGHT[0], 0.4))
    svg += room.clip(
        circle(gx, gy, 23),
        filled(
            f'M{gx - 26} {gy - 2}C{gx - 14} {gy - 8} {gx - 6} {gy + 4} {gx + 6} {gy - 2}'
            f'C{gx + 14} {gy - 6} {gx + 20} {gy} {gx + 26} {gy - 3}V{gy + 30}H{gx - 26}Z',
            GLIM[1],
        )
        + disc(gx - 9, gy + 10, 3, GLIM[2])
        + disc(gx + 6, gy + 13, 4, GLIM[2])
        + disc(gx + 10, gy + 5, 2.2, GLIM[2]),
    )
    svg += filled(
        f'M{gx - 17} {gy - 3}C{gx - 16} {gy - 12} {gx - 9} {gy - 17} {gx - 3} {gy - 18}'
        f'C{gx - 9} {gy - 12} {gx - 12} {gy - 7} {gx - 12} {gy - 1}Z',
        PAPER[2],
        opacity=0.6,
    )

    # one that leans over the edge
    svg += fl(4, x4, y4, 6, a4, V, GOLD, 1)
    svg += group(caterpillar(room, 676, 306, 0.95), id='caterpillar', motion='bob', pivot=(724, 306))

    # the can, on its chain
    c = stroked('M452 20V92', BRASS[1], 2.6)
    c += ''.join(disc(452, yy, 3.2, BRASS[0], 2.3) for yy in range(26, 88, 8))
    c += oilcan(room, 416, 126, 0.84, 50, TIDE)
    svg += group(c, id='oil-can', motion='swing', pivot=(452, 22))
    svg += group(filled(drop(514, 114, 16), GLIM[1]), id='oil', motion='bob', pivot=(514, 100))

    # harvest
    bx = 836
    svg += halo(room, bx, 372, 78, 0.6) + group(cog(bx + 2, 316, 13, 10), id='ripe', motion='bob', pivot=(bx, 316))
    for a, b, q, k in ((-24, 370, 21, 5), (24, 371, 20, 20), (0, 362, 23, 0), (-12, 378, 18, 12), (16, 380, 18, 30)):
        svg += cog(bx + a, b, q, k)
    bk = parse(
        f'M{bx - 46} 374H{bx + 46}C{bx + 46} 394 {bx + 40} 408 {bx + 34} 415H{bx - 34}'
        f'C{bx - 40} 408 {bx - 46} 394 {bx - 46} 374Z'
    )
    wv = ''.join(stroked(f'M{bx - 50} {y}H{bx + 50}', WOOD[0], 3, opacity=0.7) for y in (388, 400)) + ''.join(
        stroked(f'M{bx + k * 17} 374L{bx + k * 14} 416', WOOD[0], 3, opacity=0.5) for k in range(-2, 3)
    )
    svg += room.form(bk, (WOOD[0], mix(WOOD[1], WOOD[2], 0.5), mix(WOOD[2], GLIM[2], 0.4)), (-0.8, -0.3), 8, 0, over=wv)
    svg += room.form(rounded(bx - 51, 369, 102, 11, 5), (WOOD[0], WOOD[2], mix(WOOD[2], GLIM[2], 0.5)), (-0.3, -0.8), 4, 2)
    room.add('machine', svg)


def seedling(room, x, y, w, tones, kind=0, gain=1):
    """Pot with something coming up; (x, y) = foot."""
    h = w * 0.8
    svg = ''
    g = room.tones(STEM, x, y - h, gain)
    if kind == 0:
        svg += stroked(f'M{x} {y - h}C{x - 2} {y - h - 14} {x + 3} {y - h - 20} {x} {y - h - 30}', g[1], 4.5)
        svg += room.lit(gear(x, y - h - 36, w * 0.36, 7, w * 0.11, 5), tones, shade=4, light=2, gain=gain)
        svg += disc(x, y - h - 36, w * 0.12, room.tint(GLIM[0], x, y, gain))
    elif kind == 1:
        for a, l in ((-130, 30), (-50, 32), (-90, 24)):
            svg += leaf(room, x, y - h + 3, l, a, room.tones(LEAF, x, y - h, gain), -1 if a < -90 else 1)
    else:
        for k in (-1, 0, 1):
            svg += stroked(
                f'M{x + k * 4} {y - h}C{x + k * 6} {y - h - 12} {x + k * 10} {y - h - 16} {x + k * 13} '
                f'{y - h - 20 - (k == 0) * 10}',
                g[1],
                4,
            )
            svg += room.lit(circle(x + k * 13, y - h - 23 - (k == 0) * 10, 6), tones, shade=3, light=1.5, gain=gain)
    svg += room.lit(
        f'M{x - w * .42} {y - h * .8}H{x + w * .42}L{x + w * .3} {y}H{x - w * .3}Z', CLAY, shade=w * 0.18, light=2, gain=gain
    )
    return svg + room.lit(rounded(x - w / 2, y - h, w, h * 0.32, 4), CLAY, shade=4, light=2, gain=gain)


def build():
    room = Room('gear_garden', lamp=(CX, CY + 20))
    wall = (mix(NIGHT[1], MOSS[0], 0.12), mix(NIGHT[2], mix(MOSS[0], TIDE[0], 0.5), 0.42), DUSK[0])
    walls(room, wall, MOSSY)
    papered(room, wall, None, MOSS[1])

    # trellis
    tl = rounded(426, 34, 388, 252, 4)
    c = mix(wall[1], WOOD[1], 0.42)
    o = ''.join(stroked(f'M{426 + i * 56} 20l270 270M{814 - i * 56} 20l-270 270', c, 7, cap='butt') for i in range(-5, 8))
    room.add('back', room.clip(tl, o) + stroked(rounded(426, 34, 388, 256, 6), c, 10))
    room.add('back', room.wall_glow)
    tinged_floor(room)

    # the window is a flower, or a wheel
    x, y = 238, 160
    shape = gear(x, y, 112, 8, 22, 22.5, 0, 0.62)
    box = (x - 112, y - 112, 224, 224)
    sc = night(
        room,
        box,
        STREET,
        moon_at=(0.61, 0.2, 0.08),
        star_spots=((0.3, 0.2, 4.5), (0.38, 0.3, 2), (0.14, 0.4, 1.6), (0.6, 0.38, 1.6), (0.88, 0.4, 2)),
    )
    tinted = room.tones(WOOD, x, y, 1.1)
    for i in range(8):
        a = math.radians(i * 45)
        sc += stroked(
            f'M{x + math.cos(a) * 30} {y + math.sin(a) * 30}L{x + math.cos(a) * 112} {y + math.sin(a) * 112}',
            tinted[0],
            7,
            cap='butt',
        )
    sc += filled(ring(x, y, 36, 8), tinted[0], hollow=True) + filled(ring(x - 0.5, y - 1, 34, 4), tinted[1], hollow=True)
    room.add('back', window(room, shape, box, sc, WOOD, bars=(0, 0), frame_width=12, sill=False))
    room.add('back', skirting(room, WOOD), vignette(room), moonbeam(room, (170, 70, 140, 200), 70, 0.13), beam(room))
    room.recede()
    decor = ladder(room)
    decor += shelf(room, 888, 1120, 152) + shelf(room, 888, 1120, 274)
    for x, k, w, tinted in ((920, 0, 44, ROSE), (976, 1, 40, MOSS), (1030, 2, 42, GLIM), (1086, 0, 46, BRASS)):
        decor += seedling(room, x, 153, w, tinted, k)
    for x, k, w, tinted in ((914, 1, 46, MOSS), (1088, 2, 44, ROSE)):
        decor += seedling(room, x, 275, w, tinted, k)
    decor += oilcan_small(room, 1002, 275)
    room.add('decor', decor)
    machine(room)
    room.add('light', haze(room, CX, CY, 320))

    # a watering can that has been retired, and pots
    front = front_shape(room, 'M0 480C-8 440 -4 410 6 388H96C106 410 110 440 102 480Z')
    front += front_shape(room, 'M8 392C8 350 92 350 92 392L82 392C82 362 18 362 18 392Z')
    front += front_shape(room, 'M98 444C122 434 126 412 140 392L151 398C138 420 134 450 104 464Z')
    front += front_shape(room, rotate(rounded(128, 380, 36, 12, 6), 32, 146, 386))
    for a, l in ((-150, 62), (-118, 84), (-90, 92), (-60, 80), (-32, 58)):
        q = placer(1196, 408, l / 100, 1, a)
        front += front_shape(room, q('M0 0C16 -30 62 -38 100 -4C70 24 26 22 0 0Z'))
    front += front_shape(room, 'M1150 416H1242L1230 480H1162Z') + front_shape(room, rounded(1140, 398, 120, 24, 7))
    room.add('front', front)
    room.write()


def oilcan_small(room, x, y):
    svg = room.lit(
        f'M{x - 24} {y}C{x - 26} {y - 22} {x - 10} {y - 30} {x - 8} {y - 42}H{x + 8}'
        f'C{x + 10} {y - 30} {x + 26} {y - 22} {x + 24} {y}Z',
        EMBER,
        shade=7,
        light=2,
    )
    return (
        stroked(f'M{x} {y - 40}C{x + 2} {y - 62} {x + 20} {y - 70} {x + 34} {y - 76}', room.tones(BRASS, x, y - 50)[1], 5) + svg
    )


if __name__ == '__main__':
    build()
