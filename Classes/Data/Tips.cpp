/*
 * Looks up the player's texts by tip id and builds texts for durations. Both tip functions share
 * one look-up with a fallback. The duration functions split the seconds into four counts, days
 * first; a count's index plus 1 is its unit number, since 0 stands for the year.
 */
#include "Data/Tips.h"

#include "Data/ItemTables.h"
#include "Data/RZDataCache.h"
#include "Utils/Text.h"
#include "engine/base/Log.h"

#include <algorithm>
#include <array>
#include <utility>
#include <vector>

namespace {

constexpr int kTimeUnits = 503000;  // names of the time units, from year to second
constexpr int kSecond = 4;

// A missing row and an empty word are treated alike: both give the fallback.
std::string textOr(const std::string& fallback, int tipId) {
    const auto* tip = RZDataCache::sharedRZDataCache()->row<RZTipsInfoData>(tipId);
    const std::string word = tip ? tip->getWord() : std::string();
    return word.empty() ? fallback : word;
}

/// Splits a duration into days, hours, minutes and seconds.
std::array<int, 4> unitsOf(int seconds) {
    // 93784 gives 1, 2, 3 and 4.
    return {seconds / 86400, seconds % 86400 / 3600, seconds % 3600 / 60, seconds % 60};
}

template <class Word>
std::string twoLargestUnits(int seconds, Word word) {
    const auto units = unitsOf(seconds);
    const auto largest = std::find_if(units.begin(), units.end(), [](int count) { return count != 0; });
    // Limited to the units that are left, so that a duration of mere seconds doesn't run past the
    // end.
    const auto end = largest + std::min<std::ptrdiff_t>(units.end() - largest, 2);
    std::string text;
    // Stops at the first 0, so a smaller unit never follows a gap: 86460 seconds, a day and a
    // minute, show only the day. For 0 seconds the text is empty.
    for (auto unit = largest; unit != end && *unit != 0; ++unit) {
        text += intToString(*unit) + word(static_cast<int>(unit - units.begin()) + 1);
    }
    return text;
}

}  // namespace

std::string getLanguageText(int tipId) {
    return textOr("???", tipId);
}

std::string getCfgText(int tipId) {
    if (tipId > 0) return textOr(formatString("错误号：%d ???", tipId), tipId);
    engine::log("!!!!!!!!!注意 tips id  为 %d", tipId);
    return {};
}

std::string getTimeUnitWord(int unit) {
    // Cached, since every countdown calls this function in each frame.
    static std::string text;
    static std::vector<std::string> words;
    // Comparing the text on each call notices a changed tip, while splitting happens only after a
    // change.
    if (std::string now = getLanguageText(kTimeUnits); now != text) {
        words = splitToVector(now, ',');
        text = std::move(now);
    }
    // The list may be shorter than five names, so its size is checked too.
    return unit >= 0 && unit <= kSecond && unit < std::ssize(words) ? words[unit] : std::string();
}

std::string formatDuration(int seconds) {
    // Negative durations are displayed as 0. With 3700 seconds, the text starts at the hour: 01,
    // 01 and 40, each followed by its word.
    const auto units = unitsOf(std::max(seconds, 0));
    std::size_t first = 2;  // minutes and seconds always show
    if (units[0] > 0) {
        first = 0;
    } else if (units[1] > 0) {
        first = 1;
    }
    std::string text;
    for (std::size_t i = first; i < units.size(); ++i) {
        text += formatString("%02d", units[i]) + getTimeUnitWord(static_cast<int>(i) + 1);
    }
    return text;
}

std::string formatDurationShort(std::string_view format, int seconds) {
    return fillFormat(format, twoLargestUnits(seconds, getTimeUnitWord));
}

std::string formatDurationLetters(int seconds) {
    // The leading space fills index 0, so that 1 gives D and 4 gives S.
    return twoLargestUnits(seconds, [](int unit) { return std::string(1, " DHMS"[unit]); });
}

std::string formatClock(int seconds) {
    // 90061 seconds give "01:01:01"; the day in `units[0]` isn't used.
    const auto units = unitsOf(seconds);
    return formatString("%02d:%02d:%02d", units[1], units[2], units[3]);
}
