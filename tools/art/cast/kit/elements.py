"""SVG elements as text. Further keywords become attributes."""

from cast.kit.knots import num, path_data
from palette import rgb, to_hex


def mix(first, second, share):
    """Not the palette's: at a tie this one may round the other way, and the cast's colours were fixed with it."""
    return to_hex(a * (1 - share) + b * share for a, b in zip(rgb(first), rgb(second)))


def brightness(colour):
    red, green, blue = rgb(colour)
    return red * 0.3 + green * 0.59 + blue * 0.11


def path(knots, fill, **more):
    return f'<path d="{path_data(knots)}" fill="{fill}"{_attributes(more)}/>'


def line(knots, colour, width, **more):
    pen = f'stroke="{colour}" stroke-width="{num(width)}" stroke-linecap="round" stroke-linejoin="round"'
    return f'<path d="{path_data(knots, closed=False)}" fill="none" {pen}{_attributes(more)}/>'


def ellipse(cx, cy, rx, ry, fill, angle=0, **more):
    place = f'cx="{num(cx)}" cy="{num(cy)}" rx="{num(rx)}" ry="{num(ry)}"'
    return f'<ellipse {place} fill="{fill}"{turned(angle, cx, cy)}{_attributes(more)}/>'


def rect(x, y, w, h, r, fill):
    return f'<rect x="{num(x)}" y="{num(y)}" width="{num(w)}" height="{num(h)}" rx="{num(r)}" fill="{fill}"/>'


def group(items, **more):
    return '\n'.join([f'<g{_attributes(more)}>', '\n'.join(filter(None, items)), '</g>'])


def turned(angle, cx, cy):
    """The attribute that turns an element, if it is turned."""
    return f' transform="rotate({num(angle)} {num(cx)} {num(cy)})"' if angle else ''


def _attributes(values):
    return ''.join(f' {name.replace("_", "-")}="{value}"' for name, value in values.items())
