"""What several lands are made of: outlines, ground and walls, a valley to walk in, and a place where things move."""
import math
import bmesh
from collections import defaultdict
from scenes import Scene
from tower_kit import cut
from town_kit import ring


def world(points, x, z):
    """An outline as the camera sees it (x to the right, y away) around a place, as the ground's pieces are drawn."""
    return [(x - u, -(z + v)) for u, v in points]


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


def level(piece, outlines, colour, high=0.0, **more):
    """Slabs whose outlines are x and z of the scene."""
    piece.slabs([[(x, -z) for x, z in outline] for outline in outlines], colour, (0, 0, high), **more)


def box(x0, z0, x1, z1):
    (x0, x1), (z0, z1) = sorted((x0, x1)), sorted((z0, z1))
    return [(x0, z0), (x0, z1), (x1, z1), (x1, z0)]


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


def sheets(piece, outlines, colour, at=(0, 0, 0), turn=(0, 0, 0), group="body", bone=None):
    """Cloth and boards: flat outlines anywhere in space, seen from where their corners run counterclockwise."""
    bm = bmesh.new()
    for outline in outlines:
        bm.faces.new([bm.verts.new(point) for point in outline])
    piece._add(bm, colour, bone, at, turn, group)


def seen(points, z):
    """Ground as a piece at 0, z shows it when it is turned round; counter-clockwise, as carpets need it."""
    points = [(-x, y - z) for x, y in points]
    return (points if sum(x0 * y1 - x1 * y0 for (x0, y0), (x1, y1) in zip(points, points[1:] + points[:1])) > 0
            else points[::-1])


def blob(x, z, radius, dice, corners=9, tall=1.0):
    return [(x + px, z + py * tall) for px, py in ring(radius, corners, start=dice.uniform(0, 1), wobble=dice)]


def stones(outline, size, dice, gap=0.05):
    """A convex outline, paved with uneven stones."""
    xs, zs = ([p[k] for p in outline] for k in (0, 1))
    seeds = [((i + dice.uniform(-0.3, 0.3) + 0.5 * (j % 2)) * size, (j + dice.uniform(-0.3, 0.3)) * size)
             for i in range(int(min(xs) // size) - 1, int(max(xs) // size) + 3)
             for j in range(int(min(zs) // size) - 1, int(max(zs) // size) + 3)]
    if sum(x0 * y1 - x1 * y0 for (x0, y0), (x1, y1) in zip(outline, outline[1:] + outline[:1])) < 0:
        outline = outline[::-1]
    for x, z in seeds:
        cell = list(outline)
        for u, v in seeds:
            away = math.dist((x, z), (u, v))
            if 0 < away < 3 * size and cell:
                k = 0.5 - gap / away
                px, pz = x + (u - x) * k, z + (v - z) * k
                cell = cut(cell, (px, pz), (px - (v - z), pz + (u - x)))
        if (len(cell) > 2 and abs(sum(x0 * y1 - x1 * y0
                                      for (x0, y0), (x1, y1) in zip(cell, cell[1:] + cell[:1]))) > size * size * 0.24):
            yield cell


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


class Land(Scene):
    """A place with three arenas, and things that move in it."""

    def __init__(self, name, **settings):
        super().__init__(name, camera=dict(yaw=0, back=9, up=10, field_of_view=40), things=[], **settings)
        self.things = self.settings["things"]

    def thing(self, name, x, z, turn=0, y=0, scale=1, **more):
        self.things.append(dict(name=f"{name}{len(self.things)}", at=[round(x, 2), round(y, 2), round(z, 2)], turn=turn,
                                scale=scale, **more))

    def moving(self, model, x, z, turn=180, y=0, scale=1, clip="idle"):
        self.thing(model, x, z, turn, y, scale, model=f"models/things/{model}.glb", clips=[clip])

    def flight(self, name, points, seconds, **carried):
        """Something flies through the points, again and again."""
        self.things.append(dict(name=f"{name}_way",
                                children=[dict(at=[round(v, 2) for v in point]) for point in points]))
        self.thing(name, 0, 0, components=[dict(kind="CreateSwoop", pathName=f"{name}_way", duration=seconds)],
                   **carried)

    def arena(self, number, x, z):
        """Where its monsters come, and the ground that wakes them: far enough inside that nobody fights in the way to
        it."""
        for i, (side, deep) in enumerate(((4, 4.8), (5.6, -1.4), (-5.6, -1.4), (-4, 4.8))):
            self.point(f"spawn{number}_{i + 1}", round(x + side, 2), round(z + deep, 2), 180)
        self.point(f"zone{number}", x, z + 2, size=[18, 3, 13])

    def barrier(self, number, x, z):
        self.point(f"guangmu{number}", x, z)
        self.point(f"gate{number}", x, z - 3, size=[7, 3, 2])

    def arrows(self, **ways):
        """They lead over the ground to the barrier or portal of that name."""
        for name, points in ways.items():
            places = [dict(name=f"point{i}", at=[x, 0.2, z]) for i, (x, z) in enumerate(points)]
            self.things.append(dict(name=f"way_{name}",
                                    components=[dict(kind="MapWayPoint_line",
                                                     points=[f"Things/way_{name}/{place['name']}" for place in places],
                                                     samples=4, dash=f"Things/way_{name}/dash")],
                                    children=places
                                             + [dict(name="dash", active=False, picture="pictures/places/way.svg")]))
