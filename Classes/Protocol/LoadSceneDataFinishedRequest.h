#pragma once

#include <cstdint>

namespace RZ {

/// Tells the server that the game has loaded and shown the adventure map.
struct LoadSceneDataFinishedRequest {
    static constexpr std::int32_t code = 11317;
};

}  // namespace RZ
