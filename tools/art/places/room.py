"""What all rooms share: the shell, the lamp's tint, windows with the night town, and furniture."""
import random
from lib import *
import town

W, H, FLOOR = 1240, 460, 400


def bbox(d):
    xs = [p[0] for c, q in norm(d) for p in q]
    ys = [p[1] for c, q in norm(d) for p in q]
    return min(xs), min(ys), max(xs), max(ys)


class Room(Doc):
    def __init__(s, name, lamp=(620, 250), reach=560, amb=(.40, .41, .66), warm=(1.06, .86, .66)):
        super().__init__(W, H, name[:3] + '_')
        s.name, s.lamp, s.reach, s.amb, s.warm = name, lamp, reach, amb, warm
        s.lightcol = GLIM[1]
        s.layers = {k: '' for k in ('back', 'decor', 'machine', 'light', 'front')}

    def add(s, layer, *parts):
        s.layers[layer] += ''.join(parts)

    def f(s, x, y):
        """how much of the lamp reaches this place, 0..1"""
        d = math.hypot(x - s.lamp[0], (y - s.lamp[1]) * 1.15) / s.reach
        return max(0, 1 - d) ** 1.15

    def tint(s, c, x, y, gain=1):
        f = min(1, s.f(x, y) * gain)
        return mul(c, [a + (w - a) * f for a, w in zip(s.amb, s.warm)])

    def tri(s, t, x, y, gain=1):
        f = min(1, s.f(x, y) * gain)
        a, b, c = (s.tint(q, x, y, gain) for q in t)
        return a, b, mix(b, mix(c, s.lightcol, .25), min(1, .25 + f * 1.3))

    def to(s, x, y):
        dx, dy = s.lamp[0] - x, (s.lamp[1] - y) * .6
        q = math.hypot(dx, dy) or 1
        return dx / q, dy / q

    def obj(s, d, t, sh=8, hi=3, at=None, gain=1, eo=False, over=''):
        """a shape that takes its colours from the place where it stands"""
        if at is None:
            a = bbox(d)
            at = ((a[0] + a[2]) / 2, (a[1] + a[3]) / 2)
        return s.form(d, s.tri(t, *at, gain), s.to(*at), sh, hi, eo=eo, over=over)

    def col(s, c, x, y, gain=1):
        return s.tint(c, x, y, gain)

    def recede(s, k=.84):
        """from here on things lie further back: cooler and quieter, so that the guild members stand out"""
        s.amb = tuple(a * k for a in s.amb)
        s.warm = tuple(a * (k + .06) for a in s.warm)

    def out(s, folder='.', file=None):
        body = ''.join(f'<g id="{k}">\n{v}</g>\n' for k, v in s.layers.items())
        s.save(f'{folder}/{file or s.name}.svg', body)


# ------------------------------------------------------------------ shell
def shell(r, wall, floor=WOOD, warmth=.8, glow=(600, 400), beam=WOOD, planks=True):
    """wall colour triple (dark, base, light): cool at the edges, taken up by the lamp in the middle"""
    lx, ly = r.lamp
    o = R(0, 0, W, H, r.lin(0, 0, 0, 400, (0, wall[0]), (1, wall[1])))
    r.add('back', o)
    # the light that lies on the wall: amber to ember to rose to nothing, so that it never goes grey
    k = warmth
    g = r.rad(lx, ly, glow[0], (0, GLIM[1], .95 * k), (.2, mix(GLIM[0], EMBER[1], .35), .86 * k),
              (.42, mix(EMBER[0], EMBER[1], .25), .6 * k), (.68, mix(ROSE[0], EMBER[0], .3), .3 * k), (1, ROSE[0], 0), ry=glow[1])
    r.wallglow = G(R(0, 0, W, 402, g), id='back-glow')


def floor_and_beam(r, floor=WOOD, beam=WOOD, rug=None):
    lx = r.lamp[0]
    fl = [mul(c, (.42, .42, .62)) for c in floor]
    o = R(0, 396, W, 64, fl[0])
    o += R(0, 400, W, 42, mix(fl[0], fl[1], .7))
    # boards run towards the viewer from a common point above the middle
    ins = ''
    for i in range(-9, 10):
        x0, x1 = 620 + i * 74, 620 + i * 86
        ins += P(f'M{x0 - 1.2} 400L{x0 + 1.2} 400L{x1 + 2} 442L{x1 - 2} 442Z', fl[0], op=.8)
    o += ins
    g = r.rad(lx, 412, 430, (0, GLIM[1], .85), (.3, GLIM[0], .6), (.62, EMBER[0], .3), (1, ROSE[0], 0), ry=70)
    o += G(R(0, 400, W, 42, g), id='floor-glow')
    # the cut edge of the floor
    o += R(0, 442, W, 18, NIGHT[0])
    o += R(0, 442, W, 3, r.lin(0, 0, W, 0, (0, mix(NIGHT[2], WOOD[0], .3)), (.3, mix(WOOD[1], NIGHT[2], .3)), (.5, GLIM[0]), (.7, mix(WOOD[1], NIGHT[2], .3)), (1, mix(NIGHT[2], WOOD[0], .3))))
    r.add('back', G(o, id='floor'))


def skirting(r, col, y=372, h=28):
    a, b, c = col
    o = R(0, y, W, h, r.lin(0, 0, W, 0, (0, mul(a, (.5, .5, .7))), (.5, mul(b, (1, .8, .62))), (1, mul(a, (.5, .5, .7)))))
    o += R(0, y, W, 4, r.lin(0, 0, W, 0, (0, mul(b, (.5, .5, .75))), (.32, mul(b, (.7, .6, .6))), (.5, mul(c, (1.1, .85, .6))), (.68, mul(b, (.7, .6, .6))), (1, mul(b, (.5, .5, .75)))))
    return o


def beam(r, col=WOOD, h=24):
    """the ceiling beam; its underside catches the lamp"""
    o = R(0, 0, W, h, mix(mul(col[0], (.42, .42, .7)), NIGHT[0], .45))
    o += R(0, h - 5, W, 5, r.lin(0, 0, W, 0, (0, mul(col[0], (.5, .5, .8))), (.3, mul(col[1], (.6, .5, .55))), (.5, mul(col[2], (1, .78, .55))), (.7, mul(col[1], (.6, .5, .55))), (1, mul(col[0], (.5, .5, .8)))))
    return o


def vignette(r, op=.62):
    o = R(0, 0, 330, 442, r.lin(0, 0, 330, 0, (0, NIGHT[0], op), (1, NIGHT[0], 0)))
    o += R(W - 330, 0, 330, 442, r.lin(W, 0, W - 330, 0, (0, NIGHT[0], op), (1, NIGHT[0], 0)))
    o += R(0, 0, W, 120, r.lin(0, 0, 0, 120, (0, NIGHT[0], op * .8), (1, NIGHT[0], 0)))
    return o


# ------------------------------------------------------------------ night outside
def moon(r, x, y, q, side=1, halo=3.2):
    """a fat crescent with a cool breath around it"""
    o = O(x, y, q * halo, r.rad(x, y, q * halo, (0, DUSK[2], .5), (.3, DUSK[1], .28), (1, DUSK[1], 0)))
    o += O(x, y, q, DUSK[1], op=.14)
    d = norm(f'M{x - q * .3} {y - q * .954}C{x + q * .5} {y - q * 1.2} {x + q} {y - q * .6} {x + q} {y}C{x + q} {y + q * .6} {x + q * .5} {y + q * 1.2} {x - q * .3} {y + q * .954}'
             f'C{x + q * .25} {y + q * .72} {x + q * .5} {y + q * .38} {x + q * .5} {y}C{x + q * .5} {y - q * .38} {x + q * .25} {y - q * .72} {x - q * .3} {y - q * .954}Z')
    d = rot(d, -24, x, y)
    o += P(d if side > 0 else flip(d, x), mix(PAPER[1], DUSK[2], .08))
    return o


def sky(r, box, top=NIGHT[0], low=None):
    x, y, w, h = box
    return R(x - 20, y - 20, w + 40, h + 40, r.lin(0, y, 0, y + h, (0, mix(top, NIGHT[1], .5)), (.5, mix(NIGHT[2], DUSK[0], .45)), (1, low or mix(DUSK[1], DUSK[2], .15))))


def stars(pts, c=mix(DUSK[2], PAPER[1], .55)):
    o = ''
    for x, y, q in pts:
        o += P(star(x, y, q, .3), c) if q > 3 else O(x, y, q, c)
    return o


def night(r, box, houses=(), mo=(.7, .2, .09), st=((.15, .14, 2), (.3, .3, 1.5), (.45, .1, 4.5), (.12, .42, 1.5), (.9, .42, 2)), hill=True, side=1):
    """night town inside a box (x, y, w, h) - to be clipped by the window.
    houses: (x, w, h, roof, kind, depth, lit) in parts of the box, back to front"""
    x, y, w, h = box
    o = sky(r, box)
    o += stars([(x + a * w, y + b * h, q) for a, b, q in st])
    if mo:
        o += moon(r, x + w * mo[0], y + h * mo[1], w * mo[2], side)
    for hx_, ww, hh, rf, kind, dep, lit, cols in houses:
        o += town.house(x + hx_ * w, y + h + 4, ww * w, hh * h, rf * h, dep, kind, 1 if mo and mo[0] > .5 else -1, lit, cols, 3, kind != 'tower')
    return o


STREET = ((-.05, .26, .42, .14, 'gable', .75, (), 2), (.18, .2, .5, .2, 'tower', .8, (), 1), (.36, .3, .46, .16, 'side', .72, (), 2), (.66, .26, .56, .18, 'gable', .7, (0,), 2), (.9, .3, .6, .2, 'side', .75, (), 2),
          (-.12, .36, .2, .17, 'side', .25, (1,), 2), (.22, .34, .24, .2, 'gable', .18, (0,), 2), (.56, .34, .3, .16, 'side', .22, (1,), 2), (.86, .3, .36, .2, 'gable', .15, (), 2))


def window(r, shape, box, scene, frame=WOOD, bars=(1, 1), fw=13, sill=True, arch=0, glass=True):
    """shape: opening path; box: x, y, w, h"""
    x, y, w, h = box
    cx, cy = x + w / 2, y + h / 2
    t = r.tri(frame, cx, cy, 1.15)
    lx, ly = r.to(cx, cy)
    o = S(shape, t[0], fw * 2 + 6)
    o += S(shift(shape, lx * 2, ly * 2 + 0), t[1], fw * 2)
    ins = scene
    # reveal: the thickness of the wall on the side away from the lamp
    ins += P(BIG + shift(shape, -lx * 9, 7), mix(t[0], NIGHT[0], .35), eo=True)
    nx, ny = bars
    for i in range(nx):
        bx = x + w * (i + 1) / (nx + 1)
        ins += R(bx - 4.5, y, 9, h, t[0]) + R(bx - 4.5 + (3 if lx > 0 else 0), y, 6, h, t[1])
    for i in range(ny):
        by = y + h * (i + 1) / (ny + 1)
        ins += R(x, by - 4.5, w, 9, t[0]) + R(x, by - 4.5, w, 6, t[1])
    if glass:
        ins += P(f'M{x + w * .1} {y + h}L{x + w * .52} {y}L{x + w * .66} {y}L{x + w * .24} {y + h}Z', DUSK[2], op=.10)
    o += r.clip(shape, ins)
    if sill:
        sd = rr(x - fw - 14, y + h + fw - 5, w + fw * 2 + 28, 17, 6)
        o += r.obj(sd, frame, sh=6, hi=3, gain=1.2)
    return o
