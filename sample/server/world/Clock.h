#pragma once

#include "engine/base/Clock.h"

#include <algorithm>
#include <chrono>

namespace practice {

/// The server uses the game's clock. So if both run in the same process, their times always agree.
using engine::Clock;

inline bool hasPassed(Clock::time_point moment) {
    return moment <= Clock::now();
}

/// Whether `secondsUntil` rounds down. Guarded by the world's lock.
inline bool roundsSecondsDown = false;

/// The seconds that the game is told. The server itself asks `hasPassed`, which is exact.
inline int secondsUntil(Clock::time_point moment) {
    using std::chrono::seconds;
    const auto left = moment - Clock::now();
    const auto told = roundsSecondsDown ? std::chrono::floor<seconds>(left) : std::chrono::ceil<seconds>(left);
    return std::max(0, static_cast<int>(told.count()));
}

}  // namespace practice
