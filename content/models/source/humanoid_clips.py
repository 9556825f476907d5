"""All clips of people as poses. add_clips(model) gives them to any model on the skeleton of humanoid.py.

A pose says where things are, and the limbs follow. Axes as in kit.py (+x the person's left, -y forward, z up), metres and degrees:
  way     way of the whole body over the ground (root motion); only attacks and skills have one
  hip     shift of the hips from their place in rest; turn: their rotation
  chest   rotation of the trunk against the hips
  head    where the head looks, in the room, so that it stays on the enemy while the trunk turns
  foot_*  (x, y, z, pitch, yaw) of the sole in the room; pitch > 0 lifts the heel
  air     (left, right) 1: that foot is given as if the body stood upright on its way, and turns with the hips
  lie     (1, z): trunk and head rest on the ground, whichever way they are turned, z metres above it
  hand_*  place of the wrist as if the trunk stood upright; blade_*: direction of the weapon, likewise; elbow_*: where the elbow points
  grip    (1, z): the left hand holds the right one's weapon, z metres along its blade; it lets go where it cannot reach
What a key leaves out keeps its curve. Curves are smooth and never overshoot a key, so two equal keys hold still; hands swing round the shoulder.
No hand and no weapon goes into the ground: blades lift by themselves (`reach`: how far they stick out of the fist, up and down).
"""
import json, os, struct
from bisect import bisect_right
from math import degrees, pi, radians, sin
import numpy
from mathutils import Euler, Matrix, Vector
import kit, lying

STAND = dict(
    way=(0, 0), hip=(0, .02, -.10), turn=(6, 0, -20), chest=(8, 0, -4), head=(2, 0, 0), air=(0, 0), lie=(0, 0), grip=(0, 0),
    foot_l=(.15, -.19, 0, 0, 8), foot_r=(-.18, .19, 0, 0, -42),
    hand_r=(-.42, -.22, .96), blade_r=(.02, -.66, .75), elbow_r=(-.6, .7, -.4),
    hand_l=(.26, -.36, 1.08), blade_l=(-.10, -.25, 1), elbow_l=(.9, .3, -.5),
)

TWO_HANDS, FREE = (1, -.17), (0, 1)                                       # for `grip`: below the right hand; none, whatever the stance says


def mirrored(key):
    """The same pose for the other side."""
    swap = {"l": "r", "r": "l"}
    out = {}
    for name, v in key.items():
        if name[-2:] in ("_l", "_r"):
            name = name[:-1] + swap[name[-1]]
            v = (-v[0], *v[1:4], -v[4]) if len(v) == 5 else (-v[0], *v[1:])
        elif name in ("turn", "chest", "head"):
            v = (v[0], -v[1], -v[2])
        elif name in ("hip", "way"):
            v = (-v[0], *v[1:])
        out[name] = v
    return out


def steps(half, keys):
    """A loop of two equal steps: the second is the mirror of the first, `half` frames later."""
    return {**keys, **{f + half: mirrored(k) for f, k in keys.items()}}


def moved(pose, y):
    """The same pose, `y` further over the ground."""
    return {**pose, "way": (pose["way"][0], pose["way"][1] + y), **{f: (pose[f][0], pose[f][1] + y, *pose[f][2:]) for f in ("foot_l", "foot_r")}}


def alive(pose, deep=1.0, head=6):
    """A loop of 60 frames on springy knees: two breaths that differ, hands and weapon a little late."""
    shift = lambda part, *by: tuple(a + b * deep for a, b in zip(pose[part], by))
    return (60, {
        0: pose,
        15: dict(hip=shift("hip", .014, 0, .030), chest=shift("chest", -4, 1, 2), head=shift("head", -2, 0, head / 2)),
        20: dict(hand_r=shift("hand_r", -.015, .01, .035), hand_l=shift("hand_l", .015, .01, .03), blade_r=shift("blade_r", -.10, .06, 0),
                 blade_l=shift("blade_l", .08, .05, 0)),
        30: dict(hip=shift("hip", 0, 0, -.022), chest=shift("chest", 4, 0, 0), head=shift("head", 1, 0, head)),
        35: dict(hand_r=shift("hand_r", .005, -.01, -.015), hand_l=shift("hand_l", 0, -.01, -.015), blade_r=shift("blade_r", .05, -.08, 0),
                 blade_l=shift("blade_l", -.04, -.06, 0)),
        45: dict(hip=shift("hip", -.016, 0, .026), chest=shift("chest", -3, -1, -3), head=shift("head", -2, 0, 0)),
        50: dict(hand_r=shift("hand_r", -.01, .015, .03), hand_l=shift("hand_l", .01, .01, .035), blade_r=shift("blade_r", -.06, .04, 0),
                 blade_l=shift("blade_l", .05, .04, 0)),
    }, True)


def gait(frames, pace, stand, lift, pitch, wide, body):
    """Two equal steps in place over ground that passes at `pace` metres a second. stand: the share of the loop that a foot is down;
    lift: how high it swings; pitch: (toes up when it lands, heel up when it leaves, heel up behind); body: keys of the first step, by share of the loop."""
    land, leave, kick = pitch
    way = pace * stand * frames / 30
    swing = pace * (1 - stand) * frames / 30                                # a foot leaves the ground and comes back to it at the ground's speed

    def foot(p):
        if p <= stand:
            q = p / stand
            heel = max(0, (q - .55) / .45) ** 1.5 * leave
            return wide, way * (q - .47), 0, heel if heel else -land * max(0, 1 - q / .22), 4
        q = (p - stand) / (1 - stand)
        y = way * (.53 - q * q * (3 - 2 * q)) + swing * (q * (1 - q) ** 2 - q * q * (1 - q))
        return wide, y, lift * sin(pi * q ** .8), leave * (1 - q) ** 2 + (kick - leave) * sin(pi * min(q * 1.25, 1)) - land * q ** 3, 2
    keys = {f: dict(foot_l=foot(f / frames), foot_r=mirrored(dict(foot_l=foot((f / frames + .5) % 1)))["foot_r"]) for f in range(frames)}
    for f, key in steps(frames // 2, {round(share * frames): key for share, key in body.items()}).items():
        keys[f].update(key)
    return frames, keys, True


def walk(pace=1.6, size=1.0):
    return gait(2 * round(11 * size ** .7), pace / size, .60, .09, (18, 42, 44), .085, {
        0: dict(hip=(0, 0, -.080), turn=(5, 0, -10), chest=(3, 0, 17), head=(4, 0, 0), hand_r=(-.37, -.26, .88), hand_l=(.37, .17, .82), blade_r=(-.1, -.75, .6),
                blade_l=(.1, -.75, .6)),
        .10: dict(hip=(.022, 0, -.095), turn=(5, 3, -7)),
        .26: dict(hip=(.034, 0, -.035), turn=(5, 0, 0), chest=(1, 0, 0)),
        .40: dict(hip=(.018, 0, -.040), turn=(5, -2, 7)),
    })


def run(pace=5.0, size=1.0, kick=1.0):
    return gait(2 * round(8 * size), pace / size, .25, .20 + .18 * kick, (12, 56, 56 + 36 * kick), .075, {
        0: dict(hip=(0, 0, -.100), turn=(19, 0, -17), chest=(8, 0, 34), head=(8, 0, 0), hand_r=(-.24, -.38, 1.14), hand_l=(.40, .12, .96), blade_r=(-.25, -.5, .8),
                blade_l=(.25, -.5, .8),
                elbow_r=(-.4, 1, -.3), elbow_l=(.4, 1, -.3)),
        .125: dict(hip=(.018, 0, -.155), turn=(21, 4, -6), chest=(11, 0, 12), head=(11, 0, 0)),
        .25: dict(hip=(.010, 0, -.060), turn=(18, 0, 9)),
        .375: dict(hip=(0, 0, .010), turn=(15, -2, 16), chest=(5, 0, -30), head=(5, 0, 0)),
    })


# On the back, one knee up, arms flung out: the end of every fall.
LYING = dict(
    way=(0, 0), hip=(0, .42, 0), turn=(-88, 0, -6), chest=(-2, 0, 0), head=(-74, 0, 20), air=(0, 0), lie=(1, 0),
    foot_l=(.20, -.24, .03, -70, 24), foot_r=(-.20, .02, 0, 0, -16),
    hand_r=(-.66, .08, 1.10), blade_r=(-.8, .1, .6), elbow_r=(-.3, .1, -1),
    hand_l=(.62, .08, 1.36), blade_l=(.5, .1, .8), elbow_l=(.3, .1, -1),
)
# From there back to the feet: up on the left hand, a knee under, a push.
SITTING = dict(hip=(.04, .40, .04), turn=(-38, 6, -14), chest=(40, 0, -10), head=(14, 0, 0), lie=(1, 0), hand_r=(-.42, -.30, 1.02), hand_l=(.42, .22, .78),
               blade_r=(-.2, -.8, .6),
               foot_l=(.18, -.20, 0, 0, 14), foot_r=(-.20, .06, 0, 0, -16))
RISING = dict(hip=(0, .12, -.44), turn=(36, 0, -14), chest=(34, 0, -6), head=(30, 0, 0), lie=(0, 0), hand_r=(-.38, -.38, 1.0), hand_l=(.30, -.40, .90),
              foot_l=(.16, -.18, 0, 0, 10), foot_r=(-.18, .17, 0, 30, -30))
# The three blows of a chain: each begins as the last one ended.
LOW_LEFT = {**STAND, **dict(hip=(.01, 0, -.14), turn=(8, 0, 20), chest=(10, 0, 30), hand_r=(.16, -.34, 1.00), blade_r=(.9, -.15, .35), hand_l=(.48, .10, 1.02),
                            foot_l=(.16, -.24, 0, 0, 2), foot_r=(-.17, .20, 0, 0, -36))}
HIGH_RIGHT = {**STAND, **dict(hip=(-.01, 0, -.12), turn=(6, 0, -24), chest=(2, 0, -30), hand_r=(-.58, .02, 1.34), blade_r=(-.45, .35, .85), hand_l=(.32, -.36, 1.14),
                              foot_l=(.17, .20, 0, 0, 36), foot_r=(-.17, -.24, 0, 0, -4))}


# --- clips: name: (frames, keys, loop) --------------------------------------------------------------------------------

CLIPS = {
    "idle": alive(STAND),
    "walk": walk(),
    "run": run(),
    "hit": (10, {                                                         # snaps back, sags, finds its stance
        0: STAND,
        2: dict(hip=(.03, .17, -.13), turn=(-16, 0, 14), chest=(-26, 0, 26), head=(-34, 10, 28), hand_r=(-.62, -.14, 1.24), hand_l=(.58, -.20, 1.34), blade_r=(-.5, -.4, .9),
                foot_r=(-.20, .34, 0, 0, -44)),
        4: dict(hip=(.02, .16, -.18), turn=(-8, 0, 8), chest=(2, 0, 14), head=(-10, 4, 12), hand_r=(-.58, -.24, 1.10), hand_l=(.52, -.30, 1.18)),
        10: STAND,
    }, False),
    "fly": (50, {                                                         # struck from below, over in the air, down on the back
        0: {**STAND, **dict(hip=(0, .06, -.06), turn=(10, 0, 0), chest=(34, 0, 0), head=(30, 0, 0), air=(0, 0))},
        2: dict(hip=(0, .12, .18), turn=(-10, 0, 0), chest=(44, 0, 0), head=(24, 0, 0), air=(1, 1), foot_l=(.16, -.34, .20, 20, 0), foot_r=(-.14, -.26, .14, 20, 0),
                hand_r=(-.36, -.50, 1.20), hand_l=(.34, -.52, 1.16)),
        6: dict(hip=(0, .26, .72), turn=(-50, 0, 6), chest=(20, 0, 0), head=(-20, 0, 0), foot_l=(.20, -.34, .22, 10, 0), foot_r=(-.18, -.16, .06, 30, 0)),
        9: dict(hip=(0, .34, .86), turn=(-78, 0, 4), chest=(2, 0, 0), head=(-70, 0, 0), hand_r=(-.60, -.20, 1.46), hand_l=(.58, -.20, 1.56)),
        13: dict(hip=(0, .40, .48), turn=(-104, 0, 0), chest=(14, 0, 0), head=(-84, 0, 0), lie=(0, 0)),
        17: {**LYING, **dict(turn=(-96, 0, -2), chest=(16, 0, 0), head=(-66, 0, 0))},
        20: dict(lie=(1, .13), turn=(-80, 0, -6), chest=(-14, 0, 0), head=(-88, 0, 10), foot_l=(.20, -.20, .18, -60, 20), hand_l=(.54, -.18, 1.30), hand_r=(-.56, -.16, 1.12)),
        24: LYING, 27: LYING, 35: SITTING, 42: RISING, 50: STAND,
    }, False),
    "down": (60, {                                                        # swept off the feet by the push
        0: STAND,
        2: dict(hip=(0, .16, .02), turn=(-4, 0, 0), chest=(40, 0, 6), head=(26, 0, 0), air=(.6, .6), hand_r=(-.40, -.48, 1.18), hand_l=(.38, -.50, 1.18),
                foot_l=(.15, -.26, .08, 0, 8), foot_r=(-.17, -.02, .06, 0, -20)),
        6: dict(hip=(0, .34, -.16), turn=(-50, 0, 2), chest=(26, 0, 0), head=(-20, 0, 0), air=(1, 1), foot_l=(.18, -.30, .26, 10, 0), foot_r=(-.16, -.14, .12, 20, 0),
                lie=(0, 0)),
        10: {**LYING, **dict(turn=(-96, 0, -4), chest=(14, 0, 0), head=(-62, 0, 0), foot_l=(.20, -.18, .30, -40, 20))},
        13: dict(lie=(1, .08), turn=(-82, 0, -6), chest=(-10, 0, 0), head=(-86, 0, 12)),
        17: LYING, 25: LYING, 33: SITTING,
        36: dict(head=(14, 0, 34)), 39: dict(head=(14, 0, -34)), 42: {**SITTING, "head": (12, 0, 16)},
        50: RISING, 60: STAND,
    }, False),
    "yun": (48, steps(24, {
        0: dict(hip=(.07, .0, -.13), turn=(6, 7, 8), chest=(14, 10, 8), head=(16, 24, 18), foot_l=(.18, -.06, 0, 0, 14), foot_r=(-.18, .06, 0, 0, -14),
                hand_r=(-.36, -.22, .82), hand_l=(.38, -.12, .78), blade_r=(-.2, -.9, .1), blade_l=(.2, -.9, .1)),
        12: dict(hip=(0, -.06, -.17), turn=(12, 0, 0), chest=(24, 0, 0), head=(40, 0, 0)),
    }), True),
    "die": (40, {                                                         # the blow, the knees, the face
        0: STAND,
        3: dict(hip=(0, .14, -.08), turn=(-12, 0, 12), chest=(-26, 0, 14), head=(-44, 0, 10), hand_r=(-.60, -.14, 1.38), hand_l=(.56, -.20, 1.42), blade_r=(-.6, -.3, .8)),
        8: dict(hip=(0, .10, -.12), turn=(-4, 0, 6), chest=(-8, 0, 6), head=(-16, 0, 14), foot_l=STAND["foot_l"], foot_r=STAND["foot_r"]),
        14: dict(hip=(0, -.04, -.42), turn=(4, 0, 0), chest=(20, 0, 0), head=(34, 0, 10), hand_r=(-.44, -.16, .90), hand_l=(.42, -.18, .90), blade_r=(-.3, -.9, .2), lie=(0, 0),
                 foot_l=(.15, .30, 0, 70, 6), foot_r=(-.17, .34, 0, 70, -10)),
        17: dict(hip=(0, -.06, -.44), turn=(10, 0, 0), chest=(24, 0, 0), head=(40, 0, 10)),
        22: dict(hip=(0, -.30, .0), turn=(86, 0, 6), chest=(4, 0, 0), head=(76, 0, 30), lie=(1, 0), hand_r=(-.46, -.30, 1.56), hand_l=(.50, -.12, 1.30), blade_r=(-.3, -.3, .9),
                 foot_l=(.16, .46, .02, 88, 10), foot_r=(-.20, .50, .02, 88, -14)),
        25: dict(hip=(0, -.31, .0), turn=(80, 0, 7), chest=(-6, 0, 0), head=(66, 0, 40), lie=(1, .05)),
        28: dict(hip=(0, -.32, .0), turn=(88, 0, 8), chest=(2, 0, 0), head=(80, 0, 52), lie=(1, 0)),
        40: dict(hip=(0, -.32, .0), turn=(88, 0, 8), chest=(2, 0, 0), head=(80, 0, 54), lie=(1, 0)),
    }, False),
    "birth": (40, {                                                       # unfolds and shows its teeth
        0: {**STAND, **dict(hip=(0, .06, -.40), turn=(26, 0, 0), chest=(46, 0, 0), head=(60, 0, 0), hand_r=(-.34, -.34, 1.02), hand_l=(.30, -.40, 1.02),
                            blade_r=(-.4, -.8, .4))},
        9: dict(hip=(0, .06, -.44), chest=(52, 0, 0), head=(68, 0, 0)),
        17: dict(hip=(0, -.02, .0), turn=(-8, 0, 0), chest=(-26, 0, 0), head=(-26, 0, 0), hand_r=(-.68, .02, 1.30), hand_l=(.68, .02, 1.30), blade_r=(-.5, -.3, .9)),
        20: dict(hip=(0, -.02, -.05), chest=(-20, 0, 5), head=(-18, 0, 8)), 23: dict(chest=(-24, 0, -5), head=(-22, 0, -8)),
        27: dict(hip=(0, -.02, -.05), turn=(-4, 0, 0), chest=(-18, 0, 0), head=(-12, 0, 0), hand_r=(-.64, .0, 1.22), hand_l=(.64, .0, 1.22)),
        40: STAND,
    }, False),
    "attack1": (18, {                                                     # a cut from the right shoulder, a long step
        0: STAND,
        5: dict(way=(0, .03), hip=(-.03, .12, -.12), turn=(2, 0, -54), chest=(-6, 8, -44), hand_r=(-.48, .16, 1.56), blade_r=(-.2, .8, .5), hand_l=(.14, -.46, 1.28),
                foot_l=(.15, -.32, .14, -10, 6)),
        7: dict(way=(0, -.04), hip=(-.02, .08, -.14), turn=(6, 0, -40), chest=(-4, 8, -44), hand_r=(-.50, .10, 1.54), blade_r=(-.35, .7, .6), foot_l=(.16, -.52, .12, -14, 4)),
        9: dict(way=(0, -.36), hip=(.02, -.07, -.25), turn=(16, 0, 10), chest=(18, 0, 18), hand_r=(-.16, -.52, 1.30), blade_r=(-.2, -.85, .5), hand_l=(.48, .0, 1.04),
                foot_l=(.17, -.78, 0, 0, 2), foot_r=(-.18, .19, 0, 40, -30)),
        11: dict(way=(0, -.42), hip=(.02, -.07, -.27), turn=(14, 0, 34), chest=(16, 0, 44), hand_r=(.22, -.36, .96), blade_r=(.95, -.2, .12), hand_l=(.50, .24, 1.02)),
        13: dict(hip=(.02, -.06, -.25), turn=(13, 0, 36), chest=(15, 0, 46), hand_r=(.27, -.28, .95), blade_r=(.95, .25, .2), foot_r=(-.18, .10, .07, 40, -32)),
        18: moved(LOW_LEFT, -.44),
    }, False),
    "attack2": (18, {                                                     # back across from the left, the other foot
        0: LOW_LEFT,
        5: dict(way=(0, .02), hip=(.03, .09, -.12), turn=(4, 0, 44), chest=(2, -6, 52), hand_r=(.30, -.24, 1.26), blade_r=(.6, .75, .4), hand_l=(.44, .16, 1.12),
                foot_r=(-.16, -.14, .14, 10, -16)),
        7: dict(way=(0, -.05), hip=(.02, .06, -.14), turn=(6, 0, 34), chest=(4, -6, 50), hand_r=(.32, -.26, 1.26), blade_r=(.8, .55, .35), foot_r=(-.16, -.46, .12, -12, -10)),
        9: dict(way=(0, -.36), hip=(-.02, -.06, -.23), turn=(13, 0, -12), chest=(8, 0, -14), hand_r=(-.20, -.54, 1.28), blade_r=(.15, -.95, .35), hand_l=(.40, -.16, 1.10),
                foot_r=(-.17, -.78, 0, 0, -4), foot_l=(.16, -.24, 0, 38, 22)),
        11: dict(way=(0, -.42), hip=(-.02, -.06, -.25), turn=(10, 0, -36), chest=(2, 0, -46), hand_r=(-.70, -.10, 1.24), blade_r=(-.95, .2, .2), hand_l=(.30, -.38, 1.12)),
        13: dict(hip=(-.02, -.05, -.23), turn=(9, 0, -38), chest=(0, 0, -48), hand_r=(-.70, .04, 1.30), blade_r=(-.8, .6, .4), foot_l=(.17, -.34, .07, 40, 28)),
        18: moved(HIGH_RIGHT, -.44),
    }, False),
    "attack3": (22, {                                                     # off the ground and down with all the weight
        0: HIGH_RIGHT,
        4: dict(way=(0, .0), hip=(0, .06, -.22), turn=(12, 0, -26), chest=(8, 0, -26), head=(4, 0, 0), hand_r=(-.50, .10, 1.42), blade_r=(-.2, .8, .5),
                foot_r=HIGH_RIGHT["foot_r"]),
        8: dict(way=(0, -.26), hip=(0, .02, .16), turn=(-6, 0, -20), chest=(-28, 0, -14), head=(2, 0, 0), hand_r=(-.30, .10, 1.80), blade_r=(.05, .95, .3),
                hand_l=(.40, -.30, 1.56),
                foot_l=(.16, -.36, .34, 20, 10), foot_r=(-.17, -.20, .22, 50, -14)),
        11: dict(way=(0, -.66), hip=(0, -.05, -.32), turn=(24, 0, 4), chest=(38, 0, 8), head=(14, 0, 0), hand_r=(-.12, -.54, 1.00), blade_r=(.05, -1, -.1),
                 hand_l=(.52, .06, 1.12),
                 foot_l=(.18, -1.06, 0, 0, 4), foot_r=(-.18, -.40, 0, 40, -20)),
        13: dict(way=(0, -.70), hip=(0, -.05, -.38), turn=(26, 0, 5), chest=(44, 0, 10), head=(18, 0, 0), hand_r=(-.10, -.50, .92), blade_r=(.05, -1, -.2),
                 hand_l=(.54, .18, 1.08)),
        16: dict(way=(0, -.70), hip=(0, -.05, -.35), chest=(40, 0, 10), head=(12, 0, 0), hand_r=(-.10, -.50, .93)),
        19: dict(foot_r=(-.18, -.48, .05, 40, -30)),
        22: moved(STAND, -.84),
    }, False),
    "cast": (32, {                                                        # gathers, lifts, throws it forward
        0: STAND,
        6: dict(way=(0, .03), hip=(-.02, .10, -.22), turn=(10, 0, -44), chest=(20, 0, -26), head=(10, 0, 0), hand_r=(-.46, .06, .98), blade_r=(-.2, .2, 1),
                hand_l=(-.02, -.40, 1.06),
                foot_l=(.15, -.19, 0, 0, 6)),
        12: dict(way=(0, -.02), hip=(0, .06, .02), turn=(-6, 0, -30), chest=(-20, 0, -18), head=(-16, 0, 0), hand_r=(-.44, .06, 1.76), blade_r=(-.1, .45, .9),
                 hand_l=(.34, -.30, 1.62),
                 foot_l=(.15, -.32, .12, 0, 8)),
        16: dict(way=(0, -.34), hip=(0, -.06, -.24), turn=(14, 0, 6), chest=(12, 0, 10), head=(8, 0, 0), hand_r=(-.20, -.50, 1.44), blade_r=(.05, -.82, .56),
                 hand_l=(.46, -.30, 1.36),
                 foot_l=(.17, -.72, 0, 0, 6), foot_r=(-.18, .17, 0, 34, -34)),
        18: dict(way=(0, -.36), hip=(0, -.07, -.27), chest=(16, 0, 14), hand_r=(-.19, -.50, 1.42), blade_r=(.08, -.86, .50), hand_l=(.52, -.20, 1.32)),
        23: dict(way=(0, -.36), hip=(0, -.06, -.23), turn=(12, 0, 4), chest=(12, 0, 8), hand_r=(-.21, -.49, 1.42), blade_r=(.05, -.80, .60), hand_l=(.48, -.26, 1.30)),
        32: moved(STAND, -.36),
    }, False),
    "shout": (34, {                                                       # coils, bursts open, trembles
        0: STAND,
        7: dict(hip=(0, .06, -.30), turn=(18, 0, 0), chest=(40, 0, 0), head=(44, 0, 0), hand_r=(-.20, -.38, 1.16), hand_l=(.20, -.40, 1.16), blade_r=(.0, -.3, 1),
                foot_l=(.22, -.14, 0, 0, 14), foot_r=(-.23, .12, 0, 0, -30)),
        9: dict(hip=(0, .07, -.32), chest=(43, 0, 0), head=(48, 0, 0)),
        12: dict(hip=(0, -.04, -.10), turn=(-8, 0, 0), chest=(-34, 0, 0), head=(-30, 0, 0), hand_r=(-.74, .06, 1.30), hand_l=(.74, .06, 1.30), blade_r=(-.5, -.2, .9),
                 blade_l=(.5, -.2, .9)),
        15: dict(hip=(0, -.03, -.16), chest=(-25, 0, 6), head=(-22, 0, 9)),
        18: dict(chest=(-29, 0, -6), head=(-26, 0, -9)),
        21: dict(hip=(0, -.03, -.15), turn=(-7, 0, 0), chest=(-25, 0, 4), head=(-21, 0, 5), hand_r=(-.71, .04, 1.24), hand_l=(.71, .04, 1.24)),
        34: STAND,
    }, False),
    "spin": (34, {                                                        # winds up, twice round on the toes, brakes low
        0: STAND,
        6: dict(way=(0, .02), hip=(0, .05, -.24), turn=(8, 0, -66), chest=(8, 0, -40), head=(4, 0, -34), hand_r=(-.58, .16, 1.10), blade_r=(-.7, .7, .1),
                hand_l=(.28, -.44, 1.14)),
        9: dict(way=(0, -.10), hip=(0, 0, -.12), turn=(8, 0, 40), chest=(4, 0, 0), head=(4, 0, 60), air=(1, 1), hand_r=(-.78, -.08, 1.20), blade_r=(-1, -.1, .02),
                hand_l=(.76, .02, 1.20),
                foot_l=(.22, -.16, .10, 24, 8), foot_r=(-.24, .12, .12, 30, -20)),
        22: dict(way=(0, -.84), hip=(0, 0, -.12), turn=(8, 0, 650), chest=(4, 0, 10), head=(4, 0, 670), air=(1, 1), hand_r=(-.78, -.08, 1.20), blade_r=(-1, -.1, .02),
                 hand_l=(.76, .02, 1.20),
                 foot_l=(.22, -1.0, .10, 24, 8), foot_r=(-.24, -.72, .12, 30, -20)),
        25: dict(way=(0, -.92), hip=(0, .02, -.30), turn=(16, 0, 740), chest=(16, 0, 28), head=(4, 0, 720), air=(0, 0), hand_r=(.06, -.46, 1.0), blade_r=(.9, -.3, .05),
                 hand_l=(.52, .14, 1.04),
                 foot_l=(.22, -1.22, 0, 0, 10), foot_r=(-.24, -.66, 0, 20, -30)),
        28: dict(hip=(0, .02, -.28), turn=(15, 0, 742), chest=(15, 0, 30), hand_r=(.09, -.42, .99), blade_r=(.95, 0, .1)),
        34: {**moved(STAND, -.92), **dict(turn=(6, 0, 700), head=(2, 0, 720))},
    }, False),
    "leap": (36, {                                                        # crouches, flies, comes down on the enemy
        0: STAND,
        7: dict(way=(0, .02), hip=(0, .05, -.38), turn=(28, 0, -16), chest=(32, 0, -14), head=(0, 0, 0), hand_r=(-.46, .24, .98), hand_l=(.46, .24, .96), blade_r=(-.4, .7, .2),
                foot_l=STAND["foot_l"], foot_r=STAND["foot_r"]),
        10: dict(way=(0, -.24), hip=(0, 0, .16), turn=(18, 0, -14), chest=(-4, 0, -14), hand_r=(-.46, -.14, 1.60), hand_l=(.44, -.34, 1.54), foot_l=(.15, -.17, .14, 66, 8),
                 foot_r=(-.18, .18, .16, 66, -20)),
        16: dict(way=(0, -1.25), hip=(0, 0, .86), turn=(-6, 0, -22), chest=(-30, 0, -16), head=(12, 0, 0), hand_r=(-.36, .12, 1.78), blade_r=(.1, .95, .3),
                 hand_l=(.60, -.16, 1.46),
                 foot_l=(.15, -1.45, 1.20, 20, 0), foot_r=(-.16, -.86, 1.0, 80, 0)),
        19: dict(way=(0, -1.74), hip=(0, 0, .52), turn=(8, 0, -12), chest=(-20, 0, -10), head=(14, 0, 0), hand_r=(-.34, .04, 1.80), blade_r=(.05, .8, .6),
                 foot_l=(.16, -2.0, .62, 0, 4), foot_r=(-.18, -1.5, .74, 40, -10)),
        22: dict(way=(0, -2.06), hip=(0, 0, -.32), turn=(24, 0, 4), chest=(38, 0, 10), head=(16, 0, 0), hand_r=(-.14, -.54, 1.0), blade_r=(.05, -1, -.1),
                 hand_l=(.56, .06, 1.22),
                 foot_l=(.20, -2.38, 0, 0, 8), foot_r=(-.20, -1.84, 0, 24, -24)),
        24: dict(way=(0, -2.10), hip=(0, 0, -.44), turn=(28, 0, 4), chest=(46, 0, 12), hand_r=(-.12, -.48, .90), blade_r=(.05, -1, -.2), hand_l=(.56, .22, 1.12)),
        28: dict(way=(0, -2.10), hip=(0, 0, -.40), chest=(40, 0, 12), hand_r=(-.12, -.48, .92)),
        36: moved(STAND, -2.12),
    }, False),
    "shoot": (28, {                                                       # the bow is in the left hand
        0: STAND,
        5: dict(hip=(-.02, .04, -.14), turn=(2, 0, -56), chest=(0, 0, -26), hand_l=(.74, -.24, 1.30), blade_l=(0, 0, 1), hand_r=(.30, -.36, 1.28), blade_r=(.9, -.3, .2),
                elbow_r=(-.7, .2, -.2),
                foot_l=(.14, -.30, 0, 0, -10), foot_r=(-.16, .28, 0, 0, -74)),
        12: dict(hip=(-.03, .10, -.17), turn=(-1, 0, -58), chest=(-6, 0, -32), hand_l=(.77, -.20, 1.37), hand_r=(-.24, -.18, 1.37), elbow_r=(-1, .3, .1)),
        13: dict(hip=(-.03, .10, -.17), hand_l=(.77, -.20, 1.37), hand_r=(-.25, -.18, 1.37)),
        15: dict(hip=(-.01, .14, -.13), turn=(-4, 0, -62), chest=(-12, 0, -42), hand_l=(.77, -.12, 1.50), blade_l=(.1, .25, 1), hand_r=(-.60, .10, 1.44),
                 blade_r=(.5, -.7, .5)),
        20: dict(hip=(-.01, .11, -.12), turn=(-2, 0, -58), chest=(-8, 0, -36), hand_l=(.76, -.18, 1.36), blade_l=(0, -.1, 1), hand_r=(-.56, .08, 1.34)),
        28: STAND,
    }, False),
    "roll": (24, {
        0: STAND,
        3: dict(way=(0, -.50), hip=(0, -.10, -.36), turn=(58, 0, 0), chest=(40, 0, 0), head=(90, 0, 0), hand_r=(-.36, -.46, 1.34), hand_l=(.34, -.46, 1.42),
                blade_r=(-.9, -.3, .2), air=(0, 0),
                foot_l=(.13, -.19, .02, 60, 0), foot_r=(-.14, .14, .06, 70, 0)),
        6: dict(way=(0, -1.35), turn=(150, 0, 0), chest=(76, 0, 0), head=(240, 0, 0), lie=(1, 0), hand_r=(-.34, -.40, 1.04), hand_l=(.32, -.40, 1.04), air=(1, 1),
                foot_l=(.13, -1.63, .42, 30, 0), foot_r=(-.13, -1.57, .36, 30, 0)),
        10: dict(way=(0, -2.45), turn=(250, 0, 0), chest=(72, 0, 0), head=(336, 0, 0), lie=(1, 0)),
        14: dict(way=(0, -3.35), hip=(0, .08, -.40), turn=(352, 0, 0), chest=(58, 0, 0), head=(394, 0, 0), lie=(0, 0), air=(0, 0), foot_l=(.15, -3.52, 0, 0, 8),
                 foot_r=(-.17, -3.16, 0, 40, -26), blade_r=(-.4, -.8, .4)),
        17: dict(way=(0, -3.74), hip=(0, .0, -.26), turn=(380, 0, -8), chest=(34, 0, 0), head=(374, 0, 0)),
        24: {**moved(STAND, -4.0), **dict(turn=(366, 0, -20), head=(362, 0, 0))},
    }, False),
    "getup": (50, {0: LYING, 7: LYING, 20: SITTING, 24: SITTING, 36: RISING, 50: STAND}, False),
    "provoke": (44, {                                                     # beats the weapon and waves them on
        0: STAND,
        9: dict(hip=(-.02, .08, -.14), turn=(0, 0, -34), chest=(-4, 0, -12), head=(-2, 10, 0), hand_r=(-.44, -.26, 1.30), blade_r=(-.1, .7, .6), hand_l=(.30, -.54, 1.10)),
        14: dict(hip=(-.02, .07, -.13), hand_l=(.30, -.55, 1.12)),
        20: dict(hip=(-.02, .04, -.08), hand_l=(.50, -.26, 1.56), head=(-20, 10, 0), chest=(-18, 0, -12)),
        26: dict(hip=(-.02, .08, -.14), hand_l=(.30, -.54, 1.10), head=(-4, 10, 0), chest=(-6, 0, -12)),
        32: dict(hip=(-.02, .04, -.08), turn=(0, 0, -34), hand_r=(-.44, -.26, 1.30), blade_r=(-.1, .7, .6), hand_l=(.50, -.26, 1.54), head=(-18, 10, 0), chest=(-16, 0, -12)),
        36: dict(hand_l=(.36, -.46, 1.20)),
        44: STAND,
    }, False),
    "win": (60, {
        0: STAND,
        7: dict(hip=(0, .03, -.32), turn=(18, 0, 0), chest=(30, 0, 0), head=(16, 0, 0), hand_r=(-.42, .06, .94), hand_l=(.42, .06, .94), blade_r=(-.4, -.6, .5)),
        13: dict(hip=(0, 0, .38), turn=(-6, 0, 0), chest=(-18, 0, 0), head=(-22, 0, 0), hand_r=(-.42, -.06, 1.80), blade_r=(-.1, 0, 1), hand_l=(.50, -.10, 1.74),
                 foot_l=(.17, -.06, .38, 50, 8), foot_r=(-.17, .14, .50, 70, -20)),
        19: dict(hip=(0, 0, -.22), chest=(10, 0, 0), head=(-4, 0, 0), foot_l=(.18, -.08, 0, 0, 14), foot_r=(-.18, .10, 0, 0, -24), hand_r=(-.48, -.18, 1.60)),
        27: dict(hip=(-.03, 0, -.02), turn=(-2, 0, -12), chest=(-12, 0, -4), head=(-14, 0, 6), hand_r=(-.42, -.06, 1.80), hand_l=(.42, -.04, .98), elbow_l=(1, .2, .1)),
        44: dict(hip=(-.03, 0, -.04), chest=(-7, 0, -4), head=(-9, 0, 6), hand_r=(-.43, -.08, 1.76)),
        60: dict(hip=(-.03, 0, -.02), chest=(-12, 0, -4), head=(-14, 0, 6), hand_r=(-.42, -.06, 1.80)),
    }, False),
    "xiuxian": (150, {
        0: dict(hip=(-.05, 0, -.025), turn=(0, -3, 4), chest=(2, 5, -4), head=(2, 0, -6), foot_l=(.17, -.08, 0, 0, 20), foot_r=(-.13, .04, 0, 0, -14),
                hand_r=(-.37, -.12, .80), hand_l=(.37, -.10, .79), blade_r=(-.1, -.85, .45), blade_l=(.1, -.85, .45)),
        20: dict(hip=(-.05, 0, -.03), chest=(4, 5, -4), head=(4, 0, -6)),
        36: dict(chest=(2, 5, 6), head=(0, 0, 34)),
        56: dict(chest=(3, 5, 6), head=(1, 0, 36), hip=(-.05, 0, -.025), turn=(0, -3, 4)),
        72: dict(hip=(.05, 0, -.03), turn=(0, 3, -4), chest=(2, -5, -6), head=(3, 0, -20), hand_l=(.37, -.10, .79), elbow_l=STAND["elbow_l"]),
        82: dict(hand_l=(.54, -.26, 1.22), elbow_l=(.9, -.1, -.3)),
        90: dict(chest=(4, -5, -6), head=(14, -8, -10), hand_l=(.31, .00, 1.56), elbow_l=(.9, -.3, .1)),                    # scratches the head
        95: dict(hand_l=(.30, .05, 1.63)),
        100: dict(hand_l=(.31, .00, 1.56)),
        105: dict(hand_l=(.30, .05, 1.63), head=(12, -8, -10), elbow_l=(.9, -.3, .1)),
        113: dict(hand_l=(.54, -.26, 1.20), elbow_l=(.9, -.1, -.3)),
        122: dict(hip=(.05, 0, -.025), turn=(0, 3, -4), chest=(2, -5, 2), head=(0, 0, 0), hand_l=(.37, -.12, .80), elbow_l=STAND["elbow_l"]),
    }, True),
}


# --- how a pose becomes bones -----------------------------------------------------------------------------------------

def _curve(keys, frame, length, loop):
    """The value at `frame` of keys [(frame, vector)]: smooth, at rest wherever a curve turns."""
    if loop:
        keys = [(f - length, v) for f, v in keys] + keys + [(f + length, v) for f, v in keys]
    at = bisect_right([f for f, _ in keys], frame)
    if at == 0 or at == len(keys):
        return Vector(keys[min(at, len(keys) - 1)][1])
    slope = lambda i: [(b - a) / (keys[i + 1][0] - keys[i][0]) for a, b in zip(keys[i][1], keys[i + 1][1])]
    flat = [0.0] * len(keys[0][1])
    here = slope(at - 1)
    soft = lambda a, b: [2 * p * q / (p + q) if p * q > 0 else 0.0 for p, q in zip(a, b)]
    start = soft(slope(at - 2), here) if at > 1 else flat
    end = soft(here, slope(at)) if at < len(keys) - 1 else flat
    (f0, v0), (f1, v1) = keys[at - 1], keys[at]
    w = f1 - f0
    t = (frame - f0) / w
    return Vector([a * (1 + 2 * t) * (1 - t) ** 2 + b * t * t * (3 - 2 * t) + w * (s * t * (1 - t) ** 2 - e * t * t * (1 - t))
                   for a, b, s, e in zip(v0, v1, start, end)])


def _turn(v):
    return Euler([radians(a) for a in v[:3]]).to_matrix()


def _frame(along, front):
    """Turns what hangs down and looks forward so that it points `along` and looks to `front`."""
    z = -along.normalized()
    y = -(front - z * front.dot(z)).normalized()
    return Matrix((y.cross(z), y, z)).transposed()


def _limb(root, end, upper, lower, bend):
    """The middle joint of a limb from `root` to `end` that bends towards `bend`, and the end it can reach."""
    way = end - root
    reach = min(max(way.length, abs(upper - lower) + .02), (upper + lower) * .999)
    way.normalize()
    along = (upper ** 2 - lower ** 2 + reach ** 2) / (2 * reach)
    side = (bend - way * bend.dot(way)).normalized()
    return root + way * along + side * (upper ** 2 - along ** 2) ** .5, root + way * reach


def _swing(keys, frame, length, loop, shoulder):
    """Like _curve, for a hand: on its way it keeps its distance from the shoulder."""
    at = _curve(keys, frame, length, loop) - shoulder
    far = _curve([(f, ((Vector(v) - shoulder).length, 0)) for f, v in keys], frame, length, loop)[0]
    return shoulder + (at.normalized() * far if at.length > .05 else at)


def _above(grip, blade, reach):
    """The blade's direction, turned up just so far that neither end is in the ground."""
    up, down = reach
    z = min(max(blade.z, (.04 - grip.z) / up), max((grip.z - .04) / down, 0)) if grip.z > .04 else 0
    flat = Vector((blade.x, blade.y, 0))
    if z == blade.z or flat.length < 1e-3:
        return blade
    return flat.normalized() * (1 - min(z * z, 1)) ** .5 + Vector((0, 0, max(-1, min(z, 1))))


def _resting(key):
    """The heights of hips and head's joint where a key lies down."""
    p = {**STAND, **key}
    hips = _turn(p["turn"])
    waist, chest, head = hips @ _turn([a / 2 for a in p["chest"]]), hips @ _turn(p["chest"]), _turn(p["head"])
    to_ribs = hips @ Vector((0, 0, .08)) + waist @ Vector((0, 0, .22))
    middle = p["lie"][1] - _low(to_ribs, chest, head)
    return middle, (to_ribs + chest @ Vector((0, 0, .28))).z + middle


def _low(to_ribs, chest, head):
    """How far a lying body reaches down from the middle of its hips: hips, ribs and head as balls."""
    return min(-.16, (to_ribs + chest @ Vector((0, 0, .10))).z - .19, (to_ribs + chest @ Vector((0, 0, .28)) + head @ Vector((0, 0, .22))).z - .24)


def _solve(p, reach, fist):
    """Rotations against the parent, as kit.clip wants them, for one pose; and how trunk and head stand in the room, and where the neck is.
    reach: for each hand, how far its weapon sticks out up and down; fist: how thick it is."""
    turns = {}

    def put(bone, parent, now):
        turns[bone] = tuple(degrees(a) for a in (parent.transposed() @ now).to_euler("XYZ"))
        return now

    hips = put("Bip01 Pelvis", Matrix.Identity(3), _turn(p["turn"]))
    waist = put("Bip01 Spine", hips, hips @ _turn(p["chest"] / 2))
    chest = put("Bip01 Spine1", waist, waist @ _turn(p["chest"] / 2))
    head = put("Bip01 Head", chest, _turn(p["head"]))
    way, hip = p["way"], p["hip"]
    middle = Vector((way[0] + hip[0], way[1] + hip[1], .82 + hip[2]))
    to_ribs = hips @ Vector((0, 0, .08)) + waist @ Vector((0, 0, .22))
    if p["lie"][0] > 0:
        middle.z += (p["lie"][1] - _low(to_ribs, chest, head) - middle.z) * p["lie"][0]
    turns["Bip01"] = ((0, 0, 0), (way[0], way[1], middle.z - .82))
    turns["Bip01 Pelvis"] = (turns["Bip01 Pelvis"], (hip[0], hip[1], 0))
    ribs = middle + to_ribs

    for side, s in (("r", -1), ("l", 1)):
        S = side.upper()
        # Leg: the sole rolls over its ball when the heel lifts.
        x, y, z, pitch, yaw = p["foot_" + side]
        sole = _turn((pitch, 0, yaw))
        ball = Vector((0, -.17 if pitch > 0 else .02, 0))
        ankle = Vector((x, y, z)) + _turn((0, 0, yaw)) @ ball + sole @ (Vector((0, 0, .08)) - ball)
        air = p["air"][s < 0]
        ankle = ankle.lerp(middle + hips @ (ankle - Vector((*way, .82))), air)
        sole = sole.to_quaternion().slerp((hips @ sole).to_quaternion(), air).to_matrix()
        ahead = (hips + sole) @ Vector((0, -1, 0))
        top = middle + hips @ Vector((.11 * s, 0, -.02))
        knee, ankle = _limb(top, ankle, .36, .36, ahead)
        thigh = put(f"Bip01 {S} Thigh", hips, _frame(knee - top, ahead))
        calf = put(f"Bip01 {S} Calf", thigh, _frame(ankle - knee, ahead))
        put(f"Bip01 {S} Foot", calf, sole)
        # Arm: the hand holds the weapon along `blade` and otherwise follows the forearm.
        top = ribs + chest @ Vector((.25 * s, 0, .16))
        wrist = ribs + chest @ (p["hand_" + side] - Vector((0, 0, 1.12)))
        blade = (chest @ p["blade_" + side]).normalized()
        if side == "l" and p["grip"][0] > 0:
            hilt = grip + edge * p["grip"][1]
            out = hilt - top
            hold = p["grip"][0] * min(max((.70 - out.length) / .08, 0), 1)
            wrist, blade = wrist.lerp(hilt - (out - edge * out.dot(edge)).normalized() * .06, hold), blade.lerp(edge, hold).normalized()
        wrist.z = max(wrist.z, fist[side])
        bend = chest @ p["elbow_" + side]
        elbow, wrist = _limb(top, wrist, .2844, .2608, bend)
        upper = put(f"Bip01 {S} UpperArm", chest, _frame(elbow - top, -bend) @ _frame(Vector((.05 * s, 0, -.28)), Vector((0, -1, 0))).transposed())
        fore = put(f"Bip01 {S} Forearm", upper, _frame(wrist - elbow, -bend) @ _frame(Vector((.02 * s, 0, -.26)), Vector((0, -1, 0))).transposed())
        palm = (wrist - elbow).normalized() + fore @ Vector((0, .3, 0))
        edge = _above(wrist + palm.normalized() * .06, blade, reach[side])
        up = (palm - edge * palm.dot(edge)).normalized()
        put(f"Bip01 {S} Hand", fore, Matrix(((-edge).cross(-up), -edge, -up)).transposed())
        grip = wrist + up * .06
    return turns, (chest, head, ribs + chest @ Vector((0, .15, .22)), p["lie"][0])


def _trail(poses, loop, pace, points=()):
    """Swings the bone "Bip01 Neck", which carries what hangs: capes, braids, scarves. It is a pendulum .6 m long that air slows down and that back and ground
    stop; the head stays where it is. pace: metres a second that the ground passes under a loop; points: what hangs, where it may touch the ground."""
    air, tip, before, swings = Vector((0, pace / 30, 0)), None, None, {}
    frames = [0] * 40 + list(range(len(poses))) if not loop else list(range(len(poses) - 1)) * 4 + [0]
    for i, f in enumerate(frames):
        _, (chest, head, neck, _) = poses[f]
        if tip is None:
            tip = before = neck + chest @ Vector((0, 0, -.6))
        speed = tip - before
        tip, before = tip + speed + (air - speed) * .18 + Vector((0, 0, -.045)), tip
        way = chest.transposed() @ (tip - neck).normalized()
        way = Vector((min(max(way.x, -.4), .4), max(way.y, 0), min(way.z, -.5))).normalized()
        tip = neck + chest @ way * .6
        tip.z = max(tip.z, min(.10, neck.z))
        if len(frames) - i <= len(poses):
            swing = Vector((0, 0, -1)).rotation_difference(chest.transposed() @ (tip - neck).normalized()).to_matrix()
            swings[f if i < len(frames) - 1 or not loop else len(poses) - 1] = swing
    sizes = numpy.ones(len(poses))
    if len(points):
        ways = [(0, 0)]
        for f, (_, (chest, _, neck, lie)) in enumerate(poses):
            ways.append(lying.drape(points, swings[f], chest, (neck - chest @ Vector((0, .15, 0))).z, lie, ways[-1]))
        for f in range(len(poses)):
            up, aside = numpy.mean(ways[max(f, 1):f + 3], axis=0)
            swings[f] = _turn((up, 0, aside)) @ swings[f]
        sizes = lying.gathered([(points, chest @ swings[f], (neck - chest @ Vector((0, .15, 0))).z) for f, (_, (chest, _, neck, _)) in enumerate(poses)])
    turned = lambda m: tuple(degrees(a) for a in m.to_euler("XYZ"))
    up = Vector((0, 0, .06))
    for f, swing in swings.items():
        turns, (chest, head, *_) = poses[f]
        size = float(sizes[f])
        turns.update({"Bip01 Neck": turned(swing), "Bip01 Head": (turned((chest @ swing).transposed() @ head), tuple(swing.transposed() @ up / size - up))})
        if min(sizes) < 1:                                                # the head keeps its own
            turns.update({"Bip01 Neck": (turned(swing), (0, 0, 0), (size,) * 3), "Bip01 Head": (*turns["Bip01 Head"], (1 / size,) * 3)})


def add_clips(model, names=None, reach={}, pace={}):
    """Gives the model all clips, or only those named; its export() then ends with slim(). reach {"r": (up, down)}: its weapons, see _solve; pace {clip: metres a second}."""
    reach = {"r": (.15, .15), "l": (.15, .15), **reach}
    things, body = lying.worn(model), lying.Body(model)
    for name, (length, keys, loop) in CLIPS.items():
        if names and name not in names:
            continue
        if name in lying.FALLS:
            keys = lying.settle(keys, things, _turn, _resting)
        tracks = {part: [(f, keys[f][part]) for f in sorted(keys) if part in keys[f]] or [(0, STAND[part])] for part in STAND}

        def pose(f):
            swings = {"hand_" + side: _swing(tracks["hand_" + side], f, length, loop, Vector((x, 0, 1.28))) for side, x in (("l", .25), ("r", -.25))}
            return {**{part: _curve(track, f, length, loop) for part, track in tracks.items() if part not in swings}, **swings}
        poses = [_solve(pose(f), reach, body.fist) for f in range(length + 1)]
        if any("Bip01 Neck" in part.vertex_groups for part, _ in model.parts):
            _trail(poses, loop, pace.get(name, 0), things["trail"] if name in lying.FALLS else ())
        frames = [turns for turns, _ in poses]
        if name in lying.LOW:
            body.lay(frames, loop)
        model.clip(name, length, dict(enumerate(frames)))
    export = model.export

    def export_slim(*args, **options):
        export(*args, **options)
        slim(kit.model_file(model.name))
    model.export = export_slim


# --- a small file -------------------------------------------------------------------------------------------------------

def _miss(values, keys):
    """How far straight lines between these keys would miss each value."""
    return numpy.max([abs(numpy.interp(range(len(values)), keys, column[keys]) - column) for column in values.T], axis=0)


def _needed(values, known):
    """The keys that matter: small motions count more exactly than wide ones. Takes one of the `known` sets if it does as well."""
    error = min(max(.002, .045 * numpy.ptp(values, axis=0).max()), .014)
    keys = [0, len(values) - 1]
    while (miss := _miss(values, keys)).max() > error:
        keys = sorted(keys + [int(miss.argmax())])
    return next((k for k in known if len(k) <= len(keys) + 4 and k[-1] == keys[-1] and _miss(values, k).max() <= error), keys)


def slim(path):
    """Makes the exporter's file small enough for all clips: it holds a key for every frame, and bone weights as floats where bytes will do."""
    data = open(path, "rb").read()
    size = struct.unpack_from("<I", data, 12)[0]
    gltf, blob = json.loads(data[20:20 + size]), data[28 + size:]
    views, accessors = gltf["bufferViews"], gltf["accessors"]
    wide = {"SCALAR": 1, "VEC3": 3, "VEC4": 4}

    def read(index):
        a = accessors[index]
        return numpy.frombuffer(blob, "<f4", a["count"] * wide[a["type"]], views[a["bufferView"]]["byteOffset"]).reshape(a["count"], -1)

    clips = [[(s, read(s["input"]), read(s["output"])) for s in a["samplers"]] for a in gltf["animations"]]
    weights = {p["attributes"]["WEIGHTS_0"] for m in gltf["meshes"] for p in m["primitives"]}
    bytes_of = {accessors[w]["bufferView"]: numpy.rint(read(w) * 255).astype("u1") for w in weights}
    first = min(s["input"] for a in gltf["animations"] for s in a["samplers"])            # the clips' numbers are the last in the file
    del views[accessors[first]["bufferView"]:], accessors[first:]
    out = bytearray()
    for index, view in enumerate(views):
        part = blob[view["byteOffset"]:][:view["byteLength"]]
        if index in bytes_of:
            bytes_of[index][:, 0] += 255 - bytes_of[index].sum(axis=1, dtype="u1")
            part = bytes_of[index].tobytes()
        view.update(byteOffset=len(out), byteLength=len(part))
        out += part + bytes(-len(part) % 4)
    for w in weights:
        accessors[w].update(componentType=5121, normalized=True)
    start, seen = len(out), {}

    def write(values):
        key = values.tobytes()
        if key not in seen:
            seen[key] = len(accessors)
            kind = {n: name for name, n in wide.items()}[values.shape[1]]
            accessors.append(dict(bufferView=len(views), byteOffset=len(out) - start, componentType=5126, count=len(values), type=kind))
            if kind == "SCALAR":
                accessors[-1].update(min=[float(str(values[0, 0]))], max=[float(str(values[-1, 0]))])
            out.extend(key)
        return seen[key]

    for clip in clips:
        known = []
        for sampler, times, values in sorted(clip, key=lambda c: -numpy.ptp(c[2], axis=0).max()):
            known.append(_needed(values, known))
            sampler.update(input=write(times[known[-1]]), output=write(values[known[-1]]))
            sampler.pop("interpolation")                                  # linear, as is the default
    views.append(dict(buffer=0, byteOffset=start, byteLength=len(out) - start))
    gltf["buffers"] = [dict(byteLength=len(out))]
    text = json.dumps(gltf, separators=(",", ":")).encode()
    text += b" " * (-len(text) % 4)
    with open(path, "wb") as file:
        file.write(struct.pack("<4sII", b"glTF", 2, 28 + len(text) + len(out)) + struct.pack("<I4s", len(text), b"JSON") + text + struct.pack("<I4s", len(out), b"BIN\0") + out)
    print(f"{os.path.basename(path)}: {os.path.getsize(path) // 1024} KB after slimming")
