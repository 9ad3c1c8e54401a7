"""A building in the town, dark and lit, as one picture, and the pieces that all houses share."""

import math
import random

from palette import BRASS, DUSK, EMBER, GLIM, IRON, MOSS, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, group, pipe, rect, stroked
from places.kit.outlines import circle, curve, drop, ease, rounded, star
from places.kit.outside import moon
from places.kit.paths import parse, symmetric
from places.kit.picture import Picture
from places.kit.room import Room
from places.kit.town import house, house_row, house_tones


SCREEN_WIDTH, SCREEN_HEIGHT = 2208, 1242
X0, X1 = 344, 1584  # where the rooms stand
PITCH = 500  # from room to room; 40 of it is floor
WALL_WIDTH = 40  # outer wall
MIDDLE = (X0 + X1) / 2
TOP = 402  # upper edge of the first room
BRICK = (mix(ROSE[0], NIGHT[0], 0.62), mix(ROSE[0], NIGHT[2], 0.52), mix(ROSE[0], DUSK[1], 0.45))
SLATE = (mix(TIDE[0], NIGHT[0], 0.5), mix(TIDE[0], NIGHT[2], 0.35), mix(TIDE[1], DUSK[1], 0.4))


def wall(right, top, height):
    """An outer wall, cut through."""
    x = X1 if right else X0 - WALL_WIDTH
    b = tuple(mix(c, NIGHT[0], 0.25) for c in BRICK) if right else BRICK
    svg = rect(x, top, WALL_WIDTH, height, b[1])
    dice = random.Random(3 + right)
    for i in range(height // 30):
        if dice.random() < 0.5:
            svg += filled(
                rounded(x + (2 if right else 14), top + 6 + i * 30, 24, 26, 5),
                b[2] if dice.random() < 0.55 else b[0],
                opacity=0.55,
            )

    # corner stones, long and short
    for i in range(-1, height // 50):
        y = top + 14 + i * 50
        w = 30 if i % 2 else 20
        xx = x + WALL_WIDTH + 8 - w if right else x - 8
        svg += filled(rounded(xx, y, w, 42, 6), mix(b[2], PAPER[0], 0.08 if right else 0.18))
        svg += filled(rounded(xx, y + 35, w, 7, 3.5), b[0], opacity=0.6)

    # inner edge of the cut
    svg += rect(
        x if right else x + WALL_WIDTH - 5,
        top,
        5,
        height,
        mix(BRICK[1], NIGHT[0], 0.3) if right else mix(BRICK[2], DUSK[2], 0.25),
    )
    return svg


def floor(y, end=X1 + WALL_WIDTH + 14):
    """Between two rooms: a board, joists, the plaster below."""
    wd = tuple(mix(c, NIGHT[1], 0.4) for c in WOOD)
    x = X0 - WALL_WIDTH - 14
    svg = rect(X0 - 4, y, X1 - X0 + 8, 40, NIGHT[0])
    svg += ''.join(filled(rounded(X0 + 34 + j * 96, y + 22, 30, 12, 4), wd[0]) for j in range(13))
    svg += filled(rounded(x, y + 6, end - x, 20, 8), wd[0])
    svg += filled(rounded(x, y + 6, end - x, 14, 7), wd[1])
    return svg + filled(rounded(x + 4, y + 6, end - x - 8, 4, 2), wd[2])


def save_pieces():
    """What all houses have in common."""
    picture = Picture(SCREEN_WIDTH, SCREEN_HEIGHT, 'piece_')

    def piece(name, x, y, w, h, body):
        return f'<symbol id="{name}" viewBox="0 0 {w} {h}"><g transform="translate({-x} {-y})">\n{body}</g></symbol>\n'

    picture.save(
        'bundles/building/pieces',
        piece('floor', 288, 0, 1900, 40, floor(0, 2186))
        + piece('shadow', 0, 0, 132, 15, f'<ellipse cx="66" cy="7.5" rx="66" ry="7.5" fill="{NIGHT[0]}" opacity=".42"/>')
        + piece('moon', 0, 0, 520, 520, moon(picture, 260, 260, 68, halo=3.8)),
    )


def build(lit=False, rooms=None):
    global FH
    SCREEN_HEIGHT = 1242 if rooms is None else TOP + PITCH * rooms + 60
    room = Room('facade', lamp=(MIDDLE, 170))
    room.width, room.height = SCREEN_WIDTH, SCREEN_HEIGHT
    picture = room
    layers = {}

    # sky
    svg = rect(
        0,
        0,
        SCREEN_WIDTH,
        SCREEN_HEIGHT,
        picture.linear(
            0,
            0,
            0,
            860,
            (0, NIGHT[0]),
            (0.42, mix(NIGHT[1], NIGHT[2], 0.6)),
            (0.75, mix(DUSK[0], NIGHT[2], 0.25)),
            (1, mix(DUSK[1], ROSE[0], 0.12)),
        ),
    )
    dice = random.Random(11)
    for i in range(70):
        x, y = dice.uniform(0, SCREEN_WIDTH), dice.uniform(0, 1) ** 1.4 * 640
        if math.hypot(x - 168, y - 196) < 180:
            continue
        svg += disc(x, y, dice.choice((1.6, 2, 2.4, 3)), mix(DUSK[2], PAPER[1], 0.4), opacity=dice.choice((0.5, 0.7, 0.95)))
    for x, y, s in ((470, 92, 10), (760, 150, 8), (1420, 84, 11), (1730, 190, 8), (60, 470, 8), (1560, 250, 7), (2010, 60, 9)):
        svg += filled(star(x, y, s, 0.28), mix(DUSK[2], PAPER[1], 0.6))
    crescent = moon(room, 168, 196, 68, halo=4.6)
    svg += crescent

    # long flat clouds with round ends
    for x, y, w, c in (
        (20, 330, 300, 0.3),
        (150, 356, 240, 0.42),
        (-60, 382, 230, 0.3),
        (1790, 246, 300, 0.2),
        (1880, 272, 360, 0.26),
        (620, 226, 260, 0.12),
        (1320, 196, 300, 0.1),
    ):
        svg += filled(rounded(x, y, w, 22, 11), mix(DUSK[0], DUSK[1], c * 1.4), opacity=0.55)
    layers['sky'] = svg

    # sea
    hz = 800
    svg = rect(
        0,
        hz,
        1400,
        SCREEN_HEIGHT - hz,
        picture.linear(
            0,
            hz,
            0,
            SCREEN_HEIGHT,
            (0, mix(DUSK[1], NIGHT[2], 0.35)),
            (0.25, mix(DUSK[0], NIGHT[2], 0.5)),
            (1, mix(NIGHT[1], TIDE[0], 0.3)),
        ),
    )
    dice = random.Random(5)
    for i in range(15):
        w = 118 - i * 4 + dice.uniform(-26, 26)
        svg += rect(
            172 - w / 2 + dice.uniform(-14, 14), hz + 9 + i * 19, w, 6, mix(DUSK[2], PAPER[1], 0.4), 3, opacity=0.8 - i * 0.045
        )

    # headland with the lighthouse nobody lights
    hl = house_tones(0.9)
    svg += filled(
        f'M150 {hz + 4}C210 {hz - 12} 250 {hz - 56} 318 {hz - 78}C440 {hz - 130} 600 {hz - 150} 900 {hz - 150}V{hz + 4}Z',
        hl['wall'],
    )
    for x, w, h, k in ((222, 30, 28, 'gable'), (256, 26, 38, 'side'), (286, 34, 34, 'gable')):
        svg += house(x, hz - 12 - (x - 210) * 0.5, w, h + 26, 26, 0.78, k, -1, (0,) if x == 256 else (), 1, 1, 0)
    layers['sea'] = svg

    # the town, terrace above terrace
    #        left, right, from x, width, height, depth
    ter = (
        (846, 352, 980, (50, 74), (44, 74), 0.86),
        (860, 452, 800, (64, 92), (56, 92), 0.7),
        (880, 566, 640, (80, 112), (66, 108), 0.54),
        (912, 694, 520, (96, 132), (80, 126), 0.4),
        (968, 842, 270, (116, 158), (92, 142), 0.27),
        (1062, 1010, 236, (140, 186), (110, 170), 0.15),
        (1190, 1196, -60, (160, 214), (120, 180), 0.04),
    )
    glow = lambda x, y, s: picture.radial(x, y, s, (0, GLIM[1], 0.5), (1, EMBER[1], 0))

    # the Great Lamp, out these many years, at the very top of the hill
    t = house_tones(0.72)
    gx, gy = 2020, 330
    svg = filled(
        f'M{gx - 52} {gy + 60}C{gx - 36} {gy - 40} {gx - 30} {gy - 100} {gx - 28} {gy - 150}H{gx + 28}'
        f'C{gx + 30} {gy - 100} {gx + 36} {gy - 40} {gx + 52} {gy + 60}Z',
        t['wall'],
    )
    svg += filled(
        f'M{gx + 8} {gy + 60}V{gy - 150}H{gx + 28}C{gx + 30} {gy - 100} {gx + 36} {gy - 40} {gx + 52} {gy + 60}Z',
        t['shade'],
        opacity=0.7,
    )
    svg += filled(rounded(gx - 44, gy - 164, 88, 17, 6), t['roof'])
    svg += filled(rounded(gx - 26, gy - 210, 52, 48, 5), t['pane'])
    svg += filled(f'M{gx - 26} {gy - 186}L{gx} {gy - 210}H{gx + 12}L{gx - 26} {gy - 172}Z', t['edge'], opacity=0.6)
    svg += rect(gx - 3, gy - 210, 6, 48, t['roof'])
    svg += filled(
        f'M{gx - 40} {gy - 208}C{gx - 20} {gy - 236} {gx - 8} {gy - 246} {gx} {gy - 262}'
        f'C{gx + 8} {gy - 246} {gx + 20} {gy - 236} {gx + 40} {gy - 208}Z',
        t['roof'],
    )
    svg += disc(gx, gy - 262, 6, t['roof'])
    svg += filled(
        f'M{gx - 12} {gy - 60}V{gy - 78}C{gx - 12} {gy - 92} {gx + 8} {gy - 92} {gx + 8} {gy - 78}V{gy - 60}Z', t['pane']
    )
    great = svg
    great = group(svg, id='great-lamp')
    far, near = '', ''
    for k, (a, b, x0, wr, hr, depth) in enumerate(ter):
        f = (
            lambda x, a=a, b=b: a + (b - a) * ease((x - 300) / 1900)
            if a != 1190
            else 1300 - 96 * ease((x - 260) / 1300) + 8 * math.sin(x / 90)
        )
        t = house_tones(depth)
        svg = house_row(
            x0,
            SCREEN_WIDTH + 40,
            f,
            wr,
            hr,
            depth,
            40 + k,
            -1,
            (0.13 if lit else 0.045) * (1.25 if depth < 0.5 else 0.8),
            1,
            (0.5, 0.85),
            glow=glow if depth < 0.6 else None,
        )

        # retaining wall in front of their feet
        points = [(x, f(x)) for x in range(int(x0) - 20, SCREEN_WIDTH + 60, 60)]
        g = curve(points, False) + [
            ('L', [(SCREEN_WIDTH + 60, SCREEN_HEIGHT + 10)]),
            ('L', [(x0 - 20, SCREEN_HEIGHT + 10)]),
            ('Z', []),
        ]
        svg += filled(g, t['shade']) + stroked(curve(points, False), mix(t['wall'], DUSK[2], 0.18), 5, cap='butt')
        if depth < 0.5:
            dice = random.Random(k)
            for i in range(9):
                x = dice.uniform(max(x0, 0), SCREEN_WIDTH)
                svg += filled(rounded(x, f(x) + 20 + dice.uniform(0, 24), 40, 14, 5), t['roof'], opacity=0.5)
        if k == 0:
            svg += great
        if depth > 0.35:
            far += svg
        else:
            near += svg
    layers['far'], layers['near'] = far, near

    # boats in the harbour
    svg = ''
    for X, Y, s, li in ((92, 946, 1.15, 1), (236, 862, 0.6, 0)):
        dice = 74 * s
        c = house_tones(0.12 if s > 1 else 0.45)['wall']
        svg += filled(
            f'M{X - dice} {Y - dice * .28}'
            f'C{X - dice * .4} {Y - dice * .16} {X + dice * .5} {Y - dice * .16} {X + dice * 1.1} {Y - dice * .4}'
            f'C{X + dice} {Y + dice * .1} {X + dice * .7} {Y + dice * .2} {X + dice * .5} {Y + dice * .2}'
            f'H{X - dice * .6}C{X - dice * .8} {Y + dice * .2} {X - dice} {Y} {X - dice} {Y - dice * .28}Z',
            c,
        )
        svg += stroked(f'M{X} {Y - dice * .2}V{Y - dice * 1.9}', c, dice * 0.07)
        svg += filled(
            f'M{X + dice * .08} {Y - dice * 1.8}'
            f'C{X + dice * .5} {Y - dice * 1.3} {X + dice * .75} {Y - dice * .8} {X + dice * .85} {Y - dice * .5}'
            f'H{X + dice * .08}Z',
            mix(c, DUSK[2], 0.35),
        )
        svg += filled(
            f'M{X - dice * .08} {Y - dice * 1.5}'
            f'C{X - dice * .4} {Y - dice * 1.1} {X - dice * .6} {Y - dice * .8} {X - dice * .7} {Y - dice * .5}'
            f'H{X - dice * .08}Z',
            mix(c, DUSK[2], 0.22),
        )
        if li:
            svg += disc(X - dice * 0.82, Y - dice * 0.5, 40, glow(X - dice * 0.82, Y - dice * 0.5, 40))
            svg += disc(X - dice * 0.82, Y - dice * 0.5, 8, GLIM[2])
            svg += rect(X - dice * 0.82 - 16, Y + dice * 0.34, 32, 5, GLIM[1], 2.5, opacity=0.6)
            svg += rect(X - dice * 0.82 - 9, Y + dice * 0.5, 18, 5, GLIM[1], 2.5, opacity=0.4)
    layers['boats'] = svg

    # the building
    svg = filled(
        rounded(X0 - WALL_WIDTH - 18, TOP - 30, X1 - X0 + WALL_WIDTH * 2 + 36, SCREEN_HEIGHT, 0), NIGHT[0], opacity=0.35
    )
    svg += rect(X0 - 4, TOP, X1 - X0 + 8, SCREEN_HEIGHT, NIGHT[0])
    layers['inside'] = svg
    svg = wall(0, TOP - 20, SCREEN_HEIGHT) + wall(1, TOP - 20, SCREEN_HEIGHT)
    svg += ''.join(floor(TOP + PITCH * i - 40) for i in range(1, (rooms or 2) + 1))

    # a drainpipe with ideas of its own
    svg += pipe(
        f'M{X1 + 68} {TOP - 10}V{TOP + 250}C{X1 + 68} {TOP + 290} {X1 + 96} {TOP + 280} {X1 + 96} {TOP + 320}'
        f'V{SCREEN_HEIGHT + 20}',
        20,
        IRON,
        (-0.8, 0.1),
    )
    for y in (TOP + 90, TOP + 420, TOP + 640):
        xx = X1 + 68 if y < TOP + 300 else X1 + 96
        svg += filled(rounded(xx - 15, y, 30, 12, 4), IRON[2])
    sx, sy = X0 - WALL_WIDTH, TOP + 132
    svg += stroked(
        f'M{sx} {sy}H{sx - 116}M{sx} {sy + 56}C{sx - 40} {sy + 50} {sx - 70} {sy + 30} {sx - 84} {sy + 3}', IRON[1], 9
    )
    svg += stroked(f'M{sx} {sy - 2}H{sx - 116}', IRON[2], 3.5)
    sg = stroked(f'M{sx - 92} {sy}V{sy + 26}M{sx - 34} {sy}V{sy + 26}', IRON[1], 5)
    bd = rounded(sx - 112, sy + 22, 98, 116, [14, 14, 44, 44])
    sg += picture.form(bd, tuple(mix(c, NIGHT[1], 0.35) for c in WOOD), (-0.8, -0.4), 9, 3.5)
    sg += filled(rounded(sx - 102, sy + 32, 78, 96, [8, 8, 36, 36]), mix(TIDE[0], NIGHT[1], 0.3))
    gc = mix(GLIM[1], DUSK[0], 0.3 if not lit else 0)
    sg += stroked(f'M{sx - 76} {sy + 62}C{sx - 76} {sy + 42} {sx - 50} {sy + 42} {sx - 50} {sy + 62}', gc, 5)
    sg += filled(rounded(sx - 82, sy + 60, 38, 8, 4), gc)
    sg += filled(f'M{sx - 79} {sy + 71}H{sx - 47}L{sx - 51} {sy + 100}H{sx - 75}Z', gc)
    sg += filled(rounded(sx - 81, sy + 102, 36, 8, 4), gc)
    sg += filled(drop(sx - 63, sy + 86, 22), mix(TIDE[0], NIGHT[1], 0.3))
    svg += group(sg, id='guild-sign', motion='swing', pivot=(sx - 63, sy))
    layers['wall'] = svg

    # roof
    e0, e1 = X0 - 96, X1 + 96
    ry, ey = 262, TOP - 12
    svg = ''
    for x, w, h in ((MIDDLE - 404, 74, 96), (MIDDLE + 400, 88, 122)):
        svg += filled(f'M{x} {ry + 60}V{ry - h + 30}H{x + w}V{ry + 60}Z', BRICK[1])
        svg += filled(f'M{x + w * .62} {ry + 60}V{ry - h + 30}H{x + w}V{ry + 60}Z', BRICK[0])
        svg += filled(rounded(x - 9, ry - h + 16, w + 18, 20, 6), mix(BRICK[2], PAPER[0], 0.12))
        for i in range(2):
            px = x + w * (0.14 + i * 0.42)
            svg += filled(
                f'M{px} {ry - h + 18}L{px + 4} {ry - h - 14}H{px + w * .28}L{px + w * .28 + 4} {ry - h + 18}Z',
                mix(EMBER[0], NIGHT[1], 0.45),
            )
    rf = parse(
        f'M{e0} {ey}C{e0 + 40} {ey - 20} {e0 + 110} {ry + 36} {e0 + 156} {ry}H{e1 - 156}'
        f'C{e1 - 110} {ry + 36} {e1 - 40} {ey - 20} {e1} {ey}Z'
    )
    inside = ''
    for rw in range(6):
        y = ry + 4 + rw * 22
        for i in range(-1, 50):
            x = e0 + i * 34 + (17 if rw % 2 else 0)
            kx = (i * 7 + rw * 5) % 11
            if kx in (0, 3, 4, 8):
                inside += filled(
                    rounded(x, y, 31, 26, [0, 0, 12, 12]),
                    SLATE[2] if kx in (0, 4) else SLATE[0],
                    opacity=0.32 if kx in (0, 4) else 0.5,
                )
    if lit:  # the lamp lies on the tiles: amber, then moss, then slate again
        inside += rect(
            e0,
            ry - 4,
            e1 - e0,
            170,
            picture.radial(
                MIDDLE,
                232,
                560,
                (0, GLIM[1], 0.8),
                (0.25, mix(GLIM[0], MOSS[1], 0.3), 0.62),
                (0.6, MOSS[0], 0.34),
                (1, MOSS[0], 0),
                ry=200,
            ),
        )
    svg += picture.form(
        rf,
        SLATE,
        (-0.3, 1),
        0,
        0,
        over=inside
        + rect(
            e0,
            ry,
            e1 - e0,
            7,
            SLATE[2]
            if not lit
            else picture.linear(e0, 0, e1, 0, (0, SLATE[2]), (0.35, MOSS[1]), (0.5, GLIM[2]), (0.65, MOSS[1]), (1, SLATE[2])),
        ),
    )
    for x in (MIDDLE - 330, MIDDLE + 330):  # dormers, blinds down; the sign hides one and clears the other
        w, h = 118, 104
        y = ey - 16
        svg += filled(f'M{x - w * .5} {y}V{y - h * .55}L{x} {y - h}L{x + w * .5} {y - h * .55}V{y}Z', BRICK[1])
        svg += filled(f'M{x + w * .18} {y}V{y - h * .62}H{x + w / 2}V{y}Z', BRICK[0])
        svg += filled(rounded(x - 28, y - 60, 56, 56, [28, 28, 4, 4]), mix(BRICK[2], PAPER[0], 0.14))
        svg += filled(rounded(x - 21, y - 53, 42, 47, [21, 21, 2, 2]), GLIM[1] if lit and x < MIDDLE else NIGHT[0])
        svg += rect(x - 2, y - 54, 4, 50, BRICK[1])
        svg += picture.form(
            f'M{x - w * .66} {y - h * .52}L{x} {y - h * 1.12}L{x + w * .66} {y - h * .52}'
            f'C{x + w * .5} {y - h * .5} {x + w * .3} {y - h * .66} {x} {y - h * .88}'
            f'C{x - w * .3} {y - h * .66} {x - w * .5} {y - h * .5} {x - w * .66} {y - h * .52}Z',
            tuple(mix(c, NIGHT[0], 0.3) for c in SLATE),
            (-0.2, 0.9),
            0,
            0,
        )
        svg += filled(
            f'M{x - w * .66} {y - h * .52}L{x} {y - h * 1.12}L{x + w * .66} {y - h * .52}L{x + w * .6} {y - h * .46}'
            f'L{x} {y - h * .98}L{x - w * .6} {y - h * .46}Z',
            mix(SLATE[2], DUSK[2], 0.15),
        )

    # gutter and cornice
    svg += filled(rounded(e0 - 8, ey - 4, e1 - e0 + 16, 22, 10), IRON[1])
    svg += filled(rounded(e0 - 4, ey - 3, e1 - e0 + 8, 6, 3), mix(IRON[2], DUSK[2], 0.3))
    svg += filled(rounded(X0 - WALL_WIDTH - 8, ey + 16, X1 - X0 + WALL_WIDTH * 2 + 16, 14, 4), mix(BRICK[1], PAPER[0], 0.1))
    layers['roof'] = svg

    # the lamp
    cx = MIDDLE
    br_ = BRASS if lit else tuple(mix(c, NIGHT[2], 0.58) for c in BRASS)
    st = (mix(BRICK[0], DUSK[0], 0.3), mix(BRICK[2], DUSK[1], 0.35), mix(DUSK[2], PAPER[0], 0.2))
    if lit:
        st = tuple(mix(c, GLIM[0], 0.35) for c in st)
    svg = ''
    if lit:
        svg += group(
            filled(
                f'M{cx} 150L-40 20V330Z',
                picture.linear(cx, 0, -40, 0, (0, GLIM[2], 0.5), (0.35, GLIM[1], 0.22), (1, GLIM[1], 0)),
            )
            + filled(
                f'M{cx} 150L2248 20V330Z',
                picture.linear(cx, 0, 2248, 0, (0, GLIM[2], 0.5), (0.35, GLIM[1], 0.22), (1, GLIM[1], 0)),
            ),
            id='beams',
            motion='spin',
            pivot=(cx, 150),
        )
        svg += disc(
            cx,
            150,
            520,
            picture.radial(cx, 150, 520, (0, GLIM[2], 0.95), (0.16, GLIM[1], 0.8), (0.42, EMBER[1], 0.38), (1, ROSE[0], 0)),
        )
    svg += picture.form(
        symmetric(f'M{cx} 226H{cx + 96}L{cx + 112} 300H{cx}', cx),
        st,
        (-0.8 if not lit else 0, -0.4 if not lit else -0.9),
        22 if not lit else 12,
        3,
    )
    svg += picture.form(rounded(cx - 118, 214, 236, 20, 8), br_, (-0.5, -0.8), 7, 3)

    # railing
    for i in range(-3, 4):
        svg += rect(cx + i * 33 - 3, 186, 6, 30, br_[0], 3)
    svg += filled(rounded(cx - 106, 180, 212, 9, 4.5), br_[1])
    gl = symmetric(f'M{cx} 92H{cx + 52}L{cx + 62} 214H{cx}', cx)
    if lit:
        svg += filled(gl, picture.radial(cx, 160, 86, (0, PAPER[2]), (0.45, GLIM[2]), (1, GLIM[1])))
        svg += filled(drop(cx, 158, 74), PAPER[2])
    else:
        svg += filled(gl, mix(NIGHT[1], DUSK[0], 0.4))
        svg += picture.clip(gl, filled(f'M{cx - 60} 190L{cx + 8} 92H{cx + 34}L{cx - 46} 214H{cx - 62}Z', DUSK[1], opacity=0.5))
        svg += filled(drop(cx, 176, 40), mix(DUSK[0], DUSK[1], 0.4)) + rect(cx - 14, 194, 28, 20, br_[0], 4)
    for x in (-58, -20, 20, 58):
        svg += stroked(f'M{cx + x * .86} 92L{cx + x} 214', br_[0], 7)
        svg += stroked(f'M{cx + x * .86 - 1.5} 92L{cx + x - 1.5} 214', br_[1], 3.5)
    cap = symmetric(f'M{cx} 22C{cx + 8} 40 {cx + 22} 50 {cx + 44} 58C{cx + 66} 66 {cx + 76} 80 {cx + 80} 98H{cx}', cx)
    tl = TIDE if lit else tuple(mix(c, NIGHT[2], 0.5) for c in TIDE)
    svg += picture.form(cap, tl, (-0.8, -0.2) if not lit else (0, 0.95), 18 if not lit else 12, 3.5)
    svg += picture.form(rounded(cx - 84, 90, 168, 13, 6), br_, (-0.4, 0.8), 5, 2.5)
    svg += picture.form(circle(cx, 18, 11), br_, (-0.6, 0.4), 6, 2.5)
    layers['lamp'] = group(svg, data_pivot=f'{cx} 150')
    if lit:
        layers['lamplight'] = rect(
            0,
            0,
            SCREEN_WIDTH,
            SCREEN_HEIGHT,
            picture.radial(cx, 150, 1250, (0, EMBER[1], 0.26), (0.5, ROSE[1], 0.1), (1, ROSE[0], 0)),
        )
    order = ['sky', 'sea', 'far', 'boats', 'near', 'inside', 'wall', 'roof', 'lamp'] + (['lamplight'] if lit else [])
    body = ''.join(f'<g id="{k}">\n{layers[k]}</g>\n' for k in order)
    picture.save('bundles/building/facade' + ('_lit' if lit else ''), body)


if __name__ == '__main__':
    build(False)
    build(True)
    save_pieces()
