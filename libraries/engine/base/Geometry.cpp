/*
 * Reads points from text and finds the bounds of transformed rectangles.
 */
#include "engine/base/Geometry.h"

#include <algorithm>
#include <cstdio>

namespace engine {

Point parsePoint(const std::string& text) {
    Point point;
    // A failed scan may already have filled x, so a new point is returned then.
    return std::sscanf(text.c_str(), " { %f , %f }", &point.x, &point.y) == 2 ? point : Point{};
}

Rect boundsOf(const Rect& rect, const Transform& transform) {
    // After a rotation, any corner can be the outermost, so all four are compared.
    const Point corners[] = {transform.apply({rect.minX(), rect.minY()}), transform.apply({rect.maxX(), rect.minY()}),
                             transform.apply({rect.minX(), rect.maxY()}), transform.apply({rect.maxX(), rect.maxY()})};
    const auto [left, right] = std::ranges::minmax(corners, {}, &Point::x);
    const auto [bottom, top] = std::ranges::minmax(corners, {}, &Point::y);
    return {left.x, bottom.y, right.x - left.x, top.y - bottom.y};
}

}  // namespace engine
