#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Asks to walk along the roads of the adventure map.
struct GoForwardRequest {
    static constexpr std::int32_t code = 11307;
    // the tiles of the road points on the way, packed by packTileCoord; the walk ends at the last one
    List8<std::int32_t> steps;
    std::int32_t eventId = 0;  // the event at the last point; 0: no event

    void fields(FieldWriter& out) const {
        out(steps, eventId != 0);
        if (eventId != 0) out(eventId);
    }
};

}  // namespace RZ
