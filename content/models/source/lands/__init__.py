"""Lands that maps and roads lead to. Each is one file: the pieces that only it has, and the place that is made of them.
`shapes.py` and `coast.py` hold what several share.

blender --background --python lands/NAME.py -- pieces [PIECE ...]      its pieces, or those named; they go to the
folders of their categories
blender --background --python lands/NAME.py [-- empty] [X,Z ...]       the place; see ../scenes.py. Then run
../light.py.
"""
import importlib
import os
import pkgutil
import shutil
import sys
import kit
import scenes
import town_kit


def makers():
    """What makes the place of each land, by the names of their files."""
    files = [importlib.import_module("lands." + found.name) for found in pkgutil.iter_modules(__path__)]
    return [make
            for file in files
            for name, make in vars(file).items() if name.startswith("stage_") and make.__module__ == file.__name__]


def main(pieces, make):
    """What a land's file does when it is run. `pieces` are lists by category."""
    if "pieces" not in sys.argv:
        return scenes.main((make,))
    sys.argv.remove("pieces")
    town_kit.make([build for builds in pieces.values() for build in builds])
    for category, builds in pieces.items():
        for name in (build.__name__ for build in builds):
            new = os.path.join(kit.OUT, name + ".glb")
            folder = os.path.join(kit.OUT, "places", category)
            if os.path.exists(new):
                os.makedirs(folder, exist_ok=True)
                shutil.move(new, folder)
