"""Towers and town houses. The renderer draws windows on walls of the kind WINDOWS, every 3.2 m
along and 3.6 m up. Place the corners of buildings on this grid, so that no window is cut."""

from common import *
from plants import crown_colour

LIT = [Paint(c, SLOT_B, GLOWING) for c in ("#FFC98A", "#E8A468", "#FFDDB0")]
RED_LAMP = Paint("#FF1610", FIXED, GLOWING)


SUN_ON_WALLS = (1.95, 1.3, .98)


def wall_paint(colour, low, high, sunny=None):
    """Returns the paint of a wall. Near the street it is dark, and in the light of the lamps it is
    warmer. Toward the roof it catches the light of the sky. Corners whose x is at least `sunny`
    catch the light of the low sun."""
    foot = toned(colour, (.95, .72, .66) if low < 1 else (.74, .74, .82))
    top = toned(colour, (1.28, 1.25, 1.3))

    def shade(p):
        own = top if p.z > (low + high) / 2 else foot
        return toned(own, SUN_ON_WALLS) if sunny is not None and p.x >= sunny else own

    return Fade(colour, kind=WINDOWS, shade=shade)


def storeys(low, high, wide, deep, colour, middle=(0, 0), ledge=.7, roof=None, is_sunny=False):
    """Returns a block with a roof and a ledge around it. With `is_sunny`, the low sun shines on its
    right side."""
    x, y = middle
    paint = wall_paint(colour, low, high, x + wide / 2 - .1 if is_sunny else None)
    wall = box((x, y, (low + high) / 2), (wide, deep, high - low), paint)
    made = Shape(wall.points, wall.faces[:4], wall.paints[:4])  # leaves out the floor and the roof
    rim = box((x, y, high + ledge / 2 - .1), (wide + .6, deep + .6, ledge), roof or Paint(toned(colour, (1.5, 1.45, 1.5)), kind=GROUND))
    return made + Shape(rim.points, rim.faces[:4] + rim.faces[5:], rim.paints[:4] + rim.paints[5:])


def inside(low, high, top):
    """Returns the paint of a glass wall `top` metres high. The room behind it is lit from below."""
    return Fade(low, SLOT_B, GLOWING, shade=lambda p: low if p.z < top / 2 else high)


def mast(x, y, low, high, light=.8):
    """Returns an antenna with a red lamp, `light` metres wide. In far models, the lamp is flat."""
    size = (light, light)
    lamp = facing((x, y - .4, high + .2), size, RED_LAMP) if detail.far() else box((x, y, high + .2), (light, *size), RED_LAMP)
    return tube([(x, y, low), (x, y, high)], (.35, .10), IRON, 3, open_ends=True) + lamp


def stair_tower():
    made = storeys(0, 28.8, 25.6, 19.2, "#35456F")
    made += storeys(28.8, 61.2, 19.2, 12.8, "#35456F") + storeys(61.2, 90, 12.8, 12.8, "#3B4C78")
    made += mast(-3, 0, 90, 106)
    if not detail.far():
        made += box((3, 1, 91.8), (5, 5, 3.2), DARK_CONCRETE)
        made += box((7.8, 0, 62.8), (2.6, 7, 2.6), DARK_CONCRETE)
        made += box((-11, -4, 30.4), (2.8, 7, 2.6), DARK_CONCRETE)
    return model(made, reach=6)


def slant_tower():
    a = 9.6
    roof, wall = Paint("#6F7FB0", kind=GROUND), Paint("#4A5273", kind=GROUND)
    made = storeys(0, 57.6, 19.2, 19.2, "#4A5273", ledge=.4)
    base = [(-a, -a, 57.8), (a, -a, 57.8), (a, a, 57.8), (-a, a, 57.8)]
    ridge = [(a, -a, 71), (a, a, 71)]
    made += face([base[0], base[1], ridge[0]], roof) + face([base[2], base[3], ridge[1]], roof)
    made += face([base[1], base[2], ridge[1], ridge[0]], wall) + face([base[3], base[0], ridge[0], ridge[1]], roof)
    made += storeys(0, 25.2, 9.6, 12.8, "#414A6B", (-14.4, 0))
    # A line of light runs up the front to the tip.
    made += facing((a - 1.2, -a - .12, 34), (.5, 66), Paint("#FFB04A", SLOT_B, GLOWING))
    return model(made, reach=6)


def crown_tower():
    made = storeys(0, 10.8, 25.6, 19.2, "#2B3350") + storeys(10.8, 36, 12.8, 12.8, "#2F3859", ledge=.3)
    light = box((0, 0, 37.4), (12, 12, 3.6), Paint("#FFB04A", SLOT_B, GLOWING))
    made += Shape(light.points, light.faces[:4], light.paints[:4])  # leaves out its floor and roof
    made += storeys(39, 50.4, 19.2, 19.2, "#2B3350")
    made += face([(-9.6, -9.6, 39), (-9.6, 9.6, 39), (9.6, 9.6, 39), (9.6, -9.6, 39)], DARK_CONCRETE)
    made += lathe((0, 0, 50.8), (0, 0, 1), [(0, 12.6), (7.8, 0)], Paint("#2C6A66", kind=GROUND), 8 if detail.far() else 5, turn=.5)
    return model(made + mast(0, 0, 57.4, 66), reach=6)


def drum(low, high, wide, colour, sides):
    """Returns the wall of a round tower. Add it to the model as `rocks`, because windows need flat
    sides."""
    return lathe((0, 0, low), (0, 0, 1), [(0, wide), (high - low, wide)], wall_paint(colour, low, high), sides, ends=False)


def round_tower():
    """A slender round tower with a crown of lights."""
    sides = 6 if detail.far() else 12
    ring = lambda low, high, wide, paint: lathe((0, 0, low), (0, 0, 1), [(0, wide), (high - low, wide)], paint, sides)
    roof = Paint("#7A86B8", kind=GROUND)
    walls = drum(0, 18, 11.5, "#3A4470", sides) + drum(18, 64.8, 9.2, "#46558A", sides) + drum(64.8, 73.2, 7.2, "#46558A", sides)
    made = Shape()
    if not detail.far():
        made += ring(18, 18.8, 12, roof) + ring(64.8, 66, 9.9, roof)
    made += lathe((0, 0, 73.2), (0, 0, 1), [(0, 7.6), (1.4, 9.4), (2.8, 9.4)], Paint("#8C4C74", SLOT_B, GLOWING), sides, ends=False)
    made += lathe((0, 0, 74), (0, 0, 1), [(0, 9.3), (7, 0)], Paint("#2C6A86", kind=GROUND), sides)
    return model(made + mast(0, 0, 80, 92), rocks=walls, reach=6)


def garden_tower():
    """A building with terraces that lean back from the road. Trees stand on the edge of each
    terrace."""
    made = Shape()
    for k, (low, high, wide, back) in enumerate(((0, 14.4, 25.6, 0), (14.4, 28.8, 19.2, 3.2), (28.8, 43.2, 16, 4.8), (43.2, 54, 9.6, 6.4))):
        made += storeys(low, high, wide, 19.2 - 2 * back, ("#5A4C6E", "#64567A")[k % 2], (0, 0), 1.1, Paint("#2E7A5A", kind=MATT) if detail.far() and k < 3 else None)
        if k == 3 or detail.far():
            continue
        inner = (25.6, 19.2, 16, 9.6)[k + 1] / 2
        for s in SIDES:  # a hedge of trees on each free strip of roof
            x = s * (wide / 2 + inner) / 2
            deep = (19.2 - 2 * back) * .42
            for t in range(3):
                y = (t - 1) * deep * .7
                leaves = Fade("#3A8C5C", kind=MATT, shade=lambda p: crown_colour((p.z - high) / 5))
                made += lathe((x, y, high + .4), (0, 0, 1), [(0, 1.4), (1.8, 2.4), (5 - t % 2, 0)], leaves, 5, ends=False).soft()
    made += facing((0, -3.3, 55.6), (7, 1.2), Paint("#FF9AB0", SLOT_B, GLOWING))
    return model(made, reach=6)


def glass_hall():
    """A low and wide building, lit from inside, with its name in the middle. It faces right, like
    the town houses."""
    light = [inside(c, "#5A2C4C", 8) for c in ("#D8905A", "#C87C50", "#E0A470")]
    long_, deep, bays = 38.4, 16, 4 if detail.far() else 12
    made = Shape()
    step = long_ / bays
    arch_ = lambda y: 8 + 5.5 * (1 - (2 * y / long_) ** 2)
    for i in range(bays):
        a, b = -long_ / 2 + i * step, -long_ / 2 + (i + 1) * step
        high, next_ = arch_(a), arch_(b)
        made += face([(8, a, .6), (8, b, .6), (8, b, next_ - .8), (8, a, high - .8)], light[i % 3])
        made += face([(8.6, a, high - .8), (8.6, b, next_ - .8), (8.6, b, next_), (8.6, a, high)], BONE)
        made += face([(8.6, a, high), (8.6, b, next_), (-8, b, next_), (-8, a, high)], Paint("#3C5A7E", kind=GROUND))
        if detail.far():  # posts without depth
            for y in (a + step / 3, a + step * 2 / 3, b):
                made += face([(8.05, y - .3, .6), (8.05, y, .6), (8.05, y, 7), (8.05, y - .3, 7)], DARK)
        else:
            made += box((8.1, a, (high - .6) / 2), (.3, .35, high - .6), DARK)
    for y, way in ((-long_ / 2, 1), (long_ / 2, -1)):
        end = [(-8, y, 0), (8, y, 0), (8, y, 7.6), (-8, y, 7.6)]
        made += face(end if way > 0 else end[::-1], wall_paint("#5A4668", 0, 7.6))
    if detail.far():  # a bar for each letter, because one large face would look like a blank board
        for i in range(7):
            y = -8.6 + i * 2.6
            made += face([(8.9, y, 13.9), (8.9, y + 1.2, 13.9), (8.9, y + 1.2, 16.4), (8.9, y, 16.4)], Paint("#D84C84", SLOT_B, GLOWING))
        return model(made, reach=6)
    word = letters("AURELIA", 3.4, Paint("#FF5A9A", SLOT_B, GLOWING), (0, 0, 0), wide=1.75)
    made += word.turned(90, "Z").moved(8.9, 0, 15.6) + box((8.6, 0, 13.7), (.3, 22, .3), IRON)
    for s in SIDES:
        made += box((8.6, s * 9, 13), (.3, .3, 1.6), IRON)
    return model(made, reach=6)


def town_block():
    """Low houses in front of the towers, 40 m along the road. They stand on the left side and face
    the road."""
    made = Shape()
    rows = ((12.8, 12.8, 10.8, "#4A4560", "#FFB873"), (12.8, 16, 14.4, "#3E4A66", "#7FD4E8"), (12.8, 9.6, 7.2, "#5A4A58", "#FF8FA8"))
    y = -19.2
    for length, deep, high, colour, neon_ in rows:
        at = (6.4 - deep / 2, y + length / 2)
        made += storeys(0, high, deep, length, colour, at)
        if not detail.far():
            made += box((at[0] - 1, at[1] + 2, high + 1.4), (4, 3.4, 2.4), DARK_CONCRETE)
        # A lit shop with an awning.
        lit = Paint(neon_, SLOT_B, GLOWING)
        front = 6.4 + .06
        made += face([(front, y + 1.4, .5), (front, y + length - 1.4, .5), (front, y + length - 1.4, 2.9), (front, y + 1.4, 2.9)], LIT[1].but(colour="#C98850"))
        made += face([(front, y + 1.0, 3.1), (front, y + length - 1.0, 3.1), (front, y + length - 1.0, 3.45), (front, y + 1.0, 3.45)], lit)
        if not detail.far():
            for k in range(1, 4):
                made += box((front, y + 1.4 + k * (length - 2.8) / 4, 1.7), (.12, .18, 2.4), DARK)
            made += box((front + .7, y + length / 2, 3.02), (1.5, length - 2, .12), Paint(colour, kind=GROUND))
        y += length
    return model(made, reach=6)


def busy_turn(chance):
    """Returns a slight turn for a house, in degrees, at which many of its windows are lit. The
    direction of a wall decides how many are, see `busy` in src/engine/render/mesh_programs.cpp."""
    def lit(x, y):
        return ((3.1 + .37 * x + .61 * y) % 1 + 1) * 29.7 % 1

    turns = [t / 4 for t in range(-28, 29)]
    return chance.choice([t for t in turns if lit(sin(radians(t)), -cos(radians(t))) > .76 and lit(cos(radians(t)), sin(radians(t))) > .6])


# Rows of a quarter, from the road outward: distance from its edge, m; number of houses; least and
# greatest height in storeys. No roof hides more than the lowest 14 degrees of the sky.
QUARTER = ((0, 4, 2, 6), (22, 4, 4, 12), (52, 3, 8, 18), (98, 2, 17, 28))
QUARTER_LENGTH = 96
SUNLIT = Paint("#FFB494", kind=GROUND)  # edges of roofs that catch the low sun
HOUSES = ("#443250", "#303864", "#543A50", "#383258", "#443F6A", "#5C3048")


def quarter(seed):
    """Returns a part of a town, 96 m along the road: low houses in front, towers behind. It stands
    on the left side. The origin is in the middle of its edge toward the road."""
    chance = random.Random(seed)
    made = Shape()
    for aside, count, least, most in QUARTER:
        plot = QUARTER_LENGTH / count
        for i in range(count):
            wide = 3.2 * chance.randint(3, 5 if aside < 50 else 6)
            deep = 3.2 * max(3, round((plot - chance.uniform(0, 7)) / 3.2 * (1 if aside < 20 else .62)))
            high = 3.6 * chance.randint(least, most)
            x = -3.2 * round((aside + chance.uniform(0, 10 if aside else 3)) / 3.2)
            y = -QUARTER_LENGTH / 2 + 3.2 * round((i + chance.uniform(0, .25)) * plot / 3.2)
            made += town_house(x, y, wide, deep, high, aside > 20, chance)
    return model(made, reach=6)


def town_house(x, y, wide, deep, high, is_tower, chance):
    """Returns a house whose corner toward the road and the riders is at x, y."""
    colour, foot = chance.choice(HOUSES), -10 if is_tower else -4  # the land may fall away
    middle = (x - wide / 2, y + deep / 2)
    made = storeys(0, high, wide, deep, colour, middle, .9, SUNLIT, is_sunny=True)
    top, upper = high, chance.random()
    if is_tower and upper < .4:  # a narrower part on top
        top += 3.6 * chance.randint(2, 3)
        made += storeys(high, top, max(6.4, wide - 6.4), max(6.4, deep - 6.4), colour, middle, .8, SUNLIT, is_sunny=True)
    elif upper < .62:  # a sloping roof that catches the sun
        a, b, c, d = ((x + s * .1 - t * wide, y + u * deep, high) for s, t, u in ((1, 0, 0), (1, 0, 1), (0, 1, 1), (0, 1, 0)))
        rise = wide * (.55 if is_tower else .3)
        e, f = (d[0], d[1], high + rise), (c[0], c[1], high + rise)
        made += face([a, b, f, e], SUNLIT) + face([d, a, e], Paint(toned(colour, (1.2, 1.1, 1.1)), kind=GROUND))
        top += rise
    elif not is_tower and not detail.far():
        made += box((x - wide * .6, y + deep * .4, high + 1.5), (3.4, 3.4, 2.6), DARK_CONCRETE)
    made = made.changed(lambda p: Vector((p.x, p.y, foot if p.z == 0 else p.z)))
    if is_tower and chance.random() < .6:
        made += mast(middle[0], middle[1], top, top + chance.uniform(3, 9), 1.2)
    if chance.random() < .35:  # a sign on the front
        light = Paint(chance.choice(("#FF9A5A", "#FF6A8A", "#6AC8E0")), SLOT_B, GLOWING)
        made += facing((x - wide * .5, y - .25, high - 2.2), (wide * .6, 1.5), light)
    made = made.turned(busy_turn(chance), "Z", (x, y, 0))
    # Leaves out what riders never see: the side away from the road.
    return shown(made, lambda way: way.x > -.8)


def neon(word, colour):
    """A tall neon sign beside a city road. Its word reads from top to bottom."""
    light = Paint(colour, SLOT_B, GLOWING)
    high = len(word) * 1.75 + .6
    made = box((0, .2, 5 + high / 2), (2.3, .35, high), DARK)
    made += box((0, .2, 2.5), (.5, .5, 5), IRON)
    for i, letter in enumerate(word):
        made += letters(letter, 1.4, light, (0, -.02, 5 + high - 1.18 - i * 1.75), wide=1.25)
    for s in SIDES:
        made += facing((s * 1.08, -.02, 5 + high / 2), (.08, high - .2), light)
    return model(made)


def ferris_wheel():
    """A lit Ferris wheel, 46 m high. Its axle points along the road, so that riders see the whole
    wheel turn."""
    hub, radius = 25, 20
    whole = Model(reach=1)
    whole.node("Turning", at=(0, 0, hub), turns=True)
    white, gold, rose, blue = [Paint(c, SLOT_B, GLOWING) for c in ("#FFE2A8", "#FFB640", "#FF5AA0", "#5AC8FF")]
    spokes = 16 if not detail.far() else 8
    made = Shape()
    # Each ring has one colour, so that a wheel is recognised even if only a part of it is visible.
    rings = [(-1.6, radius, .3, white, 24), (-1.6, .45 * radius, .16, rose, 12), (1.6, radius, .3, rose, 24)]
    for y, wide, thick, paint, sides in rings[:3 if not detail.far() else 1]:
        rim = [(wide * cos(2 * pi * i / sides), y, hub + wide * sin(2 * pi * i / sides)) for i in range(sides + 1)]
        for ends in zip(rim, rim[1:]):
            made += tube(ends, thick, paint, 3, open_ends=True)
    for i in range(spokes * 2):  # lamps between the cabins, facing the riders
        angle = 2 * pi * (i + .5) / (spokes * 2)
        made += facing((radius * cos(angle), -1.95, hub + radius * sin(angle)), (.75, .75), WARM_WHITE)
    for i in range(spokes):
        angle = 2 * pi * i / spokes
        end = (radius * cos(angle), -1.6, hub + radius * sin(angle))
        made += tube([(0, -1.6, hub), end], .14, gold, 3, open_ends=True)
        # The cabins are round, because they turn with the wheel and must look right at any angle.
        cabin_at = (end[0] * 1.06, -1.1, hub + (end[2] - hub) * 1.06)
        made += lathe(cabin_at, (0, 1, 0), [(0, 0), (0, 1.1), (2.2, 1.1)], (rose, blue)[i % 2], 8)
    whole.add(made, "Turning", bevel=0)
    made = lathe((0, -2.6, hub), (0, 1, 0), [(0, 0), (0, 1.6), (5.2, 1.6)], gold, 10)
    for s in SIDES:
        for y in (-3.2, 3.2):
            made += tube([(0, y * .8, hub), (s * 11, y, 0)], .38, BONE, 5, open_ends=True)
    whole.add(made, bevel=0)
    return whole


def pump():
    """An oil pump beside a desert road, 8 m high. Its beam moves up and down. The beam points
    across the road, so that riders see the movement."""
    axle = 5.6
    rust, worn = Paint("#8E4A34", kind=METAL), Paint("#C08A45", kind=METAL)
    whole = Model(reach=1.5)
    whole.node("Rocking", at=(0, 0, axle), turns=True)
    made = box((.3, 0, axle), (8.2, .42, .62), rust)
    head = [(-3.9, 1.5), (-5.0, .9), (-5.3, 0), (-5.0, -1.0), (-4.3, -1.7), (-3.7, -.4)]
    made += lofted([[(x, y, axle + z) for x, z in head] for y in (-.34, .34)], worn)
    made += box((3.9, 0, axle - .5), (1.5, 1.2, 1.7), DARK)
    whole.add(made, "Rocking", bevel=0)
    made = box((0, 0, .2), (11, 2.6, .4), CONCRETE) + box((3.6, 0, 1.2), (2.2, 1.5, 1.8), worn)
    for s in SIDES:
        for x in (-1.5, 1.5):
            made += tube([(0, s * .35, axle), (x, s * 1.1, .3)], .14, rust, 4, open_ends=True)
    made += tube([(-5.1, 0, .3), (-5.1, 0, 3.2)], .12, IRON, 5) + box((-5.1, 0, .8), (.8, .8, 1), DARK)
    lamp = lathe((0, 0, axle + .45), (0, 0, 1), [(0, .16), (.3, .16), (.4, 0)], Paint("#FF4030", SLOT_B, GLOWING), 6)
    whole.add(made + lamp, bevel=0)
    return whole


def quay(middle, wide, deep):
    """Returns a block that carries a building in the sea. On land, it is below the ground."""
    block = box((*middle, -2.1), (wide, deep, 4), Paint("#5A4650", kind=GROUND))
    return Shape(block.points, block.faces[:4] + block.faces[5:], block.paints[:4] + block.paints[5:])


def pavilion():
    """A dance hall with a pointed roof, 16 m wide, lit from inside."""
    lit, wood = inside("#D08848", "#4A2430", 4), Fade("#4A2C34", kind=GROUND, shade=lambda p: "#6A4A4C" if p.z < 1 else "#2E1C28")
    made = lathe((0, 0, 0), (0, 0, 1), [(0, 8), (4.6, 8)], lambda strip, bay: wood if strip % 3 == 0 else lit, 24)
    made += lathe((0, 0, 4.6), (0, 0, 1), [(0, 9.2), (.6, 9.2), (4.2, 3.0), (5.4, 3.0), (9.5, 0)], Paint("#7C2438", kind=GROUND), 16)
    made += lathe((0, 0, 4.45), (0, 0, 1), [(0, 9.25), (.14, 9.25)], AMBER, 16)
    return model(made + quay((0, 0), 18, 18), reach=2)


def fair_tents():
    """Striped tents of a fair, lit from inside, with lamps on a cable between them."""
    made = Shape()
    tents = ((-4.5, 1, 4.6, 3.2, 9.5, "#A8485A"), (4.2, -1.5, 3.2, 2.5, 6.6, "#3C6E8C"), (3.4, 6, 2.6, 2.2, 5.4, "#B07A3C"))
    for x, y, wide, wall, top, colour in tents:
        lit = [inside(c, "#5A2C3C", wall) for c in ("#E09A54", "#B06844")]
        cloth = [Paint(c, kind=MATT) for c in (colour, "#D8CCBC")]
        made += lathe((x, y, 0), (0, 0, 1), [(0, wide), (wall, wide)], lambda strip, bay: lit[strip % 2], 16, ends=False)
        made += lathe((x, y, wall - .2), (0, 0, 1), [(0, wide * 1.12), ((top - wall) * .4, wide * .46), (top - wall, 0)], lambda strip, bay: cloth[strip % 2], 16, ends=False)
        made += face([(x, y, top - .3), (x + 1.3, y, top + .5), (x, y, top + 1)], Paint("#FFB04A", SLOT_B, GLOWING))
    for i in range(7):
        t = i / 6
        made += facing((-3.6 + 7.4 * t, -4.4, 4.6 - 3 * t * (1 - t)), (.3, .3), WARM_WHITE)
    return model(made + quay((-.8, 2), 19, 15), reach=2)
