"""Small things that are sewn or hung on clothes."""

import math

from cast.kit.elements import ellipse, group, mix, path
from cast.kit.knots import placed
from palette import GLIM, WOOD


def button(x, y, r=8):
    return group([ellipse(x, y, r, r, GLIM[0]), ellipse(x + r * 0.14, y - r * 0.16, r * 0.72, r * 0.72, GLIM[1])])


def moon(cx, cy, r, angle=0, colour=GLIM[1]):
    """Crescent, open to the right at rot 0."""
    return path(
        placed(
            '%f,%f*1.5 %f,%f %f,0 %f,%f %f,%f*1.5 %f,%f %f,0 %f,%f'
            % (
                r * 0.45,
                -r * 0.9,
                -r * 0.45,
                -r * 0.86,
                -r,
                -r * 0.45,
                r * 0.86,
                r * 0.45,
                r * 0.9,
                -r * 0.12,
                r * 0.55,
                -r * 0.30,
                -r * 0.12,
                -r * 0.55,
            ),
            cx,
            cy,
            angle,
        ),
        colour,
    )


def star(cx, cy, r, angle=0, colour=GLIM[2], n=4, deep=0.38):
    k = []
    for i in range(n * 2):
        a = math.pi * i / n - math.pi / 2
        q = r if i % 2 == 0 else r * deep
        k.append('%f,%f*%s' % (q * math.cos(a), q * math.sin(a), '1.5' if i % 2 == 0 else '1'))
    return path(placed(' '.join(k), cx, cy, angle), colour)


def bell(figure, x, y, s=1, angle=0):
    """A tiny bell hanging from x, y."""
    q = lambda k: placed(k, x, y, angle, s, s)
    return group(
        [
            path(q('-5,22 0,19 5,22 5,29 0,32 -5,29'), mix(GLIM[0], WOOD[0], 0.35)),
            figure.form(
                q('-4,0*2 4,0*2 10,8 12,18 17,25*3 -17,25*3 -12,18 -10,8'),
                GLIM[1],
                (q('-30,-10* -4,-10* -6,12 -5,40* -30,40*'), GLIM[0]),
                (q('4,4* 8,6 9,16* 4,16*'), GLIM[2]),
            ),
        ]
    )
