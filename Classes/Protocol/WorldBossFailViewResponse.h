#pragma once

#include "Protocol/WorldBossUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The player has lost a fight against the world boss.
struct WorldBossFailViewResponse : Registered<WorldBossFailViewResponse, RZServerResponse> {
    std::int32_t value = 0;       // unused
    std::int32_t remainTime = 0;  // seconds until he can fight again
    List32<WorldBossUnit> worldBossUnitLoops;

    void fields(FieldReader& in) override { in(value, remainTime, worldBossUnitLoops); }
};

}  // namespace RZ
