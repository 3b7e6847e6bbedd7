#pragma once

#include <cstdint>

namespace RZ {

/// Ends the looting whose time is up.
struct EndLootRequest {
    static constexpr std::int32_t code = 11353;
};

}  // namespace RZ
