"""A will-o'-wisp on a standing stone, put together from both files. The flame keeps the wisp's bones and clips; the
stone hangs on BP_Step, which no clip moves."""
import numpy

from kit.files import model_file
from kit.glb import Glb, write
from kit.palette import cell_of

TALL = 1.05  # the stone, metres
COLDER = dict(ember="slime", bright="cream", red="teal", flame="slime")  # colours of the flame


def corner_of(colour):
    """Where files have a colour of the palette: v counts downwards."""
    u, v = cell_of(colour)
    return u, 1 - v


def monster_grave_lantern():
    lantern, stone = Glb(model_file("monster_wisp")), Glb(model_file("standing_stone"))
    about = lantern.about
    numbers = bytearray(lantern.numbers)
    nodes = about["nodes"]
    foot = about["skins"][0]["joints"].index(next(i for i, node in enumerate(nodes) if node["name"] == "BP_Step"))
    wisp, part = (file.about["meshes"][0]["primitives"][0] for file in (lantern, stone))

    def both(name):
        return lantern.read(wisp["attributes"][name]).tolist(), stone.read(part["attributes"][name]).tolist()

    flame, rock = both("POSITION")
    size = TALL / max(y for _, y, _ in rock)
    colours, stony = both("TEXCOORD_0")
    colder = {corner_of(warm): corner_of(cold) for warm, cold in COLDER.items()}
    merged = dict(
        POSITION=flame + [[value * size for value in place] for place in rock],
        TEXCOORD_0=[colder.get(tuple(colour), colour) for colour in colours] + stony,
        NORMAL=sum(both("NORMAL"), []),
        JOINTS_0=lantern.read(wisp["attributes"]["JOINTS_0"]).tolist() + [[foot, 0, 0, 0]] * len(rock),
        WEIGHTS_0=lantern.read(wisp["attributes"]["WEIGHTS_0"]).tolist() + [[1.0, 0.0, 0.0, 0.0]] * len(rock),
    )
    faces = lantern.read(wisp["indices"]).tolist() + [[i + len(flame)] for i, in stone.read(part["indices"]).tolist()]

    def add(rows, like):
        """A new accessor for the rows, of the kind of another one."""
        accessor = dict(about["accessors"][like], count=len(rows), bufferView=len(about["bufferViews"]))
        accessor.pop("byteOffset", None)
        if "min" in accessor:
            accessor["min"], accessor["max"] = [min(c) for c in zip(*rows)], [max(c) for c in zip(*rows)]
        numbers.extend(b"\0" * (-len(numbers) % 4))
        content = numpy.array(rows, lantern.read(like).dtype).tobytes()
        about["bufferViews"].append(dict(buffer=0, byteOffset=len(numbers), byteLength=len(content)))
        numbers.extend(content)
        about["accessors"].append(accessor)
        return len(about["accessors"]) - 1

    wisp["attributes"] = {name: add(rows, wisp["attributes"][name]) for name, rows in merged.items()}
    wisp["indices"] = add(faces, wisp["indices"])
    numbers.extend(b"\0" * (-len(numbers) % 4))
    next(node for node in nodes if node["name"] == "monster_wisp")["name"] = "monster_grave_lantern"
    write(model_file("monster_grave_lantern", "monsters"), about, numbers)


MODELS = {"monster_grave_lantern": monster_grave_lantern}
