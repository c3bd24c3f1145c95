"""Turns a text into flat faces, for signs and plates. Uses the font Bebas Neue (package
fonts-bebas-neue)."""

import bpy

from . import detail
from .shape import Shape

_FONT = "/usr/share/fonts/opentype/bebas-neue/BebasNeue-Bold.otf"


def letters(text, height, paint, middle=(0, 0, 0), wide=1.0, roundness=2):
    """Returns a text that faces backward, so that approaching riders can read it. `height` is the
    height of a capital letter in metres. `wide` stretches the letters sideways. `roundness` is the
    number of lines in each curve of a letter."""
    curve = bpy.data.curves.new("letters", "FONT")
    curve.body = text
    curve.font = bpy.data.fonts.load(_FONT, check_existing=True)
    # Use at least 2 lines for each curve. With 1, the outline of an S crosses itself.
    curve.resolution_u = 2 if detail.far() else roundness
    curve.fill_mode = "FRONT"
    thing = bpy.data.objects.new("letters", curve)
    mesh = thing.to_mesh()
    points = [v.co.copy() for v in mesh.vertices]
    faces = [tuple(p.vertices) for p in mesh.polygons]
    thing.to_mesh_clear()
    bpy.data.objects.remove(thing)
    assert faces, f"the font has no letters for {text!r}"
    low, high = (f(p.x for p in points) for f in (min, max))
    bottom, top = (f(p.y for p in points) for f in (min, max))
    scale = height / (top - bottom)
    right, ahead, up = middle
    way = detail.writing()
    if way < 0:
        faces = [tuple(reversed(face)) for face in faces]
    placed = [
        (
            right + (p.x - (low + high) / 2) * scale * wide * way,
            ahead,
            up + (p.y - (bottom + top) / 2) * scale,
        )
        for p in points
    ]
    return Shape(placed, faces, paint)
