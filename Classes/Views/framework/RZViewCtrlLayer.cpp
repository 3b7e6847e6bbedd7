#include "Views/framework/RZViewCtrlLayer.h"

#include "Views/framework/LoadingLayer.h"

bool RZViewCtrlLayer::init() {
    if (!ColorLayer::init()) return false;
    // Stays until the last popup has finished its animation.
    schedule("end", [this](float) {
        if (!isShowing_ && openers_.empty() && getChildren().empty()) removeFromParent();
    });
    return true;
}

void RZViewCtrlLayer::addLayer(LoadingData* opener) {
    openers_.emplace_back(opener);
    if (!isShowing_) showNext();
}

void RZViewCtrlLayer::showNext() {
    isShowing_ = !openers_.empty();
    // Blocks touches on the page until the last popup of the queue has closed.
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
