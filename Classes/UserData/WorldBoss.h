#pragma once

#include "UserData/RZJoinBossUserData.h"
#include "UserData/RZWareUserData.h"
#include "UserData/RZWorldBossUserData.h"

namespace RZ {

/// The world boss and the fights against it. The hub owns it.
struct WorldBoss {
    engine::Ref<RZWorldBossUserData> worldBossData = RZWorldBossUserData::create();
    engine::Ref<RZJoinBossUserData> joinBossDatas = RZJoinBossUserData::create();  // how its last event ended

    // The player's last reward.
    Records<RZWareUserData> fightBossAward;
    int killBossHp = 0;     // taken from the boss
    int fightBossRank = 0;  // of the last event
};

WorldBoss& worldBoss();

}  // namespace RZ
