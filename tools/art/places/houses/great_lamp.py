"""The Great Lamp: the gallery and lantern of the lighthouse, with the clouds below and the whole sea."""

import math

from palette import BRASS, DUSK, EMBER, GLIM, IRON, NIGHT, PAPER, WOOD, mix
from places.kit.elements import filled, pipe, rect, stroked
from places.kit.fittings import ENAMEL, STONE, studs
from places.kit.house import EAVES, LEFT, MIDDLE, RIDGE, RIGHT, House, courses, moonlit
from places.kit.outlines import circle, polygon, rounded
from places.kit.outside import boat
from places.kit.paths import path_data, symmetric
from places.kit.views import bank, sea


HOUSE = House('great_lamp')
WHITE, RED = moonlit(PAPER, 0.52), moonlit(EMBER, 0.45)
TRIM = moonlit(BRASS, 0.3)


def wall(x, y, w, h):
    return ''.join(courses(x, top, w, 125, 70, 25, RED if band % 2 else WHITE) for band, top in enumerate(range(y, y + h, 125)))


def roof():
    svg = HOUSE.clip(rounded(296, 280, 1336, 128, 0), courses(296, 280, 1336, 130, 70, 25, RED)) + rect(
        296, 280, 1336, 100, HOUSE.linear(0, 280, 0, 380, (0, NIGHT[0], 0.7), (1, NIGHT[0], 0))
    )
    for k in range(-6, 7):  # corbels, closer together where the tower turns away
        x = MIDDLE + math.sin(k * 0.2) * 706
        lean = k * 5
        svg += HOUSE.part(
            f'M{x - 24 + lean:.0f} 288h48v26Q{x + 16:.0f} 330 {x + 14:.0f} 372'
            f'q-14 12 -28 0Q{x - 16:.0f} 330 {x - 24 + lean:.0f} 314Z',
            WHITE,
            9,
        )
    svg += HOUSE.part(rounded(LEFT - 6, RIDGE - 2, RIGHT - LEFT + 12, 32, 10), WHITE, 10) + studs(
        f'M{LEFT + 20} 273H{RIGHT - 20}', 30, 3.5, TRIM[1]
    )
    return svg + HOUSE.part(rounded(284, EAVES - 2, 1360, 20, 8), WHITE, 7)


def skyline():
    lattice = ''.join(f'M{x} 60l80 202M{x + 80} 60l-80 202' for x in range(644, 1284, 80))
    glazing = rounded(684, 60, 560, 204, 0)
    svg = (
        filled(glazing, DUSK[1], 0.3)
        + HOUSE.clip(glazing, stroked(lattice, TRIM[0], 5))
        + pipe('M684 60V262M1244 60V262', 14, TRIM)
    )
    dome = 'M660 62C720 28 840 14 964 14C1088 14 1208 28 1268 62Z'
    ribs = stroked(''.join(f'M964 8Q{964 + k * 34} 20 {964 + k * 62} 66' for k in range(-4, 5)), TRIM[0], 4, 0.8)
    svg += HOUSE.part(circle(964, 12, 11), TRIM, 3) + HOUSE.part(dome, moonlit(ENAMEL, 0.45), 12, over=ribs)
    svg += HOUSE.part(rounded(648, 54, 632, 16, 8), TRIM, 5)
    posts = ''.join(f'M{MIDDLE + math.sin(k * 0.1) * 732:.0f} 262v-66' for k in range(-13, 14))
    return deckchair() + svg + stroked(posts + 'M258 230H1670', IRON[2], 5) + pipe('M256 194H1672', 10, TRIM) + gull()


def deckchair():
    """Somebody means to watch."""
    wood = moonlit(WOOD, 0.4)
    svg = pipe('M1400 262L1494 140M1420 200L1500 262', 9, wood)
    canvas = polygon([(1404, 236), (1440, 226), (1484, 146), (1500, 152), (1452, 248), (1410, 252)], 4)
    return svg + HOUSE.part(canvas, WHITE, 5, over=stroked('M1424 250L1500 130M1448 262L1524 140', RED[1], 9))


def gull():
    """On the rail, ready for the light to go on."""
    x, y = 452, 190
    svg = stroked(f'M{x - 8} {y - 10}v12M{x + 6} {y - 10}v12', moonlit(GLIM, 0.3)[1], 4)
    body = f'M{x - 56} {y - 22}C{x - 30} {y - 54} {x + 6} {y - 50} {x + 10} {y - 62}C{x + 8} {y - 92} {x + 46} {y - 92} {x + 46} {y - 66}'
    svg += HOUSE.part(
        f'{body}C{x + 48} {y - 20} {x + 20} {y - 6} {x - 4} {y - 6}C{x - 26} {y - 6} {x - 42} {y - 14} {x - 56} {y - 22}Z',
        WHITE,
        7,
    )
    svg += HOUSE.part(f'M{x - 60} {y - 20}Q{x - 20} {y - 50} {x + 18} {y - 34}Q{x - 4} {y - 10} {x - 60} {y - 20}Z', STONE, 4)
    svg += HOUSE.part(
        f'M{x + 44} {y - 72}Q{x + 62} {y - 70} {x + 68} {y - 60}Q{x + 54} {y - 58} {x + 44} {y - 60}Z', moonlit(GLIM, 0.3), 2
    )
    glasses = rounded(x + 16, y - 78, 14, 11, 4) + rounded(x + 33, y - 78, 14, 11, 4)
    return svg + filled(glasses, NIGHT[0]) + stroked(f'M{x + 10} {y - 76}H{x + 48}', NIGHT[0], 3)


def lamp(lit):
    brass = BRASS if lit else moonlit(BRASS, 0.45)
    lens = symmetric(f'M{MIDDLE} 76H{MIDDLE + 50}C{MIDDLE + 130} 110 {MIDDLE + 130} 200 {MIDDLE + 76} 240H{MIDDLE}', MIDDLE)
    prisms = ''.join(f'M850 {y}Q{MIDDLE} {y + (y - 160) * .3} 1078 {y}' for y in (100, 114, 128, 196, 210, 224))
    svg = HOUSE.lantern(lens, 'M930 76C880 120 880 200 916 240M998 76C1048 120 1048 200 1012 240', lit)
    svg += HOUSE.clip(
        lens,
        stroked(prisms + path_data(circle(MIDDLE, 160, 44) + circle(MIDDLE, 160, 56)), GLIM[0] if lit else DUSK[2], 2.5, 0.55),
    )
    svg += HOUSE.part('M908 78C914 50 1014 50 1020 78Z', brass) + HOUSE.part(
        polygon([(884, 250), (1044, 250), (1070, 298), (858, 298)], 5), EMBER if lit else RED, 12
    )
    return svg + HOUSE.part(rounded(868, 236, 192, 20, 8), brass, 6) + studs('M886 245H1042', 8, 3, brass[2])


def land():
    svg = (
        sea(HOUSE, 430)
        + boat(1900, 480, 14, NIGHT[1], True, HOUSE)
        + boat(90, 500, 11, NIGHT[1])
        + filled('M1980 432Q2050 392 2110 414L2208 420V432Z', DUSK[0])
    )
    for i, (y, size) in enumerate(((640, 64), (800, 96), (980, 130), (1170, 170))):
        colour = mix(mix(DUSK[1], DUSK[2], 0.3), NIGHT[2], i / 3.4)
        svg += bank(y, size, colour, mix(colour, PAPER[1], 0.22), i + 4, -60)
    return svg


if __name__ == '__main__':
    HOUSE.write(roof=roof(), skyline=skyline(), lamp=lamp, wall=wall, door=DUSK[0], land=land(), horizon=430, star_count=120)
