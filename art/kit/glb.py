"""Writes and reads the .glb model files of the game.

Each node has one mesh with these attributes: POSITION, NORMAL, COLOR_0 (rgb as seen on screen;
alpha is how much ambient light reaches the point) and TEXCOORD_0 (paint slot, surface kind).
Meshes with a skeleton also have JOINTS_0 and WEIGHTS_0. In the file, y points up and -z ahead,
as the format requires.
"""

import json
import struct

import numpy as np

_TYPES = {5126: np.float32, 5125: np.uint32, 5123: np.uint16, 5121: np.uint8}
_WIDTHS = {"SCALAR": 1, "VEC2": 2, "VEC3": 3, "VEC4": 4, "MAT4": 16}


def _y_up(points):
    p = np.asarray(points, np.float64).reshape(-1, 3)
    return np.stack([p[:, 0], p[:, 2], -p[:, 1]], 1)


class _Buffer:
    def __init__(self):
        self.bytes, self.views, self.accessors = bytearray(), [], []

    def put(self, array, kind, target=None, normalised=False, bounds=False):
        array = np.ascontiguousarray(array)
        view = {"buffer": 0, "byteOffset": len(self.bytes), "byteLength": array.nbytes}
        if target:
            view["target"] = target
        component = next(c for c, t in _TYPES.items() if t == array.dtype)
        accessor = {
            "bufferView": len(self.views),
            "componentType": component,
            "count": len(array),
            "type": kind,
        }
        if normalised:
            accessor["normalized"] = True
        if bounds:
            accessor["min"], accessor["max"] = array.min(0).tolist(), array.max(0).tolist()
        self.views.append(view)
        self.accessors.append(accessor)
        self.bytes += array.tobytes()
        self.bytes += b"\0" * (-len(self.bytes) % 4)
        return len(self.accessors) - 1


def _place(matrix):
    """Returns the position and rotation of a node as the file stores them, with y up."""
    at, turn, _ = matrix.decompose()
    node = {}
    if at.length > 1e-7:
        node["translation"] = [round(v, 6) for v in (at.x, at.z, -at.y)]
    if abs(turn.angle) > 1e-6:
        node["rotation"] = [round(v, 7) for v in (turn.x, turn.z, -turn.y, turn.w)]
    return node


def _mesh(buffer, part, matrix, bones):
    inverse = matrix.inverted()
    points = _y_up([inverse @ p for p in part.points]).astype(np.float32)
    turn = inverse.to_3x3()
    normals = _y_up([turn @ n for n in part.normals])
    normals = (normals / np.linalg.norm(normals, axis=1, keepdims=True)).astype(np.float32)
    colours = np.array(
        [(*p.rgb(), round(o * 255)) for p, o in zip(part.paints, part.open)], np.uint8
    )
    kinds = np.array([(p.slot, p.kind) for p in part.paints], np.float32)
    attributes = {
        "POSITION": buffer.put(points, "VEC3", 34962, bounds=True),
        "NORMAL": buffer.put(normals, "VEC3", 34962),
        "COLOR_0": buffer.put(colours, "VEC4", 34962, normalised=True),
        "TEXCOORD_0": buffer.put(kinds, "VEC2", 34962),
    }
    if bones:
        joints = np.zeros((len(points), 4), np.uint8)
        weights = np.zeros((len(points), 4), np.float32)
        for i, shares in enumerate(part.weights):
            best = sorted(shares.items(), key=lambda s: -s[1])[:4]
            total = sum(share for _, share in best)
            for k, (bone, share) in enumerate(best):
                joints[i, k], weights[i, k] = bones.index(bone), share / total
        attributes["JOINTS_0"] = buffer.put(joints, "VEC4", 34962)
        attributes["WEIGHTS_0"] = buffer.put(weights, "VEC4", 34962)
    kind = np.uint16 if len(points) < 65535 else np.uint32
    indices = buffer.put(np.array(part.triangles, kind).reshape(-1), "SCALAR", 34963)
    return {"primitives": [{"attributes": attributes, "indices": indices}]}


def write(path, nodes, parts, skeleton=None):
    """Writes a model file. `nodes`: name -> Node; `parts`: name -> triangles; `skeleton`: bone ->
    (parent, position)."""
    buffer, out, meshes, skins = _Buffer(), [], [], []
    places = {name: (node.parent, node.matrix) for name, node in nodes.items()}
    bones = list(skeleton or ())
    if skeleton:
        places.update(skeleton)
    order = list(places)
    shown = {}  # node -> index of its mesh
    for name, (parent, matrix) in places.items():
        own = places[parent][1].inverted() @ matrix if parent else matrix
        node = {"name": name, **_place(own)}
        children = [i for i, other in enumerate(order) if places[other][0] == name]
        if children:
            node["children"] = children
        if name in parts:
            node["mesh"] = shown[name] = len(meshes)
            meshes.append({"name": name, **_mesh(buffer, parts[name], matrix, bones)})
            if bones:
                node["skin"] = 0
        elif name in nodes and nodes[name].like:
            node["mesh"] = shown[nodes[name].like]
        out.append(node)
    if bones:
        binds = []
        for bone in bones:
            m = places[bone][1].inverted()
            t = m.to_translation()  # bones rest without rotation, so the position is enough
            binds.append([1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, t.x, t.z, -t.y, 1])
        skins.append(
            {
                "joints": [order.index(b) for b in bones],
                "skeleton": order.index(bones[0]),
                "inverseBindMatrices": buffer.put(np.array(binds, np.float32), "MAT4"),
            }
        )
    document = {
        "asset": {"version": "2.0"},
        "scene": 0,
        "scenes": [{"nodes": [i for i, name in enumerate(order) if not places[name][0]]}],
        "nodes": out,
        "meshes": meshes,
        "accessors": buffer.accessors,
        "bufferViews": buffer.views,
        "buffers": [{"byteLength": len(buffer.bytes)}],
    }
    if skins:
        document["skins"] = skins
    text = json.dumps(document, separators=(",", ":")).encode()
    text += b" " * (-len(text) % 4)
    with open(path, "wb") as file:
        file.write(struct.pack("<4sII", b"glTF", 2, 28 + len(text) + len(buffer.bytes)))
        file.write(struct.pack("<I4s", len(text), b"JSON") + text)
        file.write(struct.pack("<I4s", len(buffer.bytes), b"BIN\0") + buffer.bytes)


def read(path):
    """Reads a .glb file. Returns its JSON part, and a function that returns the numbers of the
    accessor with a given index."""
    data = open(path, "rb").read()
    length = struct.unpack("<I", data[12:16])[0]
    document = json.loads(data[20 : 20 + length])
    binary = data[28 + length :]

    def array(index):
        accessor = document["accessors"][index]
        view = document["bufferViews"][accessor["bufferView"]]
        width, kind = _WIDTHS[accessor["type"]], _TYPES[accessor["componentType"]]
        flat = np.frombuffer(binary, kind, accessor["count"] * width, view["byteOffset"])
        return flat.reshape(-1, width) if width > 1 else flat

    return document, array
