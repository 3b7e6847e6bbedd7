#pragma once

#include "engine/actions/Change.h"

namespace engine {

struct Position {
    using Subject = Node;
    using Value = Point;
    static Value get(const Node& node) { return node.getPosition(); }
    static void set(Node& node, Value position) { node.setPosition(position); }
};

using MoveTo = ChangeTo<Position>;
using MoveBy = ChangeBy<Position>;

/// Moves the node by a distance in one or more jumps, each `height` points high.
class JumpBy : public MoveBy {
public:
    using Goal = Point;

    JumpBy(float duration, Point distance, float height, int jumps)
        : MoveBy(duration, distance), height_(height), jumps_(jumps) {}
    static JumpBy* create(float duration, Point distance, float height, int jumps) {
        return autoreleased(new JumpBy(duration, distance, height, jumps));
    }
    JumpBy* clone() const override { return autoreleased(new JumpBy(*this)); }
    JumpBy* reverse() const override { return create(duration_, amount_ * -1, height_, jumps_); }

protected:
    Point changeAt(float fraction) const override;
    void aim(Point place) { amount_ = place - base_; }

private:
    float height_;
    int jumps_;
};

/// A cubic Bezier curve: its two control points and its end. It starts at the node's position.
struct BezierCurve {
    Point control1, control2, end;

    friend BezierCurve operator-(const BezierCurve& curve, Point origin) {
        return {curve.control1 - origin, curve.control2 - origin, curve.end - origin};
    }
};

/// Moves along a cubic Bezier curve, whose points are relative to the start.
class BezierBy : public MoveBy {
public:
    using Goal = BezierCurve;

    BezierBy(float duration, const BezierCurve& curve) : MoveBy(duration, curve.end), curve_(curve) {}
    static BezierBy* create(float duration, const BezierCurve& curve) {
        return autoreleased(new BezierBy(duration, curve));
    }
    BezierBy* clone() const override { return autoreleased(new BezierBy(*this)); }
    BezierBy* reverse() const override;

protected:
    Point changeAt(float fraction) const override;
    void aim(const BezierCurve& places) { curve_ = places - base_; }

private:
    BezierCurve curve_;
};

/// A jump or curve whose points are given in the parent's space, not relative to the start.
template <class Path>
class PathTo : public Path {
public:
    using Goal = typename Path::Goal;

    template <class... Details>
    explicit PathTo(float duration, const Goal& goal, Details... details)
        : Path(duration, goal, details...), goal_(goal) {}
    template <class... Details>
    static PathTo* create(float duration, const Goal& goal, Details... details) {
        return autoreleased(new PathTo(duration, goal, details...));
    }
    PathTo* clone() const override { return autoreleased(new PathTo(*this)); }
    PathTo* reverse() const override {
        FiniteAction::reverse();
        return nullptr;
    }
    void startWithTarget(Node* target) override {
        Path::startWithTarget(target);
        Path::aim(goal_);
    }

private:
    Goal goal_;
};
using JumpTo = PathTo<JumpBy>;
using BezierTo = PathTo<BezierBy>;

/// Sets the node's position at once, without a movement.
class Place : public FiniteAction {
public:
    explicit Place(Point position) : position_(position) {}
    static Place* create(Point position) { return autoreleased(new Place(position)); }
    Place* clone() const override { return autoreleased(new Place(*this)); }
    void update(float) override { target_->setPosition(position_); }

private:
    Point position_;
};

}  // namespace engine
