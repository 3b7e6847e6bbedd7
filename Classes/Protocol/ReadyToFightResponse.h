#pragma once

#include "Protocol/FightUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// A battle is about to start.
struct ReadyToFightResponse : Registered<ReadyToFightResponse, RZServerResponse> {
    std::int32_t fightMapId = 0;        // the map whose picture is the background; 0 or less for the usual picture
    std::int32_t enemyFormationID = 0;  // 0 or less for none
    std::int32_t myFormationID = 0;     // 0 or less for none
    List8<FightUnit> unitDatas;         // both sides
    std::string enemyName;
    std::int32_t myCardPower = 0;
    std::int32_t enemyCardPower = 0;

    void fields(FieldReader& in) override {
        in(fightMapId, enemyFormationID, myFormationID, unitDatas, enemyName, myCardPower, enemyCardPower);
    }
};

}  // namespace RZ
