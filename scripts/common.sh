# Functions that ./play and ./check share. Both source this file in the project's root.

fail() {
    echo "$*" >&2
    exit 1
}

# take_turn NAME
# Takes the lock of the file that the caller has opened as descriptor 9. If another process holds the lock, prints a
# message and waits.
take_turn() {
    flock --nonblock 9 || { echo "Waiting for another $1 to end." && flock 9; }
}

# install_packages [MORE]
# Installs the Debian packages that are missing; silent when all are there. Other systems only get a hint.
install_packages() {
    local wanted missing=() package as_root=()
    mapfile -t wanted < <(grep -v '^#' scripts/packages.txt)
    wanted+=("$@")
    if ! command -v dpkg-query >/dev/null; then
        echo "This isn't Debian: please install the packages of scripts/packages.txt yourself, under your system's names."
        return
    fi
    for package in "${wanted[@]}"; do
        [[ $(dpkg-query -W -f='${db:Status-Status}' "$package" 2>/dev/null) == installed ]] || missing+=("$package")
    done
    ((${#missing[@]})) || return 0

    if ((EUID != 0)); then
        command -v sudo >/dev/null || fail "Missing packages, and no sudo to install them: ${missing[*]}"
        as_root=(sudo)
    fi
    {
        take_turn installation
        echo "Installing ${missing[*]}"
        "${as_root[@]}" apt-get update -qq &&
            "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" ||
            fail "The packages could not be installed."
    } 9<scripts/packages.txt
}

# build FOLDER TARGETS -- CMAKE-OPTIONS
# Only one build at a time runs in a folder, since two builds would overwrite each other's files. A build that had to
# wait finds most of its work done.
build() {
    local folder=$1 targets=()
    shift
    while (($#)) && [[ $1 != -- ]]; do
        targets+=("$1")
        shift
    done
    shift
    if command -v ccache >/dev/null; then
        export CCACHE_BASEDIR=$PWD CCACHE_NOHASHDIR=1
        set -- "$@" -DCMAKE_CXX_COMPILER_LAUNCHER=ccache
    fi
    mkdir -p "$folder"
    {
        take_turn "build in $folder"
        # CMake's cache holds the project's path. If the project has been copied or renamed, the build is set up anew.
        local place
        place=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$folder/CMakeCache.txt" 2>/dev/null)
        [[ ! $place || $place -ef . ]] || set -- --fresh "$@"
        cmake -S . -B "$folder" -G Ninja --log-level=WARNING "$@" >/dev/null || fail "The build could not be set up."
        cmake --build "$folder" --target "${targets[@]}" || fail "The build failed."
    } 9>"$folder/build.lock" || fail "Nothing can be built in $folder: it can't be written to."
}

# Servers on this machine are never reached through a proxy.
export no_proxy="127.0.0.1,localhost${no_proxy:+,$no_proxy}"
