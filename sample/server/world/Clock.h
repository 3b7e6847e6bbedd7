#pragma once

#include "engine/base/Clock.h"

#include <algorithm>
#include <chrono>

namespace practice {

/// The server uses the game's clock. So if both run in the same process, their times always agree.
using engine::Clock;
inline int secondsUntil(Clock::time_point moment) {
    return std::max(0, static_cast<int>(std::chrono::ceil<std::chrono::seconds>(moment - Clock::now()).count()));
}

}  // namespace practice
