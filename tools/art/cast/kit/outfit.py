"""A second outfit takes a finished person, keeps parts and pivots, and changes clothes, sleeves, hat and prop."""

import re
from collections import ChainMap

from cast.kit.elements import mix
from cast.kit.figure import write_figure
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


def hat(figure, items, front=True):
    """Replaces the hat. One in front lies over the face."""
    _, head, _ = figure.parts['head']
    index = next(index for index, item in enumerate(head) if 'id="hat"' in item)
    pivot = re.search(r'id="hat" data-pivot="([\d.-]+) ([\d.-]+)"', head.pop(index)).groups()
    head.insert(len(head) if front else index, figure.subpart('hat', tuple(map(float, pivot)), *items))


def save_outfit(figure, name, title):
    """Writes the figure under its new name, without the clips and glows of what it took off."""
    figure.title = title
    used = set(re.findall(r'url\(#([^)]+)\)', figure.svg()))
    figure.defs = [definition for definition in figure.defs if re.search(r'id="([^"]+)"', definition)[1] in used]
    write_figure(name, re.sub(rf'\b{figure.name}-([cg]\d+)', rf'{name}-\1', figure.svg()))
