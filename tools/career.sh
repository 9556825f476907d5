#!/usr/bin/env bash
# Lets automatic players live whole careers, from nothing on: tools/career.sh HOURS [HERO]... An hour of play takes about
# seven seconds. In the end it judges them (tools/career_report.py) and draws level, gold, power and lost tries into
# build/careers/careers.svg. What each had to say lies beside it, in HERO-SEED/log. It fails when a career ends with an
# error, or when the careers break what docs/balance.md promises. SEED="5 6 7" lives each of them three times, and JOBS=1
# plays one at a time instead of two.
set -u
[ $# -gt 0 ] || { sed -n '2,7s/^# //p' "$0"; exit 2; }
cd "$(dirname "$0")/.." || exit 1
export house=$PWD folder=$PWD/build/careers hours=$1
shift
[ $# -gt 0 ] || set -- 10101 10102 10103 10104 10105 10106

career() { # HERO-SEED
    local place=$folder/$1
    mkdir -p "$place"
    printf '%s\n' "wait object (Button)begin" "hero ${1%-*}" "enter 1000" "within 100000000 career $hours" >"$place/steps"
    "$house/build/${BUILD:-play}/emberroad" --unseen --size 320x180 --seed "${1#*-}" --data "$place/data" \
        --drive "$place/steps" >"$place/log" 2>&1
    local code=$?
    [ $code = 0 ] || echo "FAULT $place ended with $code: $(grep -a '^\[error\]\|Journey\|journey' "$place/log" | tail -n 1)"
}
export -f career

rm -rf "$folder"
mkdir -p "$folder"
careers=()
for seed in ${SEED:-1}; do
    for hero in "$@"; do careers+=("$hero-$seed"); done
done
printf '%s\n' "${careers[@]}" | xargs -P "${JOBS:-2}" -I CAREER bash -c 'career CAREER' | tee "$folder/faults.txt"
tools/career_report.py "${careers[@]/#/$folder/}" && [ ! -s "$folder/faults.txt" ]
