#pragma once

#include <algorithm>
#include <chrono>

namespace practice {

using Clock = std::chrono::steady_clock;
inline int secondsUntil(Clock::time_point moment) {
    return std::max(0, static_cast<int>(std::chrono::ceil<std::chrono::seconds>(moment - Clock::now()).count()));
}

}  // namespace practice
