#pragma once

#include <cstdint>

namespace RZ {

/// Unused: the server sends the reward for consecutive login days by itself.
struct ContinueLoginAwardViewRequest {
    static constexpr std::int32_t code = 11949;
};

}  // namespace RZ
