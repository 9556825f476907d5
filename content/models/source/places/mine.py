"""The old mine: three caves in a row, cut open from above, with rails, props, carts, and the crystals' heart in the
last.

Crystals have no colour of their own: they shine in that of the nearest lamp (light.py)."""
import math
import random
from collections import defaultdict

from scenery.moving import guide
from scenery.piece import pieces
from scenery.scene import Scene
from scenery.shapes import cut, limb, ring

# The caves from the entrance to the end: z in the scene, and where the walls stand to the west (-x) and east.
WALLS = [(-9, -3.6, 3.6), (-5, -3.8, 3.8), (-2, -6, 6.5), (1.5, -9.5, 9), (6, -11.2, 10.8), (12, -11.6, 11.4),
         (17, -9.6, 10), (20, -6, 6.2), (22.5, -4, 4), (27.5, -3.9, 3.9), (30, -6, 6.5), (33, -9.5, 10),
         (38, -10.5, 12.2), (44, -9.2, 11.8), (48.5, -6.5, 8), (51.5, -4, 4), (56, -3.9, 3.9), (58.5, -7, 6.6),
         (62, -11.5, 11), (67, -13.6, 13.2), (73, -13.2, 13.4), (78, -10, 10.5), (81.5, -6, 6), (84, -2, 2)]


def wall(z, side):
    """Where the wall of one side stands at z."""
    for (z0, *a), (z1, *b) in zip(WALLS, WALLS[1:]):
        if z <= z1:
            return a[side] + (b[side] - a[side]) * max(0, (z - z0) / (z1 - z0))
    return 0


# --- rock -------------------------------------------------------------------------------------------------------------

def mine_walls(piece):
    """The rock around the caves: high where it faces the camera, low where the hero would hide behind it, dark on
    top."""
    dice = random.Random(13)
    rows = {-1: [], 1: []}
    z = WALLS[0][0]
    while z < WALLS[-1][0] + 0.1:
        for side, out in ((0, -1), (1, 1)):
            x = wall(z, side)
            # > 0: the cave narrows, the wall looks to the camera
            faces = -out * (wall(z + 1.5, side) - wall(z - 1.5, side)) / 3
            high = min(4.4, max(0.75, 2.3 + 2.4 * faces)) * dice.uniform(0.85, 1.12)

            def j(reach):
                return dice.uniform(-reach, reach)

            rows[out].append([(x + out * j(0.2), z, -0.1), (x + out * (0.35 + j(0.25)), z + j(0.5), high * 0.55),
                              (x + out * (0.75 + j(0.25)), z + j(0.4), high),
                              (x + out * (2.6 + j(0.7)), z + j(0.5), high + 0.25 + j(0.2)),
                              (x + out * (5.5 + j(1)), z, high + 0.6), (out * 30, z, 3.5)])
        z += dice.uniform(1.5, 2.1)
    tones = ("stone2", "stone2", "night2", "night1", "night0")
    for out, lines in rows.items():
        faces = defaultdict(list)
        for near, far in zip(lines, lines[1:]):
            for k, tone in enumerate(tones):
                corners = [near[k], far[k], far[k + 1], near[k + 1]]
                halves = ([corners[:3], [corners[0], *corners[2:]]] if dice.random() < 0.5
                          else [[*corners[:2], corners[3]], corners[1:]])
                for half in halves:
                    shade = "slate" if k < 2 and dice.random() < 0.4 else tone
                    faces[shade].append(half if out > 0 else half[::-1])
        for colour, triangles in faces.items():
            piece.sheets([[(x, -z, y) for x, z, y in triangle] for triangle in triangles], colour, joined=True)


def mine_floor(piece):
    """Cracked rock; what glows below shows through the cracks (crystal_veins)."""
    dice = random.Random(31)
    tones = defaultdict(list)
    size = 2.5
    piece.slabs([[(wall(z, 0) - 0.6, -z) for z, *_ in WALLS] + [(wall(z, 1) + 0.6, -z) for z, *_ in WALLS[::-1]]],
                "night0", (0, 0, 0))
    seeds = [((i + dice.uniform(-0.34, 0.34) + 0.5 * (j % 2)) * size, (j + dice.uniform(-0.34, 0.34)) * size)
             for j in range(-4, 35)
             for i in range(-6, 7)]
    for x, z in seeds:
        if not min(wall(z + k, 0) for k in (-1, 0, 1)) - 1.2 < x < max(wall(z + k, 1) for k in (-1, 0, 1)) + 1.2:
            continue
        cell = [(x - 3, z - 3), (x + 3, z - 3), (x + 3, z + 3), (x - 3, z + 3)]
        for u, v in seeds:
            away = math.dist((x, z), (u, v))
            if 0 < away < 6:
                k = 0.5 - 0.05 / away  # leaves a crack of 0.1 m
                px, pz = x + (u - x) * k, z + (v - z) * k
                cell = cut(cell, (px, pz), (px - (v - z), pz + (u - x)))
        if len(cell) > 2:
            tones[dice.choice(("stone2", "slate", "stone2", "stone0"))].append([(u, -v) for u, v in cell])
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, (0, 0, 0.0), rise=0.07, inset=0.06)


# --- crystals ---------------------------------------------------------------------------------------------------------

def spike(piece, at, tip, radius, colour, sides=5):
    """A crystal from `at` to its point."""
    knee = [p + (q - p) * 0.72 for p, q in zip(at, tip)]
    limb(piece, at, knee, radius * 0.8, radius, colour, sides)
    limb(piece, knee, tip, radius, 0.01, colour, sides)


def crystal_small(piece):
    for at, tip, radius, colour in (
            ((0, 0, -0.1), (0.1, 0.05, 1.15), 0.2, "steel"), ((0.2, -0.1, -0.1), (0.75, -0.25, 0.75), 0.15, "mist"),
            ((-0.2, 0, -0.1), (-0.6, -0.15, 0.85), 0.16, "mist"), ((0, -0.2, -0.1), (-0.1, -0.7, 0.5), 0.12, "steel")):
        spike(piece, at, tip, radius, colour)


def crystal_large(piece):
    for at, tip, radius, colour in (
            ((0, 0.1, -0.2), (0.2, 0.3, 3.1), 0.48, "steel"), ((0.5, 0, -0.2), (1.55, 0.1, 2.1), 0.36, "mist"),
            ((-0.5, 0, -0.2), (-1.35, 0.2, 2.3), 0.38, "mist"), ((0.2, -0.4, -0.2), (0.65, -1.15, 1.4), 0.28, "steel"),
            ((-0.3, -0.4, -0.2), (-0.7, -1.3, 1.1), 0.24, "steel"),
            ((-0.9, -0.2, -0.2), (-2.0, -0.5, 1.0), 0.22, "mist")):
        spike(piece, at, tip, radius, colour)


def crystal_heart(piece):
    """The heart of the mine: a crown of crystals, 6 m high."""
    for i in range(9):
        a = math.pi * (0.06 + 0.88 * i / 8)
        x = math.cos(a) * 2.6
        y = math.sin(a) * 1.6
        lean = (0.32, 0.4, 0.25)[i % 3]
        high = (3.4, 4.4, 5.2, 3.9, 6.2, 4.1, 5.0, 4.6, 3.2)[i]
        spike(piece, (x, y, -0.3), (x * (1 + lean), y * (1 + lean), high), 0.42 + high * 0.05, ("steel", "mist")[i % 2],
              6)
    for x, y, tip in ((-1.5, -0.4, (-2.0, -1.2, 1.5)), (1.4, -0.5, (1.9, -1.3, 1.3)), (2.6, -0.2, (3.6, -0.8, 1.9)),
                      (-2.7, -0.1, (-3.7, -0.6, 2.1))):
        spike(piece, (x, y, -0.2), tip, 0.3, "steel")


def crystal_veins(piece):
    """Veins of light, 9 m across, below the floor's cracks."""
    dice = random.Random(4)
    rim = ring(1, 14, wobble=dice)
    for size, colour, z in ((4.5, "iron", 0.02), (3.7, "steeldark", 0.03), (2.7, "steel", 0.04)):
        piece.slabs([[(x * size, y * size) for x, y in rim]], colour, (0, 0, z))


# --- what the miners left ---------------------------------------------------------------------------------------------

def mine_rails(piece):
    """5 m of track."""
    dice = random.Random(3)
    for i in range(6):
        piece.box((1.9, 0.34, 0.1), (dice.uniform(-0.08, 0.08), -2.1 + i * 0.84, 0.1),
                  ("wood1", "wood0", "browndark")[i % 3], turn=(0, 0, dice.uniform(-6, 6)))
    for x in (-0.6, 0.6):
        piece.box((0.1, 5.02, 0.12), (x, 0, 0.2), "steeldark")


def mine_cart(piece):
    """An ore cart, full of crystals."""
    for x in (-0.55, 0.55):
        for y in (-0.5, 0.5):
            piece.tube(0.26, 0.1, (x, y, 0.4), "iron", sides=8, turn=(0, 90, 0))
    piece.box((1.15, 1.7, 0.75), (0, 0, 0.85), "iron", taper=1.28)
    for y in (-0.95, 0.95):
        piece.box((1.5, 0.12, 0.14), (0, y * 1.08, 1.22), "steeldark")
    for x in (-0.72, 0.72):
        piece.box((0.12, 2.1, 0.14), (x, 0, 1.22), "steeldark")
    piece.ball((1.2, 1.7, 0.7), (0, 0, 1.15), "stone2")
    for at, tip, colour in (((0, 0.2, 1.2), (0.1, 0.3, 1.95), "white"), ((0.2, -0.3, 1.2), (0.5, -0.5, 1.75), "mist"),
                            ((-0.2, -0.1, 1.2), (-0.5, -0.2, 1.7), "steel")):
        limb(piece, at, tip, 0.17, 0.01, colour, 5, group="glow")


def mine_frame(piece):
    """Props of a tunnel, 7 m wide; the beam broke long ago, so that nothing hides who walks below. A lantern hangs on
    each stub."""
    for side in (-1, 1):
        piece.box((0.5, 0.5, 3.9), (side * 3.5, 0, 1.95), "wood0", taper=0.9)
        piece.box((0.66, 0.66, 0.3), (side * 3.5, 0, 0.15), "iron")
        piece.box((1.3, 0.44, 0.42), (side * 3.35, 0, 3.95), "wood1", turn=(0, side * 5, 0))
        piece.box((0.24, 0.24, 1.1), (side * 3.15, 0, 3.45), "wood1", turn=(0, side * -42, 0))
        piece.lantern((side * 2.82, -0.3, 3.78), 0.62)
        piece.ball((1.2, 1.0, 0.7), (side * 4.2, -0.4, 0.1), "stone2")


def mine_lamp(piece):
    """A short post with a miner's lantern."""
    piece.tube(0.24, 0.2, (0, 0, 0.1), "stone2", sides=6)
    piece.box((0.16, 0.16, 1.7), (0, 0, 0.95), "wood0", taper=0.8)
    piece.box((0.62, 0.1, 0.1), (0.22, 0, 1.72), "wood1")
    piece.lantern((0.42, 0, 1.68), 0.6)


def stalagmite(piece):
    for at, tip, radius in (((0, 0, -0.1), (0.1, 0, 1.9), 0.55), ((0.6, -0.2, -0.1), (0.65, -0.2, 1.0), 0.36),
                            ((-0.5, -0.3, -0.1), (-0.5, -0.35, 0.7), 0.3)):
        limb(piece, at, tip, radius, 0.04, "stone2", 6)


def ore_heap(piece):
    """Broken rock with a forgotten pick."""
    for at, size, colour, turn in (
            ((0, 0, 0.2), (1.9, 1.5, 0.9), "stone2", 10), ((0.8, -0.4, 0.15), (0.9, 0.8, 0.6), "slate", 40),
            ((-0.8, -0.3, 0.12), (0.8, 0.7, 0.5), "roof2", 70), ((0.1, -0.9, 0.08), (0.5, 0.5, 0.35), "slate", 0)):
        piece.ball(size, at, colour, turn=(0, 0, turn))
    limb(piece, (0.3, -0.7, 0.1), (-0.15, -0.1, 1.35), 0.05, 0.05, "wood0", 5)
    piece.shape([(-0.5, -0.1), (-0.25, 0.06), (0.25, 0.06), (0.5, -0.1), (0.25, 0.16), (-0.25, 0.16)], 0.09,
                (-0.15, -0.1, 1.25), "steeldark", turn=(20, 0, 30))


MODELS = pieces(
    terrain=[mine_walls, mine_floor, mine_rails],
    building=[mine_frame],
    other=[crystal_small, crystal_large, crystal_heart, crystal_veins, mine_cart, mine_lamp, stalagmite, ore_heap],
)


# --- the old mine: three caves in a row, the last one with the crystals' heart ----------------------------------------

CYAN, VIOLET = "#38D0F4", "#B452F0"
# Which, x, z, turn, size, and the colour of its light.
CRYSTALS = [
    ("crystal_large", 9.3, 9.5, 240, 1.0, CYAN),
    ("crystal_large", -9.4, 4.2, 130, 0.85, CYAN),
    ("crystal_small", 7.6, 2.6, 200, 1.2, CYAN),
    ("crystal_large", -8.6, 15, 150, 1.1, CYAN),
    ("crystal_small", 4.6, 18.2, 180, 1.3, CYAN),
    ("crystal_large", 9.6, 36, 230, 1.2, CYAN),
    ("crystal_small", -8.4, 35.2, 120, 1.3, VIOLET),
    ("crystal_large", -7.6, 44.4, 150, 1.0, VIOLET),
    ("crystal_large", 8.2, 46, 215, 0.9, CYAN),
    ("crystal_large", 10.4, 63.4, 250, 1.1, VIOLET),
    ("crystal_large", -10.8, 65, 110, 1.2, VIOLET),
    ("crystal_large", 11, 73, 235, 1.1, VIOLET),
    ("crystal_large", -10.6, 74, 130, 1.0, VIOLET),
    ("crystal_heart", 0, 79.4, 180, 1.0, VIOLET),
]


def living():
    """A cart that carries the hero through the second cave, glints on the crystals, and leaks in the roof."""
    load = [dict(name=f"crystal{i + 1}", model="models/places/other/crystal_small.glb", at=[x, y, z], turn=turn,
                 scale=size)
            for i, (x, y, z, turn, size) in enumerate((
                (0.3, 0, 0.62, 20, 0.38), (-0.28, 0, 0.66, 130, 0.45), (0, 0.05, 0.72, 250, 0.5),
                (0.26, 0, -0.66, 310, 0.43), (-0.3, 0, -0.6, 70, 0.35)))]
    step = [dict(kind="BoxCollider", trigger=True, centre=[0, 1, 0], size=[2, 2, 3]), dict(kind="PlatformTrigger")]
    things = [dict(name="cart_from", at=[0, 0, 34]), dict(name="cart_to", at=[0, 0, 41]),
              dict(name="rolling_cart", model="models/places/other/mine_cart.glb", at=[0, 0, 34],
                   components=[dict(kind="PlatformMove", start="Things/cart_from", end="Things/cart_to", speed=4)],
                   children=[dict(name="seat", at=[0, 0.45, 0]), dict(name="step", at=[0, 0, 0], components=step),
                             dict(name="load", at=[0, 1.12, 0], components=[dict(kind="CombineChildren")],
                                  children=load)])]
    large = [(x, z, size) for piece, x, z, _, size, _ in CRYSTALS if piece == "crystal_large"]
    for i, (x, z, size) in enumerate(large):
        things.append(dict(name=f"glints{i + 1}", effect="effects/place_glints.json", at=[x, 0, z], scale=size))
    things.append(dict(name="glints_heart", effect="effects/place_glints.json", at=[0, 0.5, 79], scale=2))
    for i, (x, z) in enumerate(((-6.2, 9.6), (7.2, 40.4), (8.4, 69))):
        drops = dict(name="drops", at=[0, 0, 0], components=[dict(kind="RainOrSnowBox", height=4, speed=7)])
        things += [dict(name=f"leak{i + 1}", effect="effects/place_leak.json", at=[x, 0, z], children=[drops]),
                   dict(name=f"puddle{i + 1}", effect="effects/place_puddle.json", at=[x, 0, z])]
    return things + [guide("guangmu1", 7, start=(0, 0.16, 13), end=(0, 0.16, 23.2)),
                     guide("guangmu2", 7, start=(0, 0.16, 41), end=(0, 0.16, 52.2))]


def make_scene():
    scene = Scene("stage_mine", camera=dict(yaw=0, back=9, up=10, field_of_view=40),
                  sky=dict(top="#0B0A16", middle="#0E0C1C", horizon="#120F22"),
                  ambient=dict(colour="#8480BC", strength=0.7),
                  sun=dict(colour="#9AA0D8", strength=0.22, direction=[-0.45, -1.0, 0.5]),
                  fog=dict(colour="#120F22", start=30, end=150, most=0.9),
                  lens=[dict(kind="FogOfWarStatic", map=5, gone=30, alpha=0.92)], things=living())
    scene.overview = ((17, 37, -19), (-1.5, 0, 27), 46)
    scene.sheets = 1
    scene.fire = 5
    scene.fill = "#7C7888"
    dice = random.Random(12)
    scene.put("mine_floor", 0, 0)
    scene.put("mine_walls", 0, 0)
    for i in range(12):
        scene.put("mine_rails", 0, -6.5 + i * 5, 180 * dice.randrange(2))
    for z in (-4, 21, 28.5, 50.8, 57.5):
        scene.put("mine_frame", 0, z, 180)
        for side in (-1, 1):
            scene.light(side * 2.1, 2.9, z - 0.4, range=8, strength=0.7)
            scene.wall(side * 3.5, z, 0.7, 0.7)
    for number, z in enumerate((25, 54)):
        scene.point(f"guangmu{number + 1}", 0, z)
        scene.point(f"gate{number + 1}", 0, z - 3, size=[7, 3, 2])

    for piece, x, z, turn, size, colour in CRYSTALS:
        scene.put(piece, x, z, turn, size)
        near = 1.6 if piece == "crystal_heart" else 1.0
        inward = math.hypot(x, 6) or 1
        scene.light(round(x * (1 - near / inward), 2), 1.8 * near, round(z - near * 1.4, 2), colour,
                    range=12 if piece == "crystal_heart" else 8.5 * size, strength=1.0)
        scene.put("crystal_veins", x * 0.86, z - 0.8, turn, size * (1.3 if piece == "crystal_heart" else 0.7))
    scene.put("crystal_veins", 0, 69, 0, 1.1)
    scene.light(0, 3, 69, VIOLET, range=11, strength=0.5)
    for x, z, turn in ((-2.6, 6.6, 200), (3.2, 14.2, 0), (-2.6, 32.6, 180), (2.4, 46, 0), (5, 61.5, 0),
                       (-5, 61.5, 180)):
        scene.put("mine_lamp", x, z, turn)
        scene.light(x, 1.6, z, range=7, strength=0.8)
    for x, z, turn in ((-8.2, 40.4, 200), (-6.5, 1.2, 70)):
        scene.put("ore_heap", x, z, turn)
    for x, z, size in ((-10.2, 9.6, 1.2), (9.2, 14.6, 1), (5.6, -0.6, 0.8), (10.6, 41, 1.3), (-9.4, 39.6, 1.1),
                       (-12.2, 69.6, 1.3), (12, 68.2, 1.2), (6.8, 78, 1.2), (-6.8, 78.4, 1)):
        scene.put("stalagmite", x, z, dice.uniform(0, 360), size)
    scene.put("mine_cart", 0, 14.6, 6)
    scene.put("mine_cart", 8.6, 41, 30)
    scene.put("crates", -8.4, 11.2, 30)
    scene.put("barrel", 8.2, 5.6)
    scene.put("barrel", 7.3, 6.2)
    scene.put("chest", 6.6, 76, 215)
    scene.light(-6.4, 2.2, 74.8, range=7, strength=0.7)

    for number, (x, z) in enumerate(((0, 8.5), (0.8, 39), (0, 69))):
        for i in range(4):
            a = (i + 0.5) * math.tau / 4
            scene.point(f"spawn{number + 1}_{i + 1}", round(x + math.sin(a) * 7, 2), round(z + math.cos(a) * 7, 2), 180)
        scene.point(f"zone{number + 1}", x, z, size=[20, 3, 15])
    scene.point("born", 0, 3)
    scene.point("born2", -1.6, 2.6)
    scene.point("boss", 0, 73, 180)
    scene.point("chuansong1", -7.2, 76, 145)
    scene.ground((-14, -8), (-14, 84), (14, 84), (14, -8))
    scene.wall(0, -7, 10, 1)
    scene.wall(0, 83.5, 8, 1)
    for side, out in ((0, -1), (1, 1)):
        for (z0, *a), (z1, *b) in zip(WALLS, WALLS[1:]):
            long = math.dist((a[side], z0), (b[side], z1))
            turn = math.atan2(b[side] - a[side], z1 - z0)
            scene.wall((a[side] + b[side]) / 2 + out * 1.4 * math.cos(turn), (z0 + z1) / 2 - out * 1.4 * math.sin(turn),
                       3, round(long + 0.6, 2), 4, math.degrees(turn))
    return scene
