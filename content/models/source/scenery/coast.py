"""Land that lies over an abyss: its shape is given once, and its walls follow from it. And the clouds in the deep.
Places are (x, z) as in the scenes."""
import math

import bmesh

from kit.model import paint
from scenery.shapes import counterclockwise

ROUND = 0.25


class Coast:
    """What lies within reach of some lines: [(x, z, reach), (x, z, reach)], from one end to the other. A disc is a line
    of one end."""

    def __init__(self, *lines):
        self.lines = [(line[0], line[-1]) for line in lines]

    def out(self, x, z):
        """How many metres a place lies outside; less than 0 on the land. Where lines meet, the corner is rounded."""
        near = []
        for (x0, z0, r0), (x1, z1, r1) in self.lines:
            long = (x1 - x0) ** 2 + (z1 - z0) ** 2
            k = min(max(((x - x0) * (x1 - x0) + (z - z0) * (z1 - z0)) / long, 0), 1) if long else 0
            near.append(math.dist((x, z), (x0 + (x1 - x0) * k, z0 + (z1 - z0) * k)) - r0 - (r1 - r0) * k)
        least = min(near)
        return least - ROUND * math.log(sum(math.exp((least - each) / ROUND) for each in near))

    def slope(self, x, z):
        """The way out from a place, of length 1."""
        u = self.out(x + 0.01, z) - self.out(x - 0.01, z)
        v = self.out(x, z + 0.01) - self.out(x, z - 0.01)
        long = math.hypot(u, v) or 1
        return u / long, v / long

    def shore(self, step=2.0, out=0.0):
        """The land's edge, or a line so far outside of it, as corners `step` metres apart at most: closed, and nearer
        to each other in bends."""
        x, z = self.lines[0][0][0], self.lines[0][0][1]
        while self.out(x, z) < out:
            z -= 0.05
        walk = []
        first = (x, z)
        while len(walk) < 20 or math.dist((x, z), first) > 0.15:
            walk.append((x, z))
            u, v = self.slope(x, z)
            x, z = x - v * 0.2, z + u * 0.2
            for _ in range(3):
                u, v = self.slope(x, z)
                far = self.out(x, z) - out
                x, z = x - u * far, z - v * far
            if len(walk) > 5000:
                raise RuntimeError("the shore does not close")
        kept = [0]
        for i in range(2, len(walk)):
            a, b = walk[kept[-1]], walk[i]
            bend = (max(abs((b[0] - a[0]) * (p[1] - a[1]) - (b[1] - a[1]) * (p[0] - a[0])) for p in walk[kept[-1]:i])
                    / (math.dist(a, b) or 1))
            if math.dist(a, b) > step or bend > 0.12:
                kept.append(i - 1)
        return [walk[i] for i in kept]

    def line(self, out, step, sway=lambda x, z: 0):
        """The shore, or a line so far outside of it, as a piece is turned. It strays outwards by `sway`."""
        points = []
        for x, z in self.shore(step, out):
            u, v = self.slope(x, z)
            off = sway(x, z)
            points.append((-(x + u * off), z + v * off))
        return counterclockwise(points)

    def fence(self, scene, thick=1.6):
        """Walls along the land's edge: nobody falls."""
        corners = self.shore(3.5)
        for (x0, z0), (x1, z1) in zip(corners, corners[1:] + corners[:1]):
            long = math.dist((x0, z0), (x1, z1))
            x = (x0 + x1) / 2
            z = (z0 + z1) / 2
            u, v = (z0 - z1) / long, (x1 - x0) / long
            if self.out(x + u * 0.3, z + v * 0.3) < self.out(x - u * 0.3, z - v * 0.3):
                u, v = -u, -v
            scene.wall(x + u * thick / 2, z + v * thick / 2, round(long + 0.2, 2), thick, 4,
                       math.degrees(math.atan2(u, v)))

    def spot(self, scene, x, z, room=1.3):
        """The nearest place to x, z with so much room between it and the scene's walls and the land's edge."""

        def clear(px, pz):
            for wall in (c["box"] for c in scene.colliders if "box" in c):
                turn = math.radians(wall["turn"])
                u = px - wall["at"][0]
                v = pz - wall["at"][2]
                away = [max(0, abs(along) - size / 2)
                        for along, size in ((u * math.cos(turn) - v * math.sin(turn), wall["size"][0]),
                                            (u * math.sin(turn) + v * math.cos(turn), wall["size"][2]))]
                if math.hypot(*away) < room:
                    return False
            return self.out(px, pz) < -room

        places = [(x + i * 0.25, z + j * 0.25) for i in range(-16, 17) for j in range(-16, 17)]
        return next((round(px, 2), round(pz, 2))
                    for px, pz in sorted(places, key=lambda place: math.dist(place, (x, z))) if clear(px, pz))


def billow(piece, at, size, tones):
    """A heap of cloud, `size` wide, deep and high, that shines by itself: `tones` from its flat top to its foot."""
    bm = bmesh.new()
    bmesh.ops.create_icosphere(bm, subdivisions=2, radius=1)
    bmesh.ops.delete(bm, geom=[v for v in bm.verts if v.co.z < -0.3], context="VERTS")
    for v in bm.verts:
        v.co.x, v.co.y, v.co.z = v.co.x * size[0] / 2, v.co.y * size[1] / 2, v.co.z * size[2]
    part = piece.add(bm, tones[0], None, at, (0, 0, at[0] * 37), "glow")
    for face in part.data.polygons:
        paint(part.data, face, tones[min(len(tones) - 1, int((1 - max(0, face.normal.z)) * len(tones)))])


def fall(piece, way, tones):
    """What runs over an edge: points (y, z, half of its width), in colours from the sides to the middle."""
    for share, lift, colour in zip((1.0, 0.72, 0.3), (0, 0.05, 0.1), tones):
        bm = bmesh.new()
        rows = [[bm.verts.new((s * wide * share + 0.14 * math.sin(y * 2.2), y - lift, z + lift)) for s in (-1, 1)]
                for y, z, wide in way]
        for (a, c), (d, e) in zip(rows, rows[1:]):
            bm.faces.new((a, d, e, c))
        piece.add(bm, colour, group="glow")
