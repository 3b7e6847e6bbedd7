#pragma once

#include "engine/base/Clock.h"

#include <algorithm>
#include <chrono>

namespace practice {

/// The game's, when it runs in the same process.
using engine::Clock;
inline int secondsUntil(Clock::time_point moment) {
    return std::max(0, static_cast<int>(std::chrono::ceil<std::chrono::seconds>(moment - Clock::now()).count()));
}

}  // namespace practice
