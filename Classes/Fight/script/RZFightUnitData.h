#pragma once

#include "Data/CardTables.h"
#include "Protocol/FightUnit.h"
#include "UserData/RZBaseUserData.h"
#include "engine/base/Geometry.h"

#include <string>

/// A card of either side, as it enters a battle or stands on the adventure map.
class RZFightUnitData : public RowUserData<RZFightUnitData, RZCardPropInfoData> {
public:
    int fid = 0;         // the fighter's number in the fight script
    int teamNumber = 0;  // 1: the player's side
    int index = 0;       // column in the formation, from 1
    int position = 0;    // row in the formation, from 1
    int hpMax = 0;
    int hp = 0;
    int combatPower = 0;  // this and the next three fields: only on the player's side
    int level = 0;
    int exp = 0;
    int expMax = 10;
    bool isReplace = false;  // a reserve, who can replace another fighter
    bool isIntoFormation = false;
    /// On the player's side, the other fighter of the same column: the reserve of a fighter, or the fighter whom a
    /// reserve can replace. Null if there is none.
    RZFightUnitData* partner = nullptr;

    void putDataWithUnit(const RZ::FightUnit& unit);

    std::string getName() const;     // with the profession in front of it
    std::string getResName() const;  // path of the picture
    std::string getCardRarityName() const;
    engine::Color getNameColor() const;
    /// Heroes and bosses have a ribbon on their card.
    bool getIsHero() const;
    bool isAlly() const { return teamNumber == 1; }
};
