"""The slime: a drop of jelly."""
import math

from creatures.rig import Rig
from creatures.shapes import SIDES, hooks, loft, sheet
from kit.model import Model
from kit.thin import finish


def monster_slime():
    """A wide drop of jelly that moves by squashing; 0.95 m high."""
    model = Model("monster_slime", {
        "Bip01": ((0, 0, 0), (0, 0, 0.2), None),
        # Squashes everything.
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
    # Presses itself flat, leaps 1 m ahead and bursts upon the ground.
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


MODELS = {"monster_slime": monster_slime}
