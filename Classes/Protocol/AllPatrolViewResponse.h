#pragma once

#include "Protocol/FightAgainstUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The players whom the player can fight on patrol.
struct AllPatrolViewResponse : Registered<AllPatrolViewResponse, RZServerResponse> {
    std::int32_t remainPatrolTimes = 0;  // how many more of these fights he may start
    List32<FightAgainstUnit> fightAgainstUnits;

    void fields(FieldReader& in) override { in(remainPatrolTimes, fightAgainstUnits); }
};

}  // namespace RZ
