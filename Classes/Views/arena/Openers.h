#pragma once

#include "UserData/RZPVPRivalUserData.h"
#include "UserData/RZRivalResultUserData.h"
#include "Views/framework/LoadingData.h"

class RZFightReadyUserData;
class RZFightUserData;

// Fights against other players, and the world boss: the openers of this folder's screens. A page that leads into such
// fights hears what OtherPlayers.h gives it.

// --- Pages.
/// The arena: its ranking, and what can be earned there.
struct LoadingRankListData {
    static LoadingData* create();
};
/// Players whom a patrol can meet; to be pushed.
struct LoadingPatrolData {
    static LoadingData* create();
};
/// The world boss, before and during its visits.
struct LoadingWorldBossData {
    static LoadingData* create();
};

// --- Popups.
/// Looting, patrolling, or meeting those who are out.
struct LoadingEnterData {
    static LoadingData* create();
};
enum class FightKindsEnum { Both, OnlyFirst };
/// Lets the player choose whom he fights, with which team and how hard. Closes with 10 once the server has been told.
struct LoadingFightAgainstData {
    static LoadingData* create(engine::Ref<RZPVPRivalUserData> rivals, FightKindsEnum kinds = FightKindsEnum::Both);
};
/// A fight against another player was lost: offers another one.
struct LoadingFAResultData {
    static LoadingData* create(engine::Ref<RZRivalResultUserData> result);
};
/// How a fight against another player went, at its end.
struct LoadingPVPResultData {
    static LoadingData* create(engine::Ref<RZFightReadyUserData> battle, engine::Ref<RZFightUserData> script);
};
enum WorldBossResultTypeEnum {
    kWorldBossReceived = 1,  ///< the reward for a place in the ranking
    kWorldBossAward = 2,     ///< the reward after a fight
    kWorldBossRanking = 3,   ///< how its last visit ended
};
struct LoadingWorldBossFightResultData {
    static LoadingData* create(WorldBossResultTypeEnum type);
};
