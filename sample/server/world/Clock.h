#pragma once

#include "engine/base/Clock.h"

#include <algorithm>
#include <chrono>

namespace practice {

/// The server uses the game's clock. If both run in the same process, they go by the same time.
using engine::Clock;
inline int secondsUntil(Clock::time_point moment) {
    return std::max(0, static_cast<int>(std::chrono::ceil<std::chrono::seconds>(moment - Clock::now()).count()));
}

}  // namespace practice
