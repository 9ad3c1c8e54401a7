"""The roofs on which the gloaming hour is fought: three streets of them that meet in the distance."""

import random

from palette import BRASS, DUSK, EMBER, GLIM, NIGHT, PAPER, ROSE, TIDE, mix
from places.kit.elements import disc, filled, group, rect, stroked
from places.kit.outlines import curve, drop, ease, rounded
from places.kit.paths import parse, scale, shift, symmetric
from places.kit.room import Room
from places.kit.town import house_row, house_tones


SCREEN_WIDTH, SCREEN_HEIGHT = 2208, 1242
VX, VY = 1104, 408  # where the three lanes meet
EYE_HEIGHT = 790  # how far the ridges lie below the eye
LANE = 760  # distance of the lanes
STEPS = (0.15, 0.2, 0.27, 0.37, 0.51, 0.71)
ROOFS = {
    'slate': (mix(TIDE[0], NIGHT[0], 0.45), mix(TIDE[0], DUSK[0], 0.35), mix(TIDE[1], DUSK[2], 0.3)),
    'plum': (mix(ROSE[0], NIGHT[0], 0.55), mix(ROSE[0], DUSK[0], 0.42), mix(ROSE[1], DUSK[2], 0.25)),
    'dusk': (mix(DUSK[0], NIGHT[0], 0.5), mix(DUSK[0], DUSK[1], 0.22), mix(DUSK[2], ROSE[2], 0.15)),
    'clay': (mix(EMBER[0], NIGHT[0], 0.6), mix(EMBER[0], DUSK[0], 0.5), mix(EMBER[1], DUSK[2], 0.4)),
}


def lane_x(lane, s):
    return VX + lane * LANE * s


def roof(room, lane, s, kind, haze, seed, last=False):
    """One roof of a lane, the slope that faces us with its ridge (where they land), and the chimney behind it."""
    dice = random.Random(seed)
    t = tuple(mix(c, mix(DUSK[1], ROSE[1], 0.3), haze) for c in ROOFS[kind])
    se = s * 1.22
    w, we = 520 * s, 560 * se
    x, xe = lane_x(lane, s), lane_x(lane, se)
    y, ye = VY + EYE_HEIGHT * s, VY + (EYE_HEIGHT + 150) * se
    i = w * 0.07
    d = parse(
        f'M{x - w / 2} {y}H{x + w / 2}'
        f'C{x + w / 2 + (xe + we / 2 - x - w / 2) * .35} {y + (ye - y) * .5} {xe + we / 2 - i} {ye - (ye - y) * .2} '
        f'{xe + we / 2} {ye}H{xe - we / 2}'
        f'C{xe - we / 2 + i} {ye - (ye - y) * .2} {x - w / 2 - (x - w / 2 - xe + we / 2) * .35} {y + (ye - y) * .5} '
        f'{x - w / 2} {y}Z'
    )
    svg = chimney = ''

    # at the side, so that the way is free
    side = dice.choice((-1, 1)) if lane == 0 else -lane if dice.random() < 0.4 else lane
    cx, cw, chh = x + side * w * 0.36, w * 0.13, w * (0.26 + dice.random() * 0.1)
    ct = tuple(
        mix(c, mix(DUSK[1], ROSE[1], 0.3), haze)
        for c in (mix(ROSE[0], NIGHT[0], 0.55), mix(ROSE[0], DUSK[0], 0.35), mix(ROSE[1], DUSK[2], 0.4))
    )
    if seed % 3:
        chimney += filled(f'M{cx - cw / 2} {y + 4}V{y - chh}H{cx + cw / 2}V{y + 4}Z', ct[1])
        chimney += filled(f'M{cx + cw * .12} {y + 4}V{y - chh}H{cx + cw / 2}V{y + 4}Z', ct[0])
        chimney += filled(rounded(cx - cw * 0.64, y - chh - cw * 0.2, cw * 1.28, cw * 0.28, cw * 0.08), ct[2])
        chimney += filled(
            f'M{cx - cw * .24} {y - chh - cw * .18}L{cx - cw * .17} {y - chh - cw * .58}H{cx + cw * .17}'
            f'L{cx + cw * .24} {y - chh - cw * .18}Z',
            ct[0],
        )
    inside = ''
    rows = 5
    for k in range(rows):
        a0, a1 = k / rows, (k + 1) / rows
        yy = y + (ye - y) * a0**1.15
        hh = (ye - y) * (a1**1.15 - a0**1.15)
        ww = w + (we - w) * a0
        xx = x + (xe - x) * a0
        nT = 9
        for j in range(-1, nT + 1):
            if (j * 5 + k * 3 + seed) % 7 in (0, 3):
                tw = ww / nT
                inside += filled(
                    rounded(
                        xx - ww / 2 + (j + (k % 2) * 0.5) * tw + tw * 0.05, yy, tw * 0.9, hh * 1.06, [0, 0, tw * 0.34, tw * 0.34]
                    ),
                    t[0] if (j + k) % 3 else mix(t[1], t[2], 0.3),
                    opacity=0.5,
                )
    svg += room.form(d, t, (0, 0), 0, 0, over=inside)

    # ridge catches the last light
    svg += filled(rounded(x - w / 2 - w * 0.02, y - w * 0.022, w * 1.04, w * 0.05, w * 0.025), t[2])
    svg += filled(rounded(x - w / 2, y + w * 0.014, w, w * 0.016, w * 0.008), t[0], opacity=0.6)
    if seed % 4 == 1 and s > 0.18:  # skylight, somebody is still up
        sx, sy, sw, sh_ = x + (xe - x) * 0.4 - side * w * 0.26, y + (ye - y) * 0.3, w * 0.17, (ye - y) * 0.3
        svg += filled(f'M{sx - sw / 2} {sy}H{sx + sw / 2}L{sx + sw * .56} {sy + sh_}H{sx - sw * .56}Z', t[2])
        svg += filled(
            f'M{sx - sw * .4} {sy + sh_ * .12}H{sx + sw * .4}L{sx + sw * .44} {sy + sh_ * .88}H{sx - sw * .44}Z',
            mix(GLIM[1], mix(DUSK[1], ROSE[1], 0.3), haze * 0.6),
        )
        svg += rect(sx - sw * 0.02, sy + sh_ * 0.1, sw * 0.04, sh_ * 0.8, t[0])
    return svg, chimney


def draw():
    """The picture with its definitions, and its layers by name."""
    room = Room('gloaming', lamp=(1104, 1200))
    room.width, room.height = SCREEN_WIDTH, SCREEN_HEIGHT
    picture = room
    layers = {}

    # the hills of the town, left and right, stepping down to the harbour in the middle
    svg = ''
    for k, (a, b, depth, wr, hr) in enumerate(
        ((372, 450, 1, (40, 62), (34, 62)), (404, 486, 0.84, (52, 80), (42, 76)), (452, 540, 0.66, (68, 100), (54, 92)))
    ):
        t = house_tones(depth)
        for c in t:
            t[c] = mix(t[c], ROSE[1], 0.1 + 0.24 * depth)
        for s in (0, 1):
            f = lambda x, a=a, b=b: a + (b - a) * ease(x / (860 - k * 60))
            e = house_row(
                -30, 820 - k * 70, f, wr, hr, depth, 60 + k + s * 7, 1, 0.05, k > 0, (0.5, 0.85), columns=(1, 2, 2), tones=t
            )
            g = curve([(x, f(x)) for x in range(-40, 900, 60)], False) + [('L', [(880, 700)]), ('L', [(-40, 700)]), ('Z', [])]
            e += filled(g, t['shade'])
            svg += group(e, transform=f'translate({SCREEN_WIDTH} 0) scale(-1 1)') if s else e
    layers['hills'] = svg

    # the gloam: a bank of dusk that hangs over the town
    gl = parse(
        'M560 560C520 500 560 452 620 456C610 396 676 360 732 388C742 326 826 296 884 334C906 262 1010 232 1078 282'
        'C1134 214 1262 226 1294 306C1354 276 1436 306 1446 372C1508 344 1580 388 1570 450C1640 446 1680 506 1640 560'
        'C1606 604 1512 606 1458 574C1400 620 1284 622 1214 580C1140 626 1010 624 938 582C872 622 752 618 692 574'
        'C650 602 590 598 560 560Z'
    )
    gl = scale(gl, 1, 1104, 566, 0.84)
    gb = (mix(NIGHT[1], DUSK[0], 0.3), mix(NIGHT[2], DUSK[0], 0.55), mix(ROSE[1], DUSK[2], 0.45))
    svg = filled(shift(scale(gl, 1.06, 1104, 560), 0, 6), mix(DUSK[0], ROSE[0], 0.35), opacity=0.6)
    svg += picture.form(gl, gb, (0, -0.9), 26, 5)
    for x, y, q_ in ((760, 470, 42), (930, 420, 54), (1210, 402, 58), (1420, 464, 44), (1070, 470, 36)):
        svg += stroked(
            f'M{x - q_} {y + q_ * .4}C{x - q_ * 1.1} {y - q_ * .6} {x + q_ * .2} {y - q_ * .9} {x + q_ * .5} '
            f'{y - q_ * .2}C{x + q_ * .7} {y + q_ * .4} {x - q_ * .1} {y + q_ * .5} {x - q_ * .1} {y + q_ * .05}',
            mix(gb[1], DUSK[2], 0.3),
            7,
            opacity=0.8,
        )
    for x, y, s in ((846, 490, 1), (1000, 470, 1.3), (1330, 484, 1.1), (1188, 498, 0.8)):  # they are already looking
        for k in (-1, 1):
            svg += disc(x + k * 11 * s, y, 7 * s, GLIM[2], 9 * s) + disc(x + k * 11 * s + 1.5, y + 2, 3 * s, NIGHT[0], 4.4 * s)
    layers['gloam'] = group(svg, id='gloam-bank', motion='bob', pivot=(1104, 560))

    # middle: three lanes, streets between
    svg = rect(
        0,
        520,
        SCREEN_WIDTH,
        SCREEN_HEIGHT,
        picture.linear(0, 520, 0, 1100, (0, mix(DUSK[0], ROSE[0], 0.35)), (0.4, mix(NIGHT[2], DUSK[0], 0.3)), (1, NIGHT[0])),
    )

    # lower houses that fill the streets, row before row, with mist between
    kinds = ('dusk', 'plum', 'slate', 'clay')
    for k, s in enumerate(STEPS + (0.95,)):
        y = VY + (EYE_HEIGHT + 190) * s
        depth = max(0, 0.62 - k * 0.13)
        t = house_tones(depth)
        for c in t:
            t[c] = mix(mix(t[c], ROSE[0], 0.12 + depth * 0.25), NIGHT[0], 0.0 if k < 4 else 0.18)
        hh = 150 * s
        svg += house_row(
            -40 - 30 * k,
            SCREEN_WIDTH + 60,
            lambda x, y=y, hh=hh: y + hh + 60,
            (210 * s, 300 * s),
            (hh, hh * 1.3),
            depth,
            80 + k,
            1,
            0.1,
            1 if k > 1 else 0,
            (0.36, 0.56),
            kinds=('gable', 'side', 'gable'),
            columns=(1, 2) if k < 3 else (1, 2, 3),
            tones=t,
            glow=lambda x, yy, r: picture.radial(x, yy, r, (0, GLIM[1], 0.5), (1, EMBER[1], 0)),
        )
        svg += rect(0, y + hh + 40, SCREEN_WIDTH, 400, t['shade'])
        svg += rect(
            0,
            y - 20 * s,
            SCREEN_WIDTH,
            hh + 90,
            picture.linear(
                0, y - 20 * s, 0, y + hh + 60, (0, DUSK[1], 0), (1, mix(DUSK[1], ROSE[1], 0.35), max(0, 0.42 - k * 0.06))
            ),
        )
    layers['streets'] = svg
    # Row by row, so that somebody can come up between two of them. A chimney stands behind its roof, and so in the row before.
    rows = ['' for _ in STEPS]
    for lane in (-1, 1, 0):
        for k, s in enumerate(STEPS):
            slope, chimney = roof(room, lane, s, kinds[(k + lane * 2 + 4) % 4], max(0, 0.52 - k * 0.12), k * 3 + lane + 5)
            rows[k] += slope if k else chimney + slope
            if k:
                rows[k - 1] += chimney
    layers['rows'] = rows

    # near: our own roof, three lanterns
    svg = ''
    st = (NIGHT[0], mix(NIGHT[1], DUSK[0], 0.35), mix(DUSK[1], ROSE[1], 0.25))
    for s in (0, 1):
        d = 'M-20 1260V700H150V1260Z'
        bb = ''
        for i in range(10):
            for j in range(3):
                if (i * 3 + j * 5) % 4 < 2:
                    bb += filled(
                        rounded(-60 + j * 84 + (42 if i % 2 else 0), 724 + i * 46, 78, 40, 8),
                        mix(NIGHT[2], DUSK[0], 0.3),
                        opacity=0.7,
                    )
        c = room.form(d, (NIGHT[0], mix(NIGHT[1], NIGHT[2], 0.3), mix(EMBER[0], GLIM[0], 0.3)), (1, 0), 44, 5, under=bb)
        c += room.form(rounded(-30, 672, 204, 44, 10), st, (0.6, 0.6), 12, 4)
        c += room.form(
            'M24 676L36 580H98L110 676Z', (NIGHT[0], mix(ROSE[0], NIGHT[1], 0.55), mix(ROSE[1], GLIM[0], 0.3)), (0.9, 0.2), 18, 4
        )
        c += room.form(
            rounded(24, 570, 86, 20, 8), (NIGHT[0], mix(ROSE[0], NIGHT[1], 0.45), mix(ROSE[1], GLIM[0], 0.3)), (0.9, 0.2), 8, 3
        )
        svg += group(c, transform=f'translate({SCREEN_WIDTH} 0) scale(-1 1)') if s else c
    for x in (lane_x(-1, 0.71), VX, lane_x(1, 0.71)):
        svg += disc(
            x,
            1062,
            270,
            picture.radial(x, 1062, 270, (0, GLIM[2], 0.75), (0.25, GLIM[1], 0.45), (0.6, EMBER[1], 0.16), (1, EMBER[1], 0)),
        )
    svg += rect(0, 1150, SCREEN_WIDTH, 100, NIGHT[0])
    svg += room.form(rounded(-30, 1118, SCREEN_WIDTH + 60, 50, 12), st, (0, -1), 16, 5)
    for i in range(1, 12):
        svg += rect(i * 184 + 6, 1122, 5, 44, NIGHT[0], opacity=0.5)
    for x in (lane_x(-1, 0.71), VX, lane_x(1, 0.71)):
        b = picture.clip(
            rounded(-30, 1121, SCREEN_WIDTH + 60, 46, 10),
            disc(
                x,
                1126,
                230,
                picture.radial(
                    x,
                    1126,
                    230,
                    (0, GLIM[1], 1),
                    (0.35, mix(GLIM[0], EMBER[1], 0.4), 0.7),
                    (0.75, EMBER[0], 0.25),
                    (1, EMBER[0], 0),
                ),
            ),
        )
        b += stroked(f'M{x - 24} 994C{x - 24} 950 {x + 24} 950 {x + 24} 994', BRASS[0], 9)
        b += stroked(f'M{x - 24} 992C{x - 24} 948 {x + 24} 948 {x + 24} 992', BRASS[1], 4.5)
        b += filled(
            f'M{x - 36} 1012H{x + 36}L{x + 44} 1096H{x - 44}Z',
            picture.radial(x, 1062, 60, (0, PAPER[2]), (0.45, GLIM[2]), (1, GLIM[1])),
        )
        b += filled(drop(x, 1060, 52), PAPER[2])
        b += stroked(f'M{x - 36} 1012L{x - 44} 1096M{x + 36} 1012L{x + 44} 1096', BRASS[0], 8)
        b += room.form(symmetric(f'M{x} 984H{x + 18}C{x + 26} 998 {x + 46} 1000 {x + 50} 1016H{x}', x), BRASS, (0, 0.9), 8, 2.5)
        b += room.form(rounded(x - 54, 1092, 108, 26, 9), BRASS, (0, -0.9), 8, 3)
        svg += group(b, id={lane_x(-1, 0.71): 'lantern-left', VX: 'lantern-middle'}.get(x, 'lantern-right'))
    layers['near'] = svg
    return picture, layers


def build():
    picture, layers = draw()
    rows = ''.join(group(row, id=f'row-{k + 1}') for k, row in enumerate(layers['rows']))
    body = layers['gloam'] + rows + group(layers['near'], id='near')
    picture.definitions = {rest: id for rest, id in picture.definitions.items() if f'#{id})' in body}
    picture.save('bundles/gloaming/gloaming', body)


if __name__ == '__main__':
    build()
