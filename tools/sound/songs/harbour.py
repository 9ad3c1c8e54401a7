"""The harbour at night: a barcarolle in F for music box, over an accordion on the far quay."""
from instruments import accordion, bass, bell, brush, drum, kalimba, music_box, sweep
from score import Performance, Section

OPENING = Section("F | Bb/F", "r:6 | r:6", "C5:6 | D5:3 Bb4:3", force=0.65, has_drums=False)
QUESTION = Section(
    "F | Am | Bb | C | Dm | Bb | Gm7 | Csus C",
    "C5:2 F5 A5:2 G5 | E5:3 C5:3 | D5:2 F5 Bb5:2 A5 | G5:5 r |"
    "A5:2 C6 D6:2 A5 | Bb5:2 A5 F5:2 D5 | G5:2 A5 Bb5 A5 F5 | G5:3 E5:2 r",
    "A4:6 | A4:3 E4:3 | F4:3 D4:3 | E4:3 G4 C5 E5 | F4:6 | F4:3 Bb4:3 | Bb4:3 D5:3 | C5:6")
REPLY = Section(
    "F | Am | Bb | C | Dm | Gm7 | F/C C7 | F",
    "C5:2 F5 A5:2 G5 | E5:3 C5:3 | D5:2 F5 Bb5:2 A5 | G5:4 E5 G5 |"
    "A5:2 C6 F6:2 E6 | D6:2 C6 Bb5:2 G5 | A5:2 F5 G5:2 E5 | F5:5 r",
    "A4:6 | A4:3 E4:3 | F4:3 D4:3 | E4:2 G4 C5:3 | F4:3 A4:3 | Bb4:3 D5:3 | C5:3 Bb4:3 | A4:3 C5 A4 F4")
TIDE = Section(
    "Dm | Am | Bb | F/A | Gm | Dm | Bbm6 | Csus C7",
    "D6:3 C6 A5 F5 | C6:3 A5:2 E5 | Bb5:3 A5 F5 D5 | A5:3 F5:2 C5 |"
    "D5 G5 A5 Bb5:2 D6 | A5:3 F5:2 A5 | G5:2 F5 Db5:2 F5 | G5:3 r E5 D5",
    "F4:3 A4:3 | E4:3 C5:3 | D5:3 Bb4:3 | C5:3 A4:3 | Bb4:3 G4:3 | F4:3 D5:3 | Bb4:6 | C5:3 Bb4:3", force=0.88)
FAR_QUAY = Section(
    "Bb | F/A | Gm7 | F | Bb | Am | Gm7 | C7",
    "F5:3 D5:3 | C5:6 | Bb4:2 D5 F5:2 G5 | A5:5 r | F5:3 D5:2 F5 | E5:3 C5:3 | D5:2 F5 Bb4:2 D5 | C5:5 r",
    "r:6 | r:2 F5 A5:2 F5 | r:6 | r:2 C5 F5:2 C5 | r:6 | r:3 A4:3 | Bb4:6 | r:2 G4 Bb4:2 E5",
    lead=lambda *note: 0.6 * accordion(*note), force=0.68, has_drums=False)
CLOSE = Section("Bb/F Bbm6/F | F", "D5:2 F5 G5:2 F5 | F5:6", "Bb4:3 Db5:3 | A4:6", force=0.62, has_drums=False)

SONG = [OPENING, QUESTION.but(force=0.72), REPLY, TIDE, REPLY, FAR_QUAY, TIDE.but(lead=kalimba), REPLY, CLOSE]


def perform(sections, is_loop=False, eighth_seconds=0.33):
    band = Performance(sections, eighths=6, eighth_seconds=eighth_seconds, room=2.4, is_loop=is_loop)
    band.record("drone", -9, band.held(accordion), pan=-0.25, wet=0.9)
    band.record("drone", -7, band.figure(bass, "b:3 o:3"), wet=0.08)
    band.record("tension", -7, band.line("answer", bell), pan=0.35, wet=0.55)
    band.record("rhythmic", -8, band.figure(kalimba, "1 2 3 4 3 2"), pan=-0.3)
    band.record("rhythmic", -17, band.beat(drum, "5..... 4....."), band.beat(sweep, "8..... 7..6.."),
                band.beat(brush, "...6.3 ...634"), pan=0.15, wet=0.2)
    band.record("melody", 0, band.line("tune", music_box), pan=-0.05, wet=0.4)
    return band.stems
