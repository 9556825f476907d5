#!/usr/bin/env bash
# How long each hero needs, fighting by himself, for one monster and for five: tools/duels.sh [LEVEL [MONSTER [TIMES]]]. All
# wear what they found on the way to that level. Numbers are seconds and, in brackets, the health that is left in percent.
# What they had to say lies in build/duels/.
set -u
cd "$(dirname "$0")/.." || exit 1
level=${1:-20} monster=${2:-20006} times=${3:-4}
export folder=$PWD/build/duels
rm -rf "$folder" && mkdir -p "$folder"

duel() { # HERO COUNT SEED LEVEL MONSTER
    local place=$folder/$1-$2-$3
    printf '%s\n' "wait object (Button)begin" "hero $1" "grow $4" "battle 3001" \
        "within 60 expect eBattleSceneLoadingState.EnterBattle" "tap (Button)auto" "run 1" \
        "within 400 duel $5 $2 $4" >"$place.steps"
    timeout 300 build/play/emberroad --unseen --size 640x360 --seed "$3" --data "$place.data" --drive "$place.steps" \
        >"$place.log" 2>&1
    rm -rf "$place.data"
    sed -n "s/^\[log\] Duel: \(won\|lost\) .* after \([0-9.]*\) seconds, the hero has \([0-9]*\)%$/$1 $2 \1 \2 \3/p" "$place.log"
}
export -f duel

for hero in 10101 10102 10103 10104 10105 10106; do
    for count in 1 5; do
        for ((seed = 1; seed <= times; ++seed)); do
            echo "$hero $count $seed $level $monster"
        done
    done
done | xargs -P "${JOBS:-6}" -L 1 bash -c 'duel "$@"' duel >"$folder.txt"

echo "hero   against one          against five"
sort "$folder.txt" | awk '
    { key = $1 " " $2; ++count[key]; lost[key] += $3 == "lost"; seconds[key] += $4; left[key] += $5; heroes[$1] }
    function tell(key) {
        return count[key] ? sprintf("%5.1f s (%d%%)%s", seconds[key] / count[key], left[key] / count[key],
                                    lost[key] ? ", lost " lost[key] : "") : "no answer"
    }
    END { for (hero in heroes) printf "%s  %-19s  %s\n", hero, tell(hero " 1"), tell(hero " 5") }' | sort
