#pragma once

#include "Views/framework/LoadingData.h"
#include "engine/scene/Scene.h"

#include <deque>

/// The queue of popups that must not overlap. An invisible layer on a scene, which shows the popups as its children,
/// one after the other, and removes itself when none is left. Created and filled by `LoadingLayer::pushLayer`.
class RZViewCtrlLayer : public engine::ColorLayer {
public:
    static RZViewCtrlLayer* create() { return engine::createObject<RZViewCtrlLayer>(); }
    /// A new scene with a queue. No screen uses it yet: `LoadingLayer::pushLayer` adds the queue to the current scene.
    static engine::Scene* scene();

    /// Adds a popup. It opens at once if none of the queue are open.
    void addLayer(LoadingData* opener);
    /// Whether a popup of the queue is open or waiting.
    bool isShowing() const { return !openers_.empty() || !hasClosed(shown_); }

private:
    void goOn();

    std::deque<engine::Ref<LoadingData>> openers_;
    engine::WeakRef<LoadingData> shown_;  // the popup that has opened last
};
