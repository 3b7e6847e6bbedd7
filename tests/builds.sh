# Several games that are started together must not build at the same time.
. scripts/common.sh
folder=$(mktemp -d) && trap 'rm -rf "$folder"' EXIT

cmake() {
    mkdir "$folder/busy" && sleep 0.1 && rmdir "$folder/busy"
}
for game in 1 2 3; do
    (build "$folder" play --) &
    games+=($!)
done
for game in "${games[@]}"; do wait "$game" || exit 1; done
