"""The room of the glow oven."""

import math

from palette import BRASS, CLAY, COPPER, DUSK, EMBER, GLIM, GOLD, IRON, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, group, pipe, rect, stroked
from places.kit.furniture import rug, shelf
from places.kit.kitchen import baguette, basket, bowls, jar, loaf, pretzel, sack, steam
from places.kit.light import moonbeam
from places.kit.outlines import circle, curve, polygon, ring, rounded, star
from places.kit.outside import STREET, night, window
from places.kit.paths import EVERYWHERE, flip, num, parse, rotate, scale, shift, symmetric
from places.kit.room import Room
from places.kit.shell import amber_floor, beam, front_shape, ladder, post, skirting, vignette, walls

STONE = (mix(PAPER[0], ROSE[0], 0.5), mix(PAPER[0], GLIM[0], 0.3), GLIM[2])
BRICK = (mix(ROSE[0], NIGHT[1], 0.45), mix(ROSE[0], WOOD[1], 0.6), mix(EMBER[0], WOOD[2], 0.4))
DOUGH = (DUSK[1], mix(DUSK[2], PAPER[1], 0.35), PAPER[2])
TILE = (TIDE[0], TIDE[1], TIDE[2])
CX = 620


def bun(x, y, w, tones=GLIM):
    """A glowing moon-bun: fat dome, flat foot, one light."""
    a, b, c = tones
    h = w * 0.62
    d = parse(
        f'M{x - w / 2} {y - h * .12}C{x - w * .54} {y - h * .8} {x - w * .2} {y - h} {x} {y - h}'
        f'C{x + w * .2} {y - h} {x + w * .54} {y - h * .8} {x + w / 2} {y - h * .12}'
        f'C{x + w * .48} {y + h * .06} {x - w * .48} {y + h * .06} {x - w / 2} {y - h * .12}Z'
    )
    top = parse(
        f'M{x - w * .36} {y - h * .46}C{x - w * .32} {y - h * .84} {x - w * .1} {y - h * .93} {x + w * .08} {y - h * .88}'
        f'C{x - w * .08} {y - h * .78} {x - w * .22} {y - h * .66} {x - w * .36} {y - h * .46}Z'
    )
    svg = filled(d, b)
    svg += filled(
        f'M{x - w / 2} {y - h * .12}C{x - w * .3} {y - h * .32} {x + w * .3} {y - h * .32} {x + w / 2} {y - h * .12}'
        f'C{x + w * .48} {y + h * .06} {x - w * .48} {y + h * .06} {x - w / 2} {y - h * .12}Z',
        a,
    )
    return svg + filled(top, c)


def chestnut(x, y, w, tones=GLIM):
    """Roasted, and split by a cross of glim. It stands where a bun would."""
    h = w * 0.82
    d = f'M{x} {y - h}C{x + w * .1} {y - h * .84} {x + w * .5} {y - h * .8} {x + w * .5} {y - h * .36}C{x + w * .48} {y + 2} {x - w * .48} {y + 2} {x - w * .5} {y - h * .36}C{x - w * .5} {y - h * .8} {x - w * .1} {y - h * .84} {x} {y - h}Z'
    svg = filled(d, WOOD[0]) + filled(
        f'M{x} {y - h * .94}C{x + w * .08} {y - h * .8} {x + w * .4} {y - h * .76} {x + w * .42} {y - h * .38}C{x + w * .4} {y - h * .16} {x - w * .4} {y - h * .16} {x - w * .42} {y - h * .38}C{x - w * .4} {y - h * .76} {x - w * .08} {y - h * .8} {x} {y - h * .94}Z',
        mix(WOOD[1], EMBER[0], 0.5),
    )
    return svg + stroked(
        f'M{x - w * .17} {y - h * .6}L{x + w * .17} {y - h * .3}M{x + w * .17} {y - h * .6}L{x - w * .17} {y - h * .3}',
        GLIM[2],
        w * 0.11,
    )


def bricks(x0, x1, ys, bw, bh, off, shades, r=5, skip=()):
    svg, k = '', 0
    for row, y in enumerate(ys):
        x = x0 - (off if row % 2 else 0)
        while x < x1:
            if k not in skip:
                svg += filled(rounded(x + 2, y + 2, bw - 4, bh - 4, r), shades[(k * 5 + row * 3) % len(shades)])
            x += bw
            k += 1
    return svg


def hopper(room, x, y, s=1):
    """Funnel with pressed-moon dough; y = its brim."""
    dough = ''.join(
        room.form(circle(x + a * s, y + b * s, q * s), DOUGH, (0.4, 0.7), q * 0.5 * s, 0)
        for a, b, q in ((-25, -2, 18), (25, -2, 17), (0, -15, 20))
    )
    svg = group(dough, id='dough', motion='bob', pivot=(x, y))
    hop = symmetric(
        f'M{x} {y}H{x + 46 * s}C{x + 46 * s} {y + 32 * s} {x + 16 * s} {y + 36 * s} {x + 14 * s} {y + 66 * s}H{x}', x
    )
    svg += room.form(hop, BRASS, (0.5, 0.6), 9 * s, 0)
    return svg + room.form(rounded(x - 57 * s, y - 5 * s, 114 * s, 14 * s, 7 * s), BRASS, (0.3, 0.8), 5, 2.5)


def core(room, grade, ware=bun):
    svg = ''

    # plinth
    pl = rounded(474, 338, 292, 78, [6, 6, 8, 8])
    if grade < 3:
        sh = [mix(BRICK[1], BRICK[2], q) for q in (0.05, 0.4, 0.15, 0.6, 0.1, 0.3)]
        svg += filled(pl, BRICK[0]) + room.clip(pl, bricks(470, 780, (352, 373, 394), 62, 21, 31, sh))
        if grade == 2:
            svg += room.clip(
                pl,
                ''.join(
                    filled(rounded(476 + i * 29.2, 351, 27, 27, 4), TILE[1] if i % 2 else TILE[0])
                    + (disc(489.5 + i * 29.2, 364.5, 5, GLIM[1]) if i % 2 else '')
                    for i in range(10)
                ),
            )
    else:
        svg += filled(pl, ROSE[0])
        svg += room.clip(
            pl,
            rect(470, 350, 300, 10, BRASS[0])
            + ''.join(
                filled(rounded(478 + i * 36.2, 362, 31, 60, [15, 15, 0, 0]), mix(ROSE[0], ROSE[1], 0.55))
                + disc(493.5 + i * 36.2, 378, 6, GLIM[1])
                for i in range(8)
            ),
        )
    store = symmetric('M620 360C654 360 672 380 672 402V420H620', CX)
    rim = STONE if grade < 3 else GOLD
    svg += filled(scale(store, 1.17, CX, 418), rim[0]) + filled(scale(store, 1.1, CX, 418), rim[1])
    logs = ''
    for x, y, q in ((593, 404, 15), (623, 404, 15), (652, 405, 14), (607, 380, 14), (637, 381, 13)):
        logs += disc(x, y, q, WOOD[0]) + disc(x, y - 1, q - 3, WOOD[1]) + disc(x, y - 1, q * 0.45, WOOD[2])
    svg += filled(store, NIGHT[0]) + room.clip(store, logs)

    # dome
    dome = symmetric('M620 124C706 124 762 190 770 288C772 316 772 330 768 344H620', CX)
    overlay = ''
    if grade == 1:
        # where the plaster has come off
        cr = parse(
            'M500 262C512 250 528 258 536 268C546 266 556 276 550 288C554 298 544 310 532 306C522 314 504 312 494 304L484 290Z'
        )
        overlay += filled(cr, CLAY[0])
        overlay += room.clip(cr, bricks(480, 560, (258, 275, 292), 34, 17, 17, [BRICK[2], mix(BRICK[1], BRICK[2], 0.4)], 3))
        overlay += stroked('M548 262L562 246L558 236', CLAY[0], 4)
    if grade == 2:
        overlay += filled(scale(dome, 0.93, CX, 344) + scale(dome, 0.895, CX, 344), GOLD[1], hollow=True)
    if grade == 3:
        # scales of gold leaf over the brow
        for row in range(4):
            for i in range(-7, 8):
                a = math.radians((i + (row % 2) * 0.5) * 11.2)
                q = 168 - row * 17
                x, y = CX + math.sin(a) * q * 0.93, 292 - math.cos(a) * q
                overlay += disc(x, y + 3, 15, GOLD[0]) + disc(x, y, 14, (GOLD[1], mix(GOLD[1], GOLD[2], 0.35))[(i + row) % 2])
        fc = symmetric('M620 146C696 146 738 208 742 300V350H620', CX)
        overlay += filled(shift(fc, 0, 0), CLAY[0]) + filled(scale(fc, 0.97, CX, 350), CLAY[1])
    svg += room.form(
        dome,
        CLAY,
        (0, 0.9),
        15,
        0,
        over=overlay
        + filled(
            EVERYWHERE + shift(dome, 0, 12), CLAY[0] if grade < 3 else GLIM[0], hollow=True, opacity=0.8 if grade > 1 else 0
        ),
    )

    # ledge
    svg += room.form(rounded(456, 332, 328, 20, 9), STONE if grade < 3 else GOLD, (0, -0.8), 8, 3)

    # mouth
    mouth = symmetric('M620 234C668 234 692 262 692 296V333H620', CX)
    svg += filled(scale(mouth, 1.24, CX, 333), STONE[0]) + filled(scale(mouth, 1.2, CX, 333), STONE[1] if grade < 3 else GOLD[1])
    for a in (-64, -38, -13, 13, 38, 64):
        s, c = math.sin(math.radians(a)), math.cos(math.radians(a))
        svg += stroked(f'M{CX + s * 66} {300 - c * 60}L{CX + s * 96} {300 - c * 88}', STONE[0], 4)
    svg += group(
        filled(mouth, room.radial(620, 326, 104, (0, PAPER[2]), (0.3, GLIM[2]), (0.62, GLIM[1]), (1, EMBER[1]))), id='fire'
    )
    svg += room.clip(mouth, filled(EVERYWHERE + shift(mouth, 0, 10), EMBER[0], hollow=True, opacity=0.8))
    hot = (GLIM[0], mix(GLIM[0], GLIM[1], 0.5), GLIM[2])
    if grade > 1:
        for x, w in ((602, 34), (638, 34)):
            svg += ware(x, 313, w, hot)
    for x, y, w in ((584, 331, 46), (656, 331, 46), (620, 334, 52)):
        svg += ware(x, y, w, hot)

    # moustache, which is also the smoke hood
    mo = symmetric(
        'M620 206C642 194 668 200 684 218C694 230 712 232 716 220C718 212 711 208 706 213C708 198 734 198 733 221'
        'C731 250 698 258 674 244C654 232 636 232 620 240',
        CX,
    )
    if grade > 1:
        mo = symmetric(
            'M620 204C646 190 674 198 692 218C704 231 724 230 727 215C729 205 719 200 714 207C712 188 746 184 748 214'
            'C748 250 706 262 676 246C656 234 636 232 620 242',
            CX,
        )
    mt = BRASS if grade < 3 else (mix(PAPER[0], ROSE[0], 0.45), PAPER[1], PAPER[2])
    svg += filled(shift(mo, 0, 8), CLAY[0]) + room.form(mo, mt, (0, 0.8), 8, 0)
    for s in (-1, 1):
        x = CX + s * 40
        svg += disc(x + s * 34, 190, 12, ROSE[1], 8, opacity=0.55)
        svg += disc(x, 174, 21, CLAY[0]) + disc(x, 172, 19, BRASS[1]) + disc(x, 172, 13.5, GLIM[2])
        lid = f'M{x - 14} 172C{x - 14} 154 {x + 14} 154 {x + 14} 172Z'
        svg += group(
            filled(lid, BRASS[0]) + stroked(f'M{x - 14} 172H{x + 14}', mix(BRASS[0], WOOD[0], 0.5), 4),
            id='lid' + 'lr'[s > 0],
            motion='bob',
            pivot=(x, 160),
        )
        if grade > 1 and s > 0:
            svg += stroked(f'M{x + 24} 178C{x + 44} 200 {x + 66} 196 {x + 74} 214', GLIM[2], 2.5)
            svg += filled(ring(x, 172, 28, 6), GLIM[1], hollow=True)
            svg += filled(ring(x, 172, 28, 2.2), GLIM[2], hollow=True)
            svg += filled(f'M{x - 12} 186L{x + 6} 153L{x + 12} 157L{x - 5} 190Z', PAPER[2], opacity=0.35)
    return svg


def bellows(room):
    """Concertina bellows blowing into the plinth."""
    svg = room.form('M448 402H478V410H448Z', BRASS, (0.5, -0.8), 4, 0)
    fold = parse(
        'M418 366C412 370 412 374 418 377C412 380 412 384 418 387C412 390 412 394 418 398H458C464 394 464 390 458 387'
        'C464 384 464 380 458 377C464 374 464 370 458 366Z'
    )
    b = room.form(
        fold,
        (mix(ROSE[0], NIGHT[1], 0.35), ROSE[0], ROSE[1]),
        (0.8, 0),
        10,
        0,
        over=stroked('M410 377H466M410 387H466', mix(ROSE[0], NIGHT[1], 0.5), 2.5),
    )
    b += room.form(rounded(408, 356, 60, 12, 5), WOOD, (0.6, -0.6), 5, 2.5)
    b += room.form(rounded(432, 340, 12, 18, 5), BRASS, (0.6, 0), 4, 0)
    svg = group(b, id='bellows', motion='bob', pivot=(438, 398))
    svg += room.form(rounded(406, 397, 64, 18, 6), WOOD, (0.6, -0.6), 6, 2.5)
    return svg


def crate(room, x, y=415, w=92, rows=1, ware=bun):
    svg = ''
    if rows > 1:
        for a, q in ((-12, 40), (14, 40)):
            svg += ware(x + a, y - 50, q)
    for a, q in ((-21, 44), (21, 42), (0, 48)):
        svg += ware(x + a, y - (35 if q < 48 else 29), q)
    svg += room.form(
        rounded(x - w / 2, y - 37, w, 37, 5), WOOD, (-0.8, -0.2), 8, 2.5, over=rect(x - w / 2, y - 20, w, 3.5, WOOD[0])
    )
    svg += group(steam(x - 15, y - 69, 0.8, 0.35), id='steam-buns', motion='steam', pivot=(x - 15, y - 69))
    svg += group(steam(x + 17, y - 65, 0.7, 0.28, kind=1), id='steam-buns2', motion='steam', pivot=(x + 17, y - 65))
    return svg


def wheel(room, cx, cy, r, nb, w, id, spokes=None, width=9):
    """The bun wheel: trays hang from the rim."""
    svg = filled(ring(cx, cy, r, width), BRASS[0], hollow=True) + filled(ring(cx, cy, r - 1, width * 0.5), BRASS[2], hollow=True)
    for i in range(spokes or nb):
        a = math.radians(i * 360 / (spokes or nb))
        svg += stroked(f'M{cx} {cy}L{cx + math.cos(a) * (r - 4)} {cy + math.sin(a) * (r - 4)}', BRASS[0], width * 0.55)
    svg += disc(cx, cy, r * 0.17, BRASS[1]) + disc(cx, cy, r * 0.08, BRASS[0])
    for i in range(nb):
        a = 360 / nb * (i + 0.5)
        x, y = cx + math.cos(math.radians(a)) * r, cy + math.sin(math.radians(a)) * r
        svg += group(bun(x, y, w), transform=f'rotate({num(a + 90)} {num(x)} {num(y)})')
    return group(svg, id=id, motion='spin', pivot=(cx, cy))


def grade1(room, ware=bun):
    svg = disc(622, 415, 190, NIGHT[0], 12, opacity=0.6)

    # chimney, a bit drunk
    svg += pipe('M664 180V120C664 92 704 100 704 70V-20', 38, IRON, (-0.8, 0.1))
    svg += room.form(rounded(680, 62, 48, 13, 5), IRON, (-0.8, 0.3), 6, 3)
    svg += room.form(rounded(640, 130, 48, 13, 5), IRON, (-0.8, 0.3), 6, 3)
    svg += pipe('M560 112C560 140 572 150 580 176', 28, BRASS, (0.7, 0.2)) + hopper(room, 560, 52)
    svg += core(room, 1, ware) + bellows(room)

    # peel
    svg += room.form(rotate(rounded(812, 236, 11, 180, 5), -4, 817, 414), WOOD, (-0.9, 0), 5, 2)
    pd = rotate('M788 168C788 150 848 150 848 168V226C848 246 830 248 824 258H812C806 248 788 246 788 226Z', -4, 817, 414)
    svg += room.form(
        pd,
        (WOOD[1], WOOD[2], mix(WOOD[2], GLIM[2], 0.5)),
        (-0.9, 0.2),
        8,
        3,
        over=disc(806, 206, 20, PAPER[1], 12, opacity=0.35),
    )
    svg += crate(room, 820, ware=ware)
    return svg


def grade2(room):
    svg = disc(640, 415, 236, NIGHT[0], 13, opacity=0.6)

    # two chimneys with brass collars
    svg += pipe('M690 150V96C690 66 736 76 736 46V-20', 42, IRON, (-0.8, 0.1)) + pipe('M640 140V-20', 34, COPPER, (-0.8, 0.1))
    svg += room.form(rounded(709, 40, 54, 14, 6), BRASS, (-0.8, 0.3), 6, 3)
    svg += room.form(rounded(618, 52, 44, 13, 6), BRASS, (-0.8, 0.3), 6, 3)
    svg += pipe('M534 110V190', 32, BRASS, (0.7, 0.2)) + hopper(room, 534, 54, 1.18)

    # bun wheel on its stand
    svg += room.form('M800 274H816L842 415H826L808 300L790 415H774Z', WOOD, (-0.8, 0), 6, 2.5)
    svg += wheel(room, 808, 268, 66, 6, 42, 'bun-wheel')
    svg += group(core(room, 2), transform='translate(620 415) scale(1.08) translate(-620 -415)')
    svg += group(bellows(room), transform='translate(-22 0)')
    svg += crate(room, 858, 417, 92, 2)
    return svg


def grade3(room):
    svg = disc(620, 416, 262, NIGHT[0], 14, opacity=0.6)

    # the great bun wheel behind everything
    svg += disc(620, 226, 250, room.radial(620, 226, 250, (0, GLIM[2], 0.7), (0.5, GLIM[1], 0.45), (1, EMBER[1], 0)))
    svg += room.clip(rounded(300, -20, 640, 420, 4), wheel(room, 620, 226, 176, 12, 52, 'bun-wheel', 12, 12))

    # flanking ovens
    for s, x in ((-1, 442), (1, 798)):
        f = (lambda d: flip(d, 620)) if s < 0 else (lambda d: parse(d))
        svg += pipe(f('M798 220V120C798 84 776 74 776 40V-20'), 30, COPPER, (-0.8 * s, 0.1))
        svg += room.form(rounded(x - 20 + (-s * 0), 132, 40, 13, 6), GOLD, (-0.7 * s, 0.2), 5, 2.5)
        tw = symmetric(f'M{x} 196C{x + 34} 196 {x + 52} 222 {x + 54} 262V415H{x}', x)
        svg += room.form(
            tw,
            TILE,
            (-0.9 * s, 0.1),
            12,
            3,
            over=''.join(
                filled(rounded(x - 54 + (i + (j % 2) * 0.5) * 27 - 14, 352 + j * 22, 25, 20, 4), mix(TILE[0], TILE[1], 0.5))
                for i in range(6)
                for j in range(3)
            ),
        )
        svg += room.form(rounded(x - 62, 336, 124, 15, 7), GOLD, (-0.6 * s, -0.7), 6, 3)
        mo = symmetric(f'M{x} 258C{x + 26} 258 {x + 36} 276 {x + 36} 294V337H{x}', x)
        svg += filled(scale(mo, 1.24, x, 337), GOLD[1])
        svg += filled(mo, room.radial(x, 330, 80, (0, PAPER[2]), (0.3, GLIM[2]), (0.65, GLIM[1]), (1, EMBER[1])))
        svg += room.clip(mo, filled(EVERYWHERE + shift(mo, 0, 8), EMBER[0], hollow=True, opacity=0.8))
        svg += bun(x, 336, 50, (GLIM[0], mix(GLIM[0], GLIM[1], 0.5), GLIM[2]))
        svg += room.form(symmetric(f'M{x} 176C{x + 8} 186 {x + 10} 192 {x + 6} 202H{x}', x), GOLD, (-0.5 * s, 0.2), 3, 0)
        svg += disc(x, 232, 9, GLIM[1])
    svg += group(core(room, 3), transform='translate(620 415) scale(1.08) translate(-620 -415)')

    # the hat
    hat = symmetric('M620 40C640 20 676 26 680 50C694 64 684 84 668 84L664 118H620', 620)
    svg += room.form(
        hat,
        (mix(PAPER[0], DUSK[2], 0.3), PAPER[1], PAPER[2]),
        (0, 0.9),
        10,
        0,
        over=stroked('M596 60C598 76 600 84 600 96M644 60C642 76 640 84 640 96M620 56V96', PAPER[0], 4),
    )
    svg += room.form(rounded(570, 100, 100, 22, 9), ROSE, (0, 0.9), 7, 0) + disc(620, 111, 6, GLIM[1])
    for x, i in ((604, 0), (636, 1)):
        svg += group(steam(x, 34, 0.7, 0.4, kind=i), id=f'steam-hat{i + 1}', motion='steam', pivot=(x, 34))
    return svg


def build(grade=1):
    w = (0, 0, 0.12, 0.25)[grade]
    room = Room('glow_oven', lamp=(620, 280), reach=(0, 560, 640, 760)[grade])
    wall = (mix(NIGHT[1], ROSE[0], 0.06 + w * 0.5), mix(NIGHT[2], ROSE[0], 0.16 + w), DUSK[0])
    walls(room, wall, warmth=(0, 0.8, 0.9, 1)[grade], glow=((0, 0), (600, 400), (700, 440), (820, 500))[grade])

    # chimney breast
    svg = ''
    x0, x1 = ((0, 0), (424, 816), (404, 900), (360, 880))[grade]
    br = rounded(x0, 0, x1 - x0, 402, 2)
    svg += filled(br, mix(wall[1], ROSE[0], 0.12))
    sh = [mix(wall[1], ROSE[0], q) for q in (0.2, 0.3, 0.24, 0.38, 0.16)]
    svg += room.clip(
        br,
        bricks(
            x0, x1 + 20, range(30, 400, 38), 98, 38, 49, sh, 6, skip=(2, 3, 7, 8, 13, 14, 19, 22, 23, 26, 29, 33, 36, 38, 41, 45)
        ),
    )

    # tiles
    for i in range(20):
        x = i * 62
        if x0 - 24 < x < x1 - 16:
            continue
        for j, y in enumerate((296, 334)):
            c = mix(TIDE[0], NIGHT[2], 0.55 if (i + j) % 2 else 0.35)
            svg += filled(rounded(x + 2, y, 58, 34, 5), c)
            if grade == 3 and (i + j) % 2:
                svg += filled(star(x + 31, y + 17, 11, 0.4), mix(GLIM[0], TIDE[1], 0.35))
    room.add('back', svg, room.wall_glow)
    amber_floor(room)
    if grade > 1:
        room.add('back', rug(room, 620, (0, 0, 700, 860)[grade], ROSE if grade == 3 else TIDE))
    box = (128, 78, 170, 186)
    shape = symmetric('M213 78C270 78 298 112 298 156V264H213', 213)
    room.add('back', window(room, shape, box, night(room, box, STREET)))
    px0, px1 = ((0, 0), (412, 828), (392, 912), (350, 890))[grade]
    room.add('back', skirting(room, WOOD), vignette(room, (0, 0.62, 0.5, 0.36)[grade]), moonbeam(room, box, opacity=0.15))
    room.add(
        'back',
        post(room, px0, 28, brace=-1, colour=WOOD if grade < 3 else BRASS),
        post(room, px1, 28, brace=1, colour=WOOD if grade < 3 else BRASS),
        beam(room),
    )

    # shelves
    room.recede()
    decor = ladder(room)
    if grade < 3:
        decor += stroked('M350 20V150', room.tint(WOOD[1], 350, 80), 3)
        decor += ''.join(pretzel(room, 350, y, 22) for y in (66, 112, 158))
    xs = (0, 872, 944, 916)[grade]
    decor += shelf(room, xs, 1116, 236) + shelf(room, xs, 1116, 136)
    it = [
        lambda x: loaf(room, x, 137, 78, 46),
        lambda x: jar(room, x, 137, 40, 56, ROSE),
        lambda x: bowls(room, x, 137, 62, (TIDE, PAPER, EMBER)),
    ]
    lo = [
        lambda x: jar(room, x, 237, 48, 66, GLIM),
        lambda x: jar(room, x, 237, 42, 54, EMBER),
        lambda x: jar(room, x, 237, 36, 44, ROSE),
        lambda x: loaf(room, x, 237, 64, 40),
    ]
    if grade == 1:
        for front, x in zip(it, (930, 1004, 1068)):
            decor += front(x)
        for front, x in zip(lo, (912, 966, 1014, 1074)):
            decor += front(x)
    else:
        for front, x in zip(it[:2] + it[2:], (990, 1050, 1090) if grade == 2 else (964, 1030, 1082)):
            decor += front(x) if front is not it[2] or grade == 3 else ''
        for front, x in zip((lo[0], lo[1], lo[3]), (976, 1028, 1082) if grade == 2 else (950, 1006, 1070)):
            decor += front(x)
    if grade == 3:
        # bunting for the anniversary
        for x0_, x1_, k in ((-10, 340, 7), (902, 1150, 5)):
            q = lambda t: (x0_ + (x1_ - x0_) * t, 30 + 4 * 26 * t * (1 - t))
            for i in range(k):
                (x, y), (x2, y2) = q((i + 0.16) / k), q((i + 0.84) / k)
                c = (GLIM, ROSE, TIDE)[i % 3]
                decor += room.lit(polygon([(x, y), (x2, y2), ((x + x2) / 2, (y + y2) / 2 + 36)], [1, 1, 5]), c, shade=5, light=0)
            decor += stroked(curve([q(i / 8) for i in range(9)], False), room.tint(PAPER[0], 300, 60), 4)
    room.add('decor', decor)
    room.add('machine', (None, grade1, grade2, grade3)[grade](room))
    if grade == 1:
        room.instead['spark'] = grade1(room, chestnut)
    q = (0, 300, 380, 480)[grade]
    room.add(
        'light',
        disc(
            620,
            280,
            q,
            room.radial(620, 280, q, (0, GLIM[1], (0, 0.3, 0.32, 0.3)[grade]), (0.4, EMBER[1], 0.13), (1, EMBER[0], 0)),
        ),
    )
    front = front_shape(room, sack(112, 480, 96, 96)) + front_shape(room, sack(38, 480, 140, 170))
    front += front_shape(room, baguette(1200, 400, 92, -16))
    front += front_shape(room, baguette(1216, 400, 108, 4))
    front += front_shape(room, baguette(1182, 400, 62, -30))
    front += front_shape(room, basket(1196, 470, 150, 82))
    room.add('front', front)
    room.write(file='glow_oven' + ('' if grade == 1 else f'_{grade}'))


if __name__ == '__main__':
    for g in (1, 2, 3):
        build(g)
