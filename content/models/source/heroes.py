"""The six heroes. blender --background --python heroes.py [-- hero_mage ...]

Each has one job colour and one silhouette, after icons/hero_*.svg. The mesh "clothes" is worn only in town: an ember scarf and a cape.
Weapons are files of their own (weapons.py); the preview puts them into the hands as the game does.
"""
import json, os, struct, sys
sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
import bpy, numpy
import kit
from humanoid_clips import TWO_HANDS
from people_parts import *
from weapon_clips import DRAGGED, GREAT, SHIELD, SHOULDERED, TWIN, VOLLEY


@contextmanager
def in_town(p):
    """What is added inside belongs to the mesh "clothes"."""
    start = len(p.parts)
    yield
    p.parts[start:] = [(part, "clothes") for part, _ in p.parts[start:]]


def town(p, colour, trim="gold", length=1.05, tails=True, collar="ember"):
    """A cape, and the ember scarf that all heroes wear at home. Some show only its tails: below a small face it looks like a beard."""
    with in_town(p):
        cape(p, colour, length, trim=trim)
        scarf(p, collar, 0)
        for x, long, tilt in ((.08, .60, -9), (-.05, .44, 10)) if tails else ():
            p.box((.12, .03, long), (x, .155 + long * .19, 1.37 - long / 2), "ember", CHEST, taper=.6, turn=(14, tilt, 0))
            swing(p, len(p.parts) - 1, .2, .5)


def frown(p, colour):
    both(lambda side, sign: p.box((.09, .025, .026), (.08 * sign, -.18, 1.635), colour, HEAD, turn=(0, -18 * sign, 18 * sign)))


def wide_sleeves(p, colour, trim):
    shape = ((.73, .145, .035), (.77, .14, .03), (.98, .085, 0))
    both(lambda side, sign: loft(p, [ring(.315 * sign, y, z, r, r * 1.1, 8) for z, r, y in shape], [trim, colour], f"Bip01 {side} Forearm"))


LINING = dict(hero_mage="purpledark", hero_priest="bonedark")            # long robes show it at every step


def shade_undersides(p):
    """What closes skirts, sleeves and plates from below lies in their shadow."""
    colour = LINING.get(p.name, "night2")
    for part, _ in p.parts:
        for face in part.data.polygons:
            if len(face.vertices) >= 8 and (part.matrix_world.to_3x3() @ face.normal).z < -.7:
                for loop in face.loop_indices:
                    part.data.uv_layers[0].data[loop].uv = kit._cell(colour)


def hero_warrior():
    """Red: horns, beard, shoulders like barrels."""
    p = Person("hero_warrior", wide=1.3, waist=1.05, head=1.12)
    legs(p, "reddark", "leather", .32, thick=1.12, cuff="bone")
    torso(p, "red")
    arms(p, "red", "leather", thick=1.25, bare="skin0", cuff="leather")
    head(p, "skin0", None)
    frown(p, "leather")
    beard(p, "leather", .18)
    skirt(p, "red", .54, .40, "gold")
    belt(p, "browndark", "gold")
    pauldrons(p, "steel", 1.55, "gold")
    crown(p, "steel", [1.69, 1.69, 1.64, 1.56, 1.50, 1.48], .035, band="gold")
    p.box((.05, .05, .12), (0, -.225, 1.66), "gold", HEAD, taper=1.4)
    for turn, sign in ((0, 1), (180, -1)):
        curl(p, ["gold"] + ["bone"] * 3, (.18 * sign, 0, 1.73), (0, 84, turn), .50, -110, (.075, .075, .07, .05, .005), HEAD)
    town(p, "reddark")
    return p


def hero_guardian():
    """Blue: a bucket helm with a plume, plates all over."""
    p = Person("hero_guardian", wide=1.22, waist=1.1, head=1.1)
    legs(p, "iron", "steel", .36, thick=1.18, cuff="gold")
    torso(p, "bluedark")
    arms(p, "bluedark", "steel", thick=1.25, cuff="steel")
    cuirass(p, "blue", "gold")
    skirt(p, "blue", .48, .36, "gold")
    belt(p, "gold", "bright")
    pauldrons(p, "steel", 1.75, "gold")
    loft(p, [ring(0, 0, z, rx, ry, 12) for z, rx, ry in ((1.37, .16, .17), (1.45, .215, .22), (1.78, .225, .22), (1.87, .17, .165))], "steel", HEAD)
    p.box((.34, .05, .06), (0, -.20, 1.60), "night0", HEAD)
    p.box((.065, .05, .44), (0, -.215, 1.60), "gold", HEAD)
    p.box((.32, .04, .045), (0, -.215, 1.665), "gold", HEAD)
    curl(p, "blue", (0, -.04, 1.83), (0, 0, 90), .82, 175, (.08, .14, .17, .17, .15, .11, .03), HEAD, flat=.8)
    town(p, "bluedark")
    return p


def hero_ranger():
    """Green: a long-billed cap with a red feather, a copper braid, a quiver."""
    p = Person("hero_ranger", wide=.92, waist=.85)
    legs(p, "brown", "leather", .40, cuff="browndark")
    torso(p, "green")
    arms(p, "green", "leather", cuff="leather")
    head(p, "skin0", "emberdark", smile="reddark")
    hair(p, "ember", "long")
    braid(p, "ember", "gold", (0, .2, 1.50), .44)
    skirt(p, "green", .60, .42, "greendark")
    belt(p)
    mantle(p, "greendark", 1.19, "gold", .02)
    crown(p, "green", [1.74, 1.73, 1.71, 1.70, 1.68, 1.67], .05, (.07, .05), band="greendark")
    p.tube(.112, .07, (0, .085, 1.975), "green", HEAD, top=.02, sides=12, turn=(-12, 0, 0))
    p.shape([(-.19, 0), (.19, 0), (.08, .15), (0, .32), (-.08, .15)], .04, (0, -.15, 1.775), "greendark", HEAD, turn=(95, 0, 0))
    feather(p, "red", (.21, -.03, 1.76), (0, -8, 62), .70, "cream")
    with p.place(CHEST, (-.08, .27, 1.18), (8, -34, 0)):        # the quiver
        p.tube(.085, .50, (0, 0, 0), "leather", top=.10, sides=8)
        for x, y in ((-.045, -.02), (.045, -.01), (0, .045)):
            p.box((.065, .065, .18), (x, y, .32), "red", taper=.45)
    town(p, "greendark", length=.80)
    return p


def hero_mage():
    """Purple: the hat, the robe, two brown braids."""
    p = Person("hero_mage", wide=.95)
    legs(p, "purpledark", "ink", .1)
    torso(p, "purple")
    arms(p, "purple", "skin0")
    wide_sleeves(p, "purple", "gold")
    head(p, "skin0", "hair1", smile="reddark")
    hair(p, "hair1", "long")
    both(lambda side, sign: braid(p, "hair1", "gold", (.18 * sign, -.10, 1.47), .31, (-8, 5 * sign, 0)))
    skirt(p, "purple", .07, .27, "gold")
    belt(p, "gold", "bright")
    mantle(p, "purpledark", 1.16, "gold", .03)
    brim_hat(p, "purple", "gold", .43, .10, .95, z=1.70)
    curl(p, "purple", (0, .01, 1.80), (-8, -8, 60), .62, 85, (.19, .165, .13, .085, .05, .01), HEAD, sides=8)
    town(p, "purpledark", collar="purpledark")
    return p


def hero_assassin():
    """Slate and red: a pointed hood, a mask, two tails of cloth."""
    p = Person("hero_assassin", wide=.98, waist=.85)
    legs(p, "roof0", "night2", .38, cuff="red")
    torso(p, "roof1")
    arms(p, "roof1", "night2", cuff="night2")
    head(p, "skin0", None, nose=False)
    frown(p, "night0")
    loft(p, [ring(0, fit(SKULL, z)[2], z, fit(SKULL, z)[0] + .02, fit(SKULL, z)[1] + .022, 12) for z in (1.38, 1.46, 1.54)], "red", HEAD)
    crown(p, "stone0", [1.73, 1.70, 1.55, 1.42, 1.36, 1.34], .055, (.04, 0), band="roof0")
    curl(p, "stone0", (0, .05, 1.80), (0, 30, 90), .36, 75, (.19, .135, .07, .01), HEAD, sides=8)
    mantle(p, "stone0", 1.15, "roof0", .05)
    skirt(p, "roof1", .54, .40, "stone0", span=(25, 335))
    belt(p, "red", "steel")
    for x, length, aside in ((.08, .80, 62), (-.08, .62, 100)):
        curl(p, "red", (x, .16, 1.36), (0, 50, aside), length, 95, (.04, .075, .10, .11, .12, .03), CHEST, flat=.25)
        swing(p, len(p.parts) - 1, .2, .5, .7)
    town(p, "roof0", "red", .85, tails=False)
    return p


def hero_priest():
    """Cream and gold: a halo over a long robe."""
    p = Person("hero_priest", wide=.9, waist=.88)
    legs(p, "cream", "gold", .1)
    torso(p, "cream")
    arms(p, "cream", "skin0")
    wide_sleeves(p, "cream", "gold")
    head(p, "skin0", "hair2", smile="reddark")
    crown(p, "hair2", [1.70, 1.66, 1.52, 1.44, 1.40, 1.40], .02, rows=2)
    crown(p, "cream", [1.78, 1.76, 1.62, 1.34, 1.24, 1.22], .05, rows=3, band="gold")
    skirt(p, "cream", .07, .25, "gold")
    skirt(p, "gold", .22, .23, "bright", span=(-15, 15), grow=.035)
    wrap(p, (.94, 1.08, 1.23, 1.32), "gold", .03, span=(-13, 13), sides=2)
    belt(p, "gold", "blue")
    mantle(p, "cream", 1.15, "gold", .02)
    p.box((.07, .04, .10), (0, -.225, 1.745), "blue", HEAD, taper=.5)
    r = .33
    curl(p, "bright", (-r, .13, 1.66), (0, 0, 0), 2 * math.pi * r, 360, (.027,) * 15, HEAD, sides=3)
    town(p, "parchment")
    return p


# --- previews: at home in the cape; standing, running and striking without it ------------------------------------------------

def wield(p, weapon, bone):
    """Hangs a weapon's file on a bone, without any turn of its own, as the game does."""
    numpy.bool = bool                                                     # Blender 3.4's importer still asks for it
    bpy.ops.import_scene.gltf(filepath=kit.model_file(weapon))
    thing = bpy.context.selected_objects[0]
    p.meshes.append(thing)
    thing.parent, thing.parent_type, thing.parent_bone = p.armature, "BONE", bone
    thing.matrix_parent_inverse.identity()
    thing.matrix_basis = Matrix.Translation((0, -p.armature.data.bones[bone].length, 0)) @ Matrix.Rotation(math.radians(-90), 4, "X")


def corners(p, weapon, bone):
    """The weapon's points where the resting hand holds it."""
    data = open(kit.model_file(weapon), "rb").read()
    size = struct.unpack_from("<I", data, 12)[0]
    doc, hand, found = json.loads(data[20:20 + size]), p.armature.data.bones[bone].matrix_local, []
    for part in (part for mesh in doc["meshes"] for part in mesh["primitives"]):
        a = doc["accessors"][part["attributes"]["POSITION"]]
        start = 28 + size + doc["bufferViews"][a["bufferView"]]["byteOffset"] + a.get("byteOffset", 0)
        found += [hand @ Vector(v) for v in numpy.frombuffer(data, "<f4", a["count"] * 3, start).reshape(-1, 3).tolist()]
    return found


RIGHT, LEFT = "Bip01 Prop1", "Bip01 Prop2"
# Weapons for the preview, and what each hero changes in the shared clips (see people_parts.clips).
HEROES = {
    hero_warrior: (dict(weapon_greatsword=RIGHT),
                   dict(own=GREAT, calm=DRAGGED, rest=SHOULDERED, stand=dict(grip=TWO_HANDS, hand_r=(-.10, -.38, 1.08), blade_r=(-.34, -.50, .80)))),
    hero_guardian: (dict(weapon_sword=RIGHT, weapon_shield=LEFT),
                    dict(own=SHIELD, carry="l", stand=dict(hand_l=(.28, -.36, 1.08), blade_l=(0, .15, 1)))),
    hero_ranger: (dict(weapon_bow=LEFT),
                  dict(own=VOLLEY, carry="l", stand=dict(hand_l=(.56, -.26, 1.10), blade_l=(0, -.25, 1), elbow_l=(0, .5, -1), hand_r=(-.34, -.14, .96)))),
    hero_mage: (dict(weapon_staff=RIGHT),
                dict(carry="r", kick=.3, stand=dict(hand_r=(-.42, -.24, 1.06), blade_r=(-.05, -.12, 1), hand_l=(.36, -.32, 1.04)))),
    hero_assassin: (dict(weapon_dagger=RIGHT, weapon_dagger_2=LEFT),
                    dict(own=TWIN, rest=dict(hand_l=(.37, -.10, .80), elbow_l=(.6, .7, -.4)),
                         stand=dict(hip=(0, .02, -.17), turn=(14, 0, -24), blade_r=(.3, -.9, .4), blade_l=(-.5, -.8, .4), hand_l=(.30, -.38, 1.06)))),
    hero_priest: (dict(weapon_mace=RIGHT),
                  dict(kick=.3, stand=dict(hand_l=(.20, -.40, 1.12)))),
}
# How far each sticks out of the fist, along its blade and behind.
REACH = dict(weapon_greatsword=(1.46, .32), weapon_sword=(.94, .15), weapon_shield=(.38, .42), weapon_bow=(.82, .82), weapon_staff=(1.17, .62), weapon_dagger=(.50, .13),
             weapon_dagger_2=(.50, .13), weapon_mace=(.82, .22))

if __name__ == "__main__":
    wanted = sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else []
    for make, (weapons, motion) in HEROES.items():
        if not wanted or make.__name__ in wanted:
            p = make()
            shade_undersides(p)
            p.held = {bone: corners(p, weapon, bone) for weapon, bone in weapons.items()}
            clips(p, **motion, reach={"r" if bone == RIGHT else "l": REACH[weapon] for weapon, bone in weapons.items()})
            p.export(preview=None)
            for weapon, bone in weapons.items():
                wield(p, weapon, bone)
            strike = ("shoot", 13) if "weapon_bow" in weapons else ("cast", 16) if "weapon_staff" in weapons else ("attack1", 9)
            for name, hide, moments in ((p.name + "_town", False, [("xiuxian", 0), ("walk", 4)]), (p.name, True, [("idle", 0), ("run", 0), strike])):
                p.name = name
                bpy.data.objects["clothes"].hide_render = hide
                p._preview(moments, (35, 215), (320, 360))
