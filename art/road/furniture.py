"""Objects at the edge of the road: lamps, crash barriers, posts, road works."""

from common import *


def lamp():
    """A street lamp for the right side of the road. Its arm reaches left over the lanes."""
    glass = LAMP.but(colour="#FFF3DC")
    if detail.far():
        pole = tube([(0, 0, 0), (0, 0, 7.7), (-.85, 0, 8.92), (-2.55, 0, 9.12)], (.115, .07, .06, .05), IRON, 3, open_ends=True)
        head = box((-2.95, 0, 9.12), (.95, .28, .12), glass)
        return model(pole, shown(head, lambda way: way.z < .5 and abs(way.x) < .5))
    path = [(0, 0, 0), (0, 0, 7.7), (-.22, 0, 8.45), (-.85, 0, 8.92), (-2.55, 0, 9.12)]
    pole = tube(path, (.115, .068, .062, .055, .046), IRON, 8)
    foot = tube([(0, 0, 0), (0, 0, .95)], .15, DARK_CONCRETE, 8)
    head = box((-2.95, 0, 9.17), (.95, .30, .05), IRON)
    light = box((-2.95, 0, 9.10), (.95, .26, .09), glass)
    return model(pole, foot, head, light)


def rail():
    """A crash barrier for the right side, 12 m long, with three posts. The metal sheet faces the
    road on its left."""
    wave = [(0, .46), (-.05, .51), (-.05, .55), (-.005, .605), (-.05, .66), (-.05, .70), (0, .75)]
    if detail.far():
        wave = [(-.05, .46), (-.05, .75)]
    steel = Paint("#5A6480", kind=METAL)
    made = Shape()
    for (a, low), (b, high) in zip(wave, wave[1:]):
        made += face([(a, 6, low), (a, -6, low), (b, -6, high), (b, 6, high)], steel)
        if not detail.far():
            made += face([(a + .01, -6, low), (a + .01, 6, low), (b + .01, 6, high), (b + .01, -6, high)], IRON)
    if detail.far():
        for ahead in (-4, 0, 4):  # far away, riders only see the narrow front of a post
            made += facing((.07, ahead - .06, .36), (.10, .72), IRON)
        return model(made, facing((0, -4, .96), (.13, .20), AMBER))
    for ahead in (-4, 0, 4):
        made += box((.07, ahead, .36), (.10, .12, .72), IRON)
    made += box((0, -4, .92), (.11, .05, .36), BONE) + facing((0, -4.03, .96), (.13, .20), AMBER)
    return model(made)


def slim_post():
    """A thin post with a reflector on both sides."""
    body = box((0, 0, .48), (.09, .05, .96), BONE)
    if detail.far():
        body = facing((0, 0, .48), (.09, .96), BONE) + facing((0, 0, .48), (.09, .96), BONE).turned(180, "Z")
    return model(body, facing((0, -.027, .78), (.07, .15), AMBER), facing((0, -.027, .78), (.07, .15), LIT_BONE).turned(180, "Z"))


def power_line():
    """Two wooden poles, 48 m apart, and the wires between them. The wires face left, toward the
    road. Several in a row share their poles, so that no wire ends in the air."""
    wood, half, high = Paint("#3A2A2C", kind=GROUND), 24, 9.2
    made = Shape()
    for ahead in (-half, half):
        made += tube([(0, ahead, -.8), (0, ahead, high + .5)], (.17, .11), wood, 3 if detail.far() else 7, open_ends=True)
        made += facing((0, ahead - .13, high), (2.6, .2), wood)
        if not detail.far():
            made += facing((0, ahead - .13, high - 1.1), (1.7, .16), wood)
            for x in (-1.15, 0, 1.15):
                made += box((x, ahead, high + .2), (.10, .10, .22), IRON)
    wide, parts = (.10, 4) if detail.far() else (.045, 8)
    line = [(half * (2 * k / parts - 1), high + .25 - 1.5 * (1 - (2 * k / parts - 1) ** 2)) for k in range(parts + 1)]
    for x in (-1.15, 1.15) if detail.far() else (-1.15, 0, 1.15):
        for (a, low), (b, top) in zip(line, line[1:]):
            made += face([(x, b, top), (x, a, low), (x, a, low + wide), (x, b, top + wide)], wood)
    return model(made)


def barrier():
    """A concrete wall between the two directions of traffic, 6 m long."""
    outline = [(-.30, 0), (.30, 0), (.30, .08), (.13, .33), (.08, .81), (-.08, .81), (-.13, .33), (-.30, .08)]
    wall = lofted([[(x, y, z) for x, z in outline] for y in (-3, 3)], CONCRETE)
    marks = [face([(s * .125, -s * .4, .50), (s * .125, s * .4, .50), (s * .105, s * .4, .60), (s * .105, -s * .4, .60)], AMBER) for s in SIDES]
    return model(wall, *marks)


def works_barrier():
    """A red and white board with a blinking lamp, 2 m wide, for road works. The lamp uses the paint
    slots of indicators, so that the game can make it blink."""
    red = Paint("#B8322E")
    made = Shape()
    for up in (.62, .92):
        made += box((0, 0, up), (2.0, .05, .20), BONE)
        for i in range(4):
            x = -.9 + i * .5
            made += face([(x, -.03, up - .1), (x + .25, -.03, up - .1), (x + .15, -.03, up + .1), (x - .10, -.03, up + .1)], red)
    for s in SIDES:
        made += box((s * .8, .05, .53), (.06, .06, 1.06), IRON) + box((s * .8, 0, .04), (.30, .70, .08), DARK)
        lamp_at = (s * .8, 0, 1.14)
        slot = LEFT if s < 0 else RIGHT
        made += lathe((lamp_at[0], -.05, lamp_at[2]), (0, 1, 0), [(0, .07), (.03, .09), (.09, .09), (.12, .07)], Paint("#FFB04A", slot, GLOWING), 10)
    return model(made)


def cone():
    """An orange traffic cone with a light band."""
    orange = Paint("#D9501C")
    sides = 5 if detail.far() else 9
    bands = [(.04, .17, orange), (.34, .11, BONE), (.52, .075, orange), (.74, .03, orange)]
    body = sum(
        (lathe((0, 0, low), (0, 0, 1), [(0, wide), (high - low, narrow)], paint, sides) for (low, wide, paint), (high, narrow, _) in zip(bands, bands[1:])),
        Shape(),
    )
    return model(body, box((0, 0, .02), (.42, .42, .04), DARK))


def works_arrow(side):
    """A trailer with a lit arrow that sends traffic to one side. The arrow uses the paint slots of
    indicators, so that the game can make it blink."""
    slot = LEFT if side < 0 else RIGHT
    light = Paint("#FFB04A", slot, GLOWING)
    board = box((0, 0, 2.0), (2.3, .10, 1.5), DARK) + box((0, .03, 2.0), (2.42, .06, 1.62), AMBER.but(kind=PAINTED))

    def lit(corners):
        corners = [(side * x, -.06, z) for x, z in corners]
        return face(corners if side > 0 else corners[::-1], light)

    arrow = lit([(-.95, 1.86), (.15, 1.86), (.15, 2.14), (-.95, 2.14)]) + lit([(.15, 1.42), (.95, 2.0), (.15, 2.58)])
    trailer = box((0, .55, .58), (1.7, 1.5, .26), BONE) + box((0, .3, 1.0), (.14, .14, .7), IRON)
    wheels = [cylinder((s * .80, .55, .30), (s * 1.0, .55, .30), .30, DARK, 6 if detail.far() else 12) for s in SIDES]
    return model(board, arrow, trailer, *wheels)


def bus_stop():
    """A bus shelter for the right side, open toward the road, with a lit poster, a bench and a
    sign."""
    roof = box((.1, 0, 2.55), (1.9, 5.0, .10), IRON) + box((-.82, 0, 2.50), (.05, 5.0, .12), LIT_BONE)
    posts = [post((x, ahead), .09, 2.5, IRON) for x in (-.55, .85) for ahead in (-2.3, 2.3)]
    wall = box((.88, 0, 1.35), (.04, 4.5, 1.8), Paint("#1B2134", kind=GLASS))
    panel = box((.15, 2.32, 1.30), (1.25, .14, 1.85), DARK)
    poster = facing((.15, 2.24, 1.30), (1.08, 1.66), TEAL_SIGN)
    bench = box((.55, -.3, .48), (.42, 3.2, .07), BONE) + box((.55, -.3, .23), (.10, 2.6, .44), IRON)
    pole = post((-.75, -4.2), .08, 3.1, IRON)
    sign = box((-.75, -4.2, 2.85), (.78, .08, .78), DARK)
    lit = facing((-.75, -4.25, 2.85), (.70, .70), BLUE_SIGN)
    # The sign shows a bus and the poster shows an evening at sea. They have no text, because it
    # would be unreadable from a distance.
    lit += facing((-.75, -4.27, 2.93), (.54, .32), LIT_BONE) + facing((-.75, -4.29, 2.97), (.44, .13), BLUE_SIGN)
    for x in (-.92, -.58):
        lit += facing((x, -4.27, 2.74), (.11, .07), LIT_BONE)
    poster += facing((.15, 2.22, 1.62), (1.08, 1.02), Paint("#D8605A", SLOT_B, GLOWING))
    poster += facing((.15, 2.20, 1.27), (.50, .32), Paint("#FFC070", SLOT_B, GLOWING))
    if detail.far():
        return model(roof, *posts, wall, panel, poster, pole, sign, lit)
    word = letters("BUS", .13, WARM_WHITE).moved(-.75, -4.27, 2.60)
    waves = letters("GULLBREAK", .13, WARM_WHITE).moved(.15, 2.19, 1.85)
    return model(roof, *posts, wall, panel, poster, bench, pole, sign, lit, word, waves)


def taxi_sign():
    """A taxi sign for the roof of a car. Its origin is on the roof."""
    yellow = Paint("#FFE2A0", LINES, GLOWING)
    ends = [(-.10, 0), (.10, 0), (.07, .17), (-.07, .17)]
    body = lofted([[(x, y, z + .02) for y, z in ends] for x in (-.31, .31)], yellow)
    foot = box((0, 0, .012), (.50, .16, .024), DARK)
    word = letters("TAXI", .10, DARK).turned(-10).moved(0, -.094, .105)
    return model(body, foot, word, word.turned(180, "Z"))
