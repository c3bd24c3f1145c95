"""Calculates how dark corners and gaps of a model are. Each point gets a number from 0, fully
enclosed, to 1, open to all sides."""

from math import cos, pi, sin, sqrt

from mathutils import Vector
from mathutils.bvhtree import BVHTree

RAYS = 20
DARKEST = 0.18
STRENGTH = 1.25  # makes the difference between dark and bright points larger
_GOLDEN = pi * (3 - sqrt(5))


def _dome():
    """Returns directions from which light comes, in the half sphere above a point. More of them
    point up, because more light comes from there."""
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


def _openness(tree, point, normal, reach, bends=False):
    """Returns how open a point is, 0 to 1. Also returns the share of its rays that hit a surface
    from the inside. If this share is large, the point is inside another body. If the model `bends`,
    such surfaces do not darken the point, because it may come out. For example, a rider's hips come
    out of the jacket when the rider sits down."""
    side = normal.orthogonal().normalized()
    other = normal.cross(side)
    shut = inside = 0
    for d in _DOME:
        ray = side * d.x + other * d.y + normal * d.z
        hit, face, _, distance = tree.ray_cast(point, ray, reach)
        if hit is not None:
            from_inside = face.dot(ray) > 0
            shut += (1 - distance / reach) * (not (bends and from_inside))
            inside += from_inside
    return 1 - shut / RAYS, inside / RAYS


def _crease(point, creases):
    """Returns the share of the light that creases leave at a point."""
    left = 1
    for middle, radius, lost in creases:
        near = 1 - (Vector((abs(point.x), point.y, point.z)) - middle).length / radius
        left *= 1 - lost * max(0, near) ** 0.5
    return left


def bake(parts, reach, creases=(), bends=False):
    parts = list(parts)
    everything = _tree(parts)
    # Rays start this far above the surface, m. This way, thin things such as paint cast no shadow.
    above = 0.02 * reach
    for part in parts:
        tree = _tree([part]) if part.turns else everything
        part.open = []
        for point, normal, centres in zip(part.points, part.normals, part.centres):
            centre = sum(centres, Vector()) / len(centres)
            # The point may be inside another body. Then tries a point closer to the middle of the
            # faces around it.
            for pull in (0.12, 0.45, 0.8):
                value, inside = _openness(
                    tree, point.lerp(centre, pull) + normal * above, normal, reach, bends
                )
                if inside < 0.35:
                    break
            # Also tries a point closer to the middle of the face. Otherwise a lamp or a ladder at
            # one corner would darken the whole face.
            further, inside = _openness(
                tree, point.lerp(centre, 0.6) + normal * above, normal, reach, bends
            )
            if inside < 0.35:
                value = max(value, further * 0.82)
            value = (1 - (1 - value) * STRENGTH) * _crease(point, creases)
            part.open.append(min(1.0, max(DARKEST, value)))
