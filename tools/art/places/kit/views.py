"""What lies behind a building: the sky, and the pieces of a view over the town. A view fills the screen."""

import math
import random

from palette import DUSK, EMBER, GLIM, NIGHT, PAPER, ROSE, TIDE, mix
from places.kit.elements import disc, filled, rect, stroked
from places.kit.hours import stops
from places.kit.outlines import billows, curve, ease, star
from places.kit.paths import along, placer, shift
from places.kit.town import house_row, house_tones


SCREEN = 2208, 1242


def heavens(picture, horizon, hour, star_count):
    """The sky of the night, or of an hour of the second round."""
    night_stops = (
        (0, NIGHT[0]),
        (0.45, mix(NIGHT[1], NIGHT[2], 0.6)),
        (0.78, mix(DUSK[0], NIGHT[2], 0.25)),
        (1, mix(DUSK[1], ROSE[0], 0.12)),
    )
    svg = rect(0, 0, *SCREEN, picture.linear(0, 0, 0, horizon, *(stops(hour) if hour else night_stops)))
    dice = random.Random(11)
    for i in range(star_count // (3 if hour else 1)):
        x, y = dice.uniform(0, SCREEN[0]), dice.random() ** 1.4 * horizon * (0.4 if hour else 0.85)
        pale = mix(DUSK[2], PAPER[1], 0.5)
        svg += (
            filled(star(x, y, dice.randint(7, 12), 0.28), pale)
            if i % 10 == 0
            else disc(x, y, dice.choice((1.6, 2, 2.4, 3)), pale, opacity=dice.choice((0.5, 0.7, 0.95)))
        )
    for x, share, w in ((20, 0.5, 300), (150, 0.55, 240), (-60, 0.6, 230), (1790, 0.44, 300), (1880, 0.49, 360)):
        svg += rect(x, horizon * share, w, 22, hour.sky[4] if hour else DUSK[1], 11, 0.45 if hour else 0.3)
    return svg


def sea(picture, horizon, glitter_at=172):
    svg = rect(
        0,
        horizon,
        SCREEN[0],
        SCREEN[1] - horizon,
        picture.linear(
            0,
            horizon,
            0,
            SCREEN[1],
            (0, mix(DUSK[1], NIGHT[2], 0.35)),
            (0.3, mix(DUSK[0], NIGHT[2], 0.5)),
            (1, mix(NIGHT[1], TIDE[0], 0.3)),
        ),
    )
    dice = random.Random(5)
    for i in range(14):
        w = 118 - i * 4 + dice.uniform(-26, 26)
        svg += rect(
            glitter_at - w / 2 + dice.uniform(-14, 14),
            horizon + 9 + i * 19,
            w,
            5,
            mix(DUSK[2], PAPER[1], 0.4),
            3,
            round(0.7 - i * 0.045, 2),
        )
    return svg


def street(picture, left, right, size, depth, start=-60, kinds=('gable', 'gable', 'side', 'tower'), tall=1, lit=0.07):
    """A row of houses whose feet go from the height `left` to `right`, with the ground below it."""

    def foot(x):
        return left + (right - left) * ease(x / SCREEN[0])

    def window_glow(x, y, r):
        return picture.radial(x, y, r, (0, GLIM[1], 0.5), (1, EMBER[1], 0))

    svg = house_row(
        start,
        SCREEN[0] + 40,
        foot,
        (size, size * 1.4),
        (size * 0.8 * tall, size * 1.3 * tall),
        depth,
        int(left),
        -1,
        lit,
        size > 40,
        (0.5 * tall, 0.85 * tall),
        kinds,
        (1, 2, 2) if size > 40 else (1,),
        window_glow if size > 60 else None,
    )
    ground = curve([(x, foot(x)) for x in range(int(start) - 10, SCREEN[0] + 200, 120)], closed=False)
    outline, tones = [*ground, ('L', [SCREEN]), ('L', [(start - 10, SCREEN[1])]), ('Z', [])], house_tones(depth)
    behind = filled(shift(outline, 12, -50 - size * 0.7 * tall), tones['wall'])  # or the sky would shine between the houses
    return behind + svg + filled(outline, tones['shade'])


def bank(y, size, colour, rim, seed, slope=0):
    """Tree tops or clouds from one side to the other, with moonlight on their upper edge."""
    dice = random.Random(seed)
    points, x = [], -size
    while x < SCREEN[0] + size * 2:
        points.append(
            (x, y + slope * x / SCREEN[0] + math.sin(x / size / 1.3 + seed) * size * 0.4 + dice.uniform(-0.15, 0.15) * size)
        )
        x += size * dice.uniform(0.6, 1.4)
    outline = [*billows(points, 0.45)[:-2], ('L', [(x, SCREEN[1] + 9)]), ('L', [(-size, SCREEN[1] + 9)]), ('Z', [])]
    return filled(outline, rim) + filled(shift(outline, 4, 7), colour)


def washing(d, count):
    svg = stroked(d, DUSK[1], 3)
    for i, (x, y, heading) in enumerate(along(d, count + 2)[1:-1]):
        garment = (
            'M-22 0H22L32 18L20 24L17 16V48H-17V16L-20 24L-32 18Z',
            'M-16 0H16L20 56H5L0 20L-5 56H-20Z',
            'M-7 0H7V26H20V38H-7Z',
            'M-26 0H26V44H-26Z',
        )[i % 4]
        svg += filled(placer(x, y, 1, 1, heading * 0.6)(garment), mix((PAPER[0], ROSE[1], TIDE[2])[i % 3], DUSK[0], 0.55))
    return svg
