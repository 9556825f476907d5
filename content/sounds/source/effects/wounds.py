"""Steps that do not knock like wood, dry bones, coins, a pouch, and how each kind of creature takes a blow."""
import kit
from kit import fade, flutter, high, low, mix, noise, np, room, struck, swell
from creatures import bat_squeak
from materials import breeze, bubble, glass, grit, slap, some, stone, tap, thump


def brush(pitch, decay, quality=0.8):
    """A soft burst of noise with wide shoulders, as leather and sand make it."""
    count = int(decay * 7 * 44100)
    frequency = np.fft.rfftfreq(32768, 1 / 44100)
    pass_by = 1 / np.sqrt(1 + quality ** 2 * (frequency / pitch - pitch / np.maximum(frequency, 1)) ** 2)
    sound = np.fft.irfft(np.fft.rfft(kit.random.standard_normal(32768)) * pass_by)[:count]
    return sound / np.std(sound) * fade(decay * 7, decay, 0.0008)[:len(sound)]


def step_stone(turn):
    """Leather on flagstones: no note, a soft heel, a sole that rolls, and a little sand between."""
    way = lambda value: value * np.exp(some(-0.12, 0.12))
    scuff = brush(way(1500), 1, 0.5)[:int(0.24 * 44100)]
    scuff = scuff / np.std(scuff) * swell(0.24, 0.1, 1.5)[:len(scuff)] * flutter(0.24, 90, 0.6)[:len(scuff)]
    parts = [(0, 1.0, brush(way(405), way(0.02), 0.95)), (0, 0.14, thump(way(175), way(120), 0.02)), (0, 0.3, brush(way(2300), 0.003)),
             (way(0.12) if turn % 2 else way(0.105), 0.5, brush(way(1360), 0.02, 0.5)), (0.01, 0.28, scuff)]
    parts += [(0.16 * some(0, 1) ** 1.3, 0.35 * some(0, 1) ** 2 + 0.01, brush(3400 * some(0.6, 1.6), 0.0025, 1)) for _ in range(25)]
    return low(mix(*parts), 5000)


def bone(pitch, decay=0.006):
    """Dry bone on bone: a hollow click without a note."""
    body = struck(decay * 9, [(pitch * ratio * some(0.95, 1.05), gain, decay * long) for ratio, gain, long in
                              [(1, 0.7, 1), (1.73, 1, 0.8), (2.41, 0.8, 0.6), (3.37, 0.6, 0.45), (4.6, 0.35, 0.3)]], 0.0003)
    return mix((0, 1, body), (0, 0.55, slap(pitch * 2.6, 0.0018, 0.7)))


def bones_rattle():
    clacks, at = [], 0.0
    while at < 0.5:
        clacks.append((at, some(0.25, 1) * (1 - 0.6 * at), bone(some(700, 1900), some(0.003, 0.009))))
        at += some(0.012, 0.06)
    return room(mix(*clacks), 0.12, 0.05, 5000)


def hurt_bones():
    """A rib breaks."""
    splinters = [(0.006 + 0.11 * some(0, 1) ** 1.5, some(0.15, 0.6), bone(some(1000, 2400), some(0.002, 0.005))) for _ in range(12)]
    return mix((0, 1, bone(760, 0.01)), (0, 0.5, slap(2400, 0.006, 0.6)), *splinters)


def hurt_slime():
    """Something wet gives way and closes again."""
    squelch = breeze(0.2, (0, 420), (0.07, 1300), (0.2, 380), quality=1.6) * flutter(0.2, 75, 0.95) * swell(0.2, 0.05)
    bubbles = [(some(0.02, 0.17), some(0.2, 0.6), bubble(some(260, 800), some(1.4, 2.2), some(0.008, 0.02))) for _ in range(7)]
    return mix((0, 1, squelch), (0, 0.5, low(slap(420, 0.02), 1500)), *bubbles)


def hurt_bat():
    """Its squeak, longer and lower, and a wing that is hit."""
    squeak = bat_squeak()
    squeak = np.interp(np.arange(0, len(squeak) - 1, 0.8), np.arange(len(squeak)), squeak)
    return mix((0, 1, squeak), (0, 0.35, low(slap(700, 0.02), 2500)))


def hurt_spider():
    """A hiss through hard jaws, which chatter."""
    hiss = high(low(noise(0.28), 5200), 1500) * flutter(0.28, 55, 0.8) * swell(0.28, 0.04)
    jaws = [(0.02 + 0.028 * turn + some(0, 0.006), some(0.3, 0.9), bone(some(1500, 2300), 0.003)) for turn in range(7)]
    return mix((0, 0.8, hiss), *jaws)


def hurt_stone():
    """A piece of the golem comes off and rolls away."""
    rubble = [(0.03 + 0.3 * some(0, 1) ** 1.4, some(0.1, 0.5), stone(some(500, 1500), some(0.005, 0.012))) for _ in range(16)]
    crack = mix((0, 1, slap(1100, 0.01, 0.5)), (0, 0.9, stone(330, 0.02)), (0.012, 0.6, slap(1900, 0.008, 0.6)))
    return room(mix((0, 1, crack), (0, 0.6, thump(200, 90, 0.03)), (0.02, 0.5, low(grit(0.3, 90, 1500), 4500)), *rubble), 0.25, 0.06, 3000)


def hurt_wisp():
    """Light that chips like glass."""
    shards = [(0.1 * some(0, 1) ** 1.5, some(0.2, 0.8), glass(some(1900, 4200), some(0.015, 0.05))) for _ in range(9)]
    return mix((0, 0.8, glass(1760, 0.05)), (0, 0.5, slap(3000, 0.005, 0.6)), *shards)


def gold():
    """A handful of coins falls on coins: thin plates ring high and without a common note."""
    coins, at = [], 0.0
    for turn in range(14):
        pitch = some(3900, 5600)
        plate = struck(0.3, [(pitch * ratio * some(0.97, 1.03), gain, some(0.012, 0.05) / ratio ** 0.5) for ratio, gain in
                             [(1, 0.6), (1.27, 0.8), (1.59, 1), (1.94, 0.8), (2.33, 0.5)]], 0.0002)
        coins.append((at, some(0.3, 1) * (1 - 0.04 * turn), mix((0, 1, plate), (0, 0.7, slap(6500, 0.0015, 0.5)))))
        at += some(0.01, 0.055)
    return mix(*coins)


def pick_up():
    """A thing goes into a leather bag."""
    rustle = high(breeze(0.2, (0, 1500), (0.08, 2600), (0.2, 1200), quality=0.6), 500) * flutter(0.2, 70, 0.95) * swell(0.2, 0.06)
    return mix((0, 0.8, rustle), (0.1, 1, mix((0, 1, thump(230, 140, 0.016)), (0, 0.8, low(slap(620, 0.016), 2400)))), (0.105, 0.25, tap(900, 0.006)))


def ice_cast():
    """Water freezes: cold air, many small cracks, and only a glint of glass, or it sounds like a telephone."""
    air = brush(1900, 1, 0.8)[:int(0.85 * 44100)]
    air = low(air / np.std(air) * swell(0.85, 0.22, 1)[:len(air)] * flutter(0.85, 14, 0.4)[:len(air)], 6000)
    cracks = [(0.75 * some(0, 1) ** 0.7, some(0.2, 0.7), mix((0, 1, brush(some(1800, 4600), some(0.001, 0.004), 2)), (0, 0.5, glass(some(1900, 4300), 0.012))))
              for _ in range(60)]
    glints = [(some(0.1, 0.6), some(0.05, 0.16), glass(pitch * some(0.99, 1.01), 0.06)) for pitch in (1320, 1760, 2350, 2640, 3520)]
    return room(mix((0, 1, air), (0, 0.45, mix(*cracks)), (0, 0.3, mix(*glints))), 0.4, 0.06, 4500)
