"""Shows a clip as a strip of moments and measures it, straight from the .glb, the way the game plays it.

python3 strip.py hero_warrior attack1             a picture (-o FILE; or moments.png here) and the numbers
python3 strip.py hero_warrior attack1 attack2     one strip below the other; no clip: the numbers of all
    -n 12 moments, or -f 0,6,9,12: just these     -t 150: turn the actor in the game's view (0 looks at the camera)
    -w: width

Each strip: above, from the game's camera (9 m behind, 10 m above), people a little smaller than at 1280x720; below,
from the side. The numbers:

frames
the blow: when what strikes fastest reaches farthest forward
the way of the root over the ground
the largest jump of a bone from one frame to the next
the pace at which walk and run do not slide
the worst sliding of a foot that stands (mm a frame)
the lowest point of the body and of what it holds (cm)

Needs numpy and Pillow. Distances in metres, 30 frames a second; axes of glTF (x left, y up, z forward).
"""
import argparse
import os
import sys

import numpy as np
from PIL import Image, ImageDraw

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from kit.files import MODELS, model_file
from kit.glb import Glb

RIGHT, LEFT = "Bip01 Prop1", "Bip01 Prop2"
HELD = dict(hero_warrior={RIGHT: "weapon_greatsword"}, hero_guardian={RIGHT: "weapon_sword", LEFT: "weapon_shield"},
            hero_ranger={LEFT: "weapon_bow"}, hero_mage={RIGHT: "weapon_staff"},
            hero_assassin={RIGHT: "weapon_dagger", LEFT: "weapon_dagger_2"}, hero_priest={RIGHT: "weapon_mace"})


class File(Glb):
    def __init__(self, name):
        super().__init__(model_file(name))

    def read(self, accessor):
        values = super().read(accessor)
        return values / 255 if self.about["accessors"][accessor].get("normalized") else values

    def shapes(self):
        """Each primitive: points, triangles, colours, and joints and weights where it has them."""
        palette = np.asarray(Image.open(os.path.join(MODELS, "palette.png")).convert("RGB"))
        for mesh in self.about["meshes"]:
            for part in mesh["primitives"] if mesh["name"] != "clothes" else ():
                def get(name):
                    return self.read(part["attributes"][name]) if name in part["attributes"] else None

                triangles = self.read(part["indices"]).reshape(-1, 3)
                size = palette.shape[0]
                u, v = np.clip(get("TEXCOORD_0")[triangles[:, 0]].T * size, 0, size - 1).astype(int)
                yield (get("POSITION"), triangles, palette[v, u], get("JOINTS_0"), get("WEIGHTS_0"))


def matrices(move, turn, size):
    """Local transforms as (frames, 4, 4)."""
    x, y, z, w = (turn / np.linalg.norm(turn, axis=1, keepdims=True)).T
    out = np.zeros((len(x), 4, 4))
    turned = np.array([[1 - 2 * (y * y + z * z), 2 * (x * y - z * w), 2 * (x * z + y * w)],
                       [2 * (x * y + z * w), 1 - 2 * (x * x + z * z), 2 * (y * z - x * w)],
                       [2 * (x * z - y * w), 2 * (y * z + x * w), 1 - 2 * (x * x + y * y)]])
    out[:, :3, :3] = np.moveaxis(turned, 2, 0) * size[:, None, :]
    out[:, :3, 3] = move
    out[:, 3, 3] = 1
    return out


class Actor:
    def __init__(self, name):
        self.file = File(name)
        about = self.file.about
        self.nodes = about["nodes"]
        self.number = {node["name"]: i for i, node in enumerate(self.nodes)}
        self.parent = {child: i for i, node in enumerate(self.nodes) for child in node.get("children", ())}
        self.clips = {clip["name"]: clip for clip in about["animations"]}
        self.joints = about["skins"][0]["joints"]
        self.rest = self.file.read(about["skins"][0]["inverseBindMatrices"]).reshape(-1, 4, 4).transpose(0, 2, 1)
        self.held = [(bone, *shape) for bone, thing in HELD.get(name, {}).items() for shape in File(thing).shapes()]
        self.skins = list(self.file.shapes())
        shapes = self.skins + [shape for _, *shape in self.held]
        self.starts = np.cumsum([0] + [len(points) for points, *_ in shapes])
        self.own = self.starts[len(self.skins)]  # from here on: what it holds
        self.triangles = np.vstack([shape[1].astype(int) + at for shape, at in zip(shapes, self.starts)])
        self.colours = np.vstack([shape[2] for shape in shapes])

    def length(self, clip):
        return round(max(self.file.read(s["input"])[-1, 0] for s in self.clips[clip]["samplers"]) * 30)

    def play(self, clip, frames):
        """The bones' places {name: (frames, 3)} and all points (frames, points, 3)."""
        times = np.asarray(frames) / 30
        curves = {}
        for channel in self.clips[clip]["channels"]:
            sampler = self.clips[clip]["samplers"][channel["sampler"]]
            keys = self.file.read(sampler["input"])[:, 0]
            values = self.file.read(sampler["output"])
            at = np.clip(np.searchsorted(keys, times, "right") - 1, 0, max(len(keys) - 2, 0))
            to = np.minimum(at + 1, len(keys) - 1)
            part = np.clip((times - keys[at]) / np.maximum(keys[to] - keys[at], 1e-9), 0, 1)[:, None]
            a, b = values[at], values[to]
            if channel["target"]["path"] == "rotation":
                b = np.where((a * b).sum(1, keepdims=True) < 0, -b, b)
            curves[channel["target"]["node"], channel["target"]["path"]] = a + (b - a) * part
        placed = {}

        def place(i):
            if i not in placed:
                def still(path, default):
                    return np.tile(self.nodes[i].get(path, default), (len(times), 1)).astype(float)

                own = matrices(*(curves.get((i, path), still(path, d))
                                 for path, d in (("translation", (0, 0, 0)), ("rotation", (0, 0, 0, 1)),
                                                 ("scale", (1, 1, 1)))))
                placed[i] = place(self.parent[i]) @ own if i in self.parent else own
            return placed[i]

        skin = np.stack([place(j) @ r for j, r in zip(self.joints, self.rest)], 1)  # frames, joints, 4, 4
        points = []
        for at, _, _, joints, weights in self.skins:
            whole = np.c_[at, np.ones(len(at))]
            points.append(sum(np.einsum("fpij,pj->fpi", skin[:, joints[:, k]], whole)[..., :3] * weights[:, k, None]
                              for k in range(4)))
        for bone, at, *_ in self.held:
            points.append(np.einsum("fij,pj->fpi", place(self.number[bone]), np.c_[at, np.ones(len(at))])[..., :3])
        return {n: place(i)[:, :3, 3] for n, i in self.number.items()}, np.concatenate(points, 1)


def measure(actor, clip):
    """The numbers of a clip, see above."""
    last = actor.length(clip)
    bones, points = actor.play(clip, range(last + 1))
    root = bones["Bip01"] * (1, 0, 1)
    way = root[-1] - root[0]
    jumps = {name: np.linalg.norm(np.diff(at, axis=0), axis=1) for name, at in bones.items()}
    worst = max(jumps, key=lambda name: jumps[name].max())
    # What strikes: the fastest point of all; the blow falls where it is farthest ahead soon after.
    speed = np.linalg.norm(np.diff(points - root[:, None], axis=0), axis=2)
    fastest, point = np.unravel_index(speed.argmax(), speed.shape)
    near = range(fastest, min(fastest + 4, last + 1))
    blow = max(near, key=lambda f: points[f, point, 2] - root[f, 2])
    # Soles: what is near the ground in two frames running and hardly moves up or down.
    low = points[:, :actor.own, 1].min() if clip in ("walk", "run") else 0
    down = (points[..., 1] < max(low, 0) + 0.02)[:, :actor.own]
    both = down[1:] & down[:-1]
    step = np.diff(points[:, :actor.own], axis=0)
    pace = -np.median(step[..., 2][both]) if clip in ("walk", "run") and both.any() else 0
    slide = np.hypot(step[..., 0], step[..., 2] + pace)
    standing = [slide[f][both[f]].min() for f in range(last) if both[f].any()]
    body, things = points[:, :actor.own, 1], points[:, actor.own:, 1]

    def deep(heights):
        return f"{heights.min() * 100:+.0f} @{heights.min(1).argmin()}" if heights.size else "-"

    return dict(frames=last, blow=blow, way=f"{way[2]:+.2f}" + (f" side {way[0]:+.2f}" if abs(way[0]) > 0.02 else ""),
                jump=f"{jumps[worst].max():.2f} {worst.replace('Bip01 ', '')} @{jumps[worst].argmax()}",
                pace=f"{pace * 30:.2f}", slide=f"{max(standing, default=0) * 1000:.0f}", body=deep(body),
                held=deep(things))


# --- pictures ---------------------------------------------------------------------------------------------------------

NIGHT = (38, 51, 90)
GROUND = (62, 84, 84)
LINE = (84, 110, 104)
SUN = np.array((-0.5, 0.75, 0.45)) / np.linalg.norm((-0.5, 0.75, 0.45))


def draw(actor, points, size, project, grid):
    """One moment: `project` turns places into (x, y, distance); nearer triangles are painted over farther ones."""
    picture = Image.new("RGB", (size[0] * 2, size[1] * 2), GROUND)
    pen = ImageDraw.Draw(picture)

    def flat(at):
        return [tuple(p) for p in project(np.array(at, float))[:, :2] * 2]

    for a, b in grid:
        pen.line(flat((a, b)), LINE, 2)
    shadow = [points[:, 0].mean(), 0, points[:, 2].mean()]
    pen.polygon(flat([(shadow[0] + 0.42 * np.cos(a), 0, shadow[2] + 0.42 * np.sin(a))
                      for a in np.linspace(0, 6.28, 20)]), (44, 62, 66))
    corners = points[actor.triangles]
    normals = np.cross(corners[:, 1] - corners[:, 0], corners[:, 2] - corners[:, 0])
    light = 0.6 + 0.5 * np.clip(normals @ SUN / np.maximum(np.linalg.norm(normals, axis=1), 1e-9) * 0.5 + 0.5, 0, 1)
    colours = np.clip(actor.colours * light[:, None], 0, 255).astype(int)
    seen = project(points)
    order = np.argsort(-seen[actor.triangles, 2].mean(1))
    for corner, colour in zip(seen[actor.triangles[order], :2] * 2, colours[order]):
        pen.polygon([tuple(c) for c in corner], tuple(colour))
    return picture.resize(size, Image.LANCZOS)


def strip(actor, clip, frames, turn, width):
    """A row of moments from the game's camera, a row from the side."""
    bones, points = actor.play(clip, frames)
    root = bones["Bip01"] * (1, 0, 1)
    pace = float(measure(actor, clip)["pace"])
    wide = width // len(frames)
    if np.abs(root - root[0]).max() < 1:
        root = root * 0 + root[0]  # the cameras follow long ways only
    a = np.radians(turn)
    spin = np.array(((np.cos(a), 0, np.sin(a)), (0, 1, 0), (-np.sin(a), 0, np.cos(a))))
    eye = np.array((0, 10, 9.0))
    back = eye / np.linalg.norm(eye)
    view = np.array(((1, 0, 0), np.cross(back, (1, 0, 0)), back))
    high = max(points[..., 1].max(), 1.2)
    lens = 360 / np.tan(np.radians(20)) * wide / 75 / max(2.7, 1.2 * high, 0.8 * np.ptp(points[0], axis=0).max())
    near = points - root[:, None]
    scale = min(1.7 * wide / high, wide / max(np.ptp(near[..., 2]), 0.1))

    def game(p):
        p = ((p - root[i]) @ spin.T - eye) @ view.T
        return np.c_[wide / 2 + lens * p[:, 0] / -p[:, 2], wide * 0.75 - lens * p[:, 1] / -p[:, 2], -p[:, 2]]

    def side(p):
        across = wide / 2 + (p[:, 2] - root[i, 2] - near[..., 2].mean()) * scale
        down = (high + 0.05) * scale - (p[:, 1] - p[:, 0] * 0.08) * scale
        return np.c_[across, down, p[:, 0]]

    tall = int((high + 0.35) * scale)
    rows = Image.new("RGB", (wide * len(frames), wide + tall), NIGHT)
    for i, (frame, at) in enumerate(zip(frames, points)):
        steps = np.arange(-6, 9.1, 0.5)
        slip = pace * frame / 30 % 0.5  # the ground moves as fast as the feet should
        grid = [((x, 0, -6), (x, 0, 9)) for x in steps] + [((-6, 0, z - slip), (9, 0, z - slip)) for z in steps]
        rows.paste(draw(actor, at, (wide - 2, wide - 2), game, grid), (wide * i, 0))
        rows.paste(draw(actor, at, (wide - 2, tall - 2), side, grid), (wide * i, wide))
        ImageDraw.Draw(rows).text((wide * i + 5, 3), f"{clip} {frame}" if i == 0 else str(frame), (255, 255, 255))
    return rows


def main():
    options = argparse.ArgumentParser(usage=__doc__)
    options.add_argument("model")
    options.add_argument("clips", nargs="*")
    options.add_argument("-o", default="moments.png")
    options.add_argument("-n", type=int, default=10)
    options.add_argument("-f")
    options.add_argument("-t", type=float)
    options.add_argument("-w", type=int, default=1560)
    asked = options.parse_args()
    actor = Actor(asked.model)
    for clip in asked.clips or actor.clips:
        numbers = zip(measure(actor, clip).items(), (4, 4, 17, 22, 6, 4, 9, 9))
        print(f"{asked.model:17}{clip:9}", *(f"{name} {value:<{wide}}" for (name, value), wide in numbers))
    if not asked.clips:
        return

    turn = asked.t if asked.t is not None else 35 if "monster" in asked.model else 145

    def moments(clip):
        if asked.f:
            return [int(f) for f in asked.f.split(",")]
        return sorted({round(f) for f in np.linspace(0, actor.length(clip), asked.n)})

    strips = [strip(actor, clip, moments(clip), turn, asked.w) for clip in asked.clips]
    sheet = Image.new("RGB", (max(s.width for s in strips), sum(s.height for s in strips)), NIGHT)
    for s, y in zip(strips, np.cumsum([0] + [s.height for s in strips])):
        sheet.paste(s, (0, int(y)))
    sheet.save(asked.o)


main()
