"""The small pictures of the live events: their icons, the medals, and who leads the player home."""

import math

from content import CONTENT, write_picture
from icons.kit import circle, circle_path, ellipse, ellipse_path, form, group, line, path, polygon_path, rect, write_icon
from palette import DUSK, EMBER, GLIM, INK, PAPER, ROSE, TIDE, WOOD, mix

SVG = 'http://www.w3.org/2000/svg'


def save(name, body, width=128, height=128):
    write_picture(f'bundles/{name}', f'<svg xmlns="{SVG}" viewBox="0 0 {width} {height}">\n{body}\n</svg>\n')


def spark(x, y, size, fill):
    corners = [(0, -1), (0.3, -0.3), (1, 0), (0.3, 0.3), (0, 1), (-0.3, 0.3), (-1, 0), (-0.3, -0.3)]
    return path(polygon_path([(x + dx * size, y + dy * size) for dx, dy in corners], 1.5), fill)


def first_spark():
    """A match that has just caught."""
    flame = (
        'M70 4C74 20 100 30 100 56C100 74 87 85 70 85C52 85 40 73 40 57C40 46 46 38 52 33C53 40 56 43 59 44C57 28 61 14 70 4Z'
    )
    heart = 'M71 32C74 43 88 48 88 62C88 73 80 79 70 79C59 79 52 72 52 63C52 57 55 53 58 51C60 55 62 56 64 56C63 47 66 39 71 32Z'
    stick = form(polygon_path([(-7, 6), (7, 6), (7, 66), (-7, 66)], 5), PAPER[1], WOOD[2], dx=-5, dy=0)
    head = form(ellipse_path(0, 0, 11, 15), ROSE[0], mix(ROSE[0], INK, 0.35), dx=-4, dy=-3)
    return (
        form(flame, GLIM[1], EMBER[1], dx=-7, dy=-4)
        + path(heart, PAPER[2])
        + group(stick + head, 'translate(68 70) rotate(38)')
        + spark(22, 36, 15, GLIM[2])
        + spark(109, 22, 11, GLIM[2])
        + spark(106, 97, 13, GLIM[1])
    )


def regatta():
    """A paper boat with a lantern for a sail."""
    lantern = form(ellipse_path(64, 42, 30, 27), ROSE[1], ROSE[0], dx=-6, dy=-5)
    lantern += ellipse(63, 41, 18, 25, ROSE[2]) + ellipse(63, 41, 8, 23, GLIM[2])
    lantern += rect(51, 10, 26, 9, 4, WOOD[1]) + rect(53, 65, 22, 8, 4, WOOD[1])
    hull = path(polygon_path([(4, 68), (64, 84), (124, 68), (100, 112), (28, 112)], 5), PAPER[2])
    hull += path(polygon_path([(64, 84), (124, 68), (100, 112), (78, 112)], 4), PAPER[0])
    hull += path(polygon_path([(64, 80), (84, 112), (44, 112)], 3), PAPER[1])
    wave = 'M12 112Q25 100 38 112T64 112T90 112T116 112'
    return line('M64 6V84', WOOD[1], 6) + lantern + hull + line(wave, TIDE[2], 12) + spark(110, 26, 11, GLIM[2])


def medal(tones):
    """A rosette on two ribbons. The rank is written on it by the row."""
    shade, base, light = tones
    ribbon = [(-13, 0), (13, 0), (13, 66), (0, 55), (-13, 66)]
    ribbons = ''.join(
        group(path(polygon_path(ribbon, 2), colour), f'translate(64 62) rotate({angle})')
        for angle, colour in ((32, EMBER[0]), (-32, EMBER[1]))
    )
    petals = ''.join(
        circle(64 + 43 * math.sin(n * math.pi / 6), 62 - 43 * math.cos(n * math.pi / 6), 12, shade) for n in range(12)
    )
    return ribbons + petals + circle(64, 62, 44, shade) + form(circle_path(64, 62, 40), light, base, dx=-5, dy=-6)


save('event_pictures/first_spark', first_spark())
save('event_pictures/regatta', regatta())
save('event_kit/medal_gold', medal(GLIM))
save('event_kit/medal_silver', medal((DUSK[2], mix(DUSK[2], PAPER[2], 0.5), mix(DUSK[2], PAPER[2], 0.8))))
save('event_kit/medal_copper', medal((WOOD[2], EMBER[2], mix(EMBER[2], PAPER[2], 0.4))))
write_icon('icon_arrow_left', line('M106 64H26M58 30L24 64L58 98', PAPER[2], 20))
write_picture('bundles/eventicons_varrow_silhouette/varrow_silhouette', (CONTENT / 'resources/cast/varrow.svg').read_text())
