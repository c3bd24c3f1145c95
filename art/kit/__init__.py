"""Tools to build all models of the game.

    from kit import *          # paints, shapes, Model

A script builds shapes (see shape.py) and adds them to the nodes of a Model (see model.py). The
script saves each model twice: a detailed version (near) for the player and the garage, and a simple
version (far) for distant objects, shadows and rivals. detail.py describes the differences.

Units are metres. x points right, y ahead, z up. The origin is on the ground under the middle of
the model.
"""

from . import detail
from .model import Model
from .paint import *
from .shape import *
