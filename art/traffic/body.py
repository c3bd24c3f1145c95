"""The bodies of cars: sheet metal, windows, bumpers, and everything that lies flat on them."""

from math import sqrt

from mathutils import Vector
from mathutils.bvhtree import BVHTree

from parts import *

GAP = Paint("#0E111E", kind=MATT)  # between doors, and around the lid of the boot
SEAT = Paint("#12152A", kind=MATT)  # seen through the windows
TRIM = Paint("#20253A")  # dark plastic: sills, bumpers, rims of the wheel arches


def glazed(frame, low, high, is_screen):
    """Returns the paint of a window that mirrors the sky: light at `low`, dark at `high`, both in
    metres. Side windows reflect less. Otherwise the evening sky would turn them orange."""
    light, kind = ("#B8A8B8", GLASS) if is_screen else ("#282A40", MATT)
    glass = Fade("#1B2134", kind=kind, shade=lambda p: mixed(light, "#080B1C", min(max((p.z - low) / (high - low) * 1.15, 0), 1)))
    return Pane(frame, glass, width=0.05, seal=0.025 if is_screen else 0.018, depth=0)


class Skin:
    """The body of a car, built from ribs. The first rib is at the tail.

    A rib is the outline of the body at one place. It has seven numbers: its position (ahead); the
    height of floor, sill, belt and roof; the width at belt and roof, as a share of the full width.
    The belt is the lower edge of the windows. `waist` is the width of the belt, as a share of the
    width just below it.

    There are windows between the two ribs in `panes`. `screens` are the bays with the rear window
    and the windscreen: bay 1 is between the first two ribs. By default, these are the first and the
    last bay between the ribs in `panes`. Bays in `closed` have no side window.
    """

    def __init__(self, width, ribs, panes=(4, 7), screens=None, waist=0.94, closed=()):
        self.waist = waist
        self.half = width / 2
        self.rows = ribs
        self.first, self.last = panes
        self.screens = screens or (self.first, self.last - 1)
        self.closed = closed
        self.arches = []  # position of each axle, height of its arch, and radius of the arch

    def rib_at(self, ahead):
        """Returns the outline of the body at any position, as the seven numbers of a rib."""
        for a, b in zip(self.rows, self.rows[1:]):
            if a[0] <= ahead <= b[0]:
                t = (ahead - a[0]) / (b[0] - a[0])
                # The first and the last bay are round.
                if a is self.rows[0]:
                    t = sqrt(1 - (1 - t) ** 2)
                if b is self.rows[-1]:
                    t = 1 - sqrt(1 - t**2)
                return [ahead] + [p + (q - p) * t for p, q in zip(a[1:], b[1:])]
        raise ValueError(f"the skin does not reach {ahead} ahead")

    def columns(self):
        """Returns the positions of all cross-sections: the ribs, and more around the wheels."""
        made = [row[0] for row in self.rows]
        glass = made[self.first - 1], made[self.last - 1]  # the windows begin and end here
        if detail.far():
            return made
        for end, next_ in ((made[0], made[1]), (made[-1], made[-2])):
            made += [end + (next_ - end) * share for share in (0.1, 0.4)]
        steps = (0, 0.38, 0.7, 0.92, 1)
        for axle, _, radius in self.arches:
            around = [axle + side * radius * step for step in steps for side in (-1, 1)]
            made = [y for y in made if y in glass or all(abs(y - other) > 0.035 for other in around)] + around
        return sorted(set(made))

    def under(self, ahead, floor):
        """Returns the lower edge of the side. It runs around the wheels. From afar, dark discs look
        like openings."""
        if detail.far():
            return floor
        for axle, up, radius in self.arches:
            if abs(ahead - axle) < radius - 1e-6:
                return max(floor, up + sqrt(radius**2 - (ahead - axle) ** 2))
        return floor

    def side(self, ahead):
        """Returns the right side of the body at a position, from the lower edge to the belt."""
        _, floor, sill, belt, _, at_belt, _ = self.rib_at(ahead)
        full = self.half * at_belt
        flare = sum(0.024 * max(0, 1 - ((ahead - axle) / radius / 1.3) ** 2) for axle, _, radius in self.arches)
        low = self.under(ahead, floor)
        trim = max(sill, low + 0.035)
        widest = max((sill + belt) / 2, belt - 0.13, trim + 0.02)
        soft = (1 + self.waist) / 2 + 0.01
        return [(0.965 * full + flare, low), (0.985 * full + flare, trim), (full + flare * 0.6, widest),
                (soft * full, belt - 0.035), (self.waist * full, belt)]

    def top(self, ahead):
        _, _, _, belt, roof, _, at_roof = self.rib_at(ahead)
        return [(self.half * at_roof, roof - min(0.03, 0.2 * (roof - belt))), (0, roof)]

    def half_width(self, ahead, up):
        side = self.side(ahead)
        for (x0, z0), (x1, z1) in zip(side, side[1:]):
            if up <= z1:
                return x0 + (x1 - x0) * max(0.0, (up - z0) / (z1 - z0))
        return side[-1][0]

    def widest(self, ahead, low, high):
        return max(self.half_width(ahead, low + (high - low) * i / 8) for i in range(9))

    def sheet(self, paint):
        """Returns the sheet metal up to the belt, with the bonnet and the boot."""
        columns = self.columns()
        rings = [[(x, y, z) for x, z in self.side(y) + self.top(y)] for y in columns]
        rings = [ring + [(-x, y, z) for x, y, z in reversed(ring[:-1])] for ring in rings]
        start, end = self.rows[self.first - 1][0], self.rows[self.last - 1][0]
        last = len(rings[0]) - 1  # number of strips, without the one that would close the floor

        def rule(strip, bay):
            return TRIM if strip in (1, last) else paint

        made = lofted(rings, rule)
        around = last + 1
        kept = []
        for i, face in enumerate(made.faces):
            bay, strip = divmod(i, around)
            if bay < len(columns) - 1:
                middle = (columns[bay] + columns[bay + 1]) / 2
                if strip == last or start < middle < end and 4 <= strip <= last - 5:
                    continue
            else:
                made.paints[i] = paint
            kept.append(i)
        return Shape(made.points, *([values[i] for i in kept] for values in (made.faces, made.paints, made.bands)))

    def underside(self):
        """Returns the dark floor with the insides of the wheel arches."""
        if detail.far():
            discs = (wheel_arch(self.widest(y, up, up + radius) + 0.003, y, up, radius, 0.24, 7) for y, up, radius in self.arches)
            return sum(discs).both_sides()
        rings = []
        for y in self.columns():
            low = self.side(y)[0]
            inner, floor = 0.62 * self.half, self.rib_at(y)[1]
            right = [(inner, y, floor), (inner, y, low[1]), (low[0] + 0.003, y, low[1] - 0.003)]
            rings.append([(-x, y, z) for x, y, z in reversed(right)] + right)
        made = lofted(rings, DARK)
        ends = len(made.faces) - 2
        kept = [i for i in range(ends) if i % 6 != 5]
        return Shape(made.points, [made.faces[i] for i in kept], DARK)

    def house(self, paint):
        """Returns the roof and the windows."""
        rows = self.rows[self.first - 1 : self.last]
        rings = []
        for y, _, _, belt, roof, at_belt, at_roof in rows:
            side = [(self.half * self.waist * at_belt + 0.004, y, belt - 0.004)]
            side += [(x, y, z) for x, z in self.top(y)]
            rings.append(side + [(-x, y, z) for x, y, z in reversed(side[:-1])])
        low, high = min(r[3] for r in rows), max(r[4] for r in rows)

        def rule(strip, bay):
            bay += self.first - 1
            if strip in (1, 4) and bay not in self.closed:
                return glazed(paint, low, high, False)
            if strip in (2, 3) and bay in self.screens:
                return glazed(paint, low, high, True)
            return paint

        made = lofted(rings, rule)
        # Joins the two halves of the windscreen into one pane. Does the same with the rear window.
        for bay in self.screens:
            right = (bay - self.first) * 5 + 1
            here, there = ([(bay - self.first + end) * 5 + i for i in (1, 2, 3)] for end in (0, 1))
            ring = here + there[::-1]
            # Lists the corners in the same order as the old face, so that the pane faces outward.
            if made.faces[right][0] != here[0]:
                ring.reverse()
            made.faces[right] = tuple(ring)
            made.faces[right + 1] = ()
        kept = [i for i in range((len(rows) - 1) * 5) if made.faces[i] and i % 5 != 4]
        return Shape(made.points, *([values[i] for i in kept] for values in (made.faces, made.paints, made.bands)))

    def bumper(self, end, low, high):
        """Returns a dark bumper. `end` is the distance from the middle of the car to its front, in
        metres. For the rear bumper, it is negative."""
        way = 1 if end > 0 else -1
        # Follows the corner of the body, a little outside of it.
        corner = [(self.widest(end - way * back, low, high) + 0.02, back) for back in (0.36, 0.22, 0.12, 0.05)]
        corner.append((corner[-1][0] - 0.08, 0))
        rings = []
        for up, less in ((low, 0.05), (low + 0.05, 0.012), (high - 0.035, 0), (high, 0.016)):
            right = [(x - less, end - way * (back + less * (back < 0.1))) for x, back in corner]
            rings.append([(x, y, up) for x, y in right] + [(-x, y, up) for x, y in reversed(right)])
        return lofted(rings, lambda strip, bay: DARK if bay == 1 else TRIM).soft()


class Cover:
    """Lays flat parts on the finished body, such as lamps and the gaps between doors. The parts are
    drawn as seen from one side of the car: points are (right, up, distance from the body)."""

    def __init__(self, model):
        self.trees = [BVHTree.FromBMesh(piece) for piece in model.nodes["Body"].pieces]

    def _hit(self, start, way):
        hits = [tree.ray_cast(start, way) for tree in self.trees]
        hits = [(hit[3], hit[0]) for hit in hits if hit[0] is not None]
        assert hits, f"there is no body at {start}"
        return min(hits)[1]

    def behind(self, shape):
        return shape.changed(lambda p: Vector((p.x, self._hit(Vector((p.x, -9, p.y)), Vector((0, 1, 0))).y - p.z, p.y)))

    def ahead(self, shape):
        """Seen from the front, the right side of the car is on the left."""
        return shape.changed(lambda p: Vector((-p.x, self._hit(Vector((-p.x, 9, p.y)), Vector((0, -1, 0))).y + p.z, p.y)))

    def aside(self, shape, side=1):
        """Lays the part on the right side, where the front of the car is on the right. With `side`
        -1, on the left side, where the front is on the left."""
        return shape.changed(lambda p: Vector((self._hit(Vector((side * 9, side * p.x, p.y)), Vector((-side, 0, 0))).x + side * p.z, side * p.x, p.y)))


def pad(corners, paint, lift=0.012, columns=1, rows=1, edge=None):
    """Returns a thin panel for Cover. `corners` are (right, up), counter-clockwise from the lower
    left one. More `columns` and `rows` let the panel bend with the body. `edge` is the paint of its
    narrow sides; by default the same."""
    low_left, low_right, high_right, high_left = (Vector((*c, 0)) for c in corners)
    if detail.far():
        columns, rows, lift = min(columns, 3), 1, lift + 0.012

    def at(i, k, up=lift):
        u, v = i / columns, k / rows
        return low_left.lerp(low_right, u).lerp(high_left.lerp(high_right, u), v) + Vector((0, 0, up))

    made = Shape()
    for i in range(columns):
        for k in range(rows):
            made += face([at(i, k), at(i + 1, k), at(i + 1, k + 1), at(i, k + 1)], paint)
    if lift > 0.005 and not detail.far():
        ring = [(i, 0) for i in range(columns)] + [(columns, k) for k in range(rows)]
        ring += [(columns - i, rows) for i in range(columns)] + [(0, rows - k) for k in range(rows)]
        for a, b in zip(ring, ring[1:] + ring[:1]):
            made += face([at(*a, -0.01), at(*b, -0.01), at(*b), at(*a)], edge or paint)
    return made


def block(left, low, right, high):
    """Returns the corners of an upright rectangle for pad()."""
    return [(left, low), (right, low), (right, high), (left, high)]
