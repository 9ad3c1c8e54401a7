"""The town at night, with the whole climb in it: five buildings up the hill, the Great Lamp on top. Layers: sky, beam, sea,
hill, light, near."""

import math
import random

from palette import BRASS, DUSK, EMBER, GLIM, MOSS, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, group, rect, stroked
from places.kit.kitchen import steam
from places.kit.outlines import curve, drop, ease, rounded, star
from places.kit.paths import parse, rotate, symmetric
from places.kit.room import Room
from places.kit.town import house, house_tones

SCREEN_WIDTH, SCREEN_HEIGHT = 2208, 1242
LAMP_X, LAMP_Y = 1716, 250  # where the light is
HORIZON = 792  # horizon
ROOFS = (
    (mix(TIDE[0], DUSK[0], 0.42), mix(TIDE[1], DUSK[2], 0.35)),
    (mix(ROSE[0], DUSK[0], 0.5), mix(ROSE[1], DUSK[2], 0.35)),
    (mix(DUSK[0], NIGHT[2], 0.3), mix(DUSK[2], DUSK[1], 0.4)),
    (mix(EMBER[0], DUSK[0], 0.58), mix(EMBER[1], DUSK[2], 0.45)),
)
HAZE = mix(DUSK[1], ROSE[0], 0.18)


def far_tones(depth, r, x, y):
    """A house's colours: its own roof, the haze of its distance, a breath of warmth near the light."""
    t = dict(house_tones(depth))
    rf, ed = ROOFS[r.choice((0, 0, 1, 1, 2, 3))]
    w = max(0, 1 - math.hypot(x - LAMP_X, (y - LAMP_Y) * 1.2) / 900)
    t['wall'] = mix(t['wall'], ROSE[0], 0.10 + 0.22 * w)
    t['shade'] = mix(t['shade'], NIGHT[0], 0.12)
    t['roof'] = mix(mix(rf, NIGHT[0], 0.42 * (1 - depth)), HAZE, depth * 0.42)
    t['roof'] = mix(t['roof'], ROSE[0], 0.16 * w)
    t['edge'] = mix(mix(ed, t['roof'], 0.35), GLIM[1], 0.45 * w)
    return t


def build():
    room = Room('title', lamp=(LAMP_X, LAMP_Y))
    room.width, room.height = SCREEN_WIDTH, SCREEN_HEIGHT
    picture = room
    layers = {}
    glow = lambda x, y, s: picture.radial(x, y, s, (0, GLIM[1], 0.55), (1, EMBER[1], 0))

    # sky
    svg = rect(
        0,
        0,
        SCREEN_WIDTH,
        HORIZON + 20,
        picture.linear(
            0,
            0,
            0,
            HORIZON,
            (0, mix(NIGHT[0], NIGHT[1], 0.6)),
            (0.4, mix(NIGHT[2], NIGHT[1], 0.3)),
            (0.72, mix(DUSK[0], DUSK[1], 0.2)),
            (1, mix(DUSK[1], ROSE[1], 0.3)),
        ),
    )
    dice = random.Random(8)
    for i in range(90):
        x, y = dice.uniform(0, SCREEN_WIDTH), dice.uniform(0, 1) ** 1.3 * 600
        svg += disc(x, y, dice.choice((1.6, 2, 2.6, 3.2)), mix(DUSK[2], PAPER[1], 0.4), opacity=dice.choice((0.5, 0.7, 0.95)))
    for x, y, s in (
        (96, 76, 11),
        (520, 60, 8),
        (930, 92, 10),
        (1370, 52, 8),
        (2060, 120, 10),
        (1990, 330, 7),
        (60, 640, 8),
        (1236, 640, 7),
    ):
        svg += filled(star(x, y, s, 0.28), mix(DUSK[2], PAPER[1], 0.6))
    for x, y, w, c in (
        (-60, 620, 330, 0.3),
        (90, 648, 300, 0.42),
        (640, 690, 330, 0.36),
        (820, 716, 260, 0.28),
        (1960, 420, 340, 0.3),
        (2060, 446, 260, 0.4),
    ):
        svg += filled(rounded(x, y, w, 22, 11), mix(DUSK[1], ROSE[1], 0.25), opacity=c * 1.2)
    layers['sky'] = svg

    # the beam
    svg = disc(
        LAMP_X,
        LAMP_Y,
        900,
        picture.radial(LAMP_X, LAMP_Y, 900, (0, GLIM[1], 0.62), (0.22, EMBER[1], 0.34), (0.55, ROSE[1], 0.13), (1, ROSE[0], 0)),
    )
    far, mid = mix(ROSE[1], DUSK[2], 0.45), mix(GLIM[1], ROSE[1], 0.62)
    svg += filled(
        f'M{LAMP_X} {LAMP_Y}L-40 -150V640Z',
        picture.linear(
            LAMP_X, 0, -40, 0, (0, GLIM[2], 0.8), (0.18, mix(GLIM[1], EMBER[2], 0.3), 0.46), (0.42, mid, 0.3), (1, far, 0.24)
        ),
    )
    svg += filled(
        f'M{LAMP_X} {LAMP_Y}L-40 20V470Z',
        picture.linear(LAMP_X, 0, -40, 0, (0, GLIM[2], 0.5), (0.22, GLIM[1], 0.22), (0.46, mid, 0.13), (1, far, 0.14)),
    )
    svg += filled(
        f'M{LAMP_X} {LAMP_Y}L2260 90V470Z',
        picture.linear(LAMP_X, 0, 2260, 0, (0, GLIM[2], 0.7), (0.6, GLIM[1], 0.36), (1, mid, 0.26)),
    )
    layers['beam'] = svg

    # sea
    svg = rect(
        0,
        HORIZON,
        SCREEN_WIDTH,
        SCREEN_HEIGHT - HORIZON,
        picture.linear(
            0, HORIZON, 0, SCREEN_HEIGHT, (0, mix(DUSK[1], ROSE[0], 0.22)), (0.3, mix(DUSK[0], NIGHT[2], 0.45)), (1, NIGHT[1])
        ),
    )
    dice = random.Random(5)
    for i in range(26):
        y = HORIZON + 10 + i * 13
        k = i / 26
        w = dice.uniform(40, 150) * (1 + k)
        x = 560 - k * 120 + dice.uniform(-180, 180) * (0.6 + k)
        svg += rect(x - w / 2, y, w, 5 + k * 3, mix(GLIM[1], DUSK[2], 0.35 + 0.4 * k), 3, opacity=0.75 - 0.55 * k)
    hl = house_tones(0.95)
    svg += filled(
        f'M-20 {HORIZON+3}V{HORIZON-40}C60 {HORIZON-66} 160 {HORIZON-54} 230 {HORIZON-30}'
        f'C280 {HORIZON-14} 330 {HORIZON-4} 380 {HORIZON+3}Z',
        mix(hl['wall'], ROSE[1], 0.16),
    )
    for X, Y, s, li in ((546, 856, 0.56, 1),):
        k = 74 * s
        c = mix(house_tones(0.3)['wall'], ROSE[0], 0.1)
        svg += filled(
            f'M{X-k} {Y-k*.28}C{X-k*.4} {Y-k*.16} {X+k*.5} {Y-k*.16} {X+k*1.1} {Y-k*.4}'
            f'C{X+k} {Y+k*.1} {X+k*.7} {Y+k*.2} {X+k*.5} {Y+k*.2}H{X-k*.6}C{X-k*.8} {Y+k*.2} {X-k} {Y} {X-k} {Y-k*.28}Z',
            c,
        )
        svg += stroked(f'M{X} {Y-k*.2}V{Y-k*1.9}', c, k * 0.07)
        svg += filled(
            f'M{X+k*.08} {Y-k*1.8}C{X+k*.5} {Y-k*1.3} {X+k*.75} {Y-k*.8} {X+k*.85} {Y-k*.5}H{X+k*.08}Z', mix(c, GLIM[2], 0.4)
        )
        svg += filled(
            f'M{X-k*.08} {Y-k*1.5}C{X-k*.4} {Y-k*1.1} {X-k*.6} {Y-k*.8} {X-k*.7} {Y-k*.5}H{X-k*.08}Z', mix(c, DUSK[2], 0.4)
        )
        if li:
            svg += disc(X - k * 0.82, Y - k * 0.5, 40, glow(X - k * 0.82, Y - k * 0.5, 40))
            svg += disc(X - k * 0.82, Y - k * 0.5, 7, GLIM[2])
    layers['sea'] = svg

    # the hill, terrace above terrace
    #      foot at the left end, on top, left end, house width, height, depth
    ter = (
        (HORIZON + 2, 548, 1090, (50, 70), (34, 50), 0.92),
        (HORIZON + 10, 624, 960, (60, 84), (40, 60), 0.76),
        (HORIZON + 32, 716, 830, (76, 106), (50, 74), 0.58),
        (HORIZON + 76, 822, 720, (94, 130), (62, 92), 0.4),
        (HORIZON + 140, 944, 560, (118, 160), (80, 116), 0.22),
    )
    lamps = []

    def foot(k):
        a, b, x0 = ter[k][:3]

        def f(x):
            if x <= LAMP_X:
                return a + (b - a) * ease((x - x0 + 60) / (LAMP_X - x0 + 60)) ** 0.9
            return b + (x - LAMP_X) ** 1.25 * 0.05

        return f

    layers['hill'] = ''
    for k, (a, b, x0, wr, hr, depth) in enumerate(ter):
        f = foot(k)
        svg = ''
        dice = random.Random(70 + k)
        x = x0
        t0 = far_tones(depth, random.Random(1), 1300, 600)
        skip = [m for m in MARKS if m[1] == k]
        while x < SCREEN_WIDTH + 40:
            m = next((m for m in skip if abs(m[2] - x - wr[0] * 0.5) < m[3] * 0.5 + wr[0] * 0.4), None)
            if m:
                x = m[2] + m[3] * 0.5 + 4
                continue
            w, h = dice.uniform(*wr), dice.uniform(*hr)
            kind = dice.choice(('gable', 'gable', 'gable', 'side', 'side', 'tower'))
            if kind == 'tower':
                w *= 0.66
                h *= 1.3
            low = any(m[1] == k - 1 and abs(m[2] - x - w / 2) < m[3] * 0.5 + w * 0.4 for m in MARKS)
            if low:
                h *= 0.3
                kind = 'side'
            c = dice.choice((1, 2, 2))
            rows = max(1, int(h / (w / (c * 2 + 0.6) * 2.6)))
            li = [i for i in range(c * rows) if dice.random() < (0.14, 0.16, 0.2, 0.26, 0.34)[k]]
            svg += house(
                round(x),
                f(x + w / 2),
                w,
                h + 26,
                w * dice.uniform(0.5, 0.78) * (0.62 if low else 1),
                depth,
                kind,
                1 if x < LAMP_X else -1,
                li,
                c,
                rows,
                dice.random() < 0.6 and kind != 'tower',
                1,
                glow=glow if depth < 0.7 else None,
                t=far_tones(depth, dice, x, f(x)),
            )
            x += w * dice.uniform(0.92, 1.03)
        for m in skip:
            svg += m[0](picture, m[2], f(m[2]) + 8, m[3], depth, lamps, glow)
        points = [(x, f(x)) for x in range(int(x0) - 30, SCREEN_WIDTH + 80, 50)]
        gd = curve(points, False) + [
            ('L', [(SCREEN_WIDTH + 80, SCREEN_HEIGHT + 10)]),
            ('L', [(x0 - 40, SCREEN_HEIGHT + 10)]),
            ('Z', []),
        ]
        svg += filled(
            gd, picture.linear(0, b, 0, b + 260, (0, mix(t0['shade'], ROSE[0], 0.1)), (1, mix(t0['shade'], NIGHT[0], 0.4)))
        )
        svg += stroked(curve(points, False), mix(t0['wall'], GLIM[1], 0.2), 5, cap='butt')

        # street lamps along the terrace
        if k in (1, 2, 3):
            for x in range(int(x0) + 60 + k * 23, SCREEN_WIDTH, 150 + k * 34):
                if any(abs(x - m[2]) < m[3] * 0.6 for m in skip):
                    continue
                y, s = f(x), 0.5 + k * 0.18
                svg += stroked(f'M{x} {y}V{y-30*s}', t0['roof'], 4 * s)
                svg += disc(x, y - 36 * s, 26 * s, glow(x, y - 36 * s, 26 * s))
                svg += disc(x, y - 36 * s, 5.5 * s, GLIM[2])
        if k == 4:
            for i, x in enumerate(range(640, 1980, 148)):
                y = f(x) + 34
                svg += filled(rounded(x - 46, y, 92, 260, [46, 46, 0, 0]), mix(t0['wall'], GLIM[1], 0.06))
                svg += disc(x, y + 60, 110, glow(x, y + 60, 110)) if i == 7 else ''
                svg += filled(
                    rounded(x - 36, y + 10, 72, 250, [36, 36, 0, 0]),
                    picture.linear(0, y, 0, y + 130, (0, mix(GLIM[1], EMBER[1], 0.3)), (1, NIGHT[0])) if i == 7 else NIGHT[0],
                )
        layers['hill'] += group(svg, id=f'terrace-{k+1}')

    # the lamps of the five buildings, one by one while the game loads
    layers['lamps'] = ''.join(
        group(lamphouse(x, y, k, t, True, picture), id=f'lamp-{i+1}')
        for i, (x, y, k, t) in enumerate(sorted(lamps, key=lambda p: -p[1]))
    )
    layers['light'] = rect(
        0,
        0,
        SCREEN_WIDTH,
        SCREEN_HEIGHT,
        picture.radial(LAMP_X, LAMP_Y, 1150, (0, GLIM[1], 0.34), (0.3, EMBER[1], 0.2), (0.65, ROSE[1], 0.07), (1, ROSE[0], 0)),
    )

    # near: roofs we stand on
    svg = ''

    def slope(x0, x1, y, run, kind, seed):
        """A roof from its ridge downwards; x0, x1 = ridge, run = how far its foot stands out."""
        rf, ed = ROOFS[kind]
        t = (mix(rf, NIGHT[0], 0.62), mix(rf, NIGHT[0], 0.42), mix(ed, GLIM[1], 0.3))
        dice = random.Random(seed)
        d = parse(
            f'M{x0} {y}H{x1}C{x1+run*.3} {y+80} {x1+run*.7} {y+150} {x1+run} {SCREEN_HEIGHT+20}H{x0-run}'
            f'C{x0-run*.7} {y+150} {x0-run*.3} {y+80} {x0} {y}Z'
        )
        inside = ''
        for k in range(7):
            for j in range(-6, 26):
                if dice.random() < 0.3:
                    inside += filled(
                        rounded(x0 - run + j * 58 + (29 if k % 2 else 0), y + 10 + k * 34, 54, 42, [0, 0, 20, 20]),
                        dice.choice((t[0], mix(t[1], t[2], 0.16))),
                        opacity=0.75,
                    )
        svg = picture.form(d, t, (0, 1), 0, 0, under=inside)
        svg += filled(rounded(x0 - 10, y - 9, x1 - x0 + 20, 20, 9), t[2])
        svg += filled(rounded(x0 - 4, y + 7, x1 - x0 + 8, 8, 4), t[0], opacity=0.7)
        return svg

    def chimney(x, y, w, h):
        b = (mix(ROSE[0], NIGHT[0], 0.62), mix(ROSE[0], NIGHT[1], 0.4), mix(ROSE[1], GLIM[1], 0.35))
        c = filled(f'M{x-w/2} {y}V{y-h}H{x+w/2}V{y}Z', b[1]) + filled(f'M{x-w/2} {y}V{y-h}H{x-w*.12}V{y}Z', b[0], opacity=0.7)
        for i, (a_, e) in enumerate(((0.06, 0.2), (-0.3, 0.42), (0.1, 0.62), (-0.2, 0.8))):
            c += filled(rounded(x + w * a_, y - h * e, w * 0.34, h * 0.13, 4), mix(b[1], b[2], 0.18))
        svg = c
        svg += picture.form(rounded(x - w * 0.62, y - h - 14, w * 1.24, 26, 8), b, (0.7, -0.6), 8, 4)
        svg += picture.form(
            f'M{x-w*.2} {y-h-12}L{x-w*.14} {y-h-58}H{x+w*.14}L{x+w*.2} {y-h-12}Z',
            (mix(EMBER[0], NIGHT[0], 0.6), mix(EMBER[0], NIGHT[1], 0.45), mix(EMBER[1], GLIM[1], 0.3)),
            (0.9, 0),
            8,
            4,
        )
        return svg

    svg += chimney(70, 1080, 92, 150) + slope(-80, 560, 1062, 190, 0, 4)
    layers['near'] = svg
    layers['near-right'] = chimney(2104, 1110, 104, 170) + slope(1790, 2300, 1092, 150, 1, 9)
    layers['great'] = great_lamp(picture)
    order = ['sky', 'beam', 'sea', 'great', 'hill', 'light', 'lamps', 'near', 'near-right']
    # Only a sketch: resources/title/town.svg began as this picture, and got its moving parts by hand.
    picture.save('../artifacts/art/title-town', ''.join(f'<g id="{k}">\n{layers[k]}</g>\n' for k in order))


# landmarks: x = middle, y = foot, w = width
LAND = (
    (mix(TIDE[0], TIDE[1], 0.35), mix(TIDE[2], GLIM[2], 0.3)),
    (mix(NIGHT[2], DUSK[0], 0.35), mix(DUSK[2], GLIM[2], 0.45)),
    (mix(NIGHT[2], DUSK[0], 0.6), mix(DUSK[2], GLIM[2], 0.45)),
    (mix(EMBER[0], ROSE[0], 0.45), mix(EMBER[2], GLIM[1], 0.4)),
)


def landmark_tones(depth, roof):
    t = dict(house_tones(depth * 0.75))
    rf, ed = LAND[roof]
    t['wall'] = mix(t['wall'], ROSE[0], 0.2)
    t['roof'] = mix(rf, HAZE, depth * 0.16)
    t['edge'] = ed
    t['lit'] = mix(GLIM[1], GLIM[2], 0.25)
    return t


def lampbox(x, y, s, t, lamps):
    """The little lamp house on a roof; y = its foot. Here it is out; build() puts the lit one into a layer of its own."""
    lamps.append((x, y, s, t))
    return lamphouse(x, y, s, t, False)


def lamphouse(x, y, s, t, lit, picture=None):
    fr = BRASS[0] if lit else t['roof']
    svg = ''
    if lit:
        svg += disc(
            x,
            y - 17 * s,
            140 * s,
            picture.radial(
                x, y - 17 * s, 140 * s, (0, GLIM[2], 0.95), (0.18, GLIM[1], 0.62), (0.5, EMBER[1], 0.22), (1, EMBER[1], 0)
            ),
        )
    svg += filled(f'M{x-18*s} {y}L{x-15*s} {y-36*s}H{x+15*s}L{x+18*s} {y}Z', mix(GLIM[1], GLIM[2], 0.55) if lit else t['pane'])
    svg += filled(drop(x, y - 17 * s, 27 * s), PAPER[2]) if lit else ''
    for k in (-1, 1):
        svg += stroked(f'M{x+k*14*s} {y-36*s}L{x+k*17*s} {y}', fr, 3.4 * s)
    svg += filled(rounded(x - 25 * s, y - 5 * s, 50 * s, 10 * s, 4 * s), BRASS[1] if lit else t['roof'])
    c = parse(
        f'M{x-23*s} {y-33*s}C{x-13*s} {y-44*s} {x-5*s} {y-51*s} {x} {y-62*s}'
        f'C{x+5*s} {y-51*s} {x+13*s} {y-44*s} {x+23*s} {y-33*s}Z'
    )
    svg += filled(c, TIDE[1] if lit else t['roof'])
    svg += filled(f'M{x-23*s} {y-33*s}L{x-17*s} {y-38*s}H{x+17*s}L{x+23*s} {y-33*s}Z', GLIM[1]) if lit else ''
    return svg + disc(x, y - 63 * s, 4.5 * s, BRASS[2] if lit else t['edge'])


def roofed(picture, d, t, to=(0.8, -0.5)):
    """A landmark's roof: its right side looks at the Great Lamp."""
    return picture.form(d, (mix(t['roof'], NIGHT[0], 0.25), t['roof'], t['edge']), to, 14, 6)


def kiosk(picture, x, y, w, depth, lamps, glow):
    t = landmark_tones(depth, 0)
    h = w * 0.6
    svg = lampbox(x, y - h - w * 0.36, w / 120, t, lamps)
    svg += filled(f'M{x-w*.42} {y+40}V{y-h}H{x+w*.42}V{y+40}Z', t['wall'])
    svg += filled(f'M{x-w*.32} {y-h*.22}V{y-h*.86}H{x+w*.32}V{y-h*.22}Z', t['lit'])
    svg += filled(f'M{x+w*.1} {y+40}V{y-h}H{x+w*.42}V{y+40}Z', t['shade'], opacity=0.25)
    for i in range(6):
        a, b = x - w * 0.54 + i * w * 0.18, x - w * 0.54 + (i + 1) * w * 0.18
        c = mix(EMBER[1], t['roof'], 0.35) if i % 2 else mix(PAPER[1], t['wall'], 0.35)
        svg += filled(f'M{x-w*.42+i*w*.14} {y-h*1.02}H{x-w*.42+(i+1)*w*.14}L{b} {y-h*.66}Q{(a+b)/2} {y-h*.52} {a} {y-h*.66}Z', c)
    svg += roofed(
        picture,
        f'M{x-w*.5} {y-h}C{x-w*.3} {y-h-w*.12} {x-w*.14} {y-h-w*.26} {x-w*.1} {y-h-w*.38}H{x+w*.1}'
        f'C{x+w*.14} {y-h-w*.26} {x+w*.3} {y-h-w*.12} {x+w*.5} {y-h}Z',
        t,
    )
    return svg


def bakehouse(picture, x, y, w, depth, lamps, glow):
    t = landmark_tones(depth, 3)
    h = w * 0.5
    svg = filled(f'M{x+w*.2} {y-h}V{y-h-w*.62}H{x+w*.38}V{y-h}Z', t['wall'])
    svg += filled(rounded(x + w * 0.17, y - h - w * 0.66, w * 0.24, w * 0.07, 4), t['roof'])
    svg += lampbox(x - w * 0.12, y - h - w * 0.36, w / 150, t, lamps)
    svg += steam(x + w * 0.28, y - h - w * 0.7, w / 150, 0.42, mix(DUSK[2], ROSE[2], 0.4)) + steam(
        x + w * 0.33, y - h - w * 0.76, w / 210, 0.3, mix(DUSK[2], ROSE[2], 0.4), 1
    )
    svg += filled(f'M{x-w*.46} {y+50}V{y-h}H{x+w*.46}V{y+50}Z', t['wall'])
    svg += roofed(
        picture,
        f'M{x-w*.54} {y-h+4}C{x-w*.48} {y-h-w*.14} {x-w*.42} {y-h-w*.3} {x-w*.36} {y-h-w*.38}H{x+w*.36}'
        f'C{x+w*.42} {y-h-w*.3} {x+w*.48} {y-h-w*.14} {x+w*.54} {y-h+4}Z',
        t,
    )
    svg += disc(x, y - h * 0.3, w * 0.5, glow(x, y - h * 0.3, w * 0.5))
    svg += filled(f'M{x-w*.2} {y}V{y-h*.42}C{x-w*.2} {y-h*.84} {x+w*.2} {y-h*.84} {x+w*.2} {y-h*.42}V{y}Z', t['lit'])
    svg += filled(
        f'M{x-w*.08} {y}V{y-h*.3}C{x-w*.08} {y-h*.5} {x+w*.08} {y-h*.5} {x+w*.08} {y-h*.3}V{y}Z', PAPER[2], opacity=0.7
    )
    for s in (-1, 1):
        svg += filled(rounded(x + s * w * 0.34 - w * 0.05, y - h * 0.62, w * 0.1, w * 0.15, w * 0.05), t['lit'])
    return svg


def clockrow(picture, x, y, w, depth, lamps, glow):
    t = landmark_tones(depth, 1)
    h = w * 1.9
    svg = lampbox(x, y - h - w * 0.6, w / 92, t, lamps)
    svg += filled(f'M{x-w*.36} {y+50}V{y-h}H{x+w*.36}V{y+50}Z', t['wall'])
    svg += filled(f'M{x-w*.36} {y+50}V{y-h}H{x-w*.1}V{y+50}Z', t['shade'], opacity=0.5)
    svg += filled(rounded(x - w * 0.44, y - h - 4, w * 0.88, 12, 4), t['roof'])
    svg += roofed(
        picture,
        f'M{x-w*.48} {y-h}C{x-w*.24} {y-h-w*.2} {x-w*.14} {y-h-w*.42} {x-w*.12} {y-h-w*.62}H{x+w*.12}'
        f'C{x+w*.14} {y-h-w*.42} {x+w*.24} {y-h-w*.2} {x+w*.48} {y-h}Z',
        t,
    )
    cy = y - h + w * 0.44
    svg += disc(x, cy, w * 0.7, glow(x, cy, w * 0.7))
    svg += disc(x, cy, w * 0.33, t['roof'])
    svg += disc(x, cy, w * 0.27, mix(GLIM[2], PAPER[2], 0.5))
    svg += stroked(f'M{x} {cy-w*.17}V{cy}L{x+w*.11} {cy+w*.06}', NIGHT[0], w * 0.055)
    for i in range(2):
        svg += filled(
            rounded(x - w * 0.09, y - h * 0.44 + i * w * 0.44, w * 0.18, w * 0.26, [w * 0.09, w * 0.09, 2, 2]),
            t['lit'] if i else t['pane'],
        )
    return svg


def glasshouse(picture, x, y, w, depth, lamps, glow):
    t = landmark_tones(depth, 0)
    h = w * 0.3
    gl = mix(mix(MOSS[2], GLIM[1], 0.35), t['wall'], 0.18)
    svg = lampbox(x, y - h - w * 0.42, w / 150, t, lamps)
    dome = parse(
        f'M{x-w*.5} {y-h}C{x-w*.5} {y-h-w*.36} {x-w*.2} {y-h-w*.44} {x} {y-h-w*.44}'
        f'C{x+w*.2} {y-h-w*.44} {x+w*.5} {y-h-w*.36} {x+w*.5} {y-h}Z'
    )
    svg += disc(x, y - h, w * 0.8, glow(x, y - h, w * 0.8)) + filled(f'M{x-w*.5} {y+40}V{y-h}H{x+w*.5}V{y+40}Z', t['wall'])
    lv = mix(MOSS[0], t['wall'], 0.2)
    inside = ''.join(
        stroked(
            f'M{x+a*w} {y-h}C{x+a*w} {y-h-w*q_*.7} {x+a*w+dx*w*.5} {y-h-w*q_*1.15} {x+a*w+dx*w} '
            f'{y-h-w*q_*(.9 if abs(dx) > .05 else 1.2)}',
            lv if i % 2 else mix(lv, MOSS[1], 0.35),
            w * 0.036,
        )
        for a, q_ in ((-0.3, 0.2), (-0.03, 0.3), (0.27, 0.19))
        for i, dx in enumerate((-0.12, -0.06, 0, 0.06, 0.12))
    )
    svg += filled(dome, gl) + picture.clip(dome, inside)
    for k in (-0.5, -0.27, 0, 0.27, 0.5):
        svg += stroked(f'M{x+k*w} {y-h}C{x+k*w} {y-h-w*.34} {x+k*w*.45} {y-h-w*.43} {x} {y-h-w*.44}', t['roof'], 4)
    svg += stroked(f'M{x-w*.46} {y-h-w*.2}H{x+w*.46}', t['roof'], 4)
    svg += filled(rounded(x - w * 0.54, y - h - 4, w * 1.08, 10, 4), t['roof'])
    for i in range(5):
        svg += filled(rounded(x - w * 0.42 + i * w * 0.18, y - h * 0.76, w * 0.12, h * 0.6, [w * 0.05, w * 0.05, 2, 2]), gl)
    return svg


def observatory(picture, x, y, w, depth, lamps, glow):
    t = landmark_tones(depth, 2)
    h = w * 0.62
    svg = ''
    dome = parse(
        f'M{x-w*.46} {y-h}C{x-w*.46} {y-h-w*.4} {x-w*.2} {y-h-w*.52} {x} {y-h-w*.52}'
        f'C{x+w*.2} {y-h-w*.52} {x+w*.46} {y-h-w*.4} {x+w*.46} {y-h}Z'
    )
    svg += lampbox(x + w * 0.1, y - h - w * 0.5, w / 126, t, lamps)
    slit = filled(
        f'M{x-w*.36} {y-h}C{x-w*.36} {y-h-w*.3} {x-w*.22} {y-h-w*.44} {x-w*.08} {y-h-w*.54}H{x+w*.08}'
        f'C{x-w*.04} {y-h-w*.4} {x-w*.08} {y-h-w*.2} {x-w*.08} {y-h}Z',
        t['lit'],
    )
    svg += filled(f'M{x-w*.42} {y+50}V{y-h}H{x+w*.42}V{y+50}Z', t['wall'])
    svg += picture.form(dome, (t['roof'], t['roof'], t['edge']), (0.7, -0.7), 0, 5, under=slit)
    tube = lambda a, b, r, c: filled(
        rotate(
            rounded(x - w * 0.2 - w * b, y - h - w * 0.26 - w * r / 2, w * (b - a), w * r, 3), 43, x - w * 0.2, y - h - w * 0.26
        ),
        c,
    )
    svg += (
        tube(-0.12, 0.34, 0.15, mix(BRASS[0], t['roof'], 0.35))
        + tube(-0.12, 0.34, 0.06, BRASS[1])
        + tube(0.32, 0.45, 0.22, mix(BRASS[0], t['roof'], 0.2))
        + tube(0.42, 0.47, 0.22, GLIM[2])
    )
    svg += filled(rounded(x - w * 0.52, y - h - 5, w * 1.04, 12, 5), t['edge'])
    for i in range(3):
        svg += filled(
            rounded(x - w * 0.27 + i * w * 0.21, y - h * 0.72, w * 0.12, w * 0.24, [w * 0.06, w * 0.06, 2, 2]),
            t['lit'] if i != 1 else t['pane'],
        )
    return svg


MARKS = [
    (kiosk, 4, 690, 176),
    (bakehouse, 3, 1016, 236),
    (clockrow, 2, 1336, 124),
    (glasshouse, 2, 1984, 250),
    (observatory, 1, 1528, 164),
]


def great_lamp(picture):
    """The Great Lamp, lit; drawn round its light, then enlarged."""
    x, y = LAMP_X, LAMP_Y
    svg = disc(
        x, y, 190, picture.radial(x, y, 190, (0, GLIM[2], 0.95), (0.3, GLIM[1], 0.6), (0.62, EMBER[1], 0.22), (1, EMBER[1], 0))
    )
    st = (mix(DUSK[0], ROSE[0], 0.4), mix(DUSK[1], ROSE[1], 0.42), mix(ROSE[2], GLIM[2], 0.5))
    band = mix(ROSE[0], EMBER[0], 0.35)
    tw = symmetric(f'M{x} 322H{x+40}C{x+42} 380 {x+52} 460 {x+72} 560H{x}', x)
    inside = ''.join(
        filled(
            f'M{x-90} {yy}C{x-40} {yy+12} {x+40} {yy+12} {x+90} {yy}V{yy+30}C{x+40} {yy+42} {x-40} {yy+42} {x-90} {yy+30}Z', band
        )
        for yy in (362, 432, 502)
    )
    inside += filled(f'M{x+14} 310C{x+16} 380 {x+22} 460 {x+30} 570H{x+90}V310Z', st[0], opacity=0.5)
    inside += rect(x - 90, 320, 180, 90, picture.linear(0, 322, 0, 410, (0, GLIM[1], 0.75), (1, EMBER[1], 0)))
    for dx, yy in ((-10, 398), (8, 470)):
        inside += filled(rounded(x + dx - 12, yy, 24, 34, [12, 12, 2, 2]), st[0])
        inside += filled(rounded(x + dx - 8.5, yy + 4, 17, 30, [8.5, 8.5, 1, 1]), GLIM[2])
    svg += picture.form(tw, st, (0, -1), 0, 0, under=inside)

    # gallery on brackets
    for i in (-1, 1):
        svg += filled(f'M{x+i*39} 346C{x+i*42} 334 {x+i*52} 326 {x+i*66} 322H{x+i*30}Z', BRASS[0])
    svg += picture.form(rounded(x - 80, 306, 160, 20, 8), (BRASS[0], BRASS[1], GLIM[2]), (0, -1), 9, 4)

    # glass, light, ribs
    gl = symmetric(f'M{x} 198H{x+42}L{x+48} 308H{x}', x)
    svg += filled(gl, picture.radial(x, y, 66, (0, PAPER[2]), (0.45, GLIM[2]), (1, GLIM[1])))
    svg += filled(drop(x, 254, 74), PAPER[2])
    for k in (-45, -17, 17, 45):
        svg += stroked(f'M{x+k*.88} 198L{x+k} 306', BRASS[0], 6) + stroked(f'M{x+k*.88-1.5} 198L{x+k-1.5} 306', BRASS[1], 2.5)

    # railing in front
    for i in range(-4, 5):
        svg += rect(x + i * 18 - 2.5, 282, 5, 26, mix(BRASS[0], WOOD[0], 0.3), 2)
    svg += filled(rounded(x - 80, 275, 160, 9, 4.5), mix(BRASS[0], WOOD[0], 0.2))
    svg += filled(rounded(x - 80, 275, 160, 4, 2), GLIM[2])

    # dome
    cap = symmetric(f'M{x} 112C{x+6} 136 {x+18} 148 {x+38} 157C{x+60} 167 {x+68} 182 {x+71} 200H{x}', x)
    svg += picture.form(
        cap,
        (TIDE[0], TIDE[1], mix(TIDE[2], GLIM[2], 0.3)),
        (-0.8, 0.3),
        17,
        4,
        over=filled(f'M{x-80} 200C{x-40} 184 {x+40} 184 {x+80} 200V210H{x-80}Z', mix(GLIM[1], TIDE[2], 0.3), opacity=0.7),
    )
    svg += picture.form(rounded(x - 74, 194, 148, 14, 7), (BRASS[0], BRASS[1], GLIM[2]), (0, 1), 5, 3)
    svg += rect(x - 3, 76, 6, 34, BRASS[0], 3)
    svg += filled(f'M{x+2} 78L{x+36} 86L{x+2} 96Z', EMBER[1])
    svg += disc(x, 108, 11, GLIM[1])
    svg += disc(x - 3, 105, 4, GLIM[2])
    return group(svg, id='great-lamp', transform=f'translate({x} {y}) scale(1.24) translate({-x} {-y})')


if __name__ == '__main__':
    build()
