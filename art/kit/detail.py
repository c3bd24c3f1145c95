"""Sets the level of detail for all shapes that are built from now on.

    with detail.level("far"):
        build()

drawn  two-step bevels, all segments (for pictures)
near   one-step bevels, three quarters of the segments (player, garage)
far    no bevels, half the segments (distance, shadow, reflection, rivals)
"""

from contextlib import contextmanager

_LEVELS = {"drawn": (2, 1.0), "near": (1, 0.75), "far": (0, 0.5)}
_now = "near"
_mirrored = _written = False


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
    """Returns True if small parts should be left out."""
    return _now == "far"


def bevel_steps():
    return _LEVELS[_now][0]


def segments(count, least=3):
    """Returns how many segments a round part has at the current level of detail. `count` is the
    number at the highest level."""
    return max(least, round(count * _LEVELS[_now][1]))


def files(*wanted):
    """Yields the ending of each file that a model needs: "" for the level "near" and ".far" for the
    level "far", or only those in `wanted`. The caller builds the model anew for each ending.

    If the model has text, yields ".mirrored" and ".far.mirrored", too. These files are for mirrored
    levels, where normal text would be unreadable."""
    global _mirrored, _written
    _written = False
    for _mirrored in (False, True):
        for name, ending in (("near", ""), ("far", ".far")):
            if name in (wanted or _LEVELS):
                with level(name):
                    yield ending + (".mirrored" if _mirrored else "")
        if not _written:
            break
    _mirrored = False


def writing():
    """Returns the direction of text: 1 for a normal model, -1 for a mirrored one. There, text must
    run from right to left. Everything that adds text to a model must call this."""
    global _written
    _written = True
    return -1 if _mirrored else 1
