"""Puts a will-o'-wisp on a standing stone: monsters/monster_grave_lantern.glb. Plain Python, without Blender.

The flame keeps the wisp's bones and clips; the stone hangs on BP_Step, which no clip moves.
"""
import json
import pathlib
import struct

MODELS = pathlib.Path(__file__).resolve().parent.parent
TALL = 1.05  # the stone, metres
COLDER = dict(ember="slime", bright="cream", red="teal", flame="slime")  # colours of the flame, by cells of the palette
CELLS = dict(bright=10, ember=13, flame=15, cream=6, red=24, teal=30, slime=45)  # kit.py names them all
FORMATS = {5121: "B", 5123: "H", 5125: "I", 5126: "f"}
PARTS = dict(SCALAR=1, VEC2=2, VEC3=3, VEC4=4, MAT4=16)


def read(file):
    data = (MODELS / file).read_bytes()
    size = struct.unpack("<I", data[12:16])[0]
    return json.loads(data[20:20 + size]), bytearray(data[20 + size + 8:])


def values(gltf, binary, accessor):
    about = gltf["accessors"][accessor]
    view = gltf["bufferViews"][about["bufferView"]]
    kind, parts = FORMATS[about["componentType"]], PARTS[about["type"]]
    start = view.get("byteOffset", 0) + about.get("byteOffset", 0)
    flat = struct.unpack_from("<%d%s" % (about["count"] * parts, kind), binary, start)
    return [flat[i:i + parts] for i in range(0, len(flat), parts)]


def cell(name):
    return (CELLS[name] % 8 + 0.5) / 8, 1 - (CELLS[name] // 8 + 0.5) / 8


def main():
    lantern, binary = read("monsters/monster_wisp.glb")
    stone, stones = read("places/other/standing_stone.glb")
    skin = lantern["skins"][0]
    foot = skin["joints"].index(next(i for i, node in enumerate(lantern["nodes"]) if node["name"] == "BP_Step"))
    wisp = lantern["meshes"][0]["primitives"][0]
    part = stone["meshes"][0]["primitives"][0]

    def both(name):
        return values(lantern, binary, wisp["attributes"][name]), values(stone, stones, part["attributes"][name])

    flame, rock = both("POSITION")
    size = TALL / max(y for _, y, _ in rock)
    colours, stony = both("TEXCOORD_0")
    colder = {cell(warm): cell(cold) for warm, cold in COLDER.items()}
    merged = {
        "POSITION": flame + [tuple(value * size for value in place) for place in rock],
        "TEXCOORD_0": [colder.get(colour, colour) for colour in colours] + stony,
        "NORMAL": sum(both("NORMAL"), []),
        "JOINTS_0": values(lantern, binary, wisp["attributes"]["JOINTS_0"]) + [(foot, 0, 0, 0)] * len(rock),
        "WEIGHTS_0": values(lantern, binary, wisp["attributes"]["WEIGHTS_0"]) + [(1.0, 0.0, 0.0, 0.0)] * len(rock),
    }
    faces = values(lantern, binary, wisp["indices"]) + [(i + len(flame),)
                                                        for (i,) in values(stone, stones, part["indices"])]

    def add(rows, like):
        about = dict(lantern["accessors"][like], count=len(rows), bufferView=len(lantern["bufferViews"]))
        about.pop("byteOffset", None)
        if "min" in about:
            about["min"] = [min(c) for c in zip(*rows)]
            about["max"] = [max(c) for c in zip(*rows)]
        binary.extend(b"\0" * (-len(binary) % 4))
        flat = [value for row in rows for value in row]
        lantern["bufferViews"].append(dict(buffer=0, byteOffset=len(binary),
                                           byteLength=len(flat) * struct.calcsize(FORMATS[about["componentType"]])))
        binary.extend(struct.pack("<%d%s" % (len(flat), FORMATS[about["componentType"]]), *flat))
        lantern["accessors"].append(about)
        return len(lantern["accessors"]) - 1

    wisp["attributes"] = {name: add(rows, wisp["attributes"][name]) for name, rows in merged.items()}
    wisp["indices"] = add(faces, wisp["indices"])
    binary.extend(b"\0" * (-len(binary) % 4))
    lantern["buffers"][0]["byteLength"] = len(binary)
    for node in lantern["nodes"]:
        if node["name"] == "monster_wisp":
            node["name"] = "monster_grave_lantern"
    text = json.dumps(lantern, separators=(",", ":")).encode()
    text += b" " * (-len(text) % 4)
    whole = struct.pack("<4sII", b"glTF", 2, 28 + len(text) + len(binary))
    whole += struct.pack("<I4s", len(text), b"JSON") + text + struct.pack("<I4s", len(binary), b"BIN\0") + binary
    (MODELS / "monsters/monster_grave_lantern.glb").write_bytes(whole)


main()
