"""The room of the vine lift: a beanstalk takes full teacups up and brings the empty ones down."""

import math

from palette import BRASS, CLAY, EMBER, GLIM, MOSS, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, group, moving, pipe, placed, rect, stroked
from places.kit.faces import INK, arc, cheeks, eyes
from places.kit.fittings import CHINA, ENAMEL, PINE, VIOLET, handwheel, hub, pool, stream, studs
from places.kit.furniture import shelf
from places.kit.glasshouse import GREEN, RIBS, creeper, fronds, glasshouse, terraces
from places.kit.kitchen import bowls, teapot, tin
from places.kit.outlines import circle, curve, leaf, rounded, taper
from places.kit.paths import flip, parse, shift
from places.kit.uptown import finish, open_window


HUE = (GLIM[2], GLIM[1], mix(MOSS[1], MOSS[2], 0.3), mix(MOSS[0], TIDE[1], 0.4), TIDE[0])
SPROUT = (MOSS[1], mix(MOSS[1], MOSS[2], 0.6), mix(MOSS[2], PAPER[2], 0.4))
MIDDLE, HALF_WIDTH, HALF_HEIGHT = (680, 206), 98, 226  # of the loop in which the stalk runs
TURNS = 0.55  # of the loop, while a wheel turns once
CUPS = 8


def on_loop(degrees):
    """Clockwise from its right."""
    a = math.radians(degrees)
    return MIDDLE[0] + math.cos(a) * HALF_WIDTH, MIDDLE[1] + math.sin(a) * HALF_HEIGHT


def teacup(room, x, y, tones, full):
    """On the leaves that carry it; x, y is where they grow."""
    leaves = [leaf(s * -4, 2, 56, 90 - s * 104, 0.3, s * 0.16) for s in (-1, 1)]
    svg = ''.join(filled(shift(d, 0, 5), GREEN[0]) + filled(d, GREEN[1]) for d in leaves)
    svg += stroked('M-30 -42C-56 -48 -54 -14 -22 -16', tones[0], 8)
    svg += room.solid(
        'M-36 -54H36C36 -20 22 -4 0 -4C-22 -4 -36 -20 -36 -54Z', tones, 11, over=studs('M-24 -32Q0 -24 24 -32', 4, 4, PAPER[2])
    )
    svg += disc(0, -54, 36, PAPER[2], 9) + (
        pool(0, -54, 31, 6.5) if full else disc(0, -54, 31, mix(CHINA[0], NIGHT[2], 0.35), 6.5)
    )
    return placed(svg, x, y, degrees=0 if full else 9)


def cups(room, full):
    """They go round the loop and stay upright: a wheel in a wheel that turns back twice as fast draws an ellipse, and
    the third undoes their turning."""
    far, near = (HALF_HEIGHT + HALF_WIDTH) / 2, (HALF_HEIGHT - HALF_WIDTH) / 2
    svg = ''
    for i in range(CUPS):
        degrees = i * 360 / CUPS + 12
        a = math.radians(degrees)
        axle = MIDDLE[0] + math.cos(a) * far, MIDDLE[1] + math.sin(a) * far
        x, y = on_loop(degrees)
        cup = group(
            teacup(room, x, y, (EMBER, VIOLET, ROSE, ENAMEL)[i % 4], full), motion='spin', pivot=(x, y), data_ratio=TURNS
        )
        svg += group(cup, motion='spin', pivot=axle, data_ratio=-2 * TURNS)
    seen = f'M480 24H{MIDDLE[0]}V358H480Z'  # the rest is behind the ceiling and in the tea
    return room.clip(parse(seen) if full else flip(seen, MIDDLE[0]), group(svg, motion='spin', pivot=MIDDLE, data_ratio=TURNS))


def stalk(room):
    """It comes down through the ceiling, dips into the tub and goes up again. The cups move along it, so it is smooth."""
    line = curve([on_loop(-53 + i * 11) for i in range(27)], closed=False)
    loop = stroked(line, GREEN[0], 25) + stroked(shift(line, -1, -1), GREEN[1], 18) + stroked(shift(line, -4, -1), SPROUT[1], 6)
    return room.clip(rounded(560, 26, 240, 350, 0), loop)


def lift_boy(room):
    svg = ''
    for i, (x, y, r) in enumerate(((892, 398, 14), (872, 396, 17), (848, 392, 20), (834, 366, 21), (836, 338, 22))):
        svg += disc(x - 3, 412, 5, WOOD[0]) if i < 3 else ''
        svg += room.solid(circle(x, y, r), EMBER if i > 2 else SPROUT) + (disc(x - 10, y + 2, 3.5, BRASS[2]) if i > 2 else '')
    svg += pipe('M820 340Q804 344 796 330', 8, EMBER) + disc(795, 327, 7, PAPER[2])
    head = room.solid(circle(834, 298, 29, 26), SPROUT) + eyes(room, 828, 296, 11, 9, (-0.5, -0.7), MOSS[1], 0.36)
    head += cheeks(829, 309, 19, 5) + arc(827, 311, 6, 5, MOSS[0], 3)
    hat = room.solid(rounded(-19, -24, 38, 25, 5), EMBER, over=rect(-20, -9, 40, 5, BRASS[2])) + disc(0, -26, 4, BRASS[2])
    return svg + moving('lift-boy', 'swing', (836, 322), head, placed(hat, 842, 277, degrees=16))


def pouring_pot(room):
    svg = stroked('M456 330C414 316 414 384 458 380', ROSE[0], 11)
    svg += room.solid(taper('M520 376C556 372 540 322 566 308', 30, 17, 12), ROSE, 6)
    svg += room.solid(
        'M462 412C430 384 438 320 486 316C534 320 542 384 510 412Z', ROSE, over=filled(leaf(466, 378, 46, -38), PAPER[1])
    )
    svg += room.solid('M462 322C466 300 506 300 510 322Z', CHINA) + room.solid(circle(486, 300, 8), BRASS)
    return svg + stream('M568 308Q584 306 586 344', 7)


def tub(room):
    """Its back and the tea in it, and its front."""
    x = MIDDLE[0]
    back = disc(x, 350, 120, CLAY[0], 17) + pool(x, 352, 110, 12)
    front = f'M{x - 120} 352Q{x} 384 {x + 120} 352L{x + 98} 405Q{x} 427 {x - 98} 405Z'
    hoops = stroked(f'M{x - 120} 374Q{x} 404 {x + 120} 374', BRASS[1], 9) + studs(f'M{x - 84} 383Q{x} 402 {x + 84} 383', 7, 3)
    return back, room.solid(front, CLAY, 9, over=hoops) + room.solid(
        taper(f'M{x - 121} 351Q{x} 383 {x + 121} 351', 13, 13), (CLAY[1], CLAY[2], PAPER[1]), 4
    )


def lift(room, beside=''):
    """The cups pass in front of what is `beside` it."""
    x = MIDDLE[0]
    back, front = tub(room)
    svg = back + room.solid(rounded(x - 9, 20, 18, 340, 4), PINE, 5) + beside + stalk(room)
    svg += handwheel(room, 'pulley', x, 262, 50, BRASS, 6, EMBER)

    # the dial that tells the floor
    svg += room.solid(
        f'M{x - 58} 158C{x - 58} 76 {x + 58} 76 {x + 58} 158Q{x + 58} 168 {x + 48} 168H{x - 48}Q{x - 58} 168 {x - 58} 158Z',
        BRASS,
        7,
    )
    svg += filled(f'M{x - 46} 156C{x - 46} 92 {x + 46} 92 {x + 46} 156Z', PAPER[1]) + studs(
        f'M{x - 35} 147C{x - 28} 108 {x + 28} 108 {x + 35} 147', 5, 4, EMBER[1]
    )
    svg += moving('needle', 'swing', (x, 154), filled(taper(f'M{x} 154V118', 9, 3), INK)) + hub(x, 154, 8)
    svg += cups(room, False) + cups(room, True) + front
    hatch = room.solid(rounded(x - 118, 14, 236, 24, 9), BRASS, 6) + studs(f'M{x - 102} 25H{x + 102}', 9, 3)
    return svg + hatch


def machine(room):
    return lift(room, pouring_pot(room)) + pipe('M784 398L794 330', 8, BRASS) + hub(783, 398, 12) + lift_boy(room)


def decor(room):
    svg = creeper(room, 'M470 24C400 60 320 24 220 50', 9, 44) + shelf(room, 84, 250, 168) + shelf(room, 84, 250, 262)
    svg += tin(room, 122, 168, 44, 58, ROSE) + tin(room, 172, 168, 40, 44, MOSS) + tin(room, 218, 168, 34, 52, GLIM)
    return svg + teapot(room, 140, 262, 62, TIDE) + bowls(room, 212, 262, 46, (PAPER, ROSE, PAPER))


def build():
    room = glasshouse('vine_lift', (610, 220), HUE, mix(TIDE[1], MOSS[0], 0.5), 226)
    open_window(room, 'M960 280C910 180 970 70 1112 48C1146 170 1090 270 960 280Z', terraces(room, (1066, 108, 17)), RIBS)
    canes = [taper(f'M{x} 480L{tip} 290', 10, 7) for x, tip in ((10, 70), (110, 46))]
    front = [*canes, leaf(56, 380, 70, -20), leaf(60, 350, 60, -160), leaf(40, 460, 110, -16), *fronds(1240, 490, (170, -118))]
    finish(room, decor, machine(room), front, shadow=(660, 240), ceiling=RIBS)


if __name__ == '__main__':
    build()
