#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// The world boss before and during its event.
struct WorldBossViewResponse : Registered<WorldBossViewResponse, RZServerResponse> {
    std::int32_t level = 0;
    bool isBossIng = false;       // the event is running
    std::int32_t remainTime = 0;  // seconds until it starts
    std::string topThree;         // the best players' names
    bool isKilled = false;
    std::int32_t killTime = 0;  // only when killed: after how many seconds
    std::string killName;       // only when killed: who did it

    void fields(FieldReader& in) override {
        in(level, isBossIng, remainTime, topThree, isKilled);
        if (isKilled) in(killTime, killName);
    }
};

}  // namespace RZ
