#include "engine/scene/Director.h"

#include "engine/base/Log.h"
#include "engine/drawing/DrawList.h"

#include <algorithm>

namespace engine {

namespace {
/// A frame that took longer, such as one in which a scene was built, showed the player no more than this.
constexpr float kLongestFrame = 0.1f;
/// Of scenes in a frame: two that always lead to each other would never show.
constexpr int kMostChanges = 5;
}  // namespace

Director::Director() : drawList_(std::make_unique<DrawList>()) {}

Director::~Director() = default;

Director& Director::shared() {
    // Never destroyed: nodes that outlive `main` still take their leave here.
    static auto* director = new Director;
    return *director;
}

void Director::runWithScene(Scene* scene) {
    if (stack_.empty()) {
        pushScene(scene);
    } else {
        replaceScene(scene);
    }
}

void Director::replaceScene(Scene* scene) {
    if (!scene || stack_.empty()) {
        pushScene(scene);
        return;
    }
    const Ref<Scene> replaced = stack_.back();
    putOnTop(scene);
    drop(replaced);
}

void Director::pushScene(Scene* scene) {
    if (!scene) {
        assertFailed("there is a scene to run");
        return;
    }
    stack_.emplace_back();
    putOnTop(scene);
}

void Director::popScene() {
    if (stack_.size() < 2) return;
    const Ref<Scene> popped = stack_.back();
    stack_.pop_back();
    waitingTransition_.reset();
    touchDispatcher_.cancelTouches();
    drop(popped);
}

void Director::popToRootScene() {
    while (stack_.size() > 1) popScene();
}

void Director::putOnTop(Scene* scene) {
    waitingTransition_ = dynamic_cast<FadeTransition*>(scene);
    stack_.back() = waitingTransition_ ? waitingTransition_->next() : scene;
    // What other fingers press on the scene that leaves would open something else as well.
    touchDispatcher_.cancelTouches();
}

/// Cleans up a scene that has left the stack, unless it still shows: then that comes when it goes.
void Director::drop(const Ref<Scene>& scene) {
    // The change may be asked for by what this scene still runs.
    scene->retain();
    scene->autorelease();
    const bool shows = scene == running_ || (transition_ && transition_->previous() == scene.get());
    if (!shows && !isStacked(scene.get())) scene->cleanup();
}

bool Director::isStacked(const Scene* scene) const {
    return std::ranges::find(stack_, scene, &Ref<Scene>::get) != stack_.end();
}

void Director::applySceneChange() {
    // A scene that is told to leave or enter may draw a frame: that is no time for the next change.
    if (changingScene_) return;
    changingScene_ = true;
    const bool nextWaits = !stack_.empty() && stack_.back() != running_;
    if (transition_ && (nextWaits || transition_->isReadable())) finishTransition();
    if (!stack_.empty() && stack_.back() != running_) enterNextScene();
    changingScene_ = false;
}

void Director::enterNextScene() {
    const Ref<Scene> leaving = running_;
    transition_ = leaving ? std::exchange(waitingTransition_, nullptr) : nullptr;
    if (transition_) {
        running_ = stack_.back();
        transition_->begin(leaving.get());
        touchDispatcher_.setEnabled(false);
        running_->onEnter();
        leaving->onExitTransitionDidStart();
        return;
    }
    if (leaving) {
        leaving->onExitTransitionDidStart();
        leaveScene(leaving);
    }
    running_ = stack_.back();
    running_->onEnter();
    running_->onEnterTransitionDidFinish();
}

void Director::leaveScene(const Ref<Scene>& scene) {
    scene->onExit();
    if (!isStacked(scene.get())) scene->cleanup();
}

void Director::finishTransition() {
    const Ref<FadeTransition> finished = std::exchange(transition_, nullptr);
    touchDispatcher_.setEnabled(true);
    const Ref<Scene> previous(finished->previous());
    finished->releaseScenes();
    // Another change may have ended it in the dark.
    if (finished->isReadable()) veil_ = finished;
    leaveScene(previous);
    running_->onEnterTransitionDidFinish();
}

void Director::mainLoop(float elapsed) {
    if (animating_) {
        if (std::exchange(skipsTime_, false)) elapsed = 0;
        touchDispatcher_.passTime(std::min(elapsed, kLongestFrame));
        runScene(elapsed);
        for (const Ref<FadeTransition>& fade : {transition_, veil_}) {
            if (fade) fade->update(elapsed);
        }
        if (veil_ && veil_->isOver()) veil_ = nullptr;
        // What a new scene shows may be as old as its last time on the stage. It may lead on to the next one at once.
        for (int changes = 0; changes < kMostChanges; ++changes) {
            Ref<Scene> before = running_;
            applySceneChange();
            if (running_ == before) break;
            // What waits for the end of the old one finds it gone.
            before.reset();
            AutoreleasePool::drain();
            runScene(0);
            skipsTime_ = true;
        }
        draw();
    }
    AutoreleasePool::drain();
    if (handler_) handler_->update();
}

void Director::runScene(float elapsed) {
    actionManager_.update(elapsed);
    scheduler_.update(elapsed);
}

void Director::drawScene() {
    applySceneChange();
    draw();
}

void Director::draw() {
    drawList_->clear(Rect{{}, winSize_});
    if (transition_) {
        transition_->visit(*drawList_, {});
    } else if (running_) {
        running_->visit(*drawList_, {});
    }
    if (veil_) veil_->visit(*drawList_, {});
    if (presenter_) presenter_(*drawList_);
    // It would keep the textures of a scene that has gone.
    drawList_->clear();
}

void Director::stopAnimation() {
    animating_ = false;
}

void Director::startAnimation() {
    skipsTime_ |= !animating_;
    animating_ = true;
}

void Director::setSocketMessageHandler(SocketMessageHandler* handler) {
    handler_ = handler;
}

void Director::purge() {
    changingScene_ = true;
    if (transition_) finishTransition();
    if (running_) {
        running_->onExitTransitionDidStart();
        running_->onExit();
        running_->cleanup();
    }
    for (const Ref<Scene>& scene : std::exchange(stack_, {})) scene->cleanup();
    running_.reset();
    waitingTransition_.reset();
    veil_.reset();
    touchDispatcher_.removeAll();
    touchDispatcher_.setEnabled(true);
    keypadDispatcher_.removeAll();
    scheduler_.clear();
    actionManager_.clear();
    drawList_->clear();
    changingScene_ = false;
    animating_ = true;
    ended_ = false;
    AutoreleasePool::drain();
}

}  // namespace engine
