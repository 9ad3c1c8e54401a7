"""What goes round and round and is not music. Whatever wavers in a loop does so a whole number of times."""
import numpy as np

from instruments import bell, glide, marimba, tap, wood
from score import hertz
from signals import TAU, Tape, between, clock, noise


def _swell(seconds, times):
    return 0.5 + 0.5 * np.sin(TAU * (times * clock(seconds) / seconds + between(0, 1)))


def bar_fill():
    """A ratchet being wound. The game plays it from half its speed to one and a half."""
    tape = Tape(0.96, is_loop=True)
    for tooth in range(16):
        force = 0.6 if tooth % 2 else 0.75
        tape.add(0.01 + tooth * 0.06, marimba(hertz("F5"), 0, force)).add(0.01 + tooth * 0.06, wood(hertz("C6"), 0, force), 0.4)
    return tape.in_room(0.1, 0.3)


def ambience_harbour(seconds=40):
    """Slow water against the quay, and a bell buoy a long way out."""
    tape = Tape(seconds, is_loop=True)
    for pan, waves in [(-0.7, 5), (0.7, 7)]:
        wave = _swell(seconds, waves) * (0.5 + 0.5 * _swell(seconds, 2))
        tape.add(0, noise(seconds, 80, 380) * (0.4 + 0.6 * wave) + 0.3 * noise(seconds, 400, 1500) * wave ** 3, 0.1, pan)
    for _ in range(34):
        at, pan = between(0, seconds), between(-0.8, 0.8)
        for drop in range(3):
            pitch = between(240, 620)
            tape.add(at + drop * between(0.06, 0.16), glide(pitch, pitch * 1.5, between(0.05, 0.11)), between(0.03, 0.13), pan)
    for at, force in [(9, 0.5), (10.7, 0.35), (29, 0.45)]:
        tape.add(at, bell(hertz("C5"), 0, force), 0.2, pan=0.6)
    return tape.in_room(0.5, 2.2)


def ambience_workshop(seconds=16):
    """A long-case clock and a stove."""
    tape = Tape(seconds, is_loop=True)
    for second in range(seconds):
        tape.add(second + 0.5, wood(hertz("A4" if second % 2 else "D5"), 0, between(0.55, 0.62)), 0.3, pan=-0.4)
    tape.add(0, noise(seconds, 70, 260) * (0.7 + 0.3 * _swell(seconds, 5)), 0.05, pan=0.3)
    for _ in range(50):
        tape.add(between(0, seconds), tap(900, 4000, between(0.002, 0.006)), 0.08 * between(0.3, 1) ** 2, between(0.2, 0.6))
    return tape.in_room(0.35, 0.8)
