/*
 * Logs a player in to the hub and checks its popups, its buttons, its stamina clock and its level
 * awards, then takes pictures of the home screens for several windows. The fixture opens the start
 * screen, and comeHome() logs in and closes the popups. Tests that need the popups, or take
 * pictures, call enters() themselves. screen() tells the tests what is uppermost at the moment.
 */
#include "UserData/Awards.h"
#include "UserData/RZRoleUserData.h"
#include "Views/framework/RZBaseLayer.h"
#include "Views/start/Openers.h"
#include "engine/controls/Control.h"
#include "sample/server/answers/Changes.h"
#include "sample/server/answers/Session.h"
#include "tests/support/RandomPlay.h"
#include "tests/support/Windows.h"

namespace {

class HubTest : public PracticeTest {
protected:
    explicit HubTest(engine::Size window = {640, 960}) : PracticeTest(window) { openStartScreen(); }

    /// The screen that the player sees: a page, or the uppermost popup on it.
    static RZBaseLayer* screen() {
        RZBaseLayer* top = nullptr;
        // The walk keeps the last match, so a layer that was added later or lies deeper wins. It
        // is a std::function because a lambda can't call itself by its own name.
        const std::function<void(const engine::Node&)> search = [&](const engine::Node& node) {
            for (const auto& child : node.getChildren()) {
                if (auto* found = dynamic_cast<RZBaseLayer*>(child.get())) top = found;
                search(*child);
            }
        };
        search(*engine::Director::shared().getRunningScene());
        return top;
    }
    /// Logs in, and closes the popups that open on the hub after a login.
    void comeHome() {
        ASSERT_TRUE(enters());
        play("until \"确定\"\nwait 2");
        closePopups();
    }
    void closePopups() {
        // A layer directly on the running scene counts as the page, a deeper one as a popup.
        // Closing one popup may open the next, so each pass waits before it looks again.
        while (screen()->getParent() != engine::Director::shared().getRunningScene()) {
            screen()->doLeave(1);
            play("wait 0.5");
            settle();
        }
    }
};

TEST_F(HubTest, TheAnnouncementOpensBeforeTheLoginAward) {
    ASSERT_TRUE(enters());
    play("until \"确定\"\nwait 3");
    // The reference keeps the closed announcement alive for the question below.
    const engine::Ref<RZBaseLayer> announcement(screen());
    tap("确定");
    play("wait 1");
    EXPECT_FALSE(announcement->isRunning());
    EXPECT_TRUE(host::findTarget("unknow_item_bg.png"));
}

TEST_F(HubTest, EveryButtonOpensAPageThatLeadsBackToTheHub) {
    comeHome();
    std::vector<engine::Point> buttons;
    findButtons(*screen(), buttons);
    EXPECT_GE(buttons.size(), 17U) << "the hub lacks some of its buttons";
    for (const engine::Point button : buttons) {
        SCOPED_TRACE(place(button));
        // Keeps the hub alive, so that a new page can't get its address and pass for it.
        const engine::Ref<RZBaseLayer> hub(screen());
        tap(button);
        settle();
        ASSERT_NE(screen(), hub.get()) << "nothing opened";
        screen()->doLeave(1);
        ASSERT_TRUE(comes("招募"));
        play("wait 1.5");
        settle();
        closePopups();
    }
    EXPECT_TRUE(server().complaints().empty());
}

TEST_F(HubTest, StaminaGrowsWhileTheHubIsOpen) {
    comeHome();
    const int seconds = RZ::player().actTime;
    play("until \"86 / 120\"\nwait 3");
    EXPECT_LT(RZ::player().actTime, seconds);
    // The counter must rise from 86 to 87 without the hub being opened again.
    play("server rest player 280\nuntil \"87 / 120\"");

    // If the tables don't contain the player's level, the experience for the next level is unknown. The hub must not
    // show a negative number in its place.
    RZ::player().exp = 156;
    // 156 points with a maximum of 0 would leave -156 to go.
    RZ::player().expMax = 0;
    play("wait 0.1");
    EXPECT_FALSE(shows("-156"));
}

TEST_F(HubTest, ALevelAwardIsReadyAsSoonAsThePlayerReachesItsLevel) {
    static constexpr int kLevel = 30;
    comeHome();
    const auto isReady = [] {
        return std::ranges::any_of(RZ::awards().levelAwardDatas,
                                   [](const auto& award) { return award->getLevel() == kLevel && award->status == 1; });
    };
    // Makes sure that the award becomes ready through the new level and wasn't so before.
    ASSERT_FALSE(isReady());
    server().act(practice::World::readyAccount, [](practice::Session& session) {
        // The level changes in the server's own data and in the message to the game, so that both
        // agree.
        session.player().mainCard().level = kLevel;
        practice::tellRole(session, {{"level", kLevel}});
    });
    EXPECT_TRUE(comes(isReady, 2));
}

class HomePictures : public HubTest, public testing::WithParamInterface<engine::Size> {
protected:
    // GetParam() works this early because GoogleTest sets the parameter before it constructs the
    // fixture.
    HomePictures() : HubTest(GetParam()) {}
};

TEST_P(HomePictures, EachHomeScreenOpensForItsScreenshot) {
    ASSERT_TRUE(enters());
    play("until \"确定\"\nwait 2");
    closePopups();
    shoot("home-hub");
    play("tap \"menu_other.png\"\nwait 0.8");
    shoot("home-menu");
    LoadingLayer::replaceScene(LoadingSelRoleData::create());
    play("until \"开始游戏\"\nwait 2");
    shoot("home-role");
    LoadingLayer::showLayer(LoadingCreateData::create(12010001));
    play("until \"创建角色\"\nwait 0.5");
    shoot("home-name");
}

INSTANTIATE_TEST_SUITE_P(Windows, HomePictures, testWindows());

}  // namespace
