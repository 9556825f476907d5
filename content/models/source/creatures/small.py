"""Slime, bat, spider and wisp."""
import math

from creatures.rig import Rig, both, gait, wave
from creatures.shapes import SIDES, chain, hooks, loft, sheet, sided, upright, wing
from kit.model import Model
from kit.thin import finish


# --- slime ------------------------------------------------------------------------------------------------------------

def monster_slime():
    """A wide drop of jelly that moves by squashing; 0.95 m high."""
    model = Model("monster_slime", {
        "Bip01": ((0, 0, 0), (0, 0, 0.2), None),
        # squashes everything
        "Bip01 Pelvis": ((0, 0, 0), (0, 0, 0.2), "Bip01"),
        "Bip01 Spine": ((0, 0, 0.2), (0, 0, 0.5), "Bip01 Pelvis"),
        "Bip01 Head": ((0, 0, 0.5), (0, 0, 0.9), "Bip01 Spine"),
        **hooks((0, 0, 0.45), (0, 0, 0.45), (0, -0.7, 0.4)),
    })
    outline = [(0.0, 1.2), (0.07, 1.46), (0.18, 1.36), (0.36, 1.08), (0.58, 0.94), (0.78, 0.78), (0.92, 0.5),
               (0.98, 0.2)]

    def soft(z):
        head = min(max((z - 0.3) / 0.5, 0), 1)
        spine = min(max((z - 0.05) / 0.3, 0), 1) - head
        return {"Bip01 Head": head, "Bip01 Spine": max(spine, 0), "Bip01 Pelvis": 1 - head - max(spine, 0)}

    def on(x, z, out=0.0):
        """A point of the front at this height, a little outside of the skin."""
        (z0, d0), (z1, d1) = next((a, b) for a, b in zip(outline, outline[1:]) if a[0] <= z <= b[0])
        radius = (d0 + (d1 - d0) * (z - z0) / (z1 - z0)) / 2
        grow = 1 + out / radius
        return (x * grow, -math.sqrt(max(radius ** 2 - x * x, 0)) * grow, z + out * 0.3), soft(z)

    loft(model, [((0, 0, z), d, soft(z), "slimedark" if z < 0.2 else "slime") for z, d in outline], "slime", sides=10)

    def patch(corners, colour, out):
        """A flat colour that follows the round front."""
        count = len(corners)
        middle = [sum(c[i] for c in corners) / count for i in (0, 1)]
        sheet(model, [on(x, z, out) for x, z in corners + [middle]],
              [(i, (i + 1) % count, count) for i in range(count)], colour, (0, 0.08, 0))

    for _, s in SIDES:
        patch([(s * x, z)
               for x, z in ((0.05, 0.56), (0.1, 0.43), (0.24, 0.4), (0.35, 0.5), (0.35, 0.76), (0.21, 0.66))], "night0",
              0.025)
        patch([(s * x, z) for x, z in ((0.12, 0.54), (0.18, 0.47), (0.26, 0.5), (0.28, 0.61), (0.2, 0.62))], "bright",
              0.045)
        patch([(s * x, z) for x, z in ((0.06, 0.345), (0.19, 0.345), (0.125, 0.2))], "cream", 0.06)
    patch([(-0.3, 0.38), (-0.2, 0.23), (0, 0.2), (0.2, 0.23), (0.3, 0.38), (0.15, 0.345), (0, 0.335), (-0.15, 0.345)],
          "night0", 0.03)
    for angle, size in ((62, 0.56), (125, 0.62), (180, 0.5), (242, 0.6), (304, 0.52)):  # a melting hem
        a = math.radians(angle)
        model.ball((size, size, size * 0.5), (0.56 * math.sin(a), -0.56 * math.cos(a), size * 0.18), "slimedark",
                   "Bip01 Pelvis", detail=2)

    def jelly(high, lean=0.0, side=0.0, **more):
        """Squashed or stretched to `high`, keeping its volume; the top leans forward (degrees) or to its left."""
        wide = min(high ** -0.5, 1.5)
        return dict(Pelvis=((0, 0, 0), (0, 0, 0), (wide, wide, high)), Spine=(lean * 0.4, side * 0.4, 0),
                    Head=(lean * 0.6, side * 0.6, 0), **more)

    def hops(frames, pace, ground, height, push):
        """Hops in place over ground that passes at `pace` metres a second: sticks to it while it squashes, and flies
        the rest of the way."""

        def soft(a, b, q):
            return a + (b - a) * q * q * (3 - 2 * q)

        stuck = pace * frames / 30 * ground
        keys = {}
        for i in range(frames):
            p = i / frames
            if p < ground:
                q = p / ground
                high = soft(1.08, 1 - push, q / 0.4) if q < 0.4 else soft(1 - push, 1 + push, (q - 0.4) / 0.6)
                y = stuck * (q - 0.5)
                z = 0
                lean = soft(-12, 20, q)
            else:
                q = (p - ground) / (1 - ground)
                high = soft(1 + push, 1.02, q / 0.5) if q < 0.5 else soft(1.02, 1.08, q * 2 - 1)
                y = stuck * (0.5 - q * q * (3 - 2 * q))
                z = 4 * height * q * (1 - q)
                lean = soft(20, -12, q)
            pose = jelly(high, lean)
            keys[i] = {**pose, "Pelvis": (pose["Pelvis"][0], (0, y, z), pose["Pelvis"][2])}
        return keys

    rig = Rig(model)
    rig.clip("idle", 48, {0: jelly(1), 12: jelly(0.86, 3, 5), 24: jelly(1.08, -3), 36: jelly(0.92, 1, -6)}, loop=True)
    rig.clip("walk", 22, hops(22, 1.2, 0.4, 0.18, 0.2), loop=True)
    rig.clip("run", 16, hops(16, 3, 0.36, 0.36, 0.34), loop=True)
    rig.clip("hit", 16,
             {0: jelly(1), 3: jelly(0.72, -34, 10), 7: jelly(1.14, 14, -6), 11: jelly(0.94, -6, 2), 16: jelly(1)})
    rig.clip("down", 44, {
        0: jelly(1),
        4: jelly(1.1, -30),
        9: jelly(0.26, -4),
        12: jelly(0.4),
        15: jelly(0.3),
        28: jelly(0.34, 0, 4),
        35: jelly(1.22, 6),
        39: jelly(0.9, -4),
        44: jelly(1),
    })
    rig.clip("fly", 46, {
        0: jelly(0.8),
        3: jelly(1.35, -12, jump=0),
        13: jelly(0.95, -40, 20, jump=1.1),
        23: jelly(1.25, 10, -10, jump=0),
        26: jelly(0.3),
        30: jelly(0.62),
        33: jelly(0.46),
        38: jelly(1.15, 4),
        42: jelly(0.94),
        46: jelly(1),
    })
    rig.clip("yun", 48, {0: jelly(0.86, 14), 12: jelly(0.9, 0, 16), 24: jelly(0.86, -14), 36: jelly(0.9, 0, -16)},
             loop=True)
    rig.clip("die", 42, {
        0: jelly(1),
        4: jelly(0.8, -24),
        9: jelly(1.16, 8, 6),
        13: jelly(1.1, -6, -6),
        17: jelly(1.26),
        23: jelly(0.14),
        27: jelly(0.2),
        32: jelly(0.1),
        42: jelly(0.06),
    })
    rig.clip("birth", 34, {
        0: jelly(0.06, size=0.2),
        8: jelly(0.12, size=0.8),
        14: jelly(0.2),
        20: jelly(1.4, 6),
        25: jelly(0.78, -4),
        29: jelly(1.1, 2),
        34: jelly(1),
    })
    # a butt with the whole head; a mouthful of poison
    rig.clip("attack1", 30, {
        0: jelly(1),
        8: jelly(0.7, -26, go=(0, 0.14, 0)),
        12: jelly(0.62, -32, go=(0, 0.18, 0)),
        15: jelly(1.15, 36, go=(0, -0.6, 0)),
        17: jelly(0.8, 26, go=(0, -0.66, 0)),
        21: jelly(1.08, -12, go=(0, -0.24, 0)),
        25: jelly(0.95, 4),
        30: jelly(1),
    })
    rig.clip("attack2", 42, {
        0: jelly(1),
        8: jelly(0.84, -10),
        14: jelly(1.22, -26),
        19: jelly(1.3, -34),
        22: jelly(0.66, 38, go=(0, -0.12, 0)),
        24: jelly(0.72, 30, go=(0, -0.1, 0)),
        28: jelly(1.16, -10),
        32: jelly(0.92, 4),
        36: jelly(1.03, -1),
        42: jelly(1),
    })
    # presses itself flat, leaps 1 m ahead and bursts upon the ground
    far = (0, -1, 0)
    rig.clip("skill1", 54, {
        0: jelly(1),
        6: jelly(0.7, -12),
        13: jelly(0.46, -20),
        18: jelly(0.42, -24),
        21: jelly(1.4, 22, jump=0),
        29: jelly(1.06, -6, jump=1.3, go=(0, -0.55, 0)),
        35: jelly(1.24, -10, jump=0, go=far),
        37: jelly(0.28, go=far),
        40: jelly(0.42, go=far),
        45: jelly(1.14, 4, go=far),
        49: jelly(0.94, go=far),
        54: jelly(1, go=far),
    })
    finish(model, [("idle", 0), ("run", 9), ("attack1", 15)])


# --- bat --------------------------------------------------------------------------------------------------------------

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


# --- spider -----------------------------------------------------------------------------------------------------------

def monster_spider():
    """A big round back with a burning mark on eight high knees; 1.9 m across."""
    # number, hip y, foot y, foot x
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

    # swells, then spits with its whole body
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


# --- wisp -------------------------------------------------------------------------------------------------------------

def monster_wisp():
    """An ember that got away from its lantern: a grinning flame with sparks about it, floating at 1.2 m."""
    middle = (0, 0, 1.15)
    crest = [(0, 0, 1.42), (0, 0.04, 1.62), (0, 0.12, 1.86)]
    model = Model("monster_wisp",
                  upright("Bip01", middle, None) | upright("Bip01 Pelvis", middle, "Bip01")
                  | upright("Bip01 Spine", middle, "Bip01 Pelvis") | chain("Bip01 Spine", ("Head", "Head1"), crest)
                  | chain("Bip01 Spine", ("Tail",), [(0, 0, 1.02), (0, 0.05, 0.74)])
                  | sided("Bip01 Spine", ("UpperArm",), [(0.24, 0, 1.12), (0.5, -0.06, 1.2)])
                  | upright("Sparks", middle, "Bip01 Pelvis") | hooks(middle, middle, (0, -0.4, 1.1)))
    spine = "Bip01 Spine"
    head = "Bip01 Head"
    tip = "Bip01 Head1"
    tail = "Bip01 Tail"

    loft(model, [((0, 0.06, 0.68), 0, tail), ((0, 0.03, 0.82), 0.16, tail),
                 ((0, 0, 0.96), 0.42, {tail: 0.3, spine: 0.7}, "flame"), ((0, 0, 1.14), 0.6, spine, "flame"),
                 ((0, 0, 1.34), 0.54, spine, "ember"), ((0, 0.02, 1.5), 0.36, head, "ember"),
                 ((0, 0.06, 1.66), 0.22, {head: 0.5, tip: 0.5}, "red"), ((0, 0.17, 1.94), 0, tip)], "ember", sides=8)
    # tongues of fire round the back of the head
    for angle, high, size in ((180, 0.34, 0.26), (115, 0.24, 0.25), (245, 0.24, 0.25)):
        x, y = math.sin(math.radians(angle)), -math.cos(math.radians(angle))
        loft(model, [((x * 0.16, y * 0.16, 1.2), size, spine), ((x * 0.31, y * 0.31, 1.38), size * 0.75, head, "red"),
                     ((x * 0.36, y * 0.36, 1.42 + high), 0, head)], "ember", sides=5)

    def face(corners, faces, colour, out=0.0):
        sheet(model, [((x, -math.sqrt(0.3 ** 2 - x * x) - out, z + 0.05), spine) for x, z in corners], faces, colour,
              (0, 0.08, 0))

    for side, s in SIDES:
        arm = f"Bip01 {side} UpperArm"
        loft(model, [((s * 0.22, 0, 1.08), 0.14, arm), ((s * 0.38, -0.05, 1.06), 0.15, arm, "red"),
                     ((s * 0.52, -0.08, 1.24), 0, arm)], "ember", sides=5)
        face([(s * 0.05, 1.19), (s * 0.11, 1.14), (s * 0.19, 1.17), (s * 0.22, 1.33), (s * 0.12, 1.27)],
             [(0, 1, 2, 3, 4)], "night0", 0.015)
        face([(s * 0.1, 1.195), (s * 0.15, 1.18), (s * 0.155, 1.24)], [(0, 1, 2)], "white", 0.03)
    face([(-0.2, 1.1), (-0.1, 1.055), (0, 1.045), (0.1, 1.055), (0.2, 1.1), (0.09, 0.98), (-0.09, 0.98)],
         [(0, 1, 6), (1, 2, 6), (2, 5, 6), (2, 3, 5), (3, 4, 5)], "night0", 0.02)
    for s in (1, -1):
        face([(s * 0.05, 1.055), (s * 0.12, 1.07), (s * 0.085, 1.0)], [(0, 1, 2)], "bright", 0.035)
    for angle, z in ((0, 1.36), (130, 1.02), (235, 1.22)):
        model.ball((0.06, 0.06, 0.12), (0.62 * math.sin(math.radians(angle)), 0.62 * math.cos(math.radians(angle)), z),
                   "bright", "Sparks")

    rig = Rig(model)

    def burn(p, spin, high=1.0, lean=0, at=(0, 0, 0), turn=(0, 0, 0), **more):
        """A flickering flame: p is the part of the flicker, spin the way of the sparks, high stretches it, lean blows
        its tips back."""
        wide = high ** -0.5
        return (dict(Pelvis=((lean - 16 + turn[0], turn[1], turn[2]), (at[0], at[1], at[2] + wave(p, 0.05)),
                             (wide, wide, high)), Head=(-lean * 1.2 + wave(p, 7, 0.1), wave(p, 8, 0.3), 0),
                     Head1=(-lean * 1.3 + wave(p, 14, 0.25), wave(p, 16, 0.45), 0),
                     Tail=(lean * 0.9 + wave(p, 14, 0.3), 0, 0), Sparks=(0, wave(p, 6), spin),
                     **both(UpperArm=(0, wave(p, 12, 0.2), lean * 0.5))) | more)

    def glow(frames, turns, **how):
        """A loop in which the sparks go round; what is a function is told the part of the loop."""

        def moment(p):
            return burn(p, 360 * turns * p, **{k: v(p) if callable(v) else v for k, v in how.items()})

        return {round(i * frames / 8): moment(i / 8) for i in range(9)}

    rig.clip("idle", 48, glow(48, 1), loop=True)
    rig.clip("walk", 32, glow(32, 1, lean=10), loop=True)
    rig.clip("run", 20, glow(20, 1, lean=22, high=1.12), loop=True)
    rig.clip("hit", 16, {
        0: burn(0, 0),
        3: burn(0.3, 40, 0.72, -34, (0, 0.2, 0)),
        8: burn(0.7, 120, 1.16, 10, (0, 0.08, 0)),
        16: burn(1, 360),
    })

    def ash(p, spin, z=-0.8):
        return burn(p, spin, 0.5, 0, (0, 0, z), Head=(30, 0, 0), Head1=(40, 0, 0))

    rig.clip("down", 50, {
        0: burn(0, 0),
        4: burn(0.2, 30, 1.1, -30, (0, 0.1, 0.1)),
        11: ash(0.4, 60),
        14: ash(0.5, 70, -0.7),
        17: ash(0.6, 80),
        30: ash(1, 140),
        38: burn(1.4, 260, 1.35, 0, (0, 0, 0.08)),
        43: burn(1.7, 320, 0.9),
        50: burn(2, 360),
    })
    rig.clip("fly", 50, {
        0: burn(0, 0),
        4: burn(0.2, 60, 1.3, -50, (0, 0.1, 0.4)),
        12: burn(0.6, 200, 0.9, -60, (0, 0.1, 0.9), (0, 0, 200)),
        22: {**ash(1, 380), "Pelvis": ((0, 0, 360), (0, 0, -0.8), (1.4, 1.4, 0.5))},
        32: {**ash(1.4, 460), "Pelvis": ((0, 0, 360), (0, 0, -0.78), (1.4, 1.4, 0.5))},
        40: burn(1.6, 600, 1.35, 0, (0, 0, 0.08), (0, 0, 360)),
        50: burn(2, 720, turn=(0, 0, 360)),
    })
    rig.clip("yun", 48, glow(48, 1, high=0.84, at=lambda p: (wave(p, 0.1), wave(p, 0.08, 0.25), -0.22),
                             turn=lambda p: (wave(p, 14, 0.25), wave(p, 16), 0),
                             Head=lambda p: (34, wave(p, 20, 0.2), 0), Head1=lambda p: (44, wave(p, 24, 0.3), 0)),
             loop=True)
    rig.clip("die", 44, {
        0: burn(0, 0),
        5: burn(0.3, 40, 0.7, -20, (0, 0.1, -0.1)),
        12: burn(0.7, 200, 1.7, 0, (0, 0, 0.2)),
        16: burn(0.9, 300, 1.5, 0, (0, 0, 0.1)),
        24: burn(1.4, 420, 0.8, 0, (0, 0, -0.3), size=0.5),
        34: burn(1.8, 500, 0.8, 0, (0, 0, 0), size=0.12),
        44: burn(2, 540, 0.8, size=0.02),
    })
    rig.clip("birth", 36, {
        0: burn(0, 0, size=0.02),
        12: burn(0.6, 260, size=0.14),
        18: burn(0.9, 420, 1.6, size=1.1),
        23: burn(1.2, 520, 0.78, size=1.05),
        29: burn(1.6, 640, 1.1, size=1),
        36: burn(2, 720, size=1),
    })
    # a dash through the victim's chest; a burst that throws the sparks outwards
    rig.clip("attack1", 30, {
        0: burn(0, 0),
        8: burn(0.4, 50, 0.74, -26, (0, 0.24, 0.06)),
        12: burn(0.5, 80, 0.66, -32, (0, 0.32, 0.08)),
        15: burn(0.6, 140, 1.35, 38, (0, -0.74, -0.14)),
        17: burn(0.7, 180, 0.9, 24, (0, -0.84, -0.1)),
        21: burn(1.1, 260, 1.1, -16, (0, -0.36, 0.04)),
        30: burn(2, 360),
    })

    def fling(spin, far):
        return dict(Sparks=((0, 0, spin), (0, 0, 0), (far, far, far)))

    rig.clip("attack2", 42, {
        0: burn(0, 0, **fling(0, 1)),
        12: burn(0.6, 0, 0.64, 0, (0, 0, -0.1), **fling(-120, 0.6), size=0.88),
        19: burn(0.75, 0, 0.6, 0, (0, 0, -0.14), **fling(-140, 0.42), size=0.78),
        22: burn(1, 0, 1.3, 0, (0, 0, 0.1), **fling(60, 2.4) | both(UpperArm=(0, -50, 0)), size=1.45),
        25: burn(1.2, 0, 1.1, 0, (0, 0, 0.08), **fling(160, 2.6) | both(UpperArm=(0, -40, 0)), size=1.36),
        32: burn(1.6, 0, 0.92, **fling(280, 1.4), size=0.96),
        42: burn(2, 0, **fling(360, 1), size=1),
    })
    finish(model, [("idle", 0), ("run", 6), ("attack1", 15)])


MODELS = {make.__name__: make for make in (monster_slime, monster_bat, monster_spider, monster_wisp)}
