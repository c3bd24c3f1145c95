"""Builds all clothes of the rider, and the start numbers. Each piece has a file of its own. All use
the same bones."""

import sys
from math import cos, radians, sin
from pathlib import Path

sys.path.append(str(Path(__file__).parent))

from kit import *
from mathutils import Vector
from shell import blend, on_helmet
from skeleton import *

FOLDER = Path(__file__).parents[2] / "assets/models/rider"

BLACK = Paint("#171C2E", kind=MATT)
BRIGHT = YOU.but(kind=MATT)
PALE = Paint("#E9E3D6", PANELS, MATT)
VISOR = Paint("#12151F", kind=GLASS)
SKIN_TONE = Paint("#B9805E", SKIN, MATT)


class Outfit:
    """A jacket, trousers and boots that belong together. Texts such as `trunk` have a letter for
    the colour of each face of the model:

    C cloth, P panels, T trim, Y the rider's own colour, K black.

    `arm_hem` and `leg_hem` say where short sleeves and trousers end: 0 is the upper end of the
    limb, 1 the elbow or knee, 2 the hand or foot. Below that, the skin is visible.
    """

    def __init__(self, cloth, panels, trim, **maps):
        self.paints = {
            "C": Paint(cloth, SUIT, MATT),
            "P": Paint(panels, PANELS, MATT),
            "T": Paint(trim, kind=MATT),
            "Y": BRIGHT,
            "K": BLACK,
        }
        self.arm_hem = self.leg_hem = 2
        self.foot, self.sole, self.seat, self.hump = "K", "P", "K", ""
        self.__dict__.update(maps)

    def rows(self, name):
        return [[self.paints[letter] for letter in row] for row in getattr(self, name).split()]


# What the patterns describe:
# trunk: rows from the neck down to the belt, each from the zip in front to the spine. Rows 6 and 7
# are dark at the spine, because the start number on top of them is white.
# sleeve: from the shoulder to the wrist; first the outside, then the inside.
# leg: from the hip to the ankle; first the stripe outside, then the strip beside it, then the rest.
# shaft of a boot: from the upper edge down; first the stripe outside, then the rest.
OUTFITS = {
    "": Outfit(
        "#2C3760",
        "#E9E3D6",
        "#171C2E",
        trunk="CCCCCPP KCCCCPP KCCCPPP KPPPPPP KYYPPYY KCCCPCC KCCCPKK KKKKKKK KKKKKKK",
        sleeve="PPPPPPCCYYCC PPPPPPCCYYCC",
        leg="CCCCPCCYYC CCCCPCCCCC CCCCPCCCCC",
        shaft="KPPPK KKKKK",
        hump="KYK",
    ),
    # For the race track: red shoulders that meet in a wedge on the back.
    "profi": Outfit(
        "#1B2030",
        "#D42A48",
        "#E9E3D6",
        trunk="PPPPPPP KPPPPPP KTPPPPP KTTPPPT KCTTPYY KCCTTCC KCCCTCC KKKKKKK KKKKKKK",
        sleeve="PPPPPTTCCPPK PPPPPTCCCCCK",
        leg="CTPPPPCPPC CTPPPCCCCC CCCCCCCCCC",
        shaft="PPPTP KKPTK",
        hump="PTP",
        foot="P",
    ),
    # For hot evenings: a shirt with a low sun on its back, shorts, tall boots.
    "retro": Outfit(
        "#E8A531",
        "#2E7F86",
        "#C9482E",
        arm_hem=0.6,
        leg_hem=0.7,
        trunk="PPPPPPP PCCCCCC CCCCCCC CCCCCTT YYCCCTT YYCCTTT PPPPTTT CCCCCCC PPPPPPP",
        sleeve="CCCCPP CCCCPP",
        leg="PPPPTT PPPPTT PPPPTT",
        shaft="VYYYV VVVVV",
        seat="P",
        foot="V",
    ),
    # For rich players: white leather with gold edges.
    "vip": Outfit(
        "#F2EDE2",
        "#2B3146",
        "#D9A441",
        trunk="TTTTTTT TCCCCCC TCCCTCC TTCCTCC TPTCTYY TPPCTPP TPPCTPP TTTTTTT PPPPPPP",
        sleeve="CTCCCTCCCTTP CCCCCTCCCTTP",
        leg="CTTTTTTTTC CCCCCCCCCC CCCCCCCCCC",
        shaft="TCCCT TCCCT",
        seat="C",
        hump="CTC",
        foot="C",
    ),
    # For rivals: a dark sleeveless jacket, so that the rider's own colour stands out.
    "rival": Outfit(
        "#1C2233",
        "#6C7A96",
        "#171C2E",
        arm_hem=0.1,
        trunk="CCCCCCC KCCCCCC KCCCCYY KPCCYYY KPPCYYC KCCCCCC KCCCCKK KKKKKKK KKKKKKK",
        sleeve="CCCK CCCK",
        leg="CCCCCCPPPC CCCCCCCCCC CCCCCCCCCC",
        shaft="KKKKK KKKKK",
        hump="KKK",
    ),
}
OUTFITS["retro"].paints["V"] = Paint("#6B3FA0", kind=PAINTED)


# --- which bones move a point, and how much
def trunk_weights(p):
    waist, chest = blend(p.z, WAIST.z, 0.08), blend(p.z, CHEST.z - 0.03, 0.08)
    neck = blend(p.z, NECK.z, 0.03) * blend(-abs(p.x), -0.09, 0.02)
    return {
        "Hips": 1 - waist,
        "Waist": waist * (1 - chest),
        "Chest": chest * (1 - neck),
        "Neck": chest * neck,
    }


def limb_weights(first, second, middle, end, half):
    """Returns the weights with which two joined bones move a point. `middle` is the joint, and
    `end` the far end of the second bone. Within `half` metres of the joint, both bones move the
    point."""
    along = (end - middle).normalized()

    def weights(p):
        share = blend((Vector((abs(p.x), p.y, p.z)) - middle).dot(along), 0, half)
        side = "Right" if p.x > 0 else "Left"
        return {first + side: 1 - share, second + side: share}

    return weights


_BELOW_SHOULDER = limb_weights("UpperArm", "Forearm", ELBOW, WRIST, 0.045)


def arm_weights(p):
    """Returns the weights of a sleeve. Its upper end stays on the chest, so that a raised arm grows
    out of the shoulder."""
    along = (Vector((abs(p.x), p.y, p.z)) - SHOULDER).dot((ELBOW - SHOULDER).normalized())
    free, below = blend(along, 0.005, 0.065), _BELOW_SHOULDER(p)
    return {"Chest": 1 - free, **{bone: share * free for bone, share in below.items()}}


HAND = limb_weights("Forearm", "Hand", WRIST, FIST, 0.02)
LEGS = limb_weights("Thigh", "Shin", KNEE, ANKLE, 0.06)
FEET = limb_weights("Shin", "Foot", ANKLE, Vector((0.14, 0.0, 0.0)), 0.03)


def only(bone):
    """Returns the weights for a piece that moves with a single bone. "Hand" means HandLeft for
    points on the left, and HandRight for points on the right."""
    sided = bone not in ("Hips", "Waist", "Chest", "Neck", "Head")
    return lambda p: {bone + ("Right" if p.x > 0 else "Left") if sided else bone: 1.0}


# Where clothes lie in the shadow of the body in most poses: (middle, radius, share of the light that
# is lost). The hanging arms and straight legs of the model show too little of this.
CREASES = (
    (Vector((0, 0.06, 1.53)), 0.13, 0.65),  # below the chin
    (Vector((0.17, 0.02, 1.35)), 0.1, 0.6),  # armpit
    (Vector((0.12, 0.03, 1.09)), 0.1, 0.4),  # waist
    (Vector((0.03, 0.04, 0.90)), 0.13, 0.55),  # between the legs
    (ELBOW + Vector((-0.01, 0.045, 0)), 0.075, 0.55),
    (KNEE + Vector((0, -0.06, 0)), 0.1, 0.55),
    (WRIST + Vector((0, 0, 0.06)), 0.06, 0.4),
)


class Rider:
    def __init__(self):
        # Parts darken each other up to a distance of 0.2 m. At a larger distance, the hanging arms
        # would darken the whole body.
        size = 1 / GAME_SCALE
        self.model = Model(
            reach=0.2, creases=[(at * size, radius * size, lost) for at, radius, lost in CREASES]
        )
        self.model.skeleton = bones()

    def wear(self, garment, shape, weights, bevel=0):
        if garment not in self.model.nodes:
            self.model.node(garment)
        size = 1 / GAME_SCALE
        self.model.add(shape.scaled(size), garment, bevel, lambda p: weights(p / size))


# --- trunk --------------------------------------------------------------------------------------
# Each row: height, half width, half depth, position of the middle (ahead).
TRUNK = table(
    ".82 .005 .005 .01, .87 .115 .088 0, .95 .168 .122 0, 1.04 .150 .114 .002, 1.13 .127 .100 .006, "
    "1.23 .150 .106 .012, 1.35 .194 .122 .020, 1.425 .212 .112 .022, "
    "1.48 .186 .092 .024, 1.53 .088 .074 .028"
)
# Places around the body where the colour may change, in degrees from the front (0) to the back
# (180).
COLUMNS = (8, 44, 75, 104, 148, 166)


def trunk_at(up):
    """Returns the cross-section at a height. Between the rows of TRUNK, it changes in soft curves."""
    up = min(max(up, TRUNK[0][0]), TRUNK[-1][0])
    k = next(k for k in range(1, len(TRUNK)) if up <= TRUNK[k][0])
    low, high = TRUNK[k - 1 : k + 1]
    before, after = TRUNK[max(k - 2, 0)], TRUNK[min(k + 1, len(TRUNK) - 1)]
    wide = high[0] - low[0]
    t = (up - low[0]) / wide
    row = [up]
    for a, b, c, d in list(zip(before, low, high, after))[1:]:
        rise, fall = (c - a) / (high[0] - before[0]) * wide, (d - b) / (after[0] - low[0]) * wide
        row.append(
            b + rise * t + (3 * (c - b) - 2 * rise - fall) * t**2 + (2 * (b - c) + rise + fall) * t**3
        )
    return row


def on_trunk(angle, up, wider=0.0):
    """Returns a point on the trunk. `angle` is in degrees: 0 is the front, 90 the right side."""
    _, half, deep, ahead = trunk_at(up)
    c, s = cos(radians(angle)), sin(radians(angle))
    # Makes the outline a little squarer than an ellipse, because a chest is flat in front.
    swell = 1 / (abs(c) ** 2.4 + abs(s) ** 2.4) ** (1 / 2.4)
    # Lowers the stripes in the middle of the chest, so that they rise to the shoulders.
    low = 0.055 * max(0, c) ** 2 * blend(up, 1.22, 0.1) * blend(-up, -1.46, 0.05)
    # Rounds the buttocks, with a furrow between them.
    back = 0.024 * max(0, 1 - ((up - 0.945) / 0.1) ** 2) * max(0, -c) * (1 - 0.8 * max(0, -c) ** 24)
    return Vector((s * (half + wider) * swell, ahead + c * (deep + wider) * swell - back, up - low))


def trunk_ring(up, wider=0.0):
    """Returns the points around the body at this height, from the right front around the back to
    the left front."""
    angles = list(COLUMNS) + [360 - a for a in reversed(COLUMNS)]
    if not detail.far():
        finer = []
        for a, b in zip(angles, angles[1:] + [angles[0] + 360]):
            finer += [a, (a + b) / 2]
        angles = finer
    return [on_trunk(a, up, wider) for a in angles]


def trunk_body(heights, colour, wider=0.0):
    """Returns the trunk, built from rings at these heights. `colour(column, bay)` returns the paint
    of a face. `column` goes from 0 (front) to 6 (back). `bay` is 1 between the first two rings, 2
    between the next two, and so on."""
    per = 1 if detail.far() else 2

    def paint(strip, bay):
        column = (strip - 1) // per + 1
        return colour(min(column, 12 - column), bay)

    rings = [trunk_ring(z, wider) for z in heights]
    return lofted(rings, paint, closed_ends=False, round_rings=True)


# --- garments -----------------------------------------------------------------------------------
def jacket(rider, outfit):
    heights = (1.085, 1.093, 1.115, 1.17, 1.265, 1.35, 1.412, 1.45, 1.485, 1.515)
    pattern = outfit.rows("trunk")
    rider.wear(
        "Jacket",
        trunk_body(heights, lambda column, bay: pattern[-bay][column], 0.004),
        trunk_weights,
    )
    if not outfit.hump:  # only shirts have no hump on the back; their collar is open
        rider.wear("Jacket", neck(), trunk_weights)
        rider.wear("Jacket", sleeve(outfit).both_sides(), arm_weights)
        return
    collar = lathe(
        (0, 0.026, 1.475),
        (0, 0.06, 1),
        table("0 .086, .04 .072, .092 .067, .1 .058, .08 .05"),
        lambda strip, bay: outfit.paints["P"] if bay == 3 else BLACK,
        16,
        ends=False,
    )
    rider.wear("Jacket", collar, trunk_weights)
    if not detail.far():
        rider.wear("Jacket", zip_fastener() + emblem(), trunk_weights)
        for row, low, high in ((6, 1.362, 1.405), (3, 1.185, 1.25)):
            paint = pattern[-row][2]
            rider.wear("Jacket", plate_on_chest(low, high, paint).both_sides(), trunk_weights)
    rider.wear("Jacket", hump(*outfit.rows("hump")[0]), only("Chest"))
    rider.wear("Jacket", sleeve(outfit).both_sides(), arm_weights)
    if outfit.arm_hem < 1:
        pad = armour(SHOULDER, ELBOW, (1, -0.15, 0), 0.075, (-0.1, outfit.arm_hem + 0.06), 48)
        rider.wear("Jacket", pad.both_sides(), arm_weights)
        return
    # Begins below the part of the sleeve that stays on the chest.
    pad = armour(SHOULDER, ELBOW, (1, -0.15, 0), 0.072, (0.08, 0.48), 50)
    rider.wear("Jacket", pad.both_sides(), only("UpperArm"))
    elbow = armour(ELBOW, WRIST, (0.3, -1, 0), 0.053, (-0.04, 0.26), 42, BLACK)
    rider.wear("Jacket", elbow.both_sides(), only("Forearm"))


def zip_fastener():
    """Returns the metal zip in front."""
    path = [on_trunk(0, up, 0.006) for up in (1.075, 1.15, 1.25, 1.35, 1.42, 1.47)]
    return tube(path, 0.0045, STEEL, 3) + box(path[-1] + Vector((0, 0.004, -0.012)), (0.012, 0.006, 0.03), STEEL)


def emblem():
    """Returns a small wing of three feathers on the left of the chest."""
    shape = Shape()
    for k in range(3):
        root, up, end = 1.425 - 0.007 * k, 1.472 - 0.021 * k, 330 - 8 * k
        corners = ((344, root), (343, root + 0.005), (end, up + 0.004), (end - 5, up - 0.009))
        shape += Shape([on_trunk(a, z, 0.008) for a, z in corners], [(3, 2, 1, 0)], BRIGHT)
    return shape


def plate_on_chest(low, high, paint):
    """Returns a raised piece of protection on the right half of the chest or belly."""
    angles, lift = (17, 30, 43, 56), 0.011
    edge = [on_trunk(a, low, 0.002) for a in angles] + [on_trunk(a, high, 0.002) for a in reversed(angles)]
    inset = 0.18 * (high - low)
    top = [on_trunk(a, low + inset, lift) for a in (20, 30, 43, 53)]
    top += [on_trunk(a, high - inset, lift) for a in (53, 43, 30, 20)]
    faces = [(i, (i + 1) % 8, 8 + (i + 1) % 8, 8 + i) for i in range(8)]
    faces += [(8 + i, 9 + i, 14 - i, 15 - i) for i in range(3)]
    return Shape(edge + top, faces, paint).outward()


def neck():
    """Returns the bare neck inside the wide collar of a shirt."""
    skin = lathe((0, 0.028, 1.47), (0, 0.06, 1), table("0 .07, .05 .058, .1 .05"), SKIN_TONE, 16, ends=False)
    return skin


def armour(start, end, facing, radius, along, half, paint=BRIGHT):
    """Returns a hard plate on a limb between two joints. `facing` is the direction in which it lies
    outside the limb, and `radius` the thickness of the limb there. `along` says where it begins and
    ends, as shares of the way to the next joint. `half` is half its width in degrees."""
    way = end - start
    axis = way.normalized()
    out = Vector(facing)
    out = (out - axis * out.dot(axis)).normalized()
    side = axis.cross(out)
    middle, reach = sum(along) / 2, (along[1] - along[0]) / 2

    def at(u, v, up):
        angle = radians(v * half)
        spoke = out * cos(angle) + side * sin(angle)
        return start + way * (middle + u * reach) + spoke * (radius + up)

    outline = table("-1 -.4, -.6 -.9, .6 -.9, 1 -.4, 1 .4, .6 .9, -.6 .9, -1 .4")
    points = [at(u, v, -0.02) for u, v in outline]
    points += [at(0.82 * u, 0.8 * v, 0.01) for u, v in outline]
    points.append(at(0, 0, 0.015))
    faces = [(k, (k + 1) % 8, 8 + (k + 1) % 8, 8 + k) for k in range(8)]
    faces += [(8 + k, 8 + (k + 1) % 8, 16) for k in range(8)]
    return Shape(points, faces, paint).outward().soft()


def hump(side, spine, edge):
    """Returns the aerodynamic hump on the back of a jacket."""
    rows = table(
        "1.262 .012 0, 1.29 .042 .020, 1.35 .06 .033, 1.43 .062 .038, 1.49 .05 .033, "
        "1.53 .024 .018"
    )
    rings = []
    for up, half, high in rows:
        _, _, deep, ahead = trunk_at(min(up, 1.45))
        back = ahead - deep
        outline = table("1 0, .86 .5, .5 .86, .24 1, -.24 1, -.5 .86, -.86 .5, -1 0")
        rings.append([(x * half, back + 0.012 - y * (high + 0.012), up) for x, y in outline])
    return lofted(
        rings,
        lambda strip, bay: (spine if strip == 4 else side) if 2 <= bay <= 4 else edge,
        round_rings=True,
    )


# Lines of the digits 0 to 9, as (right, up) from the middle of each digit.
DIGITS = (
    "0 .043, -.012 .043, -.019 .033, -.019 -.033, -.012 -.043, .012 -.043, .019 -.033, "
    ".019 .033, .012 .043, 0 .043",
    "-.014 .026, .004 .043, .004 -.043",
    "-.019 .026, -.011 .043, .011 .043, .019 .031, .019 .012, -.017 -.043, .021 -.043",
    "-.019 .043, .018 .043, 0 .011, .012 .008, .019 -.005, .019 -.03, .01 -.043, -.011 -.043, "
    "-.02 -.03",
    ".009 -.048, .009 .042, -.02 -.019, .024 -.019",
    ".019 .043, -.015 .043, -.017 .006, .01 .009, .019 -.003, .019 -.031, .01 -.043, -.011 -.043, "
    "-.02 -.031",
    ".016 .043, .001 .041, -.017 .014, -.019 -.031, -.01 -.043, .01 -.043, .019 -.031, .019 -.009, "
    ".01 .003, -.017 -.002",
    "-.021 .043, .019 .043, -.006 -.048",
    "0 .003, -.016 .013, -.016 .034, -.008 .043, .008 .043, .016 .034, .016 .013, 0 .003, "
    "-.019 -.01, -.019 -.032, -.01 -.043, .01 -.043, .019 -.032, .019 -.01, 0 .003",
    "-.016 -.043, -.001 -.041, .017 -.014, .019 .031, .01 .043, -.01 .043, -.019 .031, -.019 .009, "
    "-.01 -.003, .017 .002",
)


def stroke(path, half=0.0075):
    """Turns a line into a band. Returns pairs of points, one on each side of the line."""
    points = [Vector((x, z, 0)) for x, z in path]
    pairs = []
    for k, at in enumerate(points):
        before = (at - points[k - 1]).normalized() if k else None
        after = (points[k + 1] - at).normalized() if k + 1 < len(points) else None
        ways = [way for way in (before, after) if way]
        across = [Vector((-way.y, way.x, 0)) for way in ways]
        side = sum(across, Vector()).normalized()
        side *= half / max(side.dot(across[0]), 0.6)
        pairs += [(at + side).xy, (at - side).xy]
    return pairs


def digit(number, middle):
    """Returns one digit, placed on the back of the jacket."""
    way = detail.writing()
    points = stroke(table(DIGITS[number]))
    faces = [(2 * k, 2 * k + 2, 2 * k + 3, 2 * k + 1) for k in range(len(points) // 2 - 1)]
    laid = []
    for x, z in points:
        x, up = x * 1.16 + middle, 1.178 + z * 1.32
        _, half, deep, ahead = trunk_at(up)
        half, deep = half + 0.004, deep + 0.004
        flat = (1 - (abs(x) / half) ** 2.4) ** (1 / 2.4)
        laid.append((x * way, ahead - deep * flat - 0.005, up))
    shape = Shape(laid, faces, OUTFITS[""].paints["P"])
    for k, face in enumerate(shape.faces):  # makes all faces point backward
        a, b, c = (shape.points[i] for i in face[:3])
        if (b - a).cross(c - a).y > 0:
            shape.faces[k] = tuple(reversed(face))
    return shape


def limb(path, radii, colour, sides=16, outer=(1, 0, 0), squeeze=1.0, folds=()):
    """Returns a limb on the right side. `colour(angle, bay)` returns the paint of a face. `bay` is
    the number of the face along the limb, from 1. `angle` is 0 for faces on the outside, 90 for
    those behind, 180 inside and 270 ahead. `folds` says how deep the folds of the cloth are at each
    point of the path, as a share of the radius."""
    count = detail.segments(sides, 4)
    shape = tube(
        path,
        radii,
        lambda strip, bay: colour(360 * (strip % count) / count, bay),
        sides,
        up=outer,
        flat=squeeze,
    )
    # Leaves out the lower end, which is inside a glove or boot.
    del shape.faces[-1], shape.paints[-1], shape.bands[-1]
    if folds and not detail.far():
        for ring, deep in enumerate(folds):
            points = shape.points[ring * count : (ring + 1) * count]
            middle = sum(points, Vector()) / count
            for k, point in enumerate(points):
                wave = sin(radians(720 * k / count + 140 * ring))
                shape.points[ring * count + k] = point + (point - middle) * deep * wave
    return shape


def _down(top, middle, end, *steps):
    """Returns points along a bent limb, one for each step. Steps from 0 to 1 are on the first bone,
    and steps from 1 to 2 on the second. Steps below 0 are above the first bone."""
    return [top.lerp(middle, s) if s < 1 else middle.lerp(end, s - 1) for s in steps]


def hemmed(steps, radii, hem):
    """Shortens a sleeve or a trouser leg. `steps` and `radii` are the places and radii of its
    rings, and `hem` is the place where the cloth ends. The bare arm or leg below the hem is
    thinner."""
    if hem >= 2:
        return steps, radii
    rings = list(zip(steps, radii))
    k = next(k for k, (step, _) in enumerate(rings) if step > hem)
    (low, r), (high, q) = rings[k - 1 : k + 1]
    here = r + (q - r) * (hem - low) / (high - low)
    cloth = [(step, radius * 1.05) for step, radius in rings if step < hem - 0.05]
    skin = [(step, radius * 0.86) for step, radius in rings if step > hem + 0.02]
    cut = cloth + [(hem, here * 1.24), (hem + 0.005, here * 0.88)] + skin
    return zip(*cut)


def letter(row, bay):
    return row[bay - 1] if bay <= len(row) else SKIN_TONE


def sleeve(outfit):
    steps, radii = hemmed(
        (-0.2, -0.13, 0.0, 0.14, 0.42, 0.69, 0.88, 1.0, 1.16, 1.22, 1.55, 1.83, 1.92),
        (0.018, 0.046, 0.064, 0.069, 0.061, 0.051, 0.046, 0.049, 0.054, 0.055, 0.046, 0.036, 0.033),
        outfit.arm_hem,
    )
    outside, inside = outfit.rows("sleeve")
    folds = (0, 0, 0, 0.02, 0.03, 0.05, 0.1, 0.1, 0.07, 0.05, 0.04, 0.05, 0)

    def colour(angle, bay):
        return letter(outside if angle <= 100 or angle >= 260 else inside, bay)

    path = _down(SHOULDER, ELBOW, WRIST, *steps)
    return limb(path, radii, colour, folds=folds if outfit.arm_hem >= 2 else ())


def gloves(rider):
    # Places of the cuff's rings along the arm. The wrist is at 2, so the last two are in the hand.
    steps = (1.74, 1.76, 1.92, 2.0, 2.10, 2.18)
    radii = (0.034, 0.040, 0.037, 0.031, 0.030, 0.026)
    strap = 4  # the dark band at the wrist
    colour = lambda angle, bay: PALE if bay == strap else BLACK
    cuff = limb(_down(SHOULDER, ELBOW, WRIST, *steps), radii, colour, 14)
    rider.wear("Gloves", cuff.both_sides(), HAND)
    # A hand that holds a handlebar: the back of the hand ahead, four fingers, and the thumb inside.
    fist = ball((0, 0.012, 0.017), (0.039, 0.024, 0.033), BLACK, 10, 6)
    for k in range(4):
        across = (k - 1.5) * 0.0205
        path = [(across, y, z) for y, z in table(".024 .012, .035 -.012, .013 -.039, -.024 -.027")]
        fist += tube(path, (0.0115, 0.0125, 0.0115, 0.0095), BLACK, 6)
    fist += tube(table("-.026 -.004 .034, -.040 -.021 .012, -.030 -.034 -.010"), 0.0115, BLACK, 6)
    fist = fist.soft()
    # A light guard on the knuckles, so that the hand shows in front of a dark road.
    fist += ball((0, 0.033, 0.006), (0.035, 0.011, 0.015), PALE, 8, 4)
    # Turns the hand inward. Riders hold their elbows outward, so the hand would otherwise not fit
    # the handlebar.
    fist = fist.scaled(1.04).turned(-53, "Z").moved(*FIST)
    rider.wear("Gloves", fist.both_sides(), only("Hand"))


def trousers(rider, outfit):
    heights = (0.82, 0.84, 0.885, 0.94, 0.995, 1.06, 1.115)
    if detail.far():
        heights = heights[:1] + heights[2:]
    stripe, beside, rest = outfit.rows("leg")
    seat = outfit.paints[outfit.seat]
    pelvis = trunk_body(
        heights, lambda column, bay: seat if column >= 5 and bay == len(heights) - 2 else rest[0], -0.003
    )
    rider.wear("Trousers", pelvis.soft(), trunk_weights)
    steps, radii = hemmed(
        (-0.17, -0.115, -0.04, 0.09, 0.40, 0.78, 0.90, 1.0, 1.12, 1.34, 1.56),
        (0.035, 0.075, 0.1, 0.108, 0.097, 0.073, 0.063, 0.062, 0.069, 0.071, 0.052),
        outfit.leg_hem,
    )
    folds = (0, 0, 0.03, 0.04, 0.03, 0.06, 0.08, 0.07, 0.05, 0.04, 0)

    def colour(angle, bay):
        aside = min(angle, 360 - angle)
        return letter(stripe if aside <= 40 else beside if aside <= 70 else rest, bay)

    path = _down(LEG, KNEE, ANKLE, *steps)
    leg = limb(path, radii, colour, folds=folds if outfit.leg_hem >= 2 else ())
    rider.wear("Trousers", leg.both_sides(), LEGS)
    if outfit.leg_hem < 1:
        return
    knee = armour(KNEE, ANKLE, (0.15, 1, 0), 0.062, (-0.08, 0.24), 48)
    rider.wear("Trousers", knee.both_sides(), only("Shin"))


def boots(rider, outfit):
    steps = (1.49, 1.50, 1.62, 1.82, 1.94, 2.0)
    radii = (0.054, 0.066, 0.064, 0.052, 0.045, 0.046)
    if outfit.leg_hem < 1:  # high boots that reach almost to the knee
        steps = (1.19, 1.20, 1.30, 1.62, 1.90, 2.0)
        radii = (0.06, 0.072, 0.068, 0.062, 0.052, 0.049)
    stripe, rest = outfit.rows("shaft")
    shaft = limb(
        _down(LEG, KNEE, ANKLE, *steps),
        radii,
        lambda a, b: (stripe if a <= 40 or a >= 270 else rest)[b - 1],
        14,
    )
    rider.wear("Boots", shaft.both_sides(), FEET)
    foot = table(
        "-.095 .03 .075 .02, -.082 .008 .105 .036, -.02 0 .135 .046, .05 0 .115 .046, "
        ".12 .002 .075 .048, .172 .008 .055 .038, .192 .02 .04 .018"
    )
    outline = table("0 0, .78 0, 1 .22, .95 .6, .6 .92, 0 1")
    paint = strips(outfit.paints[outfit.foot], (2, outfit.paints[outfit.sole]))
    shape = ribs(outline, foot, paint).soft().turned(-8, "Z").moved(ANKLE.x + 0.004, ANKLE.y, 0)
    rider.wear("Boots", shape.both_sides(), only("Foot"))


# --- helmet -------------------------------------------------------------------------------------
def helmet(rider):
    far = detail.far()
    azimuths = [0, 40, 80, 120, 154] if far else [0, 20, 40, 60, 80, 100, 118, 136, 154, 168]
    azimuths = [-a for a in reversed(azimuths) if a] + azimuths
    azimuths += [180]
    heights = (
        [-60, -42, -20, 20, 50, 76] if far else [-62, -47, -34, -20, -5, 10, 25, 40, 53, 65, 76, 85]
    )
    rings = [[on_helmet(a, h) for a in azimuths] for h in heights]
    count = len(azimuths)

    def colour(strip, bay):
        middle = (azimuths[strip - 1] + azimuths[strip % count]) / 2 if strip < count else -174
        low = heights[bay - 1]
        if low < -45 or (low < -41 and far):
            return BLACK
        if abs(middle) > 153 and -20 <= low < 70:
            return BLACK.but(slot=PANELS, kind=PAINTED)  # rivals have a different colour here
        return BRIGHT.but(kind=PAINTED)

    shell = lofted(rings, colour).soft()
    shell.paints[-1] = BRIGHT.but(kind=PAINTED)  # top of the helmet
    rider.wear("Helmet", shell, only("Head"))
    # The visor is higher in front than at its ends.
    rows = [
        [
            on_helmet(a, 1 + h * (1 - 0.45 * (a / 84) ** 4), 1.05 if far else 1.012)
            for h in (24, 2, -22)
        ]
        for a in range(-84, 85, 21 if far else 14)
    ]
    if far:
        rows = [[row[0], row[2]] for row in rows[::2]]
    rider.wear("Helmet", sheet(rows, VISOR, 0.008), only("Head"), 0.003)
    hinge = lathe(on_helmet(92, 2), (1, 0, 0), table("-.01 .018, .007 .018, .01 .012"), BLACK, 12)
    rider.wear("Helmet", hinge.both_sides(), only("Head"))
    # A vent at the chin.
    vent = [
        [on_helmet(a, h, lift) for h, lift in table("-38 1, -44 1.06, -52 1")] for a in (-26, 0, 26)
    ]
    rider.wear("Helmet", sheet(vent, BLACK, 0.01), only("Head"))


for level, ending in (("near", ""), ("far", ".far")):
    with detail.level(level):
        for set_name, outfit in OUTFITS.items():
            # Builds all clothes together, because they darken each other where they touch.
            rider = Rider()
            helmet(rider)
            jacket(rider, outfit)
            trousers(rider, outfit)
            gloves(rider)
            boots(rider, outfit)
            for garment in ("Jacket", "Trousers", "Boots") + (() if set_name else ("Helmet", "Gloves")):
                file = "_".join(filter(None, (garment.lower(), set_name)))
                rider.model.save(FOLDER / f"{file}{ending}.glb", only=garment)

# Start numbers have two digits. So the file of each digit contains it twice: as the first one and
# as the second one.
for number in range(10):
    for ending in detail.files("near"):
        rider = Rider()
        for place, middle in (("Tens", -0.035), ("Ones", 0.035)):
            rider.wear(place, digit(number, middle), trunk_weights)
        rider.model.save(FOLDER / f"number_{number}{ending}.glb")
