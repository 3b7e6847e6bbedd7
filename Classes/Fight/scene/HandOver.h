#pragma once

#include "engine/scene/Director.h"

#include <deque>
#include <functional>
#include <memory>
#include <utility>

/// The next step of a battle, passed to the animation that comes before it. The step runs exactly once, however many
/// copies there are and however often they are called. If the last copy disappears without a call, because an effect
/// was replaced or a card removed, the step runs in the next frame: a battle must never get stuck. If one step calls
/// another, that one runs after the first has returned. So a chain of steps without a duration isn't a recursion.
///
///     unit->addBuff(buff, HandOver(whileAlive(this, [this] { playPassiveSkill(); })));
class HandOver {
public:
    /// For an animation without a next step.
    HandOver() = default;
    explicit HandOver(std::function<void()> next) : step_(std::make_shared<Step>(std::move(next))) {}

    void operator()() const {
        if (step_) step_->take();
    }

private:
    class Step {
    public:
        explicit Step(std::function<void()> next) : next_(std::move(next)) {}
        ~Step() {
            if (next_) engine::Director::shared().scheduler().performOnMainThread(std::move(next_));
        }
        Step(const Step&) = delete;

        void take() {
            if (!next_) return;
            waiting().push_back(std::exchange(next_, {}));
            if (waiting().size() > 1) return;
            for (; !waiting().empty(); waiting().pop_front()) waiting().front()();
        }

    private:
        /// Steps that were called; the first one is running.
        static std::deque<std::function<void()>>& waiting() {
            static std::deque<std::function<void()>> steps;
            return steps;
        }

        std::function<void()> next_;
    };

    std::shared_ptr<Step> step_;
};
