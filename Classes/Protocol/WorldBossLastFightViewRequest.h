#pragma once

#include <cstdint>

namespace RZ {

/// Asks for the result of the last event of the world boss.
struct WorldBossLastFightViewRequest {
    static constexpr std::int32_t code = 11859;
};

}  // namespace RZ
