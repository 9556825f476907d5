"""Draws the pictures that all effects share: draw.py [name ...]

White shapes: their grey says how hot a place is (an effect's colour is multiplied with it), their cover where it is.
Flat facets in two or three tones, like the models; only light itself is soft. A name that ends in _4x2 is a sheet of
4 columns and 2 rows, its pictures in reading order. `band` pictures stand along a band: left to right on its way,
top = outer or upper edge.
"""
import pathlib
import random
import sys
from math import cos, hypot, pi, sin

import numpy as np
from PIL import Image, ImageDraw

FOLDER = pathlib.Path(__file__).resolve().parent
FINE = 4  # drawn so many times larger
PICTURES = {}


class Picture:
    """y runs from -1 (bottom) to 1, x likewise, further in wide pictures. Later shapes cover earlier ones."""

    def __init__(self, wide, high=None):
        self.size = np.array([wide, high or wide]) * FINE
        self.side = self.size[0] / self.size[1]
        self.grey = Image.new("F", tuple(self.size), 0.5)
        self.cover = Image.new("F", tuple(self.size), 0)

    def shape(self, points, grey=1.0, cover=1.0):
        at = [((x / self.side + 1) / 2 * self.size[0], (1 - y) / 2 * self.size[1]) for x, y in points]
        for layer, value in (self.grey, grey), (self.cover, cover):
            ImageDraw.Draw(layer).polygon(at, fill=float(value))

    def line(self, points, wide, grey=1.0, end=None):
        """A way of straight pieces that narrows from `wide` to `end`."""
        end = wide if end is None else end
        steps = len(points) - 1
        for i, (a, b) in enumerate(zip(points, points[1:])):
            long = hypot(b[0] - a[0], b[1] - a[1]) or 1
            side = np.array([-(b[1] - a[1]), b[0] - a[0]]) / long / 2
            near, far = (wide + (end - wide) * k / steps for k in (i, i + 1))
            on = np.array([b[0] - a[0], b[1] - a[1]]) / long * far * 0.3  # pieces overlap at their joints
            self.shape([a + side * near, b + side * far + on, b - side * far + on, a - side * near], grey)

    def places(self):
        wide, high = self.size
        x, y = np.meshgrid((np.arange(wide) + 0.5) / wide * 2 - 1, 1 - (np.arange(high) + 0.5) / high * 2)
        return x * self.side, y

    def soft(self, grey, cover):
        """Whole layers as numbers; they are laid under what has been drawn."""
        over = np.asarray(self.cover)
        mixed = over + cover * (1 - over)
        tone = (np.asarray(self.grey) * over + grey * cover * (1 - over)) / np.maximum(mixed, 1e-6)
        self.grey, self.cover = Image.fromarray(tone.astype("f")), Image.fromarray(mixed.astype("f"))

    def pixels(self):
        wide, high = self.size // FINE
        few = lambda layer: layer.reshape(high, FINE, wide, FINE).mean((1, 3))
        cover = np.clip(np.asarray(self.cover), 0, 1)
        full = few(cover)
        grey = few(np.clip(np.asarray(self.grey), 0, 1) * cover) / np.maximum(full, 1e-6)
        near, known = grey * (full > 0), (full > 0).astype(float)
        for _ in range(6):  # empty pixels take the grey beside them, or edges would darken
            pad = lambda a: sum(np.roll(a, move, axis) for move in (1, -1) for axis in (0, 1))
            sums, counts = pad(near), pad(known)
            fresh = (known == 0) & (counts > 0)
            near[fresh], known[fresh] = (sums / np.maximum(counts, 1))[fresh], 1
        return np.dstack([np.where(known > 0, near, 0.5), full])


def picture(wide, high=None, columns=1, rows=1):
    """The function draws on the picture it gets; for a sheet also with the number of the part, 0 to 1."""
    def take(draw):
        def make():
            parts = []
            for i in range(columns * rows):
                part = Picture(wide, high)
                draw(part, *([i / (columns * rows - 1)] if columns * rows > 1 else []))
                parts.append(part.pixels())
            return np.vstack([np.hstack(parts[row * columns:(row + 1) * columns]) for row in range(rows)])
        PICTURES[draw.__name__ + (f"_{columns}x{rows}" if columns * rows > 1 else "")] = make
        return draw
    return take


def round_of(x, y, radius, sides, seed=0, rough=0.0, high=1.0):
    """The corners of a round, a little uneven thing."""
    dice = random.Random(seed)
    turn = dice.random() * 6
    return [(x + cos(a) * r, y + sin(a) * r * high) for a, r in
            ((turn + i * 2 * pi / sides, radius * (1 + dice.uniform(-rough, rough))) for i in range(sides))]


def inside(px, py, x, y, radius, sides=10):
    """Which places are in an even round thing."""
    reach = radius * cos(pi / sides)
    return np.all([(px - x) * cos(a) + (py - y) * sin(a) <= reach for a in (0.2 + i * 2 * pi / sides for i in range(sides))], axis=0) & (radius > 0.02)


def scaled(points, by, x=0.0, y=0.0):
    return [(px * by + x, py * by + y) for px, py in points]


def fade(from_, to, values):
    """0 at from_, 1 at to, smooth between; from_ may be the larger."""
    k = np.clip((values - from_) / (to - from_), 0, 1)
    return k * k * (3 - 2 * k)


# --- light ---------------------------------------------------------------------------------------------------------------

@picture(128)
def glow(p):
    """The soft light around everything that shines."""
    r = np.hypot(*p.places())
    p.soft(np.clip(1.15 - r * 1.3, 0.3, 1), np.clip(1 - r * r, 0, 1) ** 2)


@picture(128)
def flash(p):
    """The first two frames of a blow: uneven rays, white in the middle."""
    reach = [1, .62, .90, .70, .97, .58, .84, .74, .94]
    rays = []
    for i, r in enumerate(reach):
        a, half = i * 2 * pi / len(reach) + 0.1, pi / len(reach)
        rays += [(cos(a) * r * .98, sin(a) * r * .98), (cos(a + half) * .36, sin(a + half) * .36)]
    p.shape(rays, 0.5)
    p.shape(scaled(rays, 0.66), 1)
    r = np.hypot(*p.places())
    p.soft(0.45, 0.45 * np.clip(1 - r, 0, 1) ** 1.2)


@picture(32, 128)
def spark(p):
    """A slim splinter of light; its head is at the top."""
    p.shape([(0, .98), (.20, .30), (0, -.98), (-.20, .30)], 0.5)
    p.shape([(0, .80), (.10, .32), (0, -.50), (-.10, .32)], 1)


@picture(64)
def twinkle(p):
    """A star of four points."""
    star = lambda r, w: [q for i in range(4) for q in ((cos(i * pi / 2) * r, sin(i * pi / 2) * r), (cos(i * pi / 2 + pi / 4) * w, sin(i * pi / 2 + pi / 4) * w))]
    p.shape(star(.97, .17), 0.55)
    p.shape(star(.62, .13), 1)
    p.soft(0.5, 0.5 * np.clip(1 - np.hypot(*p.places()) / 0.7, 0, 1) ** 2)


@picture(256)
def rays(p):
    """Long rays behind a thing on a screen."""
    dice = random.Random(4)
    for i in range(14):
        a, w = i * 2 * pi / 14 + dice.uniform(-.09, .09), dice.uniform(.05, .13)
        p.shape([(0, 0), (cos(a - w) * 1.2, sin(a - w) * 1.2), (cos(a + w) * 1.2, sin(a + w) * 1.2)], 0.75)
    r = np.hypot(*p.places())
    p.cover = Image.fromarray((np.asarray(p.cover) * fade(1, 0.15, r) * 0.9).astype("f"))
    p.soft(0.8, 0.5 * np.clip(1 - r / 0.7, 0, 1) ** 2)


@picture(64, 256, 4, 1)
def bolt(p, part):
    """Lightning from top to bottom."""
    dice = random.Random(int(part * 3 + 0.5) + 11)

    def way(a, b, rough, depth):
        if depth == 0:
            return [a]
        mid = ((a[0] + b[0]) / 2 + dice.uniform(-rough, rough), (a[1] + b[1]) / 2 + dice.uniform(-rough, rough) * 0.4)
        return way(a, mid, rough * 0.55, depth - 1) + way(mid, b, rough * 0.55, depth - 1)

    clip = lambda points: [(max(-.2, min(.2, x)), y) for x, y in points]
    main = clip(way((0, 1), (0, -1), 0.16, 4) + [(0, -1)])
    twigs = []
    for i in (4, 7, 11):
        x, y = main[i]
        side = dice.choice((-1, 1))
        twigs.append(clip(way((x, y), (x + side * 0.16, y - dice.uniform(.18, .34)), 0.05, 2) + [(x + side * 0.16, y - 0.34)]))
    for wide, grey in (0.062, 0.45), (0.026, 1):
        for twig in twigs:
            p.line(twig, wide * 0.6, grey, 0.004)
        p.line(main, wide, grey, wide * 0.8)
    p.cover = Image.fromarray((np.asarray(p.cover) * fade(1, 0.6, p.places()[1])).astype("f"))


# --- fire, smoke, chips --------------------------------------------------------------------------------------------------

TONGUE = [(0, -.98), (-.42, -.88), (-.72, -.52), (-.68, -.12), (-.38, .20), (-.32, .54), (.02, 1.0), (.14, .52), (.46, .28), (.70, -.16), (.68, -.56), (.40, -.88)]


@picture(72, 96, 4, 2)
def flame(p, part):
    """One tongue of fire from its first lick until it has torn into bits."""
    frame = int(part * 7 + 0.5)
    tongues = [  # x, y, width, height, and which way it leans
        [(0, -.30, .72, .66, 1)], [(0, -.12, .94, .84, 1)], [(0, 0, 1, 1, 1)], [(0, -.12, 1, .86, -1), (.34, .74, .20, .22, 1)],
        [(-.06, -.20, .88, .76, -1), (.32, .66, .28, .30, -1)], [(-.12, -.16, .66, .62, 1), (.30, .62, .28, .32, 1), (-.44, .58, .18, .22, 1)],
        [(-.16, .0, .46, .44, -1), (.34, .66, .22, .27, 1), (.34, -.36, .22, .24, 1)], [(-.18, .28, .24, .28, 1), (.36, .76, .14, .18, 1)]][frame]
    for size, grey, sink in (1, 0.36, 0), (0.72, 0.62, .12), (0.44, 1, .24):
        for x, y, w, h, lean in tongues:
            if min(w, h) > 0.2 or grey < 1:
                p.shape([(x + px * w * size * lean, y + (py * size - sink) * h) for px, py in TONGUE], grey)


@picture(128, 128, 4, 2)
def blast(p, part):
    """A burst from its first flash to the last flying bits; its colour makes it fire, frost or poison."""
    frame = int(part * 7 + 0.5)
    away = [.20, .38, .49, .57, .64, .70, .75, .80][frame]     # how far out the bits are
    thick = [.24, .34, .32, .27, .21, .15, .10, .055][frame]
    core = [.42, .56, .56, .40, 0, 0, 0, 0][frame]
    hot = [1, .80, .62, .44, .34, .26, 0, 0][frame]            # share of the white-hot inside
    bits = [(i * 2 * pi / 9 + 0.15 * sin(i * 5.1), 0.95 + 0.12 * sin(i * 3.7), 0.95 + 0.3 * sin(i * 2.3 + 1)) for i in range(9)]
    for grey, size in (0.36, 1), (0.62, 0.5 + hot * 0.4), (1, hot * 0.74):
        if core:
            p.shape(round_of(0, 0, core * size, 11, 3), grey)
        for a, far, fat in bits:
            r, d = thick * fat * size, away * far
            at = lambda out, side: (cos(a) * (d + out * r) - sin(a) * side * r, sin(a) * (d + out * r) + cos(a) * side * r)
            if r > 0.02:
                p.shape([at(1.5, 0), at(.3, .62), at(-.5, .72), at(-1.3, .2), at(-1.3, -.2), at(-.5, -.72), at(.3, -.62)], grey)


@picture(96, 96, 4, 2)
def puff(p, part):
    """A cloud that opens; then holes eat it from below, until only thin sickles are left. Lit from the upper left."""
    balls = [(.02, .04, .60, .26), (-.50, -.20, .38, .10), (.50, -.24, .34, .02), (-.30, .40, .36, .34), (.40, .34, .40, .20), (.02, -.42, .36, 0)]
    grown = 0.55 + 0.45 * min(1, part / 0.3)  # x, y, radius, and when its hole begins
    px, py = p.places()
    cover, lit, bright = (np.zeros(px.shape, bool) for _ in range(3))
    for x, y, r, start in balls:
        r, x, y = r * grown, x * grown, y * grown + 0.05 * part
        hole = min(1, max(0, part - start) / (1.02 - start)) ** 0.7
        cover |= inside(px, py, x, y, r) & ~inside(px, py, x + r * 0.8 * (1 - hole), y - r * 0.9 * (1 - hole), r * 1.02 * hole)
        lit |= inside(px, py, x - .09, y + .11, r)
        bright |= inside(px, py, x - .17, y + .22, r * 0.86)
    p.soft(np.select([bright & lit, lit], [1, 0.80], 0.60), cover.astype(float))


@picture(48, 48, 2, 2)
def chip(p, part):
    """Splinters of stone and wood."""
    seed = int(part * 3 + 0.5)
    outline = round_of(0, 0, 0.86, 5, seed + 20, 0.22, 0.8)
    p.shape(outline, 0.45)
    p.shape([outline[0], outline[1], outline[2], (0.08, -0.02)], 1)
    p.shape([outline[2], outline[3], (0.08, -0.02)], 0.72)


@picture(48, 96, 2, 1)
def shard(p, part):
    """Ice that stands on its broad end."""
    side = 1 if part else -1
    ridge = [(.05 * side, .97), (.10 * side, -.40), (.02 * side, -.97)]
    p.shape([(-.24, -.97), (-.40, -.30), ridge[0], (.36, -.44), (.22, -.97)], 0.45)
    p.shape([(-.24, -.97), (-.40, -.30), *ridge], 1)
    p.shape([(-.24, -.97), (-.40, -.30), (-.10, -.36), ridge[2]], 0.75)


@picture(256)
def crack(p):
    """Broken ground, open in the middle."""
    dice = random.Random(21)
    for i in range(9):
        a, points = i * 2 * pi / 9 + dice.uniform(-.22, .22), [(0, 0)]
        reach = dice.uniform(.66, .96)
        for step in range(1, 6):
            a += dice.uniform(-.34, .34)
            r = reach * step / 5
            points.append((cos(a) * r, sin(a) * r))
            if step in (2, 3) and dice.random() < 0.75:
                b, long = a + dice.choice((-1, 1)) * dice.uniform(.6, 1.0), dice.uniform(.16, .30)
                p.line([points[-1], (points[-1][0] + cos(b) * long, points[-1][1] + sin(b) * long)], 0.045, 0.6, 0.004)
        p.line(points, 0.14, 0.75, 0.006)
    p.shape(round_of(0, 0, 0.17, 9, 3, 0.2), 1)


# --- bands: u along the way, v = 1 (top) at the outer edge ----------------------------------------------------------------

@picture(256, 64)
def slash(p):
    """The way of a blade: a point in front (right), a long tail, a sharp outer edge."""
    x, y = p.places()
    u, v = (x / p.side + 1) / 2, (y + 1) / 2
    wide = np.clip((1 - u) / 0.30, 0, 1) ** 0.55 * np.clip(u / 0.75, 0, 1) ** 0.7
    deep = (0.97 - v) / np.maximum(wide * 0.94, 1e-3)   # 0 at the outer edge, 1 at the inner one
    inside = (deep >= 0) & (deep <= 1)
    comb = 0.5 + 0.5 * np.sin(v * 38 + 1.2)             # the tail frays into lines
    inside &= ~((u < 0.5) & (comb > 0.25 + u * 1.5) & (deep > 0.16))
    p.soft(np.select([deep < 0.22, deep < 0.55], [1.0, 0.62], 0.38), inside * fade(0, 0.2, u))


@picture(16, 64)
def ring(p):
    """A wave that runs outwards: sharp in front, soft behind."""
    v = (p.places()[1] + 1) / 2
    p.soft(np.where(v > 0.80, 1, np.where(v > 0.5, 0.62, 0.4)), np.where(v > 0.5, 1, 0.7 * (v / 0.5) ** 1.6) * (v < 0.96))


@picture(16, 64)
def line(p):
    """A thin line with a little light on both sides."""
    v = np.abs(p.places()[1])
    p.soft(np.where(v < 0.22, 1, 0.5), np.where(v < 0.22, 1, 0.5 * np.clip(1 - v, 0, 1) ** 2))


@picture(64, 64)
def curtain(p):
    """Light that rises from a ring: uneven streaks that end at different heights."""
    x, y = p.places()
    up = (y + 1) / 2
    dice = random.Random(5)
    tops = np.array([dice.uniform(.45, 1) for _ in range(8)])[((x + 1) / 2 * 8).astype(int) % 8]
    p.soft(np.where(up < 0.12, 1, 0.6), np.clip(1 - up / tops, 0, 1) ** 1.2 * 0.85)


@picture(128, 64)
def mist(p):
    """Vapour that stands on a ring: a billowing upper edge, nothing below."""
    x, y = p.places()
    lit, cover = (np.zeros(x.shape, bool) for _ in range(2))
    for at, top, r in (-1.6, .16, .62), (-.85, -.14, .48), (-.1, .30, .64), (.75, -.06, .54), (1.4, -.24, .44):
        for px in at - 4, at, at + 4:  # its ends fit together
            cover |= inside(x, y, px, top, r) | ((np.abs(x - px) < r * .95) & (y < top))
            lit |= inside(x, y, px - .10, top + .16, r * .86)
    p.soft(np.where(lit, 1, .66), cover * fade(-1, .1, y))


@picture(256, 64)
def runes(p):
    """Six signs between two lines."""
    for y in (-.90, .90):
        p.shape([(-4, y - .07), (4, y - .07), (4, y + .07), (-4, y + .07)], 0.85)
    signs = [[(0, 0), (0, 2), (1, 1), (0, 0)], [(0, 0), (1, 2), (2, 0)], [(0, 2), (1, 1), (2, 2), (1, 1), (1, 0)],
             [(1, 0), (1, 2), (2, 1), (0, 1)], [(0, 0), (0, 2), (2, 0), (2, 2)], [(1, 0), (0, 1), (1, 2), (2, 1), (1, 0)]]
    for i, sign in enumerate(signs):
        x = (i + 0.5) / 6 * 8 - 4
        p.line([(x + (sx - 1) * .26, (sy - 1) * .46) for sx, sy in sign], 0.15, 1)


@picture(64, 64)
def dashes(p):
    """One dash of a marked circle."""
    p.shape([(-.55, -.5), (.45, -.5), (.65, .5), (-.35, .5)], 1)


def link(p, x):
    """Two links of a chain: one seen flat, one edgeways."""
    rim = lambda w, h: [(x - w, h - .2), (x - w + .2, h), (x + w - .2, h), (x + w, h - .2), (x + w, .2 - h), (x + w - .2, -h), (x - w + .2, -h), (x - w, .2 - h)]
    p.shape(rim(.94, .60), 0.5)
    p.shape(rim(.86, .50), 1)
    p.shape(rim(.62, .30), 0.5, 0)
    for low, high, grey in (-.16, .16, 0.5), (0, .16, 1):
        p.shape([(x + .80, low), (x + 2.2, low), (x + 2.2, high), (x + .80, high)], grey)


@picture(96, 64)
def links(p):
    link(p, -.5)


@picture(256, 64)
def chain(p):
    p.shape([(-4, -.16), (-3, -.16), (-3, .16), (-4, .16)], 0.75)
    for x in -2.3, 0.4, 3.1:
        link(p, x)


@picture(64, 1024)
def hook_chain(p):
    """A chain that hangs down, a hook at its lower end: for `line`, whose top is at the first body."""
    for layer in "cover", "grey":  # the link lies along x; here it runs down
        setattr(p, layer, getattr(p, layer).rotate(90, expand=True))
    p.size, p.side = p.size[::-1], 1 / p.side
    for i in range(11):
        link(p, 14.9 - i * 2.7)
    for wide, grey in (.52, 0.5), (.28, 1):
        p.line([(-12.9, 0), (-15.2, 0), (-15.7, -.35), (-15.4, -.72), (-14.5, -.78)], wide, grey)
    for layer in "cover", "grey":
        setattr(p, layer, getattr(p, layer).rotate(90, expand=True))
    p.size, p.side = p.size[::-1], 1 / p.side


# --- trails: u = 0 at the head, v across ---------------------------------------------------------------------------------

@picture(128, 32)
def trail(p):
    """Behind arrows and sparks: a bright core that thins out."""
    x, y = p.places()
    u = (x / p.side + 1) / 2
    wide = np.sqrt(np.clip(u / 0.08, 0, 1)) * (0.96 - 0.7 * u)
    core = np.abs(y) < wide * 0.45
    p.soft(np.where(core, 1, 0.5), np.where(core, 1, 0.65) * (np.abs(y) < wide) * fade(1, 0.3, u))


@picture(128, 32)
def torn(p):
    """Behind fire and smoke: the tail tears into flakes."""
    x, y = p.places()
    u = (x / p.side + 1) / 2
    teeth = np.abs((u * 5 + np.abs(y) * 0.9) % 1 - 0.5) * 2
    wide = np.sqrt(np.clip(u / 0.08, 0, 1)) * (0.96 - 0.55 * u)
    p.soft(np.where(np.abs(y) < wide * 0.45 * (1 - u), 1, 0.5), (np.abs(y) < wide) * (teeth > u * 1.5 - 0.45) * fade(1, 0.75, u))


@picture(128, 32)
def blade(p):
    """Behind a weapon: v = 1 (top) is its point, where the light is."""
    x, y = p.places()
    u, v = (x / p.side + 1) / 2, (y + 1) / 2
    p.soft(np.select([v > 0.86, v > 0.55], [1.0, 0.62], 0.36), np.clip((v - u * 0.55) / 0.45, 0, 1) * fade(1, 0.35, u) * (v < 0.98))


# --- signs ---------------------------------------------------------------------------------------------------------------

@picture(128)
def flake(p):
    """A snow crystal."""
    for i in range(6):
        a = i * pi / 3 + pi / 6
        at = lambda r, side=0.0: (cos(a) * r - sin(a) * side, sin(a) * r + cos(a) * side)
        p.line([at(0), at(.95)], 0.13, 0.75, 0.08)
        for r, long in (.45, .24), (.70, .17):
            for side in (-1, 1):
                p.line([at(r - .04), at(r + long * .8, side * long)], 0.085, 0.75, 0.04)
    p.shape(round_of(0, 0, 0.22, 6), 1)


@picture(64)
def leaf(p):
    edge = [(0, -.95), (-.42, -.35), (-.46, .15), (-.22, .62), (0, .95), (.22, .62), (.46, .15), (.42, -.35)]
    p.shape(edge, 0.5)
    p.shape(edge[:5], 1)


@picture(48, 96)
def feather(p):
    edge = [(0, -.98), (-.10, -.62), (-.34, -.40), (-.40, .20), (-.24, .72), (.04, .98), (.28, .62), (.36, .10), (.28, -.36), (.08, -.62)]
    p.shape(edge, 0.65)
    p.shape(edge[:6], 1)
    for y in (-.05, .38):
        p.shape([(.42, y - .02), (.05, y - .16), (.42, y - .14)], 0.5, 0)


@picture(64)
def bubble(p):
    p.shape(round_of(0, 0, 0.92, 12), 0.55)
    p.shape(round_of(0.03, -0.03, 0.74, 12), 0.30, 0.55)
    p.shape(round_of(-.34, .36, 0.20, 6), 1)


@picture(48, 64)
def drop(p):
    edge = [(0, .97), (-.30, .30), (-.55, -.20), (-.52, -.60), (-.25, -.92), (.25, -.92), (.52, -.60), (.55, -.20), (.30, .30)]
    p.shape(edge, 0.5)
    p.shape(scaled(edge, 0.55, -.12, -.18), 1)


@picture(96)
def star(p):
    """A faceted star of five points."""
    corner = lambda i, r: (sin(i * pi / 5) * r, cos(i * pi / 5) * r - 0.05)
    for i in range(5):
        point, left, right = corner(2 * i, .98), corner(2 * i - 1, .45), corner(2 * i + 1, .45)
        p.shape([(0, -.05), left, point], 1)
        p.shape([(0, -.05), point, right], 0.62)


@picture(64)
def plus(p):
    """Healing."""
    cross = lambda r, w: [(-w, r), (w, r), (w, w), (r, w), (r, -w), (w, -w), (w, -r), (-w, -r), (-w, -w), (-r, -w), (-r, w), (-w, w)]
    p.shape(cross(.92, .34), 0.5)
    p.shape(cross(.74, .20), 1)


@picture(64)
def chevron(p):
    """Up is better, turned round it is worse."""
    p.shape([(0, .95), (.96, .02), (.96, -.80), (0, .12), (-.96, -.80), (-.96, .02)], 0.5)
    p.shape([(0, .74), (.80, -.02), (.80, -.46), (0, .32), (-.80, -.46), (-.80, -.02)], 1)


@picture(64, 128)
def pointer(p):
    """A broad arrow head on the ground, open behind."""
    p.shape([(0, .95), (.46, .0), (.18, .10), (.14, -.95), (-.14, -.95), (-.18, .10), (-.46, .0)], 0.6)
    p.shape([(0, .78), (.30, .12), (0, .24), (-.30, .12)], 1)
    p.cover = Image.fromarray((np.asarray(p.cover) * fade(-0.95, 0.2, p.places()[1])).astype("f"))


@picture(256)
def target(p):
    """A place on the ground: a ring, and four heads that point into it."""
    x, y = p.places()
    r = np.hypot(x, y)
    for i in range(4):
        turned = lambda points, a=i * pi / 2 + pi / 4: [(px * cos(a) - py * sin(a), px * sin(a) + py * cos(a)) for px, py in points]
        p.shape(turned([(0, .30), (.17, .56), (.05, .52), (0, .44), (-.05, .52), (-.17, .56)]), 1)
        p.shape(turned([(0, .82), (.10, .97), (-.10, .97)]), 1)
    p.soft(np.where(np.abs(r - .78) < .030, 1, 0.6), np.where(np.abs(r - .78) < .030, 1, np.where(np.abs(r - .67) < .012, .9, np.where(r < .75, .22 * (r / .75) ** 2, 0))))


@picture(32, 128)
def arrow(p):
    """An arrow that flies upwards."""
    p.shape([(-.035, .75), (.035, .75), (.035, -.85), (-.035, -.85)], 0.55)
    p.shape([(0, 1), (.12, .70), (0, .76), (-.12, .70)], 1)
    for side in (-1, 1):
        p.shape([(0, -.55), (side * .13, -.70), (side * .13, -1), (0, -.84)], 0.85)


@picture(96)
def orb(p):
    """A ball of power: dark rim, faces, a hot middle to the upper left."""
    rim = round_of(0, 0, 0.90, 9, 2)
    p.shape(rim, 0.36)
    p.shape(scaled(rim, 0.74, -.05, .05), 0.62)
    p.shape(scaled(rim, 0.42, -.12, .12), 1)


@picture(64)
def plate(p):
    """One plate of a shield made of light."""
    edge = [(0, .97), (.80, .58), (.70, -.30), (0, -.97), (-.70, -.30), (-.80, .58)]
    p.shape(edge, 1)
    p.shape(scaled(edge, 0.80), 0.36, 0.75)
    p.shape([(0, .72), (-.58, .44), (-.50, -.20), (0, -.60)], 0.55, 0.8)


@picture(192, 128)
def frame(p):
    """Light around a button or a card, to be stretched a little."""
    x, y = p.places()
    away = np.maximum(np.abs(x) - 1.5 + .34, np.abs(y) - 1 + .34)
    corner = np.maximum(away, (np.abs(x) - 1.5 + .34 + np.abs(y) - 1 + .34) * 0.7071 + 0.10)  # corners are cut, as on the skin
    p.soft(np.where(np.abs(corner) < .028, 1, .5), np.where(np.abs(corner) < .028, 1, np.where(corner > 0, .60 * np.clip(1 - corner / .33, 0, 1) ** 2, .45 * np.clip(1 + corner / .40, 0, 1) ** 2)))


if __name__ == "__main__":
    FOLDER.mkdir(exist_ok=True)
    for name, make in PICTURES.items():
        if not sys.argv[1:] or name.split("_")[0] in sys.argv[1:]:
            Image.fromarray((make() * 255 + 0.5).astype("u1"), "LA").save(FOLDER / (name + ".png"), optimize=True)
