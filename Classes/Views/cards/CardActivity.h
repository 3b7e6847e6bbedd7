#pragma once

#include "UserData/RZCardUserData.h"

#include <string>

/// The number of the card's team if the team is away from home: 1 on an adventure, 2 looting, 3 patrolling. 0 when the
/// card is at home. `ownTeam`: number of a team that is ignored, because the player is choosing cards for it.
int getTeamAway(const RZCardUserData* card, int ownTeam = 0);
/// The text that says what the card's team is doing away from home; empty when the card is at home.
std::string getCardActivity(const RZCardUserData* card, int ownTeam = 0);
