"""Palms, trees, flowers and cacti."""

from common import *

LEAVES = [Paint(c, kind=LEAF) for c in ("#24584A", "#2F6850", "#1D483E")]
GREENS = [Paint(c, kind=LEAF) for c in ("#2E7058", "#245C4C", "#3C8058", "#1C4A42")]
# Petals glow a little, because they would look black in the evening.
PETALS = [Paint(c, SLOT_B, GLOWING) for c in ("#B0485C", "#C87850", "#A85080", "#D0A060")]
TRUNK = Paint("#4A3A3C", kind=GROUND)


def palm_leaf(length, rise, droop, width, paint):
    """Returns a palm leaf that starts at the origin, points ahead, rises by `rise` degrees and then
    bends down by `droop` degrees. Leaflets hang from both sides of its rib."""
    parts = 3 if detail.far() else 6
    rib = [Vector((0, 0, 0))]
    for k in range(parts):
        angle = radians(rise - droop * ((k + .5) / parts) ** 1.3)
        rib.append(rib[-1] + Vector((0, cos(angle), sin(angle))) * length / parts)
    made = Shape()
    for k, (a, b) in enumerate(zip(rib, rib[1:])):
        wide = width * min(1, .55 + k / parts * 1.5) * (1 - .45 * (k / parts) ** 3)
        low = rib[max(k - 1, 0)]
        for s in SIDES:
            tip = b + (b - a) * (.35 if k + 1 < parts else .6) + Vector((s * wide, 0, -wide * .55))
            made += face([low, tip, b][::-s], paint)
    return made


def palm(height, lean, seed):
    chance = random.Random(seed)
    steps = 2 if detail.far() else 6
    # Makes the trunk of far palms thicker. A thin trunk would be invisible, and the leaves would
    # seem to float.
    thick = 1 if not detail.far() else 1.7
    path, radii = [], []
    for i in range(steps + 1):
        t = i / steps
        path.append((lean * t ** 2.2, lean * .25 * t, height * t))
        radii.append((.10 - .03 * t + (.05 if i == 0 else 0)) * thick)
    made = [tube(path, radii, TRUNK, 6, open_ends=True)]
    count = 7 if detail.far() else 13
    for i in range(count):
        turn = 137.5 * i + chance.uniform(-10, 10)  # spreads the leaves evenly
        age = i / (count - 1)  # young leaves stand up, old ones hang down
        droop, width = (118, .95) if detail.far() else (112, .72)
        leaf = palm_leaf(chance.uniform(3.1, 3.7) * (1 - .2 * age), 62 - 62 * age, droop - 20 * age, width, LEAVES[i % 3])
        made.append(leaf.turned(turn, "Z").moved(*path[-1]))
    return model(*made, reach=1.2)


def cactus():
    """A cactus against the low sun: dark toward the riders, with golden edges. Its arms reach to both
    sides of the road."""
    bud = Paint("#D9566A")
    made = []

    def column(path, radius, tip):
        path = [Vector(p) for p in path]
        if detail.far():
            path = path[:1] + path[2:3] + path[-1:] if len(path) > 2 else path
        top = path[-1]

        def shade(p):
            if .9 < abs(p.x - top.x) / radius < 1.1 and p.z > path[0].z:
                return "#FFB45C"
            return "#1C4038" if p.z < 1 else "#2E6250" if p.z < 2.6 else "#4A8862"

        green = Fade("#2B5A4C", kind=GROUND, shade=shade)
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
    count, half = (5, .17) if detail.far() else (9, .10)
    for i in range(count):
        blade = face([(-half, 0, 0), (half, 0, 0), (.03, .22, chance.uniform(.5, .95))], LEAVES[i % 3])
        made.append(blade.turned(chance.uniform(-35, -5)).turned(i * 360 / count + chance.uniform(-10, 10), "Z").moved(chance.uniform(-.25, .25), chance.uniform(-.25, .25)))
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


# Colours of a treetop, from its foot to its top.
CROWN = ("#2C5C58", "#488A68", "#74AC74", "#B8C684")


def crown_colour(up, light=1):
    """Returns the colour of leaves. `up` is 0 at the foot of a treetop and 1 at its top. `light`
    brightens or darkens it."""
    up = min(max(up, 0), .99) * 3
    return mixed(CROWN[int(up)], CROWN[int(up) + 1], up % 1, light)


def crown(middle, wide, high, sides, chance):
    """Returns a round clump of leaves. Its top is light and its foot is dark, so that riders see its
    shape even against the sun."""
    x, y, z = middle
    shade = Fade(CROWN[0], kind=MATT, shade=lambda p: crown_colour((p.z - z) / high - .25))
    outline = [(high * .1, wide * .4), (high * .35, wide * .8), (high * .85, wide * .5), (high, 0)]
    if detail.far():
        outline = [(high * .1, wide * .6), (high * .5, wide * .8), (high, 0)]
    clump = lathe(middle, (0, 0, 1), outline, shade, sides, ends=False, turn=chance.random()).soft()
    return clump + sprays(middle, wide, high, chance)


def sprays(middle, wide, high, chance):
    """Returns pointed sprays of leaves that cover a clump like shingles and give it a leafy
    outline."""
    made = Shape()
    rows = ((.85, 4), (.2, 7)) if detail.far() else ((1, 5), (.7, 8), (.35, 10), (0, 11), (-.35, 9))
    size = 1.7 if detail.far() else 1.1
    for row, (up, count) in enumerate(rows):
        for i in range(count):
            turn, light = 2 * pi * (i + row / 2 + chance.uniform(-.2, .2)) / count, chance.uniform(.8, 1.25)
            leaf = Fade(CROWN[0], kind=MATT, shade=lambda p, light=light: crown_colour((p.z - middle[2]) / high, light))
            flat = max(1 - up * up, .04) ** .5
            out, aside = Vector((cos(turn), sin(turn), 0)), Vector((-sin(turn), cos(turn), 0))
            root = Vector(middle) + out * (wide * flat * .8) + Vector((0, 0, high * (.5 + .5 * up)))
            tip = root + (out * (.45 + .5 * max(up, 0)) - Vector((0, 0, .75 - .3 * up))) * size * chance.uniform(.8, 1.2)
            half = aside * .5 * size * chance.uniform(.8, 1.1)
            made += face([root + half, root - half, tip], leaf)
    return made


def bloom_tree():
    """A tree with a forked trunk. Its clumps of leaves grow into one another, and flower on top."""
    chance = random.Random(6)
    if detail.far():
        made = tube([(0, 0, 0), (.1, 0, 3.4)], (.2, .14), TRUNK, 3, open_ends=True)
        clumps, sides = ((-.8, .9, 2.5, 1.7, 2.2), (.7, -.9, 2.7, 1.8, 2.3), (0, .1, 3.6, 1.6, 2.5)), 8
    else:
        made = Shape()
        clumps = ((-1.0, 1.0, 2.5, 1.5, 1.9), (1.0, -.9, 2.6, 1.5, 2.0), (-.9, -1.0, 3.2, 1.3, 1.8),
                  (1.0, .9, 3.4, 1.2, 1.7), (0, 0, 4.3, 1.6, 2.1))
        sides = 9
    for i, (x, y, z, wide, high) in enumerate(clumps):
        made += crown((x, y, z), wide, high, sides, chance)
        if detail.far():
            continue
        made += tube([(0, 0, 0), (x * .12, y * .12, 1.5), (x * .7, y * .7, z + .4)], (.17, .13, .07), TRUNK, 4, open_ends=True)
        for _ in range(2):
            turn = chance.uniform(0, 2 * pi)
            made += blossom((x + wide * .5 * cos(turn), y + wide * .5 * sin(turn), z + high * .8), .15, PETALS[i % 2 * 2])
    return model(made, reach=.3)
