"""Paints and small shapes shared by all objects beside the road.

The paint slot of a light decides how it shines:
FIXED   brightly, for reflectors and bridge lamps
SLOT_B  half as brightly, for windows and lit signs
HEAD    with a large glow, for street lamps
"""

import random
from math import atan2, cos, pi, radians, sin

from mathutils import Vector

from kit import *
from kit.letters import letters

CONCRETE = Paint("#565B70", kind=GROUND)
DARK_CONCRETE = Paint("#3E4358", kind=GROUND)
IRON = Paint("#4A5068", kind=METAL)
DARK = Paint("#171C2E", kind=MATT)
BLUE_SIGN = Paint("#1C3F86", SLOT_B, GLOWING)
TEAL_SIGN = Paint("#1F5560", SLOT_B, GLOWING)
LIT_BONE = Paint("#E9E3D6", SLOT_B, GLOWING)
AMBER = Paint("#FFB04A", FIXED, GLOWING)
WARM_WHITE = Paint("#FFF3DC", FIXED, GLOWING)
SIDES = (-1, 1)


def toned(colour, light):
    """Returns the colour, brightened or darkened by a factor for red, green and blue."""
    return "#" + "".join(f"{min(255, round(c * l)):02X}" for c, l in zip(Paint(colour).rgb(), light))


def face(corners, paint):
    """Returns one flat face. The corners run counter-clockwise as seen from outside."""
    return Shape(corners, [tuple(range(len(corners)))], [paint])


def facing(middle, size, paint):
    """Returns an upright rectangle that faces backward, toward approaching riders."""
    (x, y, z), (w, h) = middle, (size[0] / 2, size[1] / 2)
    return face([(x - w, y, z - h), (x + w, y, z - h), (x + w, y, z + h), (x - w, y, z + h)], paint)


def lying(low, high, up, paint):
    """Returns a rectangle that lies flat."""
    (a, b), (c, d) = low, high
    return face([(a, b, up), (c, b, up), (c, d, up), (a, d, up)], paint)


def post(at, size, height, paint):
    """Returns a square post. `at` is (right, ahead), `size` its width."""
    x, y = at
    return box((x, y, height / 2), (size, size, height), paint)


def shown(shape, wanted):
    """Returns a shape with only some of its faces. `wanted` gets the direction of a face and
    returns True to keep it. Used to leave out faces that are invisible from the road."""
    made = Shape(shape.points, [], [], [])
    for corners, paint, band in zip(shape.faces, shape.paints, shape.bands):
        a, b, c = (shape.points[i] for i in corners[:3])
        if wanted((b - a).cross(c - a).normalized()):
            made.faces.append(corners)
            made.paints.append(paint)
            made.bands.append(band)
    return made


def model(*shapes, rocks=None, reach=1.5):
    """Builds a model from shapes. `rocks` is a shape whose faces are shaded flat. Gaps and
    corners are darkened by parts up to `reach` metres away."""
    made = Model(reach=reach)
    if rocks:
        made.add(rocks, bevel=0, faceted=True)
    if shapes:
        made.add(sum(shapes), bevel=0)
    return made
