#pragma once

#include "engine/actions/Action.h"
#include "engine/drawing/Mesh.h"

namespace engine {

/// Draws its node, with everything on it, through a moving mesh. Afterwards the node looks as before; of two at once
/// the later one shows.
class MeshAction : public FiniteAction {
public:
    void startWithTarget(Node* target) override;
    void stop() override;
    void update(float fraction) override;

protected:
    MeshAction(float duration, int columns, int rows) : FiniteAction(duration), columns_(columns), rows_(rows) {}

    /// By how much the mesh's point that rests at `place` is moved. `place` is a fraction of the window.
    virtual Point shiftAt(Point place, float fraction) const = 0;

private:
    int columns_, rows_;
    Ref<Mesh> mesh_;
};

/// Waves that run through the picture, each as long as the window, which lift and sink it by up to `amplitude` points.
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
