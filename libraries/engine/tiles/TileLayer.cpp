/*
 * Prepares one layer of an isometric map and draws the part of it that the window shows. init()
 * looks up the file's tile numbers in the tilesets, lets equal numbers share one picture, and
 * keeps an index per tile. draw() turns the window into a range of horizontal lines, and for each
 * line into a range of columns, and looks up the pictures by those indexes. It relies on init()
 * having stored an index for every place of the grid.
 */
#include "engine/tiles/TileLayer.h"

#include "engine/drawing/DrawList.h"
#include "engine/drawing/TextureCache.h"
#include "engine/scene/Director.h"

#include <algorithm>
#include <cmath>
#include <unordered_map>

namespace engine {

namespace {
constexpr std::uint32_t kMirrored = 1u << 31, kUpsideDown = 1u << 30, kSidesSwapped = 1u << 29;
// Keeps the lower 28 bits. Bit 28 belongs neither to the number nor to the three flags, and is
// dropped.
constexpr std::uint32_t kTileNumber = (1u << 28) - 1;

TextureMap turned(TextureMap map, std::uint32_t tile) {
    // Mirrors the tile at the diagonal from its top left corner. The other two flags are applied after that.
    if (tile & kSidesSwapped) map = {map.at({1, 1}), map.up * -1, map.right * -1};
    return map.mirrored(tile & kMirrored, tile & kUpsideDown);
}

/// Where a tile lies in its set's picture, in pixels; without a size when the set has no such tile.
Rect placeInSet(const TileMapFile::Tileset& set, const Texture& texture, std::uint32_t index) {
    const int stepX = set.tileWidth + set.spacing, stepY = set.tileHeight + set.spacing;
    // The last tile has no spacing behind it, so one spacing is added before the division: two
    // tiles of 64 with a spacing of 2 take 130 pixels, and (130 + 2) / 66 is 2, while 130 / 66
    // would be 1.
    const int columns = std::max(0, (texture.pixelWidth() - set.margin + set.spacing) / stepX);
    const int rows = std::max(0, (texture.pixelHeight() - set.margin + set.spacing) / stepY);
    // Also returns when there are no columns, before the division by `columns` below.
    if (index >= static_cast<std::uint32_t>(columns * rows)) return {};
    const int column = static_cast<int>(index) % columns, row = static_cast<int>(index) / columns;
    return {static_cast<float>(set.margin + column * stepX), static_cast<float>(set.margin + row * stepY),
            static_cast<float>(set.tileWidth), static_cast<float>(set.tileHeight)};
}
}  // namespace

bool TileLayer::init(const TileMapFile& map, const TileMapFile::Layer& layer) {
    const float pixel = 1 / Director::shared().getContentScaleFactor();
    name_ = layer.name;
    columns_ = map.columns;
    rows_ = map.rows;
    opacity_ = static_cast<std::uint8_t>(std::lround(layer.opacity * 255));
    half_ = Size{static_cast<float>(map.tileWidth), static_cast<float>(map.tileHeight)} * (pixel / 2);
    setVisible(layer.isVisible);

    std::vector<Texture*> textures;
    for (const auto& set : map.tilesets) textures.push_back(TextureCache::shared().addImage(set.picture));

    std::unordered_map<std::uint32_t, std::uint32_t> known{{0, 0}};
    const auto pictureOf = [&](std::uint32_t tile) -> std::uint32_t {
        const std::uint32_t number = tile & kTileNumber;
        // Finds the first set that begins behind the number; the one before it holds the tile.
        // With sets from 1 and 65, number 64 is index 63 of the first set. This needs the sets
        // sorted by `firstTile`.
        const auto next = std::ranges::upper_bound(map.tilesets, number, {}, &TileMapFile::Tileset::firstTile);
        if (next == map.tilesets.begin()) return 0;
        const auto& set = *std::prev(next);
        Texture* texture = textures[static_cast<std::size_t>(&set - map.tilesets.data())];
        const Rect place = texture ? placeInSet(set, *texture, number - set.firstTile) : Rect{};
        if (place.size == Size{}) return 0;
        const Rect inPoints{place.origin * pixel, place.size * pixel};
        pictures_.push_back({texture, turned(TextureMap::of(*texture, inPoints), tile), inPoints.size});
        largest_ = {std::max(largest_.width, inPoints.size.width), std::max(largest_.height, inPoints.size.height)};
        return static_cast<std::uint32_t>(pictures_.size());
    };
    tiles_.reserve(layer.tiles.size());
    for (const std::uint32_t tile : layer.tiles) {
        // The key includes the flags, so a mirrored tile gets a picture of its own. A result of 0,
        // for a tile without a picture, is remembered too.
        const auto [entry, isNew] = known.try_emplace(tile);
        if (isNew) entry->second = pictureOf(tile);
        tiles_.push_back(entry->second);
    }
    return Node::init();
}

void TileLayer::draw(DrawList& list, const Transform& world) {
    const Rect window = boundsOf({{}, Director::shared().getWinSize()}, world.inverse());
    // Tiles on one horizontal line have the same sum of column and row. The uppermost line is the farthest away, so it
    // is drawn first.
    const int lastLine = columns_ + rows_ - 2;
    // Lines count downwards while y grows upwards. The clamp comes before the cast, so that a
    // distant window can't exceed the range of an int.
    const auto lineAt = [&](float y) {
        return static_cast<int>(std::clamp(static_cast<float>(lastLine) - y / half_.height, -1.0f, lastLine + 1.0f));
    };
    const auto stepsTo = [&](float x) { return std::clamp(x / half_.width, -1.0f, lastLine + 2.0f); };
    const int first = std::max(0, lineAt(window.maxY()));
    const int last = std::min(lastLine, lineAt(window.minY() - largest_.height) + 1);
    const float left = stepsTo(window.minX() - largest_.width), right = stepsTo(window.maxX());

    for (int line = first; line <= last; ++line) {
        const auto columnAt = [&](float steps) { return (steps + static_cast<float>(line - rows_ + 1)) / 2; };
        // The first two limits of `from` and `to` keep both the row and the column inside the
        // grid, whatever the window is.
        const int from = std::max({0, line - rows_ + 1, static_cast<int>(std::floor(columnAt(left)))});
        const int to = std::min({line, columns_ - 1, static_cast<int>(std::ceil(columnAt(right)))});
        for (int column = from; column <= to; ++column) {
            const int row = line - column;
            const std::uint32_t tile = tiles_[static_cast<std::size_t>(row) * columns_ + column];
            if (tile == 0) continue;
            const Picture& picture = pictures_[tile - 1];
            const Point corner{static_cast<float>(column - row + rows_ - 1) * half_.width,
                               static_cast<float>(lastLine - line) * half_.height};
            list.addQuad(picture.texture.get(), {}, {corner, picture.size}, picture.map, world, kWhite, opacity_);
        }
    }
}

}  // namespace engine
