from common import *
from common import _r
FU, FUS, FUL = mix(GLIM[2], PAPER[1], .55), mix(PAPER[0], GLIM[1], .25), PAPER[2]
WI, WIS, WIL = mix(EMBER[2], GLIM[2], .35), mix(EMBER[1], GLIM[1], .35), GLIM[2]
COAT, COATS, COATL = DUSK[1], mix(DUSK[0], DUSK[1], .12), mix(DUSK[1], DUSK[2], .5)
TEAL = mix(TIDE[1], TIDE[2], .18)

def make():
    D = Doc('wick', 'Wick, apprentice: moth, a coat that used to be Varrow\'s, a jar of glim')
    D.part('tail', (180, 400), [  # wings, folded like a cape
        D.form("200,386 252,360 310,372 340,410 336,462 300,500 262,510 230,470", WIS, ("250,400 300,396 316,430 300,466 262,470", WI)),
        D.form("190,380 130,342 66,350 26,394 22,458*12 48,474 40,520 62,560*12 110,548 160,500 200,440", WI,
               ("10,440* 60,460 110,500 170,470 200,500* 100,600* 10,600*", WIS), ("50,378 92,362 130,380 140,420 104,440 62,424", FUL), ell(92, 402, 24, 21, TIDE[2]), ell(92, 402, 12, 10, FUL),
               ("58,500 90,490 110,508 90,532 64,528", FUL))])
    D.part('arm_back', (236, 420), arm(D, 'back', (234, 422), (272, 452), (308, 444), (50, 50, 54), mix(COAT, COATS, .45), COATS, '', cuff=TIDE[1], cuffs=TIDE[0], cufflen=14, cuffw=1.14))
    def leg(x, y, k):
        d = lambda c: mix(c, INK, k)
        return g([path(tf('-14,-80* 14,-80* 12,-10* -12,-10*', x, y), d(FUS)), D.form(tf('-22,-14 -12,-30 12,-32 30,-24 44,-14 42,0*7 -16,0*7', x, y), d(FU), (tf('-40,-40* -10,-40* -6,-12 20,-8 60,-8* 60,10* -40,10*', x, y), d(FUS)))])
    D.part('leg_back', (214, 540), [leg(218, 594, .3)])
    D.part('leg_front', (166, 540), [leg(162, 600, 0)])
    D.part('body', (188, 540), [D.form("188,370 230,400 246,480 236,548 188,560 140,548 130,480 146,400", FU)])
    D.part('clothes', (188, 540), [
        D.form("130,520* 254,520* 262,570*8 196,576 120,572*8", mix(COATS, NIGHT[1], .5)),
        D.form("190,392* 236,392* 258,440 266,520 280,570*14 240,582 210,580*6 196,500", COAT, ("238,390* 320,390* 320,600* 262,600* 256,500", COATL), ("180,400* 206,400* 222,500 222,600* 180,600*", COATS)),
        D.form("140,392* 206,392* 212,470 204,540 190,582*12 134,590 74,576*14 104,500 116,430", COAT, ("40,620* 124,604 158,560 156,490 148,430 110,390*", COATS)),
        D.form("166,398* 214,398* 214,440 200,474*5 172,442", COATL),
        button(186, 494, 10), button(183, 538, 10),
        D.form("112,536*5 146,540*5 142,574*5 108,568*5", mix(GLIM[0], GLIM[1], .35)),
        # fluffy collar
        D.form("108,400 112,372 150,352 200,350 244,360 268,386 264,412*7 246,408*2 236,430*7 216,416*2 200,438*7 182,418*2 164,436*7 148,416*2 128,426*7 122,408*2", FUL,
               ("90,340* 120,388 190,398 250,386 290,350* 280,340* 90,340*", FUS), ("100,400* 130,400 150,420 166,450* 100,450*", FUS)),
    ])
    def antenna(id, x, y, tipx, tipy, bend, c, cs):
        mx, my = (x + tipx) / 2 + bend, (y + tipy) / 2 - 14
        s, _ = segs('%f,%f %f,%f %f,%f' % (x, y, mx, my, tipx, tipy), False)
        o = []
        from kit import _pt
        for i in range(2, 9):
            t = i / 9 * len(s); k = min(int(t), len(s) - 1); p = _pt(s[k], t - k); q = _pt(s[k], min(1, t - k + .02)) - _pt(s[k], max(0, t - k - .02)); q /= abs(q)
            L = 26 * math.sin(math.pi * (i / 9) ** .8) + 5
            for sd in (1, -1):
                e = p + q * 1j * sd * L * .8 + q * L * .55
                o.append(line('%f,%f %f,%f' % (p.real, p.imag, e.real, e.imag), c if sd == 1 else cs, 7))
        return D.sub(id, (x, y), o + [line('%f,%f %f,%f %f,%f' % (x, y, mx, my, tipx, tipy), cs, 7)])
    ear_f = antenna('ear_front', 150, 222, 78, 128, 6, WI, WIS)
    ear_b = antenna('ear_back', 226, 216, 292, 126, -2, WIS, mix(WIS, EMBER[0], .3))
    skull = "188,202 242,212 278,246 292,292 306,322*7 288,326*3 290,346*6 270,352 236,374 190,382 140,376 108,358 82,358*7 90,342*3 62,330*8 80,312*3 66,296*6 84,276 98,242 134,212"
    face = D.sub('face', (188, 376), [
        D.form(skull + '', FU, ("40,200* 122,204* 104,250 104,300 130,346 190,366 260,360* 260,400* 40,400*", FUS), ("262,220* 320,220* 320,330* 280,330 284,280", FUL)),
        # tufts on the crown and the cheeks
        D.form("138,226 146,200 164,176*7 172,190*3 192,166*7 202,188*3 222,174*7 230,200 240,222 190,240", FUL, ("130,200* 164,186 166,250* 130,250*", PAPER[1])),
        ell(136, 336, 19, 11, EMBER[2], opacity=".65"), ell(272, 324, 10, 9, EMBER[2], opacity=".65"),
    ])
    def meye(id, cx, cy, rx, ry, rot):
        # all dark, with the jar's light in it
        e = '%f,%f %f,%f %f,%f %f,%f' % (cx, cy - ry, cx + rx, cy, cx, cy + ry, cx - rx, cy)
        body = D.form(e, NIGHT[1], (tf('%f,%f* %f,%f %f,%f* %f,%f* %f,%f*' % (-rx*1.4, ry*.30, 0, ry*.58, rx*1.4, ry*.30, rx*1.4, ry*2, -rx*1.4, ry*2), cx, cy), DUSK[1]), ell(cx + rx*.32, cy - ry*.36, rx*.30, ry*.30, PAPER[2]), ell(cx - rx*.36, cy + ry*.16, rx*.14, ry*.14, GLIM[2]), edge=NIGHT[1])
        t = ' transform="rotate(%s %s %s)"' % (_r(rot), _r(cx), _r(cy))
        arc = lambda k0, k1: path(limb('%f,%f %f,%f %f,%f' % (cx - rx*.9, cy + ry*k0, cx, cy + ry*k1, cx + rx*.9, cy + ry*k0), [6, 8, 6]), NIGHT[1])
        return D.sub(id, (cx, cy), ['<g id="%s_open"%s>%s</g>' % (id, t, body), '<g id="%s_shut" opacity="0"%s>%s</g>' % (id, t, arc(.05, .42)), '<g id="%s_happy" opacity="0"%s>%s</g>' % (id, t, arc(.3, -.25))])
    ef = meye('eye_front', 168, 292, 30, 36, -4); eb = meye('eye_back', 252, 284, 20, 31, 4)
    bf = D.sub('brow_front', (160, 240), [path(limb("138,250 158,236 180,240", [6, 9, 6]), WIS)])
    bb = D.sub('brow_back', (256, 236), [path(limb("242,238 258,234 272,244", [5, 8, 5]), WIS)])
    mo = mouth(D, "238,332 230,341 219,343 208,340 200,331", 9, 15, w=4.5, dx=-1, restw=[4, 5, 5, 4])
    D.part('head', (188, 376), [ear_b, ear_f, face, eb, ef, bb, bf, mo])
    D.part('arm_front', (142, 424), arm(D, 'front', (142, 426), (112, 474), (122, 528), (54, 54, 60), COAT, COATS, '', cuff=TEAL, cuffs=TIDE[0], cufflen=18, cuffw=1.14))
    D.part('prop', (316, 444), [
        D.glow(338, 412, 82, .85),
        path("310,384*8 366,384*8 374,412 368,450*14 308,450*14 302,412", DUSK[2], opacity=".45"),
        D.form("338,392*3 354,418 338,442 322,418", GLIM[1], ("338,410 346,424 338,436 330,424", GLIM[2])),
        line("314,398 312,420", PAPER[2], 5, opacity=".8"),
        D.form("306,372*5 370,372*5 370,390*5 306,390*5", GLIM[0], ("346,360* 380,360* 380,400* 346,400*", GLIM[1])),
        line("312,374 320,348 338,340 356,348 364,374", GLIM[0], 5),
        # the sleeve swallows the hand that holds it
        D.form("284,438 300,424*6 330,440 350,452 346,470 318,474 292,466", TIDE[1], ("280,452 310,462 350,462 350,490* 280,490*", TIDE[0])),
    ])
    return D
if __name__ == '__main__':
    open('wick.svg', 'w').write(make().svg())
