#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Monsters that the adventure map itself sets on a road point.
struct FixedMGPointData {
    std::int32_t index = 0;  // packed tile, see packTileCoord
    std::int32_t monsterGroupID = 0;

    void fields(FieldWriter& out) const { out(index, monsterGroupID); }
};

}  // namespace RZ
