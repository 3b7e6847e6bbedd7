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

/// Begins the next lesson for this moment that is of use to the player, and for which he has the means. He gets each
/// lesson only once. A lesson may block all else until he has done what it asks for, so that must be possible.
void offerLesson(Session& to, Moment moment);

}  // namespace practice
