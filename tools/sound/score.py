"""
How music is written down and played. Bars have a | between them. A note is `A5`, `Bb4:3` for three eighths, or `r` for a rest;
a bar of harmony is a chord, `F/A`, or several that share it evenly.
"""
import re
from dataclasses import dataclass, replace
from itertools import combinations

import numpy as np

from signals import Tape, between, damped, fade, levelled

STEMS = ("drone", "tension", "rhythmic", "melody")
LETTERS = dict(C=0, D=2, E=4, F=5, G=7, A=9, B=11)
CHORDS = {"": (0, 4, 7), "m": (0, 3, 7), "7": (0, 4, 7, 10), "maj7": (0, 4, 7, 11), "m7": (0, 3, 7, 10), "m6": (0, 3, 7, 9),
          "sus": (0, 5, 7)}


def degree(name):
    return (LETTERS[name[0]] + name[1:].count("#") - name[1:].count("b")) % 12


def key(name):
    """Counted in semitones; the middle C, C4, is 60."""
    return degree(name[:-1]) + 12 * (int(name[-1]) + 1)


def hertz(note):
    return 440 * 2 ** (((key(note) if isinstance(note, str) else note) - 69) / 12)


@dataclass(frozen=True)
class Section:
    harmony: str
    tune: str
    answer: str
    """A second line under the tune, which moves where that rests."""
    lead: object = None
    """Who has the tune, if not the usual instrument."""
    force: float = 0.8
    has_drums: bool = True

    def but(self, **changes):
        return replace(self, **changes)


@dataclass(frozen=True)
class Chord:
    start: int
    length: int
    section: Section
    bass: int
    other_bass: int
    """What the bass alternates with: the fifth, or the root under an inversion."""
    voices: tuple


def _lead_voices(tones, before):
    """The three notes around the middle C that lie nearest the last three. Of four tones, the root is left to the bass."""
    wanted = set(tones[-3:])
    keys = [note for note in range(key("G3"), key("A4") + 1) if note % 12 in wanted]
    voicings = [notes for notes in combinations(keys, 3) if {note % 12 for note in notes} == wanted and notes[2] - notes[0] < 12]
    return min(voicings, key=lambda notes: sum((a - b) ** 2 for a, b in zip(notes, before)))


def _in_the_bass(tone):
    return key("E2") + (tone - key("E2")) % 12


class Performance:
    """One playing of a row of sections. Its parts are laid down one by one, each at its own loudness, into the four stems."""

    def __init__(self, sections, eighths, eighth_seconds, room, swing=0.0, is_loop=False):
        self.eighths, self.eighth_seconds, self.room, self.swing, self.is_loop = eighths, eighth_seconds, room, swing, is_loop
        self.sections, self.length = [], 0
        for section in sections:
            self.sections.append((self.length, section))
            self.length += eighths * len(section.harmony.split("|"))
        self.chords = list(self._read_chords())

        # A song that ends has two bars more, in which the last chord dies away.
        self.seconds = (self.length + (0 if is_loop else 2 * eighths)) * eighth_seconds
        self.stems = {stem: Tape(self.seconds).samples for stem in STEMS}

    def line(self, name, instrument, transpose=0):
        """The notes of "tune" or "answer". Each phrase of four bars swells and sinks, and its high notes sing out a little."""
        for start, section in self.sections:
            bars = getattr(section, name).split("|")
            assert len(bars) == len(section.harmony.split("|")), f"The {name} does not fit {section.harmony}"
            player = name == "tune" and section.lead or instrument
            for number, bar in enumerate(bars):
                at = 0
                for note, _, length in (word.partition(":") for word in bar.split()):
                    if note != "r":
                        arch = np.sin(np.pi * (number % 4 + at / self.eighths) / 4)
                        force = section.force * (0.84 + 0.14 * arch + 0.07 * (at == 0) + 0.004 * (key(note) - 76))
                        yield start + number * self.eighths + at, int(length or 1), player, key(note) + transpose, force
                    at += int(length or 1)
                assert at == self.eighths, f"Expected {self.eighths} eighths, not {at}: {bar}"

    def figure(self, instrument, pattern):
        """
        An accompaniment that follows the chords. The pattern is a bar: `b` is the bass, `o` the other bass note, 1 to 3 are the
        voices from below and 4 to 6 the same an octave up. Several may sound together, as in `123:2`.
        """
        steps, at = [], 0
        for tones, _, length in (word.partition(":") for word in pattern.split()):
            steps.append((at, int(length or 1), tones.strip("r")))
            at += int(length or 1)

        for chord in self.chords:
            is_last = chord is self.chords[-1] and not self.is_loop
            for at, length, tones in steps:
                offset = at - chord.start % self.eighths
                if not 0 <= offset < (1 if is_last else chord.length):
                    continue
                notes = dict(zip("123456", chord.voices + tuple(voice + 12 for voice in chord.voices)))
                notes.update(b=chord.bass, o=chord.other_bass if offset else chord.bass)
                length = chord.length if is_last else min(length, chord.length - offset)
                for tone in tones:
                    yield chord.start + offset, length, instrument, notes[tone], chord.section.force * (0.8 if at else 0.95)

    def held(self, instrument):
        """The chords, sustained. A note that two of them share is tied, for as long as the bellows last."""
        sounding = {}
        for chord in self.chords:
            for note in list(sounding):
                start, force = sounding[note]
                if note not in chord.voices or chord.start - start >= 2 * self.eighths:
                    del sounding[note]
                    yield start, chord.start - start, instrument, note, force
            for note in chord.voices:
                sounding.setdefault(note, (chord.start, chord.section.force))
        for note, (start, force) in sounding.items():
            yield start, self.length - start, instrument, note, force

    def beat(self, instrument, pattern):
        """Strokes on the eighths, over and over: a figure from 1 to 9 is the force, a dot is none."""
        strokes = pattern.replace(" ", "")
        for chord in self.chords:
            for at in range(chord.start, chord.start + chord.length) if chord.section.has_drums else ():
                if (stroke := strokes[at % len(strokes)]) != ".":
                    yield at, 1, lambda _, __, force: instrument(force), 0, chord.section.force * int(stroke) / 9

    def record(self, stem, decibels, *voices, pan=0.0, wet=0.3):
        """No two notes are quite on time, or quite as strong. Higher ones stand further right, as on a keyboard."""
        tape = Tape(self.seconds, self.is_loop)
        for start, length, instrument, note, force in (note for voice in voices for note in voice):
            time = self._time(start)
            seconds = self._time(start + length) - time
            sound = damped(instrument(hertz(note), seconds, force * between(0.93, 1.05)), after=seconds)
            tape.add(time + between(0, 0.014), sound, pan=pan + (0.012 * (note - 66) if note > 54 else 0))
        samples = levelled(tape.in_room(wet, self.room), decibels)
        self.stems[stem] += samples if self.is_loop else fade(samples, 0.01, 1.5)

    def _time(self, eighth):
        """All players breathe together: they press on a little into each phrase, and hold back at its end."""
        breath = -0.09 * np.sin(np.pi * eighth / (4 * self.eighths)) ** 2
        return (eighth + self.swing * (eighth % 2) + breath) * self.eighth_seconds + 0.02

    def _read_chords(self):
        voices = (key("A3"), key("C4"), key("F4"))
        for start, section in self.sections:
            for bar in section.harmony.split("|"):
                length = self.eighths // len(bar.split())
                for name in bar.split():
                    root, kind, under = re.fullmatch(r"([A-G][b#]?)(\w*)/?(.*)", name).groups()
                    tones = [(degree(root) + step) % 12 for step in CHORDS[kind]]
                    voices = _lead_voices(tones, voices)
                    bass, other = (degree(under), tones[0]) if under else (tones[0], tones[2])
                    yield Chord(start, length, section, _in_the_bass(bass), _in_the_bass(other), voices)
                    start += length
