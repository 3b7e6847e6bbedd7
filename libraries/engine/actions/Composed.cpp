/*
 * Builds actions out of other actions, which they start, update and stop themselves. Chains and
 * spawns convert their own fraction to seconds, and these to the fraction of a part. The endless
 * repetition has no total time, so it passes on the seconds instead. After a part has run, the
 * loops compare `run_`, because a function called by the part may have stopped or restarted the
 * whole action.
 */
#include "engine/actions/Composed.h"

#include <algorithm>
#include <numeric>

namespace engine {

namespace {

/// Seconds. A part that is so close to its end counts as finished, because the fractions of a long action are slightly
/// inexact.
constexpr double kRounding = 1e-4;

ActionParts partsOf(const std::vector<FiniteAction*>& actions) {
    ActionParts parts;
    parts.reserve(actions.size());
    for (FiniteAction* action : actions) {
        if (action) parts.emplace_back(action);
    }
    return parts;
}

/// The reversed parts, or an empty list when one of the parts can't be reversed.
ActionParts reversed(const ActionParts& parts) {
    ActionParts back;
    for (const ActionPart& part : parts) {
        FiniteAction* action = part->reverse();
        if (!action) return {};
        back.emplace_back(action);
    }
    return back;
}

float total(const ActionParts& parts) {
    return std::accumulate(parts.begin(), parts.end(), 0.0f,
                           [](float sum, const ActionPart& part) { return sum + part->getDuration(); });
}

float longest(const ActionParts& parts) {
    return std::accumulate(parts.begin(), parts.end(), 0.0f,
                           [](float most, const ActionPart& part) { return std::max(most, part->getDuration()); });
}

}  // namespace

void Chain::startWithTarget(Node* target) {
    FiniteAction::startWithTarget(target);
    current_ = 0;
    passed_ = 0;
    partRuns_ = false;
}

void Chain::stop() {
    // Only the current part can be running: the earlier ones were stopped at their end, and the
    // later ones haven't started.
    if (partRuns_) partAt(current_)->stop();
    partRuns_ = false;
    FiniteAction::stop();
}

// For parts of 1 and 3 seconds, a fraction of 0.5 means 2 seconds. The first part gets 1 and is
// stopped, `passed_` becomes 1, and the second part gets 1 / 3 in the same call.
void Chain::update(float fraction) {
    const unsigned run = run_;
    while (FiniteAction* part = partAt(current_)) {
        // Starts a part only when its turn comes, so that it reads the state in which the earlier
        // parts left the node.
        if (!partRuns_) part->startWithTarget(target_);
        partRuns_ = true;

        const double duration = part->getDuration();
        const double gone = static_cast<double>(fraction) * duration_ - passed_;
        // At 1, all remaining parts end, whatever the rounding. A part of 0 seconds is over at
        // once and so avoids the division.
        const bool over = fraction >= 1 || gone + kRounding >= duration;
        part->update(over ? 1 : static_cast<float>(gone / duration));
        if (run != run_ || !over) return;

        // Must come before the next start, since in a Repeat the next part is the same object.
        part->stop();
        partRuns_ = false;
        passed_ += duration;
        ++current_;
    }
}

// The base class is initialised first, so `total` still sees the parts before they are moved.
Sequence::Sequence(ActionParts parts) : Chain(total(parts)), parts_(std::move(parts)) {}

Sequence* Sequence::create(const std::vector<FiniteAction*>& actions) {
    return autoreleased(new Sequence(partsOf(actions)));
}

Sequence* Sequence::reverse() const {
    ActionParts back = reversed(parts_);
    // `reversed` returns an empty list on failure. An empty sequence passes this check and gives
    // another empty one.
    if (back.size() != parts_.size()) return nullptr;
    // The last change has to be undone first: A, B becomes B reversed, A reversed.
    std::ranges::reverse(back);
    return autoreleased(new Sequence(std::move(back)));
}

// The action must not be null, as its duration is read here. With 0 times, the duration is 0 and
// no part runs.
Repeat::Repeat(FiniteAction* action, unsigned times)
    : Chain(action->getDuration() * static_cast<float>(times)), part_(action), times_(times) {}

Repeat* Repeat::reverse() const {
    FiniteAction* back = part_->reverse();
    return back ? create(back, times_) : nullptr;
}

Spawn::Spawn(ActionParts parts) : FiniteAction(longest(parts)), parts_(std::move(parts)) {}

Spawn* Spawn::create(const std::vector<FiniteAction*>& actions) {
    return autoreleased(new Spawn(partsOf(actions)));
}

Spawn* Spawn::reverse() const {
    ActionParts back = reversed(parts_);
    if (back.size() != parts_.size()) return nullptr;
    return autoreleased(new Spawn(std::move(back)));
}

void Spawn::startWithTarget(Node* target) {
    FiniteAction::startWithTarget(target);
    for (const ActionPart& part : parts_) part->startWithTarget(target);
}

void Spawn::stop() {
    for (const ActionPart& part : parts_) part->stop();
    FiniteAction::stop();
}

void Spawn::update(float fraction) {
    const unsigned run = run_;
    for (const ActionPart& part : parts_) {
        // A part without a target has ended and been stopped.
        if (!part->getTarget()) continue;
        // For parts of 1 and 4 seconds, a fraction of 0.5 means 2 seconds: the first part gets 1
        // and ends, the second gets 0.5.
        const float duration = part->getDuration();
        const float gone = fraction * duration_;
        const bool over = fraction >= 1 || gone + kRounding >= duration;
        part->update(over ? 1 : gone / duration);
        if (run != run_) return;
        if (over) part->stop();
    }
}

RepeatForever* RepeatForever::reverse() const {
    FiniteAction* back = part_->reverse();
    return back ? create(back) : nullptr;
}

void RepeatForever::startWithTarget(Node* target) {
    Action::startWithTarget(target);
    part_->startWithTarget(target);
}

void RepeatForever::stop() {
    part_->stop();
    Action::stop();
}

void RepeatForever::step(float elapsed) {
    const unsigned run = run_;
    part_->step(elapsed);
    while (run == run_ && part_->isDone()) {
        // Read this before the restart, which sets the part's clock back to 0. If a part of 1
        // second has reached 1.2, the next round begins with the 0.2 left over.
        const float left = part_->overshoot();
        part_->stop();
        part_->startWithTarget(target_);
        // An action that takes no time runs only once in each tick. Otherwise this loop would never end.
        if (part_->getDuration() <= 0) return;
        // The first step after a start counts as the moment 0, whatever time it is given. Without
        // this empty step, the time left over would be lost.
        part_->step(0);
        if (run == run_) part_->step(left);
    }
}

}  // namespace engine
