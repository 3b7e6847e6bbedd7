#pragma once

#include "engine/actions/Action.h"
#include "engine/drawing/Mesh.h"

#include <functional>

namespace engine {

/// Distorts its node and the node's children with a moving mesh. After the action, the node looks as before. If two
/// such actions run on a node at once, only the one that was started later has an effect.
class MeshAction : public FiniteAction {
public:
    /// Returns how far the point `place` of the mesh is moved, in points. `place` is a fraction of the window's size,
    /// and `fraction` is how much of the action's time has passed.
    using Shift = std::function<Point(Point place, float fraction)>;

    static MeshAction* create(float duration, Shift shift) {
        return autoreleased(new MeshAction(duration, std::move(shift)));
    }
    MeshAction* clone() const override { return autoreleased(new MeshAction(*this)); }

    void startWithTarget(Node* target) override;
    void stop() override;
    void update(float fraction) override;

private:
    MeshAction(float duration, Shift shift) : FiniteAction(duration), shift_(std::move(shift)) {}

    Shift shift_;
    Ref<Mesh> mesh_;
};

}  // namespace engine
