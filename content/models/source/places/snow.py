"""A pass in the snow, 100 m long: drifts, cliffs, firs, the half buried ember road, and the great lamp in its first
arena."""
import math
import random
from collections import defaultdict

from scenery.moving import guide
from scenery.piece import pieces
from scenery.scene import Scene
from scenery.shapes import FLAME, patch, ring, ring_stone


# --- ground -----------------------------------------------------------------------------------------------------------

def snow_ground(piece):
    """30 x 30 m of snow, blown into long shallow waves."""
    dice = random.Random(9)
    piece.carpet([[(-15, -15), (15, -15), (15, 15), (-15, 15)]], "steel",
                 [(patch(dice, size, reach), colour)
                  for colour, count, size, reach in (("mist", 9, 3.2, 11),)
                  for _ in range(count)])


def buried(piece, dice, spots):
    """Snow that lies on paving."""
    for x, y, size in spots:
        turn, long = dice.uniform(0, math.tau), dice.uniform(1.0, 1.5)
        drift = [(px * long, py) for px, py in ring(size, 9, wobble=dice)]
        piece.slabs([[(x + px * math.cos(turn) - py * math.sin(turn), y + px * math.sin(turn) + py * math.cos(turn))
                      for px, py in drift]], "steel", rise=0.1 + 0.006 * dice.random(), inset=0.22 * size)


def snow_road(piece):
    """10 m of the ember road, 5 m wide: its seams have melted the snow."""
    dice = random.Random(4)
    piece.slabs([[(-2.6, -5), (2.5, -5), (2.9, -2.4), (2.4, 0), (2.8, 2.6), (2.5, 5), (-2.6, 5), (-2.9, 2.2),
                  (-2.3, -0.4), (-2.8, -2.8)]], "slate", (0, 0, 0.02))
    piece.slabs([[(-0.5, -5), (0.5, -5), (1.0, -3), (0.6, -1.6), (1.2, 0.4), (0.4, 2.2), (0.8, 3.4), (0.5, 5),
                  (-0.5, 5), (-0.9, 3), (-0.4, 1.5), (-1.1, -0.6), (-0.5, -2.4), (-1.0, -3.8)]], "emberdark",
                (0, 0, 0.035), group="glow")
    tones = defaultdict(list)
    for i in range(8):
        y0, y1 = -5 + i * 1.25 + 0.05, -5 + (i + 1) * 1.25 - 0.05
        x = -2.3
        while x < 2.2:
            wide = dice.uniform(0.9, 1.5)
            wide = 2.3 - x if 2.3 - x - wide < 0.6 else wide
            if abs(x + wide / 2) < 1.2 or dice.random() < 0.75:
                def d():
                    return dice.uniform(-0.04, 0.04)

                tone = dice.choice(("stone2", "slate", "slate"))

                tones[tone].append([(x + 0.05 + d(), y0 + d()), (x + wide - 0.05 + d(), y0 + d()),
                                    (x + wide - 0.05 + d(), y1 + d()), (x + 0.05 + d(), y1 + d())])
            x += wide
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, rise=0.07)
    buried(piece, dice, [(-2.5, -3.6, 0.8), (2.6, -1.2, 1.0), (-2.4, 1.4, 0.9), (2.3, 4.0, 0.8), (-2.7, 4.4, 0.7)])


def snow_patch(piece):
    """Snow across the end of a road."""
    buried(piece, random.Random(3), [(-1.5, 0.1, 1.2), (0.2, -0.1, 1.1), (1.6, 0.15, 1.25)])


def snow_arena(piece):
    """A round place of old paving, 16 m across, that the wind has half covered."""
    dice = random.Random(6)
    tones = defaultdict(list)
    piece.slabs([ring(8.1, 28, wobble=random.Random(2))], "mist", (0, 0, 0.012))
    piece.slabs([ring(7.3, 28)], "slate", (0, 0, 0.024))
    # Where the road begins.
    piece.slabs([[(-2.5, side * 6.8), (2.5, side * 6.8), (2.5, side * 7.5), (-2.5, side * 7.5)] for side in (-1, 1)],
                "slate", (0, 0, 0.02))
    piece.slabs([ring(3.5, 24)], "emberdark", (0, 0, 0.035), group="glow")
    for inner, outer, count, colours in ((1.9, 3.45, 12, ("stone2", "slate")), (3.6, 4.9, 18, ("slate", "stone2")),
                                         (4.9, 6.2, 22, ("stone2", "stone0")), (6.2, 7.4, 26, ("slate", "stone2"))):
        for i in range(count):
            if inner < 4 or dice.random() > (inner - 3.5) * 0.12:
                tone = dice.choice(colours) if inner > 4 else colours[i % 2]
                tones[tone].append(ring_stone(inner, outer, (i + inner) * math.tau / count,
                                              (i + 1 + inner) * math.tau / count))
    tones["stone0"] = tones.get("stone0", []) + [ring(1.85, 14)]
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, (0, 0, 0.025), rise=0.06)
    buried(piece, dice, [(math.cos(a) * r, math.sin(a) * r, size)
                         for a, r, size in ((0.35, 7.3, 1.3), (0.95, 7.6, 1.2), (2.2, 7.2, 1.4), (2.8, 7.6, 1.1),
                                            (3.5, 7.5, 1.2), (4.05, 7.3, 1.1), (5.35, 7.4, 1.3), (5.95, 7.7, 1.0))])


def ice_pond(piece):
    """A frozen pond, 13 m across, with pale cracks."""
    dice = random.Random(14)
    rim = ring(6.9, 22, wobble=random.Random(3))
    piece.slabs([rim], "white", (0, 0, 0.02), rise=0.07, inset=0.3)
    piece.slabs([[(x * 0.93, y * 0.93) for x, y in rim]], "steeldark", (0, 0, 0.095))
    piece.slabs([patch(dice, 1.6, 3.2) for _ in range(6)], "slate", (0, 0, 0.1))
    piece.slabs([patch(dice, 0.8, 3.8) for _ in range(5)], "steel", (0, 0, 0.104))
    cracks = []
    for a in (0.3, 1.5, 2.6, 3.9, 5.2):
        x = math.cos(a) * 0.3
        y = math.sin(a) * 0.3
        wide = 0.09
        for _ in range(4):
            a += dice.uniform(-0.6, 0.6)
            u, v = x + math.cos(a) * 1.35, y + math.sin(a) * 1.35
            sx, sy = -math.sin(a) * wide, math.cos(a) * wide
            cracks.append([(x + sx, y + sy), (x - sx, y - sy), (u - sx * 0.7, v - sy * 0.7),
                           (u + sx * 0.7, v + sy * 0.7)])
            x = u
            y = v
            wide = wide * 0.72
    piece.slabs(cracks, "white", (0, 0, 0.108))


# --- what stands in the snow ------------------------------------------------------------------------------------------

def snow_drift(piece):
    """A low drift, 5 m long; it leans on walls and rocks."""
    for at, size, turn in (((0, 0, 0), (5.4, 2.6, 1.3), 4), ((1.6, 0.5, 0.05), (3.0, 2.2, 1.6), 30),
                           ((-1.9, -0.3, -0.05), (2.6, 1.8, 1.0), -20)):
        piece.ball(size, at, "steel", detail=2 if size[0] > 4 else 1, turn=(0, 0, turn), shade=("white", "up"))


def rocks_snow(piece):
    """Boulders under caps of snow."""
    for at, size, colour, turn in (((0, 0, 0.5), (2.0, 1.6, 1.7), "stone0", 20),
                                   ((1.25, -0.4, 0.25), (1.1, 0.9, 0.9), "stone2", 50),
                                   ((-1.1, -0.5, 0.2), (0.9, 0.8, 0.7), "stone0", 0)):
        piece.ball(size, at, colour, turn=(0, 0, turn))
        piece.ball((size[0] * 0.78, size[1] * 0.78, size[2] * 0.36), (at[0], at[1], at[2] + size[2] * 0.36), "white",
                   turn=(0, 0, turn))


def cliff(piece):
    """8 m of rock face, stepped back as it rises, with snow on every ledge."""
    dice = random.Random(5)
    for x, wide, deep, high in ((-3.1, 2.5, 2.6, 3.2), (-0.9, 2.6, 3.4, 4.9), (1.4, 2.5, 2.8, 3.8),
                                (3.3, 2.2, 3.4, 5.6), (-2.2, 3.0, 2.0, 7.2), (2.2, 3.4, 2.0, 8.4)):
        back = 2.6 if high > 7 else 0.3
        lean = dice.uniform(-0.15, 0.15)
        turn = (0, 0, dice.uniform(-12, 12))
        piece.box((wide, deep, high), (x, back, high / 2 - 0.2), dice.choice(("stone2", "slate", "stone2")), taper=0.82,
                  taper_y=0.7, lean=(lean, 0.35), turn=turn)
        piece.box((wide * 0.9, deep * 0.78, 0.34), (x + lean, back + 0.3, high - 0.14), "white", taper=0.8, turn=turn)
    for x, y, size in ((-1.9, -1.5, 1.1), (2.5, -1.6, 0.9)):
        piece.ball((size * 1.3, size, size), (x, y, 0.2), "stone0", shade=("white", "up"))


def snow_ridge(piece):
    """36 m of mountainside that rises behind the cliffs, up to 30 m high."""
    dice = random.Random(17)
    faces = defaultdict(list)
    rows = [[(-18 + i * 6 + (dice.uniform(-1.8, 1.8) if 0 < i < 6 else 0), away + (dice.uniform(-2, 2) if j else 0),
              high * dice.uniform(0.78, 1.2))
             for i in range(7)]
            for j, (away, high) in enumerate(((0, 0.5), (7, 11), (15, 17), (24, 27), (34, 12)))]
    for j, (low, up) in enumerate(zip(rows, rows[1:])):
        for i in range(6):
            for triangle in ((low[i], low[i + 1], up[i]), (low[i + 1], up[i + 1], up[i])):
                shade = dice.choice((("white", "steel", "stone2"), ("steel", "stone2", "slate"),
                                     ("stone2", "white", "slate"), ("steel", "steel", "white"))[j])
                faces[shade].append(triangle)
    for colour, triangles in faces.items():
        piece.sheets(triangles, colour)


def fir_snow(piece):
    """A fir whose branches carry snow."""
    piece.tube(0.22, 1.0, (0, 0, 0.5), "browndark", sides=5)
    for i, (radius, z, height) in enumerate(((1.75, 1.6, 1.9), (1.35, 2.85, 1.8), (0.95, 4.05, 1.7))):
        piece.tube(radius, height, (0, 0, z), "tealdark", top=radius * 0.16, sides=7, turn=(0, 0, i * 23))
        piece.tube(radius * 0.79, height * 0.7, (0, 0, z + height * 0.17), "white", top=radius * 0.2, sides=7,
                   turn=(0, 0, i * 23))
    piece.tube(0.55, 1.5, (0, 0, 5.1), "white", top=0.04, sides=6)


def great_lamp(piece):
    """The lamp of the pass, as high as one and a half men: four stone feet, a brass crown, and light for the whole
    place."""
    for radius, z, colour in ((1.75, 0.14, "stone2"), (1.4, 0.4, "stone0")):
        piece.tube(radius, 0.28, (0, 0, z), colour, sides=8, turn=(0, 0, 22.5))
    for i in range(4):
        a = (i + 0.5) * math.tau / 4
        piece.box((0.4, 0.4, 1.9), (math.cos(a) * 0.98, math.sin(a) * 0.98, 1.4), "stone2", taper=0.75,
                  turn=(0, 0, math.degrees(a)))
        piece.box((0.5, 0.5, 0.14), (math.cos(a) * 0.98, math.sin(a) * 0.98, 2.38), "gold",
                  turn=(0, 0, math.degrees(a)))
    piece.tube(0.62, 0.14, (0, 0, 0.6), "brass", sides=8)
    for z, high, low, top, colour in ((0.93, 0.5, 0.45, 0.8, "ember"), (1.4, 0.46, 0.8, 0.8, "flame"),
                                      (1.86, 0.46, 0.8, 0.5, "ember")):
        piece.tube(low, high, (0, 0, z), colour, top=top, sides=8, turn=(0, 0, 22.5), group="glow")
    piece.tube(1.28, 0.14, (0, 0, 2.48), "gold", sides=8, turn=(0, 0, 22.5))
    piece.tube(1.2, 0.42, (0, 0, 2.72), "roof0", top=0.45, sides=8, turn=(0, 0, 22.5))
    piece.tube(0.8, 0.2, (0.04, 0, 2.88), "white", top=0.34, sides=8, turn=(0, 0, 22.5))
    piece.flame((0, 0, 2.9), 0.5)


def cairn(piece):
    """Piled stones with a lantern on top: they mark the way in bad weather."""
    for i, (size, z) in enumerate((((1.5, 1.3, 0.6), 0.25), ((1.2, 1.1, 0.5), 0.7), ((0.95, 0.9, 0.45), 1.1),
                                   ((0.75, 0.7, 0.35), 1.45))):
        piece.ball(size, (0.05 * (-1) ** i, 0, z), ("stone0", "stone2", "stone0", "stone1")[i], turn=(0, 0, i * 40))
    piece.ball((1.7, 1.4, 0.5), (0, 0, 0.02), "white")
    piece.lantern((0, 0, 2.42), 0.72)


def banner(piece):
    """A red cloth on a tall pole, torn by the wind."""
    piece.tube(0.09, 4.6, (0, 0, 2.3), "wood1", top=0.06, sides=5)
    piece.box((1.3, 0.09, 0.09), (0.5, 0, 4.3), "wood0")
    piece.shape([(-0.02, 4.2), (1.05, 4.2), (1.0, 1.7), (0.76, 1.95), (0.55, 1.5), (0.3, 1.8), (0.05, 1.4)], 0.05,
                (0, -0.03, 0), "reddark")
    piece.shape([(0.2 * x + 0.52, 0.2 * z * 1.5 + 3.2) for x, z in [(px * 1.3, pz * 1.3) for px, pz in FLAME]], 0.08,
                (0, -0.04, 0), "gold")
    piece.ball((0.9, 0.8, 0.4), (0, 0, 0.02), "white")


def pass_gate(piece):
    """Two towers of stone, 6 m apart, that close the pass; snow on top, a lit rune in front."""
    for side in (-1, 1):
        piece.box((2.0, 2.0, 0.5), (side * 4.0, 0, 0.25), "stone0")
        piece.box((1.7, 1.7, 3.0), (side * 4.0, 0, 1.9), "stone2", taper=0.9)
        piece.box((2.0, 2.0, 0.36), (side * 4.0, 0, 3.5), "stone0")
        piece.box((1.8, 1.8, 0.34), (side * 4.0, 0, 3.82), "white", taper=0.8)
        piece.shape([(0, 0.5), (0.3, 0), (0, -0.5), (-0.3, 0)], 0.1, (side * 4.0, -0.86, 2.2), "flame", group="glow")


def sledge(piece):
    """A sledge that did not get through, its load half under the snow."""
    for side in (-1, 1):
        piece.shape([(-1.5, 0), (1.2, 0), (1.75, 0.5), (1.6, 0.55), (1.1, 0.14), (-1.5, 0.14)], 0.1, (0, side * 0.5, 0),
                    "wood1")
    piece.box((2.4, 1.25, 0.12), (-0.1, 0, 0.42), "wood0")
    piece.box((0.8, 0.8, 0.75), (-0.7, 0.05, 0.85), "wood0", turn=(0, 0, 8))
    piece.box((0.86, 0.86, 0.14), (-0.7, 0.05, 1.24), "white", turn=(0, 0, 8))
    piece.tube(0.32, 0.7, (0.3, -0.1, 0.82), "wood1", sides=8)
    piece.ball((1.5, 1.2, 0.8), (0.5, 0.6, 0.1), "white")


MODELS = pieces(
    terrain=[snow_ground, snow_road, snow_patch, snow_arena, ice_pond, snow_drift, cliff, snow_ridge],
    building=[great_lamp, cairn, pass_gate],
    tree=[fir_snow],
    other=[rocks_snow, banner, sledge],
)


# --- the pass in the snow: a road of 100 m; the great lamp burns in its first arena -----------------------------------

def make_scene():
    things = [dict(name="lamp_sparks", effect="effects/place_sparks.json", at=[0, 3.1, 15]),
              guide("guangmu1", 6, start=(0, 0.16, 19.5), end=(0, 0.16, 28.5)),
              guide("guangmu2", 6, start=(0, 0.16, 52), end=(0, 0.16, 60.5))]
    scene = Scene("stage_snow", camera=dict(yaw=0, back=9, up=10, field_of_view=40),
                  sky=dict(top="#0E1424", middle="#26335A", horizon="#4A5C92"),
                  ambient=dict(colour="#6496CE", strength=0.66),
                  sun=dict(colour="#BCD2F4", strength=0.5, direction=[-0.55, -1.0, 0.35]),
                  fog=dict(colour="#4A5C92", start=28, end=125, most=0.95), weather=["snow"], things=things)
    scene.people = dict(born2="npc_elder")
    scene.overview = ((20, 31, -27), (-2, 0, 25), 46)
    scene.fire = 6
    dice = random.Random(8)
    fire = "#FF9440"
    for i in range(-1, 5):
        for x in (-30, 0, 30):
            scene.put("snow_ground", x, i * 30, 90 * dice.randrange(4))
    for z in (-7.4, 2.6, 27.4, 37.4, 61.4, 86.2):
        scene.put("snow_road", 0, z)
    scene.put("snow_arena", 0, 15)
    scene.put("great_lamp", 0, 15)
    scene.light(0, 2.6, 15, fire, range=10, strength=2.4)
    scene.put("ice_pond", 0, 49.2)
    scene.put("snow_arena", 0, 73.8, 180)
    for z, turn in ((42.2, 0), (56.5, 180), (91, 20)):
        scene.put("snow_patch", 0, z, turn)

    wall = [(9.6, -14), (9.8, -4), (11.8, 5), (12.8, 15), (11.4, 24), (8.4, 30.5), (11, 38), (12.8, 48), (11.4, 56),
            (8.4, 62.5), (11.4, 68), (12.8, 75), (11.6, 84), (8.8, 93)]
    for side in (-1, 1):  # rock walls, wide around the arenas and narrow at the gates
        for (x0, z0), (x1, z1) in zip(wall, wall[1:]):
            scene.put("cliff", side * (x0 + x1) / 2, (z0 + z1) / 2,
                      math.degrees(math.atan2(-side * (z1 - z0), x1 - x0)), dice.uniform(1.1, 1.35))
        for z in (-8, 27, 62, 97):
            scene.put("snow_ridge", side * 15, z, side * -90, dice.uniform(0.98, 1.05))
    scene.put("snow_ridge", 0, 100, 180)
    for number, z in enumerate((30.5, 62.5)):
        scene.put("pass_gate", 0, z, 180)
        scene.point(f"guangmu{number + 1}", 0, z)
        scene.point(f"gate{number + 1}", 0, z - 3, size=[7, 3, 2])
        for side in (-1, 1):  # nobody walks around a closed gate
            scene.wall(side * 5.9, z, 4.2, 2.2)
            scene.put("rocks_snow", side * 6.1, z + 0.5, side * 60, 1.1)
    for x, z, turn, size in ((8.2, 6.5, 60, 1), (-8.4, 5.5, -60, 1), (8.8, 22.5, 120, 0.9), (-8.6, 23, -110, 1),
                             (-9, 39, -50, 1), (9, 56, 120, 1), (9.4, 67, 60, 1), (-9, 83, -120, 1), (7.6, -5, 80, 1.2),
                             (-7.6, -6, -70, 1.2)):
        scene.put("snow_drift", x, z, turn, size)
    for x, z, size in ((9.4, 2.5, 1), (-9.2, 24.2, 1.1), (-8, 0.5, 0.9), (9.4, 24.6, 1), (-7.2, 26.4, 0.8),
                       (8.8, 57, 1), (-9.4, 57.4, 1.1), (9.6, 82, 0.9), (-9.6, 81.5, 1), (8.4, 85, 1.1), (-8, 88, 1),
                       (6.8, -9, 1.2), (-6.6, -9.6, 1)):
        scene.put("fir_snow", x, z, dice.uniform(0, 360), size)
    for x, z in ((3.7, 3.4), (-3.7, 3.4), (3.7, 25.8), (-3.7, 25.8), (3.9, 37), (-3.9, 37), (3.8, 58.3), (-3.8, 58.3),
                 (5.6, 66.8), (-5.6, 66.8), (4.2, 84), (-4.2, 84)):
        scene.put("cairn", x, z, x * 30)
        scene.light(x, 2.6, z, fire, range=6.5, strength=0.9)
    for x, z, turn in ((7.4, 22.4, 200), (-7.4, 22.4, 160), (7.6, 55.6, 200), (-7.4, 80.6, 165), (7.4, 80.6, 195)):
        scene.put("banner", x, z, turn)
    scene.put("sledge", -8.2, 44.5, 60)
    scene.put("rocks_snow", 8.4, 52.5, 20)
    scene.put("standing_stone", -8.6, 79, 150)
    scene.put("standing_stone", 8.6, 79, 210)
    scene.put("chest", 5.5, 81.5, 205)
    scene.light(0, 2.2, 86.8, fire, range=8, strength=0.7)

    for number, z in enumerate((15, 48, 73.8)):
        for i in range(4):
            a = (i + 0.5) * math.tau / 4
            scene.point(f"spawn{number + 1}_{i + 1}", round(math.sin(a) * 7.4, 2), round(z + math.cos(a) * 7.4, 2), 180)
        scene.point(f"zone{number + 1}", 0, z, size=[20, 3, 18])
    scene.point("sound_3042_lamp", 0, 15)
    scene.point("sound_3043_pass", 0, 45)
    scene.point("born", 0, 11)
    scene.point("born2", 2.3, 13, 180)
    scene.point("boss", 0, 76, 180)
    scene.point("chuansong1", 0, 88.4, 180)
    scene.ground((-13, -8), (-13, 93), (13, 93), (13, -8))
    scene.wall(0, -6, 26, 0.5)
    scene.wall(0, 91, 26, 0.5)
    return scene
