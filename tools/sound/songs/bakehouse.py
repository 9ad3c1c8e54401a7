"""The bakehouse: an easy swing in B flat for kalimba, with a horn that puts in a word."""
from instruments import accordion, bass, brush, drum, horn, kalimba, marimba, music_box, rim, sweep
from score import Performance, Section

FIRST_BARS = "D5 F5 r G5 F5:2 D5:2 | Bb4 D5 r F5 D5:3 r | Eb5 G5 r Bb5 G5:2 Eb5 D5 | C5:3 A4 F4:2 r:2 |"
FIRST_ANSWER = "F4:6 r:2 | r:5 G4 F4 D4 | Eb4:6 r:2 | r:5 F4 G4 A4 |"

OPENING = Section("Bb Gm7 | Cm7 F7", "r:8 | r:6 A4 C5", "r:8 | r:8", force=0.7, has_drums=False)
KNEADING = Section(
    "Bb | Gm7 | Cm7 | F7 | Dm7 | G7 | Cm7 | F7",
    FIRST_BARS + "F5 A5 r C6 A5:2 F5:2 | G5 F5 D5 B4 D5:2 F5:2 | Eb5:2 G5 Eb5 D5 C5:2 Bb4 | C5:4 r:2 A4 C5",
    FIRST_ANSWER + "A4:6 r:2 | G4:4 F4:4 | G4:6 r:2 | A4:2 G4 F4 Eb4:3 r")
BAKED = Section(
    "Bb | Gm7 | Cm7 | F7 | Bb Bb7 | Eb Ebm6 | Cm7 F7 | Bb",
    FIRST_BARS + "D5 F5 r Bb5 Ab5:2 F5:2 | G5:2 Bb5 G5 Gb5:2 Eb5:2 | G5 Eb5 C5 D5 Eb5:2 A4:2 | Bb4:4 r:4",
    FIRST_ANSWER + "F4:4 D4:4 | Eb4:4 C4:4 | Eb4:4 C4:4 | D4:3 F4 G4 F4 D4 r")
RISING = Section(
    "Eb | Eb | Bb | Gm7 | C7 | C7 | Cm7 | F7",
    "G5:3 Bb5 G5:2 Eb5:2 | F5 G5:3 r:2 G5 Gb5 | F5:3 Bb5 F5:2 D5:2 | C5 D5:3 r:2 D5 Eb5 |"
    "E5:3 G5 A5:2 G5:2 | E5 C5:3 r:2 D5 E5 | G5:2 Eb5:2 C5 D5 Eb5 G5 | F5:2 r:2 F5 Eb5 C5 C#5",
    "Bb3:8 | r:2 Bb3 C4 Eb4:3 r | D4:8 | r:2 G4 F4 D4:3 r | C4:4 Bb3:4 | r:2 G4 E4 C4:3 r | Bb3:4 C4:4 | A3:4 r:4", force=0.86)
CLOSE = Section("Cm7 F7 | Bb", "G5 Eb5 C5 D5 Eb5:2 A5:2 | Bb5:8", "Eb4:4 C4:4 | D4:8", force=0.7, has_drums=False)

SONG = [OPENING, KNEADING, BAKED, RISING, BAKED, KNEADING.but(lead=music_box, force=0.62, has_drums=False),
        RISING.but(lead=marimba, force=0.95), BAKED, CLOSE]


def perform(sections, is_loop=False):
    band = Performance(sections, eighths=8, eighth_seconds=0.275, room=1.2, swing=0.28, is_loop=is_loop)
    band.record("drone", -5, band.figure(bass, "b:3 r o:3 r"), wet=0.06)
    band.record("drone", -10, band.figure(accordion, "r:2 123 r:3 123 r"), pan=-0.35, wet=0.55)
    band.record("tension", -7, band.line("answer", horn), pan=0.4, wet=0.5)
    band.record("rhythmic", -12, band.figure(marimba, "13:3 23:2 r 2 3"), pan=-0.2, wet=0.2)
    band.record("rhythmic", -13, band.beat(drum, "5...4..."), band.beat(sweep, "7...7..."),
                band.beat(brush, "3.733.73 3.733.84"), band.beat(rim, "." * 24 + ".....3.4"), pan=0.2, wet=0.15)
    band.record("melody", 0, band.line("tune", kalimba), wet=0.3)
    return band.stems
