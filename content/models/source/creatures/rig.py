"""Clips of creatures, made of whole poses whose feet stay where they are put."""
import math

from mathutils import Matrix, Quaternion, Vector

from kit.curves import smooth, thrown
from kit.limbs import degrees_of, rotation, stretched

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
    """Clips as whole poses: {frame: dict(Head=(turn), Pelvis=((turn), (move)), ...)}, axes as in Model.clip, names
    without "Bip01 ", _ for a space; what a pose leaves out is at rest. Besides bones a pose may have:

    a foot (of `legs`)  its turn and move count from its place on the ground, whatever the body does
    loose (0 to 1)      the feet hang on the body instead
    go=(x, y, z)        the way over the ground, for body and feet
    jump                height above the ground, along a thrown stone's curve
    size                the whole creature's size
    """

    def __init__(self, model, legs=()):
        self.model = model
        self.bones = {b.name: (b.head_local.copy(), b.parent and b.parent.name) for b in model.armature.data.bones}
        self.legs = {"Bip01 " + upper: ("Bip01 " + lower, "Bip01 " + foot) for upper, lower, foot in legs}
        self.feet = {foot for _, foot in self.legs.values()}
        skinned = {group.name for part, _ in model.parts for group in part.vertex_groups}
        self.still = self.feet - skinned  # mere points on the ground need no curves

    def _name(self, short):
        name = short.replace("_", " ")
        return next((n for n in ("Bip01 " + name, name, short) if n in self.bones), short)

    def clip(self, name, frames, keys, loop=False):
        keys = {f: {self._name(b): _nine(v) for b, v in pose.items()} for f, pose in keys.items()}
        keys.setdefault(frames, keys[0 if loop else max(keys)])
        used = sorted({b for pose in keys.values() for b in pose})
        for bone in used:
            assert bone in self.bones or bone in ("go", "jump", "loose", "size"), f"{name}: no bone {bone}"
        curves = {b: [(t, keys[t].get(b, _nine(1) if b == "size" else REST)) for t in sorted(keys)] for b in used}
        poses, scales = {}, {}
        for frame in range(frames + 1):
            pose = {b: smooth(curve, frame, frames if loop else 0) for b, curve in curves.items()}
            if "jump" in used:
                pose["jump"] = (thrown([(t, height) for t, (height, *_) in curves["jump"]], frame),)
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
        self.model.clip(name, frames, poses)
        self._scale(self.model.clips[-1][2], scales)

    def _solve(self, pose):
        """The turn and move of every bone for Model.clip, and the scales that are not 1."""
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
            turn = rotation(value[:3])
            move = Vector(value[3:6])
            scale = Vector(value[6:])
            body = placed.get("Bip01 Pelvis", Matrix())
            if bone in self.legs:
                lower, foot = self.legs[bone]
                goal = self.bones[foot][0] + Vector(pose.get(foot, REST)[3:6])
                goal = (goal + go).lerp(body @ goal, loose)
                goal.z = max(goal.z, self.bones[foot][0].z + min(go.z, 0))  # no foot goes into the ground
                turns[bone], turns[lower] = stretched(head, self.bones[lower][0], self.bones[foot][0],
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
            out[bone] = (degrees_of(turn), tuple(moved if bone == "Bip01" else move))
            scales[bone] = tuple(scale)
        return out, scales

    def _scale(self, action, scales):
        """Scale curves (the kit has none) for the mover, always, and for the bones that change size."""
        for bone in self.bones:
            if bone == "Bip01" or any(abs(x - 1) > 1e-4 for size in scales.values() for x in size[bone]):
                # These bones stand upright or lie along an axis.
                own = self.model.armature.data.bones[bone].matrix_local.to_3x3().inverted()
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
