"""Builds the custom choppers. From the side they look like a hammer: a thick tank in front, and
a thin seat behind it."""

from dataclasses import replace

import parts
from bike import Bike, Frame
from kit import *

FRAME = Frame(
    rear=(-0.80, 0.345),
    rear_tyre=(0.69, 0.30),
    front=(0.95, 0.32),
    front_tyre=(0.64, 0.165),
    head=(0.52, 0.85),
    fork_half=0.128,
    swing=(-0.80, 0.345),
    stand=(0.05, 0.19),
    peg=(0.255, 0.50, 0.29),
    grip=(0.40, 0.405, 0.875),
    seat=(-0.38, 0.61),
    wall=0.105,
)


def build(look):
    frame = FRAME
    if look.has("high bar"):
        frame = replace(FRAME, grip=(0.40, 0.385, 1.0))
    bike = Bike(frame, look)
    for front in (True, False):
        bike.wheel(front, "disc", rim_paint=GRAPHITE, disc=0)
    bike.stand()
    bike.pegs(0.11)
    _bodywork(bike)
    _front(bike)
    _engine(bike)
    _pipes(bike)
    return bike


def _bodywork(bike):
    add, a, b, c, y = bike.add, bike.a, bike.b, bike.c, bike.y
    add(
        ribs(
            "drop",
            table(
                "-.38 .545 .58 .1, -.2 .54 .64 .12, 0 .58 .78 .175, .2 .63 .885 .24, "
                ".38 .68 .925 .255, .52 .74 .895 .15"
            ),
            strips(a, (1, c), (6, b)),
        )
    )
    add(
        ribs(
            "seat",
            table("-.66 .715 .755 .075, -.56 .61 .7 .135, -.4 .565 .615 .16, -.24 .58 .625 .13"),
            RUBBER,
        )
    )
    wing = [
        [(0.13, -0.24, 0.60), (0.13, -0.22, 0.50)],
        [(0.25, 0.02, 0.70), (0.205, 0, 0.51)],
        [(0.30, 0.34, 0.81), (0.265, 0.24, 0.58)],
        [(0.17, 0.50, 0.83), (0.18, 0.48, 0.66)],
    ]
    add(sheet(wing, a, 0.014).both_sides(), bevel=0.003)
    top = lambda strip, bay: y if 2 <= strip <= 4 else INK
    bike.fixed(
        parts.guard(
            bike.frame.rear,
            0.378,
            62,
            118,
            0.165,
            top,
            lip=0.035,
            thick=0.01,
            step=11,
            shoulder=0.9,
            edge=0.013,
        ),
        "SwingArm",
        0.003,
    )
    bike.fixed(
        box((0, -0.984, 0.685), (0.216, 0.02, 0.02), TAIL_LIGHT)
        + box((0, -0.989, 0.685), (0.08, 0.018, 0.014), BRAKE_LIGHT),
        "SwingArm",
    )
    bike.place("TailLamp", (0, -1.0, 0.685))
    if not bike.look.has("no scoop"):
        rings = [
            [(x0, ahead, z0), (x1, ahead, z0), (x1, ahead, z1), (x0, ahead, z1)]
            for x0, x1, ahead, z0, z1 in table(
                ".13 .215 .01 .525 .615, .17 .3 .06 .515 .655, .18 .315 .25 .51 .675"
            )
        ]
        add(lofted(rings, y), bevel=0.012)
        add(box((0.2475, 0.25, 0.5925), (0.085, 0.006, 0.115), parts.MOUTH), bevel=0)
    if bike.look.has("tail fin"):
        add(ribs("blade", table("-.6 .7 .8 .05, -.8 .74 .95 .04, -.98 .8 .98 .02"), a))


def _front(bike):
    add, a, b = bike.add, bike.a, bike.b
    add(
        ribs(
            "slab",
            table(".735 .715 .8 .115, .7 .69 .835 .15, .55 .69 .865 .135"),
            strips(b, ("4-5", a)),
        ),
        "Steering",
        0.008,
    )
    add(box((0, 0.736, 0.757), (0.195, 0.012, 0.03), LAMP), "Steering", 0)
    bike.place("HeadLamp", (0, 0.745, 0.757), "Steering")
    # Flat fork legs that get broader toward the top.
    head, foot = bike.head, bike.frame.front
    rings = []
    for share, deep, wide in table("-.05 .085 .036, 0 .1 .042, .35 .088 .042, 1 .062 .034"):
        ahead, up = (head[1] + (foot[0] - head[1]) * share, head[2] + (foot[1] - head[2]) * share)
        x = bike.frame.fork_half
        rings.append(
            [
                (x - wide / 2, ahead - deep / 2, up - deep * 0.3),
                (x + wide / 2, ahead - deep / 2, up - deep * 0.3),
                (x + wide / 2, ahead + deep / 2, up + deep * 0.3),
                (x - wide / 2, ahead + deep / 2, up + deep * 0.3),
            ]
        )
    legs = lofted(rings, b) + parts.cover((bike.frame.fork_half, *foot), 0.036, 0.026, INK, 10)
    bike.fixed(legs.both_sides(), "Steering", 0.006)
    yokes = box((0, 0.535, 0.865), (0.30, 0.07, 0.024), STEEL) + box(
        (0, 0.625, 0.70), (0.32, 0.06, 0.03), STEEL
    )
    add(yokes, "Steering", 0.004)
    if bike.look.has("high bar"):
        bike.grip_bar(
            (0.06, 0.48, 0.88), (0.11, 0.47, 1.0), (0.28, 0.44, 1.02), (0.455, 0.355, 0.99)
        )
    else:
        bike.grip_bar((0.10, 0.49, 0.885), (0.28, 0.46, 0.89), (0.455, 0.375, 0.87))


def _engine(bike):
    add, c = bike.add, bike.c
    bike.engine_block("-.36 .23 .44 .13, -.2 .2 .52 .165, .2 .2 .5 .165, .34 .26 .4 .12")
    add(parts.cover((0.165, -0.02, 0.365), 0.092, 0.03, STEEL, 11).both_sides(), bevel=0.005)
    add(parts.cooled_cylinder((0, 0.06, 0.50), (0, 0.08, 0.66), 0.095, 4), bevel=0)
    frame = tube(
        table(
            ".05 .545 .76, .09 .45 .34, .115 .35 .175, .115 -.34 .175, .15 -.5 .36, .17 -.6 .43"
        ),
        0.024,
        c,
        7,
    )
    frame += tube(table(".12 -.12 .535, .165 -.3 .52, .182 -.6 .42, .185 -.8 .345"), 0.024, c, 7)
    frame += parts.cover((0.19, -0.80, 0.345), 0.036, 0.02, INK, 10)
    frame += tube([(0.10, 0.38, 0.26), (0.24, 0.50, 0.285)], 0.012, STEEL, 5)
    add(frame.both_sides(), bevel=0)


def _pipes(bike):
    add = bike.add
    if bike.look.has("fan of pipes"):
        parts.fan_of_pipes(bike)
        return
    pipe = tube(
        bowed(
            table(".1 .26 .58, .17 .335 .53, .21 .37 .42, .225 .27 .3, .235 .1 .25, .24 -.1 .247"),
            2,
        ),
        0.026,
        DARK_STEEL,
        10,
    )
    pipe += parts.silencer(
        (0.24, -0.07, 0.245), (0.255, -0.46, 0.335), 0.048, neck=0.1, end_radius=0.062
    )
    add(pipe.both_sides(), bevel=0)
    bike.exhausts(0.255, -0.465, 0.336)
