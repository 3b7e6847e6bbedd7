/*
 * Walks through the arena's pages, popups and results in one long test and takes a picture of
 * each, once for each window size. Pages that depend on the world are prepared through the
 * server's state and clock. Some offers and the results are opened alone with data built here, so
 * no fight has to be played for them.
 */
#include "Fight/script/RZFightUserData.h"
#include "UserData/RZRivalResultUserData.h"
#include "Views/awards/Openers.h"
#include "sample/server/answers/Session.h"
#include "tests/arena/ArenaTest.h"
#include "tests/support/Windows.h"

namespace {

/// Saves pictures of all arena screens for people to look at, on a phone, a tablet and a long phone.
class ArenaPictures : public ArenaTest, public testing::WithParamInterface<engine::Size> {
protected:
    ArenaPictures() : ArenaTest(GetParam()) {}

    // Hides the method of the base class and calls it with a prefix, so "ranking" becomes
    // "arena-ranking".
    void shoot(const std::string& name) { PlayerTest::shoot("arena-" + name); }
};

TEST_P(ArenaPictures, EachArenaScreenOpensForItsScreenshot) {
    open(LoadingRankListData::create());
    shoot("ranking");
    play("tap \"奖励\"");
    EXPECT_TRUE(comes("兑换"));
    play("wait 1");
    shoot("rewards");
    open(LoadingPatrolData::create());
    shoot("patrol");

    server().act("player", [](practice::Session& to) {
        // The boss has to be gone and an earlier visit recorded, so that there is a finished fight
        // whose ranking and award can be shown.
        to.world.boss = {};
        to.world.lastBoss = practice::formerVisit(to.world.rivals, to.player());
    });
    openAlone(LoadingWorldBossFightResultData::create(kWorldBossRanking));
    EXPECT_TRUE(comes("查看"));
    play("wait 1");
    shoot("boss_ranking");
    play("tap \"领取\"");
    EXPECT_TRUE(comes("确定"));
    play("wait 1");
    shoot("boss_award");

    open(LoadingActivityShowData::create());
    open(LoadingWorldBossData::create());
    play("wait 2.7");
    shoot("boss_waits");
    server().runCommand("clock 1230");
    run(5);  // until the game knows that the boss has come
    open(LoadingWorldBossData::create());
    shoot("boss_joining");
    play("tap \"参战\"");
    EXPECT_TRUE(comes("离开"));
    play("wait 2");
    shoot("boss");
    server().runCommand("clock 900");

    openAlone(LoadingEnterData::create());
    shoot("enter");
    openAlone(LoadingFightAgainstData::create(offer(0, 3)));
    shoot("against");
    openAlone(LoadingFightAgainstData::create(offer(2, 1), FightKindsEnum::OnlyFirst));
    shoot("against_one");
    const auto result = RZRivalResultUserData::create();
    result->rivalData = rival("不睡的渡鸦");
    for (const int type : {1, 2}) {
        result->pvpType = type;
        result->number = 7;
        openAlone(LoadingFAResultData::create(result));
        shoot("again" + std::to_string(type));
    }
    const auto battle = RZFightUserData::create(), fight = RZFightUserData::create();
    battle->enemyName = "不睡的渡鸦";
    battle->ownFightPower = 10430;
    battle->enemyFightPower = 9870;
    for (const int winner : {1, 2}) {
        fight->victoryTeam = winner;
        // Only the won fight brings money, so the two pictures differ in the award as well as in
        // the winner.
        fight->awardMoney = winner == 1 ? 300 : 0;
        openAlone(LoadingPVPResultData::create(battle, fight));
        shoot(winner == 1 ? "won" : "lost");
    }
}

// Runs the whole test anew for each window, whose size reaches the fixture through GetParam.
INSTANTIATE_TEST_SUITE_P(Windows, ArenaPictures, testWindows());

}  // namespace
