#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A road point of the adventure map.
struct UploadPointData {
    std::int32_t index = 0;          // the point's tile, packed by packTileCoord
    std::uint8_t type = 0;           // 1: start, 2: end, 3: fork, 4: merge, 5: plain, 6: boss
    List8<std::uint8_t> directions;  // the directions of the roads that begin at this point, each 0 to 7

    void fields(FieldWriter& out) const { out(index, type, directions); }
};

}  // namespace RZ
