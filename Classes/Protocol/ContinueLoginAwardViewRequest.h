#pragma once

#include <cstdint>

namespace RZ {

/// Unused: the server sends the ContinueLoginAwardViewResponse without a request.
struct ContinueLoginAwardViewRequest {
    static constexpr std::int32_t code = 11949;
};

}  // namespace RZ
