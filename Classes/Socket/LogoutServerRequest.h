#pragma once

#include <cstdint>

namespace RZ {

/// Ends the session.
struct LogoutServerRequest {
    static constexpr std::int32_t code = 10005;
};

}  // namespace RZ
