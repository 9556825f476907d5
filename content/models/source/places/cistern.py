"""The old cistern under the town: a hall of columns, a round basin, and the spring with its king.

Ground, water and walls of each hall are one piece, drawn in the scene's own x and z."""
import math
import random
from collections import defaultdict

from mathutils import Matrix

from scenery.moving import bird, guide, route, shine, swoop
from scenery.piece import pieces
from scenery.scene import HALOS, LANTERNS, SOLID, Scene
from scenery.shapes import arc, band, box, level, limb, masonry, ring, ring_stone
from scenery.unwrap import TEXELS

HALL = 7.4  # half of the first hall's floor, and where it begins and ends
START = -6.0
END = 20.0
POOL, ROUND = 39.0, 8.2  # the middle of the round basin, and how far its platform reaches
SPRING = 58.0  # the third hall
LAST = 78.5
WIDE = 8.6
OUTER = 11.4  # the walls of all of them
WATER = -0.5
JADE = "#3CE6B4"
GREEN = "#8CF070"
WARM = "#FFA450"


# --- shapes -----------------------------------------------------------------------------------------------------------

def water(piece, dice, regions, spots, high=WATER, flow=90, glows=False):
    """Still or running: long lenses of light and dark in it, around `spots` (x, z)."""
    patches = []
    for x, z in spots:
        long = dice.uniform(0.5, 1.3)
        wide = dice.uniform(0.1, 0.24)
        turn = math.radians(flow + dice.uniform(-9, 9))
        lens = [(math.cos(a) * long, math.sin(a) * wide) for a in [i * math.tau / 8 for i in range(8)]]
        patches.append(([(x + u * math.cos(turn) - v * math.sin(turn), -z + u * math.sin(turn) + v * math.cos(turn))
                         for u, v in lens], dice.choice(("steel", "steeldark", "tealdark") if high < 0
                                                        else ("tealdark", "tealdark", "water", "steel"))))
    piece.carpet([[(x, -z) for x, z in region] for region in regions], "teal", patches)
    for i, (part, _) in enumerate(piece.parts[-len(regions):], len(piece.parts) - len(regions)):
        part.matrix_world = Matrix.Translation((0, 0, high))
        # What is shallow has no depth that could be dark.
        piece.parts[i] = (part, "glow" if high > 0 or glows else "body")


def moss(piece, dice, spots):
    """It creeps over the mosaic."""
    for x, z in spots:
        for size, away in ((0.9, 0), (0.5, 0.95), (0.3, 1.35)):
            a = dice.uniform(0, math.tau)
            level(piece,
                  [[(x + math.cos(a) * away + u, z + math.sin(a) * away + v) for u, v in ring(size, 8, wobble=dice)]],
                  "moss" if size > 0.4 else "grass1", 0.06, rise=0.05, inset=0.12)


def bridge(piece, dice, start, end, half=3.3):
    """Broad planks of stone over the water, between low parapets with golden caps."""
    level(piece, [box(-half, start, half, end)], "night2", -0.02)
    piece.box((2 * half + 0.5, end - start, 0.9), (0, -(start + end) / 2, -0.49), "stone2")
    rows = round((end - start) / 1.05)
    tones = defaultdict(list)
    for i in range(rows):
        z0, z1 = start + (end - start) * i / rows, start + (end - start) * (i + 1) / rows
        cut = dice.uniform(-1.2, 1.2)
        for x0, x1 in ((-half + 0.5, cut), (cut, half - 0.5)):
            tone = dice.choice(("stone0", "stone1", "steeldark"))
            tones[tone].append(box(x0 + 0.04, z0 + 0.04, x1 - 0.04, z1 - 0.04))
        for side in (-1, 1):
            tones[("teal", "cream")[i % 2]].append(box(side * (half - 0.46), z0 + 0.04, side * (half - 0.08),
                                                       z1 - 0.04))
    for colour, outlines in tones.items():
        level(piece, outlines, colour, 0, rise=0.05, inset=0.02)
    for side in (-1, 1):
        piece.box((0.4, end - start, 0.55), (side * (half + 0.12), -(start + end) / 2, 0.2), "slate")
        piece.box((0.56, end - start, 0.12), (side * (half + 0.12), -(start + end) / 2, 0.52), "stone1")


# --- the three halls --------------------------------------------------------------------------------------------------

def cistern_hall(piece):
    """Eight-sided tiles; four rills of green water meet in a round pool, as deep as an ankle. Channels run along both
    sides."""
    dice = random.Random(5)
    tones = defaultdict(list)
    middle = 8.5
    level(piece, [box(-HALL, START, HALL, END)], "tealdark", -0.01)
    size = 2 * HALL / 9
    rows = range(round((START - middle) / size), round((END - middle) / size) + 1)
    for j in rows:
        for i in range(-4, 5):
            x = i * size
            z = middle + j * size
            cut = 0.29 * size
            if z - size / 2 < START - 0.3 or z + size / 2 > END + 0.3:
                continue
            far = math.hypot(x, z - middle)
            if i and j and far > 3.6:
                h = size / 2 - 0.035
                tile = [(x + u, z + v)
                        for u, v in ((h, h - cut), (h - cut, h), (cut - h, h), (-h, h - cut), (-h, cut - h),
                                     (cut - h, -h), (h - cut, -h), (h, cut - h))]
                tile = [(p * k, middle + (q - middle) * k)
                        for p, q in tile
                        for k in [max(1, 4.15 / max(math.hypot(p, q - middle), 0.1))]]
                tones[dice.choice(("stone1", "mist", "stone1", "stone0", "steeldark"))].append(tile)
            if (i < 4 and i not in (-1, 0) and j not in (-1, 0)
                and math.hypot(x + size / 2, z + size / 2 - middle) > 4.6 and z + size < END):
                tone = "gold" if (i + j) % 4 == 0 else "teal"
                tones[tone].append([(x + size / 2 + u, z + size / 2 + v)
                                    for u, v in ((cut * 0.86, 0), (0, cut * 0.86), (-cut * 0.86, 0), (0, -cut * 0.86))])
    for i in range(20):
        a, step = i * math.tau / 20, math.tau / 20
        if min(abs(math.remainder(a + step / 2, math.pi / 2)), 1) > 0.2:
            tones[("cream", "teal")[i % 2]].append([(x, middle + y)
                                                    for x, y in ring_stone(3.35, 4.05, a, a + step, 0.04)])
    for colour, outlines in tones.items():
        level(piece, outlines, colour, 0, rise=0.05, inset=0.02)
    rill = size / 2 - 0.2
    arms = [box(-rill, START, rill, middle - 3.2), box(-rill, middle + 3.2, rill, END),
            box(-HALL, middle - rill, -3.2, middle + rill), box(3.2, middle - rill, HALL, middle + rill)]
    water(piece, dice, arms[:2], [(dice.uniform(-0.3, 0.3), START + 1 + i * 1.3) for i in range(19)], 0.02)
    water(piece, dice, arms[2:],
          [(side * (3.9 + i * 0.9), middle + dice.uniform(-0.3, 0.3)) for side in (-1, 1) for i in range(4)], 0.02, 0)
    level(piece, [[(x, middle + z) for x, z in ring(3.35, 28)]], "teal", 0.024, group="glow")

    def wave(a, near, far, wide):
        return [(math.cos(b) * r, middle + math.sin(b) * r)
                for r, b in ((near, a), (near + (far - near) * 0.5, a + wide * 1.5), (far, a + wide * 3.4),
                             (near + (far - near) * 0.55, a + wide * 0.4))]

    level(piece, [wave(i * math.tau / 8, 0.9, 3.2, 0.36) for i in range(8)], "cream", 0.034)
    level(piece, [wave((i + 0.5) * math.tau / 8, 0.9, 2.5, 0.3) for i in range(8)], "gold", 0.04)
    level(piece, [[(x, middle + z) for x, z in ring(0.95, 12)]], "gold", 0.03, rise=0.05)
    level(piece, [[(x, middle + z) for x, z in ring(0.6, 10)]], "slime", 0.09, group="glow")
    for side in (-1, 1):
        rim = [box(side * (HALL + 0.02), START + i * 2.0 + 0.03, side * (HALL + 0.55), START + i * 2.0 + 1.97)
               for i in range(13)]
        level(piece, rim[::2], "stone1", -0.02, rise=0.22, inset=0.04)
        level(piece, rim[1::2], "mist", -0.02, rise=0.22, inset=0.04)
        piece.box((0.5, END - START, 1.2), (side * (HALL + 0.3), -(START + END) / 2, -0.64), "slate")
        water(piece, dice, [box(side * (HALL + 0.5), START - 2, side * OUTER, END + 0.2)],
              [(side * dice.uniform(HALL + 1.2, OUTER - 0.8), START + i * 0.75) for i in range(34)])
        masonry(piece, dice, (side * OUTER, START - 2), (side * OUTER, END), 3.6, (0, 5))
        masonry(piece, dice, (side * 4.3, END), (side * OUTER, END), 3.2, (0, 5), thick=1.2)
        piece.box((3.4, 0.6, 0.7), (side * 2.6, -START + 0.3, 0.2), "slate")
        piece.box((5.0, 0.8, 0.14), (side * 4.9, -START + 0.3, 0.6), "stone1")
        piece.box((3.0, 0.6, 0.7), (side * 5.9, -START + 0.3, 0.2), "stone2")
    moss(piece, dice, ((-6.2, 1.0), (5.9, 3.2), (-5.6, 14.8), (6.3, 17.0), (4.3, -3.6), (-3.2, 18.4)))


def cistern_pool(piece):
    """A whirlpool of tiles on a round platform, with deep water all around, and a bridge on either side."""
    dice = random.Random(14)
    tones = defaultdict(list)

    def at(r, a):
        return math.cos(a) * r, POOL + math.sin(a) * r

    water(piece, dice, [box(-OUTER - 1, END + 1, OUTER + 1, SPRING - 1)],
          [at(r, a) for r in (8.9, 9.7, 10.5) for a in [i * math.tau / 30 + r for i in range(30)]], flow=0)
    band(piece, [([(x, y - POOL) for x, y in ring(r, 40)], z)
                 for r, z in ((ROUND + 0.1, -1), (ROUND + 0.1, -0.02), (ROUND - 0.5, -0.01))], ("slate", "stone2"))
    level(piece, [[at(ROUND - 0.45, i * math.tau / 40) for i in range(40)]], "tealdark", -0.01)
    arms = 16
    steps = [1.35, 2.0, 2.75, 3.6, 4.5, 5.5, 6.5]

    def twist(r):
        return 1.25 * math.log(r)

    for i in range(arms):
        for k, (near, far) in enumerate(zip(steps, steps[1:])):
            a = i * math.tau / arms
            gap = 0.035
            half = (near + far) / 2
            tile = [at(near + gap, a + twist(near) + gap / near), at(half, a + twist(half) + gap / half),
                    at(far - gap, a + twist(far) + gap / far),
                    at(far - gap, a + twist(far) + math.tau / arms - gap / far),
                    at(half, a + twist(half) + math.tau / arms - gap / half),
                    at(near + gap, a + twist(near) + math.tau / arms - gap / near)]
            if dice.random() > 0.04:
                tone = (("teal", "cream", "tealdark", "steel"),
                        ("teal", "mist", "bluedark", "steel"))[dice.random() < 0.3][i % 4]
                tones[tone].append(tile)
    for i in range(36):
        tone = ("gold", "teal", "teal")[i % 3]
        tones[tone].append([(x, POOL + z)
                            for x, z in ring_stone(6.55, 7.05, i * math.tau / 36, (i + 1) * math.tau / 36, 0.03)])
    for colour, outlines in tones.items():
        level(piece, outlines, colour, 0, rise=0.04, inset=0.015)
    for i in range(30):
        level(piece, [[(x, POOL + z)
                       for x, z in ring_stone(7.1, ROUND + 0.16, i * math.tau / 30, (i + 1) * math.tau / 30, 0.04)]],
              ("stone1", "stone0", "mist")[i % 3], -0.02, rise=0.1, inset=0.03)
    level(piece, [[at(1.3, i * math.tau / 20) for i in range(20)]], "gold", 0, rise=0.06)
    level(piece, [[at(1.05, i * math.tau / 20) for i in range(20)]], "tealdark", 0.065)
    level(piece, [[at(0.95, a), at(0.3, a + 0.5), at(0.3, a - 0.1)] for a in [i * math.tau / 8 for i in range(8)]],
          "slime", 0.075, group="glow")
    bridge(piece, dice, END, POOL - ROUND + 0.55)
    bridge(piece, dice, POOL + ROUND - 0.55, SPRING)
    level(piece, [box(side * 4.0, END + 1.2, side * OUTER, END + 1.9) for side in (-1, 1)], "stone1", WATER + 0.1)
    for side in (-1, 1):
        rim = [(OUTER, END), (OUTER, 32), (OUTER + 0.5, 36), (OUTER + 0.6, 42), (OUTER, 46), (9.4, 50.5), (9.4, SPRING)]
        for (x0, z0), (x1, z1), high in zip(rim, rim[1:], (1.6, 1.8, 2.2, 2.8, 3.4, 3.0)):
            masonry(piece, dice, (side * x0, z0), (side * x1, z1), high, (0, POOL))
        masonry(piece, dice, (side * 3.4, SPRING), (side * 9.6, SPRING), -0.1, (0, 50), thick=0.6)
    moss(piece, dice, ((-5.9, 35.6), (4.9, 43.7), (-3.6, 45.3), (6.2, 35.4)))


def cistern_spring(piece):
    """Scales of turquoise, row upon row, in front of the spring."""
    dice = random.Random(25)
    r = 2 * WIDE / 12
    level(piece, [box(-WIDE, SPRING, WIDE, LAST)], "tealdark", -0.012)

    def turn(x, z, start, end):
        return [(x + math.cos(math.radians(a)) * r, z + math.sin(math.radians(a)) * r)
                for a in range(start, end + (1 if end > start else -1), 30 if end > start else -30)]

    inner = defaultdict(list)
    for row in range(17):
        for i in range(-6, 7):
            x, z = (i * 2 + row % 2) * r, SPRING + 0.1 + row * r
            if abs(x) > WIDE + 0.1 or z > LAST:
                continue
            scale = turn(x, z, 0, 180) + turn(x - r, z - r, 90, 0)[1:] + turn(x + r, z - r, 180, 90)[1:-1]

            def trim(points):
                return list(dict.fromkeys((round(min(max(u, -WIDE), WIDE), 3), round(min(max(v, SPRING), LAST), 3))
                                          for u, v in points))

            near = 0.16 * (dice.random() - 0.5) + (row + abs(i) * 0.5) % 4 / 4
            for k, tone in ((0.95, "teal" if near < 0.5 else "tealdark"),
                            (0.66, "steel" if near < 0.25 else "teal" if near > 0.5 else "mist"),
                            (0.34, "gold" if (row + i) % 3 == 0 else "cream")):
                points = trim([(x + (u - x) * k, z + 0.12 * r + (v - z - 0.12 * r) * k) for u, v in scale])
                if (max(u for u, _ in points) - min(u for u, _ in points) > 0.3
                    and max(v for _, v in points) - min(v for _, v in points) > 0.3):
                    inner[k, tone].append(points)
    for (k, tone), outlines in inner.items():
        level(piece, outlines, tone, 0.01 + (0.95 - k) * 0.05)
    for side in (-1, 1):
        rim = [box(side * (WIDE + 0.02), SPRING + i * 2.0 + 0.03, side * (WIDE + 0.55), SPRING + i * 2.0 + 1.97)
               for i in range(10)]
        level(piece, rim[::2], "stone1", -0.02, rise=0.22, inset=0.04)
        level(piece, rim[1::2], "mist", -0.02, rise=0.22, inset=0.04)
        piece.box((0.5, LAST - SPRING, 1.2), (side * (WIDE + 0.3), -(SPRING + LAST) / 2, -0.64), "slate")
        water(piece, dice, [box(side * (WIDE + 0.5), SPRING, side * (OUTER + 0.8), LAST + 4)],
              [(side * dice.uniform(WIDE + 1, OUTER), SPRING + i * 0.8) for i in range(28)])
        masonry(piece, dice, (side * (OUTER + 0.8), SPRING), (side * (OUTER + 0.8), LAST + 4), 3.4, (0, 70))
        masonry(piece, dice, (side * 4.2, SPRING + 0.05), (side * (OUTER + 0.8), SPRING + 0.05), 0.2, (0, 70),
                thick=0.6)
    water(piece, dice, [box(-WIDE - 0.5, LAST, WIDE + 0.5, LAST + 4)],
          [(dice.uniform(-8, 8), LAST + 0.6 + i * 0.1) for i in range(26)], flow=0)
    level(piece, [box(-WIDE + i * 1.72 + 0.03, LAST - 0.5, -WIDE + i * 1.72 + 1.69, LAST + 0.05) for i in range(10)],
          "stone1", -0.02, rise=0.24, inset=0.04)
    piece.box((2 * WIDE, 0.4, 1.2), (0, -LAST + 0.2, -0.64), "slate")
    masonry(piece, dice, (-OUTER - 0.8, LAST + 3.4), (OUTER + 0.8, LAST + 3.4), 3.6, (0, 70))
    moss(piece, dice, ((-7.2, 62.6), (6.9, 65.5), (-6.8, 73.6), (7.4, 75.4), (3.4, 59.6)))


def cistern_south(piece):
    """The water behind the first hall, where the camera looks over its edge. It only glows."""
    dice = random.Random(4)
    water(piece, dice, [box(-OUTER - 1, START - 6, OUTER + 1, START - 0.7)],
          [(dice.uniform(-11, 11), START - 1.2 - i * 0.16) for i in range(26)], flow=0, glows=True)
    for side in (-1, 1):  # the ends of the walls
        piece.box((3.1, END - START + 2, 4.4), (side * (OUTER + 1.65), -(START - 2 + END) / 2, 1.3), "night0",
                  group="glow")


# --- what stands there ------------------------------------------------------------------------------------------------

def cistern_arch(piece):
    """A column in the water, and the arch from it to the wall, 3 m to the right."""
    piece.tube(0.72, 0.5, (0, 0, -0.45), "stone0", sides=8)
    piece.tube(0.5, 0.2, (0, 0, -0.12), "moss", sides=8)
    piece.tube(0.42, 2.9, (0, 0, 1.4), "stone1", top=0.36, sides=8)
    piece.tube(0.46, 0.12, (0, 0, 2.5), "gold", sides=8)
    piece.tube(0.38, 0.36, (0, 0, 2.85), "teal", top=0.62, sides=8)
    under = [(1.65 + math.cos(a) * 1.15, 3.0 + math.sin(a) * 1.0) for a in [math.pi * i / 8 for i in range(9)]]
    piece.shape([(-0.5, 3.0), (-0.5, 4.35), (3.1, 4.35), (3.1, 3.0)] + under, 0.8, (0, 0, 0), "slate")
    for i in range(8):
        a, b = math.pi * (i + 0.06) / 8, math.pi * (i + 0.94) / 8
        piece.shape([(1.65 + math.cos(t) * 1.15 * k, 3.0 + math.sin(t) * 1.0 * k)
                     for t, k in ((a, 1), (a, 1.34), (b, 1.34), (b, 1))], 0.92, (0, 0, 0), ("cream", "teal")[i % 2])
    piece.box((3.7, 1.0, 0.16), (1.3, 0, 4.4), "stone1")


def cistern_column(piece):
    """A column that stands alone, with a ring of gold."""
    piece.tube(0.72, 0.5, (0, 0, -0.45), "stone0", sides=8)
    piece.tube(0.5, 0.2, (0, 0, -0.12), "moss", sides=8)
    piece.tube(0.42, 2.9, (0, 0, 1.4), "stone1", top=0.36, sides=8)
    piece.tube(0.46, 0.12, (0, 0, 2.5), "gold", sides=8)
    piece.tube(0.38, 0.36, (0, 0, 2.85), "teal", top=0.62, sides=8)
    piece.box((1.3, 1.3, 0.24), (0, 0, 3.15), "stone0")
    piece.ball((0.9, 0.8, 0.3), (0.1, 0, 3.28), "moss")


def cistern_stub(piece):
    """A column that broke long ago; grass grows on it."""
    piece.tube(0.8, 0.5, (0, 0, -0.45), "stone0", sides=8)
    piece.tube(0.5, 0.2, (0, 0, -0.12), "moss", sides=8)
    piece.tube(0.44, 1.1, (0, 0, 0.4), "stone1", top=0.4, sides=8)
    piece.shape([(-0.4, 0), (0.4, 0), (0.36, 0.35), (0.05, 0.15), (-0.36, 0.5)], 0.6, (0, 0, 0.9), "stone1")
    piece.ball((0.7, 0.6, 0.22), (0, 0, 1.1), "moss")


def water_mask(piece):
    """A stone fish that spits water out of the wall; the water is a thing of its own."""
    piece.tube(1.15, 0.3, (0, 0, 1.7), "stone0", sides=12, turn=(90, 0, 0))
    piece.tube(0.98, 0.4, (0, 0, 1.7), "teal", sides=12, turn=(90, 0, 0))
    piece.ball((1.5, 1.1, 1.3), (0, -0.2, 1.75), "stone1", detail=2)
    for side in (-1, 1):
        piece.ball(0.34, (side * 0.46, -0.56, 2.1), "gold")
        piece.ball(0.2, (side * 0.5, -0.7, 2.12), "slime", group="glow")
        piece.shape([(0, -0.3), (0.75, -0.5), (0.9, 0.1), (0.7, 0.6), (0, 0.35)], 0.2, (side * 0.6, -0.1, 1.7),
                    "stone0", turn=(0, 0 if side > 0 else 180, 0))
    piece.shape([(-0.3, 0), (0, 0.85), (0.35, 0)], 0.5, (0, -0.1, 2.25), "stone0")
    piece.tube(0.42, 0.5, (0, -0.66, 1.45), "stone0", top=0.5, sides=8, turn=(90, 0, 0))
    piece.tube(0.34, 0.1, (0, -0.88, 1.45), "night0", sides=8, turn=(90, 0, 0))


def cistern_pipe(piece):
    """A bronze pipe out of the wall."""
    piece.tube(0.62, 0.2, (0, 0.1, 1.6), "brass", sides=10, turn=(90, 0, 0))
    piece.tube(0.42, 1.0, (0, -0.4, 1.6), "greendark", sides=10, turn=(90, 0, 0))
    piece.tube(0.54, 0.18, (0, -0.85, 1.6), "brass", sides=10, turn=(90, 0, 0))
    piece.tube(0.38, 0.04, (0, -0.95, 1.6), "night0", sides=10, turn=(90, 0, 0))
    piece.ball((0.4, 0.3, 0.5), (0.3, -0.5, 1.3), "moss")


def shell_lamp(piece):
    """A flame in a shell of brass, on a foot of stone."""
    piece.tube(0.46, 0.24, (0, 0, 0.12), "stone0", top=0.36, sides=8)
    piece.tube(0.2, 0.8, (0, 0, 0.6), "teal", top=0.15, sides=8)
    piece.tube(0.26, 0.1, (0, 0, 0.96), "gold", sides=8)
    for i in range(8):
        a = i * math.tau / 8
        piece.box((0.26, 0.07, 0.44), (math.cos(a) * 0.32, math.sin(a) * 0.32, 1.18), ("gold", "brass")[i % 2],
                  turn=(0, 28, math.degrees(a)), taper=1.25)
    piece.flame((0, 0, 1.05), 0.62)


def slime_drip(piece):
    """It has come through the wall, glows, and hangs down in strings."""
    dice = random.Random(8)
    for x, size, long in ((-0.9, 0.5, 0.7), (-0.45, 0.75, 1.7), (0.1, 0.9, 1.1), (0.62, 0.6, 2.1), (1.05, 0.42, 0.6)):
        piece.ball((size, 0.3, size * 0.8), (x, -0.06, 2.5 + dice.uniform(-0.1, 0.15)), "green" if x > 0.3 else "slime",
                   group="glow")
        limb(piece, (x, -0.1, 2.5), (x + 0.04, -0.14, 2.5 - long), size * 0.17, size * 0.1, "slime", 5, group="glow")
        piece.ball(size * 0.34, (x + 0.04, -0.16, 2.5 - long), "bright" if size > 0.7 else "slime", group="glow")
    piece.ball((0.3, 0.16, 0.2), (0.1, -0.2, 2.62), "bright", group="glow")


def slime_heap(piece):
    """Some of it has gathered on the ground."""
    for at, size in (((0, 0, 0.2), (1.7, 1.4, 0.8)), ((0.9, -0.3, 0.1), (0.9, 0.8, 0.5)),
                     ((-0.8, -0.4, 0.1), (0.7, 0.7, 0.4))):
        piece.ball(size, at, "green", detail=2 if size[0] > 1 else 1, group="glow", shade=("slime", "up"))
    for x, y, z, size in ((0.2, -0.2, 0.56, 0.26), (-0.35, 0.1, 0.5, 0.18), (0.9, -0.4, 0.33, 0.16)):
        piece.ball(size, (x, y, z), "bright", group="glow")


def spring_king(piece):
    """The king of the spring looks out of his wall; the water runs from his mouth and through his beard."""
    piece.ball((5.4, 2.6, 4.6), (0, 0.5, 1.7), "stone1", detail=2)
    piece.box((4.6, 1.4, 0.55), (0, -0.55, 2.75), "stone0", taper=0.9)
    piece.shape([(-0.5, 0), (0.5, 0), (0.3, 1.3), (-0.3, 1.3)], 0.9, (0, -1.1, 1.45), "stone0")
    for side in (-1, 1):
        piece.ball((1.15, 0.6, 0.62), (side * 1.2, -0.85, 2.2), "night2")
        piece.ball((0.8, 0.5, 0.44), (side * 1.2, -1.02, 2.2), "slime", group="glow")
        piece.ball(0.26, (side * 1.12, -1.24, 2.2), "bright", group="glow")
        piece.box((1.5, 0.5, 0.3), (side * 1.25, -1.05, 2.68), "moss", turn=(0, side * 12, 0))
        piece.ball((1.3, 0.9, 1.0), (side * 1.5, -0.8, 1.45), "stone0")
        for i, (x, z, long) in enumerate(((0.55, 1.2, 1.5), (1.1, 1.1, 2.0), (1.7, 1.0, 2.3), (2.3, 1.2, 2.2))):
            limb(piece, (side * x, -1.2, z), (side * (x + 0.5 + i * 0.2), -1.6 + i * 0.12, z - long), 0.36, 0.14,
                 ("teal", "stone0")[i % 2], 6)
        piece.shape([(0, 0), (1.7, -0.25), (1.4, 0.25), (0.2, 0.5)], 0.5, (side * 0.1, -1.5, 1.1), "teal",
                    turn=(0, 0 if side > 0 else 180, 0))
    piece.ball((1.2, 0.8, 0.8), (0, -0.9, 0.75), "night0")
    for i in range(7):
        a = math.radians(-48 + i * 16)
        piece.shape([(-0.34, 0), (0.34, 0), (0.42, 0.8), (0, 1.25 if i % 2 else 0.95), (-0.42, 0.8)], 0.36,
                    (math.sin(a) * 3.0, 0, 2.35 + math.cos(a) * 1.2), ("gold", "brass")[i % 2],
                    turn=(0, math.degrees(a) * 0.7, 0))


# --- what moves -------------------------------------------------------------------------------------------------------

def falling(piece, clip, wide, high, out):
    """Water that falls in an arc from 0 to `high` metres below, `out` metres away; streaks of light run down in it."""
    curve = [(out * k ** 0.5, -high * k ** 1.25) for k in (0, 0.12, 0.35, 0.65, 1)]
    for (y0, z0), (y1, z1), colour in zip(curve, curve[1:], ("white", "mist", "steel", "mist")):
        piece.box((wide, 0.05, z0 - z1), (0, -y1, (z0 + z1) / 2), colour, bone="base", lean=(0, y1 - y0))
    dice = random.Random(6)
    bones = ("one", "two", "three", "four")
    count = max(2, round(wide * 2.2))
    for bone in bones:
        for i in range(count):
            piece.box((wide * 0.13, 0.05, high * dice.uniform(0.16, 0.26)),
                      ((i + dice.uniform(0.1, 0.9)) * wide / count - wide / 2, -0.04, 0),
                      ("white", "steel", "mist")[i % 3], bone=bone, group="glow")
    for i in range(max(4, round(wide * 3))):
        a = i * 2.4
        piece.ball((0.44, 0.36, 0.2), (math.cos(a) * wide * 0.5, -out - 0.1 + math.sin(a) * 0.3, -high + 0.03),
                   ("white", "steel", "mist")[i % 3], bone="foam" if i % 2 else "spray")
    keys = {}
    for frame in range(0, 33, 2):
        for part, bone in enumerate(bones):
            k = (frame / 32 + part / 4) % 1  # from inside of the pipe to below the water
            keys.setdefault(frame, {})[bone] = ((0, 0, 0),
                                                (0, 0.14 - (out + 0.14) * k ** 0.5, 0.1 - (high + 0.35) * k ** 1.25),
                                                (1, 1, 1) if k else (0.01, 0.01, 0.01))
    for frame, (a, b) in {0: (0.8, 1.3), 16: (1.3, 0.8), 32: (0.8, 1.3)}.items():
        keys.setdefault(frame, {}).update(foam=((0, 0, 0), (0, 0, 0), (a, a, a)),
                                          spray=((0, 0, 0), (0, 0, 0), (b, b, b)))
    piece.clip(clip, 32, keys)


def water_fall(piece):
    falling(piece, CLIPS["water_fall"], 0.62, 2.0, 0.5)


def spring_fall(piece):
    falling(piece, CLIPS["spring_fall"], 1.5, 1.3, 0.7)


def sluice(piece):
    """A gate of iron in its frame; now and then its wheel lets it up and down."""
    for x in (-1.55, 1.55):
        piece.box((0.4, 0.6, 4.0), (x, 0, 1.2), "stone0", bone="base")
    piece.box((3.7, 0.7, 0.4), (0, 0, 3.2), "brass", bone="base")
    piece.box((2.7, 0.2, 2.4), (0, 0, 0.9), "greendark", bone="plate")
    for z in (0.0, 0.9, 1.8):
        piece.box((2.74, 0.3, 0.16), (0, 0, z), "brass", bone="plate")
    for x in (-0.9, 0, 0.9):
        piece.box((0.14, 0.3, 2.4), (x, 0, 0.9), "iron", bone="plate")
    piece.box((0.12, 0.12, 2.6), (0, 0, 3.0), "steeldark", bone="plate")
    piece.slabs([arc(0.5, 0.68, i * math.tau / 10, (i + 1) * math.tau / 10, 1) for i in range(10)], "gold",
                (0, -0.45, 3.2), turn=(90, 0, 0), rise=0.12, inset=0.0, bone="wheel")
    for turn in (0, 60, 120):
        piece.box((1.1, 0.08, 0.1), (0, -0.5, 3.2), "gold", turn=(0, turn, 0), bone="wheel")
    piece.clip(CLIPS["sluice"], 300, {
        0: {"plate": ((0, 0, 0), (0, 0, 0)), "wheel": (0, 0, 0)},
        60: {"plate": ((0, 0, 0), (0, 0, 0.8)), "wheel": (0, 170, 0)},
        150: {"plate": ((0, 0, 0), (0, 0, 0.8)), "wheel": (0, 170, 0)},
        210: {"plate": ((0, 0, 0), (0, 0, 0)), "wheel": (0, 0, 0)},
    }, loop=True)


CLIPS = dict(water_fall="roll", spring_fall="turn", sluice="tick")


def up(x=0, y=0, z=0):
    return (x, y, z), (x, y, z + 0.3), None


sluice.bones = dict(base=up(), plate=up(), wheel=up(0, -0.5, 3.2))
water_fall.bones = dict(base=up(), one=up(), two=up(), three=up(), four=up(), foam=up(0, -0.6, -2.0),
                        spray=up(0, -0.6, -2.0))
spring_fall.bones = dict(base=up(), one=up(), two=up(), three=up(), four=up(), foam=up(0, -0.8, -1.3),
                         spray=up(0, -0.8, -1.3))
MODELS = pieces(
    terrain=[cistern_hall, cistern_pool, cistern_spring, cistern_south],
    building=[cistern_arch, cistern_column, cistern_stub, water_mask, cistern_pipe, spring_king],
    other=[shell_lamp, slime_drip, slime_heap],
    things=[water_fall, spring_fall, sluice],
)

SOLID.update(shell_lamp=(0.9, 1.6, 0.9), slime_heap=(1.6, 0.8, 1.4))
HALOS.update(shell_lamp=(1.35, 3.2, (1, 0.56, 0.22)), slime_drip=(1.8, 4.2, (0.4, 1, 0.45)),
             slime_heap=(0.5, 3.0, (0.4, 1, 0.45)))
LANTERNS.update({"shell_lamp"})
TEXELS.update(cistern_hall=8, cistern_pool=8, cistern_spring=8, spring_king=8, cistern_arch=6)


# --- the place --------------------------------------------------------------------------------------------------------

def make_scene():
    scene = Scene("stage_cistern", camera=dict(yaw=0, back=9, up=10, field_of_view=40),
                  sky=dict(top="#06121A", middle="#08161E", horizon="#0A1C24"),
                  ambient=dict(colour="#6C9CB4", strength=0.62),
                  sun=dict(colour="#C8FFF0", strength=0.3, direction=[-0.3, -1.0, 0.35]),
                  fog=dict(colour="#0A2029", start=22, end=80, most=0.85), things=[])
    scene.overview = ((17, 37, -19), (-1.5, 0, 27), 46)
    scene.sheets = 1
    scene.fire = 4
    things = scene.settings["things"]

    def show(name, model, x, y, z, turn=180, size=1):
        things.append(dict(name=f"{name}{len(things)}", model=f"models/things/{model}.glb",
                           at=[round(x, 2), round(y, 2), round(z, 2)], turn=turn, scale=size, clips=[CLIPS[model]]))

    for hall in ("cistern_hall", "cistern_pool", "cistern_spring"):
        scene.put(hall, 0, 0)

    for side in (-1, 1):
        # The first hall: arches over the channels, and water out of the wall between them.
        for i, z in enumerate((-3.2, 1.4, 6.0, 10.6, 15.2)):
            scene.put("cistern_arch", side * 8.7, z, 0 if side > 0 else 180)
            if i:
                scene.put("cistern_pipe", side * OUTER, z - 2.3, -90 * side)
                show("fall", "water_fall", side * (OUTER - 0.9), 1.5, z - 2.3, -90 * side)
            if i % 2 == 0:
                scene.light(side * 9.6, 1.1, z + 2, JADE, range=10, strength=1.1)
        show("sluice", "sluice", side * 9.6, 0, END - 0.1)
        scene.put("water_mask", side * 6.0, END - 0.1, 180)
        show("fall", "water_fall", side * 6.0, 1.4, END - 0.9)
        for x, z in ((4.0, END - 0.8), (6.7, 3.6), (6.7, 13.4), (5.2, 33.3), (5.2, 44.7), (7.9, 61.6), (7.9, 73.6)):
            scene.put("shell_lamp", side * x, z, side * 20, 1)
            scene.light(side * (x - 0.3), 1.6, z - 0.3, WARM, range=7, strength=0.8)

    for i in range(14):  # the round basin: columns in the water, whole where they hide nobody
        a = math.radians(i * 360 / 14 + 90 + 180 / 14)
        x, z = math.cos(a) * 9.9, POOL + math.sin(a) * 9.9
        if abs(x) > 4:
            scene.put("cistern_column" if z > POOL - 3 else "cistern_stub", x, z, i * 40)
            if i % 2:
                scene.light(round(x * 0.98, 2), 1.0, round(z + 1.8, 2), JADE, range=10, strength=1.1)
    for side in (-1, 1):
        for x, z, turn in ((OUTER + 0.5, 39, -90), (10.6, 48.3, -120), (9.3, 54.5, -90)):
            a = math.radians(turn * side)
            scene.put("cistern_pipe", side * x, z, turn * side)
            show("fall", "water_fall", side * x + math.sin(a) * 0.9, 1.5, z + math.cos(a) * 0.9, turn * side)
        for z in (25.0, 53.0):
            scene.put("cistern_column", side * 4.3, z)
    for side in (-1, 1):
        scene.light(side * 7.6, 1.0, 26.5, JADE, range=10, strength=1.1)
        scene.light(side * 6.4, 1.0, 54, JADE, range=9, strength=1.1)

    # Light falls through gratings.
    for x, z, size in ((2.6, 3.6, 1.0), (-4.4, 13.6, 0.8), (0, POOL, 1.25), (-3.4, 64.4, 0.9), (3.6, 70.6, 1.1)):
        def light(picture, **more):
            return dict(name=f"{picture}{len(things)}", picture=f"pictures/places/{picture}.svg", **more)

        jade = (0.62, 1, 0.86)
        things.append(light("grating", at=[x, 0.15, z], rotation=[90, 0, 0], scale=[3.6 * size, 3.6 * size, 1],
                            components=[shine("grating", jade, 0.3, -6)]))
        things.append(light("shaft", at=[x, 3.2, z], scale=[3.4 * size, 6.4, 1],
                            components=[shine("shaft", jade, 0.3, -6), dict(kind="LookCamera")]))
        scene.light(x, 3.4, z, "#B8FFE8", range=6, strength=0.9)
    swim = ([(side, x, z, size) for side in (-1, 1) for x, z, size in ((9.4, 8, 5), (9.6, 16, 3.4), (10.6, 68, 4.5))]
            + [(0, 0, POOL, 0)])
    for number, (side, x, z, long) in enumerate(swim):
        if long:
            turns = [(math.sin(a) * 0.7, math.cos(a) * long) for a in [side * i * math.tau / 10 for i in range(11)]]
        else:
            turns = [(math.cos(a) * 9.9, math.sin(a) * 9.9) for a in [i * math.tau / 16 for i in range(17)]]
        things.append(route(f"stream{number}",
                          [(round(side * x + u, 2), WATER + 0.06, round(z + v, 2)) for u, v in turns]))
        shoal = ((0, 0, 1), (0.5, -1.0, 0.8), (-0.45, -1.3, 0.7))[:2 if long else 3]
        things.append(dict(name=f"carps{number}", at=[0, 0, 0],
                           components=[swoop(f"stream{number}", 9 + long * 3 if long else 46)],
                           children=[bird(f"carp{i}", "carp", (u, 0, v), (0.62 * k, 1.24 * k), 0.16)
                                     for i, (u, v, k) in enumerate(shoal)]))

    scene.put("spring_king", 0, LAST + 2.9, 180)
    show("fall", "spring_fall", 0, 0.8, LAST + 1.5)
    scene.light(0, 1.2, LAST + 0.6, JADE, range=12, strength=1.5)
    for side in (-1, 1):
        for i, z in enumerate((61.5, 66.5, 71.5, 76.5)):
            scene.put("cistern_arch", side * 9.6, z, 0 if side > 0 else 180)
            if i % 2 == 0:
                scene.light(side * 10.4, 1.1, z + 2.4, JADE, range=10, strength=1.1)
        scene.put("water_mask", side * 6.4, LAST + 3.3, 180)
        show("fall", "water_fall", side * 6.4, 1.4, LAST + 2.5)
    for x, z, turn in ((OUTER - 0.1, 9.2, -90), (-OUTER + 0.1, 4.6, 90), (-8.4, END - 0.1, 180), (12.1, 69, -90),
                       (-12.1, 64, 90), (3.9, LAST + 3.3, 180), (-9.6, LAST + 3.3, 180)):
        scene.put("slime_drip", x, z, turn)
        scene.light(round(x * 0.94, 2), 1.8, z - 0.7, GREEN, range=6, strength=1.2)
        things.append(dict(name=f"drops{len(things)}", effect="effects/place_slime.json",
                           at=[round(x * 0.98, 2), 0.6, round(z - (0.3 if turn == 180 else 0), 2)]))
    for x, z in ((9.3, 4), (-9.3, 12), (8.6, 29), (-8.6, 29), (0, 49.5), (10.2, 66), (-10.2, 72)):
        things.append(dict(name=f"rings{len(things)}", effect="effects/place_rings.json", at=[x, WATER - 0.08, z]))
    for x, z, size in ((-6.3, 17.9, 1), (6.5, -1.6, 0.8), (7.2, 60.6, 0.9), (-7.5, 70.4, 1)):
        scene.put("slime_heap", x, z, x * 30, size)
        scene.light(x, 1.1, z, GREEN, range=5, strength=0.9)
    scene.put("chest", 6.4, 76.8, 200)

    for number, (z, reach) in enumerate(((8.5, 5.6), (POOL, 5.6), (69, 6))):
        for i in range(4):
            a = (i + 0.5) * math.tau / 4
            scene.point(f"spawn{number + 1}_{i + 1}", round(math.sin(a) * reach, 2), round(z + math.cos(a) * reach, 2),
                        180)
        # Whoever comes sees the hall before its slimes see him.
        scene.point(f"zone{number + 1}", 0, z + 3, size=[16, 3, 12])
    for number, z in enumerate((25.0, 53.0)):
        things.append(guide(f"guangmu{number + 1}", 7, start=(0, 0.16, z - 11), end=(0, 0.16, z - 1.2)))
        scene.point(f"guangmu{number + 1}", 0, z)
        scene.point(f"gate{number + 1}", 0, z - 3, size=[6.4, 3, 2])
    scene.point("born", 0, 0.5)
    scene.point("born2", -1.6, 0.1)
    scene.point("boss", 0, 74, 180)
    scene.point("chuansong1", -5.6, 76, 155)
    scene.point("sound_3086_water", 0, 12)
    scene.point("sound_3086_spring", 0, 74)

    scene.ground((-12.5, -7), (-12.5, 80), (12.5, 80), (12.5, -7))
    scene.wall(0, START - 0.3, 25, 1.4)
    scene.wall(0, LAST + 0.6, 25, 2)
    for side in (-1, 1):
        scene.wall(side * (HALL + 2.65), 7, 5.1, 28)
        scene.wall(side * (WIDE + 2.05), 69, 3.9, 22)
        scene.wall(side * 7.9, 25.15, 9.2, 10.7)  # beside the bridges
        scene.wall(side * 7.9, 52.7, 9.2, 10.6)
        scene.wall(side * 6, END - 0.5, 2.4, 1.2)
        scene.wall(side * 10.75, POOL, 3.5, 18)
        for a in range(27, 90, 9):  # around the platform
            for end in (-1, 1):
                scene.wall(round(side * math.sin(math.radians(a)) * (ROUND + 1.9), 2),
                           round(POOL + end * math.cos(math.radians(a)) * (ROUND + 1.9), 2), 2.2, 3.7, 4,
                           side * end * a)
    scene.put("cistern_south", 0, 0, y=-0.04)
    return scene.glowing()
