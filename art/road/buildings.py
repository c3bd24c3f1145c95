"""Towers. Windows stand in a grid; a third of them are lit. The back has none: nobody sees it."""

from common import *

GRID = (3.2, 3.6)  # m between windows, across and up
LIT = [Paint(c, SLOT_B, GLOWING) for c in ("#FFC98A", "#E8A468", "#FFDDB0")]
UNLIT = Paint("#1D2338", kind=GLASS)


def storeys(chance, low, high, wide, deep, wall, middle=(0, 0), share=1 / 3, has_posts=True):
    """A block with a ledge on top. A dark core shows between floors and posts as windows; lit panes
    lie between the two. The gaps are wide, or they would flicker at a distance."""
    x, y = middle
    inset, lit_out = .6, .3
    across, up = GRID
    tone = "#" + "".join(f"{min(255, round(c * 1.18)):02X}" for c in wall.rgb())
    made = box((x, y, high - .1), (wide + .5, deep + .5, .7), wall.but(colour=tone))
    core = box((x, y + inset / 2, (low + high) / 2), (wide - 2 * inset, deep - inset - .02, high - low), UNLIT)
    made += Shape(core.points, core.faces[:4], core.paints[:4])  # neither floor nor roof
    back = [(x + a * wide / 2, y + deep / 2, z) for a, z in ((1, low), (-1, low), (-1, high), (1, high))]
    made += face(back, wall)
    rows = int((high - low - 1.2) / up)
    sides = (
        (wide, lambda a, out, z: (x + a, y - deep / 2 + out, z)),
        (deep, lambda a, out, z: (x + wide / 2 - out, y + a, z)),
        (deep, lambda a, out, z: (x - wide / 2 + out, y - a, z)),
    )
    for length, place in sides:
        columns = int((length - .6) / across)
        step = (length - 1.0) / columns

        def pane(a, b, c, d, out, paint):
            return face([place(a, out, c), place(b, out, c), place(b, out, d), place(a, out, d)], paint)

        floor = low
        for row in range(rows + 1):
            top = low + 1.0 + row * up if row < rows else high
            made += pane(-length / 2, length / 2, floor, top, 0, wall)
            floor = top + 2.1
        for column in range(0, columns + 1, 1 if has_posts else columns):  # the corners always
            middle_of_post = -length / 2 + .5 + column * step
            made += pane(max(-length / 2, middle_of_post - .5), min(length / 2, middle_of_post + .5), low, high, .02, wall)
        for row in range(rows):
            column = 0
            while column < columns:
                if chance.random() < share * .95:
                    count = 2 if chance.random() < .3 and column + 1 < columns else 1
                    left = -length / 2 + .5 + column * step
                    floor = low + 1.0 + row * up
                    made += pane(left + .2, left + count * step - .2, floor, floor + 2.1, lit_out, LIT[chance.randrange(3)])
                    column += count
                column += 1
    return made


def stair_tower():
    chance = random.Random(11)
    wall = Paint("#35456F", kind=GROUND)
    made = storeys(chance, 0, 26, 24, 20, wall)
    made += storeys(chance, 26, 46, 18, 16, wall, (-1, 0))
    made += storeys(chance, 46, 62, 12, 12, wall, (-2, 0))
    made += box((-4, 1, 63), (4, 4, 2.4), DARK_CONCRETE) + box((1, 1, 62.8), (3, 3, 1.8), DARK_CONCRETE)
    made += tube([(-2, 0, 62), (-2, 0, 76)], (.35, .10), IRON, 4)
    made += box((-2, 0, 76.2), (.7, .7, .7), Paint("#FF3B30", FIXED, GLOWING))
    return model(made, reach=6)


def slant_tower():
    chance = random.Random(5)
    wall = Paint("#4A5273", kind=GROUND)
    roof = Paint("#6F7FB0", kind=GROUND)
    made = storeys(chance, 0, 52, 18, 18, wall)
    a, b = 9, 9
    base = [(-a, -b, 52), (a, -b, 52), (a, b, 52), (-a, b, 52)]
    ridge = [(a, -b, 66), (a, b, 66)]
    made += face([base[0], base[1], ridge[0]], roof) + face([base[2], base[3], ridge[1]], roof)
    made += face([base[1], base[2], ridge[1], ridge[0]], wall) + face([base[3], base[0], ridge[0], ridge[1]], roof)
    made += box((a - .7, 0, 64), (1.4, 8, 8), Paint("#7C2438"))
    made += storeys(chance, 0, 24, 9, 14, wall, (-13, -3))
    return model(made, reach=6)


def crown_tower():
    chance = random.Random(8)
    wall = Paint("#2B3350", kind=GROUND)
    made = storeys(chance, 0, 10, 26, 22, wall)
    made += storeys(chance, 10, 44, 16, 16, wall)
    made += box((0, 0, 46), (12, 12, 4), Paint("#FFB04A", SLOT_B, GLOWING))
    made += storeys(chance, 48, 56, 20, 20, wall)
    made += lathe((0, 0, 56.2), (0, 0, 1), [(0, 13.6), (7.8, 0)], Paint("#2C6A66", kind=GROUND), 8 if detail.far() else 5, turn=.5)
    made += tube([(0, 0, 63), (0, 0, 72)], (.25, .08), IRON, 3)
    return model(made, reach=6)


def town_block():
    """Low houses for the foot of the towers, 40 m along the road."""
    chance = random.Random(21)
    made = Shape()
    y = -20
    for length, deep, high, colour in ((12, 12, 11, "#4A4560"), (14, 14, 15, "#3E4A66"), (12, 11, 8, "#5A4A58")):
        made += storeys(chance, 0, high, deep, length, Paint(colour, kind=GROUND), (0, y + length / 2 + .5), share=.45, has_posts=not detail.far())
        y += length + .9
    return model(made, reach=6)


def neon(word, colour):
    """A tall sign of light beside a city road, read from above down."""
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
    """46 m high, lit, its axle along the road, so that riders see the whole wheel."""
    hub, radius = 25, 20
    light = [Paint(c, SLOT_B, GLOWING) for c in ("#FFC247", "#FF5AA0", "#5AC8FF")]
    spokes = 16 if not detail.far() else 8
    made = Shape()
    for y in (-1.6, 1.6):
        rim = [(radius * cos(2 * pi * i / 24), y, hub + radius * sin(2 * pi * i / 24)) for i in range(25)]
        for i in range(0, 24, 1 if not detail.far() else 2):
            a, b = rim[i], rim[min(24, i + (1 if not detail.far() else 2))]
            made += tube([a, b], .17, light[i // 2 % 3], 3, open_ends=True)
    for i in range(spokes):
        angle = 2 * pi * i / spokes
        end = (radius * cos(angle), -1.6, hub + radius * sin(angle))
        made += tube([(0, -1.6, hub), end], .09, light[0] if i % 2 else IRON, 3, open_ends=True)
        cabin = Paint(("#7C2438", "#C08A45", "#2C5A66", "#E9E3D6")[i % 4])
        made += box((end[0] * 1.03, 0, hub + (end[2] - hub) * 1.03 - 1.1), (1.9, 2.2, 1.9), cabin)
    made += lathe((0, -2.6, hub), (0, 1, 0), [(0, 1.3), (5.2, 1.3)], IRON, 10)
    for s in SIDES:
        for y in (-3.2, 3.2):
            made += tube([(0, y * .8, hub), (s * 11, y, 0)], .38, BONE, 5, open_ends=True)
    return model(made, reach=1)


def pavilion():
    """A dancing hall with a pointed roof, 16 m across, lit from inside."""
    made = lathe((0, 0, 0), (0, 0, 1), [(0, 8), (4.6, 8)], lambda strip, bay: LIT[0] if strip % 2 else BONE.but(kind=GROUND), 21)
    made += lathe((0, 0, 4.6), (0, 0, 1), [(0, 9.2), (.6, 9.2), (4.2, 3.0), (5.4, 3.0), (9.5, 0)], Paint("#7C2438", kind=GROUND), 16)
    made += lathe((0, 0, 4.45), (0, 0, 1), [(0, 9.25), (.14, 9.25)], AMBER, 16)
    return model(made, reach=2)
