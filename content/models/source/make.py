"""Makes models anew: each is written over the old file, wherever that lies below ../, with a preview in ../.preview/.

blender --background --python make.py -- hero_mage well monster_wolf      these; without names: all
"""
import importlib
import os
import pkgutil
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from kit.files import words

ROOMS = ("people", "creatures", "scenery", "places")


def models():
    """What makes each model, by name: the MODELS of all files."""
    found = {}
    for room in ROOMS:
        for file in pkgutil.iter_modules(importlib.import_module(room).__path__):
            found |= getattr(importlib.import_module(f"{room}.{file.name}"), "MODELS", {})
    return found


def main():
    makers = models()
    wanted = words() or makers
    unknown = [name for name in wanted if name not in makers]
    if unknown:
        sys.exit(f"no script makes {', '.join(unknown)}")
    for name in wanted:
        makers[name]()


main()
