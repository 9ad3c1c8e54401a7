from common import *
from common import _r
FU, FUS, FUL = mix(DUSK[2], DUSK[1], .12), mix(DUSK[1], DUSK[2], .30), mix(DUSK[2], PAPER[2], .25)
WH, WHS = PAPER[2], PAPER[0]
HO, HOS, HOL = mix(WOOD[1], WOOD[2], .45), mix(WOOD[0], WOOD[1], .7), mix(WOOD[2], PAPER[0], .4)
VE, VES, VEL = mix(MOSS[1], MOSS[0], .15), mix(MOSS[0], NIGHT[1], .12), mix(MOSS[1], MOSS[2], .45)
TR, TRS, TRL = mix(DUSK[0], NIGHT[2], .4), mix(NIGHT[1], NIGHT[2], .5), DUSK[0]
LE, LES, LEL = mix(WOOD[1], WOOD[2], .3), mix(WOOD[0], WOOD[1], .5), WOOD[2]
KE, KES = EMBER[1], EMBER[0]
RP, RPS, RPL = mix(WOOD[2], PAPER[0], .6), WOOD[2], PAPER[1]

def horn(D, knots, w, c, cs, rings):
    d = limb(knots, w)
    return D.form(d, c, *[line('%f,%f %f,%f %f,%f' % r, cs, 4.5) for r in rings])

def make():
    D = Doc('juniper', 'Juniper, roofer: goat, coil of rope, ember kerchief')
    D.part('tail', (136, 470), [D.form("150,440 146,478 112,482 86,462 74,430*7 96,432 122,436", FU, ("160,500* 112,476 88,446 60,420* 60,500*", FUS))])
    D.part('arm_back', (244, 352), arm(D, 'back', (242, 354), (288, 396), (326, 376), (50, 46, 38), mix(VE, VES, .5), VES,
           D.form(tf('-15,-16 6,-20 22,-10 20,12 4,20 -14,15', 336, 372), FUS), cuff=VE, cuffs=VES, cufflen=12))
    def leg(x, y, k):
        d = lambda c: mix(c, INK, k)
        return g([D.form(tf('-27,-116* 27,-116* 22,-34* -22,-34*', x, y), d(TR), (tf('-40,-120* -8,-120* -6,-20* -40,-20*', x, y), d(TRS))),
                  D.form(tf('-22,-40 0,-44 20,-40 27,-18 -26,-16', x, y), d(WH), (tf('-40,-50* -8,-50* -8,0* -40,0*', x, y), d(WHS))),
                  D.form(tf('-24,-24*4 22,-26*4 40,0*5 10,0*3 6,-10*2 2,0*3 -28,0*5', x, y), d(HOS), (tf('-40,-30* -8,-30* -10,10* -40,10*', x, y), d(WOOD[0])))])
    D.part('leg_back', (220, 500), [leg(222, 594, .3)])
    D.part('leg_front', (158, 500), [leg(154, 600, 0)])
    D.part('body', (190, 500), [D.form("190,280 234,322 250,420 244,498 190,512 134,498 130,420 146,322", FU)])
    D.part('clothes', (190, 500), [
        D.form("126,440* 248,440* 258,490 256,524*10 214,528 198,514*5 184,530 122,526*10 120,486", TR, ("80,420* 146,420* 140,560* 80,560*", TRS), ("190,470* 200,470* 204,540* 186,540*", TRS)),
        # work shirt and roofer's harness
        D.form("134,326 190,312 240,326 254,380 252,468 190,476 122,468 124,380", VE, ("60,320* 146,320* 140,400 144,490* 60,490*", VES), ("242,320* 290,320* 290,490* 246,490* 244,400", VEL)),
        path(limb("146,330 176,400 240,462", [15, 15, 15]), LE), path(limb("236,334 204,400 136,462", [15, 15, 15]), LES),
        ell(190, 408, 14, 14, GLIM[0]), ell(191, 406, 7, 7, GLIM[2]),
        # belt with slates and a buckle
        D.form("120,456* 254,456* 256,482*4 118,482*4", LE, ("100,450* 146,450* 146,490* 100,490*", LES)), D.form("204,454*4 232,454*4 232,486*4 204,486*4", GLIM[0]), D.form("211,462*2 225,462*2 225,478*2 211,478*2", HOS),
        D.form("140,474*4 178,474*4 180,514*8 138,514*8", LEL, ("130,460* 152,460* 152,520* 130,520*", LE)),
        # kerchief
        D.form("134,322 146,302 190,294 236,302 246,322 230,342 190,354 150,344", KE, ("110,290* 144,318 190,326 236,314 260,290* 250,280* 110,280*", KES)),
    ])
    horn_b = horn(D, "238,150 254,100 240,62 204,48", [34, 32, 24, 12], HOS, WOOD[0], ((226, 122, 242, 128, 260, 124), (228, 96, 242, 98, 262, 90)))
    horn_f = horn(D, "176,150 182,98 152,56 104,52 76,84", [42, 40, 34, 26, 10], HO, HOS, ((158, 126, 178, 134, 200, 128), (160, 104, 178, 106, 200, 94), (150, 86, 164, 80, 178, 62), (128, 76, 134, 66, 134, 46)))
    ear_f = D.sub('ear_front', (112, 196), [D.form("126,182 96,176 54,190 28,222*9 56,240 96,232 128,216", FU, ("116,196 90,192 60,206 46,222 72,226 106,214", ROSE[2]), ("20,224 56,232 100,224 130,210 140,250* 20,260*", FUS))])
    ear_b = D.sub('ear_back', (264, 182), [D.form("254,170 282,162 310,172 326,194*8 300,204 268,200", FUS)])
    skull = "186,136 236,146 266,178 276,222 286,262 268,292 230,310 186,312 146,300 116,262 106,214 116,170 146,144"
    beard = D.form("196,296 232,304 262,296 262,322 246,348 232,372*6 216,346 202,336*4 196,318", WH, ("190,290* 214,300 220,330 232,380* 190,380*", WHS))
    face = D.sub('face', (190, 306), [beard,
        D.form(skull, FU, ("80,130* 136,140* 122,200 134,260 170,300 190,330* 80,330*", FUS)),
        # long pale nose
        D.form("220,196 236,186 252,200 268,218 298,234 308,262 294,290 256,304 218,298 200,276 208,236", WH, ("190,282* 224,290 262,290 294,272 312,246* 330,320* 190,320*", WHS)),
        D.form("278,236 292,230 306,242 306,256 292,262 282,250", ROSE[1]), 
        # forelock
        D.form("150,150 168,124 200,118 230,130 240,152 234,182*5 220,164*3 212,190*6 198,166*3 182,182*6 172,164*3 154,174*5", WH, ("130,140* 168,140 178,200* 130,200*", WHS)),
    ])
    def geye(id, cx, cy, rx, ry, pw, **k):
        e = eye(D, id, cx, cy, rx, ry, pr=1, hl=0, **k)
        # a goat's level pupil, a little startled
        px = cx + k['look'][0]; py = cy + k['look'][1]
        pup = ell(px, py, pw * 1.24, ry * .66, GLIM[1]) + rect(px - pw, py - pw * .62, pw * 2, pw * 1.24, pw * .6, INK) + ell(px + pw * .4, py - pw * .3, pw * .28, pw * .26, PAPER[2])
        import re as _re
        return _re.sub(r'<ellipse cx="%s" cy="%s" rx="1" ry="1.1" fill="%s"/>' % (_r(px), _r(py), INK), pup, e)
    ef = geye('eye_front', 170, 214, 24, 27, 14, look=(4, 1), lid=.13, lidc=FUS, tilt=-2, lash=NIGHT[1], rot=-4)
    eb = geye('eye_back', 258, 204, 15, 22, 9.5, look=(2, 1), lid=.13, lidc=FUS, tilt=1, lash=NIGHT[1], rot=4)
    mo = mouth(D, "298,268 282,282 258,286 236,280 222,268", 12, 20, jaw=WHS, teeth=7, dx=-3,
               rest=path(limb("298,266 284,280 258,285 234,279 218,264", [4, 5, 5, 4]), WOOD[0]) + path("248,283* 262,283* 261,296*4 249,296*4", PAPER[2]) + line("249,297 261,297", WHS, 2.5))
    bf = D.sub('brow_front', (168, 176), [path(limb("146,186 166,174 190,180", [6, 10, 7]), NIGHT[2])])
    D.part('head', (190, 306), [ear_b, horn_b, horn_f, ear_f, face, eb, ef, bf, mo])
    D.part('arm_front', (142, 354), arm(D, 'front', (142, 356), (110, 408), (122, 458), (54, 48, 40), VE, VES,
           hand(D, 123, 459, -6, FU, FUS, 1.02), cuff=VEL, cuffs=VE, cufflen=12))
    # coil of rope with an iron hook
    def ring(x, y, rx, ry, c, w): return '<ellipse cx="%s" cy="%s" rx="%s" ry="%s" fill="none" stroke="%s" stroke-width="%s" transform="rotate(%s %s %s)"/>' % (x, y, rx, ry, c, w, 6, x, y)
    D.part('prop', (338, 372), [
        line("352,470 376,494 384,530", RPS, 9), line("384,530 386,552 372,562 362,550", DUSK[2], 8),
        ring(330, 428, 34, 62, RPS, 12), ring(344, 430, 34, 62, RP, 12), ring(337, 426, 34, 60, RPL, 6), ring(352, 428, 32, 58, RPS, 5),
        D.form("316,470*6 366,464*6 370,486*6 320,492*6", RP, line("318,478 368,472", RPS, 4), line("320,486 370,480", RPS, 3)),
        D.form(tf('-17,-14 0,-20 18,-12 20,4 7,16 -14,13', 338, 370), FU, ("300,374 338,382 370,370 370,410* 300,410*", FUS)),
    ])
    return D
if __name__ == '__main__':
    open('juniper.svg', 'w').write(make().svg())
