"""Grove: hunters on a sunny path. Three quick notes to the beat; a flute leads, a horn answers from far off."""
from score import at, beat, between, chords, melody, pad, pattern, swing
from studio import DRUMS, Part, record
from theme import CALL, THEME

BARS = 36
SONG = chords("A | A | D/A | E/A |"
              "A | F#m7 | D | E | A/C# | D | Bm7 E | A |"
              "D | A/C# | Bm7 | E | D | A/C# | Bm7 | E7sus4 E |"
              "A | F#m7 | D | E | F#m7 | D | Bm7 E | A |"
              "F#m7 | C#m7 | D | A | F#m7 | C#m7 | Bm7 | E7sus4 E")

PATH = ("1':1.5 2':.5 1':1 6:1 | 5:1.5 6:.5 1':2 | 2':1 1':.5 6:.5 4:1 6:1 | 5:3 -:1 |"
        "6:.25 7:.25 1':.5 2':1 1':.5 6:.5 4:1 | 5:1.5 6:.5 3:2 | 4:.25 5:.25 6:.5 4:1 2:1 4:1 | 5:2 ~:1 -:1")
DANCE = ("1:1 1:.5 2:.5 5:1.5 6:.5 | 5:.25 3:.25 2:.5 1:1 6,:1 -:1 | 1:1 1:.5 2:.5 6:1.5 5:.5 | 5:.25 4:.25 3:.5 5:1 2:2 |"
         "1:.5 2:.5 3:.5 4:.5 5:2 | 6:.5 5:.5 6:.5 7:.5 1':2 | 6:.25 7:.25 6:.5 5:1 3:.5 1:.5 2:1 | 1:3 -:1")
HORN = f"{CALL} | -:4 | 1:1.5 2:.5 6:2 | -:4"  # the hunters call each other
REST = "-:4 | 7:1.5 5:.5 3:2 | -:4 | 5:1 3:1 1:1 -:1 | -:4 | 7:1.5 1':.5 7:2 | -:4 | -:2 2:1 5:1"
BELOW = "3:4 | 3:2 1:2 | 4:4 | 5:2 7,:2 | 1:4 | 1:2 4:2 | 4:2 2:2 | 3:3 -:1"
SKIN, TAMBOURINE = 64, 54
STEP, SKIP = "x . . o . o x . . o . .", "x . . o . o x . o x . o"

record("grove", [
    Part(73, 0, swing(at(5, melody(THEME, "A4", force=74)) + at(13, melody(PATH, "A4", force=74))
                      + at(21, melody(DANCE, "A4", force=78))), pan=56, room=60, breath=True),
    Part(60, -3, swing(at(1, melody(HORN, "A3", force=70)) + at(21, melody(BELOW, "A3", force=64))
                       + at(29, melody(HORN, "A3", force=68))), pan=80, room=100, breath=True),
    Part(68, -1, swing(at(29, melody(REST, "A4", force=66))), pan=46, room=70, breath=True),
    Part(24, -4, pattern(between(1, 12, SONG), ">0 . 3 2 . 4 >1 . 3 2 . 4", "A2", 60)
         + pattern(between(13, 20, SONG), ">0 . 2+3 . . 4 >1 . 2+3 . . 4", "A2", 60)
         + pattern(between(21, 28, SONG), ">0 2 3 4 3 2 >1 2 3 5 4 3", "A2", 62)
         + pattern(between(29, 36, SONG), ">0 . 3 2 . 4 3 . . 2 . .", "A2", 56), pan=44, room=40),
    Part(46, -8, pattern(between(5, 20, SONG), "- . . 4 . 5 - . . 6 . 5", "A3", 58)
         + pattern(between(21, 28, SONG), "- . 4 5 . 6 - . 6 5 . 4", "A3", 60)
         + pattern(between(29, 36, SONG), "4 5 6 7 . . . . . . . .", "A3", 54), pan=84, room=70),
    Part(49, -12, pad(between(9, 36, SONG), "E3", 54), room=90),
    Part(32, -6, pattern(between(1, 4, SONG), "0 . . . . . 0 . . . . .", "A1", 66)
         + pattern(between(5, 28, SONG), "0 . . . . 0 2 . . . . .", "A1", 70)
         + pattern(between(29, 36, SONG), "0 . . . . . . . . . . .", "A1", 64), room=20),
    Part(DRUMS, -12, at(1, beat(STEP, SKIN, 12, 70)) + at(13, beat(SKIP, SKIN, 16, 72)) + at(29, beat(STEP, SKIN, 8, 62)),
         pan=58, room=50),
    Part(DRUMS, -22, at(13, beat(". . . x . . . . . x . o", TAMBOURINE, 16, 60)), pan=78, room=50),
], beat=0.56, bars=BARS)
