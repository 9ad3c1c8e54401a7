"""
The band. A pitched instrument is a function of (hertz, seconds, force) that answers with mono samples; force, from 0 to 1, makes
it brighter as well as louder. Struck things are sums of the modes in which such a body rings, and take their own time to die.
"""
import numpy as np

from signals import RATE, TAU, between, clock, damped, fade, noise, smooth


def struck(hertz, modes, force, attack, beat=0.0):
    """Modes are (ratio, strength, seconds to fall to a third). A body that is not quite even splits each in two, which beat."""
    t = clock(6 * max(life for _, _, life in modes))
    sound = np.zeros(len(t))
    for ratio, strength, life in modes:
        pitch = hertz * ratio
        if pitch > RATE * 0.42:
            continue
        wave = np.sin(TAU * pitch * t)
        if beat:
            wave = 0.78 * wave + 0.22 * np.sin(TAU * (pitch + beat * ratio ** 0.5 * between(0.7, 1.3)) * t)
        sound += strength * between(0.88, 1.12) * force ** (1 + 0.3 * np.log2(max(ratio, 1))) * wave * np.exp(-t / life)
    return fade(sound, attack, t[-1] / 4)


def with_touch(sound, strength, low, high, life):
    """Adds the noise of the pin, thumb or beater that set it ringing."""
    touch = strength * tap(low, high, life)[:len(sound)]
    sound[:len(touch)] += touch
    return sound


def tap(low, high, life, attack=0.001):
    seconds = attack + 7 * life
    return fade(noise(seconds, low, high) * np.exp(-clock(seconds) / life), attack, life)


def music_box(hertz, seconds, force):
    """A steel tooth, clamped at one end, over a wooden case."""
    life = 0.75 * (700 / hertz) ** 0.5
    modes = [(1, 1, life), (2, 0.13, life / 2), (3, 0.04, life / 3), (6.27, 0.2, life / 7), (17.55, 0.05, life / 25)]
    return with_touch(struck(hertz, modes, force, 0.0015, beat=1.3), 0.04 * force, 500, 3500, 0.005)


def kalimba(hertz, seconds, force):
    life = 0.36 * (440 / hertz) ** 0.4
    modes = [(1, 1, life), (2, 0.15, life / 2), (3.02, 0.05, life / 3), (5.6, 0.26, life / 8), (13.4, 0.05, life / 20)]
    return with_touch(struck(hertz, modes, force, 0.003), 0.09 * force, 150, 900, 0.009)


def marimba(hertz, seconds, force):
    life = 0.17 * (440 / hertz) ** 0.6
    modes = [(1, 1, life), (3.98, 0.36, life / 3.5), (9.6, 0.08, life / 9)]
    return with_touch(struck(hertz, modes, force, 0.002), 0.07 * force, 300, 1800, 0.005)


def dulcimer(hertz, seconds, force):
    """Two wires to a note over a wooden box, and a small hammer with leather on it."""
    life = 0.6 * (500 / hertz) ** 0.5
    modes = [(n * (1 + 0.0003 * n * n), abs(np.sin(n * np.pi / 3.3)) / n ** 1.25, life / n ** 0.75) for n in range(1, 9)]
    return with_touch(struck(hertz, modes, force, 0.002, beat=0.9), 0.06 * force, 400, 2200, 0.005)


def bell(hertz, seconds, force):
    """A brass handbell, with felt on the clapper."""
    life = 0.95 * (440 / hertz) ** 0.4
    modes = [(1, 1, life), (2.005, 0.22, life * 0.6), (3, 0.33, life * 0.4), (4.18, 0.1, life / 5), (5.43, 0.07, life / 8)]
    return struck(hertz, modes, force, 0.005, beat=1.8)


def muted_bell(hertz, seconds, force):
    """The same bell, taken back into the glove before it has rung out."""
    return damped(bell(hertz, seconds, force), after=0.2)


def glass(hertz, seconds, force):
    life = 0.17 * (1400 / hertz) ** 0.5
    modes = [(1, 1, life), (2.32, 0.26, life / 2.2), (4.25, 0.09, life / 4), (6.63, 0.03, life / 8)]
    return with_touch(struck(hertz, modes, force, 0.001, beat=5), 0.025 * force, 3000, 8000, 0.002)


def wood(hertz, seconds, force):
    """A small hollow block: more knock than note."""
    life = 0.017 * (600 / hertz) ** 0.5
    modes = [(0.5, 0.25, life), (1, 1, life), (1.58, 0.45, life * 0.6), (2.57, 0.35, life * 0.4), (4.1, 0.16, life / 4)]
    return with_touch(struck(hertz, modes, force, 0.0007), 0.16 * force, 700, 3800, 0.002)


def bass(hertz, seconds, force):
    """A gut string, plucked a fifth of the way along and damped by the hand. Its overtones carry it on small speakers."""
    modes = [(n, abs(np.sin(n * np.pi / 5.3)) / n ** 1.25, 0.85 / n ** 0.75) for n in range(1, 11)]
    sound = with_touch(struck(hertz, modes, force, 0.007), 0.03 * force, 90, 600, 0.012)
    return fade(sound[:round((seconds + 0.1) * RATE)], 0.001, 0.14)


def accordion(hertz, seconds, force):
    """Two reeds a little apart, heard across the water: the bellows swell, and the highs are lost on the way."""
    t = clock(seconds + 0.14)
    cycle = np.linspace(0, 1, 2049)
    wave = sum(np.sin(TAU * n * cycle) * (1 if n % 2 else 0.6) / n ** 0.85 / (1 + (n * hertz / 1500) ** 2.5)
               for n in range(1, int(7000 / hertz)))
    sound = sum(share * np.interp((between(0, 1) + hertz * 2 ** (cents / 1200) * t) % 1, cycle, wave)
                for cents, share in [(between(-3, -1), 0.68), (between(4, 7), 0.32)])
    bellows = 0.72 + 0.28 * np.sin(np.pi * t / t[-1])
    return fade(force * bellows * (sound + 0.006 * noise(seconds + 0.14, 600, 2500)), min(0.16, 0.02 + seconds / 8), 0.16)


def horn(hertz, seconds, force):
    """Soft brass: it opens up as it gets louder, slides into the note, and only then begins to waver."""
    t = clock(seconds + 0.09)
    breath = smooth(t / 0.055) * smooth((t[-1] - t) / 0.13) * (0.75 + 0.25 * np.exp(-t / 0.35))
    bend = 1 - 0.012 * np.exp(-t / 0.03) + 0.004 * smooth((t - 0.25) / 0.5) * np.sin(TAU * between(4.7, 5.3) * t)
    phase = TAU * np.cumsum(hertz * bend) / RATE
    brightness = 0.25 + 0.4 * force * breath
    return force * breath * sum(brightness ** (n - 1) * np.sin(n * phase) for n in range(1, min(10, int(8000 / hertz))))


def ocarina(hertz, seconds, force):
    """A little clay flute: almost a pure tone, with breath around it, and a waver once it has settled."""
    t = clock(seconds + 0.1)
    breath = smooth(t / 0.045) * smooth((t[-1] - t) / 0.11)
    waver = smooth((t - 0.2) / 0.45) * np.sin(TAU * between(4.6, 5.2) * t)
    phase = TAU * np.cumsum(hertz * (1 - 0.02 * np.exp(-t / 0.02) + 0.003 * waver)) / RATE
    tone = np.sin(phase) + 0.12 * force * np.sin(2 * phase) + 0.06 * force * np.sin(3 * phase)
    return force * breath * (1 + 0.07 * waver) * (tone + 0.02 * noise(seconds + 0.1, hertz * 0.8, hertz * 2.5))


def singing_glass(hertz, seconds, force):
    """A wet finger on the rim of a glass: it comes out of nothing, beats slowly and rings on."""
    t = clock(seconds + 1.2)
    swell = smooth(t / min(0.16, 0.05 + seconds / 4)) * np.exp(-np.maximum(t - seconds, 0) / 0.28)
    sound = sum(share * np.sin(TAU * (ratio * hertz + beat * between(0.8, 1.2)) * t + between(0, TAU))
                for ratio, share, beat in [(1, 0.72, 0), (1, 0.28, 1.4), (2, 0.13 * force, 0.5), (3.01, 0.04 * force, 0)])
    return fade(force * swell * sound, 0.001, 0.3)


def glide(start, end, seconds):
    """A round tone that slides from one pitch to another as it dies: a drop, a bubble, a drumhead."""
    t = clock(seconds)
    phase = TAU * np.cumsum(end + (start - end) * np.exp(-4 * t / seconds)) / RATE
    return fade((np.sin(phase) + 0.12 * np.sin(2 * phase)) * np.exp(-4.5 * t / seconds), 0.003, seconds / 4)


def hum(pitches, seconds, openness):
    """A wordless voice that passes through the pitches, while its mouth goes from shut (0) to wide open (1) and back."""
    along = clock(seconds) / seconds
    pitch, mouth = (np.interp(along, np.linspace(0, 1, len(keys)), keys) for keys in (pitches, openness))
    phase = TAU * np.cumsum(pitch * (1 + 0.012 * np.sin(TAU * 5.5 * clock(seconds)))) / RATE
    vowel = 260 + 560 * mouth
    sound = sum(np.sin(number * phase) / number * (0.12 + np.exp(-((number * pitch - vowel) / 230) ** 2))
                for number in range(1, 14))
    return fade(sound, seconds * 0.15, seconds * 0.4)


def air(seconds, start, end):
    """A breath whose colour moves from one pitch to another."""
    along = clock(seconds) / seconds
    sound = sum(noise(seconds, pitch * 0.75, pitch * 1.3) * np.exp(-((along - step / 4) / 0.25) ** 2)
                for step, pitch in enumerate(np.geomspace(start, end, 5)))
    return fade(sound, seconds * 0.45, seconds * 0.55)


def brush(force):
    return force * with_touch(0.5 * tap(1200, 6000, 0.045, attack=0.004), 0.3, 170, 330, 0.03)


def sweep(force):
    return 0.2 * force * air(between(0.42, 0.5), 1800, 4200)


def shaker(force):
    return 0.4 * force * tap(3800, 8000, 0.016, attack=0.012)


def drum(force):
    return 1.7 * force * with_touch(glide(125, 62, 0.3), 0.05, 150, 700, 0.012)


def rim(force):
    return 1.1 * wood(between(690, 710), 0, force)
