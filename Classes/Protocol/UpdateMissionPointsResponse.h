#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// All road points of the adventure map that the player has to reach for a mission.
struct UpdateMissionPointsResponse : Registered<UpdateMissionPointsResponse, RZServerResponse> {
    List8<std::int32_t> points;  // the points' tiles, packed by packTileCoord

    void fields(FieldReader& in) override { in(points); }
};

}  // namespace RZ
