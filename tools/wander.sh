#!/usr/bin/env bash
# Plays the game like somebody who does not know what he does, with the sanitizers: opens screens of the town, taps
# whatever can be tapped, then fights, again and again, several games at a time: tools/wander.sh MINUTES. What each of
# them had to say lies in build/wander/. It fails when one crashes, leaks, has an error to tell or finds no way back.
# JOBS=2 plays fewer at a time, BUILD=play without the sanitizers.
set -u
[ $# -gt 0 ] || { sed -n '2,6s/^# //p' "$0"; exit 2; }
cd "$(dirname "$0")/.." || exit 1
export house=$PWD folder=$PWD/build/wander end=$((SECONDS + $1 * 60))

# Some stages of tools/fights.sh, with the level of a hero who finds them a fair fight.
export stages='1001:3 2001:1 2003:6 2005:20 2007:32 5001:50 6001:10 7001:10'

wander() { # NUMBER
    local place=$folder/$1 stage
    mkdir -p "$place"
    stage=$(shuf -n 1 -e $stages)
    {
        printf '%s\n' "wait object (Button)begin" "hero 1010$((RANDOM % 6 + 1))" "grow ${stage#*:}" "/gold 1000000" \
            "/diamond 5000" "fate 3" "run 1" "tap (Button)msg_ok" "enter 1000" "run 2" "talk" # the stranger has come
        # What people stand for. The captain may have something to sell first, instead of his.
        for screen in $(cut -f 4 content/tables/homenpc.txt | grep panel_ | grep -v mercenaryshop | shuf -n 4); do
            printf '%s\n' "open $screen" "within 1800 wander 40 $RANDOM" "home"
        done
        printf '%s\n' "battle ${stage%:*}" "within 120 expect eBattleSceneLoadingState.EnterBattle" \
            "within 1800 veteran" "within 1800 over" "run 3" "within 1800 wander 20 $RANDOM"
    } >"$place/steps"
    timeout 1800 "$house/build/${BUILD:-check}/emberroad" --offscreen --seed "$1" --data "$place/data" \
        --drive "$place/steps" >"$place/log" 2>&1
    local code=$? fault
    rm -rf "$place/data"
    fault=$(grep -a '^\[error\]\|Sanitizer\|runtime error' "$place/log" | head -n 1)
    [ $code = 0 ] || fault="ended with $code: $fault$(grep -a 'Journey' "$place/log" | tail -n 1)"
    [ -z "$fault" ] && echo "well $place" || echo "FAULT $place: $fault"
}

rm -rf "$folder"
mkdir -p "$folder"
for ((job = 0; job < ${JOBS:-4}; ++job)); do
    for ((i = 1; SECONDS < end; ++i)); do
        wander $((job * 1000 + i))
    done &
done | tee "$folder.txt"
! grep -aq '^FAULT' "$folder.txt"
