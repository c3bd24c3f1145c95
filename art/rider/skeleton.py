"""The bones of the standing rider. All lengths are in metres, as large as in the game.

Bones rest without rotation, so their axes are those of the world (x right, y ahead, z up).
"""

from math import sqrt

from mathutils import Matrix, Vector

GAME_SCALE = 0.93  # riders in the game are smaller than in the file by this factor

UPPER_ARM, FOREARM, THIGH, SHIN = 0.255, 0.225, 0.445, 0.45


def joint(start, end, first, second, hint):
    """Returns the position of an elbow or knee between two ends. The limb bends toward `hint`."""
    start, end = Vector(start), Vector(end)
    way = end - start
    length = min(way.length, (first + second) * 0.9995)
    along = way.normalized()
    share = (first**2 - second**2 + length**2) / (2 * length)
    aside = Vector(hint) - along * along.dot(Vector(hint))
    return start + along * share + aside.normalized() * sqrt(max(0, first**2 - share**2))


HIP, WAIST, CHEST = Vector((0, 0, 1)), Vector((0, 0.005, 1.165)), Vector((0, 0.02, 1.36))
NECK, HEAD = Vector((0, 0.03, 1.51)), Vector((0, 0.04, 1.66))
SHOULDER, WRIST, FIST = (
    Vector((0.2, 0.02, 1.45)),
    Vector((0.305, 0.04, 0.985)),
    Vector((0.32, 0.05, 0.92)),
)
LEG, ANKLE = Vector((0.1, 0, 0.99)), Vector((0.13, -0.01, 0.1))
ELBOW = joint(SHOULDER, WRIST, UPPER_ARM, FOREARM, (0.3, -1, 0))
KNEE = joint(LEG, ANKLE, THIGH, SHIN, (0.1, 1, 0))

_CENTRE = {
    "Hips": (None, HIP),
    "Waist": ("Hips", WAIST),
    "Chest": ("Waist", CHEST),
    "Neck": ("Chest", NECK),
    "Head": ("Neck", HEAD),
}
_RIGHT = {
    "UpperArm": ("Chest", SHOULDER),
    "Forearm": ("UpperArm", ELBOW),
    "Hand": ("Forearm", WRIST),
    "Thigh": ("Hips", LEG),
    "Shin": ("Thigh", KNEE),
    "Foot": ("Shin", ANKLE),
}


def bones():
    """Returns {bone: (parent, position)} as stored in the file."""
    out = {}
    places = dict(_CENTRE)
    for side, sign in (("Left", -1), ("Right", 1)):
        for name, (parent, at) in _RIGHT.items():
            parent = parent + side if parent in _RIGHT else parent
            places[name + side] = (parent, Vector((at.x * sign, at.y, at.z)))
    for name, (parent, at) in places.items():
        out[name] = (parent, Matrix.Translation(at / GAME_SCALE))
    return out
