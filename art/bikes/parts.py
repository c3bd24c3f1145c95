"""Parts that several bikes share. Each function returns a Shape in the coordinates of the bike."""

from math import cos, pi, radians, sin

from kit import *
from kit.letters import letters
from mathutils import Matrix, Vector
from mathutils.bvhtree import BVHTree

TREAD = RUBBER.but(colour="#0A0B10")
# Rubber needs two colours, because a tyre of a single dark colour looks like a hole.
# The blocks differ a little, as if each of them caught the light in its own way.
BLOCKS = [RUBBER.but(colour=colour) for colour in ("#3E4762", "#4F5A79", "#343C53")]
GROOVE = RUBBER.but(colour="#141824")
MOUTH = Paint("#0B0C12", kind=MATT)
MIRROR_GLASS = Paint("#7F93CC", kind=GLASS)
RING_WIDTH = 0.017  # m; width of the ring in the rider's colour on each rim


def out(point, aside):
    """Turns a point of the bike's side view, (ahead, up), into a point in space. `aside` is its
    distance from the middle of the bike."""
    return Vector((aside, point[0], point[1]))


def round_wheel(axle, radius, degrees, aside=0.0):
    """Returns a point on a circle around the axle: 0 degrees is ahead, 90 above, 180 behind."""
    a = radians(degrees)
    return (aside, axle[0] + radius * cos(a), axle[1] + radius * sin(a))


# --- wheels -------------------------------------------------------------------------------------
def tyre(axle, radius, width, wall, knobs=False):
    half = width / 2
    side = [(0.84, wall), (1, wall * 0.5), (0.86, 0.023), (0.5, 0.009), (0.2, 0)]
    outline = [(-x * half, radius - drop) for x, drop in side]
    outline += [(-x, r) for x, r in reversed(outline)]
    if detail.far():
        outline = [outline[i] for i in (0, 1, 3, 6, 8, 9)]
    blocks = not knobs and not detail.far()

    def paint(strip, bay):
        left, right = bay == 3, bay == 7
        return (
            TREAD
            if blocks and ((left and strip % 4 == 1) or (right and strip % 4 == 3))
            else (GROOVE if knobs else RUBBER)
        )

    shape = lathe(out(axle, 0), (1, 0, 0), outline, paint, 45 if blocks else 44, ends=False)
    if knobs:
        shape += _knobs(axle, radius, width)
    return shape


def _knobs(axle, radius, width):
    """Adds the blocks of an off-road tyre. Rows with one block and rows with two blocks alternate.
    There are also blocks along both edges of the tyre."""
    count = 14 if detail.far() else 22
    deep = 0.03 * 22 / count * radius / 0.33
    shoulders = [(-0.42, 0.15, 0.014), (0.42, 0.15, 0.014)]
    knob = Shape()
    for k in range(count):
        turn = 360 * k / count
        row = [(0, 0.34, 0)] if k % 2 else [(-0.17, 0.25, 0.001), (0.17, 0.25, 0.001)]
        for i, (middle, wide, drop) in enumerate(row + shoulders):
            x, half = middle * width, wide * width / 2
            low, high = radius - drop * 2 - 0.018, radius - drop + 0.007
            foot = [
                (x - half, -deep, low),
                (x + half, -deep, low),
                (x + half, deep, low),
                (x - half, deep, low),
            ]
            top = [(x + (px - x) * 0.85, py * 0.8, high) for px, py, _ in foot]
            block = lofted([foot, top], BLOCKS[(5 * k + 2 * i + k // 3) % 3])
            block = Shape(
                block.points, block.faces[:4] + block.faces[5:], block.paints[:4] + block.paints[5:]
            )
            knob += block.turned(turn).moved(0, *axle)
    return knob


def rim(axle, radius, width, wall, colour, ring):
    """Returns the rim of a wheel, with a glowing ring in the rider's colour."""
    half = width * 0.42
    return _rim(axle, radius - wall, half, [(-half * 0.2, -0.026)], [colour], colour, ring)


def open_rim(axle, radius, width, wall, colour, ring, light):
    """Returns a rim for a wheel without a hub. A glowing line runs along its inner edge."""
    side = [(0, -RING_WIDTH), (0, -0.038), (0.002, -0.038), (0.001, -0.05), (-0.01, -0.055)]
    return _rim(
        axle,
        radius - wall,
        width * 0.42,
        side,
        [colour, colour, colour, light, colour],
        colour,
        ring,
    )


def _rim(axle, edge, half, inward, colours, middle, ring):
    """Returns a rim. `inward` lists the points of its cross-section, from the ring toward the axle.
    Each point is a share of `half` and a distance from `edge`."""
    ring = ring.but(kind=GLOWING)  # visible in the dark and reflected by the wet road
    side = [(0.002, 0.001), (0.002, -RING_WIDTH), *inward]
    paints = [ring, *colours]
    if not detail.far():  # makes the ring reach into the tyre, so that there is no gap
        side.insert(0, (-0.004, 0.004))
        paints.insert(0, ring)
    outline = [(half + x, edge + up) for x, up in side]
    outline += [(-x, up) for x, up in reversed(outline)]
    paints += [middle, *reversed(paints)]
    return lathe(
        out(axle, 0), (1, 0, 0), outline, lambda strip, bay: paints[bay - 1], 44, ends=False
    )


def brake_disc(axle, aside, radius, paint=STEEL, hub=0.035, sides=22):
    """Returns a brake disc for each side of the wheel."""
    outline = [(0, hub), (0, radius), (0.005, radius), (0.005, hub)]
    disc = lathe(out(axle, aside), (1, 0, 0), outline, paint, sides, ends=False)
    return disc.both_sides()


def hub(axle, width, radius, paint=INK):
    end = width / 2
    outline = [
        (-end, radius * 0.55),
        (-end * 0.8, radius),
        (end * 0.8, radius),
        (end, radius * 0.55),
    ]
    return lathe(out(axle, 0), (1, 0, 0), outline, paint, 12)


def wires(axle, hub_radius, rim_radius, width, paint=STEEL, count=18):
    """Returns crossed spokes of wire, from both ends of the hub to the middle of the rim."""
    count = count if not detail.far() else count // 2
    thick = 0.003 if not detail.far() else 0.005
    shape = Shape()
    for k in range(count):
        side = 1 if k % 2 else -1
        turn = 360 * k / count
        a = round_wheel(axle, hub_radius, turn + side * 28, side * width * 0.36)
        b = round_wheel(axle, rim_radius, turn - side * 5, side * width * 0.06)
        shape += tube([a, b], thick, paint, 3, open_ends=True)
    return shape


def cast_spokes(axle, hub_radius, rim_radius, width, paint=INK, count=5):
    """Returns double spokes: pairs of bars that spread toward the rim."""
    shape = Shape()
    for k in range(count):
        for side in (-1, 1):
            a = round_wheel(axle, hub_radius, 90 + 360 * k / count + side * 11)
            b = round_wheel(axle, rim_radius, 90 + 360 * k / count + side * 8.5)
            shape += _bar(a, b, width * 0.32, width * 0.24, 0.021, 0.014, paint)
    return shape


def _bar(a, b, deep_a, deep_b, wide_a, wide_b, paint):
    """Returns a flat bar in the plane of the wheel. Its ends are open, because the hub and the rim
    cover them."""
    a, b = Vector(a), Vector(b)
    aside = Vector((1, 0, 0))
    across = aside.cross(b - a).normalized()

    def ring(p, deep, wide):
        return [
            p - aside * deep / 2 - across * wide / 2,
            p + aside * deep / 2 - across * wide / 2,
            p + aside * deep / 2 + across * wide / 2,
            p - aside * deep / 2 + across * wide / 2,
        ]

    return lofted([ring(a, deep_a, wide_a), ring(b, deep_b, wide_b)], paint, closed_ends=False)


def blades(axle, hub_radius, rim_radius, width, paint, count=3):
    """Returns broad spokes that widen toward the rim."""
    shape = Shape()
    for k in range(count):
        a = round_wheel(axle, hub_radius, 90 + 360 * k / count)
        b = round_wheel(axle, rim_radius, 90 + 360 * k / count + 10)
        shape += _bar(a, b, width * 0.5, width * 0.3, 0.06, 0.13, paint)
    return shape


def holed_disc(axle, hub_radius, rim_radius, width, paint, holes=5):
    """Returns a disc that fills the wheel from hub to rim. The disc has dark holes."""
    corners, offset = (4, 0.5) if detail.far() else (8, 0)
    middle, deep = (hub_radius + rim_radius) / 2 + 0.01, (rim_radius - hub_radius) * 0.33
    sector = 2 * pi / holes
    shape = Shape()

    def place(x_hub, x_rim, r, a):
        x = x_hub + (x_rim - x_hub) * (r - hub_radius) / (rim_radius - hub_radius)
        return (x, axle[0] + r * cos(a), axle[1] + r * sin(a))

    for k in range(holes):
        around = k * sector + pi / 2
        inner, outer = [], []
        # Builds the part of the disc around one hole. `inner` is the edge of the hole, `outer` the
        # edge of this part.
        for c in range(corners):
            t = 2 * pi * (c + offset) / corners
            u, v = (w / max(abs(cos(t)), abs(sin(t))) for w in (cos(t), sin(t)))
            cut = 0.86 if abs(u * v) > 0.9 else 1
            inner.append((middle + deep * u * cut, around + sector * 0.3 * v * cut))
            half = (rim_radius - hub_radius) / 2
            outer.append((hub_radius + half * (1 + u), around + sector / 2 * v))
        points, faces, paints = [], [], []
        front, back = (width * 0.36, width * 0.24), (width * 0.12, width * 0.12)
        for c in range(corners):
            d, n = (c + 1) % corners, len(points)
            points += [
                place(*front, *inner[c]),
                place(*front, *outer[c]),
                place(*front, *outer[d]),
                place(*front, *inner[d]),
                place(*back, *inner[c]),
                place(*back, *inner[d]),
            ]
            faces += [(n, n + 1, n + 2, n + 3), (n, n + 3, n + 5, n + 4)]
            paints += [paint, INK]
        shape += Shape(points, faces, paints)
    # A dark surface behind the holes.
    floor = [(width * 0.12, rim_radius), (width * 0.125, hub_radius * 0.5)]
    return (shape + lathe(out(axle, 0), (1, 0, 0), floor, INK, 16, ends=False)).both_sides()


# --- fork, bars, swing arm ----------------------------------------------------------------------
def fork(head, axle, half, upper, lower, share=0.45, above=0.03, flat=1.0, lower_radius=0.024):
    """Returns both fork legs and the two clamps that hold them. `share` is the length of the thick
    upper tube, as a share of the leg."""
    top, foot = out(head, half), out(axle, half)
    along = (foot - top).normalized()
    top = top - along * above
    middle = top.lerp(foot, share)
    legs = tube([top, middle], 0.028, upper, 10, flat=flat)
    legs += tube([middle - along * 0.01, foot], lower_radius, lower, 10, flat=flat)
    legs += box(foot, (0.036, 0.05, 0.07), INK)
    clamps = Shape()
    for down, thick in ((0.0, 0.022), (0.16, 0.03)):
        at = top.lerp(foot, 0) + along * (above + down)
        clamps += lofted(
            [
                [
                    (x, at.y + dy, at.z + dz)
                    for dy, dz in (
                        (-0.036, -thick / 2),
                        (0.036, -thick / 2),
                        (0.03, thick / 2),
                        (-0.03, thick / 2),
                    )
                ]
                for x in (-half - 0.03, half + 0.03)
            ],
            GRAPHITE,
        )
    return legs.both_sides() + clamps


def bars(points, grip_length=0.13, paint=INK, radius=0.013):
    """Returns a handlebar with grips. The points are on the right side; the last one is the outer
    end of the grip. A bright weight beyond it shows from behind what the hand holds."""
    points = [Vector(p) for p in points]
    end, before = points[-1], points[-2]
    along = (end - before).normalized()
    bar = tube(points, radius, paint, 8)
    grip = lathe(
        end - along * grip_length,
        along,
        [(0, 0.0185), (grip_length, 0.0185)],
        RUBBER,
        8,
        ends=False,
    )
    weight = lathe(end, along, table("0 .023, .026 .023, .034 .016"), YOU, 8)
    # The brake or clutch lever in front of the grip.
    lever = Shape()
    if not detail.far():
        ahead = Vector((0, 0.05, -0.012))
        root = end - along * (grip_length + 0.025)
        lever = tube(
            [root, root + ahead * 0.8 + along * 0.02, end + ahead * 0.75 - along * 0.01],
            0.006,
            STEEL,
            4,
        )
    middle = Vector((0, points[0].y, points[0].z))
    across = tube([middle, points[0]], radius, paint, 8)
    return (bar + grip + weight + lever + across).both_sides()


def mirror(foot, middle, paint=INK, half=0.0625, tall=0.034):
    """Returns a mirror on the right side that faces backward. Its stem starts at `foot`."""
    back = -0.012
    outline = table("-.8 -1, .8 -1, 1 -.5, .92 .75, .75 1, -.75 1, -.92 .75, -1 -.5")
    if detail.far():
        outline = [outline[i] for i in (0, 1, 4, 5)]
    rings = [
        [(x * half * s, y, z * tall * s) for x, z in outline]
        for s, y in ((0.86, back), (1, back), (0.72, 0.022))
    ]
    rings.insert(0, [(x, back + 0.003, z) for x, _, z in rings[0]])
    shell = lofted(rings, paint)
    shell.paints = [
        MIRROR_GLASS if n == len(shell.faces) - 2 else p for n, p in enumerate(shell.paints)
    ]
    return shell.moved(*middle) + tube([foot, middle], 0.009, STEEL, 5)


def swing_arm(pivot, axle, half_pivot, half_axle, paint=STEEL, tall=(0.062, 0.04), wide=0.026):
    """Returns the arm that holds the rear wheel: one bar on each side, and a tube between them."""
    a, b = out(pivot, half_pivot), out(axle, half_axle)
    arm = lofted([_upright(a, wide, tall[0]), _upright(b, wide, tall[1])], paint)
    end = box(b, (wide + 0.006, 0.06, tall[1] + 0.018), INK)
    cross = cylinder(out(pivot, -half_pivot), out(pivot, half_pivot), 0.026, paint, 8)
    return (arm + end).both_sides() + cross


def _upright(p, wide, tall):
    x, z = wide / 2, tall / 2
    return [p + Vector(d) for d in ((-x, 0, -z), (x, 0, -z), (x, 0, z), (-x, 0, z))]


def chain(front, back, aside, front_radius=0.035, back_radius=0.085):
    """Returns the chain and the rear sprocket on the left."""
    x = -aside
    steps = detail.segments(8, 4)
    path = [round_wheel(back, back_radius, 90 + 180 * k / steps) for k in range(steps + 1)]
    path += [round_wheel(front, front_radius, -90 + 180 * k / 4) for k in range(5)]
    inner = [round_wheel(back, back_radius - 0.014, 90 + 180 * k / steps) for k in range(steps + 1)]
    inner += [round_wheel(front, front_radius - 0.014, -90 + 180 * k / 4) for k in range(5)]
    half = 0.006
    rings = [
        [
            (x - half, i[1], i[2]),
            (x + half, i[1], i[2]),
            (x + half, o[1], o[2]),
            (x - half, o[1], o[2]),
        ]
        for i, o in zip(inner, path)
    ]
    return lofted(rings, GRAPHITE, loop=True)


def guard(
    axle, radius, start, end, half, paint, lip=0.02, thick=0.006, step=16, shoulder=0.78, edge=0.0, band=0.0
):
    """Returns a mudguard around a wheel, between two angles (0 ahead, 90 above).

    The mudguard consists of strips that run along the wheel, side by side. The first and the last
    strip are its sides, which are `lip` deep. `edge` is the height of a rim along the top. With
    `band`, there is one more strip in the middle, and `band` is its share of the width.

    `paint(strip, bay)` returns the paint of one face: face number `bay` of a strip, counted from
    the angle `end` to the angle `start`.
    """
    count = max(2, detail.segments(round((end - start) / step) + 1))
    across = [(-1, lip), (-shoulder, 0), (shoulder, 0), (1, lip)]
    if edge:
        across[1:3] = [(-1, edge), (-shoulder, 0), (shoulder, 0), (1, edge)]
    if band:
        middle = len(across) // 2
        across[middle:middle] = [(-band, 0), (band, 0)]
    rows = []
    for k in range(count):
        angle = end + (start - end) * k / (count - 1)
        rows.append([round_wheel(axle, radius - drop, angle, x * half) for x, drop in across])
    return sheet(rows, paint, thick)


def spring(low, high, radius, coils=5):
    """Returns a dark damper with a thin bright spring around it. Its rod is visible at the lower
    end and its head at the upper end."""
    low, high = Vector(low), Vector(high)
    length, along = (high - low).length, (high - low).normalized()
    across = along.orthogonal().normalized()
    aside = along.cross(across)
    coils, steps = detail.segments(coils, 2), detail.segments(10, 5)
    first, last = 0.17, 0.83  # places where the spring begins and ends, as a share of the length
    wire = length * (last - first) / coils * 0.2  # half the thickness of the wire
    rows = []
    for k in range(coils * steps + 1):
        angle = 2 * pi * k / steps
        spoke = across * cos(angle) + aside * sin(angle)
        middle = low + along * length * (first + (last - first) * k / (coils * steps))
        section = ((0.62, -1), (1, 0), (0.62, 1))
        rows.append([middle + spoke * radius * r + along * wire * w for r, w in section])
    count = len(rows)
    points = [p for row in rows for p in row]
    faces = [
        (3 * k + c, 3 * k + 3 + c, 3 * k + 4 + c, 3 * k + 1 + c)
        for k in range(count - 1)
        for c in range(2)
    ]
    faces += [(0, 1, 2), (3 * count - 1, 3 * count - 2, 3 * count - 3)]
    wound = Shape(points, faces, CHROME_METAL)
    body = [(length * at, radius * r) for at, r in ((0.1, 0.66), (0.86, 0.66), (0.87, 1), (1, 0.8))]
    return wound + lathe(low, along, body, INK, 8) + cylinder(low, high, radius * 0.3, STEEL, 4)


def central_spring(low, high, radius, coils, frame, half=0.085):
    """Returns a spring between swing arm and frame, with the bolts that hold its ends."""
    bolts = Shape()
    for y, z in (low, high):
        bolts += cylinder((-half, y, z), (half, y, z), 0.014, frame, 6)
    return spring((0, *low), (0, *high), radius, coils) + bolts


# --- engine and exhaust -------------------------------------------------------------------------
def cooled_cylinder(foot, top, radius, fins=7, paint=INK, cap=GRAPHITE, sides=10):
    """Returns a cylinder with cooling fins. Fins and gaps are equally thick. The fins are a fifth
    wider than the cylinder."""
    foot, top = Vector(foot), Vector(top)
    length, along = (top - foot).length, (top - foot).normalized()
    fins = detail.segments(fins, 3)
    step = length * 0.8 / (2 * fins)
    outline = [(0, radius)]
    for k in range(fins):
        a = (2 * k + 1) * step
        outline += [(a, radius), (a, radius * 1.2), (a + step, radius * 1.2), (a + step, radius)]
    outline += [
        (length * 0.84, radius),
        (length * 0.86, radius * 1.22),
        (length * 0.97, radius * 1.15),
        (length, radius * 0.8),
    ]
    last = len(outline) - 3
    return lathe(
        foot, along, outline, lambda s, bay: cap if bay >= last else paint, sides, turn=0.5
    )


def cover(middle, radius, out_by=0.02, paint=STEEL, sides=14):
    """Returns a round engine cover that faces right."""
    return lathe(
        middle,
        (1, 0, 0),
        [(-0.03, radius), (out_by * 0.6, radius), (out_by, radius * 0.82)],
        paint,
        sides,
    )


def silencer(
    start, end, radius, paint=STEEL, mouth=0.6, sides=12, neck=0.16, end_radius=None, cap=None
):
    """Returns a silencer. It has a narrow neck, a body and a dark opening. `cap` is the paint of
    the ring around the opening."""
    start, end = Vector(start), Vector(end)
    length = (end - start).length
    last = end_radius or radius
    outline = [
        (0, radius * 0.5),
        (length * neck, radius),
        (length * 0.95, last),
        (length, last * 0.9),
        (length, last * mouth),
        (length - 0.03, last * mouth * 0.9),
    ]
    paints = [paint, paint, cap or paint, cap or paint, MOUTH]
    return lathe(start, end - start, outline, lambda s, bay: paints[bay - 1], sides)


def peg(point, inner, paint=STEEL):
    """Returns a foot peg for each side. `point` is the position of the right peg."""
    x, y, z = point
    return lofted(
        [_ahead((inner, y, z), 0.02, 0.02), _ahead((x + 0.035, y, z), 0.034, 0.016)], paint
    ).both_sides()


def _ahead(p, deep, tall):
    y, z = deep / 2, tall / 2
    return [Vector(p) + Vector(d) for d in ((0, -y, -z), (0, y, -z), (0, y, z), (0, -y, z))]


def stand(pivot, aside=0.14):
    """Returns the folded side stand. When it is turned down by 95 degrees, it touches the ground,
    and the bike leans on it."""
    length = pivot[1] - 0.025
    foot = (-aside - 0.015, pivot[0] - length, pivot[1] - 0.012)
    return tube([(-aside, *pivot), foot], 0.0095, INK, 6) + box(foot, (0.03, 0.05, 0.012), INK)


def lamp(middle, radius, shell=INK, deep=0.09, light=LAMP, sides=18):
    """Returns a round headlight that faces ahead. A mirror surrounds the bright middle."""
    outline = [
        (-deep, radius * 0.35),
        (-deep * 0.75, radius * 0.78),
        (-deep * 0.25, radius),
        (0, radius),
        (0, radius * 0.9),
        (0.012, radius * 0.6),
        (0.016, 0),
    ]
    paints = [shell, shell, shell, shell, CHROME_METAL, light]
    return lathe(middle, (0, 1, 0), outline, lambda s, bay: paints[bay - 1], sides)


def cone(path, radii, paint, sides=12):
    """Returns a pipe that widens toward its open, dark end. `radii` has one value for each
    point."""
    path = [Vector(p) for p in path]
    along, end = (path[-1] - path[-2]).normalized(), radii[-1]
    lip = [(0, end), (0.004, end * 0.95), (0.004, end * 0.72), (-0.03, end * 0.66), (-0.03, 0)]
    mouth = lathe(
        path[-1], along, lip, lambda s, bay: MOUTH if bay >= 3 else paint, sides, ends=False
    )
    return tube(path, radii, paint, sides, open_ends=True) + mouth


def cap(middle, paint=STEEL):
    """Returns the filler cap of a tank."""
    return lathe(middle, (0, 0, 1), table("-.01 .03, .008 .03, .012 .022"), paint, 12)


# --- start number -------------------------------------------------------------------------------
def start_number(panel, height, middle, turn):
    """Returns the player's start number, laid on a panel. `turn` says where the number faces, in
    degrees: 90 to the right, 180 ahead, -90 to the left. The game can hide it by its paint slot."""
    outward = Matrix.Rotation(radians(turn), 3, "Z") @ Vector((0, -1, 0))
    surface = BVHTree.FromPolygons(panel.points, panel.faces)

    def lay(point):
        return surface.ray_cast(point + outward, -outward)[0] + outward * 0.003

    number = letters("07", height, INK.but(slot=PANELS), wide=1.25)
    return number.turned(turn, "Z").moved(*middle).changed(lay)


# --- parts that tunings add ---------------------------------------------------------------------
WINGS = {
    "small wings": [
        [(0.165, 0.50, 0.85), (0.25, 0.49, 0.835)],
        [(0.165, 0.62, 0.85), (0.25, 0.57, 0.835)],
    ],
    "large wings": [
        [(0.165, 0.46, 0.85), (0.33, 0.42, 0.86)],
        [(0.165, 0.66, 0.85), (0.33, 0.54, 0.86)],
    ],
}


def screen(rows, drop, paint=Paint("#20242F", kind=GLASS)):
    """Returns a small arched windscreen. `rows` go from back to front. Each row is (ahead, top,
    half width). The sides are `drop` lower than the top."""
    arch = table("1 0, .92 .5, .62 .88, .2 1, -.2 1, -.62 .88, -.92 .5, -1 0")
    points = [
        [(-x * half, ahead, top - drop * (1 - z)) for x, z in arch] for ahead, top, half in rows
    ]
    return sheet(points, paint, 0.01)


def half_fairing(bike):
    """Adds a shell around the headlight, with a windscreen."""
    shell = table(".74 .74 .9 .1, .64 .7 .965 .155, .5 .7 .96 .175, .38 .74 .9 .165")
    bike.add(ribs("drop", shell, strips(bike.a, (1, bike.c), (3, bike.b))), "Steering")
    bike.add(
        lathe((0, 0.735, 0.82), (0, 1, 0), table("0 .062, .012 .058, .018 0"), LAMP, 16),
        "Steering",
        0,
    )
    bike.add(screen(table(".45 1.09 .12, .54 1.06 .125, .64 .965 .115"), 0.10), "Steering", 0)


def lamp_cowl(bike):
    """Adds a high shell above the headlight."""
    shell = table(".78 .8 .96 .13, .68 .76 1.06 .2, .56 .78 1.1 .2")
    bike.add(ribs("drop", shell, strips(bike.a, (1, bike.c), ("3-4", bike.b))), "Steering")
    bike.add(
        lathe((0, 0.775, 0.88), (0, 1, 0), table("0 .078, .014 .072, .02 0"), LAMP, 16),
        "Steering",
        0,
    )


def fan_of_pipes(bike):
    """Adds three exhaust pipes that spread behind the engine on the right."""
    for k, (ahead, up) in enumerate(table("-.62 .43, -.67 .54, -.72 .65")):
        start = (0.10, 0.22 - 0.05 * k, 0.56 + 0.02 * k)
        path = bowed(
            [
                start,
                (0.20, 0.30 - 0.08 * k, 0.48 + 0.05 * k),
                (0.23, 0.08 - 0.05 * k, 0.34 + 0.07 * k),
                (0.26, ahead, up),
            ],
            3,
        )
        bike.add(
            cone(path, [0.024 + 0.006 * min(1, t / 3) for t in range(len(path))], CHROME_METAL),
            bevel=0,
        )
    bike.place("Exhaust", (0.26, -0.68, 0.54))
