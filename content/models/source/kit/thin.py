"""Small files: Blender writes a key for every frame of a clip, and few of them matter."""
import os

import numpy

from kit.files import model_file
from kit.glb import WIDTHS, Glb, write


# --- people, who have some twenty clips: those of a clip share their times where they can -----------------------------

def _miss(values, keys):
    """How far straight lines between these keys would miss each value."""
    return numpy.max([abs(numpy.interp(range(len(values)), keys, column[keys]) - column) for column in values.T],
                     axis=0)


def _needed(values, known):
    """The keys that matter: small motions count more exactly than wide ones. Takes one of the `known` sets if it does
    as well."""
    error = min(max(0.002, 0.045 * numpy.ptp(values, axis=0).max()), 0.014)
    keys = [0, len(values) - 1]
    while (miss := _miss(values, keys)).max() > error:
        keys = sorted(keys + [int(miss.argmax())])
    return next((k for k in known if len(k) <= len(keys) + 4 and k[-1] == keys[-1] and _miss(values, k).max() <= error),
                keys)


def slim(path):
    """Makes a person's file small; weights of bones become bytes."""
    file = Glb(path)
    views, accessors = file.about["bufferViews"], file.about["accessors"]
    clips = [[(s, file.read(s["input"]), file.read(s["output"])) for s in clip["samplers"]]
             for clip in file.about["animations"]]
    weights = {part["attributes"]["WEIGHTS_0"] for mesh in file.about["meshes"] for part in mesh["primitives"]}
    bytes_of = {accessors[w]["bufferView"]: numpy.rint(file.read(w) * 255).astype("u1") for w in weights}
    first = min(s["input"] for clip in clips for s, _, _ in clip)  # the clips' numbers are the last in the file
    del views[accessors[first]["bufferView"]:], accessors[first:]
    numbers = bytearray()
    for index, view in enumerate(views):
        part = file.numbers[view["byteOffset"]:][:view["byteLength"]]
        if index in bytes_of:
            bytes_of[index][:, 0] += 255 - bytes_of[index].sum(axis=1, dtype="u1")
            part = bytes_of[index].tobytes()
        view.update(byteOffset=len(numbers), byteLength=len(part))
        numbers += part + bytes(-len(part) % 4)
    for w in weights:
        accessors[w].update(componentType=5121, normalized=True)
    start = len(numbers)
    written = {}

    def add(values):
        """The accessor of these values; equal ones share it."""
        content = values.tobytes()
        if content not in written:
            written[content] = len(accessors)
            kind = next(kind for kind, width in WIDTHS.items() if width == values.shape[1])
            accessors.append(dict(bufferView=len(views), byteOffset=len(numbers) - start, componentType=5126,
                                  count=len(values), type=kind))
            if kind == "SCALAR":
                accessors[-1].update(min=[float(str(values[0, 0]))], max=[float(str(values[-1, 0]))])
            numbers.extend(content)
        return written[content]

    for clip in clips:
        known = []
        for sampler, times, values in sorted(clip, key=lambda curve: -numpy.ptp(curve[2], axis=0).max()):
            known.append(_needed(values, known))
            sampler.update(input=add(times[known[-1]]), output=add(values[known[-1]]))
            sampler.pop("interpolation")  # linear, as is the default
    views.append(dict(buffer=0, byteOffset=start, byteLength=len(numbers) - start))
    write(path, file.about, numbers)
    print(f"{os.path.basename(path)}: {os.path.getsize(path) // 1024} KB after slimming")


# --- creatures, whose clips are few and exact -------------------------------------------------------------------------

def _between(times, values, a, b, miss):
    """The keys between a and b that a straight way would miss."""
    part = (times[a:b + 1] - times[a]) / (times[b] - times[a])
    off = abs(values[a] + (values[b] - values[a]) * part - values[a:b + 1]).max(axis=1)
    k = a + int(off.argmax())
    if b - a <= 1 or off.max() <= miss:
        return []
    return _between(times, values, a, k, miss) + [k] + _between(times, values, k, b, miss)


def finish(model, preview, miss=0.004, **how):
    """Exports a creature, then drops every key that lies, give or take `miss`, on the straight way between its
    neighbours (half of the file)."""
    model.folder = "monsters"
    model.export(preview, **how)
    path = model_file(model.name)
    file = Glb(path)
    accessors = file.about["accessors"]
    content = [file.numbers[view.get("byteOffset", 0):][:view["byteLength"]] for view in file.about["bufferViews"]]
    parts = [content[a["bufferView"]] for a in accessors]  # Blender gives every accessor a view of its own
    curves = set()
    thinned = {}
    known = {}
    for sampler in (s for clip in file.about["animations"] for s in clip["samplers"]):
        output = sampler["output"]
        curves |= {sampler["input"], output}
        if output not in thinned:
            times, values = file.read(sampler["input"]), file.read(output)
            keep = [0, *_between(times, values, 0, len(times) - 1, miss), len(times) - 1]
            parts[output] = values[keep].tobytes()
            accessors[output]["count"] = len(keep)
            kept = times[keep]
            if kept.tobytes() not in known:
                known[kept.tobytes()] = len(accessors)
                accessors.append(dict(componentType=5126, count=len(keep), type="SCALAR", min=[float(kept[0, 0])],
                                      max=[float(kept[-1, 0])]))
                parts.append(kept.tobytes())
            thinned[output] = known[kept.tobytes()]
        sampler["input"] = thinned[output]
    curves |= set(known.values())

    views = []
    numbers = bytearray()

    def add(part):
        views.append(dict(buffer=0, byteOffset=len(numbers), byteLength=len(part)))
        numbers.extend(part + b"\0" * (-len(part) % 4))
        return len(views) - 1

    for image in file.about.get("images", ()):
        image["bufferView"] = add(content[image["bufferView"]])
    shared = bytearray()  # all curves have one view
    for n, accessor in enumerate(accessors):
        if n in curves:
            accessor["byteOffset"] = len(shared)
            shared += parts[n]
        else:
            accessor["bufferView"] = add(parts[n])
    view = add(bytes(shared))
    for n in curves:
        accessors[n]["bufferView"] = view
    file.about["bufferViews"] = views
    write(path, file.about, numbers)
    print(f"{model.name}: {os.path.getsize(path) // 1024} KB with thinned clips")
