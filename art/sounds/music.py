"""The music of the lobby and of the race. Both use the same chords and the same tune. In the race,
chords and tune are played twice as fast.

Both are seamless loops: notes, echoes and reverb that reach beyond the end continue at the
beginning.
"""
import functools
import sys

import numpy as np
from scipy.signal import butter, sosfilt

from synthesis import *

# Two sequences of four chords. Each chord has a start, a bass note and its other notes. The fourth
# chord of B changes halfway, so its second half has the start .5. All other starts are 0.
A = (((0, "D2", "F3 A3 C4 D4"),), ((0, "G2", "G3 B3 D4 E4"),),
     ((0, "Bb1", "F3 Bb3 D4 A4"),), ((0, "C2", "E3 G3 C4 D4"),))
B = (((0, "G1", "F3 G3 Bb3 D4"),), ((0, "A1", "F3 A3 C4 G4"),),
     ((0, "Bb1", "F3 Bb3 D4 A4"),), ((0, "A1", "E3 A3 D4 G4"), (.5, "A1", "E3 G3 A3 C#4")))
# The tune. A4:6 is the note A4, six sixteenths long. In the race, all notes are half as long.
TUNE_A = """A4:6 D5:6 E5:4 F5:10 E5:2 C5:4  B4:12 D5:4 E5:8 D5:8
            A4:6 D5:6 F5:4 G5:10 F5:2 D5:4  E5:12 G5:4 D5:12 rest:4"""
TUNE_B = """Bb4:4 D5:4 A5:8 G5:12 F5:4  C5:4 F5:4 A5:8 G5:8 E5:8
            D5:4 F5:4 A5:8 F5:12 D5:4  E5:8 D5:8 C#5:12 rest:4"""

# Instruments. With a higher `s`, overtones are weaker. With a higher `d0`, a tone fades faster, and
# with a higher `d1`, its overtones fade faster still. `attack` and `release` are in seconds. A note
# sounds once for each number in `voices`, and is out of tune by this many cents.
PATCHES = {
    "bass": dict(s=1, top=2200, d0=1.2, d1=.9, attack=.003, release=.05, voices=(0,)),
    "arpeggio": dict(s=1, top=6000, d0=4, d1=1.6, attack=.003, release=.08, voices=(-4, 4)),
    "pad": dict(s=1.5, top=3500, d0=0, d1=0, attack=.5, release=.9, voices=(-7, 0, 7)),
    "lead": dict(s=1.15, top=6000, d0=.25, d1=.1, attack=.02, release=.18, voices=(-5, 5),
                 vibrato=14),
}
BELL = ((1, 1, 1.8), (2, .35, 1.1), (3.01, .22, .6), (5.4, .12, .25), (8.1, .06, .12))


@functools.cache
def played(patch, note, octave, seconds):
    """Returns one note as stereo sound."""
    frequency = pitch(note) * 2 ** octave
    if patch == "bell":
        sound = faded(mix(*((0, level * tone(frequency * k, T)) for k, level, T in BELL)), .002)
        return np.stack([sound, sound], axis=1)
    p = PATCHES[patch]
    t = times(seconds + p["release"])
    envelope = np.minimum(1, t / p["attack"]) * np.clip(1 - (t - seconds) / p["release"], 0, 1) ** 2
    sides = np.zeros((len(t), 2))
    for number, cents in enumerate(p["voices"]):
        bend = p.get("vibrato", 0) * np.sin(2 * np.pi * 5.2 * t) * np.clip((t - .25) / .2, 0, 1)
        turns = np.cumsum(frequency * 2 ** ((cents + bend) / 1200)) / RATE + .37 * number
        voice, falling, step = 0, np.exp(-t * p["d0"]), np.exp(-t * p["d1"])
        for k in range(1, int(p["top"] / frequency) + 1):
            falling = falling * step
            voice = voice + k ** -p["s"] * falling * np.sin(2 * np.pi * k * turns)
        # One voice sounds more from the left, the other more from the right.
        place = .5 + .3 * np.sign(cents)
        sides += np.outer(voice * envelope, (np.sqrt(1 - place), np.sqrt(place)))
    return sides


def above(sound, frequency):
    return sosfilt(butter(2, frequency, "high", fs=RATE, output="sos"), sound)


@functools.cache
def drum(name):
    random = np.random.default_rng(9)

    def hiss(frequency, time, seconds):
        return above(noise(random, seconds), frequency) * np.exp(-times(seconds) / time)

    def skin(frequency, time):
        t = times(6 * time)
        return np.sin(2 * np.pi * frequency * t) * np.exp(-t / time)

    t = times(.5)
    sound = {
        "kick": lambda: mix((0, wave_of(48 + 102 * np.exp(-t / .028)) * np.exp(-t / .09)),
                            (0, .3 * hiss(2500, .003, .03))),
        "snare": lambda: mix((0, .6 * skin(185, .05)), (0, .7 * hiss(1200, .07, .45))),
        "hat": lambda: .35 * hiss(7000, .014, .1),
        "open": lambda: .35 * hiss(7000, .08, .5),
        "rim": lambda: .8 * skin(1650, .008),
        "tom": lambda: skin(95, .12),
        "crash": lambda: .5 * hiss(4500, .45, 2.5),
    }[name]()
    sound = faded(sound, .0005)
    return np.stack([sound, sound], axis=1)


class Piece:
    """A loop of music. The parts are added one by one."""

    def __init__(self, bars, step, density):
        self.step = step  # number of samples in a sixteenth note
        self.density = density  # 2 for chords and a tune that are twice as fast as in the lobby
        self.length = bars * 16 * step
        self.parts = {}
        self.kicks = []

    def add(self, part, at, sound, strength=1):
        """Adds a sound. `at` is its start, counted in sixteenth notes."""
        track = self.parts.setdefault(part, np.zeros((self.length, 2)))
        places = (int(round(at * self.step)) + np.arange(len(sound))) % self.length
        np.add.at(track, places, strength * sound)

    def note(self, part, at, note, sixteenths, strength=1, octave=0, patch=None):
        seconds = round(sixteenths * self.step / RATE, 4)
        self.add(part, at, played(patch or part, note, octave, seconds), strength)

    def hit(self, name, at, strength=1):
        self.add("kick" if name == "kick" else "drums", at, drum(name), strength)
        if name == "kick":
            self.kicks.append((at, strength))

    def bars(self, first, last):
        """Returns the start of each bar from `first` to `last`, counted in sixteenth notes. The
        first bar is number 1."""
        return range((first - 1) * 16, last * 16, 16)

    def chords(self, first, last, chords):
        """Yields every chord in these bars as (start, length, bass note, notes). Start and length
        are counted in sixteenth notes."""
        length = 32 // self.density
        for number, start in enumerate(range((first - 1) * 16, last * 16, length)):
            halves = chords[number % 4]
            for share, bass, notes in halves:
                yield start + int(share * length), length // len(halves), bass, notes.split()

    def chord_at(self, step, first, last, chords):
        for start, length, bass, notes in self.chords(first, last, chords):
            if start <= step < start + length:
                return bass, notes

    def pad(self, first, last, chords):
        for start, length, _, notes in self.chords(first, last, chords):
            for note in notes:
                self.note("pad", start, note, length)

    def tune(self, first, last, tune, patch, octaves=(0,)):
        """Repeats the tune until the last bar. Each repetition uses the next octave in
        `octaves`."""
        at, times_played = (first - 1) * 16, 0
        while at < last * 16:
            octave = octaves[min(times_played, len(octaves) - 1)]
            for entry in tune.split():
                note, length = entry.split(":")
                length = int(length) / self.density
                if note != "rest":
                    self.note("tune" + patch, at, note, length * .95, octave=octave, patch=patch)
                at += length
            times_played += 1

    # --- mixing

    def echo(self, sound, every, keep):
        out = sound.copy()
        for number in range(1, 5):
            sound = keep * np.roll(sound, every * self.step, axis=0)
            turned = sound[:, ::-1] if number % 2 else sound
            out += turned * ((.35, 1) if number % 2 else (1, .35))
        return out

    def room(self, sound):
        """Returns the reverb of this sound in a hall, 2.2 s long. The music is a loop, so the
        reverb of the last notes is added to the beginning."""
        random = np.random.default_rng(4)
        t = times(2.6)
        walls = np.stack([noise(random, 2.6) * fall(t, 2.2) for _ in range(2)], axis=1)
        walls = sosfilt(butter(2, (250, 4500), "band", fs=RATE, output="sos"), walls, axis=0)
        walls /= np.sqrt((walls ** 2).sum(axis=0))
        return np.fft.irfft(np.fft.rfft(sound, axis=0) * np.fft.rfft(walls, self.length, axis=0),
                            self.length, axis=0)

    def pushed(self, depth):
        """Returns a volume curve for all other instruments. It lowers them for a moment at each
        kick drum."""
        gain = np.ones(self.length)
        t = times(.22)
        shape = (1 - t / .22) ** 1.5 * np.minimum(1, t / .004)
        for at, strength in self.kicks:
            places = (int(at * self.step) + np.arange(len(t))) % self.length
            gain[places] = np.minimum(gain[places], 1 - depth * strength * shape)
        return gain[:, None]

    def mixed(self, levels, push, wanted):
        """Mixes all parts. `levels` is the loudness of each part compared with the tune, in dB."""
        tuned, beaten, wet = 0, 0, 0
        for part, sound in self.parts.items():
            sound = sound * 10 ** ((levels[part] - loudness.loudness(sound)) / 20)
            if part in ("kick", "drums"):
                beaten, wet = beaten + sound, wet + .1 * sound
                continue
            if part == "arpeggio":
                sound = self.echo(sound, 3, .4)
            elif part.startswith("tune"):
                sound = self.echo(sound, 6, .3)
            tuned, wet = tuned + sound, wet + (0 if part == "bass" else .3) * sound
        whole = (tuned + self.room(wet)) * self.pushed(push) + beaten
        for _ in range(4):
            whole = whole * 10 ** ((wanted - loudness.loudness(whole)) / 20)
            pressed = .7 * np.tanh(whole / .7)
            whole = whole * 10 ** ((wanted - loudness.loudness(pressed)) / 20)
        return .7 * np.tanh(whole / .7)


def lobby():
    piece = Piece(bars=32, step=7500, density=1)
    sections = ((1, 8, A), (9, 16, A), (17, 24, B), (25, 32, A))
    for first, last, chords in sections:
        piece.pad(first, last, chords)
        for bar in piece.bars(first, last):
            bass, notes = piece.chord_at(bar, first, last, chords)
            if first == 1:
                piece.note("bass", bar, bass, 15)
            else:
                for step, length, octave in ((0, 5, 0), (6, 5, 0), (12, 3, 1)):
                    bass, _ = piece.chord_at(bar + step, first, last, chords)
                    piece.note("bass", bar + step, bass, length, octave=octave)
                for step, strength in ((0, 1), (7, .5), (10, .9)):
                    piece.hit("kick", bar + step, strength)
                for step in (4, 12):
                    piece.hit("snare" if first == 25 else "rim", bar + step)
                for step in (2, 6, 10, 14):
                    piece.hit("hat", bar + step)
            if first != 9:
                for eighth, number in enumerate((1, 3, 2, 4, 3, 2, 4, 1)):
                    _, notes = piece.chord_at(bar + 2 * eighth, first, last, chords)
                    piece.note("arpeggio", bar + 2 * eighth, notes[number - 1], 2, octave=1)
    piece.tune(9, 16, TUNE_A, "bell")
    piece.tune(17, 24, TUNE_B, "bell")
    piece.tune(25, 32, TUNE_A, "lead")
    return piece.mixed({"bass": -2, "arpeggio": -2, "pad": 0, "tunelead": 0, "tunebell": -3,
                        "kick": -4, "drums": -7}, push=.25, wanted=-20)


def race():
    piece = Piece(bars=40, step=5625, density=2)
    sections = ((1, 8, A), (9, 16, A), (17, 24, B), (25, 32, B), (33, 40, A))
    for first, last, chords in sections:
        piece.pad(first, last, chords)
        for number, bar in enumerate(piece.bars(first, last)):
            is_break = first == 25 and number < 4
            for step in range(16):
                bass, notes = piece.chord_at(bar + step, first, last, chords)
                if not is_break:
                    octave = "0-01"[step % 4] if step < 12 else "0101"[step % 4]
                    if octave != "-":
                        piece.note("bass", bar + step, bass, .9, octave=int(octave))
                sounds = step % 8 in (0, 3, 6)
                if sounds or first >= 17:
                    note = notes[(1, 3, 4, 2, 3, 4, 1, 2)[step % 8] - 1]
                    piece.note("arpeggio", bar + step, note, 1.5, 1 if sounds else .5, octave=1)
            if is_break:
                piece.note("bass", bar, piece.chord_at(bar, first, last, chords)[0], 15)
                continue
            for step in (0, 4, 8, 12):
                piece.hit("kick", bar + step)
            if first == 25:
                if number >= 6:  # a drum roll that gets louder
                    for step in range(16):
                        piece.hit("snare", bar + step, .15 + .75 * ((number - 6) * 16 + step) / 32)
                continue
            for step in range(16):
                if step in (4, 12):
                    piece.hit("snare", bar + step)
                piece.hit("open" if step % 4 == 2 else "hat", bar + step, 1 if step % 4 == 2 else .6)
            if number == 7:
                for step in (10, 11, 13, 14):
                    piece.hit("tom", bar + step)
    for bar in (9, 33):
        piece.hit("crash", (bar - 1) * 16)
    piece.tune(9, 16, TUNE_A, "lead")
    piece.tune(17, 24, TUNE_B, "lead")
    piece.tune(33, 40, TUNE_A, "lead", octaves=(0, 1))
    return piece.mixed({"bass": -4, "arpeggio": -4, "pad": -7, "tunelead": 0, "kick": -4,
                        "drums": -5}, push=.45, wanted=-18)


# Each piece of music has its loudness in the game (LUFS) and the function that creates it.
PIECES = {"Lobby": (-22, lobby), "Race": (-23, race)}

if __name__ == "__main__":
    for name in sys.argv[1:] or PIECES:
        heard, make = PIECES[name]
        sound = make()
        save(f"music/{name}.ogg", sound * 10 ** ((heard - loudness.loudness(sound)) / 20), quality=8)
