"""The Glasshouse: a dome of iron and glass from which the vines are escaping, over terraces and tree tops."""

from palette import DUSK, GLIM, MOSS, NIGHT, PAPER, ROSE, TIDE, mix
from places.kit.elements import disc, filled, pipe, rect, stroked
from places.kit.glasshouse import GREEN
from places.kit.house import EAVES, LEFT, MIDDLE, RIDGE, RIGHT, House, gutter, moonlit
from places.kit.light import glow
from places.kit.outlines import drop, leaf, puff, taper
from places.kit.paths import along, placer, shift
from places.kit.views import SCREEN, bank, sea, street


HOUSE = House('glasshouse')
FRAME = moonlit((TIDE[1], mix(TIDE[2], PAPER[1], 0.5), PAPER[2]), 0.42)
LEAVES = moonlit(GREEN, 0.3)
PANES = mix(TIDE[0], NIGHT[1], 0.3), mix(TIDE[1], NIGHT[2], 0.3)


def vine(d, count, size=34):
    svg = stroked(d, LEAVES[0], 6)
    for i, (x, y, heading) in enumerate(along(d, count)):
        svg += HOUSE.part(leaf(x, y, size * (1.1 - 0.4 * i / count), heading + (55 if i % 2 else -55), 0.36), LEAVES, 5, 0)
    return svg


def wall(x, y, w, h):
    svg = rect(x, y, w, h, PANES[0])
    for column, left in enumerate(range(x + 14, x + w, 67)):
        for row, top in enumerate(range(y, y + h, 125)):
            svg += filled(
                leaf(left + 20, top + 124, 70 + (column * 7 + row % 2 * 20) % 40, -110 + column * 37 % 60), LEAVES[0], 0.8
            )
            svg += filled(f'M{left + 8} {top + 70}l30 -56h10l-30 56Z', TIDE[2], 0.12)
    bars = ''.join(f'M{left} {y}v{h}' for left in range(x + 14, x + w, 67)) + ''.join(
        f'M{x} {top}h{w}' for top in range(y, y + h + 1, 125)
    )
    return svg + stroked(bars, FRAME[0], 8) + stroked(shift(bars, -1, -1), FRAME[1], 3, 0.7)


def roof():
    outline = (
        f'M{LEFT + 14} {EAVES}C{LEFT + 14} 310 {LEFT + 80} {RIDGE} {LEFT + 180} {RIDGE}H{RIGHT - 180}'
        f'C{RIGHT - 80} {RIDGE} {RIGHT - 14} 310 {RIGHT - 14} {EAVES}Z'
    )
    ribs = (
        ''.join(f'M{MIDDLE + k * 56} {RIDGE}Q{MIDDLE + k * 68} 286 {MIDDLE + k * 69} {EAVES}' for k in range(-10, 11))
        + 'M240 322H1690'
    )
    plants = ''.join(filled(puff(x, 390, 46, 26 + x * 7 % 40), LEAVES[0]) for x in range(300, 1660, 95))
    svg = filled(outline, HOUSE.linear(0, RIDGE, 0, EAVES, (0, PANES[1]), (1, mix(MOSS[1], GLIM[0], 0.4)))) + HOUSE.clip(
        outline, plants + stroked(ribs, FRAME[1], 5)
    )
    svg += pipe(outline, 10, FRAME) + gutter(FRAME)
    return (
        svg
        + vine('M560 330C520 250 470 300 430 250S380 190 400 150', 10)
        + vine('M1480 340C1540 270 1600 300 1640 350S1660 400 1676 404', 9)
        + vine('M700 300C680 340 640 350 620 392', 5)
    )


def skyline():
    dome = f'M560 {RIDGE}C560 110 800 70 {MIDDLE} 20C1128 70 1368 110 1368 {RIDGE}Z'
    ribs = (
        ''.join(f'M{MIDDLE + k * 100} {RIDGE}C{MIDDLE + k * 100} 120 {MIDDLE + k * 40} 76 {MIDDLE} 20' for k in range(-3, 4))
        + 'M560 200Q964 160 1368 200M660 126Q964 90 1268 126'
    )
    palms = ''.join(
        filled(taper(f'M{x} 262Q{x - 10} 200 {x} 150', 12, 8), LEAVES[0])
        + ''.join(
            filled(leaf(x, 150, 76, degrees, 0.18, 0.2 if degrees > -90 else -0.2), LEAVES[0])
            for degrees in (-200, -160, -115, -65, -20, 20)
        )
        for x in (790, 1150)
    )
    svg = filled(dome, PANES[1], 0.7) + HOUSE.clip(dome, palms + stroked(ribs, FRAME[1], 4, 0.7)) + pipe(dome, 9, FRAME)
    return svg + vine('M1240 130C1280 60 1350 110 1390 50', 7)


def lamp(lit):
    green, petals = (GREEN, ROSE) if lit else (LEAVES, moonlit(ROSE, 0.4))
    svg = HOUSE.part('M910 298C946 286 950 250 944 222H984C978 250 982 286 1018 298Z', green, 10)
    svg += HOUSE.lantern(drop(MIDDLE, 124, 204), 'M964 24C930 90 904 150 940 222M964 24C998 90 1024 150 988 222', lit)
    for side in (-1, 1):
        place = placer(MIDDLE, 232, 1, side)
        svg += HOUSE.part(place(leaf(6, 0, 124, -42, 0.22, 0.2)), petals, 8) + HOUSE.part(
            place(leaf(0, 4, 92, -8, 0.24, 0.16)), green, 7
        )
    return svg + disc(MIDDLE, 20, 9, green[1])


def land():
    svg = sea(HOUSE, 470) + street(HOUSE, 640, 560, 36, 0.8)
    for i, (y, size) in enumerate(((660, 50), (800, 70), (970, 96), (1160, 130))):
        colour = mix(mix(DUSK[0], TIDE[1], 0.35), mix(NIGHT[0], TIDE[0], 0.35), i / 3)
        svg += bank(y, size, colour, mix(colour, TIDE[2], 0.2), i, -240)
        top = y + size * 0.7
        balusters = ''.join(f'M{x} {top - x * 0.1:.0f}v{size * .4}' for x in range(0, SCREEN[0], size // 3))
        svg += stroked(f'M0 {top}l2208 -221M0 {top + size * .4}l2208 -221' + balusters, mix(colour, DUSK[2], 0.25), size * 0.1)
        svg += ''.join(
            glow(HOUSE, x, top - x * 0.1 - 12, size * 0.6, 0.5) + disc(x, top - x * 0.1 - 12, size * 0.09, GLIM[2])
            for x in (70 + i * 50, 2080 - i * 110)
        )
    return svg


if __name__ == '__main__':
    HOUSE.write(roof=roof(), skyline=skyline(), lamp=lamp, wall=wall, door=MOSS[0], land=land(), horizon=470)
