#pragma once

#include <cstdint>

namespace RZ {

/// Ends the patrol.
struct EndPatrolRequest {
    static constexpr std::int32_t code = 11375;
};

}  // namespace RZ
