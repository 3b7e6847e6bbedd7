#pragma once

#include <string>
#include <vector>

namespace practice {

/// What the account that has played before gets when it logs in: every frame, in order, from the login's result to the
/// last of the player's data. Always the same, and needs no connection.
std::vector<std::string> recordLogin(const std::string& world);

}  // namespace practice
