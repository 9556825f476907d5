"""Mist: low strings feel their way, lights dance before them on a celesta, and far off somebody sings."""
from score import at, beat, between, chords, echo, melody, pad, pattern
from studio import Part, record
from theme import THEME

BARS = 28
SONG = chords("Cm | Ab/C | Fm/C | Cm |"
              "Cm | Ab | Fm | Cm/G G | Cm/Eb | Ab | Fm Cm/G Cm/G G | Cm |"
              "Ab | Gm | Fm | Cm/Eb | Db | Ab/C | G7sus4 | G |"
              "Cm | Ab | Fm | Cm/G G | Cm/Eb | Ab | Fm Cm/G Cm/G G | Ab")

SINGING = "3:3 4:1 | 5:3 4:1 | 4:3 3:1 | 3:2 -:2 | 4:3 5:1 | 6:3 5:1 | 5:2 4:2 | 2:3 -:1"
UNDER = "1:4 | 2:4 | 1:4 | 5,:2 -:2 | 4,:4 | 6,:2 1:2 | 1:2 2:2 | #7,:3 -:1"
# the theme as lights would tell it: they hurry, wait for somebody, and hurry on
LIGHTS = ("1:.5 2:.5 5:3 | -:1 3:.5 2:.5 1:1 6,:1 | 1:.5 2:.5 6:3 | -:1 5:.5 3:.5 2:2 |"
          "1:.5 2:.5 5:3 | -:1 6:.5 7:.5 1':2 | -:1 6:.5 5:.5 3:1 2:1 | 1:3 -:1")
FOLLOWING = "3:4 | 3:2 1:2 | 1:4 | 5,:2 #7,:2 | 3:4 | 3:4 | 4:1 3:2 2:1 | 1:4"
WISP = ". . . . 8 . 7 9 . . . . . . . ."
WISPS = "4 . . 6 . . 5 . 7 . . . 6 5 . ."
HEART = "x o . . . . . ."

record("mist", [
    Part(42, 0, at(5, melody(THEME, "C3", "minor", 76)) + at(21, melody(FOLLOWING, "C3", "minor", 54)), pan=72, room=70,
         breath=True),
    Part(41, -4, at(5, melody(THEME, "C4", "minor", 64)), pan=58, room=90, breath=True),
    Part(53, -1, at(13, melody(SINGING, "C4", "minor", 74)), pan=50, room=120, breath=True),
    Part(52, -6, at(13, melody(UNDER, "C4", "minor", 64)), pan=78, room=120, breath=True),
    Part(69, -6, at(21, melody(FOLLOWING, "C4", "minor", 68)), pan=48, room=80, breath=True),
    Part(8, 0, at(21, melody(LIGHTS, "C5", "minor", 70)), pan=76, room=80),
    Part(8, -9, pattern(between(1, 12, SONG), WISP, "C3", 58) + pattern(between(13, 20, SONG), WISPS, "C4", 54), pan=84,
         room=90),
    Part(8, -13, echo(at(21, melody(LIGHTS, "C5", "minor", 70))), pan=36, room=120),
    Part(46, -8, pattern(between(5, 12, SONG), "0 . 2 . 3 . 2 .", "C3", 58)
         + pattern(between(13, 20, SONG), "0 2 3 4 5 4 3 2", "C3", 60)
         + pattern(between(21, 28, SONG), "0 . 2 3 4 . 3 .", "C3", 60), pan=44, room=80),
    Part(49, -8, pad(SONG, "E3", 58), room=100),
    Part(45, -10, pattern(between(1, 28, SONG), ">0 . 0 . - . 2 .", "C2", 70), pan=56, room=60),
    Part(43, -6, pattern(between(1, 12, SONG), "0 . . .", "A1", 72) + pattern(between(13, 28, SONG), "0 . . 0", "A1", 76),
         room=40),
    Part(116, -10, beat(HEART, 48, 12, 82) + at(13, beat("x o . . . . x .", 48, 16, 84)), room=90),
], beat=0.72, bars=BARS)
