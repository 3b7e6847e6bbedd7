#pragma once

#include "Protocol/MissionTermUnit.h"

namespace RZ {

/// A mission that the player has accepted, finished or failed.
struct MissionUnit : RZUnitResponse {
    std::string guid;
    std::int32_t cfgID = 0;   // row of the mission table
    std::uint8_t status = 0;  // 1: accepted, 2: finished, 3: failed
    List8<MissionTermUnit> termUnits;
    std::string gutends;  // ids of the mission's stories that have been played, separated by commas
    // seconds since the player accepted the mission; for the first 3600 it is marked as new
    std::int32_t accpettime = 0;
    bool isRead = false;

    void fields(FieldReader& in) { in(guid, cfgID, status, termUnits, gutends, accpettime, isRead); }
};

}  // namespace RZ
