"""CustomChoper: a hammer. All mass at the neck, a thin handle, one huge bare wheel."""

from dataclasses import replace

import parts
from bike import Bike, Frame
from kit import *

FRAME = Frame(
    rear=(-0.80, 0.345), rear_tyre=(0.69, 0.30), front=(0.95, 0.32), front_tyre=(0.64, 0.165),
    head=(0.52, 0.85), fork_half=0.128, swing=(-0.80, 0.345), stand=(0.05, 0.19),
    peg=(0.255, 0.50, 0.29), grip=(0.40, 0.405, 0.875), seat=(-0.38, 0.61), wall=0.105,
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
    add(ribs("drop", [(-0.38, 0.545, 0.58, 0.1), (-0.2, 0.54, 0.64, 0.12), (0, 0.58, 0.78, 0.175), (0.2, 0.63, 0.885, 0.24),
                      (0.38, 0.68, 0.925, 0.255), (0.52, 0.74, 0.895, 0.15)], strips(a, (1, c), (6, b))))
    add(ribs("seat", [(-0.66, 0.715, 0.755, 0.075), (-0.56, 0.61, 0.7, 0.135), (-0.4, 0.565, 0.615, 0.16),
                      (-0.24, 0.58, 0.625, 0.13)], RUBBER))
    wing = [[(0.13, -0.24, 0.60), (0.13, -0.22, 0.50)], [(0.25, 0.02, 0.70), (0.205, 0, 0.51)],
            [(0.30, 0.34, 0.81), (0.265, 0.24, 0.58)], [(0.17, 0.50, 0.83), (0.18, 0.48, 0.66)]]
    add(sheet(wing, a, 0.014).both_sides(), bevel=0.003)
    top = lambda strip, bay: y if 2 <= strip <= 4 else INK
    bike.fixed(parts.guard(bike.frame.rear, 0.378, 62, 118, 0.165, top, lip=0.035, thick=0.01, step=11, shoulder=0.9, edge=0.013), "SwingArm", 0.003)
    bike.fixed(box((0, -0.984, 0.685), (0.216, 0.02, 0.02), TAIL_LIGHT) + box((0, -0.989, 0.685), (0.08, 0.018, 0.014), BRAKE_LIGHT), "SwingArm")
    bike.place("TailLamp", (0, -1.0, 0.685))
    if not bike.look.has("no scoop"):
        rings = [[(x0, ahead, z0), (x1, ahead, z0), (x1, ahead, z1), (x0, ahead, z1)]
                 for x0, x1, ahead, z0, z1 in ((0.13, 0.215, 0.01, 0.525, 0.615), (0.17, 0.30, 0.06, 0.515, 0.655),
                                               (0.18, 0.315, 0.25, 0.51, 0.675))]
        add(lofted(rings, y), bevel=0.012)
        add(box((0.2475, 0.25, 0.5925), (0.085, 0.006, 0.115), parts.MOUTH), bevel=0)
    if bike.look.has("tail fin"):
        add(ribs("blade", [(-0.60, 0.70, 0.80, 0.05), (-0.80, 0.74, 0.95, 0.04), (-0.98, 0.80, 0.98, 0.02)], a))


def _front(bike):
    add, a, b = bike.add, bike.a, bike.b
    add(ribs("slab", [(0.735, 0.715, 0.8, 0.115), (0.7, 0.69, 0.835, 0.15), (0.55, 0.69, 0.865, 0.135)], strips(b, ("4-5", a))), "Steering", 0.008)
    add(box((0, 0.736, 0.757), (0.195, 0.012, 0.03), LAMP), "Steering", 0)
    bike.place("HeadLamp", (0, 0.745, 0.757), "Steering")
    # Flat legs, broad above.
    head, foot = bike.head, bike.frame.front
    rings = []
    for share, deep, wide in ((-0.05, 0.085, 0.036), (0.0, 0.10, 0.042), (0.35, 0.088, 0.042), (1.0, 0.062, 0.034)):
        ahead, up = (head[1] + (foot[0] - head[1]) * share, head[2] + (foot[1] - head[2]) * share)
        x = bike.frame.fork_half
        rings.append([(x - wide / 2, ahead - deep / 2, up - deep * 0.3), (x + wide / 2, ahead - deep / 2, up - deep * 0.3),
                      (x + wide / 2, ahead + deep / 2, up + deep * 0.3), (x - wide / 2, ahead + deep / 2, up + deep * 0.3)])
    legs = lofted(rings, b) + parts.cover((bike.frame.fork_half, *foot), 0.036, 0.026, INK, 10)
    bike.fixed(legs.both_sides(), "Steering", 0.006)
    yokes = box((0, 0.535, 0.865), (0.30, 0.07, 0.024), STEEL) + box((0, 0.625, 0.70), (0.32, 0.06, 0.03), STEEL)
    add(yokes, "Steering", 0.004)
    if bike.look.has("high bar"):
        bike.grip_bar((0.06, 0.48, 0.88), (0.11, 0.47, 1.0), (0.28, 0.44, 1.02), (0.455, 0.355, 0.99))
    else:
        bike.grip_bar((0.10, 0.49, 0.885), (0.28, 0.46, 0.89), (0.455, 0.375, 0.87))


def _engine(bike):
    add, c = bike.add, bike.c
    add(ribs("slab", [(-0.36, 0.23, 0.44, 0.13), (-0.2, 0.2, 0.52, 0.165), (0.2, 0.2, 0.5, 0.165), (0.34, 0.26, 0.4, 0.12)], GRAPHITE), bevel=0.02)
    add(parts.cover((0.165, -0.02, 0.365), 0.092, 0.03, STEEL, 11).both_sides(), bevel=0.005)
    add(parts.cooled_cylinder((0, 0.06, 0.50), (0, 0.08, 0.66), 0.095, 4), bevel=0)
    frame = tube([(0.05, 0.545, 0.76), (0.09, 0.45, 0.34), (0.115, 0.35, 0.175), (0.115, -0.34, 0.175), (0.15, -0.50, 0.36),
                  (0.17, -0.60, 0.43)], 0.024, c, 7)
    frame += tube([(0.12, -0.12, 0.535), (0.165, -0.30, 0.52), (0.182, -0.60, 0.42), (0.185, -0.8, 0.345)], 0.024, c, 7)
    frame += parts.cover((0.19, -0.80, 0.345), 0.036, 0.02, INK, 10)
    frame += tube([(0.10, 0.38, 0.26), (0.24, 0.50, 0.285)], 0.012, STEEL, 5)
    add(frame.both_sides(), bevel=0)


def _pipes(bike):
    add = bike.add
    if bike.look.has("fan of pipes"):
        parts.fan_of_pipes(bike)
        return
    pipe = tube(bowed([(0.10, 0.26, 0.58), (0.17, 0.335, 0.53), (0.21, 0.37, 0.42), (0.225, 0.27, 0.30), (0.235, 0.10, 0.25), (0.24, -0.10, 0.247)], 2),
                0.026, HOT_PIPE, 10)
    pipe += parts.silencer((0.24, -0.07, 0.245), (0.255, -0.46, 0.335), 0.048, neck=0.1, end_radius=0.062)
    add(pipe.both_sides(), bevel=0)
    bike.place("Exhaust", (0.255, -0.465, 0.336))
    bike.place("Exhaust2", (-0.255, -0.465, 0.336))
