# Shared by ./play and ./check: packages, configuring, building. Sourced with the tree's root as working folder.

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

install_packages() {
    local wanted missing=()
    wanted=$(grep -v '^#' tools/setup/packages.txt)
    command -v dpkg-query >/dev/null || stop "This needs Debian or one of its relatives: there is no dpkg here."
    local installed
    installed=$(dpkg-query -W -f '${db:Status-Abbrev} ${Package}\n' 2>/dev/null | sed -n 's/^ii  *//p')
    local name
    for name in $wanted; do
        grep -qxF "$name" <<<"$installed" || missing+=("$name")
    done
    [ ${#missing[@]} -gt 0 ] || return 0

    command -v apt-get >/dev/null || stop "These packages are missing, and there is no apt-get to install them: ${missing[*]}"
    local as_root=()
    if [ "$(id -u)" -ne 0 ]; then
        command -v sudo >/dev/null || stop "These packages are missing; install them as root, then start again: ${missing[*]}"
        as_root=(sudo)
    fi
    say "Installing ${#missing[@]} Debian packages: ${missing[*]}"
    "${as_root[@]}" apt-get update -qq || say "The package lists could not be renewed; trying with the old ones."
    "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y --no-install-recommends "${missing[@]}" \
        2>&1 | tee build/packages.log | dots
    [ "${PIPESTATUS[0]}" -eq 0 ] || stop "Installing them failed; build/packages.log tells why."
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
