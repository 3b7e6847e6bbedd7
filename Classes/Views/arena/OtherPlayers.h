#pragma once

#include "Component/Layout.h"
#include "Protocol/ReadyToFightResponse.h"
#include "Protocol/ReadyToPVPResponse.h"
#include "UserData/RZCardUserData.h"
#include "UserData/RZQueueUserData.h"
#include "Views/arena/Openers.h"
#include "Views/framework/RZBaseLayer.h"

// Functions and types for all pages that show other players or lead into fights against them.

/// `Question::key` of all requests that lead into a fight against another player: only one can be open at a time.
constexpr auto kMeeting = "another player";
/// `Question::key` of the request for another player's team.
constexpr auto kWatching = "somebody's team";

/// A hard fight costs more energy than a fair one.
enum class FightStrength { Fair = 1, Hard = 2 };
/// Asks the server for a fight against another player. The server answers with rivals to choose from, or announces the
/// battle. The handlers of `listenToFights`, which `page` must have registered, open the next screen. Set
/// `question.answers` only for requests that can also be answered by other messages.
void askForFight(RZBaseLayer* page, const RZ::RZClientRequest& request, Question question = {});
/// Tells the server which rival the player has chosen. The page that offered the rivals handles the battle or the
/// refusal, even if another page covers it by then.
void chooseRival(int pvpType, const std::string& rival, const RZQueueUserData& team, FightStrength strength,
                 const std::string& avengeId);

/// To be called by a page that requests a fight without `askForFight`. This page then handles the next fight, even if
/// another page covers it by then.
void expectFight(const RZBaseLayer* page);
/// To be called when the expected fight won't take place, for example because the server has refused it.
void expectNoFight();

/// How a page starts a fight: the player first chooses one of several rivals, or the battle opens at once.
enum class FightStart { ByOffer, AtOnce };
/// Creates the message handlers with which a page offers rivals, opens the battle, or tells the player why there is no
/// battle. They do nothing if another page handles the fight (see `expectFight`). `onOver` runs when the battle has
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
