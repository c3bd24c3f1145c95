"""What all bikes have in common: their parts, sizes and colours."""

from dataclasses import dataclass, field
from math import atan2, degrees, radians

import parts
from kit import *
from mathutils import Matrix, Vector


@dataclass(frozen=True)
class Frame:
    """The sizes that all bikes of a family share. A point has two numbers (ahead, up) or three
    (right, ahead, up)."""

    rear: tuple
    rear_tyre: tuple  # diameter and width of the tyre
    front: tuple
    front_tyre: tuple
    head: tuple  # position of the top of the fork
    fork_half: float
    swing: tuple  # place where the swing arm turns; the same as `rear` for bikes without suspension
    stand: tuple
    peg: tuple
    grip: tuple
    seat: tuple
    wall: float = 0.09  # height of the tyre above the rim


@dataclass(frozen=True)
class Look:
    """The look of one bike: its colours, and how it differs from the first bike of its family."""

    name: str
    a: Paint
    b: Paint
    c: Paint = INK.but(slot=SLOT_C)
    rims: Paint = None  # if None, the family's colour is used
    light: Paint = Paint("#8FE6FF", LINES, GLOWING)  # colour of glowing lines, if the bike has any
    wheels: str = ""  # wires, cast, disc, blades or open; empty: the family's wheels
    higher: float = 0.0  # how much higher than usual the body sits above the wheels, m
    nose: float = 0.0  # how much the nose points up, degrees
    extras: tuple = ()  # names of extra parts that the family's script knows
    known: set = field(default_factory=set, compare=False)  # extras that a script has asked for

    def has(self, extra):
        self.known.add(extra)
        return extra in self.extras


class Bike:
    def __init__(self, frame, look):
        self.frame, self.look = frame, look
        self.a, self.b, self.c, self.y = look.a, look.b, look.c, YOU
        self.light = look.light
        self.model = Model(reach=0.5)
        self.head = self.body_point(0, *frame.head)
        node = self.model.node
        front = Vector((0, *frame.front))
        lean = atan2(front.y - self.head.y, self.head.z - front.z)
        node("Steering", self.head, lean=degrees(lean))
        node("FrontWheel", front, "Steering", turns=True)
        node(
            "SwingArm",
            self.body_point(0, *frame.swing) if frame.swing != frame.rear else (0, *frame.rear),
        )
        node("RearWheel", (0, *frame.rear), "SwingArm", turns=True)
        node("Stand", self.body_point(-0.14, *frame.stand))
        self.place("Seat", (0, *frame.seat))
        for side, name in ((1, "Right"), (-1, "Left")):
            self.place("Grip" + name, (side * frame.grip[0], *frame.grip[1:]), "Steering")
            self.place("Peg" + name, (side * frame.peg[0], *frame.peg[1:]))

    # --- position of the body above its wheels
    def _stance(self):
        return (
            Matrix.Translation((0, 0, self.look.higher + 0.4))
            @ Matrix.Rotation(radians(self.look.nose), 4, "X")
            @ Matrix.Translation((0, 0, -0.4))
        )

    def body_point(self, right, ahead, up):
        return self._stance() @ Vector((right, ahead, up))

    def add(self, shape, node="Body", bevel=0.0055):
        """Adds a shape that moves with the body."""
        if self.look.higher or self.look.nose:
            shape = shape.changed(lambda p: self._stance() @ p)
        self.model.add(shape, node, bevel)

    def fixed(self, shape, node, bevel=0):
        """Adds a shape that stays with the wheels when the body moves."""
        self.model.add(shape, node, bevel)

    def place(self, name, point, parent=None):
        """Marks a position that the game looks up by name."""
        if name == "TailLamp":
            self.tail = point
        self.model.node(name, self.body_point(*point), parent)

    # --- parts that every bike has
    def wheel(self, front, kind, rim_paint=INK, disc=0.13, knobs=False, disc_paint=STEEL):
        f = self.frame
        axle, (across, width) = (f.front, f.front_tyre) if front else (f.rear, f.rear_tyre)
        node = "FrontWheel" if front else "RearWheel"
        radius, kind = across / 2, self.look.wheels or kind
        rim_paint = self.look.rims or rim_paint
        inner = radius - f.wall - 0.024
        shape = parts.tyre(axle, radius, width, f.wall, knobs)
        if kind == "open":
            shape += parts.open_rim(axle, radius, width, f.wall, rim_paint, self.y, self.light)
        else:
            shape += parts.rim(axle, radius, width, f.wall, rim_paint, self.y)
        hub_wide = min(width * 0.8, 0.11)
        if kind == "wires":
            shape += parts.wires(axle, 0.03, inner, hub_wide)
            shape += parts.hub(axle, hub_wide * 1.15, 0.045, INK)
        elif kind == "cast":
            shape += parts.cast_spokes(axle, 0.05, inner, width, rim_paint)
            shape += parts.hub(axle, hub_wide * 1.15, 0.058, INK)
        elif kind == "blades":
            shape += parts.blades(axle, 0.04, inner, width, rim_paint)
            shape += parts.hub(axle, hub_wide * 1.15, 0.058, INK)
        elif kind == "disc":
            shape += parts.holed_disc(axle, 0.04, inner + 0.012, width, rim_paint)
            shape += parts.hub(axle, width * 0.8, 0.058, INK)
        if disc:
            shape += parts.brake_disc(axle, hub_wide * 0.44, disc, disc_paint)
        self.fixed(shape, node)

    def fork(self, upper, lower, **more):
        self.fixed(
            parts.fork(self.head.yz, self.frame.front, self.frame.fork_half, upper, lower, **more),
            "Steering",
        )

    def swing_arm(self, half, paint=STEEL, chain=True, **more):
        f = self.frame
        pivot = self.body_point(0, *f.swing).yz
        wheel = f.rear_tyre[1] / 2
        self.fixed(
            parts.swing_arm(pivot, f.rear, half, wheel + 0.03, paint, **more), "SwingArm", 0.004
        )
        if chain:
            front = (pivot[0] + 0.06, pivot[1] - 0.01)
            self.fixed(parts.chain(front, f.rear, wheel + 0.008), "SwingArm")

    def stand(self):
        self.add(parts.stand(self.frame.stand), "Stand", 0)

    def pegs(self, inner):
        self.add(parts.peg(self.frame.peg, inner), bevel=0)

    def foot_boards(self, length, width=0.11):
        self.add(box(self.frame.peg, (width, length, 0.022), INK).both_sides(), bevel=0.004)

    def engine_block(self, rows):
        self.add(ribs("slab", table(rows), GRAPHITE), bevel=0.02)

    def exhausts(self, right, ahead, up):
        """Marks where two equal exhaust pipes end, one on each side."""
        self.place("Exhaust", (right, ahead, up))
        self.place("Exhaust2", (-right, ahead, up))

    def grip_bar(self, *points, **more):
        """Adds a handlebar. The points are on the right side; the last one is the outer end of the
        grip."""
        self.add(parts.bars(points, **more), "Steering", 0)
