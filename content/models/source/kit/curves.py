"""How numbers go from key to key."""
from bisect import bisect_right


def smooth(keys, at, loop=0):
    """The numbers at a time, of keys [(time, numbers), ...] in their order: they rest wherever they turn back, and
    never go beyond a key. A loop so long has no seam: after its last key comes the first, unless it ends with one of
    its own, whole turns further."""
    if loop:
        start, first = keys[0]
        if keys[-1][0] < start + loop:
            keys = keys + [(start + loop, first)]
        if at < start:
            at += loop
        further = [b - a for a, b in zip(first, keys[-1][1])]
        before, after = keys[-2], keys[1]
        keys = [(before[0] - loop, [v - f for v, f in zip(before[1], further)]), *keys,
                (after[0] + loop, [v + f for v, f in zip(after[1], further)])]
    i = bisect_right([time for time, _ in keys], at)
    if i in (0, len(keys)):
        return list(keys[min(i, len(keys) - 1)][1])

    def slopes(k):
        (t0, v0), (t1, v1) = keys[k], keys[k + 1]
        return [(b - a) / (t1 - t0) for a, b in zip(v0, v1)]

    def between(before, after):
        return [2 * p * q / (p + q) if p * q > 0 else 0.0 for p, q in zip(before, after)]

    here = slopes(i - 1)
    still = [0.0] * len(here)
    leaving = between(slopes(i - 2), here) if i > 1 else still
    coming = between(here, slopes(i)) if i < len(keys) - 1 else still
    (t0, v0), (t1, v1) = keys[i - 1], keys[i]
    span = t1 - t0
    t = (at - t0) / span
    return [a * (1 + 2 * t) * (1 - t) ** 2 + b * t * t * (3 - 2 * t)
            + span * (p * t * (1 - t) ** 2 - q * t * t * (1 - t))
            for a, b, p, q in zip(v0, v1, leaving, coming)]


def thrown(keys, at):
    """A height at a time, of keys [(time, height), ...]: quick near the ground and slow at the top, as a stone."""
    i = max(k for k in range(len(keys) - 1) if keys[k][0] <= at)
    (t0, low), (t1, high) = keys[i], keys[i + 1]
    t = (at - t0) / (t1 - t0)
    return low + (high - low) * (t * t if high < low else 1 - (1 - t) ** 2)
