# Shared by ./play and ./check: packages, configuring, building. Sourced with the tree's root as working folder.

trap 'exit 130' INT

say() { printf '%s\n' "$*"; }
stop() {
    printf '%s\n' "$*" >&2
    exit 1
}

# Shows that something long goes on: a dot for every 20 lines that it writes.
dots() {
    local lines=0
    while read -r _; do
        ((++lines % 20)) || printf .
    done
    printf '\n'
}

# at_once MEGABYTES: how many jobs of that size run at once, one for each processor at most.
at_once() {
    local free jobs
    free=$(sed -n 's/^MemAvailable: *\([0-9]*\) kB/\1/p' /proc/meminfo)
    jobs=$((${free:-0} / 1024 / $1))
    [ $jobs -lt "$(nproc)" ] || jobs=$(nproc)
    echo $((jobs > 0 ? jobs : 1))
}

# One installs and builds at a time; what it holds ends with the program, or with `let_others`.
wait_for_others() {
    mkdir -p build 2>/dev/null
    [ -w build ] && [ -z "$(find build -maxdepth 1 ! -writable -print -quit)" ] ||
        stop "Files in $PWD/build belong to somebody else (root?). Give them back, then start again:
  sudo chown -R $(id -un) '$PWD/build'"
    exec 8>build/lock
    flock --nonblock 8 || {
        say "Another ./play or ./check is building here; waiting for it."
        flock 8
    }
}
let_others() {
    [ "$(id -u)" -ne 0 ] || chown -R --reference=. build # what root has built is the user's
    exec 8>&-
}

install_packages() {
    command -v dpkg-query >/dev/null || stop "This needs Debian or one of its relatives: there is no dpkg here."
    local wanted installed name missing=()
    wanted=$(grep -v '^#' tools/setup/packages.txt)
    # Those that were cut off on their way have other letters there, and are installed again.
    installed=$(dpkg-query -W -f '${db:Status-Abbrev} ${Package}\n' 2>/dev/null | sed -n 's/^[ih]i  *//p')
    for name in $wanted; do
        grep -qxF "$name" <<<"$installed" || missing+=("$name")
    done
    [ ${#missing[@]} -gt 0 ] || return 0

    say "Installing ${#missing[@]} Debian packages: ${missing[*]}"
    local install="apt-get install -y --no-install-recommends ${missing[*]}"
    command -v apt-get >/dev/null || stop "These packages are missing, and there is no apt-get to install them: ${missing[*]}"
    local as_root=()
    if [ "$(id -u)" -ne 0 ]; then
        as_root=(sudo)
        command -v sudo >/dev/null && sudo -v ||
            stop "You may not install them. Ask somebody who may for this, then start again:
  apt-get update && $install"
    fi
    as_root+=(env DEBIAN_FRONTEND=noninteractive)
    # Just after a start the system's own updates may be at work: they are waited for.
    local apt=("${as_root[@]}" apt-get -o DPkg::Lock::Timeout=600)
    "${apt[@]}" update -qq 2>build/packages.log || say "The package lists could not be renewed; trying with the old ones."
    finish_packages
    "${apt[@]}" ${install#apt-get } 2>&1 | tee build/packages.log | dots
    if [ "${PIPESTATUS[0]}" -ne 0 ]; then
        grep '^E:' build/packages.log | tail -n 5 >&2
        local free
        free=$(df --output=avail --block-size=1M / | tail -n 1)
        [ "$free" -gt 300 ] || say "Only $((free)) MB of the disk are free." >&2
        stop "Installing them failed; build/packages.log tells more."
    fi
}

# Whatever was being installed when the power went or the disk was full, by whomever, stands in the way of everything
# else. Torn packages come last: apt replaces none as long as another lacks what it depends on. Uses `apt` and `as_root`
# of its caller.
finish_packages() {
    [ -z "$(dpkg --audit 2>&1)" ] && [ -z "$(ls /var/lib/dpkg/updates)" ] && return
    say "An installation was cut off; bringing it to its end"
    {
        "${as_root[@]}" dpkg --configure -a --force-confold
        "${apt[@]}" install -y --fix-broken
        local torn
        torn=$(dpkg-query -W -f '${db:Status-Abbrev}${binary:Package}\n' | sed -n 's/^..R//p')
        [ -z "$torn" ] || "${apt[@]}" install -y --reinstall $torn
    } 2>&1 </dev/null | tee build/packages.log | dots
}

# What a power cut leaves behind is empty or torn, yet looks finished, and what is dated ahead of the clock never does.
# `unsafe` stands in the folder from a build's beginning until all of it is safe on the disk.
mend() {
    local folder=$1 started
    local bad=(-empty ! -name precompiled.cpp -o -newermt now) # that one is empty by right
    find . \( -path ./build -o -path ./.git \) -prune -o -type f -newermt now -exec touch {} +
    started=$(cat /proc/sys/kernel/random/boot_id)
    mkdir -p "$folder"
    if [ -f "$folder/unsafe" ] && [ "$(<"$folder/unsafe")" != "$started" ]; then
        bad+=(-o -newer "$folder/unsafe")
    fi
    if find "$folder" -type f ! -name '.ninja*' \( "${bad[@]}" \) -print -delete | grep -q .; then
        rm -f "$folder/build.ninja" # CMake looks after everything again
    fi
    [ -f "$folder/unsafe" ] || echo "$started" >"$folder/unsafe"
}
secure() {
    [ -z "$(find "$1" -type f -newer "$1/unsafe" ! -name '.ninja*' -print -quit)" ] || sync -f "$1"
    rm -f "$1/unsafe"
}

# build PRESET [TARGET…]: configures when needed, then builds what changed.
build() {
    local preset=$1
    shift
    local made_for
    made_for=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "build/$preset/CMakeCache.txt" 2>/dev/null)
    [ "$made_for" -ef . ] || rm -rf "build/$preset" # the tree was moved or copied, and CMake knows only the old place
    mend "build/$preset"
    if [ ! -f "build/$preset/build.ninja" ] || [ CMakePresets.json -nt "build/$preset/build.ninja" ]; then
        say "Preparing the build"
        cmake --preset "$preset" >"build/$preset.log" 2>&1 || {
            tail -n 20 "build/$preset.log" >&2
            stop "Preparing the build failed."
        }
    fi
    local targets=()
    [ $# -eq 0 ] || targets=(--target "$@")
    cmake --build "build/$preset" -j "$(at_once 400)" "${targets[@]}" || stop "Building failed."
    secure "build/$preset"
}
