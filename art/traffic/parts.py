"""Parts that all cars and lorries share: wheels, lights, mirrors.

Each kind of light has its own faces: tail, brake, head, left, right. Brake lights and indicators
have the dark colour of a lamp that is off. So a vehicle looks right even if the game never switches
its lights.
"""

from math import asin, cos, pi, sin

from mathutils import Vector

from kit import *

EDGE = 0.022  # width of the bevels of car bodies, m
FINE_EDGE = 0.010  # width of the bevels of small parts, m

DARK = Paint("#171C2E", kind=MATT)
LIVERY = Paint("#A89F94")  # calm on every colour of a body
AMBER = Paint("#C98F45")
UNLIT_BRAKE = BRAKE_LIGHT.but(colour="#4A0E0A")


def indicator(side):
    """Returns the paint of an indicator that is off. `side` is -1 for left, 1 for right."""
    return Paint("#38200C", LEFT if side < 0 else RIGHT, GLOWING)


def face(corners, paint):
    """Returns one flat face. The corners run counter-clockwise as seen from outside."""
    return Shape(corners, [tuple(range(len(corners)))], [paint])


def wheel_arch(side, ahead, up, around, lowest, steps):
    start = asin((lowest - up) / around)
    angles = [start + (pi - 2 * start) * i / steps for i in range(steps + 1)]
    rim = [(side, ahead + around * cos(a), up + around * sin(a)) for a in angles]
    made = face(rim, DARK)
    for a, b in zip(rim, rim[1:]):
        made += face([b, a, (side - 0.05, *a[1:]), (side - 0.05, *b[1:])], DARK)
    return made


def wheel(at, radius, width):
    """Returns a wheel that looks the same from both sides, so that one mesh serves all four."""
    half = width / 2
    face_paint = Paint("#6F7890", kind=METAL)
    slot = Paint("#2B3146", kind=MATT)
    if detail.far():
        flank = [(half - 0.012, radius * 0.64), (half, radius)]
    else:
        flank = [
            (half - 0.016, radius * 0.40),
            (half - 0.022, radius * 0.62),
            (half - 0.004, radius * 0.66),
            (half, radius * 0.93),
            (half * 0.72, radius),
        ]
    outline = [(-x, r) for x, r in flank] + [(x, r) for x, r in reversed(flank)]
    last = len(outline) - 1

    def paint(strip, bay):
        from_hub = min(bay, last + 1 - bay)
        if detail.far():
            return RUBBER
        if from_hub == 1:
            return slot if strip % 2 else face_paint
        return face_paint if from_hub == 2 else RUBBER

    made = lathe(at, (1, 0, 0), outline, paint, 21)
    # The last two faces are the hubs. lathe() gave them the colour of the faces around them.
    made.paints[-2:] = [face_paint, face_paint]
    return with_soft_spokes(made, Vector(at), radius) if detail.far() else made


def with_soft_spokes(rim, at, radius):
    """Divides the hub on each side of a wheel into slices. They are bright in the middle and darker
    toward the tyre, every second one more so. Like this, a turning wheel looks blurred."""
    def spoke(outer):
        return Fade("#6F7890", kind=METAL, shade=lambda p: "#8A92A8" if (p - at).yz.length < radius / 3 else outer)

    paints = spoke("#4A5168"), spoke("#1B2032")
    hubs = rim.faces[-2:]
    del rim.faces[-2:], rim.paints[-2:], rim.bands[-2:]
    for hub in hubs:
        middle = len(rim.points)
        rim.points.append(sum((rim.points[i] for i in hub), Vector()) / len(hub))
        for i, (a, b) in enumerate(zip(hub, hub[1:] + hub[:1])):
            rim.faces.append((a, b, middle))
            rim.paints.append(paints[i % 2])
            rim.bands.append(0)
    return rim


def mounted(at, size, paint):
    """Returns a box that sticks out of the body. `at` is the middle of its outer face, which points
    ahead or back. The face inside the body is left out, because it is invisible."""
    (x, y, z), (across, deep, high) = at, size
    way = 1 if y > 0 else -1
    outer = [(x - across / 2, y, z - high / 2), (x + across / 2, y, z - high / 2),
             (x + across / 2, y, z + high / 2), (x - across / 2, y, z + high / 2)]
    inner = [(a, y - way * deep, c) for a, _, c in outer]
    if way > 0:
        outer, inner = outer[::-1], inner[::-1]
    made = face(outer, paint)
    for k in range(4):
        m = (k + 1) % 4
        made += face([outer[m], outer[k], inner[k], inner[m]], paint)
    return made


def mirrors(at, size, paint):
    """Returns a pair of mirrors, each on a short arm."""
    x, y, z = at
    arm = box((x - size[0] / 2 - 0.035, y, z - size[2] / 2 + 0.015), (0.07, 0.04, 0.03), paint)
    return (box(at, size, paint) + arm).both_sides()
