"""Path data, and ways to move it.

A path is SVG text (M L H V C S Q Z, absolute or relative) or a list of (command, points). Whatever is moved here is moved point
by point and not by a transform, so that one outline can serve again as its own shade and light.
"""

import math
import re


def num(v):
    s = '%.1f' % v
    if s.endswith('.0'):
        s = s[:-2]
    return '0' if s == '-0' else s


_TOKEN = re.compile(r'([MLHVCSQZ])([^MLHVCSQZ]*)', re.IGNORECASE)


def _commands(d):
    """Each command of a path's text, with its numbers; one letter may stand for several of a kind."""
    for letter, text in _TOKEN.findall(d):
        numbers = [float(number) for number in re.findall(r'-?\d*\.?\d+(?:e-?\d+)?', text)]
        count = dict(M=2, L=2, H=1, V=1, C=6, S=4, Q=4, Z=0)[letter.upper()]
        if count == 0:
            yield letter, []
            continue
        for start in range(0, len(numbers), count):
            yield letter, numbers[start : start + count]
            letter = dict(M='L', m='l').get(letter, letter)


def parse(d):
    """As a list of (command, points), with absolute M L C Q Z only."""
    if isinstance(d, list):
        return d
    path = []
    pen = start = (0.0, 0.0)
    for letter, numbers in _commands(d):
        command = letter.upper()
        left, top = pen if letter.islower() else (0, 0)
        if command == 'H':
            command, points = 'L', [(numbers[0] + left, pen[1])]
        elif command == 'V':
            command, points = 'L', [(pen[0], numbers[0] + top)]
        else:
            points = [(x + left, y + top) for x, y in zip(numbers[::2], numbers[1::2])]

        if command == 'S':
            before, controls = path[-1]
            x, y = controls[1] if before == 'C' else pen
            command, points = 'C', [(2 * pen[0] - x, 2 * pen[1] - y), *points]
        elif command == 'M':
            start = points[0]
        path.append((command, points))
        pen = points[-1] if points else start
    return path


def path_data(segs):
    if isinstance(segs, str):
        return segs
    return ''.join(c + ' '.join(num(x) + ' ' + num(y) for x, y in p) for c, p in segs)


def map_points(d, f):
    return [(c, [f(x, y) for x, y in p]) for c, p in parse(d)]


def shift(d, dx, dy):
    return map_points(d, lambda x, y: (x + dx, y + dy))


def scale(d, s, cx=0, cy=0, sy=None):
    sy = s if sy is None else sy
    return map_points(d, lambda x, y: (cx + (x - cx) * s, cy + (y - cy) * sy))


def rotate(d, a, cx=0, cy=0):
    """By degrees, clockwise, about cx, cy."""
    a = math.radians(a)
    c, s = math.cos(a), math.sin(a)
    return map_points(d, lambda x, y: (cx + (x - cx) * c - (y - cy) * s, cy + (x - cx) * s + (y - cy) * c))


def flip(d, ax):
    """Mirrored at x = ax."""
    return map_points(d, lambda x, y: (2 * ax - x, y))


def reverse(segs):
    """Reverse an open path."""
    segs = parse(segs)
    points = [segs[0][1][0]]
    out = []
    current = points[0]
    for c, p in segs[1:]:
        out.append((c, [current] + p))
        current = p[-1]
    r = [('M', [current])]
    for c, p in reversed(out):
        r.append((c, list(reversed(p))[1:]))
    return r


def symmetric(d, ax):
    """Right half outline (from the top of the axis down to the bottom of the axis) -> closed symmetrical path."""
    a = parse(d)
    b = reverse(flip(a, ax))
    b = [('L', b[0][1])] + b[1:]
    return a + b + [('Z', [])]


# Joined to an outline and painted as hollow, it gives all that lies outside the outline.
EVERYWHERE = parse('M-4000 -4000L8000 -4000L8000 8000L-4000 8000Z')


def _flatten(sub):
    """A polygon close to one subpath."""
    points, current = [], None
    for c, p in sub:
        if c in 'ML':
            current = p[0]
            points.append(current)
        elif c == 'C':
            for t in (0.25, 0.5, 0.75, 1):
                u = 1 - t
                points.append(
                    tuple(
                        u**3 * current[k] + 3 * u * u * t * p[0][k] + 3 * u * t * t * p[1][k] + t**3 * p[2][k]
                        for k in (0, 1)
                    )
                )
            current = p[2]
        elif c == 'Q':
            for t in (0.33, 0.67, 1):
                u = 1 - t
                points.append(tuple(u * u * current[k] + 2 * u * t * p[0][k] + t * t * p[1][k] for k in (0, 1)))
            current = p[1]
    return points


def _contains(q, points):
    x, y = q
    r = False
    for i in range(len(points)):
        (x1, y1), (x2, y2) = points[i - 1], points[i]
        if (y1 > y) != (y2 > y) and x < (x2 - x1) * (y - y1) / (y2 - y1) + x1:
            r = not r
    return r


def with_holes(d):
    """Outlines inside outlines become holes under the plain (non-zero) rule: every second one runs the other way."""
    subs = []
    for c, p in parse(d):
        if c == 'M':
            subs.append([])
        subs[-1].append((c, p))
    if len(subs) < 2:
        return parse(d)
    fl = [_flatten(q) for q in subs]
    out = []
    for i, q in enumerate(subs):
        # most of its corners decide; outlines here lie well inside one another
        depth = 0
        for j in range(len(subs)):
            if j != i:
                k = fl[i][:: max(1, len(fl[i]) // 9)]
                depth += sum(_contains(a, fl[j]) for a in k) * 2 > len(k)
        a = sum(fl[i][m - 1][0] * fl[i][m][1] - fl[i][m][0] * fl[i][m - 1][1] for m in range(len(fl[i])))
        if (a > 0) == (depth % 2 == 0):
            out += q
        else:
            z = q[-1][0] == 'Z'
            out += reverse(q[:-1] if z else q) + ([('Z', [])] if z else [])
    return out


def bounds(d):
    """Left, top, right, bottom; control points count."""
    xs = [p[0] for c, q in parse(d) for p in q]
    ys = [p[1] for c, q in parse(d) for p in q]
    return min(xs), min(ys), max(xs), max(ys)


def dashes(d, on, off):
    """A path cut into pieces of a certain length (the game's SVG needs no dash patterns)."""
    points, current, start = [], None, None
    for c, p in parse(d):
        if c == 'M':
            current = start = p[0]
            points.append(current)
        elif c == 'L':
            points += [
                (current[0] + (p[0][0] - current[0]) * t / 40, current[1] + (p[0][1] - current[1]) * t / 40)
                for t in range(1, 41)
            ]
            current = p[0]
        elif c == 'Z':
            points += [
                (current[0] + (start[0] - current[0]) * t / 40, current[1] + (start[1] - current[1]) * t / 40)
                for t in range(1, 41)
            ]
        elif c == 'C':
            for k in range(1, 25):
                t, u = k / 24, 1 - k / 24
                points.append(
                    tuple(
                        u**3 * current[i] + 3 * u * u * t * p[0][i] + 3 * u * t * t * p[1][i] + t**3 * p[2][i]
                        for i in (0, 1)
                    )
                )
            current = p[2]
    o, l, pen = [], 0, None
    for a, b in zip(points, points[1:]):
        m = l % (on + off) < on
        if m and not pen:
            o.append(('M', [a]))
        elif pen and not m:
            o.append(('L', [a]))
        pen = m
        l += math.dist(a, b)
        if m and round(l / 4) != round((l - math.dist(a, b)) / 4):
            o.append(('L', [b]))
    return o


def placer(x, y, s=1, f=1, a=0):
    """Places a path drawn round 0, 0: scaled, mirrored (f = -1), turned, moved."""
    ca, sa = math.cos(math.radians(a)), math.sin(math.radians(a))

    def g(d):
        return map_points(d, lambda px, py: (x + f * s * (px * ca - py * sa), y + s * (px * sa + py * ca)))

    return g
