#pragma once

#include "engine/scene/Layer.h"

namespace engine {

/// The root of the visible nodes. A scene is as large as the window, and its corner is the window's corner.
class Scene : public Node {
public:
    static Scene* create();
    /// A scene with this node as its only child.
    static Scene* create(Node* child);
    bool init() override;
};

/// Fades from one scene to the next through black. Give it to the director in place of the next scene. The new scene
/// enters before the old one leaves. After three quarters of the fade, the new scene is bright enough to be read. Then
/// the old scene leaves, and new touches count again, while the rest of the black fades.
class FadeTransition : public Scene {
public:
    static FadeTransition* create(float duration, Scene* next);
    bool init(float duration, Scene* next);
    Scene* next() const { return next_.get(); }
    Scene* previous() const { return previous_.get(); }

    /// Sets the old scene, which is drawn until the screen is black. Called by the director.
    void begin(Scene* previous) { previous_ = previous; }
    void update(float elapsed) override;
    bool isReadable() const { return elapsed_ >= 0.75f * duration_; }
    bool isOver() const { return elapsed_ >= duration_; }
    /// Releases both scenes. From now on, only the rest of the black is drawn.
    void releaseScenes() { previous_ = next_ = nullptr; }
    void visit(DrawList& list, const Transform& parent) override;

private:
    float duration_ = 0;
    float elapsed_ = 0;
    bool started_ = false;
    Ref<Scene> previous_;
    Ref<Scene> next_;
    Ref<ColorLayer> veil_;
};

}  // namespace engine
