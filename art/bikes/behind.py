"""Parts for the back of a bike. They help players to tell similar bikes apart from behind. The
bikes in looks.py list these parts as extras."""

import parts
from kit import *
from mathutils import Vector


def rear_guard(bike):
    """Adds a painted mudguard close above the rear tyre. It is the largest coloured area that
    players see from behind."""
    across, wide = bike.frame.rear_tyre
    shape = parts.guard(
        bike.frame.rear, across / 2 + 0.032, 96, 168, wide / 2 + 0.02, strips(bike.a), lip=0.035
    )
    bike.fixed(shape, "SwingArm", 0.003)


def tyre_stripe(bike):
    """Draws a line around the middle of the rear tyre, in the brightest colour of the bike."""
    colour = max((bike.a, bike.b, bike.c, STEEL), key=lambda paint: sum(paint.rgb()))
    _stripe(bike, colour)


def light_stripe(bike):
    _stripe(bike, bike.light)


def _stripe(bike, paint):
    across, wide = bike.frame.rear_tyre
    half, radius = wide * 0.13, across / 2 + 0.003
    outline = [(-half, radius - 0.008), (-half, radius), (half, radius), (half, radius - 0.008)]
    middle = parts.out(bike.frame.rear, 0)
    bike.fixed(lathe(middle, (1, 0, 0), outline, paint, 44, ends=False), "RearWheel")


def tail_wing(bike):
    """Adds a wing high above the tail lamp, on two struts."""
    ahead, up = bike.tail[1] + 0.1, bike.tail[2] + 0.13
    wing = box((0, ahead, up), (0.42, 0.13, 0.024), bike.a)
    ends = box((0.212, ahead - 0.01, up - 0.012), (0.012, 0.17, 0.075), bike.b)
    struts = box((0.055, ahead + 0.02, up - 0.065), (0.012, 0.06, 0.13), INK)
    bike.add(wing + (ends + struts).both_sides(), bevel=0.003)


def fins(bike):
    """Adds a blade on each side of the tail. Both blades lean out and back."""
    ahead, up = bike.tail[1] + 0.06, bike.tail[2] - 0.02

    def outline(x, rear, front, height):
        return [
            Vector(p)
            for p in (
                (x - 0.014, rear, height),
                (x + 0.014, rear, height),
                (x + 0.014, front, height),
                (x - 0.014, front, height),
            )
        ]

    fin = lofted(
        [
            outline(0.085, ahead, ahead + 0.3, up - 0.03),
            outline(0.185, ahead - 0.08, ahead + 0.06, up + 0.15),
        ],
        bike.a,
    )
    bike.add(fin.both_sides(), bevel=0.003)


def bags(bike):
    """Adds a bag on each side, behind the rider's legs."""
    ahead, up = bike.tail[1] + 0.26, bike.tail[2] - 0.14 + max(0, 0.74 - bike.tail[2])
    bag = box((0.2, ahead, up), (0.11, 0.3, 0.2), bike.b)
    lid = box((0.2, ahead, up + 0.108), (0.122, 0.312, 0.04), bike.a)
    bike.add((bag + lid).both_sides(), bevel=0.016)


PARTS = {
    "rear guard": rear_guard,
    "tyre stripe": tyre_stripe,
    "light stripe": light_stripe,
    "tail wing": tail_wing,
    "fins": fins,
    "bags": bags,
}


# At least this share of the paint that players see from behind must have the bike's own colour.
OWN_SHARE = 0.4
# Players see only the parts behind this point, m from the bike's middle. The rider hides all
# others, such as the tank.
BEHIND_RIDER = -0.3
# At most this share of the paint in the rider's colour is replaced by the bike's own colour.
MOST_TAKEN = 0.6


def own_colour(bike):
    """Paints more of a bike in its own colour, so that players can tell bikes apart from behind.
    Repaints parts that have the rider's colour, from the bottom up. The top keeps the rider's
    colour."""
    if bike.a.slot != SLOT_A:
        return  # the bike has no colour of its own
    own, painted, accents = 0, 0, []
    for node in bike.model.nodes.values():
        for mesh in node.pieces:
            mesh.normal_update()
            for face in mesh.faces:
                paint, middle = node.paints[face.material_index], face.calc_center_median()
                seen = -face.normal.y * face.calc_area()
                if seen <= 0 or middle.y > BEHIND_RIDER or getattr(paint, "slot", FIXED) not in (SLOT_A, SLOT_B, SLOT_Y):
                    continue
                painted += seen
                if paint.slot == SLOT_A:
                    own += seen
                elif paint.slot == SLOT_Y and "Wheel" not in node.name:
                    accents.append((middle.z, seen, face, node))
    left = MOST_TAKEN * sum(seen for _, seen, _, _ in accents)
    for _, seen, face, node in sorted(accents, key=lambda accent: accent[0]):
        left -= seen
        if own >= OWN_SHARE * painted or left < 0:
            return
        if bike.a not in node.paints:
            node.paints.append(bike.a)
        face.material_index = node.paints.index(bike.a)
        own += seen


def dress(bike):
    for name, add in PARTS.items():
        if bike.look.has(name):
            add(bike)
    own_colour(bike)
    return bike
