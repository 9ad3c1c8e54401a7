"""Shapes for icons, written as plain SVG. What ends in _path is path data, the rest are elements."""

import itertools
import math

from content import write_picture
from palette import INK


def num(v):
    s = f'{v:.2f}'.rstrip('0').rstrip('.')
    return '0' if s == '-0' else s


def _attributes(**k):
    return ''.join(f' {a.replace("_","-")}="{v if isinstance(v, str) else num(v)}"' for a, v in k.items() if v is not None)


def rect(x, y, w, h, r=0, fill=INK, **k):
    return (
        f'<rect x="{num(x)}" y="{num(y)}" width="{num(w)}" height="{num(h)}"'
        + (f' rx="{num(r)}"' if r else '')
        + f' fill="{fill}"{_attributes(**k)}/>'
    )


def circle(x, y, r, fill=INK, **k):
    return f'<circle cx="{num(x)}" cy="{num(y)}" r="{num(r)}" fill="{fill}"{_attributes(**k)}/>'


def ellipse(x, y, rx, ry, fill=INK, **k):
    return f'<ellipse cx="{num(x)}" cy="{num(y)}" rx="{num(rx)}" ry="{num(ry)}" fill="{fill}"{_attributes(**k)}/>'


def path(d, fill=INK, **k):
    return f'<path d="{d}" fill="{fill}"{_attributes(**k)}/>'


def line(d, stroke, w, **k):
    k.setdefault('stroke_linecap', 'round')
    k.setdefault('stroke_linejoin', 'round')
    return f'<path d="{d}" fill="none" stroke="{stroke}" stroke-width="{num(w)}"{_attributes(**k)}/>'


def group(inner, transform=None, **k):
    return f'<g{_attributes(transform=transform, **k)}>{inner}</g>'


def rounded_path(x, y, w, h, r):
    if isinstance(r, (int, float)):
        r = (r,) * 4
    a, b, e, f = r
    return (
        f'M{num(x+a)} {num(y)}H{num(x+w-b)}'
        + (f'A{num(b)} {num(b)} 0 0 1 {num(x+w)} {num(y+b)}' if b else '')
        + f'V{num(y+h-e)}'
        + (f'A{num(e)} {num(e)} 0 0 1 {num(x+w-e)} {num(y+h)}' if e else '')
        + f'H{num(x+f)}'
        + (f'A{num(f)} {num(f)} 0 0 1 {num(x)} {num(y+h-f)}' if f else '')
        + f'V{num(y+a)}'
        + (f'A{num(a)} {num(a)} 0 0 1 {num(x+a)} {num(y)}' if a else '')
        + 'Z'
    )


def circle_path(x, y, r):
    return f'M{num(x-r)} {num(y)}A{num(r)} {num(r)} 0 1 1 {num(x+r)} {num(y)}A{num(r)} {num(r)} 0 1 1 {num(x-r)} {num(y)}Z'


def ellipse_path(x, y, a, b):
    return f'M{num(x-a)} {num(y)}A{num(a)} {num(b)} 0 1 1 {num(x+a)} {num(y)}A{num(a)} {num(b)} 0 1 1 {num(x-a)} {num(y)}Z'


def polygon_path(points, r=0):
    """Polygon with corners rounded by radius r (quadratic)."""
    m = len(points)
    svg = ''
    for i in range(m):
        p0, p, p1 = points[i - 1], points[i], points[(i + 1) % m]
        rr = r[i] if isinstance(r, (list, tuple)) else r

        def to(q):
            L = math.hypot(q[0] - p[0], q[1] - p[1])
            t = min(rr, L / 2) / L
            return p[0] + (q[0] - p[0]) * t, p[1] + (q[1] - p[1]) * t

        a, b = to(p0), to(p1)
        svg += ('M' if i == 0 else 'L') + f'{num(a[0])} {num(a[1])}Q{num(p[0])} {num(p[1])} {num(b[0])} {num(b[1])}'
    return svg + 'Z'


_CLIP_NUMBERS = itertools.count(1)


def clip(d, inner):
    i = f'k{next(_CLIP_NUMBERS)}'
    return f'<clipPath id="{i}"><path d="{d}"/></clipPath><g clip-path="url(#{i})">{inner}</g>'


def form(d, base, shade=None, dx=-7, dy=-7, light=None, lx=None, ly=None, hollow=False):
    """One form: base, a cool shade that hugs the side away from the lamp, and (maybe) a warm light on the other side."""
    er = ' fill-rule="evenodd"' if hollow else ''
    svg = f'<path d="{d}" fill="{base}"{er}/>'
    big = 'M-4000-4000H6000V6000H-4000Z'
    inner = ''
    if shade:
        inner += f'<path transform="translate({num(dx)} {num(dy)})" d="{big}{d}" fill="{shade}" fill-rule="evenodd"/>'
    if light:
        inner += (
            f'<path transform="translate({num(-dx if lx is None else lx)} {num(-dy if ly is None else ly)})" d="{big}{d}" '
            f'fill="{light}" fill-rule="evenodd"/>'
        )
    if inner:
        i = f'k{next(_CLIP_NUMBERS)}'
        cr = ' clip-rule="evenodd"' if hollow else ''
        svg += f'<clipPath id="{i}"><path d="{d}"{cr}/></clipPath><g clip-path="url(#{i})">{inner}</g>'
    return svg


def write_icon(name, body, size=128):
    """As a file of its own, which the game finds as ui/icons#NAME."""
    svg = f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 {size} {size}">\n{body}\n</svg>\n'
    write_picture(f'bundles/ui/icons/{name}', svg)
