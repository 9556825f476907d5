"""The glass dunes: sand and molten glass in waves around a giant's lamp that fell, and an hourglass, high as a tower,
that lies in them and still runs. The ground's pieces are drawn where they lie, in the scene's own x and z. All waves
are circles around the lamp."""
import math
import random
from collections import defaultdict

from mathutils import Matrix

from scenery.coast import Coast
from scenery.moving import arrows
from scenery.piece import pieces
from scenery.scene import SOLID, Land
from scenery.shapes import arc, box, level, limb, ring
from scenery.unwrap import TEXELS

POOL = (-1.0, 8.0)  # the first arena: its middle, and how far it reaches
REACH = 9.0
LAMP = (4.2, 13.8)  # its mouth, the middle of the waves
LOW, HIGH = (-3.4, 39.5), (3.4, 71.5)  # the middles of the hourglass' bulbs
BULB, NECK = 8.8, 2.7  # half of its width there, and where it is narrowest
LONG = math.dist(LOW, HIGH)
ALONG = ((HIGH[0] - LOW[0]) / LONG, (HIGH[1] - LOW[1]) / LONG)
WAY = ((-2.2, 14), (-4.2, 32))  # from the pool to the hourglass


def spot(t, u=0.0):
    """A place in the hourglass: t metres from the first bulb's middle to the second, u to the left of that line."""
    return LOW[0] + ALONG[0] * t + ALONG[1] * u, LOW[1] + ALONG[1] * t - ALONG[0] * u


def tapers(a, b, wide_a, wide_b):
    return [(*spot(a), wide_a), (*spot(b), wide_b)]


GLASS = Coast(tapers(-1, 1, BULB, BULB), tapers(3, LONG / 2 - 2, BULB - 0.6, NECK),
              tapers(LONG / 2 - 2, LONG / 2 + 2, NECK, NECK), tapers(LONG / 2 + 2, LONG - 3, NECK, BULB - 0.6),
              tapers(LONG - 1, LONG + 1, BULB, BULB))
LAND = Coast([(*POOL, REACH)], [(*WAY[0], 2.9), (*WAY[1], 2.9)], *GLASS.lines)
ENDS = (-7.4, LONG + 7.4)  # where its lids are


def half(t):
    """Half of the hourglass' width."""
    u = 0.0
    while GLASS.out(*spot(t, u)) < 0.35:
        u += 0.05
    return u


# --- the ground -------------------------------------------------------------------------------------------------------

WAVE = 2.7
# The side to the wind: near the trough and near the crest.
SAND = (("flame", "skin0"), ("gold", "flame"), ("skin0", "parchment"))


def crest(r, a):
    """A place on a wave around the lamp: waves swell and bend."""
    r += min(1, r / 13) * (0.6 * math.sin(a * 7 + r * 0.23) + 0.35 * math.sin(a * 13 - r * 0.4))
    return LAMP[0] + math.sin(a) * r, LAMP[1] - math.cos(a) * r


def dune_sea(piece, south, north):
    """Waves of sand, as high as a hero where nobody walks, with molten glass in their troughs."""
    lit, mirror = {}, {}

    def wet(a, k):
        return 0.27 + 0.15 * math.sin(a * 3 + k * 1.7)  # how much of the wave is glass

    for k in range(1, 34):
        count = max(14, round(k * WAVE * math.tau / 1.9))
        for i in range(count):
            a, b = i * math.tau / count, (i + 1) * math.tau / count
            x, z = crest(k * WAVE, (a + b) / 2)
            if not (south <= z < north and abs(x) < 27) or GLASS.out(x, z) < -2.6 or math.dist((x, z), POOL) < 3:
                continue

            def row(share, tall):
                found = []
                for v in (a, b):
                    px, pz = crest((k + (share(v) if callable(share) else share)) * WAVE, v)
                    found.append((px, -pz, 0.02 + tall * min(0.07 + 0.32 * max(0, LAND.out(px, pz) - 1.3), 2.2)))
                return found

            def shore(v):
                return wet(v, k)

            trough = row(0, 0)
            middle = row(lambda v: shore(v) * 0.45, 0)
            rim = row(lambda v: shore(v) * 0.86, 0)
            edge = row(shore, 0.02)
            shoulder = row(lambda v: shore(v) + (0.86 - shore(v)) * 0.5, 0.5)
            top = row(0.86, 1)
            lee = row(1.0, 0)

            def put(kind, colour, low, high):
                kind.setdefault(colour, []).append([low[0], low[1], high[1], high[0]])

            put(mirror, "blue" if k % 3 else "water", trough, middle)
            put(mirror, "teal", middle, rim)
            put(mirror, "white" if math.sin(a * 9 + k) > -0.2 else "steel", rim, edge)
            low, high = SAND[k % 3]
            put(lit, low, edge, shoulder)
            put(lit, high, shoulder, top)
            put(lit, "skin2" if k % 2 else "skin1", top, lee)
    # Where two waves do not quite meet.
    level(piece, [box(x, z, x + 6, min(z + 6, north)) for x in range(-27, 27, 6) for z in range(south, north, 6)],
          "water", 0.0, group="glow")
    for group, tones in (("body", lit), ("glow", mirror)):
        for colour, outlines in tones.items():
            piece.sheets(outlines, colour, group=group)


def dunes_south(piece):
    dune_sea(piece, -12, 21)


def dunes_middle(piece):
    dune_sea(piece, 21, 54)


def dunes_north(piece):
    dune_sea(piece, 54, 94)


def glass_pool(piece):
    """What ran out of the lamp and set: the sun and its clouds are in it."""
    around = [i * math.tau / 48 for i in range(48)]

    def blot(r):
        return [(POOL[0] + math.cos(a) * r * w, -POOL[1] + math.sin(a) * r * w)
                for a, w in [(a, 1 + 0.1 * math.sin(a * 5 + 1) + 0.06 * math.sin(a * 11)) for a in around]]

    def here(outline):
        return [(POOL[0] + x, -POOL[1] + y) for x, y in outline]

    patches = [(blot(r), colour) for r, colour in ((4.86, "steel"), (4.5, "teal"), (3.7, "water"), (2.9, "blue"))]
    for x, y, long in ((-2.7, 2.1, 1.4), (2.6, -2.6, 1.5), (3.0, 1.6, 1.0), (-3.0, -1.8, 1.1)):
        for low, high, off, colour in ((0.3, 1.1, 0, "cream"), (0.24, 0.6, long * 0.6, "white"),
                                       (0.2, 0.5, -long * 0.5, "cream")):
            patches.append((here([(x + off + px * high * long * 0.8, y + py * low * long) for px, py in ring(1, 10)]),
                            colour))
    for i in range(16):  # the sun's rays, long and short
        a = i * math.tau / 16
        far = (4.0, 2.5, 3.2, 2.5)[i % 4]
        patches.append((here([(math.cos(a - 0.13) * 1.35, math.sin(a - 0.13) * 1.35),
                              (math.cos(a) * far, math.sin(a) * far),
                              (math.cos(a + 0.13) * 1.35, math.sin(a + 0.13) * 1.35)]), ("flame", "bright")[i % 2]))
    patches += [(here(ring(r, 24)), colour) for r, colour in ((1.5, "flame"), (1.25, "bright"), (0.9, "white"))]
    piece.carpet([blot(5.0)], "white", patches)
    part, _ = piece.parts[-1]
    part.matrix_world = Matrix.Translation((0, 0, 0.1))
    piece.parts[-1] = (part, "glow")


# --- the hourglass ----------------------------------------------------------------------------------------------------

def hourglass(piece, start, end, full):
    """One bulb: its sand runs in streams that meet in the neck. The first is nearly empty, and mirrors the sky."""
    dice = random.Random(round(start) + 40)
    rows = max(6, round((end - start) / 0.9))
    streams = 24
    ts = [start + (end - start) * i / rows for i in range(rows + 1)]
    widths = {t: half(t) for t in ts}

    def at(t, u):
        return spot(t, u * widths[t])

    def strip(low, high, a=0, b=None):
        return [[at(t, low(t)), at(t, high(t)), at(v, high(v)), at(v, low(v))] for t, v in list(zip(ts, ts[1:]))[a:b]]

    def steady(u):
        return lambda t: u

    def swing(u, k):
        return lambda t: u + 0.05 * math.sin(t * 0.55 + k)

    for side in (-1, 1):  # the sky in the glass, and its wall, cut off by the sand
        for k, (low, high, colour) in enumerate(((0, 0.3, "blue"), (0.3, 0.58, "water"), (0.58, 0.9, "teal"))):
            level(piece, strip(steady(0) if k == 0 else swing(side * low, side * k),
                               swing(side * high, side * (k + 1)) if k < 2 else steady(side * high)), colour, 0.09,
                  group="glow")
    tones = defaultdict(list)
    for j in range(streams):
        low, high = (-0.9 + 1.8 * k / streams for k in (j, j + 1))
        side = abs(j + 0.5 - streams / 2) / (streams / 2)
        middle = (low + high) / 2
        tone = ("flame", "parchment", "skin0", "orange", "bright", "gold", "skin0")[(j * 3 + j // 4) % 7]
        # There its sand has run away.
        gone = start + (end - start) * dice.uniform(0.02, 0.55 + 0.3 * side) if not full else start - 9
        ends = end + 9 if not full or side < 0.5 else end - (end - start) * (side - 0.5) * dice.uniform(0.3, 1.1)

        def thick(t):
            return max(0.05, min(1.0, (t - gone) / 5, (ends - t) / 5))

        a = max(0, next((i for i, t in enumerate(ts) if t > gone), 0) - 1)
        b = next((i for i, t in enumerate(ts) if t > ends), rows)
        tones[tone].extend(strip(lambda t: middle + (low - middle) * thick(t),
                                 lambda t: middle + (high - middle) * thick(t), a, b))
    for colour, outlines in tones.items():
        level(piece, outlines, colour, 0.11)
    for t in ts[2:-2:3]:  # hours
        for side in (-1, 1):
            (x0, z0), (x1, z1) = at(t, side * 0.74), at(t, side * 0.89)
            level(piece, [[(x0 - ALONG[0] * 0.08, z0 - ALONG[1] * 0.08), (x1 - ALONG[0] * 0.14, z1 - ALONG[1] * 0.14),
                           (x1 + ALONG[0] * 0.14, z1 + ALONG[1] * 0.14), (x0 + ALONG[0] * 0.08, z0 + ALONG[1] * 0.08)]],
                  "brass", 0.105, rise=0.025, inset=0.0)
    for side in (-1, 1):  # the glass' wall, cut off by the sand
        def high(s):
            return 0.34 + 0.16 * math.sin(s * 1.3 + side)

        for t, v in zip(ts, ts[1:]):
            x0, z0 = at(t, side * 0.9)
            x1, z1 = at(v, side * 0.9)
            x2, z2 = at(v, side * 1.02)
            x3, z3 = at(t, side * 1.02)
            inner = [(x0, -z0, 0.08), (x1, -z1, 0.08), (x1, -z1, high(v)), (x0, -z0, high(t))]
            outer = [(x0, -z0, high(t)), (x1, -z1, high(v)), (x2, -z2, high(v)), (x3, -z3, high(t))]
            piece.sheets([inner[::side]], "teal", group="glow")
            piece.sheets([outer[::side]], "white" if math.sin(t * 0.8) > -0.3 else "steel", group="glow")


def hourglass_low(piece):
    hourglass(piece, ENDS[0] + 0.3, LONG / 2, False)


def hourglass_high(piece):
    hourglass(piece, LONG / 2, ENDS[1] - 0.3, True)


def hoop(piece, radius, narrow, y, colour, sides, deep, high):
    """A rim around the y axis, as lamps have between their parts; its far side is `narrow` times as wide."""
    piece.tube(radius, deep, (0, y, high), colour, sides=sides, turn=(90, 0, 0), top=radius * narrow)


def giant_lamp(piece):
    """A street lantern for somebody 60 m tall. It fell on its side, and the sand has taken half of it; a little of its
    light is left."""
    low = 0.5

    def around(r, y, i, sides=6):
        return math.cos((i + 0.5) * math.tau / sides) * r, y, low + math.sin((i + 0.5) * math.tau / sides) * r

    limb(piece, (0, 13.5, 0.1), (0, 5.2, low), 1.5, 1.25, "wall1", 8)
    for y, r in ((5.4, 1.9), (8.4, 1.62), (11.0, 1.7)):
        hoop(piece, r, 0.96, y, "brass", 8, 0.5, low)
    hoop(piece, 2.5, 0.8, 4.5, "gold", 6, 0.7, low)
    hoop(piece, 3.3, 1, 3.9, "brass", 6, 0.5, low)
    for i in range(6):
        a, b = around(2.75, 3.7, i), around(3.5, -2.2, i)
        limb(piece, a, b, 0.24, 0.28, "gold", 5)
        piece.ball(0.8, b, "gold")
        c, d = around(2.6, 3.6, i + 1), around(3.35, -2.1, i + 1)
        if i in (0, 2):  # panes that held
            piece.sheets([[a, c, d, b]], "flame", group="glow")
            piece.sheets([[a, b, d, c]], "flame", group="glow")
            piece.sheets([[tuple(p + (q - p) * 0.3 for p, q in zip(a, b)),
                           tuple(p + (q - p) * 0.3 for p, q in zip(c, d)),
                           tuple(p + (q - p) * 0.42 for p, q in zip(c, d)),
                           tuple(p + (q - p) * 0.55 for p, q in zip(a, b))]], "cream", (0, 0, 0.03), group="glow")
        elif i == 1:  # the one above broke
            for corner, u, v in ((a, c, b), (c, a, d), (d, c, b)):
                part = [corner, tuple(p + (q - p) * 0.42 for p, q in zip(corner, u)),
                        tuple(p + (q - p) * 0.3 for p, q in zip(corner, v))]
                piece.sheets([part, part[::-1]], "ember", group="glow")
    piece.ball((2.6, 3.6, 2.4), (0, 1.0, low + 0.2), "ember", detail=2, group="glow")
    piece.ball((1.7, 2.6, 1.7), (0, 0.8, low + 0.9), "bright", detail=1, group="glow")
    hoop(piece, 3.9, 0.97, -2.5, "brass", 6, 0.45, low)
    for y, r, top, deep, colour in ((-3.1, 3.9, 2.5, 1.0, "gold"), (-4.2, 2.4, 1.5, 1.2, "tealdark"),
                                    (-5.1, 1.5, 1.0, 0.6, "gold")):
        piece.tube(r, deep, (0, y, low), colour, top=top, sides=6, turn=(90, 0, 0))
    for i in range(12):  # the ring that it hung from
        a, b = i * math.tau / 12, (i + 1) * math.tau / 12
        limb(piece, (math.cos(a) * 1.0, -6.2 + math.sin(a) * 1.0, 0.5),
             (math.cos(b) * 1.0, -6.2 + math.sin(b) * 1.0, 0.5), 0.2, 0.2, "brass", 5)


def glass_wave(piece):
    """A wave of glass that set while it broke, 8 m long: dark below, and white where it would have foamed."""
    profile = [(1.9, -0.2), (1.25, 0.7), (0.6, 1.5), (0, 2.1), (-0.7, 2.42), (-1.35, 2.3), (-1.75, 1.85), (-1.2, 1.8),
               (-0.65, 1.5), (-0.35, 0.95), (-0.5, 0.3), (-1.0, -0.2)]
    tones = ("water", "blue", "teal", "teal", "steel", "white", "white", "teal", "water", "bluedark", "tealdark")
    cuts = [-4 + i * 0.8 for i in range(11)]
    found = defaultdict(list)

    def size(x):
        return max(0.12, (1 - (x / 4.4) ** 2) ** 0.7) * (1 + 0.08 * math.sin(x * 2.2))

    def at(x, k):
        return (x + profile[k][1] * 0.2, profile[k][0] * (0.5 + size(x) / 2) + 0.05 * x * x,
                profile[k][1] * size(x) - 0.05 + (0.14 * (-1) ** round(x / 0.8) if k in (5, 6) else 0))

    for x0, x1 in zip(cuts, cuts[1:]):
        for k, tone in enumerate(tones):
            shade = (dict(teal="steel", water="teal", blue="water").get(tone, tone)
                     if round((x0 + 4) / 0.8) in (2, 6, 7)
                     else tone)
            found[shade].append([at(x0, k), at(x0, k + 1), at(x1, k + 1), at(x1, k)])
    for colour, outlines in found.items():
        piece.sheets(outlines, colour, group="glow")


def glass_rose(piece):
    """Glass that grew in the sand as roses of gypsum do."""
    dice = random.Random(8)
    for ring_of, lean, long, tones in ((9, 64, 1.0, ("pink", "orange")), (7, 42, 0.95, ("flame", "pink")),
                                       (5, 20, 0.8, ("cream", "flame"))):
        for i in range(ring_of):
            a = (i + dice.uniform(-0.2, 0.2)) * math.tau / ring_of + lean
            tip = math.radians(lean + dice.uniform(-8, 8))
            reach = math.sin(tip) * long
            high = math.cos(tip) * long
            wide = 0.34

            def bent(far, up, off):
                return math.cos(a) * far - math.sin(a) * off, math.sin(a) * far + math.cos(a) * off, up

            leaf = [bent(0.05, 0, 0), bent(reach * 0.7, high * 0.6, -wide), bent(reach, high, 0),
                    bent(reach * 0.7, high * 0.6, wide)]
            piece.sheets([leaf], tones[i % 2], group="glow")
            piece.sheets([leaf[::-1]], "reddark" if i % 2 else "roof2", group="glow")


def hourglass_lid(piece):
    """The end of the hourglass: a wheel of stone and brass, 21 m across, of which less than half looks out of the
    sand."""

    def around(r, a):
        return math.cos(a) * r, math.sin(a) * r - 3.4

    steps = [math.pi * k / 24 for k in range(25)]

    def part(low, high, a, b):
        return [around(low, a), around(high, a), around(high, b), around(low, b)]

    for low, high, deep, y, colours in ((0.01, 10.4, 1.6, 0.8, ("wall1",)), (9.2, 10.9, 2.2, 0.7, ("brass", "gold")),
                                        (4.8, 5.5, 1.9, 0.75, ("gold",))):
        for i, (a, b) in enumerate(zip(steps, steps[1:])):
            piece.shape(part(low, high, a, b), deep, (0, y, 0), colours[i // 2 % len(colours)])
    for i in range(1, 12):
        a = math.pi * i / 12
        piece.shape([around(5.8, a - 0.035), around(8.8, a), around(5.8, a + 0.035)] if i % 2
                    else [around(5.8, a - 0.06), around(7.4, a), around(5.8, a + 0.06)], 0.3, (0, -0.05, 0),
                    "ember" if i % 2 else "gold", group="glow" if i % 2 else "body")


def lid_stump(piece):
    """What is left of the other lid: one comes in where it broke."""
    for i, (x, colour) in enumerate(((2.7, "brass"), (2.1, "wall1"), (0.9, "wall0"), (-0.3, "wall1"), (-1.4, "wall0"))):
        piece.box((1.5, 1.7 - 0.1 * i, 2.4 - i * 0.42), (x, 0.1 * (i % 2), 0.8 - i * 0.2), colour,
                  turn=(0, i * 3, i * 2), taper=0.94)


def hourglass_rod(piece):
    """8 m of one of the rods between the lids."""
    piece.tube(0.5, 8, (0, 0, 0.3), "gold", sides=8, turn=(90, 0, 0))
    for y in (-3.9, -1.4, 1.4, 3.9):
        piece.tube(0.66, 0.34, (0, y, 0.3), "brass", sides=8, turn=(90, 0, 0))
    piece.ball((1.5, 1.9, 1.5), (0, 0, 0.3), "brass", detail=2)


def shard_basket(piece):
    """What the diggers have found today."""
    dice = random.Random(3)
    piece.tube(0.62, 0.6, (0, 0, 0.3), "leather", top=0.8, sides=9)
    piece.tube(0.84, 0.1, (0, 0, 0.6), "brown", sides=9)
    for i in range(8):
        a, r = i * 2.4, 0.14 * i ** 0.7
        piece.tube(0.16, dice.uniform(0.6, 1.1), (math.cos(a) * r, math.sin(a) * r, 0.85),
                   ("teal", "steel", "pink", "white")[i % 4], top=0.0, sides=4,
                   turn=(math.cos(a) * 24, math.sin(a) * 24, i * 30), group="glow")


def dig_winch(piece):
    """Three poles over a hole, with a shard of the great lamp on the rope."""
    for i in range(3):
        a = i * math.tau / 3 + 0.5
        limb(piece, (math.cos(a) * 1.7, math.sin(a) * 1.7, 0), (math.cos(a) * 0.1, math.sin(a) * 0.1, 3.5), 0.11, 0.08,
             "wood1", 6)
    piece.tube(0.3, 0.2, (0, 0, 3.25), "wood0", sides=8, turn=(90, 0, 0))
    piece.box((0.05, 0.05, 1.5), (0, 0, 2.5), "parchment")
    piece.slabs([ring(1.2, 10)], "browndark", (0, 0, 0.13))
    piece.slabs([ring(0.95, 10)], "night0", (0, 0, 0.14))
    piece.tube(0.42, 1.3, (0, 0, 1.2), "teal", top=0.1, sides=5, turn=(0, 12, 0), group="glow")
    piece.tube(0.3, 0.9, (0.1, -0.1, 1.5), "white", top=0.02, sides=4, turn=(0, 12, 20), group="glow")


def dig_awning(piece):
    """Striped cloth on four poles, and a carpet in its shade."""
    for x in (-1.7, 1.7):
        for y, high in ((-1.3, 1.7), (1.3, 2.3)):
            piece.tube(0.07, high, (x, y, high / 2), "wood1", sides=5)
    for i in range(7):
        x0, x1 = -1.9 + i * 0.543, -1.9 + (i + 1) * 0.543

        def sag(x):
            return -0.16 * (1 - (x / 1.9) ** 2)

        for y0, y1, z0, z1 in ((-1.5, 0, 1.66, 1.88), (0, 1.5, 1.88, 2.36)):
            top = [(x0, y0, z0 + sag(x0)), (x1, y0, z0 + sag(x1)), (x1, y1, z1 + sag(x1)), (x0, y1, z1 + sag(x0))]
            piece.sheets([top], ("reddark", "parchment", "teal", "parchment")[i % 4])
            piece.sheets([[(x, y, z - 0.04) for x, y, z in top[::-1]]], "browndark")
        piece.shape([(x0, 0), (x1, 0), ((x0 + x1) / 2, -0.3)], 0.03, (0, -1.5, 1.66 + sag((x0 + x1) / 2)),
                    ("reddark", "parchment", "teal", "parchment")[i % 4])
    piece.box((2.8, 1.9, 0.05), (0, 0, 0.12), "purpledark")
    piece.box((2.4, 1.5, 0.05), (0, 0, 0.135), "red")
    piece.tube(0.3, 0.5, (-0.9, 0.4, 0.35), "brass", top=0.16, sides=8)


# --- what moves -------------------------------------------------------------------------------------------------------

def sand_stream(piece):
    """The sand that runs through the neck, 26 m along -y: grains that point ahead."""
    step, bone = 1.3, "sand"
    for i in range(20):
        y = 13 - i * step
        size = min(1.0, 0.08 + min(i, 19 - i) * 0.22)

        def wing(side, y):
            return [(0, y - 0.55 * size), (0, y - 0.35 * size), (side * 0.95 * size, y + 0.55 * size),
                    (side * 0.95 * size, y + 0.35 * size)]

        for k, colour in enumerate(("white", "bright", "ember")):
            piece.slabs([wing(side, y + k * 0.2) for side in (-1, 1)], colour, (0, 0, 0.125), bone=bone, group="glow")
    piece.clip("roll", 36, {0: {bone: ((0, 0, 0), (0, 0, 0))}, 36: {bone: ((0, 0, 0), (0, -step, 0))}})


def sand_rings(piece):
    """Where it falls the sand spreads in rings, for ever."""
    grow, bone = 1.34, "sand"
    for i in range(9):
        r = 0.62 * grow ** i
        wide = 0.05 + 0.012 * i if i < 8 else 0.02
        piece.slabs([arc(r * (1 - wide), r, k * math.tau / 20, (k + 1) * math.tau / 20, 2) for k in range(20)],
                    ("bright", "cream", "flame")[i % 3] if i % 3 else "bright", (0, 0, 0.125), bone=bone, group="glow")
    piece.clip("turn", 75,
               {0: {bone: ((0, 0, 0), (0, 0, 0), (1, 1, 1))}, 75: {bone: ((0, 0, 0), (0, 0, 0), (grow, grow, 1))}})


for moving in (sand_stream, sand_rings):
    moving.bones, moving.moments = ({"sand": ((0, 0, 0), (0, 0, 0.3), None)},
                                    [("roll" if moving is sand_stream else "turn", 0)])

MODELS = pieces(
    terrain=[dunes_south, dunes_middle, dunes_north, glass_pool, hourglass_low, hourglass_high],
    building=[giant_lamp, hourglass_lid, lid_stump, hourglass_rod, dig_awning],
    other=[glass_wave, glass_rose, shard_basket, dig_winch],
    things=[sand_stream, sand_rings],
)
SOLID.update(shard_basket=(1.6, 1, 1.6), dig_winch=(3, 3, 3), dig_awning=(3.8, 2, 3))
TEXELS.update(dunes_south=4, dunes_middle=4, dunes_north=4, glass_pool=8, hourglass_low=9, hourglass_high=9,
              giant_lamp=4, hourglass_lid=3, hourglass_rod=4, lid_stump=4, dig_awning=5, dig_winch=4)


# --- the place --------------------------------------------------------------------------------------------------------

def make_scene():
    scene = Land("stage_dunes", sky=dict(top="#3E8FC8", middle="#8CC8D8", horizon="#FFD9A0"),
                 ambient=dict(colour="#8E80D0", strength=0.62),
                 sun=dict(colour="#FFCC94", strength=0.78, direction=[-0.72, -0.72, 0.42]),
                 fog=dict(colour="#E8A878", start=26, end=95, most=0.8))
    scene.overview = ((22, 44, -22), (0, 0, 34), 50)
    scene.sheets = 1
    scene.fire = 3
    for large in ("dunes_south", "dunes_middle", "dunes_north", "glass_pool", "hourglass_low", "hourglass_high"):
        scene.put(large, 0, 0)
    tilt = math.degrees(math.atan2(*ALONG))  # of the hourglass
    scene.put("giant_lamp", 8.6, 16.9, -106)
    scene.wall(10.1, 17.3, 7.2, 8.4, 4, -106)
    scene.wall(4.6, 15.7, 3.4, 2.6, 4, -106)
    scene.light(8, 1.4, 12.6, "#FFA840", range=9, strength=0.9)
    scene.light(*[round(v, 2) for v in (spot(ENDS[1] - 3)[0], 3, spot(ENDS[1] - 3)[1])], "#FFC070", range=12,
                strength=0.5)
    scene.light(1.6, 3.4, 11.6, "#FFD0A0", range=8, strength=0.6)
    scene.put("hourglass_lid", *spot(ENDS[1] + 0.4), tilt + 180)
    for side in (-1, 1):
        scene.put("lid_stump", *spot(ENDS[0] - 0.2, side * 8.6), tilt + (180 if side < 0 else 0))
        for t, sunk in ((-3, -0.2), (5, 0), (13, -0.5), (21.5, -0.1), (29.5, -0.35), (37.5, 0)):
            scene.put("hourglass_rod", *spot(t, side * 11), tilt, 1, sunk)
    for x, z, turn, size in ((-12.6, 11, 60, 1.0), (-12.8, 1.5, 80, 0.8), (11.4, 5.4, -70, 0.9), (-11.6, 21.5, 40, 1.1),
                             (5.2, 27.6, -50, 0.9), (-10.6, 55.5, 50, 1.1), (11.6, 53.5, -60, 1.1),
                             (-11.6, 64, 70, 0.9), (-7, 84, 20, 1)):
        scene.put("glass_wave", x, z, turn, size)
    scene.arena(1, *POOL)
    scene.arena(2, *LOW)
    scene.arena(3, *HIGH)
    scene.point("spawn1_2", 3.4, 8.2, 180)  # nobody comes out of the diggers' tent
    scene.point("spawn1_3", -5.2, 7.4, 180)
    for x, z, size in ((-8.6, 13.8, 1.2), (-9.6, 12.6, 0.8), (8.6, 0.4, 1.1), (3.4, -0.4, 0.7), (-6.6, 0.4, 0.9),
                       (1.8, 21.4, 1.0), (-7.4, 26.4, 1.2), (-8.2, 25.2, 0.7), (0.6, 28.4, 0.9), (5.6, 58.4, 1.1),
                       (-4.4, 51.6, 1.2), (-5.2, 53, 0.8), (5.2, 49.8, 0.8)):
        scene.put("glass_rose", x, z, x * 50, size, 0.08)
        scene.thing("glints", x, z, effect="effects/place_glints.json")
    for piece, x, z, turn in (("dig_awning", 6.6, 5.4, -70), ("dig_winch", -8.4, 6.4, 0), ("shard_basket", 5.4, 2.4, 0),
                              ("shard_basket", -7.6, 9, 0), ("shard_basket", -5.2, 0.4, 0),
                              ("shard_basket", 0.2, 25.6, 0)):
        scene.put(piece, x, z, turn)
    scene.barrier(1, -3.3, 24)
    scene.barrier(2, *[round(v, 2) for v in spot(LONG / 2)])
    scene.things += [arrows("guangmu1", (-1.6, 14), (-3.2, 22.6)), arrows("guangmu2", (-2, 45), (-0.3, 53.5))]
    scene.moving("sand_stream", *spot(LONG / 2), tilt, clip="roll")
    scene.moving("sand_rings", *HIGH, clip="turn")
    # Clouds that the empty glass mirrors: they come from below it and go there.
    for u, seconds in ((-2.6, 34), (1.5, 41), (4.4, 29)):
        way = [(*spot(-6.5 - u, u), -0.5), (*spot(-5 - u, u), 0.1), (*spot(0, u), 0.1), (*spot(5, u), 0.1),
               (*spot(8, u * 0.8), 0.1), (*spot(9.5, u * 0.8), -0.5)]
        scene.flight(f"cloud{len(scene.things)}", [(x, y, z) for x, z, y in way], seconds,
                     children=[dict(name="mirrored", at=[0, 0, 0], rotation=[90, 0, 0], scale=[4.2, 1.8, 1],
                                    picture="pictures/places/mirrored_cloud.svg")])
    for x, z in (POOL, (-3, 26), HIGH):
        scene.thing("dust", x, z, effect="effects/place_dust.json")
    scene.point("born", POOL[0] - 1, 1.4)
    scene.point("born2", POOL[0] - 2.6, 1.0)
    scene.point("boss", round(HIGH[0], 2), 75, 180)
    scene.point("chuansong1", 8.4, 76.4, 210)
    scene.point("sound_3043_wind", WAY[0][0], 20)
    scene.point("sound_3072_hours", round((LOW[0] + HIGH[0]) / 2, 2), 62)
    scene.ground((-14, -3), (-14, 82), (14, 82), (14, -3))
    LAND.fence(scene)
    return scene
