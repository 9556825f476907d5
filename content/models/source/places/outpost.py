"""A palisaded outpost of bandits and mercenaries at dusk: a ring to train in, their camp around a fire, and the court
before their leader's tent. Ground is drawn as the camera sees it, x to the right and y away from it; the scene turns
it by 180 degrees."""
import math
import random
from collections import defaultdict

from scenery.moving import bird
from scenery.piece import pieces
from scenery.scene import HALOS, LANTERNS, SOLID, Land
from scenery.shapes import arc, limb, patch, ring, ring_stone
from scenery.unwrap import TEXELS

TRAINING = (0, 18.4)  # the middles of the yards: x, z
CAMP = (3.6, 40)
COURT = (0, 65.5)
GATES = ((4.2, 29.2), (0, 51.2))
DITCH = (4.3, 7.7)  # from z to z, before the outer palisade


# --- shapes -----------------------------------------------------------------------------------------------------------

def both(outline, thin=0.02):
    """An outline in the plane of x and z, and its back."""
    return [[(x, -thin, z) for x, z in outline], [(x, thin, z) for x, z in outline[::-1]]]


def log(piece, radius, foot, top, colour, tip=None, sides=6):
    """A trunk from one place to another; with a `tip` sharpened."""
    limb(piece, foot, top, radius, radius * 0.92, colour, sides)
    if tip:
        k = radius * 2.6 / math.dist(foot, top)
        limb(piece, top, [b + (b - a) * k for a, b in zip(foot, top)], radius * 0.92, 0, tip, sides)


def blades(piece, at, size, metal="steel", grip="gold", turn=(0, 0, 0), rise=0.03, bone=None):
    """The mark of the outpost, lying or hanging: two crossed blades."""
    for lean in (-1, 1):
        def place(outline):
            return [(lean * (x * 0.72 - y * 0.69) * size, (x * 0.69 + y * 0.72) * size) for x, y in outline]

        piece.slabs([place([(-0.09, -0.35), (0.09, -0.35), (0.12, 0.75), (0, 1.05), (-0.12, 0.75)])], metal, at,
                    rise=rise, inset=0.01, turn=turn, bone=bone)
        piece.slabs([place([(-0.3, -0.46), (0.3, -0.46), (0.26, -0.34), (-0.26, -0.34)]),
                     place([(-0.06, -0.82), (0.06, -0.82), (0.06, -0.46), (-0.06, -0.46)]),
                     place(ring(0.1, 6, (0, -0.88)))], grip, at, rise=rise * 1.4, inset=0.01, turn=turn, bone=bone)


# --- ground -----------------------------------------------------------------------------------------------------------

def heath(piece, strips, seed, count):
    """68 m of dark heath, each strip from z to z."""
    dice = random.Random(seed)
    patches = [(patch(dice, size, 44), colour)
               for colour, share, size in (("grass0", 2, 3), ("moss", 1, 1.2), ("grass1", 1, 0.9))
               for _ in range(count * share)]
    for low, high in strips:
        piece.carpet([[(-34, low), (34, low), (34, high), (-34, high)]], "greendark", patches)


def outpost_heath(piece):
    """The land that the yards lie in."""
    heath(piece, [(-44, 44)], 8, 30)


def outpost_ditch(piece):
    """The land before the outpost: heath, a beaten way, and a ditch full of water and stakes."""
    dice = random.Random(4)
    heath(piece, [(-24, DITCH[0]), (DITCH[1], 9.2)], 3, 18)
    low, high = DITCH
    wave = [dice.uniform(-0.25, 0.25) for _ in range(35)]
    for y, inward in ((low, 1), (high, -1)):
        edge = [((i - 17) * 2, y, 0) for i in range(35)]
        foot = [((i - 17) * 2, y + inward * (0.75 + wave[i]), -1.1) for i in range(35)]
        side = [[edge[i + 1], edge[i], foot[i], foot[i + 1]][::-inward] for i in range(34)]
        piece.sheets(side[::2], "browndark")
        piece.sheets(side[1::2], "earth")
    piece.slabs([[(-34, low + 0.4), (34, low + 0.4), (34, high - 0.4), (-34, high - 0.4)]], "night2", (0, 0, -0.75))
    ripples = []
    for _ in range(40):
        x = dice.uniform(-20, 20)
        y = dice.uniform(low + 1, high - 1)
        long = dice.uniform(0.5, 1.6)
        ripples.append([(x - long, y), (x, y - 0.07), (x + long, y), (x, y + 0.07)])
    piece.slabs(ripples, "roof1", (0, 0, -0.735))
    for side in (-1, 1):
        for i in range(26):  # stakes look outwards
            x = side * (3.1 + i * 0.62 + dice.uniform(-0.1, 0.1))
            y = high - 0.5 + dice.uniform(-0.12, 0.12)
            log(piece, 0.09, (x, y, -0.6), (x + dice.uniform(-0.15, 0.15), y - 0.75, 0.5 + dice.uniform(-0.1, 0.15)),
                "wood1", "bonedark", sides=5)
    piece.slabs([[(-2.1, -16), (2.1, -16), (2.1, low), (-2.1, low)]], "ink", (0, 0, 0.015))
    tones = defaultdict(list)
    y = -16.0
    while y < low - 0.2:  # trunks laid across the wet ground
        far = min(y + dice.uniform(0.36, 0.52), low)
        reach = dice.uniform(1.9, 2.4)
        tone = dice.choice(("wood0", "wood1", "brown", "wood1"))
        tones[tone].append([(-reach, y + 0.03), (reach + dice.uniform(-0.3, 0.2), y + dice.uniform(0, 0.06)),
                            (reach, far - 0.02), (-reach + dice.uniform(-0.2, 0.2), far - 0.02)])
        y = far
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, (0, 0, 0.02), rise=0.08, inset=0.05)


def trodden(piece, outline, seed, colour="earth", count=26):
    """Beaten earth of a yard with lighter and darker places."""
    dice = random.Random(seed)
    piece.carpet([outline], colour, [(patch(dice, size, 12), tone)
                                     for tone, size in (("brown", 1.4), ("path", 0.7), ("browndark", 0.8))
                                     for _ in range(count // 2)])


def boards(piece, dice, start, end, wide=1.3):
    """Planks laid over the mud from one place to another."""
    long = math.dist(start, end)
    u, v = ((b - a) / long for a, b in zip(start, end))
    count = round(long / 0.42)
    tones = defaultdict(list)
    for i in range(count):
        near = i * long / count + 0.03
        far = (i + 1) * long / count - 0.03
        reach = wide + dice.uniform(-0.15, 0.2)
        tone = dice.choice(("wood0", "wood1", "brown"))
        tones[tone].append([(start[0] + u * k - v * side, start[1] + v * k + u * side)
                            for k, side in ((near, -reach), (far, -reach - 0.05), (far, reach), (near, reach))])
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, (0, 0, 0.025), rise=0.05, inset=0.02)


def bare(wide, low, high, seed, cut=1.6):
    """The uneven outline of a yard's ground."""
    dice = random.Random(seed)
    corners = [(-wide, low + cut), (cut - wide, low), (wide - cut, low), (wide, low + cut), (wide, high - cut),
               (wide - cut, high), (cut - wide, high), (-wide, high - cut)]
    return [(x + dice.uniform(-0.4, 0.4), y + dice.uniform(-0.4, 0.4)) for x, y in corners]


def training_ground(piece):
    """A ring of sand in red and ochre, and two blades in its middle."""
    dice = random.Random(6)
    trodden(piece, bare(11.4, -9.4, 10.8, 4), 21)
    piece.parts[-1][0].location.z = 0.02
    boards(piece, dice, (0, -9.6), (0, -7.8), 1.9)
    boards(piece, dice, (-3.3, 7.1), (-4.2, 11.2), 1.6)
    for i in range(26):  # trunks around the sand
        a, step = i * math.tau / 26, math.tau / 26
        piece.slabs([arc(7.25, 7.7 + dice.uniform(-0.05, 0.08), a + 0.012, a + step - 0.012, 2)],
                    ("wood0", "wood1", "brown")[i % 3], (0, 0, 0.02), rise=0.11, inset=0.06)
    for i in range(16):
        piece.slabs([arc(5.05, 7.2, i * math.tau / 16, (i + 1) * math.tau / 16, 3)], ("path", "wall1")[i % 2],
                    (0, 0, 0.035))
    for r in (5.6, 6.15, 6.7):  # raked
        piece.slabs([arc(r, r + 0.07, a, a + dice.uniform(0.3, 0.7), 5) for a in [i * 0.79 + r for i in range(8)]],
                    "brown", (0, 0, 0.045))
    for i in range(12):
        piece.slabs([ring_stone(4.5, 5.0, i * math.tau / 12, (i + 1) * math.tau / 12, 0.03)],
                    ("reddark", "cream")[i % 2], (0, 0, 0.03), rise=0.035, inset=0.02)
    piece.slabs([ring(4.45, 28)], "gold", (0, 0, 0.035))
    points = [(math.sin(i * math.pi / 8) * (4.3 if i % 2 == 0 else 2.9),
               math.cos(i * math.pi / 8) * (4.3 if i % 2 == 0 else 2.9))
              for i in range(16)]
    piece.slabs([points], "red", (0, 0, 0.045))
    piece.slabs([ring(2.75, 24)], "cream", (0, 0, 0.055))
    piece.slabs([ring(2.55, 24)], "reddark", (0, 0, 0.065))
    blades(piece, (0, -0.1, 0.07), 2.15)


def rug(piece, at, turn, wide, long, field, edge, mark, fringe="cream"):
    """A knotted rug with a border and lozenges."""
    a = math.radians(turn)

    def place(outline):
        return [(at[0] + x * math.cos(a) - y * math.sin(a), at[1] + x * math.sin(a) + y * math.cos(a))
                for x, y in outline]

    def box(w, l, y=0):
        return place([(-w, y - l), (w, y - l), (w, y + l), (-w, y + l)])

    w, l = wide / 2, long / 2
    piece.slabs([place([(x, end * l), (x + 0.1, end * l), (x + 0.1, end * (l + 0.16)), (x, end * (l + 0.16))])
                 for end in (-1, 1)
                 for x in [-w + 0.06 + i * 0.2 for i in range(int(wide / 0.2))]], fringe, (0, 0, 0.045))
    piece.slabs([box(w, l)], edge, (0, 0, 0.03), rise=0.03, inset=0.01)
    piece.slabs([box(w - 0.14, l - 0.14)], fringe, (0, 0, 0.068))
    piece.slabs([box(w - 0.2, l - 0.2)], field, (0, 0, 0.076))
    count = max(1, round((long - 0.7) / (wide * 0.8)))
    for i in range(count):
        y, r = (i - (count - 1) / 2) * (long - 0.5) / count, wide * 0.33
        for size, colour, z in ((1, mark, 0.084), (0.66, edge, 0.092), (0.3, fringe, 0.1)):
            piece.slabs([place([(0, y - r * size * 1.2), (r * size, y), (0, y + r * size * 1.2), (-r * size, y)])],
                        colour, (0, 0, z))


def camp_ground(piece):
    """Rugs lie around the fire like petals."""
    trodden(piece, bare(11.4, -10.8, 11.2, 9), 27)
    piece.parts[-1][0].location.z = 0.02
    boards(piece, random.Random(3), (-0.6, -11.2), (-0.4, -6.9), 1.6)
    boards(piece, random.Random(4), (2.6, 6.4), (3.6, 11.6), 1.6)
    piece.slabs([ring(7.4, 20, wobble=random.Random(2))], "path", (0, 0, 0.028))
    piece.slabs([ring(2.5, 14, wobble=random.Random(5))], "browndark", (0, 0, 0.036))
    tones = (("red", "reddark", "gold"), ("gold", "leather", "reddark"), ("roof1", "night2", "gold"))
    for i in range(9):
        a = i * math.tau / 9
        rug(piece, (math.sin(a) * 4.75, -math.cos(a) * 4.75), math.degrees(a), 2.0, 3.5, *tones[i % 3])


def court_ground(piece):
    """A floor of planks, a long carpet to the great tent, and a round one in its middle."""
    dice = random.Random(15)
    trodden(piece, bare(11.4, -14.3, 17, 11), 33)
    piece.parts[-1][0].location.z = 0.02
    tones = defaultdict(list)
    for i in range(44):  # planks across, their ends uneven
        y = -8.8 + i * 0.46
        x, end = -8.6 + dice.uniform(-0.3, 0.3), 8.6 + dice.uniform(-0.3, 0.3)
        while x < end - 0.3:
            far = min(end, x + dice.uniform(2.2, 4.6))
            far = end if end - far < 1 else far
            tone = dice.choice(("wood0", "wood1", "wood1", "brown"))
            tones[tone].append([(x + 0.02, y + 0.02), (far - 0.02, y + 0.02), (far - 0.02, y + 0.44),
                                (x + 0.02, y + 0.44)])
            x = far
    piece.slabs([[(-8.3, -8.7), (8.3, -8.7), (8.3, 11.3), (-8.3, 11.3)]], "ink", (0, 0, 0.028))
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, (0, 0, 0.03), rise=0.04, inset=0.012)

    def box(w, low, high):
        return [(-w, low), (w, low), (w, high), (-w, high)]

    for low, high in ((-13.2, -4.9), (4.9, 14.2)):  # the carpet
        piece.slabs([box(2.3, low, high)], "gold", (0, 0, 0.05), rise=0.03, inset=0.01)
        piece.slabs([box(2.12, low, high)], "reddark", (0, 0, 0.088))
        piece.slabs([box(1.6, low, high)], "red", (0, 0, 0.096))
        count = round((high - low) / 1.7)
        step = (high - low) / count
        middles = [low + (i + 0.5) * step for i in range(count)]
        piece.slabs([[(0, y - 0.75), (0.95, y), (0, y + 0.75), (-0.95, y)] for y in middles], "gold", (0, 0, 0.104))
        piece.slabs([[(0, y - 0.5), (0.62, y), (0, y + 0.5), (-0.62, y)] for y in middles], "reddark", (0, 0, 0.112))
        piece.slabs([[(side * 1.86, y - 0.3), (side * 1.86 + 0.14, y), (side * 1.86, y + 0.3), (side * 1.86 - 0.14, y)]
                     for y in middles
                     for side in (-1, 1)], "cream", (0, 0, 0.1))
    for r, colour, z in ((5.5, "gold", 0.09), (5.3, "reddark", 0.098), (4.7, "cream", 0.106), (4.56, "night2", 0.114)):
        piece.slabs([ring(r, 36)], colour, (0, 0, z))

    def flame(a, near, far, wide):
        return [(math.cos(b) * r, math.sin(b) * r)
                for r, b in ((near, a - wide), (far * 0.8, a - wide * 0.7), (far, a + wide * 0.2),
                             (far * 0.82, a + wide * 0.75), (near, a + wide))]

    piece.slabs([flame((i + 0.5) * math.tau / 12, 2.3, 3.95, 0.13) for i in range(12)], "gold", (0, 0, 0.122))
    piece.slabs([flame(i * math.tau / 12, 2.3, 4.4, 0.16) for i in range(12)], "red", (0, 0, 0.13))
    piece.slabs([ring(2.6, 24)], "gold", (0, 0, 0.138))
    piece.slabs([ring(2.42, 24)], "reddark", (0, 0, 0.146))
    blades(piece, (0, -0.1, 0.15), 2.0, rise=0.02)


# --- palisades and towers ---------------------------------------------------------------------------------------------

def fence_of_logs(piece, high, seed):
    dice = random.Random(seed)
    x = -2.0
    while x < 1.9:
        r = dice.uniform(0.17, 0.23)
        x += r
        top = high * dice.uniform(0.9, 1.12)
        log(piece, r, (x, dice.uniform(-0.05, 0.05), 0),
            (x + dice.uniform(-0.05, 0.05), dice.uniform(-0.08, 0.08), top),
            dice.choice(("wood0", "wood1", "wood1", "brown")), "wall1")
        x += r
    for z in (high * 0.34, high * 0.78):
        piece.box((4.0, 0.12, 0.16), (0, -0.25, z), "browndark", turn=(0, dice.uniform(-1.5, 1.5), 0))
        for x in (-1.2, 0.4, 1.5):
            piece.box((0.1, 0.2, 0.26), (x, -0.24, z), "bonedark")


def palisade(piece):
    """4 m of sharpened logs."""
    fence_of_logs(piece, 2.5, 3)


def palisade_low(piece):
    """The same where the camera looks over it."""
    fence_of_logs(piece, 1.15, 7)


def palisade_gate(piece):
    """Two bundles of trunks 6 m apart, red cloth and a fire on each."""
    for side in (-1, 1):
        for i, (x, y, high) in enumerate(((3.45, 0.1, 2.7), (3.8, -0.3, 3.1), (3.85, 0.38, 3.4), (4.25, 0, 3.0),
                                          (4.65, 0.2, 2.6))):
            log(piece, 0.27, (side * x, y, 0), (side * x, y, high), ("wood0", "wood1", "brown")[i % 3], "wall1")
        for z in (0.7, 2.3):
            piece.tube(0.86, 0.2, (side * 4.03, 0.03, z), "bonedark", sides=8, squash=0.72)
        piece.sheets(both([(side * 4.03 - 0.45, 2.25), (side * 4.03 - 0.45, 0.95), (side * 4.03, 0.6),
                           (side * 4.03 + 0.45, 0.95), (side * 4.03 + 0.45, 2.25)]), "red", (0, -0.68, 0))
        blades(piece, (side * 4.03, -0.71, 1.6), 0.5, "gold", "gold", turn=(90, 0, 0))
        piece.tube(0.1, 1.5, (side * 3.2, -0.55, 0.75), "iron", sides=5)
        piece.tube(0.16, 0.3, (side * 3.2, -0.55, 1.6), "iron", top=0.34, sides=7)
        piece.slabs([ring(0.28, 7)], "flame", (side * 3.2, -0.55, 1.77), group="glow")


def watchtower(piece):
    """A platform on four legs under a striped cloth, 6 m high."""
    for x in (-1, 1):
        for y in (-1, 1):
            log(piece, 0.15, (x * 1.35, y * 1.35, 0), (x * 1.05, y * 1.05, 4.9), "wood1")
        log(piece, 0.08, (x * 1.3, -1.3, 0.3), (x * 1.12, 1.1, 2.6), "wood0", sides=5)
        log(piece, 0.08, (-1.3, x * 1.3, 0.3), (1.12, x * 1.12, 2.6), "wood0", sides=5)
    for i in range(7):
        piece.box((0.4, 2.9, 0.1), (-1.26 + i * 0.42, 0, 2.85), ("wood0", "wood1")[i % 2])
    for x, y, turn in ((0, -1.42, 0), (0, 1.42, 0), (-1.42, 0, 90), (1.42, 0, 90)):
        piece.box((2.9, 0.1, 0.12), (x, y, 3.75), "wood0", turn=(0, 0, turn))
        for k in (-0.85, 0, 0.85):  # shields hang on the parapet
            u, v = (k, 0) if turn == 0 else (0, k)
            out = (x * 0.06, y * 0.06)
            piece.tube(0.4, 0.08, (x + u + out[0], y + v + out[1], 3.35), ("red", "gold")[k == 0], sides=8,
                       turn=(90, 0, turn))
            piece.tube(0.12, 0.14, (x + u + out[0], y + v + out[1], 3.35), "iron", sides=6, turn=(90, 0, turn))
    peak = (0, 0, 6.3)
    eaves = [(x * 1.75, y * 1.75, 5.0) for x, y in ((-1, -1), (1, -1), (1, 1), (-1, 1))]
    for a, b in zip(eaves, eaves[1:] + eaves[:1]):
        for i in range(6):
            p, q = ([u + (v - u) * k / 6 for u, v in zip(a, b)] for k in (i, i + 1))
            piece.sheets([[p, q, peak],
                          [p, [*p[:2], 4.72], [(u + v) / 2 for u, v in zip(p[:2], q[:2])] + [4.58], [*q[:2], 4.72], q]],
                         ("red", "parchment")[i % 2])
    piece.slabs([[(-1.75, -1.75), (1.75, -1.75), (1.75, 1.75), (-1.75, 1.75)]], "reddark", (0, 0, 4.98),
                turn=(180, 0, 0))
    for i in range(8):
        piece.box((0.5, 0.06, 0.06), (0, -1.62 + i * 0.04, 0.3 + i * 0.35), "wood0")
    for x in (-0.26, 0.26):
        log(piece, 0.05, (x, -1.7, 0), (x, -1.36, 3.1), "wood1", sides=5)
    piece.lantern((0, 0, 2.75), 0.7)


# --- tents ------------------------------------------------------------------------------------------------------------

def round_tent(piece, wide, colours, trim):
    """Striped from its peak to the ground, its door open and lit."""
    sides = 14
    eaves = 1.5
    peak = 3.5

    def at(i, r, z):
        return math.sin((i + 0.5) * math.tau / sides) * r, -math.cos((i + 0.5) * math.tau / sides) * r, z

    for i in range(sides):
        colour = colours[i % 2]
        if i != sides - 1:  # the door
            piece.sheets([[at(i, wide, 0), at(i + 1, wide, 0), at(i + 1, wide * 0.92, eaves),
                           at(i, wide * 0.92, eaves)]], colour)
        piece.sheets([[at(i, wide * 1.1, eaves - 0.1), at(i + 1, wide * 1.1, eaves - 0.1),
                       at(i + 1, wide * 0.5, eaves + 1.0), at(i, wide * 0.5, eaves + 1.0)],
                      [at(i, wide * 0.5, eaves + 1.0), at(i + 1, wide * 0.5, eaves + 1.0), (0, 0, peak)]], colour)
        # From below.
        piece.sheets([[at(i, wide * 0.9, eaves - 0.12), at(i + 1, wide * 0.9, eaves - 0.12),
                       at(i + 1, wide * 1.1, eaves - 0.12), at(i, wide * 1.1, eaves - 0.12)]], trim)
        piece.sheets([[at(i, wide * 1.1, eaves - 0.1), at(i + 0.5, wide * 1.1, eaves - 0.42),
                       at(i + 1, wide * 1.1, eaves - 0.1)]], trim)
    piece.shape([(-0.46, 0), (0.46, 0), (0.42, 1.42), (-0.42, 1.42)], 0.06, (0, -wide * 0.86, 0), "ember", group="glow")
    piece.shape([(-0.24, 0), (0.24, 0), (0.2, 1.0), (-0.2, 1.0)], 0.06, (0, -wide * 0.9, 0), "flame", group="glow")
    for side in (-1, 1):  # flaps
        piece.sheets([[(side * 0.46, -wide, 0), (side * 1.0, -wide - 0.35, 0),
                       (side * 0.44, -wide * 0.94, 1.45)][::side],
                      [(side * 0.46, -wide, 0), (side * 1.0, -wide - 0.35, 0),
                       (side * 0.44, -wide * 0.94, 1.45)][::-side]], trim)
    piece.tube(0.04, 0.9, (0, 0, peak + 0.4), "wood1", sides=5)
    piece.ball(0.16, (0, 0, peak + 0.86), "gold")
    piece.sheets(both([(0.02, peak + 0.8), (0.75, peak + 0.62), (0.02, peak + 0.42)]), trim)


def tent_red(piece):
    round_tent(piece, 2.1, ("red", "parchment"), "reddark")


def tent_ochre(piece):
    round_tent(piece, 1.9, ("gold", "reddark"), "leather")


def tent_low(piece):
    """For two sleepers, its stripes across the ridge."""
    for i in range(7):
        y0 = -1.75 + i * 0.5
        y1 = -1.25 + i * 0.5
        colour = ("leather", "parchment")[i % 2]
        for side in (-1, 1):
            piece.sheets(
                [[(side * 1.45, y0, 0), (side * 1.45, y1, 0), (side * 0.6, y1, 1.05), (side * 0.6, y0, 1.05)][::side],
                 [(side * 0.6, y0, 1.05), (side * 0.6, y1, 1.05), (0, y1, 1.95), (0, y0, 1.95)][::side]], colour)
    piece.sheets([[(1.4, 1.7, 0), (-1.4, 1.7, 0), (0, 1.7, 1.9)]], "leather")
    piece.slabs([[(-1.2, -1.7), (1.2, -1.7), (1.2, 1.6), (-1.2, 1.6)]], "reddark", (0, 0, 0.05))
    piece.slabs([[(-0.8, 0), (0.8, 0), (0, 1.4)]], "ember", (0, 0.6, 0.1), turn=(90, 0, 0), group="glow")
    log(piece, 0.05, (0, -1.8, 0), (0, -1.8, 2.3), "wood1", sides=5)
    log(piece, 0.05, (0, -1.9, 1.97), (0, 1.9, 1.97), "wood1", sides=5)


def great_tent(piece):
    """The leader's: 15 m of red and ochre cloth, open in the middle, warm inside."""
    front = 0
    back = 5.4
    eaves = 2.5
    count = 30
    for i in range(count):  # roof of three peaks, in stripes
        x0, x1 = (-8 + 16 * (i + k) / count for k in (0, 1))

        def top(x):
            return 4.3 + 1.5 * max(0, 1 - abs(x) / 2.6) + 0.9 * max(0, 1 - abs(abs(x) - 5.4) / 2.2)

        colour = ("red", "gold")[i % 2]
        piece.sheets([[(x0, front - 0.7, eaves), (x1, front - 0.7, eaves), (x1, front + 1.2, eaves + 1.0),
                       (x0, front + 1.2, eaves + 1.0)], [(x0, front + 1.2, eaves + 1.0), (x1, front + 1.2, eaves + 1.0),
                                                         (x1, 2.7, top(x1)), (x0, 2.7, top(x0))],
                      [(x0, 2.7, top(x0)), (x1, 2.7, top(x1)), (x1, back, eaves), (x0, back, eaves)]], colour)
        piece.sheets([[(x0, front - 0.7, eaves), (x0, front - 0.72, eaves - 0.35),
                       ((x0 + x1) / 2, front - 0.72, eaves - 0.62), (x1, front - 0.72, eaves - 0.35),
                       (x1, front - 0.7, eaves)]], ("reddark", "bright")[i % 2])
        if not -2.2 < (x0 + x1) / 2 < 2.2:
            bow = 0.18 if i % 2 else 0
            piece.sheets([[(x0, front + bow, 0), (x1, front + 0.18 - bow, 0), (x1, front + 0.18 - bow, eaves),
                           (x0, front + bow, eaves)]], ("reddark", "leather")[i % 2])
    # The roof from below.
    piece.slabs([[(-8, -back), (8, -back), (8, 0.7), (-8, 0.7)]], "reddark", (0, 0, eaves - 0.03), turn=(180, 0, 0))
    for side in (-1, 1):
        piece.sheets([[(side * 8, front, 0), (side * 8, back, 0), (side * 8, back, eaves),
                       (side * 8, front, eaves)][::side]], "reddark")
        for k, (foot, top) in enumerate(((1.35, 2.25), (1.75, 2.25))):  # curtains drawn aside
            piece.sheets([[(side * foot, front - 0.2 - k * 0.1, 0), (side * 2.4, front - 0.3, 0),
                           (side * 2.4, front - 0.1, eaves), (side * 0.5 * (2 - k), front - 0.1, eaves),
                           (side * 1.7, front - 0.25, 1.3)][::side]], ("gold", "red")[k])
        piece.tube(0.13, 0.3, (side * 1.85, front - 0.38, 1.25), "bright", sides=6)
        log(piece, 0.13, (side * 2.45, front - 0.55, 0), (side * 2.45, front - 0.55, 3.2), "brown", "gold")
        piece.lantern((side * 2.45, front - 1.0, 2.4), 0.7)
        piece.box((0.08, 0.6, 0.08), (side * 2.45, front - 0.8, 2.42), "ink")
    piece.slabs([[(-2.3, 0), (2.3, 0), (2.3, eaves), (-2.3, eaves)]], "emberdark", (0, 1.6, 0), turn=(90, 0, 0),
                group="glow")
    piece.slabs([[(-1.5, 0), (1.5, 0), (1.2, 2.0), (0, 2.4), (-1.2, 2.0)]], "ember", (0, 1.55, 0), turn=(90, 0, 0),
                group="glow")
    piece.slabs([[(-2.3, -0.4), (2.3, -0.4), (2.3, 1.6), (-2.3, 1.6)]], "reddark", (0, 0, 0.06))
    piece.box((1.3, 0.7, 0.6), (0, 1.0, 0.3), "browndark")  # his chair
    piece.box((1.3, 0.2, 1.7), (0, 1.35, 0.9), "wood1", taper=0.8)
    piece.box((1.0, 0.6, 0.14), (0, 0.95, 0.66), "gold")
    for side in (-1, 1):
        piece.box((0.2, 0.8, 0.9), (side * 0.68, 1.0, 0.5), "wood1")
        log(piece, 0.07, (side * 0.5, 1.35, 1.6), (side * 0.85, 1.35, 2.15), "bone", "bone", sides=5)
    for x, high in ((0, 5.8), (-5.4, 5.2), (5.4, 5.2)):
        piece.tube(0.05, 1.3, (x, 2.7, high + 0.5), "wood1", sides=5)
        piece.ball(0.24, (x, 2.7, high + 1.2), "gold")


# --- what stands about ------------------------------------------------------------------------------------------------

def camp_fire(piece):
    """Stones around logs that burn; two forks carry the spit."""
    dice = random.Random(1)
    for i in range(11):
        a = i * math.tau / 11
        piece.ball((0.52, 0.42, 0.42), (math.cos(a) * 1.25, math.sin(a) * 1.25, 0.13),
                   dice.choice(("stone0", "stone2", "slate")), turn=(0, 0, math.degrees(a) + 90))
    piece.slabs([ring(1.1, 11)], "emberdark", (0, 0, 0.06), group="glow")
    piece.slabs([ring(0.75, 9, wobble=dice)], "flame", (0, 0, 0.08), group="glow")
    for i in range(6):
        a = i * math.tau / 6 + 0.3
        log(piece, 0.12, (math.cos(a) * 0.95, math.sin(a) * 0.95, 0.1), (math.cos(a) * 0.1, math.sin(a) * 0.1, 0.75),
            "browndark", sides=6)
    for side in (-1, 1):
        log(piece, 0.07, (side * 1.5, 0, 0), (side * 1.42, 0, 1.45), "wood1", sides=5)
        for lean in (-1, 1):
            log(piece, 0.05, (side * 1.42, 0, 1.4), (side * 1.42, lean * 0.16, 1.65), "wood1", sides=4)


def log_seat(piece):
    """Half a trunk to sit on, with a fur and a mug."""
    piece.tube(0.3, 2.3, (0, 0, 0.26), "wood1", sides=8, turn=(0, 90, 0))
    piece.box((2.3, 0.42, 0.05), (0, 0, 0.53), "wall1")
    piece.slabs([[(-0.5, -0.45), (0.35, -0.5), (0.45, 0.3), (0.1, 0.45), (-0.45, 0.35)]], "leather", (0.4, 0, 0.56),
                rise=0.05)
    piece.tube(0.09, 0.2, (-0.75, 0, 0.65), "brass", sides=7)


def dummy(piece):
    """Straw in an old coat, for practice."""
    log(piece, 0.08, (0, 0, 0), (0, 0, 1.2), "wood1", sides=5)
    log(piece, 0.06, (-0.75, 0, 1.35), (0.75, 0, 1.4), "wood1", sides=5)
    piece.tube(0.34, 0.85, (0, 0, 1.15), "gold", top=0.28, sides=8)
    piece.tube(0.37, 0.12, (0, 0, 1.0), "reddark", sides=8)
    piece.tube(0.3, 0.5, (0, 0, 0.55), "bright", top=0.36, sides=8)
    for side in (-1, 1):
        piece.tube(0.14, 0.4, (side * 0.62, 0, 1.37), "bright", top=0.1, sides=6, turn=(0, side * 90, 0))
    piece.ball(0.46, (0, 0, 1.85), "parchment")
    piece.tube(0.34, 0.16, (0, 0, 2.02), "iron", top=0.2, sides=8)
    piece.box((0.06, 0.04, 0.9), (0.25, -0.3, 1.3), "steel", turn=(0, 40, 0))


def butt(piece):
    """A painted target of straw on three legs."""
    piece.tube(0.95, 0.28, (0, 0, 1.15), "gold", sides=14, turn=(78, 0, 0))
    for r, colour, out in ((0.82, "cream", 0.15), (0.6, "red", 0.16), (0.38, "cream", 0.17), (0.18, "red", 0.18)):
        piece.tube(r, 0.02, (0, -out * 0.98, 1.15 + out * 0.2), colour, sides=14, turn=(78, 0, 0))
    for foot in ((-0.75, 0.1), (0.75, 0.1), (0, 1.0)):
        log(piece, 0.06, (*foot, 0), (foot[0] * 0.2, 0.25, 1.9), "wood1", sides=5)
    for x, z, turn in ((0.1, 1.25, 8), (-0.35, 1.0, -12)):
        piece.box((0.03, 0.8, 0.03), (x, -0.55, z + 0.05), "wall1", turn=(6, 0, turn))
        piece.box((0.12, 0.16, 0.12), (x - math.sin(math.radians(-turn)) * 0.35, -0.9, z), "red", turn=(6, 0, turn))


def arms_rack(piece):
    """Spears, blades and shields."""
    for x in (-1.2, 1.2):
        log(piece, 0.08, (x, 0.15, 0), (x, 0.05, 1.3), "wood1", sides=5)
    piece.box((2.7, 0.12, 0.12), (0, 0.05, 1.05), "wood0")
    piece.box((2.7, 0.5, 0.12), (0, 0, 0.1), "wood0")
    for i, x in enumerate((-1.0, -0.7, 0.75, 1.02)):
        log(piece, 0.04, (x, -0.2, 0.1), (x, 0.12, 2.1), "wood0", sides=5)
        piece.tube(0.09, 0.34, (x, 0.16, 2.26), "steel", top=0, sides=4)
    for x in (-0.38, 0.4):
        piece.box((0.12, 0.05, 1.1), (x, -0.12, 0.75), "steel", taper=0.8)
        piece.box((0.36, 0.08, 0.07), (x, -0.12, 1.3), "gold")
        piece.box((0.07, 0.07, 0.26), (x, -0.12, 1.45), "leather")
    piece.tube(0.42, 0.1, (0, -0.3, 0.52), "red", sides=10, turn=(74, 0, 0))
    piece.tube(0.27, 0.11, (0, -0.31, 0.52), "gold", sides=10, turn=(74, 0, 0))
    piece.tube(0.1, 0.16, (0, -0.33, 0.52), "iron", sides=6, turn=(74, 0, 0))


def war_drum(piece):
    """As high as a man's chest."""
    piece.tube(0.62, 0.9, (0, 0, 0.62), "reddark", top=0.7, sides=12)
    piece.tube(0.76, 0.1, (0, 0, 1.05), "gold", sides=12)
    piece.tube(0.66, 0.1, (0, 0, 0.2), "gold", sides=12)
    piece.slabs([ring(0.68, 12)], "parchment", (0, 0, 1.105))
    piece.slabs([ring(0.2, 8)], "bonedark", (0, 0, 1.11))
    for turn, x in ((30, 0.2), (-20, -0.15)):
        piece.tube(0.035, 0.8, (x, -0.1, 1.16), "wood0", sides=5, turn=(90, 0, turn))
    for i in range(4):
        a = i * math.tau / 4 + 0.4
        log(piece, 0.06, (math.cos(a) * 0.78, math.sin(a) * 0.78, 0), (math.cos(a) * 0.6, math.sin(a) * 0.6, 0.7),
            "wood1", sides=5)


def loot(piece):
    """What travellers on the road have lost: chests, sacks, gold."""
    piece.box((1.1, 0.7, 0.5), (0, 0, 0.25), "brown")
    piece.box((1.14, 0.5, 0.16), (0, 0.42, 0.72), "wood1", turn=(-60, 0, 0))
    for x in (-0.42, 0.42):
        piece.box((0.1, 0.74, 0.52), (x, 0, 0.26), "gold")
    piece.ball((0.95, 0.55, 0.4), (0, 0, 0.5), "bright", detail=1)
    for x, y, size in ((0.95, 0.1, 0.7), (-1.0, 0.2, 0.8), (-0.75, -0.45, 0.55)):
        piece.ball((size, size * 0.9, size), (x, y, size * 0.42), "leather")
        piece.tube(0.1, 0.16, (x, y, size * 0.95), "bonedark", top=0.17, sides=6)
    for i in range(9):
        a = i * 2.4
        piece.tube(0.07, 0.03, (math.cos(a) * (0.7 + i * 0.05), -0.55 + math.sin(a) * 0.22, 0.03), "bright", sides=6)


def fire_bowl(piece):
    """A bowl of iron on three legs."""
    for i in range(3):
        a = i * math.tau / 3 + 0.5
        log(piece, 0.06, (math.cos(a) * 0.5, math.sin(a) * 0.5, 0), (math.cos(a) * 0.28, math.sin(a) * 0.28, 1.1),
            "iron", sides=5)
    piece.tube(0.3, 0.34, (0, 0, 1.1), "iron", top=0.56, sides=9)
    piece.tube(0.6, 0.08, (0, 0, 1.28), "brass", sides=9)
    piece.slabs([ring(0.5, 9)], "ember", (0, 0, 1.33), group="glow")
    piece.slabs([ring(0.3, 7)], "flame", (0, 0, 1.34), group="glow")


def stumps(piece):
    """What is left of the trees that the palisades were made of."""
    for x, y, r, high in ((0, 0, 0.42, 0.5), (1.5, 0.7, 0.34, 0.36), (-1.3, 0.9, 0.36, 0.42), (0.6, -1.5, 0.3, 0.32),
                          (-1.5, -1.0, 0.4, 0.4)):
        piece.tube(r * 1.25, high, (x, y, high / 2), "wood1", top=r, sides=8)
        piece.slabs([ring(r * 0.88, 8, (x, y))], "wall1", (0, 0, high + 0.005))
        piece.slabs([ring(r * 0.45, 7, (x, y))], "path", (0, 0, high + 0.012))
    piece.box((0.06, 0.06, 0.8), (0.12, 0, 0.85), "wood0", turn=(0, 28, 0))
    piece.box((0.3, 0.05, 0.22), (0.0, 0, 0.56), "steel", turn=(0, 28, 0))
    for i in range(12):
        a = i * 2.4
        piece.slabs([ring(0.09, 4, (math.cos(a) * (0.7 + i * 0.06), math.sin(a) * (0.7 + i * 0.06)))], "wall1",
                    (0, 0, 0.02))


def log_pile(piece):
    """Trunks for the next palisade."""
    for i, (x, z) in enumerate(((-0.72, 0.24), (-0.24, 0.24), (0.24, 0.24), (0.72, 0.24), (-0.48, 0.64), (0, 0.64),
                                (0.48, 0.64), (-0.24, 1.04), (0.24, 1.04))):
        long, y = 3.4 + i * 7 % 4 * 0.14, (i * 5 % 3 - 1) * 0.12
        piece.tube(0.24, long, (x, y, z), ("wood0", "wood1", "brown")[i % 3], sides=7, turn=(90, 0, 0))
        piece.tube(0.17, long + 0.03, (x, y, z), "wall1", sides=7, turn=(90, 0, 0))


# --- what moves -------------------------------------------------------------------------------------------------------

def wind_banner(piece):
    """A red cloth on a pole; the evening wind is in it."""
    piece.bone = "pole"
    log(piece, 0.09, (0, 0, 0), (0, 0, 3.7), "wood1")
    piece.ball(0.22, (0, 0, 3.85), "gold")
    piece.box((1.5, 0.09, 0.09), (0, -0.12, 3.45), "wood0")
    piece.tube(0.34, 0.22, (0, 0, 0.1), "stone2", top=0.22, sides=7)
    high = 3.42
    wide = 0.62
    parts = 5
    for i in range(parts):
        top, low = high - i * 0.5, high - (i + 1) * 0.5
        cloth = ([(-wide, top), (-wide, low), (wide, low), (wide, top)] if i < parts - 1
                 else [(-wide, top), (-wide, low), (-0.02, top - 0.12), (wide, low), (wide, top)])
        piece.sheets(both(cloth, 0.012), ("red", "red", "red", "reddark", "gold")[i], (0, -0.2, 0), bone=f"cloth{i}")
        for x in (-wide + 0.05, wide - 0.05):
            if i < parts - 1:
                piece.sheets(both([(x - 0.05, top), (x - 0.05, low), (x + 0.05, low), (x + 0.05, top)], 0.025), "gold",
                             (0, -0.2, 0), bone=f"cloth{i}")
    piece.tube(0.36, 0.05, (0, -0.2, high - 0.75), "gold", sides=10, turn=(90, 0, 0), bone="cloth1")
    blades(piece, (0, -0.24, high - 0.75), 0.27, "reddark", "reddark", turn=(90, 0, 0), rise=0.01, bone="cloth1")

    def wave(frame):
        return {f"cloth{i}": ((-13 if i == 0 else 2) + (4 + 3.2 * i) * math.sin(math.tau * frame / 84 - i * 1.05), 0, 0)
                for i in range(parts)}

    piece.clip("idle", 84, {frame: wave(frame) for frame in range(0, 85, 7)}, loop=True)


wind_banner.bones = {
    "pole": ((0, 0, 0), (0, 0, 0.3), None),
    **{f"cloth{i}": ((0, -0.2, 3.42 - i * 0.5), (0, -0.2, 3.22 - i * 0.5), f"cloth{i - 1}" if i else "pole")
       for i in range(5)},
}
wind_banner.moments = [("idle", 0), ("idle", 28), ("idle", 56)]


def wind_pennants(piece):
    """Little flags on a line of 9 m, which hangs between two poles."""
    count = 18
    drop = lambda x: 3.5 - 0.7 * (1 - (x / 4.5) ** 2)
    for i in range(count):
        x0, x1 = (-4.5 + 9 * (i + k) / count for k in (0, 1))
        z0, z1 = drop(x0), drop(x1)
        piece.box((math.hypot(x1 - x0, z1 - z0), 0.03, 0.03), ((x0 + x1) / 2, 0, (z0 + z1) / 2), "ink", "line",
                  turn=(0, math.degrees(math.atan2(z0 - z1, x1 - x0)), 0))
        piece.sheets(both([(x0 + 0.05, z0), ((x0 + x1) / 2, (z0 + z1) / 2 - 0.5), (x1 - 0.05, z1)], 0.01),
                     ("red", "gold", "cream")[i % 3], bone=f"flags{i % 3}")

    def wave(frame):
        return {f"flags{i}": (14 + 20 * math.sin(math.tau * frame / 66 - i * 2.1), 0, 0) for i in range(3)}

    piece.clip("roll", 66, {frame: wave(frame) for frame in range(0, 67, 6)}, loop=True)


wind_pennants.bones = {
    "line": ((0, 0, 3.1), (0, 0, 3.4), None),
    **{f"flags{i}": ((0, 0, 3.05), (0, 0, 2.8), "line") for i in range(3)},
}
wind_pennants.moments = [("roll", 0), ("roll", 33)]


def roast(piece):
    """Turns on its spit above the fire."""
    piece.tube(0.035, 3.3, (0, 0, 0), "iron", "spit", sides=6, turn=(0, 90, 0))
    piece.box((0.06, 0.06, 0.4), (1.6, 0, 0.18), "iron", "spit")
    piece.ball((1.25, 0.62, 0.6), (0, 0, 0.02), "leather", "spit", detail=2, shade=("brown", "down"))
    piece.ball((0.42, 0.34, 0.32), (-0.72, 0, 0.05), "leather", "spit")
    for x in (-0.4, 0.4):
        for side in (-1, 1):
            piece.tube(0.1, 0.42, (x * 1.1, side * 0.3, -0.12), "brown", "spit", top=0.05, sides=6,
                       turn=(side * 60, 0, 0))
            piece.ball(0.11, (x * 1.1, side * 0.47, -0.24), "bone", "spit")
    piece.clip("turn", 180, {frame: {"spit": (frame * 2, 0, 0)} for frame in range(0, 181, 45)})


roast.bones = {"spit": ((0, 0, 0), (0, 0, 0.3), None)}


def outpost_bridge(piece):
    """Planks and ropes over the ditch, 4.4 m wide; "down" lets them fall towards whoever comes."""
    span = DITCH[1] - DITCH[0] + 0.9
    for side in (-1, 1):
        piece.bone = "base"
        log(piece, 0.2, (side * 2.55, 0.1, 0), (side * 2.55, 0.1, 2.1), "wood1", "wall1")
        piece.tube(0.3, 0.16, (side * 2.55, 0.1, 1.8), "bonedark", sides=7)
        piece.bone = "deck"
        log(piece, 0.13, (side * 2.05, -0.05, 0.02), (side * 2.05, -span, 0.02), "browndark")
        piece.box((0.16, 0.16, 0.5), (side * 2.2, -span + 0.2, 0.28), "iron", "deck")
    count = 11
    for i in range(count):
        piece.box((4.5 + i * 7 % 3 * 0.12, span / count - 0.04, 0.09),
                  ((i * 5 % 3 - 1) * 0.06, -(i + 0.5) * span / count, 0.06), ("wood0", "brown", "wood1")[i * 2 % 3],
                  "deck")
    for y in (-1.2, -span + 1.0):
        piece.box((4.3, 0.16, 0.05), (0, y, 0.13), "iron", "deck")
    upright = {"deck": (-82, 0, 0)}
    piece.clip("down", 80, {
        0: upright,
        24: upright,
        28: {"deck": (-85, 0, 0)},
        50: {"deck": (0, 0, 0)},
        55: {"deck": (-6, 0, 0)},
        61: {"deck": (0, 0, 0)},
        65: {"deck": (-2, 0, 0)},
        69: {"deck": (0, 0, 0)},
        80: {"deck": (0, 0, 0)},
    })


outpost_bridge.bones = {"base": ((0, 0, 0), (0, 0, 0.3), None), "deck": ((0, 0, 0.05), (0, 0, 0.4), "base")}
outpost_bridge.moments = [("down", 0), ("down", 42), ("down", 80)]

MODELS = pieces(
    terrain=[outpost_heath, outpost_ditch, training_ground, camp_ground, court_ground],
    building=[palisade, palisade_low, palisade_gate, watchtower, tent_red, tent_ochre, tent_low, great_tent],
    other=[camp_fire, log_seat, dummy, butt, arms_rack, war_drum, loot, fire_bowl, stumps, log_pile],
    things=[wind_banner, wind_pennants, roast, outpost_bridge],
)

SOLID.update(palisade=(4, 3, 0.9), palisade_low=(4, 1.4, 0.9), watchtower=(3.2, 6, 3.2), tent_red=(4.2, 3, 4.2),
             tent_ochre=(3.8, 3, 3.8), tent_low=(2.9, 2, 3.6), camp_fire=(2.8, 1, 2.8), log_seat=(2.4, 0.6, 0.7),
             dummy=(0.9, 2, 0.9), butt=(1.8, 2, 1.2), arms_rack=(2.8, 2, 0.8), war_drum=(1.5, 1.2, 1.5),
             loot=(2.4, 1, 1.3), fire_bowl=(1, 1.5, 1))
HALOS.update(fire_bowl=(1.5, 3.4, (1, 0.5, 0.2)), camp_fire=(0.9, 6, (1, 0.46, 0.16)))
LANTERNS.update({"fire_bowl", "camp_fire", "palisade_gate", "watchtower"})
TEXELS.update(outpost_heath=2, outpost_ditch=4, training_ground=8, camp_ground=8, court_ground=8, palisade=3,
              palisade_low=3, watchtower=3, great_tent=5, tent_red=6, tent_ochre=6, tent_low=6, stumps=3, log_pile=3)


# --- the place --------------------------------------------------------------------------------------------------------

FIRE = "#FF8C3A"


def fire(scene, x, z, reach=8):
    """A bowl that burns."""
    scene.put("fire_bowl", x, z, x * 30)
    scene.light(x, 2.0, z, FIRE, range=reach, strength=1.2)
    scene.thing("fire", x, z, y=1.3, scale=0.75, effect="effects/place_fire.json")


def make_scene():
    scene = Land("stage_outpost", sky=dict(top="#18213A", middle="#3A3A6E", horizon="#A8607A"),
                 ambient=dict(colour="#6E88E0", strength=0.76),
                 sun=dict(colour="#A8B8FF", strength=0.5, direction=[0.7, -1.0, 0.4]),
                 fog=dict(colour="#3A3C70", start=26, end=90, most=0.9))
    scene.overview = ((24, 40, -22), (2, 0, 32), 46)
    scene.sheets = 1
    scene.fire = 3.4
    dice = random.Random(2)

    scene.put("outpost_ditch", 0, 0, 180)
    scene.put("outpost_heath", 0, 53.2, 180)
    for ground, (x, z) in zip(("training_ground", "camp_ground", "court_ground"), (TRAINING, CAMP, COURT)):
        scene.put(ground, x, z, 180)
    scene.things.append(dict(name="drawbridge", model="models/things/outpost_bridge.glb", clips=["down"],
                             at=[0, 0, DITCH[1] + 0.35], turn=180, components=[dict(kind="Drawbridge")],
                             children=[dict(name="gap", at=[0, 2, 3.9],
                                            components=[dict(kind="BoxCollider", size=[6, 4, 0.4])])]))

    # Palisades: low where the camera looks over them, high at the sides; outside of them nobody walks.
    gates = ((0, 9.2), *GATES)
    for (x, z), (west, east) in zip(gates, ((-11.4, 11.4), (-11.4, 15), (-11.4, 15))):
        scene.put("palisade_gate", x, z, 180)
        for side, end in ((-1, west), (1, east)):
            start = x + side * 5
            scene.row("palisade_low", *sorted(((start, z), (end, z)), reverse=True))
            scene.wall((start + end) / 2, z + 0.9, abs(end - start) + 0.6, 2.6)
            scene.wall(x + side * 4.1, z, 1.9, 1.6)
            scene.light(x + side * 3.2, 2.3, z - 1.1, FIRE, range=8, strength=1.0)
            scene.thing("fire", x + side * 3.2, z - 0.55, y=1.72, scale=0.55, effect="effects/place_fire.json")
    for west, east, low, high in ((-11.4, 11.4, 9.2, 29.2), (-7.8, 15, 29.2, 51.2), (-11.4, 11.4, 51.2, 80.5)):
        for x, side in ((west, -1), (east, 1)):
            scene.row("palisade", *sorted(((x, low), (x, high)), reverse=side > 0))
            edge = 18 * side
            scene.wall((x + edge) / 2 + side * 0.2, (low + high) / 2, abs(edge - x), high - low)
    for x, z, turn in ((-9.5, 27.3, 170), (13.2, 49.2, 190), (-9.6, 49.3, 170), (13.4, 27.4, 190), (13.3, 53.6, 190)):
        scene.put("watchtower", x, z, turn)

    # The yard where they train.
    for piece, x, z, turn in (("butt", -5.9, 27.5, 172), ("butt", -2.9, 27.7, 184), ("arms_rack", 10.2, 18.6, 270),
                              ("arms_rack", -10.3, 21.6, 90), ("dummy", 9.6, 13.4, 235), ("dummy", 9.8, 22.6, 290),
                              ("dummy", -9.7, 13.2, 125), ("dummy", -9.9, 17.3, 95), ("war_drum", 9.7, 26.7, 200),
                              ("barrel", -8.0, 10.9, 0), ("barrel", -8.9, 11.4, 0), ("crates", 8.0, 11.1, 20)):
        scene.put(piece, x, z, turn)
    for x, z in ((8.2, 25.0), (-7.3, 25.0), (7.9, 12.1), (-7.4, 12.3)):
        fire(scene, x, z, 9)

    # The camp around its fire.
    x, z = CAMP
    scene.put("camp_fire", x, z, 8)
    scene.light(x, 2.3, z, FIRE, range=13, strength=2.0)
    scene.thing("campfire", x, z, y=0.1, effect="effects/place_campfire.json")
    scene.moving("roast", x, z, 8, 1.55, clip="turn")
    for piece, x, z, turn in (("tent_red", 12.7, 35.4, 285), ("tent_ochre", 12.9, 40.6, 268),
                              ("tent_red", 12.4, 45.4, 250), ("tent_ochre", -5.7, 34.6, 70),
                              ("tent_red", -5.5, 39.8, 92), ("tent_ochre", -5.6, 44.8, 110),
                              ("tent_low", 8.4, 48.4, 186), ("tent_low", 5.1, 48.7, 172), ("tent_low", -5.2, 48.7, 184),
                              ("log_seat", 9.3, 32.9, 30), ("log_seat", -1.6, 46.9, 20), ("loot", 9.9, 49.4, 200),
                              ("barrel", -6.6, 31.9, 0), ("barrel", -5.8, 31.6, 0), ("crates", 11.6, 31.9, 30)):
        scene.put(piece, x, z, turn)
    for x, z in ((10.6, 43.2), (-3.4, 37.3), (10.5, 37.9), (-3.2, 42.3)):
        scene.light(x, 1.2, z, FIRE, range=5, strength=0.9)

    # The court, and the tent of their leader.
    scene.put("great_tent", 0, 79.9, 180)
    scene.light(0, 2.0, 77.6, FIRE, range=10, strength=1.6)
    scene.wall(0, 82.4, 24, 5)
    for side in (-1, 1):
        for z in (57.6, 64, 70.4):
            scene.moving("wind_banner", side * 9.7, z, 180 - side * 12)
            scene.wall(side * 9.7, z, 0.6, 0.6)
        for x, z in ((5.2, 54.6), (9.5, 60.8), (9.5, 67.2), (4.6, 77.3)):
            fire(scene, side * x, z)
        scene.moving("wind_banner", side * 6.9, 8.5, 180)
    for piece, x, z, turn in (("loot", 9.2, 74.2, 215), ("war_drum", 7.4, 78.0, 180), ("arms_rack", 9.8, 77.4, 190),
                              ("loot", -9.6, 78, 150), ("arms_rack", -10.3, 72.4, 90)):
        scene.put(piece, x, z, turn)
    for x, z in ((3.5, 3.0), (-3.5, 3.0)):
        fire(scene, x, z)
    scene.moving("wind_banner", -0.5, 28.4, 180)
    scene.moving("wind_banner", 8.9, 28.4, 180)
    scene.moving("wind_banner", -4.6, 50.4, 180)
    scene.moving("wind_banner", 4.6, 50.4, 180)
    for x, z, turn in ((10.9, 14.5, 90), (-10.9, 18.2, 90), (14.5, 40, 90), (-7.3, 40, 90), (10.9, 60.8, 90),
                       (-10.9, 60.8, 90), (10.9, 69.8, 90), (-10.9, 69.8, 90)):
        scene.moving("wind_pennants", x, z, turn, -0.8, clip="roll")

    # Ravens over the yards.
    for number, (x, z, wide, high, seconds) in enumerate(((1, 18, 9.5, 4.2, 13), (-1, 20, 8, 5, 17),
                                                          (4, 40, 9, 4.4, 15), (0, 64, 9.5, 4.2, 14),
                                                          (1, 68, 8, 5.2, 19))):
        circle = [(x + math.sin(a) * wide, high + math.sin(a * 2 + number), z + math.cos(a) * wide * 0.8)
                  for a in [(i + number) * math.tau / 8 * (-1) ** number for i in range(9)]]
        scene.flight(f"raven{number}", circle, seconds,
                     children=[bird("wings", "outpost_raven", (0, 0, 0), (1.5, 1.1), 0.12)])

    # Land around it.
    for side in (-1, 1):
        # The camp goes on outside, and the wood has been felled far around.
        for number, z in enumerate(range(13, 88, 5)):
            near = (18.0 if side > 0 else 10.8) if 29 < z < 51 else 14.4
            piece = ("tent_low", "stumps", "tent_ochre", "log_pile", "stumps",
                     "tent_red")[(number + (side > 0) * 2) % 6]
            scene.put(piece, side * (near + dice.uniform(0, 1)), z + dice.uniform(-0.8, 0.8),
                      dice.uniform(0, 360) if piece == "stumps" else 180 - side * dice.uniform(20, 70))
            if piece.startswith("tent"):
                scene.put("fire_bowl", side * (near + 2.6), z - 2.3, z * 40)
                scene.light(side * (near + 2.2), 1.8, z - 2.6, FIRE, range=7.5, strength=1.2)
            scene.put("stumps", side * (near + 4.6), z + dice.uniform(-1, 1), dice.uniform(0, 360), 0.9)
            scene.put("tree_fir", side * (near + dice.uniform(7.4, 9)), z + dice.uniform(-1.5, 1.5),
                      dice.uniform(0, 360), dice.uniform(0.9, 1.4))
    for x, z, size in ((-9.6, 1.2, 1.1), (9.9, 0.2, 1.0), (-11.5, -3, 1.3), (11.8, -4, 1.2), (-8.4, -6.5, 1.0),
                       (8.2, -7, 1.1)):
        scene.put("tree_fir", x, z, x * 40, size)
    for x, z in ((-5.4, 2.6), (5.6, 3.0), (-7, -1), (6.8, -2.4), (-4.4, -3.6), (4.6, -5), (9, 3.4), (-9, 3.6)):
        scene.put("grass_tuft", x, z, x * 50, 1.2)
    scene.put("rocks", 7.4, 1.6, 40)
    scene.put("rocks", -6.9, 0.6, 200, 0.8)

    for number, yard in enumerate((TRAINING, CAMP, COURT)):
        scene.arena(number + 1, *yard)
    for number, gate in enumerate(GATES):
        scene.barrier(number + 1, *gate)
    scene.arrows(guangmu1=((0.6, 21.5), (2.6, 24.2), (4.2, 27.6)), guangmu2=((0.4, 43.6), (0, 46.6), (0, 49.6)),
                 chuansong1=((-0.6, 69), (-3, 71.4), (-5.6, 73.6)))
    scene.point("born", 0, 1.4)
    scene.point("born2", -1.6, 1.0)
    scene.point("boss", 0, 70, 180)
    scene.point("chuansong1", -7.2, 75, 150)
    scene.point("sound_3042_fire", *CAMP)
    scene.point("sound_3042_court", 0, 76)
    scene.point("sound_3043_wind", 0, 10)
    scene.ground((-12, -5), (-12, 80), (15.5, 80), (15.5, -5))
    scene.wall(0, -4, 32, 0.5)  # the ditch
    scene.wall(-7.6, 6, 9.6, 3.6)
    scene.wall(9.3, 6, 13, 3.6)
    return scene.glowing()
