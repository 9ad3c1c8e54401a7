"""The room of the lily pump: a village pump that grew, with a frog for its counterweight."""

from palette import BRASS, DUSK, EMBER, GLIM, MOSS, PAPER, ROSE, TIDE, mix
from places.kit.elements import disc, filled, moving, placed, stroked
from places.kit.faces import arc, cheeks, eyes
from places.kit.fittings import PINE, STONE, drip, hub, pool, stream, studs
from places.kit.glasshouse import GREEN, RIBS, creeper, flowerpot, fronds, glasshouse, terraces, veined_leaf
from places.kit.light import glow
from places.kit.outlines import circle, drop, leaf, ring, rounded, taper
from places.kit.paths import rotate, symmetric
from places.kit.uptown import finish, open_window


HUE = (mix(GLIM[0], EMBER[1], 0.5), mix(ROSE[1], EMBER[1], 0.4), mix(ROSE[0], ROSE[1], 0.3), mix(ROSE[0], DUSK[1], 0.5), DUSK[0])
PETAL = (ROSE[1], ROSE[2], PAPER[2])
CALYX = (752, 112)
FULCRUM = (586, 186)


def frog(room, x, y):
    """Sits at x, y and takes the work seriously."""
    skin = (MOSS[1], mix(MOSS[1], MOSS[2], 0.7), mix(MOSS[2], PAPER[2], 0.5))
    svg = ''.join(
        room.solid(taper(f'M{s * 30} -14Q{s * 46} 10 {s * 26} 36', 20, 10, 8), GREEN, 4)
        + room.solid(leaf(s * 26, 34, 28, 90 - s * 40, 0.4), GREEN, 3)
        for s in (-1, 1)
    )
    body = symmetric('M0 -76C8 -76 8 -92 22 -92C38 -92 40 -76 38 -68C54 -50 54 -20 40 -6C30 4 14 4 0 4', 0)
    suit = ''.join(
        stroked(f'M-60 {at}Q0 {at + 16} 60 {at}', colour, 9)
        for at, colour in ((-34, EMBER[1]), (-25, PAPER[2]), (-16, EMBER[1]), (-7, PAPER[2]))
    )
    svg += room.solid(body, skin, 8, over=suit) + eyes(room, 0, -76, 22, 11.5, (0.8, 0.2), MOSS[1], 0.45)
    svg += arc(2, -49, 26, -8, MOSS[0], 4) + cheeks(0, -52, 36, 6)
    svg += ''.join(
        room.solid(taper(f'M{s * 42} -34Q{s * 38} -10 {s * 14} 2', 13, 10), skin, 3) + disc(s * 12, 4, 8, skin[1])
        for s in (-1, 1)
    )
    return placed(svg, x, y)


def flower(room):
    x, y = CALYX
    inner_light = disc(806, 200, 116, room.radial(806, 200, 116, (0, PAPER[2], 0.85), (0.4, GLIM[2], 0.5), (1, EMBER[2], 0)))
    petal = lambda length, degrees, tones, bend: room.solid(leaf(x, y, length, degrees, 0.27, bend), tones, 9, over=inner_light)
    svg = petal(122, 22, ROSE, 0) + petal(122, 84, ROSE, 0) + petal(132, 52, ROSE, 0) + glow(room, 800, 190, 112, 0.95)
    svg += stream('M800 186C810 220 808 280 808 336', 17)
    svg += stroked('M770 140L836 186M770 140L784 214M770 140L822 206', GLIM[1], 4) + ''.join(
        disc(*at, 7, GLIM[2]) for at in ((836, 186), (784, 214), (822, 206))
    )
    svg += moving('petals-high', 'swing', CALYX, petal(118, -24, PETAL, -0.14), petal(126, 8, PETAL, -0.1))
    svg += moving('petals-low', 'swing', CALYX, petal(112, 128, PETAL, 0.14), petal(122, 98, PETAL, 0.1))
    svg += petal(92, 52, PETAL, 0)
    return svg + ''.join(room.solid(leaf(x - 8, y - 10, 54, degrees, 0.3, 0), GREEN, 5) for degrees in (0, 104, 52))


def machine(room):
    svg = disc(664, 352, 204, STONE[0], 17) + disc(664, 354, 192, TIDE[1], 12) + pool(790, 354, 66, 9)
    svg += stroked('M574 352Q562 330 564 310', GREEN[0], 6) + room.solid(drop(564, 300, 44), PETAL)

    # the stem, which is the pump
    svg += room.solid(taper('M628 170C620 70 690 36 748 104', 44, 28, 22, steps=18), GREEN, 9)
    barrel = symmetric('M628 150H660C664 200 656 270 664 316C668 340 684 350 690 358H628', 628)
    svg += room.solid(barrel, GREEN, 16, over=stroked('M612 170V340M632 170V340', GREEN[0], 3, 0.5))
    svg += veined_leaf(room, 656, 290, 76, -34) + veined_leaf(room, 640, 82, 54, -140)
    for y, half in ((140, 40), (304, 42)):
        svg += room.solid(rounded(628 - half, y, half * 2, 21, 9), BRASS) + studs(f'M{642 - half} {y + 9}H{614 + half}', 4)
    svg += room.solid(circle(628, 236, 21), BRASS) + filled(drop(628, 235, 24), PAPER[2])

    handle = room.solid(taper('M612 178C560 190 540 232 490 228C466 226 446 222 434 208', 20, 15, 13), EMBER, 5) + room.solid(
        circle(432, 204, 13), BRASS
    )
    svg += moving('handle', 'swing', FULCRUM, handle, frog(room, 492, 218)) + hub(*FULCRUM, 14)
    svg += flower(room) + drip('drop1', 786, 250, 17) + drip('drop2', 830, 236, 14)
    svg += moving(
        'splash',
        'bob',
        (808, 340),
        *(filled(leaf(808, 350, 34, degrees, 0.22, 0), GLIM[2]) for degrees in (-150, -118, -62, -30)),
    )

    joints = stroked(
        'M460 388Q664 408 868 388M530 366v27M620 368v30M712 368v30M800 366v27M574 398v20M666 400v20M758 398v20', STONE[0], 3
    )
    svg += room.solid('M464 356Q664 382 864 356L852 406Q664 426 476 406Z', STONE, 9, over=joints)
    svg += room.solid(taper('M462 354Q664 380 866 354', 17, 17), (STONE[1], STONE[2], PAPER[1]), 5)
    return svg + room.solid(
        'M560 372L548 398C520 396 506 378 516 360C530 346 590 350 598 366C602 384 584 398 564 399Z', GREEN, 6
    )


def decor(room):
    svg = creeper(room, 'M1140 30C1090 40 1100 110 1110 190', 8) + creeper(room, 'M1100 26C1040 60 990 30 930 44', 7)
    for x, top, lean in ((1060, 190, -8), (1090, 230, 6), (1122, 210, 14)):  # bulrushes
        svg += stroked(f'M1090 400Q{x} 320 {x + lean} {top - 16}', room.tint(MOSS[1], x, 260), 4)
        svg += room.lit(rounded(x + lean - 8, top, 16, 52, 8), PINE, 5, 2)
    return svg + flowerpot(room, 1090, 404, 70)


def build():
    room = glasshouse('lily_pump', (740, 220), HUE, mix(TIDE[1], DUSK[1], 0.3), 177)
    pad = 'M206 110L232 58C292 70 322 112 322 164C322 226 274 272 212 272C150 272 102 226 102 164C102 112 136 68 186 58Z'
    open_window(room, pad, terraces(room, (160, 134, 19)), RIBS)
    can = [
        rounded(10, 372, 92, 110, 14),
        taper('M90 450L150 378', 20, 11),
        rotate(circle(154, 372, 20, 9), 40, 154, 372),
        ring(50, 372, 40, 9),
    ]
    finish(
        room,
        decor,
        machine(room),
        [*can, *fronds(1250, 470, (130, -120), (120, -160), width=0.42)],
        glow=(200, 0.25),
        shadow=(664, 226),
        ceiling=RIBS,
    )


if __name__ == '__main__':
    build()
