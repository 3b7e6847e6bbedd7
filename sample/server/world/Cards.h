#pragma once

#include "sample/server/world/Player.h"
#include "sample/server/world/Tables.h"

namespace practice {

/// A new card of the player; at its first level when none is given.
Card& addCard(Tables& tables, Player& player, int id, int level = 0);
/// Sets everything that follows from the card's level. It keeps its wounds.
void grow(Tables& tables, Card& card);
/// They only teach.
bool isDrillMaster(Tables& tables, int card);
/// Those good enough for a team.
std::vector<int> recruitsIn(Tables& tables);
/// Whether the card has reached a new level.
bool gainExperience(Tables& tables, Card& card, int exp);

}  // namespace practice
