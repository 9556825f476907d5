"""Files of models (.glb): what they say of themselves, and their numbers."""
import json
import struct

import numpy

KINDS = {5121: "u1", 5123: "<u2", 5125: "<u4", 5126: "<f4"}
WIDTHS = {"SCALAR": 1, "VEC2": 2, "VEC3": 3, "VEC4": 4, "MAT4": 16}


class Glb:
    def __init__(self, path):
        with open(path, "rb") as file:
            data = file.read()
        size = struct.unpack_from("<I", data, 12)[0]
        self.about = json.loads(data[20:20 + size])
        self.numbers = data[28 + size:]

    def read(self, accessor):
        """The rows of an accessor."""
        accessor = self.about["accessors"][accessor]
        view = self.about["bufferViews"][accessor["bufferView"]]
        start = view.get("byteOffset", 0) + accessor.get("byteOffset", 0)
        width = WIDTHS[accessor["type"]]
        kind = KINDS[accessor["componentType"]]
        return numpy.frombuffer(self.numbers, kind, accessor["count"] * width, start).reshape(-1, width)


def write(path, about, numbers):
    about["buffers"] = [{"byteLength": len(numbers)}]
    text = json.dumps(about, separators=(",", ":")).encode()
    text += b" " * (-len(text) % 4)
    with open(path, "wb") as file:
        file.write(struct.pack("<4sII", b"glTF", 2, 28 + len(text) + len(numbers)))
        file.write(struct.pack("<I4s", len(text), b"JSON") + text)
        file.write(struct.pack("<I4s", len(numbers), b"BIN\0") + numbers)
