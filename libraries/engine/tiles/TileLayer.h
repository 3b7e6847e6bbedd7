#pragma once

#include "engine/drawing/TextureMap.h"
#include "engine/scene/Node.h"
#include "engine/tiles/TileMapFile.h"

#include <string>
#include <vector>

namespace engine {

/// One layer of a TileMap, created by the TileMap. Draws only the tiles that are in the window.
class TileLayer : public Node {
public:
    bool init(const TileMapFile& map, const TileMapFile::Layer& layer);
    const std::string& getName() const { return name_; }

    void draw(DrawList& list, const Transform& world) override;

private:
    /// How one kind of tile looks.
    struct Picture {
        Ref<Texture> texture;
        TextureMap map;
        Size size;
    };

    std::string name_;
    int columns_ = 0, rows_ = 0;
    std::uint8_t opacity_ = 255;
    Size half_;     ///< half the size of a tile
    Size largest_;  ///< the largest size of the pictures, which may reach beyond their tile at the top and at the right
    std::vector<Picture> pictures_;
    /// For each tile, row by row, its picture's number in `pictures_`, counted from 1. 0: no tile.
    std::vector<std::uint32_t> tiles_;
};

}  // namespace engine
