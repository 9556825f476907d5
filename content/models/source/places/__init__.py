"""Places to walk and fight in, one a file: the pieces that only it has (MODELS), and the scene that is made of them."""
import importlib
import pkgutil


def scenes(words):
    """The scenes of the places that the words name ("marsh", or "stage_marsh"), or all."""
    files = [found.name for found in pkgutil.iter_modules(__path__)]
    wanted = {word.removeprefix("stage_") for word in words}
    for name in [file for file in files if file in wanted] or files:
        yield importlib.import_module("places." + name).make_scene()
