"""The sunken temple: a black sun, a serpent that bites its tail, and a circle of signs that turns, each on an island in
violet water. The ground's pieces are drawn where they lie: x to the left, -y away from the camera. The water is a
mirror: whatever stands in it is there once more, upside down and dark, and shines by itself."""
import math
import random
from collections import defaultdict

import bpy

from kit.model import paint, painted
from scenery.moving import guide, route, swoop
from scenery.piece import pieces
from scenery.scene import HALOS, LANTERNS, SOLID, Scene
from scenery.shapes import arc, band, limb, ring, ring_stone, stroke, world
from scenery.unwrap import TEXELS

WATER = -0.75
COURT = (3, 22.5)  # the court's ends, and the middles of both islands
SNAKE = 46
CIRCLE = 76
ISLES = {SNAKE: 8.6, CIRCLE: 8.8}
BRIDGE, GATE = 3.2, 88
BRIDGES = ((COURT[1], SNAKE - 8), (SNAKE + 8, CIRCLE - 8.2), (CIRCLE + 8.2, GATE))

# What a colour looks like in the water: where a face looks up or to the camera, and elsewhere.
SHINING = dict(flame="ember", bright="ember", ember="emberdark", gold="emberdark", brass="browndark", teal="tealdark",
               slime="teal", white="purple", pink="purpledark", purple="purpledark")


def mirrored(piece, only=None):
    """Whatever was built until now once more, as the water shows it."""
    for part, group in list(piece.parts):
        if only and group != only:
            continue
        mesh = part.data.copy()
        mesh.transform(part.matrix_world)
        for vertex in mesh.vertices:
            vertex.co.z = 2 * WATER - vertex.co.z
        mesh.flip_normals()
        for face in mesh.polygons:
            dark = "dusk" if face.normal.y > 0.5 else "purpledark" if face.normal.x > 0 else "night2"
            paint(mesh, face, SHINING.get(painted(mesh, face), dark))
        copy = bpy.data.objects.new(part.name, mesh)
        bpy.context.collection.objects.link(copy)
        piece.parts.append((copy, "glow"))


def candle(piece, x, y, z, high, colour="parchment"):
    piece.tube(0.075, high, (x, y, z + high / 2), colour, top=0.06, sides=5)
    piece.tube(0.055, 0.2, (x, y, z + high + 0.1), "flame", top=0, sides=4, group="glow")


# --- the ground -------------------------------------------------------------------------------------------------------

def shore(piece, outline, steps=3):
    """Steps that lead down into the water around a level outline, which is a function of how far out."""
    rings, colours = [(outline(0), 0.0)], []
    for i in range(steps + 1):
        low = WATER * (i + 1) / steps
        rings += [(outline(0.5 * i + 0.02), low), (outline(0.5 * i + 0.5), low)]
        colours += [("night2", "dusk", "purpledark", "night2")[i % 4], ("slate", "stone2", "dusk", "night2")[i % 4]]
    band(piece, rings[:-1], colours)


def rectangle(west, east, south, north):
    return lambda out: [(west - out, -(south - out)), (east + out, -(south - out)), (east + out, -(north + out)),
                        (west - out, -(north + out))][::-1]


def paving(piece, dice, west, east, south, north, tones, deep=1.5, free=lambda x, z: False):
    """Slabs in rows; `free` keeps places for something else."""
    found = defaultdict(list)
    z = south
    while z < north - 0.1:
        far = north if north - z - deep < 0.6 else z + deep
        x = west
        while x < east - 0.1:
            wide = dice.uniform(1.2, 2.3)
            wide = east - x if east - x - wide < 0.9 else wide
            if not free(x + wide / 2, (z + far) / 2):
                found[dice.choice(tones)].append([(x + 0.03, -z - 0.03), (x + wide - 0.03, -z - 0.03),
                                                  (x + wide - 0.03, -far + 0.03), (x + 0.03, -far + 0.03)])
            x += wide
        z = far
    for colour, outlines in found.items():
        piece.slabs(outlines, colour, (0, 0, 0.0), rise=0.05, inset=0.025)


def temple_court(piece):
    """Where the steps end: dark slabs around a sun that went out."""
    dice = random.Random(4)
    middle = (0, sum(COURT) / 2)
    tones = ("dusk", "dusk", "purpledark", "slate", "roof0")
    shore(piece, rectangle(-7.7, 7.7, *COURT))
    shore(piece, rectangle(-4.3, 4.3, -12, COURT[0] + 2))
    piece.slabs([[(x, -z) for x, z in ((-7.7, COURT[0]), (7.7, COURT[0]), (7.7, COURT[1]), (-7.7, COURT[1]))],
                 [(x, -z) for x, z in ((-4.3, -12), (4.3, -12), (4.3, COURT[0]), (-4.3, COURT[0]))]], "night1",
                (0, 0, 0.0))
    paving(piece, dice, -7.3, 7.3, COURT[0] + 0.4, COURT[1] - 0.4, tones,
           free=lambda x, z: math.dist((x, z), middle) < 5.3)
    paving(piece, dice, -3.9, 3.9, -11.6, COURT[0] + 0.4, tones)
    for x in (-7.5, 7.5):
        piece.slabs([[(x - 0.12, -COURT[0] - 0.3), (x + 0.12, -COURT[0] - 0.3), (x + 0.12, -COURT[1] + 0.3),
                      (x - 0.12, -COURT[1] + 0.3)]], "gold", rise=0.04, inset=0.01)

    def put(outlines, colour, lift, rise=0.0, group="body"):
        piece.slabs([world(outline, *middle) for outline in outlines], colour, (0, 0, lift), rise=rise, inset=0.03,
                    group=group)

    put([ring(6.1, 40)], "night2", 0.04, 0.03)
    put([arc(5.75, 5.9, i * math.tau / 20, (i + 1) * math.tau / 20, 2) for i in range(20)], "gold", 0.075)

    def ray(a, far, wide):
        return [(math.cos(b) * r, math.sin(b) * r)
                for r, b in ((2.7, a - wide), (2.7, a + wide), ((2.7 + far) / 2, a + wide * 0.9), (far, a + 0.06),
                             ((2.7 + far) / 2, a - wide * 0.25))]

    put([ray(i * math.tau / 16, 5.5, 0.15) for i in range(0, 16, 2)], "purple", 0.075, 0.02)
    put([ray(i * math.tau / 16, 4.5, 0.13) for i in range(1, 16, 2)], "teal", 0.075, 0.02)
    put([arc(2.55, 2.85, i * math.tau / 16, (i + 1) * math.tau / 16, 2) for i in range(16)], "gold", 0.08, 0.03)
    put([ring(2.5, 28)], "night0", 0.085)
    put([[(math.cos(a) * 2.4, math.sin(a) * 2.4) for a in [math.radians(100 + i * 16) for i in range(11)]]
         + [(math.cos(a) * 2.0 + 0.55, math.sin(a) * 2.05) for a in [math.radians(255 - i * 15) for i in range(10)]]],
        "purple", 0.09, group="glow")


def isle(piece, middle, dice, tones, inner):
    """A round island with a paved rim."""
    reach = ISLES[middle]
    shore(piece, lambda out: [(x, y - middle) for x, y in ring(reach + out, 40)])
    piece.slabs([ring(reach, 40, (0, -middle))], "night1", (0, 0, 0.0))
    found = defaultdict(list)
    for start, end, count in ((reach - 0.9, reach - 0.08, 34),) + inner:
        for i in range(count):
            found[dice.choice(tones)].append([(x, y - middle)
                                              for x, y in ring_stone(start, end, i * math.tau / count,
                                                                     (i + 1) * math.tau / count, 0.03)])
    for colour, outlines in found.items():
        piece.slabs(outlines, colour, rise=0.05, inset=0.025)


def temple_serpent(piece):
    """It lies around the whole island and bites its tail."""
    dice = random.Random(6)
    isle(piece, SNAKE, dice, ("dusk", "slate", "roof0"), ((1.1, 2.5, 9), (2.55, 4.3, 16)))

    def put(outlines, colour, lift, rise=0.0, group="body"):
        piece.slabs([world(outline, 0, SNAKE) for outline in outlines], colour, (0, 0, lift), rise=rise, inset=0.02,
                    group=group)

    count = 56
    start = math.radians(78)

    def spot(k, off):
        return (6.0 + off) * math.cos(start - k), (6.0 + off) * math.sin(start - k)

    tones = defaultdict(list)
    for i in range(count):  # from behind the head to the tail
        a, b = (math.radians(16) + (math.tau - math.radians(30)) * k / count for k in (i, i + 0.94))

        def thick(k):
            return 1.25 * min(1, 0.55 + k * 1.4, (math.tau * 0.97 - k) * 0.62 + 0.1)

        back = ("teal", "tealdark", "teal", "gold")[i % 4]
        belly = "gold" if i % 2 else "brass"
        tones[back].append([spot(a, thick(a)), spot(b, thick(b)), spot(b, -thick(b) * 0.45), spot(a, -thick(a) * 0.45)])
        tones[belly].append([spot(a, -thick(a) * 0.5), spot(b, -thick(b) * 0.5), spot(b, -thick(b)),
                             spot(a, -thick(a))])
        if i % 4 == 1 and i < count - 6:  # scales
            k = (a + b) / 2 + 0.05
            tones["slime"].append([spot(k - 0.1, thick(k) * 0.3), spot(k, thick(k) * 0.75),
                                   spot(k + 0.1, thick(k) * 0.3), spot(k, -thick(k) * 0.15)])
    green = tones.pop("slime")
    for colour, outlines in tones.items():
        put(outlines, colour, 0.045, 0.035)
    put(green, "teal", 0.083)
    head = [(0.22, 1.2), (0.05, 1.75), (-0.2, 1.65), (-0.42, 0.95), (-0.5, 0.3), (-0.42, -0.5), (-0.2, -1.3),
            (0.05, -1.5), (0.25, -1.15)]
    put([[spot(k + 0.02, off) for k, off in head]], "teal", 0.088, 0.04)
    put([[spot(k, off) for k, off in ((0.1, 0.5), (0.0, 1.1), (-0.16, 1.0), (-0.1, 0.5))],
         [spot(k, off) for k, off in ((0.1, -0.35), (0.0, -0.95), (-0.16, -0.85), (-0.1, -0.35))]], "bright", 0.135,
        group="glow")
    put([[spot(k, off) for k, off in ((0.04, 0.62), (-0.02, 1.0), (-0.06, 0.62))],
         [spot(k, off) for k, off in ((0.04, -0.47), (-0.02, -0.85), (-0.06, -0.47))]], "night0", 0.14)
    put([[spot(k, off) for k, off in ((-0.3, 0.35), (-0.34, 0.2), (-0.44, 0.16), (-0.44, 0.3))]], "night0", 0.135)
    eye = [(math.cos(a) * 1.0, math.sin(a) * 1.0) for a in [i * math.tau / 16 for i in range(16)]]
    put([eye], "purple", 0.04, 0.03)
    put([[(math.cos(i * math.pi / 7) * (3.4 if i % 2 == 0 else 1.3),
           math.sin(i * math.pi / 7) * (3.4 if i % 2 == 0 else 1.3))
          for i in range(14)]], "purple", 0.052, 0.02)
    put([[(math.cos(i * math.pi / 7) * (2.3 if i % 2 == 0 else 0.9),
           math.sin(i * math.pi / 7) * (2.3 if i % 2 == 0 else 0.9))
          for i in range(14)]], "gold", 0.074, 0.015)
    put([ring(0.7, 14)], "night0", 0.092)


def temple_ritual(piece):
    """Polished dark stone below the circle."""
    dice = random.Random(16)
    isle(piece, CIRCLE, dice, ("dusk", "purpledark", "roof0"), ((5.0, 7.8, 22), (2.6, 4.95, 14), (0.3, 2.55, 7)))


def bridge(piece, number):
    """A way over the water between golden lines."""
    start, end = BRIDGES[number]
    dice = random.Random(number + 30)
    piece.slabs([[(x, -z) for x, z in ((-BRIDGE, start), (BRIDGE, start), (BRIDGE, end), (-BRIDGE, end))]], "night1",
                (0, 0, -0.012))
    for x in (-1, 1):
        piece.box((0.3, end - start, 1.4), (x * (BRIDGE + 0.15), -(start + end) / 2, -0.72), "dusk")
        piece.slabs([[(x * 2.62 - 0.07, -start), (x * 2.62 + 0.07, -start), (x * 2.62 + 0.07, -end),
                      (x * 2.62 - 0.07, -end)]], "gold", (0, 0, 0.0), rise=0.045, inset=0.01)
    paving(piece, dice, -2.5, 2.5, start, end, ("purpledark", "dusk", "slate", "dusk"), 1.3)


def temple_bridge_0(piece):
    bridge(piece, 0)


def temple_bridge_1(piece):
    bridge(piece, 1)


def temple_bridge_2(piece):
    bridge(piece, 2)


def temple_water(piece):
    """The bottom of the mirror: darkness, with the light of the hall's far windows in it."""
    piece.slabs([[(-70, 40), (70, 40), (70, -130), (-70, -130)]], "night1", (0, 0, -9), group="glow")
    dice = random.Random(9)
    for i in range(26):
        x = dice.choice((-1, 1)) * dice.uniform(7, 15)
        y = -dice.uniform(-8, 94)
        size = dice.uniform(1.2, 3.2)
        piece.slabs([[(x + px, y + py * 0.5) for px, py in ring(size, 9, wobble=dice)]],
                    dice.choice(("night2", "roof0", "purpledark")), (0, 0, -8.9 + i * 0.01), group="glow")
    for i in range(60):  # a breath of wind on the water
        x = dice.choice((-1, 1)) * dice.uniform(5, 13)
        y = -dice.uniform(-8, 92)
        wide = dice.uniform(0.5, 1.6)
        if (any(math.dist((x, -y), (0, middle)) < reach + 2.2 for middle, reach in ISLES.items())
            or COURT[0] - 1.6 < -y < COURT[1] + 1.6 and abs(x) < 9.6):
            continue
        piece.slabs([[(x - wide, y), (x, y + 0.045), (x + wide, y), (x, y - 0.045)]],
                    dice.choice(("dusk", "purple", "tealdark")), (0, 0, WATER), group="glow")


def temple_bank(piece):
    """20 m of steps at the side of the hall, full of candles; the front looks to the water."""
    dice = random.Random(2)
    for i in range(5):
        piece.box((20, 1.4, 0.8 + i * 0.7), (0, i * 1.3, WATER + 0.1 + i * 0.35),
                  ("dusk", "purpledark", "roof0", "night2", "night1")[i])
    mirrored(piece)
    first = len(piece.parts)
    for i in range(54):
        row = min(dice.randrange(4), dice.randrange(4))
        x = round(dice.uniform(-9.7, 9.7) / 2.4) * 2.4 + dice.gauss(0, 0.5)
        candle(piece, x, row * 1.3 - dice.uniform(0.2, 0.6), WATER + 0.5 + row * 0.7, dice.uniform(0.2, 0.6))
    real = piece.parts[:first]
    piece.parts[:first] = []
    mirrored(piece, "glow")
    piece.parts += real


# --- what stands in the water -----------------------------------------------------------------------------------------

def ripples(piece, radius):
    """Rings on the water around what stands in it."""
    for r, colour in ((radius * 1.25, "purple"), (radius * 1.7, "dusk"), (radius * 2.3, "dusk")):
        piece.slabs([arc(r - 0.045, r, a, a + 1.3, 6) for a in (0.3 + r, 2.2 + r, 4.4 + r)], colour,
                    (0, 0, WATER + 0.01), group="glow")


def serpent_column(piece):
    """A column of 6 m with a serpent around it, which looks at whoever passes."""
    piece.box((2.0, 2.0, 0.9), (0, 0, WATER + 0.3), "dusk", bevel=0.1)
    piece.box((1.7, 1.7, 0.3), (0, 0, WATER + 0.9), "gold", taper=0.9)
    piece.tube(0.72, 5.0, (0, 0, WATER + 3.5), "roof1", top=0.6, sides=10)
    piece.box((1.7, 1.7, 0.35), (0, 0, WATER + 6.1), "gold", taper=1.1)
    piece.box((2.0, 2.0, 0.3), (0, 0, WATER + 6.4), "dusk")

    def at(k):
        return (math.cos(-math.pi / 2 + 0.4 + k * 1.02) * (0.92 - k * 0.008),
                math.sin(-math.pi / 2 + 0.4 + k * 1.02) * (0.92 - k * 0.008), WATER + 1.3 + k * 0.17)

    for k in range(18):
        limb(piece, at(k), at(k + 1.12), 0.13 + 0.014 * min(k, 10), 0.13 + 0.014 * min(k + 1, 10),
             ("teal", "teal", "tealdark")[k % 3], 6)
    x, y, z = at(18)
    limb(piece, (x, y, z), (x * 0.6, -1.3, z + 0.25), 0.27, 0.25, "teal", 6)
    piece.box((0.62, 0.95, 0.4), (x * 0.45, -1.75, z + 0.2), "teal", taper=0.7, turn=(12, 0, 0), bevel=0.1)
    for side in (-1, 1):
        piece.ball(0.17, (x * 0.45 + side * 0.26, -1.85, z + 0.34), "bright", group="glow")
    mirrored(piece)
    ripples(piece, 1.0)
    high = WATER + 6.56  # who walks below sees its top: an eye between candles
    piece.slabs(stroke([(-0.8, -0.8), (0.8, -0.8), (0.8, 0.8), (-0.8, 0.8)], 0.07, True), "brass", (0, 0, high),
                group="glow")
    piece.slabs([[(-0.6, 0), (0, 0.36), (0.6, 0), (0, -0.36)]], "gold", (0, 0, high), group="glow")
    piece.slabs([[(-0.13, 0), (0, 0.33), (0.13, 0), (0, -0.33)]], "night0", (0, 0, high + 0.01), group="glow")
    for x, y, tall in ((-0.62, 0.6, 0.36), (0.6, 0.62, 0.24), (-0.6, -0.62, 0.2), (0.64, -0.58, 0.32)):
        piece.tube(0.09, tall, (x, y, high + tall / 2), "bonedark", top=0.07, sides=5, group="glow")
        piece.tube(0.07, 0.24, (x, y, high + tall + 0.12), "flame", top=0, sides=4, group="glow")


def faceless(piece):
    """A robed statue without a face; candles burn in the bowl that it holds."""
    piece.tube(1.3, 0.6, (0, 0, WATER + 0.25), "dusk", sides=8)
    piece.tube(1.05, 3.0, (0, 0, WATER + 2.0), "stone0", top=0.55, sides=9, shade=None)
    piece.tube(0.86, 0.16, (0, 0, WATER + 2.4), "gold", sides=9)
    piece.box((1.9, 0.9, 0.9), (0, 0.05, WATER + 3.45), "stone1", taper=0.6, bevel=0.2)
    piece.ball((1.05, 1.1, 1.35), (0, 0.05, WATER + 4.35), "stone2", detail=2)  # the hood, and nothing in it
    piece.ball((0.72, 0.5, 0.98), (0, -0.36, WATER + 4.3), "mist", detail=2)
    for side in (-1, 1):
        limb(piece, (side * 0.8, 0, WATER + 3.5), (side * 0.72, -0.75, WATER + 2.75), 0.3, 0.26, "stone1", 6)
        limb(piece, (side * 0.72, -0.7, WATER + 2.75), (side * 0.3, -1.15, WATER + 2.9), 0.24, 0.16, "stone0", 6)
    piece.tube(0.3, 0.3, (0, -1.2, WATER + 2.95), "gold", top=0.62, sides=8)
    for x, y, high in ((0, -1.2, 0.3), (0.25, -1.1, 0.2), (-0.25, -1.15, 0.24), (0.08, -1.42, 0.16)):
        candle(piece, x, y, WATER + 3.0, high)
    mirrored(piece)
    ripples(piece, 1.2)


def dark_gate(piece):
    """A door into nothing between two serpents, with a light that is none behind it."""

    def arch(wide, high):
        return [(-wide, 0), (-wide, high * 0.62), (-wide * 0.72, high * 0.88), (0, high), (wide * 0.72, high * 0.88),
                (wide, high * 0.62), (wide, 0)]

    hole = arch(2.2, 5.4)
    piece.shape([(-5.4, 0), (-5.4, 6.6), (5.4, 6.6), (5.4, 0)] + hole[::-1], 1.6, (0, 0.6, 0), "roof0")
    piece.shape([(x * 1.14, z * 1.05) for x, z in hole] + hole[::-1], 1.9, (0, 0.6, 0), "gold")
    piece.slabs([hole], "night0", (0, 0.9, 0), turn=(90, 0, 0), group="glow")
    for size, colour, y in ((0.92, "purpledark", 0.86), (0.8, "night0", 0.82)):
        piece.slabs([[(x * size, z * size) for x, z in hole]], colour, (0, y, 0), turn=(90, 0, 0), group="glow")
    for i in range(4):
        piece.box((6.4 - i * 0.5, 2.4 - i * 0.5, 0.2), (0, -0.9 + i * 0.25, 0.1 + i * 0.2),
                  ("dusk", "purpledark")[i % 2])
    for side in (-1, 1):
        spine = [(side * 3.6, -0.7, 0.1), (side * 4.5, -0.6, 0.9), (side * 3.3, -0.7, 1.8), (side * 4.3, -0.7, 2.8),
                 (side * 3.5, -0.9, 3.7), (side * 2.9, -1.5, 3.9)]
        for a, b, r in zip(spine, spine[1:], (0.46, 0.45, 0.42, 0.38, 0.34)):
            limb(piece, a, b, r, r * 0.94, "teal", 8)
            piece.ball(r * 2, b, "tealdark", detail=1)
        piece.box((0.8, 1.1, 0.5), (side * 2.7, -2.0, 3.85), "teal", taper=0.7, turn=(20, 0, side * -20), bevel=0.12)
        for x in (-0.3, 0.3):
            piece.ball(0.2, (side * 2.7 + x, -2.1, 4.08), "bright", group="glow")
        for x, y, high in ((2.9, -2.2, 0.5), (3.2, -2.0, 0.8), (3.5, -2.3, 0.4), (3.0, -2.6, 0.3), (2.6, -2.5, 0.6),
                           (3.4, -2.7, 0.6)):
            candle(piece, side * x, y, 0.05, high)


def candle_row(piece):
    """Fourteen candles that somebody lights every evening."""
    dice = random.Random(12)
    for i in range(14):
        candle(piece, -1.3 + i * 0.2 + dice.uniform(-0.05, 0.05), dice.uniform(-0.22, 0.22), 0,
               dice.choice((0.16, 0.24, 0.3, 0.42, 0.55)), ("parchment", "cream", "pink")[i % 3])
    piece.slabs([ring(0.26, 7, (x, dice.uniform(-0.1, 0.1)), wobble=dice) for x in (-1.1, -0.5, 0.1, 0.6, 1.2)],
                "bonedark", (0, 0, 0.05), rise=0.02, inset=0.02)


def serpent_banner(piece):
    """Violet cloth with a golden eye, 4 m high; it sways."""
    piece.bone = "pole"
    piece.tube(0.3, 0.3, (0, 0.1, 0.15), "dusk", sides=6)
    piece.tube(0.07, 4.3, (0, 0.1, 2.15), "brass", sides=6)
    piece.box((1.7, 0.09, 0.09), (0, 0, 4.15), "gold")
    piece.ball(0.26, (0, 0.1, 4.4), "gold")
    for i, (bone, high) in enumerate((("one", 4.1), ("two", 3.1), ("three", 2.1))):
        piece.bone = bone
        piece.box((1.4, 0.05, 1.0), (0, -0.06, high - 0.5), "purple")
        piece.box((0.12, 0.06, 1.0), (-0.62, -0.07, high - 0.5), "gold")
        piece.box((0.12, 0.06, 1.0), (0.62, -0.07, high - 0.5), "gold")
        if i == 1:
            piece.shape([(-0.48, 0), (0, 0.28), (0.48, 0), (0, -0.28)], 0.08, (0, -0.08, high - 0.4), "gold")
            piece.shape([(0, 0.26), (0.1, 0), (0, -0.26), (-0.1, 0)], 0.1, (0, -0.09, high - 0.4), "night0")
        if i == 2:
            piece.shape([(-0.7, 0), (0.7, 0), (0, -0.55)], 0.05, (0, -0.06, high - 1.0), "purple")

    def sway(a, b, c):
        return {"one": (a, 0, 0), "two": (b, 0, 0), "three": (c, 0, 0)}

    piece.clip("tick", 120, {0: sway(2, 3, 4), 30: sway(4, 0, -5), 60: sway(1, -4, -2), 90: sway(3, 1, 7)}, loop=True)


serpent_banner.bones = {
    "pole": ((0, 0, 0), (0, 0, 0.3), None),
    "one": ((0, 0, 4.1), (0, 0, 4.4), "pole"),
    "two": ((0, 0, 3.1), (0, 0, 3.4), "one"),
    "three": ((0, 0, 2.1), (0, 0, 2.4), "two"),
}
serpent_banner.moments = [("tick", 0), ("tick", 90)]


# --- the circle -------------------------------------------------------------------------------------------------------

# Eye, moon, drop, cup, door, water and a ring with a stem: the lines of each, in a square of one metre.
SIGNS = ([[(-0.42, 0), (0, 0.3), (0.42, 0), (0, -0.3), (-0.42, 0)], [(0, -0.1), (0, 0.1)]],
         [[(0.2, 0.46), (-0.18, 0.32), (-0.32, 0), (-0.18, -0.32), (0.2, -0.46)], [(0.18, -0.1), (0.18, 0.1)]],
         [[(0, 0.5), (0.28, -0.08), (0, -0.42), (-0.28, -0.08), (0, 0.5)]],
         [[(-0.36, 0.4), (-0.24, -0.06), (0.24, -0.06), (0.36, 0.4)], [(0, -0.06), (0, -0.42)],
          [(-0.2, -0.42), (0.2, -0.42)]],
         [[(-0.3, -0.44), (-0.3, 0.2), (0, 0.48), (0.3, 0.2), (0.3, -0.44)]],
         [[(-0.42, 0.12), (-0.21, 0.32), (0, 0.12), (0.21, 0.32), (0.42, 0.12)],
          [(-0.42, -0.28), (-0.21, -0.08), (0, -0.28), (0.21, -0.08), (0.42, -0.28)]],
         [[(0, 0.46), (0.26, 0.3), (0.26, 0.02), (0, -0.12), (-0.26, 0.02), (-0.26, 0.3), (0, 0.46)],
          [(0, -0.12), (0, -0.48)]])


def ritual_circle(piece):
    """Three rings of signs that turn against each other, and a star between them."""

    def signs(bone, radius, count, size, colour, lift):
        piece.bone = bone
        lines = []
        for i in range(count):
            a = i * math.tau / count
            for line in SIGNS[i % len(SIGNS)]:
                spots = [((radius + v * size) * math.cos(a) + u * size * math.sin(a),
                          (radius + v * size) * math.sin(a) - u * size * math.cos(a))
                         for u, v in line]
                lines += stroke(spots, size * 0.15)
        piece.slabs(lines, colour, (0, 0, lift), group="glow")

    def hoop(bone, radius, wide, colour, lift):
        piece.bone = bone
        piece.slabs([arc(radius - wide, radius, i * math.tau / 24, (i + 1) * math.tau / 24, 2) for i in range(24)],
                    colour, (0, 0, lift), group="glow")

    for bone, radius, count, size, colour, edge in (("outer", 6.6, 28, 0.85, "pink", "purple"),
                                                    ("middle", 4.3, 18, 0.8, "teal", "teal"),
                                                    ("inner", 1.7, 7, 0.7, "bright", "gold")):
        signs(bone, radius, count, size, colour, 0.105)
        hoop(bone, radius + size * 0.78, 0.09, edge, 0.1)
        hoop(bone, radius - size * 0.68, 0.07, edge, 0.1)
    piece.bone = "middle"
    piece.slabs(stroke([(math.cos(i * 3 * math.tau / 7) * 3.6, math.sin(i * 3 * math.tau / 7) * 3.6) for i in range(7)],
                       0.1, True), "purple", (0, 0, 0.1), group="glow")

    def turn(degrees):
        return 0, 0, degrees

    piece.clip("turn", 1800, {frame: {"outer": turn(frame / 5), "middle": turn(-frame / 5), "inner": turn(frame / 2.5)}
                              for frame in range(0, 1801, 150)})


ritual_circle.bones = {name: ((0, 0, 0), (0, 0, 0.3), None) for name in ("outer", "middle", "inner")}
ritual_circle.moments = [("turn", 0)]


def floating_light(piece):
    """A candle in a paper flower, and its likeness in the water."""
    piece.tube(0.14, 0.16, (0, 0, 0.06), "purple", top=0.4, sides=8)
    for i in range(6):
        a = i * math.tau / 6
        piece.slabs([[(0.1, -0.12), (0.46, 0), (0.1, 0.12)]], "pink", (math.cos(a) * 0.1, math.sin(a) * 0.1, 0.1),
                    turn=(0, -34, math.degrees(a)), group="glow")
    piece.tube(0.07, 0.2, (0, 0, 0.2), "cream", sides=5, group="glow")
    piece.tube(0.07, 0.26, (0, 0, 0.42), "flame", top=0, sides=4, group="glow")
    piece.tube(0.3, 0.5, (0, 0, -0.35), "purpledark", top=0.1, sides=6, group="glow")
    piece.tube(0.02, 0.3, (0, 0, -0.6), "ember", top=0.09, sides=4, group="glow")


MODELS = pieces(
    terrain=[temple_court, temple_serpent, temple_ritual, temple_bridge_0, temple_bridge_1, temple_bridge_2,
             temple_water, temple_bank],
    building=[serpent_column, faceless, dark_gate],
    other=[candle_row],
    things=[serpent_banner, ritual_circle, floating_light],
)

TEXELS.update(temple_court=11, temple_serpent=11, temple_ritual=11, temple_bridge_0=10, temple_bridge_1=10,
              temple_bridge_2=10, temple_bank=3, serpent_column=4, faceless=5, dark_gate=6, candle_row=4)
SOLID.update(dark_gate=(11, 6, 3))
HALOS.update(candle_row=(0.4, 3.4, (1, 0.62, 0.28)), faceless=(2.7, 3.0, (1, 0.62, 0.28)))
LANTERNS.update({"candle_row"})


def make_scene():
    scene = Scene("stage_temple", camera=dict(yaw=0, back=9, up=10, field_of_view=40),
                  sky=dict(top="#0C0A1C", middle="#14102C", horizon="#1E1640"),
                  ambient=dict(colour="#8C78D0", strength=0.6),
                  sun=dict(colour="#8CD8E0", strength=0.3, direction=[-0.5, -1.0, 0.3]),
                  fog=dict(colour="#2A1B58", start=15, end=70, most=0.9), things=[])
    scene.overview, scene.fire, scene.fill, things = (((-22, 40, -24), (0, 0, 30), 50), 4, "#403A66",
                                                      scene.settings["things"])
    gold, violet = "#FFB45C", "#A050FF"

    def model(name, clip, x, y, z, turn=0, scale=1):
        things.append(dict(name=f"{name}{len(things)}", model=f"models/things/{name}.glb", clips=[clip],
                           at=[round(x, 2), round(y, 2), round(z, 2)], turn=turn, scale=scale))

    for large in ("temple_court", "temple_serpent", "temple_ritual", "temple_bridge_0", "temple_bridge_1",
                  "temple_bridge_2", "temple_water"):
        scene.put(large, 0, 0)
    for side in (-1, 1):
        for i in range(5):
            scene.put("temple_bank", side * 12.6, i * 20 + 2, side * -90)
            for z in (-3, 7):
                scene.light(side * 13.6, 1.7, i * 20 + z, gold, range=8, strength=1.5)
        for z in (-3.6, 25.6, 33.4, 57.2, 64.8, 85.4):
            scene.put("serpent_column", side * 6.6, z, 180 + side * 14)
        for x, z in ((10.6, 8), (10.6, 17.5), (11.2, 46), (10.4, 70), (10.4, 81)):
            scene.put("faceless", side * x, z, 180 + side * 50)
            scene.light(side * (x - 1.6), 2.4, z - 1, gold, range=8, strength=0.8)
        for x, z, turn in ((7.35, 5.4, 90), (7.35, 12.7, 90), (7.35, 20, 90), (5.3, 22.15, 0), (2.9, 27, 90),
                           (2.9, 33, 90), (2.9, 58, 90), (2.9, 63, 90), (3.9, -2, 90)):
            scene.put("candle_row", side * x, z, turn)
            scene.light(side * (x - 0.6), 0.9, z, gold, range=6.5, strength=0.75)
        for middle, reach in ISLES.items():
            for a in (40, 75, 105, 140):
                x = math.sin(math.radians(a)) * (reach - 0.3)
                z = math.cos(math.radians(a)) * (reach - 0.3)
                scene.put("candle_row", side * x, middle + z, side * a)
                scene.light(side * x * 0.9, 0.9, middle + z * 0.9, gold, range=6.5, strength=0.7)
        for z in (9, 16.4, 70.6, 81.4):
            model("serpent_banner", "tick", side * 8.4, -0.5, z, 180)
    scene.put("dark_gate", 0, GATE, 180)
    scene.light(0, 2, GATE - 3, violet, range=10, strength=1.2)
    scene.light(0, 2.4, CIRCLE, violet, range=11, strength=1.1)
    scene.light(0, 2.4, SNAKE, "#90B8FF", range=9, strength=0.6)
    scene.light(0, 2.2, sum(COURT) / 2, violet, range=9, strength=0.7)
    model("ritual_circle", "turn", 0, 0, CIRCLE)
    things.append(dict(name="ritual", effect="effects/place_ritual.json", at=[0, 0, CIRCLE]))

    for number, z in enumerate((30, 61)):
        scene.point(f"guangmu{number + 1}", 0, z)
        scene.point(f"gate{number + 1}", 0, z - 3, size=[7, 3, 2])
        things.append(guide(f"guangmu{number + 1}", 6, start=(0, 0.16, z - 10), end=(0, 0.16, z - 2)))
    for number, z in enumerate((13, SNAKE, CIRCLE)):
        for i in range(4):
            a = (i + 0.5) * math.tau / 4
            scene.point(f"spawn{number + 1}_{i + 1}", round(math.sin(a) * 6.6, 2), round(z + math.cos(a) * 6.6, 2), 180)
        scene.point(f"zone{number + 1}", 0, z, size=[18, 3, 17])
        for side in (-1, 1):  # lights that drift on the water
            drift = f"drift{number}{'ab'[side > 0]}"
            x = side * (10.4 if number == 0 else 10.9)
            things.append(route(drift, [(round(x + side * 0.9 * math.cos(a), 2), WATER,
                                       round(z + 5 * math.sin(a) + number, 2))
                                      for a in [i * math.tau / 8 for i in range(9)]]))
            things.append(dict(name=drift + "_light", model="models/things/floating_light.glb", at=[0, 0, 0],
                               components=[swoop(drift, 70 + number * 11)]))
    scene.point("sound_3124_hum", 0, SNAKE)
    scene.point("sound_3124_ritual", 0, CIRCLE)
    scene.point("born", 0, 0)
    scene.point("born2", -1.6, -0.4)
    scene.point("boss", 0, 78, 180)
    scene.point("chuansong1", 4.8, 80, 160)

    scene.ground((-10, -8), (-10, 88), (10, 88), (10, -8))
    for side in (-1, 1):  # the candles stand behind the walls, so that nobody is caught between them
        for wide, south, north in ((3.55, -8, COURT[0]), (7.05, COURT[0], COURT[1] - 0.7),
                                   (2.5, COURT[1] - 0.7, SNAKE - 8), (2.5, SNAKE + 8, CIRCLE - 8.2),
                                   (2.5, CIRCLE + 8.2, 88)):
            scene.wall(side * (wide + 11) / 2, (south + north) / 2, round(11 - wide, 2), round(north - south, 2))
        for middle, reach in ISLES.items():
            for a in (33.75, 56.25, 78.75, 101.25, 123.75, 146.25):
                scene.wall(round(side * math.sin(math.radians(a)) * (reach + 1.9), 2),
                           round(middle + math.cos(math.radians(a)) * (reach + 1.9), 2), 5.2, 5, 4, side * a)
    scene.wall(0, -7.6, 12, 1.4)
    scene.wall(0, 87, 12, 2)
    return scene.glowing()
