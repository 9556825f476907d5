"""Pictures as arrays: rows from the lower edge upwards, colours as they are written, 0 to 1."""
import bpy
import numpy


def read(path):
    picture = bpy.data.images.load(path)
    width, height = picture.size
    pixels = numpy.empty(width * height * 4, "f")
    picture.pixels.foreach_get(pixels)
    bpy.data.images.remove(picture)
    return pixels.reshape(height, width, 4)[..., :3]


def write(path, colours):
    height, width, _ = colours.shape
    picture = bpy.data.images.new("picture", width, height, alpha=False)
    picture.pixels.foreach_set(numpy.dstack([colours, numpy.ones((height, width))]).astype("f").ravel())
    picture.filepath_raw = path
    picture.file_format = "PNG"
    picture.save()
    bpy.data.images.remove(picture)
