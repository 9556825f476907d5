"""The tower's clockwork: a dial to walk on, with a window over the works, and wheels that turn.

The dial is drawn as the camera sees it, x to the right and y away from it; the scene turns it by 180 degrees."""
import math
from collections import defaultdict

from places.tower import room
from scenery.piece import pieces
from scenery.shapes import arc, band, ring, ring_stone

DIAL, WINDOW = 10.6, 3.9  # how far dial and window reach
HOURS = ("XII", "I", "II", "III", "IIII", "V", "VI", "VII", "VIII", "IX", "X", "XI")


def numeral(letters, high=1.7):
    """The strokes of a number, upright around the middle."""

    def stroke(x0, x1, thick):
        return [(x0 - thick, -high / 2), (x0 + thick, -high / 2), (x1 + thick, high / 2), (x1 - thick, high / 2)]

    wide = dict(I=0.36, V=1.0, X=1.0)
    x = 0
    strokes = []
    for letter in letters:
        c = x + wide[letter] / 2
        strokes += dict(I=[stroke(c, c, 0.1)], V=[stroke(c, c - 0.36, 0.12), stroke(c, c + 0.36, 0.07)],
                        X=[stroke(c + 0.36, c - 0.36, 0.12), stroke(c - 0.36, c + 0.36, 0.07)])[letter]
        x += wide[letter]
    return [[(u - x / 2, v) for u, v in outline] for outline in strokes]


def clock_dial(piece):
    """Twelve hours on ivory between rings of brass."""
    tones = defaultdict(list)
    minute = math.tau / 60
    piece.slabs([arc(WINDOW, DIAL, i * math.tau / 12, (i + 1) * math.tau / 12) for i in range(12)], "ink")
    for i in range(12):
        a = (i - 0.5) * math.tau / 12
        tone = "parchment" if i % 2 else "bonedark"
        tones[tone].append([(math.cos(b) * r, math.sin(b) * r)
                            for r, b in [(5.35, a + 0.01), (8.75, a + 0.006), (8.75, a + math.tau / 24),
                                         (8.75, a + math.tau / 12 - 0.006), (5.35, a + math.tau / 12 - 0.01),
                                         (5.35, a + math.tau / 24)]])
        tone = ("tealdark", "teal")[i % 2]
        tones[tone].append(ring_stone(4.3, 5.1, i * math.tau / 12, (i + 1) * math.tau / 12, 0.04))
    for i in range(60):
        tone = "gold" if i % 5 == 0 else ("slate", "iron")[i % 2]
        tones[tone].append(ring_stone(9.05, 9.85, (i - 0.5) * minute, (i + 0.5) * minute, 0.05))
    for colour, outlines in tones.items():
        piece.slabs(outlines, colour, rise=0.06, inset=0.02)
    for inner, outer in ((8.75, 9.05), (9.85, DIAL), (5.1, 5.35), (WINDOW, 4.3)):
        piece.slabs([arc(inner, outer, i * math.tau / 24, (i + 1) * math.tau / 24, 2) for i in range(24)], "brass",
                    rise=0.1, inset=0.0)
    strokes = []
    for hour, letters in enumerate(HOURS):
        a = hour * math.tau / 12
        strokes += [[(math.sin(a) * (7.1 + v) + math.cos(a) * u, math.cos(a) * (7.1 + v) - math.sin(a) * u)
                     for u, v in outline]
                    for outline in numeral(letters)]
    piece.slabs(strokes, "ink", (0, 0, 0.075))
    for turn in (0, 60, 120):  # bars of the window
        piece.box((WINDOW * 2, 0.16, 0.1), (0, 0, 0.02), "brass", turn=(0, 0, turn))
    piece.tube(0.62, 0.16, (0, 0, 0.06), "gold", sides=12)
    piece.tube(0.3, 0.2, (0, 0, 0.12), "reddark", sides=8)


def clock_shaft(piece):
    """What lies under the dial: the dark, lit from far below, pipes and the rim; and the wall behind it."""

    def circle(r, sides=36):
        return ring(r, sides, start=math.pi / 36)

    band(piece, [(circle(DIAL - 0.1), 0.08), (circle(DIAL + 0.25), 0.08), (circle(DIAL + 0.25), -0.7),
                 (circle(DIAL - 0.6), -1.2), (circle(DIAL - 1.4), -5)], ("gold", "brass", "browndark", "night1"))
    band(piece, [(circle(WINDOW, 24), -1.5), (circle(WINDOW, 24), 0)], ("browndark",))
    piece.slabs([ring(WINDOW, 24)], "emberdark", (0, 0, -1.5), group="glow")
    piece.slabs([ring(2.2, 16)], "ember", (0, 0, -1.46), group="glow")
    piece.slabs([circle(30)], "night0", (0, 0, -5))
    for i in range(9):  # fires far down
        a = i * math.tau / 9 + 0.3
        piece.slabs([arc(12.2, 13.6, a, a + 0.34, 3)], ("emberdark", "ember")[i % 2], (0, 0, -4.9), group="glow")
    north = [math.radians(v) for v in range(14, 167, 8)]

    def out(r):
        return [(math.cos(a) * r, math.sin(a) * r) for a in north]

    for a, b in zip(out(13.2), out(13.2)[1:]):  # the wall, in plates
        wide = math.dist(a, b)
        at = ((a[0] + b[0]) / 2, (a[1] + b[1]) / 2)
        turn = math.degrees(math.atan2(b[1] - a[1], b[0] - a[0]))
        piece.box((wide + 0.05, 0.5, 10), (*at, 0), "purpledark", turn=(0, 0, turn))
        piece.box((0.34, 0.8, 10), (*a, 0), "brass", turn=(0, 0, turn))
        for z in (0.4, 4.6):
            piece.box((wide + 0.1, 0.7, 0.3), (*at, z), "brass", turn=(0, 0, turn))
    for side in (-1, 1):  # bridges to the gates
        piece.box((3.4, 3.8, 0.3), (side * (DIAL + 1.6), 0, -0.1), "reddark")
    piece.box((3.8, 3.4, 0.3), (0, DIAL + 1.6, -0.1), "reddark")
    piece.box((3.8, 1.6, 0.3), (0, -DIAL - 0.7, -0.1), "reddark")


def wheel(piece, radius, teeth, thick, upright=False, bone=None, at=(0, 0, 0)):
    """A cogwheel with five spokes; lying, or upright with its face to the front."""
    lay = dict(at=at, turn=(90, 0, 0) if upright else (0, 0, 0), bone=bone)
    rim = []
    for i in range(teeth):
        a, step = i * math.tau / teeth, math.tau / teeth
        rim.append([(math.cos(b) * r, math.sin(b) * r)
                    for r, b in ((radius * 0.76, a), (radius * 0.9, a), (radius, a + step * 0.12),
                                 (radius, a + step * 0.42), (radius * 0.9, a + step * 0.54), (radius * 0.9, a + step),
                                 (radius * 0.76, a + step))])
    piece.slabs(rim, "brass", rise=thick, inset=0.0, **lay)
    piece.slabs([arc(radius * 0.78, radius * 0.88, i * math.tau / 10, (i + 1) * math.tau / 10, 2) for i in range(10)],
                "gold", rise=thick * 1.12, inset=0.0, **lay)

    def spoke(a):
        return [(math.cos(a) * u - math.sin(a) * v, math.sin(a) * u + math.cos(a) * v)
                for u, v in ((radius * 0.1, -radius * 0.08), (radius * 0.8, -radius * 0.05),
                             (radius * 0.8, radius * 0.05), (radius * 0.1, radius * 0.08))]

    piece.slabs([spoke(i * math.tau / 5) for i in range(5)], "leather", rise=thick * 0.8, inset=0.0, **lay)
    piece.slabs([ring(radius * 0.2, 10)], "gold", rise=thick * 1.5, inset=0.02, **lay)


def cogwheel(piece):
    """Lies below, 6 m across, and turns once in 24 seconds."""
    wheel(piece, 3, 18, 0.4, bone="wheel")
    piece.clip("turn", 720, {frame: {"wheel": (0, 0, frame / 2)} for frame in range(0, 721, 180)})


def cogwheel_upright(piece):
    """Turns before a wall, or sunk into the floor."""
    wheel(piece, 3, 18, 0.5, upright=True, bone="wheel")
    piece.clip("roll", 720, {frame: {"wheel": (0, frame / 2, 0)} for frame in range(0, 721, 180)})


def clock_hands(piece):
    """They go over the dial, the long one once in 48 seconds."""
    for bone, long, wide, z, colour in (("short", 5.0, 0.42, 0.12, "bluedark"), ("long", 8.2, 0.3, 0.15, "reddark")):
        piece.slabs([[(-wide * 0.5, -1.2), (wide * 0.5, -1.2), (wide * 0.4, long * 0.62), (-wide * 0.4, long * 0.62)],
                     [(-wide * 1.6, long * 0.62), (wide * 1.6, long * 0.62), (0, long)]], colour, (0, 0, z), rise=0.05,
                    inset=0.02, bone=bone)
        piece.slabs([ring(wide * 1.6, 10)], "gold", (0, 0, z), rise=0.06, bone=bone)
    piece.clip("tick", 1440,
               {frame: {"long": (0, 0, -frame / 4), "short": (0, 0, 110)} for frame in range(0, 1441, 180)})


cogwheel.bones = cogwheel_upright.bones = {"wheel": ((0, 0, 0), (0, 0, 0.3), None)}
clock_hands.bones = {"long": ((0, 0, 0), (0, 0, 0.3), None), "short": ((0, 0, 0), (0, 0, 0.3), None)}
MODELS = pieces(
    terrain=[clock_dial, clock_shaft],
    things=[cogwheel, cogwheel_upright, clock_hands],
)


def make_scene():
    reach = DIAL
    clips = dict(clock_hands="tick", cogwheel="turn", cogwheel_upright="roll")

    def turning(name, model, x, y, z, scale, turn=0):
        return dict(name=name, model=f"models/things/{model}.glb", clips=[clips[model]], at=[x, y, z], turn=turn,
                    scale=scale)

    wheels = [(0, -0.95, 0.6, 0.95), (2.9, -0.8, -2.1, 0.62), (-2.6, -0.85, -2.3, 0.58)]
    wheels += [(math.cos(a) * 12.1, -1.6 - i % 2 * 0.9, math.sin(a) * 12.1, 1.15)
               for i, a in enumerate(math.radians(v) for v in (38, 66, 114, 142, 208, 238, 302, 332))]
    walls = [(math.sin(a) * 12.2, high, math.cos(a) * 12.2, size)
             for a, high, size in ((0.44, 2.2, 0.84), (0.82, 2.7, 0.62), (-0.46, 2.0, 0.94), (-0.86, 2.8, 0.6))]
    sunk = [(side * 6.2, 0.2, z, 0.48) for side in (-1, 1) for z in (6.0, -6.0)]
    things = [turning("hands", "clock_hands", 0, 0, 0, 1, 180)]
    things += [turning(f"wheel{i}", "cogwheel", *(round(v, 2) for v in place), turn=i * 50)
               for i, place in enumerate(wheels)]
    things += [turning(f"upright{i}", "cogwheel_upright", *(round(v, 2) for v in place),
                       turn=round(180 + (math.degrees(math.atan2(place[0], place[2])) if place in walls else 0), 1))
               for i, place in enumerate(walls + sunk)]
    scene = room("stage_clock", reach + 0.6, reach + 0.6, "3072_clock",
                 sky=dict(top="#0E0A14", middle="#140E18", horizon="#1C121A"),
                 ambient=dict(colour="#9C90B4", strength=0.6),
                 sun=dict(colour="#FFD8A0", strength=0.3, direction=[-0.4, -1.0, 0.4]),
                 fog=dict(colour="#241420", start=24, end=80, most=0.85), things=things)
    scene.fire = 3
    scene.put("clock_dial", 0, 0, 180)
    scene.put("clock_shaft", 0, 0, 180)
    for i in range(16):  # nobody falls off, or stands in a corner outside
        a = (i + 0.5) * math.tau / 16
        scene.wall(round(math.sin(a) * (reach + 2.35), 2), round(math.cos(a) * (reach + 2.35), 2), 6.6, 5, 4,
                   math.degrees(a))
        if i % 4 in (0, 3):
            x, z = math.sin(a) * (reach - 0.5), math.cos(a) * (reach - 0.5)
            scene.put("tower_lamp", x, z, 0, 0.75)
            scene.light(round(x * 0.93, 2), 1.6, round(z * 0.93, 2), "#FFC88C", range=9, strength=0.6)
    for x, _, z, _ in sunk:
        scene.wall(x, z, 2.9, 0.9, 1.6)
    for a in (45, 135, 225, 315):
        scene.light(round(math.sin(math.radians(a)) * 11.5, 2), 1.2, round(math.cos(math.radians(a)) * 11.5, 2),
                    "#FF8A3C", range=8, strength=0.9)
    scene.light(0, 2.4, 0, "#FFB868", range=8, strength=0.7)
    return scene.glowing()
