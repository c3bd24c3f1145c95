"""Builds the police bikes. They are high and massive. They have a large front, three boxes at the
back, and a lamp on a mast."""

import parts
from bike import Bike, Frame
from kit import *

FRAME = Frame(
    rear=(-0.76, 0.32),
    rear_tyre=(0.64, 0.17),
    front=(0.87, 0.32),
    front_tyre=(0.64, 0.13),
    head=(0.52, 0.96),
    fork_half=0.10,
    swing=(-0.16, 0.38),
    stand=(0, 0.24),
    peg=(0.245, 0.20, 0.325),
    grip=(0.37, 0.29, 1.065),
    seat=(-0.30, 0.76),
)
SCREEN = Paint("#8FA6D8", kind=GLASS)
BLUE_LIGHT = Paint("#3F7BFF", BEACON_LEFT, GLOWING)
RED_LIGHT = Paint("#FF3A2A", BEACON_RIGHT, GLOWING)
# Cross-section of a case at the side of the bike. Its fourth edge is the coloured band, its seventh
# edge the lid.
CASE = table("0 0, .84 0, 1 .07, 1 .13, 1 .64, 1 .92, .84 1, 0 1")


def build(look):
    bike = Bike(FRAME, look)
    bike.wheel(True, "cast", disc=0.145)
    bike.wheel(False, "cast", disc=0.11)
    bike.fork(INK, INK, share=0.5, lower_radius=0.026)
    bike.swing_arm(0.09, STEEL)
    bike.stand()
    bike.foot_boards(0.34)
    _bodywork(bike)
    _shield(bike)
    _boxes(bike)
    _engine(bike)
    return bike


def _bodywork(bike):
    add, a, b, y = bike.add, bike.a, bike.b, bike.y
    add(
        ribs(
            "drop",
            table(
                "-.14 .72 .8 .11, .02 .72 .935 .165, .2 .74 1 .19, .38 .8 .99 .17, "
                ".48 .86 .95 .12"
            ),
            strips(a, (3, b)),
        )
    )
    add(
        ribs(
            "seat",
            table(
                "-.76 .79 .86 .13, -.54 .76 .85 .155, -.44 .71 .78 .165, -.2 .7 .76 .155, "
                "-.08 .72 .8 .11"
            ),
            RUBBER,
        )
    )
    add(
        ribs(
            "slab",
            table("-.42 .6 .75 .15, -.72 .64 .835 .15, -1.02 .7 .845 .12"),
            strips(a, (3, b)),
        )
    )
    bike.fixed(
        parts.guard(bike.frame.front, 0.352, 26, 150, 0.088, a, lip=0.045, thick=0.008),
        "Steering",
        0.004,
    )
    bike.grip_bar((0.07, 0.50, 1.02), (0.20, 0.42, 1.09), (0.28, 0.36, 1.10), (0.425, 0.235, 1.05))


def _shield(bike):
    add, a, b, c = bike.add, bike.a, bike.b, bike.c
    low = bike.look.has("low screen")
    add(
        ribs(
            "slab",
            table(
                ".8 .745 .905 .12, .76 .7 1.01 .215, .66 .68 1.09 .285, .5 .7 1.11 .3, "
                ".42 .76 1.08 .285"
            ),
            strips(a, (1, c), (3, b)),
        ),
        bevel=0.01,
    )
    screen = []
    for up, ahead, half in table(
        "1.49 .455 .1, 1.475 .463 .15, 1.38 .52 .21, 1.22 .612 .23, 1.05 .71 .215"
    ):
        if low:
            up, ahead = 1.05 + (up - 1.05) * 0.5, 0.71 + (ahead - 0.71) * 0.5
        screen.append(
            [
                (x * half, ahead - back * 0.1 * half / 0.2, up)
                for x, back in table("-1 1, -.72 .4, -.3 .05, .3 .05, .72 .4, 1 1")
            ]
        )
    add(sheet([row[::-1] for row in screen], SCREEN, 0.008), bevel=0)
    add(box((0.06, 0.802, 0.85), (0.105, 0.012, 0.072), LAMP).both_sides(), bevel=0)
    bike.place("HeadLamp", (0, 0.81, 0.85))
    for side, light in ((-1, BLUE_LIGHT), (1, RED_LIGHT)):
        add(box((side * 0.19, 0.775, 0.86), (0.062, 0.04, 0.05), light), bevel=0)
    add(
        parts.mirror((0.28, 0.52, 1.03), (0.387, 0.53, 1.013), a, 0.064, 0.05).both_sides(), bevel=0
    )
    # Leg shields with a lamp in each.
    rows = [
        table(".19 .58 .82, .29 .545 .81, .33 .41 .8"),
        table(".165 .625 .68, .335 .575 .645, .36 .42 .66"),
        table(".155 .585 .36, .29 .55 .36, .325 .42 .36"),
    ]
    add(sheet(rows, lambda strip, bay: a if bay == 1 else b, 0.03).both_sides(), bevel=0.006)
    add(
        box((0.25, 0.583, 0.50), (0.072, 0.02, 0.05), LAMP)
        .turned(-15, "Z", (0.25, 0.583, 0.5))
        .both_sides(),
        bevel=0,
    )


def _boxes(bike):
    add, a, b, c, y, look = bike.add, bike.a, bike.b, bike.c, bike.y, bike.look
    case = ribs(
        CASE,
        table("-1.03 .415 .76 .08, -1.015 .4 .77 .095, -.62 .4 .77 .095, -.43 .47 .715 .08"),
        strips(a, (4, b), (7, y, 2, 3)),
    )
    add(case.moved(0.285).both_sides(), bevel=0.008)
    add(box((0.285, -1.035, 0.665), (0.11, 0.012, 0.045), TAIL_LIGHT).both_sides(), bevel=0)
    if not look.has("no top box"):
        add(
            ribs(
                "slab",
                table(
                    "-.74 .875 1.1 .185, -.8 .87 1.165 .215, -1.06 .87 1.16 .215, "
                    "-1.14 .885 1.08 .18"
                ),
                strips(a, (2, b), ("4-5", y)),
            ),
            bevel=0.01,
        )
        add(box((0, -0.93, 0.852), (0.26, 0.36, 0.04), c), bevel=0.005)
        add(box((0, -1.143, 0.98), (0.30, 0.012, 0.034), BRAKE_LIGHT), bevel=0)
        bike.place("TailLamp", (0, -1.15, 0.98))
    else:
        add(box((0, -1.022, 0.79), (0.16, 0.012, 0.034), BRAKE_LIGHT), bevel=0)
        bike.place("TailLamp", (0, -1.03, 0.79))
    if not look.has("no mast"):
        add(tube([(-0.225, -1.02, 0.76), (-0.24, -1.07, 1.50)], 0.012, STEEL, 7), bevel=0)
        beacon = table("0 .045, .028 .045, .028 .04, .1 .03, .104 .02")
        add(
            lathe(
                (-0.24, -1.07, 1.495),
                (0, 0, 1),
                beacon,
                lambda s, bay: INK if bay <= 2 else BLUE_LIGHT,
                12,
            ),
            bevel=0,
        )
        add(
            tube(
                table(".235 -1.02 .8, .235 -1.06 1.2, .235 -1.11 1.62"),
                (0.004, 0.003, 0.0015),
                INK,
                4,
            ),
            bevel=0,
        )


def _engine(bike):
    add, c = bike.add, bike.c
    bike.engine_block("-.26 .24 .5 .13, -.1 .22 .66 .165, .28 .22 .66 .165, .4 .3 .55 .12")
    add(box((0.168, 0.095, 0.482), (0.02, 0.29, 0.19), STEEL).both_sides(), bevel=0.005)
    frame = tube(table(".05 .46 .9, .1 .2 .72, .11 .02 .62"), 0.022, c, 6)
    frame += tube([(0.10, -0.14, 0.64), (0.12, -0.45, 0.66)], 0.018, c, 6)
    add(frame.both_sides(), bevel=0)
    add(
        tube(
            table(".16 .31 .61, .26 .345 .52, .335 .375 .38, .27 .385 .27, .15 .36 .25"),
            0.011,
            CHROME_METAL,
            6,
        ).both_sides(),
        bevel=0,
    )
    pipe = parts.silencer(
        (0.185, -0.06, 0.285), (0.19, -1.06, 0.305), 0.042, CHROME_METAL, neck=0.03
    )
    pipe += tube(table(".15 .28 .27, .185 .1 .28, .185 -.08 .285"), 0.022, CHROME_METAL, 8)
    add(pipe.both_sides(), bevel=0)
    bike.exhausts(0.19, -1.065, 0.305)
