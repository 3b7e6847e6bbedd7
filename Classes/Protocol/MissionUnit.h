#pragma once

#include "Protocol/MissionTermUnit.h"

namespace RZ {

/// A mission of the player's.
struct MissionUnit : RZUnitResponse {
    std::string guid;
    std::int32_t cfgID = 0;   // row of the mission table
    std::uint8_t status = 0;  // 1 accepted, 2 finished, 3 failed
    List8<MissionTermUnit> termUnits;
    std::string gutends;          // ids of its stories that have been played, with commas between
    std::int32_t accpettime = 0;  // seconds since the mission was accepted; it is new for the first 3600
    bool isRead = false;

    void fields(FieldReader& in) { in(guid, cfgID, status, termUnits, gutends, accpettime, isRead); }
};

}  // namespace RZ
