"""The stranded fleet: great ships that lie on the ground of the sea at the lowest tide, in the first light of the day.
The water comes back while one fights.

Floors are drawn as the camera sees them, x to the right and y away from it, around their middle; the place turns them
by 180 degrees."""
import math
import random
from collections import defaultdict

from scenery.coast import Coast
from scenery.moving import bird
from scenery.piece import pieces
from scenery.scene import SOLID, Land
from scenery.shapes import arc, counterclockwise, limb, ring, stroke
from scenery.unwrap import TEXELS

SHELL = (-3, 11)  # the middles of the three arenas: x and z
DECK = (4, 40)
SAIL = (-2, 69)
REACH, WAY = 9.0, 3.0  # how far an arena reaches, and half of the width of what joins them
BANKS = Coast(*[[(*middle, REACH)] for middle in (SHELL, DECK, SAIL)], [(-3, 2, 5), (-3, 5, 5)],
              [(*SHELL, WAY), (0.5, 25, WAY)], [(0.5, 25, WAY), (*DECK, WAY)], [(*DECK, WAY), (1, 55, WAY)],
              [(1, 55, WAY), (*SAIL, WAY)])
FALL = 0.2  # how steep the banks are, and the water at its lowest and at its highest
LOW = -1.05
HIGH = -0.1
TIDE = 180  # seconds until it is back: the stage's limit of time


def line(out, step, wild=0.0):
    """A line around the banks as a piece is turned; drawn by the waves, not by a compass."""
    return BANKS.line(out, step, lambda x, z: (wild * (math.sin(x * 0.9 + z * 0.7 + out)
                                                       + 0.6 * math.sin(z * 1.7 - x * 0.6 + out * 2))))


# --- the ground of the sea --------------------------------------------------------------------------------------------

def sea_bed(piece):
    """Banks of sand, with the lines that each tide has left; they fall off under the water."""
    bands = [(5.2, "slate", 0.1), (4.5, "mist", 0.12), (3.9, "bonedark", 0.14), (3.5, "mist", 0.14),
             (2.8, "wall1", 0.14), (2.5, "bonedark", 0.14), (1.7, "wall0", 0.12), (1.45, "bonedark", 0.12),
             (0.75, "parchment", 0.1), (0.5, "wall0", 0.1), (-0.5, "cream", 0.12), (-0.72, "wall0", 0.12),
             (-0.95, "parchment", 0.12), (-1.7, "wall0", 0.14), (-1.95, "parchment", 0.14)]
    piece.carpet([line(6.0, 3.4)], "slate",
                 [(line(out, 2.6 if out < 2 else 3.4, wild), colour) for out, colour, wild in bands])
    for v in piece.parts[-1][0].data.vertices:
        v.co.z = -FALL * max(0, BANKS.out(-v.co.x, v.co.y) - 0.2)


def shell_floor(piece):
    """A nautilus, 16 m across: ridges of sand, and a pool in each of its chambers."""
    ripples = []  # of the last water: two nested discs make a line
    for i in range(13):
        def line(r, i=i):
            return [(-0.6 + math.cos(a) * (r + 0.1 * math.sin(a * 9 + i * 0.9) + 0.07 * math.sin(a * 5 - i)),
                     1.0 + math.sin(a) * (r + 0.1 * math.sin(a * 9 + i * 0.9) + 0.07 * math.sin(a * 5 - i)))
                    for a in (k * math.tau / 60 for k in range(60))]

        ripples += [(line(9.4 - i * 0.62), ("wall0", "bonedark")[i % 3 == 1]),
                    (line(9.4 - i * 0.62 - (0.3 if i % 3 else 0.16)), "parchment")]
    piece.carpet([ring(8.6, 48)], "parchment", ripples)
    for v in piece.parts[-1][0].data.vertices:
        v.co.z = 0.015
    tones = defaultdict(list)
    turns = 2.7
    size = 9.7

    def radius(a):
        return size * math.exp((a - turns * math.tau) * 0.178)  # each turn is three times as large as the last one

    def at(a, r):
        return -0.6 + math.cos(a + 1.2) * r, 1.7 + math.sin(a + 1.2) * r

    count = round(turns * 15)
    for i in range(6, count):
        a, b = i * turns * math.tau / count, (i + 1) * turns * math.tau / count
        deep = i / count
        gap = 0.05 + 0.16 * deep ** 3

        def chamber(grow, bow=0.32):
            """Its walls bend towards the mouth."""
            outer = [(a + (b - a) * k, radius(a + (b - a) * k)) for k in (0, 0.25, 0.5, 0.75, 1)]
            inner = [(v, radius(v - math.tau)) for v, _ in outer]
            points = []
            for side, far in ((outer, 1), (inner, 0)):
                for v, r in side if far else side[::-1]:
                    low = radius(v - math.tau) + gap + grow
                    high = radius(v) - gap - grow
                    points.append((v, high if far else low))

            def wall(v, sign):
                return [(v + sign * (gap + grow) / max(0.4, (radius(v) + radius(v - math.tau)) / 2)
                         + bow * (b - a) * math.sin(math.pi * k),
                         radius(v - math.tau) + gap + grow + (radius(v) - radius(v - math.tau) - 2 * (gap + grow)) * k)
                        for k in (0, 0.25, 0.5, 0.75, 1)]

            left, right = wall(a, 1), wall(b, -1)
            top = [(left[-1][0] + (right[-1][0] - left[-1][0]) * k,
                    radius(left[-1][0] + (right[-1][0] - left[-1][0]) * k) - gap - grow)
                   for k in (0.33, 0.67)]
            low = [(right[0][0] + (left[0][0] - right[0][0]) * k,
                    radius(right[0][0] + (left[0][0] - right[0][0]) * k - math.tau) + gap + grow)
                   for k in (0.33, 0.67)]
            return [at(v, r) for v, r in left + top + right[::-1] + low]

        pool = ("teal", "water", "tealdark", "teal", "bluedark")[i % 5]
        tones["parchment"].append(chamber(-gap - 0.03))  # no ripples on its walls
        tones["white"].append(chamber(0))
        tones["steel"].append(chamber(0.05 + 0.05 * deep))
        tones[pool].append(chamber(0.1 + 0.28 * deep ** 2))
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, (0, 0, 0.025 + 0.01 * dict(parchment=0, white=1, steel=2).get(colour, 3)))


def deck_floor(piece):
    """What is left of the flagship's deck: planks with ragged ends, and the rose of the winds."""
    dice = random.Random(3)
    tones = defaultdict(list)
    piece.slabs([ring(8.0, 24)], "browndark", (0, 0, 0.01))
    wide = 0.62
    for i in range(-14, 15):
        x = i * wide
        if abs(x) > 8.4:
            continue
        long = math.sqrt(max(0.5, 8.55 ** 2 - x * x))
        y = -long - dice.uniform(-0.5, 0.7)
        end = long + dice.uniform(-0.5, 0.7)
        while y < end - 0.3:
            far = min(end, y + dice.uniform(2.4, 4.6))
            tone = dice.choice(("wood0", "leather", "brown", "wood0", "skin2"))
            tones[tone].append([(x - wide / 2 + 0.03, y + 0.03), (x + wide / 2 - 0.03, y + 0.03),
                                (x + wide / 2 - 0.03, far - 0.03), (x - wide / 2 + 0.03, far - 0.03)])
            y = far
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, rise=0.06, inset=0.015)

    def inlay(outlines, colour, k):
        piece.slabs(outlines, colour, (0, 0, 0.064 + k * 0.007))

    def part(inner, outer, count, share=1.0, off=0.0):
        return [arc(inner, outer, (i + off) * math.tau / count, (i + off + share) * math.tau / count, 3)
                for i in range(count)]

    inlay(part(5.9, 6.5, 32), "tealdark", 0)
    inlay(part(5.98, 6.42, 32, 0.5), "cream", 1)
    inlay([ring(5.5, 40)], "tealdark", 0)
    inlay([ring(5.28, 40)], "teal", 1)

    def star(count, off, tip, root, light, dark, k):
        for side, colour in ((-1, light), (1, dark)):
            inlay([[(0, 0), (math.cos(a + side * math.pi / count) * root, math.sin(a + side * math.pi / count) * root),
                    (math.cos(a) * tip, math.sin(a) * tip)]
                   for a in ((i + off) * math.tau / count for i in range(count))], colour, k)

    star(16, 0.5, 4.1, 1.9, "steel", "tealdark", 2)
    star(8, 0.5, 5.0, 1.7, "cream", "bonedark", 3)
    star(4, 0, 7.3, 1.55, "bright", "emberdark", 4)
    inlay([ring(0.85, 16)], "tealdark", 5)
    inlay([ring(0.62, 16)], "red", 6)


def sail_floor(piece):
    """The flagship's great sail, spread over the sand: the beast that she was named for reaches over all of it."""

    def rim(r, wild):
        return [(math.cos(a) * (r + wild * math.sin(a * 7 + 1) + wild * 0.7 * math.sin(a * 12)),
                 math.sin(a) * (r + wild * math.sin(a * 7 + 1) + wild * 0.7 * math.sin(a * 12)))
                for a in (i * math.tau / 56 for i in range(56))]

    patches = [(rim(7.9, 0.16), "tealdark"), (rim(7.35, 0.14), "cream")]
    for i in range(-6, 7):  # the cloths that it was sewn of
        x = i * 1.15
        half = math.sqrt(max(0, 7.0 ** 2 - x * x))
        patches.append(([(x - 0.03, -half), (x + 0.03, -half), (x + 0.03, half), (x - 0.03, half)], "bonedark"))
    arms = []
    for k, (root, turn, long, curl) in enumerate(((200, -200, 6.4, 1), (228, -120, 6.0, 1), (252, -60, 5.4, 1),
                                                  (276, 60, 5.4, -1), (312, 120, 6.0, -1), (340, 200, 6.4, -1),
                                                  (172, -150, 6.6, -1), (8, 150, 6.6, 1))):
        a = math.radians(root)
        x = math.cos(a) * 1.35
        y = 0.9 + math.sin(a) * 1.25
        heading = a
        left = []
        right = []
        cups = []
        steps = 26
        for i in range(steps + 1):
            t = i / steps
            half = 0.52 * (1 - t) ** 0.8 + 0.05
            left.append((x - math.sin(heading) * half, y + math.cos(heading) * half))
            right.append((x + math.sin(heading) * half, y - math.cos(heading) * half))
            if 3 < i < steps - 3 and i % 2:
                cups.append([(x + px, y + py) for px, py in ring(half * 0.42, 6)])
            x, y = x + math.cos(heading) * long / steps, y + math.sin(heading) * long / steps
            heading += math.radians((-70 * curl * (1 - t) + 330 * curl * t * t) / steps * 1.7)
        quads = [[left[i], right[i], right[i + 1], left[i + 1]] for i in range(steps)]
        arms.append((quads, cups))

    for quads, cups in arms:
        patches += [(counterclockwise(q), "reddark") for q in quads]
    for quads, cups in arms:
        patches += [(counterclockwise(c), "skin0") for c in cups]
    patches.append(([(px * 1.7, 0.95 + py * 1.5) for px, py in ring(1, 18)], "reddark"))
    patches.append(([(px * 1.75, 2.6 + py * 2.5 + (0.5 if py > 0.5 else 0)) for px, py in ring(1, 20)], "reddark"))
    patches.append(([(px * 1.35, 2.75 + py * 2.05) for px, py in ring(1, 16)], "red"))
    for side in (-1, 1):
        patches += [([(side * 0.85 + px * 0.5, 1.35 + py * 0.42) for px, py in ring(1, 12)], "bright"),
                    ([(side * 0.8 + px * 0.16, 1.35 + py * 0.36) for px, py in ring(1, 8)], "night0")]
    piece.carpet([rim(8.2, 0.2)], "bonedark", patches)
    for v in piece.parts[-1][0].data.vertices:
        v.co.z = 0.03


# --- ships ------------------------------------------------------------------------------------------------------------

def hull_lines(long, wide, deep, sheer):
    """The frames of a hull, keel at 0 and bow to the front (-y): each a list (x, y, z) from one rail to the other."""
    frames = []
    count = 12
    for i in range(count + 1):
        t = i / count  # 0: the bow
        full = max(0.04, math.sin(min(1, t * 1.5 + 0.02) * math.pi / 2) ** 0.8 * (1 - 0.28 * max(0, t - 0.6) / 0.4))
        y = -long / 2 + long * t
        lift = sheer * (max(0, 0.4 - t) / 0.4) ** 2 + sheer * 0.7 * (max(0, t - 0.6) / 0.4) ** 2
        low = deep * 0.55 * max(0, 0.16 - t) / 0.16 + deep * 0.2 * max(0, t - 0.86) / 0.14
        frames.append([(math.copysign(abs(math.sin(b)) ** 0.75, b) * wide / 2 * full * (1 if abs(b) < 1.2 else 0.97),
                        y - 0.5 * max(0, 0.2 - t) * long * 0.3 * (1 - math.cos(b)),
                        low + (deep + lift - low) * (1 - math.cos(b)) ** 0.8)
                       for b in (k * math.pi / 2 / 6 for k in range(-6, 7))])
    return frames


def hull(piece, dice, heel, long=24, wide=8.5, deep=6, sheer=2, torn=0.1,
         tones=("wood1", "browndark", "wood0", "brown"), stripe=("cream", "red"), foot="tealdark", up=0.0):
    """A ship that lies on her side, `heel` degrees over to the left; planks are missing where time or rocks took
    them."""
    lean = math.radians(heel)
    frames = hull_lines(long, wide, deep, sheer)

    def turned(p):
        x, y, z = p
        return x * math.cos(lean) - (z - 0) * math.sin(lean), y, x * math.sin(lean) + z * math.cos(lean)

    frames = [[turned(p) for p in frame] for frame in frames]
    drop = min(p[2] for frame in frames for p in frame) * 0.72 - up
    frames = [[(x, y, z - drop) for x, y, z in frame] for frame in frames]
    outer, inner = {}, {}
    for i, (near, far) in enumerate(zip(frames, frames[1:])):
        for k in range(12):
            side = min(k, 11 - k)  # 0: the rail, 5: beside the keel
            if dice.random() < torn * (1 if 0 < side < 5 else 0.3):
                continue
            colour = (stripe[0] if side == 1
                      else stripe[1] if side == 0 else foot if side > 3 else tones[(k * 3 + i // 3) % len(tones)])
            quad = [near[k], near[k + 1], far[k + 1], far[k]]
            outer.setdefault(colour, []).append(quad[::-1])
            inner.setdefault("browndark", []).append(quad)
    for colour, quads in outer.items():
        piece.sheets(quads, colour)
    for colour, quads in inner.items():
        piece.sheets([[(x * 0.985, y, z * 0.985 + 0.02) for x, y, z in quad] for quad in quads], colour)
    for frame in frames[1:-1]:
        for a, b in zip(frame, frame[1:]):
            limb(piece, a, b, 0.15, 0.15, "wood0", 4)
    for k in (0, 6, 12):
        for near, far in zip(frames, frames[1:]):
            limb(piece, near[k], far[k], 0.2 if k != 6 else 0.28, 0.2 if k != 6 else 0.28,
                 "gold" if k != 6 else "browndark", 5)
    return frames


def wreck_port(piece):
    """A great ship on her side, her deck to the way."""
    frames = hull(piece, random.Random(2), 62, torn=0.1)
    mast = frames[6]
    middle = [sum(p[k] for p in (mast[0], mast[12])) / 2 for k in range(3)]
    limb(piece, middle, (middle[0] - 7.5, middle[1] - 2, 0.35), 0.34, 0.2, "wood0", 8)


def wreck_keel(piece):
    """One that shows her keel, red and gold above the weed."""
    hull(piece, random.Random(5), 108, long=22, wide=8, torn=0.05, tones=("roof2", "browndark", "roof2", "wood1"),
         stripe=("gold", "tealdark"), foot="teal")


def wreck_bow(piece):
    """The flagship's bow, upright between the rocks, and the beast below her bowsprit."""
    dice = random.Random(6)
    frames = hull(piece, dice, 7, long=20, wide=11, deep=8, sheer=2.6, torn=0.04,
                  tones=("reddark", "roof2", "reddark", "browndark"), stripe=("cream", "gold"), foot="tealdark",
                  up=-0.6)
    top = frames[0][0]
    limb(piece, (0, top[1] + 2.2, top[2] - 0.3), (0.3, top[1] - 5.2, top[2] + 2.2), 0.34, 0.12, "wood0", 7)
    x, y, z = 0, top[1] - 0.3, top[2] - 1.4
    piece.ball((1.7, 1.9, 2.1), (x, y - 0.6, z + 0.2), "gold", detail=2, shade=("brass", "down"))
    for side in (-1, 1):
        piece.ball(0.42, (x + side * 0.6, y - 1.35, z + 0.1), "ember", group="glow")
        for k in (0, 1, 2):
            a = (x + side * (0.5 + 0.2 * k), y - 0.5, z - 0.6)
            b = (x + side * (1.4 + 0.5 * k), y - 0.7 + 0.5 * k, z - 1.6 - 0.1 * k)
            c = (x + side * (1.1 + 0.9 * k), y - 0.9 + 1.0 * k, z - 2.6 + 0.7 * k)
            limb(piece, a, b, 0.3, 0.2, "gold", 6)
            limb(piece, b, c, 0.2, 0.06, "gold", 6)


def wreck_ribs(piece):
    """One frame of a ship that lies under the sand, 7 m between its feet: a gate that is open above."""
    for side in (-1, 1):
        points = [(side * 3.7, 0, -0.5), (side * 4.35, 0, 0.9), (side * 4.6, 0, 2.2), (side * 4.3, 0, 3.4),
                  (side * 3.6, 0, 4.2)]
        for i, (a, b) in enumerate(zip(points, points[1:])):
            limb(piece, a, b, 0.34 - 0.05 * i, 0.29 - 0.05 * i, ("browndark", "wood1", "wood1", "wood0")[i], 5)
        piece.ball((0.5, 0.4, 0.6), (side * 4.2, -0.16, 0.7), "moss")
        piece.ball((0.3, 0.3, 0.3), (side * 4.45, -0.22, 1.5), "bone")


def wreck_keelson(piece):
    """4 m of the keel that shows in the sand below the ribs."""
    piece.slabs([[(-0.34, -2), (0.34, -2), (0.34, 2), (-0.34, 2)]], "wood1", rise=0.07, inset=0.04)
    piece.slabs([[(side * 0.5, y - 0.14), (side * 3.5, y - 0.14), (side * 3.5, y + 0.14), (side * 0.5, y + 0.14)]
                 for side in (-1, 1)
                 for y in (-1.2, 1.2)], "browndark", rise=0.05, inset=0.03)
    piece.slabs([ring(0.09, 6, (0, y)) for y in (-1.6, -0.8, 0, 0.8, 1.6)], "gold", (0, 0, 0.075))


# --- what lies around -------------------------------------------------------------------------------------------------

def fallen_mast(piece):
    """14 m of a mast, with a yard and what is left of a striped sail."""
    limb(piece, (0, -7, 0.3), (0, 7, 0.55), 0.36, 0.2, "wood0", 8)
    for y in (-4.5, -1, 3):
        piece.tube(0.4, 0.3, (0, y, 0.42), "iron", sides=8, turn=(90, 0, 0))
    limb(piece, (-4.2, 2.2, 0.35), (4.4, 3.4, 0.7), 0.2, 0.12, "wood1", 6)
    for i in range(7):
        x = -3.6 + i * 1.1
        y = 2.2 + i * 0.15
        drop = (3.6, 4.4, 4.0, 2.6, 3.8, 4.6, 3.0)[i]
        piece.sheets([[(x, y, 0.62), (x + 1.1, y + 0.15, 0.66), (x + 1.0, y - drop / 2, 0.5),
                       (x - 0.1, y - drop / 2 - 0.1, 0.44)][::-1],
                      [(x - 0.1, y - drop / 2 - 0.1, 0.44), (x + 1.0, y - drop / 2, 0.5), (x + 0.9, y - drop, 0.05),
                       (x + 0.2, y - drop - 0.5, 0.05)][::-1]], ("cream", "red")[i % 2])


def great_anchor(piece):
    """4 m of iron, half in the sand."""
    limb(piece, (0, 0, -0.3), (0.9, 0.3, 3.4), 0.2, 0.16, "iron", 6)
    limb(piece, (-0.45, 0.75, 3.05), (2.1, -0.2, 2.75), 0.14, 0.14, "wood1", 5)
    for i in range(8):
        a, b = i * math.tau / 8, (i + 1) * math.tau / 8
        limb(piece, (1.0 + math.cos(a) * 0.42, 0.33, 3.8 + math.sin(a) * 0.42),
             (1.0 + math.cos(b) * 0.42, 0.33, 3.8 + math.sin(b) * 0.42), 0.08, 0.08, "steeldark", 5)
    for side in (-1, 1):
        a, b, c = (0, 0, 0.2), (side * 1.1, 0, 0.45), (side * 1.75, 0, 1.35)
        limb(piece, a, b, 0.22, 0.19, "iron", 6)
        limb(piece, b, c, 0.19, 0.1, "iron", 6)
        piece.shape([(-0.42, 0), (0.42, 0), (0, 0.8)], 0.12, c, "steeldark", turn=(0, side * 20, 90))


def reef(piece):
    """Rocks with weed, shells and a red star."""
    dice = random.Random(9)
    for at, size, colour in (((0, 0, 0.2), (2.6, 2.0, 1.7), "slate"), ((1.5, -0.3, 0.1), (1.5, 1.3, 1.0), "stone2"),
                             ((-1.4, -0.4, 0.0), (1.4, 1.2, 0.9), "stone0"),
                             ((0.3, 1.1, 0.1), (1.6, 1.2, 1.3), "stone2")):
        piece.ball(size, at, colour, turn=(0, 0, dice.uniform(0, 90)),
                   shade=("moss", "up") if colour != "stone0" else None)
    for x, y, z in ((0.2, -1.0, 0.5), (-1.0, -0.95, 0.35), (1.7, -0.9, 0.4)):
        piece.ball((0.3, 0.22, 0.3), (x, y, z), "bone")
    star = [(math.cos(i * math.pi / 5) * r, math.sin(i * math.pi / 5) * r) for i, r in enumerate((0.5, 0.2) * 5)]
    piece.slabs([star], "red", (1.0, -1.7, 0.03), rise=0.1, inset=0.06)
    piece.slabs([[(x * 0.8, y * 0.8) for x, y in star]], "ember", (-1.6, -1.5, 0.03), rise=0.1, inset=0.05)


def sea_weed(piece):
    """Long leaves that the water has laid down."""
    dice = random.Random(4)
    for i in range(7):
        a = dice.uniform(-0.6, 0.6)
        x = dice.uniform(-0.5, 0.5)
        y = 0.0
        points = []
        for k in range(6):
            points.append((x, y))
            a += dice.uniform(-0.5, 0.5)
            x, y = x + math.sin(a) * 0.36, y - math.cos(a) * 0.36
        piece.slabs(stroke(points, 0.16 - 0.01 * i), ("greendark", "grass0", "moss", "roof2")[i % 4],
                    (0, 0, 0.04 + i * 0.008))


# --- what moves -------------------------------------------------------------------------------------------------------

def tide(piece):
    """All the water: it lies flat and shines like the sky. Lines of foam around the banks rise one after the other, so
    that waves run up to them."""
    piece.bone = "sea"
    parts = defaultdict(list)
    piece.carpet([[(-46, -30), (46, -30), (46, 108), (-46, 108)]], "water",
                 [(line(out, 3.5, wild), colour)
                  for out, wild, colour in ((21, 0.6, "roof1"), (19.6, 0.6, "water"), (15, 0.6, "blue"),
                                            (14.4, 0.5, "water"), (11.2, 0.5, "teal"), (8.4, 0.35, "steel"),
                                            (8.15, 0.35, "teal"))])
    piece.parts[-1] = (piece.parts[-1][0], "glow")
    for k in range(14):  # waves: strokes that thin out to their ends
        out = 0.9 + k * 0.8
        first = 0
        shore = BANKS.shore(1.8, out)
        while first < len(shore) - 4:
            count = 4 + (first * 7 + k * 5) % 7
            crest = shore[first:first + count]
            for i, (p, q) in enumerate(zip(crest, crest[1:])):
                (u0, v0), (u1, v1) = BANKS.slope(*p), BANKS.slope(*q)
                w0, w1 = (0.03 + (0.15 if k < 8 else 0.13) * math.sin(math.pi * j / (len(crest) - 1))
                          for j in (i, i + 1))

                def put(place, u, v, far, high):
                    return -(place[0] + u * far), place[1] + v * far, high

                for sign in (1, -1):
                    quad = [put(p, u0, v0, 0, 0), put(q, u1, v1, 0, 0), put(q, u1, v1, sign * w1, -0.1),
                            put(p, u0, v0, sign * w0, -0.1)]
                    if ((quad[1][0] - quad[0][0]) * (quad[2][1] - quad[0][1])
                        - (quad[1][1] - quad[0][1]) * (quad[2][0] - quad[0][0]) < 0):
                        quad.reverse()
                    parts["white" if k < 5 else "cream" if k < 9 else "steel", f"wave{k % 4}"].append(quad)
            first += count + 2 + (first * 3 + k) % (4 + k // 2)
    for (colour, bone), outlines in parts.items():
        piece.sheets(outlines, colour, group="glow", bone=bone)
    round_ = 132
    frames = TIDE * 30 + 300
    keys = {frame: {f"wave{i}": ((0, 0, 0), (0, 0, 0.015 + 0.085 * math.cos(math.tau * (frame / round_ + i / 4))))
                    for i in range(4)}
            for frame in range(0, frames + 1, 12)}
    keys[0]["sea"] = ((0, 0, 0), (0, 0, LOW))
    keys[frames]["sea"] = ((0, 0, 0), (0, 0, HIGH))
    piece.clip("rise", frames, keys)


tide.bones = {"sea": ((0, 0, 0), (0, 0, 0.3), None), **{f"wave{i}": ((0, 0, 0), (0, 0, 0.3), "sea") for i in range(4)}}

MODELS = pieces(
    terrain=[sea_bed, shell_floor, deck_floor, sail_floor],
    building=[wreck_port, wreck_keel, wreck_bow, wreck_ribs, wreck_keelson],
    other=[fallen_mast, great_anchor, reef, sea_weed],
    things=[tide],
)
SOLID.update(great_anchor=(1.6, 3, 1.2), reef=(4.2, 1.4, 3))
TEXELS.update(sea_bed=6, shell_floor=10, deck_floor=9, sail_floor=10, wreck_port=3.5, wreck_keel=3.5, wreck_bow=3.5,
              wreck_ribs=5, fallen_mast=4, great_anchor=4, reef=4, sea_weed=3)


# --- the place --------------------------------------------------------------------------------------------------------

def gulls(scene, name, seconds, points, birds, size=1.5):
    """A flight of gulls, seen from above."""
    scene.flight(name, points + points[:1], seconds,
             children=[bird(f"gull{i}", "gull", (x, 0.3 * (i % 2), z), (size, size), 0.13 + 0.02 * i)
                       for i, (x, z) in enumerate(birds)])


def make_scene():
    scene = Land("stage_fleet", sky=dict(top="#7FA8D8", middle="#C9CDE2", horizon="#FFDDB4"),
                 ambient=dict(colour="#8FA4E0", strength=0.7),
                 sun=dict(colour="#FFD098", strength=0.8, direction=[-0.78, -0.66, -0.42]),
                 fog=dict(colour="#C8D2E4", start=26, end=95, most=0.85))
    scene.overview = ((26, 36, -24), (0, -2, 34), 46)
    scene.sheets = 2
    scene.fire = 3
    dice = random.Random(5)
    scene.put("sea_bed", 0, 0, 180)
    for floor, (x, z) in (("shell_floor", SHELL), ("deck_floor", DECK), ("sail_floor", SAIL)):
        scene.put(floor, x, z, 180)
    # It waits, too, while a fight is paused.
    scene.things.append(dict(name="tide", at=[0, 0, 0], turn=180, model="models/things/tide.glb", clips=["rise"],
                             components=[dict(kind="Drawbridge")]))

    for x0, z0, x1, z1 in ((-0.9, 20.6, 0.9, 28.4), (2.4, 50.4, 0.1, 58.4)):  # two ships of which only the ribs stand
        turn = math.degrees(math.atan2(x1 - x0, z1 - z0))
        for i in range(5):
            k = i / 4
            scene.put("wreck_ribs", x0 + (x1 - x0) * k, z0 + (z1 - z0) * k, turn + 180, 1 - 0.1 * abs(k - 0.5))
        for i in range(3):
            k = (i + 0.5) / 3
            scene.put("wreck_keelson", x0 + (x1 - x0) * k, z0 + (z1 - z0) * k, turn)
    for piece, x, z, turn, size in (("wreck_port", 15.5, 22, 200, 1.0), ("wreck_keel", -16.5, 33, 12, 1.0),
                                    ("wreck_port", 18.5, 62, 170, 1.0), ("wreck_keel", -18, 58, -20, 0.95),
                                    ("wreck_keel", -20, 4, 30, 0.8)):
        scene.put(piece, x, z, turn, size)
    scene.put("wreck_bow", 8.5, 88, 158, 1.0, -5.4)
    for piece, x, z, turn in (("chest", 5.4, 73.4, 235), ("crates", -9.2, 64.4, 20), ("barrel", -10, 66, 0),
                              ("barrel", 11.2, 43.6, 0), ("barrel", 11.6, 42.7, 0), ("crates", -2.6, 44.4, 60),
                              ("chest", -10.6, 7.4, 80)):
        scene.put(piece, x, z, turn)
    return finish(scene, dice)


def finish(scene, dice):
    for x, z, turn, size in ((9.5, 3.5, 60, 1), (-13.5, 17.5, 100, 0.9), (-7.5, 47.5, 30, 0.9), (12.6, 76, -40, 1)):
        scene.put("fallen_mast", x, z, turn, size, -0.5)
    for x, z, turn, size in ((5.6, 18.6, 20, 1), (-6.4, 33.5, 200, 0.9), (8.4, 62.2, 60, 1.1)):
        scene.put("great_anchor", x, z, turn, size, -0.2)
    for x, z, size in ((-13.2, 7, 1), (7.8, 12.4, 1.1), (-11.8, 14.8, 0.8), (14.6, 36, 1.1), (-6.8, 42, 1),
                       (14.2, 44.5, 0.9), (-12.4, 66, 1.1), (8.8, 70.4, 1), (-11.6, 73, 0.8), (-4.6, 26.4, 0.8),
                       (6, 54.8, 0.8)):
        scene.put("reef", x, z, x * 50, size, -0.35)
    for i in range(46):
        x, z = dice.uniform(-14, 14), dice.uniform(0, 78)
        if 0.3 < BANKS.out(x, z) < 3.4:
            scene.put("sea_weed", x, z, math.degrees(math.atan2(*BANKS.slope(x, z))) + dice.uniform(-40, 40),
                      dice.uniform(0.9, 1.5), round(-FALL * max(0, BANKS.out(x, z) - 0.2), 2))
    gulls(scene, "gulls1", 34, [(-9, 4.4, 2), (-4, 4, 16), (6, 4.6, 26), (11, 5, 42), (4, 4.4, 58), (-8, 4.8, 66),
                                (-13, 5, 46), (-12, 4.6, 22)], ((0, 0), (1.8, -1.5), (-1.7, -2.0)))
    gulls(scene, "gulls2", 27, [(10, 3.8, 70), (0, 4.4, 78), (-10, 4, 68), (-7, 4.6, 52), (6, 4.2, 44), (13, 4.6, 56)],
          ((0, 0), (-1.6, -1.4)))

    for number, (x, z) in enumerate((SHELL, DECK, SAIL)):
        scene.arena(number + 1, x, z)
    for number, (x, z) in enumerate(((0.3, 25.2), (1.1, 55.2))):
        scene.barrier(number + 1, x, z)
    scene.arrows(guangmu1=((-2, 16), (-0.8, 20), (0.2, 24)), guangmu2=((3.4, 45), (2.2, 50), (1.2, 54)))
    scene.point("born", -3, 2.4)
    scene.point("born2", -4.4, 1.6)
    scene.point("boss", SAIL[0], 72, 180)
    scene.point("chuansong1", SAIL[0], 76, 180)
    scene.point("sound_3212_sea", *DECK)
    scene.ground((-15, -4), (-15, 80), (15, 80), (15, -4))
    BANKS.fence(scene)
    return scene
