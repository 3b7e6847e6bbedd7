#pragma once

#include "engine/base/Geometry.h"

/// The ring on which cards turn, seen at a slant.
struct rzEllipseConfig {
    engine::Point center;
    float radiusX = 0;
    float radiusY = 0;

    /// The place at a fraction of a whole turn: 0 is the top, and it goes on clockwise.
    engine::Point at(float round) const;
};
