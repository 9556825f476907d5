"""The scarecrow of the windmill fields, which is not only one. blender --background --python scarecrow.py"""
import math, os, random, sys
sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from foes import ONE_CUT, OVERHEAD
from people_parts import *


def straw(p, at, turn, bone, size=1.0, count=7, seed=1):
    """A tuft that comes out of a sleeve or a seam."""
    dice = random.Random(seed)
    with p.place(bone, at, turn):
        for i in range(count):
            a = i * math.tau / count
            p.tube(.022 * size, .26 * size, (math.cos(a) * .035 * size, math.sin(a) * .035 * size, .10 * size), ("yellow", "bright", "gold")[i % 3], top=.004, sides=4,
                   turn=(dice.uniform(-28, 28), dice.uniform(-28, 28), 0))


def monster_scarecrow():
    p = Person("monster_scarecrow", wide=1.12, head=1.22)
    legs(p, "browndark", "gold", .2, thick=.95, cuff="yellow")
    torso(p, "roof2")
    arms(p, "roof2", "yellow", thick=1.05, cuff="gold")
    skirt(p, "roof2", .50, .30, "browndark", span=(16, 344), grow=.03)
    wrap(p, (.90, .97), "leather", .02)
    for x, y, z, colour, turn in ((.09, -.17, 1.14, "ember", 8), (-.11, -.165, 1.02, "teal", -12), (-.05, -.18, 1.26, "gold", 20)):
        p.box((.12, .03, .12), (x, y, z), colour, CHEST if z > 1.1 else WAIST, turn=(0, turn, 0))
    loft(p, [ring(0, y, z, rx, ry, 10) for z, rx, ry, y in ((1.37, .09, .09, -.01), (1.42, .13, .13, -.02), (1.50, .19, .18, -.02), (1.62, .215, .205, -.01), (1.74, .18, .18, 0), (1.80, .10, .10, 0))], ["red", "parchment", "parchment", "parchment", "wall0"], HEAD)
    def eye(side, sign):
        p.ball((.12, .06, .11), (.085 * sign, -.185, 1.615), "night0", HEAD)
        p.ball(.06, (.082 * sign, -.215, 1.61), "ember", HEAD)
    both(eye)
    for i in range(6):                                                 # a mouth that somebody has sewn, not for speaking
        x = -.11 + i * .044
        p.box((.014, .02, .055), (x, -.195 + abs(x) * .25, 1.505 + x * x * 2.2), "ink", HEAD, turn=(0, 12 * (-1) ** i, 0))
    p.box((.25, .016, .014), (0, -.188, 1.512), "ink", HEAD)
    brim_hat(p, "browndark", "red", brim=.42, height=.26, top=.45, z=1.74, turn=(-8, 6, 0))
    straw(p, (.17, -.02, 1.70), (0, 70, 0), HEAD, .9, 6, 2), straw(p, (-.17, -.02, 1.68), (0, -75, 0), HEAD, .9, 6, 3)
    straw(p, (0, -.10, 1.36), (60, 0, 0), CHEST, 1.0, 8, 4)
    both(lambda side, sign: straw(p, (.32 * sign, -.01, .72), (180, 0, 0), f"Bip01 {side} Hand", .9, 6, 5))
    scarf(p, "red", .4)
    with p.hold("R"):                                                  # a scythe, its blade ahead
        p.tube(.026, 1.5, (0, 0, .32), "wood0", sides=6)
        p.box((.03, .12, .04), (0, .06, .10), "wood1")
        p.shape([(.0, 1.0), (.10, 1.12), (.36, 1.10), (.62, .96), (.80, .70), (.56, .86), (.32, .95), (.04, .93)], .03, (0, 0, 0), "steel")
        p.shape([(.0, .97), (.32, .93), (.56, .84), (.80, .69), (.55, .80), (.32, .89), (.02, .92)], .04, (0, 0, 0), "steeldark")
    return p


PEOPLE = {monster_scarecrow: dict(carry="l", pace=(4.5, 1.6), kick=.5, own=dict(attack1=ONE_CUT, attack3=OVERHEAD),
                                  stand=dict(chest=(8, 0, -3), head=(4, 12, 0), hip=(0, .01, -.04), hand_l=(.62, -.10, 1.28), blade_l=(0, -.1, 1), hand_r=(-.58, -.16, 1.16), blade_r=(-.1, -.15, 1)))}

if __name__ == "__main__":
    build(PEOPLE, [("idle", 0), ("run", 6), ("attack1", 15), ("attack3", 11)])
