#include "Fight/script/RZFightUserData.h"
#include "UserData/RZRivalResultUserData.h"
#include "Views/awards/Openers.h"
#include "tests/arena/ArenaStage.h"

namespace {

/// Leaves pictures of all screens to be looked at, on a phone, a tablet and a long phone.
class ArenaPictures : public ArenaStage, public testing::WithParamInterface<std::pair<int, int>> {
protected:
    ArenaPictures() : ArenaStage({static_cast<float>(GetParam().first), static_cast<float>(GetParam().second)}) {}

    void shoot(const std::string& name) {
        play("shot " TEST_PICTURES "/arena_" + std::to_string(GetParam().first) + "_" + name + ".png");
    }
};

TEST_P(ArenaPictures, ShowAllScreens) {
    openPage(LoadingRankListData::create());
    shoot("ranking");
    play("tap \"奖励\"");
    EXPECT_TRUE(comes("兑换"));
    play("wait 1");
    shoot("rewards");
    openPage(LoadingPatrolData::create());
    shoot("patrol");

    forgetVisits();
    open(LoadingWorldBossFightResultData::create(kWorldBossRanking));
    EXPECT_TRUE(comes("查看"));
    play("wait 1");
    shoot("boss_ranking");
    play("tap \"领取\"");
    EXPECT_TRUE(comes("确定"));
    play("wait 1");
    shoot("boss_award");

    server().obey("clock 900");
    openPage(LoadingActivityShowData::create());
    openPage(LoadingWorldBossData::create());
    play("wait 2.7");
    shoot("boss_waits");
    server().obey("clock 1230");
    openPage(LoadingWorldBossData::create());
    shoot("boss_joining");
    play("tap \"参战\"");
    EXPECT_TRUE(comes("离开"));
    play("wait 2");
    shoot("boss");
    server().obey("clock 900");

    open(LoadingEnterData::create());
    shoot("enter");
    open(LoadingFightAgainstData::create(offer(0, 3)));
    shoot("against");
    open(LoadingFightAgainstData::create(offer(2, 1), FightKindsEnum::OnlyFirst));
    shoot("against_one");
    const auto result = RZRivalResultUserData::create();
    result->rivalData = rival("不睡的渡鸦");
    for (const int type : {1, 2}) {
        result->pvpType = type;
        result->number = 7;
        open(LoadingFAResultData::create(result));
        shoot("again" + std::to_string(type));
    }
    const auto fight = RZFightUserData::create();
    fight->enemyName = "不睡的渡鸦";
    fight->ownFightPower = 10430;
    fight->enemyFightPower = 9870;
    for (const int winner : {1, 2}) {
        fight->victoryTeam = winner;
        fight->awardMoney = winner == 1 ? 300 : 0;
        open(LoadingPVPResultData::create(fight, fight));
        shoot(winner == 1 ? "won" : "lost");
    }
}

INSTANTIATE_TEST_SUITE_P(Windows, ArenaPictures,
                         testing::Values(std::pair(640, 960), std::pair(768, 1024), std::pair(1080, 1920)));

}  // namespace
