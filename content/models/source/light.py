"""Bakes the light of places into pictures, so that the game draws them without any lamp: palette colour x light map x
2, then fog. Some minutes for each place.

blender --background --python light.py -- town marsh         these; without names: all
blender --background --python light.py -- town draft         quick and noisy
blender --background --python light.py -- town look [X,Z]    only the pictures in ../.preview/, see scenes.py

Writes NAME_light_0.png ... and into NAME.scene.json for every piece "light": [picture, scale x, scale y, offset x,
offset y] for its second set of texture coordinates (v counts upwards from the picture's lower edge) and "ground_light",
the colours for moving actors. Run it again when pieces have moved or changed their shapes.
"""
import json
import math
import os
import sys
import time

import bpy
import numpy
from mathutils import Vector
from mathutils.bvhtree import BVHTree

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
import places
from kit import png
from kit.files import SCENES, words
from scenery import pictures
from scenery.pictures import rgb, to_blender
from scenery.scene import BRAZIERS, LANTERNS
from scenery.unwrap import pack

SIZE = 1024
SAMPLES = 96
GLOW = 3  # so are windows, embers and the forge
DUSK = 0.15  # how much of the horizon's colour falls on upright walls
MOVING = ("barrier",)  # throws neither light nor shadow
SHINING = "crystal"  # pieces whose name begins so shine in the colour of the nearest lamp
STEP = 2  # metres between the colours of the ground


def node(tree, kind, inputs=(), **values):
    """A new node of a material or lamp and its result; inputs are {socket: value or another node's result}."""
    made = tree.nodes.new("ShaderNode" + kind)
    for name, value in values.items():
        setattr(made, name, value)
    for socket, value in dict(inputs).items():
        if isinstance(value, bpy.types.NodeSocket):
            tree.links.new(value, made.inputs[socket])
        else:
            made.inputs[socket].default_value = value
    return next(result for result in made.outputs if result.enabled)


def show(material, shader):
    material.node_tree.links.new(shader, material.node_tree.nodes["Material Output"].inputs["Surface"])


def palette(material):
    return next(node for node in material.node_tree.nodes if node.type == "TEX_IMAGE")


def glows(thing):
    return thing.type == "MESH" and thing.data.materials and thing.data.materials[0].name.startswith("glow")


# --- what is lit: points on the surfaces, one for each texel ----------------------------------------------------------

def nearest(texels, corners):
    """For each texel the distance to a triangle and the weights of its corners at the nearest place."""
    a, b, c = corners
    area = (b[0] - a[0]) * (c[1] - a[1]) - (b[1] - a[1]) * (c[0] - a[0])
    far = numpy.full(len(texels), 1e9)
    weights = numpy.zeros((len(texels), 3))
    for i in range(3):
        start = corners[i]
        side = corners[i - 2] - corners[i]
        k = numpy.clip((texels - start) @ side / max(side @ side, 1e-9), 0, 1)
        away = numpy.linalg.norm(start + k[:, None] * side - texels, axis=1)
        closer = away < far
        far[closer] = away[closer]
        weights[closer] = 0
        weights[closer, i], weights[closer, i - 2] = 1 - k[closer], k[closer]
    if abs(area) > 1e-9:
        inner = numpy.stack([((q[0] - texels[:, 0]) * (r[1] - texels[:, 1])
                              - (q[1] - texels[:, 1]) * (r[0] - texels[:, 0])) / area
                             for q, r in ((b, c), (c, a), (a, b))], axis=1)
        inside = (inner >= 0).all(axis=1)
        far[inside], weights[inside] = 0, inner[inside]
    return far, weights


def spots(kind, shrink):
    """A piece's light picture: for each texel near a face its place and normal. Returns width, height, texel indices,
    places, normals."""
    triangles = []
    for thing in (o for o in kind.objects if o.type == "MESH" and not glows(o)):
        mesh = thing.data
        mesh.calc_loop_triangles()
        uv = mesh.uv_layers[1].data
        for t in (t for t in mesh.loop_triangles if t.area > 1e-7):
            triangles.append(([uv[i].uv[:] for i in t.loops],
                              [(thing.matrix_world @ mesh.vertices[i].co)[:] for i in t.vertices],
                              (thing.matrix_world.to_3x3() @ t.normal)[:]))
    if not triangles:
        return None
    uvs, places, normals = (numpy.array(values) for values in zip(*triangles))
    width, height = (round(1 / low / shrink) for low in uvs.reshape(-1, 2).min(axis=0))  # see unwrap.py
    reach = numpy.full((height, width), 1.5)
    at = numpy.zeros((height, width, 3))
    up = numpy.zeros((height, width, 3))
    for corners, place, normal in zip(uvs * (width, height), places, normals):
        x0, y0 = numpy.floor(corners.min(axis=0) - 1).astype(int).clip(0)
        x1, y1 = numpy.ceil(corners.max(axis=0) + 1).astype(int)
        y, x = numpy.mgrid[y0:min(y1, height), x0:min(x1, width)]
        far, weights = nearest(numpy.stack([x.ravel() + 0.5, y.ravel() + 0.5], axis=1), corners)
        y, x = y.ravel(), x.ravel()
        closer = far < reach[y, x]
        y, x = y[closer], x[closer]
        spot = weights[closer] @ place
        middle = place.mean(axis=0)
        inward = middle - spot
        inward *= numpy.minimum(0.3, 0.03 / numpy.linalg.norm(inward, axis=1).clip(1e-6))[:, None]  # off the very edge
        reach[y, x] = far[closer]
        at[y, x] = spot + inward
        up[y, x] = normal
    known = numpy.flatnonzero(reach.ravel() < 1.5)
    return width, height, known, at.reshape(-1, 3)[known], up.reshape(-1, 3)[known]


def surroundings(copies):
    """Everything that stands in the scene as one tree for rays."""
    corners, faces = [], []
    for copy in copies:
        for thing in copy.instance_collection.objects:
            if thing.type == "MESH":
                first = len(corners)
                matrix = copy.matrix_world @ thing.matrix_world
                corners += [matrix @ v.co for v in thing.data.vertices]
                faces += [[first + i for i in p.vertices] for p in thing.data.polygons]
    return BVHTree.FromPolygons(corners, faces)


def uncover(points, normals, tree):
    """Moves points out from under thin covers (paving, beams, frames) and says which ones are open: not inside of
    something or below the ground."""
    above = Vector((0, 0, 1))
    free = numpy.ones(len(points), bool)
    for i, (point, normal) in enumerate(zip(map(Vector, points), map(Vector, normals))):
        point += normal * 0.01
        for _ in range(4):
            hit, facing, _, _ = tree.ray_cast(point, normal, 0.3)
            if hit is None or facing.dot(normal) <= 0:
                break
            point = hit + normal * 0.01
        points[i] = point
        hit, facing, _, _ = tree.ray_cast(point, above)
        free[i] = hit is None or facing.z <= 0
    return free


# --- light ------------------------------------------------------------------------------------------------------------

def shine(points, normals, kind, samples):
    """Light of one kind ("EMIT": what the receiver's material says, "DIFFUSE": lamps) on small triangles at the points,
    in linear colours."""
    view = bpy.context.scene
    result = []
    for start in range(0, len(points), 1 << 19):
        p, n = points[start:start + (1 << 19)], normals[start:start + (1 << 19)]
        count = len(p)
        rows = -(-len(p) // SIZE)
        side = numpy.cross(n, numpy.where(abs(n[:, 2:]) > 0.7, (1.0, 0, 0), (0, 0, 1.0)))
        side /= numpy.linalg.norm(side, axis=1)[:, None]
        turn = numpy.array([(math.cos(a), math.sin(a)) for a in (0, math.tau / 3, math.tau * 2 / 3)])
        corners = (p[:, None]
                   + 0.01 * (turn[None, :, :1] * side[:, None] + turn[None, :, 1:] * numpy.cross(n, side)[:, None]))
        texel = (numpy.stack([numpy.arange(count) % SIZE, numpy.arange(count) // SIZE], axis=1)[:, None] + 0.5
                 + 0.45 * turn)
        mesh = bpy.data.meshes.new("receiver")
        mesh.vertices.add(count * 3)
        mesh.loops.add(count * 3)
        mesh.polygons.add(count)
        mesh.vertices.foreach_set("co", corners.astype("f").ravel())
        mesh.loops.foreach_set("vertex_index", numpy.arange(count * 3, dtype="i"))
        mesh.polygons.foreach_set("loop_start", numpy.arange(0, count * 3, 3, dtype="i"))
        mesh.polygons.foreach_set("loop_total", numpy.full(count, 3, "i"))
        mesh.uv_layers.new().data.foreach_set("uv", (texel / (SIZE, rows)).astype("f").ravel())
        mesh.update()
        receiver = bpy.data.objects.new("receiver", mesh)
        receiver.visible_shadow = receiver.visible_diffuse = receiver.visible_camera = False
        view.collection.objects.link(receiver)
        mesh.materials.append(bpy.data.materials["receiver"])
        picture = bpy.data.images.new("baked", SIZE, rows, float_buffer=True)
        bpy.data.materials["receiver"].node_tree.nodes["target"].image = picture
        bpy.ops.object.select_all(action="DESELECT")
        receiver.select_set(True)
        bpy.context.view_layer.objects.active = receiver
        view.cycles.samples = samples
        bpy.ops.object.bake(type=kind, pass_filter={"DIRECT", "INDIRECT"}, margin=0)
        colours = numpy.empty(SIZE * rows * 4, "f")
        picture.pixels.foreach_get(colours)
        result.append(colours.reshape(-1, 4)[:count, :3])
        bpy.data.objects.remove(receiver)
        bpy.data.meshes.remove(mesh)
        bpy.data.images.remove(picture)
    return numpy.concatenate(result)


def materials():
    """Surfaces as they throw light back, and the receiver: white, and as bright as the part of the sky that is open
    above it."""
    for material in bpy.data.materials:
        colour = palette(material).outputs["Color"]
        show(material, node(material.node_tree, "Emission", {"Color": colour, "Strength": GLOW})
                       if material.name.startswith("glow")
                       else node(material.node_tree, "BsdfDiffuse", {"Color": colour}))
        material.cycles.sample_as_light = False
    receiver = bpy.data.materials.new("receiver")
    receiver.use_nodes = True
    tree = receiver.node_tree
    near, wide = (node(tree, "AmbientOcclusion", {"Distance": distance}, samples=4) for distance in (0.8, 5))
    sky = node(tree, "Emission", {"Color": node(tree, "MixRGB", {1: near, 2: wide})})
    show(receiver, node(tree, "AddShader", {0: sky, 1: node(tree, "BsdfDiffuse", {"Color": (1, 1, 1, 1)})}))
    tree.nodes.active = node(tree, "TexImage", name="target").node


def fade(lamp, light, strength):
    """Lets a lamp's light end at its range, as the game's points do, and keeps it from being glaring close by."""
    reach = light["range"]
    tree = lamp.node_tree
    lamp.shadow_soft_size = 0.15 * reach
    lamp.color = [v ** 2.2 * light["strength"] for v in rgb(light["colour"])]
    way = tree.nodes.new("ShaderNodeLightPath").outputs["Ray Length"]
    ending = node(tree, "MapRange", {"Value": way, "From Min": reach, "From Max": 0.4 * reach, "To Max": strength},
                  interpolation_type="SMOOTHSTEP")
    node(tree, "LightFalloff", {"Strength": ending, "Smooth": (0.25 * reach) ** 2})
    tree.links.new(tree.nodes["Light Falloff"].outputs["Quadratic"], tree.nodes["Emission"].inputs["Strength"])


def illuminate(scene, copies, points, normals, samples):
    """The light at the points: open sky, sun, and lamps with what glows."""
    view, settings = bpy.context.scene, scene.settings
    view.render.engine = "CYCLES"
    view.world = None
    view.cycles.max_bounces = 1
    view.cycles.diffuse_bounces = 1
    view.render.threads_mode = "FIXED"
    view.render.threads = max(1, os.cpu_count() - 2)
    view.cycles.use_denoising = view.cycles.use_adaptive_sampling = False
    materials()
    glowing = list(filter(glows, bpy.data.objects))
    lamps = [o for o in view.collection.objects if o.type == "LIGHT" and o.data.type == "POINT"]
    for thing in glowing:
        thing.visible_shadow = False
    for lamp, light in zip(lamps, scene.lights):
        lamp.data.use_nodes = lamp.hide_render = True
        fade(lamp.data, light, scene.fire)
    for copy in copies:
        copy.hide_render = copy.instance_collection.name in MOVING
    ambient, horizon = (numpy.array(rgb(colour))
                        for colour in (settings["ambient"]["colour"], settings["sky"]["horizon"]))
    upright = DUSK * (1 - abs(normals[:, 2:]))
    fill = numpy.array(rgb(scene.fill)) ** 2.2
    total = ((0.2 + 0.8 * shine(points, normals, "EMIT", samples // 3))
             * (((ambient * settings["ambient"]["strength"]) ** 2.2 + fill) * (1 - upright) + horizon ** 2.2 * upright))
    for copy in copies:
        copy.visible_shadow = copy.instance_collection.name not in LANTERNS
    total += shine(points, normals, "DIFFUSE", samples)

    # Then each lamp for itself, without the sun and what glows.
    bpy.data.objects["sun"].hide_render = True
    for thing in glowing:
        thing.visible_diffuse = False
    for copy in copies:
        copy.visible_shadow = copy.instance_collection.name not in LANTERNS | BRAZIERS
    for lamp in lamps:
        lamp.hide_render = False
        near = numpy.linalg.norm(points - lamp.location, axis=1) < lamp.data.cutoff_distance
        total[near] += shine(points[near], normals[near], "DIFFUSE", samples // 2)
        lamp.hide_render = True
    return total


# --- pictures ---------------------------------------------------------------------------------------------------------

def blend(todo, light, good, at, up, reach, width=SIZE):
    """The texels `todo` mixed with those around them that are good and, within `reach` metres, lie on the same
    surface."""
    total, weight = light[todo] * good[todo, None] * 4, good[todo] * 4.0
    for step, share in ((1, 2), (-1, 2), (width, 2), (-width, 2), (width + 1, 1), (width - 1, 1), (1 - width, 1),
                        (-width - 1, 1)):
        near = (todo + step) % len(light)
        share = share * good[near]
        if reach:
            share = (share * ((up[near] * up[todo]).sum(axis=1) > 0.95)
                     * (numpy.linalg.norm(at[near] - at[todo], axis=1) < reach))
        total, weight = total + light[near] * share[:, None], weight + share
    return total / weight.clip(1e-6)[:, None], weight > 0


def finish(light, good, at, up):
    """Smooths a little, then fills hidden texels and the borders from their neighbours."""
    todo = numpy.flatnonzero(good)
    light[todo], _ = blend(todo, light, good, at, up, 0.5)
    for i in range(20):
        todo = numpy.flatnonzero(~good)
        colours, known = blend(todo, light, good, at, up, 2 if i < 12 else 0)
        light[todo[known]] = colours[known]
        good[todo[known]] = True
    return light


def written(light):
    """Linear light as the engine's factor: 0.5 leaves a colour as it is."""
    return (light.clip(0) ** (1 / 2.2) / 2).clip(0, 1)


def arrange(scene, copies):
    """Gives every piece its place in the light maps. Returns the texels: world positions, normals, (light map, number),
    the piece's number."""
    # What lies below the ground is hardly seen.
    charts = {kind: spots(kind, 4 if low else 1)
              for kind, low in {(copy.instance_collection, copy.location.z < 0) for copy in copies}}
    left = [i for i, copy in enumerate(copies) if charts[copy.instance_collection]]
    at = []
    up = []
    place = []
    owner = []
    for placed in scene.pieces:
        placed["light"] = [0, 0, 0, 0, 0]  # for pieces that only glow
    for sheet in range(scene.sheets):
        corners = pack([charts[copies[i].instance_collection][:2] for i in left], SIZE, SIZE)
        for i, (x, y) in ((i, corner) for i, corner in zip(left, corners) if corner):
            width, height, texels, points, normals = charts[copies[i].instance_collection]
            matrix = numpy.array(copies[i].matrix_world)
            scene.pieces[i]["light"] = [sheet] + [round(v / SIZE, 7) for v in (width, height, x, y)]
            at.append(points @ matrix[:3, :3].T + matrix[:3, 3])
            up.append(normals @ matrix[:3, :3].T / scene.pieces[i]["scale"])
            place.append(numpy.stack([numpy.full(len(texels), sheet),
                                      (texels // width + y) * SIZE + texels % width + x], axis=1))
            owner.append(numpy.full(len(texels), i))
        left = [i for i, corner in zip(left, corners) if not corner]
    if left:
        sys.exit(f"{scene.name}: no room for {len(left)} pieces; lower TEXELS in unwrap.py")
    return (numpy.concatenate(values) for values in (at, up, place, owner))


def shimmer(scene, copies, light, good, points, normals, owner):
    """What has light of its own: crystals, brighter where they look to the sun, and a painted sky."""
    sun = -numpy.array(to_blender(scene.settings["sun"]["direction"]).normalized())
    for i, copy in enumerate(copies):
        mine = numpy.flatnonzero(owner == i)
        if copy.instance_collection.name.startswith(SHINING):
            lamp = min(scene.lights, key=lambda lamp: (to_blender(lamp["at"]) - copy.location).length)
            brightness = 1.25 + 0.75 * normals[mine] @ sun
            light[mine] = (numpy.array(rgb(lamp["colour"])) * brightness[:, None]) ** 2.2
            good[mine] = True
        elif copy.instance_collection.name.startswith("sky"):
            far = numpy.linalg.norm(points[mine], axis=1)
            fog = scene.settings["fog"]
            colours = numpy.array([rgb(scene.settings["sky"][name]) for name in ("horizon", "middle", "top")])
            wanted = numpy.stack([numpy.interp(points[mine, 2] / far, (0.02, 0.13, 0.4), tone) for tone in colours.T],
                                 axis=1)
            haze = numpy.interp(far, (fog["start"], fog["end"]), (0, fog["most"]))[:, None]
            # The fog will lie over it.
            light[mine] = ((wanted - haze * rgb(fog["colour"])) / (1 - haze)).clip(0) ** 2.2
            good[mine] = True


def crossings(scene):
    """The grid on the ground that is walked on: its corner, its columns, and around every crossing nine points at the
    height of a knee."""
    corners = next(c["polygon"] for c in scene.colliders if c["kind"] == "ground")
    west, _, south = min(corners)
    east, _, north = max(corners)
    columns = math.ceil((east - west) / STEP) + 1
    rows = math.ceil((north - south) / STEP) + 1
    return ([west, south], columns, numpy.array([(west + i * STEP + x, -(south + j * STEP + z), 0.5)
                                                 for j in range(rows)
                                                 for i in range(columns)
                                                 for x in (-0.5, 0, 0.5)
                                                 for z in (-0.5, 0, 0.5)]))


def bake(scene, samples):
    clock = time.time()
    pictures.build(scene, people=False)
    copies = pictures.copies()
    at, up, place, owner = arrange(scene, copies)
    start, columns, grid = crossings(scene)
    points = numpy.concatenate([at, grid])
    normals = numpy.concatenate([up, numpy.tile((0, 0, 1), (len(grid), 1))])
    good = uncover(points, normals, surroundings(copies))
    light = numpy.zeros(points.shape)
    light[good] = illuminate(scene, copies, points[good], normals[good], samples)
    shimmer(scene, copies, light, good, points, normals, owner)

    for sheet in range(scene.sheets):
        mine = numpy.flatnonzero(place[:, 0] == sheet)
        fields = [numpy.zeros((SIZE * SIZE, *values.shape[1:]), values.dtype) for values in (light, good, at, up)]
        for field, values in zip(fields, (light, good, at, up)):
            field[place[mine, 1]] = values[mine]
        path = os.path.join(SCENES, f"{scene.name}_light_{sheet}.png")
        png.write(path, written(finish(*fields)).reshape(SIZE, SIZE, 3))

    known = good[len(at):].reshape(-1, 9, 1)
    feet = (light[len(at):].reshape(-1, 9, 3) * known).sum(axis=1) / known.sum(axis=1).clip(1)
    known = known.any(axis=(1, 2))
    while not known.all():
        todo = numpy.flatnonzero(~known)
        feet[todo], known[todo] = blend(todo, feet, known, None, None, 0, columns)
    # Nobody gets lost in the dark.
    colours = ["#%02X%02X%02X" % tuple(int(v * 255 + 0.5) for v in colour) for colour in written(feet).clip(0.25)]
    scene.settings["ground_light"] = {"from": start, "step": STEP, "columns": columns, "colours": colours}
    scene.write()
    print(f"{scene.name}: {len(at)} texels in {scene.sheets} light maps, {time.time() - clock:.0f} s")


# --- proof: what the game draws, without any lamp ---------------------------------------------------------------------

def unlit(material, fog, sun, sheets):
    """Palette colour x light x 2, then fog, all in colours as they are written. Pieces have their light in `sheets`,
    actors take the ground's."""
    tree = material.node_tree
    picture = palette(material)
    picture.image.colorspace_settings.name, colour = "Non-Color", picture.outputs["Color"]
    if not material.name.startswith("glow"):
        light, offset = (node(tree, "Attribute", attribute_type="INSTANCER", attribute_name=name)
                         for name in ("light", "offset"))
        twice = 2
        if sheets:
            uv = node(tree, "VectorMath", {0: node(tree, "UVMap", uv_map="UVMap.001"), 1: light, 2: offset},
                      operation="MULTIPLY_ADD")
            light = node(tree, "TexImage", {"Vector": uv}, image=sheets, extension="EXTEND")
        else:  # an actor's sides that look away from the sky's light are a little darker: x 0.6 to 1.1
            facing = node(tree, "VectorMath", {
                0: tree.nodes.new("ShaderNodeNewGeometry").outputs["Normal"],
                1: -to_blender(sun).normalized(),
            }, operation="DOT_PRODUCT")
            twice = node(tree, "MapRange", {"Value": facing, "From Min": -1, "To Min": 1.2, "To Max": 2.2})
        colour = node(tree, "VectorMath",
                      {0: node(tree, "VectorMath", {0: colour, 1: light}, operation="MULTIPLY"), "Scale": twice},
                      operation="SCALE")
    distance = tree.nodes.new("ShaderNodeCameraData").outputs["View Distance"]
    share = node(tree, "MapRange",
                 {"Value": distance, "From Min": fog["start"], "From Max": fog["end"], "To Max": fog["most"]})
    hazy = node(tree, "MixRGB", {0: share, 1: colour, 2: (*rgb(fog["colour"]), 1)})
    show(material, node(tree, "Emission", {"Color": node(tree, "Gamma", {"Color": hazy, "Gamma": 2.2})}))


def ground_light(data, x, z):
    """The colour at a place between four crossings of the grid."""
    grid = numpy.array([rgb(colour) for colour in data["colours"]]).reshape(-1, data["columns"], 3)
    u, v = ((p - start) / data["step"] for p, start in zip((x, z), data["from"]))
    i, j = min(max(int(u), 0), grid.shape[1] - 2), min(max(int(v), 0), grid.shape[0] - 2)
    u, v = min(max(u - i, 0), 1), min(max(v - j, 0), 1)
    return ((grid[j, i] * (1 - u) + grid[j, i + 1] * u) * (1 - v)
            + (grid[j + 1, i] * (1 - u) + grid[j + 1, i + 1] * u) * v)


def look(scene, spots):
    """The pictures of scenes.py once more from the light maps alone."""
    with open(scene.file()) as file:
        data = json.load(file)
    pictures.build(scene, people=True)
    count = max(placed["light"][0] for placed in data["pieces"]) + 1
    sheets = bpy.data.images.new("sheets", SIZE * count, SIZE)
    sheets.colorspace_settings.name = "Non-Color"
    side_by_side = numpy.hstack([png.read(os.path.join(SCENES, f"{scene.name}_light_{number}.png"))
                                 for number in range(count)])  # so that one look-up does
    sheets.pixels.foreach_set(numpy.dstack([side_by_side, numpy.ones(side_by_side.shape[:2])]).astype("f").ravel())
    copies = pictures.copies()
    pieces = {copy.instance_collection for copy in copies[:len(data["pieces"])]}
    for copy, placed in zip(copies, data["pieces"] + [None] * len(copies)):
        if placed:
            sheet, wide, high, x, y = placed["light"]
            copy["light"] = (wide / count, high, 0)
            copy["offset"] = ((x + sheet) / count, y, 0)
        else:
            copy["light"] = [float(v) for v in ground_light(data["ground_light"], copy.location.x, -copy.location.y)]
    for kind in {copy.instance_collection for copy in copies}:
        for material in {slot for thing in kind.objects if thing.type == "MESH" for slot in thing.data.materials}:
            unlit(material, scene.settings["fog"], scene.settings["sun"]["direction"],
                  sheets if kind in pieces else None)
    for light in [o for o in bpy.context.scene.collection.objects if o.type == "LIGHT"]:
        bpy.data.objects.remove(light)
    pictures.take(scene, spots, "_lit")


def main():
    spots = pictures.spots(words())
    for scene in places.scenes(words()):
        if "look" not in words():
            bake(scene, 32 if "draft" in words() else SAMPLES)
        look(scene, spots)


main()
