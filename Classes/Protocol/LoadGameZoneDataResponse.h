#pragma once

#include "Protocol/ZoneUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The zones of the adventure that the player has reached: either the ordinary zones or those of an activity.
struct LoadGameZoneDataResponse : Registered<LoadGameZoneDataResponse, RZServerResponse> {
    // whether these are the zones of an activity
    bool isActivity = false;
    List16<ZoneUnit> worldZones;

    void fields(FieldReader& in) override { in(isActivity, worldZones); }
};

}  // namespace RZ
