/*
 * Finds the upright rectangle that encloses a transformed one.
 */
#include "engine/base/Geometry.h"

#include <algorithm>

namespace engine {

Rect boundsOf(const Rect& rect, const Transform& transform) {
    // All four corners count, since a rotation can make any of them the outermost: a 4 by 2
    // rectangle turned by a right angle gets bounds of 2 by 4.
    const Point corners[] = {transform.apply({rect.minX(), rect.minY()}), transform.apply({rect.maxX(), rect.minY()}),
                             transform.apply({rect.minX(), rect.maxY()}), transform.apply({rect.maxX(), rect.maxY()})};
    const auto [left, right] = std::ranges::minmax(corners, {}, &Point::x);
    const auto [bottom, top] = std::ranges::minmax(corners, {}, &Point::y);
    return {left.x, bottom.y, right.x - left.x, top.y - bottom.y};
}

}  // namespace engine
