"""Renders finished .glb files into an image, to check what the game will show.

    art/run art/kit/preview.py picture.png model.glb [more.glb ...] [options]

    --views side,front,rear,top,corner,behind   (the default; see VIEWS)
    --scale 197    pixels per metre
    --size 1000x657
    --steer 30     turns the handlebar left by 30 degrees
    --plan         places the views as on a model sheet

Several files are drawn together, such as all clothes of a rider. Do not commit the images.
"""

import argparse
import sys

import bpy
import numpy as np
from mathutils import Matrix, Quaternion, Vector

from kit import glb

# For each view, the directions that point right, up and toward the viewer.
VIEWS = {
    "side": ((0, 1, 0), (0, 0, 1), (1, 0, 0)),
    "left": ((0, -1, 0), (0, 0, 1), (-1, 0, 0)),
    "front": ((-1, 0, 0), (0, 0, 1), (0, 1, 0)),
    "rear": ((1, 0, 0), (0, 0, 1), (0, -1, 0)),
    "top": ((0, 1, 0), (-1, 0, 0), (0, 0, 1)),
}
# Places of the views on a model sheet: x and y in pixels, and the scale.
PLAN = {
    "side": (283, 397, 1),
    "front": (664, 397, 1),
    "rear": (884, 397, 1),
    "top": (283, 544, 1),
    "corner": (686, 590, 0.68),
    "behind": (880, 590, 0.68),
}


def looking(azimuth, height):
    """Returns a view. `azimuth` is the direction of the camera in degrees to the right of the
    front. `height` is its angle above the ground."""
    a, h = np.radians(azimuth), np.radians(height)
    to = Vector((np.sin(a) * np.cos(h), np.cos(a) * np.cos(h), np.sin(h)))
    right = Vector((0, 0, 1)).cross(to).normalized()
    return (right, to.cross(right), to)


VIEWS["corner"] = looking(52, 24)
VIEWS["behind"] = looking(155, 22)


def linear(c):
    c = np.asarray(c, float)
    return np.where(c <= 0.04045, c / 12.92, ((c + 0.055) / 1.055) ** 2.4)


def evening(up):
    """Returns the colour that glass reflects at this height: night sky above, sunset at the
    horizon, dark ground below."""
    heights = [-0.3, -0.13, -0.02, 0.1, 0.4]
    sky = linear([[0.05, 0.05, 0.1], [0.72, 0.36, 0.2], [0.42, 0.19, 0.18], [0.15, 0.1, 0.17], [0.04, 0.05, 0.12]])
    return np.stack([np.interp(up, heights, sky[:, k]) for k in range(3)], 1)


def load(path, steer=0):
    """Returns all meshes of a file as (points, normals, colours, triangles), with z up."""
    document, array = glb.read(path)
    nodes = document["nodes"]
    parents = {c: i for i, n in enumerate(nodes) for c in n.get("children", ())}

    def place(i):
        n = nodes[i]
        x, y, z, w = n.get("rotation", (0, 0, 0, 1))
        own = (
            Matrix.Translation(n.get("translation", (0, 0, 0)))
            @ Quaternion((w, x, y, z)).to_matrix().to_4x4()
        )
        if n.get("name") == "Steering":
            own = own @ Matrix.Rotation(np.radians(steer), 4, "Y")
        return place(parents[i]) @ own if i in parents else own

    for i, node in enumerate(nodes):
        if "mesh" not in node:
            continue
        primitive = document["meshes"][node["mesh"]]["primitives"][0]
        matrix = np.array(place(i))
        get = {k: array(v) for k, v in primitive["attributes"].items()}
        points = get["POSITION"] @ matrix[:3, :3].T + matrix[:3, 3]
        normals = get["NORMAL"] @ matrix[:3, :3].T
        back = lambda v: np.stack([v[:, 0], -v[:, 2], v[:, 1]], 1)
        yield back(points), back(normals), get["COLOR_0"] / 255, get["TEXCOORD_0"], array(
            primitive["indices"]
        ).reshape(-1, 3)


def mesh_of(paths, steer=0):
    parts = [part for path in paths for part in load(path, steer)]
    shifts = np.cumsum([0] + [len(p[0]) for p in parts[:-1]])
    points, normals, colours, kinds = (np.concatenate([p[k] for p in parts]) for k in range(4))
    triangles = np.concatenate([p[4].astype(int) + s for p, s in zip(parts, shifts)])
    mesh = bpy.data.meshes.new("model")
    mesh.from_pydata(points.tolist(), [], triangles.tolist())
    mesh.polygons.foreach_set("use_smooth", [True] * len(mesh.polygons))
    mesh.use_auto_smooth = True
    mesh.normals_split_custom_set_from_vertices(normals.tolist())
    colour = np.ones((len(points), 4))
    colour[:, :3] = linear(colours[:, :3])
    glow = np.where(kinds[:, 1] == 5, 1.0, 0.0)
    # Faces that look up get more ambient light. Enclosed points get less.
    fill = (0.34 + 0.22 * normals[:, 2:]) * colours[:, 3:] * np.array([[0.93, 0.97, 1.1]])
    light = np.ones((len(points), 4))
    light[:, :3] = colour[:, :3] * np.where(glow[:, None] > 0, 1.0, fill)
    light[:, :3] += np.where(kinds[:, 1:] == 4, evening(normals[:, 2]), 0)
    colour[:, :3] *= 1 - glow[:, None]
    for name, values in (("colour", colour), ("light", light)):
        mesh.attributes.new(name, "FLOAT_COLOR", "POINT").data.foreach_set("color", values.ravel())
    mesh.materials.append(material())
    return mesh


def material():
    made = bpy.data.materials.new("model")
    made.use_nodes = True
    made.cycles.sample_as_light = False  # otherwise the picture gets grainy
    tree = made.node_tree
    tree.nodes.clear()
    new = tree.nodes.new
    out, add = new("ShaderNodeOutputMaterial"), new("ShaderNodeAddShader")
    body, own = new("ShaderNodeBsdfDiffuse"), new("ShaderNodeEmission")
    for node, name in ((body, "colour"), (own, "light")):
        read = new("ShaderNodeAttribute")
        read.attribute_name = name
        tree.links.new(read.outputs["Color"], node.inputs["Color"])
    tree.links.new(body.outputs[0], add.inputs[0])
    tree.links.new(own.outputs[0], add.inputs[1])
    # Marks the back of faces in magenta. The game does not draw faces from behind, so magenta shows
    # where a hole would be visible.
    away, wrong, pick = (
        new("ShaderNodeNewGeometry"),
        new("ShaderNodeEmission"),
        new("ShaderNodeMixShader"),
    )
    wrong.inputs["Color"].default_value = (1, 0, 0.6, 1)
    tree.links.new(away.outputs["Backfacing"], pick.inputs[0])
    tree.links.new(add.outputs[0], pick.inputs[1])
    tree.links.new(wrong.outputs[0], pick.inputs[2])
    tree.links.new(pick.outputs[0], out.inputs["Surface"])
    return made


def main():
    parser = argparse.ArgumentParser()
    parser.add_argument("picture")
    parser.add_argument("models", nargs="+")
    parser.add_argument("--views", default="side,front,rear,top,corner,behind")
    parser.add_argument("--scale", type=float, default=197)
    parser.add_argument("--size", default="1000x657")
    parser.add_argument("--steer", type=float, default=0)
    parser.add_argument("--plan", action="store_true")
    parser.add_argument("--samples", type=int, default=16)
    options = parser.parse_args(sys.argv[sys.argv.index("--") + 1 :])
    width, height = map(int, options.size.split("x"))
    for thing in list(bpy.data.objects):
        bpy.data.objects.remove(thing)
    scene = bpy.context.scene
    mesh = mesh_of(options.models, options.steer)
    corners = np.array([v.co for v in mesh.vertices])
    x, y = 20, 30
    row = 0
    for name in options.views.split(","):
        rows = np.array([list(r) for r in VIEWS[name]])
        seen = corners @ rows.T
        low, high = seen.min(0), seen.max(0)
        if options.plan:
            px, py, size = PLAN[name]
        else:  # places the views in rows
            size = 1
            wide, tall = (high - low)[:2] * options.scale
            if x + wide > width and x > 20:
                x, y, row = 20, y + row + 30, 0
            px, py = x - low[0] * options.scale, y + high[1] * options.scale
            x, row = x + wide + 40, max(row, tall)
        view = bpy.data.objects.new(name, mesh)
        turn = Matrix([list(r) for r in rows]).to_4x4()
        at = Vector(((px - width / 2) / options.scale, (height / 2 - py) / options.scale, 0))
        view.matrix_world = Matrix.Translation(at) @ Matrix.Scale(size, 4) @ turn
        scene.collection.objects.link(view)
    camera = bpy.data.cameras.new("camera")
    camera.type, camera.ortho_scale = "ORTHO", max(width, height) / options.scale
    scene.camera = bpy.data.objects.new("camera", camera)
    scene.camera.location.z, camera.clip_end = 300, 600
    sun = bpy.data.lights.new("sun", "SUN")
    sun.energy, sun.angle = 1.9, 0
    lamp = bpy.data.objects.new("sun", sun)
    lamp.rotation_euler = (-0.75, -0.35, 0)
    for thing in (scene.camera, lamp):
        scene.collection.objects.link(thing)
    scene.world = bpy.data.worlds.new("world")
    scene.world.use_nodes = True
    scene.world.node_tree.nodes["Background"].inputs[0].default_value = (
        *linear([0.55, 0.575, 0.67]),
        1,
    )
    scene.render.engine = "CYCLES"
    scene.cycles.samples = options.samples
    scene.cycles.use_denoising = False
    scene.cycles.max_bounces = 0
    scene.render.threads_mode, scene.render.threads = "FIXED", 3
    scene.view_settings.view_transform = "Standard"
    scene.render.resolution_x, scene.render.resolution_y = width, height
    scene.render.filepath = options.picture
    bpy.ops.render.render(write_still=True)


if __name__ == "__main__":
    main()
