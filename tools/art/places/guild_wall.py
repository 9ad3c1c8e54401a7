"""The backdrops of the guild wall, one for each set. Five or six stand in front of each, so the middle is calm."""

from palette import BRASS, COPPER, DUSK, EMBER, GLIM, GOLD, IRON, MOSS, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.clockwork import note
from places.kit.elements import bunch, disc, filled, pipe, placed, rect, stroked
from places.kit.faces import eyes, shut_eyes
from places.kit.fittings import BLUED, ENAMEL, PINE, STEEL, VIOLET
from places.kit.furniture import hook_rail, rug, wall_clock
from places.kit.kitchen import steam, teapot
from places.kit.light import BERRY, COPPERY, ROSY, SEAGOLD, glow, hot
from places.kit.outlines import circle, crescent, five_star, polygon, puff, rounded
from places.kit.outside import STREET, bay, night, window
from places.kit.paths import along, placer, rotate, shift
from places.kit.room import WIDTH, Room
from places.kit.shell import beam, ladder, papered, skirting, tinged_floor, vignette, walls
from places.kit.tackle import life_ring, net
from places.kit.uptown import starry


# The sets of the main climb, whose second round has an hour of its own in every house.
GUILD = 'night_shift', 'people_with_ladders', 'choir'


def backdrop(name, paint, hue):
    room = Room(name, lamp=(620, 190), reach=900)
    wall = (mix(NIGHT[1], paint, 0.2), mix(NIGHT[2], paint, 0.4))
    walls(room, wall, hue, 0.5, (760, 380))
    return room, wall


def save(room, *things, fire=''):
    room.add('back', room.wall_glow)
    tinged_floor(room)
    body = room.layers['back'] + ''.join(things) + vignette(room, 0.4) + fire + beam(room) + ladder(room)
    room.save(f'bundles/wall_{room.name}/{room.name}', body)
    if room.name in GUILD:
        room.save_in_houses(f'bundles/wall_{room.name}', {'back': body})


def pendant(room, x, y, tones):
    svg = stroked(f'M{x} 0V{y - 20}', IRON[2], 3) + glow(room, x, y + 8, 110, 0.6) + disc(x, y + 2, 11, GLIM[2])
    return svg + room.solid(f'M{x - 34} {y}C{x - 30} {y - 34} {x + 30} {y - 34} {x + 34} {y}Z', tones)


def night_shift():
    """The tea room. It has been five to midnight for some time."""
    room, wall = backdrop('night_shift', mix(DUSK[0], TIDE[0], 0.35), COPPERY)
    papered(room, wall, lambda x, y: crescent(x, y, 13, -20), TIDE[2])
    svg = ''
    for x, moon_at in ((130, (0.5, 0.24, 0.1)), (950, None)):
        box = (x, 62, 160, 190)
        svg += window(room, rounded(*box, [80, 80, 6, 6]), box, night(room, box, STREET, moon_at))
    for left in (340, 700):
        svg += hook_rail(room, left, left + 200, 66, BRASS)
        for i, tones in enumerate((ROSE, PAPER, TIDE, GLIM)):
            x = left + 22 + i * 52
            svg += stroked(circle(x, 82, 8), room.tint(tones[0], x, 90), 4) + room.lit(
                rotate(rounded(x - 16, 86, 34, 28, [3, 10, 10, 3]), 14, x, 86), tones, 6, 2
            )
    svg += wall_clock(room, 620, 80, 46, EMBER, (-3, -30), 1.2) + skirting(room, WOOD) + rug(room, 620, 980, ROSE)
    svg += ''.join(room.lit(rounded(x, 340, 18, 62, 4), WOOD, 5, 2) for x in (170, 610, 1050)) + room.lit(
        rounded(140, 328, 960, 18, 7), PINE, 6, 3
    )
    svg += room.lit(rounded(14, 280, 86, 122, 12), BLUED, 10, gain=2.4)
    fire = glow(room, 57, 352, 90, 0.6) + filled(rounded(32, 330, 50, 44, 8), hot(room, 57, 364, 40))
    fire += stroked('M45 332V372M57 332V372M69 332V372', IRON[0], 4)
    save(room, svg, teapot(room, 56, 280, 62, EMBER, 2), steam(96, 232, 0.9, 0.3), fire=fire)


def people_with_ladders():
    """The loft where the ladders are kept."""
    room, wall = backdrop('people_with_ladders', mix(ROSE[0], WOOD[1], 0.4), COPPERY)
    room.add('back', stroked(''.join(f'M{x} 0V400' for x in range(40, WIDTH, 62)), NIGHT[0], 3, 0.25))
    box = (550, 44, 140, 140)
    svg = window(room, circle(620, 114, 70), box, starry(room, box, (640, 90, 18)), sill=False) + skirting(room, WOOD)

    def steps(x, y, length, degrees, tones, half=22):
        place = placer(x, y, 1, 1, degrees)
        tinted = room.tones(tones, x, 200)
        rails = place(f'M{-half} 0V{-length}M{half} 0V{-length}')
        rungs = place(''.join(f'M{-half} {-at}H{half}' for at in range(24, length - 8, 36)))
        return stroked(shift(rails + rungs, 7, 7), NIGHT[0], 9, 0.25) + stroked(rungs, tinted[0], 7) + pipe(rails, 10, tinted)

    svg += steps(130, 70, 330, 90, ENAMEL, 17) + steps(780, 76, 300, 88, ROSE, 17)
    for x, length, degrees, tones in (
        (50, 400, 10, PINE),
        (300, 290, -9, GOLD),
        (440, 400, 6, EMBER),
        (820, 400, -7, PINE),
        (930, 270, 12, ENAMEL),
        (1090, 380, -4, VIOLET),
    ):
        svg += steps(x, 402, length, degrees, tones)
    svg += (
        steps(1120, 404, 64, -12, EMBER, 10)
        + stroked('M150 96V136', IRON[2], 3)
        + room.lit(rounded(130, 132, 40, 38, 5), STEEL, 6, over=rect(130, 132, 40, 12, GLIM[0]))
    )
    save(room, svg, pendant(room, 500, 70, ENAMEL), pendant(room, 740, 70, ENAMEL))


def choir():
    """A borrowed stage, with a painted sunrise."""
    room, _ = backdrop('choir', DUSK[0], ROSY)
    svg = ''.join(filled(rotate('M620 330l-34 -620h68Z', degrees + 5, 620, 330), GLIM[1], 0.1) for degrees in range(-80, 81, 16))
    svg += disc(620, 330, 150, GLIM[1], opacity=0.42) + disc(620, 330, 122, GLIM[2], opacity=0.16)
    svg += shut_eyes(620, 250, 44, 20, 14, ROSE[0], 6) + ''.join(
        filled(puff(x, 340, 90, 26), mix(DUSK[1], ROSE[1], 0.3)) for x in range(140, 1200, 190)
    )
    svg = room.clip(rounded(0, 0, WIDTH, 400, 0), svg)
    svg += room.lit(rounded(150, 338, 940, 34, 5), WOOD, 8) + room.lit(rounded(110, 368, 1020, 34, 5), WOOD, 8)
    for x, y in ((250, 128), (410, 112), (830, 112), (990, 130)):
        svg += stroked(f'M{x + 7} 40V{y - 26}', PAPER[0], 1.5) + note(x, y, 0.85)
    for side in (-1, 1):
        place = placer(620, 0, 1, side)
        folds = stroked(
            place('M500 20C510 150 560 220 580 260M550 20C556 150 584 220 592 260M582 280L566 404M598 280V404'),
            room.tint(ROSE[0], 100, 200),
            6,
        )
        svg += room.lit(place('M450 0H620V404H540L566 270C500 220 460 130 450 0Z'), ROSE, 12, gain=1.3, over=folds) + room.lit(
            place(rounded(556, 260, 70, 16, 8)), BRASS, 4, gain=1.6
        )
    for x in range(0, WIDTH, 155):
        swag = f'M{x} 30Q{x + 77} 96 {x + 155} 30'
        svg += room.lit(swag + f'V0H{x}Z', ROSE, 8, 0, gain=1.2) + stroked(swag, room.tint(BRASS[2], x, 60, 1.4), 4)
    save(
        room,
        svg,
        *(
            glow(room, x, 424, 60, 0.5) + filled(f'M{x - 18} 442C{x - 18} 418 {x + 18} 418 {x + 18} 442Z', NIGHT[0])
            for x in range(160, 1100, 184)
        ),
    )


def crab(room, x, y):
    """It has come about something that it lost."""
    shell = room.tones(EMBER, x, 200, 1.2)
    legs = stroked(
        ''.join(f'M{x + s * 22} {y - 12}l{s * 20} {lean}l{s * 4} 10' for s in (-1, 1) for lean in (-6, 2)), shell[0], 5
    )
    claws = ''.join(
        stroked(f'M{x + s * 26} {y - 22}Q{x + s * 46} {y - 26} {x + s * 42} {y - 46}', shell[0], 7)
        + filled(rotate(crescent(x + s * 42, y - 58, 15, -90), s * 14, x + s * 42, y - 58), shell[1])
        for s in (-1, 1)
    )
    stalks = stroked(f'M{x - 9} {y - 30}V{y - 44}M{x + 9} {y - 30}V{y - 44}', shell[0], 4)
    return (
        legs
        + claws
        + stalks
        + room.lit(circle(x, y - 18, 31, 17), EMBER, 6, 2, gain=1.2)
        + eyes(room, x, y - 47, 9, 7, (-0.6, 0.4))
    )


def message(room, x, y):
    """A bottle, half in the sand."""
    glass = rotate(rounded(x - 13, y - 58, 26, 64, [12, 12, 4, 4]) + rounded(x - 5, y - 78, 10, 24, 3), 24, x, y)
    return filled(glass, room.tint(MOSS[1], x, 200, 1.3), 0.85) + filled(
        rotate(rounded(x - 7, y - 48, 14, 40, 3), 24, x, y), room.tint(PAPER[1], x, 200, 1.3)
    )


def things_from_the_tide():
    """A net shed, open to the beach."""
    room, _ = backdrop('things_from_the_tide', TIDE[0], SEAGOLD)
    box = (110, 60, 1020, 310)
    view = bay(
        room,
        box,
        (0.72, 0.24, 30),
        0.5,
        star_spots=((0.1, 0.2, 5), (0.3, 0.12, 2), (0.44, 0.3, 2), (0.56, 0.14, 5), (0.9, 0.2, 2)),
        boats=((0.2, 0.04, 30, NIGHT[1], True),),
    )
    surf = 'M100 340' + 'q40 -20 80 0q30 14 50 0' * 8
    view += filled(surf + 'V400H100Z', mix(PAPER[0], WOOD[1], 0.6)) + stroked(surf, mix(PAPER[1], DUSK[2], 0.5), 6)
    svg = window(room, rounded(*box, [60, 60, 0, 0]), box, view, PINE, (0, 0), sill=False, glass=False) + skirting(room, WOOD)
    svg += net(room, None, 90, 90, 420, 40) + net(room, None, 70, 900, 1150, 40) + life_ring(room, 54, 220, 36, 1.5)
    svg += ''.join(
        room.lit(five_star(x, y, r, x), tones, 4, 2, gain=1.3)
        for x, y, r, tones in ((200, 96, 19, EMBER), (320, 92, 14, ROSE), (1010, 84, 17, GLIM))
    )
    save(room, svg, message(room, 230, 358), crab(room, 1010, 366), pendant(room, 620, 78, COPPER))


def ear_muffs(room, x, y, tones):
    band = stroked(f'M{x - 21} {y + 40}C{x - 28} {y - 4} {x + 28} {y - 4} {x + 21} {y + 40}', room.tint(BRASS[1], x, y, 1.3), 6)
    return band + ''.join(room.lit(puff(x + s * 21, y + 46, 11, 14, 7), tones, 6, 2, gain=1.3) for s in (-1, 1))


def broom(room, x):
    """The neighbour below has an opinion."""
    splinters = polygon([(x - 40, 420), (x - 24, 402), (x - 12, 412), (x, 396), (x + 14, 412), (x + 28, 400), (x + 42, 420)], 2)
    hole = disc(x, 420, 38, NIGHT[0], 9) + pipe(f'M{x - 4} 424L{x + 12} 296', 13, room.tones(PINE, x, 340, 1.3))
    knocks = stroked(f'M{x - 20} 286l-12 -14M{x + 14} 274v-18M{x + 46} 288l14 -12', PAPER[1], 5, 0.8)
    return hole + knocks + room.lit(shift(splinters, 0, 8), WOOD, 4, 2, gain=1.4)


def nearly_musical_instruments():
    """A practice room, padded for the neighbours' sake. The tune on the wall goes downhill."""
    room, wall = backdrop('nearly_musical_instruments', ROSE[0], BERRY)
    pads = [
        (polygon([(x, y - 38), (x + 48, y), (x, y + 38), (x - 48, y)], 12), mix(wall[1], ROSE[1], 0.12))
        for row, y in enumerate(range(0, 400, 41))
        for x in range(row % 2 * 51, WIDTH + 50, 102)
    ]
    room.add('back', bunch(pads))
    stave = 'M60 90C300 30 460 150 700 90S1000 70 1130 170'
    svg = ''.join(stroked(shift(stave, 0, line * 13 - 26), BRASS[1], 3, 0.8) for line in range(5))
    for i, (x, y, heading) in enumerate(along(stave, 13)[1:-1]):
        svg += placed(note(0, 0, 1, i % 3), x, y + (i * 17) % 30 - 4, degrees=heading + max(0, i - 7) * 40)
    svg += placed(note(0, 0), 1110, 300, degrees=150) + skirting(room, WOOD) + rug(room, 620, 1000, TIDE)
    svg += hook_rail(room, 60, 300, 150, BRASS)
    svg += ''.join(ear_muffs(room, x, 160, tones) for x, tones in ((100, TIDE), (180, GLIM), (260, DUSK)))
    save(room, svg, broom(room, 66))


if __name__ == '__main__':
    night_shift()
    people_with_ladders()
    choir()
    things_from_the_tide()
    nearly_musical_instruments()
