"""Defines paints. A paint is the colour, the paint slot and the surface kind of a face."""

from dataclasses import dataclass, replace

# The game can change the colours of all slots except slot 0.
FIXED, SLOT_A, SLOT_B, SLOT_C, SLOT_Y, SUIT, PANELS, SKIN = range(8)
TAIL, BRAKE, HEAD, LEFT, RIGHT, BEACON_LEFT, BEACON_RIGHT, LINES = range(8, 16)

# Surface kinds. For each kind, the renderer knows how rough, metallic or bright it is.
PAINTED, MATT, METAL, CHROME, GLASS, GLOWING, GROUND, LEAF, WINDOWS = range(9)


@dataclass(frozen=True)
class Paint:
    colour: str  # as seen on screen, "#RRGGBB"
    slot: int = FIXED
    kind: int = PAINTED

    def but(self, **changes):
        return replace(self, **changes)

    def rgb(self):
        """Returns red, green and blue as bytes."""
        return tuple(int(self.colour[i : i + 2], 16) for i in (1, 3, 5))


@dataclass(frozen=True)
class Pane:
    """Paint for a window. The whole face becomes a sunken pane with a frame around it. Bevels are
    outside the frame."""

    frame: Paint
    glass: Paint = Paint("#1B2134", kind=GLASS)
    wall: Paint = Paint("#171C2E", kind=MATT)
    width: float = 0.042  # m, width of the frame including the bevel
    depth: float = 0.012  # m by which the pane is sunken
    # Metres by which the middle of the pane curves outward. On a curved pane, the reflected sky
    # moves when the car moves.
    bow: float = 0


INK = Paint("#171C2E")
GRAPHITE = Paint("#2B3146", kind=METAL)
STEEL = Paint("#6F7890", kind=METAL)
CHROME_METAL = Paint("#C9CFDB", kind=CHROME)
HOT_PIPE = Paint("#9A6A45", kind=METAL)
GOLD = Paint("#C08A45", kind=METAL)
RUBBER = Paint("#14161E", kind=MATT)
LEATHER = Paint("#5A3426", kind=MATT)
BONE = Paint("#E9E3D6")
TAIL_LIGHT = Paint("#FF1C14", TAIL, GLOWING)
BRAKE_LIGHT = Paint("#FF1C14", BRAKE, GLOWING)
LAMP = Paint("#EAF4FF", HEAD, GLOWING)
YOU = Paint("#AAFA14", SLOT_Y)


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
