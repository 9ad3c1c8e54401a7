"""SVG elements as text. Further keywords become attributes."""

from cast.kit.knots import num, path_data


def mix(a, b, t):
    """Not the palette's: at a tie this one rounds the other way, and the cast's colours were fixed with it."""
    a, b = a.lstrip('#'), b.lstrip('#')
    return '#' + ''.join('%02X' % round(int(a[i : i + 2], 16) * (1 - t) + int(b[i : i + 2], 16) * t) for i in (0, 2, 4))


def brightness(colour):
    colour = colour.lstrip('#')
    return int(colour[:2], 16) * 0.3 + int(colour[2:4], 16) * 0.59 + int(colour[4:6], 16) * 0.11


def path(d, fill, **a):
    return '<path d="%s" fill="%s"%s/>' % (path_data(d), fill, _attributes(a))


def line(d, colour, w, **a):
    return '<path d="%s" fill="none" stroke="%s" stroke-width="%s" stroke-linecap="round" stroke-linejoin="round"%s/>' % (
        path_data(d, False),
        colour,
        num(w),
        _attributes(a),
    )


def ellipse(cx, cy, rx, ry, fill, angle=0, **a):
    t = ' transform="rotate(%s %s %s)"' % (num(angle), num(cx), num(cy)) if angle else ''
    return '<ellipse cx="%s" cy="%s" rx="%s" ry="%s" fill="%s"%s%s/>' % (
        num(cx),
        num(cy),
        num(rx),
        num(ry),
        fill,
        t,
        _attributes(a),
    )


def rect(x, y, w, h, r, fill, angle=0, **a):
    t = ' transform="rotate(%s %s %s)"' % (num(angle), num(x + w / 2), num(y + h / 2)) if angle else ''
    return '<rect x="%s" y="%s" width="%s" height="%s" rx="%s" fill="%s"%s%s/>' % (
        num(x),
        num(y),
        num(w),
        num(h),
        num(r),
        fill,
        t,
        _attributes(a),
    )


def group(items, **a):
    return '<g%s>\n%s\n</g>' % (_attributes(a), '\n'.join(i for i in items if i))


def _attributes(a):
    return ''.join(' %s="%s"' % (k.replace('_', '-'), v) for k, v in a.items())
