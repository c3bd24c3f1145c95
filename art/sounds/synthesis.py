"""Building blocks for all sounds and the music.

A sound is a numpy array with 48,000 values per second. T is the time in which a sound fades by
60 dB.
"""
import os
import subprocess
import tempfile
import wave
import zlib

import numpy as np
from scipy.signal import lfilter

import loudness

RATE = 48000
ASSETS = os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "..", "assets")
NAMES = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}


def pitch(note):
    """Returns the frequency of a note: "A4" -> 440 Hz. Also takes "Bb3" and "C#4"."""
    half_tones = NAMES[note[0]] + note.count("#") - note[1:].count("b") + 12 * (int(note[-1]) - 4)
    return 440 * 2 ** ((half_tones - 9) / 12)


def times(seconds):
    return np.arange(int(round(seconds * RATE))) / RATE


def fall(t, T):
    """Returns a volume curve for a sound that fades out. It rises within a millisecond, because a
    sudden start would click."""
    return np.minimum(1, t / .001) * 10 ** (-3 * t / T)


def wave_of(frequency):
    """Returns a sine. Its frequency may change from sample to sample."""
    return np.sin(2 * np.pi * np.cumsum(frequency) / RATE)


def tone(frequency, T, seconds=None):
    t = times(seconds or T)
    return np.sin(2 * np.pi * frequency * t) * fall(t, T)


def partials(frequency, T, parts, seconds=None):
    """Returns a tone with overtones. Each overtone in `parts` has three factors: for the frequency,
    the volume and T."""
    return mix(*((0, level * tone(frequency * multiple, T * share, seconds or T))
                 for multiple, level, share in parts))


def bell(note, T):
    return partials(pitch(note), T, ((1, 1, 1), (2, .35, .6), (3.01, .22, .35), (5.4, .12, .15)))


def drop(start, end, time, T, seconds=None):
    """Returns a sine whose frequency falls from one value to another."""
    t = times(seconds or T)
    return wave_of(end + (start - end) * np.exp(-t / time)) * fall(t, T)


def noise(random, seconds):
    return random.uniform(-1, 1, int(round(seconds * RATE)))


def band(sound, frequency, quality):
    """Band-pass filter: keeps the tones around one frequency. The frequency may change from sample
    to sample."""
    frequency = np.broadcast_to(frequency, sound.shape)
    out, state = np.empty_like(sound), np.zeros(2)
    for start in range(0, len(sound), 48):
        part = slice(start, start + 48)
        turn = 2 * np.pi * min(frequency[start], 0.45 * RATE) / RATE
        width = np.sin(turn) / (2 * quality)
        out[part], state = lfilter([width, 0, -width], [1 + width, -2 * np.cos(turn), 1 - width],
                                   sound[part], zi=state)
    return out


def low(sound, frequency):
    """Low-pass filter: removes the tones above a frequency. The frequency may change from sample to
    sample."""
    frequency = np.broadcast_to(frequency, sound.shape)
    out, state = np.empty_like(sound), np.zeros(1)
    for start in range(0, len(sound), 48):
        part = slice(start, start + 48)
        keep = np.exp(-2 * np.pi * frequency[start] / RATE)
        out[part], state = lfilter([1 - keep], [1, -keep], sound[part], zi=state)
    return out


def looped_noise(random, seconds, shape):
    """Returns noise that can be played as an endless loop. `shape` is a function that returns how
    strong each frequency is."""
    count = int(round(seconds * RATE))
    frequencies = np.fft.rfftfreq(count, 1 / RATE)
    spectrum = shape(frequencies) * np.exp(2j * np.pi * random.random(len(frequencies)))
    spectrum[0] = 0
    sound = np.fft.irfft(spectrum, count)
    return sound / np.sqrt(np.mean(sound ** 2))


def hump(frequencies, middle, quality):
    """Returns how much of each frequency a resonance lets through."""
    f = np.maximum(frequencies, 1)
    return 1 / np.sqrt(1 + (quality * (f / middle - middle / f)) ** 2)


def mix(*parts):
    """Mixes several sounds. `parts` is a list of (start in seconds, sound)."""
    parts = [(int(round(start * RATE)), sound) for start, sound in parts]
    out = np.zeros(max(start + len(sound) for start, sound in parts))
    for start, sound in parts:
        out[start:start + len(sound)] += sound
    return out


def mix_loop(seconds, *parts):
    """Mixes several sounds for a loop. Sounds that are longer than the loop continue at its
    beginning."""
    out = np.zeros(int(round(seconds * RATE)))
    for start, sound in parts:
        places = (int(round(start * RATE)) + np.arange(len(sound))) % len(out)
        np.add.at(out, places, sound)
    return out


def soft(sound, drive=1.0):
    return np.tanh(drive * sound)


def faded(sound, attack=0.001, release=0.005):
    """Fades a sound in and out briefly, to avoid clicks."""
    sound = sound.copy()
    rise, end = int(attack * RATE), int(release * RATE)
    sound[:rise] *= np.linspace(0, 1, rise)
    sound[-end:] *= np.linspace(1, 0, end)
    return sound


def at_level(sound, wanted, measure=loudness.loudest, ceiling=0.89):
    """Sets the loudness of a sound. Peaks that would be too high are rounded off instead of cut."""
    for _ in range(20):
        sound = sound * 10 ** ((wanted - measure(sound)) / 20)
        peak = np.abs(sound).max()
        if peak <= ceiling:
            break
        sound = ceiling * np.tanh(sound / ceiling * 1.02)
    return sound


def save(path, sound, quality=9):
    """Saves a sound as Ogg Vorbis under assets/. The same sound always gives the same file."""
    path = os.path.join(ASSETS, path)
    os.makedirs(os.path.dirname(path), exist_ok=True)
    sound = np.asarray(sound)
    with tempfile.NamedTemporaryFile(suffix=".wav") as file:
        with wave.open(file.name, "wb") as out:
            out.setnchannels(sound.ndim)
            out.setsampwidth(2)
            out.setframerate(RATE)
            out.writeframes(np.round(np.clip(sound, -1, 1) * 32767).astype("<i2").tobytes())
        number = str(zlib.crc32(os.path.basename(path).encode()) & 0x7fffffff)
        subprocess.run(["oggenc", "--quiet", "--serial", number, "--quality", str(quality),
                        "--output", path, file.name], check=True)


def load(path):
    """Loads a sound file under assets/ in the same way as the game."""
    with tempfile.NamedTemporaryFile(suffix=".wav") as file:
        subprocess.run(["oggdec", "--quiet", "--output", file.name, os.path.join(ASSETS, path)],
                       check=True)
        with wave.open(file.name) as sound:
            values = np.frombuffer(sound.readframes(sound.getnframes()), "<i2") / 32768
            return values if sound.getnchannels() == 1 else values.reshape(-1, 2)
