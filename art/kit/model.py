"""Builds a model from shapes. Sorts the shapes by moving part, bevels them, computes their shading
and saves the result."""

from math import radians

import bmesh
from mathutils import Matrix, Vector

from . import detail, glb, light
from .paint import LEAF, Pane

SHARP = radians(24)  # edges with a larger angle than this get a bevel
SMOOTH = radians(38)  # faces that meet at a smaller angle than this look like one round surface
SMOOTH_BAND = radians(95)  # replaces SMOOTH for faces of the same curve, such as a tube
SMOOTH_BEVEL = radians(62)  # replaces SMOOTH for the narrow faces of bevels


class Node:
    def __init__(self, name, matrix, parent, turns):
        self.name, self.matrix, self.parent, self.turns = name, matrix, parent, turns
        self.pieces = []  # bmesh objects in the coordinates of the model
        self.weights = []  # for each piece, a function that returns its bone weights, or None
        self.like = None  # name of another node with the same mesh, if there is one


class Model:
    def __init__(self, reach=0.5, creases=()):
        """Creates an empty model. Its gaps and corners are darkened (ambient occlusion) by parts
        up to `reach` metres away: 0.5 for bikes, 1 for cars. `creases` are places on both sides to
        darken further: (middle, radius, share of the light that is lost)."""
        self.reach = reach
        self.creases = creases
        self.nodes = {}
        self.skeleton = None  # for models with bones: bone -> (parent, position)
        self._parts = None
        self.node("Body")

    def node(self, name, at=(0, 0, 0), parent=None, lean=0.0, turns=False, like=None):
        """Adds a moving part with its pivot, or marks a position that the game looks up by name.

        `lean` tips the upright axis back by this many degrees. Set `turns` for parts that rotate,
        such as wheels. Other parts then cast no shadow on them, because the shadow would rotate,
        too. `like` names a node whose mesh the new node also uses, for example for four equal
        wheels. Do not add shapes to such a node.
        """
        matrix = Matrix.Translation(at) @ Matrix.Rotation(radians(lean), 4, "X")
        if parent:
            assert parent in self.nodes, f"{name}: its parent {parent} is not there yet"
            if not lean:  # gives the node the same axes as its parent
                matrix = Matrix.Translation(at) @ self.nodes[parent].matrix.to_3x3().to_4x4()
        self.nodes[name] = Node(name, matrix, parent, turns)
        self.nodes[name].like = like

    def add(self, shape, node="Body", bevel=0.0055, weights=None, faceted=False):
        """Adds a shape to a node. `bevel` is in metres, 0 for none. `weights(point)` returns {bone:
        share} for models with bones. `faceted` keeps all faces flat, as on rocks."""
        mesh = bmesh.new()
        mesh.faces.layers.int.new("bevel")
        mesh.faces.layers.int.new("band")
        bevelled, band = (mesh.faces.layers.int[name] for name in ("bevel", "band"))
        points = [mesh.verts.new(p) for p in shape.points]
        paints = self.nodes[node].__dict__.setdefault("paints", [])
        for face, paint, number in zip(shape.faces, shape.paints, shape.bands):
            if len(set(face)) < 3:
                continue
            made = mesh.faces.get([points[i] for i in face]) or mesh.faces.new(
                [points[i] for i in face]
            )
            if paint not in paints:
                paints.append(paint)
            made.material_index = paints.index(paint)
            made[band] = number
        if faceted:
            bmesh.ops.split_edges(mesh, edges=mesh.edges)
        else:
            bmesh.ops.remove_doubles(mesh, verts=mesh.verts, dist=1e-5)
        mesh.normal_update()
        steps = detail.bevel_steps()
        edge_faces = []
        if bevel and steps:
            sharp = [e for e in mesh.edges if e.is_manifold and e.calc_face_angle() > SHARP]
            if sharp:
                made = bmesh.ops.bevel(
                    mesh,
                    geom=sharp,
                    offset=bevel,
                    segments=steps,
                    profile=0.5,
                    affect="EDGES",
                    clamp_overlap=True,
                    loop_slide=True,
                    material=-1,
                )
                edge_faces = made["faces"]
                for face in edge_faces:
                    face[bevelled] = 1
        _sink_panes(mesh, paints, edge_faces, bevel if steps else 0)
        self.nodes[node].pieces.append(mesh)
        self.nodes[node].weights.append(weights)

    def triangles(self):
        """Returns the number of triangles drawn. A mesh that several nodes share counts once for
        each node."""
        shown = (self.nodes[n.like] if n.like else n for n in self.nodes.values())
        return sum(len(f.verts) - 2 for n in shown for piece in n.pieces for f in piece.faces)

    def save(self, path, only=None):
        """Writes the .glb file and returns its number of triangles. With `only`, writes just this
        node, but with the shadows of the whole model."""
        parts = self._baked()
        nodes = {name: n for name, n in self.nodes.items() if only in (None, name)}
        parts = {name: part for name, part in parts.items() if name in nodes}
        glb.write(path, nodes, parts, self.skeleton)
        shown = (node.like or name for name, node in nodes.items())
        count = sum(len(parts[name].triangles) for name in shown if name in parts)
        print(f"{path}: {count} triangles, {sum(len(p.points) for p in parts.values())} points")
        return count

    def _baked(self):
        if not self._parts:
            self._parts = {name: _Part(node) for name, node in self.nodes.items() if node.pieces}
            light.bake(self._parts.values(), self.reach, self.creases, bends=bool(self.skeleton))
        return self._parts


def _sink_panes(mesh, paints, edge_faces, bevel):
    """Cuts windows into faces: a frame and a sunken pane. Must come after the bevels, because
    bevels would destroy the thin edges."""

    def index(paint):
        if paint not in paints:
            paints.append(paint)
        return paints.index(paint)

    panes = [f for f in mesh.faces if isinstance(paints[f.material_index], Pane)]
    edge_faces = set(edge_faces)
    for face in panes:
        pane = paints[face.material_index]
        if face in edge_faces:
            face.material_index = index(pane.frame)
            continue
        ring = bmesh.ops.inset_individual(
            mesh, faces=[face], thickness=max(pane.width - bevel, 0.005), use_even_offset=True
        )["faces"]
        for part in ring:
            part.material_index = index(pane.frame)
        if (pane.depth or pane.seal) and not detail.far():
            walls = bmesh.ops.inset_individual(
                mesh, faces=[face], thickness=pane.seal, depth=-pane.depth, use_even_offset=True
            )["faces"]
            for part in walls:
                part.material_index = index(pane.wall)
        face.material_index = index(pane.glass)


class _Part:
    """All pieces of a node, as triangles that share their points."""

    def __init__(self, node):
        self.turns = node.turns
        self.points, self.normals, self.paints, self.weights = [], [], [], []
        self.centres = []  # for each point, the middles of all faces that touch it
        self.triangles = []
        for piece, weights in zip(node.pieces, node.weights):
            self._take(piece, node.paints, weights)

    def _take(self, mesh, paints, weights):
        normals = _corner_normals(mesh)
        corners = {}
        for loops in mesh.calc_loop_triangles():
            triangle = []
            centre = sum((l.vert.co for l in loops), Vector()) / 3
            if loops[0].face.calc_area() < 1e-9:
                continue
            for loop in loops:
                normal = normals[loop]
                paint = loop.face.material_index
                key = (loop.vert.index, paint, tuple(round(c, 3) for c in normal))
                index = corners.get(key)
                if index is None:
                    index = corners[key] = len(self.points)
                    self.points.append(loop.vert.co.copy())
                    self.normals.append(normal)
                    self.paints.append(paints[paint].at(loop.vert.co))
                    self.centres.append([])
                    self.weights.append(weights(loop.vert.co) if weights else None)
                self.centres[index].append(centre)
                triangle.append(index)
            self.triangles.append(tuple(triangle))
            if paints[loops[0].face.material_index].kind == LEAF:
                self.triangles.append(self._back_of(triangle))

    def _back_of(self, triangle):
        """Adds a back side to leaves, because leaves are thin and visible from both sides."""
        back = []
        for index in reversed(triangle):
            back.append(len(self.points))
            self.points.append(self.points[index])
            self.normals.append(-self.normals[index])
            self.paints.append(self.paints[index])
            self.centres.append(list(self.centres[index]))
            self.weights.append(self.weights[index])
        return tuple(back)


def _corner_normals(mesh):
    """Returns a normal for each corner. Large faces look flat. Small faces, such as bevels, are
    shaded smoothly."""
    mesh.verts.index_update()
    mesh.normal_update()
    areas = {f: f.calc_area() for f in mesh.faces}
    smooth = {}
    bevelled, band = (mesh.faces.layers.int[name] for name in ("bevel", "band"))
    for edge in mesh.edges:
        limit = SMOOTH
        if any(f[bevelled] for f in edge.link_faces):
            limit = SMOOTH_BEVEL
        elif len({f[band] for f in edge.link_faces}) == 1 and edge.link_faces[0][band]:
            limit = SMOOTH_BAND
        smooth[edge] = len(edge.link_faces) == 2 and edge.calc_face_angle() < limit
    normals = {}
    for vert in mesh.verts:
        loops = {loop.face: loop for loop in vert.link_loops}
        # A dict keeps the order of the faces, so that the same model always gives the same file.
        left = dict.fromkeys(loops)
        while left:
            group, fresh = [], [left.popitem()[0]]
            while fresh:
                face = fresh.pop()
                group.append(face)
                loop = loops[face]
                for edge in (loop.edge, loop.link_loop_prev.edge):
                    if smooth[edge]:
                        for other in edge.link_faces:
                            if other in left:
                                del left[other]
                                fresh.append(other)
            total = Vector()
            for face in group:
                total += face.normal * areas[face] * loops[face].calc_angle()
            total = total.normalized() if total.length > 1e-12 else vert.normal.copy()
            for face in group:
                normals[loops[face]] = total
    return normals
