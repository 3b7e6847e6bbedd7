#pragma once

#include "Protocol/FightUnit.h"
#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the map can be entered, and with whom.
struct LoadMapInfoResponse : Registered<LoadMapInfoResponse, ResultResponse> {
    List8<FightUnit> unitDatas;  // the player's side; comes with a refusal too

    void fields(FieldReader& in) override {
        ResultResponse::fields(in);
        in(unitDatas);
    }
};

}  // namespace RZ
