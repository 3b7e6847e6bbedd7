#pragma once

#include <cstdint>

namespace RZ {

/// Asks for the offers to buy the paid currency with real money.
struct LoadPayListRequest {
    static constexpr std::int32_t code = 11701;
};

}  // namespace RZ
