/*
 * Builds the node tree of an isometric map: init() reads the file, sizes the node and adds a child
 * for each layer, while the objects are kept in a dictionary by group. The parsed file is dropped
 * at the end of init(), so the layers must take what they need from it while they are created.
 */
#include "engine/tiles/TileMap.h"

#include "engine/scene/Director.h"
#include "engine/tiles/TileLayer.h"
#include "engine/tiles/TileMapFile.h"

#include <cmath>

namespace engine {

TileMap* TileMap::create(const std::string& file) {
    return createObject<TileMap>(file);
}

bool TileMap::init(const std::string& file) {
    const auto content = readTileMap(file);
    if (!content) return false;
    mapSize_ = {static_cast<float>(content->columns), static_cast<float>(content->rows)};
    tileSize_ = {static_cast<float>(content->tileWidth), static_cast<float>(content->tileHeight)};
    // A step along a column or a row moves by half a tile in both directions, so 10 columns and 6
    // rows are 8 tiles wide and 8 high.
    const float diagonals = (mapSize_.width + mapSize_.height) / 2;
    setContentSize(tileSize_ * (diagonals / Director::shared().getContentScaleFactor()));

    int z = 0;
    for (const auto& layer : content->layers) addChild(createObject<TileLayer>(*content, layer), z++);
    // If two groups share a name, the first one stays.
    for (const auto& group : content->objectGroups) objects_.emplace(group.name, group.objects);
    return Node::init();
}

TileLayer* TileMap::getLayer(std::string_view name) const {
    for (const auto& child : getChildren()) {
        auto* layer = dynamic_cast<TileLayer*>(child.get());
        if (layer && layer->getName() == name) return layer;
    }
    return nullptr;
}

const Array& TileMap::getObjects(std::string_view group) const {
    static const Array none;
    const auto found = objects_.find(group);
    return found == objects_.end() ? none : found->second;
}

void TileMap::visit(DrawList& list, const Transform& parent) {
    const Transform world = toParent().then(parent);
    Transform aligned = parent;
    // Shifts the parent's transform by what rounding changes: a map at 10.3 gets -0.3 and lands on
    // 10.
    aligned.tx += std::round(world.tx) - world.tx;
    aligned.ty += std::round(world.ty) - world.ty;
    Node::visit(list, aligned);
}

}  // namespace engine
