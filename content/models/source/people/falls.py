"""People who fall come to rest on the ground with all they wear: a pack or a tail rolls the body to its side, a hat or
a plume turns the head, capes and braids lie down, skirts flatten, axes and shields turn in the hand.

For the clips of clips.py; metres and degrees, axes as there."""
from itertools import product

import numpy
from mathutils import Euler, Matrix, Vector

from kit.limbs import degrees_of, rotation
from people.skeleton import BONES

FALLS = ("fly", "down", "die", "getup")
LOW = (*FALLS, "birth", "yun")  # what is held may touch the ground
SHOULDERS = numpy.array([(0.33, 0, 0.4), (-0.33, 0, 0.4)])  # from the hips


def worn(model):
    """What the body carries, as points from the hips, the head's and the neck's joint. Clothes for the town do not
    fight."""
    size = getattr(model, "size", 1)
    found = dict(trunk=[], head=[], trail=[])
    bones = {
        "Bip01 Pelvis": "trunk",
        "Bip01 Spine": "trunk",
        "Bip01 Spine1": "trunk",
        "Bip01 Head": "head",
        "Bip01 Neck": "trail",
    }
    start = dict(trunk=Vector((0, 0, 0.82)), head=Vector((0, 0, 1.4)), trail=Vector((0, 0, 1.34)))
    for part, group in model.parts:
        names = [g.name for g in part.vertex_groups]
        for v in part.data.vertices if group != "clothes" else ():
            weight, bone = max(((g.weight, names[g.group]) for g in v.groups), default=(0, ""))
            if weight > 0.55 and bone in bones:
                found[bones[bone]].append(part.matrix_world @ v.co / size - start[bones[bone]])
    return {name: numpy.array(points).reshape(-1, 3) for name, points in found.items()}


def lowest(points, turn):
    return (points @ numpy.array(turn)[2]).min() if len(points) else 0


def low(to_ribs, chest, head):
    """How far a lying body reaches down from the middle of its hips: hips, ribs and head as balls."""
    return min(-0.16, (to_ribs + chest @ Vector((0, 0, 0.1))).z - 0.19,
               (to_ribs + chest @ Vector((0, 0, 0.28)) + head @ Vector((0, 0, 0.22))).z - 0.24)


def resting(pose):
    """The heights of hips and of the head's joint in a pose that lies down."""
    hips = rotation(pose["turn"])
    waist = hips @ rotation([a / 2 for a in pose["chest"]])
    chest = hips @ rotation(pose["chest"])
    to_ribs = hips @ Vector((0, 0, 0.08)) + waist @ Vector((0, 0, 0.22))
    middle = pose["lie"][1] - low(to_ribs, chest, rotation(pose["head"]))
    return middle, (to_ribs + chest @ Vector((0, 0, 0.28))).z + middle


def settle(keys, things, stand):
    """The keys of a fall, for this body. stand: what they leave out."""
    flat = [f for f in sorted(keys) if abs(keys[f].get("turn", (0,))[0]) > 70 and "head" in keys[f]]
    held = [f for f in flat if keys[f].get("lie") == (1, 0)]
    if not held:
        return keys
    key = keys[held[-1]]
    out = dict(keys)
    on_back = key["turn"][0] < 0
    trunk = numpy.vstack([things["trunk"], SHOULDERS])

    def sunk(points, height, angles, free):
        return max(0, -lowest(points, rotation(angles)) - height - free) * 100

    pitch, _, yaw = key["turn"]
    height, _ = resting(stand | key)
    roll = 0
    if on_back:
        roll = min(range(-70, 71, 10), key=lambda r: 2 * sunk(trunk, height, (pitch, r, yaw), 0.04) + 0.5 * abs(r))
    lift = min(sunk(trunk, height, (pitch, roll, yaw), 0.04) / 100, 0.12)

    def rolled(part):
        x, y, z = part["turn"]
        lies, high = part.get("lie", (1, 0))
        return part | dict(turn=(x, y + roll, z), lie=(lies, high + lift))

    nod, _, aside = key["head"]
    up = 1 if on_back else -1

    def strain(way):
        raised, side = way
        now = rolled(key) | dict(head=(nod + up * raised, side, aside))
        return (3 * sunk(things["head"], resting(stand | now)[1], now["head"], 0.02) + (0.5 if on_back else 1) * raised
                + 0.25 * abs(side - roll * 0.6))

    raised, side = min(product(range(0, 61, 5), range(-80, 81, 10)), key=strain)
    for f in flat:
        x, y, z = keys[f]["head"]
        out[f] = rolled(keys[f]) | dict(head=(x + up * raised, y + side, z))
        if "lie" not in keys[f]:
            out[f].pop("lie")
    return out


def drape(points, swing, chest, height, lying, before):
    """How far what hangs from the neck turns, up and aside, so that it lies on the ground and not in it. lying: 0 to 1;
    before: the last frame's answer."""
    if not lying and lowest(points, chest @ swing) + height > -0.02:
        return 0, 0
    ways = numpy.array(list(product(range(-80, 81, 8), range(-80, 81, 10))))
    a, b = numpy.radians(ways.T)
    own = points @ numpy.array(swing).T
    y = own[:, 1] * numpy.cos(a)[:, None] - own[:, 2] * numpy.sin(a)[:, None]
    z = own[:, 1] * numpy.sin(a)[:, None] + own[:, 2] * numpy.cos(a)[:, None]
    x = own[:, 0] * numpy.cos(b)[:, None] - y * numpy.sin(b)[:, None]
    y = own[:, 0] * numpy.sin(b)[:, None] + y * numpy.cos(b)[:, None]
    high = height + numpy.stack([x, y, z], 2) @ numpy.array(chest)[2]
    inside = (min(0.1, points[:, 1].mean()) - y.mean(1)).clip(0)  # it stays behind the back
    flat = max(0, 1 - 2 * abs(chest[2][2]))  # it falls flat or aside when the back lies
    cost = (800 * (-high.min(1)).clip(0) + 150 * lying * flat * high.mean(1) + 3000 * inside
            + abs(ways) @ (0.45, 3 - 2.6 * flat) + 0.3 * abs(ways - before).sum(1))
    return tuple(ways[cost.argmin()])


def gathered(frames):
    """The size of what hangs from the neck in each frame (points, rotation, height of the neck): who sits up pulls a
    long cape from under himself."""
    low = [(points @ numpy.array(turn)[2]).min() for points, turn, _ in frames]
    fits = numpy.array([min(max((height + 0.1) / max(-deep, 1e-6), 0.35), 1)
                        for deep, (_, _, height) in zip(low, frames)])
    return soft(fits)


def soft(values):
    """No frame above its own value, and no jumps."""
    wide = numpy.pad(values, 2, "edge")
    least = numpy.min([wide[i:len(wide) - 2 + i] for i in range(3)], axis=0)
    return numpy.mean([least[i:i + len(values)] for i in range(3)], axis=0)


def spun(up, round_itself):
    """How a thing in the hand is turned."""
    return rotation((up, 0, 0)) @ rotation((0, round_itself, 0))


class Body:
    """All points of a person, to see where a pose puts them."""

    def __init__(self, model):
        size = getattr(model, "size", 1)
        rows = []
        weights = []
        for part, group in model.parts:
            names = [g.name for g in part.vertex_groups]
            for v in part.data.vertices if group != "clothes" else ():
                rows.append((*part.matrix_world @ v.co / size, 1))
                weights.append({names[g.group]: g.weight for g in v.groups})
        self.points = numpy.array(rows)
        self.weights = {bone: numpy.array([w.get(bone, 0) for w in weights]) for bone in BONES}
        self.held = {bone: self.points[self.weights[bone] > 0.5] for bone in ("Bip01 Prop1", "Bip01 Prop2")}
        for bone, points in getattr(model, "held", {}).items():  # weapons that are files of their own
            self.held[bone] = numpy.c_[numpy.array(points) / size, numpy.ones(len(points))]
        shins = self.weights["Bip01 L Calf"]
        self.robe = bool((abs(self.points[(shins > 0.05) & (shins < 0.7), 1]) > 0.17).any())
        self.fist = {side: max(0.08,
                               0.02 + abs(self.points[self.weights[f"Bip01 {side.upper()} Hand"] > 0.5, 0] - x).max())
                     for side, x in (("l", 0.32), ("r", -0.32))}
        self.feet = {side: self.points[self.weights[f"Bip01 {side} Foot"] > 0.9] for side in "LR"}
        self.legs = sum(self.weights[f"Bip01 {side} {bone}"] for side in "LR" for bone in ("Thigh", "Calf")) > 0.3

    @staticmethod
    def places(turns):
        """What each bone does to the points that rest on it."""
        placed = {None: numpy.eye(4)}
        for bone, (head, _, parent) in BONES.items():
            value = turns.get(bone, (0, 0, 0))
            turn, move, size = ((*value, (1, 1, 1))[:3] if isinstance(value[0], (tuple, list))
                                else (value, (0, 0, 0), (1, 1, 1)))
            own = Matrix.LocRotScale(Vector(head) + Vector(move), Euler(numpy.radians(turn)), Vector(size))
            placed[bone] = placed[parent] @ numpy.array(own @ Matrix.Translation(-Vector(head)))
        return placed

    def pressed(self, turns, thick):
        """The pose with thighs that much thinner, under a robe the shins too; the feet stay as high as they are."""

        def lowest(turns, side):
            return (self.feet[side] @ self.places(turns)[f"Bip01 {side} Foot"][2]).min()

        out = dict(turns)
        for side in "LR":
            thigh, calf, foot = (f"Bip01 {side} {bone}" for bone in ("Thigh", "Calf", "Foot"))
            high = max(lowest(turns, side), -0.02)
            bend = 0
            sole = rotation(turns[thigh]) @ rotation(turns[calf]) @ rotation(turns[foot])
            # a bent knee would be drawn out of shape
            shin = Matrix.Identity(3).lerp(rotation(turns[calf]), max(0, thick * 2 - 1)).to_quaternion().to_matrix()
            for _ in range(3):
                hip = rotation(turns[thigh]) @ Euler((bend, 0, 0)).to_matrix()
                out[thigh] = (degrees_of(hip), (0, 0, 0), (1, thick, 1))
                out[calf] = (degrees_of(shin), (0, 0, 0), (1, 1 if self.robe else 1 / thick, 1))
                out[foot] = degrees_of((hip @ shin).transposed() @ sole)
                bend += (high - lowest(out, side)) / 0.72
        return out

    def lay(self, frames, loop=False):
        """Flattens the clothes on the legs of who lies, and turns what the hands hold until it is on the ground (in a
        loop the same way all the time)."""
        legs = self.points[self.legs]
        weights = {bone: w[self.legs, None] for bone, w in self.weights.items() if w[self.legs].any()}
        flat = []
        for turns in frames:
            def sunk(size):
                at = self.places(self.pressed(turns, size) if size < 1 else turns)
                return max(0, -0.03 - sum((legs @ at[bone][2])[:, None] * w for bone, w in weights.items()).min())

            lies = turns["Bip01 Pelvis"][0][0] > 60
            thinner = (1, 0.85, 0.7, 0.6, 0.5, 0.42, 0.35)
            flat.append(min(thinner, key=lambda s: sunk(s) + 0.06 * (1 - s)) if lies and sunk(1) else 1)
        flat = soft(numpy.array(flat, float))
        if flat.min() < 1:
            for turns, size in zip(frames, flat):
                turns.update(self.pressed(turns, float(size)))
        for bone, points in self.held.items():
            if not len(points):
                continue
            joint = numpy.array(BONES[bone][0])
            before = numpy.zeros(2)
            found = []
            # Up or down, and round its own length.
            ways = numpy.array(list(product(range(-60, 61, 10), range(-180, 181, 10))))
            spins = numpy.array([spun(a, b) for a, b in ways])
            hands = [self.places(turns)[bone][2] for turns in frames]
            lows = numpy.array([(spins.transpose(0, 2, 1) @ at[:3] @ (points[:, :3] - joint).T).min(1)
                                + at @ (*joint, 1)
                                for at in hands])
            for f in range(len(frames)):
                # In good time before a fall, and not too soon after.
                low = lows[0 if loop else max(f - 2, 0):None if loop else f + 3].min(0)
                cost = (400 * (-0.03 - low).clip(0) + abs(ways) @ (0.5, 0.12)
                        + (0 if loop else abs(ways - before) @ (0.2, 0.06)))
                before = ways[cost.argmin()]
                found.append(before)
            if numpy.any(found):
                found = numpy.pad(numpy.array(found, float), ((2, 2), (0, 0)), "edge")
                for f, turns in enumerate(frames):
                    a, b = numpy.mean(found[f:f + 5], axis=0)
                    turns[bone] = degrees_of(spun(a, b))
