#pragma once

#include "engine/base/Geometry.h"

#include <algorithm>
#include <cmath>
#include <cstdint>

/// The limit for amounts that come from outside, such as the server's, so that two of them can be added or subtracted
/// without an overflow. Ids aren't limited.
inline constexpr int kLargestNumber = 1'000'000'000;

/// The number without its decimals, limited to `kLargestNumber` in both directions; 0 for NaN.
template <class Number>
int boundedNumber(Number number) {
    if (number != number) return 0;
    return static_cast<int>(std::clamp<Number>(number, -kLargestNumber, kLargestNumber));
}

/// Wraps a position on a ring of length 1 into [0, 1): 1.25 becomes 0.25, and -0.25 becomes 0.75.
inline float wrapUnit(float x) {
    const float wrapped = x - std::floor(x);
    return wrapped < 1 ? wrapped : 0;  // a number just below 0 rounds up to 1
}

/// Packs a tile's coordinates into one number, which the maps and their messages use as the tile's index: the column in
/// the low 8 bits, the row in the bits above.
inline int packTileCoord(engine::Point tile) {
    return static_cast<int>(tile.x) | static_cast<int>(tile.y) << 8;
}
