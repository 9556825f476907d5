"""Shapes, skeletons, clips and previews.

Blender's axes while modelling: x left-right (+x is the model's left hand), -y forward, z up; 1 unit = 1 m. The exported
.glb has y up and looks along +z. Every part takes its colour from one shared palette picture, so all models use one
material, and every part belongs to one bone."""
import math
import os
import tempfile
from collections import defaultdict

import bmesh
import bpy
import numpy
from mathutils import Euler, Matrix, Vector

from kit import png
from kit.files import MODELS, PREVIEW, model_file
from kit.palette import CELLS, PALETTE, cell_of, colour_at

FPS = 30


def _palette_picture():
    """Writes palette.png beside the models (8 x 8 cells of 8 pixels) and returns the picture."""
    path = os.path.join(MODELS, "palette.png")
    size = CELLS * 8
    picture = bpy.data.images.new("palette", size, size)
    pixels = [0.0] * (size * size * 4)
    for index, colour in enumerate(PALETTE.values()):
        rgb = [int(colour[i:i + 2], 16) / 255 for i in (1, 3, 5)]
        row, column = divmod(index, CELLS)
        for y in range(row * 8, row * 8 + 8):
            for x in range(column * 8, column * 8 + 8):
                at = (y * size + x) * 4
                pixels[at:at + 4] = rgb + [1.0]
    picture.pixels = pixels
    picture.file_format = "PNG"
    picture.filepath_raw = f"{path}.{os.getpid()}"
    picture.save()
    os.replace(picture.filepath_raw, path)  # at once: another Blender may be reading it
    picture.filepath_raw = path
    return picture


def paint(mesh, face, colour):
    """Gives one face of a mesh a colour of the palette."""
    for loop in face.loop_indices:
        mesh.uv_layers[0].data[loop].uv = cell_of(colour)


def painted(mesh, face):
    """The colour that a face has."""
    return colour_at(*mesh.uv_layers[0].data[face.loop_indices[0]].uv)


def weigh(part, vertex, weights):
    """Lets bones move one vertex. weights: {bone: share}."""
    for bone, share in weights.items():
        group = part.vertex_groups.get(bone) or part.vertex_groups.new(name=bone)
        group.add([vertex], share, "REPLACE")


class Model:
    """One model: parts in palette colours on a skeleton (or none), with clips.

    wolf = Model("wolf", bones={"Bip01": ((0, 0, 0.5), (0, 0, 0.7), None), ...})   # name: (head, tail, parent)
    wolf.box((0.3, 0.5, 0.2), (0, 0, 0.6), "slate", "Bip01 Spine", taper=0.8)
    wolf.clip("idle", 60, {0: {...}, 30: {...}}, loop=True)
    wolf.export()
    """

    folder = ""  # below the models, for a file that is new

    def __init__(self, name, bones=None):
        bpy.ops.wm.read_factory_settings(use_empty=True)
        bpy.context.scene.render.fps = FPS
        self.name = name
        self.parts = []
        self.clips = []
        self.material = bpy.data.materials.new("palette")
        self.material.use_nodes = True
        nodes = self.material.node_tree.nodes
        links = self.material.node_tree.links
        shader = nodes["Principled BSDF"]
        shader.inputs["Roughness"].default_value = 1.0
        shader.inputs["Specular"].default_value = 0.0
        texture = nodes.new("ShaderNodeTexImage")
        texture.image = _palette_picture()
        texture.interpolation = "Closest"
        links.new(texture.outputs["Color"], shader.inputs["Base Color"])
        self.armature = self._skeleton(bones) if bones else None

    # --- skeleton -----------------------------------------------------------------------------------------------------

    def _skeleton(self, bones):
        data = bpy.data.armatures.new(self.name + "_bones")
        armature = bpy.data.objects.new(self.name, data)
        bpy.context.collection.objects.link(armature)
        bpy.context.view_layer.objects.active = armature
        bpy.ops.object.mode_set(mode="EDIT")
        for name, (head, tail, parent) in bones.items():
            bone = data.edit_bones.new(name)
            bone.head = head
            bone.tail = tail
            bone.roll = 0.0
            if parent:
                bone.parent = data.edit_bones[parent]
        bpy.ops.object.mode_set(mode="OBJECT")
        return armature

    # --- parts: every shape stands at `at` (its centre), turned by `turn` degrees (x, y, z) ---------------------------

    def add(self, bm, colour, bone=None, at=(0, 0, 0), turn=(0, 0, 0), group="body", shade=None):
        """A shape of one's own, made with bmesh. `shade` is a second colour for faces that look down or up: (colour,
        "down" | "up")."""
        mesh = bpy.data.meshes.new(self.name)
        bm.to_mesh(mesh)
        bm.free()
        part = bpy.data.objects.new(self.name + "_part", mesh)
        bpy.context.collection.objects.link(part)
        part.matrix_world = Matrix.Translation(at) @ Euler([math.radians(a) for a in turn]).to_matrix().to_4x4()
        mesh.materials.append(self.material)
        mesh.uv_layers.new(name="UVMap")
        for face in mesh.polygons:
            face.use_smooth = False
            tone = colour
            if shade:
                normal = part.matrix_world.to_3x3() @ face.normal
                if shade[1] == "down" and normal.z < -0.35 or shade[1] == "up" and normal.z > 0.35:
                    tone = shade[0]
            paint(mesh, face, tone)
        if self.armature:
            weights = bone if isinstance(bone, dict) else {bone: 1.0}
            for name, weight in weights.items():
                part.vertex_groups.new(name=name).add(range(len(mesh.vertices)), weight, "REPLACE")
        self.parts.append((part, group))
        return part

    def box(self, size, at, colour, bone=None, taper=1.0, taper_y=None, lean=(0, 0), turn=(0, 0, 0), bevel=0.0,
            group="body", shade=None):
        """A box; `taper` scales its top (x, and y unless taper_y is given), `lean` moves the top by (x, y)."""
        bm = bmesh.new()
        bmesh.ops.create_cube(bm, size=1.0)
        for v in bm.verts:
            top = v.co.z > 0
            v.co = Vector((v.co.x * size[0], v.co.y * size[1], v.co.z * size[2]))
            if top:
                v.co.x = v.co.x * taper + lean[0]
                v.co.y = v.co.y * (taper if taper_y is None else taper_y) + lean[1]
        if bevel:
            bmesh.ops.bevel(bm, geom=bm.edges[:] + bm.verts[:], offset=bevel, segments=1, affect="EDGES")
        return self.add(bm, colour, bone, at, turn, group, shade)

    def tube(self, radius, height, at, colour, bone=None, top=None, sides=8, turn=(0, 0, 0), squash=1.0, group="body",
             shade=None):
        """A cylinder or cone along z; `top` is the upper radius, `squash` scales y."""
        bm = bmesh.new()
        bmesh.ops.create_cone(bm, cap_ends=True, cap_tris=False, segments=sides, radius1=radius,
                              radius2=radius if top is None else max(top, 1e-4), depth=height)
        for v in bm.verts:
            v.co.y *= squash
        return self.add(bm, colour, bone, at, turn, group, shade)

    def ball(self, size, at, colour, bone=None, detail=1, turn=(0, 0, 0), group="body", shade=None):
        """A faceted ball; `size` is its diameter or (x, y, z)."""
        bm = bmesh.new()
        bmesh.ops.create_icosphere(bm, subdivisions=detail, radius=0.5)
        size = (size,) * 3 if isinstance(size, (int, float)) else size
        for v in bm.verts:
            v.co = Vector((v.co.x * size[0], v.co.y * size[1], v.co.z * size[2]))
        return self.add(bm, colour, bone, at, turn, group, shade)

    def shape(self, outline, depth, at, colour, bone=None, turn=(0, 0, 0), taper=1.0, group="body", shade=None):
        """A flat outline [(x, z), ...] given `depth` along y (blades, capes, roofs, wings); `taper` scales the far
        side."""
        bm = bmesh.new()
        near = [bm.verts.new((x, -depth / 2, z)) for x, z in outline]
        far = [bm.verts.new((x * taper, depth / 2, z * taper)) for x, z in outline]
        bm.faces.new(near)
        bm.faces.new(far[::-1])
        for i in range(len(outline)):
            j = (i + 1) % len(outline)
            bm.faces.new((near[j], near[i], far[i], far[j]))
        bmesh.ops.recalc_face_normals(bm, faces=bm.faces[:])
        return self.add(bm, colour, bone, at, turn, group, shade)

    # --- clips --------------------------------------------------------------------------------------------------------

    def _rest(self):
        for bone in self.armature.pose.bones:
            bone.rotation_mode = "QUATERNION"
            bone.rotation_quaternion = (1, 0, 0, 0)
            bone.location = (0, 0, 0)
            bone.scale = (1, 1, 1)

    def clip(self, name, frames, keys, loop=False):
        """A clip of `frames` frames at 30 a second. keys: {frame: {bone: (rx, ry, rz)[, (dx, dy, dz)[, (sx, sy,
        sz)]]}}, degrees, metres and sizes relative to the rest pose, in the armature's axes (x left, -y forward, z up):
        rx > 0 bows what points up forward and swings what hangs down back, rz > 0 turns to the left. A bone that a key
        leaves out keeps its curve. A looped clip ends as it began by itself."""
        action = bpy.data.actions.new(name)
        self.armature.animation_data_create().action = action
        if loop and frames not in keys:
            keys = dict(keys)
            keys[frames] = keys[0]
        self._rest()
        previous = {}
        for frame in sorted(keys):
            for part, value in keys[frame].items():
                bone = self.armature.pose.bones[part]
                turn, move, size = (*value, None)[:3] if isinstance(value[0], (tuple, list)) else (value, None, None)
                rest = bone.bone.matrix_local.to_3x3()
                # Rotation given in the armature's axes, brought into the bone's own.
                wanted = Euler([math.radians(a) for a in turn], "XYZ").to_matrix()
                q = (rest.inverted() @ wanted @ rest).to_quaternion()
                if part in previous and previous[part].dot(q) < 0:
                    q.negate()
                previous[part] = q.copy()
                bone.rotation_quaternion = q
                bone.keyframe_insert("rotation_quaternion", frame=frame)
                if move is not None:
                    bone.location = rest.inverted() @ Vector(move)
                    bone.keyframe_insert("location", frame=frame)
                if size is not None:  # bones that lie along an axis only
                    bone.scale = [abs(s) for s in rest.inverted() @ Vector(size)]
                    bone.keyframe_insert("scale", frame=frame)
        track = self.armature.animation_data.nla_tracks.new()
        track.name = name
        strip = track.strips.new(name, 0, action)
        strip.name = name
        track.mute = True
        self.armature.animation_data.action = None
        self.clips.append((name, frames, action))

    # --- results ------------------------------------------------------------------------------------------------------

    def _join(self):
        groups = defaultdict(list)
        for part, group in self.parts:
            groups[group].append(part)
        self.meshes = []
        for group, parts in groups.items():
            bpy.ops.object.select_all(action="DESELECT")
            for part in parts:
                part.select_set(True)
            bpy.context.view_layer.objects.active = parts[0]
            bpy.ops.object.transform_apply(location=True, rotation=True, scale=True)
            if len(parts) > 1:
                bpy.ops.object.join()
            mesh = bpy.context.view_layer.objects.active
            mesh.name = mesh.data.name = group
            if self.armature:
                mesh.parent = self.armature
                mesh.modifiers.new("bones", "ARMATURE").object = self.armature
            self.meshes.append(mesh)

    def export(self, preview=(), views=(25,), size=(320, 360)):
        """Writes NAME.glb, and the previews (see there) unless `preview` is None."""
        self._join()
        triangles = sum(len(p.vertices) - 2 for m in self.meshes for p in m.data.polygons)
        path = model_file(self.name, self.folder)
        os.makedirs(os.path.dirname(path), exist_ok=True)
        bpy.ops.export_scene.gltf(filepath=path, export_format="GLB", export_animations=bool(self.clips),
                                  export_nla_strips=True, export_force_sampling=True,
                                  export_optimize_animation_size=True, export_yup=True, export_extras=False,
                                  export_morph=False)
        print(f"{self.name}: {triangles} triangles, {len(self.clips)} clips, {os.path.getsize(path) // 1024} KB")
        if preview is not None:
            self.preview(preview or [(None, 0)], views, size)

    def preview(self, moments, views, size):
        """One picture ../.preview/NAME.png with a tile for each (clip, frame) of `moments` and each angle of
        `views`."""
        scene = bpy.context.scene
        middle, reach, camera = self._studio(scene)
        if reach > 40:  # too large for a picture of its own
            return
        scene.render.resolution_x, scene.render.resolution_y = size
        scene.render.filepath = os.path.join(tempfile.gettempdir(), f"preview_{os.getpid()}.png")
        tiles = []
        for clip, frame in moments:
            if self.armature:
                self._rest()
            if clip:
                self.armature.animation_data.action = next(a for n, _, a in self.clips if n == clip)
            scene.frame_set(frame)
            for angle in map(math.radians, views):
                direction = Vector((math.sin(angle) * 0.94, -math.cos(angle) * 0.94, 0.34)).normalized()
                camera.location = middle + direction * reach * 4
                camera.rotation_euler = direction.to_track_quat("Z", "Y").to_euler()
                bpy.ops.render.render(write_still=True)
                tiles.append(png.read(scene.render.filepath))
        os.remove(scene.render.filepath)
        os.makedirs(PREVIEW, exist_ok=True)
        png.write(os.path.join(PREVIEW, self.name + ".png"), numpy.hstack(tiles))

    def _studio(self, scene):
        """Camera and light for the model: its middle, its size and the camera."""
        corners = [m.matrix_world @ Vector(c) for m in self.meshes for c in m.bound_box]
        low = Vector([min(c[i] for c in corners) for i in range(3)])
        high = Vector([max(c[i] for c in corners) for i in range(3)])
        reach = max((high - low).length, 0.2)
        camera = bpy.data.objects.new("camera", bpy.data.cameras.new("camera"))
        scene.collection.objects.link(camera)
        scene.camera = camera
        camera.data.type = "ORTHO"
        camera.data.ortho_scale = reach * 1.05
        camera.data.clip_end = reach * 10
        scene.render.engine = "BLENDER_WORKBENCH"
        scene.display.render_aa = "8"
        scene.view_settings.view_transform = "Standard"
        shading = scene.display.shading
        shading.light = "STUDIO"
        shading.color_type = "TEXTURE"
        shading.show_cavity = True
        shading.cavity_type = "WORLD"
        shading.show_object_outline = False
        shading.background_type = "VIEWPORT"
        shading.background_color = (0.012, 0.02, 0.045)
        return (low + high) / 2, reach, camera
