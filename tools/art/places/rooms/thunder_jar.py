"""The room of the thunder jar: a storm, pickled, under a lid that rattles."""

from palette import BRASS, COPPER, DUSK, EMBER, GLIM, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, group, moving, pipe, placed, rect, stroked
from places.kit.faces import INK, arc, brows, eyes, shut_eyes
from places.kit.fittings import CHINA, ENAMEL, PINE, VIOLET, glassware, studs
from places.kit.furniture import shelf
from places.kit.kitchen import jar
from places.kit.light import glow
from places.kit.outlines import circle, drop, polygon, puff, rounded, star, taper
from places.kit.paths import EVERYWHERE, placer, shift, symmetric
from places.kit.tower import SANDSTONE, above_the_clouds, banister, ribbed_lens, tower
from places.kit.uptown import finish, open_window


HUE = (GLIM[2], mix(GLIM[1], EMBER[2], 0.6), mix(EMBER[1], DUSK[2], 0.5), mix(EMBER[0], DUSK[1], 0.6), DUSK[0])
STONEWARE = (mix(PAPER[0], WOOD[1], 0.5), mix(PAPER[0], PAPER[1], 0.5), PAPER[2])
X = 600


def bolt(x, y, size, degrees=0):
    d = placer(x, y, size, 1, degrees)(polygon([(-6, 0), (14, 0), (5, 18), (18, 18), (-10, 56), (-3, 29), (-16, 29)], 1.5))
    return stroked(d, GLIM[1], 5) + filled(d, PAPER[2])


def storm(room):
    y = 298
    svg = room.solid(circle(X, y, 100, 88), BRASS, 7) + studs(circle(X, y, 91, 79), 15, 3.5, BRASS[0])
    svg += disc(X, y, 82, room.radial(X, y + 50, 120, (0, GLIM[1]), (0.45, EMBER[1]), (1, ROSE[0])), 70)
    svg += moving(
        'rain', 'steam', (X, y), stroked(''.join(f'M{X + dx} {y + 22}l-4 14' for dx in (-52, -30, 36, 56)), PAPER[2], 3)
    )
    svg += group(bolt(X + 2, y + 14, 0.95), id='bolt')
    face = eyes(room, X, y - 22, 17, 12, (0, 0.2), DUSK[0], 0.36, 20) + brows(X, y - 31, 18, 12, 5, INK, 5)
    face += rect(X - 17, y - 3, 34, 14, PAPER[2], 6) + stroked(f'M{X - 6} {y - 3}v14M{X + 6} {y - 3}v14', DUSK[1], 2)
    return svg + moving('storm', 'sway', (X, y), room.solid(puff(X, y - 16, 56, 30, 8), VIOLET, 10), face)


def crock(room):
    svg = ''.join(
        stroked(f'M{X + s * 130} 214C{X + s * 190} 196 {X + s * 186} 276 {X + s * 150} 276', WOOD[1], 17) for s in (-1, 1)
    )
    body = symmetric(
        f'M{X} 170H{X + 104}C{X + 110} 196 {X + 166} 214 {X + 166} 296C{X + 166} 360 {X + 140} 398 {X + 116} 414H{X}', X
    )
    glaze = filled(f'M420 160H780V236' + 'q-16 30 -32 4q-14 -14 -28 -4' * 6 + 'Z', TIDE[1]) + stroked(
        'M430 372Q600 412 770 372', TIDE[1], 7
    )
    svg += room.solid(body, STONEWARE, 20, over=glaze + filled(EVERYWHERE + shift(body, 12, -14), NIGHT[1], 0.2, hollow=True))
    return svg + room.solid(rounded(X - 120, 160, 240, 26, 12), ENAMEL) + storm(room)


def lid(room):
    svg = pipe(f'M{X} 110V44', 9, COPPER) + filled(star(X, 38, 15, 0.4), BRASS[2])
    sock = 'M604 52L664 54C682 52 692 62 694 80C696 98 672 104 668 86L666 80L604 84Z'
    svg += moving(
        'sock',
        'swing',
        (X, 66),
        room.solid(
            sock, CHINA, 5, over=stroked('M618 48V90M642 48V90M662 50L668 90', EMBER[1], 11) + disc(684, 98, 14, EMBER[1])
        ),
        rect(594, 49, 14, 38, EMBER[0], 5),
    )
    svg += room.solid(f'M{X - 108} 146C{X - 80} 100 {X + 80} 100 {X + 108} 146Z', STONEWARE, 8) + room.solid(
        rounded(X - 20, 96, 40, 20, 8), BRASS
    )
    return moving('lid', 'swing', (X, 150), svg, room.solid(rounded(X - 122, 136, 244, 17, 8), ENAMEL))


def mouse(room):
    """On the cork of the bottle, with a book, hearing nothing."""
    fur = (DUSK[1], mix(DUSK[2], PAPER[1], 0.35), PAPER[2])
    svg = stroked('M14 -6C50 -2 30 -40 54 -44', ROSE[2], 3.5) + room.solid(drop(0, -30, 62), fur, 7)
    svg += ''.join(room.solid(circle(s * 20, -88, 16), fur, 3) + disc(s * 20, -87, 10, ROSE[2]) for s in (-1, 1))
    svg += room.solid(circle(0, -60, 24, 21), fur, 4) + stroked('M-25 -62C-26 -90 26 -90 25 -62', EMBER[0], 4)
    svg += ''.join(room.solid(puff(s * 26, -60, 8, 11, 7), EMBER, 4) for s in (-1, 1))
    svg += shut_eyes(0, -63, 9, 4.5, 5, INK, 2.6) + disc(0, -54, 3.6, ROSE[0]) + arc(0, -48, 4, 3, INK, 2)
    svg += (
        filled('M0 -30L-22 -38V-14L0 -7Z', TIDE[1])
        + filled('M0 -30L22 -38V-14L0 -7Z', TIDE[2])
        + ''.join(disc(s * 22, -24, 5, ROSE[2]) + disc(s * 11, -1, 8, ROSE[2], 4) for s in (-1, 1))
    )
    return moving('mouse', 'swing', (836, 300), placed(svg, 836, 300))


def machine(room):
    svg = rect(X - 106, 146, 212, 20, EMBER[0])
    svg += group(rect(X - 106, 146, 212, 20, PAPER[2]) + glow(room, X, 156, 150, 0.8), id='flash')
    svg += moving('gust1', 'steam', (470, 150), room.solid(puff(462, 146, 20, 12, 6), VIOLET, 5), bolt(452, 128, 0.6, 140))
    svg += moving('gust2', 'steam', (740, 150), room.solid(puff(742, 148, 24, 13, 6), VIOLET, 5), bolt(756, 132, 0.7, -130))
    svg += crock(room) + lid(room) + glow(room, 836, 374, 76)
    svg += pipe('M758 340h14l6 -14l8 26l6 -12h18', 7, COPPER)
    svg += glassware(room, symmetric('M836 314H858V326C878 334 882 350 882 372C882 400 872 415 858 415H836', 836), 350) + bolt(
        836, 360, 0.75
    )
    return svg + room.solid(rounded(808, 298, 56, 20, 6), PINE) + mouse(room)


def decor(room):
    svg = shelf(room, 84, 290, 140) + ribbed_lens(room, 170, 256, 56)
    for x, h, tones in ((120, 52, DUSK), (182, 70, TIDE), (248, 58, PAPER)):  # drizzle, fog and a light breeze
        svg += jar(room, x, 141, 50, h, NIGHT, EMBER, 0.2) + filled(
            puff(x, 141 - h * 0.46, 12, 7, 6), room.tint(tones[2], x, 140, 1.6)
        )
    return svg


def build():
    room = tower('thunder_jar', (X + 20, 220), HUE, mix(EMBER[0], DUSK[0], 0.55), -1)
    shape = polygon([(1020, 46), (1126, 46), (1078, 130), (1130, 130), (984, 300), (1012, 192), (950, 192)], 9)
    open_window(room, shape, above_the_clouds(room, EMBER[0], (1050, 90, 15)), SANDSTONE)
    brolly = [
        taper('M50 480L66 340', 44, 34, 8),
        taper('M66 340L70 306C74 284 100 288 98 310', 8, 8),
        rounded(8, 410, 92, 70, 8),
    ]
    finish(room, decor, machine(room), [*brolly, *banister(1160, -1)], glow=(260, 0.6))


if __name__ == '__main__':
    build()
