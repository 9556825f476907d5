"""The bat."""
from creatures.rig import Rig, both, wave
from creatures.shapes import SIDES, chain, hooks, loft, sheet, sided, upright, wing
from kit.model import Model
from kit.thin import finish


def monster_bat():
    """A grinning face between two wide wings, 1.3 m above the ground; 2.3 m across."""
    middle = (0, 0, 1.3)
    model = Model("monster_bat",
                  upright("Bip01", middle, None) | upright("Bip01 Pelvis", middle, "Bip01")
                  | upright("Bip01 Spine", middle, "Bip01 Pelvis") | upright("Bip01 Head", (0, 0, 1.36), "Bip01 Spine")
                  | chain("Bip01 Head", ("Jaw",), [(0, -0.14, 1.2), (0, -0.3, 1.16)])
                  | sided("Bip01 Spine", ("Foot",), [(0.09, 0.02, 1.06), (0.09, 0.02, 0.94)])
                  | sided("Bip01 Spine", ("Wing", "Wing1", "Wing2"),
                          [(0.14, 0.02, 1.36), (0.5, -0.1, 1.42), (0.82, -0.12, 1.4), (1.16, 0.1, 1.36)])
                  | hooks(middle, middle, (0, -0.5, 1.1)))
    head = "Bip01 Head"
    jaw = "Bip01 Jaw"
    fur = ("purple", "purpledark")

    loft(model, [((0, 0.02, 0.98), 0.16, head), ((0, 0, 1.1), (0.38, 0.36), head), ((0, 0, 1.28), (0.54, 0.48), head),
                 ((0, 0.01, 1.46), (0.48, 0.42), head), ((0, 0.02, 1.58), (0.24, 0.22), head)], fur, sides=8)
    loft(model, [((0, -0.11, 1.12), (0.28, 0.13), jaw), ((0, -0.24, 1.13), (0.24, 0.1), jaw)], "night0", sides=6)
    for side, s in SIDES:
        loft(model, [((s * 0.15, 0.02, 1.48), (0.22, 0.12), head), ((s * 0.28, 0.04, 1.9), 0, head)], fur, sides=4,
             turn=0)
        loft(model, [((s * 0.15, -0.03, 1.5), (0.13, 0.06), head), ((s * 0.255, -0.01, 1.78), 0, head)], "pink",
             sides=4, turn=0)
        sheet(model, [((s * x, y, z), head)
                      for x, y, z in ((0.03, -0.275, 1.28), (0.12, -0.275, 1.22), (0.22, -0.2, 1.27),
                                      (0.24, -0.17, 1.44), (0.12, -0.25, 1.36))], [(0, 1, 2, 3, 4)], "bright",
              (0, 0.08, 0))
        model.box((0.05, 0.04, 0.07), (s * 0.125, -0.275, 1.3), "night0", head, turn=(0, 0, s * 20))
        loft(model, [((s * 0.07, -0.24, 1.17), 0.07, head), ((s * 0.07, -0.26, 1.03), 0, head)], "white", sides=4)
        loft(model,
             [((s * 0.09, 0.02, 1.06), 0.08, f"Bip01 {side} Foot"), ((s * 0.09, -0.03, 0.9), 0, f"Bip01 {side} Foot")],
             "purpledark", sides=4)
        wing(model, side,
             [(0.12, 0.0, 1.36), (0.5, -0.1, 1.42), (0.82, -0.12, 1.4), (1.2, 0.14, 1.46), (0.96, 0.2, 1.5),
              (0.86, 0.46, 1.56), (0.66, 0.32, 1.52), (0.48, 0.52, 1.56), (0.34, 0.3, 1.48), (0.1, 0.26, 1.38)],
             ("purple", "purpledark"), 0.09)
        loft(model, [((s * 0.82, -0.1, 1.41), 0.06, f"Bip01 {side} Wing1"),
                     ((s * 0.86, -0.26, 1.46), 0, f"Bip01 {side} Wing1")], "bone", sides=4)

    rig = Rig(model)

    def beat(p, size=38, lift=0.07, lean=0, at=(0, 0, 0), turn=(0, 0, 0), **more):
        """One moment of a wing beat: the tips come late, the body rises on the stroke, the face looks up."""
        wing = both(Wing=(0, wave(p, size) - 6, 0), Wing1=(0, wave(p, size * 0.7, 0.12), 0),
                    Wing2=(0, wave(p, size * 0.9, 0.22), 0), Foot=(wave(p, 14, 0.2) + lean * 0.6, 0, 0))
        return {
            **wing,
            "Pelvis": ((lean - 14 + turn[0], turn[1], turn[2]), (at[0], at[1], at[2] - wave(p, lift, 0.35))),
            **more,
        }

    def flight(frames, beats, **how):
        steps = beats * 6
        return {round(i * frames / steps): beat(i / 6,
                                                **{k: v(i / steps) if callable(v) else v for k, v in how.items()})
                for i in range(steps)}

    rig.clip("idle", 54, flight(54, 3, Head=lambda p: (0, wave(p, 4), wave(p, 10))), loop=True)
    rig.clip("walk", 32, flight(32, 2, lean=12, Head=(-8, 0, 0)), loop=True)
    rig.clip("run", 22, flight(22, 2, lean=30, size=46, Head=(-22, 0, 0)), loop=True)

    def fold():
        return both(Wing=(0, -66, 24), Wing1=(0, -14, 0), Wing2=(0, -8, 0))

    drop = dict(Pelvis=((-84, 0, 20), (0, 0, -1.1)), Head=(10, 0, 0),
                **both(Wing=(80, 2, 0), Wing1=(0, 2, 0), Wing2=(0, 2, 0), Foot=(-30, 0, 0)))
    rig.clip("hit", 16, {
        0: beat(0),
        3: beat(0.75, 50, at=(0, 0.22, 0.06), turn=(-34, 16, 10), Jaw=(30, 0, 0)),
        8: beat(1.25, 50, at=(0, 0.12, -0.1), turn=(10, -8, 0)),
        16: beat(2),
    })
    rig.clip("down", 54, {
        0: beat(0),
        4: beat(0.75, at=(0, 0.1, 0.08), turn=(-40, 20, 0), Jaw=(30, 0, 0)),
        12: drop,
        15: {**drop, "Pelvis": ((-80, 0, 22), (0, 0, -1.02))},
        18: drop,
        28: drop | both(Wing=(80, -16, 0)),
        31: drop,
        36: beat(0.75, 50, at=(0, 0, -0.75), turn=(-20, 0, 0)),
        40: beat(1.25, 60, at=(0, 0, -0.4)),
        44: beat(1.75, 50, at=(0, 0, -0.1)),
        54: beat(3),
    })

    def spin(a, z, **more):
        return dict(Pelvis=((-50, 0, a), (0, 0, z)), Jaw=(30, 0, 0),
                    **both(Wing=(0, -30, -20), Wing1=(0, -30, -10), Wing2=(0, -20, 0)), **more)

    rig.clip("fly", 56, {
        0: beat(0),
        4: spin(60, 0.35),
        9: spin(200, 0.7),
        14: spin(340, 0.6),
        22: {**drop, "Pelvis": ((-84, 0, 380), (0, 0, -1.1))},
        25: {**drop, "Pelvis": ((-80, 0, 380), (0, 0, -1.0))},
        28: {**drop, "Pelvis": ((-84, 0, 380), (0, 0, -1.1))},
        36: beat(0.75, 50, at=(0, 0, -0.8), turn=(-20, 0, 360)),
        41: beat(1.25, 60, at=(0, 0, -0.4), turn=(0, 0, 360)),
        46: beat(1.75, 50, at=(0, 0, -0.1), turn=(0, 0, 360)),
        56: beat(3, turn=(0, 0, 360)),
    })
    rig.clip("yun", 60, flight(60, 3, size=26, lean=14, at=lambda p: (wave(p, 0.12), wave(p, 0.08, 0.25), -0.25),
                               turn=lambda p: (0, wave(p, 16, 0.1), 0),
                               Head=lambda p: (14, wave(p, 14), wave(p, 14, 0.25)), Jaw=(14, 0, 0)), loop=True)
    rig.clip("die", 44, {
        0: beat(0),
        4: beat(0.75, 50, at=(0, 0.15, 0.12), turn=(-30, 10, 0), Jaw=(34, 0, 0)),
        10: spin(120, -0.1),
        16: spin(240, -0.6),
        22: {**drop, "Pelvis": ((-84, 0, 340), (0, 0, -1.1))},
        25: {**drop, "Pelvis": ((-80, 0, 340), (0, 0, -1.03))},
        28: {**drop, "Pelvis": ((-84, 0, 340), (0, 0, -1.1))},
        44: {
            **drop,
            "Pelvis": ((-84, 0, 340), (0, 0, -1.12)),
            **both(Wing=(80, 4, 0), Wing1=(0, 4, -30), Wing2=(0, 4, 30)),
        },
    })
    rig.clip("birth", 40, {
        0: dict(size=0.1, Pelvis=((0, 0, -200), (0, 0, 0.9)), **fold()),
        14: dict(size=1, Pelvis=((0, 0, 0), (0, 0, 0.1)), Head=(16, 0, 0), **fold()),
        19: dict(Pelvis=((6, 0, 0), (0, 0, 0.04)), Head=(20, 0, 0), **fold()),
        23: beat(0.75, 60, turn=(-20, 0, 0), Jaw=(36, 0, 0)),
        30: beat(1.25, 44, turn=(-10, 0, 0), Jaw=(36, 0, 0)),
        40: beat(2),
    })
    rig.clip("attack1", 30, {
        0: beat(0),
        8: beat(0.75, 54, at=(0, 0.28, 0.34), turn=(-24, 0, 0), Jaw=(10, 0, 0)),
        12: beat(0.8, 56, at=(0, 0.34, 0.4), turn=(-28, 0, 0), Jaw=(16, 0, 0)),
        15: beat(1.15, 50, at=(0, -0.62, -0.3), lean=44, Head=(-40, 0, 0), Jaw=(44, 0, 0)),
        17: beat(1.25, 40, at=(0, -0.74, -0.26), lean=30, Head=(-16, 0, 0)),
        20: beat(1.6, 40, at=(0, -0.5, -0.1), lean=4, Head=(0, 0, 10)),
        25: beat(2.2, at=(0, -0.1, 0.05), lean=-12),
        30: beat(3),
    })

    def slash(a, y, z):
        return dict(Pelvis=((20, 24, a), (0, y, z)), Jaw=(20, 0, 0), **both(Wing=(0, 0, -14), Foot=(30, 0, 0)))

    def wound(a, z):
        return dict(Pelvis=((-10, -14, a), (0, 0.15, z)), Head=(0, 0, 50), **fold())

    rig.clip("attack2", 36, {
        0: beat(0),
        11: wound(-70, 0.15),
        17: wound(-84, 0.19),
        20: slash(80, -0.35, -0.15),
        22: slash(220, -0.55, -0.22),
        25: slash(400, -0.55, -0.14),
        30: beat(0.75, at=(0, -0.1, 0), turn=(-10, 0, 360)),
        36: beat(1, turn=(0, 0, 360)),
    })
    finish(model, [("idle", 0), ("run", 6), ("attack1", 15)])


MODELS = {"monster_bat": monster_bat}
