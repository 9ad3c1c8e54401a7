"""The street in front of a house, which shows in a tall window. 2256 by 1400, with the kerb on top."""

import math

from palette import DUSK, INK, NIGHT, mix
from places.kit.elements import filled, rect
from places.kit.outlines import rounded
from places.kit.picture import Picture


WIDTH, HEIGHT = 2256, 1400
STONE = mix(NIGHT[2], DUSK[0], 0.35)


def kerb(picture):
    top = picture.linear(0, 0, 0, 30, (0, mix(STONE, DUSK[1], 0.3)), (1, STONE))
    gaps = ''.join(rect(x, 0, 6, 54, INK, opacity=0.45) for x in range(150, WIDTH, 282))
    return rect(0, 0, WIDTH, 54, mix(STONE, NIGHT[1], 0.5)) + rect(0, 0, WIDTH, 30, top) + gaps


def cobbles():
    """Each row is nearer than the one above it, and so has larger stones."""
    svg, y, row = '', 62, 0
    while y < HEIGHT:
        height = 34 + row * 7
        width = height * 2.1
        count = math.ceil(WIDTH / width) + 1
        for k in range(count):
            uneven = math.sin(row * 12.9 + k * 78.2) * 0.5 + 0.5
            x = WIDTH / 2 + (k - count / 2 + (row % 2) * 0.5) * width
            stone = rounded(x + 5, y + uneven * 3, width - 10, height - 8, height * 0.34)
            svg += filled(stone, mix(STONE, NIGHT[1], 0.3 + uneven * 0.4))
            svg += rect(x + width * 0.2, y + uneven * 3 + 5, width * 0.5, 4, mix(STONE, DUSK[1], 0.4), 2, opacity=0.35)
        y, row = y + height, row + 1
    return svg


if __name__ == '__main__':
    picture = Picture(WIDTH, HEIGHT, 'pave_')
    fall = picture.linear(0, 0, 0, HEIGHT, (0, INK, 0.25), (0.5, INK, 0.7), (1, INK, 0.9))
    picture.save(
        'bundles/housefront/pavement',
        rect(0, 0, WIDTH, HEIGHT, mix(NIGHT[0], NIGHT[1], 0.6))
        + cobbles()
        + kerb(picture)
        + rect(0, 54, WIDTH, HEIGHT - 54, fall),
    )
