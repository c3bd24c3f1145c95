"""Palms and cacti."""

from common import *

LEAVES = [Paint(c, kind=LEAF) for c in ("#1F4A44", "#24564C", "#1A403C")]
TRUNK = Paint("#4A3A3C", kind=GROUND)


def palm_leaf(length, droop, width, paint):
    """A frond that runs ahead from the origin and hangs over; its edge is notched."""
    parts = 9 if not detail.far() else 3
    points = []
    for k in range(parts + 1):
        t = k / parts
        bend = t * droop
        along = length * (sin(bend) / droop if droop else t)
        up = .55 * length * t * (1 - t) * 1.1 - length * (1 - cos(bend)) / droop
        broad = width * min(1, .35 + 3.2 * t) * (1 - t ** 2.6) + .02
        if k % 2 and not detail.far():
            broad *= .74
        points.append((Vector((0, along, up)), broad))
    made = Shape()
    for (a, wide), (b, wide_b) in zip(points, points[1:]):
        # Folded down along its middle, so that light falls on it in two tones.
        quad = [a + Vector((-wide, 0, -wide * .25)), a + Vector((wide, 0, -wide * .25)),
                b + Vector((wide_b, 0, -wide_b * .25)), b + Vector((-wide_b, 0, -wide_b * .25))]
        made += face(quad, paint)
    return made


def palm(height, lean, seed):
    chance = random.Random(seed)
    steps = 5 if not detail.far() else 2
    # From afar too thin a trunk is lost between two pixels, and its crown hangs in the air.
    thick = 1.15 if not detail.far() else 2
    path, radii = [], []
    for i in range(steps + 1):
        t = i / steps
        path.append((lean * t ** 1.6, lean * .25 * t, height * t))
        radii.append((.17 - .05 * t + (.05 if i == 0 else 0)) * thick)
    made = [tube(path, radii, TRUNK, 7, open_ends=True)]
    top = path[-1]
    count = 11
    for i in range(count):
        turn = 360 * i / count + chance.uniform(-12, 12)
        low = i % 3 == 2  # older leaves hang
        leaf = palm_leaf(chance.uniform(2.5, 3.3), 1.9 if low else chance.uniform(1.05, 1.5), .47, LEAVES[i % 3])
        made.append(leaf.turned(chance.uniform(-28, -12) if low else chance.uniform(2, 22)).turned(turn, "Z").moved(*top))
    if not detail.far():
        made.append(ball((top[0], top[1], top[2] - .05), .24, TRUNK, 8, 5))
    return model(*made, reach=1.2)


def cactus():
    green = Paint("#2B5A4C", kind=GROUND)
    bud = Paint("#D9566A")
    made = []

    def column(path, radius, tip):
        path = [Vector(p) for p in path]
        top = path[-1]
        path += [top + Vector((0, 0, radius * .55)), top + Vector((0, 0, radius * .9))]
        made.append(tube(path, [radius] * (len(path) - 2) + [radius * .75, radius * .28], green, 11))
        if tip:
            made.append(ball(path[-1] + Vector((0, 0, .03)), (.08, .08, .10), bud, 8, 5))

    column([(0, 0, -.1), (0, 0, 4.05)], .30, True)
    column([(0, 0, 2.05), (-.62, 0, 2.07), (-.86, 0, 2.25), (-.92, 0, 2.55), (-.92, 0, 3.33)], .17, False)
    column([(0, 0, 1.55), (.66, 0, 1.62), (.96, 0, 1.80), (1.05, 0, 2.15), (1.05, 0, 3.05)], .20, True)
    return model(*made, reach=1)


def bush():
    """Low scrub for the edge of the desert road and the foot of palms."""
    chance = random.Random(3)
    made = []
    for i in range(9):
        blade = face([(-.10, 0, 0), (.10, 0, 0), (.03, .22, chance.uniform(.5, .95))], LEAVES[i % 3])
        made.append(blade.turned(chance.uniform(-35, -5)).turned(i * 40 + chance.uniform(-10, 10), "Z").moved(chance.uniform(-.25, .25), chance.uniform(-.25, .25)))
    return model(*made, reach=.6)
