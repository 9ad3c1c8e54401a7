"""The good and the grand parcel as they are opened: the plain one, which is drawn by hand, in other paper."""

import re

from content import CONTENT, write_picture
from icons.kit import circle, group, line, path, polygon_path, rect
from palette import DUSK, GLIM, INK, PAPER, ROSE, TIDE, WOOD, mix

KRAFT = (mix(WOOD[2], WOOD[1], 0.35), mix(WOOD[2], PAPER[0], 0.45), mix(PAPER[0], PAPER[1], 0.35))


def tones(paper, lining):
    """Every colour that the plain parcel takes from its paper and its lining."""
    folds = (mix(paper[1], paper[2], 0.5), mix(paper[1], paper[2], 0.75), mix(paper[0], INK, 0.35))
    return (*paper, *folds, lining[0], lining[1], mix(lining[1], lining[2], 0.6))


def rewrap(name, paper, lining):
    colours = dict(zip(tones(KRAFT, TIDE), tones(paper, lining)))
    plain = (CONTENT / f'bundles/parcel/{name}.svg').read_text()
    return re.sub('#[0-9A-F]{6}', lambda found: colours.get(found[0], found[0]), plain)


def small_box():
    """The one that rides on the grand parcel. It stands on the origin."""
    bow = line('M0 0C-22 -44 -76 -48 -78 -20C-79 4 -38 10 0 0', GLIM[1], 14) + line(
        'M0 0C22 -44 76 -48 78 -20C79 4 38 10 0 0', GLIM[0], 14
    )
    return (
        path(polygon_path([(-150, -122), (150, -122), (170, -96), (-170, -96)], 5), DUSK[2])
        + rect(-170, -100, 340, 100, 10, DUSK[1])
        + path('M-170 -98L-116 -62L-170 -8Z', mix(DUSK[1], DUSK[2], 0.5))
        + path('M170 -98L116 -62L170 -8Z', DUSK[0])
        + rect(-168, -14, 336, 14, 7, DUSK[0])
        + rect(-170, -56, 340, 16, 0, GLIM[1])
        + rect(-11, -122, 22, 122, 0, GLIM[1])
        + rect(4, -122, 7, 122, 0, GLIM[0])
        + group(bow + circle(0, 0, 14, GLIM[1]), 'translate(0 -116)')
    )


def with_extra(picture, extra):
    return picture.replace('</svg>', extra + '\n</svg>')


if __name__ == '__main__':
    for state in ('closed', 'open'):
        write_picture(f'bundles/parcel/good_{state}', rewrap(state, (TIDE[0], TIDE[1], mix(TIDE[1], TIDE[2], 0.65)), ROSE))

    closed, opened = (rewrap(state, ROSE, DUSK) for state in ('closed', 'open'))
    write_picture('bundles/parcel/grand_closed', with_extra(closed, group(small_box(), 'translate(630 206) scale(1.12)')))
    write_picture(
        'bundles/parcel/grand_open', with_extra(opened, group(small_box(), 'translate(1090 486) rotate(-9) scale(0.8)'))
    )
