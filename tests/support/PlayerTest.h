#pragma once

#include "UserData/Announcements.h"
#include "UserData/Awards.h"
#include "Views/home/Openers.h"
#include "tests/support/PracticeTest.h"

/// A test that begins right after the login of a player who has played for a while.
class PlayerTest : public PracticeTest {
protected:
    /// `told` changes the player's data on the server before he logs in.
    explicit PlayerTest(engine::Size window = {640, 960},
                        const std::function<void(practice::Player& player)>& told = {})
        : PracticeTest(window) {
        if (told) onServer(told);
        openStartScreen();
        EXPECT_TRUE(enters());
        settle();
    }
    ~PlayerTest() override {
        EXPECT_EQ(server().complaints(), std::vector<std::string>());
        // Each popup must load its own sprite sheets. Otherwise it looks right only over a page that has loaded them
        // already.
        EXPECT_EQ(log.missingFrames(), takenFrames);
    }

public:
    using PracticeTest::shows;
    /// Reads or changes the player's data on the server.
    static void onServer(const std::function<void(practice::Player& player)>& look) {
        server().with(practice::World::readyAccount, look);
    }

protected:
    std::set<std::string> takenFrames;  ///< frames that the test has removed on purpose

    /// Opens the hub, without the popups that show an award and an announcement there after a login.
    void goHome() {
        RZ::awards().isShowContinueLoginAward = false;
        RZ::announcements().isReadAnnounce = true;
        open(LoadingMainData::create());
    }
    void openOver(LoadingData* popup) {
        LoadingLayer::showLayer(popup);
        settle();
    }
    /// Opens the popup over an empty scene.
    void openAlone(const engine::Ref<LoadingData>& popup) {
        run(60);
        engine::Director::shared().replaceScene(engine::Scene::create());
        run(5);
        openOver(popup.get());
        run(20);
    }
};
