"""Seven mercenaries, from plain to splendid."""
import math

from people.clips import CLIPS, TWO_HANDS
from people.motion import people
from people.parts import (CHEST, HEAD, HIPS, Person, arms, belt, both, bow, bracers, cape, crest, crown, cuirass, curl,
                          flame, hair, head, legs, loft, mantle, mask, pauldrons, ring, scarf, skirt, swing, sword,
                          torso, wrap)
from people.weapon_clips import DRAGGED, GREAT, SHIELD, SHOULDERED, TWIN


def merc_1():
    """The recruit: kettle hat and spear."""
    person = Person("merc_1")
    legs(person, "brown", "browndark", 0.22)
    torso(person, "bonedark")
    arms(person, "bonedark", "skin0")
    head(person, "skin0", "hair1")
    hair(person, "hair1", "bowl")
    wrap(person, (0.95, 1.02, 1.09, 1.16, 1.23, 1.31), ["bonedark", "brown", "bonedark", "brown", "bonedark"], 0.025)
    skirt(person, "bonedark", 0.62, 0.35, "brown")
    belt(person, "leather", "iron")
    scarf(person, "greendark", 0.22)
    with person.place(HEAD, (0, 0.01, 1.72), (-9, 0, 0)):
        person.tube(0.33, 0.05, (0, 0, 0), "steeldark", top=0.245, sides=12)
        person.tube(0.24, 0.16, (0, 0, 0.09), "steeldark", top=0.13, sides=12)
        person.ball(0.06, (0, 0, 0.18), "steel")
    with person.hold("R"):
        person.tube(0.024, 1.95, (0, 0, 0.25), "wood0", sides=6)
        person.shape([(0, 0), (0.07, 0.1), (0, 0.34), (-0.07, 0.1)], 0.035, (0, 0, 1.2), "steel")
        person.tube(0.034, 0.06, (0, 0, 1.2), "red", sides=6)
    return person


def merc_2():
    """The huntress in the fox's fur."""
    person = Person("merc_2", wide=0.92, waist=0.9, size=0.96)
    legs(person, "browndark", "leather", 0.36, cuff="cream")
    torso(person, "greendark")
    arms(person, "greendark", "leather", cuff="leather")
    head(person, "skin1", "hair1")
    hair(person, "hair1", "bowl")
    skirt(person, "greendark", 0.6, 0.38, "cream")
    belt(person, "leather", "bone")
    crown(person, "ember", [1.75, 1.72, 1.54, 1.42, 1.38, 1.36], 0.055)
    mantle(person, "ember", 1.17, "cream", 0.03)
    for sign in (1, -1):
        person.shape([(-0.09, 0), (0.09, 0), (0.03 * sign, 0.22)], 0.07, (0.13 * sign, 0.0, 1.86), "ember", HEAD,
                     turn=(0, 12 * sign, 0), taper=0.8)
        person.shape([(-0.05, 0), (0.05, 0), (0.02 * sign, 0.14)], 0.03, (0.13 * sign, -0.035, 1.87), "cream", HEAD,
                     turn=(0, 12 * sign, 0))
    curl(person, ["ember", "ember", "ember", "cream"], (0, 0.12, 0.92), (0, 125, 90), 0.72, -100,
         (0.04, 0.1, 0.13, 0.1, 0.01), HIPS)
    with person.place(CHEST, (0.05, 0.23, 1.16), (8, -32, 0)):  # the quiver
        person.tube(0.075, 0.46, (0, 0, 0), "leather", top=0.09, sides=8)
        for x in (-0.035, 0.03, 0):
            person.box((0.05, 0.05, 0.13), (x, x * 0.8, 0.29), "cream", taper=0.5)
    with person.hold("L"):
        bow(person, "gold", 0.74, "red")
    return person


def merc_3():
    """The brawler with the iron fists."""
    person = Person("merc_3", size=1.06, wide=1.3, head=1.02)
    legs(person, "teal", "ink", 0.16, thick=1.25, cuff="leather")
    torso(person, "skin2", "teal")
    arms(person, "skin2", "iron", thick=1.4)
    head(person, "skin2", "hair0", stern=0.8)
    person.box((0.1, 0.02, 0.03), (0, -0.168, 1.468), "cream", HEAD)
    for i, (y, z, h) in enumerate(((-0.13, 1.8, 0.16), (-0.04, 1.86, 0.22), (0.06, 1.85, 0.22), (0.15, 1.77, 0.2),
                                   (0.2, 1.66, 0.17))):
        person.box((0.07, 0.12, h), (0, y, z + 0.03), "red", HEAD, taper=0.6, turn=(-2 - 24 * i, 0, 0))
    wrap(person, (0.86, 0.94), "red", 0.03)
    person.box((0.1, 0.03, 0.42), (0.1, -0.2, 0.72), "red", HIPS, turn=(-10, -6, 0))
    person.box((0.085, 0.03, 0.62), (0, -0.195, 1.13), "leather", CHEST, turn=(4, 38, 0))
    person.box((0.075, 0.03, 0.6), (0, 0.175, 1.13), "leather", CHEST, turn=(-4, -38, 0))

    def fist(side, sign):
        hand = f"Bip01 {side} Hand"
        person.box((0.29, 0.31, 0.29), (0.34 * sign, -0.01, 0.65), "steel", hand, taper=0.92, bevel=0.06)
        for y in (-0.09, 0, 0.09):
            person.box((0.075, 0.08, 0.08), (0.48 * sign, y * 1.1, 0.6), "gold", hand, taper=0.5,
                       turn=(0, 90 * sign, 0))
        loft(person, [ring(0.318 * sign, 0, z, r, r, 8) for z, r in ((0.76, 0.105), (0.86, 0.13), (0.9, 0.135))],
             ["steeldark", "gold"], f"Bip01 {side} Forearm")

    both(fist)
    return person


def merc_4():
    """The wall: a great shield and a mace."""
    person = Person("merc_4", size=1.04, wide=1.2, belly=0.04)
    legs(person, "iron", "steeldark", 0.34, thick=1.15, cuff="gold")
    torso(person, "night2")
    arms(person, "iron", "steeldark", thick=1.25)
    head(person, "skin0", None, "flame", nose=False, ears=False)
    cuirass(person, "steel", "gold")
    skirt(person, "yellow", 0.52, 0.35, "night2")
    belt(person, "leather", "gold")
    pauldrons(person, "steel", 1.35, "gold")
    crown(person, "steel", [1.42, 1.42, 1.4, 1.39, 1.38, 1.38], 0.035)
    person.box((0.27, 0.05, 0.05), (0, -0.205, 1.6), "night0", HEAD)
    person.box((0.045, 0.05, 0.34), (0, -0.215, 1.6), "gold", HEAD, turn=(3, 0, 0))
    crest(person, "yellow", 0.3)
    with person.hold("R"):
        person.tube(0.026, 0.62, (0, 0, 0.16), "wood1", sides=6)
        person.tube(0.075, 0.16, (0, 0, 0.52), "steeldark", sides=6, top=0.09)
        for i in range(4):
            person.box((0.24, 0.035, 0.13), (0, 0, 0.53), "steel", turn=(0, 0, 45 * i), taper=0.8)
    with person.hold("L"):
        with person.place(None, (0.11, 0, 0.05), (0, 0, 90)):
            person.shape([(-0.31, 0.5), (0, 0.58), (0.31, 0.5), (0.33, -0.2), (0, -0.66), (-0.33, -0.2)], 0.05,
                         (0, 0, 0), "night2")
            person.shape([(-0.26, 0.45), (0, 0.52), (0.26, 0.45), (0.28, -0.17), (0, -0.58), (-0.28, -0.17)], 0.08,
                         (0, 0, 0), "yellow")
            flame(person, (0, 0, -0.22), 1.45, colours=("night2", "ember"))
    return person


def merc_5():
    """The dancer with two sabres."""
    person = Person("merc_5", wide=0.92, waist=0.85)
    legs(person, "red", "ink", 0.14, thick=1.3, cuff="gold")
    torso(person, "skin1", "red")
    arms(person, "skin1", "skin1", thick=0.95, cuff="gold")
    head(person, "skin1", "hair0")
    hair(person, "hair0", "long")
    wrap(person, (1.08, 1.16, 1.3), ["gold", "red"], 0.026)
    wrap(person, (0.8, 0.87, 0.93), "red", 0.045)
    skirt(person, "pink", 0.34, 0.34, "gold", span=(50, 310), grow=0.05)
    wrap(person, (0.9, 0.97), "gold", 0.055)
    mask(person, "pink")
    crown(person, "gold", [1.735, 1.735, 1.72, 1.71, 1.7, 1.7], 0.034, rows=1)
    curl(person, ["gold"] + ["hair0"] * 5, (0, 0.1, 1.84), (0, 58, 90), 1.0, 125,
         (0.05, 0.07, 0.095, 0.09, 0.07, 0.05, 0.01), HEAD)
    swing(person, len(person.parts) - 1, 0.55, 1.0, 0.8)
    for side, sign in (("L", 1), ("R", -1)):
        with person.hold(side):
            sword(person, 0.78, 0.11, -0.22, "steel", "gold", "ink")
    return person


def merc_6():
    """The storm caller among floating crystals."""
    person = Person("merc_6", wide=0.98, waist=0.92)
    legs(person, "night2", "ink")
    torso(person, "cream")
    arms(person, "tealdark", "cream", thick=1.1, cuff="gold")
    head(person, "skin3", "white", "teal")
    crown(person, "white", [1.67, 1.73, 1.58, 1.62, 1.53, 1.55], 0.035)
    skirt(person, "tealdark", 0.08, 0.26, "gold")
    skirt(person, "cream", 0.2, 0.26, "gold", span=(-24, 24), grow=0.06)
    wrap(person, (0.94, 1.08, 1.23, 1.32), "tealdark", 0.022, span=(20, 340))
    belt(person, "gold", "teal")
    outer = [(0.33 * math.sin(math.radians(a)), 0.02 + 0.25 * math.cos(math.radians(a)))
             for a in (-110, -70, -25, 25, 70, 110)]
    rows = [[(x * f, y * f, z + lift * abs(x)) for x, y in outer]
            + [(x * f * 0.9, y * f * 0.9, z + lift * abs(x)) for x, y in outer[::-1]]
            for f, z, lift in ((0.62, 1.28, 0), (0.95, 1.46, 0.1), (1.15, 1.66, 0.25))]
    loft(person, rows, ["teal", "gold"], CHEST)
    for i, a in enumerate((-78, -39, 0, 39, 78)):
        with person.place(CHEST, (0, 0.38, 1.3), (0, a, 0)):
            crystal(person, (0, 0, 0.8 if i % 2 == 0 else 0.72), 0.15 if i % 2 == 0 else 0.11)
    with person.hold("R"):
        person.tube(0.026, 1.55, (0, 0, 0.18), "brass", sides=6)
        both(lambda side, sign: curl(person, "gold", (0, 0.03 * sign, 0.92), (0, 0, 90 * sign), 0.42, 70,
                                     (0.03, 0.03, 0.03, 0.025, 0.005)))
        crystal(person, (0, 0, 1.17), 0.22)
    return person


def crystal(person, at, size, colours=("blue", "cream")):
    loft(person, [ring(at[0], at[1], at[2] + z * size, r * size, r * size, 4)
                  for z, r in ((-1, 0.02), (0.15, 0.55), (1, 0.02))], list(colours), "")


def merc_7():
    """The champion of the sun."""
    person = Person("merc_7", size=1.08, wide=1.15, waist=0.95, head=1.05)
    legs(person, "cream", "gold", 0.4, cuff="bright")
    torso(person, "cream")
    arms(person, "cream", "gold", thick=1.15)
    bracers(person, "gold", 1.2)
    head(person, "skin1", None, "bright", nose=False, ears=False)
    cuirass(person, "gold", "bright")
    skirt(person, "cream", 0.4, 0.3, "gold", span=(22, 338))
    belt(person, "ember", "bright")
    pauldrons(person, "gold", 1.55, "bright")
    cape(person, "cream", 1.18, lining="ember", trim="gold", wide=0.4)
    flame(person, (0, -0.2, 1.08), 0.8, CHEST)
    crown(person, "gold", [1.66, 1.66, 1.42, 1.4, 1.38, 1.38], 0.035, band="bright")
    person.box((0.26, 0.03, 0.26), (0, -0.185, 1.56), "night0", HEAD)
    both(lambda side, sign: person.box((0.06, 0.03, 0.03), (0.075 * sign, -0.2, 1.59), "bright", HEAD,
                                       turn=(0, 14 * sign, 0)))
    person.box((0.05, 0.06, 0.32), (0, -0.205, 1.66), "bright", HEAD, taper=0.7)
    for i, a in enumerate(range(-105, 106, 30)):
        with person.place(HEAD, (0, 0.14, 1.66), (0, a, 0)):
            person.shape([(-0.05, 0.16), (0.05, 0.16), (0, 0.52 if i % 2 else 0.42)], 0.04, (0, 0, 0),
                         "bright" if i % 2 else "ember")
    with person.hold("R"):
        sword(person, 1.25, 0.2, 0, "steel", "gold", "reddark")
        person.box((0.05, 0.04, 0.95), (0, 0, 0.6), "ember", taper=0.4)
    return person


UP = (0, -0.12, 1)
# Their own blows. Poses as in clips.py; stand=y is the stance, y over the ground.
THRUST = (18, {
    0: dict(stand=0),
    5: dict(way=(0, 0.04), hip=(-0.03, 0.13, -0.16), turn=(6, 0, -46), chest=(2, 0, -30), hand_r=(-0.36, 0.04, 1.1),
            blade_r=(0.85, -0.5, 0.12), hand_l=(0.02, -0.4, 1.14), foot_l=(0.15, -0.3, 0.08, -10, 4)),
    7: dict(way=(0, -0.16), hip=(-0.02, 0.06, -0.2), turn=(12, 0, -34), chest=(4, 0, -28), hand_r=(-0.36, 0.02, 1.12),
            foot_l=(0.16, -0.7, 0.1, -14, 4)),
    9: dict(way=(0, -0.6), hip=(0.02, -0.08, -0.3), turn=(20, 0, 20), chest=(12, 0, 32), hand_r=(-0.6, -0.38, 1.26),
            blade_r=(-0.68, -0.6, 0.46), hand_l=(0.42, 0.1, 1.06), foot_l=(0.17, -1.02, 0, 0, 4),
            foot_r=(-0.18, 0.1, 0, 42, -30)),
    12: dict(way=(0, -0.62), hip=(0.02, -0.08, -0.3), hand_r=(-0.6, -0.37, 1.25)),
    18: dict(stand=-0.64),
}, False)
# Left, right.
ONE_TWO = (18, {
    0: dict(stand=0),
    4: dict(way=(0, -0.16), hip=(0.02, -0.04, -0.16), turn=(12, 0, -34), chest=(8, 0, -38), hand_l=(0.42, -0.5, 1.28),
            hand_r=(-0.4, -0.12, 1.16), foot_l=(0.16, -0.44, 0, 0, 4)),
    6: dict(way=(0, -0.2), hip=(-0.02, 0.02, -0.2), turn=(10, 0, -36), chest=(8, 0, -34), hand_l=(0.26, -0.36, 1.26),
            hand_r=(-0.48, 0.08, 1.16), foot_l=(0.16, -0.56, 0.08, -10, 4)),
    9: dict(way=(0, -0.56), hip=(0.03, -0.08, -0.24), turn=(18, 0, 28), chest=(12, 0, 44), hand_r=(-0.6, -0.4, 1.32),
            hand_l=(0.4, -0.1, 1.18), foot_l=(0.17, -0.9, 0, 0, 4), foot_r=(-0.18, 0.1, 0, 42, -30)),
    11: dict(way=(0, -0.6), hip=(0.03, -0.09, -0.25), turn=(18, 0, 32), chest=(12, 0, 48), hand_r=(-0.58, -0.42, 1.32)),
    18: dict(stand=-0.62),
}, False)
UPPERCUT = (22, {
    0: dict(stand=0),
    7: dict(way=(0, -0.06), hip=(0.03, 0.04, -0.38), turn=(20, 0, 44), chest=(26, 0, 34), hand_l=(0.46, 0.08, 0.92),
            hand_r=(-0.18, -0.44, 1.24)),
    9: dict(way=(0, -0.14), hip=(0.02, 0.0, -0.34), turn=(16, 0, 30), chest=(20, 0, 30), hand_l=(0.46, -0.02, 0.92)),
    11: dict(way=(0, -0.4), hip=(0, -0.04, 0.14), turn=(-8, 0, -30), chest=(-18, 0, -34), head=(-12, 0, 0),
             hand_l=(0.38, -0.42, 1.66), hand_r=(-0.44, -0.02, 1.1), foot_l=(0.16, -0.5, 0.1, 50, 10),
             foot_r=(-0.18, -0.16, 0.08, 56, -30)),
    14: dict(way=(0, -0.46), hip=(0, -0.04, 0.06), turn=(-8, 0, -38), chest=(-16, 0, -40), hand_l=(0.34, -0.36, 1.7),
             foot_l=(0.16, -0.62, 0, 30, 10), foot_r=(-0.18, -0.26, 0, 40, -30)),
    22: dict(stand=-0.48),
}, False)
ROUND = CLIPS["spin"][1]
# The shared one, but four times round, for as long as the skill lasts.
LONG_SPIN = (52, {
    0: dict(stand=0),
    6: ROUND[6],
    9: ROUND[9],
    22: dict(turn=ROUND[22]["turn"], head=ROUND[22]["head"]),
    40: ROUND[22] | dict(turn=(8, 0, 1370), head=(4, 0, 1390)),
    43: ROUND[25] | dict(turn=(16, 0, 1460), head=(4, 0, 1440)),
    46: {**ROUND[28], "turn": (15, 0, 1462)},
    52: dict(stand=-0.92, turn=(6, 0, 1420), head=(2, 0, 1440)),
}, False)
FROM_STAND = (GREAT["attack3"][0], {**GREAT["attack3"][1], 0: dict(stand=0)}, False)
FIST = dict(blade_r=(0.6, -0.4, 0.6), blade_l=(-0.6, -0.4, 0.6))

MODELS = people({
    merc_1: dict(carry="lr",
                 stand=dict(blade_r=(0.15, -1, 0.25), hand_r=(-0.36, -0.06, 0.98), hand_l=(-0.08, -0.44, 1.06)),
                 own=dict(attack1=THRUST)),
    merc_2: dict(carry="l", stand=dict(hand_l=(0.5, -0.16, 0.94), blade_l=(0.25, -0.45, 1), hand_r=(-0.32, -0.12, 1.0)),
                 own=dict(attack1="shoot"), show=[("idle", 0), ("shoot", 13)]),
    merc_3: dict(stand=dict(hip=(0, 0.02, -0.15), hand_l=(0.24, -0.44, 1.26), hand_r=(-0.34, -0.3, 1.2), **FIST),
                 own=dict(attack1=ONE_TWO, attack2=ONE_TWO, attack3=UPPERCUT)),
    merc_4: dict(carry="l", stand=dict(hand_l=(0.2, -0.4, 1.06), blade_l=(0, -0.05, 1)), own=SHIELD),
    merc_5: dict(stand=dict(hand_l=(0.56, -0.04, 1.18), blade_l=(0.7, -0.5, 0.7), hand_r=(-0.5, -0.18, 1.02),
                            blade_r=(-0.3, -0.8, 0.2)), own={**TWIN, "leap": "leap", "spin": LONG_SPIN}),
    merc_6: dict(carry="r", kick=0.3, stand=dict(hand_r=(-0.42, -0.26, 1.08), blade_r=UP, hand_l=(0.38, -0.32, 1.08)),
                 own=dict(attack1="cast"), show=[("idle", 0), ("cast", 12)]),
    merc_7: dict(calm=DRAGGED, rest=SHOULDERED,
                 stand=dict(grip=TWO_HANDS, hand_r=(-0.1, -0.38, 1.08), blade_r=(-0.3, -0.45, 0.85)),
                 own={**GREAT, "attack3": FROM_STAND}),
}, [("idle", 0), ("attack1", 10)], "companions")
