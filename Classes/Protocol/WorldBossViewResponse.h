#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// The state of the world boss, before and during its event.
struct WorldBossViewResponse : Registered<WorldBossViewResponse, RZServerResponse> {
    std::int32_t level = 0;
    bool isBossIng = false;       // whether the event is running
    std::int32_t remainTime = 0;  // seconds until the event starts
    std::string topThree;         // names of the three players who did the most damage
    bool isKilled = false;
    std::int32_t killTime = 0;  // only with isKilled: seconds that it took to kill the boss
    std::string killName;       // only with isKilled: the player who killed the boss

    void fields(FieldReader& in) override {
        in(level, isBossIng, remainTime, topThree, isKilled);
        if (isKilled) in(killTime, killName);
    }
};

}  // namespace RZ
