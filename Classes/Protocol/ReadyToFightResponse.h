#pragma once

#include "Protocol/FightUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// A battle is about to start.
struct ReadyToFightResponse : Registered<ReadyToFightResponse, RZServerResponse> {
    std::int32_t fightMapId = 0;        // the stage whose map is the background; 0 or less: the player's current stage
    std::int32_t enemyFormationID = 0;  // 0 or less: no formation
    std::int32_t myFormationID = 0;     // 0 or less: no formation
    List8<FightUnit> unitDatas;         // the fighters and reserves of both sides
    std::string enemyName;
    std::int32_t myCardPower = 0;
    std::int32_t enemyCardPower = 0;

    void fields(FieldReader& in) override {
        in(fightMapId, enemyFormationID, myFormationID, unitDatas, enemyName, myCardPower, enemyCardPower);
    }
};

}  // namespace RZ
