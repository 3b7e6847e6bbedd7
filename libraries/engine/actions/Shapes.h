/*
 * Describes scale, rotation and skew for the templates ChangeTo and ChangeBy: each struct names a
 * value type and reads and writes it on a node. Rotation replaces the way to the goal, and ScaleBy
 * works out its goal at the start.
 */
#pragma once

#include "engine/actions/Change.h"

#include <cmath>

namespace engine {

/// Scale factors for width and height. One number stands for both.
struct Factor {
    float x = 1, y = 1;

    Factor() = default;
    // Not explicit, so that a plain number can be passed where a Factor is expected, as in
    // `ScaleBy::create(1, 2)`.
    Factor(float both) : x(both), y(both) {}
    Factor(float horizontal, float vertical) : x(horizontal), y(vertical) {}

    friend Factor operator+(Factor a, Factor b) { return {a.x + b.x, a.y + b.y}; }
    friend Factor operator-(Factor a, Factor b) { return {a.x - b.x, a.y - b.y}; }
    friend Factor operator*(Factor a, Factor b) { return {a.x * b.x, a.y * b.y}; }
};

struct Scale {
    using Subject = Node;
    using Value = Factor;
    static Value get(const Node& node) { return {node.getScaleX(), node.getScaleY()}; }
    static void set(Node& node, Value scale) {
        node.setScaleX(scale.x);
        node.setScaleY(scale.y);
    }
};

struct Rotation {
    using Subject = Node;
    using Value = float;
    static Value get(const Node& node) { return node.getRotation(); }
    static void set(Node& node, Value degrees) { node.setRotation(degrees); }
};

struct Skew {
    using Subject = Node;
    using Value = Point;
    static Value get(const Node& node) { return {node.getSkewX(), node.getSkewY()}; }
    static void set(Node& node, Value degrees) {
        node.setSkewX(degrees.x);
        node.setSkewY(degrees.y);
    }
};

/// Rotates in the shorter direction, so by at most 180 degrees.
template <>
inline float ChangeTo<Rotation>::way() const {
    // From 350 to 10 degrees the difference is -340, and the remainder is 20, so the node turns
    // forward by 20.
    return std::remainder(to_ - from_, 360.0f);
}

using ScaleTo = ChangeTo<Scale>;
using RotateTo = ChangeTo<Rotation>;
using RotateBy = ChangeBy<Rotation>;
using SkewTo = ChangeTo<Skew>;
using SkewBy = ChangeBy<Skew>;

/// Multiplies the node's scale.
class ScaleBy : public ScaleTo {
public:
    ScaleBy(float duration, Factor factor) : ScaleTo(duration, factor), factor_(factor) {}
    static ScaleBy* create(float duration, Factor factor) { return autoreleased(new ScaleBy(duration, factor)); }
    static ScaleBy* create(float duration, float x, float y) { return create(duration, {x, y}); }
    ScaleBy* clone() const override { return autoreleased(new ScaleBy(*this)); }
    // The reciprocals undo the scaling: after a factor of 4, the reverse action multiplies by
    // 0.25.
    ScaleBy* reverse() const override { return create(duration_, 1 / factor_.x, 1 / factor_.y); }

    void startWithTarget(Node* target) override {
        ScaleTo::startWithTarget(target);
        // The goal depends on the scale at the start, so it replaces the one from the constructor:
        // scale 2 with factor 1.5 ends at 3. `factor_` stays unchanged, so a new start multiplies
        // by the same factor again.
        to_ = from_ * factor_;
    }

private:
    Factor factor_;
};

}  // namespace engine
