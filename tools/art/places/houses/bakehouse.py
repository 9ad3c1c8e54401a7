"""The Bakehouse: red tiles, warm brick and a fat chimney, just above the roofs of the harbour."""

from palette import COPPER, DUSK, EMBER, GLIM, GOLD, NIGHT, PAPER, ROSE, WOOD, mix
from places.kit.elements import filled, pipe, stroked
from places.kit.fittings import CHINA, ENAMEL
from places.kit.house import EAVES, LEFT, RIDGE, RIGHT, House, courses, gutter, moonlit, shingles
from places.kit.outlines import billows, puff, rounded, taper
from places.kit.outside import boat
from places.kit.paths import EVERYWHERE, shift, symmetric
from places.kit.views import sea, street


HOUSE = House('bakehouse')
TILES = moonlit(EMBER, 0.42)
BRICKS = moonlit((WOOD[0], mix(EMBER[0], WOOD[2], 0.4), EMBER[2]), 0.4)
PLASTER = moonlit(PAPER, 0.5)


def wall(x, y, w, h):
    return courses(x, y, w, h, 52, 25, BRICKS)


def eyebrow(x):
    """A dormer that the tiles swell over."""
    svg = filled(f'M{x - 58} 366C{x - 50} 306 {x + 50} 306 {x + 58} 366Z', HOUSE.radial(x, 366, 60, (0, GLIM[1]), (1, EMBER[0])))
    svg += stroked(f'M{x - 18} 324V366M{x + 18} 324V366M{x - 58} 366H{x + 58}', BRICKS[0], 6)
    return svg + HOUSE.part(
        taper(f'M{x - 104} 366C{x - 56} 366 {x - 54} 314 {x} 314C{x + 54} 314 {x + 56} 366 {x + 104} 366', 5, 20, 5, steps=20),
        (TILES[0], TILES[2], TILES[2]),
        7,
        0,
    )


def roof():
    outline = (
        f'M{LEFT} {EAVES}C{LEFT + 10} 330 {LEFT + 60} {RIDGE} {LEFT + 150} {RIDGE}H{RIGHT - 150}'
        f'C{RIGHT - 60} {RIDGE} {RIGHT - 10} 330 {RIGHT} {EAVES}Z'
    )
    svg = filled(outline, TILES[1]) + HOUSE.clip(outline, shingles(36, 24, TILES)) + eyebrow(660) + eyebrow(1268)
    svg += ''.join(HOUSE.part(rounded(x, RIDGE - 3, 50, 17, 8), TILES, 5) for x in range(LEFT + 140, RIGHT - 180, 48))
    stack = symmetric('M440 132H490C494 200 522 250 520 346Q480 358 440 358', 440)
    svg += HOUSE.part(
        stack,
        BRICKS,
        0,
        0,
        over=wall(350, 120, 180, 250) + filled(EVERYWHERE + shift(stack, -26, 0), NIGHT[0], 0.3, hollow=True),
    )
    svg += HOUSE.part(rounded(376, 112, 128, 28, 11), PLASTER) + HOUSE.part(rounded(404, 80, 72, 34, 6), TILES)
    pretzel = (
        'M424 322C470 296 482 268 460 264C440 262 438 290 456 322M456 322'
        'C410 296 398 268 420 264C440 262 442 290 424 322M408 284C404 330 476 330 472 284'
    )
    return svg + pipe(pretzel, 9, moonlit(GOLD, 0.2)) + gutter(moonlit(COPPER, 0.4))


def skyline():
    return ''.join(
        filled(puff(x, y, r * 1.3, r * 0.7, 7), DUSK[2], opacity)
        for x, y, r, opacity in ((436, 58, 22, 0.5), (388, 34, 26, 0.32))
    )


def lamp(lit):
    cloth, china = (CHINA, ENAMEL) if lit else (PLASTER, moonlit(ENAMEL, 0.45))
    svg = HOUSE.part('M900 298C940 284 944 250 936 228H992C984 250 988 284 1028 298Z', china, 12)
    svg += HOUSE.lantern(rounded(898, 100, 132, 116, [30, 30, 4, 4]), 'M930 100V214M998 100V214', lit)
    svg += HOUSE.part(billows([(914, 86), (896, 50), (940, 26), (990, 26), (1032, 50), (1014, 86)]), cloth, 12) + HOUSE.part(
        rounded(904, 78, 120, 28, 7), cloth
    )
    return svg + HOUSE.part('M862 212H1066V226' + 'q-17 20 -34 0' * 6 + 'Z', china, 6)


def land():
    svg = sea(HOUSE, 520) + boat(110, 570, 30, NIGHT[2]) + boat(300, 552, 20, DUSK[0])
    # `left` is also the random seed of a row. The nearest has gables where a tall window shows only a strip of it, since a flat
    # ridge there looks like the end of the town. Its windows are dark, because they would shine below the guild wall.
    for left, right, size, depth, lit in (
        (730, 560, 56, 0.75, 0.07),
        (850, 700, 84, 0.55, 0.07),
        (1010, 900, 120, 0.32, 0.07),
        (1268, 1180, 170, 0.08, 0),
    ):
        svg += street(HOUSE, left, right, size, depth, kinds=('side', 'side', 'gable'), tall=0.8, lit=lit)
    return svg


if __name__ == '__main__':
    HOUSE.write(roof=roof(), skyline=skyline(), lamp=lamp, wall=wall, door=ROSE[0], land=land(), horizon=520)
