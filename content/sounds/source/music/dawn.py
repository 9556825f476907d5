"""Dawn: harp, strings and a horn above the clouds. At the end the theme's last note becomes its first, and rises."""
from score import at, beat, between, chords, melody, pad, pattern
from studio import Part, record
from theme import CALL, THEME

BARS = 32
SONG = chords("Bbadd9 | Gm7 | Ebmaj7 | Fsus4 F |"
              "Bb | Gm7 | Ebmaj7 | Fsus4 F | Bb/D | Eb | Cm7 F | Bb |"
              "Gm | Dm7 | Eb | Bb/D | Cm7 | Dm7 | Ebmaj7 | F7sus4 F7 |"
              "Bb | Gm7 | Ebmaj7 | Fsus4 F | Bb/D | Ebmaj7 | Cm7 F | Gb | Ab | Bb | Ebadd9 | Fsus4 F")

CLOUDS = ("3':2 2':1 1':1 | 1':1 7:1 5:2 | 6:1.5 7:.5 1':1 2':1 | 3':3 1':1 |"
          "4':2 3':1 2':1 | 3':1 2':1 7:2 | 1':1 7:1 6:1 1':1 | 2':2 1':1 7:1")
BELOW = "1':4 | 5:4 | 4:2 6:2 | 5:3 3:1 | 6:2 4:2 | 5:2 3:2 | 6:3 4:1 | 5:4"
SUNRISE = f"{THEME.rpartition('|')[0]} | 1:4 | 2:4 | 5:4"  # 1, 2, 5: the call again, a bar for each note
WITH_IT = "3:2 5:2 | 6:3 5:1 | 4:2 6:2 | 1':2 7:2 | 1':2 5:2 | 6:2 4:2 | 2:1 4:1 5:1 7:1 | b6:4 | b7:4 | 1':4"
BIRD = "-:2 5:.5 1':.5 2':1 | -:4 | -:2 3':.5 2':.5 1':1 | -:4"
ROLL = ". . . . o o o o x x x x X X X X"

record("dawn", [
    Part(60, 0, at(5, melody(THEME, "Bb3", force=68)) + at(28, melody("1:4 | 2:4 | 5:4", "Bb3", force=76)), pan=74, room=90,
         breath=True),
    Part(48, 0, at(13, melody(CLOUDS, "Bb4", force=72)) + at(21, melody(SUNRISE, "Bb4", force=80)), pan=54, room=80,
         breath=True),
    Part(42, -4, at(13, melody(BELOW, "Bb2", force=68)) + at(21, melody(WITH_IT, "Bb2", force=76)), pan=80, room=70,
         breath=True),
    Part(73, -5, at(1, melody(BIRD, "Bb4", force=60)) + at(9, melody("5:4 | 6:2 5:2 | 4:2 2:2 | 3:3 -:1", "Bb4", force=60))
         + at(31, melody(CALL, "Bb4", force=64)), pan=46, room=100, breath=True),
    Part(46, -3, pattern(between(1, 4, SONG), "0 2 3 4 5 6 7 6 5 6 5 4 3 4 3 2", "F2", 58)
         + pattern(between(5, 12, SONG), "0 2 3 4 5 4 3 4", "F2", 58)
         + pattern(between(13, 20, SONG), "0 2 3 4 5 4 6 5", "F2", 60)
         + pattern(between(21, 30, SONG), "0 2 3 4 5 6 7 8 7 6 5 4 5 4 3 2", "F2", 62)
         + pattern(between(31, 32, SONG), "0 2 3 4 5 . 4 .", "F2", 56), pan=42, room=70),
    Part(49, -7, pad(SONG, "F3", 60), room=100),
    Part(8, -14, pattern(between(13, 20, SONG), "- . 7 . - . 8 .", "Bb3", 52)
         + pattern(between(21, 30, SONG), "- 7 8 . - 9 8 .", "Bb3", 56), pan=90, room=110),
    Part(43, -6, pattern(between(1, 12, SONG), "0 . . .", "Bb1", 68) + pattern(between(13, 20, SONG), "0 . 2 .", "Bb1", 70)
         + pattern(between(21, 32, SONG), "0 . . 0", "Bb1", 74), room=40),
    Part(45, -10, pattern(between(5, 30, SONG), "- 2 3 - - 2 4 -", "Bb2", 62), pan=64, room=60),
    Part(116, -13, at(13, beat("x . . . o . . .", 48, 8, 72)) + at(21, beat("x . . o x . . .", 48, 10, 78)), room=90),
    Part(47, -11, at(20, beat(ROLL, 41, force=70)) + at(29, beat(ROLL, 44, force=70)), room=90),
], beat=0.75, bars=BARS)
