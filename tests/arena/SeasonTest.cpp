/*
 * Plays the arena's page of rankings and season rewards against the practice server. Each test
 * opens the page and taps through to the rewards, then compares what the screen shows with two
 * copies of the player's points: the server's, in player.season.score, and the game's, in
 * RZ::arena(). Some tests change just one copy, or alter the server's answers, to see how the page
 * copes when the two disagree.
 */
#include "UserData/Arena.h"
#include "sample/server/answers/Changes.h"
#include "tests/arena/ArenaTest.h"

namespace {

using practice::Player;
using practice::Session;

/// The points of the arena's season. The player buys rewards with them.
using SeasonPoints = ArenaTest;

TEST_F(SeasonPoints, RewardsThatWerentTakenExpireWithTheSeason) {
    onServer([](Player& player) { player.season.score = 600; });
    open(LoadingRankListData::create());
    play("tap \"奖励\"\nuntil \"所需积分\"");
    // An empty list counts as not waiting, so the last check passes whether the season's end
    // empties the list or changes its first reward.
    const auto waits = [] {
        const auto& awards = RZ::arena().allianceAwardsOnceDatas;
        return !awards.empty() && awards[0]->isEnchange == 1;
    };
    EXPECT_TRUE(comes(waits));
    server().runCommand("season player");
    ASSERT_TRUE(comes("赛季结束"));
    EXPECT_TRUE(comes([&] { return !waits(); }));
}

TEST_F(SeasonPoints, ARewardCantBeBoughtWithTooFewPoints) {
    open(LoadingRankListData::create());
    play("tap \"奖励\"\nuntil \"所需积分\"\nwait 0.5");
    // Only the game's copy of the points is set to 0. The server keeps its own, which the last
    // check reads.
    RZ::arena().allianceScore = 0;
    play("tap \"兑换\" 1");
    EXPECT_TRUE(comes("竞技积分不足"));
    run(60);
    onServer([](const Player& player) {
        EXPECT_GT(player.season.score, 0) << "he has paid for a reward that he couldn't afford";
    });
}

TEST_F(SeasonPoints, SpentPointsAreSubtractedInTheRanking) {
    open(LoadingRankListData::create());
    play("tap \"奖励\"\nuntil \"所需积分\"\nwait 0.5\ntap \"兑换\" 1\nuntil \"兑换成功\"\nwait 1\ntap \"排名\"");
    EXPECT_TRUE(shows("我的积分 " + std::to_string(RZ::arena().allianceScore)));
    EXPECT_TRUE(host::findTarget(std::to_string(RZ::arena().allianceScore)))
        << "his row in the ranking still shows the old points";
}

/// The season's remaining time is 0, so the game requests the rewards again each second.
TEST_F(SeasonPoints, APressBuysTheRewardEvenIfTheListIsRefreshed) {
    onServer([](Player& player) { player.season.score = 9000; });
    server().choose("LoadRankAwardOnce", [](Session&, practice::Messages& answer) {
        // Overwrites just the four bytes from offset 10, so the rest of the answer stays as the
        // server built it.
        constexpr std::size_t kRemainingTime = 10;
        answer.back().replace(kRemainingTime, sizeof(std::int32_t), practice::Fields().int32(0).bytes());
    });
    open(LoadingRankListData::create());
    // The list is dragged before the button's place is noted, so the comparison after the purchase
    // also notices a refresh that scrolls the list back.
    play("tap \"奖励\"\nuntil \"所需积分\"\nwait 0.5\ndrag 200 300 200 480 0.2\nwait 1.5");
    const engine::Point place = host::findTarget("兑换", 1).value();
    // At one request a second, a press of 2.5 seconds spans about two refreshes.
    play("press \"兑换\" 1\nwait 2.5\nrelease\nuntil \"兑换成功\"\nwait 1");
    EXPECT_NEAR(host::findTarget("兑换", 1).value().y, place.y, 1);
    onServer([](const Player& player) { EXPECT_LT(player.season.score, 9000); });
}

TEST_F(SeasonPoints, APurchaseInTheShopIsNotReportedAsAnExchange) {
    open(LoadingRankListData::create());
    play("tap \"奖励\"\nuntil \"所需积分\"\nwait 0.5");
    const auto sell = [](Session& to) {
        constexpr int kFragment = 30018001;
        practice::give(to, {{practice::Kind::Item, kFragment, 1}, {practice::Kind::Item, practice::item::coin, 1}});
    };
    server().act("player", sell);
    EXPECT_TRUE(comes("兑换成功"));
    play("wait 3\ntap \"btn_shop.png\"\nuntil \"今日还可购买\"\nwait 1");
    server().act("player", sell);
    play("wait 1\ntap \"btn_return.png\"\nuntil \"所需积分\"");
    EXPECT_FALSE(shows("兑换成功")) << "an exchange is reported, but the shop sold the thing";
}

/// If the game repeated the request after a refusal, it would show the refusal again each second.
TEST_F(SeasonPoints, ARefusedRefreshOfTheRewardsIsNotRepeated) {
    open(LoadingRankListData::create());
    play("tap \"奖励\"\nuntil \"所需积分\"\nwait 0.5");
    server().setFault("LoadRankAwardOnce", practice::Fault::Refuse);
    RZ::arena().allianceRemainTime = 0;
    ASSERT_TRUE(comes("没有回音"));
    // The first message has to vanish before the check below can tell a repeated one from it.
    EXPECT_TRUE(comes([] { return !shows("没有回音"); }, 10));
    play("wait 3");
    EXPECT_FALSE(shows("没有回音"));
    server().clearFaults();
    tap("btb_refrush.png");
    EXPECT_TRUE(comes([] { return RZ::arena().allianceRemainTime > 0; }, 10));
}

/// Thousands of phones show this page when a season ends.
TEST_F(SeasonPoints, BetweenTwoSeasonsTheGameAsksLessAndLessOften) {
    int requests = 0;
    const auto isOver = practice::instead(message::LoadRankAwardOnce, practice::Fields().int32(100).int32(0).byte(0));
    server().choose("LoadRankAwardOnce", [&](practice::Session& to, practice::Messages& answer) {
        ++requests;
        isOver(to, answer);
    });
    open(LoadingRankListData::create());
    play("tap \"奖励\"\nwait 120");
    // One request a second would make about 120. Fewer than 10 means pauses of 13 seconds or more
    // on average.
    EXPECT_GT(requests, 3);
    EXPECT_LT(requests, 10);
}

}  // namespace
