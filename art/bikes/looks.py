"""All bikes by family: the first of each and its tunings."""

import cross
from bike import Look
from kit import *


def a(colour):
    return Paint(colour, SLOT_A)


def b(colour):
    return Paint(colour, SLOT_B)


ALL = [
    (cross.build, Look("dunewick", YOU, b(BONE.colour))),
]
