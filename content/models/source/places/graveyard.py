"""The graveyard on the hill: a wheel of coffins, the well of souls, and a ruined chapel before the great moon. Ground
is drawn as it lies in the place, x to the left and z away from the camera."""
import math
import random
from collections import defaultdict

import bmesh

from scenery.moving import bird, guide, route, swoop
from scenery.piece import pieces
from scenery.scene import HALOS, LANTERNS, SOLID, Scene
from scenery.shapes import Valley, arc, blob, lay, limb, ring, ring_stone, seen, stones
from scenery.unwrap import TEXELS

GROUND = Valley([(-9, -4, 4), (-5, -6.6, 6.6), (-1, -8.6, 8.6), (4, -9.2, 9.2), (11, -9.2, 9.4), (15.5, -8, 9),
                 (18.5, -3.6, 8), (21.5, -0.6, 6.6), (29.5, -0.6, 6.6), (33, -6, 7.6), (37, -9.0, 9.2), (43, -9.5, 9.5),
                 (49, -9.2, 9), (52.5, -7.8, 5), (55, -6.8, 0.4), (63, -6.8, 0.4), (66, -9, 7), (68.5, -10, 10),
                 (82.6, -10, 10)])
GATES = ((3.0, 25.5), (-3.2, 59.0))
WHEEL = (0.0, 8.0)
WELL = (0.0, 43.0)
NAVE = (0.0, 75.4)
EDGE = 83.4  # where the hill ends
GREEN, VIOLET = "#6CF0A0", "#A868F0"


def turf(piece, start, end, dice, patches, spots=14):
    wild = [(blob(dice.uniform(-10, 10), dice.uniform(start + 2, end - 2), dice.uniform(0.7, 1.8), dice, tall=0.7),
             dice.choice(("grass0", "tealdark", "grass0")))
            for _ in range(spots)]
    lay(piece, GROUND, start, end, ("greendark", "grass0", "tealdark"), wild + patches)


def paved(piece, points, wide, dice, z, colours=("stone1", "mist", "stone0", "stone1")):
    """An old path of flat stones through the points."""
    tones = defaultdict(list)
    for (x0, z0), (x1, z1) in zip(points, points[1:]):
        long = math.dist((x0, z0), (x1, z1))
        u, v = (x1 - x0) / long * wide / 2, (z1 - z0) / long * wide / 2
        for stone in stones([(x0 + v, z0 - u), (x1 + v, z1 - u), (x1 - v, z1 + u), (x0 - v, z0 + u)], 0.95, dice):
            if dice.random() < 0.9:
                tones[dice.choice(colours)].append(seen(stone, z))
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, rise=0.06, inset=0.05)


def turned(points, x, z, turn):
    return [(x + math.cos(turn) * u - math.sin(turn) * v, z + math.sin(turn) * u + math.cos(turn) * v)
            for u, v in points]


# Head to the left; as long as 1.42 and as wide as 2.
COFFIN = [(-0.42, 0.62), (-0.05, 1.0), (1.0, 0.62), (1.0, -0.62), (-0.05, -1.0), (-0.42, -0.62)]


def coffin(x, z, turn, long, wide, shift=0.0):
    """The outline of a coffin whose head lies away from x, z."""
    return turned([(-u * long + shift, v * wide) for u, v in COFFIN], x, z, turn)


# --- ground -----------------------------------------------------------------------------------------------------------

def grave_wheel(piece):
    """Twelve coffins around a moon of stone; three of them are no longer shut."""
    dice = random.Random(4)
    x, z = WHEEL
    middle = 7.5

    def circle(r, count=40):
        return [(x + math.cos(i * math.tau / count) * r, z + math.sin(i * math.tau / count) * r) for i in range(count)]

    turf(piece, -10, 25, dice,
         [(circle(8.3), "night2"), (circle(7.9), "slate"), (circle(7.5), "night1"), (circle(2.75), "slate")])
    paved(piece, [(0, -10), (0.2, -4), (0, -0.2)], 2.8, dice, middle)
    paved(piece, [(0, 16.2), (1.4, 19), (3, 22), (3, 25)], 2.8, dice, middle)
    tones = defaultdict(list)
    lids = []
    marks = []
    lit = []
    for i in range(12):
        a = (i + 0.5) * math.tau / 12
        spot = (x + math.cos(a) * 5.6, z + math.sin(a) * 5.6)
        tones[("stone1", "stone0")[i % 2]].append(seen(coffin(*spot, a, 2.75, 1.12, 0.85), middle))
        if i in (1, 6, 9):  # ajar
            lit.append(seen(coffin(*spot, a, 2.4, 0.85, 0.72), middle))
            lids.append(seen(coffin(spot[0] + math.cos(a + 1.57) * 0.75, spot[1] + math.sin(a + 1.57) * 0.75, a + 0.22,
                                    2.3, 0.8, 0.8), middle))
        else:
            lids.append(seen(coffin(*spot, a, 2.35, 0.86, 0.72), middle))
            for mark in ([(-1.0, 0.08), (1.5, 0.08), (1.5, -0.08), (-1.0, -0.08)],
                         [(0.62, 0.5), (0.78, 0.5), (0.78, -0.5), (0.62, -0.5)]):
                marks.append(seen(turned(mark, *spot, a), middle))
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, rise=0.05, inset=0.04)
    piece.slabs(lit, "slime", (0, 0, 0.055), group="glow")
    piece.slabs([[(px * 0.4 + sum(p[0] for p in o) / len(o) * 0.6, py * 0.4 + sum(p[1] for p in o) / len(o) * 0.6)
                  for px, py in o]
                 for o in lit], "white", (0, 0, 0.058), group="glow")
    piece.slabs(lids, "slate", (0, 0, 0.05), rise=0.05, inset=0.05)
    piece.slabs(marks, "mist", (0, 0, 0.102))
    for k, colour in enumerate(("mist", "stone1")):
        piece.slabs([[(px - x, py + z - middle)
                      for px, py in ring_stone(1.85, 2.65, i * math.tau / 16, (i + 1) * math.tau / 16, 0.04)]
                     for i in range(k, 16, 2)], colour, rise=0.06)
    piece.slabs([seen(circle(1.8, 24), middle)], "night1", (0, 0, 0.05))
    moon = ([(math.cos(a) * 1.5, math.sin(a) * 1.5) for a in [math.radians(-115 + i * 23) for i in range(11)]]
            + [(math.cos(a) * 1.36 - 0.62, math.sin(a) * 1.36) for a in [math.radians(88 - i * 22) for i in range(9)]])
    piece.slabs([seen([(x + px, z + pz) for px, pz in moon], middle)], "cream", (0, 0, 0.06), rise=0.04)


def crack(dice, x, z, turn, near, far, wide):
    """A jagged rift that runs away from x, z and narrows, as its pieces."""
    points = []
    at = near
    while at < far:
        points.append((at, dice.uniform(-0.45, 0.45)))
        at += dice.uniform(0.7, 1.3)
    points.append((far, dice.uniform(-0.4, 0.4)))

    def width(u):
        return wide * (1 - 0.85 * (u - near) / (far - near))

    return [turned([(u0, v0 - width(u0)), (u1, v1 - width(u1)), (u1, v1 + width(u1)), (u0, v0 + width(u0))], x, z, turn)
            for (u0, v0), (u1, v1) in zip(points, points[1:])]


def grave_souls(model):
    """Old paving, torn open from the well outwards; the light of the dead comes through."""
    dice = random.Random(12)
    x, z = WELL
    middle = 42

    def circle(r, count=40):
        return [(x + math.cos(i * math.tau / count) * r, z + math.sin(i * math.tau / count) * r) for i in range(count)]

    holes = [(x + math.sin(a) * 7.2, z + math.cos(a) * 7.2, math.pi / 2 - a)
             for a in [(i + 0.5) * math.tau / 4 for i in range(4)]]

    def grave(spot, wide, deep):
        return turned([(-deep, -wide), (deep, -wide), (deep, wide), (-deep, wide)], *spot)

    turf(model, 25, 59, dice, [(circle(8.9), "night2"), (circle(8.5), "night1")])
    paved(model, [(3, 25), (3, 30), (1.6, 34.2)], 2.8, dice, middle)
    paved(model, [(-1, 51.6), (-2.6, 55), (-3.2, 59)], 2.8, dice, middle)
    tones = defaultdict(list)
    rifts = []
    for i in range(9):
        a = i * math.tau / 9 + 0.3
        rifts += crack(dice, x, z, a, 1.9, dice.uniform(7.4, 9.6), 0.17) + crack(
            dice, x + math.cos(a) * 3.6, z + math.sin(a) * 3.6, a + dice.choice((-0.7, 0.7)), 0.1, dice.uniform(2, 3.4),
            0.09)
    for inner, outer, count in ((1.95, 3.4, 11), (3.4, 5.0, 16), (5.0, 6.7, 22), (6.7, 8.4, 27)):
        for i in range(count):
            a = (i + dice.uniform(-0.1, 0.1)) * math.tau / count
            stone = [(x + px, z + pz)
                     for px, pz in arc(inner + 0.05, outer - 0.05, a + 0.06 / inner,
                                       a + math.tau / count - 0.06 / inner, 2)]
            cx, cz = (sum(p[k] for p in stone) / len(stone) for k in (0, 1))
            if all(math.dist((cx, cz), hole[:2]) > 1.35 for hole in holes) and dice.random() < 0.93:
                tones[dice.choice(("stone2", "slate", "stone2", "stone0"))].append(seen(stone, middle))
    for colour, outlines in tones.items():
        model.slabs(outlines, colour, rise=0.06, inset=0.05)
    model.slabs([seen(piece, middle) for piece in rifts], "slimedark", (0, 0, 0.066), group="glow")
    model.slabs([seen([((px + qx) / 2 + (px - qx) * 0.2, (pz + qz) / 2 + (pz - qz) * 0.2)
                       for (px, pz), (qx, qz) in zip(piece, (piece[3], piece[2], piece[1], piece[0]))], middle)
                 for piece in rifts], "slime", (0, 0, 0.072), group="glow")
    # Where they climb out.
    model.slabs([seen(grave(hole, 0.85, 1.45), middle) for hole in holes], "browndark", (0, 0, 0.03), rise=0.06)
    model.slabs([seen(grave(hole, 0.62, 1.2), middle) for hole in holes], "night0", (0, 0, 0.094))
    model.slabs([seen(grave(hole, 0.3, 0.8), middle) for hole in holes], "slimedark", (0, 0, 0.098), group="glow")
    model.slabs([seen(grave(hole, 0.12, 0.5), middle) for hole in holes], "slime", (0, 0, 0.102), group="glow")


def grave_nave(piece):
    """The chapel's floor, and on it the moonlight that falls through a window which is long gone."""
    dice = random.Random(23)
    x, z = NAVE
    middle = (59 + EDGE) / 2
    turf(piece, 59, EDGE, dice, [([(-10.6, 67.6), (10.6, 67.6), (10.6, EDGE - 0.2), (-10.6, EDGE - 0.2)], "night1")], 6)
    paved(piece, [(-3.2, 59), (-2.8, 63.5), (-1, 67.6)], 2.8, dice, middle)
    tones = defaultdict(list)
    size = 1.5
    for i in range(14):
        for j in range(10):
            px, pz = -10.5 + (i + 0.5) * size, 67.8 + (j + 0.5) * size
            if dice.random() < 0.04 or abs(px) > 8.5 and dice.random() < 0.25:
                continue
            h = size / 2 - 0.035
            tone = ("night2", "slate")[(i + j) % 2] if dice.random() < 0.86 else "stone2"
            tones[tone].append(seen([(px - h, pz - h), (px + h, pz - h), (px + h, pz + h), (px - h, pz + h)], middle))
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, rise=0.05, inset=0.03)
    glass = defaultdict(list)

    def add(colour, outline):
        glass[colour].append(seen([(x + px, z + pz * 0.98) for px, pz in outline], middle))

    def petal(a, near, far, wide):
        return [(math.cos(a) * r - math.sin(a) * w, math.sin(a) * r + math.cos(a) * w)
                for r, w in ((near, 0), (near + (far - near) * 0.45, wide), (near + (far - near) * 0.8, wide * 0.92),
                             (far, 0), (near + (far - near) * 0.8, -wide * 0.92), (near + (far - near) * 0.45, -wide))]

    for i in range(12):
        a = i * math.tau / 12
        add(("purple", "blue")[i % 2], petal(a, 1.45, 4.15, 0.5))
        add(("dusk", "purpledark")[i % 2], [(math.cos(b) * r, math.sin(b) * r)
                                            for r, b in ((2.4, a + math.tau / 24), (4.1, a + 0.15),
                                                         (4.35, a + math.tau / 24), (4.1, a + math.tau / 12 - 0.15))])
        add(("teal", "purple")[i % 2],
            ring(0.62, 9, (math.cos(a + math.tau / 24) * 5.2, math.sin(a + math.tau / 24) * 5.2)))
        add("bluedark", arc(6.05, 6.5, a + 0.03, a + math.tau / 12 - 0.03, 3))
        add("slime" if i % 3 == 0 else "mist", ring(0.26, 6, (math.cos(a) * 5.3, math.sin(a) * 5.3)))
    for i in range(6):
        add(("mist", "steel")[i % 2], arc(0.55, 1.3, i * math.tau / 6 + 0.05, (i + 1) * math.tau / 6 - 0.05, 2))
    add("cream", ring(0.45, 10))
    for colour, outlines in glass.items():
        piece.slabs(outlines, colour, (0, 0, 0.062), group="glow")


def grave_hill(piece):
    """The dark slope all around, and its end before the night."""
    piece.slabs([[(-60, -40), (60, -40), (60, EDGE - 20), (34, EDGE - 8), (18, EDGE - 0.6), (-18, EDGE - 0.6),
                  (-34, EDGE - 8), (-60, EDGE - 20)]], "tealdark", (0, 0, -0.06))
    dice = random.Random(2)
    rim = [(60, EDGE - 20), (34, EDGE - 8), (18, EDGE - 0.6), (10, EDGE - 0.2), (4, EDGE + 0.2), (-3, EDGE),
           (-10, EDGE + 0.2), (-18, EDGE - 0.6), (-34, EDGE - 8), (-60, EDGE - 20)]
    for low, high, out, colour in ((-1.6, -0.02, 0.6, "slate"), (-4.5, -1.6, 1.6, "dusk"), (-14, -4.5, 3.5, "night1")):
        bm = bmesh.new()
        shift = {-0.02: 0.0, -1.6: 0.6, -4.5: 1.6}[high]
        for (x0, y0), (x1, y1) in zip(rim, rim[1:]):
            j = dice.uniform(-0.2, 0.2)
            bm.faces.new([bm.verts.new(p)
                          for p in ((x0, y0 + shift, high), (x1, y1 + shift, high), (x1, y1 + out + j, low),
                                    (x0, y0 + out + j, low))])
        for face in bm.faces:
            face.normal_update()
            if face.normal.y < 0 and face.normal.z < 0:
                face.normal_flip()
        piece.add(bm, colour)


def grave_moon(piece):
    """The great moon, as large as the chapel, and the sky around it; it leans so that the camera looks straight at
    it."""
    dice = random.Random(9)
    lean = -48
    up = math.cos(math.radians(48))
    deep = math.sin(math.radians(48))

    def at(high, near):
        return 0, high * deep - near * up, high * up + near * deep

    piece.slabs([[(-80, -40), (80, -40), (80, 60), (-80, 60)]], "night1", at(0, -9), turn=(90 + lean, 0, 0),
                group="glow")
    for r, colour, near in ((15.5, "night2", -1.6), (12.6, "roof0", -1.4), (10.4, "dusk", -1.2), (8.6, "mist", -0.4),
                            (8.2, "cream", -0.2)):
        piece.slabs([ring(r, 40)], colour, at(0, near), turn=(90 + lean, 0, 0), group="glow")
    for x, y, r in ((-3.2, 2.4, 1.7), (2.6, 3.6, 1.0), (3.4, -1.2, 2.0), (-1.4, -3.4, 1.3), (-5.2, -1.2, 0.9),
                    (0.4, 0.6, 0.7), (5.6, 2.4, 0.7), (1.6, -5.4, 1.0), (-3.4, 5.6, 0.8)):
        piece.slabs([ring(r, 14, (x, y), wobble=dice)], "hair3", at(0, -0.1), turn=(90 + lean, 0, 0), group="glow")
    stars = defaultdict(list)
    for _ in range(260):
        x = dice.uniform(-48, 48)
        y = dice.uniform(-14, 26)
        r = dice.choice((0.07, 0.09, 0.12, 0.2))
        if math.hypot(x, y) > 12:
            tone = dice.choice(("white", "mist", "steel", "flame"))
            stars[tone].append([(x + math.cos(a) * s, y + math.sin(a) * s)
                                for a, s in [(i * math.pi / 4, r if i % 2 == 0 else r * 0.4) for i in range(8)]])
    for colour, outlines in stars.items():
        piece.slabs(outlines, colour, at(0, -1.8), turn=(90 + lean, 0, 0), group="glow")


# --- graves -----------------------------------------------------------------------------------------------------------

def mound(piece, long=1.9):
    piece.slabs([[(-0.55, -long), (0.55, -long), (0.6, -0.25), (-0.6, -0.25)]], "earth", rise=0.16, inset=0.2)


def candle(piece, x, y, high=0.26):
    piece.tube(0.055, high, (x, y, high / 2), "cream", sides=6)
    piece.tube(0.05, 0.16, (x, y, high + 0.09), "bright", top=0, sides=5, group="glow")


def grave_round(piece):
    """A headstone with a round top."""
    piece.box((1.15, 0.5, 0.2), (0, 0, 0.1), "stone2")
    piece.shape([(-0.45, 0), (0.45, 0), (0.45, 0.85), (0.32, 1.14), (0, 1.28), (-0.32, 1.14), (-0.45, 0.85)], 0.24,
                (0, 0, 0.1), "stone1", turn=(4, 3, 0))
    piece.shape([(-0.26, 0.46), (0.26, 0.46), (0.26, 0.54), (-0.26, 0.54)], 0.28, (0, -0.01, 0.1), "stone2",
                turn=(4, 3, 0))
    piece.shape([(-0.2, 0.66), (0.2, 0.66), (0.2, 0.74), (-0.2, 0.74)], 0.28, (0, -0.01, 0.1), "stone2", turn=(4, 3, 0))
    piece.ball((0.7, 0.4, 0.22), (0.2, 0.05, 0.22), "grass0")
    mound(piece)


def grave_cross(piece):
    piece.box((0.9, 0.55, 0.28), (0, 0, 0.14), "stone0")
    piece.box((0.24, 0.22, 1.5), (0.02, 0, 0.95), "mist", turn=(0, -5, 0))
    piece.box((0.92, 0.22, 0.24), (0.07, 0, 1.2), "mist", turn=(0, -5, 0))
    piece.slabs([arc(0.3, 0.42, i * math.tau / 8, (i + 1) * math.tau / 8, 1) for i in range(8)], "stone1",
                (0.07, -0.05, 1.2), rise=0.06, turn=(90, 0, 0))
    mound(piece)


def grave_lit(piece):
    """Somebody still comes here: flowers and three candles."""
    piece.shape([(-0.5, 0), (0.5, 0), (0.42, 0.95), (0, 1.35), (-0.42, 0.95)], 0.26, (0, 0, 0), "stone1",
                turn=(3, -4, 0))
    piece.shape([(0, 0.2), (0.13, 0), (0, -0.28), (-0.13, 0)], 0.3, (0, 0, 0.78), "gold", turn=(3, -4, 0))
    piece.slabs([[(-0.6, -2.0), (0.6, -2.0), (0.6, -0.2), (-0.6, -0.2)]], "stone2", rise=0.12)
    candle(piece, -0.35, -0.4, 0.42)
    candle(piece, -0.12, -0.5, 0.34)
    candle(piece, 0.32, -0.42, 0.48)
    for i in range(5):
        piece.ball(0.13, (0.1 + 0.14 * math.cos(i * 2.4), -1.1 + 0.2 * math.sin(i * 2.4), 0.2),
                   ("purple", "pink", "white")[i % 3])


def grave_broken(piece):
    """Fallen over long ago."""
    piece.shape([(-0.45, 0), (0.45, 0), (0.45, 0.5), (0.1, 0.36), (-0.2, 0.62), (-0.45, 0.42)], 0.24, (0, 0, 0),
                "stone0", turn=(-6, 5, 0))
    piece.shape([(-0.45, 0), (0.45, 0), (0.4, 0.55), (0, 0.72), (-0.4, 0.5)], 0.22, (0.2, -0.55, 0.14), "stone1",
                turn=(82, 0, 24))
    piece.ball((0.5, 0.4, 0.25), (-0.5, -0.3, 0.06), "grass0")
    mound(piece)


def grave_angel(piece):
    """She has lost a wing, and watches."""
    piece.box((1.3, 1.3, 0.5), (0, 0, 0.25), "stone2")
    piece.box((1.0, 1.0, 0.5), (0, 0, 0.75), "stone0", taper=0.9)
    piece.tube(0.42, 1.3, (0, 0, 1.6), "mist", top=0.2, sides=8)
    piece.ball((0.5, 0.4, 0.5), (0, 0, 2.2), "mist")
    piece.ball(0.36, (0, -0.06, 2.6), "mist", turn=(20, 0, 0))
    for side in (-1, 1):
        limb(piece, (side * 0.24, -0.05, 2.25), (side * 0.1, -0.38, 1.95), 0.09, 0.07, "mist", 5)
    piece.shape([(0.1, 0), (0.6, 0.5), (0.95, 1.15), (0.72, 0.1), (0.56, -0.5), (0.3, -0.75)], 0.1, (0, 0.2, 2.1),
                "stone1", turn=(0, 0, -14))
    piece.shape([(-0.1, 0), (-0.4, 0.3), (-0.45, -0.05), (-0.3, -0.5)], 0.1, (0, 0.2, 2.1), "stone1", turn=(0, 0, 14))


def grave_crypt(piece):
    """A house for a family that wanted to stay together; its door has been opened from inside."""
    piece.box((4.0, 4.4, 0.3), (0, 0, 0.15), "stone2")
    piece.box((3.4, 3.8, 2.5), (0, 0, 1.5), "slate")
    piece.shape([(-2.1, 0), (2.1, 0), (0, 1.5)], 4.4, (0, 0, 2.7), "stone2")
    piece.shape([(-1.6, 0.16), (1.6, 0.16), (0, 1.28)], 4.5, (0, 0, 2.7), "slate")
    for x in (-1.45, 1.45):
        piece.tube(0.22, 2.4, (x, -2.0, 1.4), "stone1", top=0.19, sides=8)
        piece.box((0.55, 0.55, 0.18), (x, -2.0, 2.65), "mist")
        piece.box((0.55, 0.55, 0.2), (x, -2.0, 0.35), "mist")
    door = [(-0.62, 0), (0.62, 0), (0.62, 1.4), (0, 1.95), (-0.62, 1.4)]
    piece.shape([(px * 1.25, pz * 1.08) for px, pz in door], 0.12, (0, -1.92, 0.3), "stone1")
    piece.slabs([door], "slimedark", (0, -2.0, 0.3), turn=(90, 0, 0), group="glow")
    piece.slabs([[(px * 0.6, pz * 0.8) for px, pz in door]], "slime", (0, -2.02, 0.3), turn=(90, 0, 0), group="glow")
    piece.box((0.1, 1.15, 1.6), (0.75, -2.5, 1.1), "iron", turn=(0, 0, 18))
    piece.ball(0.5, (0, -2.15, 3.35), "mist")
    piece.box((1.3, 0.2, 0.1), (0, -2.22, 3.05), "mist")


def grave_fence(piece):
    """3 m of iron spikes, some of them bent."""
    for z in (0.35, 1.05):
        piece.box((3.0, 0.06, 0.07), (0, 0, z), "iron")
    for i in range(8):
        lean = (0, 0, 14, 0, -6, 0, 0, 9)[i]
        piece.box((0.06, 0.06, 1.3), (-1.3 + i * 0.372, 0, 0.65), "steeldark", turn=(0, lean, 0))
        piece.tube(0.08, 0.24, (-1.3 + i * 0.372 + math.sin(math.radians(lean)) * 0.7, 0, 1.4), "steeldark", top=0,
                   sides=4)
    piece.box((0.2, 0.2, 1.5), (1.5, 0, 0.75), "iron")
    piece.ball(0.26, (1.5, 0, 1.6), "steeldark")


def grave_gate(piece):
    """Iron gates between two pillars, wide open; 6 m of way, with a crescent above."""
    for side in (-1, 1):
        piece.box((1.5, 1.5, 0.4), (side * 3.9, 0, 0.2), "stone1")
        piece.box((1.15, 1.15, 3.0), (side * 3.9, 0, 1.8), "slate", taper=0.94)
        piece.box((1.5, 1.5, 0.3), (side * 3.9, 0, 3.4), "stone1")
        piece.tube(0.2, 0.3, (side * 3.9, 0, 3.7), "iron", top=0.42, sides=8)
        piece.tube(0.24, 0.3, (side * 3.9, 0, 3.95), "purple", top=0.36, sides=6, group="glow")
        piece.tube(0.36, 0.75, (side * 3.9, 0, 4.47), "purple", top=0, sides=6, group="glow")
        piece.tube(0.2, 0.55, (side * 3.9, -0.2, 4.25), "white", top=0, sides=5, group="glow")
        for i in range(6):  # the wings stand open, away from the camera
            y = 0.7 + i * 0.42
            piece.box((0.07, 0.07, 2.2 + 0.14 * i), (side * 3.35, y, 1.2 + 0.07 * i), "steeldark")
            piece.tube(0.09, 0.26, (side * 3.35, y, 2.42 + 0.14 * i), "steeldark", top=0, sides=4)
        for z in (0.4, 1.7):
            piece.box((0.09, 2.5, 0.09), (side * 3.35, 1.8, z), "iron")
    line = [(math.cos(a) * 3.5, math.sin(a) * 1.3) for a in [math.pi * i / 12 for i in range(13)]]
    piece.shape(line + [(px * 0.95, pz * 0.86) for px, pz in line[::-1]], 0.14, (0, 0, 3.45), "steeldark")
    for px, pz in line[1:-1]:
        piece.tube(0.09, 0.36, (px, 0, 3.45 + pz + 0.14), "steeldark", top=0, sides=4)


def grave_tree(piece):
    """It has not had a leaf for a hundred years."""
    for radius, top, a, b in (
            (0.5, 0.34, (0, 0, 0), (0.35, 0, 1.7)), (0.34, 0.2, (0.35, 0, 1.6), (-0.2, 0.1, 3.4)),
            (0.2, 0.06, (-0.2, 0.1, 3.3), (0.9, 0, 5.2)), (0.22, 0.07, (0.3, 0, 2.0), (2.1, -0.3, 3.1)),
            (0.1, 0.03, (1.9, -0.27, 3.0), (2.9, -0.2, 2.4)), (0.09, 0.03, (1.6, -0.2, 2.8), (2.2, 0.1, 4.2)),
            (0.19, 0.06, (-0.1, 0.05, 2.8), (-1.8, 0, 3.9)), (0.09, 0.03, (-1.6, 0, 3.75), (-2.7, -0.1, 3.3)),
            (0.09, 0.02, (-1.3, 0, 3.6), (-1.7, 0.2, 5.0)), (0.09, 0.02, (0.5, 0, 4.5), (-0.3, 0.2, 5.8)),
            (0.26, 0.06, (0, 0, 0.3), (1.2, -0.6, -0.05)), (0.26, 0.06, (0, 0, 0.3), (-1.1, -0.6, -0.05)),
            (0.24, 0.06, (0, 0, 0.3), (-0.2, 1.1, -0.05))):
        limb(piece, a, b, radius, top, "hair0" if radius < 0.15 else "dusk")


def grave_grass(piece):
    dice = random.Random(7)
    for i in range(8):
        a, r = i * math.tau / 8, dice.uniform(0.25, 0.55)
        limb(piece, (math.cos(a) * 0.12, math.sin(a) * 0.12, 0),
             (math.cos(a) * r, math.sin(a) * r, dice.uniform(0.4, 0.8)), 0.07, 0.005,
             ("teal", "grass0", "tealdark")[i % 3], sides=3)


def grave_lamp(piece):
    """A lantern on a crook, with a light that nobody lit."""
    piece.tube(0.3, 0.2, (0, 0, 0.1), "stone1", sides=6)
    piece.tube(0.07, 2.3, (0, 0, 1.2), "iron", sides=6)
    limb(piece, (0, 0, 2.3), (0.3, -0.1, 2.6), 0.06, 0.05, "iron", 5)
    limb(piece, (0.3, -0.1, 2.6), (0.62, -0.2, 2.45), 0.05, 0.04, "iron", 5)
    piece.tube(0.2, 0.08, (0.62, -0.2, 2.32), "iron", top=0.06, sides=6)
    piece.tube(0.16, 0.32, (0.62, -0.2, 2.1), "slime", sides=6, group="glow")
    piece.tube(0.2, 0.07, (0.62, -0.2, 1.92), "iron", sides=6)


def grave_well(piece):
    """A low round of stones, full of pale light."""
    for k, colour in enumerate(("stone1", "mist")):
        piece.slabs([ring_stone(1.25, 1.85, i * math.tau / 12, (i + 1) * math.tau / 12, 0.03) for i in range(k, 12, 2)],
                    colour, rise=0.55, inset=0.06)
    piece.tube(1.34, 0.3, (0, 0, 0.15), "slimedark", sides=16, group="glow")
    piece.slabs([ring(1.02, 14)], "slime", (0, 0, 0.31), group="glow")
    piece.slabs([ring(0.6, 12, (0.1, 0.1))], "white", (0, 0, 0.32), group="glow")


# --- the chapel -------------------------------------------------------------------------------------------------------

def grave_window(piece):
    """What is left of the chapel's last wall: half of a tall window, 5 m wide; mirrored on the other side by its
    turn."""
    piece.box((5.4, 1.3, 0.5), (0, 0, 0.25), "stone1")
    piece.shape([(-2.5, 0), (2.5, 0), (2.5, 1.6), (1.7, 1.6), (1.5, 2.6), (0.8, 2.9), (0.7, 4.0), (-0.3, 4.4),
                 (-0.5, 5.6), (-1.5, 6.0), (-2.5, 5.7)]
                + [(-1.9, 4.0), (-1.2, 4.6), (-0.7, 3.8), (-0.6, 1.7), (-1.9, 1.7)][::-1], 0.8, (0, 0, 0.2), "slate")
    piece.box((0.12, 0.3, 2.8), (-1.25, 0, 3.2), "mist")
    piece.box((1.4, 0.3, 0.12), (-1.25, 0, 3.3), "mist")
    for x, z, w in ((0.4, 0.9, 1.0), (1.6, 1.3, 0.8), (-2.0, 1.2, 0.8), (0.1, 2.7, 0.7)):
        piece.box((w, 0.9, 0.4), (x, 0, z), "stone1")
    piece.box((1.0, 0.7, 0.6), (1.9, -1.2, 0.3), "stone0", turn=(8, 20, 30))
    piece.box((0.7, 0.6, 0.4), (0.8, -1.4, 0.2), "stone1", turn=(0, 10, 50))


def grave_column(piece):
    """A broken column of the nave."""
    piece.box((1.3, 1.3, 0.3), (0, 0, 0.15), "stone1")
    piece.tube(0.46, 1.1, (0, 0, 0.8), "slate", sides=8)
    piece.tube(0.46, 0.3, (0.05, 0, 1.42), "stone0", top=0.3, sides=8, turn=(8, 10, 0))
    candle(piece, 0.45, -0.5, 0.62)
    candle(piece, 0.55, -0.3, 0.5)
    candle(piece, 0.28, -0.56, 0.46)


def grave_bench(piece):
    """A pew that worms have left standing."""
    piece.box((2.8, 0.6, 0.1), (0, 0, 0.5), "wood0")
    piece.box((2.8, 0.1, 0.5), (0, 0.3, 0.85), "wood1", turn=(-8, 0, 0))
    for x in (-1.35, 1.35):
        piece.box((0.12, 0.75, 1.0), (x, 0, 0.5), "wood1")


def grave_altar(piece):
    """Low before the moon, with all the candles that were left."""
    piece.box((4.2, 1.9, 0.2), (0, 0, 0.1), "stone1")
    piece.box((2.8, 1.0, 0.75), (0, 0, 0.55), "slate")
    piece.box((3.2, 1.25, 0.16), (0, 0, 0.98), "mist")
    piece.slabs([[(-0.5, -0.64), (0.5, -0.64), (0.5, 0.64), (-0.5, 0.64)]], "purpledark", (0, 0, 1.07))
    piece.slabs([[(-0.5, 0), (0.5, 0), (0.5, 0.7), (0, 0.95), (-0.5, 0.7)]], "purpledark", (0, -0.65, 1.06),
                turn=(-90, 0, 0))
    for x, high in ((-1.4, 0.5), (-1.15, 0.36), (-0.85, 0.28), (0.85, 0.3), (1.1, 0.44), (1.38, 0.34)):
        piece.tube(0.06, high, (x, -0.2 + 0.2 * (x * 10 % 2), 1.06 + high / 2), "cream", sides=6)
        piece.tube(0.055, 0.18, (x, -0.2 + 0.2 * (x * 10 % 2), 1.16 + high), "bright", top=0, sides=5, group="glow")


# --- what moves -------------------------------------------------------------------------------------------------------

def grave_raven(piece):
    """Sits, looks about, and beats its wings."""
    piece.ball((0.24, 0.5, 0.26), (0, 0.04, 0.24), "night1", turn=(24, 0, 0), bone="body")
    piece.box((0.14, 0.34, 0.05), (0, 0.36, 0.16), "night0", turn=(-12, 0, 0), bone="body")
    piece.ball(0.2, (0, -0.18, 0.44), "night1", bone="head")
    piece.tube(0.05, 0.2, (0, -0.34, 0.42), "steeldark", top=0.005, sides=4, turn=(96, 0, 0), bone="head")
    for side, bone in ((-1, "right"), (1, "left")):
        piece.ball(0.045, (side * 0.08, -0.24, 0.47), "slime", bone="head", group="glow")
        piece.shape([(0, 0.1), (side * 0.3, 0.16), (side * 0.56, 0.06), (side * 0.3, -0.12), (0, -0.14)], 0.03,
                    (side * 0.09, 0.02, 0.3), "night2", turn=(90, 0, 0), bone=bone)
        piece.box((0.03, 0.03, 0.14), (side * 0.06, 0, 0.06), "iron", bone="body")
    fold = dict(right=(0, -78, 0), left=(0, 78, 0))

    def spread(angle):
        return dict(right=(0, angle, 0), left=(0, -angle, 0))

    piece.clip("sit", 240, {
        0: {**fold, "head": (0, 0, 0)},
        30: {"head": (0, 0, 50)},
        70: {"head": (0, 0, 48)},
        80: {"head": (0, 0, -40)},
        120: {"head": (12, 0, -42), **fold},
        130: {**spread(35), "head": (0, 0, 0)},
        135: spread(-25),
        140: spread(35),
        145: spread(-25),
        150: spread(30),
        160: fold,
        240: {**fold, "head": (0, 0, 0)},
    })


grave_raven.bones = {
    "body": ((0, 0, 0), (0, 0, 0.3), None),
    "head": ((0, -0.12, 0.36), (0, -0.12, 0.5), "body"),
    "right": ((-0.08, 0, 0.32), (-0.08, 0, 0.5), "body"),
    "left": ((0.08, 0, 0.32), (0.08, 0, 0.5), "body"),
}
grave_raven.moments = [("sit", 0), ("sit", 130)]

MODELS = pieces(
    terrain=[grave_wheel, grave_souls, grave_nave, grave_hill, grave_moon],
    building=[grave_crypt, grave_gate, grave_window, grave_column, grave_altar, grave_fence],
    tree=[grave_tree],
    grass=[grave_grass],
    other=[grave_round, grave_cross, grave_lit, grave_broken, grave_angel, grave_lamp, grave_well, grave_bench],
    things=[grave_raven],
)

SOLID.update(grave_tree=(1.2, 4, 1.2), grave_crypt=(4, 4, 4.6), grave_column=(1.3, 1.6, 1.3),
             grave_altar=(4.2, 1.2, 1.9), grave_angel=(1.3, 3, 1.3), grave_lamp=(0.5, 2.4, 0.5),
             grave_well=(3.6, 1, 3.6), grave_bench=(2.9, 1, 0.8), grave_window=(5.4, 5, 1.3))
HALOS.update(grave_lamp=(2.1, 2.6, (0.45, 1, 0.6)), grave_lit=(0.45, 1.9, (1, 0.62, 0.26)),
             grave_column=(0.7, 1.9, (1, 0.62, 0.26)), grave_well=(0.5, 6.5, (0.4, 1, 0.6)))
LANTERNS.update({"grave_lamp", "grave_well"})
TEXELS.update(grave_wheel=11, grave_souls=11, grave_nave=12, grave_hill=0.3, grave_tree=3, grave_grass=3, grave_crypt=5,
              grave_gate=5, grave_window=6, grave_fence=2, grave_round=5, grave_cross=5, grave_lit=5, grave_broken=5,
              grave_angel=5)


# --- the place --------------------------------------------------------------------------------------------------------

def living():
    """Mist, ravens, and the lights of the dead."""
    things = []

    def add(name, **more):
        things.append(dict(name=f"{name}{len(things)}", **more))

    for x, z in ((-5, 3), (5, 14), (3, 24), (-5, 36), (6, 48), (-3, 60), (5, 70), (-5, 79)):
        add("mist", effect="effects/place_mist.json", at=[x, 0, z])
    for x, z in (WELL, (-5.1, 37.9), (5.1, 48.1)):
        add("souls", effect="effects/place_souls.json", at=[x, 0.2, z])
    for x, y, z, turn in RAVENS:
        add("raven", model="models/things/grave_raven.glb", at=[x, y, z], turn=turn, scale=1.25)

    flights = [("once", 7,
                [(-2.2, 0.3, 8.6), (-2.6, 1.2, 10), (-1.2, 2.8, 13), (4, 4.4, 16), (11, 6, 19), (20, 8, 23)])]
    for i, (x, z, reach) in enumerate(((0, 43, 9), (0, 78, 10))):  # they circle where the dead get up
        flights.append(("loop", 13 + 3 * i,
                        [(x + math.cos(a) * reach, 4.6 + 0.8 * math.sin(3 * a), z + math.sin(a) * reach * 0.8)
                         for a in [k * math.tau / 8 * (1, -1)[i] for k in range(9)]]))
    for i, (style, seconds, points) in enumerate(flights):
        points = [[round(v, 2) for v in point] for point in points]
        things.append(route(f"flight{i}", points))
        ravens = ((0, 0, 0, 1.5), (1.3, 0.2, -1.2, 1.3), (-1.0, 0.3, -1.8, 1.4))[:3 if i == 0 else 2]
        flock = dict(name=f"ravens{i}", at=points[0], components=[swoop(f"flight{i}", seconds, style=style)],
                     children=[bird(f"raven_{k}", "raven", at, (size, size), 0.11)
                               for k, (*at, size) in enumerate(ravens)])
        if style == "once":
            flock["components"].append(dict(kind="HideMyself", delay=seconds))
        things.append(flock)
    for number, (x, z) in enumerate(GATES):
        start = (0.4, z - 10) if number == 0 else (-1.4, z - 9)
        things.append(guide(f"guangmu{number + 1}", 6, start=(start[0], 0.16, start[1]), end=(x, 0.16, z - 1.8)))
    return things


RAVENS = ((3.0, 4.78, 25.5, 190), (-1.8, 4.62, 59, 150), (-9, 1.6, 78, 130), (9, 1.6, 73.6, 220), (7.9, 0, 1.6, 230),
          (-8.2, 0, 12.4, 100), (8.3, 0, 49.6, 200))


def make_scene():
    scene = Scene("stage_graveyard", camera=dict(yaw=0, back=9, up=10, field_of_view=40),
                  sky=dict(top="#0E1230", middle="#1E2452", horizon="#4A4A86"),
                  ambient=dict(colour="#7C86C8", strength=0.7),
                  sun=dict(colour="#D4E2FF", strength=0.62, direction=[0.35, -1.0, -0.72]),
                  fog=dict(colour="#2C3468", start=22, end=90, most=0.75), things=living())
    scene.overview = ((16, 20, -18), (0, 0, 14), 50)
    scene.fire = 5
    scene.sheets = 1
    dice = random.Random(14)
    scene.put("grave_hill", 0, 0, 180)
    scene.put("grave_moon", 0, EDGE + 9, 180, 1, -9.5)
    for piece, z in (("grave_wheel", 7.5), ("grave_souls", 42), ("grave_nave", (59 + EDGE) / 2)):
        scene.put(piece, 0, z, 180)
    for number, (x, z) in enumerate(GATES):
        scene.put("grave_gate", x, z, 180)
        scene.point(f"guangmu{number + 1}", x, z)
        scene.point(f"gate{number + 1}", x, z - 3, size=[7, 3, 2])
        for side in (-1, 1):
            scene.wall(x + side * 4.9, z, 3.2, 1.6)
            scene.light(x + side * 3.2, 3.4, z - 0.6, VIOLET, range=8, strength=1.0)
            for k in range(4):
                scene.put("grave_fence", x + side * (6.2 + 3 * k), z + 0.1, 180)
    scene.put("grave_well", *WELL)
    scene.light(WELL[0], 1.3, WELL[1], GREEN, range=12, strength=1.4)
    for i in (1, 6, 9):
        a = (i + 0.5) * math.tau / 12
        scene.light(round(WHEEL[0] + math.cos(a) * 5.6, 2), 0.8, round(WHEEL[1] + math.sin(a) * 5.6, 2), GREEN,
                    range=5.5, strength=0.9)

    # The chapel: columns and pews, an altar, and two halves of a window before the moon.
    for side in (-1, 1):
        scene.put("grave_window", side * 8.2, 82.2, 180 if side < 0 else 0)
        for z in (69.2, 73.6, 78):
            scene.put("grave_column", side * 9.0, z, 180, 1 if z > 70 else 0.85)
        scene.light(side * 8, 1.2, 75, "#FFB066", range=7, strength=0.7)
        scene.put("grave_bench", side * 6.6, 68.6, 180 + side * 12)
    scene.put("grave_altar", 0, 81.6, 180)
    scene.light(0, 1.9, 80.6, "#FFB870", range=7, strength=0.8)
    scene.light(0, 1.5, 75, VIOLET, range=8, strength=0.5)
    scene.put("chest", 6.6, 80.2, 215)

    # Graves: tall things where they hide nobody, small ones everywhere beside the ways.
    taken = [(x, z, 2.6) for x, z in ((9.6, 15.4), (-9.6, 15.4))]

    def free(x, z, room):
        return (not (GROUND.inside(x, z, room) or z > 65.5 and abs(x) < 12.5 or z > EDGE - 2 - max(0, abs(x) - 16) * 0.5
                     or any(abs(z - gate) < 0.7 + room for _, gate in GATES)
                     or any(math.dist((x, z), (u, v)) < near + room for u, v, near in taken)))

    lamps = dict(grave_lamp=(0.6, 1.9, 0.4, GREEN, 7, 0.9), grave_crypt=(0, 1.4, 3.2, GREEN, 6, 0.9),
                 grave_lit=(0, 0.9, 0.7, "#FFB066", 4.5, 0.8))

    def raise_(piece, x, z, size, apart, lean):
        taken.append((x, z, apart * size))
        scene.put(piece, x, z, 180 + dice.uniform(-lean, lean), size)
        if piece in lamps and abs(x) < 13:
            aside, up, near, colour, reach, strength = lamps[piece]
            scene.light(round(x - aside, 2), up, round(z - near, 2), colour, range=reach, strength=strength)

    for piece, most, room, apart, high in (("grave_crypt", 7, 2.7, 2.6, 4.6), ("grave_tree", 7, 1.4, 1.3, 6),
                                           ("grave_angel", 5, 0.8, 1.0, 3), ("grave_lamp", 5, 0.3, 0.6, 2.4)):
        left = most
        for _ in range(1500):
            x = dice.uniform(-17, 17)
            z = dice.uniform(-7, 81)
            size = dice.uniform(0.92, 1.12)
            if (left and free(x, z, room * size)
                and not GROUND.hides(x, z, high * size, 2 if piece == "grave_crypt" else 1)
                and all(other["piece"] != piece or math.dist((x, z), other["at"][::2]) > 9 for other in scene.pieces)):
                raise_(piece, x, z, size, apart, 14)
                left -= 1
    for row in range(29):  # the others lie in rows, as far as roots and time have let them
        for place in range(-11, 12):
            x = place * 1.95 + 0.5 * (row % 2) + dice.uniform(-0.2, 0.2)
            z = -8 + row * 3.15 + dice.uniform(-0.35, 0.35)
            if free(x, z, 0.5) and free(x, z - 1.7, 0.25) and dice.random() < (0.93 if abs(x) < 14 else 0.5):
                raise_(dice.choice(("grave_round", "grave_cross", "grave_round", "grave_broken", "grave_lit")
                                   if abs(x) < 12
                                   else ("grave_round", "grave_cross", "grave_broken")), x, z, dice.uniform(0.85, 1.1),
                       0.3, 13)
    for _ in range(400):  # grass where feet seldom come
        x, z = dice.uniform(-10, 10), dice.uniform(-6, 66)
        if (GROUND.inside(x, z) and min(math.dist((x, z), WHEEL), math.dist((x, z), WELL)) > 8.9 and abs(x - 1.5) > 2.6
            and all(math.dist((x, z), (u, v)) > 1.6 for u, v, _ in taken)):
            taken.append((x, z, 0))
            scene.put("grave_grass", x, z, dice.uniform(0, 360), dice.uniform(0.7, 1.1))

    for number, (x, z) in enumerate((WHEEL, WELL, NAVE)):
        for i in range(4):
            a = (i + 0.5) * math.tau / 4
            reach = 7.2 if number < 2 else 6.4
            scene.point(f"spawn{number + 1}_{i + 1}", round(x + math.sin(a) * reach, 2),
                        round(z + math.cos(a) * reach, 2), 180)
        scene.point(f"zone{number + 1}", x, z, size=[20, 3, 15])
    scene.point("born", 0, 3)
    scene.point("born2", -1.6, 2.6)
    scene.point("boss", 0, 78.4, 180)
    scene.point("chuansong1", -6.4, 77, 145)
    scene.point("sound_3118_hill", 0, 43)
    scene.ground((-14, -8), (-14, 84), (14, 84), (14, -8))
    scene.wall(0, -7.4, 12, 1)
    scene.wall(0, 83.4, 24, 1.6)
    GROUND.shut(scene)
    return scene.glowing()
