"""All weapons: no skeleton, the grip at the origin, the blade along +z.

The game hangs them on the bone "Bip01 Prop1" (right hand) or "Bip01 Prop2" (left hand: bows and shields) as they are.
In the hand, +z points where the blade points, +y away from the fist (the edge of a blade, the front of a bow), +x to
the person's right (so a shield looks along -x). Outlines are drawn as (y, z) and given their thickness along x."""
from functools import partial

from kit.model import Model


def plate(weapon, outline, thick, colour, x=0, **more):
    """An outline [(y, z), ...] that stands in the plane of the blade."""
    weapon.shape(outline, thick, (x, 0, 0), colour, turn=(0, 0, 90), **more)


def both(outline):
    """The outline and its mirror image, for shapes that are the same on both edges."""
    return outline + [(-y, z) for y, z in reversed(outline) if y]


def rod(weapon, low, high, radius, colour, top=None, sides=6, y=0):
    weapon.tube(radius, high - low, (0, y, (low + high) / 2), colour, top=top, sides=sides)


def blade(weapon, outline, thick, light, dark):
    """Two halves in two tones, meeting in a ridge: reads as steel from afar."""
    low = outline[0][1]
    high = max(z for _, z in outline)
    half = [(0, low)] + outline + ([(0, high)] if outline[-1][0] else [])
    plate(weapon, half, thick, light)
    plate(weapon, [(-y, z) for y, z in half], thick, dark)


def sword(weapon):
    blade(weapon, [(0.058, 0.08), (0.062, 0.7), (0, 0.86)], 0.03, "steel", "steeldark")
    rod(weapon, -0.1, 0.08, 0.024, "browndark")
    plate(weapon, both([(0, 0.035), (0.13, 0.035), (0.14, 0.09), (0, 0.095)]), 0.06, "gold")
    weapon.ball(0.07, (0, 0, -0.12), "gold")


def greatsword(weapon):
    """Twice the steel: hooks above the guard, the blade as wide as a hand."""
    outline = [(0.075, 0.14), (0.075, 0.26), (0.165, 0.36), (0.115, 0.42), (0.13, 1.12), (0, 1.36)]
    blade(weapon, outline, 0.045, "steel", "steeldark")
    plate(weapon, both([(0.03, 0.16), (0.03, 0.84), (0, 0.92)]), 0.062, "iron")
    rod(weapon, -0.24, 0.12, 0.03, "browndark")
    plate(weapon, both([(0, 0.08), (0.19, 0.08), (0.21, 0.15), (0, 0.16)]), 0.08, "gold")
    weapon.ball(0.11, (0, 0, -0.27), "gold")


def shield(weapon):
    """Hangs on the outer side of the left forearm."""
    outer = both([(0, -0.42), (0.2, -0.22), (0.29, 0.06), (0.27, 0.32), (0, 0.38)])
    inner = [(y * 0.82, z * 0.82) for y, z in outer]
    plate(weapon, outer, 0.05, "steeldark", x=-0.07)
    plate(weapon, inner, 0.05, "blue", x=-0.09)
    cross = both([(0, -0.34), (0.045, -0.26), (0.045, 0.04), (0.23, 0.04), (0.225, 0.13), (0.045, 0.13), (0.045, 0.31),
                  (0, 0.31)])
    plate(weapon, cross, 0.05, "steel", x=-0.105)
    weapon.ball((0.1, 0.14, 0.14), (-0.13, 0, 0.035), "gold")
    weapon.box((0.05, 0.05, 0.16), (-0.03, 0, 0), "browndark")


def bow(weapon):
    """The string is on the side of the archer."""
    limb = [(0.035, 0.08), (0.085, 0.3), (0.01, 0.56), (-0.15, 0.74), (-0.18, 0.7), (-0.07, 0.5), (0, 0.28),
            (-0.035, 0.08)]
    tip = [(-0.14, 0.67), (-0.1, 0.72), (-0.2, 0.77), (-0.2, 0.68)]
    for side in (1, -1):
        plate(weapon, [(y, z * side) for y, z in limb], 0.045, "wood0")
        plate(weapon, [(y, z * side) for y, z in tip], 0.06, "brass")
    rod(weapon, -0.12, 0.12, 0.032, "leather")
    weapon.box((0.012, 0.012, 1.42), (0, -0.18, 0), "cream")


def staff(weapon):
    """A crystal between claws."""
    rod(weapon, -0.62, 0.82, 0.027, "wood1", top=0.036)
    rod(weapon, -0.1, 0.1, 0.036, "leather")
    claw = [(0.02, 0.74), (0.15, 0.87), (0.16, 1.04), (0.06, 1.18), (0.11, 1.03), (0.1, 0.93), (0.0, 0.85)]
    for side in (1, -1):
        plate(weapon, [(y * side, z) for y, z in claw], 0.05, "gold")
    weapon.ball((0.17, 0.17, 0.21), (0, 0, 1.0), "blue")


def dagger(weapon):
    blade(weapon, [(0.045, 0.05), (0.05, 0.28), (0, 0.44)], 0.028, "steel", "steeldark")
    rod(weapon, -0.09, 0.05, 0.022, "night2")
    plate(weapon, both([(0, 0.02), (0.1, 0.03), (0.12, 0.07), (0, 0.07)]), 0.05, "brass")
    weapon.ball(0.06, (0, 0, -0.1), "red")


def dagger_2(weapon):
    """The other hand's, with poison in its groove."""
    blade(weapon, [(0.045, 0.05), (0.075, 0.2), (0.045, 0.32), (0, 0.5)], 0.028, "steel", "steeldark")
    plate(weapon, both([(0.015, 0.07), (0.018, 0.22), (0, 0.34)]), 0.04, "slime")
    rod(weapon, -0.09, 0.05, 0.022, "purpledark")
    plate(weapon, both([(0, 0.02), (0.1, 0.0), (0.12, 0.07), (0, 0.07)]), 0.05, "gold")
    weapon.ball(0.06, (0, 0, -0.1), "slime")


def mace(weapon):
    """Steel flanges around a golden ball."""
    rod(weapon, -0.18, 0.46, 0.026, "wood1")
    rod(weapon, -0.08, 0.08, 0.034, "leather")
    weapon.ball(0.065, (0, 0, -0.19), "gold")
    weapon.ball(0.17, (0, 0, 0.54), "gold")
    for turn in range(0, 360, 90):
        weapon.shape([(0.05, 0.42), (0.13, 0.47), (0.16, 0.56), (0.12, 0.65), (0.05, 0.67)], 0.05, (0, 0, 0), "steel",
                     turn=(0, 0, turn))
    weapon.tube(0.06, 0.12, (0, 0, 0.7), "gold", top=0, sides=6)


def write(make):
    weapon = Model("weapon_" + make.__name__)
    weapon.folder = "weapons"
    make(weapon)
    weapon.export(views=(-115, -90), size=(240, 320))


MODELS = {"weapon_" + make.__name__: partial(write, make)
          for make in (sword, greatsword, shield, bow, staff, dagger, dagger_2, mace)}
