"""Second outfits: takes a finished person, keeps parts and pivots, changes clothes, sleeves, hat and prop."""
import re
from common import *

def ramp(old, new):
    """colours old -> new with everything mixed between neighbours, also in shadow (mixed with ink)"""
    d = {}
    for i in range(max(1, len(old) - 1)):
        a, b = old[i], old[min(i + 1, len(old) - 1)]; c, e = new[i], new[min(i + 1, len(new) - 1)]
        for t in range(0, 101, 5): d.setdefault(mix(a, b, t / 100), mix(c, e, t / 100))
    for k, v in list(d.items()):
        for q in (.15, .25, .28, .3, .35, .4): d.setdefault(mix(k, INK, q), mix(v, INK, q))
    return d

def dye(D, parts, *ramps):
    m = {}
    for r in ramps:
        for k, v in r.items(): m.setdefault(k, v)
    for p in parts.split():
        piv, items, par = D.parts[p]
        D.parts[p] = (piv, [re.sub(r'#[0-9A-F]{6}', lambda q: m.get(q[0], q[0]), i) for i in items], par)

def wear(D, part, items):
    D.parts[part] = (D.parts[part][0], items, D.parts[part][2])

def hat(D, items, front=True):
    """puts items into the hat slot; front: over the face"""
    piv, its, par = D.parts['head']
    i = next(k for k, t in enumerate(its) if 'id="hat"' in t)
    p = re.search(r'id="hat" data-pivot="([\d.-]+) ([\d.-]+)"', its[i])
    h = D.sub('hat', (float(p[1]), float(p[2])), items)
    its = its[:i] + ([] if front else [h]) + its[i+1:] + ([h] if front else [])
    D.parts['head'] = (piv, its, par)

def save(D, name, title):
    old = D.name
    D.title = title
    s = D.svg()
    s = re.sub(r'\b%s-([cg]\d+)' % old, name + r'-\1', s)
    used = set(re.findall(r'url\(#([^)]+)\)', s))
    a, b = s.split('</defs>', 1)
    a = '\n'.join(l for l in a.split('\n') if not (m := re.match(r'<(?:clipPath|radialGradient) id="([^"]+)"', l)) or m[1] in used)
    open('%s.svg' % name, 'w').write(a + '</defs>' + b)
