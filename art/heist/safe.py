"""The safe that the player's bike carries in a heist. The origin is in the middle of the safe's
floor. The door faces backward."""

import sys
from pathlib import Path

from kit import *

FOLDER = Path(__file__).parents[2] / "assets/models/heist"
STEEL, DARK, EDGE = Paint("#4A5878", kind=METAL), Paint("#1A2036"), Paint("#C08A45", kind=METAL)
WIDE, TALL, DEEP, WALL = .50, .48, .42, .045


def safe():
    made = Shape()
    for side in (-1, 1):
        made += box((side * (WIDE - WALL) / 2, 0, TALL / 2), (WALL, DEEP, TALL), STEEL)
    made += box((0, 0, WALL / 2), (WIDE - 2 * WALL, DEEP, WALL), STEEL)
    made += box((0, 0, TALL - WALL / 2), (WIDE - 2 * WALL, DEEP, WALL), STEEL)
    made += box((0, (DEEP - WALL) / 2, TALL / 2), (WIDE - 2 * WALL, WALL, TALL - 2 * WALL), DARK)
    for side in (-1, 1):
        for up in (0, TALL):
            made += box((side * WIDE / 2, 0, up), (.035, DEEP + .02, .035), EDGE)
    return made


def safe_door():
    """Returns the door. Its origin is the middle of its left edge, around which it turns."""
    wide, tall = WIDE - .01, TALL - .01
    made = box((wide / 2, 0, 0), (wide, .05, tall), STEEL)
    made += box((wide / 2, -.03, 0), (wide - .10, .02, tall - .10), EDGE)
    made += cylinder((wide / 2, -.04, 0), (wide / 2, -.075, 0), .085, STEEL, 14)
    for turn in (0, 60, 120):
        made += box((0, -.085, 0), (.24, .02, .025), CHROME_METAL).turned(turn, "Y").moved(wide / 2)
    return made


MODELS = {"safe": safe, "safe_door": safe_door}

wanted = sys.argv[sys.argv.index("--") + 1 :] or MODELS
for name in wanted:
    for ending in detail.files():
        model = Model(reach=.4)
        model.add(MODELS[name](), bevel=.006)
        model.save(FOLDER / f"{name}{ending}.glb")
