#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Which monsters stand on a road point of the adventure map.
struct MonsterPointData {
    std::int32_t point = 0;  // packed tile, see packTileCoord
    std::int32_t monsterGroupdID = 0;

    void fields(FieldReader& in) { in(point, monsterGroupdID); }
};

}  // namespace RZ
