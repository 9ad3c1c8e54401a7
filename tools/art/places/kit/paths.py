"""Path data, and ways to move it.

A path is SVG text (M L H V C S Q Z, absolute or relative) or a list of (command, points). Whatever is moved here is moved point
by point and not by a transform, so that one outline can serve again as its own shade and light.
"""

import math
import re


def num(value):
    text = f'{value:.1f}'.removesuffix('.0')
    return '0' if text == '-0' else text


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


def path_data(d):
    if isinstance(d, str):
        return d
    return ''.join(command + ' '.join(f'{num(x)} {num(y)}' for x, y in points) for command, points in d)


def map_points(d, move):
    return [(command, [move(x, y) for x, y in points]) for command, points in parse(d)]


def shift(d, dx, dy):
    return map_points(d, lambda x, y: (x + dx, y + dy))


def scale(d, s, cx=0, cy=0, sy=None):
    sy = s if sy is None else sy
    return map_points(d, lambda x, y: (cx + (x - cx) * s, cy + (y - cy) * sy))


def rotate(d, degrees, cx=0, cy=0):
    """Clockwise, about cx, cy."""
    cos, sin = math.cos(math.radians(degrees)), math.sin(math.radians(degrees))
    return map_points(d, lambda x, y: (cx + (x - cx) * cos - (y - cy) * sin, cy + (x - cx) * sin + (y - cy) * cos))


def flip(d, axis):
    return map_points(d, lambda x, y: (2 * axis - x, y))


def placer(x, y, size=1, facing=1, degrees=0):
    """A function that places paths drawn around 0, 0: turned, scaled, mirrored if facing is -1, and moved."""
    cos, sin = math.cos(math.radians(degrees)), math.sin(math.radians(degrees))

    def place(px, py):
        return x + facing * size * (px * cos - py * sin), y + size * (px * sin + py * cos)

    return lambda d: map_points(d, place)


def reverse(d):
    """One subpath, walked the other way."""
    path = parse(d)
    if path[-1][0] == 'Z':
        return reverse(path[:-1]) + [('Z', [])]
    steps = [(command, [*reversed(points[:-1]), before[-1]]) for (_, before), (command, points) in zip(path, path[1:])]
    return [('M', path[-1][1][-1:]), *reversed(steps)]


def symmetric(d, axis):
    """Closes the right half of an outline, drawn from top to bottom, with its mirror image."""
    (_, start), *left = reverse(flip(d, axis))
    return [*parse(d), ('L', start), *left, ('Z', [])]


def bounds(d):
    """Left, top, right, bottom; control points count."""
    xs, ys = zip(*(point for _, points in parse(d) for point in points))
    return min(xs), min(ys), max(xs), max(ys)


# Joined to an outline and painted as hollow, it gives all that lies outside the outline.
EVERYWHERE = parse('M-4000 -4000L8000 -4000L8000 8000L-4000 8000Z')


def _point_at(controls, t):
    """On a line or a curve of any degree."""
    degree = len(controls) - 1
    weights = [math.comb(degree, i) * (1 - t) ** (degree - i) * t**i for i in range(degree + 1)]
    return tuple(sum(weight * value for weight, value in zip(weights, axis)) for axis in zip(*controls))


def _flatten(d, steps_of_line, steps_of_curve):
    """Points along one subpath."""
    (_, flat), *rest = parse(d)
    flat = list(flat)
    for command, points in rest:
        controls = [flat[-1], *(points or flat[:1])]
        steps = steps_of_curve if command in 'CQ' else steps_of_line
        flat += [_point_at(controls, step / steps) for step in range(1, steps + 1)]
    return flat


def along(d, count):
    """So many places at equal distances along one subpath, from its start to its end, each as (x, y, direction in degrees)."""
    points = _flatten(d, 24, 24)
    steps = [(start, end, math.dist(start, end)) for start, end in zip(points, points[1:]) if start != end]
    spacing = sum(length for _, _, length in steps) / (count - 1) * 0.99999
    places, walked = [], 0
    for (x1, y1), (x2, y2), length in steps:
        while len(places) < count and (share := (len(places) * spacing - walked) / length) <= 1:
            places.append((x1 + (x2 - x1) * share, y1 + (y2 - y1) * share, math.degrees(math.atan2(y2 - y1, x2 - x1))))
        walked += length
    return places


def _edges(polygon):
    return zip(polygon[-1:] + polygon, polygon)


def _contains(polygon, x, y):
    crossings = sum((y1 > y) != (y2 > y) and x < (x2 - x1) * (y - y1) / (y2 - y1) + x1 for (x1, y1), (x2, y2) in _edges(polygon))
    return crossings % 2 == 1


def _lies_in(inner, outer):
    """Most of a few points decide, since the outlines here lie well inside one another or well apart."""
    probes = inner[:: max(1, len(inner) // 9)]
    return sum(_contains(outer, x, y) for x, y in probes) * 2 > len(probes)


def with_holes(d):
    """Outlines inside outlines become holes under the plain (non-zero) rule: every second one runs the other way."""
    outlines = []
    for command, points in parse(d):
        if command == 'M':
            outlines.append([])
        outlines[-1].append((command, points))
    if len(outlines) < 2:
        return parse(d)

    polygons = [_flatten([step for step in outline if step[0] != 'Z'], 1, 4) for outline in outlines]
    path = []
    for outline, polygon in zip(outlines, polygons):
        is_hole = sum(_lies_in(polygon, other) for other in polygons if other is not polygon) % 2 == 1
        is_clockwise = sum(x1 * y2 - x2 * y1 for (x1, y1), (x2, y2) in _edges(polygon)) > 0
        path += reverse(outline) if is_clockwise == is_hole else outline
    return path


def dashes(d, on, off):
    """A path cut into pieces, because the game's SVG has no dash patterns."""
    points = _flatten(d, 40, 24)
    path, walked, was_down = [], 0, False
    for start, end in zip(points, points[1:]):
        is_down = walked % (on + off) < on
        if is_down != was_down:
            path.append(('M' if is_down else 'L', [start]))
        before, was_down = walked, is_down
        walked += math.dist(start, end)
        if is_down and round(walked / 4) != round(before / 4):
            path.append(('L', [end]))
    return path
