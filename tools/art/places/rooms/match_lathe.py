"""The room of the match lathe: a whole tree goes in, and one match comes out, on a cushion."""

from palette import BRASS, EMBER, GLIM, MOSS, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, moving, pipe, placed, stroked
from places.kit.faces import eye
from places.kit.fittings import BLUED, CHINA, ENAMEL, PINE, STEEL, STRAW, cog, cushion, handwheel, studs
from places.kit.glasshouse import GREEN
from places.kit.light import glow
from places.kit.outlines import billows, circle, drop, polygon, puff, rounded, spiral, taper
from places.kit.outside import STREET, night
from places.kit.room import WIDTH, Room
from places.kit.shell import hued_floor, skirting, walls
from places.kit.uptown import finish, open_window


HUE = (GLIM[2], mix(GLIM[1], EMBER[1], 0.3), EMBER[1], mix(EMBER[0], WOOD[1], 0.4), WOOD[0])
AXIS = 250
PALE = mix(PINE[2], PAPER[2], 0.5)


def tree(room):
    """It lies in the lathe with its crown still on, and somebody still lives there."""
    trunk = 'M540 224C580 222 610 216 650 214L700 242H760V256H700L650 286C610 284 580 278 540 276Z'
    turned = filled('M640 200l-8 22l14 16l-10 20l12 14l-8 30H800V200Z', PALE) + stroked('M664 218V282M682 228V272', PINE[2], 3)
    svg = room.solid(trunk, (WOOD[0], WOOD[1], WOOD[2]), 10, over=turned)
    # what is on the bark comes up at the front and goes over the top, so the trunk turns
    bark = moving('bark1', 'steam', (590, 270), stroked('M588 268h34M556 276h22', WOOD[0], 4), disc(640, 274, 7, WOOD[0], 4))
    bark += moving('bark2', 'steam', (590, 270), stroked('M574 270h26M612 276h30M552 264h12', WOOD[0], 4))
    chips = moving('ring', 'steam', (690, 270), stroked('M668 270h16M700 264h10M684 254h8', PINE[2], 3))
    svg += room.clip('M540 226C580 224 610 218 642 216L634 224L646 240L636 258L648 272L644 284C610 282 580 276 540 274Z', bark)
    svg += room.clip('M650 214L700 242H760V256H700L650 286Z', chips)
    crown = room.solid(puff(478, 200, 52, 98, 9), GREEN, 16)
    crown += ''.join(
        room.solid(taper(d, w, 7), WOOD, 5)
        for d, w in (
            ('M556 240C510 240 500 200 488 160', 32),
            ('M556 260C510 258 500 280 474 284', 30),
            ('M550 250C510 250 490 230 458 222', 26),
        )
    )
    crown += ''.join(
        room.solid(puff(x, y, r, r * 0.8, 7), (MOSS[1], mix(MOSS[1], MOSS[2], 0.5), MOSS[2]), 7)
        for x, y, r in ((492, 134, 42), (446, 214, 26), (458, 286, 22))
    )
    crown += ''.join(room.solid(circle(x, y, 10), EMBER) for x, y in ((440, 222), (516, 150), (468, 136), (520, 196)))
    bird = room.solid(
        'M-26 -18L-40 -30L-18 -30C-18 -56 22 -56 22 -26C22 -2 -20 2 -26 -18Z', ENAMEL, 5, over=disc(12, -12, 14, EMBER[2])
    )
    bird += eye(room, 8, -35, 7.5, (0.8, 0.5), TIDE[0], 0.36, 20) + filled('M19 -35l15 6l-15 4Z', GLIM[1])
    nest = room.solid('M468 84H540C536 112 474 112 468 84Z', STRAW, 6, over=stroked('M466 92l40 8M496 90l44 4', STRAW[0], 2.5))
    return svg + moving('crown', 'swing', (510, AXIS), crown, moving('bird', 'bob', (504, 90), placed(bird, 506, 94)), nest)


def lathe(room):
    svg = ''.join(
        room.solid(
            f'M{x - 16} 340H{x + 16}C{x + 18} 380 {x + 36} 390 {x + 38} 414H{x - 38}C{x - 36} 390 {x - 18} 380 {x - 16} 340Z',
            EMBER,
            9,
        )
        for x in (520, 730)
    )
    svg += (
        pipe('M574 280V322', 18, BLUED)
        + pipe('M574 214C590 230 590 270 574 286', 14, BRASS)
        + room.solid(rounded(700, 196, 62, 134, [26, 26, 4, 4]), ENAMEL)
    )
    svg += room.solid(rounded(470, 318, 310, 32, 10), EMBER, over=studs('M492 333H758', 10, 3.5))
    svg += (
        pipe('M731 200V130', 16, BLUED)
        + handwheel(room, 'wheel', 731, 124, 62, BRASS, 6, EMBER)
        + cog(room, 'cog', 731, AXIS, 25, 8)
    )
    chisel = room.solid(polygon([(656, 280), (668, 272), (672, 304), (654, 304)], 2), STEEL, 3) + room.solid(
        rounded(642, 298, 44, 22, 6), BRASS
    )
    svg += moving('chisel', 'sway', (664, 300), chisel)
    for i, (x, y, r) in enumerate(((646, 186, 15), (620, 150, 11))):
        svg += moving(f'shaving{i + 1}', 'steam', (x, y), stroked(spiral(x, y, 3, r, 1.6, i * 90), GLIM[2], 5))
    svg += room.solid(billows([(560, 414), (580, 390), (616, 372), (656, 380), (690, 414)], 0.3)[:-2] + [('Z', [])], STRAW, 5)
    return svg + ''.join(
        stroked(spiral(x, y, 2, r, 1.5, x), GLIM[2], 4) for x, y, r in ((590, 400, 11), (624, 384, 14), (660, 400, 12))
    )


def match(room):
    svg = (
        room.solid('M808 414C826 400 826 350 822 316H858C854 350 854 400 872 414Z', CHINA, 9)
        + room.solid(rounded(802, 306, 76, 14, 6), BRASS)
        + cushion(room, 840, 290, 96, 34, ROSE)
    )
    svg += glow(room, 840, 190, 96, 0.9) + room.solid(rounded(835, 212, 10, 70, 3), PINE, 3)
    svg += moving('flame', 'swing', (840, 214), filled(drop(840, 184, 74), GLIM[1]), filled(drop(840, 194, 50), PAPER[2]))
    return svg + room.solid(circle(840, 208, 10, 13), EMBER, 3)


def machine(room):
    return tree(room) + lathe(room) + match(room)


def decor(room):
    svg = room.lit(rounded(910, 130, 214, 12, 6), WOOD, 4, 2)
    for i, x in enumerate(range(936, 1110, 40)):  # chisels, ever finer
        svg += room.lit(rounded(x - 8, 118, 16, 44, 7), PINE, 4, 0) + room.lit(
            polygon(
                [(x - 9 + i * 1.6, 162), (x + 9 - i * 1.6, 162), (x + 9 - i * 1.6, 220 - i * 9), (x - 9 + i * 1.6, 230 - i * 9)],
                1,
            ),
            STEEL,
            3,
            0,
        )
    return svg


def build():
    room = Room('match_lathe', lamp=(740, 220), reach=620)
    wall = (mix(NIGHT[1], WOOD[0], 0.3), mix(NIGHT[2], WOOD[1], 0.3))
    walls(room, wall, HUE, 0.66)
    canvas = ''.join(f'M{x} 0h62V372h-62Z' for x in range(0, WIDTH, 124))  # the back of a market stall
    room.add('back', filled(canvas, EMBER[0], 0.16), room.wall_glow)
    hued_floor(room)
    open_window(
        room,
        polygon([(210, 80), (320, 150), (320, 290), (100, 290), (100, 150)], 10),
        lambda box: night(room, box, STREET, (0.5, 0.26, 0.08)),
        WOOD,
        (1, 1),
        True,
    )
    room.add('back', skirting(room, WOOD))
    stump = [
        'M0 480C16 440 14 410 12 396H104C102 420 104 450 124 480Z',
        taper('M62 390L110 300', 11, 13),
        polygon([(40, 400), (52, 362), (84, 376), (84, 400)], 3),
    ]
    logs = [circle(x, y, 30) for x, y in ((1156, 446), (1218, 446), (1188, 394))]
    finish(room, decor, machine(room), [*stump, *logs])


if __name__ == '__main__':
    build()
