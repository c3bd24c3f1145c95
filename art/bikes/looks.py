"""All bikes by family: the first of each and its tunings."""

import cafe
import cross
import sport
from bike import Look
from kit import *


def a(colour):
    return Paint(colour, SLOT_A)


def b(colour):
    return Paint(colour, SLOT_B)


def c(colour):
    return Paint(colour, SLOT_C)


ALL = [
    (cross.build, Look("dunewick", YOU, b("#E9E3D6"))),
    (cafe.build, Look("brasslet", a("#E8A531"), b("#E9E3D6"), rims=GOLD)),
    (sport.build, Look("quickglass", a("#D42A48"), b("#171C2E"), c("#E9E3D6"))),
]
