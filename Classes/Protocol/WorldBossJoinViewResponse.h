#pragma once

#include "Protocol/WorldBossUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The players' ranking in the event of the world boss. Sent when the player joins, and later with a new ranking.
struct WorldBossJoinViewResponse : Registered<WorldBossJoinViewResponse, RZServerResponse> {
    std::int32_t value = 0;  // unused
    List32<WorldBossUnit> worldBossUnitLoops;

    void fields(FieldReader& in) override { in(value, worldBossUnitLoops); }
};

}  // namespace RZ
