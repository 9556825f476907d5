"""What a weapon changes in the clips of people: for `own` of give_clips(). Poses as in clips.py; `stand=y` is the
whole stance, y over the ground."""
from people.clips import CLIPS, FREE, HIGH_RIGHT, LOW_LEFT, STAND


def _after(y, pose, **hands):
    """The end of a blow for any stance: legs and trunk of `pose`, y over the ground."""
    body = {part: pose[part] for part in ("hip", "turn", "chest", "foot_l", "foot_r")}
    return dict(stand=y, **{part: (v[0], v[1] + y, *v[2:]) if part[:4] == "foot" else v for part, v in body.items()},
                **hands)


def _armed(clip, hands):
    """A shared clip with other places for the right hand and its weapon: {frame: (hand, blade)}."""
    length, keys, loop = clip
    return (length,
            {f: key | (dict(hand_r=hands[f][0], blade_r=hands[f][1]) if f in hands else {}) for f, key in keys.items()},
            loop)


def slower(clip, *frames):
    """The same keys at other frames, and back to the stance at the end: enemies threaten first, so that one can
    answer."""
    keys = [key for _, key in sorted(clip[1].items())]
    return (frames[-1], {
        **dict(zip(frames, keys)),
        0: dict(stand=0),
        frames[-1]: dict(stand=keys[-1].get("stand", keys[-1].get("way", (0, 0))[1])),
    }, False)


# Both hands on a long weapon: everything turns from the hips. On the way it trails behind; at rest it lies on the
# shoulder.
DRAGGED = dict(hand_r=(-0.46, 0.08, 0.94), blade_r=(-0.22, 0.95, 0.14), grip=FREE)
SHOULDERED = dict(hand_r=(-0.36, -0.28, 1.16), blade_r=(-0.1, 0.66, 0.75), grip=FREE)
LOW_SWEEP = dict(hand_r=(0.16, -0.34, 1.06), blade_r=(0.85, 0.1, 0.5))
HIGH_GUARD = dict(hand_r=(-0.3, -0.16, 1.38), blade_r=(-0.3, 0.5, 0.85))
GREAT = dict(
    attack1=(18, {
        0: dict(stand=0),
        5: dict(way=(0, 0.03), hip=(-0.04, 0.13, -0.16), turn=(4, 0, -60), chest=(2, 4, -46), hand_r=(-0.28, -0.1, 1.3),
                blade_r=(-0.4, 0.85, 0.35), foot_l=(0.16, -0.3, 0.12, -10, 6)),
        7: dict(way=(0, -0.06), hip=(-0.02, 0.08, -0.18), turn=(8, 0, -44), chest=(4, 4, -46),
                hand_r=(-0.3, -0.16, 1.28), blade_r=(-0.75, 0.6, 0.25), foot_l=(0.17, -0.54, 0.12, -14, 4)),
        9: dict(way=(0, -0.42), hip=(0.02, -0.05, -0.28), turn=(14, 0, 10), chest=(12, 0, 14),
                hand_r=(-0.1, -0.5, 1.14), blade_r=(-0.25, -0.9, 0.42), foot_l=(0.19, -0.86, 0, 0, 2),
                foot_r=(-0.18, 0.19, 0, 40, -30)),
        11: dict(way=(0, -0.48), hip=(0.03, -0.05, -0.3), turn=(12, 0, 38), chest=(10, 0, 46),
                 hand_r=(0.22, -0.34, 1.06), blade_r=(0.95, -0.15, 0.2)),
        13: dict(hip=(0.03, -0.04, -0.27), turn=(11, 0, 42), chest=(9, 0, 50), hand_r=(0.24, -0.28, 1.08),
                 blade_r=(0.8, 0.55, 0.3), foot_r=(-0.18, 0.08, 0.07, 40, -32)),
        18: _after(-0.5, LOW_LEFT, **LOW_SWEEP),
    }, False),
    attack2=(18, {
        0: _after(0, LOW_LEFT, **LOW_SWEEP),
        5: dict(way=(0, 0.02), hip=(0.04, 0.1, -0.16), turn=(6, 0, 48), chest=(6, -4, 54), hand_r=(0.22, -0.22, 1.14),
                blade_r=(0.35, 0.9, 0.3), foot_r=(-0.16, -0.14, 0.12, 10, -16)),
        7: dict(way=(0, -0.06), hip=(0.02, 0.06, -0.18), turn=(8, 0, 36), chest=(6, -4, 52), hand_r=(0.24, -0.26, 1.14),
                blade_r=(0.7, 0.65, 0.25), foot_r=(-0.17, -0.5, 0.12, -12, -10)),
        9: dict(way=(0, -0.4), hip=(-0.02, -0.05, -0.26), turn=(13, 0, -10), chest=(10, 0, -12),
                hand_r=(-0.06, -0.52, 1.18), blade_r=(0.2, -0.9, 0.4), foot_r=(-0.19, -0.84, 0, 0, -4),
                foot_l=(0.16, -0.24, 0, 38, 22)),
        11: dict(way=(0, -0.46), hip=(-0.03, -0.05, -0.26), turn=(8, 0, -40), chest=(0, 0, -46),
                 hand_r=(-0.3, -0.36, 1.28), blade_r=(-0.9, -0.05, 0.45)),
        13: dict(hip=(-0.03, -0.04, -0.24), turn=(7, 0, -43), chest=(-2, 0, -50), hand_r=(-0.32, -0.28, 1.34),
                 blade_r=(-0.75, 0.5, 0.6), foot_l=(0.17, -0.34, 0.07, 40, 28)),
        18: _after(-0.48, HIGH_RIGHT, **HIGH_GUARD),
    }, False),
    attack3=_armed((22, {**CLIPS["attack3"][1], 0: _after(0, HIGH_RIGHT, **HIGH_GUARD), 22: dict(stand=-0.84)}, False),
                   {
                       4: ((-0.3, -0.1, 1.42), (-0.2, 0.7, 0.6)),
                       8: ((-0.1, -0.06, 1.68), (0, 0.9, 0.35)),
                       11: ((-0.05, -0.46, 1.1), (0, -1, 0.25)),
                       13: ((-0.05, -0.44, 1.04), (0, -1, 0.1)),
                       16: ((-0.05, -0.44, 1.04), (0, -1, 0.1)),
                   }),
    # Six times round; looks ahead at 60, where the shorter skill ends, and at the end.
    spin=(72, {
        0: dict(stand=0),
        6: dict(hip=(-0.03, 0.08, -0.26), turn=(8, 0, -70), chest=(8, 0, -40), head=(4, 0, -40),
                hand_r=(-0.26, -0.16, 1.16), blade_r=(-0.6, 0.8, 0.1)),
        10: dict(hip=(0, 0.04, -0.16), turn=(4, 0, 40), chest=(-6, 0, -10), head=(4, 0, 30), air=(1, 1),
                 hand_r=(-0.1, -0.52, 1.14), blade_r=(-0.35, -1, 0.12), foot_l=(0.24, -0.12, 0.06, 16, 8),
                 foot_r=(-0.24, 0.12, 0.1, 30, -20)),
        50: dict(turn=(4, 0, 1720), head=(4, 0, 1710)),
        60: dict(hip=(0, 0.04, -0.16), turn=(4, 0, 2140), chest=(-6, 0, -10), head=(4, 0, 2130), air=(1, 1),
                 hand_r=(-0.1, -0.52, 1.14), blade_r=(-0.35, -1, 0.12), foot_l=(0.24, -0.12, 0.06, 16, 8),
                 foot_r=(-0.24, 0.12, 0.1, 30, -20)),
        63: dict(hip=(0.02, 0.0, -0.3), turn=(14, 0, 2206), chest=(10, 0, 30), head=(4, 0, 2160), air=(0, 0),
                 hand_r=(0.18, -0.36, 1.04), blade_r=(0.95, -0.1, 0.15), foot_l=(0.2, -0.26, 0, 0, 8),
                 foot_r=(-0.2, 0.22, 0, 0, -36)),
        72: dict(stand=0, turn=(6, 0, 2140), head=(2, 0, 2160)),
    }, False),
    leap=_armed((36, {**CLIPS["leap"][1], 0: dict(stand=0), 36: dict(stand=-2.12)}, False), {
        7: ((-0.24, -0.14, 1.1), (-0.45, 0.85, 0.25)),
        10: ((-0.18, -0.24, 1.44), (-0.2, 0.7, 0.6)),
        16: ((-0.1, -0.06, 1.68), (0, 0.9, 0.35)),
        19: ((-0.1, -0.08, 1.7), (0, 0.75, 0.65)),
        22: ((-0.05, -0.46, 1.1), (0, -1, 0.2)),
        24: ((-0.05, -0.44, 1.02), (0, -1, 0.1)),
        28: ((-0.05, -0.44, 1.03), (0, -1, 0.1)),
    }),
)
# Two short blades: one follows the other, close to the enemy.
CROSSED = dict(hand_r=(0.06, -0.42, 1.06), blade_r=(0.8, -0.5, 0.3), hand_l=(0.0, -0.46, 1.14),
               blade_l=(-0.8, -0.5, 0.4))
SPREAD = dict(hand_r=(-0.6, -0.16, 1.16), blade_r=(-0.7, -0.3, 0.6), hand_l=(0.6, -0.16, 1.22),
              blade_l=(0.7, -0.3, 0.6))
TWIN = dict(
    # Right, left.
    attack1=(18, {
        0: dict(stand=0),
        5: dict(way=(0, 0.02), hip=(-0.03, 0.1, -0.18), turn=(8, 0, -52), chest=(2, 6, -40), hand_r=(-0.52, 0.12, 1.42),
                blade_r=(-0.2, 0.8, 0.5), hand_l=(0.14, -0.48, 1.2), blade_l=(-0.4, -0.8, 0.5),
                foot_l=(0.15, -0.34, 0.1, -10, 6)),
        7: dict(way=(0, -0.1), hip=(-0.02, 0.05, -0.2), turn=(12, 0, -36), chest=(4, 6, -40), hand_r=(-0.54, 0.04, 1.4),
                blade_r=(-0.4, 0.6, 0.6), foot_l=(0.16, -0.62, 0.1, -14, 4)),
        9: dict(way=(0, -0.5), hip=(0.02, -0.06, -0.3), turn=(20, 0, 16), chest=(16, 0, 22),
                hand_r=(-0.12, -0.55, 1.14), blade_r=(-0.1, -0.9, 0.5), hand_l=(0.54, 0.08, 1.24),
                blade_l=(0.3, 0.7, 0.6), foot_l=(0.17, -0.92, 0, 0, 2), foot_r=(-0.18, 0.14, 0, 44, -30)),
        10: dict(turn=(20, 0, 20), chest=(16, 0, 26), hand_r=(0.12, -0.46, 1.02), blade_r=(0.8, -0.5, 0.2)),
        12: dict(way=(0, -0.58), hip=(0, -0.07, -0.3), turn=(19, 0, -14), chest=(14, 0, -22), hand_r=(-0.3, -0.2, 0.98),
                 blade_r=(0.3, -0.8, 0.5), hand_l=(0.02, -0.56, 1.16), blade_l=(-0.5, -0.85, 0.4)),
        14: dict(turn=(17, 0, -22), chest=(13, 0, -30), hand_l=(-0.1, -0.46, 1.08), blade_l=(-0.95, -0.1, 0.2),
                 foot_r=(-0.18, 0.0, 0.07, 40, -32)),
        18: _after(-0.6, STAND, **CROSSED),
    }, False),
    # Both, outwards.
    attack2=(18, {
        0: _after(0, STAND, **CROSSED),
        5: dict(way=(0, 0.02), hip=(0, 0.1, -0.26), turn=(16, 0, -8), chest=(26, 0, 0), hand_r=(0.2, -0.32, 1.1),
                blade_r=(0.8, 0.5, 0.4), hand_l=(-0.18, -0.36, 1.18), blade_l=(-0.8, 0.5, 0.4),
                foot_r=(-0.17, 0.04, 0.06, 30, -20)),
        7: dict(way=(0, -0.1), hip=(0, 0.04, -0.26), turn=(18, 0, -6), chest=(24, 0, 0), hand_r=(0.18, -0.38, 1.12),
                blade_r=(0.95, 0.1, 0.4), hand_l=(-0.16, -0.42, 1.2), blade_l=(-0.95, 0.1, 0.4),
                foot_r=(-0.18, -0.46, 0.1, -10, -10)),
        9: dict(way=(0, -0.46), hip=(0, -0.06, -0.2), turn=(14, 0, -6), chest=(0, 0, 0), hand_r=(-0.36, -0.5, 1.22),
                blade_r=(-0.2, -1, 0.25), hand_l=(0.36, -0.5, 1.28), blade_l=(0.2, -1, 0.25),
                foot_r=(-0.19, -0.86, 0, 0, -4), foot_l=(0.16, -0.19, 0, 40, 16)),
        11: dict(way=(0, -0.5), hip=(0, -0.06, -0.2), turn=(8, 0, -8), chest=(-18, 0, 0), hand_r=(-0.72, -0.06, 1.28),
                 blade_r=(-1, 0.1, 0.3), hand_l=(0.72, -0.06, 1.34), blade_l=(1, 0.1, 0.3)),
        13: dict(hip=(0, -0.05, -0.19), turn=(7, 0, -8), chest=(-20, 0, 0), hand_r=(-0.72, 0.04, 1.3),
                 blade_r=(-0.9, 0.5, 0.4), hand_l=(0.72, 0.04, 1.36), blade_l=(0.9, 0.5, 0.4),
                 foot_l=(0.17, -0.34, 0.07, 40, 22)),
        18: _after(-0.52, HIGH_RIGHT, **SPREAD),
    }, False),
    # Jumps and drives both in.
    attack3=(22, {
        0: _after(0, HIGH_RIGHT, **SPREAD),
        4: dict(way=(0, -0.04), hip=(0, 0.04, -0.34), turn=(20, 0, -10), chest=(18, 0, 0), hand_r=(-0.5, 0.14, 1.1),
                blade_r=(-0.3, 0.2, 1), hand_l=(0.5, 0.14, 1.14), blade_l=(0.3, 0.2, 1), foot_r=HIGH_RIGHT["foot_r"]),
        8: dict(way=(0, -0.62), hip=(0, 0.0, 0.26), turn=(4, 0, -8), chest=(-26, 0, 0), head=(8, 0, 0),
                hand_r=(-0.36, 0.06, 1.76), blade_r=(0.1, -0.5, 0.9), hand_l=(0.36, 0.06, 1.8),
                blade_l=(-0.1, -0.5, 0.9), foot_l=(0.16, -0.6, 0.56, 50, 10), foot_r=(-0.17, -0.36, 0.4, 70, -14)),
        11: dict(way=(0, -1.06), hip=(0, -0.05, -0.32), turn=(26, 0, 0), chest=(36, 0, 0), head=(14, 0, 0),
                 hand_r=(-0.16, -0.54, 1.06), blade_r=(0.1, -0.95, 0.1), hand_l=(0.16, -0.54, 1.1),
                 blade_l=(-0.1, -0.95, 0.1), foot_l=(0.18, -1.44, 0, 0, 4), foot_r=(-0.18, -0.8, 0, 44, -20)),
        13: dict(way=(0, -1.1), hip=(0, -0.05, -0.4), turn=(28, 0, 0), chest=(42, 0, 0), hand_r=(-0.14, -0.5, 0.98),
                 hand_l=(0.14, -0.5, 1.0)),
        16: dict(way=(0, -1.1), hip=(0, -0.05, -0.36), chest=(38, 0, 0), hand_r=(-0.14, -0.5, 0.99),
                 hand_l=(0.14, -0.5, 1.01)),
        19: dict(foot_r=(-0.18, -0.88, 0.05, 40, -30)),
        22: dict(stand=-1.24),
    }, False),
    # a low dash past the enemy, the blades trailing, then out
    leap=(36, {
        0: dict(stand=0),
        7: dict(way=(0, 0.06), hip=(0, 0.1, -0.36), turn=(36, 0, -24), chest=(26, 0, -10), head=(-4, 0, 0),
                hand_r=(-0.5, 0.2, 1.06), blade_r=(-0.4, 0.8, 0.2), hand_l=(0.4, 0.12, 1.08), blade_l=(0.4, 0.8, 0.2),
                foot_l=(0.15, -0.24, 0, 0, 8), foot_r=(-0.18, 0.26, 0, 40, -30)),
        10: dict(way=(0, -0.6), hip=(0, 0, -0.22), turn=(56, 0, -10), chest=(10, 0, -4), head=(6, 0, 0), air=(0, 0),
                 foot_l=(0.14, -0.92, 0.2, 0, 4), foot_r=(-0.16, 0.22, 0.1, 80, -10)),
        14: dict(way=(0, -1.8), hip=(0, 0, -0.2), turn=(58, 0, 10), chest=(8, 0, 6), foot_l=(0.13, -1.3, 0.22, 90, 4),
                 foot_r=(-0.15, -2.12, 0.1, -8, -4), hand_r=(-0.54, 0.2, 1.1), hand_l=(0.54, 0.2, 1.12)),
        18: dict(way=(0, -3.0), hip=(0, 0, -0.24), turn=(50, 0, -16), chest=(12, 0, -30),
                 foot_l=(0.16, -3.36, 0.1, -10, 4), foot_r=(-0.17, -2.5, 0.2, 90, -10), hand_r=(-0.58, 0.1, 1.2),
                 blade_r=(-0.6, 0.7, 0.3), hand_l=(0.4, -0.2, 1.16)),
        22: dict(way=(0, -3.62), hip=(0, 0.04, -0.34), turn=(24, 0, 20), chest=(14, 0, 30), head=(6, 0, 0),
                 hand_r=(-0.1, -0.54, 1.1), blade_r=(0.1, -0.9, 0.4), hand_l=(0.56, 0.06, 1.16),
                 blade_l=(0.5, 0.6, 0.5), foot_l=(0.2, -4.04, 0, 0, 2), foot_r=(-0.2, -3.3, 0, 30, -34)),
        24: dict(way=(0, -3.74), hip=(0, 0.05, -0.36), turn=(20, 0, 36), chest=(10, 0, 46), hand_r=(0.22, -0.36, 1.04),
                 blade_r=(0.95, -0.1, 0.2), hand_l=(0.62, 0.16, 1.18)),
        27: dict(way=(0, -3.76), hip=(0, 0.05, -0.33), turn=(18, 0, 38), chest=(9, 0, 48), hand_r=(0.24, -0.3, 1.05),
                 blade_r=(0.9, 0.4, 0.3)),
        36: dict(stand=-3.8),
    }, False),
)
# Three arrows into the sky.
_SKY = dict(hip=(-0.03, 0.08, -0.2), turn=(-2, 0, -58), chest=(-14, 0, -30), head=(-18, 0, 0),
            hand_l=(0.58, -0.16, 1.72), blade_l=(-0.55, 0, 0.83), foot_l=(0.14, -0.3, 0, 0, -10),
            foot_r=(-0.16, 0.28, 0, 0, -74))
_NOCK = (0.24, -0.3, 1.5)
_DRAWN = (-0.26, -0.14, 1.26)
_LOOSE = (-0.56, 0.12, 1.12)
_QUIVER = (-0.3, 0.16, 1.54)
VOLLEY = dict(cast=(52, {
    0: dict(stand=0),
    5: _SKY | dict(hand_r=_NOCK, blade_r=(0.9, -0.3, 0.2), elbow_r=(-1, 0.3, 0.1)),
    11: dict(hand_r=_DRAWN, hip=(-0.03, 0.1, -0.22)),
    12: dict(hand_r=_DRAWN),
    14: dict(hand_r=_LOOSE, hip=(-0.02, 0.12, -0.17), hand_l=(0.58, -0.12, 1.78)),
    18: dict(hand_r=_QUIVER),
    21: dict(hand_r=_NOCK, hip=(-0.03, 0.08, -0.2), hand_l=_SKY["hand_l"]),
    25: dict(hand_r=_DRAWN, hip=(-0.03, 0.1, -0.22)),
    26: dict(hand_r=_DRAWN),
    28: dict(hand_r=_LOOSE, hip=(-0.02, 0.12, -0.17), hand_l=(0.58, -0.12, 1.78)),
    32: dict(hand_r=_QUIVER),
    35: dict(hand_r=_NOCK, hip=(-0.03, 0.08, -0.2), hand_l=_SKY["hand_l"]),
    39: dict(hand_r=_DRAWN, hip=(-0.03, 0.1, -0.22)),
    40: dict(hand_r=_DRAWN),
    42: _SKY | dict(hand_r=_LOOSE, hip=(-0.02, 0.12, -0.17), hand_l=(0.58, -0.12, 1.78)),
    52: dict(stand=0),
}, False))
# The shield strikes in between.
SHIELD = dict(attack2=(18, {
    0: _after(0, LOW_LEFT, hand_r=LOW_LEFT["hand_r"], blade_r=LOW_LEFT["blade_r"], hand_l=LOW_LEFT["hand_l"]),
    5: dict(way=(0, 0.03), hip=(0.03, 0.1, -0.22), turn=(12, 0, 40), chest=(20, 0, 34), hand_l=(0.4, 0.02, 1.12),
            hand_r=(-0.1, -0.38, 1.04), blade_r=(0.5, -0.5, 0.7), foot_l=(0.16, -0.34, 0.08, -6, 6)),
    7: dict(way=(0, -0.1), hip=(0.02, 0.05, -0.22), turn=(14, 0, 26), chest=(16, 0, 34), hand_l=(0.42, -0.04, 1.14),
            foot_l=(0.17, -0.66, 0.1, -14, 4)),
    9: dict(way=(0, -0.54), hip=(0, -0.09, -0.24), turn=(18, 0, -30), chest=(8, 0, -34), hand_l=(0.36, -0.5, 1.24),
            hand_r=(-0.56, 0.14, 1.06), blade_r=(-0.6, 0.3, 0.7), foot_l=(0.18, -0.94, 0, 0, 4),
            foot_r=(-0.18, 0.12, 0, 42, -30)),
    11: dict(way=(0, -0.58), hip=(0, -0.1, -0.25), turn=(18, 0, -36), chest=(8, 0, -38), hand_l=(0.35, -0.52, 1.24),
             hand_r=(-0.6, 0.16, 1.14)),
    13: dict(hip=(0, -0.09, -0.24), turn=(16, 0, -34), chest=(7, 0, -36), hand_l=(0.35, -0.5, 1.22),
             foot_r=(-0.18, 0.02, 0.07, 40, -32)),
    18: _after(-0.6, {**HIGH_RIGHT, "foot_l": STAND["foot_l"], "foot_r": STAND["foot_r"]}, hand_r=HIGH_RIGHT["hand_r"],
               blade_r=HIGH_RIGHT["blade_r"]),
}, False))
