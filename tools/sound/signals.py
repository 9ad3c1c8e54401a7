"""Arrays of samples, and what is done to them: filters, envelopes, a room, loudness. Stereo is one row to a frame."""
import zlib

import numpy as np

RATE = 32_000
TAU = 2 * np.pi

_dice = np.random.RandomState(0)


def reseed(name):
    """Each file has luck of its own, so that changing one leaves the others as they are."""
    _dice.seed(zlib.crc32(name.encode()))


def between(low, high):
    return _dice.uniform(low, high)


def frames(seconds):
    return round(seconds * RATE)


def clock(seconds):
    return np.arange(frames(seconds)) / RATE


def gain(decibels):
    return 10 ** (decibels / 20)


def smooth(x):
    """From 0 to 1 without a corner at either end."""
    return np.sin(np.clip(x, 0, 1) * np.pi / 2) ** 2


def fade(sound, rise, fall):
    t = np.arange(len(sound)) / RATE
    return (sound.T * smooth(t / rise) * smooth((t[-1] - t) / fall)).T


def damped(sound, after):
    """A finger laid lightly on it, so that a note rings on into the next without clouding it."""
    return sound * np.exp(-np.maximum(np.arange(len(sound)) / RATE - after, 0) / 0.45)


def filtered(sound, response):
    """The spectrum times response(hertz). The ends of the sound count as joined, so a loop stays one."""
    hertz = np.maximum(np.fft.rfftfreq(len(sound), 1 / RATE), 1e-3)
    return np.fft.irfft(np.fft.rfft(sound.T) * response(hertz), len(sound)).T


def band(low, high):
    return lambda hertz: ((1 + (low / hertz) ** 4) * (1 + (hertz / high) ** 4)) ** -0.5


def noise(seconds, low, high):
    """With an RMS of 1."""
    sound = filtered(_dice.standard_normal(frames(seconds)), band(low, high))
    return sound / sound.std()


def loudness(sound, window=0.4):
    """In decibels for each window, weighted as the ear does: little for the depths, more for the presence."""
    heard = filtered(sound, lambda hertz: band(60, 14_000)(hertz) * (1 + 0.58 / (1 + (1500 / hertz) ** 2)))
    power = np.cumsum(np.pad((heard ** 2).mean(axis=1), frames(window)))
    return 10 * np.log10(np.maximum(power[frames(window):] - power[:-frames(window)], 1e-12)[::80] / frames(window))


def levelled(sound, decibels):
    """At that loudness while it plays: its rests do not count."""
    levels = loudness(sound)
    playing = levels[levels > levels.max() - 20]
    return sound * gain(decibels - 10 * np.log10(np.mean(10 ** (playing / 10))))


def _room(seconds):
    """Timber walls: a few early echoes, then a wash whose highs die first. Each ear has its own."""
    t = clock(seconds * 1.2)
    ears = []
    for _ in range(2):
        wash = sum(share * noise(seconds * 1.2, low, high) * gain(-60 * t / (seconds * life))
                   for low, high, life, share in [(180, 900, 1, 0.6), (900, 3000, 0.75, 0.8), (3000, 7000, 0.4, 0.6)])
        wash *= smooth((t - 0.012) / 0.03)
        for _ in range(6):
            wash[frames(between(0.009, 0.045))] += between(-7, 7)
        ears.append(wash / np.sqrt((wash ** 2).sum()))
    return np.array(ears)


class Tape:
    """Stereo that sounds are laid on. What rings past the end of a loop is heard at its start."""

    def __init__(self, seconds, is_loop=False):
        self.samples = np.zeros((frames(seconds), 2))
        self.is_loop = is_loop

    def add(self, time, sound, volume=1.0, pan=0.0):
        angle = (pan + 1) * np.pi / 4
        self._lay(frames(time), np.outer(sound * volume, [np.cos(angle), np.sin(angle)]))
        return self

    def in_room(self, wet, seconds):
        room = _room(seconds)
        length = len(self.samples) + room.shape[1]
        size = 1 << length.bit_length()
        echoes = np.fft.irfft(np.fft.rfft(self.samples.mean(axis=1), size) * np.fft.rfft(room, size))
        self._lay(0, wet * echoes.T[:length])
        return self.samples

    def _lay(self, start, stereo):
        length = len(self.samples)
        start = start % length if self.is_loop else max(start, 0)
        fits = stereo[:max(length - start, 0)]
        self.samples[start:start + len(fits)] += fits
        if self.is_loop and len(fits) < len(stereo):
            self._lay(0, stereo[len(fits):])
