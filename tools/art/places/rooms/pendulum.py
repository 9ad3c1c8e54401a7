"""The room of the pendulum."""

import math

from palette import BRASS, COPPER, DUSK, EMBER, GLIM, IRON, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, group, rect, stroked
from places.kit.furniture import flat_book, shelf, wall_clock
from places.kit.light import moonbeam
from places.kit.outlines import circle, gear, ring, rounded
from places.kit.outside import STREET, night, window
from places.kit.paths import flip, parse, rotate, symmetric
from places.kit.room import WIDTH, Room
from places.kit.shell import amber_floor, beam, front_shape, ladder, skirting, vignette, walls


MUSTARD = (mix(GLIM[0], WOOD[0], 0.35), mix(GLIM[0], GLIM[1], 0.3), GLIM[1])

HOUSE = (mix(WOOD[0], ROSE[0], 0.25), mix(WOOD[1], EMBER[0], 0.3), mix(WOOD[2], EMBER[2], 0.3))
ROOF = (mix(TIDE[0], NIGHT[0], 0.2), mix(TIDE[1], TIDE[0], 0.3), mix(TIDE[2], GLIM[2], 0.25))


def dial(cx, cy, r, face=PAPER, rim=BRASS, ticks=12, ink=NIGHT[1], room=None, to=(0, 0.9)):
    """Clock face with ticks and two hands."""
    svg = room.form(circle(cx, cy, r), rim, to, r * 0.12, 2.5)
    svg += disc(cx, cy, r * 0.83, face[0])
    svg += disc(cx, cy + r * 0.05, r * 0.79, face[1])
    for i in range(ticks):
        a = math.radians(i * 360 / ticks)
        l = 0.14 if i % 3 else 0.22
        svg += stroked(
            f'M{cx + math.sin(a) * r * .7} {cy - math.cos(a) * r * .7}'
            f'L{cx + math.sin(a) * r * (.7 - l)} {cy - math.cos(a) * r * (.7 - l)}',
            ink,
            r * (0.05 if i % 3 else 0.08),
        )
    return svg


def hand(cx, cy, l, w, ink=NIGHT[1]):
    return filled(
        f'M{cx - w * .35} {cy + l * .18}L{cx - w * .5} {cy - l * .5}'
        f'C{cx - w * 1.1} {cy - l * .7} {cx - w * .4} {cy - l * .85} {cx} {cy - l}'
        f'C{cx + w * .4} {cy - l * .85} {cx + w * 1.1} {cy - l * .7} {cx + w * .5} {cy - l * .5}'
        f'L{cx + w * .35} {cy + l * .18}Z',
        ink,
    )


def machine(room):
    cx = 620
    svg = disc(cx, 415, 186, NIGHT[0], 12, opacity=0.6)

    # side wheels behind the house
    for x, y, q, t, i in ((722, 150, 50, 12, 1), (514, 168, 36, 9, 2)):
        g = gear(x, y, q, t, q * 0.2, 0, q * 0.34)
        svg += group(
            room.form(g, BRASS, (-0.2, 0.9), 7, 2.5, hollow=True) + filled(ring(x, y, q * 0.62, q * 0.1), BRASS[0], hollow=True),
            id=f'gear{i}',
            motion='spin',
            pivot=(x, y),
        )
        svg += disc(x, y, q * 0.2, BRASS[0])

    # legs with boots
    for s in (0, 1):
        f = (lambda d: flip(d, cx)) if s else (lambda d: parse(d))
        leg = 'M540 196C534 240 494 284 494 326C494 350 482 372 480 392L506 396C512 372 522 352 520 326C520 292 570 240 578 196Z'
        svg += room.form(f(leg), WOOD, (0.8 if not s else -0.8, 0.2), 9, 3)
        sock = 'M476 362C488 370 508 372 519 368L513 394H478Z'
        svg += room.form(f(sock), ROSE, (0.8 if not s else -0.8, -0.2), 8, 0)
        boot = 'M474 384C488 390 508 390 520 386C522 396 520 406 520 415H442C434 414 432 402 442 397C456 392 470 394 474 384Z'
        svg += room.form(f(boot), IRON, (0.8 if not s else -0.8, -0.4), 8, 3)
        svg += room.form(f(rounded(462, 391, 17, 13, 4)), BRASS, (0.7 if not s else -0.7, 0), 4, 0)

    # basin
    svg += disc(cx, 384, 60, GLIM[1], 9)
    svg += room.form(
        f'M{cx - 66} 382C{cx - 40} 394 {cx + 40} 394 {cx + 66} 382C{cx + 64} 404 {cx + 40} 414 {cx + 30} 415H{cx - 30}'
        f'C{cx - 40} 414 {cx - 64} 404 {cx - 66} 382Z',
        BRASS,
        (0, -0.8),
        8,
        3,
    )
    svg += stroked(f'M{cx - 30} 381H{cx + 8}', GLIM[2], 4)

    # pendulum
    pz = 190
    bob = room.form(rounded(cx - 5, pz, 10, 110, 5), BRASS, (0, 0.9), 0, 0) + rect(cx - 5, pz, 4, 100, BRASS[0])
    bob += disc(cx, 322, 104, room.radial(cx, 322, 104, (0, GLIM[2], 0.8), (0.4, GLIM[1], 0.5), (1, EMBER[1], 0)))
    bob += room.form(rounded(cx - 15, 264, 30, 16, 6), BRASS, (0, 0.8), 5, 0)
    bob += disc(cx, 322, 47, BRASS[0]) + disc(cx, 322, 44, BRASS[2])
    bob += disc(cx, 322, 37, room.radial(cx, 326, 37, (0, PAPER[2]), (0.5, GLIM[2]), (1, GLIM[1])))
    bob += filled(
        f'M{cx - 6} 300C{cx + 12} 300 {cx + 22} 310 {cx + 22} 323C{cx + 22} 336 {cx + 12} 346 {cx - 6} 346'
        f'C{cx + 4} 340 {cx + 8} 332 {cx + 8} 323C{cx + 8} 314 {cx + 4} 306 {cx - 6} 300Z',
        GLIM[0],
        opacity=0.75,
    )
    bob += filled(f'M{cx - 9} 367H{cx + 9}L{cx + 4} 376H{cx - 4}Z', BRASS[0])
    svg += group(bob, id='pendulum', motion='swing', pivot=(cx, pz))

    # cones on chains
    for x, y1, i in ((486, 190, 1), (754, 222, 2)):
        c = stroked(f'M{x} 96V{y1}', BRASS[1], 2.4) + ''.join(disc(x, yy, 3, BRASS[0], 2.2) for yy in range(102, y1, 8))
        k = symmetric(
            f'M{x} {y1}C{x + 16} {y1 + 4} {x + 18} {y1 + 24} {x + 14} {y1 + 38}'
            f'C{x + 10} {y1 + 50} {x + 4} {y1 + 56} {x} {y1 + 60}',
            x,
        )
        sc = ''.join(
            stroked(
                f'M{x - 20} {y1 + 12 + j * 12}'
                f'C{x - 8} {y1 + 22 + j * 12} {x + 8} {y1 + 22 + j * 12} {x + 20} {y1 + 12 + j * 12}',
                WOOD[0],
                3,
            )
            for j in range(4)
        )
        svg += group(
            c + room.form(k, WOOD, (0.6 if x < cx else -0.6, 0.5), 6, 2, over=sc), id=f'weight{i}', motion='bob', pivot=(x, 96)
        )

    # the house
    hs = rounded(530, 80, 180, 124, [4, 4, 16, 16])
    svg += room.form(
        hs,
        HOUSE,
        (0, 0.9),
        0,
        0,
        over=rect(520, 80, 200, 34, HOUSE[0], opacity=0.8)
        + ''.join(rect(530 + i * 30, 80, 3, 130, HOUSE[0], opacity=0.7) for i in range(1, 6)),
    )
    svg += room.form(rounded(518, 194, 204, 16, 8), WOOD, (0, 0.9), 7, 3)
    svg += dial(cx, 138, 48, room=room)
    svg += group(
        filled(rotate(hand_path(cx, 138, 25, 8), -54, cx, 138), NIGHT[1]), id='hand-hour', motion='spin', pivot=(cx, 138)
    )
    svg += group(
        filled(rotate(hand_path(cx, 138, 35, 6), 60, cx, 138), EMBER[0]), id='hand-minute', motion='spin', pivot=(cx, 138)
    )
    svg += disc(cx, 138, 5, BRASS[0])

    # roof with a bird who has given notice
    gable = symmetric(f'M{cx} 22L{cx + 100} 88H{cx}', cx)
    svg += filled(gable, HOUSE[0])
    svg += disc(cx, 66, 25, WOOD[0]) + disc(cx, 66, 20.5, NIGHT[0])
    bird = filled(f'M{cx - 17} 90C{cx - 18} 62 {cx - 8} 53 {cx} 53C{cx + 8} 53 {cx + 18} 62 {cx + 17} 90Z', GLIM[1])
    bird += filled(f'M{cx - 17} 64C{cx - 16} 46 {cx + 10} 42 {cx + 17} 64C{cx + 8} 60 {cx - 8} 60 {cx - 17} 64Z', EMBER[1])
    bird += stroked(f'M{cx - 17} 64C{cx - 8} 60 {cx + 8} 60 {cx + 17} 64', PAPER[1], 3.6)
    bird += stroked(
        f'M{cx - 10} 70C{cx - 8} 72.5 {cx - 5} 72.5 {cx - 3.5} 70M{cx + 3.5} 70C{cx + 5} 72.5 {cx + 8} 72.5 {cx + 10} 70',
        NIGHT[1],
        2.6,
    )
    bird += filled(f'M{cx - 5} 75H{cx + 5}L{cx} 82Z', EMBER[0])
    svg += room.clip(circle(cx, 66, 20.5), group(bird, id='bird', motion='bob', pivot=(cx, 86)))
    roof = symmetric(
        f'M{cx} 6C{cx + 10} 6 {cx + 16} 12 {cx + 22} 18L{cx + 132} 92C{cx + 138} 98 {cx + 132} 112 {cx + 120} 108'
        f'C{cx + 80} 92 {cx + 40} 60 {cx} 34',
        cx,
    )
    svg += room.form(roof, ROOF, (0, 0.9), 9, 0)
    room.add('machine', svg)


def hand_path(cx, cy, l, w):
    return parse(
        f'M{cx - w * .35} {cy + l * .18}L{cx - w * .5} {cy - l * .5}'
        f'C{cx - w * 1.1} {cy - l * .7} {cx - w * .4} {cy - l * .85} {cx} {cy - l}'
        f'C{cx + w * .4} {cy - l * .85} {cx + w * 1.1} {cy - l * .7} {cx + w * .5} {cy - l * .5}'
        f'L{cx + w * .35} {cy + l * .18}Z'
    )


def build():
    room = Room('pendulum', lamp=(620, 320))
    wall = (mix(NIGHT[1], DUSK[0], 0.1), mix(NIGHT[2], DUSK[0], 0.5), DUSK[0])
    walls(room, wall)
    svg = rect(0, 290, WIDTH, 90, mix(WOOD[0], NIGHT[2], 0.45))
    for i in range(32):
        svg += filled(rounded(i * 40 + 3, 300, 34, 90, 4), mix(WOOD[0], NIGHT[2], (0.3, 0.4, 0.25, 0.36)[i % 4]))
    svg += rect(0, 284, WIDTH, 11, mix(WOOD[1], NIGHT[2], 0.4)) + rect(0, 293, WIDTH, 4, NIGHT[0], opacity=0.4)

    # soft stripes with a cog here and there
    for i in range(16):
        svg += rect(i * 80 + 4, 0, 6, 284, mix(wall[1], DUSK[1], 0.35), opacity=0.4)
        svg += (
            filled(gear(i * 80 + 47, 60 + (i * 97) % 190, 15, 8, 4, 0, 6), mix(wall[1], DUSK[1], 0.3), hollow=True, opacity=0.7)
            if i % 2
            else ''
        )
    room.add('back', svg, room.wall_glow)
    amber_floor(room)

    # the back of a tower clock: the window is its face
    cx, cy, q = 992, 186, 128
    box = (cx - q, cy - q, q * 2, q * 2)
    sc = night(
        room,
        box,
        STREET,
        moon_at=(0.36, 0.27, 0.1),
        star_spots=((0.2, 0.34, 2), (0.62, 0.16, 4.5), (0.26, 0.46, 1.5), (0.56, 0.34, 1.6), (0.78, 0.3, 2)),
        side=-1,
    )
    tinted = room.tones(WOOD, cx, cy, 1.1)
    for i in range(12):
        a = math.radians(i * 30)
        sc += stroked(
            f'M{cx + math.sin(a) * 122} {cy - math.cos(a) * 122}'
            f'L{cx + math.sin(a) * (98 if i % 3 else 88)} {cy - math.cos(a) * (98 if i % 3 else 88)}',
            tinted[0],
            7 if i % 3 else 12,
            cap='butt',
        )
    sc += filled(ring(cx, cy, 86, 5), tinted[0], hollow=True)
    sc += group(filled(rotate(hand_path(cx, cy, 84, 13), 52, cx, cy), tinted[0]), id='clock-hand', motion='spin', pivot=(cx, cy))
    sc += filled(rotate(hand_path(cx, cy, 56, 15), -68, cx, cy), tinted[0])
    sc += disc(cx, cy, 12, tinted[1])
    room.add('back', window(room, circle(cx, cy, q), box, sc, WOOD, bars=(0, 0), frame_width=15, sill=False))
    room.add('back', skirting(room, WOOD), vignette(room), moonbeam(room, (900, 60, 190, 250), -80, 0.13), beam(room))
    room.recede()
    decor = ladder(room)
    decor += (
        wall_clock(room, 346, 106, 44, EMBER, (-60, 40))
        + wall_clock(room, 148, 92, 34, TIDE, (100, 10))
        + wall_clock(room, 236, 214, 54, WOOD, (30, -80))
        + wall_clock(room, 142, 196, 26, MUSTARD, (-20, 130))
    )

    # a little clock shaped like a house, and one that melted in the bakery
    hx_, hy = 244, 76
    decor += room.lit(rounded(hx_ - 26, hy - 6, 52, 50, 4), ROSE, shade=6, light=2)
    decor += room.lit(
        f'M{hx_} {hy - 40}L{hx_ + 40} {hy - 2}L{hx_ + 32} {hy + 6}L{hx_} {hy - 20}L{hx_ - 32} {hy + 6}L{hx_ - 40} {hy - 2}Z',
        TIDE,
        shade=5,
        light=0,
    )
    pf = room.tones(PAPER, hx_, hy)
    decor += disc(hx_, hy + 16, 17, pf[1])
    decor += stroked(f'M{hx_} {hy + 16}V{hy + 6}M{hx_} {hy + 16}L{hx_ + 8} {hy + 20}', NIGHT[1], 3)
    decor += group(
        stroked(f'M{hx_} {hy + 44}V{hy + 66}', room.tint(GLIM[1], hx_, hy), 3)
        + room.lit(circle(hx_, hy + 70, 9), MUSTARD, shade=4, light=2),
        id='small-pendulum',
        motion='swing',
        pivot=(hx_, hy + 44),
    )
    decor += shelf(room, 124, 376, 300)

    # hourglass, spring, tools and a row of keys
    for x, w, h in ((338, 44, 66),):
        gl = symmetric(
            f'M{x} {300 - h + 8}H{x + w * .36}'
            f'C{x + w * .38} {300 - h * .62} {x + 4} {300 - h * .56} {x + 4} {300 - h * .5}'
            f'C{x + 4} {300 - h * .44} {x + w * .38} {300 - h * .38} {x + w * .36} 293H{x}',
            x,
        )
        tinted = room.tones(DUSK, x, 270)
        decor += filled(gl, tinted[2], opacity=0.5)
        decor += room.clip(
            gl, rect(x - 30, 280, 60, 20, room.tint(GLIM[1], x, 280)) + rect(x - 30, 246, 60, 10, room.tint(GLIM[1], x, 280))
        )
        decor += room.lit(rounded(x - w / 2, 300 - h, w, 9, 3), WOOD, shade=3, light=2)
        decor += room.lit(rounded(x - w / 2, 292, w, 9, 3), WOOD, shade=3, light=2)
    g = gear(274, 272, 29, 9, 7, 10, 9)
    decor += room.lit(g, BRASS, shade=6, light=2, hollow=True)
    decor += room.lit(gear(226, 282, 19, 8, 5, 0, 6), COPPER, shade=4, light=2, hollow=True)
    decor += flat_book(room, 168, 301, 70, 16, DUSK) + flat_book(room, 164, 285, 58, 13, ROSE)
    room.add('decor', decor)
    machine(room)
    room.add(
        'light', disc(620, 322, 300, room.radial(620, 322, 300, (0, GLIM[1], 0.3), (0.4, EMBER[1], 0.12), (1, EMBER[0], 0)))
    )
    front = front_shape(room, gear(44, 420, 92, 12, 18, 8, 30), hollow=True)
    front += front_shape(room, gear(146, 452, 44, 9, 10, 0, 12), hollow=True)
    front += front_shape(room, rounded(1120, 404, 130, 80, 8))
    front += front_shape(room, 'M1150 404C1150 372 1214 372 1214 404L1204 404C1204 384 1160 384 1160 404Z')
    front += front_shape(room, rotate(rounded(1134, 336, 12, 90, 5), -9, 1140, 410))
    room.add('front', front)
    room.write()


if __name__ == '__main__':
    build()
