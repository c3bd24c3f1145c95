"""Checks the finished sound files. Lists those that are too loud, too quiet or faulty."""
import sys

import numpy as np

import loudness
from clips import CLIPS, LOOPS, RATE
from music import PIECES
from synthesis import load

SLACK = 0.5  # a sound may be this much louder or quieter than it should be, LUFS


def seam_fault(sound):
    """Finds clicks and hiss at the point where a loop starts again. Both must be weaker at that
    point than inside the sound."""
    steps = np.abs(np.diff(sound, axis=0))
    step = np.abs(sound[0] - sound[-1]).max()
    if step > np.percentile(steps, 99.5):
        return f"steps by {step:.3f} at the seam"
    around = np.diff(np.concatenate([sound[-RATE // 100:], sound[:RATE // 100]]), n=2, axis=0)
    inside = np.lib.stride_tricks.sliding_window_view(
        (np.diff(sound, n=2, axis=0) ** 2).reshape(len(sound) - 2, -1).sum(axis=1), len(around))
    if (around ** 2).sum() > 1.05 * inside[::97].sum(axis=1).max():
        return "has more treble at the seam than anywhere inside"


def main():
    faults = 0
    rows = [(f"sounds/{name}.ogg", heard, volume, name in LOOPS, loudness.loudest)
            for name, (heard, volume, _) in (CLIPS | LOOPS).items()]
    rows += [(f"music/{name}.ogg", heard, 1, True, loudness.loudness)
             for name, (heard, _) in PIECES.items()]
    for path, heard, volume, is_loop, measure in rows:
        sound = load(path)
        level = measure(sound) + 20 * np.log10(volume)
        peak = np.abs(sound).max()
        notes = [f"should be {heard}"] if abs(level - heard) > SLACK else []
        notes += ["is cut off at the top"] if peak > .995 else []
        notes += [seam_fault(sound)] if is_loop and seam_fault(sound) else []
        faults += len(notes)
        print(f"{path:26}{len(sound) / RATE:6.2f} s{level:7.1f} LUFS  peak {peak:.2f}  "
              + "; ".join(notes))
    return faults


if __name__ == "__main__":
    sys.exit(main() > 0)
