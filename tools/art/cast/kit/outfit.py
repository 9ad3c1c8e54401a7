"""A second outfit takes a finished person, keeps parts and pivots, and changes clothes, sleeves, hat and prop."""

import re
from collections import ChainMap

from cast.kit.elements import mix
from cast.kit.figure import BACK_TO_FRONT, write_figure
from cast.kit.knots import path_data, through
from palette import INK


def ramp(old, new):
    """Maps old colours to new ones, with all that is mixed between neighbours, and all of that in shadow."""
    pairs = list(zip(old, new))
    colours = {}
    for (old_from, new_from), (old_to, new_to) in zip(pairs, pairs[1:] or pairs):
        for percent in range(0, 101, 5):
            colours.setdefault(mix(old_from, old_to, percent / 100), mix(new_from, new_to, percent / 100))
    for before, after in list(colours.items()):
        for shadow in (0.15, 0.25, 0.28, 0.3, 0.35, 0.4):
            colours.setdefault(mix(before, INK, shadow), mix(after, INK, shadow))
    return colours


def dye(figure, parts, *ramps):
    """Recolours the named parts. Of two ramps that know a colour, the first wins."""
    colours = ChainMap(*ramps)
    for part in parts.split():
        _, items, _ = figure.parts[part]
        wear(figure, part, [re.sub(r'#[0-9A-F]{6}', lambda found: colours.get(found[0], found[0]), item) for item in items])


def wear(figure, part, items):
    """Replaces what a part shows; it keeps its pivot and its parent."""
    pivot, _, parent = figure.parts[part]
    figure.parts[part] = (pivot, items, parent)


def add(figure, part, *items, behind=False):
    """Adds to what a part shows."""
    shown = figure.parts[part][1]
    wear(figure, part, [*items, *shown] if behind else [*shown, *items])


def attach(figure, part, subpart, *items):
    """Adds to a group that turns inside a part, such as a forearm."""
    shown = figure.parts[part][1]
    index = next(index for index, item in enumerate(shown) if item.startswith(f'<g id="{subpart}"'))
    shown[index] = shown[index].removesuffix('</g>') + ''.join(items) + '</g>'


def cloth(figure, knots, tones, *pattern, shade=0.3):
    """A form with its shade down the left, so much of its width, and a light down the right. The pattern lies over both."""
    numbers = [float(number) for number in re.findall(r'-?[\d.]+', path_data(knots))]
    left, right = min(numbers[::2]), max(numbers[::2])
    top, bottom = min(numbers[1::2]) - 4, max(numbers[1::2]) + 4

    def beyond(share, bow, outside):
        x = left + (right - left) * share
        edge = (x + bow, top, '*'), (x, (top + bottom) / 2), (x + bow, bottom, '*')
        return through(*edge, (outside, bottom, '*'), (outside, top, '*'))

    bow = (right - left) * 0.05
    return figure.form(
        knots, tones[1], (beyond(shade, bow, left - 9), tones[0]), (beyond(0.88, -bow, right + 9), tones[2]), *pattern
    )


def hat(figure, items, front=True):
    """Replaces the hat. One in front lies over the face."""
    _, head, _ = figure.parts['head']
    index = next(index for index, item in enumerate(head) if 'id="hat"' in item)
    pivot = re.search(r'id="hat" data-pivot="([\d.-]+) ([\d.-]+)"', head.pop(index)).groups()
    head.insert(len(head) if front else index, figure.subpart('hat', tuple(map(float, pivot)), *items))


def save_outfit(figure, name, title, order=BACK_TO_FRONT):
    """Writes the figure under its new name, without the clips and glows of what it took off."""
    write_figure(name, outfit_svg(figure, name, title, order))


def outfit_svg(figure, name, title, order=BACK_TO_FRONT):
    figure.title = title
    used = set(re.findall(r'url\(#([^)]+)\)', figure.svg(order)))
    figure.defs = [definition for definition in figure.defs if re.search(r'id="([^"]+)"', definition)[1] in used]
    return re.sub(rf'\b{figure.name}-([cg]\d+)', rf'{name}-\1', figure.svg(order))
