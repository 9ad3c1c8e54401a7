"""A machine as an icon: one silhouette of a few big shapes, without scenery."""

from places.kit.picture import Picture


TO_LIGHT = (-0.55, -0.75)


class Icon(Picture):
    def __init__(self, name):
        super().__init__(256, 256, f'{name[:3]}_')
        self.name = name

    def part(self, d, tones, shade=10, light=4, **more):
        return self.form(d, tones, TO_LIGHT, shade, light, **more)

    def write(self, svg):
        self.save(f'bundles/ui/machines/{self.name}', svg)
