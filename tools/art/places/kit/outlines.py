"""Shapes as paths. They have no colour until an element or a form gives them one."""

import math

from places.kit.paths import along, parse, placer


def circle(cx, cy, r, ry=None):
    ry = r if ry is None else ry
    k = 0.5523
    return [
        ('M', [(cx + r, cy)]),
        ('C', [(cx + r, cy + k * ry), (cx + k * r, cy + ry), (cx, cy + ry)]),
        ('C', [(cx - k * r, cy + ry), (cx - r, cy + k * ry), (cx - r, cy)]),
        ('C', [(cx - r, cy - k * ry), (cx - k * r, cy - ry), (cx, cy - ry)]),
        ('C', [(cx + k * r, cy - ry), (cx + r, cy - k * ry), (cx + r, cy)]),
        ('Z', []),
    ]


def polygon(points, r=8):
    """With rounded corners; r is one radius, or one for each."""
    radii = r if isinstance(r, (list, tuple)) else [r] * len(points)
    path = []
    for i, (x, y) in enumerate(points):
        neighbours = points[i - 1], points[(i + 1) % len(points)]
        sides = [math.dist(neighbour, (x, y)) or 1 for neighbour in neighbours]
        radius = min(radii[i], min(sides) / 2)
        start, end = ((x + (nx - x) * radius / side, y + (ny - y) * radius / side) for (nx, ny), side in zip(neighbours, sides))
        path.append(('L' if path else 'M', [start]))
        path.append(('C', [_between(start, (x, y), 0.55), _between(end, (x, y), 0.55), end]))
    return path + [('Z', [])]


def _between(start, end, share):
    return start[0] + (end[0] - start[0]) * share, start[1] + (end[1] - start[1]) * share


def _around(cx, cy, r, degrees):
    return cx + math.cos(math.radians(degrees)) * r, cy + math.sin(math.radians(degrees)) * r


def rounded(x, y, w, h, r=8):
    """A rectangle; r is one radius, or four, clockwise from the upper left."""
    return polygon([(x, y), (x + w, y), (x + w, y + h), (x, y + h)], r)


def curve(points, closed=True, t=0.5):
    """Smooth curve through points."""
    m = len(points)
    out = [('M', [points[0]])]
    for i in range(m if closed else m - 1):
        p0 = points[(i - 1) % m] if closed or i > 0 else points[i]
        p1, p2 = points[i], points[(i + 1) % m]
        p3 = points[(i + 2) % m] if closed or i + 2 < m else p2
        k = t / 3 * 2
        out.append(
            (
                'C',
                [
                    (p1[0] + (p2[0] - p0[0]) * k / 2, p1[1] + (p2[1] - p0[1]) * k / 2),
                    (p2[0] - (p3[0] - p1[0]) * k / 2, p2[1] - (p3[1] - p1[1]) * k / 2),
                    p2,
                ],
            )
        )
    return out + ([('Z', [])] if closed else [])


def gear(cx, cy, r, teeth, depth=None, start=0, hole=0, duty=0.5):
    """`start` is the direction of one tooth, `duty` the share of the rim that the teeth take."""
    depth = depth or r * 0.18
    width = 360 / teeth * duty
    tooth = (-width * 0.62, r - depth), (-width * 0.38, r), (width * 0.38, r), (width * 0.62, r - depth)
    corners = [_around(cx, cy, reach, start + i * 360 / teeth + aside) for i in range(teeth) for aside, reach in tooth]
    return polygon(corners, depth * 0.35) + (circle(cx, cy, hole) if hole else [])


def ring(cx, cy, r, w):
    """Paint it as hollow."""
    return circle(cx, cy, r) + circle(cx, cy, r - w)


def star(cx, cy, r, waist=0.32):
    """Soft, with four points."""
    sides = [('Q', [_around(cx, cy, r * waist, tip - 45), _around(cx, cy, r, tip)]) for tip in (0, 90, 180, 270)]
    return [('M', [_around(cx, cy, r, -90)]), *sides, ('Z', [])]


def drop(cx, cy, h):
    """A drop of glim, tip up; cy is its middle."""
    w = h * 0.36
    t, b = cy - h * 0.5, cy + h * 0.5
    return parse(
        f'M{cx} {t}C{cx + w * .25} {t + h * .24} {cx + w} {cy - h * .02} {cx + w} {b - w}'
        f'C{cx + w} {b - w * .42} {cx + w * .55} {b} {cx} {b}'
        f'C{cx - w * .55} {b} {cx - w} {b - w * .42} {cx - w} {b - w}'
        f'C{cx - w} {cy - h * .02} {cx - w * .25} {t + h * .24} {cx} {t}Z'
    )


def spiral(cx, cy, first_radius, last_radius, turns, start=0):
    steps = int(turns * 12)
    radii = [first_radius + (last_radius - first_radius) * step / steps for step in range(steps + 1)]
    return curve([_around(cx, cy, r, start + step * 30) for step, r in enumerate(radii)], closed=False)


def five_star(cx, cy, r, degrees=0, waist=0.55):
    """Plump, with five rounded points."""
    corners = [_around(cx, cy, r * (waist if i % 2 else 1), degrees - 90 + i * 36) for i in range(10)]
    return polygon(corners, [r * 0.24, r * 0.1] * 5)


def crescent(cx, cy, r, degrees=0):
    """With long horns; its back is on the right."""
    d = 'M-.5 -.87C.2 -1.25 1 -.76 1 0C1 .76 .2 1.25 -.5 .87C-.06 .8 .3 .46 .3 0C.3 -.46 -.06 -.8 -.5 -.87Z'
    return placer(cx, cy, r, 1, degrees)(d)


def moon_phase(cx, cy, r, fullness):
    """At a fullness of 1 it is a half moon, at 2 a full one."""
    inner = 1 - fullness
    d = f'M0 -1C.552 -1 1 -.552 1 0C1 .552 .552 1 0 1C{inner * .552} 1 {inner} .552 {inner} 0'
    return placer(cx, cy, r)(d + f'C{inner} -.552 {inner * .552} -1 0 -1Z')


def leaf(x, y, length, degrees, width=0.3, bend=0.12):
    """From its stalk at x, y; width and bend are shares of its length."""
    d = f'M0 0C.1 {-width * 1.3} .62 {-width * 1.2} 1 {bend}C.66 {width * .9} .14 {width * 1.25} 0 0Z'
    return placer(x, y, length, 1, degrees)(d)


def taper(d, *widths, steps=14):
    """A stem, limb or ribbon along a line. Its width goes evenly through those given, and its ends are round."""
    left, right = [], []
    places = along(d, steps + 1)
    for i, (x, y, heading) in enumerate(places):
        at = i / steps * (len(widths) - 1)
        before = min(int(at), len(widths) - 2)
        half = (widths[before] + (widths[before + 1] - widths[before]) * (at - before)) / 2
        left.append(_around(x, y, half, heading - 90))
        right.append(_around(x, y, half, heading + 90))

    def cap(start, end, heading, width):
        return ('C', [_around(*start, width * 0.66, heading), _around(*end, width * 0.66, heading), end])

    return [
        *curve(left, closed=False),
        cap(left[-1], right[-1], places[-1][2], widths[-1]),
        *curve(right[::-1], closed=False)[1:],
        cap(right[0], left[0], places[0][2] + 180, widths[0]),
        ('Z', []),
    ]


def billows(points, bulge=0.55):
    """A cloud, a fleece or a bush: one round bulge from each point to the next, clockwise."""
    path = [('M', [points[0]])]
    for (x1, y1), (x2, y2) in zip(points, [*points[1:], points[0]]):
        dx, dy = (y2 - y1) * bulge, (x1 - x2) * bulge
        path.append(('C', [(x1 + dx, y1 + dy), (x2 + dx, y2 + dy), (x2, y2)]))
    return path + [('Z', [])]


def puff(cx, cy, rx, ry, count=8, start=10):
    """Billows of unequal size round an ellipse."""
    angles = [math.radians(start + (i + 0.2 * math.sin(i * 2.4)) * 360 / count) for i in range(count)]
    return billows([(cx + math.cos(a) * rx, cy + math.sin(a) * ry) for a in angles])


def spokes(cx, cy, inner, outer, count, start=0):
    """Lines from one radius to another, to be stroked."""
    angles = [start + i * 360 / count for i in range(count)]
    return [step for a in angles for step in (('M', [_around(cx, cy, inner, a)]), ('L', [_around(cx, cy, outer, a)]))]


def ease(t):
    t = max(0, min(1, t))
    return t * t * (3 - 2 * t)
