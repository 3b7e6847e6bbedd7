#pragma once

#include "UserData/RZCardUserData.h"

#include <string>

/// The text that says what the card's team is doing away from home; empty when the card is at home. `ownTeam`: index of
/// a team that is ignored, because the player is choosing cards for it.
std::string getCardActivity(const RZCardUserData* card, int ownTeam = 0);
