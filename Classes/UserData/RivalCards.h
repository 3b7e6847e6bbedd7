#pragma once

#include "Protocol/FightAgainstCardUnit.h"
#include "UserData/RZCardUserData.h"

/// The team of another player, of which only the kinds and levels of the cards are known.
inline RZ::Records<RZCardUserData> makeRivalCards(const std::vector<RZ::FightAgainstCardUnit>& units) {
    RZ::Records<RZCardUserData> cards;
    for (const auto& unit : units) {
        cards.push_back(RZCardUserData::create());
        cards.back()->initWithIDC(unit.cardId);
        cards.back()->level = unit.level;
    }
    return cards;
}
