#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Object.h"

#include <functional>
#include <vector>

namespace engine {

/// A net over the whole window whose points can be moved: what a node draws through it bends along. Belongs to the
/// action that moves it; see MeshActions.h.
class Mesh : public Object {
public:
    static Mesh* create(int columns, int rows, Size window);

    /// Moves each point from where it stands at rest by what `shiftOf` answers for that place.
    void bend(const std::function<Point(Point place)>& shiftOf);
    /// Where a point of the window has gone.
    Point bent(Point place) const;
    Size tileSize() const { return tile_; }

private:
    Mesh(int columns, int rows, Size tile);
    Point& shiftAt(int column, int row) { return shifts_[static_cast<std::size_t>(row * (columns_ + 1) + column)]; }

    int columns_, rows_;
    Size tile_;
    /// Of the tiles' corners, row by row from the bottom.
    std::vector<Point> shifts_;
};

}  // namespace engine
