#pragma once

#include <cstddef>
#include <string>
#include <vector>

namespace engine {

/// How far the game's talk with its servers has come. One in the same process can tell from it whether it still owes
/// something.
struct Traffic {
    int port = 0;  ///< the game's end of its connection to the game server; 0 without one
    /// Bytes over that connection.
    std::size_t sent = 0, received = 0;
    std::vector<std::string> webPages;  ///< addresses that have given no answer yet
};

}  // namespace engine
