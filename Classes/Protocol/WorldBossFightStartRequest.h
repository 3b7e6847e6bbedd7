#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Starts a fight against the world boss.
struct WorldBossFightStartRequest {
    static constexpr std::int32_t code = 11855;
    // 0: without a revival, 1: revived at once, 2: revived at once and made stronger. The player pays for a revival
    std::uint8_t startKind = 0;

    void fields(FieldWriter& out) const { out(startKind); }
};

}  // namespace RZ
