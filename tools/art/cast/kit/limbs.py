"""Arms, hands and feet. x, y is the wrist, or the ground under the ankle."""

import math

from cast.kit.elements import group, path
from cast.kit.knots import limb, placed, through


# a mitten hand: wrist at 0,0, fingers point down, thumb to the right (front)
PALM = '-17,-8 -21,14 -15,34 2,42 16,33 19,12 15,-8'
THUMB = '8,2 20,4 31,16 32,28 24,32 16,24 8,18'


def hand(figure, x, y, angle, fur, shade, s=1, flip=1, thumb=True):
    p = placed(PALM, x, y, angle, s * flip, s)
    t = placed(THUMB, x, y, angle, s * flip, s)
    cut = placed('-24,20 -8,32 8,30 24,14 26,50 -26,50', x, y, angle, s * flip, s)
    return group(([path(t, fur)] if thumb else []) + [figure.form(p, fur, (cut, shade))])


def tube(figure, start, end, wa, wb, colour, shade, depth=0.30, cap_start=True, cap_end=True, over=(), bow=0):
    """A limb segment with its shade along the side away from the lamp (runs past both ends, so joints do not show)."""
    dx, dy = end[0] - start[0], end[1] - start[1]
    L = math.hypot(dx, dy)
    ux, uy = dx / L, dy / L
    nx, ny = -uy, ux
    if nx * -0.8 + ny * 0.6 < 0:
        nx, ny = -nx, -ny  # towards lower left
    m = ((start[0] + end[0]) / 2 + nx * bow, (start[1] + end[1]) / 2 + ny * bow)
    d = limb(through(start, m, end), [wa, (wa + wb) / 2, wb], cap_start, cap_end)
    e = max(wa, wb)

    def q(p, w, k, s):
        return '%f,%f*' % (p[0] + ux * s * e + nx * w * k, p[1] + uy * s * e + ny * w * k)

    sh = ' '.join([q(start, wa, 0.5 - depth, -1), q(end, wb, 0.5 - depth, 1), q(end, wb, 1.2, 1), q(start, wa, 1.2, -1)])
    return figure.form(d, colour, (sh, shade), *over)


def arm(
    figure,
    side,
    shoulder,
    elbow,
    wrist,
    widths,
    sleeve,
    shade,
    hand_svg,
    cuff=None,
    over=(),
    fore=(),
    cuff_width=1.24,
    cuff_length=16,
    cuff_shade=None,
    depth=0.40,
    over_upper=(),
):
    """Two bone arm: group arm_<side> (pivot shoulder) with forearm_<side> (pivot elbow) inside.
    hand_svg: svg of the hand, drawn under the cuff.
    """
    w0, w1, w2 = widths
    dx, dy = wrist[0] - elbow[0], wrist[1] - elbow[1]
    L = math.hypot(dx, dy)
    ux, uy = dx / L, dy / L
    items = [hand_svg, tube(figure, elbow, wrist, w1, w2, sleeve, shade, depth, cap_end=False)]
    if cuff:
        a = math.degrees(math.atan2(dy, dx)) - 90
        hw = w2 / 2 * cuff_width
        h = cuff_length
        k = through(
            (-hw * 0.94, -h * 0.6, '*5'),
            (0, -h * 0.6 - 3),
            (hw * 0.94, -h * 0.6, '*5'),
            (hw, h * 0.5, '*6'),
            (0, h * 0.5 + 4),
            (-hw, h * 0.5, '*6'),
        )
        d = placed(k, wrist[0] - ux * 2, wrist[1] - uy * 2, a)
        sh = placed(
            '%f,-40* %f,-40* %f,40* %f,40*' % (-hw * 1.5, -hw * 0.45, -hw * 0.45, -hw * 1.5),
            wrist[0] - ux * 2,
            wrist[1] - uy * 2,
            a,
        )
        items.append(figure.form(d, cuff, (sh, cuff_shade or cuff)))
    f = figure.subpart('forearm_' + side, elbow, *items, *list(fore))
    return [f, tube(figure, shoulder, elbow, w0, w1, sleeve, shade, depth, cap_end=False, over=over_upper)] + list(over)


def boot(figure, x, y, colour, shade, sole, top, trousers, trouser_shade):
    """Soft boot with a turned top; the leg runs up under the coat."""
    leg = placed('-24,-54* 24,-54* 26,-38 50,-28 60,-12 56,0*7 -22,0*7 -27,-16', x, y)
    return group(
        [
            figure.form(
                placed('-23,-112* 23,-112* 22,-40* -22,-40*', x, y),
                trousers,
                (placed('-40,-120* -8,-120* -8,-30* -40,-30*', x, y), trouser_shade),
            ),
            figure.form(
                leg,
                colour,
                (placed('-40,-120* -10,-120* -7,-50 -8,-20 20,-10 70,-12* 70,10* -40,10*', x, y), shade),
                (placed('-40,-8* 0,-7 70,-8* 70,10* -40,10*', x, y), sole),
            ),
            figure.form(
                placed('-28,-62*6 0,-58 28,-62*6 27,-43*6 0,-38 -27,-43*6', x, y),
                top,
                (placed('-40,-80* -10,-80* -10,-40* -40,-40*', x, y), shade),
            ),
        ]
    )


def foot(figure, x, y, colour, shade, leg):
    """Low shoe."""
    return group(
        [
            path(placed('-21,-104* 21,-104* 20,-18* -20,-18*', x, y), leg),
            figure.form(
                placed('-24,-34*6 22,-36*6 30,-26 50,-22 58,-10 54,0*7 -24,0*7', x, y),
                colour,
                (placed('-40,-50* -10,-50* -8,-18 20,-9 70,-10* 70,10* -40,10*', x, y), shade),
            ),
        ]
    )


def paw(figure, x, y, colour, shade, leg, leg_shade, L=84, w=22):
    """Bare long foot (hare, goat-less folk): x = ankle."""
    return group(
        [
            figure.form(
                placed('-%d,-110* %d,-110* %d,-14* -%d,-14*' % (w, w, w - 3, w - 3), x, y),
                leg,
                (placed('-40,-120* -8,-120* -6,-10* -40,-10*', x, y), leg_shade),
            ),
            figure.form(
                placed('-26,-12 -20,-30 4,-34 28,-26 %d,-22 %d,-8 %d,0*6 -18,0*8' % (L - 24, L - 10, L - 16), x, y),
                colour,
                (placed('-40,-40* -14,-40* -8,-12 30,-8 %d,-10* %d,12* -40,12*' % (L, L), x, y), shade),
            ),
        ]
    )
