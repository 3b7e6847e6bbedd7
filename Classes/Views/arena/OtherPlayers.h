#pragma once

#include "Component/Layout.h"
#include "Protocol/ReadyToFightResponse.h"
#include "Protocol/ReadyToPVPResponse.h"
#include "UserData/RZCardUserData.h"
#include "UserData/RZQueueUserData.h"
#include "Views/arena/Openers.h"
#include "Views/framework/RZBaseLayer.h"

// Shared by the pages that show other players or lead into fights against them.

/// Question key of all requests that lead into a fight against another player: only one can be open at a time.
constexpr auto kMeeting = "another player";
/// Question key of the request for another player's team.
constexpr auto kWatching = "somebody's team";

/// A hard fight costs more energy than a fair one.
enum class FightStrength { Fair = 1, Hard = 2 };
/// Asks the server for a fight against another player. The server answers with rivals to choose from, or with the
/// battle itself: `page` must have registered the handlers of `listenToFights`. `question` needs only the answers that
/// a request has besides these.
void askForFight(RZBaseLayer* page, const RZ::RZClientRequest& request, Question question = {});
/// Tells the server which rival the player has chosen. The battle, or the refusal, goes to the page that offered the
/// rivals, even if another page covers it by then.
void chooseRival(int pvpType, const std::string& rival, const RZQueueUserData& team, FightStrength strength,
                 const std::string& avengeId);

/// For pages that ask for a fight without `askForFight`: the next fight belongs to this page, even if another page
/// covers it by then.
void expectFight(const RZBaseLayer* page);
/// No page expects a fight any longer, for example because the server has refused it.
void expectNoFight();

/// How a page starts a fight: by offering rivals, or with the battle at once.
enum class FightStart { ByOffer, AtOnce };
/// Creates the handlers with which a page offers rivals, opens the battle, or shows why there is none. They act only
/// while the page is visible or expects a fight; other fights belong to other pages. `onOver` runs when the battle has
/// closed.
std::vector<RZ::MessageHandler> listenToFights(RZBaseLayer* page, FightKindsEnum kinds,
                                               FightStart start = FightStart::ByOffer,
                                               std::function<void()> onOver = {});
/// Whether a page will handle the message with its handlers from `listenToFights`. The adventure map handles only
/// messages for which this is false.
bool isForPage(const RZ::ReadyToPVPResponse& offer);
bool isForPage(const RZ::ReadyToFightResponse& battle);
/// Whether a request for a fight is still open although the player has left the page that sent it.
bool hasTurnedAway();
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
