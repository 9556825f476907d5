"""How the poses of clips.py become bones: a pose says where things are, and the limbs follow.

A bone's turn is always that against its parent, in degrees, as Model.clip wants it."""
from collections import namedtuple

import numpy
from mathutils import Matrix, Vector

from kit.curves import smooth
from kit.limbs import degrees_of, pointed, reach, rotation
from people import falls

# How trunk and head are turned in the room, where hips and ribs are, and how much of the body lies on the ground.
Trunk = namedtuple("Trunk", "hips chest head middle ribs lies")
FIST = (0.15, 0.15)  # how far an empty one sticks out
DOWN, FRONT = Vector((0, 0, -1)), Vector((0, -1, 0))


class Turns(dict):
    """The bones of one pose."""

    def put(self, bone, parent, now):
        self[bone] = degrees_of(parent.transposed() @ now)
        return now


def solve(pose, sticks_out, fist):
    """Turns and trunk of a pose. sticks_out: for each hand, how far its weapon does, up and down; fist: how thick it
    is."""
    turns = Turns()
    trunk = _trunk(turns, pose)
    held = None
    for side, sign in (("r", -1), ("l", 1)):  # the left hand may hold the right one's weapon
        _leg(turns, trunk, pose, side, sign)
        held = _arm(turns, trunk, pose, side, sign, held, sticks_out[side], fist[side])
    return turns, trunk


def _trunk(turns, pose):
    hips = turns.put("Bip01 Pelvis", Matrix.Identity(3), rotation(pose["turn"]))
    waist = turns.put("Bip01 Spine", hips, hips @ rotation(pose["chest"] / 2))
    chest = turns.put("Bip01 Spine1", waist, waist @ rotation(pose["chest"] / 2))
    head = turns.put("Bip01 Head", chest, rotation(pose["head"]))
    way, hip = pose["way"], pose["hip"]
    lies, lift = pose["lie"]
    middle = Vector((way[0] + hip[0], way[1] + hip[1], 0.82 + hip[2]))
    to_ribs = hips @ Vector((0, 0, 0.08)) + waist @ Vector((0, 0, 0.22))
    if lies > 0:
        middle.z += (lift - falls.low(to_ribs, chest, head) - middle.z) * lies
    turns["Bip01"] = ((0, 0, 0), (way[0], way[1], middle.z - 0.82))
    turns["Bip01 Pelvis"] = (turns["Bip01 Pelvis"], (hip[0], hip[1], 0))
    return Trunk(hips, chest, head, middle, middle + to_ribs, lies)


def _leg(turns, trunk, pose, side, sign):
    """The sole rolls over its ball when the heel lifts."""
    x, y, z, pitch, yaw = pose["foot_" + side]
    sole = rotation((pitch, 0, yaw))
    ball = Vector((0, -0.17 if pitch > 0 else 0.02, 0))
    ankle = Vector((x, y, z)) + rotation((0, 0, yaw)) @ ball + sole @ (Vector((0, 0, 0.08)) - ball)
    air = pose["air"][side == "r"]
    ankle = ankle.lerp(trunk.middle + trunk.hips @ (ankle - Vector((*pose["way"], 0.82))), air)
    sole = sole.to_quaternion().slerp((trunk.hips @ sole).to_quaternion(), air).to_matrix()
    ahead = (trunk.hips + sole) @ FRONT
    top = trunk.middle + trunk.hips @ Vector((0.11 * sign, 0, -0.02))
    knee, ankle = reach(top, ankle, 0.36, 0.36, ahead)
    name = f"Bip01 {side.upper()} "
    thigh = turns.put(name + "Thigh", trunk.hips, pointed(knee - top, ahead))
    calf = turns.put(name + "Calf", thigh, pointed(ankle - knee, ahead))
    turns.put(name + "Foot", calf, sole)


def _arm(turns, trunk, pose, side, sign, held, sticks_out, fist):
    """The hand holds its weapon along `blade` and otherwise follows the forearm. held: the other hand's grip and blade,
    if this one may hold on to it. Returns its own."""
    chest = trunk.chest
    top = trunk.ribs + chest @ Vector((0.25 * sign, 0, 0.16))
    wrist = trunk.ribs + chest @ (pose["hand_" + side] - Vector((0, 0, 1.12)))
    blade = (chest @ pose["blade_" + side]).normalized()
    if held and pose["grip"][0] > 0:
        grip, edge = held
        hilt = grip + edge * pose["grip"][1]
        out = hilt - top
        hold = pose["grip"][0] * min(max((0.7 - out.length) / 0.08, 0), 1)
        wrist = wrist.lerp(hilt - (out - edge * out.dot(edge)).normalized() * 0.06, hold)
        blade = blade.lerp(edge, hold).normalized()
    wrist.z = max(wrist.z, fist)
    bend = chest @ pose["elbow_" + side]
    elbow, wrist = reach(top, wrist, 0.2844, 0.2608, bend)

    def bone(way, at_rest):
        return pointed(way, -bend) @ pointed(Vector(at_rest), FRONT).transposed()

    name = f"Bip01 {side.upper()} "
    upper = turns.put(name + "UpperArm", chest, bone(elbow - top, (0.05 * sign, 0, -0.28)))
    fore = turns.put(name + "Forearm", upper, bone(wrist - elbow, (0.02 * sign, 0, -0.26)))
    palm = (wrist - elbow).normalized() + fore @ Vector((0, 0.3, 0))
    edge = _above(wrist + palm.normalized() * 0.06, blade, sticks_out)
    up = (palm - edge * palm.dot(edge)).normalized()
    turns.put(name + "Hand", fore, Matrix(((-edge).cross(-up), -edge, -up)).transposed())
    return wrist + up * 0.06, edge


def _above(grip, blade, sticks_out):
    """The blade's direction, turned up just so far that neither end is in the ground."""
    up, down = sticks_out
    z = min(max(blade.z, (0.04 - grip.z) / up), max((grip.z - 0.04) / down, 0)) if grip.z > 0.04 else 0
    flat = Vector((blade.x, blade.y, 0))
    if z == blade.z or flat.length < 1e-3:
        return blade
    return flat.normalized() * (1 - min(z * z, 1)) ** 0.5 + Vector((0, 0, max(-1, min(z, 1))))


# --- what hangs -------------------------------------------------------------------------------------------------------

def _pendulum(poses, loop, pace):
    """How the bone "Bip01 Neck" swings in each frame: a pendulum 0.6 m long that air slows down, and that back and
    ground stop."""
    air = Vector((0, pace / 30, 0))
    tip = before = None
    swings = {}
    frames = [0] * 40 + list(range(len(poses))) if not loop else list(range(len(poses) - 1)) * 4 + [0]
    for i, f in enumerate(frames):
        chest = poses[f][1].chest
        neck = _neck(poses[f][1])
        if tip is None:
            tip = before = neck + chest @ Vector((0, 0, -0.6))
        speed = tip - before
        tip, before = tip + speed + (air - speed) * 0.18 + Vector((0, 0, -0.045)), tip
        way = chest.transposed() @ (tip - neck).normalized()
        way = Vector((min(max(way.x, -0.4), 0.4), max(way.y, 0), min(way.z, -0.5))).normalized()
        tip = neck + chest @ way * 0.6
        tip.z = max(tip.z, min(0.1, neck.z))
        if len(frames) - i <= len(poses):
            swing = DOWN.rotation_difference(chest.transposed() @ (tip - neck).normalized()).to_matrix()
            swings[f if i < len(frames) - 1 or not loop else len(poses) - 1] = swing
    return swings


def _neck(trunk):
    return trunk.ribs + trunk.chest @ Vector((0, 0.15, 0.22))


def trail(poses, loop, pace, points=()):
    """Swings the bone "Bip01 Neck", which carries what hangs: capes, braids, scarves; the head stays where it is. pace:
    metres a second that the ground passes under a loop; points: what hangs, where it may touch the ground."""
    swings = _pendulum(poses, loop, pace)
    sizes = numpy.ones(len(poses))
    if len(points):
        trunks = [trunk for _, trunk in poses]
        heights = [(_neck(trunk) - trunk.chest @ Vector((0, 0.15, 0))).z for trunk in trunks]
        ways = [(0, 0)]
        for f, trunk in enumerate(trunks):
            ways.append(falls.drape(points, swings[f], trunk.chest, heights[f], trunk.lies, ways[-1]))
        for f in range(len(poses)):
            up, aside = numpy.mean(ways[max(f, 1):f + 3], axis=0)
            swings[f] = rotation((up, 0, aside)) @ swings[f]
        sizes = falls.gathered([(points, trunk.chest @ swings[f], heights[f]) for f, trunk in enumerate(trunks)])

    up = Vector((0, 0, 0.06))
    for f, swing in swings.items():
        turns, trunk = poses[f]
        size = float(sizes[f])
        neck = degrees_of(swing)
        head = (degrees_of((trunk.chest @ swing).transposed() @ trunk.head), tuple(swing.transposed() @ up / size - up))
        if min(sizes) < 1:  # the head keeps its own
            neck = (neck, (0, 0, 0), (size,) * 3)
            head = (*head, (1 / size,) * 3)
        turns.update({"Bip01 Neck": neck, "Bip01 Head": head})


# --- clips ------------------------------------------------------------------------------------------------------------

def _around(keys, frame, loop, shoulder):
    """Where a hand is: on its way it keeps its distance from the shoulder."""
    at = Vector(smooth(keys, frame, loop)) - shoulder
    far = Vector(smooth([(f, ((Vector(v) - shoulder).length, 0)) for f, v in keys], frame, loop))[0]
    return shoulder + (at.normalized() * far if at.length > 0.05 else at)


def _pose(tracks, frame, loop):
    """All that a pose says at a frame."""
    pose = {part: Vector(smooth(keys, frame, loop)) for part, keys in tracks.items() if part[:5] != "hand_"}
    for side, x in (("l", 0.25), ("r", -0.25)):
        pose["hand_" + side] = _around(tracks["hand_" + side], frame, loop, Vector((x, 0, 1.28)))
    return pose


def add_clips(person, clips, stand, sticks_out, pace):
    """Gives a person clips {name: (frames, keys, loop)}. stand: what keys leave out; sticks_out {"r": (up, down)}: how
    far weapons do, of a fist; pace {clip: metres a second}."""
    sticks_out = dict(r=FIST, l=FIST) | sticks_out
    things = falls.worn(person)
    body = falls.Body(person)
    hangs = any("Bip01 Neck" in part.vertex_groups for part, _ in person.parts)
    for name, (length, keys, loop) in clips.items():
        if name in falls.FALLS:
            keys = falls.settle(keys, things, stand)
        tracks = {part: [(f, keys[f][part]) for f in sorted(keys) if part in keys[f]] or [(0, stand[part])]
                  for part in stand}
        poses = [solve(_pose(tracks, f, length if loop else 0), sticks_out, body.fist) for f in range(length + 1)]
        if hangs:
            trail(poses, loop, pace.get(name, 0), things["trail"] if name in falls.FALLS else ())
        frames = [dict(turns) for turns, _ in poses]
        if name in falls.LOW:
            body.lay(frames, loop)
        person.clip(name, length, dict(enumerate(frames)))
