/*
 * Turns a fraction of a round into a point; 0.25 gives the center plus `radiusX`, at the right.
 */
#include "Component/rzEllipseConfig.h"

#include <cmath>
#include <numbers>

engine::Point rzEllipseConfig::at(float round) const {
    const float angle = round * 2 * std::numbers::pi_v<float>;
    return center + engine::Point{radiusX * std::sin(angle), radiusY * std::cos(angle)};
}
