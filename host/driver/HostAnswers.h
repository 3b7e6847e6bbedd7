#pragma once

namespace host {

/// Answers the game's messages the way a phone's platform does, for a player who is always logged in.
void answerGame();

}  // namespace host
