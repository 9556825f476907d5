"""The terraces of dawn: white marble that floats over golden clouds, with gardens, cranes and fountains, and the sun
behind the last gate.

Floors are drawn as the camera sees them, x to the right and y away from it, around their middle; the place turns them
by 180 degrees."""
import math
import random
from collections import defaultdict

from scenery.coast import Coast, billow, fall
from scenery.moving import arrows, bird, route, swoop
from scenery.piece import pieces
from scenery.scene import SOLID, Scene
from scenery.shapes import arc, band, counterclockwise, limb, ring
from scenery.unwrap import TEXELS

ROSE = (-4, 9)  # the middles of the three terraces: x and z
CRANES = (5, 39)
SUN = (0, 70)
REACH, WAY = 9.2, 3.0  # how far a terrace reaches, and half of a bridge's width
BRIDGES = ((1, 15.5, 31.5), (2.4, 46.5, 62.5))  # x, and z from end to end
LAND = Coast(*[[(*middle, REACH - 0.5)] for middle in (ROSE, CRANES, SUN)],
             *[[(x, start, WAY - 0.4), (x, end, WAY - 0.4)] for x, start, end in BRIDGES])


# --- terraces ---------------------------------------------------------------------------------------------------------

def terrace(piece, openings, seed):
    """What carries a floor: its rim with a low wall, open at some angles (degrees, half as wide as given), and the rock
    below."""
    dice = random.Random(seed)
    count = 40

    def circle(r, wild=0.0):
        return [(math.cos(i * math.tau / count) * r * (1 + dice.uniform(-wild, wild)),
                 math.sin(i * math.tau / count) * r * (1 + dice.uniform(-wild, wild)))
                for i in range(count)]

    band(piece, [(circle(REACH - 0.02), 0.0), (circle(REACH + 0.5), 0.0), (circle(REACH + 0.5), -0.45),
                 (circle(REACH + 0.1), -0.6), (circle(REACH + 0.1), -1.6), (circle(REACH - 0.3), -1.8),
                 (circle(REACH - 1.4, 0.03), -3.6), (circle(REACH - 3.4, 0.06), -6.4), (circle(3, 0.1), -11)],
         ("cream", "white", "gold", "white", "gold", "wall1", "roof2", "dusk"))
    piece.slabs([circle(REACH)], "wall1", (0, 0, -0.02))

    def closed(a):
        return all(abs((math.degrees(a) - middle + 180) % 360 - 180) > half for middle, half in openings)

    step = math.tau / 32
    walls = [i * step for i in range(32) if closed(i * step) and closed((i + 1) * step)]
    piece.slabs([arc(REACH - 0.02, REACH + 0.36, a + 0.01, a + step - 0.01, 1) for a in walls], "cream", rise=0.42,
                inset=0.03)
    piece.slabs([arc(REACH - 0.1, REACH + 0.44, a + 0.012, a + step - 0.012, 1) for a in walls], "white", (0, 0, 0.42),
                rise=0.12, inset=0.02)
    for a in sorted({round(v, 4) for a in walls for v in (a, a + step)}):
        if round(a / step) % 4 == 0 or not (closed(a - step) and closed(a + step)):
            x, y = math.cos(a) * (REACH + 0.17), math.sin(a) * (REACH + 0.17)
            piece.box((0.62, 0.62, 0.8), (x, y, 0.4), "white", turn=(0, 0, math.degrees(a)))
            piece.ball(0.46, (x, y, 0.98), "gold")


def pie(reach, count=12):
    """A disc in slices: what is one flat part for the light takes long to unwrap when it has many corners."""
    return [[(0, 0)]
            + [(math.cos(a) * reach, math.sin(a) * reach) for a in ((i + k / 4) * math.tau / count for k in range(5))]
            for i in range(count)]


def terrace_rose(piece):
    """A rose of marble that opens over the whole floor."""
    terrace(piece, ((126.6, 28),), 1)
    tones = defaultdict(list)
    for i in range(40):
        tone = ("cream", "gold", "cream", "skin0")[i % 4]
        tones[tone].append(arc(8.2, REACH - 0.05, i * math.tau / 40 + 0.006, (i + 1) * math.tau / 40 - 0.006, 1))
    piece.slabs([ring(8.1, 40)], "teal", (0, 0, 0.0))
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, rise=0.05, inset=0.02)
    for k, (root, tip, count, colour, edge) in enumerate(
            ((4.4, 8.0, 14, "cream", "gold"), (3.4, 7.0, 14, "skin0", None), (2.5, 5.6, 14, "pink", None),
             (1.6, 4.2, 12, "cream", None), (0.9, 2.9, 10, "pink", None), (0.4, 1.7, 8, "red", None))):
        leaf = []
        for i in range(count):
            a, half = (i + 0.5 * (k % 2)) * math.tau / count, math.pi / count
            side = [(root, 0.5), (root + (tip - root) * 0.35, 0.9), (root + (tip - root) * 0.68, 0.86),
                    (root + (tip - root) * 0.88, 0.5)]
            leaf.append([(math.cos(a + s * w * half) * r, math.sin(a + s * w * half) * r)
                         for r, w, s in [(r, w, -1) for r, w in side] + [(tip, 0, 1)]
                                        + [(r, w, 1) for r, w in side[::-1]]])
        piece.slabs(leaf, colour, (0, 0, k * 0.014), rise=0.04, inset=0.05)
    piece.slabs([ring(0.7, 12)], "gold", (0, 0, 0.08), rise=0.04)
    piece.slabs([ring(0.4, 10)], "bright", (0, 0, 0.122), group="glow")


def scale(x, y, size, share):
    """What is seen of a wave's ring when the next waves lie over it."""
    r = size * share
    low = 28 if share > 0.8 else 10
    return ([(x + math.cos(a) * r, y + math.sin(a) * r)
             for a in [math.radians(low + (180 - 2 * low) * k / 7) for k in range(8)]] + [(x, y - min(size / 2, r))])


def crane_figure(x, y, turn, size):
    """A crane with open wings, its beak to the top: outlines with their colours, the lowest first."""
    wing = [([(0.3, 0.9), (1.6, 1.7), (3.2, 1.5), (4.3, 0.5), (4.5, -0.4), (3.6, -0.2), (3.4, -0.9), (2.7, -0.6),
              (2.3, -1.2), (1.7, -0.8), (1.2, -1.3), (0.3, -1.0)], "white"),
            ([(3.2, 1.5), (4.3, 0.5), (4.5, -0.4), (3.6, -0.2), (3.4, -0.9), (2.7, -0.6), (2.9, 0.6)], "bluedark"),
            ([(0.3, 0.9), (1.6, 1.7), (3.2, 1.5), (2.9, 1.0), (1.6, 1.0), (0.3, 0.3)], "cream")]
    parts = [([(s * px, py) for px, py in outline], colour) for outline, colour in wing for s in (-1, 1)]
    parts += [([(-0.42, 1.0), (0, 1.5), (0.42, 1.0), (0.5, -0.2), (0.3, -1.5), (0.55, -2.6), (0, -2.3), (-0.55, -2.6),
                (-0.3, -1.5), (-0.5, -0.2)], "white"),
              ([(-0.17, 1.1), (-0.13, 2.6), (0, 3.9), (0.13, 2.6), (0.17, 1.1)], "cream"),
              ([(-0.2, 2.6), (-0.14, 3.0), (0.14, 3.0), (0.2, 2.6), (0, 2.3)], "red"),
              ([(-0.3, -1.6), (0.3, -1.6), (0.55, -2.6), (0, -2.3), (-0.55, -2.6)], "bluedark")]
    c, s = math.cos(turn) * size, math.sin(turn) * size

    return [([(x + px * c - py * s, y + px * s + py * c)
              for px, py in counterclockwise(outline)], colour)
            for outline, colour in parts]


def terrace_cranes(piece):
    """Two cranes that circle before a rose sun, over the waves."""
    terrace(piece, ((297.8, 25), (72.6, 23)), 2)
    size = 2.9
    patches = []
    for row in range(8, -9, -1):  # waves in scales, of which each row leaves the upper half of the one behind it
        for i in range(-4, 5):
            x, y = (i + 0.5 * (row % 2)) * 2 * size, row * size / 2
            if math.hypot(x, y) < REACH + 0.6:
                patches += [(scale(x, y, size, share), colour)
                            for share, colour in ((1, "cream"), (0.9, "blue"), (0.55, "steel"))]
    patches += [(ring(6.1, 40), "gold"), (ring(5.8, 40), "pink"), (ring(5.3, 40), "cream"), (ring(5.2, 40), "pink")]
    for side in (-1, 1):
        patches += crane_figure(side * -1.3, side * 2.5, side * math.pi / 2 + 0.45, 0.68)
    piece.carpet(pie(8.0), "blue", patches)
    tones = defaultdict(list)
    for i in range(48):
        tone = ("cream", "white", "gold")[i % 3]
        tones[tone].append(arc(8.05, REACH - 0.03, i * math.tau / 48 + 0.005, (i + 1) * math.tau / 48 - 0.005, 1))
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, rise=0.06, inset=0.02)


def terrace_sun(piece):
    """Rays that run from the last gate over the whole floor."""
    terrace(piece, ((254, 23), (90, 28)), 3)
    x = 0
    y = 8.2
    patches = []
    count = 26
    for i in range(count):
        a, b = (math.pi + math.pi * (v + v % 2 * 0.36) / count for v in (i, i + 1))
        for far, colours in ((20, ("cream", "skin0")), (12.4, ("cream", "pink")), (8.6, ("cream", "flame")),
                             (5.2, ("flame", "gold"))):
            patches.append(([(x, y), (x + math.cos(a) * far, y + math.sin(a) * far),
                             (x + math.cos((a + b) / 2) * far * 1.02, y + math.sin((a + b) / 2) * far * 1.02),
                             (x + math.cos(b) * far, y + math.sin(b) * far)], colours[i % 2]))
    patches = sorted(patches, key=lambda patch: -math.dist(patch[0][0], patch[0][1]))
    piece.carpet(pie(8.45), "cream", patches)
    lines = []
    for far in (5.2, 8.6, 12.4):
        lines += [p
                  for p in ([(x + math.cos(v) * r, y + math.sin(v) * r)
                             for r, v in ((far - 0.07, a), (far + 0.07, a), (far + 0.07, a + 0.08),
                                          (far - 0.07, a + 0.08))]
                            for a in [math.pi + i * 0.08 for i in range(39)]) if all(math.hypot(*q) < 8.4 for q in p)]
    piece.slabs(lines, "gold", (0, 0, 0.01), rise=0.03, inset=0.0)
    piece.slabs([[(x + px, y + py) for px, py in ring(2.6, 20)[10:] + [(2.6, 0)]]], "bright", (0, 0, 0.03),
                group="glow")
    tones = defaultdict(list)
    for i in range(40):
        tones[("cream", "gold")[i % 2]].append(arc(8.5, REACH - 0.03, i * math.tau / 40 + 0.006,
                                                   (i + 1) * math.tau / 40 - 0.006, 1))
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, rise=0.06, inset=0.02)


def bridge(piece, number, south, north):
    """Broad stairs over the clouds between two terraces: white edges, a rose runner between two bands of gold. They
    begin below the terraces' floors."""
    middle, start, end = BRIDGES[number]
    half = (end - start) / 2 + 2.6
    tones = defaultdict(list)
    steps = round(half * 2 / 0.8)
    piece.slabs([[(-WAY, -half), (WAY, -half), (WAY, half), (-WAY, half)]], "roof2", (0, 0, -0.1))
    for i in range(steps):
        y0, y1 = -half + i * 2 * half / steps, -half + (i + 1) * 2 * half / steps
        for x0, x1, colour in ((-WAY, -1.75, "cream"), (-1.7, -1.45, "gold"), (-1.4, 1.4, "pink"), (1.45, 1.7, "gold"),
                               (1.75, WAY, "cream")):
            tones[colour].append([(x0, y0 + 0.07), (x1, y0 + 0.07), (x1, y1), (x0, y1)])
            if colour != "gold":  # the edge of the step catches the light
                tones["white"].append([(x0, y0 + 0.07), (x1, y0 + 0.07), (x1, y0 + 0.2), (x0, y0 + 0.2)])
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, (0, 0, -0.045) if colour == "white" else (0, 0, -0.08),
                    rise=0.012 if colour == "white" else 0.035, inset=0.0)
    for side in (-1, 1):  # its walls end where those of the terraces begin
        x = side * (WAY + 0.17)
        out = [middle - side * (WAY + 0.17) - terrace[0] for terrace in (south, north)]
        low = south[1] + math.sqrt((REACH + 0.4) ** 2 - out[0] ** 2) - (start + end) / 2
        high = north[1] - math.sqrt((REACH + 0.4) ** 2 - out[1] ** 2) - (start + end) / 2
        long, at = high - low, (low + high) / 2
        piece.shape([(-long / 2, 0.5), (long / 2, 0.5), (long / 2, -3.4), (long / 2 - 1.2, -1.9), (long / 4, -0.9),
                     (0, -0.6), (-long / 4, -0.9), (1.2 - long / 2, -1.9), (-long / 2, -3.4)], 0.34, (x, at, 0),
                    "cream", turn=(0, 0, 90))
        piece.box((0.5, long, 0.12), (x, at, 0.56), "white")
        for k in (-0.47, -0.16, 0.16, 0.47):
            piece.box((0.6, 0.6, 0.9), (x, at + k * long, 0.45), "white")
            piece.ball(0.44, (x, at + k * long, 1.05), "gold")


def terrace_stairs_low(piece):
    bridge(piece, 0, ROSE, CRANES)


def terrace_stairs_high(piece):
    bridge(piece, 1, CRANES, SUN)


def terrace_sky(piece):
    """What lies below the clouds, and the sun that comes out of them."""
    piece.slabs([[(-130, -60), (130, -60), (130, 170), (-130, 170)]], "flame", (0, 0, -20), group="glow")
    dice = random.Random(6)
    for colour, count, size, height in (("skin0", 26, 9, -19.8), ("bright", 24, 4, -19.6)):
        piece.slabs([[(x + px * 2.4, y + py) for px, py in ring(dice.uniform(0.5, 1) * size, 10, wobble=dice)]
                     for x, y in [(dice.uniform(-70, 70), dice.uniform(-30, 110)) for _ in range(count)]], colour,
                    (0, 0, height), group="glow")


def terrace_dawn(piece):
    """The sun, 34 m across, upright, its face to the front."""
    for r, colour, y in ((17, "flame", 0), (15.4, "bright", -0.2), (13, "cream", -0.4)):
        piece.slabs([ring(r, 40)], colour, (0, y, 0), turn=(90, 0, 0), group="glow")
    piece.slabs([[(math.cos(a - 0.03) * 18, math.sin(a - 0.03) * 18),
                  (math.cos(a) * (23 if i % 2 else 27), math.sin(a) * (23 if i % 2 else 27)),
                  (math.cos(a + 0.03) * 18, math.sin(a + 0.03) * 18)]
                 for i, a in enumerate(k * math.tau / 48 for k in range(48))], "bright", (0, 0.2, 0), turn=(90, 0, 0),
                group="glow")


def terrace_cloud(piece):
    """A bank of cloud, 20 m long, golden in the first light."""
    dice = random.Random(9)
    for x, y, size in ((0, 0, 9), (5.5, 1.2, 7), (-5.8, -0.6, 7.4), (2.4, -3.2, 6), (-2.6, 3.0, 6), (9.4, -0.4, 4.4),
                       (-9.6, 1.2, 4.6)):
        billow(piece, (x, y, 0), (size, size * 0.86, size * dice.uniform(0.34, 0.44)),
               ("white", "cream", "flame", "skin0", "pink"))


# --- what stands there ------------------------------------------------------------------------------------------------

def upright_ring(piece, inner, outer, high, thick, colour, count=28, top=90):
    """A ring that stands, its middle `high` above the ground; what would be below it is left out, and what is above an
    angle of `top`."""
    for i in range(count):
        a, b = i * math.tau / count, (i + 1) * math.tau / count
        if high + math.sin((a + b) / 2) * outer > -0.2 and math.sin((a + b) / 2) <= math.sin(math.radians(top)):
            piece.shape([(math.cos(v) * r, math.sin(v) * r)
                         for r, v in ((inner, a), (outer, a), (outer, b), (inner, b))], thick, (0, 0, high), colour)


def moon_gate(piece):
    """A round gate, 9 m wide, through which one sees the sun."""
    upright_ring(piece, 3.9, 4.7, 2.9, 0.9, "pink")
    upright_ring(piece, 3.7, 3.95, 2.9, 1.1, "gold")
    upright_ring(piece, 4.65, 4.9, 2.9, 1.1, "gold")
    for side in (-1, 1):
        piece.box((1.5, 1.6, 1.0), (side * 4.1, 0, 0.5), "white", taper=0.9)
        piece.box((1.7, 1.8, 0.16), (side * 4.1, 0, 1.02), "gold")


def rose_arch(piece):
    """Two slender bows that lean towards each other over a bridge, with roses that climb them. Open above: people fight
    below."""
    dice = random.Random(5)
    upright_ring(piece, 3.5, 3.85, 1.5, 0.4, "cream", 32, top=42)
    for side in (-1, 1):
        piece.box((0.9, 0.9, 0.7), (side * 3.55, 0, 0.35), "white")
        piece.box((1.0, 1.0, 0.1), (side * 3.55, 0, 0.72), "gold")
        piece.ball(0.62, (side * 2.68, 0, 4.1), "gold")
    for i in range(30):
        a = math.radians(dice.uniform(-16, 40))
        x, z = (1, -1)[i % 2] * math.cos(a) * 3.68, 1.5 + math.sin(a) * 3.68
        piece.ball(dice.uniform(0.34, 0.56), (x + dice.uniform(-0.12, 0.12), dice.uniform(-0.26, 0.1), z),
                   ("grass1", "pink", "green", "white", "red")[i // 2 % 5])


def blossom_tree(piece):
    """Pink and white, 5 m high, bent by the wind."""
    trunk = [(0, 0, -0.1), (0.25, 0.1, 1.0), (0.05, 0.15, 1.9), (0.5, 0.1, 2.8)]
    for a, b, r, s in zip(trunk, trunk[1:], (0.34, 0.25, 0.2), (0.25, 0.2, 0.14)):
        limb(piece, a, b, r, s, "brown", 6)
    limb(piece, trunk[2], (-1.1, 0.1, 3.0), 0.16, 0.08, "brown", 5)
    limb(piece, trunk[1], (1.5, -0.3, 2.3), 0.14, 0.07, "brown", 5)
    for at, size in (((0.5, 0.1, 3.9), (2.9, 2.6, 1.9)), ((-1.3, 0.1, 3.3), (2.1, 1.9, 1.4)),
                     ((1.8, -0.3, 2.8), (1.9, 1.7, 1.2)), ((0.3, -1.0, 3.2), (1.7, 1.4, 1.1)),
                     ((1.3, 0.9, 3.6), (1.6, 1.5, 1.1))):
        piece.ball(size, at, "pink", detail=2 if size[0] > 2.5 else 1, shade=("white", "up"))


def rose_bed(piece):
    """A low bed with a marble rim, full of roses."""
    dice = random.Random(15)
    piece.box((3.2, 1.3, 0.4), (0, 0, 0.2), "white")
    piece.box((3.0, 1.1, 0.1), (0, 0, 0.42), "greendark")
    for i in range(24):
        x, y = dice.uniform(-1.35, 1.35), dice.uniform(-0.42, 0.42)
        piece.ball(dice.uniform(0.3, 0.5), (x, y, dice.uniform(0.5, 0.72)),
                   ("grass1", "pink", "green", "white", "red", "pink")[i % 6])


def dawn_fountain(piece):
    """Two shells of marble, one over the other, and the water between them."""
    piece.tube(1.9, 0.5, (0, 0, 0.25), "white", top=2.0, sides=16)
    piece.slabs([ring(1.75, 16)], "blue", (0, 0, 0.58))
    piece.slabs([ring(1.2, 12)], "steel", (0, 0, 0.6))
    piece.tube(2.02, 0.12, (0, 0, 0.5), "gold", sides=16)
    piece.tube(0.3, 1.1, (0, 0, 1.0), "cream", top=0.2, sides=8)
    piece.tube(0.35, 0.35, (0, 0, 1.6), "white", top=1.0, sides=12)
    piece.slabs([ring(0.86, 12)], "steel", (0, 0, 1.785))
    piece.tube(0.12, 0.5, (0, 0, 1.9), "gold", top=0.05, sides=6)
    piece.slabs([arc(0.97, 1.02, i * math.tau / 8 + 0.1, i * math.tau / 8 + 0.45, 1) for i in range(8)], "steel",
                (0, 0, 0.57), rise=1.2, inset=0.0, group="glow")


def cloud_isle(piece):
    """A little terrace that nobody reaches, with a tree of its own."""
    dice = random.Random(4)

    def circle(r, wild=0.0):
        return [(math.cos(i * math.tau / 12) * r * (1 + dice.uniform(-wild, wild)),
                 math.sin(i * math.tau / 12) * r * (1 + dice.uniform(-wild, wild)))
                for i in range(12)]

    piece.slabs([circle(2.5)], "grass1", (0, 0, 0.02))
    band(piece, [(circle(2.4), 0.0), (circle(2.9), 0.02), (circle(2.9), -0.4), (circle(2.5, 0.05), -0.7),
                 (circle(1.7, 0.12), -2.2), (circle(0.3), -4.2)], ("cream", "white", "gold", "wall1", "roof2"))
    for k in range(7):
        piece.ball(dice.uniform(0.4, 0.7), (dice.uniform(-1.8, 1.8), dice.uniform(-1.8, 1.8), 0.15),
                   ("pink", "green", "white")[k % 3])


def dawn_fall(piece):
    """Water that runs over the edge and down into the clouds, to the front."""
    fall(piece,
         [(0.4, 0.6, 0.5), (-0.2, 0.62, 0.55), (-0.6, 0.1, 0.6), (-0.9, -3, 0.8), (-1.1, -7, 1.1), (-1.3, -14.5, 1.7)],
         ("steel", "cream", "white"))


MODELS = pieces(
    terrain=[terrace_rose, terrace_cranes, terrace_sun, terrace_stairs_low, terrace_stairs_high, terrace_sky,
             terrace_dawn],
    building=[moon_gate, rose_arch, dawn_fountain],
    tree=[blossom_tree],
    grass=[rose_bed],
    other=[terrace_cloud, cloud_isle, dawn_fall],
)
SOLID.update(blossom_tree=(0.8, 4, 0.8), rose_bed=(3.2, 0.8, 1.3), dawn_fountain=(3.9, 2, 3.9))
TEXELS.update(terrace_rose=10, terrace_cranes=10, terrace_sun=10, terrace_stairs_low=9, terrace_stairs_high=9,
              moon_gate=5, rose_arch=4, blossom_tree=4, rose_bed=5, dawn_fountain=5, cloud_isle=4)


# --- the place --------------------------------------------------------------------------------------------------------

def cranes(name, long, places, birds):
    """A flight of cranes through places (x, y, z), once in `long` seconds."""
    return [route(name + "_way", (*places, places[0])),
            dict(name=name, at=[0, 0, 0], components=[swoop(name + "_way", long)],
                 children=[bird(f"crane{i}", "crane", (x, 0.2 * (i % 2), z), (3.8, 2), 0.14)
                           for i, (x, z) in enumerate(birds)])]


def make_scene():
    things = cranes("cranes1", 44,
                    [(-15, -3, 0), (-18, -4, 22), (-10, -3, 31), (14, -4, 24), (20, -3, 44), (10, -4, 55),
                     (-12, -4, 56), (-17, -3, 74), (-8, -5, 94), (18, -5, 88), (20, -4, 60), (19, -5, 20), (8, -4, -8)],
                    ((0, 0), (-2.1, -2.2), (2.1, -2)))
    things += cranes("cranes2", 57, [(26, -7, 60), (30, -8, 30), (16, -7, 4), (-10, -8, -10), (-26, -7, 14),
                                     (-30, -8, 44), (-24, -7, 80), (2, -8, 98)],
                     ((0, 0), (2, -2.2), (-2, -2.2), (4, -4.2)))
    things += [arrows("guangmu1", (-1, 12), (1, 22)), arrows("guangmu2", (4, 43), (2.4, 53))]
    things += [dict(name=f"petals{i}", effect="effects/place_petals.json", at=[x, 0, z])
               for i, (x, z) in enumerate((ROSE, (1, 24), CRANES, (2.4, 55), SUN))]
    scene = Scene("stage_terraces", camera=dict(yaw=0, back=9, up=10, field_of_view=40),
                  sky=dict(top="#6FA4DC", middle="#F2B4AC", horizon="#FFD68C"),
                  ambient=dict(colour="#B4B0E0", strength=0.72),
                  sun=dict(colour="#FFD2A0", strength=0.5, direction=[0.45, -0.8, -0.75]),
                  fog=dict(colour="#F6C49C", start=30, end=120, most=0.85), things=things)
    scene.overview = ((24, 34, -24), (0, -3, 32), 46)
    scene.sheets = 2
    scene.fire = 3
    for piece, (x, z) in (("terrace_rose", ROSE), ("terrace_cranes", CRANES), ("terrace_sun", SUN)):
        scene.put(piece, x, z, 180)
    for piece, (x, start, end) in zip(("terrace_stairs_low", "terrace_stairs_high"), BRIDGES):
        scene.put(piece, x, (start + end) / 2, 180)
    scene.put("terrace_sky", 0, 0, 180)
    scene.put("terrace_dawn", SUN[0], SUN[1] + 36, 180, 1, -13)
    for x, y, z, turn, size in (
            (-22, -13, 4, 10, 1.2), (24, -14, 14, -14, 1.3), (-18, -12, 28, 20, 1), (-32, -15, 44, 0, 1.5),
            (26, -13, 38, 12, 1.1), (16, -12.5, 60, -20, 0.9), (-17, -13, 56, 14, 1.1), (32, -15, 66, 0, 1.5),
            (-30, -15, 76, 10, 1.4), (0, -14, -16, 4, 1.3), (-16, -14, 98, 0, 1.4), (18, -14, 98, 10, 1.4),
            (0, -15.5, 92, 4, 1.5), (36, -16, 104, -12, 1.8), (-38, -16, 106, 12, 1.8), (12, -14, -2, 30, 0.8),
            (-8, -15, 36, -30, 0.9), (-10, -14, 20, 0, 0.8), (13, -14, 26, 8, 0.8)):
        scene.put("terrace_cloud", x, z, turn, size, y)

    scene.put("moon_gate", SUN[0], SUN[1] + REACH + 0.2, 180)
    for x, start, end in BRIDGES:
        scene.put("rose_arch", x, start + 2.4, 180)

    def rim(middle, turn, reach):
        # Degrees from the north, to the left.
        return (round(middle[0] + math.sin(math.radians(turn)) * reach, 2),
                round(middle[1] + math.cos(math.radians(turn)) * reach, 2))

    for piece, middle, turns, reach in (
            ("blossom_tree", ROSE, (80, 330), 8.4), ("blossom_tree", CRANES, (64, 304), 8.4),
            ("blossom_tree", SUN, (54, 306), 8.4), ("rose_bed", ROSE, (108, 140, 222, 254), 8.2),
            ("rose_bed", CRANES, (94, 138, 266), 8.2), ("rose_bed", SUN, (84, 120, 232, 276), 8.2),
            ("dawn_fountain", ROSE, (296,), 7.3), ("dawn_fountain", CRANES, (32,), 7.3)):
        for turn in turns:
            x, z = rim(middle, turn, reach)
            scene.put(piece, x, z, turn + 180)
            if piece == "dawn_fountain":
                things.append(dict(name=f"spray{turn}", effect="effects/place_fountain.json", at=[x, 2.1, z]))
    for middle, turns in ((ROSE, (200, 158)), (CRANES, (164, 246)), (SUN, (204, 124))):
        for turn in turns:
            scene.put("dawn_fall", *rim(middle, turn, REACH + 0.5), turn)
    for x, y, z, size in ((-17.5, -3, 16.5, 1), (13, -2.4, 16, 1.2), (-11.5, -2, 37, 1.1), (19.5, -4, 50, 1.2),
                          (-13.5, -3, 63, 1.1), (14.5, -2, 76, 1.2), (-15, -5, 82, 1)):
        scene.put("cloud_isle", x, z, x * 40, size, y)
        scene.put("blossom_tree", x, z, x * 30, size * 0.8, y)

    for number, ((x, z), reach) in enumerate(((ROSE, 6), (CRANES, 6.2), (SUN, 6.2))):
        for i in range(4):
            a = (i + 0.5) * math.tau / 4
            scene.point(f"spawn{number + 1}_{i + 1}",
                        *LAND.spot(scene, x + math.sin(a) * reach, z + math.cos(a) * reach), 180)
        scene.point(f"zone{number + 1}", x, z + 1.5, size=[18, 3, 11])
    for number, (x, start, end) in enumerate(BRIDGES):
        z = (start + end) / 2
        scene.point(f"guangmu{number + 1}", x, z)
        scene.point(f"gate{number + 1}", x, z - 3, size=[6, 3, 2])
    scene.point("born", ROSE[0], 4.4)
    scene.point("born2", ROSE[0] - 1.6, 4)
    scene.point("boss", SUN[0], 73.6, 180)
    scene.point("chuansong1", SUN[0], 77.4, 180)
    scene.point("sound_3126_dawn", *CRANES)
    scene.light(SUN[0], 2.6, SUN[1] + 7.4, "#FFC070", range=11, strength=0.8)
    scene.ground((-14, -1), (-14, 80), (15, 80), (15, -1))
    LAND.fence(scene)  # nobody fights behind the portal
    scene.wall(SUN[0], 78.1, 7, 2)
    return scene
