#!/usr/bin/env bash
# Lets automatic players live whole careers, from nothing on: tools/career.sh HOURS [HERO]... An hour of play takes about
# eight seconds. It tells how each got on from hour to hour and what he won when, and draws level, gold, power and lost
# tries into build/careers/careers.svg. What each of them had to say lies beside it. It fails when a career ends with an
# error. JOBS=1 plays one at a time instead of two; SEED=5 plays others.
set -u
[ $# -gt 0 ] || { sed -n '2,6s/^# //p' "$0"; exit 2; }
cd "$(dirname "$0")/.." || exit 1
export house=$PWD folder=$PWD/build/careers hours=$1
shift
[ $# -gt 0 ] || set -- 10101 10103 10104

career() { # HERO
    local place=$folder/$1
    printf '%s\n' "wait object (Button)begin" "hero $1" "enter 1000" "within 100000000 career $hours" >"$place/steps"
    "$house/build/${BUILD:-play}/emberroad" --unseen --size 320x180 --seed "${SEED:-1}" --data "$place/data" \
        --drive "$place/steps" >"$place/log" 2>&1
    local code=$?
    [ $code = 0 ] || echo "FAULT $place ended with $code: $(grep -a '^\[error\]\|Journey\|journey' "$place/log" | tail -n 1)"
}
export -f career

rm -rf "$folder"
mkdir -p "$folder"
for hero in "$@"; do mkdir "$folder/$hero"; done
printf '%s\n' "$@" | xargs -P "${JOBS:-2}" -I HERO bash -c 'career HERO' | tee "$folder/faults.txt"

for hero in "$@"; do
    echo "--- $hero"
    sed -n 's/^\[log\] Career: hour //p' "$folder/$hero/log" | awk '
        NR == 1 { printf "hour"; for (i = 2; i < NF; i += 2) printf " %8s", $i; print "" }
        { printf "%4d", $1; for (i = 3; i <= NF; i += 2) printf " %8d", $i; print "" }'
    echo "First wins, each with its hour and the number of tries:"
    sed -n 's/^\[log\] Career: \([0-9.]*\) h, level \([0-9]*\), \([0-9]*\) .* try \([0-9]*\), NEW$/\1 \3 \4/p' \
        "$folder/$hero/log" | awk '{ printf "%s%s at %.1f (%d)", (NR > 1 ? ", " : ""), $2, $1, $3 } END { print "" }'
done

# Four small charts, a line for each career.
for hero in "$@"; do sed -n "s/^\[log\] Career: hour /$hero /p" "$folder/$hero/log"; done | awk -v hours="$hours" '
    BEGIN { split("level gold power lost", charts); split("#d9822b #4a90c2 #6aa84f #a64d79 #888888 #c9b037", colors) }
    {
        if (!($1 in number)) { number[$1] = ++careers; name[careers] = $1 }
        for (i = 3; i < NF; i += 2) now[$i] = $(i + 1)
        now["power"] = int(sqrt(now["attack"] * now["health"]))
        for (c = 1; c <= 4; ++c) {
            value[number[$1], $2, c] = now[charts[c]]
            if (now[charts[c]] > most[c]) most[c] = now[charts[c]]
        }
        last[number[$1]] = $2
    }
    END {
        print "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 920 620\" font-family=\"sans-serif\" font-size=\"14\">"
        print "<rect width=\"920\" height=\"620\" fill=\"#fffaf2\"/>"
        for (c = 1; c <= 4; ++c) {
            left = 70 + (c - 1) % 2 * 450; bottom = c < 3 ? 270 : 560
            printf "<text x=\"%d\" y=\"%d\">%s</text><text x=\"%d\" y=\"%d\" text-anchor=\"end\">%d</text>", left, bottom - 230,
                   charts[c] (c == 1 ? "" : c == 3 ? " = √(attack × health)" : " an hour"), left - 5, bottom - 205, most[c]
            printf "<path d=\"M%d %dv-220M%d %dh380\" stroke=\"#999\"/><text x=\"%d\" y=\"%d\" text-anchor=\"end\">%d h</text>\n",
                   left, bottom, left, bottom, left + 380, bottom + 18, hours
            for (n = 1; n <= careers; ++n) {
                printf "<polyline fill=\"none\" stroke-width=\"2\" stroke=\"%s\" points=\"", colors[n]
                for (h = 1; h <= last[n]; ++h)
                    printf "%.1f,%.1f ", left + 380 * h / hours, bottom - 210 * value[n, h, c] / (most[c] ? most[c] : 1)
                print "\"/>"
            }
        }
        for (n = 1; n <= careers; ++n) printf "<text x=\"%d\" y=\"605\" fill=\"%s\">hero %s</text>", n * 140 - 70, colors[n], name[n]
        print "</svg>"
    }' >"$folder/careers.svg"
[ ! -s "$folder/faults.txt" ]
