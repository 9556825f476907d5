"""Fate: a theatre of cards dances, a whole waltz bar to each beat. Nobody holds the key for long, or the cards."""
from score import at, beat, between, chords, melody, pad, pattern, swing
from studio import DRUMS, Part, record
from theme import THEME

BARS = 24
SONG = chords("Am | Am Am E7 E7 |"
              "Am Am F F | Dm Dm Am/E E7 | Am/C Am F F | Dm Am/E Am E7 |"
              "Am Am F F | Dm Dm Am/E E7 | Bbm Bbm Gb Gb | Ebm Bbm/F Bbm G7 |"
              "C C G7 G7 | G7 G7 C C | C C7 F Fm | C/G G7 C C |"
              "C C B B | Bb Bb E7 E7 |"
              "Am | F | Dm | Am/E Am/E E7 E7 | Am/C | F | Dm Am/E Am/E E7 | Am Am F E7")

# a half beat is two thirds of a waltz bar, the other half the last one; .25 .25 .5 are its three quarters
TURN = "1:.5 2:.5 5:1 3:.5 2:.5 1:.5 6,:.5 | 1:.5 2:.5 6:1 5:.5 3:.5 2:1"
RETURN = "1:.5 2:.5 5:1 6:.5 7:.5 1':1 | 6:.5 5:.5 3:.5 2:.5 1:1 -:1"
CAROUSEL = ("5:.25 6:.25 5:.5 3:1 4:.25 5:.25 4:.5 2:1 | 7,:.25 1:.25 2:.5 4:1 3:.25 #2:.25 3:.5 5:1 |"
            "1':.25 7:.25 1':.5 b7:1 6:.25 #5:.25 6:.5 b6:1 | 5:.25 3:.25 5:.5 4:.25 2:.25 7,:.5 1:1 -:1")
CARD = "1:.5 2:.5 5:1 -:2"
CURTAIN = f"{THEME.rpartition('|')[0]} | 1:3 -:1"
TRICK = "-:2 5':.25 #4':.25 5':.5 3':1 | -:2 2':.25 1':.25 #7:.5 5:1"
OOM = "0 . - " * 4
PAH = "- 2+3 2+3 " * 4
REEL = "4 5 6 7 6 5 4 6 5 7 6 5"
BRUSH, TICK, CRASH = 38, 76, 49


def falling(octave, force):
    """The call as cards that fall, each in another key."""
    keys = (f"C{octave + 1}", f"B{octave}", f"Bb{octave}", f"E{octave}")
    return [note for turn, key in enumerate(keys) for note in at(15 + turn / 2, melody(CARD, key, force=force))]


record("fate", [
    Part(71, 0, swing(at(3, melody(f"{TURN} | {RETURN}", "A4", "minor", 76)) + falling(4, 74)), pan=56, room=50),
    Part(40, 0, swing(at(7, melody(TURN, "A4", "minor", 90)) + at(9, melody(RETURN, "Bb4", "minor", 92))
                      + at(17, melody(CURTAIN, "A4", "minor", 80))), pan=74, room=60),
    Part(72, 1, swing(at(11, melody(CAROUSEL, "C5", force=72))), pan=46, room=60),
    Part(13, -9, swing(at(7, melody(TURN, "A5", "minor", 70)) + at(9, melody(RETURN, "Bb5", "minor", 74))
                       + at(11, melody(CAROUSEL, "C5", force=72)) + falling(5, 66)), pan=86, room=60),
    Part(57, -4, swing(at(17, melody(CURTAIN, "A2", "minor", 80))), pan=50, room=80, breath=True),
    Part(10, -7, swing(at(1, melody(TRICK, "A4", "minor", 62)))
         + pattern(between(17, 24, SONG), REEL, "A3", 60), pan=36, room=90),
    Part(21, -10, pattern(between(3, 16, SONG), PAH, "A3", 62, 0.25), pan=42, room=40),
    Part(45, -9, pattern(between(1, 24, SONG), PAH, "E3", 62, 0.3), pan=78, room=50),
    Part(70, -9, pattern(between(3, 16, SONG), OOM, "A2", 72, 0.4), pan=60, room=40),
    Part(32, -5, pattern(between(1, 24, SONG), OOM, "A1", 76), room=20),
    Part(53, -9, pad(between(17, 24, SONG), "E4", 64), pan=64, room=120),
    Part(49, -12, pad(between(7, 24, SONG), "E3", 58), room=90),
    Part(116, -10, beat("x . . o . . x . . o . .", 48, 16, 78) + at(17, beat("X . o x . . X . o x . o", 48, 8, 84)), room=70),
    Part(DRUMS, -20, at(3, beat(". o o . o x . o o . o x", BRUSH, 22, 62)), pan=70, room=50),
    Part(DRUMS, -19, beat("x . . o . . x . . o . .", TICK, 2, 66) + at(15, beat("x . . o . . x . . o . .", TICK, 2, 66)), pan=90,
         room=90),
    Part(DRUMS, -16, [hit for bar in (7, 11, 17) for hit in at(bar, beat("x . . .", CRASH, force=58))], room=70),
], beat=0.84, bars=BARS)
