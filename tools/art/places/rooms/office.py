"""The guild's office."""

from palette import BRASS, DUSK, EMBER, GLIM, IRON, MOSS, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, group, rect, stroked
from places.kit.furniture import bookcase, rug
from places.kit.light import moonbeam
from places.kit.outlines import circle, polygon, ring, rounded
from places.kit.outside import harbour, window
from places.kit.paths import flip, symmetric
from places.kit.room import WIDTH, Room
from places.kit.shell import amber_floor, beam, front_shape, ladder, skirting, vignette, walls


MUSTARD = (mix(GLIM[0], WOOD[0], 0.35), mix(GLIM[0], GLIM[1], 0.3), GLIM[1])
LAMP = 620, 190

# Every house draws its own view for this window.
WINDOW = symmetric('M270 62C352 62 420 92 420 136V278H270', 270)
WINDOW_BOX = 120, 62, 300, 216
WINDOW_BARS = 2, 0


def machine(room):
    cx = 620
    svg = disc(cx, 415, 206, NIGHT[0], 12, opacity=0.6)

    # desk
    desk = rounded(470, 308, 300, 107, [4, 4, 8, 8])
    overlay = ''
    for x, w in ((484, 84), (672, 84)):
        for y in (326, 368):
            overlay += filled(rounded(x, y, w, 36, 6), WOOD[0])
            overlay += filled(rounded(x + 2, y, w - 4, 32, 5), mix(WOOD[1], WOOD[2], 0.3))
            overlay += filled(rounded(x + w / 2 - 13, y + 12, 26, 8, 4), BRASS[1])
    overlay += filled(rounded(582, 326, 76, 100, [30, 30, 0, 0]), mix(WOOD[0], NIGHT[0], 0.45))
    svg += room.form(desk, WOOD, (0, -1), 0, 0, over=overlay)

    # a drawer that no longer shuts
    svg += filled('M686 372L690 350L708 353L706 372Z', PAPER[0])
    svg += filled('M700 372L704 345L728 349L724 372Z', PAPER[1])
    svg += filled('M722 372L728 355L744 360L740 372Z', PAPER[0])
    svg += filled(rounded(674, 368, 80, 32, 5), mix(WOOD[1], WOOD[2], 0.45))
    svg += filled(rounded(701, 380, 26, 8, 4), BRASS[1])
    svg += room.form(rounded(452, 294, 336, 20, 9), WOOD, (0, -1), 8, 3.5)

    # ledger, open on its stand
    svg += room.form(
        f'M{cx - 132} 296L{cx - 108} 214C{cx - 60} 196 {cx - 24} 200 {cx} 212'
        f'C{cx + 24} 200 {cx + 60} 196 {cx + 108} 214L{cx + 132} 296Z',
        ROSE,
        (0, -1),
        0,
        0,
    )
    pg = f'M{cx} 216C{cx - 24} 203 {cx - 60} 200 {cx - 102} 215L{cx - 124} 287C{cx - 76} 272 {cx - 28} 276 {cx} 290Z'
    svg += filled(pg, PAPER[1]) + filled(flip(pg, cx), PAPER[2])
    svg += filled(
        f'M{cx} 216C{cx - 8} 211 {cx - 16} 208 {cx - 26} 207L{cx - 30} 276C{cx - 18} 279 {cx - 8} 284 {cx} 290Z', PAPER[0]
    )
    for i in range(4):
        y = 222 + i * 13
        e = i * 3.6
        svg += stroked(
            f'M{cx - 92 - e} {y + 3}C{cx - 72 - e} {y - 4} {cx - 56} {y - 5} {cx - 38} {y - 4}', mix(PAPER[0], DUSK[1], 0.4), 3.4
        )
        svg += stroked(
            f'M{cx + 16} {y + 1}C{cx + 32} {y - 5} {cx + 44} {y - 5} {cx + (58, 76, 66, 50)[i]} {y - 3}',
            mix(PAPER[0], DUSK[1], 0.4),
            3.4,
        )
    svg += filled(f'M{cx + 84} 212L{cx + 95} 215L{cx + 108} 262L{cx + 100} 258L{cx + 94} 266Z', EMBER[1])
    svg += room.form(
        f'M{cx - 134} 296C{cx - 80} 280 {cx - 28} 282 {cx} 296C{cx + 28} 282 {cx + 80} 280 {cx + 134} 296Z', ROSE, (0, -1), 5, 2
    )

    # ink and quill, tea, brass
    svg += group(
        filled('M752 270C742 232 760 196 790 176C796 206 784 244 760 272Z', PAPER[1])
        + filled('M754 270C752 238 764 206 788 180C776 206 764 238 758 271Z', PAPER[0])
        + stroked('M754 276L786 184', mix(PAPER[0], WOOD[1], 0.5), 2.5),
        id='quill',
        motion='swing',
        pivot=(754, 282),
    )
    svg += room.form(
        polygon([(738, 296), (738, 276), (748, 270), (764, 270), (774, 276), (774, 296)], 6),
        (NIGHT[1], DUSK[0], DUSK[1]),
        (-0.8, -0.6),
        6,
        3,
    )
    for i in range(3):
        svg += room.form(rounded(464 + (i % 2) * 3, 286 - i * 9, 34, 9, 4.5), BRASS, (0.8, -0.5), 4, 2)

    # hanging lamp
    lamp = stroked(f'M{cx} 0V74', IRON[0], 6) + room.form(rounded(cx - 13, 66, 26, 18, 6), BRASS, (0, 0.9), 6, 0)
    lamp += disc(cx, 130, 150, room.radial(cx, 130, 150, (0, GLIM[2], 0.8), (0.35, GLIM[1], 0.45), (1, EMBER[1], 0)))
    lamp += filled(circle(cx, 130, 24, 20), room.radial(cx, 130, 24, (0, PAPER[2]), (0.6, GLIM[2]), (1, GLIM[1])))
    shade = symmetric(f'M{cx} 79C{cx + 50} 79 {cx + 88} 100 {cx + 94} 132C{cx + 62} 123 {cx + 30} 121 {cx} 121', cx)
    lamp += room.form(shade, (mix(TIDE[0], NIGHT[0], 0.1), TIDE[1], TIDE[2]), (0, 0.9), 10, 0)
    lamp += stroked(f'M{cx - 91} 131C{cx - 60} 123 {cx - 30} 121 {cx} 121C{cx + 30} 121 {cx + 60} 123 {cx + 91} 131', GLIM[2], 5)
    svg += group(lamp, id='lamp', motion='swing', pivot=(cx, 10))
    room.add('machine', svg)


def build():
    room = Room('office', lamp=LAMP)
    wall = (mix(NIGHT[1], ROSE[0], 0.12), mix(NIGHT[2], DUSK[0], 0.3), DUSK[0])
    walls(room, wall)
    svg = ''
    for i in range(16):
        svg += rect(i * 80 + 6, 0, 36, 300, mix(wall[1], DUSK[1], 0.3), opacity=0.28)

    # panels below
    svg += rect(0, 296, WIDTH, 80, mix(WOOD[0], NIGHT[2], 0.45)) + rect(0, 292, WIDTH, 9, mix(WOOD[1], NIGHT[2], 0.4))
    for i in range(12):
        svg += filled(rounded(i * 104 + 6, 312, 92, 52, 6), mix(WOOD[0], NIGHT[0], 0.45))
        svg += filled(rounded(i * 104 + 9, 315, 89, 49, 5), mix(WOOD[0], NIGHT[2], 0.3))
    room.add('back', svg, room.wall_glow)
    amber_floor(room)
    room.add('back', rug(room, 620, 620, ROSE))
    room.add('back', window(room, WINDOW, WINDOW_BOX, harbour(room, WINDOW_BOX, (0.48, 0.22)), WOOD, bars=WINDOW_BARS))
    room.add('back', skirting(room, WOOD), vignette(room, 0.5), moonbeam(room, WINDOW_BOX, opacity=0.12), beam(room))
    B = [
        [(40, 138, ROSE), (32, 118, MUSTARD), (44, 128, TIDE), (28, 104, DUSK), (40, 132, EMBER), (34, 112, MOSS)],
        [(36, 120, DUSK), (46, 138, MUSTARD), (30, 108, ROSE), (38, 130, EMBER), (12, 0, None), (40, 126, TIDE, -9)],
    ]
    room.recede()
    d = ladder(room) + bookcase(room, 884, 62, 250, 338, 2, B, 1.0)

    # the heron's perch, with its key on a hook
    p = room.lit('M812 404C812 398 822 394 834 392H846C858 394 868 398 868 404V414H812Z', BRASS, shade=6, light=2, gain=1.1)
    p += room.lit(rounded(835, 296, 10, 104, 4), BRASS, shade=4, light=2, at=(840, 330), gain=1.1)
    p += room.lit(rounded(796, 284, 88, 13, 6.5), WOOD, shade=5, light=3, gain=1.2)
    p += room.lit(circle(798, 290, 9), BRASS, shade=5, light=2, gain=1.1)
    p += room.lit(circle(882, 290, 9), BRASS, shade=5, light=2, gain=1.1)
    k = room.tones(BRASS, 872, 330, 1.1)
    p += stroked('M872 296V312', k[0], 3)
    p += filled(ring(865, 324, 9, 4.5), k[1], hollow=True)
    p += filled(ring(879, 324, 9, 4.5), k[1], hollow=True)
    p += rect(869.5, 328, 5, 26, k[1], 2)
    p += rect(874, 344, 8, 5, k[1], 1.5)
    room.add('decor', d, group(p, id='perch', data_stand='840 284'))
    machine(room)
    room.add('light', disc(620, 200, 380, room.radial(620, 200, 380, (0, GLIM[1], 0.2), (0.4, EMBER[1], 0.1), (1, EMBER[0], 0))))
    front = ''
    for x, y, w, h in ((52, 452, 150, 34), (44, 418, 122, 30), (56, 388, 134, 34), (46, 354, 100, 26)):
        front += front_shape(room, rounded(x - w / 2, y - h, w, h, 7))
    front += front_shape(room, 'M1150 330L1164 326L1182 420L1168 424Z')
    front += front_shape(room, 'M1218 312L1232 316L1216 424L1200 420Z')
    front += front_shape(room, rounded(1186, 296, 17, 130, 8))
    front += front_shape(room, polygon([(1146, 392), (1238, 392), (1226, 480), (1158, 480)], 10))
    room.add('front', front)
    room.write()


if __name__ == '__main__':
    build()
