#include "Utils/Time.h"

#include "Utils/Text.h"
#include "engine/base/Clock.h"

#include <algorithm>
#include <array>
#include <chrono>

namespace {

TimeUnitWords& unitWords() {
    static TimeUnitWords words;
    return words;
}

std::string wordFor(int unit) {
    return unitWords() ? unitWords()(unit) : std::string();
}

/// Splits a duration into days, hours, minutes and seconds.
std::array<int, 4> unitsOf(int seconds) {
    return {seconds / 86400, seconds % 86400 / 3600, seconds % 3600 / 60, seconds % 60};
}

std::int64_t millisOf(auto moment) {
    return std::chrono::duration_cast<std::chrono::milliseconds>(moment.time_since_epoch()).count();
}

template <class Word>
std::string twoLargestUnits(int seconds, Word word) {
    const auto units = unitsOf(seconds);
    const auto largest = std::find_if(units.begin(), units.end(), [](int count) { return count != 0; });
    const auto end = largest + std::min<std::ptrdiff_t>(units.end() - largest, 2);
    std::string text;
    for (auto unit = largest; unit != end && *unit != 0; ++unit) {
        text += intToString(*unit) + word(static_cast<int>(unit - units.begin()) + 1);
    }
    return text;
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
    return getTimeMillis() + std::int64_t{seconds} * 1000;
}

int timeSpan(std::int64_t start, std::int64_t end) {
    return static_cast<int>(static_cast<std::uint32_t>(end) - static_cast<std::uint32_t>(start));
}

void setTimeUnitWords(TimeUnitWords words) {
    unitWords() = std::move(words);
}

std::string formatDuration(int seconds) {
    const auto units = unitsOf(std::max(seconds, 0));
    std::size_t first = 2;  // minutes and seconds always show
    if (units[0] > 0) {
        first = 0;
    } else if (units[1] > 0) {
        first = 1;
    }
    std::string text;
    for (std::size_t i = first; i < units.size(); ++i) {
        text += formatString("%02d", units[i]) + wordFor(static_cast<int>(i) + 1);
    }
    return text;
}

std::string formatDurationShort(std::string_view format, int seconds) {
    return fillFormat(format, twoLargestUnits(seconds, wordFor));
}

std::string formatDurationLetters(int seconds) {
    return twoLargestUnits(seconds, [](int unit) { return std::string(1, " DHMS"[unit]); });
}

std::string formatClock(int seconds) {
    const auto units = unitsOf(seconds);
    return formatString("%02d:%02d:%02d", units[1], units[2], units[3]);
}
