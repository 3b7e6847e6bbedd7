#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// The monsters at a road point of the adventure map.
struct MonsterPointData {
    std::int32_t point = 0;  // the point's tile, packed by packTileCoord
    std::int32_t monsterGroupdID = 0;

    void fields(FieldReader& in) { in(point, monsterGroupdID); }
};

}  // namespace RZ
