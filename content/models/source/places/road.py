"""The Ember Road itself: a causeway over the dark, and the lands that it leads through, ten miles each."""
import math
import random
from collections import defaultdict

from scenery.piece import pieces
from scenery.scene import SOLID, Scene
from scenery.shapes import band, ring
from scenery.unwrap import TEXELS

HALF = 6.0  # of the causeway: metres to its sides, and from where to where
START = -14
END = 62
BASTIONS = (8, 24, 40)  # where it is wider, and monsters come
WIDE = 2.6  # by so much
LAMPS = [(side * (HALF + (WIDE - 0.75 if near < 4.5 else -0.75)), z)
         for z in range(-8, 60, 8)
         for near in [min(abs(z - b) for b in BASTIONS)]
         for side in (-1, 1)]


def reach(z):
    """How far the causeway goes to the side at z."""
    near = min(abs(z - b) for b in BASTIONS)
    return HALF + WIDE * min(1, max(0, (6.2 - near) / 1.7))


def flat(points):
    """Places of the game, x and z, as the pieces are drawn."""
    return [(x, -z) for x, z in points]


# --- the causeway -----------------------------------------------------------------------------------------------------

def middle(z):
    """Where the embers run."""
    return 0.9 * math.sin(z / 6.5)


def paving(piece, start, end):
    """Stones in long arrows that point onwards, over embers that run along the middle."""
    dice = random.Random(start)
    tones = defaultdict(list)
    cuts = [start + i * 0.8 for i in range(round((end - start) / 0.8) + 1)]
    piece.slabs([flat([(0.1 - reach(a), a), (reach(a) - 0.1, a), (reach(b) - 0.1, b), (0.1 - reach(b), b)])
                 for a, b in zip(cuts, cuts[1:])], "hair0")
    for half, colour, height in ((4.2, "reddark", 0.012), (2.6, "emberdark", 0.022), (1.2, "ember", 0.03),
                                 (0.3, "flame", 0.036)):
        def edge(z, side):
            return middle(z) + side * half * (1 + 0.16 * math.sin(z * 0.7 + side))

        piece.slabs([flat([(edge(a, -1), a), (edge(a, 1), a), (edge(b, 1), b), (edge(b, -1), b)])
                     for a, b in zip(cuts, cuts[1:])], colour, (0, 0, height), group="glow")
    step, lean = 1.6, 0.52  # of one arrow, and how far its sides hang back
    for i in range(-1, round((end - start + (HALF + WIDE) * lean) / step) + 1):
        z = start + i * step
        shift = dice.uniform(-0.22, 0.22)
        for side in (-1, 1):
            x = 0.02 + side * shift + dice.uniform(0, 0.06)  # from the embers outwards
            while True:
                wide = dice.uniform(1.05, 2.1)
                back = z + 0.5 * step - x * lean
                rim = reach(back - lean) - 0.44 - side * middle(z)
                if x > rim - 0.5:
                    break
                if x + wide > rim - 0.6:
                    wide = rim - x
                near = x + wide / 2
                gap = 0.05 + max(0, 0.07 - x * 0.02)  # the seams close towards the edge
                a, b = x + gap, x + wide - gap
                row = [(middle(z) + side * k, z + deep - k * lean)
                       for k, deep in ((a, gap), (b, gap), (b, step - gap), (a, step - gap))]
                row = [(side * min(side * p, reach(q) - 0.44), q) for p, q in row]
                # Some stones of the middle are gone.
                if dice.random() > 0.05 * max(0, 3 - near) and start <= back < end:
                    tone = dice.choice(("roof2", "browndark", "dusk") if near < 2
                                       else ("dusk", "night2", "roof0") if near < 4 else ("night2", "stone2", "roof0"))
                    tones[tone].append(flat(row))
                x += wide
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, (0, 0, 0.02), rise=0.085, inset=0.045)


def flanks(piece, start, end):
    """Curbs, and what the causeway stands on: walls with buttresses that go down into the dark."""
    dice = random.Random(end)
    cuts = [start + i for i in range(end - start + 1)]

    def rim(out):
        return flat([(reach(z) + out, z) for z in cuts] + [(-reach(z) - out, z) for z in cuts[::-1]])

    band(piece, [(rim(-0.1), -0.01), (rim(0.14), -0.02), (rim(0.14), -0.5), (rim(-0.3), -0.7), (rim(-0.5), -3.6),
                 (rim(-1.2), -10)], ("brass", "dusk", "roof0", "night2", "night1"))
    for side in (-1, 1):
        for a, b in zip(cuts, cuts[1:]):
            piece.slabs([flat([(side * (reach(a) - 0.42), a + 0.03), (side * reach(a), a + 0.03),
                               (side * reach(b), b - 0.03), (side * (reach(b) - 0.42), b - 0.03)])],
                        "gold" if a % 8 == 0 else "stone2", (0, 0, 0.02), rise=0.24 + dice.uniform(0, 0.05), inset=0.04)
        for z in range(start + 4, end, 8):
            x = side * (reach(z) + 0.2)
            piece.box((1.0, 1.4, 9), (x, -z, -5.4), "roof0", taper=0.7)
            piece.box((1.3, 1.6, 0.24), (x, -z, -0.95), "dusk")


def road_south(piece):
    paving(piece, START, 24)
    flanks(piece, START, 24)


def road_north(piece):
    paving(piece, 24, END)
    flanks(piece, 24, END)


def road_lamp(piece):
    """An iron basket on a stone, chest-high; what burns in it comes with the hero."""
    piece.tube(0.52, 0.3, (0, 0, 0.15), "stone2", sides=8)
    piece.tube(0.36, 0.75, (0, 0, 0.65), "night2", top=0.26, sides=8)
    piece.tube(0.2, 0.14, (0, 0, 1.08), "brass", top=0.34, sides=8)
    for i in range(8):
        a = i * math.tau / 8
        piece.box((0.06, 0.05, 0.4), (math.cos(a) * 0.38, math.sin(a) * 0.38, 1.32), "iron",
                  turn=(0, 0, math.degrees(a)))
    piece.tube(0.42, 0.06, (0, 0, 1.48), "brass", sides=8)
    piece.tube(0.33, 0.08, (0, 0, 1.2), "hair0", sides=8)


def road_stone(piece):
    """A milestone with the road's sign."""
    piece.box((1.5, 0.9, 0.3), (0, 0, 0.15), "stone2")
    piece.box((1.1, 0.5, 2.1), (0, 0, 1.3), "dusk", taper=0.8)
    piece.box((1.0, 0.56, 0.14), (0, 0, 2.36), "brass", taper=0.7)
    for i in range(3):
        piece.shape([(-0.26, 0.0), (0, 0.2), (0.26, 0.0), (0.26, 0.11), (0, 0.31), (-0.26, 0.11)], 0.06,
                    (0, -0.26, 0.72 + i * 0.42), ("ember", "ember", "flame")[i], turn=(-4, 0, 0), group="glow")


def road_gate(piece):
    """An arch over the road, far ahead, with the light behind it that nobody has reached yet."""
    for side in (-1, 1):
        piece.box((2.6, 2.4, 9), (side * 5.6, 0, 4.5), "night2", taper=0.86)
        piece.box((3, 2.8, 0.7), (side * 5.6, 0, 0.35), "dusk")
        piece.box((2.7, 2.5, 0.5), (side * 5.3, 0, 8.6), "brass")
    piece.shape([(-6.6, 8.8), (6.6, 8.8), (7.2, 10.6), (0, 12.8), (-7.2, 10.6)], 2.2, (0, 0, 0), "roof0")
    piece.shape([(-4.2, 0), (4.2, 0), (4.2, 7.4), (0, 9.4), (-4.2, 7.4)], 0.2, (0, 1.0, 0), "flame", group="glow")
    piece.shape([(-3, 0), (3, 0), (3, 6.6), (0, 8.2), (-3, 6.6)], 0.2, (0, 0.9, 0), "bright", group="glow")


# --- the lands beside it: shapes in their own colours, for no lamp reaches them ---------------------------------------

def beside(dice, near=2.5, far=30, start=-16, end=84):
    """Somewhere to the left or right of the causeway, and how far out."""
    z = dice.uniform(start, end)
    out = near + (far - near) * dice.random() ** 1.5
    return dice.choice((-1, 1)) * (HALF + WIDE + out), z, out


def floor(piece, colour, z=-15):
    piece.slabs([[(-110, -130), (110, -130), (110, 50), (-110, 50)]], colour, (0, 0, z), group="glow")


def land_valley(piece):
    """Fields and villages far below, with a river that mirrors the sky."""
    dice = random.Random(5)
    floor(piece, "night1")
    for _ in range(70):
        x, z, _ = beside(dice, -4, 46)
        piece.slabs([ring(dice.uniform(2.5, 6.5), 5, (x, -z), dice.random(), dice)],
                    dice.choice(("night2", "roof0", "tealdark", "greendark")), (0, 0, -14.9 + dice.uniform(0, 0.2)),
                    group="glow")
    line = [(18 + 9 * math.sin(z / 17), z) for z in range(-40, 130, 6)]
    for wide, colour, high in ((3.2, "bluedark", -14.5), (1.6, "blue", -14.45)):
        piece.slabs([flat([(x0 - wide, z0), (x0 + wide, z0), (x1 + wide, z1), (x1 - wide, z1)])
                     for (x0, z0), (x1, z1) in zip(line, line[1:])], colour, (0, 0, high), group="glow")
    for x, z in ((-17, 6), (-23, 30), (-15, 47), (-27, 64), (31, 14), (34, 46), (12, 70)):
        for _ in range(11):
            a = dice.random() * 7
            far = dice.uniform(0.5, 5)
            size = dice.uniform(0.7, 1.2)
            p, q = x + math.cos(a) * far, -z + math.sin(a) * far
            piece.box((size, size * 1.3, 0.9), (p, q, -14.3), "night0", group="glow", turn=(0, 0, a * 40))
            piece.box((size * 1.1, size * 1.4, 0.7), (p, q, -13.6), "dusk", taper_y=0.1, group="glow",
                      turn=(0, 0, a * 40))
            piece.slabs([ring(dice.uniform(0.25, 0.5), 5, (p + 0.9, q - 0.5))], dice.choice(("flame", "ember")),
                        (0, 0, -13.1), group="glow")


def land_woods(piece):
    """The crowns of a black forest, and eyes in it."""
    dice = random.Random(9)
    floor(piece, "night0")
    for _ in range(130):
        x, z, out = beside(dice, 0.8, 34)
        high = dice.uniform(7, 11.5) - 0.05 * out
        wide = dice.uniform(1.5, 2.6)
        top = -1.2 - dice.uniform(0, 5) if out > 4 else -3 - dice.uniform(0, 4)
        for part, colour in ((0, "hair0"), (1, "tealdark"), (2, "greendark")):
            piece.tube(wide * (1 - part * 0.28), high * 0.42, (x, -z, top - high * (0.62 - part * 0.2)), colour,
                       top=0.05, sides=6, group="glow")
    for _ in range(26):
        x, z, _ = beside(dice, 0.6, 12)
        for side in (-0.14, 0.14):
            piece.ball((0.13, 0.08, 0.2), (x + side, -z, dice.uniform(-5.5, -3.5)), "yellow", group="glow")


def land_ice(piece):
    """Floes on a frozen sea, and spires of ice."""
    dice = random.Random(14)
    floor(piece, "bluedark")
    for _ in range(90):
        x, z, _ = beside(dice, -3, 44)
        piece.slabs([ring(dice.uniform(1.6, 5), 6, (x, -z), dice.random(), dice)],
                    dice.choice(("steel", "mist", "steeldark", "blue")), (0, 0, -13.8 + dice.uniform(0, 0.5)), rise=0.3,
                    inset=0.2, group="glow")
    for _ in range(46):
        x, z, out = beside(dice, 1.6, 26)
        high, wide = dice.uniform(7, 13), dice.uniform(0.8, 2)
        lean = (dice.uniform(-10, 10), dice.uniform(-12, 12), dice.uniform(0, 60))
        piece.tube(wide, high, (x, -z, high / 2 - 14), dice.choice(("blue", "steeldark")), top=0.08, sides=5, turn=lean,
                   group="glow")
        piece.tube(wide * 0.62, high * 0.94, (x + 0.3, -z - 0.35, high / 2 - 13.6),
                   dice.choice(("steel", "cream", "mist")), top=0.05, sides=4, turn=lean, group="glow")


def land_fire(piece):
    """Black rock that has broken over molten stone."""
    dice = random.Random(21)
    floor(piece, "emberdark")
    for _ in range(60):
        x, z, _ = beside(dice, -4, 44)
        piece.slabs([ring(dice.uniform(0.8, 2.4), 7, (x, -z), dice.random(), dice)],
                    dice.choice(("ember", "flame", "orange")), (0, 0, -14.9 + dice.uniform(0, 0.1)), group="glow")
    for _ in range(150):
        x, z, out = beside(dice, -3, 44)
        piece.slabs([ring(dice.uniform(1.4, 4.2), 6, (x, -z), dice.random(), dice)],
                    dice.choice(("hair0", "browndark", "night0", "reddark")), (0, 0, -14.5),
                    rise=dice.uniform(0.4, 2.5), inset=0.5, group="glow")
    for _ in range(30):
        x, z, _ = beside(dice, 1.6, 24)
        high = dice.uniform(6, 12)
        piece.tube(dice.uniform(1, 2.2), high, (x, -z, high / 2 - 14), dice.choice(("hair0", "browndark")), top=0.4,
                   sides=6, group="glow", turn=(dice.uniform(-6, 6), dice.uniform(-6, 6), 0))


def land_stars(piece):
    """Nothing below but the sky."""
    dice = random.Random(33)
    floor(piece, "night0", -22)
    line = [(14 * math.sin(z / 40) - 6, z) for z in range(-50, 140, 8)]
    for wide, colour, high in ((26, "night1", -21.8), (16, "night2", -21.6), (7, "dusk", -21.4)):
        piece.slabs([flat([(x0 - wide, z0), (x0 + wide, z0), (x1 + wide, z1), (x1 - wide, z1)])
                     for (x0, z0), (x1, z1) in zip(line, line[1:])], colour, (0, 0, high), group="glow")
    lights = defaultdict(list)
    for _ in range(420):
        x = dice.uniform(-56, 56)
        z = dice.uniform(-30, 110)
        size = dice.choice((0.14, 0.18, 0.24, 0.34, 0.6))
        star = [(x + math.cos(i * math.pi / 4) * size * (1 if i % 2 == 0 else 0.32),
                 -z + math.sin(i * math.pi / 4) * size * (1 if i % 2 == 0 else 0.32))
                for i in range(8)]
        lights[dice.choice(("white", "mist", "cream", "flame", "pink", "steel"))].append(star)
    for colour, outlines in lights.items():
        piece.slabs(outlines, colour, (0, 0, -20), group="glow")
    for _ in range(34):  # what is left of the land
        x, z, _ = beside(dice, 1.5, 24)
        size, high = dice.uniform(0.8, 2.4), dice.uniform(-9, -2.5)
        piece.tube(0.1, size * 1.6, (x, -z, high - size * 0.8), "night2", top=size, sides=6, group="glow")
        piece.tube(size, 0.3, (x, -z, high + 0.15), "purple", top=size * 0.9, sides=6, group="glow")


ROAD = [road_south, road_north]
LANDS = [land_valley, land_woods, land_ice, land_fire, land_stars]
MODELS = pieces(
    terrain=[*ROAD],
    building=[road_gate, road_stone],
    other=[road_lamp],
    things=[*LANDS],
)
TEXELS.update(road_south=11, road_north=9, road_gate=2)
SOLID.update(road_lamp=(1, 1.5, 1), road_stone=(1.5, 2.4, 0.9))

# Top, middle and lower rim of the sky, what is far away, and what is in the air.
COLOURS = dict(land_valley=("#0E1424", "#1E2C50", "#33508A", "#1C2C54", "place_fireflies"),
               land_woods=("#06100E", "#0E2420", "#1E4638", "#0C241E", "place_fireflies"),
               land_ice=("#16264A", "#3A5E94", "#8CB8DC", "#5C88B8", "place_glints"),
               land_fire=("#1A0A12", "#5A1C1C", "#C8502A", "#5A2018", "place_sparks"),
               land_stars=("#070A18", "#140F30", "#3C2A66", "#1C1440", "place_glints"))


def make_scene():
    scene = Scene("stage_road", camera=dict(yaw=0, back=9, up=10, field_of_view=40),
                  sky=dict(top="#0E1424", middle="#1E2C50", horizon="#33508A"),
                  ambient=dict(colour="#7C88C0", strength=0.66),
                  sun=dict(colour="#B4BEE0", strength=0.4, direction=[-0.45, -1.0, 0.5]),
                  fog=dict(colour="#1C2C54", start=26, end=110, most=0.9))
    scene.overview = ((26, 26, -26), (0, -3, 20), 46)
    scene.sheets = 1
    for piece in ("road_south", "road_north"):
        scene.put(piece, 0, 0)
    scene.put("road_gate", 0, END - 1, 180)
    for x, z in ((-7.4, 14.6), (7.4, 30.6), (-7.4, 46.4)):
        scene.put("road_stone", x, z - 3.2, 180 + x)
    things = []
    for i, (x, z) in enumerate(LAMPS):
        scene.put("road_lamp", x, z)
        things.append(dict(name=f"lamp{i}", at=[x, 0, z],
                           components=[dict(kind="BoxCollider", trigger=True, centre=[0, 1, 0], size=[16, 3, 7]),
                                       dict(kind="RoadLamp")],
                           children=[dict(name="fire", effect="effects/place_roadfire.json", at=[0, 1.25, 0])]))
    for z in range(START + 2, END, 4):  # embers between the stones
        scene.light(0, 0.9, z, "#FF7A34", range=6.5, strength=0.95)
    for number, (land, (top, middle, horizon, distance, air)) in enumerate(COLOURS.items()):
        drifts = [dict(name=f"air{i}", effect=f"effects/{air}.json", at=[x, -0.6, z])
                  for i, (x, z) in enumerate(((-9, 4), (9.4, 14), (-9.4, 24), (9, 36)))]
        things.append(dict(name=land, components=[dict(kind="RoadStretch", number=number, of=len(COLOURS), top=top,
                                                       middle=middle, horizon=horizon, distance=distance)],
                           children=[dict(name="land", model=f"models/things/{land}.glb"), *drifts]))
    scene.settings["things"] = things
    for i, z in enumerate(BASTIONS):
        scene.point(f"spawn1_{i + 1}", (0, 3, -3)[i], z, 180)
    scene.point("spawn1_4", 0, 32, 180)
    scene.point("born", 0, 3)
    scene.point("born2", -1.6, 2.6)
    scene.point("boss", 0, 44, 180)
    scene.point("sound_3043_road", 0, 20)
    scene.ground((-9, -6), (-9, 50), (9, 50), (9, -6))
    scene.wall(0, -5.6, 18, 0.5)
    scene.wall(0, 49.6, 18, 0.5)
    for side in (-1, 1):
        for z in range(-6, 50, 2):
            scene.wall(side * (reach(z + 1) + 1.3), z + 1, 3, 2.1)
    return scene
