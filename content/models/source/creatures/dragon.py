"""The red dragon: a boss on four legs with wings always half open; 2.9 m to the horns, 6 m from nose to tail."""
from creatures.beasts import LEGS, leg
from creatures.rig import Rig, both, gait, wave
from creatures.shapes import SIDES, chain, enlarge, hooks, loft, sheet, sided, upright, wing
from kit.model import Model
from kit.thin import finish

FRONT, HIND = ("UpperArm", "Forearm", "Hand"), ("Thigh", "Calf", "Foot")
FORE_LEG = [(0.46, -0.42, 1.18), (0.54, -0.18, 0.78), (0.52, -0.44, 0.24), (0.52, -0.56, 0.06)]
HIND_LEG = [(0.42, 0.72, 1.16), (0.52, 0.38, 0.78), (0.5, 0.86, 0.4), (0.5, 0.76, 0.06)]
TRUNK = [(0, 0.6, 1.22), (0, 0.05, 1.28), (0, -0.5, 1.4), (0, -0.92, 1.74), (0, -1.12, 2.14), (0, -1.28, 2.46),
         (0, -2.3, 2.36)]
TAIL = [(0, 0.95, 1.24), (0, 1.5, 1.1), (0, 2.05, 0.9), (0, 2.6, 0.76), (0, 3.2, 0.76)]
WING = [(0.3, -0.22, 1.62), (0.95, 0.05, 2.18), (1.7, -0.38, 2.26), (2.8, 0.2, 2.2), (2.34, 0.5, 2.3),
        (2.24, 1.1, 2.34), (1.7, 0.9, 2.26), (1.4, 1.34, 2.24), (0.9, 0.96, 1.98), (0.22, 0.72, 1.5)]
PELVIS, SPINE, NECK, NECK1, NECK2, HEAD, JAW = ("Bip01 " + n
                                                for n in ("Pelvis", "Spine", "Neck", "Neck1", "Neck2", "Head", "Jaw"))
TAILS = ["Bip01 Tail", "Bip01 Tail1", "Bip01 Tail2", "Bip01 Tail3"]


def monster_dragon():
    model = Model("monster_dragon",
                  upright("Bip01", TRUNK[0], None)
                  | chain("Bip01", ("Pelvis", "Spine", "Neck", "Neck1", "Neck2", "Head"), TRUNK)
                  | chain("Bip01 Head", ("Jaw",), [(0, -1.4, 2.24), TRUNK[-1]])
                  | chain("Bip01 Pelvis", ("Tail", "Tail1", "Tail2", "Tail3"), TAIL)
                  | sided("Bip01 Spine", ("Wing", "Wing1", "Wing2"), WING[:4]) | sided("Bip01 Spine", FRONT, FORE_LEG)
                  | sided("Bip01 Pelvis", HIND, HIND_LEG) | hooks((0, -0.4, 1.4), (0, 0, 1.2), (0, -1.9, 1.6)))
    hide = ("red", "reddark")
    belly = "flame"
    horn = "bone"

    def half(a, b):
        return {a: 0.5, b: 0.5}

    loft(model, [((0, 3.45, 0.8), 0, TAILS[3]), ((0, 2.6, 0.78), 0.2, half(TAILS[2], TAILS[3])),
                 ((0, 2.05, 0.9), 0.32, half(TAILS[1], TAILS[2])), ((0, 1.5, 1.08), 0.46, half(TAILS[0], TAILS[1])),
                 ((0, 1.0, 1.22), (0.66, 0.62), half(PELVIS, TAILS[0])), ((0, 0.6, 1.24), (0.88, 0.8), PELVIS),
                 ((0, 0.1, 1.24), (0.9, 0.84), half(PELVIS, SPINE)), ((0, -0.4, 1.34), (0.96, 0.96), SPINE),
                 ((0, -0.78, 1.58), (0.66, 0.7), half(SPINE, NECK)), ((0, -1.0, 1.92), (0.5, 0.54), half(NECK, NECK1)),
                 ((0, -1.16, 2.24), (0.42, 0.46), half(NECK1, NECK2)), ((0, -1.28, 2.46), 0.38, HEAD)], hide, sides=8)
    loft(model,
         [((0, -0.3, 1.0), (0.56, 0.4), SPINE), ((0, -0.72, 1.26), (0.56, 0.46), SPINE),
          ((0, -0.98, 1.54), (0.42, 0.34), half(SPINE, NECK)), ((0, -1.14, 1.84), (0.3, 0.24), half(NECK, NECK1)),
          ((0, -1.3, 2.16), (0.2, 0.16), half(NECK1, NECK2))], belly, sides=6)
    # Crest from neck to tail.
    for y, z, size, bone in ((-1.02, 2.46, 0.3, NECK2), (-0.84, 2.14, 0.34, NECK1), (-0.58, 1.9, 0.4, NECK),
                             (-0.22, 1.76, 0.44, SPINE), (0.22, 1.66, 0.42, half(PELVIS, SPINE)),
                             (0.66, 1.62, 0.4, PELVIS), (1.1, 1.5, 0.34, TAILS[0]), (1.62, 1.28, 0.28, TAILS[1]),
                             (2.14, 1.05, 0.24, TAILS[2])):
        loft(model,
             [((0, y - 0.02, z - 0.14), (size * 0.4, size), bone), ((0, y + size * 0.75, z + size * 0.7), 0, bone)],
             "gold", sides=4, turn=0)
    loft(model,
         [((0, 3.1, 0.78), 0.08, TAILS[3]), ((0, 3.36, 0.8), (0.5, 0.1), TAILS[3]), ((0, 3.8, 0.84), 0, TAILS[3])],
         "gold", sides=4, turn=0)
    # Head: skull and snout, jaw, teeth, horns, eyes; all larger than life.
    first = len(model.parts)
    loft(model, [((0, -1.16, 2.5), (0.34, 0.34), HEAD), ((0, -1.34, 2.54), (0.54, 0.46), HEAD),
                 ((0, -1.58, 2.5), (0.46, 0.38), HEAD), ((0, -1.84, 2.42), (0.32, 0.25), HEAD),
                 ((0, -2.08, 2.4), (0.32, 0.26), HEAD), ((0, -2.2, 2.36), (0.2, 0.16), HEAD)], hide, sides=8)
    loft(model, [((0, -1.16, 2.44), (0.4, 0.34), HEAD), ((0, -1.36, 2.33), (0.42, 0.24), half(HEAD, JAW)),
                 ((0, -1.66, 2.25), (0.34, 0.15), JAW), ((0, -2.08, 2.23), (0.22, 0.1), JAW)], "reddark", sides=6)
    # Fire in the throat.
    loft(model, [((0, -1.4, 2.32), (0.24, 0.1), half(HEAD, JAW)), ((0, -1.96, 2.28), (0.14, 0.04), JAW)], "flame",
         sides=4)
    for side, s in SIDES:
        loft(model, [((s * 0.17, -1.28, 2.7), 0.17, HEAD), ((s * 0.3, -0.98, 2.92), 0.13, HEAD),
                     ((s * 0.32, -0.74, 3.22), 0, HEAD)], horn, sides=5)
        loft(model, [((s * 0.24, -1.3, 2.48), (0.1, 0.2), HEAD), ((s * 0.5, -0.98, 2.5), 0, HEAD)], "gold", sides=4,
             turn=0)
        loft(model, [((s * 0.2, -1.3, 2.38), (0.08, 0.14), HEAD), ((s * 0.4, -1.04, 2.26), 0, HEAD)], "gold", sides=4,
             turn=0)
        sheet(model,
              [((s * x, y, z), HEAD)
               for x, y, z in ((0.115, -1.76, 2.595), (0.125, -1.46, 2.74), (0.255, -1.42, 2.65), (0.19, -1.66, 2.56))],
              [(0, 1, 2, 3)], "bright", (-s * 0.05, 0, -0.09))
        sheet(model, [((s * x, y, z), HEAD)
                      for x, y, z in ((0.155, -1.67, 2.635), (0.165, -1.58, 2.69), (0.215, -1.58, 2.645))], [(0, 1, 2)],
              "night0", (-s * 0.04, 0, -0.07))
        loft(model, [((s * 0.05, -1.8, 2.58), 0.08, HEAD), ((s * 0.12, -1.54, 2.74), 0.11, HEAD),
                     ((s * 0.24, -1.24, 2.84), 0, HEAD)], "reddark", sides=4)
        model.box((0.05, 0.05, 0.04), (s * 0.09, -2.13, 2.49), "night0", HEAD)
        for y, long in ((-2.08, 0.17), (-1.9, 0.12), (-1.72, 0.12)):
            loft(model, [((s * 0.115, y, 2.33), 0.07, HEAD), ((s * 0.125, y - 0.02, 2.33 - long), 0, HEAD)], "white",
                 sides=4)
    enlarge(model, first, (0, -1.24, 2.46), 1.32)
    for side, s in SIDES:
        leg(model, side, s, FORE_LEG[0][0], [p[1:] for p in FORE_LEG], ((0.34, 0.52), 0.28, 0.19, 0.2), FRONT,
            (hide, "reddark"), 0.15)
        leg(model, side, s, HIND_LEG[0][0], [p[1:] for p in HIND_LEG], ((0.4, 0.72), (0.3, 0.38), 0.18, 0.2), HIND,
            (hide, "reddark"), 0.15)
        for x, y, bone in ([(dx, FORE_LEG[3][1] - 0.28, "Hand") for dx in (-0.1, 0, 0.1)]
                           + [(dx, HIND_LEG[3][1] - 0.28, "Foot") for dx in (-0.1, 0, 0.1)]):
            loft(model, [((s * FORE_LEG[0][0] + x, y + 0.04, 0.07), 0.08, f"Bip01 {side} {bone}"),
                         ((s * FORE_LEG[0][0] + x * 1.3, y - 0.14, 0.01), 0, f"Bip01 {side} {bone}")], horn, sides=4)
        wing(model, side, WING, ("ember", "reddark"), 0.17, 0.03)
        loft(model, [((s * 1.7, -0.34, 2.28), 0.13, f"Bip01 {side} Wing1"),
                     ((s * 1.8, -0.78, 2.42), 0, f"Bip01 {side} Wing1")], horn, sides=4)

    clips(Rig(model, LEGS))
    finish(model, [("idle", 0), ("run", 5), ("skill3", 44)], miss=0.008, views=(55,), size=(520, 420))


def clips(rig):
    def up(z, turn=(0, 0, 0), y=0):
        return turn, (0, y, z)

    def at(x, y, z=0, pitch=0):
        return (pitch, 0, 0), (x, y, z)

    def neck(a, b, c, head, side=0):
        # Bows for positive numbers.
        return dict(Neck=(a, 0, side), Neck1=(b, 0, side), Neck2=(c, 0, side), Head=(head, 0, side))

    def tail(side, lift=0):
        return dict(Tail=(lift, 0, side * 0.6), Tail1=(lift * 0.6, 0, side * 0.8), Tail2=(0, 0, side),
                    Tail3=(0, 0, side * 1.1))

    def wings(a, b=0, c=0, back=0):
        # Lowers for positive numbers.
        return both(Wing=(0, a, back), Wing1=(0, b, back * 0.6), Wing2=(0, c, back * 0.6))

    def flap(p, size=40):
        return wings(wave(p, size), wave(p, size * 0.6, 0.12), wave(p, size * 0.8, 0.22))

    rig.clip("idle", 80, {
        0: dict(),
        10: dict(Pelvis=up(-0.05), **neck(4, 2, -2, -3, 3), **tail(14)),
        20: dict(Pelvis=up(-0.07), Spine=(3, 0, 0), **neck(8, 5, -5, -6, 6), Jaw=(8, 0, 0), **wings(10, 5, 4),
                 **tail(6, 3)),
        40: dict(**neck(-6, -4, 5, 4, 4), **wings(-4, -2)),
        50: dict(Pelvis=up(-0.05), **neck(2, 1, 0, -1, -2), **tail(-14)),
        60: dict(Pelvis=up(-0.07), Spine=(3, 0, 0), **neck(8, 5, -5, -6, -7), Jaw=(8, 0, 0), **wings(10, 5, 4),
                 **tail(-6, 3)),
    }, loop=True)
    rig.clip("walk", 28, gait(28, dict(L_Foot=0, L_Hand=0.25, R_Foot=0.5, R_Hand=0.75), 2, 0.26, stand=0.56, tip=34,
                              body=lambda p: dict(
                                  Pelvis=((0, wave(p, 5), wave(p, 5, 0.2)), (0, 0, -0.15 + wave(2 * p, 0.035))),
                                  Spine=(0, 0, wave(p, -9, 0.2)), **neck(8 + wave(2 * p, 4), 4, -4, -8, wave(p, 4)),
                                  **tail(wave(p, 15, 0.3)), **wings(4 + wave(2 * p, 7), wave(2 * p, 4, 0.1), 0, 14))),
             loop=True)
    rig.clip("run", 18,
             gait(18, dict(L_Foot=0, R_Foot=0.12, L_Hand=0.48, R_Hand=0.6), 5, 0.38, stand=0.24, tip=40,
                  body=lambda p: dict(
                      Pelvis=up(-0.18 + wave(p, 0.12, 0.5), (wave(p, 10, 0.12), 0, 0)), Spine=(wave(p, -15, 0.2), 0, 0),
                      **neck(22 + wave(p, 7, 0.4), 12, -8, -18 + wave(p, -6, 0.4)), **tail(0, 14 + wave(p, 12, 0.3)),
                      **wings(wave(p, 20, 0.1), wave(p, 10, 0.2), wave(p, 8, 0.3), 26))), loop=True)
    rig.clip("hit", 18, {
        0: dict(),
        4: dict(Pelvis=up(-0.06, (-4, 0, 4), 0.1), **neck(-16, -14, -8, -6, -8), Jaw=(24, 0, 0), **wings(-20, -8),
                **tail(12)),
        10: dict(Pelvis=up(-0.04), **neck(8, 6, 4, 0, 2), **wings(8)),
        18: dict(),
    })
    prone = dict(Pelvis=up(-0.7), **neck(36, 28, -8, -42, 8), L_Hand=at(0.22, -0.36), R_Hand=at(-0.22, -0.3),
                 L_Foot=at(0.24, -0.1), R_Foot=at(-0.24, -0.1), **wings(22, 4, 2, 10), **tail(16, 2))
    rise = dict(Pelvis=up(-0.3), **neck(30, 20, -6, -20), **wings(16, 0, 0, 10), **tail(6))
    rig.clip("down", 66, {
        0: dict(),
        5: dict(Pelvis=up(0.02, (-8, 10, 0), 0.12), **neck(-20, -16, -8, -6, 8), Jaw=(30, 0, 0), **wings(-30, -10)),
        14: prone,
        17: {**prone, "Pelvis": up(-0.66)},
        20: prone,
        40: prone | neck(34, 26, -8, -40, -6),
        53: rise,
        66: dict(),
    })
    rig.clip("fly", 70, {
        0: dict(),
        3: dict(Pelvis=up(-0.2)),
        9: dict(Pelvis=up(0, (-30, 12, 0)), loose=1, jump=1.2, **neck(-10, 6, 10, 10), Jaw=(30, 0, 0),
                **wings(-40, -10, -10), **tail(0, 16)),
        14: dict(Pelvis=up(0, (-28, 8, 0)), loose=1, jump=1.4, **neck(0, 10, 10, 0), Jaw=(30, 0, 0),
                 **wings(30, 14, 14), **tail(10, 10)),
        23: {**prone, "jump": 0},
        26: {**prone, "Pelvis": up(-0.64)},
        29: prone,
        42: prone,
        56: rise,
        70: dict(),
    })

    def reel(a, b):
        return dict(Pelvis=((2, 4 * a, 0), (0.08 * a, 0.04 * b, -0.22)), **neck(32 + 4 * b, 22, -4, -10 + 4 * b, 6 * a),
                    Jaw=(14, 0, 0), **wings(24 + 3 * b, 6, 4, 8), **tail(10 * a, -3))

    rig.clip("yun", 64, {0: reel(1, 0), 16: reel(0, 1), 32: reel(-1, 0), 48: reel(0, -1)}, loop=True)
    dead = dict(Pelvis=((0, 64, 0), (0, 0, -0.66)), loose=1, L_Hand=at(-0.44, -0.3, 0.44), R_Hand=at(0.1, 0, 0.3),
                L_Foot=at(-0.42, 0, 0.42), R_Foot=at(0.1, 0, 0.3), Neck=(26, 12, -10), Neck1=(16, 10, -10),
                Neck2=(0, 6, -6), Head=(-10, 4, 0), Jaw=(16, 0, 0), L_Wing=(0, -18, 10), L_Wing1=(0, -46, 0),
                L_Wing2=(0, -14, 0), R_Wing=(0, -64, -10), R_Wing1=(0, -50, 0), R_Wing2=(0, -30, 0), **tail(4, 0))
    rig.clip("die", 70, {
        0: dict(),
        10: dict(Pelvis=up(0.02, (-20, 0, 0), 0.14), **neck(-16, -16, -10, -20), Jaw=(40, 0, 0), **wings(-36, -10, -10),
                 **tail(0, 10)),
        20: dict(Pelvis=up(0.02, (-18, 0, 0), 0.14), **neck(-14, -18, -12, -24, 8), Jaw=(44, 0, 0),
                 **wings(-30, -10, -10), **tail(10, 10)),
        30: dict(Pelvis=up(-0.3, (4, 12, 0)), **neck(20, 14, 0, 0), Jaw=(20, 0, 0), **wings(20), **tail(0)),
        40: dead,
        43: {**dead, "Pelvis": ((0, 60, 0), (0, 0, -0.6))},
        47: dead,
        70: {**dead, "Jaw": (6, 0, 0), "Neck": (30, 12, -10)},
    })
    # Comes down out of the sky.
    hang = dict(loose=1, L_Hand=at(0, 0.1, 0.16, 20), R_Hand=at(0, 0.1, 0.16, 20), L_Foot=at(0, 0.2, 0.1, 30),
                R_Foot=at(0, 0.2, 0.1, 30))

    def air(p, z, pitch=-16, **more):
        return dict(Pelvis=up(z - wave(p, 0.16, 0.3), (pitch, 0, 0)),
                    **hang | neck(14, 10, 2, -4) | flap(p) | tail(0, -10) | more)

    land = dict(Pelvis=up(-0.42, (4, 0, 0)), **neck(26, 16, -6, -16), **wings(26, 10, 10), **tail(0, 16))

    def roar(side):
        return dict(Pelvis=up(-0.02, (-6, 0, 0)), **neck(-8, 4, 14, -8, side), Jaw=(46, 0, 0), **wings(-26, -12, -10),
                    **tail(side * 2, 10))

    rig.clip("birth", 84, {
        0: air(0.5, 5.0, size=0.6),
        6: air(0.75, 4.5, size=0.8),
        12: air(1.25, 3.8),
        18: air(1.75, 3.0),
        24: air(2.25, 2.2),
        30: air(2.75, 1.5),
        36: air(3.25, 0.8),
        42: dict(Pelvis=up(0, (-8, 0, 0)), **wings(-40, -10)),
        46: land,
        56: {**land, "Pelvis": up(-0.3)},
        63: roar(3),
        68: roar(-4),
        74: roar(2),
        84: dict(),
    })

    # a bite out of a drawn-back neck; a blow with the right claw; each is held before it falls
    def coiled(k):
        return dict(Pelvis=up(-0.06 - 0.03 * k, (-4, 0, 0), 0.2 + 0.06 * k), **neck(-26 - 4 * k, -20, 26 + 4 * k, 22),
                    Jaw=(12 + 8 * k, 0, 0), **wings(-18 - 6 * k, -6), **tail(-10))

    rig.clip("attack1", 36, {
        0: dict(),
        8: coiled(0),
        12: coiled(1),
        15: dict(Pelvis=up(-0.16, (5, 0, 0), -0.34), **neck(42, 18, -12, -38), Jaw=(50, 0, 0), **wings(18),
                 **tail(6, 10), L_Hand=at(0, -0.4)),
        17: dict(Pelvis=up(-0.18, (6, 0, 0), -0.4), **neck(46, 20, -12, -34), **wings(22), **tail(6, 10),
                 L_Hand=at(0, -0.4)),
        22: dict(Pelvis=up(-0.16, (5, 0, 0), -0.32), **neck(42, 20, -10, -32, 10), **wings(14), L_Hand=at(0, -0.4)),
        29: dict(Pelvis=up(-0.04), **neck(10, 6, -4, -6), L_Hand=at(0, -0.12, 0.1, 20)),
        36: dict(),
    })

    def claw(k):
        return dict(Pelvis=up(0.05 + 0.03 * k, (-16 - 3 * k, 0, -14 - 4 * k), 0.1), **neck(6, 8, 8, 6, 6),
                    R_Hand=at(-0.35, -0.1, 1.1 + 0.1 * k, -40), **wings(-24 - 6 * k, -8), **tail(-14))

    rig.clip("attack2", 44, {
        0: dict(),
        11: claw(0),
        18: claw(1),
        22: dict(Pelvis=up(-0.12, (4, 0, 12), -0.26), **neck(20, 10, 0, -14, -6), Jaw=(24, 0, 0),
                 R_Hand=at(0.1, -0.9, 0.3, -10), **wings(16), **tail(14)),
        25: dict(Pelvis=up(-0.18, (6, 0, 18), -0.28), **neck(22, 10, 0, -16, -8), Jaw=(20, 0, 0),
                 R_Hand=at(0.5, -0.72, 0), **wings(18), **tail(20)),
        31: dict(Pelvis=up(-0.12, (4, 0, 12), -0.16), **neck(14, 8, 0, -10, -4), R_Hand=at(0.4, -0.6, 0), **wings(8),
                 **tail(10)),
        38: dict(Pelvis=up(-0.03), R_Hand=at(0.1, -0.2, 0.16, 20)),
        44: dict(),
    })

    def rear(side, z=0):
        return dict(Pelvis=up(0.02 + z, (-30, 0, 0), 0.1), **neck(-4, 8, 18, 4, side), Jaw=(46, 0, 0),
                    L_Hand=at(0.1, -0.1, 1.05, 30), R_Hand=at(-0.1, -0.2, 0.9, 30), **wings(-34, -14, -10),
                    **tail(side, 22))

    rig.clip("provoke", 70, {
        0: dict(),
        10: dict(Pelvis=up(-0.24), **neck(24, 14, 0, -10), **wings(24, 8)),
        22: rear(0),
        30: rear(8),
        38: rear(-8),
        46: rear(4),
        54: land,
        70: dict(),
    })
    # skill1: rises, hangs in the air, and comes down 4 m further on
    dive = dict(Pelvis=up(2.0, (34, 0, 0)), go=(0, -2.4, 0),
                **{**hang, "L_Hand": at(0, -0.5, 0.3, -20), "R_Hand": at(0, -0.5, 0.3, -20)}, **neck(10, 0, -16, -30),
                Jaw=(40, 0, 0), **wings(-20, 0, 0, 44), **tail(0, -6))
    crash = {
        **land,
        "Pelvis": up(-0.56, (6, 0, 0)),
        "go": (0, -4, 0),
        "L_Hand": at(0.2, -0.2),
        "R_Hand": at(-0.2, -0.2),
    }
    rig.clip("skill1", 88, {
        0: dict(),
        10: land | wings(-40, -10, -10),
        15: air(0.25, 0.9),
        21: air(0.75, 1.6),
        27: air(1.25, 2.5),
        33: air(1.75, 2.9),
        39: air(2.25, 3.2),
        45: air(2.75, 3.3, -24, Jaw=(30, 0, 0)),
        51: dive,
        55: crash,
        58: {**crash, "Pelvis": up(-0.46, (5, 0, 0))},
        62: crash,
        76: dict(rise, go=(0, -4, 0)),
        88: dict(go=(0, -4, 0)),
    })

    # skill2: draws breath, rears up and throws its roar, or a ball of fire, forward
    def breath(k):
        return dict(Pelvis=up(0.02, (-14 - 8 * k, 0, 0), 0.18), Spine=(-6, 0, 0),
                    **neck(-22 - 6 * k, -16, 14, 18 + 8 * k), Jaw=(6, 0, 0), L_Hand=at(0.1, 0.1, 0.5 * k, 20),
                    R_Hand=at(-0.1, 0.0, 0.4 * k, 20), **wings(-30 - 8 * k, -12, -8), **tail(0, 8))

    def blast(k, side=0):
        return dict(Pelvis=up(-0.14, (4, 0, 0), -0.3 + 0.1 * k), **neck(30 - 6 * k, 12, -10, -30 + 4 * k, side),
                    Jaw=(50, 0, 0), L_Hand=at(0.2, -0.3), R_Hand=at(-0.2, -0.2), **wings(24 - 36 * k, 8 - 14 * k),
                    **tail(0, 12))

    rig.clip("skill2", 62, {
        0: dict(),
        10: breath(0),
        21: breath(1),
        26: blast(0),
        29: blast(0.4, 3),
        33: blast(0.7, -3),
        37: blast(0.8, 3),
        41: blast(0.9, -2),
        46: {**blast(1), "Jaw": (20, 0, 0)},
        62: dict(),
    })

    # skill3: breathes in, then sweeps the ground before it with fire from its left to its right
    def fire(side):
        return dict(Pelvis=up(-0.16, (4, 0, side * 0.3), -0.14), **neck(32, 10, -10, -32, side), Jaw=(40, 0, 0),
                    L_Hand=at(0.1, -0.2), R_Hand=at(-0.1, -0.1), **wings(-16 + abs(side) * 0.3, -6, 0), **tail(-side))

    rig.clip("skill3", 88, {
        0: dict(),
        16: dict(Pelvis=up(-0.02, (-10, 0, 0), 0.16), Spine=(-6, 0, 0), **neck(-20, -16, 16, 8), **wings(-30, -10)),
        33: dict(Pelvis=up(0, (-13, 0, 0), 0.2), Spine=(-8, 0, 0), **neck(-26, -18, 18, 16), Jaw=(10, 0, 0),
                 **wings(-36, -14)),
        38: fire(16),
        44: fire(14),
        70: fire(-16),
        75: {**fire(-13), "Jaw": (6, 0, 0)},
        88: dict(),
    })

    # Turns once about itself, tail first.
    def whirl(angle, bend):
        return dict(Pelvis=up(0.06, (0, 0, angle)), loose=1, **neck(16, 8, 0, -14, 6), **wings(-20, -6, 0, 20),
                    **tail(bend, -7))

    rig.clip("spin", 54, {
        0: dict(),
        9: dict(Pelvis=up(-0.22, (0, 0, 20)), **neck(14, 8, 0, -14, -10), **wings(10, 0, 0, 20), **tail(24, -4)),
        16: dict(Pelvis=up(-0.27, (0, 0, 26)), **neck(14, 8, 0, -14, -12), **wings(12, 0, 0, 20), **tail(32, -4)),
        20: whirl(-90, 22),
        25: whirl(-210, 26),
        30: whirl(-330, 16),
        33: dict(Pelvis=up(-0.26, (0, 0, -372)), **neck(16, 8, 0, -14, 4), **wings(16), **tail(-30, -6)),
        41: dict(Pelvis=up(-0.16, (0, 0, -364)), **neck(8, 4, 0, -6), **wings(6), **tail(-12, -3)),
        54: dict(Pelvis=(0, 0, -360)),
    })


MODELS = {"monster_dragon": monster_dragon}
