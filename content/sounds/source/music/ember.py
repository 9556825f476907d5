"""Ember: a road through the dark that does not end. Low strings run; brass holds the theme up like a torch."""
from score import at, beat, between, chords, melody, pad, pattern
from studio import DRUMS, Part, record
from theme import CALL, THEME

BARS = 48
SONG = chords("C#m | C#m | A | C#m | C#m | C#m | A | B |"
              "C#m | A | F#m | C#m/G# G#m | C#m/E | A | F#m C#m/G# C#m/G# G#m | C#m |"
              "E | B/D# | C#m | A | E | B | F#m7 | G# |"
              "C#m | C#m | A | A | F#m | F#m | G#m | G# |"
              "C#m | A | F#m | C#m/G# G#m | C#m/E | A | F#m C#m/G# C#m/G# G#m | A |"
              "E | B/D# | A | C#m | E | B | A | G#m")

TORCH = ("3:1.5 4:.5 5:2 | 5:1.5 4:.5 2:2 | 3:1.5 5:.5 1':2 | 6:3 5:1 |"
         "3:1.5 4:.5 5:2 | 7:1.5 1':.5 2':2 | 1':1 6:1 4:1 2:1 | 7:3 -:1")
BEARERS = "1:4 | 7,:4 | 1:2 3:2 | 1:4 | 5:4 | 5:2 2:2 | 4:2 2:2 | 3:3 -:1"
MILES = "1:1.5 2:.5 5:2 | ~:3 -:1 | 6:1.5 5:.5 3:2 | ~:3 -:1 | 4:1.5 5:.5 1':2 | ~:3 -:1 | 7:1.5 5:.5 2:2 | #7,:3 -:1"
HOME = f"{CALL} | ~:3 -:1 | 1:1.5 2:.5 6:2 | 3:3 -:1 | {CALL} | 7:3 -:1 | 6:2 1':2 | 7:3 -:1"  # by day, far away
ABOVE = "5:4 | 6:2 1':2 | 1':2 6:2 | 5:2 7:2 | 1':4 | 3':2 1':2 | 6:1 1':2 7:1 | 1':4"
RUN = ">0 0 2 0 3 0 2 0 >0 0 2 0 3 0 4 3"
CLIMB = ">0 2 3 2 4 2 3 2 >0 2 3 2 5 4 3 2"
WALK = ">0 . 0 0 2 . 0 . >0 . 0 0 3 . 2 ."
CRASH, TOM = 49, 41
STRIDE, CHASE = "X . . x . . x .", "X . o x . o x o X . o x . x x o"


def ground(low, force):
    return [note for first, last, steps in ((1, 16, RUN), (17, 24, CLIMB), (25, 32, WALK), (33, 40, CLIMB), (41, 48, RUN))
            for note in pattern(between(first, last, SONG), steps, low, force, 0.2)]


record("ember", [
    Part(61, 0, at(5, melody(f"{CALL} | ~:3 -:1", "C#4", "minor", 74)) + at(9, melody(THEME, "C#4", "minor", 84))
         + at(33, melody(THEME, "C#4", "minor", 90)), pan=56, room=70, breath=True),
    Part(60, -1, at(17, melody(BEARERS, "E3", force=80)) + at(25, melody(MILES, "C#3", "minor", 72))
         + at(33, melody(ABOVE, "C#3", "minor", 82)) + at(41, melody(HOME, "E3", force=74)), pan=78, room=90, breath=True),
    Part(48, -1, at(17, melody(TORCH, "E4", force=84)) + at(33, melody(THEME, "C#5", "minor", 84)), pan=66, room=70,
         breath=True),
    Part(57, -6, at(9, melody(THEME, "C#3", "minor", 76)) + at(33, melody(THEME, "C#3", "minor", 82)), pan=48, room=60,
         breath=True),
    Part(45, -5, ground("C#3", 84), pan=40, room=30),
    Part(0, -8, ground("C#2", 74), pan=72, room=20),
    Part(49, -9, pad(SONG, "G#3", 64), room=90),
    Part(53, -10, pad(between(25, 32, SONG) + between(41, 48, SONG), "G#3", 62), pan=84, room=120),
    Part(43, -6, pattern(between(1, 24, SONG), ">0 . 0 0 . 0 0 .", "B1", 80)
         + pattern(between(25, 32, SONG), ">0 . . . . . 0 .", "B1", 76)
         + pattern(between(33, 48, SONG), ">0 . 0 0 . 0 0 .", "B1", 82), room=30),
    Part(116, -8, at(3, beat(STRIDE, 48, 6, 80)) + at(9, beat(CHASE, 48, 16, 84)) + at(25, beat("X . . . . . x .", 48, 8, 78))
         + at(33, beat(CHASE, 48, 8, 88)) + at(41, beat(STRIDE, 48, 8, 80)), room=60),
    Part(DRUMS, -12, [hit for bar in (8, 16, 24, 32, 40) for hit in at(bar, beat(". . . . x . x x", TOM, force=74))], room=50),
    Part(DRUMS, -17, [hit for bar in (9, 17, 33, 41) for hit in at(bar, beat("x . . .", CRASH, force=58))], room=70),
], beat=0.42, bars=BARS)
