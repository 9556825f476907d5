"""The small stage behind the hero choice: the town in an evening's light, a platform, and a box that opens."""
import math
import random

import bmesh

from scenery.piece import pieces
from scenery.scene import Scene
from scenery.shapes import arc, limb, ring


# --- things of every stage --------------------------------------------------------------------------------------------

def hero_stage(piece):
    """A round platform that shows a hero."""
    piece.tube(2.3, 0.22, (0, 0, 0.11), "stone2", top=2.2, sides=16)
    piece.tube(1.95, 0.06, (0, 0, 0.24), "ember", sides=16, group="glow")
    piece.tube(1.85, 0.26, (0, 0, 0.3), "slate", top=1.75, sides=16)
    for inner, outer, count, colours in ((1.15, 1.68, 12, ("stone0", "stone1")), (0, 1.05, 1, ("stone0",))):
        for k, colour in enumerate(colours):
            piece.slabs([arc(inner, outer, i * math.tau / count + 0.03, (i + 1) * math.tau / count - 0.03, 1) if inner
                         else ring(outer, 12)
                         for i in range(k, count, len(colours))], colour, (0, 0, 0.43), rise=0.04, inset=0.03)
    for i in range(4):
        a = (i + 0.5) * math.tau / 4
        piece.box((0.36, 0.36, 0.6), (math.cos(a) * 2.1, math.sin(a) * 2.1, 0.3), "stone1",
                  turn=(0, 0, math.degrees(a)), taper=0.85)
        piece.flame((math.cos(a) * 2.1, math.sin(a) * 2.1, 0.6), 0.42)


def hero_box(piece):
    """A box as tall as a hero: its lid springs off and its four walls fall open."""
    half, tall = 1.15, 2.3
    piece.bone = "base"
    piece.box((2.7, 2.7, 0.24), (0, 0, 0.12), "brass", taper=0.94)
    piece.slabs([[(-1.0, -1.0), (1.0, -1.0), (1.0, 1.0), (-1.0, 1.0)]], "flame", (0, 0, 0.26), group="glow")
    for i, bone in enumerate(("front", "left", "back", "right")):  # turn 0, 90, 180, 270
        a = math.radians(i * 90)
        piece.bone = bone

        def out(side, away, z):
            return math.cos(a) * side + math.sin(a) * away, math.sin(a) * side - math.cos(a) * away, z

        piece.box((half * 2 - 0.04, 0.12, tall - 0.1), out(0, half, 0.24 + tall / 2), "bluedark", turn=(0, 0, i * 90))
        for side in (-1, 1):
            piece.box((0.2, 0.2, tall), out(side * (half - 0.1), half + 0.02, 0.24 + tall / 2), "gold",
                      turn=(0, 0, i * 90))
        for z in (0.36, 0.12 + tall):
            piece.box((half * 2, 0.18, 0.2), out(0, half + 0.02, z), "gold", turn=(0, 0, i * 90))
        piece.tube(0.56, 0.2, out(0, half + 0.02, 1.4), "gold", sides=12, turn=(90, 0, i * 90))
        piece.shape([(0, 0.42), (0.25, 0), (0.16, -0.3), (-0.16, -0.3), (-0.25, 0)], 0.12, out(0, half + 0.12, 1.4),
                    "ember", turn=(0, 0, i * 90), group="glow")
    piece.bone = "lid"
    piece.box((2.7, 2.7, 0.22), (0, 0, 2.65), "gold")
    piece.box((2.4, 2.4, 0.6), (0, 0, 3.05), "bluedark", taper=0.42)
    piece.ball(0.5, (0, 0, 3.5), "bright", group="glow")
    fall = {"front": (1, 0, 0), "left": (0, 1, 0), "back": (-1, 0, 0), "right": (0, -1, 0)}

    def walls(degrees):
        return {bone: tuple(v * degrees for v in way) for bone, way in fall.items()}

    def lid(roll, back, up):
        return {"lid": ((-roll, 0, 0), (0, back, up))}  # it turns over once and lands behind the box

    piece.clip("open", 60, {
        0: lid(0, 0, 0) | walls(0),
        8: lid(0, 0, -0.08) | walls(-2),
        12: lid(3, 0, 0.3) | walls(0),
        20: lid(75, 0.8, 2.3),
        24: walls(4),
        28: lid(190, 2.6, 2.2),
        33: walls(60),
        36: lid(320, 4.4, -0.6),
        38: walls(95),
        40: lid(360, 5, -2.54),
        43: walls(86),
        45: lid(354, 5.1, -2.25),
        50: lid(360, 5.1, -2.54) | walls(95),
        60: lid(360, 5.1, -2.54) | walls(95),
    })


hero_box.bones = {
    "base": ((0, 0, 0), (0, 0, 0.2), None),
    "lid": ((0, 0, 2.55), (0, 0, 3), "base"),
    "front": ((0, -1.15, 0.24), (0, -1.15, 1), "base"),
    "back": ((0, 1.15, 0.24), (0, 1.15, 1), "base"),
    "left": ((1.15, 0, 0.24), (1.15, 0, 1), "base"),
    "right": ((-1.15, 0, 0.24), (-1.15, 0, 1), "base"),
}
hero_box.moments = [("open", 0), ("open", 8), ("open", 22), ("open", 30), ("open", 36), ("open", 60)]


def sky_evening(piece):
    """A sky in the scene's colours (light.py paints it), 90 m away, with stars and a thin moon."""
    dice = random.Random(2)
    far = 90
    bm = bmesh.new()

    def spot(i, up):
        return bm.verts.new((math.sin(i * math.pi / 12) * far * math.cos(up),
                             -math.cos(i * math.pi / 12) * far * math.cos(up), math.sin(up) * far))

    rows = [[spot(i, math.radians(up)) for i in range(-6, 7)] for up in (-6, 4, 12, 22, 34, 50)]
    for low, high in zip(rows, rows[1:]):
        for i in range(12):
            bm.faces.new((low[i + 1], low[i], high[i], high[i + 1]))
    piece.add(bm, "white")

    def hang(outline, colour, side, up, size):
        a = math.radians(side)
        e = math.radians(up)
        near = far * 0.94
        at = (math.sin(a) * near * math.cos(e), -math.cos(a) * near * math.cos(e), math.sin(e) * near)
        piece.slabs([[(x * size, y * size) for x, y in outline]], colour, at, turn=(90 + up, 0, 180 + side),
                    group="glow")

    moon = ([(math.cos(a), math.sin(a)) for a in [math.radians(-100 + i * 20) for i in range(11)]]
            + [(math.cos(a) * 0.95 - 0.42, math.sin(a) * 0.92) for a in [math.radians(80 - i * 20) for i in range(9)]])
    hang(moon, "cream", -24, 21, 1.9)
    for _ in range(60):
        hang(((0, 1), (0.45, 0), (0, -1), (-0.45, 0)), dice.choice(("white", "mist", "cream")), dice.uniform(-50, 50),
             dice.uniform(9, 34), dice.uniform(0.1, 0.24))


def rays(piece, count, high, wide, colours, seed):
    """Thin blades of light that lean outwards from the middle."""
    dice = random.Random(seed)
    for i in range(count):
        a = (i + dice.uniform(-0.2, 0.2)) * math.tau / count
        long = high * dice.uniform(0.6, 1)
        limb(piece, (math.cos(a) * 0.5, math.sin(a) * 0.5, 0.25),
             (math.cos(a) * (0.5 + wide * long), math.sin(a) * (0.5 + wide * long), long), 0.05, 0.005,
             colours[i % len(colours)], 3, group="glow")


def sparks(piece, count, low, high, reach, seed):
    dice = random.Random(seed)
    for i in range(count):
        a = dice.uniform(0, math.tau)
        r = dice.uniform(0.3, reach)
        size = dice.uniform(0.05, 0.12)
        piece.tube(size, size * 2.6, (math.cos(a) * r, math.sin(a) * r, dice.uniform(low, high)),
                   ("flame", "bright", "ember")[i % 3], top=0.001, sides=4, group="glow")


def box_light_1(piece):
    """A ring of sparks around the closed box."""
    sparks(piece, 14, 0.1, 2.6, 2.0, 1)


def box_light_2(piece):
    """Light that breaks out below the lid."""
    rays(piece, 12, 2.2, 0.9, ("bright", "flame"), 2)


def box_light_3(piece):
    """The open box: sparks that rise from its glowing floor."""
    rays(piece, 9, 1.5, 0.3, ("bright", "flame", "ember"), 3)
    sparks(piece, 20, 0.6, 3.4, 1.3, 4)


def box_light_4(piece):
    """The last embers."""
    sparks(piece, 10, 0.3, 1.6, 1.2, 5)


MODELS = pieces(
    terrain=[hero_stage],
    other=[sky_evening],
    things=[box_light_1, box_light_2, box_light_3, box_light_4, hero_box],
)


# --- the small stage behind the hero choice ---------------------------------------------------------------------------

STAGE = 0.406  # the height of the platform on which the hero stands
VIEW = ([-0.25, 1.656, -4.5], [-0.9, 1.106, 0])  # the camera's place, and what it looks at


def hero_nodes():
    """What the screen looks up by name, in the scene's root (which the game scales by 1.6, and moves and scales
    "3dsui_open" and "shipan" itself). Their insides undo those scales, so that box and platform stand as they do in the
    pictures."""

    def root(x, y, z):
        return [round(v, 4) for v in (-x / 1.6 - 0.0625, (y - STAGE) / 1.6 + 1.1375, 14 - z / 1.6)]

    box = dict(at=[0, 0.916, 0], scale=[0.4583, 0.6236, 0.6236])
    platform = [dict(piece="hero_stage", at=[-0.0222, 0.0833, -0.1642], rotation=[90, 0, 0],
                     scale=[-0.8866, 0.4763, 1.1293])]
    return [dict(name="Main Camera", at=root(*VIEW[0]), look=root(*VIEW[1]), field_of_view=40,
                 lens=[dict(kind="DepthOfField", focalPoint=5, smoothness=0.6, bokeh=True)]),
            dict(name="beijing", at=root(0, 0, 0), rotation=[0, 180, 0], scale=[0.625] * 3, holds="pieces"),
            dict(name="shipan", rotation=[-90, 0, 0], children=platform),
            dict(name="shipan02", rotation=[-90, 0, 0], children=platform),
            dict(name="3dsui_open", clips="hero_box",
                 children=[dict(piece="hero_box", **box),
                           dict(name="texiao", children=[dict(name=f"hezitexiao{i}", piece=f"box_light_{i}", **box)
                                                         for i in (1, 2, 3, 4)])])]


def make_scene():
    scene = Scene("hero_choice", camera=dict(at=VIEW[0], look=VIEW[1], field_of_view=40),
                  sky=dict(top="#1E2548", middle="#96606E", horizon="#D98A62"),
                  ambient=dict(colour="#8A8CC0", strength=0.72),
                  sun=dict(colour="#C4BEDC", strength=0.4, direction=[-0.45, -1.0, 0.5]),
                  fog=dict(colour="#4A4070", start=14, end=160, most=0.8))
    scene.people = {"3dsui_open": "hero_box", "hezitexiao": "box_light_3"}
    scene.frame = 60
    scene.overview = ((16, 12, -18), (-1, 0, 8), 42)
    scene.sheets = 1
    scene.put("sky_evening", 0, 0)
    scene.put("meadow", 0, 30, y=-0.03)
    scene.put("plaza", 0, 0)
    scene.put("hero_stage", 0, 0, 0, 0.8)
    for i in range(4):
        scene.put("road_ember", 0, 6.1 + i * 6)
        scene.put("road_ember", 0, -6.1 - i * 6)
    scene.put("gate_house", 0, 26, 180)
    for side in (-1, 1):
        scene.row("town_wall", (side * 5, 26), (side * 33, 26))
    for x, z in ((4.4, 6.5), (4.4, 13.5), (-4.6, 16.5)):
        scene.put("lantern_post", x, z, 180 if x > 0 else 0)
        scene.light(x - 0.8 if x > 0 else x + 0.8, 2.6, z, range=8, strength=0.7)
    for piece, x, z, turn in (("house_gable", 10.5, 19, 190), ("house_long", 18.5, 15, 215),
                              ("house_tower", 14, 31, 180), ("house_gable", 24, 24, 200)):
        scene.put(piece, x, z, turn)
    for x, z, size in ((-8, 31, 1.5), (-13, 30, 1.9), (-18, 33, 1.7), (-22, 30, 2.1), (-28, 32, 1.8), (7.5, 30, 1.6)):
        scene.put("tree_fir", x, z, x * 50, size)
    for x, z, size in ((-8.4, 23.6, 1.2), (-13.5, 22.5, 1.5), (-19, 21, 1.7), (7, 23.6, 1.1)):
        scene.put("bush", x, z, x * 40, size)
    scene.put("lantern_string", 9.2, 23.6, 8)
    scene.light(1.8, 3, -2.4, "#FFD2A0", range=7, strength=1.9)
    scene.light(0, 3, 22, range=12, strength=0.9)
    scene.points["born"] = dict(at=[0, STAGE, 0], turn=180, scale=0.8)
    scene.points["3dsui_open"] = dict(at=[-2.61, 0.1, 10.02], turn=140.2, scale=1.1)
    scene.points["hezitexiao3"] = scene.points["3dsui_open"]
    scene.settings["nodes"] = hero_nodes()
    scene.ground((-4, -4), (-4, 14), (4, 14), (4, -4))
    return scene
