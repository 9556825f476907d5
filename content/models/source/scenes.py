"""Writes the files of places, and pictures of them into ../.preview/. Run light.py when pieces have moved or are new.

blender --background --python scenes.py -- town marsh        these; without names: all. With `empty`: without people
blender --background --python scenes.py -- town 12,5 ...     what the game's camera shows of x = 12, z = 5, into /tmp
"""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
import places
from kit.files import words
from scenery import pictures


def main():
    spots = pictures.spots(words())
    for scene in places.scenes(words()):
        dark = scene.keep_light()
        scene.write()
        triangles = pictures.build(scene, "empty" not in words())
        print(f"{scene.name}: {len(scene.pieces)} pieces, {triangles} triangles,",
              f"at most {pictures.most_in_view(scene)} in the game's view; {dark} pieces without light")
        pictures.take(scene, spots)


main()
