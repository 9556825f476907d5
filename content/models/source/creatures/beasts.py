"""Four-legged beasts on one skeleton and one set of clips: the wolf and the small white fox."""
from creatures.rig import Rig, gait, wave
from creatures.shapes import SIDES, chain, enlarge, grown, hooks, loft, sheet, sided, upright
from kit.model import Model
from kit.thin import finish


def skeleton(trunk, front, hind, tail, jaw, ear):
    """Places as seen from the side, (y, z). trunk: pelvis, spine, neck, head, nose; front and hind: x and four joints
    down to the toes; tail: four; jaw; ear: x, y, z of the left one's root."""

    def flat(places):
        return [(0, *p) for p in places]

    def foot(x, *joints):
        return [(x, *j) for j in joints]

    middle, chest, nose = flat((trunk[0], trunk[1], trunk[-1]))
    return (upright("Bip01", middle, None) | chain("Bip01", ("Pelvis", "Spine", "Neck", "Head"), flat(trunk))
            | chain("Bip01 Head", ("Jaw",), flat((jaw, trunk[-1])))
            | chain("Bip01 Pelvis", ("Tail", "Tail1", "Tail2"), flat(tail))
            | sided("Bip01 Head", ("Ear",), (ear, (ear[0], ear[1], ear[2] + 0.1)))
            | sided("Bip01 Spine", ("UpperArm", "Forearm", "Hand"), foot(*front))
            | sided("Bip01 Pelvis", ("Thigh", "Calf", "Foot"), foot(*hind)) | hooks(chest, middle, nose))


LEGS = [(f"{side} {a}", f"{side} {b}", f"{side} {c}")
        for side in "LR"
        for a, b, c in (("UpperArm", "Forearm", "Hand"), ("Thigh", "Calf", "Foot"))]


def leg(model, side, s, x, joints, widths, names, colours, paw):
    """One leg as one skin over its joints, and a paw."""
    bones = [f"Bip01 {side} {n}" for n in names]
    upper, lower, foot = bones
    a, b, c, d = [(s * x, *j) for j in joints]
    loft(model, [(a, widths[0], upper), (b, widths[1], {upper: 0.5, lower: 0.5}),
                 (c, widths[2], {lower: 0.5, foot: 0.5}, colours[1]), (d, widths[3], foot)], colours[0], sides=6)
    size = widths[3] * 1.5
    model.box((size, size * 1.45, paw), (d[0], d[1] - size * 0.3, paw / 2), colours[1], foot, taper=0.75, taper_y=0.7,
              lean=(0, size * 0.1))


def clips(rig, k, walk, run, pillow=0):
    """All clips; k is the creature's size against the wolf's; walk and run: (frames, metres a second); pillow: how far
    a large head bends up where it lies."""

    def at(x, y, z):
        return x * k, y * k, z * k

    def up(z, turn=(0, 0, 0)):
        return turn, at(0, 0, z)

    def ears(back, left=None):
        return dict(L_Ear=(-back if left is None else -left, 0, 0), R_Ear=(-back, 0, 0))

    rig.clip("idle", 72, {
        0: dict(),
        12: dict(Pelvis=up(-0.03), Spine=(-4, 0, 0), Neck=(3, 0, 0), Head=(2, 0, 16), Tail=(0, 0, 20),
                 Tail1=(0, 0, 12)),
        22: dict(Pelvis=up(0), Spine=(1, 0, 0), Head=(0, 0, 22), Tail=(0, 0, -6), Tail1=(0, 0, -10), **ears(0, 34)),
        27: dict(Spine=(2, 0, 0), Head=(-4, 0, 22), Tail=(0, 0, -16), Tail1=(0, 0, 6)),
        40: dict(Pelvis=up(-0.035), Spine=(-4, 0, 0), Neck=(10, 0, 0), Head=(2, 0, -4), Tail=(4, 0, -8),
                 Tail1=(0, 0, -12)),
        52: dict(Pelvis=up(-0.01), Neck=(12, 0, 0), Head=(2, 0, -20), Tail=(4, 0, 16), Tail1=(0, 0, 10), **ears(20, 0)),
        62: dict(Pelvis=up(-0.03), Spine=(-4, 0, 0), Neck=(4, 0, 0), Head=(0, 0, -14), Tail=(0, 0, 4),
                 Tail1=(0, 0, 14)),
    }, loop=True)
    frames, pace = walk
    rig.clip("walk", frames,
             gait(frames, dict(L_Foot=0, R_Hand=0.06, R_Foot=0.5, L_Hand=0.56), pace, 0.14 * k, stand=0.54,
                  body=lambda p: dict(Pelvis=up(-0.055 + wave(2 * p, 0.022, 0.05), (0, wave(p, 4), wave(p, 5, 0.2))),
                                      Spine=(wave(2 * p, 2), 0, wave(p, -9, 0.2)),
                                      Neck=(12 + wave(2 * p, 4), 0, wave(p, 4, 0.2)),
                                      Head=(-8 + wave(2 * p, -3, 0.1), 0, 0), Tail=(0, 0, wave(p, 16)),
                                      Tail1=(0, 0, wave(p, 18, 0.15)), **ears(10))), loop=True)
    frames, pace = run  # a gallop: folds over the hind legs, stretches over the front
    rig.clip("run", frames,
             gait(frames, dict(L_Foot=0, R_Foot=0.1, L_Hand=0.5, R_Hand=0.6), pace, 0.22 * k, stand=0.24,
                  body=lambda p: dict(Pelvis=up(-0.09 + wave(p, 0.08, 0.5), (wave(p, 13, 0.12), 0, 0)),
                                      Spine=(wave(p, -22, 0.2), 0, 0), Neck=(16 + wave(p, 10, 0.4), 0, 0),
                                      Head=(-14 + wave(p, -8, 0.4), 0, 0), Tail=(4 + wave(p, 20, 0.3), 0, 0),
                                      Tail1=(wave(p, 22, 0.5), 0, 0), **ears(38))), loop=True)
    rig.clip("hit", 16, {
        0: dict(),
        3: dict(Pelvis=((-6, 0, 8), at(0, 0.1, -0.07)), Spine=(-8, 0, -10), Neck=(-16, 0, -14), Head=(-10, 18, -22),
                Jaw=(24, 0, 0), Tail=(-30, 0, 0), **ears(50)),
        8: dict(Pelvis=up(-0.04), Neck=(14, 0, 5), Head=(6, 0, 6), Tail=(-10, 0, 0), **ears(30)),
        16: dict(),
    })
    # Lying on its right side, and the way up again.
    side = dict(Pelvis=((0, 82, 0), at(0, 0, -0.43)), loose=1, L_Hand=((20, 0, 0), at(0, -0.1, 0.06)),
                R_Hand=((10, 0, 0), at(0, 0.02, 0.1)), L_Foot=((10, 0, 0), at(0, 0.08, 0.06)),
                R_Foot=((0, 0, 0), at(0, -0.05, 0.1)), Neck=(0, 14, -16 - pillow), Head=(4, 8, -6), Tail=(-6, 0, 0),
                L_Ear=(-40, -45, 0), R_Ear=(-40, 0, 0))

    def lift(z, turn=82, spin=0):
        return {**side, "Pelvis": ((spin, turn, 0), at(0, 0, z))}

    rise = dict(Pelvis=up(-0.24, (0, 14, 0)), Neck=(16, 0, 0), Head=(-6, 0, 0), Tail=(-18, 0, 0), **ears(40))

    def shake(s, spin=0):
        return dict(Pelvis=up(-0.03, (spin, 5 * s, 0)), Spine=(0, 9 * s, 0), Head=(6, -20 * s, 0), Tail=(0, 0, 24 * s))

    rig.clip("down", 52, {
        0: dict(),
        5: dict(Pelvis=((-12, 30, 0), at(0, 0.05, -0.05)), Head=(-20, 0, 20), Jaw=(26, 0, 0), **ears(50)),
        11: side,
        14: lift(-0.37, 76),
        17: side,
        27: {**side, "Head": (-14, 0, 0)},
        36: rise,
        42: shake(1),
        45: shake(-1),
        48: shake(0.5),
        52: dict(),
    })

    def over(spin, jump):
        return dict(Pelvis=(spin, 20, 0), loose=1, jump=jump * k, L_Hand=((0, 0, 0), at(0, -0.14, 0.1)),
                    R_Foot=((0, 0, 0), at(0, 0.14, 0.1)), Jaw=(24, 0, 0), Tail=(-30, 0, 0), **ears(50))

    rig.clip("fly", 54, {
        0: dict(),
        2: dict(Pelvis=up(-0.1)),
        7: over(-60, 0.7),
        12: over(-150, 1.0),
        20: {**lift(-0.43, spin=-360), "jump": 0},
        23: lift(-0.33, 72, -360),
        26: lift(-0.43, spin=-360),
        32: {**lift(-0.43, spin=-360), "Head": (-14, 0, 0)},
        40: {**rise, "Pelvis": up(-0.24, (-360, 14, 0))},
        47: shake(1, -360),
        54: dict(Pelvis=(-360, 0, 0)),
    })

    def reel(a, b):
        return dict(Pelvis=((4, 5 * a, 0), at(0.05 * a, 0.03 * b, -0.09)), Neck=(22 + 8 * b, 0, 14 * a),
                    Head=(8 + 8 * b, 16 * a, 12 * a), Jaw=(12, 0, 0), Tail=(-24, 0, 8 * a), **ears(45))

    rig.clip("yun", 48, {0: reel(1, 0), 12: reel(0, 1), 24: reel(-1, 0), 36: reel(0, -1)}, loop=True)
    rig.clip("die", 48, {
        0: dict(),
        4: dict(Pelvis=((-10, -6, 0), at(0, 0.08, -0.03)), Neck=(-24, 0, 0), Head=(-26, 0, 0), Jaw=(32, 0, 0),
                Tail=(20, 0, 0), **ears(50)),
        13: dict(Pelvis=((6, 10, 0), at(0, 0, -0.22)), Neck=(24, 0, 0), Head=(10, 0, 14), Jaw=(10, 0, 0),
                 Tail=(-20, 0, 0)),
        17: dict(Pelvis=((4, 16, 0), at(0, 0, -0.2)), Neck=(10, 0, 0), Tail=(-20, 0, 0)),
        24: side,
        27: lift(-0.39, 78),
        30: side,
        48: {**side, "Head": (14, 8, -6), "Tail": (-10, 0, 0)},
    })
    rig.clip("birth", 36, {
        0: dict(size=0.05, Pelvis=up(-0.3), Neck=(40, 0, 0)),
        6: dict(size=0.5, Pelvis=up(-0.3), Neck=(40, 0, 0), Tail=(-30, 0, 0), jump=0),
        13: dict(size=1.05, Pelvis=up(0, (-16, 0, 0)), loose=1, Neck=(-10, 0, 0), Tail=(20, 0, 0), jump=0.5 * k),
        19: dict(Pelvis=up(0, (6, 0, 0)), jump=0),
        22: dict(Pelvis=up(-0.2, (4, 0, 0)), Neck=(16, 0, 0), Head=(-10, 0, 0), Tail=(20, 0, 0)),
        29: dict(Pelvis=up(0.01), Neck=(-8, 0, 0), Head=(-6, 0, 0), Jaw=(20, 0, 0)),
        36: dict(),
    })
    # a snap with a step forward and back; a pounce that lands two lengths further on. Both gather first, long enough to
    # be seen.
    step = dict(L_Hand=((0, 0, 0), at(0, -0.52, 0)), R_Hand=((0, 0, 0), at(0, -0.36, 0)))
    back = dict(Neck=(-20, 0, 10), Head=(18, 0, 0), Jaw=(10, 0, 0), Tail=(20, 0, 0), **ears(45))
    rig.clip("attack1", 30, {
        0: dict(),
        7: dict(Pelvis=((-2, 0, 0), at(0, 0.2, -0.17)), **back),
        12: dict(Pelvis=((-3, 0, 0), at(0, 0.25, -0.2)), **back),
        14: dict(Pelvis=((-4, 0, 0), at(0, -0.3, -0.06)), Neck=(6, 0, 0), Head=(-24, 0, 0), Jaw=(50, 0, 0),
                 Tail=(-10, 0, 0), **step, **ears(50)),
        16: dict(Pelvis=((3, 0, 0), at(0, -0.52, -0.12)), Neck=(26, 0, 0), Head=(-6, 0, 0), **step, **ears(50)),
        19: dict(Pelvis=((3, 0, 0), at(0, -0.46, -0.12)), Neck=(20, 0, 12), Head=(0, 26, 0), **step, **ears(50)),
        22: dict(Pelvis=((2, 0, 0), at(0, -0.38, -0.09)), Neck=(16, 0, -10), Head=(0, -18, 0), **step, **ears(30)),
        26: dict(Pelvis=up(-0.05), L_Hand=((30, 0, 0), at(0, -0.2, 0.08)), R_Hand=((0, 0, 0), at(0, -0.05, 0))),
        30: dict(),
    })

    def far(y):
        return at(0, y, 0)

    reach = dict(L_Hand=((-30, 0, 0), at(0, -0.32, 0.26)), R_Hand=((-30, 0, 0), at(0, -0.26, 0.2)),
                 L_Foot=((50, 0, 0), at(0, 0.2, 0.05)), R_Foot=((50, 0, 0), at(0, 0.26, 0.05)))
    low = dict(Neck=(-6, 0, 0), Head=(6, 0, 0), Tail=(16, 0, 0), **ears(45))
    rig.clip("attack2", 44, {
        0: dict(),
        7: dict(Pelvis=((2, 0, 0), at(0, 0.14, -0.22)), **low),
        11: dict(Pelvis=((3, 0, 0), at(0, 0.19, -0.26)), **low),
        13: dict(Pelvis=((-24, 0, 0), at(0, -0.1, 0)), jump=0, **ears(45)),
        18: dict(Pelvis=(-14, 0, 0), jump=0.66 * k, loose=1, go=far(-1.1), Neck=(0, 0, 0), Head=(-12, 0, 0),
                 Jaw=(48, 0, 0), Tail=(-6, 0, 0), **reach, **ears(50)),
        22: dict(Pelvis=(16, 0, 0), jump=0, go=far(-1.9), Neck=(16, 0, 0), Head=(-14, 0, 0), Jaw=(40, 0, 0),
                 Tail=(30, 0, 0), **ears(50)),
        25: dict(Pelvis=up(-0.25, (9, 0, 0)), go=far(-1.96), Neck=(32, 0, 0), Head=(-10, 0, 0), Tail=(22, 0, 0),
                 **ears(50)),
        29: dict(Pelvis=up(-0.17, (5, 0, 0)), go=far(-1.96), Neck=(22, 0, 10), Head=(0, 18, 0), Tail=(8, 0, 0),
                 **ears(40)),
        35: dict(Pelvis=up(-0.08), go=far(-1.96), Neck=(6, 0, 6), Head=(0, 10, 0)),
        44: dict(go=far(-1.96)),
    })


def monster_wolf():
    """High shoulders, a dark mane like shards of slate, burning eyes; 1.45 m to the ears."""
    trunk = ((0.26, 0.7), (-0.06, 0.72), (-0.44, 0.86), (-0.62, 0.98), (-1.1, 0.84))
    front = (0.17, (-0.34, 0.66), (-0.22, 0.4), (-0.34, 0.12), (-0.36, 0.03))
    hind = (0.15, (0.34, 0.66), (0.2, 0.42), (0.46, 0.25), (0.42, 0.03))
    tail = ((0.48, 0.74), (0.72, 0.72), (0.94, 0.62), (1.14, 0.54))
    model = Model("monster_wolf", skeleton(trunk, front, hind, tail, (-0.74, 0.88), (0.14, -0.66, 1.12)))
    pelvis, spine, neck, head, jaw = ("Bip01 " + n for n in ("Pelvis", "Spine", "Neck", "Head", "Jaw"))
    fur = ("stone1", "slate")
    dark = "iron"
    pale = "bone"

    loft(model,
         [((0, 0.54, 0.72), 0.1, pelvis), ((0, 0.4, 0.7), (0.3, 0.34), pelvis),
          ((0, 0.1, 0.7), (0.28, 0.32), {pelvis: 0.6, spine: 0.4}), ((0, -0.16, 0.72), (0.42, 0.5), spine),
          ((0, -0.38, 0.8), (0.5, 0.58), spine), ((0, -0.56, 0.92), (0.38, 0.44), neck), ((0, -0.7, 0.97), 0.2, neck)],
         fur, sides=8)
    # Mane.
    for x, y, z, size, bone in ((0, -0.46, 1.14, 0.42, neck), (0, -0.2, 1.04, 0.44, spine), (0, 0.1, 0.88, 0.34, spine),
                                (0.2, -0.36, 0.98, 0.4, spine), (-0.2, -0.36, 0.98, 0.4, spine)):
        loft(model,
             [((x * 0.7, y - 0.12, z - 0.2), (size * 0.9, size * 0.8), bone), ((x * 1.8, y + 0.36, z + 0.1), 0, bone)],
             dark, sides=4, turn=0)
    loft(model, [((0, -0.54, 1.0), (0.28, 0.28), head), ((0, -0.7, 1.02), (0.5, 0.42), head),
                 ((0, -0.86, 0.96), (0.4, 0.32), head), ((0, -0.92, 0.91), (0.25, 0.22), head, pale),
                 ((0, -1.14, 0.87), (0.16, 0.15), head)], fur, sides=6, turn=0)
    model.box((0.12, 0.07, 0.08), (0, -1.14, 0.91), "night0", head)
    loft(model, [((0, -0.76, 0.83), (0.24, 0.09), jaw), ((0, -1.08, 0.78), (0.14, 0.06), jaw)], pale, sides=4)
    for side, s in SIDES:
        ear = f"Bip01 {side} Ear"
        loft(model, [((s * 0.14, -0.74, 0.94), (0.2, 0.3), head), ((s * 0.42, -0.56, 0.8), 0, head)], fur, sides=4,
             turn=0)
        loft(model, [((s * 0.15, -0.66, 1.1), (0.21, 0.14), ear), ((s * 0.26, -0.58, 1.46), 0, ear)], fur, sides=4,
             turn=0)
        loft(model, [((s * 0.155, -0.71, 1.12), (0.13, 0.07), ear), ((s * 0.24, -0.63, 1.34), 0, ear)], "red", sides=4,
             turn=0)
        sheet(model,
              [((s * x, y, z), head)
               for x, y, z in ((0.06, -0.945, 0.975), (0.13, -0.9, 1.055), (0.25, -0.85, 1.1), (0.21, -0.89, 0.975))],
              [(0, 1, 2, 3)], "bright", (0, 0.06, -0.03))
        loft(model, [((s * 0.06, -1.08, 0.84), 0.045, head), ((s * 0.065, -1.09, 0.73), 0, head)], "white", sides=4)
        leg(model, side, s, front[0], front[1:], ((0.18, 0.3), 0.14, 0.1, 0.1), ("UpperArm", "Forearm", "Hand"),
            (fur, dark), 0.08)
        leg(model, side, s, hind[0], hind[1:], ((0.19, 0.36), (0.14, 0.19), 0.09, 0.095), ("Thigh", "Calf", "Foot"),
            (fur, dark), 0.08)
    tails = ["Bip01 Tail", "Bip01 Tail1", "Bip01 Tail2"]
    loft(model, [((0, 0.44, 0.74), 0.1, pelvis), ((0, 0.7, 0.74), 0.22, {tails[0]: 0.5, tails[1]: 0.5}),
                 ((0, 0.94, 0.62), 0.27, {tails[1]: 0.5, tails[2]: 0.5}, dark), ((0, 1.26, 0.5), 0, tails[2])], fur)

    clips(Rig(model, LEGS), 1, (16, 1.8), (12, 6))
    finish(model, [("idle", 0), ("run", 6), ("attack1", 11)], views=(50,))


def pet_fox():
    """Small and white, all ears and tail, an ember collar with a bell; 1 m to the ears. Drawn smaller and then
    grown."""
    grow = 1.25
    trunk = ((0.12, 0.28), (-0.02, 0.28), (-0.14, 0.33), (-0.18, 0.42), (-0.42, 0.4))
    front = (0.07, (-0.12, 0.27), (-0.07, 0.17), (-0.12, 0.055), (-0.125, 0.015))
    hind = (0.075, (0.14, 0.27), (0.08, 0.17), (0.18, 0.1), (0.165, 0.015))
    tail = ((0.19, 0.31), (0.31, 0.36), (0.42, 0.48), (0.44, 0.64))
    model = Model("pet_fox", grown(skeleton(trunk, front, hind, tail, (-0.28, 0.37), (0.108, -0.21, 0.565)), grow))
    pelvis, spine, neck, head, jaw = ("Bip01 " + n for n in ("Pelvis", "Spine", "Neck", "Head", "Jaw"))
    fur = ("white", "steel")
    dark = "roof0"

    loft(model, [((0, 0.23, 0.29), 0.06, pelvis), ((0, 0.17, 0.28), (0.17, 0.19), pelvis),
                 ((0, 0.04, 0.27), (0.15, 0.17), {pelvis: 0.6, spine: 0.4}), ((0, -0.1, 0.29), (0.18, 0.21), spine),
                 ((0, -0.17, 0.36), (0.14, 0.15), neck), ((0, -0.2, 0.42), 0.1, neck)], fur, sides=8)
    loft(model, [((0, -0.095, 0.315), (0.25, 0.24), neck), ((0, -0.145, 0.375), (0.21, 0.2), neck)],
         ("ember", "emberdark"), sides=8)
    model.ball(0.06, (0, -0.25, 0.325), "bright", neck)
    loft(model, [((0, -0.16, 0.31), (0.13, 0.12), spine), ((0, -0.235, 0.2), 0, spine)], fur, sides=6)  # chest tuft
    first = len(model.parts)
    loft(model, [((0, -0.09, 0.46), (0.14, 0.14), head), ((0, -0.18, 0.47), (0.29, 0.25), head),
                 ((0, -0.29, 0.45), (0.25, 0.2), head), ((0, -0.34, 0.42), (0.12, 0.1), head),
                 ((0, -0.42, 0.405), (0.05, 0.05), head)], fur, sides=8)
    model.box((0.035, 0.025, 0.028), (0, -0.425, 0.42), "night0", head)
    loft(model, [((0, -0.28, 0.375), (0.1, 0.035), jaw), ((0, -0.385, 0.378), (0.04, 0.02), jaw)], "steel", sides=4)
    for side, s in SIDES:
        ear = f"Bip01 {side} Ear"
        loft(model, [((s * 0.1, -0.24, 0.43), (0.1, 0.13), head), ((s * 0.205, -0.2, 0.39), 0, head)], fur, sides=4,
             turn=0)
        loft(model, [((s * 0.085, -0.19, 0.53), (0.145, 0.08), ear), ((s * 0.15, -0.17, 0.77), 0, ear)], fur, sides=4,
             turn=0)
        loft(model, [((s * 0.09, -0.22, 0.545), (0.09, 0.04), ear), ((s * 0.14, -0.2, 0.7), 0, ear)], "mist", sides=4,
             turn=0)
        model.ball((0.055, 0.04, 0.078), (s * 0.08, -0.318, 0.468), "night0", head, detail=2, turn=(0, 0, s * 20))
    enlarge(model, first, (0, -0.14, 0.42), 1.2)
    for side, s in SIDES:
        leg(model, side, s, front[0], front[1:], ((0.08, 0.11), 0.06, 0.05, 0.05), ("UpperArm", "Forearm", "Hand"),
            (fur, "white"), 0.035)
        leg(model, side, s, hind[0], hind[1:], ((0.09, 0.15), (0.07, 0.09), 0.05, 0.05), ("Thigh", "Calf", "Foot"),
            (fur, "white"), 0.035)
    tails = ["Bip01 Tail", "Bip01 Tail1", "Bip01 Tail2"]
    loft(model, [((0, 0.18, 0.3), 0.05, pelvis), ((0, 0.3, 0.35), 0.13, {tails[0]: 0.5, tails[1]: 0.5}),
                 ((0, 0.41, 0.46), 0.18, {tails[1]: 0.5, tails[2]: 0.5}), ((0, 0.44, 0.58), 0.15, tails[2], dark),
                 ((0, 0.38, 0.73), 0, tails[2])], fur)

    enlarge(model, 0, (0, 0, 0), grow)

    rig = Rig(model, LEGS)
    clips(rig, 0.42 * grow, (12, 1.6), (9, 5), 22)

    def at(x, y, z):
        return x * grow, y * grow, z * grow

    # Sits down, listens, tilts its head, washes a paw, wags, and gets up with a long stretch.
    back = ((0, 0, 0), at(0, 0.05, 0))

    def sit(wag=0, head=(14, 0, 0), **more):
        return (dict(Pelvis=((-36, 0, 0), at(0, 0.02, -0.135)), Neck=(18, 0, 0), Head=head, Tail=(-26, 0, 50 + wag),
                     Tail1=(20, 0, 34 + wag), L_Hand=back, R_Hand=back) | more)

    def wash(lick):
        return sit(0, (36 + lick, 0, 14), L_Hand=((-50, 0, 0), at(0, -0.07, 0.14 + lick * 0.001)),
                   Jaw=(14 - lick, 0, 0))

    bow = dict(L_Hand=((0, 0, 0), at(0, -0.1, 0)), R_Hand=((0, 0, 0), at(0, -0.1, 0)))
    rig.clip("xiuxian", 230, {
        0: dict(),
        14: sit(10),
        20: sit(),
        34: sit(0, (8, 0, 30)),
        40: sit(0, (8, 0, 32), L_Ear=(30, 0, 0)),
        44: sit(0, (8, 0, 32)),
        56: sit(0, (8, 24, -4)),
        76: sit(6, (8, 26, -6)),
        84: sit(0, (12, 0, 0)),
        96: wash(0),
        102: wash(12),
        108: wash(0),
        114: wash(12),
        120: wash(0),
        126: wash(12),
        136: sit(),
        144: sit(24, (4, -14, 0), Jaw=(16, 0, 0)),
        151: sit(-14, (4, -14, 0), Jaw=(10, 0, 0)),
        158: sit(24, (4, -12, 0), Jaw=(16, 0, 0)),
        165: sit(-14, (6, 0, 0), Jaw=(8, 0, 0)),
        174: sit(),
        188: dict(),
        200: dict(Pelvis=((20, 0, 0), at(0, 0.05, 0)), Neck=(-26, 0, 0), Head=(-10, 0, 0), Jaw=(26, 0, 0),
                  Tail=(20, 0, 0), L_Ear=(-40, 0, 0), R_Ear=(-40, 0, 0), **bow),
        210: dict(Pelvis=((22, 0, 0), at(0, 0.06, 0)), Neck=(-28, 0, 0), Head=(-10, 0, 0), Jaw=(34, 0, 0),
                  Tail=(26, 0, 0), L_Ear=(-40, 0, 0), R_Ear=(-40, 0, 0), **bow),
        230: dict(),
    })
    finish(model, [("idle", 0), ("run", 6), ("attack2", 19), ("xiuxian", 56)])


MODELS = {"monster_wolf": monster_wolf, "pet_fox": pet_fox}
