"""The people of the town."""
import math

from people.motion import people
from people.parts import (CHEST, HEAD, HIPS, Person, apron, arms, beard, belt, both, braid, brim_hat, cape, crown,
                          cuirass, curl, feather, flame, hair, head, hood, lantern, legs, loft, mantle, moon,
                          pauldrons, ring, scarf, skirt, torso, wrap)


def npc_smith():
    person = Person("npc_smith", wide=1.38, belly=0.05)
    legs(person, "browndark", "ink", thick=1.15)
    torso(person, "reddark")
    arms(person, "skin1", "skin1", thick=1.55, cuff="leather")
    head(person, "skin1", "emberdark", stern=0.6)
    beard(person, "emberdark", 0.3, 1.1)
    person.tube(0.205, 0.055, (0, 0.004, 1.715), "ink", HEAD, top=0.198, sides=12, turn=(-6, 0, 15))
    apron(person, "leather", trim="brown")
    belt(person, "ink", "gold")
    with person.hold("R"):
        person.tube(0.03, 0.85, (0, 0, 0.22), "wood0", sides=6)
        person.box((0.48, 0.25, 0.25), (0, 0, 0.66), "steeldark", bevel=0.035)
        person.box((0.06, 0.265, 0.265), (0.11, 0, 0.66), "gold")
    return person


def npc_merchant():
    person = Person("npc_merchant", wide=0.98, belly=0.1, waist=1.12)
    legs(person, "browndark", "brown")
    torso(person, "cream")
    arms(person, "cream", "skin0", thick=1.15, bare="skin0")
    head(person, "skin0", "hair1", smile="red")
    hair(person, "hair1", "bowl")
    skirt(person, "greendark", 0.2, 0.22, "green")
    wrap(person, (0.94, 1.02, 1.16), "greendark", 0.02)
    skirt(person, "cream", 0.36, 0.24, "red", span=(-50, 50), grow=0.04)
    crown(person, "red", [1.74, 1.72, 1.62, 1.54, 1.46, 1.44], 0.05)
    both(lambda side, sign: person.box((0.08, 0.05, 0.19), (0.07 * sign, -0.1, 1.93), "red", HEAD, taper=1.8,
                                       turn=(8, 36 * sign, 0)))
    with person.place(CHEST, (0, 0.1, 1.4)):  # baskets on a pole over the shoulders
        person.tube(0.028, 1.56, (0, 0, 0), "wood0", sides=6, turn=(0, 90, 0))
        for x, goods in ((-0.72, ("red", "orange", "yellow", "red")), (0.72, ("blue", "red", "slime", "blue"))):
            both(lambda side, sign: person.box((0.015, 0.015, 0.46), (x + 0.08 * sign, 0, -0.22), "parchment",
                                               turn=(0, 19 * sign, 0)))
            loft(person, [ring(x, 0, z, r, r, 8)
                          for z, r in ((-0.66, 0.13), (-0.56, 0.18), (-0.5, 0.19), (-0.44, 0.2), (-0.45, 0.17))],
                 ["leather", "cream", "red", "cream"], "")
            for i, colour in enumerate(goods):
                person.ball((0.14, 0.14, 0.17), (x + 0.075 * (-1, 1, -1, 1)[i], 0.075 * (-1, -1, 1, 1)[i], -0.42),
                            colour)
    return person


def npc_stranger():
    person = Person("npc_stranger", wide=1.1)
    legs(person, "night1", "ink")
    torso(person, "night2")
    arms(person, "purpledark", "leather", thick=1.15)
    head(person, "shadow", None, "bright", nose=False, ears=False)
    hood(person, "purple")
    mantle(person, "purple", 1.08, "gold")
    skirt(person, "purpledark", 0.1, 0.26, "purple")
    belt(person, "leather")
    with person.place(CHEST, (0, 0.36, 1.15)):  # the shop on the back
        person.box((0.62, 0.34, 0.66), (0, 0, 0.05), "leather", taper=0.9, bevel=0.04)
        person.box((0.64, 0.05, 0.1), (0, 0.16, 0.12), "browndark")
        person.tube(0.1, 0.86, (0, 0, 0.48), "red", turn=(0, 90, 0))
        person.tube(0.104, 0.1, (0.25, 0, 0.48), "gold", turn=(0, 90, 0))
        person.tube(0.09, 0.7, (0.02, 0.02, 0.64), "teal", turn=(0, 90, 8))
        person.tube(0.024, 0.8, (-0.24, -0.04, 0.72), "wood1", sides=5, turn=(0, -6, 0))
        person.tube(0.02, 0.52, (-0.28, -0.26, 1.12), "wood1", sides=5, turn=(90, 0, 0))
        lantern(person, (-0.28, -0.48, 1.12), 1.4)
        person.ball((0.2, 0.18, 0.2), (0.4, 0.02, -0.1), "steeldark")
        person.tube(0.05, 0.06, (0.4, 0.02, 0.02), "iron", sides=6)
    return person


def npc_captain():
    person = Person("npc_captain", wide=1.05, waist=0.92)
    legs(person, "cream", "ink", 0.42, cuff="leather")
    torso(person, "bluedark")
    arms(person, "blue", "ink", thick=1.1, cuff="gold")
    head(person, "skin1", "hair2", stern=0.3, smile="reddark")
    hair(person, "hair2", "long")
    braid(person, "hair2", "red", length=0.42)
    skirt(person, "bluedark", 0.46, 0.35, "gold", span=(38, 322))
    cuirass(person, "steel", "gold")
    belt(person, "red", "gold")
    pauldrons(person, "steel", 1.25, "gold")
    cape(person, "red", 0.8, lining="reddark")
    brim_hat(person, "bluedark", "gold", 0.36, 0.15, 0.85, turn=(-13, 8, 0))
    feather(person, "red", (0.17, -0.1, 1.8), (0, 15, 75), 0.72, "flame")
    with person.place(HIPS, (0.24, 0.02, 0.84), (35, 0, 0)):  # the sabre
        person.box((0.05, 0.06, 0.72), (0, 0, -0.36), "leather", taper=1.2)
        person.tube(0.025, 0.16, (0, 0, 0.08), "ink", sides=6)
        person.box((0.05, 0.16, 0.035), (0, 0, 0.01), "gold")
    return person


def npc_cardreader():
    person = Person("npc_cardreader", wide=0.92, waist=0.88)
    legs(person, "purpledark", "ink")
    torso(person, "purpledark")
    arms(person, "purpledark", "skin2", cuff="gold")
    head(person, "skin2", "hair0", smile="reddark")
    hair(person, "hair0", "long")
    skirt(person, "dusk", 0.06, 0.3, "gold")
    mantle(person, "pink", 1.04, "gold", 0.05)
    belt(person, "pink", "gold")
    crown(person, "pink", [1.72, 1.71, 1.68, 1.64, 1.6, 1.58], 0.06, (0, 0.06), band="gold")
    moon(person, "bright", (0.02, 0, 2.06), 0.16, turn=(0, 62, 0))
    both(lambda side, sign: person.tube(0.045, 0.02, (0.215 * sign, 0, 1.46), "gold", HEAD, sides=8, turn=(0, 90, 0)))
    with person.hold("L"):  # the fan of cards
        for i, colour in enumerate(("purple", "cream", "red", "cream", "purple")):
            with person.place(None, (0.012 * i, 0, 0.02), (-60 + 30 * i, 0, 0)):
                person.box((0.012, 0.2, 0.33), (0, 0, 0.3), colour)
                person.box((0.018, 0.08, 0.08), (0, 0, 0.3), "gold", turn=(45, 0, 0))
    return person


def npc_trainer():
    person = Person("npc_trainer", wide=1.12, waist=0.95)
    legs(person, "cream", "browndark", 0.2, thick=1.3, cuff="orange")
    torso(person, "cream")
    arms(person, "cream", "skin1", thick=1.1, bare="skin1", cuff="orange")
    head(person, "skin1", "hair0", stern=0.4)
    crown(person, "hair0", [1.8, 1.78, 1.68, 1.58, 1.48, 1.45], 0.016)
    person.ball((0.15, 0.15, 0.17), (0, 0.06, 1.93), "hair0", HEAD)
    person.tube(0.06, 0.04, (0, 0.05, 1.86), "orange", HEAD, sides=8)
    both(lambda side, sign: person.box((0.035, 0.03, 0.2), (0.095 * sign, -0.195, 1.42), "hair0", HEAD, taper=1.8,
                                       turn=(8, -14 * sign, 0)))
    skirt(person, "cream", 0.62, 0.3, "orange")
    wrap(person, (0.95, 1.1, 1.23, 1.32), "cream", 0.018)
    person.box((0.07, 0.03, 0.5), (-0.03, -0.165, 1.13), "orange", CHEST, turn=(6, 24, 0))
    belt(person, "orange", None, 0.94)
    both(lambda side, sign: person.box((0.075, 0.025, 0.34), (0.1 + 0.05 * sign, -0.2, 0.76), "orange", HIPS,
                                       turn=(-12, -9 * sign, 0)))
    for sign in (1, -1):  # wooden swords on the back
        with person.place(CHEST, (0, 0.2 + 0.02 * sign, 1.18), (0, 40 * sign, 0)):
            person.box((0.055, 0.03, 0.95), (0, 0, 0.0), "wood0")
            person.tube(0.03, 0.24, (0, 0, 0.55), "ink", sides=6)
            person.box((0.13, 0.05, 0.03), (0, 0, 0.43), "brass")
    with person.hold("L"):
        with person.place(None, (0, 0, 0.16), (0, 0, 90)):
            flame(person, (0, 0, 0), 1.5)
    return person


def npc_elder():
    person = Person("npc_elder", wide=0.95, belly=0.03)
    legs(person, "night2", "brown")
    torso(person, "bluedark")
    arms(person, "bluedark", "skin0", thick=1.2, cuff="gold")
    head(person, "skin0", "white")
    crown(person, "white", [1.83, 1.82, 1.68, 1.58, 1.42, 1.36], 0.03)
    beard(person, "white", 0.62, 1.05)
    skirt(person, "bluedark", 0.05, 0.22, "gold")
    mantle(person, "blue", 1.1, "gold", 0.04)
    belt(person, "gold", None)
    with person.hold("R"):  # the crook with the lantern
        person.tube(0.028, 1.75, (0, 0, 0.22), "wood0", top=0.024, sides=6)
        curl(person, "wood0", (0, 0, 1.08), (0, 0, 0), 0.5, 190, (0.025,) * 6)
        lantern(person, (0.29, 0, 1.12), 1.25)
    return person


def npc_keeper():
    person = Person("npc_keeper", size=0.9, wide=1.08, belly=0.13, waist=1.1)
    legs(person, "browndark", "ink", thick=1.1)
    torso(person, "cream", "browndark")
    arms(person, "cream", "skin0", thick=1.15, cuff="teal")
    head(person, "skin0", "hair1")
    hair(person, "hair1", "thin")
    beard(person, "hair1", 0.02, 1.0)
    skirt(person, "tealdark", 0.66, 0.3, "gold", span=(25, 335))
    wrap(person, (0.92, 1.05, 1.2, 1.32), "teal", 0.02, span=(18, 342))
    belt(person, "ink", "gold")
    person.tube(0.16, 0.14, (0, 0.01, 1.9), "teal", HEAD, top=0.15, sides=10)
    person.tube(0.165, 0.035, (0, 0.01, 1.85), "gold", HEAD, sides=10)
    both(lambda side, sign: person.tube(0.058, 0.02, (0.078 * sign, -0.2, 1.575), "gold", HEAD, sides=8,
                                        turn=(90, 0, 17 * sign)))
    both(lambda side, sign: person.tube(0.042, 0.024, (0.078 * sign, -0.203, 1.575), "white", HEAD, sides=8,
                                        turn=(90, 0, 17 * sign)))
    with person.hold("R"):  # the great key
        person.tube(0.04, 1.25, (0, 0, 0.25), "gold", sides=8)
        for z in (-0.28, -0.12):
            person.box((0.2, 0.06, 0.09), (0.11, 0, z), "gold")
        for i in range(8):
            a = math.radians(45 * i)
            person.box((0.075, 0.07, 0.165), (0.17 * math.cos(a), 0, 1.04 + 0.17 * math.sin(a)), "bright",
                       turn=(0, -45 * i, 0))
        person.tube(0.06, 0.06, (0, 0, 0.82), "bright", sides=8)
    return person


def npc_herald():
    person = Person("npc_herald", wide=0.98, waist=0.95)
    legs(person, "cream", "leather", 0.34)
    torso(person, "bluedark")
    arms(person, "orange", "skin0", thick=1.0, bare="bluedark", cuff="gold")
    both(lambda side, sign: person.ball((0.24, 0.25, 0.28), (0.275 * sign, 0, 1.19), "orange",
                                        f"Bip01 {side} UpperArm"))
    head(person, "skin0", "hair2", smile="skin2")
    hair(person, "hair2", "bowl")
    skirt(person, "bluedark", 0.48, 0.28, "gold", grow=0.03)
    wrap(person, (0.95, 1.1, 1.23, 1.32), "bluedark", 0.02)
    belt(person, "leather", None)
    flame(person, (0, -0.185, 1.08), 0.75, CHEST)
    with person.place(HEAD, (0.03, 0.02, 1.8), (-4, 14, 0)):
        person.tube(0.2, 0.05, (0, 0, 0), "gold", sides=10)
        loft(person, [ring(0.02, 0, z, r, r, 10) for z, r in ((0.01, 0.21), (0.06, 0.27), (0.12, 0.24), (0.15, 0.08))],
             "orange", "")
    feather(person, "cream", (0.17, -0.06, 1.84), (0, 15, 75), 0.62, "red")
    with person.hold("R"):  # the horn with its banner
        person.tube(0.022, 1.05, (0, 0, 0.32), "gold", sides=6)
        person.tube(0.028, 0.28, (0, 0, 0.94), "bright", top=0.17, sides=10)
        person.tube(0.045, 0.04, (0, 0, -0.22), "bright", sides=6)
        with person.place(None, (0, -0.02, 0.34), (0, 0, -90)):
            person.shape([(0, 0), (0.5, 0.02), (0.38, 0.19), (0.5, 0.36), (0, 0.4)], 0.025, (0, 0, 0), "ember")
            person.shape([(0, 0), (0.36, 0.01), (0.29, 0.1), (0.36, 0.19), (0, 0.2)], 0.035, (0, 0, 0.1), "cream")
    return person


def npc_child():
    person = Person("npc_child", size=0.6, head=1.55, wide=0.9, belly=0.05)
    legs(person, "bluedark", "brown", thick=1.15)
    torso(person, "yellow")
    arms(person, "yellow", "red", thick=1.15)
    head(person, "skin0", "hair2", smile="skin2")
    both(lambda side, sign: person.box((0.05, 0.02, 0.03), (0.12 * sign, -0.152, 1.52), "pink", HEAD,
                                       turn=(0, 0, 32 * sign)))
    hair(person, "hair2", "bowl")
    skirt(person, "yellow", 0.46, 0.34, "cream")
    crown(person, "red", [1.71, 1.71, 1.66, 1.6, 1.56, 1.55], 0.04, (0.06, 0.03), band="cream")
    person.ball(0.14, (0, 0.08, 1.93), "cream", HEAD)
    scarf(person, "teal", 0.45)
    with person.hold("L"):  # the parcel
        person.box((0.4, 0.34, 0.34), (0.34, 0, 0.02), "ember")
        person.box((0.41, 0.07, 0.35), (0.34, 0, 0.02), "cream")
        person.box((0.41, 0.35, 0.07), (0.34, 0, 0.02), "cream")
        both(lambda side, sign: person.box((0.05, 0.16, 0.09), (0.12, 0.08 * sign, 0.02), "cream", taper=0.5,
                                           turn=(30 * sign, 0, 0)))
    return person


UP = (0, -0.12, 1)  # a staff that stands
MODELS = people({
    npc_smith: dict(carry="r", idle=dict(hand_r=(-0.3, -0.2, 1.08), blade_r=(-0.25, 0.75, 0.65),
                                         hand_l=(0.34, -0.1, 0.92), elbow_l=(1, 0.5, 0))),
    npc_merchant: dict(carry="r", idle=dict(hand_r=(-0.46, -0.06, 1.36), elbow_r=(-0.3, -0.3, -1),
                                            hand_l=(0.28, -0.14, 0.95), elbow_l=(1, 0.5, 0), head=(2, 0, 6))),
    npc_stranger: dict(idle=dict(hand_r=(-0.28, -0.3, 1.02), blade_r=(0.5, -1, 0.3), chest=(14, 0, 0),
                                 hand_l=(0.34, -0.1, 0.8))),
    npc_captain: dict(idle=dict(hand_l=(0.3, -0.12, 0.93), elbow_l=(1, 0.5, 0), hand_r=(-0.31, -0.1, 0.93),
                                elbow_r=(-1, 0.5, 0))),
    npc_cardreader: dict(carry="l", idle=dict(hand_l=(0.46, -0.3, 1.08), blade_l=(0.25, -0.1, 1),
                                              hand_r=(-0.36, -0.3, 1.05), elbow_r=(-1, 0.3, -0.4))),
    npc_trainer: dict(carry="l",
                      idle=dict(hand_l=(0.52, -0.24, 1.16), blade_l=UP, hand_r=(-0.1, 0.2, 0.93), elbow_r=(-1, 0.3, 0),
                                foot_l=(0.17, -0.05, 0, 0, 24), foot_r=(-0.17, 0.02, 0, 0, -24))),
    npc_elder: dict(carry="r",
                    idle=dict(hand_r=(-0.4, -0.3, 1.08), blade_r=UP, hand_l=(0.2, -0.26, 0.98), chest=(10, 0, -4))),
    npc_keeper: dict(carry="r", idle=dict(hand_r=(-0.46, -0.24, 1.0), blade_r=UP, hand_l=(0.32, -0.16, 0.95),
                                          elbow_l=(1, 0.5, 0))),
    npc_herald: dict(carry="r", idle=dict(hand_r=(-0.4, -0.26, 1.02), blade_r=(0, -0.5, 1), hand_l=(0.3, -0.1, 0.93),
                                          elbow_l=(1, 0.5, 0))),
    npc_child: dict(carry="l", idle=dict(hand_l=(0.4, -0.14, 0.8), blade_l=(0, -1, 0), hand_r=(-0.42, -0.12, 0.84),
                                         head=(-10, 0, 0))),
}, [("idle", 0), ("walk", 4)], "people")
