"""What comes out of throats: one line for each creature, found by a search."""
import kit
from kit import low, mix
from materials import slap, thump
from throats import shape, throat

#            length  pitch along the way (place, Hz)                        vowels  size  breath rough sub   beat  speed width tilt  drive  attack hold fall
VOICES = {
    "man":    (0.33, ((0, 160), (0.11, 157), (0.47, 238), (1, 123)),        "a",    1.06, 0.38, 0.73, 0.27, 0.49, 52,   0.88, 6300, 2.7,   0.16,  0.50, 1.75),
    "fall":   (1.18, ((0, 169), (0.25, 167), (0.55, 162), (1, 142)),        "aau",  1.02, 0.13, 0.93, 0.18, 0.19, 43,   1.36, 6150, 1.7,   0.19,  0.26, 2.1),
    "brute":  (0.32, ((0, 92), (0.21, 108), (0.60, 128), (1, 94)),          "ua",   1.32, 0.67, 0.35, 0.29, 0.38, 45,   0.72, 7120, 2.7,   0.15,  0.14, 1.6),
    "beast":  (0.92, ((0, 156), (0.23, 199), (0.65, 174), (1, 111)),        "aau",  1.56, 0.60, 0.77, 0.21, 0.63, 36,   1.96, 5920, 2.2,   0.17,  0.35, 1.4),
    "lord":   (1.85, ((0, 87), (0.22, 118), (0.55, 155), (1, 73)),          "oaau", 1.71, 0.48, 0.74, 0.51, 0.08, 29,   1.07, 4290, 1.3,   0.11,  0.22, 1.9),
    "dragon": (0.75, ((0, 122), (0.19, 183), (0.40, 113), (1, 132)),        "uao",  1.93, 0.62, 0.47, 0.47, 0.48, 33,   1.49, 6050, 2.2,   0.14,  0.17, 1.8),
    "bark":   (0.28, ((0, 411), (0.16, 592), (0.65, 558), (1, 517)),        "ea",   1.13, 0.23, 0.99, 0.43, 0.35, 49,   1.20, 5070, 2.8,   0.18,  0.23, 2.2),
    "yelp":   (0.25, ((0, 992), (0.29, 1297), (0.40, 437), (1, 612)),       "eae",  0.83, 0.44, 0.64, 0.57, 0.43, 45,   1.11, 4440, 2.6,   0.11,  0.35, 1.9),
}


def cry(name, higher=1.0, longer=1.0, size=1.0, take=0):
    """A throat never cries twice alike: `take` is the one of many that was chosen."""
    kit.seed(f"{name} {take}")
    length, pitch, vowels, throat_size, breath, rough, sub, beat, speed, width, tilt, drive, attack, hold, fall = VOICES[name]
    length *= longer
    sound = throat(length, [(place, value * higher) for place, value in pitch], vowels, throat_size * size, breath, rough, sub, beat, speed, width, tilt, drive)
    return sound * shape(length, attack * length, hold, fall)[:len(sound)]


def body(pitch=170):
    """Somebody falls."""
    return mix((0, 1, thump(pitch, pitch * 0.47, 0.04)), (0, 0.7, low(slap(380, 0.03), 1300)), (0.1, 0.4, thump(pitch * 0.9, pitch * 0.5, 0.03)))


def hero_hurt(turn):
    """Four of the six heroes are women."""
    return cry("man", 1.4, 1, 0.86) if turn == 1 else cry("man", 1.65, 0.95, 0.84)


def man_hurt(turn):
    return cry("man", (0.97, 0.85)[turn - 1], (1.0, 1.1)[turn - 1], (1.0, 1.08)[turn - 1])


def hero_die():
    """A breath that goes out, neither high nor low, and a fall."""
    return mix((0, 1, cry("fall", 1.35, 0.95, take=2)), (0.85, 0.5, body()))


def hurt_beast():
    return cry("brute")


def hurt_dragon():
    return cry("dragon")


def wolf_bark():
    return cry("bark", 0.85, 1, 0.9, take=1)


def hurt_wolf():
    return cry("yelp", take=4)


def monster_die(turn):
    return mix((0, 1, cry("beast", (1, 1.2)[turn - 1], (1, 0.85)[turn - 1], (1, 0.85)[turn - 1])), ((0.72, 0.6)[turn - 1], 0.6, body((170, 190)[turn - 1])))


def roar_boss():
    return cry("lord", 0.9, 1.1, take=2)
