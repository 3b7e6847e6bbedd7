/*
 * Builds a rival's team from the server's units, giving each card its row and level.
 */
#include "UserData/RivalCards.h"

#include "Protocol/FightAgainstCardUnit.h"

RZ::Records<RZCardUserData> makeRivalCards(const std::vector<RZ::FightAgainstCardUnit>& units) {
    return RZ::makeRecords<RZCardUserData>(units, [](auto& card, const auto& unit) {
        card.initWithIDC(unit.cardId);
        card.level = unit.level;
    });
}
