#pragma once

#include "Data/Ids.h"
#include "RZApplication.h"
#include "UserData/Functions.h"
#include "Utils/RZDirector.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/start/StartOver.h"
#include "engine/scene/Director.h"
#include "host/driver/Stage.h"
#include "tests/support/ScreenReport.h"

/// A window with an empty scene and the sample world's art, for tests of the game's screens. Its destructor clears the
/// game and the engine.
class GameStage : public host::Stage {
public:
    explicit GameStage(engine::Size window = {640, 960}) : Stage({.size = window, .assets = SAMPLE_WORLD}) {
        auto& director = engine::Director::shared();
        RZDirector::sharedDirector()->setScreenSize(window);
        director.setContentScaleFactor(RZDirector::sharedDirector()->getContentScaleFactor());
        director.replaceScene(engine::Scene::create());
        RZApplication::installScreens();
        // Every page has the shop's button. Those that lead back and home are unlocked from the start.
        RZ::functions().addFunctionStatus(Function::Shop);
        frame();
    }
    ~GameStage() {
        // Cached frames and effects are scaled for this window, and the next test may have another one.
        forgetGame();
        RZDirector::sharedDirector()->setScreenSize({640, 960});
    }

    void run(int frames) {
        while (frames-- > 0) frame();
    }
    /// Runs until nothing is loading any more, everything has been drawn, and the screen takes touches.
    void settle() {
        do run(3);
        while (LoadingLayer::getIsLoading() || !engine::Director::shared().touchDispatcher().isEnabled());
        run(3);
    }

private:
    const ScreenReport report_;
};
