#pragma once

#include "Protocol/WorldBossUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// How the last event of the world boss ended.
struct WorldBossLastFightViewResponse : Registered<WorldBossLastFightViewResponse, RZServerResponse> {
    std::int32_t level = 0;
    bool isKilled = false;
    std::int32_t killTime = 0;  // only when killed: after how many seconds
    std::string killName;       // only when killed: who did it
    List32<WorldBossUnit> worldBossUnitLoops;

    void fields(FieldReader& in) override {
        in(level, isKilled);
        if (isKilled) in(killTime, killName);
        in(worldBossUnitLoops);
    }
};

}  // namespace RZ
