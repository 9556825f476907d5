"""Which clips a person gets, and how he is written."""
from functools import partial

from kit.files import model_file
from kit.thin import slim
from people.clips import CLIPS, STAND, alive, moved, run, walk
from people.poses import add_clips

# At ease, the weight on one leg: what people of the town do instead of standing ready to fight.
EASE = dict(way=(0, 0), hip=(-0.02, 0, -0.012), turn=(0, 0, 4), chest=(3, 0, 2), head=(3, 0, 0), air=(0, 0),
            foot_l=(0.14, -0.05, 0, 0, 20), foot_r=(-0.12, 0.02, 0, 0, -10),
            hand_r=(-0.37, -0.05, 0.78), blade_r=(0, -0.8, -0.4), elbow_r=(-0.6, 0.7, -0.4),
            hand_l=(0.37, -0.06, 0.78), blade_l=(0, -0.8, -0.4), elbow_l=(0.6, 0.6, -0.5))


def people(makers, preview, folder):
    """What makes each person, by name. makers: {function: arguments of give_clips(), and `show` for another
    preview}."""
    return {make.__name__: partial(write, make, folder, **(dict(show=preview) | motion))
            for make, motion in makers.items()}


def write(make, folder, show, **motion):
    """Writes the file of the person that `make` returns. show: the moments of his preview."""
    person = make()
    person.folder = folder
    give_clips(person, **motion)
    person.export(show)
    slim(model_file(person.name))


def give_clips(person, idle=None, stand=None, carry="", calm=None, rest=None, pace=(5, 1.6), kick=1, sticks_out=None,
               own=None):
    """The shared clips, as this person plays them.

    idle        changes to EASE, for people of the town
    stand       or changes to the fighting stance, in all clips
    carry       hands ("l", "r", "lr") that keep their pose in walk, run and xiuxian
    calm, rest  what has another pose in walk and run, and in xiuxian
    pace        metres a second of run and walk
    kick        how high the heels fly in a run: less under a robe
    sticks_out  see add_clips, for weapons that are files of their own
    own         {name: a clip, or the name of the shared one to take}; `stand=y` in its keys is the whole stance, y
                over the ground
    """
    change = stand or {}
    stance = STAND | change
    pose = stance if idle is None else EASE | idle
    clips = CLIPS | dict(run=run(pace[0], person.size, kick), walk=walk(pace[1], person.size))
    for name, (length, keys, loop) in clips.items():
        clips[name] = (length, {f: {part: change.get(part, v) if v == STAND[part] else v for part, v in key.items()}
                                for f, key in keys.items()}, loop)
    clips["idle"] = alive(pose) if idle is None else _breathing(pose)
    held = {part: v for part, v in pose.items() if part[:4] != "foot" and part[-2:] in [f"_{side}" for side in carry]}
    for name, kept in (("walk", calm), ("run", calm), ("xiuxian", rest)):
        clips[name] = _keeping(clips[name], held | (kept or {}))
    for name, clip in (own or {}).items():
        clips[name] = clips[clip] if isinstance(clip, str) else _standing(clip, pose)
    add_clips(person, clips, stance, sticks_out or held_things(person),
              dict(run=pace[0] / person.size, walk=pace[1] / person.size))


def _breathing(pose):
    """One breath, and a look aside."""
    x, y, z = pose["hip"]
    bow, lean, turn = pose["chest"]
    return (60, {
        0: pose,
        28: dict(hip=(x, y, z - 0.014), chest=(bow + 3, lean, turn), head=(pose["head"][0], 0, pose["head"][2] + 7)),
    }, True)


def _keeping(clip, held):
    """The clip with parts that stay as they are `held`."""
    length, keys, loop = clip
    keys = {f: {part: v for part, v in key.items() if part not in held} | (held if f == 0 else {})
            for f, key in keys.items()}
    return length, keys, loop


def _standing(clip, pose):
    """The clip with the whole stance where a key has `stand`."""
    length, keys, loop = clip
    keys = {f: moved(pose, key["stand"]) | {part: v for part, v in key.items() if part != "stand"}
            if "stand" in key else key
            for f, key in keys.items()}
    return length, keys, loop


def held_things(person):
    """How far what is in each hand sticks out of it, along its blade and behind."""
    sticks_out = {}
    for side, bone in (("r", "Bip01 Prop1"), ("l", "Bip01 Prop2")):
        along = [-(part.matrix_world @ v.co).y / person.size
                 for part, _ in person.parts if bone in part.vertex_groups
                 for v in part.data.vertices]
        if along:
            sticks_out[side] = (max(along), -min(along))
    return sticks_out
