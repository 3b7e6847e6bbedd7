#pragma once

#include "engine/scene/Director.h"
#include "engine/text/Label.h"

#include <string>

/// Stands in for a screen that isn't built yet, with one line that says which one would open.
/// Goes away with its last caller.
class PendingScreen {
public:
    static engine::Scene* scene(const std::string& screen) {
        const engine::Size window = engine::Director::shared().getWinSize();
        auto* label = engine::Label::create(screen + " would open here", "Arial", window.width / 24);
        label->setPosition(window.width / 2, window.height / 2);
        engine::Scene* scene = engine::Scene::create();
        scene->addChild(label);
        return scene;
    }
};
