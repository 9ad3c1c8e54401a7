"""The room of the seed vault: half a walnut guards one seed, whose root has dug its way out."""

from palette import BRASS, DUSK, EMBER, GLIM, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, moving, pipe, rect, stroked
from places.kit.faces import INK, arc, cheeks, eyes, shut_eyes
from places.kit.fittings import ENAMEL, PINE, STEEL, cushion, drip, hub, pool, studs
from places.kit.glasshouse import GREEN, RIBS, creeper, glasshouse, terraces, veined_leaf
from places.kit.kitchen import sack
from places.kit.light import glow
from places.kit.outlines import billows, circle, drop, leaf, ring, rounded, spokes, taper
from places.kit.paths import rotate, shift, symmetric
from places.kit.uptown import finish, open_window


HUE = (GLIM[2], mix(GLIM[1], EMBER[1], 0.4), mix(EMBER[0], ROSE[0], 0.5), mix(ROSE[0], DUSK[0], 0.6), DUSK[0])
WALNUT = (WOOD[1], mix(WOOD[2], GLIM[0], 0.25), mix(WOOD[2], GLIM[2], 0.6))
ROOT = (mix(PAPER[0], WOOD[2], 0.5), PAPER[1], PAPER[2])
X, Y = 640, 222


def safe(room):
    svg = ''.join(room.solid(rounded(x, 388, 44, 27, [4, 4, 10, 10]), BRASS) for x in (522, 716))
    svg += room.solid(circle(X, 58, 17), BRASS) + veined_leaf(room, X + 6, 48, 38, -24)
    svg += room.solid(rounded(502, 66, 276, 330, [110, 110, 14, 14]), ENAMEL, 18)
    svg += stroked(rounded(517, 81, 246, 300, [98, 98, 8, 8]), BRASS[2], 2.5, 0.7)
    svg += room.solid(circle(X, Y, 120), BRASS, 8) + studs(circle(X, Y, 109), 19, 4, BRASS[0])
    inside = disc(X, Y, 100, room.radial(X, Y, 104, (0, GLIM[2]), (0.4, GLIM[1]), (0.75, EMBER[1]), (1, EMBER[0])))
    rays = ''.join(filled(rotate(f'M{X} {Y}l-14 -96h28Z', degrees, X, Y), PAPER[2], 0.25) for degrees in range(0, 360, 40))
    svg += inside + moving('rays', 'spin', (X, Y), rays) + filled(ring(X, Y, 100, 7), WOOD[0], 0.5, hollow=True)
    svg += room.clip(circle(X, Y, 99), rect(X - 100, 290, 200, 40, ROSE[0])) + cushion(room, X, 280, 126, 40, ROSE)

    seed = room.solid(drop(X, 216, 106), (GLIM[1], PAPER[2], PAPER[2]), 9) + shut_eyes(X, 228, 14, 7, 8, WOOD[1], 3.5)
    seed += cheeks(X, 240, 23, 7, EMBER[2], 0.8) + arc(X, 244, 5, 5, WOOD[1], 3)
    sprout = stroked(f'M{X} 168V154', GREEN[1], 5) + veined_leaf(room, X, 158, 30, -30) + veined_leaf(room, X, 158, 22, -156)
    svg += moving('seed', 'bob', (X, 260), sprout, seed)

    # the interest is paid out below
    svg += rect(606, 352, 68, 13, TIDE[0], 6) + rect(612, 356, 56, 6, GLIM[2], 3) + drip('drop', X, 368, 16)
    return (
        svg
        + glow(room, X, 396, 54)
        + pool(X, 396, 46, 8)
        + room.solid('M588 396Q640 408 692 396Q686 418 640 418Q594 418 588 396Z', BRASS)
    )


def door(room):
    svg = ''.join(room.solid(rounded(744, y, 50, 26, 8), STEEL) for y in (156, 262))
    svg += ''.join(room.solid(rounded(x, y, 34, 15, 7), STEEL) for x, y in ((866, 156), (876, 214), (866, 274)))
    shell = symmetric('M824 92C834 116 892 124 892 222C892 300 860 338 824 338', 824)
    svg += room.solid(shift(shell, -11, 0), ROOT, 4)
    folds = (
        'M800 130C784 150 808 160 790 182S796 214 780 232M844 130C860 150 836 160 858 180'
        'S856 206 874 214M784 262C804 266 786 292 808 306M868 256C846 262 866 290 840 306'
    )
    svg += room.solid(
        shell,
        WALNUT,
        15,
        over=stroked(folds, WOOD[1], 5)
        + stroked('M820 96C828 170 828 270 822 342', WOOD[1], 12)
        + stroked('M818 96C826 170 826 270 820 342', WALNUT[2], 5),
    )
    wheel = pipe(spokes(826, 222, 0, 40, 6, 15), 8, STEEL) + studs(rotate(circle(826, 222, 42), 15, 826, 222), 7, 7.5, STEEL[2])
    return (
        svg
        + moving('wheel', 'spin', (826, 222), wheel, room.solid(ring(826, 222, 29, 8), STEEL, 3, hollow=True))
        + hub(826, 222, 12)
    )


def runaway(room):
    svg = (
        filled(taper('M624 260C600 256 596 300 556 334', 7, 12), ROOT[1])
        + disc(552, 340, 15, TIDE[0], 12)
        + filled(taper('M566 322L552 340', 11, 12), ROOT[1])
    )
    svg += disc(458, 408, 38, NIGHT[0], 8)
    root = room.solid(
        taper('M458 410C448 380 476 356 460 312', 24, 34, 44),
        ROOT,
        8,
        over=stroked('M444 384h14M462 366h16M444 352h12', ROOT[0], 3),
    )
    root += stroked('M458 288Q452 272 440 270M464 288Q468 270 478 266', ROOT[1], 3.5)
    root += (
        filled(rounded(435, 302, 50, 22, 10), INK)
        + filled(leaf(483, 312, 20, -30) + leaf(483, 312, 18, 30), INK)
        + eyes(room, 458, 313, 11, 7.5, (1, 0))
    )
    root += (
        arc(458, 332, 7, 6, WOOD[1], 3)
        + pipe('M450 356Q430 358 424 342', 6, ROOT)
        + pipe('M428 358L416 316', 4, STEEL)
        + room.solid(rotate(circle(413, 306, 9, 13), -14, 413, 306), STEEL)
    )
    svg += moving('root', 'swing', (458, 410), root)
    return svg + room.solid(billows([(420, 416), (432, 404), (452, 408), (474, 406), (494, 404), (500, 416)], 0.4), WOOD, 5)


def machine(room):
    return safe(room) + door(room) + runaway(room)


def decor(room):
    svg = room.lit(rounded(92, 92, 176, 230, 8), WOOD, 8, 2)
    for row in range(4):  # deposit boxes; one deposit has come up
        for i in range(3):
            x, y = 103 + i * 53, 103 + row * 54
            svg += rect(x, y, 47, 47, room.tint(PINE[2], x, y, 1.25), 5) + filled(
                drop(x + 23, y + 23, 17), room.tint(WOOD[0], x, y)
            )
    return svg + creeper(room, 'M178 126C200 70 260 80 300 50S380 44 420 40', 9, 32)


def build():
    room = glasshouse('seed_vault', (X, Y), HUE, TIDE[0], 155)
    acorn = symmetric('M1040 54C1090 54 1122 80 1122 122H1106C1110 200 1080 246 1040 268', 1040)
    open_window(room, acorn, terraces(room, (1024, 100, 17)), RIBS, (3, 0))
    rope = [
        rounded(24, 356, 16, 120, 5),
        circle(32, 348, 16),
        taper('M36 372C60 430 110 450 170 456', 12, 12),
        taper('M30 372Q14 410 -10 416', 12, 12),
    ]
    finish(room, decor, machine(room), [*rope, sack(1196, 474, 120, 130)], shadow=(650, 220), ceiling=RIBS)


if __name__ == '__main__':
    build()
