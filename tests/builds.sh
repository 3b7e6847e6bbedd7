# When several games are started at the same time, only one of them at a time may install packages or build.
. scripts/common.sh
folder=$(mktemp -d) && trap 'rm -rf "$folder"' EXIT

alone() {
    mkdir "$folder/$1" && sleep 0.1 && rmdir "$folder/$1"
}
cmake() { alone building; }
# These functions replace the real commands: all packages seem to be missing, but nothing is installed.
dpkg-query() { false; }
sudo() { "$@"; }
apt-get() { alone installing; }
env() { alone installing; }

for game in 1 2 3; do
    (install_packages && build "$folder" play --) >/dev/null &
    games+=($!)
done
for game in "${games[@]}"; do wait "$game" || exit 1; done

# If the project was copied here together with its build folder, that folder must be configured again (--fresh). A build
# folder that was created here keeps its configuration.
cmake() { echo "$*" >>"$folder/calls"; }
for place in "$PWD" /elsewhere; do
    echo "CMAKE_HOME_DIRECTORY:INTERNAL=$place" >"$folder/CMakeCache.txt"
    (build "$folder" play --)
done
[[ $(grep -n -e --fresh "$folder/calls" | cut -d: -f1) == 3 ]]
