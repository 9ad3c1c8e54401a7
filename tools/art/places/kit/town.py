"""Houses of the steep town, from far silhouettes to near ones with panes."""

import random

from palette import DUSK, GLIM, NIGHT, mix
from places.kit.elements import disc, filled
from places.kit.paths import flip, num, parse


def house_tones(depth):
    """Depth 0 = near and dark, 1 = far and hazy -> wall, shade, roof, roof light, dark pane."""
    w = mix(mix(NIGHT[1], NIGHT[2], 0.12), mix(DUSK[0], DUSK[1], 0.8), depth)
    return dict(
        wall=w,
        shade=mix(w, NIGHT[0], 0.35 - 0.15 * depth),
        roof=mix(w, NIGHT[0], 0.5 - 0.25 * depth),
        edge=mix(w, DUSK[2], 0.42 - 0.15 * depth),
        pane=mix(w, NIGHT[0], 0.45 - 0.2 * depth),
    )


def pane(x, y, w, h, c, arch=True):
    if arch:
        return (
            f'M{num(x)} {num(y + h)}V{num(y + w * .5)}'
            f'C{num(x)} {num(y + w * .1)} {num(x + w * .2)} {num(y)} {num(x + w * .5)} {num(y)}'
            f'C{num(x + w * .8)} {num(y)} {num(x + w)} {num(y + w * .1)} {num(x + w)} {num(y + w * .5)}V{num(y + h)}Z'
        )
    return f'M{num(x)} {num(y)}H{num(x + w)}V{num(y + h)}H{num(x)}Z'


def house(
    x,
    y,
    w,
    h,
    roof,
    depth=0.5,
    kind='gable',
    moon=-1,
    lit=(),
    columns=2,
    rows=2,
    chimney=1,
    detail=1,
    windows=True,
    t=None,
    glow=None,
):
    """x = left wall, y = foot.  lit: indices of lit panes (row by row).  moon: side the moonlight comes from."""
    t = t or house_tones(depth)
    top = y - h
    svg = filled(f'M{x} {y}V{top}H{x + w}V{y}Z', t['wall'])
    sx = x + w * 0.62 if moon < 0 else x
    if detail:
        svg += filled(f'M{sx} {y}V{top}H{sx + w * .38}V{y}Z', t['shade'], opacity=0.75)
    overlay = w * 0.09
    ch = ''
    if chimney:
        cx = x + w * (0.7 if moon < 0 else 0.14)
        cw = w * 0.15
        ct = top - roof * 0.95
        ch = filled(f'M{cx} {top}V{ct}H{cx + cw}V{top}Z', t['wall'])
        ch += filled(f'M{cx - cw * .2} {ct}H{cx + cw * 1.2}V{ct - cw * .4}H{cx - cw * .2}Z', t['roof'])
    if kind == 'gable':
        a = parse(
            f'M{x - overlay} {top + 2}C{x + w * .2} {top - roof * .3} {x + w * .38} {top - roof * .72} {x + w * .5} {top - roof}'
            f'C{x + w * .62} {top - roof * .72} {x + w * .8} {top - roof * .3} {x + w + overlay} {top + 2}Z'
        )
        svg += ch + filled(a, t['wall'])
        k = w * 0.1
        e = parse(
            f'M{x - overlay} {top + 3}C{x + w * .2} {top - roof * .3} {x + w * .38} {top - roof * .72} {x + w * .5} '
            f'{top - roof}'
            f'C{x + w * .62} {top - roof * .72} {x + w * .8} {top - roof * .3} {x + w + overlay} {top + 3}'
            f'L{x + w + overlay - k * .6} {top + k * .9}'
            f'C{x + w * .74} {top - roof * .2} {x + w * .6} {top - roof * .56} {x + w * .5} {top - roof + k * 1.5}'
            f'C{x + w * .4} {top - roof * .56} {x + w * .26} {top - roof * .2} {x - overlay + k * .6} {top + k * .9}Z'
        )
        svg += filled(e, t['roof'])
        if detail:
            m = parse(
                f'M{x - overlay} {top + 3}C{x + w * .2} {top - roof * .3} {x + w * .38} {top - roof * .72} '
                f'{x + w * .5} {top - roof}L{x + w * .5} {top - roof + k * .45}'
                f'C{x + w * .4} {top - roof * .66} {x + w * .22} {top - roof * .24} {x - overlay + k * .2} '
                f'{top + k * .5}Z'
            )
            svg += filled(m if moon < 0 else flip(m, x + w / 2), t['edge'])
    elif kind == 'side':
        i = w * 0.12
        a = parse(
            f'M{x - overlay} {top + 2}C{x + i * .2} {top - roof * .4} {x + i * .8} {top - roof * .8} {x + i} '
            f'{top - roof}H{x + w - i}C{x + w - i * .8} {top - roof * .8} {x + w - i * .2} {top - roof * .4} '
            f'{x + w + overlay} {top + 2}Z'
        )
        svg += ch + filled(a, t['roof'])
        if detail:
            svg += filled(f'M{x + i} {top - roof}H{x + w - i}V{top - roof + max(1.5, w * .045)}H{x + i - 1}Z', t['edge'])
    elif kind == 'tower':
        a = parse(
            f'M{x - overlay} {top + 2}C{x + w * .1} {top - roof * .25} {x + w * .4} {top - roof * .6} {x + w * .5} '
            f'{top - roof * 1.2}'
            f'C{x + w * .6} {top - roof * .6} {x + w * .9} {top - roof * .25} {x + w + overlay} {top + 2}Z'
        )
        svg += filled(a, t['roof'])
        if detail:
            m = parse(
                f'M{x - overlay} {top + 2}C{x + w * .1} {top - roof * .25} {x + w * .4} {top - roof * .6} {x + w * .5} '
                f'{top - roof * 1.2}C{x + w * .44} {top - roof * .6} {x + w * .22} {top - roof * .25} {x + w * .08} '
                f'{top + 2}Z'
            )
            svg += filled(m if moon < 0 else flip(m, x + w / 2), t['edge'], opacity=0.6)
    if windows:
        pw = w / (columns * 2 + 0.6) * 1.05
        phi = pw * 1.45
        gx = (w - pw * columns) / (columns + 1)
        dark_panes, lit_panes = '', ''
        k = 0
        for storey in range(rows):
            yy = top + h * 0.1 + storey * phi * 1.75
            if yy + phi > y - 2:
                break
            for c in range(columns):
                xx = x + gx + c * (pw + gx)
                s = pane(xx, yy, pw, phi, 0, arch=storey == 0)
                if k in lit:
                    lit_panes += s
                    if glow:
                        svg += disc(xx + pw / 2, yy + phi / 2, pw * 2.3, glow(xx + pw / 2, yy + phi / 2, pw * 2.3))
                else:
                    dark_panes += s
                k += 1
        if dark_panes:
            svg += f'<path d="{dark_panes}" fill="{t["pane"]}"/>'
        if lit_panes:
            svg += f'<path d="{lit_panes}" fill="{mix(GLIM[1], GLIM[2], .2)}"/>'
    return svg


def house_row(
    x0,
    x1,
    foot,
    widths,
    heights,
    depth,
    seed,
    moon=-1,
    lit=0.12,
    detail=1,
    roof=(0.6, 1.0),
    kinds=('gable', 'gable', 'side', 'tower'),
    columns=(1, 2, 2, 3),
    glow=None,
    step=1.0,
    tones=None,
):
    """A row of houses; foot(x) gives the street."""
    dice = random.Random(seed)
    svg, x = '', x0
    hs = []
    while x < x1:
        w = dice.uniform(*widths)
        hs.append((x, w, dice.uniform(*heights)))
        x += w * dice.uniform(0.9, 1.02) * step
    for x, w, h in hs:
        k = dice.choice(kinds)
        if k == 'tower':
            w *= 0.62
            h *= 1.3
        c = dice.choice(columns)
        rows = max(1, int(h / (w / (c * 2 + 0.6) * 2.6)))
        li = [i for i in range(c * rows) if dice.random() < lit]
        svg += house(
            x,
            foot(x + w / 2),
            w,
            h + 60,
            w * dice.uniform(*roof),
            depth,
            k,
            moon,
            li,
            c,
            rows,
            dice.random() < 0.6 and k != 'tower',
            detail,
            glow=glow,
            t=tones,
        )
    return svg
