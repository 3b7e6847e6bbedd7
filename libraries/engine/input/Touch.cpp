#include "engine/input/Touch.h"

#include "engine/scene/Director.h"

#include <algorithm>
#include <cmath>

namespace engine {

float tapSlack() {
    const Size window = Director::shared().getWinSize();
    return std::min(window.width, window.height) * 0.02f;
}

bool isSameFingertip(Point a, Point b) {
    const Size window = Director::shared().getWinSize();
    return std::hypot(a.x - b.x, a.y - b.y) < std::min(window.width, window.height) * 0.05f;
}

bool Touch::hasMoved() const {
    const Point way = location_ - start_;
    return std::hypot(way.x, way.y) >= tapSlack();
}

}  // namespace engine
