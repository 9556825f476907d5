"""The tower's bell loft: grey planks in moonlight, and bells of every size.

The floor is drawn as the camera sees it, x to the right and y away from it; the scene turns it by 180 degrees."""
import math
import random
from collections import defaultdict

import bmesh

from places.tower import room
from scenery.piece import pieces
from scenery.shapes import band, limb, ring

HALF, SHAFT = 10.4, 2.3  # of the floor, and of the hole in its middle


def square(half):
    return [(half, half), (-half, half), (-half, -half), (half, -half)]


def moonbeam(x, y):
    """How brightly the moon falls on a place, between the posts."""
    along = (x + 0.55 * y + 40) % 5.2
    return along < 2.3 and y > -8.6


def loft_floor(piece):
    """Planks around a shaft, four beams that meet there, and the eaves below."""
    dice = random.Random(41)
    tones = defaultdict(list)
    gap = 0.03
    piece.slabs([[(-HALF, s * HALF), (HALF, s * HALF), (HALF, s * SHAFT), (-HALF, s * SHAFT)] for s in (-1, 1)]
                + [[(s * HALF, -SHAFT), (s * HALF, SHAFT), (s * SHAFT, SHAFT), (s * SHAFT, -SHAFT)] for s in (-1, 1)],
                "night0")
    rows = 26
    wide = 2 * HALF / 26
    for i in range(rows):
        y = -HALF + i * wide
        spans = [(-HALF, HALF)] if abs(y + wide / 2) > SHAFT + 0.5 else [(-HALF, -SHAFT - 0.5), (SHAFT + 0.5, HALF)]
        for start, end in spans:
            x = start
            while x < end - 0.05:
                long = dice.uniform(3.2, 6.4)
                long = end - x if end - x - long < 1 else long
                cuts = ([x + 0.04] + [u
                                      for u in [k * 5.2 + o - 0.55 * (y + wide / 2)
                                                for k in range(-8, 8)
                                                for o in (0, 2.3)] if x + 0.3 < u < x + long - 0.3] + [x + long - 0.04])
                dark, light = dice.choice((("slate", "steeldark"), ("iron", "steeldark"), ("stone2", "stone0"),
                                           ("slate", "stone1")))
                for a, b in zip(cuts, cuts[1:]):  # each plank changes its tone where the moonlight begins
                    lean = 0.55 * wide / 2
                    la, lb = 0 if a == cuts[0] else lean, 0 if b == cuts[-1] else lean
                    tone = light if moonbeam((a + b) / 2, y + wide / 2) else dark
                    tones[tone].append([(a + la, y + gap), (b + lb, y + gap), (b - lb, y + wide - gap),
                                        (a - la, y + wide - gap)])
                x += long
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, rise=0.05, inset=0.0)
    for turn in range(4):  # a frame of beams around the shaft
        piece.box((2 * SHAFT + 1.1, 0.5, 0.22), [(0, SHAFT + 0.28, 0.05), (SHAFT + 0.28, 0, 0.05),
                                                 (0, -SHAFT - 0.28, 0.05), (-SHAFT - 0.28, 0, 0.05)][turn], "browndark",
                  turn=(0, 0, 90 * turn))
        a = math.radians(45 + 90 * turn)
        piece.box((0.44, 0.44, 0.3), (math.cos(a) * (SHAFT + 0.28) * 1.414, math.sin(a) * (SHAFT + 0.28) * 1.414, 0.08),
                  "iron")
    band(piece, [(square(SHAFT), -2.6), (square(SHAFT), 0.0)], ("browndark",))
    piece.slabs([square(SHAFT)], "emberdark", (0, 0, -2.6), group="glow")
    rows = [(square(HALF - 0.05), 0.05), (square(HALF + 0.4), 0.05), (square(HALF + 0.4), -0.4),
            (square(HALF + 0.1), -0.5), (square(HALF + 1.6), -1.3), (square(HALF + 1.65), -1.2),
            (square(HALF + 3.1), -1.8), (square(HALF + 3.2), -1.7), (square(HALF + 3.2), -2.1),
            (square(HALF + 0.4), -2.3), (square(HALF + 1.4), -14)]
    band(piece, rows,
         ("browndark", "wood1", "night1", "roof1", "roof0", "roof0", "gold", "gold", "night1", "purpledark"))


def bell(piece, at, size, colours=("gold", "bright", "brass"), clapper=True, bone=None):
    """A bell whose crown is at `at`; `size` is its height."""
    x, y, z = at
    rows = [(0.16, 0.0), (0.3, -0.03), (0.4, -0.14), (0.44, -0.42), (0.48, -0.58), (0.6, -0.82), (0.68, -0.92),
            (0.68, -1.0), (0.58, -1.0)]
    tones = (colours[1], colours[0], colours[0], colours[2], colours[0], colours[1], colours[1], "ink")
    band(piece, [(ring(r * size, 14, (x, y)), z + h * size) for r, h in rows], tones)
    piece.tube(0.16 * size, 0.03, (x, y, z), colours[1], sides=14)
    piece.box((0.12 * size, 0.3 * size, 0.2 * size), (x, y, z + 0.1 * size), "iron")
    if clapper:
        piece.ball(0.2 * size, (x, y, z - 0.98 * size), "iron")


def great_bell(piece):
    """Hangs in the shaft; only its shoulders rise above the floor."""
    bell(piece, (0, 0, 1.2), 3.2, clapper=False)
    piece.box((2 * SHAFT + 1.3, 0.44, 0.4), (0, 0, 1.46), "wood1")
    for x in (-1, 1):
        piece.box((0.5, 0.62, 1.4), (x * (SHAFT + 0.3), 0, 0.72), "browndark")
        piece.box((0.16, 0.56, 0.48), (x * 0.7, 0, 1.46), "iron")


def bell_frame(piece):
    """Three bells between two posts, 5 m wide."""
    for x in (-2.5, 2.5):
        piece.box((0.42, 0.42, 4.3), (x, 0, 2.15), "wood1")
        piece.box((0.62, 0.62, 0.4), (x, 0, 0.2), "stone2")
        piece.box((0.2, 0.24, 1.5), (x * 0.8, 0, 3.75), "browndark", turn=(0, 45 if x > 0 else -45, 0))
    piece.box((5.9, 0.5, 0.42), (0, 0, 4.4), "browndark")
    piece.box((5.4, 0.2, 0.2), (0, 0, 0.75), "wood1")
    for x, size in ((-1.45, 0.95), (0.05, 1.5), (1.5, 1.15)):
        bell(piece, (x, 0, 3.95), size)
        limb(piece, (x, 0.1, 3.9 - size), (x + 0.1, 0.25, 1.0), 0.035, 0.035, "bone", 5)


def fallen_bell(piece):
    """It has come down long ago and lies cracked on its side."""
    profile = [(0.16, 0.0), (0.3, 0.03), (0.4, 0.14), (0.44, 0.42), (0.48, 0.58), (0.6, 0.82), (0.68, 0.92),
               (0.68, 1.0)]
    sides = 14
    size = 1.75
    tones = ("bright", "gold", "gold", "brass", "gold", "bright", "bright")
    for (r0, h0), (r1, h1), colour in zip(profile, profile[1:], tones):
        bm = bmesh.new()
        for i in range(sides):
            if i == 4 and h0 > 0.4:  # the crack
                continue
            a, c = i * math.tau / sides, (i + 1) * math.tau / sides

            def corner(r, h, t):
                return bm.verts.new((h * size - 0.9, math.cos(t) * r * size, math.sin(t) * r * size + 0.78 + 0.2 * h))

            bm.faces.new((corner(r0, h0, a), corner(r0, h0, c), corner(r1, h1, c), corner(r1, h1, a)))
        bmesh.ops.remove_doubles(bm, verts=bm.verts[:], dist=0.001)
        bmesh.ops.recalc_face_normals(bm, faces=bm.faces[:])
        piece.add(bm, colour)
    piece.slabs([ring(1.1, 14)], "ink", (0.8, 0, 0.98), turn=(0, 90, 0))
    piece.ball(0.4, (1.15, 0.1, 0.3), "iron")


def rope_coil(piece):
    for i, r in enumerate((0.62, 0.58, 0.5)):
        piece.tube(r, 0.13, (0.03 * i, 0, 0.07 + i * 0.13), "bonedark" if i % 2 else "bone", sides=12)
    piece.slabs([ring(0.26, 10)], "ink", (0.06, 0, 0.4))


MODELS = pieces(
    terrain=[loft_floor],
    building=[great_bell, bell_frame],
    other=[fallen_bell, rope_coil],
)


def make_scene():
    half = HALF
    scene = room("stage_loft", half, half, sky=dict(top="#0E1830", middle="#1C2E54", horizon="#33508A"),
                 ambient=dict(colour="#7C94CC", strength=0.66),
                 sun=dict(colour="#CFE0FF", strength=0.75, direction=[-0.7, -1.0, -0.3]),
                 fog=dict(colour="#2C4478", start=26, end=170, most=0.9))
    scene.put("loft_floor", 0, 0, 180)
    scene.put("great_bell", 0, 0)
    scene.put("night_town", 0, 0, y=-46)
    for side in (-1, 1):
        scene.put("bell_frame", side * 5.9, half - 0.3, 180, 0.95)
        scene.put("bell_frame", side * (half - 0.3), 6.6, side * -90, 0.9)
        for z in (-half + 0.2, half - 0.2):
            scene.put("lantern_pole", side * (half - 0.2), z)
        for x, z, turn in ((3.7, -half + 0.2, 0), (6.4, -half + 0.2, 0), (9.0, -half + 0.2, 0), (half - 0.2, -8.4, 90),
                           (half - 0.2, -5.7, 90)):
            scene.put("tower_rail", side * x, z, turn)
        for x, z in ((2.9, half - 0.8), (half - 0.8, -2.9), (half - 0.8, 3.0)):
            scene.put("tower_lamp", side * x, z, 0, 0.7)
            scene.light(side * (x - 0.3), 1.5, z, range=7, strength=0.8)
        scene.wall(side * (half + 0.3), 0, 1, 2 * half)
        scene.wall(0, side * (half + 0.3), 2 * half, 1)
    scene.put("fallen_bell", -7.2, -6.2, 24)
    scene.put("rope_coil", 7.4, -7.4)
    scene.put("rope_coil", 8.4, -6.6, 40, 0.8)
    scene.put("crates", 8.6, 4.0, 20)
    scene.light(0, -1.2, 2.1, "#FF9A4C", range=7, strength=1.4)
    scene.light(0, -1.2, -2.1, "#FF9A4C", range=7, strength=1.4)
    for x, y, z, size in ((-22, -13, 20, 1.1), (24, -16, 28, 1.3), (-4, -20, 36, 1.2), (30, -12, 2, 0.9),
                          (-29, -17, -4, 1.2), (-19, -9, 8, 0.7)):
        scene.put("cloud", x, z, x * 3, size, y)
    scene.point("born", 0, -3.9)
    scene.point("born2", -1.6, -4.3)
    scene.point("spawn1_4", 0, 1.5 - half)
    for i, (x, z) in enumerate(((1, 1), (-1, 1), (-1, -1), (1, -1))):
        scene.point(f"spawn2_{i + 1}", x * 5.2, z * 5.2, (225, 135, 45, 315)[i])
    return scene.glowing()
