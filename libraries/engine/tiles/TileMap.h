#pragma once

#include "engine/files/Value.h"
#include "engine/scene/Node.h"

#include <map>
#include <string>
#include <string_view>

namespace engine {

class TileLayer;

/// An isometric map. Its layers are child nodes with the z values 0, 1, 2 and so on, in the sequence of the file. So
/// other nodes can be placed between two layers. If the map is scaled, the tiles' pictures must reach a pixel beyond
/// their diamonds; otherwise gaps are visible between the tiles.
class TileMap : public Node {
public:
    /// Null, with a log line, when there is no such map.
    static TileMap* create(const std::string& file);
    bool init(const std::string& file);

    /// In tiles.
    Size getMapSize() const { return mapSize_; }
    /// In pixels of the art.
    Size getTileSize() const { return tileSize_; }
    /// The layer with this name, or null.
    TileLayer* getLayer(std::string_view name) const;
    /// The objects of a group; each is a dictionary, see TileMapFile.h. Empty when there is none.
    const Array& getObjects(std::string_view group) const;

    /// Moves the map to whole pixels before it is drawn. Otherwise, gaps would be visible between the tiles.
    void visit(DrawList& list, const Transform& parent) override;

private:
    Size mapSize_, tileSize_;
    std::map<std::string, Array, std::less<>> objects_;
};

}  // namespace engine
