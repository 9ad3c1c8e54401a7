"""Eyes and mouths, with the hidden variants that animations swap in."""

import math

from cast.kit.elements import ellipse, path, turned
from cast.kit.knots import limb, through
from palette import DUSK, INK, PAPER, ROSE, WOOD


MOUTH_IN, TONGUE = '#4B1B33', ROSE[1]


def eye(
    figure,
    id,
    cx,
    cy,
    rx,
    ry,
    angle=0,
    look=(4, 2),
    pupil=None,
    iris=None,
    iris_below=None,
    lid=0.18,
    lid_colour='#C9502F',
    lash=WOOD[0],
    white=PAPER[2],
    tilt=0,
    bow=0.2,
    lash_width=5,
    rim=4,
    highlight=1,
):
    """The group `id` holds `<id>_open` and, hidden, `<id>_shut` and `<id>_happy`.

    `lid` is the share of the eye that the lid covers, `tilt` how much higher its left end is, `bow` how its edge arches.
    """
    pupil = pupil or rx * 0.62
    px, py = cx + look[0], cy + look[1]
    inside = []
    if iris:
        inside.append(ellipse(px, py, pupil * 1.3, pupil * 1.38, iris))
    if iris_below:
        left, right, top, bottom = px - pupil * 1.5, px + pupil * 1.5, py + pupil * 0.2, py + pupil * 2
        below = through((left, top, '*'), (px, py + pupil * 0.5), (right, top, '*'), (right, bottom, '*'), (left, bottom, '*'))
        inside.append(figure.form(_oval(px, py, pupil * 1.3, pupil * 1.38), iris, (below, iris_below)))
    inside.append(ellipse(px, py, pupil, pupil * 1.1, INK))
    if highlight:
        inside.append(ellipse(px + pupil * 0.36, py - pupil * 0.4, pupil * 0.34 * highlight, pupil * 0.38 * highlight, PAPER[2]))
        inside.append(ellipse(px - pupil * 0.4, py + pupil * 0.46, pupil * 0.16 * highlight, pupil * 0.16 * highlight, DUSK[2]))
    opened = figure.form(_oval(cx, cy, rx, ry), white, *inside)

    if lid is not None:
        arc = _arc_over(cx, cy, rx + rim, ry + rim, cy - ry + 2 * ry * lid, tilt)
        left, right = arc[0], arc[-1]
        middle = ((left[0] + right[0]) / 2, (left[1] + right[1]) / 2 - ry * bow)
        opened += path(through((*left, '*3'), *arc[1:-1], (*right, '*3'), middle), lid_colour)
        if lash:
            opened += path(limb(through(left, middle, right), [lash_width * 1.2, lash_width, lash_width * 0.7]), lash)

    def closed(ends, middle):
        width = lash_width + 1.5
        knots = through((cx - rx * 0.98, cy + ry * ends), (cx, cy + ry * middle), (cx + rx * 0.98, cy + ry * ends))
        return path(limb(knots, [width * 0.8, width * 1.15, width * 0.8]), lash or INK)

    turn = turned(angle, cx, cy)
    return figure.subpart(
        id,
        (cx, cy),
        f'<g id="{id}_open"{turn}>{opened}</g>',
        f'<g id="{id}_shut" opacity="0"{turn}>{closed(0.06, 0.44)}</g>',
        f'<g id="{id}_happy" opacity="0"{turn}>{closed(0.32, -0.28)}</g>',
    )


def _oval(cx, cy, rx, ry):
    return through((cx, cy - ry), (cx + rx, cy), (cx, cy + ry), (cx - rx, cy))


def _arc_over(cx, cy, rx, ry, y, tilt):
    """Five points of an ellipse, from the height y on its left, over its top, to that height on its right."""
    left, right = (math.asin(max(-1, min(1, (end - cy) / ry))) for end in (y - tilt, y + tilt))
    start, end = math.pi - left, right + 2 * math.pi
    angles = [start + (end - start) * step / 4 for step in range(5)]
    return [(cx + rx * math.cos(angle), cy + ry * math.sin(angle)) for angle in angles]


def mouth(
    figure,
    knots,
    talk=12,
    wide=22,
    colour=WOOD[0],
    w=5,
    jaw=None,
    jaw_width=9,
    teeth=None,
    rest=None,
    tongue=True,
    dx=0,
    rest_widths=None,
):
    """Holds `mouth_rest`, a line, and, hidden, `mouth_talk` and `mouth_wide`, which are open by `talk` and `wide` units.

    The knots are the upper lip, from the front to the cheek.
    """
    upper = [tuple(map(float, knot.split(','))) for knot in knots.split()]
    front, *between, cheek = upper
    last = len(upper) - 1

    def opened(name, depth):
        lean = dx * depth / 20
        lower = [(x + lean, y + depth * math.sin(math.pi * i / last) ** 0.6) for i, (x, y) in enumerate(between, 1)][::-1]
        inside = []
        if teeth:
            inside.append(path(limb(knots, [teeth, teeth * 1.4, teeth]), PAPER[2]))
        if tongue:
            middle, bottom = sum(x for x, _ in upper) / len(upper), max(y for _, y in upper) + depth
            inside.append(ellipse(middle + lean, bottom + depth * 0.05, abs(front[0] - cheek[0]) * 0.3, depth * 0.52, TONGUE))
        svg = path(limb(through(cheek, *lower, front), [jaw_width, jaw_width * 2, jaw_width * 2, jaw_width]), jaw) if jaw else ''
        svg += figure.form(through((*front, '*2'), *between, (*cheek, '*2'), *lower), MOUTH_IN, *inside)
        return f'<g id="mouth_{name}" opacity="0">{svg}</g>'

    rest = rest or path(limb(knots, rest_widths or [w * 0.8, w * 1.1, w * 1.1, w * 0.9]), colour)
    faces = f'<g id="mouth_rest">{rest}</g>', opened('talk', talk), opened('wide', wide)
    return figure.subpart('mouth', upper[last // 2], *faces)
