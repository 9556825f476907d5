"""Forge: two hammers keep the time, a heavy one and a quick one. Low brass works to it, and is proud of the work."""
from score import at, beat, between, chords, melody, pad, pattern
from studio import DRUMS, Part, record
from theme import CALL, THEME

BARS = 40
SONG = chords("Fm | Fm | Db/F | Fm |"
              "Fm | Db | Bbm | Fm/C C | Fm/Ab | Db | Bbm Fm/C Fm/C C | Fm |"
              "Ab | Eb/G | Fm | C | Ab | Eb | Db Eb | Fm |"
              "Fm | Gb | Fm | Gb | Bbm/F | Fm | Gb | C |"
              "Fm | Db | Bbm | Fm/C C | Fm/Ab | Db | Bbm Fm/C Fm/C C | Fm |"
              "Fm | Eb | Db | C")

PRIDE = ("5:1.5 3:.5 7:2 | 7:1 4:1 2:2 | 1:1.5 3:.5 5:2 | 5:1 2:1 5:1 -:1 |"
         "5:1.5 3:.5 7:2 | 7:1 1':1 2':2 | 1':1 6:1 7:1 2':1 | 1':3 -:1")
SHOULDER = "3:4 | 2:4 | 1:2 3:2 | 2:3 -:1 | 3:4 | 4:2 7:2 | 6:2 7:2 | 5:3 -:1"
HALL = f"{CALL} | -:4 | 1:1.5 2:.5 5:2 | -:4 | 4:1.5 5:.5 1':2 | -:4 | 4:1.5 3:.5 b2:2 | #7,:3 -:1"
ECHO = "-:4 | b2:1.5 1:.5 6,:2 | -:4 | b2:1.5 1:.5 6,:2 | -:4 | 5:1.5 4:.5 3:2 | -:4 | -:4"
ABOVE = "5:4 | 6:2 1':2 | 4:2 6:2 | 5:2 #7:2 | 1':4 | 3':2 1':2 | 6:1 1':2 #7:1 | 1':4"
TOM, CRASH = 41, 49
DULL, BRIGHT = 56, 84  # pitches of the iron
HEAVY, QUICK = "X . . . x . . .", ". . x . . . x o"
HEAVY_ON, QUICK_ON = "X . . o x . . .", ". . x x . . x o"

record("forge", [
    Part(57, 0, at(5, melody(THEME, "F3", "minor", 84)) + at(21, melody(HALL, "F2", "minor", 76))
         + at(29, melody(THEME, "F3", "minor", 88)), pan=56, room=60, breath=True),
    Part(60, -1, at(13, melody(PRIDE, "F3", "minor", 84)) + at(21, melody(ECHO, "F3", "minor", 66))
         + at(29, melody(THEME, "F4", "minor", 82)), pan=76, room=70, breath=True),
    Part(58, -5, at(5, melody(THEME, "F2", "minor", 78)) + at(13, melody(SHOULDER, "F2", "minor", 78))
         + at(21, melody(ECHO, "F2", "minor", 74)), pan=50, room=60, breath=True),
    Part(48, -5, at(13, melody(SHOULDER, "F4", "minor", 72)) + at(29, melody(ABOVE, "F4", "minor", 76)), pan=82, room=70,
         breath=True),
    Part(52, -11, pad(between(13, 20, SONG) + between(29, 36, SONG), "F3", 66), pan=64, room=100),
    Part(45, -7, pattern(between(1, 4, SONG), ">0 - 0 - 0 - 2 0", "F2", 76)
         + pattern(between(5, 12, SONG), ">0 - 0 2 0 - 2 0", "F2", 76)
         + pattern(between(21, 28, SONG), ">0 - 0 - 3 - 2 0", "F2", 72)
         + pattern(between(29, 40, SONG), ">0 0 3 0 >2 0 3 2", "F2", 78), pan=44, room=50),
    Part(43, -6, pattern(between(1, 40, SONG), ">0 . 0 . 0 . 2 .", "C2", 80), room=30),
    Part(116, -7, beat(HEAVY, 46, 12, 88) + at(13, beat(HEAVY_ON, 46, 8, 88)) + at(21, beat(HEAVY, 46, 8, 82))
         + at(29, beat(HEAVY_ON, 46, 12, 90)), pan=54, room=70),
    Part(113, -13, beat(HEAVY, DULL, 20, 78) + at(21, beat(HEAVY, DULL, 8, 68)) + at(29, beat(HEAVY, DULL, 12, 78)), pan=48,
         room=90),
    Part(14, -17, beat(QUICK, BRIGHT, 12, 72) + at(13, beat(QUICK_ON, BRIGHT, 8, 72)) + at(21, beat(QUICK, BRIGHT, 8, 62))
         + at(29, beat(QUICK_ON, BRIGHT, 12, 74)), pan=86, room=80),
    Part(DRUMS, -11, [hit for bar in (4, 12, 20, 28, 36) for hit in at(bar, beat(". . . . . . x x", TOM, force=76))], room=50),
    Part(DRUMS, -17, [hit for bar in (5, 13, 29) for hit in at(bar, beat("x . . .", CRASH, force=58))], room=70),
], beat=0.52, bars=BARS)
