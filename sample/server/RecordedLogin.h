#pragma once

#include <string>
#include <vector>

namespace practice {

/// Returns all frames that the server sends when the account "player" logs in, from the login's result to the end of
/// the player's data. The frames are always the same, and no connection is needed. `world` is the sample world's
/// folder.
std::vector<std::string> recordLogin(const std::string& world);

}  // namespace practice
