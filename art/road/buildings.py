"""Towers and town houses. The renderer draws windows on walls of the kind WINDOWS, every 3.2 m
along and 3.6 m up. Place the corners of buildings on this grid, so that no window is cut."""

from common import *
from plants import crown_colour

LIT = [Paint(c, SLOT_B, GLOWING) for c in ("#FFC98A", "#E8A468", "#FFDDB0")]
RED_LAMP = Paint("#FF1610", FIXED, GLOWING)


def wall_paint(colour, low, high, foot=None, top=(1.28, 1.25, 1.3)):
    """Returns the paint of a wall. Near the street it is dark, and in the light of the lamps it is
    warmer. Toward the roof it catches the light of the sky. `foot` and `top` change this light."""
    foot = toned(colour, foot or ((.95, .72, .66) if low < 1 else (.74, .74, .82)))
    top = toned(colour, top)
    return Fade(colour, kind=WINDOWS, shade=lambda p: top if p.z > (low + high) / 2 else foot)


def storeys(low, high, wide, deep, colour, middle=(0, 0), ledge=.7, roof=None, sides=None):
    """Returns a block with a roof and a ledge around it. `sides` is the paint of the wall on the
    right, if it differs from the others."""
    x, y = middle
    paint = wall_paint(colour, low, high)
    wall = box((x, y, (low + high) / 2), (wide, deep, high - low), paint)
    made = Shape(wall.points, wall.faces[:4], [paint, sides or paint, paint, paint])  # leaves out the floor and the roof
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


# Houses of the coast town. The origin of each is its corner toward the road and the riders, on the
# ground. The game draws them at 1.5 times their size (see `Size` in coast.json), so that windows are
# few and large. Walls toward the riders lie in shade. The low sun gilds those toward the road.
SUNLIT = Paint("#F0A088", kind=GROUND)  # edges of roofs that catch the low sun
PALE = Paint("#6E5A80", kind=GROUND)  # smooth walls and roofs in shade
GILT = Paint("#D87850", SLOT_B, GLOWING)
LANTERN = Paint("#E08A48", SLOT_B, GLOWING)
STOREY, BAY = 3.6, 3.2


def block(low, high, wide, deep, colour, x=0, y=0, ledge=.6, roof=SUNLIT):
    """Returns a part of a house. `low` and `high` count storeys, `wide` and `deep` windows."""
    low, high, wide, deep = low * STOREY, high * STOREY, wide * BAY, deep * BAY
    gilded = wall_paint(colour, low, high, (.95, .72, .72), (1.75, 1.18, 1))
    return storeys(low, high, wide, deep, colour, (x - wide / 2, y + deep / 2), ledge, roof, gilded)


def sign(word, x, y, low, colour, size=2):
    """Returns a dark board with a neon word that reads from top to bottom."""
    light, step = Paint(colour, SLOT_B, GLOWING), size * 1.2
    made = facing((x, y + .1, low + len(word) * step / 2), (size * 1.1, len(word) * step + .6), DARK)
    return made + sum(letters(letter, size, light, (x, y, low + (i + .5) * step), wide=1.3) for i, letter in enumerate(reversed(word)))


def shops(deep):
    """Returns lit shops on the ground floor, toward the road. Lamps hang from their ceilings."""
    count = 2 if detail.far() else 3
    step = (deep - 1) / count
    light = Fade("#E08A48", SLOT_B, GLOWING, shade=lambda p: "#E08A48" if p.z > 1 else "#7A3A34")
    return sum(face([(.1, y, .2), (.1, y + step - 1, .2), (.1, y + step - 1, 2.3), (.1, y, 2.3)], light) for y in (1 + i * step for i in range(count)))


def flats(colour, high=2, wide=4, deep=3):
    made = block(0, high, wide, deep, colour)
    if high < 4:
        made += shops(deep * BAY)
    return made if detail.far() else made + box((-4, 5, high * STOREY + 1.2), (2.6, 3, 2), DARK_CONCRETE)


def hotel(colour, name="HOTEL", light="#FF4A78"):
    """A hotel with balconies toward the sea and its name on the corner."""
    made = block(0, 5, 4, 3, colour)
    for floor in range(1, 5):
        slab = box((.7, 4.8, floor * STOREY + .1), (1.4, 9, .7), SUNLIT)
        made += shown(slab, lambda way: way.x > .5 or way.y < -.5)
    return made + sign(name, 1.4, -.3, 6, light)


def old_house(colour):
    """An old house with a steep roof and lit arcades."""
    wide, deep, high, arches = 4 * BAY, 4 * BAY, 2 * STOREY, 3 if detail.far() else 4
    made = block(0, 2, 4, 4, colour, ledge=.4)
    a, b, c, d = (0, 0, high), (0, deep, high), (-wide, deep, high), (-wide, 0, high)
    e, f = (-wide / 2, 3, high + 4.5), (-wide / 2, deep - 3, high + 4.5)
    tiles = Paint("#6E3E58", kind=GROUND)
    made += face([a, b, f, e], Paint("#C87A62", kind=GROUND)) + face([d, a, e], tiles) + face([b, c, f], tiles)
    for i in range(arches):
        y, w = (i + .5) * deep / arches, 1.1
        made += face([(.1, y - w, .2), (.1, y + w, .2), (.1, y + w, 2), (.1, y, 3), (.1, y - w, 2)], LANTERN)
    return made


def cinema(colour, name="STAR", light="#5AD0FF"):
    """A cinema without windows. Its canopy and its tall sign are lit."""
    made = box((-6.4, 5.6, 4.5), (12.8, 11.2, 9), Fade(colour, kind=GROUND, shade=lambda p: toned(colour, (1.5, 1.3, 1.3) if p.z > 5 else (.8, .7, .8))))
    made += box((.4, 5.6, 3.4), (3, 10, .7), LANTERN)
    for up in (2, 7.6):
        made += facing((-6.4, -.1, up), (10, .4), Paint("#FF5A9A", SLOT_B, GLOWING))
    return made + sign(name, 1.2, -.5, 4, light, 2.1)


def tank_house(colour):
    """A tall house with a water tank on its roof."""
    top = 7 * STOREY
    made = block(0, 7, 3, 3, colour)
    made += lathe((-5.4, 4.5, top + 2.4), (0, 0, 1), [(0, 2.3), (3.6, 2.3), (5.2, 0)], Paint("#5A3A48", kind=GROUND), 6, ends=False)
    for s in SIDES:
        made += facing((-5.4 + 1.6 * s, 4.5, top + 1.2), (.4, 2.6), DARK)
    return made


def tall_mast(x, y, high):
    """Returns a mast for a tower of `high` storeys. Lower towers have none, because a lamp in front
    of a dark wall would seem to float."""
    return mast(x, y, high * STOREY, high * STOREY + 8, 1) if high > 11 else Shape()


def peak_tower(colour, high):
    """A tower whose roof rises toward the road. The sun gilds the edge of its tip."""
    wide, top, rise = 3 * BAY, high * STOREY, 7
    made = block(0, high, 3, 3, colour, ledge=.3)
    made += face([(-wide, 0, top), (0, 0, top), (0, 0, top + rise)], PALE)
    made += face([(0, wide, top), (-wide, wide, top), (0, wide, top + rise)], SUNLIT)
    made += face([(-wide, wide, top), (-wide, 0, top), (0, 0, top + rise), (0, wide, top + rise)], PALE)
    made += face([(0, 0, top), (0, wide, top), (0, wide, top + rise), (0, 0, top + rise)], SUNLIT)
    return made + facing((-.3, -.2, top * .62 + 3), (1.3, top * .76 + 5), GILT)


def terrace_tower(colour, high):
    """A tower that becomes narrower toward the sky, with lamps on its terraces."""
    made = block(0, high - 5, 5, 4, colour) + block(high - 5, high - 2, 4, 3, colour, -BAY, BAY) + block(high - 2, high, 2, 2, colour, -2 * BAY, 2 * BAY)
    made += facing((-1.6, .5, (high - 5) * STOREY + 1), (2.6, .9), GILT)
    return made + tall_mast(-3 * BAY, 3 * BAY, high)


def ring_tower(colour, high):
    """A tower with a wide head above a ring of light."""
    made = block(0, high - 3, 3, 3, colour, -1.6, 1.6, .3)
    ring = box((-6.4, 6.4, (high - 3) * STOREY + .9), (10, 10, 1.4), Paint("#FFB84A", SLOT_B, GLOWING))
    made += Shape(ring.points, ring.faces[:2], ring.paints[:2])
    made += block(high - 2.5, high, 4, 4, colour)
    return made + tall_mast(-9, 6, high)


def twin_tower(colour, high):
    """Two slim towers side by side. A line of light runs between them."""
    made = block(0, high, 2, 3, colour, -2 * BAY - .8) + block(0, high - 4, 2, 3, colour, 0, 1.6)
    return made + tall_mast(-3 * BAY, 3, high) + facing((-2 * BAY - .4, .8, (high - 4) * STOREY / 2), (.8, (high - 4) * STOREY), GILT)


def turn_of(chance):
    """Returns a slight turn for a house, in degrees, at which it has square windows with warm light
    in a few groups. The direction of a wall decides this, see `house` in
    src/engine/render/mesh_programs.cpp."""
    def fits(x, y, busy):
        wall = (3.1 * SIZE + .37 * x + .61 * y) % 1 + 1
        return busy < wall * 29.7 % 1 < .97 and wall * 17.3 % 1 < .42

    turns = [(t / 8, sin(radians(t / 8)), cos(radians(t / 8))) for t in range(-72, 73)]
    return chance.choice([turn for turn, x, y in turns if fits(x, -y, .55) and fits(y, x, .3)])


# Plots of a quarter: house, its x and y. Gaps between them show the sky.
SIZE = 1.5  # `Size` of the quarters in coast.json
DUSK, PLUM, BLUE, HAZE = "#36294E", "#46304E", "#2C2E58", "#54426E"
QUARTERS = {
    "a": ((hotel, (DUSK,), 0, -30), (flats, (BLUE, 2), -2, -9), (old_house, (PLUM,), 0, 12), (flats, (PLUM, 4), -20, -17),
          (peak_tower, (DUSK, 10), -30, 6), (terrace_tower, (BLUE, 12), -42, -28), (ring_tower, (HAZE, 17), -60, 12)),
    "b": ((flats, (BLUE, 3), -1, -30), (cinema, (PLUM,), 0, -8), (flats, (DUSK, 2, 5), 0, 14), (flats, (BLUE, 4), -20, 4),
          (ring_tower, (PLUM, 9), -28, -26), (terrace_tower, (HAZE, 16), -52, 10)),
    "c": ((old_house, (DUSK,), -1, -30), (flats, (PLUM, 3), 0, -8), (hotel, (BLUE, "CORAL", "#FFB04A"), 0, 14), (tank_house, (PLUM,), -20, -16),
          (flats, (BLUE, 5), -30, 14), (peak_tower, (HAZE, 15), -50, -20), (twin_tower, (DUSK, 12), -44, 8)),
    "d": ((flats, (PLUM, 2, 5), 0, -30), (flats, (DUSK, 3), -2, -8), (old_house, (BLUE,), 0, 12), (flats, (PLUM, 4), -24, 18),
          (terrace_tower, (DUSK, 9), -22, -10), (ring_tower, (HAZE, 16), -52, 14), (tank_house, (PLUM,), -38, -28)),
    "e": ((flats, (BLUE, 4, 3), 0, -30), (old_house, (PLUM,), -2, -10), (cinema, (DUSK, "LIDO", "#FFC060"), 0, 14), (tank_house, (BLUE,), -22, 2),
          (peak_tower, (PLUM, 11), -36, -26), (flats, (HAZE, 15, 3), -54, 16)),
    "f": ((flats, (DUSK, 2, 5), -1, -30), (flats, (PLUM, 4, 3), 0, -8), (flats, (BLUE, 3, 5), -2, 14), (ring_tower, (DUSK, 8), -22, -22),
          (terrace_tower, (PLUM, 11), -34, 8), (twin_tower, (HAZE, 16), -56, -10)),
}


def quarter(name):
    """Returns a part of a town, 64 m along the road: low houses in front, a few towers behind. It
    stands on the left side. The origin is in the middle of its edge toward the road."""
    made, chance = Shape(), random.Random(name)
    for house, looks, x, y in QUARTERS[name]:
        made += house(*looks).turned(turn_of(chance), "Z").moved(x, y, STOREY)
    # Leaves out what riders never see: the side away from the road.
    made = shown(made, lambda way: way.x > -.8)
    # The shader draws shops on the lowest storey. Here, it is below the ground.
    return model(made.changed(lambda p: Vector((p.x, p.y, p.z if p.z > STOREY + .01 else -3))), reach=6)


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
