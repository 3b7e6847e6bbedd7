#pragma once

#include "Component/effects/RZElementCache.h"
#include "RZApplication.h"
#include "UserData/Functions.h"
#include "Utils/RZDirector.h"
#include "Views/framework/LoadingLayer.h"
#include "engine/drawing/SpriteFrameCache.h"
#include "engine/drawing/TextureCache.h"
#include "engine/scene/Director.h"
#include "host/driver/Stage.h"

/// A window with an empty scene and the sample world's art, for the game's screens. Leaves nothing behind.
class GameStage : public host::Stage {
public:
    explicit GameStage(engine::Size window = {640, 960}) : Stage({.size = window, .assets = SAMPLE_WORLD}) {
        auto& director = engine::Director::shared();
        RZDirector::sharedDirector()->setScreenSize(window);
        director.setContentScaleFactor(RZDirector::sharedDirector()->getContentScaleFactor());
        director.runWithScene(engine::Scene::create());
        RZApplication::handOverScreens();
        // What the buttons on every page lead to: back, home and to the shop.
        for (const int function : {70010000, 70010001, 70013002}) {
            RZ::functions().addFunctionStatus(function);
        }
        frame();
    }
    ~GameStage() {
        LoadingLayer::clearSharedInstance();
        engine::Director::shared().purge();
        // Frames and effects have the size of the window that they were read for.
        RZElementCache::sharedInstance()->clear();
        engine::SpriteFrameCache::shared().removeSpriteFrames();
        engine::TextureCache::shared().removeAllTextures();
        RZDirector::sharedDirector()->setScreenSize({640, 960});
    }

    void run(int frames) {
        while (frames-- > 0) frame();
    }
    /// Until nothing loads any more, all has been drawn, and the screen takes touches.
    void settle() {
        do run(3);
        while (LoadingLayer::getIsLoading() || !engine::Director::shared().touchDispatcher().isEnabled());
        run(3);
    }
};
