#pragma once

#include "engine/actions/ActionManager.h"
#include "engine/input/KeypadDispatcher.h"
#include "engine/input/TouchDispatcher.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Scheduler.h"

#include <functional>
#include <memory>
#include <vector>

namespace engine {

/// Receives the game's socket messages. `update` runs once at the end of every pass of the main loop, also while
/// drawing is suspended. It may uninstall this handler.
class SocketMessageHandler {
public:
    virtual ~SocketMessageHandler() = default;
    virtual void update() = 0;
};

/// Runs the game frame by frame. Each frame runs the actions and timers, draws the scene, releases the autoreleased
/// objects, and then calls the socket message handler. Owns the stack of scenes and the dispatchers. Main thread only.
class Director {
public:
    static constexpr float kFrameInterval = 1.0f / 60;

    static Director& shared();

    // --- The window. One point is one pixel of the window, whatever the content scale factor is.
    void setWinSize(Size size) { winSize_ = size; }
    Size getWinSize() const { return winSize_; }
    /// A picture n pixels wide is n / factor points wide.
    void setContentScaleFactor(float factor) { contentScaleFactor_ = factor; }
    float getContentScaleFactor() const { return contentScaleFactor_; }

    // --- Scenes. A change takes effect just before the next frame is drawn, but cancels all touches at once. A scene
    // that leaves the stack is cleaned up. A scene that stays in the stack, below a pushed one, keeps its actions and
    // timers until it returns. When one scene fades into another, new touches are ignored for three quarters of the
    // fade.
    /// If there is no scene yet, pushes this one.
    void replaceScene(Scene* scene);
    void pushScene(Scene* scene);
    /// Does nothing when there is only one scene.
    void popScene();
    void popToRootScene();
    /// Closes all scenes now, not at the end of the frame, and so destroys their nodes. Not to be called by a node.
    void closeScenes();
    /// The scene that runs; during a transition, that is already the new one.
    Scene* getRunningScene() const { return running_.get(); }
    int sceneCount() const { return static_cast<int>(stack_.size()); }
    /// True from the request for another scene until the old one has left, three quarters through a fade.
    bool isChangingScene() const {
        return changingScene_ || transition_ || (!stack_.empty() && stack_.back() != running_);
    }

    // --- The loop.
    /// Runs one frame. `elapsed` is the time since the last one, in seconds.
    void mainLoop(float elapsed);
    /// Applies a waiting scene change and draws one frame now.
    void drawScene();
    /// Called when the game goes to the background, and when it comes back.
    void stopAnimation();
    void startAnimation();
    bool isAnimating() const { return animating_; }
    /// Ends the game: the host's loop stops after the current frame.
    void end() { ended_ = true; }
    bool hasEnded() const { return ended_; }
    /// Drops every scene, timer, action and touch receiver, for the end of the program and between tests.
    void purge();

    void setSocketMessageHandler(SocketMessageHandler* handler);

    /// Sets the function that draws each frame's draw list in the window. Called by the owner of the window.
    void setPresenter(std::function<void(const DrawList&)> presenter) { presenter_ = std::move(presenter); }

    Scheduler& scheduler() { return scheduler_; }
    ActionManager& actionManager() { return actionManager_; }
    TouchDispatcher& touchDispatcher() { return touchDispatcher_; }
    KeypadDispatcher& keypadDispatcher() { return keypadDispatcher_; }

private:
    Director();
    ~Director();
    void putOnTop(Scene* scene);
    void drop(const Ref<Scene>& scene);
    bool isStacked(const Scene* scene) const;
    void applySceneChange();
    void enterNextScene();
    void leaveScene(const Ref<Scene>& scene);
    void finishTransition();
    void runScene(float elapsed);
    void draw();

    Size winSize_{640, 960};
    float contentScaleFactor_ = 1;
    std::vector<Ref<Scene>> stack_;
    Ref<Scene> running_;
    Ref<FadeTransition> waitingTransition_;
    Ref<FadeTransition> transition_;
    Ref<FadeTransition> veil_;  ///< the last transition, until its black has faded completely
    bool animating_ = true;
    /// Whether the next frame's time doesn't count: the game was in the background, or a scene was being built.
    bool skipsTime_ = false;
    bool changingScene_ = false;
    bool ended_ = false;
    SocketMessageHandler* handler_ = nullptr;
    std::function<void(const DrawList&)> presenter_;
    std::unique_ptr<DrawList> drawList_;
    Scheduler scheduler_;
    ActionManager actionManager_;
    TouchDispatcher touchDispatcher_;
    KeypadDispatcher keypadDispatcher_;
};

}  // namespace engine
