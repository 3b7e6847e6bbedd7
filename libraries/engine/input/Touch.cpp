#include "engine/input/Touch.h"

#include "engine/scene/Director.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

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

std::vector<Point> pointsOfThumb(Point middle) {
    const float step = shorterSide() * 0.05f;
    std::vector<Point> points;
    for (int x = -2; x <= 2; ++x) {
        const int highest = std::abs(x) == 2 ? 1 : 2;
        for (int y = -highest; y <= highest; ++y)
            points.push_back(middle + Point{static_cast<float>(x), static_cast<float>(y)} * step);
    }
    return points;
}

bool Touch::hasMoved() const {
    const Point way = location_ - start_;
    return std::hypot(way.x, way.y) >= tapSlack();
}

}  // namespace engine
