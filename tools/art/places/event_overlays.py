"""What an event hangs up in every room. The middle stays clear for the machine."""

from palette import EMBER, GLIM, GOLD, NIGHT, PAPER, ROSE, WOOD, mix
from places.kit.elements import disc, filled, rect, stroked
from places.kit.fittings import CHINA, ENAMEL
from places.kit.light import glow
from places.kit.outlines import circle, drop, polygon
from places.kit.paths import along, placer, shift
from places.kit.picture import Picture
from places.kit.room import HEIGHT, WIDTH


SWAGS = ('M-10 22Q100 96 220 24', 'M220 24Q330 84 440 22', 'M830 22Q930 80 1030 24', 'M1030 24Q1140 96 1250 22')


def string(d):
    return stroked(d, mix(PAPER[0], WOOD[1], 0.4), 3)


def bunting():
    picture = Picture(WIDTH, HEIGHT, 'bunting')
    colours = (EMBER, CHINA, ROSE, GOLD, ENAMEL, EMBER, GOLD)
    svg = ''
    for swag, d in enumerate(SWAGS):
        for i, (x, y, heading) in enumerate(along(d, 7)[1:-1]):
            flag = placer(x, y, 1, 1, heading * 0.8)(polygon([(-17, 0), (17, 0), (0, 44)], 3))
            svg += filled(shift(flag, 3, 7), NIGHT[0], 0.25) + picture.form(
                flag, colours[(swag * 5 + i) % 7], (0.8 if x < 620 else -0.8, -0.3), 6, 0
            )
        svg += string(d)
    picture.save('bundles/event_overlays/bunting', svg)


def lanterns():
    picture = Picture(WIDTH, HEIGHT, 'lanterns')
    colours = (ROSE, EMBER, ENAMEL, GOLD, ROSE)
    svg = ''
    for swag, d in enumerate(SWAGS):
        svg += string(d)
        for i, (x, top, _) in enumerate(along(d, 7)[1::2]):
            shade, base, _ = colours[(swag * 3 + i) % 5]
            r, h = ((19, 17), (15, 22), (21, 19))[(swag + i) % 3]
            y = top + h + 7
            svg += glow(picture, x, y, 46, 0.4) + rect(x - 7, top + 1, 14, h * 2 + 12, WOOD[0], 3)
            svg += disc(x, y, r, picture.radial(x, y + 2, max(r, h) * 1.1, (0, GLIM[2]), (0.6, base), (1, shade)), h)
            svg += stroked(circle(x, y, r * 0.5, h - 1), shade, 1.5, 0.6) + filled(drop(x, y + h + 12, 12), GLIM[1])
    picture.save('bundles/event_overlays/lanterns', svg)


if __name__ == '__main__':
    bunting()
    lanterns()
