"""The cast is drawn in knots, "x,y x,y x,y*6", which become smooth curves.

    x,y      a smooth knot
    x,y*     a sharp corner
    x,y*8    a corner rounded by 8
    x,y@90   a smooth knot that the curve passes in this direction (0 is right, 90 is down)
"""

import cmath
import math
import re
from itertools import accumulate
from typing import NamedTuple

from cast.kit.hobby import closed_curve, open_curve, point_at, split_at, time_at_distance


class _Knot(NamedTuple):
    point: complex
    corner: float | None
    direction: float | None

    @property
    def is_free(self):
        return self.corner is None and self.direction is None


def _parse(text):
    match = re.fullmatch(r'(-?[\d.]+),(-?[\d.]+)(?:(\*)([\d.]*))?(?:@(-?[\d.]+))?', text)
    if not match:
        raise ValueError(f'Expected a knot such as 12,34*6, not "{text}".')
    x, y, star, radius, degrees = match.groups()
    corner = float(radius or 0) if star else None
    return _Knot(complex(float(x), float(y)), corner, math.radians(float(degrees)) if degrees else None)


def segments(knots, closed=True):
    """The cubic segments through the knots."""
    knots = [_parse(text) for text in knots.split()]
    if closed:
        first = next((i for i, knot in enumerate(knots) if not knot.is_free), None)
        if first is None:
            return closed_curve([knot.point for knot in knots])
        knots = knots[first:] + knots[: first + 1]

    # Between two knots that are not free, the curve is independent of the rest.
    stops = [i for i, knot in enumerate(knots) if not knot.is_free or i in (0, len(knots) - 1)]
    curve, radii = [], {}
    for start, end in zip(stops, stops[1:]):
        if knots[start].corner and (closed or start > 0):
            radii[len(curve)] = knots[start].corner
        curve += open_curve([knot.point for knot in knots[start : end + 1]], knots[start].direction, knots[end].direction)
    return _round_corners(curve, radii)


def _round_corners(curve, radii):
    """`radii` names each corner by the index of the segment that leaves it."""
    bends = {}
    for i, radius in radii.items():
        before, after = curve[i - 1], curve[i]
        radius = min(radius, _length(before) * 0.48, _length(after) * 0.48)
        curve[i - 1], _ = split_at(before, time_at_distance(before, radius, back=True))
        _, curve[i] = split_at(after, time_at_distance(after, radius))
        start, corner, end = curve[i - 1][3], after[0], curve[i][0]
        bends[i] = [(start, start + (corner - start) * 0.6, end + (corner - end) * 0.6, end)]
    return [piece for i, segment in enumerate(curve) for piece in [*bends.get(i, []), segment]]


def _length(segment):
    return sum(abs(point_at(segment, (step + 1) / 20) - point_at(segment, step / 20)) for step in range(20))


def _knot(point, decimals):
    return f'{point.real:.{decimals}f},{point.imag:.{decimals}f}'


def num(value):
    return f'{value:.1f}'.removesuffix('.0')


def path_data(knots, closed=True):
    """SVG path data. What is that already is left alone."""
    if knots.lstrip()[0] in 'Mm':
        return knots

    def text(*points):
        return ' '.join(f'{num(point.real)} {num(point.imag)}' for point in points)

    curve = segments(knots, closed)
    return 'M' + text(curve[0][0]) + ''.join('C' + text(*segment[1:]) for segment in curve) + ('Z' if closed else '')


def _width_at(widths, share):
    place = share * (len(widths) - 1)
    index = min(int(place), len(widths) - 2)
    t = place - index
    eased = t * t * (3 - 2 * t) * 0.5 + t * 0.5
    return widths[index] * (1 - eased) + widths[index + 1] * eased


def limb(knots, widths, cap_start=True, cap_end=True):
    """The outline of a stroke along open knots. Its widths are spread evenly; an end without a cap is cut off square."""
    curve = segments(knots, closed=False)
    steps = max(4, len(curve) * 3)
    spine = []
    for step in range(steps + 1):
        place = step / steps * len(curve)
        index = min(int(place), len(curve) - 1)
        segment, t = curve[index], place - index
        tangent = point_at(segment, min(1, t + 1e-3)) - point_at(segment, max(0, t - 1e-3))
        spine.append((point_at(segment, t), tangent / abs(tangent) * _width_at(widths, step / steps) / 2))

    outline = []
    way_back = [(point, -ahead) for point, ahead in reversed(spine)]
    for side, begins_round, ends_round in ((spine, cap_start, cap_end), (way_back, cap_end, cap_start)):
        edge = [_knot(point - ahead * 1j, 2) for point, ahead in side]
        if not begins_round:
            edge[0] += '*'
        if ends_round:
            point, ahead = side[-1]
            edge.append(_knot(point + ahead, 2))
        else:
            edge[-1] += '*'
        outline += edge
    return path_data(' '.join(outline))


def placed(knots, x, y, angle=0, sx=1, sy=1):
    """Knots that were drawn around 0, 0: scaled, turned by degrees, then moved."""
    cos, sin = math.cos(math.radians(angle)), math.sin(math.radians(angle))

    def place(text):
        px, py, marks = re.fullmatch(r'(-?[\d.]+),(-?[\d.]+)(.*)', text).groups()
        px, py = float(px) * sx, float(py) * sy
        marks, _, degrees = marks.partition('@')
        if degrees:
            heading = cmath.rect(1, math.radians(float(degrees)))
            marks += f'@{math.degrees(math.atan2(heading.imag * sy, heading.real * sx)) + angle:.2f}'
        return _knot(complex(px * cos - py * sin + x, px * sin + py * cos + y), 2) + marks

    return ' '.join(map(place, knots.split()))


def spikes(cx, cy, rx, ry, start, end, count, depth, inner, tip=4, notch=3, jitter=(0,)):
    """Knots of a fan of thick spines between two angles (clockwise, 0 is right), closed by the knots `inner`."""

    def corner(degrees, reach, radius):
        angle = math.radians(degrees)
        return _knot(complex(cx + rx * reach * math.cos(angle), cy + ry * reach * math.sin(angle)), 1) + f'*{radius}'

    knots = []
    step = (end - start) / count
    for i in range(count):
        knots.append(corner(start + step * i, 1 - depth, notch))
        knots.append(corner(start + step * (i + 0.5), 1 + jitter[i % len(jitter)], tip))
    return ' '.join([*knots, corner(end, 1 - depth, notch), inner])


def fluff(knots, count, depth=12, jitter=(0,)):
    """Knots of wool: the outline bulges out in so many rounded curls."""
    points = [point_at(segment, step / 24) for segment in segments(knots) for step in range(24)]
    points.append(points[0])
    chords = list(zip(points, points[1:]))
    distances = [0, *accumulate(abs(b - a) for a, b in chords)]
    sizes = [1 + jitter[i % len(jitter)] for i in range(count)]
    cuts = [0, *accumulate(size / sum(sizes) * distances[-1] for size in sizes)]
    is_clockwise = sum(a.real * b.imag - b.real * a.imag for a, b in chords) > 0

    def point_after(distance):
        return points[min(range(len(points)), key=lambda i: abs(distances[i] - distance))]

    curls = []
    for size, start, end in zip(sizes, cuts, cuts[1:]):
        a, middle, b = point_after(start), point_after((start + end) / 2), point_after(end)
        bulge = (b - a) / (abs(b - a) or 1) * (-1j if is_clockwise else 1j) * (depth * size)
        rise, fall = (a + (b - a) * share + (middle - (a + b) / 2) * 0.5 + bulge * 0.72 for share in (0.16, 0.84))
        curls += [_knot(a, 1) + '*2', _knot(rise, 1), _knot(middle + bulge, 1), _knot(fall, 1)]
    return ' '.join(curls)


def through(*points):
    """Knots from (x, y), or from (x, y, '*3') for a corner."""
    return ' '.join(f'{x:f},{y:f}' + ''.join(marks) for x, y, *marks in points)
