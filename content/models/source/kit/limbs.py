"""Arms and legs that reach for a point: how their two bones turn. Metres, degrees, and the axes of model.py."""
import math

from mathutils import Euler, Matrix


def rotation(turn):
    """Degrees about x, y and z as a matrix."""
    return Euler([math.radians(a) for a in turn]).to_matrix()


def degrees_of(matrix):
    return tuple(math.degrees(a) for a in matrix.to_euler())


def reach(root, end, upper, lower, towards):
    """Elbow or knee of a limb that goes from `root` to `end` and bends `towards` a side, and how far it gets. `upper`
    and `lower` are the lengths of its bones."""
    far = min(max((end - root).length, abs(upper - lower) + 0.02), (upper + lower) * 0.999)
    way = (end - root).normalized()
    along = (upper ** 2 - lower ** 2 + far ** 2) / (2 * far)
    side = (towards - way * towards.dot(way)).normalized()
    return root + way * along + side * (upper ** 2 - along ** 2) ** 0.5, root + way * far


def pointed(along, front):
    """Turns what hangs down and looks forward so that it points `along` and looks to `front`."""
    z = -along.normalized()
    y = -(front - z * front.dot(z)).normalized()
    return Matrix((y.cross(z), y, z)).transposed()


def stretched(hip, knee, ankle, goal):
    """Turns of thigh and shin that bring the ankle to the goal, from where the three are at rest; the knee bends the
    way it does there."""
    thigh = knee - hip
    shin = ankle - knee
    way = goal - hip
    a, b = thigh.length, shin.length
    far = min(max(way.length, abs(a - b) * 1.05 + 0.01), (a + b) * 0.998)
    bend = math.pi - math.acos((a * a + b * b - far * far) / (2 * a * b)) - thigh.angle(shin)
    lower = Matrix.Rotation(bend, 3, thigh.cross(shin).normalized())
    return (thigh + lower @ shin).rotation_difference(way).to_matrix(), lower
