#pragma once

#include "Protocol/FightAgainstUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// Offers players to fight against.
struct ReadyToPVPResponse : Registered<ReadyToPVPResponse, RZServerResponse> {
    // The kind of fight: 0 with a time limit, 1 revenge, 2 can't be refused, 3 revenge for a reported fight, 4 robbery
    std::uint8_t pvpType = 0;
    List8<FightAgainstUnit> fightAgainstUnits;
    std::int32_t remainingTime = 0;  // seconds left to choose
    bool isNext = false;             // opens without the banner that announces a rival

    void fields(FieldReader& in) override { in(pvpType, fightAgainstUnits, remainingTime, isNext); }
};

}  // namespace RZ
