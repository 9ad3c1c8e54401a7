"""The room of the dawn engine: a steam cockerel on its test stand, drawing breath."""

from palette import BRASS, COPPER, DUSK, EMBER, GLIM, GOLD, NIGHT, PAPER, ROSE, TIDE, mix
from places.kit.elements import disc, filled, moving, pipe, placed, stroked
from places.kit.faces import INK, eye, eyes
from places.kit.fittings import BLUED, CHINA, ENAMEL, PINE, VIOLET, drip, hub, pool, studs
from places.kit.furniture import framed
from places.kit.light import glow, hot
from places.kit.outlines import billows, circle, crescent, drop, gear, leaf, polygon, puff, ring, rounded, taper
from places.kit.paths import along, rotate, shift
from places.kit.tower import SANDSTONE, above_the_clouds, ribbed_lens, tower
from places.kit.uptown import finish, open_window


HUE = (
    GLIM[1],
    mix(EMBER[2], ROSE[1], 0.35),
    mix(ROSE[1], ROSE[0], 0.35),
    mix(ROSE[0], DUSK[0], 0.2),
    mix(ROSE[0], DUSK[0], 0.5),
)
COMB = (mix(EMBER[0], ROSE[0], 0.5), mix(EMBER[1], ROSE[1], 0.4), EMBER[2])


def tail(room):
    svg = ''
    for d, tones in (
        ('M560 270C520 230 470 226 446 276', VIOLET),
        ('M560 256C530 170 470 150 436 196', ENAMEL),
        ('M570 250C570 130 510 84 460 118', BLUED),
        ('M586 240C606 150 580 74 530 62', ENAMEL),
    ):
        x, y, heading = along(d, 2)[1]
        svg += room.solid(taper(d, 20, 40, 22), tones, 9) + room.solid(
            rotate(rounded(x - 4, y - 17, 15, 34, 6), heading, x, y), BRASS, 3
        )
    return moving('tail', 'swing', (570, 260), svg)


def head(room):
    svg = room.solid(billows([(672, 84), (654, 62), (678, 47), (708, 46), (728, 66)], 0.7), COMB, 7)
    svg += room.solid('M660 190C664 150 654 120 664 92C676 58 730 56 740 94C746 120 744 150 756 184Z', CHINA, 11)
    svg += ''.join(
        room.solid(leaf(x, 158, 54, degrees, 0.3, 0), CHINA, 5) for x, degrees in ((668, 116), (742, 66), (692, 100), (718, 82))
    )
    svg += (
        room.solid(drop(744, 132, 42), COMB, 5)
        + room.solid('M732 78Q760 66 782 70Q764 88 738 94Z', GLIM, 3)
        + room.solid('M738 96L774 92Q758 108 736 108Z', GLIM, 3)
    )
    svg += (
        room.solid(circle(708, 122, 14, 11), (EMBER[1], EMBER[2], PAPER[1]), 4)
        + hub(704, 86, 18, COPPER)
        + eye(room, 704, 85, 13, (0.3, -0.6))
    )
    return moving('head', 'swing', (706, 180), svg)


def boiler(room):
    body = 'M540 230C580 220 620 200 660 170C720 150 790 176 792 246C794 310 730 344 660 344C590 344 546 300 540 230Z'
    seams = ''.join(
        stroked(d, COPPER[0], 3) + studs(shift(d, 8, 0), 8, 3)
        for d in ('M690 160C660 220 666 290 700 344', 'M590 210C576 250 584 300 610 340')
    )
    svg = room.solid(body, (COPPER[1], EMBER[1], EMBER[2]), 20, 4, over=seams)
    svg += room.clip(body, glow(room, 738, 258, 110, 0.9))
    svg += (
        room.solid(circle(738, 256, 38), BRASS, 5)
        + disc(738, 256, 28, hot(room, 738, 262, 34))
        + stroked('M724 234V278M738 229V283M752 234V278', BRASS[0], 4.5)
    )
    wing = ''.join(
        room.solid(leaf(664, 254, length, degrees, 0.2, 0), ENAMEL, 6) for length, degrees in ((92, 146), (112, 164), (122, 182))
    )
    return moving('chest', 'bob', (660, 260), svg, head(room), moving('wing', 'swing', (660, 254), wing), hub(658, 254, 20))


def gauge(room):
    x, y = 836, 170
    svg = (
        pipe(f'M{x} 210V330Q{x} 350 816 350H770V384', 11, BRASS)
        + room.solid(circle(x, y, 54), BRASS, 6)
        + disc(x, y, 44, PAPER[1])
    )
    for i, colour in enumerate((NIGHT[2], DUSK[1], ROSE[1], EMBER[1], GLIM[1])):
        svg += stroked(
            rotate(f'M{x - 13.5} {y - 30}Q{x} {y - 36} {x + 13.5} {y - 30}', i * 48 - 96, x, y), colour, 15, cap='butt'
        )
    svg += filled(gear(x, y + 27, 11, 8, 4), GLIM[1])
    return svg + moving('needle', 'swing', (x, y), filled(taper(f'M{x} {y}L{x + 33} {y - 13}', 8, 3), INK)) + hub(x, y, 8)


def chick(room):
    """The engineer."""
    svg = stroked('M-6 -8V0h-7M8 -8V0h8', EMBER[1], 3.5) + room.solid(circle(0, -30, 25), (GLIM[1], GLIM[2], PAPER[2]), 6)
    svg += eyes(room, 6, -36, 9, 6.5, (0.6, -0.8), GLIM[1], 0.3) + filled('M2 -28h12l-5 8Z', EMBER[1])
    svg += (
        room.solid('M-22 -46C-22 -72 22 -72 22 -46h7v5h-54v-5Z', CHINA, 4)
        + room.solid(rotate(rounded(16, -32, 22, 28, 3), 14, 26, -18), PINE, 3)
        + filled(rotate(rounded(19, -27, 16, 20, 1), 14, 26, -18), PAPER[2])
    )
    return moving('chick', 'bob', (476, 414), placed(svg, 470, 415, 1.1))


def legs(room):
    return ''.join(
        pipe(f'M{x} 330L{x - 12} 356L{x} 380', 12, BRASS)
        + pipe(f'M{x - 18} 380H{x + 26}', 9, BRASS)
        + hub(x - 12, 356, 10, COPPER)
        for x in (636, 696)
    )


def machine(room):
    stripes = ''.join(filled(f'M{x} 416l22 -34h20l-22 34Z', INK) for x in range(520, 800, 42))
    svg = legs(room) + gauge(room) + room.solid(rounded(540, 384, 250, 31, 7), GOLD, over=stripes) + tail(room) + boiler(room)
    svg += ''.join(
        moving(f'steam{i + 1}', 'steam', (x, y), filled(puff(x, y, r, r * 0.7, 6), PAPER[2], 0.8))
        for i, (x, y, r) in enumerate(((502, 52, 13), (434, 126, 11)))
    )
    svg += pipe('M838 300H858Q868 300 868 316', 9, BRASS) + drip('drop', 868, 330, 15) + glow(room, 862, 376, 50)
    egg_cup = room.solid('M836 372H890C890 392 876 398 870 400L880 415H846L856 400C850 398 836 392 836 372Z', CHINA) + pool(
        863, 372, 26, 6
    )
    return svg + egg_cup + chick(room)


def decor(room):
    ink = room.tint(PAPER[2], 180, 130, 1.5)
    plan = stroked(
        'M170 84C140 84 128 130 132 146C138 180 202 180 208 146C212 130 200 84 170 84Z'
        'M112 84V172M106 84h12M106 172h12M224 110l22 -14M222 150h26',
        ink,
        2.4,
        0.8,
    )
    return framed(room, 176, 128, 180, 140, plan, PINE, TIDE, 1.3, tilt=-3) + ribbed_lens(room, 1092, 320, 44)


def build():
    room = tower('dawn_engine', (690, 220), HUE, mix(ROSE[0], ROSE[1], 0.4))
    open_window(room, gear(1034, 150, 100, 10, 16), above_the_clouds(room, ROSE[2]), SANDSTONE)
    spanner = [
        rounded(-10, 410, 130, 70, 8),
        ring(54, 412, 28, 9),
        taper('M90 420L122 350', 13, 13),
        crescent(128, 336, 20, 116),
    ]
    vane = [  # the one that it replaces
        taper('M1186 480V330', 9, 7),
        taper('M1130 398H1240', 6, 6),
        polygon([(1104, 398), (1134, 384), (1134, 412)], 3),
        'M1150 300C1136 276 1142 258 1160 254C1164 274 1176 282 1190 280C1194 262 1198 246 1212 244L1228 252L1216 258'
        'C1220 290 1212 326 1186 334C1168 334 1156 320 1150 300Z',
        billows([(1198, 248), (1198, 236), (1210, 230), (1220, 244)], 0.6),
    ]
    finish(room, decor, machine(room), [*spanner, *vane], glow=(220, 0.45))


if __name__ == '__main__':
    build()
