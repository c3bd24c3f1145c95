"""The one set of tools every model of the game is built with.

    from kit import *          # paints, shapes, Model

A model script builds shapes (see shape.py), hands them to a Model (see model.py) node by node,
and saves it twice: near (player, garage) and far (distance, shadow, rivals). detail.py says what
changes between the two.

Metres. x right, y ahead, z up; the origin lies on the ground under the middle of the model.
"""

from . import detail
from .model import Model
from .paint import *
from .shape import *
