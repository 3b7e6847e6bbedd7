#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// The monsters that the map's file places on a road point.
struct FixedMGPointData {
    std::int32_t index = 0;  // packed tile, see packTileCoord
    std::int32_t monsterGroupID = 0;

    void fields(FieldWriter& out) const { out(index, monsterGroupID); }
};

}  // namespace RZ
