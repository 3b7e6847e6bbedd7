#pragma once

#include <cstdint>

namespace RZ {

/// Ends looting when its time is over.
struct EndLootRequest {
    static constexpr std::int32_t code = 11353;
};

}  // namespace RZ
