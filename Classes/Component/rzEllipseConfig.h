#pragma once

#include "engine/base/Geometry.h"

/// The ellipse on which cards turn.
struct rzEllipseConfig {
    engine::Point center;
    float radiusX = 0;
    float radiusY = 0;

    /// The position after a fraction of a full turn: 0 is the top, then clockwise.
    engine::Point at(float round) const;
};
