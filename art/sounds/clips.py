"""Makes all short sounds of the game. They have the same key as the music, so that both sound good
together.

The table at the end lists each clip with two values: its loudness as heard (LUFS of the loudest
0.4 s), and the volume at which the game plays it.
"""
import zlib

import numpy as np

from synthesis import *

# --- user interface

def click(high, high_T, body, body_T, random, length=0.07):
    return mix((0, tone(high, high_T, length)),
               (0, .5 * tone(body, body_T, length)),
               (0, .25 * band(noise(random, length), 4500, 1) * fall(times(length), .012)))


def double_click(random):
    return mix((0, click(pitch("D6"), .06, 330, .07, random)),
               (.06, click(pitch("A6"), .06, 330, .07, random)))


def negative(random):
    return mix((0, bell("F5", .14)), (.1, bell("E4", .25)))


def whoosh(random, start=500, end=2600, seconds=0.32):
    share = times(seconds) / seconds
    swell = np.where(share < .4, share / .4, (1 - share) / .6) ** 1.5
    return band(noise(random, seconds), start + (end - start) * share, 1.3) * swell


def bells(notes, apart, T):
    return mix(*((i * apart, bell(note, T)) for i, note in enumerate(notes.split())))


def coin(note, T):
    return mix((0, partials(pitch(note), T, ((1, 1, 1), (2.76, .5, 1), (5.4, .3, 1)))),
               (0, .3 * tone(6200, .03)), (0, .3 * tone(8100, .03)))


def coin_loop(random):
    notes = "D6 A6 F6 C7 D6 F6 A6 D7".split()
    return mix_loop(.6, *((i * .075, faded(coin(note, .2))) for i, note in enumerate(notes)))


def empty_nitro(random):
    t = times(.18)
    return mix((0, 2 * band(noise(random, .18), 1800 - 1300 * t / .18, 1.3) * (1 - t / .18)),
               (0, tone(300, .08)))


def beep(notes, apart, T):
    return mix(*((i * apart, partials(pitch(note), T, ((1, 1, 1), (2, .4, 1), (3, .2, 1))))
                 for i, note in enumerate(notes.split())))


def go(random):
    return mix((0, beep("D6", 0, .7)), (0, beep("A5", 0, .7)),
               (0, 1.2 * whoosh(random, 400, 3000, .5)))


def gate(random):
    return mix((0, 1.5 * whoosh(random, 300, 2400, .5)), (.16, bells("D5 A5 D6", .05, .9)))


def nitro_taken(random):
    t = times(.3)
    return mix((0, band(noise(random, .3), 700 + 3600 * t / .3, 1.2) * (t / .3)),
               (0, .4 * wave_of(440 + 880 * t / .3) * (t / .3)), (.26, bells("A6", 0, .4)))

# --- the road

def passing_car(random, ours, theirs, aside, hum, stretch):
    """A car that passes the player. In reality this takes only 50 ms, which is too short to hear.
    So the sound is longer. The car is beside the player after 0.1 s, so the game (RideSounds)
    starts the sound 0.1 s earlier."""
    beside = .1
    speed_of_sound = 343
    seconds = .42 * stretch / 2.2
    ahead = (ours - theirs) * (beside - times(seconds)) / stretch
    distance = np.hypot(ahead, aside)
    towards = ahead / distance
    tuned = (speed_of_sound + ours * towards) / (speed_of_sound + theirs * towards)
    loud = (aside / distance) ** 1.3
    engine = sum(wave_of(hum * tuned * k) / k ** .8 for k in range(1, 13))
    air = noise(random, seconds)
    comes = np.minimum(1, times(seconds) / beside)
    return comes * loud * (.8 * engine + 2 * band(air, 1100 * tuned ** 1.5, 1) +
                           3 * band(air, 2600 * tuned ** 1.5, 1.2))


def nitro_start(random):
    t = times(.75)
    share = t / .75
    jet = band(noise(random, .75), 900 + 2600 * share, .8)
    sound = mix((0, jet * (1.6 * fall(t, .6) + 1.2 * share ** 2)),
                (0, .25 * wave_of(320 + 1440 * share ** 1.5) * (.2 + .8 * share)),
                (0, 1.1 * drop(110, 46, .05, .4)))
    # Gets quieter at the end, because the loop that follows is quieter.
    return sound * 10 ** (-9 / 20 * np.clip((t - .5) / .25, 0, 1))


def nitro_loop(random):
    seconds = 3  # a whole number of seconds, so that the loop has no click where it starts again
    t = times(seconds)
    sound = looped_noise(random, seconds, lambda f: hump(f, 420, 1.2) + .7 * hump(f, 3300, 1.3))
    sound *= 1 + .18 * np.sin(2 * np.pi * 33 * t) + .12 * np.sin(2 * np.pi * 7 * t)
    for frequency, vibrato, level in ((1760, 5, .16), (2640, 3, .09)):
        sound += level * np.sin(2 * np.pi * frequency * t + 1.5 * np.sin(2 * np.pi * vibrato * t))
    return sound


def nitro_end(random):
    t = times(.45)
    closing = np.exp(-t / .16)
    return mix((0, 2 * band(noise(random, .45), 250 + 3500 * closing, 1.3) * fall(t, .45)),
               (0, .3 * wave_of(300 + 1460 * closing) * fall(t, .45)))


def brake_creak(random):
    t = times(1.2)
    squeal = 1480 * (1 + .012 * np.sin(2 * np.pi * 7 * t))
    sound = sum(level * wave_of(squeal * k) for k, level in ((1, 1), (2.01, .45), (3.02, .25)))
    sound *= .65 + .35 * np.sin(2 * np.pi * 38 * t)
    return (sound + band(noise(random, 1.2), 2100, 2)) * np.minimum(1, (1.2 - t) / .35)


def tyre_scream(random, seconds):
    return looped_noise(random, seconds, lambda f: hump(f, 450, 14) + .8 * hump(f, 675, 14) +
                        .6 * hump(f, 1125, 14) + .02 * hump(f, 1600, .6))


def chirp(random):
    """The squeal of tyres when the throttle closes at high speed."""
    t = times(.42)
    scream = np.resize(tyre_scream(random, 1.2), len(t))
    return scream * fall(t, .5) * np.minimum(1, t / .02)


def gravel(random):
    grains = []
    for _ in range(260):
        grain = band(noise(random, .008), random.uniform(900, 5200), 1.5)
        grains.append((random.uniform(0, 2), grain * np.hanning(len(grain)) * random.uniform(.3, 1)))
    rumble = looped_noise(random, 2, lambda f: hump(f, 110, .8) * (f < 400))
    return soft(3 * mix_loop(2, *grains) + .12 * rumble, 1.5)


def exterior(random):
    t = times(8)
    surf = looped_noise(random, 8, lambda f: hump(f, 380, .9) ** 1.5)
    return surf * (1 + .25 * np.sin(2 * np.pi * t / 8) + .2 * np.sin(2 * np.pi * 3 * t / 8 + 1))


def exhaust_pop(random):
    t = times(.16)
    return soft(mix((0, drop(190, 62, .02, .16)),
                    (0, 3.5 * band(noise(random, .16), 900, .7) * fall(t, .09)),
                    (0, low(noise(random, .16), 300) * fall(t, .03))), 1.5)


def horn(random, notes=(349, 440), nasal=2200):
    t = times(2)
    sound = 0
    for frequency in notes:
        for k in range(1, 14):
            level = k ** -.7 * (.35 + 1.6 * hump(frequency * k, nasal, 2.5))
            sound = sound + level * np.sin(2 * np.pi * frequency * k * t + k)
    return sound * np.minimum(1, t / .02) * np.minimum(1, (2 - t) / .06)

# --- things that break

def hit(random):
    t = times(.45)
    parts = [(0, 1.6 * drop(140, 52, .03, .22)),
             (0, 2.5 * band(noise(random, .45), 1800, 1) * fall(t, .05))]
    for i in range(9):  # adds the sounds of nine metal panels
        share = i / 8
        frequency = 92 * (2480 / 92) ** share * random.uniform(.94, 1.06)
        parts.append((0, random.uniform(.3, .6) * tone(frequency, .42 - .32 * share)))
    for _ in range(14):
        crack = band(noise(random, .012), random.uniform(1500, 5000), 1.2)
        parts.append((random.uniform(0, .1), 2 * crack * fall(times(.012), .012)))
    return soft(mix(*parts), 1.4)


def scratch(random):
    t = times(.6)
    chopped = band(noise(random, .6), 3100, 1.5) * (.5 + .5 * np.sign(np.sin(2 * np.pi * 61 * t)))
    return (tyre_scream(random, .6) * .35 + 2 * low(chopped, 9000)) * np.minimum(1, (.6 - t) / .2)


def glass(random):
    parts = [(0, 4 * band(noise(random, .09), 5200, 1) * fall(times(.09), .09))]
    for _ in range(26):
        start = .6 * random.random() ** 2  # most pieces fall at once, a few later
        parts.append((start, .35 * (1 - start) * tone(random.uniform(2300, 8600), .16)))
    return mix(*parts)


def thump(random):
    """A rider in leather hits the road, or a fist hits a rider. Most of the sound is between 700 and
    3000 Hz, because the speaker of a phone plays no bass."""
    t = times(.25)
    return soft(mix((0, .35 * drop(115, 50, .03, .2)),
                    (0, 1.5 * low(noise(random, .25), 420) * fall(t, .09)),
                    (.004, 2.8 * band(noise(random, .25), 1200, .8) * fall(t, .06))), 1.3)


def cone(random):
    """A bike hits a hollow rubber cone."""
    t = times(.22)
    hollow = partials(196, .12, ((1, 1, 1), (2.3, .6, .7), (4.1, .35, .4)))
    return soft(mix((0, hollow),
                    (0, .8 * drop(260, 120, .02, .12)),
                    (0, 1.2 * band(noise(random, .22), 1100, .9) * fall(t, .05))), 1.3)


def crate(random, pieces=4, seconds=.35):
    """A wooden crate breaks: a knock, then boards that clatter."""
    knock = partials(210, .07, ((1, 1, 1), (1.7, .7, .8), (2.9, .4, .5)))
    parts = [(0, knock), (0, 1.4 * band(noise(random, .12), 900, .8) * fall(times(.12), .04))]
    for _ in range(pieces):
        start, note = .04 + seconds * random.random(), random.uniform(380, 950)
        parts.append((start, .5 * (1 - start) * partials(note, .05, ((1, 1, 1), (2.4, .5, .6)))))
    return soft(mix(*parts), 1.4)


def barrier(random):
    """The arm of a gate that cracks and splinters."""
    crack = 2.5 * band(noise(random, .05), 2600, .7) * fall(times(.05), .02)
    return soft(mix((0, crack), (0, drop(150, 60, .03, .2)), (.01, crate(random, 12, .55))), 1.6)


def train_horn(random):
    """Three horn pipes of a train, slightly out of tune, as heard across the desert."""
    length = 1.9
    t = times(length)
    pipes = sum(np.sign(np.sin(2 * np.pi * f * t)) + np.sin(2 * np.pi * f * t) for f in (233, 277.5, 350.5))
    swell = np.minimum(1, t / .12) * np.minimum(1, (length - t) / .5)
    return low(pipes * .2, 1500) * swell + .03 * low(noise(random, length), 900) * swell


def train_roll(random):
    """A rolling train. Its wheels knock over a gap between two rails: twice, a pause, twice."""
    length = 1.2
    roll = looped_noise(random, length, lambda f: hump(f, 120, 1.2) + .35 * hump(f, 900, .8))
    knocks = [(start, .8 * drop(130, 60, .02, .12) + .5 * band(noise(random, .12), 1500, .8) * fall(times(.12), .03))
              for start in (.1, .22, .7, .82)]
    return roll + mix(*knocks, (0, np.zeros(len(roll))))[: len(roll)]


def siren(random):
    """A siren that goes up and down in an endless loop."""
    length = 2.4
    t = times(length)
    note = 900 + 380 * np.sin(2 * np.pi * t / 1.2 - np.pi / 2)
    phase = 2 * np.pi * np.cumsum(note) / len(t) * length
    howl = np.tanh(2.5 * np.sin(phase)) * .4
    return low(np.tile(howl, 2), 3200)[len(t):]  # the filter has no start, so the loop has no click


def explosion(random):
    t = times(1.5)
    fire = low(noise(random, 1.5), 300 + 3500 * np.exp(-t / .18)) * fall(t, 1.4)
    parts = [(0, soft(1.5 * drop(95, 34, .12, 1.1, 1.5) + 4 * fire, 2.5))]
    for _ in range(22):
        piece = band(noise(random, .03), random.uniform(500, 3500), 1.5) * fall(times(.03), .03)
        parts.append((random.uniform(.15, 1.3), random.uniform(.3, 1) * piece))
    return mix(*parts)


def salvo(random, notes):
    t = times(.35)
    parts = [(0, .25 * wave_of(700 + 1000 * t / .35) * (t / .35)), (.35, 1.3 * drop(120, 48, .05, .35))]
    parts += [(.35, .6 * bell(note, 1.2)) for note in notes.split()]
    for _ in range(70):
        crackle = band(noise(random, .01), random.uniform(2500, 7000), 1) * fall(times(.01), .01)
        start = 1.5 * random.random() ** 1.4
        parts.append((.4 + start, 1.2 * (1 - start / 1.7) * crackle))
    return mix(*parts)


# For each clip: how loud players hear it, in LUFS; the volume at which the game plays the file; and
# the function that makes the sound.
CLIPS = {
    "Click": (-34, 1, lambda r: click(2960, .06, 330, .07, r)),
    "ClickElektronik": (-34, 1, lambda r: click(3700, .05, 520, .07, r)),
    "Scroll": (-37, .5, lambda r: click(3700, .05, 520, .07, r)),
    "ClickDisabled": (-33, 1, lambda r: click(620, .09, 310, .07, r, .09)),
    "UpdateParam": (-32, 1, double_click),
    "Negative": (-30, 1, negative),
    "Wrong": (-30, .25, negative),
    "Whoosh": (-31, .9, whoosh),
    "Purchase": (-26.5, 1, lambda r: bells("D5 A5 D6 F6", .07, .7)),
    "GetReward": (-23.5, 1, lambda r: bells("D5 G5 A5 D6 G6", .08, .9)),
    "Coin0": (-34.5, .5, lambda r: coin("D6", .35)),
    "Coin1": (-36, .5, lambda r: coin("F6", .35)),
    "Coin2": (-36, .5, lambda r: coin("A6", .35)),
    "Coin4": (-30, 1, lambda r: coin("C7", .28)),
    "Coin5": (-30, 1, lambda r: coin("D7", .28)),
    "Gate": (-19, .8, gate),
    "NitroTaken": (-23.5, 2.1, nitro_taken),
    "Chirp": (-30.5, .37, chirp),
    "EmptyNitro": (-24.5, 1, empty_nitro),
    "Countdown": (-25.5, 1, lambda r: beep("A5", 0, .22)),
    "Go": (-18, 1, go),
    "Overtaking": (-24, 1, lambda r: passing_car(r, 90, 24, 2.5, 170, 2.2)),
    "NearMiss": (-24.5, 1, lambda r: passing_car(r, 90, -27, 2, 190, 3)),
    "NitroStart": (-18, 1, nitro_start),
    "NitroEnd": (-28.5, 1, nitro_end),
    "BrakeCreak": (-25, .6, brake_creak),
    "ExhaustPop": (-24, 1.75, exhaust_pop),
    "Horn": (-23, 1, horn),
    "HornShrill": (-23.5, 1, lambda r: horn(r, (494,), 3100)),
    "HornBrass": (-23, 1, lambda r: horn(r, (294, 349, 440), 1300)),
    "Hit1": (-13.5, 1.1, hit),
    "Hit2": (-13.5, 1.1, hit),
    "Hit3": (-13.5, 1.1, hit),
    "Scratch": (-21, .6, scratch),
    "Glass": (-21, 1, glass),
    "Thump": (-19, 1, thump),
    "Cone": (-22, .6, cone),
    "Crate": (-23.5, .6, crate),
    "Barrier": (-16.5, .6, barrier),
    "TrainHorn": (-17, 1, train_horn),
    "Explosion": (-11, 1, explosion),
    "Salvo1": (-16, 1, lambda r: salvo(r, "D6 A6")),
    "Salvo2": (-16, 1, lambda r: salvo(r, "F6 C7")),
    "Salvo3": (-16, 1, lambda r: salvo(r, "A6 D7")),
}
LOOPS = {
    "CoinLoop": (-29, 1, coin_loop),
    "NitroLoop": (-20, 1, nitro_loop),
    "Skid": (-26, .3, lambda r: tyre_scream(r, 1.2)),
    "Gravel": (-28, .22, gravel),
    "Exterior": (-32, 1, exterior),
    "TrainRoll": (-18, 1, train_roll),
    "Siren": (-24, 1, siren),
}


def make(name):
    heard, volume, sound = (CLIPS | LOOPS)[name]
    sound = sound(np.random.default_rng(zlib.crc32(name.encode())))
    if name in CLIPS:
        sound = faded(sound)
    return at_level(sound, heard - 20 * np.log10(volume))


if __name__ == "__main__":
    for name in CLIPS | LOOPS:
        save(f"sounds/{name}.ogg", make(name))
