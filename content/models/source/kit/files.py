"""Where models, scenes and previews lie, and what a script is asked for."""
import glob
import os
import sys

MODELS = os.path.dirname(os.path.dirname(os.path.dirname(os.path.abspath(__file__))))
SCENES = os.path.join(os.path.dirname(MODELS), "scenes")
PREVIEW = os.path.join(MODELS, ".preview")  # not a part of the project


def model_file(name, folder=""):
    """NAME.glb wherever it lies below the models; a new one goes to `folder`."""
    found = glob.glob(os.path.join(MODELS, "**", name + ".glb"), recursive=True)
    return found[0] if found else os.path.join(MODELS, folder, name + ".glb")


def words():
    """What the command line says after "--"."""
    return sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else []
