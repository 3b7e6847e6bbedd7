#pragma once

#include "UserData/Announcements.h"
#include "UserData/Awards.h"
#include "Views/home/Openers.h"
#include "tests/start/PracticeTest.h"

/// A test of somebody who has been playing for a while, and has just come into the game.
class PlayerTest : public PracticeTest {
protected:
    /// The server knows what is told it of him when he comes.
    explicit PlayerTest(engine::Size window = {640, 960},
                        const std::function<void(practice::Player& player)>& told = {})
        : PracticeTest(window) {
        if (told) onServer(told);
        openStartScreen();
        EXPECT_TRUE(enters());
        settle();
    }
    ~PlayerTest() override { EXPECT_EQ(server().complaints(), std::vector<std::string>()); }

public:
    using PracticeTest::shows;
    /// Looks at what the server knows of him, or changes it.
    static void onServer(const std::function<void(practice::Player& player)>& look) {
        server().with(practice::World::readyAccount, look);
    }

protected:
    /// The hub, without the news that greet him there.
    void goHome() {
        RZ::awards().isShowContinueLoginAward = false;
        RZ::announcements().isReadAnnounce = true;
        open(LoadingMainData::create());
    }
    void openOver(LoadingData* popup) {
        LoadingLayer::showLayer(popup);
        settle();
    }
    /// Over an empty page.
    void openAlone(const engine::Ref<LoadingData>& popup) {
        run(60);
        engine::Director::shared().replaceScene(engine::Scene::create());
        run(5);
        openOver(popup.get());
        run(20);
    }
};
