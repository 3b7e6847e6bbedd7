/*
 * Judges distances between touch points as fractions of the window's shorter side, so swapping
 * width and height changes no limit.
 */
#include "engine/input/Touch.h"

#include "engine/scene/Director.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {
float shorterSide() {
    const Size window = Director::shared().getWinSize();
    return std::min(window.width, window.height);
}
}  // namespace

float tapSlack() {
    return shorterSide() * 0.02f;
}

bool isSameFingertip(Point a, Point b) {
    return std::hypot(a.x - b.x, a.y - b.y) < shorterSide() * 0.05f;
}

bool isSameThumb(Point a, Point b) {
    return std::hypot(a.x - b.x, a.y - b.y) < shorterSide() * 0.15f;
}

bool Touch::hasMoved() const {
    // Only the current distance counts, so a finger that returns to its start hasn't moved.
    const Point way = location_ - start_;
    return std::hypot(way.x, way.y) >= tapSlack();
}

}  // namespace engine
