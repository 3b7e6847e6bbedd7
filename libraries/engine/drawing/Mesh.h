#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Object.h"

#include <functional>
#include <vector>

namespace engine {

/// A grid over the whole window whose points can be moved. This distorts the pictures of the node that uses the mesh,
/// see `Node::setMesh`. MeshAction makes the meshes and moves their points.
class Mesh : public Object {
public:
    static Mesh* create(int columns, int rows, Size window);

    /// Moves each point of the grid from its original place by what `shiftOf` returns for that place.
    void bend(const std::function<Point(Point place)>& shiftOf);
    /// Where the bent grid draws this point of the window.
    Point bent(Point place) const;
    Size tileSize() const { return tile_; }

private:
    Mesh(int columns, int rows, Size tile);
    Point& shiftAt(int column, int row) { return shifts_[static_cast<std::size_t>(row * (columns_ + 1) + column)]; }

    int columns_, rows_;
    Size tile_;
    /// How far each corner of the tiles is moved, row by row from the bottom.
    std::vector<Point> shifts_;
};

}  // namespace engine
