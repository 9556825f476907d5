"""Puts the pieces together: writes town.scene.json and stage_forest.scene.json and their pictures.

blender --background --python scenes.py [-- town] [empty]     both scenes or the named one, with or without people, into
../.preview/; then run light.py
blender --background --python scenes.py -- town 12,5 ...      instead what the game's camera shows of x = 12, z = 5,
into /tmp
Positions are [x, y, z] in metres in the space of the .glb files: y up, the camera looks along +z, `turn` is degrees
about y from +z towards +x. A loader that mirrors x for the models mirrors x here too and changes the sign of `turn`.
Light: colour of a surface = palette x (ambient + sun + points), a point fading to nothing at its range; "glow" meshes
are always at full brightness."""
import json
import math
import os
import random
import sys
import tempfile
sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
import bpy
import numpy
from mathutils import Matrix, Vector
from kit import PREVIEW, SCENES, model_file
from stage_kit import FIRES
from town_kit import LAMPS

numpy.bool = bool  # Blender 3.4's glTF reader still asks for this old name


def category(piece):
    """The folder that the piece lies in; the game gives no light to those of "adorneffect"."""
    return os.path.basename(os.path.dirname(model_file(piece)))


# What nobody walks through: width (x), height, depth (z) of a box around the piece's middle.
SOLID = dict(house_gable=(5.6, 8, 6.4), house_long=(8.2, 6, 5.4), house_tower=(7.6, 11, 4.2), smithy=(6.4, 5, 5),
             stall=(3.7, 2.5, 1.8), card_tent=(3.8, 4, 3.8), notice_board=(2.6, 2.5, 0.6), well=(2.8, 3, 2.8),
             lantern_post=(0.5, 3, 0.5), lantern_pole=(0.5, 4, 0.5), town_wall=(4, 3, 1), fence=(4, 1.2, 0.3),
             tree_round=(0.8, 4, 0.8), tree_fir=(1, 5, 1), tree_dead=(0.9, 4, 0.9), rocks=(1.8, 1.2, 1.3),
             barrel=(0.9, 1, 0.9), crates=(1.8, 1.6, 1.1), wall_broken=(4, 3, 1), wall_low=(4, 1, 1),
             pillar_brazier=(1.5, 4, 1.5), pillar_broken=(1.5, 2, 1.5), standing_stone=(1.5, 3, 0.9),
             tower_lamp=(1, 1.6, 1), great_lamp=(2.8, 3, 2.8), cairn=(1.4, 2, 1.4), banner=(0.4, 4, 0.4),
             fir_snow=(1, 5, 1), rocks_snow=(2.6, 1.8, 1.7), cliff=(8, 8, 4.4), sledge=(3, 1.4, 1.5),
             crystal_small=(1.4, 1, 1), crystal_large=(3, 3, 1.8), crystal_heart=(7, 5, 4), mine_cart=(1.5, 1.6, 2.2),
             mine_lamp=(0.4, 1.8, 0.4), stalagmite=(1.4, 2, 1.2), ore_heap=(2.2, 1, 1.8), book_wall=(3.9, 1.4, 1.7),
             reading_table=(3.2, 1, 1.4), globe=(1.3, 1.6, 1.3), flower_bed=(3.6, 1, 2), lily_pond=(3.9, 1, 3.9),
             bell_flower=(0.8, 2, 0.8), orange_tree=(1.2, 3, 1.2), great_bell=(5.8, 1.8, 5.9), bell_frame=(5.4, 4, 1.4),
             fallen_bell=(2.2, 1.6, 2.4), rope_coil=(1.2, 0.6, 1.2), telescope=(2.2, 4, 2.2), armillary=(1.6, 3, 1.6),
             wanderer_red=(1.2, 1.6, 1.2), wanderer_blue=(1.2, 1.6, 1.2), wanderer_gold=(1.2, 1.6, 1.2),
             wanderer_green=(1.2, 1.6, 1.2))

# What has a soft light around it: how high that is, how large, and its colour.
HALOS = dict(tower_lamp=(0.95, 3.4, (1, 0.56, 0.22)), reading_table=(1.4, 3.6, (0.8, 1, 0.4)),
             bell_flower=(1.4, 2.6, (0.5, 1, 0.6)), armillary=(2.1, 3.4, (1, 0.5, 0.2)),
             wanderer_red=(1.02, 3.2, (1, 0.4, 0.2)), wanderer_blue=(1.02, 3.2, (0.4, 0.6, 1)),
             wanderer_gold=(1.02, 3.2, (1, 0.76, 0.36)), wanderer_green=(1.02, 3.2, (0.3, 0.9, 0.7)))

# What throws no shadow, and none by lamps: they would darken their own light.
LANTERNS = {"lantern_post", "lantern_string", "tower_lamp", "great_lamp", "cairn", "mine_frame", "mine_lamp"}
BRAZIERS = {"pillar_brazier"}


class Scene:
    people = {}
    overview = None
    frame = 1
    sheets = 2  # light maps
    # lamps are so much stronger and warmer in them than in the pictures of this script: their pools make the mood
    fire = 4
    fill = "#000000"  # light from above without a source, so that a fight in the dark can be read

    def __init__(self, name, **settings):
        self.name = name
        self.pieces = []
        self.colliders = []
        self.points = {}
        self.lights = []
        self.settings = settings

    def file(self):
        return os.path.join(SCENES, self.name + (".backdrop.json" if "nodes" in self.settings else ".scene.json"))

    def put(self, piece, x, z, turn=0, scale=1, y=0):
        self.pieces.append(dict(piece=piece, category=category(piece), at=[round(x, 2), y, round(z, 2)],
                                turn=round(turn % 360, 1), scale=round(scale, 2)))
        if piece in SOLID:
            wide, high, deep = (round(size * scale, 2) for size in SOLID[piece])
            self.wall(x, z, wide, deep, high, turn)

    def row(self, piece, start, end, step=4.0):
        """Pieces side by side from start to end (x, z), their fronts to the left of the way."""
        length = math.dist(start, end)
        turn = math.degrees(math.atan2(end[0] - start[0], end[1] - start[1])) + 90
        count = max(1, round(length / step))
        for i in range(count):
            k = (i + 0.5) / count
            self.put(piece, start[0] + (end[0] - start[0]) * k, start[1] + (end[1] - start[1]) * k, turn)

    def wall(self, x, z, wide, deep, high=4, turn=0):
        self.colliders.append(dict(kind="wall", box=dict(at=[round(x, 2), high / 2, round(z, 2)],
                                                         size=[wide, high, deep], turn=round(turn % 360, 1))))

    def ground(self, *corners):
        self.colliders.append(dict(kind="ground", polygon=[[x, 0, z] for x, z in corners]))

    def point(self, name, x, z, turn=0, **more):
        self.points[name] = dict(at=[x, 0, z], turn=turn, **more)

    def light(self, x, y, z, colour="#FFB066", range=9, strength=1.0):
        self.lights.append(dict(kind="point", at=[x, y, z], colour=colour, range=range, strength=strength))

    def within_reach(self, collider):
        """Whether a wall touches the ground that is walked on (both scenes have one level rectangle)."""
        if collider["kind"] == "ground":
            return True
        corners = next(c["polygon"] for c in self.colliders if c["kind"] == "ground")
        west, _, south = min(corners)
        east, _, north = max(corners)
        x, _, z = collider["box"]["at"]
        reach = max(collider["box"]["size"][::2]) / 2
        return west - reach < x < east + reach and south - reach < z < north + reach

    def glowing(self):
        """The place with a halo around each of its lamps that the camera looks at from afar."""
        things = self.settings.setdefault("things", [])
        for placed in self.pieces:
            high, size, colour = HALOS.get(placed["piece"], (0, 0, ()))
            (x, _, z), scale = placed["at"], placed["scale"]
            if colour and z > -6:
                things.append(dict(name=f"halo{len(things)}", picture="pictures/effects/glow.png",
                                   at=[x, round(high * scale, 2), z], scale=round(size * scale, 2),
                                   components=[dict(kind="CreateShaderParticleAdd", depth=-5, picture="glow",
                                                    color=[*colour, 1], alpha=[0.3] * 4),
                                               dict(kind="LookCamera", upright=False)]))
        return self

    def write(self):
        data = dict(name=self.name, **self.settings, lights=self.lights, points=self.points,
                    colliders=list(filter(self.within_reach, self.colliders)), pieces=self.pieces)
        lines = [f'  {json.dumps(key)}: '
                 + ("[\n" + ",\n".join("    " + json.dumps(v) for v in value) + "\n  ]"
                    if isinstance(value, list) and value and isinstance(value[0], dict)
                    else "{\n" + ",\n".join(f"    {json.dumps(k)}: {json.dumps(v)}" for k, v in value.items()) + "\n  }"
                         if isinstance(value, dict)
                         else json.dumps(value))
                 for key, value in data.items()]
        with open(self.file(), "w") as file:
            file.write("{\n" + ",\n".join(lines) + "\n}\n")


# --- the town: the camera looks south (+z), to the gate ---------------------------------------------------------------

def town():
    scene = Scene("town", camera=dict(yaw=0, back=9, up=10, field_of_view=40),
                  sky=dict(top="#18213A", middle="#6A4A72", horizon="#CF8068"),
                  ambient=dict(colour="#9298C0", strength=0.8),
                  sun=dict(colour="#C4BEDC", strength=0.5, direction=[-0.45, -1.0, 0.5]),
                  fog=dict(colour="#5E4A78", start=45, end=220, most=0.85))
    scene.fire = 3.5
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
    # nearer to the rim the camera does not follow: roofs would cover the hero
    scene.point("sight", 0, 4, size=[32, 3, 42])
    for name, (x, z, turn) in dict(smith=(12.6, -1.6, -100), merchant=(-9.2, 6.4, 140), cardreader=(8.8, 6.6, 205),
                                   herald=(-5.4, 9.2, 165), keeper=(3.4, 19.5, 190), trainer=(-9.4, -4.6, 130),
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


# --- the stage: a path of 90 m through three arenas -------------------------------------------------------------------

def stage_forest():
    scene = Scene("stage_forest", camera=dict(yaw=0, back=9, up=10, field_of_view=40),
                  sky=dict(top="#0E1424", middle="#18213A", horizon="#3C3558"),
                  ambient=dict(colour="#8E9CC4", strength=0.78),
                  sun=dict(colour="#B4BEE0", strength=0.5, direction=[-0.45, -1.0, 0.5]),
                  fog=dict(colour="#26335A", start=45, end=165, most=0.93))
    scene.fire = 6
    dice = random.Random(4)
    scene.put("meadow", 0, 40, y=-0.03)
    scene.put("hills", 0, 40)
    for i in range(-1, 5):
        for x in (-30, 0, 30):
            scene.put("ground_forest", x, i * 30, 90 * dice.randrange(4))
    scene.put("ground_path", 0, 1)
    scene.put("ground_path", 0, -8.9)
    for number, z in enumerate((16, 44, 72)):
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
            # the nook behind the wall stays empty: the camera does not see into it
            scene.wall(side * 8.4, z + 1.9, 7, 3)
            scene.put("bush", side * 6.4, z + 2, 40)
            scene.put("rocks", side * 9.6, z + 1.9, side * 70)
        scene.wall(-3.8, z, 1.9, 1.9)
        scene.wall(3.8, z, 1.9, 1.9)
        scene.point(f"guangmu{number + 1}", 0, z)
        scene.point(f"gate{number + 1}", 0, z - 3, size=[7, 3, 2])
    for number, z in enumerate((16, 44, 72)):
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


# --- pictures ---------------------------------------------------------------------------------------------------------

def rgb(colour):
    return [int(colour[i:i + 2], 16) / 255 for i in (1, 3, 5)]


def added(under, light):
    """The engine adds light to colours as they are written, Blender to linear ones: what `light` adds on top of
    `under`."""
    return [(u + v * light["strength"]) ** 2.2 - u ** 2.2 for u, v in zip(under, rgb(light["colour"]))]


def surface(material, fog):
    """Palette colour, lit or (for "glow") as it is, that fades into the fog."""
    nodes, links = material.node_tree.nodes, material.node_tree.links
    picture = next(node for node in nodes if node.type == "TEX_IMAGE")
    kinds = ("Emission" if material.name.startswith("glow") else "BsdfDiffuse", "Emission", "CameraData", "MapRange",
             "MixShader")
    shader, haze, distance, share, mix = (nodes.new("ShaderNode" + kind) for kind in kinds)
    haze.inputs["Color"].default_value = (*[v ** 2.2 for v in rgb(fog["colour"])], 1)
    for name, value in (("From Min", fog["start"]), ("From Max", fog["end"]), ("To Max", fog["most"])):
        share.inputs[name].default_value = value
    for a, b in ((picture.outputs["Color"], shader.inputs["Color"]),
                 (distance.outputs["View Distance"], share.inputs["Value"]),
                 (share.outputs["Result"], mix.inputs["Fac"]), (shader.outputs[0], mix.inputs[1]),
                 (haze.outputs[0], mix.inputs[2]), (mix.outputs[0], nodes["Material Output"].inputs["Surface"])):
        links.new(a, b)


def sky(view, settings):
    """The sky that the camera sees, from horizon to top; surfaces get the ambient light."""
    world = view.world = bpy.data.worlds.new("sky")
    world.use_nodes = True
    nodes, links = world.node_tree.nodes, world.node_tree.links
    ramp, place, split, seen, mix, ambient = (nodes.new("ShaderNode" + kind)
                                              for kind in ("ValToRGB", "TexCoord", "SeparateXYZ", "LightPath",
                                                           "MixShader", "Background"))
    ramp.color_ramp.elements.new(0.5)
    for element, (position, name) in zip(ramp.color_ramp.elements, ((0.02, "horizon"), (0.13, "middle"), (0.4, "top"))):
        element.position = position
        element.color = (*[v ** 2.2 for v in rgb(settings["sky"][name])], 1)
    ambient.inputs["Color"].default_value = (*[(v * settings["ambient"]["strength"]) ** 2.2
                                               for v in rgb(settings["ambient"]["colour"])], 1)
    for a, b in ((place.outputs["Generated"], split.inputs[0]), (split.outputs["Z"], ramp.inputs["Fac"]),
                 (ramp.outputs["Color"], nodes["Background"].inputs["Color"]),
                 (seen.outputs["Is Camera Ray"], mix.inputs["Fac"]), (ambient.outputs[0], mix.inputs[1]),
                 (nodes["Background"].outputs[0], mix.inputs[2]),
                 (mix.outputs[0], nodes["World Output"].inputs["Surface"])):
        links.new(a, b)


def to_blender(at):
    return Vector((at[0], -at[2], at[1]))


def load(name):
    """The model as a collection, standing in its idle clip if it has one."""
    before = set(bpy.data.objects)
    kind = bpy.data.collections.new(name)
    bpy.ops.import_scene.gltf(filepath=model_file(name))
    for thing in set(bpy.data.objects) - before:
        for owner in list(thing.users_collection):
            owner.objects.unlink(thing)
        if thing.name.startswith("Icosphere"):  # the importer's sign for bones
            continue
        kind.objects.link(thing)
        if thing.type == "ARMATURE" and thing.animation_data:
            clips = {track.name: track.strips[0].action for track in thing.animation_data.nla_tracks}
            for track in thing.animation_data.nla_tracks:
                track.mute = True
            thing.animation_data.action = clips.get("idle") or next(iter(clips.values()))
    kind["triangles"] = sum(len(p.vertices) - 2 for o in kind.objects if o.type == "MESH" for p in o.data.polygons)
    return kind


def place(kind, at, turn, scale=1):
    copy = bpy.data.objects.new(kind.name, None)
    copy.instance_type = "COLLECTION"
    copy.instance_collection = kind
    copy.matrix_world = (Matrix.Translation(to_blender(at)) @ Matrix.Rotation(math.radians(turn), 4, "Z")
                         @ Matrix.Scale(scale, 4))
    bpy.context.scene.collection.objects.link(copy)


# Who stands at the named points in pictures, besides the town people; a scene may name others.
STAND_INS = dict(born="hero_warrior", born2="pet_fox", spawn="monster_skeleton", boss="monster_golem",
                 guangmu="barrier", chuansong="portal")


def build(scene, people):
    """The scene's pieces and lights in Blender; returns its number of triangles."""
    bpy.ops.wm.read_factory_settings(use_empty=True)
    view = bpy.context.scene
    kinds = {}
    triangles = 0
    for placed in scene.pieces:
        name = placed["piece"]
        kinds[name] = kinds.get(name) or load(name)
        triangles += kinds[name]["triangles"]
        place(kinds[name], placed["at"], placed["turn"], placed["scale"])
    for name, point in scene.points.items() if people else ():
        people = STAND_INS | scene.people
        model = name if name.startswith("npc_") else people.get(name) or people.get(name.rstrip("0123456789_"))
        if model and os.path.exists(model_file(model)):
            place(load(model), point["at"], point["turn"], point.get("scale", 1))

    view.frame_set(scene.frame)
    settings = scene.settings
    for material in bpy.data.materials:
        surface(material, settings["fog"])
    sky(view, settings)
    under = [v * settings["ambient"]["strength"] for v in rgb(settings["ambient"]["colour"])]
    sun = bpy.data.objects.new("sun", bpy.data.lights.new("sun", "SUN"))
    sun.data.color = added(under, settings["sun"])
    sun.data.energy = math.pi
    sun.data.angle = 0.1
    sun.rotation_euler = (-to_blender(settings["sun"]["direction"])).to_track_quat("Z", "Y").to_euler()
    view.collection.objects.link(sun)
    for light in scene.lights:
        lamp = bpy.data.objects.new("lamp", bpy.data.lights.new("lamp", "POINT"))
        lamp.data.color = added(under, light)
        lamp.data.energy = 3.2 * light["range"] ** 2
        lamp.data.use_shadow = False
        lamp.data.shadow_soft_size = 0.6
        lamp.data.use_custom_distance = True
        lamp.data.cutoff_distance = light["range"]
        lamp.location = to_blender(light["at"])
        view.collection.objects.link(lamp)
    return triangles


def picture(path, eye, target, lens, size=(1280, 720)):
    view = bpy.context.scene
    camera = bpy.data.objects.new("camera", bpy.data.cameras.new("camera"))
    view.collection.objects.link(camera)
    camera.location = to_blender(eye)
    camera.rotation_euler = (to_blender(eye) - to_blender(target)).to_track_quat("Z", "Y").to_euler()
    camera.data.sensor_fit = "VERTICAL"
    camera.data.angle = math.radians(lens)
    camera.data.clip_end = 500
    view.camera = camera
    view.render.engine = "BLENDER_EEVEE"
    view.render.resolution_x, view.render.resolution_y = size
    view.eevee.taa_render_samples, view.eevee.shadow_cascade_size = 12, "2048"
    view.view_settings.view_transform = "Standard"
    view.render.filepath = path
    bpy.ops.render.render(write_still=True)


def seen_from(scene, x, z):
    """Where the game's camera stands for a hero at x, z, and where it looks; a scene may have a camera that stays in
    its place."""
    camera = scene.settings["camera"]
    return (camera["at"], camera["look"]) if "at" in camera else ((x, camera["up"], z - camera["back"]), (x, 0, z))


def game_picture(scene, path, x, z):
    """What the game's camera shows of a hero at x, z."""
    picture(path, *seen_from(scene, x, z), scene.settings["camera"]["field_of_view"])


def most_in_view(scene):
    """The most triangles that the game's camera has in view (by the pieces' boxes), of all places on the ground that is
    walked on."""
    corners = next(c["polygon"] for c in scene.colliders if c["kind"] == "ground")
    west, _, south = min(corners)
    east, _, north = max(corners)
    boxes = []
    weights = []
    most = 0
    for copy in [o
                 for o in bpy.context.scene.collection.objects if o.instance_type == "COLLECTION"][:len(scene.pieces)]:
        for thing in (o for o in copy.instance_collection.objects if o.type == "MESH"):
            boxes.append([(copy.matrix_world @ thing.matrix_world @ Vector(corner))[:] for corner in thing.bound_box])
            weights.append(sum(len(p.vertices) - 2 for p in thing.data.polygons))
    boxes = numpy.array(boxes)
    weights = numpy.array(weights)
    high = math.tan(math.radians(scene.settings["camera"]["field_of_view"] / 2))
    for x in numpy.arange(west, east + 1, 4):
        for z in numpy.arange(south, north + 1, 4):
            eye, target = map(to_blender, seen_from(scene, x, z))
            # x to the right, y up, -z ahead
            turned = (boxes - numpy.array(eye)) @ numpy.array((eye - target).to_track_quat("Z", "Y").to_matrix())
            side = turned[..., 0]
            up = turned[..., 1]
            deep = -turned[..., 2] * high
            out = [deep < 0, up > deep, up < -deep, side > deep * 16 / 9, side < -deep * 16 / 9]
            most = max(most, int(weights[~numpy.any([o.all(axis=1) for o in out], axis=0)].sum()))
    return most


# eye, target, field of view
OVERVIEWS = dict(town=((8, 21, -54), (0, 8, 0), 40), stage_forest=((24, 30, -24), (0, 1, 32), 46))


def chosen(makers, words):
    """The named scenes, or all of them."""
    return [make for make in makers if make.__name__ in words] or makers


def main(makers=(town, stage_forest)):
    words = sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else []
    spots = [tuple(map(float, word.split(","))) for word in words if "," in word]
    for make in chosen(makers, words):
        scene = make()
        scene.write()
        triangles = build(scene, "empty" not in words)
        print(f"{scene.name}: {len(scene.pieces)} pieces, {triangles} triangles,",
              f"at most {most_in_view(scene)} in the game's view")
        for x, z in spots:
            game_picture(scene, os.path.join(tempfile.gettempdir(), f"{scene.name}_{x:g},{z:g}.png"), x, z)
        if not spots:
            path = os.path.join(PREVIEW, scene.name)
            born = scene.points["born"]["at"]
            game_picture(scene, path + "_game.png", born[0], born[2])
            picture(path + "_overview.png", *(scene.overview or OVERVIEWS[scene.name]))


if __name__ == "__main__":
    main()
