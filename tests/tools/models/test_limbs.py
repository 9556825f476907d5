"""Arms and legs reach for what they are told to, as far as they are long."""
import unittest

import blender

blender.stand_in()
from blender import Vector
from kit.limbs import pointed, reach, stretched

SHOULDER, DOWN, FRONT = Vector((0.2, 0, 1.4)), Vector((0, 0, -1)), Vector((0, -1, 0))


class Limbs(unittest.TestCase):
    def near(self, a, b, places=6):
        for p, q in zip(a, b):
            self.assertAlmostEqual(p, q, places)

    def test_an_elbow_keeps_both_bones_as_long_as_they_are(self):
        hand = Vector((0.4, -0.3, 1.2))
        elbow, end = reach(SHOULDER, hand, 0.3, 0.25, FRONT)
        self.near(end, hand)
        self.assertAlmostEqual((elbow - SHOULDER).length, 0.3)
        self.assertAlmostEqual((end - elbow).length, 0.25)

    def test_it_bends_to_the_side_that_is_asked_for(self):
        hand = SHOULDER + DOWN * 0.4
        for side in (Vector((1, 0, 0)), Vector((-1, 0, 0)), FRONT):
            elbow, _ = reach(SHOULDER, hand, 0.3, 0.25, side)
            self.assertGreater((elbow - SHOULDER).dot(side), 0.1)

    def test_what_is_too_far_or_too_near_is_reached_for(self):
        for far, reached in ((2, 0.55 * 0.999), (0.01, 0.07)):
            _, end = reach(SHOULDER, SHOULDER + DOWN * far, 0.3, 0.25, FRONT)
            self.near(end, SHOULDER + DOWN * reached)

    def test_a_bone_points_along_its_way_and_looks_ahead(self):
        along = Vector((0.6, 0, -0.8))
        turn = pointed(along, FRONT)
        self.near(turn @ DOWN, along)
        self.near(turn @ FRONT, FRONT)

    def test_a_leg_brings_its_foot_to_the_goal(self):
        hip, knee, ankle = Vector((0, 0, 0.8)), Vector((0, -0.1, 0.45)), Vector((0, 0, 0.1))
        for goal in (Vector((0, -0.3, 0.2)), Vector((0.2, 0.1, 0.3)), Vector((0, 0.2, 0.15))):
            thigh, shin = stretched(hip, knee, ankle, goal)
            self.near(hip + thigh @ (knee - hip + shin @ (ankle - knee)), goal)


if __name__ == "__main__":
    unittest.main()
