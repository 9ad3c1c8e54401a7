from props import *
from town import house, row, tone

FW, FH = 2208, 1242
VX, VY = 1104, 408           # where the three lanes meet
HGT = 790                    # how far the ridges lie below the eye
LANE = 760                   # distance of the lanes
STEPS = (.15, .2, .27, .37, .51, .71)
ROOFS = {'slate': (mix(TIDE[0], NIGHT[0], .45), mix(TIDE[0], DUSK[0], .35), mix(TIDE[1], DUSK[2], .3)),
         'plum': (mix(ROSE[0], NIGHT[0], .55), mix(ROSE[0], DUSK[0], .42), mix(ROSE[1], DUSK[2], .25)),
         'dusk': (mix(DUSK[0], NIGHT[0], .5), mix(DUSK[0], DUSK[1], .22), mix(DUSK[2], ROSE[2], .15)),
         'clay': (mix(EMBER[0], NIGHT[0], .6), mix(EMBER[0], DUSK[0], .5), mix(EMBER[1], DUSK[2], .4))}


def px(lane, s):
    return VX + lane * LANE * s


def roof(r, lane, s, kind, haze, seed, last=False):
    """one roof of a lane: the slope that faces us, its ridge (where they land) and what stands on it"""
    q = random.Random(seed)
    t = tuple(mix(c, mix(DUSK[1], ROSE[1], .3), haze) for c in ROOFS[kind])
    se = s * 1.22
    w, we = 520 * s, 560 * se
    x, xe = px(lane, s), px(lane, se)
    y, ye = VY + HGT * s, VY + (HGT + 150) * se
    i = w * .07
    d = norm(f'M{x - w / 2} {y}H{x + w / 2}C{x + w / 2 + (xe + we / 2 - x - w / 2) * .35} {y + (ye - y) * .5} {xe + we / 2 - i} {ye - (ye - y) * .2} {xe + we / 2} {ye}H{xe - we / 2}C{xe - we / 2 + i} {ye - (ye - y) * .2} {x - w / 2 - (x - w / 2 - xe + we / 2) * .35} {y + (ye - y) * .5} {x - w / 2} {y}Z')
    o = ''
    # chimney behind the ridge, at the side so that the way is free
    side = q.choice((-1, 1)) if lane == 0 else -lane if q.random() < .4 else lane
    cx, cw, chh = x + side * w * .36, w * .13, w * (.26 + q.random() * .1)
    ct = tuple(mix(c, mix(DUSK[1], ROSE[1], .3), haze) for c in (mix(ROSE[0], NIGHT[0], .55), mix(ROSE[0], DUSK[0], .35), mix(ROSE[1], DUSK[2], .4)))
    if seed % 3:
        o += P(f'M{cx - cw / 2} {y + 4}V{y - chh}H{cx + cw / 2}V{y + 4}Z', ct[1]) + P(f'M{cx + cw * .12} {y + 4}V{y - chh}H{cx + cw / 2}V{y + 4}Z', ct[0])
        o += P(rr(cx - cw * .64, y - chh - cw * .2, cw * 1.28, cw * .28, cw * .08), ct[2]) + P(f'M{cx - cw * .24} {y - chh - cw * .18}L{cx - cw * .17} {y - chh - cw * .58}H{cx + cw * .17}L{cx + cw * .24} {y - chh - cw * .18}Z', ct[0])
    ins = ''
    rows = 5
    for k in range(rows):
        a0, a1 = k / rows, (k + 1) / rows
        yy = y + (ye - y) * a0 ** 1.15
        hh = (ye - y) * (a1 ** 1.15 - a0 ** 1.15)
        ww = w + (we - w) * a0
        xx = x + (xe - x) * a0
        nT = 9
        for j in range(-1, nT + 1):
            if (j * 5 + k * 3 + seed) % 7 in (0, 3):
                tw = ww / nT
                ins += P(rr(xx - ww / 2 + (j + (k % 2) * .5) * tw + tw * .05, yy, tw * .9, hh * 1.06, [0, 0, tw * .34, tw * .34]), t[0] if (j + k) % 3 else mix(t[1], t[2], .3), op=.5)
    o += r.form(d, t, (0, 0), 0, 0, over=ins)
    # ridge catches the last light
    o += P(rr(x - w / 2 - w * .02, y - w * .022, w * 1.04, w * .05, w * .025), t[2]) + P(rr(x - w / 2, y + w * .014, w, w * .016, w * .008), t[0], op=.6)
    if seed % 4 == 1 and s > .18:          # skylight, somebody is still up
        sx, sy, sw, sh_ = x + (xe - x) * .4 - side * w * .26, y + (ye - y) * .3, w * .17, (ye - y) * .3
        o += P(f'M{sx - sw / 2} {sy}H{sx + sw / 2}L{sx + sw * .56} {sy + sh_}H{sx - sw * .56}Z', t[2]) + P(f'M{sx - sw * .4} {sy + sh_ * .12}H{sx + sw * .4}L{sx + sw * .44} {sy + sh_ * .88}H{sx - sw * .44}Z', mix(GLIM[1], mix(DUSK[1], ROSE[1], .3), haze * .6)) + R(sx - sw * .02, sy + sh_ * .1, sw * .04, sh_ * .8, t[0])
    return G(o, data_ridge=f'{n(x)} {n(y)}', data_scale=f'{s / STEPS[-1]:.2f}')


def build():
    r = Room('gloaming', lamp=(1104, 1200))
    r.w, r.h = FW, FH
    D = r
    # ------------------------------------------------------------ far
    o = R(0, 0, FW, VY + 60, D.lin(0, 0, 0, VY + 20, (0, mix(NIGHT[2], DUSK[0], .2)), (.26, mix(DUSK[0], DUSK[1], .3)), (.5, mix(DUSK[1], ROSE[1], .42)), (.72, mix(ROSE[1], EMBER[1], .35)), (.9, EMBER[2]), (1, mix(EMBER[2], GLIM[2], .5))))
    q = random.Random(4)
    for i in range(34):
        o += O(q.uniform(0, FW), q.uniform(0, 190), q.choice((1.8, 2.4, 3)), mix(DUSK[2], PAPER[1], .5), op=.7)
    for x, y, s in ((250, 80, 10), (690, 130, 7), (1560, 70, 10), (1960, 150, 8)):
        o += P(star(x, y, s, .28), mix(DUSK[2], PAPER[1], .6), op=.9)
    # streaks of cloud, lit from below
    for x, y, w, h in ((60, 236, 420, 24), (230, 268, 330, 18), (1660, 226, 480, 26), (1560, 262, 300, 18), (1840, 296, 420, 18), (-80, 306, 330, 18)):
        o += P(rr(x, y, w, h, h / 2), mix(ROSE[0], DUSK[1], .45), op=.75) + P(rr(x + 14, y + h * .6, w - 28, h * .4, h * .2), mix(ROSE[1], EMBER[2], .4), op=.7)
    o += R(0, VY - 4, FW, 120, D.lin(0, VY, 0, VY + 110, (0, mix(ROSE[1], EMBER[2], .35)), (.25, mix(DUSK[1], ROSE[1], .45)), (1, DUSK[0])))
    L = {'sky': o}
    # the hills of the town, left and right, stepping down to the harbour in the middle
    o = ''
    for k, (a, b, dep, wr, hr) in enumerate(((372, 450, 1, (40, 62), (34, 62)), (404, 486, .84, (52, 80), (42, 76)), (452, 540, .66, (68, 100), (54, 92)))):
        t = tone(dep)
        for c in t:
            t[c] = mix(t[c], ROSE[1], .1 + .24 * dep)
        for s in (0, 1):
            f = lambda x, a=a, b=b: a + (b - a) * ease(x / (860 - k * 60))
            e = row(-30, 820 - k * 70, f, wr, hr, dep, 60 + k + s * 7, 1, .05, k > 0, (.5, .85), cols=(1, 2, 2), t_=t)
            g = curve([(x, f(x)) for x in range(-40, 900, 60)], False) + [('L', [(880, 700)]), ('L', [(-40, 700)]), ('Z', [])]
            e += P(g, t['shade'])
            o += G(e, tr=f'translate({FW} 0) scale(-1 1)') if s else e
    L['hills'] = o
    # the gloam: a bank of dusk that rolls in from the sea
    gl = norm('M560 560C520 500 560 452 620 456C610 396 676 360 732 388C742 326 826 296 884 334C906 262 1010 232 1078 282C1134 214 1262 226 1294 306C1354 276 1436 306 1446 372C1508 344 1580 388 1570 450C1640 446 1680 506 1640 560Z')
    gl = scale(gl, 1, 1104, 566, .84)
    gb = (mix(NIGHT[1], DUSK[0], .3), mix(NIGHT[2], DUSK[0], .55), mix(ROSE[1], DUSK[2], .45))
    o = P(shift(scale(gl, 1.06, 1104, 560), 0, 6), mix(DUSK[0], ROSE[0], .35), op=.6) + D.form(gl, gb, (0, -.9), 26, 5)
    for x, y, q_ in ((760, 470, 42), (930, 420, 54), (1210, 402, 58), (1420, 464, 44), (1070, 470, 36)):
        o += S(f'M{x - q_} {y + q_ * .4}C{x - q_ * 1.1} {y - q_ * .6} {x + q_ * .2} {y - q_ * .9} {x + q_ * .5} {y - q_ * .2}C{x + q_ * .7} {y + q_ * .4} {x - q_ * .1} {y + q_ * .5} {x - q_ * .1} {y + q_ * .05}', mix(gb[1], DUSK[2], .3), 7, op=.8)
    for x, y, s in ((846, 490, 1), (1000, 470, 1.3), (1330, 484, 1.1), (1188, 498, .8)):      # they are already looking
        for k in (-1, 1):
            o += O(x + k * 11 * s, y, 7 * s, GLIM[2], 9 * s) + O(x + k * 11 * s + 1.5, y + 2, 3 * s, NIGHT[0], 4.4 * s)
    L['gloam'] = G(o, id='gloam-bank', motion='bob', pivot=(1104, 560))
    # ------------------------------------------------------------ middle: three lanes, streets between
    o = R(0, 520, FW, FH, D.lin(0, 520, 0, 1100, (0, mix(DUSK[0], ROSE[0], .35)), (.4, mix(NIGHT[2], DUSK[0], .3)), (1, NIGHT[0])))
    # lower houses that fill the streets, row before row, with mist between
    kinds = ('dusk', 'plum', 'slate', 'clay')
    for k, s in enumerate(STEPS + (.95,)):
        y = VY + (HGT + 190) * s
        dep = max(0, .62 - k * .13)
        t = tone(dep)
        for c in t:
            t[c] = mix(mix(t[c], ROSE[0], .12 + dep * .25), NIGHT[0], .0 if k < 4 else .18)
        hh = 150 * s
        o += row(-40 - 30 * k, FW + 60, lambda x, y=y, hh=hh: y + hh + 60, (210 * s, 300 * s), (hh, hh * 1.3), dep, 80 + k, 1, .1, 1 if k > 1 else 0, (.36, .56), kinds=('gable', 'side', 'gable'), cols=(1, 2) if k < 3 else (1, 2, 3), t_=t,
                 glow=lambda x, yy, q: D.rad(x, yy, q, (0, GLIM[1], .5), (1, EMBER[1], 0)))
        o += R(0, y + hh + 40, FW, 400, t['shade'])
        o += R(0, y - 20 * s, FW, hh + 90, D.lin(0, y - 20 * s, 0, y + hh + 60, (0, DUSK[1], 0), (1, mix(DUSK[1], ROSE[1], .35), max(0, .42 - k * .06))))
    L['streets'] = o
    lanes = {}
    for name, lane in (('left', -1), ('right', 1), ('middle', 0)):
        e = ''
        for k, s in enumerate(STEPS):
            e += roof(r, lane, s, kinds[(k + lane * 2 + 4) % 4], max(0, .52 - k * .12), k * 3 + lane + 5)
        lanes[name] = e
    L['lanes'] = ''.join(G(v, id=f'lane-{k}') for k, v in lanes.items())
    # ------------------------------------------------------------ near: our own roof, three lanterns
    o = ''
    st = (NIGHT[0], mix(NIGHT[1], DUSK[0], .35), mix(DUSK[1], ROSE[1], .25))
    for s in (0, 1):
        d = 'M-20 1260V700H150V1260Z'
        bb = ''
        for i in range(10):
            for j in range(3):
                if (i * 3 + j * 5) % 4 < 2:
                    bb += P(rr(-60 + j * 84 + (42 if i % 2 else 0), 724 + i * 46, 78, 40, 8), mix(NIGHT[2], DUSK[0], .3), op=.7)
        c = r.form(d, (NIGHT[0], mix(NIGHT[1], NIGHT[2], .3), mix(EMBER[0], GLIM[0], .3)), (1, 0), 44, 5, under=bb)
        c += r.form(rr(-30, 672, 204, 44, 10), st, (.6, .6), 12, 4) + r.form('M24 676L36 580H98L110 676Z', (NIGHT[0], mix(ROSE[0], NIGHT[1], .55), mix(ROSE[1], GLIM[0], .3)), (.9, .2), 18, 4) + r.form(rr(24, 570, 86, 20, 8), (NIGHT[0], mix(ROSE[0], NIGHT[1], .45), mix(ROSE[1], GLIM[0], .3)), (.9, .2), 8, 3)
        o += G(c, tr=f'translate({FW} 0) scale(-1 1)') if s else c
    for x in (px(-1, .71), VX, px(1, .71)):
        o += O(x, 1062, 270, D.rad(x, 1062, 270, (0, GLIM[2], .75), (.25, GLIM[1], .45), (.6, EMBER[1], .16), (1, EMBER[1], 0)))
    o += R(0, 1150, FW, 100, NIGHT[0])
    o += r.form(rr(-30, 1118, FW + 60, 50, 12), st, (0, -1), 16, 5)
    for i in range(1, 12):
        o += R(i * 184 + 6, 1122, 5, 44, NIGHT[0], op=.5)
    for x in (px(-1, .71), VX, px(1, .71)):
        b = D.clip(rr(-30, 1121, FW + 60, 46, 10), O(x, 1126, 230, D.rad(x, 1126, 230, (0, GLIM[1], 1), (.35, mix(GLIM[0], EMBER[1], .4), .7), (.75, EMBER[0], .25), (1, EMBER[0], 0))))
        b += S(f'M{x - 24} 994C{x - 24} 950 {x + 24} 950 {x + 24} 994', BRASS[0], 9) + S(f'M{x - 24} 992C{x - 24} 948 {x + 24} 948 {x + 24} 992', BRASS[1], 4.5)
        b += P(f'M{x - 36} 1012H{x + 36}L{x + 44} 1096H{x - 44}Z', D.rad(x, 1062, 60, (0, PAPER[2]), (.45, GLIM[2]), (1, GLIM[1]))) + P(drop(x, 1060, 52), PAPER[2])
        b += S(f'M{x - 36} 1012L{x - 44} 1096M{x + 36} 1012L{x + 44} 1096', BRASS[0], 8) + r.form(sym(f'M{x} 984H{x + 18}C{x + 26} 998 {x + 46} 1000 {x + 50} 1016H{x}', x), BRASS, (0, .9), 8, 2.5) + r.form(rr(x - 54, 1092, 108, 26, 9), BRASS, (0, -.9), 8, 3)
        o += G(b, id={px(-1, .71): 'lantern-left', VX: 'lantern-middle'}.get(x, 'lantern-right'))
    L['near'] = o
    body = (f'<g id="far">\n<g id="sky">{L["sky"]}</g>\n<g id="hills">{L["hills"]}</g>\n{L["gloam"]}</g>\n'
            f'<g id="middle">\n<g id="streets">{L["streets"]}</g>\n{L["lanes"]}</g>\n<g id="near">\n{L["near"]}</g>\n')
    D.save('gloaming.svg', body)


def ease(t):
    t = max(0, min(1, t))
    return t * t * (3 - 2 * t)


if __name__ == '__main__':
    build()
