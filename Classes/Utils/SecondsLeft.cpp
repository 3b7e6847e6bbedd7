/*
 * Stores an end one second later than asked and derives the count from the clock at each reading.
 */
#include "Utils/SecondsLeft.h"

#include "Utils/Time.h"

#include <algorithm>

namespace {
constexpr std::int64_t kSecond = 1000;
}

SecondsLeft::SecondsLeft(std::int64_t seconds) : end_(seconds > 0 ? getTimeMillis() + (seconds + 1) * kSecond : 0) {}

SecondsLeft::operator int() const {
    const std::int64_t left = end_ - getTimeMillis();
    // Just after a start with 60, 61000 ms are left: 60999 / 1000 gives 60.
    return left > 0 ? static_cast<int>(std::max<std::int64_t>((left - 1) / kSecond, 1)) : 0;
}

bool SecondsLeft::hasJustEnded() {
    if (end_ == 0 || *this > 0) return false;
    end_ = 0;
    return true;
}
