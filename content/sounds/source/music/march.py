"""March: bandits drum themselves brave. A fiddle dances on their drums, and low pipes growl along."""
from score import at, beat, between, chords, melody, pad, pattern
from studio import DRUMS, Part, record
from theme import CALL, THEME

BARS = 44
SONG = chords("Gm | Gm | F | Gm |"
              "Gm | Eb | Cm | Gm/D D | Gm/Bb | Eb | Cm Gm/D Gm/D D | Gm |"
              "Gm | F | Gm | D | Gm | F | Eb D | Gm |"
              "Bb | F/A | Eb | Bb | Cm | Gm | Cm | D |"
              "Gm | Eb | Cm | Gm/D D | Gm/Bb | Eb | Cm Gm/D Gm/D D | Gm |"
              "Gm | Gm | F | F | Gm | Gm | Eb | D")

REEL = ("1':.5 5:.25 5:.25 3:.5 5:.5 1':.5 2':.5 3':.5 1':.5 | 2':.5 7:.25 7:.25 4:.5 7:.5 2':.5 3':.5 2':.5 7:.5 |"
        "1':.5 5:.25 5:.25 3:.5 5:.5 1':.5 2':.5 3':.5 4':.5 | 5':1 4':.5 2':.5 #7:2 |"
        "1':.5 5:.25 5:.25 3:.5 5:.5 1':.5 2':.5 3':.5 1':.5 | 2':.5 7:.25 7:.25 4:.5 7:.5 2':1 4':1 |"
        "3':.5 2':.5 1':.5 6:.5 5:.5 #7:.5 2':.5 #7:.5 | 1':2 -:2")
LOOT = ("5:1.5 4:.5 3:2 | 4:1.5 3:.5 2:2 | 3:1.5 4:.5 6:2 | 5:3 -:1 |"
        "6:1.5 5:.5 4:2 | 5:1.5 4:.5 3:2 | 4:1 6:1 1':1 4:1 | 5:3 -:1")
BOAST = ("1:1 1:.5 2:.5 5:1.5 4:.5 | 3:.5 4:.5 3:.5 2:.5 1:1 6,:1 | 1:1 1:.5 2:.5 6:1.5 5:.5 | 5:.5 6:.5 5:.5 3:.5 2:2 |"
         "1:1 1:.5 2:.5 5:1.5 5:.5 | 6:.5 5:.5 6:.5 7:.5 1':2 | 6:1 5:1 3:1 2:1 | 1:3 -:1")
GROWL = f"{CALL} | -:4 | 7,:1.5 1:.5 4:2 | -:4"
SNARE, KICK, CRASH = 38, 36, 49
TRAMP = "X . . x . . x . X . o o x . . ."
TROT = "X . o x . o x . X . o o x . x x"

record("march", [
    Part(110, 0, at(5, melody(THEME, "G4", "minor", 82)) + at(13, melody(REEL, "G4", "minor", 78))
         + at(29, melody(BOAST, "G4", "minor", 84)), pan=54, room=50),
    Part(70, -3, at(1, melody(GROWL, "G2", "minor", 78)) + at(21, melody(LOOT, "G3", "minor", 76))
         + at(37, melody(GROWL, "G2", "minor", 78)) + at(41, melody(CALL, "G2", "minor", 74)), pan=76, room=60,
         breath=True),
    Part(60, -5, at(21, melody(LOOT, "G3", "minor", 74)) + at(29, melody(THEME, "G3", "minor", 78)), pan=82, room=80,
         breath=True),
    Part(105, -8, pattern(between(5, 20, SONG), "- . 2+3 . - . 2+3 4", "G3", 70)
         + pattern(between(21, 28, SONG), "0 2 3 2 4 3 2 3", "G3", 68)
         + pattern(between(29, 36, SONG), "- 2 3+4 2 - 2 3+4 5", "G3", 72), pan=40, room=40),
    Part(45, -8, pattern(between(1, 4, SONG), ">0 . . 0 - . 0 .", "G2", 74)
         + pattern(between(37, 44, SONG), ">0 . 2 0 - . 3 2", "G2", 74), pan=48, room=50),
    Part(48, -12, pad(between(13, 44, SONG), "G3", 62), room=80),
    Part(32, -5, pattern(between(1, 44, SONG), ">0 . . 0 2 . 0 .", "A1", 80), room=20),
    Part(116, -9, beat(TRAMP, 48, 12, 82) + at(13, beat(TROT, 48, 8, 82)) + at(21, beat(TRAMP, 46, 8, 80))
         + at(29, beat(TROT, 48, 8, 86)) + at(37, beat(TRAMP, 48, 8, 82)), room=60),
    Part(DRUMS, -16, [hit for bar in range(5, 37, 4) for hit in at(bar, beat(". . x . . o x .", SNARE, 3, 62))
                      + at(bar + 3, beat(". . x . . o x . o o x . x o x x", SNARE, force=64))], pan=70, room=50),
    Part(DRUMS, -17, [hit for bar in (5, 13, 21, 29) for hit in at(bar, beat("x . . .", CRASH, force=58))], room=60),
], beat=0.45, bars=BARS)
