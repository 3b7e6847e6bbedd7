#pragma once

#include "Protocol/MissionUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// All missions, once after login.
struct LoadMissionDataResponse : Registered<LoadMissionDataResponse, RZServerResponse> {
    List8<MissionUnit> missionUnits;
    List8<std::int32_t> functionIDs;  // the buttons that a mission waits for

    void fields(FieldReader& in) override { in(missionUnits, functionIDs); }
};

}  // namespace RZ
