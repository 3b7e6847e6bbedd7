#pragma once

#include <cstdint>

namespace RZ {

/// Asks for the recharge list.
struct LoadPayListRequest {
    static constexpr std::int32_t code = 11701;
};

}  // namespace RZ
