#pragma once

#include "Protocol/AwardTypeUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The rewards for reaching levels.
struct LevelAwardViewResponse : Registered<LevelAwardViewResponse, RZServerResponse> {
    List32<AwardTypeUnit> awardTypeUnits;

    void fields(FieldReader& in) override { in(awardTypeUnits); }
};

}  // namespace RZ
