"""One SVG file, with the gradients and clips that its elements share."""

from content import write_picture
from places.kit.elements import filled
from places.kit.paths import EVERYWHERE, num, parse, path_data, shift, with_holes


class Picture:
    """A gradient's stops are (offset, colour) or (offset, colour, opacity)."""

    def __init__(self, width, height, id_prefix):
        self.width, self.height, self.id_prefix = width, height, id_prefix
        self.definitions = {}
        self.skies, self.beams = {}, []  # what looks different at another hour

    def _define(self, tag, rest):
        """The address of a definition. Equal ones are written once."""
        return 'url(#%s)' % self.definitions.setdefault((tag, rest), f'{self.id_prefix}{len(self.definitions) + 1}')

    @staticmethod
    def _stop(offset, colour, opacity=1):
        faint = '' if opacity == 1 else f' stop-opacity="{opacity:g}"'
        return f'<stop offset="{offset:g}" stop-color="{colour}"{faint}/>'

    def _gradient(self, tag, geometry, stops, transform=''):
        children = ''.join(self._stop(*stop) for stop in stops)
        return self._define(tag, f' {geometry} gradientUnits="userSpaceOnUse"{transform}>{children}')

    def linear(self, x1, y1, x2, y2, *stops):
        return self._gradient('linearGradient', f'x1="{num(x1)}" y1="{num(y1)}" x2="{num(x2)}" y2="{num(y2)}"', stops)

    def radial(self, cx, cy, r, *stops, ry=None):
        squash = ''
        if ry is not None:
            squash = (
                f' gradientTransform="translate({num(cx)} {num(cy)}) scale(1 {ry / r:.4g}) translate({num(-cx)} {num(-cy)})"'
            )
        return self._gradient('radialGradient', f'cx="{num(cx)}" cy="{num(cy)}" r="{num(r)}"', stops, squash)

    def clip(self, d, inner):
        address = self._define('clipPath', f'><path d="{path_data(d)}"/>')
        return f'<g clip-path="{address}">{inner}</g>'

    def form(self, d, tones, to=(-0.7, -0.7), shade=10, light=3, hollow=False, over='', under=''):
        """An outline in its base tone, with a rim of shade away from the lamp and a rim of light towards it.

        `to` points at the lamp, `shade` and `light` are the widths of the rims, `over` and `under` are clipped to the
        outline.
        """
        d = parse(d)
        dark, base, bright = tones
        inside = under
        if shade:
            inside += filled(EVERYWHERE + shift(d, to[0] * shade, to[1] * shade), dark, hollow=True)
        if light:
            inside += filled(EVERYWHERE + shift(d, -to[0] * light, -to[1] * light), bright, hollow=True)
        inside += over
        return filled(d, base, hollow=hollow) + (self.clip(with_holes(d) if hollow else d, inside) if inside else '')

    def save(self, name, body):
        """`name` is a path below content/, without its extension."""
        size = f'viewBox="0 0 {self.width} {self.height}" width="{self.width}" height="{self.height}"'
        definitions = '\n'.join(f'<{tag} id="{id}"{rest}</{tag}>' for (tag, rest), id in self.definitions.items())
        write_picture(name, f'<svg xmlns="http://www.w3.org/2000/svg" {size}>\n<defs>\n{definitions}\n</defs>\n{body}\n</svg>\n')
