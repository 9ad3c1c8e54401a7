"""A room that waits for its machine."""

from icons import icons
from palette import BRASS, DUSK, GLIM, NIGHT, PAPER, TIDE, WOOD, mix, multiply
from places.kit.elements import disc, filled, group, rect, stroked
from places.kit.furniture import shelf
from places.kit.outlines import drop, polygon, rounded
from places.kit.outside import window
from places.kit.paths import parse, rotate, symmetric
from places.kit.room import HEIGHT, WIDTH, Room
from places.kit.shell import front_shape, ladder, post, vignette
from places.rooms.glow_oven import BRICK, bricks


SHEET = (mix(DUSK[0], DUSK[1], 0.55), mix(DUSK[2], PAPER[0], 0.22), mix(DUSK[2], PAPER[2], 0.7))


def drape(room, d, folds, shade=16, tones=SHEET, to=(-0.9, -0.3)):
    """A cloth: outline, and long folds as (x top, y top, x foot, y foot, width)."""
    overlay = ''
    for a, b, c, e, w in folds:
        overlay += filled(
            f'M{a} {b}C{a + (c - a) * .2} {b + (e - b) * .4} {c - w * .3} {b + (e - b) * .7} {c - w * .5} {e}'
            f'H{c + w * .5}C{c + w * .1} {b + (e - b) * .7} {a + (c - a) * .3} {b + (e - b) * .4} {a} {b}Z',
            tones[0],
            opacity=0.75,
        )
    return room.form(d, tones, to, shade, 3.5, over=overlay)


def shutters(room, box):
    """Nobody is in, so they are closed, and let in a little light at any hour."""
    x, y, w, h = box
    svg = rect(x, y, w, h, DUSK[2])
    svg += ''.join(rect(x, top, w, 15, mix(WOOD[0], DUSK[0], 0.45)) for top in range(y, y + h, 19))
    for left in (x, x + w / 2 - 12, x + w / 2 + 2, x + w - 10):
        svg += rect(left, y, 10, h, WOOD[0])
    return svg


def build():
    room = Room('unbuilt', lamp=(300, 120), reach=760, ambient=(0.36, 0.38, 0.62), warm=(0.62, 0.66, 0.98))
    room.light_colour = DUSK[2]
    wall = (mix(NIGHT[1], NIGHT[0], 0.2), mix(NIGHT[2], NIGHT[1], 0.35), DUSK[0])
    svg = rect(0, 0, WIDTH, HEIGHT, room.linear(0, 0, 0, 400, (0, wall[0]), (1, wall[1])))
    br = rounded(424, 0, 392, 402, 2)
    svg += filled(br, mix(wall[1], DUSK[0], 0.22))
    sh = [mix(wall[1], DUSK[0], q) for q in (0.35, 0.5, 0.42, 0.6, 0.3)]
    svg += room.clip(
        br,
        bricks(
            424, 830, range(30, 400, 38), 98, 38, 49, sh, 6, skip=(2, 3, 7, 8, 13, 14, 19, 22, 23, 26, 29, 33, 36, 38, 41, 45)
        ),
    )
    for i in range(20):
        x = i * 62
        if 400 < x < 800:
            continue
        for j, y in enumerate((296, 334)):
            if (i, j) in ((3, 1), (14, 0), (17, 1)):  # fallen off
                svg += filled(rounded(x + 2, y, 58, 34, 5), NIGHT[0], opacity=0.5)
                continue
            svg += filled(rounded(x + 2, y, 58, 34, 5), mix(TIDE[0], NIGHT[1], 0.62 if (i + j) % 2 else 0.45))
    room.add('back', svg)

    # cool light on the wall
    room.add(
        'back',
        group(
            rect(0, 0, WIDTH, 402, room.radial(330, 170, 520, (0, DUSK[2], 0.34), (0.4, DUSK[1], 0.2), (1, DUSK[1], 0))),
            id='back-glow',
        ),
    )
    fl = [multiply(c, (0.4, 0.42, 0.72)) for c in WOOD]
    svg = rect(0, 396, WIDTH, 64, fl[0]) + rect(0, 400, WIDTH, 42, mix(fl[0], fl[1], 0.7))
    for i in range(-9, 10):
        x0, x1 = 620 + i * 74, 620 + i * 86
        svg += filled(f'M{x0 - 1.2} 400L{x0 + 1.2} 400L{x1 + 2} 442L{x1 - 2} 442Z', fl[0], opacity=0.8)
    svg += rect(0, 442, WIDTH, 18, NIGHT[0])
    svg += rect(0, 442, WIDTH, 3, room.linear(0, 0, WIDTH, 0, (0, NIGHT[2]), (0.4, DUSK[1]), (1, NIGHT[2])))
    room.add('back', group(svg, id='floor'))
    box = (128, 78, 170, 186)
    shape = symmetric('M213 78C270 78 298 112 298 156V264H213', 213)
    room.add('back', window(room, shape, box, shutters(room, box)))

    # skirting and beam without the lamp
    room.add('back', rect(0, 372, WIDTH, 28, fl[0]) + rect(0, 372, WIDTH, 4, mix(fl[1], DUSK[1], 0.25)))
    room.add('back', vignette(room, 0.6), post(room, 412, 28, brace=-1), post(room, 828, 28, brace=1))
    room.add('back', rect(0, 0, WIDTH, 24, mix(fl[0], NIGHT[0], 0.45)) + rect(0, 19, WIDTH, 5, mix(fl[1], NIGHT[2], 0.4)))

    # the moonbeam: the only light there is
    b = filled(
        'M132 110H294L760 400H392Z',
        room.linear(200, 110, 620, 400, (0, DUSK[2], 0.05), (0.5, DUSK[2], 0.17), (1, DUSK[2], 0.12)),
    )
    b += filled('M386 402H764L806 441H400Z', DUSK[2], opacity=0.2)
    room.add('light', b)
    decor = ladder(room)

    # a shelf under its own little cloth
    decor += shelf(room, 900, 1116, 150)
    c = parse(
        'M912 152C908 128 920 104 944 102C960 100 966 112 980 112C996 112 1000 84 1022 84C1042 84 1046 108 1058 112'
        'C1080 116 1098 122 1102 152L1108 196C1100 190 1094 206 1086 198C1076 190 1072 212 1060 204'
        'C1048 196 1044 208 1034 200C1020 192 1018 210 1004 202C990 194 988 210 974 202C962 196 958 208 948 200'
        'C936 192 930 206 906 196Z'
    )
    dim = tuple(mix(q, NIGHT[1], 0.45) for q in SHEET)
    decor += drape(room, c, ((944, 108, 934, 204, 14), (1022, 92, 1010, 206, 18), (1058, 116, 1070, 206, 16)), 12, dim)

    # cobwebs
    w = room.tint(mix(DUSK[2], PAPER[1], 0.4), 460, 60, 1.3)
    decor += stroked(
        'M426 24C440 60 470 70 516 24M426 84C452 76 474 54 480 24M426 24L470 70M426 54C442 52 452 42 456 24', w, 2, opacity=0.5
    )
    decor += stroked('M814 24C800 52 780 58 750 24M814 70C796 64 782 48 778 24M814 24L784 56', w, 2, opacity=0.4)
    room.add('decor', decor)

    # what stands under the sheet: nobody has dared to look
    m = disc(626, 416, 206, NIGHT[0], 12, opacity=0.65)
    m += room.form(rounded(742, 384, 30, 31, 6), BRICK, (-0.8, -0.4), 6, 0)
    m += room.form('M724 404C744 396 764 398 772 415H718Z', BRASS, (-0.8, -0.4), 5, 2)
    big = parse(
        'M452 416C464 380 476 340 484 290C490 236 504 186 528 158C520 136 500 104 494 84C490 70 502 64 516 68'
        'C520 50 538 44 552 50C562 38 584 40 592 52C606 48 622 52 624 64C634 72 630 82 624 90C614 108 606 122 604 134'
        'C622 130 640 130 654 134'
        'C660 116 662 92 668 74C674 60 706 60 711 76C714 96 712 124 716 148C744 172 758 222 764 280'
        'C768 318 778 352 792 388'
        'C778 402 768 384 754 396C742 408 732 392 718 402C708 418 692 404 678 414C662 424 650 408 634 416'
        'C618 424 606 410 590 416C574 424 560 410 544 417C528 424 514 410 498 417C484 424 468 412 452 416Z'
    )
    m += drape(
        room,
        big,
        (
            (548, 96, 510, 420, 34),
            (560, 100, 586, 424, 38),
            (690, 120, 664, 424, 36),
            (694, 130, 744, 410, 36),
            (618, 200, 628, 424, 16),
        ),
        24,
    )
    m += stroked('M506 82C530 92 592 92 616 80', SHEET[0], 4, opacity=0.7)
    m += stroked(
        parse('M524 226C530 242 554 246 568 234C582 220 606 214 626 228C646 214 670 220 684 234C698 246 722 242 728 226'),
        SHEET[0],
        9,
        opacity=0.8,
    )
    m += stroked('M520 292C560 306 690 306 764 284', mix(WOOD[1], DUSK[1], 0.35), 9)
    m += stroked('M520 290C560 304 690 304 764 282', mix(WOOD[2], DUSK[2], 0.4), 4)
    kx = 640
    m += stroked(
        f'M{kx} 302C{kx - 30} 282 {kx - 44} 312 {kx} 304C{kx + 30} 280 {kx + 48} 310 {kx} 304'
        f'C{kx - 6} 322 {kx - 16} 334 {kx - 14} 348M{kx} 304C{kx + 8} 320 {kx + 18} 326 {kx + 20} 342',
        mix(WOOD[2], DUSK[2], 0.3),
        7,
    )
    room.add('machine', m)

    # the sign: one brass coin, one lamp
    g = filled('M872 418H1010L1002 424H880Z', NIGHT[0], opacity=0.5)
    g += room.form(rotate(rounded(890, 262, 13, 156, 5), 5, 896, 340), WOOD, (-0.9, -0.2), 6, 2)
    g += room.form(rotate(rounded(976, 262, 13, 156, 5), -5, 982, 340), WOOD, (-0.9, -0.2), 6, 2)
    bd = polygon([(858, 240), (1022, 232), (1026, 340), (862, 346)], 12)
    g += room.form(bd, (mix(WOOD[1], NIGHT[1], 0.3), WOOD[2], mix(PAPER[0], WOOD[2], 0.3)), (-0.6, -0.7), 9, 3)
    g += filled(polygon([(872, 253), (1010, 246), (1013, 329), (875, 334)], 7), mix(PAPER[0], WOOD[2], 0.25))
    ink = NIGHT[1]

    # glim, an arrow, a lamp: no words needed
    g += group(icons.glim(), transform='translate(874 260) scale(.47)')
    g += stroked('M940 291H957M951 283L959 291L951 299', ink, 5.5)
    g += stroked('M973 272C973 256 999 256 999 272', ink, 5)
    g += filled(rounded(967, 269, 38, 8, 4), ink)
    g += filled('M970 281H1002L999 308H973Z', GLIM[1])
    g += filled(drop(986, 295, 19), PAPER[2])
    g += stroked('M970 281H1002L999 308H973Z', ink, 5)
    g += filled(rounded(967, 306, 38, 8, 4), ink)
    for x, y in ((868, 250), (1014, 243), (1017, 332), (871, 337)):
        g += disc(x, y, 3, mix(WOOD[0], NIGHT[0], 0.3))
    room.add('machine', group(g, id='sign'))
    front = front_shape(room, rounded(-20, 330, 128, 76, 6), DUSK[0]) + front_shape(room, rounded(-20, 402, 168, 78, 6), DUSK[0])
    for x, y, w in ((0, 366, 104), (0, 440, 144)):
        front += rect(x, y, w, 2.5, mix(NIGHT[1], NIGHT[2], 0.5))
    front += front_shape(room, 'M18 330C22 316 40 318 46 306C52 296 78 298 84 312C88 322 96 322 98 330Z', DUSK[0])
    front += front_shape(room, rotate(rounded(1160, 226, 11, 190, 5), 9, 1166, 400), DUSK[0])
    front += front_shape(room, rotate('M1150 386C1152 372 1180 372 1182 386L1206 470H1126Z', 9, 1166, 400), DUSK[0])
    room.add('front', front)

    # the beam belongs under the sign and over the sheet
    room.write()
    room.save_in_houses('bundles/room_unbuilt', room.layers, with_events=True)


if __name__ == '__main__':
    build()
