#pragma once

#include "Protocol/AwardUnit.h"
#include "Protocol/MissionUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// A mission that is new or has changed. If the player has finished it, also his rewards.
struct UpdateMissionDataResponse : Registered<UpdateMissionDataResponse, RZServerResponse> {
    MissionUnit missionUnit;
    List8<AwardUnit> finishAwards;
    bool isAchieveNewFormation = false;
    std::int32_t newFormationId = 0;  // only with isAchieveNewFormation

    void fields(FieldReader& in) override {
        in(missionUnit, finishAwards, isAchieveNewFormation);
        if (isAchieveNewFormation) in(newFormationId);
    }
};

}  // namespace RZ
