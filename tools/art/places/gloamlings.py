"""The gloamlings: five kinds, each normal / hit (lit, startled, yawning) / gone (fading, on the way home)."""

from palette import BRASS, DUSK, EMBER, GLIM, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, group, rect, stroked
from places.kit.outlines import circle, rounded
from places.kit.paths import EVERYWHERE, num, parse, rotate, shift
from places.kit.picture import Picture


LOOKS = {
    'normal': dict(b=(NIGHT[0], mix(NIGHT[1], NIGHT[2], 0.55), DUSK[2]), to=(0.25, -0.9), eye=GLIM[2], acc=ROSE, op=1, rim=4),
    'hit': dict(
        b=(mix(DUSK[0], ROSE[0], 0.35), mix(DUSK[1], ROSE[1], 0.42), GLIM[2]), to=(0, 0.95), eye=PAPER[2], acc=EMBER, op=1, rim=6
    ),
    'gone': dict(
        b=(mix(DUSK[1], DUSK[2], 0.3), mix(DUSK[2], DUSK[1], 0.25), mix(DUSK[2], PAPER[1], 0.4)),
        to=(0.2, -0.9),
        eye=PAPER[1],
        acc=(DUSK[1], mix(ROSE[2], DUSK[2], 0.4), ROSE[2]),
        op=0.62,
        rim=3.5,
    ),
}


class Gloamling:
    """draws one creature in one state"""

    def __init__(self, picture, state):
        self.picture, self.state, self.look = picture, state, LOOKS[state]

    def body(self, d, shade=16, over='', light=None):
        return self.picture.form(
            d, self.look['b'], self.look['to'], shade, self.look['rim'] if light is None else light, over=over
        )

    def limb(self, d, w):
        b = self.look['b']
        return stroked(d, b[0], w) + stroked(shift(d, self.look['to'][0] * 1.5, self.look['to'][1] * w * 0.09), b[1], w * 0.78)

    def thing(self, d, tones, shade=7, light=2.5, over=''):
        if self.state == 'gone':
            tones = tuple(mix(c, DUSK[2], 0.5) for c in tones)
        return self.picture.form(d, tones, self.look['to'], shade, light, over=over)

    def eyes(self, x, y, gap, r, look=(0.2, 0.1), lid=0.3, tilt=0, big=0):
        """Pair of eyes; lid = part covered, tilt > 0 = cross."""
        svg = ''
        for k in (-1, 1):
            ex, rx, ry = x + k * gap, r * (1 + big * k), r * 1.22 * (1 + big * k)
            if self.state == 'normal':
                ly = y - ry + ry * 2 * lid
                t = tilt * ry * k
                left, right = f'{ex - rx * 1.3} {ly + t}', f'{ex + rx * 1.3} {ly - t}'
                # no white of the eye behind the lid, or it would shine through around it
                e = filled(f'M{left}L{right}V{y + ry * 1.4}H{ex - rx * 1.3}Z', self.look['eye'])
                e += disc(ex + look[0] * rx * 0.55, y + look[1] * ry * 0.6, rx * 0.42, NIGHT[0], ry * 0.46)
                e += disc(ex + look[0] * rx * 0.55 + rx * 0.14, y + look[1] * ry * 0.6 - ry * 0.16, rx * 0.13, PAPER[2])
                e += filled(f'M{ex - rx * 1.3} {y - ry * 1.4}H{ex + rx * 1.3}L{right}L{left}Z', self.look['b'][1])
                e += stroked(f'M{left}L{right}', self.look['b'][0], r * 0.2, cap='butt')
                svg += self.picture.clip(circle(ex, y, rx, ry), e)
            elif self.state == 'hit':
                svg += stroked(
                    f'M{ex - k * rx * .6} {y - ry * .5}L{ex + k * rx * .5} {y}L{ex - k * rx * .6} {y + ry * .5}'
                    if 0
                    else (
                        f'M{ex + k * rx * .7} {y - ry * .45}L{ex - k * rx * .55} {y + ry * .05}'
                        f'L{ex + k * rx * .7} {y + ry * .5}'
                    ),
                    NIGHT[0],
                    r * 0.42,
                )
            else:
                svg += stroked(
                    f'M{ex - rx * .8} {y}C{ex - rx * .4} {y + ry * .6} {ex + rx * .4} {y + ry * .6} {ex + rx * .8} {y}',
                    NIGHT[2],
                    r * 0.3,
                )
        return svg

    def mouth(self, x, y, w, kind='frown', tooth=1):
        if self.state == 'hit':  # a proper yawn
            m = circle(x, y + w * 0.16, w * 0.42, w * 0.5)
            i = filled(EVERYWHERE + shift(m, 0, -w * 0.08), ROSE[0], hollow=True, opacity=0)
            i += disc(x, y + w * 0.58, w * 0.36, ROSE[1], w * 0.26)
            i += filled(rounded(x - w * 0.15, y - w * 0.4, w * 0.14, w * 0.2, w * 0.04), PAPER[1])
            i += filled(rounded(x + w * 0.03, y - w * 0.4, w * 0.14, w * 0.17, w * 0.04), PAPER[1])
            return filled(m, mix(ROSE[0], NIGHT[0], 0.55)) + self.picture.clip(m, i)
        if self.state == 'gone':
            return stroked(
                f'M{x - w * .22} {y}C{x - w * .1} {y + w * .14} {x + w * .1} {y + w * .14} {x + w * .22} {y}',
                NIGHT[2],
                max(3.4, w * 0.08),
            )
        c = self.look['eye'] if 0 else mix(DUSK[2], DUSK[1], 0.2)
        svg = ''
        lw = max(4, w * 0.085)
        if kind == 'frown':
            if tooth:
                svg += filled(rounded(x - w * 0.3, y - w * 0.14, w * 0.13, w * 0.2, w * 0.04), PAPER[1])
            if tooth > 1:
                svg += filled(rounded(x + w * 0.18, y - w * 0.15, w * 0.13, w * 0.21, w * 0.04), PAPER[1])
            svg += stroked(
                f'M{x - w * .42} {y + w * .1}C{x - w * .2} {y - w * .04} {x + w * .2} {y - w * .04} {x + w * .42} {y + w * .1}',
                c,
                lw,
            )
        elif kind == 'pout':
            svg += stroked(
                f'M{x - w * .2} {y + w * .06}'
                f'C{x - w * .08} {y - w * .06} {x + w * .08} {y - w * .06} {x + w * .2} {y + w * .06}',
                c,
                lw,
            )
        elif kind == 'grin':
            svg += stroked(
                f'M{x - w * .44} {y - w * .08}C{x - w * .2} {y + w * .16} {x + w * .2} {y + w * .16} {x + w * .44} {y - w * .1}',
                c,
                lw,
            )
            svg += filled(rounded(x + w * 0.06, y + w * 0.05, w * 0.14, w * 0.19, w * 0.04), PAPER[1])
        elif kind == 'flat':
            svg += stroked(
                f'M{x - w * .4} {y}C{x - w * .1} {y + w * .05} {x + w * .1} {y - w * .04} {x + w * .4} {y + w * .02}', c, lw
            )
            svg += filled(rounded(x - w * 0.06, y + w * 0.01, w * 0.15, w * 0.2, w * 0.05), PAPER[1])
        return svg

    def wisps(self, x, y, w, seed=0):
        """What is left of a gloamling that goes home: curls that rise."""
        if self.state != 'gone':
            return ''
        c = self.look['b'][1]
        svg = ''
        for i, (a, b, q) in enumerate(((-0.42, -0.05, 0.1), (0.46, -0.3, 0.075), (0.3, -0.62, 0.05), (-0.34, -0.5, 0.06))):
            X, Y, r = x + a * w, y + b * w, w * q
            svg += stroked(
                f'M{num(X - r)} {num(Y + r * 1.6)}C{X - r * 2} {Y} {X - r * .6} {Y - r * 1.6} {X + r * .5} {Y - r}'
                f'C{X + r * 1.4} {Y - r * .4} {X + r} {Y + r * .6} {X + r * .1} {Y + r * .3}',
                c,
                r * 0.7,
                opacity=0.9 - i * 0.12,
            )
        return svg


def mote(it):
    """small: a drop of ink with a very high opinion of itself."""
    svg = ''
    if it.state != 'gone':
        for s in (-1, 1):
            svg += it.body(
                parse(f'M{128 + s * 20 - 20} 238C{128 + s * 20 - 22} 222 {128 + s * 20 + 22} 222 {128 + s * 20 + 20} 238Z'),
                4,
                light=0,
            )
    d = parse(
        'M116 76C110 52 132 38 152 50C138 50 132 62 142 78C180 92 200 132 196 174C192 212 166 228 128 228'
        'C90 228 64 212 60 174C56 134 78 96 108 82C112 80 116 80 116 76Z'
    )
    if it.state == 'gone':
        d = parse(
            'M116 76C110 52 132 38 152 50C138 50 132 62 142 78C180 92 200 132 196 172C196 200 186 222 176 238'
            'C172 224 164 214 152 216C142 218 138 232 126 240C124 226 116 216 106 218C94 220 90 230 78 232'
            'C80 220 62 206 60 174C56 134 78 96 108 82C112 80 116 80 116 76Z'
        )
    svg += it.body(d, 18)

    # fists on the hips
    for s in (-1, 1):
        if it.state == 'normal':
            svg += it.limb(f'M{128 + s * 62} 158C{128 + s * 94} 160 {128 + s * 90} 192 {128 + s * 58} 194', 17)
        elif it.state == 'hit':
            svg += it.limb(f'M{128 + s * 60} 164C{128 + s * 84} 156 {128 + s * 96} 138 {128 + s * 92} 118', 17)
    svg += it.eyes(128, 136, 27, 19, (0.1, 0.25), 0.34, 0.26) + it.mouth(
        128, 186 if it.state != 'hit' else 184, 62 if it.state != 'hit' else 58, 'pout'
    )
    return svg + it.wisps(128, 90, 150)


def kite(it):
    """flying: it was a kite's shadow once and liked it."""
    svg = ''
    b = it.look['b']
    tail = 'M118 196C104 222 144 226 132 250C122 268 96 262 92 282' if it.state != 'gone' else 'M118 196C110 214 128 222 122 236'
    svg += stroked(tail, b[0], 9) + stroked(tail, b[1], 6)
    if it.state != 'gone':
        for x, y, a in ((132, 232, 12), (104, 268, -34)):
            bow = parse(
                f'M{x} {y}C{x - 8} {y - 16} {x - 26} {y - 14} {x - 24} {y}C{x - 26} {y + 14} {x - 8} {y + 16} {x} {y}'
                f'C{x + 8} {y - 16} {x + 26} {y - 14} {x + 24} {y}C{x + 26} {y + 14} {x + 8} {y + 16} {x} {y}Z'
            )
            svg += it.thing(rotate(bow, a, x, y), it.look['acc'], 5, 2) + disc(x, y, 6, it.look['acc'][0])
    d = parse(
        'M128 18C134 10 144 12 150 20C172 48 200 76 232 96C244 104 244 118 232 124C194 142 158 170 134 204'
        'C128 212 118 212 112 204C88 172 58 146 22 126C12 120 12 106 22 100C62 82 100 52 128 18Z'
    )
    seam = stroked('M138 14C132 80 126 140 122 210M18 113C90 106 160 106 238 110', b[0], 5, opacity=0.55)
    svg += it.body(d, 16, over=seam)
    svg += it.eyes(130, 92, 30, 19, (0, 0.45), 0.2, -0.12, 0.08) + it.mouth(
        128, 146 if it.state != 'hit' else 146, 62 if it.state != 'hit' else 50, 'grin'
    )
    return svg + it.wisps(128, 60, 190)


def bolster(it):
    """Fat and slow: comes in slippers, has not hurried since the Lamps went out."""
    svg = ''
    if it.state != 'gone':
        d = parse(
            'M128 62C176 62 206 96 222 140C238 180 240 226 206 226C188 230 176 220 160 224C144 230 112 230 96 224'
            'C80 220 68 230 50 226C16 226 18 180 34 140C50 96 80 62 128 62Z'
        )
    else:
        d = parse(
            'M128 62C176 62 206 96 222 140C234 172 240 204 226 238C218 224 206 216 194 220C182 226 182 240 170 246'
            'C166 230 154 220 140 222C126 224 122 238 110 244C106 228 94 218 82 222C70 226 66 236 52 238'
            'C46 222 18 186 34 140C50 96 80 62 128 62Z'
        )
    belly = disc(128, 208, 62, it.look['b'][2], 44, opacity=0.13)
    svg += it.body(d, 22, over=belly)

    # two hairs, carefully combed
    svg += stroked('M118 64C112 50 118 40 132 38M130 62C128 50 136 44 148 46', it.look['b'][1], 6)
    if it.state == 'normal':
        svg += it.limb('M44 160C40 184 66 194 88 184', 19) + it.limb('M212 160C216 184 190 194 168 184', 19)
    elif it.state == 'hit':
        svg += it.limb('M42 150C20 140 10 122 16 102', 19) + it.limb('M214 150C236 140 246 122 240 102', 19)
    if it.state != 'gone':
        for s in (-1, 1):
            x = 128 + s * 54
            svg += it.thing(
                parse(f'M{x - 36} 240C{x - 40} 216 {x - 22} 204 {x} 204C{x + 22} 204 {x + 40} 216 {x + 36} 240Z'), ROSE, 7, 3
            )
            svg += disc(x, 207, 11, PAPER[0])
            svg += disc(x - 1, 205, 9, PAPER[2])
    svg += it.eyes(128, 118, 36, 21, (0.25, 0.35), 0.52, 0.05) + it.mouth(
        128, 158 if it.state != 'hit' else 160, 78 if it.state != 'hit' else 70, 'flat'
    )
    return svg + it.wisps(128, 70, 200)


def thief(it):
    """Has borrowed a lantern; would rather not talk about it."""
    svg = ''
    lx, ly = 204, 166
    if it.state == 'normal':
        svg += disc(lx, ly, 78, it.picture.radial(lx, ly, 78, (0, GLIM[1], 0.65), (0.45, EMBER[1], 0.22), (1, EMBER[1], 0)))
    if it.state != 'gone':  # on tiptoe
        svg += (
            it.limb('M106 206C100 218 104 226 112 232', 20)
            + it.body('M100 240C100 226 134 224 136 240Z', 3, light=0)
            + it.limb('M140 204C152 212 152 222 146 230', 20)
            + it.body('M140 240C138 226 172 224 176 240Z', 3, light=0)
        )
        d = parse(
            'M74 84C72 48 104 28 134 36C166 44 176 76 168 110C162 138 172 168 166 200C162 220 92 222 88 200'
            'C86 170 96 150 88 128C82 112 76 100 74 84Z'
        )
    else:
        d = parse(
            'M74 84C72 48 104 28 134 36C166 44 176 76 168 110C162 138 176 176 168 214C160 206 150 204 144 214'
            'C140 222 140 232 130 238C128 224 118 212 108 216C100 220 98 228 88 230C94 200 96 150 88 128'
            'C82 112 76 100 74 84Z'
        )
    lit = (
        filled('M176 60C160 90 150 130 158 220H190V60Z', mix(GLIM[0], EMBER[1], 0.4), opacity=0.55)
        if it.state == 'normal'
        else ''
    )

    # a tuft, and a knitted mask pulled over the eyes
    svg += it.body('M104 42C96 26 104 12 118 10C112 20 118 26 126 36Z', 3, light=0)
    svg += it.body(d, 16, over=lit)
    mk = parse('M72 74C96 62 144 62 172 76C174 92 172 104 168 112C140 104 104 104 80 112C74 100 70 88 72 74Z')
    svg += it.picture.clip(
        d, it.thing(mk, (mix(TIDE[0], NIGHT[0], 0.2), TIDE[0], TIDE[1]) if it.state == 'normal' else TIDE, 4, 0)
    )
    svg += it.eyes(122, 89, 23, 15, (-0.85, 0.05), 0.1, 0)
    svg += it.mouth(126, 138 if it.state != 'hit' else 146, 46 if it.state != 'hit' else 46, 'pout')

    # the lantern
    if it.state == 'normal':
        lit_panes = stroked(f'M{lx - 15} {ly - 24}C{lx - 15} {ly - 46} {lx + 15} {ly - 46} {lx + 15} {ly - 24}', BRASS[0], 6)
        lit_panes += filled(
            f'M{lx - 19} {ly - 18}H{lx + 19}L{lx + 23} {ly + 26}H{lx - 23}Z',
            it.picture.radial(lx, ly + 4, 34, (0, PAPER[2]), (0.5, GLIM[2]), (1, GLIM[1])),
        )
        lit_panes += filled(rounded(lx - 25, ly - 26, 50, 11, 5), BRASS[1])
        lit_panes += filled(rounded(lx - 28, ly + 24, 56, 12, 5), BRASS[1])
        lit_panes += filled(rounded(lx - 28, ly + 31, 56, 5, 2.5), BRASS[0])
        svg += group(lit_panes, id='stolen-lantern')
        svg += it.limb(f'M160 132C176 120 190 120 {lx} {ly - 40}', 17) + disc(lx, ly - 41, 11, it.look['b'][1])
        svg += it.limb('M92 148C66 160 62 176 74 190', 17)
    elif it.state == 'hit':  # drops it: it is out, but whole
        lit_panes = stroked(f'M{lx - 15} {ly + 18}C{lx - 15} {ly - 4} {lx + 15} {ly - 4} {lx + 15} {ly + 18}', BRASS[0], 6)
        lit_panes += filled(f'M{lx - 19} {ly + 24}H{lx + 19}L{lx + 23} {ly + 64}H{lx - 23}Z', GLIM[1])
        lit_panes += filled(rounded(lx - 25, ly + 16, 50, 11, 5), BRASS[1])
        lit_panes += filled(rounded(lx - 28, ly + 62, 56, 12, 5), BRASS[1])
        svg += group(lit_panes, transform=f'rotate(14 {lx} {ly + 70})')
        svg += it.limb('M162 136C184 130 200 112 202 90', 17) + it.limb('M90 140C66 134 52 116 52 94', 17)
    return svg + it.wisps(126, 60, 170)


def boss(it):
    """Old Overcast: woke up under a house and kept the roof."""
    svg = ''
    b = it.look['b']
    if it.state != 'gone':
        for s in (-1, 1):
            x = 256 + s * 92
            svg += it.body(
                parse(f'M{x - 62} 452C{x - 64} 418 {x - 30} 410 {x} 410C{x + 30} 410 {x + 64} 418 {x + 62} 452Z'), 8, light=0
            )
        d = parse(
            'M256 118C346 118 396 166 414 236C446 286 470 372 432 426C400 446 330 436 256 440C182 436 112 446 80 426'
            'C42 372 66 286 98 236C116 166 166 118 256 118Z'
        )
    else:
        d = parse(
            'M256 118C346 118 396 166 414 236C440 280 462 350 446 430C430 410 408 402 388 410C366 420 366 444 342 456'
            'C336 430 314 412 288 418C262 424 258 446 234 454C228 430 206 412 182 418C160 424 154 446 130 450'
            'C124 430 104 424 82 430C50 372 66 286 98 236C116 166 166 118 256 118Z'
        )
    svg += it.body(d, 34, light=it.look['rim'] * 1.6)

    # face
    if it.state == 'normal':
        svg += it.eyes(256, 206, 56, 29, (0.0, 0.4), 0.3, 0.34)
        brow = shift(
            'M150 196C178 160 228 166 256 192C284 166 334 160 362 196C366 206 352 210 342 204C314 192 282 204 262 222'
            'C258 226 254 226 250 222C230 204 198 192 170 204C160 210 146 206 150 196Z',
            0,
            -8,
        )
        svg += filled(shift(brow, 0, 6), b[0]) + filled(brow, mix(DUSK[0], DUSK[1], 0.3))
        svg += stroked('M196 292C224 272 288 272 316 292', mix(DUSK[2], DUSK[1], 0.2), 9)
        for s in (-1, 1):
            svg += filled(
                parse(
                    f'M{256 + s * 36 - 12} 279L{256 + s * 36 - 8} 259'
                    f'C{256 + s * 36 - 6} 253 {256 + s * 36 + 6} 253 {256 + s * 36 + 8} 259L{256 + s * 36 + 12} 279Z'
                ),
                PAPER[1],
            )

        # arms crossed
        svg += it.body(
            parse(
                'M108 258C70 316 66 376 112 392C160 410 232 398 302 378C324 370 320 338 296 338'
                'C244 338 200 346 160 336C150 318 150 286 160 258Z'
            ),
            16,
            light=0,
        )
        svg += stroked('M164 337C204 346 246 338 294 338', b[2], 5.5)
        svg += it.body(
            parse(
                'M404 258C442 316 442 380 400 398C350 418 270 410 206 384C186 376 190 346 212 346'
                'C268 352 314 352 352 336C364 318 362 286 352 258Z'
            ),
            16,
            light=0,
        )
        svg += stroked('M212 346C268 352 314 352 350 337', b[2], 5.5)
        svg += stroked('M214 360L234 364M210 374L232 379', b[0], 6)
    elif it.state == 'hit':
        svg += it.eyes(256, 204, 62, 30) + it.mouth(256, 286, 118)
        svg += it.body(parse('M98 262C50 262 18 226 20 178C22 156 52 154 58 176C64 204 92 214 126 214Z'), 14, light=6) + it.body(
            parse('M414 262C462 262 494 226 492 178C490 156 460 154 454 176C448 204 420 214 386 214Z'), 14, light=6
        )
    else:
        svg += it.eyes(256, 214, 56, 29) + it.mouth(256, 270, 120)

    # the roof he woke up under
    rt = (mix(TIDE[0], NIGHT[0], 0.3), mix(TIDE[1], TIDE[0], 0.45), TIDE[2])
    br = (mix(ROSE[0], NIGHT[0], 0.35), mix(ROSE[0], ROSE[1], 0.25), ROSE[2])
    h = it.thing('M300 62V-4H346V84Z', br, 10, 3) + it.thing(rounded(291, -14, 64, 17, 6), br, 5, 2.5)
    rf = parse(
        'M120 134C150 124 176 82 196 40C200 32 208 30 216 30H304C312 30 320 34 324 42C342 84 364 122 396 134'
        'C404 138 402 152 392 152H124C112 152 110 138 120 134Z'
    )
    tl = ''
    for i in range(4):
        for j in range(8):
            if (i * 3 + j * 2) % 5 in (0, 2):
                tl += filled(
                    rounded(108 + j * 38 + (19 if i % 2 else 0), 34 + i * 30, 34, 30, [0, 0, 14, 14]), rt[0], opacity=0.55
                )
    h += it.thing(rf, rt, 10, 4, over=tl)
    h += it.thing(rounded(216, 74, 46, 46, [23, 23, 4, 4]), WOOD, 5, 2)
    h += filled(
        rounded(223, 81, 32, 37, [16, 16, 2, 2]),
        GLIM[1] if it.state == 'normal' else (mix(WOOD[0], NIGHT[0], 0.4) if it.state == 'hit' else DUSK[1]),
    )
    h += rect(237, 82, 4, 36, WOOD[1] if it.state != 'gone' else DUSK[2])
    svg += group(h, transform='rotate(-7 256 150)' if it.state != 'hit' else 'translate(0 -22) rotate(9 256 150)')
    return svg + it.wisps(256, 130, 330)


KINDS = (
    ('small', mote, 256, 'Mote'),
    ('flying', kite, 256, 'Kite'),
    ('fat', bolster, 256, 'Bolster'),
    ('thief', thief, 256, 'Pocket'),
    ('boss', boss, 512, 'Old Overcast'),
)
STATES = ('normal', 'hit', 'gone')
FEET = {256: 240, 512: 450}  # by the width of the frame


def draw_one(picture, f, state):
    k = Gloamling(picture, state)
    return f(k)


def build():
    picture = Picture(1720, 1660, 'gl_')
    body = ''
    x = 20
    for name, f, w, label in KINDS:
        g = ''
        for i, state in enumerate(STATES):
            y = 70 + i * 530 + (448 - 242 if w == 256 else 0)
            g += group(
                draw_one(picture, f, state),
                id=f'{name}-{state}',
                data_state=state,
                data_foot='128 240' if w == 256 else '256 450',
                transform=f'translate({x} {y})',
                opacity=LOOKS[state]['op'],
            )
        body += group('\n' + g, id=name, data_name=label)
        x += w + 40 if w == 256 else w
    picture.save('bundles/gloaming/gloamlings', body)


def build_sprites():
    """For the fight: frames that keep the feet in one place, a sixteenth above the lower edge. Kite stands on her tail."""
    picture = Picture(512, 512, 'sp_')
    body = ''
    for name, f, w, _ in KINDS:
        for state in ('normal', 'hit'):
            frame = f'0 0 {w} 304' if name == 'flying' else f'0 {FEET[w] - w * 15 // 16} {w} {w}'
            body += f'<symbol id="{name}-{state}" viewBox="{frame}">{draw_one(picture, f, state)}</symbol>\n'
    picture.save('bundles/gloaming/sprites', body)


def build_actors():
    """For the story: each as a skeleton of one part, in a haze that sets it off from a dark room."""
    for _, f, w, label in KINDS:
        picture = Picture(w, w, 'gl_')
        haze = picture.radial(w / 2, w * 0.56, w * 0.62, (0.45, DUSK[2], 0.6), (1, DUSK[2], 0))
        figure = disc(w / 2, w * 0.56, w * 0.62, haze) if w == 256 else ''
        body = group(figure + draw_one(picture, f, 'normal'), id='body', data_pivot=f'{w // 2} {FEET[w]}')
        picture.save(f"bundles/story_cast/{label.lower().replace(' ', '_')}", body)


if __name__ == '__main__':
    build()
    build_sprites()
    build_actors()
