"""Life beside the road: cafes, benches, parked cars, boats. Each model is 12 m long, stands on the
right side and faces the road. Riders see a model for only half a second. So the models have few,
large faces in colours that are visible at dusk."""

from common import *
from plants import PETALS, TRUNK, blossom, leaves

CLOTHS = [Paint("#D4625E", kind=MATT), Paint("#6A3440", SLOT_B, GLOWING), Paint("#8A4C40", SLOT_B, GLOWING)]
COATS = [Paint(c, kind=MATT) for c in ("#A83448", "#E0A050", "#E9E3D6", "#3E86A0", "#6A78B8")]
SKIN = Paint("#C98F70", kind=MATT)
WINDOW = Paint("#FFC070", SLOT_B, GLOWING)
TEA_LIGHT = Paint("#FFD9A0", SLOT_B, GLOWING)


def block(middle, size, paint):
    """Returns a box without bottom and right side, which are invisible from the road."""
    return shown(box(middle, size, paint), lambda way: way.z > -.5 and way.x < .5)


def parked(colour, roof, at, back, length=4.3, high=1.45):
    """Returns a parked car. With `back`, approaching riders see the red rear lights. Otherwise they
    see the headlights."""
    body, dark = Paint(colour), Paint("#1B2134", kind=GLASS)
    y, half = at, length / 2
    made = block((.95, y, .58), (1.75, length, .62), body)
    low, top = (-half * .82, half * .62), (-half * .52, half * .22)
    if not back:
        low, top = (-low[1], -low[0]), (-top[1], -top[0])
    ring = lambda w, span, z: [(.95 - w, y + span[0], z), (.95 + w, y + span[0], z), (.95 + w, y + span[1], z), (.95 - w, y + span[1], z)]
    cabin = lofted([ring(.82, low, .88), ring(.62, top, high)], dark)
    cabin.paints[-1] = Paint(roof)
    made += shown(cabin, lambda way: way.z > -.5 and way.x < .9)
    for end, ahead in ((y - half - .02, False), (y + half + .02, True)):
        lamp = Paint("#FF2A1C", SLOT_B, GLOWING) if back != ahead else Paint("#C8C4BC", SLOT_B, GLOWING)
        for x in (.32, 1.58):
            light = facing((x, 0, .68), (.36, .15), lamp)
            made += (light.turned(180, "Z", (x, 0, 0)) if ahead else light).moved(ahead=end)
    for wheel in () if detail.far() else (-half * .62, half * .62):
        made += face([(.05, y + wheel + .33 * cos(pi * i / 3), .31 + .33 * sin(pi * i / 3)) for i in range(5, -1, -1)], DARK)
    return made


def passing_car():
    """A simple car with its lights on, for the distance. It faces ahead. The game sets its
    colour."""
    ring = lambda w, low, high, z: [(-w, low, z), (w, low, z), (w, high, z), (-w, high, z)]
    upright = lambda way: way.z > -.5
    made = shown(lofted([ring(.84, -2.2, 2.2, .26), ring(.88, -2.3, 2.3, .60), ring(.84, -2.25, 2.2, .92)], Paint("#7C2438", SLOT_A)), upright)
    cabin = lofted([ring(.78, -1.9, 1.1, .90), ring(.60, -1.3, .3, 1.42)], Paint("#1B2134", kind=GLASS))
    cabin.paints[-1] = Paint("#7C2438", SLOT_A)
    made += shown(cabin, upright)
    for x in (-.6, .6):
        made += facing((x, -2.31, .70), (.42, .16), TAIL_LIGHT) + facing((x, -2.31, .66), (.34, .18), LAMP).turned(180, "Z")
    return model(made, reach=1)


def parked_cars():
    return model(parked("#B0503C", "#C06048", -3.1, True), parked("#D8D2C4", "#E9E3D6", 2.9, True, 4.6, 1.7), reach=1)


def parked_cars_b():
    return model(parked("#3A7E88", "#46929C", -2.8, True, 4.4), parked("#D09A48", "#E0AC58", 3.1, False, 3.6, 1.52), reach=1)


def someone(x, y, coat, seated=0.0):
    """Returns a person who stands or sits. `seated` is the height of the seat."""
    at, low = (x, y), seated or .75
    if detail.far():  # flat pieces with a fold, so that riders see them from both directions
        made = Shape()
        for bottom, top, half, paint in ((0, low, .2, DARK), (low, low + .62, .26, coat), (low + .64, low + .92, .13, SKIN)):
            for y, z in ((-half, 0), (0, half)):
                a, b = (0 if y < 0 else -half, y), (-half if y < 0 else 0, z)
                made += face([(*b, bottom), (*a, bottom), (*a, top), (*b, top)], paint)
        return made.moved(*at)
    made = shown(lofted([[(-.17, -.2, low), (.15, -.2, low), (.15, .2, low), (-.17, .2, low)],
                         [(-.12, -.24, low + .6), (.12, -.24, low + .6), (.12, .24, low + .6), (-.12, .24, low + .6)]], coat), lambda way: way.z > -.5)
    head = ball((0, 0, low + .78), (.12, .12, .15), SKIN, 5, 3)
    legs = box((-.30, 0, low - .02), (.40, .32, .16), DARK) + box((-.46, 0, low / 2), (.14, .30, low), DARK) if seated else box((0, 0, .38), (.2, .3, .76), DARK)
    return (made + head + legs).moved(*at)


def kiosk():
    """A lit tea stall with a striped awning and a waiting customer."""
    wall, red = Paint("#2F6E78", kind=MATT), Paint("#C8384A", SLOT_B, GLOWING)
    made = block((1.0, 0, .55), (1.7, 4.4, 1.1), wall) + block((1.75, 0, 1.8), (.2, 4.4, 1.5), Paint("#E0A060", SLOT_B, GLOWING))
    if not detail.far():
        made += block((1.0, -2.1, 1.8), (1.7, .2, 1.5), wall) + block((1.0, 2.1, 1.8), (1.7, .2, 1.5), wall)
    made += block((.95, 0, 2.65), (2.0, 4.7, .22), wall)
    stripes = 4 if detail.far() else 8
    for i in range(stripes):
        a, b = -2.35 + 4.7 * i / stripes, -2.35 + 4.7 * (i + 1) / stripes
        made += face([(-.75, a, 2.2), (.05, a, 2.74), (.05, b, 2.74), (-.75, b, 2.2)], red if i % 2 else TEA_LIGHT)
        made += face([(-.75, b, 1.98), (-.75, a, 1.98), (-.75, a, 2.2), (-.75, b, 2.2)], red if i % 2 else TEA_LIGHT)
    made += facing((1.0, -2.22, 2.0), (1.1, .7), Paint("#FF8A5A", SLOT_B, GLOWING))
    made += someone(-.35, .9, COATS[1])
    if not detail.far():
        made += someone(-.5, -1.2, COATS[3]) + block((.2, 4.2, .5), (.8, .8, 1.0), COATS[0]) + letters("TEA", .5, DARK, (1.0, -2.24, 2.0))
    return model(made, reach=1)


def benches():
    """Two people on benches between flower tubs. They watch the road."""
    made = block((.65, 0, .44), (.5, 3.4, .08), BONE) + block((.92, 0, .78), (.08, 3.4, .34), BONE)
    made += someone(.62, -.75, COATS[0], .48) + someone(.62, .1, COATS[1], .48)
    chance = random.Random(2)
    for y in (-4.2, 4.2):
        made += block((.6, y, .28), (1.0, 2.2, .56), CONCRETE)
        for k in range(1 if detail.far() else 3):
            root = (.6, y + (k - 1) * .7 * (not detail.far()), .5)
            made += leaves(3 if detail.far() else 6, .9, .36 if detail.far() else .12, 55, chance).moved(*root)
            made += blossom((root[0] - .15, root[1], 1.35), .12, PETALS[k])
    for y in (-1.4, 1.4) if not detail.far() else ():
        made += block((.7, y, .2), (.4, .1, .4), IRON)
    return model(made, reach=1)


CANDLE = Paint("#E8863C", FIXED, GLOWING)


def railing():
    """Returns a thin railing along the water."""
    made = Shape()
    for up in (.55, 1.0):
        made += face([(3.4, 6, up), (3.4, -6, up), (3.4, -6, up + .07), (3.4, 6, up + .07)], BONE)
    for y in (-4, 0, 4):
        made += facing((3.4, y, .5), (.12, 1.0), BONE)
    return made


def strollers():
    """People on the promenade, between low lanterns."""
    made = railing()
    for y, x, coat in ((-4.6, 1.3, 2), (-4.0, 1.5, 0), (-.4, 2.9, 1), (3.5, 1.4, 4)):
        made += someone(x, y, COATS[coat])
    for y in (-2, 4.8):
        if detail.far():
            made += tube([(.5, y, 0), (.5, y, .98)], .09, DARK, 3, open_ends=True) + tube([(.5, y, .98), (.5, y, 1.26)], .16, CANDLE, 3, open_ends=True)
        else:
            made += box((.5, y, .5), (.14, .14, 1), DARK) + box((.5, y, 1.12), (.24, .24, .28), CANDLE)
    return model(made, reach=1)


def cafe():
    """Tables under lit parasols above the water."""
    made = railing()
    for y, colour, coat in ((-3.2, "#C83C50", 0), (2.6, "#2E8C94", 3)):
        cloth = [Paint(c, SLOT_B, GLOWING) for c in (colour, "#D8B48C")]
        made += tube([(1.5, y, 0), (1.5, y, 2.5)], .05, BONE, 3, open_ends=True)
        made += lathe((1.5, y, 2.2), (0, 0, 1), [(0, 1.7), (.75, 0)], lambda strip, bay: cloth[strip % 2], 16 if detail.far() else 11, ends=False)
        made += facing((1.35, y - .2, .9), (.2, .3), CANDLE)
        if not detail.far():
            made += block((1.5, y, .74), (.9, .9, .06), BONE)
        made += someone(1.7, y + .9, COATS[coat], .48) + someone(1.6, y - .95, COATS[coat + 1], .48)
    return model(made, reach=1)


def boat(y, length, colour, mast):
    """Returns a boat. Its deck is 1.2 m above the water, and its cabin is higher than the quay."""
    hull, white = Paint(colour, kind=MATT), Paint("#E9E3D6", kind=MATT)
    half = length / 2
    rings = [[(1.5 - w * .7, y + a, -.3), (1.5 + w * .7, y + a, -.3), (1.5 + w, y + a, z), (1.5 - w, y + a, z)] for a, w, z in ((-half, 1.2, 1.5), (half * .4, 1.35, 1.5), (half, .08, 2.1))]
    made = lofted(rings, lambda strip, bay: white if strip == 3 else hull)
    made += block((1.5, y - half * .3, 2.9), (1.7, length * .34, 2.9), white)
    if not detail.far():
        made += block((1.5, y - half * .3, 4.42), (2.0, length * .42, .16), hull)
    low, high = y - half * .3 - length * .13, y - half * .3 + length * .13
    made += face([(.62, high, 3.3), (.62, low, 3.3), (.62, low, 4.0), (.62, high, 4.0)], WINDOW)
    made += facing((1.5, y - half * .3 - length * .17 - .02, 3.65), (1.2, .7), WINDOW)
    made += tube([(1.5, y + .3, 1.5), (1.5, y + .3, mast)], (.08, .05), BONE, 3, open_ends=True)
    made += facing((1.5, y + .2, mast), (.24, .28), WARM_WHITE) if detail.far() else box((1.5, y + .3, mast), (.22, .22, .26), WARM_WHITE)
    return made


def moored_boats():
    """Two boats. The origin is on the water beside the quay."""
    made = boat(-3.2, 6, "#B8384A", 9.5) + boat(3.2, 5.2, "#2F7E90", 8.2)
    if not detail.far():  # flags on a line between the masts
        for k in range(6):
            y, z = -2.4 + k * .95, 8.3 - .8 * (1 - ((k - 2.5) / 2.5) ** 2)
            flag = face([(1.5, y, z), (1.5, y + .6, z), (1.5, y + .3, z - .6)], CLOTHS[k % 3] if k % 2 else TEA_LIGHT)
            made += flag + Shape(flag.points, [tuple(reversed(f)) for f in flag.faces], flag.paints)
    return model(made, reach=1)


# --- desert ---------------------------------------------------------------------------------------


def desert_bloom():
    """Flowering agaves between red stones."""
    chance = random.Random(21)
    made = Shape()
    plants = 3 if detail.far() else 6
    for k in range(plants):
        y, x = -5 + 10 * k / (plants - 1) + chance.uniform(-.4, .4), chance.uniform(.1, 1.3)
        size = chance.uniform(.8, 1.2)
        made += leaves(4 if detail.far() else 7, 1.2 * size, .3 if detail.far() else .16, 48, chance).moved(x, y)
        for up in (1.5,) if detail.far() else (1.25, 1.5, 1.7):
            made += blossom((x + chance.uniform(-.12, .12), y, up * size), .16 if detail.far() else .12, PETALS[k % 3])
        made += tube([(x, y, 0), (x, y, 1.6 * size)], .03, TRUNK, 3, open_ends=True) if not detail.far() else Shape()
    stone = Fade("#8A5040", kind=GROUND, shade=lambda p: mixed("#6A3630", "#C8845C", p.z / .8))
    for y in (-3, 2.2):
        rock = lofted([[(0, y - .8, 0), (1.3, y - .6, 0), (1.2, y + .7, 0), (.1, y + .6, 0)], [(.15, y - .5, .5), (.9, y - .3, .8), (.8, y + .3, .6), (.4, y + .2, .75)]], stone)
        made += shown(rock, lambda way: way.z > -.5)
    return model(rocks=made, reach=1)


def desert_camp():
    """A caravan with a lit window. Two people sit under a line of light bulbs."""
    shell, band = Paint("#E9E3D6", kind=MATT), Paint("#2F8C90", kind=MATT)
    outline = [(-2.4, .5), (2.4, .5), (2.6, 1.4), (2.1, 2.5), (-2.0, 2.6), (-2.6, 1.5)]
    made = lofted([[(x, y + 2.6, z) for y, z in outline] for x in (1.0, 3.1)], lambda strip, bay: shell)
    made = shown(made, lambda way: way.z > -.9 and way.x < .5)
    side = lambda y, z, paint, x=.97: face([(x, y[0], z[0]), (x, y[0], z[1]), (x, y[1], z[1]), (x, y[1], z[0])], paint)
    made += side((.05, 5.15), (1.0, 1.3), band) + side((.9, 2.3), (1.45, 2.2), WINDOW, .95) + side((3.2, 4.0), (.6, 2.25), Paint("#C8384A", SLOT_B, GLOWING), .95)
    made += face([(-.9, .6, 2.1), (1.0, .6, 2.5), (1.0, 4.8, 2.5), (-.9, 4.8, 2.1)], Paint("#E0883C", SLOT_B, GLOWING))
    for y in (.7, 4.7) if not detail.far() else ():
        made += tube([(-.85, y, 0), (-.85, y, 2.1)], .05, IRON, 3, open_ends=True)
    made += someone(.2, -1.6, COATS[0], .45) + someone(.2, -2.7, COATS[3], .45)
    made += tube([(.6, -5.4, 0), (.6, -5.4, 3.2)], .06, IRON, 3, open_ends=True)
    for k in range(3 if detail.far() else 7):
        t = k / (2 if detail.far() else 6)
        made += ball((.6 + .4 * t, -5.4 + 5.4 * t, 3.2 - .6 * t - 1.6 * t * (1 - t)), .13, TEA_LIGHT, 3 if detail.far() else 5, 2)
    return model(made, reach=1)


def toward_road(x, y, z, paint):
    """Returns an upright face toward the road. `y` and `z` are its start and end. On the right of the
    road, the face looks left: then `y` starts at the far end."""
    return face([(x, y[0], z[0]), (x, y[1], z[0]), (x, y[1], z[1]), (x, y[0], z[1])], paint)


def fuel_station():
    """A lit fuel station in the desert: a roof above two pumps, a shop and a tall sign. Somebody fills
    up a car. The origin is at the edge of the road."""
    wall, teal, red = Paint("#8A5A50", kind=MATT), Paint("#2FA0A0", SLOT_B, GLOWING), Paint("#F0503C", SLOT_B, GLOWING)
    made = lying((.4, -9), (17, 9), .04, Paint("#5A4650", kind=GROUND))
    # The roof shines down on the pumps.
    made += block((5, 0, 5.3), (7.6, 13, .9), Paint("#E9E3D6", kind=MATT))
    made += face([(1.2, -6.5, 4.84), (1.2, 6.5, 4.84), (8.8, 6.5, 4.84), (8.8, -6.5, 4.84)], Paint("#FFE0B0", SLOT_B, GLOWING))
    made += facing((5, -6.55, 5.3), (7.6, .4), red) + toward_road(1.15, (6.5, -6.5), (5.1, 5.5), red)
    for y in (-3.4, 3.4):
        made += block((5, y, 2.4), (.35, .35, 4.9), BONE) + block((3.9, y, .95), (.7, 1.0, 1.9), teal)
        made += facing((3.9, y - .52, 1.4), (.5, .5), TEA_LIGHT)
    made += parked("#D09A48", "#E0AC58", .2, True, 4.4).moved(1.0) + someone(3.2, -1.7, COATS[3])
    # The shop has a lit front toward the road and toward riders.
    made += block((13.5, 2, 1.9), (5.4, 11, 3.8), wall) + facing((13.4, -3.54, 1.5), (4.2, 1.9), WINDOW)
    made += toward_road(10.76, (6.8, -2.8), (.5, 2.5), WINDOW)
    made += toward_road(10.74, (7.4, -3.4), (3.0, 3.6), teal) + facing((13.5, -3.56, 3.3), (5.4, .6), teal)
    # The sign stands before the roof, and is higher.
    for x in (1.3, 3.7):
        made += block((x, -10.5, 4.3), (.2, .2, 8.6), IRON)
    made += box((2.5, -10.5, 8.6), (3.4, .3, 2.9), DARK) + facing((2.5, -10.68, 9.2), (3.2, 1.5), red) + facing((2.5, -10.68, 7.7), (3.2, 1.1), teal)
    made += letters("FUEL", 1.05, TEA_LIGHT, (2.5, -10.72, 9.2), wide=1.15) + letters("24 H", .7, TEA_LIGHT, (2.5, -10.72, 7.7))
    return model(made, reach=2)


def motel():
    """A low motel with lit rooms and a neon sign, for the left side of the desert road. The origin is
    at the edge toward the road."""
    wall, pink = Paint("#8A5A68", kind=MATT), Paint("#FF5A9C", SLOT_B, GLOWING)
    seen = lambda middle, size, paint: shown(box(middle, size, paint), lambda way: way.z > -.5 and way.x > -.5)
    made = lying((-9, -15), (0, 15), .04, Paint("#5A4650", kind=GROUND))
    made += seen((-6, 1, 1.6), (5, 25, 3.2), wall) + seen((-5.2, 1, 3.4), (7.4, 26, .4), Paint("#E9C8A8", kind=MATT))
    made += facing((-5.2, -12.05, 3.4), (7.4, .35), pink) + facing((-6, -11.55, 1.6), (2.6, 1.5), WINDOW)
    made += toward_road(-1.45, (-12, 14), (3.22, 3.58), pink)
    for k in range(5):
        y = -10 + 5 * k
        made += toward_road(-3.46, (y, y + 1.1), (.1, 2.3), Paint("#2FA0A0", SLOT_B, GLOWING)) + toward_road(-3.46, (y + 1.6, y + 3.6), (1.0, 2.3), WINDOW)
        made += seen((-1.8, y - .6, 1.6), (.14, .14, 3.2), BONE) if not detail.far() else Shape()
    for x in (-4.2, -1.2):
        made += seen((x, -13.5, 3.4), (.2, .2, 6.8), IRON)
    made += box((-2.7, -13.5, 7.3), (5.2, .3, 2.4), DARK) + facing((-2.7, -13.68, 6.35), (4.8, .16), TEA_LIGHT) + facing((-2.7, -13.68, 8.25), (4.8, .16), TEA_LIGHT)
    made += letters("MOTEL", 1.3, pink, (-2.7, -13.7, 7.3), wide=1.2)
    return model(made, reach=2)


# --- pier -----------------------------------------------------------------------------------------


def pier_stall():
    """A hut on its own posts beside the pier, with a lit awning above the edge of the deck. The
    origin is level with the deck."""
    wood, wall = Paint("#7A5A4C", kind=MATT), Paint("#3E86A0", kind=MATT)
    made = block((1.9, 0, -.1), (3.6, 11, .2), wood)
    for x, y in ((.6, -5), (.6, 5)):
        made += tube([(x, y, -7), (x, y, -.2)], .2, wood, 3, open_ends=True)
    made += block((2.4, 1.5, 1.3), (1.8, 5.6, 2.6), wall)
    made += face([(1.48, -.9, .95), (1.48, -.9, 2.2), (1.48, 3.9, 2.2), (1.48, 3.9, .95)], WINDOW)
    for i in range(6):
        a, b = -1.5 + i, -.5 + i
        made += face([(.3, a, 2.25), (1.5, a, 2.85), (1.5, b, 2.85), (.3, b, 2.25)], Paint("#D8485A", SLOT_B, GLOWING) if i % 2 else TEA_LIGHT)
    made += face([(1.4, -1.4, 2.6), (3.4, -1.4, 2.6), (2.4, -1.4, 3.8)], CLOTHS[1]) + face([(1.4, -1.4, 2.6), (2.4, -1.4, 3.8), (2.4, 4.4, 3.8), (1.4, 4.4, 2.6)], CLOTHS[0])
    made += someone(.9, .6, COATS[1]) + someone(1.0, -3.4, COATS[0])
    if not detail.far():
        made += tube([(.8, -3.4, 1.3), (3.6, -5.2, 2.6)], .025, BONE, 3, open_ends=True)
    return model(made, reach=1)
