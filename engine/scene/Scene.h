#pragma once

#include "engine/scene/Node.h"

namespace engine {

/// The root of what shows: as large as the window, its corner at the window's.
class Scene : public Node {
public:
    static Scene* create();
    bool init() override;
};

/// Replaces a scene through black. The new scene enters before the old one leaves; touches wait until it is over.
class FadeTransition : public Scene {
public:
    static FadeTransition* create(float duration, Scene* next);
    bool init(float duration, Scene* next);
    Scene* next() const { return next_.get(); }

    void onEnter() override;
    void onExit() override;
    void visit(DrawList& list, const Transform& parent) override;

private:
    friend class Director;
    void showNext();
    void finish();

    float duration_ = 0;
    Ref<Scene> previous_;
    Ref<Scene> next_;
    bool nextShows_ = false;
};

}  // namespace engine
