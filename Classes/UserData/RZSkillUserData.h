#pragma once

#include "Data/CardTables.h"
#include "UserData/RZBaseUserData.h"

#include <string>

namespace RZ {
struct SkillUnit;
}

/// The skill of a card. Owned by the card.
class RZSkillUserData : public RowUserData<RZSkillUserData, RZSkillInfoData> {
public:
    int level = 0;
    int levelMax = 0;
    int exp = 0;  // in the current level
    int expMax = 0;
    int stuntRate = 0;  // the chance that the skill is used, in per cent

    void init() override;
    /// Stores the skill's row and all values of the server's message.
    void putDataWithUnit(const RZ::SkillUnit& unit);

    std::string getName() const { return getCfgdata()->getName(); }
    std::string getDesc() const { return getCfgdata()->getStuntDesc(); }
    /// How many levels the skill would gain with this much more experience.
    int getLevelWithExp(int addedExp) const;
};
