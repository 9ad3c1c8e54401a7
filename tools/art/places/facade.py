from props import *
from town import house, row, tone

FW, FH = 2208, 1242
X0, X1 = 344, 1584          # where the rooms stand
PITCH = 500                 # from room to room; 40 of it is floor
WW = 40                     # outer wall
CB = (X0 + X1) / 2
TOP = 402                   # upper edge of the first room
BR = (mix(ROSE[0], NIGHT[0], .62), mix(ROSE[0], NIGHT[2], .52), mix(ROSE[0], DUSK[1], .45))
SLATE = (mix(TIDE[0], NIGHT[0], .5), mix(TIDE[0], NIGHT[2], .35), mix(TIDE[1], DUSK[1], .4))


def ease(t):
    t = max(0, min(1, t))
    return t * t * (3 - 2 * t)


def wall(right, top, height):
    """an outer wall, cut through"""
    x = X1 if right else X0 - WW
    b = tuple(mix(c, NIGHT[0], .25) for c in BR) if right else BR
    o = R(x, top, WW, height, b[1])
    q = random.Random(3 + right)
    for i in range(height // 30):
        if q.random() < .5:
            o += P(rr(x + (2 if right else 14), top + 6 + i * 30, 24, 26, 5), b[2] if q.random() < .55 else b[0], op=.55)
    # corner stones, long and short
    for i in range(-1, height // 50):
        y = top + 14 + i * 50
        w = 30 if i % 2 else 20
        xx = x + WW + 8 - w if right else x - 8
        o += P(rr(xx, y, w, 42, 6), mix(b[2], PAPER[0], .08 if right else .18)) + P(rr(xx, y + 35, w, 7, 3.5), b[0], op=.6)
    # inner edge of the cut
    return o + R(x if right else x + WW - 5, top, 5, height, mix(BR[1], NIGHT[0], .3) if right else mix(BR[2], DUSK[2], .25))


def floor(y, end=X1 + WW + 14):
    """between two rooms: a board, joists, the plaster below"""
    wd = tuple(mix(c, NIGHT[1], .4) for c in WOOD)
    x = X0 - WW - 14
    o = R(X0 - 4, y, X1 - X0 + 8, 40, NIGHT[0]) + ''.join(P(rr(X0 + 34 + j * 96, y + 22, 30, 12, 4), wd[0]) for j in range(13))
    return o + P(rr(x, y + 6, end - x, 20, 8), wd[0]) + P(rr(x, y + 6, end - x, 14, 7), wd[1]) + P(rr(x + 4, y + 6, end - x - 8, 4, 2), wd[2])


def plinth(D):
    """what the last floor rests on: big stones, cellar windows, and a door with a lantern"""
    x0, x1, h = X0 - WW - 12, X1 + WW + 12, 300
    o = R(x0, 20, x1 - x0, h - 20, BR[0])
    q = random.Random(8)
    for course in range(5):
        x = x0
        while x < x1:
            w = q.uniform(84, 150)
            w = x1 - x if x1 - x - w < 70 else w
            o += P(rr(x + 3, 30 + course * 54, w - 6, 48, 10), mix(mix(BR[1], BR[2], q.random() * .6), NIGHT[0], .15 + course * .11))
            x += w
    for x in (X0 + 150, X0 + 380, X1 - 380):
        o += P(rr(x - 62, 62, 124, 92, [62, 62, 6, 6]), BR[2]) + P(rr(x - 50, 74, 100, 72, [50, 50, 3, 3]), NIGHT[0])
        o += ''.join(R(x + d - 3, 76 + abs(d) * .25, 6, 70 - abs(d) * .25, IRON[1]) for d in (-26, 0, 26))
    x = X1 - 150
    o += P(rr(x - 82, 56, 164, h - 56, [82, 82, 0, 0]), BR[2]) + P(rr(x - 68, 70, 136, h - 70, [68, 68, 0, 0]), TIDE[0])
    o += ''.join(R(x + d - 2, 78, 4, h - 78, NIGHT[0], op=.35) for d in (-24, 24)) + O(x + 46, 200, 8, GLIM[0])
    o += O(x - 124, 112, 110, D.rad(x - 124, 112, 110, (0, GLIM[1], .5), (1, EMBER[1], 0)))
    o += P(rr(x - 138, 94, 28, 38, 7), GLIM[2]) + P(rr(x - 143, 86, 38, 11, 5), IRON[1]) + P(rr(x - 140, 129, 32, 8, 4), IRON[1])
    return o + floor(0)


def save_pieces(D, roof):
    """for the idle screen, which stacks as many storeys as it needs"""
    def piece(name, x, y, w, h, body):
        return f'<symbol id="{name}" viewBox="0 0 {w} {h}"><g transform="translate({-x} {-y})">\n{body}</g></symbol>\n'
    D.save('pieces.svg', piece('roof', 224, 0, 1480, 424, roof) + piece('floor', 288, 0, 1900, 40, floor(0, 2186))
           + piece('left-wall', 296, 0, 52, PITCH, wall(0, 0, PITCH) + R(X0, 0, 4, PITCH, NIGHT[0]))
           + piece('right-wall', 1580, 0, 52, PITCH, wall(1, 0, PITCH) + R(X1 - 4, 0, 4, PITCH, NIGHT[0]))
           + piece('shadow', 0, 0, 132, 15, f'<ellipse cx="66" cy="7.5" rx="66" ry="7.5" fill="{NIGHT[0]}" opacity=".42"/>')
           + piece('plinth', 288, 0, 1352, 300, plinth(D)))


def build(lit=False, rooms=None):
    global FH
    FH = 1242 if rooms is None else TOP + PITCH * rooms + 60
    r = Room('facade', lamp=(CB, 170))
    r.w, r.h = FW, FH
    D = r
    L = {}
    # ---------------------------------------------------------------- sky
    o = R(0, 0, FW, FH, D.lin(0, 0, 0, 860, (0, NIGHT[0]), (.42, mix(NIGHT[1], NIGHT[2], .6)), (.75, mix(DUSK[0], NIGHT[2], .25)), (1, mix(DUSK[1], ROSE[0], .12))))
    q = random.Random(11)
    for i in range(70):
        x, y = q.uniform(0, FW), q.uniform(0, 1) ** 1.4 * 640
        if math.hypot(x - 168, y - 196) < 180:
            continue
        o += O(x, y, q.choice((1.6, 2, 2.4, 3)), mix(DUSK[2], PAPER[1], .4), op=q.choice((.5, .7, .95)))
    for x, y, s in ((470, 92, 10), (760, 150, 8), (1420, 84, 11), (1730, 190, 8), (60, 470, 8), (1560, 250, 7), (2010, 60, 9)):
        o += P(star(x, y, s, .28), mix(DUSK[2], PAPER[1], .6))
    crescent = moon(r, 168, 196, 68, halo=4.6)
    o += crescent
    # long flat clouds with round ends
    for x, y, w, c in ((20, 330, 300, .3), (150, 356, 240, .42), (-60, 382, 230, .3), (1790, 246, 300, .2), (1880, 272, 360, .26), (620, 226, 260, .12), (1320, 196, 300, .1)):
        o += P(rr(x, y, w, 22, 11), mix(DUSK[0], DUSK[1], c * 1.4), op=.55)
    L['sky'] = o
    # ---------------------------------------------------------------- sea
    hz = 800
    o = R(0, hz, 1400, FH - hz, D.lin(0, hz, 0, FH, (0, mix(DUSK[1], NIGHT[2], .35)), (.25, mix(DUSK[0], NIGHT[2], .5)), (1, mix(NIGHT[1], TIDE[0], .3))))
    q = random.Random(5)
    for i in range(15):
        w = 118 - i * 4 + q.uniform(-26, 26)
        o += R(172 - w / 2 + q.uniform(-14, 14), hz + 9 + i * 19, w, 6, mix(DUSK[2], PAPER[1], .4), 3, op=.8 - i * .045)
    # headland with the lighthouse nobody lights
    hl = tone(.9)
    o += P(f'M150 {hz + 4}C210 {hz - 12} 250 {hz - 56} 318 {hz - 78}C440 {hz - 130} 600 {hz - 150} 900 {hz - 150}V{hz + 4}Z', hl['wall'])
    for x, w, h, k in ((222, 30, 28, 'gable'), (256, 26, 38, 'side'), (286, 34, 34, 'gable')):
        o += house(x, hz - 12 - (x - 210) * .5, w, h + 26, 26, .78, k, -1, (0,) if x == 256 else (), 1, 1, 0)
    L['sea'] = o
    # ---------------------------------------------------------------- the town, terrace above terrace
    #        left, right, from x, width, height, depth
    ter = ((846, 352, 980, (50, 74), (44, 74), .86), (860, 452, 800, (64, 92), (56, 92), .7), (880, 566, 640, (80, 112), (66, 108), .54), (912, 694, 520, (96, 132), (80, 126), .4),
           (968, 842, 270, (116, 158), (92, 142), .27), (1062, 1010, 236, (140, 186), (110, 170), .15), (1190, 1196, -60, (160, 214), (120, 180), .04))
    glow = (lambda x, y, s: D.rad(x, y, s, (0, GLIM[1], .5), (1, EMBER[1], 0)))
    # the Great Lamp, out these many years, at the very top of the hill
    t = tone(.72)
    gx, gy = 2020, 330
    o = P(f'M{gx - 52} {gy + 60}C{gx - 36} {gy - 40} {gx - 30} {gy - 100} {gx - 28} {gy - 150}H{gx + 28}C{gx + 30} {gy - 100} {gx + 36} {gy - 40} {gx + 52} {gy + 60}Z', t['wall'])
    o += P(f'M{gx + 8} {gy + 60}V{gy - 150}H{gx + 28}C{gx + 30} {gy - 100} {gx + 36} {gy - 40} {gx + 52} {gy + 60}Z', t['shade'], op=.7)
    o += P(rr(gx - 44, gy - 164, 88, 17, 6), t['roof']) + P(rr(gx - 26, gy - 210, 52, 48, 5), t['pane']) + P(f'M{gx - 26} {gy - 186}L{gx} {gy - 210}H{gx + 12}L{gx - 26} {gy - 172}Z', t['edge'], op=.6)
    o += R(gx - 3, gy - 210, 6, 48, t['roof']) + P(f'M{gx - 40} {gy - 208}C{gx - 20} {gy - 236} {gx - 8} {gy - 246} {gx} {gy - 262}C{gx + 8} {gy - 246} {gx + 20} {gy - 236} {gx + 40} {gy - 208}Z', t['roof']) + O(gx, gy - 262, 6, t['roof'])
    o += P(f'M{gx - 12} {gy - 60}V{gy - 78}C{gx - 12} {gy - 92} {gx + 8} {gy - 92} {gx + 8} {gy - 78}V{gy - 60}Z', t['pane'])
    great = o
    great = G(o, id='great-lamp')
    far, near = '', ''
    for k, (a, b, x0, wr, hr, dep) in enumerate(ter):
        f = lambda x, a=a, b=b: a + (b - a) * ease((x - 300) / 1900) if a != 1190 else 1300 - 96 * ease((x - 260) / 1300) + 8 * math.sin(x / 90)
        t = tone(dep)
        o = row(x0, FW + 40, f, wr, hr, dep, 40 + k, -1, (.13 if lit else .045) * (1.25 if dep < .5 else .8), 1, (.5, .85), glow=glow if dep < .6 else None)
        # retaining wall in front of their feet
        pts = [(x, f(x)) for x in range(int(x0) - 20, FW + 60, 60)]
        g = curve(pts, False) + [('L', [(FW + 60, FH + 10)]), ('L', [(x0 - 20, FH + 10)]), ('Z', [])]
        o += P(g, t['shade']) + S(curve(pts, False), mix(t['wall'], DUSK[2], .18), 5, cap='butt')
        if dep < .5:
            q = random.Random(k)
            for i in range(9):
                x = q.uniform(max(x0, 0), FW)
                o += P(rr(x, f(x) + 20 + q.uniform(0, 24), 40, 14, 5), t['roof'], op=.5)
        if k == 0:
            o += great
        if dep > .35:
            far += o
        else:
            near += o
    L['far'], L['near'] = far, near
    # boats in the harbour
    o = ''
    for X, Y, s, li in ((92, 946, 1.15, 1), (236, 862, .6, 0)):
        q = 74 * s
        c = tone(.12 if s > 1 else .45)['wall']
        o += P(f'M{X - q} {Y - q * .28}C{X - q * .4} {Y - q * .16} {X + q * .5} {Y - q * .16} {X + q * 1.1} {Y - q * .4}C{X + q} {Y + q * .1} {X + q * .7} {Y + q * .2} {X + q * .5} {Y + q * .2}H{X - q * .6}C{X - q * .8} {Y + q * .2} {X - q} {Y} {X - q} {Y - q * .28}Z', c)
        o += S(f'M{X} {Y - q * .2}V{Y - q * 1.9}', c, q * .07) + P(f'M{X + q * .08} {Y - q * 1.8}C{X + q * .5} {Y - q * 1.3} {X + q * .75} {Y - q * .8} {X + q * .85} {Y - q * .5}H{X + q * .08}Z', mix(c, DUSK[2], .35))
        o += P(f'M{X - q * .08} {Y - q * 1.5}C{X - q * .4} {Y - q * 1.1} {X - q * .6} {Y - q * .8} {X - q * .7} {Y - q * .5}H{X - q * .08}Z', mix(c, DUSK[2], .22))
        if li:
            o += O(X - q * .82, Y - q * .5, 40, glow(X - q * .82, Y - q * .5, 40)) + O(X - q * .82, Y - q * .5, 8, GLIM[2])
            o += R(X - q * .82 - 16, Y + q * .34, 32, 5, GLIM[1], 2.5, op=.6) + R(X - q * .82 - 9, Y + q * .5, 18, 5, GLIM[1], 2.5, op=.4)
    L['boats'] = o
    # ---------------------------------------------------------------- the building
    o = P(rr(X0 - WW - 18, TOP - 30, X1 - X0 + WW * 2 + 36, FH, 0), NIGHT[0], op=.35)
    o += R(X0 - 4, TOP, X1 - X0 + 8, FH, NIGHT[0])
    L['inside'] = o
    o = wall(0, TOP - 20, FH) + wall(1, TOP - 20, FH)
    o += ''.join(floor(TOP + PITCH * i - 40) for i in range(1, (rooms or 2) + 1))
    # a drainpipe with ideas of its own
    o += pipe(f'M{X1 + 68} {TOP - 10}V{TOP + 250}C{X1 + 68} {TOP + 290} {X1 + 96} {TOP + 280} {X1 + 96} {TOP + 320}V{FH + 20}', 20, IRON, (-.8, .1))
    for y in (TOP + 90, TOP + 420, TOP + 640):
        xx = X1 + 68 if y < TOP + 300 else X1 + 96
        o += P(rr(xx - 15, y, 30, 12, 4), IRON[2])
    sx, sy = X0 - WW, TOP + 132
    o += S(f'M{sx} {sy}H{sx - 116}M{sx} {sy + 56}C{sx - 40} {sy + 50} {sx - 70} {sy + 30} {sx - 84} {sy + 3}', IRON[1], 9) + S(f'M{sx} {sy - 2}H{sx - 116}', IRON[2], 3.5)
    sg = S(f'M{sx - 92} {sy}V{sy + 26}M{sx - 34} {sy}V{sy + 26}', IRON[1], 5)
    bd = rr(sx - 112, sy + 22, 98, 116, [14, 14, 44, 44])
    sg += D.form(bd, tuple(mix(c, NIGHT[1], .35) for c in WOOD), (-.8, -.4), 9, 3.5) + P(rr(sx - 102, sy + 32, 78, 96, [8, 8, 36, 36]), mix(TIDE[0], NIGHT[1], .3))
    gc = mix(GLIM[1], DUSK[0], .3 if not lit else 0)
    sg += S(f'M{sx - 76} {sy + 62}C{sx - 76} {sy + 42} {sx - 50} {sy + 42} {sx - 50} {sy + 62}', gc, 5) + P(rr(sx - 82, sy + 60, 38, 8, 4), gc) + P(f'M{sx - 79} {sy + 71}H{sx - 47}L{sx - 51} {sy + 100}H{sx - 75}Z', gc) + P(rr(sx - 81, sy + 102, 36, 8, 4), gc) + P(drop(sx - 63, sy + 86, 22), mix(TIDE[0], NIGHT[1], .3))
    o += G(sg, id='guild-sign', motion='swing', pivot=(sx - 63, sy))
    L['wall'] = o
    # ---------------------------------------------------------------- roof
    e0, e1 = X0 - 96, X1 + 96
    ry, ey = 262, TOP - 12
    o = ''
    for x, w, h in ((CB - 404, 74, 96), (CB + 400, 88, 122)):
        o += P(f'M{x} {ry + 60}V{ry - h + 30}H{x + w}V{ry + 60}Z', BR[1]) + P(f'M{x + w * .62} {ry + 60}V{ry - h + 30}H{x + w}V{ry + 60}Z', BR[0]) + P(rr(x - 9, ry - h + 16, w + 18, 20, 6), mix(BR[2], PAPER[0], .12))
        for i in range(2):
            px = x + w * (.14 + i * .42)
            o += P(f'M{px} {ry - h + 18}L{px + 4} {ry - h - 14}H{px + w * .28}L{px + w * .28 + 4} {ry - h + 18}Z', mix(EMBER[0], NIGHT[1], .45))
    rf = norm(f'M{e0} {ey}C{e0 + 40} {ey - 20} {e0 + 110} {ry + 36} {e0 + 156} {ry}H{e1 - 156}C{e1 - 110} {ry + 36} {e1 - 40} {ey - 20} {e1} {ey}Z')
    ins = ''
    for rw in range(6):
        y = ry + 4 + rw * 22
        for i in range(-1, 50):
            x = e0 + i * 34 + (17 if rw % 2 else 0)
            kx = (i * 7 + rw * 5) % 11
            if kx in (0, 3, 4, 8):
                ins += P(rr(x, y, 31, 26, [0, 0, 12, 12]), SLATE[2] if kx in (0, 4) else SLATE[0], op=.32 if kx in (0, 4) else .5)
    if lit:     # the lamp lies on the tiles: amber, then moss, then slate again
        ins += R(e0, ry - 4, e1 - e0, 170, D.rad(CB, 232, 560, (0, GLIM[1], .8), (.25, mix(GLIM[0], MOSS[1], .3), .62), (.6, MOSS[0], .34), (1, MOSS[0], 0), ry=200))
    o += D.form(rf, SLATE, (-.3, 1), 0, 0, over=ins + R(e0, ry, e1 - e0, 7, SLATE[2] if not lit else D.lin(e0, 0, e1, 0, (0, SLATE[2]), (.35, MOSS[1]), (.5, GLIM[2]), (.65, MOSS[1]), (1, SLATE[2]))))
    for x in (CB - 330, CB + 330):       # dormers, blinds down; the sign hides one and clears the other
        w, h = 118, 104
        y = ey - 16
        o += P(f'M{x - w * .5} {y}V{y - h * .55}L{x} {y - h}L{x + w * .5} {y - h * .55}V{y}Z', BR[1]) + P(f'M{x + w * .18} {y}V{y - h * .62}H{x + w / 2}V{y}Z', BR[0])
        o += P(rr(x - 28, y - 60, 56, 56, [28, 28, 4, 4]), mix(BR[2], PAPER[0], .14)) + P(rr(x - 21, y - 53, 42, 47, [21, 21, 2, 2]), GLIM[1] if lit and x < CB else NIGHT[0]) + R(x - 2, y - 54, 4, 50, BR[1])
        o += D.form(f'M{x - w * .66} {y - h * .52}L{x} {y - h * 1.12}L{x + w * .66} {y - h * .52}C{x + w * .5} {y - h * .5} {x + w * .3} {y - h * .66} {x} {y - h * .88}C{x - w * .3} {y - h * .66} {x - w * .5} {y - h * .5} {x - w * .66} {y - h * .52}Z', tuple(mix(c, NIGHT[0], .3) for c in SLATE), (-.2, .9), 0, 0) + P(f'M{x - w * .66} {y - h * .52}L{x} {y - h * 1.12}L{x + w * .66} {y - h * .52}L{x + w * .6} {y - h * .46}L{x} {y - h * .98}L{x - w * .6} {y - h * .46}Z', mix(SLATE[2], DUSK[2], .15))
    # gutter and cornice
    o += P(rr(e0 - 8, ey - 4, e1 - e0 + 16, 22, 10), IRON[1]) + P(rr(e0 - 4, ey - 3, e1 - e0 + 8, 6, 3), mix(IRON[2], DUSK[2], .3)) + P(rr(X0 - WW - 8, ey + 16, X1 - X0 + WW * 2 + 16, 14, 4), mix(BR[1], PAPER[0], .1))
    L['roof'] = o
    # ---------------------------------------------------------------- the lamp
    cx = CB
    br_ = BRASS if lit else tuple(mix(c, NIGHT[2], .58) for c in BRASS)
    st = (mix(BR[0], DUSK[0], .3), mix(BR[2], DUSK[1], .35), mix(DUSK[2], PAPER[0], .2))
    if lit:
        st = tuple(mix(c, GLIM[0], .35) for c in st)
    o = ''
    if lit:
        o += G(P(f'M{cx} 150L-40 20V330Z', D.lin(cx, 0, -40, 0, (0, GLIM[2], .5), (.35, GLIM[1], .22), (1, GLIM[1], 0))) + P(f'M{cx} 150L2248 20V330Z', D.lin(cx, 0, 2248, 0, (0, GLIM[2], .5), (.35, GLIM[1], .22), (1, GLIM[1], 0))), id='beams', motion='spin', pivot=(cx, 150))
        o += O(cx, 150, 520, D.rad(cx, 150, 520, (0, GLIM[2], .95), (.16, GLIM[1], .8), (.42, EMBER[1], .38), (1, ROSE[0], 0)))
    o += D.form(sym(f'M{cx} 226H{cx + 96}L{cx + 112} 300H{cx}', cx), st, (-.8 if not lit else 0, -.4 if not lit else -.9), 22 if not lit else 12, 3)
    o += D.form(rr(cx - 118, 214, 236, 20, 8), br_, (-.5, -.8), 7, 3)
    # railing
    for i in range(-3, 4):
        o += R(cx + i * 33 - 3, 186, 6, 30, br_[0], 3)
    o += P(rr(cx - 106, 180, 212, 9, 4.5), br_[1])
    gl = sym(f'M{cx} 92H{cx + 52}L{cx + 62} 214H{cx}', cx)
    if lit:
        o += P(gl, D.rad(cx, 160, 86, (0, PAPER[2]), (.45, GLIM[2]), (1, GLIM[1])))
        o += P(drop(cx, 158, 74), PAPER[2])
    else:
        o += P(gl, mix(NIGHT[1], DUSK[0], .4)) + D.clip(gl, P(f'M{cx - 60} 190L{cx + 8} 92H{cx + 34}L{cx - 46} 214H{cx - 62}Z', DUSK[1], op=.5))
        o += P(drop(cx, 176, 40), mix(DUSK[0], DUSK[1], .4)) + R(cx - 14, 194, 28, 20, br_[0], 4)
    for x in (-58, -20, 20, 58):
        o += S(f'M{cx + x * .86} 92L{cx + x} 214', br_[0], 7) + S(f'M{cx + x * .86 - 1.5} 92L{cx + x - 1.5} 214', br_[1], 3.5)
    cap = sym(f'M{cx} 22C{cx + 8} 40 {cx + 22} 50 {cx + 44} 58C{cx + 66} 66 {cx + 76} 80 {cx + 80} 98H{cx}', cx)
    tl = TIDE if lit else tuple(mix(c, NIGHT[2], .5) for c in TIDE)
    o += D.form(cap, tl, (-.8, -.2) if not lit else (0, .95), 18 if not lit else 12, 3.5) + D.form(rr(cx - 84, 90, 168, 13, 6), br_, (-.4, .8), 5, 2.5) + D.form(circ(cx, 18, 11), br_, (-.6, .4), 6, 2.5)
    L['lamp'] = G(o, data_pivot=f'{cx} 150')
    if lit:
        L['lamplight'] = R(0, 0, FW, FH, D.rad(cx, 150, 1250, (0, EMBER[1], .26), (.5, ROSE[1], .1), (1, ROSE[0], 0)))
    order = ['sky', 'sea', 'far', 'boats', 'near', 'inside', 'wall', 'roof', 'lamp'] + (['lamplight'] if lit else [])
    body = ''.join(f'<g id="{k}">\n{L[k]}</g>\n' for k in order)
    D.save('facade' + ('_lit' if lit else '') + (f'_{rooms}' if rooms else '') + '.svg', body)
    if not lit:
        # Of the moon and the Great Lamp, only splinters would show between the parts of the interface.
        D.save('town.svg', ''.join(L[k] for k in order[:5]).replace(crescent, '').replace(great, ''))
        save_pieces(D, L['roof'] + L['lamp'])


if __name__ == '__main__':
    build(False)
    build(True)
