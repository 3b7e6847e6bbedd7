#pragma once

#include "engine/drawing/Sprite.h"
#include "engine/scene/Layer.h"

/// Turns for as long as it is there: something is on its way.
engine::Sprite* createWaitingWheel();

/// What the player sees while a screen loads, and can't touch anything: a turning wheel, for a popup over the screen
/// that stays, for a full page under a picture with a tip of the game.
class LoadingOverlay : public engine::Layer {
public:
    static LoadingOverlay* create(bool isForPopup) { return engine::createObject<LoadingOverlay>(isForPopup); }
    bool init(bool isForPopup);

private:
    void showPicture();
};
