#pragma once

#include <cstdint>

namespace RZ {

/// Logs the player out.
struct LogoutServerRequest {
    static constexpr std::int32_t code = 10005;
};

}  // namespace RZ
