#pragma once

#include "sample/server/answers/Session.h"

namespace practice {

/// The moments at which a lesson can begin.
enum class Moment {
    SetsOut,     ///< he enters a stage
    HasFought,   ///< he has won a fight on a stage
    CanCapture,  ///< he can capture beaten enemies
    HasCleared,  ///< he has cleared a stage
};

/// Begins the next lesson for this moment, if it is useful to the player and he has the items and cards for it. He gets
/// each lesson only once. A lesson may block all other buttons until he has done its task, so the task must be
/// possible.
void offerLesson(Session& to, Moment moment);

}  // namespace practice
