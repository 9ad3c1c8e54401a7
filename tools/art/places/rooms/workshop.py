"""A room for every machine that is not finished yet"""

import math
import random

from palette import BRASS, COPPER, DUSK, EMBER, GLIM, IRON, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, group, rect, stroked
from places.kit.furniture import shelf
from places.kit.kitchen import steam, tin
from places.kit.light import AMBER, halo, haze, moonbeam
from places.kit.outlines import circle, drop, gear, ring, rounded
from places.kit.outside import STREET, night, window
from places.kit.paths import EVERYWHERE, parse, rotate, shift
from places.kit.room import Room
from places.kit.shell import beam, front_shape, ladder, skirting, tinged_floor, vignette, walls


CX, BY = 620, 286
CLOTH = (mix(TIDE[0], NIGHT[1], 0.1), mix(TIDE[1], TIDE[0], 0.15), mix(TIDE[2], GLIM[2], 0.4))
QUESTION_MARK = f'M548 142C540 82 574 44 {CX} 44C668 44 702 76 702 118C702 176 {CX} 172 {CX} 232'


def tube(d, w, tones, to=(0, 0.8)):
    svg = stroked(d, tones[0], w, cap='butt')
    svg += stroked(shift(d, to[0] * w * 0.1, to[1] * w * 0.1), tones[1], w * 0.72, cap='butt')
    svg += stroked(shift(d, to[0] * w * 0.24, to[1] * w * 0.24), tones[2], w * 0.13, opacity=0.9)
    return svg


def folds(x0, x1, y0, y1, k, c, seed=3):
    """Long folds from an edge down to the hem."""
    dice = random.Random(seed)
    svg = ''
    for i in range(k):
        x = x0 + (x1 - x0) * (i + 0.5) / k + dice.uniform(-6, 6)
        w = dice.uniform(9, 15)
        y = y0 + dice.uniform(0, 10)
        svg += filled(
            f'M{x} {y}C{x + 1} {y + 20} {x - w * .6} {y1 - 20} {x - w * .7} {y1 + 12}H{x + w * .7}'
            f'C{x + w * .5} {y1 - 20} {x + 3} {y + 20} {x} {y}Z',
            c,
            opacity=0.6,
        )
    return svg


def stitches(x, y, w, h, k=4):
    d = ''
    for i in range(k):
        a, b = (i + 0.2) / k, (i + 0.75) / k
        for yy in (y, y + h):
            d += f'M{x + w * a} {yy}L{x + w * b} {yy}'
        for xx in (x, x + w):
            d += f'M{xx} {y + h * a}L{xx} {y + h * b}'
    return parse(d)


def machine(room):
    svg = disc(CX, 416, 232, NIGHT[0], 12, opacity=0.6)
    svg += halo(room, CX, BY, 250, 0.75)

    # straps that hold the question
    for x, y in ((590, 50), (660, 52)):
        svg += rect(x - 4, 0, 8, y, BRASS[0]) + rect(x - 4, 0, 5, y, BRASS[1])

    # the intake, and what it breathes out again
    svg += tube(QUESTION_MARK, 42, COPPER, (-0.15, 0.7))
    bell = parse('M524 138H572C570 152 584 166 594 176H502C512 166 526 152 524 138Z')
    svg += room.form(bell, BRASS, (0.5, 0.8), 8, 3) + room.form(rounded(518, 128, 60, 16, 7), BRASS, (0.3, 0.8), 5, 2.5)
    for x, y, a in ((CX, 44, 90), (701, 118, 0), (CX, 222, 0)):
        svg += room.form(rotate(rounded(x - 30, y - 9, 60, 18, 7), a, x, y), BRASS, (0, 0.8), 6, 3)
    svg += room.form(f'M{CX - 22} 230H{CX + 22}L{CX + 9} 246H{CX - 9}Z', BRASS, (0, 0.9), 5, 0)

    # valve
    vx, vy = 668, 176
    svg += room.form(rotate(rounded(vx - 5, vy - 2, 44, 10, 4), -50 + 90, vx, vy), BRASS, (-0.5, 0.7), 3, 0)
    vw = filled(ring(vx + 26, vy + 26, 23, 8), EMBER[0], hollow=True)
    vw += filled(ring(vx + 25.5, vy + 25, 22, 5.5), EMBER[1], hollow=True)
    for a in (0, 60, 120):
        c, s = math.cos(math.radians(a)) * 18, math.sin(math.radians(a)) * 18
        vw += stroked(f'M{vx + 26 - c} {vy + 26 - s}L{vx + 26 + c} {vy + 26 + s}', EMBER[1], 5)
    svg += group(vw + disc(vx + 26, vy + 26, 6.5, BRASS[2]), id='valve', motion='spin', pivot=(vx + 26, vy + 26))

    # bench
    for x in (470, 746):
        svg += room.form(rounded(x, 350, 26, 65, 5), WOOD, (0.8 if x < CX else -0.8, -0.2), 7, 3)

    # something with teeth, and something that would like to know who is there
    svg += group(
        room.form(gear(482, 286, 48, 11, 10, 4, 15), BRASS, (0.8, 0), 8, 3, hollow=True),
        id='gear1',
        motion='spin',
        pivot=(482, 286),
    )
    p = room.form(rounded(744, 190, 19, 90, 5), BRASS, (-0.8, 0), 6, 2.5)
    p += room.form(rounded(758, 168, 56, 31, 12), BRASS, (-0.6, 0.5), 7, 3)
    p += room.form(rounded(744, 168, 40, 31, [12, 4, 4, 4]), BRASS, (-0.6, 0.5), 7, 3)
    p += room.form(rounded(803, 161, 21, 45, 8), BRASS, (-0.6, 0.5), 6, 3)
    p += disc(820, 183.5, 6.5, NIGHT[0], 17) + disc(821, 180, 3.2, TIDE[2], 9)
    svg += group(p, id='periscope', motion='swing', pivot=(753, 280))
    cl = parse(
        'M434 332C438 320 450 316 464 315C474 290 488 262 518 258C546 256 556 274 560 296C562 310 570 318 588 318H652'
        'C672 318 682 308 690 292C702 274 712 260 734 257C762 254 774 268 780 288C784 304 790 312 798 316'
        'C806 320 808 326 809 336L814 388'
        'C804 398 796 382 786 388C776 394 770 404 760 396C750 388 744 400 732 400C720 400 716 388 704 392'
        'C692 396 688 406 676 400C664 394 658 390 648 396C638 402 630 404 620 396C610 388 602 396 592 400'
        'C582 404 576 392 566 392C554 392 550 404 540 400C530 396 524 388 514 394C504 400 496 404 488 396'
        'C480 388 472 394 464 396C454 398 444 394 428 388Z'
    )
    overlay = folds(440, 806, 334, 398, 9, CLOTH[0])
    overlay += stroked('M438 334C500 338 560 332 620 334C690 336 750 332 808 336', CLOTH[0], 4, opacity=0.6)
    overlay += filled('M516 258C512 280 496 302 476 318C500 314 516 292 522 272Z', CLOTH[0], opacity=0.7)
    overlay += filled('M738 256C738 284 716 306 694 318C722 314 744 292 747 266Z', CLOTH[0], opacity=0.7)
    overlay += filled('M756 260C764 284 774 300 792 316C772 310 758 290 752 270Z', CLOTH[0], opacity=0.7)

    # patches
    for x, y, w, a, c in ((548, 352, 38, 6, ROSE), (748, 342, 30, -8, GLIM)):
        d = rotate(rounded(x, y, w, w * 0.92, 4), a, x, y)
        overlay += filled(d, mix(c[0], c[1], 0.55))
        overlay += stroked(rotate(stitches(x + 5, y + 5, w - 10, w * 0.92 - 10), a, x, y), c[2], 2.4, opacity=0.85)
    svg += room.form(cl, CLOTH, (0, 0), 0, 0, over=overlay)
    svg += room.clip(cl, filled(EVERYWHERE + shift(cl, 0, 4.5), CLOTH[2], hollow=True))

    # the dot
    svg += room.form(
        f'M{CX - 34} 324C{CX - 34} 310 {CX - 22} 306 {CX - 20} 300H{CX + 20}C{CX + 22} 306 {CX + 34} 310 {CX + 34} 324Z',
        BRASS,
        (0, -0.9),
        6,
        2.5,
    )
    g = circle(CX, BY, 31)
    svg += halo(room, CX, BY, 90, 0.5)
    svg += disc(CX, BY, 34.5, mix(GLIM[0], EMBER[0], 0.35))
    svg += filled(g, room.radial(CX, BY + 4, 33, (0, PAPER[2]), (0.45, GLIM[2]), (1, GLIM[1])))
    svg += room.clip(
        g,
        filled(
            f'M{CX - 40} {BY - 2}C{CX - 20} {BY - 10} {CX - 10} {BY + 6} {CX + 4} {BY - 2}'
            f'C{CX + 18} {BY - 8} {CX + 26} {BY + 2} {CX + 40} {BY - 4}V{BY + 40}H{CX - 40}Z',
            GLIM[1],
            opacity=0.7,
        ),
    )
    svg += filled(
        f'M{CX - 21} {BY - 6}C{CX - 20} {BY - 16} {CX - 12} {BY - 22} {CX - 5} {BY - 23}'
        f'C{CX - 11} {BY - 17} {CX - 14} {BY - 11} {CX - 15} {BY - 4}Z',
        PAPER[2],
    )
    svg += group(filled(drop(CX, 253, 14), GLIM[2]), id='drop', motion='bob', pivot=(CX, 246))
    room.add('machine', svg)


def build():
    room = Room('workshop', lamp=(CX, 280))
    wall = (mix(NIGHT[1], DUSK[0], 0.1), mix(NIGHT[2], DUSK[0], 0.3), DUSK[0])
    walls(room, wall, AMBER)
    svg = ''
    for i in range(16):
        svg += rect(
            i * 80 - 20, 0, 78, 400, mix(wall[1], (NIGHT[0], DUSK[0], ROSE[0])[i % 3], (0.1, 0.14, 0.12)[i % 3]), opacity=0.55
        )
        svg += rect(i * 80 + 57, 0, 3, 400, NIGHT[0], opacity=0.35)
    room.add('back', svg, room.wall_glow)
    tinged_floor(room)
    box = (132, 84, 188, 168)
    shape = rounded(*box, [16, 16, 4, 4])
    room.add('back', window(room, shape, box, night(room, box, STREET, moon_at=(0.7, 0.22, 0.11)), WOOD, bars=(1, 1)))
    room.add('back', skirting(room, WOOD), vignette(room), moonbeam(room, box, opacity=0.14), beam(room))
    room.recede()
    decor = ladder(room)

    # a mug on the sill, somebody will be back
    mx = 172
    decor += group(steam(mx, 229, 0.6, 0.3), id='steam-mug', motion='steam', pivot=(mx, 232))
    tinted = room.tones(EMBER, mx, 250)
    decor += stroked(f'M{mx + 12} 240C{mx + 26} 238 {mx + 26} 254 {mx + 12} 252', tinted[0], 4.5)
    decor += room.lit(rounded(mx - 15, 233, 30, 27, [3, 3, 8, 8]), EMBER, shade=6, light=2)

    # the plan
    bx, by, bw, bh = 898, 58, 116, 148
    pl = rotate(rounded(bx, by, bw, bh, 4), -2, bx + bw / 2, by)
    c = room.tint(PAPER[1], bx + 60, by + 60)
    ln = lambda dd, w=3: stroked(rotate(parse(dd), -2, bx + bw / 2, by), c, w, opacity=0.85)
    overlay = ln(
        f'M{bx + 34} {by + 56}C{bx + 32} {by + 18} {bx + 84} {by + 18} {bx + 82} {by + 52}'
        f'C{bx + 80} {by + 76} {bx + 58} {by + 72} {bx + 58} {by + 100}',
        7,
    )
    overlay += disc(bx + 60, by + 120, 6, c)
    overlay += ln(
        f'M{bx + 14} {by + 18}V{by + 128}M{bx + 9} {by + 18}H{bx + 19}M{bx + 9} {by + 128}H{bx + 19}'
        f'M{bx + 92} {by + 92}L{bx + 104} {by + 80}M{bx + 84} {by + 120}H{bx + 104}M{bx + 84} {by + 130}H{bx + 98}',
        2.4,
    )
    decor += filled(shift(pl, 4, 8), NIGHT[0], opacity=0.35)
    decor += room.lit(pl, (DUSK[0], mix(DUSK[1], TIDE[1], 0.4), DUSK[2]), shade=0, light=2, over=overlay)
    for x in (bx + 8, bx + bw - 8):
        decor += room.lit(circle(x, by + 8, 5), EMBER, shade=2, light=0)

    # tools, and the outline of the one that is missing
    decor += room.lit(rounded(1030, 62, 92, 13, 6), WOOD, shade=5, light=2.5)
    x = 1048
    decor += room.lit(rounded(x - 5, 96, 10, 82, 4), WOOD, shade=4, light=2)
    decor += room.lit(
        f'M{x - 22} 80H{x + 14}C{x + 22} 80 {x + 24} 90 {x + 24} 98H{x - 22}C{x - 26} 94 {x - 26} 84 {x - 22} 80Z',
        IRON,
        shade=6,
        light=2.5,
    )
    x = 1100
    wr = parse(
        f'M{x - 17} 92C{x - 17} 69 {x + 17} 69 {x + 17} 92C{x + 17} 102 {x + 6} 104 {x + 6} 112V150'
        f'C{x + 6} 156 {x + 13} 158 {x + 13} 168C{x + 13} 186 {x - 13} 186 {x - 13} 168'
        f'C{x - 13} 158 {x - 6} 156 {x - 6} 150V112C{x - 6} 104 {x - 17} 102 {x - 17} 92Z'
    )
    decor += room.lit(wr + circle(x, 91, 8) + circle(x, 169, 5.5), BRASS, shade=5, light=2.5, hollow=True)
    decor += shelf(room, 892, 1122, 268)
    decor += room.lit(
        rounded(902, 228, 66, 41, 4), WOOD, shade=7, light=2.5, over=rect(900, 246, 70, 3, room.tint(WOOD[0], 935, 246))
    )
    decor += tin(room, 1000, 269, 40, 50, EMBER, 'star')
    decor += room.lit(gear(1054, 246, 23, 9, 6, 10, 8), BRASS, shade=5, light=2, hollow=True)
    decor += tin(room, 1100, 269, 34, 40, TIDE)
    room.add('decor', decor)
    machine(room)
    room.add('light', haze(room, CX, 280, 320))

    # planks on a trestle, and a toolbox
    front = front_shape(room, 'M20 400L2 480H18L34 410L60 480H76L48 400Z')
    front += front_shape(room, rounded(-20, 384, 186, 14, 4))
    front += front_shape(room, rounded(-20, 368, 160, 14, 4))
    front += front_shape(room, 'M118 400L100 480H116L132 410L158 480H174L146 400Z')
    front += front_shape(room, rounded(1126, 412, 130, 70, 8))
    front += front_shape(room, 'M1148 412C1148 376 1222 376 1222 412L1212 412C1212 386 1158 386 1158 412Z')
    front += front_shape(room, rotate(rounded(1136, 352, 11, 80, 5), -12, 1140, 420))
    room.add('front', front)
    room.write()


if __name__ == '__main__':
    build()
