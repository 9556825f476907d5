"""The second texture-coordinate set of the pieces, for light maps: a piece gets it at export, light.py bakes them.

Every flat part of a piece becomes a rectangle of texels with a border of one texel; all of them fill 0..1 of one
picture. The lowest u and v lie one texel from the edge: so the picture's size can be read from the coordinates."""
import bmesh
import numpy
from mathutils.bvhtree import BVHTree

# Texels a metre. Ground and walls near the hero need most; what stands far away or is all leaves needs few.
TEXELS = dict(plaza=16, road_ember=12, ground_arena=16, ground_path=14, road_stones=10, meadow=8, ground_forest=7,
              hills=0.1, tree_round=2.5, tree_fir=2, tree_dead=3, bush=3, grass_tuft=3, tower_floor=16, tower_roofs=2,
              night_town=0.15, cloud=0.6, sky_evening=2, snow_ground=7, snow_road=12, snow_arena=14, ice_pond=10,
              snow_drift=5, cliff=3, snow_ridge=0.5, fir_snow=2, mine_floor=12, mine_walls=4, crystal_heart=3,
              crystal_large=4)
USUAL = 8


def pack(sizes, width, height=1 << 30):
    """Lays rectangles (w, h) into a picture, the highest first, each as low as it goes. Returns their corners, None for
    those that found no room."""
    skyline = numpy.zeros(width, int)
    corners = [None] * len(sizes)
    for i in sorted(range(len(sizes)), key=lambda i: (-sizes[i][1], -sizes[i][0])):
        w, h = sizes[i]
        tops = numpy.lib.stride_tricks.sliding_window_view(skyline, w).max(axis=1)
        x = int(tops.argmin())
        if tops[x] + h <= height:
            corners[i] = (x, int(tops[x]))
            skyline[x:x + w] = tops[x] + h
    return corners


def flat_parts(b):
    """Groups of joined faces in one plane."""
    seen = set()
    for first in b.faces:
        if first in seen:
            continue
        seen.add(first)
        part = [first]
        for face in part:
            for near in (f for edge in face.edges for f in edge.link_faces):
                if near not in seen and near.normal.dot(first.normal) > 0.9999:
                    seen.add(near)
                    part.append(near)
        yield part


def spread(part):
    """The part's corners on its plane, turned to fit the smallest rectangle: {loop: (x, y)}, width, height."""
    normal = part[0].normal
    best = None
    loops = [loop for face in part for loop in face.loops]
    # In order: a piece made anew must fit the baked light.
    for edge in dict.fromkeys(edge for face in part for edge in face.edges):
        along = (edge.verts[1].co - edge.verts[0].co).normalized()
        across = normal.cross(along)
        x, y = ([loop.vert.co.dot(axis) for loop in loops] for axis in (along, across))
        wide, high = max(x) - min(x), max(y) - min(y)
        if best is None or wide * high < best[1] * best[2] - 1e-6:
            best = ({loop: (px - min(x), py - min(y)) for loop, px, py in zip(loops, x, y)}, wide, high)
    return best


def covered(part, tree):
    """Whether most of the part lies closely under something else, like the bed under paving."""
    normal = part[0].normal
    spots = [face.calc_center_median().lerp(v.co, k) for face in part for v in face.verts for k in (0.2, 0.5, 0.8)]
    return sum(tree.ray_cast(spot + normal * 0.001, normal, 0.25)[0] is not None for spot in spots) > 0.6 * len(spots)


def unwrap(mesh, name):
    """Adds the set "light" to a mesh."""
    bm = bmesh.new()
    bm.from_mesh(mesh)
    uv = bm.loops.layers.uv.new("light")
    tree = BVHTree.FromBMesh(bm)
    parts = []
    for part in flat_parts(bm):
        places, wide, high = spread(part)
        texels = min(TEXELS.get(name, USUAL), 40000 / max(wide, high) ** 2)  # the far ground is coarse
        if part[0].normal.z < -0.5 or covered(part, tree):
            texels *= 0.4
        texels *= min(1, max(0.25, min(wide, high) / 0.3))  # so are narrow rims
        parts.append((places, wide, high, texels, [max(1, round(side * texels)) for side in (wide, high)]))
    sizes = [(w + 2, h + 2) for *_, (w, h) in parts]
    least = max(w for w, _ in sizes)
    tried = []
    for stretch in (0.8, 0.87, 0.93, 1, 1.05, 1.1, 1.2, 1.35):
        width = max(least, round(sum(w * h for w, h in sizes) ** 0.5 * stretch))
        corners = pack(sizes, width)
        tried.append((width * max(y + h for (_, y), (_, h) in zip(corners, sizes)), width, corners))
    area, width, corners = min(tried)
    height = area // width
    for (places, wide, high, _, (w, h)), (x, y) in zip(parts, corners):
        for loop, (px, py) in places.items():
            loop[uv].uv = ((x + 1 + px / max(wide, 1e-6) * w) / width, (y + 1 + py / max(high, 1e-6) * h) / height)
    bm.to_mesh(mesh)
    bm.free()
    return width, height
