#pragma once

#include <cstdint>

namespace RZ {

/// Tells the server that the adventure map is shown and ready.
struct LoadSceneDataFinishedRequest {
    static constexpr std::int32_t code = 11317;
};

}  // namespace RZ
