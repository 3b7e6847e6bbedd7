#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Tells the server that the player's walk on the adventure map is over.
struct ArrivedAtTheLocationRequest {
    static constexpr std::int32_t code = 11309;
    std::int32_t location = 0;  // the tile where he stands, packed by packTileCoord

    void fields(FieldWriter& out) const { out(location); }
};

}  // namespace RZ
