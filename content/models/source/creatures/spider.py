"""The spider."""
from creatures.rig import Rig, both, gait, wave
from creatures.shapes import SIDES, chain, hooks, loft, sheet, sided, upright
from kit.model import Model
from kit.thin import finish


def monster_spider():
    """A big round back with a burning mark on eight high knees; 1.9 m across."""
    # Number, hip y, foot y, foot x.
    rows = [(1, -0.22, -0.86, 0.66), (2, -0.1, -0.34, 0.92), (3, 0.02, 0.3, 0.94), (4, 0.12, 0.84, 0.72)]

    def knee(y, foot, x):
        return x * 0.55 + 0.06, y + (foot - y) * 0.55, 0.76

    middle = (0, 0, 0.42)
    bones = (upright("Bip01", middle, None) | upright("Bip01 Pelvis", middle, "Bip01")
             | upright("Bip01 Spine", middle, "Bip01 Pelvis")
             | chain("Bip01 Spine", ("Head",), [(0, -0.18, 0.42), (0, -0.45, 0.42)])
             | chain("Bip01 Pelvis", ("Tail",), [(0, 0.12, 0.46), (0, 0.6, 0.6)])
             | sided("Bip01 Head", ("Fang",), [(0.07, -0.42, 0.36), (0.07, -0.46, 0.2)]))
    for i, y, foot, x in rows:
        bones.update(sided("Bip01 Spine", (f"Leg{i}", f"Shin{i}", f"Toe{i}"),
                           [(0.14, y, 0.42), knee(y, foot, x), (x, foot, 0), (x, foot, -0.1)]))
    model = Model("monster_spider", bones | hooks((0, 0, 0.5), middle, (0, -0.8, 0.4)))
    spine = "Bip01 Spine"
    head = "Bip01 Head"
    tail = "Bip01 Tail"
    shell = ("roof1", "roof0")

    loft(model,
         [((0, 0.08, 0.44), 0.16, tail), ((0, 0.2, 0.56), (0.56, 0.5), tail), ((0, 0.44, 0.66), (0.86, 0.76), tail),
          ((0, 0.7, 0.64), (0.7, 0.62), tail), ((0, 0.88, 0.56), (0.34, 0.3), tail), ((0, 0.98, 0.5), 0, tail)], shell,
         sides=8)
    mark = [(0, 0.16, 0.89), (0.18, 0.44, 1.03), (0, 0.78, 0.95), (-0.18, 0.44, 1.03), (0, 0.44, 1.06)]
    sheet(model, [(p, tail) for p in mark], [(0, 1, 4), (1, 2, 4), (2, 3, 4), (3, 0, 4)], "red", 0.06)
    loft(model,
         [((0, 0.16, 0.42), 0.2, spine), ((0, 0.02, 0.43), (0.4, 0.3), spine), ((0, -0.2, 0.44), (0.42, 0.32), head),
          ((0, -0.4, 0.42), (0.32, 0.26), head), ((0, -0.46, 0.4), 0.14, head)], shell, sides=8)
    for side, s in SIDES:
        model.ball(0.12, (s * 0.09, -0.43, 0.48), "red", head, detail=2)
        model.ball(0.07, (s * 0.17, -0.36, 0.53), "orange", head)
        fang = f"Bip01 {side} Fang"
        loft(model, [((s * 0.07, -0.44, 0.37), 0.1, fang), ((s * 0.09, -0.5, 0.28), 0.07, fang),
                     ((s * 0.05, -0.5, 0.14), 0, fang)], "bone", sides=4)
        for i, y, foot, x in rows:
            leg, shin = f"Bip01 {side} Leg{i}", f"Bip01 {side} Shin{i}"
            loft(model,
                 [((s * 0.1, y, 0.41), 0.11, leg), (bones[shin][0], 0.15, {leg: 0.5, shin: 0.5}, ("mist", "steeldark")),
                  ((s * x, foot, 0), 0, shin)], ("steeldark", "slate"), sides=5)

    rig = Rig(model, [(f"{side} Leg{i}", f"{side} Shin{i}", f"{side} Toe{i}") for side in "LR" for i in (1, 2, 3, 4)])

    def up(z, turn=(0, 0, 0), y=0, **more):
        return dict(Pelvis=(turn, (0, y, z)), **more)

    phases = {f"{side}_Toe{i}": 0.5 * ((i + (side == "R")) % 2) + 0.06 * i for side in "LR" for i in (1, 2, 3, 4)}

    def toe(x, y, z):
        return (0, 0, 0), (x, y, z)

    def fangs(a):
        return both(Fang=(-a, 0, 0))

    def curled(k=1.0, **more):
        """All feet drawn in, under (or, on its back, over) the belly."""
        feet = {f"{side}_Toe{i}": toe(-s * x * 0.72 * k, -foot * 0.66 * k, -0.06 * k)
                for side, s in SIDES
                for i, _, foot, x in rows}
        return dict(loose=1, **feet, **more)

    rig.clip("idle", 60, {
        0: up(0),
        14: up(-0.03, Tail=(-5, 0, 0), **fangs(14)),
        24: up(-0.02, (0, 0, 4), L_Toe1=toe(0.02, -0.06, 0.16)),
        30: up(-0.01, (0, 0, 4), L_Toe1=toe(0.04, -0.1, 0)),
        42: up(-0.03, (0, 0, -3), Tail=(-5, 0, 0), L_Toe1=toe(0.04, -0.1, 0), **fangs(14)),
        50: up(-0.01, L_Toe1=toe(0.02, -0.04, 0.12)),
    }, loop=True)
    rig.clip("walk", 14,
             gait(14, phases, 1.6, 0.16, body=lambda p: up(wave(2 * p, 0.02), (0, wave(p, 3), wave(p, 4, 0.2)),
                                                           Tail=(wave(2 * p, 4), 0, wave(p, -7)))), loop=True)
    rig.clip("run", 8, gait(8, phases, 5, 0.22, stand=0.42,
                            body=lambda p: up(-0.07 + wave(2 * p, 0.03), (6, wave(p, 4), wave(p, 6, 0.2)),
                                              Tail=(8 + wave(2 * p, 6), 0, wave(p, -10)), **fangs(20))), loop=True)
    rig.clip("hit", 16, {
        0: up(0),
        3: up(-0.12, (-16, 8, 10), 0.14, Tail=(14, 0, 0), R_Toe1=toe(0, 0.1, 0.3), L_Toe1=toe(0, 0.05, 0.2),
              **fangs(40)),
        8: up(-0.06, (6, -3, 0)),
        16: up(0),
    })

    def back(z=0.2, turn=180, **more):
        return curled(0.8, Pelvis=((0, turn, 0), (0, 0, z)), **more)

    kick = {"L_Toe1": toe(-0.2, 0.3, -0.3), "R_Toe3": toe(0.2, -0.1, -0.3)}
    rig.clip("down", 56, {
        0: up(0),
        4: up(0.1, (0, 40, 0), R_Toe2=toe(0, 0, 0)),
        9: {**back(0.4, 130)},
        13: back(),
        16: back(0.27, 172),
        19: back(),
        25: back(0.2, 174) | kick,
        31: back(0.2, 186),
        37: back(0.2, 174) | kick,
        42: back(),
        47: curled(0.3, Pelvis=((0, 290, 0), (0, 0, 0.4))),
        51: up(-0.14, (0, 360, 0)),
        56: up(0, (0, 360, 0)),
    })
    rig.clip("fly", 54, {
        0: up(0),
        2: up(-0.12),
        8: curled(0.3, Pelvis=((-120, 20, 0), (0, 0, 0)), jump=0.8),
        13: curled(0.5, Pelvis=((-250, 10, 0), (0, 0, 0)), jump=1.0),
        22: {**back(turn=180), "Pelvis": ((-360, 180, 0), (0, 0, 0.2)), "jump": 0},
        25: {**back(), "Pelvis": ((-360, 174, 0), (0, 0, 0.28))},
        28: {**back(), "Pelvis": ((-360, 180, 0), (0, 0, 0.2))},
        39: {**back(), **kick, "Pelvis": ((-360, 186, 0), (0, 0, 0.2))},
        45: curled(0.3, Pelvis=((-360, 290, 0), (0, 0, 0.4))),
        49: up(-0.14, (-360, 360, 0)),
        54: up(0, (-360, 360, 0)),
    })

    def reel(a, b):
        return dict(Pelvis=((4 * b, 8 * a, 6 * a), (0.09 * a, 0.07 * b, -0.13)), Head=(14, 10 * a, 0),
                    Tail=(-12, 0, 10 * a), **fangs(10))

    rig.clip("yun", 48, {0: reel(1, 0), 12: reel(0, 1), 24: reel(-1, 0), 36: reel(0, -1)}, loop=True)
    rig.clip("die", 46, {
        0: up(0),
        5: up(0.06, (-20, 0, 0), 0.08, L_Toe1=toe(0, 0, 0.4), R_Toe1=toe(0, 0, 0.4), **fangs(50)),
        12: back(0.4, 100),
        18: back(),
        21: back(0.27, 176),
        24: back(),
        30: back() | kick,
        36: back(),
        46: curled(1.15, Pelvis=((0, 180, 0), (0, 0, 0.18))),
    })
    rig.clip("birth", 40, {
        0: curled(0.9, Pelvis=((-60, 0, 160), (0, 0, 2.4)), size=0.4),
        16: curled(0.8, Pelvis=((-50, 0, 30), (0, 0, 0.9)), size=1),
        22: curled(0.1, Pelvis=((-10, 0, 0), (0, 0, 0.35))),
        26: up(-0.2, Tail=(-10, 0, 0)),
        31: up(0.05, (-8, 0, 0), **fangs(40)),
        40: up(0),
    })

    def claws(y, z, x=0):
        return dict(L_Toe1=toe(-x, y, z), R_Toe1=toe(x, y, z))

    rig.clip("attack1", 30, {
        0: up(0),
        8: up(0.12, (-34, 0, 0), 0.14, Head=(-10, 0, 0), Tail=(28, 0, 0), **claws(-0.1, 1.1, 0.0), **fangs(40)),
        12: up(0.14, (-40, 0, 0), 0.18, Head=(-12, 0, 0), Tail=(34, 0, 0), **claws(-0.05, 1.24, 0.0), **fangs(60)),
        15: up(-0.08, (16, 0, 0), -0.34, Head=(10, 0, 0), Tail=(20, 0, 0), **claws(-0.46, 0.04, 0.24), **fangs(60)),
        17: up(-0.12, (18, 0, 0), -0.38, Head=(16, 0, 0), Tail=(10, 0, 0), **claws(-0.44, 0, 0.24), **fangs(-20)),
        21: up(-0.1, (12, 0, 0), -0.28, **claws(-0.38, 0, 0.2), **fangs(-10)),
        26: up(-0.02, (-2, 0, 0), -0.05, **claws(-0.1, 0.12)),
        30: up(0),
    })

    # Swells, then spits with its whole body.
    def sac(turn, size):
        return (turn, 0, 0), (0, 0, 0), (size,) * 3

    rig.clip("attack2", 42, {
        0: up(0),
        9: up(-0.08, (6, 0, 0), 0.1, Tail=sac(-6, 1.12), **fangs(10)),
        18: up(0.1, (-16, 0, 0), 0.2, Head=(-14, 0, 0), Tail=sac(4, 1.3), **fangs(50)),
        22: up(-0.08, (16, 0, 0), -0.28, Head=(-14, 0, 0), Tail=sac(40, 0.84), **fangs(70)),
        24: up(-0.11, (14, 0, 0), -0.24, Head=(-8, 0, 0), Tail=sac(34, 0.88), **fangs(50)),
        30: up(-0.02, (-4, 0, 0), 0.04, Tail=sac(-4, 1.04)),
        42: up(0),
    })
    finish(model, [("idle", 0), ("run", 6), ("attack1", 12)])


MODELS = {"monster_spider": monster_spider}
