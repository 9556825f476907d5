"""What the creatures share: skinned shapes, and clips made of whole poses whose feet stay where they are put."""
import json
import math
import os
import struct
import sys
import bmesh
import numpy
from mathutils import Euler, Matrix, Quaternion, Vector
import kit

SIDES = (("L", 1), ("R", -1))


def make(*makers):
    """Runs each maker, or only those named after `--`:  blender --background --python beasts.py -- wolf"""
    names = sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else []
    for maker in makers:
        if not names or maker.__name__ in names:
            maker()


def chain(parent, names, places):
    """Bones one after the other, each from its place to the next; names without "Bip01 "."""
    bones = {}
    for name, head, tail in zip(names, places, places[1:]):
        bones["Bip01 " + name] = (head, tail, parent)
        parent = "Bip01 " + name
    return bones


def sided(parent, names, places):
    """A chain on the left side and its mirror image on the right."""
    bones = {}
    for side, s in SIDES:
        bones.update(chain(parent, [f"{side} {name}" for name in names], [(s * x, y, z) for x, y, z in places]))
    return bones


def upright(name, place, parent, long=0.1):
    return {name: (place, (place[0], place[1], place[2] + long), parent)}


def grown(bones, size):
    return {name: ([x * size for x in head], [x * size for x in tail], parent)
            for name, (head, tail, parent) in bones.items()}


def hooks(spine, buff, grab):
    """The bones that effects and projectiles use."""
    return (upright("BP_Spine", spine, "Bip01 Spine") | upright("BP_Buff", buff, "Bip01")
            | upright("BP_Grab", grab, "Bip01 Spine") | upright("BP_Step", (0, 0, 0), None))


# --- shapes -----------------------------------------------------------------------------------------------------------

def tint(part, polygon, colour):
    """Colours one face; a colour may be (side, underside[, top])."""
    if isinstance(colour, tuple):
        z = (part.matrix_world.to_3x3() @ polygon.normal).z
        colour = colour[1] if z < -0.4 else colour[-1] if z > 0.5 and len(colour) > 2 else colour[0]
    for loop in polygon.loop_indices:
        part.data.uv_layers[0].data[loop].uv = kit._cell(colour)


def skinned(model, points, faces, group="body"):
    """A closed part: points [(place, bone or {bone: weight})], faces [(point numbers, colour or (side, underside[,
    top]))]."""
    bm = bmesh.new()
    corners = [bm.verts.new(place) for place, _ in points]
    for numbers, _ in faces:
        bm.faces.new([corners[i] for i in numbers])
    bmesh.ops.recalc_face_normals(bm, faces=bm.faces[:])
    part = model._add(bm, "white", {}, (0, 0, 0), (0, 0, 0), group)
    for index, (_, bone) in enumerate(points):
        for name, weight in (bone if isinstance(bone, dict) else {bone: 1.0}).items():
            (part.vertex_groups.get(name) or part.vertex_groups.new(name=name)).add([index], weight, "REPLACE")
    for polygon, (_, colour) in zip(part.data.polygons, faces):
        tint(part, polygon, colour)
    return part


def loft(model, rings, colour, sides=6, turn=0.5, group="body"):
    """A skin over rings along a path: [(centre, diameter or (width, height), bone[, colour from here on]), ...];
    diameter 0 is a tip."""
    points = []
    faces = []
    loops = []
    for i, (centre, size, bone, *own) in enumerate(rings):
        way = (Vector(rings[min(i + 1, len(rings) - 1)][0]) - Vector(rings[max(i - 1, 0)][0])).normalized()
        across = Vector((1, 0, 0)) if abs(way.x) < 0.8 else Vector((0, 1, 0))
        across = (across - way * way.dot(across)).normalized()
        up = way.cross(across)
        width, height = size if isinstance(size, tuple) else (size, size)
        angles = [math.tau * (k + turn) / sides for k in range(sides if width else 1)]
        loops.append(range(len(points), len(points) + len(angles)))
        points += [(Vector(centre) + across * math.cos(a) * width / 2 + up * math.sin(a) * height / 2, bone)
                   for a in angles]
        if i:
            near, far = loops[i - 1], loops[i]
            for k in range(sides):
                quad = [near[k % len(near)], near[(k + 1) % len(near)], far[(k + 1) % len(far)], far[k % len(far)]]
                faces.append((list(dict.fromkeys(quad)), colour))
        colour = own[0] if own else colour
    faces += [(list(loop), colour) for loop in (loops[0], loops[-1]) if len(loop) > 2]
    return skinned(model, points, faces, group)


def sheet(model, points, faces, colour, thick=0.02, group="body"):
    """A thin skin (wing, ear, crest): points as in `skinned`, faces as point numbers; `thick` may be a direction."""
    away = Vector(thick) if isinstance(thick, tuple) else Vector((0, 0, -thick))
    count = len(points)
    edges = {}
    for face in faces:
        for edge in zip(face, face[1:] + face[:1]):
            edges[frozenset(edge)] = None if frozenset(edge) in edges else edge
    both = points + [(Vector(place) + away, bone) for place, bone in points]
    rim = [((a, b, b + count, a + count), colour) for a, b in filter(None, edges.values())]
    return skinned(model, both, [(f, colour) for f in faces] + [([i + count for i in f], colour) for f in faces] + rim,
                   group)


def enlarge(model, first, centre, factor):
    """Scales all parts from number `first` on about a centre."""
    there = Matrix.Translation(centre)
    for part, _ in model.parts[first:]:
        part.matrix_world = there @ Matrix.Scale(factor, 4) @ there.inverted() @ part.matrix_world


def wing(model, side, places, colours, ribs, thick=0.02):
    """A bat's wing. places (left side): shoulder, elbow, wrist, tip, then the hem back to the body (notch, finger,
    notch, finger, notch, root)."""
    s = 1 if side == "L" else -1
    a, b, c = (f"Bip01 {side} {name}" for name in ("Wing", "Wing1", "Wing2"))
    bones = [a, {a: 0.5, b: 0.5}, {b: 0.5, c: 0.5}, c, c, {b: 0.4, c: 0.6}, b, {a: 0.3, b: 0.7}, a, a]
    points = [((s * x, y, z), bone) for (x, y, z), bone in zip(places, bones)]
    sheet(model, points, [(2, 3, 4), (2, 4, 5), (2, 5, 6), (1, 2, 6), (1, 6, 7), (1, 7, 8), (0, 1, 8), (0, 8, 9)],
          colours[0], thick)
    for rib in (((0, 1), (1, 0.9), (2, 0.8), (3, 0)), ((2, 0.6), (5, 0)), ((1, 0.6), (7, 0))):
        loft(model, [((*points[i][0][:2], points[i][0][2] + ribs * 0.1), size * ribs, points[i][1]) for i, size in rib],
             colours[1], sides=4)


# --- clips ------------------------------------------------------------------------------------------------------------

def _curve(times, values, at, loop):
    """Smooth through the keys, never beyond them; a loop has no seam."""
    last = len(times) - 1
    i = max(k for k in range(last) if times[k] <= at)

    def slope(k):
        if k in (0, last) and not loop:
            return 0.0
        before = (last - 1, last) if k in (0, last) else (k - 1, k)
        after = (0, 1) if k in (0, last) else (k, k + 1)
        left, right = [(values[b] - values[a]) / (times[b] - times[a]) for a, b in (before, after)]
        return 0.0 if left * right <= 0 else 2 * left * right / (left + right)

    span = times[i + 1] - times[i]
    t = (at - times[i]) / span
    return ((1 + 2 * t) * (1 - t) ** 2 * values[i] + t * (1 - t) ** 2 * span * slope(i)
            + t * t * (3 - 2 * t) * values[i + 1] + t * t * (t - 1) * span * slope(i + 1))


def _thrown(times, values, at):
    i = max(k for k in range(len(times) - 1) if times[k] <= at)
    t = (at - times[i]) / (times[i + 1] - times[i])
    return values[i] + (values[i + 1] - values[i]) * (t * t if values[i + 1] < values[i] else 1 - (1 - t) ** 2)


REST = (0, 0, 0, 0, 0, 0, 1, 1, 1)


def _nine(value):
    """(turn), (move) and (scale) as nine numbers; each but the first may be missing, and a number stands for (number,
    0, 0)."""
    if isinstance(value, (int, float)):
        return (value,) + REST[1:]
    triples = value if isinstance(value[0], (tuple, list)) else (value,)
    flat = [number for triple in triples for number in triple]
    return tuple(flat) + REST[len(flat):]


class Rig:
    """Clips as whole poses: {frame: dict(Head=(turn), Pelvis=((turn), (move)), ...)}, axes as in kit.clip, names
    without "Bip01 ", _ for a space; what a pose leaves out is at rest. Besides bones a pose may have: a foot (of
    `legs`) - its turn and move count from its place on the ground, whatever the body does;
    loose (0 to 1)     - the feet hang on the body instead;
    go=(x, y, z)       - the way over the ground, for body and feet;
    jump               - height above the ground, along a thrown stone's curve;
    size               - the whole creature's size."""

    def __init__(self, model, legs=()):
        self.m = model
        self.bones = {b.name: (b.head_local.copy(), b.parent and b.parent.name) for b in model.armature.data.bones}
        self.legs = {"Bip01 " + upper: ("Bip01 " + lower, "Bip01 " + foot) for upper, lower, foot in legs}
        self.feet = {foot for _, foot in self.legs.values()}
        skinned_ = {group.name for part, _ in model.parts for group in part.vertex_groups}
        self.still = self.feet - skinned_  # mere points on the ground need no curves

    def _name(self, short):
        name = short.replace("_", " ")
        return next((n for n in ("Bip01 " + name, name, short) if n in self.bones), short)

    def clip(self, name, frames, keys, loop=False):
        keys = {f: {self._name(b): _nine(v) for b, v in pose.items()} for f, pose in keys.items()}
        keys.setdefault(frames, keys[0 if loop else max(keys)])
        times = sorted(keys)
        used = sorted({b for pose in keys.values() for b in pose})
        for bone in used:
            assert bone in self.bones or bone in ("go", "jump", "loose", "size"), f"{name}: no bone {bone}"
        default = {"size": _nine(1)}
        poses, scales = {}, {}
        for frame in range(frames + 1):
            pose = {b: [_curve(times, [keys[t].get(b, default.get(b, REST))[i] for t in times], frame, loop)
                        for i in range(9)]
                    for b in used}
            if "jump" in used:
                pose["jump"] = (_thrown(times, [keys[t].get("jump", REST)[0] for t in times], frame),)
            poses[frame], scales[frame] = self._solve(pose)
        for bone in self.bones:  # what stays at rest needs no curve
            turns, moves = (any(abs(x) > 1e-4 for pose in poses.values() for x in pose[bone][i]) for i in (0, 1))
            for pose in poses.values():
                turn, move = pose.pop(bone)
                if bone in self.still:
                    continue
                if moves or bone == "Bip01":
                    pose[bone] = (turn, move)
                elif turns:
                    pose[bone] = turn
        self.m.clip(name, frames, poses)
        self._scale(self.m.clips[-1][2], scales)

    def _solve(self, pose):
        """The turn and move of every bone for kit.clip, and the scales that are not 1."""
        placed = {None: Matrix()}
        turns = {}
        out = {}
        scales = {}
        go = Vector(pose.get("go", REST)[:3])
        loose = pose.get("loose", REST)[0]
        size = pose.get("size", (1,))[0]
        go.z += pose.get("jump", REST)[0]
        for bone, (head, parent) in self.bones.items():
            value = pose.get(bone, REST)
            turn = Euler([math.radians(a) for a in value[:3]]).to_matrix()
            move = Vector(value[3:6])
            scale = Vector(value[6:])
            body = placed.get("Bip01 Pelvis", Matrix())
            if bone in self.legs:
                lower, foot = self.legs[bone]
                goal = self.bones[foot][0] + Vector(pose.get(foot, REST)[3:6])
                goal = (goal + go).lerp(body @ goal, loose)
                goal.z = max(goal.z, self.bones[foot][0].z + min(go.z, 0))  # no foot goes into the ground
                turns[bone], turns[lower] = self._reach(head, self.bones[lower][0], self.bones[foot][0],
                                                        placed[parent].inverted() @ goal - move)
            if bone in self.feet:
                turn = (placed[parent].to_quaternion().inverted().to_matrix()
                        @ Quaternion().slerp(body.to_quaternion(), loose).to_matrix() @ turn)
                move = Vector()
            turn = turns.get(bone, turn)
            if bone == "Bip01":
                move = head + move + go
                scale, moved = scale * size, move * size - head
                move -= head
            placed[bone] = placed[parent] @ Matrix.Translation(head + move) @ turn.to_4x4() @ Matrix.Translation(-head)
            out[bone] = (tuple(math.degrees(a) for a in turn.to_euler()), tuple(moved if bone == "Bip01" else move))
            scales[bone] = tuple(scale)
        return out, scales

    @staticmethod
    def _reach(hip, knee, ankle, goal):
        """Turns of the upper and lower leg that bring the ankle to the goal; the knee bends the way it does at rest."""
        thigh = knee - hip
        shin = ankle - knee
        way = goal - hip
        a, b = thigh.length, shin.length
        far = min(max(way.length, abs(a - b) * 1.05 + 0.01), (a + b) * 0.998)
        axis = thigh.cross(shin).normalized()
        bend = math.pi - math.acos((a * a + b * b - far * far) / (2 * a * b)) - thigh.angle(shin)
        lower = Matrix.Rotation(bend, 3, axis)
        return (thigh + lower @ shin).rotation_difference(way).to_matrix(), lower

    def _scale(self, action, scales):
        """Scale curves (the kit has none) for the mover, always, and for the bones that change size."""
        for bone in self.bones:
            if bone == "Bip01" or any(abs(x - 1) > 1e-4 for size in scales.values() for x in size[bone]):
                # these bones stand upright or lie along an axis
                own = self.m.armature.data.bones[bone].matrix_local.to_3x3().inverted()
                values = {f: [abs(x) for x in own @ Vector(size[bone])] for f, size in scales.items()}
                for axis in range(3):
                    curve = action.fcurves.new(f'pose.bones["{bone}"].scale', index=axis, action_group=bone)
                    for frame, value in values.items():
                        curve.keyframe_points.insert(frame, value[axis])


def gait(frames, phases, pace, lift, stand=0.6, tip=50, body=lambda p: {}):
    """Keys of a walk or run in place over ground that passes at `pace` metres a second. phases {foot: part of the
    cycle}; `stand` is the share on the ground, `tip` how far a lifted foot turns down; body(phase) adds the rest. A
    foot leaves the ground and comes back to it at the ground's own speed."""
    stride = pace * stand * frames / 30
    swing = pace * (1 - stand) * frames / 30

    def foot(p):
        if p < stand:
            return (0, 0, 0), (0, stride * (p / stand - 0.5), 0)
        q = (p - stand) / (1 - stand)
        return ((tip * math.sin(math.pi * q ** 0.8), 0, 0),
                (0, stride * (0.5 - q * q * (3 - 2 * q)) + swing * q * (1 - q) * (1 - 2 * q),
                 lift * math.sin(math.pi * q)))

    return {i: {f: foot((i / frames + late) % 1) for f, late in phases.items()} | body(i / frames)
            for i in range(frames)}


def wave(phase, size=1.0, late=0.0):
    return size * math.sin(math.tau * (phase - late))


def both(**bones):
    """The same pose for the left and, mirrored, the right: both(UpperArm=(-90, 0, 20)) gives L_UpperArm and
    R_UpperArm."""
    pose = {}
    for bone, value in bones.items():
        nine = _nine(value)
        pose["L_" + bone] = (nine[:3], nine[3:6], nine[6:])
        pose["R_" + bone] = ((nine[0], -nine[1], -nine[2]), (-nine[3], *nine[4:6]), nine[6:])
    return pose


# --- results ----------------------------------------------------------------------------------------------------------

def finish(model, preview, miss=0.004, **how):
    """Exports the model, then drops every key that lies, give or take `miss`, on the straight way between its
    neighbours (half of the file)."""
    model.export(preview, **how)
    path = kit.model_file(model.name)
    data = open(path, "rb").read()
    length = struct.unpack_from("<I", data, 12)[0]
    doc = json.loads(data[20:20 + length])
    binary = data[28 + length:]
    accessors, old = doc["accessors"], doc["bufferViews"]
    content = [binary[v.get("byteOffset", 0):v.get("byteOffset", 0) + v["byteLength"]] for v in old]
    parts = [content[a["bufferView"]] for a in accessors]  # Blender gives every accessor a view of its own

    def floats(n):
        return numpy.frombuffer(parts[n], "<f4").reshape(accessors[n]["count"], -1)

    def needed(times, values, a, b):
        """The keys between a and b that a straight way would miss."""
        part = (times[a:b + 1] - times[a]) / (times[b] - times[a])
        off = abs(values[a] + (values[b] - values[a]) * part - values[a:b + 1]).max(axis=1)
        k = a + int(off.argmax())
        return needed(times, values, a, k) + [k] + needed(times, values, k, b) if b - a > 1 and off.max() > miss else []

    clips = set()

    thinned = {}

    known = {}
    for sampler in (s for clip in doc["animations"] for s in clip["samplers"]):
        output = sampler["output"]
        clips |= {sampler["input"], output}
        if output not in thinned:
            times, values = floats(sampler["input"]), floats(output)
            keep = [0, *needed(times, values, 0, len(times) - 1), len(times) - 1]
            parts[output] = values[keep].tobytes()
            accessors[output]["count"] = len(keep)
            kept = times[keep]
            if kept.tobytes() not in known:
                known[kept.tobytes()] = len(accessors)
                accessors.append({
                    "componentType": 5126,
                    "count": len(keep),
                    "type": "SCALAR",
                    "min": [float(kept[0, 0])],
                    "max": [float(kept[-1, 0])],
                })
                parts.append(kept.tobytes())
            thinned[output] = known[kept.tobytes()]
        sampler["input"] = thinned[output]
    clips |= set(known.values())

    views = []

    whole = bytearray()

    curves = bytearray()

    def view(content):
        views.append({"buffer": 0, "byteOffset": len(whole), "byteLength": len(content)})
        whole.extend(content + b"\0" * (-len(content) % 4))
        return len(views) - 1

    for image in doc.get("images", ()):
        image["bufferView"] = view(content[image["bufferView"]])
    for n, accessor in enumerate(accessors):
        if n in clips:  # all curves share one view
            accessor["byteOffset"] = len(curves)
            curves += parts[n]
        else:
            accessor["bufferView"] = view(parts[n])
    shared = view(bytes(curves))
    for n in clips:
        accessors[n]["bufferView"] = shared
    doc["bufferViews"] = views
    doc["buffers"] = [{"byteLength": len(whole)}]
    text = json.dumps(doc, separators=(",", ":")).encode()
    text += b" " * (-len(text) % 4)
    with open(path, "wb") as file:
        file.write(struct.pack("<4sIII4s", b"glTF", 2, 28 + len(text) + len(whole), len(text), b"JSON") + text
                   + struct.pack("<I4s", len(whole), b"BIN\0") + whole)
    print(f"{model.name}: {os.path.getsize(path) // 1024} KB with thinned clips")
