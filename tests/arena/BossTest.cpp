/*
 * Plays the world boss page against the practice server and checks what the player sees when the
 * boss arrives, leaves, dies or defeats him. A test sets the server's clock to 12:30, when the
 * boss is there, opens the page and then changes the server's world or pushes a message to bring
 * about a special moment. The texts on the screen tell which state the page is in: the countdown
 * to the next landing, the fight or the offer of a revival. Coins are read on the server.
 */
#include "UserData/WorldBoss.h"
#include "Views/awards/Openers.h"
#include "sample/server/answers/Lists.h"
#include "sample/server/fights/Battle.h"
#include "tests/arena/ArenaTest.h"

namespace {

using practice::Player;
using practice::Session;

/// Fights against the world boss.
using BossFights = ArenaTest;

/// The boss leaves while the player fights it.
TEST_F(BossFights, EndWhenTheBossLeaves) {
    open(LoadingActivityShowData::create());
    server().runCommand("clock 1230");
    open(LoadingWorldBossData::create());
    play("tap \"参战\"");
    ASSERT_TRUE(comes("离开"));
    play("wait 1\ntap \"战斗\"");
    // The fight must be ready on the server before the next message, which has to arrive while the
    // player is away from the list.
    ASSERT_TRUE(comes([&] { return battle() && battle()->script; }));
    const std::vector<practice::Rival> others{{.name = "没等他的人"}};
    server().push("player", message::WorldBossHurt,
                  practice::Fields().blocks32(others, [](practice::Fields& out, const auto& each) {
                      // The reader expects these values in exactly this order for each fighter.
                      out.text("").int32(each.card).text(each.name).int32(1);
                  }));
    // At 13:00 the visit is over, though the player is still in his fight.
    server().runCommand("clock 1300");
    ASSERT_TRUE(comes("确定"));
    play("wait 1\ntap \"确定\"");
    ASSERT_TRUE(comes("你对暮星"));
    EXPECT_TRUE(comes("没等他的人")) << "the list lacks a fighter who struck while the player was away";
    play("wait 1\ntap \"确定\"\nwait 1");
    EXPECT_TRUE(shows("距离暮星降落"));
    EXPECT_FALSE(shows("复活"));
}

TEST_F(BossFights, EndEvenIfTheBossDiesInTheFirstSecondOfItsVisit) {
    open(LoadingActivityShowData::create());
    server().runCommand("clock 1230");
    open(LoadingWorldBossData::create());
    // With one point of health left, the boss falls to the next blow, right after the page has
    // opened. The countdown must then stay and not give way to a boss that is still present.
    server().act("player", [](Session& to) {
        to.world.boss.hp = 1;
        practice::tellOfBoss(to);
    });
    ASSERT_TRUE(comes("距离暮星降落"));
    play("wait 2");
    EXPECT_TRUE(shows("距离暮星降落"));
}

TEST_F(BossFights, ARevivalCostsTheShownPrice) {
    const auto coins = [] {
        int count = 0;
        onServer([&](Player& player) { count = player.stack(practice::item::allianceCoin).count; });
        return count;
    };
    server().runCommand("clock 1230");
    // The first element states the type of the pair, so that the second can be written as a plain
    // list.
    for (const auto& [title, price] : {std::pair("立即复活", 10), {"强化复活", 20}}) {
        SCOPED_TRACE(title);
        open(LoadingWorldBossData::create());
        // The second number is the recovery time in seconds, long enough that it doesn't run out
        // before the tap.
        server().push("player", message::WorldBossFailView, practice::Fields().int32(0).int32(30).int32(0));
        ASSERT_TRUE(comes(title));
        const int before = coins();
        play(std::string("wait 1\ntap \"") + title + "\"");
        // Waits for whatever change comes, so that a wrong price is reported with its number by
        // the next line.
        EXPECT_TRUE(comes([&] { return coins() != before; }));
        EXPECT_EQ(coins(), before - price);
    }
}

TEST_F(BossFights, ArePossibleAgainAfterTheRecoveryTime) {
    server().runCommand("clock 1230");
    open(LoadingWorldBossData::create());
    server().push("player", message::WorldBossFailView, practice::Fields().int32(0).int32(3).int32(0));
    ASSERT_TRUE(comes("立即复活"));
    while (RZ::worldBoss().rest > 0) run(1);
    // The counter in the game has reached zero; the page gets one more step to exchange its
    // buttons.
    run(1);
    EXPECT_TRUE(shows("战斗")) << "he can't fight, though the recovery time is over";
    EXPECT_FALSE(shows("立即复活")) << "a revival is still for sale, though he needs none";
}

TEST_F(BossFights, TheRecoveryTimeContinuesAfterALogin) {
    server().runCommand("clock 1230");
    // Set on the server without a message, as after a login: the page can learn of it only from
    // the answer to joining.
    onServer([](Player& player) { player.bossRest = practice::Clock::now() + std::chrono::seconds(30); });
    open(LoadingWorldBossData::create());
    play("tap \"参战\"\nwait 2");
    EXPECT_TRUE(shows("立即复活")) << "no revival is offered";
    EXPECT_FALSE(shows("战斗")) << "he can fight before the recovery time is over";
}

TEST_F(BossFights, ALateAnswerDoesntAllowFightsAfterTheBossHasLeft) {
    open(LoadingActivityShowData::create());
    server().runCommand("clock 1230");
    open(LoadingWorldBossData::create());
    // Says that the boss is gone, although the server's clock still stands at 12:30. The answer to
    // joining, pushed afterwards, belongs to the visit that has ended and must not bring the fight
    // back.
    server().push("player", message::WorldBossView,
                  practice::Fields().int32(8).flag(false).int32(3600).text("").flag(false));
    ASSERT_TRUE(comes("距离暮星降落"));
    server().push("player", message::WorldBossJoinView, practice::Fields().int32(0).int32(0));
    run(60);
    EXPECT_TRUE(shows("距离暮星降落"));
}

TEST_F(BossFights, NoKillerIsShownIfTheBossHasEscaped) {
    server().runCommand("clock 1230");
    // The former visit ended without a kill, so the best three are shown but no last blow, both on
    // the page and in the report.
    server().act("player", [](Session& to) { to.world.lastBoss.state = practice::BossVisit::Away; });
    open(LoadingWorldBossData::create());
    EXPECT_TRUE(shows("上次前三"));
    EXPECT_FALSE(shows("最后一击"));
    play("tap \"上次战况\"\nuntil \"查看\"\nwait 0.5");
    EXPECT_FALSE(shows("坚持了") || shows("最后一击"));
}

TEST_F(BossFights, TheReportIsAboutTheLatestVisitOfTheBoss) {
    server().runCommand("clock 1230");
    open(LoadingWorldBossData::create());
    play("tap \"上次战况\"\nuntil \"坚持了\"\nwait 1");
    // Arrives while the report is already open, which must then show the new name.
    server().push("player", message::WorldBossLastFightView,
                  practice::Fields().int32(8).flag(true).int32(70).text("怕黑的邮差").int32(0));
    EXPECT_TRUE(comes("怕黑的邮差"));
}

}  // namespace
