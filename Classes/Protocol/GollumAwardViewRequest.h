#pragma once

#include <cstdint>

namespace RZ {

/// Asks for the lucky draws left.
struct GollumAwardViewRequest {
    static constexpr std::int32_t code = 11963;
};

}  // namespace RZ
