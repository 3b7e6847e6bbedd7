#pragma once

#include "engine/drawing/Sprite.h"
#include "engine/scene/Layer.h"

/// A turning wheel, shown while the game waits for something.
engine::Sprite* createWaitingWheel();

/// Visible while a screen loads, and takes all touches. For a popup, only a turning wheel on the current screen; for a
/// page, also a picture with a tip.
class LoadingOverlay : public engine::Layer {
public:
    static LoadingOverlay* create(bool isForPopup) { return engine::createObject<LoadingOverlay>(isForPopup); }
    bool init(bool isForPopup);

private:
    void showPicture();
};
