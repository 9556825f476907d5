"""Throats of men and beasts: a rough pulse train and breath through a mouth that moves.

Faster than kit.voice and richer: every pulse differs in length and strength, and the mouth's shape goes from one set of
formants to the next. Sizes are those of the throat: 1 is a man, 2 a beast twice as long.
"""
import kit
from kit import RATE, clock, np


def slow(length, speed, depth):
    """A curve around 1 that wanders about `speed` times a second."""
    knots = kit.random.uniform(1 - depth, 1 + depth, int(length * speed) + 3)
    return np.interp(clock(length) * speed, np.arange(len(knots)), knots)


def mouth(frequency, formants, size, width, tilt):
    """How strongly a mouth lets each frequency pass."""
    total = np.zeros(len(frequency), complex)
    for order, (centre, gain) in enumerate(formants):
        centre, broad = centre / size, width * (70 + centre / size * 0.06)
        total += (-1) ** order * gain * 1j * frequency * broad / (centre ** 2 - frequency ** 2 + 1j * frequency * broad)
    return total / (1 + (frequency / tilt) ** 2)


VOWELS = dict(a=[(730, 1), (1150, 0.8), (2500, 0.4), (3500, 0.3), (4600, 0.15)], o=[(500, 1), (850, 0.6), (2450, 0.2), (3400, 0.15), (4500, 0.08)],
              u=[(330, 1), (780, 0.35), (2300, 0.1), (3300, 0.07), (4400, 0.04)], e=[(530, 1), (1750, 0.6), (2550, 0.45), (3600, 0.3), (4700, 0.15)],
              m=[(260, 1), (1100, 0.15), (2300, 0.08), (3300, 0.05), (4400, 0.03)])


def throat(length, pitch, shapes, size=1.0, breath=0.3, rough=0.3, sub=0.0, beat=0.0, speed=30, width=1.0, tilt=5000, drive=1.5, seed=None):
    """`pitch` is a list of (place 0 to 1, Hz), `shapes` a word of vowels that follow each other.

    `rough` makes the pulses unequal, `sub` weakens every second one (an octave below), `beat` shakes the strength `speed` times a second.
    """
    count = int(length * RATE)
    places, values = zip(*pitch)
    line = np.exp(np.interp(np.arange(count) / count, places, np.log(values)))
    line = line * slow(length, 90, 0.25 * rough)[:count] * slow(length, 12, 0.04 + 0.05 * rough)[:count]
    phase = np.cumsum(line) / RATE
    turn = phase.astype(int)
    strength = kit.random.uniform(1 - 0.8 * rough, 1, turn[-1] + 1) * (1 - sub * (np.arange(turn[-1] + 1) % 2))
    place = phase - turn
    pulse = np.where(place < 0.5, (1 - np.cos(np.pi * place / 0.5)) / 2, np.cos(np.pi / 2 * np.clip((place - 0.5) / 0.16, 0, 1))) * strength[turn]
    tone = np.diff(pulse, prepend=0)
    air = kit.random.standard_normal(count) * (0.25 + pulse)
    source = (1 - breath) * tone / np.std(tone) + breath * air / np.std(air)
    size_of = 1 << (count + 4096).bit_length()
    spectrum = np.fft.rfft(source, size_of)
    frequency = np.fft.rfftfreq(size_of, 1 / RATE)
    total = np.zeros(count)
    for index, shape in enumerate(shapes):
        at = index / max(1, len(shapes) - 1)
        weight = np.clip(1 - np.abs(np.arange(count) / count - at) * max(1, len(shapes) - 1), 0, 1) if len(shapes) > 1 else 1
        total += weight * np.fft.irfft(spectrum * mouth(frequency, VOWELS[shape], size, width, tilt), size_of)[:count]
    total *= 1 - beat + beat * slow(length, speed, 1)[:count]
    return np.tanh(total / np.max(np.abs(total)) * drive * 1.5)


def shape(length, attack, hold=0.3, fall=2.0):
    """Up within `attack` seconds, held for a share of the rest, then down."""
    time = clock(length)
    rise = np.sin(np.clip(time / attack, 0, 1) * np.pi / 2) ** 2
    start = attack + hold * (length - attack)
    return rise * np.cos(np.clip((time - start) / (length - start), 0, 1) * np.pi / 2) ** fall
