#!/usr/bin/env python3
"""Judges careers that automatic players have lived (tools/career.sh): tools/career_report.py FOLDER...

Each folder holds a career's log. It prints how each got on, the table of docs/balance.md, and whether the careers keep
what that page promises: first wins follow each other closely, and everybody grows all the time. It ends with 1 when
they do not. The folders' parent gets a chart, careers.svg."""
import re
import sys
from pathlib import Path

LATE = 20  # hours; from then on first wins may be rarer
LONGEST_WAIT = {False: 2, True: 3}  # hours, by whether it is late
GROWN_UP = 5  # hours; from then on attack x health rises...
GROWTH = 1.1  # ...so many times...
WITHIN = 2  # ...in so many hours


class Career:
    def __init__(self, folder):
        self.name = folder.name
        self.hours, self.wins = [], [0.0]
        for line in open(folder / "log", errors="replace"):
            if found := re.match(r"\[log\] Career: hour \d+ (.*)", line):
                words = found[1].split()
                self.hours.append({key: int(value) for key, value in zip(words[::2], words[1::2])})
            elif found := re.match(r"\[log\] Career: ([\d.]+) h, level \d+, (\d+) .* NEW$", line):
                self.wins.append(float(found[1]))

    def power(self, hour):  # the best so far: cards of fate come and go
        return max(each["attack"] * each["health"] for each in self.hours[:hour])

    def waits(self):  # how long, and since when
        ends = self.wins[1:] + [float(len(self.hours))]
        return [(end - start, start) for start, end in zip(self.wins, ends)]

    def longest_wait(self, late):
        return max((wait for wait in self.waits() if (wait[1] + wait[0] / 2 >= LATE) == late), default=(0.0, 0.0))

    def slowest_growth(self):  # how many times as strong, and from when on
        steps = range(GROWN_UP, len(self.hours) - WITHIN + 1)
        return min(((self.power(hour + WITHIN) / self.power(hour), hour) for hour in steps), default=(GROWTH, 0))

    def faults(self):
        found = [f"waits {wait:.1f} h from {start:.1f} on" for late in (False, True)
                 for wait, start in [self.longest_wait(late)] if wait > LONGEST_WAIT[late]]
        times, hour = self.slowest_growth()
        return found + ([f"grows by {times - 1:.0%} from hour {hour} to {hour + WITHIN}"] if times < GROWTH else [])


def span(values):
    low, high = min(values), max(values)
    return f"{low:,}" if low == high else f"{low:,} to {high:,}"


def round_off(value):  # two digits say enough
    return int(float(f"{value:.2g}"))


def print_table(careers):
    print("| hour | level | gold in that hour | attack | health | tower floor |\n|---|---|---|---|---|---|")
    for hour in (1, 5, 10, 15, 20, 25, 30):
        there = [career.hours[hour - 1] for career in careers if len(career.hours) >= hour]
        if there:
            cells = [span([round_off(each[key]) if key in ("gold", "attack", "health") else each[key] for each in there])
                     for key in ("level", "gold", "attack", "health", "floor")]
            print(f"| {hour} | {' | '.join(cells)} |")


def draw(careers, file):
    """Four small charts, a line for each career, in its hero's colour."""
    colors = ["#d9822b", "#4a90c2", "#6aa84f", "#a64d79", "#888888", "#c9b037"]
    heroes = sorted({career.name.split("-")[0] for career in careers})
    charts = [("level", "level", lambda hour: hour["level"]), ("gold", "gold an hour", lambda hour: hour["gold"]),
              ("power", "power = √(attack × health)", lambda hour: (hour["attack"] * hour["health"]) ** 0.5),
              ("lost", "lost an hour", lambda hour: hour["lost"])]
    length = max(len(career.hours) for career in careers)
    parts = ['<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 920 620" font-family="sans-serif" font-size="14">',
             '<rect width="920" height="620" fill="#fffaf2"/>']
    for place, (_, title, value) in enumerate(charts):
        left, bottom = 70 + place % 2 * 450, 270 if place < 2 else 560
        most = max(value(hour) for career in careers for hour in career.hours) or 1
        parts.append(f'<text x="{left}" y="{bottom - 230}">{title}</text><text x="{left - 5}" y="{bottom - 205}" '
                     f'text-anchor="end">{most:.0f}</text><path d="M{left} {bottom}v-220M{left} {bottom}h380" '
                     f'stroke="#999"/><text x="{left + 380}" y="{bottom + 18}" text-anchor="end">{length} h</text>')
        for career in careers:
            points = " ".join(f"{left + 380 * (i + 1) / length:.1f},{bottom - 210 * value(hour) / most:.1f}"
                              for i, hour in enumerate(career.hours))
            color = colors[heroes.index(career.name.split("-")[0]) % len(colors)]
            parts.append(f'<polyline fill="none" stroke-width="1.5" stroke="{color}" points="{points}"/>')
    parts += [f'<text x="{70 + i * 140}" y="605" fill="{colors[i % len(colors)]}">hero {hero}</text>'
              for i, hero in enumerate(heroes)]
    file.write_text("\n".join(parts + ["</svg>\n"]))


def main():
    folders = [Path(name) for name in sys.argv[1:]]
    careers = [career for career in map(Career, folders) if career.hours]
    if not careers:
        sys.exit(__doc__)
    print("career     hours wins | longest wait: before hour 20, later | slowest growth in two hours")
    for career in careers:
        (early, since), (late, _) = career.longest_wait(False), career.longest_wait(True)
        times, hour = career.slowest_growth()
        print(f"{career.name:10} {len(career.hours):5} {len(career.wins) - 1:4} | {early:4.1f} h from {since:4.1f} on, "
              f"{late:4.1f} h | {times - 1:4.0%} from hour {hour}")
    print()
    print_table(careers)
    draw(careers, folders[0].parent / "careers.svg")
    faults = [f"{career.name} {fault}" for career in careers for fault in career.faults()]
    print("\n" + ("\n".join(faults) if faults else "All of them keep what docs/balance.md promises."))
    sys.exit(1 if faults else 0)


if __name__ == "__main__":
    main()
