"""The dragons' peak: a ridge of black pillars over a sea of smoke, along a dead dragon's spine to the crater that looks
like an eye."""
import math
import random
from collections import defaultdict

import bmesh

from scenery.coast import Coast, billow, fall
from scenery.moving import arrows, route, swoop
from scenery.piece import pieces
from scenery.scene import HALOS, SOLID, Scene
from scenery.shapes import arc, band, limb, ring
from scenery.unwrap import TEXELS

LEDGE = (0, 9)  # the middles of the three arenas: x and z
SCARS = (3, 39.5)
CRATER = (0, 71)
LAND = Coast([(*LEDGE, 9)], [(1.5, 15, 3.6), (5, 25, 2.9)], [(5, 25, 2.9), (5, 31, 2.9)], [(*SCARS, 9.4)],
             [(1, 47, 3.4), (-4, 54, 2.9)], [(-4, 54, 2.9), (-4, 60, 2.9)], [(*CRATER, 9.4)])
SPINE = [(0.9, 16.6), (2.2, 19.2), (3.5, 21.8), (4.6, 24.4), (5, 27.2), (5, 30)]  # where the dead dragon lies
GATES = ((5, 27.5), (-4, 57))
VEINS = ([(-10, 6), (-5.5, 7.5), (-2, 5), (2.5, 7), (5, 11.5), (9.5, 13)], [(-7, 14), (-3, 12), (-2, 5)],
         [(2, 17), (4.2, 24), (5, 31)], [(1, 47), (-4, 54), (-3.6, 62)])
CRACKS = [Coast([(*a, 0), (*b, 0)]) for line in VEINS for a, b in zip(line, line[1:])]
FALLS = ((-8.8, 7.2), (9.0, 10.2), (-6.8, 56.6), (-1.2, 57.6), (12.2, 42.6))  # where lava runs over the edge
CELL = 0.98  # a pillar's reach from its middle to its corners


def near_vein(x, z):
    """Metres to the next crack that glows."""
    return min(piece.out(x, z) for piece in CRACKS)


# --- ground -----------------------------------------------------------------------------------------------------------

def cells(start, end):
    """The middles of the pillars from z = start to end, with how far outside of the land they stand."""
    wide, deep = CELL * math.sqrt(3), CELL * 1.5
    places = [((i + 0.5 * (j % 2)) * wide, j * deep)
              for j in range(math.ceil(start / deep), math.ceil(end / deep))
              for i in range(-12, 13)]
    found = [(x, z, LAND.out(x, z)) for x, z in places if z < CRATER[1] - 6]
    # The way reaches the eye.
    return [(x, z, out)
            for x, z, out in found
            if math.dist((x, z), CRATER) > (9.3 if abs(x - GATES[1][0]) < 3 and out < 0.9 else 10.2)]


def pillar(x, z, gap):
    return [(x + math.cos(a) * (CELL - gap), -z + math.sin(a) * (CELL - gap))
            for a in [math.pi / 6 + k * math.pi / 3 for k in range(6)]]


def lava(edge):
    """The way down of what falls over the edge there."""
    x, z = edge
    u, v = LAND.slope(x, z)
    return Coast([(x, z, 0), (x + u * 7, z + v * 7, 0)])


def steps(piece, start, end):
    """Beyond the ridge's edge the pillars go down into the smoke."""
    dice = random.Random(start)
    tones = defaultdict(list)
    for x, z, out in cells(start, end):
        if 0.9 <= out < 6.5:
            top = -round(0.3 + ((out - 0.5) * 0.95) ** 1.5 * dice.uniform(0.6, 1.25), 1)
            if any(lava(edge).out(x, z) < 1.25 for edge in FALLS):
                top = round(min(top, -0.4) - 2.4, 1)  # lava has worn them down
            tones[dice.choice(("hair0", "night0", "hair0", "browndark")), top].append(pillar(x, z, 0.02))
    for (colour, top), outlines in tones.items():
        piece.slabs(outlines, colour, (0, 0, -16), rise=16 + top, inset=0.05)


def peak_steps_low(piece):
    steps(piece, -9, 31)


def peak_steps_high(piece):
    steps(piece, 31, 64)


def pillars(piece, start, end, seed):
    """The ridge from z = start to end: pillars with six sides, and fire in the cracks between them."""
    dice = random.Random(seed)
    tones = defaultdict(list)
    glow = {"emberdark": [], "ember": []}
    for line in VEINS:
        for (x0, z0), (x1, z1) in zip(line, line[1:]):
            long = math.dist((x0, z0), (x1, z1))
            u, v = (x1 - x0) / long, (z1 - z0) / long
            for i in range(max(1, round(long / 2))):
                k, n = i / max(1, round(long / 2)), (i + 1) / max(1, round(long / 2))
                if (start <= z0 + (z1 - z0) * (k + n) / 2 < end
                    and max(LAND.out(x0 + (x1 - x0) * t, z0 + (z1 - z0) * t) for t in (k, n)) < -0.6):
                    for colour, half in (("emberdark", 1.5), ("ember", 0.7)):
                        ends = [(x0 + (x1 - x0) * t, z0 + (z1 - z0) * t) for t in (k, n)]
                        glow[colour].append([(x + side * v * half + way * u * 0.3,
                                              -(z - side * u * half + way * v * 0.3))
                                             for (x, z), side, way in ((ends[0], 1, -1), (ends[0], -1, -1),
                                                                       (ends[1], -1, 1), (ends[1], 1, 1))])
    for height, (colour, outlines) in enumerate(glow.items()):
        piece.slabs(outlines, colour, (0, 0, 0.012 + height * 0.01), group="glow")
    for x, z, out in cells(start, end):
        if out < 0.9:
            vein = near_vein(x, z)
            gap = 0.13 if vein < 0.8 else 0.08 if vein < 1.8 else 0.045
            tone = (dice.choice(("reddark", "roof2", "browndark")) if vein < 0.9
                    else dice.choice(("browndark", "hair0", "roof2")) if vein < 2
                         else dice.choice(("hair0", "hair0", "night1", "ink")))
            tones[tone, dice.choice((0.06, 0.08, 0.1))].append(pillar(x, z, gap))
    for (colour, rise), outlines in tones.items():
        piece.slabs(outlines, colour, rise=rise, inset=0.05)


def peak_ledge(piece):
    piece.slabs([[(x, -z) for x, z in LAND.shore(2, 0.2) if z < 24.5]], "shadow", group="glow")
    pillars(piece, -9, 23.5, 5)


def peak_scars(piece):
    """The second arena: a claw has torn the rock open, and it has never cooled down."""
    piece.slabs([[(x, -z) for x, z in LAND.shore(2, 0.2) if 22.5 < z < 64]], "shadow", group="glow")
    pillars(piece, 23.5, 64, 6)
    x, z = SCARS
    for shift, long, bow in ((-3.4, 5.4, 0.9), (0, 7.0, 1.1), (3.4, 5.6, 1.2)):
        for colour, wide, height, group in (("hair0", 0.95, 0.105, "body"), ("emberdark", 0.58, 0.112, "glow"),
                                            ("ember", 0.38, 0.118, "glow"), ("flame", 0.15, 0.124, "glow")):
            steps = [i / 9 for i in range(10)]
            middle = [(x + shift + (t - 0.5) * 3.2 + math.sin(t * math.pi) * bow, -(z + (t - 0.5) * 2 * long))
                      for t in steps]
            reach = [wide * math.sin(math.pi * (0.02 + t * 0.95)) ** 0.6 * (0.8 + 0.35 * (i % 2))
                     for i, t in enumerate(steps)]
            left = [(p - r, q) for (p, q), r in zip(middle, reach)]
            right = [(p + r, q) for (p, q), r in zip(middle, reach)]
            piece.slabs([[left[i], right[i], right[i + 1], left[i + 1]] for i in range(9)], colour, (0, 0, height),
                        group=group)


def peak_crater(piece):
    """The summit: an eye of stone, its pupil a crack full of fire, in a moat of lava."""
    dice = random.Random(12)
    tones = defaultdict(list)
    cx, cz = CRATER

    def at(z=0.0):
        return cx, -cz, z

    piece.slabs([ring(9.7, 40)], "shadow", at(), group="glow")
    piece.slabs([ring(9.0, 40)], "emberdark", at(0.012), group="glow")
    for inner, outer, count, colours in ((8.3, 9.6, 36, ("hair0", "night0")),
                                         (5.9, 8.2, 24, ("browndark", "ink", "hair0")),
                                         (3.3, 5.8, 24, ("reddark", "browndark", "emberdark", "browndark"))):
        for i in range(count):  # the iris: long scales that run to the pupil
            a = i * math.tau / count
            step = math.tau / count
            cut = dice.uniform(-0.25, 0.25)
            gap = 0.05 if outer > 9 else 0.07
            tone = colours[i % len(colours)] if outer < 6 else dice.choice(colours)
            tones[tone].append(arc(inner + gap + (cut if inner < 8 else 0), outer - gap, a + gap / outer,
                                   a + step - gap / outer, 2))
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, at(0.015), rise=0.07, inset=0.03)

    def lens(wide, long):
        return [(math.sin(t) * wide * (1 if s > 0 else -1), math.cos(t) * long)
                for s in (1, -1)
                for t in ([k * math.pi / 8 for k in range(8)] if s > 0
                          else [math.pi - k * math.pi / 8 for k in range(8)])]

    piece.slabs([lens(2.6, 5.9)], "hair0", at(0.02), rise=0.075, inset=0.05)
    for colour, wide, long, height in (("emberdark", 1.25, 5.2, 0.1), ("ember", 0.95, 4.6, 0.106),
                                       ("flame", 0.5, 3.6, 0.112)):
        piece.slabs([lens(wide, long)], colour, at(height), group="glow")


def peak_rim(piece):
    """The moat around the eye, and the crater's wall, open towards the way: high behind, low on the sides."""
    dice = random.Random(14)
    cx, cz = CRATER

    def at(z=0.0):
        return cx, -cz, z

    def around(r, wild=0.0, count=36):
        return [(cx + math.cos(i * math.tau / count) * r * (1 + dice.uniform(-wild, wild)),
                 -cz + math.sin(i * math.tau / count) * r * (1 + dice.uniform(-wild, wild)))
                for i in range(count)]

    band(piece, [(around(9.7), 0.05), (around(9.9), -0.5), (around(10.3, 0.01), -1.4)], ("hair0", "browndark"))
    piece.slabs([arc(9.9, 14.6, i * math.tau / 24, (i + 1) * math.tau / 24, 1) for i in range(24)], "ember", at(-1.3),
                group="glow")
    piece.slabs([arc(10.0, 10.9, i * math.tau / 24, (i + 1) * math.tau / 24, 1) for i in range(24)], "flame", at(-1.28),
                group="glow")
    count = 40
    rows = []
    for i in range(count + 1):
        a = math.radians(-54) + math.radians(288) * i / count
        north = max(0, math.sin(a))
        high = (0.7 + 4.2 * north ** 1.5) * dice.uniform(0.8, 1.2)
        end = min(1, min(i, count - i) / 4)

        def j(reach):
            return dice.uniform(-reach, reach)

        rows.append([(cx + math.cos(a) * r, -cz - math.sin(a) * r, z)
                     for r, z in ((13.2 + j(0.3), -1.6), (13.9 + j(0.4), high * 0.5 * end - 0.4),
                                  (15.0 + j(0.5), high * end - 0.2), (17.5 + j(0.8), high * 0.3 * end - 1.5),
                                  (20.5 + j(1), -6), (24 + j(1), -13))])
    facets(piece, rows, ("browndark", "hair0", "hair0", "night0", "night0"), dice, "roof2")


def facets(piece, rows, colours, dice, accent):
    """Rock between lines of corners, in triangles."""
    faces = defaultdict(list)
    for near, far in zip(rows, rows[1:]):
        for k, tone in enumerate(colours):
            corners = [near[k], far[k], far[k + 1], near[k + 1]]
            for half in ([corners[:3], [corners[0], *corners[2:]]] if dice.random() < 0.5
                         else [[*corners[:2], corners[3]], corners[1:]]):
                faces[accent if k == 1 and dice.random() < 0.25 else tone].append(half)
    for colour, triangles in faces.items():
        piece.sheets(triangles, colour, joined=True)


def peak_smoke(piece):
    """The sea below: red light with dark banks over it."""
    dice = random.Random(3)
    piece.slabs([[(-120, -170), (120, -170), (120, 70), (-120, 70)]], "reddark", (0, 0, -20), group="glow")
    for colour, count, size, height in (("emberdark", 26, 5, -19.8), ("ember", 12, 2.4, -19.7)):
        piece.slabs([[(x + px * 2.2, y + py) for px, py in ring(dice.uniform(0.5, 1) * size, 9, wobble=dice)]
                     for x, y in [(dice.uniform(-60, 60), dice.uniform(-125, 35)) for _ in range(count)]], colour,
                    (0, 0, height), group="glow")


def peak_bank(piece):
    """A bank of smoke, 20 m long, dark above and lit by the fire below."""
    dice = random.Random(9)
    for x, y, size in ((0, 0, 9), (5.5, 1.2, 7), (-5.8, -0.6, 7.4), (2.4, -3.2, 6), (-2.6, 3.0, 6), (9.4, -0.4, 4.4),
                       (-9.6, 1.2, 4.6)):
        billow(piece, (x, y, 0), (size, size * 0.86, size * dice.uniform(0.34, 0.44)),
               ("hair0", "browndark", "reddark", "red", "emberdark"))


# --- what stands there ------------------------------------------------------------------------------------------------

def bone(piece, points, radii, colour="bone", sides=6):
    """A bent bone through points."""
    for a, b, r, s in zip(points, points[1:], radii, radii[1:]):
        limb(piece, a, b, r, s, colour, sides)


def peak_ribs(piece):
    """Two ribs of a dead dragon, 7 m apart, and its backbone in the ground between them."""
    for side in (-1, 1):
        bone(piece, [(side * x, y, z)
                     for x, y, z in ((1.0, 0, 0.0), (3.0, 0, -0.2), (4.0, 0, 0.9), (4.25, 0, 2.2), (3.85, 0.1, 3.4),
                                     (3.0, 0.2, 4.2))], (0.2, 0.3, 0.3, 0.26, 0.18, 0.03))
    piece.slabs([[(-0.5, -0.75), (0.5, -0.75), (0.7, 0), (0.5, 0.75), (-0.5, 0.75), (-0.7, 0)]], "bone", (0, 0, 0.03),
                rise=0.1, inset=0.12)
    for side in (-1, 1):
        piece.slabs([[(side * 0.75, -0.3), (side * 1.9, -0.1), (side * 1.9, 0.1), (side * 0.75, 0.3)]], "bonedark",
                    (0, 0, 0.03), rise=0.09, inset=0.08)


def peak_skull(piece):
    """The skull that belongs to them, 5 m long; a fire burns behind its eyes. It looks to the front."""
    loft = []
    for y, wide, low, high in ((2.0, 1.1, 0.4, 1.7), (1.1, 1.75, 0.2, 2.5), (0.1, 1.6, 0.3, 2.45),
                               (-0.9, 1.0, 0.5, 1.75), (-2.2, 0.85, 0.45, 1.35), (-3.0, 0.5, 0.5, 1.0)):
        loft.append([(x * wide, y, low + (high - low) * z)
                     for x, z in ((-0.7, 0), (-1, 0.45), (-0.55, 0.95), (0, 1), (0.55, 0.95), (1, 0.45), (0.7, 0))])
    for colour, rows in (("bone", loft),):
        bm = bmesh.new()
        for near, far in zip(rows, rows[1:]):
            for i in range(7):
                j = (i + 1) % 7
                bm.faces.new([bm.verts.new(p) for p in (near[i], near[j], far[j], far[i])])
        for end, turn in ((rows[0], 1), (rows[-1], -1)):
            bm.faces.new([bm.verts.new(p) for p in end[::-turn]])
        bmesh.ops.remove_doubles(bm, verts=bm.verts[:], dist=0.001)
        bmesh.ops.recalc_face_normals(bm, faces=bm.faces[:])
        piece.add(bm, colour)
    for i in range(6):  # a crest from its nose to its neck
        limb(piece, (0, -2.6 + i * 0.85, (0.95, 1.3, 1.6, 2.2, 2.3, 2.0)[i]),
             (0, -2.3 + i * 0.85, (1.5, 1.8, 2.2, 2.9, 3.0, 2.5)[i]), 0.2, 0.01, "bonedark", 4)
    for side in (-1, 1):
        piece.ball((0.75, 0.9, 0.7), (side * 1.12, -0.62, 1.72), "shadow", turn=(0, side * 20, side * 20))
        piece.ball((0.5, 0.5, 0.46), (side * 1.2, -0.88, 1.74), "ember", group="glow")
        piece.ball((0.26, 0.3, 0.2), (side * 0.32, -2.92, 1.0), "shadow")
        bone(piece, [(side * 0.9, 1.3, 2.2), (side * 1.7, 2.1, 2.9), (side * 2.1, 3.1, 3.0), (side * 1.9, 4.0, 3.6)],
             (0.36, 0.3, 0.2, 0.02), "bonedark")
        for i in range(6):
            limb(piece, (side * (0.62 + i * 0.07), -2.75 + i * 0.5, 0.62),
                 (side * (0.66 + i * 0.07), -2.8 + i * 0.5, 0.05), 0.13, 0.01, "cream", 4)


def peak_nest(piece):
    """Charred boughs in a ring, 4 m across, and three eggs that glow from inside."""
    dice = random.Random(21)
    piece.tube(1.9, 0.3, (0, 0, 0.15), "hair0", top=1.6, sides=12)
    for i in range(46):
        a = i * 2.4
        r = dice.uniform(1.45, 2.0)
        high = dice.uniform(0.15, 0.85)
        x, y, t = math.cos(a) * r, math.sin(a) * r, a + math.pi / 2 + dice.uniform(-0.35, 0.35)
        long = dice.uniform(0.8, 1.3)
        limb(piece, (x - math.cos(t) * long, y - math.sin(t) * long, high + dice.uniform(-0.25, 0.1)),
             (x + math.cos(t) * long, y + math.sin(t) * long, high + dice.uniform(-0.1, 0.3)), 0.13, 0.05,
             ("hair0", "browndark", "ink", "hair0", "bonedark")[i % 5], 5)
    piece.tube(1.35, 0.1, (0, 0, 0.36), "emberdark", sides=12, group="glow")
    for x, y, size, turn in ((-0.52, 0.2, 1.0, (8, -12, 0)), (0.55, 0.32, 1.1, (-6, 14, 0)),
                             (0.05, -0.62, 0.9, (14, 4, 0))):
        egg(piece, (x, y, 0.36), size, turn)


def egg(piece, at, size, turn=(0, 0, 0), bone=None):
    """Scales that glow, over a dark shell."""
    from mathutils import Euler, Vector
    lean = Euler([math.radians(v) for v in turn]).to_matrix()

    def put(z):
        return tuple(Vector(at) + lean @ Vector((0, 0, z * size)))

    for low, high, r, s, colour in ((0.0, 0.22, 0.3, 0.47, "reddark"), (0.22, 0.62, 0.47, 0.47, "red"),
                                    (0.62, 0.95, 0.47, 0.3, "reddark"), (0.95, 1.15, 0.3, 0.06, "red")):
        piece.tube(r * size, (high - low) * size, put((low + high) / 2), colour, bone, top=s * size, sides=9, turn=turn)
    for z, r in ((0.22, 0.475), (0.62, 0.475), (0.95, 0.31)):
        piece.tube(r * size, 0.05 * size, put(z), "ember", bone, sides=9, turn=turn, group="glow")


def peak_tree(piece):
    """A tree that has burnt, and still does inside."""
    trunk = [(0, 0, -0.1), (0.15, 0, 1.1), (-0.05, 0.1, 2.2), (0.25, 0.15, 3.3), (0.2, 0.2, 4.4)]
    bone(piece, trunk, (0.42, 0.3, 0.24, 0.17, 0.02), "hair0")
    for base, way, long in ((1, (-1, -0.3, 0.7), 1.6), (2, (1, 0.1, 0.6), 1.8), (2, (-0.6, 0.6, 0.8), 1.4),
                            (3, (-0.9, -0.2, 0.9), 1.3), (3, (0.8, 0.4, 0.9), 1.1)):
        x, y, z = trunk[base]
        tip = (x + way[0] * long, y + way[1] * long, z + way[2] * long)
        knee = (x + way[0] * long * 0.55, y + way[1] * long * 0.55, z + way[2] * long * 0.3)
        bone(piece, [(x, y, z), knee, tip], (0.14, 0.1, 0.01), "hair0", 5)
        piece.ball(0.13, tip, "ember", group="glow")
    for z, a in ((0.5, -100), (1.2, -70), (1.8, -120)):
        piece.box((0.09, 0.05, 0.6), (math.cos(math.radians(a)) * (0.37 - z * 0.05) + 0.08,
                                      math.sin(math.radians(a)) * (0.36 - z * 0.05), z), "ember", turn=(0, 12, a + 90),
                  group="glow")
    for i in range(5):
        a = i * math.tau / 5 + 0.4
        limb(piece, (math.cos(a) * 0.2, math.sin(a) * 0.2, 0.35), (math.cos(a) * 1.0, math.sin(a) * 1.0, -0.05), 0.16,
             0.04, "hair0", 5)


def peak_pillars(piece):
    """Pillars that tower over the others."""
    for i, (x, y, high) in enumerate(((0, 0.5, 4.4), (1.5, 0.2, 3.1), (-1.5, 0.3, 3.6), (0.75, -0.9, 1.9),
                                      (-0.75, -0.85, 2.4), (2.3, -1.0, 1.0), (-2.25, -0.9, 1.3), (0, -2.1, 0.8))):
        piece.tube(0.84, high + 3, (x, y, high / 2 - 1.5), ("hair0", "night1", "browndark", "hair0")[i % 4], top=0.8,
                   sides=6, turn=(0, 0, 30))
    for x, y in ((0.75, 0.0), (-0.75, 0.05)):
        piece.box((0.1, 0.1, 3), (x, y - 0.42, 1.0), "emberdark", group="glow")


def peak_fall(piece):
    """Lava that runs over the edge and down into the smoke, to the front."""
    fall(piece, [(0.3, 0.1, 0.5), (-0.9, 0.12, 0.6), (-1.5, -0.4, 0.65), (-2.9, -1.6, 0.8), (-4.2, -3.6, 0.9),
                 (-5.4, -6.6, 1.1), (-5.9, -16, 1.5)], ("emberdark", "ember", "flame"))


def peak_bones(piece):
    """What the dragons have left."""
    piece.ball((0.5, 0.6, 0.42), (0, 0, 0.22), "bone", turn=(10, 0, 30))
    piece.ball(0.14, (0.12, -0.26, 0.26), "shadow")
    piece.ball(0.14, (-0.1, -0.27, 0.25), "shadow")
    for x, y, t, long in ((0.7, 0.3, 20, 0.6), (-0.6, 0.4, 120, 0.5), (0.3, -0.6, 70, 0.45), (-0.7, -0.3, 10, 0.4)):
        u, v = math.cos(math.radians(t)) * long, math.sin(math.radians(t)) * long
        limb(piece, (x - u, y - v, 0.1), (x + u, y + v, 0.1), 0.07, 0.06, "bonedark", 5)
        piece.ball(0.2, (x - u, y - v, 0.1), "bone")
        piece.ball(0.18, (x + u, y + v, 0.1), "bone")


# --- what moves -------------------------------------------------------------------------------------------------------

def peak_crust(piece):
    """Black plates that drift around the eye on the lava, once in 100 seconds."""
    dice = random.Random(17)
    a = 0.0
    while a < math.tau - 0.1:
        step = dice.uniform(0.2, 0.42)
        near, far = dice.uniform(10.4, 11.2), dice.uniform(12.0, 13.4)
        plate = [(math.cos(b) * (r + dice.uniform(-0.25, 0.25)), math.sin(b) * (r + dice.uniform(-0.25, 0.25)))
                 for r, b in ((near, a + 0.03), (far, a + 0.02), (far + 0.3, a + step / 2), (far, a + step - 0.03),
                              (near, a + step - 0.04), (near - 0.2, a + step / 2))]
        piece.slabs([plate], "reddark", group="glow", bone="crust")
        piece.slabs([[(x * 0.99 + math.cos(a + step / 2) * 0.12, y * 0.99 + math.sin(a + step / 2) * 0.12)
                      for x, y in plate]], ("browndark", "hair0")[len(piece.parts) % 4 // 2], (0, 0, 0.05),
                    group="glow", bone="crust")
        a += step + dice.uniform(0.0, 0.12)
    piece.clip("turn", 3000, {frame: {"crust": (0, 0, frame * 0.12)} for frame in range(0, 3001, 750)})


def far_dragon(piece):
    """Seen from above, wings 11 m wide, dark over the fire below."""
    for points, colour in (([(0, -3.6), (0.34, -3.0), (0.26, -2.3), (0.5, -1.4), (0.66, 0), (0.4, 1.4), (0.16, 2.8),
                             (0.1, 4.4), (0.42, 5.0), (0, 5.8)], "night0"),
                           ([(0, -2.2), (0.16, -1.2), (0.2, 0), (0.08, 2.6), (0, 4.6)], "red")):
        piece.slabs([points + [(-x, y) for x, y in points[-2:0:-1]]], colour, (0, 0, 0.1 if colour == "red" else 0),
                    group="glow", bone="body")
    for side, name in ((-1, "right"), (1, "left")):
        for part, points in (("", [(0.4, -1.3), (2.6, -2.0), (2.6, 0.7), (1.5, 0.5), (0.4, 1.2)]),
                             ("_tip", [(2.6, -2.0), (5.6, -0.6), (4.6, 0.3), (4.0, 1.5), (3.2, 0.7), (2.6, 0.7)])):
            piece.slabs([[(side * x, y) for x, y in points]], "hair0", group="glow", bone=name + part)
        for part, (x0, y0), (x1, y1) in (("", (0.4, -1.35), (2.6, -2.1)), ("_tip", (2.6, -2.1), (5.7, -0.6)),
                                         ("_tip", (2.6, -2.0), (4.0, 1.5))):
            piece.slabs([[(side * x0, y0 - 0.14), (side * x1, y1 - 0.1), (side * x1, y1 + 0.1),
                          (side * x0, y0 + 0.14)]], "emberdark", (0, 0, 0.05), group="glow", bone=name + part)

    def beat(a, b):
        return dict(left=(0, -a, 0), left_tip=(0, -b, 0), right=(0, a, 0), right_tip=(0, b, 0),
                    body=((0, 0, 0), (0, 0, -a * 0.012)))

    piece.clip("idle", 84,
               {0: beat(4, 4), 10: beat(34, 10), 22: beat(-22, 16), 34: beat(30, 8), 46: beat(-20, 14), 58: beat(8, 4)},
               loop=True)


peak_crust.bones = {"crust": ((0, 0, 0), (0, 0, 0.3), None)}
far_dragon.bones = {
    "body": ((0, 0, 0), (0, 0, 0.3), None),
    **{name: at
       for side, s in (("left", 1), ("right", -1))
       for name, at in ((side, ((s * 0.4, 0, 0), (s * 0.4, 0, 0.3), "body")),
                        (side + "_tip", ((s * 2.6, 0, 0), (s * 2.6, 0, 0.3), side)))},
}

MODELS = pieces(
    terrain=[peak_ledge, peak_scars, peak_crater, peak_rim, peak_steps_low, peak_steps_high, peak_smoke, peak_pillars],
    building=[peak_ribs, peak_skull],
    other=[peak_fall, peak_nest, peak_tree, peak_bones, peak_bank],
    things=[peak_crust, far_dragon],
)
SOLID.update(peak_skull=(3.6, 2.5, 5), peak_nest=(3.9, 1.2, 3.9), peak_tree=(0.9, 4, 0.9), peak_pillars=(4.6, 4, 2.6))
HALOS.update(peak_nest=(0.9, 5.5, (1, 0.42, 0.16)), peak_skull=(1.8, 3.4, (1, 0.46, 0.18)))
TEXELS.update(peak_ledge=12, peak_scars=12, peak_crater=11, peak_rim=3, peak_steps_low=3, peak_steps_high=3,
              peak_ribs=4, peak_skull=5, peak_nest=4, peak_tree=3, peak_pillars=3, peak_bones=3)


# --- the place --------------------------------------------------------------------------------------------------------

def flight(name, long, places, size, shadow=False):
    """A dragon that flies around through places (x, y, z), once in `long` seconds; or only its shadow."""
    body = (dict(picture="pictures/places/dragon_shadow.svg", rotation=[90, 0, 0]) if shadow
            else dict(model="models/things/far_dragon.glb", clips=["idle"]))
    return [route(name + "_way", (*places, places[0])),
            dict(name=name, at=[0, 0, 0], components=[swoop(name + "_way", long)],
                 children=[dict(name="body", at=[0, 0, 0], scale=size, **body)])]


def make_scene():
    things = [dict(name="crust", model="models/things/peak_crust.glb", clips=["turn"],
                   at=[CRATER[0], -1.22, CRATER[1]])]
    things += flight("dragon1", 46,
                     [(-16, -5, 2), (-13, -5.5, 24), (-15.5, -5, 44), (-17, -6, 62), (-21, -7, 80), (-10, -8, 98),
                      (10, -8, 98), (21, -7, 78), (19.5, -5.5, 52), (20, -5, 34), (16.5, -5, 10), (6, -8, -10)], 1.25)
    things += flight("dragon2", 61, [(28, -12, 70), (33, -13, 40), (27, -12, 10), (0, -13, -16), (-27, -12, 8),
                                     (-32, -13, 40), (-28, -12, 74), (0, -13, 104)], 0.9)
    things += flight("shadow", 37, [(-14, 0.16, 0), (2, 0.16, 12), (12, 0.16, 30), (0, 0.16, 44), (-8, 0.16, 60),
                                    (4, 0.16, 74), (24, 0.16, 84), (40, 0.16, 40), (20, 0.16, -20)], 9, shadow=True)
    things += [arrows("guangmu1", (0.5, 13), (2.2, 19), (5, 25)), arrows("guangmu2", (2.4, 43), (0.4, 48.5), (-4, 55))]
    things += [dict(name=f"cinders{i}", effect="effects/place_cinders.json", at=[x, 0, z])
               for i, (x, z) in enumerate((LEDGE, GATES[0], SCARS, GATES[1], CRATER))]
    things += [dict(name=f"fall{i}", effect="effects/place_lavafall.json",
                    at=[round(x + LAND.slope(x, z)[0] * 1.2, 2), 0, round(z + LAND.slope(x, z)[1] * 1.2, 2)])
               for i, (x, z) in enumerate(FALLS)]
    things += [dict(name=f"spout{i}", effect="effects/place_spout.json", at=[x, -1.2, z])
               for i, (x, z) in enumerate(((11.2, 74), (-10.6, 76.4), (4.2, 82.2), (-11.6, 66.5)))]
    scene = Scene("stage_peak", camera=dict(yaw=0, back=9, up=10, field_of_view=40),
                  sky=dict(top="#2A0A14", middle="#7A1E1E", horizon="#E0552A"),
                  ambient=dict(colour="#9088B0", strength=0.7),
                  sun=dict(colour="#FFB898", strength=0.5, direction=[0.6, -1.0, 0.35]),
                  fog=dict(colour="#6E1E1C", start=26, end=95, most=0.9), things=things)
    scene.overview = ((24, 34, -24), (0, -3, 32), 46)
    scene.sheets = 2
    scene.fire = 5
    scene.people = dict(spawn="monster_dragon", boss="monster_dragon")
    fire, deep = "#FF8A40", "#FF6428"
    for piece in ("peak_smoke", "peak_ledge", "peak_scars", "peak_crater", "peak_rim", "peak_steps_low",
                  "peak_steps_high"):
        scene.put(piece, 0, 0)
    for x, y, z, turn, size in (
            (-22, -15, 6, 10, 1.2), (24, -16, 16, -14, 1.3), (-20, -14, 30, 20, 1), (-30, -17, 46, 0, 1.5),
            (26, -15, 40, 12, 1.1), (17, -14.5, 58, -20, 0.9), (-19, -15, 62, 14, 1.1), (32, -17, 66, 0, 1.5),
            (-34, -17, 84, 10, 1.4), (0, -16, -14, 4, 1.3), (0, -17, 108, 0, 1.8), (-26, -16, 108, 20, 1.6),
            (28, -16, 100, -12, 1.6), (14, -16, -3, 30, 0.8), (-14, -17, 19, -30, 0.9), (20, -17, 82, 30, 1)):
        scene.put("peak_bank", x, z, turn, size, y)
    for (x0, z0), (x1, z1) in zip(SPINE, SPINE[1:] + [(5, 32)]):
        if (x0, z0) != (5, 27.2):
            scene.put("peak_ribs", x0, z0, math.degrees(math.atan2(x1 - x0, z1 - z0)), 0.95)
    for x, z, turn, size in ((-5.6, 13.3, 0, 1), (7.6, 4.2, 60, 0.9), (-3.2, 45.6, 100, 1), (10.2, 44.6, 200, 1.05),
                             (-4.6, 33.8, 20, 0.85)):
        scene.put("peak_nest", x, z, turn, size)
        scene.light(x, 1.6, z - 0.6, fire, range=7.5, strength=1.1)
    scene.put("peak_skull", 8.6, 31.8, 205, 0.9)
    scene.light(7.8, 2.2, 29.2, fire, range=7, strength=0.9)
    for x, z, size in ((-8.6, 5.0, 1), (7.4, 14.6, 1.1), (-8.2, 10.6, 0.8), (12.2, 37.2, 1), (-6.2, 40.2, 1.1),
                       (4.4, 49.2, 1), (-7.4, 62.2, 0.9), (0.4, 18.9, 0.8)):
        scene.put("peak_tree", x, z, x * 47, size)
    for x, z, turn, size in ((-7.9, 17.4, 150, 1), (9.6, 19.6, 200, 0.9), (-9.4, 47.6, 140, 1.1), (11.6, 50.6, 200, 1),
                             (-1.8, 28.6, 170, 0.8), (-10.5, 58.2, 160, 0.9), (3.6, 56.6, 190, 0.9)):
        scene.put("peak_pillars", x, z, turn, size)
    for x, z in FALLS:
        u, v = LAND.slope(x, z)
        scene.put("peak_fall", x, z, math.degrees(math.atan2(u, v)))
    for x, z in ((-5.6, 3.2), (5.2, 15.4), (9.8, 34.6), (-4.2, 42.8), (7.2, 47.0), (-6.6, 66.0), (6.6, 64.6)):
        scene.put("peak_bones", x, z, x * 60)
    for line in VEINS:
        for x, z in line:
            if LAND.out(x, z) < 1:
                scene.light(x, 0.9, z, deep, range=6, strength=0.6)
    for shift in (-3.4, 0, 3.4):
        for k in (-1, 1):
            scene.light(round(SCARS[0] + shift + k * 0.8, 2), 0.9, SCARS[1] + k * 3, deep, range=5.5, strength=0.6)
    for i in range(6):
        a = (i + 0.5) * math.tau / 6
        scene.light(round(CRATER[0] + math.sin(a) * 10.6, 2), 0.4, round(CRATER[1] + math.cos(a) * 10.6, 2), fire,
                    range=9, strength=0.8)
    scene.light(*CRATER[:1], 1.6, CRATER[1], fire, range=8, strength=0.6)

    for number, ((x, z), reach) in enumerate(((LEDGE, 6), (SCARS, 6.4), (CRATER, 6.6))):
        for i in range(4):
            a = (i + 0.5) * math.tau / 4
            scene.point(f"spawn{number + 1}_{i + 1}",
                        *LAND.spot(scene, x + math.sin(a) * reach, z + math.cos(a) * reach), 180)
        scene.point(f"zone{number + 1}", x, z + 1.5, size=[18, 3, 11])
    for number, (x, z) in enumerate(GATES):
        scene.point(f"guangmu{number + 1}", x, z)
        scene.point(f"gate{number + 1}", x, z - 3, size=[6, 3, 2])
    scene.point("born", 0, 4.4)
    scene.point("born2", -1.6, 4)
    scene.point("boss", 0, 74.6, 180)
    scene.point("chuansong1", 0, 78.7, 180)
    scene.point("sound_3125_crater", *CRATER)
    scene.point("sound_3043_wind", *SCARS)
    scene.ground((-12, -2), (-12, 82), (14, 82), (14, -2))
    LAND.fence(scene)  # nobody fights behind the portal
    scene.wall(0, 79.4, 7, 2)
    return scene.glowing()
