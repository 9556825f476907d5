"""Enemies on two legs."""
import math

from mathutils import Vector

from people.clips import CLIPS, FREE
from people.motion import people
from people.parts import (CHEST, HEAD, HIPS, TRUNK_WEIGHTS, Person, arms, belt, both, bracers, cape, crown, cuirass,
                          curl, flame, head, hood, legs, loft, mantle, mask, pauldrons, ring, skirt, torso, wrap)
from people.weapon_clips import DRAGGED, GREAT, SHOULDERED, slower


def monster_bandit():
    person = Person("monster_bandit", wide=1.12)
    legs(person, "brown", "ink", 0.26, thick=1.15, cuff="leather")
    torso(person, "skin1")
    arms(person, "skin1", "ink", thick=1.2, cuff="leather")
    head(person, "skin1", "hair0", "white", stern=1.2)
    wrap(person, (0.95, 1.1, 1.23, 1.32), "reddark", 0.025, span=(28, 332))
    skirt(person, "reddark", 0.62, 0.35, "ink", span=(28, 332))
    belt(person, "red", "gold")
    mask(person, "ink", 1.535, 1.625, 0.006)
    crown(person, "red", [1.68, 1.68, 1.64, 1.6, 1.56, 1.55], 0.035)
    both(lambda side, sign: person.box((0.1, 0.03, 0.26), (0.07 * sign, 0.25, 1.5), "red", HEAD, taper=0.5,
                                       turn=(22, 22 * -sign, 0)))
    person.ball(0.1, (0, 0.21, 1.62), "red", HEAD)
    person.box((0.1, 0.02, 0.022), (0.012, -0.172, 1.462), "ink", HEAD, turn=(0, -10, 4))
    with person.place(CHEST, (0.04, 0.33, 1.12), (8, 14, 0)):  # the loot
        loft(person,
             [ring(0, 0, z, r, r * 0.85, 8)
              for z, r in ((-0.34, 0.14), (-0.26, 0.25), (-0.05, 0.28), (0.16, 0.18), (0.26, 0.06), (0.36, 0.12))],
             ["leather"] * 3 + ["gold", "leather"], "")
        person.box((0.16, 0.03, 0.16), (-0.12, 0.23, -0.1), "brown", turn=(0, 20, 0))
    with person.hold("R"):
        person.shape([(-0.03, 0.1), (0.05, 0.1), (0.07, 0.3), (0.045, 0.34), (0.08, 0.38), (0.12, 0.62), (0.05, 0.82),
                      (-0.05, 0.92), (-0.02, 0.6)], 0.03, (0, 0, 0), "steel")
        person.box((0.2, 0.07, 0.04), (0, 0, 0.09), "brass")
        person.tube(0.025, 0.2, (0, 0, 0), "ink", sides=6)
    return person


def bones(person, colour, thick=1.0):
    """A body of bones: thin shafts with knobs, ribs and a skull."""

    def bone(name, a, b, r):
        a, b = Vector(a), Vector(b)
        middle = (a + b) / 2
        turn = (b - a).to_track_quat("Z", "Y").to_euler()
        with person.place(name, middle, [math.degrees(t) for t in turn]):
            half = (b - a).length / 2
            loft(person, [ring(0, 0, z * half, k * r * thick, k * r * thick, 6)
                          for z, k in ((-1, 1.2), (-0.8, 1.9), (-0.5, 1), (0.5, 1), (0.8, 1.9), (1, 1.2))], colour, "")

    def limbs(side, sign):
        def n(part):
            return f"Bip01 {side} {part}"

        bone(n("UpperArm"), (0.25 * sign, 0, 1.31), (0.3 * sign, 0, 0.99), 0.027)
        bone(n("Forearm"), (0.3 * sign, 0, 1.01), (0.32 * sign, 0, 0.73), 0.024)
        bone(n("Thigh"), (0.11 * sign, 0, 0.84), (0.11 * sign, 0, 0.43), 0.034)
        bone(n("Calf"), (0.11 * sign, 0, 0.45), (0.11 * sign, 0, 0.06), 0.03)
        person.box((0.09, 0.11, 0.13), (0.32 * sign, -0.01, 0.67), colour, n("Hand"), taper=0.8, bevel=0.02)
        person.box((0.11, 0.25, 0.06), (0.115 * sign, -0.06, 0.03), colour, n("Foot"), taper=0.7)
        person.box((0.16, 0.07, 0.05), (0.15 * sign, -0.02, 1.33), colour, CHEST, turn=(0, 10 * sign, 0))

    both(limbs)
    loft(person, [ring(0, 0.03, z, r, r, 6) for z, r in ((0.84, 0.045), (1.0, 0.035), (1.36, 0.035), (1.44, 0.045))],
         colour, TRUNK_WEIGHTS)
    loft(person,
         [ring(0, 0, z, rx, ry, 8) for z, rx, ry in ((0.78, 0.06, 0.05), (0.84, 0.15, 0.09), (0.92, 0.17, 0.1))],
         colour, HIPS)
    for z, rx, ry in ((1.04, 0.13, 0.1), (1.12, 0.165, 0.12), (1.2, 0.185, 0.13), (1.28, 0.17, 0.115)):
        loft(person, [ring(0, -0.005, z + d, rx + e, ry + e, 10)
                      for d, e in ((-0.024, 0), (-0.02, 0.015), (0.02, 0.015), (0.024, 0))], colour, CHEST)
    person.box((0.06, 0.03, 0.3), (0, -0.135, 1.17), colour, CHEST)


def skull(person, colour, glow):
    loft(person, [ring(0, y, z, rx, ry, 10)
                  for z, rx, ry, y in ((1.49, 0.115, 0.12, -0.03), (1.55, 0.155, 0.165, -0.015), (1.62, 0.2, 0.195, 0),
                                       (1.72, 0.205, 0.2, 0.005), (1.81, 0.15, 0.155, 0.01), (1.85, 0.07, 0.08, 0.01))],
         colour, HEAD)
    person.box((0.19, 0.17, 0.07), (0, -0.055, 1.435), colour, HEAD, taper=1.1)
    person.box((0.17, 0.02, 0.035), (0, -0.145, 1.483), "night0", HEAD)
    for x in (-0.055, -0.018, 0.018, 0.055):
        person.box((0.026, 0.02, 0.05), (x, -0.148, 1.49), colour, HEAD)
    person.shape([(-0.022, 0), (0.022, 0), (0, 0.05)], 0.03, (0, -0.175, 1.545), "night0", HEAD)

    def eye(side, sign):
        person.ball((0.115, 0.06, 0.105), (0.082 * sign, -0.165, 1.625), "night0", HEAD)
        person.ball(0.045, (0.078 * sign, -0.197, 1.62), glow, HEAD)

    both(eye)


def monster_skeleton():
    person = Person("monster_skeleton", head=1.2)
    bones(person, "bone", 1.15)
    skull(person, "bone", "ember")
    crown(person, "iron", [1.74, 1.73, 1.7, 1.66, 1.58, 1.56], 0.04, band="emberdark")
    person.shape([(-0.04, 0), (0.04, 0), (0, 0.2)], 0.05, (0, -0.02, 1.88), "iron", HEAD)
    wrap(person, (0.86, 0.93), "leather", 0.0)
    skirt(person, "reddark", 0.48, 0.25, span=(-30, 30), grow=0.0, top=0.9)
    skirt(person, "reddark", 0.56, 0.25, span=(140, 220), grow=0.0, top=0.9)
    pauldrons(person, "iron", 1.05, "emberdark", sides=("L",))
    with person.hold("R"):
        person.shape([(-0.045, 0.1), (0.045, 0.1), (0.045, 0.34), (0.02, 0.38), (0.05, 0.44), (0.05, 0.7), (0.03, 0.9),
                      (-0.045, 0.76), (-0.045, 0.56), (-0.02, 0.52), (-0.05, 0.46)], 0.03, (0, 0, 0), "steeldark")
        person.box((0.22, 0.05, 0.04), (0, 0, 0.09), "emberdark")
        person.tube(0.022, 0.2, (0, 0, 0), "ink", sides=6)
    with person.hold("L"):  # a broken round shield
        with person.place(None, (0.09, 0, 0.03), (0, 0, 90)):
            def rim(r):
                return [(r * math.cos(math.radians(a)), r * math.sin(math.radians(a))) for a in range(70, 380, 31)]

            person.shape(rim(0.32) + [(0.1, 0.1)], 0.04, (0, 0, 0), "emberdark")
            person.shape(rim(0.27) + [(0.06, 0.06)], 0.06, (0, 0, 0), "wood1")
            person.ball((0.14, 0.12, 0.14), (0, -0.03, 0), "iron")
    return person


def monster_cultist():
    person = Person("monster_cultist", wide=1.0, head=1.1)
    legs(person, "night1", "ink")
    torso(person, "reddark")
    arms(person, "reddark", "bonedark", thick=1.0)
    both(lambda side, sign: loft(person, [ring(0.32 * sign, 0.01, z, r, r * 1.25, 8)
                                          for z, r in ((0.66, 0.15), (0.8, 0.11), (0.98, 0.08))], ["ink", "reddark"],
                                 f"Bip01 {side} Forearm"))
    head(person, "shadow", None, "slime", nose=False, ears=False)
    skirt(person, "reddark", 0.06, 0.27, "ink")
    skirt(person, "ink", 0.12, 0.27, span=(-20, 20), grow=0.045)
    mantle(person, "ink", 1.08, "slimedark", 0.04)
    hood(person, "reddark", (0.16, 0.16))
    belt(person, "bonedark", "slime")
    loft(person,
         [ring(0, y, z, rx, ry, 8)
          for z, rx, ry, y in ((1.36, 0.035, 0.04, -0.26), (1.46, 0.07, 0.07, -0.22), (1.58, 0.135, 0.08, -0.15),
                               (1.7, 0.13, 0.07, -0.14), (1.76, 0.08, 0.05, -0.13))], "bone", HEAD)

    def beast(side, sign):  # the horned mask
        person.box((0.06, 0.04, 0.05), (0.072 * sign, -0.222, 1.6), "night0", HEAD, turn=(0, 24 * sign, 20 * sign))
        person.ball(0.036, (0.07 * sign, -0.243, 1.6), "slime", HEAD)
        curl(person, ["bonedark", "bone", "bonedark", "bone", "cream"], (0.15 * sign, -0.09, 1.74),
             (0, 25, 0 if sign > 0 else 180), 0.95, 265, (0.06, 0.072, 0.066, 0.054, 0.036, 0.004), HEAD)

    both(beast)
    with person.hold("R"):
        person.shape([(-0.05, 0.1), (0.05, 0.1), (0.12, 0.26), (0.05, 0.42), (0.12, 0.58), (0.02, 0.84), (-0.03, 0.6),
                      (-0.09, 0.42), (-0.01, 0.26)], 0.035, (0, 0, 0), "steel")
        person.box((0.24, 0.06, 0.05), (0, 0, 0.1), "bonedark")
        person.tube(0.025, 0.22, (0, 0, 0), "ink", sides=6)
    with person.hold("L"):
        with person.place(None, (0, 0, 0.18), (0, 0, 90)):
            flame(person, (0, 0, 0), 1.3, colours=("slimedark", "slime"))
    return person


def monster_warlord():
    person = Person("monster_warlord", size=1.4, head=0.98, wide=1.5, belly=0.04)
    legs(person, "night1", "iron", 0.42, thick=1.35, cuff="emberdark")
    torso(person, "night1")
    arms(person, "skin2", "iron", thick=1.6)
    bracers(person, "iron", 1.75)
    head(person, "shadow", None, "flame", nose=False, ears=False)
    cuirass(person, "iron", "emberdark")
    flame(person, (0, -0.24, 1.1), 0.95, CHEST)
    skirt(person, "reddark", 0.4, 0.34, "ink", span=(24, 336), grow=0.05)
    belt(person, "leather", None)
    person.ball((0.2, 0.12, 0.19), (0, -0.27, 0.9), "bone", HIPS)
    both(lambda side, sign: person.ball((0.055, 0.05, 0.055), (0.045 * sign, -0.325, 0.91), "night0", HIPS))
    cape(person, "reddark", 1.2, wide=0.5, lining="ink", trim="ink", out=0.22)
    loft(person, [ring(0, 0.03, z, rx, ry, 8)
                  for z, rx, ry in ((1.22, 0.42, 0.28), (1.3, 0.44, 0.3), (1.4, 0.3, 0.24), (1.44, 0.17, 0.17))],
         ["hair0", "hair1", "hair0"], CHEST)
    crown(person, "iron", [1.6, 1.62, 1.4, 1.38, 1.38, 1.38], 0.045, band="emberdark")
    person.shape([(-0.14, 0.1), (0.14, 0.1), (0.1, -0.06), (0, -0.16), (-0.1, -0.06)], 0.06, (0, -0.2, 1.46), "iron",
                 HEAD)
    for x in (-0.07, 0, 0.07):
        person.box((0.02, 0.03, 0.13), (x, -0.235, 1.46), "emberdark", HEAD)
    both(lambda side, sign: person.box((0.085, 0.04, 0.04), (0.08 * sign, -0.205, 1.6), "bright", HEAD,
                                       turn=(0, 22 * sign, 14 * sign)))

    def side_parts(side, sign):
        curl(person, ["ink", "iron", "bonedark", "bone", "cream"], (0.17 * sign, 0.0, 1.72),
             (0, 80, 0 if sign > 0 else 180), 0.8, -115, (0.085, 0.08, 0.07, 0.05, 0.03, 0.004), HEAD, sides=5)
        upper = f"Bip01 {side} UpperArm"
        with person.place(upper, (0.33 * sign, 0, 1.3), (0, 24 * sign, 0)):
            loft(person,
                 [ring(0, 0, z, r, r * 1.08, 8) for z, r in ((-0.16, 0.21), (-0.1, 0.215), (0.04, 0.18), (0.12, 0.08))],
                 ["emberdark", "iron", "iron"], "")
            for y, x in ((-0.1, 0.05), (0.1, 0.05), (0, -0.04)):
                person.tube(0.045, 0.2, (x * sign, y, 0.16), "bone", top=0.003, sides=5, turn=(-y * 200, 18 * sign, 0))

    both(side_parts)
    with person.hold("R"):  # the great axe
        person.tube(0.034, 1.55, (0, 0, 0.3), "wood1", sides=6)
        for sign in (1, -1):
            person.shape([(0.03 * sign, 0.72), (0.16 * sign, 0.66), (0.34 * sign, 0.5), (0.42 * sign, 0.78),
                          (0.34 * sign, 1.08), (0.16 * sign, 0.92), (0.03 * sign, 0.88)], 0.06, (0, 0, 0), "steeldark")
            person.shape([(0.33 * sign, 0.5), (0.38 * sign, 0.47), (0.47 * sign, 0.78), (0.38 * sign, 1.11),
                          (0.33 * sign, 1.08), (0.41 * sign, 0.78)], 0.035, (0, 0, 0), "ember")
        person.tube(0.06, 0.26, (0, 0, 0.8), "emberdark", sides=6)
        person.tube(0.05, 0.22, (0, 0, 1.13), "bone", top=0.004, sides=5)
    return person


# The warlord's skills: long threats, short strokes, time to answer. Poses as in clips.py; stand=y is the
# stance, y over the ground.
SKILLS = dict(
    # Splits the ground.
    skill1=(72, {
        0: dict(stand=0),
        12: dict(way=(0, 0.06), hip=(0, 0.1, -0.3), turn=(12, 0, -48), chest=(14, 0, -36), head=(4, 0, 0),
                 hand_r=(-0.26, -0.12, 1.02), blade_r=(-0.5, 0.85, 0.1), foot_l=(0.2, -0.19, 0, 0, 14)),
        26: dict(way=(0, -0.04), hip=(0, 0.06, 0.04), turn=(-10, 0, -10), chest=(-28, 0, -6), head=(-6, 0, 0),
                 hand_r=(-0.1, -0.04, 1.7), blade_r=(0, 0.8, 0.6), foot_l=(0.2, -0.44, 0.34, 10, 8)),
        32: dict(way=(0, -0.08), hip=(0, 0.08, 0.05), turn=(-12, 0, -10), chest=(-32, 0, -6), hand_r=(-0.1, -0.02, 1.7),
                 blade_r=(0, 0.95, 0.4), foot_l=(0.2, -0.5, 0.4, 10, 8)),
        36: dict(way=(0, -0.8), hip=(0, -0.05, -0.36), turn=(26, 0, 0), chest=(42, 0, 0), head=(18, 0, 0),
                 hand_r=(-0.04, -0.46, 1.1), blade_r=(0, -1, 0.2), foot_l=(0.22, -1.26, 0, 0, 8),
                 foot_r=(-0.24, -0.4, 0, 40, -24)),
        38: dict(way=(0, -0.82), hip=(0, -0.05, -0.44), turn=(28, 0, 0), chest=(48, 0, 0), hand_r=(-0.04, -0.44, 1.04),
                 blade_r=(0, -1, 0)),
        41: dict(hip=(0, -0.05, -0.4), chest=(44, 0, 0)),
        54: dict(way=(0, -0.82), hip=(0, -0.05, -0.41), turn=(26, 0, 0), chest=(44, 0, 0), head=(10, 0, 0),
                 hand_r=(-0.04, -0.44, 1.05), blade_r=(0, -1, 0), foot_l=(0.22, -1.26, 0, 0, 8),
                 foot_r=(-0.24, -0.4, 0, 40, -24)),
        72: dict(stand=-0.92),
    }, False),
    # Stamps and calls his men.
    skill2=(66, {
        0: dict(stand=0),
        11: dict(hip=(0.1, 0.05, -0.02), turn=(-6, -8, -10), chest=(-14, -10, -6), head=(0, 0, 0),
                 hand_r=(-0.5, -0.1, 1.6), blade_r=(-0.2, 0.1, 1), grip=FREE, hand_l=(0.5, -0.2, 1.1),
                 foot_r=(-0.24, -0.2, 0.52, 10, -10)),
        15: dict(hip=(0.1, 0.05, -0.01), foot_r=(-0.24, -0.22, 0.58, 10, -10), hand_r=(-0.5, -0.08, 1.66)),
        18: dict(hip=(0, 0, -0.32), turn=(14, 0, 0), chest=(32, 0, 0), head=(30, 0, 0), hand_r=(-0.44, -0.34, 1.06),
                 blade_r=(-0.1, -0.3, 1), hand_l=(0.44, -0.34, 1.0), foot_r=(-0.28, -0.16, 0, 0, -20)),
        24: dict(hip=(0, 0.02, -0.34), chest=(38, 0, 0), head=(36, 0, 0)),
        30: dict(hip=(0, -0.03, -0.06), turn=(-10, 0, 0), chest=(-34, 0, 0), head=(-36, 0, 0),
                 hand_r=(-0.64, -0.02, 1.64), blade_r=(-0.3, 0.1, 1), grip=FREE, hand_l=(0.74, -0.04, 1.34),
                 blade_l=(0.5, -0.3, 0.9)),
        35: dict(chest=(-28, 0, 7), head=(-28, 0, 11)),
        40: dict(chest=(-33, 0, -7), head=(-33, 0, -11)),
        45: dict(chest=(-28, 0, 6), head=(-28, 0, 9)),
        50: dict(hip=(0, -0.03, -0.08), turn=(-9, 0, 0), chest=(-30, 0, 0), head=(-30, 0, 0),
                 hand_r=(-0.62, -0.02, 1.6), grip=FREE, hand_l=(0.7, -0.04, 1.3), foot_r=(-0.28, -0.16, 0, 0, -20)),
        66: dict(stand=0),
    }, False),
    # Draws the axe far back and mows in a ring, twice round (so it begins at -720 degrees).
    skill3=(70, {
        0: dict(stand=0, turn=(6, 0, -740), head=(2, 0, -720)),
        14: dict(way=(0, 0.1), hip=(-0.04, 0.12, -0.34), turn=(12, 0, -800), chest=(12, 0, -44), head=(4, 0, -740),
                 hand_r=(-0.26, -0.14, 1.08), blade_r=(-0.55, 0.85, 0.1), air=(0, 0)),
        30: dict(way=(0, 0.12), hip=(-0.05, 0.14, -0.38), turn=(14, 0, -808), chest=(14, 0, -48), head=(4, 0, -744),
                 hand_r=(-0.26, -0.12, 1.08), blade_r=(-0.45, 0.9, 0.1), air=(0, 0)),
        34: dict(way=(0, -0.3), hip=(0, 0, -0.18), turn=(10, 0, -680), chest=(0, 0, -8), head=(4, 0, -690),
                 hand_r=(-0.06, -0.5, 1.14), blade_r=(-0.3, -1, 0.15), air=(1, 1), foot_l=(0.24, -0.42, 0.08, 20, 8),
                 foot_r=(-0.24, -0.18, 0.12, 30, -20)),
        50: dict(way=(0, -1.9), hip=(0, 0, -0.18), turn=(10, 0, -60), chest=(0, 0, 6), head=(4, 0, -50),
                 hand_r=(-0.06, -0.5, 1.14), blade_r=(-0.3, -1, 0.15), air=(1, 1), foot_l=(0.24, -2.02, 0.08, 20, 8),
                 foot_r=(-0.24, -1.78, 0.12, 30, -20)),
        54: dict(way=(0, -2.1), hip=(0.03, 0, -0.36), turn=(16, 0, 34), chest=(14, 0, 34), head=(4, 0, 0),
                 hand_r=(0.18, -0.34, 1.04), blade_r=(0.95, -0.1, 0.15), air=(0, 0), foot_l=(0.24, -2.4, 0, 0, 14),
                 foot_r=(-0.24, -1.85, 0, 20, -36)),
        58: dict(way=(0, -2.12), hip=(0.03, 0, -0.33), turn=(15, 0, 38), chest=(12, 0, 40), hand_r=(0.19, -0.32, 1.05),
                 blade_r=(0.9, 0.3, 0.25)),
        70: dict(stand=-2.16),
    }, False),
)
ONE_CUT = slower(CLIPS["attack1"], 0, 9, 13, 15, 17, 20, 30)
LONG_CUT = slower(GREAT["attack1"], 0, 9, 13, 15, 17, 20, 32)
SMASH = slower(GREAT["attack3"], 0, 9, 16, 20, 22, 26, 30, 40)
OVERHEAD = (CLIPS["attack3"][0], {**CLIPS["attack3"][1], 0: dict(stand=0)}, False)

MODELS = people({
    monster_bandit: dict(own=dict(attack1=ONE_CUT), stand=dict(chest=(18, 0, -10), hip=(0, 0.02, -0.14),
                                                               hand_r=(-0.46, -0.1, 1.1), blade_r=(-0.1, -0.5, 0.9))),
    monster_skeleton: dict(carry="l", pace=(4.5, 1.6), own=dict(attack1=ONE_CUT, attack3=OVERHEAD),
                           stand=dict(chest=(16, 0, -4), head=(2, 9, 0), hand_l=(0.3, -0.36, 1.08),
                                      blade_l=(0, -0.1, 1), hand_r=(-0.44, -0.06, 0.94), blade_r=(-0.2, -0.9, 0.1))),
    monster_cultist: dict(carry="l", pace=(4.5, 1.6), kick=0.3, own=dict(attack1=ONE_CUT),
                          stand=dict(chest=(12, 0, -4), hand_l=(0.54, -0.22, 1.24), blade_l=(0, -0.1, 1),
                                     hand_r=(-0.46, -0.24, 1.02), blade_r=(-0.2, -0.5, 0.9))),
    monster_warlord: dict(pace=(5, 1.8), calm=DRAGGED, rest=SHOULDERED, own={
        **GREAT,
        **SKILLS,
        "attack1": LONG_CUT,
        "attack3": SMASH,
        "xiuxian": "idle",
        "shoot": "attack2",
        "cast": "shout",
        "win": "shout",
    }, stand=dict(grip=(1, -0.24), foot_l=(0.2, -0.19, 0, 0, 14), foot_r=(-0.23, 0.19, 0, 0, -40), hip=(0, 0.02, -0.11),
                  hand_r=(-0.12, -0.38, 1.06), blade_r=(-0.4, -0.45, 0.8), hand_l=(0.5, -0.18, 0.92))),
}, [("idle", 0), ("attack1", 15)], "monsters")
