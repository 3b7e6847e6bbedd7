/*
 * Works out how far a jump or a curve has moved the node from its start.
 */
#include "engine/actions/Moves.h"

#include <cmath>

namespace engine {

Point JumpBy::changeAt(float fraction) const {
    // With 2 jumps, fraction 0.25 gives hop 0.5, the top: 4 * 0.5 * 0.5 = 1.
    const float hop = std::fmod(fraction * static_cast<float>(jumps_), 1.0f);
    return amount_ * fraction + Point{0, height_ * 4 * hop * (1 - hop)};
}

Point BezierBy::changeAt(float t) const {
    const float rest = 1 - t;
    return curve_.control1 * (3 * rest * rest * t) + curve_.control2 * (3 * rest * t * t) + curve_.end * (t * t * t);
}

BezierBy* BezierBy::reverse() const {
    return create(duration_, BezierCurve{curve_.control2, curve_.control1, {}} - curve_.end);
}

}  // namespace engine
