#pragma once

#include "Protocol/AwardUnit.h"
#include "Protocol/FightAgainstUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// How a fight against another player ended.
struct PVPFightResultResponse : Registered<PVPFightResultResponse, RZServerResponse> {
    std::uint8_t pvpType = 0;  // as the offer told it
    FightAgainstUnit fightAgainstUnit;
    bool isWin = false;
    std::uint8_t number = 0;  // counts the fights
    std::uint8_t diffToTakeAward = 0;
    List8<AwardUnit> awardUnits;
    bool isAvenge = false;           // the fight was a revenge
    std::string avengeId;            // only then
    std::int32_t winAssessment = 0;  // only then: how good the win was
    std::int32_t fightMapId = 0;     // only then

    void fields(FieldReader& in) override {
        in(pvpType, fightAgainstUnit, isWin, number, diffToTakeAward, awardUnits, isAvenge);
        if (isAvenge) in(avengeId, winAssessment, fightMapId);
    }
};

}  // namespace RZ
