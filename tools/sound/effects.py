"""
The effects. They keep to F, G, A, C and D, which all three songs have in common, so that none jars with the music.
Each function lays its sound on a tape; one with takes is called for each, and makes a clip for each.
"""
import numpy as np

from instruments import (accordion, air, bass, bell, drum, glass, glide, horn, hum, kalimba, marimba, music_box, muted_bell,
                         singing_glass, tap, wood)
from score import hertz
from signals import TAU, Tape, between, clock

EFFECTS = []


def effect(*takes, wet=0.22, room=0.9):
    def register(lay):
        def render(*take):
            tape = Tape(8)
            lay(tape, *take)
            return tape.in_room(wet, room)

        EFFECTS.extend([(f"{lay.__name__}_{number}", lambda take=take: render(take)) for number, take in enumerate(takes, 1)]
                       or [(lay.__name__, render)])
        return lay
    return register


def dry(*takes):
    """For what is right under the finger."""
    return effect(*takes, wet=0.1, room=0.25)


def play(tape, instrument, notes, at=0.0, step=0.0, seconds=0.3, volume=1.0, force=(0.75, 0.9)):
    """One after another, from left to right; without a step, a chord."""
    names = notes.split()
    for index, name in enumerate(names):
        along = index / (len(names) - 1) if len(names) > 1 else 0.5
        sound = instrument(hertz(name), seconds, force[0] + (force[1] - force[0]) * along)
        tape.add(at + index * step * between(0.98, 1.02), sound, volume, pan=0.5 * (along - 0.5))


def glitter(tape, at, volume=0.2):
    play(tape, glass, "C7 A6 D7 G6 C7 F7", at, step=0.075, volume=volume, force=(0.8, 0.35))


def rustle(tape, at, seconds, volume):
    for _ in range(round(seconds * 70)):
        time = at + between(0, seconds)
        tape.add(time, tap(1200, 5000, between(0.003, 0.012), 0.002), volume * between(0.2, 1), between(-0.4, 0.4))


# Widgets

@dry(0.55, 0.62, 0.7)
def button_down(tape, force):
    tape.add(0, wood(hertz("F4"), 0, force))


@dry(0.7, 0.78, 0.86)
def button_up(tape, force):
    tape.add(0, wood(hertz("C5"), 0, force))


@dry()
def toggle_on(tape):
    play(tape, wood, "C5 F5", step=0.055, force=(0.55, 0.85))


@dry()
def toggle_off(tape):
    play(tape, wood, "C5 F4", step=0.055, force=(0.7, 0.6))


@dry("G4", "A4")
def tab(tape, note):
    play(tape, wood, note)
    play(tape, marimba, note, volume=0.25)


@dry()
def slider(tape):
    play(tape, marimba, "F5")


@effect()
def popup_open(tape):
    tape.add(0, air(0.16, 500, 1600), 0.07)
    play(tape, marimba, "F4 C5", at=0.03, step=0.065)


@effect()
def popup_close(tape):
    tape.add(0, air(0.14, 1400, 450), 0.07)
    play(tape, marimba, "C5 F4", step=0.055, force=(0.65, 0.5))


@dry((450, 1700), (550, 2000))
def swish(tape, colours):
    tape.add(0, air(0.28, *colours))


@dry()
def error(tape):
    play(tape, marimba, "D4 A3", step=0.13, force=(0.9, 0.85))
    play(tape, wood, "D4 A3", step=0.13, volume=0.6)


@effect()
def notice(tape):
    play(tape, kalimba, "A5 D6", step=0.1, force=(0.6, 0.7))


@dry("F4 A4 G4", "G4 F4 C5", "A4 C5 A4", "C5 G4 A4", "F4 G4 D5")
def speech(tape, syllables):
    for index, note in enumerate(syllables.split()):
        tape.add(index * 0.07, glide(hertz(note) * 0.85, hertz(note), 0.11), between(0.7, 1))


# Money and machines

@effect("F5 A5 C6", "G5 C6 D6", "A5 C6 F6", "C6 D6 G6", "C6 F6 A6", wet=0.18, room=0.6)
def cash(tape, climb):
    play(tape, glass, climb, step=0.052, force=(0.55, 0.85))


@effect("F6", "A6", "C7")
def ding(tape, note):
    play(tape, glass, note, force=(0.6, 0.6))


@effect()
def purchase(tape):
    play(tape, wood, "F4 C5", step=0.06, volume=0.9)
    play(tape, glass, "A5 C6 D6 F6 A6", at=0.1, step=0.045, volume=0.55)
    play(tape, bell, "F5 C6", at=0.3, volume=0.35)


@effect()
def built(tape):
    play(tape, wood, "F4 F4 C5", step=0.125, volume=1.6)
    tape.add(0.4, drum(0.35))
    play(tape, marimba, "F3 C4 A4", at=0.4, step=0.015, volume=0.5)
    play(tape, bell, "F5 A5 C6", at=0.42, step=0.06, volume=0.35)


@effect()
def milestone(tape):
    play(tape, marimba, "F4 A4 C5 D5", step=0.06, volume=0.7)
    play(tape, muted_bell, "F5 C6", at=0.25, volume=0.5)
    glitter(tape, 0.3)


@effect()
def level_up(tape):
    play(tape, kalimba, "F4 G4 A4 C5 D5 F5 G5", step=0.05, volume=0.5, force=(0.5, 0.9))
    play(tape, horn, "F4 C5 A4", at=0.36, seconds=0.55, volume=0.3)
    play(tape, bell, "A5 F6", at=0.37, volume=0.4)
    glitter(tape, 0.45)


@effect(wet=0.4, room=2.2)
def lamp_lit(tape):
    """The wick catches, and the chord opens from the bottom upwards, as the light does."""
    tape.add(0, tap(1500, 6000, 0.03, attack=0.02), 0.16)
    tape.add(0.05, air(0.5, 200, 900), 0.2)
    play(tape, bass, "F2", at=0.2, seconds=2.4, volume=0.6)
    play(tape, accordion, "F3 C4", at=0.2, seconds=2.6, volume=0.15)
    play(tape, horn, "A3 F4 C5", at=0.35, step=0.2, seconds=1.9, volume=0.16, force=(0.6, 0.5))
    play(tape, bell, "F4 C5 G5 A5 C6", at=0.25, step=0.11, volume=0.4, force=(0.75, 0.5))
    play(tape, singing_glass, "A5 C6", at=0.9, step=0.15, seconds=1.5, volume=0.12)


# Goals and rewards

@effect(("C5 G5", "C6"), ("D5 A5", "D6"), ("C5 F5", "A5"))
def goal_completed(tape, notes):
    call, echo = notes
    play(tape, muted_bell, call, step=0.13)
    play(tape, music_box, echo, at=0.26, volume=0.5)


@effect("A4 C5 F5 A5", "F4 A4 D5 F5", "G4 C5 D5 G5")
def goal_claimed(tape, climb):
    tape.add(0, drum(0.4)).add(0, wood(hertz("F4"), 0, 0.9))
    play(tape, kalimba, climb, at=0.08, step=0.07, volume=0.7)
    play(tape, glass, "C6 F6", at=0.36, step=0.07, volume=0.45)


@effect("F5 A5 C6 D6 F6", "C5 F5 G5 A5 C6", "A5 G5 C6 A5 F6", wet=0.3, room=1.4)
def reward(tape, tune):
    play(tape, music_box, tune, step=0.075, volume=0.6)
    play(tape, bell, "F4 C5 A5", at=0.3, step=0.01, volume=0.35)
    glitter(tape, 0.42)


@dry("F3 A3 G3", "G3 F3 A3")
def parcel_shake(tape, knocks):
    play(tape, wood, knocks, step=0.085, force=(0.9, 0.5))
    rustle(tape, 0, 0.24, 0.07)


@effect(wet=0.28, room=1.3)
def parcel_open(tape):
    rustle(tape, 0, 0.22, 0.2)
    tape.add(0.22, glide(170, 520, 0.13), 1.2).add(0.2, air(0.5, 700, 3500), 0.07)
    play(tape, music_box, "C5 F5 G5 A5 C6 D6 F6 A6", at=0.28, step=0.04, volume=0.35)


@dry("A4", "C5", "D5")
def card(tape, note):
    tape.add(0, air(0.09, 1200, 3400), 0.16)
    play(tape, wood, note, at=0.07, volume=0.7)
    play(tape, kalimba, note, at=0.07, volume=0.2)


@effect(wet=0.3, room=1.5)
def member_joins(tape):
    play(tape, horn, "C4 F4 A4", step=0.15, seconds=0.11, volume=0.7)
    play(tape, horn, "F4 A4 C5", at=0.45, seconds=0.9, volume=0.4)
    play(tape, bass, "F2", at=0.45, seconds=1.1, volume=0.7)
    play(tape, music_box, "C6 F6 A6", at=0.45, step=0.09, volume=0.35)
    glitter(tape, 0.75)


# Comings and goings. The first two quote the harbour's tune.

@effect(wet=0.35, room=1.8)
def welcome_back(tape):
    for at, note in [(0, "C5"), (0.3, "F5"), (0.45, "A5"), (0.75, "G5"), (0.92, "F5")]:
        play(tape, music_box, note, at)
    play(tape, accordion, "F3 C4 A4", at=0.3, seconds=1.5, volume=0.16)


@effect(wet=0.4, room=2)
def title_outro(tape):
    play(tape, music_box, "C5 F5 A5 C6 F6", step=0.11, force=(0.85, 0.65))
    play(tape, bell, "F4 A4 C5", at=0.44, step=0.02, volume=0.4)
    play(tape, bass, "F2", at=0.44, seconds=1.5, volume=0.7)


@effect(wet=0.3, room=1.4)
def intro_outro(tape):
    play(tape, kalimba, "F6 D6 C6 A5 G5 F5 D5 C5 A4", step=0.07, volume=0.5)
    tape.add(0.15, air(0.55, 2400, 400), 0.1).add(0.7, drum(0.5))
    play(tape, bell, "F4 C5 F5", at=0.7, step=0.015, volume=0.4)


@effect(wet=0.35, room=1.8)
def music_dawn(tape):
    for at, seconds, low, chord in [(0, 0.6, "Bb2", "D4 F4 Bb4"), (0.66, 0.6, "C3", "E4 G4 C5"), (1.32, 1.7, "F2", "F4 A4 C5")]:
        play(tape, horn, chord, at, seconds=seconds, volume=0.25)
        play(tape, bass, low, at, seconds=seconds, volume=0.8)
    play(tape, music_box, "D5 F5 Bb5 E5 G5 C6 F6", step=0.22, volume=0.7)
    play(tape, bell, "F5 A5", at=1.32, volume=0.3)
    glitter(tape, 1.6)


# Gloaming hour

@dry("A4", "D5")
def tick(tape, note):
    play(tape, wood, note)
    play(tape, marimba, note, volume=0.35)


@dry("C6", "D6", "A5")
def spark(tape, note):
    tape.add(0, air(0.13, 900, 3000), 0.16).add(0, glide(hertz(note) / 2, hertz(note), 0.14), 0.6)


@effect("G6", "A6", "D7", room=0.5)
def ricochet(tape, note):
    play(tape, glass, note, volume=0.5)
    tape.add(0, glide(hertz(note), hertz(note) / 2, 0.2), 0.4).add(0, wood(hertz("D6"), 0, 0.6))


@dry("D4", "F4", "G4")
def gloamling_hit(tape, note):
    tape.add(0, glide(hertz(note) * 1.6, hertz(note) * 0.75, 0.13)).add(0, tap(300, 1500, 0.02, 0.002), 0.25)


@effect("D5 A5 D6", "F5 A5 F6", "A5 D6 A6")
def gloamling_gone(tape, motes):
    tape.add(0, glide(220, 660, 0.1)).add(0.02, air(0.3, 1800, 600), 0.09)
    play(tape, glass, motes, at=0.07, step=0.06, volume=0.4, force=(0.8, 0.5))


@dry("D3", "F3", "G3")
def gloamling_hmph(tape, note):
    tape.add(0, hum([hertz(note) * 1.5, hertz(note) * 1.7, hertz(note)], 0.17, openness=[0.1, 0.25, 0]))
    tape.add(0.12, air(0.14, 1500, 700), 0.1)


@effect(wet=0.3, room=1.6)
def overcast_yawns(tape):
    tape.add(0, air(0.55, 350, 1100), 0.1)
    tape.add(0.3, hum([hertz(note) for note in "A2 F3 G3 F3 C3 A2 F2".split()], 1.5, openness=[0.3, 0.9, 1, 0.9, 0.6, 0.25, 0]))
    tape.add(1.3, air(0.7, 900, 300), 0.07)
    play(tape, glass, "D6 A5 F5 D5", at=1.2, step=0.16, volume=0.18, force=(0.7, 0.4))


@effect()
def lamp_gutters(tape):
    flutter = 0.6 + 0.4 * np.sin(TAU * 17 * clock(0.45))
    tape.add(0, drum(0.45)).add(0, air(0.45, 900, 220) * flutter, 0.3)
    play(tape, marimba, "A4 F4 D4", step=0.09, volume=0.7, force=(0.85, 0.55))


@effect(wet=0.4, room=2)
def wave_begins(tape):
    tape.add(0, drum(0.4)).add(0.42, drum(0.55))
    play(tape, bell, "A3 D4", step=0.42, force=(0.9, 1))
    play(tape, bell, "A4 D5", step=0.42, volume=0.4)
