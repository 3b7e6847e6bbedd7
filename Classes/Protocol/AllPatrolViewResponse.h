#pragma once

#include "Protocol/FightAgainstUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The players that can be fought on patrol.
struct AllPatrolViewResponse : Registered<AllPatrolViewResponse, RZServerResponse> {
    std::int32_t remainPatrolTimes = 0;  // how many of them the player may still fight
    List32<FightAgainstUnit> fightAgainstUnits;

    void fields(FieldReader& in) override { in(remainPatrolTimes, fightAgainstUnits); }
};

}  // namespace RZ
