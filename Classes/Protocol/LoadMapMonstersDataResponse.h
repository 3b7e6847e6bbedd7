#pragma once

#include "Protocol/MonsterPointData.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// Where the monsters stand on the adventure map, and the player.
struct LoadMapMonstersDataResponse : Registered<LoadMapMonstersDataResponse, RZServerResponse> {
    List16<MonsterPointData> pointDatas;
    std::int32_t location = 0;  // the player's road point

    void fields(FieldReader& in) override { in(pointDatas, location); }
};

}  // namespace RZ
