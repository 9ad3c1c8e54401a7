"""A person as the skeletons want one: named parts, each with a pivot and a parent."""


from cast.kit.elements import brightness, group, path
from cast.kit.knots import num, path_data
from content import write_picture
from palette import GLIM

BACK_TO_FRONT = ('tail', 'arm_back', 'leg_back', 'leg_front', 'body', 'clothes', 'head', 'arm_front', 'prop')
PARENTS = dict(tail='body', arm_back='body', clothes='body', head='body', arm_front='body', prop='arm_back')


def write_figure(name, svg):
    """Into the bundle of that name. Varrow is built in, because the title screen shows him before any bundle is loaded."""
    write_picture('resources/cast/varrow' if name == 'varrow' else f'bundles/{name.replace("-", "_")}/parts', svg)


class Figure:
    """Faces right, and is lit from the upper right. `parts` holds (pivot, items, parent) by id."""

    def __init__(self, name, title, width=420, height=640):
        self.name, self.title, self.width, self.height = name, title, width, height
        self.defs = []
        self.parts = {}
        self.parents = PARENTS

    def _next_id(self, kind):
        return f'{self.name}-{kind}{len(self.defs) + 1}'

    def form(self, knots, base, *over, edge=None):
        """A shape with its shades and lights clipped to it; each of those is SVG, or (knots, colour).

        It is first laid in its darkest colour, so that no light seam shows along shaded edges.
        """
        d = path_data(knots)
        if not over:
            return path(d, base)

        id = self._next_id('c')
        self.defs.append(f'<clipPath id="{id}"><path d="{d}"/></clipPath>')
        inside = ''.join(item if isinstance(item, str) else path(*item) for item in over)
        edge = edge or min([base] + [item[1] for item in over if not isinstance(item, str)], key=brightness)
        if edge != base:
            inside = path(d, base, stroke=base, stroke_width=2) + inside
        return group([path(d, edge), f'<g clip-path="url(#{id})">{inside}</g>'])

    def glow(self, cx, cy, r, strength=0.6, colour=GLIM[1]):
        id = self._next_id('g')
        place = f'cx="{num(cx)}" cy="{num(cy)}" r="{num(r)}"'
        self.defs.append(
            f'<radialGradient id="{id}" gradientUnits="userSpaceOnUse" {place}>'
            f'<stop offset="0" stop-color="{GLIM[2]}" stop-opacity="{strength}"/>'
            f'<stop offset=".45" stop-color="{colour}" stop-opacity="{round(strength * 0.38, 3)}"/>'
            f'<stop offset="1" stop-color="{colour}" stop-opacity="0"/></radialGradient>'
        )
        return f'<circle {place} fill="url(#{id})"/>'

    def part(self, id, pivot, *items):
        if id == 'head' and 'perch' not in self.parts:
            items = self._with_all_slots(pivot, items)
        self.parts[id] = (pivot, list(items), self.parents.get(id, 'root'))

    def subpart(self, id, pivot, *items, **attributes):
        """A group that can turn inside a part."""
        return group(items, id=id, data_pivot=f'{num(pivot[0])} {num(pivot[1])}', **attributes)

    def _with_all_slots(self, neck, items):
        """Animations and outfits are shared, so every head has ears and a hat, even if they are empty."""
        x, y = neck
        drawn = ''.join(items)

        def slot(id, pivot):
            return [] if f'id="{id}"' in drawn else [self.subpart(id, pivot)]

        ears = slot('ear_back', (x + 60, y - 150)) + slot('ear_front', (x - 60, y - 150))
        return [*ears, *items, *slot('hat', (x, y - 170))]

    def svg(self, order=BACK_TO_FRONT):
        lines = [f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 {self.width} {self.height}">', f'<!-- {self.title} -->']
        lines += ['<defs>', *self.defs, '</defs>']
        for id in filter(self.parts.get, order):
            pivot, items, parent = self.parts[id]
            lines.append(self.subpart(id, pivot, *items, data_parent=parent))
        return '\n'.join([*lines, '</svg>', ''])

    def write(self, order=BACK_TO_FRONT):
        write_figure(self.name, self.svg(order))
