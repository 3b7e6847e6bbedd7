/*
 * Copies the server's messages about the world boss into the shared `worldBoss()` object. The view
 * messages fill its two records, a lost fight sets the rest time and a successful start ends it.
 * Both kinds of reward message go through `takeReward` and overwrite the same fields, so a new
 * reward replaces the one before.
 */
#include "UserData/WorldBoss.h"

#include "Protocol/WorldBossAwardRecResponse.h"
#include "Protocol/WorldBossEndAwardResponse.h"
#include "Protocol/WorldBossFailViewResponse.h"
#include "Protocol/WorldBossFightStartResponse.h"
#include "Protocol/WorldBossLastFightViewResponse.h"
#include "Protocol/WorldBossViewResponse.h"
#include "UserData/Filing.h"
#include "UserData/Reward.h"

namespace RZ {

namespace {

void loadBoss(const WorldBossViewResponse& response) {
    worldBoss().worldBossData->putDataWithMessage(response);
}

void loadLastEvent(const WorldBossLastFightViewResponse& response) {
    worldBoss().joinBossDatas->putDataWithMessage(response);
}

void startFight(const WorldBossFightStartResponse& response) {
    if (response.isSuccess) worldBoss().rise();
}

void loseFight(const WorldBossFailViewResponse& response) {
    worldBoss().rest = response.remainTime;
}

void takeReward(int hp, const std::vector<ItemUnit>& items) {
    worldBoss().killBossHp = hp;
    worldBoss().fightBossAward = makeWares(items);
}

void endFight(const WorldBossEndAwardResponse& response) {
    // `fightBossRank` isn't set here and keeps its earlier value, since this message's rank isn't
    // read.
    takeReward(response.hp, response.items);
}

void receiveAward(const WorldBossAwardRecResponse& response) {
    takeReward(response.hp, response.items);
    worldBoss().fightBossRank = response.rank;
    // This is the method of the last visit's record, not the function above.
    worldBoss().joinBossDatas->takeReward();
}

}  // namespace

Filing fileWorldBoss() {
    return {on(loadBoss), on(loadLastEvent), on(startFight), on(loseFight), on(endFight), on(receiveAward)};
}

}  // namespace RZ
