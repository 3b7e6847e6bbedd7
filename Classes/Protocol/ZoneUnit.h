#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A zone of the adventure: a world, which contains areas, or an area, which contains stages.
struct ZoneUnit : RZUnitResponse {
    std::string guid;
    std::int32_t resID = 0;
    bool isLevelClear = false;
    std::uint8_t zoneType = 0;        // 1: a world, 2: an area
    List16<ZoneUnit> subZones;        // only with type 1: those areas of the world that the player has reached
    std::int32_t worldZoneID = 0;     // only with type 2: `resID` of the world that contains the area
    std::uint8_t openSceneLevel = 0;  // only with type 2: the stages up to this level are unlocked
    std::int32_t state = 0;           // only with type 2: above 2, the player can't enter the area yet

    void fields(FieldReader& in) {
        in(guid, resID, isLevelClear, zoneType);
        if (zoneType == 1) in(subZones);
        if (zoneType == 2) in(worldZoneID, openSceneLevel, state);
    }
};

}  // namespace RZ
