#pragma once

#include "sample/server/answers/Session.h"

namespace practice {

bool hasCleared(Session& to, int stage);
/// Ends the player's stage, and the battles that wait on its road.
void endStage(Session& to);
/// To be called when a battle on the road has closed. Removes the beaten enemies from the map, or moves the player back
/// after a lost fight.
void endFightOnMap(Session& to, bool isWon);
/// Sent in place of a fight's type when the player swaps fighters on the map, outside of a fight.
constexpr int kOnMap = 1;
/// Swaps the card and the substitute in a column of the default team.
void swapInTeam(Session& to, int column);
/// Answers a request on the map to swap the card and the substitute in a column.
void swapOnMap(Session& to, int column);

}  // namespace practice
