"""Shapes: points and faces, with a paint for each face.

All functions return a new Shape and leave the old one unchanged. Shapes can be added with + and
then moved, turned or mirrored. The corners of a face run counter-clockwise as seen from outside.
"""

from itertools import count
from math import cos, pi, radians, sin

from mathutils import Matrix, Vector

from . import detail

# Cross-sections for ribs(). Each lists the points of the right half, from below to the top, as
# shares of the half width and of the height.
PROFILES = {
    "drop": ((0, 0), (0.72, 0), (0.97, 0.34), (1, 0.64), (0.74, 0.93), (0.32, 1), (0, 1)),
    "shell": ((0, 0), (0.70, 0), (0.97, 0.30), (1, 0.52), (0.93, 0.72), (0.62, 0.98), (0, 1)),
    "slab": ((0, 0), (0.84, 0), (1, 0.14), (1, 0.82), (0.84, 1), (0, 1)),
    "blade": ((0, 0), (0.60, 0), (1, 0.42), (0.92, 0.62), (0.50, 0.97), (0, 1)),
    "seat": ((0, 0), (0.80, 0), (1, 0.50), (0.84, 0.90), (0, 1)),
}


def table(text):
    """Reads rows of numbers from a text such as "0 .1 .2, 0 .3 .4"."""
    return [tuple(float(number) for number in row.split()) for row in text.split(",")]


_bands = count(1)


class Shape:
    """A set of points and faces.

    Faces with the same number in `bands`, other than 0, belong to one curve. They are shaded as
    round, even if there are only a few.
    """

    def __init__(self, points=(), faces=(), paints=(), bands=None):
        self.points = [Vector(p) for p in points]
        self.faces = [tuple(f) for f in faces]
        if not isinstance(paints, (list, tuple)):
            paints = [paints] * len(self.faces)
        self.paints = list(paints)
        self.bands = list(bands) if bands else [0] * len(self.faces)
        assert len(self.paints) == len(self.faces), "one paint a face is wanted"

    def __add__(self, other):
        shift = len(self.points)
        return Shape(
            self.points + other.points,
            self.faces + [tuple(i + shift for i in f) for f in other.faces],
            self.paints + other.paints,
            self.bands + other.bands,
        )

    def __radd__(self, nothing):  # so that sum() can join shapes
        return self

    def changed(self, change):
        """Returns the shape after applying a function to each point."""
        return Shape([change(p) for p in self.points], self.faces, self.paints, self.bands)

    def moved(self, right=0, ahead=0, up=0):
        by = Vector((right, ahead, up))
        return self.changed(lambda p: p + by)

    def turned(self, degrees, axis="X", about=(0, 0, 0)):
        """Rotates the shape about "X", "Y", "Z" or any direction. Positive angles turn it
        counter-clockwise if the axis points at the viewer."""
        about = Vector(about)
        axis = axis if isinstance(axis, str) else Vector(axis)
        turn = Matrix.Rotation(radians(degrees), 3, axis)
        return self.changed(lambda p: turn @ (p - about) + about)

    def scaled(self, right, ahead=None, up=None, about=(0, 0, 0)):
        ahead, up = (right if s is None else s for s in (ahead, up))
        about = Vector(about)
        return self.changed(
            lambda p: Vector(s * d for s, d in zip((right, ahead, up), p - about)) + about
        )

    def mirrored(self):
        """Returns the mirrored shape for the other side of the model."""
        flipped = [tuple(reversed(f)) for f in self.faces]
        return Shape([(-p.x, p.y, p.z) for p in self.points], flipped, self.paints, self.bands)

    def both_sides(self):
        return self + self.mirrored()

    def painted(self, paint):
        return Shape(self.points, self.faces, [paint] * len(self.faces), self.bands)

    def soft(self):
        """Returns the same shape, shaded smoothly, so that it looks round."""
        return Shape(self.points, self.faces, self.paints, [next(_bands)] * len(self.faces))

    def outward(self):
        """Turns all faces outward that point toward the middle of the shape."""
        volume = 0
        middle = sum(self.points, Vector()) / len(self.points)
        for f in self.faces:
            a = self.points[f[0]] - middle
            for i, j in zip(f[1:], f[2:]):
                volume += a.dot((self.points[i] - middle).cross(self.points[j] - middle))
        if volume >= 0:
            return self
        turned = [tuple(reversed(f)) for f in self.faces]
        return Shape(self.points, turned, self.paints, self.bands)


def _rule(paint):
    return paint if callable(paint) else lambda strip, bay: paint


def lofted(rings, paint, closed_ends=True, loop=False, round_rings=False):
    """Returns a body that connects several rings of points. All rings must have the same number of
    points.

    `paint` is one paint for all faces, or a function (strip, bay) that returns the paint of a face.
    `strip` is the number of the face along its ring. `bay` is 1 between the first two rings, 2
    between the next two. `loop` joins the last ring to the first.
    """
    rule = _rule(paint)
    n = len(rings[0])
    faces, paints, bands = [], [], []
    for bay in range(len(rings) if loop else len(rings) - 1):
        here, there = bay * n, (bay + 1) % len(rings) * n
        bands += [next(_bands) if round_rings else 0] * n
        for i in range(n):
            j = (i + 1) % n
            faces.append((here + i, here + j, there + j, there + i))
            paints.append(rule(i + 1, bay + 1))
    if not loop:
        last = (len(rings) - 1) * n
        faces += [tuple(reversed(range(n))), tuple(range(last, last + n))]
        paints += [rule(1, 1), rule(1, len(rings) - 1)]
        bands += [0, 0]
    made = Shape([p for ring in rings for p in ring], faces, paints, bands).outward()
    # Removes the ends only now, because outward() needs a closed body.
    if not closed_ends and not loop:
        del made.faces[-2:], made.paints[-2:], made.bands[-2:]
    return made


def ribs(profile, rows, paint):
    """Returns a symmetric body. Each row describes one of its cross-sections: (distance ahead,
    lower edge, upper edge, half the width), in metres.

    `profile` is the shape of all cross-sections: a name from PROFILES or a list of points. `paint`
    is a paint or strips(...).
    """
    outline = PROFILES[profile] if isinstance(profile, str) else profile
    rule = _rule(paint)
    strip_count = len(outline) - 1
    # If the lower or upper edge is flat, leaves out its middle point. A single face then covers
    # both halves.
    level_below = outline[0][1] == outline[1][1]
    level_above = outline[-1][1] == outline[-2][1]
    side = list(range(1 if level_below else 0, len(outline) - (1 if level_above else 0)))
    # `ring`: the points of a rib, up the right side and down the left side. `steps`: for each of
    # these points, the number of the strip of faces that follows it.
    ring = [(i, 1) for i in side] + [(i, -1) for i in reversed(side) if outline[i][0] != 0]
    steps = []
    for (i, s), (j, t) in zip(ring, ring[1:] + ring[:1]):
        if i == j:
            steps.append(1 if i <= 1 else strip_count)
        else:
            steps.append(min(i, j) + 1)

    def point(row, i, s):
        ahead, low, high, half = row
        return (s * half * outline[i][0], ahead, low + (high - low) * outline[i][1])

    n = len(ring)
    points = [point(row, i, s) for row in rows for i, s in ring]
    faces, paints = [], []
    for bay in range(len(rows) - 1):
        for k in range(n):
            m = (k + 1) % n
            faces.append((bay * n + k, bay * n + m, (bay + 1) * n + m, (bay + 1) * n + k))
            paints.append(rule(steps[k], bay + 1))
    for row, bay in ((0, 1), (len(rows) - 1, len(rows) - 1)):
        base = row * n
        for face, colour in _end_faces(ring, rule, bay):
            face = tuple(base + k for k in face)
            faces.append(face if row else tuple(reversed(face)))
            paints.append(colour)
    return Shape(points, faces, paints).outward()


def _end_faces(ring, rule, bay):
    """Returns the faces that close one end of a body. If neighbouring strips have different
    colours, each gets its own face."""
    where = {key: k for k, key in enumerate(ring)}
    rights = [i for i, s in ring if s == 1]
    runs = []
    for i in rights[:-1]:
        colour = rule(i + 1, bay)
        if runs and runs[-1][0] == colour:
            runs[-1][1].append(i + 1)
        else:
            runs.append((colour, [i, i + 1]))
    for colour, levels in runs:
        right = [where[(i, 1)] for i in levels]
        left = [where[(i, -1)] for i in reversed(levels) if (i, -1) in where]
        yield right + left, colour


def sheet(rows, paint, thick=0.012, loop=False):
    """Returns a bent plate, such as a mudguard or windscreen. All rows must have the same number of
    points.

    `paint` is one paint for all faces, or a function (strip, bay) that returns the paint of a face.
    `strip` is the number of the face along its row. `bay` is 1 between the first two rows, 2
    between the next two. The points describe the outer face. Their order decides which side is the
    outer one. The thickness is added on the other side.
    """
    rule = _rule(paint)
    n, m = len(rows[0]), len(rows)
    grid = [[Vector(p) for p in row] for row in rows]

    def normal(r, c):
        r0, r1 = (r - 1) % m if loop else max(r - 1, 0), (r + 1) % m if loop else min(r + 1, m - 1)
        c0, c1 = max(c - 1, 0), min(c + 1, n - 1)
        along, across = grid[r1][c] - grid[r0][c], grid[r][c1] - grid[r][c0]
        return across.cross(along).normalized()

    outer = [p for row in grid for p in row]
    inner = [grid[r][c] - normal(r, c) * thick for r in range(m) for c in range(n)]
    under = len(outer)
    faces, paints = [], []

    def add(a, b, c, d, colour):
        faces.append((a, b, c, d))
        paints.append(colour)

    def add_cell(a, b, c, d, colour):
        """Adds the outer and the inner face between four neighbouring points. If the faces are
        twisted, cuts both into triangles along the same line. Otherwise they would cross."""
        p, q, r, s = (outer[i] for i in (a, b, c, d))
        away = (r - p).cross(s - q).normalized()
        twist = ((p + r) - (q + s)).dot(away) / 2
        if abs(twist) < 0.002:
            cuts = [(a, b, c, d)]
        elif twist > 0:
            cuts = [(a, b, c), (a, c, d)]
        else:
            cuts = [(a, b, d), (b, c, d)]
        for cut in cuts:
            faces.extend((cut, tuple(under + i for i in reversed(cut))))
            paints.extend((colour, colour))

    bays = m if loop else m - 1
    for r in range(bays):
        here, there = r * n, (r + 1) % m * n
        for c in range(n - 1):
            colour = rule(c + 1, r + 1)
            add_cell(here + c, here + c + 1, there + c + 1, there + c, colour)
        for c, colour in ((0, rule(1, r + 1)), (n - 1, rule(n - 1, r + 1))):
            a, b = (there + c, here + c) if c else (here + c, there + c)
            add(a, b, under + b, under + a, colour)
    if not loop:
        for r, bay in ((0, 1), (m - 1, m - 1)):
            for c in range(n - 1):
                a, b = r * n + c, r * n + c + 1
                if r == 0:
                    a, b = b, a
                add(a, b, under + b, under + a, rule(c + 1, bay))
    return Shape(outer + inner, faces, paints).outward()


def plate(outline, paint, thick=0.012):
    """Returns a flat plate with any outline. The outline lies in the middle of the plate's
    thickness."""
    outline = [Vector(p) for p in outline]
    normal = Vector((0, 0, 0))
    for a, b in zip(outline, outline[1:] + outline[:1]):
        normal += a.cross(b)
    half = normal.normalized() * thick / 2
    return lofted([[p - half for p in outline], [p + half for p in outline]], paint)


def box(middle, size, paint):
    """Returns a box. `size` is (right, ahead, up)."""
    x, y, z = (s / 2 for s in size)
    floor = [(-x, -y, -z), (x, -y, -z), (x, y, -z), (-x, y, -z)]
    return lofted([floor, [(a, b, z) for a, b, _ in floor]], paint).moved(*middle)


def bowed(path, steps=3):
    """Adds points to a path, so that its corners become soft bends."""
    steps = detail.segments(steps, 2)
    p = [Vector(q) for q in path]
    p = [2 * p[0] - p[1]] + p + [2 * p[-1] - p[-2]]
    out = []
    for a, b, c, d in zip(p, p[1:], p[2:], p[3:]):
        for k in range(steps):
            t = k / steps
            out.append(
                (
                    2 * b
                    + (c - a) * t
                    + (2 * a - 5 * b + 4 * c - d) * t**2
                    + (3 * b - a - 3 * c + d) * t**3
                )
                / 2
            )
    return out + [p[-2]]


def _crossways(direction, hint=None):
    hint = Vector(hint) if hint else Vector((0, 0, 1) if abs(direction.z) < 0.9 else (0, 1, 0))
    return (hint - direction * hint.dot(direction)).normalized()


def tube(path, radius, paint, sides=8, flat=1.0, up=None, open_ends=False):
    """Returns a tube along a path. `radius` is one number, or one for each point.

    If `flat` is below 1, the tube is thinner in the direction `up`. `paint` works as in lofted().
    """
    path = [Vector(p) for p in path]
    radii = radius if isinstance(radius, (list, tuple)) else [radius] * len(path)
    assert len(radii) == len(path), "a tube wants one radius, or one a point"
    sides = detail.segments(sides, 4 if sides > 3 else 3)
    rings, across = [], None
    for i, p in enumerate(path):
        into = (p - path[i - 1]).normalized() if i else None
        out = (path[i + 1] - p).normalized() if i + 1 < len(path) else None
        along = ((into or out) + (out or into)).normalized()
        across = _crossways(along, up if up else across)
        aside = along.cross(across)
        # At a bend, the ring is tilted by half of the bend's angle. It must be wider there.
        # Otherwise the tube would look too thin.
        stretch, bend = 1.0, None
        if into and out and (out - into).length > 1e-4:
            stretch = min(1 / max(along.dot(out), 0.5), 1.5)
            bend = (out - into).normalized()
        ring = []
        for k in range(sides):
            angle = 2 * pi * (k + 0.5) / sides
            spoke = (across * cos(angle) * flat + aside * sin(angle)) * radii[i]
            if bend:
                spoke += bend * spoke.dot(bend) * (stretch - 1)
            ring.append(p + spoke)
        rings.append(ring)
    return lofted(rings, paint, closed_ends=not open_ends, round_rings=sides > 4)


def cylinder(start, end, radius, paint, sides=12, end_radius=None):
    return tube([start, end], [radius, radius if end_radius is None else end_radius], paint, sides)


def lathe(start, direction, outline, paint, sides=16, closed=False, ends=True, turn=0.0):
    """Returns a body that is round about an axis, such as a wheel or a bottle. Each point of its
    outline is (position along the axis, radius). A radius of 0 gives a tip.

    `closed` joins the last point of the outline to the first, as for a tyre. Otherwise a face
    closes each end. With `ends=False` the ends stay open. Faces then point outward if the outline
    runs in `direction`, and inward if it runs the other way.
    `paint` is one paint for all faces, or a function (strip, bay) that returns the paint of a face.
    `strip` is the number of the face around the axis, `bay` its number along the outline. Both
    count from 1.
    """
    start, direction = Vector(start), Vector(direction).normalized()
    across = _crossways(direction)
    aside = direction.cross(across)
    sides = detail.segments(sides, 4)
    angles = [2 * pi * (k + turn) / sides for k in range(sides)]
    spokes = [across * cos(a) + aside * sin(a) for a in angles]
    rule = _rule(paint)
    points, rings = [], []
    for along, radius in outline:
        base = len(points)
        if radius < 1e-6:
            points.append(start + direction * along)
            rings.append([base] * sides)
        else:
            points += [start + direction * along + s * radius for s in spokes]
            rings.append([base + k for k in range(sides)])
    faces, paints, bands = [], [], []
    pairs = list(zip(rings, rings[1:] + rings[:1]))
    for bay, (a, b) in enumerate(pairs if closed else pairs[:-1]):
        bands += [next(_bands)] * sides
        for k in range(sides):
            m = (k + 1) % sides
            face = tuple(dict.fromkeys((a[k], a[m], b[m], b[k])))
            faces.append(face)
            paints.append(rule(k + 1, bay + 1))
    if ends and not closed:
        if outline[0][1] > 1e-6:
            faces.append(tuple(reversed(rings[0])))
            paints.append(rule(1, 1))
            bands.append(0)
        if outline[-1][1] > 1e-6:
            faces.append(tuple(rings[-1]))
            paints.append(rule(1, len(outline) - 1))
            bands.append(0)
    shape = Shape(points, faces, paints, bands)
    return shape.outward() if ends or closed else shape


def ball(middle, radius, paint, sides=14, rings=7):
    """Returns a ball. `radius` is one number, or three numbers (right, ahead, up)."""
    rings = detail.segments(rings, 4)
    outline = [(-cos(pi * i / rings), sin(pi * i / rings)) for i in range(rings + 1)]
    shape = lathe((0, 0, 0), (0, 0, 1), outline, paint, sides)
    size = radius if isinstance(radius, (list, tuple)) else (radius,) * 3
    return shape.scaled(*size).moved(*middle)
