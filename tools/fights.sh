#!/usr/bin/env bash
# Plays automatic fights off screen, several at a time, and tells how they end. Stage, hero and seed are left to chance
# where they are not given: tools/fights.sh N [STAGE [HERO [LEVEL]]]. What each of them had to say lies in build/fights/.
# It fails when a fight crashes, does not end in time or has an error to tell. BUILD=check plays with the sanitizers, and
# JOBS=2 fewer at a time. HOUR=12 takes heroes as they were in the twelfth hour of their careers (tools/career.sh).
# HAND=veteran, or newcomer, fights by keys instead of "Auto".
set -u
[ $# -gt 0 ] || { sed -n '2,7s/^# //p' "$0"; exit 2; }
cd "$(dirname "$0")/.." || exit 1
export house=$PWD folder=$PWD/build/fights

# Each stage with the level of a hero who finds it a fair fight, all by himself. The lands from 6012 on ask for one who
# has lived a career: of that level, others lose there.
stages=(1001:3 1002:26 1003:60 2001:1 2002:4 2003:6 2004:14 2005:20 2006:26 2007:32 2008:40 2009:50 2010:55 2015:60
    2020:70 3001:55 5001:50 6001:10 6002:20 6003:38 6004:17 6005:17 6006:22 6007:30 6008:42 6009:38 6010:47 6011:52
    6012:18 6013:24 6014:30 6015:39 6016:47 6017:52 6018:52 6020:28 6021:32 6022:35
    6023:38 6024:42 6025:46 6026:49 6027:52 6028:56 7001:10 7002:18 7003:14 7004:18 8001:10)

fight() { # NUMBER STAGE HERO LEVEL
    local place=$folder/$1-$2-$3-$4 grow="grow $4" play="tap (Button)auto"
    [ -z "${HAND:-}" ] || play="within 3600 $HAND"
    mkdir -p "$place/data"
    if [ -n "${HOUR:-}" ]; then
        grow="run 0"
        local lives=("$house/build/careers/$3"-*/data/hour-"$HOUR"/save.db)
        cp "${lives[$1 % ${#lives[@]}]}" "$place/data/" 2>/dev/null ||
            { echo "FAULT $3 has not lived so long: tools/career.sh $HOUR $3"; return; }
    fi
    printf '%s\n' "wait object (Button)begin" "hero $3" "$grow" "battle $2" \
        "within 60 expect eBattleSceneLoadingState.EnterBattle" "$play" "within 3600 over" \
        "run 3" >"$place/steps"
    timeout 600 "$house/build/${BUILD:-play}/emberroad" --unseen --size 640x360 --seed "$1" --data "$place/data" \
        --drive "$place/steps" >"$place/log" 2>&1
    local code=$? fault
    rm -rf "$place/data"
    fault=$(grep -a '^\[error\]\|Sanitizer\|runtime error' "$place/log" | head -n 1)
    [ $code = 0 ] || fault="ended with $code: $fault"
    [ -z "$fault" ] || echo "FAULT $place: $fault"
    sed -n "s/^\[log\] Fight: \(won\|lost\) after \([0-9]*\) seconds, \([0-9]*\) fell, wave \([0-9]*\), the hero has \(.*\)$/$2 $3 $4 \1 \2 \3 \4 \5/p" \
        "$place/log"
}
export -f fight

rm -rf "$folder"
for ((i = 1; i <= $1; ++i)); do
    drawn=${stages[RANDOM % ${#stages[@]}]}
    stage=${2:-${drawn%:*}}
    for fair in "${stages[@]}"; do
        [ "${fair%:*}" != "$stage" ] || level=${fair#*:}
    done
    echo "$i $stage ${3:-1010$((RANDOM % 6 + 1))} ${4:-${level:-0}}"
done | xargs -P "${JOBS:-6}" -L 1 bash -c 'fight "$@"' fight | tee "$folder.txt" | grep -a '^FAULT'

echo "stage  won lost  seconds  fell"
grep -av '^FAULT' "$folder.txt" | sort -n | awk '
    { ++count[$1]; won[$1] += $4 == "won"; seconds[$1] += $5; fell[$1] += $6 }
    END { for (stage in count)
              printf "%s %7d %4d %8d %5d\n", stage, won[stage], count[stage] - won[stage],
                     seconds[stage] / count[stage], fell[stage] / count[stage] }' | sort -n
! grep -aq '^FAULT' "$folder.txt"
