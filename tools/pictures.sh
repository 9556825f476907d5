#!/usr/bin/env bash
# Plays a journey on every shape of screen and in both languages, so that a screen's pictures can be looked at side by
# side: tools/pictures.sh JOURNEY [options for the game]. They lie in build/pictures/SIZE-LANGUAGE/.
set -u
[ $# -gt 0 ] || { sed -n '2,3s/^# //p' "$0"; exit 2; }
journey=$(realpath "$1") || exit 1
shift
cd "$(dirname "$0")/.." || exit 1
house=$PWD
failed=0
for size in 1024x768 1366x768 1707x768; do
    for language in en_GB zh_CN; do
        folder=$house/build/pictures/$size-$language
        rm -rf "$folder"
        mkdir -p "$folder"
        (cd "$folder" && LC_ALL=$language.UTF-8 "$house/build/play/emberroad" --offscreen --data data --size "$size" \
            --drive "$journey" "$@" >log 2>&1) || { tail -n 3 "$folder/log"; failed=1; }
        rm -rf "$folder/data"
        echo "$folder: $(find "$folder" -name '*.png' -printf '%f ')"
    done
done
exit $failed
