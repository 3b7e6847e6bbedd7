#pragma once

#include <cstdint>

namespace RZ {

/// Joins the event of the world boss.
struct WorldBossJoinViewRequest {
    static constexpr std::int32_t code = 11853;
};

}  // namespace RZ
