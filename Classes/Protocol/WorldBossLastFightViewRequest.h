#pragma once

#include <cstdint>

namespace RZ {

/// Asks how the last event of the world boss ended.
struct WorldBossLastFightViewRequest {
    static constexpr std::int32_t code = 11859;
};

}  // namespace RZ
