"""All bikes by family: the first of each and its tunings."""

import cafe
import choper
import cross
import custom
import police
import sifi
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
    (choper.build, Look("lowtide", a("#1F8087"), b("#E9E3D6"))),
    (custom.build, Look("rustmoth", a("#B4452A"), b("#171C2E"), c("#2B3146"))),
    (police.build, Look("duskwain", a("#E9E3D6"), b("#2A3A66"))),
    (sifi.build, Look("glasswake", a("#5B4BE0"), b("#D9DEF0"))),
]
