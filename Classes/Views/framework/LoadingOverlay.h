#pragma once

#include "engine/scene/Layer.h"

/// What the player sees while a screen loads, and can't touch anything: a turning wheel, for a popup over the screen
/// that stays, for a full page under a picture with a tip of the game.
class LoadingOverlay : public engine::Layer {
public:
    static LoadingOverlay* create(bool isForPopup) { return engine::createObject<LoadingOverlay>(isForPopup); }
    bool init(bool isForPopup);

private:
    void showPicture();
    void showWheel(engine::Point at);
};
