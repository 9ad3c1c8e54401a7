"""The second round: one evening that turns to morning on the way up the hill. Every house has its own hour of it."""

import re
from typing import NamedTuple

from palette import DUSK, EMBER, GLIM, MOSS, NIGHT, PAPER, ROSE, TIDE, mix, rgb


class Hour(NamedTuple):
    sky: tuple  # from the top down to the horizon
    shadow: str  # what dark places turn to
    haze: str  # what middle tones turn to
    beam: str  # the light that falls in through a window


HOURS = {
    # the sun stands half in the sea
    'harbour_kiosk': Hour(
        (DUSK[0], mix(DUSK[1], ROSE[1], 0.45), ROSE[1], EMBER[2], GLIM[2]),
        mix(NIGHT[2], ROSE[0], 0.6),
        mix(ROSE[1], EMBER[1], 0.5),
        EMBER[2],
    ),
    # it has gone; the sky is as pink as icing
    'bakehouse': Hour(
        (NIGHT[2], DUSK[1], mix(DUSK[2], ROSE[1], 0.6), ROSE[2], mix(ROSE[2], PAPER[1], 0.55)),
        mix(NIGHT[2], ROSE[0], 0.4),
        mix(DUSK[1], ROSE[1], 0.6),
        ROSE[2],
    ),
    # ten past ten, and a moon as large as a clock
    'clock_row': Hour(
        (NIGHT[1], DUSK[0], DUSK[1], DUSK[2], mix(DUSK[2], PAPER[1], 0.5)),
        mix(NIGHT[2], DUSK[0], 0.6),
        DUSK[1],
        mix(DUSK[2], PAPER[2], 0.5),
    ),
    # the green hour, when everything grows
    'glasshouse': Hour(
        (mix(NIGHT[2], TIDE[0], 0.5), TIDE[0], TIDE[1], mix(TIDE[2], MOSS[2], 0.4), mix(MOSS[2], GLIM[2], 0.4)),
        mix(NIGHT[2], TIDE[0], 0.7),
        mix(TIDE[1], MOSS[1], 0.4),
        MOSS[2],
    ),
    # first light
    'observatory': Hour(
        (NIGHT[2], DUSK[1], mix(DUSK[2], TIDE[2], 0.4), mix(TIDE[2], PAPER[2], 0.6), mix(PAPER[2], GLIM[2], 0.5)),
        mix(NIGHT[2], TIDE[0], 0.3),
        mix(DUSK[1], TIDE[2], 0.4),
        PAPER[2],
    ),
    # the sun is about to come
    'great_lamp': Hour(
        (DUSK[1], mix(DUSK[2], ROSE[2], 0.5), mix(ROSE[2], EMBER[2], 0.4), GLIM[2], PAPER[2]),
        mix(ROSE[0], GLIM[0], 0.35),
        mix(EMBER[1], GLIM[1], 0.5),
        GLIM[2],
    ),
}
HOURS |= {
    # the night of the fireworks
    'market_square': Hour(
        (NIGHT[1], NIGHT[2], mix(DUSK[0], ROSE[0], 0.5), mix(ROSE[0], EMBER[0], 0.5), mix(EMBER[1], GLIM[0], 0.4)),
        mix(NIGHT[2], EMBER[0], 0.3),
        mix(ROSE[0], EMBER[1], 0.5),
        GLIM[1],
    ),
    # lanterns on the water
    'moorings': Hour(
        (
            NIGHT[1],
            mix(NIGHT[2], DUSK[0], 0.5),
            mix(DUSK[0], TIDE[1], 0.35),
            mix(DUSK[1], TIDE[2], 0.45),
            mix(TIDE[2], ROSE[2], 0.5),
        ),
        mix(NIGHT[2], TIDE[0], 0.5),
        mix(DUSK[1], TIDE[1], 0.6),
        ROSE[2],
    ),
}

ROOMS = {
    'harbour_kiosk': 'moth_jar kettle_lamp net_loom tide_wheel',
    'bakehouse': 'glow_oven crumb_mill honey_still jam_press night_cart',
    'clock_row': 'pendulum spring_winder cuckoo_choir gear_garden hourglass_works noon_cannon',
    'glasshouse': 'dew_catcher firefly_hive lily_pump vine_lift cloud_trap seed_vault',
    'observatory': 'star_sieve comet_net moon_press orrery dream_bellows dark_lens milky_still',
    'great_lamp': 'wick_foundry thunder_jar aurora_loom echo_organ dawn_engine horizon_crank sun_egg',
}

EVENTS = {
    'spark': ('market_square', 'match_lathe glow_oven honey_still night_cart'),
    'regatta': ('moorings', 'paper_shipyard kettle_lamp net_loom tide_wheel cuckoo_choir noon_cannon'),
}


def house_of(room):
    return next((house for house, rooms in ROOMS.items() if any(room.startswith(name) for name in rooms.split())), None)


def stops(hour, depth=1):
    return tuple((share * depth, colour) for share, colour in zip((0, 0.3, 0.6, 0.85, 1), hour.sky))


def graded(svg, hour, share):
    """Leaves what is bright as it is, and dips the rest into the colours of the hour: the darker, the deeper."""

    def dip(match):
        colour = '#' + match[1]
        red, green, blue = rgb(colour)
        bright = (red * 0.3 + green * 0.59 + blue * 0.11) / 255
        tone = mix(hour.shadow, hour.haze, min(1, bright * 1.7))
        return mix(colour, tone, share * max(0, 1 - bright) ** 0.8) + '"'

    return re.sub(r'#([0-9A-Fa-f]{6})"', dip, svg)
