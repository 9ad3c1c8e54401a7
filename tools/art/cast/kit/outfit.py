"""A second outfit takes a finished person, keeps parts and pivots, and changes clothes, sleeves, hat and prop."""

import re
from pathlib import Path

from cast.kit.elements import mix
from palette import INK


def ramp(old, new):
    """Colours old -> new with everything mixed between neighbours, also in shadow (mixed with ink)."""
    d = {}
    for i in range(max(1, len(old) - 1)):
        a, b = old[i], old[min(i + 1, len(old) - 1)]
        c, e = new[i], new[min(i + 1, len(new) - 1)]
        for t in range(0, 101, 5):
            d.setdefault(mix(a, b, t / 100), mix(c, e, t / 100))
    for k, v in list(d.items()):
        for q in (0.15, 0.25, 0.28, 0.3, 0.35, 0.4):
            d.setdefault(mix(k, INK, q), mix(v, INK, q))
    return d


def dye(figure, parts, *ramps):
    """Recolours the named parts. Of two ramps that know a colour, the first wins."""
    m = {}
    for r in ramps:
        for k, v in r.items():
            m.setdefault(k, v)
    for p in parts.split():
        pivot, items, parent = figure.parts[p]
        figure.parts[p] = (pivot, [re.sub(r'#[0-9A-F]{6}', lambda q: m.get(q[0], q[0]), i) for i in items], parent)


def wear(figure, part, items):
    """Replaces what a part shows; it keeps its pivot and its parent."""
    figure.parts[part] = (figure.parts[part][0], items, figure.parts[part][2])


def hat(figure, items, front=True):
    """Puts items into the hat slot; front: over the face."""
    pivot, pieces, parent = figure.parts['head']
    i = next(k for k, t in enumerate(pieces) if 'id="hat"' in t)
    p = re.search(r'id="hat" data-pivot="([\d.-]+) ([\d.-]+)"', pieces[i])
    h = figure.subpart('hat', (float(p[1]), float(p[2])), *items)
    pieces = pieces[:i] + ([] if front else [h]) + pieces[i + 1 :] + ([h] if front else [])
    figure.parts['head'] = (pivot, pieces, parent)


def save_outfit(figure, name, title):
    """Writes the figure under its new name, without the clips and glows of what it took off."""
    old = figure.name
    figure.title = title
    s = figure.svg()
    s = re.sub(r'\b%s-([cg]\d+)' % old, name + r'-\1', s)
    used = set(re.findall(r'url\(#([^)]+)\)', s))
    a, b = s.split('</defs>', 1)
    a = '\n'.join(
        l for l in a.split('\n') if not (m := re.match(r'<(?:clipPath|radialGradient) id="([^"]+)"', l)) or m[1] in used
    )
    Path(f'{name}.svg').write_text(a + '</defs>' + b)
