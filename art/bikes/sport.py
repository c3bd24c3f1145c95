"""SportMoto: a wedge that dives. Nose down, tail up, belly closed."""

import parts
from bike import Bike, Frame
from kit import *

FRAME = Frame(
    rear=(-0.72, 0.315), rear_tyre=(0.63, 0.192), front=(0.73, 0.315), front_tyre=(0.63, 0.122),
    head=(0.455, 0.965), fork_half=0.098, swing=(-0.06, 0.42), stand=(0, 0.28),
    peg=(0.21, -0.25, 0.395), grip=(0.31, 0.415, 0.93), seat=(-0.33, 0.855),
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
    add(ribs("drop", [(-0.11, 0.79, 0.868, 0.095), (-0.02, 0.78, 0.945, 0.118), (0.1, 0.78, 1.005, 0.15),
                      (0.24, 0.79, 1.028, 0.176), (0.36, 0.82, 1.01, 0.172), (0.45, 0.86, 0.95, 0.125)],
             strips(b, ("5-6", a))))
    add(parts.cap((0, 0.2, 1.022)), bevel=0)
    add(ribs("seat", [(-0.48, 0.845, 0.895, 0.125), (-0.42, 0.818, 0.868, 0.142), (-0.28, 0.805, 0.855, 0.148),
                      (-0.14, 0.812, 0.862, 0.115), (-0.08, 0.822, 0.872, 0.095)], RUBBER))
    add(ribs("blade", [(-0.38, 0.77, 0.858, 0.14), (-0.455, 0.79, 0.885, 0.143), (-0.52, 0.815, 0.945, 0.136),
                       (-0.66, 0.855, 0.975, 0.112), (-0.84, 0.905, 1, 0.082), (-1, 0.955, 1.012, 0.052)],
             strips(b, ("3-5", y, 2))))
    add(ribs("blade", [(-0.06, 0.64, 0.835, 0.105), (-0.25, 0.71, 0.835, 0.125), (-0.44, 0.785, 0.86, 0.125)], b))
    add(ribs("shell", [(0.945, 0.845, 0.895, 0.03), (0.88, 0.795, 0.945, 0.11), (0.76, 0.72, 0.985, 0.182),
                       (0.62, 0.662, 0.995, 0.222), (0.49, 0.6, 0.975, 0.236), (0.425, 0.44, 0.945, 0.238),
                       (0.3, 0.25, 0.9, 0.228), (0.12, 0.205, 0.8, 0.206), (-0.06, 0.205, 0.6, 0.186),
                       (-0.2, 0.235, 0.43, 0.15)], strips(b, (3, c, 3, 8), ("4-5", a, 3, 8))))
    if bike.look.has("hump"):
        add(ribs("blade", [(-0.44, 0.87, 0.90, 0.08), (-0.56, 0.93, 1.02, 0.085), (-0.74, 0.96, 1.045, 0.065), (-0.92, 0.98, 1.02, 0.04)], y))
    screen = []
    for ahead, half, low, top in ((0.47, 0.15, 1.005, 1.16), (0.59, 0.155, 0.99, 1.115), (0.72, 0.14, 0.965, 1.045),
                                  (0.83, 0.115, 0.915, 0.965)):
        arch = ((1, 0), (0.93, 0.45), (0.62, 0.86), (0.22, 1), (-0.22, 1), (-0.62, 0.86), (-0.93, 0.45), (-1, 0))
        screen.append([(-x * half, ahead, low + (top - low) * z) for x, z in arch])
    add(sheet(screen, SCREEN, 0.008), bevel=0)
    if not bike.look.has("no winglets"):
        wing = [(0.205, 0.625, 0.868), (0.272, 0.605, 0.85), (0.294, 0.585, 0.787)]
        rows = [[(x, y + s * d, z - s * 0.012) for (x, y, z), d in zip(wing, (0.062, 0.052, 0.03))] for s in (-1, 1)]
        add(sheet(rows, b, 0.009).both_sides(), bevel=0.003)


def _lights(bike):
    add = bike.add
    add(tube([(0.035, 0.946, 0.872), (0.122, 0.868, 0.906)], 0.0095, LAMP, 6).both_sides(), bevel=0)
    bike.place("HeadLamp", (0, 0.95, 0.885))
    add(tube([(0, -1.012, 0.95), (0.056, -1.002, 0.982)], 0.0085, BRAKE_LIGHT, 5).both_sides(), bevel=0)
    add(tube([(0.056, -1.002, 0.982), (0.086, -0.84, 0.949), (0.12, -0.66, 0.91)], 0.0085, TAIL_LIGHT, 5).both_sides(), bevel=0)
    add(tube([(0.05, -1.0, 0.967), (0.084, -0.84, 0.932), (0.118, -0.66, 0.893)], 0.009, bike.c, 5).both_sides(), bevel=0)
    bike.place("TailLamp", (0, -1.02, 0.97))


def _front(bike):
    add = bike.add
    bike.fixed(parts.guard(bike.frame.front, 0.337, 36, 156, 0.07, bike.b, lip=0.03, thick=0.008), "Steering", 0.003)
    bike.grip_bar((0.098, 0.455, 0.935), (0.17, 0.45, 0.938), (0.37, 0.385, 0.92))
    calliper = box((0.066, 0.607, 0.40), (0.04, 0.06, 0.1), bike.y).turned(-23, about=(0, 0.607, 0.40))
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
    add(ribs("slab", [(-0.14, 0.32, 0.62, 0.12), (0.02, 0.28, 0.70, 0.15), (0.2, 0.3, 0.7, 0.15)], GRAPHITE), bevel=0.02)
    spar = [[(0.166, -0.02, 0.555), (0.182, 0.0, 0.665)], [(0.21, 0.14, 0.70), (0.205, 0.15, 0.775)],
            [(0.206, 0.30, 0.83), (0.198, 0.30, 0.855)]]
    add(sheet([row[::-1] for row in spar], STEEL, 0.03).both_sides(), bevel=0.006)
    add(tube([(0.1, -0.06, 0.42), (0.12, -0.10, 0.50), (0.155, 0.02, 0.62)], 0.03, STEEL, 6).both_sides(), bevel=0)
    add(parts.cover((0.2, 0.02, 0.42), 0.075), bevel=0)
    add(parts.cover((0.2, 0.02, 0.42), 0.06).mirrored(), bevel=0)
    add(parts.spring((0, -0.19, 0.46), (0, -0.12, 0.68), 0.036, GRAPHITE, 4, INK), bevel=0)
    heel = [(0.175, -0.32, 0.44), (0.175, -0.265, 0.335), (0.175, -0.125, 0.40), (0.175, -0.185, 0.53)]
    add(plate(heel, STEEL, 0.014).both_sides(), bevel=0.004)


def _pipes(bike):
    if bike.look.has("low silencer"):
        pipe = tube(bowed([(0.10, -0.10, 0.30), (0.15, -0.22, 0.30), (0.168, -0.34, 0.34)], 2), 0.026, HOT_PIPE, 9)
        bike.add(pipe + parts.silencer((0.168, -0.32, 0.335), (0.20, -0.70, 0.455), 0.063, neck=0.12), bevel=0)
        bike.place("Exhaust", (0.20, -0.705, 0.457))
        return
    pipe = tube(bowed([(0.06, -0.17, 0.555), (0.085, -0.33, 0.59), (0.1, -0.47, 0.65), (0.108, -0.60, 0.738)], 2), 0.024, HOT_PIPE, 9)
    pipe += parts.silencer((0.108, -0.57, 0.728), (0.112, -0.93, 0.843), 0.05, neck=0.1)
    bike.add(pipe.both_sides(), bevel=0)
    bike.place("Exhaust", (0.112, -0.935, 0.845))
    bike.place("Exhaust2", (-0.112, -0.935, 0.845))
