#pragma once

#include <cstdint>

namespace RZ {

/// Asks for the rewards for reaching levels.
struct LevelAwardViewRequest {
    static constexpr std::int32_t code = 11955;
};

}  // namespace RZ
