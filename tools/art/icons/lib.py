"""The palette, and shapes written as plain SVG. Standard library only."""
import math

P = {
 'night': ('#12142E', '#1E2148', '#2F3470'),
 'dusk':  ('#3D3A7C', '#5A54A4', '#8B84D7'),
 'tide':  ('#14504F', '#1F7A78', '#3FB5AC'),
 'glim':  ('#C77414', '#FFB533', '#FFE08A'),
 'ember': ('#A8402D', '#E8663D', '#FF9D6B'),
 'moss':  ('#3E6B3A', '#6FA653', '#B4D682'),
 'rose':  ('#8E3154', '#D0587E', '#F59FB4'),
 'wood':  ('#4A2E2A', '#7C4F3F', '#B57F5C'),
 'paper': ('#D9C6A0', '#F6E9CB', '#FFF8E6'),
}
INK = P['night'][0]

def _rgb(h): h = h.lstrip('#'); return [int(h[i:i+2], 16) for i in (0, 2, 4)]
def mix(a, b, t):
    A, B = _rgb(a), _rgb(b)
    return '#%02X%02X%02X' % tuple(round(x + (y - x) * t) for x, y in zip(A, B))

# ---------------------------------------------------------------- shapes
def n(v): s = f'{v:.2f}'.rstrip('0').rstrip('.'); return '0' if s == '-0' else s
def at(**k): return ''.join(f' {a.replace("_","-")}="{v if isinstance(v, str) else n(v)}"' for a, v in k.items() if v is not None)
def rect(x, y, w, h, r=0, fill=INK, **k): return f'<rect x="{n(x)}" y="{n(y)}" width="{n(w)}" height="{n(h)}"' + (f' rx="{n(r)}"' if r else '') + f' fill="{fill}"{at(**k)}/>'
def circle(x, y, r, fill=INK, **k): return f'<circle cx="{n(x)}" cy="{n(y)}" r="{n(r)}" fill="{fill}"{at(**k)}/>'
def ell(x, y, rx, ry, fill=INK, **k): return f'<ellipse cx="{n(x)}" cy="{n(y)}" rx="{n(rx)}" ry="{n(ry)}" fill="{fill}"{at(**k)}/>'
def path(d, fill=INK, **k): return f'<path d="{d}" fill="{fill}"{at(**k)}/>'
def line(d, stroke, w, **k):
    k.setdefault('stroke_linecap', 'round'); k.setdefault('stroke_linejoin', 'round')
    return f'<path d="{d}" fill="none" stroke="{stroke}" stroke-width="{n(w)}"{at(**k)}/>'
def g(inner, tr=None, **k): return f'<g{at(transform=tr, **k)}>{inner}</g>'
def d_rr(x, y, w, h, r):
    if isinstance(r, (int, float)): r = (r,)*4
    a, b, e, f = r
    return (f'M{n(x+a)} {n(y)}H{n(x+w-b)}' + (f'A{n(b)} {n(b)} 0 0 1 {n(x+w)} {n(y+b)}' if b else '') + f'V{n(y+h-e)}' +
            (f'A{n(e)} {n(e)} 0 0 1 {n(x+w-e)} {n(y+h)}' if e else '') + f'H{n(x+f)}' + (f'A{n(f)} {n(f)} 0 0 1 {n(x)} {n(y+h-f)}' if f else '') +
            f'V{n(y+a)}' + (f'A{n(a)} {n(a)} 0 0 1 {n(x+a)} {n(y)}' if a else '') + 'Z')
def d_c(x, y, r): return f'M{n(x-r)} {n(y)}A{n(r)} {n(r)} 0 1 1 {n(x+r)} {n(y)}A{n(r)} {n(r)} 0 1 1 {n(x-r)} {n(y)}Z'
def d_e(x, y, a, b): return f'M{n(x-a)} {n(y)}A{n(a)} {n(b)} 0 1 1 {n(x+a)} {n(y)}A{n(a)} {n(b)} 0 1 1 {n(x-a)} {n(y)}Z'
def d_poly(pts, r=0):
    """polygon with corners rounded by radius r (quadratic)"""
    m = len(pts); s = ''
    for i in range(m):
        p0, p, p1 = pts[i-1], pts[i], pts[(i+1) % m]
        rr = r[i] if isinstance(r, (list, tuple)) else r
        def to(q):
            L = math.hypot(q[0]-p[0], q[1]-p[1]); t = min(rr, L/2) / L
            return p[0]+(q[0]-p[0])*t, p[1]+(q[1]-p[1])*t
        a, b = to(p0), to(p1)
        s += ('M' if i == 0 else 'L') + f'{n(a[0])} {n(a[1])}Q{n(p[0])} {n(p[1])} {n(b[0])} {n(b[1])}'
    return s + 'Z'

_id = [0]
def uid(p='k'): _id[0] += 1; return f'{p}{_id[0]}'
def clip(d, inner, pre='k'):
    i = uid(pre); return f'<clipPath id="{i}"><path d="{d}"/></clipPath><g clip-path="url(#{i})">{inner}</g>'
def form(d, base, shade=None, dx=-7, dy=-7, light=None, lx=None, ly=None, pre='k', sop=None, ev=False):
    """one form: base, a cool shade that hugs the side away from the lamp, and (maybe) a warm light on the other side"""
    er = ' fill-rule="evenodd"' if ev else ''
    s = f'<path d="{d}" fill="{base}"{er}/>'
    big = 'M-4000-4000H6000V6000H-4000Z'
    inner = ''
    if shade: inner += f'<path transform="translate({n(dx)} {n(dy)})" d="{big}{d}" fill="{shade}" fill-rule="evenodd"' + (f' opacity="{sop}"' if sop else '') + '/>'
    if light: inner += f'<path transform="translate({n(-dx if lx is None else lx)} {n(-dy if ly is None else ly)})" d="{big}{d}" fill="{light}" fill-rule="evenodd"/>'
    if inner:
        i = uid(pre); cr = ' clip-rule="evenodd"' if ev else ''
        s += f'<clipPath id="{i}"><path d="{d}"{cr}/></clipPath><g clip-path="url(#{i})">{inner}</g>'
    return s

