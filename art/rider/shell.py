"""The shape of the helmet's surface. Decorations use it to find their place on the helmet."""

from math import cos, radians, sin

from mathutils import Vector
from skeleton import HEAD


def blend(value, border, half):
    """Returns 0 below the border and 1 above it, with a soft change between. `half` is half the
    width of this change."""
    t = min(1, max(0, (value - border + half) / (2 * half)))
    return t * t * (3 - 2 * t)


HELMET = (0.13, 0.1615, 0.138)


def on_helmet(azimuth, height, lift=1.0):
    """Returns a point on the helmet. `azimuth` and `height` are angles in degrees, seen from the
    middle of the head: azimuth 0 is ahead and 90 is right, height 90 is the top. With `lift` above
    1, the point is outside the helmet."""
    a, h = radians(azimuth), radians(height)
    chin = 0.02 * max(0, cos(a)) * blend(-height, 12, 22)
    x, y, z = sin(a) * cos(h), cos(a) * cos(h), sin(h)
    return HEAD + Vector((x * HELMET[0], y * HELMET[1] + chin, z * HELMET[2])) * lift
