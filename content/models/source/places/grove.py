"""The hunters' grove: a fairy ring beside a brook, the stump of the oldest tree, and the beasts' den, in the last sun
of the day. Ground is drawn as it lies in the place, x to the left and z away from the camera."""
import math
import random
from collections import defaultdict

import bmesh

from scenery.moving import bird, guide, route, shine, swoop
from scenery.piece import pieces
from scenery.scene import SOLID, Scene
from scenery.shapes import Valley, blob, lay, limb, ring, ring_stone, seen, stones, way
from scenery.unwrap import TEXELS

HIGH = 11.5  # of the leaves overhead, which the camera never sees
SUN = (-0.5, -1.0, -0.34)

GROUND = Valley([(-9, -4, 4.5), (-5, -7, 7.5), (-1, -9.2, 9.6), (4, -10.2, 10.4), (11, -10.3, 10.6), (15.5, -9, 9.8),
                 (18.5, -5, 7.6), (21.5, -1.4, 5.4), (31.5, -1.4, 5.4), (35, -7, 7.6), (39, -9.8, 9.8),
                 (45, -10.4, 10.4), (51, -9.8, 9.4), (54.5, -7.6, 5), (57, -6.6, 0.6), (66, -6.6, 0.6), (69, -9, 7),
                 (72, -10.6, 10.2), (78, -11, 11), (83, -10.4, 10.4), (85.6, -7, 7), (87, -5, 5)])
BROOK = 26.5
GATES = ((2.0, BROOK), (-3.0, 62.5))
FAIRIES = (0.0, 8.0, 6.6)  # x, z and radius
STUMP = (0.0, 45.0, 8.4)
DEN = (0.0, 75.2)


def litter(piece, dice, count, spots, z, lift=0.02):
    """Fallen leaves, most of them near `spots` (x, z, reach)."""
    fallen = defaultdict(list)
    for i in range(count):
        x0, z0, reach = dice.choice(spots)
        a = dice.uniform(0, math.tau)
        r = reach * math.sqrt(dice.random())
        turn = dice.uniform(0, math.tau)
        long = dice.uniform(0.16, 0.3)
        leaf = [(math.cos(turn + b) * long * k, math.sin(turn + b) * long * k)
                for b, k in ((0, 1), (1.3, 0.5), (math.pi, 0.9), (-1.3, 0.5))]
        tone = dice.choice(("gold", "orange", "yellow", "ember", "gold"))
        fallen[tone].append(seen([(x0 + math.cos(a) * r + px, z0 + math.sin(a) * r + py) for px, py in leaf], z))
    for colour, outlines in fallen.items():
        piece.slabs(outlines, colour, (0, 0, lift))


def forest_floor(piece, start, end, dice, patches, spots=16):
    """Green where somebody walks, dark below the trees."""
    wild = [(blob(dice.uniform(-9, 9), dice.uniform(start + 2, end - 2), dice.uniform(0.7, 1.9), dice, tall=0.7),
             dice.choice(("moss", "grass0", "moss")))
            for _ in range(spots)]
    lay(piece, GROUND, start, end, ("grass1", "grass0", "greendark"), wild + patches)


# --- the three clearings ----------------------------------------------------------------------------------------------

def grove_glade(piece):
    """Where hunters rest: a ring of lush grass, leaves laid out as a star, and a path to the brook."""
    dice = random.Random(5)
    x, z, r = FAIRIES

    def round_(radius, wobble=0.04):
        return [(x + math.cos(a) * radius * (1 + wobble * math.sin(5 * a + radius)),
                 z + math.sin(a) * radius * (1 + wobble * math.sin(5 * a + radius)))
                for a in [i * math.tau / 36 for i in range(36)]]

    def leaf(a, near, far, wide, lobes=3.5):
        """An oak's leaf with round lobes, that points away from the middle."""
        side = [(near + (far - near) * k,
                 wide * math.sin(math.pi * k ** 1.3) ** 0.7 * (0.8 + 0.3 * math.cos(math.tau * lobes * k + 2.6)))
                for k in [i / 20 for i in range(1, 20)]]
        points = [(near, 0.08)] + side + [(far, 0)] + [(u, -v) for u, v in side[::-1]] + [(near, -0.08)]
        return [(x + math.cos(a) * u - math.sin(a) * v, z + math.sin(a) * u + math.cos(a) * v) for u, v in points]

    def rib(a, near, far):
        return [(x + math.cos(a) * u - math.sin(a) * v, z + math.sin(a) * u + math.cos(a) * v)
                for u, v in ((near, 0.1), (far, 0.02), (far, -0.02), (near, -0.1))]

    turns = [(i + 0.5) * math.tau / 8 for i in range(8)]
    forest_floor(piece, -10, 23, dice,
                 [(way([(0, -9.9), (0.4, -5), (-0.3, -1), (0, 3)], 2.6, dice), "path"),
                  (way([(0, 12), (0.6, 15), (2.2, 18.5), (2, 23)], 2.8, dice), "path"), (round_(r + 0.8), "greendark"),
                  (round_(r + 0.15), "green"), (round_(r - 0.75), "grass0")]
                 + [(leaf(a, 1.7, 5.5, 1.15), ("hair2", "gold")[i % 2]) for i, a in enumerate(turns)]
                 + [(rib(a, 1.7, 5.0), ("brown", "emberdark")[i % 2]) for i, a in enumerate(turns)]
                 + [(round_(2.0, 0.02), "earth")])
    for inner, outer, count, colours in ((1.05, 1.9, 11, ("stone1", "wall1")), (0.1, 1.0, 5, ("wall0", "wall1"))):
        for k, colour in enumerate(colours):
            piece.slabs([[(px - x, py + z - 6.5)
                          for px, py in ring_stone(inner, outer, i * math.tau / count, (i + 1) * math.tau / count)]
                         for i in range(k, count, 2)], colour, rise=0.07)
    litter(piece, dice, 130, ((-9, 3, 4), (9, 13, 4), (8, 0, 4), (-8, 14, 3), (2, 19, 3)), 6.5)


def grove_brook(piece):
    """7 m deep, with clear water from side to side."""
    dice = random.Random(8)

    def line(at, wave, reach):
        return [(-17 + i * 2, BROOK + at + reach * math.sin(i * 0.9 + wave)) for i in range(18)]

    def strip(low, high, wave, reach=0.22):
        return line(low, wave, reach) + line(high, wave + 0.7, reach)[::-1]

    forest_floor(piece, 23, 30, dice,
                 [([(0.6, 23), (3.4, 23), (3.4, 30), (0.6, 30)], "path")] + [
                     (strip(low, high, wave), colour)
                     for low, high, wave, colour in ((-2.3, 2.2, 0, "moss"), (-1.8, 1.75, 1, "earth"),
                                                     (-1.5, 1.5, 1, "tealdark"), (-1.0, 1.05, 2, "teal"),
                                                     (-0.5, 0.1, 3, "water"))], 0)
    for i in range(34):
        x = dice.uniform(-16.5, 16.5)
        side = dice.choice((-1, 1))
        if not -1.6 < x < 5.6:
            size = dice.uniform(0.3, 0.75)
            piece.ball((size * 1.3, size, size * 0.8), (-x, side * dice.uniform(1.2, 1.9), 0.05),
                       dice.choice(("stone0", "stone1", "slate")), turn=(0, 0, dice.uniform(0, 90)))


def grove_stump(piece):
    """The oldest tree stood here; its rings are the floor."""
    dice = random.Random(21)
    x, z, r = STUMP

    def rim(k, deep=1.0):
        return [(x + 0.9 * (1 - k) + math.cos(a) * r * k * f, z - 0.7 * (1 - k) + math.sin(a) * r * k * f)
                for a, f in ((a, 1 + deep * (0.035 * math.sin(3 * a + 1) + 0.022 * math.sin(7 * a)
                                             + 0.012 * math.sin(13 * a)))
                             for a in [i * math.tau / 44 for i in range(44)])]

    rings = [(rim(1.09), "earth"), (rim(1.05), "browndark"), (rim(1.0), "brown")]
    k = 0.965
    tones = ("hair2", "leather", "hair2", "wall1", "hair2", "leather", "path")
    i = 0
    while k > 0.07:
        rings.append((rim(k), tones[i % len(tones)]))
        k -= dice.uniform(0.05, 0.085)
        rings.append((rim(k), "wood0"))
        k -= dice.uniform(0.014, 0.022)
        i += 1
    rings.append((rim(max(k, 0.05)), "brown"))

    def crack(a, near, far, wide):
        def spot(far_, side):
            return (x + 0.9 * (1 - far_) + math.cos(a + side) * r * far_,
                    z - 0.7 * (1 - far_) + math.sin(a + side) * r * far_)

        middle = (near + far) / 2
        return [spot(near, 0), spot(middle, wide * 0.5), spot(far, wide * 0.7), spot(far, -wide * 0.7),
                spot(middle - 0.03, -wide * 0.3)]

    cracks = [(crack(a, near, 0.995, wide), "browndark")
              for a, near, wide in ((0.5, 0.25, 0.035), (1.5, 0.62, 0.02), (2.45, 0.4, 0.03), (3.6, 0.55, 0.02),
                                    (4.3, 0.18, 0.035), (5.4, 0.5, 0.025))]
    roots = [(way([(x + math.cos(a) * r * 1.0, z + math.sin(a) * r * 1.0),
                   (x + math.cos(a + 0.06) * (r + 1.6), z + math.sin(a + 0.06) * (r + 1.6)),
                   (x + math.cos(a + bend) * (r + 3.4), z + math.sin(a + bend) * (r + 3.4))], 1.3, dice, level=False),
              "brown")
             for a, bend in ((0.2, 0.2), (0.95, -0.1), (2.2, 0.2), (2.9, -0.15), (3.5, 0.1), (4.15, -0.1), (5.2, 0.12),
                             (5.9, -0.12))]
    mossy = [(blob(x + math.cos(a) * r * f, z + math.sin(a) * r * f, size, dice), "moss")
             for a, f, size in ((0.8, 0.93, 0.8), (1.05, 0.86, 0.5), (2.7, 0.95, 0.9), (3.9, 0.9, 0.7),
                                (5.6, 0.96, 0.9), (5.85, 0.86, 0.45), (4.9, 0.97, 0.6))]
    forest_floor(piece, 30, 60, dice,
                 [(way([(2, 30), (1.6, 33), (1, 37)], 2.8, dice), "path"),
                  (way([(-1, 53), (-2.4, 56), (-3, 60)], 3, dice), "path")] + roots + rings + cracks + mossy)
    litter(piece, dice, 150, ((9, 38, 3), (-9, 39, 3), (9, 51, 3), (-8, 53, 3), (0, 45, 9), (2, 33, 2)), 45)


def grove_paw(piece):
    """Pale stones, laid as a paw by those who came before the hunters."""
    dice = random.Random(33)
    x, z = DEN

    def oval(cx, cz, wide, deep, turn=0.0, blunt=0.0):
        spots = [(math.cos(a) * wide * (1 - blunt * math.sin(a)), math.sin(a) * deep)
                 for a in [i * math.tau / 18 for i in range(18)]]
        return [(x + cx + px * math.cos(turn) - pz * math.sin(turn), z + cz + px * math.sin(turn) + pz * math.cos(turn))
                for px, pz in spots]

    pads = [oval(0, -2.6, 4.1, 3.1, 0, 0.3), oval(-5.2, 1.5, 1.35, 1.95, 0.45), oval(-1.95, 3.9, 1.45, 2.15, 0.12),
            oval(1.95, 3.9, 1.45, 2.15, -0.12), oval(5.2, 1.5, 1.35, 1.95, -0.45)]
    claws = [[(x + a, z + b) for a, b in claw]
             for claw in ([(-6.7, 3.9), (-6.0, 4.2), (-7.1, 5.7)], [(-2.75, 6.6), (-1.9, 6.7), (-2.6, 8.4)],
                          [(1.9, 6.7), (2.75, 6.6), (2.6, 8.4)], [(6.0, 4.2), (6.7, 3.9), (7.1, 5.7)])]
    beds = [([(x + (px - x) * 1.0 + (px - sum(p[0] for p in pad) / 18) * 0.14,
               pz + (pz - sum(p[1] for p in pad) / 18) * 0.14)
              for px, pz in pad], "browndark")
            for pad in pads]
    round_ = [(x + math.cos(a) * 9.3 * (1 + 0.03 * math.sin(6 * a)),
               z + 0.6 + math.sin(a) * 9.1 * (1 + 0.03 * math.sin(6 * a)))
              for a in [i * math.tau / 40 for i in range(40)]]
    inner = [(x + (px - x) * 0.95, z + 0.6 + (pz - z - 0.6) * 0.95) for px, pz in round_]
    forest_floor(piece, 60, 94, dice,
                 [(way([(-3, 60), (-2.8, 65), (-1.2, 69)], 3, dice), "path"),
                  (way([(0, 84), (0, 88), (0, 92)], 5, dice), "earth"), (round_, "path"), (inner, "earth")] + beds)
    tones = defaultdict(list)
    for pad in pads:
        for stone in stones(pad, 0.95, dice):
            tones[dice.choice(("cream", "wall0", "bone", "wall0", "bonedark"))].append(seen(stone, 77))
    tones["bone"] += [seen(claw, 77) for claw in claws]
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, (0, 0, 0.0), rise=0.07, inset=0.05)
    litter(piece, dice, 120, ((10, 69, 3), (-10, 70, 3), (10, 83, 3), (-9, 84, 3), (-3, 64, 2)), 77)


def grove_wild(piece):
    """What lies beyond: ground that nobody enters."""
    piece.slabs([[(-60, -30), (60, -30), (60, 70), (-60, 70)]], "greendark", (0, 0, -0.06))


def grove_leaves(piece):
    """The roof of leaves, which no camera sees: it lets the sun through in pools, wherever it has been left open."""
    dice = random.Random(17)
    shift = [-SUN[0] * HIGH, -SUN[2] * HIGH]
    pools = [(x + shift[0], z + shift[1], r) for x, z, r in POOLS]
    outlines = []
    for i in range(-24, 25):
        for j in range(-14, 66):
            x = i * 1.55 + dice.uniform(-0.5, 0.5)
            z = j * 1.55 + dice.uniform(-0.5, 0.5)
            r = dice.uniform(0.75, 1.3)
            if dice.random() < 0.87 and all(math.dist((x, z), (u, v)) > open_ + r * 0.55 for u, v, open_ in pools):
                outlines.append([(-x + px, -z + py) for px, py in ring(r, 7, start=dice.uniform(0, 1), wobble=dice)])
    piece.slabs(outlines, "greendark", (0, 0, HIGH), turn=(180, 0, 0))


POOLS = ((0, 8, 4.8), (-6.5, 3.0, 1.8), (7, 14, 2.0), (2, 20.5, 2.0), (2.2, BROOK, 2.6), (-9, 26, 1.8), (10, 26, 2.0),
         (0, 45, 5.8), (8, 38.5, 1.8), (-8.4, 51, 1.8), (-3, 59, 2.0), (-3, 65.5, 2), (0, 76.5, 5.4), (-7.5, 70, 1.8),
         (8, 83, 1.8), (0.5, 86.5, 2.4), (-13, 12, 1.8), (13, 6, 1.8), (13, 44, 1.8), (-13.4, 46, 1.8), (14, 75, 1.8),
         (-14, 77, 1.8), (6, 69, 1.4))


# --- trees and what grows below them ----------------------------------------------------------------------------------

def old_trunk(piece, seed, radius, bark, light, levels=((0, 1.55), (0.5, 1.2), (1.5, 1.0), (4.5, 0.9), (11, 0.78))):
    """A tree of a thousand years: bark in ribs, roots like a dragon's toes, moss and shelves of fungus."""
    dice = random.Random(seed)
    sides = 9

    def rim(k):
        return [(math.cos(a) * radius * k * f, math.sin(a) * radius * k * f)
                for a, f in ((i * math.tau / sides * 1.0, 1.1 if i % 3 == 0 else 0.93) for i in range(sides))]

    for (low, k0), (high, k1) in zip(levels, levels[1:]):
        a, b = rim(k0), rim(k1)
        for part, colour in ((0, bark), (1, light)):
            strips = []
            for i in range(sides):
                if (i % 3 == 1) == bool(part):
                    j = (i + 1) % sides
                    strips.append(((*a[i], low), (*a[j], low), (*b[j], high), (*b[i], high)))
            piece.sheets(strips, colour)
    for i in range(5):
        a = i * math.tau / 5 + dice.uniform(-0.3, 0.3)
        far = radius * dice.uniform(1.9, 2.5)
        limb(piece, (math.cos(a) * radius * 0.7, math.sin(a) * radius * 0.7, 0.75),
             (math.cos(a + 0.2) * far, math.sin(a + 0.2) * far, -0.12), radius * 0.36, radius * 0.13, bark, 5)
    for i in range(4):
        a, z = -math.pi / 2 + dice.uniform(-0.9, 0.9), 0.9 + i * levels[-1][0] * 0.06 + i * 0.1
        piece.tube(0.42 - i * 0.04, 0.1, (math.cos(a) * radius * 0.98, math.sin(a) * radius * 0.98, z),
                   ("flame", "ember")[i % 2], top=0.3, sides=7)
    for i in range(3):
        a = dice.uniform(0, math.tau)
        piece.ball((radius * 0.9, radius * 0.8, 0.5), (math.cos(a) * radius * 1.15, math.sin(a) * radius * 1.15, 0.25),
                   "green")


def grove_oak(piece):
    old_trunk(piece, 3, 1.35, "brown", "leather")


def grove_beech(piece):
    old_trunk(piece, 6, 0.95, "path", "wall1")


def grove_snag(piece):
    """What a storm left of a giant: ferns grow in its broken top."""
    old_trunk(piece, 8, 1.15, "brown", "leather", ((0, 1.5), (0.5, 1.2), (1.6, 1.0), (2.5, 0.95)))
    piece.slabs([ring(1.0, 9)], "wood0", (0, 0, 2.4))
    piece.slabs([ring(0.75, 9)], "hair2", (0, 0, 2.42))
    for a, high in ((2.2, 1.3), (2.9, 0.8), (1.4, 0.7), (5.2, 0.5)):
        limb(piece, (math.cos(a) * 0.9, math.sin(a) * 0.9, 2.2), (math.cos(a) * 0.95, math.sin(a) * 0.95, 2.5 + high),
             0.3, 0.03, "brown", 4)
    for i in range(6):
        frond(piece, i * math.tau / 6 + 0.3, 0.95, 0.14, 0.5, ("green", "grass1")[i % 2], (0.1, -0.2, 2.4))


def frond(piece, a, long, wide, up, colour, at=(0, 0, 0.1)):
    """One arching leaf of a fern: it rises, then bows."""
    bm = bmesh.new()
    c, s = math.cos(a), math.sin(a)

    def spot(far, side, z):
        return bm.verts.new((at[0] + c * far * long - s * side * wide, at[1] + s * far * long + c * side * wide,
                             at[2] + z * up))

    ribs = [spot(far, 0, z) for far, z in ((0.03, 0), (0.38, 0.82), (0.75, 1.0), (1.08, 0.7))]
    edges = [[spot(0.36, side, 0.7), spot(0.74, side * 0.72, 0.88)] for side in (-1, 1)]
    for low, high in edges:
        for corners in ((ribs[0], ribs[1], low), (ribs[1], ribs[2], high, low), (ribs[2], ribs[3], high)):
            bm.faces.new(corners).normal_update()
    for face in bm.faces:
        if face.normal.z < 0:
            face.normal_flip()
    piece.add(bm, colour)


def grove_fern(piece):
    for i in range(10):
        frond(piece, i * math.tau / 10 + i % 2 * 0.1, (1.25, 0.95, 1.1)[i % 3], 0.15, (0.6, 0.85, 0.45)[i % 3],
              ("green", "grass1", "slimedark")[i % 3])


def grove_ferns(piece):
    """A thicket of them, for the edge of the wood."""
    dice = random.Random(4)
    for x, y, size in ((0, 0, 1.5), (1.7, 0.5, 1.2), (-1.6, 0.4, 1.25), (0.7, -1.1, 1.0), (-0.8, -1.0, 1.05)):
        for i in range(7):
            frond(piece, i * math.tau / 7 + dice.uniform(-0.2, 0.2), size * dice.uniform(0.8, 1.1), 0.15 * size,
                  size * dice.uniform(0.45, 0.75), dice.choice(("green", "grass1", "slimedark", "grass0")),
                  (x, y, 0.05))


def toadstool(piece, x, y, size, cap="red"):
    piece.tube(0.1 * size, 0.42 * size, (x, y, 0.2 * size), "cream", top=0.075 * size, sides=6)
    piece.tube(0.33 * size, 0.1 * size, (x, y, 0.42 * size), cap, top=0.29 * size, sides=8)
    piece.tube(0.29 * size, 0.17 * size, (x, y, 0.555 * size), cap, top=0.09 * size, sides=8)
    for i in range(4):
        a = i * math.tau / 4 + size
        piece.slabs([ring(0.05 * size, 5)], "white",
                    (x + math.cos(a) * 0.2 * size, y + math.sin(a) * 0.2 * size, 0.57 * size),
                    turn=(math.sin(a) * -40, math.cos(a) * 40, 0))


def grove_toadstools(piece):
    toadstool(piece, 0, 0, 1.15)
    toadstool(piece, 0.42, -0.22, 0.75)
    toadstool(piece, -0.3, -0.3, 0.55)


def grove_caps(piece):
    """Golden ones, by the dozen."""
    dice = random.Random(2)
    for i in range(9):
        a, r = i * 2.4, 0.12 + i * 0.075
        toadstool(piece, math.cos(a) * r, math.sin(a) * r, dice.uniform(0.45, 0.85), "flame" if i % 3 else "ember")


def grove_bush(piece):
    """Round and leafy, gold where the sun meets it."""
    for at, size in (((0, 0, 0.7), (2.3, 1.9, 1.7)), ((1.1, -0.2, 0.5), (1.5, 1.4, 1.2)),
                     ((-1.1, 0.1, 0.5), (1.6, 1.4, 1.25)), ((0.2, 0.7, 1.2), (1.4, 1.2, 1.1))):
        piece.ball(size, at, "grass0", shade=("green", "up"))


def grove_log(piece):
    """A fallen trunk, knee-high, with a garden on its back."""
    piece.tube(0.55, 4.2, (0, 0, 0.42), "brown", top=0.48, sides=8, turn=(0, 90, 0))
    for x, r in ((-2.11, 0.44), (2.11, 0.38)):
        piece.tube(r, 0.02, (x, 0, 0.42), "hair2", sides=8, turn=(0, 90, 0))
        piece.tube(r * 0.5, 0.03, (x * 1.003, 0, 0.42), "wood0", sides=8, turn=(0, 90, 0))
    piece.ball((1.9, 0.8, 0.4), (-0.5, 0.05, 0.86), "green")
    piece.ball((0.9, 0.7, 0.3), (1.1, 0, 0.86), "moss")
    for x, y, size in ((-1.2, -0.1, 0.6), (-0.75, 0.16, 0.5), (0.5, -0.1, 0.55)):
        piece.tube(0.16 * size, 0.3 * size, (x, y, 1.1), "cream", sides=5)
        piece.tube(0.36 * size, 0.2 * size, (x, y, 1.1 + 0.24 * size), "flame", top=0.08, sides=7)


def grove_fallen(piece):
    """The end of a giant that lies across the way: sawn through, as high as a man."""
    piece.tube(1.25, 9, (4.5, 0, 1.05), "browndark", top=1.12, sides=10, turn=(0, 90, 0))
    for r, colour, x in ((1.2, "hair2", 0.0), (0.98, "wood0", -0.015), (0.92, "gold", -0.03), (0.66, "wood0", -0.045),
                         (0.6, "hair2", -0.06), (0.3, "wood0", -0.075), (0.22, "gold", -0.09)):
        piece.tube(r, 0.03, (x, 0, 1.05), colour, sides=10, turn=(0, 90, 0))
    for x, y, sx, sy in ((2.0, 0.1, 3.0, 1.6), (5.4, -0.1, 3.4, 1.7), (7.9, 0.2, 1.6, 1.3)):
        piece.ball((sx, sy, 0.7), (x, y, 2.1), "green", shade=("slimedark", "down"))
    for i in range(3):
        frond(piece, i * 2.1 + 0.5, 0.9, 0.18, 0.55, "grass1", (3.8, 0, 2.3))
        frond(piece, i * 2.1, 0.8, 0.16, 0.5, "green", (6.8, 0, 2.3))
    for i, x in enumerate((1.3, 2.1, 3.1, 4.9)):
        piece.tube(0.36, 0.1, (x, -1.16, 0.8 + 0.32 * (i % 3)), ("flame", "ember")[i % 2], top=0.26, sides=7)


# --- what hunters left ------------------------------------------------------------------------------------------------

def grove_bridge(piece):
    """Split logs over the brook, wide enough for a cart."""
    for i in range(9):
        piece.box((0.7, 4.7 + 0.3 * (i % 3), 0.1), ((i - 4) * 0.72, 0.05 * (i % 2), 0.05),
                  ("wood0", "hair2", "leather")[i * 2 % 3], bevel=0.03)
    for y in (-1.7, 1.7):
        piece.box((6.5, 0.2, 0.05), (0, y, 0.12), "wood1")
    for x in (-3.35, 3.35):
        for y in (-2.2, 0, 2.2):
            piece.tube(0.14, 1.1, (x, y, 0.5), "brown", sides=6)
            piece.tube(0.17, 0.1, (x, y, 1.05), "hair2", sides=6)
        piece.tube(0.08, 4.6, (x, 0, 0.86), "hair2", sides=5, turn=(90, 0, 0))


def grove_stand(piece):
    """A high seat between four poles, with a ladder and a roof of reed."""
    for x in (-1, 1):
        for y in (-0.8, 0.8):
            limb(piece, (x * 1.35, y * 1.4, 0), (x * 0.95, y, 4.3), 0.13, 0.1, "brown")
    limb(piece, (-1.3, -1.05, 0.5), (1.05, -0.85, 2.6), 0.07, 0.07, "wood0")
    limb(piece, (1.3, -1.05, 0.5), (-1.05, -0.85, 2.6), 0.07, 0.07, "wood0")
    piece.box((2.5, 2.2, 0.16), (0, 0, 2.8), "hair2")
    for y, x in ((-1.05, 0), (1.05, 0)):
        piece.box((2.4, 0.08, 0.32), (x, y, 3.35), "wood0")
    for x in (-1.15, 1.15):
        piece.box((0.08, 2.1, 0.32), (x, 0, 3.35), "wood0")
    piece.tube(2.15, 1.2, (0, 0, 4.8), "gold", top=0.1, sides=4, turn=(0, 0, 45))
    piece.tube(2.3, 0.16, (0, 0, 4.2), "hair2", top=2.15, sides=4, turn=(0, 0, 45))
    for x in (0.25, 0.85):
        limb(piece, (x, -2.1, 0), (x, -1.1, 3.2), 0.05, 0.05, "wood0", 5)
    for i in range(7):
        piece.box((0.7, 0.07, 0.07), (0.55, -2.0 + i * 0.135, 0.35 + i * 0.42), "hair2")
    piece.lantern((-1.2, -1.25, 2.75), 0.5)


def grove_rack(piece):
    """A hide that dries in its frame."""
    for x in (-1.15, 1.15):
        limb(piece, (x * 1.1, 0.25, 0), (x, -0.1, 2.3), 0.07, 0.06, "brown")
    for z in (0.45, 2.15):
        piece.tube(0.06, 2.7, (0, 0, z), "wood0", sides=5, turn=(0, 90, 0))
    hide = [(0, 0.86), (0.3, 0.6), (0.85, 0.72), (0.66, 0.25), (0.7, -0.3), (0.9, -0.66), (0.4, -0.56), (0, -0.8),
            (-0.4, -0.56), (-0.9, -0.66), (-0.7, -0.3), (-0.66, 0.25), (-0.85, 0.72), (-0.3, 0.6)]
    piece.shape(hide, 0.05, (0, 0, 1.3), "leather", turn=(8, 0, 0))
    piece.shape([(x * 0.6, z * 0.62) for x, z in hide], 0.07, (0, 0, 1.3), "hair2", turn=(8, 0, 0))


def grove_snare(piece):
    """An iron trap with a chain; it has caught nothing but leaves."""
    for i in range(10):
        a = i * math.tau / 10
        piece.box((0.13, 0.1, 0.28), (math.cos(a) * 0.52, math.sin(a) * 0.52, 0.16), "steeldark", taper=0.1,
                  turn=(math.sin(a) * 25, -math.cos(a) * 25, math.degrees(a)))
    piece.tube(0.6, 0.06, (0, 0, 0.03), "iron", sides=10)
    piece.tube(0.42, 0.075, (0, 0, 0.035), "gold", sides=8)
    piece.box((1.5, 0.1, 0.05), (0, 0, 0.05), "iron")
    for i in range(4):
        piece.tube(0.08, 0.04, (0.82 + i * 0.15, -0.05 * i, 0.03), "steeldark", sides=5)


def grove_fire(piece):
    """Stones around embers, with a kettle."""
    for i in range(9):
        a = i * math.tau / 9
        piece.ball((0.42, 0.36, 0.36), (math.cos(a) * 0.85, math.sin(a) * 0.85, 0.1),
                   ("stone0", "stone1", "slate")[i % 3], turn=(0, 0, i * 40))
    for i in range(4):
        a = i * math.tau / 4 + 0.3
        limb(piece, (math.cos(a) * 0.65, math.sin(a) * 0.65, 0.08),
             (math.cos(a + 2.9) * 0.12, math.sin(a + 2.9) * 0.12, 0.42), 0.11, 0.08, "browndark", 5)
    for a in (0.5, 2.6, 4.7):
        limb(piece, (math.cos(a) * 1.05, math.sin(a) * 1.05, 0), (0, 0, 2.0), 0.05, 0.04, "brown", 5)
    piece.ball((0.62, 0.62, 0.5), (0, 0, 1.1), "iron")
    piece.tube(0.25, 0.05, (0, 0, 1.32), "steeldark", sides=8)


def grove_den(piece):
    """A hollow giant; the beasts live between its roots."""

    def root(points, radius, colour="browndark"):
        for (a, b), r0, r1 in zip(zip(points, points[1:]), [radius * (1 - 0.2 * i) for i in range(9)],
                                  [radius * (1 - 0.2 * (i + 1)) for i in range(9)]):
            limb(piece, a, b, r0, r1, colour, 7)

    piece.shape([(-3.4, 0), (3.4, 0), (3.0, 2.6), (1.7, 4.1), (0, 4.6), (-1.7, 4.1), (-3.0, 2.6)], 0.2, (0, 1.2, 0),
                "night0")
    for colour, r0, r1, z, high in (("browndark", 6.4, 5.2, 4.9, 2.2), ("brown", 5.2, 4.6, 7.6, 3.4)):
        piece.tube(r0, high, (0, 4.6, z), colour, top=r1, sides=11)
    for side in (-1, 1):
        root([(side * 1.2, 0.7, 5.0), (side * 3.1, -0.1, 3.9), (side * 4.2, -0.9, 1.7), (side * 5.4, -2.2, -0.2)], 1.25)
        root([(side * 3.4, 0.9, 5.6), (side * 6.2, 0.2, 3.2), (side * 8.2, -0.8, 1.1), (side * 10.2, -1.4, -0.3)], 1.3,
             "brown")
        root([(side * 5, 3, 5.2), (side * 9, 2.8, 2.4), (side * 13, 2.2, -0.2)], 1.4)
        root([(side * 0.5, 0.8, 5.4), (side * 1.9, 0.2, 4.4), (side * 2.9, 0.3, 2.2), (side * 3.1, -0.1, -0.2)], 0.6,
             "brown")
        piece.ball((2.6, 1.6, 0.9), (side * 6.3, 0.2, 3.9), "green")
        piece.ball((2.0, 1.4, 0.7), (side * 2.8, -0.1, 4.9), "green")
        piece.ball((2.4, 1.6, 0.8), (side * 9.6, 1.9, 2.9), "moss")
        for i in range(3):
            piece.tube(0.5 - i * 0.07, 0.12, (side * (4.35 + i * 0.2), -1.35 + i * 0.1, 1.3 + i * 0.6),
                       ("flame", "ember")[i % 2], top=0.34, sides=7)
    # Roots that hang over the mouth.
    for i, (x, long) in enumerate(((-2.3, 1.0), (-1.4, 1.5), (-0.5, 0.8), (0.6, 1.3), (1.5, 0.9), (2.2, 1.4))):
        limb(piece, (x, 0.75, 4.4 - abs(x) * 0.35), (x * 0.94, 0.7, 4.4 - abs(x) * 0.35 - long), 0.1, 0.02, "brown", 5)
    # Somebody is at home.
    for x, z, size in ((-1.5, 1.5, 0.2), (-0.95, 1.5, 0.2), (0.7, 2.2, 0.16), (1.15, 2.2, 0.16), (1.6, 0.9, 0.13),
                       (1.95, 0.9, 0.13)):
        piece.slabs([[(-size, 0), (0, size * 0.62), (size, 0), (0, -size * 0.62)]], "bright", (x, 1.05, z),
                    turn=(90, 0, 0), group="glow")
        piece.slabs([[(-size * 0.16, 0), (0, size * 0.5), (size * 0.16, 0), (0, -size * 0.5)]], "night0", (x, 1.02, z),
                    turn=(90, 0, 0), group="glow")


def grove_bones(piece):
    """What was left of a meal."""
    for a, b in (((-0.9, 0, 0.08), (0.2, 0.3, 0.1)), ((0, -0.5, 0.08), (0.8, -0.1, 0.1)),
                 ((-0.5, -0.7, 0.08), (0.1, -0.9, 0.08))):
        limb(piece, a, b, 0.07, 0.06, "bone", 5)
        for p in (a, b):
            piece.ball(0.19, p, "cream")
    for i in range(4):
        limb(piece, (0.5 + i * 0.27, 0.55, 0), (0.42 + i * 0.27, 0.3, 0.75 - i * 0.1), 0.055, 0.03, "bone", 5)
    piece.ball((0.5, 0.62, 0.42), (-0.35, 0.75, 0.2), "bone")
    piece.box((0.3, 0.34, 0.18), (-0.35, 0.42, 0.12), "bone", taper=0.8)
    for x in (-0.47, -0.23):
        piece.ball(0.12, (x, 0.46, 0.26), "ink")


# --- what lives here --------------------------------------------------------------------------------------------------

def grove_deer(piece):
    """Grazes, looks up, and listens."""
    for x, y, bone in ((0.16, -0.42, "body"), (-0.16, -0.42, "body"), (0.16, 0.42, "body"), (-0.16, 0.42, "body")):
        piece.tube(0.05, 0.75, (x, y, 0.37), "leather", top=0.085, sides=5, bone=bone)
    piece.box((0.46, 1.15, 0.5), (0, 0, 0.98), "hair2", taper=0.8, bevel=0.08, bone="body")
    piece.box((0.3, 0.9, 0.1), (0, 0, 0.74), "cream", bone="body")
    for i in range(5):
        piece.ball(0.09, ((-0.15, 0.12, -0.1, 0.15, 0.0)[i], -0.35 + i * 0.17, 1.22), "cream", bone="body")
    piece.ball((0.14, 0.2, 0.22), (0, 0.62, 1.1), "cream", bone="body")
    piece.box((0.22, 0.24, 0.62), (0, -0.68, 1.35), "hair2", taper=0.75, lean=(0, -0.16), bone="neck")
    piece.box((0.2, 0.42, 0.2), (0, -0.98, 1.7), "hair2", bevel=0.04, bone="neck")
    piece.ball(0.1, (0, -1.2, 1.68), "ink", bone="neck")
    for side in (-1, 1):
        piece.ball(0.06, (side * 0.11, -1.0, 1.76), "ink", bone="neck")
        piece.shape([(0, 0.26), (0.08, 0), (-0.08, 0)], 0.04, (side * 0.16, -0.82, 1.78), "leather",
                    turn=(0, side * 58, 0), bone="neck")
        for a, b in (((0.07, -0.84, 1.8), (0.28, -0.74, 2.15)), ((0.28, -0.74, 2.15), (0.24, -0.95, 2.5)),
                     ((0.26, -0.8, 2.2), (0.45, -0.86, 2.42)), ((0.2, -0.78, 2.02), (0.24, -1.02, 2.16))):
            dx, dy, dz = ((q - p) * k for p, q, k in zip(a, b, (side, 1, 1)))
            piece.tube(0.035, math.hypot(dx, dy, dz), [(p + q) / 2 * k for p, q, k in zip(a, b, (side, 1, 1))], "bone",
                       top=0.018, sides=4,
                       turn=(0, math.degrees(math.atan2(math.hypot(dx, dy), dz)), math.degrees(math.atan2(dy, dx))),
                       bone="neck")
    piece.clip("graze", 300, {frame: {"neck": (pitch, 0, yaw)}
                              for frame, pitch, yaw in ((0, 82, 0), (24, 76, 6), (48, 83, -4), (72, 76, 4), (96, 82, 0),
                                                        (114, 0, 0), (150, -4, 32), (190, -4, 30), (206, 0, -26),
                                                        (250, 0, -28), (272, 0, 0), (300, 82, 0))})


def grove_hare(piece):
    """Sits up, then leaps off and back."""
    piece.ball((0.3, 0.46, 0.34), (0, 0.05, 0.2), "path", bone="body")
    piece.ball(0.14, (0, 0.3, 0.2), "white", bone="body")
    piece.ball((0.2, 0.26, 0.2), (0, -0.24, 0.38), "wall1", bone="head")
    for side in (-1, 1):
        piece.box((0.07, 0.04, 0.34), (side * 0.06, -0.16, 0.6), "path", taper=0.5, turn=(-14, side * 10, 0),
                  bone="head")
        piece.ball(0.04, (side * 0.09, -0.3, 0.42), "ink", bone="head")
        piece.ball((0.1, 0.26, 0.1), (side * 0.12, 0.08, 0.06), "wall1", bone="body")
        piece.ball((0.07, 0.14, 0.08), (side * 0.07, -0.18, 0.05), "wall1", bone="body")
    keys = {0: ((0, 0, 0), (0, 0, 0)), 90: ((0, 0, 0), (0, 0, 0))}
    far = 0
    for turn, start, ahead in ((0, 90, -1), (180, 200, 1)):
        keys[start + 8] = ((0, 0, turn), (0, far, 0))
        for i in range(4):
            frame = start + 8 + i * 14
            keys[frame + 5] = ((-ahead * -14 if turn == 0 else 14, 0, turn), (0, far + ahead * 0.4, 0.3))
            far += ahead * 0.8
            keys[frame + 12] = ((0, 0, turn), (0, far, 0))
        keys[start + 100] = ((0, 0, turn), (0, far, 0))
    keys[330] = ((0, 0, 360), (0, 0, 0))
    piece.clip("leap", 330, {
        **{frame: {"body": key} for frame, key in keys.items()},
        0: {"body": keys[0], "head": (0, 0, 0)},
        30: {"head": (-10, 0, 25)},
        60: {"head": (-10, 0, -25)},
        84: {"head": (0, 0, 0)},
    })


def grove_ripples(piece):
    """Light that runs down the brook."""
    for i in range(7):
        at = -19.8 + i * 6.6  # every 6.6 m the same, so that the clip can begin anew
        for x, y, long, wide in ((0.2, -0.9, 1.1, 0.05), (1.5, 0.75, 0.9, 0.04), (2.6, -0.3, 1.5, 0.06),
                                 (3.8, 0.3, 0.8, 0.05), (4.6, -0.75, 1.0, 0.05), (5.6, 0.95, 0.8, 0.04)):
            piece.slabs([[(0, 0), (long * 0.4, wide), (long, 0), (long * 0.4, -wide)]],
                        "mist" if x * 10 % 3 else "white", (at + x, y, 0.035), group="glow", bone="water")
    piece.clip("flow", 150, {0: {"water": ((0, 0, 0), (0, 0, 0))}, 150: {"water": ((0, 0, 0), (6.6, 0, 0))}})


grove_deer.bones = {"body": ((0, 0, 0.9), (0, 0, 1.2), None), "neck": ((0, -0.52, 1.12), (0, -0.7, 1.5), "body")}
grove_hare.bones = {"body": ((0, 0, 0), (0, 0, 0.3), None), "head": ((0, -0.12, 0.3), (0, -0.2, 0.5), "body")}
grove_ripples.bones = {"water": ((0, 0, 0), (0, 0, 0.3), None)}
grove_deer.moments = [("graze", 0), ("graze", 150)]
grove_hare.moments = [("leap", 0), ("leap", 103)]

MODELS = pieces(
    terrain=[grove_glade, grove_brook, grove_stump, grove_paw, grove_wild, grove_leaves],
    building=[grove_bridge, grove_stand, grove_den, grove_fallen],
    tree=[grove_oak, grove_beech, grove_snag],
    grass=[grove_fern, grove_ferns, grove_toadstools, grove_caps, grove_bush],
    other=[grove_log, grove_rack, grove_snare, grove_fire, grove_bones],
    things=[grove_deer, grove_hare, grove_ripples],
)

SOLID.update(grove_oak=(3, 8, 3), grove_beech=(2.2, 8, 2.2), grove_snag=(2.6, 3, 2.6), grove_log=(4.3, 1, 1.1),
             grove_rack=(2.6, 2, 0.6), grove_fire=(2.1, 1, 2.1), grove_stand=(2.9, 4, 2.6), grove_bones=(1.6, 0.6, 1.4))
TEXELS.update(grove_glade=11, grove_brook=10, grove_stump=12, grove_paw=11, grove_wild=0.2, grove_leaves=0.02,
              grove_oak=2.5, grove_beech=2.5, grove_snag=3, grove_fern=3, grove_ferns=2, grove_toadstools=4,
              grove_caps=3, grove_bush=2.5, grove_den=3, grove_fallen=3, grove_bridge=10, grove_log=4)


# --- the place --------------------------------------------------------------------------------------------------------

def living():
    """What moves in the grove, and the sun between the trees."""
    things = [dict(name="ripples", model="models/things/grove_ripples.glb", at=[0, 0, BROOK])]
    for name, x, z, turn, size in (("deer", -8.4, 21.6, 70, 1), ("deer", 9.9, 31.4, 200, 0.9),
                                   ("deer", 12.4, 58.4, 230, 1), ("hare", 11.8, 3, 250, 1),
                                   ("hare", -11.6, 36.4, 60, 1), ("hare", 4.4, 59.6, 120, 1),
                                   ("hare", -12.6, 69.4, 80, 1)):
        things.append(dict(name=f"{name}{len(things)}", model=f"models/things/grove_{name}.glb", at=[x, 0, z],
                           turn=turn, scale=size))
    for x, z, wide, high in SHAFTS:  # they stand as the light falls, turned to the camera
        things.append(dict(name=f"shaft{len(things)}", picture="pictures/places/sunbeam.svg", at=[x, 2.6, z + 2.6],
                           rotation=[48, 0, 0], scale=[wide, high, 1],
                           components=[shine("sunbeam", (1, 0.86, 0.5), 0.34)]))
    for z in (8, BROOK, 45, 75.2):
        things.append(dict(name=f"leaves{len(things)}", effect="effects/place_leaves.json", at=[0, 0, z]))
    things.append(dict(name="fire", effect="effects/place_fire.json", at=[8.9, 0.25, 9.0], scale=0.5))

    flights = [("once", 6,
                [(2.6, 0.3, 6.4), (2.2, 1.0, 8), (0.6, 2.6, 11), (-3, 4.2, 14), (-9, 5.6, 17), (-17, 7, 21)]),
               ("once", 7, [(-3.4, 0.3, 7), (-4, 1.2, 8.4), (-3, 2.8, 11), (2, 4.4, 15), (8, 6, 20), (14, 7, 26)])]
    for z in (41, 47, 74, 79):  # others cross the clearings
        side = 1 if z in (41, 79) else -1
        flights.append(("loop", 19 + z % 5, [(side * 22, 5, z - 5), (side * 12, 3.6, z), (side * 2, 2.6, z + 3),
                                             (side * -8, 3.4, z + 1), (side * -20, 5, z + 6), (side * -40, 9, z + 30),
                                             (side * 30, 9, z + 34), (side * 22, 5, z - 5)]))
    for i, (style, seconds, points) in enumerate(flights):
        things.append(route(f"flight{i}", points))
        finches = ((0, 0, 0, 0.9), (0.8, 0.1, -0.7, 0.8), (-0.7, 0.2, -1.0, 0.85))
        flock = dict(name=f"finches{i}", at=list(points[0]), components=[swoop(f"flight{i}", seconds, style=style)],
                     children=[bird(f"finch{k}", "finch", at, (size, size), 0.07)
                               for k, (*at, size) in enumerate(finches)])
        if style == "once":
            flock["components"].append(dict(kind="HideMyself", delay=seconds))
        things.append(flock)
    for number, (x, z) in enumerate(GATES):
        start = (0, z - 11) if number == 0 else (-1.5, z - 10)
        things.append(guide(f"guangmu{number + 1}", 6, start=(start[0], 0.16, start[1]), end=(x, 0.16, z - 1.8)))
    return things


SHAFTS = ((-3.4, 10.5, 4.5, 9), (5.6, 15, 3.6, 8), (0.2, 24.5, 4, 9), (-6.5, 26, 3, 8), (-4.2, 48, 4.5, 9),
          (5.4, 51, 3.4, 8), (-3, 66, 3.4, 8), (4.6, 77, 4.5, 9), (-5.8, 80.5, 3.6, 8))


def make_scene():
    scene = Scene("stage_grove", camera=dict(yaw=0, back=9, up=10, field_of_view=40),
                  sky=dict(top="#7FA86A", middle="#C9C070", horizon="#F2D98A"),
                  ambient=dict(colour="#9CB894", strength=0.76),
                  sun=dict(colour="#FFD788", strength=0.95, direction=list(SUN)),
                  fog=dict(colour="#B9B45E", start=15, end=70, most=0.8), things=living())
    scene.overview = ((10, 10.8, -14), (0, 0, 8), 60)
    scene.fire = 4
    dice = random.Random(6)
    scene.put("grove_wild", 0, 20, 180)
    scene.put("grove_leaves", 0, 0, 180)
    for piece, z in (("grove_glade", 6.5), ("grove_brook", BROOK), ("grove_stump", 45), ("grove_paw", 77)):
        scene.put(piece, 0, z, 180)
    scene.put("grove_bridge", GATES[0][0], BROOK)
    x, z, r = FAIRIES
    for i in range(19):
        a = i * math.tau / 19 + 0.1
        if abs(math.cos(a)) > 0.3:  # the path goes through
            scene.put("grove_toadstools", x + math.cos(a) * (r - 0.35), z + math.sin(a) * (r - 0.35),
                      dice.uniform(0, 360), dice.uniform(0.75, 1.15))

    # The hunters' camp beside the ring, their traps, and the giant that they have sawn through.
    camp = [("grove_stand", -9.6, 16.6, 205, 1), ("grove_rack", 8.6, 15.4, 200, 1), ("grove_rack", 9.9, 12.6, 240, 0.9),
            ("grove_fire", 8.9, 9.0, 0, 1), ("grove_log", 9.4, 5.6, 60, 0.8), ("grove_log", -8.8, 0.4, -50, 1),
            ("grove_snare", -8.7, 10.4, 30, 1), ("grove_snare", 6.6, 35.8, 100, 1),
            ("grove_snare", -7.4, 70.6, 200, 1.2), ("grove_snare", 7.8, 78, 20, 1), ("grove_den", 0, 88.6, 180, 1),
            ("chest", 7.4, 82.4, 215, 1), ("grove_bones", -8.2, 81.6, 40, 1.1), ("grove_bones", 4.0, 84.4, 160, 1.1),
            ("grove_bones", 9.4, 80, 250, 1.1), ("grove_bones", -9.6, 74, 80, 1.1)]
    for piece, x, z, turn, size in camp:
        scene.put(piece, x, z, turn, size)
    scene.light(8.9, 0.9, 9.0, "#FF9440", range=6, strength=0.9)
    scene.light(0, 1.4, 85.6, "#FFB24C", range=8, strength=0.5)
    for side, turn in ((1, 0), (-1, 180)):
        scene.put("grove_fallen", GATES[1][0] + side * 3.35, GATES[1][1], turn)
    for number, (x, z) in enumerate(GATES):
        scene.point(f"guangmu{number + 1}", x, z)
        scene.point(f"gate{number + 1}", x, z - 3, size=[7, 3, 2])

    # The wood: trees where they hide nobody, lower things elsewhere.
    taken = [(x, z, 2.2) for _, x, z, _, _ in camp] + [(*thing["at"][::2], 2.2)
                                                       for thing in scene.settings["things"]
                                                       if thing["name"].startswith(("deer", "hare"))]

    def free(x, z, room):
        return (not (GROUND.inside(x, z, room) or abs(z - BROOK) < 2 + room * 0.6 or abs(x) < 15 and z > 84
                     or abs(z - GATES[1][1]) < 1.3 + room * 0.6 and abs(x) < 14.5
                     or any(math.dist((x, z), (u, v)) < near + room for u, v, near in taken)))

    for tries, kinds, room, apart, high in (
            (5000, ("grove_oak", "grove_oak", "grove_beech"), 1.7, 2.2, 9), (2500, ("grove_snag",), 1.5, 2.6, 3.4),
            (6000, ("grove_fern", "grove_ferns", "grove_ferns", "grove_caps", "grove_bush"), 0.5, 1.7, 1)):
        for _ in range(tries):
            x = dice.uniform(-24, 24)
            z = dice.uniform(-11, 95)
            size = dice.uniform(0.88, 1.2)
            if (free(x, z, room * size) and (high < 2 or not GROUND.hides(x, z, high * size))
                and (high != 3.4 or abs(x) < 15)):
                taken.append((x, z, apart * size * (1 if abs(x) < 16 else 1.4)))
                scene.put(dice.choice(kinds if abs(x) < 14 else kinds[1:3] or kinds), x, z,
                          dice.uniform(-30, 30) + 180, size)
    for x, z in ((-9.6, 6), (9.6, 2), (-8.8, 37.6), (8.8, 37), (-9.6, 48.6), (9.4, 49.4), (-7.8, 53), (-10.2, 80.6),
                 (10, 73), (-8.8, 69.6), (7.8, 70.4)):
        scene.put(dice.choice(("grove_caps", "grove_fern", "grove_toadstools")), x, z, dice.uniform(0, 360))

    for number, (x, z, *_) in enumerate((FAIRIES, STUMP, DEN)):
        for i in range(4):
            a = (i + 0.5) * math.tau / 4
            scene.point(f"spawn{number + 1}_{i + 1}", round(x + math.sin(a) * 7, 2), round(z + math.cos(a) * 7, 2), 180)
        scene.point(f"zone{number + 1}", x, z, size=[20, 3, 15])
    scene.point("born", 0, 3)
    scene.point("born2", -1.6, 2.6)
    scene.point("boss", 0, 79.6, 180)
    scene.point("chuansong1", -6.4, 81.4, 145)
    scene.point("sound_3042_camp", 8.9, 9)
    scene.point("sound_3117_brook", 2, BROOK)
    scene.ground((-14, -8), (-14, 88), (14, 88), (14, -8))
    scene.wall(0, -7.4, 12, 1)
    scene.wall(0, 87, 14, 1)
    GROUND.shut(scene)
    return scene
