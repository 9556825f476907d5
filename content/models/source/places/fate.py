"""Where one fights with fate: three round stages of a theatre in the dark, a wheel, cards, and a sun that swallows the
moon."""
import math
import random
from collections import defaultdict

from scenery.piece import pieces
from scenery.scene import SOLID, Scene
from scenery.shapes import arc, band, ring
from scenery.unwrap import TEXELS

REACH = 9.2  # of a stage; the middles of the three; where curtains part; half the way between
ACTS = (8, 34, 60)
GATES = (21, 47)
AISLE = 2.9
WHEEL = 5.9  # how far what turns reaches
SUITS = ("lamp", "moon", "sword", "eye", "star", "drop", "key")


def star(r, points, thin, turn=0.0, at=(0, 0)):
    return [(at[0] + math.cos(turn + i * math.pi / points) * r * (1 if i % 2 == 0 else thin),
             at[1] + math.sin(turn + i * math.pi / points) * r * (1 if i % 2 == 0 else thin))
            for i in range(2 * points)]


def turned(points, at, turn):
    """A drawing around 0, 0 brought to its place."""
    c, s = math.cos(math.radians(turn)), math.sin(math.radians(turn))
    return [(at[0] + x * c - y * s, at[1] + x * s + y * c) for x, y in points]


def sign(suit, size):
    """The outlines of a card's sign and their colours."""
    k = size
    moon = ([(math.cos(a) * k, math.sin(a) * k) for a in [math.radians(50 + i * 26) for i in range(11)]]
            + [(0.35 * k + math.cos(a) * 0.8 * k, math.sin(a) * 0.8 * k)
               for a in [math.radians(290 - i * 28) for i in range(8)]])
    return {
        "lamp": [(ring(k * 0.62, 8), "ember"),
                 ([(-k * 0.34, k * 0.5), (k * 0.34, k * 0.5), (k * 0.2, k), (-k * 0.2, k)], "gold"),
                 ([(-k * 0.4, -k * 0.75), (k * 0.4, -k * 0.75), (k * 0.26, -k * 0.5), (-k * 0.26, -k * 0.5)], "gold")],
        "moon": [(moon, "steel")],
        "star": [(star(k, 5, 0.45, math.pi / 2), "bright")],
        "key": [(ring(k * 0.45, 8, (0, k * 0.5)), "gold"),
                ([(-0.12 * k, -k), (0.12 * k, -k), (0.12 * k, 0.1 * k), (-0.12 * k, 0.1 * k)], "gold"),
                ([(0.1 * k, -k), (0.5 * k, -k), (0.5 * k, -0.7 * k), (0.1 * k, -0.7 * k)], "gold")],
        "sword": [([(-0.13 * k, -0.35 * k), (0.13 * k, -0.35 * k), (0.1 * k, 0.8 * k), (0, k), (-0.1 * k, 0.8 * k)],
                   "steel"),
                  ([(-0.5 * k, -0.5 * k), (0.5 * k, -0.5 * k), (0.5 * k, -0.34 * k), (-0.5 * k, -0.34 * k)], "gold"),
                  ([(-0.1 * k, -k), (0.1 * k, -k), (0.1 * k, -0.5 * k), (-0.1 * k, -0.5 * k)], "red")],
        "eye": [([(-k, 0), (-0.4 * k, 0.5 * k), (0.4 * k, 0.5 * k), (k, 0), (0.4 * k, -0.5 * k), (-0.4 * k, -0.5 * k)],
                 "cream"), (ring(k * 0.4, 10), "teal")],
        "drop": [([(0, k)] + [(math.cos(a) * 0.6 * k, -0.3 * k + math.sin(a) * 0.6 * k)
                              for a in [math.radians(30 - i * 30) for i in range(9)]], "blue")],
    }[suit]


def card(piece, suit, at, turn, size=1.0, height=0.0, cover="parchment"):
    """A card that lies on the floor, 2.5 x 3.9 m at size 1."""
    for wide, high, colour, rise in ((1.25, 1.95, "gold", 0.0), (1.15, 1.85, "reddark", 0.012),
                                     (1.05, 1.75, cover, 0.024)):
        piece.slabs([turned([(-wide * size, -high * size), (wide * size, -high * size), (wide * size, high * size),
                             (-wide * size, high * size)], at, turn)], colour, (0, 0, height + rise))
    for outline, colour in sign(suit, 0.86 * size):
        # What can be read on paper.
        ink = dict(gold="emberdark", steel="bluedark", bright="emberdark", cream="purpledark", ember="red")
        piece.slabs([turned(outline, at, turn)], ink.get(colour, colour),
                    (0, 0, height + 0.036 + (0.01 if colour in ("teal", "red") else 0)))


def boards(piece, seed):
    """A round stage of dark boards with a golden rim, and its side wall with lights."""
    dice = random.Random(seed)
    tones = defaultdict(list)
    piece.slabs([ring(REACH, 48)], "browndark")
    for i in range(-19, 20):
        y, x = i * 0.47, -math.sqrt(max(0, 8.8 ** 2 - (abs(i) * 0.47 + 0.24) ** 2))
        end = -x
        while x < end - 0.4:
            far = min(x + dice.uniform(2, 4.4), end)
            far = end if end - far < 1 else far
            tone = dice.choice(("wood1", "brown", "browndark", "wood1"))
            tones[tone].append([(x + 0.02, y - 0.215), (far - 0.02, y - 0.215), (far - 0.02, y + 0.215),
                                (x + 0.02, y + 0.215)])
            x = far
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, (0, 0, 0.012))
    piece.slabs([arc(8.75, REACH, i * math.tau / 48 + 0.004, (i + 1) * math.tau / 48 - 0.004, 1) for i in range(48)],
                "gold", rise=0.07, inset=0.03)

    def circle(r):
        return ring(r, 48)

    band(piece, [(circle(REACH), 0.0), (circle(REACH + 0.12), -0.1), (circle(REACH + 0.1), -0.5),
                 (circle(REACH - 0.2), -0.6), (circle(REACH - 0.3), -3)], ("gold", "red", "gold", "reddark"))
    bulbs = [(math.cos(a) * (REACH + 0.14), math.sin(a) * (REACH + 0.14))
             for a in [i * math.tau / 48 for i in range(48)]]
    for x, y in bulbs:
        piece.ball(0.17, (x, y, -0.3), "bright", detail=1, group="glow")


def fate_first(piece):
    """Around the wheel: twenty-four fields, red and night, with a sign in every second one."""
    boards(piece, 3)
    step = math.tau / 24
    for odd, colour in ((0, "reddark"), (1, "purpledark")):
        piece.slabs([arc(WHEEL + 0.35, 8.5, (i + 0.02) * step, (i + 0.98) * step, 2)
                     for i in range(24) if i % 2 == odd], colour, (0, 0, 0.03), rise=0.03, inset=0.02)
    piece.slabs([arc(WHEEL, WHEEL + 0.3, i * step, (i + 1) * step, 2) for i in range(24)], "gold", (0, 0, 0.03),
                rise=0.06, inset=0.03)
    for i in range(1, 24, 2):
        a = (i + 0.5) * step
        for outline, colour in sign(SUITS[i // 2 % 7], 0.62):
            piece.slabs([turned(outline, (math.cos(a) * 7.35, math.sin(a) * 7.35), math.degrees(a) + 90)], colour,
                        (0, 0, 0.075 + (0.01 if colour in ("teal", "red") else 0)))


def fate_wheel(piece):
    """What turns in the first stage: eight wings around an eye."""
    step = math.tau / 8
    tones = ("reddark", "brass", "purpledark", "brass")
    piece.slabs([ring(WHEEL - 0.06, 40)], "night1", (0, 0, 0.025), bone="wheel")
    for i in range(8):
        a = i * step
        wing = [(math.cos(a + turn) * r, math.sin(a + turn) * r)
                for r, turn in ((1.7, 0), (3, 0.16), (4.5, 0.42), (5.6, 0.8), (5.6, 0.98), (4.4, 0.86), (3, 0.72),
                                (1.7, 0.7))]
        piece.slabs([wing], tones[i % 4], (0, 0, 0.035), rise=0.03, inset=0.02, bone="wheel")
        piece.slabs([star(0.26, 4, 0.4, a, (math.cos(a + 0.02) * 4.9, math.sin(a + 0.02) * 4.9))], "flame",
                    (0, 0, 0.05), group="glow", bone="wheel")
    piece.slabs([ring(1.75, 24)], "brass", (0, 0, 0.04), rise=0.05, inset=0.03, bone="wheel")
    piece.slabs([ring(1.45, 20)], "night1", (0, 0, 0.095), bone="wheel")
    piece.slabs([[(-1.2, 0), (-0.5, 0.6), (0.5, 0.6), (1.2, 0), (0.5, -0.6), (-0.5, -0.6)]], "bonedark", (0, 0, 0.105),
                bone="wheel")
    piece.slabs([ring(0.48, 12)], "ember", (0, 0, 0.115), group="glow", bone="wheel")
    piece.slabs([ring(0.2, 8)], "night0", (0, 0, 0.125), bone="wheel")
    piece.clip("turn", 1800, {frame: {"wheel": (0, 0, -frame / 5)} for frame in range(0, 1801, 150)})


def fate_second(piece):
    """Seven cards are laid out around a star: somebody has drawn already."""
    boards(piece, 7)
    piece.slabs([ring(8.3, 40)], "purpledark", (0, 0, 0.02), rise=0.02, inset=0.02)
    piece.slabs([ring(8.0, 40)], "night2", (0, 0, 0.045))
    for i, suit in enumerate(SUITS):
        a = 90 + i * 360 / 7
        card(piece, suit, (math.cos(math.radians(a)) * 5.35, math.sin(math.radians(a)) * 5.35), a - 90, 1.08, 0.05,
             ("parchment", "cream")[i % 2])
    piece.slabs([star(2.9, 7, 0.56, math.pi / 2)], "gold", (0, 0, 0.06), rise=0.04)
    piece.slabs([star(2.2, 7, 0.56, math.pi / 2 + math.pi / 7)], "red", (0, 0, 0.105))
    piece.slabs([ring(0.95, 16)], "ember", (0, 0, 0.115), group="glow")
    piece.slabs([ring(0.6, 14)], "flame", (0, 0, 0.12), group="glow")


def fate_third(piece):
    """A sun that is about to swallow the moon."""
    boards(piece, 11)
    piece.slabs([ring(8.4, 40)], "reddark", (0, 0, 0.02), rise=0.02, inset=0.02)
    piece.slabs([star(8.2, 16, 0.72)], "emberdark", (0, 0, 0.045))
    piece.slabs([star(7.3, 16, 0.72, math.pi / 16)], "gold", (0, 0, 0.055))
    piece.slabs([ring(4.7, 32)], "ember", (0, 0, 0.065), rise=0.02, inset=0.03)
    piece.slabs([ring(4.4, 32)], "flame", (0, 0, 0.09))
    for side in (-1, 1):  # eyes and brows
        piece.slabs([[(side * 0.7, 1.0), (side * 1.4, 1.6), (side * 2.5, 1.4), (side * 2.9, 0.9), (side * 1.8, 0.7)]],
                    "cream", (0, 0, 0.1))
        piece.slabs([ring(0.42, 10, (side * 1.7, 1.12))], "night1", (0, 0, 0.11))
        piece.slabs([[(side * 0.5, 1.7), (side * 1.6, 2.4), (side * 3.0, 2.0), (side * 1.7, 2.05)]], "reddark",
                    (0, 0, 0.1))
    piece.slabs([[(-0.35, 0.3), (0.35, 0.3), (0.5, -0.5), (-0.5, -0.5)]], "emberdark", (0, 0, 0.1))
    mouth = [(math.cos(a) * 2.5, -1.3 + math.sin(a) * 1.9) for a in [math.radians(180 + i * 15) for i in range(13)]]
    piece.slabs([mouth], "reddark", (0, 0, 0.1))
    piece.slabs([ring(1.15, 20, (0, -2.1))], "steel", (0, 0, 0.115))
    piece.slabs([ring(0.28, 8, (-0.3, -1.9)), ring(0.2, 7, (0.4, -2.4)), ring(0.16, 6, (0.3, -1.6))], "steeldark",
                (0, 0, 0.125))
    piece.slabs([[(x - 0.28, -1.3), (x + 0.28, -1.3), (x, -1.85)] for x in (-2.1, -1.4, 1.4, 2.1)], "cream",
                (0, 0, 0.13))


def fate_aisle(piece):
    """8.4 m of red carpet over the dark, from one stage to the next."""
    piece.box((2 * AISLE + 0.5, 8.4, 0.3), (0, 0, -0.16), "browndark")
    piece.slabs([[(-AISLE, -4.2), (AISLE, -4.2), (AISLE, 4.2), (-AISLE, 4.2)]], "red", (0, 0, 0.02))
    for side in (-1, 1):
        piece.slabs([[(side * (AISLE - 0.45), -4.2), (side * (AISLE - 0.25), -4.2), (side * (AISLE - 0.25), 4.2),
                      (side * (AISLE - 0.45), 4.2)]], "gold", (0, 0, 0.03))
        piece.box((0.26, 8.4, 0.34), (side * (AISLE + 0.14), 0, 0.06), "gold")
        for i in range(8):
            piece.ball(0.16, (side * (AISLE + 0.14), -3.68 + i * 1.05, 0.28), "bright", group="glow")
    piece.slabs([star(0.62, 4, 0.4, 0, (0, y)) for y in (-3, -1, 1, 3)], "gold", (0, 0, 0.03))


def fate_curtain(piece):
    """6 m of velvet, 5.4 m high, gathered to its right end."""
    for i in range(13):
        x, wide = -3 + 6 * (i / 12) ** 0.82, 0.42 - i * 0.013
        piece.tube(wide, 5.2, (x, (0.1, -0.1)[i % 2], 2.75), ("red", "reddark")[i % 2], top=wide * 0.78, sides=7)
        piece.tube(wide * 1.04, 0.26, (x, (0.1, -0.1)[i % 2], 0.2), "gold", sides=7)
    piece.box((6.6, 0.5, 0.36), (0, 0, 5.36), "gold")
    piece.box((6.4, 0.36, 0.5), (0, 0, 5.0), "reddark")


def fate_back(piece):
    """The great curtain behind the last stage, with the lamp that everybody fights for."""
    for i in range(47):
        a = math.radians(154 - i * 128 / 46)
        x, y = math.cos(a) * 15, 15 - math.sin(a) * 15 - 4.6
        piece.tube(0.7, 13, (x, y * -1 - 4, 4), ("red", "reddark", "red", "purpledark")[i % 4], top=0.6, sides=6)
        piece.tube(0.73, 0.4, (x, y * -1 - 4, -2.2), "gold", sides=6)


def fate_pillar(piece):
    """A golden post with a mask; one of them laughs."""
    piece.tube(0.62, 0.4, (0, 0, 0.2), "brass", sides=8)
    piece.tube(0.34, 5, (0, 0, 2.8), "gold", sides=8)
    piece.tube(0.34, 0.5, (0, 0, 5.4), "brass", top=0.6, sides=8)
    piece.ball((1.15, 0.5, 1.4), (0, -0.1, 6.3), "cream", detail=2)
    for side in (-1, 1):
        piece.ball((0.3, 0.2, 0.2), (side * 0.25, -0.3, 6.42), "ember", group="glow")
    piece.shape([(-0.3, 0), (0, -0.16), (0.3, 0), (0, -0.32)], 0.08, (0, -0.32, 6.05), "reddark")


def fate_card(piece):
    """A card that hangs in the air and turns: a lamp on one side, the sign of the road on the other."""
    piece.box((1.7, 0.06, 2.6), (0, 0, 1.3), "gold", "card")
    piece.box((1.54, 0.09, 2.44), (0, 0, 1.3), "reddark", "card")
    piece.box((1.4, 0.11, 2.3), (0, 0, 1.3), "parchment", "card")
    for side, colours in ((-1, ("ember", "flame")), (1, ("purple", "bright"))):
        piece.shape(star(0.56, 8, 0.6), 0.02, (0, side * 0.07, 1.3), colours[0], "card")
        piece.shape(ring(0.26, 10), 0.02, (0, side * 0.085, 1.3), colours[1], "card", group="glow")
    piece.clip("roll", 360, {frame: {"card": ((0, 0, frame), (0, 0, 0.18 * math.sin(math.radians(frame))))}
                             for frame in range(0, 361, 45)}, loop=False)


def fate_hall(piece):
    """The rest of the theatre: rows that go up into the dark on both sides, and who sits there."""
    dice = random.Random(17)
    piece.slabs([[(-70, -110), (70, -110), (70, 30), (-70, 30)]], "night0", (0, 0, -5), group="glow")
    for side in (-1, 1):
        for row in range(6):
            x, high = side * (12.6 + row * 2.3), -4.4 + row * 0.95
            piece.box((2.3, 96, 1), (x, -34, high - 0.5), ("reddark", "purpledark")[row % 2])
            piece.box((0.3, 96, 0.7), (x - side * 0.9, -34, high + 0.2), "hair0")
            for _ in range(15):
                z, size = dice.uniform(-12, 80), dice.uniform(0.85, 1.1)
                piece.tube(0.46 * size, 1.0, (x, -z, high + 0.5), "night0", top=0.24, sides=6)
                piece.ball(0.62 * size, (x, -z, high + 1.25), "night1")
                if dice.random() < 0.75:  # they look on
                    for eye in (-0.12, 0.12):
                        piece.tube(0.06, 0.1, (x - side * 0.29, -z + eye, high + 1.3),
                                   dice.choice(("flame", "yellow", "cream")), sides=3, group="glow")


MODELS = pieces(terrain=[fate_first, fate_second, fate_third, fate_aisle, fate_hall],
                building=[fate_curtain, fate_back, fate_pillar], things=[fate_wheel, fate_card])
fate_wheel.bones = {"wheel": ((0, 0, 0), (0, 0, 0.3), None)}
fate_card.bones = {"card": ((0, 0, 0), (0, 0, 0.3), None)}
TEXELS.update(fate_first=13, fate_second=13, fate_third=13, fate_aisle=9, fate_hall=0.5, fate_back=1.2, fate_curtain=3,
              fate_pillar=4)
SOLID.update(fate_pillar=(1.2, 6, 1.2))


def make_scene():
    scene = Scene("stage_fate", camera=dict(yaw=0, back=9, up=10, field_of_view=40),
                  sky=dict(top="#0C0814", middle="#120A1C", horizon="#1C0E22"),
                  ambient=dict(colour="#9484BC", strength=0.7),
                  sun=dict(colour="#FFD8B0", strength=0.35, direction=[-0.3, -1.0, 0.4]),
                  fog=dict(colour="#160C20", start=24, end=80, most=0.9))
    scene.overview = ((24, 30, -24), (0, -3, 30), 46)
    scene.sheets = 1
    scene.fire = 4
    things = [dict(name="wheel", model="models/things/fate_wheel.glb", clips=["turn"], at=[0, 0, ACTS[0]])]
    for piece, z in zip(("fate_first", "fate_second", "fate_third"), ACTS):
        scene.put(piece, 0, z, 180)
        for i in range(8):  # light from the rim, warm and violet by turns
            a = (i + 0.5) * math.tau / 8
            scene.light(round(math.sin(a) * 7.4, 2), 1.6, round(z + math.cos(a) * 7.4, 2),
                        "#FFC07C" if i % 2 else "#B06CFF", range=7.5, strength=0.8)
        scene.light(0, 4, z, "#FFDCA8", range=9, strength=0.9)
        for i in range(16):  # nobody falls off
            a = i * math.tau / 16
            if i % 8 or z == ACTS[0] and i == 8 or z == ACTS[-1] and i == 0:
                scene.wall(round(math.sin(a) * (REACH + 1.7), 2), round(z + math.cos(a) * (REACH + 1.7), 2), 4.2, 3.6,
                           4, math.degrees(a))
        for i, (x, out) in enumerate(((-12.6, -3), (12.6, -1), (-11.8, 6), (12, 7))):
            things.append(dict(name=f"card{z}_{i}", model="models/things/fate_card.glb", clips=["roll"],
                               at=[x, -0.6 + i % 2 * 0.5, z + out], turn=i * 70, scale=1.1))
    for number, z in enumerate(GATES):
        scene.put("fate_aisle", 0, z)
        scene.light(0, 2.4, z, "#FF9C7C", range=7, strength=0.8)
        for side in (-1, 1):
            scene.put("fate_pillar", side * 3.7, z, 180)
            scene.put("fate_curtain", side * 7.2, z + 0.2, 180 if side > 0 else 0)
            scene.wall(side * (AISLE + 1.3), z, 2.2, 9.4)
        scene.point(f"guangmu{number + 1}", 0, z)
        scene.point(f"gate{number + 1}", 0, z - 3, size=[5, 3, 2])
    scene.put("fate_hall", 0, 0)
    scene.put("fate_back", 0, ACTS[-1] + 12, 0)
    for x, z in ((-5.6, 68.4), (5.6, 68.4)):
        scene.put("fate_pillar", x, z, 180)
    scene.settings["things"] = things
    for number, z in enumerate(ACTS):
        for i in range(4):
            a = (i + 0.5) * math.tau / 4
            scene.point(f"spawn{number + 1}_{i + 1}", round(math.sin(a) * 6.2, 2), round(z + math.cos(a) * 6.2, 2), 180)
        scene.point(f"zone{number + 1}", 0, z, size=[18, 3, 15])
    scene.point("born", 0, 4.4)
    scene.point("born2", -1.6, 4)
    scene.point("boss", 0, 64, 180)
    scene.point("chuansong1", 0, 67, 180)
    scene.point("sound_3043_hall", 0, 34)
    scene.ground((-10, -2), (-10, 70), (10, 70), (10, -2))
    return scene
