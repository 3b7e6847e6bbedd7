#pragma once

#include "sample/server/answers/Session.h"

namespace practice {

bool hasCleared(Session& to, int stage);
/// The player's stage is over, and with it what waits on its road.
void endStage(Session& to);
/// The player has left the battle with those who stood in his way on the map.
void endFightOnMap(Session& to, bool isWon);
/// What fighters change places in, when it is no fight.
constexpr int kOnMap = 1;
/// A reserve and the one in his column change places in the default team.
void swapInTeam(Session& to, int column);
/// The same on the map, which shows it.
void swapOnMap(Session& to, int column);

}  // namespace practice
