"""The guild's hall: an old walking song in F, hummed by a horn that has sung it on every hill."""
from instruments import accordion, bass, brush, drum, horn, kalimba, music_box, sweep
from score import Performance, Section

FIRST_BARS = "C5:3 A4 C5:2 F5:2 | D5:5 C5 Bb4:2 | A4:3 C5 F4:2 A4:2 | G4:6 r:2 | A4:3 D5 F5:2 E5:2 | D5:5 C5 Bb4:2 |"
FIRST_LIGHTS = "r:8 | r:8 | r:8 | r:2 C5 E5 G5:2 C6:2 | r:8 | r:8 |"

GOING_OUT = Section("F | Bb/F | F | C/E | Dm | Bb | Gm7 | C7",
                    FIRST_BARS + "Bb4:2 A4:2 G4:2 D5:2 | C5:6 r:2", FIRST_LIGHTS + "r:8 | r:2 E5 G5 Bb5:2 E5:2")
COMING_HOME = Section("F | Bb/F | F | C/E | Dm | Bb | Gm7 C7 | F",
                      FIRST_BARS + "Bb4:2 D5:2 G4:2 E4:2 | F4:6 r:2", FIRST_LIGHTS + "r:8 | r:2 A5 C6 F6:2 C6:2")
ON_THE_HILL = Section(
    "Bb | C/Bb | Am7 | Dm | Gm7 | C7 | F/A | C7",
    "D5:4 F5:4 | E5:4 G5:2 E5:2 | E5:3 C5 A4:2 C5:2 | D5:6 r:2 | Bb4:4 D5:4 | C5:4 E5:2 C5:2 | A4:3 C5 F5:2 E5:2 | D5:4 C5:2 r:2",
    "r:8 | r:8 | r:8 | r:2 F5 A5 D6:2 A5:2 | r:8 | r:8 | r:8 | r:6 G5 Bb5", lead=kalimba, force=0.86)


def perform(sections, is_loop=False):
    band = Performance(sections, eighths=8, eighth_seconds=0.27, room=1.5, is_loop=is_loop)
    band.record("drone", -10, band.held(accordion), pan=-0.3, wet=0.8)
    band.record("drone", -6, band.figure(bass, "b:4 o:3 o"), wet=0.08)
    band.record("tension", -8, band.line("answer", music_box), pan=0.4, wet=0.5)
    band.record("rhythmic", -9, band.figure(kalimba, "r:2 3 r 2 r 3 4"), pan=-0.25, wet=0.25)
    band.record("rhythmic", -16, band.beat(drum, "6...4..."), band.beat(sweep, "7...7..."), band.beat(brush, "..5...5. ..5...54"),
                pan=0.15, wet=0.2)
    band.record("melody", 0, band.line("tune", horn), pan=0.05, wet=0.4)
    return band.stems
