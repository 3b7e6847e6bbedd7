/*
 * Stores a shift for each grid point and moves other points by a blend of the four shifts around
 * them. `bend` replaces all shifts, and `bent` reads them.
 */
#include "engine/drawing/Mesh.h"

#include <algorithm>

namespace engine {

Mesh::Mesh(int columns, int rows, Size tile)
    : columns_(columns), rows_(rows), tile_(tile), shifts_(std::size_t{1} * (columns + 1) * (rows + 1)) {}

Mesh* Mesh::create(int columns, int rows, Size window) {
    // At least one tile is needed, to divide by the count here and to have neighbours to blend in
    // `bent`.
    columns = std::max(columns, 1);
    rows = std::max(rows, 1);
    const Size tile{window.width / static_cast<float>(columns), window.height / static_cast<float>(rows)};
    return autoreleased(new Mesh(columns, rows, tile));
}

void Mesh::bend(const std::function<Point(Point place)>& shiftOf) {
    for (int row = 0; row <= rows_; ++row) {
        for (int column = 0; column <= columns_; ++column) {
            shiftAt(column, row) =
                shiftOf({static_cast<float>(column) * tile_.width, static_cast<float>(row) * tile_.height});
        }
    }
}

Point Mesh::bent(Point place) const {
    // A point outside the window moves like the nearest point of the window's edge.
    const float x = std::clamp(place.x / tile_.width, 0.0f, static_cast<float>(columns_));
    const float y = std::clamp(place.y / tile_.height, 0.0f, static_cast<float>(rows_));
    // On the right edge of 4 columns, `x` is 4. The last tile, 3, is used with `right` = 1, since
    // tile 4 has no right neighbour.
    const int column = std::min(static_cast<int>(x), columns_ - 1), row = std::min(static_cast<int>(y), rows_ - 1);
    const Point* below = &shifts_[static_cast<std::size_t>(row * (columns_ + 1) + column)];
    const Point* above = below + columns_ + 1;
    const float right = x - static_cast<float>(column), up = y - static_cast<float>(row);
    // Blends along the tile's lower and upper edge, then between the two.
    const Point low = below[0] + (below[1] - below[0]) * right;
    const Point high = above[0] + (above[1] - above[0]) * right;
    return place + low + (high - low) * up;
}

}  // namespace engine
