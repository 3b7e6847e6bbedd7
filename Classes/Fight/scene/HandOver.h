#pragma once

#include "engine/scene/Director.h"

#include <deque>
#include <functional>
#include <memory>
#include <utility>

/// What comes next in a battle, given to whoever plays now. It happens exactly once, however many copies there are and
/// however often they are called. When the last copy goes uncalled, because an effect was replaced or a card has left
/// the stage, it happens in the next frame: a battle must never stand still. One that is called by another begins when
/// that one has ended, so that a thousand steps that take no time don't pile up.
///
///     unit->addBuff(buff, HandOver(whileAlive(this, [this] { playPassiveSkill(); })));
class HandOver {
public:
    /// Nothing follows.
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
        /// The first of them is at work.
        static std::deque<std::function<void()>>& waiting() {
            static std::deque<std::function<void()>> steps;
            return steps;
        }

        std::function<void()> next_;
    };

    std::shared_ptr<Step> step_;
};
