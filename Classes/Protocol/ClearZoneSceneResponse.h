#pragma once

#include "Protocol/AwardUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The player has cleared the adventure map and gets these rewards.
struct ClearZoneSceneResponse : Registered<ClearZoneSceneResponse, RZServerResponse> {
    bool isGut = false;      // whether a story follows
    std::int32_t gutId = 0;  // only when a story follows: its id
    List8<AwardUnit> clearAwards;
    List8<AwardUnit> woodAwards;    // from the wooden boxes
    List8<AwardUnit> goldenAwards;  // from the golden boxes

    void fields(FieldReader& in) override {
        in(isGut);
        if (isGut) in(gutId);
        in(clearAwards, woodAwards, goldenAwards);
    }
};

}  // namespace RZ
