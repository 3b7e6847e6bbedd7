#pragma once

#include "Protocol/FightAgainstUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// Offers players to fight against.
struct ReadyToPVPResponse : Registered<ReadyToPVPResponse, RZServerResponse> {
    std::uint8_t pvpType = 0;  // how they are met, 0 to 4; the choice names it again
    List8<FightAgainstUnit> fightAgainstUnits;
    std::int32_t remainingTime = 0;  // seconds left to choose
    bool isNext = false;             // without the banner that announces it

    void fields(FieldReader& in) override { in(pvpType, fightAgainstUnits, remainingTime, isNext); }
};

}  // namespace RZ
