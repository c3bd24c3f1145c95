"""Hills, rocks, a headland and a ship: what stands where the road does not."""

from common import *


def ground_tones(*colours):
    return [Paint(c, kind=GROUND) for c in colours]


def massif(seed, length, deep, high, rows, columns, tones, steep=1.0, flat=0.0):
    """A ridge along the road, faceted. `flat` cuts its top off at that share of the height."""
    chance = random.Random(seed)
    grid = []
    for j in range(rows + 1):
        v = j / rows
        row = []
        for i in range(columns + 1):
            u = i / columns
            rise = (sin(pi * u) ** steep) * (sin(pi * v) ** steep)
            rise *= .62 + .38 * sin(u * 9.3 + seed) * cos(v * 5.1 + seed * 2) + chance.uniform(-.10, .14)
            if flat:
                rise = min(rise, flat + chance.uniform(-.02, .02)) / flat
            border = i in (0, columns) or j in (0, rows)
            wobble = 0 if border else .35
            row.append(((v - .5 + wobble * chance.uniform(-.5, .5) / rows) * deep,
                        (u - .5 + wobble * chance.uniform(-.5, .5) / columns) * length,
                        -1.5 if border else max(0, rise) * high))
        grid.append(row)
    made = Shape()
    for j in range(rows):
        for i in range(columns):
            a, b, c, d = grid[j][i], grid[j + 1][i], grid[j + 1][i + 1], grid[j][i + 1]
            tone = tones[(i * 3 + j * 5 + chance.randrange(2)) % len(tones)]
            made += face([a, b, c], tone) + face([a, c, d], tone)
    return made


def ridge():
    """Green-grey hills for the land side: 240 m along the road, 90 deep, up to 34 high."""
    rows, columns = (4, 8) if detail.far() else (5, 11)
    hills = massif(3, 240, 90, 34, rows, columns, ground_tones("#2E3F52", "#33465A", "#2A394C"), steep=.8)
    return model(rocks=hills, reach=8)


def headland():
    """A cape in the sea with a lighthouse and a few lit houses. 260 m along the road, 110 deep."""
    rows, columns = (4, 8) if detail.far() else (5, 11)
    tones = ground_tones("#3A3558", "#40395F", "#352F52")
    cape = massif(9, 260, 110, 30, rows, columns, tones, steep=.7)
    made = Shape()
    chance = random.Random(2)
    lit = Paint("#FFC98A", SLOT_B, GLOWING)
    for i in range(9):
        x, y = chance.uniform(-44, -26), chance.uniform(-80, 60)
        made += box((x, y, 7 + chance.uniform(0, 4)), (5, 7, 9), Paint("#4F4668", kind=GROUND))
        made += facing((x, y - 3.7, 9.5), (2.4, 1.6), lit) + face([(x - 2.7, y + 2, 9), (x - 2.7, y - 2, 9), (x - 2.7, y - 2, 10.6), (x - 2.7, y + 2, 10.6)], lit)
    tower = (-20, -96, 0)
    made += lathe(tower, (0, 0, 1), [(0, 3.2), (24, 2.0)], BONE.but(kind=GROUND), 10)
    made += lathe((tower[0], tower[1], 24), (0, 0, 1), [(0, 1.7), (2.6, 1.7)], WARM_WHITE, 8)
    made += lathe((tower[0], tower[1], 26.6), (0, 0, 1), [(0, 2.3), (2, 0)], Paint("#7C2438"), 8)
    return model(made, rocks=cape, reach=8)


def mesa():
    """A table mountain of the desert: 150 m along the road, 100 deep, 44 high."""
    tones = ground_tones("#9A5540", "#8A4A3A", "#A8624A")
    steps = [(1.0, 0), (.80, .34), (.74, .40), (.66, .92), (.60, 1.0)]
    sides = 9 if detail.far() else 12
    chance = random.Random(6)
    rough = [chance.uniform(.82, 1.12) for _ in range(sides)]
    rings = []
    for share, up in steps:
        rings.append([(50 * share * rough[k] * cos(2 * pi * k / sides), 75 * share * rough[k] * sin(2 * pi * k / sides),
                       44 * up - (1.5 if not up else 0)) for k in range(sides)])
    made = lofted(rings, lambda strip, bay: tones[(strip * 2 + bay) % 3])
    return model(rocks=made, reach=8)


def rock():
    """A boulder, 3 m across."""
    tones = ground_tones("#8A5040", "#7A4638", "#965A46")
    chance = random.Random(12)
    made = ball((0, 0, .75), (1.6, 1.3, 1.2), tones[0], 9, 6)
    made = made.changed(lambda p: p * chance.uniform(.86, 1.10))
    made.paints = [tones[i * 7 % 3] for i in range(len(made.faces))]
    return model(rocks=made, reach=1)


def rock_arch():
    """A natural arch beside the road, 26 m wide, 17 high."""
    tones = ground_tones("#9A5540", "#8A4A3A", "#A8624A")
    chance = random.Random(15)
    path = [(-11, 0, -1), (-10, 0, 7), (-6, 0, 13), (0, 0, 15), (6, 0, 13.5), (10, 0, 8), (12, 0, -1)]
    radii = [4.0, 2.9, 2.3, 2.0, 2.4, 3.0, 4.4]
    made = tube(path, radii, lambda strip, bay: tones[(strip * 2 + bay) % 3], 9)
    rough = made.changed(lambda p: p + Vector([chance.uniform(-.5, .5) for _ in range(3)]))
    return model(rocks=rough, reach=4)


def ship():
    """A freighter far out at sea, 90 m long, its lights on. It heads along the road."""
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


def sailboat():
    """8 m long, at anchor."""
    hull = BONE.but(kind=GROUND)
    rows = [(-4, .9, .9), (0, 1.3, .8), (3, .8, 1.0), (4.4, .05, 1.2)]
    made = lofted([[(-w * .5, y, -.4), (w * .5, y, -.4), (w, y, z), (-w, y, z)] for y, w, z in rows], hull)
    made += box((0, -1, 1.3), (1.2, 2.6, .8), Paint("#7C2438")) + tube([(0, .6, .8), (0, .6, 11)], .07, IRON, 4)
    sail = Paint("#F0D9C0", kind=LEAF)
    made += face([(0, .4, 1.8), (0, -3.4, 1.9), (0, .5, 10.5)], sail) + face([(0, .8, 1.6), (0, 4.2, 1.4), (0, .7, 9.2)], sail)
    made += box((0, .6, 11.1), (.2, .2, .2), WARM_WHITE)
    return model(made, reach=1)
