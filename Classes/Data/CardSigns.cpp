/*
 * Looks up signs by codes that count from 1, after professions are mapped to the range of their
 * list.
 */
#include "Data/CardSigns.h"

#include <algorithm>
#include <initializer_list>

namespace {

constexpr int kMaterial = 7;
constexpr int kAssist = 1;
constexpr int kLastProfession = 5;

std::string numbered(int number, std::initializer_list<const char*> signs) {
    // Codes outside the list must stop here, as the next line indexes without a check.
    if (number < 1 || number > static_cast<int>(signs.size())) return {};
    return signs.begin()[number - 1];
}

}  // namespace

std::string getRarityPicture(int rarity) {
    return numbered(rarity, {"rarity_common.png", "rarity_uncommon.png", "rarity_rare.png", "rarity_epic.png",
                             "rarity_legendary.png"});
}

std::string getGrowthTypeName(int growthClass) {
    return numbered(growthClass, {"普通", "快速", "晚成", "无"});
}

std::string getProfessionName(bool isAssist, int profession) {
    // A supporter counts as 1 even with profession 7; otherwise 7 is lowered to 5.
    return numbered(std::min(isAssist ? kAssist : profession, kLastProfession), {"辅", "力", "", "智", "敏"});
}

std::string getProfessionIcon(bool isAssist, int profession) {
    // Profession 7 is left alone here, so `std::min` then gives it the fifth icon.
    if (isAssist && profession != kMaterial) profession = kAssist;
    return numbered(std::min(profession, kLastProfession),
                    {"card_pro_f.png", "card_pro_l.png", "", "card_pro_z.png", "card_pro_m.png"});
}
