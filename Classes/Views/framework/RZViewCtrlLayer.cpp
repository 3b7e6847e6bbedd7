#include "Views/framework/RZViewCtrlLayer.h"

#include "Utils/TouchPriority.h"
#include "Views/framework/LoadingLayer.h"

bool RZViewCtrlLayer::init() {
    if (!ColorLayer::init()) return false;
    setTouchPriority(kTouchPopup);
    // The last popup may still be on its way out.
    schedule("end", [this](float) {
        if (!isShowing_ && openers_.empty() && getChildren().empty()) removeFromParent();
    });
    return true;
}

void RZViewCtrlLayer::addLayer(LoadingData* opener, bool showNow) {
    if (isShowing_ || !showNow) {
        openers_.emplace_back(opener);
        return;
    }
    openers_.emplace_front(opener);
    showNext();
}

void RZViewCtrlLayer::showNext() {
    isShowing_ = !openers_.empty();
    // The page below takes no touches between two popups, but does while those that are left only wait.
    setTouchEnabled(isShowing_);
    if (!isShowing_) return;
    const engine::Ref<LoadingData> next = openers_.front();
    openers_.pop_front();
    setZOrder(LoadingLayer::orderAbovePopups(*getParent()));
    next->closeFunc = engine::whileAlive(this, [this, told = std::move(next->closeFunc)](int result) {
        if (told) told(result);
        showNext();
    });
    LoadingLayer::showLayer(next.get(), this);
}
