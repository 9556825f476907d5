"""The unlit town: home as it would be had nobody ever lit a lamp. The same square and the same houses, boarded up,
under frost and roots.

Everything stands where town.py puts it, and what it builds is only darkened: so both stay one town. Its lights come
back a quarter at a time: each is one thing that hangs on the way to a barrier, which shows itself when that breaks."""
import math
import random
from collections import defaultdict

import bpy
from mathutils import Matrix

from kit.model import paint, painted
from people import townspeople
from people.motion import people
from places import snow, town
from places.town import LAMPS
from scenery.moving import TO_CAMERA, shine
from scenery.piece import pieces
from scenery.scene import Land, category
from scenery.shapes import limb
from scenery.unwrap import TEXELS

# What is left of a colour where no light ever fell on it; of what shone there; and what frost lies on.
FADED = dict(wood0="slate", wood1="iron", browndark="night2", brown="dusk", path="slate", earth="stone2", red="roof2",
             cream="mist", parchment="mist", gold="steeldark", brass="iron", green="tealdark", yellow="steeldark",
             greendark="night2", grass0="tealdark", grass1="slate", purple="purpledark", roof2="dusk", water="steel",
             blue="white", leather="slate", orange="roof2")
COLD = dict(ember="night2", emberdark="night1", flame="roof0", bright="bluedark", gold="night2", roof2="night1")
FROSTED = ("roof0", "roof1", "roof2", "dusk", "slate", "stone0", "stone2", "wood0", "wood1", "iron", "tealdark",
           "purpledark", "steeldark", "mist")


# --- the town's own pieces, in the dark -------------------------------------------------------------------------------

def repaint(part, tone):
    """Gives each face another colour: `tone` is told its colour's name and whether it looks up."""
    for face in part.data.polygons:
        up = (part.matrix_world.to_3x3() @ face.normal).normalized().z > 0.35
        paint(part.data, face, tone(painted(part.data, face), up))


def dark(build):
    """A piece of the town whose windows are boarded and whose lanterns are cold."""

    def unlit(piece):
        dice = random.Random(build.__name__)
        frost = 0 if build == town.meadow else 0.4

        def boarded(at, turn=0, size=(0.8, 1.0), **_):
            wide, high = size

            def out(far):
                return at[0] + math.sin(math.radians(turn)) * far, at[1] - math.cos(math.radians(turn)) * far

            piece.box((wide + 0.2, 0.1, high + 0.2), at, "night0", turn=(0, 0, turn))
            for i, lean in enumerate((9, -7, 4)):
                piece.box((wide + 0.42, 0.07, high * 0.24), (*out(0.09 + i * 0.02), at[2] + high * (i - 1) * 0.33),
                          ("stone0", "slate", "stone1")[i], turn=(0, lean, turn))

        piece.window = boarded
        piece.lantern = lambda at, size=0.5, **_: [
            piece.tube(size * r, size * high, (at[0], at[1], at[2] - size * low), colour, top=size * top, sides=8)
            for r, high, low, colour, top in ((0.5, 0.56, 0.5, "iron", 0.34), (0.36, 0.5, 0.95, "steel", 0.02))]
        piece.flame = lambda at, size=0.6: None
        build(piece)
        for i, (part, group) in enumerate(piece.parts):
            def tone(name, up):
                if group == "glow":
                    return COLD.get(name, name)
                name = FADED.get(name, name)
                return (dice.choice(("stone1", "steel", "stone0")) if up and name in FROSTED and dice.random() < frost
                        else name)

            repaint(part, tone)
            if build not in (town.road_ember, town.plaza):  # whose seams lie too close for a light of their own
                piece.parts[i] = (part, "body")

    unlit.__name__ = "unlit_" + build.__name__
    unlit.__doc__ = build.__doc__
    return unlit


GREAT = (0, 16.2)  # the great lamp, which stands on the road before the gate


# --- what came in the dark --------------------------------------------------------------------------------------------

def frost_flower(piece):
    """It grows over the whole square, from the well outwards: six arms, each a fern of ice, and a web between them."""
    lines = defaultdict(list)

    def blade(x, y, a, long, wide, tone):
        u = -math.sin(a) * wide
        v = math.cos(a) * wide
        tip = (x + math.cos(a) * long, y + math.sin(a) * long)
        middle = ((x * 2 + tip[0]) / 3, (y * 2 + tip[1]) / 3)
        lines[tone].append([(x, y), (middle[0] - u, middle[1] - v), tip, (middle[0] + u, middle[1] + v)])

    def fern(r, a, long, wide, depth):
        x, y = math.cos(a) * r, math.sin(a) * r
        blade(x, y, a, long, wide, "steel")
        for i in range(1, depth):
            k = i / depth
            twig = long * 0.42 * (1 - k * 0.8) * (1, 0.72)[i % 2]
            for side in (-1, 1):
                px = x + math.cos(a) * long * k
                py = y + math.sin(a) * long * k
                b = a + side * math.radians(60)
                blade(px, py, b, twig, wide * 1.7, "water")
                for j in (0.3, 0.55, 0.78):
                    for turn in (-1, 1):
                        blade(px + math.cos(b) * twig * j, py + math.sin(b) * twig * j, b + turn * math.radians(60),
                              twig * 0.34 * (1.1 - j), wide * 1.1, "blue")

    for i in range(6):
        a = (i + 0.5) * math.tau / 6
        fern(3.0, a, 11.4, 0.07, 9)
        fern(3.2, a + math.pi / 6, 5.6, 0.05, 5)
    for r, colour in ((5.2, "water"), (7.6, "blue")):  # threads from arm to arm, bent inwards
        for i in range(12):
            a, b = i * math.tau / 12 + math.pi / 6, (i + 1) * math.tau / 12 + math.pi / 6

            def at(v, far):
                return math.cos(v) * far, math.sin(v) * far

            lines[colour].append([at(a, r), at((a + b) / 2, r * 0.87), at(b, r), at((a + b) / 2, r * 0.885)])
    for colour, high in (("blue", 0.125), ("water", 0.135), ("steel", 0.145)):
        piece.slabs(lines[colour], colour, (0, 0, high), group="glow")


def root(piece, way, thick, dice, tone=("night1", "ink", "purpledark")):
    """A root through points (x, y, z); frost lies on its back."""
    for i, (a, b) in enumerate(zip(way, way[1:])):
        r, s = (thick * (1 - k / len(way) * 0.85) for k in (i, i + 1))
        limb(piece, a, b, r, s, tone[i % len(tone)], 6)
        piece.ball(s * 1.9, b, tone[(i + 1) % len(tone)])
        if i % 2 == 0:
            middle = [(p + q) / 2 for p, q in zip(a, b)]
            piece.ball((r * 1.5, r * 1.5, r * 0.5), (middle[0], middle[1], middle[2] + r * 0.78), "steel")


def well_roots(piece):
    """They have come up out of the well, and feel their way over the paving."""
    dice = random.Random(5)
    for i in range(9):
        a = i * math.tau / 9 + dice.uniform(-0.12, 0.12)

        def spot(r, turn, z):
            return math.cos(a + turn) * r, math.sin(a + turn) * r, z

        bend = dice.uniform(-0.3, 0.3)
        root(piece,
             [spot(0.4, 0, 0.7), spot(1.05, 0, 1.12), spot(1.62, bend * 0.2, 0.7), spot(1.9, bend * 0.4, 0.12),
              spot(2.7, bend * 0.8, 0.04), spot(3.7, bend * 1.3, 0.02), spot(4.8 + dice.uniform(-0.5, 1.2), bend, 0.0)],
             0.26, dice)
    root(piece, [(0, 0, 0.6), (0.2, 0.1, 1.6), (-0.1, 0.2, 2.5), (0.5, 0.1, 3.1), (1.2, -0.2, 3.2)], 0.3, dice)
    root(piece, [(0, 0, 0.6), (-0.3, 0, 1.5), (-0.6, -0.1, 2.6), (-1.3, 0.1, 3.0)], 0.24, dice)


def root_arch(piece):
    """A root as thick as a man, that dives in and out of the ground; 9 m long."""
    dice = random.Random(9)
    root(piece, [(-4.8, 0.3, -0.3), (-3.9, 0, 0.5), (-2.9, -0.3, 1.0), (-1.8, -0.1, 0.7), (-0.9, 0.2, 0.05),
                 (0.2, 0.1, 0.3), (1.3, -0.2, 0.8), (2.3, -0.4, 0.65), (3.3, -0.1, 0.1), (4.3, 0.3, -0.2)], 0.55, dice)
    for x, y, turn in ((-3.2, -0.5, -1), (-1.2, 0.4, 1), (1.6, -0.7, -1), (2.6, 0.1, 1)):
        root(piece, [(x, y, 0.5), (x + 0.5, y + turn * 0.7, 0.35), (x + 0.7, y + turn * 1.5, 0.03),
                     (x + 1.5, y + turn * 2.1, -0.04)], 0.17, dice)


def ice_fangs(piece):
    """Frost that grew upwards where a lamp should have kept it away."""
    dice = random.Random(3)
    for i in range(9):
        a, r = i * 2.4, 0.17 * i ** 0.8
        high = dice.uniform(0.5, 1.3) * (1 - r * 0.5)
        piece.tube(0.17, high, (math.cos(a) * r, math.sin(a) * r, high / 2 - 0.05),
                   ("steel", "blue", "mist", "water")[i % 4], top=0.01, sides=5,
                   turn=(math.sin(a) * -r * 26, math.cos(a) * r * 26, i * 25), group="glow" if i % 3 == 0 else "body")


# --- light that comes back --------------------------------------------------------------------------------------------

# Its quarters: the smithy's side, the market's, and the road to the gate with the great lamp. What burns there of
# `town`.
QUARTERS = dict(east=lambda x, z: x > 5.4 and z < 13, west=lambda x, z: x < -5.4 and z < 13, gate=lambda x, z: True)


def quarter(at):
    return next(name for name, holds in QUARTERS.items() if holds(at[0], at[2]))


def relit(name):
    """All that shines in a quarter, in one piece."""

    def shining(piece, maker, x, z, turn=0, scale=1):
        first = len(piece.parts)
        maker(piece)
        for part, group in piece.parts[first:]:
            part.matrix_world = (Matrix.Translation((x, -z, 0)) @ Matrix.Rotation(math.radians(turn), 4, "Z")
                                 @ Matrix.Scale(scale, 4) @ part.matrix_world)
            if group != "glow":
                bpy.data.objects.remove(part)
        piece.parts[first:] = [pair for pair in piece.parts[first:] if pair[1] == "glow"]

    def build(piece):
        for placed in town.make_scene().pieces:
            maker = getattr(town, placed["piece"], None)
            x, _, z = placed["at"]
            if (maker and quarter(placed["at"]) == name and z > -14
                and maker not in (town.plaza, town.road_stones, town.meadow, town.hills)):
                shining(piece, maker, x, z, placed["turn"], placed["scale"])
        if name == "gate":
            shining(piece, snow.great_lamp, *GREAT)
            shining(piece, town.plaza, 0, 0)
        for part, _ in piece.parts:  # before the boards and over the cold seams
            part.matrix_world = Matrix.Translation((0, 0, 0.006)) @ part.matrix_world
            for vertex in part.data.vertices:
                vertex.co += vertex.normal * 0.012

    build.__name__ = "relit_" + name
    return build


# --- who lives there --------------------------------------------------------------------------------------------------

SHADES = {
    **{skin: "steel" for skin in ("skin0", "skin1", "skin2", "skin3", "pink")},
    **FADED,
    "red": "bluedark",
    "reddark": "night2",
    "teal": "bluedark",
    "white": "mist",
    "gold": "steel",
    "bright": "white",
    "night0": "white",
    "ember": "night1",
    "emberdark": "stone1",
    "flame": "steel",
    "green": "night2",
    "purple": "roof0",
    "hair0": "night0",
    "hair1": "slate",
    "hair2": "steeldark",
    "hair3": "white",
    "yellow": "roof1",
    "blue": "roof0",
}


def unlit_person(make):
    """One of the town's people, as nobody knows him."""

    def build():
        person = make()
        person.name = person.name.replace("npc_", "monster_unlit_")
        for part, _ in person.parts:
            repaint(part, lambda name, up: SHADES.get(name, name))
        return person

    build.__name__ = make.__name__.replace("npc_", "monster_unlit_")
    return build


MODELS = pieces(
    terrain=[dark(build) for build in (town.plaza, town.road_ember, town.meadow)],
    building=[dark(build) for build in (town.house_gable, town.house_long, town.house_tower, town.gate_house,
                                        town.smithy, town.stall, town.card_tent, town.town_wall, snow.great_lamp)],
    tree=[dark(town.tree_fir)],
    grass=[dark(town.bush)],
    other=[dark(build) for build in (town.notice_board, town.well, town.lantern_post, town.lantern_string,
                                     town.lantern_pole, town.fence, town.barrel, town.crates)]
          + [frost_flower, well_roots, root_arch, ice_fangs],
    things=[relit(name) for name in QUARTERS],
) | people({unlit_person(make): {} for make in (townspeople.npc_smith, townspeople.npc_cardreader,
                                                townspeople.npc_elder)},
           [("idle", 0), ("walk", 4), ("attack1", 9)], "monsters")
TEXELS.update({"unlit_" + name: texels for name, texels in TEXELS.items()}, well_roots=5, root_arch=3, ice_fangs=4)


# --- the place --------------------------------------------------------------------------------------------------------

def soft_light(at, size, colour, strength, flat):
    """It lies on the ground, or around a lamp."""
    at = [round(v, 2) for v in at]
    shining = dict(rotation=[90, 0, 0], components=[shine("glow", colour, strength)])
    if not flat:
        shining = dict(components=[shine("glow", colour, strength), TO_CAMERA])
    return dict(picture="pictures/effects/glow.png", at=at, scale=size, **shining)


def comes_back(name, barrier, lamps):
    """A quarter's light. It is the one dash of a way whose end is the scene's own 0, and which looks along +z; what a
    dash is turned and stretched by is taken back."""
    way = f"way_{barrier}"
    lights = ([soft_light((x, 0.15, z), 9, (1, 0.5, 0.16), 0.5, True) for x, _, z in lamps]
              + [soft_light(lamp, 3.4, (1, 0.56, 0.22), 0.34, False) for lamp in lamps])
    for i, light in enumerate(lights):
        light["name"] = f"light{i}"
    whole = dict(name="quarter", at=[0, 0, 0], rotation=[90, 0, 0], scale=[0.6667, 1, 0.6667],
                 model=f"models/things/relit_{name}.glb", children=lights)
    return dict(name=way, components=[dict(kind="MapWayPoint_line", points=[f"Things/{way}/start", f"Things/{way}/end"],
                                           samples=1, dash=f"Things/{way}/dash")],
                children=[dict(name="start", at=[0, 0, 4]), dict(name="end", at=[0, 0, 0]),
                          dict(name="dash", active=False, children=[whole])])


def make_scene():
    home = town.make_scene()
    scene = Land("stage_unlit", sky=dict(top="#060A1A", middle="#0C1430", horizon="#1A2A58"),
                 ambient=dict(colour="#6C88E0", strength=0.62),
                 sun=dict(colour="#9CC0FF", strength=0.42, direction=[0.5, -0.9, 0.35]),
                 fog=dict(colour="#101C44", start=24, end=90, most=0.92))
    scene.overview = home.overview
    scene.sheets = 2
    scene.fire = 4
    scene.fill = "#38486E"
    for placed in home.pieces:
        name = placed["piece"]
        name = "tree_dead" if name == "tree_round" else "unlit_" + name if "unlit_" + name in MODELS else name
        scene.pieces.append(dict(placed, piece=name, category=category(name), at=list(placed["at"])))
    scene.colliders = home.colliders
    scene.put("unlit_great_lamp", *GREAT)
    scene.wall(*GREAT, 2.8, 2.8)
    scene.put("frost_flower", 0, 0)
    scene.put("well_roots", 0, 0)
    for x, z, turn, size in ((-14.6, 12.6, 35, 1), (15.4, 6.4, 100, 0.9), (-16.6, -5, 80, 1.1), (15.6, -12.6, 130, 1),
                             (7.6, 20.6, 10, 0.8), (-7.8, 18.8, -20, 0.9), (-9, -16.6, 10, 1), (8.6, -16.4, -14, 0.9)):
        scene.put("root_arch", x, z, turn, size)
        scene.wall(x, z, round(8.4 * size, 2), 1.2, 2, turn)
    for x, z in LAMPS:
        scene.put("ice_fangs", x + (0.75 if x < 0 else -0.75), z - 0.3, x * 30, 0.8)

    # Whoever fights here stands where everybody knows him: the smith by his forge, the market's people, and the
    # Lamplighter by the well.
    places = {name: point["at"] for name, point in home.points.items()}
    for point, name in dict(spawn1_1="smith", spawn1_2="captain", spawn2_1="merchant", spawn2_2="trainer",
                            spawn2_3="herald", spawn3_1="cardreader", spawn3_2="keeper", boss="elder").items():
        x, _, z = places["npc_" + name]
        scene.point(point, x, z, 180)
    for point, x, z in (("spawn1_3", 9.6, 3.6), ("spawn1_4", 12.4, -8.6), ("spawn2_4", -12.6, 1.6),
                        ("spawn3_3", -3.4, 14.6), ("spawn3_4", 3.6, 12.6)):
        scene.point(point, x, z, 180)
    scene.point("born", 0, -6)
    scene.point("born2", -1.4, -6.3)
    lamps = {name: [(x + (0.82 if x < 0 else -0.82), 2.6, z) for x, z in LAMPS if quarter((x, 0, z)) == name]
             for name in QUARTERS}
    lamps["east"] += [(11.5, 1, 7.7), (14.5, 1.2, -1.6)]
    lamps["west"] += [(-10.3, 1.6, 7.4), (-15, 3, -8)]
    lamps["gate"] += [(*GREAT[:1], 1.6, GREAT[1]), (0, 2, 22), (0, 2.2, 0)]
    for number, (name, (x, z, turn)) in enumerate(dict(east=(18.6, -1.6, 90), west=(-18.6, 6, 90),
                                                       gate=(0, 24.6, 0)).items()):
        scene.point(f"guangmu{number + 1}", x, z, turn)
        scene.things.append(comes_back(name, f"guangmu{number + 1}", lamps[name]))
    scene.point("sound_3043_wind", 0, 8)
    for x, z in ((-9, 9), (9, 7), (0, 17), (-10, -9), (11, -8), (0, -2)):
        scene.thing("mist", x, z, effect="effects/place_mist.json")
    for x, z in LAMPS:
        scene.thing("glints", x, z, effect="effects/place_glints.json")
    scene.put("cairn", -2.9, -7.4, 20, 0.8)  # the one light that came along
    scene.light(-2.7, 1.2, -7.2, "#FFA050", range=7, strength=1.2)
    for x, z in ((0, 1.5), (8, 4), (-8, 4), (0, 13), (-9, -8), (9, -8)):
        scene.light(x, 4.4, z, "#7CB4FF", range=11, strength=0.5)
    return scene
