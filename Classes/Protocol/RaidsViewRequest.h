#pragma once

#include <cstdint>

namespace RZ {

/// Asks when the next sweep is possible.
struct RaidsViewRequest {
    static constexpr std::int32_t code = 12021;
};

}  // namespace RZ
