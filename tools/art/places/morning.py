"""The roofs of the gloaming hour once the sun is up: the same town in daylight, without the bank of cloud."""

import colorsys
import math
import re

from palette import DUSK, EMBER, GLIM, NIGHT, PAPER, ROSE, TIDE, mix
from places.gloaming import SCREEN_HEIGHT, SCREEN_WIDTH, VX, VY, draw
from places.kit.elements import disc, filled, rect
from places.kit.outlines import rounded
from places.kit.paths import flip, parse
from places.kit.picture import Picture


SUN = (VX, VY - 30)


def by_day(svg):
    """Lifts every colour out of the dark, and warms the light ones most."""

    def lift(match):
        hue, lightness, saturation = colorsys.rgb_to_hls(*(byte / 255 for byte in bytes.fromhex(match[1])))
        channels = colorsys.hls_to_rgb(hue, lightness**0.62, min(1, saturation * 1.15))
        lifted = '#' + bytes(round(channel * 255) for channel in channels).hex()
        return f'"{mix(lifted, mix(EMBER[2], GLIM[2], 0.45), min(0.45, 0.08 + lightness * 0.6))}"'

    return re.sub(r'"#([0-9A-Fa-f]{6})"', lift, svg)


def sky(picture):
    blue = mix(TIDE[2], '#8FC6F0', 0.75)
    stops = (0, blue), (0.45, mix(blue, PAPER[2], 0.55)), (0.8, GLIM[2]), (1, mix(GLIM[2], EMBER[2], 0.5))
    svg = rect(0, 0, SCREEN_WIDTH, VY + 130, picture.linear(0, 0, 0, VY + 60, *stops))

    x, y = SUN
    rays = picture.radial(x, y, 1100, (0, PAPER[2], 0.7), (1, PAPER[2], 0))
    for ray in range(11):
        edges = (math.radians(184 + ray * 16.4 + side) for side in (0, 8))
        svg += filled(
            f'M{x} {y}' + ''.join(f'L{x + 1400 * math.cos(a):.0f} {y + 1400 * math.sin(a):.0f}' for a in edges) + 'Z', rays
        )

    for left, top, width in ((150, 210, 380), (330, 176, 260), (1640, 190, 420), (1560, 228, 280)):
        svg += filled(rounded(left, top, width, 30, 15), PAPER[2], opacity=0.85)

    svg += disc(x, y, 420, picture.radial(x, y, 420, (0.3, GLIM[1], 0.75), (1, GLIM[1], 0)))
    svg += disc(x, y, 168, GLIM[1]) + disc(x, y, 152, picture.radial(x, y - 30, 190, (0, PAPER[2]), (1, GLIM[2])))

    horizon = VY + 50
    svg += rect(
        0, horizon, SCREEN_WIDTH, 90, picture.linear(0, horizon, 0, horizon + 70, (0, mix(TIDE[2], GLIM[2], 0.5)), (1, TIDE[2]))
    )
    for row, width in enumerate((330, 240, 290, 150)):
        svg += filled(rounded(x - width / 2 + (-1) ** row * 18, horizon + 6 + row * 14, width, 7, 3.5), PAPER[2], opacity=0.85)
    return svg


def headlands():
    """Where the hill comes down to the water, on both sides of the sun."""
    shore = mix(mix(ROSE[1], DUSK[2], 0.5), PAPER[0], 0.35)
    slope = parse('M-20 530V486C300 478 560 440 780 438S930 488 985 530Z')
    grass = parse('M-20 530V512C260 506 700 470 905 530Z')
    return ''.join(filled(d, mix(shore, GLIM[2], 0.12)) for d in (slope, flip(slope, VX))) + ''.join(
        filled(d, mix(shore, ROSE[0], 0.18)) for d in (grass, flip(grass, VX))
    )


def parapet():
    """The ledge on which the people of the scene stand: "story_sets/parapet" at the scale of this picture."""
    top = 805
    svg = rect(0, top, SCREEN_WIDTH, SCREEN_HEIGHT - top, NIGHT[2]) + rect(0, top, SCREEN_WIDTH, 43, DUSK[1])
    return svg + rect(0, top, SCREEN_WIDTH, 6, DUSK[2]) + rect(0, top + 36, SCREEN_WIDTH, 7, DUSK[0])


def build():
    night, layers = draw()
    picture = Picture(SCREEN_WIDTH, SCREEN_HEIGHT, 'day_')
    picture.definitions = {(tag, by_day(rest)): id for (tag, rest), id in night.definitions.items()}
    # By night nobody sees that two houses stand a hair's breadth apart.
    wall = mix(mix(ROSE[1], DUSK[2], 0.6), PAPER[0], 0.2)
    gaps = rect(1385, 334, 12, 130, wall) + rect(1599, 352, 12, 110, wall)
    town = gaps + by_day(layers['hills']) + headlands() + by_day(layers['streets'] + ''.join(layers['rows']))
    glow = rect(0, 0, SCREEN_WIDTH, SCREEN_HEIGHT, picture.radial(*SUN, 1000, (0, GLIM[2], 0.3), (1, ROSE[2], 0)))
    picture.save('bundles/story_sets/morning', sky(picture) + town + by_day(parapet()) + glow)


if __name__ == '__main__':
    build()
