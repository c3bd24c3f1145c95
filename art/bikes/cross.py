"""Builds the motocross bikes. Their slim body is high above the wheels. They have a beak in front
and a narrow, flat tail."""

from dataclasses import replace

import parts
from bike import Bike, Frame
from kit import *

FRAME = Frame(
    rear=(-0.70, 0.325),
    rear_tyre=(0.65, 0.118),
    front=(0.77, 0.35),
    front_tyre=(0.70, 0.088),
    head=(0.435, 1.03),
    fork_half=0.095,
    swing=(-0.06, 0.41),
    stand=(0.02, 0.34),
    peg=(0.155, -0.10, 0.385),
    grip=(0.34, 0.345, 1.15),
    seat=(-0.22, 0.93),
)


# The first bike has a broad rear tyre. New players see this bike all the time, and always from
# behind.
BROAD = replace(FRAME, rear_tyre=(0.66, 0.176))


def build(look):
    frame = BROAD if look.has("broad tail") else FRAME
    if look.has("road tyres"):
        frame = replace(FRAME, front=(0.77, 0.32), front_tyre=(0.64, 0.1), rear_tyre=(0.65, 0.13))
    bike = Bike(frame, look)
    a, b, c, y = bike.a, bike.b, bike.c, bike.y
    knobs = not look.has("road tyres")
    bike.wheel(True, "wires", disc=0.125, knobs=knobs)
    bike.wheel(False, "wires", disc=0.105, knobs=knobs)
    bike.fork(b, STEEL, share=0.5, above=0.02)
    bike.swing_arm(0.075, STEEL)
    bike.stand()
    bike.pegs(0.09)
    _bodywork(bike, a, b, c, y)
    _front(bike, b, y)
    _engine(bike, c)
    _pipes(bike)
    if look.has("broad tail"):
        paint = strips(INK.but(kind=MATT), (1, y), (3, y))
        bike.fixed(parts.guard(frame.rear, 0.365, 62, 128, 0.098, paint), "SwingArm")
    return bike


def _bodywork(bike, a, b, c, y):
    add = bike.add
    add(
        ribs(
            "drop",
            table("-.1 .78 .915 .09, .06 .76 .965 .118, .22 .76 .99 .13, .36 .8 .975 .095"),
            strips(a, ("1-2", c)),
        )
    )
    add(
        ribs(
            "seat",
            table(
                "-.72 .93 .985 .07, -.55 .89 .955 .1, -.25 .855 .93 .112, 0 .86 .94 .092, "
                ".16 .93 .985 .058"
            ),
            RUBBER,
        ),
        bevel=0,
    )
    add(parts.cap((0, 0.137, 0.984)), bevel=0)
    _tail(bike, c, y)
    shroud = [
        table(".11 -.05 .9, .114 -.045 .89, .128 -.03 .86, .134 0 .81, .126 .02 .77, .11 .03 .745"),
        table(".14 .14 .955, .15 .143 .944, .178 .15 .9, .198 .16 .815, .192 .165 .73, .165 .165 .665"),
        table(".155 .3 .988, .166 .302 .975, .2 .31 .925, .226 .315 .83, .214 .295 .72, .18 .27 .63"),
        table(".152 .43 .985, .16 .436 .974, .188 .455 .935, .212 .465 .86, .202 .435 .765, .175 .385 .685"),
        table(".128 .53 .955, .134 .537 .945, .15 .56 .91, .16 .56 .86, .152 .525 .8, .135 .48 .75"),
    ]
    # The narrow pale strip along the upper edge looks like a highlight in any light.
    side = sheet(shroud, strips(a, (1, BONE), ("4-5", b, 1, 4), ("3-5", INK, 4)))
    add(side.both_sides(), bevel=0.004)
    if bike.look.has("start number"):
        add(parts.start_number(side, 0.105, (0, 0.275, 0.785), 90), bevel=0)
        add(parts.start_number(side.mirrored(), 0.105, (0, 0.275, 0.785), -90), bevel=0)
    plate = [
        [(0.085, -0.68, 0.90), (0.125, -0.64, 0.78)],
        [(0.108, -0.42, 0.875), (0.142, -0.42, 0.70)],
        [(0.098, -0.18, 0.85), (0.118, -0.18, 0.70)],
    ]
    add(sheet(plate, b).both_sides(), bevel=0.004)


def _tail(bike, c, y):
    """Adds a blade-shaped tail, narrow or broad, with the lamp across its end."""
    add = bike.add
    broad = bike.look.has("broad tail")
    narrow_blade = "-.42 .83 .895 .085, -.62 .855 .93 .098, -.86 .925 .975 .08, -1.06 .985 1.012 .046"
    broad_blade = (
        "-.4 .825 .9 .12, -.6 .85 .938 .14, -.84 .91 .98 .132, -1.02 .955 1.012 .104, "
        "-1.07 .968 1.014 .088"
    )
    add(ribs("blade", table(broad_blade if broad else narrow_blade), strips(y, (1, c))), bevel=0)
    bike.place("TailLamp", (0, -1.075, 0.998))
    if broad:
        add(box((0.052, -1.078, 0.993), (0.052, 0.024, 0.022), TAIL_LIGHT).both_sides(), bevel=0)
        add(box((0, -1.078, 0.993), (0.052, 0.024, 0.022), BRAKE_LIGHT), bevel=0)
    else:
        add(box((0.032, -1.058, 0.998), (0.034, 0.03, 0.026), TAIL_LIGHT).both_sides(), bevel=0)
        add(box((0, -1.058, 0.998), (0.026, 0.026, 0.02), BRAKE_LIGHT), bevel=0)
        add(tube([(0, -0.88, 0.93), (0, -0.99, 0.80)], 0.004, INK, 4), bevel=0)
        add(plate_for_number((0, -0.985, 0.815)), bevel=0)


def plate_for_number(middle):
    """Returns the small dark plate under the tail."""
    return box((0, 0, 0), (0.12, 0.006, 0.09), INK).turned(-40).moved(*middle)


def _front(bike, b, y):
    add = bike.add
    # The mudguard follows the tyre. A dark bracket holds it below the lower clamp of the fork.
    beak = table(
        ".4 .84 .868 .05, .56 .842 .876 .078, .72 .818 .856 .1, .88 .768 .808 .102, "
        "1 .7 .738 .09, 1.075 .636 .664 .066"
    )
    add(ribs("blade", beak, y), "Steering", 0.004)
    add(box((0, 0.515, 0.885), (0.13, 0.1, 0.04), INK), "Steering", 0)
    # The plate in front leans back, and its edges are further back than its middle.
    mask = []
    for up, half in table(".885 .075, .97 .115, 1.09 .11, 1.155 .062"):
        lean = 0.605 + (0.50 - 0.605) * (up - 0.885) / (1.155 - 0.885)
        mask.append(
            [
                (x * half, lean - 0.085 * bend, up)
                for x, bend in table("1 1, .62 .12, -.62 .12, -1 1")
            ]
        )
    mask = sheet(mask, b)
    add(mask, "Steering", 0.004)
    if bike.look.has("start number"):
        add(parts.start_number(mask, 0.1, (0, 0, 1.042), 180), "Steering", 0)
    add(ribs("slab", table(".555 .91 .98 .062, .603 .912 .978 .058"), INK), "Steering", 0.004)
    add(ribs("slab", table(".6 .925 .965 .044, .61 .928 .962 .04"), LAMP), "Steering", 0)
    bike.place("HeadLamp", (0, 0.61, 0.946), "Steering")
    bike.grip_bar((0.10, 0.42, 1.09), (0.19, 0.385, 1.155), (0.395, 0.315, 1.15))
    if not bike.look.has("no hand guards"):
        # A slim bar around the fingers, from the end of the grip back to the handlebar.
        bar = table(".405 .312 1.15, .412 .385 1.153, .36 .425 1.156, .2 .4 1.156")
        add(tube(bar, 0.0085, INK, 5).both_sides(), "Steering", 0)


def _engine(bike, c):
    add = bike.add
    bike.engine_block("-.1 .3 .5 .1, .02 .27 .54 .118, .22 .27 .52 .112, .3 .32 .46 .085")
    add(ribs("slab", table("-.02 .245 .275 .08, .2 .235 .3 .1, .36 .31 .44 .075"), c), bevel=0.005)
    add(parts.cover((0.118, 0.065, 0.405), 0.06), bevel=0)
    add(parts.cover((0.118, 0.03, 0.40), 0.07, paint=GRAPHITE).mirrored(), bevel=0)
    add(parts.cooled_cylinder((0, 0.12, 0.50), (0, 0.185, 0.76), 0.075, 5), bevel=0)
    # The frame: one tube down in front, two along the tank, two up to the tail.
    add(tube(table("0 .42 .94, 0 .385 .62, 0 .31 .42"), 0.02, c, 6), bevel=0)
    frame = tube(table(".06 -.06 .8, .085 -.09 .62, .085 -.06 .41"), 0.018, c, 6)
    frame += tube(table(".07 -.06 .62, .075 -.3 .74, .06 -.6 .86"), 0.012, c, 5)
    add(frame.both_sides(), bevel=0)
    add(parts.central_spring((-0.205, 0.395), (-0.078, 0.775), 0.038, 8, c), bevel=0)


def _pipes(bike):
    pipe = tube(
        bowed(
            table(
                ".05 .3 .66, .08 .37 .6, .115 .345 .47, .135 .24 .455, .135 .06 .585, "
                ".14 -.22 .725"
            ),
            2,
        ),
        0.0185,
        DARK_STEEL,
        8,
    )
    broad = bike.look.has("broad tail")
    end, radius = ((0.195, -0.84, 0.87), 0.056) if broad else ((0.15, -0.74, 0.88), 0.046)
    pipe += parts.silencer((0.14, -0.22, 0.722), end, radius, GRAPHITE, cap=STEEL)
    bike.add(pipe, bevel=0)
    bike.place("Exhaust", end)
    if broad or bike.look.has("second pipe"):
        bike.add(pipe.mirrored(), bevel=0)
        bike.place("Exhaust2", (-end[0], *end[1:]))
