"""The colours of a lamp's light, and what glows."""

from palette import DUSK, EMBER, GLIM, MOSS, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled
from places.kit.paths import parse


# A hue is five colours, from the lamp outwards. The last one fades to nothing.
AMBER = (GLIM[1], mix(GLIM[0], EMBER[1], 0.35), mix(EMBER[0], EMBER[1], 0.25), mix(ROSE[0], EMBER[0], 0.3), ROSE[0])
COPPERY = (GLIM[1], mix(GLIM[0], EMBER[1], 0.75), mix(EMBER[0], EMBER[1], 0.45), EMBER[0], mix(EMBER[0], ROSE[0], 0.6))
ROSY = (GLIM[1], mix(EMBER[1], EMBER[2], 0.2), mix(ROSE[1], EMBER[0], 0.35), ROSE[0], mix(ROSE[0], DUSK[0], 0.5))
MOSSY = (GLIM[1], mix(GLIM[0], GLIM[1], 0.35), mix(GLIM[0], MOSS[1], 0.75), MOSS[1], TIDE[1])
SANDY = (GLIM[2], GLIM[1], mix(GLIM[0], EMBER[2], 0.4), mix(ROSE[0], DUSK[1], 0.5), DUSK[1])

MOONGOLD = (GLIM[2], mix(GLIM[1], GLIM[0], 0.35), mix(EMBER[1], ROSE[1], 0.5), mix(ROSE[0], DUSK[0], 0.45), DUSK[0])
SEAGOLD = (GLIM[1], mix(GLIM[0], GLIM[1], 0.3), mix(GLIM[0], EMBER[0], 0.6), mix(ROSE[0], TIDE[0], 0.35), TIDE[0])
TOAST = (
    GLIM[1],
    mix(GLIM[0], WOOD[2], 0.35),
    mix(WOOD[2], EMBER[0], 0.45),
    mix(WOOD[1], ROSE[0], 0.3),
    mix(WOOD[0], ROSE[0], 0.4),
)
HONEY = (GLIM[1], mix(GLIM[0], GLIM[1], 0.35), GLIM[0], mix(GLIM[0], EMBER[0], 0.7), mix(EMBER[0], WOOD[0], 0.5))
BERRY = (
    mix(GLIM[1], EMBER[2], 0.4),
    mix(EMBER[1], ROSE[1], 0.45),
    mix(ROSE[1], ROSE[0], 0.3),
    ROSE[0],
    mix(ROSE[0], DUSK[0], 0.3),
)
LANTERN = (mix(GLIM[1], EMBER[2], 0.25), mix(GLIM[0], EMBER[1], 0.7), EMBER[0], mix(EMBER[0], ROSE[0], 0.55), ROSE[0])


def glow(room, x, y, r, a=0.7, tone=None):
    t = tone or (GLIM[2], GLIM[1], EMBER[1])
    return disc(x, y, r, room.radial(x, y, r, (0, t[0], a), (0.4, t[1], a * 0.55), (1, t[2], 0)))


# light stays under the beam, or the floor above would cut it off
INDOORS = parse('M0 19H1240V460H0Z')


def halo(room, x, y, r, a=0.7, hue=None):
    h = hue or (GLIM[2], GLIM[1], EMBER[1])
    svg = disc(x, y, r, room.radial(x, y, r, (0, h[0], a), (0.4, h[1], a * 0.6), (1, h[2], 0)))
    return room.clip(INDOORS, svg) if y - r < 19 else svg


def hot(room, x, y, r):
    """The paint of something white-hot."""
    return room.radial(x, y, r, (0, PAPER[2]), (0.45, GLIM[2]), (1, GLIM[1]))


def haze(room, x, y, r, a=0.28, hue=None):
    """What lies on everything in the end (layer light)."""
    h = hue or room.hue
    return room.clip(INDOORS, disc(x, y, r, room.radial(x, y, r, (0, GLIM[1], a), (0.4, h[2], a * 0.42), (1, h[3], 0))))


def moonbeam(room, box, lean=60, opacity=0.2, c=DUSK[2]):
    x, y, w, h = box
    room.beams.append((box, lean))
    a = filled(
        f'M{x} {y + h * .1}L{x + w} {y + h * .1}L{x + w + lean} 400L{x + lean - 10} 400Z',
        room.linear(0, y, 0, 400, (0, c, 0), (0.5, c, opacity * 0.5), (1, c, opacity * 0.35)),
    )
    a += filled(f'M{x + lean - 10} 402L{x + w + lean} 402L{x + w + lean + 22} 441L{x + lean - 4} 441Z', c, opacity=opacity * 0.9)
    return a
