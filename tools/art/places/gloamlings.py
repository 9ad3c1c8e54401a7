"""The gloamlings: five kinds, each normal / hit (lit, startled, yawning) / gone (fading, on the way home)."""
from lib import *

PAL = {
    'normal': dict(b=(NIGHT[0], mix(NIGHT[1], NIGHT[2], .55), DUSK[2]), to=(.25, -.9), eye=GLIM[2], acc=ROSE, op=1, rim=4),
    'hit': dict(b=(mix(DUSK[0], ROSE[0], .35), mix(DUSK[1], ROSE[1], .42), GLIM[2]), to=(0, .95), eye=PAPER[2], acc=EMBER, op=1, rim=6),
    'gone': dict(b=(mix(DUSK[1], DUSK[2], .3), mix(DUSK[2], DUSK[1], .25), mix(DUSK[2], PAPER[1], .4)), to=(.2, -.9), eye=PAPER[1], acc=(DUSK[1], mix(ROSE[2], DUSK[2], .4), ROSE[2]), op=.62, rim=3.5),
}


class K:
    """draws one creature in one state"""
    def __init__(s, D, st):
        s.D, s.st, s.p = D, st, PAL[st]

    def body(s, d, sh=16, over='', hi=None):
        return s.D.form(d, s.p['b'], s.p['to'], sh, s.p['rim'] if hi is None else hi, over=over)

    def limb(s, d, w):
        b = s.p['b']
        return S(d, b[0], w) + S(shift(d, s.p['to'][0] * 1.5, s.p['to'][1] * w * .09), b[1], w * .78)

    def thing(s, d, tri, sh=7, hi=2.5, over=''):
        if s.st == 'gone':
            tri = tuple(mix(c, DUSK[2], .5) for c in tri)
        return s.D.form(d, tri, s.p['to'], sh, hi, over=over)

    def eyes(s, x, y, gap, q, look=(.2, .1), lid=.3, tilt=0, big=0):
        """pair of eyes; lid = part covered, tilt > 0 = cross"""
        o = ''
        for k in (-1, 1):
            ex, rx, ry = x + k * gap, q * (1 + big * k), q * 1.22 * (1 + big * k)
            if s.st == 'normal':
                e = O(ex + look[0] * rx * .55, y + look[1] * ry * .6, rx * .42, NIGHT[0], ry * .46) + O(ex + look[0] * rx * .55 + rx * .14, y + look[1] * ry * .6 - ry * .16, rx * .13, PAPER[2])
                ly = y - ry + ry * 2 * lid
                t = tilt * ry * k
                e += P(f'M{ex - rx * 1.3} {y - ry * 1.4}H{ex + rx * 1.3}V{ly - t}L{ex - rx * 1.3} {ly + t}Z', s.p['b'][1])
                e += S(f'M{ex - rx * 1.3} {ly + t}L{ex + rx * 1.3} {ly - t}', s.p['b'][0], q * .2, cap='butt')
                o += O(ex, y, rx, s.p['eye'], ry) + s.D.clip(circ(ex, y, rx, ry), e)
            elif s.st == 'hit':
                o += S(f'M{ex - k * rx * .6} {y - ry * .5}L{ex + k * rx * .5} {y}L{ex - k * rx * .6} {y + ry * .5}' if 0 else f'M{ex + k * rx * .7} {y - ry * .45}L{ex - k * rx * .55} {y + ry * .05}L{ex + k * rx * .7} {y + ry * .5}', NIGHT[0], q * .42)
            else:
                o += S(f'M{ex - rx * .8} {y}C{ex - rx * .4} {y + ry * .6} {ex + rx * .4} {y + ry * .6} {ex + rx * .8} {y}', NIGHT[2], q * .3)
        return o

    def mouth(s, x, y, w, kind='frown', tooth=1):
        if s.st == 'hit':            # a proper yawn
            m = circ(x, y + w * .16, w * .42, w * .5)
            i = P(BIG + shift(m, 0, -w * .08), ROSE[0], eo=True, op=0) + O(x, y + w * .58, w * .36, ROSE[1], w * .26)
            i += P(rr(x - w * .15, y - w * .4, w * .14, w * .2, w * .04), PAPER[1]) + P(rr(x + w * .03, y - w * .4, w * .14, w * .17, w * .04), PAPER[1])
            return P(m, mix(ROSE[0], NIGHT[0], .55)) + s.D.clip(m, i)
        if s.st == 'gone':
            return S(f'M{x - w * .22} {y}C{x - w * .1} {y + w * .14} {x + w * .1} {y + w * .14} {x + w * .22} {y}', NIGHT[2], max(3.4, w * .08))
        c = s.p['eye'] if 0 else mix(DUSK[2], DUSK[1], .2)
        o = ''
        lw = max(4, w * .085)
        if kind == 'frown':
            if tooth:
                o += P(rr(x - w * .3, y - w * .14, w * .13, w * .2, w * .04), PAPER[1])
            if tooth > 1:
                o += P(rr(x + w * .18, y - w * .15, w * .13, w * .21, w * .04), PAPER[1])
            o += S(f'M{x - w * .42} {y + w * .1}C{x - w * .2} {y - w * .04} {x + w * .2} {y - w * .04} {x + w * .42} {y + w * .1}', c, lw)
        elif kind == 'pout':
            o += S(f'M{x - w * .2} {y + w * .06}C{x - w * .08} {y - w * .06} {x + w * .08} {y - w * .06} {x + w * .2} {y + w * .06}', c, lw)
        elif kind == 'grin':
            o += S(f'M{x - w * .44} {y - w * .08}C{x - w * .2} {y + w * .16} {x + w * .2} {y + w * .16} {x + w * .44} {y - w * .1}', c, lw) + P(rr(x + w * .06, y + w * .05, w * .14, w * .19, w * .04), PAPER[1])
        elif kind == 'flat':
            o += S(f'M{x - w * .4} {y}C{x - w * .1} {y + w * .05} {x + w * .1} {y - w * .04} {x + w * .4} {y + w * .02}', c, lw) + P(rr(x - w * .06, y + w * .01, w * .15, w * .2, w * .05), PAPER[1])
        return o

    def wisps(s, x, y, w, seed=0):
        """what is left of a gloamling that goes home: curls that rise"""
        if s.st != 'gone':
            return ''
        c = s.p['b'][1]
        o = ''
        for i, (a, b, q) in enumerate(((-.42, -.05, .1), (.46, -.3, .075), (.3, -.62, .05), (-.34, -.5, .06))):
            X, Y, r = x + a * w, y + b * w, w * q
            o += S(f'M{n(X - r)} {n(Y + r * 1.6)}C{X - r * 2} {Y} {X - r * .6} {Y - r * 1.6} {X + r * .5} {Y - r}C{X + r * 1.4} {Y - r * .4} {X + r} {Y + r * .6} {X + r * .1} {Y + r * .3}', c, r * .7, op=.9 - i * .12)
        return o


def mote(k):
    """small: a drop of ink with a very high opinion of itself"""
    o = ''
    if k.st != 'gone':
        for s in (-1, 1):
            o += k.body(norm(f'M{128 + s * 20 - 20} 238C{128 + s * 20 - 22} 222 {128 + s * 20 + 22} 222 {128 + s * 20 + 20} 238Z'), 4, hi=0)
    d = norm('M116 76C110 52 132 38 152 50C138 50 132 62 142 78C180 92 200 132 196 174C192 212 166 228 128 228C90 228 64 212 60 174C56 134 78 96 108 82C112 80 116 80 116 76Z')
    if k.st == 'gone':
        d = norm('M116 76C110 52 132 38 152 50C138 50 132 62 142 78C180 92 200 132 196 172C196 200 186 222 176 238C172 224 164 214 152 216C142 218 138 232 126 240C124 226 116 216 106 218C94 220 90 230 78 232C80 220 62 206 60 174C56 134 78 96 108 82C112 80 116 80 116 76Z')
    o += k.body(d, 18)
    # fists on the hips
    for s in (-1, 1):
        if k.st == 'normal':
            o += k.limb(f'M{128 + s * 62} 158C{128 + s * 94} 160 {128 + s * 90} 192 {128 + s * 58} 194', 17)
        elif k.st == 'hit':
            o += k.limb(f'M{128 + s * 60} 164C{128 + s * 84} 156 {128 + s * 96} 138 {128 + s * 92} 118', 17)
    o += k.eyes(128, 136, 27, 19, (.1, .25), .34, .26) + k.mouth(128, 186 if k.st != 'hit' else 184, 62 if k.st != 'hit' else 58, 'pout')
    return o + k.wisps(128, 90, 150)


def kite(k):
    """flying: it was a kite's shadow once and liked it"""
    o = ''
    b = k.p['b']
    tail = 'M118 196C104 222 144 226 132 250C122 268 96 262 92 282' if k.st != 'gone' else 'M118 196C110 214 128 222 122 236'
    o += S(tail, b[0], 9) + S(tail, b[1], 6)
    if k.st != 'gone':
        for x, y, a in ((132, 232, 12), (104, 268, -34)):
            bow = norm(f'M{x} {y}C{x - 8} {y - 16} {x - 26} {y - 14} {x - 24} {y}C{x - 26} {y + 14} {x - 8} {y + 16} {x} {y}C{x + 8} {y - 16} {x + 26} {y - 14} {x + 24} {y}C{x + 26} {y + 14} {x + 8} {y + 16} {x} {y}Z')
            o += k.thing(rot(bow, a, x, y), k.p['acc'], 5, 2) + O(x, y, 6, k.p['acc'][0])
    d = norm('M128 18C134 10 144 12 150 20C172 48 200 76 232 96C244 104 244 118 232 124C194 142 158 170 134 204C128 212 118 212 112 204C88 172 58 146 22 126C12 120 12 106 22 100C62 82 100 52 128 18Z')
    seam = S('M138 14C132 80 126 140 122 210M18 113C90 106 160 106 238 110', b[0], 5, op=.55)
    o += k.body(d, 16, over=seam)
    o += k.eyes(130, 92, 30, 19, (0, .45), .2, -.12, .08) + k.mouth(128, 146 if k.st != 'hit' else 146, 62 if k.st != 'hit' else 50, 'grin')
    return o + k.wisps(128, 60, 190)


def bolster(k):
    """fat and slow: comes in slippers, has not hurried since the Lamps went out"""
    o = ''
    if k.st != 'gone':
        d = norm('M128 62C176 62 206 96 222 140C238 180 240 226 206 226C188 230 176 220 160 224C144 230 112 230 96 224C80 220 68 230 50 226C16 226 18 180 34 140C50 96 80 62 128 62Z')
    else:
        d = norm('M128 62C176 62 206 96 222 140C234 172 240 204 226 238C218 224 206 216 194 220C182 226 182 240 170 246C166 230 154 220 140 222C126 224 122 238 110 244C106 228 94 218 82 222C70 226 66 236 52 238C46 222 18 186 34 140C50 96 80 62 128 62Z')
    belly = O(128, 208, 62, k.p['b'][2], 44, op=.13)
    o += k.body(d, 22, over=belly)
    # two hairs, carefully combed
    o += S('M118 64C112 50 118 40 132 38M130 62C128 50 136 44 148 46', k.p['b'][1], 6)
    if k.st == 'normal':
        o += k.limb('M44 160C40 184 66 194 88 184', 19) + k.limb('M212 160C216 184 190 194 168 184', 19)
    elif k.st == 'hit':
        o += k.limb('M42 150C20 140 10 122 16 102', 19) + k.limb('M214 150C236 140 246 122 240 102', 19)
    if k.st != 'gone':
        for s in (-1, 1):
            x = 128 + s * 54
            o += k.thing(norm(f'M{x - 36} 240C{x - 40} 216 {x - 22} 204 {x} 204C{x + 22} 204 {x + 40} 216 {x + 36} 240Z'), ROSE, 7, 3) + O(x, 207, 11, PAPER[0]) + O(x - 1, 205, 9, PAPER[2])
    o += k.eyes(128, 118, 36, 21, (.25, .35), .52, .05) + k.mouth(128, 158 if k.st != 'hit' else 160, 78 if k.st != 'hit' else 70, 'flat')
    return o + k.wisps(128, 70, 200)


def thief(k):
    """has borrowed a lantern; would rather not talk about it"""
    o = ''
    lx, ly = 204, 166
    if k.st == 'normal':
        o += O(lx, ly, 78, k.D.rad(lx, ly, 78, (0, GLIM[1], .65), (.45, EMBER[1], .22), (1, EMBER[1], 0)))
    if k.st != 'gone':      # on tiptoe
        o += k.limb('M106 206C100 218 104 226 112 232', 20) + k.body('M100 240C100 226 134 224 136 240Z', 3, hi=0) + k.limb('M140 204C152 212 152 222 146 230', 20) + k.body('M140 240C138 226 172 224 176 240Z', 3, hi=0)
        d = norm('M74 84C72 48 104 28 134 36C166 44 176 76 168 110C162 138 172 168 166 200C162 220 92 222 88 200C86 170 96 150 88 128C82 112 76 100 74 84Z')
    else:
        d = norm('M74 84C72 48 104 28 134 36C166 44 176 76 168 110C162 138 176 176 168 214C160 206 150 204 144 214C140 222 140 232 130 238C128 224 118 212 108 216C100 220 98 228 88 230C94 200 96 150 88 128C82 112 76 100 74 84Z')
    lit = P('M176 60C160 90 150 130 158 220H190V60Z', mix(GLIM[0], EMBER[1], .4), op=.55) if k.st == 'normal' else ''
    # a tuft, and a knitted mask pulled over the eyes
    o += k.body('M104 42C96 26 104 12 118 10C112 20 118 26 126 36Z', 3, hi=0)
    o += k.body(d, 16, over=lit)
    mk = norm('M72 74C96 62 144 62 172 76C174 92 172 104 168 112C140 104 104 104 80 112C74 100 70 88 72 74Z')
    o += k.D.clip(d, k.thing(mk, (mix(TIDE[0], NIGHT[0], .2), TIDE[0], TIDE[1]) if k.st == 'normal' else TIDE, 4, 0))
    o += k.eyes(122, 89, 23, 15, (-.85, .05), .1, 0)
    o += k.mouth(126, 138 if k.st != 'hit' else 146, 46 if k.st != 'hit' else 46, 'pout')
    # the lantern
    if k.st == 'normal':
        lt = S(f'M{lx - 15} {ly - 24}C{lx - 15} {ly - 46} {lx + 15} {ly - 46} {lx + 15} {ly - 24}', BRASS[0], 6) + P(f'M{lx - 19} {ly - 18}H{lx + 19}L{lx + 23} {ly + 26}H{lx - 23}Z', k.D.rad(lx, ly + 4, 34, (0, PAPER[2]), (.5, GLIM[2]), (1, GLIM[1])))
        lt += P(rr(lx - 25, ly - 26, 50, 11, 5), BRASS[1]) + P(rr(lx - 28, ly + 24, 56, 12, 5), BRASS[1]) + P(rr(lx - 28, ly + 31, 56, 5, 2.5), BRASS[0])
        o += G(lt, id='stolen-lantern')
        o += k.limb(f'M160 132C176 120 190 120 {lx} {ly - 40}', 17) + O(lx, ly - 41, 11, k.p['b'][1])
        o += k.limb('M92 148C66 160 62 176 74 190', 17)
    elif k.st == 'hit':      # drops it: it is out, but whole
        lt = S(f'M{lx - 15} {ly + 18}C{lx - 15} {ly - 4} {lx + 15} {ly - 4} {lx + 15} {ly + 18}', BRASS[0], 6) + P(f'M{lx - 19} {ly + 24}H{lx + 19}L{lx + 23} {ly + 64}H{lx - 23}Z', GLIM[1]) + P(rr(lx - 25, ly + 16, 50, 11, 5), BRASS[1]) + P(rr(lx - 28, ly + 62, 56, 12, 5), BRASS[1])
        o += G(lt, tr=f'rotate(14 {lx} {ly + 70})')
        o += k.limb('M162 136C184 130 200 112 202 90', 17) + k.limb('M90 140C66 134 52 116 52 94', 17)
    return o + k.wisps(126, 60, 170)


def boss(k):
    """Old Overcast: woke up under a house and kept the roof"""
    o = ''
    b = k.p['b']
    if k.st != 'gone':
        for s in (-1, 1):
            x = 256 + s * 92
            o += k.body(norm(f'M{x - 62} 452C{x - 64} 418 {x - 30} 410 {x} 410C{x + 30} 410 {x + 64} 418 {x + 62} 452Z'), 8, hi=0)
        d = norm('M256 118C346 118 396 166 414 236C446 286 470 372 432 426C400 446 330 436 256 440C182 436 112 446 80 426C42 372 66 286 98 236C116 166 166 118 256 118Z')
    else:
        d = norm('M256 118C346 118 396 166 414 236C440 280 462 350 446 430C430 410 408 402 388 410C366 420 366 444 342 456C336 430 314 412 288 418C262 424 258 446 234 454C228 430 206 412 182 418C160 424 154 446 130 450C124 430 104 424 82 430C50 372 66 286 98 236C116 166 166 118 256 118Z')
    o += k.body(d, 34, hi=k.p['rim'] * 1.6)
    # face
    if k.st == 'normal':
        o += k.eyes(256, 206, 56, 29, (.0, .4), .3, .34)
        brow = shift('M150 196C178 160 228 166 256 192C284 166 334 160 362 196C366 206 352 210 342 204C314 192 282 204 262 222C258 226 254 226 250 222C230 204 198 192 170 204C160 210 146 206 150 196Z', 0, -8)
        o += P(shift(brow, 0, 6), b[0]) + P(brow, mix(DUSK[0], DUSK[1], .3))
        o += S('M196 292C224 272 288 272 316 292', mix(DUSK[2], DUSK[1], .2), 9)
        for s in (-1, 1):
            o += P(norm(f'M{256 + s * 36 - 12} 279L{256 + s * 36 - 8} 259C{256 + s * 36 - 6} 253 {256 + s * 36 + 6} 253 {256 + s * 36 + 8} 259L{256 + s * 36 + 12} 279Z'), PAPER[1])
        # arms crossed
        o += k.body(norm('M108 258C70 316 66 376 112 392C160 410 232 398 302 378C324 370 320 338 296 338C244 338 200 346 160 336C150 318 150 286 160 258Z'), 16, hi=0) + S('M164 337C204 346 246 338 294 338', b[2], 5.5)
        o += k.body(norm('M404 258C442 316 442 380 400 398C350 418 270 410 206 384C186 376 190 346 212 346C268 352 314 352 352 336C364 318 362 286 352 258Z'), 16, hi=0) + S('M212 346C268 352 314 352 350 337', b[2], 5.5)
        o += S('M214 360L234 364M210 374L232 379', b[0], 6)
    elif k.st == 'hit':
        o += k.eyes(256, 204, 62, 30) + k.mouth(256, 286, 118)
        o += k.body(norm('M98 262C50 262 18 226 20 178C22 156 52 154 58 176C64 204 92 214 126 214Z'), 14, hi=6) + k.body(norm('M414 262C462 262 494 226 492 178C490 156 460 154 454 176C448 204 420 214 386 214Z'), 14, hi=6)
    else:
        o += k.eyes(256, 214, 56, 29) + k.mouth(256, 270, 120)
    # the roof he woke up under
    rt = (mix(TIDE[0], NIGHT[0], .3), mix(TIDE[1], TIDE[0], .45), TIDE[2])
    br = (mix(ROSE[0], NIGHT[0], .35), mix(ROSE[0], ROSE[1], .25), ROSE[2])
    h = k.thing('M300 62V-4H346V84Z', br, 10, 3) + k.thing(rr(291, -14, 64, 17, 6), br, 5, 2.5)
    rf = norm('M120 134C150 124 176 82 196 40C200 32 208 30 216 30H304C312 30 320 34 324 42C342 84 364 122 396 134C404 138 402 152 392 152H124C112 152 110 138 120 134Z')
    tl = ''
    for i in range(4):
        for j in range(8):
            if (i * 3 + j * 2) % 5 in (0, 2):
                tl += P(rr(108 + j * 38 + (19 if i % 2 else 0), 34 + i * 30, 34, 30, [0, 0, 14, 14]), rt[0], op=.55)
    h += k.thing(rf, rt, 10, 4, over=tl)
    h += k.thing(rr(216, 74, 46, 46, [23, 23, 4, 4]), WOOD, 5, 2) + P(rr(223, 81, 32, 37, [16, 16, 2, 2]), GLIM[1] if k.st == 'normal' else (mix(WOOD[0], NIGHT[0], .4) if k.st == 'hit' else DUSK[1])) + R(237, 82, 4, 36, WOOD[1] if k.st != 'gone' else DUSK[2])
    o += G(h, tr='rotate(-7 256 150)' if k.st != 'hit' else 'translate(0 -22) rotate(9 256 150)')
    return o + k.wisps(256, 130, 330)


KINDS = (('small', mote, 256, 'Mote'), ('flying', kite, 256, 'Kite'), ('fat', bolster, 256, 'Bolster'), ('thief', thief, 256, 'Pocket'), ('boss', boss, 512, 'Old Overcast'))
STATES = ('normal', 'hit', 'gone')


def one(D, f, st):
    k = K(D, st)
    return f(k)


def build():
    D = Doc(1720, 1660, 'gl_')
    body = ''
    x = 20
    for name, f, w, label in KINDS:
        g = ''
        for i, st in enumerate(STATES):
            y = 70 + i * 530 + (448 - 242 if w == 256 else 0)
            g += G(one(D, f, st), id=f'{name}-{st}', data_state=st, data_foot='128 240' if w == 256 else '256 450', tr=f'translate({x} {y})', op=PAL[st]['op'])
        body += G('\n' + g, id=name, data_name=label)
        x += w + 40 if w == 256 else w
    D.save('gloamlings.svg', body)


if __name__ == '__main__':
    build()
