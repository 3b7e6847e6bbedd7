#pragma once

#include "Protocol/WorldBossHurtUnit.h"
#include "UserData/RZJoinBossUserData.h"
#include "UserData/RZWareUserData.h"
#include "UserData/RZWorldBossUserData.h"
#include "Utils/SecondsLeft.h"

#include <deque>

namespace RZ {

/// The world boss and the fights against it. Owned by RZUserData.
struct WorldBoss {
    engine::Ref<RZWorldBossUserData> worldBossData = RZWorldBossUserData::create();
    engine::Ref<RZJoinBossUserData> joinBossDatas = RZJoinBossUserData::create();  // the result of its last visit
    std::deque<WorldBossHurtUnit> worldBossHurtData;  // damage that the boss's page still has to show

    SecondsLeft rest;  // after a lost fight: the time until the player can fight again
    /// Ends the player's rest after a lost fight, so that he can fight again without paying.
    void rise() { rest = 0; }

    // The player's last reward.
    Records<RZWareUserData> fightBossAward;
    int killBossHp = 0;     // the damage that he did to the boss
    int fightBossRank = 0;  // his place in the ranking of the last visit
};

WorldBoss& worldBoss();

}  // namespace RZ
