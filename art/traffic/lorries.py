"""The two lorries of the traffic: Minotaurus, with chrome horns, and Mimas, whose back is a ramp
for bikes."""

from mathutils import Vector

from parts import *
from kit.letters import letters

SIDES = (-1, 1)
CARGO = Paint("#D9D3C6", SLOT_B)
CHEVRON = Paint("#FFC23C", kind=GLOWING)
LIT_BONE = BONE.but(kind=GLOWING)
AMBER_MARK = Paint("#FFB04A", LINES, GLOWING)
DECK = Paint("#4A5068", kind=MATT)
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
    pane = Pane(paint, width=0.09, depth=0.02)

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


def minotaurus():
    """A lorry with a row of red and white plates at the back."""
    model = Model(reach=1)
    paint = Paint("#7C2438", SLOT_A)
    side = [(2.22, .66), (4.08, .66), (4.18, .84), (4.16, 1.66), (3.97, 2.56), (3.74, 2.78), (2.22, 2.78)]
    model.add(cab(side, 3, 1.22, (2.86, 3.72), paint), bevel=0.05)
    brow = ((2.26, 1.18, 1.04, 3.86), (2.74, 1.18, 1.02, 3.80), (3.70, 1.14, .96, 2.86))
    model.add(lofted([[(a, y, 2.66), (b, y, top), (-b, y, top), (-a, y, 2.66)] for y, a, b, top in brow], paint), bevel=0.05)
    model.add(bar((-1.25, -4.13, .64), (1.25, 2.02, 3.92), CARGO), bevel=EDGE)
    small = []
    for s in SIDES:
        small += [
            mounted((s * .34, -4.150, 2.30), (.035, .02, 2.95), STEEL),
            mounted((s * 1.15, -4.142, 3.86), (.13, .02, .06), TAIL_LIGHT),
            mounted((s * 1.06, -4.215, .70), (.28, .03, .13), TAIL_LIGHT),
            mounted((s * .845, -4.215, .70), (.13, .03, .13), UNLIT_BRAKE),
            mounted((s * .66, -4.215, .70), (.20, .03, .13), indicator(s)),
            mounted((s * .80, 4.195, 1.02), (.36, .04, .14), LAMP),
            mounted((s * 1.08, 4.190, 1.02), (.14, .04, .14), indicator(s)),
        ]
    band = face([(1.254, -4.0, .86), (1.254, 1.9, .86), (1.254, 1.9, 1.12), (1.254, -4.0, 1.12)], paint)
    # A wedge rises toward the back, and ribs divide the long wall.
    band += face([(1.254, -4.0, 1.16), (1.254, .6, 1.16), (1.254, -4.0, 2.9)], LIVERY)
    for ahead in () if detail.far() else (-2.6, -1.1, .4):
        band += face([(1.253, ahead, 1.12), (1.253, ahead + .035, 1.12), (1.253, ahead + .035, 3.86), (1.253, ahead, 3.86)], STEEL)
    arch = wheel_arch(1.232, 3.20, 0.50, 0.575, 0.66, 7 if detail.far() else 12)
    arm = tube([(1.20, 3.92, 2.14), (1.40, 3.94, 2.14)], .02, DARK, 4, open_ends=True)
    horn = tube([(1.12, 2.10, 1.0), (1.20, 2.12, 3.45), (1.42, 2.32, 4.02)], (.075, .075, .06), CHROME_METAL, 10)
    small += [(band + arch + arm + horn).both_sides(), mounted((0, -4.145, 2.30), (.06, .02, 3.05), DARK)]
    small += [mounted((-1.05 + i * .30, -4.15, .93), (.27, .02, .075), TAIL_LIGHT if i in (1, 3, 4, 6) else BONE)
              for i in range(8)]
    # The colours of the flanks meet on the doors.
    for low, high, colour in ((1.02, 1.3, paint), (1.3, 1.9, LIVERY)):
        rise = .55 if colour is LIVERY else 0
        for s in SIDES:
            door = [(0, -4.142, low + rise), (s * 1.22, -4.142, low), (s * 1.22, -4.142, high), (0, -4.142, high + .55)]
            small.append(face(door[::s], colour))
    small.append(letters("MERIDEL", .28, paint, (0, -4.175, 3.20), wide=1.15))
    if not detail.far():
        flank = letters("MERIDEL", .60, paint, (0, -1.256, 2.45), wide=1.15)
        small += [flank.turned(s * 90, "Z").moved(ahead=-1.05) for s in SIDES]
    small.append(mounted((0, 4.185, 1.38), (.98, .03, .27), DARK))
    small += [mounted((0, 4.200, z), (.90, .02, .028), STEEL) for z in (1.30, 1.38, 1.46)]
    model.add(sum(small), bevel=0)
    mirror = bar((1.31, 3.90, 1.72), (1.47, 3.99, 2.24), DARK)
    tank = bar((.78, -.95, .42), (1.18, 1.35, .70), DARK)
    model.add((mirror + tank).both_sides(), bevel=FINE_EDGE)
    model.add(bar((-.45, -4.0, .46), (.45, 3.9, .70), DARK) + bar((-1.24, -4.20, .60), (1.24, -4.02, .80), DARK), bevel=FINE_EDGE)
    nose = [(1.20, 3.80), (1.23, 4.08), (1.02, 4.25), (-1.02, 4.25), (-1.23, 4.08), (-1.20, 3.80)]
    model.add(lofted([[(x, y, z) for x, y in nose] for z in (.56, .74)], CHROME_METAL), bevel=FINE_EDGE)
    out = 1.09
    wheels(model, {"WheelRL": (-out, -1.95), "WheelRR": (out, -1.95), "WheelRL2": (-out, -3.05), "WheelRR2": (out, -3.05),
                   "WheelFL": (-out, 3.20), "WheelFR": (out, 3.20)}, 0.50, 0.32)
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
