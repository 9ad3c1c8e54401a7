"""Where the scripts put their pictures."""

from pathlib import Path


CONTENT = Path(__file__).resolve().parents[2] / 'content'


def write_picture(name, svg):
    """`name` is a path below content/, without its extension: 'bundles/room_moth_jar/picture'."""
    file = CONTENT / f'{name}.svg'
    file.parent.mkdir(parents=True, exist_ok=True)
    file.write_text(svg)
