#pragma once

#include "engine/base/Geometry.h"

#include <algorithm>
#include <cmath>
#include <cstdint>

/// What amounts from outside are bounded to where they are kept or added up, so that two of them can be added or
/// subtracted. Numbers that name something stay as they are.
inline constexpr int kLargestNumber = 1'000'000'000;

/// Of a fraction the whole part; 0 for what is no number.
template <class Number>
int boundedNumber(Number number) {
    if (number != number) return 0;
    return static_cast<int>(std::clamp<Number>(number, -kLargestNumber, kLargestNumber));
}

/// Brings a position on a ring of length 1 back into its first turn, [0, 1).
inline float wrapUnit(float x) {
    const float wrapped = x - std::floor(x);
    return wrapped < 1 ? wrapped : 0;  // the smallest negative numbers round up to a whole turn
}

/// The index under which the maps and their messages know a tile: the column, and the row from bit 8 on.
inline int packTileCoord(engine::Point tile) {
    return static_cast<int>(tile.x) | static_cast<int>(tile.y) << 8;
}
