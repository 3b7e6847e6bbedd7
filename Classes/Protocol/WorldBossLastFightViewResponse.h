#pragma once

#include "Protocol/WorldBossUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The result of the last event of the world boss.
struct WorldBossLastFightViewResponse : Registered<WorldBossLastFightViewResponse, RZServerResponse> {
    std::int32_t level = 0;
    bool isKilled = false;
    std::int32_t killTime = 0;  // only with isKilled: seconds that it took to kill the boss
    std::string killName;       // only with isKilled: the player who killed the boss
    List32<WorldBossUnit> worldBossUnitLoops;

    void fields(FieldReader& in) override {
        in(level, isKilled);
        if (isKilled) in(killTime, killName);
        in(worldBossUnitLoops);
    }
};

}  // namespace RZ
