/*
 * Drives the pages of awards and events through scripts and checks three things against each
 * other: the text on screen, the game's data in RZ::awards() and RZ::activities(), and the player
 * on the practice server. Many tests let the game and the server disagree, by changing the
 * server's player behind the game's back or by pushing a message, and then expect the page to
 * catch up. Times of day are set with the server's clock command, and slow or missing answers with
 * setFault.
 */
#include "Component/effects/RZElementCache.h"
#include "Data/Tips.h"
#include "UserData/Activities.h"
#include "UserData/Awards.h"
#include "UserData/Reward.h"
#include "Views/awards/Openers.h"
#include "Views/home/Openers.h"
#include "engine/host/HostBridge.h"
#include "tests/support/PlayerTest.h"

namespace {

using practice::Fault;

/// Tests the pages of awards and events with a player of the practice server.
class AwardScreens : public PlayerTest {
protected:
    // The setting belongs to the host and not to this fixture, so it is restored here even if a
    // test ends while sharing is off.
    ~AwardScreens() override { host::setSharing(true); }

    // Returns a copy of the server's player as he is now. It doesn't follow later changes, so call
    // it again after each step.
    practice::Player player() {
        practice::Player found;
        onServer([&](const practice::Player& each) { found = each; });
        return found;
    }
    /// Sends the game a message that it hasn't requested, like an answer that comes late or twice.
    void push(int code, const practice::Fields& fields) { server().push("player", code, fields); }
    // Days count from 1 and the list from 0: status(3) reads entry 2. The list must already be
    // loaded and hold that day.
    static int status(int day) { return RZ::awards().loginAwardDatas[day - 1]->statue; }
};

TEST_F(AwardScreens, ALoginAwardIsReceivedOnlyOnce) {
    openAlone(LoadingLoginAwardData::create(kLoginAwardDaily));
    const int coins = player().stack(30013601).count;
    // Taps the third day's button twice while the answer is slow.
    server().setFault("LoginAwardRecieve", Fault::Slow);
    // The second tap falls 0.1 seconds after the first, while the answer is still on its way. The
    // award is 3 pieces, so a second request that got through would add 6.
    play("tap \"领取\"\nwait 0.1\ntap \"领取\"");
    EXPECT_TRUE(comes([] { return status(3) == 2; }));
    play("wait 0.5");
    EXPECT_TRUE(shows("领取成功"));
    EXPECT_EQ(player().stack(30013601).count, coins + 3);

    server().clearFaults();

    // Marks the fourth day as taken on the server only. The game's list still offers it until the
    // refusal corrects the entry to status 2.
    onServer([](practice::Player& each) { each.takenLoginAwards.insert(4); });
    play("drag 300 300 300 435 0.4\nwait 1.5");
    play("tap \"领取\" 1");
    EXPECT_TRUE(comes("已经领过了"));
    EXPECT_TRUE(comes([] { return status(4) == 2; })) << "the list still offers an award that he has taken";
}

TEST_F(AwardScreens, AChestStaysInSightWhileItBurstsOpen) {
    const auto sees = [](const char* picture) { return host::findTarget(picture).has_value(); };
    LoadingLayer::showLayer(LoadingStreamerData::create(kStreamerChest));
    ASSERT_TRUE(comes([&] { return sees("chest-close.png"); }));
    // No waiting lies between this check and the next, so the gold must be in sight as soon as the
    // closed chest is gone.
    ASSERT_TRUE(comes([&] { return !sees("chest-close.png"); }));
    EXPECT_TRUE(sees("chest-gold.png"));
}

TEST_F(AwardScreens, TheEmptyClimbingPopupClosesOnlyByItsButton) {
    // This text serves as the sign that the popup is open.
    const std::string title = getLanguageText(Tip::GameName);
    openAlone(LoadingClimbingData::create());
    play("tap 50% 50%\nwait 1");
    EXPECT_TRUE(shows(title));
    play("tap \"btn_close.png\"\nwait 1");
    EXPECT_FALSE(shows(title));
}

TEST_F(AwardScreens, TheOnlineAwardCantBeTakenTooEarly) {
    onServer([](practice::Player& each) { each.onlineAward = 5; });
    // Tells the game that award 5 is due in 2 seconds. The first tap below comes after half a
    // second and has to be without effect; the second comes once the countdown has reached 0.
    push(message::OnlineAwardView, practice::Fields().int32(5).int32(2).flag(false));
    EXPECT_TRUE(comes([] { return RZ::awards().onlineAwardType == 5; }));
    LoadingLayer::showLayer(LoadingLoginAwardData::create(kLoginAwardOnline));
    play("wait 0.5\ntap \"确定\"\nwait 0.3");
    EXPECT_EQ(player().onlineAward, 5) << "he got the award too early";
    EXPECT_TRUE(comes([] { return RZ::awards().onlineAwaredCountDownTime == 0; }));
    play("wait 0.5\ntap \"确定\"");
    EXPECT_TRUE(comes("今天的在线奖励都领完了")) << "he hasn't got the last online award of the day";
    EXPECT_EQ(player().onlineAward, 6);

    // An award has to be on offer while the page opens. Only then does the next message, with -1
    // for no award, test that an open page withdraws its offer.
    push(message::OnlineAwardView, practice::Fields().int32(1).int32(0).flag(true));
    EXPECT_TRUE(comes([] { return RZ::awards().isOnlineAwardLeft(); }));
    openAlone(LoadingLoginAwardData::create(kLoginAwardOnline));
    push(message::OnlineAwardView, practice::Fields().int32(-1).int32(0).flag(false));
    EXPECT_TRUE(comes("今天的在线奖励都领完了"))
        << "the page still offers an award, though the server has said that none is left";
}

/// The player has taken these awards on another phone.
TEST_F(AwardScreens, AfterARefusalThePageShowsTheAwardsThatAreLeft) {
    push(message::OnlineAwardView, practice::Fields().int32(4).int32(0).flag(false));
    EXPECT_TRUE(comes([] { return RZ::awards().onlineAwardType == 4; }));
    openAlone(LoadingLoginAwardData::create(kLoginAwardOnline));
    // The page was opened for award 4, but the server is now at 5. The tap asks for an award that
    // is gone, and the refusal must bring the game up to date.
    onServer([](practice::Player& each) { each.onlineAward = 5; });
    tap("确定");
    EXPECT_TRUE(comes([] { return RZ::awards().onlineAwardType == 5; }));

    open(LoadingSettingData::create());
    play("tap \"我的邀请码：DUSK00000001\"\nwait 0.3");
    onServer([](practice::Player& each) { each.takenInvitationAwards.insert(1); });
    play("tap \"领取\" 1");
    EXPECT_TRUE(comes([] { return RZ::awards().inviteAwardDatas.front()->status == 2; }));
}

TEST_F(AwardScreens, ThePlayerTurnsOverAsManyRewardCardsAsAllowed) {
    // The server allows three turns, while the game is told of two below. After two turns the
    // server must have 3 - 2 = 1 left; a third request would show as 0.
    onServer([](practice::Player& each) { each.turnableCards = 3; });
    // Fills the game's data directly, without the server. Rewards are separated by semicolons, and
    // each gives one card.
    const auto layOut = [](int turns, const char* rewards) {
        RZ::awards().canTurnCardNumber = turns;
        RZ::awards().continueLoginAwardItems = readRewards(rewards);
    };
    const auto canLeave = [] { return shows("确定"); };

    layOut(2, "2,30014401,3000;2,30013601,1;2,30013101,3");
    openAlone(LoadingContinueAwardData::create());
    play(
        "drag \"unknow_item_bg.png\" 3 \"unknow_item_bg.png\" 2 0.3\nwait 1\n"
        "tap \"unknow_item_bg.png\" 1\ntap \"unknow_item_bg.png\" 1\nwait 1");
    EXPECT_FALSE(canLeave()) << "a swipe, or a second tap on the same card, counted as another turn";
    RZ::awards().isShowContinueLoginAward = true;  // the server has repeated its offer
    // One card is turned by now, so of these two taps the first uses up the second turn and the
    // other must do nothing.
    play("tap \"unknow_item_bg.png\" 1\nwait 0.2\ntap \"unknow_item_bg.png\"\nwait 1");
    EXPECT_TRUE(canLeave());
    EXPECT_FALSE(RZ::awards().isShowContinueLoginAward) << "the cards that he has turned are offered again";
    EXPECT_TRUE(comes([this] { return player().turnableCards == 1; })) << "a third one was turned";

    // Three turns but a single card: the page must let the player go when the cards run out, even
    // though turns are left.
    layOut(3, "2,30014401,3000");
    openAlone(LoadingContinueAwardData::create());
    EXPECT_FALSE(canLeave());
    play("tap \"unknow_item_bg.png\" 1\nwait 1");
    EXPECT_TRUE(canLeave()) << "he can't leave, though all cards are turned";

    for (const int turns : {0, -1}) {
        layOut(turns, "2,30014401,3000");
        openAlone(LoadingContinueAwardData::create());
        EXPECT_TRUE(canLeave()) << "he can't leave, though there is nothing to turn";
    }

    // The server refuses to let the player turn over another card.
    layOut(3, "2,30014401,3000;2,30013601,1;2,30013101,3");
    openAlone(LoadingContinueAwardData::create());
    // The server began with 3 turns; two went in the first round and one in the second. With 0
    // left it refuses, whatever number the game was given.
    play("tap \"unknow_item_bg.png\" 1");
    EXPECT_TRUE(comes("已经领过了"));
    play("wait 1");
    EXPECT_FALSE(shows("连续登录"));
}

TEST_F(AwardScreens, ABannerReportsItsEndOnce) {
    // With an empty scene below, the taps at fixed places can hit nothing but the banner.
    engine::Director::shared().replaceScene(engine::Scene::create());
    play("wait 0.1");
    // The tap after 1 second mustn't end these banners. They have to end by themselves within the
    // seconds given, so about 3.6 seconds after the start for the first and 3.9 for the second.
    for (const auto& [type, seconds] : {std::pair(kStreamerMission, 2.6), std::pair(kStreamerChest, 2.9)}) {
        int ends = 0;
        LoadingData* banner = LoadingStreamerData::create(type);
        // Adds up the results instead of counting calls, so a single report has to carry the
        // result 1.
        banner->closeFunc = [&](int result) { ends += result; };
        LoadingLayer::showLayer(banner);
        play("wait 1\ntap 320 400");
        EXPECT_EQ(ends, 0);
        play("wait " + std::to_string(seconds));
        EXPECT_EQ(ends, 1);
    }
    int ends = 0;
    LoadingData* gift = LoadingStreamerData::create(kStreamerGiftBox);
    gift->closeFunc = [&](int) { ++ends; };
    LoadingLayer::showLayer(gift);
    play("wait 6");
    EXPECT_EQ(ends, 0) << "the banner closed before the player had tapped it";
    // The second tap hits a banner that is already closing, and mustn't make it report again.
    play("tap 320 400\ntap 320 500\nwait 4");
    EXPECT_EQ(ends, 1);

    files.write("data/effect/effect5014.json", "");
    // Drops effects that were loaded earlier, so that the emptied file is really read. The count
    // goes on from 1, hence the 2 below.
    RZElementCache::sharedInstance()->clear();
    gift = LoadingStreamerData::create(kStreamerGiftBox);
    gift->closeFunc = [&](int) { ++ends; };
    LoadingLayer::showLayer(gift);
    play("wait 3\ntap 320 400\nwait 1");
    EXPECT_EQ(ends, 2) << "the banner doesn't close if its effect is missing";
}

TEST_F(AwardScreens, TheOpenEventListShowsWhenAnEventBeginsOrEnds) {
    // The callback answers false so that findLabel goes on to the next label; with true the search
    // would end at the first match.
    const auto countLabels = [](const std::string& text) {
        int count = 0;
        host::findLabel([&](const std::string& label) {
            count += label == text;
            return false;
        });
        return count;
    };
    server().runCommand("clock 1100");
    open(LoadingActivityShowData::create());
    const int open = countLabels("进入");
    server().runCommand("clock 1235");  // now the boss and the meal are available; the meal's row is out of sight
    EXPECT_TRUE(comes([&] { return countLabels("进入") > open; }));
    server().runCommand("clock 1100");
    EXPECT_TRUE(comes([&] { return countLabels("进入") == open; }));
    // Neither this event nor the next may add a button: the number must stay what it was at 11:00.
    push(message::ActivityStart, practice::Fields().int32(99));  // an event that isn't on the list
    const auto unknown = RZActivityUserData::create();           // an event that the tables don't have
    unknown->initWithIDC(99);
    unknown->status = 1;
    RZ::activities().activityDatas.insert(RZ::activities().activityDatas.begin(), unknown);
    play("wait 0.3");
    EXPECT_EQ(countLabels("进入"), open);
}

TEST_F(AwardScreens, OnlySuccessfulSharingIsRewarded) {
    // A reply for a purchase waits in the bridge while the player shares. It is posted at the end,
    // and the log shows whether sharing has left it in place.
    engine::HostBridge::shared().registerReply("platforminfo", "buyItemCall", nullptr, [](const engine::Value&) {
        engine::logText("the payment has arrived");
    });
    open(LoadingActivityShowData::create());
    host::setSharing(false);
    play("tap \"进入\" 1");
    EXPECT_TRUE(comes("没能分享出去"));
    EXPECT_FALSE(player().hasShared);
    host::setSharing(true);
    play("tap \"确定\"\nwait 0.6\ntap \"进入\" 1");
    EXPECT_TRUE(comes("谢礼已经放进信箱"));
    engine::HostBridge::shared().postReply("platforminfo", "buyItemCall");
    EXPECT_TRUE(comes([this] { return log.mention("the payment has arrived"); })) << "sharing took its reply away";
    // The bridge is shared, so the reply would otherwise stay registered after this test.
    engine::HostBridge::shared().removeReply("platforminfo", "buyItemCall");
}

TEST_F(AwardScreens, EachStrikeAtTheGreedyCreatureCountsAndShowsItsAwards) {
    open(LoadingGollumData::create());
    play("tap \"免费\"\nwait 0.6\ntap \"免费\"\nwait 0.6\ntap \"免费\"");
    EXPECT_TRUE(comes([] { return RZ::activities().gollumFreeTimes == 0; }));
    EXPECT_TRUE(comes("获得"));
    EXPECT_TRUE(comes("1000"));  // without free strikes, the light strike costs 1000 gold
    play("wait 1\ntap \"轻敲\"");
    EXPECT_TRUE(comes([] { return RZ::activities().gollumGoldTimes == 8; }));
    // Without alliance coins the heavy strike can't be paid for. The game has to mention the
    // missing coins, and the heavy strikes must still stand at 9.
    onServer([](practice::Player& each) { each.stack(practice::item::allianceCoin).count = 0; });
    play("wait 0.6\ntap \"重敲\"");
    EXPECT_TRUE(comes([this] { return log.mention("联盟币"); }));
    EXPECT_EQ(RZ::activities().gollumUnionTimes, 9);
}

TEST_F(AwardScreens, TheMealCanBeEatenOnlyAtItsTime) {
    server().runCommand("clock 1100");
    open(LoadingEatChickenData::create());
    play("tap \"开饭\"\nwait 0.5");
    EXPECT_FALSE(player().hasEaten);
    server().runCommand("clock 1230");
    open(LoadingEatChickenData::create());
    // The page was opened at 12:30 and still has the old status when the clock jumps to 15:00. The
    // tap is therefore refused, and that refusal has to end the offer.
    server().runCommand("clock 1500");
    const auto isServed = [] { return RZ::activities().eatChickenViewStatus == 1; };
    EXPECT_TRUE(isServed());
    play("tap \"开饭\"");
    EXPECT_TRUE(comes([&] { return !isServed(); })) << "the meal is still served, though its time is over";
    server().runCommand("clock 1230");
    open(LoadingEatChickenData::create());
    play("tap \"开饭\"");
    EXPECT_TRUE(comes("领取成功"));
    EXPECT_TRUE(player().hasEaten);
}

}  // namespace
