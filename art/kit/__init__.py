"""Tools to build all models of the game.

    from kit import *          # paints, shapes, Model

A script builds shapes (see shape.py) and adds them to the nodes of a Model (see model.py). It
saves each model twice: near (player, garage) and far (distance, shadow, rivals). detail.py says
how the two differ.

Units are metres. x points right, y ahead, z up. The origin is on the ground under the middle of
the model.
"""

from . import detail
from .model import Model
from .paint import *
from .shape import *
