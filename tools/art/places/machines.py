"""Machines of the first three buildings as icons, 256 x 256 each."""
import re
from props import *
import moth_jar, kettle_lamp, glow_oven, pendulum

T = (-.55, -.75)
GOLD = (GLIM[0], mix(GLIM[0], GLIM[1], .7), GLIM[2])
CLAY = (mix(EMBER[0], ROSE[0], .5), mix(EMBER[0], EMBER[1], .35), mix(EMBER[1], EMBER[2], .6))
D = Doc(1360, 1080, 'm_')


def F(d, t, sh=9, hi=3, **k):
    return D.form(d, t, T, sh, hi, **k)


def glow(x, y, q, a=.7):
    return O(x, y, q, D.rad(x, y, q, (0, GLIM[2], a), (.4, GLIM[1], a * .55), (1, EMBER[1], 0)))


def hot(x, y, q):
    return D.rad(x, y, q, (0, PAPER[2]), (.45, GLIM[2]), (1, GLIM[1]))


# ------------------------------------------------------------- Harbour Kiosk
def net_loom():
    o = glow(128, 110, 120, .5)
    for x in (30, 198):
        o += F(rr(x, 30, 28, 206, 8), WOOD, 9)
    o += F(rr(16, 222, 224, 20, 8), WOOD, 7)
    # warp of moonbeams
    for i in range(7):
        x = 70 + i * 19.3
        o += S(f'M{x} 54V118', GLIM[2], 5)
    # the finished net
    net_ = norm('M58 122H198V190C184 214 160 204 128 214C96 224 76 206 58 196Z')
    ln = ''.join(S(f'M{x} 118L{x + 110} 228M{x + 110} 118L{x} 228', TIDE[2], 6) for x in range(-40, 210, 29))
    o += P(net_, TIDE[0], op=.55) + D.clip(net_, ln) + S('M58 196C76 206 96 224 128 214C160 204 184 214 198 190', TIDE[2], 7)
    o += F(rr(20, 32, 216, 26, 13), BRASS, 8)
    # the shuttle is a fish
    f = norm('M50 120C66 92 116 84 150 104C162 110 172 108 190 92C196 88 202 94 200 102C196 114 196 126 200 138C202 146 196 152 190 148C172 132 162 130 150 136C116 156 66 148 50 120Z')
    o += P(shift(f, 2, 7), NIGHT[0], op=.35) + F(f, EMBER, 12, 4, over=S('M92 98C102 110 102 130 92 142', EMBER[0], 5)) + O(72, 115, 7, PAPER[2]) + O(71, 116, 3.6, NIGHT[0])
    return o


def tide_wheel():
    cx, cy, q = 128, 112, 92
    o = ''
    o += F('M112 112H144L176 236H152L128 140L104 236H80Z', WOOD, 8)
    w = P(ring(cx, cy, q, 17), WOOD[0], eo=True) + P(ring(cx - 1, cy - 2, q - 1, 12), WOOD[1], eo=True) + P(ring(cx, cy, q - 27, 8), WOOD[0], eo=True)
    for i in range(8):
        a = i * 45 + 12
        r = math.radians(a)
        x, y = cx + math.cos(r) * q, cy + math.sin(r) * q
        w += S(f'M{cx} {cy}L{cx + math.cos(r) * (q - 8)} {cy + math.sin(r) * (q - 8)}', WOOD[0], 10) + S(f'M{cx - 1} {cy - 2}L{cx - 1 + math.cos(r) * (q - 8)} {cy - 2 + math.sin(r) * (q - 8)}', WOOD[2], 5)
    for i in range(8):
        a = i * 45 + 12
        r = math.radians(a)
        x, y = cx + math.cos(r) * q, cy + math.sin(r) * q
        if y < 170:
            full = x < cx + 20
            if full:
                w += glow(x, y - 8, 30, .6) + O(x, y - 9, 17, GLIM[2], 10)
            w += F(rp([(x - 22, y - 9), (x + 22, y - 9), (x + 15, y + 18), (x - 15, y + 18)], 5), TIDE if full else (TIDE[0], mix(TIDE[0], TIDE[1], .5), TIDE[1]), 6, 2.5)
    o += G(w, id=None) + F(circ(cx, cy, 21), BRASS, 8) + P(star(cx, cy, 13, .4), BRASS[0])
    sea = norm('M8 190C24 176 40 176 56 188C72 200 88 200 104 188C120 176 136 176 152 188C168 200 184 200 200 188C216 176 232 176 248 190V226C248 238 240 244 230 244H26C16 244 8 238 8 226Z')
    o += F(sea, TIDE, 0, 5, over=S('M24 216C40 206 56 206 72 216M150 222C166 212 182 212 198 222', TIDE[2], 6, op=.7))
    return o


# ------------------------------------------------------------- The Bakehouse
def crumb_mill():
    o = F(rr(40, 140, 176, 92, [10, 10, 14, 14]), WOOD, 12)
    o += F(rr(28, 128, 200, 22, 10), WOOD, 7) + F(rr(28, 226, 200, 16, 8), WOOD, 5)
    # drawer, heaped
    o += glow(128, 186, 74, .75) + P(rr(76, 168, 104, 20, 5), NIGHT[0])
    o += P('M84 190C86 172 104 164 118 168C130 158 152 162 158 172C170 172 174 182 172 190Z', GLIM[1]) + P('M96 182C100 172 112 170 120 173C112 176 106 180 104 186Z', GLIM[2])
    for x, y, q in ((108, 178, 4), (140, 174, 5), (154, 182, 4)):
        o += O(x, y, q, PAPER[2])
    o += F(rr(72, 186, 112, 36, 8), (WOOD[1], WOOD[2], mix(WOOD[2], GLIM[2], .5)), 8) + O(128, 204, 8, BRASS[0]) + O(127, 202, 6.5, BRASS[2])
    # the loaf that does not want to go in
    o += glow_oven.bun(120, 96, 104, (WOOD[1], mix(WOOD[2], GLIM[0], .35), mix(WOOD[2], GLIM[2], .6)))
    o += S('M86 66L94 50M112 58L118 40M138 60L148 44', mix(PAPER[0], GLIM[0], .2), 7)
    o += S('M92 80C95 84 101 84 104 80M124 80C127 84 133 84 136 80', NIGHT[1], 4.5)
    hop = sym('M120 90H182C178 114 160 126 154 132H120', 120)
    o += F(hop, BRASS, 11) + F(rr(50, 84, 140, 15, 7), BRASS, 6)
    # crank
    o += S('M176 112H214C222 112 224 108 224 100V66', BRASS[0], 13) + S('M176 110H213C219 110 221 107 221 100V66', BRASS[1], 7) + F(rr(205, 38, 38, 30, 14), EMBER, 9)
    return o


def honey_still():
    o = S('M104 44C104 16 196 10 200 66V104', COPPER[0], 21) + S('M102 42C102 16 194 10 197 66V104', COPPER[1], 14) + S('M100 38C104 18 184 12 193 56', COPPER[2], 4)
    # a hive of straw rope
    hv = (mix(GLIM[0], WOOD[0], .3), mix(GLIM[0], GLIM[1], .45), GLIM[2])
    for i, (y, w) in enumerate(((44, 66), (70, 108), (98, 134), (127, 150), (157, 158), (188, 156))):
        o += F(rr(96 - w / 2, y, w, 33, 16), hv, 9, 4)
    o += P(rr(70, 150, 52, 54, [26, 26, 6, 6]), WOOD[0]) + P(rr(76, 156, 40, 48, [20, 20, 4, 4]), hot(96, 190, 36))
    o += F(rr(8, 216, 176, 24, 9), WOOD, 8)
    # jar
    o += glow(202, 178, 62, .6)
    j = rr(168, 138, 68, 96, [20, 20, 16, 16])
    o += P(drop(198, 124, 26), GLIM[1]) + P(j, DUSK[2], op=.6) + D.clip(j, R(160, 168, 90, 80, GLIM[1]) + R(160, 168, 90, 7, GLIM[2]) + P(BIG + shift(j, -8, -6), GLIM[0], eo=True, op=.6)) + R(178, 160, 8, 46, PAPER[2], 4, op=.8) + F(rr(165, 132, 74, 15, 7), PAPER, 5)
    # one bee, inspecting
    o += O(150, 88, 13, PAPER[2], 9, op=.9) + O(164, 84, 12, PAPER[2], 9, op=.9) + F(circ(156, 104, 19, 14), GLIM, 5, 0, over=R(152, 86, 7, 40, NIGHT[1]) + R(165, 86, 7, 40, NIGHT[1])) + O(143, 101, 2.8, NIGHT[1])
    return o


def jam_press():
    o = F(rr(26, 34, 24, 200, 8), WOOD, 8) + F(rr(206, 34, 24, 200, 8), WOOD, 8)
    # screw
    o += F(rr(115, 22, 26, 100, 6), BRASS, 8, over=''.join(S(f'M108 {y}L148 {y - 10}', BRASS[0], 5) for y in range(40, 130, 13)))
    o += F(rr(14, 46, 228, 28, 12), WOOD, 9)
    o += F(rr(66, 14, 124, 16, 8), BRASS, 6) + F(circ(64, 22, 14), EMBER, 6) + F(circ(192, 22, 14), EMBER, 6)
    # berries that see it coming
    for x, y in ((78, 122), (112, 116), (146, 117), (180, 123), (94, 138), (130, 136), (164, 138)):
        o += F(circ(x, y, 18), ROSE, 7, 0) + O(x - 6, y - 7, 4, ROSE[2])
    o += F(rr(58, 90, 140, 19, 8), WOOD, 7)
    # staves
    o += P(rr(60, 144, 136, 62, 8), ROSE[0])
    for i in range(6):
        o += F(rr(60 + i * 23.4, 142, 18, 66, 5), (WOOD[1], WOOD[2], mix(WOOD[2], GLIM[2], .5)), 5, 2)
    o += F(rr(54, 152, 148, 10, 4), BRASS, 4, 2) + F(rr(54, 190, 148, 10, 4), BRASS, 4, 2)
    o += F('M44 206H212C212 224 200 232 184 232H72C56 232 44 224 44 206Z', BRASS, 9)
    o += glow(128, 214, 54, .7) + P('M112 214H144V226C144 232 140 236 138 244H118C116 236 112 232 112 226Z', GLIM[1]) + R(118, 214, 7, 26, GLIM[2], 3)
    return o


def night_cart():
    o = F(rr(46, 70, 11, 92, 4), WOOD, 4) + F(rr(196, 70, 11, 92, 4), WOOD, 4)
    o += glow(126, 130, 110, .75) + P(rr(57, 84, 139, 70, 2), NIGHT[0], op=.45)
    for x, y, w in ((84, 148, 50), (130, 148, 50), (172, 148, 42), (106, 124, 44), (150, 124, 44)):
        o += glow_oven.bun(x, y, w)
    # awning
    x0, w = 24, 208 / 6
    o += F(sym('M126 24H192L232 72H126', 126), ROSE, 0, 0)
    for i in range(6):
        a0, a1 = 60 + i * 22, 60 + (i + 1) * 22
        c = (ROSE, PAPER)[i % 2]
        x = 20 + i * 35.4
        o += P(f'M{a0} 24H{a1}L{x + 35.4} 72H{x}Z', c[1]) + P(f'M{x} 71H{x + 35.4}V84C{x + 35.4} 104 {x} 104 {x} 84Z', mix(c[0], c[1], .45))
    o += F(rr(52, 16, 148, 14, 7), WOOD, 5)
    # body
    o += F(rr(34, 150, 184, 20, 8), WOOD, 7) + F('M46 168H206L196 212H56Z', TIDE, 9, 3, over=P(star(126, 189, 17, .42), GLIM[1])) + S('M206 176L244 164', WOOD[0], 12) + S('M206 174L243 162', WOOD[2], 6)
    for x in (76, 176):
        o += F(ring(x, 206, 38, 10), WOOD, 6, 3, eo=True)
        for a in range(0, 180, 45):
            r = math.radians(a + 10)
            o += S(f'M{x - math.cos(r) * 28} {206 - math.sin(r) * 28}L{x + math.cos(r) * 28} {206 + math.sin(r) * 28}', WOOD[2], 5)
        o += F(circ(x, 206, 10), BRASS, 4)
    return o


# ------------------------------------------------------------- Clock Row
def spring_winder():
    """a clockwork snail; the shell is the mainspring"""
    o = F('M14 214C20 196 46 200 76 196L188 196C196 176 190 150 194 128C198 108 224 104 236 122C244 138 240 170 232 196C226 216 214 226 196 226H30C18 226 12 222 14 214Z', TIDE, 12, 4)
    for x, a in ((204, -14), (228, 10)):
        o += S(f'M{x} 118L{x + a * .6} 82', TIDE[1], 9) + glow(x + a * .6, 74, 30, .7) + O(x + a * .6, 74, 12, hot(x + a * .6, 74, 12)) + O(x + a * .6 + 3, 75, 4, NIGHT[0])
    o += S('M212 150C218 156 226 156 232 150', TIDE[0], 5)
    cx, cy = 108, 122
    o += F(circ(cx, cy, 92), BRASS, 14, 5) + O(cx, cy, 78, mix(BRASS[0], WOOD[0], .55))
    sp = [(cx + math.cos(math.radians(a)) * (12 + a * .058), cy + math.sin(math.radians(a)) * (12 + a * .058)) for a in range(0, 1090, 30)]
    sp = curve(sp, False)
    o += S(sp, GLIM[0], 13) + S(shift(sp, -1, -2), GLIM[1], 7.5) + S(shift(sp, -2, -3.5), GLIM[2], 2.5)
    # key
    o += F(rr(98, 92, 20, 54, 8), EMBER, 7) + F(circ(90, 82, 27, 23) , EMBER, 8) + F(circ(126, 82, 27, 23), EMBER, 8) + O(89, 83, 11, mix(BRASS[0], WOOD[0], .55), 9) + O(127, 83, 11, mix(BRASS[0], WOOD[0], .55), 9) + F(circ(108, 146, 12), EMBER, 5)
    for x in (52, 108, 164):
        o += F(circ(x, 226, 17), IRON, 6) + O(x, 226, 6, BRASS[1])
    return o


def singer(x, y, s, tri, f=1):
    """a cuckoo at full volume; (x, y) = foot of the neck"""
    o = F(f'M{x - 20 * s} {y}C{x - 26 * s} {y - 34 * s} {x - 18 * s} {y - 56 * s} {x + 2 * s} {y - 58 * s}C{x + 24 * s} {y - 58 * s} {x + 28 * s} {y - 32 * s} {x + 20 * s} {y}Z' if f > 0 else flip(f'M{x - 20 * s} {y}C{x - 26 * s} {y - 34 * s} {x - 18 * s} {y - 56 * s} {x + 2 * s} {y - 58 * s}C{x + 24 * s} {y - 58 * s} {x + 28 * s} {y - 32 * s} {x + 20 * s} {y}Z', x), tri, 7 * s, 3)
    for d, c in ((f'M{x + 14 * s} {y - 46 * s}L{x + 46 * s} {y - 62 * s}L{x + 24 * s} {y - 32 * s}Z', GLIM[1]), (f'M{x + 20 * s} {y - 34 * s}L{x + 44 * s} {y - 22 * s}L{x + 18 * s} {y - 20 * s}Z', GLIM[0])):
        d = norm(d)
        o += P(d if f > 0 else flip(d, x), c)
    e = x + 3 * s * f
    o += S(f'M{e - 6 * s} {y - 41 * s}C{e - 3 * s} {y - 46 * s} {e + 3 * s} {y - 46 * s} {e + 6 * s} {y - 41 * s}', NIGHT[0], 4.2 * s)
    return o


def cuckoo_choir():
    o = F('M62 232V84H194V232Z', WOOD, 12, 0) + R(62, 84, 132, 26, WOOD[0], op=.6)
    o += F(rr(44, 222, 168, 20, 8), WOOD, 7)
    for x, y in ((128, 118), (94, 186), (162, 186)):
        o += O(x, y, 29, WOOD[0]) + O(x, y, 24, NIGHT[0]) + O(x, y, 24, D.rad(x, y + 10, 30, (0, GLIM[1], .9), (1, EMBER[0], .2)))
    o = P('M62 92L128 36L194 92Z', mix(WOOD[0], NIGHT[0], .2)) + o
    o += F(sym('M128 14C136 14 142 18 148 24L230 88C240 98 230 114 216 108L128 52', 128), TIDE, 10, 4)
    o += P(star(128, 70, 11, .4), GLIM[1])
    # bellows necks
    for k in (-1, 1):
        for i in range(6):
            x, y = 128 + k * (38 + i * 8.6), 188 - i * i * .55
            o += F(rot(rr(x - 5, y - 9, 10, 18, 5), k * i * -5, x, y), BRASS, 4, 2)
    o += singer(128, 144, .86, GLIM, 1) + singer(42, 186, .88, EMBER, -1) + singer(214, 186, .88, ROSE, 1)
    return o


def gear_garden():
    o = ''
    for d in ('M128 190C128 150 128 120 128 84', 'M104 196C98 166 78 150 64 128', 'M152 196C160 170 182 160 194 134'):
        o += S(d, MOSS[0], 12) + S(shift(d, -2, -1), MOSS[1], 7)
    for x, y, a, s in ((128, 152, -28, 1), (128, 140, 208, .9), (84, 160, -150, .7), (176, 166, -20, .7)):
        lf = norm(f'M{x} {y}C{x + 14 * s} {y - 22 * s} {x + 42 * s} {y - 22 * s} {x + 56 * s} {y}C{x + 42 * s} {y + 14 * s} {x + 14 * s} {y + 14 * s} {x} {y}Z')
        o += F(rot(lf, a, x, y), MOSS, 6, 3)
    for x, y, q, t, c, k in ((64, 106, 42, 9, ROSE, 4), (196, 112, 38, 8, COPPER, 12), (128, 62, 50, 10, BRASS, 0)):
        o += F(gear(x, y, q, t, q * .24, k, 0, .54), c, 9, 4) + O(x, y, q * .46, c[0])
        o += (glow(x, y, 60, .7) if c is BRASS else '') + O(x, y, q * .36, hot(x, y, q * .36) if c is BRASS else c[2])
    pot = norm('M48 196H208L194 232C192 240 188 244 180 244H76C68 244 64 240 62 232Z')
    o += F(pot, CLAY, 11, 3) + F(rr(36, 180, 184, 26, 10), CLAY, 8, 4)
    return o


def hourglass_works():
    o = glow(128, 128, 116, .5)
    for x in (56, 184):
        o += F(rr(x, 30, 16, 196, 7), WOOD, 5, 2.5)
    gl = sym('M128 40H178C182 84 142 104 138 128C142 152 182 172 178 216H128', 128)
    o += P(gl, mix(DUSK[1], DUSK[2], .4), op=.75)
    top = norm('M60 78C90 70 166 88 196 76V128H60Z')
    bot = norm('M60 206C96 200 112 166 128 166C144 166 160 200 196 206V230H60Z')
    o += D.clip(gl, P(top, GLIM[1]) + P('M60 78C90 70 166 88 196 76V86C166 98 90 80 60 88Z', GLIM[2]) + R(124, 120, 8, 60, GLIM[2]) + P(bot, GLIM[1]) + P('M100 190C112 176 120 168 128 168C118 178 112 190 110 200Z', GLIM[2]) + P(BIG + shift(gl, -9, 0), DUSK[0], eo=True, op=.4))
    o += P('M90 50C88 72 100 88 112 100C98 94 82 80 80 50Z', PAPER[2], op=.75) + P('M84 206C84 188 94 174 106 164C98 178 94 192 95 206Z', PAPER[2], op=.6)
    o += F(rr(40, 18, 176, 26, 10), BRASS, 8, 3.5) + F(rr(40, 212, 176, 26, 10), BRASS, 8, 3.5)
    # collar, and the gear that turns it when nobody looks
    o += F(rr(106, 118, 44, 20, 8), BRASS, 6) + F(gear(206, 128, 36, 9, 9, 5, 0, .54), EMBER, 8, 3.5) + O(206, 128, 12, EMBER[0]) + O(205, 126, 8, BRASS[2])
    o += F(rr(24, 116, 44, 24, 10), EMBER, 7)
    return o


def noon_cannon():
    """fires exactly one noon a day, on a spring"""
    o = glow(206, 52, 50, .85)
    sp = 'M136 124L146 92L160 116L166 82L180 104L184 70L198 84'
    o += S(sp, BRASS[0], 10) + S(shift(sp, -1, -1.5), BRASS[2], 5)
    o += P(gear(207, 50, 43, 11, 12, 4, 0, .44), GLIM[1]) + O(207, 50, 29, hot(205, 53, 32))
    o += S('M193 47C195 51 201 51 203 47M211 47C213 51 219 51 221 47', WOOD[0], 4.2) + S('M200 61C204 65 210 65 214 61', WOOD[0], 4)
    sh = lambda d: scale(shift(norm(d), -10, 12), .9, 40, 200)
    o += F(sh('M50 126C36 134 26 156 34 176C42 196 66 202 84 192L182 140C186 136 188 130 186 124L166 88C162 82 156 82 150 84Z'), BRASS, 17, 5)
    o += F(sh(rot(rr(146, 74, 26, 76, 12), -28, 159, 112)), BRASS, 9, 4) + F(sh(rot(rr(88, 96, 16, 82, 7), -28, 96, 137)), COPPER, 5, 3)
    o += F(sh(circ(30, 184, 13)), COPPER, 5, 3)
    # carriage
    o += F('M20 226C30 200 60 190 92 190H150C172 190 190 206 194 226Z', WOOD, 10, 3.5)
    for x, q in ((128, 40),):
        o += F(circ(x, 200, q), EMBER, 9, 4) + O(x, 200, q - 10, PAPER[0]) + O(x, 201, q - 12, PAPER[1])
        for i in range(12):
            a = math.radians(i * 30)
            o += S(f'M{x + math.sin(a) * 25} {200 - math.cos(a) * 25}L{x + math.sin(a) * (20 if i % 3 else 17)} {200 - math.cos(a) * (20 if i % 3 else 17)}', NIGHT[1], 3 if i % 3 else 4.4)
        o += S(f'M{x} 200V183M{x} 200V187', NIGHT[1], 5.5) + O(x, 200, 4.5, EMBER[0])
    o += F(circ(50, 222, 20), WOOD, 7, 3) + O(50, 222, 7, BRASS[1])
    return o


# ------------------------------------------------------------- machines that have a room, small
def from_room(mod, fn, box, **kw):
    r = Room('x', lamp=kw.get('lamp', (620, 250)))
    r.pre = D.pre
    r.defs, r.seen, r.k = D.defs, D.seen, D.k
    a = fn(r)
    s = a if a else r.layers['machine']
    D.k = r.k
    s = re.sub(r'^<ellipse[^>]*/>', '', s)          # floor shadow
    s = re.sub(r'^<g>', '', s) if 0 else s
    s = re.sub(r' (id|data-[a-z]+)="[^"]*"', '', s)
    x, y, w, h = box
    q = min(244 / w, 244 / h)
    return G(s, tr=f'translate({128 - (x + w / 2) * q:.2f} {128 - (y + h / 2) * q:.2f}) scale({q:.4f})')


ICONS = (
    ('moth-jar', lambda: from_room(moth_jar, moth_jar.machine, (424, 40, 450, 392)), 'Harbour Kiosk'),
    ('kettle-lamp', lambda: from_room(kettle_lamp, kettle_lamp.machine, (440, 44, 390, 376), lamp=(730, 240)), 'Harbour Kiosk'),
    ('net-loom', net_loom, 'Harbour Kiosk'), ('tide-wheel', tide_wheel, 'Harbour Kiosk'),
    ('glow-oven', lambda: from_room(glow_oven, lambda r: glow_oven.core(r, 1), (452, 110, 336, 312)), 'The Bakehouse'),
    ('crumb-mill', crumb_mill, 'The Bakehouse'), ('honey-still', honey_still, 'The Bakehouse'), ('jam-press', jam_press, 'The Bakehouse'), ('night-cart', night_cart, 'The Bakehouse'),
    ('pendulum', lambda: from_room(pendulum, pendulum.machine, (430, 0, 380, 420), lamp=(620, 320)), 'Clock Row'),
    ('spring-winder', spring_winder, 'Clock Row'), ('cuckoo-choir', cuckoo_choir, 'Clock Row'), ('gear-garden', gear_garden, 'Clock Row'),
    ('hourglass-works', hourglass_works, 'Clock Row'), ('noon-cannon', noon_cannon, 'Clock Row'))


def build():
    syms = ''
    uses = ''
    place = [4, 5, 6]
    rows = {'Harbour Kiosk': (0, 0), 'The Bakehouse': (1, 0), 'Clock Row': (2, 0)}
    n_ = {k: 0 for k in rows}
    for name, f, b in ICONS:
        syms += f'<symbol id="{name}" viewBox="0 0 256 256">\n{f()}\n</symbol>\n'
        i = n_[b]
        n_[b] += 1
        uses += f'<use href="#{name}" x="{20 + i * 276}" y="{20 + rows[b][0] * 276}" width="256" height="256"/>\n'
    D.w, D.h = 20 + 6 * 276, 20 + 3 * 276
    D.save('machines.svg', syms + G('\n' + uses, id='preview'))


if __name__ == '__main__':
    build()
