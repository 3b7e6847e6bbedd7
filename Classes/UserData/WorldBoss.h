#pragma once

#include "Protocol/WorldBossHurtUnit.h"
#include "UserData/RZJoinBossUserData.h"
#include "UserData/RZWareUserData.h"
#include "UserData/RZWorldBossUserData.h"
#include "Utils/SecondsLeft.h"

#include <deque>

namespace RZ {

/// The world boss and the fights against it. The hub owns it.
struct WorldBoss {
    engine::Ref<RZWorldBossUserData> worldBossData = RZWorldBossUserData::create();
    engine::Ref<RZJoinBossUserData> joinBossDatas = RZJoinBossUserData::create();  // how its last event ended
    std::deque<WorldBossHurtUnit> worldBossHurtData;  // blows that its page has yet to show

    SecondsLeft rest;           // of the player, after a lost fight
    bool mayHaveRisen = false;  // he has asked to pay for it, and there is no answer yet
    bool hasToRest() const { return rest > 0 && !mayHaveRisen; }
    /// He can fight again, and needn't pay for it once more.
    void rise() { rest = 0; }

    // The player's last reward.
    Records<RZWareUserData> fightBossAward;
    int killBossHp = 0;     // taken from the boss
    int fightBossRank = 0;  // of the last event
};

WorldBoss& worldBoss();

}  // namespace RZ
