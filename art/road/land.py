"""Landscape beside the road: hills, rocks, a headland and ships."""

from common import *


def ground_tones(*colours):
    return [Paint(c, kind=GROUND) for c in colours]


def smooth(t):
    t = min(max(t, 0), 1)
    return t * t * (3 - 2 * t)


def sloping(low, high, top):
    """Returns three paints that fade from `low` at the foot of a hill to `high` at `top` metres."""
    return [Fade(low, kind=GROUND, shade=lambda p, light=light: mixed(low, high, smooth(p.z / top), light)) for light in (.95, 1, 1.05)]


def terrain(height, length, deep, rows, columns, rock, scrub, seed):
    """Returns land with flat faces on a grid. Its border is 1.5 m below the ground. `height(x, y)`
    returns the height in metres, for x and y from -1 to 1. Steep faces are rock, and all other
    faces are covered with plants."""
    chance = random.Random(seed)
    grid = []
    for j in range(rows + 1):
        row = []
        for i in range(columns + 1):
            border = i in (0, columns) or j in (0, rows)
            x, y = (2 * (n + (0 if border else chance.uniform(-.28, .28))) / most - 1 for n, most in ((j, rows), (i, columns)))
            row.append(Vector((x * deep / 2, y * length / 2, -1.5 if border else max(height(x, y), -1.5))))
        grid.append(row)
    made = Shape()
    for j in range(rows):
        for i in range(columns):
            a, b, c, d = grid[j][i], grid[j + 1][i], grid[j + 1][i + 1], grid[j][i + 1]
            for corners in ((a, b, c), (a, c, d)) if (i + j) % 2 else ((a, b, d), (b, c, d)):
                up = (corners[1] - corners[0]).cross(corners[2] - corners[0]).normalized().z
                tones = scrub if up > .80 else rock
                made += face(corners, tones[chance.randrange(len(tones))])
    return made


def cypress(x, y, up, high, paint):
    """Returns a simple cypress for the distance: a dark shape like a flame."""
    outline = [(0, high * .11), (high * .28, high * .16), (high, 0)]
    return lathe((x, y, up), (0, 0, 1), outline, paint, 4 if detail.far() else 5, ends=False)


SCRUB = ("#1E3440", "#3A5E54")  # at the foot of a hill and at its top
COAST_ROCK = ("#3A3454", "#7C6478")


def ridge():
    """Hills for the side of the road away from the sea, with cypresses on top. They are 240 m long,
    90 m deep and up to 34 m high."""

    def height(x, y):
        crest = 1 - abs(x + .18 * sin(y * 4 + 1)) ** 1.4
        along = smooth((1 - abs(y)) * 2.2) * (.70 + .22 * sin(y * 5.3 + .6) + .10 * sin(y * 13))
        return 36 * smooth(crest * 1.15) * along

    rows, columns = (4, 9) if detail.far() else (7, 18)
    hills = terrain(height, 240, 90, rows, columns, sloping(*COAST_ROCK, 24), sloping(*SCRUB, 30), 3)
    chance = random.Random(8)
    leaves = ground_tones("#1C2E38", "#21343C")
    trees = Shape()
    for k in range(22):
        y, x = chance.uniform(-.72, .72), chance.uniform(-.45, .35)
        high = chance.uniform(8, 14)
        if not detail.far() or k % 2:
            trees += cypress(x * 45, y * 120, height(x, y) - 1, high, leaves[k % 2])
    return model(trees, rocks=hills, reach=8)


def house(x, y, up, turn, paint, roof, lit):
    """Returns a small house with a gable roof. Its two lit windows face the sea and the road."""
    walls = box((0, 0, 2.2), (6, 8, 7), paint)
    ends = [(-3.4, 5.6), (3.4, 5.6), (0, 8.2)]
    made = walls + lofted([[(a, b, c) for a, c in ends] for b in (-4.3, 4.3)], roof)
    for a, c in ((-1.4, 3.9), (1.4, 3.9), (-1.4, 1.2)):
        made += facing((a, -4.06, c), (1.3, 1.5), lit)
    for b in (-2.2, 1.8):
        made += face([(-3.06, b + .8, 3.2), (-3.06, b - .8, 3.2), (-3.06, b - .8, 4.7), (-3.06, b + .8, 4.7)], lit)
    return made.turned(turn, "Z").moved(x, y, up)


def headland():
    """A headland in the sea for the right side, 260 m along the road and 110 m deep. It has cliffs,
    a village that faces the road, and a lighthouse at its tip."""

    def height(x, y):
        shore = 1 - (x * x + (y * .98) ** 2) ** .5 + .10 * sin(y * 7 + x * 3)
        cliff = 13 * smooth(shore * 7)
        hill = 26 * smooth(shore * 1.25) * (.5 + .5 * smooth((y + .75) * 1.1)) * (.86 + .2 * sin(y * 6 + 2) + .1 * sin(x * 9))
        return cliff + hill - 1.5

    rows, columns = (6, 10) if detail.far() else (10, 20)
    cape = terrain(height, 260, 110, rows, columns, sloping(*COAST_ROCK, 16), sloping(*SCRUB, 30), 9)
    chance = random.Random(5)
    lit = Paint("#FFC98A", SLOT_B, GLOWING)
    made = Shape()
    for k in range(17):
        y = -.62 + k * .066
        x = -.62 - .10 * sin(k * 2.3) + .22 * (k % 3) / 2
        walls = Paint(("#C9B8B8", "#A8929C", "#8C7C94")[k % 3], kind=GROUND)
        roof = Paint(("#7C2438", "#5E2A40")[k % 2], kind=GROUND)
        if not detail.far() or k % 2 == 0:
            made += house(x * 55, y * 130, height(x, y) - 1.5, chance.uniform(-25, 25), walls, roof, lit)
    leaves = ground_tones("#1C2E38", "#21343C")
    for k in range(26):
        x, y = chance.uniform(-.6, .4), chance.uniform(-.6, .7)
        high = chance.uniform(9, 15)
        if not detail.far() or k % 2:
            made += cypress(x * 55, y * 130, height(x, y) - 1, high, leaves[k % 2])
    x, y = -.12, -.80
    tower = Vector((x * 55, y * 130, height(x, y) - 2))
    stripe = Paint("#7C2438", kind=GROUND)
    rings = [(0, 3.0), (7, 2.7), (13, 2.45), (19, 2.2), (25, 1.95)]
    sides = 6 if detail.far() else 10
    made += lathe(tower, (0, 0, 1), rings, lambda strip, bay: stripe if bay % 2 else BONE.but(kind=GROUND), sides)
    made += lathe(tower + Vector((0, 0, 25)), (0, 0, 1), [(0, 2.9), (.5, 2.9)], DARK, sides)
    made += lathe(tower + Vector((0, 0, 25.5)), (0, 0, 1), [(0, 1.7), (2.8, 1.7)], WARM_WHITE, 6)
    made += lathe(tower + Vector((0, 0, 28.3)), (0, 0, 1), [(0, 2.4), (2.2, 0)], stripe, sides)
    return model(made, rocks=cape, reach=8)


# Colours of the layers of desert rock, from the bottom up: (lower edge, upper edge).
SCREE = ("#8C4A3C", "#B06A48")
STRATA = (("#702A38", "#C0603C"), ("#E89C6C", "#A85C48"), ("#8C3840", "#D07848"), ("#E8A070", "#B06850"))
# Light on a wall that faces the riders, and on one that faces the low sun ahead of them.
IN_SHADE, IN_SUN = (.78, .72, 1.35), (1.5, 1.2, .85)


def layered(rings, layers, clefts=None):
    """Returns a rock of several layers. Each ring is an edge between two layers, from the bottom up,
    with its points counter-clockwise as seen from above. `layers` has the number of the layer above
    each ring, or None for loose stones. Walls are darker at `clefts`, a number from 0 to 1 for each
    point of a ring. The sun stands ahead of the riders, so the walls that face them are in the shade."""
    sides = len(rings[0])
    clefts = clefts or [0] * sides

    def paint(strip, bay):
        layer, low, above = layers[bay - 1], rings[bay - 1], rings[bay]
        colours = SCREE if layer is None else STRATA[layer]
        along = Vector(low[strip % sides]) - Vector(low[strip - 1])
        to_sun = smooth(.5 - .85 * along.x / along.xy.length)
        corners = []
        for t, ring in enumerate((low, above)):
            # The sun gilds the top edge even of walls in the shade.
            share = max(to_sun, .6 * (t and bay == len(rings) - 1))
            light = [shade + (sun - shade) * share for shade, sun in zip(IN_SHADE, IN_SUN)]
            for k in (strip - 1, strip % sides):
                cleft = 1.12 - .4 * clefts[k] * (layer is not None)
                corners.append((Vector(ring[k]), toned(mixed(*colours, t, cleft), light)))
        return Fade(colours[0], kind=GROUND, shade=lambda p: min(corners, key=lambda corner: (corner[0] - p).length)[1])

    made = lofted(rings, paint)
    made.paints[-1] = Paint(toned(STRATA[1][0], IN_SUN), kind=GROUND)  # the top
    return made


def butte(seed, wide, deep, high, steps, sides, at=(0, 0)):
    """Returns a rock with steep walls above a slope of loose stones. `steps` has a row for each edge
    from the bottom up: (share of the width, share of the height, depth of the clefts, number of the
    layer above it). Clefts run up through all walls."""
    chance = random.Random(seed)
    outline = [chance.uniform(.86, 1.12) for _ in range(sides)]
    clefts = [(.2, 1, .1, .8)[(k + seed) % 4] * chance.uniform(.6, 1) for k in range(sides)]
    top = [chance.choice((0, 0, -.06, -.16)) for _ in range(sides)]
    rings = []
    for share, up, cleft, _ in steps:
        ring = []
        for k in range(sides):
            out = share * outline[k] * (1 - cleft * clefts[k]) * chance.uniform(.985, 1.015)
            angle = 2 * pi * (k + .3 * sin(k * 2.7 + seed)) / sides
            rise = high * (up + top[k] * max(up - .8, 0) / .2) if up else -1.5
            if 0 < up < .4:  # stones pile up below the clefts
                rise += high * .16 * (clefts[k] - .4)
            ring.append((at[0] + wide / 2 * out * cos(angle), at[1] + deep / 2 * out * sin(angle), rise))
        rings.append(ring)
    made = layered(rings, [layer for *_, layer in steps], clefts)
    del made.faces[-2], made.paints[-2], made.bands[-2]  # the bottom is in the ground
    return made


# Light ledges divide the walls.
MESA = [(1.2, 0, 0, None), (.90, .22, .10, 0), (.85, .46, .24, 1), (.76, .49, .20, 2), (.74, .74, .28, 1), (.65, .77, .22, 0), (.63, 1, .30, 0)]


def mesa():
    """A flat-topped desert mountain, 150 m along the road, 100 m deep and 44 m high."""
    return model(rocks=butte(6, 100, 150, 44, MESA, 14 if detail.far() else 24), reach=8)


# Narrower toward the top, where a thin tower stands on broad shoulders.
CASTLE = [(1.3, 0, 0, None), (.92, .20, .10, 0), (.84, .42, .26, 1), (.72, .45, .20, 2), (.68, .62, .28, 1), (.46, .65, .16, 0), (.38, 1, .26, 0)]


def castle():
    """A desert mountain with a tower on top, 90 m along the road, 80 m deep and 62 m high."""
    return model(rocks=butte(11, 80, 90, 62, CASTLE, 12 if detail.far() else 20), reach=8)


SPIRE = [(1.9, 0, 0, None), (1.12, .17, .06, 0), (.94, .44, .16, 1), (1.0, .50, .08, 2), (.80, .80, .18, 3), (.92, .85, .08, 0), (.62, 1, .12, 0)]


def spires():
    """Three narrow towers of rock, the highest 52 m."""
    steps, sides = SPIRE, 10
    if detail.far():
        steps, sides = [SPIRE[i] for i in (0, 1, 2, 3, 6)], 5
    made = butte(3, 19, 22, 52, steps, sides + 1)
    made += butte(5, 13, 15, 38, steps, sides, (-6, 24))
    return model(rocks=made + butte(8, 11, 12, 27, steps, sides, (7, -21)), reach=8)


def rock():
    """A boulder, 3 m wide. Its flat sides are broken off, and its foot is in the sand."""
    chance = random.Random(12)
    made = ball((0, 0, .62), (1.7, 1.4, 1.35), CONCRETE, 9, 6)
    for k in range(9):
        way = Vector((cos(k * 2.4), sin(k * 2.4), chance.uniform(-.2, .9))).normalized()
        deep = chance.uniform(.86, 1.12)
        made = made.changed(lambda p: p - way * max(p.dot(way) - deep, 0))
    made = made.changed(lambda p: Vector((p.x, p.y, min(p.z, 1.45 + .25 * p.x))))
    for x, y, size in () if detail.far() else ((1.5, -1.1, .5), (-1.3, -1.35, .34)):  # splinters
        made += lathe((x, y, -.1), (0, 0, 1), [(0, size), (size * .9, size * .75), (size * 1.2, 0)], CONCRETE, 7, ends=False, turn=x)
    tone = Fade("#8A5040", kind=GROUND, shade=lambda p: mixed("#4A2838", "#FFB070", smooth((p.z - .2) / 1.4)))
    return model(rocks=made.painted(tone), reach=1)


# Edges of the arch's legs from the bottom up: (height, x of the inner and outer side, half the
# depth, number of the layer above), m.
LEGS = [(-1.5, 7.6, 17.5, 5.6, None), (2.6, 7.4, 14.2, 4.2, 0), (5.6, 7.3, 13.5, 3.9, 1), (5.9, 7.5, 12.9, 3.5, 2),
        (8.6, 6.9, 12.4, 3.3, 1), (8.9, 7.0, 11.8, 2.9, 0), (11.2, 5.2, 11.4, 2.8, 0), (12.8, 2.6, 10.9, 2.8, 0)]
# Edges of the rock above the opening: (height, half the length, half the depth, layer above), m.
SPAN = [(12.5, 11.1, 2.9, 1), (12.9, 10.5, 2.5, 2), (14.9, 9.6, 2.3, 1), (15.2, 8.9, 1.9, 0), (17, 7.6, 1.7, 0)]


def rock_arch():
    """A natural arch of rock, 28 m wide and 17 m high. At double size, a road fits through the
    arch."""
    chance = random.Random(15)

    def rough(ring, z):
        return [(x * chance.uniform(.97, 1.03), y * chance.uniform(.85, 1.15), z + (chance.uniform(-.25, .25) if z > 0 else 0)) for x, y in ring]

    made = Shape()
    for s in SIDES:
        rings = []
        for z, inner, outer, half, _ in LEGS:
            middle, outer = (inner + outer) / 2, outer * (1.06 if s < 0 else .97)
            ring = [(inner, -half * .6), (middle, -half), (outer, -half * .4), (outer, half * .4), (middle, half), (inner, half * .6)]
            if detail.far():
                del ring[4], ring[1]
            rings.append(rough(ring if s > 0 else [(-x, y) for x, y in ring[::-1]], z))
        made += layered(rings, [row[-1] for row in LEGS])
    rings = []
    for z, end, half, _ in SPAN:
        ring = [(-end * 1.06, -half * .4), (-end * .5, -half), (end * .1, -half * .85), (end * .6, -half), (end * .97, -half * .4)]
        rings.append([(x, y, up + .1 * x * (z > 16)) for x, y, up in rough(ring + [(x, -y) for x, y in ring[::-1]], z)])
    return model(rocks=made + layered(rings, [row[-1] for row in SPAN]), reach=4)


def ship():
    """A lit freighter far out at sea, 90 m long. It heads along the road."""
    hull = Paint("#2A2F4C", kind=GROUND)
    rows = [(-45, 5.5, 8), (-38, 7, 7.5), (20, 7, 7.5), (36, 5, 8.5), (47, .4, 10)]
    made = lofted([[(-w * .8, y, -.5), (w * .8, y, -.5), (w, y, z), (-w, y, z)] for y, w, z in rows], hull)
    made += box((0, -34, 14), (11, 10, 14), Paint("#565B78", kind=GROUND))
    for up in (12, 15.5, 19):
        for s in SIDES:
            outline = [(s * 5.6, -38, up), (s * 5.6, -30, up), (s * 5.6, -30, up + 1.3), (s * 5.6, -38, up + 1.3)]
            made += face(outline if s > 0 else outline[::-1], Paint("#FFC98A", SLOT_B, GLOWING))
        made += facing((0, -39.1, up + .6), (9, 1.3), Paint("#FFC98A", SLOT_B, GLOWING))
    colours = ("#7C2438", "#C08A45", "#3B4A6B", "#2C5A66")
    for i in range(7):
        made += box((0, -20 + i * 8, 7.5 + (3 + i % 3) * 1.3), (11, 7, (3 + i % 3) * 2.6), Paint(colours[i % 4], kind=GROUND))
    made += box((0, -34, 22), (.5, .5, 6), IRON) + box((0, -34, 25.2), (.8, .8, .8), Paint("#FF3B30", FIXED, GLOWING))
    return model(made, reach=4)


def sail(foot, tack, top, belly):
    """Returns a sail between three corners. The low sun shines through it, so it glows. `belly` is
    how far the wind bends it to the right, m."""
    cloth = Fade("#C88468", SLOT_B, GLOWING, shade=lambda p: mixed("#8A4C50", "#D8A078", (p.z - 1.5) / 8))
    a, b, c = Vector(foot), Vector(tack), Vector(top)
    bend = Vector((belly, 0, 0))
    low, high = a * .6 + c * .4 + bend * .6, b * .6 + c * .4 + bend * .6
    front = face([a, b, high, low], cloth) + face([low, high, c], cloth)
    return front + Shape(front.points, [f[::-1] for f in front.faces], front.paints)


def sailboat():
    """A sailing boat, 9 m long."""
    hull, deck = Paint("#F4E8DC", kind=GROUND), Paint("#7C2438", kind=GROUND)
    rows = [(-4.2, 1.0, 1.1), (0, 1.4, 1.0), (3, .85, 1.2), (4.8, .05, 1.5)]
    made = lofted([[(-w * .6, y, -.4), (w * .6, y, -.4), (w, y, z), (-w, y, z)] for y, w, z in rows], lambda strip, bay: deck if strip == 3 else hull)
    made += box((0, -1, 1.5), (1.3, 2.6, .8), Paint("#FFC98A", SLOT_B, GLOWING)) + tube([(0, .6, .8), (0, .6, 11)], .07, IRON, 3, open_ends=True)
    made += sail((0, -3.7, 2.1), (0, .4, 1.9), (0, .5, 10.7), .5) + sail((0, .9, 1.9), (0, 4.5, 1.6), (0, .7, 9.4), .7)
    made += box((0, .6, 11.1), (.2, .2, .2), WARM_WHITE)
    return model(made, reach=1)


def ferry():
    """A car ferry at the quay on the right, 84 m long. Cars enter at its back. The origin is on the
    road, beside the edge of the car deck. The ramp has the same slope as the path on which the game
    moves the cars."""
    left, right, length, deck, ceiling = 12.2, 23.2, 84, .8, 5.6
    middle, wide = (left + right) / 2, right - left
    hull, white, dark = Paint("#1F4C8C", kind=GROUND), Paint("#D8D3CC", kind=GROUND), Paint("#12172A", kind=GROUND)
    window, stripe = Paint("#FFC98A", SLOT_B, GLOWING), Paint("#B8862F", SLOT_B, GLOWING)

    # Continues the quay up to the ramp, with marks along the edge.
    made = box((15.2, -31, -.97), (8, 34, 2), DARK_CONCRETE) + lying((18.9, -48), (19.2, -14), .05, AMBER)
    for y in range(-44, -14, 10):
        made += box((15.2, y, -6), (6, 1.2, 10), DARK_CONCRETE)
    rows = [(y, .03 + deck * smooth((y + 14) / 14)) for y in (range(-14, 1, 7) if detail.far() else range(-14, 1, 2))]
    for (a, low), (b, high) in zip(rows, rows[1:]):
        made += face([(left, a, low), (right - 1, a, low), (right - 1, b, high), (left, b, high)], IRON)
    for x in (left - .1, right - 1):
        made += lofted([[(x, y, up - .6), (x + .2, y, up - .6), (x + .2, y, up + .35), (x, y, up + .35)] for y, up in rows], stripe)

    # The car deck is open at the back: floor, lit ceiling, walls, and an end wall far inside.
    inside = 46
    made += lying((left + .4, 0), (right - .4, inside), deck + .02, DARK)
    made += face([(left + .4, 0, ceiling - .6), (left + .4, inside, ceiling - .6), (right - .4, inside, ceiling - .6), (right - .4, 0, ceiling - .6)], dark)
    made += facing((middle, inside, (deck + ceiling) / 2), (wide, ceiling - deck), white)
    for x, faces_left in ((left + .4, False), (right - .4, True)):
        wall = [(x, 0, deck), (x, inside, deck), (x, inside, ceiling), (x, 0, ceiling)]
        made += face(wall[::-1] if faces_left else wall, Paint("#5A6480", kind=GROUND))
    for y in range(3, inside, 9):
        for x in (middle - 2.6, middle + 2.6):
            made += face([(x - .3, y, ceiling - .65), (x - .3, y + 4, ceiling - .65), (x + .3, y + 4, ceiling - .65), (x + .3, y, ceiling - .65)], WARM_WHITE)

    # --- hull, without the stern
    ribs = [(0, 1, 1), (58, 1, 1), (72, .74, 1.08), (length, .05, 1.25)]

    def flank(side, low, high, paint, inside=False):
        shape = Shape()
        for (a, one, up), (b, other, top) in zip(ribs, ribs[1:]):
            thick = .15 if inside else 0
            x, z = middle + side * (wide / 2 * one - thick), middle + side * max(wide / 2 * other - thick, 0)
            corners = [(x, a, low * up if low > 0 else low), (z, b, low * top if low > 0 else low), (z, b, high * top), (x, a, high * up)]
            shape += face(corners if (side > 0) != inside else corners[::-1], paint)
        return shape

    for s in SIDES:
        made += flank(s, -14, 4.6, hull) + flank(s, 4.6, 4.9, stripe) + flank(s, 4.9, ceiling + .9, white)
        made += flank(s, ceiling + .2, ceiling + .9, white, inside=True)
    made += box((middle, .2, -6.6), (wide, .4, 14.7), hull)
    top = ceiling + .3
    roof = [(middle + s * wide / 2 * w, y, top * up) for s, order in ((1, ribs), (-1, ribs[::-1])) for y, w, up in order]
    made += face(roof, Paint("#4A5470", kind=GROUND))
    # --- frame of the door
    made += box((middle, .1, ceiling + .1), (wide, .5, 1.5), white)
    for x in (left + .2, right - .2):
        made += box((x, .1, (deck + ceiling) / 2), (.45, .5, ceiling - deck), white)
        made += facing((x, -.18, (deck + ceiling) / 2), (.2, 3.6), AMBER)

        made += box((x, -.06, 2.4), (.55, .5, 3.2), hull)
    # The open door hangs above the cars, with stripes on its inside.
    for k in range(6):
        a, b = left + .2 + k * (wide - .4) / 6, left + .2 + (k + 1) * (wide - .4) / 6
        made += face([(a, -3.4, ceiling + 2.7), (b, -3.4, ceiling + 2.7), (b, 0, ceiling + .5), (a, 0, ceiling + .5)][::-1], AMBER if k % 2 else hull)
        made += face([(a, -3.4, ceiling + 2.7), (b, -3.4, ceiling + 2.7), (b, 0, ceiling + .6), (a, 0, ceiling + .6)], hull)
    # --- round windows toward the road
    for k in range(5 if detail.far() else 11):
        y = 4 + k * (11 if detail.far() else 5)
        made += face([(left - .03, y + .55 * cos(pi * i / 3), 3.2 + .55 * sin(pi * i / 3)) for i in range(5, -1, -1)], window)

    # --- lounge, bridge and funnel
    made += box((middle, 33, 8.0), (8.6, 46, 3.0), white) + box((middle, 44, 10.7), (8.0, 16, 2.6), white)
    made += lofted([[(middle - w, y, 9.4), (middle + w, y, 9.4), (middle + w, y, 13.6), (middle - w, y, 16.6)] for y, w in ((18, 1.9), (24, 2.1))], Paint("#C8503C", kind=GROUND))
    made += box((middle, 21, 16.2), (4.4, 6.6, 1.1), dark) + facing((middle, 17.9, 13.6), (2.6, 1.6), WARM_WHITE)
    for s in SIDES:
        for up, low, high, x in ((7.5, 11.5, 55, 4.34), (10.4, 37, 51, 4.04)):
            step = 44 if detail.far() else 2.9
            y = low
            while y < high:
                end = min(y + step * .72, high)
                pane = [(middle + s * x, y, up), (middle + s * x, end, up), (middle + s * x, end, up + 1.1), (middle + s * x, y, up + 1.1)]
                made += face(pane if s > 0 else pane[::-1], window)
                y += step
    made += facing((middle, 9.95, 8.1), (7.4, 1.1), window)
    made += tube([(middle, 47, 12), (middle, 47, 17)], .12, IRON, 4) + box((middle, 47, 17.1), (.4, .4, .4), Paint("#FF3B30", FIXED, GLOWING))
    return model(made, reach=3)


def hill_road():
    """A road over hills, 2800 m long. The model is never drawn. The game only reads the height of
    the road from the model's left edge."""
    left, right, step, length, flat, wave, high = -4.5, 4, 20, 2800, 240, 640, 7

    def up(y):
        return high * (1 - cos(2 * pi * (y - flat) / wave)) / 2 if flat < y < flat + 3 * wave else 0

    made, tar = Shape(), Paint("#2A2E3C", kind=GROUND)
    for y in range(0, length, step):
        near, far = up(y), up(y + step)
        made += face([(left, y, near), (right, y, near), (right, y + step, far), (left, y + step, far)], tar)
    return model(made)
