"""Jars, bread and crockery. x is the middle and y the foot, unless a function says otherwise."""

from palette import COPPER, DUSK, EMBER, GLIM, IRON, MOSS, PAPER, WOOD, mix
from places.kit.elements import disc, filled, rect, stroked
from places.kit.outlines import circle, rounded, star
from places.kit.paths import EVERYWHERE, parse, rotate, shift


def jar(room, x, y, w, h, fill=EMBER, lid=WOOD, level=0.75, gain=1):
    """Glass with something in it."""
    tinted = room.tones(DUSK, x, y - h / 2, gain)
    b = rounded(x - w / 2, y - h * 0.86, w, h * 0.86, [w * 0.24, w * 0.24, w * 0.12, w * 0.12])
    f = room.tones(fill, x, y - h / 2, gain)
    lx = room.towards_lamp(x, y)[0]
    inside = rect(x - w / 2, y - h * 0.86 * level, w, h, f[1]) + rect(x - w / 2, y - h * 0.86 * level, w, 4, f[2])
    inside += filled(EVERYWHERE + shift(b, lx * w * 0.2, 0), f[0], hollow=True, opacity=0.55)
    inside += rect(x + lx * w * 0.26 - 2.5, y - h * 0.74, 5, h * 0.5, mix(tinted[2], PAPER[2], 0.4), 2.5, opacity=0.55)
    svg = filled(b, tinted[1], opacity=0.75) + room.clip(b, inside)
    svg += room.lit(rounded(x - w * 0.42, y - h, w * 0.84, h * 0.17, 4), lid, shade=4, light=2, gain=gain)
    return svg


def loaf(room, x, y, w, h, colour=(WOOD[0], mix(WOOD[1], GLIM[0], 0.35), mix(WOOD[2], GLIM[1], 0.3)), cuts=3, gain=1):
    d = parse(
        f'M{x - w / 2} {y - h * .2}C{x - w * .52} {y - h * .85} {x - w * .25} {y - h} {x} {y - h}'
        f'C{x + w * .25} {y - h} {x + w * .52} {y - h * .85} {x + w / 2} {y - h * .2}'
        f'C{x + w / 2} {y} {x + w * .42} {y} {x + w * .36} {y}H{x - w * .36}'
        f'C{x - w * .42} {y} {x - w / 2} {y} {x - w / 2} {y - h * .2}Z'
    )
    tinted = room.tones(colour, x, y, gain)
    inside = ''
    for i in range(cuts):
        cx = x + (i - (cuts - 1) / 2) * w * 0.24
        inside += stroked(
            f'M{cx - w * .05} {y - h * .48}C{cx} {y - h * .62} {cx + w * .05} {y - h * .8} {cx + w * .07} {y - h * 1.0}',
            tinted[2],
            w * 0.05,
        )
    return room.lit(d, colour, shade=h * 0.22, light=2, gain=gain, over=inside)


def bowls(room, x, y, w, colours, gain=1):
    svg = ''
    for i, c in enumerate(colours):
        ww = w * (1 - i * 0.09)
        yy = y - i * w * 0.17
        d = parse(
            f'M{x - ww / 2} {yy - ww * .34}H{x + ww / 2}'
            f'C{x + ww * .48} {yy - ww * .1} {x + ww * .3} {yy} {x + ww * .18} {yy}H{x - ww * .18}'
            f'C{x - ww * .3} {yy} {x - ww * .48} {yy - ww * .1} {x - ww / 2} {yy - ww * .34}Z'
        )
        svg += room.lit(d, c, shade=6, light=2, gain=gain)
    return svg


def pan(room, x, y, r, colour=COPPER, gain=1, handle=46):
    """Pan hanging from (x, y)."""
    svg = room.lit(rounded(x - 4, y, 8, handle + 4, 4), IRON, shade=3, light=0, gain=gain)
    svg += room.lit(circle(x, y + handle + r, r), colour, shade=r * 0.3, light=2.5, gain=gain)
    tinted = room.tones(colour, x, y + handle + r, gain)
    svg += disc(x, y + handle + r, r * 0.72, tinted[0], opacity=0.55)
    return svg


def sack(x, y, w, h):
    """Tied sack outline."""
    return parse(
        f'M{x - w * .42} {y}C{x - w * .56} {y - h * .1} {x - w * .54} {y - h * .5} {x - w * .38} {y - h * .66}'
        f'C{x - w * .3} {y - h * .76} {x - w * .2} {y - h * .78} {x - w * .13} {y - h * .8}'
        f'C{x - w * .2} {y - h * .9} {x - w * .26} {y - h * .97} {x - w * .2} {y - h}'
        f'C{x - w * .08} {y - h * .95} {x + w * .1} {y - h * .95} {x + w * .22} {y - h * 1.0}'
        f'C{x + w * .27} {y - h * .96} {x + w * .2} {y - h * .88} {x + w * .13} {y - h * .8}'
        f'C{x + w * .24} {y - h * .78} {x + w * .34} {y - h * .74} {x + w * .4} {y - h * .64}'
        f'C{x + w * .55} {y - h * .46} {x + w * .56} {y - h * .1} {x + w * .42} {y}Z'
    )


def steam(x, y, s=1, opacity=0.5, c=PAPER[1], kind=0):
    """One curl of steam rising from x, y."""
    if kind == 0:
        d = parse(
            f'M{x} {y}C{x - 16 * s} {y - 14 * s} {x + 14 * s} {y - 26 * s} {x} {y - 44 * s}'
            f'C{x - 9 * s} {y - 56 * s} {x + 3 * s} {y - 66 * s} {x + 8 * s} {y - 74 * s}'
            f'C{x + 9 * s} {y - 62 * s} {x + 8 * s} {y - 56 * s} {x + 12 * s} {y - 46 * s}'
            f'C{x + 22 * s} {y - 26 * s} {x + 2 * s} {y - 16 * s} {x} {y}Z'
        )
    else:
        d = parse(
            f'M{x} {y}C{x + 14 * s} {y - 12 * s} {x - 12 * s} {y - 22 * s} {x - 2 * s} {y - 38 * s}'
            f'C{x + 4 * s} {y - 48 * s} {x - 4 * s} {y - 54 * s} {x - 8 * s} {y - 60 * s}'
            f'C{x - 10 * s} {y - 50 * s} {x - 10 * s} {y - 46 * s} {x - 13 * s} {y - 38 * s}'
            f'C{x - 20 * s} {y - 22 * s} {x - 4 * s} {y - 14 * s} {x} {y}Z'
        )
    return filled(d, c, opacity=opacity)


def pretzel(room, x, y, r, gain=1):
    tinted = room.tones((WOOD[0], mix(WOOD[1], GLIM[0], 0.45), mix(WOOD[2], GLIM[1], 0.4)), x, y, gain)
    d = parse(
        f'M{x - r * .55} {y + r * .72}C{x - r * .1} {y + r * .3} {x + r * .5} {y - r * .1} {x + r * .82} {y - r * .32}'
        f'C{x + r * 1.1} {y - r * .8} {x + r * .3} {y - r * 1.0} {x} {y - r * .45}'
        f'C{x - r * .3} {y - r * 1.0} {x - r * 1.1} {y - r * .8} {x - r * .82} {y - r * .32}'
        f'C{x - r * .5} {y - r * .1} {x + r * .1} {y + r * .3} {x + r * .55} {y + r * .72}'
    )
    low = parse(
        f'M{x - r * .82} {y - r * .3}C{x - r * 1.1} {y + r * .4} {x - r * .5} {y + r * .86} {x} {y + r * .86}'
        f'C{x + r * .5} {y + r * .86} {x + r * 1.1} {y + r * .4} {x + r * .82} {y - r * .3}'
    )
    lx, ly = room.towards_lamp(x, y)
    svg = stroked(low, tinted[0], r * 0.36) + stroked(d, tinted[0], r * 0.36)
    svg += stroked(shift(low, lx * 1.2, -1), tinted[1], r * 0.26) + stroked(shift(d, lx * 1.2, -1), tinted[1], r * 0.26)
    return svg


def basket(x, y, w, h):
    d = parse(
        f'M{x - w * .5} {y - h}H{x + w * .5}C{x + w * .5} {y - h * .5} {x + w * .44} {y - h * .2} {x + w * .38} {y}'
        f'H{x - w * .38}C{x - w * .44} {y - h * .2} {x - w * .5} {y - h * .5} {x - w * .5} {y - h}Z'
    )
    return d


def baguette(x, y, l, a, w=24):
    return rotate(rounded(x - w / 2, y - l, w, l + 30, w / 2), a, x, y)


def teapot(room, x, y, w, tones, gain=1, flipped=False):
    h = w * 0.62
    s = -1 if flipped else 1
    sp = (
        f'M{x + s * w * .3} {y - h * .3}'
        f'C{x + s * w * .5} {y - h * .3} {x + s * w * .46} {y - h * .8} {x + s * w * .64} {y - h * .86}'
    )
    hd = (
        f'M{x - s * w * .34} {y - h * .74}'
        f'C{x - s * w * .66} {y - h * .96} {x - s * w * .66} {y - h * .1} {x - s * w * .32} {y - h * .24}'
    )
    tinted = room.tones(tones, x, y - h / 2, gain)
    svg = stroked(sp, tinted[0], w * 0.16) + stroked(shift(sp, 0, -1), tinted[1], w * 0.1) + stroked(hd, tinted[0], w * 0.09)
    b = parse(
        f'M{x - w * .22} {y - h * .88}H{x + w * .22}'
        f'C{x + w * .5} {y - h * .8} {x + w * .52} {y - h * .1} {x + w * .22} {y}H{x - w * .22}'
        f'C{x - w * .52} {y - h * .1} {x - w * .5} {y - h * .8} {x - w * .22} {y - h * .88}Z'
    )
    svg += room.lit(circle(x, y - h * 1.12, w * 0.07), tones, shade=3, light=0, gain=gain)
    svg += room.lit(
        f'M{x - w * .25} {y - h * .84}C{x - w * .22} {y - h * 1.06} {x + w * .22} {y - h * 1.06} {x + w * .25} {y - h * .84}Z',
        tones,
        shade=5,
        light=0,
        gain=gain,
    )
    return svg + room.lit(b, tones, shade=w * 0.13, light=2.5, gain=gain)


def tin(room, x, y, w, h, tones, mark=None, gain=1):
    d = rounded(x - w / 2, y - h * 0.86, w, h * 0.86, 5)
    tinted = room.tones(PAPER, x, y, gain)
    overlay = disc(x, y - h * 0.42, w * 0.27, tinted[1]) if mark else ''
    if mark == 'moon':
        overlay += disc(x + w * 0.09, y - h * 0.45, w * 0.2, room.tones(tones, x, y, gain)[1])
    if mark == 'leaf':
        overlay += filled(
            f'M{x - w * .16} {y - h * .42}'
            f'C{x - w * .06} {y - h * .58} {x + w * .1} {y - h * .58} {x + w * .17} {y - h * .56}'
            f'C{x + w * .16} {y - h * .36} {x} {y - h * .3} {x - w * .16} {y - h * .42}Z',
            room.tones(MOSS, x, y, gain)[1],
        )
    if mark == 'star':
        overlay += filled(star(x, y - h * 0.42, w * 0.2, 0.36), room.tones(GLIM, x, y, gain)[0])
    svg = room.lit(d, tones, shade=w * 0.16, light=2.5, gain=gain, over=overlay)
    svg += room.lit(rounded(x - w * 0.54, y - h, w * 1.08, h * 0.18, 4), tones, shade=4, light=2, gain=gain)
    return svg


def hanging_cup(room, x, y, w, tones, gain=1):
    tinted = room.tones(tones, x, y, gain)
    svg = stroked(f'M{x} {y}V{y + 6}', room.tint(IRON[2], x, y), 3)
    h = w * 0.7
    b = rounded(x - w * 0.36, y + h * 0.2, w * 0.8, h, [4, 4, w * 0.3, w * 0.3])
    svg += stroked(
        f'M{x - w * .3} {y + h * .34}C{x - w * .66} {y + h * .3} {x - w * .6} {y + h * 1.0} {x - w * .26} {y + h * .9}',
        tinted[0],
        w * 0.13,
    )
    return svg + room.lit(rotate(b, 14, x, y), tones, shade=w * 0.18, light=2, gain=gain)
