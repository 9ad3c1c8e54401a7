"""Clock Row: a tidy little walk in C over ticking clocks, and two cuckoos that are never quite done."""
from instruments import accordion, bass, bell, brush, drum, dulcimer, kalimba, marimba, music_box, ocarina, wood
from score import Performance, Section

FIRST_BARS = "G5:2 E5 F5 G5:2 C6:2 | B5:2 A5 G5 A5:4 | F5:2 D5 E5 F5:2 A5:2 | G5:2 F5 E5 D5:4 |"
FIRST_CUCKOOS = "r:8 | r:5 E6 C6:2 | r:8 | r:5 D6 B5:2 |"

WINDING = Section("C | Am7 | Dm7 | G7", "r:8 | r:8 | r:8 | r:6 D5 F5", "r:8 | r:5 E6 C6:2 | r:8 | r:5 D6 B5:2", force=0.7)
TICKING = Section(
    "C | Am7 | Dm7 | G7 | Em7 | Am7 | Dm7 | G7",
    FIRST_BARS + "E5:2 G5 A5 B5:2 G5:2 | C6:2 B5 A5 E5:4 | F5:2 E5 F5 A5:2 C6:2 | B5:3 A5 G5:2 r:2",
    FIRST_CUCKOOS + "r:8 | r:5 C6 A5:2 | r:8 | r:5 D6 B5:2")
STRIKING = Section(
    "C | Am7 | Dm7 | G7 | C7 | F Fm6 | C/G G7 | C",
    FIRST_BARS + "E5:2 G5 A5 Bb5:2 C6:2 | D6:2 C6 A5 Ab5:2 C6:2 | G5:2 E5 C5 D5:2 B4:2 | C5:4 r:4",
    FIRST_CUCKOOS + "r:8 | r:8 | r:8 | r r E6 C6:2 E6 C6:2")
PENDULUM = Section(
    "F | G | Em7 | Am7 | Dm7 | Fm6 | C/G | G7",
    "A5:3 C6 A5:2 F5:2 | B5:3 D6 B5:2 G5:2 | G5:3 B5 G5:2 E5:2 | A5:6 r:2 |"
    "F5:3 A5 F5:2 D5:2 | Ab5:3 C6 Ab5:2 F5:2 | G5:2 E5 F5 G5:2 C6:2 | D6:2 C6 B5 G5:2 r:2",
    "C5:4 F5:4 | D5:4 G5:4 | B4:4 E5:4 | C5:4 E5 D5 C5:2 | D5:4 A5:4 | C5:4 D5:4 | C5:8 | F5:4 D5:4", lead=music_box, force=0.84)
NOON = Section(
    "C | G/B | Am7 | Em7/G | F | C/E | Dm7 | G7",
    "E6:4 C6:4 | D6:4 G5:4 | C6:4 A5:4 | B5:4 G5:4 | A5:4 C6:2 F5:2 | G5:4 C6:2 E5:2 | F5:4 A5:2 D5:2 | G5:6 r:2",
    "r:4 G5 E5 C5 E5 | r:4 B4 D5 G5 D5 | r:4 E5 C5 A4 C5 | r:4 G4 B4 E5 B4 |"
    "r:4 A4 C5 F5 C5 | r:4 G4 C5 E5 C5 | r:4 F4 A4 D5 A4 | r:4 B4 D5 F5 D5", lead=bell, force=0.8)
CLOSE = Section("Dm7 G7 | C", "F5:2 A5 F5 D5:2 B4:2 | C5:8", "r:8 | r:2 E6 C6:5", force=0.68)

SONG = [WINDING, TICKING, STRIKING, PENDULUM, STRIKING, NOON, PENDULUM.but(lead=kalimba, has_drums=False), STRIKING, CLOSE]


def tick(force):
    return wood(880, 0, force)


def tock(force):
    return wood(660, 0, force)


def perform(sections, is_loop=False):
    band = Performance(sections, eighths=8, eighth_seconds=0.265, room=1.4, is_loop=is_loop)
    band.record("drone", -6, band.figure(bass, "b:2 r:2 o:2 r:2"), wet=0.08)
    band.record("drone", -13, band.held(accordion), pan=-0.3, wet=0.8)
    band.record("tension", -9, band.line("answer", ocarina), pan=0.45, wet=0.6)
    band.record("rhythmic", -10, band.figure(marimba, "r 3 2 3 1 3 2 3"), pan=-0.3, wet=0.25)
    band.record("rhythmic", -20, band.beat(tick, "7...6..."), band.beat(tock, "..5...5."), pan=0.3, wet=0.2)
    band.record("rhythmic", -15, band.beat(drum, "6...4..."), band.beat(brush, "..5...5. ..5...53"), pan=0.1, wet=0.15)
    band.record("melody", 0, band.line("tune", dulcimer), pan=-0.05, wet=0.3)
    return band.stems
