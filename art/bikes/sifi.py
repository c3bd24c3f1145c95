"""Builds the science fiction bikes. Their wheels have no hubs, and a light glows in the open
middle. The body has the shape of a wave."""

import parts
from bike import Bike, Frame
from kit import *

FRAME = Frame(
    rear=(-0.80, 0.345),
    rear_tyre=(0.69, 0.20),
    front=(0.82, 0.345),
    front_tyre=(0.69, 0.15),
    head=(0.62, 0.80),
    fork_half=0.12,
    swing=(-0.40, 0.78),
    stand=(0, 0.22),
    peg=(0.165, -0.27, 0.35),
    grip=(0.31, 0.41, 0.977),
    seat=(-0.28, 0.845),
    wall=0.07,
)
WAVE = table(
    "1.225 .52 .545 .022, 1.13 .6 .69 .07, .98 .69 .855 .125, .8 .725 .975 .165, "
    ".58 .7 1.045 .185, .36 .68 1.05 .17, .14 .68 .985 .14, -.1 .68 .865 .122, "
    "-.34 .69 .825 .13, -.58 .735 .89 .145, -.84 .79 .985 .115, "
    "-1.04 .885 1.035 .06, -1.16 .985 1.06 .018"
)


def build(look):
    bike = Bike(FRAME, look)
    for front in (True, False):
        bike.wheel(front, "open", disc=0)
    bike.stand()
    bike.pegs(0.08)
    _bodywork(bike)
    _arms(bike)
    _core(bike)
    _lights(bike)
    return bike


def _bodywork(bike):
    add, a, b, c, y = bike.add, bike.a, bike.b, bike.c, bike.y
    add(ribs("blade", WAVE, strips(a, (1, c), (2, b, 1, 7), ("4-5", y, 9))))
    add(
        ribs(
            "seat",
            table("-.52 .85 .895 .085, -.34 .815 .85 .112, -.1 .835 .88 .1, .04 .895 .935 .07"),
            RUBBER,
        )
    )
    add(
        ribs(
            "blade",
            table(
                ".56 .285 .34 .035, .36 .2 .345 .1, 0 .175 .33 .13, -.36 .2 .345 .105, "
                "-.56 .285 .34 .04"
            ),
            strips(a, (1, c), (5, b)),
        )
    )
    add(
        parts.screen(table(".4 1.165 .13, .55 1.12 .13, .72 1.035 .12, .86 .955 .105"), 0.075),
        bevel=0,
    )
    bike.grip_bar((0.12, 0.47, 0.985), (0.235, 0.455, 0.992), (0.372, 0.375, 0.965))
    for name, rows in parts.WINGS.items():
        if bike.look.has(name):
            add(sheet(rows, b, 0.01).both_sides(), bevel=0.003)


def arm(points, paint):
    """Returns a flat arm that gets narrower toward its end and holds the wheel ring from inside."""
    rings = []
    for k, (x, ahead, up) in enumerate(points):
        half = (0.17 + (0.10 - 0.17) * k / (len(points) - 1)) / 2
        slant = 0.25 * half * (1 if points[0][1] < points[-1][1] else -1)
        rings.append(
            [
                (x - 0.014, ahead - half, up + slant),
                (x + 0.012, ahead - half, up + slant),
                (x + 0.012, ahead + half, up - slant),
                (x - 0.014, ahead + half, up - slant),
            ]
        )
    return lofted(rings, paint).both_sides()


def _arms(bike):
    bike.fixed(
        arm(table(".12 .42 .8, .15 .5 .66, .135 .585 .5, .098 .64 .345"), bike.b), "Steering", 0.006
    )
    bike.fixed(
        arm(table(".11 -.4 .78, .15 -.47 .64, .15 -.555 .5, .12 -.61 .345"), bike.b),
        "SwingArm",
        0.006,
    )
    # Short pins that connect the body to the wheel rings.
    for ahead, reach in ((0.50, 0.62), (-0.50, -0.60)):
        bike.add(
            tube([(0.03, ahead, 0.32), (0.05, reach, 0.32)], 0.014, INK, 6).both_sides(), bevel=0
        )


def _core(bike):
    add, light = bike.add, bike.light
    capsule = table("-.2 .03, -.185 .062, -.15 .086, .15 .086, .185 .062, .2 .03")
    add(lathe((0, 0, 0.525), (0, 1, 0), capsule, light, 18), bevel=0)
    for ahead in (-0.13, 0, 0.13):
        band = table("-.014 .08, -.014 .096, .014 .096, .014 .08")
        add(lathe((0, ahead, 0.525), (0, 1, 0), band, INK, 18, ends=False), bevel=0)
    for side in (-1, 1):
        holder = tube([(0.05, side * 0.205, 0.70), (0.045, side * 0.14, 0.59)], 0.019, INK, 4)
        holder += tube([(0.045, side * 0.14, 0.46), (0.05, side * 0.205, 0.33)], 0.019, INK, 4)
        add(holder.both_sides(), bevel=0)


def _lights(bike):
    add = bike.add
    shoulder = [
        (half + 0.003, ahead, low + (high - low) * 0.42 + 0.002)
        for ahead, low, high, half in WAVE[2:7]
    ]
    shoulder.insert(0, (0.100, 1.06, 0.695))
    add(tube(shoulder, 0.006, bike.light, 5).both_sides(), bevel=0)
    add(tube([(0.083, 1.10, 0.692), (0.022, 1.207, 0.597)], 0.0085, LAMP, 5).both_sides(), bevel=0)
    bike.place("HeadLamp", (0, 1.23, 0.60))
    line = table(".05 -1.075 .955, .111 -.84 .872, .146 -.6 .803")
    add(
        tube(
            line, 0.0075, lambda strip, bay: BRAKE_LIGHT if bay == 1 else TAIL_LIGHT, 5
        ).both_sides(),
        bevel=0,
    )
    bike.place("TailLamp", (0, -1.17, 1.02))
    bike.place("Exhaust", (0, -0.62, 0.30))
