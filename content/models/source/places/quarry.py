"""The quarry of half-hewn giants: white steps between a wall of faces and a blue pit, and a finished giant asleep at
the end. The ground's pieces are drawn where they lie: x to the left, -y away from the camera."""
import itertools
import math
import random
from collections import defaultdict

from mathutils import Matrix

from scenery.moving import guide
from scenery.piece import pieces
from scenery.scene import SOLID, Scene
from scenery.shapes import arc, limb, ring, stroke, world
from scenery.unwrap import TEXELS

ROW = 2.2  # the rock is cut in rows so deep
SOUTH = -16.2
NORTH = 104.8
POOL = -3.5
# How far one can walk from the middle to the left and to the right, from each z on.
WIDTHS = [(-9, 4.0, 4.0), (0, 5.6, 6.4), (4.5, 6.8, 8.2), (22, 6.2, 7), (25, 3.9, 3.9), (34, 7, 7), (36.5, 8.8, 8.8),
          (55, 7, 7), (57.5, 3.9, 3.9), (66.5, 7, 7), (69, 7.7, 7.7), (80, 9, 9), (91.6, 0, 0)]
MIDDLES = dict(face=14, drawing=46, sun=76)
# The heads that look out of the rock: which, x, z, turn and size. They lie in niches.
HEADS = [("giant_head", 7.3, 26.6, 188, 0.95), ("giant_block", 9.5, 13.4, 200, 1), ("giant_block", 8.4, 2.6, 204, 0.7),
         ("giant_head", -10.3, 73.5, 158, 1), ("giant_block", 10.3, 73, 200, 1)]


def half(z, side=1):
    """How wide the level ground is at z, from its middle to the left (1) or right (-1); 0 beyond its ends."""
    wide = 0
    for start, *both in WIDTHS:
        if z > start:
            wide = both[side < 0]
    return wide


def height(x, z):
    """How high the rock stands there: steps down into the pit, steps up to the giants."""
    side = 1 if x > 0 else -1
    if any(abs(x - at) < 3.4 * size and -1.5 < (z - far) / size < 3.2 for _, at, far, _, size in HEADS):
        return 0
    away = min(max(abs(x) - half(z + step * ROW, side), 0) + abs(step) * ROW * 0.9 if half(z + step * ROW) else 99
               for step in range(-9, 10))
    steps = math.ceil(max(away - 0.2, 0) / 2.3)
    if not steps:
        return 0
    if z < 61 and x < 0 or z < 4 or 35 < z < 57:
        return -1.15 * steps if steps < 4 else POOL - 1 if steps < 7 else POOL + 1.3 * (steps - 6)
    return min(1.25 * steps, 6.4) - (0.5 if (int(x * 7) + int(z * 3)) % 5 == 0 else 0)


def rows():
    """The rock's blocks, row by row from the south: (z, [(from x, to x, height), ...])."""
    dice = random.Random(23)
    result = []
    z = SOUTH
    while z < NORTH:
        middle = z + ROW / 2
        cells = []
        edge = half(middle)
        x = -half(middle, -1)
        while x < edge - 0.1:
            wide = dice.uniform(1.9, 3.7)
            wide = edge - x if edge - x - wide < 1.3 else wide
            cells.append((x, x + wide, 0))
            x += wide
        for side in (-1, 1):
            x = half(middle, side)
            while x < 33:
                wide = dice.uniform(2.1, 2.5) if x < 18 else 3.6
                high = height(side * (x + wide / 2), middle)
                cells.append((*sorted((side * x, side * (x + wide))), high))
                x += wide
        result.append((z, sorted(cells)))
        z += ROW
    return result


ROWS = rows()


def top(x, z):
    """What one stands on there."""
    return next((high for row, cells in ROWS if row <= z < row + ROW for a, b, high in cells if a <= x < b), 0)


def faces(piece, quads, colour):
    """Flat corners (x, y, z), of the world."""
    piece.sheets([[(x, -z, y) for x, y, z in corners] for corners in quads], colour)


def steps(piece, south, north):
    """The rock around the walked ground, between two z: sandy on top, white where it was sawn."""
    dice = random.Random(int(south) + 50)
    tops = defaultdict(list)
    water = []
    for number, (z, cells) in enumerate(ROWS):
        if not south <= z < north:
            continue
        near = [ROWS[number + k][1] if 0 <= number + k < len(ROWS) else [] for k in (-1, 1)]
        for i, (x0, x1, high) in enumerate(cells):
            walked = high == 0 and half(z + ROW / 2)
            if high < POOL:
                water.append((x0, x1, z, high))
                continue
            top = high - (0 if walked else dice.uniform(0, 0.12))
            if not walked:  # that is quarry_floor
                shade = dice.choice(("bone", "wall0", "bonedark", "wall0", "parchment"))
                tops[shade].append([(x0, top, z), (x1, top, z), (x1, top, z + ROW), (x0, top, z + ROW)][::-1])

            def low(row):
                return min([h for a, b, h in row if b > x0 + 0.05 and a < x1 - 0.05] or [top]) - 0.15

            for foot, (a, b) in ((low(near[0]), ((x0, z), (x1, z))), (low(near[1]), ((x1, z + ROW), (x0, z + ROW))),
                                 ((cells[i - 1][2] if i else top) - 0.15, ((x0, z + ROW), (x0, z))),
                                 ((cells[i + 1][2] if i + 1 < len(cells) else top) - 0.15, ((x1, z), (x1, z + ROW)))):
                if foot < top - 0.2:
                    foot = max(foot, POOL - 0.3)
                    tone = dice.choice(("bone", "cream", "parchment", "bone", "wall0", "skin0"))
                    tops[tone].append([(a[0], foot, a[1]), (b[0], foot, b[1]), (b[0], top, b[1]),
                                       (a[0], top, a[1])][::-1])
    for colour, quads in tops.items():
        faces(piece, quads, colour)

    def deep(x0, x1, z):
        return all(high < POOL
                   for row, cells in ROWS if abs(row - z) < ROW * 1.5
                   for a, b, high in cells if b > x0 - 1 and a < x1 + 1)

    for colour, wanted in (("teal", False), ("tealdark", True)):
        faces(piece, [[(x0, POOL, z), (x1, POOL, z), (x1, POOL, z + ROW), (x0, POOL, z + ROW)][::-1]
                      for x0, x1, z, _ in water if deep(x0, x1, z) == wanted], colour)


def quarry_steps_0(piece):
    steps(piece, SOUTH, 10)


def quarry_steps_1(piece):
    steps(piece, 10, 33)


def quarry_steps_2(piece):
    steps(piece, 33, 59)


def quarry_steps_3(piece):
    steps(piece, 59, 82)


def quarry_steps_4(piece):
    steps(piece, 82, NORTH)


# --- the walked ground ------------------------------------------------------------------------------------------------

def quarry_floor(piece):
    """Sawn slabs from end to end, with sand in the joints."""
    dice = random.Random(3)
    tones = defaultdict(list)
    bed = []
    for z, cells in ROWS:
        walked = [(x0, x1) for x0, x1, high in cells if high == 0 and half(z + ROW / 2)]
        if not walked:
            continue
        bed.append([(walked[0][0], -z), (walked[-1][1], -z), (walked[-1][1], -z - ROW), (walked[0][0], -z - ROW)])
        for x0, x1 in walked:
            if any(math.dist(((x0 + x1) / 2, z + ROW / 2), (0, middle)) < reach
                   for middle, reach in ((MIDDLES["face"], 5), (MIDDLES["sun"], 5.8))):
                continue
            gap = 0.035
            tone = dice.choice(("wall0", "wall0", "bonedark", "wall0", "bone"))
            tones[tone].append([(x0 + gap, -z - gap), (x1 - gap, -z - gap), (x1 - gap, -z - ROW + gap),
                                (x0 + gap, -z - ROW + gap)])
    piece.slabs(bed, "path", (0, 0, 0))
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, (0, 0, 0), rise=0.06, inset=0.03)


def quarry_face(piece):
    """A sleeping face of 13 m in the ground: whoever hews it out one day will have a giant."""
    at = (0, MIDDLES["face"])

    def put(outlines, colour, lift, rise=0.0):
        piece.slabs([world(outline, *at) for outline in outlines], colour, (0, 0, lift), rise=rise, inset=0.05)

    def oval(wide, low, high, count=28):
        return [(math.cos(a) * wide * (1 - 0.1 * math.sin(a)), math.sin(a) * (high if math.sin(a) > 0 else low))
                for a in [i * math.tau / count for i in range(count)]]

    def mirror(outline):
        return [outline, [(-x, y) for x, y in outline]]

    put([oval(6.3, 6.9, 6.6, 36)], "wall1", 0.05, 0.03)
    dice = random.Random(8)
    for inner, outer, count in ((1.0, 1.16, 34),):  # rays of chisel marks around it
        marks = []
        for i in range(count * 2):
            a = i * math.tau / count / 2
            k = 1.0 + dice.uniform(0.02, 0.1)
            x, y = math.cos(a) * 5.9, math.sin(a) * 6.2
            marks += stroke([(x * k * 0.92, y * k * 0.92), (x * k * 1.04, y * k * 1.04)], 0.1)
        put(marks, "path", 0.085)
    put([oval(5.0, 6.0, 5.4, 28)], "bone", 0.07, 0.04)
    # Hair.
    put([[(-4.6, 2.3), (-4.1, 3.9), (-2.6, 5.0), (0, 5.35), (2.6, 5.0), (4.1, 3.9), (4.6, 2.3), (3.0, 3.2), (0, 3.6),
          (-3.0, 3.2)]], "wall0", 0.115)
    for x in (-2.6, -1.3, 0, 1.3, 2.6):
        put(stroke([(x * 0.98, 3.4 - abs(x) * 0.05), (x * 0.9, 5.1 - abs(x) * 0.12)], 0.12), "path", 0.12)
    # Brows.
    put(mirror([(0.35, 1.5), (1.0, 2.2), (2.6, 2.35), (4.0, 1.4), (4.1, 1.0), (2.6, 1.75), (1.2, 1.6), (0.75, 1.0)]),
        "bonedark", 0.118)
    put(mirror([(0.9, 0.9), (1.7, 1.35), (2.8, 1.3), (3.8, 0.5), (2.9, -0.1), (1.8, -0.1)]), "wall0", 0.117)
    # Closed eyes.
    put(mirror([(1.0, 0.5), (1.8, -0.05), (2.8, -0.05), (3.7, 0.5), (3.75, 0.3), (2.9, -0.32), (1.7, -0.32),
                (0.95, 0.3)]), "brown", 0.122)
    for x in (1.5, 2.3, 3.1):
        put(mirror([(x - 0.05, -0.28), (x + 0.07, -0.28), (x + 0.16, -0.7), (x + 0.06, -0.72)]), "brown", 0.122)
    # The nose, and its shade.
    put([[(-0.5, 2.0), (0.1, 2.1), (0.15, -1.6), (-1.0, -1.75), (-0.55, 0.2)]], "cream", 0.119)
    put([[(0.1, 2.1), (0.5, 2.0), (0.6, 0.2), (1.05, -1.75), (0.15, -1.6)]], "wall1", 0.119)
    put([[(-1.0, -1.75), (0.15, -1.6), (1.05, -1.75), (0.6, -2.05), (-0.6, -2.05)]], "path", 0.121)
    put([[(-1.9, -3.2), (-0.5, -2.8), (0, -2.95), (0.5, -2.8), (1.9, -3.2), (0, -3.35)]], "wall1", 0.119)
    put([[(-1.9, -3.2), (0, -3.35), (1.9, -3.2), (0.8, -3.95), (-0.8, -3.95)]], "wall0", 0.12)
    put(stroke([(-2.0, -3.18), (0, -3.34), (2.0, -3.18)], 0.12), "brown", 0.124)
    put(mirror([(3.6, -1.0), (4.5, -0.6), (4.3, -2.4), (3.2, -3.9), (2.7, -3.6)]), "wall0", 0.116)


def quarry_drawing(piece):
    """The master's drawing: a giant in his circle, in blue and red chalk."""
    at = (0, MIDDLES["drawing"])

    def put(outlines, colour, lift=0.066):
        piece.slabs([world(outline, *at) for outline in outlines], colour, (0, 0, lift))

    def circle(r, x=0, y=0, count=36):
        return [(x + math.cos(i * math.tau / count) * r, y + math.sin(i * math.tau / count) * r) for i in range(count)]

    def mirror(line):
        return [line, [(-x, y) for x, y in line]]

    put(stroke(circle(8.1), 0.2, True) + stroke(circle(7.6), 0.07, True), "red")
    for i in range(48):
        a = i * math.tau / 48
        long = 0.5 if i % 4 == 0 else 0.25
        put(stroke([(math.cos(a) * 8.15, math.sin(a) * 8.15),
                    (math.cos(a) * (8.15 + long), math.sin(a) * (8.15 + long))], 0.09), "red")
    put(stroke([(-6.2, -7.0), (6.2, -7.0), (6.2, 5.4), (-6.2, 5.4)], 0.09, True) + stroke([(0, -8.6), (0, 8.6)], 0.05)
        + stroke([(-8.6, 1.9), (8.6, 1.9)], 0.05), "red")
    body = [(0.95, 3.6), (1.1, 3.05), (2.5, 3.0), (3.1, 2.5), (5.0, 2.75), (6.2, 2.6), (6.4, 1.7), (5.9, 1.05),
            (4.9, 1.2), (3.0, 0.95), (2.1, 0.6), (1.75, -1.1), (2.2, -2.2), (2.1, -4.4), (2.5, -6.0), (3.1, -6.8),
            (0.9, -6.85), (0.75, -5.0), (0.35, -2.8), (0, -2.5)]
    for line in mirror(body):
        put(stroke(line, 0.2), "bluedark")
    put(stroke([(-0.95, 3.6), (-1.25, 4.4), (-1.1, 5.6), (-0.5, 6.1), (0.5, 6.1), (1.1, 5.6), (1.25, 4.4), (0.95, 3.6)],
               0.2, True), "bluedark", 0.068)
    for line in (mirror([(0.3, 4.95), (0.75, 4.95)]) + mirror([(1.0, 0.5), (1.7, 1.6), (0.5, 2.2), (0, 1.9)])
                 + mirror([(0.6, -1.0), (1.4, -1.2)]) + [[(-0.45, 4.1), (0.45, 4.1)], [(0, 4.9), (0, 4.4)]]):
        put(stroke(line, 0.11), "blue", 0.069)
    for arms in (mirror([(2.9, 2.8), (5.4, 5.0), (6.3, 5.9)]) + mirror([(3.3, 1.1), (5.9, 3.6), (6.8, 4.6)])
                 + mirror([(1.9, -2.6), (4.2, -5.4), (5.6, -6.2)])):
        put(stroke(arms, 0.07), "blue", 0.067)
    for x, y in ((0, -2.5), (0, 1.9), (3.1, 1.9), (-3.1, 1.9), (5.9, 1.9), (-5.9, 1.9), (1.4, -4.4), (-1.4, -4.4)):
        put(stroke(circle(0.28, x, y, 10), 0.07, True), "reddark", 0.07)


def quarry_sun(piece):
    """Finished ground at last: polished rings, and a sun for whoever sleeps there."""
    at = (0, MIDDLES["sun"])

    def put(outlines, colour, lift, rise=0.0):
        piece.slabs([world(outline, *at) for outline in outlines], colour, (0, 0, lift), rise=rise, inset=0.03)

    put([ring(7.5, 40)], "wall1", 0.05, 0.03)
    for inner, outer, count, colours in ((6.6, 7.4, 40, ("teal", "cream")), (4.6, 6.5, 24, ("bone", "wall0")),
                                         (3.3, 4.5, 20, ("cream", "bonedark"))):
        for k in (0, 1):
            put([arc(inner + 0.03, outer - 0.03, (i + 0.03) * math.tau / count, (i + 0.97) * math.tau / count, 2)
                 for i in range(k, count, 2)], colours[k], 0.06, 0.045)
    put([ring(3.25, 28)], "emberdark", 0.07, 0.03)
    for points, far, near, colour, lift in ((16, 3.2, 2.0, "gold", 0.103), (8, 2.9, 1.5, "bright", 0.108)):
        put([[(math.cos(i * math.pi / points) * (far if i % 2 == 0 else near),
               math.sin(i * math.pi / points) * (far if i % 2 == 0 else near))
              for i in range(2 * points)]], colour, lift)
    put([ring(1.35, 18)], "orange", 0.112)
    put([ring(1.1, 18)], "bright", 0.115)
    for side in (-1, 1):  # it sleeps, too
        put(stroke([(side * 0.75, 0.1), (side * 0.55, -0.04), (side * 0.35, -0.04), (side * 0.18, 0.1)], 0.1), "brown",
            0.12)
    put(stroke([(-0.3, -0.45), (0, -0.56), (0.3, -0.45)], 0.1), "brown", 0.12)


# --- giants -----------------------------------------------------------------------------------------------------------

def leaned(piece, back, build):
    """What `build` adds, tipped backwards, so that it looks up to the camera."""
    first = len(piece.parts)
    build()
    turn = Matrix.Rotation(math.radians(-back), 4, "X")
    for part, _ in piece.parts[first:]:
        part.matrix_world = turn @ part.matrix_world


def head(piece, hewn):
    """A face of 6 m that looks up out of its rock. One that is not all `hewn` is still a block where the red lines
    are."""

    def side(x):
        piece.box((1.9, 0.9, 0.5), (x * 1.12, -1.0, 4.25), "cream", turn=(0, x * 9, 0), bevel=0.14)  # brow
        piece.box((1.5, 0.3, 0.9), (x * 1.12, -0.72, 3.55), "path", bevel=0.1)  # the eye's shade, and its lid
        piece.box((1.3, 0.5, 0.42), (x * 1.1, -0.78, 3.62), "wall0", turn=(0, x * 3, 0), bevel=0.12)
        piece.box((1.34, 0.3, 0.12), (x * 1.1, -0.98, 3.38), "brown", turn=(0, x * 3, 0))
        piece.box((1.5, 0.8, 1.7), (x * 1.45, -0.62, 2.1), "bone", taper=0.75, lean=(x * 0.1, 0.1), bevel=0.24)
        piece.box((0.6, 1.3, 1.7), (x * 2.62, 0.3, 3.2), "wall0", bevel=0.16)

    def face():
        piece.box((5.2, 2.6, 6.3), (0, 0.6, 3.1), "bone", taper=0.9, bevel=0.6)
        piece.box((4.3, 0.9, 1.3), (0, -0.5, 5.2), "cream", taper=0.84, bevel=0.24)
        for i in range(6):  # hair
            piece.box((0.82, 2.9, 0.7), (-2.1 + i * 0.84, 0.4, 6.1 + (0, 0.18, 0.28, 0.28, 0.18, 0)[i]),
                      ("wall1", "bonedark")[i % 2], bevel=0.14)
        piece.box((1.1, 1.5, 2.5), (0, -1.0, 3.1), "cream", taper=0.5, taper_y=0.4, lean=(0, 0.45), bevel=0.08)
        piece.box((0.9, 0.5, 0.24), (0, -1.3, 1.8), "wall1", taper=0.8)
        piece.box((2.3, 0.5, 0.34), (0, -0.86, 1.3), "wall0", taper=0.7, bevel=0.08)
        piece.box((2.2, 0.3, 0.1), (0, -1.02, 1.12), "brown")
        piece.box((1.9, 0.5, 0.36), (0, -0.82, 0.92), "wall0", taper=1.15, bevel=0.08)
        piece.box((2.2, 0.9, 0.9), (0, -0.55, 0.2), "bone", taper=1.15, bevel=0.24)
        side(1)
        if hewn:
            return side(-1)
        for x, z, wide, high, deep, colour in (
                (-1.75, 5.0, 1.9, 1.7, 1.1, "wall0"), (-1.85, 3.35, 2.1, 1.6, 1.3, "parchment"),
                (-1.9, 1.75, 1.9, 1.6, 1.15, "bonedark"), (-1.75, 0.3, 1.9, 1.3, 1.0, "wall0")):
            piece.box((wide, deep, high), (x, -0.3 - deep / 2, z), colour)
            for k in range(4):
                piece.box((0.06, 0.03, high * 0.5), (x - wide * 0.3 + k * wide * 0.2, -0.31 - deep, z - high * 0.16),
                          "wall1")
        piece.slabs(stroke([(-0.95, 3.5), (-1.5, 3.85), (-2.3, 3.75), (-2.65, 3.4), (-1.8, 3.1), (-0.95, 3.5)], 0.09),
                    "red", (0, -1.62, 0), turn=(90, 0, 0))

    leaned(piece, 50, face)


def giant_head(piece):
    head(piece, True)


def giant_block(piece):
    head(piece, False)


def giant_hand(piece):
    """An open hand of 5 m, palm up, as if it waited for something."""
    piece.box((3.6, 1.5, 2.6), (0, 0.6, 0.7), "bone", taper=0.92, turn=(-24, 0, 0), bevel=0.25)
    piece.box((2.9, 0.4, 1.7), (0, -0.35, 0.95), "parchment", taper=0.92, turn=(-24, 0, 0), bevel=0.12)
    for i, (x, long) in enumerate(((-1.35, 1.25), (-0.45, 1.55), (0.45, 1.5), (1.35, 1.15))):
        lean = x * 7
        first = (x * 1.05, 1.0, 2.45)
        piece.box((0.78, 0.85, long), (first[0], first[1], first[2]), "cream", taper=0.94, turn=(-12, lean, 0),
                  bevel=0.14)
        piece.box((0.7, 0.76, long * 0.8), (first[0] + x * 0.14, first[1] - 0.1, first[2] + long * 0.85), "bone",
                  taper=0.9, turn=(22, lean, 0), bevel=0.14)
        piece.box((0.62, 0.66, long * 0.6), (first[0] + x * 0.2, first[1] - 0.62, first[2] + long * 1.38), "cream",
                  taper=0.86, turn=(58, lean, 0), bevel=0.14)
    piece.box((0.85, 0.9, 1.5), (2.2, -0.2, 1.4), "cream", taper=0.9, turn=(-10, 38, 0), bevel=0.16)
    piece.box((0.74, 0.8, 1.1), (2.75, -0.5, 2.35), "bone", taper=0.85, turn=(14, 10, 0), bevel=0.16)
    for x, y, wide, high, colour in ((-1.9, 0.9, 1.5, 0.9, "wall0"), (1.6, 1.5, 1.9, 1.2, "bonedark"),
                                     (-0.3, 1.9, 1.9, 0.7, "wall0"), (0.4, -0.9, 2.4, 0.3, "bonedark"),
                                     (2.5, 0.4, 1.1, 0.6, "wall0")):
        piece.box((wide, wide * 0.9, high), (x, y, high / 2), colour)


def giant_grip(piece):
    """Four fingers over the edge of the pit: somebody down there wants to see who is fighting."""
    piece.box((3.9, 1.0, 2.6), (0, 1.15, -1.2), "bone", taper=0.94, turn=(-8, 0, 0), bevel=0.2)
    for i, long in enumerate((1.5, 1.9, 1.85, 1.4)):
        x = -1.5 + i * 1.0
        piece.box((0.86, 1.0, 0.9), (x, 0.72, 0.28), "bonedark", bevel=0.2)
        piece.box((0.82, long * 0.62, 0.72), (x, 0.42 - long * 0.3, 0.42), "bone", bevel=0.16, turn=(10, 0, 0))
        piece.box((0.74, long * 0.5, 0.6), (x, 0.38 - long * 0.78, 0.26), "cream", bevel=0.16, turn=(16, 0, 0))
        piece.box((0.44, 0.3, 0.1), (x, 0.3 - long * 0.93, 0.5), "wall0", bevel=0.03, turn=(16, 0, 0))
    for x, y, size in ((-2.4, -0.8, 0.4), (2.3, -1.2, 0.3), (2.6, -0.5, 0.5)):
        piece.box((size, size, size * 0.7), (x, y, size * 0.3), "wall0", turn=(6, 4, x * 50))


def giant_sleeper(piece):
    """Finished, polished, and asleep under an old awning, his cheek on his hand; he breathes."""
    piece.bone = "body"
    piece.box((5.0, 3.9, 0.7), (4.9, 0.5, 0.3), "wall1", bevel=0.1)  # his pillow is what he was hewn from
    for i in range(9):  # the cloth over hips, knees and feet
        high = (2.75, 2.6, 2.35, 2.2, 2.35, 2.3, 1.95, 1.6, 1.5)[i]
        piece.box((0.94, 4.3 - i * 0.1, high), (-1.5 - i * 0.92, -0.1 - 0.5 * math.sin(i * 0.5), high / 2),
                  ("red", "cream")[i % 2], taper=1, taper_y=0.66, lean=(0, 0.2), bevel=0.1)
    for y, z in ((-0.9, 0.75), (0.6, 1.1)):
        piece.box((1.3, 0.9, 1.5), (-9.8, y, z), "bone", taper=0.8, bevel=0.24)
        piece.box((0.3, 0.96, 0.4), (-9.5, y, z + 0.5), "gold", bevel=0.05)
    piece.bone = "chest"
    piece.box((3.9, 3.4, 2.9), (0.4, 0.6, 1.55), "wall0", taper=0.8, taper_y=0.8, bevel=0.5)
    piece.ball((2.2, 2.2, 2.0), (1.8, 0.9, 2.5), "bonedark", detail=2)  # shoulder
    limb(piece, (1.8, 0.7, 2.6), (0.3, -1.6, 1.7), 0.84, 0.68, "wall0", 8)
    piece.ball(1.5, (0.3, -1.7, 1.6), "bonedark", detail=2)
    limb(piece, (0.3, -1.7, 1.5), (2.7, -2.2, 0.7), 0.68, 0.56, "wall0", 8)
    piece.tube(0.74, 0.5, (2.0, -2.05, 0.95), "gold", sides=8, turn=(0, 70, 10))
    piece.bone = "head"
    piece.box((3.4, 3.0, 3.5), (4.9, 0.1, 2.2), "bone", taper=0.94, bevel=0.6)
    piece.box((1.3, 3.3, 3.7), (6.5, 0.2, 2.3), "teal", taper=0.9, bevel=0.4)  # hair, to the right
    piece.box((3.0, 1.4, 3.6), (5.6, 1.2, 2.35), "teal", bevel=0.3)
    for z in (1.2, 3.05):  # his eyes, one above the other: he lies on his side
        piece.box((0.5, 0.34, 1.05), (5.25, -1.42, z), "wall0", bevel=0.12)
        piece.box((0.14, 0.2, 1.1), (4.96, -1.56, z), "brown", bevel=0.04)
        piece.box((0.3, 0.4, 1.2), (5.72, -1.4, z), "teal", bevel=0.08, turn=(0, (z - 2.1) * 9, 0))
        piece.box((0.6, 0.12, 0.6), (4.25, -1.46, z + (z - 2.1) * 0.24), "pink", bevel=0.05)
    piece.box((1.3, 1.0, 0.7), (4.55, -1.6, 2.12), "parchment", taper=0.8, bevel=0.14)
    piece.box((0.2, 0.3, 1.0), (3.66, -1.46, 2.12), "brown", bevel=0.05)
    piece.box((0.9, 0.9, 0.5), (5.4, -0.1, 4.0), "parchment", bevel=0.14)
    piece.bone = "body"
    piece.box((3.0, 1.6, 0.8), (4.6, -1.6, 0.5), "parchment", bevel=0.2)  # the hand under his cheek
    for i in range(4):
        piece.box((0.62, 1.1, 0.5), (3.5 + i * 0.72, -2.6, 0.4), "bone", bevel=0.12, turn=(8, 0, 0))
    rest = ((0, 0, 0), (0, 0, 0), (1, 1, 1))
    full = ((0, 0, 0), (0, 0, 0.06), (1.03, 1.06, 1.1))
    piece.clip("idle", 150, {
        0: {"chest": rest, "head": ((0, 0, 0), (0, 0, 0))},
        62: {"chest": full, "head": ((0, -2.5, 0), (0, 0, 0.1))},
        82: {"chest": full, "head": ((0, -2.5, 0), (0, 0, 0.1))},
    }, loop=True)


giant_sleeper.bones = {
    "body": ((0, 0, 0), (0, 0, 0.3), None),
    "chest": ((0, 0.6, 0.2), (0, 0.6, 1), "body"),
    "head": ((5, 0, 0.8), (5, 0, 2), "body"),
}
giant_sleeper.moments = [("idle", 0), ("idle", 70)]


# --- what the stonecutters use ----------------------------------------------------------------------------------------

def sawn_block(piece):
    """A block on two logs, with the mark of the mason who claims it."""
    for y in (-0.55, 0.55):
        piece.tube(0.16, 2.3, (0, y, 0.16), "wood0", sides=6, turn=(0, 90, 0))
    piece.box((2.0, 1.7, 1.5), (0, 0, 1.06), "bone", bevel=0.06)
    for x in (-0.7, -0.35, 0, 0.35, 0.7):
        piece.box((0.07, 0.03, 0.5), (x, -0.86, 1.52), "wall1")
    piece.slabs(stroke([(-0.35, 0.75), (0.35, 1.25)], 0.1) + stroke([(0.35, 0.75), (-0.35, 1.25)], 0.1), "red",
                (0, -0.87, 0), turn=(90, 0, 0))
    piece.slabs(stroke([(-0.6, -0.4), (0.6, -0.4), (0.6, 0.4), (-0.6, 0.4)], 0.07, True), "blue", (0, 0, 1.82))


def block_pile(piece):
    for x, y, z, turn, colour in ((-1.1, 0.2, 0.6, 4, "bone"), (0.75, 0.1, 0.6, -3, "wall0"),
                                  (-0.2, 0.25, 1.75, 8, "cream"), (0.2, -1.1, 0.35, 24, "bonedark")):
        size = 0.7 if z < 0.5 else 1.2
        piece.box((size * 1.3, size, size), (x, y, z), colour, turn=(0, 0, turn), bevel=0.05)
    piece.slabs(stroke([(-0.2, 0), (0.2, 0.4), (-0.2, 0.4), (0.2, 0)], 0.09), "red", (-1.1, -0.41, 0.4),
                turn=(90, 0, 4))


def scaffold(piece):
    """Poles, planks and a ladder, 5 m high."""
    for x in (-1.9, 1.9):
        for y in (-0.6, 0.6):
            piece.tube(0.09, 5.2, (x, y, 2.6), "wood0", sides=5)
        for z in (1.6, 3.4):
            piece.box((0.12, 1.5, 0.12), (x, 0, z), "wood1")
    for z in (1.7, 3.5):
        for y in (-0.42, 0, 0.42):
            piece.box((4.3, 0.36, 0.08), (0.1 if y else -0.1, y, z + 0.04), ("wood0", "leather")[y == 0])
    piece.box((0.1, 0.08, 4.2), (0, -0.68, 2.5), "wood1", turn=(0, 62, 0))
    for x in (0.7, 1.2):
        piece.box((0.08, 0.08, 3.9), (x, -1.0, 1.85), "wood1", turn=(-12, 0, 0))
    for i in range(8):
        piece.box((0.56, 0.07, 0.07), (0.95, -1.38 + i * 0.1, 0.35 + i * 0.45), "wood0")
    piece.tube(0.2, 0.34, (-1.2, 0.1, 3.75), "wood1", top=0.26, sides=7)
    piece.box((0.5, 0.3, 0.3), (-0.4, 0.2, 3.75), "bone")


def treadwheel_crane(piece):
    """A treadwheel and a long arm; what hangs from it is quarry_load."""
    piece.box((2.6, 2.6, 0.4), (0, 0, 0.2), "wood1")
    piece.box((0.5, 0.5, 5.6), (0, 0, 2.9), "wood0", taper=0.8)
    for side in (-1, 1):
        piece.box((0.2, 0.2, 2.9), (side * 0.75, 0, 1.4), "wood1", turn=(0, side * -30, 0))
    limb(piece, (1.0, 0, 4.2), (-3.4, 0, 6.2), 0.2, 0.13, "wood0", 6)
    limb(piece, (0, 0, 3.4), (-1.9, 0, 5.4), 0.11, 0.11, "wood1", 5)
    limb(piece, (0, 0, 5.7), (-3.3, 0, 6.15), 0.04, 0.04, "parchment", 4)
    limb(piece, (0, 0, 5.7), (1.0, 0, 4.2), 0.04, 0.04, "parchment", 4)
    piece.tube(0.28, 0.2, (-3.35, 0, 6.1), "iron", sides=8, turn=(90, 0, 0))
    for i in range(10):
        a = i * math.tau / 10
        piece.box((0.16, 0.9, 0.76), (math.cos(a) * 1.15, 1.1, 1.5 + math.sin(a) * 1.15), ("wood0", "leather")[i % 2],
                  turn=(0, -math.degrees(a), 0))


def quarry_load(piece):
    """A block on a rope, with its shade below; it swings."""
    piece.bone = "rope"
    piece.tube(0.045, 3.0, (0, 0, -1.5), "parchment", sides=4)
    for x in (-0.5, 0.5):
        limb(piece, (0, 0, -2.8), (x, 0, -3.5), 0.035, 0.035, "parchment", 4)
    piece.box((1.5, 1.2, 1.1), (0, 0, -4.05), "wall0", bevel=0.06)
    piece.box((0.12, 1.24, 1.14), (-0.45, 0, -4.05), "wood1")
    piece.box((0.12, 1.24, 1.14), (0.45, 0, -4.05), "wood1")
    piece.clip("roll", 132,
               {0: {"rope": (0, -7, -6)}, 33: {"rope": (3, 0, 0)}, 66: {"rope": (0, 7, 6)}, 99: {"rope": (-3, 0, 0)}},
               loop=True)


quarry_load.bones = {"rope": ((0, 0, 0), (0, 0, 0.3), None)}
quarry_load.moments = [("roll", 0), ("roll", 66)]


def little_mason(piece):
    """A golem as high as a man's chest, who hews his big brothers."""
    piece.bone = "body"
    for x in (-0.2, 0.2):
        piece.box((0.26, 0.3, 0.4), (x, 0, 0.2), "wall1", bevel=0.05)
    piece.box((0.72, 0.5, 0.6), (0, 0, 0.68), "bonedark", taper=1.12, bevel=0.08)
    piece.box((0.76, 0.54, 0.16), (0, 0, 0.48), "leather")
    piece.box((0.46, 0.42, 0.4), (0, -0.04, 1.16), "bone", bevel=0.08)
    piece.box((0.56, 0.5, 0.14), (0, -0.04, 1.4), "red", bevel=0.04)
    for x in (-0.11, 0.11):
        piece.box((0.08, 0.04, 0.08), (x, -0.26, 1.2), "ember", group="glow")
    piece.bone = "left"
    piece.box((0.2, 0.22, 0.5), (0.47, -0.14, 0.72), "bonedark", turn=(-40, 0, 0), bevel=0.04)
    piece.box((0.06, 0.5, 0.06), (0.38, -0.52, 0.72), "steeldark", turn=(0, 0, -12))
    piece.bone = "right"
    piece.box((0.2, 0.22, 0.5), (-0.47, -0.14, 0.74), "bonedark", turn=(-40, 0, 0), bevel=0.04)
    piece.box((0.07, 0.07, 0.6), (-0.46, -0.36, 0.82), "wood0", turn=(-10, 0, 0))
    piece.box((0.22, 0.4, 0.24), (-0.44, -0.4, 1.14), "iron", bevel=0.03)
    up = {"right": (-62, 0, 0), "body": (-4, 0, 0)}
    down = {"right": (8, 0, 10), "body": (5, 0, 0)}
    rest = {"right": (-10, 0, 0), "body": (0, 0, 0)}
    piece.clip("tick", 120, {
        0: rest,
        12: up,
        17: down,
        22: rest,
        32: up,
        37: down,
        42: rest,
        52: up,
        57: down,
        64: rest,
        82: {"right": (-14, 0, 0), "body": (0, 0, 16)},
        104: {"right": (-14, 0, 0), "body": (0, 0, 16)},
    }, loop=True)


little_mason.bones = {
    "body": ((0, 0, 0.1), (0, 0, 0.5), None),
    "left": ((0.4, 0, 0.95), (0.4, 0, 1.2), "body"),
    "right": ((-0.4, 0, 0.95), (-0.4, 0, 1.2), "body"),
}
little_mason.moments = [("tick", 0), ("tick", 12), ("tick", 17)]


def awning(piece):
    """Shade for the masons' bench: red cloth on four poles."""
    for x, y, high in ((-1.7, -1.1, 2.2), (1.7, -1.1, 2.2), (-1.7, 1.1, 2.8), (1.7, 1.1, 2.8)):
        piece.tube(0.07, high, (x, y, high / 2), "wood1", sides=5)
    for i in range(6):
        piece.shape([(-1.3, 2.12), (0, 2.32), (1.3, 2.84), (1.3, 2.9), (0, 2.4), (-1.3, 2.2), (-1.42, 1.86)], 0.64,
                    (-1.6 + i * 0.64, 0, 0), ("red", "cream")[i % 2], turn=(0, 0, 90))
    piece.box((2.4, 0.8, 0.1), (0, 0.2, 0.85), "wood0")
    for x in (-1, 1):
        piece.box((0.12, 0.7, 0.8), (x, 0.2, 0.4), "wood1")
    piece.tube(0.2, 0.3, (-0.7, 0.2, 1.05), "teal", top=0.26, sides=7)
    piece.box((0.5, 0.4, 0.36), (0.2, 0.2, 1.08), "bone", taper=0.7)


def mason_tools(piece):
    """A mallet, chisels, a square and a pot of blue chalk, left where they were used."""
    piece.tube(0.2, 0.44, (0, 0, 0.2), "wood1", sides=8, turn=(0, 90, 20))
    limb(piece, (0, 0, 0.2), (0.35, -0.8, 0.08), 0.05, 0.05, "wood0", 5)
    for x, y, turn in ((0.9, 0.2, 30), (1.1, -0.1, 50), (-0.6, -0.6, -20)):
        piece.box((0.5, 0.07, 0.07), (x, y, 0.08), "steeldark", turn=(0, 0, turn))
    piece.slabs(stroke([(-1.3, 0.6), (-1.3, -0.3), (-0.6, -0.3)], 0.13), "brass", (0, 0, 0.03), rise=0.04, inset=0)
    piece.tube(0.22, 0.3, (0.5, 0.7, 0.15), "leather", top=0.27, sides=7)
    piece.slabs([ring(0.22, 7)], "blue", (0.5, 0.7, 0.31))
    for x, y, size in ((-0.3, 0.8, 0.3), (1.4, 0.6, 0.22), (-1.0, -0.9, 0.26)):
        piece.box((size, size * 0.8, size * 0.6), (x, y, size * 0.25), "bone", turn=(10, 5, x * 60))


MODELS = pieces(
    terrain=[quarry_steps_0, quarry_steps_1, quarry_steps_2, quarry_steps_3, quarry_steps_4, quarry_floor,
             quarry_face, quarry_drawing, quarry_sun],
    building=[giant_head, giant_block, giant_hand, giant_grip, scaffold, treadwheel_crane, awning],
    other=[sawn_block, block_pile, mason_tools],
    things=[giant_sleeper, quarry_load, little_mason],
)

TEXELS.update(quarry_steps_0=4, quarry_steps_1=4, quarry_steps_2=4, quarry_steps_3=4, quarry_steps_4=3, quarry_floor=11,
              quarry_face=8, quarry_drawing=3, quarry_sun=9, giant_head=6, giant_block=6, giant_hand=7, giant_grip=8,
              scaffold=4, treadwheel_crane=4, awning=6)
SOLID.update(sawn_block=(2.3, 2, 1.9), block_pile=(3.4, 2.4, 2), scaffold=(4.2, 5, 1.6), treadwheel_crane=(2.6, 6, 2.6),
             awning=(3.6, 3, 2.4), giant_hand=(5, 4, 3), giant_grip=(4.4, 1.2, 3.2), giant_head=(6, 4, 6),
             giant_block=(6, 4, 6))


def make_scene():
    scene = Scene("stage_quarry", camera=dict(yaw=0, back=9, up=10, field_of_view=40),
                  sky=dict(top="#4C9CD8", middle="#9CCCE8", horizon="#F4E4C0"),
                  ambient=dict(colour="#A4B8E8", strength=0.66),
                  sun=dict(colour="#FFE6BC", strength=0.8, direction=[-0.75, -1.0, 0.3]),
                  fog=dict(colour="#F0DCB4", start=24, end=110, most=0.85), things=[])
    scene.overview, scene.fire, scene.sheets, things = ((-22, 40, -24), (0, 0, 30), 50), 2, 1, scene.settings["things"]

    def model(name, clip, x, y, z, turn=0, scale=1):
        things.append(dict(name=f"{name}{len(things)}", model=f"models/things/{name}.glb", clips=[clip],
                           at=[round(x, 2), round(y, 2), round(z, 2)], turn=turn, scale=scale))

    for large in ("quarry_steps_0", "quarry_steps_1", "quarry_steps_2", "quarry_steps_3", "quarry_steps_4",
                  "quarry_floor", "quarry_face", "quarry_drawing", "quarry_sun"):
        scene.put(large, 0, 0)
    for piece, x, z, turn, size in HEADS:
        scene.put(piece, x, z, turn, size)
    for x, z, turn, size in ((-6.6, 27.8, 168, 0.8), (7.4, 58.4, 192, 0.85), (-7.2, 59.2, 168, 0.9)):
        scene.put("giant_hand", x, z, turn, size)
    scene.put("giant_grip", -9.3, 46.5, 90)
    scene.put("giant_grip", 9.3, 51, 270, 0.9)
    for piece, x, z, turn in (("scaffold", 9.4, 21.6, 190), ("scaffold", 10.8, 67.4, 200), ("awning", 8.8, 8.8, 200),
                              ("awning", -9.4, 66.2, 165), ("block_pile", -10.6, 34.2, 40),
                              ("sawn_block", -11.2, 21, 20), ("block_pile", -9.6, 81.8, 150)):
        scene.put(piece, x, z, turn, 1, round(top(x, z), 2))
    for piece, x, z, turn in (("sawn_block", -7.4, 5.8, 172), ("sawn_block", 7.2, 38, 190),
                              ("sawn_block", -7.4, 53.6, 168), ("mason_tools", 3.2, 0.6, 20),
                              ("mason_tools", -5.6, 23, 200), ("mason_tools", 4.9, 36.2, 90),
                              ("mason_tools", -5.2, 68, 300)):
        scene.put(piece, x, z, turn)
    for x, z, turn in ((7.6, 17.6, 150), (7.4, 8.6, 20), (-9.9, 18, 100), (9.4, 40, 60), (-8.8, 69.6, 200),
                       (8.6, 78.6, 100)):
        model("little_mason", "tick", x, top(x, z), z, turn)
    for x, z, turn, y in ((-12.4, 11.8, 136, -1.15), (-12.8, 43, 140, -1.15), (12.6, 49, 40, -1.15)):
        scene.put("treadwheel_crane", x, z, turn, 1, y)
        tip = math.radians(turn)
        model("quarry_load", "roll", x - 3.35 * math.cos(tip), y + 6.1, z + 3.35 * math.sin(tip))
    model("giant_sleeper", "idle", 0.4, 0, 88.4, 180)
    things.append(dict(name="breath", effect="effects/place_breath.json", at=[-3.8, 0.9, 85.6]))

    for number, z in enumerate((30, 62)):
        scene.point(f"guangmu{number + 1}", 0, z)
        scene.point(f"gate{number + 1}", 0, z - 3, size=[7, 3, 2])
        things.append(guide(f"guangmu{number + 1}", 6, start=(0, 0.16, z - 10), end=(0, 0.16, z - 2)))
    for number, z in enumerate(MIDDLES.values()):
        for i in range(4):
            a = (i + 0.5) * math.tau / 4
            scene.point(f"spawn{number + 1}_{i + 1}", round(math.sin(a) * 6.6, 2), round(z + math.cos(a) * 6.6, 2), 180)
        scene.point(f"zone{number + 1}", 0, z, size=[18, 3, 17])
        things.append(dict(name=f"dust{number + 1}", effect="effects/place_dust.json", at=[0, 0, z]))
        scene.light(-15, -1.6, z, "#50F0E0", range=12, strength=0.5)
    scene.point("sound_3043_wind", 0, 46)
    scene.point("sound_3123_chisels", 8, 14)
    scene.point("sound_3123_hammers", 0, 70)
    scene.point("born", 0, 2)
    scene.point("born2", -1.6, 1.6)
    scene.point("boss", 0, 78, 180)
    scene.point("chuansong1", 6.6, 82.2, 150)
    scene.ground((-10, -8), (-10, 86), (10, 86), (10, -8))
    for side in (-1, 1):
        for wide, group in itertools.groupby((z for z, _ in ROWS if half(z + ROW / 2)),
                                             lambda z: half(z + ROW / 2, side)):
            group = list(group)
            scene.wall(side * (wide + 12) / 2, round(group[0] + len(group) * ROW / 2, 2), round(12 - wide, 2),
                       round(len(group) * ROW, 2))
    scene.wall(0, -7.6, 12, 1.4)
    scene.wall(0, 86.6, 22, 2.4)
    return scene
