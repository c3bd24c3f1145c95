"""Everything that crosses above the road: signs, an overpass and a tunnel. Also the pier that
carries the road."""

from common import *


def sign(middle, size, board):
    """Returns a glowing board with a light frame, for a sign."""
    x, y, z = middle
    width, height = size
    made = box((x, y + .06, z), (width, .12, height), DARK)
    made += facing((x, y - .02, z), (width, height), LIT_BONE)
    made += facing((x, y - .05, z), (width - .14, height - .14), board)
    if not detail.far():
        for s in SIDES:
            made += box((x + s * width * .3, y - .45, z + height / 2 + .18), (.60, .16, .07), WARM_WHITE)
            made += box((x + s * width * .3, y - .18, z + height / 2 + .14), (.05, .50, .05), IRON)
    return made


def written(middle, size, lines):
    """Returns the text of a sign, line by line."""
    x, y, z = middle
    step = size[1] / (len(lines) + .55)
    return sum(
        letters(line, step * .62, LIT_BONE, (x, y - .08, z + ((len(lines) - 1) / 2 - i) * step), wide=1.08)
        for i, line in enumerate(lines)
    )


def sign_bridge(left, right):
    """Returns two signs on a metal frame. `left` and `right` are the lines of text on each sign.
    The texts are separate parts, so that the game can hide them and show its own texts. The signs
    hang high, so that they leave the picture before they fill the sky."""
    low, high, half = 9.00, 9.80, 10.2
    made = []
    for s in SIDES:
        made += [box((s * half, .35, high / 2 + .05), (.34, .34, high + .1), IRON), box((s * half, .35, .45), (.80, .80, .90), DARK_CONCRETE)]
    bays = 20
    for up in (low, high):
        made.append(box((0, .35, up), (2 * half, .12, .12), IRON))
    if detail.far():
        bays = 10
    step = 2 * half / bays
    for i in range(bays):
        a, b = (low, high) if i % 2 else (high, low)
        made.append(tube([(-half + i * step, .35, a), (-half + (i + 1) * step, .35, b)], .045, IRON, 3, open_ends=True))
    signs = [((-3.40, .14, 9.4), (4.6, 1.7), left, TEAL_SIGN), ((2.75, .14, 9.4), (6.0, 1.7), right, BLUE_SIGN)]
    whole = model(*made, *(sign(middle, size, board) for middle, size, _, board in signs))
    for name, (middle, size, lines, _) in zip(("WordsLeft", "WordsRight"), signs):
        whole.node(name)
        whole.add(written(middle, size, lines), name, bevel=0)
    return whole


def overpass(exits=False):
    """Returns a bridge that crosses the road at right angles and reaches out of view.

    Riders mostly see it from below. So its edge is slim, with an open railing, and lamps light the
    girders above the road. `exits` leaves a gap in its edge for a `slip_road`.
    """
    span, spans = 28.1, 11
    reach = span * spans / 2
    clear, soffit, top = 6.75, 7.35, 7.8
    made = []

    def lamplight(p):
        """Returns the colour of the concrete under the bridge. It is warm beside the lamps, which
        hang every 8 m above the road, and dark between them and far away."""
        near = max(0, 1 - (p.x / 30) ** 2) * (1 if round(p.x) % 8 == 0 else .45)
        return mixed("#1C1830", "#A8644A", near * (.9 if p.z > clear + .1 else .22))

    lit = Fade("#4C3038", SLOT_B, GLOWING, lamplight)
    edge = Fade("#7A6880", kind=GROUND, shade=lambda p: "#9C8698" if p.z > soffit + .2 else "#5A4A66")
    outline, paints = [(-5.1, top), (-5.1, soffit + .1)], [edge, lit]
    for y in (-3.4, 3.4) if detail.far() else (-3.4, 0, 3.4):
        outline += [(y - .3, soffit), (y - .22, clear), (y + .22, clear), (y + .3, soffit)]
        paints += [lit] * 4
    outline += [(5.1, soffit + .1), (5.1, top)]
    paints += [edge, CONCRETE]
    stops = (-reach, -28, -8, 8, 28, reach) if detail.far() else (-reach, -28, -12, -8, -4, 0, 4, 8, 12, 28, reach)
    made.append(lofted([[(x, y, z) for y, z in outline] for x in stops], lambda strip, bay: paints[strip - 1], closed_ends=False))
    for s in SIDES:
        # The bridge stands 4 m further left than the origin of the slip road.
        gap = [SLIP_ROAD[0] + 4, SLIP_ROAD[1] + 4] if exits and s < 0 else []
        ends = [-reach, *gap, reach]
        for start, end in zip(ends[::2], ends[1::2]):
            middle, long = (start + end) / 2, end - start
            made.append(box((middle, s * 4.97, top + .15), (long, .26, .3), edge))
            made.append(box((middle, s * 4.97, top + .92), (long, .08, .08), IRON))
            for i in range(0 if detail.far() else int(long / 4)):
                x = start + (i + .5) * 4
                if abs(x) < 30:
                    made.append(facing((x, s * 4.97, top + .6), (.08, .6), IRON))
    lights = 15
    for i in range(lights):
        x = (i - (lights - 1) / 2) * (2 * reach - 6) / (lights - 1)
        made.append(facing((x, -5.14, top + .12), (.50, .14), WARM_WHITE))
    for y in () if detail.far() else (-3.75, -.35, 3.05):  # lamps that light the girders
        made += [facing((x, y, soffit - .14), (1.5, .10), WARM_WHITE) for x in (-8, 0, 8)]
    for i in range(spans + 1):
        x = (i - spans / 2) * span
        made.append(pier_of_overpass(x, clear, detail.far() or abs(x) > 50))
    return model(*made, reach=4)


def pier_of_overpass(x, top, simple):
    """Returns a thin pier that widens below the girders. It reaches far into the ground, because
    the road may be on a hill."""
    def ring(up, wide, deep):
        nose = () if simple else (deep + .45,)
        half = [(wide, -deep), (wide, deep)] + [(0, end) for end in nose] + [(-wide, deep), (-wide, -deep)] + [(0, -end) for end in nose]
        return [(x + a, b, up) for a, b in half]

    stone = Fade("#6A6680", kind=GROUND, shade=lambda p: "#8A7A84" if p.z > 4 else "#5C5870")
    rings = [ring(-22, .5, 2.2)] + ([] if simple else [ring(4.6, .5, 2.2)]) + [ring(top, .75, 3.5)]
    return lofted(rings, stone, closed_ends=False)


# x of the slip road's left and right edge, m. Cars on it follow the path in road/slip_road.h.
SLIP_ROAD = (6.45, 10.75)
LINE_OF_LIGHT = AMBER.but(slot=SLOT_B)
RAIL = Paint("#8A8FA6", kind=METAL)


def slip_road(joins=False):
    """Returns an exit of the road. It leaves the right lane 192 m before an `overpass` and climbs
    up to it. The origin is under the overpass.

    With `joins`, returns the opposite ramp, which leads from the overpass down into the lane.
    """
    start, wall_start, rise, end, top, wall = -192, -130, -130, -5, 7.8, .85

    def soft(t):
        t = min(max(t, 0), 1)
        return t * t * (3 - 2 * t)

    def height(y):
        return top * soft((y - rise) / (end - 1 - rise))

    def outer(y):
        return 5.9 + (SLIP_ROAD[1] - 5.9) * soft((y - start) / 46)

    step = 24 if detail.far() else 12
    ys = [*range(start, wall_start, step), *range(wall_start, end - 4, step), end]
    made = []
    for a, b in zip(ys, ys[1:]):
        inner = 5.85 if a < wall_start else SLIP_ROAD[0]
        made.append(face([(inner, a, height(a) + .03), (outer(a), a, height(a) + .03), (outer(b), b, height(b) + .03), (inner, b, height(b) + .03)], DARK_CONCRETE))

    # The upper half of the ramp is a bridge, so that riders see the sea and the sun below it.
    bridge = [y for y in ys if height(y) > 2.2]

    def foot(y, low):
        """Returns the lower edge of a wall."""
        return height(y) - .6 if y in bridge else low

    def wall_along(places, low):
        return lofted([[(x, y, foot(y, low)), (x + .27, y, foot(y, low)), (x + .27, y, height(y) + wall), (x, y, height(y) + wall)] for x, y in places], CONCRETE)

    made.append(wall_along([(outer(y), y) for y in ys], -3))
    made.append(wall_along([(SLIP_ROAD[0] - .27, y) for y in ys if y >= wall_start], -.1))
    side, below = SLIP_ROAD[0] - .27, Paint("#4A3038", SLOT_B, GLOWING)
    for a, b in zip(bridge, bridge[1:]):
        made.append(face([(side, b, height(b) - .5), (outer(b), b, height(b) - .5), (outer(a), a, height(a) - .5), (side, a, height(a) - .5)], below))
    for y in bridge[1:-1:24 // step]:
        made.append(box(((side + outer(y)) / 2, y, height(y) / 2 - .5), (1.1, 1.4, height(y) + .2), CONCRETE))
    # Adds a glowing line that follows the top of the wall, behind a crash barrier.
    for a, b in zip(ys, ys[1:]):
        if a >= wall_start:
            line = [(side - .03, y, height(y) + z) for y, z in ((a, .50), (a, .60), (b, .60), (b, .50))]
            made.append(face(line, LINE_OF_LIGHT))
    stops = [wall_start + (end - wall_start) * i / 4 for i in range(5)]
    for a, b in zip(stops, stops[1:]):
        made.append(face([(side - .2, a, .48), (side - .2, a, .80), (side - .2, b, .80), (side - .2, b, .48)], RAIL))
        made.append(face([(side - .2, a, .80), (side, a, .80), (side, b, .80), (side - .2, b, .80)], RAIL))
    if joins:
        return model(*(shape.turned(180, "Z").mirrored() for shape in made), reach=3)
    nose = (SLIP_ROAD[0] - .13, wall_start - .1)
    made.append(facing((*nose, .55), (.7, .6), AMBER))
    made.append(post((nose[0], nose[1] + .3), .10, 3.4, IRON))
    made.append(box((nose[0], nose[1] + .2, 3.3), (2.1, .08, 1.0), DARK))
    made.append(facing((nose[0], nose[1] + .15, 3.3), (1.98, .88), TEAL_SIGN))
    if not detail.far():
        made.append(letters("EXIT", .46, WARM_WHITE).moved(nose[0], nose[1] + .13, 3.3))
    return model(*made, reach=3)


# (half the width, height) of the tunnel's arch, m: of its opening, and of its outer edge.
INSIDE, OUTSIDE = (9.6, 7.2), (11.4, 9.0)
ARCH = 10


def arch(size, grow=0.0):
    """Returns the points of the arch, from the right foot over the top to the left foot."""
    wide, high = size
    return [((wide + grow) * cos(pi * i / ARCH), (high + grow) * sin(pi * i / ARCH)) for i in range(ARCH + 1)]


def light_gate(first, second):
    """Returns two glowing frames around the road. Players ride through them."""
    made = Shape()
    for ahead, grown, colour in ((0, 0, first), (2.2, .9, second)):
        light = Paint(colour, FIXED, GLOWING)
        w, h, cut = 10.6 + grown, 8.2 + grown, 2.6
        path = [(-w, ahead, 0), (-w, ahead, h - cut), (-w + cut, ahead, h), (w - cut, ahead, h), (w, ahead, h - cut), (w, ahead, 0)]
        for a, b in zip(path, path[1:]):
            made += tube([a, b], .17, light, 3 if detail.far() else 5, open_ends=True)
        if not detail.far():
            back = [(x * 1.02, y + .25, z * 1.02) for x, y, z in path]
            for a, b in zip(back, back[1:]):
                made += tube([a, b], .22, DARK, 4, open_ends=True)
    return model(made, reach=1)


def tunnel_mouth():
    """Returns the entrance of a tunnel: a frame with the tunnel's name in lights, below a rock. The
    first `tunnel` begins 3 m behind it."""
    lean = .16
    depth = 3.0
    rock = [Fade("#3E4668", kind=GROUND, shade=lambda p, light=light: mixed("#38304A", "#80687C", p.z / 17, light)) for light in (1, .93, 1.07)]
    inner, outer = arch(INSIDE), arch(OUTSIDE)
    glow = Paint("#FFC85A", FIXED, GLOWING)
    made = Shape()

    def front(x, z):
        return (x, z * lean, z)

    def beside_light(p):
        """Returns the colour of the frame: warm beside the line of light, dark farther out."""
        out = ((p.x / INSIDE[0]) ** 2 + (p.z / INSIDE[1]) ** 2) ** .5
        return mixed("#9A5444", "#4A2C50", min(max((out - 1.02) * 6, 0), 1))

    warm = Fade("#6A4450", SLOT_B, GLOWING, beside_light)
    line = arch(INSIDE, .22)
    for i in range(ARCH):
        a, b = i, i + 1
        made += face([front(*inner[b]), front(*inner[a]), front(*line[a]), front(*line[b])], glow)
        made += face([front(*line[b]), front(*line[a]), front(*outer[a]), front(*outer[b])], warm)
        made += face([front(*inner[a]), front(*inner[b]), (inner[b][0], depth, inner[b][1]), (inner[a][0], depth, inner[a][1])], warm)
        # A sloped edge between the arch and the rock.
        back_a, back_b = ((x, z * lean + 1.4, z) for x, z in (outer[a], outer[b]))
        made += face([front(*outer[b]), front(*outer[a]), back_a, back_b], CONCRETE)
    pale = Paint("#757C9C", kind=GROUND)
    for s in SIDES:
        made += box((s * 12.3, .1, 5.5), (2.4, 2.2, 11.4), pale) + facing((s * 12.3, -1.02, 5.4), (.34, 8.6), glow)
    # The lamps of the tunnel also light the board above it.
    board = Fade("#4A3A58", SLOT_B, GLOWING, lambda p: "#644050" if p.z < 10 else "#2C2848")
    made += box((0, .2, 10.5), (27.6, 2.0, 2.6), board) + box((0, .1, 12.0), (28.6, 2.6, .5), CONCRETE)
    made += facing((0, -.83, 10.5), (15.4, 1.9), DARK)
    # Three rings of rock, each higher and farther back.
    chance = random.Random(4)
    rings = [[(x, z * lean + 1.0, z) for x, z in outer]]
    for wide, high, back in ((17.5, 14.5, 7), (25, 17.5, 16), (31, 14, 34)):
        ring = []
        for i in range(ARCH + 1):
            angle, rough = pi * i / ARCH, 1 + chance.uniform(-.06, .10)
            ring.append((wide * cos(angle) * rough, back * (.45 + .55 * sin(angle)) * rough, max(-1.0, high * sin(angle) * rough - (1 if i in (0, ARCH) else 0))))
        rings.append(ring)
    hill = Shape()
    for r, (near, beyond) in enumerate(zip(rings, rings[1:])):
        for i in range(ARCH):
            hill += face([near[i + 1], near[i], beyond[i], beyond[i + 1]], rock[(i + r) % 3])
    for s in SIDES:
        foot = s * 11.2
        wing = [(foot, -.3, -.5), (foot + s * 8, -3.6, -.5), (foot + s * 8, -3.6, 1.6), (foot, -.1, 5.6)]
        made += face(wing if s > 0 else wing[::-1], DARK_CONCRETE)
        top = [(foot, -.1, 5.6), (foot + s * 8, -3.6, 1.6), (foot + s * 8, -2.9, 1.6), (foot, .8, 5.6)]
        made += face(top if s > 0 else top[::-1], CONCRETE)
    whole = model(made, rocks=hill, reach=3)
    whole.node("Words")  # so that the game can hide the text, as on sign_bridge
    whole.add(letters("NIGHTWAY", 1.35, WARM_WHITE, (0, -.87, 10.5), wide=1.3), "Words", bevel=0)
    return whole


def tunnel():
    """Returns 12 m of tunnel, seen from inside. Lamps hang on both sides of the ceiling. A line of
    light runs along each wall and colours the wall like an evening sky."""
    inner = arch(INSIDE)
    # Colours of the wall from the road up to the ceiling: beside a lamp, and between two lamps.
    lit = ("#E07838", "#C8503C", "#98385A", "#643070", "#4A3078", "#3C2C70")
    dim = ("#8A4030", "#702C38", "#4C2248", "#2C1C4C", "#1E1A44", "#18163C")

    def shade(point):
        up = round(ARCH * atan2(point.z / INSIDE[1], abs(point.x) / INSIDE[0]) / pi)
        return (lit if abs(point.y) < 1 else dim)[up]

    wall = Fade("#643070", SLOT_B, GLOWING, shade)
    made = Shape()
    for a, b in zip(inner, inner[1:]):
        for near, far in ((-6, 0), (0, 6)):
            made += face([(a[0], near, a[1]), (b[0], near, b[1]), (b[0], far, b[1]), (a[0], far, a[1])], wall)
    for s in SIDES:
        made += box((s * 4.4, 0, 6.15), (.34, 3.4, .12), WARM_WHITE)
        line = [(s * 9.28, -6, 1.25), (s * 9.28, 6, 1.25), (s * 9.24, 6, 1.37), (s * 9.24, -6, 1.37)]
        made += face(line[::-1] if s > 0 else line, Paint("#FFB04A", SLOT_B, GLOWING))
        rib = [(x * .985, z * .985) for x, z in inner]
    ring = Paint("#B85028", SLOT_B, GLOWING)
    # Adds a glowing arch where two pieces meet. Players ride through these arches.
    for i in range(ARCH):
        a, b, c, d = inner[i], inner[i + 1], rib[i + 1], rib[i]
        made += face([(a[0], 5.7, a[1]), (b[0], 5.7, b[1]), (c[0], 5.7, c[1]), (d[0], 5.7, d[1])], ring)
    return model(made, reach=3)


def pier(broken=False):
    """Returns 40 m of pier without its planks, which are the road of the level. With `broken`, 28 m
    of the left half are missing. The road then needs a hole at the same place (Gap in pier.json)."""
    half = 9.0
    if detail.far():
        return far_pier(half)
    wood = Paint("#4A3A3C", kind=GROUND)
    made = Shape()
    if broken:
        made += broken_edges(half, wood)
    for s in SIDES:
        edge = [(s * half, -20, -.45), (s * half, 20, -.45), (s * half, 20, -.01), (s * half, -20, -.01)]
        made += face(edge if s > 0 else edge[::-1], wood)
        for up in (1.32, .88, .48):
            made += box((s * 8.75, 0, up), (.07, 40, .09), BONE)
        step = 2
        for i in range(40 // step):
            made += box((s * 8.75, -20 + step / 2 + i * step, .66), (.09, .09, 1.32), BONE)
    for y in (-15, -5, 5, 15):
        for x in (-8.0, 0, 8.0):
            made += tube([(x, y, -9), (x, y, -.2)], .28, wood, 6, open_ends=True)
        gone = half - 2.5 if broken and abs(y) < 14 else 0
        made += box((gone / 2, y, -.62), (2 * half - .4 - gone, .5, .4), wood)
    for s in SIDES:
        lamps = [(s * 8.75, -16 + i * 8) for i in range(5)]
        for x, y in lamps:
            made += tube([(x, y, 0), (x, y, 4.25)], .045, DARK, 4, open_ends=True)
            made += ball((x, y, 4.4), .19, WARM_WHITE, 8, 6)
        for y in (-20, -16, -8, 0, 8, 16):
            last = y + (4 if y in (-20, 16) else 8)
            sag = [y + (last - y) * k / 4 for k in range(5)]
            path = [(s * 8.75, v, 4.25 - .75 * (1 - ((v + 16) % 8 / 4 - 1) ** 2)) for v in sag]
            made += tube(path, .02, DARK, 3, open_ends=True)
    return model(made, reach=1.5)


def broken_edges(half, wood):
    """Returns broken boards that hang into the hole from all sides."""
    chance = random.Random(11)
    fresh = [Paint(c, kind=GROUND) for c in ("#B08A64", "#9A7656", "#C09A70")]
    made = Shape()

    def splinter(a, b, tip, down, paint):
        """Returns a splinter that hangs down. It reaches from the edge a-b to a tip."""
        board = [(*a, -.02), (*b, -.02), (*tip, -.02 - down)]
        return face(board, paint) + face([(*b, -.03), (*a, -.03), (*tip, -.03 - down)], wood)

    for way in SIDES:  # at both ends of the hole
        x = -half
        while x < -.1:
            wide = min(chance.uniform(.35, .8), -x)
            reach = chance.uniform(.5, 2.2)
            ends = [(x, way * 14), (x + wide, way * 14)][::way]
            made += splinter(*ends, (x + wide * chance.random(), way * (14 - reach)), reach * chance.uniform(.1, .4), chance.choice(fresh))
            x += wide
    y = -14
    while y < 14:  # along the middle of the pier
        wide = min(chance.uniform(.4, 1), 14 - y)
        reach = chance.uniform(.2, 1.1)
        made += splinter((0, y + wide), (0, y), (-reach, y + wide * chance.random()), reach * chance.uniform(.1, .4), chance.choice(fresh))
        y += wide
    return made


def garland():
    """Returns lights on a cable across the pier, from mast to mast."""
    half, high, sag, bulbs = 8.75, 7.4, 1.5, 13
    made = Shape()
    for s in SIDES:
        made += tube([(s * half, 0, 0), (s * half, 0, high)], (.09, .06), BONE, 3 if detail.far() else 6, open_ends=True)
    drop = lambda x: high - sag * (1 - (x / half) ** 2)
    path = [(-half + 2 * half * k / 8, 0, drop(-half + 2 * half * k / 8)) for k in range(9)]
    if detail.far():  # far away, the cable is a flat band
        for (a, _, low), (b, _, high_) in zip(path[::2], path[2::2]):
            made += face([(a, 0, low - .045), (b, 0, high_ - .045), (b, 0, high_ + .045), (a, 0, low + .045)], DARK)
    else:
        made += tube(path, .02, DARK, 3, open_ends=True)
    tones = [Paint(c, FIXED, GLOWING) for c in ("#FFD08A", "#FF9A6A", "#FFE6B8")]
    for k in range(bulbs):
        x = -half + 2 * half * (k + .5) / bulbs
        if detail.far():
            ring = [(x + .16 * cos(pi * (i + .5) / 3), 0, drop(x) - .14 + .16 * sin(pi * (i + .5) / 3)) for i in range(6)]
            made += face(ring, tones[k % 3])
        else:
            made += ball((x, 0, drop(x) - .14), .13, tones[k % 3], 6, 4)
    return model(made, reach=1)


def far_pier(half):
    """Returns 40 m of pier as seen from far away. The railings are flat, because about 24 of these
    models are in view at once."""
    wood = Paint("#4A3A3C", kind=GROUND)
    made = Shape()

    def band(x, low, high, paint):
        made_of = [(x, 20, low), (x, -20, low), (x, -20, high), (x, 20, high)]
        return face(made_of, paint) + face(made_of[::-1], paint).moved(right=.02)

    for s in SIDES:
        made += band(s * half, -.45, 0, wood)
        made += band(s * 8.75, 1.26, 1.36, BONE) + band(s * 8.75, .84, .92, BONE) + band(s * 8.75, .44, .52, BONE)
        for y in range(-16, 20, 8):
            made += tube([(s * 8.75, y, 0), (s * 8.75, y, 4.25)], .05, DARK, 3, open_ends=True)
            made += ball((s * 8.75, y, 4.4), .20, WARM_WHITE, 8, 4)
        for y in (-15, -5, 5, 15):
            made += tube([(s * 8.0, y, -9), (s * 8.0, y, -.2)], .3, wood, 3, open_ends=True)
    return model(made, reach=1.5)
