"""Small helpers that write plain SVG. Standard library only."""
import struct, os, math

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
def c(name, i=1): return P[name][i]

def _rgb(h): h = h.lstrip('#'); return [int(h[i:i+2], 16) for i in (0, 2, 4)]
def mix(a, b, t):
    A, B = _rgb(a), _rgb(b)
    return '#%02X%02X%02X' % tuple(round(x + (y - x) * t) for x, y in zip(A, B))
def lum(h):
    def f(v):
        v /= 255
        return v / 12.92 if v <= .03928 else ((v + .055) / 1.055) ** 2.4
    r, g, b = map(f, _rgb(h)); return .2126 * r + .7152 * g + .0722 * b
def contrast(a, b):
    x, y = sorted((lum(a), lum(b))); return (y + .05) / (x + .05)

# ---------------------------------------------------------------- type
HERE = os.path.dirname(os.path.abspath(__file__))
FDIR = HERE + '/../../../content/resources/fonts'
class Font:
    def __init__(s, path):
        b = open(path, 'rb').read(); n = struct.unpack('>H', b[4:6])[0]; t = {}
        for i in range(n):
            tag, _, off, ln = struct.unpack('>4sIII', b[12 + 16*i:28 + 16*i]); t[tag.decode()] = (off, ln)
        s.upm = struct.unpack('>H', b[t['head'][0]+18:t['head'][0]+20])[0]
        nh = struct.unpack('>H', b[t['hhea'][0]+34:t['hhea'][0]+36])[0]
        o = t['hmtx'][0]; s.adv = [struct.unpack('>H', b[o+4*i:o+4*i+2])[0] for i in range(nh)]
        o = t['OS/2'][0]; s.cap = struct.unpack('>h', b[o+88:o+90])[0]
        s.map = {}; o = t['cmap'][0]
        for i in range(struct.unpack('>H', b[o+2:o+4])[0]):
            so = o + struct.unpack('>I', b[o+4+8*i+4:o+4+8*i+8])[0]
            if struct.unpack('>H', b[so:so+2])[0] == 4:
                sc = struct.unpack('>H', b[so+6:so+8])[0] // 2
                g = lambda k, j: struct.unpack('>H', b[k+2*j:k+2*j+2])[0]
                e, st, d, r = so+14, so+16+2*sc, so+16+4*sc, so+16+6*sc
                for j in range(sc):
                    for ch in range(g(st, j), g(e, j)+1):
                        if ch == 0xFFFF: continue
                        ro = g(r, j)
                        gi = (ch + g(d, j)) & 0xFFFF if ro == 0 else g(r + 2*j + ro + 2*(ch - g(st, j)), 0)
                        if gi: s.map[ch] = gi
    def w(s, txt, size):
        return sum(s.adv[min(s.map.get(ord(ch), 0), len(s.adv)-1)] for ch in txt) * size / s.upm
FONTS = {('F', 600): Font(FDIR + '/fredoka-latin-600-normal.ttf'), ('F', 700): Font(FDIR + '/fredoka-latin-700-normal.ttf'),
         ('N', 600): Font(FDIR + '/nunito-latin-600-normal.ttf'), ('N', 800): Font(FDIR + '/nunito-latin-800-normal.ttf')}
FAM = {'F': 'Fredoka Light', 'N': 'Nunito ExtraLight'}
def tw(s, size, fam='F', wt=700): return FONTS[(fam, wt)].w(s, size)
def capf(fam, wt): f = FONTS[(fam, wt)]; return f.cap / f.upm
def esc(s): return s.replace('&', '&amp;').replace('<', '&lt;')
def text(x, y, s, size, fill=INK, fam='F', wt=700, anchor='start', mid=True, op=None):
    """y = vertical middle of the capitals when mid, else the baseline"""
    if mid: y = y + capf(fam, wt) * size / 2
    a = '' if anchor == 'start' else f' text-anchor="{anchor}"'
    o = '' if op is None else f' opacity="{op}"'
    return f'<text x="{x:.1f}" y="{y:.1f}" font-family="{FAM[fam]}" font-weight="{wt}" font-size="{size}" fill="{fill}"{a}{o}>{esc(s)}</text>'
def digits(x, y, s, size, fill=INK, fam='F', wt=700, anchor='start'):
    """running numbers: every figure sits in a cell of the widest figure"""
    cell = max(tw(d, size, fam, wt) for d in '0123456789')
    adv = [cell if ch.isdigit() else tw(ch, size, fam, wt) for ch in s]
    tot = sum(adv); x0 = x - {'start': 0, 'middle': tot/2, 'end': tot}[anchor]; out = ''
    by = y + capf(fam, wt) * size / 2
    i = 0
    while i < len(s):
        if s[i].isdigit() or s[i] in '.,:':
            out += f'<text x="{x0+adv[i]/2:.1f}" y="{by:.1f}" text-anchor="middle" font-family="{FAM[fam]}" font-weight="{wt}" font-size="{size}" fill="{fill}">{s[i]}</text>'
            x0 += adv[i]; i += 1
        else:
            j = i
            while j < len(s) and not (s[j].isdigit() or s[j] in '.,:'): j += 1
            seg = s[i:j]; lead = len(seg) - len(seg.lstrip(' '))
            xx = x0 + lead * tw(' ', size, fam, wt)
            if seg.strip(): out += f'<text x="{xx:.1f}" y="{by:.1f}" font-family="{FAM[fam]}" font-weight="{wt}" font-size="{size}" fill="{fill}">{esc(seg.strip())}</text>'
            x0 += sum(adv[i:j]); i = j
    return out
def dw(s, size, fam='F', wt=700):
    cell = max(tw(d, size, fam, wt) for d in '0123456789')
    return sum(cell if ch.isdigit() else tw(ch, size, fam, wt) for ch in s)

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

def svg(w, h, defs, body): return f'<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" viewBox="0 0 {w} {h}" width="{w}" height="{h}">\n<defs>\n{defs}\n</defs>\n{body}\n</svg>\n'
def lg(i, stops, x1=0, y1=0, x2=0, y2=1, units=None):
    u = ' gradientUnits="userSpaceOnUse"' if units else ''
    return f'<linearGradient id="{i}" x1="{n(x1)}" y1="{n(y1)}" x2="{n(x2)}" y2="{n(y2)}"{u}>' + _st(stops) + '</linearGradient>'
def rg(i, stops, **k):
    return f'<radialGradient id="{i}"{at(**k)}>' + _st(stops) + '</radialGradient>'
def _st(stops): return ''.join(f'<stop offset="{n(o)}" stop-color="{col}"' + (f' stop-opacity="{n(r[0])}"' if r else '') + '/>' for o, col, *r in stops)
