#!/usr/bin/env bash
# Holds the house's rule: a file includes only headers of its own floor and of floors below. Names every file that looks
# upwards. Port slots that no Connect…() fills yet are only counted, or listed with --slots.
set -u
cd "$(dirname "$0")/../.." || exit 1

# Folder and floor, as in docs/house.md.
floors='
engine/ 0
game/tables/ 1
game/core/ 2
game/save/ 3
game/ui/ 4
game/features/ 5
game/platform/ 6
game/effects/ 7
game/places/ 8
game/battle/ 9
game/world/ 10
game/screens/ 11
game/app/ 12'

# The engine's rooms: which others each may know. Rooms not named here know everything but app.
rooms='
base base
scene base|scene|assets|physics
assets base|assets|host
store base|store
net base|net|host
input base|input
host base|host
physics base|scene|assets|physics
navigation base|scene|assets|physics|navigation
render base|scene|assets|render|host
audio base|scene|assets|audio'

grep -rnoE --include='*.hpp' --include='*.cpp' '^#include "(engine|game)/[^"]+"' engine game |
    awk -v floors="$floors" -v rooms="$rooms" '
    BEGIN {
        n = split(floors, lines, "\n")
        for (i = 1; i <= n; i++) if (split(lines[i], f, " ") == 2) { folder[++count] = f[1]; level[count] = f[2] }
        n = split(rooms, lines, "\n")
        for (i = 1; i <= n; i++) if (split(lines[i], f, " ") == 2) knows[f[1]] = "^(" f[2] ")$"
    }
    function floor(path, i) {
        for (i = 1; i <= count; i++) if (index(path, folder[i]) == 1) return level[i]
        return -1
    }
    {
        split($0, part, ":"); file = part[1]; line = part[2]
        match($0, /"[^"]+"/); header = substr($0, RSTART + 1, RLENGTH - 2)
        if (floor(file) < 0 || floor(header) > floor(file)) {
            print file ":" line ": looks upwards to " header; bad = 1
        } else if (floor(file) == 0) {
            split(file, from, "/"); split(header, to, "/")
            if ((from[2] in knows && to[2] !~ knows[from[2]]) || (to[2] == "app" && from[2] != "app")) {
                print file ":" line ": the room " from[2] " does not know " to[2]; bad = 1
            }
        }
    }
    END { exit bad }' || exit 1

# Port slots: "std::function<…> Name" in *Port.hpp, filled by "port.Name =" elsewhere.
open=$(find game -name '*Port.hpp' | sort | while read -r port; do
    sed -nE 's/^ +(std::function<.*> )?([A-Za-z_]+) =.*/\2/p' "$port" | while read -r slot; do
        grep -rqE --include='*.cpp' "[.>]$slot = " game || echo "  $slot ($port)"
    done
done)
[ -n "$open" ] || exit 0
count=$(wc -l <<<"$open")
if [ "${1:-}" = --slots ]; then
    echo "$count port slots are open:"
    echo "$open"
else
    echo "$count port slots are open; ./check --slots lists them."
fi
