/*
 * Loads a skill's row and the server's values, keeps its level within the limit, and works out how
 * far added experience would raise it. The properties bound in init go to the same fields as the
 * unit's values.
 */
#include "UserData/RZSkillUserData.h"

#include "Data/Experience.h"
#include "Protocol/SkillUnit.h"

#include <algorithm>

namespace {
constexpr int kHighestLevel = 20;
}

void RZSkillUserData::init() {
    RZBaseUserData::init();
    bind("level", level);
    bind("levelmax", levelMax);
    bind("exp", exp);
    bind("expmax", expMax);
    bind("stuntrate", stuntRate);
}

void RZSkillUserData::putDataWithUnit(const RZ::SkillUnit& unit) {
    initWithIDC(unit.resID);
    guid = unit.guid;
    levelMax = kHighestLevel;
    // Capped here so that the comparison with `levelMax` below also holds for higher values: 25
    // becomes 20.
    level = std::min<int>(unit.level, levelMax);
    exp = boundedNumber(unit.exp);
    expMax = unit.expMax;
    stuntRate = unit.probability;
    // At the highest level the bar is always full.
    if (level == levelMax) exp = expMax = getSkillUpgradeExp(level, 1);
}

// levelsGained gets the cost of a level through the lambda, which uses the growth type of this
// skill's row. The skill itself doesn't change.
int RZSkillUserData::getLevelWithExp(int addedExp) const {
    const int growthClass = getCfgdata()->getStuntGrowType();
    return levelsGained(level, levelMax, exp, addedExp, [&](int at) { return getSkillUpgradeExp(at, growthClass); });
}
