"""Places to walk and fight in, one a file: the pieces that only it has (MODELS), and the scene that is made of them."""
import importlib
import pkgutil
import sys

OPTIONS = ("empty", "draft", "look")  # of scenes.py and light.py; X,Z is one, too


def scenes(words):
    """The scenes of the places that the words name ("marsh", or "stage_marsh"), or all."""
    files = [found.name for found in pkgutil.iter_modules(__path__)]
    wanted = [word.removeprefix("stage_") for word in words if word not in OPTIONS and "," not in word]
    unknown = [name for name in wanted if name not in files]
    if unknown:
        sys.exit(f"no place is called {', '.join(unknown)}")
    for name in wanted or files:
        yield importlib.import_module("places." + name).make_scene()
