#pragma once

#include "Component/Layout.h"
#include "UserData/RZCardUserData.h"
#include "Views/framework/RZBaseLayer.h"

// What all pages use that show other players.

/// `Question::key` of the request for another player's team.
constexpr auto kWatching = "somebody's team";

/// Asks for a player's team, and shows it in a popup on the page.
void watchTeam(RZBaseLayer* page, const std::string& roleId);

/// How the portraits of a team stand in a row.
struct HeadsLook {
    int most = 0;      ///< maximum count of portraits
    engine::Point at;  ///< middle of the first portrait's lower edge
    float end = 1;     ///< right end of the row; portraits shrink to fit
    bool showRarity = false;
};
void addHeads(const Layout& row, const RZ::Records<RZCardUserData>& team, const HeadsLook& look);
