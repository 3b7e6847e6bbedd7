#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// The monsters at a road point, as the file of the adventure map defines them.
struct FixedMGPointData {
    std::int32_t index = 0;  // the point's tile, packed by packTileCoord
    std::int32_t monsterGroupID = 0;

    void fields(FieldWriter& out) const { out(index, monsterGroupID); }
};

}  // namespace RZ
