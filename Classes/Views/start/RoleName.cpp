/*
 * Checks the names of players and makes up random ones. makeRoleName() joins two words from a
 * table row and puts the result through the same check as a typed name.
 */
#include "Views/start/RoleName.h"

#include "Data/ItemTables.h"
#include "Data/RZDataCache.h"
#include "Utils/Random.h"
#include "Utils/Text.h"
#include "engine/base/Log.h"
#include "engine/text/Utf8.h"

bool isRoleNameValid(const std::string& name) {
    // A Chinese character takes three bytes in UTF-8, so the range covers 3 to 8 of them, or 9 to
    // 24 ASCII letters.
    constexpr std::size_t kShortest = 9, kLongest = 24;  // in bytes
    return name.size() >= kShortest && name.size() <= kLongest && !isBlankName(name);
}

bool isBlankName(const std::string& name) {
    for (std::size_t position = 0; position < name.size();) {
        // nextCharacter() also moves the position on, so the loop has no step of its own.
        if (!engine::isBlank(engine::nextCharacter(name, position))) return false;
    }
    return !name.empty();
}

std::string makeRoleName() {
    constexpr int kAttempts = 51;
    const auto oneOf = [](const std::vector<std::string>& words) {
        return words[static_cast<std::size_t>(randomInt(0, static_cast<int>(words.size())))];
    };
    if (const auto* words = RZDataCache::sharedRZDataCache()->row<RZLibNameData>(1)) {
        const auto modifiers = splitToVector(words->getModifier(), ','), stems = splitToVector(words->getName(), ',');
        // Both lists must have words before oneOf() may index them. A pair of unsuitable length
        // costs one attempt.
        for (int i = 0; i < kAttempts && !modifiers.empty() && !stems.empty(); ++i) {
            const std::string name = oneOf(modifiers) + oneOf(stems);
            if (isRoleNameValid(name)) return name;
        }
    }
    engine::log("随机名字错误");
    return "";
}
