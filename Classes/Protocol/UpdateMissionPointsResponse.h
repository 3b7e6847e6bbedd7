#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// All road points of the adventure map that matter to a mission now.
struct UpdateMissionPointsResponse : Registered<UpdateMissionPointsResponse, RZServerResponse> {
    List8<std::int32_t> points;  // packed tiles, see packTileCoord

    void fields(FieldReader& in) override { in(points); }
};

}  // namespace RZ
