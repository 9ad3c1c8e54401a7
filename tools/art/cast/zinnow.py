from common import *
BR, BRS, BRL = GLIM[1], GLIM[0], GLIM[2]
BD = mix(GLIM[0], WOOD[0], .45)
PT, PTS, PTL = mix(TIDE[1], TIDE[2], .45), TIDE[1], mix(TIDE[2], PAPER[2], .25)

def gear(cx, cy, r, n, c, hole, rot=0):
    k = []
    for i in range(n):
        for f, q in ((-.32, .80), (-.20, 1), (.20, 1), (.32, .80)):
            a = 2 * math.pi * (i + f) / n + rot
            k.append('%.1f,%.1f*1' % (cx + r * q * math.cos(a), cy + r * q * math.sin(a)))
    return path(' '.join(k), c) + ell(cx, cy, r * .34, r * .34, hole)

def make():
    D = Doc('zinnow', 'Zinnow, the clockwork heron of the office, on a perch')
    D.ORDER = ['perch', 'key', 'legs', 'neck', 'body', 'wing', 'head']
    D.PARENT = dict(perch='root', legs='root', body='root', key='body', neck='body', wing='body', head='neck')
    D.part('perch', (196, 600), [
        D.form("186,552* 208,552* 208,590* 186,590*", WOOD[1], ("180,550* 196,550* 196,600* 180,600*", WOOD[0])),
        D.form("118,600*6 128,578*8 266,578*8 276,600*6", WOOD[1], ("100,570* 172,570* 172,610* 100,610*", WOOD[0]), ("100,594* 300,594* 300,610* 100,610*", WOOD[0])),
        D.form(limb("84,530 104,550 150,556 200,556 250,556 296,550 314,530", [13, 17, 19, 19, 19, 17, 13]), WOOD[2], ("60,556* 340,556* 340,580* 60,580*", WOOD[1])),
        ell(84, 528, 10, 10, BRS), ell(314, 528, 10, 10, BRS), ell(86, 526, 6, 6, BR), ell(316, 526, 6, 6, BR)])
    # wind-up key on the back
    # key_bow turns on its own shaft: it lies in a frame turned along it, so a horizontal scale from 1 over 0 to -1 is half a turn
    D.part('key', (128, 318), [
        D.form(limb("140,326 96,276", [14, 14]), BRS),
        '<g transform="rotate(-41.3 93 272.6)"><g id="key_bow" data-pivot="93 272.6"><g transform="rotate(41.3 93 272.6)">',
        path("90,276 66,290 42,284 36,268 50,254 72,256", 'none', stroke=BRS, stroke_width="17"), path("90,276 66,290 42,284 36,268 50,254 72,256", 'none', stroke=BR, stroke_width="12", transform="translate(1 -1.5)"),
        path("92,262 86,238 98,218 116,218 126,232 116,252", 'none', stroke=BRS, stroke_width="17"), path("92,262 86,238 98,218 116,218 126,232 116,252", 'none', stroke=BR, stroke_width="12", transform="translate(1 -1.5)"),
        '</g></g></g>', ell(92, 272, 13, 13, BRS), ell(93.5, 270, 8, 8, BRL)])
    # legs: one stands, one is thinking about it
    D.part('legs', (206, 420), [
        path(limb("236,410 274,462", [15, 11]), BD), path(limb("274,462 236,500", [11, 8]), BD), ell(274, 462, 10, 10, BRS), path(limb("238,498 226,512 232,524", [8, 7, 4]), BD), path(limb("238,498 246,514 256,520", [8, 7, 4]), BD),
        path(limb("198,410 204,480", [18, 12]), BRS), path(limb("204,480 196,546", [12, 10]), BRS), ell(204, 480, 12, 12, BR), ell(205, 478, 6, 6, BRL),
        path(limb("196,540 214,548 232,550", [11, 10, 6]), BRS), path(limb("196,540 182,549 170,551", [11, 10, 6]), BRS)])
    # neck of rings
    neck = limb("232,348 286,316 296,262 256,218 234,176 252,132", [74, 56, 42, 36, 33, 34])
    D.part('neck', (240, 340), [D.form(neck, BR, (limb("206,340 262,306 272,264 236,224 214,180 226,130", [40, 34, 24, 22, 22, 24]), BRS),
        *[line('%d,%d %d,%d %d,%d' % r, BD, 4) for r in ((262, 288, 286, 312, 316, 320), (270, 268, 296, 276, 326, 272), (268, 246, 286, 240, 304, 226), (240, 228, 256, 216, 268, 198), (216, 196, 236, 190, 256, 184), (216, 166, 236, 164, 256, 168))])])
    # body: a brass drop with a window on the works
    body = "286,330 296,366 270,410 214,432 160,424 110,446 50,470*7 62,444*3 34,444*7 70,402 110,346 168,312 236,306"
    D.part('body', (206, 410), [D.form(body, BR,
            ("0,480* 30,400* 110,380 140,410 210,420 270,396 300,350* 320,440* 100,500*", BRS), ("180,300* 250,296* 300,320* 290,350 250,322 200,318", BRL)),
        ell(248, 366, 34, 33, BD), ell(248, 366, 27, 26, NIGHT[1]),
        g([gear(240, 372, 17, 8, BR, NIGHT[1]), gear(262, 354, 11, 7, BRL, NIGHT[1], .3)]),
        line("232,352 240,346", PAPER[2], 4, opacity=".8")])
    # wing of overlapping plates, edges gone green
    def plate(k, c, s): return D.form(k, c, *s)
    D.part('wing', (216, 340), [
        plate("196,330 220,366 190,404 130,430 66,440*8 60,428*5 100,396 140,350", PT, [("40,460* 60,440 140,418 210,380 230,400* 200,470*", PTS)]),
        plate("206,326 226,356 200,388 146,406 88,410*8 84,398*5 120,368 154,336", mix(BR, PT, .0), [("60,430* 90,408 150,394 212,360 240,390* 200,440*", BRS)]),
        plate("214,324 230,344 212,368 170,378 118,376*8 116,364*5 140,340 172,322", BRL, [("100,400* 120,374 170,366 222,340 240,380* 200,410*", BR)]),
        ell(208, 340, 8, 8, BRS), ell(209, 338.5, 4.5, 4.5, BRL), ell(176, 350, 3.5, 3.5, BRS), ell(150, 360, 3.5, 3.5, BRS)])
    # head
    low = D.sub('mouth', (286, 134), [D.form("262,138* 310,140* 384,156*3 330,163 284,162 256,152", BRS)])
    crest = D.sub('crest', (222, 104), [path(limb("240,98 196,78 150,84 122,106", [18, 14, 9, 3]), PTS), path(limb("240,104 200,94 162,106 144,128", [16, 12, 8, 3]), PT)])
    face = D.sub('face', (250, 130), [
        D.form("258,78 288,90 306,112*10 398,148*4 300,148*6 272,158 238,152 220,128 226,96", BR,
               ("200,110* 238,120 250,140 300,138 400,146* 400,190* 200,190*", BRS), ("250,70* 300,84* 312,112 290,104 270,90 246,88", BRL)),
        path("226,112* 250,100 284,104 304,116* 280,126 248,128", PT)])
    e = '270,%f %f,%f 270,%f %f,%f'
    eye_ = eye(D, 'eye_front', 262, 108, 17, 17, look=(3, 0), pr=9, iris=TIDE[1], iris2=TIDE[2], lid=.20, lidc=BRS, tilt=-1, lash=BD, lashw=4, rim=3)
    ring = '<ellipse cx="262" cy="108" rx="18.5" ry="18.5" fill="none" stroke="%s" stroke-width="5"/>' % BRS
    D.part('head', (244, 146), [crest, low, face, ring, eye_])
    return D
if __name__ == '__main__':
    open('zinnow.svg', 'w').write(make().svg(['perch', 'key', 'legs', 'neck', 'body', 'wing', 'head']))
