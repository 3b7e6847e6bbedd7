#pragma once

#include "Protocol/ZoneUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// A zone of the adventure that is new or has changed.
struct UpdateZoneDataResponse : Registered<UpdateZoneDataResponse, RZServerResponse> {
    std::uint8_t updateType = 0;  // 1: added, 3: changed
    ZoneUnit zoneUnit;

    void fields(FieldReader& in) override { in(updateType, zoneUnit); }
};

}  // namespace RZ
