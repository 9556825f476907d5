"""A frozen lake over a drowned palace: whoever walks there sees the feast below his feet, and the cracks in the clear
ice draw the palace's signs. The ice itself is not there to be seen: cracks, frost and the reflection of the northern
lights lie where it ends, and the hall stands DEEP below. Signs and the shore are drawn in the scene's own x and z;
what stands in the hall looks to the front, as all pieces do."""
import math
import random
from collections import defaultdict

from scenery.moving import shine
from scenery.piece import pieces
from scenery.scene import HALOS, LANTERNS, SOLID, Land
from scenery.shapes import Valley, blob, box, level, limb, ring
from scenery.unwrap import TEXELS

LAKES = ((13.0, 9.6), (42.0, 10.0), (71.5, 11.0))  # z of the middle, and how far it is to the shore
NECK = 3.4  # half the width of the ice between them, and its barriers
GATES = (27.4, 56.6)
DEEP = -3.8  # the hall's floor
AURORA = "#48F0A0"
WARM = "#FFB45C"
COLD = "#9CC8FF"


def edges():
    """Where the ice ends to the right and to the left."""
    rows = []
    z = -7.0
    while z < LAKES[-1][0] + LAKES[-1][1] - 0.3:
        wide = max([NECK + 0.5 * math.sin(z * 0.7)]
                   + [math.sqrt(max(0, reach ** 2 - (z - middle) ** 2)) for middle, reach in LAKES])
        rows.append((round(z, 2), round(-wide, 2), round(wide, 2)))
        z += 1.0
    return rows


GROUND = Valley(edges())


# --- the ice ----------------------------------------------------------------------------------------------------------

def jagged(points, dice, size=0.22, step=1.1):
    """A line that breaks on its way."""
    line = [points[0]]
    for (x0, z0), (x1, z1) in zip(points, points[1:]):
        count = max(1, round(math.dist((x0, z0), (x1, z1)) / step))
        for i in range(1, count + 1):
            off = dice.uniform(-size, size) if i < count else 0
            far = math.dist((x0, z0), (x1, z1)) or 1
            k = i / count
            line.append((x0 + (x1 - x0) * k + (z1 - z0) / far * off, z0 + (z1 - z0) * k - (x1 - x0) / far * off))
    return line


def crack(piece, points, wide, dice, rough=0.16, deep=0.9):
    """White where it reaches the surface, and paler the finer it is; below it the broken ice hangs like a curtain."""
    line = jagged(points, dice, rough)

    def ends(i):
        return 0.35 if i in (0, len(line) - 1) else 1.0

    normal = []
    for i in range(len(line)):
        x0, z0 = line[max(i - 1, 0)]
        x1, z1 = line[min(i + 1, len(line) - 1)]
        far = math.dist((x0, z0), (x1, z1)) or 1
        normal.append(((z1 - z0) / far, -(x1 - x0) / far))

    def side(i, k):
        return line[i][0] + normal[i][0] * k * wide / 2 * ends(i), line[i][1] + normal[i][1] * k * wide / 2 * ends(i)

    piece.lines.setdefault("white" if wide > 0.17 else "mist", []).append(
        [side(i, -1) for i in range(len(line))] + [side(i, 1) for i in range(len(line) - 1, -1, -1)])
    for (x0, z0), (x1, z1) in zip(line, line[1:]):
        quad = [(x0, -z0, -0.01), (x1, -z1, -0.01), (x1, -z1, -0.5 * deep), (x0, -z0, -0.5 * deep)]
        piece.curtain.append(quad[::-1] if x1 > x0 else quad)


def signs(piece, draw, seed):
    """A piece of cracks: `draw` lays them, then they are all one mesh of light."""
    piece.lines = {}
    piece.curtain = []
    dice = random.Random(seed)
    draw(dice)
    for colour, outlines in piece.lines.items():
        level(piece, outlines, colour, 0.012 if colour == "white" else 0.008, group="glow")
    piece.sheets(piece.curtain, "water", group="glow")


def bubbles(piece, dice, x, z, reach, count):
    """Air that froze on its way up: stacks of pale discs."""
    tones = defaultdict(list)
    for _ in range(count):
        a = dice.uniform(0, math.tau)
        far = reach * math.sqrt(dice.random())
        px = x + math.cos(a) * far
        pz = z + math.sin(a) * far
        size = dice.uniform(0.05, 0.15)
        for k, colour in enumerate(("roof1", "steeldark", "mist")):
            tones[colour, k].append(ring(size * (0.5 + k * 0.25), 7, (px + 0.05 * k, pz)))
    for (colour, k), outlines in tones.items():
        level(piece, outlines, colour, -0.62 + k * 0.26, group="glow")


def ice_flake(piece):
    """The first lake: it burst from one blow, into a star of frost."""
    z, reach = LAKES[0]

    def draw(dice):
        for arm in range(6):
            a = math.pi / 2 + arm * math.tau / 6

            def at(far, turn=0.0, out=0.0):
                return math.cos(a) * far + math.cos(a + turn) * out, z + math.sin(a) * far + math.sin(a + turn) * out

            crack(piece, [at(0.6), at(reach - 0.5)], 0.2, dice, 0.1)
            for far, out in ((2.8, 1.7), (4.9, 2.6), (7.0, 1.5)):
                for turn in (-math.pi / 3, math.pi / 3):
                    crack(piece, [at(far), at(far, turn, out)], 0.15, dice, 0.07, 0.6)
            crack(piece, [at(1.5), (math.cos(a + math.tau / 6) * 1.5, z + math.sin(a + math.tau / 6) * 1.5)], 0.16,
                  dice, 0.05, 0.5)

    signs(piece, draw, 4)
    bubbles(piece, random.Random(6), 0, z, reach - 1, 26)


def ice_rose(piece):
    """The second lake: cracks like the window of a chapel, over the floor where they dance."""
    z, reach = LAKES[1]

    def draw(dice):
        def at(a, far):
            return math.cos(a) * far, z + math.sin(a) * far

        for far, count, wide in ((2.3, 12, 0.16), (reach - 0.5, 36, 0.26)):
            for i in range(count):
                crack(piece, [at(i * math.tau / count, far), at((i + 1) * math.tau / count, far)], wide, dice, 0.04,
                      0.6)
        for i in range(12):
            a, step = i * math.tau / 12, math.tau / 12
            crack(piece, [at(a, 2.3), at(a, 6.3)], 0.18, dice, 0.08, 0.8)
            crack(piece, [at(a, 6.3), at(a + step * 0.28, 7.9), at(a + step / 2, 8.7)], 0.18, dice, 0.03, 0.7)
            crack(piece, [at(a + step, 6.3), at(a + step * 0.72, 7.9), at(a + step / 2, 8.7)], 0.18, dice, 0.03, 0.7)
            crack(piece, [at(a + step / 2, 8.7), at(a + step / 2, reach - 0.5)], 0.12, dice, 0.02, 0.5)
            for k in range(6):
                def b(j):
                    return at(a + step / 2 + math.cos(j * math.tau / 6) * 0.085, 6.5 + math.sin(j * math.tau / 6) * 0.6)

                crack(piece, [b(k), b(k + 1)], 0.1, dice, 0.0, 0.3)

    signs(piece, draw, 8)
    bubbles(piece, random.Random(9), 0, z, reach - 1, 24)


def ice_crown(piece):
    """The last lake: the king's sign, as wide as the ice, and cracks that run from it to the shore."""
    z, reach = LAKES[2]

    def draw(dice):
        crown = [(-5.6, -4.2), (-7.2, 3.4), (-3.9, 0.2), (-2.6, 5.4), (0, 1.2), (2.6, 5.4), (3.9, 0.2), (7.2, 3.4),
                 (5.6, -4.2)]

        def at(x, y):
            return x, z + y

        for (x0, y0), (x1, y1) in zip(crown, crown[1:] + crown[:1]):
            crack(piece, [at(x0, y0), at(x1, y1)], 0.24, dice, 0.07, 0.9)
        crack(piece, [at(-5.3, -2.9), at(5.3, -2.9)], 0.2, dice, 0.05, 0.7)
        for x, y, size in ((-7.4, 4.4, 0.62), (-2.7, 6.5, 0.7), (2.7, 6.5, 0.7), (7.4, 4.4, 0.62), (0, -0.6, 0.8),
                           (-3.1, -1.4, 0.5), (3.1, -1.4, 0.5)):
            for i in range(6):
                def corner(k):
                    return at(x + math.cos(k * math.tau / 6) * size, y + math.sin(k * math.tau / 6) * size)

                crack(piece, [corner(i), corner(i + 1)], 0.16, dice, 0.0, 0.5)
        for i in range(26):
            a = (i + 0.5) * math.tau / 26
            near = 8.9 if math.sin(a) > -0.2 else 7.4
            crack(piece, [at(math.cos(a) * near, math.sin(a) * near),
                          at(math.cos(a) * (reach - 0.3), math.sin(a) * (reach - 0.3))], 0.12, dice, 0.25, 0.6)

    signs(piece, draw, 15)
    bubbles(piece, random.Random(16), 0, z, reach - 1, 26)


def ice_ways(piece):
    """Long cracks across the necks between the lakes, and the one that the walkers follow."""

    def draw(dice):
        for start, end in ((-6, 3.2), (22.8, 31.8), (52.2, 60.4)):
            crack(piece, [(dice.uniform(-1, 1), start), (dice.uniform(-0.8, 0.8), (start + end) / 2), (0, end)], 0.2,
                  dice, 0.3)
            for i in range(5):
                z = start + (i + 0.5) * (end - start) / 5
                side = 1 if i % 2 else -1
                crack(piece, [(0.2 * side, z), (side * 1.6, z + 0.7), (side * 3.2, z + dice.uniform(-0.4, 1.6))], 0.11,
                      dice, 0.15, 0.6)
        for z in GATES:
            for off in (-0.7, 0.7):
                crack(piece, [(-NECK, z + off), (NECK, z + off)], 0.14, dice, 0.05, 0.5)

    signs(piece, draw, 21)
    for x, z in ((0, 0), (0, 27), (0, 56)):
        bubbles(piece, random.Random(z + 30), x, z, 2.6, 14)


def court_shore(piece):
    """Snow around the lakes. It ends in tongues of frost on the ice, and in a broken rim."""
    dice = random.Random(5)
    rows = [-12 + i for i in range(106)]
    for side in (0, 1):
        sign = 2 * side - 1
        edge = [(GROUND.edge(z, side) if z > -7 else sign * NECK, z) for z in rows]
        edge = [(x + sign * dice.uniform(-0.35, 0.25), z) for x, z in edge]
        for near, far, colour in ((0.0, 1.0, "steel"), (1.0, 4.0, "mist"), (4.0, 26, "steeldark")):
            level(piece, [[(x0 + sign * near, z0), (x1 + sign * near, z1), (x1 + sign * far, z1), (x0 + sign * far, z0)]
                          for (x0, z0), (x1, z1) in zip(edge, edge[1:])], colour, 0.1)
        for i in range(3, len(edge) - 6, 2):  # drifts
            x, z = edge[i]
            level(piece, [blob(x + sign * dice.uniform(1.8, 7), z, dice.uniform(1.1, 2.2), dice, 8)],
                  dice.choice(("steel", "mist", "mist")), 0.08, rise=dice.uniform(0.2, 0.45), inset=0.6)
        rim = [[(x0, -z0, 0.1), (x1, -z1, 0.1), (x1 - sign * 0.08, -z1, -0.5), (x0 - sign * 0.08, -z0, -0.5)]
               for (x0, z0), (x1, z1) in zip(edge, edge[1:])]
        piece.sheets([q if side == 0 else q[::-1] for q in rim], "steeldark")
        for i in range(0, len(edge) - 1, 1):  # frost
            x, z = edge[i]
            if dice.random() < 0.7 and z < 82:
                long = dice.uniform(0.5, 1.9)
                wide = dice.uniform(0.25, 0.6)
                lean = dice.uniform(-0.5, 0.5)
                level(piece, [[(x + sign * 0.2, z - wide), (x - sign * long * 0.5, z - wide * 0.4 + lean * 0.4),
                               (x - sign * long, z + lean), (x - sign * long * 0.45, z + wide * 0.5 + lean * 0.4),
                               (x + sign * 0.2, z + wide)]], dice.choice(("steel", "mist", "white")), 0.02)
    top = LAKES[-1][0] + LAKES[-1][1]
    level(piece, [box(-6, top - 0.4, 6, top + 12)], "mist", 0.1)


# --- the drowned hall -------------------------------------------------------------------------------------------------

def court_hall(piece):
    """Its floor: dark squares, and the red carpet that leads to the throne."""
    tones = defaultdict(list)
    for i in range(-7, 7):
        for j in range(-6, 44):
            x, z = i * 2.2, j * 2.2
            tone = ("night2", "slate", "night2",
                    "iron")[(i + j) % 2 * 1 + 2 * ((i * 3 + j * 5) % 7 == 0 and (i + j) % 2 == 1)]
            tones[tone].append(box(x + 0.04, z + 0.04, x + 2.16, z + 2.16))
    level(piece, [box(-15.4, -14, 15.4, 97)], "night0", -0.02)
    for colour, outlines in tones.items():
        level(piece, outlines, colour)
    steps = [(-14 + i * 6.0, -14 + (i + 1) * 6.0) for i in range(15)]
    level(piece, [box(-1.9, a, 1.9, b) for a, b in steps], "gold", 0.02)
    level(piece, [box(-1.65, a, 1.65, b) for a, b in steps], "reddark", 0.03)
    for a, b in steps:
        level(piece, [[(0, a + 1.2), (1.0, (a + b) / 2), (0, b - 1.2), (-1.0, (a + b) / 2)]], "red", 0.04)
        level(piece, [[(0, a + 2.2), (0.45, (a + b) / 2), (0, b - 2.2), (-0.45, (a + b) / 2)]], "gold", 0.05)


def guest(piece, x, y, turn, robe, seated=True, cup=True, crown=None):
    """Somebody who has been at the feast for four hundred years."""
    a = math.radians(turn)

    def at(side, ahead, up):
        return x + math.cos(a) * side + math.sin(a) * ahead, y + math.sin(a) * side - math.cos(a) * ahead, up

    piece.tube(0.36, 0.95, at(0, 0, 0.55 if seated else 0.5), robe, top=0.2, sides=6)
    piece.ball(0.34, at(0, 0.03, 1.2), "mist", detail=1)
    piece.tube(0.2, 0.13, at(0, 0, 1.38), crown or "gold", top=0.24, sides=6)
    if cup:
        limb(piece, at(0.24, 0.05, 0.92), at(0.34, 0.4, 1.2), 0.09, 0.07, robe, 4)
        piece.tube(0.06, 0.16, at(0.34, 0.44, 1.34), "gold", top=0.1, sides=5)
    limb(piece, at(-0.24, 0.05, 0.92), at(-0.2, 0.45, 0.84), 0.09, 0.07, robe, 4)


def feast_table(piece):
    """A long table, its cloth still white, its candles still lit, its guests still there."""
    piece.box((5.2, 1.5, 0.12), (0, 0, 0.82), "cream")
    piece.box((5.3, 1.6, 0.5), (0, 0, 0.56), "mist", taper=0.97)
    piece.box((5.2, 0.44, 0.03), (0, 0, 0.895), "reddark")
    for i, x in enumerate((-1.9, -0.65, 0.65, 1.9)):
        for side in (-1, 1):
            piece.tube(0.2, 0.04, (x, side * 0.5, 0.9), "gold", sides=7)
            if (i * 2 + side) % 7:
                guest(piece, x, side * 1.15, 0 if side > 0 else 180,
                      ("bluedark", "purpledark", "tealdark", "dusk")[(i + side) % 4], cup=(i + side) % 3 != 0)
    for x in (-1.3, 0.0, 1.3):
        piece.tube(0.1, 0.3, (x, 0, 1.02), "gold", top=0.05, sides=6)
        for off in (-0.18, 0, 0.18):
            piece.tube(0.035, 0.26, (x + off, 0, 1.26), "white", sides=5)
            piece.tube(0.07, 0.2, (x + off, 0, 1.49), "flame", top=0, sides=5, group="glow")


def drowned_column(piece):
    """A column of the hall; its capital is frozen into the ice."""
    high = -DEEP
    piece.box((1.5, 1.5, 0.3), (0, 0, 0.15), "slate")
    piece.tube(0.55, high - 0.8, (0, 0, high / 2), "steeldark", top=0.48, sides=8)
    for z, r in ((0.42, 0.66), (high - 0.62, 0.6)):
        piece.tube(r, 0.16, (0, 0, z), "gold", sides=8)
    piece.tube(0.55, 0.46, (0, 0, high - 0.3), "steel", top=0.95, sides=8)
    piece.slabs([ring(1.06, 10)], "mist", (0, 0, high - 0.03))
    piece.slabs([ring(0.82, 8)], "steeldark", (0, 0, high - 0.02))
    piece.slabs([ring(0.6, 8)], "steel", (0, 0, high - 0.01))


def drowned_banner(piece):
    """A banner that still floats."""
    piece.box((0.1, 0.1, 3.2), (0, 0.1, 1.6), "brass")
    piece.box((1.7, 0.1, 0.1), (0, 0.05, 3.1), "gold")
    cloth = [(-0.75, 3.05, 0.0), (0.75, 3.05, 0.0), (0.72, 2.2, -0.35), (0.8, 1.4, -0.2), (0.62, 0.7, -0.6),
             (0, 0.3, -0.75), (-0.62, 0.7, -0.6), (-0.8, 1.4, -0.2), (-0.72, 2.2, -0.35)]
    for a, b, c, d in ((0, 1, 2, 8), (8, 2, 3, 7), (7, 3, 4, 6)):
        piece.sheets([[(cloth[i][0], cloth[i][2], cloth[i][1]) for i in (d, c, b, a)]], "reddark")
    piece.sheets([[(cloth[i][0], cloth[i][2], cloth[i][1]) for i in (6, 5, 4)]], "red")
    piece.slabs([[(-0.34, 0), (-0.44, 0.5), (-0.2, 0.26), (0, 0.62), (0.2, 0.26), (0.44, 0.5), (0.34, 0)]], "gold",
                (0, -0.36, 1.75), turn=(90, 0, 0))


def chandelier(piece):
    """It has come up as far as the ice let it. Nobody has put out its candles."""
    for r, z, wide in ((4.2, 0, 0.2), (2.4, 0.5, 0.18)):
        count = 18 if r > 3 else 12
        for i in range(count):
            a, b = i * math.tau / count, (i + 1) * math.tau / count
            limb(piece, (math.cos(a) * r, math.sin(a) * r, z), (math.cos(b) * r, math.sin(b) * r, z), wide, wide,
                 "gold", 4)
            if i % 2 == 0:
                x, y = math.cos(a) * r, math.sin(a) * r
                piece.tube(0.22, 0.12, (x, y, z + 0.2), "brass", top=0.3, sides=6)
                piece.tube(0.09, 0.4, (x, y, z + 0.44), "white", sides=5)
                piece.tube(0.13, 0.36, (x, y, z + 0.82), "flame", top=0, sides=5, group="glow")
    for i in range(6):
        a = i * math.tau / 6
        limb(piece, (math.cos(a) * 0.3, math.sin(a) * 0.3, -0.5), (math.cos(a) * 4.2, math.sin(a) * 4.2, 0), 0.11, 0.09,
             "brass", 4)
        limb(piece, (math.cos(a) * 0.3, math.sin(a) * 0.3, 0.9), (math.cos(a) * 2.4, math.sin(a) * 2.4, 0.5), 0.08,
             0.08, "gold", 4)
    piece.ball((0.9, 0.9, 1.3), (0, 0, 0.1), "gold")
    piece.ball(0.5, (0, 0, -0.8), "blue", group="glow")


def drowned_throne(piece):
    """The king sits where he sat when the water came. He looks up."""
    for i in range(4):
        piece.box((9.4 - i * 1.5, 5.6 - i * 0.9, 0.3), (0, 0.3 + i * 0.28, 0.15 + i * 0.3),
                  ("slate", "steeldark")[i % 2])
        piece.box((9.5 - i * 1.5, 0.12, 0.08), (0, -2.5 + i * 0.73, 0.32 + i * 0.3), "gold")
    piece.box((3.0, 1.7, 0.7), (0, 1.0, 1.5), "gold")
    piece.box((2.6, 1.4, 0.12), (0, 0.9, 1.9), "red")
    piece.shape([(-1.6, 0), (1.6, 0), (1.75, 1.4), (1.2, 1.2), (0.75, 1.9), (0, 1.5), (-0.75, 1.9), (-1.2, 1.2),
                 (-1.75, 1.4)], 0.4, (0, 1.9, 1.6), "gold")
    piece.shape([(-1.1, 0.2), (1.1, 0.2), (1.0, 1.1), (0, 1.3), (-1.0, 1.1)], 0.44, (0, 1.88, 1.6), "reddark")
    piece.tube(0.95, 1.3, (0, 0.8, 2.3), "bluedark", top=0.6, sides=8)
    piece.box((2.4, 0.9, 0.4), (0, 0.9, 2.8), "steel", taper=0.8)
    piece.ball((0.85, 0.85, 0.95), (0, 0.6, 3.25), "mist", detail=2)
    piece.box((0.7, 0.2, 0.9), (0, 0.2, 2.75), "white", taper=0.5, turn=(180, 0, 0))
    for i in range(8):
        a = i * math.tau / 8
        piece.box((0.26, 0.08, 0.42), (math.cos(a) * 0.46, 0.62 + math.sin(a) * 0.46, 3.62), "gold",
                  turn=(0, 0, math.degrees(a) + 90), taper=0.3)
    piece.slabs([ring(0.09, 6, (-0.17, 0)), ring(0.09, 6, (0.17, 0))], "slime", (0, 0.2, 3.32), turn=(70, 0, 0),
                group="glow")
    for side in (-1, 1):
        limb(piece, (side * 0.9, 0.8, 2.7), (side * 1.35, 0.2, 2.1), 0.24, 0.18, "bluedark", 5)
        piece.tube(0.3, 0.9, (side * 3.6, 0.6, 1.0), "gold", top=0.5, sides=8)
        piece.flame((side * 3.6, 0.6, 1.4), 0.9)
        for k in range(5):
            piece.tube(0.16, 0.06, (side * (2.0 + k * 0.33), -0.5 - k % 2 * 0.5, 1.0), "bright", sides=7)


# --- on the shore -----------------------------------------------------------------------------------------------------

def ice_rib(piece):
    """What is left of the palace's vault: a rib of ice that ends in the air."""
    line = [(0, 0.0, -0.4), (-0.1, 0, 1.6), (0.1, 0, 3.0), (0.6, 0, 4.2), (1.4, 0, 5.1), (2.4, 0, 5.6)]
    for i, (a, b) in enumerate(zip(line, line[1:])):
        limb(piece, a, b, 0.62 - i * 0.09, 0.62 - (i + 1) * 0.09, ("steel", "mist")[i % 2], 6)
    piece.box((1.9, 1.9, 0.6), (0, 0, 0.2), "mist", taper=0.86)
    piece.box((1.5, 1.5, 0.3), (0, 0, 0.62), "steel", taper=0.9)
    for x, z, long in ((0.45, 3.6, 1.0), (0.95, 4.4, 1.4), (1.5, 4.9, 0.9), (2.1, 5.3, 1.2)):
        piece.tube(0.02, long, (x, 0, z - long / 2), "white", top=0.1, sides=5)
    piece.shape([(0, 0.8), (0.2, 0), (0, -0.8), (-0.2, 0)], 0.08, (-0.05, -0.56, 1.9), "blue", group="glow")
    piece.shape([(0, 0.4), (0.1, 0), (0, -0.4), (-0.1, 0)], 0.1, (-0.05, -0.58, 1.9), "white", group="glow")


def ice_window(piece):
    """A piece of the palace's wall with its window: the tracery is ice, the panes are the night."""

    def arch(w, h):
        return [(-w, 0), (w, 0), (w, h * 0.6), (w * 0.62, h * 0.86), (0, h), (-w * 0.62, h * 0.86), (-w, h * 0.6)]

    piece.shape([(-2.6, 0), (2.6, 0), (2.6, 3.4), (1.7, 3.9), (1.1, 5.0), (-0.4, 4.7), (-1.3, 5.3), (-2.6, 4.1)], 0.9,
                (0, 0.2, -0.2), "steel")
    piece.box((5.6, 1.4, 0.6), (0, 0.1, 0.1), "mist", taper=0.95)
    piece.shape(arch(1.7, 3.6), 0.12, (0, -0.3, 0.4), "mist")
    piece.shape(arch(1.5, 3.3), 0.1, (0, -0.38, 0.46), "tealdark", group="glow")
    piece.shape(arch(1.2, 2.2), 0.1, (0, -0.41, 0.46), "teal", group="glow")
    for x in (-0.5, 0.5):
        piece.box((0.14, 0.16, 2.6), (x, -0.46, 1.8), "white")
    for z in (1.4, 2.5):
        piece.box((2.9, 0.16, 0.12), (0, -0.46, z), "white")
    for i in range(6):
        a = i * math.tau / 6
        piece.box((0.1, 0.16, 0.5), (math.sin(a) * 0.3, -0.46, 3.05 + math.cos(a) * 0.3), "white",
                  turn=(0, math.degrees(a), 0))


def ice_lamp(piece):
    """A block of clear ice with a flame frozen into it."""
    piece.box((1.0, 1.0, 0.3), (0, 0, 0.12), "mist", taper=0.9)
    piece.box((0.6, 0.6, 1.0), (0, 0, 0.7), "steel", taper=0.86)
    piece.flame((0, -0.02, 1.24), 0.62)
    for a in (45, 135, 225, 315):
        limb(piece, (math.cos(math.radians(a)) * 0.34, math.sin(math.radians(a)) * 0.34, 1.15),
             (math.cos(math.radians(a)) * 0.16, math.sin(math.radians(a)) * 0.16, 2.05), 0.06, 0.03, "white", 4)


def ice_thorns(piece):
    """Ice that the lake has pushed up."""
    dice = random.Random(7)
    for i in range(7):
        a = i * 0.9
        r = 0.2 + 0.13 * i
        high = dice.uniform(0.7, 2.0)
        limb(piece, (math.cos(a) * r, math.sin(a) * r, -0.3), (math.cos(a) * r * 1.9, math.sin(a) * r * 1.9, high),
             dice.uniform(0.2, 0.38), 0.0, ("steel", "white", "mist")[i % 3], 5)


# --- what moves -------------------------------------------------------------------------------------------------------

def dancers(piece):
    """They turn below the ice, and have never looked up."""
    piece.bone = "pair"
    for side, robe, crown in ((-1, "reddark", "gold"), (1, "bluedark", "mist")):
        x = side * 0.36
        piece.tube(0.62 if side < 0 else 0.42, 1.1, (x, 0, 0.55), robe, top=0.2, sides=8)
        piece.tube(0.22, 0.5, (x, 0, 1.25), robe, top=0.26, sides=6)
        piece.ball(0.34, (x, 0, 1.68), "mist")
        piece.tube(0.19, 0.14, (x, 0, 1.86), crown, top=0.24, sides=6)
        limb(piece, (x, -0.2, 1.4), (side * 0.02, -0.72, 1.5), 0.08, 0.06, robe, 4)
        limb(piece, (x, 0.2, 1.4), (side * -0.25, 0.3, 1.2), 0.08, 0.06, robe, 4)
    piece.clip("turn", 120, {
        0: {"pair": (0, 0, 0)},
        40: {"pair": ((0, 0, 120), (0, 0, 0.12))},
        80: {"pair": ((0, 0, 240), (0, 0, 0))},
        120: {"pair": ((0, 0, 360), (0, 0, 0))},
    })


dancers.bones = {"pair": ((0, 0, 0), (0, 0, 0.5), None)}
dancers.moments = [("turn", 0), ("turn", 40)]

MODELS = pieces(
    terrain=[court_hall, court_shore, ice_flake, ice_rose, ice_crown, ice_ways],
    building=[ice_rib, ice_window, drowned_column, drowned_throne, chandelier],
    other=[feast_table, drowned_banner, ice_lamp, ice_thorns],
    things=[dancers],
)

SOLID.update(ice_lamp=(0.9, 1.6, 0.9))
HALOS.update(ice_lamp=(1.5, 3.2, (1, 0.6, 0.24)))
LANTERNS.update({"ice_lamp", "chandelier", "feast_table"})
TEXELS.update(court_hall=3, court_shore=3, ice_rib=3, ice_window=3, drowned_column=3, drowned_throne=5, chandelier=3,
              feast_table=4, drowned_banner=3, ice_lamp=4, ice_thorns=3)


# --- the place --------------------------------------------------------------------------------------------------------

def fill(scene):
    """Nobody leaves the ice: beside it all is wall."""
    for low in range(-6, 82, 2):
        reach = max(GROUND.edge(low + k * 0.25, 1) for k in range(9)) + 0.6
        for side in (-1, 1):
            if 15 - reach > 0.4:
                scene.wall(round(side * (reach + 15) / 2, 2), low + 1, round(15 - reach, 2), 2)


def make_scene():
    scene = Land("stage_court", sky=dict(top="#061018", middle="#0C2430", horizon="#1C5048"),
                 ambient=dict(colour="#6484C4", strength=0.54),
                 sun=dict(colour="#A4D8F0", strength=0.36, direction=[-0.5, -1.0, 0.4]),
                 fog=dict(colour="#0E2C3C", start=20, end=62, most=0.9))
    scene.overview = ((20, 38, -24), (0, 0, 32), 46)
    scene.sheets = 1
    scene.fire = 3.4
    dice = random.Random(3)

    scene.put("court_hall", 0, 0, y=DEEP)
    for ground in ("court_shore", "ice_flake", "ice_rose", "ice_crown", "ice_ways"):
        scene.put(ground, 0, 0)

    # The hall below the ice.
    for z in range(-3, 92, 7):
        for side in (-1, 1):
            scene.put("drowned_column", side * 6.6, z, y=DEEP)
            if z % 2 == 0:
                scene.put("drowned_banner", side * 5.0, z + 3.5, 180, y=DEEP)
    for z, turn in ((4.5, 0), (10.8, 0), (17.4, 0), (63.2, 0), (33.2, 0), (50.6, 0)):
        for side in (-1, 1):
            scene.put("feast_table", side * 4.0, z, 90 + 180 * (side > 0), 0.92, DEEP)
            scene.light(side * 4.0, DEEP + 2.1, z, WARM, range=5.5, strength=1.2)
    scene.put("chandelier", 0, LAKES[1][0], 15, 1, -1.55)
    scene.light(0, -1.4, LAKES[1][0], WARM, range=9, strength=1.4)
    scene.put("drowned_throne", 0, LAKES[2][0] + 2.2, 180, 1, DEEP)
    scene.light(0, -0.8, LAKES[2][0] - 0.6, WARM, range=8, strength=1.3)
    for side in (-1, 1):
        scene.light(side * 3.6, -1.4, LAKES[2][0] + 1.4, WARM, range=7, strength=1.2)

    # What stands on the shore: ribs of the vault lean over the lakes where they hide nobody.
    for z, reach in LAKES:
        for side in (-1, 1):
            for a, size in ((48, 0.95), (84, 0.62)):  # the southern ones are low: there is ice behind them
                a = math.radians(a)
                scene.put("ice_rib", side * (math.sin(a) * reach + 1.4), z + math.cos(a) * reach + 0.4,
                          0 if side < 0 else 180, size)
            for a in (66, 102, 130):
                a = math.radians(a)
                x, at = side * (math.sin(a) * reach + 0.9), z + math.cos(a) * reach
                scene.put("ice_lamp", x, at)
                scene.light(round(x * 0.94, 2), 1.7, at, WARM, range=7, strength=0.8)
            for a in (112, 58, 30, 150):
                a = math.radians(a + dice.uniform(-4, 4))
                scene.put("ice_thorns", side * (math.sin(a) * reach + 1.5), z + math.cos(a) * reach + 0.3,
                          dice.uniform(0, 360), dice.uniform(0.7, 1.1))
            scene.put("ice_window", side * 7.4, z + reach + 1.6, 180 + side * 8, 0.9)
            scene.light(side * 6.6, 2.6, z + reach - 0.4, AURORA, range=7, strength=0.5)
        for side in (-1, 1):  # the walls that still stand, farther out
            for off, out, size in ((3.4, 5.2, 0.95), (-3.0, 5.8, 0.8), (9.0, 6.4, 1.0)):
                x = side * (reach + out)
                scene.put("ice_window", x, z + off, 180 + side * 40, size)
                scene.put("ice_thorns", x - side * 1.9, z + off - 2.4, off * 50, 1.2)
                scene.light(round(x - side * 1.6, 2), 2.0, round(z + off - 1.8, 2), AURORA if off > 0 else COLD,
                            range=7, strength=0.55)
        for a in range(0, 360, 60):
            a = math.radians(a + 20)
            scene.light(round(math.sin(a) * reach * 0.7, 2), 3.0, round(z + math.cos(a) * reach * 0.7, 2),
                        AURORA if math.sin(a * 2) > 0.5 else COLD, range=9, strength=0.4)
    scene.put("ice_window", 0, LAKES[2][0] + LAKES[2][1] + 1.6, 180, 1.15)
    scene.light(0, 2.6, LAKES[2][0] + LAKES[2][1] - 1, AURORA, range=8, strength=0.5)
    for number, z in enumerate(GATES):
        scene.barrier(number + 1, 0, z)
        for side in (-1, 1):
            scene.put("ice_rib", side * (NECK + 1.3), z, 0 if side < 0 else 180, 0.7)
            scene.put("ice_lamp", side * (NECK + 0.9), z - 2.2)
            scene.light(side * (NECK + 0.4), 1.7, z - 2.4, WARM, range=6, strength=0.8)

    for side in (-1, 1):  # the way to the palace
        for z, size in ((-4.6, 0.62), (0.4, 0.7)):
            scene.put("ice_rib", side * (NECK + 1.5), z, 0 if side < 0 else 180, size)
        scene.put("ice_lamp", side * (NECK + 1.2), -1.9)
        scene.light(side * (NECK + 0.6), 1.7, -2.1, WARM, range=7, strength=0.9)
        for x, z in ((6.6, 2.6), (8.4, -1.6), (7.2, -4.8), (10.6, 1.4)):
            scene.put("ice_thorns", side * x, z, x * 70, 1.1)
        scene.put("ice_window", side * 10.6, 5.2, 180 + side * 24, 0.8)
        scene.light(side * 9.8, 2.2, 3.4, AURORA, range=7, strength=0.5)

    # What moves: the northern lights on the ice, dancers below it, snow in the air.
    def sheen(name, z, wide, long):
        scene.things.append(dict(name=f"{name}{len(scene.things)}", at=[0, 0.015, round(z, 2)], rotation=[90, 0, 0],
                                 scale=[round(wide, 2), round(long, 2), 1], picture=f"pictures/places/{name}.svg",
                                 components=[shine(name, (0.4, 0.68, 0.84), 0.4, -10)]))

    for z, reach in LAKES:
        sheen("ice_lake", z, 2 * reach + 1.2, 2 * reach + 1.2)
    for start, end in ((-12, 4), (21.8, 32.8), (51.2, 61.4)):
        sheen("ice_way", (start + end) / 2, 2 * NECK + 1.4, end - start + 1.6)
    for x, z in ((0, 12), (0, 27), (0, 41), (0, 56), (0, 70), (0, -2)):
        scene.thing("aurora", x, z, y=0.05, effect="effects/place_aurora.json")
    for number in range(4):
        a = number * math.tau / 4
        way = [(math.sin(a + k * math.tau / 8) * 6.4, DEEP + 1.1, LAKES[1][0] + math.cos(a + k * math.tau / 8) * 6.4)
               for k in range(9)]
        scene.flight(f"waltz{number}", way, 46, scale=1.2, model="models/things/dancers.glb", clips=["turn"])
    scene.settings["weather"] = ["snow"]

    for number, (z, _) in enumerate(LAKES):
        scene.arena(number + 1, 0, z)
    scene.arrows(guangmu1=((0, 18), (0.3, 22), (0, 26)), guangmu2=((0, 47), (-0.3, 51), (0, 55)),
                 chuansong1=((0.6, 73), (2.6, 75), (4.2, 76.4)))
    scene.point("born", 0, -1.4)
    scene.point("born2", -1.4, -2.0)
    scene.point("boss", 0, 76, 180)
    scene.point("chuansong1", 5.4, 77.6, 205)
    scene.point("sound_3043_wind", 0, 40)
    scene.ground((-14, -6), (-14, 82), (14, 82), (14, -6))
    scene.wall(0, -5.2, 12, 1)
    scene.wall(0, 81.8, 14, 1)
    GROUND.shut(scene)
    fill(scene)
    return scene.glowing()
