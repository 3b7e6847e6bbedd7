#pragma once

#include "sample/server/answers/Session.h"

namespace practice {

/// When a player can be taught something.
enum class Moment {
    SetsOut,     ///< onto a stage
    HasFought,   ///< on it, and won
    CanCapture,  ///< some of those whom he has beaten
    HasCleared,  ///< the stage
};

/// Begins the next lesson that belongs here, once it can be of use to the player and he has the means for it. He gets
/// each only once. A lesson may keep him from all else until he has done what it wants, so it never asks for what he
/// can't do.
void offerLesson(Session& to, Moment moment);

}  // namespace practice
