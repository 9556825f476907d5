"""The ash colossus: boulders held together by embers. A boss, 3 m tall without its horns."""
import random

from creatures.rig import Rig, both, gait, wave
from creatures.shapes import SIDES, chain, hooks, loft, sheet, sided, tint, upright
from kit.model import Model
from kit.thin import finish

STONE, DARK = ("stone0", "stone2", "stone1"), ("stone2", "iron", "stone0")
ARM, LEG = ("UpperArm", "Forearm", "Hand"), ("Thigh", "Calf", "Foot")


def skeleton():
    trunk = [(0, 0, 1.1), (0, 0, 1.32), (0, -0.04, 1.72), (0, -0.2, 2.5), (0, -0.26, 2.62), (0, -0.26, 3.1)]
    return (upright("Bip01", trunk[0], None) | chain("Bip01", ("Pelvis", "Spine", "Spine1", "Neck", "Head"), trunk)
            | sided("Bip01 Spine1", ARM,
                    [(0.92, 0.02, 2.22), (1.1, 0.08, 1.56), (1.12, -0.06, 0.92), (1.12, -0.1, 0.5)])
            | sided("Bip01 Pelvis", LEG, [(0.34, 0, 1.1), (0.42, -0.14, 0.68), (0.42, 0.02, 0.22), (0.42, -0.3, 0.05)])
            | upright("BP_L_Hand", (1.12, -0.08, 0.62), "Bip01 L Hand")
            | upright("BP_R_Hand", (-1.12, -0.08, 0.62), "Bip01 R Hand")
            # a pebble in the right fist that skill3 makes large
            | upright("Rock", (-1.12, -0.1, 0.62), "Bip01 R Hand") | hooks((0, -0.1, 1.9), (0, 0, 1.4), (0, -1.2, 1.7)))


def monster_golem():
    model = Model("monster_golem", skeleton())
    chance = random.Random(7)

    def rock(size, at, bone, colour=STONE, rough=0.05, **how):
        """A chipped block."""
        part = model.box(size, at, colour[0], bone, bevel=min(size) * 0.24, **how)
        for v in part.data.vertices:
            v.co = [x + chance.uniform(-rough, rough) for x in v.co]
        part.data.update()
        for polygon in part.data.polygons:
            tint(part, polygon, colour)

    pelvis, spine, chest, head = ("Bip01 " + n for n in ("Pelvis", "Spine", "Spine1", "Head"))

    rock((0.92, 0.62, 0.46), (0, 0, 1.16), pelvis, DARK)
    model.ball((0.7, 0.52, 0.5), (0, 0, 1.45), "ember", spine)
    rock((0.96, 0.66, 0.26), (0, -0.01, 1.5), spine, DARK)
    rock((1.16, 0.84, 0.92), (0, -0.04, 2.06), chest, taper=1.28, taper_y=1.12)
    rock((1.16, 0.66, 0.34), (0, 0.12, 2.5), chest, taper=0.66, turn=(-8, 0, 0))
    heart = ((0, 0.44), (0.27, 0), (0, -0.44), (-0.27, 0))
    for scale, colour, y in ((1, "ember", -0.6), (0.62, "flame", -0.635)):
        sheet(model, [((x * scale, y - z * 0.14 * scale, 1.94 + z * scale), chest) for x, z in heart], [(0, 1, 2, 3)],
              colour, (0, 0.14, 0))
    # Head: a helmet of stone with a burning look, between horns.
    rock((0.56, 0.54, 0.54), (0, -0.36, 2.9), head, taper=0.86, rough=0.02)
    rock((0.44, 0.34, 0.24), (0, -0.46, 2.64), head, DARK, taper=1.2, rough=0.02)
    model.box((0.49, 0.06, 0.15), (0, -0.62, 2.9), "night0", head)
    for side, s in SIDES:
        sheet(model, [((s * x, -0.66, z), head) for x, z in ((0.04, 2.865), (0.22, 2.965), (0.2, 2.84))], [(0, 1, 2)],
              "ember", (0, 0.04, 0))
        loft(model, [((s * 0.2, -0.34, 3.02), 0.26, head), ((s * 0.52, -0.34, 3.16), 0.2, head),
                     ((s * 0.62, -0.4, 3.58), 0, head)], "bonedark", sides=5)
        arm, fore, hand, thigh, calf, foot = (f"Bip01 {side} {n}" for n in ARM + LEG)
        rock((0.86, 0.86, 0.78), (s * 1.02, 0.02, 2.34), arm, taper=0.72, turn=(0, s * 16, 0), rough=0.06)
        rock((0.4, 0.42, 0.56), (s * 1.06, 0.05, 1.82), arm, DARK)
        model.ball(0.36, (s * 1.1, 0.07, 1.56), "ember", fore)
        rock((0.66, 0.66, 0.66), (s * 1.12, 0.0, 1.18), fore, taper=0.72, rough=0.06)
        rock((0.58, 0.6, 0.46), (s * 1.12, -0.08, 0.64), hand, DARK, taper=1.15)
        rock((0.46, 0.5, 0.5), (s * 0.38, -0.06, 0.92), thigh, DARK)
        model.ball(0.3, (s * 0.42, -0.12, 0.68), "ember", calf)
        rock((0.58, 0.6, 0.5), (s * 0.42, -0.04, 0.4), calf, taper=0.78)
        rock((0.62, 0.84, 0.24), (s * 0.43, -0.12, 0.12), foot, DARK, taper=0.8, rough=0.02)
    model.ball((0.11, 0.11, 0.11), (-1.12, -0.1, 0.62), "stone1", "Rock", detail=1)

    clips(Rig(model, [(f"{side} Thigh", f"{side} Calf", f"{side} Foot") for side in "LR"]))
    finish(model, [("idle", 0), ("run", 6), ("attack1", 17)])


def clips(rig):
    def up(z, turn=(0, 0, 0), y=0):
        return turn, (0, y, z)

    def at(x, y, z=0, pitch=0):
        return (pitch, 0, 0), (x, y, z)

    rig.clip("idle", 80, {
        0: dict(),
        20: dict(Pelvis=up(-0.03, (0, 2, 0)), Spine1=(-4, 0, 3), Head=(-2, 0, 10),
                 **both(UpperArm=(-4, -9, 0), Forearm=(-12, 0, 0))),
        40: dict(Pelvis=up(-0.09), Spine=(3, 0, 0), Spine1=(7, 0, 0), Head=(6, 0, 14),
                 **both(UpperArm=(4, -3, 0), Forearm=(-6, 0, 0))),
        60: dict(Pelvis=up(-0.03, (0, -2, 0)), Spine1=(-4, 0, -4), Head=(-2, 0, -8),
                 **both(UpperArm=(-4, -9, 0), Forearm=(-12, 0, 0))),
    }, loop=True)
    rig.clip("walk", 28,
             gait(28, dict(L_Foot=0, R_Foot=0.5), 1.4, 0.24, tip=16,
                  body=lambda p: dict(
                      Pelvis=((4, wave(p, 7, 0.05), wave(p, 8, 0.75)),
                              (wave(p, 0.1, 0.05), 0, -0.18 + wave(2 * p, 0.05, 0.1))), Spine=(8, wave(p, -6, 0.05), 0),
                      Spine1=(0, 0, wave(p, -14, 0.75)), Head=(-6, wave(p, 3, 0.2), wave(p, 6, 0.75)),
                      L_UpperArm=(wave(p, 30, 0.8), -4, 0), R_UpperArm=(wave(p, -30, 0.8), 4, 0),
                      L_Forearm=(-18 + wave(p, 14, 0.9), 0, 0), R_Forearm=(-18 - wave(p, 14, 0.9), 0, 0))), loop=True)
    rig.clip("run", 22, gait(22, dict(L_Foot=0, R_Foot=0.5), 3.5, 0.36, stand=0.33, tip=26,
                             body=lambda p: dict(
                                 Pelvis=((12, wave(p, 7), wave(p, 12, 0.75)), (0, 0, -0.24 + wave(2 * p, 0.08, 0.55))),
                                 Spine=(16, 0, 0), Spine1=(8 + wave(2 * p, 4, 0.1), 0, wave(p, -20, 0.75)),
                                 Head=(-30 + wave(2 * p, -4, 0.2), 0, wave(p, 8, 0.75)),
                                 L_UpperArm=(wave(p, 52, 0.8), -10, 0), R_UpperArm=(wave(p, -52, 0.8), 10, 0),
                                 L_Forearm=(-44 + wave(p, 18, 0.9), 0, 0), R_Forearm=(-44 - wave(p, 18, 0.9), 0, 0))),
             loop=True)
    rig.clip("hit", 18, {
        0: dict(),
        4: dict(Pelvis=up(-0.05, (-4, 0, 8), 0.08), Spine1=(-12, 0, 12), Head=(-14, 0, 18),
                **both(UpperArm=(16, -14, 0), Forearm=(-20, 0, 0))),
        10: dict(Pelvis=up(-0.06), Spine1=(6, 0, -3), Head=(6, 0, 0)),
        18: dict(),
    })
    # On one knee and one fist.
    kneel = dict(Pelvis=up(-0.52, (8, 0, 0)), Spine=(16, 0, 0), Spine1=(14, 0, -8), Head=(14, 0, 0),
                 L_Foot=at(0.02, -0.34), R_Foot=at(0, 0.42, 0.28, 50), R_UpperArm=(-62, 0, 0), R_Forearm=(-10, 0, 0),
                 L_UpperArm=(-30, -6, 0), L_Forearm=(-56, 0, 0))
    rig.clip("down", 64, {
        0: dict(),
        5: dict(Pelvis=up(0, (-12, 0, 0), 0.16), Spine1=(-16, 0, 0), Head=(-20, 0, 0), R_Foot=at(0, 0.2, 0.05),
                **both(UpperArm=(-40, -50, 0), Forearm=(-20, 0, 0))),
        13: kneel,
        17: {**kneel, "Pelvis": up(-0.46, (6, 0, 0))},
        21: kneel,
        38: {**kneel, "Head": (24, 0, 10)},
        52: dict(Pelvis=up(-0.18, (6, 0, 0)), Spine=(10, 0, 0), L_Foot=at(0.02, -0.1), R_Foot=at(0, 0.1)),
        64: dict(),
    })
    flat = dict(Pelvis=((-78, 0, 0), (0, 0.1, -0.72)), loose=1, Head=(20, 0, 0), L_Foot=at(0.12, 0, 0.06),
                R_Foot=at(-0.06, 0, 0.12), **both(UpperArm=(8, -56, 0), Forearm=(4, 0, 0)))
    roll = {**kneel, "Pelvis": up(-0.48, (12, 0, 0))}
    rig.clip("fly", 76, {
        0: dict(),
        3: dict(Pelvis=up(-0.16)),
        13: dict(Pelvis=(-44, 0, 0), jump=0.7, loose=1, Head=(24, 0, 0), L_Foot=at(0, -0.2, 0.2),
                 R_Foot=at(0, -0.1, 0.05), **both(UpperArm=(-70, -30, 0), Forearm=(-30, 0, 0))),
        23: {**flat, "jump": 0},
        26: {**flat, "Pelvis": ((-74, 0, 0), (0, 0.1, -0.62))},
        29: flat,
        40: flat,
        54: roll,
        66: dict(Pelvis=up(-0.16), Spine=(10, 0, 0)),
        76: dict(),
    })

    def reel(a, b):
        return dict(Pelvis=((6, 4 * a, 0), (0.08 * a, 0.04 * b, -0.22)), Spine=(14 + 4 * b, 4 * a, 0),
                    Spine1=(12, 6 * a, 0), Head=(20 + 6 * b, 12 * a, 0),
                    **both(UpperArm=(-20 + 5 * b, -8, 0), Forearm=(-30, 0, 0)))

    rig.clip("yun", 64, {0: reel(1, 0), 16: reel(0, 1), 32: reel(-1, 0), 48: reel(0, -1)}, loop=True)
    # The embers let go: a heap of stones.
    heap = dict(Pelvis=((0, 0, 0), (0, 0.1, -0.86)), loose=1, L_Foot=((0, 0, 40), (0.25, -0.1, 0.86)),
                R_Foot=((0, 0, -30), (-0.2, 0.2, 0.86)), L_Thigh=((0, 0, 0), (0, 0, 0.18)),
                R_Thigh=((0, 0, 0), (0, 0, 0.2)), L_Hand=((0, 0, 0), (0.1, 0, 0)), R_Hand=((0, 0, 0), (-0.24, 0, 0)),
                Spine=((4, 0, 0), (0, 0, -0.24)), Spine1=((6, 0, 8), (0, -0.06, -0.36)),
                Head=((20, 24, 20), (0.1, -0.55, -0.74)), L_UpperArm=((0, -86, -10), (0.1, -0.1, -0.46)),
                R_UpperArm=((0, 84, 20), (-0.1, 0.1, -0.46)), L_Forearm=((0, 0, -24), (0, 0, 0)),
                R_Forearm=((0, 0, 26), (0, 0, 0)))
    slump = dict(Pelvis=up(-0.66), L_Foot=at(0.1, -0.2), R_Foot=at(-0.1, 0.2), Spine=(8, 0, 0), Spine1=(10, 0, 0),
                 Head=(30, 0, 0), **both(UpperArm=((0, -66, 0), (0, 0, -0.1))))
    rig.clip("die", 66, {
        0: dict(),
        6: dict(Pelvis=up(-0.04, (-6, 0, 0)), Spine1=(-18, 0, 0), Head=(-26, 0, 0),
                **both(UpperArm=(10, -50, 0), Forearm=(-50, 0, 0))),
        16: dict(Pelvis=up(-0.05, (-4, 0, 0)), Spine1=(-20, 0, 4), Head=(-30, 0, 8),
                 **both(UpperArm=(10, -56, 0), Forearm=(-56, 0, 0))),
        26: kneel,
        31: {**kneel, "Head": (24, 0, 0)},
        37: slump,
        42: heap,
        45: {**heap, "Head": ((26, 30, 30), (0.14, -0.62, -0.66))},
        49: heap,
        66: heap,
    })
    rig.clip("birth", 70, {
        0: heap,
        14: heap,
        17: {**heap, "Spine1": ((8, 2, 4), (0, -0.06, -0.24))},
        20: heap,
        27: slump,
        35: kneel,
        42: {**kneel, "Head": (4, 0, 0)},
        54: dict(Pelvis=up(0, (-4, 0, 0)), Spine1=(-16, 0, 0), Head=(-20, 0, 0),
                 **both(UpperArm=(10, -44, 0), Forearm=(-60, 0, 0))),
        70: dict(),
    })

    # a hook from above, a back-handed sweep; both are held up long enough to be seen
    def raised_fist(k):
        return dict(Pelvis=up(-0.08, (-4 - 2 * k, 0, -16 - 4 * k), 0.12 + 0.04 * k),
                    Spine1=(-10 - 3 * k, 0, -26 - 4 * k), Head=(6, 0, 28), R_UpperArm=(-150 - 6 * k, 24, 0),
                    R_Forearm=(-50, 0, 0), L_UpperArm=(-30, -14, 0), L_Forearm=(-40, 0, 0))

    rig.clip("attack1", 40, {
        0: dict(),
        8: raised_fist(0),
        12: raised_fist(1),
        15: dict(Pelvis=up(-0.22, (8, 0, 14), -0.2), Spine=(14, 0, 0), Spine1=(16, 0, 26), Head=(-10, 0, -22),
                 R_UpperArm=(-72, -12, 0), R_Forearm=(-10, 0, 0), L_UpperArm=(34, -20, 0), L_Forearm=(-20, 0, 0),
                 R_Foot=at(0, -0.4)),
        18: dict(Pelvis=up(-0.28, (10, 0, 18), -0.22), Spine=(18, 0, 0), Spine1=(16, 0, 30), Head=(-14, 0, -24),
                 R_UpperArm=(-48, -22, 0), R_Forearm=(-14, 0, 0), L_UpperArm=(38, -22, 0), L_Forearm=(-20, 0, 0),
                 R_Foot=at(0, -0.4)),
        25: dict(Pelvis=up(-0.24, (8, 0, 14), -0.18), Spine=(14, 0, 0), Spine1=(14, 0, 24), Head=(-10, 0, -20),
                 R_UpperArm=(-42, -16, 0), R_Forearm=(-14, 0, 0), L_UpperArm=(20, -14, 0), R_Foot=at(0, -0.4)),
        33: dict(Pelvis=up(-0.1), R_Foot=at(0, -0.15, 0.1, 12)),
        40: dict(),
    })

    def drawn(k):
        return dict(Pelvis=up(-0.14 - 0.04 * k, (2, 0, -22 - 6 * k), 0.06 + 0.04 * k), Spine1=(8, 0, -40 - 8 * k),
                    Head=(0, 0, 40), L_UpperArm=(-70, 40, -30), L_Forearm=(-40, 0, 0), R_UpperArm=(20, 16, 0),
                    R_Forearm=(-20, 0, 0))

    rig.clip("attack2", 46, {
        0: dict(),
        11: drawn(0),
        20: drawn(1),
        24: dict(Pelvis=up(-0.18, (4, 0, 14), -0.14), Spine1=(6, 0, 22), Head=(0, 0, -20), L_UpperArm=(-84, -20, 0),
                 L_Forearm=(-6, 0, 0), R_UpperArm=(10, 24, 0), L_Foot=at(0.06, -0.25)),
        27: dict(Pelvis=up(-0.18, (2, 0, 30), -0.12), Spine1=(2, 0, 46), Head=(0, 0, -40), L_UpperArm=(-70, -50, 20),
                 L_Forearm=(-4, 0, 0), R_UpperArm=(-10, 30, 0), L_Foot=at(0.06, -0.25)),
        34: dict(Pelvis=up(-0.14, (2, 0, 24), -0.08), Spine1=(2, 0, 36), Head=(0, 0, -30), L_UpperArm=(-50, -44, 10),
                 L_Forearm=(-12, 0, 0), L_Foot=at(0.06, -0.25)),
        40: dict(Pelvis=up(-0.08), L_Foot=at(0.03, -0.1, 0.08, 10)),
        46: dict(),
    })

    def beat(s):
        return dict(Pelvis=up(-0.06, (-6, 0, 0)), Spine1=(-12, 0, 5 * s), Head=(-16, 0, 0),
                    L_UpperArm=(-42 + 16 * s, -30 - 22 * s, 0), L_Forearm=(-78 - 14 * s, 0, -56),
                    R_UpperArm=(-42 - 16 * s, 30 - 22 * s, 0), R_Forearm=(-78 + 14 * s, 0, 56))

    rig.clip("provoke", 68, {
        0: dict(),
        10: dict(Pelvis=up(-0.16), Spine=(10, 0, 0), Spine1=(14, 0, 0), Head=(10, 0, 0)),
        16: beat(1),
        20: beat(-1),
        24: beat(1),
        28: beat(-1),
        32: beat(1),
        42: dict(Pelvis=up(-0.08, (2, 0, 0), -0.06), Spine1=(-14, 0, 0), Head=(-10, 0, 0),
                 **both(UpperArm=(-20, -70, 0), Forearm=(-30, 0, 0))),
        56: dict(Pelvis=up(-0.1, (4, 0, 0), -0.06), Spine1=(-10, 0, 0), Head=(-8, 0, 0),
                 **both(UpperArm=(-20, -62, 0), Forearm=(-34, 0, 0))),
        68: dict(),
    })
    # skill1: both fists into the ground
    raised = dict(Pelvis=up(0.02, (-8, 0, 0), 0.06), Spine=(-10, 0, 0), Spine1=(-16, 0, 0), Head=(0, 0, 0),
                  **both(UpperArm=(-172, 8, 0), Forearm=(-34, 0, 0)))
    struck = dict(Pelvis=up(-0.5, (18, 0, 0), -0.22), Spine=(26, 0, 0), Spine1=(24, 0, 0), Head=(-24, 0, 0),
                  L_Foot=at(0.14, -0.1), R_Foot=at(-0.14, 0.1), **both(UpperArm=(-104, 10, 0), Forearm=(-2, 0, 0)))
    rig.clip("skill1", 62, {
        0: dict(),
        8: dict(Pelvis=up(-0.2), Spine=(14, 0, 0), **both(UpperArm=(20, 0, 0))),
        19: raised,
        23: {**raised, "Pelvis": up(0.03, (-10, 0, 0), 0.08)},
        27: struck,
        30: {**struck, "Pelvis": up(-0.44, (16, 0, 0), -0.2)},
        33: struck,
        44: struck,
        54: dict(Pelvis=up(-0.14), Spine=(8, 0, 0)),
        62: dict(),
    })

    # skill2: scrapes the ground, then runs 5 m with lowered horns
    def ram(p, y, **more):
        return dict(Pelvis=((18, 0, wave(p, 8)), (0, 0, -0.24 + wave(2 * p, 0.05))), go=(0, y, 0), Spine=(20, 0, 0),
                    Spine1=(18, 0, wave(p, -10)), Head=(10, 0, 0), **both(UpperArm=(30, -26, 0), Forearm=(-50, 0, 0)),
                    **more)

    paces = ((-0.28, 0), (0.27, 0), (0.5, 0.25), (0.0, 0.32))  # a foot on the ground stays there while the body runs on
    stride = {17 + 3 * i: ram(i / 4, -0.55 * i, L_Foot=at(0, *paces[i % 4]), R_Foot=at(0, *paces[(i + 2) % 4]))
              for i in range(1, 9)}
    rig.clip("skill2", 68, {
        0: dict(),
        8: ram(0, 0.1, R_Foot=at(0, -0.2, 0.14)),
        13: ram(0, 0.14, R_Foot=at(0, 0.42, 0.02, 20)),
        17: ram(0, 0.1),
        **stride,
        45: dict(Pelvis=up(-0.12, (-6, 0, 0)), go=(0, -5.0, 0), Spine=(-8, 0, 0), Spine1=(-16, 0, 0), Head=(-30, 0, 0),
                 L_Foot=at(0.05, -0.35), R_Foot=at(0, 0.35, 0.05, 20),
                 **both(UpperArm=(-10, -50, 0), Forearm=(-40, 0, 0))),
        54: dict(Pelvis=up(-0.16), go=(0, -5.0, 0), Spine=(8, 0, 0), L_Foot=at(0.05, -0.3), R_Foot=at(0, 0.2)),
        68: dict(go=(0, -5.0, 0)),
    })

    # skill3: tears a rock out of the ground and throws it
    def rock(size):
        return (0, 0, 0), (0, 0, 0), (size, size, size)

    dig = dict(Pelvis=up(-0.46, (14, 0, 16), -0.1), Spine=(24, 0, 0), Spine1=(22, 0, 16), Head=(-10, 0, -20),
               R_UpperArm=(-62, 0, 0), R_Forearm=(-4, 0, 0), L_UpperArm=(10, -24, 0), L_Forearm=(-40, 0, 0),
               R_Foot=at(-0.06, 0.2), L_Foot=at(0.1, -0.2))
    hold = dict(Pelvis=up(-0.06, (-10, 0, -20), 0.14), Spine=(-8, 0, 0), Spine1=(-12, 0, -30), Head=(8, 0, 36),
                R_UpperArm=(-168, 24, 0), R_Forearm=(-40, 0, 0), L_UpperArm=(-70, -14, 0), L_Forearm=(-10, 0, 0),
                L_Foot=at(0.1, -0.3))
    thrown = dict(Pelvis=up(-0.22, (12, 0, 18), -0.24), Spine=(18, 0, 0), Spine1=(16, 0, 30), Head=(-16, 0, -30),
                  R_UpperArm=(-84, -10, 0), R_Forearm=(-4, 0, 0), L_UpperArm=(40, -24, 0), L_Forearm=(-20, 0, 0),
                  L_Foot=at(0.1, -0.3), R_Foot=at(0, 0.1, 0.08, 30))
    rig.clip("skill3", 74, {
        0: dict(),
        12: dict(dig, Rock=rock(1)),
        20: dict(dig, Rock=rock(3)),
        23: dict(dig, Pelvis=up(-0.5, (16, 0, 16), -0.1), Rock=rock(6)),
        36: dict(hold, Rock=rock(8)),
        42: dict(hold, Pelvis=up(-0.08, (-13, 0, -24), 0.18), Rock=rock(8)),
        46: dict(thrown, Rock=rock(8)),
        48: dict(thrown, Rock=rock(1)),
        58: dict(thrown, R_UpperArm=(-56, -16, 0), Rock=rock(1)),
        74: dict(Rock=rock(1)),
    })


MODELS = {"monster_golem": monster_golem}
