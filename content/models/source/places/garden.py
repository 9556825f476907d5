"""The tower's winter garden: lawns and beds under glass, and the snow outside.

The ground is drawn as the camera sees it, x to the right and y away from it; the scene turns it by 180 degrees."""
import math
import random
from collections import defaultdict

from places.tower import room
from scenery.piece import pieces
from scenery.shapes import arc, ring, ring_stone

WIDE = 11.5  # half of the house, and how much its corners are cut
DEEP = 9.8
CORNER = 4.2
PETALS = ("pink", "purple", "yellow", "white", "red", "orange")


def outline(out=0.0):
    """The house's eight corners, pushed outwards by `out` metres."""
    w, d, c = WIDE + out, DEEP + out, CORNER + out * 0.59
    return [(w, d - c), (w - c, d), (c - w, d), (-w, d - c), (-w, c - d), (c - w, -d), (w - c, -d), (w, c - d)]


def garden_ground(piece):
    """Lawn, a round path with arms to the gates, and a flower of stone in its middle."""
    dice = random.Random(29)
    tones = defaultdict(list)
    inside = outline()
    spots = []
    for size, colour, count in ((1.0, "grass1", 9), (0.7, "moss", 8)):
        for _ in range(count):
            a, r = dice.uniform(0, math.tau), dice.uniform(7.6, 9.6)
            spots.append((ring(size * dice.uniform(0.6, 1.1), 8, (math.cos(a) * r * 1.05, math.sin(a) * r * 0.88),
                               wobble=dice), colour))
    piece.carpet([inside], "grass0",
                 [(spot, colour)
                  for spot, colour in spots
                  if all(abs(x) < WIDE - 1 and abs(y) < DEEP - 1 and abs(x) + abs(y) < WIDE + DEEP - CORNER - 1
                         for x, y in spot)])
    piece.slabs([arc(3.9, 6.35, i * math.tau / 16, (i + 1) * math.tau / 16, 2) for i in range(16)], "earth",
                (0, 0, 0.02))
    for inner, outer, count in ((3.95, 5.1, 20), (5.1, 6.3, 24)):
        for i in range(count):
            a = (i + (count == 24) * 0.5) * math.tau / count
            step = math.tau / count
            tone = dice.choice(("stone1", "mist", "stone1", "wall1"))
            tones[tone].append(ring_stone(inner + dice.uniform(0, 0.08), outer - dice.uniform(0, 0.08), a, a + step,
                                          0.06))
    for x, y, reach in ((1, 0, WIDE), (-1, 0, WIDE), (0, 1, DEEP), (0, -1, DEEP)):
        at = 6.4
        while at < reach - 0.1:  # the arms
            far = min(at + dice.uniform(0.9, 1.2), reach)
            far = reach if reach - far < 0.5 else far
            split = dice.uniform(-0.6, 0.6)
            for low, high in ((-1.9, split), (split, 1.9)):
                slab = [(at + 0.05, low + 0.05), (far - 0.05, low + 0.05), (far - 0.05, high - 0.05),
                        (at + 0.05, high - 0.05)]
                tone = dice.choice(("stone1", "mist", "wall1"))
                tones[tone].append([(u * x - v * y, u * y + v * x) for u, v in slab])
            at = far
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, (0, 0, 0.01), rise=0.07, inset=0.04)

    piece.slabs([ring(3.85, 24)], "greendark", (0, 0, 0.015))  # the flower

    def petal(a, near, far, wide):
        return [(math.cos(b) * r, math.sin(b) * r)
                for r, b in ((near, a), (near + (far - near) * 0.35, a + wide * 0.8),
                             (near + (far - near) * 0.75, a + wide), (far, a), (near + (far - near) * 0.75, a - wide),
                             (near + (far - near) * 0.35, a - wide * 0.8))]

    piece.slabs([petal((i + 0.5) * math.tau / 8, 0.9, 3.7, 0.24) for i in range(8)], "teal", (0, 0, 0.02), rise=0.05)
    piece.slabs([petal(i * math.tau / 8, 0.8, 3.5, 0.3) for i in range(8)], "pink", (0, 0, 0.03), rise=0.07)
    piece.slabs([petal(i * math.tau / 8, 0.7, 2.1, 0.26) for i in range(8)], "cream", (0, 0, 0.06), rise=0.06)
    piece.slabs([ring(0.8, 12)], "gold", (0, 0, 0.08), rise=0.07)


def garden_glass(piece):
    """The iron of the house, white on the snow outside: high behind, low towards the camera."""
    dice = random.Random(7)
    piece.slabs([[(-60, DEEP), (60, DEEP), (60, 60), (-60, 60)], [(-60, -60), (60, -60), (60, -DEEP), (-60, -DEEP)],
                 [(WIDE, -DEEP), (60, -DEEP), (60, DEEP), (WIDE, DEEP)],
                 [(-60, -DEEP), (-WIDE, -DEEP), (-WIDE, DEEP), (-60, DEEP)]], "mist", (0, 0, -0.25))
    piece.slabs([[(sx * (WIDE + 0.1), sy * (DEEP - CORNER)), (sx * (WIDE + 0.1), sy * DEEP),
                  (sx * (WIDE - CORNER), sy * (DEEP + 0.1))]
                 for sx in (-1, 1)
                 for sy in (-1, 1)], "mist", (0, 0, -0.02))
    corners = outline(0.1)
    for a, b in zip(corners, corners[1:] + corners[:1]):
        wide = math.dist(a, b)
        turn = math.atan2(b[1] - a[1], b[0] - a[0])
        middle = ((a[0] + b[0]) / 2, (a[1] + b[1]) / 2)
        if abs(middle[0]) < 0.1 or abs(middle[1]) < 0.1:  # there is a gate in the middle
            parts = [(0, wide / 2 - 2.4), (wide / 2 + 2.4, wide)]
        else:
            parts = [(0, wide)]
        high = 4.4 if middle[1] > 1 else 2.6 if abs(middle[1]) < 0.1 else 0.75
        for start, end in parts:
            if end - start < 0.3:
                continue
            panes = max(1, round((end - start) / 1.5))

            def spot(u):
                return a[0] + math.cos(turn) * u, a[1] + math.sin(turn) * u

            long = end - start
            centre = (start + end) / 2
            degrees = math.degrees(turn)
            piece.box((long + 0.2, 0.36, 0.42), (*spot(centre), 0.2), "wall1", turn=(0, 0, degrees))
            piece.box((long + 0.1, 0.14, 0.12), (*spot(centre), high), "white", turn=(0, 0, degrees))
            if high > 2:
                piece.box((long, 0.08, 0.08), (*spot(centre), high * 0.62), "white", turn=(0, 0, degrees))
            for i in range(panes + 1):
                piece.box((0.13, 0.13, high), (*spot(start + long * i / panes), high / 2), "white",
                          turn=(0, 0, degrees))
            for i in range(panes if high > 2 else 0):  # light that slides over the glass
                u = start + long * (i + 0.5) / panes
                size = long / panes * 0.42
                low = dice.uniform(0.9, high * 0.5)
                piece.slabs([[(-size, low), (-size + 0.16, low), (size, low + 1.5), (size - 0.16, low + 1.5)]], "mist",
                            (*spot(u), 0), turn=(90, 0, degrees + 180 if middle[1] > 1 else degrees), group="glow")


def flower_bed(piece):
    """A stone rim full of flowers, knee-high."""
    dice = random.Random(13)
    bean = [(math.cos(a) * 1.9, math.sin(a) * 1.0 + 0.25 * math.cos(a) ** 2)
            for a in [i * math.tau / 14 for i in range(14)]]
    piece.slabs([bean], "stone1", rise=0.38, inset=0.08)
    piece.slabs([[(x * 0.84, y * 0.78) for x, y in bean]], "greendark", (0, 0, 0.38), rise=0.12)
    for i in range(26):
        a, r = dice.uniform(0, math.tau), math.sqrt(dice.random())
        x = math.cos(a) * r * 1.4
        y = math.sin(a) * r * 0.66 + 0.1
        size = dice.uniform(0.26, 0.44)
        if i % 3 == 0:
            piece.ball((size * 1.5, size * 1.4, size), (x, y, 0.58), "grass1")
        else:
            high = dice.uniform(0.62, 0.92)
            piece.tube(0.03, 0.4, (x, y, high - 0.18), "green", sides=4)
            piece.tube(0.05, 0.12, (x, y, high), PETALS[i % 6], top=size * 0.5, sides=6)
            piece.tube(size * 0.18, 0.06, (x, y, high + 0.07), "gold", sides=5)


def lily_pond(piece):
    """Round and still, with lilies that shine."""
    dice = random.Random(3)
    for i in range(14):
        piece.slabs([ring_stone(1.85, 2.35, i * math.tau / 14, (i + 1) * math.tau / 14, 0.03)],
                    ("stone1", "mist")[i % 2], rise=dice.uniform(0.26, 0.34), inset=0.05)
    piece.slabs([ring(1.95, 18)], "tealdark", (0, 0, 0.12))
    piece.slabs([ring(1.3, 12, (0.2, 0.1))], "teal", (0, 0, 0.125))
    for x, y, r in ((0.9, 0.5, 0.46), (-0.7, 0.8, 0.4), (-0.9, -0.5, 0.5), (0.5, -0.9, 0.42), (0.05, 0.0, 0.3)):
        pad = [(x + math.cos(a) * r, y + math.sin(a) * r) for a in [0.3 + i * 5.7 / 9 for i in range(10)]] + [(x, y)]
        piece.slabs([pad], "green", (0, 0, 0.15))
    for x, y in ((0.95, 0.55), (-0.9, -0.45)):
        for i in range(6):
            a = i * math.tau / 6
            piece.slabs([[(0, -0.07), (0.26, 0), (0, 0.07)]], "pink",
                        (x + math.cos(a) * 0.05, y + math.sin(a) * 0.05, 0.2), turn=(0, -38, math.degrees(a)),
                        group="glow")
        piece.ball(0.12, (x, y, 0.24), "bright", group="glow")


def bell_flower(piece):
    """As high as a man; its blossoms are the garden's lamps."""
    piece.tube(0.34, 0.3, (0, 0, 0.15), "stone1", top=0.42, sides=8)
    piece.slabs([ring(0.36, 8)], "earth", (0, 0, 0.31))
    for i in range(5):
        a = i * math.tau / 5
        piece.slabs([[(0.05, -0.1), (0.5, -0.14), (0.85, 0), (0.5, 0.14), (0.05, 0.1)]], "green", (0, 0, 0.34),
                    turn=(0, -30, math.degrees(a)))
    for lean, high, size in ((16, 1.45, 1.0), (-20, 1.15, 0.85)):
        s, c = math.sin(math.radians(lean)), math.cos(math.radians(lean))
        piece.tube(0.05, high, (s * high / 2, 0, 0.3 + c * high / 2), "greendark", sides=5, turn=(0, lean, 0))
        x, z = s * high + (0.16 if lean > 0 else -0.16), 0.3 + c * high
        piece.tube(0.26 * size, 0.3 * size, (x, 0, z - 0.1), "slime", top=0.12 * size, sides=7, group="glow")
        piece.tube(0.34 * size, 0.12 * size, (x, 0, z - 0.3 * size), "white", top=0.26 * size, sides=7, group="glow")


def orange_tree(piece):
    """In a tub, for the corners."""
    piece.box((1.0, 1.0, 0.7), (0, 0, 0.35), "white", taper=1.12)
    piece.box((1.2, 1.2, 0.1), (0, 0, 0.72), "wall1")
    piece.tube(0.1, 1.3, (0, 0, 1.3), "browndark", sides=6)
    piece.ball((2.0, 2.0, 1.8), (0, 0, 2.5), "greendark", detail=2, shade=("grass1", "up"))
    for i in range(11):
        a, up = i * 2.4, -0.5 + i * 0.12
        piece.ball(0.24, (math.cos(a) * math.cos(up) * 1.0, math.sin(a) * math.cos(up) * 1.0, 2.5 + math.sin(up) * 0.9),
                   "orange")


MODELS = pieces(
    terrain=[garden_ground, garden_glass],
    tree=[orange_tree],
    grass=[flower_bed, bell_flower],
    other=[lily_pond],
)


def make_scene():
    wide = WIDE
    deep = DEEP
    corner = CORNER
    scene = room("stage_garden", wide, deep, sky=dict(top="#1A2C4C", middle="#2C4468", horizon="#4C6C94"),
                 ambient=dict(colour="#7CA4B8", strength=0.72),
                 sun=dict(colour="#CFE4FF", strength=0.5, direction=[-0.5, -1.0, -0.35]),
                 fog=dict(colour="#4C6C94", start=18, end=60, most=0.9),
                 things=[dict(name=f"fireflies{i}", effect="effects/place_fireflies.json", at=[x, 0.3, z])
                         for i, (x, z) in enumerate(((7.2, 4.9), (-7.2, -4.9)))])
    scene.put("garden_ground", 0, 0, 180)
    scene.put("garden_glass", 0, 0, 180)
    scene.put("lily_pond", 7.2, 4.9)
    scene.put("lily_pond", -7.2, -4.9, 120)
    scene.put("flower_bed", -7.2, 5.0, 35)
    scene.put("flower_bed", 7.2, -5.0, 35)
    for side in (-1, 1):
        scene.put("orange_tree", side * 3.4, deep - 0.9)
        scene.put("orange_tree", side * (wide - 0.9), 3.1)
        for x, z in ((6.2, deep - 1.2), (wide - 1.1, 5.4), (wide - 0.9, -3.2), (3.2, 0.9 - deep)):
            scene.put("bell_flower", side * x, z, side * 40 + z * 30)
            scene.light(side * (x - 0.4), 1.4, round(z * 0.94, 2), "#A8FFC8", range=7, strength=0.9)
        scene.light(side * 7.2, 0.9, side * 4.9, "#60E0E8", range=5, strength=0.8)
        scene.wall(side * (wide - 0.6), 4.9, 1.5, 3.4)  # behind the oranges, where the camera would lose the hero
        scene.wall(side * (wide + 0.3), 0, 1, 2 * deep)
        scene.wall(0, side * (deep + 0.3), 2 * wide, 1)
        for end in (-1, 1):
            scene.wall(round(side * (wide - corner / 2 + 1.3), 2), round(end * (deep - corner / 2 + 1.3), 2), 9, 3.6, 4,
                       45 * side * end)
    for x, z, size in ((-14, 13, 1.2), (-9, 15.5, 1), (-4.6, 13.4, 0.9), (5, 14, 1.1), (10.4, 14.6, 0.9),
                       (14.6, 12, 1.3), (16, 5, 1), (-16.4, 6, 1.1), (15.4, -4, 0.9), (-15.6, -3, 1)):
        scene.put("fir_snow", x, z, x * 50, size, -0.3)
    return scene.glowing()
