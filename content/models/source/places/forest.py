"""The forest ruin: a path of 90 m through three arenas."""
import math
import random
from collections import defaultdict

from scenery.moving import bird, guide, route, swoop
from scenery.piece import pieces
from scenery.scene import Scene
from scenery.shapes import FLAME, cobbles, limb, patch, ring, ring_stone


# --- ground -----------------------------------------------------------------------------------------------------------

def ground_forest(piece):
    """30 x 30 m of forest floor with darker and lighter patches."""
    dice = random.Random(7)
    piece.carpet([[(-15, -15), (15, -15), (15, 15), (-15, 15)]], "grass0",
                 [(patch(dice, size, reach), colour)
                  for colour, count, size, reach in (("greendark", 7, 4, 9), ("moss", 8, 1.5, 11))
                  for _ in range(count)])


FIRES = [(-8.6, 8), (8.6, 8), (-4.5, -11.4), (4.5, -11.4)]  # x, z of an arena's braziers: the paving is warm below them


def ground_arena(piece):
    """20 x 20 m of old paving around a round emblem, with slabs missing at the rim."""
    dice = random.Random(3)
    tones = defaultdict(list)
    size = 2.0
    piece.slabs([ring(11, 16, wobble=random.Random(5))], "earth", (0, 0, 0.02))
    piece.slabs([ring(3.45, 20)], "emberdark", (0, 0, 0.035), group="glow")  # embers still glow in the emblem's seams
    for i in range(10):
        for j in range(10):
            x, y = (i - 4.5) * size, (j - 4.5) * size
            if math.hypot(x, y) < 4.4 or max(abs(x), abs(y)) > 8 and dice.random() < 0.35 or dice.random() < 0.05:
                continue
            near = min(math.hypot(x - p, y + q) for p, q in FIRES) + dice.uniform(-0.5, 0.5)
            tone = "path" if near < 2.2 else "earth" if near < 4.2 else dice.choice(("stone2", "stone2", "slate"))
            h, d = size / 2 - 0.05, lambda: dice.uniform(-0.07, 0.07)
            corners = [(x + p * h + d(), y + q * h + d()) for p, q in ((-1, -1), (1, -1), (1, 1), (-1, 1))]
            # Make room for the emblem.
            corners = [(p * k, q * k) for p, q in corners for k in [max(1, 4.5 / math.hypot(p, q))]]
            tones[tone].extend(cracked(corners, dice) if dice.random() < 0.35 else [corners])
    for inner, outer, count, colours in ((3.5, 4.4, 18, ("slate", "stone0")), (1.5, 3.4, 10, ("stone2", "slate"))):
        for i in range(count):
            tones[colours[i % 2]].append(ring_stone(inner, outer, i * math.tau / count, (i + 1) * math.tau / count))
    tones["stone0"].append(ring(1.45, 10))
    tones["gold"] = [[(x * 1.1, -y * 1.1) for x, y in FLAME]]  # its tip points away from the camera
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, (0, 0, 0.03), rise=0.08 if colour == "gold" else 0.06)
    mossy(piece, dice, [(-6, -7), (7.5, -3), (-8, 1), (5, -8.6), (8.3, 3.5), (-3, 7.5), (3.5, 8.8), (-8.8, -4)])


def cracked(corners, dice):
    """A slab broken in two."""
    turn = dice.randrange(4)
    a, b, c, d = corners[turn:] + corners[:turn]

    def cut(p, q, share):
        return tuple(u + (v - u) * share for u, v in zip(p, q))

    s, t = dice.uniform(0.25, 0.75), dice.uniform(0.25, 0.75)
    return [[a, cut(a, b, s - 0.02), cut(d, c, t - 0.02), d], [cut(a, b, s + 0.02), b, c, cut(d, c, t + 0.02)]]


def mossy(piece, dice, spots):
    """Moss that creeps over the paving."""
    for x, y in spots:
        for size, away in ((0.75, 0), (0.45, 0.8), (0.28, 1.2)):
            a = dice.uniform(0, math.tau)
            piece.slabs([ring(size, 7, (x + math.cos(a) * away, y + math.sin(a) * away), a, dice)], "moss",
                        (0, 0, 0.07), rise=0.05, inset=0.12)


def ground_path(piece):
    """10 m of old road, 6 m wide."""
    piece.slabs([[(-3.3, -5), (3.1, -5), (3.4, 0), (3.0, 5), (-3.2, 5), (-3.5, 1)]], "earth", (0, 0, 0.02))
    piece.slabs([[(-0.6, -5), (0.5, -5), (1.2, -3), (0.7, -1.6), (1.5, 0.4), (0.3, 2.2), (0.8, 3.4), (0, 4.6),
                  (-0.9, 3), (-0.4, 1.5), (-1.3, -0.6), (-0.5, -2.4), (-1.2, -3.8)]], "emberdark", (0, 0, 0.035),
                group="glow")
    cobbles(piece, 2.9, 10, ("slate", "stone2", "stone2", "slate"), seed=6, row=1.25, wide=(1.0, 1.7),
            fires=[(-4.5, -3.6), (4.5, -3.6)])
    mossy(piece, random.Random(9), [(-2.6, -3.5), (2.4, 0.5), (-2.2, 3.4)])


# --- ruins ------------------------------------------------------------------------------------------------------------

def pillar_brazier(piece):
    piece.box((1.5, 1.5, 0.35), (0, 0, 0.17), "stone0")
    piece.box((1.0, 1.0, 2.7), (0, 0, 1.7), "stone2", taper=0.9)
    piece.box((1.4, 1.4, 0.32), (0, 0, 3.2), "stone0")
    piece.tube(0.36, 0.42, (0, 0, 3.56), "browndark", top=0.66, sides=8)
    piece.flame((0, 0, 3.7), 1.15)


def pillar_broken(piece):
    piece.box((1.4, 1.4, 0.35), (0, 0, 0.17), "stone0")
    piece.shape([(-0.5, 0), (0.5, 0), (0.46, 1.5), (0.1, 1.2), (-0.2, 1.75), (-0.46, 1.6)], 0.95, (0, 0, 0.3), "stone2")
    piece.box((0.95, 0.95, 1.2), (1.5, -0.5, 0.42), "stone2", turn=(84, 0, 35))
    piece.ball((0.5, 0.4, 0.35), (0.8, 0.6, 0.1), "stone1")


def wall_broken(piece):
    """4 m of wall, broken off in steps."""
    piece.shape([(-2, 0), (2, 0), (2, 0.9), (1.35, 0.9), (1.35, 1.5), (0.5, 1.5), (0.5, 2.3), (-0.4, 2.3), (-0.4, 2.8),
                 (-2, 2.8)], 0.8, (0, 0, 0), "stone2")
    piece.box((4.1, 1.0, 0.4), (0, 0, 0.2), "slate")
    for x, z, w in ((-1.4, 1.05, 0.8), (-0.1, 1.6, 0.9), (0.8, 0.8, 0.8), (-1.5, 2.2, 0.7)):
        piece.box((w, 0.9, 0.42), (x, 0, z), "slate")
    piece.box((1.7, 0.95, 0.12), (-1.2, 0, 2.83), "moss")
    piece.box((0.7, 0.5, 0.5), (1.7, -0.9, 0.2), "stone0", turn=(10, 20, 30))


def wall_low(piece):
    """4 m of wall worn down to the knee: for the side towards the camera."""
    piece.shape([(-2, 0), (2, 0), (2, 0.5), (1.1, 0.5), (1.1, 0.9), (-0.3, 0.9), (-0.3, 0.6), (-2, 0.7)], 0.8,
                (0, 0, 0), "stone2")
    piece.box((1.3, 0.9, 0.1), (0.4, 0, 0.92), "moss")
    piece.box((0.6, 0.5, 0.4), (-1.2, -0.8, 0.17), "stone0", turn=(8, 0, 40))


def ruin_arch(piece):
    """A gate between two arenas: 6 m wide inside, its arch broken on one side."""
    for x in (-3.8, 3.8):
        piece.box((1.9, 1.9, 0.5), (x, 0, 0.25), "stone0")
        piece.box((1.5, 1.5, 3.6), (x, 0, 2.2), "stone2", taper=0.94)
        piece.box((1.8, 1.8, 0.35), (x, 0, 4.1), "stone0")
    piece.shape([(-3.9, 4.2), (-3.0, 4.2), (-2.3, 5.0), (-1.2, 5.5), (-1.0, 6.2), (-2.6, 5.9), (-3.9, 5.1)], 1.1,
                (0, 0, 0), "slate")
    piece.shape([(3.9, 4.2), (3.0, 4.2), (2.6, 4.7), (3.2, 5.2), (3.9, 5.0)], 1.1, (0, 0, 0), "slate")
    piece.ball((1.1, 0.9, 0.7), (4.9, -1.2, 0.2), "stone1", turn=(0, 0, 30))
    for x in (-3.8, 3.8):
        piece.shape([(0, 0.5), (0.3, 0), (0, -0.5), (-0.3, 0)], 0.1, (x, -0.76, 2.6), "flame", group="glow")


def ruin_stairs(piece):
    """Four broad steps, 6 m wide, up to 1 m."""
    for i in range(4):
        piece.box((6.0 - i * 0.2, 2.4 - i * 0.6, 0.25), (0, i * 0.3, 0.125 + i * 0.25), ("slate", "stone0")[i % 2])
    for x in (-3.3, 3.3):
        piece.box((0.7, 2.6, 1.2), (x, 0, 0.6), "stone2", taper=0.9)


def standing_stone(piece):
    """A tall stone with a lit rune."""
    piece.shape([(-0.75, 0), (0.7, 0), (0.62, 2.4), (0.2, 3.3), (-0.35, 3.05), (-0.7, 1.9)], 0.7, (0, 0, 0), "stone0",
                taper=0.86)
    piece.shape([(0, 0.62), (0.3, 0), (0, -0.62), (-0.3, 0)], 0.08, (0, -0.37, 1.9), "blue", group="glow")
    piece.shape([(0, 0.3), (0.14, 0), (0, -0.3), (-0.14, 0)], 0.1, (0, -0.39, 1.9), "white", group="glow")
    piece.ball((0.9, 0.8, 0.5), (0.9, 0.1, 0.1), "stone2")
    piece.ball((0.7, 0.8, 0.4), (-0.8, -0.2, 0.08), "moss")


def tree_dead(piece):
    """A bare tree with crooked arms."""
    for radius, top, a, b in (
            (0.42, 0.26, (0, 0, 0), (0.25, 0, 2.0)), (0.26, 0.12, (0.25, 0, 1.9), (-0.3, 0.1, 4.2)),
            (0.15, 0.05, (0.2, 0, 2.1), (1.6, -0.2, 3.5)), (0.11, 0.03, (1.2, -0.15, 3.1), (1.5, 0.3, 4.4)),
            (0.13, 0.04, (-0.1, 0.05, 3.2), (-1.5, 0.2, 4.0)), (0.09, 0.02, (-0.3, 0.1, 4.1), (0.3, 0.3, 5.3)),
            (0.09, 0.02, (-1.1, 0.15, 3.75), (-1.5, -0.2, 4.9)), (0.2, 0.05, (0, 0, 0.25), (-0.9, -0.4, -0.05)),
            (0.2, 0.05, (0, 0, 0.25), (0.8, -0.6, -0.05))):
        limb(piece, a, b, radius, top, "hair0" if radius < 0.2 else "browndark")


def grass_tuft(piece):
    dice = random.Random(2)
    for i in range(7):
        a, r = i * math.tau / 7, dice.uniform(0.25, 0.5)
        limb(piece, (math.cos(a) * 0.1, math.sin(a) * 0.1, 0),
             (math.cos(a) * r, math.sin(a) * r, dice.uniform(0.35, 0.7)), 0.07, 0.005,
             ("grass1", "grass0", "moss")[i % 3], sides=3)


# --- the stage: a path of 90 m through three arenas -------------------------------------------------------------------

MODELS = pieces(
    terrain=[ground_forest, ground_arena, ground_path, ruin_stairs],
    building=[pillar_brazier, pillar_broken, wall_broken, wall_low, ruin_arch],
    tree=[tree_dead],
    grass=[grass_tuft],
    other=[standing_stone],
)


# --- the place --------------------------------------------------------------------------------------------------------

ARENAS = (16, 44, 72)


def living():
    """Fires, the first of which flare up one after the other; fireflies; and cranes that a hero startles."""
    things = []
    for z in ARENAS:
        for i, (x, deep) in enumerate(FIRES):
            size = 1 if deep > 0 else 0.7
            fire = dict(name=f"fire{len(things) + 1}", effect="effects/place_fire.json",
                        at=[x, 3.66 if deep > 0 else 2.56, round(z + deep, 1)], scale=size)
            if z == ARENAS[0]:
                fire["components"] = [dict(kind="AnimationDelay", delay=(3.6, 4.0, 2.6, 3.0)[i])]
            things.append(fire)
    for i, (x, z) in enumerate(((-7.5, 1.5), (7.5, 1), (-9.5, 29.5), (9.5, 30), (-9.5, 57), (9.5, 58))):
        things.append(dict(name=f"fireflies{i + 1}", effect="effects/place_fireflies.json", at=[x, 0, z]))
    flight = [(3.5, 0.3, 7), (2.5, 1.2, 9), (0, 2.8, 12), (-4, 4.2, 15), (-10, 5.6, 18), (-18, 7, 21)]
    cranes = (((0, 0, 0), (1.8, 0.95)), ((1, 0.1, -0.9), (1.6, 0.85)), ((-0.9, 0.2, -1.3), (1.6, 0.85)))
    things += [route("flight", flight),
               dict(name="startled", at=list(flight[0]),
                    components=[swoop("flight", 11, style="once"), dict(kind="HideMyself", delay=11)],
                    children=[bird(f"crane{i + 1}", "crane", at, size, 0.1) for i, (at, size) in enumerate(cranes)])]
    for i, z in enumerate((30, 58)):
        things.append(guide(f"guangmu{i + 1}", 6, start=(0, 0.16, z - 11), end=(0, 0.16, z - 2)))
    return things


def make_scene():
    scene = Scene("stage_forest", camera=dict(yaw=0, back=9, up=10, field_of_view=40),
                  shadows=dict(resolution=2, opaque=0.5),
                  sky=dict(top="#0E1424", middle="#18213A", horizon="#3C3558"),
                  ambient=dict(colour="#8E9CC4", strength=0.78),
                  sun=dict(colour="#B4BEE0", strength=0.5, direction=[-0.45, -1.0, 0.5]),
                  fog=dict(colour="#26335A", start=45, end=165, most=0.93),
                  lens=[dict(kind="TiltShiftHdrNew", enabled=False, iteration=1.1)], things=living())
    scene.fire = 6
    scene.overview = ((24, 30, -24), (0, 1, 32), 46)
    dice = random.Random(4)
    scene.put("meadow", 0, 40, y=-0.03)
    scene.put("hills", 0, 40)
    for i in range(-1, 5):
        for x in (-30, 0, 30):
            scene.put("ground_forest", x, i * 30, 90 * dice.randrange(4))
    scene.put("ground_path", 0, 1)
    scene.put("ground_path", 0, -8.9)
    for number, z in enumerate(ARENAS):
        scene.put("ground_arena", 0, z)
        for side in (-1, 1):
            scene.row("wall_broken", (side * 10.8, z + side * 9), (side * 10.8, z - side * 9))
            scene.row("wall_low", (side * 4.5, z - 10.5), (side * 10.5, z - 10.5))
            scene.row("wall_broken", (side * 4.8, z + 10.5), (side * 10.5, z + 10.5))
        for x, deep in FIRES:
            size = 1 if deep > 0 else 0.7
            scene.put("pillar_brazier", x, z + deep, scale=size)
            scene.light(x, 5.4 * size, z + deep, range=12 * size, strength=0.8)
        scene.put(("pillar_broken", "standing_stone", "standing_stone")[number], -8.8, z - 4, 150)
        scene.put(("standing_stone", "pillar_broken", "standing_stone")[number], 8.8, z - 2, 210)
        for i in range(4):
            a = (i + 0.5) * math.tau / 4
            scene.point(f"spawn{number + 1}_{i + 1}", round(math.sin(a) * 6, 2), round(z + math.cos(a) * 6, 2), 180)
    for number, z in enumerate((30, 58)):
        scene.put("ground_path", 0, z)
        scene.put("ruin_arch", 0, z, 180)
        for side in (-1, 1):  # nobody walks around a closed gate
            scene.row("wall_broken", (side * 4.9, z), (side * 12, z))
            # The nook behind the wall stays empty: the camera does not see into it.
            scene.wall(side * 8.4, z + 1.9, 7, 3)
            scene.put("bush", side * 6.4, z + 2, 40)
            scene.put("rocks", side * 9.6, z + 1.9, side * 70)
        scene.wall(-3.8, z, 1.9, 1.9)
        scene.wall(3.8, z, 1.9, 1.9)
        scene.point(f"guangmu{number + 1}", 0, z)
        scene.point(f"gate{number + 1}", 0, z - 3, size=[7, 3, 2])
    for number, z in enumerate(ARENAS):
        scene.point(f"zone{number + 1}", 0, z, size=[20, 3, 18])
    scene.put("ruin_stairs", 0, 84, 180)
    scene.put("chest", 5.5, 78.5, 205)

    for side in (-1, 1):  # the forest closes in on both sides, thinner further out
        for z in range(-14, 104, 4):
            for x in (14.5, 19, 24.5, 31):
                if dice.random() < 0.8:
                    scene.put("tree_dead" if dice.random() < 0.12 else "tree_fir", side * (x + dice.uniform(-1.5, 1.5)),
                              z + dice.uniform(-1.6, 1.6), dice.uniform(0, 360), dice.uniform(0.95, 1.6))
    for x in range(-10, 11, 4):
        scene.put("tree_fir", x, 92 + dice.uniform(-2, 3), 0, dice.uniform(1.1, 1.7))
    for _ in range(70):
        scene.put(dice.choice(("grass_tuft", "grass_tuft", "bush")), dice.uniform(9.4, 12.6) * dice.choice((-1, 1)),
                  dice.uniform(-4, 88), dice.uniform(0, 360), dice.uniform(0.8, 1.3))
    for x, z in ((-4.2, 3), (4.6, 0.5), (-5.5, -1), (6, 4), (-7.5, 2.4), (4.4, 29), (-4.6, 31.5), (4.8, 57),
                 (-4.4, 59)):
        scene.put("grass_tuft", x, z, x * 40, 1.2)
    scene.put("rocks", -8.5, 0.5)
    scene.put("rocks", 8.5, 3, 120)
    scene.put("bush", 7, -1.5)
    scene.put("bush", -6.6, 4.2, 80)

    scene.point("born", 0, 2)
    scene.point("born2", -1.6, 1.6)
    scene.point("boss", 0, 74, 180)
    scene.point("chuansong1", 0, 80.4, 180)
    scene.ground((-12, -6), (-12, 86), (12, 86), (12, -6))
    scene.wall(0, -4, 24, 0.5)
    scene.wall(-11.8, 41, 0.5, 92)
    scene.wall(11.8, 41, 0.5, 92)
    scene.wall(0, 83, 24, 0.5)
    return scene
