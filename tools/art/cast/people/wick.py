"""Wick, apprentice: moth, a coat that used to be Varrow's, a jar of glim."""

import math

from cast.kit.elements import ellipse, group, line, mix, path
from cast.kit.face import mouth
from cast.kit.figure import Figure
from cast.kit.hobby import point_at
from cast.kit.knots import limb, num, placed, segments, through
from cast.kit.limbs import arm
from cast.kit.trinkets import button
from palette import DUSK, EMBER, GLIM, INK, NIGHT, PAPER, TIDE

FUR = mix(GLIM[2], PAPER[1], 0.55)
FUR_SHADE = mix(PAPER[0], GLIM[1], 0.25)
FUR_LIGHT = PAPER[2]
WING = mix(EMBER[2], GLIM[2], 0.35)
WING_SHADE = mix(EMBER[1], GLIM[1], 0.35)
COAT = DUSK[1]
COAT_SHADE = mix(DUSK[0], DUSK[1], 0.12)
COAT_LIGHT = mix(DUSK[1], DUSK[2], 0.5)
TEAL = mix(TIDE[1], TIDE[2], 0.18)


def make():
    figure = Figure('wick', 'Wick, apprentice: moth, a coat that used to be Varrow\'s, a jar of glim')
    figure.part(
        'tail',
        (180, 400),  # wings, folded like a cape
        figure.form(
            "200,386 252,360 310,372 340,410 336,462 300,500 262,510 230,470",
            WING_SHADE,
            ("250,400 300,396 316,430 300,466 262,470", WING),
        ),
        figure.form(
            "190,380 130,342 66,350 26,394 22,458*12 48,474 40,520 62,560*12 110,548 160,500 200,440",
            WING,
            ("10,440* 60,460 110,500 170,470 200,500* 100,600* 10,600*", WING_SHADE),
            ("50,378 92,362 130,380 140,420 104,440 62,424", FUR_LIGHT),
            ellipse(92, 402, 24, 21, TIDE[2]),
            ellipse(92, 402, 12, 10, FUR_LIGHT),
            ("58,500 90,490 110,508 90,532 64,528", FUR_LIGHT),
        ),
    )
    figure.part(
        'arm_back',
        (236, 420),
        *arm(
            figure,
            'back',
            (234, 422),
            (272, 452),
            (308, 444),
            (50, 50, 54),
            mix(COAT, COAT_SHADE, 0.45),
            COAT_SHADE,
            '',
            cuff=TIDE[1],
            cuff_shade=TIDE[0],
            cuff_length=14,
            cuff_width=1.14,
        )
    )

    def leg(x, y, k):
        d = lambda colour: mix(colour, INK, k)
        return group(
            [
                path(placed('-14,-80* 14,-80* 12,-10* -12,-10*', x, y), d(FUR_SHADE)),
                figure.form(
                    placed('-22,-14 -12,-30 12,-32 30,-24 44,-14 42,0*7 -16,0*7', x, y),
                    d(FUR),
                    (placed('-40,-40* -10,-40* -6,-12 20,-8 60,-8* 60,10* -40,10*', x, y), d(FUR_SHADE)),
                ),
            ]
        )

    figure.part('leg_back', (214, 540), leg(218, 594, 0.3))
    figure.part('leg_front', (166, 540), leg(162, 600, 0))
    figure.part('body', (188, 540), figure.form("188,370 230,400 246,480 236,548 188,560 140,548 130,480 146,400", FUR))
    figure.part(
        'clothes',
        (188, 540),
        figure.form("130,520* 254,520* 262,570*8 196,576 120,572*8", mix(COAT_SHADE, NIGHT[1], 0.5)),
        figure.form(
            "190,392* 236,392* 258,440 266,520 280,570*14 240,582 210,580*6 196,500",
            COAT,
            ("238,390* 320,390* 320,600* 262,600* 256,500", COAT_LIGHT),
            ("180,400* 206,400* 222,500 222,600* 180,600*", COAT_SHADE),
        ),
        figure.form(
            "140,392* 206,392* 212,470 204,540 190,582*12 134,590 74,576*14 104,500 116,430",
            COAT,
            ("40,620* 124,604 158,560 156,490 148,430 110,390*", COAT_SHADE),
        ),
        figure.form("166,398* 214,398* 214,440 200,474*5 172,442", COAT_LIGHT),
        button(186, 494, 10),
        button(183, 538, 10),
        figure.form("112,536*5 146,540*5 142,574*5 108,568*5", mix(GLIM[0], GLIM[1], 0.35)),
        # fluffy collar
        figure.form(
            "108,400 112,372 150,352 200,350 244,360 268,386 264,412*7 246,408*2 236,430*7 216,416*2 200,438*7 "
            "182,418*2 164,436*7 148,416*2 128,426*7 122,408*2",
            FUR_LIGHT,
            ("90,340* 120,388 190,398 250,386 290,350* 280,340* 90,340*", FUR_SHADE),
            ("100,400* 130,400 150,420 166,450* 100,450*", FUR_SHADE),
        ),
    )

    def antenna(id, x, y, tipx, tipy, bend, colour, shade):
        mx, my = (x + tipx) / 2 + bend, (y + tipy) / 2 - 14
        s = segments(through((x, y), (mx, my), (tipx, tipy)), False)
        o = []
        for i in range(2, 9):
            t = i / 9 * len(s)
            k = min(int(t), len(s) - 1)
            p = point_at(s[k], t - k)
            q = point_at(s[k], min(1, t - k + 0.02)) - point_at(s[k], max(0, t - k - 0.02))
            q /= abs(q)
            L = 26 * math.sin(math.pi * (i / 9) ** 0.8) + 5
            for sd in (1, -1):
                e = p + q * 1j * sd * L * 0.8 + q * L * 0.55
                o.append(line(through((p.real, p.imag), (e.real, e.imag)), colour if sd == 1 else shade, 7))
        return figure.subpart(id, (x, y), *o, line(through((x, y), (mx, my), (tipx, tipy)), shade, 7))

    ear_f = antenna('ear_front', 150, 222, 78, 128, 6, WING, WING_SHADE)
    ear_b = antenna('ear_back', 226, 216, 292, 126, -2, WING_SHADE, mix(WING_SHADE, EMBER[0], 0.3))
    skull = (
        "188,202 242,212 278,246 292,292 306,322*7 288,326*3 290,346*6 270,352 236,374 190,382 140,376 108,358 82,358*7 "
        "90,342*3 62,330*8 80,312*3 66,296*6 84,276 98,242 134,212"
    )
    face = figure.subpart(
        'face',
        (188, 376),
        figure.form(
            skull + '',
            FUR,
            ("40,200* 122,204* 104,250 104,300 130,346 190,366 260,360* 260,400* 40,400*", FUR_SHADE),
            ("262,220* 320,220* 320,330* 280,330 284,280", FUR_LIGHT),
        ),
        # tufts on the crown and the cheeks
        figure.form(
            "138,226 146,200 164,176*7 172,190*3 192,166*7 202,188*3 222,174*7 230,200 240,222 190,240",
            FUR_LIGHT,
            ("130,200* 164,186 166,250* 130,250*", PAPER[1]),
        ),
        ellipse(136, 336, 19, 11, EMBER[2], opacity=".65"),
        ellipse(272, 324, 10, 9, EMBER[2], opacity=".65"),
    )

    def meye(id, cx, cy, rx, ry, angle):
        # all dark, with the jar's light in it
        e = through((cx, cy - ry), (cx + rx, cy), (cx, cy + ry), (cx - rx, cy))
        body = figure.form(
            e,
            NIGHT[1],
            (
                placed(
                    through(
                        (-rx * 1.4, ry * 0.30, '*'),
                        (0, ry * 0.58),
                        (rx * 1.4, ry * 0.30, '*'),
                        (rx * 1.4, ry * 2, '*'),
                        (-rx * 1.4, ry * 2, '*'),
                    ),
                    cx,
                    cy,
                ),
                DUSK[1],
            ),
            ellipse(cx + rx * 0.32, cy - ry * 0.36, rx * 0.30, ry * 0.30, PAPER[2]),
            ellipse(cx - rx * 0.36, cy + ry * 0.16, rx * 0.14, ry * 0.14, GLIM[2]),
            edge=NIGHT[1],
        )
        t = ' transform="rotate(%s %s %s)"' % (num(angle), num(cx), num(cy))
        arc = lambda k0, k1: path(
            limb(through((cx - rx * 0.9, cy + ry * k0), (cx, cy + ry * k1), (cx + rx * 0.9, cy + ry * k0)), [6, 8, 6]), NIGHT[1]
        )
        return figure.subpart(
            id,
            (cx, cy),
            '<g id="%s_open"%s>%s</g>' % (id, t, body),
            '<g id="%s_shut" opacity="0"%s>%s</g>' % (id, t, arc(0.05, 0.42)),
            '<g id="%s_happy" opacity="0"%s>%s</g>' % (id, t, arc(0.3, -0.25)),
        )

    eye_front = meye('eye_front', 168, 292, 30, 36, -4)
    eye_back = meye('eye_back', 252, 284, 20, 31, 4)
    bf = figure.subpart('brow_front', (160, 240), path(limb("138,250 158,236 180,240", [6, 9, 6]), WING_SHADE))
    bb = figure.subpart('brow_back', (256, 236), path(limb("242,238 258,234 272,244", [5, 8, 5]), WING_SHADE))
    lips = mouth(figure, "238,332 230,341 219,343 208,340 200,331", 9, 15, w=4.5, dx=-1, rest_widths=[4, 5, 5, 4])
    figure.part('head', (188, 376), ear_b, ear_f, face, eye_back, eye_front, bb, bf, lips)
    figure.part(
        'arm_front',
        (142, 424),
        *arm(
            figure,
            'front',
            (142, 426),
            (112, 474),
            (122, 528),
            (54, 54, 60),
            COAT,
            COAT_SHADE,
            '',
            cuff=TEAL,
            cuff_shade=TIDE[0],
            cuff_length=18,
            cuff_width=1.14,
        )
    )
    figure.part(
        'prop',
        (316, 444),
        figure.glow(338, 412, 82, 0.85),
        path("310,384*8 366,384*8 374,412 368,450*14 308,450*14 302,412", DUSK[2], opacity=".45"),
        figure.form("338,392*3 354,418 338,442 322,418", GLIM[1], ("338,410 346,424 338,436 330,424", GLIM[2])),
        line("314,398 312,420", PAPER[2], 5, opacity=".8"),
        figure.form("306,372*5 370,372*5 370,390*5 306,390*5", GLIM[0], ("346,360* 380,360* 380,400* 346,400*", GLIM[1])),
        line("312,374 320,348 338,340 356,348 364,374", GLIM[0], 5),
        # the sleeve swallows the hand that holds it
        figure.form(
            "284,438 300,424*6 330,440 350,452 346,470 318,474 292,466",
            TIDE[1],
            ("280,452 310,462 350,462 350,490* 280,490*", TIDE[0]),
        ),
    )
    return figure


if __name__ == '__main__':
    make().write()
