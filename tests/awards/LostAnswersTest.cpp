/*
 * Checks that awards, purchases and changes of map survive answers that come late, twice, as a
 * refusal or not at all. setFault picks the request and what goes wrong with it; the tests then
 * compare what the server has given with what the game holds and how often it was shown. The table
 * kAwards describes how to offer, find and take each award, and AwardRequests runs the same four
 * tests on every entry. LostAwardAnswers holds the cases that don't fit this pattern, and the
 * counting of labels that both use.
 */
#include "Component/RZConfirmSprite.h"
#include "Protocol/LevelAwardViewRequest.h"
#include "Protocol/LoginAwardViewRequest.h"
#include "Protocol/OnlineAwardViewRequest.h"
#include "Socket/SocketHub.h"
#include "UserData/Activities.h"
#include "UserData/Awards.h"
#include "UserData/Bag.h"
#include "UserData/Mail.h"
#include "UserData/RZRoleUserData.h"
#include "Views/awards/Openers.h"
#include "Views/home/Openers.h"
#include "Views/shop/Openers.h"
#include "sample/server/answers/Changes.h"
#include "sample/server/answers/Lists.h"
#include "tests/support/PlayerTest.h"

#include <algorithm>

namespace {

using practice::Fault;
using practice::Kind;
using practice::Player;

constexpr int kWick = 30013601, kGoldenWick = 30013602;
constexpr auto kNoAnswer = "没有回音", kTakenAlready = "已经领过了", kReceived = "领取成功";

/// An award that the player can take once, and how he takes it.
struct Award {
    const char* request;
    // Runs on the server's player and must be repeatable, since one test offers the same award
    // several times.
    void (*offer)(Player& player);
    // A function and not a finished page, because each opening needs new page data.
    LoadingData* (*page)();
    const char* prepare;  ///< script that leads from the page to the button
    /// The text or picture of the button that the player taps. If several buttons have it, `which` chooses one of them,
    /// counted as in scripts.
    const char* button;
    int which = 0;
    const char* then = "";        ///< script that follows the tap
    const char* taken;            ///< text that shows when the player has received the award
    const char* close = nullptr;  ///< the button that closes this text
    int item = kWick;  ///< an item of the award, which arrives in the bag or by mail; 0: the award is stamina
    int count = 1;
    bool refusalClosesPage = false;
    bool showsAnywhere = false;  ///< whether the player is also told the result after he has left the page
    // By default a refusal shows the same text as a missing answer.
    const char* refused = kNoAnswer;

    // GoogleTest finds this function by its argument's type and prints the request's name instead
    // of the raw bytes of the struct.
    friend void PrintTo(const Award& award, std::ostream* out) { *out << award.request; }
};

// Fields that an entry leaves out keep their defaults, and pointers without one are null: no
// `prepare` means that the button is on the page at once. The entries must name their fields in
// the order of the struct, as C++ demands.
const Award kAwards[] = {
    {.request = "LoginAwardRecieve",
     .offer = [](Player& player) { player.takenLoginAwards.erase(1); },
     .page = [] { return LoadingLoginAwardData::create(kLoginAwardDaily); },
     .button = "领取",
     .which = 1,
     .taken = kReceived,
     .showsAnywhere = true},
    {.request = "LevelAwardRecieve",
     .offer = [](Player& player) { player.takenLevelAwards.erase(1); },
     .page = [] { return LoadingLoginAwardData::create(kLoginAwardLevel); },
     .button = "领取",
     .which = 1,
     .taken = kReceived,
     .count = 2,
     .showsAnywhere = true},
    {.request = "OnlineAwardRecieve",
     .offer =
         [](Player& player) {
             player.onlineAward = 4;
             // Clears the waiting time, so that the award can be taken at once.
             player.onlineAwardDue = {};
         },
     .page = [] { return LoadingLoginAwardData::create(kLoginAwardOnline); },
     .button = "确定",
     .taken = kReceived,
     .showsAnywhere = true},
    {.request = "ContinueLoginAwardRec",
     .offer =
         [](Player& player) {
             // The number is set before the offer, since it is the offer that tells the game how
             // many cards may be turned.
             player.turnableCards = 1;
             practice::offerRewardCards(*player.session);
         },
     .page = [] { return LoadingContinueAwardData::create(); },
     .button = "unknow_item_bg.png",
     .which = 2,
     .taken = "确定",
     .close = "确定",
     .refusalClosesPage = true},
    {.request = "KeyCodeRewardReceive",
     .offer = [](Player& player) { player.takenInvitationAwards.erase(1); },
     .page = [] { return LoadingSettingData::create(); },
     .prepare = "tap \"我的邀请码：DUSK00000001\"\nwait 0.3",
     .button = "领取",
     .which = 1,
     .taken = "邀请码活动奖励",
     .close = "领取",
     .count = 3,
     .showsAnywhere = true},
    {.request = "KeyCode",
     .offer = [](Player& player) { player.wasInvited = false; },
     .page = [] { return LoadingSettingData::create(); },
     .prepare = "tap \"请输入12位邀请码\"\ntype \"DUSK00000002\"",
     .button = "领取",
     .taken = "邀请码有效",
     .close = "确定",
     .count = 2,
     .showsAnywhere = true},
    {.request = "GiftExchange",
     .offer = [](Player& player) { player.usedCodes.clear(); },
     .page = [] { return LoadingGiftCardData::create(); },
     .prepare = "tap \"请输入兑换码\"\ntype \"RABBIT\"",
     .button = "确定",
     .taken = "兑换成功",
     .close = "确定",
     .item = kGoldenWick,
     .showsAnywhere = true},
    {.request = "EatChicken",
     .offer = [](Player& player) { player.hasEaten = false; },
     .page = [] { return LoadingEatChickenData::create(); },
     .button = "开饭",
     .taken = kReceived,
     .item = 0,
     .count = 50,
     .showsAnywhere = true},
    {.request = "WeixinAward",
     .offer = [](Player& player) { player.hasShared = false; },
     .page = [] { return LoadingActivityShowData::create(); },
     .button = "进入",
     .which = 1,
     .taken = "谢礼已经放进信箱",
     .close = "确定",
     .count = 2,
     .showsAnywhere = true,
     .refused = "分享成功"},
    {.request = "TakeOutNoticeItem",
     .offer =
         [](Player& player) {
             // The new letter has to be the only one: `taken` is the text of an empty mailbox,
             // which wouldn't show if another letter were left.
             player.letters.clear();
             practice::sendLetter(*player.session, {.text = "一封信", .ware = {Kind::Item, kWick, 1}});
         },
     .page = [] { return LoadingNoticeData::create(); },
     .button = "领取",
     .taken = "没有信",
     .count = 0},  // an item in the mail already counts as owned; here it only moves to the bag
    {.request = "LockBoxAwardRec",
     .offer = [](Player&) {},  // the player has such a box from the start
     .page = [] { return LoadingItemData::create(); },
     .button = "使用",
     .which = 1,
     .then = "wait 1\ntap \"使用\"",
     .taken = "灯芯 X 1",
     .close = "确定",
     .showsAnywhere = true},
};

class LostAwardAnswers : public PlayerTest {
protected:
    // Counts the labels that contain the text, so a longer label with the text inside counts too.
    // The callback answers false to keep the search going through all labels.
    static int countLabels(const std::string& text) {
        int count = 0;
        host::findLabel([&](const std::string& label) {
            count += label.find(text) != label.npos;
            return false;
        });
        return count;
    }
    /// How often the text appears, until 2.5 seconds after the first time.
    int timesShown(const std::string& text) {
        int times = 0, before = 0;
        const auto look = [&] {
            const int now = countLabels(text);
            // Only a rise counts as an appearance. If the labels number 0, 1, 1, 0, 1 in
            // successive frames, the result is 1 + 1 = 2, while a label that just stays is counted
            // once. Text that is already on screen at the start counts as one.
            times += std::max(now - before, 0);
            before = now;
            return times > 0;
        };
        if (!comes(look)) return 0;
        // 150 frames at 60 a second are the 2.5 seconds. `look` keeps its counts from the wait
        // above, so the first appearance isn't counted again.
        for (int i = 0; i < 150; ++i) {
            stage.frame();
            look();
        }
        return times;
    }
};

class AwardRequests : public LostAwardAnswers, public testing::WithParamInterface<Award> {
protected:
    // The meal is served at 12:30; at another hour the server could refuse the entry for
    // EatChicken.
    AwardRequests() { server().runCommand("clock 1230"); }

    const Award award = GetParam();
    // Set by openAward(), which has to run before take().
    engine::Point button;

    // Counts the award on the server, in the bag and in letters together, so the difference before
    // and after is right whichever way it is delivered. Item 0 stands for stamina.
    int owned() {
        int count = 0;
        onServer([&](Player& player) {
            count = award.item ? player.stack(award.item).count : player.stamina;
            for (const auto& letter : player.letters) count += letter.ware.id == award.item ? letter.ware.count : 0;
        });
        return count;
    }
    /// Makes the award available, and opens the page where the player takes it.
    void offerAward() {
        onServer(award.offer);
        // Forgets the letters that the game has loaded, so that the mail page must fetch the new
        // one.
        RZ::mail().noticeItems.clear();
        openAward();
    }
    void openAward() {
        // Emptied first, so that the wait below ends with a new answer and not with the old list.
        // The request for this list is sent last.
        RZ::awards().levelAwardDatas.clear();
        RZ::sendMsg(RZ::LoginAwardViewRequest{});
        RZ::sendMsg(RZ::OnlineAwardViewRequest{});
        RZ::sendMsg(RZ::LevelAwardViewRequest{});
        ASSERT_TRUE(comes([] { return !RZ::awards().levelAwardDatas.empty(); }));
        openAlone(award.page());
        if (award.prepare) play(award.prepare);
        button = host::findTarget(award.button, award.which).value();
    }
    /// Taps the place where the button was, even if the button has disappeared.
    void take() {
        tap(button);
        play(award.then);
    }
    // Compares the game's own copy with the server's. Letters are left out here, so this shows
    // whether the game has kept up with its bag or stamina, and owned() shows whether the award
    // was given.
    bool bagMatchesServer() {
        bool matches = false;
        onServer([&](Player& player) {
            matches = award.item ? RZ::bag().getItemUserDataById(award.item)->count == player.stack(award.item).count
                                 : RZ::player().act == player.stamina;
        });
        return matches;
    }

    // Looks only at the direct children of the running scene, where a dialog is recognized by its
    // class.
    static bool isDialogOpen() {
        const auto& nodes = engine::Director::shared().getRunningScene()->getChildren();
        return std::ranges::any_of(nodes, [](const auto& node) { return dynamic_cast<RZConfirmSprite*>(node.get()); });
    }
    // Dialogs can lie on top of each other, so this taps until none is left.
    void closeDialogs() {
        while (isDialogOpen()) tap("确定");
    }
};

TEST_P(AwardRequests, BringAndShowTheAwardOnce) {
    // With Slow the player waits for a single answer; with Twice the same answer arrives again.
    // Both must end with one award, shown once.
    for (const Fault fault : {Fault::Slow, Fault::Twice}) {
        SCOPED_TRACE(static_cast<int>(fault));
        offerAward();
        const int before = owned();
        server().setFault(award.request, fault);
        take();
        EXPECT_EQ(timesShown(award.taken), 1);
        EXPECT_EQ(owned(), before + award.count);
        EXPECT_TRUE(bagMatchesServer());
        server().clearFaults();
        // A second dialog could hide beneath the first, so the first is closed before looking
        // again. Awards without a dialog are tested by tapping the same place once more, which
        // mustn't send a request that the server would refuse.
        if (award.close) {
            tap(award.close);
            play("wait 1");
            EXPECT_FALSE(shows(award.taken)) << "the award was shown twice";
        } else if (award.count > 0) {
            take();
            play("wait 1");
            EXPECT_FALSE(shows(kTakenAlready)) << "the button still works, though the award was taken";
        }
    }

    // The player leaves the page before the answer comes.
    offerAward();
    const int before = owned();
    server().setFault(award.request, Fault::Slow);
    take();
    // The page is gone before the slow answer arrives, so the game has to book the award without
    // it. Only the amounts are checked here.
    LoadingLayer::replaceScene(LoadingMainData::create());
    EXPECT_TRUE(comes([&] { return owned() == before + award.count && bagMatchesServer(); }));
}

TEST_P(AwardRequests, ALateAwardIsStillShown) {
    offerAward();
    // Eight seconds are more than the game waits: it first reports that no answer came, and must
    // still accept the one that follows.
    server().setFault(award.request, Fault::Slow, std::chrono::seconds(8));
    take();
    ASSERT_TRUE(comes(kNoAnswer));
    if (award.showsAnywhere) LoadingLayer::replaceScene(LoadingMainData::create());
    EXPECT_TRUE(comes(award.taken));
    EXPECT_TRUE(comes([&] { return bagMatchesServer(); }));
}

TEST_P(AwardRequests, ARefusedAwardCanBeTakenAgain) {
    offerAward();
    const int before = owned();
    server().setFault(award.request, Fault::Refuse);
    take();
    EXPECT_EQ(timesShown(award.refused), 1);
    EXPECT_EQ(owned(), before);
    server().clearFaults();
    // take() taps a remembered place, which an open dialog could cover.
    closeDialogs();
    // Opens the page without offering the award again: the refusal must have left it available on
    // the server.
    if (award.refusalClosesPage) openAward();
    take();
    EXPECT_EQ(timesShown(award.taken), 1);
    EXPECT_EQ(owned(), before + award.count);
}

TEST_P(AwardRequests, ALostAnswerBringsNoSecondAward) {
    offerAward();
    const int before = owned();
    // Silent loses the answer, not the request. The server gives the award, which the next check
    // confirms, while the game knows nothing of it.
    server().setFault(award.request, Fault::Silent);
    take();
    EXPECT_TRUE(comes([&] { return owned() == before + award.count && shows(kNoAnswer); }));
    server().clearFaults();
    // Neither another press of the button nor a new connection may bring the award a second time.
    // After connecting, the game must have learned of the one it missed.
    poke(button, 1);
    connectAgain();
    EXPECT_EQ(owned(), before + award.count);
    EXPECT_TRUE(bagMatchesServer());
}

// Names each test after its request. GoogleTest needs these names to be unique and made of
// letters, digits and underscores.
INSTANTIATE_TEST_SUITE_P(Each, AwardRequests, testing::ValuesIn(kAwards),
                         [](const auto& award) { return award.param.request; });

TEST_F(LostAwardAnswers, ARefusalForTwoRewardCardsIsShownOnlyOnce) {
    onServer([](Player& player) {
        player.turnableCards = 2;
        practice::offerRewardCards(*player.session);
    });
    ASSERT_TRUE(comes([] { return RZ::awards().canTurnCardNumber == 2; }));
    goHome();
    openOver(LoadingContinueAwardData::create());
    // The server stays silent about both cards, so that the two refusals can be pushed by hand
    // after the player has turned his cards and left the page.
    server().setFault("ContinueLoginAwardRec", Fault::Silent);
    play("tap \"unknow_item_bg.png\" 3\ntap \"unknow_item_bg.png\" 2\nwait 1\ntap \"确定\"\nwait 1");
    for (int i = 0; i < 2; ++i) {
        server().push("player", message::ContinueLoginAwardRec,
                      practice::Fields().flag(false).block(practice::tip::notYet, practice::reason));
    }
    ASSERT_TRUE(comes("确定"));
    // Closes the one dialog that is allowed. If each refusal had opened its own, another button
    // with this text would still be there.
    tap("确定");
    play("wait 0.5");
    EXPECT_FALSE(shows("确定")) << "the refusal was shown for each card";
}

TEST_F(LostAwardAnswers, AwardsFromTheGreedyCreatureAreShownOnce) {
    open(LoadingGollumData::create());
    server().setFault("GollumAwardRec", Fault::Twice);
    tap("免费");
    std::string first;
    ASSERT_TRUE(comes([&] {
        host::findLabel([&](const std::string& label) {
            // Remembers the exact text, so that the search below isn't misled by awards from other
            // strikes.
            if (label.starts_with("获得")) first = label;
            return false;
        });
        return !first.empty();
    }));
    run(150);  // until the awards have faded
    for (int i = 0; i < 200; ++i) {
        stage.frame();
        ASSERT_EQ(countLabels(first), 0) << "the award was shown twice";
    }
    // There are three free strikes at the start. The doubled answer must use up one and leave 2;
    // the refusal that follows leaves the number alone, and the next strike makes it 1. The strike
    // whose answer is lost still counts on the server, so the game finds 0 after connecting again.
    EXPECT_EQ(RZ::activities().gollumFreeTimes, 2);

    server().setFault("GollumAwardRec", Fault::Refuse);
    tap("免费");
    EXPECT_EQ(timesShown(kNoAnswer), 1);
    server().clearFaults();
    tap("免费");
    EXPECT_TRUE(comes([] { return RZ::activities().gollumFreeTimes == 1; }));

    server().setFault("GollumAwardRec", Fault::Silent);
    play("wait 2");
    tap("免费");
    connectAgain();
    open(LoadingGollumData::create());
    EXPECT_EQ(RZ::activities().gollumFreeTimes, 0);

    server().setFault("GollumAwardRec", Fault::Slow, std::chrono::seconds(8));
    tap("轻敲");
    ASSERT_TRUE(comes(kNoAnswer));
    // The answer takes eight seconds and the player is home before it comes, so the hub has to
    // show the award in a dialog.
    goHome();
    EXPECT_TRUE(comes("确定")) << "the late award wasn't shown on the hub";

    server().clearFaults();
    open(LoadingGollumData::create());
    const int before = RZ::activities().gollumGoldTimes;
    tap("轻敲");
    // Waits just until the strike is counted, then leaves at once, before the names of the rewards
    // have appeared on the page.
    ASSERT_TRUE(comes([&] { return RZ::activities().gollumGoldTimes < before; }));
    tap("btn_home.png");
    EXPECT_TRUE(comes("确定")) << "rewards whose names hadn't shown yet weren't shown on the hub";
}

TEST_F(LostAwardAnswers, TheEventMapCanBeEnteredDespiteALostAnswer) {
    server().runCommand("clock 1930");
    const auto isThere = [] {
        bool isThere = false;
        onServer([&](Player& player) { isThere = player.isOnEventMap; });
        return isThere;
    };
    // The first tap chooses the event in the list, the second enters its map.
    constexpr auto kTowers = "tap \"进入\"\nwait 0.6\ntap \"进入\"";
    open(LoadingActivityShowData::create());
    server().setFault("SwitchGameZoneData", Fault::Slow);
    play(kTowers);
    EXPECT_TRUE(comes("第一灯塔")) << "the event map doesn't open";
    EXPECT_TRUE(isThere());

    // Puts both sides back outside the map. If either still had the player on it, the second round
    // could pass without a new switch.
    onServer([](Player& player) { player.isOnEventMap = false; });
    RZ::activities().isActivityMap = false;
    open(LoadingActivityShowData::create());
    server().setFault("SwitchGameZoneData", Fault::Silent);
    play(kTowers);
    EXPECT_TRUE(comes("第一灯塔")) << "the event map doesn't open";
    EXPECT_TRUE(isThere());

    // The player goes home before the answer comes.
    for (const int delay : {2, 7}) {
        SCOPED_TRACE(delay);
        server().setFault("SwitchGameZoneData", Fault::Slow, std::chrono::seconds(delay));
        open(LoadingActivityShowData::create());
        RZ::activities().isActivityMap = false;
        play(kTowers);
        goHome();
        // Twelve seconds outlast both delays, 2 and 7 seconds, so a late answer has had its chance
        // to lead the player away.
        play("wait 12");
        settle();
        EXPECT_TRUE(shows("招募")) << "he was led away from home";
    }
}

TEST_F(LostAwardAnswers, AMissingAnswerAboutALetterIsReportedOnAnyPage) {
    onServer([](Player& player) {
        player.letters.clear();
        practice::sendLetter(*player.session, {.text = "一封信", .ware = {Kind::Item, kWick, 1}});
    });
    RZ::mail().noticeItems.clear();
    open(LoadingNoticeData::create());
    server().setFault("TakeOutNoticeItem", Fault::Silent);
    tap("领取");
    // The player leaves the mail before the game gives up waiting, so the report has to appear on
    // a page that didn't send the request.
    open(LoadingMissionData::create());
    EXPECT_EQ(timesShown(kNoAnswer), 1);
}

TEST_F(LostAwardAnswers, APageHasOneTimeoutForAllItsAnswers) {
    for (const char* step : {"SynchroGameRole", "LoginAwardView", "OnlineAwardView", "LevelAwardView"}) {
        server().setFault(step, Fault::Silent);
    }
    LoadingLayer::replaceScene(LoadingMainData::create());
    int frames = 0;
    // `++frames` is never 0, so it only counts how often the condition is tried. The limit of 25 *
    // 60 = 1500 frames is 25 seconds for all four lost answers together, which separate timeouts
    // one after another could exceed.
    ASSERT_TRUE(comes([&] { return ++frames && shows("重试"); }));
    EXPECT_LT(frames, 25 * 60);
    EXPECT_TRUE(shows(kNoAnswer));
    server().clearFaults();
    play("wait 1\ntap \"重试\"");
    settle();
    EXPECT_TRUE(comes("招募"));
    EXPECT_FALSE(shows(kNoAnswer));

    server().setFault("LoadGameNoticeData", Fault::Silent);
    RZ::mail().noticeItems.clear();
    LoadingLayer::replaceScene(LoadingNoticeData::create());
    ASSERT_TRUE(comes("重试"));
    // Goes on without the data instead of trying again. The page must then admit that the answer
    // is missing, since an empty list here doesn't mean an empty mailbox.
    play("wait 1\ntap \"继续\"");
    settle();
    EXPECT_TRUE(shows(kNoAnswer));
    EXPECT_FALSE(shows("没有信")) << "the page said that there is no mail, although the mail wasn't loaded";

    // A popup over a page also offers to retry.
    server().setFault("LoadPayList", Fault::Silent);
    LoadingLayer::showLayer(LoadingPayInfoData::create());
    ASSERT_TRUE(comes("重试"));
    shoot("silence");
    server().clearFaults();
    play("wait 1\ntap \"重试\"");
    EXPECT_TRUE(comes("充值"));
    settle();
    EXPECT_FALSE(shows("重试"));
}

TEST_F(LostAwardAnswers, AwardsThatTheHubCouldNotLoadAreLoadedLater) {
    // Forgets the awards that were loaded when the test began; otherwise the pages below could
    // show them although the hub had loaded nothing.
    RZ::awards() = {};
    for (const char* step : {"LoginAwardView", "OnlineAwardView", "LevelAwardView"}) {
        server().setFault(step, Fault::Silent);
    }
    LoadingLayer::replaceScene(LoadingMainData::create());
    ASSERT_TRUE(comes("重试"));
    play("wait 1\ntap \"继续\"");
    settle();
    server().clearFaults();
    play("wait 1\npoke \"btn_online_reward.png\"\nwait 1");
    EXPECT_FALSE(shows("确定")) << "an award that the server hasn't named yet is offered";
    // The hub went on without these lists, so opening a page must make up for it and load its own.
    openOver(LoadingLoginAwardData::create(kLoginAwardDaily));
    EXPECT_TRUE(shows("第1天"));
    openOver(LoadingLoginAwardData::create(kLoginAwardLevel));
    EXPECT_TRUE(shows("等级达到5级"));
}

TEST_F(LostAwardAnswers, TheFirstPaymentBringsItsGiftsOnceDespiteAFailedRequest) {
    const auto giftsFor = [](const Player& player) {
        // Counts the letters whose item is the golden wick; the last argument picks the value that
        // is compared.
        return std::ranges::count(player.letters, kGoldenWick, [](const auto& letter) { return letter.ware.id; });
    };
    for (const Fault fault : {Fault::Refuse, Fault::Slow}) {
        std::ptrdiff_t before = 0, after = 0;
        onServer([&](Player& player) {
            // Makes the next payment the first one again, so that both rounds are due the gift.
            player.recharged = player.vip = 0;
            before = giftsFor(player);
        });
        openAlone(LoadingPayInfoData::create());
        server().setFault("appstore.do", fault);
        play("wait 1\ntap \"充值\" 2\nwait 2");
        // The fault ends while the payment is still open, and nothing more is tapped until its
        // success has shown. After a refusal the game therefore has to repeat the request by
        // itself, and after a slow answer it mustn't count the payment twice.
        server().clearFaults();
        EXPECT_EQ(timesShown("充值成功"), 1);
        onServer([&](Player& player) { after = giftsFor(player); });
        EXPECT_EQ(after, before + 1);
        tap("确定");
    }
}

}  // namespace
