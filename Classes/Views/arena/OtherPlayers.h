#pragma once

#include "Component/Layout.h"
#include "Protocol/ReadyToFightResponse.h"
#include "Protocol/ReadyToPVPResponse.h"
#include "UserData/RZCardUserData.h"
#include "Views/arena/Openers.h"
#include "Views/framework/RZBaseLayer.h"

// What pages have in common that show other players, or lead into fights against them.

/// Offers the player rivals to choose from, opens the battle, and says why there is none. `over` runs when the battle
/// has closed. A page hears each of these, and they only act while it shows: what comes otherwise is for another page.
std::vector<RZ::MessageHandler> listenToFights(RZBaseLayer* page, FightKindsEnum kinds,
                                               std::function<void()> over = {});
/// Whether the page that shows takes what comes now. On the way over an adventure map, that is only what it has asked
/// for or is about: whoever else stands in the player's way waits for him there.
bool isForShownPage(const RZ::ReadyToPVPResponse& offer);
bool isForShownPage(const RZ::ReadyToFightResponse& battle);
/// Opens the team that the server was asked for.
RZ::MessageHandler listenToTeams(RZBaseLayer* page);

/// The first heads of a team, side by side from a place of the row on.
void addHeads(const Layout& row, const RZ::Records<RZCardUserData>& team, int most, engine::Point at, float scale);
