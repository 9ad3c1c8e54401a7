"""The room of the aurora loom: the northern lights come in at the window and leave as a scarf."""

from palette import BRASS, DUSK, EMBER, GLIM, MOSS, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, moving, stroked
from places.kit.faces import eye
from places.kit.fittings import ENAMEL, STEEL, glim_drop, handwheel, stream, studs
from places.kit.light import glow
from places.kit.outlines import circle, curve, polygon, rounded, star, taper
from places.kit.paths import along, placer, shift
from places.kit.tower import SANDSTONE, above_the_clouds, ribbed_lens, tower
from places.kit.uptown import finish, open_window


HUE = (mix(GLIM[0], ROSE[1], 0.4), mix(ROSE[1], EMBER[0], 0.4), ROSE[0], mix(ROSE[0], DUSK[0], 0.4), mix(ROSE[0], DUSK[0], 0.7))
LIGHTS = (mix(TIDE[2], MOSS[2], 0.4), TIDE[2], DUSK[2], ROSE[1], GLIM[1])
SCARF = 'M610 190V220C610 290 520 270 516 336C514 392 580 390 630 378C680 366 710 378 744 384'


def aurora(room, d, widths):
    svg = ''
    for i, colour in enumerate((ROSE[2], DUSK[2], TIDE[2], LIGHTS[0])):
        svg += filled(taper(shift(d, 0, i * 12 - 18), *widths, steps=22), colour, 0.45 + i * 0.15)
    return svg + stroked(
        ''.join(f'M{x:.0f} {y + 16:.0f}v{-30 - i * 7 % 22}' for i, (x, y, _) in enumerate(along(d, 22))), PAPER[2], 2.5, 0.3
    )


def scarf(room):
    """Row by row from its far end, so that the newest lies on top."""
    places = along(SCARF, 46)
    rows = [placer(x, y, (50 - min(i, 20) * 1.2) / 50, 1, heading - 90) for i, (x, y, heading) in enumerate(places)]
    edges = [[point for _, (point,) in place('M-50 0L50 0')] for place in rows]
    svg = ''
    for i in reversed(range(len(rows) - 1)):
        colour = LIGHTS[i // 3 % 5]
        band = polygon([*edges[i], *reversed(edges[i + 1])], 0)
        svg += stroked(band, colour, 3) + filled(band, colour)
    for i, place in enumerate(rows[:-1]):
        stitches = ''.join(f'M{k * 19 - 5} 1l5 8l5 -8' for k in range(-2, 3))
        svg += stroked(place(stitches), mix(LIGHTS[i // 3 % 5], PAPER[2], 0.6), 3)
    svg += stroked(curve([left for left, _ in edges], closed=False), NIGHT[1], 6, 0.2)
    x, y, _ = places[-1]
    return (
        ''.join(
            stream(f'M{x} {y + k * 10}q14 {k * 2 - 3} 26 {k * 3 + 3}', 5) + glim_drop(x + 30, y + k * 13 + 1, 14)
            for k in range(-2, 3)
        )
        + svg
    )


def frame(room):
    svg = ''
    for x, lean in ((496, -26), (724, 10)):
        svg += room.solid(taper(f'M{x} 70V260Q{x} 350 {x + lean} 404', 22, 28, 20), WOOD, 7) + room.solid(
            circle(x, 56, 15), BRASS
        )
    svg += room.solid(rounded(484, 76, 252, 24, 10), ENAMEL)
    for i, colour in enumerate(LIGHTS):
        x = 538 + i * 36
        svg += stroked(f'M{x} 100L{574 + i * 18} 168', colour, 6) + room.solid(
            rounded(x - 13, 68, 26, 40, 9), (mix(colour, NIGHT[1], 0.3), colour, PAPER[2])
        )
    svg += (
        glow(room, 610, 200, 130, 0.9)
        + scarf(room)
        + stroked(''.join(f'M{x} 170v-18' for x in range(520, 710, 12)), STEEL[2], 3.5)
    )
    svg += room.solid(rounded(474, 166, 272, 34, 12), EMBER, over=studs('M496 182H724', 11, 3.5))
    carriage = (
        stroked('M588 146C588 118 632 118 632 146', WOOD[0], 8)
        + room.solid(rounded(572, 142, 76, 44, 13), BRASS)
        + filled(star(610, 163, 13, 0.4), PAPER[2])
    )
    return svg + moving('carriage', 'sway', (610, 160), carriage) + handwheel(room, 'wheel', 470, 184, 40, BRASS, 5, EMBER)


def puffin(room):
    coat = (NIGHT[0], NIGHT[2], DUSK[1])
    svg = ''.join(room.solid(f'M{x} 396v8l-20 11h36l-8 -11v-8Z', EMBER, 3) for x in (822, 852))
    body = room.solid(
        'M838 232C874 232 884 270 884 310C884 350 892 376 900 394C870 404 800 412 794 350C792 310 800 232 838 232Z',
        coat,
        9,
        over=disc(820, 352, 34, PAPER[2], 50) + disc(830, 268, 28, PAPER[1], 26),
    )
    body += room.solid(
        'M814 246C790 246 772 262 768 278C782 292 802 294 816 288Z',
        EMBER,
        4,
        over=stroked('M808 244Q800 268 810 294', GLIM[1], 7) + stroked('M768 277L816 274', EMBER[0], 2),
    )
    body += eye(room, 834, 263, 9, (-0.6, 0), DUSK[2], 0.5)
    wings = ''.join(room.solid(taper(d, 26, 20, 10), coat, 5) for d in ('M806 326Q776 330 764 300', 'M866 322Q846 360 818 312'))
    skein = ''.join(
        stroked(f'M762 {308 + i * 4}Q790 {318 + i * 6} 828 {314 + i * 4}', colour, 5) for i, colour in enumerate(LIGHTS)
    )
    return (
        svg
        + stroked('M736 90C770 130 740 240 764 308', LIGHTS[0], 3.5)
        + moving('puffin', 'swing', (838, 404), body, wings, skein)
    )


def machine(room):
    return frame(room) + puffin(room)


def decor(room):
    svg = ribbed_lens(room, 1070, 160, 56, 1.7) + room.lit(rounded(820, 50, 170, 12, 6), WOOD, 4, 2)
    for x, tones in ((850, TIDE), (906, ROSE), (960, MOSS)):  # mittens from the ends
        mitten = f'M{x - 13} 74h26v16q16 -6 14 8q-2 8 -12 12q0 22 -15 22q-17 0 -15 -26Z'
        svg += (
            stroked(f'M{x} 58V76', room.tint(PAPER[0], x, 70), 2)
            + room.lit(mitten, tones, 5, 0, gain=1.3)
            + room.lit(rounded(x - 16, 70, 32, 12, 4), PAPER, 3, 0)
        )
    return svg


def build():
    room = tower('aurora_loom', (610, 210), HUE, mix(ROSE[0], DUSK[0], 0.5))
    open_window(
        room, rounded(100, 50, 190, 200, [95, 95, 8, 8]), above_the_clouds(room, TIDE[1]), SANDSTONE, sill=True, beam_lean=0
    )
    lights = moving(
        'aurora', 'bob', (300, 90), aurora(room, 'M130 150C190 70 240 150 310 96C370 50 430 110 494 88', (6, 34, 30, 10))
    )
    wool = [circle(44, 430, 46), circle(112, 452, 32), taper('M30 400L10 320', 7, 5), taper('M50 400L84 326', 7, 5)]
    blankets = [rounded(1150 + lean, 440 - i * 26, 110, 24, 11) for i, lean in enumerate((-8, 4, -2, 8))]
    blankets += [taper(f'M{x} 360v24', 5, 4) for x in (1164, 1174, 1184)]
    finish(room, decor, lights + machine(room), [*wool, *blankets], glow=(210, 0.3))


if __name__ == '__main__':
    build()
