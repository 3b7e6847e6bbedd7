#pragma once

#include <cstddef>
#include <string>
#include <vector>

namespace engine {

/// What the game has sent to its servers and received from them. A server in the same process compares this with its
/// own numbers, to find out whether it still has to answer something.
struct Traffic {
    int port = 0;  ///< the local port of the game's connection to the game server; 0 without a connection
    /// Bytes over that connection.
    std::size_t sent = 0, received = 0;
    std::vector<std::string> webPages;  ///< addresses of web requests that have no answer yet
};

}  // namespace engine
