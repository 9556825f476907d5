"""The six heroes.

Each has one job colour and one silhouette, after icons/hero_*.svg. The mesh "clothes" is worn only in town: an ember
scarf and a cape. Weapons are files of their own (weapons.py); the preview puts them into the hands as the game does."""
import math
from contextlib import contextmanager
from functools import partial

import bpy
import numpy
from mathutils import Matrix, Vector

from kit.files import model_file
from kit.glb import Glb
from kit.model import paint
from kit.thin import slim
from people.clips import TWO_HANDS
from people.motion import give_clips
from people.parts import (CHEST, HEAD, SKULL, Person, arms, beard, belt, both, braid, brim_hat, cape, crown, cuirass,
                          curl, feather, fit, hair, head, legs, loft, mantle, pauldrons, ring, scarf, skirt, swing,
                          torso, wrap)
from people.weapon_clips import DRAGGED, GREAT, SHIELD, SHOULDERED, TWIN, VOLLEY


@contextmanager
def in_town(person):
    """What is added inside belongs to the mesh "clothes"."""
    start = len(person.parts)
    yield
    person.parts[start:] = [(part, "clothes") for part, _ in person.parts[start:]]


def town(person, colour, trim="gold", length=1.05, tails=True, collar="ember"):
    """A cape, and the ember scarf that all heroes wear at home. Some show only its tails: below a small face it looks
    like a beard."""
    with in_town(person):
        cape(person, colour, length, trim=trim)
        scarf(person, collar, 0)
        for x, long, tilt in ((0.08, 0.6, -9), (-0.05, 0.44, 10)) if tails else ():
            person.box((0.12, 0.03, long), (x, 0.155 + long * 0.19, 1.37 - long / 2), "ember", CHEST, taper=0.6,
                       turn=(14, tilt, 0))
            swing(person, len(person.parts) - 1, 0.2, 0.5)


def frown(person, colour):
    both(lambda side, sign: person.box((0.09, 0.025, 0.026), (0.08 * sign, -0.18, 1.635), colour, HEAD,
                                       turn=(0, -18 * sign, 18 * sign)))


def wide_sleeves(person, colour, trim):
    shape = ((0.73, 0.145, 0.035), (0.77, 0.14, 0.03), (0.98, 0.085, 0))
    both(lambda side, sign: loft(person, [ring(0.315 * sign, y, z, r, r * 1.1, 8) for z, r, y in shape], [trim, colour],
                                 f"Bip01 {side} Forearm"))


LINING = dict(hero_mage="purpledark", hero_priest="bonedark")  # long robes show it at every step


def shade_undersides(person):
    """What closes skirts, sleeves and plates from below lies in their shadow."""
    colour = LINING.get(person.name, "night2")
    for part, _ in person.parts:
        for face in part.data.polygons:
            if len(face.vertices) >= 8 and (part.matrix_world.to_3x3() @ face.normal).z < -0.7:
                paint(part.data, face, colour)


def hero_warrior():
    """Red: horns, beard, shoulders like barrels."""
    person = Person("hero_warrior", wide=1.3, waist=1.05, head=1.12)
    legs(person, "reddark", "leather", 0.32, thick=1.12, cuff="bone")
    torso(person, "red")
    arms(person, "red", "leather", thick=1.25, bare="skin0", cuff="leather")
    head(person, "skin0", None)
    frown(person, "leather")
    beard(person, "leather", 0.18)
    skirt(person, "red", 0.54, 0.4, "gold")
    belt(person, "browndark", "gold")
    pauldrons(person, "steel", 1.55, "gold")
    crown(person, "steel", [1.69, 1.69, 1.64, 1.56, 1.5, 1.48], 0.035, band="gold")
    person.box((0.05, 0.05, 0.12), (0, -0.225, 1.66), "gold", HEAD, taper=1.4)
    for turn, sign in ((0, 1), (180, -1)):
        curl(person, ["gold"] + ["bone"] * 3, (0.18 * sign, 0, 1.73), (0, 84, turn), 0.5, -110,
             (0.075, 0.075, 0.07, 0.05, 0.005), HEAD)
    town(person, "reddark")
    return person


def hero_guardian():
    """Blue: a bucket helm with a plume, plates all over."""
    person = Person("hero_guardian", wide=1.22, waist=1.1, head=1.1)
    legs(person, "iron", "steel", 0.36, thick=1.18, cuff="gold")
    torso(person, "bluedark")
    arms(person, "bluedark", "steel", thick=1.25, cuff="steel")
    cuirass(person, "blue", "gold")
    skirt(person, "blue", 0.48, 0.36, "gold")
    belt(person, "gold", "bright")
    pauldrons(person, "steel", 1.75, "gold")
    loft(person, [ring(0, 0, z, rx, ry, 12)
                  for z, rx, ry in ((1.37, 0.16, 0.17), (1.45, 0.215, 0.22), (1.78, 0.225, 0.22), (1.87, 0.17, 0.165))],
         "steel", HEAD)
    person.box((0.34, 0.05, 0.06), (0, -0.2, 1.6), "night0", HEAD)
    person.box((0.065, 0.05, 0.44), (0, -0.215, 1.6), "gold", HEAD)
    person.box((0.32, 0.04, 0.045), (0, -0.215, 1.665), "gold", HEAD)
    curl(person, "blue", (0, -0.04, 1.83), (0, 0, 90), 0.82, 175, (0.08, 0.14, 0.17, 0.17, 0.15, 0.11, 0.03), HEAD,
         flat=0.8)
    town(person, "bluedark")
    return person


def hero_ranger():
    """Green: a long-billed cap with a red feather, a copper braid, a quiver."""
    person = Person("hero_ranger", wide=0.92, waist=0.85)
    legs(person, "brown", "leather", 0.4, cuff="browndark")
    torso(person, "green")
    arms(person, "green", "leather", cuff="leather")
    head(person, "skin0", "emberdark", smile="reddark")
    hair(person, "ember", "long")
    braid(person, "ember", "gold", (0, 0.2, 1.5), 0.44)
    skirt(person, "green", 0.6, 0.42, "greendark")
    belt(person)
    mantle(person, "greendark", 1.19, "gold", 0.02)
    crown(person, "green", [1.74, 1.73, 1.71, 1.7, 1.68, 1.67], 0.05, (0.07, 0.05), band="greendark")
    person.tube(0.112, 0.07, (0, 0.085, 1.975), "green", HEAD, top=0.02, sides=12, turn=(-12, 0, 0))
    person.shape([(-0.19, 0), (0.19, 0), (0.08, 0.15), (0, 0.32), (-0.08, 0.15)], 0.04, (0, -0.15, 1.775), "greendark",
                 HEAD, turn=(95, 0, 0))
    feather(person, "red", (0.21, -0.03, 1.76), (0, -8, 62), 0.7, "cream")
    with person.place(CHEST, (-0.08, 0.27, 1.18), (8, -34, 0)):  # the quiver
        person.tube(0.085, 0.5, (0, 0, 0), "leather", top=0.1, sides=8)
        for x, y in ((-0.045, -0.02), (0.045, -0.01), (0, 0.045)):
            person.box((0.065, 0.065, 0.18), (x, y, 0.32), "red", taper=0.45)
    town(person, "greendark", length=0.8)
    return person


def hero_mage():
    """Purple: the hat, the robe, two brown braids."""
    person = Person("hero_mage", wide=0.95)
    legs(person, "purpledark", "ink", 0.1)
    torso(person, "purple")
    arms(person, "purple", "skin0")
    wide_sleeves(person, "purple", "gold")
    head(person, "skin0", "hair1", smile="reddark")
    hair(person, "hair1", "long")
    both(lambda side, sign: braid(person, "hair1", "gold", (0.18 * sign, -0.1, 1.47), 0.31, (-8, 5 * sign, 0)))
    skirt(person, "purple", 0.07, 0.27, "gold")
    belt(person, "gold", "bright")
    mantle(person, "purpledark", 1.16, "gold", 0.03)
    brim_hat(person, "purple", "gold", 0.43, 0.1, 0.95, z=1.7)
    curl(person, "purple", (0, 0.01, 1.8), (-8, -8, 60), 0.62, 85, (0.19, 0.165, 0.13, 0.085, 0.05, 0.01), HEAD,
         sides=8)
    town(person, "purpledark", collar="purpledark")
    return person


def hero_assassin():
    """Slate and red: a pointed hood, a mask, two tails of cloth."""
    person = Person("hero_assassin", wide=0.98, waist=0.85)
    legs(person, "roof0", "night2", 0.38, cuff="red")
    torso(person, "roof1")
    arms(person, "roof1", "night2", cuff="night2")
    head(person, "skin0", None, nose=False)
    frown(person, "night0")
    loft(person, [ring(0, fit(SKULL, z)[2], z, fit(SKULL, z)[0] + 0.02, fit(SKULL, z)[1] + 0.022, 12)
                  for z in (1.38, 1.46, 1.54)], "red", HEAD)
    crown(person, "stone0", [1.73, 1.7, 1.55, 1.42, 1.36, 1.34], 0.055, (0.04, 0), band="roof0")
    curl(person, "stone0", (0, 0.05, 1.8), (0, 30, 90), 0.36, 75, (0.19, 0.135, 0.07, 0.01), HEAD, sides=8)
    mantle(person, "stone0", 1.15, "roof0", 0.05)
    skirt(person, "roof1", 0.54, 0.4, "stone0", span=(25, 335))
    belt(person, "red", "steel")
    for x, length, aside in ((0.08, 0.8, 62), (-0.08, 0.62, 100)):
        curl(person, "red", (x, 0.16, 1.36), (0, 50, aside), length, 95, (0.04, 0.075, 0.1, 0.11, 0.12, 0.03), CHEST,
             flat=0.25)
        swing(person, len(person.parts) - 1, 0.2, 0.5, 0.7)
    town(person, "roof0", "red", 0.85, tails=False)
    return person


def hero_priest():
    """Cream and gold: a halo over a long robe."""
    person = Person("hero_priest", wide=0.9, waist=0.88)
    legs(person, "cream", "gold", 0.1)
    torso(person, "cream")
    arms(person, "cream", "skin0")
    wide_sleeves(person, "cream", "gold")
    head(person, "skin0", "hair2", smile="reddark")
    crown(person, "hair2", [1.7, 1.66, 1.52, 1.44, 1.4, 1.4], 0.02, rows=2)
    crown(person, "cream", [1.78, 1.76, 1.62, 1.34, 1.24, 1.22], 0.05, rows=3, band="gold")
    skirt(person, "cream", 0.07, 0.25, "gold")
    skirt(person, "gold", 0.22, 0.23, "bright", span=(-15, 15), grow=0.035)
    wrap(person, (0.94, 1.08, 1.23, 1.32), "gold", 0.03, span=(-13, 13), sides=2)
    belt(person, "gold", "blue")
    mantle(person, "cream", 1.15, "gold", 0.02)
    person.box((0.07, 0.04, 0.1), (0, -0.225, 1.745), "blue", HEAD, taper=0.5)
    r = 0.33
    curl(person, "bright", (-r, 0.13, 1.66), (0, 0, 0), 2 * math.pi * r, 360, (0.027,) * 15, HEAD, sides=3)
    town(person, "parchment")
    return person


# --- their weapons ----------------------------------------------------------------------------------------------------

def wield(person, weapon, bone):
    """Hangs a weapon's file on a bone, without any turn of its own, as the game does."""
    numpy.bool = bool  # Blender 3.4's importer still asks for it
    bpy.ops.import_scene.gltf(filepath=model_file(weapon))
    thing = bpy.context.selected_objects[0]
    person.meshes.append(thing)
    thing.parent = person.armature
    thing.parent_type = "BONE"
    thing.parent_bone = bone
    thing.matrix_parent_inverse.identity()
    thing.matrix_basis = (Matrix.Translation((0, -person.armature.data.bones[bone].length, 0))
                          @ Matrix.Rotation(math.radians(-90), 4, "X"))


def corners(person, weapon, bone):
    """The weapon's points where the resting hand holds it."""
    file = Glb(model_file(weapon))
    hand = person.armature.data.bones[bone].matrix_local
    return [hand @ Vector(place)
            for mesh in file.about["meshes"] for part in mesh["primitives"]
            for place in file.read(part["attributes"]["POSITION"]).tolist()]


RIGHT, LEFT = "Bip01 Prop1", "Bip01 Prop2"
# Weapons for the preview, and what each hero changes in the shared clips (see give_clips).
HEROES = {
    hero_warrior: (dict(weapon_greatsword=RIGHT),
                   dict(own=GREAT, calm=DRAGGED, rest=SHOULDERED,
                        stand=dict(grip=TWO_HANDS, hand_r=(-0.1, -0.38, 1.08), blade_r=(-0.34, -0.5, 0.8)))),
    hero_guardian: (dict(weapon_sword=RIGHT, weapon_shield=LEFT),
                    dict(own=SHIELD, carry="l", stand=dict(hand_l=(0.28, -0.36, 1.08), blade_l=(0, 0.15, 1)))),
    hero_ranger: (dict(weapon_bow=LEFT),
                  dict(own=VOLLEY, carry="l", stand=dict(hand_l=(0.56, -0.26, 1.1), blade_l=(0, -0.25, 1),
                                                         elbow_l=(0, 0.5, -1), hand_r=(-0.34, -0.14, 0.96)))),
    hero_mage: (dict(weapon_staff=RIGHT),
                dict(carry="r", kick=0.3,
                     stand=dict(hand_r=(-0.42, -0.24, 1.06), blade_r=(-0.05, -0.12, 1), hand_l=(0.36, -0.32, 1.04)))),
    hero_assassin: (dict(weapon_dagger=RIGHT, weapon_dagger_2=LEFT),
                    dict(own=TWIN, rest=dict(hand_l=(0.37, -0.1, 0.8), elbow_l=(0.6, 0.7, -0.4)),
                         stand=dict(hip=(0, 0.02, -0.17), turn=(14, 0, -24), blade_r=(0.3, -0.9, 0.4),
                                    blade_l=(-0.5, -0.8, 0.4), hand_l=(0.3, -0.38, 1.06)))),
    hero_priest: (dict(weapon_mace=RIGHT), dict(kick=0.3, stand=dict(hand_l=(0.2, -0.4, 1.12)))),
}
# How far each sticks out of the fist, along its blade and behind.
REACH = dict(weapon_greatsword=(1.46, 0.32), weapon_sword=(0.94, 0.15), weapon_shield=(0.38, 0.42),
             weapon_bow=(0.82, 0.82), weapon_staff=(1.17, 0.62), weapon_dagger=(0.5, 0.13), weapon_dagger_2=(0.5, 0.13),
             weapon_mace=(0.82, 0.22))


def write(make, weapons, motion):
    """Writes a hero's file, and his previews: at home in the cape; standing, running and striking without it."""
    hero = make()
    hero.folder = "heroes"
    shade_undersides(hero)
    hero.held = {bone: corners(hero, weapon, bone) for weapon, bone in weapons.items()}
    give_clips(hero, **motion, sticks_out={"r" if bone == RIGHT else "l": REACH[weapon]
                                           for weapon, bone in weapons.items()})
    hero.export(preview=None)
    slim(model_file(hero.name))
    for weapon, bone in weapons.items():
        wield(hero, weapon, bone)
    strike = ("shoot", 13) if "weapon_bow" in weapons else ("cast", 16) if "weapon_staff" in weapons else ("attack1", 9)
    for name, hidden, moments in ((hero.name + "_town", False, [("xiuxian", 0), ("walk", 4)]),
                                  (hero.name, True, [("idle", 0), ("run", 0), strike])):
        hero.name = name
        bpy.data.objects["clothes"].hide_render = hidden
        hero.preview(moments, (35, 215), (320, 360))


MODELS = {make.__name__: partial(write, make, weapons, motion) for make, (weapons, motion) in HEROES.items()}
