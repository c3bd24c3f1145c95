"""Obstacles on the road besides cars: swing gates, a train, stones and crates. Also the signs and
marks that warn of these obstacles."""

from common import *

RED = Paint("#B8322E")
ARM_LIGHT = Paint("#FF3A24", RIGHT, GLOWING)
RAIL_STEEL = Paint("#8A93A8", kind=METAL)
WINE, OCHRE, SLATE, TEAL = (Paint(c) for c in ("#7C2438", "#C08A45", "#3B4A6B", "#2C5A66"))


def disc(middle, radius, paint, sides=16):
    """Returns a disc that faces backward, toward approaching riders."""
    x, y, z = middle
    sides = detail.segments(sides, 6)
    return face([(x + radius * cos(2 * pi * k / sides), y, z + radius * sin(2 * pi * k / sides)) for k in range(sides)], paint)


def slanted(low, high, up, tall, ahead, paint, step=1.0, share=.5, lean=.3):
    """Returns slanted stripes on a board, from x `low` to `high`."""
    made, x = Shape(), low
    while x < high - .01:
        a, b = x, min(x + step * share, high)
        made += face([(a, ahead, up - tall / 2), (b, ahead, up - tall / 2), (min(b + lean * tall, high), ahead, up + tall / 2), (min(a + lean * tall, high), ahead, up + tall / 2)], paint)
        x += step
    return made


# --- swing gate. Its arm turns around a point 1.05 m above the origin.


def gate_post():
    """The fixed part of the gate: the base, the housing, and the mast that carries the signals
    above the lanes (see gate_beam)."""
    foot = [(-.42, -1.5), (.42, -1.5), (.42, .9), (-.42, .9)]
    island = lofted([[(x, y, 0) for x, y in foot], [(x * .86, y * .95, .22) for x, y in foot]], CONCRETE)
    island += face([(-.30, -1.46, .05), (.30, -1.46, .05), (.27, -1.435, .17), (-.27, -1.435, .17)], AMBER)
    housing = box((0, .12, .72), (.50, .52, 1.02), BONE) + box((0, .12, 1.27), (.56, .58, .08), DARK)
    housing += slanted(-.25, .25, .62, .50, -.145, RED, .25)
    mast = tube([(0, .55, .2), (0, .55, 6.1)], (.13, .10), IRON, 6)
    return model(island, housing, mast)


# Middle of a board for signals, and of its front, before on_board moves them.
BOARD, SIGNAL = (2.7, .45, 5.55), (2.7, .37, 5.55)


def on_board(shape):
    """Moves a signal or board to its place on top of the beam. There it is out of view before it
    fills the sky."""
    return shape.scaled(.72, about=BOARD).moved(up=1.1)


def gate_beam():
    """A beam from the mast to the right, above one lane, with a dark board for the signal."""
    beam = box((2.3, .55, 5.95), (4.7, .12, .14), IRON)
    if not detail.far():
        beam += tube([(0, .55, 5.2), (1.0, .55, 5.9)], .04, IRON, 4)
    board = box(BOARD, (2.9, .14, 1.75), DARK) + box((2.7, .50, 5.55), (3.0, .10, 1.85), BONE)
    return model(beam, on_board(board))


def gate_signal(is_open):
    """The signal on the board of gate_beam. An open gate shows an arrow down to the lane, and a
    closed gate shows a cross."""
    lit = Paint("#FF3A24", LEFT, GLOWING)
    x, y, up = SIGNAL
    if is_open:
        arrow = face([(x - .14, y, up - .1), (x + .14, y, up - .1), (x + .14, y, up + .68), (x - .14, y, up + .68)], lit)
        return model(on_board(arrow + face([(x, y, up - .70), (x + .62, y, up - .02), (x - .62, y, up - .02)], lit)))
    made = Shape()
    for s in SIDES:
        made += face([(x - s * .95, y, up - .68), (x - s * .55, y, up - .68), (x + s * .95, y, up + .68), (x + s * .55, y, up + .68)][::s], lit)
    return model(on_board(made))


def gate_arm():
    """A piece of the gate's arm, 1 m long, to the right of the origin. The game joins as many
    pieces as it needs to close the lanes."""
    tall, thick = .26, .07
    made = box((.5, 0, 0), (1.0, thick, tall), LIT_BONE)
    for s in SIDES:
        stripes = slanted(0, 1, 0, tall, -thick / 2 - .004, RED, .5)
        made += stripes if s < 0 else stripes.turned(180, "Z", (.5, 0, 0))
    lamp = lathe((.5, -.05, .20), (0, 1, 0), [(0, .05), (.02, .075), (.08, .075), (.10, .05)], ARM_LIGHT, 8)
    return model(made, lamp)


def gate_weight():
    """The counterweight of the gate's arm, on the other side of the post."""
    return model(box((-.42, 0, 0), (.84, .08, .18), IRON) + box((-.78, 0, -.04), (.34, .22, .40), DARK))


def gate_mark(is_open):
    """Marks on the lane before a gate: arrow heads if the gate is open, crosses if it is closed.
    They are stretched along the road, so that riders can read them. The game sets their colour."""
    light = Paint("#FF3A24", LEFT, GLOWING)
    made = Shape()
    half, thick, rise = 1.15, 1.3, .018
    for tip in range(-3, -45, -7):
        if is_open:
            for s in SIDES:
                foot = tip - 3.0
                corners = [(0, tip - thick, rise), (s * half, foot - thick, rise), (s * half, foot, rise), (0, tip, rise)]
                made += face(corners if s > 0 else corners[::-1], light)
            continue
        low, high = tip - 4.4, tip
        for s in SIDES:
            made += face([(-s * half, low, rise), (-s * half + .34 * s, low, rise), (s * half, high, rise), (s * half - .34 * s, high, rise)][::s], light)
    return model(made, reach=.1)


# --- speed zone


def boost_arrow():
    """A glowing arrow head on the lane with a thin shadow. It is stretched along the road, so that
    riders can read it. The game lights up the arrow heads one after the other."""
    light = Paint("#4AC8FF", LEFT, GLOWING)
    made = Shape()
    for half, thick, tip in ((1.5, 2.0, 5.6), (1.5, .5, 2.6)):
        for s in SIDES:
            foot = tip - 3.4
            corners = [(0, tip - thick, .018), (s * half, foot - thick, .018), (s * half, foot, .018), (0, tip, .018)]
            made += face(corners if s > 0 else corners[::-1], light)
    return model(made, reach=.1)


def boost_signal():
    """Two arrow heads, one above the other, for the board of gate_beam."""
    light = Paint("#4AC8FF", LEFT, GLOWING)
    made = Shape()
    x, y, up = SIGNAL
    half, thick = .92, .34
    for low in (-.66, -.02):
        for s in SIDES:
            corners = [(x, y, up + low + .38), (x + s * half, y, up + low - .04), (x + s * half, y, up + low - .04 + thick), (x, y, up + low + .38 + thick)]
            made += face(corners if s > 0 else corners[::-1], light)
    return model(on_board(made))


# --- signs that announce obstacles


def warning(*pictures):
    """Returns a lit diamond-shaped sign on a pole with two amber lamps, for the right side."""
    up, half = 2.75, .92
    pole = tube([(0, .05, 0), (0, .05, 3.9)], .06, IRON, 6)

    def diamond(size, ahead, paint):
        return face([(0, ahead, up - size), (size, ahead, up), (0, ahead, up + size), (-size, ahead, up)], paint)

    yellow = Paint("#E8A94E", SLOT_B, GLOWING)
    plate = lofted([[(x * half, y, up + z * half) for x, z in ((0, -1), (1, 0), (0, 1), (-1, 0))] for y in (0, .04)], DARK)
    lamps = Shape()
    for s in SIDES:
        at = (s * .72, -.02, 3.72)
        lamps += lathe(at, (0, 1, 0), [(0, .13), (.02, .19), (.12, .19)], AMBER.but(slot=LEFT if s < 0 else RIGHT), 10)
    beam = box((0, .05, 3.72), (1.5, .06, .06), IRON)
    return model(pole, beam, plate, diamond(half * .93, -.008, yellow), lamps, *[p.moved(0, -.014, up) for p in pictures])


def warns_of_gate():
    arm = face([(-.48, 0, -.02), (.44, 0, .24), (.40, 0, .38), (-.52, 0, .12)], DARK)
    return warning(arm, facing((-.44, 0, -.16), (.16, .52), DARK))


def warns_of_train():
    made = facing((0, 0, .08), (.56, .54), DARK) + face([(-.34, 0, -.36), (.34, 0, -.36), (.26, 0, -.19), (-.26, 0, -.19)], DARK)
    yellow = Paint("#E8A94E", SLOT_B, GLOWING)
    made += facing((0, -.006, .17), (.40, .18), yellow)
    for s in SIDES:
        made += disc((s * .17, -.006, -.07), .06, yellow, 8)
    return warning(made)


def warns_of_stones():
    slope = face([(-.56, 0, -.26), (.14, 0, -.26), (-.30, 0, .40)], DARK)
    return warning(slope, disc((.06, 0, .12), .12, DARK, 7), disc((.30, 0, -.14), .16, DARK, 7))


def warns_of_side_road():
    return warning(facing((-.08, 0, .02), (.16, .92), DARK), facing((.20, 0, -.02), (.42, .14), DARK))


def warns_of_stop():
    """A warning sign that shows a car from behind with both indicators on."""
    made = face([(-.44, 0, -.24), (.44, 0, -.24), (.44, 0, .06), (-.44, 0, .06)], DARK)
    made += face([(-.34, 0, .06), (.34, 0, .06), (.24, 0, .32), (-.24, 0, .32)], DARK)
    for s in SIDES:
        made += facing((s * .30, 0, -.31), (.16, .14), DARK) + disc((s * .32, -.006, -.07), .085, WARM_WHITE, 8)
    return warning(made)


def warns_of_ferry():
    hull = face([(-.50, 0, -.02), (-.34, 0, -.26), (.34, 0, -.26), (.50, 0, -.02)], DARK)
    house = facing((0, 0, .07), (.52, .18), DARK) + facing((-.06, 0, .25), (.30, .18), DARK) + facing((.20, 0, .28), (.09, .24), DARK)
    return warning(hull, house)


def warns_of_left_stop():
    """A warning sign with an arrow that turns left."""
    arrow = facing((.26, 0, -.14), (.15, .48), DARK) + facing((.06, 0, .06), (.54, .15), DARK)
    return warning(arrow, face([(-.52, 0, .06), (-.18, 0, -.20), (-.18, 0, .32)], DARK))


def warns_of_gap():
    """A warning sign that shows planks, a ramp and a gap."""
    planks = face([(-.60, 0, -.20), (-.06, 0, -.20), (-.06, 0, .10), (-.42, 0, -.04), (-.60, 0, -.04)], DARK)
    return warning(planks, face([(.30, 0, -.20), (.60, 0, -.20), (.60, 0, -.04), (.30, 0, -.04)], DARK))


# --- train


def bogie(ahead):
    """Two axles of the train, between the rails."""
    made = box((0, ahead, .62), (2.0, 2.5, .26), DARK)
    for y in (ahead - .85, ahead + .85):
        if detail.far():
            made += box((0, y, .45), (1.6, .8, .88), DARK)
        else:
            made += sum((cylinder((s * .66, y, .46), (s * .80, y, .46), .46, IRON, 12) for s in SIDES), Shape())
    return made


def train_engine():
    """The engine of the train. It faces ahead and has a flat front, three lamps and a plough that
    clears sand off the rails."""
    skin = [(1.40, .95), (1.46, 1.15), (1.46, 2.75), (1.20, 3.45), (-1.20, 3.45), (-1.46, 2.75), (-1.46, 1.15), (-1.40, .95)]

    def ring(ahead, wide=1.0, top=1.0):
        return [(x * wide, ahead, .95 + (z - .95) * top) for x, z in skin]

    hood = lofted([ring(-6.6, .96, .97), ring(-6.4), ring(4.6), ring(6.1, .97, .98), ring(6.6, .84, .84)], WINE)
    glass, band = Paint("#1B2134", kind=GLASS), Shape()
    for s in SIDES:
        side = [(s * 1.465, -6.4, 1.55), (s * 1.465, 4.6, 1.55), (s * 1.465, 4.6, 1.95), (s * 1.465, -6.4, 1.95)]
        band += face(side if s > 0 else side[::-1], BONE)
        for low, high in ((3.0, 4.0), (4.3, 5.3)):  # adds the windows of the driver's cab
            pane = [(s * 1.468, low, 2.1), (s * 1.468, high, 2.1), (s * 1.468, high, 2.7), (s * 1.468, low, 2.7)]
            band += face(pane if s > 0 else pane[::-1], glass)
    chassis = box((0, 0, .86), (2.7, 13.0, .24), DARK)
    made = hood + chassis + band + bogie(-4.2) + bogie(4.2)

    def front(points, out, paint):
        """Adds a face to the flat front of the engine. The corners are given as seen from ahead."""
        return face([(-x, 6.6 + out, z) for x, z in points], paint)

    made += front([(-1.02, 2.30), (1.02, 2.30), (.92, 2.92), (-.92, 2.92)], .02, glass)
    made += front([(-1.18, 1.18), (1.18, 1.18), (1.18, 1.62), (-1.18, 1.62)], .02, BONE)
    for s in SIDES:
        made += disc((s * .82, 0, 0), .24, LAMP, 12).turned(180, "Z").moved(0, 6.66, 1.40)
    made += disc((0, 0, 0), .20, LAMP, 12).turned(180, "Z").moved(0, 6.63, 3.03)
    for s in SIDES:
        made += face([(0, 6.2, .92), (s * 1.35, 6.2, .92), (0, 6.95, .92)][::s], DARK)
        made += face([(0, 6.95, .92), (s * 1.35, 6.2, .92), (s * 1.40, 6.4, .18), (0, 7.45, .16)][::s], RED)
    if not detail.far():
        for i in range(5):
            made += box((0, -5.2 + i * 1.5, 3.50), (1.5, .9, .12), DARK)
        made += tube([(.5, 3.4, 3.4), (.5, 3.4, 3.85)], .11, IRON, 8)
    return model(made, reach=1)


def flatbed(ahead_half=5.6):
    return box((0, 0, .98), (2.6, 2 * ahead_half, .30), DARK) + bogie(-3.7) + bogie(3.7)


def train_hopper():
    """An open railway wagon with ore."""
    low = [(-1.05, -4.6), (1.05, -4.6), (1.05, 4.6), (-1.05, 4.6)]
    high = [(-1.42, -5.5), (1.42, -5.5), (1.42, 5.5), (-1.42, 5.5)]
    sides = lofted([[(x, y, 1.12) for x, y in low], [(x, y, 2.9) for x, y in high]], OCHRE)
    ribs_ = Shape()
    if not detail.far():
        for s in SIDES:
            for i in range(6):
                y = -4.6 + i * 1.84
                ribs_ += face([(s * 1.12, y - s * .07, 1.2), (s * 1.12, y + s * .07, 1.2), (s * 1.48, y * 1.17 + s * .07, 2.9), (s * 1.48, y * 1.17 - s * .07, 2.9)], DARK)
    rim = box((0, 5.45, 2.94), (2.96, .12, .14), DARK) + box((0, -5.45, 2.94), (2.96, .12, .14), DARK)
    rim += sum((box((s * 1.44, 0, 2.94), (.10, 11.0, .14), DARK) for s in SIDES), Shape())
    ore = lofted([[(x * .96, y * .96, 2.88) for x, y in high], [(x * .35, y * .75, 3.35) for x, y in high]], Paint("#4A3A3C", kind=MATT))
    return model(flatbed(), sides, ribs_, rim, ore, reach=1)


def train_boxes():
    """A flat railway wagon with two containers."""
    made = flatbed()
    for y, paint in ((-2.75, TEAL), (2.75, SLATE)):
        made += box((0, y, 2.42), (2.55, 5.3, 2.55), paint)
        if detail.far():
            continue
        for s in SIDES:
            for i in range(7):
                x, a = s * 1.285, y - 2.35 + i * .78
                strip = [(x, a, 1.3), (x, a + .30, 1.3), (x, a + .30, 3.55), (x, a, 3.55)]
                made += face(strip if s > 0 else strip[::-1], DARK if i == 6 else paint.but(colour="#24485A" if paint is TEAL else "#2F3C58"))
    return model(made, reach=1)


# --- express train: two floors of lit windows, twice as fast

EXPRESS, EXPRESS_DARK, LIT_WINDOW = Paint("#E6E0D2"), Paint("#22304F"), Paint("#FFC98A", SLOT_B, GLOWING)


def express_band(s, low, high, ahead, paint, out=.006):
    """Adds a band along one side of the train, on the upright part of the side."""
    x = s * (1.5 + out)
    (a, b) = ahead
    pane = [(x, a, low), (x, b, low), (x, b, high), (x, a, high)]
    return face(pane if s > 0 else pane[::-1], paint)


def express_skin(ahead, wide=1.0, top=1.0):
    skin = [(1.32, .45), (1.5, .8), (1.5, 4.0), (1.1, 4.6), (-1.1, 4.6), (-1.5, 4.0), (-1.5, .8), (-1.32, .45)]
    return [(x * wide, ahead, .45 + (z - .45) * top) for x, z in skin]


def express_wheels(ahead):
    """Wheels of the express train, behind covers."""
    return sum((box((0, s * ahead, .26), (2.2, 3.6, .5), DARK) for s in SIDES), Shape())


def express_coach():
    half = 9.6
    made = lofted([express_skin(-half), express_skin(half)], EXPRESS) + box((0, -half - .2, 2.3), (1.7, .5, 3.2), DARK)
    for s in SIDES:
        made += express_band(s, .62, 1.05, (-half, half), WINE)
        for low, high in ((1.35, 2.25), (2.85, 3.75)):
            made += express_band(s, low - .15, high + .15, (-half + .5, half - .5), EXPRESS_DARK)
            panes = 1 if detail.far() else 7
            step = 2 * (half - 1) / panes
            for i in range(panes):
                a = -half + 1 + i * step
                made += express_band(s, low, high, (a, a + step - .5), LIT_WINDOW, .012)
    return model(made, express_wheels(6.6), reach=1)


def express_engine():
    """The engine of the express train. It has a sloping nose."""
    rings = [express_skin(-7.4), express_skin(3.2), express_skin(6.0, .97, .80), express_skin(8.0, .86, .46), express_skin(8.6, .70, .30)]
    made = lofted(rings, EXPRESS)
    pane = [(1.02, 3.6, 4.52), (1.02, 5.7, 3.86), (-1.02, 5.7, 3.86), (-1.02, 3.6, 4.52)]
    made += face(pane, Paint("#1B2134", kind=GLASS))
    for s in SIDES:
        made += express_band(s, .62, 1.05, (-7.4, 3.2), WINE) + express_band(s, 2.3, 3.75, (-7.0, 1.4), EXPRESS_DARK)
        made += disc((s * .62, 0, 0), .17, LAMP, 12).turned(180, "Z").moved(0, 8.66, 1.35)
    return model(made, express_wheels(4.6), reach=1)


def track(on_road):
    """A piece of railway track, 6 m long. On the road, the track lies level between slabs, which
    show that the lane belongs to the train. Beside the road, it lies on sleepers."""
    made = Shape()
    length = 6.06  # pieces overlap where the track bends
    half = length / 2
    if on_road:
        made += lying((-1.75, -half), (1.75, half), .012, DARK_CONCRETE)
        for s in SIDES:
            x = s * 1.66
            made += lying((x - .09, -half), (x + .09, half), .018, Paint("#E8A94E", kind=GROUND))
        if not detail.far():
            for y in (-half + .02, 0):
                made += lying((-1.57, y), (1.57, y + .03), .015, Paint("#343A50", kind=GROUND))
    else:
        bed = [(-2.1, -.02), (2.1, -.02), (1.5, .16), (-1.5, .16)]
        made += lofted([[(x, y, z) for x, z in bed] for y in (-half, half)], Paint("#6A5A50", kind=GROUND), closed_ends=False)
        if detail.far():  # far away, sleepers merge and only their dark sides are visible
            made += lying((-1.25, -half), (1.25, half), .23, Paint("#0A0708", kind=GROUND))
        else:
            for i in range(9):
                made += box((0, -half + .35 + i * .67, .18), (2.5, .24, .10), Paint("#3A3034", kind=MATT))
    low, high = (0, .03) if on_road else (.2, .36)
    for s in SIDES:
        x = s * .75
        made += box((x, 0, (low + high) / 2), (.08, length, high - low), RAIL_STEEL)
    return model(made, reach=.4)


def crossing_signal():
    """A railway crossing sign with two red lamps that blink in turn when a train comes."""
    pole = tube([(0, .05, 0), (0, .05, 3.9)], .065, BONE, 6) + box((0, .05, .2), (.5, .5, .4), CONCRETE)
    cross = Shape()
    for s in SIDES:
        board = box((0, 0, 0), (1.9, .05, .26), LIT_BONE) + facing((-.72, -.03, 0), (.34, .26), RED) + facing((.72, -.03, 0), (.34, .26), RED)
        cross += board.turned(s * 32, "Y").moved(0, -.02 - .03 * s, 3.45)
    board = box((0, 0, 2.35), (1.55, .10, .62), DARK)
    lamps = sum((disc((s * .46, -.06, 2.35), .24, Paint("#FF2A18", LEFT if s < 0 else RIGHT, GLOWING), 12) for s in SIDES), Shape())
    return model(pole, cross, board, lamps)


# --- loose objects


def boulder():
    """A stone that is round enough to roll."""
    chance = random.Random(7)
    stone = ball((0, 0, 0), .86, RED, 11, 8)
    for k in range(12):  # flat sides, where pieces have broken off
        way = Vector((cos(k * 2.4), sin(k * 2.4), 1.8 * (k + .5) / 12 - .9)).normalized()
        deep = chance.uniform(.66, .80)
        stone = stone.changed(lambda p: p - way * max(p.dot(way) - deep, 0))
    stone.points = [p * chance.uniform(.90, 1.10) for p in stone.points]
    # Its layers have the colours of the cliffs. They are pale, so that riders see the stone at night.
    axis = Vector((.35, .2, 1)).normalized()
    layers = [Paint(c, kind=MATT) for c in ("#B8684C", "#D8885C", "#FFDCB0", "#D8885C", "#C4744C")]
    heights = [sum((stone.points[i] for i in corners), Vector()).dot(axis) / len(corners) for corners in stone.faces]
    stone.paints = [layers[min(int((height + .8) / .32), 4)] for height in heights]
    return model(rocks=stone)


def crate():
    """A wooden fish crate with a printed sign."""
    wood, dark = Paint("#D09A62", kind=MATT), Paint("#8A5C3C", kind=MATT)
    wide, tall = .84, .62
    made = box((0, 0, tall / 2), (wide - .06, wide - .06, tall - .02), dark)
    for up in (.11, .31, .51):
        made += box((0, 0, up), (wide, wide, .15), wood)
    if detail.far():
        return model(made)
    for a in SIDES:
        for b in SIDES:
            made += box((a * (wide / 2 - .03), b * (wide / 2 - .03), tall / 2), (.10, .10, tall), dark)
    fish = face([(-.20, 0, 0), (-.02, 0, -.09), (.14, 0, 0), (-.02, 0, .09)], BONE) + face([(.10, 0, 0), (.22, 0, -.08), (.22, 0, .08)], BONE)
    for quarter in range(4):
        made += fish.moved(0, -wide / 2 - .006, .31).turned(quarter * 90, "Z")
    return model(made)


def trailer():
    """A small trailer. Its origin is under the axle. The hitch is 1.8 m ahead and 0.45 m up."""
    made = box((0, 0, .62), (.95, 1.5, .34), Paint("#D8D2C4")) + box((0, 0, .83), (1.0, 1.56, .08), WINE)
    for y in (-.48, 0, .48):  # straps over the lid, which is seen from above
        made += box((0, y, .845), (1.02, .10, .08), BONE)
    made += box((0, 1.25, .45), (.07, 1.1, .07), IRON)
    for s in SIDES:
        made += cylinder((s * .50, 0, .27), (s * .64, 0, .27), .27, DARK, 14) + box((s * .57, 0, .56), (.2, .62, .05), WINE)
        made += facing((s * .36, -.755, .62), (.14, .10), Paint("#FF3020", FIXED, GLOWING))
    return model(made)


def jump_ramp():
    """A wooden ramp with lit arrows, for jumps. It starts at the origin. Its size must match
    src/road/jump_ramp.h."""
    length, high, half, steps = 14, .5, 1.7, 7 if detail.far() else 14
    up = lambda y: .015 + high * (y / length) ** 2
    # The arrows are blue like speed arrows. Yellow would look like coins.
    plank, light = length / steps, Paint("#2AA8FF", FIXED, GLOWING)
    made = Shape()
    for i in range(steps):
        a, b = i * plank, (i + 1) * plank
        wood = Paint(("#8A6048", "#7C5642", "#946A50")[i * 7 % 3], kind=MATT)
        made += face([(-half, a, up(a)), (half, a, up(a)), (half, b, up(b)), (-half, b, up(b))], wood)
        for s in SIDES:
            edge = [(s * half, a, up(a)), (s * (half + .14), a, up(a) - .02), (s * (half + .14), b, up(b) - .02), (s * half, b, up(b))]
            made += face(edge[::s], AMBER)
            side = [(s * (half + .14), a, 0), (s * (half + .14), b, 0), (s * (half + .14), b, up(b) - .02), (s * (half + .14), a, up(a) - .02)]
            made += face(side[::s], DARK)
    made += face([(half, length, 0), (-half, length, 0), (-half, length, up(length)), (half, length, up(length))], DARK)
    for y in (1.2, 4.2, 7.2, 10.2):
        on = lambda x, ahead: (x, y + ahead, up(y + ahead) + .03)
        made += face([on(-1.1, 0), on(0, 1.1), on(0, 2.0), on(-1.1, .9)], light)
        made += face([on(1.1, 0), on(1.1, .9), on(0, 2.0), on(0, 1.1)], light)
    return model(made)


def barrel():
    wood, hoop = OCHRE.but(kind=MATT), Paint("#3A4058", kind=METAL)
    outline = [(0, .27), (.10, .30), (.16, .32), (.38, .35), (.60, .32), (.66, .30), (.76, .27)]
    return model(lathe((0, 0, 0), (0, 0, 1), outline, lambda strip, bay: hoop if bay in (2, 5) else wood, 12))


def paper(top):
    """Returns the paint of a paper lantern that is `top` metres high. The flame makes its lower part
    shine. Its colours are redder than those of coins, so that players do not mistake lanterns for
    coins."""
    return Fade("#FF6A24", FIXED, GLOWING, shade=lambda p: mixed("#F08030", "#A02408", min(max((p.z - top + 1) * 1.1, 0), 1)))


def lantern():
    """A paper lantern with a flame. Its origin is the opening at the bottom."""
    outline = [(0, .24), (.25, .36), (.62, .42), (.86, .30), (.95, 0)]
    return model(lathe((0, 0, 0), (0, 0, 1), outline, paper(1), 10, ends=False), lathe((0, 0, .1), (0, 0, 1), [(0, 0), (.05, .2)], WARM_WHITE, 6, ends=False))


def lantern_post():
    """A bent pole for the right side, with three paper lanterns above the edge of the road."""
    # Makes the pole thicker. From a distance, a thin pole would be invisible, and the lanterns
    # would seem to float.
    thick = 1.3 if not detail.far() else 2.2
    pole = tube([(0, 0, 0), (0, 0, 4.1), (-.35, 0, 4.7), (-1.9, 0, 4.9)], [r * thick for r in (.07, .05, .045, .03)], Paint("#4A3A3C", kind=MATT), 5)
    made = [pole]
    for i, (x, drop) in enumerate(((-.55, .50), (-1.2, .72), (-1.85, .45))):
        top = 4.78 - .02 * i
        made.append(lathe((x, 0, top - drop - .52), (0, 0, 1), [(0, .12), (.12, .26), (.40, .26), (.52, .12)], paper(top - drop + .1), 8))
        if not detail.far():
            made.append(tube([(x, 0, top - drop), (x, 0, top)], .012, DARK, 3, open_ends=True))
    return model(*made)


def side_road():
    """A side street that joins the main road from the right. x = 0 is the line between the main
    road's two right lanes. y = 0 is the middle of the street."""
    asphalt, white = Paint("#3A3348", kind=GROUND), Paint("#D8D4C8", kind=GROUND)
    made = lying((5.8, -4.2), (78, 4.2), .016, asphalt)
    for s in SIDES:  # the corners are cut off for turning cars
        made += face([(5.8, s * 4.2, .016), (10, s * 4.2, .016), (5.8, s * 8.5, .016)][::s], asphalt)
    for x in range(13, 76, 8):
        made += lying((x, -.08), (x + 4, .08), .028, white)
    made += lying((9.4, .4), (9.9, 4.0), .028, white)
    if not detail.far():
        made += lying((12.5, -4.0), (12.62, -.3), .028, white)
    kerbs = [box((44.2, s * 4.35, .06), (68, .3, .12), CONCRETE) for s in SIDES]
    sign = post((10.2, 5.3), .09, 2.4, IRON)
    board = face([(-.55, 0, .48), (0, 0, -.48), (.55, 0, .48)], RED).turned(90, "Z").moved(10.28, 5.3, 2.5)
    whole = model(*kerbs, sign, board)
    whole.node("Street")  # the game draws flat parts like the main road
    whole.add(made, "Street", bevel=0)
    return whole
