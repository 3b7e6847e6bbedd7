#pragma once

#include "Protocol/FightUnit.h"
#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the player can enter the adventure map, and his fighters there.
struct LoadMapInfoResponse : Registered<LoadMapInfoResponse, ResultResponse> {
    List8<FightUnit> unitDatas;  // sent in both cases

    void fields(FieldReader& in) override {
        ResultResponse::fields(in);
        in(unitDatas);
    }
};

}  // namespace RZ
