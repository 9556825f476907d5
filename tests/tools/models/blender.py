"""Stands in for Blender, which the tests do without: its vectors and turns in plain Python, as far as limbs need them,
and modules that can only be imported."""
import math
import sys
from pathlib import Path
from types import ModuleType, SimpleNamespace
from unittest.mock import MagicMock

SOURCE = Path(__file__).parents[3] / "content/models/source"


class Vector(tuple):
    x = property(lambda self: self[0])
    y = property(lambda self: self[1])
    z = property(lambda self: self[2])
    length = property(lambda self: math.hypot(*self))

    def __add__(self, other):
        return Vector(a + b for a, b in zip(self, other))

    def __sub__(self, other):
        return self + other * -1

    def __mul__(self, size):
        return Vector(a * size for a in self)

    def __neg__(self):
        return self * -1

    def dot(self, other):
        return sum(a * b for a, b in zip(self, other))

    def cross(self, other):
        (a, b, c), (x, y, z) = self, other
        return Vector((b * z - c * y, c * x - a * z, a * y - b * x))

    def normalized(self):
        return self * (1 / self.length)

    def angle(self, other):
        return math.acos(max(-1, min(1, self.normalized().dot(other.normalized()))))

    def rotation_difference(self, other):
        turn = Matrix.Rotation(self.angle(other), 3, self.cross(other).normalized())
        return SimpleNamespace(to_matrix=lambda: turn)


class Matrix(tuple):
    """Three rows."""

    def __new__(cls, rows):
        return super().__new__(cls, map(Vector, rows))

    def __matmul__(self, other):
        return Vector(row.dot(other) for row in self)

    def transposed(self):
        return Matrix(zip(*self))

    @staticmethod
    def Rotation(angle, _, axis):
        x, y, z = axis
        cos, sin, rest = math.cos(angle), math.sin(angle), 1 - math.cos(angle)
        return Matrix([(cos + x * x * rest, x * y * rest - z * sin, x * z * rest + y * sin),
                       (x * y * rest + z * sin, cos + y * y * rest, y * z * rest - x * sin),
                       (x * z * rest - y * sin, y * z * rest + x * sin, cos + z * z * rest)])


def stand_in():
    """Lets the scripts be imported."""
    mathutils = ModuleType("mathutils")
    vars(mathutils).update(Vector=Vector, Matrix=Matrix, Euler=None, Quaternion=None)
    sys.modules["mathutils"] = mathutils
    for name in ("mathutils.bvhtree", "mathutils.geometry", "bpy", "bmesh", "numpy"):
        sys.modules[name] = MagicMock()
    sys.path.insert(0, str(SOURCE))
    sys.dont_write_bytecode = True
