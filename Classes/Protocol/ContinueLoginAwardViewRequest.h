#pragma once

#include <cstdint>

namespace RZ {

/// Unused: the server offers the draw for consecutive logins by itself.
struct ContinueLoginAwardViewRequest {
    static constexpr std::int32_t code = 11949;
};

}  // namespace RZ
