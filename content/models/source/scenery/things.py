"""What lies, stands or hangs on many stages. Things that move have a skeleton of their own; a clip's last frame
holds."""
import math

from scenery.piece import pieces
from scenery.shapes import ring


# --- things of every stage --------------------------------------------------------------------------------------------

def portal(piece):
    """A ring of old stones full of warm light that turns, on two steps."""
    piece.bone = "base"
    piece.tube(2.5, 0.2, (0, 0, 0.1), "stone2", sides=10)
    piece.tube(2.0, 0.2, (0, 0, 0.3), "slate", sides=10)
    middle = 2.25
    for i in range(12):
        a = i * math.tau / 12
        piece.box((0.94, (0.68, 0.7)[i % 2], 0.55), (math.cos(a) * 1.75, 0, middle + math.sin(a) * 1.75),
                  ("stone0", "stone1")[i % 2], turn=(0, 90 - math.degrees(a), 0), taper=1.22, taper_y=1)
        if i % 3 == 0:
            piece.slabs([[(0, 0.2), (0.13, 0), (0, -0.2), (-0.13, 0)]], "bright",
                        (math.cos(a) * 1.78, -0.37, middle + math.sin(a) * 1.78), turn=(90, 0, 0), group="glow")
    piece.bone = "swirl"

    def arm(start, wide):  # one curved arm from the middle to the rim
        edge = [(0.15 + t * 1.38, start + t * t * 1.5) for t in (0, 0.4, 0.75, 1)]
        return [(math.cos(a) * r, math.sin(a) * r)
                for r, a in edge + [(r, a + wide * (1.1 - r * 0.5)) for r, a in edge[::-1]]]

    for side in (-1, 1):  # both sides show the same light
        for outlines, colour, depth in (([ring(1.56, 12)], "emberdark", 0.0),
                                        ([arm(i * math.tau / 5, 1.0) for i in range(5)], "ember", 0.05),
                                        ([arm(i * math.tau / 5 + 0.15, 0.5) for i in range(5)], "flame", 0.1),
                                        ([ring(0.42, 10)], "bright", 0.14), ([ring(0.26, 10)], "white", 0.18)):
            piece.slabs(outlines, colour, (0, side * depth, middle), turn=(side * -90, 0, 0), group="glow")
    # a fifth of a turn looks like a whole one
    piece.clip("idle", 60, {0: {"swirl": (0, 0, 0)}, 60: {"swirl": (0, 72, 0)}})


portal.bones = {"base": ((0, 0, 0), (0, 0, 0.3), None), "swirl": ((0, 0, 2.25), (0, 0, 2.6), "base")}
portal.moments = [("idle", 0), ("idle", 30)]


def barrier(piece):
    """A net of light, 6 m wide, that thins out upwards; "idle" sways, "open" sinks into the ground."""

    def diamond(x, z, size, hole, colour, bone):
        outline = [(0, size * 1.3), (size, 0), (0, -size * 1.3), (-size, 0)]
        if hole:
            outline += outline[:1] + [(px * hole, pz * hole) for px, pz in outline[:1] + outline[::-1]]
        for side in (-1, 1):
            piece.slabs([outline], colour, (x, side * 0.03, z), turn=(side * -90, 0, 0), group="glow", bone=bone)

    for row, (hole, colour, core) in enumerate(((0.6, "blue", "white"), (0.72, "blue", "white"),
                                                (0.84, "bluedark", "mist"))):
        for i in range(5 - row % 2):
            x = (i - 2 + row % 2 * 0.5) * 1.2
            z = 0.8 + row * 0.8
            bone = ("even", "odd")[row % 2]
            diamond(x, z, 0.58, hole, colour, bone)
            diamond(x, z, 0.2 - row * 0.02, 0, core, bone)
    piece.box((6.1, 0.3, 0.1), (0, 0, 0.1), "white", "base", group="glow")
    piece.box((6.1, 0.8, 0.04), (0, 0, 0.08), "blue", "base", group="glow")
    still = ((0, 0, 0), (0, 0, 0))
    up = ((0, 0, 0), (0, 0, 0.15))
    down = ((0, 0, 0), (0, 0, -4.2))
    piece.clip("idle", 60, {0: {"even": still, "odd": up}, 30: {"even": up, "odd": still}}, loop=True)
    piece.clip("open", 24, {
        0: {"base": still, "even": still, "odd": still},
        5: {"even": up, "odd": up},
        14: {"even": down, "base": still},
        18: {"odd": down},
        24: {"base": ((0, 0, 0), (0, 0, -0.4))},
    })


barrier.bones = {
    "base": ((0, 0, 0), (0, 0, 0.3), None),
    "even": ((0, 0, 0), (0, 0, 1), "base"),
    "odd": ((0, 0, 0), (0, 0, 1), "base"),
}
barrier.moments = [("idle", 0), ("idle", 30), ("open", 5), ("open", 12)]


def chest(piece):
    """A treasure chest; its lid swings open over gold."""
    piece.bone = "base"
    piece.box((1.3, 0.85, 0.62), (0, 0, 0.35), "wood0", taper=1.06)
    piece.box((1.4, 0.95, 0.12), (0, 0, 0.06), "wood1")
    piece.slabs([[(-0.6, -0.36), (0.6, -0.36), (0.6, 0.36), (-0.6, 0.36)]], "gold", (0, 0, 0.67), rise=0.12, inset=0.2)
    for x, y in ((-0.3, -0.1), (0.05, 0.1), (0.32, -0.12)):
        piece.tube(0.15, 0.05, (x, y, 0.81), "bright", sides=8, turn=(18, 25 * x, 0), group="glow")
    for x in (-0.5, 0.5):
        piece.box((0.16, 0.96, 0.66), (x, 0, 0.36), "gold", taper=1.04)
    piece.box((0.34, 0.1, 0.3), (0, -0.46, 0.52), "gold")
    piece.bone = "lid"
    lid = [(0.48, 0), (0.44, 0.25), (0.22, 0.42), (-0.22, 0.42), (-0.44, 0.25), (-0.48, 0)]
    piece.shape(lid, 1.4, (0, 0, 0.68), "wood0", turn=(0, 0, 90))
    for x in (-0.5, 0.5):
        piece.shape([(y * 1.08, z * 1.08) for y, z in lid], 0.17, (x, 0, 0.67), "gold", turn=(0, 0, 90))
    piece.box((0.3, 0.12, 0.24), (0, -0.5, 0.74), "bright")
    piece.clip("open", 30, {
        0: {"lid": (0, 0, 0), "base": ((0, 0, 0), (0, 0, 0))},
        5: {"lid": (3, 0, 0), "base": ((0, 0, 0), (0, 0, -0.04))},
        13: {"lid": (-118, 0, 0), "base": ((0, 0, 0), (0, 0, 0.06))},
        19: {"lid": (-98, 0, 0), "base": ((0, 0, 0), (0, 0, 0))},
        30: {"lid": (-106, 0, 0), "base": ((0, 0, 0), (0, 0, 0))},
    })


chest.bones = {"base": ((0, 0, 0), (0, 0, 0.3), None), "lid": ((0, 0.46, 0.68), (0, 0.46, 0.9), "base")}
chest.moments = [("open", 0), ("open", 5), ("open", 13), ("open", 30)]


def coin(piece):
    """A gold coin with the ember mark, standing on its edge."""
    flame = [(0, 0.13), (0.075, 0), (0.05, -0.1), (-0.05, -0.1), (-0.075, 0)]
    piece.tube(0.24, 0.07, (0, 0, 0.24), "gold", sides=12, turn=(90, 0, 0))
    piece.tube(0.18, 0.085, (0, 0, 0.24), "bright", sides=12, turn=(90, 0, 0))
    piece.shape(flame, 0.11, (0, 0, 0.24), "emberdark")


def loot_bag(piece):
    """A fat tied sack, coins beside it."""
    piece.ball((0.8, 0.72, 0.6), (0, 0, 0.27), "leather", detail=2)
    piece.tube(0.27, 0.2, (0.02, 0, 0.58), "leather", top=0.1, sides=7)
    piece.tube(0.13, 0.07, (0.03, 0, 0.68), "gold", sides=7)
    piece.tube(0.08, 0.13, (0.05, 0, 0.77), "hair2", top=0.19, sides=6, turn=(0, 12, 0))
    for x, y, z, turn in ((0.36, -0.32, 0.12, (62, 0, 40)), (0.08, -0.46, 0.03, (0, 0, 0)),
                          (-0.34, -0.4, 0.03, (0, 0, 0))):
        piece.tube(0.15, 0.05, (x, y, z), "bright", sides=8, turn=turn)


def drawbridge(piece):
    """Planks over a flooded ditch, 3.4 m wide; "down" lets them fall towards +z from where they stand upright."""
    piece.box((9.6, 2.7, 0.05), (0, -1.9, 0.03), "stone2", "base")
    piece.box((9.2, 2.3, 0.02), (0, -1.9, 0.065), "water", "base")
    for side in (-1, 1):
        piece.box((0.34, 0.34, 1.7), (side * 2.0, 0.05, 0.85), "wood1", "base")
        piece.box((0.46, 0.46, 0.14), (side * 2.0, 0.05, 1.74), "brass", "base")
        piece.box((0.16, 3.6, 0.1), (side * 1.45, -1.85, 0.07), "browndark", "deck")
        piece.box((0.1, 0.12, 0.5), (side * 1.62, -3.5, 0.32), "iron", "deck")
    for i in range(9):
        piece.box((3.4, 0.36, 0.05), (0, -0.22 - i * 0.405, 0.135), ("wood0", "wood1")[i % 2], "deck")
    upright = {"deck": (-84, 0, 0)}
    piece.clip("down", 138, {
        0: upright,
        75: upright,
        80: {"deck": (-86, 0, 0)},
        108: {"deck": (0, 0, 0)},
        113: {"deck": (-7, 0, 0)},
        119: {"deck": (0, 0, 0)},
        123: {"deck": (-2, 0, 0)},
        127: {"deck": (0, 0, 0)},
        138: {"deck": (0, 0, 0)},
    })


drawbridge.bones = {"base": ((0, 0, 0), (0, 0, 0.3), None), "deck": ((0, 0, 0.1), (0, 0, 0.5), "base")}
drawbridge.moments = [("down", 0), ("down", 95), ("down", 138)]


def sky_lantern(piece):
    """A paper lantern with a flame in it, which the wind carries."""
    piece.tube(0.3, 0.5, (0, 0, 0.3), "ember", sides=8, group="glow")
    piece.tube(0.24, 0.12, (0, 0, 0.61), "emberdark", sides=8, group="glow")
    piece.tube(0.31, 0.05, (0, 0, 0.05), "brass", sides=8)
    piece.ball(0.11, (0, 0, 0.04), "flame", group="glow")


REACH = 8  # metres that a hook flies


def throwing_hook(piece):
    """A hook on a chain, thrown at the height of a chest; "Take 001" flies it out."""
    links = [bone for bone in throwing_hook.bones if bone != "hook"]
    for i, bone in enumerate(links):
        piece.tube(0.075, 0.36, (0, -0.1, 1.1), "steel" if i % 2 else "iron", sides=6, turn=(90, 0, i % 2 * 45),
                   bone=bone)
    piece.tube(0.07, 0.3, (0, -0.2, 1.1), "iron", sides=6, turn=(90, 0, 0), bone="hook")
    for side in (-1, 0, 1):  # three barbs that bend back
        piece.box((0.07, 0.34, 0.07), (side * 0.13, -0.42, 1.1 + (0.14 if side == 0 else -0.06)), "steel",
                  turn=(side * 12 + 18, 0, side * -28), bone="hook")
    piece.ball(0.2, (0, -0.36, 1.1), "gold", bone="hook")
    out = {bone: ((0, 0, 0), (0, -REACH * (i + 1) / (len(links) + 1), 0)) for i, bone in enumerate(links)}
    piece.clip("Take 001", 18, {
        0: {bone: ((0, 0, 0), (0, 0, 0)) for bone in throwing_hook.bones},
        18: {**out, "hook": ((0, 0, 0), (0, -REACH, 0))},
    })


throwing_hook.bones = {name: ((0, 0, 1.1), (0, 0, 1.4), None) for name in ["hook"] + [f"link{i}" for i in range(1, 20)]}
throwing_hook.moments = [("Take 001", 9), ("Take 001", 18)]

MODELS = pieces(
    mechanism=[chest],
    things=[portal, barrier, coin, loot_bag, drawbridge, sky_lantern, throwing_hook],
)
