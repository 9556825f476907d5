"""A place to walk and fight in, as its file in ../../../scenes/ tells it (README.md there).

Positions are [x, y, z] in metres in the space of the .glb files: y up, the camera looks along +z, `turn` is degrees
about y from +z towards +x."""
import json
import math
import os

from kit.files import SCENES, model_file
from scenery.moving import guide, halo, route, swoop


def category(piece):
    """The folder that the piece lies in; the game gives no light to those of "adorneffect"."""
    return os.path.basename(os.path.dirname(model_file(piece)))


# What nobody walks through: width (x), height, depth (z) of a box around the piece's middle.
SOLID = dict(house_gable=(5.6, 8, 6.4), house_long=(8.2, 6, 5.4), house_tower=(7.6, 11, 4.2), smithy=(6.4, 5, 5),
             stall=(3.7, 2.5, 1.8), card_tent=(3.8, 4, 3.8), notice_board=(2.6, 2.5, 0.6), well=(2.8, 3, 2.8),
             lantern_post=(0.5, 3, 0.5), lantern_pole=(0.5, 4, 0.5), town_wall=(4, 3, 1), fence=(4, 1.2, 0.3),
             tree_round=(0.8, 4, 0.8), tree_fir=(1, 5, 1), tree_dead=(0.9, 4, 0.9), rocks=(1.8, 1.2, 1.3),
             barrel=(0.9, 1, 0.9), crates=(1.8, 1.6, 1.1), wall_broken=(4, 3, 1), wall_low=(4, 1, 1),
             pillar_brazier=(1.5, 4, 1.5), pillar_broken=(1.5, 2, 1.5), standing_stone=(1.5, 3, 0.9),
             tower_lamp=(1, 1.6, 1), great_lamp=(2.8, 3, 2.8), cairn=(1.4, 2, 1.4), banner=(0.4, 4, 0.4),
             fir_snow=(1, 5, 1), rocks_snow=(2.6, 1.8, 1.7), cliff=(8, 8, 4.4), sledge=(3, 1.4, 1.5),
             crystal_small=(1.4, 1, 1), crystal_large=(3, 3, 1.8), crystal_heart=(7, 5, 4), mine_cart=(1.5, 1.6, 2.2),
             mine_lamp=(0.4, 1.8, 0.4), stalagmite=(1.4, 2, 1.2), ore_heap=(2.2, 1, 1.8), book_wall=(3.9, 1.4, 1.7),
             reading_table=(3.2, 1, 1.4), globe=(1.3, 1.6, 1.3), flower_bed=(3.6, 1, 2), lily_pond=(3.9, 1, 3.9),
             bell_flower=(0.8, 2, 0.8), orange_tree=(1.2, 3, 1.2), great_bell=(5.8, 1.8, 5.9), bell_frame=(5.4, 4, 1.4),
             fallen_bell=(2.2, 1.6, 2.4), rope_coil=(1.2, 0.6, 1.2), telescope=(2.2, 4, 2.2), armillary=(1.6, 3, 1.6),
             wanderer_red=(1.2, 1.6, 1.2), wanderer_blue=(1.2, 1.6, 1.2), wanderer_gold=(1.2, 1.6, 1.2),
             wanderer_green=(1.2, 1.6, 1.2))

# What has a soft light around it: how high that is, how large, and its colour.
HALOS = dict(tower_lamp=(0.95, 3.4, (1, 0.56, 0.22)), reading_table=(1.4, 3.6, (0.8, 1, 0.4)),
             bell_flower=(1.4, 2.6, (0.5, 1, 0.6)), armillary=(2.1, 3.4, (1, 0.5, 0.2)),
             wanderer_red=(1.02, 3.2, (1, 0.4, 0.2)), wanderer_blue=(1.02, 3.2, (0.4, 0.6, 1)),
             wanderer_gold=(1.02, 3.2, (1, 0.76, 0.36)), wanderer_green=(1.02, 3.2, (0.3, 0.9, 0.7)))

# What throws no shadow, and none by lamps: they would darken their own light.
LANTERNS = {"lantern_post", "lantern_string", "tower_lamp", "great_lamp", "cairn", "mine_frame", "mine_lamp"}
BRAZIERS = {"pillar_brazier"}


class Scene:
    sheets = 2  # light maps
    fire = 4  # so much stronger and warmer are lamps in them than in pictures.py: their pools make the mood
    fill = "#000000"  # light from above without a source, so that a fight in the dark can be read
    # For pictures: who stands at its points (see STAND_INS there), the frame of all clips, and the overview's eye,
    # target and field of view.
    people = {}
    frame = 1
    overview = None

    def __init__(self, name, **settings):
        self.name = name
        self.pieces = []
        self.colliders = []
        self.points = {}
        self.lights = []
        self.settings = settings

    def file(self):
        return os.path.join(SCENES, self.name + (".backdrop.json" if "nodes" in self.settings else ".scene.json"))

    def put(self, piece, x, z, turn=0, scale=1, y=0):
        self.pieces.append(dict(piece=piece, category=category(piece), at=[round(x, 2), y, round(z, 2)],
                                turn=round(turn % 360, 1), scale=round(scale, 2)))
        if piece in SOLID:
            wide, high, deep = (round(size * scale, 2) for size in SOLID[piece])
            self.wall(x, z, wide, deep, high, turn)

    def row(self, piece, start, end, step=4.0):
        """Pieces side by side from start to end (x, z), their fronts to the left of the way."""
        length = math.dist(start, end)
        turn = math.degrees(math.atan2(end[0] - start[0], end[1] - start[1])) + 90
        count = max(1, round(length / step))
        for i in range(count):
            k = (i + 0.5) / count
            self.put(piece, start[0] + (end[0] - start[0]) * k, start[1] + (end[1] - start[1]) * k, turn)

    def wall(self, x, z, wide, deep, high=4, turn=0):
        self.colliders.append(dict(kind="wall", box=dict(at=[round(x, 2), high / 2, round(z, 2)],
                                                         size=[wide, high, deep], turn=round(turn % 360, 1))))

    def ground(self, *corners):
        self.colliders.append(dict(kind="ground", polygon=[[x, 0, z] for x, z in corners]))

    def point(self, name, x, z, turn=0, **more):
        self.points[name] = dict(at=[x, 0, z], turn=turn, **more)

    def light(self, x, y, z, colour="#FFB066", range=9, strength=1.0):
        self.lights.append(dict(kind="point", at=[x, y, z], colour=colour, range=range, strength=strength))

    def within_reach(self, collider):
        """Whether a wall touches the ground that is walked on (each scene has one level rectangle)."""
        if collider["kind"] == "ground":
            return True
        corners = next(c["polygon"] for c in self.colliders if c["kind"] == "ground")
        west, _, south = min(corners)
        east, _, north = max(corners)
        x, _, z = collider["box"]["at"]
        reach = max(collider["box"]["size"][::2]) / 2
        return west - reach < x < east + reach and south - reach < z < north + reach

    def glowing(self):
        """The place with a halo around each of its lamps that the camera looks at from afar."""
        things = self.settings.setdefault("things", [])
        for placed in self.pieces:
            high, size, colour = HALOS.get(placed["piece"], (0, 0, ()))
            (x, _, z), scale = placed["at"], placed["scale"]
            if colour and z > -6:
                things.append(halo(f"halo{len(things)}", [x, round(high * scale, 2), z], round(size * scale, 2), colour,
                                   0.3))
        return self

    def keep_light(self):
        """Takes over the light that was baked for its file; returns how many pieces have none where they stand now."""
        with open(self.file()) as file:
            old = json.load(file)
        baked = {place_of(piece): piece["light"] for piece in old["pieces"] if "light" in piece}
        for piece in self.pieces:
            if place_of(piece) in baked:
                piece["light"] = baked[place_of(piece)]
        if "ground_light" in old:
            self.settings["ground_light"] = old["ground_light"]
        return sum("light" not in piece for piece in self.pieces)

    def text(self):
        """What its file says: a line for each piece, point, wall and thing."""
        data = dict(name=self.name, **self.settings, lights=self.lights, points=self.points,
                    colliders=list(filter(self.within_reach, self.colliders)), pieces=self.pieces)
        return "{\n" + ",\n".join(f"  {json.dumps(key)}: {rows(value)}" for key, value in data.items()) + "\n}\n"

    def write(self):
        with open(self.file(), "w") as file:
            file.write(self.text())


def place_of(piece):
    return piece["piece"], *piece["at"], piece["turn"], piece["scale"]


def rows(value):
    """JSON with a row for each thing of a list, and for each entry of an object."""
    if isinstance(value, dict):
        return "{\n" + ",\n".join(f"    {json.dumps(k)}: {json.dumps(v)}" for k, v in value.items()) + "\n  }"
    if isinstance(value, list) and value and isinstance(value[0], dict):
        return "[\n" + ",\n".join("    " + json.dumps(v) for v in value) + "\n  ]"
    return json.dumps(value)


class Land(Scene):
    """A place with three arenas, and things that move in it."""

    def __init__(self, name, **settings):
        super().__init__(name, camera=dict(yaw=0, back=9, up=10, field_of_view=40), things=[], **settings)
        self.things = self.settings["things"]

    def thing(self, name, x, z, turn=0, y=0, scale=1, **more):
        self.things.append(dict(name=f"{name}{len(self.things)}", at=[round(x, 2), round(y, 2), round(z, 2)], turn=turn,
                                scale=scale, **more))

    def moving(self, model, x, z, turn=180, y=0, scale=1, clip="idle"):
        self.thing(model, x, z, turn, y, scale, model=f"models/things/{model}.glb", clips=[clip])

    def flight(self, name, points, seconds, **carried):
        """Something flies through the points, again and again."""
        self.things.append(route(f"{name}_way", [[round(v, 2) for v in point] for point in points]))
        self.thing(name, 0, 0, components=[swoop(f"{name}_way", seconds)], **carried)

    def arena(self, number, x, z):
        """Where its monsters come, and the ground that wakes them: far enough inside that nobody fights in the way to
        it."""
        for i, (side, deep) in enumerate(((4, 4.8), (5.6, -1.4), (-5.6, -1.4), (-4, 4.8))):
            self.point(f"spawn{number}_{i + 1}", round(x + side, 2), round(z + deep, 2), 180)
        self.point(f"zone{number}", x, z + 2, size=[18, 3, 13])

    def barrier(self, number, x, z):
        self.point(f"guangmu{number}", x, z)
        self.point(f"gate{number}", x, z - 3, size=[7, 3, 2])

    def arrows(self, **ways):
        """They lead over the ground to the barrier or portal of that name."""
        for name, points in ways.items():
            places = {f"point{i}": (x, 0.2, z) for i, (x, z) in enumerate(points)}
            self.things.append(guide(name, 4, **places))
