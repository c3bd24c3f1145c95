"""Two patients in blankets, on the bench on which they ride to the doctor. They look backward. The
origin is in the middle of the bench's floor."""

import sys
from pathlib import Path

from kit import *

FOLDER = Path(__file__).parents[2] / "assets/models/rescue"
FOIL, FOLD = Paint("#F0B840", kind=METAL), Paint("#C98A2A", kind=METAL)
BANDAGE, CROSS = Paint("#F4F1EA", kind=MATT), Paint("#28C878")
FACES = Paint("#D9A07A", kind=MATT), Paint("#8A5638", kind=MATT)
HAIR = Paint("#3A2430", kind=MATT), Paint("#1C1A28", kind=MATT)


def patient(number):
    """Returns a patient: a head with a bandage above a wrapped blanket."""
    made = lathe(
        (0, 0, 0),
        (0, 0, 1),
        table("0 .135, .06 .165, .20 .160, .34 .150, .43 .110, .48 .055"),
        lambda strip, bay: FOLD if bay % 3 == 1 else FOIL,
        12,
    ).scaled(1, 0.85, 1)
    made += box((0, -0.138, 0.24), (0.03, 0.02, 0.11), CROSS)
    made += box((0, -0.138, 0.24), (0.11, 0.02, 0.03), CROSS)
    made += ball((0, -0.01, 0.57), (0.085, 0.09, 0.105), FACES[number])
    made += lathe((0, -0.01, 0.59), (0, 0, 1), table("0 .094, .045 .092"), BANDAGE, 12)
    made += ball((0, 0.0, 0.645), (0.082, 0.085, 0.05), HAIR[number])
    return made


def patients():
    made = box((0, 0, -0.02), (0.66, 0.26, 0.05), STEEL)
    made += box((0, 0.13, 0.13), (0.62, 0.03, 0.26), GRAPHITE)
    for side in (-1, 1):
        lean = patient(side > 0).turned(6 * side, "Y").turned(-12 * side, "Z")
        made += lean.moved(0.165 * side, -0.01, 0.005)
    return made


for ending in detail.files():
    model = Model(reach=0.4)
    model.add(patients(), bevel=0.006)
    model.save(FOLDER / f"patients{ending}.glb")
