"""The things that players collect on the road, such as coins. They turn on the spot, and their
middle is 0.85 m above the road.

They must be visible from 150 m away at 100 m/s. None is green-yellow, the colour of the player.
"""

import sys
from math import cos, pi, sin
from pathlib import Path

from kit import *
from kit.letters import letters

FOLDER = Path(__file__).parents[2] / "assets/models/pickables"
UP = 0.85  # height of the objects above the road, m
GOLD = Paint("#F0B23C", SLOT_A, GLOWING)
GOLD_EDGE = Paint("#FFD774", SLOT_A, GLOWING)
GOLD_RIM = Paint("#B9772A", kind=METAL)


def star(points, outer, inner, turn=0.0):
    """Returns the outline of a star as points (right, up) around the origin."""
    out = []
    for i in range(2 * points):
        angle, r = pi * i / points + turn, inner if i % 2 else outer
        out.append((r * sin(angle), r * cos(angle)))
    return out


def medal(outline, thick, raised, field, edge, rim):
    """Returns a flat body with a raised edge on both faces. `raised` is the size of the area inside
    the edge, as a share of the outline."""
    made = Shape()
    n, half = len(outline), thick / 2

    def ring(share, out):
        return [(x * share, -out, z * share) for x, z in outline]

    front, inner, sunk = ring(1, half), ring(raised, half), ring(raised * .97, half - .025)
    for i in range(n):
        j = (i + 1) % n
        made += Shape([front[j], front[i], inner[i], inner[j]], [(0, 1, 2, 3)], [edge])
        made += Shape([inner[j], inner[i], sunk[i], sunk[j]], [(0, 1, 2, 3)], [rim])
    made += Shape([(0, -half + .025, 0)] + sunk, [(0, (i + 1) % n + 1, i + 1) for i in range(n)], [field] * n)
    made = made + made.turned(180, "Z")
    back = [(x, half, z) for x, _, z in front]
    for i in range(n):
        j = (i + 1) % n
        made += Shape([front[i], front[j], back[j], back[i]], [(0, 1, 2, 3)], [rim])
    return made


def octagon(radius):
    return [(radius * sin(pi * (i + .5) / 4), radius * cos(pi * (i + .5) / 4)) for i in range(8)]


def coin_shape():
    body = medal(octagon(.36), .12, .74, GOLD, GOLD_EDGE, GOLD_RIM)
    one = letters("1", .32, GOLD_RIM, (0, -.045, 0), wide=1.25)
    return body + one + one.turned(180, "Z")


def coin():
    return coin_shape().moved(up=UP)


def coins_group():
    """Five coins in a fan."""
    made = Shape()
    for i, turn in enumerate((-2, -1, 0, 1, 2)):
        made += coin_shape().scaled(.62).turned(turn * 14, "Z").moved(turn * .30, abs(turn) * .08, UP + .12 - abs(turn) * .10)
    return made


def prestige():
    """A star."""
    violet, light, dark = Paint("#A06CFF", SLOT_A, GLOWING), Paint("#D9C2FF", SLOT_A, GLOWING), Paint("#5A35A8", kind=METAL)
    outline = star(5, .42, .20)
    made = Shape()
    for side in (-1, 1):
        tip = (0, side * .12, 0)
        for i in range(10):
            a, b = outline[i], outline[(i + 1) % 10]
            corners = [tip, (a[0], side * .03, a[1]), (b[0], side * .03, b[1])]
            made += Shape(corners if side > 0 else corners[::-1], [(0, 1, 2)], [light if i % 2 else violet])
    rim = [[(x, y, z) for x, z in outline] for y in (-.03, .03)]
    made += lofted(rim, dark, closed_ends=False)
    return made.moved(up=UP)


def nitro():
    """A bottle with a burning ring, and a flame on each side."""
    blue, white = Paint("#3FA8FF", SLOT_A, GLOWING), Paint("#D8F0FF", SLOT_A, GLOWING)
    steel = Paint("#2A3A66", kind=METAL)
    bottle = [(-.36, .15), (-.32, .19), (.14, .19), (.24, .10), (.26, .055), (.34, .055)]
    made = lathe((0, 0, 0), (0, 0, 1), bottle, lambda strip, bay: blue if bay in (1, 3) else steel, 16)
    made += lathe((0, 0, .33), (0, 0, 1), [(0, .10), (.05, .10)], CHROME_METAL, 10)
    flame = [(0, -.19), (.10, -.12), (.115, -.02), (.06, .10), (.045, .02), (0, .20), (-.075, .06), (-.115, -.03), (-.10, -.12)]
    face = Shape([(x, -.205, z - .08) for x, z in flame], [(0, 1, 2, 3, 4, 5, 6, 7, 8)], [white])
    made += face + face.turned(180, "Z")
    return made.turned(14, "Y").moved(up=UP)


def shield():
    """A shield. It protects the player from one crash."""
    bone, light, dark = Paint("#E9E3D6", SLOT_A, GLOWING), Paint("#6FB4E8", SLOT_B, GLOWING), Paint("#3B4A6B", kind=METAL)
    outline = [(0, .42), (.20, .36), (.34, .34), (.33, .02), (.22, -.24), (0, -.42), (-.22, -.24), (-.33, .02), (-.34, .34), (-.20, .36)]
    return medal(outline, .12, .74, light, bone, dark).moved(up=UP)


def crystal(colour, light):
    """A cut gem."""
    a, b = Paint(colour, SLOT_A, GLOWING), Paint(light, SLOT_A, GLOWING)
    cut = [(-.42, 0), (.08, .27), (.24, .20), (.30, .13)]
    return lathe((0, 0, UP), (0, 0, 1), cut, lambda strip, bay: a if (strip + bay) % 2 else b, 8)


def gem():
    """The gem that the player carries in the classic game. It has the same cut as its icon, pale at
    the top and dark at the bottom."""
    pale, bright, deep = (Paint(colour, SLOT_A, GLOWING) for colour in ("#E6FAFF", "#8FE6FF", "#2F9BE0"))
    cut = [(-.40, 0), (.10, .38), (.27, .24), (.271, 0)]
    shades = ((deep, bright), (bright, pale), (pale, pale))
    return lathe((0, 0, UP), (0, 0, 1), cut, lambda strip, bay: shades[bay - 1][strip % 2], 8)


MODELS = {
    "gem": gem,
    "coin": coin,
    "coins_group": coins_group,
    "prestige": prestige,
    "nitro": nitro,
    "shield": shield,
    "crystal_1": lambda: crystal("#E0506A", "#FF9AA8"),
    "crystal_2": lambda: crystal("#2F8FE0", "#8FD0FF"),
    "crystal_3": lambda: crystal("#F08A3A", "#FFC98A"),
}

wanted = sys.argv[sys.argv.index("--") + 1 :] or MODELS
for name in wanted:
    for ending in detail.files():
        model = Model(reach=.3)
        model.add(MODELS[name](), bevel=0)
        model.save(FOLDER / f"{name}{ending}.glb")
