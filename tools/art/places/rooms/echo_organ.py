"""The room of the echo organ: every pipe has a smaller one behind it, and nobody is playing any more."""

from palette import BRASS, CLAY, DUSK, EMBER, GLIM, GOLD, MOSS, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.clockwork import note
from places.kit.elements import disc, filled, group, moving, pipe, rect, stroked
from places.kit.faces import INK, arc, cheeks, eye, shut_eyes
from places.kit.fittings import CHINA, ENAMEL, PINE, cushion, pool, studs
from places.kit.light import glow
from places.kit.outlines import circle, polygon, rounded, star, taper
from places.kit.paths import rotate
from places.kit.tower import SANDSTONE, above_the_clouds, banister, ribbed_lens, tower
from places.kit.uptown import finish, open_window


HUE = (mix(GLIM[2], ROSE[2], 0.2), mix(GLIM[1], ROSE[2], 0.6), ROSE[1], mix(ROSE[1], ROSE[0], 0.7), ROSE[0])
X = 620
FOOT = 272
TIN = (DUSK[1], mix(DUSK[2], PAPER[2], 0.45), PAPER[2])


def organ_pipe(room, x, top, w, tones):
    """It sings with its eyes shut."""
    half, mouth = w / 2, top + w * 1.36
    svg = room.solid(
        polygon(
            [
                (x - half, top),
                (x + half, top),
                (x + half, FOOT - 34),
                (x + w * 0.2, FOOT),
                (x - w * 0.2, FOOT),
                (x - half, FOOT - 34),
            ],
            5,
        ),
        tones,
        w * 0.2,
    )
    svg += room.solid(rounded(x - half - 3, top - 4, w + 6, w * 0.22, 4), tones, 3)
    ink = mix(tones[0], NIGHT[0], 0.6)
    svg += shut_eyes(x, top + w * 0.78, w * 0.21, w * 0.11, w * 0.13, ink, w * 0.065) + cheeks(
        x, top + w * 1.04, w * 0.31, w * 0.1, EMBER[1]
    )
    return svg + disc(x, mouth, w * 0.19, ink, w * 0.27) + disc(x, mouth + w * 0.16, w * 0.12, ROSE[2], w * 0.08)


def rank(room):
    svg = ''
    for echo in (2, 1, 0):
        tones, tin = (tuple(mix(tone, ROSE[0], echo * 0.3) for tone in metal) for metal in (GOLD, TIN))
        pipes = ''
        for dx, top, w, step in ((-124, 160, 50, -42), (124, 160, 50, 42), (-66, 88, 56, -46), (66, 88, 56, 46), (0, 40, 66, 0)):
            if step or not echo:
                pipes += organ_pipe(
                    room,
                    X + dx + step * echo * (1 - 0.1 * echo),
                    top + echo * (8 if abs(dx) > 100 else -4) + echo * 6,
                    w * 0.74**echo,
                    tin if abs(dx) == 66 else tones,
                )
        svg += moving(f'echo{echo}', 'bob', (X, FOOT), pipes)
    return svg


def console(room):
    svg = room.solid(rounded(456, 290, 328, 124, [0, 0, 8, 8]), ENAMEL, 12) + filled(
        rounded(530, 362, 180, 52, [26, 26, 0, 0]), TIDE[0]
    )
    svg += ''.join(filled(star(x, 382, 15, 0.4), BRASS[2]) for x in (492, 748)) + room.solid(
        rounded(410, 262, 420, 30, 13), PINE
    )
    svg += studs('M440 276H800', 13, 4.5, EMBER[0]) + rect(474, 300, 292, 44, NIGHT[0], 4)
    keys = ['', '', '']
    for i in range(12):
        keys[{2: 1, 6: 1, 4: 2, 9: 2}.get(i, 0)] += room.solid(rounded(477 + i * 24, 300, 22, 40, [0, 0, 5, 5]), CHINA, 4, 0)
    svg += (
        room.solid(rounded(462, 338, 316, 16, 7), PINE)
        + keys[0]
        + moving('keys1', 'bob', (X, 320), keys[1])
        + moving('keys2', 'bob', (X, 320), keys[2])
    )
    svg += ''.join(rect(493 + i * 24, 298, 14, 25, INK, 3) for i in (0, 1, 3, 4, 5, 7, 8, 10))
    return svg + pipe('M596 392L588 412M644 392L652 412', 8, BRASS) + cushion(room, X, 386, 84, 22, ROSE)


def tortoise(room):
    """He is still waiting for the first bar, and what he catches drips out of his ear trumpet."""
    skin = (MOSS[0], MOSS[1], MOSS[2])
    svg = ''.join(room.solid(rounded(x, 394, 18, 21, 8), skin) for x in (828, 866))
    head = room.solid(taper('M836 394Q812 390 812 356', 20, 17), skin, 4) + room.solid(circle(808, 348, 20, 16), skin, 4)
    head += eye(room, 803, 344, 7.5, (-0.5, -0.6), MOSS[0], 0.42) + arc(798, 357, 6, -2, MOSS[0], 2.4)
    head += room.solid('M820 346C846 342 846 316 826 292L880 280C868 314 862 352 822 353Z', BRASS, 5) + group(
        disc(853, 286, 30, BRASS[2], 9) + pool(853, 286, 24, 6), transform='rotate(-12 853 286)'
    )
    plates = stroked('M836 400l8 -18h22l10 18M844 382l-6 -14M866 382l8 -14', WOOD[0], 3)
    return (
        svg
        + moving('tortoise', 'swing', (832, 394), head)
        + room.solid('M820 402C818 350 892 350 892 402Z', CLAY, 7, over=plates)
        + room.solid(rounded(816, 396, 80, 9, 4), PINE)
    )


def machine(room):
    svg = rank(room) + console(room) + glow(room, 853, 280, 56) + tortoise(room)
    for i, (x, y, size) in enumerate(((812, 76, 1.2), (846, 142, 0.95), (850, 214, 0.75), (432, 110, 1))):
        svg += moving(f'note{i + 1}', 'steam' if i == 2 else 'bob', (x, y), note(x, y, size))
    return svg


def decor(room):
    svg = ''
    for x, y, r in ((1050, 120, 68), (1092, 240, 38), (1112, 308, 20)):
        svg += ribbed_lens(room, x, y, r)
    return svg


def build():
    room = tower('echo_organ', (X, 190), HUE, ROSE[0], -1)
    for x, y, w, h, moon_at in (
        (88, 60, 112, 220, (146, 118, 19)),
        (232, 60, 62, 122, (264, 92, 10)),
        (324, 60, 34, 66, (341, 80, 5)),
    ):
        open_window(
            room, rounded(x, y, w, h, [w / 2, w / 2, 4, 4]), above_the_clouds(room, ROSE[1], moon_at), SANDSTONE, beam_lean=0
        )
    stand = [taper('M60 480V370', 9, 9), rotate(rounded(6, 320, 110, 66, 6), -14, 60, 360)]
    finish(room, decor, machine(room), [*stand, *banister(1166, -1)], glow=(260, 0.6))


if __name__ == '__main__':
    build()
