#pragma once

#include "Protocol/ZoneUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// All zones, of the ordinary set or of the activity's.
struct LoadGameZoneDataResponse : Registered<LoadGameZoneDataResponse, RZServerResponse> {
    bool isActivity = false;
    List16<ZoneUnit> worldZones;

    void fields(FieldReader& in) override { in(isActivity, worldZones); }
};

}  // namespace RZ
