#pragma once

#include "Views/map/MapBoard.h"

#include <string>

/// Shows the whole road of an adventure map, with the monsters and treasures that are left. The overview covers the
/// map's page, which is paused meanwhile. `location`: the player's position, or null.
void showMapOverview(engine::Node* page, const MapBoard& board, const RZ::RZGameBattleMapInfo& road,
                     const RZ::RZFootPoint* location, const std::string& title);
