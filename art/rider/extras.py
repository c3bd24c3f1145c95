"""Things that a rider can wear or hold besides clothes: decorations for the helmet, and objects for
the hands.

They have no bones. Decorations are placed at the head of the standing figure. Objects are placed
at the right wrist, with the arm hanging down.
"""

import sys
from math import cos, radians, sin
from pathlib import Path

sys.path.append(str(Path(__file__).parent))

from kit import *
from mathutils import Vector
from shell import on_helmet
from skeleton import FIST, GAME_SCALE, WRIST

FOLDER = Path(__file__).parents[2] / "assets/models/rider"

BRIGHT = YOU.but(kind=PAINTED)
RED = Paint("#D42A48", kind=MATT)
ICE = Paint("#C4E2FF", kind=GLASS)
AMBER = Paint("#7A2E10", kind=GLASS)
SHINE = Paint("#FFD9A8", kind=MATT)
HAIR = Paint("#3A2630", PANELS, MATT)
STAR = Paint("#FFD774", kind=GLOWING)
ANGER = Paint("#FF3A24", kind=GLOWING)


def horns():
    """Two horns that grow out of the temples and curve up."""
    path = [on_helmet(76, 34, 0.96), on_helmet(82, 40, 1.22)]
    path += [path[1] + Vector((0.035, 0.012, 0.045)), path[1] + Vector((0.038, 0.035, 0.1))]
    horn = tube(bowed(path), [0.027 - 0.0028 * i for i in range(len(bowed(path)))], BONE, 9)
    foot = tube([path[0], on_helmet(79, 36, 1.04)], 0.034, INK, 10)
    return (horn + foot).both_sides()


def crest():
    """A row of blades from the forehead to the neck."""
    shape = Shape()
    for k, height in enumerate((34, 50, 66, 82, 98, 114, 130)):
        tall = 0.05 + 0.034 * sin(radians(24 + 22 * k))
        root = [on_helmet(0, height - 8), on_helmet(0, height + 9)]
        away = (on_helmet(0, height, 2) - on_helmet(0, height)).normalized()
        tip = on_helmet(0, height + 12) + away * tall
        blade = [root[0] - away * 0.01, root[1] - away * 0.01, tip]
        shape += plate(blade, BRIGHT if k % 2 == 0 else INK, 0.016)
    return shape


def bandana():
    """A cloth around the forehead, with a knot at the back."""
    around = list(range(-180, 180, 20))
    cloth = sheet(
        [[on_helmet(a, h, 1.03) for h in (24, 33, 42)] for a in around],
        lambda strip, bay: RED if bay % 3 else BONE,
        0.01,
        loop=True,
    )
    knot = on_helmet(180, 32, 1.08)
    shape = cloth + ball(knot, 0.021, RED, 8, 5)
    for side, low in ((-1, 0.0), (1, 0.035)):
        end = knot + Vector((side * 0.05, -0.1, -0.05 - low))
        middle = (knot + end) / 2 + Vector((side * 0.012, 0, 0.022))
        shape += tube([knot, middle, end], [0.01, 0.024, 0.014], RED, 6, flat=0.3)
    return shape


def flower(middle, away, size, paint):
    """Returns an open flower with five petals and a golden heart. It faces in the direction
    `away`."""
    away = away.normalized()
    aside = away.cross(Vector((0, 0, 1))).normalized()
    up = aside.cross(away)
    # Outline of a petal: (degrees from its middle, distance from the heart, height).
    petal = table("-36 .42 .02, -24 .88 .3, 0 1 .2, 24 .88 .3")
    edge = []
    for k in range(5):
        for turn, reach, high in petal:
            angle = radians(72 * k + turn)
            way = aside * sin(angle) + up * cos(angle)
            edge.append(middle + (way * reach + away * high) * size)
    heart, count = len(edge), len(edge)
    faces = [(k, (k + 1) % count, heart) for k in range(count)]
    faces += [((k + 1) % count, k, heart + 1) for k in range(count)]
    petals = Shape(edge + [middle, middle - away * size * 0.25], faces, paint).outward()
    button = lathe(middle - away * size * 0.05, away, table(f"0 {0.3 * size}, {0.2 * size} {0.2 * size}, {0.26 * size} 0"), GOLD.but(kind=MATT), 8)
    return petals + button


def flowers():
    """A wreath of flowers around the helmet."""
    pink, white = Paint("#E8567E", kind=MATT), BONE.but(kind=MATT)
    shape = Shape()
    for k in range(9):
        at = on_helmet(12 + 40 * k, 43 + 9 * (k % 2), 1.04)
        away = at - on_helmet(0, 90, 0)
        shape += flower(at, away, 0.068 if k % 2 == 0 else 0.052, white if k % 2 == 0 else pink)
    return shape


def goggles():
    """Goggles pushed up on the forehead, with a leather strap."""
    shape = sheet(
        [[on_helmet(a, h, 1.02) for h in (33, 43)] for a in range(-180, 180, 20)],
        LEATHER,
        0.008,
        loop=True,
    )
    for side in (-1, 1):
        middle = on_helmet(side * 25, 39, 1.0)
        away = (on_helmet(side * 15, 30, 2) - on_helmet(side * 15, 30)).normalized()
        frame = table("0 .044, .024 .05, .034 .046, .03 .037")
        shape += lathe(middle, away, frame, GOLD, 14)
        shape += lathe(middle + away * 0.024, away, table("0 .038, .009 .026, .013 0"), AMBER, 12)
        # A bright streak, as if a window were reflected in the glass.
        aside = away.cross(Vector((0, 0, 1))).normalized()
        up = aside.cross(away)
        streak = table("-.022 .004, -.004 .024, .004 .022, -.018 -.004")
        shape += plate([middle + away * 0.036 + aside * x + up * y for x, y in streak], SHINE, 0.002)
    return shape + cylinder(on_helmet(-9, 40, 1.1), on_helmet(9, 40, 1.1), 0.01, GOLD, 6)


def ice():
    """Splinters of ice along the top of the helmet."""
    shape = Shape()
    for azimuth, height, tall in table(
        "0 62 .085, 0 88 .1, 180 64 .09, 180 40 .07, 45 58 .055, -45 58 .055, 115 56 .06, "
        "-115 56 .06, 150 30 .045, -150 30 .045"
    ):
        foot = on_helmet(azimuth, height, 0.95)
        away = (on_helmet(azimuth, height, 1.5) - on_helmet(azimuth, height)).normalized()
        way = (away + Vector((0, -0.45, 0.15))).normalized()
        shape += lathe(foot, way, [(0, 0.02), (tall * 0.55, 0.023), (tall + 0.012, 0)], ICE, 5)
    return shape


def wings():
    """Three golden feathers on each side."""
    shape = Shape()
    for k, (length, lift) in enumerate(((0.2, 0.1), (0.17, 0.045), (0.13, 0.0))):
        root = on_helmet(84, 22 - 12 * k, 1.04)
        end = root + Vector((0.035, -length, lift))
        low = Vector((0.004, 0, -0.032))
        middle = (root + end) / 2 + Vector((0.02, 0, 0.012))
        shape += plate([root, middle, end, middle + low * 1.2, root + low], GOLD, 0.012)
    return shape.both_sides() + lathe(
        on_helmet(88, 10, 0.99), (1, 0, 0), table("0 .03, .016 .03, .024 .018"), GOLD, 12
    ).both_sides()


def glove():
    """A boxing glove over the fist."""
    down = (FIST - WRIST).normalized()
    cuff = lathe(WRIST - down * 0.05, down, table("0 .05, .06 .047, .075 .05"), BONE, 14)
    fist = ball(FIST + down * 0.01, (0.062, 0.075, 0.075), RED, 16, 9).soft()
    thumb = ball(FIST + Vector((-0.045, 0.035, 0.008)), (0.026, 0.034, 0.04), RED, 10, 6).soft()
    return (cuff + fist + thumb).moved(*(-WRIST))


def bat():
    """A baseball bat that continues the line of the arm."""
    way = Vector((0, 0.42, -0.9)).normalized()
    outline = table("0 0, .004 .024, .016 .024, .03 .015, .2 .017, .5 .031, .72 .034, .76 .026, .772 0")
    wood = lathe(
        FIST - way * 0.09, way, outline, lambda k, bay: RED if bay in (4, 5) else GOLD.but(kind=PAINTED), 12
    )
    return wood.moved(*(-WRIST))


def strap():
    """One piece of the loose end of a belt. It hangs down from its origin. Its colour is that of the
    player's trousers, because in some poses the thigh hides a part of it."""
    return box((0, 0, -0.028), (0.018, 0.006, 0.06), Paint("#2C3760", kind=MATT))


def tuft():
    """One piece of a ponytail."""
    return tube([(0, 0, 0.012), (0, 0, -0.035), (0, 0, -0.085)], [0.024, 0.034, 0.022], HAIR, 7).soft()


def star(middle, size, paint, away=None):
    """Returns an upright star with five points. Its front faces in the direction `away`."""
    away = (away or Vector((0, 1, 0))).normalized()
    aside = away.cross(Vector((0, 0, 1)))
    outline = []
    for k in range(10):
        reach = size if k % 2 == 0 else size * 0.45
        angle = radians(36 * k)
        outline.append(middle + (aside * sin(angle) + Vector((0, 0, 1)) * cos(angle)) * reach)
    centre = [middle + away * size * side * 0.32 for side in (1, -1)]
    faces = [(k, (k + 1) % 10, 10) for k in range(10)] + [((k + 1) % 10, k, 11) for k in range(10)]
    return Shape(outline + centre, faces, [paint] * 20).outward()


def stars(count, radius, size, paint):
    """A ring of stars that turns above a rider's head."""
    shape = Shape()
    for k in range(count):
        away = Vector((sin(radians(360 * k / count)), cos(radians(360 * k / count)), 0))
        shape += star(away * radius, size, paint, away)
    return shape


def anger():
    """Four bent lines at the temple that show anger, as in comics. They face ahead."""
    shape = Shape()
    stroke = [(0.16, 0.035), (0.062, 0.05), (0.05, 0.062), (0.035, 0.16)]
    for x, z in ((1, 1), (1, -1), (-1, 1), (-1, -1)):
        shape += tube([(x * a, 0, z * b) for a, b in stroke], [0.012, 0.026, 0.026, 0.012], ANGER, 6)
    return shape


PIECES = {
    "helmet_horns": horns,
    "helmet_crest": crest,
    "helmet_bandana": bandana,
    "helmet_flowers": flowers,
    "helmet_goggles": goggles,
    "helmet_ice": ice,
    "helmet_wings": wings,
    "glove_box": glove,
    "bat": bat,
    "strap": strap,
    "tuft": tuft,
    "stars": lambda: stars(5, 0.24, 0.055, STAR),
    "stars_big": lambda: stars(3, 0.3, 0.12, STAR),
    "anger": anger,
}

wanted = sys.argv[sys.argv.index("--") + 1 :] or PIECES
for name in wanted:
    model = Model(reach=0.05)
    bevel = 0 if name == "helmet_flowers" else 0.002  # petals are thinner than a bevel
    model.add(PIECES[name]().scaled(1 / GAME_SCALE), bevel=bevel)
    model.save(FOLDER / f"{name}.glb")
