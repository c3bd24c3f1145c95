"""Builds the cafe racers. They have a straight upper edge, two equal wheels, a round headlight, a
long tank and a round tail."""

import parts
from bike import Bike, Frame
from kit import *

FRAME = Frame(
    rear=(-0.70, 0.315),
    rear_tyre=(0.63, 0.15),
    front=(0.71, 0.315),
    front_tyre=(0.63, 0.115),
    head=(0.425, 0.925),
    fork_half=0.09,
    swing=(-0.14, 0.38),
    stand=(0, 0.27),
    peg=(0.185, -0.24, 0.365),
    grip=(0.30, 0.36, 0.90),
    seat=(-0.33, 0.83),
)


def build(look):
    bike = Bike(FRAME, look)
    bike.wheel(True, "wires", GOLD, disc=0.145)
    bike.wheel(False, "wires", GOLD, disc=0.11)
    bike.fork(STEEL, INK, share=0.5, lower_radius=0.029)
    bike.swing_arm(0.085, INK, tall=(0.045, 0.035))
    bike.stand()
    bike.pegs(0.12)
    _bodywork(bike)
    _front(bike)
    _engine(bike)
    return bike


def _bodywork(bike):
    add, a, b, c, y = bike.add, bike.a, bike.b, bike.c, bike.y
    add(
        ribs(
            "drop",
            table(
                "-.2 .775 .86 .09, -.08 .75 .945 .12, .12 .745 .985 .16, .3 .765 .985 .16, "
                ".44 .825 .935 .095"
            ),
            strips(a, (1, c), (6, b)),
        )
    )
    add(parts.cap((0, 0.2, 0.985)), bevel=0)
    add(
        ribs(
            "seat",
            table("-.56 .785 .838 .128, -.4 .78 .83 .13, -.22 .78 .832 .108, -.12 .79 .862 .082"),
            LEATHER,
        )
    )
    add(
        ribs(
            "drop",
            table(
                "-.5 .785 .85 .132, -.58 .78 .945 .136, -.7 .785 .955 .122, -.82 .8 .925 .085, "
                "-.88 .825 .885 .04"
            ),
            strips(y, (1, c), (6, b)),
        )
    )
    cover = table(".125 -.17 .755, .125 -.195 .545, .125 -.34 .585, .125 -.47 .7, .125 -.47 .755")
    add(plate(cover, b, 0.014).both_sides(), bevel=0.004)
    lamp = table("0 .036, .035 .036, .042 .026")
    add(
        lathe(
            (0, -0.862, 0.852),
            (0, -1, 0),
            lamp,
            lambda s, bay: BRAKE_LIGHT if bay == 2 else TAIL_LIGHT,
            12,
        ),
        bevel=0,
    )
    bike.place("TailLamp", (0, -0.907, 0.852))
    bike.fixed(parts.guard(bike.frame.rear, 0.338, 95, 152, 0.082, c), "SwingArm")


def _front(bike):
    add = bike.add
    bike.fixed(
        parts.guard(bike.frame.front, 0.342, 40, 118, 0.066, bike.b, thick=0.01), "Steering", 0.003
    )
    bike.fixed(
        tube([(0.075, 0.71, 0.62), (0.088, 0.60, 0.55)], 0.006, INK, 5).both_sides(), "Steering"
    )
    if bike.look.has("half fairing"):
        parts.half_fairing(bike)
    else:
        add(parts.lamp((0, 0.625, 0.835), 0.098, bike.c), "Steering", 0)
        add(
            tube([(0.09, 0.50, 0.84), (0.075, 0.57, 0.835)], 0.012, INK, 5).both_sides(),
            "Steering",
            0,
        )
    if bike.look.has("small screen"):
        add(parts.screen(table(".5 1.075 .085, .57 1.04 .1, .635 .95 .1"), 0.07), "Steering", 0)
    bike.place("HeadLamp", (0, 0.64, 0.835), "Steering")
    clock = lathe(
        (0.052, 0.495, 0.945), (0, 0.42, 0.9), table("0 .036, .05 .04, .05 .034"), INK, 12
    )
    add(clock.both_sides(), "Steering", 0)
    bar = table(".095 .42 .93, .2 .395 .92, .36 .342 .893")
    bike.grip_bar(*bar, paint=CHROME_METAL)
    mirror = parts.mirror((0.35, 0.345, 0.895), (0.465, 0.335, 0.883))
    add(mirror.both_sides(), "Steering", 0)


def _engine(bike):
    add, c = bike.add, bike.c
    bike.engine_block("-.17 .3 .48 .115, -.06 .26 .53 .14, .2 .26 .5 .14, .3 .31 .43 .11")
    add(parts.cover((0.14, 0.10, 0.38), 0.07), bevel=0)
    add(parts.cover((0.135, -0.083, 0.37), 0.042), bevel=0)
    add(parts.cover((0.14, 0.06, 0.385), 0.085, paint=GRAPHITE).mirrored(), bevel=0)
    for x in (-0.07, 0.07):
        add(parts.cooled_cylinder((x, 0.08, 0.49), (x, 0.115, 0.745), 0.058, 7, cap=STEEL), bevel=0)
    frame = tube(
        table(".05 .42 .84, .07 .36 .62, .085 .29 .34, .085 .2 .275, .085 -.14 .275"), 0.015, c, 6
    )
    frame += tube(table(".085 .12 .775, .105 -.2 .768, .105 -.8 .79"), 0.015, c, 6)
    frame += tube(table(".1 -.155 .77, .1 -.14 .38, .085 -.14 .275"), 0.015, c, 6)
    add(frame.both_sides(), bevel=0)
    add(
        parts.spring((0.118, -0.64, 0.33), (0.108, -0.49, 0.785), 0.036, 7).both_sides(),
        bevel=0,
    )
    pipe = tube(
        bowed(
            table(
                ".07 .15 .68, .085 .27 .665, .12 .355 .55, .13 .36 .42, .14 .3 .31, .145 .2 .285"
            ),
            2,
        ),
        0.021,
        CHROME_METAL,
        9,
    )
    if bike.look.has("raised pipes"):
        cone = table(".145 .2 .285, .155 -.05 .29, .175 -.9 .55")
    else:
        cone = table(".145 .2 .285, .15 -.05 .29, .165 -.98 .315")
    pipe += parts.cone(cone, (0.022, 0.032, 0.052), CHROME_METAL)
    add(pipe.both_sides(), bevel=0)
    right, ahead, up = cone[-1]
    bike.exhausts(right, ahead - 0.005, up)
