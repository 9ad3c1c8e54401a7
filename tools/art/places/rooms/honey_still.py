"""The room of the honey still."""

import math

from palette import BRASS, COPPER, DUSK, EMBER, GLIM, MOSS, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import bunch, disc, filled, group, pipe, rect, stroked
from places.kit.furniture import shelf
from places.kit.kitchen import jar
from places.kit.light import HONEY, glow, moonbeam
from places.kit.outlines import circle, drop, polygon, ring, rounded
from places.kit.outside import STREET, night, window
from places.kit.paths import EVERYWHERE, flip, parse, rotate, shift, symmetric
from places.kit.room import WIDTH, Room
from places.kit.shell import beam, front_shape, hued_floor, ladder, post, skirting, vignette, walls


STRAW = (mix(GLIM[0], WOOD[0], 0.3), mix(GLIM[0], GLIM[1], 0.42), mix(GLIM[1], GLIM[2], 0.6))
HX, TX = 556, 770


def hexagon(x, y, r, corner=8):
    return polygon([(x + r * math.cos(math.radians(a)), y + r * math.sin(math.radians(a))) for a in range(-90, 270, 60)], corner)


def bee(room, x, y, s=1, side=1, tilt=0, lid=False):
    """Looks right; x, y = middle of the body."""
    f = (lambda d: rotate(parse(d), tilt, x, y)) if side > 0 else (lambda d: rotate(flip(d, x), -tilt, x, y))
    svg = ''
    for w in (
        f'M{x - 2 * s} {y - 12 * s}C{x - 16 * s} {y - 40 * s} {x - 2 * s} {y - 46 * s} {x + 8 * s} {y - 38 * s}'
        f'C{x + 16 * s} {y - 30 * s} {x + 8 * s} {y - 18 * s} {x + 2 * s} {y - 12 * s}Z',
        f'M{x - 6 * s} {y - 10 * s}C{x - 30 * s} {y - 34 * s} {x - 34 * s} {y - 18 * s} {x - 28 * s} {y - 10 * s}'
        f'C{x - 22 * s} {y - 4 * s} {x - 12 * s} {y - 6 * s} {x - 6 * s} {y - 10 * s}Z',
    ):
        svg += filled(f(w), PAPER[2], opacity=0.88)
    svg += filled(f(f'M{x - 24 * s} {y - 3 * s}L{x - 36 * s} {y + 3 * s}L{x - 23 * s} {y + 8 * s}Z'), NIGHT[1])
    svg += stroked(
        f(f'M{x + 16 * s} {y - 11 * s}C{x + 18 * s} {y - 22 * s} {x + 25 * s} {y - 25 * s} {x + 30 * s} {y - 23 * s}'),
        NIGHT[1],
        3 * s,
    )
    b = f(circle(x, y, 27 * s, 19 * s))
    svg += room.form(
        b,
        (GLIM[0], GLIM[1], GLIM[2]),
        (0.2 * side, -0.9),
        7 * s,
        2.5 * s,
        over=filled(f(rounded(x - 16 * s, y - 24 * s, 9 * s, 48 * s, 0)), NIGHT[1])
        + filled(f(rounded(x - 1 * s, y - 24 * s, 9 * s, 48 * s, 0)), NIGHT[1]),
    )
    if lid:
        svg += stroked(
            f(f'M{x + 13 * s} {y - 4 * s}C{x + 15 * s} {y - 1 * s} {x + 19 * s} {y - 1 * s} {x + 21 * s} {y - 4 * s}'),
            NIGHT[1],
            3 * s,
        )
    else:
        svg += filled(f(circle(x + 17 * s, y - 4 * s, 3.8 * s)), NIGHT[1])
    return svg + filled(f(circle(x + 13 * s, y + 6 * s, 3.8 * s, 2.6 * s)), EMBER[1], opacity=0.8)


def boot(room, x, y, c, s=1):
    return room.form(
        f'M{x - 4 * s} {y - 15 * s}H{x + 5 * s}V{y - 7 * s}'
        f'C{x + 12 * s} {y - 7 * s} {x + 13 * s} {y - 3 * s} {x + 13 * s} {y}H{x - 4 * s}Z',
        c,
        (-0.2, -0.9),
        3,
        1.6,
    )


def machine(room):
    cx, tx = HX, TX
    svg = disc(636, 416, 244, NIGHT[0], 12, opacity=0.6)
    svg += disc(650, 270, 256, room.radial(650, 270, 256, (0, GLIM[2], 0.5), (0.4, GLIM[1], 0.3), (1, EMBER[1], 0)))

    # swan neck
    nk = f'M{cx} 118C{cx} 44 {cx + 36} 48 {cx + 96} 48C{cx + 166} 48 {tx} 56 {tx} 132'
    svg += pipe(nk, 30, COPPER, (-0.2, 0.9))
    svg += room.form(rotate(rounded(640, 29, 13, 38, 5), 0, 646, 48), BRASS, (0, 0.9), 5, 2)

    # hive: six turns of straw rope
    for i, (y, w) in enumerate(((82, 104), (119, 170), (160, 210), (205, 236), (252, 250), (301, 248))):
        a = rounded(cx - w / 2, y, w, 54, 26)
        st = ''.join(
            stroked(f'M{x} {y + 50}C{x + 4} {y + 34} {x + 8} {y + 22} {x + 16} {y + 12}', STRAW[0], 4, opacity=0.55)
            for x in range(int(cx - w / 2 + 20 + (i % 2) * 18), int(cx + w / 2 - 20), 37)
        )
        svg += room.form(a, STRAW, (0.62, 0.7), 12, 4, over=st)
    svg += room.form(rounded(cx - 30, 72, 60, 18, 8), BRASS, (0.4, 0.8), 6, 2.5)

    # copper boiler on feet
    for x in (cx - 100, cx + 100):
        svg += room.form(symmetric(f'M{x} 390H{x + 14}C{x + 14} 402 {x + 20} 406 {x + 20} 415H{x}', x), BRASS, (0.3, -0.8), 5, 0)
    svg += room.form(
        rounded(cx - 128, 354, 256, 48, [8, 8, 22, 22]),
        COPPER,
        (0.3, -0.9),
        13,
        3,
        over=''.join(disc(cx - 112 + i * 32, 388, 3.4, COPPER[2]) for i in range(8)),
    )
    svg += room.form(rounded(cx - 138, 346, 276, 17, 8), BRASS, (0.4, -0.8), 6, 2.5)

    # gauge
    gx = cx + 80
    svg += disc(gx, 380, 22, COPPER[0])
    svg += disc(gx, 378, 20.5, BRASS[2])
    svg += disc(gx, 378, 15, PAPER[2])
    svg += filled(
        f'M{gx + 3} 366C{gx + 9} 368 {gx + 13} 374 {gx + 13} 380L{gx + 6} 379C{gx + 6} 376 {gx + 4} 373 {gx + 1} 372Z', EMBER[1]
    )
    svg += group(stroked(f'M{gx} 380L{gx - 6} 369', NIGHT[1], 3.6), id='needle', motion='swing', pivot=(gx, 380))
    svg += disc(gx, 380, 3.4, NIGHT[1])

    # door with its lamp light
    svg += glow(room, cx, 320, 84, 0.6)
    svg += filled(rounded(cx - 36, 256, 72, 92, [36, 36, 3, 3]), WOOD[0])
    svg += filled(rounded(cx - 32, 259, 64, 89, [32, 32, 3, 3]), mix(WOOD[1], WOOD[2], 0.3))
    svg += filled(
        rounded(cx - 23, 268, 46, 80, [23, 23, 2, 2]), room.radial(cx, 330, 64, (0, PAPER[2]), (0.45, GLIM[2]), (1, GLIM[1]))
    )

    # two windows: one is asleep
    for s in (-1, 1):
        x = cx + s * 62
        svg += disc(x, 204, 29, STRAW[0])
        svg += disc(x, 201, 27, BRASS[1])
        svg += filled(ring(x, 201, 27, 3), BRASS[2], hollow=True)
        svg += disc(x, 201, 20, room.radial(x, 206, 24, (0, PAPER[2]), (0.5, GLIM[2]), (1, GLIM[1])))
        if s < 0:
            w = circle(x, 201, 20)
            svg += room.clip(
                w,
                filled(f'M{x - 24} 176H{x + 3}C{x + 1} 192 {x - 6} 206 {x - 24} 214Z', ROSE[1])
                + filled(f'M{x + 24} 176H{x - 3}C{x - 1} 192 {x + 6} 206 {x + 24} 214Z', ROSE[0]),
            )
        else:
            h = room.form(circle(x, 211, 16, 13), (GLIM[0], GLIM[1], GLIM[2]), (0, -0.8), 4, 2)
            h += stroked(
                f'M{x - 9} 211C{x - 7} 214 {x - 4} 214 {x - 2} 211M{x + 3} 211C{x + 5} 214 {x + 8} 214 {x + 10} 211',
                NIGHT[1],
                2.6,
            )
            h += room.form(
                f'M{x - 14} 205C{x - 10} 190 {x + 4} 184 {x + 13} 190C{x + 22} 194 {x + 24} 204 {x + 23} 212'
                f'C{x + 18} 206 {x + 14} 204 {x + 12} 206Z',
                TIDE,
                (0, -0.8),
                4,
                2,
            )
            h += disc(x + 23, 214, 5, PAPER[2])
            svg += group(h, id='sleeper', motion='bob', pivot=(x, 214))

    # six boots, one bee
    for i, c in enumerate((EMBER, EMBER, TIDE, TIDE, ROSE, ROSE)):
        svg += boot(room, cx + 48 + i * 14.6 + (i % 2 == 0) * 1.6, 347, c, 1.08)

    # stand
    for s in (-1, 1):
        svg += room.form(rounded(tx + s * 54 - 8, 284, 16, 131, 5), WOOD, (-0.8 * s if s > 0 else -0.6, 0), 6, 2.5)

    # worm in a glass of cold tea
    gl = rounded(tx - 46, 134, 92, 150, [10, 10, 22, 22])
    bk, fr = '', ''
    for i in range(5):
        y = 162 + i * 24
        fr += f'M{tx - 27} {y}C{tx - 27} {y + 14} {tx + 27} {y + 8} {tx + 27} {y + 14}'
        bk += f'M{tx + 27} {y + 14}C{tx + 27} {y + 22} {tx - 27} {y + 18} {tx - 27} {y + 24}'
    svg += filled(gl, mix(TIDE[0], NIGHT[2], 0.3), opacity=0.8)
    inside = rect(tx - 50, 152, 100, 140, mix(TIDE[1], TIDE[0], 0.4), opacity=0.85) + rect(tx - 50, 152, 100, 5, TIDE[2])
    inside += stroked(f'M{tx} 128C{tx} 148 {tx - 27} 148 {tx - 27} 162', COPPER[0], 13)
    inside += stroked(bk, COPPER[0], 11)
    inside += stroked(fr, COPPER[0], 15)
    inside += stroked(shift(fr, 0, -1), COPPER[1], 11)
    inside += stroked(shift(fr, 0, -3), COPPER[2], 4)
    svg += room.clip(
        gl,
        inside
        + rect(tx + 29, 144, 8, 118, PAPER[2], 4, opacity=0.35)
        + filled(EVERYWHERE + shift(gl, -3, 3), TIDE[2], hollow=True, opacity=0.6),
    )
    svg += group(
        disc(tx - 14, 178, 4, TIDE[2]) + disc(tx + 12, 200, 3, TIDE[2]) + disc(tx + 2, 252, 3.6, TIDE[2]),
        id='bubbles',
        motion='bob',
        pivot=(tx, 220),
    )
    svg += room.form(rounded(tx - 55, 124, 110, 17, 8), BRASS, (-0.3, 0.8), 6, 2.5)
    svg += room.form(rounded(tx - 70, 278, 140, 17, 8), WOOD, (-0.2, 0.9), 7, 3)
    svg += room.form(f'M{tx - 9} 294H{tx + 9}L{tx + 5} 312H{tx - 5}Z', COPPER, (-0.5, 0.6), 4, 0)
    svg += group(filled(drop(tx, 325, 19), GLIM[2]), id='drop', motion='bob', pivot=(tx, 314))

    # jar
    j = symmetric(
        f'M{tx} 338H{tx + 27}C{tx + 28} 346 {tx + 41} 348 {tx + 41} 362V396C{tx + 41} 408 {tx + 34} 415 {tx + 24} 415H{tx}', tx
    )
    svg += glow(room, tx, 378, 96, 0.75) + filled(j, DUSK[2], opacity=0.6)
    svg += room.clip(
        j,
        rect(tx - 50, 362, 100, 80, GLIM[1])
        + rect(tx - 50, 362, 100, 5, GLIM[2])
        + filled(EVERYWHERE + shift(j, -7, -6), GLIM[0], hollow=True, opacity=0.6)
        + rect(tx - 31, 356, 7, 44, PAPER[2], 3.5, opacity=0.8),
    )
    svg += room.form(rounded(tx - 32, 333, 64, 11, 5), PAPER, (0, -0.9), 4, 0)

    # the inspector, and one who still has to work
    ib = bee(room, 678, 232, 1, 1, -6) + stroked('M694 247C698 256 702 260 706 259', NIGHT[1], 4)
    ib += filled(ring(720, 244, 15, 4), BRASS[1], hollow=True)
    ib += disc(720, 244, 11, PAPER[2], opacity=0.35)
    ib += stroked('M711 253L700 265', WOOD[0], 6)
    svg += group(ib, id='inspector', motion='bob', pivot=(678, 232))
    wb = bee(room, 452, 110, 0.92, 1, -10)
    wb += stroked('M446 126L440 148M456 127L462 148', PAPER[0], 2.4)
    wb += disc(451, 156, 26, room.radial(451, 156, 26, (0, GLIM[2], 0.7), (1, GLIM[1], 0)))
    wb += disc(451, 149, 11, GLIM[2], 6)
    wb += room.form(polygon([(437, 148), (465, 148), (461, 170), (441, 170)], 5), TIDE, (0.8, 0.2), 5, 2)
    svg += group(wb, id='carrier', motion='bob', pivot=(452, 110))
    room.add('machine', svg)


def herbs(room, x, y, w, h, tones, stem=MOSS):
    """A bunch hung up to dry, head down; x, y = the string on the beam."""
    svg = stroked(f'M{x} 20V{y}', room.tint(PAPER[0], x, y), 2.6)
    t = room.tones(stem, x, y)
    for k in (-0.8, 0.8, -0.4, 0.4, 0):
        ex = x + k * w * 0.5
        svg += stroked(
            f'M{x + k * 5} {y - 12}C{x - k * 4} {y + h * .2} {ex} {y + h * .3} {ex} {y + h * .55}',
            t[0 if abs(k) > 0.5 else 1],
            4.5,
        )
        d = parse(
            f'M{ex - 6} {y + h * .46}C{ex - 11} {y + h * .6} {ex - 9} {y + h * .88} {ex + k * 4} {y + h}'
            f'C{ex + 10} {y + h * .88} {ex + 11} {y + h * .6} {ex + 6} {y + h * .46}'
            f'C{ex + 3} {y + h * .43} {ex - 3} {y + h * .43} {ex - 6} {y + h * .46}Z'
        )
        svg += room.lit(d, tones if abs(k) != 0.4 else (tones[0], mix(tones[0], tones[1], 0.55), tones[1]), shade=5, light=1.5)
    return svg + room.lit(rounded(x - 9, y + 2, 18, 8, 4), PAPER, shade=3, light=0, gain=0.8)


def combframe(room, x, y, w, h):
    """A frame of comb, half full of light."""
    svg = room.lit(rounded(x - w / 2 - 10, y - h / 2 - 4, w + 20, 13, 5), WOOD, shade=4, light=2)
    svg += room.lit(rounded(x - w / 2, y - h / 2, w, h, 5), WOOD, shade=5, light=2)
    b = rounded(x - w / 2 + 8, y - h / 2 + 12, w - 16, h - 20, 3)
    k = [room.tint(q, x, y) for q in (GLIM[1], mix(GLIM[0], GLIM[1], 0.5), mix(GLIM[0], WOOD[0], 0.4))]
    i = filled(b, room.tint(GLIM[0], x, y))
    i += bunch(
        [
            (hexagon(x - w / 2 + 14 + a * 17.4 + (c % 2) * 8.7, y - h / 2 + 18 + c * 15, 8.3, 2), k[(a * 2 + c * 3) % 3])
            for a in range(-1, 6)
            for c in range(-1, 4)
        ]
    )
    return svg + room.clip(b, i)


def build():
    room = Room('honey_still', lamp=(640, 280))
    wall = (mix(NIGHT[1], TIDE[0], 0.1), mix(NIGHT[2], MOSS[0], 0.2), DUSK[0])
    walls(room, wall, HONEY, 0.88, (620, 410))

    # hexagonal tiles, and a few that the bees have replaced
    it = []
    for j in range(4):
        for i in range(31):
            x, y = i * 42 + (j % 2) * 21 - 6, 302 + j * 36
            c = (mix(TIDE[0], NIGHT[2], 0.4), mix(TIDE[1], NIGHT[2], 0.52), mix(TIDE[0], NIGHT[2], 0.58))[(i * 2 + j) % 3]
            if (i, j) in ((3, 1), (4, 1), (9, 1), (24, 1), (25, 1), (25, 2), (4, 2), (20, 1)):
                c = mix(GLIM[0], NIGHT[2], 0.48)
            it.append((hexagon(x, y, 22.4, 4), c))
    svg = room.clip(rounded(-4, 288, WIDTH + 8, 90, 0), bunch(it)) + rect(0, 284, WIDTH, 7, mix(TIDE[0], NIGHT[2], 0.3))
    room.add('back', svg, room.wall_glow)
    hued_floor(room)
    box = (118, 44, 308, 236)
    shape = []
    for x, y in ((180, 112), (302, 112), (241, 218), (363, 218)):
        shape = shape + hexagon(x, y, 57)
    sc = night(
        room,
        box,
        STREET,
        moon_at=(0.6, 0.25, 0.085),
        star_spots=((0.1, 0.2, 4.6), (0.24, 0.34, 2), (0.3, 0.16, 1.6), (0.12, 0.4, 1.5), (0.44, 0.44, 1.8)),
    )
    room.add('back', window(room, shape, box, sc, WOOD, bars=(0, 0), frame_width=8, sill=False, glass=False))
    room.add(
        'back',
        skirting(room, WOOD),
        vignette(room, 0.6),
        moonbeam(room, (130, 70, 290, 200), opacity=0.11),
        post(room, 866, 26, brace=1),
        beam(room),
    )
    room.recede()
    decor = ladder(room)
    decor += herbs(room, 982, 54, 54, 104, DUSK) + herbs(room, 1048, 46, 50, 88, ROSE) + herbs(room, 1110, 56, 54, 100, DUSK)
    decor += shelf(room, 896, 1118, 250)
    decor += jar(room, 1086, 251, 44, 60, GLIM) + jar(room, 1038, 251, 38, 46, EMBER, PAPER) + combframe(room, 954, 214, 92, 66)
    room.add('decor', decor)
    machine(room)
    room.add('light', disc(640, 280, 330, room.radial(640, 280, 330, (0, GLIM[1], 0.2), (0.4, EMBER[1], 0.1), (1, EMBER[0], 0))))

    # a milk churn; flower pots
    front = front_shape(room, 'M8 480V392C8 366 34 362 34 344H92C92 362 118 366 118 392V480Z')
    front += front_shape(room, rounded(24, 326, 78, 20, 9))
    front += front_shape(room, 'M42 328C42 308 84 308 84 328H74C74 318 52 318 52 328Z')
    for x, y, w, h in ((1196, 476, 104, 78),):
        front += front_shape(
            room,
            'M1192 404C1160 396 1140 372 1142 340C1170 346 1188 364 1194 392C1192 352 1206 326 1234 316'
            'C1244 346 1232 380 1204 402Z',
            at=(1190, 360),
        )
        front += front_shape(room, polygon([(x - w / 2, y - h), (x + w / 2, y - h), (x + w * 0.36, y), (x - w * 0.36, y)], 6))
        front += front_shape(room, rounded(x - w * 0.58, y - h - 8, w * 1.16, 22, 8))
    room.add('front', front)
    room.write()


if __name__ == '__main__':
    build()
