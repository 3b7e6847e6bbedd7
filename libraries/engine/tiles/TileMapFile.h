#pragma once

#include "engine/files/Value.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace engine {

/// The content of a map file (".tmx") with an isometric map. Its tiles are counted from the map's top corner. Lengths,
/// and the places of objects, are in pixels of the art.
struct TileMapFile {
    struct Tileset {
        std::uint32_t firstTile = 0;
        int tileWidth = 0, tileHeight = 0;
        int margin = 0, spacing = 0;
        std::string picture;
    };
    /// The numbers of the tiles, row by row. 0 means no tile. The three highest bits say how the tile is mirrored or
    /// rotated.
    using Tiles = std::vector<std::uint32_t>;
    struct Layer {
        std::string name;
        bool isVisible = true;
        float opacity = 1;
        Tiles tiles;
    };
    struct ObjectGroup {
        std::string name;
        /// Each object is a dictionary with its "name", "type", "x", "y" and its properties. "y" is the object's lower
        /// edge, counted from the bottom of the map.
        Array objects;
    };

    int columns = 0, rows = 0;
    int tileWidth = 0, tileHeight = 0;
    std::vector<Tileset> tilesets;  ///< sorted by their first tile
    std::vector<Layer> layers;
    std::vector<ObjectGroup> objectGroups;
};

/// Nothing, with a log line that says why, when the file is missing, broken or of another kind.
std::optional<TileMapFile> readTileMap(const std::string& file);

}  // namespace engine
