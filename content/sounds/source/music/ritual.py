"""Ritual: hands on drums, and a choir in fifths that knows the theme as an old chant, its second step half as high."""
from score import at, beat, between, chords, melody, pad, pattern
from studio import DRUMS, Part, record
from theme import CALL, THEME

BARS = 36
SONG = chords("F#5 | F#5 | G/F# | F#5 |"
              "F#5 | A5 A5 F#5 D | F#5 D | F#5 G | F#5 | D F#5 | D F#5 A5 G | F#5 |"
              "F# | G/F# | F# | G/F# | F# | G | Em | F# |"
              "F#5 | A5 A5 F#5 D | F#5 D | F#5 G | F#5 | D F#5 | D F#5 A5 G | F#5 |"
              "F#5 | F#5 | G/F# | F#5 | F#5 | Em/F# | G/F# | F#5")

FIFTHS = ("5:1.5 6:.5 1':2 | 7:1.5 6:.5 5:1 3:1 | 5:1.5 6:.5 3':2 | 1':1 7:1 6:2 |"
          "5:1.5 6:.5 1':2 | 3':1.5 4':.5 5':2 | 3':1 1':1 7:1 6:1 | 5:4")
SEER = ("1':1.5 7:.5 5:2 | 6:1.5 5:.5 4:2 | #3:1.5 4:.5 5:2 | 4:1.5 #3:.5 2:2 |"
        "1:1 2:.5 #3:.5 5:2 | 6:.5 5:.5 4:1 6:2 | 7:1 6:.5 5:.5 4:2 | 5:3 -:1")
MURMUR = f"{CALL} | ~:3 -:1 | 4:1.5 3:.5 2:2 | 1:3 -:1"
LOW, OPEN, MUTE, BONGO = 64, 63, 62, 60
PALM = "x . . x . . x . . . x . x . . ."
TIPS = ". . o . o o . o o x . o . o x o"
ANSWER = ". . . . . . . . . . . . . . x x"

record("ritual", [
    Part(52, 0, at(5, melody(THEME, "F#3", "phrygian", 80)) + at(21, melody(THEME, "F#3", "phrygian", 88))
         + at(29, melody(MURMUR, "F#3", "phrygian", 68)) + at(33, melody(MURMUR, "F#3", "phrygian", 62)), pan=54, room=100,
         breath=True),
    Part(52, -2, at(5, melody(FIFTHS, "F#3", "phrygian", 74)) + at(21, melody(FIFTHS, "F#3", "phrygian", 84)), pan=76,
         room=110, breath=True),
    Part(77, -1, at(13, melody(SEER, "F#4", "phrygian", 78)), pan=58, room=90, breath=True),
    Part(57, -5, at(21, melody(THEME, "F#2", "phrygian", 80)), pan=48, room=80, breath=True),
    Part(15, -8, pattern(between(1, 12, SONG), "0 2 . 3 2 . 4 2", "F#3", 66)
         + pattern(between(13, 20, SONG), "0 2 3 2 4 3 2 3", "F#3", 64)
         + pattern(between(21, 28, SONG), "0 2 3 4 5 4 3 2", "F#3", 68)
         + pattern(between(29, 36, SONG), "0 . . 3 . . 4 .", "F#3", 60), pan=84, room=70),
    Part(49, -11, pad(SONG, "C#3", 58), room=100),
    Part(43, -6, pattern(between(1, 20, SONG), ">0 . . 0 . . 0 .", "E1", 76)
         + pattern(between(21, 28, SONG), ">0 . 0 0 . 0 0 .", "E1", 80)
         + pattern(between(29, 36, SONG), ">0 . . . . . 0 .", "E1", 74), room=40),
    Part(DRUMS, -7, beat(PALM, LOW, 36, 78), pan=52, room=60),
    Part(DRUMS, -13, beat(TIPS, OPEN, 12, 72) + at(13, beat(TIPS, OPEN, 16, 74)) + at(29, beat(TIPS, OPEN, 8, 66)), pan=76,
         room=60),
    Part(DRUMS, -17, [hit for bar in range(2, 37, 2) for hit in at(bar, beat(ANSWER, BONGO, force=72))], pan=34, room=60),
    Part(116, -8, beat("X . . . . . . .", 45, 12, 82) + at(13, beat("X . . . . . o .", 45, 8, 82))
         + at(21, beat("X . . x . . x .", 45, 8, 88)) + at(29, beat("X . . . . . . .", 45, 8, 80)), room=90),
    Part(14, -13, [hit for bar in (5, 13, 21, 29) for hit in at(bar, melody("1:4", "F#4", force=66))], pan=70, room=110),
], beat=0.56, bars=BARS)
