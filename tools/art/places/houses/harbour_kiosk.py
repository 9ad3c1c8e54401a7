"""The Harbour Kiosk: a striped awning over tarred planks, a ship's lantern, masts and water."""

from palette import BRASS, COPPER, DUSK, EMBER, IRON, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, pipe, rect, stroked
from places.kit.fittings import ENAMEL, PINE
from places.kit.house import LEFT, MIDDLE, RIDGE, RIGHT, House, moonlit
from places.kit.outlines import circle, polygon, rounded
from places.kit.outside import boat
from places.kit.paths import along, dashes, placer, rotate, scale, symmetric
from places.kit.town import house_tones
from places.kit.views import sea, street


HOUSE = House('harbour_kiosk')
TAR = (NIGHT[0], mix(NIGHT[1], WOOD[0], 0.6), mix(NIGHT[2], WOOD[1], 0.5))
TIMBER = moonlit(PINE, 0.45)


def wall(x, y, w, h):
    svg = rect(x, y, w, h, TAR[0])
    for row, top in enumerate(range(y, y + h, 25)):
        svg += rect(x, top, w, 22, mix(TAR[1], TAR[2], (0.1, 0.5, 0.25, 0.7, 0.35)[row % 5])) + rect(x, top, w, 3, TAR[2])
        for joint in range(x + 30 + row % 5 * 67, x + w, 290):
            svg += (
                rect(joint, top, 3, 22, TAR[0]) + disc(joint - 7, top + 11, 2, DUSK[1]) + disc(joint + 10, top + 11, 2, DUSK[1])
            )
    return svg


def roof():
    svg, count = '', 19
    for i in range(count):
        tones = moonlit(PAPER if i % 2 else ROSE, 0.42 if i % 2 else 0.3)
        a, b = (LEFT + 150 + (RIGHT - LEFT - 300) * k / count for k in (i, i + 1))
        c, d = (LEFT + (RIGHT - LEFT) * k / count for k in (i, i + 1))
        svg += filled(
            f'M{a:.0f} {RIDGE}H{b + 1:.0f}Q{(b * 2 + d) / 3 + 1:.0f} 340 {d + 1:.0f} 376H{c:.0f}'
            f'Q{(a * 2 + c) / 3:.0f} 340 {a:.0f} {RIDGE}Z',
            tones[1],
        )
        svg += filled(f'M{c:.0f} 375H{d + 1:.0f}V392C{d:.0f} 426 {c:.0f} 426 {c:.0f} 392Z', tones[0])
    svg += filled(
        f'M{LEFT + 150} {RIDGE}H{RIGHT - 150}l34 64H{LEFT + 116}Z',
        HOUSE.linear(0, RIDGE, 0, 326, (0, NIGHT[0], 0.45), (1, NIGHT[0], 0)),
    )
    patch = rotate(rounded(586, 312, 50, 42, 4), -8, 610, 330)
    svg += filled(patch, moonlit(ENAMEL, 0.3)[1]) + stroked(dashes(scale(patch, 0.8, 611, 333), 6, 6), PAPER[0], 2)
    return svg + HOUSE.part(rounded(LEFT + 134, RIDGE - 2, RIGHT - LEFT - 268, 18, 8), TIMBER, 6)


def skyline():
    svg = (
        pipe('M440 270V50M400 100H480', 11, TIMBER)
        + pipe('M1470 270V190L1496 160V120', 26, IRON)
        + HOUSE.part(polygon([(1466, 120), (1496, 92), (1526, 120)], 4), IRON)
    )
    fish = 'M396 34C416 10 456 12 472 30L494 16L488 34L494 52L472 38C456 56 416 58 396 34Z'
    svg += HOUSE.part(fish, moonlit(BRASS, 0.35), 6) + disc(414, 31, 3, NIGHT[0])
    line = 'M440 104Q400 230 270 372'
    for i, (x, y, heading) in enumerate(along(line, 8)[1:-1]):
        svg += filled(placer(x, y, 1, 1, heading)('M-16 0H16L0 34Z'), moonlit((EMBER, TIDE, PAPER)[i % 3], 0.35)[1])
    return svg + stroked(line, DUSK[1], 3)


def lamp(lit):
    copper, wood = (COPPER, PINE) if lit else (moonlit(COPPER, 0.45), TIMBER)
    svg = HOUSE.part(
        symmetric(f'M{MIDDLE} 226H{MIDDLE + 70}Q{MIDDLE + 90} 262 {MIDDLE + 76} 298H{MIDDLE}', MIDDLE),
        wood,
        16,
        over=stroked('M870 246H1060M870 280H1060', IRON[1], 7),
    )
    glass = symmetric(f'M{MIDDLE} 96H{MIDDLE + 52}C{MIDDLE + 84} 130 {MIDDLE + 84} 180 {MIDDLE + 56} 214H{MIDDLE}', MIDDLE)
    svg += HOUSE.lantern(glass, 'M936 96Q912 156 934 214M992 96Q1016 156 994 214', lit) + stroked(
        circle(MIDDLE, 30, 19), copper[1], 8
    )
    svg += HOUSE.part('M900 96C904 66 934 62 940 44H988C994 62 1024 66 1028 96Z', copper, 14)
    return svg + HOUSE.part(rounded(890, 88, 148, 15, 7), copper, 5) + HOUSE.part(rounded(884, 210, 160, 20, 8), copper, 6)


def land():
    svg = (
        sea(HOUSE, 600)
        + street(HOUSE, 900, 420, 50, 0.8, 1250)
        + street(HOUSE, 1000, 560, 76, 0.55, 1400)
        + street(HOUSE, 1100, 760, 110, 0.3, 1560)
    )
    for x, y, r, depth in (
        (60, 640, 60, 0.6),
        (330, 630, 44, 0.7),
        (1760, 700, 150, 0.2),
        (2040, 760, 190, 0.08),
        (210, 900, 84, 0.3),
        (70, 1130, 130, 0.05),
    ):
        svg += boat(x, y, r, house_tones(depth)['shade'], r < 140 and depth < 0.5, HOUSE)
    return svg


if __name__ == '__main__':
    HOUSE.write(roof=roof(), skyline=skyline(), lamp=lamp, wall=wall, door=TIDE[0], land=land(), horizon=600)
