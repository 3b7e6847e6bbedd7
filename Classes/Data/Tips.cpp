#include "Data/Tips.h"

#include "Data/ItemTables.h"
#include "Data/RZDataCache.h"
#include "Utils/Text.h"
#include "engine/base/Log.h"

#include <utility>
#include <vector>

namespace {

constexpr int kTimeUnits = 503000;  // names of the time units, from year to second
constexpr int kSecond = 4;

std::string textOr(const std::string& fallback, int tipId) {
    const auto* tip = RZDataCache::sharedRZDataCache()->row<RZTipsInfoData>(tipId);
    const std::string word = tip ? tip->getWord() : std::string();
    return word.empty() ? fallback : word;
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
    if (std::string now = getLanguageText(kTimeUnits); now != text) {
        words = splitToVector(now, ',');
        text = std::move(now);
    }
    return unit >= 0 && unit <= kSecond && unit < std::ssize(words) ? words[unit] : std::string();
}
