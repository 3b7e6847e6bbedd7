#pragma once

#include "UserData/RZCardUserData.h"

#include <string>

/// What the card is away for with its team, as the player reads it; empty when it is at home. `ownTeam` is the number
/// of a team that doesn't count, because the cards are being chosen for it.
std::string getCardActivity(const RZCardUserData* card, int ownTeam = 0);
