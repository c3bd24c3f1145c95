"""Parts that all cars and lorries share: body, wheels, bumpers, lights, mirrors.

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
# Reflects less than real glass. Otherwise the evening sky would turn side windows orange.
SIDE_GLASS = Paint("#1B2134", kind=MATT)
UNLIT_BRAKE = BRAKE_LIGHT.but(colour="#4A0E0A")


def indicator(side):
    """Returns the paint of an indicator that is off. `side` is -1 for left, 1 for right."""
    return Paint("#38200C", LEFT if side < 0 else RIGHT, GLOWING)


def face(corners, paint):
    """Returns one flat face. The corners run counter-clockwise as seen from outside."""
    return Shape(corners, [tuple(range(len(corners)))], [paint])


def shoulder(sill, belt):
    """Returns the height of the widest line of a body. From there, the side leans inward up to the
    belt, so that it catches the light of the sky."""
    return max((sill + belt) / 2, belt - 0.11)


class Skin:
    """The closed body of a car, built from ribs. The first rib is at the tail.

    A rib is the outline of the body at one place. It has seven numbers: its position (ahead); the
    height of floor, sill, belt and roof; the width at belt and roof, as a share of the full width.
    The belt is the lower edge of the windows.

    A bay is the part between two ribs. Its faces are numbered up the right side and down the left:
    1 sill, 2 and 3 door, 4 window, 5 and 6 roof, 7 window, 8 and 9 door, 10 sill, 11 floor.

    `waist` is the width of the belt, as a share of the width just below it.

    There are windows between the two ribs in `panes`. `screens` are the bays with the rear window
    and the windscreen. By default these are the first and the last bay between the ribs in `panes`.
    """

    def __init__(self, width, ribs, panes=(4, 7), screens=None, waist=0.94):
        self.waist = waist
        self.half = width / 2
        self.rows = ribs
        self.first, self.last = panes
        self.screens = screens or (self.first, self.last - 1)

    def outline(self, rib):
        ahead, floor, sill, belt, roof, at_belt, at_roof = rib
        full = self.half * at_belt
        crown = min(0.03, 0.2 * (roof - belt))
        side = [
            (0.90 * full, floor),
            (0.97 * full, sill),
            (full, shoulder(sill, belt)),
            (self.waist * full, belt),
            (self.half * at_roof, roof - crown),
        ]
        around = side + [(0, roof)] + [(-x, z) for x, z in reversed(side)]
        return [(x, ahead, z) for x, z in around]

    def row_at(self, ahead, column):
        """Returns a measure of the body, such as the height of the roof, at any position from tail
        to front. `column` says which: 0 to 6 stand for the seven numbers of a rib."""
        for a, b in zip(self.rows, self.rows[1:]):
            if a[0] <= ahead <= b[0]:
                return a[column] + (b[column] - a[column]) * (ahead - a[0]) / (b[0] - a[0])
        raise ValueError(f"the skin does not reach {ahead} ahead")

    def half_width(self, ahead, up):
        for a, b in zip(self.rows, self.rows[1:]):
            if a[0] <= ahead <= b[0]:
                t = (ahead - a[0]) / (b[0] - a[0])
                rib = [p + (q - p) * t for p, q in zip(a, b)]
                side = [(z, x) for x, _, z in self.outline(rib)[:5]]
                for (z0, x0), (z1, x1) in zip(side, side[1:]):
                    if up <= z1:
                        return x0 + (x1 - x0) * max(0.0, (up - z0) / (z1 - z0))
                return side[-1][1]
        raise ValueError(f"the skin does not reach {ahead} ahead")

    def shape(self, lower, upper=None):
        """Returns the body. `upper` is the paint of the roof and the window frames."""
        upper = upper or lower

        def paint(strip, bay):
            between = self.first <= bay < self.last
            if between and strip in (4, 7):
                return Pane(upper, SIDE_GLASS, width=0.055, depth=0, bow=0.05)
            if between and strip in (5, 6) and bay in self.screens:
                return Pane(upper, width=0.055, depth=0, bow=0.05)
            if strip == 11:
                return DARK
            return upper if between and strip in (4, 5, 6, 7) else lower

        return self._with_whole_screens(lofted([self.outline(r) for r in self.rows], paint))

    def _with_whole_screens(self, body):
        """Joins the two halves of the windscreen into one pane. Does the same with the rear
        window."""
        around = len(self.outline(self.rows[0]))
        for bay in self.screens:
            right = (bay - 1) * around + 4
            here, there = ([(bay - 1 + end) * around + i for i in (4, 5, 6)] for end in (0, 1))
            ring = here + there[::-1]
            # Lists the corners in the same order as the old face, so that the pane faces outward.
            if body.faces[right][0] != here[0]:
                ring.reverse()
            body.faces[right] = tuple(ring)
            body.faces[right + 1] = ()
        kept = [i for i, corners in enumerate(body.faces) if corners]
        return Shape(body.points, *([values[i] for i in kept] for values in (body.faces, body.paints, body.bands)))

    def widest(self, ahead, low, high):
        return max(self.half_width(ahead, low + (high - low) * i / 8) for i in range(9))

    def bumper(self, end, low, high):
        """Returns a dark bumper. `end` is the distance from the middle of the car to its front, in
        metres. For the rear bumper, it is negative."""
        way = 1 if end > 0 else -1
        side, corner = (self.widest(end - way * back, low, high) for back in (0.34, 0.07))
        outline = [(side + 0.010, end - way * 0.34), (corner + 0.010, end - way * 0.07), (corner - 0.1, end)]
        outline += [(-x, y) for x, y in reversed(outline)]
        return lofted([[(x, y, z) for x, y in outline] for z in (low, high)], DARK)

    def seam(self, ahead, low, high):
        """Returns the thin dark gap beside a door."""
        levels = (low, shoulder(self.row_at(ahead, 2), self.row_at(ahead, 3)), high)
        half, proud = 0.007, 0.003
        line = [(self.half_width(ahead, up) + proud, up) for up in levels]
        made = Shape()
        for (x, z), (x1, z1) in zip(line, line[1:]):
            made += face([(x, ahead - half, z), (x, ahead + half, z), (x1, ahead + half, z1), (x1, ahead - half, z1)], DARK)
        return made.both_sides()

    def handle(self, ahead, up):
        x = self.half_width(ahead, up) + 0.006
        low, high, half = up - 0.013, up + 0.013, 0.065
        return face([(x, ahead - half, low), (x, ahead + half, low), (x, ahead + half, high), (x, ahead - half, high)], STEEL).both_sides()

    def arches(self, axles, radius):
        """Returns dark discs behind the wheels. They look like openings in the body, so that the
        body needs no real ones."""
        around, steps = radius + 0.055, 7 if detail.far() else 12
        made = Shape()
        for ahead in axles:
            side = self.widest(ahead, radius, radius + around) + 0.003
            made += wheel_arch(side, ahead, radius, around, 0.24, steps)
        return made.both_sides()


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
    return with_spokes(made, face_paint, slot) if detail.far() else made


def with_spokes(rim, *paints):
    """Divides the hub on each side of a wheel into slices of two colours, like spokes."""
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
