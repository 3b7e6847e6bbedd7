#pragma once

#include "Data/CardTables.h"
#include "Protocol/FightUnit.h"
#include "UserData/RZBaseUserData.h"
#include "engine/base/Geometry.h"

#include <string>

/// A card of either side, as it enters a battle or stands on the adventure map.
class RZFightUnitData : public RowUserData<RZFightUnitData, RZCardPropInfoData> {
public:
    int fid = 0;         // the number by which a fight script names it
    int teamNumber = 0;  // 1 the player's side
    int index = 0;       // column in the formation, from 1
    int position = 0;    // row in the formation, from 1
    int hpMax = 0;
    int hp = 0;
    int combatPower = 0;  // this and the next three: only on the player's side
    int level = 0;
    int exp = 0;
    int expMax = 10;
    bool isReplace = false;  // a reserve, who comes in place of another
    bool isIntoFormation = false;
    /// Who shares its column with it on the player's side, and could stand there instead; null for nobody.
    RZFightUnitData* partner = nullptr;

    void putDataWithUnit(const RZ::FightUnit& unit);

    std::string getName() const;     // with the profession before it
    std::string getResName() const;  // the picture's file
    std::string getCardRarityName() const;
    engine::Color getNameColor() const;
    /// Heroes and bosses have a ribbon.
    bool getIsHero() const;
    bool isAlly() const { return teamNumber == 1; }
};
