"""Palms, trees, flowers and cacti."""

from common import *

LEAVES = [Paint(c, kind=LEAF) for c in ("#1F4A44", "#24564C", "#1A403C")]
GREENS = [Paint(c, kind=LEAF) for c in ("#2E7058", "#245C4C", "#3C8058", "#1C4A42")]
# Petals glow a little, because they would look black in the evening.
PETALS = [Paint(c, SLOT_B, GLOWING) for c in ("#B0485C", "#C87850", "#A85080", "#D0A060")]
TRUNK = Paint("#4A3A3C", kind=GROUND)


def palm_leaf(length, droop, width, paint):
    """Returns a palm leaf with a notched edge. It starts at the origin, points ahead and hangs
    down."""
    parts = 9 if not detail.far() else 3
    points = []
    for k in range(parts + 1):
        t = k / parts
        bend = t * droop
        along = length * (sin(bend) / droop if droop else t)
        up = .55 * length * t * (1 - t) * 1.1 - length * (1 - cos(bend)) / droop
        broad = width * min(1, .3 + 2.2 * t) * (1 - .8 * t ** 3)
        if k % 2 and not detail.far():
            broad *= .6
        points.append((Vector((0, along, up)), broad))
    made = Shape()
    for (a, wide), (b, wide_b) in zip(points, points[1:]):
        # Folds the leaf along its middle. The two halves then have different brightness.
        quad = [a + Vector((-wide, 0, -wide * .25)), a + Vector((wide, 0, -wide * .25)),
                b + Vector((wide_b, 0, -wide_b * .25)), b + Vector((-wide_b, 0, -wide_b * .25))]
        made += face(quad, paint)
    return made


def palm(height, lean, seed):
    chance = random.Random(seed)
    steps = 5 if not detail.far() else 2
    # Makes the trunk of far palms thicker. A thin trunk would be invisible, and the leaves would
    # seem to float.
    thick = 1.15 if not detail.far() else 2
    path, radii = [], []
    for i in range(steps + 1):
        t = i / steps
        path.append((lean * t ** 1.6, lean * .25 * t, height * t))
        radii.append((.17 - .05 * t + (.05 if i == 0 else 0)) * thick)
    made = [tube(path, radii, TRUNK, 7, open_ends=True)]
    top = path[-1]
    count = 8 if detail.far() else 11
    for i in range(count):
        turn = 360 * i / count + chance.uniform(-12, 12)
        low = i % 3 == 2  # older leaves hang down
        leaf = palm_leaf(chance.uniform(2.5, 3.3), 2.2 if low else chance.uniform(1.5, 2), .58 if detail.far() else .5, LEAVES[i % 3])
        made.append(leaf.turned(chance.uniform(-14, 0) if low else chance.uniform(18, 40)).turned(turn, "Z").moved(*top))
    if not detail.far():
        made.append(ball((top[0], top[1], top[2] - .05), .24, TRUNK, 8, 5))
    return model(*made, reach=1.2)


def cactus():
    green = Fade("#2B5A4C", kind=GROUND, shade=lambda p: "#1C4038" if p.z < 1 else "#2E6250" if p.z < 2.6 else "#4A8862")
    bud = Paint("#D9566A")
    made = []

    def column(path, radius, tip):
        path = [Vector(p) for p in path]
        if detail.far():
            path = path[:1] + path[2:3] + path[-1:] if len(path) > 2 else path
        top = path[-1]
        path += [top + Vector((0, 0, radius * .7))]
        made.append(tube(path, [radius] * (len(path) - 1) + [radius * .45], green, 10))
        if tip and not detail.far():
            made.append(ball(path[-1] + Vector((0, 0, .03)), (.08, .08, .10), bud, 8, 5))

    column([(0, 0, -.1), (0, 0, 4.05)], .30, True)
    column([(0, 0, 2.05), (-.62, 0, 2.07), (-.86, 0, 2.25), (-.92, 0, 2.55), (-.92, 0, 3.33)], .17, False)
    column([(0, 0, 1.55), (.66, 0, 1.62), (.96, 0, 1.80), (1.05, 0, 2.15), (1.05, 0, 3.05)], .20, True)
    return model(*made, reach=1)


def bush():
    """Low bushes for the edge of the desert road and around palms."""
    chance = random.Random(3)
    made = []
    for i in range(9):
        blade = face([(-.10, 0, 0), (.10, 0, 0), (.03, .22, chance.uniform(.5, .95))], LEAVES[i % 3])
        made.append(blade.turned(chance.uniform(-35, -5)).turned(i * 40 + chance.uniform(-10, 10), "Z").moved(chance.uniform(-.25, .25), chance.uniform(-.25, .25)))
    return model(*made, reach=.6)


def leaves(count, length, width, rise, chance, paints=GREENS):
    """Returns long leaves that grow from one root. Each leaf bends in the middle, except in far
    models."""
    made = Shape()
    for i in range(count):
        long, up = length * chance.uniform(.8, 1.15), rise + chance.uniform(-14, 14)
        out, high = long * cos(radians(up)), long * sin(radians(up))
        if detail.far():
            leaf = face([(-width, .05, 0), (width, .05, 0), (0, out, high)], paints[i % len(paints)])
        else:
            a, b, tip = (-width * .4, .04, 0), (width * .4, .04, 0), (0, out, high * .86)
            c, d = (width, out * .45, high * .68), (-width, out * .45, high * .68)
            leaf = face([a, b, c, d], paints[i % len(paints)]) + face([d, c, tip], paints[i % len(paints)])
        made += leaf.turned(360 * i / count + chance.uniform(-16, 16), "Z")
    return made


def blossom(at, size, paint):
    """Returns a spot of colour, as a simple flower. It is visible from both directions of the
    road."""
    x, y, z = at
    a, b, c, d = (x - size, y, z), (x, y - size * .6, z - size * .5), (x + size, y, z), (x, y + size * .3, z + size)
    return face([a, b, d], paint) + face([b, c, d], paint) + (face([c, a, d], paint) if not detail.far() else Shape())


def hedge():
    """A row of lilies, 12 m long: arched leaves, with flowers on stalks above."""
    chance = random.Random(11)
    made = Shape()
    plants = 4 if detail.far() else 8
    for k in range(plants):
        at = (.55 + chance.uniform(-.25, .35), -6 + 12 * (k + .5) / plants + chance.uniform(-.3, .3))
        size = chance.uniform(.85, 1.25)
        made += leaves(3 if detail.far() else 7, 1.7 * size, .46 if detail.far() else .17, 52, chance).moved(*at)
        for _ in range(1 if detail.far() else 3):
            top = (at[0] + chance.uniform(-.6, .3), at[1] + chance.uniform(-.6, .6), chance.uniform(.8, 1.25) * size)
            made += blossom(top, .24 if detail.far() else .15, PETALS[k % 3])
    return model(made, reach=.8)


def crown(middle, wide, high, colours, chance):
    """Returns a round treetop. `colours` are those of its shaded foot and of its top."""
    outline = [(0, wide * .6), (high * .5, wide), (high * 1.2, wide * .7), (high * 1.6, 0)]
    if detail.far():
        outline = [(0, wide * .6), (high * .8, wide * .95), (high * 1.45, 0)]
    z = middle[2]
    paint = Fade(colours[1], kind=MATT, shade=lambda p: colours[0] if p.z < z + high * .3 else colours[1])
    made = lathe(middle, (0, 0, 1), outline, paint, 10 if detail.far() else 12, ends=not detail.far(), turn=chance.random())
    return made.changed(lambda p: p + Vector([chance.uniform(-.11, .11) * wide for _ in range(3)]))


def bloom_tree():
    """A tree with a forked trunk and several round treetops, which flower on top."""
    chance = random.Random(6)
    greens = [("#12292A", "#2E6A50"), ("#10262A", "#275C4A"), ("#142E2C", "#3A7854")]
    clouds = ((.5, -.7, 3.1, 2.1, 1.2), (-.6, .6, 4.0, 1.8, 1.3)) if detail.far() else (
        (-1.1, .9, 3.0, 1.6, 1.0), (1.2, -.7, 3.3, 1.7, 1.1), (-.3, -1.2, 4.0, 1.4, .95), (.2, .6, 4.3, 1.6, 1.15))
    made = tube([(0, 0, 0), (.1, 0, 4)], (.2, .1), TRUNK, 3, open_ends=True) if detail.far() else Shape()
    for i, (x, y, z, wide, high) in enumerate(clouds):
        made += crown((x, y, z), wide, high, greens[(0, 1, 0, 2)[i]], chance)
        if not detail.far():
            made += tube([(0, 0, 0), (x * .12, y * .12, 1.7), (x * .8, y * .8, z + .1)], (.14, .11, .05), TRUNK, 4, open_ends=True)
        for _ in range(0 if detail.far() else 4):
            turn, out = chance.uniform(0, 2 * pi), wide * chance.uniform(.3, .8)
            spot = (x + out * cos(turn), y + out * sin(turn), z + high * (1.7 - .7 * out / wide))
            made += blossom(spot, .15, PETALS[i % 2 * 2])
    return model(made, reach=1.2)
