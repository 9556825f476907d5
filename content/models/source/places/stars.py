"""The tower's observatory: a chart of the sky to walk on, wandering stars, and the night all around.

The chart is drawn as the camera sees it, x to the right and y away from it; the scene turns it by 180 degrees."""
import math
import random
from collections import defaultdict

from places.tower import room
from scenery.piece import pieces
from scenery.shapes import arc, band, ring

REACH = 10.2  # of the chart
# Angle and distance of their stars, and which ones are joined.
FIGURES = ((((62, 7.6), (74, 8.5), (86, 7.3), (100, 7.9), (112, 6.9), (104, 5.9), (88, 5.6)),
            ((0, 1), (1, 2), (2, 3), (3, 4), (4, 5), (5, 6), (6, 2))),
           (((150, 8.3), (160, 7.0), (172, 7.7), (181, 6.3), (193, 7.2), (170, 5.4)),
            ((0, 1), (1, 2), (2, 3), (3, 4), (1, 5))),
           (((222, 6.2), (231, 7.6), (243, 8.5), (252, 7.0), (240, 5.7)), ((0, 1), (1, 2), (2, 3), (3, 4), (4, 0))),
           (((282, 8.4), (290, 6.9), (303, 6.2), (313, 7.5), (322, 8.6), (300, 8.0)),
            ((0, 1), (1, 2), (2, 3), (3, 4), (1, 5))), (((345, 6.0), (353, 7.4), (6, 8.3), (14, 6.9), (27, 7.8),
                                                         (36, 6.4)), ((0, 1), (1, 2), (2, 3), (3, 4), (4, 5))))


def star(r, points=4, thin=0.32, turn=0.0):
    return [(math.cos(turn + i * math.pi / points) * (r if i % 2 == 0 else r * thin),
             math.sin(turn + i * math.pi / points) * (r if i % 2 == 0 else r * thin))
            for i in range(2 * points)]


def stars_chart(piece):
    """Night-blue stone in rings; figures of stars shine in it, and a sun lies in the middle."""
    dice = random.Random(19)
    tones = defaultdict(list)
    piece.slabs([ring(REACH, 48)], "gold", (0, 0, 0.0))
    for inner, outer, count, colours in ((9.2, REACH - 0.1, 48, ("dusk", "purpledark")),
                                         (5.2, 9.0, 24, ("night2", "bluedark", "roof0")),
                                         (3.3, 5.0, 16, ("roof0", "night2"))):
        for i in range(count):
            a, step = i * math.tau / count, math.tau / count
            long = outer - inner
            cuts = [inner, outer] if long < 2 else [inner, inner + long * dice.uniform(0.35, 0.65), outer]
            for low, high in zip(cuts, cuts[1:]):
                tones[dice.choice(colours)].append(arc(low + 0.02, high - 0.02, a + 0.025 / high,
                                                       a + step - 0.025 / high, 2))
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, rise=0.05, inset=0.015)

    def spot(angle, far):
        return math.cos(math.radians(angle)) * far, math.sin(math.radians(angle)) * far

    lines = []
    lights = defaultdict(list)
    for points, joined in FIGURES:
        for i, j in joined:
            (x0, y0), (x1, y1) = spot(*points[i]), spot(*points[j])
            k = math.dist((x0, y0), (x1, y1))
            u, v = (x1 - x0) / k, (y1 - y0) / k
            lines.append([(x0 + u * 0.3 - v * 0.035, y0 + v * 0.3 + u * 0.035),
                          (x1 - u * 0.3 - v * 0.035, y1 - v * 0.3 + u * 0.035),
                          (x1 - u * 0.3 + v * 0.035, y1 - v * 0.3 - u * 0.035),
                          (x0 + u * 0.3 + v * 0.035, y0 + v * 0.3 - u * 0.035)])
        for i, point in enumerate(points):
            x, y = spot(*point)
            tone = "white" if i % 3 == 1 else "flame" if i % 3 else "mist"
            lights[tone].append([(x + px, y + py) for px, py in star((0.46, 0.34, 0.28)[i % 3])])
    piece.slabs(lines, "steeldark", (0, 0, 0.058), group="glow")
    for colour, outlines in lights.items():
        piece.slabs(outlines, colour, (0, 0, 0.064), group="glow")
    piece.slabs([ring(3.1, 24)], "night1", rise=0.05)  # the sun
    piece.slabs([star(2.9, 8, 0.62)], "gold", (0, 0, 0.055), rise=0.03)
    piece.slabs([star(2.2, 8, 0.62, math.pi / 8)], "emberdark", (0, 0, 0.09))
    piece.slabs([ring(1.25, 16)], "ember", (0, 0, 0.095), group="glow")
    piece.slabs([ring(0.85, 16)], "flame", (0, 0, 0.1), group="glow")


def stars_night(piece):
    """The rim of the floor, steps that lead nowhere, and stars below and beyond."""
    dice = random.Random(77)

    def circle(r):
        return ring(r, 32)

    band(piece, [(circle(REACH - 0.05), 0.06), (circle(REACH + 0.35), 0.12), (circle(REACH + 0.4), -0.3),
                 (circle(REACH - 0.3), -0.9), (circle(REACH - 2.5), -3.2), (circle(2), -9)],
         ("gold", "brass", "dusk", "night2", "night1"))
    piece.slabs([[(-90, -60), (90, -60), (90, 90), (-90, 90)]], "night0", (0, 0, -14), group="glow")
    # The milky way.
    for shift, wide, colour, z in ((0, 13, "night1", -13.8), (1.5, 8, "night2", -13.6), (-1, 3.6, "dusk", -13.4)):
        line = [(x, 0.45 * x + 20 + shift + 4 * math.sin(x / 13 + shift)) for x in range(-72, 73, 6)]
        piece.slabs([[(x0, y0 - wide * (0.8 + 0.2 * math.sin(x0))), (x1, y1 - wide * (0.8 + 0.2 * math.sin(x1))),
                      (x1, y1 + wide * (0.8 + 0.2 * math.cos(x1))), (x0, y0 + wide * (0.8 + 0.2 * math.cos(x0)))]
                     for (x0, y0), (x1, y1) in zip(line, line[1:])], colour, (0, 0, z), group="glow")
    lights = defaultdict(list)
    for i in range(640):
        x, y = dice.uniform(-50, 50), dice.uniform(-20, 54)
        if i % 2:
            y = 0.45 * x + 20 + dice.gauss(0, 7)
        size = dice.choice((0.12, 0.14, 0.18, 0.22, 0.3, 0.55))
        tone = dice.choice(("white", "mist", "mist", "cream", "flame", "steel"))
        lights[tone].append([(x + px, y + py)
                             for px, py in star(size, 4 if size > 0.2 else 2, 0.3 if size > 0.2 else 0.75)])
    for colour, outlines in lights.items():
        piece.slabs(outlines, colour, (0, 0, -13), group="glow")
    moon = ([(math.cos(a) * 3, math.sin(a) * 3) for a in [math.radians(-100 + i * 20) for i in range(11)]]
            + [(math.cos(a) * 2.85 - 1.2, math.sin(a) * 2.76) for a in [math.radians(80 - i * 20) for i in range(9)]])
    piece.slabs([[(x - 17, y + 15) for x, y in moon]], "cream", (0, 0, -12), group="glow")
    for side in (-1, 1):
        piece.box((2.6, 3.4, 0.3), (side * (REACH + 1.1), 0, -0.1), "purpledark")
    piece.box((3.4, 2.6, 0.3), (0, REACH + 1.1, -0.1), "purpledark")
    piece.box((3.8, 1.4, 0.3), (0, -REACH - 0.6, -0.1), "purpledark")


def stars_rail(piece):
    """A piece of rail: a brass ring on two posts."""
    for x in (-1.3, 1.3):
        piece.tube(0.09, 0.8, (x, 0, 0.4), "brass", sides=6)
        piece.ball(0.24, (x, 0, 0.86), "gold")
    piece.box((2.6, 0.08, 0.08), (0, 0, 0.66), "gold")
    piece.box((2.6, 0.06, 0.06), (0, 0, 0.3), "brass")


def telescope(piece):
    """6 m of brass that looks up into the night."""
    piece.tube(1.15, 0.3, (0, 0, 0.15), "purpledark", sides=10)
    piece.tube(0.85, 0.3, (0, 0, 0.4), "dusk", sides=10)
    piece.tube(0.26, 1.5, (0, 0, 1.2), "iron", sides=8)
    for x in (-0.46, 0.46):
        piece.box((0.16, 0.6, 1.1), (x, 0, 2.1), "brass")
    up = 38

    def along(k):
        return 0, -math.cos(math.radians(up)) * k, 2.4 + math.sin(math.radians(up)) * k

    for start, end, low, high, colour in ((-2.0, -1.5, 0.18, 0.18, "gold"), (-1.5, 0.2, 0.26, 0.3, "leather"),
                                          (0.2, 0.4, 0.4, 0.4, "gold"), (0.4, 2.1, 0.38, 0.42, "brass"),
                                          (2.1, 2.3, 0.5, 0.5, "gold"), (2.3, 3.8, 0.48, 0.54, "brass"),
                                          (3.8, 4.1, 0.64, 0.64, "gold")):
        piece.tube(low, end - start, along((start + end) / 2), colour, top=high, sides=10, turn=(90 - up, 0, 0))
    piece.tube(0.5, 0.04, along(4.12), "slime", sides=10, turn=(90 - up, 0, 0), group="glow")


def armillary(piece):
    """Rings around a small world."""
    piece.tube(0.8, 0.25, (0, 0, 0.12), "purpledark", sides=8)
    piece.tube(0.14, 0.9, (0, 0, 0.6), "gold", sides=6)
    for turn, radius, colour in (((90, 0, 0), 1.15, "gold"), ((90, 0, 90), 1.08, "brass"), ((24, 12, 0), 1.0, "gold"),
                                 ((64, 40, 0), 0.9, "brass")):
        piece.slabs([arc(radius - 0.09, radius, i * math.tau / 16, (i + 1) * math.tau / 16, 1) for i in range(16)],
                    colour, (0, 0, 2.1), rise=0.08, inset=0.0, turn=turn)
        piece.slabs([arc(radius - 0.09, radius, i * math.tau / 16, (i + 1) * math.tau / 16, 1) for i in range(16)],
                    colour, (0, 0, 2.1), turn=(turn[0] + 180, turn[1], turn[2]))
    piece.ball(0.62, (0, 0, 2.1), "ember", detail=2, group="glow")


def wanderer(piece, colour, shine, belt=None):
    """A wandering star on a foot, chest-high."""
    piece.tube(0.62, 0.2, (0, 0, 0.1), "purpledark", sides=8)
    piece.tube(0.44, 0.2, (0, 0, 0.28), "dusk", sides=8)
    piece.tube(0.09, 0.3, (0, 0, 0.5), "gold", sides=6)
    piece.ball(0.95, (0, 0, 1.02), colour, detail=2, group="glow")
    piece.ball((0.98, 0.98, 0.34), (0, 0, 1.1), shine, detail=2, group="glow", turn=(14, 8, 0))
    if belt:
        piece.slabs([arc(0.66, 0.98, i * math.tau / 14, (i + 1) * math.tau / 14, 1) for i in range(14)], belt,
                    (0, 0, 1.02), turn=(16, 10, 0), group="glow")


def wanderer_red(piece):
    wanderer(piece, "emberdark", "ember")


def wanderer_blue(piece):
    wanderer(piece, "blue", "steel")


def wanderer_gold(piece):
    wanderer(piece, "gold", "flame", "brass")


def wanderer_green(piece):
    wanderer(piece, "teal", "slime", "tealdark")


MODELS = pieces(
    terrain=[stars_chart, stars_night],
    building=[stars_rail],
    other=[telescope, armillary, wanderer_red, wanderer_blue, wanderer_gold, wanderer_green],
)


def make_scene():
    reach = REACH
    scene = room("stage_stars", reach + 0.6, reach + 0.6, sky=dict(top="#0A1020", middle="#0E1424", horizon="#141C34"),
                 ambient=dict(colour="#8C94DC", strength=0.7),
                 sun=dict(colour="#C8D0FF", strength=0.45, direction=[-0.5, -1.0, -0.4]),
                 fog=dict(colour="#141C3C", start=40, end=160, most=0.7))
    scene.put("stars_chart", 0, 0, 180)
    scene.put("stars_night", 0, 0, 180)
    for i in range(16):  # nobody falls off, or stands in a corner outside
        a = (i + 0.5) * math.tau / 16
        scene.wall(round(math.sin(a) * (reach + 2.2), 2), round(math.cos(a) * (reach + 2.2), 2), 6.6, 5, 4,
                   math.degrees(a))
        if i % 4 in (1, 2):
            scene.put("stars_rail", math.sin(a) * reach, math.cos(a) * reach, math.degrees(a), 1.16)
        else:
            scene.put("tower_lamp", math.sin(a) * (reach - 0.4), math.cos(a) * (reach - 0.4), 0, 0.7)
            scene.light(round(math.sin(a) * (reach - 1), 2), 1.5, round(math.cos(a) * (reach - 1), 2), range=7,
                        strength=0.75)
    for piece, x, z, colour in (("wanderer_red", 6.2, 2.5, "#FF7A3C"), ("wanderer_blue", -6.2, 2.9, "#6CA0FF"),
                                ("wanderer_gold", -5.6, -4.0, "#FFD070"), ("wanderer_green", 5.4, -4.4, "#60F0C0")):
        scene.put(piece, x, z, x * 20)
        scene.light(x, 1.2, z - 0.5, colour, range=6.5, strength=1.3)
    scene.put("telescope", -6.4, 6.9, 312)
    scene.put("armillary", 6.3, 7.0, 20)
    scene.light(6.0, 2.2, 6.2, "#FF9A4C", range=7, strength=0.9)
    return scene.glowing()
