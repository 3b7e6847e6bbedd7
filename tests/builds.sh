# Several games that are started together must neither install packages nor build at the same time.
. scripts/common.sh
folder=$(mktemp -d) && trap 'rm -rf "$folder"' EXIT

alone() {
    mkdir "$folder/$1" && sleep 0.1 && rmdir "$folder/$1"
}
cmake() { alone building; }
# All packages seem to be missing, and none is really installed.
dpkg-query() { false; }
sudo() { "$@"; }
apt-get() { alone installing; }
env() { alone installing; }

for game in 1 2 3; do
    (install_packages && build "$folder" play --) >/dev/null &
    games+=($!)
done
for game in "${games[@]}"; do wait "$game" || exit 1; done

# A build folder that was copied here with the project is configured afresh; one that was made here isn't.
cmake() { echo "$*" >>"$folder/calls"; }
for place in "$PWD" /elsewhere; do
    echo "CMAKE_HOME_DIRECTORY:INTERNAL=$place" >"$folder/CMakeCache.txt"
    (build "$folder" play --)
done
[[ $(grep -n -e --fresh "$folder/calls" | cut -d: -f1) == 3 ]]
