#pragma once

#include "Data/Tips.h"
#include "UserData/Bag.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Time.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/shop/Openers.h"
#include "tests/start/PracticeTest.h"

/// The experienced player on the first server, with the screens of this area to open.
class ShopStage : public PracticeTest {
protected:
    explicit ShopStage(engine::Size window = {640, 960}, bool realTime = false) : PracticeTest(realTime, window) {
        setTimeUnitWords(getTimeUnitWord);
        openStartScreen();
        EXPECT_TRUE(enters());
        play("wait 1");
        server().with("player", [this](const practice::Player& player) { before_ = player; });
    }
    ~ShopStage() override {
        EXPECT_TRUE(server().complaints().empty());
        // The next test finds him as this one did.
        server().with("player", [this](practice::Player& player) {
            before_.session = player.session;
            player = before_;
        });
        RZDirector::sharedDirector()->setScreenSize({640, 960});
    }

    void play(const std::string& script) { EXPECT_NO_THROW(host::play(stage, script)); }
    /// Alone on the stage, over an empty page.
    void open(engine::Ref<LoadingData> popup) {
        play("wait 1");
        engine::Director::shared().replaceScene(engine::Scene::create());
        play("wait 0.1");
        LoadingLayer::showLayer(popup.get());
        play("wait 1");
    }
    void openPage(LoadingData* page) {
        LoadingLayer::replaceScene(page);
        // The server answers in real time.
        EXPECT_TRUE(waitUntil([&] {
            stage.frame();
            return !LoadingLayer::getIsLoading();
        }));
        play("wait 1");
    }
    /// Plays on, in a hurry.
    bool comes(const std::function<bool()>& condition) {
        return waitUntil([&] {
            stage.frame();
            return condition();
        });
    }
    bool comes(const std::string& text) {
        return comes([&] { return shows(text); });
    }

private:
    practice::Player before_;
};
