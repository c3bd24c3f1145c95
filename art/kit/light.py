"""Computes how much ambient light reaches each point. 1 means that the point is open to all sides,
0 that it is fully enclosed."""

from math import cos, pi, sin, sqrt

from mathutils import Vector
from mathutils.bvhtree import BVHTree

RAYS = 20
DARKEST = 0.18
STRENGTH = 1.25  # increases the contrast of the result
_GOLDEN = pi * (3 - sqrt(5))


def _dome():
    """Returns directions for rays in the half sphere above z. More rays point to where more light
    comes from."""
    for k in range(RAYS):
        r = sqrt((k + 0.5) / RAYS)
        yield Vector((r * cos(k * _GOLDEN), r * sin(k * _GOLDEN), sqrt(1 - r * r)))


_DOME = list(_dome())


def _tree(parts):
    points, triangles = [], []
    for part in parts:
        shift = len(points)
        points += part.points
        triangles += [tuple(i + shift for i in t) for t in part.triangles]
    return BVHTree.FromPolygons(points, triangles, all_triangles=True)


def _openness(tree, point, normal, reach):
    """Returns two values: the share of the rays that reach the sky, and the share that start inside
    another body."""
    side = normal.orthogonal().normalized()
    other = normal.cross(side)
    shut = inside = 0
    for d in _DOME:
        ray = side * d.x + other * d.y + normal * d.z
        hit, face, _, distance = tree.ray_cast(point, ray, reach)
        if hit is not None:
            shut += 1 - distance / reach
            inside += face.dot(ray) > 0
    return 1 - shut / RAYS, inside / RAYS


def bake(parts, reach):
    parts = list(parts)
    everything = _tree(parts)
    above = 0.02 * reach  # m above the surface; thinner objects, such as paint, cast no shadow
    for part in parts:
        tree = _tree([part]) if part.turns else everything
        part.open = []
        for point, normal, centres in zip(part.points, part.normals, part.centres):
            centre = sum(centres, Vector()) / len(centres)
            # If the point is inside another body, tries again at a point closer to the middle of
            # the faces around it.
            for pull in (0.12, 0.45, 0.8):
                value, inside = _openness(
                    tree, point.lerp(centre, pull) + normal * above, normal, reach
                )
                if inside < 0.35:
                    break
            # Also checks a point nearer to the middle of the face. Otherwise a lamp or ladder at
            # one corner could darken a large face.
            further, inside = _openness(tree, point.lerp(centre, 0.6) + normal * above, normal, reach)
            if inside < 0.35:
                value = max(value, further * 0.82)
            part.open.append(min(1.0, max(DARKEST, 1 - (1 - value) * STRENGTH)))
