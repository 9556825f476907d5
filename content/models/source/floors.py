"""Rooms inside of the lantern tower. Each has the points of its roof (places.py), so that any floor can be fought in
any of them.

blender --background --python floors.py [-- stage_library] [empty] [X,Z ...]      See scenes.py for how scenes are made;
then run light.py.
"""
import math
import os
import sys
sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
import clock_kit
import garden_kit
import library_kit
import loft_kit
import scenes
import stars_kit
from scenes import Scene


def room(name, wide, deep, sound="3043_wind", **settings):
    """A floor `wide` and `deep` metres from its middle, with a gate on three sides and stairs on the fourth."""
    scene = Scene(name, camera=dict(yaw=0, back=9, up=10, field_of_view=40), **settings)
    scene.overview = ((15, 25, -31), (0, -3.5, 0), 46)
    scene.sheets = 1
    scene.put("tower_gate", 0, deep + 0.4, 180)
    scene.put("tower_door", wide + 0.4, 0, 270)
    scene.put("tower_door", -wide - 0.4, 0, 90)
    scene.put("tower_stairs", 0, -deep - 0.4, 180)
    for i, (x, z) in enumerate(((0, deep - 2), (wide - 2.4, 0), (2.4 - wide, 0), (0, 2.2 - deep))):
        scene.point(f"spawn1_{i + 1}", round(x, 2), round(z, 2), (180, 270, 90, 0)[i])
    for i, (x, z) in enumerate(((1, 1), (-1, 1), (-1, -1), (1, -1))):
        scene.point(f"spawn2_{i + 1}", x * 4.6, z * 4.8, (225, 135, 45, 315)[i])
    scene.point("born", 0, 2.6)
    scene.point("born2", -1.6, 2.2)
    scene.point("boss", 0, deep - 2.4, 180)
    scene.point("sound_" + sound, 0, 0)
    scene.ground((-wide, -deep), (-wide, deep), (wide, deep), (wide, -deep))
    return scene


def stage_library():
    wide, deep = library_kit.WIDE, library_kit.DEEP
    scene = room("stage_library", wide, deep, "3042_lamps",
                 sky=dict(top="#0C0A12", middle="#120E16", horizon="#1A1218"),
                 ambient=dict(colour="#8F8AA8", strength=0.62),
                 sun=dict(colour="#D8B48C", strength=0.22, direction=[-0.3, -1.0, 0.5]),
                 fog=dict(colour="#1A1218", start=26, end=90, most=0.8))
    scene.put("library_floor", 0, 0, 180)
    scene.put("library_cases", 0, 0, 180)
    for side in (-1, 1):
        scene.put("book_wall", side * 7.6, 3.7, 90)  # nobody's feet are hidden behind it
        scene.wall(side * 7.6, 5.9, 1.6, 0.8, 1.4)
        scene.put("reading_table", side * 8.2, -4.6, 180 + side * 8)
        scene.light(side * 7.2, 1.7, -4.9, "#FFE0A0", range=7, strength=1.0)
        scene.light(side * 9.2, 1.7, -4.9, "#FFE0A0", range=7, strength=1.0)
        for x, z in ((2.9, deep - 0.6), (wide - 0.7, 2.8), (wide - 0.7, -2.8)):
            scene.put("tower_lamp", side * x, z, 0, 0.7)
            scene.light(side * (x - 0.4), 1.5, z - 0.4, range=8, strength=0.9)
        scene.light(side * 10, 3.2, 7.4, "#FFD08C", range=7, strength=0.8)
        scene.wall(side * (deep + 3), deep + 0.3, 2 * deep, 1)
        scene.wall(side * (wide + 0.3), 0, 1, 2 * deep + 2)
        scene.wall(side * 7, -deep - 0.2, 9.6, 1)
    for x, z in ((0, 1.5), (-3.6, -2.5), (3.6, -2.5)):
        scene.light(x, 3.4, z, "#FFDCA8", range=7.5, strength=0.8)
    scene.put("globe", -10.4, 8, 20)
    scene.put("reading_table", 10, 8.5, 180, 0.8)
    scene.wall(0, deep + 0.5, 6, 1.2)
    scene.wall(0, -deep - 0.5, 6, 1.2)
    return scene.glowing()


def stage_clock():
    reach = clock_kit.DIAL
    clips = dict(clock_hands="tick", cogwheel="turn", cogwheel_upright="roll")

    def turning(name, model, x, y, z, scale, turn=0):
        return dict(name=name, model=f"models/things/{model}.glb", clips=[clips[model]], at=[x, y, z], turn=turn,
                    scale=scale)

    wheels = [(0, -0.95, 0.6, 0.95), (2.9, -0.8, -2.1, 0.62), (-2.6, -0.85, -2.3, 0.58)]
    wheels += [(math.cos(a) * 12.1, -1.6 - i % 2 * 0.9, math.sin(a) * 12.1, 1.15)
               for i, a in enumerate(math.radians(v) for v in (38, 66, 114, 142, 208, 238, 302, 332))]
    walls = [(math.sin(a) * 12.2, high, math.cos(a) * 12.2, size)
             for a, high, size in ((0.44, 2.2, 0.84), (0.82, 2.7, 0.62), (-0.46, 2.0, 0.94), (-0.86, 2.8, 0.6))]
    sunk = [(side * 6.2, 0.2, z, 0.48) for side in (-1, 1) for z in (6.0, -6.0)]
    things = [turning("hands", "clock_hands", 0, 0, 0, 1, 180)]
    things += [turning(f"wheel{i}", "cogwheel", *(round(v, 2) for v in place), turn=i * 50)
               for i, place in enumerate(wheels)]
    things += [turning(f"upright{i}", "cogwheel_upright", *(round(v, 2) for v in place),
                       turn=round(180 + (math.degrees(math.atan2(place[0], place[2])) if place in walls else 0), 1))
               for i, place in enumerate(walls + sunk)]
    scene = room("stage_clock", reach + 0.6, reach + 0.6, "3072_clock",
                 sky=dict(top="#0E0A14", middle="#140E18", horizon="#1C121A"),
                 ambient=dict(colour="#9C90B4", strength=0.6),
                 sun=dict(colour="#FFD8A0", strength=0.3, direction=[-0.4, -1.0, 0.4]),
                 fog=dict(colour="#241420", start=24, end=80, most=0.85), things=things)
    scene.fire = 3
    scene.put("clock_dial", 0, 0, 180)
    scene.put("clock_shaft", 0, 0, 180)
    for i in range(16):  # nobody falls off, or stands in a corner outside
        a = (i + 0.5) * math.tau / 16
        scene.wall(round(math.sin(a) * (reach + 2.35), 2), round(math.cos(a) * (reach + 2.35), 2), 6.6, 5, 4,
                   math.degrees(a))
        if i % 4 in (0, 3):
            x, z = math.sin(a) * (reach - 0.5), math.cos(a) * (reach - 0.5)
            scene.put("tower_lamp", x, z, 0, 0.75)
            scene.light(round(x * 0.93, 2), 1.6, round(z * 0.93, 2), "#FFC88C", range=9, strength=0.6)
    for x, _, z, _ in sunk:
        scene.wall(x, z, 2.9, 0.9, 1.6)
    for a in (45, 135, 225, 315):
        scene.light(round(math.sin(math.radians(a)) * 11.5, 2), 1.2, round(math.cos(math.radians(a)) * 11.5, 2),
                    "#FF8A3C", range=8, strength=0.9)
    scene.light(0, 2.4, 0, "#FFB868", range=8, strength=0.7)
    return scene.glowing()


def stage_garden():
    wide = garden_kit.WIDE
    deep = garden_kit.DEEP
    corner = garden_kit.CORNER
    scene = room("stage_garden", wide, deep, sky=dict(top="#1A2C4C", middle="#2C4468", horizon="#4C6C94"),
                 ambient=dict(colour="#7CA4B8", strength=0.72),
                 sun=dict(colour="#CFE4FF", strength=0.5, direction=[-0.5, -1.0, -0.35]),
                 fog=dict(colour="#4C6C94", start=18, end=60, most=0.9),
                 things=[dict(name=f"fireflies{i}", effect="effects/place_fireflies.json", at=[x, 0.3, z])
                         for i, (x, z) in enumerate(((7.2, 4.9), (-7.2, -4.9)))])
    scene.put("garden_ground", 0, 0, 180)
    scene.put("garden_glass", 0, 0, 180)
    scene.put("lily_pond", 7.2, 4.9)
    scene.put("lily_pond", -7.2, -4.9, 120)
    scene.put("flower_bed", -7.2, 5.0, 35)
    scene.put("flower_bed", 7.2, -5.0, 35)
    for side in (-1, 1):
        scene.put("orange_tree", side * 3.4, deep - 0.9)
        scene.put("orange_tree", side * (wide - 0.9), 3.1)
        for x, z in ((6.2, deep - 1.2), (wide - 1.1, 5.4), (wide - 0.9, -3.2), (3.2, 0.9 - deep)):
            scene.put("bell_flower", side * x, z, side * 40 + z * 30)
            scene.light(side * (x - 0.4), 1.4, round(z * 0.94, 2), "#A8FFC8", range=7, strength=0.9)
        scene.light(side * 7.2, 0.9, side * 4.9, "#60E0E8", range=5, strength=0.8)
        scene.wall(side * (wide - 0.6), 4.9, 1.5, 3.4)  # behind the oranges, where the camera would lose the hero
        scene.wall(side * (wide + 0.3), 0, 1, 2 * deep)
        scene.wall(0, side * (deep + 0.3), 2 * wide, 1)
        for end in (-1, 1):
            scene.wall(round(side * (wide - corner / 2 + 1.3), 2), round(end * (deep - corner / 2 + 1.3), 2), 9, 3.6, 4,
                       45 * side * end)
    for x, z, size in ((-14, 13, 1.2), (-9, 15.5, 1), (-4.6, 13.4, 0.9), (5, 14, 1.1), (10.4, 14.6, 0.9),
                       (14.6, 12, 1.3), (16, 5, 1), (-16.4, 6, 1.1), (15.4, -4, 0.9), (-15.6, -3, 1)):
        scene.put("fir_snow", x, z, x * 50, size, -0.3)
    return scene.glowing()


def stage_loft():
    half = loft_kit.HALF
    scene = room("stage_loft", half, half, sky=dict(top="#0E1830", middle="#1C2E54", horizon="#33508A"),
                 ambient=dict(colour="#7C94CC", strength=0.66),
                 sun=dict(colour="#CFE0FF", strength=0.75, direction=[-0.7, -1.0, -0.3]),
                 fog=dict(colour="#2C4478", start=26, end=170, most=0.9))
    scene.put("loft_floor", 0, 0, 180)
    scene.put("great_bell", 0, 0)
    scene.put("night_town", 0, 0, y=-46)
    for side in (-1, 1):
        scene.put("bell_frame", side * 5.9, half - 0.3, 180, 0.95)
        scene.put("bell_frame", side * (half - 0.3), 6.6, side * -90, 0.9)
        for z in (-half + 0.2, half - 0.2):
            scene.put("lantern_pole", side * (half - 0.2), z)
        for x, z, turn in ((3.7, -half + 0.2, 0), (6.4, -half + 0.2, 0), (9.0, -half + 0.2, 0), (half - 0.2, -8.4, 90),
                           (half - 0.2, -5.7, 90)):
            scene.put("tower_rail", side * x, z, turn)
        for x, z in ((2.9, half - 0.8), (half - 0.8, -2.9), (half - 0.8, 3.0)):
            scene.put("tower_lamp", side * x, z, 0, 0.7)
            scene.light(side * (x - 0.3), 1.5, z, range=7, strength=0.8)
        scene.wall(side * (half + 0.3), 0, 1, 2 * half)
        scene.wall(0, side * (half + 0.3), 2 * half, 1)
    scene.put("fallen_bell", -7.2, -6.2, 24)
    scene.put("rope_coil", 7.4, -7.4)
    scene.put("rope_coil", 8.4, -6.6, 40, 0.8)
    scene.put("crates", 8.6, 4.0, 20)
    scene.light(0, -1.2, 2.1, "#FF9A4C", range=7, strength=1.4)
    scene.light(0, -1.2, -2.1, "#FF9A4C", range=7, strength=1.4)
    for x, y, z, size in ((-22, -13, 20, 1.1), (24, -16, 28, 1.3), (-4, -20, 36, 1.2), (30, -12, 2, 0.9),
                          (-29, -17, -4, 1.2), (-19, -9, 8, 0.7)):
        scene.put("cloud", x, z, x * 3, size, y)
    scene.point("born", 0, -3.9)
    scene.point("born2", -1.6, -4.3)
    scene.point("spawn1_4", 0, 1.5 - half)
    for i, (x, z) in enumerate(((1, 1), (-1, 1), (-1, -1), (1, -1))):
        scene.point(f"spawn2_{i + 1}", x * 5.2, z * 5.2, (225, 135, 45, 315)[i])
    return scene.glowing()


def stage_stars():
    reach = stars_kit.REACH
    scene = room("stage_stars", reach + 0.6, reach + 0.6, sky=dict(top="#0A1020", middle="#0E1424", horizon="#141C34"),
                 ambient=dict(colour="#8C94DC", strength=0.7),
                 sun=dict(colour="#C8D0FF", strength=0.45, direction=[-0.5, -1.0, -0.4]),
                 fog=dict(colour="#141C3C", start=40, end=160, most=0.7))
    scene.put("stars_chart", 0, 0, 180)
    scene.put("stars_night", 0, 0, 180)
    for i in range(16):  # nobody falls off, or stands in a corner outside
        a = (i + 0.5) * math.tau / 16
        scene.wall(round(math.sin(a) * (reach + 2.2), 2), round(math.cos(a) * (reach + 2.2), 2), 6.6, 5, 4,
                   math.degrees(a))
        if i % 4 in (1, 2):
            scene.put("stars_rail", math.sin(a) * reach, math.cos(a) * reach, math.degrees(a), 1.16)
        else:
            scene.put("tower_lamp", math.sin(a) * (reach - 0.4), math.cos(a) * (reach - 0.4), 0, 0.7)
            scene.light(round(math.sin(a) * (reach - 1), 2), 1.5, round(math.cos(a) * (reach - 1), 2), range=7,
                        strength=0.75)
    for piece, x, z, colour in (("wanderer_red", 6.2, 2.5, "#FF7A3C"), ("wanderer_blue", -6.2, 2.9, "#6CA0FF"),
                                ("wanderer_gold", -5.6, -4.0, "#FFD070"), ("wanderer_green", 5.4, -4.4, "#60F0C0")):
        scene.put(piece, x, z, x * 20)
        scene.light(x, 1.2, z - 0.5, colour, range=6.5, strength=1.3)
    scene.put("telescope", -6.4, 6.9, 312)
    scene.put("armillary", 6.3, 7.0, 20)
    scene.light(6.0, 2.2, 6.2, "#FF9A4C", range=7, strength=0.9)
    return scene.glowing()


MAKERS = (stage_library, stage_clock, stage_garden, stage_loft, stage_stars)

if __name__ == "__main__":
    scenes.main(MAKERS)
