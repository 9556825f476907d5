"""The lantern tower's roof: planks high above the night, with four gates. The rooms below have its points, so that any
floor can be fought in any of them."""
import math
import random
from collections import defaultdict

from scenery.moving import halo, route, swoop
from scenery.piece import pieces
from scenery.scene import Scene
from scenery.shapes import FLAME, band, cut, patch, ring, ring_stone

GATE, HALF = 13.0, 2.3  # a gate's distance from the middle, and half its width
BALCONY = (GATE + HALF) / math.sqrt(2)  # how far the long sides between the gates are away


def outline(out=0.0):
    """The floor's eight corners, pushed outwards by `out` metres."""
    far = GATE + out
    near = (BALCONY + out) * math.sqrt(2) - far
    return [(x, y)
            for sx, sy in ((1, 1), (-1, 1), (-1, -1), (1, -1))
            for x, y in [(sx * far, sy * near), (sx * near, sy * far)][::sx * sy]]


def tower_floor(piece):
    """26 m from gate to gate: planks that run along the balconies, red walks to the gates, a flower of lantern light in
    the middle."""
    dice = random.Random(5)
    tones = defaultdict(list)
    gap = 0.035
    piece.slabs([outline()], "ink", (0, 0, 0.0))
    for turn in range(4):
        c, s = ((1, 0), (0, 1), (-1, 0), (0, -1))[turn]

        def spin(points):
            return [(x * c - y * s, x * s + y * c) for x, y in points]

        rows = 10
        first = 3.55
        last = BALCONY - 0.12
        edge = HALF + 0.2
        for i in range(rows):  # between two walks
            near, far = (first + (last - first) * k / rows for k in (i, i + 1))
            at = -far
            end = far
            while at < end - 0.3:
                long = dice.uniform(2.6, 5.2)
                if end - at - long < 1.5:
                    long = end - at
                board = [((d - t) / math.sqrt(2), (d + t) / math.sqrt(2))
                         for d, t in ((near + gap, at + gap), (far - gap, at + gap), (far - gap, at + long - gap),
                                      (near + gap, at + long - gap))]
                board = cut(cut(board, (0, edge), (1, edge)), (edge, 1), (edge, 0))
                if len(board) > 2:
                    tones[dice.choice(("wood1", "wood1", "browndark", "brown"))].append(spin(board))
                at += long
        for i in range(13):  # the walk to a gate
            near, far = (2.8 + (GATE - 2.8) * k / 13 for k in (i, i + 1))
            tones["roof2"].append(spin([(near + gap, -HALF + 0.14), (far - gap, -HALF + 0.14), (far - gap, HALF - 0.14),
                                        (near + gap, HALF - 0.14)]))
        for side in (-1, 1):
            tones["gold"].append(spin([(2.4, side * HALF - 0.08), (GATE, side * HALF - 0.08),
                                       (GATE, side * HALF + 0.08), (2.4, side * HALF + 0.08)]))
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, (0, 0, 0.0), rise=0.07 if colour == "gold" else 0.06, inset=0.025)
    eye(piece, (0, 0, 0.04))


def eye(piece, at):
    """The lantern's eye: dark petals over light."""
    x, y, z = at
    piece.slabs([ring(3.45, 24)], "brass", at, rise=0.05)
    piece.slabs([ring(3.22, 24)], "emberdark", (x, y, z + 0.052), group="glow")
    piece.slabs([ring(2.2, 16)], "ember", (x, y, z + 0.056), group="glow")
    piece.slabs([ring(1.15, 12)], "flame", (x, y, z + 0.06), group="glow")
    stones = defaultdict(list)
    for inner, outer, count, colours in ((2.25, 3.2, 16, ("roof2", "dusk")), (1.05, 2.2, 8, ("browndark", "roof2"))):
        for i in range(count):
            stones[colours[i % 2]].append(ring_stone(inner, outer, i * math.tau / count, (i + 1) * math.tau / count,
                                                     0.06))
    stones["gold"] = [ring(0.95, 12)]
    for colour, outlines in stones.items():
        piece.slabs(outlines, colour, (x, y, z + 0.03), rise=0.07, inset=0.03)
    piece.slabs([[(px * 0.8, -py * 0.8) for px, py in FLAME]], "emberdark", (x, y, z + 0.105), group="glow")


def tower_roofs(piece):
    """The eaves of the floors below, seen over the edge."""
    edge = [(outline(-0.08), 0.05), (outline(0.45), 0.05), (outline(0.45), -0.45), (outline(0.1), -0.5)]
    band(piece, edge, ("brass", "gold", "night1"))
    for down, out in ((0.9, 0.0), (7.6, 1.6), (15.0, 3.4)):
        rows = [(outline(out + 0.1), -down), (outline(out + 1.2), -down - 0.75), (outline(out + 1.25), -down - 0.66),
                (outline(out + 2.3), -down - 1.15), (outline(out + 2.35), -down - 1.05),
                (outline(out + 3.3), -down - 1.3), (outline(out + 3.4), -down - 1.2), (outline(out + 3.4), -down - 1.5),
                (outline(out + 0.6), -down - 1.6)]
        band(piece, rows, ("roof1", "roof0", "roof0", "roof0", "roof1", "gold", "gold", "night1"))
        band(piece, [(outline(out + 0.6), -down - 1.6), (outline(out + 1.8), -down - 7.4)], ("purpledark",))
        corners = outline(out + 1.3)
        for i, (x, y) in enumerate(corners):
            piece.tube(0.3, 0.8, (x * 1.14, y * 1.14, -down - 1.75), "flame", top=0.42, sides=6, group="glow")
            u, v = corners[i - 1]
            wide = math.dist((x, y), corners[i - 1])
            for k in range(round(wide / 3.4)):  # lit windows between the roofs
                k = (k + 0.5) / round(wide / 3.4)
                piece.slabs([[(-0.6, -0.9), (0.6, -0.9), (0.6, 0.9), (-0.6, 0.9)]],
                            ("bright", "ember", "flame")[(i + round(k * 9)) % 3],
                            (x + (u - x) * k, y + (v - y) * k, -down - 4.3),
                            turn=(78, 0, math.degrees(math.atan2(y - v, x - u))), group="glow")


RAIL = 2.715  # five of them fill a balcony


def tower_rail(piece):
    """A piece of balcony rail, low enough to see the hero behind it."""
    for x in (-RAIL / 2, 0):
        piece.box((0.2, 0.2, 0.95), (x, 0, 0.47), "reddark")
        piece.box((0.3, 0.3, 0.1), (x, 0, 0.98), "gold")
    for z, colour in ((0.28, "browndark"), (0.78, "reddark")):
        piece.box((RAIL, 0.12, 0.12), (0, 0, z), colour)
    for x in (-RAIL / 4, RAIL / 4):
        for turn in (-52, 52):
            piece.box((0.07, 0.07, 0.62), (x, 0, 0.53), "brass", turn=(0, turn, 0))


def tower_lamp(piece):
    """A big paper lantern on a foot, as high as a rail's post and a half."""
    piece.tube(0.42, 0.16, (0, 0, 0.08), "brass", sides=8)
    piece.tube(0.16, 0.3, (0, 0, 0.28), "ink", sides=6)
    piece.lantern((0, 0, 1.62), 1.1, light="ember")


def tower_door(piece):
    """A way up or down at the side: lacquered posts and light behind, without a roof that would hide somebody from the
    camera."""
    for x in (-1.75, 1.75):
        piece.box((0.75, 0.75, 0.3), (x, 0, 0.15), "stone2")
        piece.tube(0.27, 3.5, (x, 0, 2.0), "reddark", sides=8)
        piece.box((0.66, 0.66, 0.18), (x, 0, 3.5), "gold")
    opening = [(1.45, 0), (1.45, 2.5), (1.05, 3.1), (-1.05, 3.1), (-1.45, 2.5), (-1.45, 0)]
    piece.shape(opening, 0.3, (0, 0.5, 0), "night1")
    piece.slabs([[(x * 0.94, z * 0.97) for x, z in opening]], "ember", (0, 0.33, 0), turn=(90, 0, 0), group="glow")
    piece.slabs([[(x * 0.62, z * 0.8) for x, z in opening]], "flame", (0, 0.31, 0), turn=(90, 0, 0), group="glow")
    piece.box((5.0, 0.5, 0.34), (0, 0, 3.74), "reddark")


def tower_gate(piece):
    """The same under a small roof."""
    tower_door(piece)
    piece.gable(2.2, 4.8, 3.95, 5.3, turn=90, wall=None, roof="roof0", edge="gold", over=0.35, courses=3)


def tower_stairs(piece):
    """The way that the hero came: four steps down between low posts, open to the camera."""
    for i in range(4):
        piece.box((4.2, 0.62, 0.3), (0, -0.45 - i * 0.6, -0.12 - i * 0.3), ("roof2", "reddark")[i % 2])
    for x in (-2.25, 2.25):
        piece.box((0.5, 2.6, 0.9), (x, -1.2, -0.2), "stone2", taper_y=1)
        piece.box((0.6, 0.6, 0.9), (x, 0, 0.45), "reddark")
        piece.box((0.72, 0.72, 0.14), (x, 0, 0.94), "gold")


def night_town(piece):
    """The sleeping town far below: dark ground, roofs, lights, and the ember road to the horizon."""
    dice = random.Random(21)
    piece.carpet([[(-300, -380), (300, -380), (300, 160), (-300, 160)]], "night0",
                 [(patch(dice, 22, 100), "night1") for _ in range(9)]
                 + [(patch(dice, 14, 90), "tealdark") for _ in range(5)])

    def road(y):
        return 16 * math.sin(y / 34) + 4 * math.sin(y / 11)

    steps = [-8 * i + 16 for i in range(25)]
    for wide, colour, z in ((1.7, "emberdark", 0.2), (0.7, "ember", 0.3)):
        piece.slabs([[(road(a) - wide, a), (road(a) + wide, a), (road(b) + wide, b), (road(b) - wide, b)]
                     for a, b in zip(steps, steps[1:])], colour, (0, 0, z), group="glow")
    panes, roofs = {}, {}
    for _ in range(170):
        y = dice.uniform(-150, 25)
        x = road(y) + dice.choice((-1, 1)) * (5 + abs(dice.gauss(0, 30)))
        long = dice.uniform(2.6, 4.4)
        wide = dice.uniform(1.8, 2.6)
        turn = dice.choice((0, math.pi / 2)) + dice.uniform(-0.3, 0.3)

        def spin(px, py):
            return x + px * math.cos(turn) - py * math.sin(turn), y + px * math.sin(turn) + py * math.cos(turn)

        roofs.setdefault(dice.choice(("roof1", "dusk", "roof2", "stone2")), []).append(
            [spin(*p) for p in ((-long, -wide), (long, -wide), (long, wide), (-long, wide))])
        for _ in range(dice.choice((1, 2, 3))):
            px = dice.uniform(-long, long)
            py = dice.choice((-1, 1)) * (wide + 0.8)
            size = dice.uniform(0.5, 0.8)
            panes.setdefault(dice.choice(("flame", "ember", "bright")), []).append(
                [spin(px + a, py + b) for a, b in ((-size, -size), (size, -size), (size, size), (-size, size))])
    for colour, outlines in roofs.items():
        piece.slabs(outlines, colour, rise=2.6, inset=2.2)
    for colour, outlines in panes.items():
        piece.slabs(outlines, colour, (0, 0, 0.5), group="glow")


def cloud(piece):
    """A bank of cloud, 20 m long, in flat layers: the tower looks down on it."""
    for layer, (colour, size, x, y) in enumerate((("night2", 1.0, 0, 0), ("dusk", 0.74, 0.8, 0.5),
                                                  ("slate", 0.44, 1.5, 0.9))):
        puffs = [(x + math.cos(a) * 10 * r, y + math.sin(a) * 4.6 * r)
                 for i in range(32)
                 for a, r in [(i * math.tau / 32,
                               size * (0.86, 1.0, 1.04, 0.98)[i % 4] * (1 + 0.16 * math.sin(i * 0.9 + layer)))]]
        piece.slabs([puffs], colour, (0, 0, layer * 0.9))


MODELS = pieces(
    terrain=[tower_floor, tower_roofs, night_town],
    building=[tower_rail, tower_gate, tower_door, tower_stairs],
    other=[tower_lamp, cloud],
)


# --- the lantern tower: one floor, four gates, and the night all around -----------------------------------------------

# Where sky lanterns drift around the roof, and how long they take.
WINDS = [
    [(5.3, 2.0, 13.5), (13.3, 1.2, 5.8), (13.5, 1.1, -5.3), (5.8, 2.1, -13.3), (-5.3, 0.8, -13.5), (-13.3, 1.6, -5.8),
     (-13.5, 1.7, 5.3), (-5.8, 0.7, 13.3)],
    [(15.3, 2.0, 2.3), (12.4, 3.3, -9.2), (2.3, 2.2, -15.3), (-9.2, 2.4, -12.4), (-15.3, 3.2, -2.3), (-12.4, 1.9, 9.2),
     (-2.3, 3.0, 15.3), (9.2, 2.8, 12.4)],
    [(10.2, 0.8, -12.9), (-1.9, 0.3, -16.4), (-12.9, 1.5, -10.2), (-16.4, 0.3, 1.9), (-10.2, 0.8, 12.9),
     (1.9, 1.3, 16.4), (12.9, 0.1, 10.2), (16.4, 1.3, -1.9)],
    [(-5.2, 3.8, -13.0), (-12.8, 3.1, -5.6), (-13.0, 2.8, 5.2), (-5.6, 3.9, 12.8), (5.2, 2.6, 13.0), (12.8, 3.3, 5.6),
     (13.0, 3.6, -5.2), (5.6, 2.5, -12.8)],
    [(-15.8, 1.4, -2.3), (-12.8, 2.7, 9.5), (-2.3, 1.7, 15.8), (9.5, 1.7, 12.8), (15.8, 2.6, 2.3), (12.8, 1.3, -9.5),
     (2.3, 2.3, -15.8), (-9.5, 2.3, -12.8)],
    [(-9.3, 1.1, 11.8), (1.7, 0.4, 14.9), (11.8, 1.7, 9.3), (14.9, 0.6, -1.7), (9.3, 0.9, -11.8), (-1.7, 1.6, -14.9),
     (-11.8, 0.3, -9.3), (-14.9, 1.4, 1.7)],
]
LONG = (136, 161, 187, 127, 170, 153)


def living():
    """Sky lanterns, and the light of the lamps."""
    things = []
    for i, (places, seconds) in enumerate(zip(WINDS, LONG)):
        things += [route(f"wind{i + 1}", places + places[:1]),
                   dict(name=f"sky_lantern{i + 1}", model="models/things/sky_lantern.glb", at=[0, 0, 0], scale=1.4,
                        components=[swoop(f"wind{i + 1}", seconds)])]
    lamps = [(7.2, 7.2, 1), (-7.2, 7.2, 1), (-7.2, -7.2, 1), (7.2, -7.2, 1), (2.15, 11.75, 0.8), (-2.15, 11.75, 0.8)]
    for i, (x, z, size) in enumerate(lamps):
        things.append(halo(f"halo{i + 1}", [x, round(0.95 * size, 2), z], round(3.4 * size, 1), (1, 0.56, 0.22), 0.3))
    return things


def make_scene():
    scene = Scene("stage_tower", camera=dict(yaw=0, back=9, up=10, field_of_view=40),
                  sky=dict(top="#0E1424", middle="#18213A", horizon="#26335A"),
                  ambient=dict(colour="#9C98CC", strength=0.74),
                  sun=dict(colour="#B4BEE0", strength=0.45, direction=[-0.45, -1.0, 0.5]),
                  fog=dict(colour="#26335A", start=30, end=190, most=0.9), things=living())
    scene.overview = ((15, 25, -31), (0, -3.5, 0), 46)
    scene.sheets = 1
    dice = random.Random(3)
    scene.put("tower_floor", 0, 0)
    scene.put("tower_roofs", 0, 0)
    scene.put("night_town", 0, 0, y=-46)
    for x, z, turn in ((0, GATE + 0.4, 180), (GATE + 0.4, 0, 270), (-GATE - 0.4, 0, 90)):
        scene.put("tower_gate", x, z, turn)
    scene.put("tower_stairs", 0, -GATE - 0.4, 180)
    for sx, sz in ((1, 1), (-1, 1), (-1, -1), (1, -1)):
        a, b = (sx * (HALF + 0.45), sz * (GATE - 0.65)), (sx * (GATE - 0.65), sz * (HALF + 0.45))
        scene.row("tower_rail", a, b, RAIL)
        for k in (0, 0.5, 1):
            x, z = (p + (q - p) * k for p, q in zip(a, b))
            lamp = 0.35 if k == 0.5 else 0.6
            scene.put("tower_lamp", x - sx * lamp, z - sz * lamp, 0, 1 if k == 0.5 else 0.8)
            scene.light(x - sx * 0.9, 1.6, z - sz * 0.9, range=9, strength=0.8)
        if sz > 0:  # lanterns hang over the night where they hide nobody
            middle = tuple((p + q) / 2 + 0.35 * side for p, q, side in zip(a, b, (sx, sz)))
            scene.put("lantern_pole", *middle)
            for end in (a, b):
                (x0, z0), (x1, z1) = sorted((end, middle))
                scene.put("lantern_string", (x0 + x1) / 2, (z0 + z1) / 2, math.degrees(math.atan2(z0 - z1, x1 - x0)),
                          0.76, 1)
        scene.wall(sx * 8.7, sz * 8.7, 16, 4, 4, 45 * sx * sz)
        scene.wall(*((0, sz * 13.6) if sx == sz else (sx * 13.6, 0)), 6, 1.2, 4, 0 if sx == sz else 90)
    for x, y, z, size in ((-22, -13, 20, 1.1), (24, -16, 28, 1.3), (-4, -20, 36, 1.2), (30, -12, 2, 0.9),
                          (-29, -17, -4, 1.2), (12, -15, -27, 1.0), (-15, -18, -30, 1.1)):
        scene.put("cloud", x, z, dice.uniform(-25, 25), size, y)
    for i, (x, z) in enumerate(((0, 10.4), (9.6, 0), (-9.6, 0), (0, -9.6))):
        scene.point(f"spawn1_{i + 1}", x, z, (180, 270, 90, 0)[i])
    for i, (x, z) in enumerate(((5.6, 5.6), (-5.6, 5.6), (-5.6, -5.6), (5.6, -5.6))):
        scene.point(f"spawn2_{i + 1}", x, z, (225, 135, 45, 315)[i])
    scene.point("born", 0, 4.6)
    scene.point("born2", -1.6, 4.2)
    scene.point("boss", 0, 10, 180)
    scene.point("sound_3043_top", 0, 0)
    scene.ground((-13, -13), (-13, 13), (13, 13), (13, -13))
    return scene


def room(name, wide, deep, sound="3043_wind", **settings):
    """A floor `wide` and `deep` metres from its middle, with a gate on three sides and stairs on the fourth."""
    scene = Scene(name, camera=dict(yaw=0, back=9, up=10, field_of_view=40), **settings)
    scene.overview = ((15, 25, -31), (0, -3.5, 0), 46)
    scene.sheets = 1
    scene.put("tower_gate", 0, deep + 0.4, 180)
    scene.put("tower_door", wide + 0.4, 0, 270)
    scene.put("tower_door", -wide - 0.4, 0, 90)
    scene.put("tower_stairs", 0, -deep - 0.4, 180)
    for i, (x, z) in enumerate(((0, deep - 2), (wide - 2.4, 0), (2.4 - wide, 0), (0, 2.2 - deep))):
        scene.point(f"spawn1_{i + 1}", round(x, 2), round(z, 2), (180, 270, 90, 0)[i])
    for i, (x, z) in enumerate(((1, 1), (-1, 1), (-1, -1), (1, -1))):
        scene.point(f"spawn2_{i + 1}", x * 4.6, z * 4.8, (225, 135, 45, 315)[i])
    scene.point("born", 0, 2.6)
    scene.point("born2", -1.6, 2.2)
    scene.point("boss", 0, deep - 2.4, 180)
    scene.point("sound_" + sound, 0, 0)
    scene.ground((-wide, -deep), (-wide, deep), (wide, deep), (wide, -deep))
    return scene
