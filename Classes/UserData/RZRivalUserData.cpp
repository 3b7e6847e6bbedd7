/*
 * Fills a rival either from the server's unit or with invented values. In both cases the portrait
 * is a card of its own, separate from the list of cards that the rival fights with.
 */
#include "UserData/RZRivalUserData.h"

#include "Protocol/FightAgainstUnit.h"
#include "UserData/RivalCards.h"

void RZRivalUserData::putDataWithUnit(const RZ::FightAgainstUnit& unit) {
    guid = unit.guid;
    cardData = RZCardUserData::createWithIDC(unit.resourceID);
    name = unit.name;
    level = unit.level;
    rank = unit.rank;
    score = unit.score;
    combatPower = unit.combatpower;
    avengeId = unit.avengeId;
    cardUserDatas = makeRivalCards(unit.cards);
}

engine::Ref<RZRivalUserData> RZRivalUserData::createSample(int number) {
    constexpr int kPortrait = 12011002;
    const auto rival = create();
    rival->guid = "aaaaaaaaaa";
    rival->cardData = RZCardUserData::createFromRow(kPortrait);
    // Changed only after the row of `kPortrait` was loaded, so getResourceID() differs between
    // samples: number 3 gives 12011005.
    rival->cardData->resIDC = kPortrait + number;  // all samples have the same portrait
    rival->name = "对手";
    rival->level = number + 11;
    rival->rank = 1;
    rival->score = number + 2008;
    rival->combatPower = 1200;
    // Only the first card depends on the number: 3 gives 12011079.
    for (const int id : {number + 12011076, 12011065, 12011031, 12011065, 12011055}) {
        rival->cardUserDatas.push_back(RZCardUserData::createFromRow(id));
    }
    rival->cardUserDatas[1]->level = 10;
    rival->cardUserDatas[1]->rankMax = 2;
    return rival;
}
