"""The scarecrow of the windmill fields, which is not only one."""
import math
import random

from people.foes import ONE_CUT, OVERHEAD
from people.motion import people
from people.parts import CHEST, HEAD, WAIST, Person, arms, both, brim_hat, legs, loft, ring, scarf, skirt, torso, wrap


def straw(person, at, turn, bone, size=1.0, count=7, seed=1):
    """A tuft that comes out of a sleeve or a seam."""
    dice = random.Random(seed)
    with person.place(bone, at, turn):
        for i in range(count):
            a = i * math.tau / count
            person.tube(0.022 * size, 0.26 * size, (math.cos(a) * 0.035 * size, math.sin(a) * 0.035 * size, 0.1 * size),
                        ("yellow", "bright", "gold")[i % 3], top=0.004, sides=4,
                        turn=(dice.uniform(-28, 28), dice.uniform(-28, 28), 0))


def monster_scarecrow():
    person = Person("monster_scarecrow", wide=1.12, head=1.22)
    legs(person, "browndark", "gold", 0.2, thick=0.95, cuff="yellow")
    torso(person, "roof2")
    arms(person, "roof2", "yellow", thick=1.05, cuff="gold")
    skirt(person, "roof2", 0.5, 0.3, "browndark", span=(16, 344), grow=0.03)
    wrap(person, (0.9, 0.97), "leather", 0.02)
    for x, y, z, colour, turn in ((0.09, -0.17, 1.14, "ember", 8), (-0.11, -0.165, 1.02, "teal", -12),
                                  (-0.05, -0.18, 1.26, "gold", 20)):
        person.box((0.12, 0.03, 0.12), (x, y, z), colour, CHEST if z > 1.1 else WAIST, turn=(0, turn, 0))
    loft(person, [ring(0, y, z, rx, ry, 10)
                  for z, rx, ry, y in ((1.37, 0.09, 0.09, -0.01), (1.42, 0.13, 0.13, -0.02), (1.5, 0.19, 0.18, -0.02),
                                       (1.62, 0.215, 0.205, -0.01), (1.74, 0.18, 0.18, 0), (1.8, 0.1, 0.1, 0))],
         ["red", "parchment", "parchment", "parchment", "wall0"], HEAD)

    def eye(side, sign):
        person.ball((0.12, 0.06, 0.11), (0.085 * sign, -0.185, 1.615), "night0", HEAD)
        person.ball(0.06, (0.082 * sign, -0.215, 1.61), "ember", HEAD)

    both(eye)
    for i in range(6):  # a mouth that somebody has sewn, not for speaking
        x = -0.11 + i * 0.044
        person.box((0.014, 0.02, 0.055), (x, -0.195 + abs(x) * 0.25, 1.505 + x * x * 2.2), "ink", HEAD,
                   turn=(0, 12 * (-1) ** i, 0))
    person.box((0.25, 0.016, 0.014), (0, -0.188, 1.512), "ink", HEAD)
    brim_hat(person, "browndark", "red", brim=0.42, height=0.26, top=0.45, z=1.74, turn=(-8, 6, 0))
    straw(person, (0.17, -0.02, 1.7), (0, 70, 0), HEAD, 0.9, 6, 2)
    straw(person, (-0.17, -0.02, 1.68), (0, -75, 0), HEAD, 0.9, 6, 3)
    straw(person, (0, -0.1, 1.36), (60, 0, 0), CHEST, 1.0, 8, 4)
    both(lambda side, sign: straw(person, (0.32 * sign, -0.01, 0.72), (180, 0, 0), f"Bip01 {side} Hand", 0.9, 6, 5))
    scarf(person, "red", 0.4)
    with person.hold("R"):  # a scythe, its blade ahead
        person.tube(0.026, 1.5, (0, 0, 0.32), "wood0", sides=6)
        person.box((0.03, 0.12, 0.04), (0, 0.06, 0.1), "wood1")
        person.shape([(0.0, 1.0), (0.1, 1.12), (0.36, 1.1), (0.62, 0.96), (0.8, 0.7), (0.56, 0.86), (0.32, 0.95),
                      (0.04, 0.93)], 0.03, (0, 0, 0), "steel")
        person.shape([(0.0, 0.97), (0.32, 0.93), (0.56, 0.84), (0.8, 0.69), (0.55, 0.8), (0.32, 0.89), (0.02, 0.92)],
                     0.04, (0, 0, 0), "steeldark")
    return person


MODELS = people({
    monster_scarecrow: dict(carry="l", pace=(4.5, 1.6), kick=0.5, own=dict(attack1=ONE_CUT, attack3=OVERHEAD),
                            stand=dict(chest=(8, 0, -3), head=(4, 12, 0), hip=(0, 0.01, -0.04),
                                       hand_l=(0.62, -0.1, 1.28), blade_l=(0, -0.1, 1), hand_r=(-0.58, -0.16, 1.16),
                                       blade_r=(-0.1, -0.15, 1))),
}, [("idle", 0), ("run", 6), ("attack1", 15), ("attack3", 11)], "monsters")
