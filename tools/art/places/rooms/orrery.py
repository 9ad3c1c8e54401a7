"""The room of the orrery."""

import math

from palette import BRASS, COPPER, DUSK, EMBER, GLIM, IRON, MOSS, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, group, stroked
from places.kit.furniture import rug, shelf, spine
from places.kit.light import moonbeam
from places.kit.outlines import circle, curve, gear, ring, rounded, star
from places.kit.outside import moon, sky, stars, window
from places.kit.paths import flip, parse, rotate, symmetric
from places.kit.room import Room
from places.kit.shell import amber_floor, beam, front_shape, ladder, skirting, vignette, walls
from places.kit.town import house


MOON = (DUSK[1], mix(DUSK[2], PAPER[1], 0.5), PAPER[2])


def machine(room):
    cx, cy = 620, 196
    m = disc(cx, 415, 176, NIGHT[0], 12, opacity=0.6)
    m += disc(
        cx, cy, 230, room.radial(cx, cy, 230, (0, GLIM[2], 0.7), (0.3, GLIM[1], 0.45), (0.7, EMBER[1], 0.15), (1, EMBER[1], 0))
    )

    # yoke, like a globe's, and a low drum with the works
    def arc(r, a0, a1):
        return curve(
            [(cx + math.cos(math.radians(a)) * r, cy + math.sin(math.radians(a)) * r) for a in range(a0, a1 + 1, 5)], False
        )

    m += stroked(arc(187, 20, 160), BRASS[0], 17) + stroked(arc(186, 20, 160), BRASS[1], 10)
    for a in (20, 160):
        x, y = cx + math.cos(math.radians(a)) * 187, cy + math.sin(math.radians(a)) * 187
        m += room.form(circle(x, y, 13), BRASS, room.towards_lamp(x, y), 6, 2.5)
    g = gear(706, 386, 27, 10, 6, 6, 9)
    m += group(room.form(g, COPPER, (-0.4, -0.8), 5, 2, hollow=True), id='gear1', motion='spin', pivot=(706, 386))
    m += disc(706, 386, 5, BRASS[1])
    g = gear(746, 394, 20, 8, 5, 0, 7)
    m += group(room.form(g, BRASS, (-0.4, -0.8), 4, 2, hollow=True), id='gear2', motion='spin', pivot=(746, 394))
    m += group(
        room.form(rounded(742, 364, 8, 34, 4), IRON, (-0.8, 0), 3, 2)
        + room.form(rounded(738, 356, 28, 13, 6.5), EMBER, (-0.4, -0.8), 5, 2),
        id='crank',
        motion='spin',
        pivot=(746, 394),
    )
    m += disc(746, 394, 5, IRON[2])
    m += room.form(
        symmetric(
            f'M{cx} 376H{cx + 66}C{cx + 80} 378 {cx + 84} 390 {cx + 96} 398C{cx + 104} 403 {cx + 104} 410 {cx + 102} 415H{cx}',
            cx,
        ),
        WOOD,
        (0, -0.9),
        11,
        3,
    )
    m += room.form(rounded(cx - 72, 368, 144, 14, 7), BRASS, (0, -0.9), 5, 2.5)
    for i in (-1, 0, 1):
        m += filled(star(cx + i * 40, 396, 11 if i == 0 else 8, 0.36), BRASS[2])

    # fixed outer hoop with notches
    m += filled(ring(cx, cy, 172, 13), BRASS[0], hollow=True) + filled(ring(cx, cy + 1, 169, 7), BRASS[1], hollow=True)
    for i in range(24):
        a = math.radians(i * 15)
        l = 1 if i % 6 else 0
        m += stroked(
            f'M{cx + math.sin(a) * 161} {cy - math.cos(a) * 161}'
            f'L{cx + math.sin(a) * (169 if l else 170)} {cy - math.cos(a) * (169 if l else 170)}',
            BRASS[2] if not l else BRASS[0],
            3 if l else 5,
        )

    def arm(r, a, pl, pid, w=7):
        x, y = cx + math.cos(math.radians(a)) * r, cy + math.sin(math.radians(a)) * r
        svg = filled(ring(cx, cy, r + w / 2, w), BRASS[0], hollow=True)
        svg += filled(ring(cx, cy, r + w / 2 - 0.5, w * 0.45), BRASS[1], hollow=True)
        ox, oy = cx - math.cos(math.radians(a)) * r, cy - math.sin(math.radians(a)) * r
        svg += disc(ox, oy, 9, BRASS[1]) + disc(ox, oy, 4, BRASS[0])
        return group(svg + pl(x, y), id=pid, motion='spin', pivot=(cx, cy))

    def lit(x, y):
        d = math.hypot(cx - x, cy - y)
        return (cx - x) / d, (cy - y) / d

    def p1(x, y):
        q = 30
        t = lit(x, y)
        rg = rotate(circle(x, y, 50, 13) + circle(x, y, 38, 7), -24, x, y)
        svg = filled(rg, mix(ROSE[2], GLIM[2], 0.4), hollow=True)
        svg += room.form(
            circle(x, y, q),
            ROSE,
            t,
            14,
            3,
            over=stroked(
                rotate(f'M{x - 34} {y - 9}C{x - 12} {y - 3} {x + 12} {y - 3} {x + 34} {y - 9}', -24, x, y),
                ROSE[2],
                6,
                opacity=0.6,
            ),
        )
        fr = rotate(
            parse(
                f'M{x - 50} {y}C{x - 50} {y + 7} {x - 28} {y + 13} {x} {y + 13}'
                f'C{x + 28} {y + 13} {x + 50} {y + 7} {x + 50} {y}L{x + 38} {y}'
                f'C{x + 38} {y + 4} {x + 20} {y + 7} {x} {y + 7}C{x - 20} {y + 7} {x - 38} {y + 4} {x - 38} {y}Z'
            ),
            -24,
            x,
            y,
        )
        return svg + filled(fr, mix(ROSE[2], GLIM[2], 0.6))

    def p2(x, y):
        t = lit(x, y)
        return room.form(
            circle(x, y, 19),
            TIDE,
            t,
            9,
            2.5,
            over=filled(
                f'M{x - 20} {y - 4}C{x - 9} {y - 11} {x} {y + 1} {x + 9} {y - 4}'
                f'C{x + 13} {y - 6} {x + 16} {y - 2} {x + 20} {y - 5}V{y + 5}'
                f'C{x + 9} {y + 8} {x - 6} {y + 1} {x - 20} {y + 6}Z',
                TIDE[2],
                opacity=0.7,
            ),
        )

    def p3(x, y):
        t = lit(x, y)
        q = 24
        svg = room.form(
            circle(x, y, q),
            MOON,
            t,
            10,
            2.5,
            over=disc(x - 13, y + 9, 5, MOON[0], opacity=0.5) + disc(x + 14, y + 3, 3, MOON[0], opacity=0.5),
        )
        # the moon is asleep
        svg += stroked(
            f'M{x - 11} {y + 2}C{x - 9} {y + 6} {x - 4} {y + 6} {x - 2} {y + 2}M{x + 4} {y + 2}'
            f'C{x + 6} {y + 6} {x + 11} {y + 6} {x + 13} {y + 2}',
            NIGHT[1],
            2.8,
        )
        svg += stroked(f'M{x - 1} {y + 12}C{x + 1} {y + 13.5} {x + 3} {y + 13.5} {x + 5} {y + 12}', NIGHT[1], 2.4)
        svg += room.form(
            f'M{x - 24} {y - 6}C{x - 20} {y - 30} {x + 6} {y - 42} {x + 34} {y - 26}'
            f'C{x + 22} {y - 26} {x + 20} {y - 16} {x + 22} {y - 8}C{x + 8} {y - 14} {x - 10} {y - 14} {x - 24} {y - 6}Z',
            EMBER,
            t,
            6,
            0,
        )
        svg += stroked(f'M{x - 23} {y - 6}C{x - 9} {y - 13} {x + 9} {y - 13} {x + 22} {y - 8}', PAPER[1], 6)
        return svg + disc(x + 35, y - 25, 6, PAPER[1])

    m += arm(136, -34, p1, 'planet-rose', 8) + arm(68, 172, p2, 'planet-tide', 6) + arm(102, 84, p3, 'planet-moon')

    # the small sun lamp in the middle
    rays = gear(cx, cy, 46, 12, 12, 0, 0, 0.42)
    m += group(filled(rays, GLIM[1]), id='sun-rays', motion='spin', pivot=(cx, cy))
    m += disc(cx, cy, 33, room.radial(cx, cy, 33, (0, PAPER[2]), (0.6, GLIM[2]), (1, GLIM[1])))
    room.add('machine', m)


def constellation(room, points, lines, c, w=2.2):
    svg = ''
    for a, b in lines:
        svg += stroked(f'M{points[a][0]} {points[a][1]}L{points[b][0]} {points[b][1]}', c, w, opacity=0.6)
    for i, (x, y) in enumerate(points):
        svg += filled(star(x, y, 9 if i % 3 == 0 else 6, 0.36), c)
    return svg


def build():
    room = Room('orrery', lamp=(620, 200))
    wall = (mix(NIGHT[0], NIGHT[1], 0.6), mix(NIGHT[1], NIGHT[2], 0.75), DUSK[0])
    walls(room, wall)
    svg = ''

    # ribs of the dome, and stars that Hoot painted himself
    for s in (0, 1):
        for x, k in ((430, 0), (250, 40), (60, 80)):
            decor = parse(
                f'M{x - 14} 400C{x - 14} {210 + k} {x + 70} {70 + k * .6} {x + 170} 20H{x + 196}'
                f'C{x + 96} {80 + k * .6} {x + 12} {220 + k} {x + 12} 400Z'
            )
            svg += filled(flip(decor, 620) if s else decor, mix(wall[1], DUSK[1], 0.2), opacity=0.8)
    for x, y, q in (
        (40, 70, 11),
        (96, 190, 7),
        (452, 66, 9),
        (470, 250, 6),
        (800, 70, 8),
        (830, 236, 7),
        (1130, 240, 9),
        (856, 150, 5),
        (1128, 60, 7),
    ):
        svg += filled(star(x, y, q, 0.34), mix(GLIM[0], DUSK[1], 0.45), opacity=0.8)
    room.add('back', svg, room.wall_glow)
    amber_floor(room)
    room.add('back', rug(room, 620, 560, DUSK))

    # the tall opening in the dome
    box = (126, 44, 232, 300)
    shape = symmetric('M242 44C312 44 358 104 358 170V344H242', 242)
    sc = sky(room, box, NIGHT[0])
    sc += stars(
        [
            (150, 190, 2),
            (180, 120, 2.4),
            (214, 88, 5),
            (330, 250, 2),
            (300, 120, 1.8),
            (338, 190, 5),
            (160, 260, 4.5),
            (250, 230, 1.8),
            (206, 210, 2),
            (268, 300, 1.6),
        ]
    )
    sc += moon(room, 290, 178, 25)

    # a comet
    sc += filled(
        'M196 140C216 128 252 108 300 76C262 122 226 146 206 156C196 160 190 148 196 140Z',
        room.linear(200, 150, 300, 80, (0, DUSK[2], 0.9), (1, DUSK[2], 0)),
    )
    sc += disc(202, 149, 8, PAPER[2])
    for q in (
        (-0.04, 0.3, 0.1, 0.08, 'side', 0.5, (), 2),
        (0.24, 0.22, 0.14, 0.08, 'gable', 0.45, (0,), 2),
        (0.44, 0.26, 0.08, 0.07, 'side', 0.4, (), 2),
        (0.7, 0.34, 0.12, 0.09, 'gable', 0.35, (), 2),
    ):
        sc += house(126 + q[0] * 232, 348, q[1] * 232, q[2] * 300, q[3] * 300, q[5], q[4], 1, q[6], q[7], 1, 1)
    room.add('back', window(room, shape, box, sc, BRASS, bars=(1, 2), frame_width=11))
    room.add('back', skirting(room, WOOD), vignette(room, 0.55), moonbeam(room, box, opacity=0.14), beam(room))
    room.recede()
    decor = ladder(room)

    # planisphere
    cx, cy = 992, 146
    decor += filled(circle(cx + 5, cy + 9, 104), NIGHT[0], opacity=0.35)
    decor += room.lit(circle(cx, cy, 104), WOOD, shade=9, light=3, gain=0.9)
    decor += disc(cx, cy, 92, room.tint(DUSK[1], cx, cy)) + disc(cx, cy, 86, room.tint(DUSK[0], cx, cy))
    g = room.tint(GLIM[2], cx, cy, 0.9)
    decor += filled(ring(cx, cy, 58, 2), g, hollow=True, opacity=0.5)
    for i in range(24):
        a = math.radians(i * 15)
        decor += stroked(
            f'M{cx + math.sin(a) * 84} {cy - math.cos(a) * 84}'
            f'L{cx + math.sin(a) * (79 if i % 6 else 73)} {cy - math.cos(a) * (79 if i % 6 else 73)}',
            g,
            2.4,
            opacity=0.7,
        )

    # the constellation of the Kettle
    decor += constellation(
        room,
        [(cx - 30, cy - 22), (cx + 18, cy - 26), (cx + 30, cy + 20), (cx - 36, cy + 24), (cx + 54, cy - 8), (cx - 6, cy - 46)],
        [(0, 1), (1, 2), (2, 3), (3, 0), (2, 4), (0, 5), (5, 1)],
        g,
    )

    # shelf: globe, rolled charts, books
    decor += shelf(room, 872, 1116, 316)
    decor += room.lit('M892 316C892 306 900 304 908 304H920C928 304 936 306 936 316Z', WOOD, shade=4, light=2)
    decor += stroked('M890 262C884 286 898 304 916 304C934 304 944 288 938 268', room.tones(BRASS, 914, 280)[1], 4.5)
    decor += room.lit(
        circle(914, 276, 22),
        TIDE,
        shade=8,
        light=2,
        over=filled(
            'M896 270C904 262 912 272 920 266C926 262 934 266 938 260V286C926 290 910 280 896 286Z',
            room.tones(MOSS, 914, 276)[1],
        ),
    )
    for x, w, h, c in ((958, 26, 52, ROSE), (986, 20, 44, MOSS), (1008, 30, 56, DUSK)):
        decor += spine(room, x, 317, w, h, c)
    for x, y in ((1062, 308), (1084, 308), (1073, 293)):
        decor += room.lit(circle(x, y, 10), PAPER, shade=4, light=2) + disc(x, y, 4, room.tint(WOOD[0], x, y))
    room.add('decor', decor)
    machine(room)
    room.add('light', disc(620, 200, 360, room.radial(620, 200, 360, (0, GLIM[1], 0.2), (0.4, EMBER[1], 0.1), (1, EMBER[0], 0))))

    # telescope and a heap of charts in the dark
    front = front_shape(room, 'M44 410L12 480H28L58 420L92 480H108L72 408Z')
    front += front_shape(room, rotate(rounded(-30, 356, 150, 44, 10), -28, 50, 380))
    front += front_shape(room, rotate(rounded(104, 350, 62, 56, 10), -28, 50, 380))
    front += front_shape(room, circle(52, 400, 15))
    for x, y, w in ((1186, 450, 130), (1196, 426, 110)):
        front += front_shape(room, rounded(x - w / 2, y - 24, w, 27, 6))
    front += front_shape(room, rotate(rounded(1150, 384, 96, 20, 10), 6, 1196, 396))
    room.add('front', front)
    room.write()


if __name__ == '__main__':
    build()
