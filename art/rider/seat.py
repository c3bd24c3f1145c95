"""Writes a model of the rider in one of the POSES below. preview.py then shows it on a bike, to
check how the clothes bend. --far takes the simple models.

    art/run art/rider/seat.py tucked /tmp/tucked.glb [--far]
    art/run art/kit/preview.py /tmp/picture.png /tmp/tucked.glb assets/models/bikes/quickglass.glb
"""

import sys
from pathlib import Path
from types import SimpleNamespace

sys.path.append(str(Path(__file__).parent))

import numpy as np
from kit import glb
from kit.paint import Paint
from mathutils import Matrix, Vector
from skeleton import *

FOLDER = Path(__file__).parents[2] / "assets/models/rider"
# For each pose, the places of hip, neck, helmet, shoulders, wrists and ankles. Pairs begin with the
# left one.
POSES = {
    "standing": (
        (0, 0, 1),
        (0, 0.03, 1.51),
        (0, 0.04, 1.66),
        (-0.2, 0.02, 1.45),
        (0.2, 0.02, 1.45),
        (-0.305, 0.04, 0.985),
        (0.305, 0.04, 0.985),
        (-0.13, -0.01, 0.1),
        (0.13, -0.01, 0.1),
    ),
    "cruising": (
        (0, -0.25, 1.03),
        (0, -0.09, 1.51),
        (0, -0.04, 1.65),
        (-0.2, -0.12, 1.46),
        (0.2, -0.12, 1.46),
        (-0.33, 0.28, 1.18),
        (0.33, 0.28, 1.18),
        (-0.2, -0.17, 0.5),
        (0.2, -0.17, 0.5),
    ),
    "tucked": (
        (0, -0.34, 0.95),
        (0, 0.15, 1.19),
        (0, 0.32, 1.28),
        (-0.2, 0.1, 1.14),
        (0.2, 0.1, 1.14),
        (-0.29, 0.37, 0.95),
        (0.29, 0.37, 0.95),
        (-0.2, -0.32, 0.51),
        (0.2, -0.32, 0.51),
    ),
    "waiting": (
        (-0.05, -0.23, 1.01),
        (-0.03, -0.16, 1.52),
        (-0.03, -0.13, 1.66),
        (-0.23, -0.17, 1.46),
        (0.17, -0.18, 1.45),
        (-0.33, 0.24, 1.2),
        (0.32, 0.23, 1.21),
        (-0.33, -0.13, 0.13),
        (0.2, -0.17, 0.5),
    ),
    "punch": (
        (-0.02, -0.25, 1.03),
        (-0.09, -0.13, 1.52),
        (-0.11, -0.09, 1.66),
        (-0.26, -0.23, 1.45),
        (0.1, -0.07, 1.48),
        (-0.65, 0.04, 1.45),
        (0.33, 0.27, 1.19),
        (-0.2, -0.16, 0.5),
        (0.2, -0.17, 0.5),
    ),
    "kick": (
        (-0.06, -0.25, 1.04),
        (-0.16, -0.09, 1.51),
        (-0.18, -0.05, 1.66),
        (-0.33, -0.14, 1.41),
        (0.05, -0.09, 1.51),
        (-0.34, 0.29, 1.17),
        (0.3, 0.23, 1.22),
        (-0.2, -0.17, 0.5),
        (0.88, -0.03, 0.81),
    ),
}


def frame(along, hint):
    """Returns the three axes of a bone. The first points along the bone, the second toward `hint`.
    All are at right angles to each other."""
    along = Vector(along).normalized()
    bend = (Vector(hint) - along * along.dot(Vector(hint))).normalized()
    return Matrix((along, bend, along.cross(bend))).transposed()


def turned(rest, posed):
    return posed @ rest.transposed()


def pose(name):
    """Returns the rotation and the place of each bone in this pose. Places are in metres."""
    hip, neck, head, *pairs = (Vector(p) for p in POSES[name])
    shoulders, wrists, ankles = pairs[0:2], pairs[2:4], pairs[4:6]
    across = shoulders[1] - shoulders[0]
    spine = turned(frame(NECK - HIP, (1, 0, 0)), frame(neck - hip, across))
    low = turned(frame(NECK - HIP, (1, 0, 0)), frame(neck - hip, (1, 0, 0)))
    out = {"Hips": (low, hip)}
    out["Waist"] = (spine, hip + low @ (WAIST - HIP))
    out["Chest"] = (spine, out["Waist"][1] + spine @ (CHEST - WAIST))
    out["Neck"] = (turned(frame(HEAD - NECK, (1, 0, 0)), frame(head - neck, across)), neck)
    out["Head"] = (Matrix.Identity(3), head)
    for k, (side, sign) in enumerate((("Left", -1), ("Right", 1))):
        at = lambda p: Vector((p.x * sign, p.y, p.z))

        def limb(names, rest, start, end, sizes, rest_hint, hint, last):
            a, b, c = (at(p) for p in rest)
            middle = joint(start, end, *sizes, hint)
            for bone, r0, r1, p0, p1 in (
                (names[0], a, b, start, middle),
                (names[1], b, c, middle, end),
            ):
                out[bone + side] = (turned(frame(r1 - r0, rest_hint), frame(p1 - p0, hint)), p0)
            out[names[2] + side] = (out[names[1] + side][0] if last is None else last, end)

        limb(
            ("UpperArm", "Forearm", "Hand"),
            (SHOULDER, ELBOW, WRIST),
            shoulders[k],
            wrists[k],
            (UPPER_ARM, FOREARM),
            (0.3 * sign, -1, 0),
            (0.8 * sign, -0.3, -0.6),
            None,
        )
        leg = hip + low @ (at(LEG) - HIP)
        limb(
            ("Thigh", "Shin", "Foot"),
            (LEG, KNEE, ANKLE),
            leg,
            ankles[k],
            (THIGH, SHIN),
            (0.1 * sign, 1, 0),
            (0.35 * sign, 0.9, 0.25),
            None if name == "kick" and k else Matrix.Identity(3),
        )
    return out


def main():
    name, target = sys.argv[sys.argv.index("--") + 1 :][:2]
    ending = ".far" if "--far" in sys.argv else ""
    bones = pose(name)
    rests = {bone: place.to_translation() for bone, (_, place) in skeleton_places().items()}
    nodes, parts = {}, {}
    for file in sorted(FOLDER.glob(f"*{ending}.glb")):
        if not ending and ".far" in file.name:
            continue
        document, array = glb.read(file)
        if "skins" not in document:  # things without bones, such as a bat
            continue
        get = {k: array(v) for k, v in document["meshes"][0]["primitives"][0]["attributes"].items()}
        names = [document["nodes"][j]["name"] for j in document["skins"][0]["joints"]]
        back = lambda v: np.stack([v[:, 0], -v[:, 2], v[:, 1]], 1).astype(float)
        points, normals = back(get["POSITION"]), back(get["NORMAL"])
        new_points, new_normals = np.zeros_like(points), np.zeros_like(normals)
        for slot in range(4):
            for j, bone in enumerate(names):
                share = np.where(get["JOINTS_0"][:, slot] == j, get["WEIGHTS_0"][:, slot], 0)[
                    :, None
                ]
                if share.any():
                    turn, place = np.array(bones[bone][0]), np.array(bones[bone][1])
                    new_points += share * (
                        ((points - np.array(rests[bone])) * GAME_SCALE) @ turn.T + place
                    )
                    new_normals += share * (normals @ turn.T)
        paints = [
            Paint("#%02X%02X%02X" % tuple(c[:3]), int(k[0]), int(k[1]))
            for c, k in zip(get["COLOR_0"], get["TEXCOORD_0"])
        ]
        indices = array(document["meshes"][0]["primitives"][0]["indices"]).reshape(-1, 3)
        parts[file.stem] = SimpleNamespace(
            points=[Vector(p) for p in new_points],
            normals=[Vector(n) for n in new_normals],
            paints=paints,
            open=(get["COLOR_0"][:, 3] / 255).tolist(),
            triangles=indices,
        )
        nodes[file.stem] = SimpleNamespace(parent=None, matrix=Matrix.Identity(4), like=None)
    glb.write(target, nodes, parts)


skeleton_places = bones
main()
