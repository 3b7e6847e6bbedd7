#pragma once

#include <cstdint>

namespace RZ {

/// Asks for the daily login rewards.
struct LoginAwardViewRequest {
    static constexpr std::int32_t code = 11941;
};

}  // namespace RZ
