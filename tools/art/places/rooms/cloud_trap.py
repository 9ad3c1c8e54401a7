"""The room of the cloud trap: a box on a stick, baited with a very small mountain, and a mangle for the catch."""

from palette import BRASS, DUSK, EMBER, GLIM, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, group, moving, pipe, placed, rect, stroked
from places.kit.faces import INK, cheeks, eyes, laugh, shut_eyes
from places.kit.fittings import CHINA, ENAMEL, FLEECE, PINE, STEEL, cog, drip, handwheel, pail, studs
from places.kit.glasshouse import RIBS, creeper, fronds, glasshouse, terraces
from places.kit.light import glow
from places.kit.outlines import billows, circle, polygon, puff, rounded, taper
from places.kit.uptown import finish, open_window


HUE = (GLIM[1], mix(GLIM[1], EMBER[2], 0.4), mix(DUSK[2], ROSE[1], 0.3), DUSK[1], DUSK[0])


def trap(room):
    svg = room.solid('M494 404H586Q578 416 540 416Q502 416 494 404Z', CHINA)
    snow = filled('M500 340H570V368L550 362L542 374L532 362L520 370Z', PAPER[2])
    svg += room.solid(
        polygon([(500, 405), (536, 338), (556, 378), (564, 368), (582, 405)], [2, 8, 2, 4, 2]), STEEL, 9, over=snow
    )
    svg += stroked('M536 340V324', WOOD[0], 2) + filled('M537 323l13 4l-13 5Z', EMBER[1])
    svg = group(svg, transform='translate(100 62) scale(0.85)')
    svg += pipe('M614 413L606 316M609 344L624 324', 8, PINE) + stroked('M612 380C624 410 636 392 652 408', PAPER[1], 2.5)
    crate = room.solid(rounded(0, -104, 196, 104, 6), PINE, 10, over=stroked('M0 -70H196M0 -35H196', WOOD[1], 3))
    crate += stroked('M18 -10L178 -94', WOOD[1], 18) + stroked('M18 -12L178 -96', PINE[2], 12)
    for x in (-3, 177):
        crate += room.solid(rounded(x, -108, 22, 112, 5), ENAMEL, 5) + studs(f'M{x + 11} -94V-10', 3)
    return svg + moving('box', 'swing', (462, 412), placed(crate, 462, 410, 0.92, degrees=-33))


def mangle(room):
    svg = ''
    for x, side in ((664, -1), (826, 1)):
        svg += room.solid(taper(f'M{x} 180V300C{x} 350 {x + side * 4} 380 {x + side * 16} 406', 24, 20, 15), ENAMEL, 6)
        svg += room.solid(rounded(x + side * 16 - 17, 402, 34, 13, 6), BRASS) + room.solid(circle(x, 170, 14), BRASS)
    svg += glow(room, 745, 350, 96, 0.7) + pail(room, 745, 414, 128, 56, PINE, ENAMEL)

    cloud = billows([(690, 196), (664, 156), (660, 106), (706, 70), (770, 58), (820, 92), (836, 146), (802, 196)])
    face = shut_eyes(748, 116, 27, 12, -14, INK, 5) + cheeks(748, 134, 48, 13, ROSE[2], 0.9) + laugh(room, 748, 132, 17, 24)
    svg += moving(
        'cloud',
        'bob',
        (745, 190),
        room.solid(cloud, FLEECE, 22, over=disc(748, 210, 110, room.radial(748, 210, 110, (0, GLIM[1], 0.6), (1, EMBER[2], 0)))),
        face,
    )

    # what comes out is flat, and has toes
    sheet = 'M690 236H800C806 264 796 284 804 306q-14 20 -29 2q-15 22 -30 0q-15 20 -29 -1q-16 16 -28 -3C696 284 684 264 690 236Z'
    svg += moving(
        'sheet',
        'swing',
        (745, 240),
        room.solid(sheet, FLEECE, 6, over=rect(680, 236, 130, 90, room.linear(0, 256, 0, 316, (0, GLIM[2], 0), (1, GLIM[1])))),
    )
    for y in (186, 220):
        svg += room.solid(rounded(674, y, 142, 35, 12), ROSE, 10, over=stroked(f'M694 {y + 9}H760', ROSE[2], 4))
    svg += drip('drop1', 730, 324) + drip('drop2', 788, 322, 15) + drip('drop3', 702, 320, 14)
    return svg + cog(room, 'cog', 660, 236, 27, 9) + handwheel(room, 'wheel', 840, 222, 50, BRASS, 5, EMBER)


def machine(room):
    next_one = (
        room.solid(puff(518, 118, 54, 28, 7), FLEECE, 9)
        + eyes(room, 522, 114, 15, 11, (0.2, 1))
        + cheeks(522, 132, 30, 8, ROSE[2], 0.9)
        + disc(522, 136, 4, INK, 5)
    )
    return trap(room) + mangle(room) + moving('next-cloud', 'bob', (514, 118), next_one)


def decor(room):
    svg = stroked('M880 50Q1010 96 1140 56', room.tint(PAPER[0], 1000, 70), 2.5)
    for x, y, r in ((940, 68, 27), (1018, 75, 34), (1096, 67, 24)):  # yesterday's, hung out to dry
        svg += room.lit(puff(x, y + r * 0.9, r * 0.85, r * 0.7, 7), FLEECE, 6, 2) + room.lit(
            rounded(x - 3, y - 9, 7, 22, 2), PINE, 2, 0
        )
        svg += shut_eyes(x, y + r * 0.9, 9, 4, 5, INK, 2)
    return svg + creeper(room, 'M10 30C50 60 40 140 60 220', 8) + creeper(room, 'M1130 400C1100 340 1140 290 1108 210', 8)


def build():
    room = glasshouse('cloud_trap', (720, 270), HUE, mix(TIDE[1], DUSK[1], 0.55))
    shape = billows([(128, 212), (120, 134), (190, 84), (284, 92), (332, 150), (316, 212)], 0.42)[:-2] + [('Z', [])]
    open_window(room, shape, terraces(room, (226, 110, 18)), RIBS, (2, 0))
    boots = ['M10 480V372H62V430C90 432 108 446 108 480Z', rounded(4, 362, 64, 18, 6)]
    finish(
        room,
        decor,
        machine(room),
        [*boots, *fronds(1236, 490, (190, -100), (150, -130), (120, -160))],
        shadow=(660, 230),
        ceiling=RIBS,
    )


if __name__ == '__main__':
    build()
