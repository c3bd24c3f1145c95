"""Makes the small pictures of clothes and helmets that the shop shows, from their 3D models.
tool_sprites then puts them into one image with all icons.

    art/run art/interface/outfits.py [Triumph ...]
"""

import sys
from pathlib import Path

import bpy
import numpy as np
from kit.preview import linear, looking, mesh_of
from mathutils import Matrix, Vector

HERE = Path(__file__).parent
MODELS = HERE.parents[1] / "assets/models/rider"
SIZE = 208  # width and height of the picture, pixels
MARGIN = 6  # pixels left empty on each side

# Where the camera stands for each kind of clothing: degrees to the right of the front, and degrees
# above the ground.
HELMET, TOP, LEGS, BOOTS = (looking(*way) for way in ((-34, 7), (16, 4), (14, 0), (48, 16)))

PICTURES = {
    "Helmet/Nothing": (HELMET, "helmet"),
    "Helmet/Speed_Marshmellow": (HELMET, "helmet", "helmet_flowers"),
    "Helmet/Power_Bandana": (HELMET, "helmet", "helmet_bandana"),
    "Helmet/Retro_Base": (HELMET, "helmet", "helmet_goggles"),
    "Helmet/VIP_Ice": (HELMET, "helmet", "helmet_ice"),
    "Helmet/Triumph": (HELMET, "helmet", "helmet_wings"),
    "Helmet/Rival_Irokez": (HELMET, "helmet", "helmet_crest"),
    "Helmet/Rival_Horns": (HELMET, "helmet", "helmet_horns"),
    "Cloth/SpeedTopRedJacket": (TOP, "jacket"),
    "Cloth/ProfiTopMotoJaket": (TOP, "jacket_profi"),
    "Cloth/RetroTopAnime": (TOP, "jacket_retro"),
    "Cloth/VIPTopMototSuit1": (TOP, "jacket_vip"),
    "Cloth/RivalTopBlackJacket": (TOP, "jacket_rival"),
    "Cloth/SpeedLegsRedJeans": (LEGS, "trousers"),
    "Cloth/ProfiLegsMotoTrousers1": (LEGS, "trousers_profi"),
    "Cloth/RetroLegsRippedShorts": (LEGS, "trousers_retro"),
    "Cloth/VIPLegsMotoTrouses1": (LEGS, "trousers_vip"),
    "Cloth/RivalLegsBlackJeans": (LEGS, "trousers_rival"),
    "Cloth/SpeedBootsBlackLong": (BOOTS, "boots"),
    "Cloth/ProfiBootsMoto": (BOOTS, "boots_profi"),
    "Cloth/RetroBootsHighPurple": (BOOTS, "boots_retro"),
    "Cloth/VIPBootsHigh": (BOOTS, "boots_vip"),
    "Cloth/RivalBotsBlackLongBoots": (BOOTS, "boots_rival"),
}
# These three helmets have the normal size. Wider helmets are drawn smaller, so that they fit.
HELMETS = ["helmet", "helmet_bandana", "helmet_ice"]


def light(name, energy, colour, to):
    """Adds a light like the sun. `to` points from the clothes to the light: (right, up, toward the
    viewer)."""
    sun = bpy.data.lights.new(name, "SUN")
    sun.energy, sun.angle, sun.color = energy, 0.1, linear(colour)
    lamp = bpy.data.objects.new(name, sun)
    lamp.rotation_euler = Vector(to).to_track_quat("Z", "Y").to_euler()
    bpy.context.scene.collection.objects.link(lamp)


def stage():
    for thing in list(bpy.data.objects):
        bpy.data.objects.remove(thing)
    scene = bpy.context.scene
    camera = bpy.data.cameras.new("camera")
    camera.type, camera.clip_end = "ORTHO", 100
    scene.camera = bpy.data.objects.new("camera", camera)
    scene.camera.location.z = 50
    scene.collection.objects.link(scene.camera)
    light("evening", 3.2, [1, 0.84, 0.65], (-0.4, 0.6, 1.1))
    light("edge", 3.5, [1, 0.6, 0.45], (0.9, 0.25, -0.55))
    scene.render.engine = "CYCLES"
    scene.cycles.samples, scene.cycles.use_denoising, scene.cycles.max_bounces = 96, False, 0
    scene.render.threads_mode, scene.render.threads = "FIXED", 3
    scene.render.film_transparent, scene.render.dither_intensity = True, 0
    scene.render.image_settings.color_mode = "RGBA"
    scene.render.image_settings.compression = 100
    scene.render.resolution_x = scene.render.resolution_y = SIZE
    scene.view_settings.view_transform = "Standard"
    for note in ("date", "time", "render_time", "memory", "filename", "camera", "frame", "scene"):
        # Leaves out the time stamp. Otherwise the files would be different after each run.
        setattr(scene.render, f"use_stamp_{note}", False)
    return scene


def edge_glow(material, strength):
    """Makes the edges of a material glow. Without this, dark clothes would be invisible on the dark
    card, and the inside of an open collar would be black."""
    tree = material.node_tree
    out = next(node for node in tree.nodes if node.type == "OUTPUT_MATERIAL")
    pick = out.inputs["Surface"].links[0].from_node
    pick.inputs[2].links[0].from_node.inputs["Color"].default_value = (0.006, 0.008, 0.018, 1)
    facing, power = tree.nodes.new("ShaderNodeLayerWeight"), tree.nodes.new("ShaderNodeMath")
    glow, add = tree.nodes.new("ShaderNodeEmission"), tree.nodes.new("ShaderNodeAddShader")
    power.operation, power.inputs[1].default_value = "POWER", 2.2
    glow.inputs["Color"].default_value = (0.2 * strength, 0.26 * strength, 0.5 * strength, 1)
    tree.links.new(facing.outputs["Facing"], power.inputs[0])
    tree.links.new(power.outputs[0], glow.inputs["Strength"])
    tree.links.new(pick.outputs[0], add.inputs[0])
    tree.links.new(glow.outputs[0], add.inputs[1])
    tree.links.new(add.outputs[0], out.inputs["Surface"])


def dim_visor(mesh):
    """Darkens the reflections in the visor. In such a small image, bright reflections look like a
    brown patch."""
    read = lambda name: np.array([c.color for c in mesh.attributes[name].data])
    colour, light = read("colour"), read("light")
    light[colour[:, :3].max(1) < 0.02, :3] *= 0.45
    mesh.attributes["light"].data.foreach_set("color", light.ravel())


def gloss(material, strength):
    """Adds soft reflections of the lamps to visor and helmet."""
    tree = material.node_tree
    out = next(node for node in tree.nodes if node.type == "OUTPUT_MATERIAL")
    shine, add = tree.nodes.new("ShaderNodeBsdfGlossy"), tree.nodes.new("ShaderNodeAddShader")
    shine.inputs["Color"].default_value = (strength, strength, strength, 1)
    shine.inputs["Roughness"].default_value = 0.26
    tree.links.new(out.inputs["Surface"].links[0].from_socket, add.inputs[0])
    tree.links.new(shine.outputs[0], add.inputs[1])
    tree.links.new(add.outputs[0], out.inputs["Surface"])


def take(scene, name, view, *models):
    mesh = mesh_of([MODELS / f"{model}.glb" for model in models])
    edge_glow(mesh.materials[0], 0.25 if view is HELMET else 1)  # helmets are bright enough
    if view is HELMET:
        gloss(mesh.materials[0], 0.08)
        dim_visor(mesh)
    rows = Matrix([list(row) for row in view])
    framed = {*models, *(HELMETS if view is HELMET else [])}
    seen = np.array([rows @ v.co for v in mesh_of([MODELS / f"{model}.glb" for model in framed]).vertices])
    low, high = seen.min(0), seen.max(0)
    shown = bpy.data.objects.new(name, mesh)
    shown.matrix_world = Matrix.Translation(-Vector((low + high) / 2)) @ rows.to_4x4()
    scene.collection.objects.link(shown)
    scene.camera.data.ortho_scale = (high - low)[:2].max() * SIZE / (SIZE - 2 * MARGIN)
    scene.render.filepath = str(HERE / "outfits" / f"{name}.png")
    bpy.ops.render.render(write_still=True)
    bpy.data.objects.remove(shown)


wanted = sys.argv[sys.argv.index("--") + 1 :]
scene = stage()
for name, picture in PICTURES.items():
    if not wanted or name.split("/")[1] in wanted:
        take(scene, name, *picture)
