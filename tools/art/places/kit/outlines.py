"""Shapes as paths. They have no colour until an element or a form gives them one."""

import math

from places.kit.paths import parse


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
    """Polygon with rounded corners; r a number or one per corner."""
    m = len(points)
    rs = r if isinstance(r, (list, tuple)) else [r] * m
    out = []
    for i in range(m):
        p0, p1, p2 = points[i - 1], points[i], points[(i + 1) % m]
        d0 = math.dist(p0, p1) or 1
        d2 = math.dist(p2, p1) or 1
        q = min(rs[i], d0 / 2, d2 / 2)
        a = (p1[0] + (p0[0] - p1[0]) * q / d0, p1[1] + (p0[1] - p1[1]) * q / d0)
        b = (p1[0] + (p2[0] - p1[0]) * q / d2, p1[1] + (p2[1] - p1[1]) * q / d2)
        out.append(('L' if out else 'M', [a]))
        k = 0.55
        out.append(
            (
                'C',
                [
                    (a[0] + (p1[0] - a[0]) * k, a[1] + (p1[1] - a[1]) * k),
                    (b[0] + (p1[0] - b[0]) * k, b[1] + (p1[1] - b[1]) * k),
                    b,
                ],
            )
        )
    return out + [('Z', [])]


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


def gear(cx, cy, r, teeth, depth=None, a0=0, hole=0, duty=0.5):
    """a0 is the direction of one tooth, duty the share of the rim that the teeth take."""
    depth = depth or r * 0.18
    points, rs = [], []
    for i in range(teeth):
        a = a0 + i * 360 / teeth
        w = 360 / teeth * duty
        for da, q in ((-w * 0.62, r - depth), (-w * 0.38, r), (w * 0.38, r), (w * 0.62, r - depth)):
            t = math.radians(a + da)
            points.append((cx + math.cos(t) * q, cy + math.sin(t) * q))
            rs.append(depth * 0.35)
    d = polygon(points, rs)
    if hole:
        d = d + circle(cx, cy, hole)
    return d


def ring(cx, cy, r, w):
    """Paint it as hollow."""
    return circle(cx, cy, r) + circle(cx, cy, r - w)


def star(cx, cy, r, k=0.32, points=4, a0=-90):
    """Soft four-pointed star."""
    out = []
    for i in range(points):
        a = math.radians(a0 + i * 360 / points)
        b = math.radians(a0 + (i + 0.5) * 360 / points)
        c = math.radians(a0 + (i + 1) * 360 / points)
        p = (cx + math.cos(a) * r, cy + math.sin(a) * r)
        m = (cx + math.cos(b) * r * k, cy + math.sin(b) * r * k)
        q = (cx + math.cos(c) * r, cy + math.sin(c) * r)
        if not out:
            out.append(('M', [p]))
        out.append(('Q', [m, q]))
    return out + [('Z', [])]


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


def spiral(cx, cy, r0, r1, turns, a0=0, step=30):
    m = int(turns * 360 / step)
    return curve(
        [
            (
                cx + math.cos(math.radians(a0 + i * step)) * (r0 + (r1 - r0) * i / m),
                cy + math.sin(math.radians(a0 + i * step)) * (r0 + (r1 - r0) * i / m),
            )
            for i in range(m + 1)
        ],
        False,
    )


def ease(t):
    t = max(0, min(1, t))
    return t * t * (3 - 2 * t)
