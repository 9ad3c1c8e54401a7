"""The room of the vine lift: a beanstalk takes full teacups up and brings the empty ones down."""

from palette import BRASS, CLAY, EMBER, GLIM, MOSS, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, moving, pipe, placed, rect, stroked
from places.kit.faces import INK, arc, cheeks, eyes
from places.kit.fittings import CHINA, ENAMEL, PINE, VIOLET, handwheel, hub, pool, stream, studs
from places.kit.furniture import shelf
from places.kit.glasshouse import GREEN, RIBS, creeper, fronds, glasshouse, terraces
from places.kit.kitchen import bowls, teapot, tin
from places.kit.light import glow
from places.kit.outlines import circle, leaf, polygon, rounded, spiral, taper
from places.kit.paths import along, placer, rotate
from places.kit.uptown import finish, open_window


HUE = (GLIM[2], GLIM[1], mix(GLIM[0], EMBER[1], 0.3), mix(WOOD[1], MOSS[0], 0.5), MOSS[0])
SPROUT = (MOSS[1], mix(MOSS[1], MOSS[2], 0.6), mix(MOSS[2], PAPER[2], 0.4))
UP, DOWN, PULLEY = 626, 734, (680, 312)


def teacup(room, x, y, tones, full=True, degrees=0):
    svg = stroked('M-24 -34C-46 -40 -44 -12 -18 -14', tones[0], 6) + room.solid('M-36 -8H36Q30 2 0 2Q-30 2 -36 -8Z', CHINA)
    svg += room.solid(
        'M-28 -42H28C28 -18 18 -7 0 -7C-18 -7 -28 -18 -28 -42Z', tones, over=studs('M-18 -26Q0 -20 18 -26', 4, 3, PAPER[2])
    )
    svg += disc(0, -42, 28, PAPER[2], 7) + (pool(0, -42, 24, 5) if full else disc(0, -42, 24, CHINA[0], 5))
    return (glow(room, x, y - 46, 46) if full else '') + placed(svg, x, y, degrees=degrees)


def tray_leaf(room, x, y, side):
    place = placer(x, y, 1, side)
    svg = room.solid(place('M0 22C14 -4 60 -6 118 -12C104 22 50 34 0 22Z'), GREEN, 8)
    return svg + stroked(place('M0 24Q50 14 98 0'), GREEN[0], 3)


def stalk(room, top):
    """Two stems twisted into one rope, which goes round the pulley."""
    rope = f'M{UP} {top}V312C{UP} 384 {DOWN} 384 {DOWN} 312V{top}'
    svg = stroked(rope, GREEN[0], 24)
    for i, (x, y, heading) in enumerate(along(rope, int((400 - top) / 13.5))):
        svg += filled(rotate(rounded(x - 23, y - 8, 46, 16, 8), heading + 30, x, y), (GREEN[1], SPROUT[1])[i % 2])
    return svg


def lift_boy(room):
    svg = ''
    for i, (x, y, r) in enumerate(((884, 398, 14), (864, 396, 17), (840, 392, 20), (826, 366, 21), (828, 338, 22))):
        svg += disc(x - 3, 412, 5, WOOD[0]) if i < 3 else ''
        svg += room.solid(circle(x, y, r), EMBER if i > 2 else SPROUT) + (disc(x - 10, y + 2, 3.5, BRASS[2]) if i > 2 else '')
    svg += pipe('M812 340Q796 344 788 330', 8, EMBER) + disc(787, 327, 7, PAPER[2])
    head = room.solid(circle(826, 298, 29, 26), SPROUT) + eyes(room, 820, 296, 11, 9, (-0.5, -0.7), MOSS[1], 0.36)
    head += cheeks(821, 309, 19, 5) + arc(819, 311, 6, 5, MOSS[0], 3)
    hat = room.solid(rounded(-19, -24, 38, 25, 5), EMBER, over=rect(-20, -9, 40, 5, BRASS[2])) + disc(0, -26, 4, BRASS[2])
    return svg + moving('lift-boy', 'swing', (828, 322), head, placed(hat, 834, 277, degrees=16))


def pouring_pot(room):
    svg = stroked('M456 330C414 316 414 384 458 380', ROSE[0], 11)
    svg += room.solid(taper('M520 376C556 372 540 322 566 308', 30, 17, 12), ROSE, 6)
    svg += room.solid(
        'M462 412C430 384 438 320 486 316C534 320 542 384 510 412Z', ROSE, over=filled(leaf(466, 378, 46, -38), PAPER[1])
    )
    svg += room.solid('M462 322C466 300 506 300 510 322Z', CHINA) + room.solid(circle(486, 300, 8), BRASS)
    return svg + stream('M568 308Q584 306 586 344', 7)


def machine(room, top=14):
    svg = room.solid(polygon([(668, 300), (692, 300), (706, 384), (654, 384)], 4), PINE) + stalk(room, top)
    svg += ''.join(
        room.solid(rounded(x - 30, top - 16, 60, 34, 8), BRASS) + studs(f'M{x - 18} {top + 8}h36', 3) for x in (UP, DOWN)
    )
    svg += handwheel(room, 'pulley', *PULLEY, 42, BRASS, 6, EMBER)
    svg += room.solid(polygon([(622, 380), (738, 380), (728, 415), (632, 415)], 6), CLAY) + room.solid(
        rounded(612, 366, 136, 22, 7), CLAY
    )
    svg += pipe('M748 400L786 332', 7, BRASS) + hub(748, 400, 11) + pouring_pot(room) + teacup(room, 584, 390, ENAMEL)
    svg += room.solid(rounded(552, 392, 64, 22, 5), PINE)
    rising = (tray_leaf(room, UP, y, -1) + teacup(room, UP - 66, y - 2, tones) for y, tones in ((128, EMBER), (242, VIOLET)))
    svg += moving('rising', 'bob', (UP, 200), *rising)
    sinking = (
        tray_leaf(room, DOWN, y, 1) + teacup(room, DOWN + 64, y - 2, tones, False, tilt)
        for y, tones, tilt in ((92, ROSE, -8), (192, ENAMEL, 10))
    )
    svg += moving('sinking', 'bob', (DOWN, 200), *sinking)
    svg += stroked(spiral(596, 176, 2, 17, 1.5, 170), SPROUT[1], 4) + stroked(spiral(764, 250, 2, 15, 1.5, 0), SPROUT[1], 4)

    # the dial that tells the floor
    svg += room.solid('M618 170C618 88 742 88 742 170Q742 180 732 180H628Q618 180 618 170Z', BRASS, 7)
    svg += filled('M630 168C630 104 730 104 730 168Z', PAPER[1]) + studs('M642 158C650 120 710 120 718 158', 5, 4, EMBER[1])
    return (
        svg + moving('needle', 'swing', (680, 166), filled(taper('M680 166V130', 9, 3), INK)) + hub(680, 166, 8) + lift_boy(room)
    )


def decor(room):
    svg = creeper(room, 'M470 24C400 60 320 24 220 50', 9, 44) + shelf(room, 84, 250, 168) + shelf(room, 84, 250, 262)
    svg += tin(room, 122, 168, 44, 58, ROSE) + tin(room, 172, 168, 40, 44, MOSS) + tin(room, 218, 168, 34, 52, GLIM)
    return svg + teapot(room, 140, 262, 62, TIDE) + bowls(room, 212, 262, 46, (PAPER, ROSE, PAPER))


def build():
    room = glasshouse('vine_lift', (610, 220), HUE, mix(TIDE[1], MOSS[0], 0.5), 226)
    open_window(room, 'M960 280C910 180 970 70 1112 48C1146 170 1090 270 960 280Z', terraces(room, (1066, 108, 17)), RIBS)
    canes = [taper(f'M{x} 480L{tip} 290', 10, 7) for x, tip in ((10, 70), (110, 46))]
    front = [*canes, leaf(56, 380, 70, -20), leaf(60, 350, 60, -160), leaf(40, 460, 110, -16), *fronds(1240, 490, (170, -118))]
    finish(room, decor, machine(room), front, (420, 24, 480, 394), machine(room, 40), shadow=(660, 240), ceiling=RIBS)


if __name__ == '__main__':
    build()
