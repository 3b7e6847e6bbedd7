#pragma once

#include <cstdint>

namespace RZ {

/// Asks for the role.
struct LoadGameRoleDataRequest {
    static constexpr std::int32_t code = 11001;
};

}  // namespace RZ
