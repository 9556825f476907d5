"""A wood of mushrooms under the earth: three caps as wide as arenas, roots as bridges between them, and the glowing
wood far below. Caps are drawn as the camera sees them, x to the right and y away from it, and the scene turns them
by 180 degrees; roots in the scene's own x and z."""
import math
import random
from collections import defaultdict

from scenery.piece import pieces
from scenery.scene import HALOS, LANTERNS, SOLID, Land
from scenery.shapes import Valley, band, level, limb, patch, ring, ring_stone, stroke
from scenery.unwrap import TEXELS

CAPS = ((0.0, 13.5, 9.0), (4.2, 40.5, 9.2), (-1.6, 69.5, 10.4))  # x, z, and how far it is to their rims
HALF = 2.5  # half the width of a root
# They run under the caps at both ends.
ROOTS = [[(1.5, -14), (-0.8, -8), (0.6, -3), (0.0, 7)], [(-0.6, 20), (0.6, 24), (3.6, 27.5), (3.0, 30.5), (4.0, 35)],
         [(4.0, 46), (2.6, 51), (-0.8, 54), (-0.2, 57.5), (-1.6, 63)]]
GATES = ((3.2, 28.0), (-0.5, 55.6))
DEEP = -13.0  # how far below the ground of the wood lies
TEAL = "#30E8D8"
ROSE = "#FF5C9C"
PALE = "#B8F4FF"


def smooth(points, steps=6):
    """A soft line through the points."""
    line = []
    for i in range(len(points) - 1):
        a, b, c, d = (points[min(max(k, 0), len(points) - 1)] for k in (i - 1, i, i + 1, i + 2))
        for step in range(steps):
            t = step / steps
            line.append(tuple(0.5 * (2 * q + (r - p) * t + (2 * p - 5 * q + 4 * r - s) * t * t
                                     + (3 * q - p - 3 * r + s) * t ** 3)
                              for p, q, r, s in zip(a, b, c, d)))
    return line + [points[-1]]


def middle_at(root, z):
    line = smooth(root)
    for (x0, z0), (x1, z1) in zip(line, line[1:]):
        if z <= z1:
            return x0 + (x1 - x0) * max(0, (z - z0) / (z1 - z0))
    return line[-1][0]


def edges():
    """Where the ground ends to the right and to the left: caps, and roots between them."""
    rows = []
    z = -6.0
    while z < CAPS[-1][1] + CAPS[-1][2] - 0.6:
        west = 99
        east = -99
        for root in ROOTS:
            if root[0][1] <= z <= root[-1][1]:
                x = middle_at(root, z)
                west = min(west, x - HALF)
                east = max(east, x + HALF)
        for x, middle, reach in CAPS:
            wide = math.sqrt(max(0, (reach - 0.4) ** 2 - (z - middle) ** 2))
            if wide:
                west = min(west, x - wide)
                east = max(east, x + wide)
        rows.append((round(z, 2), round(west, 2), round(east, 2)))
        z += 0.9
    return rows


GROUND = Valley(edges())


# --- ground -----------------------------------------------------------------------------------------------------------

def hollow_deep(piece):
    """The ground of the wood, far below: moss in the dark, and the mushrooms' threads that shine through it."""
    dice = random.Random(3)
    patches = [(patch(dice, size, 58), colour)
               for colour, size, count in (("night2", 5, 40), ("purpledark", 3.4, 34), ("tealdark", 2.6, 40),
                                           ("tealdark", 1.3, 30))
               for _ in range(count)]
    piece.carpet([[(-38, -62), (38, -62), (38, 62), (-38, 62)]], "night1", patches)
    piece.parts[-1][0].location.z = DEEP
    lines = {"tealdark": [], "teal": [], "pink": []}

    def thread(x, y, a, wide, left):
        points = [(x, y)]
        for _ in range(5):
            a += dice.uniform(-0.5, 0.5)
            x, y = x + math.cos(a) * 2.4, y + math.sin(a) * 2.4
            points.append((x, y))
        lines["pink" if wide < 0.1 and dice.random() < 0.5 else "teal" if wide < 0.2 else "tealdark"].extend(
            stroke(points, wide))
        for turn in (-0.6, 0.5) if left else ():
            thread(x, y, a + turn, wide * 0.62, left - 1)

    for x, y in ((-8, -44), (10, -30), (-12, -8), (12, 4), (-9, 22), (11, 36), (0, 50)):
        for i in range(3):
            thread(x, y, i * math.tau / 3 + dice.uniform(0, 1), 0.34, 2)
    for colour, outlines in lines.items():
        piece.slabs(outlines, colour, (0, 0, DEEP + 0.05), group="glow")


def underside(piece, reach, lip, gills, stalk="bonedark"):
    """What is below a cap: its curling rim, dark gills, and a stalk down to the ground."""

    def rim(k, z):
        return ring(reach * k, 40), z

    band(piece,
         [rim(1.0, 0.0), rim(1.045, -0.16), rim(1.075, -0.62), rim(1.05, -1.15), rim(0.94, -1.3), rim(0.3, -2.4)],
         (lip[0], lip[0], lip[1], lip[1], gills))
    for k, low, high, r, top in ((0, -5.4, -1.9, 1.7, 2.2), (1, DEEP, -5.2, 2.6, 1.7)):
        piece.tube(r, high - low, (0, 0, (low + high) / 2), stalk, top=top, sides=11)
    for z, r in ((-3.4, 2.9), (-6.6, 2.4)):
        piece.tube(r, 0.9, (0, 0, z), lip[1], top=1.7, sides=12)
        piece.tube(r + 0.04, 0.08, (0, 0, z - 0.46), "teal", sides=12, group="glow")


def wart(piece, dice, x, y, size, pale="cream"):
    """A pale flake of the old veil; its edge is dark, its heart shines."""
    piece.slabs([ring(size * 1.2, 9, (x, y), dice.uniform(0, 1))], "tealdark", (0, 0, 0.055))
    piece.slabs([ring(size, 8, (x, y), dice.uniform(0, 1), dice)], "mist", (0, 0, 0.065), rise=0.08, inset=0.12)
    piece.slabs([ring(size * 0.62, 7, (x, y), dice.uniform(0, 1), dice)], pale, (0, 0, 0.155), group="glow")


def cap_spots(piece):
    """Turquoise, with pale spots: whoever sees it knows on what he stands."""
    dice = random.Random(12)
    reach = CAPS[0][2]
    underside(piece, reach, ("teal", "tealdark"), "roof2")
    piece.slabs([ring(reach, 48)], "tealdark")
    count = 30
    tones = defaultdict(list)
    for i in range(count):  # flames of colour from the middle to the rim
        a, step = i * math.tau / count, math.tau / count

        def at(b, r):
            return math.cos(b) * r, math.sin(b) * r

        far = reach - 0.16
        tip = (2.3, 3.4, 2.8)[i % 3]
        tone = ("teal", "water", "teal")[i % 3]
        tones[tone].append([at(a + 0.02, far), at(a + 0.03, 6.4), at(a + step / 2, tip), at(a + step - 0.03, 6.4),
                            at(a + step - 0.02, far), at(a + step / 2, far + 0.1)])
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, (0, 0, 0.01), rise=0.03, inset=0.03)
    piece.slabs([ring(2.9, 24)], "teal", (0, 0, 0.025))
    wart(piece, dice, 0, 0, 1.55)
    for number, r, size, start in ((6, 4.15, 0.92, 0.3), (11, 6.75, 0.66, 0.1), (19, 8.3, 0.34, 0.0)):
        for i in range(number):
            a = start + i * math.tau / number + dice.uniform(-0.07, 0.07)
            away = r + dice.uniform(-0.3, 0.3) * size
            wart(piece, dice, math.cos(a) * away, math.sin(a) * away, size * dice.uniform(0.8, 1.15))


def cap_gills(piece):
    """A funnel that shows its gills: rose leaves that fork on their way to the rim, with light between them."""
    reach = CAPS[1][2]
    underside(piece, reach, ("pink", "roof2"), "purpledark", "roof2")
    piece.slabs([ring(reach, 48)], "purpledark")

    def bend(r):
        return 0.55 * (r / reach) ** 1.6  # they turn a little, as if the cap had grown in a draught

    def at(a, r):
        return math.cos(a + bend(r)) * r, math.sin(a + bend(r)) * r

    rows = ((1.5, 2.9, 12), (2.9, 4.9, 24), (4.9, 7.1, 48), (7.1, reach - 0.1, 48))
    tones = defaultdict(list)
    for k, (near, far, count) in enumerate(rows):
        step = math.tau / count
        for i in range(count):
            a = i * step
            gap = 0.07
            steps = [near + (far - near) * j / 3 for j in range(4)]

            def pinch(r):
                return gap / r if k < 3 else gap / r + (0.0 if r < far - 0.1 else step * 0.16)

            leaf = [at(a + pinch(r), r) for r in steps] + [at(a + step - pinch(r), r) for r in steps[::-1]]
            tone = (("cream", "skin0"), ("skin0", "pink"), ("pink", "roof2"), ("roof2", "pink"))[k][i % 2]
            tones[tone].append(leaf)
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, (0, 0, 0.01), rise=0.06, inset=0.03)
    for k, (r, count) in enumerate(((2.9, 12), (4.9, 24))):  # drops of light where they fork
        for i in range(count):
            x, y = at((i + 0.5) * math.tau / count, r + 0.1)
            piece.slabs([ring(0.13 - k * 0.03, 6, (x, y))], "white", (0, 0, 0.085), group="glow")
    piece.slabs([ring(1.5, 20)], "reddark", (0, 0, 0.02))
    piece.slabs([ring(1.2, 16)], "pink", (0, 0, 0.03), group="glow")
    piece.slabs([ring(0.85, 14)], "skin0", (0, 0, 0.04), group="glow")
    piece.slabs([ring(0.5, 12)], "white", (0, 0, 0.05), group="glow")


def fan(at, base, waves, turn=0.0, deep=0.05, sides=72):
    """A wavy ring around a place, as the zones of a bracket fungus."""
    return [(at[0] + math.cos(a) * r, at[1] + math.sin(a) * r)
            for a in (i * math.tau / sides for i in range(sides))
            for r in (base
                      * (1 + deep * math.sin(waves * a + turn) + deep * 0.5 * math.sin((waves * 2 + 1) * a - turn)),)]


ZONES = ("pink", "roof2", "purpledark", "night2", "tealdark", "teal", "mist", "teal", "tealdark", "night2",
         "purpledark", "roof2", "pink", "skin0", "pink", "roof2", "purpledark", "night2", "tealdark", "teal", "mist")


def cap_fans(piece):
    """The oldest cap: waves of colour run over it from the throne of brackets at its end."""
    reach = CAPS[2][2]
    heart = (0, 7.2)
    underside(piece, reach, ("teal", "purpledark"), "roof2")
    radii = [2.2 + 0.8 * i + 0.1 * (i % 3) for i in range(len(ZONES))]
    zones = [(fan(heart, r, 9, 0.3 * i), colour) for i, (r, colour) in enumerate(zip(radii, ZONES))][::-1]
    piece.carpet([ring(reach, 56)], "purpledark", zones)

    def inside(outline):
        return all(math.hypot(x, y) < reach - 0.3 for x, y in outline)

    for i in (3, 9, 16):  # the border of a zone shines
        line = fan(heart, radii[i], 9, 0.3 * i)
        piece.slabs([quad for quad in stroke(line, 0.12, True) if inside(quad)],
                    "white" if i == 9 else "pink" if i == 3 else "mist", (0, 0, 0.02), group="glow")

    def star(r, thin, turn=0.0):
        return [(math.cos(turn + i * math.pi / 9) * (r if i % 2 == 0 else r * thin),
                 heart[1] - 1.2 + math.sin(turn + i * math.pi / 9) * (r if i % 2 == 0 else r * thin))
                for i in range(18)]

    piece.slabs([star(1.5, 0.6)], "skin0", (0, 0, 0.02))
    piece.slabs([star(0.95, 0.62, math.pi / 9)], "cream", (0, 0, 0.03), group="glow")
    piece.slabs([star(0.42, 0.7)], "white", (0, 0, 0.04), group="glow")
    for i in range(44):  # scallops along the rim
        a, step = i * math.tau / 44, math.tau / 44
        piece.slabs([ring_stone(reach - 0.5, reach, a, a + step, 0.03)], ("teal", "tealdark")[i % 2], (0, 0, 0.01),
                    rise=0.1, inset=0.05)


def root(piece, points, seed):
    """A root as a road: long fibres with a worn middle, moss that shines along its edges, and rootlets that hang
    down."""
    dice = random.Random(seed)
    line = smooth(points, 8)
    normals = []
    for i in range(len(line)):
        x0, z0 = line[max(i - 1, 0)]
        x1, z1 = line[min(i + 1, len(line) - 1)]
        long = math.dist((x0, z0), (x1, z1))
        normals.append(((z1 - z0) / long, -(x1 - x0) / long))

    def off(i, u):
        return line[i][0] + normals[i][0] * u, line[i][1] + normals[i][1] * u

    wide = HALF + 0.35

    def under(u, z):
        return [(*off(i, u), z) for i in range(len(line))]

    b = [(-wide, -0.02), (-wide - 0.35, -0.4), (-wide - 0.2, -1.1), (-1.4, -1.9)]
    for side in (1, -1):
        for (u, low), (v, high), colour in zip(b, b[1:], ("wood1", "browndark", "hair0")):
            quads = []
            for p, q, r, s in zip(under(u * side, low), under(u * side, low)[1:], under(v * side, high)[1:],
                                  under(v * side, high)):
                quads.append([(x, -z, y) for x, z, y in ((p, q, r, s) if side < 0 else (s, r, q, p))])
            piece.sheets([quad[::-1] for quad in quads], colour)
    level(piece, [[off(i, -wide), off(i + 1, -wide), off(i + 1, wide), off(i, wide)] for i in range(len(line) - 1)],
          "hair0", -0.03)
    lanes = 9
    tones = defaultdict(list)
    for k in range(lanes):  # fibres that end in points, one beside the other
        u, i = -wide + (k + 0.5) * 2 * wide / lanes, -dice.randrange(0, 5)
        while i < len(line) - 2:
            start = max(0, i)
            end = min(len(line) - 1, i + dice.randrange(7, 13))
            if end - start > 2:
                def reach(j):
                    return (min(1, 3.2 * min(j - i + 0.15, i + (end - i) - j + 0.15) / max(1, end - i)) * wide / lanes
                            * 1.12)

                def way(j, side):
                    return off(j,
                               max(-wide, min(wide, u + 0.14 * math.sin(j * 0.45 + k * 1.7 + seed) + side * reach(j))))

                tone = ("roof2" if 2 < k < 6 and dice.random() < 0.6
                        else dice.choice(("dusk", "purpledark", "roof2", "dusk")))
                tones[tone, k % 2].append([way(j, -1) for j in range(start, end + 1)]
                                          + [way(j, 1) for j in range(end, start - 1, -1)])
            i = end - 1
    for (colour, odd), outlines in tones.items():
        level(piece, outlines, colour, 0.008 * odd)
    for number, u in enumerate((-1.55, 0.3, 1.7)):  # sap that shines
        sap = [off(j, u + 0.35 * math.sin(j * 0.33 + number * 2 + seed)) for j in range(len(line))]
        level(piece, stroke(sap, 0.07), "teal", 0.02, group="glow")
        level(piece, [ring(0.11, 6, sap[j]) for j in range(3 + number, len(sap), 7)], "white", 0.026, group="glow")
    for i in range(1, len(line) - 1):
        for side in (-1, 1):
            if any(math.dist(line[i], (x, z)) < reach + 0.9 for x, z, reach in CAPS):
                continue
            if dice.random() < 0.75:  # moss, and points of light in it
                x, z = off(i, side * (wide - dice.uniform(0.0, 0.35)))
                level(piece, [ring(dice.uniform(0.25, 0.5), 7, (x, z), wobble=dice)], "tealdark", 0.02, rise=0.06,
                      inset=0.1)
                level(piece, [ring(0.07, 5, (x + dice.uniform(-0.2, 0.2), z + dice.uniform(-0.2, 0.2)))], "white", 0.09,
                      group="glow")
            if dice.random() < 0.3:
                x, z = off(i, side * wide)
                u = x + normals[i][0] * side * dice.uniform(0.8, 1.8)
                v = z + normals[i][1] * side * dice.uniform(0.5, 1.4)
                limb(piece, (x, -z, -0.5), (u, -v, -2.2), 0.2, 0.12, "browndark", 5)
                limb(piece, (u, -v, -2.1), (u + dice.uniform(-0.4, 0.4), -v, -5.5), 0.12, 0.02, "hair0", 4)


def root_0(piece):
    root(piece, ROOTS[0], 2)


def root_1(piece):
    root(piece, ROOTS[1], 5)


def root_2(piece):
    root(piece, ROOTS[2], 9)


# --- the wood ---------------------------------------------------------------------------------------------------------

def dome(piece, reach, high, colours, at=(0, 0, 0), sides=14, group="body"):
    """A round cap from its rim to its top."""
    rings = [(1.0, 0.0), (1.03, 0.1), (0.88, 0.5), (0.6, 0.82), (0.24, 0.98)]
    outlines = [(ring(reach * k, sides, at[:2]), at[2] + high * h) for k, h in rings]
    band(piece, outlines[::-1], colours[::-1], group)
    piece.slabs([outlines[-1][0]], colours[-1], (0, 0, outlines[-1][1]), group=group)


def tree_cap(piece, colours, gills, spots):
    """A mushroom as high as a house, 4 m wide; its top is at 0."""
    dome(piece, 4.0, 1.5, colours, (0, 0, -1.5), 16)
    band(piece, [(ring(4.0, 16), -1.5), (ring(3.8, 16), -1.75), (ring(1.0, 16), -2.3)], (gills, gills))
    piece.tube(1.15, 9.5, (0, 0, -6.8), "bonedark", top=0.72, sides=9)
    piece.tube(1.5, 0.5, (0, 0, -3.6), colours[1], top=0.8, sides=10)
    piece.tube(3.84, 0.07, (0, 0, -1.62), "white", sides=16, group="glow")
    if spots:
        for r, count, size in ((0, 1, 0.75), (1.75, 5, 0.5), (3.05, 8, 0.34)):
            for i in range(count):
                a = i * math.tau / count + r
                slope = math.degrees(math.atan(1.5 * r / 10))
                z = -1.5 + 1.5 * (1 - (r / 4.15) ** 2.4)
                piece.tube(size, 0.1, (math.cos(a) * r, math.sin(a) * r, z + 0.03), "mist", top=size * 0.8, sides=7,
                           turn=(0, slope * 2, math.degrees(a)))
                piece.tube(size * 0.55, 0.06, (math.cos(a) * r, math.sin(a) * r, z + 0.1), "cream", top=size * 0.5,
                           sides=6, turn=(0, slope * 2, math.degrees(a)), group="glow")
    else:
        for i in range(14):  # ribs
            a = i * math.tau / 14
            limb(piece, (math.cos(a) * 3.9, math.sin(a) * 3.9, -1.3), (math.cos(a) * 2.4, math.sin(a) * 2.4, -0.28),
                 0.1, 0.07, "skin0", 4)
            limb(piece, (math.cos(a) * 2.4, math.sin(a) * 2.4, -0.28), (math.cos(a) * 0.6, math.sin(a) * 0.6, 0.0),
                 0.07, 0.03, "skin0", 4)
        piece.slabs([ring(0.7, 10)], "skin0", (0, 0, 0.03), group="glow")


def tree_teal(piece):
    tree_cap(piece, ("tealdark", "tealdark", "teal", "teal", "water"), "roof2", True)


def tree_rose(piece):
    tree_cap(piece, ("reddark", "roof2", "roof2", "pink", "pink"), "purpledark", False)


def bells(piece):
    """A cluster of small ones that hang their heads and shine."""
    for x, y, high, lean, size in ((0, 0, 1.5, 0.42, 0.36), (0.5, 0.2, 1.05, 0.5, 0.28), (-0.45, 0.1, 1.15, -0.45, 0.3),
                                   (0.15, -0.4, 0.7, 0.3, 0.22), (-0.3, -0.35, 0.55, -0.3, 0.2)):
        top = (x + lean, y - 0.12, high)
        limb(piece, (x, y, 0), (x + lean * 0.35, y, high * 0.75), 0.06, 0.045, "bone", 5)
        limb(piece, (x + lean * 0.35, y, high * 0.73), top, 0.045, 0.035, "bone", 5)
        piece.tube(size, size * 0.95, (top[0], top[1], high - size * 0.3), "teal", top=size * 0.35, sides=8)
        piece.tube(size * 0.92, size * 0.14, (top[0], top[1], high - size * 0.82), "white", top=size, sides=8,
                   group="glow")
        piece.ball(size * 0.5, (top[0], top[1], high - size * 1.05), "cream", group="glow")


def corals(piece):
    """Rose fingers of a coral fungus; their tips are lit."""
    dice = random.Random(6)
    for i in range(9):
        a, r = i * math.tau / 9 + dice.uniform(-0.2, 0.2), dice.uniform(0.2, 0.55)
        foot = (math.cos(a) * r * 0.4, math.sin(a) * r * 0.4, 0)
        knee = (math.cos(a) * r, math.sin(a) * r, dice.uniform(0.35, 0.6))
        limb(piece, foot, knee, 0.12, 0.09, "roof2", 5)
        for side in (-0.4, 0.45):
            tip = (knee[0] + math.cos(a + side) * 0.22, knee[1] + math.sin(a + side) * 0.22,
                   knee[2] + dice.uniform(0.3, 0.6))
            limb(piece, knee, tip, 0.08, 0.05, "pink", 5)
            piece.ball(0.14, tip, "skin0", group="glow")


def brackets(piece):
    """Steps of bracket fungi that grow out of a dead trunk: they look like a throne, and nobody sits there."""
    piece.tube(5.2, 9, (0, 5.4, -2.0), "purpledark", top=4.2, sides=12)
    piece.tube(4.3, 0.5, (0, 5.4, 2.7), "roof2", top=3.9, sides=12)
    for i in range(12):
        a = math.pi + i * math.pi / 11
        limb(piece, (math.cos(a) * 4.7, 5.4 + math.sin(a) * 4.7, 2.4),
             (math.cos(a) * 5.9, 5.4 + math.sin(a) * 5.6, -3.0), 0.45, 0.75, ("roof2", "dusk")[i % 2], 5)
    zones = ((0.12, "cream"), (0.3, "skin0"), (0.46, "pink"), (0.6, "roof2"), (0.7, "purpledark"), (0.82, "tealdark"),
             (0.92, "teal"), (1.0, "mist"))
    for x, y, z, reach, flat in ((0, 2.2, 2.5, 2.6, 0.8), (-3.3, 2.4, 1.7, 2.6, 0.8), (3.4, 2.4, 1.9, 2.6, 0.8),
                                 (0.1, 1.3, 1.2, 3.7, 0.72), (-5.3, 3.4, 0.6, 2.6, 0.85), (5.4, 3.4, 0.8, 2.6, 0.85),
                                 (-2.9, 1.0, 0.2, 2.9, 0.7), (3.0, 1.0, 0.25, 2.9, 0.7)):
        def half(k):
            return [(x + math.cos(a) * reach * k * (1 + 0.06 * k * math.sin(9 * a)),
                     y - math.sin(a) * reach * k * flat * (1 + 0.06 * k * math.sin(9 * a)))
                    for a in (math.pi - i * math.pi / 18 for i in range(19))]

        def high(k):
            return z - 0.34 * reach * k * k

        piece.slabs([half(zones[0][0])], "cream", (0, 0, high(zones[0][0])))
        band(piece, [(half(k), high(k)) for k, _ in zones], [colour for _, colour in zones[1:]])
        band(piece, [(half(1.0), high(1.0)), (half(1.01), high(1.0) - 0.12)], ("white",), "glow")
        band(piece, [(half(1.0), high(1.0) - 0.12), (half(0.4), high(1.0) - 0.3)], ("reddark",))


def root_gate(piece):
    """Two curled horns of root, 6 m apart, with a light in each curl."""
    for side in (-1, 1):
        line = ([(side * (3.6 + 0.35 * math.sin(t * 2.2) - 1.15 * max(0, t - 1.9)), 0.0, -0.8 + t * 1.25)
                 for t in (0, 0.5, 1, 1.5, 2, 2.5, 2.9)] + [(side * 1.95, 0, 2.5), (side * 2.0, 0, 2.15)])
        for i, (a, b) in enumerate(zip(line, line[1:])):
            limb(piece, a, b, 0.42 - i * 0.045, 0.42 - (i + 1) * 0.045, ("browndark", "wood1")[i % 2], 7)
        piece.ball(0.4, (side * 2.1, 0, 1.85), "white", group="glow")
        piece.tube(0.3, 0.2, (side * 2.1, 0, 2.05), "teal", top=0.1, sides=8)
        for z, r in ((0.5, 0.5), (0.95, 0.42)):
            piece.tube(r, 0.1, (side * 3.75, -0.25, z), "pink", top=r * 0.7, sides=8)
            piece.tube(r * 0.9, 0.05, (side * 3.75, -0.25, z - 0.06), "skin0", sides=8, group="glow")


# --- what moves -------------------------------------------------------------------------------------------------------

def glow_threads(piece):
    """Threads of glow-worms that hang from the ceiling; a draught goes through them."""
    dice = random.Random(5)
    for i in range(7):
        x = dice.uniform(-1.5, 1.5)
        y = dice.uniform(-0.9, 0.9)
        low = dice.uniform(-3.5, 1.5)
        bone = f"thread{i % 3}"
        piece.box((0.025, 0.025, 12 - low), (x, y, (12 + low) / 2), "steeldark", bone=bone)
        z = low
        while z < 8:
            piece.ball(0.13 if z > low else 0.24, (x, y, z), "white" if z == low else "mist", bone=bone,
                       detail=1 if z == low else 0, group="glow")
            z += dice.uniform(0.6, 0.95)
    piece.clip("turn", 180, {frame: {f"thread{b}": (1.6 * math.sin(math.tau * (frame / 180 + b / 3)),
                                                    2.0 * math.cos(math.tau * (frame / 180 + b / 3)), 0)
                                     for b in range(3)}
                             for frame in range(0, 181, 30)}, loop=True)


def puffball(piece):
    """It draws breath, and blows a cloud of light."""
    piece.tube(0.35, 0.5, (0, 0, 0.2), "bonedark", "foot", top=0.5, sides=8)
    piece.ball((1.5, 1.5, 1.25), (0, 0, 0.95), "pink", "ball", detail=2, shade=("skin0", "up"))
    piece.tube(0.26, 0.16, (0, 0, 1.58), "reddark", "ball", top=0.34, sides=8)
    piece.slabs([ring(0.24, 8)], "white", (0, 0, 1.665), bone="ball", group="glow")
    for i in range(9):
        a = i * 2.4
        piece.ball(0.13, (math.cos(a) * 0.62, math.sin(a) * 0.62, 0.75 + 0.07 * i), "cream", "ball", group="glow")

    def size(wide, high):
        return {"ball": ((0, 0, 0), (0, 0, 0), (wide, wide, high))}

    piece.clip("idle", 150,
               {0: size(1, 1), 90: size(1.16, 1.14), 98: size(0.86, 0.78), 112: size(1.03, 1.03), 126: size(1, 1)},
               loop=True)


glow_threads.bones = {f"thread{i}": ((0, 0, 12), (0, 0, 12.5), None) for i in range(3)}
puffball.bones = {"foot": ((0, 0, 0), (0, 0, 0.3), None), "ball": ((0, 0, 0.35), (0, 0, 0.8), "foot")}
puffball.moments = [("idle", 0), ("idle", 90), ("idle", 98)]

MODELS = pieces(
    terrain=[hollow_deep, cap_spots, cap_gills, cap_fans, root_0, root_1, root_2],
    building=[brackets, root_gate],
    tree=[tree_teal, tree_rose],
    grass=[bells, corals],
    things=[glow_threads, puffball],
)

SOLID.update(bells=(1.2, 1, 1), corals=(1.1, 1, 1.1))
HALOS.update(bells=(0.9, 2.8, (0.3, 1, 0.92)), corals=(0.8, 2.2, (1, 0.4, 0.66)))
LANTERNS.update({"bells", "corals", "root_gate"})
TEXELS.update(hollow_deep=1, cap_spots=9, cap_gills=9, cap_fans=9, root_0=7, root_1=7, root_2=7, tree_teal=2.2,
              tree_rose=2.2, bells=4, corals=4, brackets=5, root_gate=4)


# --- the place --------------------------------------------------------------------------------------------------------

def fill(scene):
    """Nothing is thrown over the rim into the depths: beside the ground all is wall."""
    for low in range(-6, 80, 2):
        spots = [low + k * 0.25 for k in range(9)]
        west = min(GROUND.edge(z, 0) for z in spots) - 0.6
        east = max(GROUND.edge(z, 1) for z in spots) + 0.6
        for start, end in ((-15, west), (east, 15)):
            if end - start > 0.4:
                scene.wall(round((start + end) / 2, 2), low + 1, round(end - start, 2), 2)


def make_scene():
    scene = Land("stage_hollow", sky=dict(top="#0A1024", middle="#141A3C", horizon="#2A2C5C"),
                 ambient=dict(colour="#7480C8", strength=0.6),
                 sun=dict(colour="#A8E8F0", strength=0.34, direction=[-0.5, -1.0, 0.4]),
                 fog=dict(colour="#1C2A58", start=20, end=64, most=0.92))
    scene.overview = ((24, 38, -24), (2, 0, 32), 46)
    scene.sheets = 1
    scene.fire = 3.6
    dice = random.Random(11)

    scene.put("hollow_deep", 0, 38, 180)
    for ground, (x, z, _) in zip(("cap_spots", "cap_gills", "cap_fans"), CAPS):
        scene.put(ground, x, z, 180)
    for ground in ("root_0", "root_1", "root_2"):
        scene.put(ground, 0, 0, y=-0.02)
    x, z, reach = CAPS[2]
    scene.put("brackets", x, z + reach - 0.2, 180)
    scene.light(x, 3.4, z + reach - 3.4, "#FFC0DC", range=9, strength=1.2)
    for side in (-1, 1):
        scene.light(x + side * 5, 2.6, z + reach - 2.4, TEAL, range=7, strength=1.0)

    # The wood around and below: nothing is as high as the ground that is walked on, so nothing hides it.
    taken = [(x, z, reach + 1.6) for x, z, reach in CAPS]
    for tries, smallest, largest in ((900, 1.1, 1.5), (2600, 0.55, 0.95)):
        for _ in range(tries):
            x = dice.uniform(-27, 27)
            z = dice.uniform(-14, 98)
            size = dice.uniform(smallest, largest)
            if (all(math.dist((x, z), (u, v)) > near + 4.1 * size for u, v, near in taken)
                and not GROUND.inside(x, z, 4.0 * size * 0.8)):
                taken.append((x, z, 4.0 * size * 0.8))
                pink = math.sin(z * 0.11 + 2.6) + dice.uniform(-0.9, 0.9) > 0.35
                y = round(dice.uniform(-6.5, -1.2), 2)
                scene.put("tree_rose" if pink else "tree_teal", x, z, dice.uniform(0, 360), size, y)
                scene.light(round(x, 2), y + 2.6, round(z - 1, 2), ROSE if pink else TEAL, range=round(8 * size + 2, 1),
                            strength=1.0)

    for number, (x, z, reach) in enumerate(CAPS):
        colour = (TEAL, ROSE, TEAL)[number]
        scene.light(x, 4.5, z, (PALE, "#FFB4D0", PALE)[number], range=13, strength=0.9)
        for i in range(5):
            a = (i + 0.5) * math.tau / 5
            scene.light(round(x + math.sin(a) * reach * 0.85, 2), 2.2, round(z + math.cos(a) * reach * 0.85, 2),
                        colour if number < 2 or i % 2 else ROSE, range=8, strength=1.0)
    for number, angles in enumerate(((62, 98, 140, 230, 262, 300), (48, 82, 128, 236, 285, 315),
                                     (58, 100, 130, 232, 262, 304))):
        x, z, reach = CAPS[number]
        for i, a in enumerate(angles):
            a = math.radians(a)
            px, pz = x + math.sin(a) * (reach - 0.5), z + math.cos(a) * (reach - 0.5)
            scene.put("bells" if (i + number) % 2 else "corals", px, pz, 180 + math.degrees(a) * 0.3,
                      dice.uniform(0.9, 1.2))
            scene.light(round(px, 2), 1.2, round(pz - 0.3, 2), TEAL if (i + number) % 2 else ROSE, range=5.5,
                        strength=1.0)
    for number, (x, z) in enumerate(GATES):
        scene.put("root_gate", x, z, 180)
        scene.barrier(number + 1, x, z)
        for side in (-1, 1):
            scene.light(round(x + side * 2.1, 2), 1.7, z - 0.6, TEAL, range=6, strength=1.1)
    for x, z in ((0, -4), (0.6, 0.5), (1.6, 25), (3.4, 31), (2, 51.5), (-0.6, 57.6)):
        scene.light(x, 2.6, z, PALE, range=7, strength=0.8)

    # What moves: threads from the ceiling, breathing puffballs, spores in the air, moths.
    for x, z, y in ((-7.2, 3.5, 0), (8.2, 1.5, -0.6), (-6.4, 25.5, -0.5), (10.2, 26.4, 0), (-8.2, 36, 0.4),
                    (-6.6, 50.5, 0), (9.6, 53, -0.4), (-13.8, 62, 0.3), (12.0, 66, 0), (12.2, 79, 0.5), (-14, 78, 0),
                    (16, 45, 0.3), (-11.5, 13, 0)):
        scene.moving("glow_threads", x, z, x * 40, y, clip="turn")
    for number, a in ((0, 200), (0, 35), (1, 205), (1, 105), (2, 75), (2, 285)):
        x, z, reach = CAPS[number]
        px = x + math.sin(math.radians(a)) * (reach - 0.2)
        pz = z + math.cos(math.radians(a)) * (reach - 0.2)
        scene.moving("puffball", px, pz, a)
        scene.wall(px, pz, 1.3, 1.3)
        scene.thing("puff", px, pz, y=1.5, effect="effects/place_puff.json")
    for x, z in ((0, 13), (5, 25), (4, 40), (-6, 31), (0, 55), (-2, 69), (7, 62), (0, 1)):
        scene.thing("spores", x, z, y=-0.6, effect="effects/place_spores.json")

    for number, (x, z, _) in enumerate(CAPS):
        scene.arena(number + 1, x, z)
    scene.arrows(guangmu1=((0.2, 18.5), (0.4, 23), (2.6, 26.4)), guangmu2=((3.8, 45.5), (2.4, 50.5), (0.2, 53.8)),
                 chuansong1=((-2.0, 71), (-3.6, 73), (-4.6, 74.4)))
    scene.point("born", 0.4, 0.4)
    scene.point("born2", -1.0, -0.4)
    scene.point("boss", -1.6, 74, 180)
    scene.point("chuansong1", -5.4, 75.6, 155)
    scene.ground((-14, -6), (-14, 80), (14, 80), (14, -6))
    scene.wall(0, -5.4, 12, 1)
    scene.wall(0, 79.6, 12, 1)
    GROUND.shut(scene)
    fill(scene)
    return scene.glowing()
