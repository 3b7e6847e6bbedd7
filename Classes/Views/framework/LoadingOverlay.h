#pragma once

#include "engine/scene/Layer.h"

/// What the player sees while a screen loads: for a full page a picture with a tip of the game, for a popup a turning
/// wheel over the screen that stays.
class LoadingOverlay : public engine::Layer {
public:
    static LoadingOverlay* create(bool isForPopup) { return engine::createObject<LoadingOverlay>(isForPopup); }
    bool init(bool isForPopup);

private:
    void showPicture();
    void showWheel();
};
