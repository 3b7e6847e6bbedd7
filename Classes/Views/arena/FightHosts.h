#pragma once

#include "Protocol/ErrorOperationUnit.h"
#include "UserData/RZQueueUserData.h"
#include "Views/arena/Openers.h"
#include "Views/framework/RZBaseLayer.h"

// How fights against other players begin, and on which page they open.

/// `Question::key` of all requests that lead into a fight against another player or the world boss: only one can be
/// open at a time.
constexpr auto kMeeting = "another player";

/// The kinds of fights against other players; the numbers are the server's. They decide what the popups before and
/// after the fight look like.
namespace PVPType {
constexpr int Challenge = 0;  ///< the player has some time to choose a rival
constexpr int Series = 1;     ///< he fights for many wins in a row
constexpr int Looter = 2;     ///< somebody loots him, and he can't avoid the fight
constexpr int Revenge = 3;    ///< also for each further try against the same rival
constexpr int Robbery = 4;    ///< he robs somebody
}  // namespace PVPType
/// A hard fight costs more energy than a fair one.
enum class FightStrength { Fair = 1, Hard = 2 };
/// Asks the server for a fight. The server answers with rivals to choose from, or announces the battle; `hostFights`
/// describes where this opens. Set `question.answers` only for requests that can also be answered by other messages:
/// they run only while `page` exists.
void askForFight(RZBaseLayer* page, const RZ::RZClientRequest& request, Question question = {});
/// Tells the server which rival the player has chosen. The battle opens on the page on which he has chosen.
void chooseRival(int pvpType, const std::string& rival, const RZQueueUserData& team, FightStrength strength,
                 const std::string& avengeId);

/// How a page opens the fights for which it is the host.
struct FightHost {
    /// Lets the player choose a rival, and returns the opener of that popup.
    std::function<LoadingData*(const engine::Ref<RZPVPRivalUserData>& rivals)> offer;
    std::function<void(const RZ::ErrorOperationUnit& reason)> refuse;  ///< says why he can't fight that rival
    /// `isChosen`: the player has asked for this battle.
    std::function<void(LoadingData* battle, bool isChosen)> open;
};
/// To be called by each page on which fights open. Each fight opens on one page. Those that the player has asked for
/// open on the highest one, even if another page without fights covers it by then. The others wait on the lowest one,
/// which is the adventure map if there is one.
void hostFights(RZBaseLayer* page, FightHost host);
/// The same for pages that open everything at once. `onOver` runs when a battle has closed.
void hostFights(RZBaseLayer* page, FightKindsEnum kinds, std::function<void()> onOver = {});
/// Whether the player has just asked for a fight, which should come in a moment.
bool isFightComing();
/// Ends the wait for a fight that the player has asked for. The next player hasn't asked for any.
void forgetAskedFight();
struct TakenFight {
    const FightHost* host = nullptr;  ///< where the fight opens; null if no page opens fights
    bool isChosen = false;            ///< the player has asked for the fight
};
/// To be called once for each fight that the server sends, also for an offer or a refusal, but not for a repeated
/// message: the player's request counts as answered then. With `isNext`, a fight that he hasn't asked for follows the
/// last one, and so opens on the same page.
TakenFight takeFight(bool isNext = false);
/// The same for a replay. Returns whether it may open: false if the player has left the page on which he has asked for
/// it.
bool takeReplay();
