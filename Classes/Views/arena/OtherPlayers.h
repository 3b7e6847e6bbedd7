#pragma once

#include "Component/Layout.h"
#include "Protocol/ReadyToFightResponse.h"
#include "Protocol/ReadyToPVPResponse.h"
#include "UserData/RZCardUserData.h"
#include "UserData/RZQueueUserData.h"
#include "Views/arena/Openers.h"
#include "Views/framework/RZBaseLayer.h"

// What pages have in common that show other players, or lead into fights against them.

/// Belongs to all questions that lead into a fight against another player: one comes after the other.
constexpr auto kMeeting = "another player";
/// Belongs to the question for somebody's team.
constexpr auto kWatching = "somebody's team";

/// How a team goes into a fight against another player's. The harder way costs energy.
enum class FightStrength { Fair = 1, Hard = 2 };
/// Asks the server for such a fight, for a page that listens to them. It may offer rivals, or announce the battle at
/// once. The question only needs what else ends it.
void askForFight(RZBaseLayer* page, const RZ::RZClientRequest& request, Question question = {});
/// Tells the server whom the player fights. The battle, or why there is none, comes to the page that has offered the
/// rivals, also when something covers it by then.
void chooseRival(int pvpType, const std::string& rival, const RZQueueUserData& team, FightStrength strength,
                 const std::string& avengeId);

/// For pages with questions of their own: the next fight is for this one, also when something covers it by then.
void expectFight(const RZBaseLayer* page);
/// It was refused.
void expectNoFight();

/// Whether a page offers rivals first, or leads into battles at once.
enum class FightStart { ByOffer, AtOnce };
/// Offers the player rivals to choose from, opens the battle, and says why there is none. `over` runs when the battle
/// has closed. A page hears each of these, and they only act while it shows, or when it waits for them, whatever has
/// covered it since: what comes otherwise is for another page.
std::vector<RZ::MessageHandler> listenToFights(RZBaseLayer* page, FightKindsEnum kinds,
                                               FightStart start = FightStart::ByOffer, std::function<void()> over = {});
/// Whether such a page takes what comes now. On the way over an adventure map, that is only what it has asked for or is
/// about: whoever else stands in the player's way waits for him there.
bool isForPage(const RZ::ReadyToPVPResponse& offer);
bool isForPage(const RZ::ReadyToFightResponse& battle);
/// Whether the player has gone from the page that still waits for an answer about another player.
bool hasTurnedAway();
/// Asks for somebody's team, and opens it over the page.
void watchTeam(RZBaseLayer* page, const std::string& roleId);

/// How the heads of a team stand in a row, each in its box.
struct HeadsLook {
    int most = 0;      ///< only the first ones show
    engine::Point at;  ///< the middle of the first one's lower edge
    float end = 1;     ///< where the last one has to end: if need be, all are smaller
    bool showRarity = false;
};
void addHeads(const Layout& row, const RZ::Records<RZCardUserData>& team, const HeadsLook& look);
