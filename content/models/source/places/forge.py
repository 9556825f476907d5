"""The dwarfs' forge halls: rivers of molten metal between three floors, and the great hammer at the end. The halls
stand beside each other, not in a row; ground, rivers and walls of each are one piece, drawn in the scene's own x and
z."""
import math
import random
from collections import defaultdict

from mathutils import Matrix

from scenery.moving import guide, swoop
from scenery.piece import pieces
from scenery.scene import HALOS, LANTERNS, SOLID, Scene
from scenery.shapes import box, level, limb, masonry, ring, ring_stone
from scenery.unwrap import TEXELS

HALF = 8.0  # of each floor
CAST = 4.6  # where the middle of each stands
MINT = -4.6
ANVIL = 0.0
FIRST = (-5.0, 19.0)  # from where to where
SECOND = (30.0, 50.0)
THIRD = (61.0, 81.0)
WAYS = (0.0, -2.2)  # the bridges between them
EDGE = 13.6
MOLTEN = -0.55
BLACK = dict(stones=("night2", "iron", "night2", "iron", "stone2"), frieze=("gold", "brass"), joint="night0",
             cap="stone2")
HOT, GLOW = "#FF7A2C", "#FFB060"


# --- shapes -----------------------------------------------------------------------------------------------------------

def molten(piece, dice, region, flow=0):
    """A river of metal, whitest where it runs fastest; the crust along its banks is nearly cold."""
    (x0, z0), _, (x1, z1), _ = region
    half, long = (z1 - z0, x1 - x0) if not flow else (x1 - x0, z1 - z0)
    half /= 2

    def across(u, v):
        return (x0 + x1) / 2 + (v if flow else u), -(z0 + z1) / 2 + (u if flow else v)

    def lens(u, v, far, wide):
        return [across(u + math.cos(a) * far, v + math.sin(a) * wide)
                for a in ([i * math.tau / 8 for i in range(8)] if not flow else [-i * math.tau / 8 for i in range(8)])]

    patches = []
    for side in (-1, 1):
        for i in range(round(long / 1.7)):
            patches.append((lens(i * 1.7 - long / 2 + 0.8, side * (half - 0.05), dice.uniform(1.0, 1.5),
                                 dice.uniform(0.12, 0.34)), "reddark"))
    for colour, count, reach, wide in (("ember", 0.3, 0.74, 0.3), ("flame", 0.16, 0.5, 0.17),
                                       ("bright", 0.07, 0.34, 0.1)):
        for _ in range(round(long * half * 2 * count)):
            far = dice.uniform(1.0, 2.6)
            patches.append((lens(dice.uniform(far - long / 2, long / 2 - far), dice.uniform(-reach, reach) * half, far,
                                 wide * dice.uniform(0.7, 1.2)), colour))
    piece.carpet([[(x, -z) for x, z in region]], "emberdark", patches)
    part, _ = piece.parts[-1]
    part.matrix_world = Matrix.Translation((0, 0, MOLTEN))
    piece.parts[-1] = (part, "glow")


def chevrons(piece, dice, middle, start, end, skip=lambda x, z: False):
    """Slabs that point ahead, in eight columns, on a bed that glows where it is hot."""
    wide = HALF / 4
    row = 1.25
    lean = 0.7
    tones = defaultdict(list)
    level(piece, [box(middle - HALF, start, middle + HALF, end)], "night0", -0.02)
    for i in range(8):
        x0, x1 = middle - HALF + i * wide + 0.04, middle - HALF + (i + 1) * wide - 0.04
        for j in range(-1, round((end - start) / row) + 1):
            z = start + j * row
            near, far = (z, z + lean) if i % 2 else (z + lean, z)

            def clamp(v):
                return min(max(v, start + 0.04), end - 0.04)

            slab = [(x0, clamp(near + 0.04)), (x0, clamp(near + row - 0.04)), (x1, clamp(far + row - 0.04)),
                    (x1, clamp(far + 0.04))]
            if (skip((x0 + x1) / 2, z + row) or max(v for _, v in slab) - min(v for _, v in slab) < 0.3
                or slab[1][1] - slab[0][1] < 0.05 or slab[2][1] - slab[3][1] < 0.05):
                continue
            tone = ("gold", "night2", "slate", "iron", "stone2", "night2")[j % 6] if dice.random() < 0.9 else "iron"
            tones[tone].append(slab)
    for colour, outlines in tones.items():
        level(piece, outlines, colour, 0, rise=0.05, inset=0.02)


def quay(piece, x0, z0, x1, z1):
    """The rim of a floor above the molten metal: black blocks under a band of gold."""
    (x0, x1), (z0, z1) = sorted((x0, x1)), sorted((z0, z1))
    piece.box((x1 - x0, z1 - z0, 1.2), ((x0 + x1) / 2, -(z0 + z1) / 2, -0.62), "night1")
    long = max(x1 - x0, z1 - z0)
    along = x1 - x0 > z1 - z0
    count = max(1, round(long / 1.6))
    for i in range(count):
        a, b = long * i / count + 0.04, long * (i + 1) / count - 0.04
        level(piece, [box(x0 + a, z0, x0 + b, z1) if along else box(x0, z0 + a, x1, z0 + b)],
              ("gold", "stone2", "brass", "stone2")[i % 4], -0.02, rise=0.22, inset=0.05)


def deck(piece, x0, z0, x1, z1):
    """Iron plates where only smiths go."""
    level(piece, [box(x0, z0, x1, z1)], "night0", -0.01)
    wide, long = round((x1 - x0) / 1.9), round((z1 - z0) / 1.9)
    for i in range(wide):
        for j in range(long):
            a, b = x0 + (x1 - x0) * i / wide, z0 + (z1 - z0) * j / long
            level(piece, [box(a + 0.05, b + 0.05, a + (x1 - x0) / wide - 0.05, b + (z1 - z0) / long - 0.05)],
                  ("iron", "stone2", "brass")[2 if (i * 3 + j * 2) % 11 == 0 else (i + j) % 2], 0, rise=0.06,
                  inset=0.03)


def causeway(piece, x, start, end, half=3.3):
    """A bridge of iron plates with rails in it, over the river."""
    piece.box((2 * half + 0.4, end - start, 0.5), (x, -(start + end) / 2, -0.28), "night1")
    rows = round((end - start) / 1.3)
    for i in range(rows):
        a = start + (end - start) * i / rows + 0.05
        b = start + (end - start) * (i + 1) / rows - 0.05
        level(piece, [box(x - half + 0.45, a, x - 1.0, b), box(x + 1.0, a, x + half - 0.45, b)],
              ("iron", "stone2")[i % 2], -0.02, rise=0.07, inset=0.03)
        level(piece, [box(x - 0.9, a, x + 0.9, b)], ("browndark", "night1")[i % 2], -0.02, rise=0.05)
        for side in (-1, 1):
            piece.box((0.34, b - a, 0.5), (x + side * (half + 0.02), -(a + b) / 2, 0.2),
                      ("gold", "iron", "iron")[i % 3])
    for side in (-1, 1):
        piece.box((0.12, end - start, 0.1), (x + side * 0.6, -(start + end) / 2, 0.07), "steeldark")


def rune(number, high=0.62):
    """The strokes of a dwarfish letter around 0."""
    dice = random.Random(number * 7 + 1)
    h = high / 2

    def stroke(x0, y0, x1, y1, t=0.045):
        return [(x0 - t, y0 - t), (x0 + t, y0 - t), (x1 + t, y1 + t), (x1 - t, y1 + t)]

    strokes = [stroke(-0.1, -h, -0.1, h)]
    for _ in range(2):
        y, up = dice.choice((-h * 0.6, 0, h * 0.6)), dice.choice((-0.2, 0.2))
        strokes.append(stroke(-0.1, y, 0.16, max(-h, min(h, y + up))))
    return strokes


# --- the three halls --------------------------------------------------------------------------------------------------

def walls(piece, dice, *lines, high=3.4):
    for a, b, inside in lines:
        masonry(piece, dice, a, b, high, inside, course=1.05, **BLACK)


def forge_cast(piece):
    """The casting floor: an axe for a giant cools in its mould. A river runs along one side, and a broad one behind."""
    dice = random.Random(3)
    start, end = FIRST
    middle = 7.4

    def inside(x, z):
        return abs(x - CAST) < 3.9 and abs(z - middle) < 5.2

    chevrons(piece, dice, CAST, start, end, inside)
    level(piece, [box(CAST - 4.05, middle - 5.4, CAST + 4.05, middle + 5.4)], "gold", -0.01, rise=0.07, inset=0.03)
    level(piece, [box(CAST - 3.8, middle - 5.15, CAST + 3.8, middle + 5.15)], "night1", 0.068)
    for sx in (-1, 1):  # a knot in each corner
        for sz in (-1, 1):
            for r in (1.0, 0.62):
                level(piece, [[(CAST + sx * (3.55 - u), middle + sz * (4.9 - v))
                               for u, v in ((0, 0), (r * 1.5, 0), (r * 1.5 - 0.16, 0.16), (0.16, 0.16),
                                            (0.16, r * 1.5 - 0.16), (0, r * 1.5))]], "brass", 0.08)
    blade = [(0.3, 1.2), (1.3, 0.95), (2.35, -0.4), (3.0, 0.6), (3.25, 1.7), (3.0, 2.8), (2.35, 3.8), (1.3, 2.45),
             (0.3, 2.2)]
    axe = ([[(CAST + s * x, middle + z - 0.2) for x, z in blade] for s in (-1, 1)]
           + [[(CAST + x, middle + z - 0.2)
               for x, z in ((-0.3, -4.5), (0.3, -4.5), (0.3, 3.3), (0, 4.1), (-0.3, 3.3))]])

    def shrink(outline, k):
        return [(cx + (x - cx) * k, cz + (z - cz) * k)
                for cx, cz in [[sum(p[i] for p in outline) / len(outline) for i in (0, 1)]]
                for x, z in outline]

    level(piece, [shrink(outline, 1.14) for outline in axe], "iron", 0.078)
    level(piece, axe, "emberdark", 0.088, group="glow")
    level(piece, [shrink(outline, 0.74) for outline in axe], "ember", 0.098, group="glow")
    level(piece, [shrink(outline, 0.42) for outline in axe], "flame", 0.108, group="glow")
    west, east = CAST - HALF, CAST + HALF
    quay(piece, west - 0.5, start, west, end)
    quay(piece, -EDGE, end, WAYS[0] - 3.3, end + 0.6)
    quay(piece, WAYS[0] + 3.3, end, EDGE, end + 0.6)
    molten(piece, dice, [(west - 3.1, start - 4), (west - 3.1, end), (west - 0.5, end), (west - 0.5, start - 4)], 90)
    quay(piece, west - 3.6, start - 4, west - 3.1, end)
    deck(piece, -EDGE - 1, start - 4, west - 3.6, end)
    molten(piece, dice, [(-EDGE - 3, end + 0.4), (-EDGE - 3, SECOND[0]), (EDGE + 3, SECOND[0]), (EDGE + 3, end + 0.4)])
    causeway(piece, WAYS[0], end, SECOND[0])
    walls(piece, dice, ((east + 0.4, start - 2), (east + 0.4, end), (0, 5)),
          ((-EDGE + 1, start - 3), (-EDGE + 1, end), (0, 5)))
    walls(piece, dice, ((-EDGE - 1, end), (-EDGE - 1, SECOND[0]), (0, 25)),
          ((EDGE + 1, end), (EDGE + 1, SECOND[0]), (0, 25)), high=2.6)
    piece.box((2 * HALF, 0.8, 0.8), (CAST, -start + 0.4, 0.1), "night1")
    piece.box((2 * HALF + 0.2, 0.9, 0.12), (CAST, -start + 0.4, 0.54), "brass")


def forge_mint(piece):
    """The rune floor: metal runs in a ring under iron bars, around the old anvil."""
    dice = random.Random(9)
    start, end = SECOND
    middle = 40.0
    chevrons(piece, dice, MINT, start, end, lambda x, z: math.hypot(x - MINT, z - middle) < 6.4)

    def at(outline):
        return [(MINT + x, middle + z) for x, z in outline]

    def ringed(inner, outer, count, gap=0.04):
        return [at(ring_stone(inner, outer, i * math.tau / count, (i + 1) * math.tau / count, gap))
                for i in range(count)]

    level(piece, [at(ring(7.5, 40))], "gold", 0.0, rise=0.07, inset=0.03)
    level(piece, [at(ring(7.2, 40))], "night0", 0.072)
    plates = ringed(5.95, 7.15, 20, 0.05)
    level(piece, plates[::2], "stone2", 0.07, rise=0.03, inset=0.02)
    level(piece, plates[1::2], "iron", 0.07, rise=0.03, inset=0.02)
    for i in range(20):
        a = (i + 0.5) * math.tau / 20
        level(piece, [at([(math.cos(a) * (6.55 + v) - math.sin(a) * u, math.sin(a) * (6.55 + v) + math.cos(a) * u)
                          for u, v in stroke])
                      for stroke in rune(i)], "ember" if i % 3 else "flame", 0.108, group="glow")
    level(piece, ringed(4.5, 5.8, 24, 0.0), "emberdark", 0.076, group="glow")
    level(piece, ringed(4.85, 5.45, 24, 0.0), "ember", 0.082, group="glow")
    level(piece, ringed(5.05, 5.25, 24, 0.0), "flame", 0.088, group="glow")
    for i in range(40):
        a = i * math.tau / 40
        piece.box((1.4, 0.1, 0.05), (MINT + math.cos(a) * 5.15, -middle - math.sin(a) * 5.15, 0.1), "night1",
                  turn=(0, 0, math.degrees(a)))
    level(piece, ringed(4.2, 4.5, 30, 0.02), "gold", 0.07, rise=0.04, inset=0.02)
    for i in range(8):  # an eight-pointed shield
        a, b = i * math.tau / 8, math.tau / 16
        level(piece, [at([(math.cos(a) * 4.0, math.sin(a) * 4.0), (math.cos(a + b) * 2.5, math.sin(a + b) * 2.5),
                          (math.cos(a) * 1.4, math.sin(a) * 1.4)])], "brass", 0.07, rise=0.03)
        level(piece, [at([(math.cos(a) * 4.0, math.sin(a) * 4.0), (math.cos(a) * 1.4, math.sin(a) * 1.4),
                          (math.cos(a - b) * 2.5, math.sin(a - b) * 2.5)])], "gold", 0.07, rise=0.03)
        level(piece, [at([(math.cos(c) * r, math.sin(c) * r)
                          for r, c in ((4.1, a + 0.06), (4.1, a + b), (4.1, a + 2 * b - 0.06), (2.65, a + b))])],
              "iron", 0.07, rise=0.03)
    west, east = MINT - HALF, MINT + HALF
    quay(piece, east, start, east + 0.5, end)
    quay(piece, -EDGE, start - 0.6, WAYS[0] - 3.3, start)
    quay(piece, WAYS[0] + 3.3, start - 0.6, east + 0.5, start)
    quay(piece, -EDGE, end, WAYS[1] - 3.3, end + 0.6)
    quay(piece, WAYS[1] + 3.3, end, east + 0.5, end + 0.6)
    molten(piece, dice,
           [(east + 0.5, start - 0.2), (east + 0.5, end + 0.5), (east + 3.1, end + 0.5), (east + 3.1, start - 0.2)], 90)
    quay(piece, east + 3.1, start, east + 3.6, end + 0.6)
    deck(piece, east + 3.6, start, EDGE + 1, end + 0.6)
    molten(piece, dice, [(-EDGE - 3, end + 0.4), (-EDGE - 3, THIRD[0]), (EDGE + 3, THIRD[0]), (EDGE + 3, end + 0.4)])
    causeway(piece, WAYS[1], end, THIRD[0])
    walls(piece, dice, ((west - 0.4, start), (west - 0.4, end), (0, 40)), ((EDGE - 1, start), (EDGE - 1, end), (0, 40)))
    walls(piece, dice, ((-EDGE - 1, end), (-EDGE - 1, THIRD[0]), (0, 55)),
          ((EDGE + 1, end), (EDGE + 1, THIRD[0]), (0, 55)), high=2.6)


def forge_anvil(piece):
    """The hammer's floor: every blow has left its mark, and they all run from the great anvil."""
    dice = random.Random(17)
    start, end = THIRD
    level(piece, [box(-HALF, start, HALF, end)], "emberdark", -0.01, group="glow")
    heart = end + 3.0
    tones = defaultdict(list)

    def clamp(x, z):
        return round(min(max(x, -HALF), HALF), 3), round(min(max(z, start), end), 3)

    radius = [3.4, 5.0, 6.9, 9.0, 11.4, 14.0, 16.8, 19.8, 23.2, 26.5]
    for k, (near, far) in enumerate(zip(radius, radius[1:])):
        count = (14, 14, 20, 20, 28, 28, 36, 36, 44)[k]
        for i in range(count):
            a = math.pi + (i + 0.5 * (k % 2)) * math.pi / count
            step = math.pi / count
            seam = max(0.035, 0.26 - near * 0.016)  # the cracks are wide near the anvil
            slab = [(math.cos(b) * r, heart + math.sin(b) * r)
                    for r, b in ((near + seam, a + seam / near), (far - seam, a + seam / far),
                                 (far - seam, a + step / 2), (far - seam, a + step - seam / far),
                                 (near + seam, a + step - seam / near))]
            slab = list(dict.fromkeys(clamp(x, z) for x, z in slab))
            area = abs(sum(x0 * z1 - x1 * z0 for (x0, z0), (x1, z1) in zip(slab, slab[1:] + slab[:1]))) / 2
            if len(slab) > 2 and area > 0.12:
                tone = "gold" if k in (3, 6) and i % 2 else dice.choice(("stone2", "iron", "iron", "night2", "stone2"))
                tones[tone].append(slab)
    for colour, outlines in tones.items():
        level(piece, outlines, colour, 0, rise=0.06, inset=0.03)
    for side in (-1, 1):
        quay(piece, side * HALF, start, side * (HALF + 0.5), end)
        molten(piece, dice, box(side * (HALF + 0.5), start - 0.2, side * (HALF + 3.1), end + 7), 90)
        walls(piece, dice, ((side * (HALF + 3.6), start), (side * (HALF + 3.6), end + 6), (0, 70)))
        quay(piece, side * 2.9, end, side * HALF, end + 0.6)
    quay(piece, -EDGE, start - 0.6, WAYS[1] - 3.3, start)
    quay(piece, WAYS[1] + 3.3, start - 0.6, EDGE, start)
    molten(piece, dice, box(-HALF - 0.6, end + 0.4, HALF + 0.6, end + 7))
    piece.box((5.8, 4.6, 1.6), (0, -end - 2.5, -0.86), "night1")
    piece.box((5.2, 4.2, 0.2), (0, -end - 2.5, 0.02), "iron")
    piece.box((3.6, 2.6, 0.5), (0, -end - 2.7, 0.3), "steeldark", taper=0.92)
    piece.box((2.0, 0.9, 0.26), (0, -end - 2.6, 0.66), "flame", group="glow")
    walls(piece, dice, ((-EDGE, end + 6.4), (EDGE, end + 6.4), (0, 70)), high=4.2)


def forge_south(piece):
    """The river behind the first floor, where the camera looks over its edge. It only glows."""
    molten(piece, random.Random(4), box(-EDGE - 3, FIRST[0] - 7, EDGE + 3, FIRST[0] - 0.7))
    for x, start in ((CAST + HALF + 2.1, FIRST[0] - 2), (-EDGE - 0.7, FIRST[0] - 3)):  # the ends of the walls
        piece.box((3.1, FIRST[1] - start, 4.6), (x, -(FIRST[1] + start) / 2, 1.0), "night0", group="glow")


# --- what stands there ------------------------------------------------------------------------------------------------

def king_furnace(piece):
    """A furnace with the face of a king: crown, braided beard, and fire behind his teeth. He leans back and looks
    up."""

    def lean(size, at, colour, **more):
        piece.box(size, at, colour, **more)

    lean((5.2, 2.4, 3.6), (0, 0.9, 1.6), "iron", taper=0.9)
    lean((4.5, 0.7, 0.44), (0, -0.3, 3.0), "brass", turn=(-14, 0, 0))
    for i, x in enumerate((-2.0, -1.0, 0, 1.0, 2.0)):
        piece.shape([(-0.5, 0), (0.5, 0), (0.5, 0.4), (0, 1.25 if i == 2 else 0.95), (-0.5, 0.4)], 0.4, (x, 0.1, 3.2),
                    "gold", turn=(-12, 0, 0))
        piece.ball(0.26, (x, -0.16, 3.5), "red" if i % 2 else "ember", group="glow")
    piece.shape([(-0.42, 0), (0.42, 0), (0.22, 1.2), (-0.22, 1.2)], 0.8, (0, -0.55, 1.75), "slate", turn=(-10, 0, 0))
    for side in (-1, 1):
        lean((1.05, 0.34, 0.4), (side * 1.1, -0.42, 2.45), "flame", group="glow", turn=(0, side * 8, 0))
        lean((1.4, 0.5, 0.26), (side * 1.15, -0.55, 2.8), "night1", turn=(-10, side * 14, 0))
        piece.shape([(0, 0.1), (0.8, -0.02), (1.5, -0.42), (2.05, -0.3), (1.75, 0.3), (0.9, 0.62), (0.2, 0.6)], 0.5,
                    (side * 0.05, -0.62, 1.4), "gold", turn=(0, 0 if side > 0 else 180, 0))
        for k, (x, long) in enumerate(((1.9, 1.5), (2.5, 1.2))):  # braids
            for j in range(3):
                lean((0.5 - j * 0.07, 0.5, long / 3 - 0.05), (side * x, -0.4, 1.0 - (j + 0.5) * long / 3),
                     ("brass", "gold")[(j + k) % 2])
    mouth = [(-1.5, 0), (1.5, 0), (1.3, 1.2), (-1.3, 1.2)]
    piece.shape(mouth, 0.2, (0, -0.42, 0.12), "emberdark", group="glow")
    piece.shape([(x * 0.72, z * 0.75) for x, z in mouth], 0.24, (0, -0.43, 0.14), "ember", group="glow")
    piece.shape([(x * 0.4, z * 0.5) for x, z in mouth], 0.28, (0, -0.44, 0.14), "bright", group="glow")
    for x in (-1.0, -0.5, 0, 0.5, 1.0):
        lean((0.13, 0.16, 1.2), (x, -0.62, 0.64), "night1")


def gold_pillar(piece):
    """Black stone with bands of gold, as high as three dwarfs."""
    piece.box((1.5, 1.5, 0.5), (0, 0, 0.2), "night1")
    piece.box((1.1, 1.1, 3.6), (0, 0, 2.1), "iron", taper=0.92)
    for z, size in ((0.56, 1.24), (1.5, 1.18), (3.3, 1.14)):
        piece.box((size, size, 0.2), (0, 0, z), "gold")
    piece.box((1.6, 1.6, 0.4), (0, 0, 3.95), "night1", taper=1.1)
    piece.box((1.3, 1.3, 0.14), (0, 0, 4.2), "gold")
    piece.slabs([ring(0.52, 8)], "emberdark", (0, 0, 4.28), group="glow")
    piece.slabs([ring(0.34, 7)], "flame", (0, 0, 4.29), group="glow")
    for turn in (0, 180):
        a = math.radians(turn)
        piece.shape([(0, 0.62), (0.26, 0.2), (0.14, 0), (0.26, -0.2), (0, -0.62), (-0.26, -0.2), (-0.14, 0),
                     (-0.26, 0.2)], 0.06, (math.sin(a) * 0.55, -math.cos(a) * 0.55, 2.4), "ember", turn=(0, 0, turn),
                    group="glow")


def old_anvil(piece):
    """The first anvil, on its block."""
    piece.tube(1.2, 0.5, (0, 0, 0.25), "night1", sides=8, top=1.05)
    piece.tube(1.12, 0.1, (0, 0, 0.5), "gold", sides=8)
    piece.box((0.9, 0.7, 0.4), (0, 0, 0.72), "iron", taper=0.8)
    piece.shape([(-1.7, 0.3), (-0.8, -0.06), (0.8, -0.06), (1.1, 0.1), (1.1, 0.36), (-0.9, 0.36)], 0.72, (0, 0, 0.95),
                "steeldark")
    piece.box((0.7, 0.24, 0.1), (0.3, 0, 1.36), "flame", group="glow")


def ingot_stack(piece):
    """Bars of gold, the last ones still warm."""
    for row in range(3):
        for i in range(4 - row):
            piece.box((0.46, 1.2, 0.3), (-0.8 + row * 0.26 + i * 0.54, 0, 0.16 + row * 0.31),
                      ("gold", "brass", "bright")[(i + row) % 3], taper=0.74, taper_y=0.9)
    piece.box((0.46, 1.2, 0.3), (1.5, 0.2, 0.16), "ember", taper=0.74, taper_y=0.9, turn=(0, 0, 24), group="glow")


def coal_brazier(piece):
    """An iron basket of coals on three legs."""
    for i in range(3):
        a = i * math.tau / 3 + 0.5
        limb(piece, (math.cos(a) * 0.55, math.sin(a) * 0.55, 0), (math.cos(a) * 0.3, math.sin(a) * 0.3, 0.9), 0.07,
             0.06, "iron", 5)
    piece.tube(0.34, 0.4, (0, 0, 0.95), "night1", top=0.56, sides=8)
    piece.tube(0.6, 0.1, (0, 0, 1.16), "gold", sides=8)
    piece.flame((0, 0, 1.1), 0.66)


def cart_ingots(piece):
    """An ore cart of the dwarfs, full of metal that still glows."""
    for x in (-0.55, 0.55):
        for y in (-0.6, 0.6):
            piece.tube(0.28, 0.1, (x, y, 0.36), "gold", sides=8, turn=(0, 90, 0))
    piece.box((1.2, 1.9, 0.7), (0, 0, 0.85), "night1", taper=1.25)
    piece.box((1.56, 2.42, 0.12), (0, 0, 1.2), "brass")
    piece.box((1.3, 2.1, 0.1), (0, 0, 1.24), "emberdark", group="glow")
    for x, y, turn in ((-0.3, -0.5, 10), (0.3, -0.1, -20), (-0.1, 0.5, 40)):
        piece.box((0.4, 0.9, 0.24), (x, y, 1.36), "ember", turn=(0, 0, turn), taper=0.8, group="glow")


# --- what moves -------------------------------------------------------------------------------------------------------

def ladle(piece):
    """A bucket of molten metal that hangs from chains; it sways a little."""
    for i in range(9):
        piece.box((0.1, 0.22, 0.34) if i % 2 else (0.22, 0.1, 0.34), (0, 0, 1.5 + i * 0.3), "steeldark", bone="bucket")
    for side in (-1, 1):
        piece.box((0.08, 0.08, 1.1), (side * 0.34, 0, 1.0), "steeldark", turn=(0, side * -38, 0), bone="bucket")
    piece.tube(0.5, 0.85, (0, 0, 0.1), "night1", top=0.72, sides=10, bone="bucket")
    piece.tube(0.76, 0.14, (0, 0, 0.5), "gold", sides=10, bone="bucket")
    piece.slabs([ring(0.64, 10)], "ember", (0, 0, 0.58), bone="bucket", group="glow")
    piece.slabs([ring(0.36, 8)], "bright", (0, 0, 0.59), bone="bucket", group="glow")
    piece.shape([(-0.1, 0), (0.1, 0), (0.07, -0.7), (-0.04, -1.0)], 0.06, (0, -0.76, 0.5), "ember", bone="bucket",
                group="glow")
    piece.clip(CLIPS["ladle"], 90, {0: {"bucket": (4, 3, 0)}, 45: {"bucket": (-4, -3, 0)}}, loop=True)


def slag(piece):
    """A dark crust that swims on the metal."""
    dice = random.Random(2)
    for x, y, size in ((0, 0, 0.95), (1.1, 0.5, 0.5), (-1.0, -0.4, 0.6), (0.5, -0.8, 0.36)):
        piece.slabs([ring(size, 7, (x, y), wobble=dice)], "reddark", (0, 0, 0), group="glow")
        piece.slabs([ring(size * 0.8, 7, (x, y), wobble=dice)], "browndark", (0, 0, 0.02), group="glow")


def great_hammer(piece):
    """Seven metres of iron. It is drawn up slowly, waits, and falls."""
    piece.box((3.6, 2.6, 1.7), (0, 0, 0.85), "iron", bone="head", bevel=0.16)
    piece.box((3.7, 2.7, 0.3), (0, 0, 1.35), "gold", bone="head")
    piece.box((3.7, 2.7, 0.2), (0, 0, 0.3), "brass", bone="head")
    piece.shape([(0, 0.5), (0.3, 0.1), (0.5, 0), (0.3, -0.1), (0, -0.5), (-0.3, -0.1), (-0.5, 0), (-0.3, 0.1)], 0.06,
                (0, -1.34, 0.82), "flame", bone="head", group="glow")
    piece.box((0.9, 0.9, 6.5), (0, 0, 4.8), "night1", bone="head")
    for z in (2.6, 4.0, 5.4):
        piece.box((1.04, 1.04, 0.24), (0, 0, z), "gold", bone="head")
    for side in (-1, 1):
        piece.box((0.7, 0.9, 5.2), (side * 2.7, 0.5, 2.4), "night1", bone="frame")
        piece.box((0.8, 1.0, 0.24), (side * 2.7, 0.5, 1.0), "gold", bone="frame")
        piece.box((0.8, 1.0, 0.24), (side * 2.7, 0.5, 2.6), "gold", bone="frame")

    def high(z):
        return {"head": ((0, 0, 0), (0, 0, z))}

    piece.clip(CLIPS["great_hammer"], 240, {
        0: high(0),
        12: high(0),
        150: high(2.5),
        215: high(2.5),
        221: high(1.9),
        226: high(0),
        229: high(0.22),
        233: high(0),
        240: high(0),
    })


CLIPS = dict(ladle="turn", great_hammer="tick")
ladle.bones = {"bucket": ((0, 0, 4.2), (0, 0, 4.5), None)}
great_hammer.bones = {"frame": ((0, 0, 0), (0, 0, 0.3), None), "head": ((0, 0, 0), (0, 0, 0.3), None)}
MODELS = pieces(
    terrain=[forge_cast, forge_mint, forge_anvil, forge_south],
    building=[king_furnace, gold_pillar, old_anvil],
    other=[ingot_stack, coal_brazier, cart_ingots],
    things=[ladle, slag, great_hammer],
)

SOLID.update(old_anvil=(2.9, 1.3, 1.7), ingot_stack=(2.6, 1, 1.5), coal_brazier=(1.1, 1.6, 1.1),
             cart_ingots=(1.6, 1.5, 2.5), gold_pillar=(1.5, 4, 1.5))
HALOS.update(coal_brazier=(1.4, 3.4, (1, 0.5, 0.2)), king_furnace=(0.7, 5.0, (1, 0.42, 0.14)),
             cart_ingots=(1.4, 2.8, (1, 0.45, 0.16)))
LANTERNS.update({"coal_brazier"})
TEXELS.update(forge_cast=8, forge_mint=8, forge_anvil=8, king_furnace=6, gold_pillar=6)


def ride(things, name, way, seconds, **shown):
    """Something goes along a way, again and again."""
    things.append(dict(name=name + "_way", children=[dict(at=[round(v, 2) for v in spot]) for spot in way]))
    things.append(dict(name=name, at=[0, 0, 0],
                       components=[swoop(name + "_way", seconds)], **shown))


# --- the place --------------------------------------------------------------------------------------------------------

def make_scene():
    scene = Scene("stage_forge", camera=dict(yaw=0, back=9, up=10, field_of_view=40),
                  sky=dict(top="#0E0608", middle="#14080A", horizon="#1E0C0C"),
                  ambient=dict(colour="#8478A0", strength=0.62),
                  sun=dict(colour="#FFC890", strength=0.25, direction=[-0.4, -1.0, 0.4]),
                  fog=dict(colour="#240C0A", start=24, end=85, most=0.85), things=[])
    scene.overview = ((17, 37, -19), (-1.5, 0, 27), 46)
    scene.sheets = 1
    scene.fire = 6
    scene.fill, things = "#6A6074", scene.settings["things"]

    def show(name, model, x, y, z, turn=180, size=1, **more):
        things.append(dict(name=f"{name}{len(things)}", model=f"models/things/{model}.glb", at=[x, y, z], turn=turn,
                           scale=size, **more))

    def burns(name, x, y, z):
        things.append(dict(name=f"{name}{len(things)}", effect=f"effects/place_{name}.json", at=[x, y, z]))

    for hall in ("forge_cast", "forge_mint", "forge_anvil"):
        scene.put(hall, 0, 0)

    for x, z, turn, size in ((8.6, 21.4, 180, 1), (-8.4, 21.4, 165, 1), (-9.6, 52.4, 180, 1), (6.4, 52.4, 195, 1),
                             (-6.3, 84.6, 170, 1), (6.3, 84.6, 190, 1)):
        scene.put("king_furnace", x, z, turn, size)
        scene.light(x, 1.0, z - 2.2, HOT, range=9, strength=1.2)
        burns("sparks", x, 0.7, z - 0.9)
    for x, z in ((4.5, 20.2), (-4.5, 20.2), (-6.8, 51.2), (2.4, 51.2),
                 *((side * (HALF + 1.8), z) for side in (-1, 1) for z in (64, 71, 78)),
                 *((CAST - HALF - 1.8, z) for z in (-2, 5, 12)), *((MINT + HALF + 1.8, z) for z in (33, 40, 47))):
        scene.put("gold_pillar", x, z)
    for x, z in ((11.7, -3.4), (-2.5, -3.4), (11.7, 17.8), (-11.7, 31.2), (-11.7, 48.8), (2.5, 48.8), (-7.1, 62.2),
                 (7.1, 62.2), (-7.1, 79.6), (7.1, 79.6)):
        scene.put("coal_brazier", x, z, x * 30)
        scene.light(round(x * 0.96, 2), 1.8, z - 0.3, GLOW, range=8, strength=0.9)
    for x, z, turn in ((11.4, 6.0, 80), (-11.4, 38.4, 95), (-9.4, 3, 70), (-10.6, 9.5, 20), (9.2, 44, 60)):
        scene.put("ingot_stack", x, z, turn)
    for x, z, turn in ((-2.3, 11.2, 6), (9.4, 36, 20), (-9.8, 14.6, 160)):
        scene.put("cart_ingots", x, z, turn)
    scene.put("old_anvil", MINT, 40, 200)
    scene.light(MINT, 3, 38.8, GLOW, range=8, strength=0.9)
    scene.put("chest", 5.6, 77.6, 205)
    for x, z in (*((CAST - HALF - 0.8, z) for z in (-3, 4, 11)), *((MINT + HALF + 0.8, z) for z in (34, 41, 47)),
                 *((side * (HALF + 0.8), z) for side in (-1, 1) for z in (66, 75)), (5.4, 20.6), (-5.4, 28.6),
                 (-6.9, 51.6), (3.4, 59.6)):
        scene.light(x, 1.0, z, HOT, range=10, strength=1.0)  # the rivers
    for x, z in ((CAST, 7), (MINT, 40), (0, 68)):
        scene.light(x, 4.6, z, "#FFD0A0", range=11, strength=0.7)

    # What moves: buckets over the rivers, slag on them, and the hammer.
    for x, z, far in ((CAST - HALF - 1.8, 6.5, 10), (MINT + HALF + 1.8, 40, 9)):
        away = math.copysign(3.2, x)
        loop = [(0, -far), (0, -far / 3), (0, far / 3), (0, far), (away, far), (away, far / 3), (away, -far / 3),
                (away, -far)]
        for i in range(4):
            ride(things, f"chain{len(things)}", [(x + u, 1.6, z + v) for u, v in loop[i * 2:] + loop[:i * 2 + 1]], 44,
                 model="models/things/ladle.glb", clips=[CLIPS["ladle"]])
    for z, way in ((24.6, 1), (55.4, -1)):
        loop = [(way * x, MOLTEN + 0.04) for x in (-16, -9.6, -3.2, 3.2, 9.6, 16)] + [(way * 16, -3), (way * -16, -3)]
        for i in range(8):
            off = (i * 5 % 8 - 3.5) * 1.1
            ride(things, f"drift{len(things)}", [(x, y, z + off) for x, y in loop[i:] + loop[:i + 1]], 56,
                 model="models/things/slag.glb")
        burns("heat", 0, MOLTEN, z)
    show("hammer", "great_hammer", 0, 0.78, THIRD[1] + 2.7, clips=[CLIPS["great_hammer"]])
    burns("strike", 0, 0.9, THIRD[1] + 1.2)
    scene.light(0, 1.6, THIRD[1] + 0.6, HOT, range=12, strength=1.5)

    for number, (x, z, reach) in enumerate(((CAST, 7.4, 5.8), (MINT, 40, 5.8), (0, 70, 5.8))):
        for i in range(4):
            a = (i + 0.5) * math.tau / 4
            scene.point(f"spawn{number + 1}_{i + 1}", round(x + math.sin(a) * reach, 2),
                        round(z + math.cos(a) * reach, 2), 180)
        # Whoever comes sees the hall before its dwarfs see him.
        scene.point(f"zone{number + 1}", x, z + 3, size=[16, 3, 13])
    for number, (x, z, start) in enumerate(((WAYS[0], 24.5, 3), (WAYS[1], 55.5, -3.4))):
        things.append(guide(f"guangmu{number + 1}", 7, start=(start, 0.16, z - 11), end=(x, 0.16, z - 1.2)))
        scene.point(f"guangmu{number + 1}", x, z)
        scene.point(f"gate{number + 1}", x, z - 3, size=[6.4, 3, 2])
    scene.point("born", CAST, -1.6)
    scene.point("born2", CAST - 1.6, -2)
    scene.point("boss", 0, 75.5, 180)
    scene.point("chuansong1", -5.4, 77, 155)
    scene.point("sound_3042_river", 0, 24)
    scene.point("sound_3087_hammer", 0, 70)

    scene.ground((-14, -7), (-14, 82), (14, 82), (14, -7))

    def side(x0, x1, z0, z1):
        return scene.wall((x0 + x1) / 2, (z0 + z1) / 2, round(x1 - x0, 2), round(z1 - z0, 2))

    for west, east, (start, end) in (
            (CAST - HALF, CAST + HALF, (-7, FIRST[1])), (WAYS[0] - 3.3, WAYS[0] + 3.3, (FIRST[1], SECOND[0])),
            (MINT - HALF, MINT + HALF, SECOND), (WAYS[1] - 3.3, WAYS[1] + 3.3, (SECOND[1], THIRD[0])),
            (-HALF, HALF, (THIRD[0], 83))):
        side(-15, west, start, end)
        side(east, 15, start, end)
    scene.wall(0, FIRST[0] - 0.6, 28, 1.4)
    scene.wall(0, THIRD[1] + 0.5, 28, 1.2)
    scene.put("forge_south", 0, 0, y=-0.04)
    return scene.glowing()
