"""Pieces of places: each is made by a function of its name, which adds shapes to an empty Piece.

A piece's front looks along -y while modelling (+z in the .glb); its middle stands at 0. Parts of the group "glow"
become a mesh and a material of that name: lit windows, flames and lanterns, to be shown at full brightness whatever the
light. One that moves has a skeleton, `function.bones`; `function.moments` are those of its preview."""
import math
from functools import partial

import bmesh
from mathutils import Matrix, Vector
from mathutils.geometry import delaunay_2d_cdt

from kit.model import Model, paint
from scenery.shapes import area
from scenery.unwrap import unwrap


class Piece(Model):
    """A model with the shapes that buildings and ground need. With a skeleton, parts go to the bone `self.bone`."""

    bone = None

    def add(self, bm, colour, bone=None, *rest, **named):
        return super().add(bm, colour, bone or self.bone, *rest, **named)

    def sheets(self, outlines, colour, at=(0, 0, 0), turn=(0, 0, 0), group="body", bone=None, joined=False):
        """Cloth, boards and rock: flat outlines anywhere in space, seen from where their corners run counterclockwise.
        Those that are `joined` share the corners where they meet."""
        bm = bmesh.new()
        for outline in outlines:
            bm.faces.new([bm.verts.new(point) for point in outline])
        if joined:
            bmesh.ops.remove_doubles(bm, verts=bm.verts[:], dist=0.001)
        return self.add(bm, colour, bone, at, turn, group)

    def slabs(self, outlines, colour, at=(0, 0, 0), rise=0.0, inset=0.05, turn=(0, 0, 0), group="body", bone=None):
        """Level outlines [(x, y), ...] without underside: flat, or raised by `rise` with sides that lean in by
        `inset`."""
        bm = bmesh.new()
        for outline in outlines:
            if area(outline) < 0:
                outline = outline[::-1]
            middle = Vector((sum(x for x, _ in outline), sum(y for _, y in outline))) / len(outline)
            top = []
            for point in outline:
                inward = middle - Vector(point)
                point = Vector(point) + (inward.normalized() * min(inset, inward.length) if rise else inward * 0)
                top.append(bm.verts.new((point.x, point.y, rise)))
            bm.faces.new(top)
            if rise:
                foot = [bm.verts.new((x, y, 0)) for x, y in outline]
                for i in range(len(top)):
                    j = (i + 1) % len(top)
                    bm.faces.new((foot[i], foot[j], top[j], top[i]))
        return self.add(bm, colour, bone, at, turn, group)

    def carpet(self, regions, colour, patches):
        """Level ground with patches (outline, colour) cut into it: nothing lies on top of anything, so its light needs
        no place twice."""
        for region in regions:
            outlines = [region] + [outline for outline, _ in patches]
            corners = [Vector(point) for outline in outlines for point in outline]
            number = iter(range(len(corners)))
            faces = [[next(number) for _ in outline] for outline in outlines]
            points, _, triangles, _, _, owners = delaunay_2d_cdt(corners, [], faces, 1, 1e-4)
            kept = [(triangle, max(owner)) for triangle, owner in zip(triangles, owners) if 0 in owner]
            bm = bmesh.new()
            verts = [bm.verts.new((*point, 0)) for point in points]
            for triangle, _ in kept:
                bm.faces.new([verts[i] for i in triangle])
            mesh = self.add(bm, colour).data
            for face, (_, top) in zip(mesh.polygons, kept):
                if top:
                    paint(mesh, face, patches[top - 1][1])

    def gable(self, width, depth, eaves, ridge, at=(0, 0), turn=0, wall="dusk", roof="roof0", edge="steeldark",
              over=0.45, foot=0.0, courses=4):
        """Walls under a steep roof with curved eaves and shingle rows; the gable looks to the front, `turn` turns all
        of it."""
        half, rise = width / 2 + over, ridge - eaves

        def line(points, lift=0.0):  # the roof's curve over x, from the right eaves to the left
            right = [(half * (1 - t), eaves + lift + rise * (0.7 * t + 0.3 * t * t)) for t in points]
            return right + [(-x, z) for x, z in right[::-1] if x > 0.001]

        def at_wall(x):
            t = 1 - x / half
            return eaves - 0.1 + rise * (0.7 * t + 0.3 * t * t)

        at, turn = (at[0], at[1], 0), (0, 0, turn)
        if wall:
            side = [(width / 2, foot), (width / 2, at_wall(width / 2)), (width / 4, at_wall(width / 4)),
                    (0, ridge - 0.1)]
            self.shape(side + [(-x, z) for x, z in side[2::-1]], depth, at, wall, turn=turn)
        right = []
        for i in range(courses):  # each row's lower edge stands out over the row below
            x0, z0 = line([i / courses])[0]
            x1, z1 = line([(i + 1) / courses])[0]
            right += [(x0 + 0.05, z0 + 0.09), (x1, z1)]
        outer = right + [(-x, z) for x, z in right[-2::-1]]
        self.shape(outer + line([0, 0.5, 1], -0.12)[::-1], depth + over * 2, at, roof, turn=turn)
        self.box((0.3, depth + over * 2, 0.16), (*at[:2], ridge + 0.06), edge, turn=turn)
        for end in (-1, 1):
            offset = Matrix.Rotation(math.radians(turn[2]), 3, "Z") @ Vector((0, end * (depth / 2 + over), 0))
            self.shape(line([0, 0.5, 1], 0.16) + line([-0.04, 0.5, 1], -0.2)[::-1], 0.14, Vector(at) + offset, edge,
                       turn=turn)

    def spire(self, width, foot, top, at=(0, 0), colour="roof0", edge="steeldark", sides=4, flare=1.25):
        """A pointed roof with flared eaves over a square or round tower."""
        turn = (0, 0, 180 / sides)
        radius = width / 2 / math.cos(math.pi / sides)
        rise = top - foot
        self.tube(radius * flare, 0.14, (*at, foot), edge, sides=sides, turn=turn)
        self.tube(radius * flare, rise * 0.22, (*at, foot + 0.07 + rise * 0.11), colour, top=radius * 0.78, sides=sides,
                  turn=turn)
        self.tube(radius * 0.84, rise * 0.78, (*at, foot + rise * 0.61), colour, top=0.03, sides=sides, turn=turn)

    def window(self, at, turn=0, size=(0.8, 1.0), light="bright", frame="night1"):
        """A lit window of four panes; turn 0 looks to the front, 90 to +x."""
        width, height = size
        self.box((width + 0.2, 0.1, height + 0.2), at, frame, turn=(0, 0, turn))
        w = width / 2
        h = height / 2
        gap = 0.045
        panes = [[(sx * gap, sy * gap), (sx * w, sy * gap), (sx * w, sy * h), (sx * gap, sy * h)]
                 for sx in (-1, 1)
                 for sy in (-1, 1)]
        out = Vector((math.sin(math.radians(turn)), -math.cos(math.radians(turn)), 0)) * 0.06
        self.slabs(panes, light, Vector(at) + out, turn=(90, 0, turn), group="glow")

    def door(self, at, turn=0, width=1.0, height=1.9, colour="brown"):
        def arch(w, h):
            return [(-w, 0), (w, 0), (w, h * 0.72), (w * 0.6, h * 0.94), (0, h), (-w * 0.6, h * 0.94), (-w, h * 0.72)]

        self.shape(arch(width / 2 + 0.14, height + 0.14), 0.16, at, "night1", turn=(0, 0, turn))
        self.shape(arch(width / 2, height), 0.24, at, colour, turn=(0, 0, turn))

    def lantern(self, at, size=0.5, light="ember"):
        """A round paper lantern hanging below `at`."""
        x, y, z = at
        self.tube(size * 0.22, size * 0.16, (x, y, z - size * 0.1), "ink", sides=6)
        self.tube(size * 0.3, size * 0.3, (x, y, z - size * 0.33), light, top=size * 0.5, sides=8, turn=(180, 0, 0),
                  group="glow")
        self.tube(size * 0.5, size * 0.26, (x, y, z - size * 0.61), "flame", sides=8, group="glow")
        self.tube(size * 0.5, size * 0.3, (x, y, z - size * 0.89), light, top=size * 0.3, sides=8, turn=(180, 0, 0),
                  group="glow")
        self.tube(size * 0.2, size * 0.14, (x, y, z - size * 1.1), "ink", sides=6)

    def flame(self, at, size=0.6):
        x, y, z = at
        self.tube(size * 0.2, size * 0.3, (x, y, z + size * 0.15), "ember", top=size * 0.34, sides=6, group="glow")
        self.tube(size * 0.34, size * 0.75, (x, y, z + size * 0.67), "ember", top=0, sides=6, group="glow")
        self.tube(size * 0.2, size * 0.55, (x, y - size * 0.16, z + size * 0.5), "bright", top=0, sides=5, group="glow")

    def _join(self):
        super()._join()
        for mesh in self.meshes:
            if mesh.name != "glow":
                unwrap(mesh.data, self.name)

    def export(self, **options):
        glow = self.material.copy()
        glow.name = "glow"
        nodes = glow.node_tree.nodes
        picture = next(n for n in nodes if n.type == "TEX_IMAGE")
        glow.node_tree.links.new(picture.outputs["Color"], nodes["Principled BSDF"].inputs["Emission"])
        for part, group in self.parts:
            if group == "glow":
                part.data.materials[0] = glow
        super().export(**options)


def pieces(**folders):
    """What makes each piece, by name. folders: lists of functions, by what they make for places; "things" stand there
    by themselves, without light maps."""
    return {build.__name__: partial(write, build, folder) for folder, builds in folders.items() for build in builds}


def write(build, folder):
    piece = Piece(build.__name__, getattr(build, "bones", None))
    piece.folder = folder if folder == "things" else "places/" + folder
    build(piece)
    piece.export(preview=getattr(build, "moments", ()), views=(25,) if piece.clips else (25, 115))
