"""The room of the night cart."""

import math

from palette import BRASS, DUSK, EMBER, GLIM, IRON, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import bunch, disc, filled, group, rect, stroked
from places.kit.furniture import framed, shelf
from places.kit.kitchen import basket, steam, tin
from places.kit.light import LANTERN, glow
from places.kit.outlines import circle, ring, rounded, star
from places.kit.outside import moon, sky, stars, window
from places.kit.paths import EVERYWHERE, dashes, flip, parse, rotate, shift, symmetric
from places.kit.room import WIDTH, Room
from places.kit.shell import beam, brick_wall, front_shape, hued_floor, ladder, skirting, vignette, walls
from places.kit.town import house
from places.rooms import glow_oven


CX = 640


def lampeye(room, x, y, r, id):
    """A lantern under the awning; the two of them have just woken up."""
    svg = glow(room, x, y, r * 2.4, 0.6)
    svg += disc(x, y + 2, r + 4, mix(BRASS[0], WOOD[0], 0.5))
    svg += disc(x, y, r + 2, BRASS[1])
    svg += disc(x, y, r - 4, room.radial(x, y + 4, r, (0, PAPER[2]), (0.7, GLIM[2]), (1, GLIM[1])))
    svg += disc(x - 4, y + 3, r * 0.38, NIGHT[1]) + disc(x - 1.4, y + 0.4, r * 0.13, PAPER[2])
    lid = parse(f'M{x - r + 3} {y - 2}C{x - r + 3} {y - r * 1.06} {x + r - 3} {y - r * 1.06} {x + r - 3} {y - 2}Z')
    svg += group(
        filled(lid, BRASS[0]) + stroked(f'M{x - r + 4} {y - 2}H{x + r - 4}', mix(BRASS[0], WOOD[0], 0.5), 3.6),
        id=id,
        motion='bob',
        pivot=(x, y),
    )
    return svg


def paperlantern(room, x, y, r, tones=EMBER, top=20, gain=1, lit=0.5):
    tinted = room.tones(tones, x, y, gain)
    svg = stroked(f'M{x} {top}V{y - r}', room.tint(PAPER[0], x, y), 2.6)
    svg += disc(x, y, r * 2.2, room.radial(x, y, r * 2.2, (0, tones[2], lit), (0.5, tones[1], lit * 0.4), (1, tones[0], 0)))
    b = circle(x, y, r, r * 0.82)
    c = mix(tinted[1], tones[1], lit)
    overlay = disc(x, y + r * 0.1, r * 0.62, mix(c, GLIM[2], 0.55 * lit), r * 0.5, opacity=0.8)
    for k in (-0.5, 0, 0.5):
        overlay += stroked(
            f'M{x - r} {y + k * r * .8}C{x - r * .4} {y + k * r * .8 + r * .14} {x + r * .4} '
            f'{y + k * r * .8 + r * .14} {x + r} {y + k * r * .8}',
            mix(tinted[0], tones[0], lit),
            2.4,
        )
    svg += filled(b, c)
    svg += room.clip(
        b, overlay + filled(EVERYWHERE + shift(b, 0, -r * 0.2), mix(tinted[0], tones[0], lit), hollow=True, opacity=0.5)
    )
    for yy in (-r * 0.84, r * 0.72):
        svg += filled(rounded(x - r * 0.34, y + yy - 1, r * 0.68, 6, 3), mix(WOOD[0], NIGHT[1], 0.3))
    return svg


def slipper(room, x, y, s=1, side=1):
    """Goes under the wheel, so that the cart does not leave without anybody."""
    f = (lambda d: parse(d)) if side > 0 else (lambda d: flip(d, x))
    svg = room.form(
        f(
            f'M{x - 26 * s} {y}C{x - 30 * s} {y - 12 * s} {x - 22 * s} {y - 17 * s} {x - 12 * s} {y - 14 * s}'
            f'C{x - 4 * s} {y - 24 * s} {x + 14 * s} {y - 24 * s} {x + 24 * s} {y - 12 * s}'
            f'C{x + 29 * s} {y - 6 * s} {x + 28 * s} {y} {x + 22 * s} {y}Z'
        ),
        ROSE,
        (0, -0.9),
        6,
        2.5,
    )
    c = f(f'M{x + 6 * s} {y - 22 * s}')[0][1][0]
    svg += stroked(f(f'M{x - 24 * s} {y - 3 * s}H{x + 22 * s}'), PAPER[0], 4)
    return svg + room.form(circle(c[0], c[1], 8 * s), PAPER, (0, -0.9), 3, 0)


def rocket(x, y, w):
    """A rocket in the place of a stool, standing on y."""
    s = w / 60
    i = round(x) % 3
    tones = (EMBER, ROSE, TIDE)[i]
    svg = stroked(f'M{x} {y - 20 * s}V{y + 6}', WOOD[2], 5 * s)
    svg += filled(rounded(x - 16 * s, y - 66 * s, 32 * s, 54 * s, 3), tones[1]) + rect(
        x - 16 * s, y - 46 * s, 32 * s, 14 * s, PAPER[1]
    )
    svg += filled(rounded(x + 6 * s, y - 66 * s, 10 * s, 54 * s, 3), tones[0], 0.45)
    return (
        svg
        + filled(f'M{x - 21 * s} {y - 64 * s}L{x} {y - 98 * s}L{x + 21 * s} {y - 64 * s}Z', GLIM[1])
        + filled(f'M{x} {y - 98 * s}L{x + 21 * s} {y - 64 * s}H{x + 5 * s}Z', GLIM[0])
    )


def machine(room, goods=None):
    cx = CX
    svg = disc(cx + 8, 415, 226, NIGHT[0], 12, opacity=0.6)
    svg += disc(
        cx,
        200,
        240,
        room.radial(
            cx, 200, 240, (0, GLIM[2], 0.7), (0.35, mix(GLIM[1], EMBER[2], 0.4), 0.42), (0.7, EMBER[1], 0.14), (1, EMBER[1], 0)
        ),
    )

    # posts, and what looks out between them
    svg += filled(
        rounded(cx - 110, 96, 220, 180, 2),
        room.linear(0, 110, 0, 270, (0, mix(ROSE[0], NIGHT[1], 0.6)), (1, mix(EMBER[0], ROSE[0], 0.5))),
    )
    for x in (cx - 124, cx + 108):
        svg += room.form(rounded(x, 96, 16, 184, 5), WOOD, (-0.9 if x > cx else 0.9, 0), 5, 2.5)
    svg += glow(room, cx, 240, 124, 0.75)
    for x, y, w in (
        (cx - 52, 243, 60),
        (cx + 52, 243, 60),
        (cx, 240, 64),
        (cx - 78, 270, 60),
        (cx + 78, 270, 60),
        (cx - 27, 270, 62),
        (cx + 27, 270, 62),
    ):
        svg += (goods or glow_oven.bun)(x, y, w)
    for s in (-1, 1):
        svg += lampeye(room, cx + s * 54, 172, 25, 'lid' + 'lr'[s > 0])
    for i, x in enumerate((cx - 4, cx + 14)):
        svg += group(steam(x, 202 + i * 4, 0.66 - i * 0.14, 0.42, kind=i), id=f'steam{i + 1}', motion='steam', pivot=(x, 202))

    # sign: a croissant that takes itself for the moon
    sx, sy = cx + 218, 112
    svg += stroked(f'M{cx + 110} 47H{sx + 10}M{cx + 124} 66C{cx + 146} 66 {cx + 160} 58 {cx + 172} 49', IRON[0], 8)
    svg += stroked(f'M{cx + 110} 46H{sx + 10}', IRON[2], 3.5)
    cr = parse(
        f'M{sx + 22} {sy - 34}C{sx - 14} {sy - 42} {sx - 40} {sy - 18} {sx - 38} {sy + 8}'
        f'C{sx - 36} {sy + 34} {sx - 4} {sy + 48} {sx + 26} {sy + 32}'
        f'C{sx + 32} {sy + 28} {sx + 28} {sy + 22} {sx + 22} {sy + 22}'
        f'C{sx + 4} {sy + 22} {sx - 8} {sy + 12} {sx - 8} {sy - 2}'
        f'C{sx - 8} {sy - 14} {sx + 4} {sy - 24} {sx + 20} {sy - 24}'
        f'C{sx + 27} {sy - 24} {sx + 29} {sy - 32} {sx + 22} {sy - 34}Z'
    )
    overlay = ''.join(
        stroked(d, GLIM[0], 5)
        for d in (
            f'M{sx - 2} {sy - 42}C{sx + 2} {sy - 34} {sx + 2} {sy - 26} {sx - 4} {sy - 18}',
            f'M{sx - 36} {sy - 22}C{sx - 24} {sy - 20} {sx - 14} {sy - 16} {sx - 6} {sy - 8}',
            f'M{sx - 42} {sy + 14}C{sx - 28} {sy + 12} {sx - 16} {sy + 8} {sx - 6} {sy + 2}',
            f'M{sx - 14} {sy + 44}C{sx - 10} {sy + 32} {sx - 4} {sy + 20} {sx + 4} {sy + 14}',
        )
    )
    svg += group(
        stroked(f'M{sx - 16} 48L{sx - 12} {sy - 34}M{sx + 8} 48L{sx + 12} {sy - 34}', BRASS[0], 3.4)
        + room.form(cr, (GLIM[0], GLIM[1], GLIM[2]), (-0.9, 0.3), 8, 4, over=overlay),
        id='sign',
        motion='swing',
        pivot=(sx - 4, 48),
    )

    # bell
    bx = cx - 148
    svg += group(
        stroked(f'M{bx} 136V156', BRASS[0], 4)
        + disc(bx, 193, 6, BRASS[0])
        + room.form(
            symmetric(f'M{bx} 152C{bx + 12} 152 {bx + 13} 164 {bx + 14} 174C{bx + 15} 182 {bx + 22} 184 {bx + 22} 190H{bx}', bx),
            BRASS,
            (0.8, 0.3),
            6,
            3,
        ),
        id='bell',
        motion='swing',
        pivot=(bx, 138),
    )

    # awning, mended by Marzipan
    aw = ''
    for i in range(7):
        a0, a1 = cx - 112 + i * 32, cx - 112 + (i + 1) * 32
        b0, b1 = cx - 171.5 + i * 49, cx - 171.5 + (i + 1) * 49
        c = (ROSE, PAPER)[i % 2]
        aw += filled(f'M{a0} 48H{a1}L{b1} 110H{b0}Z', c[1])
        aw += filled(f'M{b0} 109H{b1}V122C{b1} 149 {b0} 149 {b0} 122Z', mix(c[0], c[1], 0.4))
    px_, py_ = cx + 88, 82
    aw += room.form(rotate(rounded(px_ - 19, py_ - 17, 38, 34, 5), 14, px_, py_), TIDE, (0, 0.8), 4, 2)
    aw += stroked(dashes(rotate(rounded(px_ - 14, py_ - 12, 28, 24, 3), 14, px_, py_), 5.5, 5), PAPER[1], 2.6)
    svg += aw + room.form(rounded(cx - 124, 37, 248, 20, 10), WOOD, (0, 0.9), 7, 2.5)

    # body
    svg += room.form(f'M{cx - 124} 290H{cx + 124}L{cx + 108} 370H{cx - 108}Z', TIDE, (0, -0.9), 12, 3)
    svg += stroked(f'M{cx + 120} 308L{cx + 192} 280', WOOD[0], 17)
    svg += stroked(f'M{cx + 120} 305L{cx + 191} 277', WOOD[2], 8)
    svg += room.form(rotate(rounded(cx + 172, 263, 34, 26, 11), -21, cx + 189, 276), EMBER, (-0.6, -0.7), 6, 3)
    svg += room.form(rounded(cx - 146, 266, 292, 30, 12), WOOD, (0, -0.9), 9, 3.5)
    svg += filled(star(cx, 334, 33, 0.44), GLIM[0])
    svg += filled(star(cx, 332, 32, 0.44), GLIM[1])
    svg += filled(star(cx - 2, 329, 15, 0.44), GLIM[2])
    for i, x in enumerate((cx - 82, cx + 82)):
        w = room.form(ring(x, 356, 59, 14), WOOD, (0, -0.9), 8, 3, hollow=True)
        for a in range(0, 180, 36):
            q = math.radians(a + 10)
            w += stroked(
                f'M{x - math.cos(q) * 46} {356 - math.sin(q) * 46}L{x + math.cos(q) * 46} {356 + math.sin(q) * 46}', WOOD[0], 11
            )
            w += stroked(
                f'M{x - math.cos(q) * 46} {355 - math.sin(q) * 46}L{x + math.cos(q) * 46} {355 + math.sin(q) * 46}', WOOD[2], 6
            )
        svg += group(
            w + room.form(circle(x, 356, 16), BRASS, (0, -0.9), 5, 2.5), id=f'wheel{i + 1}', motion='swing', pivot=(x, 356)
        )
    svg += slipper(room, cx - 150, 416, 1.3, 1) + slipper(room, cx + 150, 416, 1.3, -1)
    return svg


def street(room, box):
    """Where the cart goes every night."""
    x, y, w, h = box
    svg = sky(room, (x, y, w, h * 0.8)) + stars(
        [
            (x + a * w, y + b * h, q)
            for a, b, q in ((0.3, 0.08, 2), (0.4, 0.2, 5), (0.54, 0.1, 1.7), (0.34, 0.3, 1.6), (0.9, 0.3, 2), (0.48, 0.34, 1.8))
        ]
    )
    svg += moon(room, x + w * 0.68, y + h * 0.17, 27, 1)
    f = y + h

    # the hill, house over house
    for a, ww, hh, rf, kd, dp, lit, cols, b in (
        (0.34, 0.2, 0.5, 0.14, 'gable', 0.85, (), 2, 0.22),
        (0.6, 0.15, 0.62, 0.12, 'tower', 0.85, (), 1, 0.22),
        (0.46, 0.2, 0.4, 0.12, 'side', 0.7, (), 2, 0.2),
        (0.66, 0.22, 0.42, 0.14, 'gable', 0.65, (0,), 2, 0.2),
    ):
        svg += house(x + a * w, f - b * h, ww * w, (hh - b) * h, rf * h, dp, kd, 1, lit, cols, 3, kd != 'tower')
    c = mix(NIGHT[2], DUSK[0], 0.55)
    st = parse(
        f'M{x - 10} {f}C{x + w * .2} {f - h * .14} {x + w * .5} {f - h * .16} {x + w * .46} {f - h * .26}'
        f'C{x + w * .44} {f - h * .32} {x + w * .56} {f - h * .34} {x + w * .62} {f - h * .36}'
        f'L{x + w * .7} {f - h * .36}C{x + w * .62} {f - h * .3} {x + w * .64} {f - h * .26} {x + w * .72} {f - h * .2}'
        f'C{x + w * .8} {f - h * .14} {x + w * .94} {f - h * .06} {x + w + 20} {f}Z'
    )
    svg += filled(f'M{x - 10} {f + 4}V{f - h * .3}H{x + w + 10}V{f + 4}Z', mix(NIGHT[1], NIGHT[2], 0.5))
    cb = []
    for j in range(9):
        yy = f - 4 - j * 11 * (1 - j * 0.035)
        for i in range(-2, 13):
            k = 30 * (1 - j * 0.06)
            cb.append(
                (
                    rounded(x + w * 0.5 + (i - 5 + (j % 2) * 0.5) * k, yy - 7, k - 4, 7.5 * (1 - j * 0.04), 3.5),
                    mix(c, DUSK[2], (0.1, 0.22, 0.16)[(i + j * 2) % 3]),
                )
            )
    svg += filled(st, c)
    svg += room.clip(
        st,
        bunch(cb)
        + filled(
            f'M{x} {f + 4}C{x + w * .4} {f - h * .1} {x + w * .8} {f - h * .12} {x + w + 10} {f - h * .2}V{f + 4}Z',
            GLIM[1],
            opacity=0.16,
        ),
    )
    for a, ww, hh, rf, kd, dp, lit, cols in (
        (-0.14, 0.44, 0.42, 0.2, 'side', 0.16, (1,), 2),
        (0.8, 0.4, 0.52, 0.18, 'side', 0.12, (0,), 2),
    ):
        svg += house(x + a * w, f - h * 0.06, ww * w, hh * h, rf * h, dp, kd, 1, lit, cols, 3)
    return svg


def routemap(room, x, y, w, h):
    """The round: up the hill, and always past the school."""
    c = lambda q: room.tint(q, x, y, 1.9)
    i = filled(
        f'M{x - w} {y + h * .3}C{x - w * .3} {y + h * .34} {x - w * .1} {y - h * .3} {x + w * .2} {y - h * .32}'
        f'C{x + w * .34} {y - h * .32} {x + w * .4} {y + h * .1} {x + w} {y + h * .16}V{y + h}H{x - w}Z',
        c(mix(PAPER[0], WOOD[2], 0.4)),
    )
    i += filled(
        f'M{x - w} {y + h * .34}C{x - w * .36} {y + h * .3} {x - w * .3} {y + h * .2} {x - w * .2} {y + h}H{x - w}Z',
        c(mix(TIDE[1], PAPER[0], 0.25)),
    )
    d = (
        f'M{x - w * .3} {y + h * .22}C{x - w * .1} {y + h * .36} {x + w * .22} {y + h * .34} {x + w * .26} {y + h * .16}'
        f'C{x + w * .3} {y - h * .02} {x - w * .04} {y + h * .1} {x - w * .02} {y - h * .06}'
        f'C{x} {y - h * .2} {x + w * .16} {y - h * .1} {x + w * .2} {y - h * .26}'
    )
    i += stroked(dashes(d, 10, 9), c(EMBER[1]), 4.5)
    for a, b, k in ((-0.3, 0.22, TIDE), (0.26, 0.16, GLIM), (-0.02, -0.06, ROSE)):
        i += disc(x + a * w, y + b * h, 8, c(k[0])) + disc(x + a * w, y + b * h - 1.5, 6.5, c(k[1]))
    i += filled(star(x + w * 0.2, y - h * 0.28, 14, 0.42), c(GLIM[1]))
    i += disc(x - w * 0.3, y - h * 0.22, 12, c(PAPER[2]))
    i += disc(x - w * 0.3 + 6, y - h * 0.22 - 2, 10.5, c(PAPER[0]))
    return framed(room, x, y, w, h, i, WOOD, (PAPER[0], PAPER[0], PAPER[1]), 1.9, tilt=1.5)


def build():
    room = Room('night_cart', lamp=(640, 220))
    wall = (mix(NIGHT[1], ROSE[0], 0.1), mix(NIGHT[2], EMBER[0], 0.17), DUSK[0])
    walls(room, wall, LANTERN)
    sh = [mix(wall[1], ROSE[0], q) for q in (0.12, 0.22, 0.16, 0.3, 0.08)]
    svg = brick_wall(
        -10,
        WIDTH,
        range(26, 300, 30),
        76,
        30,
        sh,
        5,
        skip=(5, 9, 22, 27, 31, 45, 49, 52, 70, 77, 81, 88, 93, 104, 110, 115, 121, 130),
    )
    svg += bunch(
        [
            (rounded(i * 62 + 2 - (31 if j else 0), y, 58, 34, 5), mix(TIDE[0], NIGHT[2], (0.45, 0.6, 0.38)[(i + j * 2) % 3]))
            for i in range(21)
            for j, y in enumerate((298, 336))
        ]
    )
    room.add('back', svg, room.wall_glow)
    hued_floor(room)
    room.add('back', skirting(room, WOOD))
    box = (112, 62, 276, 338)
    shape = parse('M112 400V150C112 92 160 62 250 62C340 62 388 92 388 150V400Z')
    room.add('back', window(room, shape, box, street(room, box), WOOD, bars=(0, 0), frame_width=12, sill=False, glass=False))
    room.add('back', vignette(room, 0.55), filled('M118 402H386L428 441H96Z', DUSK[2], opacity=0.16), beam(room))
    room.recede()
    decor = ladder(room)
    decor += routemap(room, 1000, 126, 178, 120)
    decor += shelf(room, 884, 1112, 250)
    for x, y, q in ((918, 222, 15), (944, 218, 17), (970, 223, 15)):
        decor += room.lit(circle(x, y, q, q * 0.8), (WOOD[1], mix(WOOD[2], GLIM[0], 0.4), GLIM[2]), shade=5, light=2)
    decor += room.lit(
        basket(944, 251, 92, 30), WOOD, shade=6, light=2, over=rect(890, 234, 110, 3, room.tint(WOOD[0], 944, 240))
    )
    decor += tin(room, 1026, 251, 42, 52, ROSE, 'star') + tin(room, 1076, 251, 48, 46, TIDE, 'moon')
    decor += paperlantern(room, 436, 92, 26, EMBER, lit=0.75) + paperlantern(room, 1118, 96, 24, ROSE)
    room.add('decor', decor)
    room.add('machine', machine(room))
    room.instead['spark'] = machine(room, rocket)
    room.add(
        'light', disc(640, 220, 330, room.radial(640, 220, 330, (0, GLIM[1], 0.18), (0.4, EMBER[1], 0.12), (1, EMBER[0], 0)))
    )

    # milk for the way, and a spare wheel
    front = ''
    for x in (14, 52, 90):
        front += front_shape(
            room,
            f'M{x - 15} 420V368C{x - 15} 354 {x - 8} 350 {x - 8} 338V326H{x + 8}V338C{x + 8} 350 {x + 15} 354 {x + 15} 368V420Z',
        )
        front += front_shape(room, rounded(x - 11, 316, 22, 13, 5))
    front += front_shape(room, rounded(-20, 392, 146, 90, 6)) + rect(-20, 432, 143, 3, mix(NIGHT[1], NIGHT[2], 0.5))
    wh = ring(1202, 418, 84, 18)
    front += front_shape(room, wh, hollow=True)
    for a in range(0, 180, 36):
        q = math.radians(a + 6)
        front += stroked(
            f'M{1202 - math.cos(q) * 70} {418 - math.sin(q) * 70}L{1202 + math.cos(q) * 70} {418 + math.sin(q) * 70}',
            NIGHT[0],
            12,
        )
    front += front_shape(room, circle(1202, 418, 22))
    room.add('front', front)
    room.write()


if __name__ == '__main__':
    build()
