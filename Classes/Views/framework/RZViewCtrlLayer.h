#pragma once

#include "Views/framework/LoadingData.h"
#include "engine/scene/Layer.h"

#include <deque>

/// The queue of popups that must not overlap. An invisible layer over one page, which shows them as its children, one
/// after the other, and goes when none is left. `LoadingLayer::pushLayer` makes it and fills it.
class RZViewCtrlLayer : public engine::ColorLayer {
public:
    static RZViewCtrlLayer* create() { return engine::createObject<RZViewCtrlLayer>(); }
    bool init() override;

    /// With `showNow`, and nothing showing, the popup opens before all that wait. Otherwise it waits for its turn,
    /// which only comes once another has closed.
    void addLayer(LoadingData* opener, bool showNow);
    bool isShowing() const { return isShowing_; }

private:
    void showNext();

    std::deque<engine::Ref<LoadingData>> openers_;
    bool isShowing_ = false;
};
