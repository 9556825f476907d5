"""All clips of people as poses; poses.py makes bones of them.

A pose says where things are, and the limbs follow. Axes as in kit/model.py (+x the person's left, -y forward, z up),
metres and degrees:

way      way of the whole body over the ground (root motion); only attacks and skills have one
hip      shift of the hips from their place in rest; turn: their rotation
chest    rotation of the trunk against the hips
head     where the head looks, in the room, so that it stays on the enemy while the trunk turns
foot_*   (x, y, z, pitch, yaw) of the sole in the room; pitch > 0 lifts the heel
air      (left, right) 1: that foot is given as if the body stood upright on its way, and turns with the hips
lie      (1, z): trunk and head rest on the ground, whichever way they are turned, z metres above it
hand_*   place of the wrist as if the trunk stood upright
blade_*  direction of the weapon, likewise; elbow_*: where the elbow points
grip     (1, z): the left hand holds the right one's weapon, z metres along its blade; it lets go where it cannot reach

What a key leaves out keeps its curve. Curves are smooth and never overshoot a key, so two equal keys hold still; hands
swing round the shoulder. No hand and no weapon goes into the ground: blades lift by themselves."""
from math import pi, sin

STAND = dict(way=(0, 0), hip=(0, 0.02, -0.1), turn=(6, 0, -20), chest=(8, 0, -4), head=(2, 0, 0), air=(0, 0),
             lie=(0, 0), grip=(0, 0), foot_l=(0.15, -0.19, 0, 0, 8), foot_r=(-0.18, 0.19, 0, 0, -42),
             hand_r=(-0.42, -0.22, 0.96), blade_r=(0.02, -0.66, 0.75), elbow_r=(-0.6, 0.7, -0.4),
             hand_l=(0.26, -0.36, 1.08), blade_l=(-0.1, -0.25, 1), elbow_l=(0.9, 0.3, -0.5))

TWO_HANDS, FREE = (1, -0.17), (0, 1)  # for `grip`: below the right hand; none, whatever the stance says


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
    return keys | {f + half: mirrored(k) for f, k in keys.items()}


def moved(pose, y):
    """The same pose, `y` further over the ground."""

    def on(x, before, *others):
        return x, before + y, *others

    return pose | {part: on(*pose[part]) for part in ("way", "foot_l", "foot_r")}


def alive(pose, deep=1.0, head=6):
    """A loop of 60 frames on springy knees: two breaths that differ, hands and weapon a little late."""

    def shift(part, *by):
        return tuple(a + b * deep for a, b in zip(pose[part], by))

    return (60, {
        0: pose,
        15: dict(hip=shift("hip", 0.014, 0, 0.03), chest=shift("chest", -4, 1, 2), head=shift("head", -2, 0, head / 2)),
        20: dict(hand_r=shift("hand_r", -0.015, 0.01, 0.035), hand_l=shift("hand_l", 0.015, 0.01, 0.03),
                 blade_r=shift("blade_r", -0.1, 0.06, 0), blade_l=shift("blade_l", 0.08, 0.05, 0)),
        30: dict(hip=shift("hip", 0, 0, -0.022), chest=shift("chest", 4, 0, 0), head=shift("head", 1, 0, head)),
        35: dict(hand_r=shift("hand_r", 0.005, -0.01, -0.015), hand_l=shift("hand_l", 0, -0.01, -0.015),
                 blade_r=shift("blade_r", 0.05, -0.08, 0), blade_l=shift("blade_l", -0.04, -0.06, 0)),
        45: dict(hip=shift("hip", -0.016, 0, 0.026), chest=shift("chest", -3, -1, -3), head=shift("head", -2, 0, 0)),
        50: dict(hand_r=shift("hand_r", -0.01, 0.015, 0.03), hand_l=shift("hand_l", 0.01, 0.01, 0.035),
                 blade_r=shift("blade_r", -0.06, 0.04, 0), blade_l=shift("blade_l", 0.05, 0.04, 0)),
    }, True)


def gait(frames, pace, stand, lift, pitch, wide, body):
    """Two equal steps in place over ground that passes at `pace` metres a second. stand: the share of the loop that a
    foot is down; lift: how high it swings; pitch: (toes up when it lands, heel up when it leaves, heel up behind);
    body: keys of the first step, by share of the loop."""
    land, leave, kick = pitch
    way = pace * stand * frames / 30
    swing = pace * (1 - stand) * frames / 30  # a foot leaves the ground and comes back to it at the ground's speed

    def foot(p):
        if p <= stand:
            q = p / stand
            heel = max(0, (q - 0.55) / 0.45) ** 1.5 * leave
            return wide, way * (q - 0.47), 0, heel if heel else -land * max(0, 1 - q / 0.22), 4
        q = (p - stand) / (1 - stand)
        y = way * (0.53 - q * q * (3 - 2 * q)) + swing * (q * (1 - q) ** 2 - q * q * (1 - q))
        return (wide, y, lift * sin(pi * q ** 0.8),
                leave * (1 - q) ** 2 + (kick - leave) * sin(pi * min(q * 1.25, 1)) - land * q ** 3, 2)

    keys = {f: dict(foot_l=foot(f / frames), foot_r=mirrored(dict(foot_l=foot((f / frames + 0.5) % 1)))["foot_r"])
            for f in range(frames)}
    for f, key in steps(frames // 2, {round(share * frames): key for share, key in body.items()}).items():
        keys[f].update(key)
    return frames, keys, True


def walk(pace=1.6, size=1.0):
    return gait(2 * round(11 * size ** 0.7), pace / size, 0.6, 0.09, (18, 42, 44), 0.085, {
        0: dict(hip=(0, 0, -0.08), turn=(5, 0, -10), chest=(3, 0, 17), head=(4, 0, 0), hand_r=(-0.37, -0.26, 0.88),
                hand_l=(0.37, 0.17, 0.82), blade_r=(-0.1, -0.75, 0.6), blade_l=(0.1, -0.75, 0.6)),
        0.1: dict(hip=(0.022, 0, -0.095), turn=(5, 3, -7)),
        0.26: dict(hip=(0.034, 0, -0.035), turn=(5, 0, 0), chest=(1, 0, 0)),
        0.4: dict(hip=(0.018, 0, -0.04), turn=(5, -2, 7)),
    })


def run(pace=5.0, size=1.0, kick=1.0):
    return gait(2 * round(8 * size), pace / size, 0.25, 0.2 + 0.18 * kick, (12, 56, 56 + 36 * kick), 0.075, {
        0: dict(hip=(0, 0, -0.1), turn=(19, 0, -17), chest=(8, 0, 34), head=(8, 0, 0), hand_r=(-0.24, -0.38, 1.14),
                hand_l=(0.4, 0.12, 0.96), blade_r=(-0.25, -0.5, 0.8), blade_l=(0.25, -0.5, 0.8),
                elbow_r=(-0.4, 1, -0.3), elbow_l=(0.4, 1, -0.3)),
        0.125: dict(hip=(0.018, 0, -0.155), turn=(21, 4, -6), chest=(11, 0, 12), head=(11, 0, 0)),
        0.25: dict(hip=(0.01, 0, -0.06), turn=(18, 0, 9)),
        0.375: dict(hip=(0, 0, 0.01), turn=(15, -2, 16), chest=(5, 0, -30), head=(5, 0, 0)),
    })


# On the back, one knee up, arms flung out: the end of every fall.
LYING = dict(way=(0, 0), hip=(0, 0.42, 0), turn=(-88, 0, -6), chest=(-2, 0, 0), head=(-74, 0, 20), air=(0, 0),
             lie=(1, 0), foot_l=(0.2, -0.24, 0.03, -70, 24), foot_r=(-0.2, 0.02, 0, 0, -16), hand_r=(-0.66, 0.08, 1.1),
             blade_r=(-0.8, 0.1, 0.6), elbow_r=(-0.3, 0.1, -1), hand_l=(0.62, 0.08, 1.36), blade_l=(0.5, 0.1, 0.8),
             elbow_l=(0.3, 0.1, -1))
# From there back to the feet: up on the left hand, a knee under, a push.
SITTING = dict(hip=(0.04, 0.4, 0.04), turn=(-38, 6, -14), chest=(40, 0, -10), head=(14, 0, 0), lie=(1, 0),
               hand_r=(-0.42, -0.3, 1.02), hand_l=(0.42, 0.22, 0.78), blade_r=(-0.2, -0.8, 0.6),
               foot_l=(0.18, -0.2, 0, 0, 14), foot_r=(-0.2, 0.06, 0, 0, -16))
RISING = dict(hip=(0, 0.12, -0.44), turn=(36, 0, -14), chest=(34, 0, -6), head=(30, 0, 0), lie=(0, 0),
              hand_r=(-0.38, -0.38, 1.0), hand_l=(0.3, -0.4, 0.9), foot_l=(0.16, -0.18, 0, 0, 10),
              foot_r=(-0.18, 0.17, 0, 30, -30))
# The three blows of a chain: each begins as the last one ended.
LOW_LEFT = STAND | dict(hip=(0.01, 0, -0.14), turn=(8, 0, 20), chest=(10, 0, 30), hand_r=(0.16, -0.34, 1.0),
                        blade_r=(0.9, -0.15, 0.35), hand_l=(0.48, 0.1, 1.02), foot_l=(0.16, -0.24, 0, 0, 2),
                        foot_r=(-0.17, 0.2, 0, 0, -36))
HIGH_RIGHT = STAND | dict(hip=(-0.01, 0, -0.12), turn=(6, 0, -24), chest=(2, 0, -30), hand_r=(-0.58, 0.02, 1.34),
                          blade_r=(-0.45, 0.35, 0.85), hand_l=(0.32, -0.36, 1.14), foot_l=(0.17, 0.2, 0, 0, 36),
                          foot_r=(-0.17, -0.24, 0, 0, -4))


# --- clips: name: (frames, keys, loop) --------------------------------------------------------------------------------

CLIPS = {
    "idle": alive(STAND),
    "walk": walk(),
    "run": run(),
    # Snaps back, sags, finds its stance.
    "hit": (10, {
        0: STAND,
        2: dict(hip=(0.03, 0.17, -0.13), turn=(-16, 0, 14), chest=(-26, 0, 26), head=(-34, 10, 28),
                hand_r=(-0.62, -0.14, 1.24), hand_l=(0.58, -0.2, 1.34), blade_r=(-0.5, -0.4, 0.9),
                foot_r=(-0.2, 0.34, 0, 0, -44)),
        4: dict(hip=(0.02, 0.16, -0.18), turn=(-8, 0, 8), chest=(2, 0, 14), head=(-10, 4, 12),
                hand_r=(-0.58, -0.24, 1.1), hand_l=(0.52, -0.3, 1.18)),
        10: STAND,
    }, False),
    # Struck from below, over in the air, down on the back.
    "fly": (50, {
        0: STAND | dict(hip=(0, 0.06, -0.06), turn=(10, 0, 0), chest=(34, 0, 0), head=(30, 0, 0), air=(0, 0)),
        2: dict(hip=(0, 0.12, 0.18), turn=(-10, 0, 0), chest=(44, 0, 0), head=(24, 0, 0), air=(1, 1),
                foot_l=(0.16, -0.34, 0.2, 20, 0), foot_r=(-0.14, -0.26, 0.14, 20, 0), hand_r=(-0.36, -0.5, 1.2),
                hand_l=(0.34, -0.52, 1.16)),
        6: dict(hip=(0, 0.26, 0.72), turn=(-50, 0, 6), chest=(20, 0, 0), head=(-20, 0, 0),
                foot_l=(0.2, -0.34, 0.22, 10, 0), foot_r=(-0.18, -0.16, 0.06, 30, 0)),
        9: dict(hip=(0, 0.34, 0.86), turn=(-78, 0, 4), chest=(2, 0, 0), head=(-70, 0, 0), hand_r=(-0.6, -0.2, 1.46),
                hand_l=(0.58, -0.2, 1.56)),
        13: dict(hip=(0, 0.4, 0.48), turn=(-104, 0, 0), chest=(14, 0, 0), head=(-84, 0, 0), lie=(0, 0)),
        17: LYING | dict(turn=(-96, 0, -2), chest=(16, 0, 0), head=(-66, 0, 0)),
        20: dict(lie=(1, 0.13), turn=(-80, 0, -6), chest=(-14, 0, 0), head=(-88, 0, 10),
                 foot_l=(0.2, -0.2, 0.18, -60, 20), hand_l=(0.54, -0.18, 1.3), hand_r=(-0.56, -0.16, 1.12)),
        24: LYING,
        27: LYING,
        35: SITTING,
        42: RISING,
        50: STAND,
    }, False),
    # Swept off the feet by the push.
    "down": (60, {
        0: STAND,
        2: dict(hip=(0, 0.16, 0.02), turn=(-4, 0, 0), chest=(40, 0, 6), head=(26, 0, 0), air=(0.6, 0.6),
                hand_r=(-0.4, -0.48, 1.18), hand_l=(0.38, -0.5, 1.18), foot_l=(0.15, -0.26, 0.08, 0, 8),
                foot_r=(-0.17, -0.02, 0.06, 0, -20)),
        6: dict(hip=(0, 0.34, -0.16), turn=(-50, 0, 2), chest=(26, 0, 0), head=(-20, 0, 0), air=(1, 1),
                foot_l=(0.18, -0.3, 0.26, 10, 0), foot_r=(-0.16, -0.14, 0.12, 20, 0), lie=(0, 0)),
        10: LYING | dict(turn=(-96, 0, -4), chest=(14, 0, 0), head=(-62, 0, 0), foot_l=(0.2, -0.18, 0.3, -40, 20)),
        13: dict(lie=(1, 0.08), turn=(-82, 0, -6), chest=(-10, 0, 0), head=(-86, 0, 12)),
        17: LYING,
        25: LYING,
        33: SITTING,
        36: dict(head=(14, 0, 34)),
        39: dict(head=(14, 0, -34)),
        42: {**SITTING, "head": (12, 0, 16)},
        50: RISING,
        60: STAND,
    }, False),
    "yun": (48, steps(24, {
        0: dict(hip=(0.07, 0.0, -0.13), turn=(6, 7, 8), chest=(14, 10, 8), head=(16, 24, 18),
                foot_l=(0.18, -0.06, 0, 0, 14), foot_r=(-0.18, 0.06, 0, 0, -14), hand_r=(-0.36, -0.22, 0.82),
                hand_l=(0.38, -0.12, 0.78), blade_r=(-0.2, -0.9, 0.1), blade_l=(0.2, -0.9, 0.1)),
        12: dict(hip=(0, -0.06, -0.17), turn=(12, 0, 0), chest=(24, 0, 0), head=(40, 0, 0)),
    }), True),
    # The blow, the knees, the face.
    "die": (40, {
        0: STAND,
        3: dict(hip=(0, 0.14, -0.08), turn=(-12, 0, 12), chest=(-26, 0, 14), head=(-44, 0, 10),
                hand_r=(-0.6, -0.14, 1.38), hand_l=(0.56, -0.2, 1.42), blade_r=(-0.6, -0.3, 0.8)),
        8: dict(hip=(0, 0.1, -0.12), turn=(-4, 0, 6), chest=(-8, 0, 6), head=(-16, 0, 14), foot_l=STAND["foot_l"],
                foot_r=STAND["foot_r"]),
        14: dict(hip=(0, -0.04, -0.42), turn=(4, 0, 0), chest=(20, 0, 0), head=(34, 0, 10), hand_r=(-0.44, -0.16, 0.9),
                 hand_l=(0.42, -0.18, 0.9), blade_r=(-0.3, -0.9, 0.2), lie=(0, 0), foot_l=(0.15, 0.3, 0, 70, 6),
                 foot_r=(-0.17, 0.34, 0, 70, -10)),
        17: dict(hip=(0, -0.06, -0.44), turn=(10, 0, 0), chest=(24, 0, 0), head=(40, 0, 10)),
        22: dict(hip=(0, -0.3, 0.0), turn=(86, 0, 6), chest=(4, 0, 0), head=(76, 0, 30), lie=(1, 0),
                 hand_r=(-0.46, -0.3, 1.56), hand_l=(0.5, -0.12, 1.3), blade_r=(-0.3, -0.3, 0.9),
                 foot_l=(0.16, 0.46, 0.02, 88, 10), foot_r=(-0.2, 0.5, 0.02, 88, -14)),
        25: dict(hip=(0, -0.31, 0.0), turn=(80, 0, 7), chest=(-6, 0, 0), head=(66, 0, 40), lie=(1, 0.05)),
        28: dict(hip=(0, -0.32, 0.0), turn=(88, 0, 8), chest=(2, 0, 0), head=(80, 0, 52), lie=(1, 0)),
        40: dict(hip=(0, -0.32, 0.0), turn=(88, 0, 8), chest=(2, 0, 0), head=(80, 0, 54), lie=(1, 0)),
    }, False),
    # Unfolds and shows its teeth.
    "birth": (40, {
        0: STAND | dict(hip=(0, 0.06, -0.4), turn=(26, 0, 0), chest=(46, 0, 0), head=(60, 0, 0),
                        hand_r=(-0.34, -0.34, 1.02), hand_l=(0.3, -0.4, 1.02), blade_r=(-0.4, -0.8, 0.4)),
        9: dict(hip=(0, 0.06, -0.44), chest=(52, 0, 0), head=(68, 0, 0)),
        17: dict(hip=(0, -0.02, 0.0), turn=(-8, 0, 0), chest=(-26, 0, 0), head=(-26, 0, 0), hand_r=(-0.68, 0.02, 1.3),
                 hand_l=(0.68, 0.02, 1.3), blade_r=(-0.5, -0.3, 0.9)),
        20: dict(hip=(0, -0.02, -0.05), chest=(-20, 0, 5), head=(-18, 0, 8)),
        23: dict(chest=(-24, 0, -5), head=(-22, 0, -8)),
        27: dict(hip=(0, -0.02, -0.05), turn=(-4, 0, 0), chest=(-18, 0, 0), head=(-12, 0, 0), hand_r=(-0.64, 0.0, 1.22),
                 hand_l=(0.64, 0.0, 1.22)),
        40: STAND,
    }, False),
    # a cut from the right shoulder, a long step
    "attack1": (18, {
        0: STAND,
        5: dict(way=(0, 0.03), hip=(-0.03, 0.12, -0.12), turn=(2, 0, -54), chest=(-6, 8, -44),
                hand_r=(-0.48, 0.16, 1.56), blade_r=(-0.2, 0.8, 0.5), hand_l=(0.14, -0.46, 1.28),
                foot_l=(0.15, -0.32, 0.14, -10, 6)),
        7: dict(way=(0, -0.04), hip=(-0.02, 0.08, -0.14), turn=(6, 0, -40), chest=(-4, 8, -44),
                hand_r=(-0.5, 0.1, 1.54), blade_r=(-0.35, 0.7, 0.6), foot_l=(0.16, -0.52, 0.12, -14, 4)),
        9: dict(way=(0, -0.36), hip=(0.02, -0.07, -0.25), turn=(16, 0, 10), chest=(18, 0, 18),
                hand_r=(-0.16, -0.52, 1.3), blade_r=(-0.2, -0.85, 0.5), hand_l=(0.48, 0.0, 1.04),
                foot_l=(0.17, -0.78, 0, 0, 2), foot_r=(-0.18, 0.19, 0, 40, -30)),
        11: dict(way=(0, -0.42), hip=(0.02, -0.07, -0.27), turn=(14, 0, 34), chest=(16, 0, 44),
                 hand_r=(0.22, -0.36, 0.96), blade_r=(0.95, -0.2, 0.12), hand_l=(0.5, 0.24, 1.02)),
        13: dict(hip=(0.02, -0.06, -0.25), turn=(13, 0, 36), chest=(15, 0, 46), hand_r=(0.27, -0.28, 0.95),
                 blade_r=(0.95, 0.25, 0.2), foot_r=(-0.18, 0.1, 0.07, 40, -32)),
        18: moved(LOW_LEFT, -0.44),
    }, False),
    # Back across from the left, the other foot.
    "attack2": (18, {
        0: LOW_LEFT,
        5: dict(way=(0, 0.02), hip=(0.03, 0.09, -0.12), turn=(4, 0, 44), chest=(2, -6, 52), hand_r=(0.3, -0.24, 1.26),
                blade_r=(0.6, 0.75, 0.4), hand_l=(0.44, 0.16, 1.12), foot_r=(-0.16, -0.14, 0.14, 10, -16)),
        7: dict(way=(0, -0.05), hip=(0.02, 0.06, -0.14), turn=(6, 0, 34), chest=(4, -6, 50), hand_r=(0.32, -0.26, 1.26),
                blade_r=(0.8, 0.55, 0.35), foot_r=(-0.16, -0.46, 0.12, -12, -10)),
        9: dict(way=(0, -0.36), hip=(-0.02, -0.06, -0.23), turn=(13, 0, -12), chest=(8, 0, -14),
                hand_r=(-0.2, -0.54, 1.28), blade_r=(0.15, -0.95, 0.35), hand_l=(0.4, -0.16, 1.1),
                foot_r=(-0.17, -0.78, 0, 0, -4), foot_l=(0.16, -0.24, 0, 38, 22)),
        11: dict(way=(0, -0.42), hip=(-0.02, -0.06, -0.25), turn=(10, 0, -36), chest=(2, 0, -46),
                 hand_r=(-0.7, -0.1, 1.24), blade_r=(-0.95, 0.2, 0.2), hand_l=(0.3, -0.38, 1.12)),
        13: dict(hip=(-0.02, -0.05, -0.23), turn=(9, 0, -38), chest=(0, 0, -48), hand_r=(-0.7, 0.04, 1.3),
                 blade_r=(-0.8, 0.6, 0.4), foot_l=(0.17, -0.34, 0.07, 40, 28)),
        18: moved(HIGH_RIGHT, -0.44),
    }, False),
    # Off the ground and down with all the weight.
    "attack3": (22, {
        0: HIGH_RIGHT,
        4: dict(way=(0, 0.0), hip=(0, 0.06, -0.22), turn=(12, 0, -26), chest=(8, 0, -26), head=(4, 0, 0),
                hand_r=(-0.5, 0.1, 1.42), blade_r=(-0.2, 0.8, 0.5), foot_r=HIGH_RIGHT["foot_r"]),
        8: dict(way=(0, -0.26), hip=(0, 0.02, 0.16), turn=(-6, 0, -20), chest=(-28, 0, -14), head=(2, 0, 0),
                hand_r=(-0.3, 0.1, 1.8), blade_r=(0.05, 0.95, 0.3), hand_l=(0.4, -0.3, 1.56),
                foot_l=(0.16, -0.36, 0.34, 20, 10), foot_r=(-0.17, -0.2, 0.22, 50, -14)),
        11: dict(way=(0, -0.66), hip=(0, -0.05, -0.32), turn=(24, 0, 4), chest=(38, 0, 8), head=(14, 0, 0),
                 hand_r=(-0.12, -0.54, 1.0), blade_r=(0.05, -1, -0.1), hand_l=(0.52, 0.06, 1.12),
                 foot_l=(0.18, -1.06, 0, 0, 4), foot_r=(-0.18, -0.4, 0, 40, -20)),
        13: dict(way=(0, -0.7), hip=(0, -0.05, -0.38), turn=(26, 0, 5), chest=(44, 0, 10), head=(18, 0, 0),
                 hand_r=(-0.1, -0.5, 0.92), blade_r=(0.05, -1, -0.2), hand_l=(0.54, 0.18, 1.08)),
        16: dict(way=(0, -0.7), hip=(0, -0.05, -0.35), chest=(40, 0, 10), head=(12, 0, 0), hand_r=(-0.1, -0.5, 0.93)),
        19: dict(foot_r=(-0.18, -0.48, 0.05, 40, -30)),
        22: moved(STAND, -0.84),
    }, False),
    # Gathers, lifts, throws it forward.
    "cast": (32, {
        0: STAND,
        6: dict(way=(0, 0.03), hip=(-0.02, 0.1, -0.22), turn=(10, 0, -44), chest=(20, 0, -26), head=(10, 0, 0),
                hand_r=(-0.46, 0.06, 0.98), blade_r=(-0.2, 0.2, 1), hand_l=(-0.02, -0.4, 1.06),
                foot_l=(0.15, -0.19, 0, 0, 6)),
        12: dict(way=(0, -0.02), hip=(0, 0.06, 0.02), turn=(-6, 0, -30), chest=(-20, 0, -18), head=(-16, 0, 0),
                 hand_r=(-0.44, 0.06, 1.76), blade_r=(-0.1, 0.45, 0.9), hand_l=(0.34, -0.3, 1.62),
                 foot_l=(0.15, -0.32, 0.12, 0, 8)),
        16: dict(way=(0, -0.34), hip=(0, -0.06, -0.24), turn=(14, 0, 6), chest=(12, 0, 10), head=(8, 0, 0),
                 hand_r=(-0.2, -0.5, 1.44), blade_r=(0.05, -0.82, 0.56), hand_l=(0.46, -0.3, 1.36),
                 foot_l=(0.17, -0.72, 0, 0, 6), foot_r=(-0.18, 0.17, 0, 34, -34)),
        18: dict(way=(0, -0.36), hip=(0, -0.07, -0.27), chest=(16, 0, 14), hand_r=(-0.19, -0.5, 1.42),
                 blade_r=(0.08, -0.86, 0.5), hand_l=(0.52, -0.2, 1.32)),
        23: dict(way=(0, -0.36), hip=(0, -0.06, -0.23), turn=(12, 0, 4), chest=(12, 0, 8), hand_r=(-0.21, -0.49, 1.42),
                 blade_r=(0.05, -0.8, 0.6), hand_l=(0.48, -0.26, 1.3)),
        32: moved(STAND, -0.36),
    }, False),
    # Coils, bursts open, trembles.
    "shout": (34, {
        0: STAND,
        7: dict(hip=(0, 0.06, -0.3), turn=(18, 0, 0), chest=(40, 0, 0), head=(44, 0, 0), hand_r=(-0.2, -0.38, 1.16),
                hand_l=(0.2, -0.4, 1.16), blade_r=(0.0, -0.3, 1), foot_l=(0.22, -0.14, 0, 0, 14),
                foot_r=(-0.23, 0.12, 0, 0, -30)),
        9: dict(hip=(0, 0.07, -0.32), chest=(43, 0, 0), head=(48, 0, 0)),
        12: dict(hip=(0, -0.04, -0.1), turn=(-8, 0, 0), chest=(-34, 0, 0), head=(-30, 0, 0), hand_r=(-0.74, 0.06, 1.3),
                 hand_l=(0.74, 0.06, 1.3), blade_r=(-0.5, -0.2, 0.9), blade_l=(0.5, -0.2, 0.9)),
        15: dict(hip=(0, -0.03, -0.16), chest=(-25, 0, 6), head=(-22, 0, 9)),
        18: dict(chest=(-29, 0, -6), head=(-26, 0, -9)),
        21: dict(hip=(0, -0.03, -0.15), turn=(-7, 0, 0), chest=(-25, 0, 4), head=(-21, 0, 5),
                 hand_r=(-0.71, 0.04, 1.24), hand_l=(0.71, 0.04, 1.24)),
        34: STAND,
    }, False),
    # Winds up, twice round on the toes, brakes low.
    "spin": (34, {
        0: STAND,
        6: dict(way=(0, 0.02), hip=(0, 0.05, -0.24), turn=(8, 0, -66), chest=(8, 0, -40), head=(4, 0, -34),
                hand_r=(-0.58, 0.16, 1.1), blade_r=(-0.7, 0.7, 0.1), hand_l=(0.28, -0.44, 1.14)),
        9: dict(way=(0, -0.1), hip=(0, 0, -0.12), turn=(8, 0, 40), chest=(4, 0, 0), head=(4, 0, 60), air=(1, 1),
                hand_r=(-0.78, -0.08, 1.2), blade_r=(-1, -0.1, 0.02), hand_l=(0.76, 0.02, 1.2),
                foot_l=(0.22, -0.16, 0.1, 24, 8), foot_r=(-0.24, 0.12, 0.12, 30, -20)),
        22: dict(way=(0, -0.84), hip=(0, 0, -0.12), turn=(8, 0, 650), chest=(4, 0, 10), head=(4, 0, 670), air=(1, 1),
                 hand_r=(-0.78, -0.08, 1.2), blade_r=(-1, -0.1, 0.02), hand_l=(0.76, 0.02, 1.2),
                 foot_l=(0.22, -1.0, 0.1, 24, 8), foot_r=(-0.24, -0.72, 0.12, 30, -20)),
        25: dict(way=(0, -0.92), hip=(0, 0.02, -0.3), turn=(16, 0, 740), chest=(16, 0, 28), head=(4, 0, 720),
                 air=(0, 0), hand_r=(0.06, -0.46, 1.0), blade_r=(0.9, -0.3, 0.05), hand_l=(0.52, 0.14, 1.04),
                 foot_l=(0.22, -1.22, 0, 0, 10), foot_r=(-0.24, -0.66, 0, 20, -30)),
        28: dict(hip=(0, 0.02, -0.28), turn=(15, 0, 742), chest=(15, 0, 30), hand_r=(0.09, -0.42, 0.99),
                 blade_r=(0.95, 0, 0.1)),
        34: moved(STAND, -0.92) | dict(turn=(6, 0, 700), head=(2, 0, 720)),
    }, False),
    # Crouches, flies, comes down on the enemy.
    "leap": (36, {
        0: STAND,
        7: dict(way=(0, 0.02), hip=(0, 0.05, -0.38), turn=(28, 0, -16), chest=(32, 0, -14), head=(0, 0, 0),
                hand_r=(-0.46, 0.24, 0.98), hand_l=(0.46, 0.24, 0.96), blade_r=(-0.4, 0.7, 0.2), foot_l=STAND["foot_l"],
                foot_r=STAND["foot_r"]),
        10: dict(way=(0, -0.24), hip=(0, 0, 0.16), turn=(18, 0, -14), chest=(-4, 0, -14), hand_r=(-0.46, -0.14, 1.6),
                 hand_l=(0.44, -0.34, 1.54), foot_l=(0.15, -0.17, 0.14, 66, 8), foot_r=(-0.18, 0.18, 0.16, 66, -20)),
        16: dict(way=(0, -1.25), hip=(0, 0, 0.86), turn=(-6, 0, -22), chest=(-30, 0, -16), head=(12, 0, 0),
                 hand_r=(-0.36, 0.12, 1.78), blade_r=(0.1, 0.95, 0.3), hand_l=(0.6, -0.16, 1.46),
                 foot_l=(0.15, -1.45, 1.2, 20, 0), foot_r=(-0.16, -0.86, 1.0, 80, 0)),
        19: dict(way=(0, -1.74), hip=(0, 0, 0.52), turn=(8, 0, -12), chest=(-20, 0, -10), head=(14, 0, 0),
                 hand_r=(-0.34, 0.04, 1.8), blade_r=(0.05, 0.8, 0.6), foot_l=(0.16, -2.0, 0.62, 0, 4),
                 foot_r=(-0.18, -1.5, 0.74, 40, -10)),
        22: dict(way=(0, -2.06), hip=(0, 0, -0.32), turn=(24, 0, 4), chest=(38, 0, 10), head=(16, 0, 0),
                 hand_r=(-0.14, -0.54, 1.0), blade_r=(0.05, -1, -0.1), hand_l=(0.56, 0.06, 1.22),
                 foot_l=(0.2, -2.38, 0, 0, 8), foot_r=(-0.2, -1.84, 0, 24, -24)),
        24: dict(way=(0, -2.1), hip=(0, 0, -0.44), turn=(28, 0, 4), chest=(46, 0, 12), hand_r=(-0.12, -0.48, 0.9),
                 blade_r=(0.05, -1, -0.2), hand_l=(0.56, 0.22, 1.12)),
        28: dict(way=(0, -2.1), hip=(0, 0, -0.4), chest=(40, 0, 12), hand_r=(-0.12, -0.48, 0.92)),
        36: moved(STAND, -2.12),
    }, False),
    # The bow is in the left hand.
    "shoot": (28, {
        0: STAND,
        5: dict(hip=(-0.02, 0.04, -0.14), turn=(2, 0, -56), chest=(0, 0, -26), hand_l=(0.74, -0.24, 1.3),
                blade_l=(0, 0, 1), hand_r=(0.3, -0.36, 1.28), blade_r=(0.9, -0.3, 0.2), elbow_r=(-0.7, 0.2, -0.2),
                foot_l=(0.14, -0.3, 0, 0, -10), foot_r=(-0.16, 0.28, 0, 0, -74)),
        12: dict(hip=(-0.03, 0.1, -0.17), turn=(-1, 0, -58), chest=(-6, 0, -32), hand_l=(0.77, -0.2, 1.37),
                 hand_r=(-0.24, -0.18, 1.37), elbow_r=(-1, 0.3, 0.1)),
        13: dict(hip=(-0.03, 0.1, -0.17), hand_l=(0.77, -0.2, 1.37), hand_r=(-0.25, -0.18, 1.37)),
        15: dict(hip=(-0.01, 0.14, -0.13), turn=(-4, 0, -62), chest=(-12, 0, -42), hand_l=(0.77, -0.12, 1.5),
                 blade_l=(0.1, 0.25, 1), hand_r=(-0.6, 0.1, 1.44), blade_r=(0.5, -0.7, 0.5)),
        20: dict(hip=(-0.01, 0.11, -0.12), turn=(-2, 0, -58), chest=(-8, 0, -36), hand_l=(0.76, -0.18, 1.36),
                 blade_l=(0, -0.1, 1), hand_r=(-0.56, 0.08, 1.34)),
        28: STAND,
    }, False),
    "roll": (24, {
        0: STAND,
        3: dict(way=(0, -0.5), hip=(0, -0.1, -0.36), turn=(58, 0, 0), chest=(40, 0, 0), head=(90, 0, 0),
                hand_r=(-0.36, -0.46, 1.34), hand_l=(0.34, -0.46, 1.42), blade_r=(-0.9, -0.3, 0.2), air=(0, 0),
                foot_l=(0.13, -0.19, 0.02, 60, 0), foot_r=(-0.14, 0.14, 0.06, 70, 0)),
        6: dict(way=(0, -1.35), turn=(150, 0, 0), chest=(76, 0, 0), head=(240, 0, 0), lie=(1, 0),
                hand_r=(-0.34, -0.4, 1.04), hand_l=(0.32, -0.4, 1.04), air=(1, 1), foot_l=(0.13, -1.63, 0.42, 30, 0),
                foot_r=(-0.13, -1.57, 0.36, 30, 0)),
        10: dict(way=(0, -2.45), turn=(250, 0, 0), chest=(72, 0, 0), head=(336, 0, 0), lie=(1, 0)),
        14: dict(way=(0, -3.35), hip=(0, 0.08, -0.4), turn=(352, 0, 0), chest=(58, 0, 0), head=(394, 0, 0), lie=(0, 0),
                 air=(0, 0), foot_l=(0.15, -3.52, 0, 0, 8), foot_r=(-0.17, -3.16, 0, 40, -26),
                 blade_r=(-0.4, -0.8, 0.4)),
        17: dict(way=(0, -3.74), hip=(0, 0.0, -0.26), turn=(380, 0, -8), chest=(34, 0, 0), head=(374, 0, 0)),
        24: moved(STAND, -4.0) | dict(turn=(366, 0, -20), head=(362, 0, 0)),
    }, False),
    "getup": (50, {0: LYING, 7: LYING, 20: SITTING, 24: SITTING, 36: RISING, 50: STAND}, False),
    # Beats the weapon and waves them on.
    "provoke": (44, {
        0: STAND,
        9: dict(hip=(-0.02, 0.08, -0.14), turn=(0, 0, -34), chest=(-4, 0, -12), head=(-2, 10, 0),
                hand_r=(-0.44, -0.26, 1.3), blade_r=(-0.1, 0.7, 0.6), hand_l=(0.3, -0.54, 1.1)),
        14: dict(hip=(-0.02, 0.07, -0.13), hand_l=(0.3, -0.55, 1.12)),
        20: dict(hip=(-0.02, 0.04, -0.08), hand_l=(0.5, -0.26, 1.56), head=(-20, 10, 0), chest=(-18, 0, -12)),
        26: dict(hip=(-0.02, 0.08, -0.14), hand_l=(0.3, -0.54, 1.1), head=(-4, 10, 0), chest=(-6, 0, -12)),
        32: dict(hip=(-0.02, 0.04, -0.08), turn=(0, 0, -34), hand_r=(-0.44, -0.26, 1.3), blade_r=(-0.1, 0.7, 0.6),
                 hand_l=(0.5, -0.26, 1.54), head=(-18, 10, 0), chest=(-16, 0, -12)),
        36: dict(hand_l=(0.36, -0.46, 1.2)),
        44: STAND,
    }, False),
    "win": (60, {
        0: STAND,
        7: dict(hip=(0, 0.03, -0.32), turn=(18, 0, 0), chest=(30, 0, 0), head=(16, 0, 0), hand_r=(-0.42, 0.06, 0.94),
                hand_l=(0.42, 0.06, 0.94), blade_r=(-0.4, -0.6, 0.5)),
        13: dict(hip=(0, 0, 0.38), turn=(-6, 0, 0), chest=(-18, 0, 0), head=(-22, 0, 0), hand_r=(-0.42, -0.06, 1.8),
                 blade_r=(-0.1, 0, 1), hand_l=(0.5, -0.1, 1.74), foot_l=(0.17, -0.06, 0.38, 50, 8),
                 foot_r=(-0.17, 0.14, 0.5, 70, -20)),
        19: dict(hip=(0, 0, -0.22), chest=(10, 0, 0), head=(-4, 0, 0), foot_l=(0.18, -0.08, 0, 0, 14),
                 foot_r=(-0.18, 0.1, 0, 0, -24), hand_r=(-0.48, -0.18, 1.6)),
        27: dict(hip=(-0.03, 0, -0.02), turn=(-2, 0, -12), chest=(-12, 0, -4), head=(-14, 0, 6),
                 hand_r=(-0.42, -0.06, 1.8), hand_l=(0.42, -0.04, 0.98), elbow_l=(1, 0.2, 0.1)),
        44: dict(hip=(-0.03, 0, -0.04), chest=(-7, 0, -4), head=(-9, 0, 6), hand_r=(-0.43, -0.08, 1.76)),
        60: dict(hip=(-0.03, 0, -0.02), chest=(-12, 0, -4), head=(-14, 0, 6), hand_r=(-0.42, -0.06, 1.8)),
    }, False),
    "xiuxian": (150, {
        0: dict(hip=(-0.05, 0, -0.025), turn=(0, -3, 4), chest=(2, 5, -4), head=(2, 0, -6),
                foot_l=(0.17, -0.08, 0, 0, 20), foot_r=(-0.13, 0.04, 0, 0, -14), hand_r=(-0.37, -0.12, 0.8),
                hand_l=(0.37, -0.1, 0.79), blade_r=(-0.1, -0.85, 0.45), blade_l=(0.1, -0.85, 0.45)),
        20: dict(hip=(-0.05, 0, -0.03), chest=(4, 5, -4), head=(4, 0, -6)),
        36: dict(chest=(2, 5, 6), head=(0, 0, 34)),
        56: dict(chest=(3, 5, 6), head=(1, 0, 36), hip=(-0.05, 0, -0.025), turn=(0, -3, 4)),
        72: dict(hip=(0.05, 0, -0.03), turn=(0, 3, -4), chest=(2, -5, -6), head=(3, 0, -20), hand_l=(0.37, -0.1, 0.79),
                 elbow_l=STAND["elbow_l"]),
        82: dict(hand_l=(0.54, -0.26, 1.22), elbow_l=(0.9, -0.1, -0.3)),
        # Scratches the head.
        90: dict(
            # Scratches the head.
            chest=(4, -5, -6),
            # Scratches the head.
            head=(14, -8, -10),
            # Scratches the head.
            hand_l=(0.31, 0.0, 1.56),
            # Scratches the head.
            elbow_l=(0.9, -0.3, 0.1),
        ),
        95: dict(hand_l=(0.3, 0.05, 1.63)),
        100: dict(hand_l=(0.31, 0.0, 1.56)),
        105: dict(hand_l=(0.3, 0.05, 1.63), head=(12, -8, -10), elbow_l=(0.9, -0.3, 0.1)),
        113: dict(hand_l=(0.54, -0.26, 1.2), elbow_l=(0.9, -0.1, -0.3)),
        122: dict(hip=(0.05, 0, -0.025), turn=(0, 3, -4), chest=(2, -5, 2), head=(0, 0, 0), hand_l=(0.37, -0.12, 0.8),
                  elbow_l=STAND["elbow_l"]),
    }, True),
}
