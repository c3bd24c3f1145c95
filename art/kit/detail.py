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
    """True where small parts may be left out."""
    return _now == "far"


def bevel_steps():
    return _LEVELS[_now][0]


def segments(count, least=3):
    """The segments a round part gets that is drawn with `count`."""
    return max(least, round(count * _LEVELS[_now][1]))


def files(*wanted):
    """What the names of a model's files end in; each is to be built anew: near and far, if not only
    one is wanted. If words stand on it, they follow once more, for levels that are seen as in a
    mirror: there these words can be read."""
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
    """Asked by whatever makes words: 1, or -1 where they run from right to left."""
    global _written
    _written = True
    return -1 if _mirrored else 1
