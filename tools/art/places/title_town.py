"""The town at night, with the whole climb in it: five buildings up the hill, the Great Lamp on top. Layers: sky, beam, sea, hill, light, near."""
from props import *
from town import house, tone
FW, FH = 2208, 1242
LX, LY = 1716, 250                 # where the light is
HZ = 792                           # horizon
ROOFS = ((mix(TIDE[0], DUSK[0], .42), mix(TIDE[1], DUSK[2], .35)), (mix(ROSE[0], DUSK[0], .5), mix(ROSE[1], DUSK[2], .35)), (mix(DUSK[0], NIGHT[2], .3), mix(DUSK[2], DUSK[1], .4)), (mix(EMBER[0], DUSK[0], .58), mix(EMBER[1], DUSK[2], .45)))
HAZE = mix(DUSK[1], ROSE[0], .18)

def ease(t): t = max(0, min(1, t)); return t*t*(3-2*t)
def ht(depth, q, x, y):
    """a house's colours: its own roof, the haze of its distance, a breath of warmth near the light"""
    t = dict(tone(depth)); rf, ed = ROOFS[q.choice((0, 0, 1, 1, 2, 3))]
    w = max(0, 1 - math.hypot(x-LX, (y-LY)*1.2)/900)
    t['wall'] = mix(t['wall'], ROSE[0], .10 + .22*w); t['shade'] = mix(t['shade'], NIGHT[0], .12)
    t['roof'] = mix(mix(rf, NIGHT[0], .42*(1-depth)), HAZE, depth*.42); t['roof'] = mix(t['roof'], ROSE[0], .16*w)
    t['edge'] = mix(mix(ed, t['roof'], .35), GLIM[1], .45*w)
    return t

def build():
    r = Room('title', lamp=(LX, LY)); r.w, r.h = FW, FH; D = r; L = {}
    glow = lambda x, y, s: D.rad(x, y, s, (0, GLIM[1], .55), (1, EMBER[1], 0))
    # ------------------------------------------------------------ sky
    o = R(0, 0, FW, HZ+20, D.lin(0, 0, 0, HZ, (0, mix(NIGHT[0], NIGHT[1], .6)), (.4, mix(NIGHT[2], NIGHT[1], .3)), (.72, mix(DUSK[0], DUSK[1], .2)), (1, mix(DUSK[1], ROSE[1], .3))))
    q = random.Random(8)
    for i in range(90):
        x, y = q.uniform(0, FW), q.uniform(0, 1)**1.3*600
        o += O(x, y, q.choice((1.6, 2, 2.6, 3.2)), mix(DUSK[2], PAPER[1], .4), op=q.choice((.5, .7, .95)))
    for x, y, s in ((96, 76, 11), (520, 60, 8), (930, 92, 10), (1370, 52, 8), (2060, 120, 10), (1990, 330, 7), (60, 640, 8), (1236, 640, 7)): o += P(star(x, y, s, .28), mix(DUSK[2], PAPER[1], .6))
    for x, y, w, c in ((-60, 620, 330, .3), (90, 648, 300, .42), (640, 690, 330, .36), (820, 716, 260, .28), (1960, 420, 340, .3), (2060, 446, 260, .4)): o += P(rr(x, y, w, 22, 11), mix(DUSK[1], ROSE[1], .25), op=c*1.2)
    L['sky'] = o
    # ------------------------------------------------------------ the beam
    o = O(LX, LY, 900, D.rad(LX, LY, 900, (0, GLIM[1], .62), (.22, EMBER[1], .34), (.55, ROSE[1], .13), (1, ROSE[0], 0)))
    far, mid = mix(ROSE[1], DUSK[2], .45), mix(GLIM[1], ROSE[1], .62)
    o += P(f'M{LX} {LY}L-40 -150V640Z', D.lin(LX, 0, -40, 0, (0, GLIM[2], .8), (.18, mix(GLIM[1], EMBER[2], .3), .46), (.42, mid, .3), (1, far, .24)))
    o += P(f'M{LX} {LY}L-40 20V470Z', D.lin(LX, 0, -40, 0, (0, GLIM[2], .5), (.22, GLIM[1], .22), (.46, mid, .13), (1, far, .14)))
    o += P(f'M{LX} {LY}L2260 90V470Z', D.lin(LX, 0, 2260, 0, (0, GLIM[2], .7), (.6, GLIM[1], .36), (1, mid, .26)))
    L['beam'] = o
    # ------------------------------------------------------------ sea
    o = R(0, HZ, FW, FH-HZ, D.lin(0, HZ, 0, FH, (0, mix(DUSK[1], ROSE[0], .22)), (.3, mix(DUSK[0], NIGHT[2], .45)), (1, NIGHT[1])))
    q = random.Random(5)
    for i in range(26):
        y = HZ+10+i*13; k = i/26; w = q.uniform(40, 150)*(1+k); x = 560-k*120+q.uniform(-180, 180)*(.6+k)
        o += R(x-w/2, y, w, 5+k*3, mix(GLIM[1], DUSK[2], .35+.4*k), 3, op=.75-.55*k)
    hl = tone(.95)
    o += P(f'M-20 {HZ+3}V{HZ-40}C60 {HZ-66} 160 {HZ-54} 230 {HZ-30}C280 {HZ-14} 330 {HZ-4} 380 {HZ+3}Z', mix(hl['wall'], ROSE[1], .16))
    for X, Y, s, li in ((546, 856, .56, 1),):
        k = 74*s; c = mix(tone(.3)['wall'], ROSE[0], .1)
        o += P(f'M{X-k} {Y-k*.28}C{X-k*.4} {Y-k*.16} {X+k*.5} {Y-k*.16} {X+k*1.1} {Y-k*.4}C{X+k} {Y+k*.1} {X+k*.7} {Y+k*.2} {X+k*.5} {Y+k*.2}H{X-k*.6}C{X-k*.8} {Y+k*.2} {X-k} {Y} {X-k} {Y-k*.28}Z', c)
        o += S(f'M{X} {Y-k*.2}V{Y-k*1.9}', c, k*.07) + P(f'M{X+k*.08} {Y-k*1.8}C{X+k*.5} {Y-k*1.3} {X+k*.75} {Y-k*.8} {X+k*.85} {Y-k*.5}H{X+k*.08}Z', mix(c, GLIM[2], .4)) + P(f'M{X-k*.08} {Y-k*1.5}C{X-k*.4} {Y-k*1.1} {X-k*.6} {Y-k*.8} {X-k*.7} {Y-k*.5}H{X-k*.08}Z', mix(c, DUSK[2], .4))
        if li: o += O(X-k*.82, Y-k*.5, 40, glow(X-k*.82, Y-k*.5, 40)) + O(X-k*.82, Y-k*.5, 7, GLIM[2])
    L['sea'] = o
    # ------------------------------------------------------------ the hill, terrace above terrace
    #      foot at the left end, on top, left end, house width, height, depth
    ter = ((HZ+2, 548, 1090, (50, 70), (34, 50), .92), (HZ+10, 624, 960, (60, 84), (40, 60), .76), (HZ+32, 716, 830, (76, 106), (50, 74), .58), (HZ+76, 822, 720, (94, 130), (62, 92), .4),
           (HZ+140, 944, 560, (118, 160), (80, 116), .22))
    lamps = []
    def foot(k):
        a, b, x0 = ter[k][:3]
        def f(x):
            if x <= LX: return a + (b-a)*ease((x-x0+60)/(LX-x0+60))**.9
            return b + (x-LX)**1.25*.05
        return f
    L['hill'] = ''
    for k, (a, b, x0, wr, hr, dep) in enumerate(ter):
        f = foot(k); o = ''; q = random.Random(70+k); x = x0; t0 = ht(dep, random.Random(1), 1300, 600)
        skip = [m for m in MARKS if m[1] == k]
        while x < FW+40:
            m = next((m for m in skip if abs(m[2]-x-wr[0]*.5) < m[3]*.5+wr[0]*.4), None)
            if m: x = m[2]+m[3]*.5+4; continue
            w, h = q.uniform(*wr), q.uniform(*hr); kind = q.choice(('gable', 'gable', 'gable', 'side', 'side', 'tower'))
            if kind == 'tower': w *= .66; h *= 1.3
            low = any(m[1] == k-1 and abs(m[2]-x-w/2) < m[3]*.5+w*.4 for m in MARKS)
            if low: h *= .3; kind = 'side'
            c = q.choice((1, 2, 2)); rows = max(1, int(h/(w/(c*2+.6)*2.6))); li = [i for i in range(c*rows) if q.random() < (.14, .16, .2, .26, .34)[k]]
            o += house(round(x), f(x+w/2), w, h+26, w*q.uniform(.5, .78)*(.62 if low else 1), dep, kind, 1 if x < LX else -1, li, c, rows, q.random() < .6 and kind != 'tower', 1, glow=glow if dep < .7 else None, t=ht(dep, q, x, f(x)))
            x += w*q.uniform(.92, 1.03)
        for m in skip: o += m[0](D, m[2], f(m[2])+8, m[3], dep, lamps, glow)
        pts = [(x, f(x)) for x in range(int(x0)-30, FW+80, 50)]
        gd = curve(pts, False) + [('L', [(FW+80, FH+10)]), ('L', [(x0-40, FH+10)]), ('Z', [])]
        o += P(gd, D.lin(0, b, 0, b+260, (0, mix(t0['shade'], ROSE[0], .1)), (1, mix(t0['shade'], NIGHT[0], .4)))) + S(curve(pts, False), mix(t0['wall'], GLIM[1], .2), 5, cap='butt')
        # street lamps along the terrace
        if k in (1, 2, 3):
            for x in range(int(x0)+60+k*23, FW, 150+k*34):
                if any(abs(x-m[2]) < m[3]*.6 for m in skip): continue
                y, s = f(x), .5+k*.18
                o += S(f'M{x} {y}V{y-30*s}', t0['roof'], 4*s) + O(x, y-36*s, 26*s, glow(x, y-36*s, 26*s)) + O(x, y-36*s, 5.5*s, GLIM[2])
        if k == 4:
            for i, x in enumerate(range(640, 1980, 148)):
                y = f(x)+34; o += P(rr(x-46, y, 92, 260, [46, 46, 0, 0]), mix(t0['wall'], GLIM[1], .06)) + (O(x, y+60, 110, glow(x, y+60, 110)) if i == 7 else '') + P(rr(x-36, y+10, 72, 250, [36, 36, 0, 0]), D.lin(0, y, 0, y+130, (0, mix(GLIM[1], EMBER[1], .3)), (1, NIGHT[0])) if i == 7 else NIGHT[0])
        L['hill'] += G(o, id=f'terrace-{k+1}')
    # ------------------------------------------------------------ the lamps of the five buildings, one by one while the game loads
    L['lamps'] = ''.join(G(lamphouse(x, y, k, t, True, D), id=f'lamp-{i+1}') for i, (x, y, k, t) in enumerate(sorted(lamps, key=lambda p: -p[1])))
    L['light'] = R(0, 0, FW, FH, D.rad(LX, LY, 1150, (0, GLIM[1], .34), (.3, EMBER[1], .2), (.65, ROSE[1], .07), (1, ROSE[0], 0)))
    # ------------------------------------------------------------ near: roofs we stand on
    o = ''
    def slope(x0, x1, y, run, kind, seed, flipx=False):
        """a roof from its ridge downwards; x0, x1 = ridge, run = how far its foot stands out"""
        rf, ed = ROOFS[kind]; t = (mix(rf, NIGHT[0], .62), mix(rf, NIGHT[0], .42), mix(ed, GLIM[1], .3)); q = random.Random(seed)
        d = norm(f'M{x0} {y}H{x1}C{x1+run*.3} {y+80} {x1+run*.7} {y+150} {x1+run} {FH+20}H{x0-run}C{x0-run*.7} {y+150} {x0-run*.3} {y+80} {x0} {y}Z'); ins = ''
        for k in range(7):
            for j in range(-6, 26):
                if q.random() < .3: ins += P(rr(x0-run+j*58+(29 if k % 2 else 0), y+10+k*34, 54, 42, [0, 0, 20, 20]), q.choice((t[0], mix(t[1], t[2], .16))), op=.75)
        return D.form(d, t, (0, 1), 0, 0, under=ins) + P(rr(x0-10, y-9, x1-x0+20, 20, 9), t[2]) + P(rr(x0-4, y+7, x1-x0+8, 8, 4), t[0], op=.7)
    def chimney(x, y, w, h):
        b = (mix(ROSE[0], NIGHT[0], .62), mix(ROSE[0], NIGHT[1], .4), mix(ROSE[1], GLIM[1], .35)); c = P(f'M{x-w/2} {y}V{y-h}H{x+w/2}V{y}Z', b[1]) + P(f'M{x-w/2} {y}V{y-h}H{x-w*.12}V{y}Z', b[0], op=.7)
        for i, (a_, e) in enumerate(((.06, .2), (-.3, .42), (.1, .62), (-.2, .8))): c += P(rr(x+w*a_, y-h*e, w*.34, h*.13, 4), mix(b[1], b[2], .18))
        return c + D.form(rr(x-w*.62, y-h-14, w*1.24, 26, 8), b, (.7, -.6), 8, 4) + D.form(f'M{x-w*.2} {y-h-12}L{x-w*.14} {y-h-58}H{x+w*.14}L{x+w*.2} {y-h-12}Z', (mix(EMBER[0], NIGHT[0], .6), mix(EMBER[0], NIGHT[1], .45), mix(EMBER[1], GLIM[1], .3)), (.9, 0), 8, 4)
    o += chimney(70, 1080, 92, 150) + slope(-80, 560, 1062, 190, 0, 4)
    L['near'] = o
    L['near-right'] = chimney(2104, 1110, 104, 170) + slope(1790, 2300, 1092, 150, 1, 9)
    L['great'] = great(D)
    order = ['sky', 'beam', 'sea', 'great', 'hill', 'light', 'lamps', 'near', 'near-right']
    D.save('title-town.svg', ''.join(f'<g id="{k}">\n{L[k]}</g>\n' for k in order))

# ---------------------------------------------------------------- landmarks: x = middle, y = foot, w = width
LAND = ((mix(TIDE[0], TIDE[1], .35), mix(TIDE[2], GLIM[2], .3)), (mix(NIGHT[2], DUSK[0], .35), mix(DUSK[2], GLIM[2], .45)), (mix(NIGHT[2], DUSK[0], .6), mix(DUSK[2], GLIM[2], .45)), (mix(EMBER[0], ROSE[0], .45), mix(EMBER[2], GLIM[1], .4)))
def tn(dep, roof):
    t = dict(tone(dep*.75)); rf, ed = LAND[roof]
    t['wall'] = mix(t['wall'], ROSE[0], .2); t['roof'] = mix(rf, HAZE, dep*.16); t['edge'] = ed; t['lit'] = mix(GLIM[1], GLIM[2], .25)
    return t
def lampbox(x, y, s, t, lamps):
    """the little lamp house on a roof; y = its foot. Here it is out; build() puts the lit one into a layer of its own"""
    lamps.append((x, y, s, t)); return lamphouse(x, y, s, t, False)
def lamphouse(x, y, s, t, lit, D=None):
    fr = BRASS[0] if lit else t['roof']; o = ''
    if lit: o += O(x, y-17*s, 140*s, D.rad(x, y-17*s, 140*s, (0, GLIM[2], .95), (.18, GLIM[1], .62), (.5, EMBER[1], .22), (1, EMBER[1], 0)))
    o += P(f'M{x-18*s} {y}L{x-15*s} {y-36*s}H{x+15*s}L{x+18*s} {y}Z', mix(GLIM[1], GLIM[2], .55) if lit else t['pane']) + (P(drop(x, y-17*s, 27*s), PAPER[2]) if lit else '')
    for k in (-1, 1): o += S(f'M{x+k*14*s} {y-36*s}L{x+k*17*s} {y}', fr, 3.4*s)
    o += P(rr(x-25*s, y-5*s, 50*s, 10*s, 4*s), BRASS[1] if lit else t['roof'])
    c = norm(f'M{x-23*s} {y-33*s}C{x-13*s} {y-44*s} {x-5*s} {y-51*s} {x} {y-62*s}C{x+5*s} {y-51*s} {x+13*s} {y-44*s} {x+23*s} {y-33*s}Z')
    return o + P(c, TIDE[1] if lit else t['roof']) + (P(f'M{x-23*s} {y-33*s}L{x-17*s} {y-38*s}H{x+17*s}L{x+23*s} {y-33*s}Z', GLIM[1]) if lit else '') + O(x, y-63*s, 4.5*s, BRASS[2] if lit else t['edge'])
def roofed(D, d, t, to=(.8, -.5), sh=0):
    """a landmark's roof: its right side looks at the Great Lamp"""
    return D.form(d, (mix(t['roof'], NIGHT[0], .25), t['roof'], t['edge']), to, 14, 6)
def kiosk(D, x, y, w, dep, lamps, glow):
    t = tn(dep, 0); h = w*.6; o = lampbox(x, y-h-w*.36, w/120, t, lamps)
    o += P(f'M{x-w*.42} {y+40}V{y-h}H{x+w*.42}V{y+40}Z', t['wall']) + P(f'M{x-w*.32} {y-h*.22}V{y-h*.86}H{x+w*.32}V{y-h*.22}Z', t['lit']) + P(f'M{x+w*.1} {y+40}V{y-h}H{x+w*.42}V{y+40}Z', t['shade'], op=.25)
    for i in range(6):
        a, b = x-w*.54+i*w*.18, x-w*.54+(i+1)*w*.18; c = mix(EMBER[1], t['roof'], .35) if i % 2 else mix(PAPER[1], t['wall'], .35)
        o += P(f'M{x-w*.42+i*w*.14} {y-h*1.02}H{x-w*.42+(i+1)*w*.14}L{b} {y-h*.66}Q{(a+b)/2} {y-h*.52} {a} {y-h*.66}Z', c)
    o += roofed(D, f'M{x-w*.5} {y-h}C{x-w*.3} {y-h-w*.12} {x-w*.14} {y-h-w*.26} {x-w*.1} {y-h-w*.38}H{x+w*.1}C{x+w*.14} {y-h-w*.26} {x+w*.3} {y-h-w*.12} {x+w*.5} {y-h}Z', t)
    return o
def bakehouse(D, x, y, w, dep, lamps, glow):
    t = tn(dep, 3); h = w*.5; o = P(f'M{x+w*.2} {y-h}V{y-h-w*.62}H{x+w*.38}V{y-h}Z', t['wall']) + P(rr(x+w*.17, y-h-w*.66, w*.24, w*.07, 4), t['roof'])
    o += lampbox(x-w*.12, y-h-w*.36, w/150, t, lamps)
    o += steam(x+w*.28, y-h-w*.7, w/150, .42, mix(DUSK[2], ROSE[2], .4)) + steam(x+w*.33, y-h-w*.76, w/210, .3, mix(DUSK[2], ROSE[2], .4), 1)
    o += P(f'M{x-w*.46} {y+50}V{y-h}H{x+w*.46}V{y+50}Z', t['wall']) + roofed(D, f'M{x-w*.54} {y-h+4}C{x-w*.48} {y-h-w*.14} {x-w*.42} {y-h-w*.3} {x-w*.36} {y-h-w*.38}H{x+w*.36}C{x+w*.42} {y-h-w*.3} {x+w*.48} {y-h-w*.14} {x+w*.54} {y-h+4}Z', t)
    o += O(x, y-h*.3, w*.5, glow(x, y-h*.3, w*.5)) + P(f'M{x-w*.2} {y}V{y-h*.42}C{x-w*.2} {y-h*.84} {x+w*.2} {y-h*.84} {x+w*.2} {y-h*.42}V{y}Z', t['lit']) + P(f'M{x-w*.08} {y}V{y-h*.3}C{x-w*.08} {y-h*.5} {x+w*.08} {y-h*.5} {x+w*.08} {y-h*.3}V{y}Z', PAPER[2], op=.7)
    for s in (-1, 1): o += P(rr(x+s*w*.34-w*.05, y-h*.62, w*.1, w*.15, w*.05), t['lit'])
    return o
def clockrow(D, x, y, w, dep, lamps, glow):
    t = tn(dep, 1); h = w*1.9; o = lampbox(x, y-h-w*.6, w/92, t, lamps)
    o += P(f'M{x-w*.36} {y+50}V{y-h}H{x+w*.36}V{y+50}Z', t['wall']) + P(f'M{x-w*.36} {y+50}V{y-h}H{x-w*.1}V{y+50}Z', t['shade'], op=.5) + P(rr(x-w*.44, y-h-4, w*.88, 12, 4), t['roof'])
    o += roofed(D, f'M{x-w*.48} {y-h}C{x-w*.24} {y-h-w*.2} {x-w*.14} {y-h-w*.42} {x-w*.12} {y-h-w*.62}H{x+w*.12}C{x+w*.14} {y-h-w*.42} {x+w*.24} {y-h-w*.2} {x+w*.48} {y-h}Z', t)
    cy = y-h+w*.44
    o += O(x, cy, w*.7, glow(x, cy, w*.7)) + O(x, cy, w*.33, t['roof']) + O(x, cy, w*.27, mix(GLIM[2], PAPER[2], .5)) + S(f'M{x} {cy-w*.17}V{cy}L{x+w*.11} {cy+w*.06}', NIGHT[0], w*.055)
    for i in range(2): o += P(rr(x-w*.09, y-h*.44+i*w*.44, w*.18, w*.26, [w*.09, w*.09, 2, 2]), t['lit'] if i else t['pane'])
    return o
def glasshouse(D, x, y, w, dep, lamps, glow):
    t = tn(dep, 0); h = w*.3; gl = mix(mix(MOSS[2], GLIM[1], .35), t['wall'], .18); o = lampbox(x, y-h-w*.42, w/150, t, lamps)
    dome = norm(f'M{x-w*.5} {y-h}C{x-w*.5} {y-h-w*.36} {x-w*.2} {y-h-w*.44} {x} {y-h-w*.44}C{x+w*.2} {y-h-w*.44} {x+w*.5} {y-h-w*.36} {x+w*.5} {y-h}Z')
    o += O(x, y-h, w*.8, glow(x, y-h, w*.8)) + P(f'M{x-w*.5} {y+40}V{y-h}H{x+w*.5}V{y+40}Z', t['wall'])
    lv = mix(MOSS[0], t['wall'], .2); ins = ''.join(S(f'M{x+a*w} {y-h}C{x+a*w} {y-h-w*q_*.7} {x+a*w+dx*w*.5} {y-h-w*q_*1.15} {x+a*w+dx*w} {y-h-w*q_*(.9 if abs(dx) > .05 else 1.2)}', lv if i % 2 else mix(lv, MOSS[1], .35), w*.036) for a, q_ in ((-.3, .2), (-.03, .3), (.27, .19)) for i, dx in enumerate((-.12, -.06, 0, .06, .12)))
    o += P(dome, gl) + D.clip(dome, ins)
    for k in (-.5, -.27, 0, .27, .5): o += S(f'M{x+k*w} {y-h}C{x+k*w} {y-h-w*.34} {x+k*w*.45} {y-h-w*.43} {x} {y-h-w*.44}', t['roof'], 4)
    o += S(f'M{x-w*.46} {y-h-w*.2}H{x+w*.46}', t['roof'], 4) + P(rr(x-w*.54, y-h-4, w*1.08, 10, 4), t['roof'])
    for i in range(5): o += P(rr(x-w*.42+i*w*.18, y-h*.76, w*.12, h*.6, [w*.05, w*.05, 2, 2]), gl)
    return o
def observatory(D, x, y, w, dep, lamps, glow):
    t = tn(dep, 2); h = w*.62; o = ''
    dome = norm(f'M{x-w*.46} {y-h}C{x-w*.46} {y-h-w*.4} {x-w*.2} {y-h-w*.52} {x} {y-h-w*.52}C{x+w*.2} {y-h-w*.52} {x+w*.46} {y-h-w*.4} {x+w*.46} {y-h}Z')
    o += lampbox(x+w*.1, y-h-w*.5, w/126, t, lamps)
    slit = P(f'M{x-w*.36} {y-h}C{x-w*.36} {y-h-w*.3} {x-w*.22} {y-h-w*.44} {x-w*.08} {y-h-w*.54}H{x+w*.08}C{x-w*.04} {y-h-w*.4} {x-w*.08} {y-h-w*.2} {x-w*.08} {y-h}Z', t['lit'])
    o += P(f'M{x-w*.42} {y+50}V{y-h}H{x+w*.42}V{y+50}Z', t['wall']) + D.form(dome, (t['roof'], t['roof'], t['edge']), (.7, -.7), 0, 5, under=slit)
    tube = lambda a, b, q, c: P(rot(rr(x-w*.2-w*b, y-h-w*.26-w*q/2, w*(b-a), w*q, 3), 43, x-w*.2, y-h-w*.26), c)
    o += tube(-.12, .34, .15, mix(BRASS[0], t['roof'], .35)) + tube(-.12, .34, .06, BRASS[1]) + tube(.32, .45, .22, mix(BRASS[0], t['roof'], .2)) + tube(.42, .47, .22, GLIM[2])
    o += P(rr(x-w*.52, y-h-5, w*1.04, 12, 5), t['edge'])
    for i in range(3): o += P(rr(x-w*.27+i*w*.21, y-h*.72, w*.12, w*.24, [w*.06, w*.06, 2, 2]), t['lit'] if i != 1 else t['pane'])
    return o
MARKS = [(kiosk, 4, 690, 176), (bakehouse, 3, 1016, 236), (clockrow, 2, 1336, 124), (glasshouse, 2, 1984, 250), (observatory, 1, 1528, 164)]

def great(D):
    """the Great Lamp, lit; drawn round its light, then enlarged"""
    x, y = LX, LY; o = O(x, y, 190, D.rad(x, y, 190, (0, GLIM[2], .95), (.3, GLIM[1], .6), (.62, EMBER[1], .22), (1, EMBER[1], 0)))
    st = (mix(DUSK[0], ROSE[0], .4), mix(DUSK[1], ROSE[1], .42), mix(ROSE[2], GLIM[2], .5)); band = mix(ROSE[0], EMBER[0], .35)
    tw = sym(f'M{x} 322H{x+40}C{x+42} 380 {x+52} 460 {x+72} 560H{x}', x)
    ins = ''.join(P(f'M{x-90} {yy}C{x-40} {yy+12} {x+40} {yy+12} {x+90} {yy}V{yy+30}C{x+40} {yy+42} {x-40} {yy+42} {x-90} {yy+30}Z', band) for yy in (362, 432, 502))
    ins += P(f'M{x+14} 310C{x+16} 380 {x+22} 460 {x+30} 570H{x+90}V310Z', st[0], op=.5) + R(x-90, 320, 180, 90, D.lin(0, 322, 0, 410, (0, GLIM[1], .75), (1, EMBER[1], 0)))
    for dx, yy in ((-10, 398), (8, 470)): ins += P(rr(x+dx-12, yy, 24, 34, [12, 12, 2, 2]), st[0]) + P(rr(x+dx-8.5, yy+4, 17, 30, [8.5, 8.5, 1, 1]), GLIM[2])
    o += D.form(tw, st, (0, -1), 0, 0, under=ins)
    # gallery on brackets
    for i in (-1, 1): o += P(f'M{x+i*39} 346C{x+i*42} 334 {x+i*52} 326 {x+i*66} 322H{x+i*30}Z', BRASS[0])
    o += D.form(rr(x-80, 306, 160, 20, 8), (BRASS[0], BRASS[1], GLIM[2]), (0, -1), 9, 4)
    # glass, light, ribs
    gl = sym(f'M{x} 198H{x+42}L{x+48} 308H{x}', x)
    o += P(gl, D.rad(x, y, 66, (0, PAPER[2]), (.45, GLIM[2]), (1, GLIM[1]))) + P(drop(x, 254, 74), PAPER[2])
    for k in (-45, -17, 17, 45): o += S(f'M{x+k*.88} 198L{x+k} 306', BRASS[0], 6) + S(f'M{x+k*.88-1.5} 198L{x+k-1.5} 306', BRASS[1], 2.5)
    # railing in front
    for i in range(-4, 5): o += R(x+i*18-2.5, 282, 5, 26, mix(BRASS[0], WOOD[0], .3), 2)
    o += P(rr(x-80, 275, 160, 9, 4.5), mix(BRASS[0], WOOD[0], .2)) + P(rr(x-80, 275, 160, 4, 2), GLIM[2])
    # dome
    cap = sym(f'M{x} 112C{x+6} 136 {x+18} 148 {x+38} 157C{x+60} 167 {x+68} 182 {x+71} 200H{x}', x)
    o += D.form(cap, (TIDE[0], TIDE[1], mix(TIDE[2], GLIM[2], .3)), (-.8, .3), 17, 4, over=P(f'M{x-80} 200C{x-40} 184 {x+40} 184 {x+80} 200V210H{x-80}Z', mix(GLIM[1], TIDE[2], .3), op=.7))
    o += D.form(rr(x-74, 194, 148, 14, 7), (BRASS[0], BRASS[1], GLIM[2]), (0, 1), 5, 3) + R(x-3, 76, 6, 34, BRASS[0], 3) + P(f'M{x+2} 78L{x+36} 86L{x+2} 96Z', EMBER[1]) + O(x, 108, 11, GLIM[1]) + O(x-3, 105, 4, GLIM[2])
    return G(o, id='great-lamp', tr=f'translate({x} {y}) scale(1.24) translate({-x} {-y})')
if __name__ == '__main__': build()
