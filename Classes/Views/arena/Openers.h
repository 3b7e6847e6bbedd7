#pragma once

#include "UserData/RZPVPRivalUserData.h"
#include "UserData/RZRivalResultUserData.h"
#include "Views/framework/LoadingData.h"

class RZFightReadyUserData;
class RZFightUserData;

// Fights against other players, and the world boss: the openers of this folder's screens. A page that leads into such
// fights calls `hostFights` (FightHosts.h).

/// Whether the player's level is high enough for the arena. If not, a text over the page says so.
bool isArenaOpen(engine::Node* page);

// --- Pages.
/// The arena: its ranking, and the rewards for points.
struct LoadingRankListData {
    static LoadingData* create();
};
/// The players whom the player can challenge while patrolling. Open with `pushScene`.
struct LoadingPatrolData {
    static LoadingData* create();
};
/// The world boss, before and during its visit.
struct LoadingWorldBossData {
    static LoadingData* create();
};

// --- Popups.
/// Lets the player choose between looting, patrolling and challenging other patrols.
struct LoadingEnterData {
    static LoadingData* create();
};
/// Which fights the player can choose: fair and hard ones, or only fair ones.
enum class FightKindsEnum { Both, OnlyFirst };
/// Lets the player choose his rival, his team and how hard the fight is. Closes with `Closing::Confirmed` once the
/// choice has been sent to the server.
struct LoadingFightAgainstData {
    static LoadingData* create(engine::Ref<RZPVPRivalUserData> rivals, FightKindsEnum kinds = FightKindsEnum::Both);
};
/// Opens after a lost fight against another player. Offers another fight, or only shows how many wins in a row the
/// player had before.
struct LoadingFAResultData {
    static LoadingData* create(engine::Ref<RZRivalResultUserData> result);
};
/// The result of a fight against another player.
struct LoadingPVPResultData {
    static LoadingData* create(engine::Ref<RZFightReadyUserData> battle, engine::Ref<RZFightUserData> script);
};
enum WorldBossResultTypeEnum {
    kWorldBossReceived = 1,  ///< the reward for a place in the ranking
    kWorldBossAward = 2,     ///< the reward after a fight
    kWorldBossRanking = 3,   ///< the ranking of the boss's last visit
};
struct LoadingWorldBossFightResultData {
    static LoadingData* create(WorldBossResultTypeEnum type);
};
