"""A building from outside, as one sheet of symbols for the idle screen and for the view from the street.

Roofs and lamps are drawn in the idle screen's measures. The view from the street shows them enlarged.
"""

from palette import BRASS, DUSK, GLIM, IRON, NIGHT, PAPER, WOOD, mix, rgb
from places.facade import floor
from places.kit.elements import bunch, disc, filled, group, pipe, rect, stroked
from places.kit.garlands import in_office, on_front, on_roof
from places.kit.hours import HOURS, graded
from places.kit.light import glow
from places.kit.lit_lamps import lit_lamps, sun, sunrise
from places.kit.outlines import drop, rounded
from places.kit.outside import glazing, moon
from places.kit.paths import flip, parse
from places.kit.picture import Picture
from places.kit.room import Room
from places.kit.shell import brick_wall
from places.kit.views import SCREEN, heavens
from places.pavement import HEIGHT as STREET_HEIGHT, WIDTH as STREET_WIDTH
from places.rooms import office


LEFT, MIDDLE, RIGHT = 248, 964, 1680  # of the eaves
RIDGE, EAVES = 262, 390  # people stand on the ridge, from x 560 to 1310
FROM_THE_STREET = 'translate(-390 86) scale(1.55)'
MOONWARDS = (-0.7, -0.7)


def moonlit(tones, share=0.5):
    """As they look outside at night. The paler a colour, the more it turns violet and not grey."""
    return tuple(
        mix(tone, mix(NIGHT[2], DUSK[1], min(rgb(tone)) / 255) if i else NIGHT[2], share) for i, tone in enumerate(tones)
    )


def gutter(tones):
    return (
        rect(LEFT - 8, EAVES - 4, RIGHT - LEFT + 16, 22, tones[0], 10)
        + rect(LEFT - 6, EAVES - 4, RIGHT - LEFT + 12, 14, tones[1], 7)
        + rect(LEFT - 2, EAVES - 3, RIGHT - LEFT + 4, 4, tones[2], 2)
    )


def shingles(w, h, tones):
    """Rows of round tiles over the whole roof, to be clipped."""
    svg = ''
    for row, y in reversed(list(enumerate(range(RIDGE - 12, EAVES, h)))):
        tiles = [
            (
                f'M{x} {y}h{w - 2}v{h * .6}c0 {h * .7} {2 - w} {h * .7} {2 - w} 0Z',
                mix(tones[1], tones[(0, 2, 1, 1, 2)[(i * i + row * 3) % 5]], 0.3),
            )
            for i, x in enumerate(range(LEFT - row % 2 * w // 2, RIGHT, w))
        ]
        svg += rect(LEFT, y, RIGHT - LEFT, h * 1.3, tones[0], opacity=0.6) + bunch(tiles)
    return svg


def courses(x, y, w, h, stone_w, stone_h, tones):
    """Bricks or stones. Their height should divide 250, so that storeys join up."""
    shades = [mix(tones[1], tones[(0, 2, 1)[i % 3]], 0.14 * (i % 4)) for i in range(7)]
    return rect(x, y, w, h, mix(tones[0], tones[1], 0.4)) + brick_wall(
        x, x + w, range(y, y + h, stone_h), stone_w, stone_h, shades, 4
    )


class House(Picture):
    def __init__(self, name):
        super().__init__(*SCREEN, 'house_')
        self.name = name

    def part(self, d, tones, shade=8, light=3, **more):
        return self.form(d, tones, MOONWARDS, shade, light, **more)

    def lantern(self, glass, bars, lit):
        """The glass of a lamp, with the flame or the cold wick in it. `bars` are lines."""
        metal = BRASS if lit else moonlit(BRASS, 0.55)
        if lit:
            svg = filled(glass, self.radial(MIDDLE, 160, 100, (0, PAPER[2]), (0.45, GLIM[2]), (1, GLIM[1]))) + filled(
                drop(MIDDLE, 160, 74), PAPER[2]
            )
        else:
            shine = filled(f'M{MIDDLE - 80} 200L{MIDDLE} 70h30L{MIDDLE - 66} 230Z', DUSK[1], 0.5)
            svg = (
                filled(glass, mix(NIGHT[1], DUSK[0], 0.4), 0.8)
                + self.clip(glass, shine)
                + filled(drop(MIDDLE, 176, 40), DUSK[1])
            )
        return svg + rect(MIDDLE - 14, 194, 28, 24, metal[0], 4) + pipe(parse(glass) + parse(bars), 7, metal)

    def _plinth(self, wall, door):
        """What the last floor rests on: cellar windows, and a door with a lantern."""
        svg = self.clip(rounded(292, 20, 1344, 280, 0), wall(292, 0, 1344, 300)) + rect(
            292, 20, 1344, 280, self.linear(0, 20, 0, 300, (0, NIGHT[0], 0.15), (1, NIGHT[0], 0.65))
        )
        frame = moonlit(PAPER, 0.7)[1]
        for x in (494, 724, 1204):
            svg += filled(rounded(x - 62, 62, 124, 92, [62, 62, 6, 6]), frame) + filled(
                rounded(x - 50, 74, 100, 72, [50, 50, 3, 3]), NIGHT[0]
            )
            svg += stroked(f'M{x - 26} 84V144M{x} 77V144M{x + 26} 84V144', IRON[1], 6)
        svg += filled(rounded(1352, 56, 164, 244, [82, 82, 0, 0]), frame) + filled(
            rounded(1366, 70, 136, 230, [68, 68, 0, 0]), door
        )
        svg += (
            stroked('M1410 80V300M1458 80V300', NIGHT[0], 4, 0.35)
            + disc(1480, 200, 8, GLIM[0])
            + glow(self, 1310, 112, 110, 0.5)
        )
        return svg + rect(1296, 94, 28, 38, GLIM[2], 7) + rect(1291, 86, 38, 11, IRON[1], 5) + rect(1294, 129, 32, 8, IRON[1], 4)

    def _street_wall(self, wall, hour):
        dark = mix(NIGHT[0], hour.shadow, 0.75) if hour else NIGHT[0]
        svg = group(wall(250, 400, 1450, 650), transform=FROM_THE_STREET)
        svg += rect(
            -24,
            706,
            2256,
            990,
            self.linear(0, 706, 0, 1500, (0, dark, 0.6), (0.08, dark, 0.15), (0.4, dark, 0.2), (1, dark, 0.8)),
        )
        bracket = parse('M226 1070V1140M222 1098C216 1064 182 1060 176 1120')
        return self.clip(rounded(0, 700, 2208, 990, 0), svg) + pipe(bracket + flip(bracket, 1104), 11, IRON)

    def _street(self, hour):
        """What the hour of the house does to the pavement below it."""
        if not hour:
            return ''
        light = self.linear(0, 0, 0, STREET_HEIGHT, (0, hour.haze, 0.42), (0.5, hour.shadow, 0.6))
        return rect(0, 0, STREET_WIDTH, STREET_HEIGHT, light)

    def _office_window(self, land, horizon, hour=None):
        """The left part of the view, as it is seen from the office."""
        x, y, w, h = office.WINDOW_BOX
        scale = 0.3
        top = min(horizon - 400, SCREEN[1] - h / scale)
        outside = heavens(self, horizon, hour, 60) + moon(self, 500, top + 170, 70) + land
        svg = rect(x, y, w, h, NIGHT[1] if hour else NIGHT[0])
        svg += group(outside, transform=f'translate({x} {y - top * scale:g}) scale({scale})')
        svg += glazing(Room('office', lamp=office.LAMP), office.WINDOW, office.WINDOW_BOX, WOOD, office.WINDOW_BARS)
        return self.clip(office.WINDOW, svg)

    def write(self, *, roof, skyline, lamp, wall, door, land, horizon, star_count=70, event=None, plinth=None, street=None):
        """`skyline` is what rises behind the ridge. `lamp(lit)` and `wall(x, y, w, h)` are functions."""

        def symbol(name, x, y, w, h, body):
            return f'<symbol id="{name}" viewBox="0 0 {w} {h}"><g transform="translate({-x} {-y})">\n{body}</g></symbol>\n'

        def side(x, inner_edge, dark):
            cut = self.clip(rounded(x, 0, 48, 500, 0), wall(x - 12, 0, 72, 500))
            return cut + rect(x, 0, 48, 500, NIGHT[0], opacity=dark) + rect(inner_edge, 0, 8, 500, NIGHT[0])

        def use(name):
            return f'<use href="#{name}-drawing"/>'

        def sheet(suffix, hour, skies, garland, roof, land, lit=False):
            drawings = ''.join(
                group(svg, id=f'{name}-drawing') for name, svg in (('roof', roof), ('skyline', skyline), ('land', land))
            )
            symbols = skies + (
                symbol('roof', 224, 0, 1480, 424, use('skyline') + use('roof') + lamp(lit)),
                symbol('left-wall', 296, 0, 52, 500, side(296, 340, 0.05)),
                symbol('right-wall', 1580, 0, 52, 500, side(1584, 1580, 0.3)),
                symbol('plinth', 288, 0, 1352, 300, (plinth() if plinth else self._plinth(wall, door)) + floor(0)),
                symbol('street', 0, 0, STREET_WIDTH, STREET_HEIGHT, street or self._street(hour)),
                symbol('skyline', 0, 0, 2208, 700, group(use('skyline'), transform=FROM_THE_STREET)),
                symbol(
                    'front', -24, 160, 2256, 1530, self._street_wall(wall, hour) + group(use('roof'), transform=FROM_THE_STREET)
                ),
                symbol('lamp', 904, 90, 400, 470, group(lamp(lit), transform=FROM_THE_STREET)),
                symbol('lamp-lit', 904, 90, 400, 470, group(lamp(True), transform=FROM_THE_STREET)),
                symbol('moon', 0, 0, 520, 520, '' if hour else moon(self, 260, 260, 80)),
                symbol('garland', -100, 0, 2408, 1242, garland),  # it may hang over the corners of the house
                symbol('office', 0, 0, 1240, 460, in_office(self, self.name, hour) if hour else ''),
            )
            body = f'<defs>{drawings}</defs>\n' + ''.join(symbols)
            self.save(f'bundles/building/{self.name}{suffix}', body)

        if event:
            hour = HOURS[self.name]
            skies = (
                symbol(event, 0, 0, *SCREEN, heavens(self, horizon, hour, star_count * 3) + use('land')),
                symbol(f'window-{event}', *office.WINDOW_BOX, self._office_window(use('land'), horizon, hour)),
            )
            return sheet('', hour, skies, on_front(self, self.name), roof, land, lit=True)

        night_sky = symbol('night', 0, 0, *SCREEN, heavens(self, horizon, None, star_count) + use('land'))
        sheet(
            '',
            None,
            (night_sky, symbol('window-night', *office.WINDOW_BOX, self._office_window(use('land'), horizon))),
            '',
            roof,
            land,
        )

        # The second round: the same drawings at another hour, with the lamps that burn already and the garland of the house.
        hour = HOURS[self.name]
        keep = self.definitions
        self.definitions = {(tag, graded(rest, hour, 0.5)): id for (tag, rest), id in keep.items()}
        dip = lambda svg, share=0.5: graded(svg, hour, share)
        roof, land, skyline = dip(roof) + on_roof(self, self.name), dip(land, 0.6), dip(skyline, 0.4)
        plain_wall, wall = wall, lambda *box: dip(plain_wall(*box))
        behind = lit_lamps(self, self.name)
        skies = (
            symbol(
                'evening',
                0,
                0,
                *SCREEN,
                heavens(self, horizon, hour, star_count) + sun(self, horizon, self.name) + behind + use('land'),
            ),
            symbol('window-evening', *office.WINDOW_BOX, self._office_window(use('land'), horizon, hour)),
            symbol('sunrise', 0, 0, *SCREEN, sunrise(self, self.name)),
        )
        sheet('_again', hour, skies, on_front(self, self.name), roof, land)
        self.definitions = keep
