"""A marsh at night: three islands in black water with lights in it, boardwalks between them, and wisps that know the
way. Ground is drawn as the camera sees it, x to the right and y away from it; the scene turns it by 180 degrees."""
import math
import random
from collections import defaultdict

from scenery.moving import TO_CAMERA, shine
from scenery.piece import pieces
from scenery.scene import HALOS, LANTERNS, SOLID, Land
from scenery.shapes import arc, band, limb, patch, ring, ring_stone
from scenery.unwrap import TEXELS

ISLANDS = ((0, 15.2, 8.8), (3.8, 42, 8.8), (-1.6, 69.6, 9.8))  # x, z, and how far it is to their shores
WALKS = ((0, -8, 7.4), (2.2, 23, 34.6), (1.0, 49.6, 61.2))  # boardwalks: x, and from z to z
NOTCH = 205  # where the great leaf is open, in degrees
HALF = 2.3  # half the width of a boardwalk; how high the water stands
WATER = -0.55


# --- ground -----------------------------------------------------------------------------------------------------------

def marsh_water(piece):
    """Black water, deeper and shallower, 68 m wide."""
    dice = random.Random(3)
    shallow = [(patch(dice, size, 50), "night2") for size in (2, 1.2) for _ in range(40)]
    for x, z, reach in ISLANDS:  # it is light around the islands
        shallow += [(ring(reach + out, 26, (-x, z - 42), wobble=dice), colour)
                    for out, colour in ((3.4, "night2"), (2.3, "tealdark"))]
    piece.carpet([[(-34, -54), (34, -54), (34, 54), (-34, 54)]], "night1", shallow)
    piece.parts[-1][0].location.z = WATER


def shore(piece, reach, seed, top="grass0"):
    """An island that rises out of the water, its edge uneven and dark. Returns its outline."""
    dice = random.Random(seed)
    sides = 22
    edge = [(math.cos(a) * r, math.sin(a) * r)
            for a, r in ((i * math.tau / sides, reach + dice.uniform(0.1, 0.75)) for i in range(sides))]

    def wide(k):
        return [(x * k, y * k) for x, y in edge]

    band(piece, [(edge, 0), (wide(1.05), -0.3), (wide(1.13), -0.75)], ("browndark", "tealdark"))
    piece.carpet([edge], top, [(patch(dice, size, reach * 0.7), colour)
                               for colour, count, size in (("moss", 9, 1.2), ("greendark", 12, 1.6))
                               for _ in range(count)])
    return edge


def coil(start, turns, inner, outer, wide, steps=30):
    """A ribbon that winds outwards, in pieces."""
    line = [(start + turns * math.tau * i / steps, inner + (outer - inner) * i / steps) for i in range(steps + 1)]

    def at(a, r):
        return math.cos(a) * r, math.sin(a) * r

    return [[at(a, r - wide / 2), at(b, s - wide / 2), at(b, s + wide / 2), at(a, r + wide / 2)]
            for (a, r), (b, s) in zip(line, line[1:])]


def isle_coils(piece):
    """Planks in a ring, and within it three coils that shine: the sign of the wisps."""
    dice = random.Random(12)
    tones = defaultdict(list)
    shore(piece, ISLANDS[0][2], 5)
    piece.slabs([ring(7.6, 32)], "ink", (0, 0, 0.02))
    for inner, outer, count in ((5.5, 6.5, 34), (6.55, 7.6, 40)):
        for i in range(count):
            a, step = i * math.tau / count, math.tau / count
            tone = dice.choice(("wood1", "browndark", "wood1", "brown"))
            tones[tone].append(ring_stone(inner, outer + dice.uniform(-0.12, 0.1), a, a + step, 0.025))
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, (0, 0, 0.03), rise=0.06, inset=0.03)
    piece.slabs([ring(5.4, 32)], "tealdark", (0, 0, 0.035))
    piece.slabs([ring(5.1, 32)], "greendark", (0, 0, 0.045))
    for i in range(3):
        a = math.pi / 2 + i * math.tau / 3
        x, y = math.cos(a) * 2.55, math.sin(a) * 2.55

        def move(outlines):
            return [[(px + x, py + y) for px, py in outline] for outline in outlines]

        piece.slabs([ring(2.2, 24, (x, y))], "tealdark", (0, 0, 0.055))
        piece.slabs(move(coil(a + math.pi, -2.1, 2.0, 0.35, 0.3, 40)), "teal", (0, 0, 0.063))
        piece.slabs(move(coil(a + math.pi, -2.1, 2.0, 0.35, 0.09, 40)), "slime", (0, 0, 0.071), group="glow")
        piece.slabs(move([ring(0.2, 8)]), "bright", (0, 0, 0.079), group="glow")
    piece.slabs([ring(0.5, 3, start=math.pi / 6)], "gold", (0, 0, 0.07), rise=0.03)
    for i in range(24):
        a = i * math.tau / 24
        piece.slabs([ring(0.07, 5, (math.cos(a) * 5.25, math.sin(a) * 5.25))], "bright", (0, 0, 0.055), group="glow")


def isle_leaf(piece):
    """The greatest lily pad of the marsh carries an army."""
    dice = random.Random(4)
    reach = ISLANDS[1][2] + 0.45
    tones = defaultdict(list)
    start = math.radians(NOTCH) + 0.14
    count = 20
    step = (math.tau - 0.28) / count

    def at(a, r):
        return math.cos(a) * r, math.sin(a) * r

    rim = ([at(start + i * step / 2, reach + 0.12 * math.sin(i * 2.2)) for i in range(count * 2 + 1)]
           + [at(start - 0.14, 6.9)])
    band(piece, [(rim, 0.16), ([(x * 1.02, y * 1.02) for x, y in rim], 0.05),
                 ([(x * 0.97, y * 0.97) for x, y in rim], -0.4), ([(x * 0.8, y * 0.8) for x, y in rim], -0.8)],
         ("grass1", "reddark", "tealdark"))
    piece.slabs([rim], "greendark", (0, 0, 0.0))
    for i in range(count):
        a, b = start + i * step, start + (i + 1) * step
        tones[("grass0", "greendark")[i % 2]].append(arc(1.6, reach - 0.55, a + 0.012, b - 0.012, 3))
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, (0, 0, 0.015), rise=0.05, inset=0.07)
    veins, twigs = [], []
    for i in range(count):
        a = start + (i + 0.5) * step

        def ray(b, r0, r1, w0, w1):
            return [(math.cos(b) * r0 - math.sin(b) * w0, math.sin(b) * r0 + math.cos(b) * w0),
                    (math.cos(b) * r0 + math.sin(b) * w0, math.sin(b) * r0 - math.cos(b) * w0),
                    (math.cos(b) * r1 + math.sin(b) * w1, math.sin(b) * r1 - math.cos(b) * w1),
                    (math.cos(b) * r1 - math.sin(b) * w1, math.sin(b) * r1 + math.cos(b) * w1)]

        veins.append(ray(a, 1.5, reach - 0.8, 0.09, 0.03))
        for r, side in ((4.2, 1), (5.4, -1), (6.5, 1)):
            (x, y), (u, v) = at(a, r), at(a + side * step * 0.4, r + 1.1)
            twigs.append([(x, y), (x + (v - y) * 0.05, y - (u - x) * 0.05), (u, v),
                          (x - (v - y) * 0.05, y + (u - x) * 0.05)])
    piece.slabs(veins, "slimedark", (0, 0, 0.07), rise=0.02, inset=0.0)
    piece.slabs(twigs, "slimedark", (0, 0, 0.075))
    piece.slabs([arc(reach - 0.5, reach - 0.1, start + i * step, start + (i + 1) * step, 2) for i in range(count)],
                "grass1", (0, 0, 0.02), rise=0.13, inset=0.06)

    def petal(a, near, far, wide):
        return [at(a, near), at(a + wide, (near + far) * 0.52), at(a, far), at(a - wide, (near + far) * 0.52)]

    piece.slabs([petal((i + 0.5) * math.tau / 8, 0.4, 2.5, 0.4) for i in range(8)], "teal", (0, 0, 0.085))
    piece.slabs([petal(i * math.tau / 8, 0.4, 2.2, 0.36) for i in range(8)], "slimedark", (0, 0, 0.093))
    piece.slabs([ring(0.62, 12)], "gold", (0, 0, 0.1))
    piece.slabs([ring(0.36, 10)], "bright", (0, 0, 0.108), group="glow")
    for _ in range(26):  # dew
        a, r = dice.uniform(0, math.tau), dice.uniform(2.8, reach - 1)
        piece.slabs([ring(dice.uniform(0.05, 0.1), 6, at(a, r))], "mist", (0, 0, 0.1), group="glow")


def isle_maze(piece):
    """Pale stones in a moss-grown maze; whoever follows them ends at the light in its middle."""
    dice = random.Random(9)
    reach = ISLANDS[2][2]
    tones = defaultdict(list)
    shore(piece, reach, 8, "greendark")
    piece.slabs([ring(8.1, 36)], "tealdark", (0, 0, 0.02))
    piece.slabs([ring(7.85, 36)], "greendark", (0, 0, 0.03))
    gaps = (-90, 60, 200, -30, 120)
    for number, r in enumerate((7.3, 6.1, 4.9, 3.7, 2.5)):
        count = round(r * 5.2)
        for i in range(count):
            a, step = i * math.tau / count, math.tau / count
            away = abs((math.degrees(a + step / 2) - gaps[number] + 180) % 360 - 180) * r / 57.3
            if away < 0.85 or dice.random() < 0.03:
                continue
            tone = dice.choice(("stone1", "stone0", "mist", "moss"))
            tones[tone].append(ring_stone(r - 0.26, r + 0.26, a, a + step, 0.05))
        if number < 4:  # a wall across each ring
            b = math.radians(gaps[number] + 28)
            for k in (0.42, 0.78):
                far = r - k
                tones["stone0"].append([(math.cos(b + s * 0.24 / far) * q, math.sin(b + s * 0.24 / far) * q)
                                        for s, q in ((-1, far - 0.17), (1, far - 0.17), (1, far + 0.17),
                                                     (-1, far + 0.17))])
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, (0, 0, 0.03), rise=0.08, inset=0.05)
    piece.slabs([ring(1.75, 18)], "tealdark", (0, 0, 0.04))

    def star(r, thin, turn=0):
        return [(math.cos(turn + i * math.pi / 8) * (r if i % 2 == 0 else r * thin),
                 math.sin(turn + i * math.pi / 8) * (r if i % 2 == 0 else r * thin))
                for i in range(16)]

    piece.slabs([star(1.6, 0.55)], "gold", (0, 0, 0.05))
    piece.slabs([star(1.05, 0.6, 0.39)], "teal", (0, 0, 0.06))
    piece.slabs([ring(0.42, 10)], "bright", (0, 0, 0.07), group="glow")


def boardwalk(piece):
    """4 m of planks on piles, a little crooked; ropes along them would only hide feet."""
    dice = random.Random(2)
    piece.slabs([[(-2.0, -2), (2.0, -2), (2.0, 2), (-2.0, 2)]], "ink", (0, 0, -0.03))
    for i in range(9):
        y, reach = -2 + (i + 0.5) * 4 / 9, 2.25 + dice.uniform(-0.1, 0.25)
        piece.box((reach * 2, 4 / 9 - 0.05, 0.09), (dice.uniform(-0.1, 0.1), y, 0.0),
                  dice.choice(("wood1", "browndark", "brown", "wood1")), turn=(0, 0, dice.uniform(-1.2, 1.2)))
    for side in (-1, 1):
        piece.box((0.16, 4.0, 0.2), (side * 1.9, 0, -0.14), "ink")
        for y in (-1.5, 0.6):
            piece.tube(0.15, 1.3, (side * 2.3, y + side * 0.2, -0.25), "browndark", top=0.12, sides=6)
            piece.slabs([ring(0.12, 6)], "wood0", (side * 2.3, y + side * 0.2, 0.405))


# --- what grows -------------------------------------------------------------------------------------------------------

def strands(piece, dice, middle, wide, high, count, colours):
    """A willow's crown: a dome of leaves, and from its edge strands that hang low."""
    x, y, z = middle
    piece.ball((wide * 1.7, wide * 1.6, high * 0.9), (x, y, z), colours[0], detail=2, shade=(colours[1], "up"))
    for i in range(count):
        a = i * math.tau / count + dice.uniform(-0.1, 0.1)
        near = wide * dice.uniform(0.62, 0.74)
        far = wide * dice.uniform(0.86, 1.05)
        low = z - high * dice.uniform(0.7, 1.2)
        size = dice.uniform(0.16, 0.26) * wide / 2

        def spot(r, h):
            return x + math.cos(a) * r, y + math.sin(a) * r, h

        limb(piece, spot(near, z + high * 0.12), spot(far, z - high * 0.3), size * 1.2, size, colours[i % 2], 5)
        limb(piece, spot(far, z - high * 0.26), spot(far + 0.08, low), size, 0.02, colours[(i + 1) % 2], 5)


def willow(piece):
    """Crooked, with roots in the water."""
    dice = random.Random(5)
    for a, b, r, top in (((0, 0, -0.8), (0.35, 0, 1.1), 0.46, 0.3), ((0.35, 0, 1.0), (-0.15, 0.1, 2.3), 0.32, 0.22),
                         ((-0.15, 0.1, 2.2), (0.4, 0, 3.4), 0.22, 0.12), ((0.1, 0, 1.6), (1.3, -0.2, 2.8), 0.16, 0.08),
                         ((0.1, 0, -0.1), (-0.9, -0.5, -0.7), 0.2, 0.08),
                         ((0.1, 0, -0.1), (0.9, -0.6, -0.7), 0.2, 0.08), ((0, 0.1, -0.1), (0.3, 1.0, -0.7), 0.2, 0.08)):
        limb(piece, a, b, r, top, "hair0" if r < 0.2 else "browndark")
    strands(piece, dice, (0.2, 0, 3.7), 2.1, 1.7, 17, ("greendark", "tealdark"))
    strands(piece, dice, (1.35, -0.2, 3.0), 1.2, 1.1, 10, ("grass0", "greendark"))


def old_willow(piece):
    """As wide as a house; there is light in its hollow."""
    dice = random.Random(15)
    for a, b, r, top in (((0, 0, -0.8), (0.2, 0, 1.9), 1.55, 0.95), ((0.2, 0, 1.8), (-0.4, 0.3, 3.9), 0.95, 0.5),
                         ((0.5, 0, 1.7), (2.8, -0.1, 3.5), 0.5, 0.24), ((-0.2, 0, 1.7), (-2.8, 0.1, 3.3), 0.5, 0.24)):
        limb(piece, a, b, r, top, "browndark", 9)
    for i in range(9):
        a = math.pi + i * math.pi / 8
        limb(piece, (math.cos(a) * 0.9, math.sin(a) * 0.9, 0.5), (math.cos(a) * 2.9, math.sin(a) * 2.3, -0.15), 0.36,
             0.1, ("browndark", "hair0")[i % 2])
    piece.shape([(-0.5, 0), (0.5, 0), (0.62, 0.9), (0.2, 1.6), (-0.35, 1.5), (-0.6, 0.8)], 0.1, (0.1, -1.32, 0.2),
                "emberdark", group="glow", turn=(-12, 0, 0))
    piece.shape([(-0.3, 0), (0.3, 0), (0.36, 0.7), (0.1, 1.15), (-0.3, 0.9)], 0.1, (0.1, -1.4, 0.25), "bright",
                group="glow", turn=(-12, 0, 0))
    strands(piece, dice, (0, 0.6, 4.6), 3.5, 2.2, 26, ("greendark", "tealdark"))
    strands(piece, dice, (3.3, 0, 3.8), 1.9, 1.6, 15, ("grass0", "greendark"))
    strands(piece, dice, (-3.3, 0.2, 3.7), 2.0, 1.6, 15, ("tealdark", "greendark"))
    for x, y, z in ((1.5, -2.6, 2.9), (-1.5, -2.7, 3.1), (3.6, -1.7, 2.5), (-3.8, -1.6, 2.5), (0.1, -3.0, 3.4)):
        piece.box((0.03, 0.03, 0.9), (x, y, z + 0.4), "ink")
        piece.lantern((x, y, z), 0.5, "yellow")


def reeds(piece):
    """A clump of reeds with brown heads, chest-high."""
    dice = random.Random(8)
    for i in range(15):
        a, r = dice.uniform(0, math.tau), dice.uniform(0.1, 0.75)
        x = math.cos(a) * r
        y = math.sin(a) * r * 0.7
        high = dice.uniform(0.8, 1.5)
        top = (x + dice.uniform(-0.25, 0.35), y + dice.uniform(-0.15, 0.15), high)
        limb(piece, (x, y, -0.6), top, 0.045, 0.015, ("grass1", "grass0", "teal")[i % 3], 3)
        if i % 3 == 0:
            limb(piece, (*top[:2], high - 0.1), (*top[:2], high + 0.24), 0.07, 0.06, "leather", 5)


def lily_pads(piece):
    """Small ones on the water, with a blossom that shines."""
    dice = random.Random(6)
    for x, y, r in ((0, 0, 0.85), (1.35, 0.5, 0.6), (-1.1, 0.75, 0.65), (0.55, -1.15, 0.5), (-1.0, -0.8, 0.42)):
        a = dice.uniform(0, 6)
        piece.slabs([[(x + math.cos(a + b) * r, y + math.sin(a + b) * r)
                      for b in [0.2 + i * 5.9 / 10 for i in range(11)]] + [(x, y)]],
                    dice.choice(("grass0", "greendark", "grass1")), rise=0.05, inset=0.04)
    for i in range(7):
        a = i * math.tau / 7
        piece.slabs([[(0, -0.1), (0.36, 0), (0, 0.1)]], "pink" if i % 2 else "cream",
                    (0.05 + math.cos(a) * 0.06, math.sin(a) * 0.06, 0.1), turn=(0, -38, math.degrees(a)), group="glow")
    piece.ball(0.16, (0.05, 0, 0.17), "bright", group="glow")


def toadstools(piece):
    """A ring of them would be a warning; their caps shine."""
    for x, y, high, size in ((0, 0, 0.55, 0.42), (0.42, -0.2, 0.34, 0.3), (-0.36, -0.16, 0.28, 0.26),
                             (0.1, 0.4, 0.4, 0.3), (-0.3, 0.35, 0.2, 0.18)):
        piece.tube(0.06 + size * 0.08, high, (x, y, high / 2), "bone", top=0.05, sides=6)
        piece.tube(size, size * 0.42, (x, y, high + size * 0.14), "teal", top=size * 0.4, sides=8)
        piece.tube(size * 0.42, size * 0.18, (x, y, high + size * 0.4), "slime", top=size * 0.1, sides=7, group="glow")
        piece.tube(size * 0.86, 0.04, (x, y, high - size * 0.06), "bright", sides=8, group="glow")


# --- what people left -------------------------------------------------------------------------------------------------

def marsh_lantern(piece):
    """A crooked pole out of the water, and a golden lantern that somebody still fills."""
    limb(piece, (0, 0, -0.9), (0.12, 0, 1.2), 0.13, 0.1, "browndark")
    limb(piece, (0.12, 0, 1.15), (-0.02, 0, 2.4), 0.1, 0.07, "browndark")
    limb(piece, (-0.02, 0, 2.35), (0.62, -0.1, 2.75), 0.07, 0.04, "browndark", 5)
    piece.box((0.03, 0.03, 0.34), (0.6, -0.1, 2.58), "ink")
    piece.lantern((0.6, -0.1, 2.5), 0.62, "yellow")
    piece.tube(0.16, 0.1, (0.1, 0, 0.9), "bonedark", sides=6)


def sunken_boat(piece):
    """Its stern has gone below; the lantern at its bow burns on."""
    lean = math.radians(23)

    def at(x, y, z):
        return x * math.cos(0.2) + z * 0.2, y, z * 0.98 - y * math.sin(lean) - x * 0.2 - 0.75

    def rib(y, wide, deep):
        return [at(x * wide, y, z * deep)
                for x, z in ((-1, 1), (-0.86, 0.35), (-0.4, 0), (0.4, 0), (0.86, 0.35), (1, 1))]

    ribs = [rib(-2.7, 0.06, 1.25), rib(-1.9, 0.6, 1.0), rib(-0.6, 0.95, 0.85), rib(0.9, 0.95, 0.8), rib(2.2, 0.7, 0.85)]
    for near, far in zip(ribs, ribs[1:]):
        for i in range(5):
            quad = [near[i], near[i + 1], far[i + 1], far[i]]
            piece.sheets([quad], ("wood0", "wood1", "browndark", "wood1", "wood0")[i])
            piece.sheets([[(x, y, z - 0.05) for x, y, z in quad[::-1]]], "brown")
    for side in (0, 5):
        for near, far in zip(ribs, ribs[1:]):
            limb(piece, near[side], far[side], 0.07, 0.07, "gold", 5)
    for k in (1, 3):
        limb(piece, ribs[k][0], ribs[k][5], 0.1, 0.1, "wood0", 4)
    limb(piece, at(0, -2.6, 1.1), at(0.1, -3.0, 2.5), 0.07, 0.05, "browndark", 5)
    piece.lantern(at(0.1, -3.05, 2.5), 0.6, "yellow")
    limb(piece, at(-0.9, 0.4, 0.6), at(0.9, -2.0, 1.3), 0.05, 0.05, "wood0", 5)
    piece.box((0.3, 0.5, 0.05), at(1.0, -2.2, 1.36), "wood0", turn=(0, 10, 40))


def marsh_gate(piece):
    """Two leaning trunks hung with charms, 6 m apart."""
    for side in (-1, 1):
        limb(piece, (side * 3.7, 0, -0.9), (side * 3.45, 0, 1.7), 0.34, 0.22, "browndark", 7)
        limb(piece, (side * 3.45, 0, 1.6), (side * 3.9, 0, 3.1), 0.22, 0.08, "browndark")
        limb(piece, (side * 3.5, 0, 1.5), (side * 2.7, -0.2, 2.6), 0.13, 0.05, "hair0", 5)
        piece.box((0.03, 0.03, 0.5), (side * 2.75, -0.2, 2.35), "ink")
        piece.lantern((side * 2.75, -0.2, 2.2), 0.55, "yellow")
        piece.tube(0.4, 0.16, (side * 3.55, 0, 0.9), "bonedark", sides=7)
        piece.tube(0.36, 0.12, (side * 3.5, 0, 1.15), "teal", sides=7)
        piece.ball((0.3, 0.26, 0.34), (side * 3.5, -0.34, 1.45), "bone")
        piece.slabs([ring(0.05, 5, (-0.07, 0.04)), ring(0.05, 5, (0.07, 0.04))], "slime", (side * 3.5, -0.48, 1.45),
                    turn=(90, 0, 0), group="glow")


# --- what moves -------------------------------------------------------------------------------------------------------

def swell(piece, colours, wide, long, count, size, frames, clip, rise=0.09):
    """Low ridges in four groups that come up through the water, slide on and go down again."""
    dice = random.Random(count)
    for i in range(count):
        x = dice.uniform(-wide, wide)
        y = dice.uniform(-long, long)
        reach = dice.uniform(*size)
        thin = dice.uniform(0.05, 0.1)
        bow = dice.uniform(-0.2, 0.2) * reach
        left = (x - reach, y + bow, 0)
        right = (x + reach, y + bow, 0)
        near = (x, y - thin, 0)
        far = (x, y + thin, 0)
        top = (x, y, rise)
        b = i % 4
        for corners in ((left, near, top), (near, right, top), (right, far, top), (far, left, top)):
            piece.parts_by.setdefault((colours[i % len(colours)], b), []).append(corners)
    for (colour, b), triangles in piece.parts_by.items():
        piece.sheets(triangles, colour, group="glow", bone=f"swell{b}")

    def wave(frame):
        return {f"swell{i}": ((0, 0, 0), (0.7 * ((frame / frames + i / 4) % 1) - 0.35 if frame < frames
                                          else 0.7 * (i / 4 % 1) - 0.35, 0,
                                          rise * (-0.55 - 0.55 * math.cos(math.tau * (frame / frames + i / 4)))))
                for i in range(4)}

    piece.clip(clip, frames, {frame: wave(frame) for frame in range(0, frames + 1, frames // 16)}, loop=True)


def marsh_swell(piece):
    """The water between the islands, 20 m of it."""
    piece.parts_by = {}
    swell(piece, ("tealdark", "teal", "tealdark", "roof0"), 10, 10, 84, (0.4, 1.3), 160, "roll")


def gold_swell(piece):
    """The light of a lantern on the water."""
    piece.parts_by = {}
    swell(piece, ("gold", "ember", "bright"), 0.5, 1.5, 15, (0.12, 0.42), 96, "tick", 0.07)


marsh_swell.bones = gold_swell.bones = {f"swell{i}": ((0, 0, 0), (0, 0, 0.3), None) for i in range(4)}


def frog(piece):
    """Sits, breathes, and leaps to where it came from and back."""
    piece.ball((0.34, 0.46, 0.28), (0, 0, 0.16), "slimedark", "body", shade=("slime", "up"))
    piece.ball((0.3, 0.24, 0.2), (0, -0.2, 0.2), "slimedark", "body", shade=("slime", "up"))
    piece.ball((0.2, 0.14, 0.12), (0, -0.25, 0.12), "bright", "throat")
    for side in (-1, 1):
        piece.ball(0.1, (side * 0.1, -0.22, 0.32), "bright", "body")
        piece.ball(0.05, (side * 0.12, -0.26, 0.33), "ink", "body")
        piece.ball((0.14, 0.34, 0.14), (side * 0.2, 0.1, 0.1), "slimedark", f"leg{side}")
        piece.box((0.12, 0.2, 0.03), (side * 0.24, -0.04, 0.02), "slimedark", f"leg{side}")
        piece.box((0.08, 0.12, 0.14), (side * 0.13, -0.2, 0.06), "slimedark", "body")
    keys = {}
    for frame in range(0, 300, 12):
        keys[frame] = {"throat": ((0, 0, 0), (0, 0, 0), (1, 1, 1) if frame // 12 % 2 else (1.5, 1.6, 1.5))}
    for frame, x, z, turn, lean, kick in (
            (0, 0, 0, 0, 0, 0), (90, 0, 0, 0, 0, 0), (94, 0, 0, 0, 12, 0), (100, -0.7, 0.55, 0, -14, 60),
            (107, -1.4, 0, 0, 10, 0), (111, -1.4, 0, 0, 0, 0), (170, -1.4, 0, 0, 0, 0), (180, -1.4, 0, 180, 0, 0),
            (236, -1.4, 0, 180, 0, 0), (240, -1.4, 0, 180, -12, 0), (246, -0.7, 0.55, 180, 14, 60),
            (253, 0, 0, 180, -10, 0), (257, 0, 0, 180, 0, 0), (286, 0, 0, 180, 0, 0), (296, 0, 0, 360, 0, 0)):
        keys.setdefault(frame, {}).update(root=((0, 0, turn), (0, x, z)),
                                          body=((abs(lean) * (1 if lean > 0 else -1) * (1 if turn == 0 else -1), 0, 0),
                                                (0, 0, 0)), **{"leg-1": (-kick, 0, 0), "leg1": (-kick, 0, 0)})
    piece.clip("idle", 300, keys, loop=True)


frog.bones = {
    "root": ((0, 0, 0), (0, 0, 0.2), None),
    "body": ((0, 0, 0.1), (0, 0, 0.3), "root"),
    "throat": ((0, -0.22, 0.12), (0, -0.22, 0.3), "body"),
    "leg-1": ((-0.2, 0.05, 0.1), (-0.2, 0.05, 0.3), "body"),
    "leg1": ((0.2, 0.05, 0.1), (0.2, 0.05, 0.3), "body"),
}
frog.moments = [("idle", 0), ("idle", 100), ("idle", 175), ("idle", 246)]

MODELS = pieces(
    terrain=[marsh_water, isle_coils, isle_leaf, isle_maze, boardwalk],
    building=[marsh_gate],
    tree=[willow, old_willow],
    grass=[reeds, lily_pads, toadstools],
    other=[marsh_lantern, sunken_boat],
    things=[marsh_swell, gold_swell, frog],
)

SOLID.update(sunken_boat=(2.6, 1, 5), marsh_lantern=(0.3, 2, 0.3), toadstools=(1, 0.8, 1))
HALOS.update(toadstools=(0.5, 2.4, (0.4, 1, 0.7)), lily_pads=(0.2, 1.7, (1, 0.6, 0.6)))
LANTERNS.update({"marsh_lantern", "marsh_gate", "sunken_boat", "toadstools"})
TEXELS.update(marsh_water=2, isle_coils=10, isle_leaf=10, isle_maze=10, boardwalk=9, willow=2.5, old_willow=3, reeds=2,
              lily_pads=4, toadstools=5, marsh_gate=4)


# --- the place --------------------------------------------------------------------------------------------------------

GOLD, TEAL = "#FFC060", "#40D8C0"


def walls(scene):
    """Nobody walks on water: walls around the islands, open to the boardwalks, along these, and far out."""
    sides = 20
    for number, (x, z, reach) in enumerate(ISLANDS):
        doors = {-1: WALKS[number][0], 1: WALKS[number + 1][0] if number + 1 < len(WALKS) else None}
        corners = [(x + math.sin(a) * reach, z + math.cos(a) * reach)
                   for a in (i * math.tau / sides for i in range(sides + 1))]
        for (ax, az), (bx, bz) in zip(corners, corners[1:]):
            door = doors[1 if az + bz > 2 * z else -1]
            parts = [(0, 1)]
            if door is not None and abs((az + bz) / 2 - z) > reach * 0.6:
                cut = sorted(((door - HALF - ax) / (bx - ax), (door + HALF - ax) / (bx - ax)))
                parts = [(0, min(1, cut[0])), (max(0, cut[1]), 1)]
            for start, end in parts:
                if end - start > 0.02:
                    k = (start + end) / 2
                    long = (end - start) * math.dist((ax, az), (bx, bz))
                    turn = math.atan2(bx - ax, bz - az)
                    scene.wall(ax + (bx - ax) * k - math.cos(turn) * 1.0, az + (bz - az) * k + math.sin(turn) * 1.0, 2,
                               round(long + 0.1, 2), 4, math.degrees(turn))
    x, z, reach = ISLANDS[1]
    a = math.radians(NOTCH)
    scene.wall(x - math.cos(a) * reach, z + math.sin(a) * reach, 1.8, 3.6, 4,
               math.degrees(math.atan2(-math.cos(a), math.sin(a))))
    for x, low, high in WALKS:
        for side in (-1, 1):
            scene.wall(x + side * (HALF + 1), (low + high) / 2, 2, high - low - 1.6)
    for low in range(-6, 82, 4):
        reached = [x + side * (math.sqrt(max(0, reach ** 2 - max(0, abs(low + 2 - z) - 2) ** 2)) + 1.8)
                   for x, z, reach in ISLANDS if abs(low + 2 - z) < reach + 2
                   for side in (-1, 1)]
        reached += [x + side * (HALF + 1.5)
                    for x, near, far in WALKS if near < low + 4 and far > low
                    for side in (-1, 1)]
        for edge, shore_at in ((-15, min(reached, default=0)), (15, max(reached, default=0))):
            if abs(edge - shore_at) > 0.5 and (edge - shore_at) * edge > 0:
                scene.wall((edge + shore_at) / 2, low + 2, abs(edge - shore_at), 4)


def make_scene():
    scene = Land("stage_marsh", sky=dict(top="#07141C", middle="#0C222C", horizon="#1C4650"),
                 ambient=dict(colour="#5FA0B0", strength=0.7),
                 sun=dict(colour="#B4F0E4", strength=0.42, direction=[-0.6, -1.0, 0.3]),
                 fog=dict(colour="#123840", start=20, end=70, most=0.9))
    scene.overview = ((24, 40, -24), (2, 0, 32), 46)
    scene.sheets = 1
    scene.fire = 3.6

    def shimmer(colour, size, alpha):
        return dict(name="shine", at=[0, 0, 0], rotation=[90, 0, 0], scale=size, picture="pictures/effects/glow.png",
                    components=[shine("glow", colour, alpha)])

    dice = random.Random(7)

    scene.put("marsh_water", 0, 42, 180)
    for ground, (x, z, _) in zip(("isle_coils", "isle_leaf", "isle_maze"), ISLANDS):
        scene.put(ground, x, z, 180)
    for x, low, high in WALKS:
        count = round((high - low) / 4)
        for i in range(count):
            scene.put("boardwalk", x, low + (i + 0.5) * (high - low) / count, 180 * (i % 2))
    for x in (-20, 0, 20):
        for z in range(2, 84, 20):
            if x == 0 or z < 60:
                scene.moving("marsh_swell", x, z, 90 * dice.randrange(0, 4, 2), WATER + 0.02, clip="roll")

    def halo(x, y, z, size=3.6):
        scene.thing("halo_lantern", x, z, y=y, scale=size, picture="pictures/effects/glow.png",
                    components=[shine("glow", (1, 0.62, 0.2), 0.36), TO_CAMERA])

    def lantern(x, z, turn):
        scene.put("marsh_lantern", x, z, turn)
        a = math.radians(turn)
        lx, lz = x + math.cos(a) * 0.6, z - math.sin(a) * 0.6
        scene.light(round(lx, 2), 1.9, round(lz, 2), GOLD, range=8, strength=1.3)
        halo(lx, 2.15, lz)
        scene.moving("gold_swell", lx + (0.5 if lx > x else -0.5), lz - 1.2, 0, WATER + 0.04, clip="tick")

    for x, low, high in WALKS:
        for z, side in ((low + 1.4 + (8 if low < 0 else 0), 1), ((low + high) / 2 + 2.6, -1), (high - 1.0, 1)):
            lantern(x + side * (HALF + 0.55), z, 0 if side < 0 else 180)
    for number, (x, z, reach) in enumerate(ISLANDS):
        for a in ((58, 122, 238, 302), (50, 130, 230, 310), (64, 116, 244, 296))[number]:
            lantern(x + math.sin(math.radians(a)) * (reach + 0.5), z + math.cos(math.radians(a)) * (reach + 0.5),
                    180 if a < 180 else 0)

    # What grows on the shores and in the water.
    for x, z, turn, size in ((10.6, 21.4, 200, 1.1), (-10.6, 22.6, 20, 1.2), (-12.2, 8, 100, 1.0),
                             (12.4, 6.5, 300, 1.05), (9.5, 29.5, 60, 0.95), (-6.4, 30.5, 10, 1.15),
                             (14.6, 49.4, 190, 1.15), (-7.2, 49.8, 40, 1.1), (-9.0, 40, 140, 1.0),
                             (16.2, 38.5, 80, 1.1), (9.6, 57, 30, 1.1), (-7.4, 56.2, 220, 1.0), (11.4, 70, 100, 1.15),
                             (-14.6, 66, 300, 1.1), (10.2, 80, 10, 1.2), (-13.4, 78.6, 200, 1.2)):
        scene.put("willow", x, z, turn, size, -0.1)
    scene.put("old_willow", -1.6, 82.6, 180, 1.0)
    scene.light(-1.6, 1.6, 79.8, GOLD, range=10, strength=1.6)
    for number, (x, z, reach) in enumerate(ISLANDS):
        for i in range(26):
            a = dice.uniform(0, math.tau)
            px = x + math.sin(a) * (reach + dice.uniform(0.5, 1.5))
            pz = z + math.cos(a) * (reach + dice.uniform(0.5, 1.5))
            if (all(abs(px - wx) > HALF + 0.9 for wx, low, high in WALKS if low - 2 < pz < high + 2)
                and (pz > z - reach * 0.3 or i % 3 == 0)):
                scene.put("reeds", px, pz, dice.uniform(0, 360), dice.uniform(0.75, 1.15), -0.1)
        for a in (75, 200, 285):
            a = math.radians(a + number * 25)
            scene.put("lily_pads", x + math.sin(a) * (reach + 2.6), z + math.cos(a) * (reach + 2.6),
                      dice.uniform(0, 360), dice.uniform(1, 1.4), WATER + 0.12)
    for x, z, size in ((-4.9, 1.4, 1.2), (5.4, -0.6, 1.3), (4.4, 4.0, 0.9), (-1.9, 27, 1.1), (6.6, 31.5, 1.2),
                       (5.2, 54.6, 1.2), (-3.3, 58.2, 1.0)):
        scene.put("lily_pads", x, z, x * 60, size, WATER + 0.12)
    for x, z, size in ((7.3, 18.6, 1), (-7.5, 17.8, 1.1), (-9.6, 72.6, 1.2), (6.6, 72, 1.1), (-8.2, 64.4, 1),
                       (5.4, 64.2, 0.9)):
        scene.put("toadstools", x, z, x * 50, size)
        scene.light(x, 1.0, z - 0.4, TEAL, range=5, strength=0.9)
    scene.put("sunken_boat", -5.6, 4.2, 215, 1, -0.5)
    scene.light(-4.2, 1.8, 2.6, GOLD, range=7, strength=1.0)
    for number, (x, z) in enumerate(((2.2, 28.6), (1.0, 55.4))):
        scene.put("marsh_gate", x, z, 180)
        for side in (-1, 1):
            scene.light(x + side * 2.7, 2.0, z - 0.6, GOLD, range=7, strength=1.1)
            halo(x + side * 2.75, 1.9, z - 0.2, 3)
        scene.barrier(number + 1, x, z)

    # What moves: lights below the water, wisps along the ways, frogs, fog.
    for number, (x, z, wide) in enumerate(((-5, 0.5, 2), (6, 2.5, 2.2), (-5.5, 27.5, 2.6), (8, 28.5, 2.4),
                                           (-8.2, 38, 1.6), (15, 44, 1.4), (6.6, 55.5, 2.4), (-5, 55, 2.4),
                                           (-13.6, 70, 1.2), (10.6, 66, 1.4))):
        around = [(x + math.sin(a) * wide, WATER + 0.05, z + math.cos(a) * wide * 0.7)
                  for a in (i * math.tau / 6 * (-1) ** number for i in range(7))]
        scene.flight(f"deep{number}", around, 26 + number * 3,
                     children=[shimmer((0.12, 0.75, 0.68), 6.0, 0.42),
                               {**shimmer((0.5, 1, 0.8), 1.3, 0.6), "name": "heart"}])
    for number, (a, b) in enumerate((((0, 9), (2.2, 27)), ((3, 38), (1.2, 54)), ((0.8, 62), (-1.6, 78)))):
        for twin in (0, 1):
            side = (1.7, -1.9)[twin]
            line = []
            for k, out, high in ((0, 1, 1.0), (0.25, 1.2, 1.5), (0.5, 0.8, 1.1), (0.75, 1.1, 1.6), (1, 0.7, 1.2),
                                 (0.7, 2.9, 2.2), (0.35, 3.1, 1.8)):
                line.append((a[0] + (b[0] - a[0]) * k + side * out, high, a[1] + (b[1] - a[1]) * k))
            scene.flight(f"wisp{number}{twin}", line + line[:1], 13 + 4 * twin, effect="effects/place_wisp.json")
    for x, y, z, turn in ((3.6, WATER + 0.18, 4.2, 60), (-6.8, 0.06, 21.0, 140), (8.2, 0.06, 12.0, 20),
                          (10.4, 0.2, 46.6, 250), (-3.2, 0.2, 37.4, 100), (-8.6, 0.06, 75.2, 200),
                          (5.6, 0.06, 75.6, 300)):
        scene.moving("frog", x, z, turn, y, 1.15)
    for x, z in ((-7, 2), (8, 27), (-7, 28), (11, 54), (-7, 56), (-14, 72), (11, 71)):
        scene.thing("mist", x, z, y=WATER + 0.3, effect="effects/place_marsh_mist.json")
    for x, z in ((0, 14), (6, 2), (3.8, 42), (-6, 32), (-1.6, 69), (6, 58)):
        scene.thing("goldflies", x, z, effect="effects/place_goldflies.json")

    for number, (x, z, _) in enumerate(ISLANDS):
        scene.arena(number + 1, x, z)
    scene.arrows(guangmu1=((0.6, 18.5), (2.0, 22), (2.2, 26.6)), guangmu2=((3, 45.5), (1.4, 49), (1.0, 53.4)),
                 chuansong1=((-0.4, 71), (1.6, 73), (3.2, 74.6)))
    scene.point("born", 0, 1.6)
    scene.point("born2", -1.4, 0.8)
    scene.point("boss", -1.6, 73, 180)
    scene.point("chuansong1", 4.4, 75.4, 205)
    scene.point("sound_3090_marsh", 0, 10)
    scene.ground((-15, -5), (-15, 80), (15, 80), (15, -5))
    scene.wall(0, -4, 30, 0.5)
    walls(scene)
    return scene.glowing()
