#pragma once

#include "Protocol/ZoneUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// All zones: the ordinary ones, or those of an activity.
struct LoadGameZoneDataResponse : Registered<LoadGameZoneDataResponse, RZServerResponse> {
    bool isActivity = false;
    List16<ZoneUnit> worldZones;

    void fields(FieldReader& in) override { in(isActivity, worldZones); }
};

}  // namespace RZ
