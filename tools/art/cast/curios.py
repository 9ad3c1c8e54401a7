"""curios.svg: twelve curios of the events as <symbol> 256 x 256 (each carries its own clips) on a sheet for looking"""

import math

from cast.kit.elements import ellipse, group, line, mix, path, rect
from cast.kit.figure import Figure, write_figure
from cast.kit.hobby import point_at
from cast.kit.knots import limb, placed, segments
from cast.kit.trinkets import moon
from palette import DUSK, EMBER, GLIM, INK, MOSS, NIGHT, PAPER, ROSE, TIDE, WOOD

BRASS = GLIM[1]
BRASS_SHADE = GLIM[0]
BRASS_LIGHT = GLIM[2]
CURIOS = []


def curio(id, name):
    def deco(f):
        CURIOS.append((id, name, f))
        return f

    return deco


def coil(figure, k, w, colour, shade, light):
    """A tube: dark edge, base, light."""
    svg = line(k, shade, w)
    svg += line(k, colour, w * 0.68, transform='translate(%.1f %.1f)' % (w * 0.07, -w * 0.1))
    svg += line(k, light, w * 0.16, transform='translate(%.1f %.1f)' % (w * 0.12, -w * 0.22))
    return svg


# Things From the Tide
@curio('curio_boot', 'Boot, Occupied')
def draw_boot(figure):
    B, BS, BL = TIDE[1], TIDE[0], mix(TIDE[1], TIDE[2], 0.6)
    return [
        # stovepipe, boot, sole
        figure.form("62,18*4 90,18*4 90,60* 62,60*", WOOD[1], ("50,0* 72,0* 72,70* 50,70*", WOOD[0])),
        figure.form("52,6*5 100,6*5 100,21*5 52,21*5", WOOD[2], ("40,0* 68,0* 68,30* 40,30*", WOOD[1])),
        figure.form(
            "46,44*8 164,40*8 166,96 168,146 204,160 236,186 238,222*8 44,224*8 46,130",
            B,
            ("30,30* 84,30* 80,110 78,180 110,206 250,206* 250,240* 30,240*", BS),
            ("150,36* 180,36* 178,140 214,158 244,180* 244,190* 196,176 156,160 148,110", BL),
        ),
        figure.form("38,208*7 242,206*7 242,236*9 38,238*9", WOOD[0], ("90,200* 250,200* 250,222* 90,222*", WOOD[1])),
        figure.form("38,34*9 172,30*9 173,58*9 38,62*9", BL, ("30,20* 84,20* 84,70* 30,70*", B)),
        # somebody is at home
        figure.glow(124, 104, 66, 0.8),
        ellipse(124, 104, 31, 31, WOOD[0]),
        figure.form("124,80 148,104 124,128 100,104", BRASS_LIGHT, ("90,104* 160,104* 160,140* 90,140*", BRASS)),
        line("124,80* 124,128*", WOOD[0], 6),
        line("100,104* 148,104*", WOOD[0], 6),
        figure.form("98,210* 98,172 116,152 134,172 134,210*", EMBER[1], ("90,140* 110,140* 110,220* 90,220*", EMBER[0])),
        ellipse(126, 186, 4.5, 4.5, BRASS_LIGHT),
        figure.form("90,210*3 142,210*3 142,220*3 90,220*3", PAPER[0]),
    ]


@curio('curio_bottle', 'Bottle With the Reply')
def draw_bottle(figure):
    def bottle(s, colour, light, op, cork):
        q = lambda k: placed(k, 0, 0, 0, s, s)
        return [
            path(q("-58,-34 -30,-46 26,-44 52,-20 84,-17*4 84,17*4 52,20 26,44 -30,46 -58,34 -66,0"), colour, opacity=op),
            path(q("-52,20 -24,32 26,30 50,12 50,20 26,44 -30,46 -58,34"), colour, opacity=op),
            figure.form(q("80,-15*3 106,-12*3 106,12*3 80,15*3"), cork, (q("70,2* 110,2* 110,20* 70,20*"), WOOD[1])),
            figure.form(q("72,-21*5 86,-21*5 86,21*5 72,21*5"), light),
            path(limb(q("-44,-24 -16,-33 18,-31"), [5 * s + 2, 8 * s + 2, 5 * s + 2]), PAPER[2], opacity=".85"),
        ]

    return [
        '<g transform="translate(110 144) rotate(-34) scale(1.36)">',
        *bottle(1, TIDE[2], TIDE[1], ".5", WOOD[2]),
        '<g transform="translate(-14 4) rotate(14)">',
        *bottle(0.6, BRASS, BRASS_SHADE, ".82", WOOD[2]),
        figure.form("-24,-11*3 12,-12*3 12,10*3 -24,11*3", PAPER[2], ("-40,2* 30,2* 30,20* -40,20*", PAPER[0])),
        path("-10,-12* -2,-12* -2,11* -10,11*", EMBER[1]),
        '</g></g>',
    ]


@curio('curio_teapot', 'Teapot That Pours Itself')
def draw_teapot(figure):
    R, RS, RL = ROSE[1], ROSE[0], ROSE[2]
    T, TS, TL = mix(DUSK[1], DUSK[2], 0.35), DUSK[0], DUSK[2]
    return [
        # an arm out of the lid, with a cup
        figure.form(
            limb("122,122 116,84 140,52 178,36 212,46 214,74", [40, 34, 28, 22, 17, 10]),
            T,
            (limb("134,122 132,88 150,62 182,48 206,56", [16, 14, 12, 10, 6]), TL),
        ),
        figure.form(
            "186,72*4 240,72*4 234,104 214,114 194,104",
            BRASS,
            ("180,60* 204,60* 204,120* 180,120*", BRASS_SHADE),
            ("228,60* 250,60* 250,120* 226,120*", BRASS_LIGHT),
        ),
        '<circle cx="240" cy="86" r="8" fill="none" stroke="%s" stroke-width="6"/>' % BRASS,
        path(limb("214,60 222,80 206,88 196,78", [12, 11, 9, 6]), T),
        coil(figure, "60,148 26,144 20,178 44,206 70,204", 19, R, RS, RL),
        figure.form(
            "166,176 196,170 206,140 230,128*4 240,138*4 222,160 214,196 176,220",
            R,
            ("160,190 204,186 222,150 240,130* 250,220* 160,230*", RS),
        ),
        figure.form(
            "120,118 172,132 196,176 180,220 150,236*6 92,236*6 62,220 46,176 70,132",
            R,
            ("30,100* 88,124 72,176 96,214 150,224 200,200* 200,250* 30,250*", RS),
            ("150,110* 210,130* 204,180 186,176 176,146", RL),
        ),
        figure.form("82,128 120,114 160,128 162,140 120,148 80,140", RS),
        ellipse(120, 129, 32, 9, INK),
        path(limb("122,134 119,112 121,100", [38, 37, 36]), T),
        path(limb("106,134 103,112 104,100", [9, 9, 8]), TS),
        *[
            ellipse(x, y, r, r * 0.9, mix(TL, PAPER[2], 0.35))
            for x, y, r in ((133, 108, 5.5), (133, 90, 5), (140, 74, 4.6), (152, 62, 4.2), (167, 54, 3.6), (182, 50, 3))
        ],
        moon(120, 190, 21, 30, BRASS_LIGHT),
    ]


@curio('curio_umbrella', 'Umbrella, Probably')
def draw_umbrella(figure):
    R, RS, RL = ROSE[1], ROSE[0], ROSE[2]
    arms = [
        line(k, c, w)
        for k, c, w in (
            ("58,126 46,152 62,172 50,200", RS, 11),
            ("92,130 84,160 98,184 86,214", R, 12),
            ("168,130 178,158 164,184 176,212", R, 12),
            ("204,124 216,148 202,170 212,194", RS, 11),
        )
    ]
    return [
        figure.glow(130, 92, 92, 0.3, ROSE[2]),
        *arms,
        line("130,20* 130,206", WOOD[1], 11),
        line("130,206 130,236 104,238 100,218", WOOD[1], 11),
        line("133,130* 133,204", WOOD[2], 4),
        line("130,10 130,30", WOOD[2], 8),
        figure.form(
            "20,128*4 34,74 78,34 130,22 182,34 226,74 240,128*4 222,116 204,118 188,134*4 172,120 148,120 130,136*4 "
            "112,120 88,120 72,134*4 56,118 38,116",
            R,
            ("10,10* 98,20* 66,60 54,140* 10,140*", RS),
            ("182,20* 250,40* 250,140* 204,130 208,80", RL),
            path(limb("108,32 84,70 74,130", [4, 5, 4]), RS),
            path(limb("152,32 178,70 186,130", [4, 5, 4]), mix(R, RS, 0.5)),
        ),
        ellipse(108, 86, 8, 10, INK),
        ellipse(152, 86, 8, 10, INK),
        ellipse(111, 82, 3, 3.5, PAPER[2]),
        ellipse(155, 82, 3, 3.5, PAPER[2]),
        line("120,100 130,106 140,100", INK, 5),
        ellipse(92, 100, 9, 6, RL, opacity=".8"),
        ellipse(169, 100, 9, 6, mix(RL, PAPER[2], 0.3), opacity=".8"),
    ]


@curio('curio_clock', 'Clock, on Tide Time')
def draw_clock(figure):
    E, ES, EL = EMBER[1], EMBER[0], EMBER[2]
    k = []
    for i, (a, r) in enumerate(((-90, 64), (-20, 34), (42, 52), (122, 34), (196, 36))):
        for da, q in ((-36, 19), (0, r)):
            t = math.radians(a + da)
            k.append('%.1f,%.1f*%s' % (128 + q * math.cos(t), 148 + q * math.sin(t), 8 if q > 19 else 6))
    return [
        line("66,208 48,236", WOOD[1], 16),
        line("190,208 208,236", WOOD[2], 16),
        line("92,48 128,20 164,48", WOOD[2], 9),
        figure.form("34,84 38,52 66,32 96,38*4 44,94*4", BRASS, ("20,20* 62,20* 50,60 50,100* 20,100*", BRASS_SHADE)),
        figure.form("222,84 218,52 190,32 160,38*4 212,94*4", BRASS, ("196,20* 236,20* 236,100* 210,100* 214,60", BRASS_LIGHT)),
        ellipse(128, 146, 92, 92, TIDE[0]),
        figure.form(
            "128,54 220,146 128,238 36,146",
            TIDE[1],
            ("20,40* 90,40* 60,100 62,180 110,226 160,240* 20,250*", TIDE[0]),
            ("180,50* 240,60* 240,200* 204,190 210,130", TIDE[2]),
        ),
        figure.form(
            "128,76 198,146 128,216 58,146", PAPER[2], ("40,60* 100,70* 76,110 78,180 128,206 170,230* 40,230*", PAPER[0])
        ),
        *[
            line(
                '%.1f,%.1f %.1f,%.1f'
                % (
                    128 + 60 * math.cos(math.radians(a)),
                    146 + 60 * math.sin(math.radians(a)),
                    128 + 54 * math.cos(math.radians(a)),
                    146 + 54 * math.sin(math.radians(a)),
                ),
                DUSK[0],
                7,
            )
            for a in range(0, 360, 90)
        ],
        # the hands belong to a starfish
        '<g transform="translate(-14.1 -16.3) scale(1.11)">',
        figure.form(' '.join(k), E, ("60,60* 122,60* 122,140 116,160 150,190* 60,220*", mix(E, ES, 0.55))),
        ellipse(122, 142, 4.5, 5.5, INK),
        ellipse(137, 142, 4.5, 5.5, INK),
        line("124,154 130,158 136,154", INK, 3.5),
        ellipse(128, 108, 3.5, 3.5, EL),
        ellipse(129, 122, 3, 3, EL),
        ellipse(150, 166, 3, 3, EL),
        '</g>',
    ]


@curio('curio_telephone', 'The Sea, on the Line')
def draw_telephone(figure):
    B, BS, BL = TIDE[1], TIDE[0], TIDE[2]
    S, SS, SL = mix(EMBER[2], PAPER[1], 0.4), mix(EMBER[1], EMBER[2], 0.6), PAPER[2]
    holes = [
        ellipse(128 + 27 * math.cos(math.radians(a)), 172 + 25 * math.sin(math.radians(a)), 6, 6, BS)
        for a in range(-200, 90, 42)
    ]
    return [
        line("48,104 14,120 20,152 40,160 22,180 30,206 52,208", WOOD[1], 7),
        figure.form(
            "86,116* 170,116* 196,150 222,216*10 214,232*9 42,232*9 34,216*10 60,150",
            B,
            ("20,100* 100,100* 88,150 78,250* 20,250*", BS),
            ("172,110* 240,110* 240,240* 206,226 190,160", BL),
        ),
        figure.form("76,92*5 92,92*5 96,112 160,112 164,92*5 180,92*5 184,126*8 72,126*8", BS),
        ellipse(128, 172, 42, 39, BRASS_SHADE),
        ellipse(130, 170, 38, 35.5, BRASS),
        *holes,
        ellipse(128, 172, 13, 12, PAPER[2]),
        # a shell on the cradle: spire to the left, mouth to the right
        figure.form(
            "14,76*6 40,54 74,36 118,24 170,22 216,38 240,70 236,102 210,112 186,98 150,92 104,94 62,96 34,90",
            S,
            ("0,80* 40,84 104,82 160,78 196,84 214,120* 0,120*", SS),
            ("150,10* 250,10* 250,60* 220,52 190,38", SL),
            *[path(limb(k, [4, 7, 4]), SS) for k in ("44,50 52,72 46,96", "74,34 86,64 78,98", "112,22 130,58 118,98")],
        ),
        figure.form("190,62 214,52 234,70 232,96 212,106 194,92", ROSE[1], ("180,50* 206,50* 206,110* 180,110*", ROSE[0])),
    ]


# Nearly Musical Instruments
@curio('curio_banjo', 'Breakfast Banjo')
def draw_banjo(figure):
    P, PS, PL = NIGHT[2], NIGHT[1], DUSK[1]
    o = [
        '<g transform="translate(98 162) rotate(45)">',
        figure.form(
            "-13,-190*9 13,-190*9 15,-60* -15,-60*",
            WOOD[1],
            ("-20,-200* -4,-200* -4,-50* -20,-50*", WOOD[0]),
            ("7,-200* 20,-200* 20,-50* 8,-50*", WOOD[2]),
        ),
    ]
    for y in (-176, -154):
        o += [
            line("-14,%d -26,%d" % (y, y), BRASS_SHADE, 8),
            line("14,%d 26,%d" % (y, y), BRASS, 8),
            ellipse(-28, y, 7, 7, BRASS_SHADE),
            ellipse(28, y, 7, 7, BRASS),
        ]
    o += [
        '</g>',
        figure.form("98,82 180,162 98,242 16,162", PL, ("0,60* 60,70* 30,120 34,200 100,236 150,250* 0,250*", mix(P, PL, 0.4))),
        ellipse(98, 162, 66, 64, PS),
        figure.form(
            "96,114 122,122 138,142 152,164 136,186 118,208 90,204 68,212 50,190 56,166 48,142 68,124",
            PAPER[2],
            ("40,120* 66,130 64,160 70,186 100,196 140,180* 140,220* 40,220*", PAPER[0]),
        ),
        figure.form("98,138 122,160 98,184 74,160", BRASS, ("60,130* 84,140 86,166 110,176 90,200* 60,200*", BRASS_SHADE)),
        ellipse(106, 152, 8, 6, BRASS_LIGHT, 30),
        '<g transform="translate(98 162) rotate(45)">',
        *[line("%s,52* %s,-182*" % (x, x * 0.8), PAPER[0], 3.5) for x in (-9, 0, 9)],
        figure.form("-24,44*5 24,44*5 24,56*5 -24,56*5", WOOD[2]),
        '</g>',
    ]
    return o


@curio('curio_trumpet', 'Trumpet, Tied Up')
def draw_trumpet(figure):
    # one tube with a real knot in it: the whole tube, then the three places where it runs on top once more
    S = segments(
        "20,176 56,168 96,162 138,160 172,126 156,78 112,58 72,78 62,128 76,188 112,206 140,176 152,132 184,96 206,88", False
    )

    def piece(u, v, n=20):
        q = [
            point_at(S[min(int(t), len(S) - 1)], t - min(int(t), len(S) - 1))
            for t in (u + (v - u) * i / n for i in range(n + 1))
        ]
        return 'M' + 'L'.join('%.1f %.1f' % (p.real, p.imag) for p in q)

    def tube(u, v, cap, n=40):
        o = ''
        for w, c, dx, dy in ((23, BRASS_SHADE, 0, 0), (15.5, BRASS, 1.2, -1.8), (3.6, BRASS_LIGHT, 2.2, -4.6)):
            e = 0.07 if cap == 'butt' and c == BRASS_SHADE else 0  # the dark edge of a patch is shorter: no seam
            o += (
                '<path d="%s" fill="none" stroke="%s" stroke-width="%s" stroke-linecap="%s" stroke-linejoin="round" '
                'transform="translate(%s %s)"/>'
            ) % (piece(u + e, v - e, n), c, w, cap, dx, dy)
        return o

    over = [(1.0, 2.1), (3.55, 4.75), (10.2, 11.55)]
    return [
        '<g transform="translate(2 -4)">',
        tube(0, len(S), 'round', 120),
        *[tube(u, v, 'butt', 16) for u, v in over],
        figure.form(
            "190,80 206,68 216,46 216,16*5 230,10*5 256,88*5 248,98*5 224,96 204,104 194,104",
            BRASS,
            ("180,102* 206,92 234,84 246,62 262,84* 262,120* 180,120*", BRASS_SHADE),
            ("196,76 214,54 218,14* 230,10* 232,42 210,78", BRASS_LIGHT),
        ),
        '<g transform="rotate(-17 237 54)">',
        ellipse(237, 54, 13, 43, BRASS_SHADE),
        ellipse(239, 54, 8, 35, WOOD[0]),
        '</g>',
        figure.form(
            "4,165*5 14,162*5 22,168* 24,184* 16,192*5 6,192*5", BRASS_LIGHT, ("0,178* 40,178* 40,200* 0,200*", BRASS_SHADE)
        ),
        '</g>',
    ]


@curio('curio_kettle', 'Kettle With Lungs')
def draw_kettle(figure):
    K, KS, KL = MOSS[1], MOSS[0], MOSS[2]

    def pipe(x, y, r, L):
        return group(
            [
                figure.form(
                    "-8,10* 8,10* 7,%d* -7,%d*" % (-L, -L),
                    WOOD[1],
                    ("-10,20* -2,20* -2,%d* -10,%d*" % (-L - 9, -L - 9), WOOD[0]),
                ),
                rect(-11, -L * 0.52, 22, 11, 4, BRASS),
                figure.form(
                    "-12,%d*4 12,%d*4 15,%d*4 -15,%d*4" % (-L + 6, -L + 6, -L - 18, -L - 18),
                    EMBER[2],
                    ("-20,%d* -4,%d* -4,20* -20,20*" % (-L - 30, -L - 30), EMBER[1]),
                ),
            ],
            transform='translate(%d %d) rotate(%d)' % (x, y, r),
        )

    plaid = (
        [path(limb(k, [13, 13, 13]), EMBER[1], opacity=".9") for k in ("88,100 78,170 94,240", "146,100 156,170 142,240")]
        + [path(limb(k, [13, 13, 13]), EMBER[1], opacity=".9") for k in ("30,152 118,162 210,152", "30,196 118,206 210,196")]
        + [line(k, BRASS_LIGHT, 3.5) for k in ("117,100 117,240", "30,174 118,184 210,174")]
    )
    return [
        pipe(84, 118, -26, 66),
        pipe(118, 112, 0, 82),
        pipe(152, 118, 26, 66),
        figure.form(
            "176,178 206,168 214,138 236,120*4 250,132*4 232,156 226,190 180,216",
            K,
            ("170,196 214,186 232,150 248,130* 250,230* 170,230*", KS),
        ),
        coil(figure, "52,146 18,140 10,174 28,204 54,202", 17, WOOD[1], WOOD[0], WOOD[2]),
        figure.form(
            "118,106 174,120 202,172 188,216 160,238*6 76,238*6 48,216 34,172 62,120",
            K,
            *plaid,
            ("20,90* 84,110 62,170 84,216 150,228 200,210* 200,250* 20,250*", KS)
            if 0
            else path("20,90* 76,108* 54,170 74,214 150,230 210,206* 200,250* 20,250*", NIGHT[1], opacity=".32"),
            path("160,100* 220,120* 210,190 192,186 184,144", PAPER[2], opacity=".3"),
            edge=KS,
        ),
        figure.form("66,118 118,100 170,118 168,130 118,136 68,130", KL, ("50,90* 100,90* 100,140* 50,140*", K)),
        # full cheeks
        ellipse(96, 176, 6.5, 8, INK),
        ellipse(142, 176, 6.5, 8, INK),
        ellipse(98, 173, 2.4, 3, PAPER[2]),
        ellipse(144, 173, 2.4, 3, PAPER[2]),
        ellipse(119, 196, 7, 8, INK),
        ellipse(78, 196, 13, 10, ROSE[2], opacity=".85"),
        ellipse(160, 196, 13, 10, ROSE[2], opacity=".85"),
    ]


@curio('curio_harp', 'Harp, Heavy')
def draw_harp(figure):
    A, AS, AL = TIDE[1], TIDE[0], TIDE[2]
    st = [
        line("%d,74* %d,%d*" % (x, x, y), BRASS if x > 128 else BRASS_SHADE, 4.5)
        for x, y in ((64, 188), (80, 200), (96, 208), (160, 208), (176, 200), (192, 188))
    ]
    return [
        figure.glow(128, 138, 112, 0.28),
        *st,
        '<circle cx="128" cy="32" r="17" fill="none" stroke="%s" stroke-width="11"/>' % AS,
        '<circle cx="129" cy="31" r="17" fill="none" stroke="%s" stroke-width="6"/>' % A,
        figure.form("117,46* 139,46* 141,226* 115,226*", A, ("100,40* 124,40* 124,230* 100,230*", AS)),
        figure.form(
            "44,56*9 212,56*9 216,66 212,80*9 44,80*9 40,66",
            A,
            ("30,40* 126,40* 126,90* 30,90*", AS),
            ("190,40* 230,40* 230,90* 190,90*", AL),
        ),
        ellipse(46, 68, 14, 14, AS),
        ellipse(210, 68, 14, 14, AL),
        figure.form(
            "128,246*7 84,234 48,204 34,166 16,172*5 34,118*6 70,158*5 54,160 70,188 98,206 128,212 158,206 186,188 "
            "202,160 186,158*5 222,118*6 240,172*5 222,166 208,204 172,234",
            A,
            ("0,100* 126,100* 124,260* 0,260*", AS),
            ("196,100* 250,100* 250,200* 214,200 200,170", AL),
        ),
        *[ellipse(x, y, 4, 4, PAPER[2]) for x, y in ((64, 188), (80, 200), (96, 208), (160, 208), (176, 200), (192, 188))],
    ]


@curio('curio_horn', 'Slow Horn')
def draw_horn(figure):
    S, SS, SL = MOSS[1], MOSS[0], MOSS[2]
    ring = lambda r, w, colour, dx=0, dy=0: '<circle cx="%s" cy="%s" r="%s" fill="none" stroke="%s" stroke-width="%s"/>' % (
        104 + dx,
        136 + dy,
        r,
        colour,
        w,
    )
    return [
        line("200,160 204,126 200,100", S, 10),
        line("216,160 228,134 238,112", S, 10),
        ellipse(199, 91, 18, 19, S),
        ellipse(238, 103, 17, 18, S),
        ellipse(200, 93, 13.5, 14.5, PAPER[2]),
        ellipse(240, 105, 12.5, 13.5, PAPER[2]),
        ellipse(203, 93, 7, 8, INK),
        ellipse(243, 105, 6.5, 7.5, INK),
        ellipse(205, 90, 2.5, 3, PAPER[2]),
        ellipse(245, 102, 2.3, 2.8, PAPER[2]),
        figure.form(
            "10,226*5 40,214 90,208 150,206 168,176 184,154 212,152 230,172 228,206 208,228*8 24,236*5",
            S,
            ("0,222* 60,224 150,220 188,206 230,190* 240,250* 0,250*", SS),
            ("190,150* 236,150* 236,190 214,176", SL),
        ),
        line("196,192 206,198 218,192", INK, 5),
        # brass where the shell should be
        figure.form(
            "92,76 74,48 36,36*5 30,24*5 118,8*5 122,20*5 108,48 118,74",
            BRASS,
            ("20,20* 60,20* 74,44 88,80* 20,80*", BRASS_SHADE),
            ("104,0* 130,0* 130,90* 108,80 100,46", BRASS_LIGHT),
        ),
        '<g transform="rotate(-10 76 22)">',
        ellipse(76, 22, 47, 12, BRASS_SHADE),
        ellipse(77, 21, 38, 7.5, WOOD[0]),
        '</g>',
        ellipse(104, 136, 78, 78, BRASS_SHADE),
        ellipse(104, 136, 52, 52, mix(BRASS_SHADE, WOOD[0], 0.45)),
        ring(66, 24, BRASS_SHADE),
        ring(66, 16, BRASS, 1.5, -2),
        ring(38, 22, BRASS_SHADE),
        ring(38, 14, BRASS, 1.5, -2),
        path(limb("124,72 152,88 168,116", [5, 8, 5]), BRASS_LIGHT),
        path(limb("118,100 134,110 140,126", [4, 7, 4]), BRASS_LIGHT),
        ellipse(104, 136, 17, 17, BRASS_SHADE),
        ellipse(105.5, 134, 12, 12, BRASS),
        ellipse(109, 130, 4.5, 4.5, BRASS_LIGHT),
        *[rect(52 + i * 26, 196, 15, 22, 5, DUSK[1]) + ellipse(59.5 + i * 26, 196, 10, 6, PAPER[1]) for i in range(3)],
    ]


@curio('curio_piano', 'Upright Sardines')
def draw_piano(figure):
    T, TS, TL = EMBER[1], EMBER[0], EMBER[2]
    keys = []
    x0, w = 42, 24.5
    for i in range(7):
        x = x0 + i * w
        keys.append(
            figure.form(
                "%f,98*3 %f,98*3 %f,196*6 %f,196*6" % (x + 1.2, x + w - 1.2, x + w - 1.2, x + 1.2),
                PAPER[2],
                ("%f,184* %f,184* %f,210* %f,210*" % (x, x + w, x + w, x), PAPER[0]),
                ("%f,80* %f,80* %f,210* %f,210*" % (x, x + 5, x + 5, x), PAPER[1]),
            )
        )
    fx = x0 + 3.5 * w  # one of the old tenants kept his place
    keys.append(rect(x0 + 3 * w, 96, w, 104, 0, NIGHT[1]))
    keys.append(
        figure.form(
            "%f,197 %f,182 %f,146 %f,120 %f,99*3 %f,106*3 %f,99*3 %f,120 %f,146 %f,182"
            % (fx, fx + 11, fx + 11.5, fx + 5, fx + 11, fx, fx - 11, fx - 5, fx - 11.5, fx - 11),
            TIDE[2],
            ("%f,90* %f,90* %f,200* %f,200*" % (fx - 20, fx - 3, fx - 3, fx - 20), TIDE[1]),
            line("%f,170 %f,166 %f,170" % (fx - 12, fx, fx + 12), TIDE[0], 3),
        )
        + ellipse(fx + 3, 181, 4.6, 5, PAPER[2])
        + ellipse(fx + 3.4, 182, 2.5, 3, INK)
    )
    for i in (1, 2, 4, 5, 6):
        x = x0 + i * w
        keys.append(
            figure.form(
                "%f,96* %f,96* %f,152*4 %f,152*4" % (x - 8, x + 8, x + 8, x - 8),
                NIGHT[0],
                ("%f,96* %f,96* %f,146* %f,146*" % (x + 1, x + 5, x + 5, x + 1), NIGHT[2]),
            )
        )
    return [
        # rolled lid
        figure.form("36,70* 220,70* 224,100* 32,100*", TL, ("20,60* 100,60* 90,110* 20,110*", T)),
        figure.form(
            "26,34*14 230,34*14 230,74*14 26,74*14",
            T,
            ("10,58* 240,58* 240,90* 10,90*", TS),
            ("10,38* 240,38* 240,46* 10,46*", TL),
        ),
        '<circle cx="230" cy="54" r="17" fill="%s"/><circle cx="230" cy="54" r="9" fill="none" stroke="%s" stroke-width="4"/>'
        % (TL, TS),
        line("128,34* 128,20", BRASS_SHADE, 8),
        '<ellipse cx="128" cy="14" rx="15" ry="8" fill="none" stroke="%s" stroke-width="6"/>' % BRASS,
        # tin
        figure.form("20,106*22 236,106*22 236,232*26 20,232*26", TS),
        figure.form(
            "20,92*24 236,92*24 236,218*26 20,218*26",
            T,
            ("0,80* 60,80* 60,230* 0,230*", mix(T, TS, 0.5)),
            ("212,80* 250,80* 250,230* 212,230*", TL),
        ),
        figure.form("32,94*16 224,94*16 224,206*18 32,206*18", NIGHT[1]),
        *keys,
        figure.form("30,204*6 226,204*6 226,216*6 30,216*6", mix(T, TL, 0.5)),
    ]


def main():
    for id, name, draw in CURIOS:
        figure = Figure(id, name, 256, 256)
        body = '\n'.join(draw(figure))
        definitions = '\n'.join(figure.defs)
        write_figure(
            id,
            f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 256 256">\n<!-- {name} -->\n<defs>{definitions}</defs>\n'
            f'<g id="body" data-pivot="128 240" data-parent="root">\n{body}\n</g>\n</svg>\n',
        )


if __name__ == '__main__':
    main()
