#pragma once

#include "Protocol/FightAgainstUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// Offers the player one or more opponents, from whom he chooses one to fight.
struct ReadyToPVPResponse : Registered<ReadyToPVPResponse, RZServerResponse> {
    // Why there is a fight: 0: a meeting, with a time limit for the choice, 1: revenge, 2: an attack that the player
    // can't refuse, 3: revenge for a fight in a battle report, 4: robbery
    std::uint8_t pvpType = 0;
    List8<FightAgainstUnit> fightAgainstUnits;
    std::int32_t remainingTime = 0;  // seconds left for the choice
    bool isNext = false;             // true: the choice opens without the banner that usually announces it

    void fields(FieldReader& in) override { in(pvpType, fightAgainstUnits, remainingTime, isNext); }
};

}  // namespace RZ
