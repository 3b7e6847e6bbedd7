#pragma once

#include "Protocol/FightAgainstCardUnit.h"
#include "UserData/RZCardUserData.h"

/// The team of another player, of which only the kinds and levels of the cards are known.
inline RZ::Records<RZCardUserData> makeRivalCards(const std::vector<RZ::FightAgainstCardUnit>& units) {
    return RZ::makeRecords<RZCardUserData>(units, [](auto& card, const auto& unit) {
        card.initWithIDC(unit.cardId);
        card.level = unit.level;
    });
}
