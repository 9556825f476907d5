"""What many pieces are made of: outlines, limbs, bands and paving, ground and walls, and a valley to walk in."""
import math
import random
from collections import defaultdict

import bmesh


# --- outlines ---------------------------------------------------------------------------------------------------------

def area(outline):
    """Of a polygon; below 0 if it runs clockwise."""
    return sum(x0 * y1 - x1 * y0 for (x0, y0), (x1, y1) in zip(outline, outline[1:] + outline[:1])) / 2


def counterclockwise(outline):
    return outline if area(outline) > 0 else outline[::-1]


def ring(radius, sides, at=(0, 0), start=0.0, wobble=None):
    """An outline of `sides` corners; `wobble` is a random generator that makes it uneven."""
    return [(at[0] + math.cos(a) * r, at[1] + math.sin(a) * r)
            for a, r in ((start + i * math.tau / sides, radius * (wobble.uniform(0.82, 1.12) if wobble else 1))
                         for i in range(sides))]


def ring_stone(inner, outer, start, end, gap=0.05):
    """One stone of a ring of paving; the angles are in radians."""
    return [(math.cos(a) * r, math.sin(a) * r)
            for r, a in ((inner + gap, start + gap / inner), (outer - gap, start + gap / outer),
                         (outer - gap, end - gap / outer), (inner + gap, end - gap / inner))]


def arc(inner, outer, start, end, steps=3):
    """The outline of a piece of a ring."""
    turn = [start + (end - start) * i / steps for i in range(steps + 1)]
    return ([(math.cos(a) * outer, math.sin(a) * outer) for a in turn]
            + [(math.cos(a) * inner, math.sin(a) * inner) for a in turn[::-1]])


def box(x0, z0, x1, z1):
    (x0, x1), (z0, z1) = sorted((x0, x1)), sorted((z0, z1))
    return [(x0, z0), (x0, z1), (x1, z1), (x1, z0)]


def blob(x, z, radius, dice, corners=9, tall=1.0):
    return [(x + px, z + py * tall) for px, py in ring(radius, corners, start=dice.uniform(0, 1), wobble=dice)]


def patch(dice, size, reach):
    """A long uneven patch of ground somewhere within `reach`."""
    x = dice.uniform(-reach, reach)
    y = dice.uniform(-reach, reach)
    turn = dice.uniform(0, 3)
    long = dice.uniform(1.3, 2.4)
    spots = [(px * long, py) for px, py in ring(dice.uniform(0.4, 0.8) * size, 9, wobble=dice)]
    return [(x + px * math.cos(turn) - py * math.sin(turn), y + px * math.sin(turn) + py * math.cos(turn))
            for px, py in spots]


def stroke(points, wide, closed=False):
    """A line as quads."""
    pairs = list(zip(points, points[1:] + points[:1] if closed else points[1:]))
    result = []
    for (x0, y0), (x1, y1) in pairs:
        far = math.dist((x0, y0), (x1, y1)) or 1
        u, v = (x1 - x0) / far * wide / 2, (y1 - y0) / far * wide / 2
        result.append([(x0 - u - v, y0 - v + u), (x1 + u - v, y1 + v + u), (x1 + u + v, y1 + v - u),
                       (x0 - u + v, y0 - v - u)])
    return result


def way(points, wide, dice, level=True):
    """A trodden path through the points; level ends fit to those of the next piece of ground."""
    left, right = [], []
    for i, (x, z) in enumerate(points):
        x0, z0 = points[max(i - 1, 0)]
        x1, z1 = points[min(i + 1, len(points) - 1)]
        long = math.dist((x0, z0), (x1, z1))
        ends = level and i in (0, len(points) - 1)
        u, v, w = (0, 1, wide / 2) if ends else ((x1 - x0) / long, (z1 - z0) / long, wide / 2 * dice.uniform(0.85, 1.2))
        left.append((x - v * w, z + u * w))
        right.append((x + v * w, z - u * w))
    return left + right[::-1]


def cut(polygon, start, end):
    """What of a polygon lies to the left of the line from start to end."""

    def side(p):
        return (end[0] - start[0]) * (p[1] - start[1]) - (end[1] - start[1]) * (p[0] - start[0])

    kept = []
    for p, q in zip(polygon, polygon[1:] + polygon[:1]):
        if side(p) >= 0:
            kept.append(p)
        if side(p) * side(q) < 0:
            k = side(p) / (side(p) - side(q))
            kept.append((p[0] + (q[0] - p[0]) * k, p[1] + (q[1] - p[1]) * k))
    return kept


def stones(outline, size, dice, gap=0.05):
    """A convex outline, paved with uneven stones."""
    xs, zs = ([p[k] for p in outline] for k in (0, 1))
    seeds = [((i + dice.uniform(-0.3, 0.3) + 0.5 * (j % 2)) * size, (j + dice.uniform(-0.3, 0.3)) * size)
             for i in range(int(min(xs) // size) - 1, int(max(xs) // size) + 3)
             for j in range(int(min(zs) // size) - 1, int(max(zs) // size) + 3)]
    outline = counterclockwise(outline)
    for x, z in seeds:
        cell = list(outline)
        for u, v in seeds:
            away = math.dist((x, z), (u, v))
            if 0 < away < 3 * size and cell:
                k = 0.5 - gap / away
                px, pz = x + (u - x) * k, z + (v - z) * k
                cell = cut(cell, (px, pz), (px - (v - z), pz + (u - x)))
        if len(cell) > 2 and abs(area(cell)) > size * size * 0.12:
            yield cell


# The ember mark, 1.8 m high.
FLAME = [(0, 1), (0.5, 0.1), (0.62, -0.35), (0.35, -0.8), (-0.35, -0.8), (-0.62, -0.35), (-0.28, 0.05), (-0.2, 0.4)]


# --- what is built of them --------------------------------------------------------------------------------------------

def limb(piece, a, b, radius, top, colour, sides=6, group="body"):
    """A cone from a to b."""
    dx, dy, dz = (q - p for p, q in zip(a, b))
    length, flat = math.hypot(dx, dy, dz), math.hypot(dx, dy)
    piece.tube(radius, length, [(p + q) / 2 for p, q in zip(a, b)], colour, top=top, sides=sides,
               turn=(0, math.degrees(math.atan2(flat, dz)), math.degrees(math.atan2(dy, dx))), group=group)


def band(piece, rings, colours, group="body"):
    """Faces between closed outlines (corners, height) from one to the next, outwards or downwards: roofs, walls and
    cliffs that run all around."""
    for (lower, low), (upper, high), colour in zip(rings, rings[1:], colours):
        bm = bmesh.new()
        a, c = ([bm.verts.new((x, y, z)) for x, y in corners] for corners, z in ((lower, low), (upper, high)))
        for i in range(len(a)):
            bm.faces.new((c[i - 1], c[i], a[i], a[i - 1]))
        piece.add(bm, colour, group=group)


def level(piece, outlines, colour, high=0.0, **more):
    """Slabs whose outlines are x and z of the scene."""
    piece.slabs([[(x, -z) for x, z in outline] for outline in outlines], colour, (0, 0, high), **more)


def cobbles(piece, half, length, colours, seed=1, rise=0.07, row=0.62, wide=(0.6, 1.0), fires=()):
    """Uneven rows of stones over the strip x = -half..half, y = -length/2..length/2; `colours` from the middle
    outwards, warm near `fires`."""
    dice = random.Random(seed)
    rows = round(length / row)
    wanted = defaultdict(list)
    for i in range(rows):
        y0 = -length / 2 + i * length / rows + 0.045
        y1 = -length / 2 + (i + 1) * length / rows - 0.045
        x = -half
        while x < half - 0.2:
            x0, x1 = x + 0.045, x + dice.uniform(*wide) - 0.045
            if half - x1 < wide[0] * 0.7:
                x1 = half - 0.045
            if x1 > x0:
                tone = min(abs(x0 + x1) / 2 / half + dice.uniform(-0.25, 0.25), 0.99)

                def j():
                    return dice.uniform(-0.03, 0.03)

                near = min((math.hypot((x0 + x1) / 2 - p, y0 - q) for p, q in fires), default=9)
                shade = "path" if near < 2.1 else "earth" if near < 3.4 else colours[max(0, int(tone * len(colours)))]
                wanted[shade].append([(x0 + j(), y0 + j()), (x1 + j(), y0 + j()), (x1 + j(), y1 + j()),
                                      (x0 + j(), y1 + j())])
            x = x1 + 0.045
    for colour, outlines in wanted.items():
        piece.slabs(outlines, colour, rise=rise)


def masonry(piece, dice, a, b, high, inside, low=-1.0, thick=3.2, course=0.85,
            stones=("slate", "stone0", "stone2", "slate", "moss"), frieze=("gold", "teal"), joint="night2",
            cap="stone1"):
    """A wall from a to b (x, z) whose face looks to the point `inside`: courses of stone with a frieze of tiles, and a
    dark top."""
    a, b, inside = ((x, -z) for x, z in (a, b, inside))
    turn = math.atan2(b[1] - a[1], b[0] - a[0])
    if (inside[0] - a[0]) * math.sin(turn) - (inside[1] - a[1]) * math.cos(turn) < 0:
        a, b, turn = b, a, turn + math.pi
    long = math.dist(a, b)
    out = (-math.sin(turn), math.cos(turn))
    piece.slabs([[(0, low), (long, low), (long, high), (0, high)]], joint, (*a, 0), turn=(90, 0, math.degrees(turn)))
    piece.slabs([[a, b, (b[0] + out[0] * thick, b[1] + out[1] * thick),
                  (a[0] + out[0] * thick, a[1] + out[1] * thick)]], "night1", (0, 0, high))
    rows = max(2, round((high - low) / course))
    tones = defaultdict(list)
    each = (high - low) / rows
    for row in range(rows):
        x, y = 0, low + row * each
        tiled = row == rows - 2
        while x < long - 0.05:
            wide = 0.62 if tiled else dice.uniform(1.0, 1.9)
            end = long if long - x - wide < 0.45 else x + wide
            tone = frieze[round(x / 0.62) % 5 > 0] if tiled else dice.choice(stones)
            tones[tone].append([(x + 0.04, y + 0.04), (end - 0.04, y + 0.04), (end - 0.04, y + each - 0.04),
                                (x + 0.04, y + each - 0.04)])
            x = end
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, (a[0] - out[0] * 0.03, a[1] - out[1] * 0.03, 0), turn=(90, 0, math.degrees(turn)))
    piece.box((long + 0.1, 0.7, 0.24), ((a[0] + b[0]) / 2 + out[0] * 0.2, (a[1] + b[1]) / 2 + out[1] * 0.2, high + 0.1),
              cap, turn=(0, 0, math.degrees(turn)))


# --- ground as the camera sees it -------------------------------------------------------------------------------------

def world(points, x, z):
    """An outline as the camera sees it (x to the right, y away) around a place, as the ground's pieces are drawn."""
    return [(x - u, -(z + v)) for u, v in points]


def seen(points, z):
    """Ground as a piece at 0, z shows it when it is turned round; counter-clockwise, as carpets need it."""
    return counterclockwise([(-x, y - z) for x, y in points])


def lay(piece, valley, start, end, colours, patches):
    """34 m of ground from start to end: `colours` from its middle outwards, with patches of other things in it."""
    z = (start + end) / 2
    half = 17
    count = max(3, round((end - start) / 2.5))
    rows = [start + (end - start) * i / count for i in range(count + 1)]

    def edge(out):
        return [(valley.edge(y, side) + (2 * side - 1) * (out + 0.4 * math.sin(2.3 * y + side)), y)
                for side, ys in ((0, rows), (1, rows[::-1]))
                for y in ys]

    piece.carpet([seen([(-half, start), (half, start), (half, end), (-half, end)], z)], colours[2],
                 [(seen(outline, z), colour)
                  for outline, colour in [(edge(1.8), colours[1]), (edge(0.4), colours[0])] + patches])


class Valley:
    """Level ground between two winding edges; `edges` are rows of z and where they run to the right (-x) and to the
    left."""

    def __init__(self, edges):
        self.edges = edges

    def edge(self, z, side):
        for (z0, *a), (z1, *b) in zip(self.edges, self.edges[1:]):
            if z <= z1:
                return a[side] + (b[side] - a[side]) * max(0, (z - z0) / (z1 - z0))
        return 0

    def inside(self, x, z, margin=0.0):
        """Whether that is ground to walk on, or no farther than `margin` beside it."""
        return any(self.edges[0][0] < z + k < self.edges[-1][0]
                   and self.edge(z + k, 0) - margin < x < self.edge(z + k, 1) + margin
                   for k in (-margin, 0, margin))

    def hides(self, x, z, high=9.0, wide=1.0):
        """Whether something so high would stand between the camera and ground that is walked on."""
        return any(self.inside(x + side * wide, z + far)
                   for far in range(1, math.ceil(high * 0.9) + 1)
                   for side in (-1, 1))

    def shut(self, scene):
        """Walls along both edges."""
        for side, out in ((0, -1), (1, 1)):
            for (z0, *a), (z1, *b) in zip(self.edges, self.edges[1:]):
                long = math.dist((a[side], z0), (b[side], z1))
                turn = math.atan2(b[side] - a[side], z1 - z0)
                scene.wall((a[side] + b[side]) / 2 + out * 1.4 * math.cos(turn),
                           (z0 + z1) / 2 - out * 1.4 * math.sin(turn), 3, round(long + 0.6, 2), 4, math.degrees(turn))
