#include "engine/scene/Director.h"

#include "engine/base/Log.h"
#include "engine/drawing/DrawList.h"

#include <algorithm>

namespace engine {

namespace {
/// The most time, in seconds, that one frame adds to the duration of a touch, and to the time for which the player has
/// seen a button. While a scene is being built, a frame can take much longer, but the player sees nothing new for most
/// of that time.
constexpr float kLongestFrame = 0.1f;
/// How many scene changes a frame may make. Without a limit, two scenes that lead to each other would never be drawn.
constexpr int kMostChanges = 5;
}  // namespace

Director::Director() : drawList_(std::make_unique<DrawList>()) {}

Director::~Director() = default;

Director& Director::shared() {
    // Never destroyed: nodes that outlive `main` still use it in their destructors.
    static auto* director = new Director;
    return *director;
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
    // Without this, other fingers could still press buttons of the old scene, and open a second page.
    touchDispatcher_.cancelTouches();
}

/// Cleans up a scene that has left the stack. If the scene is still visible, `leaveScene` does that later.
void Director::drop(const Ref<Scene>& scene) {
    // Keeps the scene alive until the end of the frame, since one of its callbacks may have asked for the change.
    scene->retain();
    scene->autorelease();
    const bool shows = scene == running_ || (transition_ && transition_->previous() == scene.get());
    if (!shows && !isStacked(scene.get())) scene->cleanup();
}

bool Director::isStacked(const Scene* scene) const {
    return std::ranges::find(stack_, scene, &Ref<Scene>::get) != stack_.end();
}

void Director::applySceneChange() {
    // When a scene enters or leaves, it may call `drawScene`, which calls this function again. The next scene change
    // then waits until this one is complete.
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
        return;
    }
    if (leaving) leaveScene(leaving);
    running_ = stack_.back();
    running_->onEnter();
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
    // The rest of the black still has to fade. But if another scene change has ended this fade early, the black
    // disappears at once.
    if (finished->isReadable()) veil_ = finished;
    leaveScene(previous);
}

void Director::mainLoop(float elapsed) {
    if (animating_) {
        if (std::exchange(skipsTime_, false)) elapsed = 0;
        touchDispatcher_.passTime(std::min(elapsed, kLongestFrame));
        runScene(elapsed);
        for (const Ref<FadeTransition>& fade : {transition_, veil_}) {
            if (fade) fade->update(elapsed);
        }
        if (veil_ && veil_->isOver()) {
            veil_ = nullptr;
            // Whoever has tapped during the fade must still have time to see the scene.
            if (!touchDispatcher_.placesTappedInVain().empty()) touchDispatcher_.noteChange();
        }
        // A new scene runs once before it is drawn. Without that, a scene that comes back would first show its old
        // state. While it runs, it may already ask for the next scene.
        for (int changes = 0; changes < kMostChanges; ++changes) {
            Ref<Scene> before = running_;
            applySceneChange();
            if (running_ == before) break;
            // Destroys the old scene before the new one runs, because the new one may delete data that the pages of the
            // old one use.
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
    // Without this, the list would keep the textures of a removed scene.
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

void Director::closeScenes() {
    // A finger that is down would keep its page alive.
    touchDispatcher_.cancelTouches();
    changingScene_ = true;
    if (transition_) finishTransition();
    if (running_) {
        running_->onExit();
        running_->cleanup();
    }
    for (const Ref<Scene>& scene : std::exchange(stack_, {})) scene->cleanup();
    running_.reset();
    waitingTransition_.reset();
    veil_.reset();
    changingScene_ = false;
    AutoreleasePool::drain();
}

void Director::purge() {
    closeScenes();
    touchDispatcher_.reset();
    touchDispatcher_.setEnabled(true);
    keypadDispatcher_.setDelegate(nullptr);
    scheduler_.clear();
    actionManager_.clear();
    drawList_->clear();
    animating_ = true;
    ended_ = false;
    AutoreleasePool::drain();
}

}  // namespace engine
