"""PoliceChoper: a small castle. A wall in front, three boxes behind, a lamp on a mast."""

import parts
from bike import Bike, Frame
from kit import *

FRAME = Frame(
    rear=(-0.76, 0.32), rear_tyre=(0.64, 0.17), front=(0.87, 0.32), front_tyre=(0.64, 0.13),
    head=(0.52, 0.96), fork_half=0.10, swing=(-0.16, 0.38), stand=(0, 0.24),
    peg=(0.245, 0.20, 0.325), grip=(0.37, 0.29, 1.065), seat=(-0.30, 0.76),
)
SCREEN = Paint("#8FA6D8", kind=GLASS)
BLUE_LIGHT = Paint("#3F7BFF", BEACON_LEFT, GLOWING)
RED_LIGHT = Paint("#FF3A2A", BEACON_RIGHT, GLOWING)
# A side case: strips 4 and 7 are its band and its lid.
CASE = ((0, 0), (0.84, 0), (1, 0.07), (1, 0.13), (1, 0.64), (1, 0.92), (0.84, 1), (0, 1))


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
    add(ribs("drop", [(-0.14, 0.72, 0.8, 0.11), (0.02, 0.72, 0.935, 0.165), (0.2, 0.74, 1, 0.19), (0.38, 0.8, 0.99, 0.17),
                      (0.48, 0.86, 0.95, 0.12)], strips(a, (3, b))))
    add(ribs("seat", [(-0.76, 0.79, 0.86, 0.13), (-0.54, 0.76, 0.85, 0.155), (-0.44, 0.71, 0.78, 0.165), (-0.2, 0.7, 0.76, 0.155),
                      (-0.08, 0.72, 0.8, 0.11)], RUBBER))
    add(ribs("slab", [(-0.42, 0.6, 0.75, 0.15), (-0.72, 0.64, 0.835, 0.15), (-1.02, 0.7, 0.845, 0.12)], strips(a, (3, b))))
    bike.fixed(parts.guard(bike.frame.front, 0.352, 26, 150, 0.088, a, lip=0.045, thick=0.008), "Steering", 0.004)
    bike.grip_bar((0.07, 0.50, 1.02), (0.20, 0.42, 1.09), (0.28, 0.36, 1.10), (0.425, 0.235, 1.05))


def _shield(bike):
    add, a, b, c = bike.add, bike.a, bike.b, bike.c
    low = bike.look.has("low screen")
    add(ribs("slab", [(0.8, 0.745, 0.905, 0.12), (0.76, 0.7, 1.01, 0.215), (0.66, 0.68, 1.09, 0.285), (0.5, 0.7, 1.11, 0.3),
                      (0.42, 0.76, 1.08, 0.285)], strips(a, (1, c), (3, b))), bevel=0.01)
    screen = []
    for up, ahead, half in ((1.49, 0.455, 0.10), (1.475, 0.463, 0.15), (1.38, 0.52, 0.21), (1.22, 0.612, 0.23), (1.05, 0.71, 0.215)):
        if low:
            up, ahead = 1.05 + (up - 1.05) * 0.5, 0.71 + (ahead - 0.71) * 0.5
        screen.append([(x * half, ahead - back * 0.1 * half / 0.2, up) for x, back in ((-1, 1), (-0.72, 0.4), (-0.3, 0.05), (0.3, 0.05), (0.72, 0.4), (1, 1))])
    add(sheet([row[::-1] for row in screen], SCREEN, 0.008), bevel=0)
    add(box((0.06, 0.802, 0.85), (0.105, 0.012, 0.072), LAMP).both_sides(), bevel=0)
    bike.place("HeadLamp", (0, 0.81, 0.85))
    for side, light in ((-1, BLUE_LIGHT), (1, RED_LIGHT)):
        add(box((side * 0.19, 0.775, 0.86), (0.062, 0.04, 0.05), light), bevel=0)
    add(parts.mirror((0.28, 0.52, 1.03), (0.387, 0.53, 1.013), a, 0.064, 0.05).both_sides(), bevel=0)
    # Leg shields, a lamp in each.
    rows = [[(0.19, 0.58, 0.82), (0.29, 0.545, 0.81), (0.33, 0.41, 0.80)],
            [(0.165, 0.625, 0.68), (0.335, 0.575, 0.645), (0.36, 0.42, 0.66)],
            [(0.155, 0.585, 0.36), (0.29, 0.55, 0.36), (0.325, 0.42, 0.36)]]
    add(sheet(rows, lambda strip, bay: a if bay == 1 else b, 0.03).both_sides(), bevel=0.006)
    add(box((0.25, 0.583, 0.50), (0.072, 0.02, 0.05), LAMP).turned(-15, "Z", (0.25, 0.583, 0.5)).both_sides(), bevel=0)


def _boxes(bike):
    add, a, b, c, y, look = bike.add, bike.a, bike.b, bike.c, bike.y, bike.look
    case = ribs(CASE, [(-1.03, 0.415, 0.76, 0.08), (-1.015, 0.40, 0.77, 0.095), (-0.62, 0.40, 0.77, 0.095), (-0.43, 0.47, 0.715, 0.08)],
                strips(a, (4, b), (7, y, 2, 3)))
    add(case.moved(0.285).both_sides(), bevel=0.008)
    add(box((0.285, -1.035, 0.665), (0.11, 0.012, 0.045), TAIL_LIGHT).both_sides(), bevel=0)
    if not look.has("no top box"):
        add(ribs("slab", [(-0.74, 0.875, 1.1, 0.185), (-0.8, 0.87, 1.165, 0.215), (-1.06, 0.87, 1.16, 0.215), (-1.14, 0.885, 1.08, 0.18)],
                 strips(a, (2, b), ("4-5", y))), bevel=0.01)
        add(box((0, -0.93, 0.852), (0.26, 0.36, 0.04), c), bevel=0.005)
        add(box((0, -1.143, 0.98), (0.30, 0.012, 0.034), BRAKE_LIGHT), bevel=0)
        bike.place("TailLamp", (0, -1.15, 0.98))
    else:
        add(box((0, -1.022, 0.79), (0.16, 0.012, 0.034), BRAKE_LIGHT), bevel=0)
        bike.place("TailLamp", (0, -1.03, 0.79))
    if not look.has("no mast"):
        add(tube([(-0.225, -1.02, 0.76), (-0.24, -1.07, 1.50)], 0.012, STEEL, 7), bevel=0)
        beacon = [(0, 0.045), (0.028, 0.045), (0.028, 0.04), (0.10, 0.03), (0.104, 0.02)]
        add(lathe((-0.24, -1.07, 1.495), (0, 0, 1), beacon, lambda s, bay: INK if bay <= 2 else BLUE_LIGHT, 12), bevel=0)
        add(tube([(0.235, -1.02, 0.80), (0.235, -1.06, 1.20), (0.235, -1.11, 1.62)], (0.004, 0.003, 0.0015), INK, 4), bevel=0)


def _engine(bike):
    add, c = bike.add, bike.c
    add(ribs("slab", [(-0.26, 0.24, 0.5, 0.13), (-0.1, 0.22, 0.66, 0.165), (0.28, 0.22, 0.66, 0.165), (0.4, 0.3, 0.55, 0.12)], GRAPHITE), bevel=0.02)
    add(box((0.168, 0.095, 0.482), (0.02, 0.29, 0.19), STEEL).both_sides(), bevel=0.005)
    frame = tube([(0.05, 0.46, 0.90), (0.10, 0.20, 0.72), (0.11, 0.02, 0.62)], 0.022, c, 6)
    frame += tube([(0.10, -0.14, 0.64), (0.12, -0.45, 0.66)], 0.018, c, 6)
    add(frame.both_sides(), bevel=0)
    add(tube([(0.16, 0.31, 0.61), (0.26, 0.345, 0.52), (0.335, 0.375, 0.38), (0.27, 0.385, 0.27), (0.15, 0.36, 0.25)], 0.011, CHROME_METAL, 6).both_sides(), bevel=0)
    pipe = parts.silencer((0.185, -0.06, 0.285), (0.19, -1.06, 0.305), 0.042, CHROME_METAL, neck=0.03)
    pipe += tube([(0.15, 0.28, 0.27), (0.185, 0.10, 0.28), (0.185, -0.08, 0.285)], 0.022, CHROME_METAL, 8)
    add(pipe.both_sides(), bevel=0)
    bike.place("Exhaust", (0.19, -1.065, 0.305))
    bike.place("Exhaust2", (-0.19, -1.065, 0.305))
