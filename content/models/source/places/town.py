"""The home town: houses, market, lanterns, trees and roads around a plaza. The camera looks south (+z), to the gate."""
import math
import random
from collections import defaultdict

from scenery.moving import TO_CAMERA, halo, route, swoop
from scenery.piece import pieces
from scenery.scene import Scene
from scenery.shapes import cobbles, patch, ring, ring_stone


# --- buildings --------------------------------------------------------------------------------------------------------

def house_gable(piece):
    """Tall and narrow, its steep gable to the front."""
    piece.box((5.6, 6.4, 0.5), (0, 0, 0.25), "stone2")
    piece.gable(5.2, 6, 3.0, 8.4, wall="dusk")
    for x in (-2.5, 2.5):
        piece.box((0.24, 0.16, 3.3), (x, -3.0, 1.9), "night1")
    piece.box((5.3, 0.2, 0.24), (0, -3.02, 3.35), "night1")
    piece.box((0.2, 0.14, 2.6), (-0.95, -3.02, 4.6), "night1", turn=(0, 24, 0))
    piece.box((0.2, 0.14, 2.6), (0.95, -3.02, 4.6), "night1", turn=(0, -24, 0))
    piece.door((0, -3.05, 0.3))
    piece.window((-1.6, -3.02, 1.9), light="bright")
    piece.window((1.6, -3.02, 1.9), light="ember")
    piece.window((0, -3.02, 4.7), light="ember", size=(0.9, 1.1))
    for y in (-1.3, 1.3):
        piece.window((2.62, y, 1.9), 90, light="bright")
        piece.window((-2.62, y, 1.9), -90, light="flame")
    piece.box((0.9, 0.9, 3.0), (1.5, 1.4, 7.0), "stone2")
    piece.box((1.1, 1.1, 0.3), (1.5, 1.4, 8.5), "stone0")


def house_long(piece):
    """Broad and low, its roof sloping to the front, with a dormer."""
    piece.box((8.2, 5.4, 0.5), (0, 0, 0.25), "stone2")
    piece.gable(5, 7.8, 2.7, 6.4, turn=90, wall="slate", roof="roof1", edge="mist")
    piece.gable(1.9, 2.4, 4.1, 5.9, (0, -1.5), wall="slate", roof="roof0", edge="mist", over=0.3, courses=2, foot=3)
    piece.window((0, -2.72, 4.2), size=(0.8, 0.9), light="bright")
    piece.box((7.9, 0.16, 0.22), (0, -2.52, 2.5), "night1")
    piece.door((1.3, -2.55, 0.3))
    for x, light in ((-3, "bright"), (-1.3, "ember"), (3, "flame")):
        piece.window((x, -2.52, 1.6), light=light)
    piece.window((3.92, 0, 1.7), 90)
    piece.window((-3.92, 0, 1.7), -90, light="ember")
    piece.box((0.8, 0.8, 2.4), (-2.7, 0.9, 5.8), "stone2")
    piece.box((1.0, 1.0, 0.25), (-2.7, 0.9, 7.0), "stone0")


def house_tower(piece):
    """A slender tower with a spire beside a small wing."""
    piece.box((4.2, 4.2, 0.6), (-1.4, 0, 0.3), "stone2")
    piece.box((3.8, 3.8, 6.4), (-1.4, 0, 3.4), "roof2", taper=0.94)
    piece.box((4.1, 4.1, 0.26), (-1.4, 0, 3.6), "night1")
    piece.spire(3.9, 6.5, 11.6, (-1.4, 0))
    piece.ball(0.34, (-1.4, 0, 11.6), "gold", detail=1)
    piece.gable(3.6, 3.6, 2.6, 5.4, (2.0, 0.1), 90, wall="roof2", courses=3)
    piece.door((-1.4, -1.95, 0.3))
    piece.window((-2.5, -1.93, 2.1), size=(0.5, 0.9), light="bright")
    for x, z, light in ((-2.1, 5.1, "bright"), (-0.7, 5.1, "ember")):
        piece.window((x, -1.84, z), size=(0.7, 1.0), light=light)
    piece.window((2.1, -1.73, 1.5), size=(1.2, 1.0), light="flame")
    piece.window((0.46, 0, 5.1), 90, light="bright", size=(0.8, 1.0))
    piece.window((-3.26, 0, 5.1), -90, light="bright", size=(0.8, 1.0))


def gate_house(piece):
    """The way out of the town: a lit arch under a wide roof with a golden ridge."""
    w, arch = 4.6, 1.75
    opening = [(arch, 0), (arch, 2.6), (arch * 0.8, 3.6), (0, 4.2), (-arch * 0.8, 3.6), (-arch, 2.6), (-arch, 0)]
    piece.shape([(-w, 0), (-w, 5), (w, 5), (w, 0)] + opening, 4, (0, 0, 0), "dusk")
    rim = [(x * 1.2, z * 1.08) for x, z in opening]
    piece.shape(rim + [(x * 0.97, z * 0.99) for x, z in opening[::-1]], 4.3, (0, 0, 0), "gold")
    piece.slabs([[(x * 1.0, z) for x, z in opening]], "ember", (0, 1.2, 0), turn=(90, 0, 0), group="glow")
    piece.slabs([[(x * 0.62, z * 0.78) for x, z in opening]], "flame", (0, 1.15, 0), turn=(90, 0, 0), group="glow")
    for x in (-3.9, 3.9):
        piece.box((1.7, 4.6, 5.2), (x, 0, 2.6), "purpledark", taper=0.88)
    piece.box((9.8, 4.7, 0.35), (0, 0, 5.15), "roof1")
    piece.box((8.4, 3.8, 1.8), (0, 0, 6.1), "night2")
    for x in (-2.7, -1.6, 1.6, 2.7):
        piece.window((x, -1.92, 6.1), size=(0.7, 0.95), light="bright")
    piece.tube(0.72, 0.2, (0, -1.95, 6.1), "gold", sides=10, turn=(90, 0, 0))
    piece.tube(0.58, 0.26, (0, -1.95, 6.1), "night1", sides=10, turn=(90, 0, 0))
    piece.shape([(0, 0.45), (0.26, -0.02), (0.16, -0.34), (-0.16, -0.34), (-0.26, -0.02)], 0.1, (0, -2.1, 6.1), "ember",
                group="glow")
    piece.box((11.4, 6.8, 0.16), (0, 0, 7.0), "roof1")
    piece.box((11.4, 6.8, 0.7), (0, 0, 7.42), "roof0", taper=0.8, taper_y=0.72)
    piece.box((9.1, 4.9, 1.0), (0, 0, 8.25), "roof0", taper=0.84, taper_y=0.55)
    piece.box((7.6, 2.7, 1.2), (0, 0, 9.3), "roof0", taper=0.86, taper_y=0.12)
    piece.shape([(-3.9, 0.7), (-3.5, 0), (3.5, 0), (3.9, 0.7), (3.2, 0.34), (-3.2, 0.34)], 0.5, (0, 0, 9.75), "gold")
    for x in (-3.9, 3.9):
        piece.lantern((x, -2.7, 4.6), 0.95)
        piece.box((0.12, 0.7, 0.12), (x, -2.5, 4.6), "ink")


def smithy(piece):
    """A glowing forge under a short roof, anvil and tub in the open, so that they show from above."""
    piece.box((6.4, 5.0, 0.16), (0, 0, 0.08), "stone2")
    piece.box((6.0, 0.3, 3.0), (0, 2.2, 1.5), "stone2")
    for x in (-2.8, 2.8):
        piece.box((0.34, 0.34, 3.1), (x, 0.5, 1.55), "wood1")
    piece.gable(1.9, 6.2, 2.9, 4.6, (0, 1.45), 90, wall=None, roof="roof2", edge="wood0", courses=2)
    piece.box((2.7, 2.6, 1.1), (0.9, 0.3, 0.6), "stone0", taper=0.92)
    piece.slabs([ring(0.86, 8)], "emberdark", (0.9, -0.25, 1.165), group="glow")
    piece.slabs([ring(0.62, 8)], "flame", (0.9, -0.25, 1.18), group="glow")
    piece.slabs([[(-0.6, -0.3), (0.6, -0.3), (0.45, 0.3), (-0.45, 0.3)]], "ember", (0.9, -0.98, 0.62), turn=(90, 0, 0),
                group="glow")
    piece.box((1.4, 1.4, 5.4), (0.9, 1.5, 3.6), "stone2", taper=0.8)
    piece.box((1.35, 1.35, 0.3), (0.9, 1.5, 6.3), "stone0")
    piece.slabs([ring(0.42, 6)], "ember", (0.9, 1.5, 6.47), group="glow")
    piece.tube(0.46, 0.6, (-1.5, -1.2, 0.46), "wood1", sides=8)
    piece.box((0.56, 0.4, 0.22), (-1.5, -1.2, 0.86), "iron", taper=0.7)
    piece.shape([(-1.0, 0.14), (-0.5, -0.08), (0.6, -0.08), (0.6, 0.18), (-0.5, 0.18)], 0.5, (-1.5, -1.2, 1.05),
                "steeldark", turn=(0, 0, 15))
    piece.tube(0.5, 0.7, (-2.5, 0.3, 0.5), "wood0", top=0.56, sides=8)
    piece.slabs([ring(0.46, 8)], "water", (-2.5, 0.3, 0.87))
    piece.lantern((2.8, 0.1, 2.8), 0.6)


# --- market -----------------------------------------------------------------------------------------------------------

def stall(piece):
    """A market stall under a striped awning."""
    piece.box((3.4, 1.3, 1.0), (0, 0, 0.5), "wood1")
    piece.box((3.7, 1.6, 0.14), (0, 0, 1.05), "wood0")
    for x in (-1.65, 1.65):
        piece.box((0.14, 0.14, 2.7), (x, 0.75, 1.35), "wood1")
        piece.box((0.14, 0.14, 2.3), (x, -0.75, 1.15), "wood1")
    for i in range(6):
        x = -1.75 + i * 0.7
        colour = ("red", "cream")[i % 2]
        piece.shape([(-1.3, 0), (1.15, 0.75), (1.15, 0.83), (-1.35, 0.09), (-1.35, -0.3), (-1.3, -0.3)], 0.7,
                    (x, 0, 2.28), colour, turn=(0, 0, 90))
    for x, size, colour in ((-1.3, 0.36, "red"), (-0.95, 0.3, "green"), (-0.6, 0.36, "yellow"), (1.1, 0.42, "blue")):
        piece.ball(size, (x, -0.3, 1.22), colour, detail=1)
    piece.box((0.5, 0.4, 0.34), (0.2, -0.2, 1.28), "gold", taper=0.8)
    piece.lantern((0, -0.95, 2.2), 0.5)


def card_tent(piece):
    """The card reader's round tent, purple with gold, its entrance lit."""
    piece.tube(1.9, 1.9, (0, 0, 0.95), "purple", top=1.75, sides=10, turn=(0, 0, 18))
    piece.tube(2.25, 0.2, (0, 0, 1.95), "gold", sides=10, turn=(0, 0, 18))
    piece.tube(2.2, 0.8, (0, 0, 2.42), "purpledark", top=1.15, sides=10, turn=(0, 0, 18))
    piece.tube(1.15, 1.5, (0, 0, 3.55), "purple", top=0.06, sides=10, turn=(0, 0, 18))
    piece.shape([(0.62, 0), (0.5, 1.2), (0, 1.65), (-0.5, 1.2), (-0.62, 0)], 0.1, (0, -1.82, 0), "flame", group="glow")
    for side in (-1, 1):
        piece.shape([(0, 0), (0.1 * side, 1.7), (0.7 * side, 1.3), (0.9 * side, 0)], 0.2, (side * 0.36, -1.86, 0),
                    "gold")
    star = [(math.sin(i * math.pi / 4) * r, math.cos(i * math.pi / 4) * r) for i, r in enumerate([0.5, 0.17] * 4)]
    piece.shape(star, 0.12, (0, 0, 4.6), "bright", group="glow")
    piece.tube(0.5, 0.7, (1.7, -1.9, 0.35), "reddark", top=0.42, sides=8)  # a little table with cards
    for i, (x, y) in enumerate(((1.5, -2.0), (1.75, -1.8), (1.95, -2.05))):
        piece.box((0.2, 0.3, 0.03), (x, y, 0.72), ("cream", "gold", "cream")[i], turn=(0, 0, 25 - i * 25))


def notice_board(piece):
    for x in (-1.15, 1.15):
        piece.box((0.2, 0.2, 2.4), (x, 0, 1.2), "wood1")
    piece.box((2.2, 0.12, 1.3), (0, 0, 1.45), "wood0")
    piece.gable(0.7, 2.5, 2.3, 2.95, turn=90, wall=None, over=0.18, courses=2)
    for x, z, w, h, turn, colour in ((-0.7, 1.5, 0.5, 0.7, 4, "cream"), (-0.05, 1.6, 0.55, 0.5, -5, "parchment"),
                                     (0.65, 1.45, 0.5, 0.75, 3, "cream"), (0, 1.08, 0.45, 0.3, 2, "bright")):
        piece.box((w, 0.05, h), (x, -0.08, z), colour, turn=(0, turn, 0))
        piece.box((0.1, 0.08, 0.1), (x, -0.1, z + h / 2 - 0.07), "red")
    piece.lantern((1.45, 0, 2.2), 0.4)


def well(piece):
    """Open above, so that it hides nobody behind it; a lantern hangs from its beam."""
    for i in range(10):
        a = (i + 0.5) * math.tau / 10
        piece.box((0.92, 0.42, 0.85), (math.cos(a) * 1.25, math.sin(a) * 1.25, 0.42), ("stone0", "stone1")[i % 2],
                  turn=(0, 0, math.degrees(a) + 90), taper=0.94)
    piece.slabs([ring(1.15, 10)], "water", (0, 0, 0.5))
    piece.slabs([ring(0.45, 7, (-0.3, 0.25))], "blue", (0, 0, 0.51))
    for side in (-1, 1):
        piece.box((0.22, 0.22, 2.5), (side * 1.3, 0, 1.25), "wood1", taper=0.85)
        piece.box((0.14, 0.14, 0.8), (side * 1.0, 0, 2.2), "wood1", turn=(0, side * 45, 0))
    piece.box((3.3, 0.24, 0.24), (0, 0, 2.55), "wood0")
    for x in (-1.62, 1.62):
        piece.box((0.12, 0.3, 0.3), (x, 0, 2.55), "gold")
    piece.lantern((0, 0, 2.44), 0.62)
    piece.tube(0.22, 0.36, (0.75, -1.24, 1.03), "wood0", top=0.28, sides=8)
    piece.tube(0.24, 0.06, (0.75, -1.24, 1.12), "iron", top=0.26, sides=8)


# --- lanterns ---------------------------------------------------------------------------------------------------------

def lantern_post(piece):
    """A crooked iron post with a paper lantern."""
    piece.tube(0.26, 0.3, (0, 0, 0.15), "stone2", top=0.18, sides=6)
    piece.tube(0.08, 2.8, (0, 0, 1.6), "iron", top=0.06, sides=6)
    for x, z, tilt in ((0.12, 3.14, 40), (0.42, 3.32, 90), (0.7, 3.16, 135)):
        piece.tube(0.055, 0.42, (x, 0, z), "iron", sides=5, turn=(0, tilt, 0))
    piece.lantern((0.82, 0, 3.02), 0.66)


def lantern_string(piece):
    """Seven lanterns on a line of 9 m that sags from 4.6 m (hang it between posts, roofs or trees)."""
    line = [(x, 4.6 - 0.9 * (1 - (x / 4.5) ** 2)) for x in [-4.5 + i * 1.125 for i in range(9)]]
    for (x0, z0), (x1, z1) in zip(line, line[1:]):
        piece.box((math.hypot(x1 - x0, z1 - z0), 0.04, 0.04), ((x0 + x1) / 2, 0, (z0 + z1) / 2), "ink",
                  turn=(0, math.degrees(math.atan2(z0 - z1, x1 - x0)), 0))
    for i, (x, z) in enumerate(line[1:-1]):
        piece.tube(0.23, 0.2, (x, 0, z - 0.16), "flame", top=0.12, sides=6, group="glow")
        piece.tube(0.12, 0.22, (x, 0, z - 0.37), "ember", top=0.23, sides=6, group="glow")


def lantern_pole(piece):
    """A plain tall pole that carries lantern strings."""
    piece.tube(0.3, 0.4, (0, 0, 0.2), "stone2", top=0.2, sides=6)
    piece.tube(0.1, 4.5, (0, 0, 2.4), "wood1", top=0.07, sides=6)
    piece.ball(0.26, (0, 0, 4.7), "gold")


# --- walls, plants, clutter -------------------------------------------------------------------------------------------

def town_wall(piece):
    """4 m of town wall with a small roof."""
    piece.box((4.0, 0.9, 2.6), (0, 0, 1.3), "dusk")
    piece.box((4.0, 1.1, 0.5), (0, 0, 0.25), "stone2")
    piece.box((4.0, 1.7, 0.14), (0, 0, 2.66), "roof1")
    piece.box((4.0, 1.6, 0.8), (0, 0, 3.1), "roof0", taper=1, taper_y=0.1)
    piece.box((0.5, 1.1, 2.6), (-1.75, 0, 1.3), "purpledark")


def fence(piece):
    """4 m of fence."""
    for x in (-1.9, 0, 1.9):
        piece.box((0.16, 0.16, 1.1), (x, 0, 0.55), "wood1", taper=0.8)
    for z in (0.45, 0.85):
        piece.box((4.0, 0.07, 0.12), (0, 0, z), "wood0")


def tree_round(piece):
    """A leafy tree of a few big balls, lighter on top."""
    piece.tube(0.34, 2.4, (0, 0, 1.2), "browndark", top=0.2, sides=6)
    piece.tube(0.14, 1.3, (0.45, 0, 2.3), "browndark", sides=5, turn=(0, 45, 0))
    for at, size in (((0, 0, 3.9), (3.3, 3.1, 2.8)), ((1.3, -0.4, 3.1), (2.1, 2.0, 1.7)),
                     ((-1.2, 0.3, 3.3), (2.2, 2.1, 1.8)), ((0.2, -1.0, 4.5), (2.0, 1.8, 1.6))):
        piece.ball(size, at, "greendark", detail=2 if size[0] > 3 else 1, shade=("grass1", "up"))


def tree_fir(piece):
    piece.tube(0.22, 1.2, (0, 0, 0.6), "browndark", sides=6)
    for i, (radius, z, height, colour) in enumerate(((1.75, 1.7, 1.9, "greendark"), (1.4, 2.9, 1.8, "grass0"),
                                                     (1.05, 4.1, 1.7, "greendark"), (0.65, 5.2, 1.5, "grass1"))):
        piece.tube(radius, height, (0, 0, z), colour, top=radius * 0.16, sides=7, turn=(0, 0, i * 23))


def bush(piece):
    for at, size in (((0, 0, 0.45), (1.5, 1.2, 1.1)), ((0.65, -0.2, 0.3), (0.9, 0.9, 0.75)),
                     ((-0.6, 0.1, 0.32), (0.95, 0.9, 0.8))):
        piece.ball(size, at, "greendark", shade=("grass1", "up"))


def rocks(piece):
    for at, size, colour, turn in (((0, 0, 0.4), (1.5, 1.2, 1.2), "stone0", 20),
                                   ((0.95, -0.3, 0.2), (0.8, 0.7, 0.6), "stone1", 50),
                                   ((-0.8, -0.45, 0.14), (0.6, 0.6, 0.45), "stone2", 0)):
        piece.ball(size, at, colour, turn=(0, 0, turn))


def barrel(piece):
    piece.tube(0.34, 0.5, (0, 0, 0.25), "wood0", top=0.42, sides=10)
    piece.tube(0.42, 0.5, (0, 0, 0.75), "wood0", top=0.34, sides=10)
    for z, r in ((0.2, 0.39), (0.8, 0.42)):
        piece.tube(r, 0.09, (0, 0, z), "iron", sides=10)
    piece.slabs([ring(0.3, 10)], "wood1", (0, 0, 1.005))


def crates(piece):
    for size, at, turn in ((0.95, (0, 0, 0.475), 8), (0.75, (0.95, 0.1, 0.375), -14), (0.7, (0.15, 0.05, 1.3), 30)):
        piece.box((size,) * 3, at, "wood0", turn=(0, 0, turn))
        piece.box((size * 1.06, size * 1.06, size * 0.13), (at[0], at[1], at[2] + size * 0.44), "wood1",
                  turn=(0, 0, turn))
        piece.box((size * 1.06, size * 1.06, size * 0.13), (at[0], at[1], at[2] - size * 0.42), "wood1",
                  turn=(0, 0, turn))


# --- ground -----------------------------------------------------------------------------------------------------------

# x, z in the scene: the plaza is warm below them
LAMPS = [(-4.6, 5.5), (4.6, 5.5), (-4.6, 13), (4.6, 13), (-4.6, -7), (4.6, -7), (-11.5, -1), (11.5, -1)]


def plaza(piece):
    """Rings of paving, 28 m across, around the well, with room for the ember road along y; slabs near the lantern posts
    are warm."""
    dice = random.Random(11)
    tones = defaultdict(list)
    lamps = [(x, -z) for x, z in LAMPS]
    piece.slabs([ring(11.0, 32)], "night2", (0, 0, 0.015))
    piece.slabs([ring(3.1, 24)], "emberdark", (0, 0, 0.03), group="glow")
    piece.slabs([ring(2.4, 24)], "ember", (0, 0, 0.04), group="glow")
    for inner, outer, count in [(1.7, 2.4, 12), (2.4, 3.15, 16)] + [
            (3.2 + i * 1.3, 4.5 + i * 1.3, round(4.2 * (3.2 + i * 1.3) ** 0.93))
            for i in range(8)]:
        for i in range(count):
            stone = ring_stone(inner, outer, (i + inner) * math.tau / count, (i + 1 + inner) * math.tau / count)
            x, y = (sum(p[k] for p in stone) / 4 for k in (0, 1))
            if inner > 3:
                far = max((p[0] for p in stone), key=abs)
                if abs(far) < 2.9 or dice.random() < (inner - 10.5) * 0.22:
                    continue
                # Trimmed along the road's curb.
                stone = [(math.copysign(max(px * math.copysign(1, far), 2.47), far), py) for px, py in stone]
            near = min(math.hypot(x - p, y - q) for p, q in lamps) + dice.uniform(-0.4, 0.4)
            tone = (dice.choice(("roof2", "browndark", "brown")) if inner < 3
                    else "path" if near < 1.3
                         else "earth" if near < 2.7 else dice.choice(("stone2", "stone2", "slate")))
            tones[tone].append(stone)
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, (0, 0, 0.02), rise=0.05, inset=0.04)
    curb = [[(side * 2.02, y + 0.04), (side * 2.42, y + 0.04), (side * 2.42, y + 1.1), (side * 2.02, y + 1.1)]
            for side in (-1, 1)
            for y in [end * 8.2 - 5.2 + i * 1.14 for end in (-1, 1) for i in range(9)]]
    piece.slabs(curb, "stone0", (0, 0, 0.02), rise=0.09, inset=0.04)


def meadow(piece):
    """The ground around a town: dark grass in large uneven patches."""
    dice = random.Random(8)
    # Light is finest in the middle.
    inner, middle, outer = (ring(half * math.sqrt(2), 4, start=math.pi / 4) for half in (35, 75, 140))
    around = [[a[i - 1], b[i - 1], b[i], a[i]] for a, b in ((inner, middle), (middle, outer)) for i in range(4)]
    piece.carpet([inner] + around, "grass0",
                 [(patch(dice, size, reach), colour)
                  for colour, count, size, reach in (("greendark", 22, 9, 40), ("grass1", 16, 3, 30))
                  for _ in range(count)])


def hills(piece):
    """Two far chains of hills in the colours of dusk, each hill with a light and a dark side; seen from inside only."""
    dice = random.Random(12)
    for distance, high, count, colours in ((185, 36, 34, ("dusk", "roof2")), (130, 13, 30, ("night2", "dusk"))):
        def around(i, r):
            return math.cos(i * math.tau / count) * r, math.sin(i * math.tau / count) * r

        foot = [(*around(i + dice.uniform(-0.3, 0.3), distance), -1) for i in range(count)]
        peak = [(*around(i + 0.5 + dice.uniform(-0.3, 0.3), distance + 25),
                 high * (dice.uniform(0.7, 1.25) if i % 2 else dice.uniform(0.3, 0.6)))
                for i in range(count)]
        for side, colour in enumerate(colours):
            slopes = []
            for i in range(count):
                j = (i + 1) % count
                slopes.append(((foot[i], peak[i], foot[j]), (foot[j], peak[i], peak[j]))[side])
            piece.sheets(slopes, colour)


def road_ember(piece):
    """6 m of the ember road, 4 m wide: dark stones over seams that glow."""
    for half, colour, height in ((2.0, "roof2", 0.03), (1.35, "emberdark", 0.04), (0.6, "ember", 0.05)):
        piece.slabs([[(-half, -3), (half, -3), (half, 3), (-half, 3)]], colour, (0, 0, height), group="glow")
    cobbles(piece, 2.0, 6, ("brown", "roof2", "browndark", "stone2"), rise=0.1)


def road_stones(piece):
    """6 m of stepping stones, in a slight bow."""
    dice = random.Random(4)
    piece.slabs([ring(0.42, 7, (0.4 * math.sin((y + 3) / 6 * math.pi) + dice.uniform(-0.1, 0.1), y), dice.random(),
                      dice)
                 for y in [-2.6 + i * 1.04 for i in range(6)]], "stone0", rise=0.06)


MODELS = pieces(
    terrain=[road_ember, road_stones, plaza, meadow, hills],
    building=[house_gable, house_long, house_tower, gate_house, smithy, stall, card_tent, town_wall],
    tree=[tree_round, tree_fir],
    grass=[bush],
    other=[notice_board, well, lantern_post, lantern_string, lantern_pole, fence, rocks, barrel, crates],
)


# --- the town: the camera looks south (+z), to the gate ---------------------------------------------------------------

# Moths around lamps, two at each: where they fly, again and again.
MOTHS = [
    [(-3.27, 2.68, 5.97), (-3.36, 2.5, 5.47), (-3.45, 2.61, 5.11), (-3.84, 2.22, 4.82), (-4.06, 2.74, 5.27),
     (-4.32, 2.68, 5.53), (-4.02, 2.46, 5.75), (-3.76, 2.31, 6.15)],
    [(-4.0, 2.19, 6.22), (-4.12, 2.73, 5.68), (-4.43, 2.62, 5.32), (-4.03, 2.57, 5.09), (-3.64, 2.56, 4.93),
     (-3.45, 2.45, 5.31), (-3.32, 2.66, 5.64), (-3.43, 2.81, 6.17)],
    [(4.37, 2.41, 5.54), (4.25, 2.59, 5.11), (3.83, 2.16, 5.14), (3.34, 2.33, 4.97), (3.37, 2.85, 5.47),
     (3.39, 2.74, 5.85), (3.76, 2.6, 6.04), (4.06, 2.59, 5.8)],
    [(4.17, 2.43, 5.53), (4.06, 2.2, 5.81), (3.76, 2.79, 6.0), (3.28, 2.69, 5.94), (3.37, 2.53, 5.46),
     (3.51, 2.27, 5.15), (3.83, 2.3, 5.12), (4.37, 2.73, 5.03)],
    [(3.34, 2.71, -7.47), (3.06, 2.67, -7.01), (3.27, 2.17, -6.49), (3.79, 2.81, -6.47), (4.23, 2.78, -6.56),
     (4.18, 2.48, -6.99), (4.11, 2.53, -7.31), (3.81, 2.16, -7.58)],
    [(3.13, 2.49, -6.81), (3.41, 2.15, -7.22), (3.63, 2.48, -7.6), (4.13, 2.41, -7.58), (4.44, 2.34, -7.18),
     (4.39, 2.66, -6.66), (3.94, 2.53, -6.51), (3.49, 2.29, -6.45)],
    [(-10.35, 2.61, -1.18), (-10.59, 2.53, -1.34), (-10.92, 2.19, -1.44), (-11.22, 2.18, -1.17), (-11.17, 2.2, -0.77),
     (-10.82, 2.45, -0.65), (-10.39, 2.24, -0.38), (-10.29, 2.59, -0.86)],
    [(-9.95, 2.24, -0.89), (-10.32, 2.21, -0.49), (-10.76, 2.85, -0.57), (-11.04, 2.6, -0.75), (-11.23, 2.47, -1.08),
     (-11.03, 2.28, -1.44), (-10.6, 2.21, -1.69), (-10.35, 2.16, -1.26)],
]


def living():
    """What moves and shines in the town."""
    things = []
    lit = [(x + (0.8 if x < 0 else -0.8), z) for x, z in LAMPS]  # the lanterns hang beside their posts
    for i, places in enumerate(MOTHS):
        x, z = (lit[0], lit[1], lit[5], lit[6])[i // 2]
        beat = dict(kind="TextureUVAnimation", sheet="moth", columns=4, interval=0.05, loops=-1)
        wings = dict(name="wings", at=[0, 0, 0], scale=0.26, picture="pictures/places/moth.svg",
                     components=[beat, TO_CAMERA])
        things += [route(f"moth_way{i + 1}", places + places[:1]),
                   dict(name=f"moth{i + 1}", at=[x, 2.6, z],
                        components=[swoop(f"moth_way{i + 1}", (3.7, 5.1)[i % 2])], children=[wings])]
    things.append(dict(name="embers", effect="effects/place_embers.json", at=[0, 0.15, 0]))
    for name, x, y, z in (("forge_sparks", 14, 1.3, -1.5), ("forge_sparks-2.4", 16.2, 1.2, -2.4),
                          ("forge_sparks-0.6", 16.2, 1.2, -0.6), ("forge_sparks", 16.2, 1.2, -2.4)):
        things.append(dict(name=name, effect="effects/place_sparks.json", at=[x, y, z]))
    for i, (x, z) in enumerate(lit):
        things.append(halo(f"halo{i + 1}", [x, 2.5, z], 4, (1, 0.56, 0.22), 0.34))
    return things


def make_scene():
    scene = Scene("town", camera=dict(yaw=0, back=9, up=10, field_of_view=40),
                  sky=dict(top="#18213A", middle="#6A4A72", horizon="#CF8068"),
                  ambient=dict(colour="#9298C0", strength=0.8),
                  sun=dict(colour="#C4BEDC", strength=0.5, direction=[-0.45, -1.0, 0.5]),
                  fog=dict(colour="#5E4A78", start=45, end=220, most=0.85),
                  lens=[dict(kind="TiltShiftHdrNew", enabled=False, iteration=1.1)], things=living())
    scene.fire = 3.5
    scene.overview = ((8, 21, -54), (0, 8, 0), 40)
    dice = random.Random(1)
    for ground in ("meadow", "hills", "plaza"):
        scene.put(ground, 0, 0)
    scene.put("well", 0, 0, 180)
    for i in range(4):
        scene.put("road_ember", 0, 6.1 + i * 6)
        scene.put("road_ember", 0, -6.1 - i * 6)
    for x, z in LAMPS:
        scene.put("lantern_post", x, z, 0 if x < 0 else 180)

    # The rim: the gate and the houses in the south look to the camera, those behind the camera stand far back.
    scene.put("gate_house", 0, 25, 180)
    scene.wall(-3.2, 25, 2.9, 4.6, 6)
    scene.wall(3.2, 25, 2.9, 4.6, 6)
    for side in (-1, 1):
        scene.row("town_wall", (side * 5, 25), (side * 33, 25))
        posts = [(side * 5.2, 19.5), (side * 13.5, 16), (side * 18.3, 8.4)]
        for post in posts:
            scene.put("lantern_pole", *post)
        for (x0, z0), (x1, z1) in zip(posts, posts[1:]):
            scene.put("lantern_string", (x0 + x1) / 2, (z0 + z1) / 2, math.degrees(math.atan2(z0 - z1, x1 - x0)))
        scene.row("fence", (side * 2.8, -18.5), (side * 18.8, -18.5))
    for piece, x, z, turn in (
            ("house_gable", -9.5, 21, 180), ("house_long", -18.5, 20, 172), ("house_tower", 10.5, 21.3, 180),
            ("house_gable", 19, 20, 190), ("house_long", -23.5, 9, 90), ("house_gable", -24, -1, 90),
            ("house_tower", -23.5, -11, 90), ("house_gable", 24, 9, -90), ("house_long", 23.5, -12, -90),
            ("house_long", -13, -32, 0), ("house_gable", -4.5, -33, 0), ("house_long", 9, -32, 0),
            ("house_tower", 18, -31, -20), ("house_gable", -23, -28, 30)):
        scene.put(piece, x, z, turn)

    # The market around the plaza.
    for piece, x, z, turn in (("smithy", 16.5, -1.5, -90), ("stall", -11, 8, 130), ("card_tent", 11.5, 9.5, 215),
                              ("notice_board", -6.2, 11.4, 165), ("crates", -13.5, 6, 20), ("crates", 14.8, 3.2, 0),
                              ("crates", -8.5, 16, 10), ("barrel", -12.9, 9.9, 0), ("barrel", 13.8, -6, 0),
                              ("barrel", 12.8, -6.6, 0), ("barrel", 7.4, 16.6, 0), ("rocks", -17, -15, 0),
                              ("rocks", 17, -16, 90)):
        scene.put(piece, x, z, turn)
    for x, z, turn in ((-17.5, -1, 90), (-17, -8, 70), (17.5, -11, -70), (-17.3, 3.5, 60), (10, 15.5, 20),
                       (-9.8, 15, -10)):
        scene.put("road_stones", x, z, turn)
    for x, z in ((-21.6, 15.2), (21.8, 14.4), (-22.3, 3.6), (22, -5), (18.6, 3.6), (-14.5, 22.3), (15, 22.5),
                 (-27, -18), (28, 3), (-5, 29), (27, 18)):
        scene.put("tree_round", x, z, dice.uniform(0, 360), dice.uniform(0.95, 1.3))
    for _ in range(44):
        a, r = dice.uniform(0, math.tau), dice.uniform(37, 62)
        scene.put("tree_fir", math.sin(a) * r, math.cos(a) * r, dice.uniform(0, 360), dice.uniform(1, 1.7))
    for x, z in ((-14.5, -8), (-15.5, 11.5), (15, -12), (-6.6, 17), (6.2, 17.6), (-12, -20.5), (12, -20), (5, -20.5),
                 (-5, -21), (-19, -13), (19.3, 4)):
        scene.put("bush", x, z, dice.uniform(0, 360), dice.uniform(0.9, 1.3))
    for _ in range(40):
        a, r = dice.uniform(0, math.tau), dice.uniform(15, 21)
        x, z = math.sin(a) * r, math.cos(a) * r
        if abs(x) > 3 and math.dist((x, z), (16.5, -1.5)) > 4.5:
            scene.put("grass_tuft", x, z, dice.uniform(0, 360), dice.uniform(0.7, 1.2))

    scene.point("born", 0, -6)
    scene.point("born2", -1.4, -6.3)
    scene.point("portal", 0, 23)
    scene.point("sound_3042_forge", 14.5, -1.5)
    # Nearer to the rim the camera does not follow: roofs would cover the hero.
    scene.point("sight", 0, 4, size=[32, 3, 42])
    for name, (x, z, turn) in dict(smith=(12.6, -1.6, -100), merchant=(-9.2, 6.4, 140), cardreader=(8.8, 6.6, 205),
                                   herald=(-6.8, 9.2, 165), keeper=(3.4, 19.5, 190), trainer=(-9.4, -4.6, 130),
                                   captain=(8.6, -8.2, 220), elder=(4.4, 0.8, 215), child=(-3.9, -0.6, 150),
                                   stranger=(-15.2, 1.2, 120)).items():
        scene.point("npc_" + name, x, z, turn)
    scene.ground((-21, -19), (-21, 27), (21, 27), (21, -19))
    scene.wall(0, -18.5, 42, 0.5)
    scene.wall(-20.3, 3.3, 0.5, 44)
    scene.wall(20.3, 3.3, 0.5, 44)
    scene.wall(0, 26, 4, 0.5)
    for x, z, wide, deep in ((17.8, 3.2, 5, 4.4), (11.5, 12, 3.6, 2), (-12.4, 10, 3, 2)):
        scene.wall(x, z, wide, deep)  # behind smithy, tent and stall, where the camera would lose the hero
    for x, z in LAMPS:
        scene.light(x + (0.8 if x < 0 else -0.8), 2.6, z, range=8, strength=0.6)
    scene.light(0, 2.5, 21, range=12, strength=0.8)
    scene.light(13.5, 1.8, -1.5, colour="#FF8A3C", range=7)
    return scene
