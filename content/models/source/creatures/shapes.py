"""What creatures are made of: skeletons, and skins over rings of points."""
import math

import bmesh
from mathutils import Matrix, Vector

from kit.model import paint, weigh

SIDES = (("L", 1), ("R", -1))


def chain(parent, names, places):
    """Bones one after the other, each from its place to the next; names without "Bip01 "."""
    bones = {}
    for name, head, tail in zip(names, places, places[1:]):
        bones["Bip01 " + name] = (head, tail, parent)
        parent = "Bip01 " + name
    return bones


def sided(parent, names, places):
    """A chain on the left side and its mirror image on the right."""
    bones = {}
    for side, s in SIDES:
        bones.update(chain(parent, [f"{side} {name}" for name in names], [(s * x, y, z) for x, y, z in places]))
    return bones


def upright(name, place, parent, long=0.1):
    return {name: (place, (place[0], place[1], place[2] + long), parent)}


def grown(bones, size):
    return {name: ([x * size for x in head], [x * size for x in tail], parent)
            for name, (head, tail, parent) in bones.items()}


def hooks(spine, buff, grab):
    """The bones that effects and projectiles use."""
    return (upright("BP_Spine", spine, "Bip01 Spine") | upright("BP_Buff", buff, "Bip01")
            | upright("BP_Grab", grab, "Bip01 Spine") | upright("BP_Step", (0, 0, 0), None))


# --- shapes -----------------------------------------------------------------------------------------------------------

def tint(part, polygon, colour):
    """Colours one face; a colour may be (side, underside[, top])."""
    if isinstance(colour, tuple):
        z = (part.matrix_world.to_3x3() @ polygon.normal).z
        colour = colour[1] if z < -0.4 else colour[-1] if z > 0.5 and len(colour) > 2 else colour[0]
    paint(part.data, polygon, colour)


def skinned(model, points, faces, group="body"):
    """A closed part: points [(place, bone or {bone: weight})], faces [(point numbers, colour or (side, underside[,
    top]))]."""
    bm = bmesh.new()
    corners = [bm.verts.new(place) for place, _ in points]
    for numbers, _ in faces:
        bm.faces.new([corners[i] for i in numbers])
    bmesh.ops.recalc_face_normals(bm, faces=bm.faces[:])
    part = model.add(bm, "white", {}, group=group)
    for index, (_, bone) in enumerate(points):
        weigh(part, index, bone if isinstance(bone, dict) else {bone: 1.0})
    for polygon, (_, colour) in zip(part.data.polygons, faces):
        tint(part, polygon, colour)
    return part


def loft(model, rings, colour, sides=6, turn=0.5, group="body"):
    """A skin over rings along a path: [(centre, diameter or (width, height), bone[, colour from here on]), ...];
    diameter 0 is a tip."""
    points = []
    faces = []
    loops = []
    for i, (centre, size, bone, *own) in enumerate(rings):
        way = (Vector(rings[min(i + 1, len(rings) - 1)][0]) - Vector(rings[max(i - 1, 0)][0])).normalized()
        across = Vector((1, 0, 0)) if abs(way.x) < 0.8 else Vector((0, 1, 0))
        across = (across - way * way.dot(across)).normalized()
        up = way.cross(across)
        width, height = size if isinstance(size, tuple) else (size, size)
        angles = [math.tau * (k + turn) / sides for k in range(sides if width else 1)]
        loops.append(range(len(points), len(points) + len(angles)))
        points += [(Vector(centre) + across * math.cos(a) * width / 2 + up * math.sin(a) * height / 2, bone)
                   for a in angles]
        if i:
            near, far = loops[i - 1], loops[i]
            for k in range(sides):
                quad = [near[k % len(near)], near[(k + 1) % len(near)], far[(k + 1) % len(far)], far[k % len(far)]]
                faces.append((list(dict.fromkeys(quad)), colour))
        colour = own[0] if own else colour
    faces += [(list(loop), colour) for loop in (loops[0], loops[-1]) if len(loop) > 2]
    return skinned(model, points, faces, group)


def sheet(model, points, faces, colour, thick=0.02, group="body"):
    """A thin skin (wing, ear, crest): points as in `skinned`, faces as point numbers; `thick` may be a direction."""
    away = Vector(thick) if isinstance(thick, tuple) else Vector((0, 0, -thick))
    count = len(points)
    edges = {}
    for face in faces:
        for edge in zip(face, face[1:] + face[:1]):
            edges[frozenset(edge)] = None if frozenset(edge) in edges else edge
    both = points + [(Vector(place) + away, bone) for place, bone in points]
    rim = [((a, b, b + count, a + count), colour) for a, b in filter(None, edges.values())]
    return skinned(model, both, [(f, colour) for f in faces] + [([i + count for i in f], colour) for f in faces] + rim,
                   group)


def enlarge(model, first, centre, factor):
    """Scales all parts from number `first` on about a centre."""
    there = Matrix.Translation(centre)
    for part, _ in model.parts[first:]:
        part.matrix_world = there @ Matrix.Scale(factor, 4) @ there.inverted() @ part.matrix_world


def wing(model, side, places, colours, ribs, thick=0.02):
    """A bat's wing. places (left side): shoulder, elbow, wrist, tip, then the hem back to the body (notch, finger,
    notch, finger, notch, root)."""
    s = 1 if side == "L" else -1
    a, b, c = (f"Bip01 {side} {name}" for name in ("Wing", "Wing1", "Wing2"))
    bones = [a, {a: 0.5, b: 0.5}, {b: 0.5, c: 0.5}, c, c, {b: 0.4, c: 0.6}, b, {a: 0.3, b: 0.7}, a, a]
    points = [((s * x, y, z), bone) for (x, y, z), bone in zip(places, bones)]
    sheet(model, points, [(2, 3, 4), (2, 4, 5), (2, 5, 6), (1, 2, 6), (1, 6, 7), (1, 7, 8), (0, 1, 8), (0, 8, 9)],
          colours[0], thick)
    for rib in (((0, 1), (1, 0.9), (2, 0.8), (3, 0)), ((2, 0.6), (5, 0)), ((1, 0.6), (7, 0))):
        loft(model, [((*points[i][0][:2], points[i][0][2] + ribs * 0.1), size * ribs, points[i][1]) for i, size in rib],
             colours[1], sides=4)
