/*
 * Plays through the hub and its pages against the practice server: mail, missions, announcements,
 * gift codes, settings and the menu. Many tests change the player on the server with onServer() or
 * send a request with RZ::sendMsg(), then wait with comes() until the screen or the game's data
 * shows the result. The game's data, such as RZ::mail(), and the server's Player are separate, so
 * a test reads the side whose behaviour it checks. Faults on the server delay, refuse or withhold
 * an answer, and stay until they are cleared.
 */
#include "tests/support/PlayerTest.h"

#include "Component/effects/RZComponent.h"
#include "Component/effects/RZElementCache.h"
#include "Data/Tips.h"
#include "Protocol/LoadGameNoticeDataRequest.h"
#include "Protocol/LoadGameZoneDataRequest.h"
#include "Protocol/PurchaseItemRequest.h"
#include "Protocol/SetUpViewRequest.h"
#include "Protocol/SwitchGameZoneDataRequest.h"
#include "UserData/Mail.h"
#include "UserData/Missions.h"
#include "UserData/News.h"
#include "UserData/RZRoleUserData.h"
#include "Views/awards/Openers.h"
#include "Views/home/Openers.h"
#include "engine/files/Settings.h"
#include "engine/input/TextInput.h"
#include "engine/sound/Sound.h"
#include "sample/server/answers/Changes.h"
#include "sample/server/answers/Lists.h"
#include "tests/support/Nodes.h"

#include <optional>

namespace {

using practice::Kind;
using practice::Letter;
using practice::Player;

using PagesTest = PlayerTest;

void send(Letter letter) {
    // The letter is captured by reference and moved away, so the lambda has to run before send()
    // returns.
    PagesTest::onServer([&](Player& player) { practice::sendLetter(*player.session, std::move(letter)); });
}

/// Phones often have a round trip of 0.15 seconds.
TEST_F(PagesTest, TheHubsAnswersTakeOneRoundTrip) {
    for (const char* request :
         {"SynchroGameRole", "LoadPayList", "LoginAwardView", "OnlineAwardView", "LevelAwardView"}) {
        server().setFault(request, practice::Fault::Slow, std::chrono::milliseconds(150));
    }
    LoadingData* hub = LoadingMainData::create();
    // The request units of the plan tell how many answers the hub needs. Both numbers are taken
    // before the loading starts, or early answers would be missed.
    const auto answers = std::ranges::count(hub->plan.units, kUnitRequest, &LoadingDataUnit::dataType);
    const auto last = RZ::countReceived() + answers;
    LoadingLayer::replaceScene(hub);
    int frames = 0;
    EXPECT_TRUE(comes([&] {
        // Takes each call of the condition as one frame.
        ++frames;
        return RZ::countReceived() >= last;
    }));
    // The limit is 24 frames. One round trip of 0.15 seconds takes 9, but five in a row would take
    // 0.75 seconds or 45 frames, so requests that wait for each other fail here.
    EXPECT_LT(frames, 0.4 * 60);
}

TEST_F(PagesTest, AGiftTakenFromTheMailArrivesInTheBag) {
    open(LoadingNoticeData::create());
    send({.text = "第一封", .ware = {Kind::Item, practice::item::coin, 700}});
    ASSERT_TRUE(comes("第一封"));
    EXPECT_TRUE(comes([] {
        bool isRead = false;
        onServer([&](Player& player) { isRead = player.letters.back().isRead; });
        return isRead;
    })) << "the server counts what he has seen as new";
    // The page can't show all these letters at once, so it must scroll down to the last one.
    for (int i = 0; i < 5; ++i) send({.text = "又一封", .ware = {Kind::Item, 30013601, 1}});
    send({.text = "最后一封", .ware = {Kind::Item, practice::item::coin, 300}});
    const int coins = RZ::player().coin;
    // Six letters are on their way: five from the loop and the last one.
    const auto letters = RZ::mail().noticeItems.size() + 6;
    ASSERT_TRUE(comes([&] { return RZ::mail().noticeItems.size() == letters; }));
    // Each drag pushes the list by up to 600 units, and the pause lets it come to rest before the
    // next.
    for (int i = 0; i < 4; ++i) play("drag 200 100 200 700 0.2\nwait 0.7");
    EXPECT_TRUE(shows("最后一封"));

    // Counts up until no button with the next number exists. With three buttons in view it stops
    // at 3, the button of the lowest letter.
    int last = 1;
    while (host::findTarget("领取", last + 1)) ++last;
    play("tap \"领取\" " + std::to_string(last));
    // Only the last letter holds 300 coins, so the sum also proves that the right button was
    // tapped.
    EXPECT_TRUE(comes([&] { return RZ::player().coin == coins + 300; }));
    EXPECT_TRUE(comes([&] { return !shows("最后一封"); }));
}

TEST_F(PagesTest, ALetterDisappearsWhenItHasExpiredOrItsGiftIsGone) {
    // Without the older letters, the buttons below can belong only to the letters of this test.
    onServer([](Player& player) { player.letters.clear(); });
    open(LoadingNoticeData::create());
    send({.text = "会消失的信",
          .ware = {Kind::Item, 30013601, 1},
          .end = practice::Clock::now() + std::chrono::seconds(2)});
    ASSERT_TRUE(comes("会消失的信"));
    // Nobody taps here: the open page has to drop the letter by itself after its two seconds.
    EXPECT_TRUE(comes([] { return !shows("会消失的信"); }));

    send({.text = "空信封", .ware = {Kind::Item, 30013601, 1}});
    ASSERT_TRUE(comes("空信封"));
    // The letter vanishes only on the server. The page still lists it, so the tap asks for a gift
    // that is gone.
    onServer([](Player& player) { player.letters.clear(); });
    tap("领取");
    EXPECT_TRUE(comes("找不到这件道具"));
    EXPECT_TRUE(comes([] { return !shows("空信封"); })) << "a letter without a gift is still listed";
}

TEST_F(PagesTest, TheMailReportsAMissingAnswerUntilLettersCome) {
    onServer([](Player& player) { player.letters.clear(); });
    // The game's own list is emptied too, since letters from an earlier answer could take the
    // place of the text.
    RZ::mail().noticeItems.clear();
    server().setFault("LoadGameNoticeData", practice::Fault::Silent);
    // Without its answer the page first asks whether to continue, so the test loads it step by
    // step instead of calling open().
    LoadingLayer::replaceScene(LoadingNoticeData::create());
    ASSERT_TRUE(comes("继续"));
    tap("继续");
    settle();
    ASSERT_TRUE(shows(kNoAnswerText));
    server().clearFaults();
    // The answer brings no letters, but it must still replace the report of a missing answer with
    // the text for an empty list.
    RZ::sendMsg(RZ::LoadGameNoticeDataRequest{});
    EXPECT_TRUE(comes([] { return !shows(kNoAnswerText); }));
    EXPECT_TRUE(shows(getLanguageText(501705)));
}

TEST_F(PagesTest, AFinishedMissionGivesItsRewardAndLeavesTheList) {
    constexpr int kBuySomething = 60020003, kArticle = 30020003;
    open(LoadingMissionData::create());
    ASSERT_TRUE(RZ::missions().getMissionById(kBuySomething));
    // No mission may be finished yet, or the purchase wouldn't be what completes one.
    EXPECT_EQ(RZ::missions().getNewMissionCount(), 0);
    const int coins = RZ::player().coin;
    RZ::sendMsg(RZ::PurchaseItemRequest{kArticle, 1});
    EXPECT_TRUE(comes([&] { return !RZ::missions().getMissionById(kBuySomething); }));
    // The exact sum would reveal a reward that is paid twice.
    EXPECT_EQ(RZ::player().coin, coins + 500);
}

TEST_F(PagesTest, TheMissionPageCanShowOtherMissionsThanThePlayers) {
    ASSERT_FALSE(RZ::missions().missionDatas.empty());
    // An empty list that is passed on purpose must win over the player's own missions, which
    // aren't empty.
    open(LoadingMissionData::createWithMissions({}));
    EXPECT_TRUE(shows(getLanguageText(501750)));
}

TEST_F(PagesTest, MissionsWithoutARowAreLeftOutAndLargeRewardsFit) {
    auto& missions = RZ::missions().missionDatas;
    // One mission is enough: it first gets an id without a row, and later a valid one with large
    // rewards.
    missions.resize(1);
    missions.front()->initWithIDC(404);
    open(LoadingMissionData::create());
    EXPECT_TRUE(shows(getLanguageText(501750))) << "there is a blank panel";

    constexpr int kBuySomething = 60020003, kLarge = 88'888'888;
    missions.front()->initWithIDC(kBuySomething);
    missions.front()->awardExp = missions.front()->awardCoin = kLarge;
    open(LoadingMissionData::create());
    int rewards = 0;
    findNode<engine::Label>(*engine::Director::shared().getRunningScene(), [&](const engine::Label& label) {
        // Returning false makes the search go on, so that both rewards are found.
        if (label.getString() != std::to_string(kLarge)) return false;
        const engine::Node& icon = *label.getParent()->getChildren().front();
        // The number may not cover the icon to its left. Half a unit is allowed for rounding: an
        // icon that ends at 40 lets the label begin at 39.5.
        EXPECT_GE(label.getBoundingBox().minX() + 0.5f, icon.getBoundingBox().maxX());
        ++rewards;
        return false;
    });
    EXPECT_EQ(rewards, 2);
}

TEST_F(PagesTest, ALongAnnouncementIsSplitIntoPicturesThatPhonesCanHold) {
    constexpr float kLargestPicture = 2048;
    std::string text;
    // The running number makes the sentences differ, so a lost or swapped part shows in the
    // comparison with seen.
    for (int i = 0; i < 100; ++i) text += "今晚轮到东门添灯油。看见会动的影子，请先问它姓名。" + std::to_string(i);
    // The leading 3 isn't part of the visible text, which is compared with text alone.
    RZ::announcements().announceContext = "3" + text;
    openAlone(LoadingAnnouncementData::create());
    std::string seen;
    std::optional<float> end;
    findNode<engine::Label>(*engine::Director::shared().getRunningScene(), [&](const engine::Label& label) {
        std::string part = label.getString();
        // Wrapping may add line breaks, but text has none.
        std::erase(part, '\n');
        // Skips the labels that don't belong to the announcement, such as titles.
        if (part.empty() || text.find(part) == text.npos) return false;
        seen += part;
        EXPECT_LE(label.getContentSize().height, kLargestPicture);
        // The top of each part must meet the bottom of the part before it, without a gap or an
        // overlap. The first part has none before it and is compared with itself.
        EXPECT_EQ(label.getBoundingBox().maxY(), end.value_or(label.getBoundingBox().maxY()));
        end = label.getBoundingBox().minY();
        return false;
    });
    EXPECT_EQ(seen, text);
    // The lowest part must end at the bottom of its container. It also fails if no part was found,
    // as end is then empty.
    EXPECT_EQ(end, 0);
}

TEST_F(PagesTest, AGiftCodeWorksOnceAndAWrongOneIsRefused) {
    openOver(LoadingGiftCardData::create());
    play("tap \"请输入兑换码\"\ntype \"lamplight\"\ntap \"确定\"");
    ASSERT_TRUE(comes("兑换码不对"));
    tap("确定");
    EXPECT_TRUE(shows("兑换失败"));
    // Editing the code must remove the report of the failure.
    play("tap \"lamplight\"\ntype \"!\"");
    EXPECT_FALSE(shows("兑换失败"));

    // Counts on the server, because the reward of a code arrives as a letter.
    const auto countLetters = [] {
        std::size_t count = 0;
        onServer([&](Player& player) { count = player.letters.size(); });
        return count;
    };
    const std::size_t letters = countLetters();
    tap("lamplight!");
    // "lamplight!" has ten characters, so ten deletions empty the field.
    for (int i = 0; i < 10; ++i) engine::TextInput::shared().deleteBackward();
    // The same word in capitals is accepted, so the case of the letters matters.
    play("type \"LAMPLIGHT\"\nwait 1\ntap \"确定\"");
    ASSERT_TRUE(comes("兑换成功，奖励已放进信箱。"));
    // The first tap closes the message and the second sends the same code again.
    play("tap \"确定\"\nwait 1\ntap \"确定\"");
    EXPECT_TRUE(comes("兑换失败"));
    // Two attempts with the right code may bring only one letter.
    EXPECT_EQ(countLetters(), letters + 1);
}

TEST_F(PagesTest, TheHubClosesAfterAChangeOfWorldsButNotWhileAPopupIsOpen) {
    server().setFault("SwitchGameZoneData", practice::Fault::Refuse);
    RZ::sendMsg(RZ::SwitchGameZoneDataRequest{});
    goHome();
    server().clearFaults();
    // Loading the world's data again isn't a change of worlds, so the hub must still be open three
    // seconds later.
    for (int i = 0; i < 2; ++i) RZ::sendMsg(RZ::LoadGameZoneDataRequest{});
    run(180);
    EXPECT_TRUE(shows("招募"));
    openOver(LoadingGiftCardData::create());
    play("tap \"请输入兑换码\"\ntype \"LAMP\"");
    onServer([](Player& player) {
        // The flag is set by hand, because the player hasn't entered the event map in this test.
        player.isOnEventMap = true;
        practice::leaveDarkTowers(*player.session);
    });
    run(120);
    EXPECT_TRUE(shows("LAMP")) << "the popup closed while he was typing";
    // As soon as the popup is closed, the delayed change takes the player away from the hub.
    tap("btn_close.png");
    EXPECT_TRUE(comes([] { return !shows("招募"); }, 5));
}

TEST_F(PagesTest, TheNormalAreasOpenWhenTheServerEndsTheEventMap) {
    open(LoadingActivityShowData::create());
    ASSERT_TRUE(shows("十二灯塔"));
    onServer([](Player& player) {
        player.isOnEventMap = true;
        practice::leaveDarkTowers(*player.session);
    });
    // The open page must switch to the normal areas without a tap.
    EXPECT_TRUE(comes([] { return shows("石像广场"); }, 5));
}

TEST_F(PagesTest, AChangeOfWorldsWaitsUntilThePlayerIsBackAtTheHub) {
    goHome();
    // Pushed rather than replaced, so the hub waits beneath the help page.
    LoadingLayer::pushScene(LoadingHelpData::create());
    settle();
    onServer([](Player& player) {
        player.isOnEventMap = true;
        practice::leaveDarkTowers(*player.session);
    });
    run(120);
    EXPECT_TRUE(LoadingLayer::isPopScene()) << "the page closed while he was reading";
    // Back at the hub, the change that came in the meantime must take effect.
    engine::Director::shared().popScene();
    run(10);
    settle();
    EXPECT_FALSE(shows("招募"));
}

TEST_F(PagesTest, ATapOnASkillPlaysItsEffectsOnBothCards) {
    open(LoadingTestEffectData::create(true));
    tap("1: 第九页: [effect1003|effect2003]");
    EXPECT_TRUE(shows("第九页: effect1003 effect2003"));
    const auto cardUnder = [](const char* effect) {
        const auto* playing = RZElementCache::sharedInstance()->getComponent(effect, 0);
        // The parent of an effect is the card that it plays on. An effect that isn't playing gives
        // null, which the assertion below catches.
        return playing ? playing->getParent() : nullptr;
    };
    const engine::Node *left = cardUnder("effect1003"), *right = cardUnder("effect2003");
    ASSERT_TRUE(left && right);
    EXPECT_LT(middleOf(*left).x, middleOf(*right).x);
}

TEST_F(PagesTest, AMenuEntryOpensUnlessTheFingerLeavesIt) {
    goHome();
    openOver(LoadingMenuData::create());
    const engine::Point help = host::findTarget("menuico_help.png", 1).value();
    // The finger goes to the corner and comes back before it is released. Leaving the entry once
    // is enough to cancel the tap.
    play("press " + place(help) + "\nmove 5 5\nmove " + place(help) + "\nrelease\nwait 1");
    EXPECT_FALSE(shows("城外")) << "the help page has opened, though the finger had left its entry";
    // A shift of 30 units stays on the entry, so this tap still counts.
    play("press " + place(help) + "\nmove " + place({help.x + 30, help.y}) + "\nrelease");
    EXPECT_TRUE(comes("城外")) << "the help page hasn't opened";
}

TEST_F(PagesTest, TheSharedMenuStaysTheSameUntilItCloses) {
    goHome();
    // The reference keeps the closed menu alive. Otherwise a new menu could get the same address,
    // and the last comparison would fail by chance.
    const engine::Ref<engine::Node> menu = LoadingMenuData::getSharedInstance();
    LoadingLayer::getTopScene()->addChild(menu.get());
    run(5);
    EXPECT_EQ(LoadingMenuData::getSharedInstance(), menu.get());
    tap("关闭");
    EXPECT_FALSE(menu->getParent());
    EXPECT_NE(LoadingMenuData::getSharedInstance(), menu.get());
}

TEST_F(PagesTest, ANewVolumeAppliesAtOnceAndIsStored) {
    open(LoadingSettingData::create());
    const engine::Point knob = host::findTarget("number_ip.png", 1).value();
    play("drag " + place(knob) + " " + place({0, knob.y}) + " 0.2\nwait 0.1");
    EXPECT_EQ(engine::Sound::shared().getMusicVolume(), 0);
    // Without a stored value this would return the default of 1, so 0 proves that the volume was
    // saved.
    EXPECT_EQ(engine::Settings::shared().getFloat("BackgroundVolume", 1), 0);
    // Only the knob for the music was moved.
    EXPECT_EQ(engine::Sound::shared().getEffectsVolume(), 1);
    shoot("settings-silent");
}

TEST_F(PagesTest, AFriendsCodeCanBeEnteredOnceAndInvitationsBringAwards) {
    open(LoadingSettingData::create());
    // Four characters are too few, so the form refuses the code.
    play("tap \"请输入12位邀请码\"\ntype \"DUSK\"\ntap \"领取\"");
    EXPECT_TRUE(comes("邀请码应为12位"));
    play("wait 3\ntap \"DUSK\"\ntype \"0000\"");
    // After a refusal, the invitations are loaded again while he corrects the code.
    RZ::sendMsg(RZ::SetUpViewRequest{});
    run(30);
    // Completes the code to DUSK00000002, which has 12 characters only if the reload has kept the
    // eight typed before it.
    play("type \"0002\"\ntap \"领取\"");
    ASSERT_TRUE(comes("确定"));
    settle();
    play("tap \"确定\"\nwait 1");
    // After one accepted code the field must be gone, so no second one can be entered.
    EXPECT_FALSE(shows("填邀请码："));

    tap("我的邀请码：DUSK00000001");
    run(5);
    ASSERT_TRUE(shows("邀请进度 3/3"));
    play("tap \"领取\" 1");
    EXPECT_TRUE(comes("邀请码活动奖励"));
    shoot("settings-award");
}

}  // namespace
