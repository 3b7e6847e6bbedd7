#pragma once

#include "Protocol/WorldBossHurtUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The latest hits on the world boss.
struct WorldBossHurtResponse : Registered<WorldBossHurtResponse, RZServerResponse> {
    List32<WorldBossHurtUnit> worldBossHurtLoops;

    void fields(FieldReader& in) override { in(worldBossHurtLoops); }
};

}  // namespace RZ
