"""How finely shapes are built just now.

    with detail.level("far"):
        build()

drawn  two-step bevels, all segments (for pictures)
near   one-step bevels, three quarters of the segments (player, garage)
far    no bevels, half the segments (distance, shadow, reflection, rivals)
"""

from contextlib import contextmanager

_LEVELS = {"drawn": (2, 1.0), "near": (1, 0.75), "far": (0, 0.5)}
_now = "near"


@contextmanager
def level(name):
    global _now
    before, _now = _now, name
    try:
        yield
    finally:
        _now = before


def name():
    return _now


def far():
    """True where small parts may be left out."""
    return _now == "far"


def bevel_steps():
    return _LEVELS[_now][0]


def segments(count, least=3):
    """The segments a round part gets that is drawn with `count`."""
    return max(least, round(count * _LEVELS[_now][1]))
