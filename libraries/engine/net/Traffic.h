#pragma once

#include <cstddef>
#include <string>
#include <vector>

namespace engine {

/// How much the game has exchanged with its servers. A server in the same process sees from it whether it still owes an
/// answer.
struct Traffic {
    int port = 0;  ///< the game's end of its connection to the game server; 0 without one
    /// Bytes over that connection.
    std::size_t sent = 0, received = 0;
    std::vector<std::string> webPages;  ///< addresses of web requests that have no answer yet
};

}  // namespace engine
