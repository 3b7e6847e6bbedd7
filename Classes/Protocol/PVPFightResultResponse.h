#pragma once

#include "Protocol/AwardUnit.h"
#include "Protocol/FightAgainstUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The result of a fight against another player.
struct PVPFightResultResponse : Registered<PVPFightResultResponse, RZServerResponse> {
    // what the popup after a lost fight shows: 1: the count of wins, 2: the money at stake, otherwise neither
    std::uint8_t pvpType = 0;
    FightAgainstUnit fightAgainstUnit;
    bool isWin = false;
    std::uint8_t number = 0;  // consecutive wins; if this fight was lost, the wins before it
    std::uint8_t diffToTakeAward = 0;
    List8<AwardUnit> awardUnits;
    bool isAvenge = false;  // whether the fight was a revenge; only then the fields below are sent
    std::string avengeId;   // the game sends it back in the ChoosePVPTargetRequest
    // how clearly the opponent has won; 2: barely. The money at stake in the next fight depends on it
    std::int32_t winAssessment = 0;
    std::int32_t fightMapId = 0;  // unused

    void fields(FieldReader& in) override {
        in(pvpType, fightAgainstUnit, isWin, number, diffToTakeAward, awardUnits, isAvenge);
        if (isAvenge) in(avengeId, winAssessment, fightMapId);
    }
};

}  // namespace RZ
