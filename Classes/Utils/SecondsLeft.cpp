#include "Utils/SecondsLeft.h"

#include "Utils/Time.h"

#include <algorithm>

SecondsLeft::SecondsLeft(std::int64_t seconds) : end_(seconds > 0 ? getTimeMillis() + seconds * 1000 : 0) {}

SecondsLeft::operator int() const {
    return static_cast<int>(std::max<std::int64_t>(end_ - getTimeMillis() + 999, 0) / 1000);
}

bool SecondsLeft::hasJustEnded() {
    if (end_ == 0 || *this > 0) return false;
    end_ = 0;
    return true;
}
