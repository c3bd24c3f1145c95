"""Builds the sport bikes. They look like a wedge: low in front, high at the back, and closed
below."""

import parts
from bike import Bike, Frame
from kit import *

FRAME = Frame(
    rear=(-0.72, 0.315),
    rear_tyre=(0.63, 0.192),
    front=(0.73, 0.315),
    front_tyre=(0.63, 0.122),
    head=(0.455, 0.965),
    fork_half=0.098,
    swing=(-0.06, 0.42),
    stand=(0, 0.28),
    peg=(0.21, -0.25, 0.395),
    grip=(0.31, 0.415, 0.93),
    seat=(-0.33, 0.855),
)
SCREEN = Paint("#20242F", kind=GLASS)


def build(look):
    bike = Bike(FRAME, look)
    bike.wheel(True, "cast", disc=0.155)
    bike.wheel(False, "cast", disc=0.11)
    bike.fork(GOLD, STEEL, share=0.55)
    _swing_arm(bike)
    bike.stand()
    bike.pegs(0.12)
    _bodywork(bike)
    _lights(bike)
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
                "-.11 .79 .868 .095, -.02 .78 .945 .118, .1 .78 1.005 .15, .24 .79 1.028 .176, "
                ".36 .82 1.01 .172, .45 .86 .95 .125"
            ),
            strips(b, ("5-6", a)),
        )
    )
    add(parts.cap((0, 0.2, 1.022)), bevel=0)
    add(
        ribs(
            "seat",
            table(
                "-.48 .845 .895 .125, -.42 .818 .868 .142, -.28 .805 .855 .148, "
                "-.14 .812 .862 .115, -.08 .822 .872 .095"
            ),
            RUBBER,
        )
    )
    add(
        ribs(
            "blade",
            table(
                "-.38 .77 .858 .14, -.455 .79 .885 .143, -.52 .815 .945 .136, "
                "-.66 .855 .975 .112, -.84 .905 1 .082, -1 .955 1.012 .052"
            ),
            strips(b, ("3-5", y, 2)),
        )
    )
    add(ribs("blade", table("-.06 .64 .835 .105, -.25 .71 .835 .125, -.44 .785 .86 .125"), b))
    add(
        ribs(
            "shell",
            table(
                ".945 .845 .895 .03, .88 .795 .945 .11, .76 .72 .985 .182, .62 .662 .995 .222, "
                ".49 .6 .975 .236, .425 .44 .945 .238, .3 .25 .9 .228, .12 .205 .8 .206, "
                "-.06 .205 .6 .186, -.2 .235 .43 .15"
            ),
            strips(b, (3, c, 3, 8), ("4-5", a, 3, 8)),
        )
    )
    if bike.look.has("hump"):
        add(
            ribs(
                "blade",
                table(
                    "-.44 .87 .9 .08, -.56 .93 1.02 .085, -.74 .96 1.045 .065, -.92 .98 1.02 .04"
                ),
                y,
            )
        )
    screen = []
    for ahead, half, low, top in table(
        ".47 .15 1.005 1.16, .59 .155 .99 1.115, .72 .14 .965 1.045, .83 .115 .915 .965"
    ):
        arch = table("1 0, .93 .45, .62 .86, .22 1, -.22 1, -.62 .86, -.93 .45, -1 0")
        screen.append([(-x * half, ahead, low + (top - low) * z) for x, z in arch])
    add(sheet(screen, SCREEN, 0.008), bevel=0)
    if not bike.look.has("no winglets"):
        wing = table(".205 .625 .868, .272 .605 .85, .294 .585 .787")
        rows = [
            [(x, y + s * d, z - s * 0.012) for (x, y, z), d in zip(wing, (0.062, 0.052, 0.03))]
            for s in (-1, 1)
        ]
        add(sheet(rows, b, 0.009).both_sides(), bevel=0.003)


def _lights(bike):
    add = bike.add
    add(tube([(0.035, 0.946, 0.872), (0.122, 0.868, 0.906)], 0.0095, LAMP, 6).both_sides(), bevel=0)
    bike.place("HeadLamp", (0, 0.95, 0.885))
    add(
        tube([(0, -1.012, 0.95), (0.056, -1.002, 0.982)], 0.0085, BRAKE_LIGHT, 5).both_sides(),
        bevel=0,
    )
    add(
        tube(
            table(".056 -1.002 .982, .086 -.84 .949, .12 -.66 .91"), 0.0085, TAIL_LIGHT, 5
        ).both_sides(),
        bevel=0,
    )
    add(
        tube(table(".05 -1 .967, .084 -.84 .932, .118 -.66 .893"), 0.009, bike.c, 5).both_sides(),
        bevel=0,
    )
    bike.place("TailLamp", (0, -1.02, 0.97))


def _front(bike):
    add = bike.add
    bike.fixed(
        parts.guard(bike.frame.front, 0.337, 36, 156, 0.07, bike.b, lip=0.03, thick=0.008),
        "Steering",
        0.003,
    )
    bike.grip_bar((0.098, 0.455, 0.935), (0.17, 0.45, 0.938), (0.37, 0.385, 0.92))
    calliper = box((0.066, 0.607, 0.40), (0.04, 0.06, 0.1), bike.y).turned(
        -23, about=(0, 0.607, 0.40)
    )
    bike.fixed(calliper.both_sides(), "Steering", 0.004)
    add(parts.mirror((0.15, 0.68, 0.985), (0.377, 0.62, 1.118)).both_sides(), bevel=0)


def _swing_arm(bike):
    f = bike.frame
    pivot = bike.body_point(0, *f.swing)
    arm = parts.swing_arm(pivot.yz, f.rear, 0.11, 0.128, STEEL, tall=(0.09, 0.036), wide=0.028)
    bike.fixed(arm, "SwingArm", 0.005)
    bike.fixed(parts.chain((pivot.y + 0.06, pivot.z), f.rear, 0.104), "SwingArm")
    bike.fixed(parts.guard(f.rear, 0.338, 25, 104, 0.098, bike.b, lip=0.04), "SwingArm")


def _engine(bike):
    add = bike.add
    bike.engine_block("-.14 .32 .62 .12, .02 .28 .7 .15, .2 .3 .7 .15")
    spar = [
        [(0.166, -0.02, 0.555), (0.182, 0.0, 0.665)],
        [(0.21, 0.14, 0.70), (0.205, 0.15, 0.775)],
        [(0.206, 0.30, 0.83), (0.198, 0.30, 0.855)],
    ]
    add(sheet([row[::-1] for row in spar], STEEL, 0.03).both_sides(), bevel=0.006)
    add(tube(table(".1 -.06 .42, .12 -.1 .5, .155 .02 .62"), 0.03, STEEL, 6).both_sides(), bevel=0)
    add(parts.cover((0.2, 0.02, 0.42), 0.075), bevel=0)
    add(parts.cover((0.2, 0.02, 0.42), 0.06).mirrored(), bevel=0)
    add(parts.central_spring((-0.20, 0.40), (-0.12, 0.72), 0.038, 4, INK), bevel=0)
    heel = table(".175 -.32 .44, .175 -.265 .335, .175 -.125 .4, .175 -.185 .53")
    add(plate(heel, STEEL, 0.014).both_sides(), bevel=0.004)


def _pipes(bike):
    if bike.look.has("low silencer"):
        pipe = tube(bowed(table(".1 -.1 .3, .15 -.22 .3, .168 -.34 .34"), 2), 0.026, DARK_STEEL, 9)
        bike.add(
            pipe + parts.silencer((0.168, -0.32, 0.335), (0.20, -0.70, 0.455), 0.063, neck=0.12),
            bevel=0,
        )
        bike.place("Exhaust", (0.20, -0.705, 0.457))
        return
    pipe = tube(
        bowed(table(".06 -.17 .555, .085 -.33 .59, .1 -.47 .65, .108 -.6 .738"), 2),
        0.024,
        DARK_STEEL,
        9,
    )
    pipe += parts.silencer((0.108, -0.57, 0.728), (0.112, -0.93, 0.843), 0.05, neck=0.1)
    bike.add(pipe.both_sides(), bevel=0)
    bike.exhausts(0.112, -0.935, 0.845)
