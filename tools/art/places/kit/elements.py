"""SVG elements as text, so a drawing is the sum of its parts, back to front."""

from places.kit.paths import num, path_data, shift, with_holes


def _faint(opacity):
    return f' opacity="{opacity:g}"' if opacity != 1 else ''


def filled(d, fill, opacity=1, hollow=False):
    """In a hollow one, outlines inside outlines are holes."""
    return f'<path d="{path_data(with_holes(d) if hollow else d)}" fill="{fill}"{_faint(opacity)}/>'


def stroked(d, colour, w, opacity=1, cap='round'):
    pen = f'stroke="{colour}" stroke-width="{num(w)}" stroke-linecap="{cap}" stroke-linejoin="round"'
    return f'<path d="{path_data(d)}" fill="none" {pen}{_faint(opacity)}/>'


def rect(x, y, w, h, fill, r=0, opacity=1):
    corners = f' rx="{num(r)}"' if r else ''
    return f'<rect x="{num(x)}" y="{num(y)}" width="{num(w)}" height="{num(h)}"{corners} fill="{fill}"{_faint(opacity)}/>'


def disc(cx, cy, r, fill, ry=None, opacity=1):
    if ry is None:
        return f'<circle cx="{num(cx)}" cy="{num(cy)}" r="{num(r)}" fill="{fill}"{_faint(opacity)}/>'
    return f'<ellipse cx="{num(cx)}" cy="{num(cy)}" rx="{num(r)}" ry="{num(ry)}" fill="{fill}"{_faint(opacity)}/>'


def group(inner, id=None, motion=None, pivot=None, transform=None, opacity=1, **a):
    """With a motion and a pivot, the game moves it. Further keywords become attributes."""
    x = f' id="{id}"' if id else ''
    if motion:
        x += f' data-motion="{motion}"'
    if pivot:
        x += f' data-pivot="{num(pivot[0])} {num(pivot[1])}"'
    if transform:
        x += f' transform="{transform}"'
    x += _faint(opacity)
    x += ''.join(f' {k.replace("_", "-")}="{v}"' for k, v in a.items())
    return f'<g{x}>{inner}</g>\n'


def moving(id, motion, pivot, *parts):
    """A group that the game moves. The room's template may tune the motion."""
    return group(''.join(parts), id=id, motion=motion, pivot=pivot)


def placed(svg, x, y, size=1, facing=1, degrees=0):
    """Puts what is drawn around 0, 0 in its place. Nothing in it may move by itself."""
    return group(svg, transform=f'translate({num(x)} {num(y)}) rotate({num(degrees)}) scale({size * facing:g} {size:g})')


def pipe(d, w, tones, to=(-0.7, -0.7), light=0.2):
    """A tube along a line: base, shade away from the lamp, light towards it."""
    k = w * 0.24
    svg = stroked(d, tones[0], w)
    svg += stroked(shift(d, to[0] * k * 0.5, to[1] * k * 0.5), tones[1], w * 0.72)
    if light:
        svg += stroked(shift(d, to[0] * k, to[1] * k), tones[2], w * light, opacity=0.85)
    return svg


def bunch(items):
    """Shapes that do not overlap, one path for each colour: items are (path, colour)."""
    by = {}
    for d, c in items:
        by.setdefault(c, []).append(path_data(d))
    return ''.join(f'<path d="{"".join(v)}" fill="{c}"/>' for c, v in by.items())
