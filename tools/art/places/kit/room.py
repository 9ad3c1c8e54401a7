"""A room of a building: five layers, and a lamp from which everything in it takes its colour."""

import math
import re

from palette import GLIM, mix, multiply
from places.kit.elements import group
from places.kit.light import glow
from places.kit.paths import bounds
from places.kit.picture import Picture


WIDTH, HEIGHT = 1240, 460


class Room(Picture):
    """`ambient` and `warm` are factors for red, green and blue: out of the lamp's reach, and right under it."""

    def __init__(self, name, lamp=(620, 250), reach=560, ambient=(0.40, 0.41, 0.66), warm=(1.06, 0.86, 0.66)):
        super().__init__(WIDTH, HEIGHT, name[:3] + '_')
        self.name, self.lamp, self.reach, self.ambient, self.warm = name, lamp, reach, ambient, warm
        self.light_colour = GLIM[1]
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

    def write_icon(self, svg, box):
        """The machine's icon: what `svg` has inside the box (x, y, width, height), fitted into a square."""
        x, y, w, h = box
        size = 248 / max(w, h)
        icon = Picture(256, 256, 'icon_')

        # The machine's own glows would be cut off at the edge, so it gets one that fits.
        for (_, definition), id in self.definitions.items():
            if definition.endswith('stop-opacity="0"/>'):
                svg = re.sub(rf'<circle [^>]*fill="url\(#{id}\)"/>', '', svg)
        icon.definitions = {key: id for key, id in self.definitions.items() if f'url(#{id})' in svg}
        still = re.sub(r' (id|data-[a-z]+)="[^"]*"', '', svg)
        place = f'translate({128 - (x + w / 2) * size:.2f} {128 - (y + h / 2) * size:.2f}) scale({size:.4f})'
        icon.save(
            f'bundles/ui/machines/{self.name.replace("_", "-")}', glow(icon, 128, 128, 128, 0.6) + group(still, transform=place)
        )
