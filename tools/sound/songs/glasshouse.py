"""The glasshouse: warm and damp, in the D minor of old songs. An ocarina takes its time among the drops."""
from instruments import accordion, bass, brush, drum, glass, kalimba, music_box, ocarina, shaker
from score import Performance, Section

FIRST_BARS = "D5:3 F5:3 A5:2 | B5:5 A5 G5:2 | A5:3 F5:3 D5:2 | G5:5 r E5 F5 |"
FIRST_DROPS = "r:8 | r:5 D6 B5 G5 | r:8 | r:4 r B5 D6:2 |"

MORNING = Section("Dm7 | G | Dm7 | G", "r:8 | r:8 | r:8 | r:8", "r:8 | r:5 D6 B5 G5 | r:8 | r:5 G5 B5 D6", force=0.66, has_drums=False)
LEAVES = Section(
    "Dm7 | G | Dm7 | G | Fmaj7 | Em7 | Am7 | Am7",
    FIRST_BARS + "G5:3 A5:3 C6:2 | B5:5 A5 G5:2 | A5:3 E5:3 G5:2 | A5:6 r:2",
    FIRST_DROPS + "r:8 | r:5 G5 B5 D6 | r:8 | r:2 E6 C6 A5:4")
FRUIT = Section(
    "Dm7 | G | Dm7 | G | Fmaj7 | Em7 | Gm6 A7 | Dm",
    FIRST_BARS + "A5:3 C6:3 E6:2 | D6:3 B5:3 G5:2 | Bb5:3 G5 E5:2 C#5:2 | D5:6 r:2",
    FIRST_DROPS + "r:8 | r:8 | r:8 | r:2 A5 D6 F6:4")
RAIN = Section(
    "Bb | F/A | Gm7 | Dm7 | Bb | F/A | Gm7 | A7",
    "D6:4 C6:2 Bb5:2 | C6:5 A5 F5:2 | Bb5:4 A5:2 G5:2 | A5:6 r:2 |"
    "F5:2 G5 A5 Bb5:2 D6:2 | C6:5 Bb5 A5:2 | G5:3 Bb5:3 D6:2 | C#6:4 A5:2 r:2",
    "F5:2 D5 F5 r:4 | r:6 A5 C6 | r:2 D6 Bb5 r:4 | r:2 F5 A5 D6 F6 r:2 | r:8 | r:6 F6 C6 | r:8 | r:4 E6 C#6 A5 E5", force=0.86)
CLOSE = Section("Gm6 A7 | Dm", "Bb5:3 G5 E5:2 C#5:2 | D5:8", "r:8 | r:2 A5 D6 F6 A6:3", force=0.64, has_drums=False)

SONG = [MORNING, LEAVES, FRUIT, RAIN, FRUIT, LEAVES.but(lead=kalimba, has_drums=False), RAIN.but(lead=music_box), FRUIT, CLOSE]


def perform(sections, is_loop=False):
    band = Performance(sections, eighths=8, eighth_seconds=0.29, room=2.2, is_loop=is_loop)
    band.record("drone", -9, band.held(accordion), pan=-0.25, wet=0.9)
    band.record("drone", -6, band.figure(bass, "b:3 o:3 b:2"), wet=0.08)
    band.record("tension", -10, band.line("answer", glass), pan=0.4, wet=0.7)
    band.record("rhythmic", -8, band.figure(kalimba, "1 3 2 4 3 2 4 3"), pan=-0.3, wet=0.3)
    band.record("rhythmic", -16, band.beat(drum, "6..4..5."), band.beat(shaker, "53454354"),
                band.beat(brush, "...5..4. ...5..43"), pan=0.25, wet=0.2)
    band.record("melody", 0, band.line("tune", ocarina), pan=0.05, wet=0.45)
    return band.stems
