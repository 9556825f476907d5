"""The will-o'-wisp: a flame that floats."""
import math

from creatures.rig import Rig, both, wave
from creatures.shapes import SIDES, chain, hooks, loft, sheet, sided, upright
from kit.model import Model
from kit.thin import finish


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
    # Tongues of fire round the back of the head.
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


MODELS = {"monster_wisp": monster_wisp}
