#pragma once

#include "engine/actions/Action.h"
#include "engine/drawing/Mesh.h"

namespace engine {

/// Bends its node, with everything on it, by a moving mesh. At the end, the node looks as before. Of two such actions
/// at once, only the later one shows.
class MeshAction : public FiniteAction {
public:
    void startWithTarget(Node* target) override;
    void stop() override;
    void update(float fraction) override;

protected:
    MeshAction(float duration, int columns, int rows) : FiniteAction(duration), columns_(columns), rows_(rows) {}

    /// How far the mesh is moved at `place`, in points. `place` is a fraction of the window's size.
    virtual Point shiftAt(Point place, float fraction) const = 0;

private:
    int columns_, rows_;
    Ref<Mesh> mesh_;
};

/// Lets waves run through the picture, which move it up and down by up to `amplitude` points. Each wave is as long as
/// the window is wide.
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

/// Trembles: each point of the mesh jumps about by up to `range` points each way.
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
