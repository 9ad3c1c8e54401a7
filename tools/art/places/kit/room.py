"""A room of a building: five layers, and a lamp from which everything in it takes its colour."""

import math
import re

from palette import GLIM, mix, multiply
from places.kit.elements import filled
from places.kit.garlands import awash, in_room, valance
from places.kit.hours import EVENTS, HOURS, ROOMS, graded, house_of, stops
from places.kit.paths import bounds
from places.kit.picture import Picture
from places.kit.swaps import SWAPS


WIDTH, HEIGHT = 1240, 460


class Room(Picture):
    """`ambient` and `warm` are factors for red, green and blue: out of the lamp's reach, and right under it."""

    def __init__(self, name, lamp=(620, 250), reach=560, ambient=(0.40, 0.41, 0.66), warm=(1.06, 0.86, 0.66)):
        super().__init__(WIDTH, HEIGHT, name[:3] + '_')
        self.name, self.lamp, self.reach, self.ambient, self.warm = name, lamp, reach, ambient, warm
        self.light_colour = GLIM[1]
        self.instead = {}  # the machine layer as it is under another sky
        self.hue = self.wall_glow = None  # shell.walls sets both
        self.layers = {layer: '' for layer in ('back', 'decor', 'machine', 'light', 'front')}

    def add(self, layer, *parts):
        self.layers[layer] += ''.join(parts)

    def lamplight_at(self, x, y):
        """How much of the lamp reaches this place, 0..1."""
        distance = math.hypot(x - self.lamp[0], (y - self.lamp[1]) * 1.15) / self.reach
        return max(0, 1 - distance) ** 1.15

    def tint(self, colour, x, y, gain=1):
        """A colour as it looks at this place; a gain above 1 lets it catch more light than it is due."""
        light = min(1, self.lamplight_at(x, y) * gain)
        return multiply(colour, [cool + (warm - cool) * light for cool, warm in zip(self.ambient, self.warm)])

    def tones(self, tones, x, y, gain=1):
        """Shade, base and light as they look at this place. Far from the lamp, the light sinks into the base."""
        light = min(1, self.lamplight_at(x, y) * gain)
        dark, base, bright = (self.tint(tone, x, y, gain) for tone in tones)
        return dark, base, mix(base, mix(bright, self.light_colour, 0.25), min(1, 0.25 + light * 1.3))

    def towards_lamp(self, x, y):
        dx, dy = self.lamp[0] - x, (self.lamp[1] - y) * 0.6
        length = math.hypot(dx, dy) or 1
        return dx / length, dy / length

    def lit(self, d, tones, shade=8, light=3, at=None, gain=1, hollow=False, over=''):
        """A form that takes its colours, and the side of its shade, from the place where it stands."""
        if at is None:
            left, top, right, bottom = bounds(d)
            at = ((left + right) / 2, (top + bottom) / 2)
        return self.form(d, self.tones(tones, *at, gain), self.towards_lamp(*at), shade, light, hollow=hollow, over=over)

    def solid(self, d, tones, shade=None, light=3, hollow=False, over='', under=''):
        """A part of the machine: hardly tinted, and lit from above and from the lamp's side. The shade suits its size."""
        left, top, right, bottom = bounds(d)
        thickness = min(right - left, bottom - top)
        shade = min(20, 1.5 + thickness * 0.17) if shade is None else shade
        side = 0.6 if left + right < self.lamp[0] * 2 - 60 else -0.6
        warmed = [multiply(tone, (1, 0.99, 0.95)) for tone in tones]
        return self.form(d, warmed, (side, -0.8), shade, light if thickness > 14 else 0, hollow, over, under)

    def recede(self, k=0.84):
        """From here on things lie further back: cooler and quieter, so that the guild members stand out."""
        self.ambient = tuple(a * k for a in self.ambient)
        self.warm = tuple(a * (k + 0.06) for a in self.warm)

    def write(self, file=None):
        body = ''.join(f'<g id="{layer}">\n{svg}</g>\n' for layer, svg in self.layers.items())
        self.save(f'bundles/room_{file or self.name}/picture', body)
        if house := house_of(self.name):
            self._write_at('evening', file or self.name, house)
        for sky, (house, rooms) in EVENTS.items():
            if (file or self.name) in rooms.split():
                self._write_at(sky, file or self.name, house)

    def _write_at(self, sky, file, house):
        """The room under another sky: what is outside, the light that falls in, and what is hung up or swapped for the occasion."""
        hour, at_night = HOURS[house], dict(self.definitions)
        layers = {**self.layers, 'machine': self.instead.get(sky, self.layers['machine'])}
        layers['back'] = self._under(hour, layers['back'])
        layers['back'] += ''.join(self._daylight(hour, *beam) for beam in self.beams)
        layers['decor'] += in_room(self, house)
        if sky in EVENTS and self.name in SWAPS:
            layers['machine'] += SWAPS[self.name](self)
        if sky == 'regatta':
            layers['machine'] += awash(self)
        self._save_graded(f'bundles/room_{file}/{sky}', hour, layers, at_night, valance(self) if sky == 'spark' else '')

    def save_in_houses(self, path, layers, with_events=False):
        """A picture that several houses have, at the hour of each: PATH/HOUSE. No garland hangs in it."""
        houses = {f'{house}_again': house for house in ROOMS}
        if with_events:
            houses |= {house: house for house, _ in EVENTS.values()}
        for name, house in houses.items():
            hour, at_night = HOURS[house], dict(self.definitions)
            self._save_graded(f'{path}/{name}', hour, {**layers, 'back': self._under(hour, layers['back'])}, at_night)

    def _under(self, hour, svg):
        """With the sky of that hour in every window."""
        for paint, line in self.skies.items():
            svg = svg.replace(paint, self.linear(*line, *stops(hour)))
        return svg

    def _save_graded(self, path, hour, layers, at_night, before_front=''):
        # The light in a room is its lamp's, so the machine keeps its colours, and what stands far from it changes most.
        shares = {'back': 0.5, 'decor': 0.3, 'machine': 0.1, 'light': 0, 'front': 0.26}
        body, used_in = '', {}
        for layer, svg in layers.items():
            for id in re.findall(r'url\(#([^)]+)\)', svg):
                used_in.setdefault(id, layer)
            inside = graded(svg, hour, shares[layer])
            if layer == 'front':
                inside = before_front + inside
            body += f'<g id="{layer}">\n{inside}</g>\n'

        here = dict(self.definitions)
        self.definitions = {
            (tag, graded(rest, hour, shares[used_in[id]]) if (tag, rest) in at_night else rest): id
            for (tag, rest), id in here.items()
            if id in used_in
        }
        self.save(path, body)
        self.definitions = at_night

    def _daylight(self, hour, box, lean):
        """What falls in through a window, and where it lands."""
        x, y, w, h = box
        reach = lean * 2.6
        sill = (y + h * 0.8 - y) / (440 - y)
        light = self.linear(
            0,
            y,
            0,
            440,
            (sill * 0.5, hour.beam, 0),
            (sill, hour.beam, 0.1),
            (sill + 0.14, hour.beam, 0.34),
            (1, hour.beam, 0.12),
        )
        svg = filled(f'M{x} {y + h * .06}H{x + w}L{x + w + reach + 30} 440H{x + reach - 30}Z', light)
        return svg + filled(f'M{x + reach - 24} 402H{x + w + reach + 20}l14 38H{x + reach - 44}Z', hour.beam, 0.26)
