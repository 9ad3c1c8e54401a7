"""The room of the jam press."""

from palette import BRASS, COPPER, DUSK, EMBER, GLIM, MOSS, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import bunch, disc, filled, group, rect, stroked
from places.kit.furniture import hook_rail, shelf
from places.kit.kitchen import pan
from places.kit.light import BERRY, glow
from places.kit.outlines import circle, ring, rounded, star
from places.kit.outside import moon, sky, stars, window
from places.kit.paths import EVERYWHERE, parse, rotate, shift
from places.kit.room import Room
from places.kit.shell import beam, brick_wall, front_shape, hued_floor, ladder, skirting, vignette, walls


LIGHTWOOD = (WOOD[1], WOOD[2], mix(WOOD[2], GLIM[2], 0.5))
JAM = (mix(ROSE[0], EMBER[0], 0.4), mix(ROSE[1], EMBER[1], 0.5), mix(ROSE[2], GLIM[2], 0.55))
JAM_GLOW = (GLIM[2], mix(EMBER[2], ROSE[2], 0.3), ROSE[1])
CX = 620


def berry(room, x, y, r, look=(0, -1), mood='worried', c=ROSE, leaf=True, to=(-0.2, -0.9)):
    """A moonberry; it can see the press."""
    svg = room.form(circle(x, y, r), c, to, r * 0.42, 0)
    svg += filled(
        f'M{x - r * .74} {y - r * .1}C{x - r * .7} {y - r * .5} {x - r * .44} {y - r * .74} {x - r * .1} {y - r * .78}'
        f'C{x - r * .34} {y - r * .58} {x - r * .5} {y - r * .38} {x - r * .54} {y - r * .06}'
        f'C{x - r * .58} {y + r * .06} {x - r * .74} {y + r * .06} {x - r * .74} {y - r * .1}Z',
        c[2],
        opacity=0.85,
    )
    e = r * 0.25
    for s in (-1, 1):
        ex = x + s * r * 0.32 + r * 0.06
        if mood == 'happy':
            svg += stroked(
                f'M{ex - e} {y + r * .02}C{ex - e * .5} {y - e * .9} {ex + e * .5} {y - e * .9} {ex + e} {y + r * .02}',
                NIGHT[1],
                r * 0.13,
            )
        else:
            svg += disc(ex, y - r * 0.02, e, PAPER[2])
            svg += disc(ex + look[0] * e * 0.38, y - r * 0.02 + look[1] * e * 0.38, e * 0.55, NIGHT[1])
    mx, my = x + r * 0.06, y + r * 0.44
    if mood == 'happy':
        svg += stroked(
            f'M{mx - r * .2} {my - r * .06}'
            f'C{mx - r * .1} {my + r * .14} {mx + r * .1} {my + r * .14} {mx + r * .2} {my - r * .06}',
            NIGHT[1],
            r * 0.12,
        )
    elif mood == 'oh':
        svg += disc(mx, my + r * 0.04, r * 0.11, NIGHT[1], r * 0.14)
    else:
        svg += stroked(
            f'M{mx - r * .18} {my + r * .08}'
            f'C{mx - r * .08} {my - r * .08} {mx + r * .08} {my - r * .08} {mx + r * .18} {my + r * .08}',
            NIGHT[1],
            r * 0.12,
        )
    if leaf:
        for a in (-58, -18, 24):
            svg += filled(
                rotate(
                    f'M{x} {y - r * .84}C{x - r * .18} {y - r * 1.0} {x - r * .14} {y - r * 1.2} {x} {y - r * 1.36}'
                    f'C{x + r * .14} {y - r * 1.2} {x + r * .18} {y - r * 1.0} {x} {y - r * .84}Z',
                    a,
                    x,
                    y - r * 0.86,
                ),
                MOSS[1] if a != 24 else MOSS[0],
            )
    return svg


def jamjar(room, x, y, w, h, c, gain=1, cap=ROSE, lit=None):
    """A jar with a cloth cap, standing on y."""
    b = rounded(x - w / 2, y - h * 0.84, w, h * 0.84, [w * 0.24, w * 0.24, w * 0.14, w * 0.14])
    f = room.tones(c, x, y, gain)
    lx = room.towards_lamp(x, y)[0]
    inside = rect(x - w / 2, y - h * 0.66, w, h, f[1])
    inside += rect(x - w / 2, y - h * 0.66, w, 4, f[2])
    inside += filled(EVERYWHERE + shift(b, lx * w * 0.2, 0), f[0], hollow=True, opacity=0.6)
    inside += rect(x + lx * w * 0.26 - 2.5, y - h * 0.6, 5, h * 0.4, mix(f[2], PAPER[2], 0.4), 2.5, opacity=0.6)
    svg = filled(b, room.tones(DUSK, x, y, gain)[1], opacity=0.75) + room.clip(b, inside)
    cp = parse(
        f'M{x - w * .4} {y - h * .98}'
        f'C{x - w * .2} {y - h * 1.02} {x + w * .2} {y - h * 1.02} {x + w * .4} {y - h * .98}'
        f'L{x + w * .44} {y - h * .84}L{x + w * .58} {y - h * .7}'
        f'C{x + w * .4} {y - h * .66} {x + w * .3} {y - h * .74} {x + w * .16} {y - h * .69}'
        f'C{x + w * .04} {y - h * .65} {x - w * .06} {y - h * .74} {x - w * .2} {y - h * .69}'
        f'C{x - w * .34} {y - h * .65} {x - w * .44} {y - h * .7} {x - w * .58} {y - h * .7}'
        f'L{x - w * .44} {y - h * .84}Z'
    )
    svg += room.lit(cp, cap, shade=4, light=2, gain=gain)
    return svg + stroked(f'M{x - w * .43} {y - h * .84}H{x + w * .43}', room.tint(PAPER[1], x, y, gain), 2.6)


def machine(room):
    cx = CX
    svg = disc(650, 415, 240, NIGHT[0], 12, opacity=0.6)
    svg += disc(
        cx, 270, 246, room.radial(cx, 270, 246, (0, GLIM[2], 0.55), (0.35, mix(EMBER[2], GLIM[1], 0.4), 0.38), (1, ROSE[1], 0))
    )
    svg += room.form(rounded(cx - 150, 330, 300, 18, 5), WOOD, (0, -0.8), 6, 2.5)

    # berries that see it coming
    bs = (
        (576, 195, 30, (0.3, -0.95), 'worried', 0),
        (664, 194, 30, (-0.3, -0.95), 'oh', 0),
        (545, 228, 32, (0.4, -0.9), 'oh', 1),
        (620, 219, 37, (0, -1), 'worried', 1),
        (695, 228, 32, (-0.4, -0.9), 'worried', 1),
    )
    for x, y, q, lk, md, k in bs:
        svg += group(
            disc(x, y, q + 3.5, mix(ROSE[0], NIGHT[1], 0.2)) + berry(room, x, y, q, lk, md, leaf=False),
            id=f'berry{x}',
            motion='bob',
            pivot=(x, y),
        )

    # screw, handle and plate move as one
    sc = room.form(
        rounded(cx - 20, 44, 40, 106, 6),
        BRASS,
        (0, 0.9),
        0,
        0,
        over=''.join(stroked(f'M{cx - 26} {y}L{cx + 26} {y - 15}', BRASS[0], 7) for y in range(70, 180, 19))
        + rect(cx + 8, 40, 6, 140, BRASS[2], opacity=0.7),
    )
    sc += room.form(rounded(cx - 112, 34, 224, 20, 10), BRASS, (0, 0.9), 7, 2.5)
    sc += room.form(rounded(cx - 26, 29, 52, 30, 9), BRASS, (0, 0.9), 8, 3)
    for s in (-1, 1):
        sc += room.form(circle(cx + s * 116, 44, 18), EMBER, (-s * 0.4, 0.8), 8, 3)
    sc += room.form(rounded(cx - 106, 139, 212, 27, 11), WOOD, (0, 0.9), 9, 3.5)
    sc += room.form(rounded(cx - 42, 126, 84, 18, 7), BRASS, (0, 0.9), 6, 2.5)
    svg += group(sc, id='press', motion='bob', pivot=(cx, 100))

    # basket of staves; the light comes through the gaps
    svg += filled(rounded(cx - 106, 254, 212, 68, 8), room.linear(0, 254, 0, 318, (0, ROSE[1]), (1, GLIM[2])))
    for i in range(8):
        svg += room.form(rounded(cx - 110 + i * 28, 250, 23, 74, 7), LIGHTWOOD, ((-0.9 if i > 3 else 0.9), -0.2), 7, 2)
    for y in (261, 298):
        svg += room.form(rounded(cx - 117, y, 234, 14, 6), BRASS, (0, -0.9), 5, 2.5)

    # tray, spout, tonight's jar
    svg += glow(room, cx, 376, 96, 0.8, JAM_GLOW)
    svg += room.form(f'M{cx - 17} 344H{cx + 17}L{cx + 11} 362H{cx - 11}Z', BRASS, (0, 0.9), 4, 0)
    svg += room.form(
        f'M{cx - 130} 318H{cx + 130}C{cx + 130} 340 {cx + 112} 350 {cx + 88} 350H{cx - 88}'
        f'C{cx - 112} 350 {cx - 130} 340 {cx - 130} 318Z',
        BRASS,
        (0, 0.8),
        11,
        3,
    )
    j = rounded(cx - 36, 368, 72, 47, [14, 14, 12, 12])
    svg += stroked(f'M{cx} 360V396', JAM[2], 9)
    svg += filled(j, DUSK[2], opacity=0.55)
    svg += room.clip(
        j,
        rect(cx - 40, 384, 80, 40, JAM[1])
        + rect(cx - 40, 384, 80, 5, JAM[2])
        + filled(EVERYWHERE + shift(j, -7, -5), JAM[0], hollow=True, opacity=0.6),
    )
    svg += rect(cx - 27, 376, 7, 28, PAPER[2], 3.5, opacity=0.75)
    svg += room.form(rounded(cx - 38, 364, 76, 9, 4), PAPER, (0, 0.9), 3, 0)

    # frame
    for s in (-1, 1):
        x = cx + s * 154
        svg += room.form(rounded(x - 17, 64, 34, 344, 7), WOOD, (-s * 0.9, 0.1), 10, 3)
        svg += room.form(
            f'M{x - 44} 415C{x - 42} 402 {x - 22} 400 {x - 19} 382H{x + 19}C{x + 22} 400 {x + 42} 402 {x + 44} 415Z',
            WOOD,
            (-s * 0.4, -0.8),
            8,
            3,
        )
    svg += room.form(rounded(cx - 190, 74, 380, 42, 14), WOOD, (0, 0.9), 12, 3.5)
    svg += room.form(rounded(cx - 36, 68, 72, 54, 10), BRASS, (0, 0.9), 10, 3) + filled(star(cx, 95, 15, 0.4), BRASS[0])

    # one got away
    svg += group(berry(room, 776, 55, 21, mood='happy', to=(-0.6, 0.6)), id='runaway', motion='bob', pivot=(776, 74))

    # finished jars
    for x, y, w, h, c, cp in ((842, 415, 52, 74, JAM, TIDE), (886, 415, 46, 62, (GLIM[0], GLIM[1], GLIM[2]), ROSE)):
        svg += glow(room, x, y - 30, 52, 0.5, JAM_GLOW) + jamjar(room, x, y, w, h, c, 3, cp)
    room.add('machine', svg)


def pane_jars(room, box):
    """The jars stand in the window, where the moon can get at them."""
    x, y, w, h = box
    svg = ''
    cols = ((ROSE, GLIM, TIDE, EMBER), (MOSS, ROSE, GLIM, EMBER))
    for row in range(2):
        sy = y + h * (0.5 if row == 0 else 1)
        for i in range(4):
            if (row, i) == (0, 1):  # somebody was hungry; the moon took the place
                continue
            c = cols[row][i]
            jw, jh = (38, 44, 36, 42)[(i + row) % 4], (58, 70, 52, 64)[(i + row * 2) % 4]
            jx = x + 15 + (w - 24) * (i + 0.5) / 4
            b = rounded(jx - jw / 2, sy - jh * 0.88, jw, jh * 0.88, [10, 10, 6, 6])
            a = mix(c[1], DUSK[1], 0.22)
            svg += filled(b, mix(a, NIGHT[1], 0.2), opacity=0.93)
            svg += room.clip(
                b,
                rect(jx - jw / 2, sy - jh * 0.66, jw, jh, a)
                + rect(jx - jw / 2, sy - jh * 0.66, jw, 3.5, mix(c[2], DUSK[2], 0.2))
                + rect(jx + jw * 0.16, sy - jh * 0.6, 5, jh * 0.42, mix(c[2], PAPER[2], 0.4), 2.5, opacity=0.8),
            )
            svg += filled(rounded(jx - jw * 0.44, sy - jh, jw * 0.88, jh * 0.18, 4), mix(WOOD[0], NIGHT[1], 0.35))
        if row == 0:
            tinted = room.tones(WOOD, x, y, 1.1)
            svg += rect(x - 10, sy, w + 20, 10, tinted[0]) + rect(x - 10, sy, w + 20, 6, tinted[1])
    return svg


def build():
    room = Room('jam_press', lamp=(620, 290))
    wall = (mix(NIGHT[1], ROSE[0], 0.14), mix(NIGHT[2], ROSE[0], 0.28), DUSK[0])
    walls(room, wall, BERRY)

    # bricks wherever the plaster had enough; checkered tiles below
    svg = ''
    sh = [mix(wall[1], ROSE[0], q) for q in (0.3, 0.42, 0.36, 0.5, 0.26)]
    svg += brick_wall(396, 850, range(30, 300, 34), 86, 34, sh, 6, skip=(3, 4, 8, 14, 15, 19, 20, 26, 27, 31, 36, 39, 40, 44))
    svg += bunch(
        [
            (
                rounded(i * 39 - 4, 298 + j * 38, 36, 35, 5),
                mix(ROSE[0], wall[1], 0.6) if (i + j) % 2 else mix(PAPER[0], wall[1], 0.84),
            )
            for i in range(32)
            for j in range(2)
        ]
    )
    room.add('back', svg, room.wall_glow)
    hued_floor(room)
    box = (884, 62, 222, 196)
    shape = rounded(*box, 10)
    sc = (
        sky(room, box)
        + stars([(900, 82, 2), (1086, 120, 4.6), (1000, 76, 1.8)])
        + moon(room, 966, 112, 27, 1, 3.4)
        + pane_jars(room, box)
    )
    room.add('back', window(room, shape, box, sc, WOOD, bars=(0, 0), frame_width=13, glass=False))
    room.add('back', skirting(room, WOOD), vignette(room, 0.6))

    # moonlight that has been through jam
    back = ''
    for i, c in enumerate((ROSE[1], GLIM[1], TIDE[2], EMBER[1])):
        x = 890 + i * 54
        back += filled(f'M{x} 266H{x + 46}L{x - 40 + 50} 400H{x - 56}Z', room.linear(0, 266, 0, 400, (0, c, 0.04), (1, c, 0.13)))
        back += filled(f'M{x - 56} 402H{x + 10}L{x} 441H{x - 74}Z', c, opacity=0.2)
    room.add('back', back, beam(room))
    room.recede()
    decor = ladder(room)
    decor += hook_rail(room, 108, 400, 52)
    for x, q, c, h in ((140, 27, COPPER, 40), (206, 36, COPPER, 50), (282, 30, BRASS, 44), (350, 24, COPPER, 58)):
        decor += group(pan(room, x, 52, q, c, handle=h), id=f'pan{x}', motion='swing', pivot=(x, 54))
    decor += shelf(room, 104, 386, 246)
    for x, w, h, c, cp in (
        (136, 44, 58, ROSE, TIDE),
        (188, 40, 48, EMBER, PAPER),
        (238, 46, 64, GLIM, ROSE),
        (292, 40, 50, ROSE, PAPER),
        (344, 46, 60, MOSS, EMBER),
    ):
        decor += jamjar(room, x, 247, w, h, c, cap=cp)
    room.add('decor', decor)
    machine(room)
    room.add(
        'light',
        disc(
            620,
            290,
            330,
            room.radial(620, 290, 330, (0, mix(GLIM[1], EMBER[2], 0.4), 0.2), (0.4, ROSE[1], 0.1), (1, ROSE[0], 0)),
        ),
    )

    # fruit crates
    front = ''
    for x, y, q in ((10, 340, 26), (54, 330, 30), (98, 342, 25)):
        front += front_shape(room, circle(x, y, q))
        front += front_shape(
            room,
            f'M{x} {y - q + 4}C{x + 2} {y - q - 12} {x + 14} {y - q - 18} {x + 26} {y - q - 16}'
            f'C{x + 22} {y - q - 4} {x + 10} {y - q + 4} {x} {y - q + 4}Z',
            at=(x, y),
        )
    front += front_shape(room, rounded(-20, 352, 154, 52, 6)) + front_shape(room, rounded(-20, 408, 154, 70, 6))
    front += front_shape(room, rotate(rounded(1206, 300, 12, 140, 6), 14, 1200, 420))
    front += front_shape(room, 'M1136 394H1250V480H1160C1144 460 1136 430 1136 394Z')
    front += front_shape(room, rounded(1126, 382, 130, 17, 8))
    front += front_shape(room, ring(1128, 416, 15, 7), hollow=True)
    room.add('front', front)
    room.write()


if __name__ == '__main__':
    build()
