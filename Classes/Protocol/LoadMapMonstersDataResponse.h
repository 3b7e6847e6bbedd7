#pragma once

#include "Protocol/MonsterPointData.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// Where the monsters and the player stand on the adventure map.
struct LoadMapMonstersDataResponse : Registered<LoadMapMonstersDataResponse, RZServerResponse> {
    List16<MonsterPointData> pointDatas;
    std::int32_t location = 0;  // the player's tile, packed by packTileCoord

    void fields(FieldReader& in) override { in(pointDatas, location); }
};

}  // namespace RZ
