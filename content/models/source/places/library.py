"""The tower's library: parquet and a carpet, bookcases all around, tables to read at.

Floors of rooms are drawn as the camera sees them, x to the right and y away from it; the scene turns them by 180
degrees."""
import math
import random
from collections import defaultdict

from mathutils import Matrix, Vector

from places.tower import room
from scenery.piece import pieces
from scenery.shapes import FLAME, ring, ring_stone

WIDE, DEEP = 12.0, 9.5  # half of the room
SPINES = ("reddark", "bluedark", "greendark", "brass", "roof2", "tealdark", "bonedark", "leather", "purpledark", "red")


def frame(wide, deep, thick):
    """Four strips around the middle."""
    return ([[(-wide, s * deep), (wide, s * deep), (wide, s * (deep - thick)), (-wide, s * (deep - thick))]
             for s in (-1, 1)] + [[(s * wide, -deep + thick), (s * wide, deep - thick),
                                   (s * (wide - thick), deep - thick), (s * (wide - thick), -deep + thick)]
                                  for s in (-1, 1)])


def library_floor(piece):
    """Parquet around a large green carpet with a book and a flame in its middle."""
    dice = random.Random(17)
    tones = defaultdict(list)
    gap = 0.025
    piece.slabs([[(-WIDE, -DEEP), (WIDE, -DEEP), (WIDE, DEEP), (-WIDE, DEEP)]], "ink")
    wide, deep = 2.0, 1.9
    for i in range(12):
        for j in range(10):
            x, y = -WIDE + i * wide, -DEEP + j * deep
            if 3 <= i < 9 and 2 <= j < 8:
                continue
            for k in range(3):
                a, b = (k / 3, 0), ((k + 1) / 3, 1)
                (u0, v0), (u1, v1) = (a, b) if (i + j) % 2 else (a[::-1], b[::-1])
                tone = dice.choice(("wood1", "wood1", "brown", "browndark"))
                tones[tone].append([(x + u * wide + p * gap, y + v * deep + q * gap)
                                    for u, v, p, q in ((u0, v0, 1, 1), (u1, v0, -1, 1), (u1, v1, -1, -1),
                                                       (u0, v1, 1, -1))])
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, rise=0.05, inset=0.02)
    piece.slabs([[(-5.95, -5.65), (5.95, -5.65), (5.95, 5.65), (-5.95, 5.65)]], "greendark", rise=0.08, inset=0.03)
    piece.slabs(frame(5.6, 5.3, 0.2) + frame(4.75, 4.45, 0.1), "gold", (0, 0, 0.085))
    piece.slabs([[(sx * (4.45 - u), sy * (4.15 - v)) for u, v in ((0, 0), (1.6, 0), (1.2, 0.5), (0.5, 1.2), (0, 1.6))]
                 for sx in (-1, 1)
                 for sy in (-1, 1)], "tealdark", (0, 0, 0.085))
    piece.slabs([ring(3.35, 24)], "gold", (0, 0, 0.087))
    piece.slabs([ring(3.2, 24)], "reddark", (0, 0, 0.092))
    piece.slabs([ring_stone(2.2, 3.1, (i + 0.1) * math.tau / 16, (i + 0.9) * math.tau / 16) for i in range(16)],
                "brass", (0, 0, 0.097))
    piece.slabs([ring(2.1, 24)], "tealdark", (0, 0, 0.097))
    page = [(0.08, -0.95), (0.8, -0.7), (1.6, -0.9), (1.6, 0.25), (0.8, 0.45), (0.08, 0.2)]
    piece.slabs([[(s * x, y) for x, y in page] for s in (-1, 1)], "parchment", (0, 0, 0.1), rise=0.02)
    piece.slabs([[(x * 0.62, y * 0.62 + 1.05) for x, y in FLAME]], "ember", (0, 0, 0.105), group="glow")


def bookcase(piece, dice, at, turn, wide, high):
    """A case full of books, its middle at `at`; turn 0 looks to the camera."""
    spun = Matrix.Rotation(math.radians(turn), 3, "Z")

    def place(x, y, z):
        return Vector((*at, 0)) + spun @ Vector((x, y, z))

    def box(size, spot, colour):
        piece.box(size, place(*spot), colour, turn=(0, 0, turn))

    box((wide, 0.5, high), (0, 0.12, high / 2), "ink")
    for side in (-1, 1):
        box((0.16, 0.74, high), (side * (wide / 2 - 0.08), 0, high / 2), "wood1")
    box((wide + 0.14, 0.9, 0.2), (0, 0, high + 0.06), "wood0")
    rows = max(2, round((high - 0.3) / 0.78))
    books = defaultdict(list)
    each = (high - 0.24) / rows
    for row in range(rows):
        low, x = 0.24 + row * each, -wide / 2 + 0.2
        box((wide - 0.2, 0.62, 0.1), (0, 0, low - 0.05), "wood1")
        while x < wide / 2 - 0.36:
            thick = dice.uniform(0.13, 0.32)
            tall = (each - 0.14) * dice.uniform(0.68, 1)
            if dice.random() < 0.9:
                lean = dice.choice((0, 0, 0, 0, 0.1))
                books[dice.choice(SPINES)].append([(x, low), (x + thick, low), (x + thick + lean, low + tall),
                                                   (x + lean, low + tall)])
                x += lean
            x += thick + 0.015
    for colour, outlines in books.items():
        piece.slabs(outlines, colour, place(0, -0.2, 0), turn=(90, 0, turn))


def library_cases(piece):
    """The walls: high cases where they face the camera, a low row before it, and the dark behind them."""
    dice = random.Random(23)
    for side in (-1, 1):
        for x in (3.9, 6.35, 8.8, 11.2):
            bookcase(piece, dice, (side * x, DEEP + 0.25), 0, 2.35, 4.5 if x in (3.9, 8.8) else 3.9)
        for y, wide in ((7.6, 3.0), (4.4, 3.0), (-4.0, 2.6), (-6.8, 2.6)):
            bookcase(piece, dice, (side * (WIDE + 0.25), y), side * -90, wide, 3.2 if y > 0 else 1.9)
        piece.box((9.2, 0.7, 0.72), (side * 7.3, -DEEP - 0.2, 0.36), "wood1")
        piece.box((9.4, 0.9, 0.1), (side * 7.3, -DEEP - 0.2, 0.77), "wood0")
        for x in (4.6, 7.4, 10.4):  # what was left lying on them
            colour = dice.choice(SPINES)
            piece.box((0.5, 0.38, 0.12), (side * x, -DEEP - 0.2, 0.88), colour, turn=(0, 0, dice.uniform(-30, 30)))
            piece.box((0.44, 0.34, 0.1), (side * x, -DEEP - 0.2, 0.99), dice.choice(SPINES),
                      turn=(0, 0, dice.uniform(-30, 30)))
        piece.slabs([[(side * (WIDE + 0.6), -DEEP - 8), (side * 40, -DEEP - 8), (side * 40, 30),
                      (side * (WIDE + 0.6), 30)]], "night0", (0, 0, 1.8))
    piece.slabs([[(-WIDE - 0.6, DEEP + 0.6), (WIDE + 0.6, DEEP + 0.6), (WIDE + 0.6, 30), (-WIDE - 0.6, 30)]], "night0",
                (0, 0, 3.2))
    piece.slabs([[(-40, -30), (40, -30), (40, -DEEP), (-40, -DEEP)]], "night0", (0, 0, -1.6))
    for x in (-5.1, 7.6):  # ladders
        for rail in (-0.26, 0.26):
            piece.box((0.08, 0.08, 4.3), (x + rail, DEEP - 0.75, 2.1), "leather", turn=(-14, 0, 0))
        for i in range(8):
            piece.box((0.5, 0.07, 0.06), (x, DEEP - 1.2 + i * 0.125, 0.35 + i * 0.5), "leather")


def book_wall(piece):
    """A case in the middle of the room, with books on both sides: low, so that nobody hides behind it."""
    dice = random.Random(5)
    for turn, y in ((0, -0.28), (180, 0.28)):
        bookcase(piece, dice, (0, y), turn, 3.8, 1.16)
    for x, y, high in ((-1.4, 0.1, 3), (0.1, -0.2, 2), (1.3, 0.15, 1)):
        for i in range(high):
            piece.box((0.62 - i * 0.05, 0.46, 0.12), (x, y, 1.39 + i * 0.12), dice.choice(SPINES),
                      turn=(0, 0, dice.uniform(-35, 35)))
    piece.box((0.6, 0.44, 0.05), (0.85, -0.15, 1.35), "parchment", turn=(0, 0, 70))


def reading_table(piece):
    """Open books under two green lamps."""
    piece.box((3.2, 1.4, 0.12), (0, 0, 0.82), "wood0")
    piece.box((2.9, 1.1, 0.14), (0, 0, 0.7), "wood1")
    for x in (-1.35, 1.35):
        piece.box((0.2, 1.0, 0.7), (x, 0, 0.35), "browndark")
        piece.tube(0.14, 0.05, (x * 0.72, 0.2, 0.9), "brass", sides=8)
        piece.tube(0.035, 0.5, (x * 0.72, 0.2, 1.12), "gold", sides=5)
        piece.tube(0.36, 0.24, (x * 0.72, 0.2, 1.42), "green", top=0.13, sides=8, group="glow")
        piece.tube(0.3, 0.04, (x * 0.72, 0.2, 1.3), "bright", sides=8, group="glow")
    for x, y, turn, cover in ((0.05, -0.2, 8, "reddark"), (-1.15, -0.38, -14, "bluedark"),
                              (1.2, -0.36, 20, "purpledark")):
        piece.box((0.66, 0.46, 0.04), (x, y, 0.9), cover, turn=(0, 0, turn))
        piece.box((0.58, 0.4, 0.05), (x, y, 0.93), "parchment", turn=(0, 0, turn))
    piece.box((0.5, 0.36, 0.12), (0.1, 0.38, 0.94), "greendark", turn=(0, 0, 12))
    piece.box((0.44, 0.34, 0.1), (0.08, 0.38, 1.05), "leather", turn=(0, 0, -10))


def globe(piece):
    """The world as the tower's readers knew it."""
    piece.tube(0.42, 0.1, (0, 0, 0.05), "browndark", sides=8)
    piece.tube(0.08, 0.4, (0, 0, 0.28), "gold", sides=6)
    piece.ball(1.1, (0, 0, 1.0), "bluedark", detail=2, turn=(23, 0, 0))
    for at, size in (((-0.3, -0.34, 1.2), (0.42, 0.3, 0.4)), ((0.32, -0.3, 0.95), (0.36, 0.36, 0.5)),
                     ((0.05, 0.1, 1.46), (0.5, 0.4, 0.16)), ((-0.35, 0.25, 0.9), (0.36, 0.4, 0.4))):
        piece.ball(size, at, "gold")
    piece.tube(0.68, 0.05, (0, 0, 1.0), "brass", sides=16, turn=(0, 0, 0))


MODELS = pieces(
    terrain=[library_floor, library_cases],
    building=[book_wall],
    other=[reading_table, globe],
)


def make_scene():
    wide, deep = WIDE, DEEP
    scene = room("stage_library", wide, deep, "3042_lamps",
                 sky=dict(top="#0C0A12", middle="#120E16", horizon="#1A1218"),
                 ambient=dict(colour="#8F8AA8", strength=0.62),
                 sun=dict(colour="#D8B48C", strength=0.22, direction=[-0.3, -1.0, 0.5]),
                 fog=dict(colour="#1A1218", start=26, end=90, most=0.8))
    scene.put("library_floor", 0, 0, 180)
    scene.put("library_cases", 0, 0, 180)
    for side in (-1, 1):
        scene.put("book_wall", side * 7.6, 3.7, 90)  # nobody's feet are hidden behind it
        scene.wall(side * 7.6, 5.9, 1.6, 0.8, 1.4)
        scene.put("reading_table", side * 8.2, -4.6, 180 + side * 8)
        scene.light(side * 7.2, 1.7, -4.9, "#FFE0A0", range=7, strength=1.0)
        scene.light(side * 9.2, 1.7, -4.9, "#FFE0A0", range=7, strength=1.0)
        for x, z in ((2.9, deep - 0.6), (wide - 0.7, 2.8), (wide - 0.7, -2.8)):
            scene.put("tower_lamp", side * x, z, 0, 0.7)
            scene.light(side * (x - 0.4), 1.5, z - 0.4, range=8, strength=0.9)
        scene.light(side * 10, 3.2, 7.4, "#FFD08C", range=7, strength=0.8)
        scene.wall(side * (deep + 3), deep + 0.3, 2 * deep, 1)
        scene.wall(side * (wide + 0.3), 0, 1, 2 * deep + 2)
        scene.wall(side * 7, -deep - 0.2, 9.6, 1)
    for x, z in ((0, 1.5), (-3.6, -2.5), (3.6, -2.5)):
        scene.light(x, 3.4, z, "#FFDCA8", range=7.5, strength=0.8)
    scene.put("globe", -10.4, 8, 20)
    scene.put("reading_table", 10, 8.5, 180, 0.8)
    scene.wall(0, deep + 0.5, 6, 1.2)
    scene.wall(0, -deep - 0.5, 6, 1.2)
    return scene.glowing()
