"""Parts of people: bodies, heads, hair, hats, clothes, armour and things to hold.

A new person is ten lines:

    def npc_baker():
        person = Person("npc_baker", wide=1.1, belly=0.05)
        legs(person, "browndark", "ink")
        torso(person, "cream")
        arms(person, "cream", "skin0")
        head(person, "skin0")
        hair(person, "hair1")
        apron(person, "red")
        with person.hold("R"):  # upright, the grip at 0
            person.tube(0.03, 0.5, (0, 0, 0.1), "wood0")
        return person

Named among the MODELS of a file like townspeople.py, he gets the shared clips and a preview.

Heights are those of skeleton.py (1.85 m tall); +x is the person's left, -y the front. Colours are the kit's palette.
"""
import math
from contextlib import contextmanager

import bmesh
from mathutils import Euler, Matrix, Vector
from mathutils.bvhtree import BVHTree

from kit.model import Model, paint, weigh
from people.skeleton import BONES

HEAD = "Bip01 Head"
NECK = Vector((0, 0, 1.4))
CHEST = "Bip01 Spine1"
WAIST = "Bip01 Spine"
HIPS = "Bip01 Pelvis"
TRAIL = "Bip01 Neck"  # the neck itself does not turn: this bone swings what hangs from it (see poses.py)
# Height: half width, half depth, middle (y).
SKULL = {
    1.385: (0.08, 0.085, -0.015),
    1.42: (0.128, 0.135, -0.02),
    1.5: (0.172, 0.17, -0.012),
    1.6: (0.192, 0.186, 0),
    1.7: (0.188, 0.186, 0.005),
    1.79: (0.145, 0.15, 0.01),
    1.845: (0.06, 0.065, 0.01),
}
TRUNK = {
    0.72: (0.13, 0.11, 0),
    0.8: (0.185, 0.145, 0),
    0.88: (0.182, 0.14, 0),
    0.97: (0.165, 0.125, 0),
    1.1: (0.19, 0.135, 0),
    1.23: (0.232, 0.15, 0),
    1.31: (0.2, 0.125, 0),
    1.37: (0.09, 0.085, 0),
}


class Person(Model):
    """A model on the shared skeleton. `size` scales all of it (clips too), `head` what is on the head, `wide` the
    shoulders, `waist` and `belly` the middle."""

    def __init__(self, name, size=1.0, head=1.15, wide=1.0, waist=1.0, belly=0.0):
        self.size = size
        self.head_size = head
        self.frame = None
        self.trunk = {}
        for z, (rx, ry, y) in TRUNK.items():
            chest = min(max((z - 0.9) / 0.3, 0), 1)
            middle = max(0, 1 - abs(z - 0.98) / 0.28)
            rx *= (1 + (wide - 1) * chest) * (1 + (waist - 1) * middle)
            ry *= 1 + (wide - 1) * chest * 0.6 + (waist - 1) * middle
            self.trunk[z] = (rx + belly * middle * 0.7, ry + belly * middle, y - belly * middle * 0.7)

        def grown(at):
            return tuple(c * size for c in at)

        super().__init__(name, {bone: (grown(a), grown(b), up) for bone, (a, b, up) in BONES.items()})

    def add(self, bm, colour, bone=None, at=(0, 0, 0), turn=(0, 0, 0), group="body", shade=None):
        """As in the kit, but inside of `place` there, and grown with the person."""
        place = Matrix()
        if self.frame:
            place, bone, group = self.frame[0].copy(), self.frame[1], self.frame[2] or group
        grow = self.size * (self.head_size if bone == HEAD else 1)
        for v in bm.verts:
            v.co *= grow
        part = super().add(bm, colour, bone, Vector(at) * grow, turn, group, shade)
        place.translation = place.translation * grow + NECK * (self.size - grow)
        part.matrix_world = place @ part.matrix_world
        return part

    def clip(self, name, frames, keys, loop=False):
        """As in the kit; ways in metres grow with the person."""

        def grown(v):
            return v if isinstance(v[0], (int, float)) else (v[0], [c * self.size for c in v[1]], *v[2:])

        super().clip(name, frames, {f: {b: grown(v) for b, v in key.items()} for f, key in keys.items()}, loop)

    def _join(self):
        """As in the kit, but first goes what nobody can ever see: faces inside another part that moves with them."""
        solids = []
        for part, group in self.parts:
            mesh = part.data
            names = [g.name for g in part.vertex_groups]
            points = [part.matrix_world @ v.co for v in mesh.vertices]
            weights = [{names[g.group]: g.weight for g in v.groups} for v in mesh.vertices]
            solids.append((part, group, points, weights,
                           BVHTree.FromPolygons(points, [f.vertices for f in mesh.polygons])))
        skew = Vector((0.31, 0.22, 0.93)).normalized()

        def inside(at, weight, mesh, weights, tree):
            near, _, face, distance = tree.find_nearest(at)
            if distance < 0.004 * self.size or any(abs(weights[v].get(bone, 0) - weight.get(bone, 0)) > 0.35
                                                   for v in mesh.polygons[face].vertices
                                                   for bone in {*weight, *weights[v]}):
                return False
            hits = 0
            start = at
            while (hit := tree.ray_cast(start, skew))[0]:
                hits, start = hits + 1, hit[0] + skew * 1e-4
            return hits % 2 == 1

        hidden = {}
        for part, group, points, weights, _ in solids:
            others = [(o.data, w, tree) for o, g, _, w, tree in solids if o != part and g == group]
            hidden[part] = [f.index
                            for f in part.data.polygons
                            if any(all(inside(points[v], weights[v], *other) for v in f.vertices) for other in others)]
        for part, faces in hidden.items():
            bm = bmesh.new()
            bm.from_mesh(part.data)
            bm.faces.ensure_lookup_table()
            bmesh.ops.delete(bm, geom=[bm.faces[i] for i in faces], context="FACES")
            bm.to_mesh(part.data)
            bm.free()
        super()._join()

    @contextmanager
    def place(self, bone, at, turn=(0, 0, 0), group=None):
        """What is added inside stands around its own 0 and is put there as a whole; without a bone inside another
        place."""
        outer = self.frame
        here = Matrix.Translation(at) @ Euler([math.radians(a) for a in turn]).to_matrix().to_4x4()
        self.frame = (here, bone, group) if bone else (outer[0] @ here, *outer[1:])
        yield
        self.frame = outer

    def hold(self, side="R", tilt=0, group="weapon"):
        """A thing in the hand, made upright with its grip at 0 and its edge to +x."""
        x, bone = (-0.32, "Bip01 Prop1") if side == "R" else (0.32, "Bip01 Prop2")
        turn = Matrix.Rotation(math.radians(90 - tilt), 3, "X") @ Matrix.Rotation(math.radians(-90), 3, "Z")
        return self.place(bone, (x, 0, 0.68), [math.degrees(a) for a in turn.to_euler()], group)


# --- skins: rings of points joined to one surface ---------------------------------------------------------------------

def fit(table, z):
    """Half width, half depth and middle of a body table at height z."""
    heights = sorted(table)
    z = min(max(z, heights[0]), heights[-1])
    for low, high in zip(heights, heights[1:]):
        if z <= high:
            t = (z - low) / (high - low)
            return [a + (b - a) * t for a, b in zip(table[low], table[high])]


def ring(x, y, z, rx, ry, sides=8):
    """A ring with a flat front."""
    angles = [2 * math.pi * (i + 0.5) / sides - math.pi / 2 for i in range(sides)]
    return [(x + rx * math.cos(a), y + ry * math.sin(a), z) for a in angles]


def loft(person, rings, colour, bone, group="body"):
    """Joins rings, the lowest first. `colour`: one, or one for each gap; `bone`: a name, or a function from a point to
    {bone: weight}."""
    bm = bmesh.new()
    rows = [[bm.verts.new(c) for c in r] for r in rings]
    count = len(rings[0])
    for low, high in zip(rows, rows[1:]):
        for i in range(count):
            j = (i + 1) % count
            bm.faces.new((low[i], low[j], high[j], high[i]))
    bm.faces.new(rows[0][::-1])
    bm.faces.new(rows[-1])
    bmesh.ops.recalc_face_normals(bm, faces=bm.faces[:])
    colours = [colour] * (len(rings) - 1) if isinstance(colour, str) else colour
    part = person.add(bm, colours[0], bone if isinstance(bone, str) else {}, (0, 0, 0), (0, 0, 0), group)
    for face in part.data.polygons:
        row = face.index // count
        last = colours[0 if face.index == len(colours) * count else -1]
        paint(part.data, face, colours[row] if row < len(colours) else last)
    if not isinstance(bone, str):
        for v, at in zip(part.data.vertices, [c for r in rings for c in r]):
            weigh(part, v.index, {name: weight for name, weight in bone(Vector(at)).items() if weight > 0})
    return part


def along(*stops):
    """Weights by height: (z, bone), the lowest first, mixed in between."""

    def weigh(at):
        if at.z <= stops[0][0]:
            return {stops[0][1]: 1}
        for (low, one), (high, other) in zip(stops, stops[1:]):
            if at.z <= high:
                t = (at.z - low) / (high - low)
                return {one: 1} if one == other else {one: 1 - t, other: t}
        return {stops[-1][1]: 1}

    return weigh


def curl(person, colour, at, turn=(0, 0, 0), length=0.4, bend=70, radii=(0.05, 0.045, 0.035, 0.02, 0.005), bone=None,
         flat=1.0, sides=6):
    """A horn, plume or crook: rises from `at` and bends over to +x by `bend` degrees; `radii` from foot to tip."""
    steps = len(radii) - 1
    x = 0
    z = 0
    rings = []
    for i, r in enumerate(radii):
        a = math.radians(bend * i / steps)
        rings.append([(x + r * math.cos(t) * math.cos(a), r * flat * math.sin(t), z - r * math.cos(t) * math.sin(a))
                      for t in [2 * math.pi * k / sides for k in range(sides)]])
        a = math.radians(bend * (i + 0.5) / steps)
        x, z = x + length / steps * math.sin(a), z + length / steps * math.cos(a)
    with person.place(bone, at, turn):
        loft(person, rings, colour, "")


def swing(person, first, top, low, share=1.0):
    """Gives all parts from number `first` on to the bone that swings: nothing of them `top` metres from the neck,
    `share` of them from `low` metres on."""
    for part, _ in person.parts[first:]:
        trail = part.vertex_groups.get(TRAIL) or part.vertex_groups.new(name=TRAIL)
        for v in part.data.vertices:
            far = (part.matrix_world @ v.co / person.size - Vector((0, 0, 1.34))).length
            part_of = share * min(max((far - top) / (low - top), 0), 1)
            if part_of > 0:
                for group in [(g.group, g.weight) for g in v.groups]:
                    part.vertex_groups[group[0]].add([v.index], group[1] * (1 - part_of), "REPLACE")
                trail.add([v.index], part_of, "REPLACE")


TRUNK_WEIGHTS = along((0.86, HIPS), (0.96, WAIST), (1.06, WAIST), (1.18, CHEST))


def hanging(at):
    """Skirts and robes: the hips above, each leg below, a little of the shins at the hem."""
    if at.z > 0.84:
        return TRUNK_WEIGHTS(at)
    t = min((0.84 - at.z) / 0.2, 1)
    left = min(max(0.5 + at.x / 0.2, 0), 1)
    shin = min(max((0.42 - at.z) / 0.3, 0), 0.6)
    weights = {HIPS: 1 - t}
    for side, share in (("L", left), ("R", 1 - left)):
        weights[f"Bip01 {side} Thigh"] = t * share * (1 - shin)
        weights[f"Bip01 {side} Calf"] = t * share * shin
    return weights


def wrap(person, heights, colour, grow=0.015, span=(0, 360), bone=TRUNK_WEIGHTS, thick=0.02, sides=12, flare=0,
         group="body"):
    """Cloth or armour around the trunk from heights[0] up; `span`: degrees around, 0 = front, 180 = back; `flare`
    widens what hangs below the hips."""
    rings = []
    for z in heights:
        rx, ry, y = fit(person.trunk, max(z, 0.82))
        out = grow + max(0, 0.86 - z) * flare
        if span[1] - span[0] >= 360:
            rings.append(ring(0, y, z, rx + out, ry + out, sides))
            continue
        angles = [math.radians(span[0] + (span[1] - span[0]) * i / sides - 90) for i in range(sides + 1)]
        outer = [((rx + out) * math.cos(a), y + (ry + out) * math.sin(a), z) for a in angles]
        inner = [((rx + out - thick) * math.cos(a), y + (ry + out - thick) * math.sin(a), z) for a in angles]
        rings.append(outer + inner[::-1])
    return loft(person, rings, colour, bone, group)


def both(function):
    """Calls function(side, sign) for the left and the right."""
    return [function(side, sign) for side, sign in (("L", 1), ("R", -1))]


# --- bodies -----------------------------------------------------------------------------------------------------------

def legs(person, trousers, boots, high=0.3, thick=1.0, cuff=None):
    """Trousers and boots; `high`: where the boots end."""

    def one(side, sign):
        thigh, calf, foot = (f"Bip01 {side} {n}" for n in ("Thigh", "Calf", "Foot"))
        x = 0.11 * sign
        knee = along((0.39, calf), (0.49, thigh))
        shape = [(0.1, 0.072, 0.078), (0.3, 0.09, 0.098), (0.39, 0.086, 0.093), (0.44, 0.09, 0.1), (0.49, 0.092, 0.1),
                 (0.66, 0.106, 0.116), (0.82, 0.104, 0.12)]
        loft(person, [ring(x, 0, z, rx * thick, ry * thick, 6) for z, rx, ry in shape], trousers, knee)
        if high > 0.12:
            loft(person, [ring(x, 0, z, r * thick, r * thick * 1.06, 6)
                          for z, r in ((0.07, 0.086), (high * 0.6, 0.098), (high - 0.05, 0.108), (high, 0.11))],
                 [boots, boots, cuff or boots], knee)
        person.box((0.16, 0.21, 0.13), (x * 1.04, -0.005, 0.065), boots, foot, taper=0.86, taper_y=0.8, lean=(0, 0.02))
        person.box((0.168, 0.14, 0.095), (x * 1.06, -0.15, 0.0475), boots, foot, taper=0.8, taper_y=0.55,
                   lean=(0, 0.025))

    both(one)


def torso(person, colour, low=None):
    """The trunk; `low`: the colour below the belt."""
    heights = sorted(person.trunk)
    loft(person, [ring(0, fit(person.trunk, z)[2], z, *fit(person.trunk, z)[:2], 12) for z in heights],
         [low or colour if z < 0.88 else colour for z in heights[:-1]], TRUNK_WEIGHTS)


def arms(person, sleeve, hands, thick=1.0, bare=None, cuff=None):
    """Arms with fists. `bare`: the colour below the elbow, `cuff`: a ring at the wrist."""

    def one(side, sign):
        upper, fore, hand = (f"Bip01 {side} {n}" for n in ("UpperArm", "Forearm", "Hand"))
        shape = [(0.32, 0.74, 0.056), (0.313, 0.86, 0.07), (0.304, 0.955, 0.066), (0.3, 1.0, 0.068),
                 (0.294, 1.045, 0.07), (0.275, 1.16, 0.082), (0.25, 1.26, 0.088), (0.235, 1.325, 0.05)]
        colours = [bare or sleeve] * 3 + [sleeve] * 4
        loft(person, [ring(x * sign, 0, z, r * thick, r * thick, 8) for x, z, r in shape], colours,
             along((0.955, fore), (1.045, upper)))
        if cuff:
            loft(person, [ring(0.32 * sign, 0, z, r * thick, r * thick, 8) for z, r in ((0.735, 0.066), (0.83, 0.086))],
                 cuff, fore)
        k = (1 + thick) / 2
        person.box((0.125 * k, 0.14 * k, 0.145 * k), (0.32 * sign, -0.005, 0.675), hands, hand, taper=0.95, bevel=0.03)
        person.box((0.05 * k, 0.055 * k, 0.08 * k), ((0.32 - 0.052 * k) * sign, -0.06 * k, 0.7), hands, hand,
                   turn=(20, 0, 0))

    both(one)


def head(person, skin, brows="hair0", eyes="night0", nose=True, ears=True, stern=0, smile=None):
    """A face that reads from afar; `stern` > 0 lowers the brows; `smile`: the colour of a smile."""
    loft(person, [ring(0, y, z, rx, ry, 12) for z, (rx, ry, y) in SKULL.items()], skin, HEAD)
    person.tube(0.075, 0.12, (0, 0, 1.37), skin, CHEST, sides=8)

    def one(side, sign):
        person.box((0.042, 0.02, 0.062), (0.078 * sign, -0.176, 1.575), eyes, HEAD, turn=(0, 0, 17 * sign))
        if brows:
            person.box((0.085, 0.025, 0.022), (0.08 * sign, -0.178, 1.645 - stern * 0.012), brows, HEAD,
                       turn=(0, (7 - 24 * stern) * sign, 18 * sign))
        if ears:
            person.box((0.03, 0.06, 0.085), (0.195 * sign, 0.01, 1.57), skin, HEAD, taper=1.2, turn=(0, 0, -12 * sign))

    both(one)
    if smile:
        both(lambda side, sign: person.box((0.05, 0.02, 0.016), (0.02 * sign, -0.168, 1.472), smile, HEAD,
                                           turn=(0, -20 * sign, 8 * sign)))
    if nose:
        person.box((0.05, 0.05, 0.07), (0, -0.195, 1.535), skin, HEAD, taper=0.55, taper_y=0.3, lean=(0, 0.02))


# --- hair, hats and helmets -------------------------------------------------------------------------------------------

def crown(person, colour, edge, grow=0.022, peak=(0, 0), rows=4, band=None):
    """Hair, hood or helmet over the skull. `edge`: the heights of its rim from front to back, `peak`: moves the top (y,
    z), `band`: another colour for the rim."""
    edge = [edge[round(i * (len(edge) - 1) / 5)] for i in range(6)]
    edge += edge[::-1]
    rings = []
    for row in range(-1, rows + 1):
        t = max(row, 0) / rows
        points = []
        for i, low in enumerate(edge):
            z = low + (1.845 - low) * t
            rx, ry, y = fit(SKULL, z)
            out = -0.005 if row < 0 else grow
            a = 2 * math.pi * (i + 0.5) / 12 - math.pi / 2
            points.append(((rx + out) * math.cos(a), y + (ry + out) * math.sin(a) + peak[0] * t ** 3,
                           z + grow * t + peak[1] * t ** 3))
        rings.append(points)
    return loft(person, rings, [band or colour] * 2 + [colour] * rows, HEAD)


def hair(person, colour, style="short"):
    crown(person, colour,
          dict(short=[1.71, 1.69, 1.6, 1.55, 1.46, 1.44], long=[1.72, 1.7, 1.58, 1.42, 1.4, 1.39],
               bowl=[1.67, 1.67, 1.62, 1.52, 1.48, 1.47], thin=[1.78, 1.76, 1.62, 1.53, 1.46, 1.45])[style],
          0.03 if style != "thin" else 0.012)
    if style == "short":
        person.box((0.22, 0.09, 0.07), (0.03, -0.16, 1.755), colour, HEAD, taper=0.7, turn=(-25, 8, 0))


def braid(person, colour, tie, at=(0, 0.2, 1.5), length=0.4, turn=(12, 0, 0)):
    """A braid or ponytail hanging from `at`."""
    first = len(person.parts)
    with person.place(HEAD, at, turn):
        for i in range(4):
            person.ball((0.12 - 0.015 * i, 0.11 - 0.012 * i, length / 3.2), (0, 0, -length * (i + 0.4) / 4), colour,
                        detail=1)
        person.tube(0.04, 0.03, (0, 0, -length * 0.98), tie, sides=6)
    swing(person, first, 0.16, length, 0.8)


def beard(person, colour, length=0.18, wide=1.0, moustache=True):
    low = 1.44 - length
    rings = ((low, 0.03, 0.025, -0.19), (low + length * 0.5, 0.105, 0.07, -0.155), (1.42, 0.15 * wide, 0.12, -0.085),
             (1.5, 0.19 * wide, 0.16, -0.05), (1.57, 0.197, 0.12, -0.05))
    loft(person, [ring(0, y, z, rx, ry, 10) for z, rx, ry, y in rings], colour, HEAD)
    if moustache:
        both(lambda side, sign: person.box((0.13, 0.05, 0.05), (0.055 * sign, -0.212, 1.495), colour, HEAD, taper=0.6,
                                           turn=(0, 22 * sign, 14 * sign)))


def mask(person, colour, low=1.38, high=1.53, grow=0.014):
    """Cloth around the lower face (or, higher up, the eyes)."""
    heights = [low, (low + high) / 2, high]
    loft(person, [ring(0, fit(SKULL, z)[2], z, *[r + grow for r in fit(SKULL, z)[:2]], 12) for z in heights], colour,
         HEAD)


def crest(person, colour, size=0.3, at=(0, 0.03, 1.7), thick=0.07):
    """A fan from the forehead to the nape of a helmet."""
    out = [(size * k * math.cos(math.radians(a)), size * k * math.sin(math.radians(a)))
           for k, a in ((1.0, -25), (1.08, 5), (1.04, 35), (1.08, 65), (1.04, 95), (1.08, 125), (0.9, 150), (0.5, 150),
                        (0.5, -25))]
    person.shape(out, thick, at, colour, HEAD, turn=(0, 0, 90))


def brim_hat(person, colour, band="gold", brim=0.34, height=0.16, top=0.8, z=1.72, turn=(-6, 0, 0), sides=12):
    with person.place(HEAD, (0, 0.01, z), turn):
        person.tube(brim, 0.03, (0, 0, 0), colour, top=brim * 0.94, sides=sides)
        person.tube(0.205, 0.06, (0, 0, 0.035), band, sides=sides)
        person.tube(0.2, height, (0, 0, 0.05 + height / 2), colour, top=0.2 * top, sides=sides)


def feather(person, colour, at, turn=(0, 0, 0), length=0.6, tip=None):
    """A plume that rises from `at` and falls over to +x."""
    curl(person, [colour] * 4 + [tip or colour], at, turn, length, 150, (0.03, 0.075, 0.1, 0.105, 0.085, 0.02), HEAD,
         flat=0.55)


def hood(person, colour, peak=(0.07, 0.02)):
    """A deep hood; with a head in "shadow" only the eyes show."""
    crown(person, colour, [1.74, 1.7, 1.52, 1.4, 1.36, 1.34], 0.055, peak)


# --- clothes ----------------------------------------------------------------------------------------------------------

def belt(person, colour="leather", buckle="gold", z=0.91):
    wrap(person, (z - 0.035, z + 0.035), colour, 0.036)
    if buckle:
        rx, ry, y = fit(person.trunk, z)
        person.box((0.085, 0.03, 0.08), (0, y - ry - 0.04, z), buckle, WAIST if z > 0.92 else HIPS)


def skirt(person, colour, hem=0.5, flare=0.3, trim=None, top=0.94, span=(0, 360), grow=0.02):
    """From the waist down: tunic, dress or robe; with `span` an open coat."""
    steps = max(2, round((top - hem) / 0.13))
    heights = [hem] + ([hem + 0.05] if trim else []) + [hem + (top - hem) * i / steps for i in range(1, steps + 1)]
    wrap(person, heights, ([trim] if trim else []) + [colour] * (len(heights) - 1 - bool(trim)), grow, span, hanging,
         flare=flare)


def apron(person, colour, hem=0.42, bib=1.22, trim=None):
    skirt(person, colour, hem, 0.28, trim, 0.95, (-62, 62), 0.04)
    wrap(person, (0.93, 1.05, bib), colour, 0.03, (-38, 38), sides=4)


def mantle(person, colour, low=1.12, trim=None, out=0.07):
    """A collar of cloth over the shoulders."""
    rows = [(low, 0.3 + out, 0.19 + out), (low + 0.04, 0.305 + out * 0.9, 0.19 + out * 0.9),
            (1.27, 0.27 + out * 0.5, 0.17 + out * 0.5), (1.36, 0.17, 0.15), (1.41, 0.125, 0.13)]
    loft(person, [ring(0, 0.005, z, rx, ry, 12) for z, rx, ry in rows], [trim or colour] + [colour] * 3, CHEST)


def cape(person, colour, length=0.95, wide=0.36, lining=None, trim=None, out=0.16):
    """Hangs from the shoulders, open in front."""
    low = 1.33 - length
    rings = []
    for t in (0, 0.06, 0.3, 0.6, 0.85, 1):
        z, half = low + length * t, wide + (0.27 - wide) * t ** 1.5
        back = 0.17 + out * (1 - t) ** 1.3 - 0.05 * t ** 3
        outer = [(half * math.sin(math.radians(a)), 0.02 + back * math.cos(math.radians(a)), z)
                 for a in (95, 60, 25, -25, -60, -95)]
        rings.append(outer + [(x * 0.93, y - 0.025, z) for x, y, z in outer[::-1]])
    part = loft(person, rings, [trim or colour] + [colour] * 4, CHEST)
    swing(person, len(person.parts) - 1, 0.22, 0.52)
    if lining:
        for face in part.data.polygons:
            if face.index < 60 and 6 <= face.index % 12 <= 10:
                paint(part.data, face, lining)
    return part


def scarf(person, colour, tail=0.35, back=True):
    loft(person, [ring(0, 0, z, r, r, 8) for z, r in ((1.33, 0.15), (1.37, 0.165), (1.43, 0.14))], colour, CHEST)
    if tail:
        y = 0.17 if back else -0.17
        person.box((0.11, 0.03, tail), (0.07, y, 1.36 - tail / 2), colour, CHEST, taper=0.7,
                   turn=(-10 if back else 6, 8, 0))
        swing(person, len(person.parts) - 1, 0.1, tail, back)


# --- armour -----------------------------------------------------------------------------------------------------------

def cuirass(person, colour, trim=None, low=0.95):
    wrap(person, (low, low + 0.04, 1.1, 1.23, 1.32), [trim or colour] + [colour] * 3, 0.028)


def pauldrons(person, colour, size=1.0, trim=None, sides=("L", "R")):
    """Shoulder plates that move with the arms."""
    for side, sign in (("L", 1), ("R", -1)):
        if side in sides:
            with person.place(f"Bip01 {side} UpperArm", (0.27 * sign, 0, 1.28), (0, 22 * sign, 0)):
                loft(person, [ring(0, 0, z * size, r * size, r * size * 1.05, 8)
                              for z, r in ((-0.1, 0.125), (-0.065, 0.13), (0.02, 0.115), (0.075, 0.06))],
                     [trim or colour, colour, colour], "")


def bracers(person, colour, size=1.0):
    both(lambda side, sign: loft(person, [ring(0.318 * sign, 0, z, r * size, r * size, 8)
                                          for z, r in ((0.735, 0.068), (0.83, 0.085), (0.91, 0.088))], colour,
                                 f"Bip01 {side} Forearm"))


# --- things -----------------------------------------------------------------------------------------------------------

def lantern(person, at, size=1.0, bone=None):
    """The town's round lantern, hanging from `at`."""
    with person.place(bone, at):
        person.tube(0.012 * size, 0.08 * size, (0, 0, -0.03 * size), "ink", sides=4)
        person.tube(0.05 * size, 0.035 * size, (0, 0, -0.08 * size), "brass", top=0.035 * size, sides=6)
        loft(person, [ring(0, 0, z * size, r * size, r * size, 8)
                      for z, r in ((-0.27, 0.06), (-0.22, 0.105), (-0.15, 0.105), (-0.095, 0.06))],
             ["ember", "flame", "ember"], "")
        person.tube(0.035 * size, 0.035 * size, (0, 0, -0.285 * size), "brass", top=0.05 * size, sides=6)


def flame(person, at, size=1.0, bone=None, colours=("ember", "bright")):
    with person.place(bone, at):
        outline = [(0, -0.05), (0.09, 0.02), (0.1, 0.12), (0.05, 0.22), (0.06, 0.34), (-0.03, 0.24), (-0.07, 0.16),
                   (-0.1, 0.08), (-0.07, 0)]
        for colour, grow, deep in ((colours[0], size, 0.07), (colours[1], size * 0.55, 0.1)):
            person.shape([(x * grow, z * grow) for x, z in outline], deep * size, (0, 0, 0), colour)


def sword(person, length=0.8, width=0.09, bend=0.0, blade="steel", hilt="gold", grip="leather", at=0):
    """A blade upwards from the grip at 0, its edge to +x; `bend` < 0 curves it backwards."""
    side = [(t, width * (0.5 if t < 0.8 else 0.5 * (1 - t) / 0.2)) for t in (0, 0.3, 0.6, 0.8, 1)]

    def curve(t):
        return bend * t * t

    person.shape([(curve(t) + w, 0.1 + length * t) for t, w in side]
                 + [(curve(t) - w, 0.1 + length * t) for t, w in side[-2::-1]], 0.028, (0, 0, at), blade)
    person.box((width + 0.13, 0.05, 0.04), (0, 0, 0.09 + at), hilt)
    person.tube(0.022, 0.22, (0, 0, -0.02 + at), grip, sides=6)
    person.ball(0.06, (0, 0, -0.14 + at), hilt)


def bow(person, colour="wood0", size=0.62, tip="gold"):
    arc = [(t, size * math.sin(math.radians(t)), size * (math.cos(math.radians(t)) - 0.62) * 0.62)
           for t in range(-72, 73, 24)]
    person.shape([(x + 0.022 + 0.018 * math.cos(math.radians(t)), z) for t, z, x in arc]
                 + [(x - 0.03 * math.cos(math.radians(t)), z) for t, z, x in arc[::-1]], 0.06, (-0.11, 0, 0), colour)
    top = arc[-1][1]
    person.box((0.008, 0.008, 2 * top), (arc[0][2] - 0.11, 0, 0), "cream")
    person.tube(0.03, 0.14, (0.02, 0, 0), "leather", sides=6)
    both(lambda side, sign: person.ball(0.05, (arc[0][2] - 0.1, 0, top * sign), tip))


def moon(person, colour, at, size=0.15, bone=HEAD, turn=(0, 0, 0)):
    """A crescent lying open to the top."""

    def arc(r, up, a, n):
        return [(size * r * math.cos(t), size * (up + r * math.sin(t)))
                for t in [math.radians(a - (180 + 2 * a) * i / n) for i in range(n + 1)]]

    person.shape(arc(1, 0, 38, 9) + arc(0.8, 0.45, 12, 7)[::-1][1:-1], 0.06, at, colour, bone, turn)
