#pragma once

#include "Protocol/PositionUnit.h"

namespace RZ {

/// One of the player's teams.
struct QueueUnit : RZUnitResponse {
    std::string guid;
    std::uint8_t index = 0;        // the team's number
    std::int32_t formationID = 0;  // row of the formation table
    List8<PositionUnit> positionUnits;
    List8<PositionUnit> replacerPositionUnits;  // the reserves

    void fields(FieldReader& in) { in(guid, index, formationID, positionUnits, replacerPositionUnits); }
};

}  // namespace RZ
