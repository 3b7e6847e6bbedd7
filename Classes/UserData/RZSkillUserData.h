#pragma once

#include "Data/CardTables.h"
#include "UserData/RZBaseUserData.h"

#include <string>

namespace RZ {
struct SkillUnit;
}

/// The skill of a card, which owns it.
class RZSkillUserData : public RowUserData<RZSkillUserData, RZSkillInfoData> {
public:
    int level = 0;
    int levelMax = 0;
    int exp = 0;  // gathered in this level
    int expMax = 0;
    int stuntRate = 0;  // how often it strikes, in per cent

    void init() override;
    /// Takes the row of the record and all the server says of it.
    void putDataWithUnit(const RZ::SkillUnit& unit);

    std::string getName() const { return getCfgdata()->getName(); }
    std::string getDesc() const { return getCfgdata()->getStuntDesc(); }
    /// How many levels it would rise if it gained this much, up to its highest.
    int getLevelWithExp(int addedExp) const;
};
