#pragma once

#include "Protocol/FightUnit.h"
#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the adventure map can be entered, and the player's fighters.
struct LoadMapInfoResponse : Registered<LoadMapInfoResponse, ResultResponse> {
    List8<FightUnit> unitDatas;  // also sent with a refusal

    void fields(FieldReader& in) override {
        ResultResponse::fields(in);
        in(unitDatas);
    }
};

}  // namespace RZ
