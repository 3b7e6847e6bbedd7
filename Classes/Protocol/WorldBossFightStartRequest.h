#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Fights the world boss.
struct WorldBossFightStartRequest {
    static constexpr std::int32_t code = 11855;
    std::uint8_t startKind = 0;  // 0 the first fight, 1 revived at once, 2 revived stronger

    void fields(FieldWriter& out) const { out(startKind); }
};

}  // namespace RZ
