/*
 * Checks rankings that change or arrive piecemeal: a row replaced during a press must not react to
 * the release, and an incomplete ranking must not open its page.
 */
#include "Protocol/LoadAllianceRankRequest.h"
#include "Protocol/WorldBossLastFightViewRequest.h"
#include "Socket/SocketHub.h"
#include "tests/arena/ArenaTest.h"

namespace {

using practice::Session;

/// Rankings whose rows have buttons.
using Rankings = ArenaTest;

TEST_F(Rankings, ARowThatChangesDuringAPressOpensNothing) {
    server().runCommand("clock 1230");
    const struct {
        LoadingData* (*page)();
        const char *way, *press;
        void (*change)(Session& to);
        RZ::RZClientRequest news;
        const char *row, *opened;
    } rankings[] = {
        {LoadingRankListData::create, "", "press \"挑战\" 2", [](Session& to) { to.player().season.score = 77; },
         RZ::LoadAllianceRankRequest{}, "我的积分 77", "迎战"},
        {LoadingWorldBossData::create, "tap \"上次战况\"\nuntil \"坚持了\"\nwait 1", "press \"查看\" 1",
         [](Session& to) { to.world.lastBoss.fighters.front().damage = 123456; }, RZ::WorldBossLastFightViewRequest{},
         "伤害 123456", "LV44"},
    };
    for (const auto& [page, way, press, change, news, row, opened] : rankings) {
        SCOPED_TRACE(opened);
        // The first pass shows that an undisturbed press does open something. Without it, the
        // second pass would also succeed if the button never worked.
        open(page());
        play(way);
        play(press);
        play("release");
        EXPECT_TRUE(comes(opened));

        open(page());
        play(way);
        play(press);
        server().act("player", change);
        // The game asks for the ranking again, and the answer brings the changed number. Once it
        // is shown, the rows are new and the button can be released.
        RZ::sendMsg(news);
        ASSERT_TRUE(comes(row));
        play("release\nwait 1");
        EXPECT_FALSE(shows(opened));
    }
}

/// The server may send the ranking in several parts. The page opens only after the last part.
TEST_F(Rankings, OpenOnlyOnceTheyAreComplete) {
    // Holds back the last message of the answer, which is sent by hand further down.
    server().choose("LoadAllianceRank", [](Session&, practice::Messages& answer) { answer.pop_back(); });
    LoadingLayer::replaceScene(LoadingRankListData::create());
    run(120);
    EXPECT_FALSE(shows("我的排名"));
    server().push("player", message::LoadAllianceRank, practice::Fields().int32(-101).int32(0).byte(0));
    EXPECT_TRUE(comes([] { return shows("我的排名"); }, 2));
}

}  // namespace
