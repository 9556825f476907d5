"""A place that is written anew is the same: whoever changes its file changes its script, too."""
import unittest
from itertools import zip_longest

import blender

blender.stand_in()
import places


class Scenes(unittest.TestCase):
    def test_scripts_write_the_files_of_all_places(self):
        for scene in places.scenes([]):
            with self.subTest(scene.name):
                self.assertEqual(scene.keep_light(), 0, "pieces have moved: light.py bakes their light")
                with open(scene.file(), newline="") as file:
                    lines = zip_longest(scene.text().split("\n"), file.read().split("\n"))
                for number, (written, there) in enumerate(lines, 1):
                    self.assertEqual(written, there, f"{scene.file()}:{number}")


if __name__ == "__main__":
    unittest.main()
