"""The Observatory: a dome with a slit and a telescope, more stars than anywhere, and the town far below."""

from palette import BRASS, COPPER, DUSK, GLIM, NIGHT, ROSE, TIDE
from places.kit.elements import disc, filled, pipe, stroked
from places.kit.fittings import ENAMEL, STEEL, VIOLET, hub, studs
from places.kit.house import EAVES, LEFT, MIDDLE, RIDGE, RIGHT, House, courses, gutter, moonlit
from places.kit.outlines import circle, crescent, five_star, rounded, star, taper
from places.kit.outside import stars
from places.kit.paths import placer, shift
from places.kit.views import bank, sea, street


HOUSE = House('observatory')
PLATES = moonlit(STEEL, 0.35)
STONES = moonlit(VIOLET, 0.4)
TRIM = moonlit(BRASS, 0.25)


def wall(x, y, w, h):
    gilt = ''.join(
        filled(star(left + row % 2 * 130, top, 11, 0.36), TRIM[1], 0.8)
        for row, top in enumerate(range(y + 25, y + h, 250))
        for left in range(x + 36, x + w, 190)
    )
    return courses(x, y, w, h, 96, 50, STONES) + gilt


def telescope():
    place = placer(540, 346, 1, 1, -140)
    svg = ''
    for start, length, half, tones in (
        (-30, 110, 20, TRIM),
        (70, 110, 28, moonlit(ENAMEL, 0.3)),
        (60, 18, 32, TRIM),
        (170, 70, 36, TRIM),
        (228, 18, 42, moonlit(COPPER, 0.25)),
    ):
        svg += HOUSE.part(place(rounded(start, -half, length, half * 2, 6)), tones, 12)
    return svg + hub(540, 346, 20, TRIM)


def roof():
    outline = (
        f'M{LEFT + 14} {EAVES}C{LEFT + 40} 330 {LEFT + 110} 284 {LEFT + 200} {RIDGE}H{RIGHT - 200}'
        f'C{RIGHT - 110} 284 {RIGHT - 40} 330 {RIGHT - 14} {EAVES}Z'
    )
    seams = [f'M{MIDDLE + k * 100} {RIDGE}Q{MIDDLE + k * 124} 310 {MIDDLE + k * 132} {EAVES}' for k in range(-5, 6)]
    plates = ''.join(stroked(d, PLATES[0], 4) + studs(shift(d, 10, 0), 6, 2.5, PLATES[2]) for d in seams)
    slit = f'M540 {RIDGE}H630Q590 320 580 {EAVES}H460Q480 310 540 {RIDGE}Z'
    svg = HOUSE.part(
        outline,
        PLATES,
        24,
        4,
        over=plates + filled(slit, HOUSE.linear(0, RIDGE, 0, EAVES, (0, NIGHT[0]), (1, GLIM[0]))) + stroked(slit, TRIM[1], 7),
    )
    svg += ''.join(
        HOUSE.part(circle(x, 332, 27), TRIM, 5) + disc(x, 332, 19, NIGHT[0]) + filled(crescent(x, 332, 12, -20), GLIM[2])
        for x in (1270, 1520)
    )
    return svg + HOUSE.part(rounded(LEFT + 190, RIDGE - 3, RIGHT - LEFT - 380, 13, 6), TRIM, 4) + telescope() + gutter(TRIM)


def skyline():
    dome = f'M500 {RIDGE + 4}C620 120 780 44 {MIDDLE} 44C1148 44 1308 120 1428 {RIDGE + 4}Z'
    seams = ''.join(f'M{MIDDLE + k * 100} {RIDGE}Q{MIDDLE + k * 70} 100 {MIDDLE} 40' for k in range(-3, 5))
    slit = f'M540 {RIDGE + 4}Q690 80 920 44H950Q740 100 630 {RIDGE + 4}Z'
    return HOUSE.part(
        dome,
        moonlit(PLATES, 0.35),
        40,
        5,
        over=stroked(seams, PLATES[0], 4) + filled(slit, NIGHT[0]) + stroked(slit, TRIM[0], 6),
    )


def lamp(lit):
    brass = BRASS if lit else moonlit(BRASS, 0.45)
    orbit = placer(MIDDLE, 150, 1, 1, -18)
    svg = HOUSE.part('M896 298C930 280 944 256 940 226H988C984 256 998 280 1032 298Z', brass, 12) + pipe(
        orbit('M-116 0C-116 -34 116 -34 116 0'), 8, brass
    )
    svg += HOUSE.lantern(
        circle(MIDDLE, 146, 78), 'M964 68C900 100 900 192 964 224M964 68C1028 100 1028 192 964 224', lit
    ) + pipe(orbit('M-116 0C-116 50 116 50 116 0'), 10, brass)
    svg += HOUSE.part(rounded(936, 58, 56, 16, 7), brass, 4) + HOUSE.part(five_star(MIDDLE, 36, 28), brass, 5)
    return (
        svg
        + HOUSE.part(circle(866, 192, 13), ROSE if lit else moonlit(ROSE), 5)
        + HOUSE.part(rounded(920, 216, 88, 16, 7), brass, 4)
    )


def land():
    svg = filled(taper('M-100 620C500 200 1400 60 2300 420', 120, 260, 160), DUSK[1], 0.12) + filled(
        taper('M-100 620C500 220 1400 80 2300 420', 40, 110, 60), DUSK[2], 0.08
    )
    svg += stroked('M1760 330L1850 380L1950 356L2030 440L2140 410', DUSK[2], 2, 0.5) + stars(
        [(1760, 330, 10), (1850, 380, 8), (1950, 356, 12), (2030, 440, 8), (2140, 410, 10)]
    )
    svg += sea(HOUSE, 640)
    for left, right, size, depth in ((900, 640, 20, 0.8), (970, 720, 24, 0.62), (1050, 820, 30, 0.45), (1140, 940, 36, 0.3)):
        svg += street(HOUSE, left, right, size, depth, lit=0.22)
    return svg + bank(1210, 110, NIGHT[0], NIGHT[2], 3, -90)


if __name__ == '__main__':
    HOUSE.write(roof=roof(), skyline=skyline(), lamp=lamp, wall=wall, door=TIDE[0], land=land(), horizon=640, star_count=260)
