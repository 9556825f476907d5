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
    installed=$(dpkg-query -W -f '${db:Status-Abbrev} ${Package}\n' 2>/dev/null | sed -n 's/^[ih]i  *//p')
    for name in $wanted; do
        grep -qxF "$name" <<<"$installed" || missing+=("$name")
    done
    [ ${#missing[@]} -gt 0 ] || return 0

    local install="apt-get install -y --no-install-recommends ${missing[*]}"
    command -v apt-get >/dev/null || stop "These packages are missing, and there is no apt-get to install them: ${missing[*]}"
    local as_root=()
    if [ "$(id -u)" -ne 0 ]; then
        as_root=(sudo)
        command -v sudo >/dev/null && sudo -v ||
            stop "Some packages are missing. Ask somebody who may install them for this, then start again:
  $install"
    fi
    say "Installing ${#missing[@]} Debian packages: ${missing[*]}"
    # Just after a start the system's own updates may be at work: they are waited for.
    local apt=("${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get -o DPkg::Lock::Timeout=600)
    "${apt[@]}" update -qq 2>build/packages.log || say "The package lists could not be renewed; trying with the old ones."
    "${apt[@]}" ${install#apt-get } 2>&1 | tee build/packages.log | dots
    if [ "${PIPESTATUS[0]}" -ne 0 ]; then
        grep '^E:' build/packages.log | tail -n 5 >&2
        stop "Installing them failed; build/packages.log tells more."
    fi
}

# build PRESET [TARGET…]: configures when needed, then builds what changed.
build() {
    local preset=$1
    shift
    local made_for
    made_for=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "build/$preset/CMakeCache.txt" 2>/dev/null)
    [ "$made_for" -ef . ] || rm -rf "build/$preset" # the tree was moved or copied, and CMake knows only the old place
    if [ ! -f "build/$preset/build.ninja" ] || [ CMakePresets.json -nt "build/$preset/build.ninja" ]; then
        say "Preparing the build"
        cmake --preset "$preset" >"build/$preset.log" 2>&1 || {
            tail -n 20 "build/$preset.log" >&2
            stop "Preparing the build failed."
        }
    fi
    local targets=()
    [ $# -eq 0 ] || targets=(--target "$@")
    cmake --build "build/$preset" "${targets[@]}" || stop "Building failed."
}
