"""The patches of the guild's members: each has a colour of its own, and what everybody knows its member by is sewn on."""

from icons.icons import gear_path
from icons.kit import circle, circle_path, ellipse_path, form, group, line, num, path, polygon_path, rounded_path, write_icon
from palette import DUSK, EMBER, GLIM, MOSS, NIGHT, PAPER, ROSE, TIDE, WOOD, mix


PALE = PAPER[2]


def drop(x, y, h):
    w = h * 0.36
    return (
        f'M{x} {y - h / 2}C{x + w * .3} {y - h * .24} {x + w} {y - h * .02} {x + w} {y + h / 2 - w}'
        f'A{w} {w} 0 0 1 {x - w} {y + h / 2 - w}C{x - w} {y - h * .02} {x - w * .3} {y - h * .24} {x} {y - h / 2}Z'
    )


def bell(tones):
    dome = 'M0 -34C20 -34 23 -16 23 0C23 12 30 16 32 24H-32C-30 16 -23 12 -23 0C-23 -16 -20 -34 0 -34Z'
    return circle(0, 27, 9, PALE) + path(dome, PALE) + line('M-20 10H20', tones[1], 5)


def ledger(tones):
    moon = 'M10 -18A18 18 0 1 0 20 12A15 15 0 0 1 10 -18Z'
    return path(rounded_path(-26, -33, 56, 66, 7), PALE) + line('M-16 -30V30', tones[1], 5) + path(moon, tones[0])


def goggles(tones):
    svg = line('M-40 -2H40', PALE, 9)
    return svg + ''.join(
        circle(x, 2, 20, PALE) + circle(x, 2, 11, tones[0]) + line(f'M{x - 4} 5L{x + 4} -3', PALE, 4) for x in (-20, 20)
    )


def star(tones):
    points = [(0, -38), (11, -13), (37, -11), (17, 7), (23, 33), (0, 19), (-23, 33), (-17, 7), (-37, -11), (-11, -13)]
    return path(polygon_path(points, 5), PALE)


def rope(tones):
    """A coil, tied in the middle."""
    svg = line(ellipse_path(-15, 0, 13, 29) + ellipse_path(15, 0, 13, 29), PALE, 14)
    svg += line(ellipse_path(-15, 0, 13, 29) + ellipse_path(15, 0, 13, 29), tones[0], 3.5)
    knot = path(rounded_path(-17, -12, 34, 24, 7), PALE) + line('M-13 -4H13M-13 4H13', tones[0], 3.5)
    return svg + line(rounded_path(-17, -12, 34, 24, 7), tones[1], 4) + knot


def bun(tones):
    crust = 'M-37 12C-37 -34 37 -34 37 12Q37 25 24 25H-24Q-37 25 -37 12Z'
    return path(crust, PALE) + line('M-19 -7L-11 7M-2 -12L5 3M16 -8L22 5', tones[0], 6)


def button(tones):
    holes = ''.join(circle(x, y, 5, tones[1]) for x in (-8, 8) for y in (-8, 8))
    return circle(0, 0, 34, PALE) + line(circle_path(0, 0, 24), tones[0], 4) + holes


def fish(tones):
    body = 'M-38 -20Q-26 -14 -20 -5C-4 -30 30 -26 40 2C28 28 -4 28 -20 7Q-26 16 -38 22Q-31 0 -38 -20Z'
    return path(body, PALE) + circle(22, -5, 5, tones[1]) + line('M4 -12Q10 2 4 14', tones[0], 5)


def cog(tones):
    return path(gear_path(0, 0, 36, 26, 8, 11), PALE, fill_rule='evenodd')


def quill(tones):
    plume = 'M-22 26C-30 -4 -4 -36 34 -38C36 -4 16 26 -14 22Z'
    return (
        path(plume, PALE)
        + line('M-32 38L14 -18', tones[0], 5)
        + line('M-32 38L-18 21', PALE, 6)
        + line('M22 8L10 4M8 20L-2 12', tones[0], 5)
    )


def letter(tones):
    return path(rounded_path(-36, -25, 72, 50, 6), PALE) + line('M-32 -20L0 6L32 -20', tones[0], 6) + circle(0, 8, 9, tones[1])


def sprout(tones):
    leaves = 'M0 6C-8 -22 -26 -28 -38 -26C-38 -6 -22 10 0 6ZM0 0C2 -26 20 -38 38 -36C38 -14 22 2 0 0Z'
    return line('M0 34V0', PALE, 8) + path(leaves, PALE) + line('M-3 3L-22 -14M4 -4L24 -24', tones[0], 4)


def lantern(tones):
    svg = line('M-15 -20C-15 -42 15 -42 15 -20', PALE, 6) + path(rounded_path(-22, -22, 44, 10, 4), PALE)
    svg += path('M-18 -9H18L23 22H-23Z', PALE) + path(rounded_path(-26, 25, 52, 11, 5), PALE)
    return svg + path(drop(0, 6, 25), tones[0])


def flame(tones):
    return path(drop(0, -4, 76), PALE) + path(drop(0, 8, 42), GLIM[1])


def key(tones):
    rings = ''.join(line(ellipse_path(x, -16, 12, 13), PALE, 10) for x in (-17, 17))
    return rings + line('M0 -10V34', PALE, 11) + line('M4 20H16M4 32H16', PALE, 8)


MEMBERS = {
    'bellweather': ((ROSE[2], ROSE[1]), bell),
    'dravella': ((mix(GLIM[0], EMBER[0], 0.5), mix(EMBER[0], WOOD[0], 0.5)), ledger),
    'grum': ((WOOD[1], WOOD[0]), goggles),
    'hoot': ((DUSK[1], DUSK[0]), star),
    'juniper': ((MOSS[1], MOSS[0]), rope),
    'maple': ((EMBER[1], EMBER[0]), bun),
    'marzipan': ((ROSE[1], ROSE[0]), button),
    'odo': ((GLIM[1], GLIM[0]), fish),
    'pim': ((mix(ROSE[0], DUSK[1], 0.45), mix(ROSE[0], DUSK[0], 0.7)), cog),
    'quill': ((mix(NIGHT[2], DUSK[1], 0.5), NIGHT[2]), quill),
    'sable': ((ROSE[0], mix(ROSE[0], NIGHT[0], 0.45)), letter),
    'tansy': ((mix(MOSS[0], TIDE[1], 0.3), mix(MOSS[0], TIDE[0], 0.7)), sprout),
    'varrow': ((TIDE[1], TIDE[0]), lantern),
    'wick': ((mix(DUSK[1], DUSK[2], 0.75), DUSK[1]), flame),
    'zinnow': ((mix(GLIM[0], GLIM[1], 0.3), mix(GLIM[0], WOOD[0], 0.45)), key),
}


def patch(tones, emblem):
    svg = form(polygon_path([(14, 20), (110, 12), (116, 108), (20, 116)], 18), tones[0], tones[1], -8, -8)
    thread = mix(tones[0], PALE, 0.6)
    seam = ''.join(
        f'M{num(31 + k * 15.4)} {num(29 - k * 1.25)}l8 -.6M{num(36 + k * 15.4)} {num(102 - k * 1.25)}l8 -.6' for k in range(5)
    )
    seam += ''.join(
        f'M{num(25 + k * 0.9)} {num(43 + k * 15.4)}l.5 8M{num(101 + k * 0.9)} {num(36 + k * 15.4)}l.5 8' for k in range(4)
    )
    shadow = group(emblem((tones[1], tones[1])).replace(PALE, tones[1]), transform='translate(65.5 67.5) rotate(-5) scale(0.84)')
    return svg + line(seam, thread, 4.5) + shadow + group(emblem(tones), transform='translate(63 64) rotate(-5) scale(0.84)')


if __name__ == '__main__':
    for name, (colours, sewn_on) in MEMBERS.items():
        write_icon(f'icon_patch_{name}', patch(colours, sewn_on))
