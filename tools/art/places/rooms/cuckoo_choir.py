"""The room of the cuckoo choir."""

import math

from palette import BRASS, COPPER, DUSK, EMBER, GLIM, IRON, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.clockwork import note, singer
from places.kit.elements import disc, filled, group, rect, stroked
from places.kit.furniture import framed, shelf
from places.kit.light import ROSY, halo, haze, moonbeam
from places.kit.outlines import circle, rounded, star
from places.kit.outside import STREET, night, window
from places.kit.paths import EVERYWHERE, flip, parse, placer, rotate, scale, symmetric
from places.kit.room import Room
from places.kit.shell import beam, front_shape, ladder, papered, skirting, tinged_floor, vignette, walls


CX = 620
BARK = (WOOD[0], mix(WOOD[1], EMBER[0], 0.18), mix(WOOD[2], EMBER[2], 0.2))
ROOF = (mix(TIDE[0], NIGHT[0], 0.1), TIDE[1], mix(TIDE[2], GLIM[2], 0.2))
VELVET = (mix(ROSE[0], NIGHT[1], 0.45), mix(ROSE[0], ROSE[1], 0.25), ROSE[1])


def along(d, k):
    """k places on a curve: x, y, direction."""
    d = parse(d)
    p = [d[0][1][0]] + list(d[1][1])
    out = []
    for i in range(k):
        t = (i + 0.5) / k
        u = 1 - t
        b = [u**3 * p[0][j] + 3 * u * u * t * p[1][j] + 3 * u * t * t * p[2][j] + t**3 * p[3][j] for j in (0, 1)]
        v = [3 * u * u * (p[1][j] - p[0][j]) + 6 * u * t * (p[2][j] - p[1][j]) + 3 * t * t * (p[3][j] - p[2][j]) for j in (0, 1)]
        out.append((b[0], b[1], math.degrees(math.atan2(v[1], v[0]))))
    return out


def neck(room, d, w, k, tones=BRASS):
    """Concertina pipe along a curve."""
    svg = stroked(d, mix(tones[0], WOOD[0], 0.5), w * 0.66)
    for x, y, a in along(d, k):
        c = rotate(rounded(x - w * 0.2, y - w / 2, w * 0.4, w, w * 0.19), a, x, y)
        svg += room.form(c, tones, (0, -0.9), w * 0.16, 2)
    return svg


def hole(room, x, y, r):
    svg = disc(x, y, r, BARK[0]) + disc(x, y + 1, r - 5, room.radial(x, y + 8, r, (0, GLIM[2]), (0.5, GLIM[1]), (1, EMBER[0])))
    svg += room.clip(circle(x, y + 1, r - 5), filled(EVERYWHERE + circle(x, y + 8, r - 4), EMBER[0], hollow=True, opacity=0.8))
    return svg


def bowl(room, x, y, w):
    svg = halo(room, x, y, w * 1.05, 0.5)
    svg += room.form(
        f'M{x - w / 2} {y - 22}H{x + w / 2}C{x + w * .48} {y - 8} {x + w * .3} {y} {x + w * .2} {y}H{x - w * .2}'
        f'C{x - w * .3} {y} {x - w * .48} {y - 8} {x - w / 2} {y - 22}Z',
        BRASS,
        (0.8 if x < CX else -0.8, -0.6),
        7,
        0,
    )
    svg += disc(x, y - 22, w / 2, BRASS[2], 6.5)
    svg += disc(x, y - 21.5, w / 2 - 4.5, GLIM[1], 4.6)
    return svg + stroked(f'M{x - w * .26} {y - 22.5}H{x + w * .04}', GLIM[2], 2.6)


def machine(room):
    svg = disc(CX, 416, 214, NIGHT[0], 12, opacity=0.6)
    svg += halo(room, CX, 240, 250, 0.6)

    # the house
    body = parse('M514 104H726L714 392H526Z')
    overlay = ''.join(rect(514 + i * 26.5, 96, 3, 300, BARK[0], opacity=0.6) for i in range(1, 8))
    overlay += filled(f'M500 96H740V160L{CX} 84L500 160Z', BARK[0], opacity=0.75)
    svg += filled(symmetric(f'M{CX} 40L726 112H{CX}', CX), BARK[0]) + room.form(body, BARK, (0, 0.3), 0, 0, over=overlay)
    for s in (-1, 1):
        svg += hole(room, CX + s * 52, 268, 39)
    svg += hole(room, CX, 170, 55)

    # somebody is late
    dr = rounded(584, 322, 72, 66, [30, 30, 0, 0])
    svg += filled(scale(dr, 1.13, CX, 388), BARK[0]) + filled(dr, room.radial(CX, 384, 60, (0, GLIM[1]), (1, EMBER[0])))
    late = singer(room, 614, 392, 0.62, (DUSK[0], DUSK[1], DUSK[2]), 1, 0, crest=1, ruff=False) if 0 else ''
    late = room.form('M596 396C594 360 602 342 620 342C638 342 646 360 644 396Z', (TIDE[0], TIDE[1], TIDE[2]), (0, -0.8), 0, 3)
    late += filled('M612 343C606 334 608 326 612 322C618 326 620 332 620 342Z', TIDE[0])
    late += filled('M620 343C618 334 622 326 628 324C632 330 630 338 626 344Z', TIDE[1])
    for x in (612, 630):
        late += disc(x, 360, 6.4, PAPER[2]) + disc(x + 2, 361, 3.2, NIGHT[0])
    late += filled('M614 368H628L621 377Z', GLIM[1])
    svg += room.clip(dr, group(late, id='latecomer', motion='bob', pivot=(CX, 388)))
    for s in (-1, 1):
        f = (lambda d: flip(d, CX)) if s < 0 else (lambda d: parse(d))
        svg += room.form(
            f('M657 322C668 318 684 322 690 332V394L657 388Z'),
            (WOOD[0], mix(WOOD[1], WOOD[2], 0.25), WOOD[2]),
            (-0.7 * s, -0.4),
            5,
            2.5,
        )
        svg += disc(CX + s * 47, 358, 3.4, BRASS[2])

    # plinth
    svg += room.form(rounded(498, 386, 244, 29, 10), WOOD, (0, -0.9), 9, 3)

    # roof
    roof = symmetric(
        f'M{CX} 8C{CX + 12} 8 {CX + 20} 14 {CX + 27} 21L{CX + 156} 130C{CX + 164} 140 {CX + 156} 156 {CX + 142} 150'
        f'C{CX + 98} 126 {CX + 50} 84 {CX} 44',
        CX,
    )
    trim = ''
    for s in (-1, 1):
        for x, y, a in along(f'M{CX + s * 10} 48C{CX + s * 54} 84 {CX + s * 98} 124 {CX + s * 138} 146', 9):
            trim += disc(x, y + 3, 9.5, mix(PAPER[0], ROSE[0], 0.35))
            trim += disc(x, y + 1, 8.5, mix(PAPER[1], GLIM[2], 0.3))
    svg += trim + room.form(roof, ROOF, (0, 0.9), 11, 0)
    svg += halo(room, CX, 98, 40, 0.5) + filled(star(CX, 97, 15, 0.4), GLIM[2])

    # bowls and what falls into them
    for x, i, k in ((450, 1, 1), (790, 2, -1)):
        svg += group(note(x + 2 * k, 352, 0.8, i == 2), id=f'note{i}', motion='bob', pivot=(x, 352))
        svg += note(x - 20, 398, 0.9, 1) + note(x + 14, 396, 0.9, 0)
        svg += bowl(room, x, 415, 84)

    # singers
    svg += group(
        singer(room, CX - 12, 214, 0.98, GLIM, 1, -12, crest=3, beak=EMBER), id='soprano', motion='bob', pivot=(CX, 210)
    )
    l = neck(room, 'M570 272C540 318 480 322 478 262', 34, 8) + singer(
        room, 480, 254, 1.28, EMBER, -1, -16, bow=TIDE, crest=0, brow=1
    )
    svg += group(l, id='bass', motion='swing', pivot=(570, 272))
    t = neck(room, 'M670 272C700 312 758 312 760 248', 31, 8) + singer(room, 760, 240, 1.12, ROSE, 1, -16, bow=GLIM, crest=2)
    svg += group(t, id='tenor', motion='swing', pivot=(670, 272))
    for i, (x, y, s, fl) in enumerate(((404, 118, 1.0, 1), (450, 72, 0.8, 0), (838, 118, 1.0, 1), (800, 66, 0.8, 1))):
        svg += group(note(x, y, s, fl), id=f'note{i + 3}', motion='bob', pivot=(x, y))
    room.add('machine', svg)


def curtain(room, x, s):
    """One half, gathered at the side; x = its outer edge, s = direction of the stage."""
    q = placer(x, 0, 1, s)
    d = q('M0 24H92C94 130 84 240 46 300C58 334 74 370 78 402H0Z')
    tinted = room.tones(VELVET, x + s * 50, 200, 1.1)
    overlay = ''
    for a, b, w in ((16, 10, 15), (40, 20, 17), (64, 31, 16), (87, 41, 12)):
        overlay += filled(
            q(
                f'M{a - w * .5} 16H{a + w * .3}C{a + w * .2} 140 {b + 10} 250 {b + 3} 300'
                f'C{b + 8} 340 {a * .84 + w * .2} 370 {a * .84 + w * .3} 402H{a * .84 - w * .5}'
                f'C{a * .84 - w * .6} 366 {b - 2} 340 {b - 3} 300C{b} 250 {a - w * .5} 130 {a - w * .5} 16Z'
            ),
            tinted[0],
            opacity=0.45,
        )
    svg = room.form(d, tinted, (s, 0), 0, 3.5, over=overlay)
    g = room.tones(BRASS, x + s * 40, 298, 1.1)
    svg += stroked(q('M-2 290C14 308 34 310 54 298'), g[0], 10) + stroked(q('M-2 288C14 306 34 308 54 296'), g[1], 6)
    return svg + room.lit(q('M40 304C48 300 56 302 56 310L60 338H36L38 310Z'), BRASS, shade=5, light=2, gain=1.2)


def build():
    room = Room('cuckoo_choir', lamp=(CX, 240))
    wall = (mix(NIGHT[1], ROSE[0], 0.14), mix(NIGHT[2], ROSE[0], 0.3), DUSK[0])
    walls(room, wall, ROSY)
    papered(room, wall, None, ROSE[1])
    room.add('back', room.wall_glow)
    tinged_floor(room)
    room.add('back', skirting(room, WOOD), vignette(room))

    # five wires, and whoever sits on them
    box = (902, 80, 214, 172)
    x, y, w, h = box
    shape = rounded(x, y, w, h, [60, 60, 6, 6])
    sc = night(
        room,
        box,
        [(a, b, c * 0.7, d * 0.7, *e) for a, b, c, d, *e in STREET],
        moon_at=(0.2, 0.25, 0.12),
        star_spots=((0.5, 0.1, 2), (0.72, 0.2, 4.5), (0.9, 0.3, 1.6), (0.4, 0.34, 1.6)),
        side=-1,
    )
    wc = mix(NIGHT[0], NIGHT[1], 0.5)
    for i in range(5):
        yy = y + 62 + i * 17
        sc += stroked(f'M{x - 4} {yy - 6}C{x + w * .3} {yy + 5} {x + w * .7} {yy + 5} {x + w + 4} {yy - 6}', wc, 2.6)
    for bx, k, front in ((0.2, 3, 1), (0.37, 1, 1), (0.55, 2, -1), (0.72, 0, 1), (0.86, 2, 1)):
        X, Y = x + w * bx, y + 62 + k * 17 + 2
        q = placer(X, Y, 1.05, front)
        sc += filled(q('M-9 -1C-13 -12 -6 -20 2 -20C4 -26 14 -26 15 -19L20 -16L14 -14C14 -5 8 1 0 1L-14 9L-16 5Z'), wc)
    room.add('back', window(room, shape, box, sc, WOOD, bars=(0, 0), frame_width=12))
    room.add('back', moonbeam(room, box, -60, 0.12), beam(room))
    room.recede()
    decor = ladder(room)

    # bells in a row, smallest first
    decor += room.lit(rounded(112, 56, 252, 13, 6), WOOD, shade=5, light=2.5)
    for i, (x, q) in enumerate(((134, 11), (170, 14), (214, 17), (266, 21), (326, 26))):
        y = 84
        b = symmetric(
            f'M{x} {y}C{x + q * .66} {y} {x + q * .7} {y + q * .8} {x + q * .82} {y + q * 1.3}'
            f'C{x + q * .9} {y + q * 1.6} {x + q * 1.16} {y + q * 1.66} {x + q * 1.16} {y + q * 1.86}H{x}',
            x,
        )
        g = stroked(f'M{x} 68V{y + 2}', room.tint(PAPER[0], x, y), 3)
        g += room.lit(circle(x, y + q * 1.96, q * 0.26), IRON, shade=2, light=0)
        g += room.lit(b, (BRASS, COPPER)[i % 2], shade=q * 0.4, light=2.5, gain=1.1)
        decor += group(g, id=f'bell{i + 1}', motion='swing', pivot=(x, 66))
    decor += shelf(room, 112, 364, 276)

    # the founder of the choir, before he sang
    eg = room.tones(PAPER, 176, 206)
    pi = rect(100, 120, 160, 160, room.tint(TIDE[0], 176, 206))
    pi += room.lit('M138 240C146 228 206 228 214 240L220 262H132Z', ROSE, shade=6, light=2)
    pi += room.form(circle(176, 208, 21, 27), eg, (0.8, -0.3), 8, 2)
    pi += disc(168, 214, 2.6, eg[0])
    pi += disc(182, 198, 3.2, eg[0])
    pi += disc(186, 216, 2, eg[0])
    decor += framed(room, 176, 206, 92, 110, pi, BRASS, TIDE, 1, 40, -3)

    # metronome
    mx = 306
    decor += room.lit(f'M{mx - 15} 196H{mx + 15}L{mx + 32} 277H{mx - 32}Z', WOOD, shade=8, light=2.5)
    decor += filled(f'M{mx - 9} 206H{mx + 9}L{mx + 18} 258H{mx - 18}Z', room.tint(PAPER[0], mx, 230))
    hnd = stroked(f'M{mx} 254V184', room.tint(NIGHT[1], mx, 220), 3.5)
    hnd += room.lit(rounded(mx - 8, 204, 16, 11, 3), EMBER, shade=3, light=1.5)
    decor += group(hnd, id='metronome', motion='swing', pivot=(mx, 256))
    decor += room.lit(rounded(mx - 26, 254, 52, 9, 3), WOOD, shade=3, light=2)
    room.add('decor', decor, curtain(room, 384, 1), curtain(room, 856, -1))
    machine(room)
    room.add('light', haze(room, CX, 240, 320))

    # the conductor has just stepped out
    front = front_shape(room, 'M50 392L58 480H70L78 392Z')
    front += front_shape(
        room, 'M-8 334C14 318 44 320 64 336C84 320 114 318 136 334L126 398C106 386 82 388 64 400C46 388 22 386 2 398Z'
    )
    front += stroked('M64 340V396', mix(NIGHT[2], DUSK[0], 0.5), 2.5)
    front += front_shape(room, rounded(-10, 392, 148, 12, 5))
    front += front_shape(room, rotate(rounded(140, 330, 6, 82, 3), 22, 142, 400))
    front += front_shape(room, 'M1140 480C1132 452 1132 424 1140 400H1260V480Z')
    front += front_shape(room, rounded(1130, 388, 130, 15, 7))
    front += front_shape(room, rotate(rounded(1150, 330, 9, 76, 4), 38, 1154, 368))
    front += front_shape(room, rotate(circle(1154, 330, 12), 38, 1154, 368))
    room.add('front', front)
    room.write()


if __name__ == '__main__':
    build()
