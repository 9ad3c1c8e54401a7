"""The room of the kettle lamp."""

import math

from palette import BRASS, COPPER, DUSK, EMBER, GLIM, IRON, MOSS, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, group, rect, stroked
from places.kit.furniture import shelf
from places.kit.kitchen import bowls, hanging_cup, steam, teapot, tin
from places.kit.light import moonbeam
from places.kit.outlines import circle, drop, polygon, rounded
from places.kit.outside import night, window
from places.kit.paths import flip, parse, shift, symmetric
from places.kit.room import Room
from places.kit.shell import amber_floor, beam, front_shape, ladder, skirting, vignette, walls


ENAMEL = (mix(TIDE[0], NIGHT[1], 0.25), TIDE[1], mix(TIDE[2], GLIM[2], 0.35))


def flame(x, y, w, h, c=GLIM):
    svg = filled(
        f'M{x} {y - h}C{x + w * .1} {y - h * .7} {x + w * .52} {y - h * .55} {x + w * .5} {y - h * .22}'
        f'C{x + w * .48} {y} {x + w * .22} {y} {x} {y}C{x - w * .22} {y} {x - w * .5} {y} {x - w * .5} {y - h * .24}'
        f'C{x - w * .5} {y - h * .5} {x - w * .2} {y - h * .55} {x} {y - h}Z',
        c[1],
    )
    svg += filled(
        f'M{x} {y - h * .62}C{x + w * .06} {y - h * .42} {x + w * .28} {y - h * .34} {x + w * .26} {y - h * .16}'
        f'C{x + w * .24} {y} {x + w * .12} {y} {x} {y}C{x - w * .12} {y} {x - w * .26} {y} {x - w * .26} {y - h * .16}'
        f'C{x - w * .26} {y - h * .32} {x - w * .08} {y - h * .38} {x} {y - h * .62}Z',
        PAPER[2],
    )
    return svg


def cup(room, x, y, w, tones, handle=1, raw=False):
    """Teacup standing on y."""
    h = w * 0.62
    d = parse(
        f'M{x - w * .5} {y - h}H{x + w * .5}C{x + w * .5} {y - h * .4} {x + w * .36} {y} {x + w * .14} {y}'
        f'H{x - w * .14}C{x - w * .36} {y} {x - w * .5} {y - h * .4} {x - w * .5} {y - h}Z'
    )
    hd = (
        f'M{x + handle * w * .46} {y - h * .78}'
        f'C{x + handle * w * .78} {y - h * .86} {x + handle * w * .76} {y - h * .26} {x + handle * w * .36} {y - h * .3}'
    )
    if raw:
        return stroked(hd, tones[0], w * 0.1) + room.form(d, tones, room.towards_lamp(x, y), w * 0.14, 2.5)
    tinted = room.tones(tones, x, y)
    return stroked(hd, tinted[0], w * 0.1) + room.lit(d, tones, shade=w * 0.14, light=2)


def machine(room):
    svg = disc(650, 415, 214, NIGHT[0], 12, opacity=0.6)
    cx = 566

    # stand: curled legs, a plate, a flame in a dish
    leg = f'M{cx + 78} 346C{cx + 92} 366 {cx + 112} 372 {cx + 116} 394C{cx + 118} 410 {cx + 98} 414 {cx + 92} 400'
    for s in (0, 1):
        d = parse(leg)
        d = flip(d, cx) if s else d
        svg += stroked(d, BRASS[0], 15) + stroked(shift(d, 1.5, -2), BRASS[1], 9)
    svg += room.form(
        symmetric(f'M{cx} 396H{cx + 54}C{cx + 52} 410 {cx + 30} 414 {cx + 26} 415H{cx}', cx), IRON, (0.5, -0.8), 6, 2
    )
    svg += disc(cx, 376, 74, room.radial(cx, 376, 74, (0, GLIM[1], 0.8), (0.4, EMBER[1], 0.35), (1, EMBER[0], 0)))
    svg += group(
        flame(cx - 26, 398, 24, 34) + flame(cx + 26, 398, 24, 34) + flame(cx, 399, 34, 52),
        id='flame',
        motion='bob',
        pivot=(cx, 398),
    )
    svg += room.form(rounded(cx - 98, 336, 196, 14, 7), BRASS, (0.5, 0.7), 6, 2.5)

    # handle behind the lid
    hd = f'M{cx - 84} 186C{cx - 104} 96 {cx - 58} 66 {cx} 66C{cx + 58} 66 {cx + 104} 96 {cx + 84} 186'
    svg += stroked(hd, BRASS[0], 15) + stroked(shift(hd, 2, 0), BRASS[1], 9)
    svg += room.form(rounded(cx - 50, 55, 100, 24, 12), WOOD, (0.6, 0.6), 7, 3)

    # gooseneck from the belly over to the lamp
    sp = 'M660 290C706 290 704 224 706 178C708 120 764 112 768 156V172'
    svg += stroked(sp, ENAMEL[0], 40)
    svg += stroked(shift(sp, 4, 1), ENAMEL[1], 29)
    svg += stroked(shift(sp, 11, 3), ENAMEL[2], 6, opacity=0.9)

    # steam and lid
    svg += group(steam(cx + 52, 150, 0.9, 0.45), id='steam1', motion='steam', pivot=(cx + 52, 150))
    svg += group(steam(cx - 46, 148, 0.8, 0.35, kind=1), id='steam2', motion='steam', pivot=(cx - 46, 148))
    lid = symmetric(f'M{cx} 116C{cx + 38} 116 {cx + 58} 138 {cx + 62} 160H{cx}', cx)
    svg += group(
        room.form(circle(cx, 106, 15), BRASS, (0.7, 0.4), 7, 3) + room.form(lid, ENAMEL, (0.8, 0.3), 12, 4),
        id='lid',
        motion='bob',
        pivot=(cx, 160),
    )

    # body
    body = symmetric(
        f'M{cx} 160H{cx + 60}C{cx + 100} 176 {cx + 116} 214 {cx + 116} 254C{cx + 116} 296 {cx + 100} 324 {cx + 78} 338H{cx}', cx
    )
    svg += room.form(body, ENAMEL, (0.9, 0.15), 26, 5)
    svg += room.form(rounded(cx - 70, 151, 140, 15, 7), BRASS, (0.7, 0.5), 6, 2.5)

    # chipped enamel
    svg += filled(
        f'M{cx - 88} 292C{cx - 78} 284 {cx - 66} 292 {cx - 68} 302C{cx - 70} 312 {cx - 82} 310 {cx - 86} 304'
        f'C{cx - 90} 300 {cx - 92} 296 {cx - 88} 292Z',
        mix(ENAMEL[0], NIGHT[0], 0.35),
    )

    # face: two gauges for eyes
    for s, a in ((-1, 36), (1, 36)):
        x = cx + 10 + s * 37
        svg += disc(x, 230, 28, ENAMEL[0], opacity=0.8) + disc(x, 227, 26, BRASS[1]) + disc(x, 227, 19.5, PAPER[1])
        svg += room.clip(
            circle(x, 227, 19.5), filled(f'M{x - 22} 200H{x + 22}V219C{x + 8} 213 {x - 8} 213 {x - 22} 219Z', PAPER[0])
        )
        svg += group(
            disc(x + 5, 230, 9.5, NIGHT[1]) + disc(x + 8, 226.5, 3, PAPER[2]),
            id='eye' + 'lr'[s > 0],
            motion='swing',
            pivot=(x, 227),
        )
        svg += disc(x + s * 27, 262, 12, ROSE[1], 8, opacity=0.75)
    svg += stroked(f'M{cx - 8} 270C{cx} 284 {cx + 20} 284 {cx + 28} 270', NIGHT[1], 6)

    # the lamp that hangs from the beak
    lx, ly = 768, 232
    svg += disc(lx, ly, 120, room.radial(lx, ly, 120, (0, GLIM[2], 0.75), (0.35, GLIM[1], 0.5), (1, EMBER[1], 0)))
    lamp = ''
    gl = circle(lx, ly, 44)
    lamp += filled(gl, room.radial(lx, ly + 6, 46, (0, PAPER[2]), (0.4, GLIM[2]), (0.8, GLIM[1]), (1, GLIM[0])))
    lamp += room.clip(
        gl,
        filled(
            f'M{lx - 50} {ly + 10}C{lx - 26} {ly} {lx - 14} {ly + 18} {lx + 4} {ly + 10}'
            f'C{lx + 22} {ly + 2} {lx + 34} {ly + 14} {lx + 50} {ly + 8}V{ly + 50}H{lx - 50}Z',
            GLIM[1],
            opacity=0.75,
        ),
    )
    lamp += filled(
        f'M{lx - 30} {ly - 6}C{lx - 28} {ly - 24} {lx - 14} {ly - 32} {lx - 4} {ly - 34}'
        f'C{lx - 14} {ly - 26} {lx - 20} {ly - 16} {lx - 22} {ly - 4}'
        f'C{lx - 24} {ly + 2} {lx - 30} {ly} {lx - 30} {ly - 6}Z',
        PAPER[2],
    )
    lamp += room.form(
        symmetric(f'M{lx} 180H{lx + 17}C{lx + 20} 192 {lx + 32} 192 {lx + 35} 206C{lx + 24} 200 {lx + 12} 198 {lx} 198', lx),
        BRASS,
        (0, 0.9),
        7,
        2.5,
    )
    lamp += room.form(rounded(lx - 25, 168, 50, 15, 6), BRASS, (0, 0.9), 6, 2.5)
    lamp += room.form(symmetric(f'M{lx} 270H{lx + 14}C{lx + 12} 280 {lx + 6} 282 {lx + 5} 290H{lx}', lx), BRASS, (0, -0.9), 5, 0)
    svg += group(lamp, id='lamp', motion='swing', pivot=(lx, 166))
    svg += group(filled(drop(lx, 306, 22), GLIM[2]), id='drop', motion='bob', pivot=(lx, 290))

    # cup on a stool
    svg += room.form('M742 376L734 415H746L756 376ZM796 376L804 415H792L782 376Z', WOOD, (0, -0.8), 6, 0)
    svg += room.form(rounded(722, 366, 92, 15, 7), WOOD, (0, -0.9), 6, 3)
    svg += room.form(rounded(734, 358, 68, 9, 4), PAPER, (0, -0.9), 4, 0)
    svg += cup(room, lx, 359, 58, (mix(PAPER[0], ROSE[0], 0.35), PAPER[1], PAPER[2]), raw=True)
    svg += filled(
        f'M{lx - 29} 322.5H{lx + 29}C{lx + 29} 330 {lx + 27} 334 {lx + 26} 336H{lx - 26}'
        f'C{lx - 27} 334 {lx - 29} 330 {lx - 29} 322.5Z',
        GLIM[1],
    )
    room.add('machine', svg)


def build():
    room = Room('kettle_lamp', lamp=(730, 240))
    wall = (mix(NIGHT[1], TIDE[0], 0.18), mix(NIGHT[2], TIDE[0], 0.38), DUSK[0])
    walls(room, wall)
    svg = ''

    # upright boards, every third a little different
    for i in range(16):
        x = i * 80 - 20
        svg += rect(x, 0, 78, 400, mix(wall[1], (NIGHT[0], DUSK[0], TIDE[1])[i % 3], (0.12, 0.14, 0.1)[i % 3]), opacity=0.55)
        svg += rect(x + 77, 0, 3, 400, NIGHT[0], opacity=0.35)
    room.add('back', svg, room.wall_glow)
    amber_floor(room)
    box = (894, 82, 190, 190)
    shape = circle(989, 177, 95)
    HARB = (
        (-0.1, 0.3, 0.36, 0.14, 'gable', 0.8, (), 2),
        (0.16, 0.26, 0.3, 0.14, 'side', 0.8, (), 2),
        (0.7, 0.2, 0.5, 0.3, 'tower', 0.75, (0,), 1),
    )
    sc = night(
        room,
        box,
        HARB,
        moon_at=(0.36, 0.26, 0.1),
        star_spots=((0.62, 0.14, 4.5), (0.8, 0.3, 2), (0.55, 0.4, 1.6), (0.18, 0.42, 1.8)),
    )
    sc += rect(884, 240, 220, 40, room.linear(0, 240, 0, 275, (0, DUSK[0]), (1, NIGHT[1])))
    sc += rect(944, 247, 40, 3, DUSK[2], 1.5, opacity=0.7)
    sc += rect(956, 255, 22, 3, DUSK[2], 1.5, opacity=0.5)
    sc += rect(1030, 246, 16, 3, GLIM[1], 1.5, opacity=0.8)
    sc += rect(1034, 254, 9, 3, GLIM[1], 1.5, opacity=0.6)
    room.add('back', window(room, shape, box, sc, COPPER, bars=(0, 0), frame_width=15, sill=False))
    for a in range(0, 360, 45):
        x, y = 989 + math.cos(math.radians(a + 22)) * 102, 177 + math.sin(math.radians(a + 22)) * 102
        room.add('back', disc(x, y, 5, room.tint(COPPER[2], x, y)))
    room.add('back', skirting(room, WOOD), vignette(room), moonbeam(room, box, -70, 0.14), beam(room))
    room.recede()
    decor = ladder(room)

    # shelves of tea
    decor += shelf(room, 112, 364, 138) + shelf(room, 112, 364, 262)
    decor += (
        tin(room, 330, 139, 50, 62, ROSE, 'moon')
        + tin(room, 274, 139, 44, 76, TIDE, 'leaf')
        + tin(room, 222, 139, 46, 54, GLIM, 'star')
        + teapot(room, 160, 139, 58, EMBER)
    )
    for x, t in ((334, PAPER), (286, ROSE), (238, PAPER), (190, TIDE), (144, PAPER)):
        decor += hanging_cup(room, x, 152, 36, t)
    decor += (
        teapot(room, 310, 263, 74, DUSK, flipped=True)
        + bowls(room, 230, 263, 52, (PAPER, PAPER, ROSE))
        + tin(room, 176, 263, 46, 60, MOSS, 'leaf')
        + tin(room, 136, 263, 26, 40, EMBER)
    )

    # washing line of moon tea bags
    decor += stroked('M372 52C400 88 446 88 484 50', room.tint(PAPER[0], 420, 80), 2.5)
    for x, y, a in ((396, 73, 4), (430, 79, -3), (462, 68, -7)):
        b = polygon([(x - 13, y + 20), (x, y + 10), (x + 13, y + 20), (x + 15, y + 52), (x - 15, y + 52)], 5)
        decor += group(
            stroked(f'M{x} {y}V{y + 14}', room.tint(PAPER[0], x, y), 2)
            + room.lit(b, PAPER, shade=5, light=2)
            + disc(x, y + 36, 6, room.tint(DUSK[1], x, y), opacity=0.7)
            + room.lit(rounded(x - 3, y - 6, 6, 13, 2), WOOD, shade=2, light=0),
            motion='swing',
            pivot=(x, y),
        )
    room.add('decor', decor)
    machine(room)
    room.add(
        'light', disc(750, 240, 300, room.radial(750, 240, 300, (0, GLIM[1], 0.3), (0.4, EMBER[1], 0.12), (1, EMBER[0], 0)))
    )
    front = front_shape(room, 'M20 480V352C20 344 30 340 62 340C94 340 104 344 104 352V480Z')
    front += front_shape(room, rounded(10, 336, 104, 14, 7))
    front += front_shape(room, 'M34 336C34 316 48 308 62 308C76 308 90 316 90 336Z') + front_shape(room, circle(62, 304, 8))
    front += front_shape(room, rounded(108, 404, 74, 70, 8)) + front_shape(room, rounded(102, 396, 86, 13, 6))
    front += front_shape(room, 'M1150 480C1130 440 1140 398 1172 386H1232V480Z')
    front += front_shape(room, 'M1158 392C1158 352 1236 352 1236 392L1226 394C1226 366 1168 366 1168 394Z')
    front += front_shape(room, 'M1152 426C1130 420 1126 396 1108 388L1116 376C1138 384 1146 404 1160 410Z')
    room.add('front', front)
    room.write()


if __name__ == '__main__':
    build()
