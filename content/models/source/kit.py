"""Shapes, skeletons, clips and previews for Emberroad's models.

Run a model script with:  blender --background --python hero.py
Blender's axes while modelling: x left-right (+x is the model's left hand), -y forward, z up; 1 unit = 1 m.
The exported .glb has y up and looks along +z. Every part takes its colour from one shared palette picture,
so all models use one material, and every part belongs to one bone.
"""
import glob
import math
import os
import subprocess
import tempfile
import bpy
import bmesh
from collections import defaultdict
from mathutils import Euler, Matrix, Vector

HERE = os.path.dirname(os.path.abspath(__file__))
OUT = os.path.dirname(HERE)
SCENES = os.path.join(os.path.dirname(OUT), "scenes")
PREVIEW = os.path.join(OUT, ".preview")  # not a part of the project
FPS = 30


def model_file(name):
    """NAME.glb in the folder of its kind. A new model begins beside these folders: move it to its like."""
    found = glob.glob(os.path.join(OUT, "**", name + ".glb"), recursive=True)
    return found[0] if found else os.path.join(OUT, name + ".glb")


# One cell of the palette each; names say what they are for.
PALETTE = dict(night0="#0E1424", night1="#18213A", night2="#26335A", dusk="#494878", slate="#5B6274", mist="#9FA8C3",
               cream="#F3EBDD", white="#FFFFFF", brass="#8A6B3D", gold="#D9B36A", bright="#F7D98B", parchment="#EADFC4",
               ink="#3A2E22", ember="#F08A3C", emberdark="#C96A24", flame="#FFC77A", skin0="#F2C6A0", skin1="#D79A72",
               skin2="#A86B4A", skin3="#6E4632", hair0="#2B2430", hair1="#6B4A32", hair2="#C98F4A", hair3="#D8D3C8",
               red="#C8453B", reddark="#8E2F33", orange="#E58A3A", yellow="#E8C24A", green="#5FA35A",
               greendark="#3A6B4A", teal="#2F7E86", tealdark="#1F5560", blue="#4A7BD0", bluedark="#2F4C8C",
               purple="#8A5FC0", purpledark="#573C80", pink="#D47A9A", brown="#7A5236", browndark="#4E3526",
               leather="#9A6B42", steel="#B9C2D6", steeldark="#7C86A0", iron="#4C5468", bone="#E4DCC6",
               bonedark="#B5A98C", slime="#7FD069", slimedark="#4C9A4A", shadow="#000000", grass0="#3F6B4C",
               grass1="#56855A", earth="#6B5544", path="#9A7C5C", stone0="#6F7690", stone1="#8E96AE", stone2="#4E556C",
               moss="#5C7A52", wood0="#8A623F", wood1="#6A4A30", wall0="#CBB99A", wall1="#A99678", roof0="#34406E",
               roof1="#4A578C", roof2="#7A4A5A", water="#3E6E9E")
NAMES = list(PALETTE)
CELLS = 8


def _palette_picture():
    """Writes palette.png beside the models (8 x 8 cells of 8 pixels) and returns the picture."""
    path = os.path.join(OUT, "palette.png")
    size = CELLS * 8
    picture = bpy.data.images.new("palette", size, size)
    pixels = [0.0] * (size * size * 4)
    for index, name in enumerate(NAMES):
        rgb = [int(PALETTE[name][i:i + 2], 16) / 255 for i in (1, 3, 5)]
        column, row = index % CELLS, index // CELLS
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


def _cell(name):
    index = NAMES.index(name)
    return (index % CELLS + 0.5) / CELLS, (index // CELLS + 0.5) / CELLS


class Model:
    """One model: parts in palette colours on a skeleton (or none), with clips.

    m = Model("wolf", bones={"Bip01": ((0,0,.5), (0,0,.7), None), ...})   # name: (head, tail, parent)
    m.box((.3,.5,.2), (0,0,.6), "slate", "Bip01 Spine", taper=.8)
    m.clip("idle", 60, {0: {...}, 30: {...}}, loop=True)
    m.export()
    """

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

    def _add(self, mesh_data, colour, bone, at, turn, group, shade=None):
        mesh = bpy.data.meshes.new(self.name)
        mesh_data.to_mesh(mesh)
        mesh_data.free()
        part = bpy.data.objects.new(self.name + "_part", mesh)
        bpy.context.collection.objects.link(part)
        part.matrix_world = Matrix.Translation(at) @ Euler([math.radians(a) for a in turn]).to_matrix().to_4x4()
        mesh.materials.append(self.material)
        uv = mesh.uv_layers.new(name="UVMap")
        for polygon in mesh.polygons:
            polygon.use_smooth = False
            # Optional second colour for faces that look down or up: (colour, "down" | "up")
            cell = _cell(colour)
            if shade:
                normal = part.matrix_world.to_3x3() @ polygon.normal
                if shade[1] == "down" and normal.z < -0.35 or shade[1] == "up" and normal.z > 0.35:
                    cell = _cell(shade[0])
            for loop in polygon.loop_indices:
                uv.data[loop].uv = cell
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
        return self._add(bm, colour, bone, at, turn, group, shade)

    def tube(self, radius, height, at, colour, bone=None, top=None, sides=8, turn=(0, 0, 0), squash=1.0, group="body",
             shade=None):
        """A cylinder or cone along z; `top` is the upper radius, `squash` scales y."""
        bm = bmesh.new()
        bmesh.ops.create_cone(bm, cap_ends=True, cap_tris=False, segments=sides, radius1=radius,
                              radius2=radius if top is None else max(top, 1e-4), depth=height)
        for v in bm.verts:
            v.co.y *= squash
        return self._add(bm, colour, bone, at, turn, group, shade)

    def ball(self, size, at, colour, bone=None, detail=1, turn=(0, 0, 0), group="body", shade=None):
        """A faceted ball; `size` is its diameter or (x, y, z)."""
        bm = bmesh.new()
        bmesh.ops.create_icosphere(bm, subdivisions=detail, radius=0.5)
        size = (size,) * 3 if isinstance(size, (int, float)) else size
        for v in bm.verts:
            v.co = Vector((v.co.x * size[0], v.co.y * size[1], v.co.z * size[2]))
        return self._add(bm, colour, bone, at, turn, group, shade)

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
        return self._add(bm, colour, bone, at, turn, group, shade)

    # --- clips --------------------------------------------------------------------------------------------------------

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
        for bone in self.armature.pose.bones:
            bone.rotation_mode = "QUATERNION"
            bone.rotation_quaternion = (1, 0, 0, 0)
            bone.location = (0, 0, 0)
            bone.scale = (1, 1, 1)
        previous = {}
        for frame in sorted(keys):
            for name_, value in keys[frame].items():
                bone = self.armature.pose.bones[name_]
                turn, move, size = (*value, None)[:3] if isinstance(value[0], (tuple, list)) else (value, None, None)
                rest = bone.bone.matrix_local.to_3x3()
                # Rotation given in the armature's axes, brought into the bone's own.
                wanted = Euler([math.radians(a) for a in turn], "XYZ").to_matrix()
                q = (rest.inverted() @ wanted @ rest).to_quaternion()
                if name_ in previous and previous[name_].dot(q) < 0:
                    q.negate()
                previous[name_] = q.copy()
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
        """Writes NAME.glb and, for each (clip, frame) of `preview`, one cell of ../.preview/NAME.png per view angle."""
        self._join()
        triangles = sum(len(p.vertices) - 2 for m in self.meshes for p in m.data.polygons)
        bpy.ops.export_scene.gltf(filepath=model_file(self.name), export_format="GLB",
                                  export_animations=bool(self.clips), export_nla_strips=True,
                                  export_force_sampling=True, export_optimize_animation_size=True, export_yup=True,
                                  export_extras=False, export_morph=False)
        size_of_file = os.path.getsize(model_file(self.name)) // 1024
        print(f"{self.name}: {triangles} triangles, {len(self.clips)} clips, {size_of_file} KB")
        if preview is not None:
            self._preview(preview or [(None, 0)], views, size)

    def _preview(self, moments, views, size):
        scene = bpy.context.scene
        corners = [m.matrix_world @ Vector(c) for m in self.meshes for c in m.bound_box]
        low = Vector([min(c[i] for c in corners) for i in range(3)])
        high = Vector([max(c[i] for c in corners) for i in range(3)])
        middle = (low + high) / 2
        reach = max((high - low).length, 0.2)
        camera = bpy.data.objects.new("camera", bpy.data.cameras.new("camera"))
        scene.collection.objects.link(camera)
        scene.camera = camera
        camera.data.type = "ORTHO"
        camera.data.ortho_scale = reach * 1.05
        scene.render.engine = "BLENDER_WORKBENCH"
        scene.display.render_aa = "8"
        shading = scene.display.shading
        shading.light = "STUDIO"
        shading.color_type = "TEXTURE"
        shading.show_cavity = True
        shading.show_object_outline = False
        shading.cavity_type, shading.background_type = "WORLD", "VIEWPORT"
        shading.background_color = (0.012, 0.02, 0.045)
        scene.view_settings.view_transform = "Standard"
        scene.render.resolution_x, scene.render.resolution_y = size
        files = []
        for clip, frame in moments:
            if self.armature:
                for bone in self.armature.pose.bones:
                    bone.rotation_quaternion = (1, 0, 0, 0)
                    bone.location = (0, 0, 0)
                    bone.scale = (1, 1, 1)
            if clip:
                self.armature.animation_data.action = next(a for n, _, a in self.clips if n == clip)
            scene.frame_set(frame)
            for angle in views:
                a = math.radians(angle)
                direction = Vector((math.sin(a) * 0.94, -math.cos(a) * 0.94, 0.34)).normalized()
                camera.location = middle + direction * reach * 4
                camera.rotation_euler = direction.to_track_quat("Z", "Y").to_euler()
                camera.data.clip_end = reach * 10
                scene.render.filepath = os.path.join(tempfile.gettempdir(), f"kit_{os.getpid()}_{len(files)}.png")
                bpy.ops.render.render(write_still=True)
                files.append(scene.render.filepath)
        os.makedirs(PREVIEW, exist_ok=True)
        tiles = ["-tile", f"{min(len(files), 8)}x", "-geometry", "+2+2", "-background", PALETTE["night0"]]
        subprocess.run(["montage", *files, *tiles, os.path.join(PREVIEW, self.name + ".png")], check=True)
        for f in files:
            os.remove(f)
