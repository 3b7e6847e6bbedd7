/*
 * Keeps the clock of timed actions, from the reset at the start to the fraction that `update`
 * gets.
 */
#include "engine/actions/Action.h"

#include "engine/base/Log.h"

namespace engine {

Action* Action::reverse() const {
    assertFailed("this action has no way back");
    return nullptr;
}

FiniteAction* FiniteAction::reverse() const {
    Action::reverse();
    return nullptr;
}

void FiniteAction::startWithTarget(Node* target) {
    Action::startWithTarget(target);
    elapsed_ = 0;
    started_ = false;
}

void FiniteAction::step(float elapsed) {
    if (started_) elapsed_ += elapsed;
    started_ = true;
    // A duration of 0 goes straight to 1, so nothing is divided by zero.
    update(elapsed_ < duration_ ? static_cast<float>(elapsed_ / duration_) : 1);
}

}  // namespace engine
