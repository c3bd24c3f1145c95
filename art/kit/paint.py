"""Paints for the faces of a model. A paint has a colour, a slot and a kind of surface."""

from collections.abc import Callable
from dataclasses import dataclass, replace

# Slots. The game can change the colour of all faces in a slot, for example to the player's colour.
# Only slot 0 is fixed.
FIXED, SLOT_A, SLOT_B, SLOT_C, SLOT_Y, SUIT, PANELS, SKIN = range(8)
TAIL, BRAKE, HEAD, LEFT, RIGHT, BEACON_LEFT, BEACON_RIGHT, LINES = range(8, 16)

# Kinds of surface. The renderer knows how rough, metallic or bright each kind is.
PAINTED, MATT, METAL, CHROME, GLASS, GLOWING, GROUND, LEAF, WINDOWS = range(9)


@dataclass(frozen=True)
class Paint:
    colour: str  # as seen on screen, "#RRGGBB"
    slot: int = FIXED
    kind: int = PAINTED

    def but(self, **changes):
        return replace(self, **changes)

    def rgb(self):
        """Returns red, green and blue, each from 0 to 255."""
        return tuple(int(self.colour[i : i + 2], 16) for i in (1, 3, 5))

    def at(self, point):
        """Returns the paint of a corner at this point."""
        return self


@dataclass(frozen=True)
class Fade(Paint):
    """Paint that changes its colour across a face. `shade(point)` returns the colour of a corner."""

    shade: Callable = None

    def at(self, point):
        return Paint(self.shade(point), self.slot, self.kind)


@dataclass(frozen=True)
class Pane:
    """Paint for a window. The face becomes a sunken pane with a frame around it."""

    frame: Paint
    glass: Paint = Paint("#1B2134", kind=GLASS)
    wall: Paint = Paint("#171C2E", kind=MATT)
    width: float = 0.042  # width of the frame, m
    depth: float = 0.012  # how deep the pane is behind the frame, m
    seal: float = 0  # width of a flat dark ring between frame and glass, m


INK = Paint("#171C2E")
GRAPHITE = Paint("#2B3146", kind=METAL)
STEEL = Paint("#6F7890", kind=METAL)
CHROME_METAL = Paint("#C9CFDB", kind=CHROME)
DARK_STEEL = Paint("#59617A", kind=METAL)
GOLD = Paint("#C08A45", kind=METAL)
RUBBER = Paint("#14161E", kind=MATT)
LEATHER = Paint("#5A3426", kind=MATT)
BONE = Paint("#E9E3D6")
TAIL_LIGHT = Paint("#FF1C14", TAIL, GLOWING)
BRAKE_LIGHT = Paint("#FF1C14", BRAKE, GLOWING)
LAMP = Paint("#EAF4FF", HEAD, GLOWING)
YOU = Paint("#AAFA14", SLOT_Y)


def mixed(low, high, t, light=1.0):
    """Returns a colour between two others, brightened or darkened by `light`."""
    pairs = zip(Paint(low).rgb(), Paint(high).rgb())
    return "#" + "".join(f"{min(255, max(0, round((a + (b - a) * t) * light))):02X}" for a, b in pairs)


def strips(rest, *rules):
    """Returns a function that colours the strips of ribs().

    A rule is (strips, paint) or (strips, paint, first rib, last rib). Strips are counted from 1 at
    the bottom and written as 3 or "4-5". If several rules match, the last one is used. If no rule
    matches, `rest` is used.
    """

    def covers(which, strip):
        if isinstance(which, int):
            return strip == which
        low, high = which.split("-")
        return int(low) <= strip <= int(high)

    def paint(strip, bay):
        found = rest
        for which, colour, *between in rules:
            first, last = (list(between) + [1, None][len(between) :])[:2]
            if covers(which, strip) and first <= bay and (last is None or bay < last):
                found = colour
        return found

    return paint
