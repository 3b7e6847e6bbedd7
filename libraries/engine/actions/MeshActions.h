#pragma once

#include "engine/actions/Action.h"
#include "engine/drawing/Mesh.h"

namespace engine {

/// Distorts its node and the node's children with a moving mesh. After the action, the node looks as before. If two
/// such actions run on a node at once, only the one that was started later has an effect.
class MeshAction : public FiniteAction {
public:
    void startWithTarget(Node* target) override;
    void stop() override;
    void update(float fraction) override;

protected:
    MeshAction(float duration, int columns, int rows) : FiniteAction(duration), columns_(columns), rows_(rows) {}

    /// How far the point `place` of the mesh is moved, in points. `place` is a fraction of the window's size, and
    /// `fraction` is how much of the action's time has passed.
    virtual Point shiftAt(Point place, float fraction) const = 0;

private:
    int columns_, rows_;
    Ref<Mesh> mesh_;
};

/// Makes the picture move up and down in waves, by up to `amplitude` points. Each wave is as long as the window is
/// wide. During the action, `waves` waves run through the picture.
class Waves : public MeshAction {
public:
    static Waves* create(float duration, int columns, int rows, int waves, float amplitude);
    Waves* clone() const override { return autoreleased(new Waves(*this)); }

private:
    Waves(float duration, int columns, int rows, int waves, float amplitude)
        : MeshAction(duration, columns, rows), waves_(waves), amplitude_(amplitude) {}
    Point shiftAt(Point place, float fraction) const override;

    int waves_;
    float amplitude_;
};

/// Makes the picture tremble: in each frame, every point of the mesh is moved by a random distance, up to `range`
/// points in x and in y.
class Shaky : public MeshAction {
public:
    static Shaky* create(float duration, int columns, int rows, int range);
    Shaky* clone() const override { return autoreleased(new Shaky(*this)); }

private:
    Shaky(float duration, int columns, int rows, int range) : MeshAction(duration, columns, rows), range_(range) {}
    Point shiftAt(Point place, float fraction) const override;

    int range_;
};

}  // namespace engine
