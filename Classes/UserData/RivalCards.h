#pragma once

#include "UserData/RZCardUserData.h"

namespace RZ {
struct FightAgainstCardUnit;
}

/// The team of another player, of which only the kinds and levels of the cards are known.
RZ::Records<RZCardUserData> makeRivalCards(const std::vector<RZ::FightAgainstCardUnit>& units);
