"""Arms, hands and feet. x, y is the wrist, or the ground under the ankle."""

import math

from cast.kit.elements import group, path
from cast.kit.knots import limb, placed, through


# a mitten hand: wrist at 0,0, fingers point down, thumb to the right (front)
PALM = '-17,-8 -21,14 -15,34 2,42 16,33 19,12 15,-8'
THUMB = '8,2 20,4 31,16 32,28 24,32 16,24 8,18'
UNDERSIDE = '-24,20 -8,32 8,30 24,14 26,50 -26,50'


def hand(figure, x, y, angle, fur, shade, size=1):
    palm, thumb, underside = (placed(knots, x, y, angle, size, size) for knots in (PALM, THUMB, UNDERSIDE))
    return group([path(thumb, fur), figure.form(palm, fur, (underside, shade))])


def _direction(start, end):
    length = math.dist(start, end)
    return (end[0] - start[0]) / length, (end[1] - start[1]) / length


def _bone(figure, start, end, start_width, end_width, colour, shade):
    """Its shade lies on the side away from the lamp and runs past both ends, so that joints do not show."""
    ux, uy = _direction(start, end)
    nx, ny = (-uy, ux) if uy * 0.8 + ux * 0.6 >= 0 else (uy, -ux)
    middle = ((start[0] + end[0]) / 2, (start[1] + end[1]) / 2)
    outline = limb(through(start, middle, end), [start_width, (start_width + end_width) / 2, end_width], cap_end=False)
    past = max(start_width, end_width)

    def corner(joint, along, aside):
        return joint[0] + ux * along + nx * aside, joint[1] + uy * along + ny * aside, '*'

    inner = corner(start, -past, start_width * 0.1), corner(end, past, end_width * 0.1)
    outer = corner(end, past, end_width * 1.2), corner(start, -past, start_width * 1.2)
    return figure.form(outline, colour, (through(*inner, *outer), shade))


def _cuff(figure, elbow, wrist, half, length, colour, shade):
    ux, uy = _direction(elbow, wrist)
    place = wrist[0] - ux * 2, wrist[1] - uy * 2, math.degrees(math.atan2(uy, ux)) - 90
    top, bottom = -length * 0.6, length * 0.5
    upper = (-half * 0.94, top, '*5'), (0, top - 3), (half * 0.94, top, '*5')
    lower = (half, bottom, '*6'), (0, bottom + 4), (-half, bottom, '*6')
    left, right = -half * 1.5, -half * 0.45
    shaded = through((left, -40, '*'), (right, -40, '*'), (right, 40, '*'), (left, 40, '*'))
    return figure.form(placed(through(*upper, *lower), *place), colour, (placed(shaded, *place), shade))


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
):
    """The items of the part arm_<side>: the upper arm, and forearm_<side>, which turns at the elbow.

    `over` lies on the upper arm, `fore` moves with the forearm.
    """
    at_shoulder, at_elbow, at_wrist = widths
    forearm = [hand_svg, _bone(figure, elbow, wrist, at_elbow, at_wrist, sleeve, shade)]
    if cuff:
        forearm.append(_cuff(figure, elbow, wrist, at_wrist / 2 * cuff_width, cuff_length, cuff, cuff_shade or cuff))
    upper = _bone(figure, shoulder, elbow, at_shoulder, at_elbow, sleeve, shade)
    return [figure.subpart(f'forearm_{side}', elbow, *forearm, *fore), upper, *over]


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
    """Bare long foot of the length L."""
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
