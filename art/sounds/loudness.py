"""Measures how loud a sound seems to the ear (ITU-R BS.1770), in LUFS."""
import numpy as np
from scipy.signal import lfilter

RATE = 48000
# Filters that imitate human hearing. High tones seem louder, and very deep tones are almost
# inaudible.
HEAD = ([1.53512485958697, -2.69169618940638, 1.19839281085285],
        [1.0, -1.69065929318241, 0.73248077421585])
EAR = ([1.0, -2.0, 1.0], [1.0, -1.99004745483398, 0.99007225036621])


def block_powers(sound, block=0.4, step=0.1):
    """Returns the power of each block after the hearing filters. `sound` has the shape (samples,)
    or (samples, channels)."""
    sound = np.asarray(sound, float)
    if sound.ndim == 1:
        sound = sound[:, None]
    length = int(block * RATE)
    if len(sound) < length:  # adds silence to a sound that is shorter than a block
        sound = np.vstack([sound, np.zeros((length - len(sound), sound.shape[1]))])
    weighted = lfilter(*EAR, lfilter(*HEAD, sound, axis=0), axis=0)
    sums = np.concatenate([[0], np.cumsum((weighted ** 2).sum(axis=1))])
    starts = np.arange(0, len(sound) - length + 1, int(step * RATE))
    return (sums[starts + length] - sums[starts]) / length


def lufs(power):
    return -0.691 + 10 * np.log10(np.maximum(power, 1e-12))


def loudest(sound):
    """Returns the loudness of the loudest 0.4 s, in LUFS."""
    return lufs(block_powers(sound, step=0.01).max())


def loudness(sound):
    """Returns the loudness of the whole sound in LUFS. Leaves out silent parts."""
    powers = block_powers(sound)
    powers = powers[lufs(powers) > -70]
    if not len(powers):
        return -120.0
    return lufs(powers[lufs(powers) > lufs(powers.mean()) - 10].mean())
