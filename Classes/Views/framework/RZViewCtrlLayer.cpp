#include "Views/framework/RZViewCtrlLayer.h"

#include "Views/framework/LoadingLayer.h"

engine::Scene* RZViewCtrlLayer::scene() {
    constexpr int kSceneTag = 620;
    RZViewCtrlLayer* queue = create();
    queue->setTag(LoadingLayer::kViewLayerTag);
    engine::Scene* scene = engine::Scene::create(queue);
    scene->setTag(kSceneTag);
    return scene;
}

void RZViewCtrlLayer::addLayer(LoadingData* opener) {
    openers_.emplace_back(opener);
    // Only now: a queue that has never had a popup would remove itself.
    constexpr auto kGoOn = "go on";
    if (!isScheduled(kGoOn)) schedule(kGoOn, [this](float) { goOn(); });
    goOn();
}

void RZViewCtrlLayer::goOn() {
    // Blocks touches on the page until the last popup of the queue has closed.
    setTouchEnabled(isShowing());
    if (!hasClosed(shown_)) return;
    if (openers_.empty()) {
        // Stays until the last popup has finished its animation.
        if (getChildren().empty()) removeFromParent();
        return;
    }
    const engine::Ref<LoadingData> next = openers_.front();
    openers_.pop_front();
    shown_ = next.get();
    setZOrder(LoadingLayer::orderAbovePopups(*getParent()));
    LoadingLayer::showLayer(next.get(), this);
}
