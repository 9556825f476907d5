"""The windmill fields: hills in a sea of barley in the last sun, with floors to thresh and grind on. Sails turn beside
the ways, and their shadows go over the ground.

Floors are drawn as the camera sees them, x to the right and y away from it, around their middle; the place turns them
by 180 degrees."""
import math
import random
from collections import defaultdict

import bmesh

from scenery.coast import Coast
from scenery.piece import pieces
from scenery.scene import SOLID, Land
from scenery.shapes import arc, counterclockwise, limb, ring
from scenery.unwrap import TEXELS

EARS = (3, 10)  # the middles of the three floors: x and z
STONE = (-4, 39)
SIGN = (2, 69)
REACH, WAY = 8.8, 2.7  # how far a floor reaches, and half of a way's width
HILLS = Coast(*[[(*middle, REACH)] for middle in (EARS, STONE, SIGN)], [(*EARS, WAY), (0.6, 24, WAY)],
              [(0.6, 24, WAY), (*STONE, WAY)], [(*STONE, WAY), (-2.4, 54, WAY)], [(-2.4, 54, WAY), (*SIGN, WAY)])
FIELD = -5.0  # the fields around the hills lie so deep
# How the hills fall off: metres outside, height.
STEPS = ((1.9, 0), (2.25, -1.5), (3.7, -1.6), (4.05, -3.1), (5.5, -3.2), (5.9, FIELD), (99, FIELD))


def height(out):
    """Of the ground so far outside of the ways."""
    for (a, low), (b, high) in zip(STEPS, STEPS[1:]):
        if out <= b:
            return low + (high - low) * max(0, (out - a) / (b - a))


def line(out, step, wild=0.0):
    """A line around the hills as a piece is turned, drawn by a plough."""
    return HILLS.line(out, step, lambda x, z: (wild * (math.sin(x * 0.55 + z * 0.4 + out)
                                                       + 0.6 * math.sin(z * 0.9 - x * 0.3 + out * 1.7))))


# --- the land ---------------------------------------------------------------------------------------------------------

def mill_hills(piece):
    """Two steps of barley between walls of dry stone, and on top the ways, with the ruts of carts."""
    bands = [(5.5, "gold"), (4.7, "yellow"), (4.05, "roof2"), (3.7, "bright"), (2.9, "gold"), (2.25, "roof2"),
             (1.9, "brass"), (0.2, "moss"), (-0.1, "path"), (-0.75, "earth"), (-1.15, "path"), (-1.85, "moss"),
             (-2.25, "path")]
    piece.carpet([line(5.9, 3)], "roof2", [(line(out, 2.6), colour) for out, colour in bands])
    for v in piece.parts[-1][0].data.vertices:
        v.co.z = height(HILLS.out(-v.co.x, v.co.y) - 0.01)


def mill_fields(piece):
    """Barley as far as one sees: the furrows run around the hills."""
    dice = random.Random(4)
    bands = []
    for i, out in enumerate((31, 29, 27, 25.2, 23.4, 21.8, 20.2, 18.8, 17.4, 16.2, 15, 13.9, 12.8, 11.8, 10.8, 9.9, 9,
                             8.2, 7.4, 6.7)):
        bands.append((line(out, 4.5, 0.35 if out > 8 else 0.1),
                      ("gold", "ember", "yellow", "brass", "bright", "gold", "emberdark", "yellow")[i % 8]))
    piece.carpet([[(-60, -42), (60, -42), (60, 125), (-60, 125)]], "gold", bands)
    for v in piece.parts[-1][0].data.vertices:
        v.co.z = FIELD - 0.02
    for colour, count in (("red", 46), ("bluedark", 20)):  # poppies and cornflowers
        spots = []
        while len(spots) < count:
            x, z = dice.uniform(-26, 26), dice.uniform(-6, 92)
            if 7 < HILLS.out(x, z) < 22:
                spots += [ring(dice.uniform(0.2, 0.45), 5, (-x + dice.uniform(-1.6, 1.6), z + dice.uniform(-0.8, 0.8)))
                          for _ in range(5)]
        piece.slabs(spots, colour, (0, 0, FIELD + 0.02))


# --- floors -----------------------------------------------------------------------------------------------------------

def ear(at, turn, long):
    """An ear of barley that lies on the ground, its tip ahead: outlines with their colours, the lowest first."""
    c, s = math.cos(turn), math.sin(turn)

    def put(outline):
        return [(at[0] + u * c - v * s, at[1] + u * s + v * c) for u, v in outline]

    parts = []
    for k in range(7):  # beards first, then the grains in pairs
        u = long * (0.2 + 0.1 * k)
        for side in (-1, 1):
            parts.append((put([(u, side * 0.12), (u + long * 0.5, side * (0.62 - 0.05 * k)), (u + 0.16, side * 0.2)]),
                          "brass"))
    for k in range(7):
        u, size = long * (0.1 + 0.1 * k), 0.8 * (1 - 0.06 * k)
        for side in (-1, 1):
            grain = [(0, 0), (size * 0.35, side * size * 0.42), (size * 0.95, side * size * 0.56),
                     (size * 1.35, side * size * 0.3), (size * 0.9, side * size * 0.06)]
            parts.append((put([(u + a, b) for a, b in grain]), ("bright", "gold", "flame")[(k + (side > 0)) % 3]))
    parts.append((put([(long * 0.78, -0.12), (long * 0.98, 0), (long * 0.78, 0.12), (long * 0.72, 0)]), "bright"))
    return parts


def ears_floor(piece):
    """A threshing floor of fired clay: twelve ears that open like a flower."""
    piece.slabs([ring(8.4, 48)], "browndark", (0, 0, 0.01))
    tones = defaultdict(list)
    for i in range(48):
        tone = ("reddark", "roof2", "reddark", "leather")[i % 4]
        tones[tone].append(arc(7.5, 8.35, (i + 0.06) * math.tau / 48, (i + 0.94) * math.tau / 48, 2))
    for row, (inner, outer, count) in enumerate(((0.9, 2.3, 12), (2.35, 3.9, 24), (3.95, 5.6, 36), (5.65, 7.4, 48))):
        for i in range(count):
            tone = ("reddark", "roof2")[(i + row) % 2]
            tones[tone].append(arc(inner, outer, (i + 0.04) * math.tau / count, (i + 0.96) * math.tau / count, 2))
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, rise=0.045, inset=0.015)
    layers = defaultdict(list)
    for i in range(12):
        a = i * math.tau / 12
        for outline, colour in ear((math.cos(a) * 1.15, math.sin(a) * 1.15), a, 6.3 if i % 2 else 5.0):
            layers[colour].append(outline)
    for k, colour in enumerate(("brass", "gold", "bright", "flame")):
        piece.slabs(layers[colour], colour, (0, 0, 0.055 + 0.008 * k))
    piece.slabs([ring(1.35, 24)], "gold", (0, 0, 0.08), rise=0.03)
    piece.slabs([ring(1.1, 20)], "reddark", (0, 0, 0.115))
    piece.slabs([[(math.cos(a - 0.22) * 0.3, math.sin(a - 0.22) * 0.3), (math.cos(a) * 1.0, math.sin(a) * 1.0),
                  (math.cos(a + 0.22) * 0.3, math.sin(a + 0.22) * 0.3)]
                 for a in (i * math.tau / 8 for i in range(8))], "bright", (0, 0, 0.125))


def stone_floor(piece):
    """The greatest of all millstones, 16 m across: its furrows run out in ten fans."""
    piece.slabs([ring(8.45, 48)], "iron", (0, 0, 0.01))
    piece.slabs([arc(7.95, 8.4, (i + 0.03) * math.tau / 20, (i + 0.97) * math.tau / 20, 3) for i in range(20)],
                "steeldark", rise=0.07, inset=0.03)
    reach = 7.85
    heart = 1.75
    count = 10
    step = math.tau / count
    fans = defaultdict(list)
    flour = []
    for i in range(count):
        a = i * step + 0.2
        d, n = (math.cos(a), math.sin(a)), (-math.sin(a), math.cos(a))

        def at(s, off):
            return d[0] * s + n[0] * off, d[1] * s + n[1] * off

        def start(off):
            return max(math.sqrt(max(0, heart ** 2 - off ** 2)), off / math.tan(step))

        def end(off):
            return math.sqrt(max(0, reach ** 2 - off ** 2))

        off = 0.0
        wide = 0.56
        row = 0
        while off < reach * math.sin(step) - 0.05:
            top = min(off + wide, reach * math.sin(step) - 0.01)
            if end(top) - start(top) > 0.1:
                quad = [at(start(off), off), at(end(off), off), at(end((off + top) / 2), (off + top) / 2),
                        at(end(top), top), at(start(top), top)]
                fans[(("parchment", "wall0") if i % 2 else ("mist", "stone1"))[row % 2]].append(quad)
                flour.append([at(start(off) + 0.05, off - 0.02), at(end(off) - 0.02, off - 0.02),
                              at(end(off) - 0.02, off + 0.13), at(start(off) + 0.4, off + 0.13)])
            off = top
            row = row + 1
    for colour, outlines in fans.items():
        piece.slabs(outlines, colour, (0, 0, 0.03))
    piece.slabs(flour, "purpledark", (0, 0, 0.038))
    piece.slabs([ring(heart + 0.05, 28)], "iron", (0, 0, 0.045), rise=0.03)
    piece.slabs([ring(heart - 0.25, 24)], "emberdark", (0, 0, 0.08))
    piece.slabs([ring(heart - 0.42, 24)], "browndark", (0, 0, 0.085))
    for turn in (0.5, 0.5 + math.pi / 2):  # the iron that the axle held
        c, s = math.cos(turn), math.sin(turn)
        piece.slabs([[(u * c - v * s, u * s + v * c)
                      for u, v in ((-1.7, -0.2), (-0.5, -0.34), (0.5, -0.34), (1.7, -0.2), (1.7, 0.2), (0.5, 0.34),
                                   (-0.5, 0.34), (-1.7, 0.2))]], "steel", (0, 0, 0.09), rise=0.05, inset=0.05)


def sign_floor(piece):
    """Barley that lies flat, and no farmer has laid it: nine sickles that turn around the one who stands in their
    middle."""
    # Combed down in rings.
    patches = [(ring(8.3 - i * 0.42, 44, start=i * 0.1), ("gold", "yellow", "brass")[i % 3]) for i in range(15)]

    def sickle(a, wide, rim, low=0.0, high=1.0):
        """Curved from the point beside the middle to the one at the rim of the floor; `rim` is added all around."""
        edge = []
        for side in (1, -1):
            for k in range(15)[::side]:
                t = low + (high - low) * k / 14
                half = (wide * math.sin(math.pi * min(1, k / 14) ** 0.8) + rim) * (1 if side > 0 else 0.4)
                r, turn = 2.5 + 4.9 * t, a + 1.3 * t ** 1.2
                edge.append((math.cos(turn) * r - math.sin(turn) * half * side,
                             math.sin(turn) * r + math.cos(turn) * half * side))
        return counterclockwise(edge)

    for wide, rim, low, high, colour in ((1.25, 0.14, 0, 1, "bright"), (1.25, 0.02, 0.02, 0.98, "browndark"),
                                         (0.8, 0.02, 0.14, 0.84, "purpledark")):
        for i in range(9):
            patches.append((sickle(i * math.tau / 9, wide, rim, low, high), colour))
    for i in range(9):  # and a drop at the tip of each
        a = (i + 0.5) * math.tau / 9 + 1.28
        for r, size, colour in ((7.3, 0.52, "bright"), (7.3, 0.4, "browndark"), (7.3, 0.2, "ember")):
            patches.append((ring(size, 14, (math.cos(a) * r, math.sin(a) * r)), colour))
    patches += [(ring(2.2, 32), "bright"), (ring(2.05, 32), "browndark"), (ring(1.6, 28), "ember"),
                (ring(1.42, 28), "purpledark")]
    patches += [([(math.cos(a - 0.3) * 0.5, math.sin(a - 0.3) * 0.5), (math.cos(a) * 1.3, math.sin(a) * 1.3),
                  (math.cos(a + 0.3) * 0.5, math.sin(a + 0.3) * 0.5)], "ember")
                for a in (i * math.tau / 9 for i in range(9))]
    piece.carpet([ring(8.6, 48)], "brass", patches)
    for v in piece.parts[-1][0].data.vertices:
        v.co.z = 0.03


# --- mills ------------------------------------------------------------------------------------------------------------

HUB = (0, -2.5, 5.2)  # of a mill's sails, in the mill


def mill_tower(piece):
    """White walls under a red cap, 7 m high; its sails are a thing of their own."""
    piece.tube(2.7, 0.7, (0, 0, 0.3), "stone0", top=2.55, sides=12)
    for i, (low, r, s, colour) in enumerate(((0.6, 2.4, 2.2, "cream"), (2.2, 2.2, 2.02, "wall0"),
                                             (3.4, 2.02, 1.85, "cream"))):
        high = (2.2, 3.4, 4.7)[i]
        piece.tube(r, high - low, (0, 0, (low + high) / 2), colour, top=s, sides=12)
    piece.tube(2.5, 0.14, (0, 0, 2.25), "wood1", sides=12)
    for i in range(12):
        a = i * math.tau / 12
        piece.box((0.09, 0.09, 0.6), (math.cos(a) * 2.4, math.sin(a) * 2.4, 2.6), "wood0")
    piece.tube(2.45, 0.08, (0, 0, 2.92), "wood0", sides=12)
    piece.tube(2.15, 0.3, (0, 0, 4.8), "gold", sides=12)
    piece.tube(2.2, 1.2, (0, 0, 5.5), "red", top=1.5, sides=10)
    piece.tube(1.5, 0.9, (0, 0, 6.5), "reddark", top=0.2, sides=10)
    piece.ball(0.4, (0, 0, 7.05), "gold")
    piece.box((1.1, 1.5, 0.9), (0, -1.7, 5.2), "wood1")
    piece.tube(0.22, 1.6, (0, -2.0, 5.2), "iron", sides=8, turn=(90, 0, 0))
    for x, z in ((0, 3.7), (-1.2, 1.3), (1.2, 1.3)):
        piece.window((x, -2.15 + 0.06 * z + abs(x) * 0.32, z), size=(0.5, 0.7), light="flame")


def mill_sails(piece):
    """Four of them, 10 m across, with red and white cloth on their ladders."""
    piece.bone = "sails"
    piece.tube(0.5, 0.5, (0, 0, 0), "gold", sides=8, turn=(90, 0, 0))
    piece.ball(0.5, (0, -0.3, 0), "red")
    for k in range(4):
        a = k * math.tau / 4 + 0.3
        out, side = (math.sin(a), math.cos(a)), (math.cos(a), -math.sin(a))

        def at(r, w, y=0.0):
            return out[0] * r + side[0] * w, y, out[1] * r + side[1] * w

        limb_to = [at(0, 0), at(5.2, 0)]
        limb(piece, *limb_to, 0.13, 0.08, "wood1", 5)
        for i in range(6):
            r0, r1 = 1.1 + i * 0.66, 1.72 + i * 0.66
            for wide in (1, -1):  # seen from both sides
                cloth = [at(r0, 0.1, -0.05 * wide), at(r1, 0.1, -0.05 * wide), at(r1, 1.45, 0.1 - 0.05 * wide),
                         at(r0, 1.45, 0.1 - 0.05 * wide)]
                piece.sheets([cloth if wide > 0 else cloth[::-1]], ("red", "cream")[i % 2], bone="sails")
        for w in (0.1, 1.45):
            limb(piece, at(1.0, w, -0.02), at(5.1, w, 0.06), 0.05, 0.05, "wood0", 4)
    piece.clip("turn", 300, {frame: {"sails": (0, frame * 1.2, 0)} for frame in range(0, 301, 50)})


mill_sails.bones = {"sails": ((0, 0, 0), (0, 0, 0.3), None)}


# --- what grows and lies there ----------------------------------------------------------------------------------------

def barley(number, low, high):
    """The barley along the ways from z = low to high: its ears swing, and gusts run through it."""

    def make(piece):
        dice = random.Random(number + 3)
        kinds = defaultdict(list)
        for out, gap in ((0.4, 0.3), (0.8, 0.26), (1.2, 0.26), (1.6, 0.3)):
            shore = HILLS.shore(1.5, out)
            for (x0, z0), (x1, z1) in zip(shore, shore[1:] + shore[:1]):
                count = max(1, round(math.dist((x0, z0), (x1, z1)) / gap))
                for k in range(count):
                    t = (k + dice.random()) / count
                    x = x0 + (x1 - x0) * t + dice.uniform(-0.14, 0.14)
                    z = z0 + (z1 - z0) * t + dice.uniform(-0.14, 0.14)
                    if low <= z < high:
                        gust = int((x * 0.11 + z * 0.075) % 1 * 6)
                        colour = dice.choice(("gold", "gold", "yellow", "bright", "flame", "brass"))
                        tall = dice.uniform(0.75, 1.1) * (0.8 if out < 0.5 else 1)
                        kinds[colour, gust].append((-x, z, tall, dice.uniform(-0.09, 0.09)))
        for (colour, gust), plants in kinds.items():
            bm = bmesh.new()
            tips = []
            for x, y, tall, lean in plants:
                foot = [bm.verts.new((x - 0.035, y, 0)), bm.verts.new((x + 0.035, y, 0))]
                neck = [bm.verts.new((x - 0.075 + lean, y - 0.02, tall * 0.66)),
                        bm.verts.new((x + 0.075 + lean, y - 0.02, tall * 0.66))]
                tip = bm.verts.new((x + lean * 2.2 + 0.08, y - 0.05, tall * 1.08))
                bm.faces.new((*foot, neck[1], neck[0]))
                bm.faces.new((neck[0], neck[1], tip))
                tips += [False, False, True, True, True]
            part = piece.add(bm, colour, "root", group="glow")
            moved = part.vertex_groups.new(name=f"gust{gust}")
            for index, free in enumerate(tips):
                if free:
                    part.vertex_groups["root"].remove([index])
                    moved.add([index], 1.0, "REPLACE")
        frames = 150
        piece.clip("wind", frames,
                   {frame: {f"gust{i}": ((0, 0, 0), (0.17 * math.sin(math.tau * (frame / frames - i / 6))
                                                     + 0.05 * math.sin(math.tau * (3 * frame / frames - i / 6)) + 0.06,
                                                     0, -0.05 * max(0, math.sin(math.tau * (frame / frames - i / 6)))))
                            for i in range(6)}
                    for frame in range(0, frames + 1, 10)}, loop=True)

    make.__name__ = f"barley_{number}"
    make.bones = {name: ((0, 0, 0), (0, 0, 0.3), None) for name in ("root", *(f"gust{i}" for i in range(6)))}
    return make


def sheaf(piece):
    """Barley that is bound, leaning together."""
    dice = random.Random(3)
    for i in range(9):
        a = i * math.tau / 9
        top = (math.cos(a) * 0.34 + dice.uniform(-0.06, 0.06), math.sin(a) * 0.34, 1.35 + dice.uniform(-0.1, 0.1))
        limb(piece, (math.cos(a) * 0.42, math.sin(a) * 0.42, 0), (math.cos(a) * 0.12, math.sin(a) * 0.12, 0.78), 0.16,
             0.11, ("gold", "yellow", "brass")[i % 3], 5)
        limb(piece, (math.cos(a) * 0.1, math.sin(a) * 0.1, 0.76), top, 0.1, 0.17, ("yellow", "bright", "gold")[i % 3],
             5)
    piece.tube(0.27, 0.12, (0, 0, 0.78), "reddark", sides=8)


def straw_roll(piece):
    """1.6 m of straw, rolled up."""
    piece.tube(0.85, 1.3, (0, 0, 0.82), "gold", sides=14, turn=(90, 0, 0))
    for y in (-0.66, 0.66):
        for r, colour in ((0.8, "yellow"), (0.62, "brass"), (0.44, "bright"), (0.26, "brass")):
            piece.tube(r, 0.02, (0, y * (1 + (0.85 - r) * 0.03), 0.82), colour, sides=12, turn=(90, 0, 0))
    for y in (-0.3, 0.3):
        piece.tube(0.87, 0.07, (0, y, 0.82), "leather", sides=14, turn=(90, 0, 0))


def grain_cart(piece):
    """A cart on two high wheels, its shafts on the ground, with sacks."""
    piece.box((1.7, 2.6, 0.12), (0, 0, 1.0), "wood0", turn=(-9, 0, 0))
    for side in (-1, 1):
        piece.box((0.08, 2.6, 0.5), (side * 0.85, 0, 1.25), "red", turn=(-9, 0, 0))
        piece.box((0.09, 2.62, 0.08), (side * 0.85, 0, 1.52), "gold", turn=(-9, 0, 0))
        piece.tube(0.85, 0.12, (side * 1.05, 0.2, 0.85), "wood1", sides=14, turn=(0, 90, 0))
        piece.tube(0.66, 0.14, (side * 1.05, 0.2, 0.85), "brown", sides=14, turn=(0, 90, 0))
        piece.tube(0.2, 0.3, (side * 1.08, 0.2, 0.85), "gold", sides=8, turn=(0, 90, 0))
        limb(piece, (side * 0.55, -1.2, 0.82), (side * 0.45, -3.0, 0.1), 0.06, 0.05, "wood1", 5)
    for x, y, z, turn in ((-0.4, 0.5, 1.45, 10), (0.4, 0.6, 1.45, -20), (0.0, -0.3, 1.4, 40), (0.1, 0.35, 1.9, 70)):
        piece.ball((0.85, 0.62, 0.62), (x, y, z), "parchment", turn=(0, 0, turn))
        piece.ball(0.18, (x + 0.4 * math.cos(math.radians(turn)), y + 0.4 * math.sin(math.radians(turn)), z + 0.1),
                   "leather")


def poppies(piece):
    """Red ones and blue ones, among a little grass."""
    dice = random.Random(7)
    for i in range(11):
        x = dice.uniform(-0.7, 0.7)
        y = dice.uniform(-0.5, 0.5)
        high = dice.uniform(0.3, 0.62)
        limb(piece, (x, y, 0), (x + 0.04, y, high), 0.025, 0.02, "grass0", 3)
        piece.tube(0.04, 0.1, (x + 0.04, y, high + 0.04), ("red", "red", "blue")[i % 3], top=0.17, sides=5)


ROWS = [barley(i, low, high)
        for i, (low, high) in enumerate(((-9, 8), (8, 20), (20, 33), (33, 46), (46, 60), (60, 71), (71, 90)))]
MODELS = pieces(
    terrain=[mill_hills, mill_fields, ears_floor, stone_floor, sign_floor],
    building=[mill_tower],
    grass=[sheaf, poppies],
    other=[straw_roll, grain_cart],
    things=[mill_sails, *ROWS],
)
SOLID.update(sheaf=(1, 1.4, 1), straw_roll=(1.7, 1.6, 1.3), grain_cart=(2.3, 1.6, 2.8))
TEXELS.update(mill_hills=6, mill_fields=1.4, ears_floor=9, stone_floor=9, sign_floor=10, mill_tower=4, sheaf=4,
              straw_roll=5, grain_cart=5, poppies=2)


# --- the place --------------------------------------------------------------------------------------------------------

def mill(scene, x, z, turn, size=1.0, back=16, y=FIELD):
    """A mill in the fields, its sails turned to the ways and a little to the sky."""
    scene.put("mill_tower", x, z, turn, size, y)
    a = math.radians(turn)
    out = -HUB[1] * size + 0.35
    scene.things.append(dict(name=f"sails{len(scene.things)}",
                             at=[round(x + math.sin(a) * out, 2), round(y + HUB[2] * size, 2),
                                 round(z + math.cos(a) * out, 2)], rotation=[-back, turn, 0], scale=size,
                             model="models/things/mill_sails.glb", clips=["turn"]))


def shade(scene, x, z, seconds, size=19, turn=20):
    """The shadow of sails, which goes over the ground."""
    wheel = {
        "kind": "TweenRotation",
        "from": [0, 0, 0],
        "to": [0, 360, 0],
        "duration": seconds,
        "style": "loop",
        "real time": False,
    }
    scene.things.append(dict(name=f"shade{len(scene.things)}", at=[x, 0.17, z], turn=turn, scale=[1.15, 1, 0.82],
                             children=[dict(name="wheel", components=[wheel],
                                            children=[dict(name="sails", rotation=[90, 0, 0], scale=[size, size, 1],
                                                           picture="pictures/places/sail_shadow.svg")])]))


def make_scene():
    scene = Land("stage_mills", sky=dict(top="#5A5FA8", middle="#E08A78", horizon="#FFC468"),
                 ambient=dict(colour="#A090D0", strength=0.8),
                 sun=dict(colour="#FFB45C", strength=0.78, direction=[0.82, -0.66, -0.34]),
                 fog=dict(colour="#E8A06C", start=28, end=110, most=0.8))
    scene.overview = ((26, 34, -26), (0, -3, 32), 46)
    scene.sheets = 2
    scene.fire = 3
    dice = random.Random(2)
    scene.put("mill_fields", 0, 0, 180)
    scene.put("mill_hills", 0, 0, 180)
    for floor, (x, z) in (("ears_floor", EARS), ("stone_floor", STONE), ("sign_floor", SIGN)):
        scene.put(floor, x, z, 180)
    for make in ROWS:
        scene.moving(make.__name__, 0, 0, 180, clip="wind")
    for x, z, turn, size in ((-9.5, 27.5, 160, 1.0), (10.5, 26.5, 195, 1.05), (9.5, 55.5, 200, 1.0),
                             (-13.5, 56, 165, 1.05), (16.5, 41, 215, 1.1), (-17.5, 14, 150, 1.1), (17.5, 74, 205, 1.1),
                             (-14.5, 78, 165, 1.1), (1, 88, 180, 1.2)):
        mill(scene, x, z, turn, size)
    shade(scene, EARS[0] - 3, EARS[1] + 1, 17)
    shade(scene, STONE[0] + 2.5, STONE[1] + 1.5, 19, 20, -25)
    shade(scene, SIGN[0] - 2, SIGN[1] - 1, 15, 19, 40)

    def rim(middle, turn, reach):
        # Degrees from the north, to the left.
        return (round(middle[0] + math.sin(math.radians(turn)) * reach, 2),
                round(middle[1] + math.cos(math.radians(turn)) * reach, 2))

    for piece, middle, turns in (("sheaf", EARS, (62, 74, 300)), ("sheaf", STONE, (290, 60, 72)),
                                 ("sheaf", SIGN, (250, 100)), ("straw_roll", EARS, (95, 262)),
                                 ("straw_roll", STONE, (276, 100)), ("straw_roll", SIGN, (60, 305)),
                                 ("grain_cart", EARS, (318,)), ("grain_cart", STONE, (44,))):
        for turn in turns:
            scene.put(piece, *rim(middle, turn, REACH - 0.9), turn + dice.uniform(60, 120))
    for i in range(40):
        x, z = dice.uniform(-13, 13), dice.uniform(0, 79)
        if -0.5 < HILLS.out(x, z) < 0.3:
            scene.put("poppies", x, z, dice.uniform(0, 360), dice.uniform(0.9, 1.3))

    # These ones are only scarecrows.
    for middle, turn in ((EARS, 115), (EARS, 20), (STONE, 80), (STONE, 250), (SIGN, 285), (SIGN, 30)):
        x, z = rim(middle, turn, REACH + 0.7)
        scene.thing("scarecrow", x, z, turn + 180 + dice.uniform(-30, 30), scale=1.1,
                    model="models/monsters/monster_scarecrow.glb", clips=["idle"])

    for number, (x, z) in enumerate((EARS, STONE, SIGN)):
        scene.arena(number + 1, x, z)
    # What sleeps below the mills' roofs comes from there.
    for number, (x, z) in enumerate(((0.8, 22), (-3.2, 52), (SIGN[0] + 3, 76)), 1):
        scene.point(f"mill{number}", x, z, 180)
    for x, z in (EARS, STONE, SIGN):
        scene.thing("chaff", x, z, effect="effects/place_leaves.json")
    scene.arrows(chuansong1=((SIGN[0], 70), (SIGN[0], 73), (SIGN[0], 75)))
    scene.point("born", EARS[0], 3.2)
    scene.point("born2", EARS[0] - 1.5, 2.6)
    scene.point("boss", *SIGN, 180)
    scene.point("chuansong1", SIGN[0], 76.4, 180)
    scene.point("sound_3213_mills", *STONE)
    scene.ground((-14, -1), (-14, 80), (14, 80), (14, -1))
    HILLS.fence(scene)
    return scene
