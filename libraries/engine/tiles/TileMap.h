#pragma once

#include "engine/files/Value.h"
#include "engine/scene/Node.h"

#include <map>
#include <string>
#include <string_view>

namespace engine {

class TileLayer;

/// An isometric map. Its layers are children, whose z counts from 0 in the order of the file, so that other nodes can
/// stand between them. No seams show when the map is scaled, if the tiles' pictures reach a pixel beyond their
/// diamonds.
class TileMap : public Node {
public:
    /// Null, with a log line, when there is no such map.
    static TileMap* create(const std::string& file);
    bool init(const std::string& file);

    /// In tiles.
    Size getMapSize() const { return mapSize_; }
    /// In pixels of the art.
    Size getTileSize() const { return tileSize_; }
    /// Null when there is none.
    TileLayer* getLayer(std::string_view name) const;
    /// The objects of a group; each is a dictionary, see TileMapFile.h. Empty when there is none.
    const Array& getObjects(std::string_view group) const;

    /// Draws the map at whole pixels. Between these, the tiles would show their seams.
    void visit(DrawList& list, const Transform& parent) override;

private:
    Size mapSize_, tileSize_;
    std::map<std::string, Array, std::less<>> objects_;
};

}  // namespace engine
