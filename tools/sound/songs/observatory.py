"""The observatory: a slow waltz for singing glasses, whose chords go round like the sky."""
from instruments import accordion, bass, bell, brush, drum, kalimba, music_box, singing_glass, sweep
from score import Performance, Section

FIRST_BARS = "Bb5:4 A5:2 | G5:4 E5:2 | A5:4 G5:2 | F5:4 D5:2 |"
FIRST_STARS = "r:2 D6 F6:3 | r:6 | r:2 C6 E6:3 | r:6 |"

DUSK = Section("Fmaj7 | Bbmaj7 | Fmaj7 | D7", "r:6 | r:6 | r:6 | r:6", "r:2 C6 E6:3 | r:2 A5 D6:3 | r:2 C6 A5:3 | r:2 A5 F#5:3",
               force=0.62, has_drums=False)
TURNING = Section(
    "Gm7 | C7 | Fmaj7 | Bbmaj7 | Gm6/E | A7 | Dm | D7",
    FIRST_BARS + "G5:4 F5:2 | E5:2 G5:2 C#6:2 | D6:4 A5:2 | F#5:4 r:2",
    FIRST_STARS + "r:2 Bb5 D6:3 | r:6 | r:2 F6 D6:3 | r:2 A5 C6:3")
RISEN = Section(
    "Gm7 | C7 | Fmaj7 | Bbmaj7 | Gm7 | C7 | F | F",
    FIRST_BARS + "G5:2 Bb5:2 D6:2 | C6:2 Bb5:2 E5:2 | F5:6 | r:6",
    FIRST_STARS + "r:6 | r:6 | r:2 A5 C6:3 | r:2 F6 C6:3")
MERIDIAN = Section(
    "Dm | A7/C# | Am7/C | G/B | Gm/Bb | F/A | Gm7 | D7",
    "D5:2 F5:2 A5:2 | E5:2 G5:2 A5:2 | E5:2 A5:2 C6:2 | D6:4 B5:2 | D6:4 Bb5:2 | C6:4 A5:2 | Bb5:2 A5:2 G5:2 | A5:4 r:2",
    "r:6 | r:6 | r:6 | r:2 G5 B5:3 | r:2 G5 Bb5:3 | r:2 F5 A5:3 | r:6 | r:2 F#5 A5 C6:2", force=0.88)
CLOSE = Section("Gm7 C7 | F", "Bb5:3 E5:3 | F5:6", "r:6 | r:2 C6 F6 A6:2", force=0.6, has_drums=False)

SONG = [DUSK, TURNING, RISEN, MERIDIAN, RISEN, TURNING.but(lead=music_box), MERIDIAN.but(lead=kalimba, has_drums=False), RISEN, CLOSE]


def perform(sections, is_loop=False):
    band = Performance(sections, eighths=6, eighth_seconds=0.34, room=2.8, is_loop=is_loop)
    band.record("drone", -9, band.held(accordion), pan=-0.3, wet=1)
    band.record("drone", -7, band.figure(bass, "b:6"), wet=0.1)
    band.record("tension", -8, band.line("answer", bell), pan=0.4, wet=0.7)
    band.record("rhythmic", -9, band.figure(kalimba, "r:2 2 3 4 3"), pan=-0.25, wet=0.35)
    band.record("rhythmic", -18, band.beat(drum, "5..... ......"), band.beat(sweep, "7....."),
                band.beat(brush, "..4.4. ..4.42"), pan=0.2, wet=0.25)
    band.record("melody", 0, band.line("tune", singing_glass), pan=0, wet=0.5)
    return band.stems
