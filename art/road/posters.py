"""Advertising boards beside the road. They face approaching riders."""

from common import *

WIDE, HIGH, MIDDLE = 6.6, 3.3, 6.0  # width, height, and height of the middle above the ground, m


def flat(points, layer, paint):
    """Returns a flat shape on the board. `points` are its corners, counter-clockwise. Each corner
    is (right, up), measured from the middle of the board. Higher layers are in front."""
    return face([(x, -.12 - .02 * layer, MIDDLE + z) for x, z in points], paint)


def disc(at, radius, layer, paint, part=1.0, pieces=24):
    """Returns a disc. With a `part` of 0.5, returns only its upper half."""
    count = 10 if detail.far() else pieces
    return flat([(at[0] + radius * cos(2 * pi * part * i / count), at[1] + radius * sin(2 * pi * part * i / count)) for i in range(count + (part < 1))], layer, paint)


def words(text, height, at, paint):
    return letters(text, height, paint).moved(at[0], -.24, MIDDLE + at[1])


def lit(colour):
    return Paint(colour, SLOT_B, GLOWING)


def poster(field, *drawn):
    """Returns a board on a post, with two lamps that light it. `field` is the colour of the board.
    `drawn` are the shapes on it."""
    board = box((0, 0, MIDDLE), (WIDE, .2, HIGH), DARK) + facing((0, -.11, MIDDLE), (WIDE - .24, HIGH - .24), lit(field))
    pole = post((0, .3), .34, MIDDLE + .8, IRON)
    if detail.far():
        return model(board, pole, *drawn)
    walk = box((0, -.45, MIDDLE - HIGH / 2 - .1), (WIDE, .7, .07), IRON)
    lamps = [box((x, -.75, MIDDLE - HIGH / 2 + .05), (.5, .16, .12), AMBER) for x in (-1.9, 1.9)]
    return model(board, pole, walk, *lamps, *drawn)


def night_trams():
    """A poster with a moon above a tram line."""
    return poster(
        "#1D2A6B",
        disc((-2.05, -.75), 1.1, 1, lit("#DCE6FF"), part=.5),
        flat([(-3.18, -.83), (3.18, -.83), (3.18, -.75), (-3.18, -.75)], 2, lit("#C77BFF")),
        words("NIGHT TRAMS", .72, (1.1, .72), WARM_WHITE),
        words("NINEGATE TO LANTERNMOUTH", .30, (1.1, .04), lit("#B9C8FF")),
        words("NOBODY OVERTAKES SLEEP", .30, (0, -1.16), lit("#B9C8FF")),
    )


def gullbreak_tea():
    """A poster with a steaming cup."""
    cup = lit("#FFF0D8")
    steam = [flat([(x, .35), (x + .12, .35), (x + .3, .8), (x + .12, 1.25), (x, 1.25), (x + .18, .8)], 1, lit("#FFC58A")) for x in (-2.5, -2.1, -1.7)]
    return poster(
        "#C2462A",
        *steam,
        flat([(-2.75, .2), (-2.5, -.95), (-1.55, -.95), (-1.3, .2)], 1, cup),
        disc((-1.22, -.28), .36, 1, cup),
        disc((-1.22, -.28), .2, 2, lit("#C2462A")),
        flat([(-3.0, -1.12), (-1.0, -1.12), (-1.0, -1.0), (-3.0, -1.0)], 1, cup),
        words("GULLBREAK TEA", .58, (1.1, .45), WARM_WHITE),
        words("HOT AT ANY SPEED", .42, (1.1, -.4), lit("#FFD9A8")),
    )


def oxide_tyres():
    """A poster with a fast wheel and lines behind it."""
    rubber, rim = Paint("#10131F", kind=MATT), lit("#AAFA14")
    lines = [flat([(-3.1, z), (-2.35 + shift, z), (-2.35 + shift, z + .1), (-3.1, z + .1)], 1, rim) for z, shift in ((.55, .15), (-.05, -.05), (-.65, .15))]
    return poster(
        "#E9E3D6",
        *lines,
        disc((-1.35, 0), 1.2, 2, rubber),
        disc((-1.35, 0), .74, 3, rim),
        disc((-1.35, 0), .58, 4, rubber),
        disc((-1.35, 0), .16, 5, rim),
        words("OXIDE TYRES", .56, (1.55, .3), rubber),
        words("THE ROAD LETS GO FIRST", .27, (1.55, -.4), rubber),
    )
