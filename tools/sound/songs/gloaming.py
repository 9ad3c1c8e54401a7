"""Gloaming hour: D minor on tiptoe, in threes and a two. More mischief than menace, and the middle is already hopeful."""
from instruments import accordion, bass, bell, brush, drum, horn, kalimba, marimba, music_box, rim, shaker
from score import Performance, Section

FIRST_BARS = "D5 r F5 r A5:2 G#5 A5 | F5:3 E5 D5:2 r:2 | D5 r F5 r Bb5:2 A5 Bb5 | G5:3 F5 E5:2 r:2 | D5 r F5 r A5:2 D6:2 |"
FIRST_ANSWER = "D4:6 r:2 | r:4 A3 D4 E4 F4 | F4:6 r:2 | r:4 A3 C#4 E4 G4 | F4:6 r:2 |"

OPENING = Section("Dm | Dm | Bb | A7", "r:8 | A5:8 | r:8 | A5:4 E5:4", "r:8 | r:8 | D4:8 | C#4:6 r:2",
                  lead=bell, force=0.62, has_drums=False)
CREEPING = Section(
    "Dm | Dm | Bb | A7 | Dm | F | Gm | A7",
    FIRST_BARS + "C6:3 Bb5 A5:2 F5:2 | G5 A5 Bb5 G5 D5:2 G5 F5 | E5:4 C#5:2 r:2",
    FIRST_ANSWER + "A4:4 C4:4 | D4:4 Bb3:4 | A3:4 r A3 B3 C#4")
CAUGHT = Section(
    "Dm | Dm | Bb | A7 | Dm | Gm | Dm/A A7 | Dm",
    FIRST_BARS + "D6:3 C6 Bb5:2 G5:2 | A5 F5 D5 F5 E5:2 C#5:2 | D5:4 r:4",
    FIRST_ANSWER + "G4:4 Bb4:4 | F4:4 G4:4 | F4:3 E4 D4:2 r:2")
LANTERNS = Section(
    "Bb | C | F | Dm | Gm | C | Bb | A7",
    "F5:3 Bb5:3 D6:2 | C6:3 G5:3 E5:2 | F5:3 A5:3 C6:2 | A5:6 r:2 |"
    "G5:3 Bb5:3 D6:2 | E6:3 C6:3 G5:2 | F5:3 Bb5:3 D6:2 | C#6:4 A5:2 E5:2",
    "D4:8 | E4:6 G4:2 | A4:6 r:2 | r:2 F4 G4 A4:2 F4:2 | Bb4:8 | G4:6 E4:2 | F4:8 | E4:4 G4:3 r", lead=bell, force=0.85)
CLOSE = Section("Gm A7 | D", "Bb5 G5 D5 G5 E5:2 C#5:2 | D5:8", "G4:8 | F#4:8", force=0.7, has_drums=False)

SONG = [OPENING, CREEPING, CAUGHT, LANTERNS, CREEPING.but(lead=kalimba, has_drums=False), LANTERNS, CAUGHT, CLOSE]


def perform(sections, is_loop=False, eighth_seconds=0.235):
    band = Performance(sections, eighths=8, eighth_seconds=eighth_seconds, room=1.8, is_loop=is_loop)
    band.record("drone", -10, band.held(accordion), pan=0.25, wet=0.9)
    band.record("drone", -5, band.figure(bass, "b:2 r b:2 r o r"), wet=0.08)
    band.record("tension", -6, band.line("answer", horn), pan=-0.35, wet=0.5)
    band.record("tension", -19, band.beat(shaker, "73573574"), pan=0.5, wet=0.15)
    band.record("rhythmic", -7, band.figure(marimba, "1 3 2 1 3 2 4 3"), pan=0.25, wet=0.2)
    band.record("rhythmic", -11, band.beat(drum, "8..5..6."), band.beat(brush, "..3.7..3 ..3.7.45"),
                band.beat(rim, "...4..4. ......4."), pan=-0.1, wet=0.18)
    band.record("melody", 0, band.line("tune", music_box), pan=-0.1, wet=0.4)
    return band.stems
