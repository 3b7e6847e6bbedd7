#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// An area or an adventure map, with all that lies inside it.
struct ZoneUnit : RZUnitResponse {
    std::string guid;
    std::int32_t resID = 0;
    bool isLevelClear = false;
    std::uint8_t zoneType = 0;        // 1 contains zones, 2 lies in one
    List16<ZoneUnit> subZones;        // only type 1
    std::int32_t worldZoneID = 0;     // only type 2: resID of the zone around it
    std::uint8_t openSceneLevel = 0;  // only type 2: the stages up to this level are open
    std::int32_t state = 0;           // only type 2: above 2, the zone can't be entered yet

    void fields(FieldReader& in) {
        in(guid, resID, isLevelClear, zoneType);
        if (zoneType == 1) in(subZones);
        if (zoneType == 2) in(worldZoneID, openSceneLevel, state);
    }
};

}  // namespace RZ
