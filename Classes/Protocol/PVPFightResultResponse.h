#pragma once

#include "Protocol/AwardUnit.h"
#include "Protocol/FightAgainstUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// How a fight against another player ended.
struct PVPFightResultResponse : Registered<PVPFightResultResponse, RZServerResponse> {
    std::uint8_t pvpType = 0;  // as in the ReadyToPVPResponse
    FightAgainstUnit fightAgainstUnit;
    bool isWin = false;
    std::uint8_t number = 0;  // wins in a row; after a lost fight, the wins before it
    std::uint8_t diffToTakeAward = 0;
    List8<AwardUnit> awardUnits;
    bool isAvenge = false;           // the fields below are sent, which serve to fight the same rival again
    std::string avengeId;            // sent back in the ChoosePVPTargetRequest
    std::int32_t winAssessment = 0;  // how clearly the rival has won, which sets the stake of the next fight; 2: barely
    std::int32_t fightMapId = 0;     // unused

    void fields(FieldReader& in) override {
        in(pvpType, fightAgainstUnit, isWin, number, diffToTakeAward, awardUnits, isAvenge);
        if (isAvenge) in(avengeId, winAssessment, fightMapId);
    }
};

}  // namespace RZ
