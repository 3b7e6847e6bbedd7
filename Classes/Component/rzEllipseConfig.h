#pragma once

#include "engine/base/Geometry.h"

/// The ring on which cards turn. The screen that shows it keeps it.
struct rzEllipseConfig {
    rzEllipseConfig() = default;
    rzEllipseConfig(engine::Point middle, float halfWidth, float halfHeight)
        : center(middle), orbitCenter(middle), radiusX(halfWidth), radiusY(halfHeight) {}

    engine::Point center;       ///< within the ring's own node
    engine::Point orbitCenter;  ///< where that node stands on its screen
    float radiusX = 0;
    float radiusY = 0;
};
