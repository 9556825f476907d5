"""Deep: slimes hop through an old cistern. Marimba and drops keep them company; a bassoon tries to look serious."""
from score import at, beat, between, chords, echo, melody, pad, pattern, swing
from studio import DRUMS, Part, record
from theme import THEME

BARS = 40
SONG = chords("Eb | Eb | Ab/Eb | Eb |"
              "Eb | Cm7 | Ab | Bb | Eb/G | Ab | Fm7 Bb | Eb |"
              "Cm | G/B | Eb/Bb | F/A | Ab | Eb/G | Fm7 | Bb7 |"
              "Eb | Cm7 | Ab | Bb | Eb/G | Ab | Fm7 Bb | Eb |"
              "Ab | Abm | Eb/G | Cm7 | Fm7 | Bb7 | Cm | Ab |"
              "Eb | Ab/Eb | Eb | Bb7")

SLIDE = ("6:.5 3:.5 6:.5 1':1.5 -:1 | #5:.5 3:.5 #5:.5 7:1.5 -:1 | 5:.5 3:.5 5:.5 1':1.5 -:1 | #4:.5 2:.5 #4:.5 6:1.5 -:1 |"
         "4:.5 1:.5 4:.5 6:1.5 -:1 | 3:.5 1:.5 3:.5 5:1.5 -:1 | 2:.5 4:.5 6:.5 1':.5 6:1 4:1 | 5:1 4:1 2:1 -:1")
HOP = ("1:.5 1:.5 -:.5 2:.5 5:1 -:1 | 3:.5 3:.5 -:.5 2:.5 1:.5 6,:.5 -:1 | 1:.5 1:.5 -:.5 2:.5 6:1 -:1 |"
       "5:.5 5:.5 -:.5 3:.5 2:1 -:1 | 1:.5 1:.5 -:.5 2:.5 5:1 -:1 | 6:.5 6:.5 -:.5 7:.5 1':1 -:1 |"
       "6:.5 6:.5 5:.5 5:.5 3:.5 3:.5 2:1 | 1:.5 5:.5 1':1 -:2")
HOLLOW = "4:1.5 5:.5 1':2 | -:4 | 3:1.5 5:.5 1':2 | -:4 | 2:1.5 4:.5 6:2 | -:4 | 3:1.5 5:.5 1':2 | -:4"
GRUMBLE = "-:4 | b6:1.5 4:.5 1:2 | -:4 | 6:1.5 5:.5 3:2 | -:4 | 4:1.5 2:.5 5,:2 | -:4 | 4:1 6:1 1':1 -:1"
DRIP, DROP, SHAKER = 76, 77, 69
DRIPS = ". . . x . . . ."
CALLS = swing(at(29, melody(HOLLOW, "Eb4", force=66)))

record("deep", [
    Part(70, 0, swing(at(5, melody(THEME, "Eb3", force=78)) + at(29, melody(GRUMBLE, "Eb3", force=74))), pan=54, room=50,
         breath=True),
    Part(71, -2, swing(at(13, melody(SLIDE, "Eb4", force=72)) + at(21, melody(HOP, "Eb4", force=90))), pan=76, room=60),
    Part(13, -7, swing(at(21, melody(HOP, "Eb5", force=70))), pan=42, room=60),
    Part(11, -2, CALLS, pan=80, room=100),
    Part(11, -11, echo(CALLS, 1) + echo(CALLS, 2, 32), pan=40, room=127),
    Part(12, -3, swing(pattern(between(1, 4, SONG), ">0 - 3 2 - 4 - 2", "Eb3", 72)
                       + pattern(between(5, 12, SONG), ">0 - 3 2 - 4 3 2", "Eb3", 70)
                       + pattern(between(13, 20, SONG), ">0 3 2 3 4 3 2 3", "G2", 70)
                       + pattern(between(21, 28, SONG), ">0 - 3+4 - 2 - 3+4 2", "Eb3", 58)
                       + pattern(between(29, 36, SONG), ">0 - - 3 - 4 - -", "Eb3", 68)
                       + pattern(between(37, 40, SONG), ">0 - 3 2 - 4 - 2", "Eb3", 70)), pan=44, room=50),
    Part(45, -7, swing(pattern(between(1, 28, SONG), "- . 2+3 . - . 2+3 -", "Eb3", 62)
                       + pattern(between(37, 40, SONG), "- . 2+3 . - . 2+3 -", "Eb3", 60)), pan=70, room=50),
    Part(49, -13, pad(between(13, 36, SONG), "G3", 54), room=100),
    Part(32, -5, swing(pattern(between(1, 12, SONG), "0 . - . 2 . - 0", "Bb1", 70)
                       + pattern(between(13, 20, SONG), "0 . 0 . 2 . 0 .", "Bb1", 72)
                       + pattern(between(21, 28, SONG), "0 . - 0 2 . - 2", "Bb1", 74)
                       + pattern(between(29, 40, SONG), "0 . - . 2 . - .", "Bb1", 66)), room=20),
    Part(DRUMS, -15, [hit for bar in range(1, 41, 4) for hit in swing(
        at(bar, beat(". . . . . . x o", DRIP, force=70)) + at(bar + 1, beat(DRIPS, DROP, force=70))
        + at(bar + 2, beat(". . . . . x . .", DRIP, force=62)) + at(bar + 3, beat(". x o . . . . x", DROP, force=66)))],
         pan=92, room=127),
    Part(DRUMS, -24, swing(at(5, beat("o . x o o . x o", SHAKER, 24, 66))), pan=36, room=40),
    Part(116, -12, swing(at(5, beat("x . . . o . . .", 55, 8, 72)) + at(13, beat("x . . o x . . .", 55, 16, 74))), room=60),
], beat=0.5, bars=BARS)
