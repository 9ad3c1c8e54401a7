"""Machines of the first three buildings as icons, 256 x 256 each."""

import math
import re

from palette import BRASS, CLAY, COPPER, DUSK, EMBER, GLIM, IRON, MOSS, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, group, rect, stroked
from places.kit.outlines import circle, curve, drop, gear, polygon, ring, rounded, star
from places.kit.paths import EVERYWHERE, flip, parse, rotate, scale, shift, symmetric
from places.kit.picture import Picture
from places.kit.room import Room
from places.rooms import glow_oven, kettle_lamp, moth_jar, pendulum


TO_LIGHT = (-0.55, -0.75)
SHEET = Picture(256, 256, 'm_')


def form(d, t, shade=9, light=3, **k):
    return SHEET.form(d, t, TO_LIGHT, shade, light, **k)


def glow(x, y, r, a=0.7):
    return disc(x, y, r, SHEET.radial(x, y, r, (0, GLIM[2], a), (0.4, GLIM[1], a * 0.55), (1, EMBER[1], 0)))


def hot(x, y, r):
    return SHEET.radial(x, y, r, (0, PAPER[2]), (0.45, GLIM[2]), (1, GLIM[1]))


# Harbour Kiosk
def net_loom(cloth=None):
    """With its net, or with another cloth."""
    svg = glow(128, 110, 120, 0.5)
    for x in (30, 198):
        svg += form(rounded(x, 30, 28, 206, 8), WOOD, 9)
    svg += form(rounded(16, 222, 224, 20, 8), WOOD, 7)

    # warp of moonbeams
    for i in range(7):
        x = 70 + i * 19.3
        svg += stroked(f'M{x} 54V118', GLIM[2], 5)

    # the finished net
    net_ = parse('M58 122H198V190C184 214 160 204 128 214C96 224 76 206 58 196Z')
    ln = ''.join(stroked(f'M{x} 118L{x + 110} 228M{x + 110} 118L{x} 228', TIDE[2], 6) for x in range(-40, 210, 29))
    hem = stroked('M58 196C76 206 96 224 128 214C160 204 184 214 198 190', TIDE[2], 7)
    svg += cloth or filled(net_, TIDE[0], opacity=0.55) + SHEET.clip(net_, ln) + hem
    svg += form(rounded(20, 32, 216, 26, 13), BRASS, 8)

    # the shuttle is a fish
    f = parse(
        'M50 120C66 92 116 84 150 104C162 110 172 108 190 92C196 88 202 94 200 102C196 114 196 126 200 138'
        'C202 146 196 152 190 148C172 132 162 130 150 136C116 156 66 148 50 120Z'
    )
    svg += filled(shift(f, 2, 7), NIGHT[0], opacity=0.35)
    svg += form(f, EMBER, 12, 4, over=stroked('M92 98C102 110 102 130 92 142', EMBER[0], 5))
    svg += disc(72, 115, 7, PAPER[2])
    svg += disc(71, 116, 3.6, NIGHT[0])
    return svg


def tide_wheel():
    cx, cy, q = 128, 112, 92
    svg = ''
    svg += form('M112 112H144L176 236H152L128 140L104 236H80Z', WOOD, 8)
    w = filled(ring(cx, cy, q, 17), WOOD[0], hollow=True)
    w += filled(ring(cx - 1, cy - 2, q - 1, 12), WOOD[1], hollow=True)
    w += filled(ring(cx, cy, q - 27, 8), WOOD[0], hollow=True)
    for i in range(8):
        a = i * 45 + 12
        r = math.radians(a)
        x, y = cx + math.cos(r) * q, cy + math.sin(r) * q
        w += stroked(f'M{cx} {cy}L{cx + math.cos(r) * (q - 8)} {cy + math.sin(r) * (q - 8)}', WOOD[0], 10)
        w += stroked(f'M{cx - 1} {cy - 2}L{cx - 1 + math.cos(r) * (q - 8)} {cy - 2 + math.sin(r) * (q - 8)}', WOOD[2], 5)
    for i in range(8):
        a = i * 45 + 12
        r = math.radians(a)
        x, y = cx + math.cos(r) * q, cy + math.sin(r) * q
        if y < 170:
            full = x < cx + 20
            if full:
                w += glow(x, y - 8, 30, 0.6) + disc(x, y - 9, 17, GLIM[2], 10)
            w += form(
                polygon([(x - 22, y - 9), (x + 22, y - 9), (x + 15, y + 18), (x - 15, y + 18)], 5),
                TIDE if full else (TIDE[0], mix(TIDE[0], TIDE[1], 0.5), TIDE[1]),
                6,
                2.5,
            )
    svg += group(w, id=None) + form(circle(cx, cy, 21), BRASS, 8) + filled(star(cx, cy, 13, 0.4), BRASS[0])
    sea = parse(
        'M8 190C24 176 40 176 56 188C72 200 88 200 104 188C120 176 136 176 152 188C168 200 184 200 200 188'
        'C216 176 232 176 248 190V226C248 238 240 244 230 244H26C16 244 8 238 8 226Z'
    )
    svg += form(
        sea, TIDE, 0, 5, over=stroked('M24 216C40 206 56 206 72 216M150 222C166 212 182 212 198 222', TIDE[2], 6, opacity=0.7)
    )
    return svg


# The Bakehouse
def crumb_mill():
    svg = form(rounded(40, 140, 176, 92, [10, 10, 14, 14]), WOOD, 12)
    svg += form(rounded(28, 128, 200, 22, 10), WOOD, 7) + form(rounded(28, 226, 200, 16, 8), WOOD, 5)

    # drawer, heaped
    svg += glow(128, 186, 74, 0.75) + filled(rounded(76, 168, 104, 20, 5), NIGHT[0])
    svg += filled('M84 190C86 172 104 164 118 168C130 158 152 162 158 172C170 172 174 182 172 190Z', GLIM[1])
    svg += filled('M96 182C100 172 112 170 120 173C112 176 106 180 104 186Z', GLIM[2])
    for x, y, q in ((108, 178, 4), (140, 174, 5), (154, 182, 4)):
        svg += disc(x, y, q, PAPER[2])
    svg += form(rounded(72, 186, 112, 36, 8), (WOOD[1], WOOD[2], mix(WOOD[2], GLIM[2], 0.5)), 8)
    svg += disc(128, 204, 8, BRASS[0])
    svg += disc(127, 202, 6.5, BRASS[2])

    # the loaf that does not want to go in
    svg += glow_oven.bun(120, 96, 104, (WOOD[1], mix(WOOD[2], GLIM[0], 0.35), mix(WOOD[2], GLIM[2], 0.6)))
    svg += stroked('M86 66L94 50M112 58L118 40M138 60L148 44', mix(PAPER[0], GLIM[0], 0.2), 7)
    svg += stroked('M92 80C95 84 101 84 104 80M124 80C127 84 133 84 136 80', NIGHT[1], 4.5)
    hop = symmetric('M120 90H182C178 114 160 126 154 132H120', 120)
    svg += form(hop, BRASS, 11) + form(rounded(50, 84, 140, 15, 7), BRASS, 6)

    # crank
    svg += stroked('M176 112H214C222 112 224 108 224 100V66', BRASS[0], 13)
    svg += stroked('M176 110H213C219 110 221 107 221 100V66', BRASS[1], 7)
    svg += form(rounded(205, 38, 38, 30, 14), EMBER, 9)
    return svg


def straw_still():
    """The hive and its pipe, without what that drips into."""
    svg = stroked('M104 44C104 16 196 10 200 66V104', COPPER[0], 21)
    svg += stroked('M102 42C102 16 194 10 197 66V104', COPPER[1], 14)
    svg += stroked('M100 38C104 18 184 12 193 56', COPPER[2], 4)

    # a hive of straw rope
    hv = (mix(GLIM[0], WOOD[0], 0.3), mix(GLIM[0], GLIM[1], 0.45), GLIM[2])
    for i, (y, w) in enumerate(((44, 66), (70, 108), (98, 134), (127, 150), (157, 158), (188, 156))):
        svg += form(rounded(96 - w / 2, y, w, 33, 16), hv, 9, 4)
    svg += filled(rounded(70, 150, 52, 54, [26, 26, 6, 6]), WOOD[0])
    svg += filled(rounded(76, 156, 40, 48, [20, 20, 4, 4]), hot(96, 190, 36))
    return svg + form(rounded(8, 216, 176, 24, 9), WOOD, 8)


def honey_still():
    svg = straw_still() + glow(202, 178, 62, 0.6)
    j = rounded(168, 138, 68, 96, [20, 20, 16, 16])
    svg += filled(drop(198, 124, 26), GLIM[1])
    svg += filled(j, DUSK[2], opacity=0.6)
    svg += SHEET.clip(
        j,
        rect(160, 168, 90, 80, GLIM[1])
        + rect(160, 168, 90, 7, GLIM[2])
        + filled(EVERYWHERE + shift(j, -8, -6), GLIM[0], hollow=True, opacity=0.6),
    )
    svg += rect(178, 160, 8, 46, PAPER[2], 4, opacity=0.8)
    svg += form(rounded(165, 132, 74, 15, 7), PAPER, 5)

    # one bee, inspecting
    svg += disc(150, 88, 13, PAPER[2], 9, opacity=0.9)
    svg += disc(164, 84, 12, PAPER[2], 9, opacity=0.9)
    svg += form(circle(156, 104, 19, 14), GLIM, 5, 0, over=rect(152, 86, 7, 40, NIGHT[1]) + rect(165, 86, 7, 40, NIGHT[1]))
    svg += disc(143, 101, 2.8, NIGHT[1])
    return svg


def jam_press():
    svg = form(rounded(26, 34, 24, 200, 8), WOOD, 8) + form(rounded(206, 34, 24, 200, 8), WOOD, 8)

    # screw
    svg += form(
        rounded(115, 22, 26, 100, 6),
        BRASS,
        8,
        over=''.join(stroked(f'M108 {y}L148 {y - 10}', BRASS[0], 5) for y in range(40, 130, 13)),
    )
    svg += form(rounded(14, 46, 228, 28, 12), WOOD, 9)
    svg += form(rounded(66, 14, 124, 16, 8), BRASS, 6) + form(circle(64, 22, 14), EMBER, 6) + form(circle(192, 22, 14), EMBER, 6)

    # berries that see it coming
    for x, y in ((78, 122), (112, 116), (146, 117), (180, 123), (94, 138), (130, 136), (164, 138)):
        svg += form(circle(x, y, 18), ROSE, 7, 0) + disc(x - 6, y - 7, 4, ROSE[2])
    svg += form(rounded(58, 90, 140, 19, 8), WOOD, 7)

    # staves
    svg += filled(rounded(60, 144, 136, 62, 8), ROSE[0])
    for i in range(6):
        svg += form(rounded(60 + i * 23.4, 142, 18, 66, 5), (WOOD[1], WOOD[2], mix(WOOD[2], GLIM[2], 0.5)), 5, 2)
    svg += form(rounded(54, 152, 148, 10, 4), BRASS, 4, 2) + form(rounded(54, 190, 148, 10, 4), BRASS, 4, 2)
    svg += form('M44 206H212C212 224 200 232 184 232H72C56 232 44 224 44 206Z', BRASS, 9)
    svg += glow(128, 214, 54, 0.7)
    svg += filled('M112 214H144V226C144 232 140 236 138 244H118C116 236 112 232 112 226Z', GLIM[1])
    svg += rect(118, 214, 7, 26, GLIM[2], 3)
    return svg


def night_cart(ware=glow_oven.bun):
    svg = form(rounded(46, 70, 11, 92, 4), WOOD, 4) + form(rounded(196, 70, 11, 92, 4), WOOD, 4)
    svg += glow(126, 130, 110, 0.75) + filled(rounded(57, 84, 139, 70, 2), NIGHT[0], opacity=0.45)
    for x, y, w in ((84, 148, 50), (130, 148, 50), (172, 148, 42), (106, 124, 44), (150, 124, 44)):
        svg += ware(x, y, w)

    # awning
    w = 208 / 6
    svg += form(symmetric('M126 24H192L232 72H126', 126), ROSE, 0, 0)
    for i in range(6):
        a0, a1 = 60 + i * 22, 60 + (i + 1) * 22
        c = (ROSE, PAPER)[i % 2]
        x = 20 + i * 35.4
        svg += filled(f'M{a0} 24H{a1}L{x + 35.4} 72H{x}Z', c[1])
        svg += filled(f'M{x} 71H{x + 35.4}V84C{x + 35.4} 104 {x} 104 {x} 84Z', mix(c[0], c[1], 0.45))
    svg += form(rounded(52, 16, 148, 14, 7), WOOD, 5)

    # body
    svg += form(rounded(34, 150, 184, 20, 8), WOOD, 7)
    svg += form('M46 168H206L196 212H56Z', TIDE, 9, 3, over=filled(star(126, 189, 17, 0.42), GLIM[1]))
    svg += stroked('M206 176L244 164', WOOD[0], 12)
    svg += stroked('M206 174L243 162', WOOD[2], 6)
    for x in (76, 176):
        svg += form(ring(x, 206, 38, 10), WOOD, 6, 3, hollow=True)
        for a in range(0, 180, 45):
            r = math.radians(a + 10)
            svg += stroked(
                f'M{x - math.cos(r) * 28} {206 - math.sin(r) * 28}L{x + math.cos(r) * 28} {206 + math.sin(r) * 28}', WOOD[2], 5
            )
        svg += form(circle(x, 206, 10), BRASS, 4)
    return svg


# Clock Row
def spring_winder():
    """A clockwork snail; the shell is the mainspring."""
    svg = form(
        'M14 214C20 196 46 200 76 196L188 196C196 176 190 150 194 128C198 108 224 104 236 122C244 138 240 170 232 196'
        'C226 216 214 226 196 226H30C18 226 12 222 14 214Z',
        TIDE,
        12,
        4,
    )
    for x, a in ((204, -14), (228, 10)):
        svg += stroked(f'M{x} 118L{x + a * .6} 82', TIDE[1], 9)
        svg += glow(x + a * 0.6, 74, 30, 0.7)
        svg += disc(x + a * 0.6, 74, 12, hot(x + a * 0.6, 74, 12))
        svg += disc(x + a * 0.6 + 3, 75, 4, NIGHT[0])
    svg += stroked('M212 150C218 156 226 156 232 150', TIDE[0], 5)
    cx, cy = 108, 122
    svg += form(circle(cx, cy, 92), BRASS, 14, 5) + disc(cx, cy, 78, mix(BRASS[0], WOOD[0], 0.55))
    sp = [
        (cx + math.cos(math.radians(a)) * (12 + a * 0.058), cy + math.sin(math.radians(a)) * (12 + a * 0.058))
        for a in range(0, 1090, 30)
    ]
    sp = curve(sp, False)
    svg += stroked(sp, GLIM[0], 13) + stroked(shift(sp, -1, -2), GLIM[1], 7.5) + stroked(shift(sp, -2, -3.5), GLIM[2], 2.5)

    # key
    svg += form(rounded(98, 92, 20, 54, 8), EMBER, 7)
    svg += form(circle(90, 82, 27, 23), EMBER, 8)
    svg += form(circle(126, 82, 27, 23), EMBER, 8)
    svg += disc(89, 83, 11, mix(BRASS[0], WOOD[0], 0.55), 9)
    svg += disc(127, 83, 11, mix(BRASS[0], WOOD[0], 0.55), 9)
    svg += form(circle(108, 146, 12), EMBER, 5)
    for x in (52, 108, 164):
        svg += form(circle(x, 226, 17), IRON, 6) + disc(x, 226, 6, BRASS[1])
    return svg


def singer(x, y, s, tones, f=1):
    """A cuckoo at full volume; (x, y) = foot of the neck."""
    svg = form(
        (
            f'M{x - 20 * s} {y}C{x - 26 * s} {y - 34 * s} {x - 18 * s} {y - 56 * s} {x + 2 * s} {y - 58 * s}'
            f'C{x + 24 * s} {y - 58 * s} {x + 28 * s} {y - 32 * s} {x + 20 * s} {y}Z'
        )
        if f > 0
        else flip(
            f'M{x - 20 * s} {y}C{x - 26 * s} {y - 34 * s} {x - 18 * s} {y - 56 * s} {x + 2 * s} {y - 58 * s}'
            f'C{x + 24 * s} {y - 58 * s} {x + 28 * s} {y - 32 * s} {x + 20 * s} {y}Z',
            x,
        ),
        tones,
        7 * s,
        3,
    )
    for d, c in (
        (f'M{x + 14 * s} {y - 46 * s}L{x + 46 * s} {y - 62 * s}L{x + 24 * s} {y - 32 * s}Z', GLIM[1]),
        (f'M{x + 20 * s} {y - 34 * s}L{x + 44 * s} {y - 22 * s}L{x + 18 * s} {y - 20 * s}Z', GLIM[0]),
    ):
        d = parse(d)
        svg += filled(d if f > 0 else flip(d, x), c)
    e = x + 3 * s * f
    svg += stroked(
        f'M{e - 6 * s} {y - 41 * s}C{e - 3 * s} {y - 46 * s} {e + 3 * s} {y - 46 * s} {e + 6 * s} {y - 41 * s}',
        NIGHT[0],
        4.2 * s,
    )
    return svg


def cuckoo_choir():
    svg = form('M62 232V84H194V232Z', WOOD, 12, 0) + rect(62, 84, 132, 26, WOOD[0], opacity=0.6)
    svg += form(rounded(44, 222, 168, 20, 8), WOOD, 7)
    for x, y in ((128, 118), (94, 186), (162, 186)):
        svg += disc(x, y, 29, WOOD[0])
        svg += disc(x, y, 24, NIGHT[0])
        svg += disc(x, y, 24, SHEET.radial(x, y + 10, 30, (0, GLIM[1], 0.9), (1, EMBER[0], 0.2)))
    svg = filled('M62 92L128 36L194 92Z', mix(WOOD[0], NIGHT[0], 0.2)) + svg
    svg += form(symmetric('M128 14C136 14 142 18 148 24L230 88C240 98 230 114 216 108L128 52', 128), TIDE, 10, 4)
    svg += filled(star(128, 70, 11, 0.4), GLIM[1])

    # bellows necks
    for k in (-1, 1):
        for i in range(6):
            x, y = 128 + k * (38 + i * 8.6), 188 - i * i * 0.55
            svg += form(rotate(rounded(x - 5, y - 9, 10, 18, 5), k * i * -5, x, y), BRASS, 4, 2)
    svg += singer(128, 144, 0.86, GLIM, 1) + singer(42, 186, 0.88, EMBER, -1) + singer(214, 186, 0.88, ROSE, 1)
    return svg


def gear_garden():
    svg = ''
    for d in ('M128 190C128 150 128 120 128 84', 'M104 196C98 166 78 150 64 128', 'M152 196C160 170 182 160 194 134'):
        svg += stroked(d, MOSS[0], 12) + stroked(shift(d, -2, -1), MOSS[1], 7)
    for x, y, a, s in ((128, 152, -28, 1), (128, 140, 208, 0.9), (84, 160, -150, 0.7), (176, 166, -20, 0.7)):
        lf = parse(
            f'M{x} {y}C{x + 14 * s} {y - 22 * s} {x + 42 * s} {y - 22 * s} {x + 56 * s} {y}'
            f'C{x + 42 * s} {y + 14 * s} {x + 14 * s} {y + 14 * s} {x} {y}Z'
        )
        svg += form(rotate(lf, a, x, y), MOSS, 6, 3)
    for x, y, q, t, c, k in ((64, 106, 42, 9, ROSE, 4), (196, 112, 38, 8, COPPER, 12), (128, 62, 50, 10, BRASS, 0)):
        svg += form(gear(x, y, q, t, q * 0.24, k, 0, 0.54), c, 9, 4) + disc(x, y, q * 0.46, c[0])
        svg += (glow(x, y, 60, 0.7) if c is BRASS else '') + disc(x, y, q * 0.36, hot(x, y, q * 0.36) if c is BRASS else c[2])
    pot = parse('M48 196H208L194 232C192 240 188 244 180 244H76C68 244 64 240 62 232Z')
    svg += form(pot, CLAY, 11, 3) + form(rounded(36, 180, 184, 26, 10), CLAY, 8, 4)
    return svg


def hourglass_works():
    svg = glow(128, 128, 116, 0.5)
    for x in (56, 184):
        svg += form(rounded(x, 30, 16, 196, 7), WOOD, 5, 2.5)
    gl = symmetric('M128 40H178C182 84 142 104 138 128C142 152 182 172 178 216H128', 128)
    svg += filled(gl, mix(DUSK[1], DUSK[2], 0.4), opacity=0.75)
    top = parse('M60 78C90 70 166 88 196 76V128H60Z')
    bot = parse('M60 206C96 200 112 166 128 166C144 166 160 200 196 206V230H60Z')
    svg += SHEET.clip(
        gl,
        filled(top, GLIM[1])
        + filled('M60 78C90 70 166 88 196 76V86C166 98 90 80 60 88Z', GLIM[2])
        + rect(124, 120, 8, 60, GLIM[2])
        + filled(bot, GLIM[1])
        + filled('M100 190C112 176 120 168 128 168C118 178 112 190 110 200Z', GLIM[2])
        + filled(EVERYWHERE + shift(gl, -9, 0), DUSK[0], hollow=True, opacity=0.4),
    )
    svg += filled('M90 50C88 72 100 88 112 100C98 94 82 80 80 50Z', PAPER[2], opacity=0.75)
    svg += filled('M84 206C84 188 94 174 106 164C98 178 94 192 95 206Z', PAPER[2], opacity=0.6)
    svg += form(rounded(40, 18, 176, 26, 10), BRASS, 8, 3.5) + form(rounded(40, 212, 176, 26, 10), BRASS, 8, 3.5)

    # collar, and the gear that turns it when nobody looks
    svg += form(rounded(106, 118, 44, 20, 8), BRASS, 6)
    svg += form(gear(206, 128, 36, 9, 9, 5, 0, 0.54), EMBER, 8, 3.5)
    svg += disc(206, 128, 12, EMBER[0])
    svg += disc(205, 126, 8, BRASS[2])
    svg += form(rounded(24, 116, 44, 24, 10), EMBER, 7)
    return svg


def noon_cannon():
    """Fires exactly one noon a day, on a spring."""
    svg = glow(206, 52, 50, 0.85)
    sp = 'M136 124L146 92L160 116L166 82L180 104L184 70L198 84'
    svg += stroked(sp, BRASS[0], 10) + stroked(shift(sp, -1, -1.5), BRASS[2], 5)
    svg += filled(gear(207, 50, 43, 11, 12, 4, 0, 0.44), GLIM[1]) + disc(207, 50, 29, hot(205, 53, 32))
    svg += stroked('M193 47C195 51 201 51 203 47M211 47C213 51 219 51 221 47', WOOD[0], 4.2)
    svg += stroked('M200 61C204 65 210 65 214 61', WOOD[0], 4)
    sh = lambda d: scale(shift(parse(d), -10, 12), 0.9, 40, 200)
    svg += form(
        sh('M50 126C36 134 26 156 34 176C42 196 66 202 84 192L182 140C186 136 188 130 186 124L166 88C162 82 156 82 150 84Z'),
        BRASS,
        17,
        5,
    )
    svg += form(sh(rotate(rounded(146, 74, 26, 76, 12), -28, 159, 112)), BRASS, 9, 4)
    svg += form(sh(rotate(rounded(88, 96, 16, 82, 7), -28, 96, 137)), COPPER, 5, 3)
    svg += form(sh(circle(30, 184, 13)), COPPER, 5, 3)

    # carriage
    svg += form('M20 226C30 200 60 190 92 190H150C172 190 190 206 194 226Z', WOOD, 10, 3.5)
    for x, q in ((128, 40),):
        svg += form(circle(x, 200, q), EMBER, 9, 4) + disc(x, 200, q - 10, PAPER[0]) + disc(x, 201, q - 12, PAPER[1])
        for i in range(12):
            a = math.radians(i * 30)
            svg += stroked(
                f'M{x + math.sin(a) * 25} {200 - math.cos(a) * 25}'
                f'L{x + math.sin(a) * (20 if i % 3 else 17)} {200 - math.cos(a) * (20 if i % 3 else 17)}',
                NIGHT[1],
                3 if i % 3 else 4.4,
            )
        svg += stroked(f'M{x} 200V183M{x} 200V187', NIGHT[1], 5.5) + disc(x, 200, 4.5, EMBER[0])
    svg += form(circle(50, 222, 20), WOOD, 7, 3) + disc(50, 222, 7, BRASS[1])
    return svg


# machines that have a room, small
def from_room(draw_machine, box, lamp=(620, 250)):
    room = Room('', lamp)
    room.id_prefix, room.definitions = SHEET.id_prefix, SHEET.definitions
    s = draw_machine(room) or room.layers['machine']
    s = re.sub(r'^<ellipse[^>]*/>', '', s)  # floor shadow
    s = re.sub(r' (id|data-[a-z]+)="[^"]*"', '', s)
    x, y, w, h = box
    q = min(244 / w, 244 / h)
    return group(s, transform=f'translate({128 - (x + w / 2) * q:.2f} {128 - (y + h / 2) * q:.2f}) scale({q:.4f})')


ICONS = (
    ('moth-jar', lambda: from_room(moth_jar.machine, (424, 40, 450, 392))),
    ('kettle-lamp', lambda: from_room(kettle_lamp.machine, (440, 44, 390, 376), lamp=(730, 240))),
    ('net-loom', net_loom),
    ('tide-wheel', tide_wheel),
    ('glow-oven', lambda: from_room(lambda room: glow_oven.core(room, 1), (452, 110, 336, 312))),
    ('crumb-mill', crumb_mill),
    ('honey-still', honey_still),
    ('jam-press', jam_press),
    ('night-cart', night_cart),
    ('pendulum', lambda: from_room(pendulum.machine, (430, 0, 380, 420), lamp=(620, 320))),
    ('spring-winder', spring_winder),
    ('cuckoo-choir', cuckoo_choir),
    ('gear-garden', gear_garden),
    ('hourglass-works', hourglass_works),
    ('noon-cannon', noon_cannon),
)


def build():
    symbols = ''.join(f'<symbol id="{name}" viewBox="0 0 256 256">\n{draw()}\n</symbol>\n' for name, draw in ICONS)
    SHEET.save('bundles/ui/machines', symbols)


if __name__ == '__main__':
    build()
