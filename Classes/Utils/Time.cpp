/*
 * Converts the engine's clocks to whole milliseconds; deadlines must be compared with
 * `getTimeMillis`, not with the time of day.
 */
#include "Utils/Time.h"

#include "engine/base/Clock.h"

#include <chrono>

namespace {

std::int64_t millisOf(auto moment) {
    return std::chrono::duration_cast<std::chrono::milliseconds>(moment.time_since_epoch()).count();
}

}  // namespace

std::int64_t currentTimeMillis() {
    return millisOf(engine::Clock::timeOfDay());
}

std::int64_t getTimeMillis() {
    return millisOf(engine::Clock::now());
}

std::int64_t getTimeSeconds() {
    return getTimeMillis() / 1000;
}

std::int64_t deadlineMillis(int seconds) {
    // Widened before the multiplication, which would overflow an `int` from 2147484 seconds on.
    return getTimeMillis() + std::int64_t{seconds} * 1000;
}

int timeSpan(std::int64_t start, std::int64_t end) {
    // Only the low 32 bits count, so spans from 2^31 on wrap around.
    return static_cast<int>(static_cast<std::uint32_t>(end) - static_cast<std::uint32_t>(start));
}
