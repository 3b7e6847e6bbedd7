#pragma once

#include "Protocol/MissionUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// All missions of the player. Part of each answer to a LoadGameRoleDataRequest.
struct LoadMissionDataResponse : Registered<LoadMissionDataResponse, RZServerResponse> {
    List8<MissionUnit> missionUnits;
    List8<std::int32_t> functionIDs;  // ids of the buttons that the player has to press for a mission

    void fields(FieldReader& in) override { in(missionUnits, functionIDs); }
};

}  // namespace RZ
