"""The whale's back: a whale as large as an island that swims through the clouds in the blue hour. One walks from its
head over the glowing signs on its skin to the howdah that its riders have left.

Its body is drawn in the scene's own x and z, across from one side to the other and along its spine. It swims to the
south, so everything else goes north."""
import math
import random
from collections import defaultdict

import bmesh

from scenery.coast import Coast
from scenery.moving import arrows, route, swoop
from scenery.piece import pieces
from scenery.scene import HALOS, LANTERNS, SOLID, Scene
from scenery.shapes import arc, counterclockwise, limb, ring
from scenery.unwrap import TEXELS

BLOWHOLE = 10.0  # how far along the three arenas lie
SONG = 36.0
HOWDAH = 62.0
GATES = (23.0, 49.0)
# z, half of its width, height
BODY = ((-10, 2.0, -6.5), (-7.5, 5.2, -3.4), (-5, 7.0, -1.4), (-2.4, 8.0, -0.3), (0, 8.5, 0), (6, 9.2, 0), (16, 9.4, 0),
        (26, 9.2, 0), (36, 9.8, 0), (46, 9.0, 0), (56, 8.6, 0), (66, 8.0, 0), (71, 7.0, 0), (74, 5.6, -0.5),
        (78, 3.9, -1.7), (82, 2.7, -3.1), (87, 1.7, -4.3))
# How it goes down on both sides.
FLANK = ((0, 0), (0.5, -0.2), (1.2, -0.85), (1.9, -2.1), (2.3, -3.9), (2.1, -6.2), (0.6, -9.5))
COLUMNS = (0.0, 0.09, 0.24, 0.4, 0.56, 0.72, 0.87, 1.0)  # its skin's stripes, in parts of the half width
SKIN = ("night2", "roof0", "night2", "bluedark", "roof0", "bluedark", "roof1")
BELLY = ("roof1", "bluedark", "roof1", "slate", "stone0", "mist")


def middle(z):
    """Where its spine runs: it bends as it swims."""
    return 2.6 * math.sin((z - 10) / 12.5)


def body(z):
    """Half of its width and its height there."""
    for (a, wide, high), (b, wide2, high2) in zip(BODY, BODY[1:]):
        if z <= b:
            k = max(0, (z - a) / (b - a))
            return wide + (wide2 - wide) * k, high + (high2 - high) * k
    return BODY[-1][1:]


def on(z, share, lift=0.0):
    """A place on its back, as the models have it: `share` -1 and 1 are its edges."""
    wide, high = body(z)
    return middle(z) + share * wide, -z, high + lift


LAND = Coast(*[[(middle(z), z, body(z)[0] - 1.0), (middle(z + 4), z + 4, body(z + 4)[0] - 1.0)]
               for z in range(0, 68, 4)])


# --- its body ---------------------------------------------------------------------------------------------------------

def strip(piece, rows, colour, group="body"):
    """Faces between rows of corners."""
    bm = bmesh.new()
    for near, far in zip(rows, rows[1:]):
        for i in range(len(near) - 1):
            bm.faces.new([bm.verts.new(p) for p in (near[i], far[i], far[i + 1], near[i + 1])])
    bmesh.ops.remove_doubles(bm, verts=bm.verts[:], dist=0.001)
    for face in bm.faces:
        face.normal_update()
    if sum(face.normal.z for face in bm.faces) < 0:
        bmesh.ops.reverse_faces(bm, faces=bm.faces[:])
    piece.add(bm, colour, group=group)


def skin(piece, start, end, seed):
    """The whale from z = start to end: stripes along its back, its flanks, and lines that shine between them."""
    dice = random.Random(seed)
    stations = sorted({start, end, *(z for z, _, _ in BODY if start < z < end),
                       *(z for z in range(math.ceil(start / 2) * 2, math.ceil(end), 2) if z > start)})
    stations = [a for a, b in zip(stations, stations[1:]) if b - a > 0.45 or a == start] + [end]
    for side in (-1, 1):
        for low, high, colour in zip(COLUMNS, COLUMNS[1:], SKIN):
            strip(piece, [[on(z, side * low), on(z, side * high)] for z in stations], colour)

        def edge(z, out, drop):
            return (on(z, side)[0] + side * out * min(1, body(z)[0] / 6), -z,
                    on(z, side)[2] + drop * min(1, 0.3 + body(z)[0] / 9))

        for k, colour in enumerate(BELLY):
            strip(piece, [[edge(z, *FLANK[k]), edge(z, *FLANK[k + 1])] for z in stations], colour)
        for share, thick, phase in ((0.24, 0.055, 0.0), (0.56, 0.045, 1.3), (0.87, 0.06, 2.2)):
            for tone, grow, lift in (("teal", 1.0, 0.012), ("steel", 0.34, 0.018)):
                for a, b in zip(stations, stations[1:]):  # they swell and fade
                    wide = [thick * grow * (0.35 + max(0, math.sin(z * 0.42 + phase + side))) for z in (a, b)]
                    if max(wide) > thick * grow * 0.5:
                        strip(piece,
                              [[on(z, side * share - w / body(z)[0], lift), on(z, side * share + w / body(z)[0], lift)]
                               for z, w in zip((a, b), wide)], tone, "glow")
        for _ in range(round((end - start) * 2.2)):  # pale spots along its edges
            z = dice.uniform(start + 0.5, end - 0.5)
            share = dice.uniform(0.8, 0.98)
            size = dice.uniform(0.08, 0.2)
            if body(z)[1] == 0:
                x, y, _ = on(z, side * share)
                piece.slabs([ring(size, 7, (x, y))], dice.choice(("mist", "stone0", "roof1")), (0, 0, 0.01))


def dots(piece, places, colour, lift):
    """Round signs that shine: (x, z, radius)."""
    piece.slabs([ring(r, 6 if r < 0.12 else 8, (x, -z)) for x, z, r in places], colour, (0, 0, lift), group="glow")


def whale_head(piece):
    """Its head with the blowhole, and rings that run out from that like a call."""
    skin(piece, BODY[0][0], GATES[0], 3)
    x, z = middle(BLOWHOLE), BLOWHOLE
    for k, r in enumerate((2.7, 3.5, 4.5, 5.7, 7.1)):
        count = 8 + 2 * k
        for i in range(count):
            a = (i + 0.5 * (k % 2)) * math.tau / count
            long = math.tau / count * (0.78 - 0.1 * k)
            for tone, thick, lift in (("teal", 0.16 - 0.014 * k, 0.022), ("steel", 0.05, 0.03)):
                piece.slabs([[(x + px, -z + py)
                              for px, py in arc(r - thick / 2, r + thick / 2, a - long / 2, a + long / 2, 4)]], tone,
                            (0, 0, lift), group="glow")
    dots(piece, [(x + math.cos(a) * r, z + math.sin(a) * r, s)
                 for r, s, n in ((3.1, 0.09, 12), (5.1, 0.12, 16), (7.8, 0.1, 26))
                 for a in [(i + 0.5) * math.tau / n for i in range(n)]], "flame", 0.03)

    def mound(r, k):
        return [(x + math.cos(a) * r * 1.05, -z + math.sin(a) * r * k) for a in [i * math.tau / 16 for i in range(16)]]

    rise(piece, [(mound(2.0, 0.95), 0.0), (mound(1.5, 0.9), 0.2), (mound(0.7, 0.9), 0.3), (mound(0.01, 1), 0.31)],
         ("roof0", "roof1", "roof1"))
    for side in (-1, 1):  # two nostrils with thick lips, that part towards its tail
        turn = side * 0.42

        def lens(long, wide):
            return [
                (x + side * 0.5 + u * math.cos(turn) + v * math.sin(turn), -z + v * math.cos(turn) - u * math.sin(turn))
                for u, v in [(math.sin(t) * wide, -math.cos(t) * long) for t in [i * math.tau / 14 for i in range(14)]]]

        rise(piece, [(lens(1.3, 0.56), 0.2), (lens(1.14, 0.42), 0.44), (lens(0.96, 0.25), 0.42)], ("bluedark", "roof1"))
        piece.slabs([lens(0.98, 0.26)], "shadow", (0, 0, 0.41), group="glow")


def rise(piece, rings, colours):
    """Closed outlines one above the other, seen from outside and above."""
    for (low, a), (high, b), colour in zip(rings, rings[1:], colours):
        count = len(low)
        strip(piece, [[(*low[i % count], a), (*high[i % count], b)] for i in range(count + 1)], colour)


def whale_song(piece):
    """The middle of its back: the signs of a song, a spiral that opens like a sunflower."""
    skin(piece, GATES[0], GATES[1], 5)
    x = middle(SONG)
    z = SONG
    turn = math.pi * (3 - math.sqrt(5))
    places = {"teal": [], "steel": [], "flame": []}
    for i in range(6, 330):
        r, a = 0.405 * math.sqrt(i), i * turn
        # Three arms shine brighter.
        tone = {0: "flame", 7: "flame", 14: "flame", 1: "steel", 8: "steel", 15: "steel"}.get(i % 21, "teal")
        places[tone].append((x + math.cos(a) * r, z + math.sin(a) * r,
                             (0.085 if tone == "teal" else 0.115) + 0.0135 * r))
    for tone, spots in places.items():
        dots(piece, spots, tone, 0.022)
        dots(piece, [(u, v, r * 0.5) for u, v, r in spots], {"teal": "mist", "steel": "white", "flame": "bright"}[tone],
             0.03)
    for r, tone, thick in ((7.62, "teal", 0.1), (7.62, "steel", 0.03), (0.75, "flame", 0.1)):
        piece.slabs([[(x + px, -z + py)
                      for px, py in arc(r - thick / 2, r + thick / 2, i * math.tau / 24, (i + 0.86) * math.tau / 24, 2)]
                     for i in range(24)], tone, (0, 0, 0.026 if tone != "steel" else 0.032), group="glow")


def whale_rear(piece):
    """Where its tail begins, under the straps that hold the howdah."""
    skin(piece, GATES[1], BODY[-1][0], 7)
    for z in (54.2, 69.2):  # straps all around it
        for half, colour, lift in ((0.55, "leather", 0.03), (0.4, "reddark", 0.05)):
            around = [(side, out, drop) for side, points in ((-1, FLANK[::-1]), (1, FLANK)) for out, drop in points]
            strip(piece,
                  [[(middle(y) + side * (body(y)[0] + out + lift), -y, drop + lift) for side, out, drop in around]
                   for y in (z - half, z + half)], colour)
        wide = body(z)[0]
        for i in range(-8, 9):
            piece.ball((0.3, 0.3, 0.16), (middle(z) + i * wide / 8.4, -z, 0.07), "gold", detail=1)


HALF = 5.6  # of the howdah's floor


def whale_howdah(piece):
    """The howdah's floor: planks, and on them the riders' carpet, its colours still strong."""
    dice = random.Random(4)
    x = middle(HOWDAH)
    z = HOWDAH
    piece.box((2 * HALF + 0.5, 2 * HALF + 0.5, 0.1), (x, -z, 0.05), "browndark")
    tones = defaultdict(list)
    for i in range(17):
        a, b = -HALF + i * 2 * HALF / 17, -HALF + (i + 1) * 2 * HALF / 17
        cut = dice.uniform(-2, 2)
        for start, end in ((-HALF - dice.uniform(0, 0.24), cut - 0.03), (cut + 0.03, HALF + dice.uniform(0, 0.24))):
            tone = dice.choice(("wood0", "wood1", "brown", "wood1"))
            tones[tone].append([(a + 0.03, start), (b - 0.03, start), (b - 0.03, end), (a + 0.03, end)])
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, (x, -z, 0.1), rise=0.025, inset=0.015)

    def square(r, s=None):
        return [(-r, -(s or r)), (r, -(s or r)), (r, s or r), (-r, s or r)]

    def star(points, out, inner, start=0.0):
        return [(math.cos(start + i * math.pi / points) * (inner if i % 2 else out),
                 math.sin(start + i * math.pi / points) * (inner if i % 2 else out))
                for i in range(2 * points)]

    patches = [(square(4.62), "gold"), (square(4.5), "tealdark"), (square(3.72), "gold"), (square(3.6), "red")]
    for side in range(4):  # the border: waves and clouds
        turn = side * math.pi / 2

        def spin(points):
            return [(px * math.cos(turn) - py * math.sin(turn), px * math.sin(turn) + py * math.cos(turn))
                    for px, py in points]

        for i in range(7):
            at = -3.45 + i * 1.15
            patches += [(spin([(at + px, 4.1 + py)
                               for px, py in [(math.cos(a) * 0.46, math.sin(a) * 0.24)
                                              for a in [k * math.tau / 8 for k in range(8)]]]),
                         "flame" if i % 2 else "cream"),
                        (spin([(at + px, 4.1 + py)
                               for px, py in [(math.cos(a) * 0.24, math.sin(a) * 0.1)
                                              for a in [k * math.tau / 6 for k in range(6)]]]), "reddark")]
        corner = [(3.6, 3.6), (1.7, 3.6), (2.1, 2.9), (2.75, 2.75), (2.9, 2.1), (3.6, 1.7)]
        patches += [(spin(corner), "tealdark"),
                    (spin([(3.45, 3.45), (2.2, 3.45), (2.45, 3.05), (2.95, 2.95), (3.05, 2.45), (3.45, 2.2)]), "gold")]
    patches += [(star(16, 3.05, 2.6), "gold"), (star(16, 2.9, 2.45), "tealdark"), (star(8, 2.3, 1.5, 0.2), "cream"),
                (star(8, 2.1, 1.3, 0.2), "reddark"), (star(8, 1.3, 0.7), "flame"), (ring(0.56, 12), "tealdark")]

    quarter = [[(0, 0), (4.75, 0), (4.75, 4.75), (0, 4.75)], [(-4.75, 0), (0, 0), (0, 4.75), (-4.75, 4.75)],
               [(-4.75, -4.75), (0, -4.75), (0, 0), (-4.75, 0)], [(0, -4.75), (4.75, -4.75), (4.75, 0), (0, 0)]]

    def move(points):
        return [(px + x, py - z) for px, py in points]

    piece.carpet([move(each) for each in quarter], "reddark",
                 [(move(counterclockwise(outline)), colour) for outline, colour in patches])
    for part, _ in piece.parts[-4:]:
        part.location.z = 0.135
    for side in (-1, 1):  # fringes
        piece.slabs([[(x - 4.7 + i * 0.25, -z + side * 4.75), (x - 4.58 + i * 0.25, -z + side * 4.75),
                      (x - 4.6 + i * 0.25, -z + side * 5.02), (x - 4.68 + i * 0.25, -z + side * 5.02)]
                     for i in range(38)], "cream", (0, 0, 0.135))


# --- what stands on it ------------------------------------------------------------------------------------------------

def barnacle(piece, at, radius, high, lean=(0, 0), lit=None, sides=9):
    """A tower with ribs, open above; somebody may live in it."""
    x, y = at

    def outline(r, shift, twist=0.0):
        return [(x + shift * lean[0] + math.cos(a) * r * (1.1 if i % 2 else 0.92),
                 y + shift * lean[1] + math.sin(a) * r * (1.1 if i % 2 else 0.92))
                for i, a in enumerate(twist + k * math.tau / (2 * sides) for k in range(2 * sides))]

    rise(piece, [(outline(radius * 1.12, 0), -0.3), (outline(radius * 0.9, 0.3), high * 0.34),
                 (outline(radius * 0.66, 0.7), high * 0.74), (outline(radius * 0.5, 1), high)],
         ("slate", "stone1", "cream"))
    rise(piece, [(outline(radius * 0.5, 1), high), (outline(radius * 0.36, 1), high + 0.04),
                 (outline(radius * 0.3, 0.9), high - 0.3)], ("bone", "dusk"))
    piece.slabs([outline(radius * 0.34, 0.95)], lit or "night1", (0, 0, high - 0.16), group="glow")
    if lit:  # windows to the front
        for k, share in ((0.3, -0.3), (0.52, 0.16), (0.66, -0.12)):
            r = radius * (1.02 - 0.52 * k)
            piece.box((0.2, 0.2, 0.3),
                      (x + lean[0] * k + math.sin(share) * r, y + lean[1] * k - math.cos(share) * r * 0.98, high * k),
                      "flame", turn=(0, 0, math.degrees(share)), group="glow")


def barnacle_towers(piece):
    """Barnacles as high as houses, with lights in them."""
    for at, radius, high, lean, lit in (
            ((0, 0.2), 1.45, 4.0, (0.1, 0.2), "flame"), ((1.75, -0.3), 1.0, 2.5, (0.3, -0.1), "ember"),
            ((-1.7, 0.1), 1.1, 3.0, (-0.3, 0), "flame"), ((0.75, -1.45), 0.68, 1.3, (0.1, -0.2), None),
            ((-0.8, -1.35), 0.8, 1.7, (-0.1, -0.2), None), ((2.5, 0.7), 0.7, 1.4, (0.3, 0.1), None),
            ((-2.6, -0.5), 0.6, 0.9, (-0.2, 0), None)):
        barnacle(piece, at, radius, high, lean, lit)


def barnacle_few(piece):
    """Small ones that grow on each other."""
    for at, radius, high, lean in (((0, 0), 0.62, 0.95, (0.1, 0)), ((0.8, 0.2), 0.45, 0.6, (0.2, 0)),
                                   ((-0.62, -0.4), 0.42, 0.5, (-0.1, -0.1)), ((0.25, -0.7), 0.34, 0.36, (0, -0.1)),
                                   ((-0.5, 0.55), 0.36, 0.6, (-0.1, 0.1))):
        barnacle(piece, at, radius, high, lean, sides=6)


def whale_moss(piece):
    """An island of moss with stars of white flowers, 5 m across."""
    dice = random.Random(12)
    for size, colour, lift, rises in ((2.5, "tealdark", 0.0, 0.08), (2.1, "greendark", 0.05, 0.12),
                                      (1.4, "grass0", 0.13, 0.1)):
        piece.slabs([[(px * 1.15, py * 0.8) for px, py in ring(size, 13, wobble=dice)]], colour, (0, 0, lift),
                    rise=rises, inset=0.16)
    for i in range(16):
        a, r = i * 2.4, 0.5 * math.sqrt(i)
        piece.ball((dice.uniform(0.5, 0.95), dice.uniform(0.5, 0.9), dice.uniform(0.3, 0.56)),
                   (math.cos(a) * r * 1.1, math.sin(a) * r * 0.75, 0.2),
                   ("moss", "grass0", "greendark", "grass1")[i % 4], shade=("grass1", "up") if i % 3 else None)
    for i in range(22):
        a, r = i * 2.4 + 1, 0.44 * math.sqrt(i)
        piece.ball(dice.uniform(0.07, 0.12),
                   (math.cos(a) * r * 1.1, math.sin(a) * r * 0.75, 0.52 + dice.uniform(-0.1, 0.06)),
                   ("white", "flame", "steel")[i % 3], group="glow")


def howdah_post(piece):
    """A carved post that still stands, a rag of the red roof on it, and a lantern."""
    piece.box((0.7, 0.7, 0.5), (0, 0, 0.3), "brown")
    piece.box((0.34, 0.34, 3.2), (0, 0, 1.9), "red", taper=0.85)
    for z in (0.62, 1.5, 2.9):
        piece.tube(0.3, 0.14, (0, 0, z), "gold", sides=8)
    piece.ball(0.42, (0, 0, 3.65), "gold")
    limb(piece, (0, 0, 3.1), (0.95, -0.2, 3.35), 0.08, 0.05, "brown", 5)
    piece.lantern((0.95, -0.2, 3.3), 0.8)
    piece.sheets([[(0.1, 0.05, 3.3), (-1.2, 0.5, 2.9), (-1.5, 0.7, 1.9), (-1.0, 0.45, 2.3), (-0.6, 0.3, 1.7),
                   (0.1, 0.05, 2.4)], [(0.1, 0.05, 2.4), (-0.6, 0.3, 1.7), (-1.0, 0.45, 2.3), (-1.5, 0.7, 1.9),
                                       (-1.2, 0.5, 2.9), (0.1, 0.05, 3.3)]], "reddark")


def howdah_broken(piece):
    """A post that the wind has broken, and what it carried."""
    piece.box((0.7, 0.7, 0.5), (0, 0, 0.3), "brown")
    piece.box((0.34, 0.34, 1.0), (0, 0, 0.9), "red", taper=0.9, lean=(0.06, 0))
    piece.tube(0.3, 0.14, (0, 0, 0.62), "gold", sides=8)
    limb(piece, (0.5, -0.5, 0.2), (2.2, -0.9, 0.2), 0.17, 0.14, "red", 4)
    piece.ball(0.42, (2.45, -0.95, 0.24), "gold")
    for x in (0.8, 1.7):
        piece.tube(0.24, 0.12, (x, -0.57 - (x - 0.8) * 0.24, 0.2), "gold", sides=8, turn=(0, 90, -13))


def howdah_lamp(piece):
    """The great lamp that its riders steered by: brass, as high as two men, on lions' feet."""
    for i in range(6):
        a = i * math.tau / 6
        limb(piece, (math.cos(a) * 1.25, math.sin(a) * 1.25, 0.05), (math.cos(a) * 0.7, math.sin(a) * 0.7, 0.75), 0.2,
             0.12, "brass", 6)
        limb(piece, (math.cos(a) * 1.0, math.sin(a) * 1.0, 0.85), (math.cos(a) * 1.05, math.sin(a) * 1.05, 2.3), 0.07,
             0.07, "gold", 5)
    piece.tube(1.25, 0.24, (0, 0, 0.76), "gold", top=1.15, sides=12)
    piece.tube(0.9, 0.12, (0, 0, 0.92), "emberdark", sides=12, group="glow")
    piece.tube(0.55, 0.8, (0, 0, 1.3), "ember", top=0.74, sides=8, group="glow")
    piece.tube(0.74, 0.9, (0, 0, 2.1), "flame", top=0.1, sides=8, group="glow")
    piece.tube(0.4, 1.1, (0, 0, 1.6), "white", top=0.2, sides=6, group="glow")
    for z, r in ((1.5, 1.1), (2.3, 1.14)):
        for i in range(12):
            a = i * math.tau / 12
            limb(piece, (math.cos(a) * r, math.sin(a) * r, z),
                 (math.cos(a + math.tau / 12) * r, math.sin(a + math.tau / 12) * r, z), 0.05, 0.05, "gold", 4)
    piece.tube(1.3, 0.5, (0, 0, 2.56), "brass", top=0.5, sides=12)
    piece.tube(0.4, 0.3, (0, 0, 2.95), "gold", top=0.2, sides=8)
    piece.ball(0.4, (0, 0, 3.2), "gold")


def whale_chest(piece):
    """Bales and baskets of the riders, tied down."""
    piece.box((1.3, 0.9, 0.7), (0, 0, 0.35), "wood0", bevel=0.05)
    piece.box((1.36, 0.96, 0.1), (0, 0, 0.5), "brass")
    piece.tube(0.42, 0.7, (1.1, 0.2, 0.35), "leather", top=0.5, sides=9)
    piece.slabs([ring(0.44, 9)], "red", (1.1, 0.2, 0.71))
    piece.ball((1.0, 0.8, 0.7), (-1.1, 0.1, 0.32), "tealdark")
    piece.box((0.1, 0.84, 0.72), (-1.1, 0.1, 0.34), "gold")
    piece.ball((0.8, 0.7, 0.5), (0.1, 0.1, 0.86), "parchment")


def whale_deep(piece):
    """The land far below in the last light: one sees the lamps of its towns."""
    piece.slabs([[(-90, -170), (90, -170), (90, 60), (-90, 60)]], "roof1", (0, 0, -34), group="glow")


# --- what moves -------------------------------------------------------------------------------------------------------

# a place needs a name for each
CLIPS = dict(whale_fins="idle", whale_fluke="roll", whale_eye="tick", whale_calf="turn")
SECONDS = dict(whale_lands=46, whale_clouds=21, whale_mists=32)  # in which they go by one period
PERIOD = 64.0  # metres after which the clouds are the same again


def repeated(draw):
    """The same three times, one period after the other: `draw` takes how far north."""
    for k in range(-2, 2):
        draw(k * PERIOD)


def whale_lands(piece):
    """What the whale flies over: hills, a river, and the lamps of small towns."""

    def draw(north):
        dice = random.Random(31)
        for colour, count, size, lift in (("bluedark", 9, 9, 0.0), ("roof0", 8, 6, 0.1)):
            piece.slabs([[(x + px * 1.9, y + py) for px, py in ring(dice.uniform(0.6, 1) * size, 8, wobble=dice)]
                         for x, y in [(dice.uniform(-48, 48), -north - dice.uniform(0, PERIOD)) for _ in range(count)]],
                        colour, (0, 0, lift), group="glow")
        for _ in range(9):
            x, y = dice.uniform(-36, 36), -north - dice.uniform(4, PERIOD - 4)
            for colour, count, size in (("ember", 5, 0.34), ("bright", 7, 0.2)):
                piece.slabs([ring(dice.uniform(0.6, 1) * size, 5, (x + dice.gauss(0, 1.6), y + dice.gauss(0, 1.2)))
                             for _ in range(count)], colour, (0, 0, 0.3), group="glow")

    repeated(draw)


def clouds(piece, seed, count, reach, tones, size):
    """Clouds on both sides of the whale, that it leaves behind: layers like cut paper, the highest in the last light,
    and the first stars between them."""

    def heap(dice, x, y, large):
        lobes = dice.randint(7, 10)
        long = dice.uniform(1.5, 2.1)
        turn = dice.uniform(0, 6)
        for k, colour in enumerate(tones):
            r = large * (1.0, 0.97, 0.76, 0.5, 0.26)[k]
            shift = (0, -0.05, 0.06, 0.14, 0.2)[k] * large

            def at(t):
                return (r * (0.78 + 0.22 * abs(math.sin(t * lobes / 2 + turn))
                             + 0.1 * math.sin(t * 2 + turn * 3 + k * 0.7)))

            piece.slabs([[(x + shift + math.cos(t) * at(t) * long, y + shift * 0.6 + math.sin(t) * at(t) * 0.8)
                          for t in [i * math.tau / (lobes * 5) for i in range(lobes * 5)]]], colour, (0, 0, k * 0.32),
                        group="glow")

    def draw(north):
        dice = random.Random(seed)
        for i in range(count):
            heap(dice, (1, -1)[i % 2] * dice.uniform(*reach), -north - (i + dice.uniform(0, 0.7)) * PERIOD / count,
                 dice.uniform(0.7, 1.2) * size)
        for _ in range(14):
            x = dice.uniform(-34, 34)
            y = -north - dice.uniform(0, PERIOD)
            r = dice.uniform(0.1, 0.2)
            piece.slabs([[(x + math.cos(k * math.pi / 4) * (r if k % 2 else r * 3),
                           y + math.sin(k * math.pi / 4) * (r if k % 2 else r * 3))
                          for k in range(8)]], "white", (0, 0, -3), group="glow")

    repeated(draw)


def whale_clouds(piece):
    clouds(piece, 5, 9, (15, 32), ("pink", "stone0", "stone1", "mist", "steel"), 3.6)


def whale_mists(piece):
    clouds(piece, 9, 8, (8, 38), ("purple", "dusk", "stone0", "stone1"), 6)


def membrane(piece, rows, colours, bones):
    """A fin, 0.5 m thick: rows (out, front, back, height) from its root to its tip, each part on its own bone."""
    for k, ((x0, f0, b0, h0), (x1, f1, b1, h1)) in enumerate(zip(rows, rows[1:])):
        cells = 3
        for i in range(cells):
            def at(f, b, t):
                return f + (b - f) * t

            a, b = i / cells, (i + 1) / cells
            corners = [(x0, -at(f0, b0, a), h0), (x1, -at(f1, b1, a), h1), (x1, -at(f1, b1, b), h1),
                       (x0, -at(f0, b0, b), h0)]
            piece.sheets([corners if x1 < x0 else corners[::-1]], colours[i], bone=bones[k], group="glow")


ROOT = 9.6  # how far from its spine its fins begin


def whale_fins(piece):
    """Its two fins, 14 m long, with bumps along the front edges and signs that shine."""
    for side, name in ((1, "left"), (-1, "right")):
        rows = [(side * (ROOT + x), f, b, h)
                for x, f, b, h in ((0, -3.0, 3.4, 0), (3.0, -2.9, 3.1, 0.25), (6.2, -1.8, 3.4, 0.2),
                                   (9.4, -0.2, 3.8, 0.0), (12.2, 2.0, 4.6, -0.3), (14.2, 4.4, 5.4, -0.6))]
        bones = [name + part for part in ("", "", "_mid", "_mid", "_tip")]
        membrane(piece, rows, ("night2", "roof0", "bluedark"), bones)
        for (x0, f0, b0, h0), (x1, f1, b1, h1), bone in zip(rows, rows[1:], bones):  # a seam of light along both edges
            for u, v, wide in ((f0, f1, 0.16), (b0, b1, 0.1)):
                piece.sheets([[(x0, -u - wide, h0 + 0.1), (x0, -u + wide, h0 + 0.1), (x1, -v + wide, h1 + 0.1),
                               (x1, -v - wide, h1 + 0.1)][::-side]], "teal" if wide < 0.12 else "steel", bone=bone,
                             group="glow")
        for (x, front, back, high), bone in zip(rows[1:-1], bones):
            piece.ball((1.1, 0.9, 0.5), (x, -front, high), "mist", bone=bone, group="glow")
            for tone, size, shift, places in (("steel", 0.17, 0.6, (0.3, 0.5, 0.7)), ("teal", 0.13, -0.7, (0.4, 0.6))):
                piece.slabs([ring(size, 6, (x + side * shift, -(front + (back - front) * t))) for t in places], tone,
                            (0, 0, high + 0.16), group="glow", bone=bone)

    def beat(a, b, c):
        return {name + part: (0, -side * v, 0)
                for side, name in ((1, "left"), (-1, "right"))
                for part, v in (("", a), ("_mid", b), ("_tip", c))}

    piece.clip(CLIPS["whale_fins"], 240,
               {0: beat(10, 6, 4), 60: beat(-2, 10, 12), 120: beat(-12, -6, -4), 180: beat(0, -12, -14)}, loop=True)


def whale_fluke(piece):
    """Its tail, 19 m wide, that goes slowly up and down."""
    stock = [(-1.75, 0), (1.75, 0), (1.3, 4.5), (-1.3, 4.5)]
    piece.sheets([[(x, -z, 0) for x, z in stock[::-1]]], "roof0", bone="stock", group="glow")
    for side in (-1, 1):
        for points, colour in (([(0, 2.8), (3.2, 3.4), (6.6, 5.6), (9.6, 9.4), (6.4, 8.4), (3.2, 8.2), (0, 9.2)],
                                "bluedark"), ([(0, 4.2), (3.0, 4.6), (6.2, 6.6), (8.0, 8.4), (5.6, 7.7), (2.8, 7.4),
                                               (0, 8.2)], "roof0")):
            outline = [(side * x, -z, 0.0 if colour == "bluedark" else 0.08) for x, z in points]
            piece.sheets([outline if side < 0 else outline[::-1]], colour, bone="fluke", group="glow")
        for k in range(5):
            limb_at = [(side * (0.8 + k * 1.5), 5.2 + k * 0.55 + k * k * 0.03),
                       (side * (1.0 + k * 1.65), 7.3 + k * 0.3)]
            (x0, z0), (x1, z1) = limb_at
            piece.slabs([[(x0 - 0.07, -z0), (x0 + 0.07, -z0), (x1 + 0.03, -z1), (x1 - 0.03, -z1)]], "teal",
                        (0, 0, 0.14), bone="fluke", group="glow")
            piece.slabs([ring(0.14, 6, (side * (1.2 + k * 1.5), -(5.0 + k * 0.6 + k * k * 0.05)))], "steel",
                        (0, 0, 0.16), bone="fluke", group="glow")

    def beat(a, b):
        return dict(stock=(a, 0, 0), fluke=(b, 0, 0))

    piece.clip(CLIPS["whale_fluke"], 210, {0: beat(8, 12), 52: beat(0, 22), 105: beat(-9, -8), 158: beat(0, -22)},
               loop=True)


def whale_eye(piece):
    """An eye as large as a cart wheel. It looks at whoever walks there, and blinks."""
    piece.ball((2.9, 3.2, 1.5), (0, 0, -0.2), "roof0", bone="brow", detail=2)

    def disc(r, colour, lift):
        piece.slabs([[(x, y * 1.06) for x, y in ring(r, 16)]], colour, (0, 0, lift), group="glow", bone="ball")

    for r, colour, lift in ((1.02, "night1", 0.56), (0.9, "emberdark", 0.58), (0.76, "ember", 0.6),
                            (0.6, "flame", 0.62)):
        disc(r, colour, lift)
    piece.slabs([[(x * 0.2, y * 0.62) for x, y in ring(1, 10)]], "shadow", (0, 0, 0.65), group="glow", bone="ball")
    piece.slabs([ring(0.12, 7, (0.26, 0.3))], "white", (0, 0, 0.66), group="glow", bone="ball")
    for way, bone in ((1, "lid_back"), (-1, "lid_front")):  # they close over it from both sides
        piece.slabs([[(math.cos(a) * 1.24, way * math.sin(a) * 1.3) for a in [i * math.pi / 10 for i in range(11)]]],
                    "roof1", (0, 0, 0.72), group="glow", bone=bone)

    def lids(a, x=0.0, y=0.0):
        return dict(lid_back=((0, 0, 0), (0, 0, 0), (1, a, 1)), lid_front=((0, 0, 0), (0, 0, 0), (1, a, 1)),
                    ball=((0, 0, 0), (x, y, 0)))

    wide, shut = 0.002, 1.0
    piece.clip(CLIPS["whale_eye"], 300, {
        0: lids(wide),
        60: lids(wide, 0.08, 0.06),
        110: lids(wide, 0.08, 0.06),
        116: lids(shut, 0.08, 0.06),
        124: lids(wide, 0.08, -0.06),
        230: lids(wide, -0.08, -0.06),
        236: lids(shut),
        244: lids(wide),
    }, loop=True)


def whale_calf(piece):
    """Its calf, 7 m long, that swims beside it."""
    rows = ((-3.4, 0.35, 0.0), (-2.9, 0.95, 0.4), (-1.8, 1.35, 0.7), (-0.2, 1.45, 0.8), (1.2, 1.05, 0.66),
            (2.4, 0.55, 0.45), (3.4, 0.26, 0.3))
    for side in (-1, 1):
        for low, high, colour in ((0, 0.35, "roof0"), (0.35, 0.7, "bluedark"), (0.7, 1.0, "roof1")):
            for part, bone in ((rows[:5], "body"), (rows[4:], "tail")):
                skin = []
                for (z0, w0, h0), (z1, w1, h1) in zip(part, part[1:]):
                    corners = [(side * w * k, -z, h * (1 - k * k))
                               for z, w, h, k in ((z0, w0, h0, low), (z0, w0, h0, high), (z1, w1, h1, high),
                                                  (z1, w1, h1, low))]
                    skin.append(corners if side < 0 else corners[::-1])
                piece.sheets(skin, colour, group="glow", bone=bone)

        def flat(points, high, colour, bone):
            piece.sheets([[(side * x, -z, high) for x, z in (points if side < 0 else points[::-1])]], colour, bone=bone,
                         group="glow")

        flat([(0, 3.0), (1.3, 3.6), (2.1, 4.7), (0.9, 4.3), (0, 4.5)], 0.3, "bluedark", "tail")
        flat([(1.1, -1.7), (3.0, -0.4), (3.5, 0.8), (2.6, 0.5), (1.2, -0.3)], 0.15, "roof0",
             "left" if side > 0 else "right")
        piece.slabs([ring(0.1, 6, (side * x, -z)) for x, z in ((0.4, -1.6), (0.5, -0.6), (0.46, 0.4), (0.3, 1.4))],
                    "steel", (0, 0, 0.86), bone="body", group="glow")
        piece.ball(0.3, (side * 1.0, 2.4, 0.4), "flame", bone="body", group="glow")

    def beat(a, t):
        return dict(body=((-a * 0.2, 8 * math.cos(t), 6 * math.cos(t)),
                          (1.6 * math.sin(t), 7 * math.cos(t), 1.6 * math.sin(2 * t))), tail=(a, 0, 0), left=(0, -a, 0),
                    right=(0, a, 0))

    # Now ahead of her, now behind.
    piece.clip(CLIPS["whale_calf"], 1440, {48 * i: beat(16 if i % 2 else -16, i * math.tau / 30) for i in range(30)},
               loop=True)


def harpoon_lamp(piece):
    """A harpoon that has stuck in its back for a hundred years; somebody has hung a lantern on it."""
    piece.slabs([ring(0.6, 9)], "dusk", (0, 0, 0.02), rise=0.1, inset=0.2)
    limb(piece, (0, 0, 0), (0.42, 0.1, 3.1), 0.09, 0.07, "wood1", 6)
    limb(piece, (0.42, 0.1, 3.1), (0.5, 0.12, 3.7), 0.06, 0.05, "iron", 5)
    limb(piece, (0.38, 0.1, 2.9), (-0.62, -0.3, 3.2), 0.06, 0.04, "wood0", 5)
    piece.tube(0.14, 0.3, (0.33, 0.08, 2.5), "red", sides=6, turn=(0, 8, 0))
    piece.lantern((-0.62, -0.3, 3.2), 0.95)
    piece.ball((0.4, 0.4, 0.2), (0.3, -0.2, 0.1), "greendark")
    piece.ball((0.3, 0.34, 0.18), (-0.24, 0.1, 0.1), "moss")


whale_fins.bones = {name + part: ((side * (ROOT + x), 0, z), (side * (ROOT + x), 0, z + 0.3),
                                  name + root if part else None)
                    for side, name in ((1, "left"), (-1, "right"))
                    for part, root, x, z in (("", "", 0, 0), ("_mid", "", 6.2, 0.2), ("_tip", "_mid", 12.2, -0.3))}
whale_fluke.bones = {"stock": ((0, 0, 0), (0, 0, 0.3), None), "fluke": ((0, -3.6, 0), (0, -3.6, 0.3), "stock")}
whale_eye.bones = {name: ((0, 0, 0.16), (0, 0, 0.46), None) for name in ("brow", "ball", "lid_front", "lid_back")}
whale_calf.bones = {
    "body": ((0, 0, 0), (0, 0, 0.3), None),
    "tail": ((0, -1.2, 0.3), (0, -1.2, 0.6), "body"),
    "left": ((1.1, 1.0, 0.15), (1.1, 1.0, 0.45), "body"),
    "right": ((-1.1, 1.0, 0.15), (-1.1, 1.0, 0.45), "body"),
}

MODELS = pieces(
    terrain=[whale_head, whale_song, whale_rear, whale_howdah, whale_deep],
    building=[barnacle_towers, howdah_post, howdah_broken, howdah_lamp, harpoon_lamp],
    grass=[whale_moss],
    other=[barnacle_few, whale_chest],
    things=[whale_lands, whale_clouds, whale_mists, whale_fins, whale_fluke, whale_eye, whale_calf],
)
SOLID.update(barnacle_towers=(5.4, 4, 3.2), barnacle_few=(1.9, 1, 1.5), howdah_post=(0.7, 3, 0.7),
             howdah_broken=(0.8, 1, 0.8), howdah_lamp=(2.6, 3, 2.6), harpoon_lamp=(0.9, 3, 0.9),
             whale_chest=(3.0, 1, 1.1))
HALOS.update(howdah_lamp=(1.8, 6.5, (1, 0.62, 0.26)), howdah_post=(2.9, 2.6, (1, 0.55, 0.22)),
             harpoon_lamp=(2.6, 3.4, (1, 0.56, 0.22)), barnacle_towers=(2.4, 4.6, (0.9, 0.5, 0.24)))
LANTERNS.update({"howdah_lamp", "howdah_post", "harpoon_lamp"})
TEXELS.update(whale_head=8, whale_song=8, whale_rear=8, whale_howdah=12, barnacle_towers=4, barnacle_few=4,
              whale_moss=5, howdah_post=5, howdah_broken=5, howdah_lamp=5, harpoon_lamp=4, whale_chest=5)


# --- the place --------------------------------------------------------------------------------------------------------

def make_scene():
    things = []
    scene = Scene("stage_whale", camera=dict(yaw=0, back=9, up=10, field_of_view=40),
                  sky=dict(top="#141C44", middle="#3A4488", horizon="#9C86B8"),
                  ambient=dict(colour="#98A4DC", strength=0.74),
                  sun=dict(colour="#B8C4FF", strength=0.45, direction=[0.5, -1.0, 0.4]),
                  fog=dict(colour="#7C86C6", start=26, end=90, most=0.9), things=things)
    scene.overview = ((26, 34, -26), (0, -3, 32), 46)
    scene.sheets = 2
    scene.fire = 5
    scene.people = dict(spawn="monster_wisp", boss="monster_dragon")

    def show(model, x, y, z, turn=0, size=1):
        things.append(dict(name=f"{model}{len(things)}", model=f"models/things/{model}.glb", clips=[CLIPS[model]],
                           at=[round(x, 2), y, round(z, 2)], turn=turn, scale=size))

    def burns(name, x, y, z):
        things.append(dict(name=f"{name}{len(things)}", effect=f"effects/place_{name}.json",
                           at=[round(x, 2), y, round(z, 2)]))

    warm, cold = "#FFB060", "#70B8D8"
    for piece in ("whale_deep", "whale_head", "whale_song", "whale_rear", "whale_howdah"):
        scene.put(piece, 0, 0)
    for model, y in (("whale_lands", -33.5), ("whale_mists", -19), ("whale_clouds", -11)):
        things.append(route(model + "_way", [(0, y, z) for z in (-30, -30 + PERIOD)]))
        things.append(dict(name=model, at=[0, y, -30], model=f"models/things/{model}.glb",
                           components=[swoop(model + "_way", SECONDS[model])]))

    def side(z, share):
        return middle(z) + share * body(z)[0]

    show("whale_fins", middle(16), -2.6, 17)
    show("whale_fins", middle(43), -2.2, 44, 0, 0.94)
    show("whale_fluke", middle(85.5), -3.9, 85.5)
    show("whale_calf", middle(20) + 15.5, -6.5, 22)
    for way in (-1, 1):
        x, z = side(5.8, way * 0.84), 5.8
        show("whale_eye", x, -0.16, z)
        scene.wall(x, z, 2.6, 2.8, 1)
        scene.light(round(x - way * 1.2, 2), 1.4, z - 0.6, warm, range=6, strength=0.7)

    for number, z in enumerate(GATES):  # towers on both sides of each way
        x = middle(z)
        for way in (-1, 1):
            scene.put("barnacle_towers", x + way * 5.9, z + 0.3, 180 + way * 8, 0.95)
            scene.wall(x + way * 6.6, z + 2.2, 6.6, 3.6)  # nobody goes behind them, where they would hide him
            scene.light(round(x + way * 4.6, 2), 2.2, z - 2.0, warm, range=9, strength=1.0)
            scene.put("whale_moss", x + way * 7.0, z + 3.0, way * 40, 0.8)
        scene.point(f"guangmu{number + 1}", round(x, 2), z)
        scene.point(f"gate{number + 1}", round(x, 2), z - 3, size=[7, 3, 2])
    for z, share, turn, size in ((0.6, 0.66, 20, 0.7), (15.6, -0.78, 80, 1), (17.2, 0.8, 10, 0.9),
                                 (29.2, 0.82, 30, 0.8), (42.6, -0.8, 60, 1), (44, 0.78, 100, 0.8),
                                 (54.8, -0.86, 20, 0.8), (71.2, 0.6, 0, 0.7), (71.0, -0.7, 50, 0.8)):
        scene.put("whale_moss", side(z, share), z, turn, size)
    for z, share, turn in ((14.0, 0.86, 30), (10.4, -0.88, 100), (30.6, -0.86, 10), (40.4, 0.88, 60),
                           (27.8, -0.62, 200), (45.4, 0.5, 0), (56.4, 0.9, 40)):
        scene.put("barnacle_few", side(z, share), z, turn)
    x = middle(HOWDAH)
    scene.put("howdah_post", x + HALF - 0.2, HOWDAH + HALF - 0.2, 180)
    scene.put("howdah_post", x - HALF + 0.2, HOWDAH + HALF - 0.2, 150)
    scene.put("howdah_broken", x - HALF + 0.2, HOWDAH - HALF + 0.2, 160)
    scene.put("howdah_post", x + HALF - 0.2, HOWDAH - HALF + 0.2, 200, 0.9)
    scene.put("howdah_lamp", x + 3.5, HOWDAH + 3.6, 0)
    scene.put("whale_chest", x - 3.9, HOWDAH + 4.2, 200)
    scene.put("chest", x - 4.4, HOWDAH + 1.6, 140)
    for dx, dz in ((HALF - 1.2, HALF - 0.6), (1.2 - HALF, HALF - 0.6), (HALF - 1.2, 0.4 - HALF)):
        scene.light(round(x + dx, 2), 2.6, round(HOWDAH + dz, 2), warm, range=9, strength=0.7)
    scene.light(round(x + 2.6, 2), 2.4, HOWDAH + 1.8, "#FFC078", range=15, strength=0.9)
    for z, share, turn in ((8.6, 0.7, 20), (13.8, -0.64, 200), (18.6, 0.5, 0), (29.4, -0.6, 180), (31.6, 0.84, 20),
                           (43.4, 0.62, 0), (41.2, -0.84, 190)):
        scene.put("harpoon_lamp", side(z, share), z, turn)
        scene.light(round(side(z, share), 2), 2.4, z - 0.7, warm, range=8, strength=0.95)
    for z, r in ((BLOWHOLE, 4.4), (SONG, 4.8)):  # the signs throw light as well
        for i in range(5):
            a = i * math.tau / 5
            scene.light(round(middle(z) + math.cos(a) * r, 2), 1.0, round(z + math.sin(a) * r, 2), cold, range=9,
                        strength=0.32)
    burns("whale_spout", middle(BLOWHOLE), 0.3, BLOWHOLE)
    burns("fireflies", middle(SONG), 0.2, SONG)
    burns("goldflies", middle(GATES[0]), 0.2, GATES[0])
    burns("goldflies", middle(HOWDAH), 0.3, HOWDAH)
    things.extend([arrows("guangmu1", (round(middle(16), 1), 15), (round(middle(22), 1), 21.5)),
                   arrows("guangmu2", (round(middle(42), 1), 41), (round(middle(48), 1), 47.5))])

    scene.wall(middle(BLOWHOLE), BLOWHOLE, 2.2, 2.4, 1)
    for number, z in enumerate((BLOWHOLE, SONG, HOWDAH - 0.6)):
        for i in range(4):
            a = (i + 0.5) * math.tau / 4
            scene.point(f"spawn{number + 1}_{i + 1}",
                        *LAND.spot(scene, middle(z) + math.sin(a) * 5, z + math.cos(a) * 5), 180)
        scene.point(f"zone{number + 1}", round(middle(z), 2), z + 1.5, size=[18, 3, 11])
    scene.point("born", round(middle(3.4), 2), 3.4)
    scene.point("born2", round(middle(3) - 1.6, 2), 3.0)
    scene.point("boss", round(x, 2), HOWDAH + 0.6, 180)
    scene.point("chuansong1", round(middle(70), 2), 70.2, 180)
    scene.point("sound_3043_wind", round(middle(SONG), 2), SONG)
    scene.ground((-13, -1), (-13, 73), (13, 73), (13, -1))
    LAND.fence(scene)
    return scene.glowing()
