"""Where a new member is welcomed: round steps before the lens of a great lamp."""

import math

from palette import DUSK, EMBER, GLIM, NIGHT, PAPER, ROSE, mix
from places.kit.elements import disc, rect
from places.kit.picture import Picture


WIDTH, HEIGHT = 3200, 1500
MIDDLE, TOP = WIDTH / 2, 150  # of the uppermost step
STEPS = 9


def lens():
    """Rings of glass around the light, each in twelve panes."""
    picture = Picture(1340, 1340, 'lens_')
    svg = ''
    for inner, outer, opacity in ((322, 342, 0.3), (356, 390, 0.24), (406, 456, 0.17), (474, 546, 0.11), (568, 668, 0.06)):
        panes = ''
        for pane in range(12):
            start, end = (math.radians(30 * pane + edge) for edge in (1.4, 28.6))
            corners = [
                f'{670 + r * math.cos(angle):.1f} {670 + r * math.sin(angle):.1f}'
                for r, angle in ((inner, start), (inner, end), (outer, end), (outer, start))
            ]
            panes += f'M{corners[0]}A{inner} {inner} 0 0 1 {corners[1]}L{corners[2]}A{outer} {outer} 0 0 0 {corners[3]}Z'
        svg += f'<path d="{panes}" fill="{PAPER[2]}" opacity="{opacity}"/>'
    picture.save('bundles/rewardunlockpanel/lens', svg)


def steps():
    """They come down towards us, out of the light into the night, as far as a tall window reaches."""
    picture = Picture(WIDTH, HEIGHT, 'steps_')
    svg, y, rx, ry = '', TOP, 1290, 140
    for index in range(STEPS):
        far = min(1, index / 6)
        rise = 30 + index * 9

        lit = mix(mix(GLIM[0], EMBER[2], 0.35), mix(ROSE[0], DUSK[0], 0.5), min(1, far * 1.6))
        warm = mix(mix(EMBER[0], ROSE[0], 0.5), mix(DUSK[0], NIGHT[2], 0.5), min(1, far * 1.4))
        dark = mix(mix(ROSE[0], DUSK[0], 0.6), NIGHT[1], far)
        tread = picture.radial(MIDDLE, TOP, 1150 + 90 * index, (0, lit), (0.42, lit), (0.7, warm), (1, dark), ry=ry * 1.2)
        edge = picture.radial(MIDDLE, y + ry, 1100, (0, mix(GLIM[2], EMBER[1], far), 1 - far * 0.7), (1, EMBER[1], 0.05))

        shadow = mix(mix(DUSK[0], NIGHT[1], 0.45), NIGHT[0], far * 0.7)
        ember = mix(mix(EMBER[0], ROSE[0], 0.6), shadow, 0.35 + far * 0.65)
        riser = picture.linear(MIDDLE - 1300, 0, MIDDLE + 1300, 0, (0, shadow), (0.5, ember), (1, shadow))

        step = disc(MIDDLE, y + rise, rx, riser, ry) + rect(MIDDLE - rx, y, 2 * rx, rise, riser)
        step += disc(MIDDLE, y, rx, dark, ry) + disc(MIDDLE, y, rx, edge, ry) + disc(MIDDLE, y - 5, rx - 3, tread, ry - 1)
        svg = step + svg
        y, rx, ry = y + rise, rx + 250 + index * 70, ry + 66 + index * 22
    picture.save('bundles/rewardunlockpanel/steps', svg)


if __name__ == '__main__':
    lens()
    steps()
