"""The two lorries of the traffic: Minotaurus, with chrome horns, and Mimas, whose back is a ramp
for bikes."""

from math import cos, pi, sin

from mathutils import Vector

from body import *
from kit.letters import letters

SIDES = (-1, 1)
CARGO = Fade("#D9D3C6", SLOT_B, shade=lambda p: mixed("#9C96A2", "#E6DFD0", (p.z - .6) / 3.4))
RAIL = Paint("#8A8EA2", kind=PAINTED)  # aluminium frame of the box
NAVY = Paint("#2A3350")
SEAM = Paint("#8C8794", SLOT_B)
CHEVRON = Paint("#FFC23C", kind=GLOWING)
REFLECTOR = Paint("#D01C18", kind=GLOWING)
LIT_BONE = BONE.but(kind=GLOWING)
AMBER_MARK = Paint("#FFB04A", LINES, GLOWING)
DECK = Paint("#262B40", kind=MATT)
TRACK = Fade("#565C76", kind=MATT, shade=lambda p: mixed("#767A92", "#3E4460", (p.y + 5.2) / 9.8))
CHASSIS = Paint("#2B3146", kind=MATT)


def bar(low, high, paint):
    """Returns a box between two corners."""
    low, high = Vector(low), Vector(high)
    return box((low + high) / 2, [abs(v) for v in high - low], paint)


def wheels(model, places, radius, width):
    """Adds the wheels of a lorry. `places` has the place (right, ahead) of each wheel, by the name
    of its node."""
    first = None
    for name, (right, ahead) in places.items():
        at = (right, ahead, radius)
        model.node(name, at, turns=True, like=first)
        if not first:
            model.add(wheel(at, radius, width), name, bevel=0)
            first = name


def cab(side, screen, half, window, paint):
    """Returns the driver's cab. Its shape is given as seen from the side.

    `side` lists the points of the outline (ahead, up). It starts at the back of the floor and goes
    forward. `screen` is the index of the line that becomes the windscreen. `window` contains the
    start and the end of the side window.
    """
    corners, faces, paints = [], [], []
    pane = glazed(paint, side[screen][1], side[screen + 1][1], True)

    def add(points, colour):
        corners.extend(points)
        faces.append(tuple(range(len(corners) - len(points), len(corners))))
        paints.append(colour)

    for i, (a, b) in enumerate(zip(side, side[1:] + side[:1])):
        add([(half, *b), (half, *a), (-half, *a), (-half, *b)], pane if i == screen else paint)
    (foot, low), (head, high) = side[screen], side[screen + 1]
    top = low + 0.75 * (high - low)
    post = foot + (head - foot) * 0.75
    back, (start, end) = side[0][0], window
    for s in SIDES:
        def flank(outline, colour):
            points = [(s * half, *p) for p in outline]
            add(points if s > 0 else points[::-1], colour)

        flank(side[: screen + 1] + [(end, low), (start, low), (back, low)], paint)
        flank([(back, low), (start, low), (start, top), (back, top)], paint)
        flank([(start, low), (end, low), (end, top), (start, top)], pane)
        flank([(end, low), (foot, low), (post, top), (end, top)], paint)
        flank([(back, top), (start, top), (end, top), (post, top)] + side[screen + 1 :], paint)
    return Shape(corners, faces, paints)


def emblem(radius):
    """Returns the sign of the forwarding company, which faces backward: the sun above two waves."""
    def disc(size, up, first, last, paint, out):
        angles = range(first, last + 1, 3 if detail.far() else 1)
        return face([(size * cos(pi * a / 12), -out, up + size * sin(pi * a / 12)) for a in angles], paint)

    def wave(up, out):
        line = [(x / 6 * .82, .05 * cos(x * pi / 3)) for x in range(-6, 7)]
        made = Shape()
        for (x, z), (x1, z1) in zip(line, line[1:]):
            made += face([(x, -out, up + z - .05), (x1, -out, up + z1 - .05), (x1, -out, up + z1 + .05), (x, -out, up + z + .05)], BONE)
        return made

    made = disc(1, 0, 0, 23, NAVY, 0) + disc(.58, -.08, 0, 12, Paint("#E0A24E"), .01)
    waves = [] if detail.far() else [wave(-.28, .01), wave(-.52, .01)]
    return sum(waves, made).scaled(radius, 1, radius)


def cargo_box(paint):
    """Returns the box of the lorry, and the small parts on its walls and doors."""
    half, back, front, low, high = 1.238, -4.115, 2.02, .64, 3.905
    body = bar((-half, back, low), (half, front, high), CARGO)
    post = bar((half - .07, back - .015, low), (half + .015, back + .08, high + .015), RAIL)
    post += bar((half - .05, front - .07, low), (half + .015, front, high + .015), RAIL)
    post += bar((half - .02, back + .08, high - .09), (half + .015, front - .07, high + .015), RAIL)
    post += bar((half - .02, back + .08, low), (half + .015, front - .07, low + .13), RAIL)
    frame = post.both_sides() + bar((-half + .07, back - .015, high - .10), (half - .07, back + .05, high + .015), RAIL)
    # The colour of the cab rises toward the back in a long curve.
    side, steps = half + .004, 3 if detail.far() else 8
    walls = []
    line = [(front - .07 + (back - front + .15) * i / steps, .86 + 1.05 * (i / steps) ** 2.2) for i in range(steps + 1)]
    for (y, z), (y1, z1) in zip(line, line[1:]):
        walls.append(face([(side, y1, low + .13), (side, y, low + .13), (side, y, z), (side, y1, z1)], paint))
        walls.append(face([(side, y1, z1 + .05), (side, y, z + .05), (side, y, z + .12), (side, y1, z1 + .12)], AMBER))
    rear = back - .004
    top = line[-1][1]
    for foot, head, colour in ((low + .16, top, paint), (top + .05, top + .12, AMBER)):
        walls.append(face([(0, rear, foot), (half - .07, rear, foot), (half - .07, rear, head), (0, rear, head)], colour))
    if detail.far():
        return body, frame, sum(walls).both_sides()
    # Seams of the walls, and all that is on the doors: rods with their handles, and hinges.
    for y in (-3.1, -2.08, -1.06, -.04, .98):
        walls.append(face([(side + .004, y, low + .13), (side + .004, y + .025, low + .13), (side + .004, y + .025, high - .09), (side + .004, y, high - .09)], SEAM))
    for x in (.17, 1.04):
        walls.append(tube([(x, rear - .035, low + .14), (x, rear - .035, high - .12)], .019, STEEL, 6, open_ends=True))
        walls += [mounted((x, rear - .05, z), (.085, .05, .07), RAIL) for z in (.86, 1.75, 2.75, 3.7)]
    walls += [mounted((.33, rear - .05, 1.42), (.36, .025, .035), STEEL), mounted((.88, rear - .05, 1.42), (.30, .025, .035), STEEL)]
    walls += [mounted((half - .035, rear - .03, z), (.12, .04, .09), STEEL) for z in (.95, 1.6, 2.25, 2.9, 3.55)]
    return body, frame, sum(walls).both_sides() + mounted((0, rear - .012, 2.28), (.035, .02, 3.05), GAP)


def minotaurus():
    """A lorry with chrome horns. It has a row of red and white plates at the back."""
    model = Model(reach=1)
    paint = Paint("#7C2438", SLOT_A)
    side = [(2.22, .66), (4.08, .66), (4.18, .84), (4.16, 1.66), (3.97, 2.56), (3.74, 2.78), (2.22, 2.78)]
    model.add(cab(side, 3, 1.22, (2.86, 3.72), paint), bevel=0.05)
    brow = ((2.26, 1.18, 1.04, 3.86), (2.74, 1.18, 1.02, 3.80), (3.70, 1.14, .96, 2.86))
    model.add(lofted([[(a, y, 2.66), (b, y, top), (-b, y, top), (-a, y, 2.66)] for y, a, b, top in brow], paint), bevel=0.05)
    body, frame, walls = cargo_box(paint)
    model.add(body, bevel=0)
    model.add(frame, bevel=FINE_EDGE)
    small = [walls]
    for s in SIDES:
        small += [
            mounted((s * 1.10, -4.142, 3.845), (.16, .02, .055), REFLECTOR),
            mounted((s * 1.05, -4.210, .70), (.30, .03, .13), DARK),
            mounted((s * 1.05, -4.215, .70), (.27, .03, .10), TAIL_LIGHT),
            mounted((s * .83, -4.215, .70), (.13, .03, .10), UNLIT_BRAKE),
            mounted((s * .66, -4.215, .70), (.17, .03, .10), indicator(s)),
            mounted((s * .86, 4.190, 1.02), (.62, .04, .22), DARK),
            mounted((s * .78, 4.198, 1.02), (.34, .04, .14), LAMP),
            mounted((s * 1.06, 4.196, 1.02), (.14, .04, .14), indicator(s)),
        ]
    arch = wheel_arch(1.232, 3.20, 0.50, 0.575, 0.66, 7 if detail.far() else 12)
    arm = tube([(1.20, 3.92, 2.14), (1.40, 3.94, 2.14)], .02, DARK, 4, open_ends=True)
    horn = tube([(1.12, 2.10, 1.0), (1.20, 2.12, 3.45), (1.42, 2.32, 4.02)], (.075, .075, .06), CHROME_METAL, 10)
    small += [(arch + arm + horn).both_sides()]
    small += [mounted((-1.05 + i * .30, -4.15, .885), (.27, .02, .07), REFLECTOR if i in (1, 3, 4, 6) else BONE)
              for i in range(8)]
    small.append(letters("MERIDEL", .18, NAVY, (-.605, -4.13, 2.72), wide=1.0))
    small.append(emblem(.30).moved(.60, -4.13, 2.72))
    sign = emblem(.48).moved(0, -1.256, 2.75)
    small += [sign.turned(s * 90, "Z").moved(ahead=-.75 - s * 2.05) for s in SIDES]
    if not detail.far():
        flank = letters("MERIDEL", .62, NAVY, (0, -1.256, 2.75), wide=1.15)
        small += [flank.turned(s * 90, "Z").moved(ahead=-.75 + s * .2) for s in SIDES]
        flap = bar((.80, -3.70, .16), (1.24, -3.675, .60), DARK)
        small += [flap.both_sides(), mounted((1.02, -3.704, .24), (.40, .01, .05), BONE).both_sides()]
        # The cab: gaps around the doors, a handle, a step, and lamps above the windscreen.
        door = Shape()
        for a, b in ((2.60, 2.615), (3.80, 3.815)):
            door += face([(1.224, a, .80), (1.224, b, .80), (1.224, b, 1.64), (1.224, a, 1.64)], GAP)
        door += mounted((1.0, 4.192, .70), (.40, .03, .05), STEEL) + bar((1.20, 2.68, 1.42), (1.25, 2.86, 1.46), STEEL)
        small += [door.both_sides()]
        # Behind the windscreen stand the seats. Two wipers lie before it.
        glass = Cover(model)
        outline = [(-.40, 1.74), (.40, 1.74), (.34, 2.02), (.15, 2.08), (.15, 2.16), (.12, 2.30), (-.12, 2.30), (-.15, 2.16), (-.15, 2.08), (-.34, 2.02)]
        small.append(glass.ahead(face([(x + .56, z, .006) for x, z in outline], SEAT)).both_sides())
        small += [glass.ahead(pad([(x - .42, 1.725), (x + .30, 1.80), (x + .30, 1.825), (x - .42, 1.75)], GAP, .02)) for x in (-.45, .45)]
        small += [mounted((x, 3.735, 2.845), (.12, .06, .05), CHEVRON) for x in (-.7, -.35, 0, .35, .7)]
    small.append(mounted((0, 4.185, 1.38), (.98, .03, .27), DARK))
    small += [mounted((0, 4.200, z), (.90, .02, .028), STEEL) for z in (1.30, 1.38, 1.46)]
    model.add(sum(small), bevel=0)
    mirror = bar((1.31, 3.90, 1.72), (1.47, 3.99, 2.24), DARK)
    tank = bar((.78, -.95, .42), (1.18, 1.35, .70), DARK)
    model.add((mirror + tank).both_sides(), bevel=FINE_EDGE)
    model.add(bar((-.45, -4.0, .46), (.45, 3.9, .70), DARK) + bar((-1.24, -4.20, .60), (1.24, -4.02, .80), TRIM), bevel=FINE_EDGE)
    nose = [(1.20, 3.80), (1.23, 4.08), (1.02, 4.25), (-1.02, 4.25), (-1.23, 4.08), (-1.20, 3.80)]
    model.add(lofted([[(x, y, z) for x, y in nose] for z in (.56, .74)], CHROME_METAL), bevel=FINE_EDGE)
    out = 1.09
    wheels(model, {"WheelRL": (-out, -1.95), "WheelRR": (out, -1.95), "WheelRL2": (-out, -3.05), "WheelRR2": (out, -3.05),
                   "WheelFL": (-out, 3.20), "WheelFR": (out, 3.20)}, 0.50, 0.30)
    return model


# The car transporter `mimas` is a ramp: bikes ride up its back and jump off its front. So nothing
# may stand on its deck.
DECK_BACK, DECK_FRONT = (-5.25, 0.16), (4.55, 1.16)  # lower and upper end of the ramp: (ahead, up)
DECK_HALF = 1.275


def on_deck(ahead, above=0.0):
    (y0, z0), (y1, z1) = DECK_BACK, DECK_FRONT
    return z0 + (ahead - y0) * (z1 - z0) / (y1 - y0) + above


def mimas():
    """A car transporter whose deck is an open ramp with arrow marks. A low truck pushes it."""
    model = Model(reach=1)
    paint = Paint("#C08A45", SLOT_A)
    back, front, half = DECK_BACK[0], DECK_FRONT[0], DECK_HALF

    def across(y, low, high):
        return [(-half, y, on_deck(y, low)), (half, y, on_deck(y, low)), (half, y, on_deck(y, high)), (-half, y, on_deck(y, high))]

    deck = lofted([across(back, -.07, 0), across(front, -.09, 0)], lambda strip, bay: DECK if strip == 3 else CHASSIS)
    deck.paints[-2:] = [paint, paint]

    def rail(y, high):
        return [(x, y, on_deck(y, z)) for x, z in ((half - .045, -.09), (half, -.09), (half, high), (half - .045, high))]

    side = lofted([rail(back, .03), rail(back + .30, .10), rail(front - .30, .10), rail(front, .05)], paint)
    y = back + .42
    while y < front - .2:
        side += face([(half + .004, y + a, on_deck(y + a, z)) for a, z in ((-.09, -.025), (.09, -.025), (.09, .045), (-.09, .045))], AMBER_MARK)
        y += .66
    small = [deck, side.both_sides()]
    # Two tracks for the wheels of cars, made of plates, with a dark gap between them.
    plates = 4 if detail.far() else 10
    for i in range(plates):
        start, end = (back + .06 + (front - back - .12) * (i + part) / plates for part in (0, 1))
        track = [(.16, start + .025), (half - .07, start + .025), (half - .07, end), (.16, end)]
        small.append(face([(a, b, on_deck(b, .003)) for a, b in track], TRACK).both_sides())
    y, lit = back + .55, CHEVRON
    while y + .42 < front - .1:
        right = [(0, y + .26), (.88, y - .01), (.88, y + .15), (0, y + .42)]
        small.append(face([(a, b, on_deck(b, .006)) for a, b in right], lit).both_sides())
        y, lit = y + .95, LIT_BONE if lit is CHEVRON else CHEVRON
    beam = lofted([[(.62, y, a), (.74, y, a), (.74, y, b), (.62, y, b)] for y, a, b in ((-4.1, .17, .24), (-2.9, .20, .36), (3.4, .34, .50))], CHASSIS)
    frame = beam + bar((1.14, -1.0, .32), (1.23, 3.4, .42), CHASSIS)
    for y in (-.2, .95, 2.1, 3.0):
        frame += bar((1.14, y - .045, .36), (1.23, y + .045, on_deck(y, -.05)), CHASSIS)
    # A panel behind the wheels, for the lights.
    frame += bar((1.30, -3.24, .34), (1.50, -3.20, .74), CHASSIS)
    frame += mounted((1.40, -3.262, .655), (.17, .03, .11), TAIL_LIGHT) + mounted((1.40, -3.262, .545), (.17, .03, .09), UNLIT_BRAKE)
    small.append(frame.both_sides())
    small += [bar((-1.14, y - .04, .32), (1.14, y + .04, .42), CHASSIS) for y in (-.2, 2.1)]

    model.add(tug(paint), bevel=EDGE)
    small += [mounted((0, 5.055, .50), (1.1, .03, .12), DARK)]
    for s in SIDES:
        small += [mounted((s * 1.40, -3.262, .455), (.17, .03, .07), indicator(s)),
                  mounted((s * .82, 5.058, .50), (.36, .04, .10), LAMP),
                  mounted((s * 1.07, 5.055, .50), (.10, .04, .10), indicator(s))]
    model.add(sum(small), bevel=0)
    nose = [(1.18, 4.75), (1.18, 4.95), (1.0, 5.06), (-1.0, 5.06), (-1.18, 4.95), (-1.18, 4.75)]
    model.add(lofted([[(x, y, z) for x, y in nose] for z in (.22, .36)], DARK), bevel=FINE_EDGE)
    # The rear wheels are beside the ramp, because the ramp is too low there to cover them.
    out = half + .125
    wheels(model, {"WheelRL": (-out, -1.70), "WheelRR": (out, -1.70), "WheelRL2": (-out, -2.75), "WheelRR2": (out, -2.75),
                   "WheelFL": (.10 - out, 3.95), "WheelFR": (out - .10, 3.95)}, 0.40, 0.19)
    return model


def tug(paint):
    side = [(3.05, .26), (4.92, .26), (5.05, .40), (5.02, .62), (4.62, .95), (3.05, .95)]
    half, screen = 1.16, 3
    corners = [(s * half, *p) for s in (1, -1) for p in side]
    n = len(side)
    faces = [((i + 1) % n, i, i + n, (i + 1) % n + n) for i in range(n)] + [tuple(range(n)), tuple(reversed(range(n, 2 * n)))]
    paints = [Pane(paint, width=0.08) if i == screen else paint for i in range(n + 2)]
    return Shape(corners, faces, paints)
