/*
 * Provides the window-sized root node and a root that shows two others in turn under a black veil.
 * In the fade, `update` only adds up time, and `visit` derives from it which scene to draw and how
 * dark the veil is.
 */
#include "engine/scene/Scene.h"

#include "engine/scene/Director.h"

#include <algorithm>
#include <cmath>

namespace engine {

Scene* Scene::create() {
    return createObject<Scene>();
}

Scene* Scene::create(Node* child) {
    Scene* scene = create();
    scene->addChild(child);
    return scene;
}

bool Scene::init() {
    setIgnoresAnchorForPosition(true);
    setAnchorPoint(0.5f, 0.5f);
    setContentSize(Director::shared().getWinSize());
    return true;
}

FadeTransition* FadeTransition::create(float duration, Scene* next) {
    return createObject<FadeTransition>(duration, next);
}

bool FadeTransition::init(float duration, Scene* next) {
    duration_ = duration;
    next_ = next;
    veil_ = ColorLayer::create(kBlack, 0);
    return next && Scene::init();
}

void FadeTransition::update(float elapsed) {
    // The first frame isn't counted, because its time includes building the new scene.
    if (started_) elapsed_ += elapsed;
    started_ = true;
}

void FadeTransition::visit(DrawList& list, const Transform& parent) {
    // A duration of 0 counts as finished, which avoids a division by zero.
    const float progress = duration_ > 0 ? std::min(elapsed_ / duration_, 1.0f) : 1;
    // After `releaseScenes` both are null, and only the veil is drawn.
    if (const Ref<Scene>& scene = progress < 0.5f ? previous_ : next_) scene->visit(list, parent);
    // Rises to full black at half time and falls again: progress 0.25 gives 127, 0.5 gives 255,
    // and 0.75 gives 127.
    veil_->setOpacity(static_cast<std::uint8_t>(255 * (1 - std::abs(2 * progress - 1))));
    veil_->visit(list, parent);
}

}  // namespace engine
