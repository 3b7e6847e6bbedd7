#pragma once

#include "sample/server/world/Player.h"
#include "sample/server/world/Tables.h"

namespace practice {

/// Gives the player a new card. With `level` 0, it has the first level of its kind.
Card& addCard(Tables& tables, Player& player, int id, int level = 0);
/// Calculates the card's values. To be called when its level, trainings, servants or gems have changed. Lost hit points
/// stay lost.
void grow(Tables& tables, Card& card);
/// Drill masters don't fight: they only teach skills to other cards.
bool isDrillMaster(Tables& tables, int card);
/// The hero that a card shows; the same for all evolutions. A team can have each hero only once.
int heroOf(Tables& tables, int card);
/// The ids of the cards that are good enough for a rival's team.
std::vector<int> recruitsIn(Tables& tables);
/// Gives the card experience. True when it has reached a new level.
bool gainExperience(Tables& tables, Card& card, int exp);

}  // namespace practice
