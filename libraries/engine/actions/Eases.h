#pragma once

#include "engine/actions/Composed.h"

#include <cmath>

namespace engine {

/// Lets an action start slowly, end slowly, or both. `Curve::at` converts the fraction of the time that has passed to
/// the fraction of the movement. A `rate` of 1 changes nothing; the higher it is, the slower the start or the end.
template <class Curve>
class Ease : public FiniteAction {
public:
    Ease(FiniteAction* action, float rate) : FiniteAction(action->getDuration()), part_(action), rate_(rate) {}
    static Ease* create(FiniteAction* action, float rate) { return autoreleased(new Ease(action, rate)); }
    Ease* clone() const override { return autoreleased(new Ease(*this)); }
    /// A reversed action needs the opposite curve: its slow start becomes a slow end.
    FiniteAction* reverse() const override {
        FiniteAction* back = part_->reverse();
        return back ? Ease<typename Curve::Reverse>::create(back, rate_) : nullptr;
    }

    void startWithTarget(Node* target) override {
        FiniteAction::startWithTarget(target);
        part_->startWithTarget(target);
    }
    void stop() override {
        part_->stop();
        FiniteAction::stop();
    }
    void update(float fraction) override { part_->update(Curve::at(fraction, rate_)); }

private:
    ActionPart part_;
    float rate_;
};

struct SlowEnd;
struct SlowStart {
    using Reverse = SlowEnd;
    static float at(float t, float rate) { return std::pow(t, rate); }
};
struct SlowEnd {
    using Reverse = SlowStart;
    static float at(float t, float rate) { return 1 - std::pow(1 - t, rate); }
};
struct SlowBothEnds {
    using Reverse = SlowBothEnds;
    static float at(float t, float rate) {
        return t < 0.5f ? SlowStart::at(2 * t, rate) / 2 : (1 + SlowEnd::at(2 * t - 1, rate)) / 2;
    }
};

using EaseIn = Ease<SlowStart>;
using EaseOut = Ease<SlowEnd>;
using EaseInOut = Ease<SlowBothEnds>;

}  // namespace engine
