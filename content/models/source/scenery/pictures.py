"""Scenes in Blender, for pictures and for light.py.

Light: colour of a surface = palette x (ambient + sun + points), a point fading to nothing at its range; "glow" meshes
are always at full brightness."""
import math
import os
import tempfile

import bpy
import numpy
from mathutils import Matrix, Vector

from kit.files import PREVIEW, model_file

numpy.bool = bool  # Blender 3.4's reader of glTF still asks for this old name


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


def copies():
    """All that stands in the scene: first its pieces, in their order, then people."""
    return [thing for thing in bpy.context.scene.collection.objects if thing.instance_type == "COLLECTION"]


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
    for copy in copies()[:len(scene.pieces)]:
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


def spots(words):
    """Places X,Z among the words of a command line."""
    return [tuple(map(float, word.split(","))) for word in words if "," in word]


def take(scene, places, kind=""):
    """Pictures from the places, or of the whole scene and of its beginning."""
    for x, z in places:
        game_picture(scene, os.path.join(tempfile.gettempdir(), f"{scene.name}{kind}_{x:g},{z:g}.png"), x, z)
    if not places:
        path = os.path.join(PREVIEW, scene.name + kind)
        x, _, z = scene.points["born"]["at"]
        game_picture(scene, path + "_game.png", x, z)
        picture(path + "_overview.png", *scene.overview)
