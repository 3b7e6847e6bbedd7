#include "UserData/RZRivalUserData.h"

#include "Protocol/FightAgainstUnit.h"
#include "UserData/RivalCards.h"

void RZRivalUserData::putDataWithUnit(const RZ::FightAgainstUnit& unit) {
    guid = unit.guid;
    cardData = RZCardUserData::create();
    cardData->initWithIDC(unit.resourceID);
    name = unit.name;
    level = unit.level;
    rank = unit.rank;
    score = unit.score;
    combatPower = unit.combatpower;
    avengeId = unit.avengeId;
    cardUserDatas = makeRivalCards(unit.cards);
}
