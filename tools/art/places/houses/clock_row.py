"""Clock Row: half-timbered, with steep gables and a clock at five to midnight, among narrow houses and their washing."""

from palette import BRASS, EMBER, GLIM, IRON, NIGHT, PAPER, WOOD, mix
from places.kit.elements import disc, filled, pipe, rect, stroked
from places.kit.fittings import ENAMEL, PINE, VIOLET, hub
from places.kit.house import EAVES, LEFT, MIDDLE, RIDGE, RIGHT, House, gutter, moonlit, shingles
from places.kit.outlines import circle, gear, polygon, rounded, spokes, taper
from places.kit.paths import symmetric
from places.kit.views import street, washing


HOUSE = House('clock_row')
SLATES = moonlit(VIOLET, 0.35)
PLASTER = moonlit(PAPER, 0.58)
TIMBER = moonlit(WOOD, 0.45)


def wall(x, y, w, h):
    beams = ''.join(f'M{x} {top + 6}h{w}' for top in range(y, y + h + 1, 125))
    for i, post in enumerate(range(x + 16, x + w, 134)):
        beams += f'M{post} {y}v{h}' + ''.join(
            f'M{post + (i + row) % 2 * 134} {top + 6}L{post + (i + row + 1) % 2 * 134} {top + 131}'
            for row, top in enumerate(range(y, y + h, 125))
        )
    return rect(x, y, w, h, PLASTER[0]) + stroked(beams, TIMBER[0], 15, cap='butt')


def gable(x, half, top):
    face = f'M{x - half} {EAVES}Q{x - half * .4} 290 {x} {top}Q{x + half * .4} 290 {x + half} {EAVES}Z'
    svg = HOUSE.part(
        face,
        PLASTER,
        0,
        0,
        over=stroked(f'M{x} {top}V{EAVES}M{x - half} 232H{x + half}M{x - 90} 390L{x} 300L{x + 90} 390', TIMBER[0], 10),
    )
    for side in (-1, 1):
        svg += HOUSE.part(
            taper(f'M{x} {top}Q{x + side * half * .4} 290 {x + side * (half + 8)} {EAVES - 6}', 16, 24, 20),
            moonlit(ENAMEL, 0.4),
            6,
        )
    return svg + pipe(f'M{x} {top}v-30', 6, moonlit(BRASS, 0.3)) + disc(x, top - 32, 8, moonlit(BRASS, 0.3)[1])


def roof():
    outline = polygon([(LEFT + 20, EAVES), (LEFT + 90, RIDGE), (RIGHT - 90, RIDGE), (RIGHT - 20, EAVES)], 4)
    svg = (
        filled(outline, SLATES[1])
        + HOUSE.clip(outline, shingles(26, 20, SLATES))
        + rect(LEFT + 86, RIDGE - 2, RIGHT - LEFT - 172, 9, SLATES[2], 4)
    )
    svg += gable(452, 150, 104) + gable(1510, 112, 170)
    x, y = 452, 312
    svg += (
        HOUSE.part(circle(x, y, 62), moonlit(BRASS, 0.2))
        + disc(x, y, 51, mix(GLIM[2], PAPER[0], 0.6))
        + stroked(spokes(x, y, 39, 45, 12), NIGHT[1], 4)
    )
    svg += stroked(f'M{x} {y}l-1 -27', NIGHT[1], 8) + stroked(f'M{x} {y}l-19 -33', EMBER[0], 5) + hub(x, y, 7)
    svg += HOUSE.part(gear(1510, 330, 42, 10), moonlit(BRASS, 0.35), 4) + disc(1510, 330, 25, NIGHT[0])
    return svg + cuckoo(1508, 334) + gutter(IRON)


def cuckoo(x, y):
    """It has five minutes left."""
    svg = HOUSE.part(f'M{x - 34} {y - 6}L{x - 12} {y - 16}V{y + 2}Z', moonlit(GLIM, 0.2), 3)
    svg += HOUSE.part(circle(x, y - 4, 18), moonlit(ENAMEL, 0.2), 5) + HOUSE.part(
        f'M{x - 4} {y - 20}Q{x - 6} {y - 36} {x + 8} {y - 38}Q{x + 4} {y - 30} {x + 12} {y - 19}Z', moonlit(ENAMEL, 0.2), 2
    )
    return (
        svg
        + disc(x - 6, y - 8, 6.5, PAPER[1])
        + disc(x - 8, y - 7, 3.4, NIGHT[0])
        + rect(x - 13, y - 16, 14, 7, moonlit(ENAMEL, 0.2)[1])
    )


def skyline():
    return stroked(''.join(f'M{x} 262v-22m-7 8h14' for x in range(540, 1440, 30)), IRON[2], 3.5)


def lamp(lit):
    slates, brass = (VIOLET, BRASS) if lit else (SLATES, moonlit(BRASS, 0.5))
    svg = HOUSE.part(rounded(904, 226, 120, 72, 4), PINE if lit else TIMBER, 14) + HOUSE.part(
        gear(MIDDLE, 264, 24, 8, hole=8), brass, 3, 0, hollow=True
    )
    svg += HOUSE.lantern(polygon([(890, 108), (1038, 108), (1016, 214), (912, 214)], 3), 'M932 108L940 214M996 108L988 214', lit)
    svg += HOUSE.part(
        symmetric(f'M{MIDDLE} 14C{MIDDLE + 10} 60 {MIDDLE + 40} 92 {MIDDLE + 92} 108H{MIDDLE}', MIDDLE), slates, 14
    ) + disc(MIDDLE, 16, 9, brass[1])
    return svg + HOUSE.part(rounded(872, 102, 184, 12, 6), brass, 4) + HOUSE.part(rounded(890, 212, 148, 18, 7), brass, 5)


def land():
    svg = ''
    for left, right, size, depth in ((640, 560, 50, 0.85), (800, 730, 66, 0.6), (1020, 960, 88, 0.35), (1330, 1290, 112, 0.1)):
        svg += street(HOUSE, left, right, size, depth, kinds=('gable',), tall=1.7, lit=0.1)
    return (
        svg
        + washing('M1600 400Q1900 520 2230 410', 7)
        + washing('M-20 850Q150 930 330 840', 4)
        + washing('M-20 440Q110 500 260 470', 3)
    )


if __name__ == '__main__':
    HOUSE.write(roof=roof(), skyline=skyline(), lamp=lamp, wall=wall, door=EMBER[0], land=land(), horizon=560)
