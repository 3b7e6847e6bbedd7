#pragma once

#include <cstdint>

namespace RZ {

/// Asks which activities are running.
struct ActivityStatusRequest {
    static constexpr std::int32_t code = 11885;
};

}  // namespace RZ
