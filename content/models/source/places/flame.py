"""The first lamp: inside the lantern from which all light of the land was once taken. One walks on clear glass over the
fire, between panes as high as cathedrals, to the flame itself.

The floors are drawn around their middle, x and z as in the scene. Where they have no piece they are clear glass: one
looks through them into the deep."""
import math
import random
from collections import defaultdict

from mathutils import Matrix

from scenery.coast import Coast
from scenery.moving import arrows, shine
from scenery.piece import pieces
from scenery.scene import LANTERNS, SOLID, Scene
from scenery.shapes import arc, counterclockwise, limb, ring, stroke
from scenery.unwrap import TEXELS

RUBY = (-3, 9)  # the middles of the three floors: x and z
COBALT = (4, 38)
CROWN = (0, 68)
REACH = 9.0  # how far a floor reaches, its clear glass, and half of a bridge's width
CLEAR = 5.9
WAY = 2.9
BRIDGES = ((0.5, 16.6, 30.4), (2, 45.6, 60.4))  # x, and z from end to end
LAND = Coast(*[[(*middle, REACH - 0.5)] for middle in (RUBY, COBALT, CROWN)],
             *[[(x, start, WAY - 0.35), (x, end, WAY - 0.35)] for x, start, end in BRIDGES])
DEEP = -24.0  # where the fire's floor is, and how far the panes lean out (degrees)
LEAN = 24
TONES = dict(ruby=("reddark", "red", "emberdark", "ember", "flame", "purpledark"),
             cobalt=("bluedark", "blue", "tealdark", "teal", "steel", "purple"),
             gold=("emberdark", "ember", "flame", "bright", "cream", "red"),
             violet=("purpledark", "night2", "brass", "flame", "bright", "reddark"))


# --- shapes -----------------------------------------------------------------------------------------------------------

def around(radius, count, start=0.0):
    return [(math.cos(start + i * math.tau / count) * radius, math.sin(start + i * math.tau / count) * radius)
            for i in range(count)]


def lines(piece, points, wide, colour, high, closed=False, group="body", rise=0.0):
    piece.slabs(stroke(points, wide, closed), colour, (0, 0, high), rise=rise, inset=0.02, group=group)


def lead(piece, points, closed=False, wide=0.2):
    """A rib of brass that holds the glass: dark below, bright above."""
    lines(piece, points, wide + 0.1, "night1", 0.0, closed)
    lines(piece, points, wide, "brass", 0.01, closed, rise=0.07)
    lines(piece, points, wide * 0.4, "bright", 0.085, closed)


def etched(piece, points, closed=True, wide=0.045, colour="steel"):
    """A fine line in the clear glass."""
    lines(piece, points, wide, colour, 0.006, closed, "glow")


def frame(piece, openings, tones, count):
    """What every floor has: panes of coloured glass in its outer ring, its rim of brass with a rail, open at some
    angles (degrees, half as wide as given)."""
    piece.slabs([arc(CLEAR, REACH - 0.1, i * math.tau / 24, (i + 1) * math.tau / 24, 2) for i in range(24)], "night0",
                (0, 0, -0.02), group="glow")
    panes = defaultdict(list)
    for i in range(count):
        a, b = i * math.tau / count, (i + 1) * math.tau / count
        for inner, outer, tone in ((CLEAR + 0.2, CLEAR + 0.95, tones[2 + i % 2]),
                                   (CLEAR + 1.05, REACH - 1.0, tones[(0, 1, 0, 5)[i % 4]])):
            panes[tone].append(arc(inner, outer, a + 0.06 / inner, b - 0.06 / inner, 3))
    for tone, outlines in panes.items():
        piece.slabs(outlines, tone, (0, 0, 0.0), group="glow")
    for i in range(count):  # a lozenge in each outer pane
        a, r = (i + 0.5) * math.tau / count, (CLEAR + REACH) / 2 + 0.04
        wide = math.pi * r / count * 0.62
        piece.slabs([[(math.cos(a) * (r + u) - math.sin(a) * v, math.sin(a) * (r + u) + math.cos(a) * v)
                      for u, v in ((-0.72, 0), (0, -wide), (0.72, 0), (0, wide))]], tones[(3, 4)[i % 2]], (0, 0, 0.012),
                    group="glow")
    lead(piece, around(CLEAR, 48), True, 0.24)
    lead(piece, around(CLEAR + 1.0, 48), True, 0.1)
    piece.slabs([arc(REACH - 0.95, REACH + 0.3, i * math.tau / 32 + 0.004, (i + 1) * math.tau / 32 - 0.004, 1)
                 for i in range(32)], "brass", (0, 0, -0.02), rise=0.09, inset=0.03)
    piece.slabs([arc(REACH - 0.75, REACH - 0.55, i * math.tau / 32, (i + 1) * math.tau / 32, 1) for i in range(32)],
                "gold", (0, 0, 0.078))
    piece.slabs([arc(REACH - 0.2, REACH + 0.1, i * math.tau / 32 + 0.02, (i + 1) * math.tau / 32 - 0.02, 1)
                 for i in range(32)], "browndark", (0, 0, 0.078))
    rim = [[(math.cos(a) * r, math.sin(a) * r, z) for a in [i * math.tau / 40 for i in range(41)]]
           for r, z in ((REACH + 0.3, 0.07), (REACH + 0.42, -0.3), (REACH + 0.1, -0.9))]
    for near, far, colour in zip(rim, rim[1:], ("gold", "brass")):
        piece.sheets([[near[i], far[i], far[i + 1], near[i + 1]] for i in range(40)], colour)

    def closed(a):
        return all(abs((math.degrees(a) - middle + 180) % 360 - 180) > half for middle, half in openings)

    step, r = math.tau / 24, REACH + 0.06
    for i in range(24):
        a, b = i * step, (i + 1) * step
        x, y = math.cos(a) * r, math.sin(a) * r
        if closed(a):
            piece.box((0.3, 0.3, 0.7), (x, y, 0.4), "brass", turn=(0, 0, math.degrees(a)), taper=0.8)
            piece.ball(0.36, (x, y, 0.88), tones[3], group="glow")
            piece.tube(0.24, 0.08, (x, y, 0.74), "gold", sides=6)
        if closed(a) and closed(b):
            limb(piece, (x, y, 0.56), (math.cos(b) * r, math.sin(b) * r, 0.56), 0.06, 0.06, "gold", 4)


def toward(middle, spot):
    """The angle of a place on the rim as the models have it."""
    return math.degrees(math.atan2(-(spot[1] - middle[1]), spot[0] - middle[0]))


def moth(x, y, turn, size):
    """A moth's outline, its head to the top."""
    half = [(0, 0.9), (0.16, 0.7), (0.9, 1.15), (1.5, 0.9), (1.25, 0.2), (0.7, -0.06), (1.05, -0.5), (0.8, -1.05),
            (0.3, -0.75), (0.12, -0.3), (0, -0.8)]
    points = half + [(-u, v) for u, v in half[-2:0:-1]]
    return [(x + (u * math.cos(turn) - v * math.sin(turn)) * size, y + (u * math.sin(turn) + v * math.cos(turn)) * size)
            for u, v in points]


def lamp_ruby(piece):
    """The first floor: moths that circle a light."""
    frame(piece, ((toward(RUBY, (BRIDGES[0][0], 17.2)), 25),), TONES["ruby"], 24)
    for i in range(6):
        a = i * math.tau / 6 + math.pi / 6
        lead(piece, [(math.cos(a) * 1.5, math.sin(a) * 1.5), (math.cos(a) * CLEAR, math.sin(a) * CLEAR)], wide=0.16)
        b = a + math.tau / 12
        x, y = math.cos(b) * 3.9, math.sin(b) * 3.9
        etched(piece, moth(x, y, b + math.pi / 2, 0.95), colour="flame")
        etched(piece, moth(x, y, b + math.pi / 2, 0.62))
    lead(piece, around(1.5, 12), True, 0.16)
    piece.slabs([arc(0.5, 1.4, i * math.tau / 6 + 0.05, (i + 1) * math.tau / 6 - 0.05, 2) for i in range(6)], "ember",
                (0, 0, 0.0), group="glow")
    piece.slabs([around(0.45, 10)], "bright", (0, 0, 0.004), group="glow")
    for r in (2.2, 5.2):
        etched(piece, around(r, 36), colour="steel")


def lamp_cobalt(piece):
    """The second one: a compass of stars."""
    frame(piece, ((toward(COBALT, (BRIDGES[0][0], 29.8)), 25), (toward(COBALT, (BRIDGES[1][0], 46.2)), 23)),
          TONES["cobalt"], 32)
    corner = around(CLEAR, 8, math.pi / 8)
    for i in range(8):  # an eight-pointed star of brass
        lead(piece, [corner[i], corner[(i + 3) % 8]], wide=0.13)

    def kite(a, out, side, inner):
        return [(math.cos(a) * inner * 0.2, math.sin(a) * inner * 0.2),
                (math.cos(a - side) * inner, math.sin(a - side) * inner), (math.cos(a) * out, math.sin(a) * out),
                (math.cos(a + side) * inner, math.sin(a + side) * inner)]

    for i in range(8):
        a = i * math.tau / 8
        piece.slabs([kite(a, 2.0, 0.3, 1.0)], ("blue", "steel")[i % 2], (0, 0, 0.1), group="glow")
        x, y = math.cos(a) * 4.9, math.sin(a) * 4.9
        etched(piece, [(x + math.cos(k * math.pi / 4) * (0.2 if k % 2 else 0.55),
                        y + math.sin(k * math.pi / 4) * (0.2 if k % 2 else 0.55))
                       for k in range(8)], colour="white")
    piece.slabs([around(0.4, 10)], "white", (0, 0, 0.11), group="glow")
    for r in (3.3, 5.5):
        etched(piece, around(r, 40), colour="steel")


def lamp_crown(piece):
    """The last floor, over the flame itself: clear glass, and rays that turn like a fire."""
    frame(piece, ((toward(CROWN, (BRIDGES[1][0], 59.8)), 23),), TONES["gold"], 36)
    for i in range(12):
        a = i * math.tau / 12
        bow = [(math.cos(a + t * 0.5) * r, math.sin(a + t * 0.5) * r)
               for t, r in ((0.0, CLEAR), (0.32, 5.0), (0.7, 4.1), (1.2, 3.2))]
        lead(piece, bow, wide=0.1)
        etched(piece, [(math.cos(a + 0.26 + t * 0.5) * r, math.sin(a + 0.26 + t * 0.5) * r)
                       for t, r in ((0.0, CLEAR - 0.2), (0.32, 5.0), (0.7, 4.1), (1.0, 3.5))], closed=False,
               colour="white")
    lead(piece, around(3.2, 36), True, 0.12)
    etched(piece, around(2.9, 36), colour="bright")
    etched(piece, around(1.1, 24), colour="bright")


def bridge(piece, number, tones):
    """Lozenges of coloured glass between two beams of brass."""
    start, end = BRIDGES[number][1:]
    half = (end - start) / 2
    piece.slabs([[(-WAY, -half), (WAY, -half), (WAY, half), (-WAY, half)]], "night0", (0, 0, -0.06), group="glow")
    count = round(half * 2 / 1.72)
    tiles = defaultdict(list)
    for i in range(count * 2 + 1):
        y = -half + i * half / count
        for k in range(-2, 3):
            x = k * 1.16 + (0.58 if i % 2 else 0)
            if abs(x) < 2.2:
                colour = tones[(1, 3, 0, 4)[(i + 2 * abs(k)) % 4] if i % 2 else (0, 2)[abs(k) % 2]]
                tiles[colour].append([(x, y - half / count * 0.92), (x + 0.53, y), (x, y + half / count * 0.92),
                                      (x - 0.53, y)])

    def inside(outline):
        return [(x, min(max(y, -half), half)) for x, y in outline]

    for tone, outlines in tiles.items():
        piece.slabs([inside(outline) for outline in outlines], tone, (0, 0, -0.03), group="glow")
    for side in (-1, 1):
        piece.box((0.56, half * 2, 0.4), (side * (WAY - 0.1), 0, -0.12), "brass")
        piece.box((0.2, half * 2, 0.06), (side * (WAY - 0.1), 0, 0.1), "gold")
        for k in range(6):
            y = -half + (k + 0.5) * half / 3
            if abs(y) < half - 1.6:
                piece.box((0.3, 0.3, 0.7), (side * (WAY + 0.1), y, 0.4), "brass", taper=0.8)
                piece.ball(0.36, (side * (WAY + 0.1), y, 0.88), tones[3], group="glow")
        limb(piece, (side * (WAY + 0.1), -half + 1.6, 0.56), (side * (WAY + 0.1), half - 1.6, 0.56), 0.06, 0.06, "gold",
             4)


def lamp_bridge_low(piece):
    bridge(piece, 0, ("reddark", "red", "purpledark", "ember", "blue"))


def lamp_bridge_high(piece):
    bridge(piece, 1, ("bluedark", "blue", "purpledark", "flame", "teal"))


def lamp_deep(piece):
    """The floor of the lamp: dark, with rings of embers around each fire."""
    dice = random.Random(4)
    patches = []
    for k, (r, colour) in enumerate(((17, "purpledark"), (13, "reddark"), (9.5, "emberdark"), (6, "ember"),
                                     (3.4, "flame"))):
        for (x, z), size in ((RUBY, 0.8), (COBALT, 0.8), (CROWN, 1.3)):
            patches.append(([(x + px * size, -z - 4 + py * size) for px, py in ring(r, 16, wobble=dice)], colour))
    piece.carpet([[(-26, -110), (26, -110), (26, 24), (-26, 24)]], "night1", patches)
    part, _ = piece.parts[-1]
    part.location.z = DEEP
    piece.parts[-1] = (part, "glow")


# --- the cage and its panes -------------------------------------------------------------------------------------------

LONG, BROAD = 27.0, 4.9  # of a pane, and half of its width


def pane(piece, tones):
    """A window 27 m high that leans out: its foot is in the deep, its point above the floors. Its middle stands at 0 in
    height. It is one sheet, for all of it is seen."""
    low = DEEP + 1
    high = DEEP + LONG + 4
    patches = []

    def arch(half, foot, top):
        return ([(-half, foot), (half, foot), (half, top - half * 1.5)]
                + [(half * math.cos(t) ** 0.8, top - half * 1.5 + half * 1.5 * math.sin(t)) for t in (0.45, 0.9, 1.25)]
                + [(0, top)]
                + [(-half * math.cos(t) ** 0.8, top - half * 1.5 + half * 1.5 * math.sin(t)) for t in (1.25, 0.9, 0.45)]
                + [(-half, top - half * 1.5)])

    def put(outline, colour):
        patches.append((counterclockwise(outline), colour))

    put(arch(BROAD + 0.1, low, high), "gold")
    put(arch(BROAD - 0.1, low, high - 0.3), "night0")
    for row in range(5):  # a border of squares, and large medallions in its middle
        y = low + 0.5 + row * 4.9
        for side in (-1, 1):
            for k in range(2):
                put([(side * 3.9, y + k * 2.45), (side * 4.65, y + k * 2.45), (side * 4.65, y + k * 2.45 + 2.3),
                     (side * 3.9, y + k * 2.45 + 2.3)], tones[(0, 2)[(row + k) % 2]])
            for top in (0, 1):  # the four corners around each medallion
                inner = y + 2.45 - 0.08 * (1 - 2 * top)
                put([(side * 0.08, y + top * 4.75), (side * 3.75, y + top * 4.75), (side * 3.75, inner),
                     (side * 0.08, inner)], tones[top])
        y += 2.45
        put([(px, y + py) for px, py in around(2.1, 12)], "night0")
        put([(px, y + py) for px, py in around(1.9, 12)], tones[5])
        if row < 2:  # nobody makes out more of those in the deep
            continue
        put([(px, y + py) for px, py in around(0.42, 6)], tones[4])
        for i in range(6):
            a = i * math.tau / 6
            put([(math.cos(a) * 1.16 + u * math.cos(a) - v * math.sin(a),
                  y + math.sin(a) * 1.16 + u * math.sin(a) + v * math.cos(a))
                 for u, v in ((-0.62, 0), (0, -0.46), (0.62, 0), (0, 0.46))], tones[(1, 3)[i % 2]])
    top = high - 4.2
    for i in range(7):  # rays under its point
        a = math.pi * (i + 0.5) / 7
        put([(math.cos(a - 0.18) * 0.7, top + math.sin(a - 0.18) * 0.7),
             (math.cos(a - 0.2) * 2.6, top + math.sin(a - 0.2) * 2.9),
             (math.cos(a + 0.2) * 2.6, top + math.sin(a + 0.2) * 2.9),
             (math.cos(a + 0.18) * 0.7, top + math.sin(a + 0.18) * 0.7)], tones[(3, 4, 2)[i % 3]])
    piece.carpet([arch(BROAD + 0.5, low, high + 0.6)], "browndark", patches)
    part, _ = piece.parts[-1]
    part.matrix_world = Matrix.Rotation(math.radians(90 - LEAN), 4, "X")
    piece.parts[-1] = (part, "glow")
    for side in (-1, 1):  # the cage's beams
        beam(piece, side * (BROAD + 0.8), low, high)


def beam(piece, x, low, high):
    """A beam of the cage beside a pane, with knots of gold."""

    def at(v):
        return x, v * math.sin(math.radians(LEAN)) - 0.2, v * math.cos(math.radians(LEAN))

    limb(piece, at(low), at(high + 2), 0.55, 0.5, "brass", 6)
    for k in range(5):
        v = low + (k + 0.6) * LONG / 4.6
        limb(piece, at(v), at(v + 0.7), 0.85, 0.85, "gold", 6)


def pane_ruby(piece):
    pane(piece, TONES["ruby"])


def pane_cobalt(piece):
    pane(piece, TONES["cobalt"])


def pane_violet(piece):
    pane(piece, TONES["violet"])


def lamp_urn(piece):
    """A brass bowl with a small fire."""
    piece.tube(0.5, 0.3, (0, 0, 0.15), "browndark", sides=8)
    piece.tube(0.2, 0.5, (0, 0, 0.5), "brass", sides=8)
    piece.tube(0.3, 0.4, (0, 0, 0.9), "gold", top=0.62, sides=10)
    piece.tube(0.66, 0.1, (0, 0, 1.1), "brass", sides=10)
    piece.flame((0, 0, 1.0), 0.74)


# --- what moves -------------------------------------------------------------------------------------------------------

CLIPS = dict(first_flame="idle", small_flame="turn", flame_breath="roll")
EYE = 45  # the flames lean to the camera, which always looks so far down


def tongue(wide, high, dice):
    """The outline of a flame that stands on 0: swollen below, with tongues at its sides."""
    right = [(0.35, 0.0), (0.8, 0.1), (1.0, 0.26), (0.94, 0.4), (1.06, 0.56), (0.74, 0.5), (0.62, 0.62), (0.66, 0.8),
             (0.4, 0.7), (0.26, 0.82), (0.12, 1.0)]
    left = [(-0.02, 0.86), (-0.24, 0.72), (-0.5, 0.86), (-0.5, 0.62), (-0.72, 0.52), (-0.98, 0.68), (-0.92, 0.42),
            (-1.0, 0.24), (-0.78, 0.08), (-0.35, 0.0)]
    return [(x * wide * dice.uniform(0.96, 1.04), y * high) for x, y in right + left]


def fire(piece, size, name, frames, seed):
    """Layers of flame, one in the other, that breathe and sway each in its own time."""
    dice = random.Random(seed)
    keys = {}
    layers = (("reddark", 1.0), ("emberdark", 0.88), ("ember", 0.74), ("flame", 0.46), ("bright", 0.29),
              ("white", 0.15))
    for k, (colour, share) in enumerate(layers):
        lift = k * 0.14 * size
        outline = [(x if k % 2 else -x, y) for x, y in tongue(5.4 * size * share, 13 * size * share ** 0.8, dice)]
        tilt = math.radians(EYE)
        points = [(x, y * math.sin(tilt) - lift * math.cos(tilt), y * math.cos(tilt) + lift * math.sin(tilt))
                  for x, y in outline]
        piece.sheets([points if sum(a[0] * b[2] - b[0] * a[2] for a, b in zip(points, points[1:] + points[:1])) > 0
                      else points[::-1]], colour, bone=f"layer{k}", group="glow")
    # The bowl in which it burns.
    for half, deep, colour, lift in ((2.9, 1.15, "browndark", 1.0), (2.9, 0.34, "gold", 1.04),
                                     (2.2, 0.12, "bright", 1.08)):
        bowl = [(math.cos(t) * half * size, 0.16 + math.sin(t) * (deep if math.sin(t) < 0 else 0.22) * size)
                for t in [i * math.tau / 14 for i in range(14)]]
        piece.sheets([[(x, (y - lift * size) * math.sin(tilt), y * math.cos(tilt) + lift * size * math.sin(tilt))
                       for x, y in bowl]], colour, bone="bowl", group="glow")
    for i in range(7):
        t = i * math.tau / 6

        def grow(k):
            return 1 + (0.04 + 0.025 * k) * math.sin(t + 1 + k * 0.8)

        keys[round(i * frames / 6)] = {f"layer{k}": ((0, 0, 0), (0.22 * size * math.sin(t + k * 0.9), 0, 0),
                                                     (1 + 0.05 * math.sin(t + k * 0.7), grow(k), grow(k)))
                                       for k in range(len(layers))}
    piece.clip(CLIPS[name], frames, keys)


def first_flame(piece):
    """The flame from which all others were lit, 13 m high. It breathes."""
    fire(piece, 1.0, "first_flame", 150, 3)


def small_flame(piece):
    """One of its sisters."""
    fire(piece, 0.46, "small_flame", 96, 8)


def flame_breath(piece):
    """A ring of light that runs over a floor each time the flame breathes."""
    for k, colour in enumerate(("flame", "bright")):
        piece.slabs([arc(0.965 + 0.012 * k, 1.0 - 0.006 * k, i * math.tau / 40, (i + 1) * math.tau / 40, 1)
                     for i in range(40)], colour, (0, 0, 0.001 * k), bone="ring", group="glow")

    def size(r):
        return {"ring": ((0, 0, 0), (0, 0, 0), (r, r, 1))}

    piece.clip(CLIPS["flame_breath"], 150,
               {0: size(0.05), 20: size(1.2), 60: size(5.0), 100: size(CLEAR - 0.2), 101: size(0.01), 150: size(0.01)})


for each in (first_flame, small_flame):
    each.bones = {name: ((0, 0, 0), (0, 0, 0.3), None) for name in ("bowl", *(f"layer{k}" for k in range(6)))}
flame_breath.bones = {"ring": ((0, 0, 0), (0, 0, 0.3), None)}

MODELS = pieces(
    terrain=[lamp_ruby, lamp_cobalt, lamp_crown, lamp_bridge_low, lamp_bridge_high, lamp_deep],
    building=[pane_ruby, pane_cobalt, pane_violet],
    other=[lamp_urn],
    things=[first_flame, small_flame, flame_breath],
)
SOLID.update(lamp_urn=(1.2, 1.2, 1.2))
LANTERNS.update({"lamp_urn"})
TEXELS.update(lamp_ruby=10, lamp_cobalt=10, lamp_crown=10, lamp_bridge_low=8, lamp_bridge_high=8, pane_ruby=1.5,
              pane_cobalt=1.5, pane_violet=1.5, lamp_urn=5)


# --- the place --------------------------------------------------------------------------------------------------------

def make_scene():
    things = []
    scene = Scene("stage_flame", camera=dict(yaw=0, back=9, up=10, field_of_view=40),
                  sky=dict(top="#140E2A", middle="#2A1840", horizon="#6A3048"),
                  ambient=dict(colour="#A890C8", strength=0.7),
                  sun=dict(colour="#FFD8A0", strength=0.35, direction=[0.3, -1.0, 0.5]),
                  fog=dict(colour="#221640", start=21, end=52, most=0.8), things=things)
    scene.overview = ((26, 36, -26), (0, -6, 32), 46)
    scene.sheets = 2
    scene.fire = 5
    scene.people = dict(spawn="merc_4", boss="merc_7")

    def show(model, x, y, z, size=1):
        things.append(dict(name=f"{model}{len(things)}", model=f"models/things/{model}.glb", clips=[CLIPS[model]],
                           at=[x, y, z], turn=180, scale=size))

    def burns(name, x, y, z):
        things.append(dict(name=f"{name}{len(things)}", effect=f"effects/place_{name}.json", at=[x, y, z]))

    def thrown(x, z, turn, wide, long, colour, strength):
        things.append(dict(name=f"thrown{len(things)}", picture="pictures/places/pane_light.svg", at=[x, 0.12, z],
                           rotation=[90, turn, 0], scale=[wide, long, 1],
                           components=[shine("pane_light", colour, strength, -6)]))

    for piece, (x, z) in (("lamp_ruby", RUBY), ("lamp_cobalt", COBALT), ("lamp_crown", CROWN)):
        scene.put(piece, x, z)
    for piece, (x, start, end) in zip(("lamp_bridge_low", "lamp_bridge_high"), BRIDGES):
        scene.put(piece, x, (start + end) / 2)
    scene.put("lamp_deep", 0, 0)
    for i in range(9):
        z = -10 + i * 12.2
        for side in (-1, 1):
            scene.put("pane_" + ("ruby", "ruby", "ruby", "cobalt", "cobalt", "cobalt", "violet", "violet", "violet")[i],
                      side * 18.5, z, -side * 90)
    for x in (-12.2, 0, 12.2):
        scene.put("pane_violet", x, 93, 180)

    # Under the glass.
    for model, (x, z), y, size in (("small_flame", RUBY, -8.4, 1.3), ("small_flame", COBALT, -8.4, 1.3),
                                   ("first_flame", CROWN, -10.6, 0.98)):
        show(model, x, y, z + 3.8, size)
    for x, z in (RUBY, COBALT, CROWN):
        show("flame_breath", x, 0.05, z)
        burns("goldflies", x, -2, z)
    for (x, z), colour in ((RUBY, (1, 0.24, 0.14)), (COBALT, (0.2, 0.42, 1)), (CROWN, (0.5, 0.26, 1))):
        thrown(x - 3.4, z + 1.4, 24, 5.2, 8.6, colour, 0.36)
    for (x, z), turns in ((RUBY, (20, 100, 190, 255, 320)), (COBALT, (0, 55, 180, 235)),
                          (CROWN, (10, 60, 120, 170, 225, 315))):
        for turn in turns:
            a = math.radians(turn)
            u, v = round(x + math.cos(a) * 8.0, 2), round(z + math.sin(a) * 8.0, 2)
            scene.put("lamp_urn", u, v)
            scene.light(u, 2.2, v - 0.4, "#FFB868", range=8, strength=0.8)
    for (x, z), colour in ((RUBY, "#FF5A3C"), (COBALT, "#5C8CFF"), (CROWN, "#FFC060")):
        for a in (0.5, 2.6, 4.2):
            scene.light(round(x + math.cos(a) * 6.6, 2), 2.0, round(z + math.sin(a) * 6.6, 2), colour, range=10,
                        strength=0.9)
    things.extend([arrows("guangmu1", (-1.5, 13), (0.5, 22)), arrows("guangmu2", (3.4, 42), (2, 51.5))])

    for number, ((x, z), reach) in enumerate(((RUBY, 5.4), (COBALT, 5.4), (CROWN, 5.4))):
        for i in range(4):
            a = (i + 0.5) * math.tau / 4
            scene.point(f"spawn{number + 1}_{i + 1}",
                        *LAND.spot(scene, x + math.sin(a) * reach, z + math.cos(a) * reach), 180)
        scene.point(f"zone{number + 1}", x, z + 0.5, size=[18, 3, 13.4])
    for number, (x, start, end) in enumerate(BRIDGES):
        z = (start + end) / 2
        scene.point(f"guangmu{number + 1}", x, z)
        scene.point(f"gate{number + 1}", x, z - 3, size=[6, 3, 2])
    scene.point("born", RUBY[0], 4.2)
    scene.point("born2", RUBY[0] - 1.6, 3.8)
    scene.point("boss", CROWN[0], CROWN[1] + 3, 180)
    scene.point("chuansong1", CROWN[0], CROWN[1] + 7.2, 180)
    scene.point("sound_3042_flame", *CROWN)
    scene.ground((-14, -1), (-14, 78), (15, 78), (15, -1))
    LAND.fence(scene)
    scene.wall(CROWN[0], CROWN[1] + 8.0, 7, 2)
    return scene
