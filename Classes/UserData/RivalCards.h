#pragma once

#include "UserData/RZCardUserData.h"

namespace RZ {
struct FightAgainstCardUnit;
}

/// Creates the team of another player. Only the kinds and levels of the cards are known.
RZ::Records<RZCardUserData> makeRivalCards(const std::vector<RZ::FightAgainstCardUnit>& units);
