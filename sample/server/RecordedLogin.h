#pragma once

#include <string>
#include <vector>

namespace practice {

/// All frames that the server sends when the account that has played before logs in, from the login's result to the end
/// of the player's data. They are always the same, and need no connection. `world` is the sample world's folder.
std::vector<std::string> recordLogin(const std::string& world);

}  // namespace practice
