"""Sights beside the road that start to move when riders come near: a whale, balloons, an airship, a
building site, a fire station, a lighthouse."""

from buildings import LIT
from common import *

STEEL = Paint("#C8782E", kind=METAL)
RED_LAMP = Paint("#FF3B30", FIXED, GLOWING)


def whale():
    """A whale that leaps out of the sea, 13 m long, with its nose ahead."""
    # The colours are dark, because the evening sun is behind the whale.
    back, flank, belly = (Paint(colour, SLOT_B, GLOWING) for colour in ("#141D3A", "#212C55", "#988FA9"))
    sides = 8 if detail.far() else 14
    rows = [(-5.2, .22, .24, .55), (-3.6, .62, .60, .30), (-1.0, 1.35, 1.25, 0), (1.8, 1.62, 1.50, -.05), (4.4, 1.30, 1.15, 0), (6.0, .62, .55, -.10), (6.6, .10, .10, -.15)]
    rings = []
    for y, wide, high, up in rows:
        rings.append([(wide * cos(2 * pi * (k + .5) / sides), y, up + high * sin(2 * pi * (k + .5) / sides)) for k in range(sides)])
    under = lambda strip, bay: sides * .55 < strip < sides * .95 and bay > 2
    made = lofted(rings, lambda strip, bay: belly if under(strip, bay) else back if sides * .1 < strip < sides * .4 else flank)
    fluke = [(0, -4.7, .55), (1.3, -5.7, .8), (2.7, -6.9, .9), (1.2, -6.5, .75), (0, -6.1, .6)]
    made += plate(fluke, back, .16) + plate([(-x, y, z) for x, y, z in reversed(fluke)], back, .16)
    fin = [(1.3, 3.2, -.5), (3.0, 1.9, -1.3), (4.3, .3, -1.7), (2.9, .9, -1.2), (1.4, 1.9, -.6)]
    made += plate(fin, belly, .14) + plate([(-x, y, z) for x, y, z in reversed(fin)], belly, .14)
    made += plate([(0, -1.9, 1.0), (0, -2.9, 1.75), (0, -3.0, .75)], back, .2)
    return model(made)


def balloon(colour, other):
    """A hot-air balloon, 17 m high with its basket. Its flame lights it up. The origin is under the
    basket."""

    def cloth(tone):
        """Returns a colour that is bright near the flame and darker at the top and on one side."""
        return Fade(tone, SLOT_B, GLOWING, lambda p: mixed(tone, tone, 0, 1.1 - .55 * max(p.z - 6, 0) / 12 + p.x / 40))

    warm, bright = cloth(colour), cloth(other)
    sides = 12 if detail.far() else 20
    outline = [(0, 1.0), (1.8, 2.6), (4.6, 4.9), (7.4, 6.2), (9.6, 6.3), (11.8, 5.0), (13.2, 2.7), (13.7, 0)]
    made = lathe((0, 0, 4.2), (0, 0, 1), outline, lambda strip, bay: bright if strip // 2 % 2 or bay == 5 else warm, sides)
    made += box((0, 0, .65), (1.5, 1.5, 1.2), Paint("#8A5C3C", kind=MATT)) + box((0, 0, 1.27), (1.66, 1.66, .14), Paint("#4A3A3C", kind=MATT))
    made += lathe((0, 0, 2.5), (0, 0, 1), [(0, .22), (1.1, .10), (1.6, 0)], WARM_WHITE, 6)
    for a in SIDES:
        for b in SIDES:
            made += tube([(a * .7, b * .7, 1.3), (a * .75, b * .75, 4.3)], .05 if not detail.far() else .09, DARK, 3, open_ends=True)
    return model(made, reach=3)


def airship():
    """An airship, 46 m long. It flies across the road, so that approaching riders can read the name
    on its side."""
    dark = Paint("#2C3560", kind=GROUND)
    # Colours from top to bottom. The underside is brighter, because the lamps of the town light it
    # up.
    hull = [Paint(colour, SLOT_B, GLOWING) for colour in ("#222B54", "#303B6C", "#3E4478", "#5C4C7C")]
    sides = 10 if detail.far() else 16
    outline = [(0, .3), (2.5, 2.6), (8, 4.8), (16, 5.9), (26, 6.0), (36, 4.4), (43, 1.9), (46, .2)]
    made = lathe((-23, 0, 0), (1, 0, 0), outline, lambda strip, bay: hull[min(int(8 * min(strip - 1, sides - strip) / sides), 3)] if bay not in (1, 7) else dark, sides)
    for turn in (0, 90, 180, 270):
        tail = plate([(17, 0, 1.2), (23.5, 0, 5.4), (25.5, 0, 5.4), (23.5, 0, .6)], dark, .3)
        made += tail.turned(turn + 45, "X")
    made += box((0, 0, -6.5), (11, 2.6, 1.9), DARK) + facing((0, -1.33, -6.3), (10, .8), LIT[0])
    for s in SIDES:
        made += box((s * 20, 0, -2.6 if s < 0 else -1.4), (.6, .6, .6), RED_LAMP)
    made += letters("MERIDEL", 4.6, Paint("#FF8A5A", FIXED, GLOWING), (-1, -6.12, -1.6), wide=1.7)
    return model(made, reach=4)


def truss(start, end, half, paint):
    """Returns a frame of four bars along an upright or level line, with a zigzag of struts on each
    side."""
    start, end = Vector(start), Vector(end)
    along = end - start
    aside, other = Vector((half, 0, 0)), Vector((0, half, 0)) if abs(along.z) > abs(along.y) else Vector((0, 0, half))
    bays = round(along.length / (half * (4 if detail.far() else 2.4)))
    thick = .22 if detail.far() else .15
    made = Shape()
    for a, b in ((1, 1), (1, -1), (-1, -1), (-1, 1)):
        corner, next_corner = aside * a + other * b, aside * b - other * a
        made += tube([start + corner, end + corner], thick, paint, 4, open_ends=True)
        for k in range(bays):
            low, high = (corner, next_corner) if k % 2 else (next_corner, corner)
            made += tube([start + along * (k / bays) + low, start + along * ((k + 1) / bays) + high], thick * .6, paint, 3, open_ends=True)
    return made


def building_site():
    """The frame of a new house with a crane, 22 m wide and 30 m high. The lift (site_lift) runs in
    front of it."""
    made = Shape()
    for level in range(8):
        up = 3.9 * (level + 1)
        if level < 7:
            made += box((0, 5, up), (20, 10, .34), CONCRETE)
        for x in (-9.5, -3.2, 3.2, 9.5):
            for y in (.4, 9.6):
                if level < 6 or x < 0:
                    made += box((x, y, up - 1.95), (.42, .42, 3.9), STEEL)
        if level < 7:  # lamps along the edges of each floor
            made += box((0, -.1, up - .3), (20, .16, .24), LIT[level % 3])
            for s in SIDES:
                made += box((s * 10.1, 5, up - .3), (.16, 10, .24), LIT[level % 3])
    for x in (-2.2, 2.2):  # adds the rails of the lift
        made += box((x, -1.0, 15), (.3, .4, 31), Paint("#FFC24A", SLOT_B, GLOWING))
    crane = Paint("#B67C42", SLOT_B, GLOWING)  # its arm points to the front, where the lift is
    made += truss((12.5, 5, 0), (12.5, 5, 42), 1.1, crane) + truss((12.5, 17, 41.4), (12.5, -29, 41.4), .9, crane)
    for y in range(-27, 3, 5):
        made += box((12.5, y, 40.4), (.35, .5, .35), WARM_WHITE)
    made += box((12.5, 15.5, 39.9), (1.6, 3, 2.2), CONCRETE) + box((12.5, 5, 44.2), (.5, .5, 5), crane)
    made += box((12.5, -4, 37.4), (.1, .1, 8), IRON) + box((12.5, -4, 33), (1, 5, .8), STEEL)
    made += box((12.5, 5, 47), (.9, .9, .9), RED_LAMP) + box((12.5, -28.8, 42.4), (.9, .9, .9), RED_LAMP)
    return model(made, reach=4)


def site_lift():
    """The cabin of the lift. Its origin is the middle of its floor."""
    made = box((0, 0, .2), (4.1, 2.6, .4), IRON) + box((0, 0, 3.7), (4.1, 2.6, .3), IRON)
    made += box((0, .2, 1.95), (3.7, 2.0, 3.1), Paint("#FFE0A8", FIXED, GLOWING))
    for x in (-1.9, 0, 1.9):
        made += box((x, -1.1, 1.95), (.2, .2, 3.2), DARK)
    return model(made + box((0, -1.2, 4.1), (.7, .7, .5), RED_LAMP))


def fire_station():
    """A lit hall, 9.6 m wide, with a fire engine ready to go. It faces approaching riders. Its door
    is a separate model."""
    wall, roof, red = Paint("#5A5273", kind=GROUND), Paint("#2F3859", kind=GROUND), Paint("#C41E16", SLOT_B, GLOWING)
    made = box((0, 4.6, 8.0), (10.0, 9.6, .6), roof) + box((0, 9.2, 3.85), (9.6, .4, 7.7), wall)
    for s in SIDES:
        made += box((s * 4.2, 4.5, 3.85), (1.2, 9.0, 7.7), wall)
    made += box((0, .2, 6.95), (7.2, .4, 1.5), wall) + facing((0, 8.9, 3.1), (7.2, 6.2), LIT[2]) + lying((-3.6, .2), (3.6, 9), .03, LIT[1])
    made += facing((0, -.03, 6.35), (7.2, .2), RED_LAMP) + letters("NINEGATE 3", .8, WARM_WHITE, (0, -.04, 6.9))
    made += box((0, 5, 1.75), (2.6, 6.4, 2.5), red) + box((0, 1.78, 2.3), (2.3, .1, 1.1), DARK) + box((0, 5, 1.0), (2.66, 6.5, .3), BONE)
    for s in SIDES:
        made += box((s * 1.05, 3, .5), (.4, 1.0, 1.0), DARK) + facing((s * .95, 1.72, 1.05), (.5, .34), WARM_WHITE)
        made += box((s * .8, 2.6, 3.15), (.6, .4, .3), Paint("#4AA8FF", FIXED, GLOWING))
    return model(made, reach=2)


def fire_station_door():
    """The door of the fire station, 7.2 m wide and 6.2 m high. Its origin is at its lower edge."""
    made = box((0, 0, 3.1), (7.2, .12, 6.2), Paint("#8E1E1A", SLOT_B, GLOWING))
    for up in (1.2, 2.4, 3.6, 4.8):
        made += facing((0, -.07, up), (7.1, .10), DARK)
    return model(made, facing((0, -.08, .35), (7.1, .35), AMBER))


def lighthouse():
    """A lighthouse on a rock in the sea, 38 m high. The beam of light starts at the marker
    "Lamp"."""
    # The lighthouse glows as if lamps lit it from below. Otherwise it would be invisible at night.
    red, white, rock = Paint("#A03038", SLOT_B, GLOWING), Paint("#A89A8C", SLOT_B, GLOWING), Paint("#4A4560", kind=GROUND)
    sides = 8 if detail.far() else 14
    outline = [(0, 3.6), (6, 3.3), (12, 3.0), (18, 2.7), (24, 2.4), (29, 2.2)]
    made = lathe((0, 0, 4), (0, 0, 1), outline, lambda strip, bay: white if bay % 2 else red, sides, ends=False)
    made += lathe((0, 0, 33), (0, 0, 1), [(0, 2.2), (0, 3.3), (.5, 3.3), (.5, 1.5)], DARK, sides, ends=False)
    made += lathe((0, 0, 33.4), (0, 0, 1), [(0, 1.5), (2.8, 1.5)], Paint("#FFE2A0", FIXED, GLOWING), sides, ends=False)
    made += lathe((0, 0, 36.2), (0, 0, 1), [(0, 2.2), (2.2, .1)], red, sides)
    for up in (10, 18, 26):  # lit windows that face approaching riders
        made += facing((0, -3.35 + up * .035, up), (.8, 1.6), Paint("#FFC98A", SLOT_B, GLOWING))
    made += box((-6, 1, 6), (7, 6, 4.4), white) + facing((-6, -2.05, 6.2), (4.4, 1.4), Paint("#FFC98A", SLOT_B, GLOWING))
    made += lathe((-6, 1, 8.2), (0, 0, 1), [(0, 5.4), (3, 0)], red, 4, turn=.5)
    chance = random.Random(12)
    rings = []
    for wide, up in ((15, -2), (12.5, 2.2), (9, 4.2)):
        rings.append([(wide * cos(2 * pi * i / 9) * chance.uniform(.85, 1.15) - 2, wide * .8 * sin(2 * pi * i / 9) * chance.uniform(.85, 1.15), up) for i in range(9)])
    whole = model(made, rocks=lofted(rings, rock), reach=4)
    whole.node("Lamp", (0, 0, 34.8))
    return whole
