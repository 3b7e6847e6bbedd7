#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A road point of the adventure map.
struct UploadPointData {
    std::int32_t index = 0;          // packed tile, see packTileCoord
    std::uint8_t type = 0;           // 1 start, 2 end, 3 fork, 4 merge, 5 plain, 6 boss
    List8<std::uint8_t> directions;  // the directions of the roads that start here, each 0 to 7

    void fields(FieldWriter& out) const { out(index, type, directions); }
};

}  // namespace RZ
