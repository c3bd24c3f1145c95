"""Builds the choppers. They are long and low, with high handlebars and a high back rest."""

from dataclasses import replace

import parts
from bike import Bike, Frame
from kit import *

FRAME = Frame(
    rear=(-0.72, 0.32),
    rear_tyre=(0.64, 0.18),
    front=(0.98, 0.35),
    front_tyre=(0.70, 0.10),
    head=(0.475, 0.985),
    fork_half=0.098,
    swing=(-0.72, 0.32),
    stand=(0.05, 0.23),
    peg=(0.245, 0.44, 0.335),
    grip=(0.36, 0.24, 1.25),
    seat=(-0.33, 0.69),
    wall=0.115,
)
SADDLE = Paint("#3A2630", kind=MATT)


def build(look):
    frame = FRAME
    if look.has("long fork"):
        frame = replace(frame, front=(FRAME.front[0] + 0.08, FRAME.front[1]))
    rise = 0.08 if look.has("high bars") else -0.06 if look.has("low bars") else 0
    frame = replace(frame, grip=(*FRAME.grip[:2], FRAME.grip[2] + rise))
    bike = Bike(frame, look)
    bike.wheel(True, "wires", disc=0.085)
    bike.wheel(False, "wires", disc=0.10)
    bike.fork(CHROME_METAL, STEEL, share=0.6)
    bike.stand()
    bike.foot_boards(0.25)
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
                "-.16 .69 .735 .05, -.02 .69 .84 .115, .14 .715 .935 .16, .3 .77 .975 .165, "
                ".42 .845 .96 .105"
            ),
            strips(a, (4, b)),
        )
    )
    add(
        ribs("slab", table("-.03 .82 .86 .024, .14 .91 .95 .03, .34 .95 .985 .03"), STEEL),
        bevel=0.004,
    )
    add(
        ribs(
            "seat",
            table(
                "-.86 .79 .85 .095, -.66 .745 .835 .115, -.56 .69 .77 .13, -.44 .64 .7 .16, "
                "-.24 .64 .69 .15, -.1 .66 .74 .09"
            ),
            SADDLE,
        )
    )
    cover = lambda strip, bay: y if strip in (2, 3, 5, 6) and bay <= behind else a
    behind = max(1, round((168 - 96) / (168 - 22) * (max(2, detail.segments(10)) - 1)))
    bike.fixed(
        parts.guard(
            bike.frame.rear, 0.372, 22, 168, 0.125, cover, lip=0.10, shoulder=0.9, edge=0.016,
            band=0.5
        ),
        "SwingArm",
        0.004,
    )
    light = box((0, -1.085, 0.487), (0.1, 0.034, 0.045), TAIL_LIGHT) + box(
        (0, -1.094, 0.484), (0.05, 0.03, 0.03), BRAKE_LIGHT
    )
    bike.fixed(light.turned(-20, about=(0, -1.08, 0.487)), "SwingArm")
    bike.place("TailLamp", (0, -1.11, 0.485))
    if not bike.look.has("no back rest"):
        rest = tube(
            table(".135 -.66 .5, .135 -.84 .86, .1 -.955 1.13, .05 -.98 1.175, 0 -.985 1.18"),
            0.011,
            CHROME_METAL,
            7,
        )
        pad = box((0, 0, 0), (0.165, 0.034, 0.165), SADDLE).turned(23).moved(0, -0.905, 1.045)
        add(rest.both_sides(), bevel=0)
        add(pad, bevel=0.012)


def _front(bike):
    add, look = bike.add, bike.look
    bike.fixed(
        parts.guard(bike.frame.front, 0.374, 30, 150, 0.062, bike.a, lip=0.03, thick=0.008),
        "Steering",
        0.003,
    )
    if look.has("lamp cowl"):
        parts.lamp_cowl(bike)
    else:
        add(parts.lamp((0, 0.655, 0.90), 0.092, CHROME_METAL), "Steering", 0)
    add(
        parts.lamp((0.145, 0.63, 0.777), 0.047, CHROME_METAL, deep=0.06, sides=12).both_sides(),
        "Steering",
        0,
    )
    add(
        tube([(0.145, 0.585, 0.78), (0.098, 0.585, 0.80)], 0.009, STEEL, 5).both_sides(),
        "Steering",
        0,
    )
    bike.place("HeadLamp", (0, 0.67, 0.90), "Steering")
    rise = bike.frame.grip[2] - FRAME.grip[2]
    bar = [
        (0.055, 0.45, 1.02),
        (0.075, 0.44, 1.16 + rise),
        (0.17, 0.405, 1.255 + rise),
        (0.30, 0.33, 1.275 + rise),
        (0.405, 0.175, 1.235 + rise),
    ]
    add(parts.bars(bar, paint=CHROME_METAL), "Steering", 0)
    add(
        parts.mirror((0.34, 0.275, 1.265 + rise), (0.468, 0.277, 1.39 + rise)).both_sides(),
        "Steering",
        0,
    )


def _engine(bike):
    add, c = bike.add, bike.c
    bike.engine_block("-.3 .26 .46 .11, -.16 .24 .52 .135, .18 .24 .5 .135, .3 .3 .42 .1")
    add(parts.cover((0.135, 0.04, 0.37), 0.085, paint=CHROME_METAL), bevel=0)
    add(
        lathe((-0.13, 0.02, 0.37), (-1, 0, 0), table("0 .105, .07 .105, .09 .085"), STEEL, 18),
        bevel=0,
    )
    add(parts.cooled_cylinder((0, 0.09, 0.48), (0, 0.225, 0.70), 0.07, 6, cap=STEEL), bevel=0)
    add(parts.cooled_cylinder((0, -0.03, 0.48), (0, -0.165, 0.66), 0.07, 6, cap=STEEL), bevel=0)
    can = table("0 .062, .085 .07, .1 .062, .105 .03")
    add(lathe((0.08, 0.03, 0.60), (1, 0, 0), can, bike.y, 16), bevel=0)
    frame = tube(
        table(
            ".03 .47 .86, .07 .395 .42, .085 .33 .25, .09 .24 .215, .09 -.28 .215, .11 -.4 .28"
        ),
        0.016,
        c,
        6,
    )
    frame += tube(
        table(".05 .4 .86, .07 0 .655, .11 -.3 .6, .125 -.6 .4, .125 -.72 .32"), 0.016, c, 6
    )
    frame += tube([(0.11, -0.40, 0.28), (0.125, -0.72, 0.32)], 0.016, c, 6)
    frame += box((0.128, -0.72, 0.32), (0.03, 0.06, 0.05), INK)
    frame += tube([(0.08, 0.36, 0.30), (0.21, 0.42, 0.325)], 0.012, c, 5)
    add(frame.both_sides(), bevel=0)


def _pipes(bike):
    pipe = tube(
        bowed(
            table(
                ".05 .25 .62, .11 .38 .575, .14 .445 .48, .155 .42 .35, .175 .3 .27, "
                ".19 -.32 .252"
            ),
            2,
        ),
        0.021,
        CHROME_METAL,
        9,
    )
    pipe += tube(
        bowed(table(".06 -.15 .58, .13 -.125 .52, .165 -.15 .42, .188 -.26 .37, .19 -.38 .365"), 2),
        0.021,
        CHROME_METAL,
        9,
    )
    pipe += parts.silencer(
        (0.19, -0.30, 0.252), (0.19, -1.12, 0.255), 0.045, CHROME_METAL, neck=0.04
    )
    pipe += parts.silencer(
        (0.19, -0.36, 0.365), (0.19, -1.02, 0.367), 0.041, CHROME_METAL, neck=0.05
    )
    bike.add(pipe, bevel=0)
    bike.place("Exhaust", (0.19, -1.125, 0.255))
    bike.place("Exhaust2", (0.19, -1.025, 0.367))
