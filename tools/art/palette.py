"""The colours of Varrow. Each is a triple of tones: shade, base, light."""


NIGHT = ('#12142E', '#1E2148', '#2F3470')
DUSK = ('#3D3A7C', '#5A54A4', '#8B84D7')
TIDE = ('#14504F', '#1F7A78', '#3FB5AC')
GLIM = ('#C77414', '#FFB533', '#FFE08A')
EMBER = ('#A8402D', '#E8663D', '#FF9D6B')
MOSS = ('#3E6B3A', '#6FA653', '#B4D682')
ROSE = ('#8E3154', '#D0587E', '#F59FB4')
WOOD = ('#4A2E2A', '#7C4F3F', '#B57F5C')
PAPER = ('#D9C6A0', '#F6E9CB', '#FFF8E6')


def rgb(colour):
    return tuple(bytes.fromhex(colour.removeprefix('#')))


def to_hex(channels):
    return '#' + ''.join(f'{max(0, min(255, round(channel))):02X}' for channel in channels)


def mix(first, second, share):
    """`share` is that of the second."""
    return to_hex(a + (b - a) * share for a, b in zip(rgb(first), rgb(second)))


def multiply(colour, factors):
    """Each channel by its own factor."""
    return to_hex(channel * factor for channel, factor in zip(rgb(colour), factors))


# brass and copper are the glim / ember triples held back, so that only light itself is at full strength
BRASS = (mix(GLIM[0], WOOD[0], 0.42), mix(GLIM[0], GLIM[1], 0.38), mix(GLIM[1], GLIM[2], 0.45))
COPPER = (mix(EMBER[0], WOOD[0], 0.45), mix(EMBER[0], EMBER[1], 0.45), mix(EMBER[2], GLIM[2], 0.2))
IRON = (NIGHT[1], mix(NIGHT[2], DUSK[0], 0.5), DUSK[1])

INK = NIGHT[0]

CLAY = (mix(EMBER[0], ROSE[0], 0.5), mix(EMBER[0], EMBER[1], 0.35), mix(EMBER[1], EMBER[2], 0.6))
GOLD = (GLIM[0], mix(GLIM[0], GLIM[1], 0.7), GLIM[2])
CREAM = (mix(PAPER[0], ROSE[0], 0.35), PAPER[1], PAPER[2])
